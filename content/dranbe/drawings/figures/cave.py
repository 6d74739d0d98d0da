"""The researcher, who walks up to the guard, and the guard, who is nearly asleep."""

from level_files import level
from poses import breathe, stride, swing


def files():
    cave = level('levelCaveResearcher')
    researcher, guard = cave.skeleton('researcherStatic'), cave.skeleton('guardStatic')
    swing(researcher, 'idle', 2.4, head=3, braid=-5, armLeft=3, handRight=8)
    swing(researcher, 'walk', 0.8, head=2, braid=12, pack=3, armLeft=-22, handLeft=-10, armRight=8)
    swing(guard, 'idle', 2.4, head=2, armLeft=2, armRight=-2)
    guard.keys('idle', 'head', picture={0: 'awake', 1.7: 'asleep', 2.2: 'awake'})
    swing(guard, 'walk', 0.8, armLeft=-8, armRight=6)
    for figure in (researcher, guard):
        breathe(figure, 'idle')
        stride(figure, 'walk')
    return researcher.files('levels/levelCaveResearcher/researcher') | guard.files('levels/levelCaveResearcher/guard')
