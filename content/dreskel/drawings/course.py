"""The shape of the island and its level file. Units of the game, y up; the gravity rod lies at y = 0.

The hills decide who wins: after changing them, or playerConfig.txt, run the game's tests. They race a sleeper, somebody
who never lets go, and the pilot.
"""

import math

from draw import n

LENGTH = 3000  # of the rod
END_RADIUS = 140
STEP = 14  # between points of the chain; stars lie on every second one
RACER_WIDTH = 64

# Tops and troughs in the order in which they are raced: how far along the side, and how far from the rod.
# Each side has a long ramp with a steep wall behind it: who holds on over the ramp dives into the wall, who lets go
# sails across it and comes down on the slope beyond.
UPPER_HILLS = [(360, 55), (650, 145), (980, 75), (1310, 260), (1710, 60), (2000, 230), (2450, 105), (2680, 175)]
LOWER_HILLS = [(410, 85), (680, 165), (1030, 80), (1360, 265), (1790, 55), (2070, 215), (2400, 160), (2600, 245)]


def height(hills, along):
    """Half a cosine wave from each top to the next trough, and back up."""
    keys = [(0, END_RADIUS), *hills, (LENGTH, END_RADIUS)]
    for (x0, y0), (x1, y1) in zip(keys, keys[1:]):
        if along <= x1:
            return y0 + (y1 - y0) * (1 - math.cos(math.pi * max(0, along - x0) / (x1 - x0))) / 2
    return END_RADIUS


def half_lap(hills):
    """One side from left to right, and the round end after it."""
    count, end_count = round(LENGTH / STEP), round(math.pi * END_RADIUS / STEP)
    side = [(LENGTH * i / count, height(hills, LENGTH * i / count)) for i in range(count)]
    turns = [math.pi * i / end_count for i in range(end_count)]
    return side + [(LENGTH + END_RADIUS * math.sin(turn), END_RADIUS * math.cos(turn)) for turn in turns]


def chain():
    """Clockwise, as the race runs."""
    return half_lap(UPPER_HILLS) + [(LENGTH - x, -y) for x, y in half_lap(LOWER_HILLS)]


def extremes(sign):
    """The indices in the chain of all tops (1) or troughs (-1)."""
    points = chain()
    depth = [sign * abs(y) for _, y in points]
    return [i for i in range(1, len(points) - 1)
            if 0 < points[i][0] < LENGTH and depth[i - 1] < depth[i] >= depth[i + 1]]


def trees():
    """Groves on the tops, so that a top is seen before it comes."""
    points, lines = chain(), []
    for number, top in enumerate(extremes(1)):
        for offset, width in [[(0, 120)], [(-3, 130), (4, 90)], [(-4, 84), (2, 140)]][number % 3]:
            x, y = points[top + offset]
            middle = y + math.copysign(width * 0.56, y)
            lines.append(f'tree -pos {n(x)} {n(middle)} -rot {0 if y > 0 else 180} -size {width} {width}')
    return lines


def racer(kind, x):
    return f'{kind} -pos {x} {n(height(UPPER_HILLS, x) + 45)} -size {RACER_WIDTH} {RACER_WIDTH}'


def level(tiles):
    """`tiles`: the lower left corner of each, in px. The player comes last: a file that is cut anywhere has none."""
    points, troughs = chain(), extremes(-1)
    return '\n'.join([
        'island -idx 0 -pos 0 0',
        f'-tiles {5 * len(tiles)} ' + '  '.join(f'{number} {x} {y} 0 0' for number, (x, y) in enumerate(tiles)),
        f'-hillTroughs {len(troughs)} ' + ' '.join(map(str, troughs)),
        f'-chain {len(points)}', *(f'{n(x)} {n(y)}' for x, y in points),
        f'gravity_rod -chain 2 0 0 {LENGTH} 0',
        *trees(),
        racer('rival', 200), racer('rival', 150), racer('player', 90),
    ]) + '\n'
