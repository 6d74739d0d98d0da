"""The shoe that walks by itself, from heel to toe."""

from draw import wave
from level_files import level
from poses import feel, rock, swing


def files():
    shoe = level('levelShoe').skeleton('shoe', 'shoe')
    rock(shoe, 'walk', 'shoe', (0, -118), wave(-6, 6, 1.2, 0.25), lift=wave(0, 16, 1.2))
    swing(shoe, 'walk', 1.2, collar=-4)
    swing(shoe, 'idle', 0.4, times=2, collar=5)
    feel(shoe, 'idle', 'pleased', 'boot')
    return shoe.files('levels/levelShoe/shoeSkeleton')
