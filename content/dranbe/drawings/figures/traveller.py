"""The traveller, and the horned snake in front of his chest."""

from draw import wave
from level_files import level
from poses import breathe, feel, hop, jig, stride, swing


def files():
    desert = level('levelArab')
    man, snake = desert.skeleton('arabStatic'), desert.skeleton('snakeStatic', 'head')
    swing(man, 'idle', 2.4, head=3, armLeft=3, handRight=12)
    breathe(man, 'idle')
    stride(man, 'walk', reach=16)
    swing(man, 'walk', 0.8, robe=4, armLeft=-20, armRight=14)
    jig(man, 'dance')
    swing(man, 'dance', 0.7, robe=-8, armLeft=(-95, -55), handLeft=(-70, -30), armRight=(45, 85), handRight=(-10, 20))
    swing(
        man,
        'celebrate',
        0.5,
        0,
        head=4,
        armLeft=(-90, -115),
        handLeft=(-35, -50),
        armRight=(80, 105),
        handRight=(-25, -10),
    )
    hop(man, 'celebrate', 0.5, 14)
    for animation in ('walk', 'dance', 'celebrate'):
        feel(man, animation, 'happy')

    # The head goes as far as the neck, 136 long, takes it.
    swing(snake, 'idle', 2.4, neck=5)
    snake.keys('idle', 'head', position=wave((12, 1), (-12, -1), 2.4, 0.25))
    swing(snake, 'idle', 0.2, times=12, tail=5)
    snake.keys('idle', 'tongue', scale={0: 1, 0.3: 1, 0.45: 0.1, 1.7: 0.1, 1.8: 1, 1.95: 0.5, 2.1: 1})
    return man.files('levels/levelArab/arab') | snake.files('levels/levelArab/snake')
