"""How the people of parts/person.svg move. Angles are degrees counter-clockwise, added to the pose that is drawn."""

import math

from draw import wave


def swing(figure, animation, period, /, phase=0.25, times=1, **bones):
    """Each bone swings by so many degrees to either side, or from one angle to another."""
    for bone, reach in bones.items():
        low, high = reach if isinstance(reach, tuple) else (-reach, reach)
        figure.keys(animation, bone, rotation=wave(low, high, period, phase, times))


def feel(figure, animation, mood, limb='head'):
    figure.keys(animation, limb, picture={0: mood})


def breathe(figure, animation, period=2.4):
    figure.keys(animation, 'belly', position=wave((0, 0), (0, -1.5), period / 2, times=2))


def hop(figure, animation, period, height, times=1):
    figure.keys(animation, 'figure', position=wave((0, 0), (0, height), period, times=times))


def stride(figure, animation, period=0.8, reach=22):
    """To the right. A knee bends while its leg swings forward."""
    swing(figure, animation, period, legLeft=reach, legRight=-reach)
    swing(figure, animation, period, 0.5, footLeft=(0, -1.4 * reach), footRight=(-1.4 * reach, 0))
    hop(figure, animation, period / 2, -reach / 9, times=2)


def jig(figure, animation, period=0.7):
    swing(
        figure,
        animation,
        period,
        belly=7,
        head=-9,
        legLeft=(-34, 4),
        footLeft=(40, 0),
        legRight=(-4, 34),
        footRight=(0, -40),
    )
    hop(figure, animation, period / 2, 5, times=2)


def rock(figure, animation, bone, pivot, angles, lift=None):
    """Turns the bone that the body follows about a point (from the piece's middle, y up), so that the spike goes
    along."""

    def shift(time, angle):
        way = complex(*pivot) * (1 - math.e ** (1j * math.radians(angle)))
        return way.real, way.imag + (lift[time] if lift else 0)

    figure.keys(animation, bone, rotation=angles, position={time: shift(time, angle) for time, angle in angles.items()})
