"""Puzzle 2 has no story, only its card in the list."""

from draw import Person, Pose, group
from draw.person import part
from paper import BRICK, GOLD, INK, TEAL, WOOD, arch, box, disc, line, shape
from stage import preview
from tricky_king import HELMET, STEEL


def torch(x, y):
    return group(
        disc(0, -8, 34, GOLD, opacity=0.1)
        + disc(0, -8, 20, GOLD, opacity=0.16)
        + line('M0 0v18', WOOD, 3)
        + shape('M0-20C8-10 7-1 0 0C-7-1-7-9 0-20z', '#F6C945')
        + shape('M0-10C4-5 3 0 0 0S-4-5 0-10z', BRICK),
        x,
        y,
    )


def gate(x):
    planks = ''.join(line(f'M{x + dx} {44 + abs(dx) // 2}V120', INK, 1, opacity=0.3) for dx in (-16, 0, 16))
    return (
        arch(x, 120, 78, 96, '#6A5873')
        + arch(x, 120, 62, 87, WOOD)
        + planks
        + box(x - 31, 72, 62, 4, INK, opacity=0.5)
        + disc(x + 19, 86, 3, GOLD)
    )


def guard(x, colour, faces):
    figure = Person(
        shirt=colour,
        sleeves=STEEL,
        hair='',
        hat=HELMET,
        beard=part('moustache', '#4A2F2C'),
        mouth='frown',
        mood='angry',
    )
    figure.stand('standing', Pose(left_arm=(35, 50)))
    return group(
        line('M26 0V-104', WOOD, 2) + shape('M26-118l4 14h-8z', STEEL) + figure.still('standing'),
        x,
        132,
        scale=(0.95 * faces, 0.95),
    )


def files():
    roof = shape(
        (
            'M0 0H520V22L498 30 488 48 476 28 420 22 410 34 398 20 300 24 262 18 252 30 240 20 130 22 120 32 108 20 40'
            ' 26 28 50 16 28 0 30z'
        ),
        '#241A2B',
    )
    return preview(
        2,
        box(0, 0, 520, 130, INK)
        + shape('M30 130L50 40 140 18H380L470 44 490 130z', '#45354F')
        + gate(150)
        + gate(330)
        + roof
        + torch(240, 62)
        + torch(40, 70)
        + torch(440, 70)
        + guard(84, BRICK, 1)
        + guard(396, TEAL, -1),
        0,
        14,
    )
