"""What stands at the foot of the pages that follow a story: the ground, and props beside the people of the story."""

import re

from acting import waving, wobble
from cliff_hanger import PARTY, climber
from draw import Person, Pose, Puppet, group, ink_box
from draw.ink import cut
from draw.person import alive, part
from paper import BRICK, GOLD, INK, PAPER, SAND, TEAL, WOOD, arch, box, disc, line, prop, shape
from tricky_king import HELMET, STEEL

GROUNDS = (
    ('#FBE3B2', SAND),
    ('#7A678A', '#6A5873'),
    ('#D9A066', '#B9814F'),
    ('#C9DDB0', '#86B56F'),
    ('#D5E2BE', '#93BB76'),
    (SAND, '#E6BE7C'),
)
RIDGE = 'M0 264C70 260 120 308 236 312S400 264 480 260'  # of the ground, which is 64 high
HILLS = {1: '#FAEAC8', 3: '#EDD6BC', 4: '#E2EDD4', 5: '#E2EBD5', 6: '#F9E5BD'}  # behind the people, as some wear white

# Who and what stands on the pages of a riddle: its name and what it does (nothing for a prop), how far from the nearer
# edge (below 0: from the right one, and facing left there) and how far below the ridge, its size, and whether it is
# turned round or stands behind the ground. The middle is left to the words.
CASTS = {
    (1, 'thinking'): [
        ('city', '', -126, 6, 0.6, 'behind'),
        ('palm', '', -30, 12, 0.8, 'turned'),
        ('horse', 'standing', 46, 5, 0.62, 'turned'),
        ('son', 'puzzled', 92, 6, 0.9),
        ('son', 'puzzled', -78, 8, 0.9),
    ],
    (1, 'answering'): [
        ('city', '', -50, 10, 1, 'behind'),
        ('racer', 'gallop', 62, 5, 0.62),
        ('racer', 'gallop', -84, 4, 0.52, 'turned'),
    ],
    (1, 'waving'): [
        ('palm', '', -10, 10, 0.7, 'turned'),
        ('son', 'delighted', 46, 6, 0.95),
        ('son', 'delighted', -46, 4, 0.9),
    ],
    (2, 'thinking'): [('guard1', 'watch', 30, 21, 0.62), ('guard2', 'watch', -30, 21, 0.62)],
    (2, 'answering'): [('guard1', 'blush', 30, 21, 0.62), ('guard2', 'blush', -30, 21, 0.62)],
    (2, 'waving'): [('guard1', 'wave', 30, 0, 0.62), ('guard2', 'wave', -30, 0, 0.62)],
    (3, 'thinking'): [
        ('guest1', 'worried', 40, 5, 0.64),
        ('guest2', 'worried', 90, 5, 0.64),
        ('glasses', '', -92, 5, 0.8),
        ('guest4', 'worried', -50, 7, 0.64),
    ],
    (3, 'answering'): [('guest4', 'refuse', 52, 5, 0.52), ('bartender', 'plead', -52, 6, 0.52)],
    (3, 'waving'): [
        ('guest1', 'cheer', 40, 5, 0.64),
        ('guest2', 'cheer', 92, 5, 0.64),
        ('guest4', 'cheer', -46, 4, 0.64),
    ],
    (4, 'thinking'): [
        ('pines', '', -20, 6, 1),
        ('rescuer1', 'ponder', 44, 5, 0.95),
        ('toursit-female1', 'lost', 90, 5, 0.95),
        ('tourist-female2', 'ponder', -62, 8, 0.95),
    ],
    (4, 'answering'): [
        ('rescuer1', 'wave', 40, 5, 0.75),
        ('toursit-female1', 'wave', 78, 5, 0.75),
        ('ferry', 'ride', -56, 12, 0.72),
    ],
    (4, 'waving'): [
        ('rescuer1', 'cheer', 44, 5, 0.95),
        ('toursit-female1', 'wave', 90, 5, 0.95),
        ('tourist-female2', 'cheer', -44, 4, 0.95),
    ],
    (5, 'thinking'): [('knight', 'ponder', 66, 5, 0.66), ('king', 'sly', -54, 7, 0.8, 'turned')],
    (5, 'answering'): [
        ('knight', 'gallop', 66, 5, 0.54, 'turned'),
        ('princess', 'weep', -44, 4, 0.95),
        ('king', 'standing', -84, 8, 0.62, 'turned'),
    ],
    (5, 'waving'): [('knight', 'wave', 62, 5, 0.66), ('princess', 'wave', -44, 4, 1.25)],
    (6, 'thinking'): [('agave', '', -24, 8, 1.1), ('physicist', 'think', 52, 5, 0.85), ('snake', 'idle', -78, 6, 0.8)],
    (6, 'answering'): [
        ('physicist', 'think', 40, 5, 0.68),
        ('pills', '', 96, 6, 0.8),
        ('smallSun', 'blaze', -50, -6, 0.62),
    ],
    (6, 'waving'): [('agave', '', -10, 8, 1.1), ('physicist', 'cheer', 50, 5, 0.8), ('snake', 'idle', -50, 3, 0.8)],
}

# They look over the upper edge of the list of facts.
ONLOOKERS = {
    1: [('son', 'puzzled', 0.95), ('son', 'puzzled', 0.95, 'turned')],
    2: [('guard1', 'watch', 0.95), ('guard2', 'watch', 0.95, 'turned')],
    3: [('guest4', 'worried', 0.72), ('guest1', 'worried', 0.72, 'turned')],
    4: [('rescuer1', 'ponder', 1.05), ('toursit-female1', 'lost', 1.05, 'turned')],
    5: [('princess', 'standing', 1.35), ('king', 'sly', 0.8)],
    6: [('snake', 'idle', 0.95), ('physicist', 'standing', 0.78, 'turned')],
}


def ridge_heights(samples=25):
    """At evenly spread places from left to right, in percent of the ground's height."""
    p = [float(number) for number in re.findall(r'[\d.]+', RIDGE)]
    first, second = p[:8], [p[6], p[7], 2 * p[6] - p[4], 2 * p[7] - p[5], *p[8:]]
    line = []
    for curve in (first, second):
        for step in range(101):
            t = step / 100
            weights = ((1 - t) ** 3, 3 * t * (1 - t) ** 2, 3 * t * t * (1 - t), t**3)
            line.append(tuple(sum(w * v for w, v in zip(weights, curve[axis::2])) for axis in (0, 1)))
    places = [480 * i / (samples - 1) for i in range(samples)]
    return [round((320 - min(line, key=lambda point: abs(point[0] - x))[1]) / 0.64) for x in places]


def surroundings(riddle, mood):
    """On both sides, behind the people. The caves are higher where a button would lie on the guards."""
    sides, lift = (1, -1), 21 if mood == 'waving' else 0
    if riddle == 2:
        return [('cave', '', side * 47, 54 - lift, 0.88, 'behind') for side in sides] + [
            ('flame', 'flicker', side * 9, -38 - lift, 1) for side in sides
        ]
    return [(f'hill{riddle}', '', side * 44, 42, 1, 'behind') for side in sides]


def page_file():
    heights = ridge_heights()
    lines = [f'ridge -heights {len(heights)} ' + ' '.join(map(str, heights))]
    for (riddle, mood), cast in CASTS.items():
        for name, act, x, depth, size, *flags in surroundings(riddle, mood) + cast:
            lines.append(
                f'extra -riddle {riddle} -mood {mood} -name {name}'
                + f' -act {act}' * bool(act)
                + f' -at {x} {depth} -scale {size}'
                + ''.join(f' -{flag}' for flag in flags)
            )
    for riddle, pair in ONLOOKERS.items():
        for name, act, size, *flags in pair:
            lines.append(
                f'onlooker -riddle {riddle} -name {name} -act {act} -scale {size}'
                + ''.join(f' -{flag}' for flag in flags)
            )
    return '\n'.join(lines) + '\n'


def guard(number, colour):
    """The two blush by turns: one can't tell which of them lies."""
    figure = Person(
        shirt=colour,
        sleeves=STEEL,
        hair='',
        hat=HELMET,
        beard=part('moustache', '#4A2F2C'),
        mouth='frown',
        mood='angry',
    )
    figure.lay('spear', 'root', line('M26 0V-104', WOOD, 2) + shape('M26-118l4 14h-8z', STEEL))
    figure.lay(
        'blush',
        'face',
        disc(-1.4, -9.6, 5.4, '#E8452F', 4.6, opacity=0.6) + disc(12, -11, 3.4, '#E8452F', 2.4, opacity=0.5),
        shown=False,
    )
    watching = Pose(left_arm=(35, 50))
    period = 5 + 1.5 * number

    def watch(time):
        looks = 2.2 * number < time < 2.2 * number + 1.4
        return alive(
            watching.but(lean=9, nod=-7, glance=1, brows='raised') if looks else watching.but(glance=-0.6), time, period
        )

    figure.perform('watch', period, watch, rate=10)

    def caught(time):
        return (time < 3) == (number == 1)

    figure.perform(
        'blush',
        6,
        lambda time: alive(
            (
                watching.but(nod=12, glance=-1, mouth='frown', brows='worried')
                if caught(time)
                else watching.but(lean=5, glance=1, mouth='grin', brows='raised')
            ),
            time,
            3,
        ),
        rate=10,
    )
    figure.keys('blush', 'blush', picture={0: 'blush', 3: ''} if number == 1 else {0: '', 3: 'blush', 6: ''})
    figure.perform(
        'wave',
        0.8,
        lambda time: waving(period=0.8)(time).but(
            left_arm=watching.left_arm, right_arm=(-130 + 20 * wobble(time, 0.8), -25)
        ),
    )
    return figure


def cave():
    gate = (
        arch(98, 292, 78, 96, '#6A5873')
        + arch(98, 292, 62, 87, WOOD)
        + ''.join(line(f'M{98 + x} {216 + abs(x) // 2}V292', INK, 1, opacity=0.3) for x in (-16, 0, 16))
        + box(67, 244, 62, 4, INK, opacity=0.5)
    )
    return group(
        shape(
            'M0 118C22 110 30 128 52 122S92 108 112 134C128 152 136 170 138 196C142 236 150 262 170 310V360H0Z',
            '#45354F',
        )
        + shape('M0 140C20 134 36 150 58 146S96 140 108 160C120 190 126 240 140 310V360H0Z', '#56445F')
        + gate
        + disc(117, 258, 3, GOLD)
        + line('M16 190v18', WOOD, 3),
        scale=0.64,
    )


def flame():
    figure = Puppet(0.64)
    figure.limb('glow', 'root', disc(0, -8, 34, GOLD, opacity=0.1) + disc(0, -8, 20, GOLD, opacity=0.16))
    figure.limb(
        'fire',
        'root',
        shape('M0-20C8-10 7-1 0 0C-7-1-7-9 0-20z', '#F6C945') + shape('M0-10C4-5 3 0 0 0S-4-5 0-10z', BRICK),
    )
    figure.film(
        'flicker',
        1.2,
        lambda time: {
            'glow': {'scale': 1 + 0.06 * wobble(time, 0.6)},
            'fire': {
                'scale': (1 + 0.08 * wobble(time, 0.3), 1 + 0.14 * wobble(time, 0.4)),
                'rotation': 5 * wobble(time, 1.2),
            },
        },
        rate=12,
    )
    return figure


def ferry():
    """The male tourist and a rescuer, on their way across."""

    def passenger(name, x):
        turn, look = next((turn, look) for turn, (other, _, look) in enumerate(PARTY) if other == name)
        return group(climber(look, name.startswith('rescuer'), turn).still('wave', 0.2), x, 8)

    figure = Puppet(0.8)
    figure.limb(
        'basket',
        'root',
        group(
            prop('basketHanger') + passenger('toursit-male', -15) + passenger('rescuer2', 14) + prop('basket'), 0, 97
        ),
        0,
        97,
    )
    figure.film('ride', 3, lambda time: {'basket': {'rotation': 4 * wobble(time, 3)}}, rate=12)
    return figure


def files():
    props = {
        'city': group(prop('city'), scale=0.8),
        'palm': prop('palm'),
        'cave': cave(),
        'pines': prop('pine', 0, 0, 1.5, color='#357C68') + prop('pine', 24, 2, 1.1, color='#27605C'),
        'glasses': prop('glassEmpty', 0, 0, 1.2) + prop('glassFull', 22, 2, 1.2),
        'agave': prop('agave'),
        'pills': disc(0, 0, 34, '#FFE9A8', 9, opacity=0.8)
        + ''.join(
            disc(x, -3, 4.4, INK)
            + disc(x, -3, 4, colour)
            + line(f'M{x - 2} -5a3 3 0 0 1 2-1', PAPER if colour == INK else SAND, 0.8)
            for x, colour in ((-18, INK), (-6, '#FFF'), (6, INK), (18, '#FFF'))
        ),
    }
    for riddle, colour in HILLS.items():
        props[f'hill{riddle}'] = shape('M-78 0C-78-90-44-138 0-138S78-90 78 0z', colour)
    made = {
        f'normal/pages/{name}.png': cut(drawing, ink_box(drawing, (-200, -200, 400, 600)))
        for name, drawing in props.items()
    }
    for number, (far, near) in enumerate(GROUNDS, 1):
        ground = shape(f'{RIDGE}V320H0Z', far) + shape('M0 280C80 276 130 314 240 316S420 280 480 276V320H0Z', near)
        made[f'normal/pages/ground{number}.png'] = cut(ground, (0, 256, 480, 64))
    made['normal/definitions/pages.txt'] = page_file()
    made['normal/pages/edge.png'] = cut(
        shape('M40 0H68L32 320H4Z', '#000', opacity=0.1)
        + shape('M22 0H68L32 320H-14Z', '#000', opacity=0.06)
        + shape('M80 0C74 110 62 220 44 320L22 320C42 220 58 110 60 0Z', '#EDE6D6')
        + line('M60 0C58 110 42 220 22 320M80 0C74 110 62 220 44 320', '#B7A98C', 1.2),
        (0, 0, 80, 320),
    )
    for name, figure in {
        'guard1': guard(1, BRICK),
        'guard2': guard(2, TEAL),
        'flame': flame(),
        'ferry': ferry(),
    }.items():
        made |= figure.files(f'normal/skeletons/{name}')
    return made
