"""The horse, alone or under a rider. It faces right and is about 125 high, with its root between its hooves."""

import math

from draw import Person, Pose, Puppet
from draw.puppet import bend, footfall, shaded
from paper import INK, disc, prop

BACK = 63  # the height of its body's middle
RIDER = 0.84  # his size beside the horse
LEGS = {'farFore': (24, -7.6), 'farHind': (-27, -3.6), 'nearFore': (27, -7.6), 'nearHind': (-30, -3.6)}
HOCK = math.degrees(math.atan2(6.6, 33))  # the hind thigh is drawn leaning back by this
SEATED = Pose(right_foot=(9, 12, 12), right_arm=(32, 48), left_arm=(22, 52))


def build(figure, coat, cloth):
    def leg(name):
        colour, hind = shaded(coat) if name.startswith('far') else coat, name.endswith('Hind')
        figure.limb(name, 'horseBody', prop('horseHindUpper' if hind else 'horseForeUpper', color=colour), *LEGS[name])
        figure.limb(f'{name}Shank', name, prop('horseLowerLeg', color=colour), *((-6.6, -33) if hind else (0, -29)))

    figure.lay('horseShadow', 'root', disc(0, 0, 48, INK, 3.6, opacity=0.12))
    figure.joint('horseBody', 'root', 0, BACK)
    figure.limb('horseTail', 'horseBody', prop('horseTail'), -42, 10)
    leg('farFore')
    leg('farHind')
    figure.lay('horseBody', 'horseBody', prop('horseBody', color=coat))
    leg('nearFore')
    leg('nearHind')
    figure.limb('horseNeck', 'horseBody', prop('horseNeck', color=coat), 26, 5)
    figure.limb('horseHead', 'horseNeck', prop('horseHead', color=coat), 20, 39)
    figure.lay('saddlePad', 'horseBody', prop('saddlePad', -3, -17, 0.9))
    figure.lay('saddle_bottom', 'horseBody', prop('saddle_bottom', -3, -17, 0.9, color=cloth))
    figure.lay('saddle', 'horseBody', prop('saddle', -2, -19))


def horse(size=1):
    """Its saddle cloth is white, for the game to tint."""
    figure = Puppet(size)
    build(figure, '#A85B36', '#FFF')
    return figure


def rider(coat='#A85B36', cloth='#FFF', size=1, **look):
    def seat(figure, assemble):
        build(figure, coat, cloth)
        figure.bone('seat', 'horseBody', -2 * size, (21 - 42 * RIDER) * size, scale=(RIDER, RIDER))
        assemble('seat')

    return Person(size=size, seat=seat, **look)


def frame(hooves=None, rise=0, pitch=0, neck=0, head=0, tail=0):
    """`hooves` is {leg: (x, y)} from where they stand; `neck` and `head` go down, `pitch` and `tail` up."""
    tracks = {
        'horseBody': {'position': (0, rise), 'rotation': pitch},
        'horseNeck': {'rotation': -neck},
        'horseHead': {'rotation': -head},
        'horseTail': {'rotation': -tail},
    }
    for name, (x, y) in LEGS.items():
        hind = name.endswith('Hind')
        dx, dy = (hooves or {}).get(name, (3 if name.startswith('near') != hind else -4, 0))
        hoof = complex(x + dx - (5 if hind else 0), dy - BACK - rise) / 1j ** (pitch / 90) - complex(x, y)
        upper, lower = bend((hoof.real, hoof.imag), 33.65 if hind else 29, 26.4, forward=not hind)
        tracks[name], tracks[f'{name}Shank'] = {'rotation': upper + hind * HOCK}, {'rotation': lower - hind * HOCK}
    return tracks


def swing(phase, lag=0):
    return math.sin(2 * math.pi * (phase - lag))


def resting(phase, neck=4):
    return frame(
        rise=-0.3 + 0.2 * swing(phase),
        neck=neck + 4 * swing(phase, 0.2),
        head=3 * swing(phase * 2),
        tail=5 + 9 * swing(phase * 2) * max(0, swing(phase)),
    )


def walking(phase, distance, neck):
    stride = distance * 0.72
    lags = {'nearHind': 0, 'nearFore': 0.25, 'farHind': 0.5, 'farFore': 0.75}
    return frame(
        {name: footfall(phase - lag, stride, 5, 0.72) for name, lag in lags.items()},
        rise=-0.9 + 0.3 * swing(2 * phase),
        neck=neck + 3 * swing(2 * phase, 0.1),
        head=2 * swing(2 * phase, 0.3),
        tail=3 + 5 * swing(phase),
    )


def galloping(phase):
    lags = {'farHind': 0, 'nearHind': 0.1, 'farFore': 0.38, 'nearFore': 0.5}
    return frame(
        {name: footfall(phase - lag, 54, 19, 0.36) for name, lag in lags.items()},
        rise=-3.5 + 4 * swing(phase, 0.7),
        pitch=6 * swing(phase, -0.15),
        neck=20 + 9 * swing(phase, 0.3),
        head=-14 - 5 * swing(phase, 0.4),
        tail=52 + 12 * swing(phase, 0.2),
    )


def gallop(figure, period, pose=SEATED):
    def both(time):
        phase = time / period
        return galloping(phase) | figure.frame(
            pose.but(hips=(1, 2 + 2 * swing(phase, 0.8)), lean=20 + 6 * swing(phase, -0.1), nod=-14)
        )

    figure.film('gallop', period, both, rate=20 / period)
