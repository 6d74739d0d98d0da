"""The bartender, with a mug in one hand and the other free to shake."""

from draw import smooth
from level_files import level
from poses import breathe, feel, swing


def files():
    man = level('levelBartender').skeleton('bartenderStatic')
    swing(man, 'stand', 2.4, head=2, handLeft=5, armRight=3)
    breathe(man, 'stand')
    man.keys('glanceLeft', 'head', rotation=smooth({0: 0, 0.3: 8, 1.2: 8, 1.5: 0}))
    feel(man, 'glanceLeft', 'glance')
    for bone, degrees in {'armLeft': -14, 'handLeft': -16, 'mug': 75, 'head': 6}.items():
        man.keys('pourBeer', bone, rotation=smooth({0: 0, 0.5: degrees, 1.5: degrees, 2: 0}))
    swing(man, 'wave', 0.3, head=3, belly=1.5, handLeft=6, armRight=(-105, -90), handRight=(-75, -40))
    feel(man, 'wave', 'cross')
    return man.files('levels/levelBartender/bartender')
