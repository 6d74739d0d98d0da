"""Puzzle 6. Nothing gives shade, and the sun is in every picture: it is the clue."""

import math
import random

from acting import HAND_ON_CHIN, HAND_ON_HEART, wobble
from draw import Person, Pose, Puppet, group, path, polar
from draw.person import alive, eased
from paper import (
    BRICK,
    GOLD,
    INK,
    LEAF,
    PAPER,
    SAND,
    SUNLIGHT,
    box,
    disc,
    gradient,
    hills,
    line,
    prop,
    rock,
    shade,
    shape,
    specks,
    tuft,
)
from stage import Stage, preview

SKIN = '#F0B98D'
SIZE = 1.2
START, BITTEN, GROUND = 372, 166, 294
WILD_HAIR = shape(
    'M-8-14L-13-13-19-10-17-17-24-20-17-24-21-32-12-30-10-39-3-32 3-39 6-31 14-33 10-26Q-2-30-6-21z', '#F2EEE8'
)
DARK_GLASSES = (
    line('M-9-17L-1-17M5-17h3', INK, 1.1)
    + box(-2.4, -19.6, 8.2, 7, INK, 3)
    + box(7.2, -19.6, 7.4, 7, INK, 3)
    + line('M-.4-17.6h2M9-17.6h2', '#FFF', 0.7, opacity=0.6)
)
COAT = (
    shape('M-10.4-5H10.8L13 17Q1 21-13 17z', PAPER)
    + shade('M-10.4-5H-6L-7 19-13 17z')
    + shape('M0-30L4.5-14 8-29z', '#6FA7A0')
    + shape('M3.4-28h2.4l1 9-2.2 3-2-3z', BRICK)
)
KNEELING = Pose(
    hips=(-2, -19),
    right_foot=(-21, 3, -70),
    left_foot=(-15, 3, -70),
    lean=6,
    nod=10,
    right_arm=HAND_ON_HEART,
    mouth='frown',
    brows='worried',
)


def physicist():
    figure = Person(
        skin=SKIN, shirt=PAPER, trousers='#4B5560', hair=WILD_HAIR, hat=DARK_GLASSES, clothes=COAT, size=SIZE
    )
    figure.lay(
        'cane', 'leftHand', line('M0 2L-2 52', '#FFF', 2) + line('M-1.7 44L-2 52', BRICK, 2) + line('M0 0v5', INK, 2.4)
    )
    figure.lay(
        'pills',
        'leftHand',
        ''.join(disc(4.6, y, 1.5, colour) for y, colour in ((0.4, INK), (3, '#FFF'), (5.6, INK), (8.2, '#FFF'))),
        shown=False,
    )
    tapping = Pose(left_arm=(14, 20), nod=-6)
    figure.stand('standing', tapping)
    figure.walk('walk', speed=(START - BITTEN - figure.bounds()[2] / 4) / 4.75, period=1.15, pose=tapping)
    figure.keys('walk', 'leftHand', rotation={1.15 * i / 4: 9 * (i % 2) for i in range(5)})
    figure.perform(
        'bitten',
        0.44,
        lambda time: Pose(
            shift=(-2, 9 * abs(wobble(time, 0.88))),
            right_foot=(10, 16, 20),
            left_foot=(2, 0, 0),
            lean=-8,
            nod=-12,
            right_arm=(-130, -30),
            left_arm=(110 + 12 * wobble(time, 0.44), 20),
            mouth='gasp',
            brows='worried',
        ),
    )
    figure.walk('run', speed=68, period=1.3, pose=Pose(mouth='gasp', brows='worried'))  # played twice as fast

    winded = Pose(mouth='gasp', brows='worried')
    figure.stand('winded', winded)
    sinking = eased({0: winded, 0.5: KNEELING.but(lean=18, mouth='gasp'), 1.1: KNEELING})
    figure.perform('knee', 5.5, lambda time: alive(sinking(time), time, 1.1), rate=15)
    holding = KNEELING.but(left_arm=(55, 35))
    figure.perform('fret', 3, lambda time: alive(holding.but(nod=10 + 4 * wobble(time, 3)), time, 1.5), rate=15)
    figure.perform(
        'think',
        3,
        lambda time: alive(holding.but(right_arm=HAND_ON_CHIN, nod=-20, lean=-3, mouth='smile', brows='raised'), time),
        rate=15,
    )
    figure.perform(
        'cheer',
        0.8,
        lambda time: Pose(
            left_arm=(14, 20), right_arm=(-132 + 16 * wobble(time, 0.8), -25), nod=-8, mouth='grin', brows='raised'
        ),
    )
    for animation in ('run', 'winded', 'knee', 'fret', 'think', 'cheer'):
        figure.keys(animation, 'cane', picture={0: ''})
    for animation in ('fret', 'think'):
        figure.keys(animation, 'pills', picture={0: 'pills'})
    return figure


def snake():
    green = '#4F9460'
    figure = Puppet(1.1)
    figure.lay('shadow', 'root', disc(-6, 0, 28, INK, 2.6, opacity=0.12))
    figure.limb('tail', 'root', line('M0 0Q-9 0-11-11', green, 3.6) + line('M-10.6-9l-.6-5', GOLD, 3.4), -22, 4)
    figure.lay(
        'coil',
        'root',
        box(-25, -9, 42, 9, green, 4.5)
        + box(-18, -16, 30, 8.4, LEAF, 4.2)
        + ''.join(
            shape(f'M{x} {y}l3-2.6 3 2.6-3 2.6z', GOLD)
            for x, y in ((-19, -4), (-9, -4), (1, -4), (-12, -12), (-2, -12))
        ),
    )
    parent = 'root'
    for i in range(4):
        figure.limb(
            f'neck{i}',
            parent,
            line('M0 0v-9', LEAF, 7) + line('M2.2 0v-9', '#D8E3A0', 2.2),
            *((7, 11) if i == 0 else (0, 9)),
        )
        parent = f'neck{i}'
    skull = (
        shape('M-5 2C-7-7 4-9 13-3Q16 0 12 1z', LEAF)
        + disc(4, -3.6, 2, '#F6C945')
        + disc(4.4, -3.6, 0.7, INK, 1.6)
        + line('M1.4-6.4l5 1', INK, 0.8)
    )
    figure.limb('tongue', parent, line('M0 0h7l3-2M7 0l3 2', BRICK, 0.9), 11, 8)
    figure.limb(
        'head',
        parent,
        {
            'shut': shape('M-4 1H12Q6 6-3 4z', green) + skull,
            'open': (
                shape('M-4 0L10 9Q2 10-4 5z', green)
                + shape('M0 1H11L8 7z', '#8E2F1C')
                + shape('M8 1l1.4 4.4L11 1z', '#FFF')
                + skull
            ),
        },
        0,
        9,
    )

    def frame(bends, head, tongue, tail, jaws='shut'):
        return {
            **{f'neck{i}': {'rotation': bend} for i, bend in enumerate(bends)},
            'head': {'rotation': head, 'picture': jaws},
            'tongue': {'scale': (tongue, 1)},
            'tail': {'rotation': tail},
        }

    def idle(time):
        bends = [rest + 7 * wobble(time - 0.25 * i, 2) for i, rest in enumerate((-14, 34, 6, -34))]
        return frame(bends, -sum(bends), max(0, wobble(time, 0.25)) * (time < 0.75), 10 * wobble(time, 0.25))

    def attack(time):
        back, out = math.sin(math.pi * min(1, time / 0.3)), max(0, min(1, (time - 0.25) / 0.15))
        bends = [
            rest + back * coil + out * (reach - rest)
            for rest, coil, reach in zip((-14, 34, 6, -34), (30, 10, -10, -20), (-62, -10, -10, -8))
        ]
        return frame(bends, -sum(bends), 0, 14 * wobble(time, 0.125), 'open')

    figure.film('idle', 2, idle)
    figure.film('attack', 0.6, attack, rate=40)
    return figure


def blazing_sun(radius):
    figure = Puppet(radius / 40)
    figure.limb(
        'rays', 'root', shape(path(polar(15 * i, 52 if i % 2 else 74) for i in range(24)), '#F9D776', opacity=0.75)
    )
    figure.limb('disc', 'root', disc(0, 0, 48, '#FBE7A0') + disc(0, 0, 40, SUNLIGHT))
    figure.film(
        'blaze', 4, lambda time: {'rays': {'rotation': -7.5 * time, 'scale': 1 + 0.05 * wobble(time, 2)}}, rate=6
    )
    return figure


def open_hand():
    fingers = ''.join(
        line(f'M{x} {y}L{x * 1.5 - 2} {tip}', SKIN, 15)
        + line(f'M{x * 1.25 - 5} {(y + tip) / 2 - 3}h8', '#C8442E', 0.8, opacity=0.3)
        for x, y, tip in ((-21, -36, -76), (-6, -40, -88), (9, -40, -85), (23, -34, -68))
    )
    palm = (
        shape('M-30-42Q0-50 31-38C34-10 28 10 18 22H-18C-30 10-32-14-30-42z', SKIN)
        + line('M-22 4Q-42-6-50-30', SKIN, 17)
        + shape('M31-38C34-10 28 10 18 22H10C22 6 26-14 24-40z', '#C8442E', opacity=0.14)
    )
    pills = ''.join(
        disc(x + 1, y + 2, 8.6, INK, opacity=0.2)
        + disc(x, y, 8.4, colour)
        + line(f'M{x - 5} {y - 2}a5.5 5.5 0 0 1 4-3.6', '#8D8A94' if colour == INK else '#DAD5D0', 1.2)
        for x, y, colour in ((-11, -28, INK), (10, -29, '#FFF'), (-9, -7, '#FFF'), (12, -8, INK))
    )
    figure = Puppet(1.4)
    figure.limb(
        'hand',
        'root',
        box(-18, 10, 36, 30, SKIN)
        + fingers
        + palm
        + pills
        + box(-25, 26, 50, 50, PAPER, 4)
        + shade('M13 26h12v50h-12z'),
    )
    figure.film(
        'hold',
        5,
        lambda time: {'hand': {'rotation': 6 + 2.5 * wobble(time, 5), 'position': (0, 1.5 * wobble(time, 2.5))}},
        rate=8,
    )
    return figure


def close_up():
    """A beam from his hand to a round field, which says that the large hand is his own, seen from near."""
    return (
        group(shape('M126 259L283 135 300 326z', PAPER), opacity=0.45)
        + disc(344, 226, 109, PAPER)
        + disc(344, 226, 105, '#BFDDE0')
    )


def cactus(x, y, size, colour):
    return group(
        line('M0 0V-52M0-18H-10q-5 0-5-5V-36M0-26H10q5 0 5-5V-44', colour, 9)
        + line('M-2.4-2V-52', INK, 2.4, opacity=0.13),
        x,
        y - 3 * size,
        scale=size,
    )


def steppe(seed, horizon):
    chance = random.Random(seed)
    buttes = shape('M0 30L30 24 48-14H92L108 20 190 26 420 24 440-4 452-24H500L520 20 700 26V60H0z', '#E3B49A') + shade(
        'M78-14H92L108 20H84zM486-24H500L520 20H494z'
    )
    return (
        gradient('sky', (0, '#5FB0D0'), (1, '#F4E9C4'))
        + box(0, 0, 700, horizon + 40, 'url(#sky)')
        + group(buttes, 0, horizon - 30)
        + hills([horizon + rise for rise in (4, -4, 6, 0, 5, -3)], '#E6BE7C')
        + cactus(150, horizon + 16, 0.5, '#9DB58A')
        + cactus(470, horizon + 22, 0.8, '#7FA87A')
        + hills([horizon + rise for rise in (34, 28, 38, 30, 36)], SAND)
        + specks(chance, 60, horizon + 44, 318, '#DDAE6C')
        + ''.join(
            tuft(chance.randrange(700), chance.randrange(horizon + 20, horizon + 50), '#B9A355') for _ in range(16)
        )
    )


def files():
    man = physicist()
    walk = Stage(6, 1)
    walk.backdrop(steppe(6, 212) + cactus(38, 280, 1.7, '#4F9460') + rock(76, 286, 1.5) + prop('agave', 520, 312, 1.1))
    walk.figure('sun', blazing_sun(24), 'smallSun', 272, 128, 'blaze')
    walk.figure('physicist', man, 'physicist', START, GROUND, 'standing', flipped=True)
    walk.figure('snake', snake(), 'snake', 108, GROUND + 3, 'idle')
    walk.mark('physicistWhenBitten', BITTEN, GROUND)
    walk.lightnings(BITTEN + 12, 186, 46)

    pills = Stage(6, 2)
    pills.backdrop(steppe(7, 236) + close_up())
    pills.figure('sun', blazing_sun(38), 'sun', 172, 134, 'blaze')
    pills.figure('physicist', man, 'physicist', 84, 304, 'fret')
    pills.figure('hand', open_hand(), 'hand', 340, 258, 'hold')
    card = (
        steppe(6, 196)
        + group(blazing_sun(20).still(), 250, 176)
        + cactus(60, 250, 1.4, '#4F9460')
        + group(snake().still('idle'), 160, 232)
        + group(man.still('walk', 0.1), 350, 282, scale=(-1, 1))
    )
    return walk.files() | pills.files() | preview(6, card, 0, 146)
