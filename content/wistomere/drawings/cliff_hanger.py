"""Puzzle 4. Each group keeps within 280 points of its end of the scene, so only one cliff is ever in sight."""

import math

from acting import HAND_ON_HIP, cheering, flailing, fretting, scratching, waving, wobble
from draw import Person, Pose, group
from draw.person import part
from paper import GOLD, INK, LEAF, PAPER, TEAL, box, gradient, hills, line, prop, shape
from stage import Stage, preview

WIDTH = 1100
DOWN = 36  # the props were drawn this much higher
GROUND = 211 + DOWN
POSTS, ROPE, SAG = (301, WIDTH - 301), 88 + DOWN, 16
HANGS = 135  # from the rope to the basket's bottom
SIZE = 0.88


def rescuer(skin, hair, **more):
    return dict(
        skin=skin,
        shirt='#E2552D',
        trousers='#33364F',
        hair=part('hairFringe', hair),
        hat=part('helmet', '#F6C945'),
        clothes=part('harness'),
        **more,
    )


PARTY = (
    ('rescuer1', 24, rescuer('#F0B98D', '#B8682F', beard=part('beard', '#B8682F'), mouth='grin')),
    ('rescuer2', 66, rescuer('#8D5A3F', '#2A2030')),
    (
        'rescuer3',
        108,
        rescuer('#E2A578', '#4A2F2C') | {'hair': part('hairFringe', '#4A2F2C') + part('moustache', '#4A2F2C')},
    ),
    (
        'toursit-male',
        166,
        dict(
            trousers='#8E7A56',
            hair=part('hairFringe', '#6B4630'),
            hat=part('sunHat', '#D9A441'),
            back=part('rucksack', LEAF),
        ),
    ),
    (
        'toursit-female1',
        210,
        dict(
            skin='#F3C6A0',
            shirt=LEAF,
            hair=part('hairBun', '#B8482A'),
            clothes=part('skirt', LEAF) + part('scarf', PAPER),
        ),
    ),
    (
        'tourist-female2',
        255,
        dict(
            skin='#C98B5E',
            shirt='#8C6BA6',
            trousers='#3D4A6B',
            hair=part('hairBob', '#2A2030'),
            hat=part('woolHat', TEAL),
            clothes=part('skirt', '#8C6BA6'),
            back=part('rucksack', GOLD),
        ),
    ),
)


def climber(look, rescues, turn):
    figure = Person(size=SIZE, shadow=False, **look)
    # The story stands still on half seconds while the player thinks: nobody blinks then.
    figure.stand('standing', Pose(right_arm=HAND_ON_HIP) if rescues and turn != 1 else Pose(), period=3 + turn % 2)
    figure.perform('wave', 0.6 + 0.1 * turn, waving(period=0.6 + 0.1 * turn))
    figure.perform('cheer', 0.55, cheering(12 / SIZE))
    figure.perform('ponder', 2.4, scratching(), rate=15)
    if rescues:
        figure.perform(
            'calm',
            1.2,
            lambda time: Pose(
                lean=-6,
                left_arm=(62 + 10 * wobble(time, 1.2), 40),
                right_arm=(48 + 10 * wobble(time, 1.2), 55),
                mouth='frown',
                brows='worried',
            ),
        )
    else:
        figure.perform('lost', 2 + 0.3 * turn, fretting(period=2 + 0.3 * turn), rate=15)
        figure.perform('panic', 0.35 + 0.07 * turn, flailing(0.35 + 0.07 * turn))
    return figure


def peak(x, top, size, near):
    lit, dark = ('#A0B2CE', '#8A9DC0') if near else ('#B4C1D6', '#A1B0CB')
    return group(
        shape('M-200 240L0 0 200 240z', lit)
        + shape('M0 0L200 240H15L33 108-4.5 65 7.5 32z', dark)
        + shape('M0 0L45 54 24 45 15 63 0 45-19.5 61-24 43-43.5 52z', '#FFFBF0')
        + shape('M0 0L45 54 24 45 15 63 2.7 48.6 7.5 32z', '#D5DDE8'),
        x,
        top,
        scale=size,
    )


def rope_at(x):
    return ROPE + SAG * math.sin(math.pi * (x - POSTS[0]) / (POSTS[1] - POSTS[0]))


def gorge():
    peaks = ''.join(peak(x, top, 0.87, False) for x, top in ((40, 104), (300, 112), (580, 100), (820, 116), (1060, 98)))
    peaks += ''.join(peak(x, top, 1, True) for x, top in ((170, 76), (440, 88), (700, 72), (950, 90)))
    woods = ''.join(
        prop('pine', x, 283 + x * 7 % 9, 0.3 + x % 3 / 14, color='#8FB3AC')
        for x in (428, 442, 458, 473, 610, 623, 638, 654, 668)
    )
    river = shape(
        'M556 273C532 284 576 290 542 302S526 314 530 320H590C570 310 600 300 584 292S550 282 562 272z', '#E4F1EE'
    )
    valley = (
        hills([290, 284, 276, 280, 272, 278, 274, 286, 290], '#A9C4BC', WIDTH)
        + woods
        + river
        + shape('M240 320V300C380 284 450 296 510 320zM860 320V296C740 286 660 296 606 320z', '#7FA8A2')
    )
    cliff = group(
        prop('pine', 4, 212, 2.3, color='#357C68')
        + prop('pine', 46, 212, 1.5, color='#27605C')
        + prop('cliff')
        + prop('post'),
        0,
        DOWN,
    )
    hut = group(
        box(-34, -44, 68, 44, '#9A5B3A')
        + line('M-34-33h68M-34-22h68M-34-11h68', INK, 1, opacity=0.2)
        + shape('M-44-42L0-74 44-42z', '#BA4426')
        + box(-9, -28, 18, 28, '#5E3A34', 2)
        + box(15, -32, 12, 11, GOLD, 1)
        + line('M0-74v-22', '#6B4630', 1.4)
        + shape('M0-96l17 5-17 5z', LEAF),
        950,
        GROUND - 4,
        scale=1.3,
    )
    rope = 'M' + 'L'.join(f'{x} {rope_at(x):.1f}' for x in range(POSTS[0], POSTS[1] + 1, 6))
    return (
        gradient('sky', (0, '#8DB9CF'), (0.6, '#E9E6D6'), (1, '#F8DCC0'))
        + gradient('mist', (0, '#EEF0E6', 0), (1, '#EEF0E6'))
        + box(0, 0, WIDTH, 320, 'url(#sky)')
        + peaks
        + box(0, 150, WIDTH, 122, 'url(#mist)')
        + box(0, 271, WIDTH, 49, '#EEF0E6')
        + ''.join(
            prop('cloud', x, y, size) for x, y, size in ((78, 92, 0.7), (352, 84, 0.5), (590, 90, 0.8), (860, 96, 0.6))
        )
        + valley
        + hut
        + cliff
        + group(cliff, WIDTH, scale=(-1, 1))
        + line(rope, '#6B4630', 2.4)
        + line(rope, '#E9CF9A', 1, stroke_dasharray='2 3')
    )


def files():
    stage = Stage(4, 1, WIDTH, parent='screen')
    landscape = gorge()
    for name, left in (('near', 0), ('far', WIDTH / 2 - 2)):  # in halves, to stay within the size of a texture
        stage.picture(name, landscape, (left, 0, WIDTH / 2 + 2, 320))

    for turn, (name, x, look) in enumerate(PARTY):
        rescues = name.startswith('rescuer')
        figure = climber(look, rescues, turn)
        left, _, width, height = figure.bounds()
        stage.boxed_figure(
            name,
            figure,
            name,
            x,
            GROUND,
            'standing' if rescues else 'lost',
            properties=f'-var 2 staticImagePath puzzles/puzzle4/{name}.png',
        )
        stage.image(name, figure.still('standing'), (0, -height, width, height))
        stage.mark(f'rightCliffCharacter{turn + 1}', 852 + 44 * turn + left, GROUND + 1)

    # The game takes touches on the lower half of the basket's picture, which is the wicker; the rest hangs on it.
    start, end = POSTS[0] + 69, POSTS[1] - 69
    bottom = rope_at(start) + HANGS
    stage.picture(
        'backset',
        prop('basket', start, bottom),
        (start - 46, bottom - 96, 92, 96),
        'basket',
        properties='-var 2 staticImagePath puzzles/puzzle4/basket.png',
    )
    hanger = stage.image('hanger', prop('basketHanger'), (-46, -148, 92, 148))
    stage.nodes.append(f'node -name hanger -newSprite -path {hanger} -setParent backset -anchor 0 0 -zorder -2')
    stage.path('basketRope', [(x, rope_at(x)) for x in range(start, end + 1, (end - start) // 6)])
    return stage.files() | preview(4, stage.still + prop('basketHanger', start, bottom), 0, 146)
