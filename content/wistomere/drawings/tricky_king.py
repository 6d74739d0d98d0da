"""Puzzle 5: the castle's yard."""

import random

import horse
from acting import HAND_ON_CHIN, HAND_ON_HIP, talking, waving, wobble
from draw import Person, Pose, group, polar
from draw.person import alive, part, reach
from paper import (
    BRICK,
    FAR_BLUE,
    GOLD,
    INK,
    LEAF,
    PAPER,
    TEAL,
    WOOD,
    arch,
    box,
    disc,
    gradient,
    hills,
    line,
    prop,
    shade,
    shape,
    specks,
    tuft,
)
from stage import Stage, preview

STEEL = '#B9C2CE'
HELMET = (
    shape('M-15-4C-19-20-14-35 1-35C11-35 16-29 15.6-22Q4-25-4-22C-7-16-7-9-4-2Q-10-1-15-4z', STEEL)
    + shade('M-15-4C-19-20-14-33-3-34.6C-10-26-11-14-9-2z')
    + shape('M-7-24Q6-35 19-29L17-23Q6-27-5-20z', '#8D96A0')
    + disc(-6, -22, 2, GOLD)
)
CROWN = (
    shape('M-12-25L-15-42-7-34-1-45 5-35 14-43 13-26Q0-29-12-25z', '#F6C945')
    + shade('M-12-25L-15-42-7-34-6-26.6z')
    + disc(0, -32, 1.9, BRICK)
    + disc(8, -31, 1.4, TEAL)
)
ERMINE = shape('M-11-28Q0-35 11-28L12-21Q0-16-12-21z', PAPER) + ''.join(
    disc(x, y, 0.7, INK, 1.3) for x, y in ((-6, -24), (1, -22), (8, -24))
)
BALCONY = (384, 202)
WALL_FOOT = 252


def plume(colour):
    return shape('M0-34C-2-48-20-50-27-36C-19-40-14-37-10-31z', colour)


def armour(colour, **look):
    crest = shape('M-1-22h10v7q0 6-5 8q-5-2-5-8z', PAPER) + disc(4, -16, 2, colour)
    return (
        dict(
            shirt=colour,
            sleeves=STEEL,
            trousers='#8D96A0',
            shoes='#4B5560',
            hair='',
            hat=plume(colour) + HELMET,
            clothes=crest + box(-10.5, -3, 21, 3.4, '#4A2F2C'),
        )
        | look
    )


def king():
    figure = Person(
        shirt=BRICK,
        trousers='#5B3B57',
        hair=part('hairFringe', '#DAD5D0'),
        hat=CROWN,
        beard=part('beard', '#DAD5D0'),
        clothes=part('robe', BRICK) + part('sash', GOLD) + ERMINE,
        back=shape('M-7-29C-18-14-24 14-28 39Q-14 43 0 39z', '#8E2F1C') + line('M-27 39Q-14 43-2 39', PAPER, 3),
        size=1.12,
    )
    stately = Pose(right_arm=HAND_ON_HIP, lean=-3)
    figure.stand('standing', stately)
    figure.perform('talk', 2.4, talking(stately, 'smile'))
    figure.perform('wave', 0.9, waving(stately, 0.9))
    figure.perform(
        'sly',
        2.4,
        lambda time: alive(
            stately.but(
                left_arm=(75, 80 + 8 * wobble(time, 0.8)), right_arm=HAND_ON_CHIN, brows='angry', mouth='grin', eyes=0.7
            ),
            time,
            2.4,
        ),
    )
    figure.perform(
        'gloat',
        0.8,
        lambda time: Pose(
            right_arm=reach('right', 7, 6),
            left_arm=reach('left', 13, 7),
            lean=-8 + 2 * wobble(time, 0.4),
            nod=-10,
            hips=(0, -1 + wobble(time, 0.4)),
            mouth='grin',
            eyes=0.15,
            brows='raised',
        ),
    )
    # He looks left, towards the knight, in a node that is as large as he is.
    figure.bones[0]['scaleX'] = -1
    return figure


def princess():
    hat = (
        shape('M-24-52C-34-40-30-22-38-10C-26-14-24-34-22-48z', PAPER, opacity=0.85)
        + shape('M-14-22L-25-54 5-32Q-6-30-14-22z', '#D9829B')
        + line('M-14-22Q-6-31 5-32', GOLD, 2)
    )
    figure = Person(
        skin='#F3C6A0',
        shirt='#D9829B',
        hair=part('hairBob', '#E9B44C'),
        hat=hat,
        clothes=part('robe', '#D9829B') + part('sash', PAPER),
        size=0.66,
        shadow=False,
    )
    figure.stand('standing', Pose(right_arm=reach('right', 6, 12), left_arm=reach('left', 10, 12)))
    figure.perform('wave', 0.8, waving(period=0.8))
    figure.perform(
        'weep',
        0.6,
        lambda time: Pose(
            right_arm=reach('right', 9, 35),
            left_arm=reach('left', 15, 35),
            lean=5 + 2 * wobble(time, 0.6),
            nod=14,
            eyes=0.12,
            mouth='frown',
            brows='worried',
        ),
    )
    return figure


def knight():
    figure = horse.rider(coat='#E8E2DA', cloth=TEAL, size=0.98, **armour(TEAL))
    horse.gallop(figure, 0.5, horse.SEATED.but(brows='angry'))
    moods = {
        'wave': lambda time: horse.SEATED.but(
            right_arm=(-135 + 18 * wobble(time, 0.8), -25), nod=-4, mouth='grin', brows='raised'
        ),
        'standing': lambda time: alive(horse.SEATED.but(mouth='grin'), time, 4),
        'ponder': lambda time: alive(
            horse.SEATED.but(right_arm=HAND_ON_CHIN, mouth='frown', brows='worried', nod=5), time, 4
        ),
        'angry': lambda time: horse.SEATED.but(
            right_arm=(-140 + 12 * wobble(time, 0.4), -35),
            lean=6,
            mouth='gasp' if time % 1 < 0.5 else 'frown',
            brows='angry',
        ),
    }
    for name, pose_at in moods.items():
        figure.film(name, 4, lambda time: horse.resting(time / 4, neck=18) | figure.frame(pose_at(time)), rate=15)
    return figure


def suitor(pose, colour, **look):
    figure = Person(shadow=False, **armour(colour, **look))
    figure.stand('pose', pose)
    return figure.still('pose')


def battlements(left, right, top, colour):
    return box(left, top, right - left, WALL_FOOT - top, colour) + ''.join(
        box(x, top - 9, 11, 10, colour) for x in range(left, right - 5, 19)
    )


def banner(x, y):
    return group(
        shape('M-11 0H11V46L0 37-11 46z', BRICK)
        + shade('M-11 0H-6V42L-11 46z')
        + line('M-14 0H14', GOLD, 2)
        + shape('M-6 22L-7 12-3 16 0 10 3 16 7 12 6 22z', GOLD),
        x,
        y,
    )


def tower(x, width, top):
    half = width / 2
    return (
        box(x - half, top, width, WALL_FOOT - top, '#B4C1D6')
        + box(x - half, top, width / 5, WALL_FOOT - top, INK, opacity=0.12)
        + shape(f'M{x - half - 7} {top}L{x} {top - width * 0.8} {x + half + 7} {top}z', TEAL)
        + shade(f'M{x - half - 7} {top}L{x} {top - width * 0.8} {x - half / 2} {top}z')
        + line(f'M{x} {top - width * 0.8}v-14', INK, 1)
        + shape(f'M{x} {top - width * 0.8 - 14}l14 4-14 4z', BRICK)
    )


def castle():
    chance = random.Random(5)
    stones = ''.join(
        box(chance.randrange(0, 690), chance.randrange(166, 244, 9), 13, 6, '#8A9DC0', 1.5, opacity=0.6)
        for _ in range(60)
    )
    x, y = BALCONY
    gate = (
        arch(222, WALL_FOOT, 70, 80, '#8A9DC0')
        + arch(222, WALL_FOOT, 56, 72, WOOD)
        + line('M208 184v68M222 180v72M236 184v68M194 214h56', INK, 1, opacity=0.25)
    )
    return (
        gradient('sky', (0, '#8DB9CF'), (0.8, '#F4E3BB'))
        + box(0, 0, 700, 260, 'url(#sky)')
        + prop('cloud', 130, 84, 0.8)
        + prop('cloud', 290, 66, (-0.6, 0.6))
        + prop('cloud', 500, 92, 0.7)
        + hills([140, 126, 146, 130, 150, 128], '#C5D6C2')
        + battlements(0, 700, 158, FAR_BLUE)
        + stones
        + tower(34, 52, 112)
        + arch(36, 150, 10, 22, '#4B5560')
        + tower(x, 92, 104)
        + tower(550, 52, 112)
        + arch(x, y, 62, 86, '#5B4A6B')
        + gate
        + banner(36, 172)
        + banner(164, 164)
        + banner(458, 164)
        + banner(498, 164)
        + box(0, WALL_FOOT, 700, 68, '#93BB76')
        + shape('M194 252H250C270 266 420 262 700 270V320H0V276C90 270 180 268 194 252z', '#EAD9B4')
        + specks(chance, 60, 278, 318, '#D3BC8E')
        + ''.join(tuft(at, 262, LEAF) for at in range(20, 700, 47) if not 180 < at < 290)
    )


def balcony():
    x, y = BALCONY
    return (
        box(x - 42, y - 20, 84, 4, '#D5DDE8', 2)
        + ''.join(box(x - 38 + 10.3 * i, y - 17, 4, 17, '#D5DDE8', 2) for i in range(8))
        + box(x - 44, y - 1, 88, 6, '#D5DDE8', 2)
        + shape(f'M{x - 36} {y + 5}h72l-12 11h-48z', '#8A9DC0')
    )


def bulb(x, y):
    rays = ''.join(
        line('M{:.1f} {:.1f}L{:.1f} {:.1f}'.format(*polar(angle, 15), *polar(angle, 20)), '#F6C945', 2)
        for angle in range(-200, 21, 44)
    )
    return group(
        disc(0, 0, 16, PAPER, opacity=0.55)
        + rays
        + shape('M-4 12C-4 7-10 5-10-1a10 10 0 0 1 20 0C10 5 4 7 4 12z', '#F6C945')
        + line('M-3 2l3 4 3-4M0 6v6', BRICK, 0.9)
        + box(-4, 12, 8, 5, '#4B5560', 1.5),
        x,
        y,
    )


def files():
    yard = Stage(5, 1)
    yard.backdrop(castle())
    card = yard.still  # where the king stands on the ground, and so not on the balcony too
    x, y = BALCONY
    yard.figure('kingOnBalcony', king(), 'kingOnBalcony', x - 16, y, 'standing', 0.6)
    with_king = yard.still
    yard.figure('princess', princess(), 'princess', x + 18, y, 'standing', flipped=True)
    yard.picture('balcony', balcony())
    card += yard.still.removeprefix(with_king)
    yard.boxed_figure('king', king(), 'king', 290, 296, 'standing', hidden=True)
    yard.picture('ideaBulb', bulb(288, 142), hidden=True)
    yard.figure('knight', knight(), 'knight', 112, 304, 'gallop', hidden=True)
    yard.lightnings(110, 184, 44)

    cheer = Pose(left_arm=(135, 25), mouth='grin', brows='raised')
    busts = (
        ('knight2', 52, 1, suitor(cheer, BRICK)),
        ('knight7', 140, 1, suitor(Pose(right_arm=reach('right', 6, 21), eyes=0.15), GOLD, skin='#8D5A3F')),
        (
            'knight5',
            268,
            -1,
            suitor(Pose(right_arm=HAND_ON_HIP, brows='angry', mouth='frown'), LEAF, beard=part('beard', '#B8682F')),
        ),
        ('knight6', 352, -1, suitor(cheer, '#8C6BA6', skin='#C98B5E')),
    )
    for name, at, faces, drawing in busts:
        yard.picture(name, group(drawing, at, 376, scale=(1.35 * faces, 1.35)), (at - 50, 208, 100, 112))
    hanging = Pose(
        left_arm=(150, 18),
        right_arm=(-70, -30),
        right_foot=(6, 12, -20),
        left_foot=(14, 4, -20),
        mouth='grin',
        brows='raised',
    )
    yard.picture(
        'knight8',
        line('M223 0V250', '#6B4630', 2) + group(suitor(hanging, '#4F86B0'), 208, 236, scale=0.95),
        (168, 0, 76, 254),
    )
    card += group(knight().still('standing'), 112, 282) + group(king().still('talk'), 290, 262)
    return yard.files() | preview(5, card, 0, 118)
