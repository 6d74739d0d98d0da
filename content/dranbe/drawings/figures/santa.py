"""Santa stuck in the chimney, on his way down it, and dancing on top."""

from draw import smooth, wave
from level_files import level
from poses import feel, jig, swing


def files():
    roof = level('levelSanta')
    stuck, free = roof.skeleton('chimneyStatic'), roof.skeleton('santa')
    # His hat must stay where the spike is.
    swing(stuck, 'wiggle', 0.6, belly=1.5, head=-2, armLeft=16, handLeft=22, armRight=16, handRight=22)
    stuck.keys('wiggle', 'belly', scale=wave((1, 1), (1.04, 0.99), 0.3, times=2))

    for bone, degrees in {'armLeft': -112, 'handLeft': 44, 'armRight': 112, 'handRight': -44}.items():
        stuck.keys('shoveInside', bone, rotation=smooth({0: 0, 0.4: degrees}))
        stuck.keys('squeezeInside', bone, rotation={0: degrees})
    stuck.keys(
        'shoveInside',
        'belly',
        position=smooth({0: (0, 0), 0.2: (0, -26), 0.4: (0, -16), 0.7: (0, -40)}),
        scale=smooth({0: 1, 0.2: (0.9, 0.9), 0.7: (0.84, 1)}),
    )
    stuck.keys(
        'squeezeInside',
        'belly',
        position=smooth({0: (0, -40), 0.25: (0, -56), 0.6: (0, -220)}),
        scale={0: (0.84, 1), 0.3: (0.76, 1)},
    )
    stuck.keys('squeezeInside', 'chimney', scale=smooth({0: 1, 0.35: (1.16, 0.96), 0.7: (0.96, 1.02), 0.9: 1}))
    for animation in ('shoveInside', 'squeezeInside'):
        feel(stuck, animation, 'squeezed')

    jig(free, 'dance')
    swing(free, 'dance', 0.7, armLeft=22, handLeft=20, armRight=22, handRight=20)
    return stuck.files('levels/levelSanta/chimney') | free.files('levels/levelSanta/santa')
