"""Puzzle 3. The levels of the two bottles are the only clue, so there are no other bottles."""

from acting import HAND_ON_HEART, cheering, fretting, talking, wobble
from draw import Person, Pose, group
from draw.person import alive, part, reach
from paper import BRICK, GOLD, INK, PAPER, SUNLIGHT, TEAL, arch, box, disc, gradient, line, prop, shape
from stage import Stage, preview

FLOOR, COUNTER = 306, 222  # where guests and glasses stand
LEFT, RIGHT = -280, 700  # of the room
SIZE = 1.32
GUESTS = (  # the first stands furthest in; the last keeps more distance
    (286, dict(shirt='#C9502F', trousers='#4B5560')),
    (
        218,
        dict(
            skin='#E2A578',
            shirt='#8C6BA6',
            trousers=INK,
            shoes=BRICK,
            hair=part('hairBun', '#DAD5D0'),
            clothes=part('skirt', '#8C6BA6') + part('sash', '#F4E3BB'),
        ),
    ),
    (
        150,
        dict(
            skin='#8D5A3F',
            shirt='#F4E3BB',
            trousers='#3D4A6B',
            hair=part('hairCurls', '#2A2030'),
            clothes=part('scarf', BRICK),
        ),
    ),
    (
        48,
        dict(
            skin='#F3C6A0',
            shirt=GOLD,
            trousers='#5B3B57',
            hair=part('hairBob', '#B8482A'),
            clothes=part('skirt', GOLD) + part('scarf', TEAL),
        ),
    ),
)
BOTTLES = (
    ('M-3.4-50h6.8v11C10-37 12-34 12-29V-3Q12 0 9 0H-9Q-12 0-12-3V-29C-12-34-10-37-3.4-39z', BRICK, 'M-8.4-30V-8', 379),
    (
        'M-3-50h6v13C11-34 13-24 13-16C13-7 11 0 7 0H-7C-11 0-13-7-13-16C-13-24-11-34-3-37z',
        TEAL,
        'M-8.6-24Q-10.6-17-9-10',
        410,
    ),
)
LEVELS = {'Full': 35, 'Medium': 22, 'Low': 9}
# It stands upright in a hand that is held out.
VIAL = group(
    shape('M-1.6-13h3.2v5C7-6 6 2 0 2S-7-6-1.6-8z', '#EAF3E6')
    + shape('M-4.2-4H4.2C5 0 2 1.2 0 1.2S-5 0-4.2-4z', '#3FBF6B')
    + box(-2, -15, 4, 3, '#9A5B3A', 1),
    2,
    6,
    90,
    1.15,
)


def guest(look):
    figure = Person(size=SIZE, turns=True, **look)
    figure.lay('vial', 'rightHand', VIAL, shown=False)
    figure.limb(
        'halo',
        'root',
        f'<ellipse rx="11" ry="3.2" fill="none" stroke="{GOLD}" stroke-width="2"/>',
        -38,
        30,
        shown=False,
    )
    figure.walk('walk', speed=288, period=0.5, pose=Pose(mouth='grin'))
    figure.stand('standing')
    figure.perform('worried', 3, fretting(), rate=15)
    figure.perform('cheer', 0.7, cheering(6, 0.7))
    figure.perform(
        'refuse',
        2,
        lambda time: Pose(
            left_arm=(70 + 6 * wobble(time, 1), 62),
            right_arm=HAND_ON_HEART,
            lean=-5,
            glance=wobble(time, 1),
            nod=-3,
            mouth='smile',
            brows='raised',
        ),
    )

    afraid = Pose(right_arm=(30, 62), mouth='frown', brows='worried')
    sip = afraid.but(right_arm=(88, 92), nod=-16, lean=-5, eyes=0.15, mouth='gasp')
    drinking = {
        0: afraid,
        0.5: afraid.but(nod=8),
        1: sip,
        1.5: sip.but(nod=-22),
        1.9: Pose(right_arm=HAND_ON_HEART, mouth='frown', brows='raised'),
    }
    glad = Pose(right_arm=(-135, -25), left_arm=(135, 25), mouth='grin', brows='raised', nod=-6)
    figure.act(
        'survive',
        drinking
        | {2.2: drinking[1.9].but(hips=(0, -4)), 2.5: glad.but(shift=(0, 7)), 2.8: glad, 3.4: Pose(mouth='grin')},
    )
    choking = Pose(
        right_arm=reach('right', 5, 30),
        left_arm=reach('left', 8, 29),
        mouth='gasp',
        brows='worried',
        lean=-9,
        nod=-10,
        hips=(2, -3),
    )
    fallen = Pose(
        hips=(9, -35),
        lean=-87,
        nod=-4,
        right_foot=(30, 0, 20),
        left_foot=(22, 0, 0),
        right_arm=(6, 25),
        left_arm=(20, 40),
        eyes=0.1,
        mouth='frown',
    )
    figure.act(
        'die',
        drinking
        | {
            2.1: choking,
            2.4: choking.but(hips=(8, -16), lean=-28, right_foot=(14, 0, 0)),
            2.75: fallen,
            2.9: fallen.but(lean=-81),
            3.05: fallen,
            4.2: fallen,
        },
    )
    figure.keys(
        'die',
        'halo',
        picture={0: '', 3.1: 'halo'},
        position={3.1: (0, 0), 4.2: (0, 16)},
        colour={3.1: '#FFF0', 3.6: '#FFF'},
    )
    figure.act(
        'hesitate',
        {
            0: afraid,
            0.8: afraid.but(nod=12),
            1.4: afraid.but(nod=12),
            1.8: afraid.but(front=True, left_arm=(40, 70)),
            2.2: afraid.but(front=True, left_arm=(40, 80)),
        },
    )
    for animation, until in (('survive', 1.7), ('die', 1.7), ('hesitate', 2.2)):
        figure.keys(animation, 'vial', picture={0: 'vial', until: 'vial' if animation == 'hesitate' else ''})
    return figure


def bartender():
    figure = Person(
        skin='#EDB088',
        shirt=PAPER,
        hair=part('hairFringe', '#4A2F2C'),
        hat=part('moustache', '#4A2F2C'),
        clothes=part('waistcoat', INK),
        size=1.42,
        shadow=False,
    )
    figure.lay('cloth', 'rightHand', shape('M-5 2h10l2 12-7-2-6 3z', '#6FA7A0'), shown=False)
    figure.lay('vial', 'rightHand', VIAL, shown=False)
    figure.perform(
        'standing',
        3,
        lambda time: alive(
            Pose(
                right_arm=reach('right', 13 + 3 * wobble(time, 1), 13 + 2 * wobble(time + 0.25, 1)),
                left_arm=reach('left', 16, 12),
            ),
            time,
        ),
    )
    figure.keys('standing', 'cloth', picture={0: 'cloth'})
    upset = Pose(mouth='gasp', brows='worried')
    figure.stand('alarmed', upset.but(right_arm=reach('right', 4, 32), left_arm=reach('left', 14, 33)))
    figure.walk('walk', speed=170, period=0.5, pose=upset)
    figure.perform('talk', 2.4, talking(upset, 'frown'))
    figure.perform('plead', 2.4, lambda time: upset.but(right_arm=(62 + 5 * wobble(time, 1.2), 28), lean=7))
    figure.keys('plead', 'vial', picture={0: 'vial'})
    figure.act(
        'offer',
        {
            0: upset.but(right_arm=(55, 35), lean=6),
            0.6: upset.but(right_arm=(65, 25), lean=9),
            1.2: upset.but(right_arm=HAND_ON_HEART, mouth='frown'),
        },
    )
    figure.keys('offer', 'vial', picture={0: 'vial', 0.7: ''})
    return figure


def room():
    width = RIGHT - LEFT
    paper = ''.join(
        box(x, 0, 12, 210, '#3B7773')
        + ''.join(
            shape(f'M{x + 20} {y}l1.8 2.6-1.8 2.6-1.8-2.6z', '#5C9486') for y in range(25 + x // 28 % 2 * 13, 195, 26)
        )
        for x in range(LEFT, RIGHT, 28)
    )
    boards = ''.join(
        line(
            f'M{LEFT} {y}H{RIGHT}' + ''.join(f'M{x} {y}l-3 11' for x in range(LEFT + y * 37 % 90, RIGHT, 90)),
            '#9C6840',
            1,
        )
        for y in (290, 300, 311)
    )
    doorway = (
        arch(-128, 290, 104, 172, '#4A2F2C')
        + arch(-128, 290, 88, 164, '#2B3558')
        + shape('M-172 290V236l14-10 14 10v-22h22v28l18-14 20 14v48z', '#1F2642')
        + box(-136, 226, 4, 6, GOLD)
        + disc(-108, 166, 9, SUNLIGHT)
        + disc(-112, 163, 8, '#2B3558')
        + shape('M-82 168l34-10V298L-82 290z', '#9A5B3A')
        + shape('M-76 178l22-7v48l-22 2zM-76 232l22 0v52l-22-4z', '#86492F')
        + disc(-53, 226, 2.4, GOLD)
        + disc(-128, 304, 52, BRICK, 7)
    )
    light = gradient('lampLight', (0, '#FFE9A8', 0.5), (1, '#FFE9A8', 0))
    return (
        light
        + box(LEFT, 0, width, 320, '#356E6B')
        + paper
        + box(LEFT, 198, width, 92, '#5E3A34')
        + box(LEFT, 195, width, 5, '#7E4F3E')
        + box(LEFT, 290, width, 30, '#B9814F')
        + boards
        + doorway
        + prop('window', 0, 14)
        + prop('painting', 118, 128)
        + prop('shelf', 4, -4)
        + prop('painting', 676, 140)
        + ''.join(prop('lamp', x, 76) for x in (166, 394, 624))
    )


def counter():
    panels = ''.join(
        box(x, 241, 58, 40, '#86492F', 3) + box(x + 3, 244, 52, 34, '#A46541', 2) for x in range(24, RIGHT, 68)
    )
    return (
        box(14, 230, 690, 66, '#9A5B3A')
        + panels
        + box(14, 288, 690, 8, '#5E3A34')
        + box(14, 230, 690, 6, INK, opacity=0.2)
        + box(6, 221, 700, 10, '#D9A066', 4)
        + box(10, 221, 700, 3, '#F0C48A', 1.5)
    )


def curtain():
    """The way to the back room. The bartender waits behind it until he storms in, on screens of every shape."""
    left, width = 444, 126
    folds = ''.join(
        shape(f'M{x} 112q-3 50-1 109h7q-4-60-1-109z', INK, opacity=0.15)
        for x in range(left + 12, left + width - 10, 16)
    )
    return (
        box(left, 104, width, 117, '#4A2F2C')
        + box(left + 5, 110, width - 10, 111, '#9E3B2A')
        + folds
        + line(f'M{left + width / 2} 112V220', INK, 1.4, opacity=0.4)
        + box(left + 5, 206, width - 10, 3, GOLD)
        + box(left - 3, 100, width + 6, 9, '#7E4F3E', 2)
    )


def bottle(number, level):
    outline, cap, gleam, x = BOTTLES[number - 1]
    name = f'inside{number}'
    marks = ''.join(line(f'M5 {-mark}h5', INK, 0.8, opacity=0.45) for mark in (22, 9))
    return group(
        f'<clipPath id="{name}"><path d="{outline}" transform="translate(0 -1.6) scale(.86 .97)"/></clipPath>'
        + shape(outline, '#EAF3E6')
        + f'<g clip-path="url(#{name})">{box(-14, -level, 28, level, "#D06F1E")}'
        + f'{box(-14, -level, 28, 1.6, "#F4B860")}</g>'
        + marks
        + box(-4.2, -56, 8.4, 8, cap, 1.6)
        + line(gleam, '#FFF', 1.6, opacity=0.8)
        + box(-3.6, -45, 7.2, 3, GOLD),
        x,
        COUNTER,
        scale=1.15,
    )


def files():
    bar = Stage(3, 1)
    bar.picture('bg', room(), (LEFT, 0, RIGHT - LEFT, 320))
    bar.figure('bartender', bartender(), 'bartender', 330, 278, 'standing', flipped=True)
    bar.picture('curtain', curtain())
    bar.picture('counter', counter(), (4, 220, 696, 78))
    for number in (1, 2):
        frame = (BOTTLES[number - 1][3] - 17, COUNTER - 66, 34, 67)
        bar.picture(f'bottle{number}', bottle(number, LEVELS['Full']), frame, f'bottleFull{number}')
        for name, level in LEVELS.items():
            bar.image(f'bottle{name}{number}', bottle(number, level), frame)
    for number, (x, _) in enumerate(GUESTS, 1):
        bar.picture(
            f'glass{number}',
            prop('glassFull', x + 34, COUNTER),
            (x + 26, COUNTER - 17, 16, 17),
            'glassFull',
            hidden=True,
        )
    for name in ('glassFull', 'glassEmpty'):
        bar.image(name, prop(name), (-8, -17, 16, 17))
    crowd = ''
    for number, (x, look) in enumerate(GUESTS, 1):
        figure = guest(look)
        bar.figure(f'guest{number}', figure, f'guest{number}', x, FLOOR + 2 * (number == 3), 'walk', hidden=True)
        crowd += group(figure.still('worried'), x, FLOOR)
    # The guests come from behind this end of the wall.
    bar.picture(
        'door',
        box(LEFT, 0, 116, 320, '#2B5957')
        + box(LEFT, 198, 116, 122, '#4A2F2C')
        + box(-170, 0, 10, 320, '#7E4F3E')
        + box(-163, 0, 3, 320, '#9A5B3A')
        + shape('M-216 286h28l-4 26h-20z', '#F4E3BB')
        + prop('agave', -202, 288, 1.7),
        (LEFT, 0, 121, 320),
    )
    bar.thinking_bubble('speechBubble1', 296, 142, flipped=True)
    return bar.files() | preview(3, bar.still + crowd, 0, 136)
