"""The scared king: he breathes and peers about, and shakes all over once his crown is hit."""

from draw import wave
from level_files import level


def files():
    king = level('levelScaredKing').skeleton('kingStatic')
    for animation, period, swings in (
        ('idle', 2.4, {'head': 0.8, 'cape': 1.2, 'armLeft': 4, 'handLeft': 9, 'armRight': -2, 'handRight': -5}),
        (
            'trembling',
            0.16,
            {
                'head': 1.5,
                'cape': -1.5,
                'armLeft': 7,
                'handLeft': 14,
                'armRight': 5,
                'handRight': 9,
                'legLeft': 3,
                'legRight': -3,
            },
        ),
    ):
        for bone, degrees in swings.items():
            king.keys(animation, bone, rotation=wave(-degrees, degrees, period, 0.25))
    king.keys('idle', 'belly', position=wave((0, 0), (0, -1.5), 1.2, times=2))
    king.keys('trembling', 'belly', position=wave((-1, 0), (1, -1), 0.16))
    return king.files('levels/levelScaredKing/king')
