"""The baby in the bath."""

from level_files import level
from poses import feel, swing


def files():
    baby = level('levelBabyFace').skeleton('face')
    baby.keys('blink', 'head', picture={0: 'awake', 0.9: 'blink', 1.05: 'awake'})
    swing(baby, 'blink', 1.4, armLeft=6, armRight=-6)
    feel(baby, 'cry', 'cry')
    swing(baby, 'cry', 0.3, times=4, head=1, armLeft=20, armRight=20)
    return baby.files('levels/levelBabyFace/babyFace')
