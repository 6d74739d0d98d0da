"""The mountaineer on his rope."""

from level_files import level
from poses import feel, hop, stride, swing


def files():
    man = level('levelMountaineer').skeleton('mountaineerStatic')
    for animation, period in (('standTightRope', 1.6), ('walkTightRope', 1)):
        swing(man, animation, period, belly=5, head=-5, pack=3, armLeft=12, handLeft=12, armRight=12, handRight=12)
    swing(man, 'standTightRope', 0.2, times=8, legLeft=2, footLeft=-4, legRight=-2, footRight=4)
    stride(man, 'walkTightRope', 1, 18)
    swing(
        man,
        'celebrate',
        0.5,
        0,
        head=5,
        pack=(0, -8),
        armLeft=(-25, -55),
        handLeft=(-10, -30),
        armRight=(25, 50),
        handRight=(10, 30),
        legLeft=(0, -16),
        legRight=(0, 16),
    )
    hop(man, 'celebrate', 0.5, 16)
    feel(man, 'celebrate', 'happy')
    return man.files('levels/levelMountaineer/mountaineer')
