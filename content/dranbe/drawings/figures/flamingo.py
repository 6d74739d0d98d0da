"""The flamingo's neck, which sways from its breast."""

from draw import wave
from level_files import level
from poses import rock


def files():
    head = level('levelFlamingo').skeleton('head', 'face')
    rock(head, 'animation', 'face', (-30, -78), wave(-13, 13, 2.6, 0.25))
    head.keys('animation', 'neck', picture={0: 'proud', 1.8: 'shut', 2: 'proud'})
    return head.files('levels/levelFlamingo/flamingoHead')
