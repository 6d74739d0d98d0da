"""Puzzle 1. The sons are twins and so are their horses, so that nothing but the hint's colours betrays the swap."""

import random

import horse
from acting import HAND_ON_CHIN, HAND_ON_HIP, scratching, talking, wobble
from draw import Person, Pose, group, svg
from draw.person import alive, part, reach
from paper import (
    BRICK,
    GOLD,
    INK,
    PAPER,
    SAND,
    TEAL,
    WOOD,
    box,
    disc,
    gradient,
    hills,
    line,
    prop,
    shade,
    shape,
    specks,
    sun,
)
from stage import Stage, preview

SON = dict(
    skin='#C98B5E',
    shirt=TEAL,
    trousers='#8E5A3C',
    hair='',
    hat=part('headCloth'),
    beard=part('beard', '#3E2A35'),
    mouth='grin',
)
ROAD = '#FBE3B2'
FAR_LANE = 0.7  # the size of who walks there
LONG_BEARD = shape('M-8-14C-6-8-3-6.6 1-7.6C4-9.6 9-9.4 13.4-8C15 2 11 12 6 20C-2 13-9 0-9-13z', '#F2EEE8')


def turban(colour):
    return (
        shape('M-14-17C-20-30-10-42 1-42C13-42 20-32 15-21Q2-26-14-17z', colour)
        + line('M-14-24Q0-26 12-36M-11-34Q2-32 14-24', INK, 1, opacity=0.18)
        + disc(9, -28, 2.4, GOLD)
    )


def son():
    figure = Person(clothes=part('robe', TEAL) + part('sash', GOLD), **SON)
    figure.lay('head_band', 'head', part('head_band'))
    figure.stand('standing')
    figure.perform('puzzled', 2.4, scratching())
    figure.perform(
        'delighted',
        1,
        lambda time: Pose(
            shift=(0, 5 * abs(wobble(time, 1))), left_arm=(140, 20), right_arm=(-130, -25), nod=-6, brows='raised'
        ),
    )
    figure.walk('walk', speed=20, period=1.8, pose=Pose(nod=-3))
    figure.walk('dawdle', speed=250 / 15 / 0.9 / FAR_LANE, period=1.4, pose=Pose(nod=-5, right_arm=(-22, -12)))
    return figure


def mount():
    figure = horse.horse()
    figure.film('standing', 4, lambda time: horse.resting(time / 4), rate=12)
    figure.film('grazing', 5, lambda time: horse.resting(time / 5, neck=30), rate=12)
    for name, speed, period, neck in (('walk', 10, 2.8, 10), ('dawdle', 200 / 15 / FAR_LANE, 1.9, 28)):
        figure.film(name, period, lambda time: horse.walking(time / period, speed * period, neck), rate=14)
    return figure


def racer():
    figure = horse.rider(clothes=part('sash', GOLD), mood='angry', **SON | {'trousers': TEAL})
    figure.lay('head_band', 'head', part('head_band'))
    horse.gallop(figure, 0.66)
    return figure


def father():
    figure = Person(
        skin='#C98B5E',
        shirt='#8C4A6B',
        trousers='#5B3B57',
        hair='',
        hat=turban(PAPER),
        beard=part('beard', '#DAD5D0'),
        clothes=part('robe', '#8C4A6B') + part('sash', GOLD),
        size=1.15,
    )
    proud = Pose(right_arm=HAND_ON_HIP, lean=-2)
    figure.walk('walk', speed=110, period=0.6)
    figure.stand('standing', proud)
    figure.perform('talk', 2.4, talking(proud, 'smile'))
    figure.perform(
        'decree',
        1.8,
        lambda time: talking(proud, 'smile', 1.8)(time).but(
            left_arm=(88, 70 + 10 * wobble(time, 0.6)), right_arm=HAND_ON_HIP, brows='raised'
        ),
    )
    return figure


def wise_man():
    figure = Person(
        skin='#B87A50',
        shirt=PAPER,
        trousers='#D9C7A3',
        hair='',
        hat=turban('#5BA077'),
        beard=LONG_BEARD,
        clothes=part('robe', PAPER) + part('sash', BRICK),
        size=1.1,
    )
    figure.lay('staff', 'root', line('M25 0L27-78q1-9 8-8t3 8', WOOD, 2.6))
    leaning = Pose(lean=6, left_arm=reach('left', 23, 24))

    def advise(time):
        speaks = 1 < time < 2.6
        return alive(
            leaning.but(
                right_arm=(30, 105 + 8 * wobble(time, 0.8)) if speaks else HAND_ON_CHIN,
                brows='raised' if speaks else 'calm',
                mouth='gasp' if speaks and int(time / 0.4) % 2 else 'smile',
            ),
            time,
            2.5,
        )

    figure.perform('advise', 5, advise, rate=10)
    return figure


def desert(seed, sky, sun_at, city=''):
    chance = random.Random(seed)
    mesas = shape(
        (
            'M150 184L186 146 214 143 226 154 250 152 268 168 330 166 352 136 392 133 404 146 430 146 452 164 520 160'
            ' 548 140 590 138 612 162 700 158V200H150z'
        ),
        '#E8BBA0',
    ) + shape('M214 143L226 154 222 184H200zM392 133L404 146 410 184H380zM590 138L612 162 606 184H578z', '#DDA794')
    ripples = ''.join(
        line(f'M{chance.randrange(680)} {chance.randrange(196, 226)}q11-3 22 0', '#E3A96A', 1) for _ in range(12)
    )
    return (
        gradient('sky', *zip((0, 0.55, 1), sky))
        + box(0, 0, 700, 200, 'url(#sky)')
        + sun(*sun_at)
        + group(mesas, chance.randrange(-20, 60))
        + city
        + hills([166, 163, 180, 170, 176, 166, 174], '#EFB878')
        + hills([190, 184, 192, 196, 186, 192], SAND)
        + ripples
        + hills([232, 226, 236, 228, 234], ROAD)
        + specks(chance, 50, 240, 304, '#E3B57A')
        + hills([304, 308, 315, 309, 312, 306], '#DE9655')
    )


def foreground(*places):
    return ''.join(prop('agave', x, 320, size) for x, size in places)


def clouds(stage, left, right):
    stage.picture('cloudLeft', prop('cloud', left, 104))
    stage.picture('cloudRight', prop('cloud', right, 84, (-0.7, 0.7)))


def tent(x, y):
    """Its door is at the side: behind a son's head it would look like a part of his beard."""
    stripes = ''.join(shape(f'M{i * 5} -92L{i * 26 - 6.5} -44h13z', PAPER) for i in range(-3, 4))
    scallops = ''.join(disc(i * 13, -44, 6.5, BRICK if i % 2 else PAPER, 5) for i in range(-6, 7))
    return group(
        shape('M-80-46H80L88 0H-88z', '#A8CCC0')
        + shade('M-80-46H-52L-56 0H-88z')
        + shape('M56-46Q52-14 36 0H76Q60-14 56-46z', '#5E3A34')
        + shape('M-16-92H16L85-44H-85z', BRICK)
        + stripes
        + scallops
        + line('M0-92v-16', WOOD, 1.6)
        + shape('M0-108l15 4-15 4z', TEAL),
        x,
        y,
    )


def treasure(x, y):
    coins = ''.join(
        disc(dx, dy, 3.2, '#F6C945', 2.4)
        for dx, dy in ((-10, -21), (-3, -24), (4, -22), (10, -20), (0, -20), (22, -2), (27, -1), (-22, -1))
    )
    return group(
        disc(0, 0, 26, INK, 3, opacity=0.12)
        + box(-17, -38, 34, 19, '#6B4630', 7)
        + box(-13, -34, 26, 15, BRICK, 5)
        + disc(0, -18, 15, GOLD, 7)
        + coins
        + box(-18, -18, 36, 18, WOOD, 2)
        + box(-12, -18, 3, 18, GOLD)
        + box(9, -18, 3, 18, GOLD)
        + disc(0, -12, 2.6, GOLD),
        x,
        y,
    )


def dust(x, y):
    return ''.join(
        disc(x + dx, y + dy, radius, PAPER, opacity=0.6)
        for dx, dy, radius in ((0, -6, 7), (-11, -9, 9), (-23, -7, 6), (-33, -12, 4))
    )


DAY = ('#8EC5C0', '#F4E3BB', '#F9CE93')


def files():
    twin, steed = son(), mount()

    home = Stage(1, 1)
    home.backdrop(
        desert(1, DAY, (150, 122, 26), prop('city', 40, 166, 0.5))
        + prop('palm', 530, 216)
        + prop('palm', 566, 214, (-0.7, 0.7))
        + tent(392, 202)
        + foreground((470, 1.1), (16, 1))
    )
    clouds(home, 330, 520)
    home.figure('horse2', steed, 'horse', 268, 214, 'grazing', 0.62, flipped=True)
    home.figure('horse1', steed, 'horse', 178, 220, 'standing', 0.66, flipped=True)
    home.picture('treasure', treasure(236, 298))
    home.figure('arabSon2', twin, 'son', 396, 280, 'standing', 1.05, flipped=True)
    home.figure('arabSon1', twin, 'son', 342, 288, 'standing', 1.08, flipped=True, properties='-animationSpeed 0.9')
    home.figure('arabDad', father(), 'father', 92, 294, 'walk')

    road = Stage(1, 2)
    road.backdrop(
        desert(2, DAY, (196, 118), prop('city', 368, 168))
        + prop('palm', 534, 196, (-0.6, 0.6))
        + prop('palm', 510, 198, 0.8)
        + foreground((30, 1), (446, 0.9), (424, 0.6))
    )
    clouds(road, 240, 470)
    road.figure('horse2', steed, 'horse', 110, 202, 'dawdle', FAR_LANE)
    road.figure('arabSon2', twin, 'son', 178, 204, 'dawdle', FAR_LANE)
    road.figure('horse1', steed, 'horse', 14, 308, 'walk')
    road.figure('arabSon1', twin, 'son', 112, 308, 'walk')

    oasis = Stage(1, 3)
    pond = disc(70, 236, 86, '#6FA7A0', 13) + disc(62, 234, 56, '#A8D2C8', 6) + prop('agave', 150, 240, 0.7)
    oasis.backdrop(
        desert(3, ('#B48FB0', '#F6C9A0', '#F2A877'), (210, 150, 28))
        + prop('palm', 22, 226)
        + prop('palm', 62, 222, (-0.75, 0.75))
        + pond
        + foreground((480, 1.1), (200, 0.7))
    )
    oasis.figure('horse2', steed, 'horse', 430, 222, 'grazing', 0.66, flipped=True)
    oasis.figure('horse1', steed, 'horse', 342, 216, 'standing', 0.62, flipped=True)
    oasis.figure('wiseMan', wise_man(), 'wiseMan', 118, 296, 'advise')
    oasis.figure('arabSon2', twin, 'son', 276, 294, 'puzzled', 1.05, flipped=True)
    oasis.figure('arabSon1', twin, 'son', 218, 300, 'puzzled', 1.08, flipped=True, properties='-animationSpeed 0.9')
    oasis.thinking_bubble('speechBubble', 148, 176)

    race = Stage(1, 4)
    race.backdrop(
        desert(4, DAY, (380, 116), prop('city', 84, 172, 1.5))
        + prop('palm', 540, 196, 0.8)
        + foreground((30, 1), (446, 0.9))
    )
    galloper = racer()
    galloper.limb('dust', 'root', dust(0, 0), -52, 0)
    galloper.keys(
        'gallop',
        'dust',
        position={0: (10, 0), 0.66: (-26, 3)},
        scale={0: 0.5, 0.66: 1.3},
        colour={0: '#FFF0', 0.15: '#FFF', 0.66: '#FFF0'},
    )
    race.figure('horse2', galloper, 'racer', 430, 206, 'gallop', 0.62, flipped=True)
    race.figure('horse1', galloper, 'racer', 590, 308, 'gallop', 0.92, flipped=True)

    return (
        home.files()
        | road.files()
        | oasis.files()
        | race.files()
        | preview(1, home.still, 0, 128, 620)
        | {
            'normal/promo.png': svg(600, 400, home.still, (0, 0, 480, 320)),
            'icon.png': svg(
                128,
                128,
                box(0, 0, 64, 64, TEAL, 14)
                + disc(32, 32, 26, SAND)
                + group(
                    part('head', '#F0B98D')
                    + part('hairShort', '#6B4630')
                    + group(part('eye'), 2.2, -16)
                    + group(part('eye'), 10.2, -16)
                    + group(part('smile'), 5, -6.2),
                    25,
                    51,
                    scale=1.1,
                )
                + line('M44 17c0-8 12-8 12-1c0 5-6 4-6 10', PAPER, 6.5)
                + line('M44 17c0-8 12-8 12-1c0 5-6 4-6 10', BRICK, 3.4)
                + disc(50, 33, 3.6, PAPER)
                + disc(50, 33, 2.1, BRICK),
                (0, 0, 64, 64),
            ),
        }
    )
