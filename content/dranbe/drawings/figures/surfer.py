"""The surfer, who keeps his balance above the shark and cheers when it is gone."""

from level_files import level
from poses import feel, hop, swing


def files():
    surfer = level('levelSurfer').skeleton('surferStatic')
    swing(surfer, 'surfing', 1.4, figure=3, belly=-5, head=4, armLeft=14, handLeft=12, armRight=14, handRight=12)
    hop(surfer, 'surfing', 0.7, 3, times=2)
    swing(
        surfer,
        'happy',
        0.6,
        figure=4,
        head=-7,
        armLeft=(20, 45),
        handLeft=(10, 35),
        armRight=(-55, -30),
        handRight=(-35, -10),
    )
    hop(surfer, 'happy', 0.6, 8)
    feel(surfer, 'happy', 'happy')
    return surfer.files('levels/levelSurfer/surfer')
