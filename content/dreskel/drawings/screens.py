"""Buttons, panels and the other pieces of the menus."""

import math

from draw import group, polar, star, svg, text, text_width, path
from felt import (
    BLUE,
    CREAM,
    FACE,
    GOLD,
    ORANGE,
    PLUM,
    RED,
    TEAL,
    VIOLET,
    box,
    circle,
    line,
    patch,
    piece,
    shirt_button,
    stitch,
)


def cut(d, softness=1.2):
    return piece(d, CREAM, softness, CREAM)


def dots(places, radius, colour=CREAM):
    return ''.join(f'<circle cx="{x}" cy="{y}" r="{radius}" fill="{colour}"/>' for x, y in places)


def cog():
    teeth = [
        polar(45 * tooth + turn, radius)
        for tooth in range(8)
        for turn, radius in [(-15, 6.6), (-9, 9.2), (9, 9.2), (15, 6.6)]
    ]
    return cut(path(teeth)) + dots([(0, 0)], 3.2, VIOLET)


def chequered_flag():
    squares = ''.join(
        f'M{-5 + 3.4 * x:.1f} {-8 + 3.4 * y:.1f}h3.4v3.4h-3.4z' for x in range(4) for y in range(3) if (x + y) % 2
    )
    return line('M-6.4-8.4V9', CREAM, 2) + cut('M-5-8H8.6V2.2H-5z') + f'<path d="{squares}" fill="{PLUM}"/>'


ICONS = {
    'play': (RED, cut('M-4-7L8 0-4 7z', 2.6)),
    'pause': (TEAL, cut(box(-6.4, -7, 4.8, 14, 2) + box(1.6, -7, 4.8, 14, 2), 0)),
    'home': (BLUE, cut('M0-8.4L9 0H6V7.4H2V2H-2V7.4H-6V0H-9z')),
    'restart': (ORANGE, line('M6.6 1.6A6.8 6.8 0 1 1 3-5.8', CREAM, 3) + cut('M1-10.4L9-4.6.4-1z', 0)),
    'rate': (ORANGE, cut(star(0, 0.6, 9), 1.8)),
    'game_center': (
        BLUE,
        cut('M-5-7.6H5V-2A5 5 0 0 1 1 3V6H4.4V8H-4.4V6H-1V3A5 5 0 0 1-5-2z')
        + line('M-5-5.6H-8.4Q-8.4-.4-4.4 0M5-5.6H8.4Q8.4-.4 4.4 0', CREAM, 1.6),
    ),
    'fb': (RED, chequered_flag()),
    'twitter': (
        TEAL,
        cut(box(-8.4, -7, 16.8, 11.6, 4) + 'M-4 3L-5.4 8.6 2 3z') + dots([(-4, -1.2), (0, -1.2), (4, -1.2)], 1.3, TEAL),
    ),
    'animals': (
        ORANGE,
        cut('M0-.6C4-.6 5 3 6 5S4 9 0 7.4C-4 9-7 7-6 5S-4-.6 0-.6z')
        + dots([(-7.4, -1.8), (-2.9, -6), (2.9, -6), (7.4, -1.8)], 2.5),
    ),
    'settings': (VIOLET, cog()),
    'down': (TEAL, line('M-7-3L0 4.6 7-3', CREAM, 3.6)),
    'sound': (
        TEAL,
        cut('M-8.4-3H-4.6L.4-7.4V7.4L-4.6 3H-8.4z') + line('M3.6-3Q5.8 0 3.6 3M6.4-6Q11 0 6.4 6', CREAM, 1.8),
    ),
    'credits': (BLUE, dots([(0, -6.6)], 2.2) + line('M-2.4-1.4H0V7M-3 7.4H3', CREAM, 3)),
    'dotdotdot': (VIOLET, dots([(-6.6, 0), (0, 0), (6.6, 0)], 2.4)),
    'help': (VIOLET, line('M-4.4-4A4.4 4.4 0 1 1 2.2-.2Q0 1 0 3', CREAM, 3) + dots([(0, 7.8)], 2)),
}
CROSS = BLUE, line('M-5.4-5.4L5.4 5.4M5.4-5.4L-5.4 5.4', CREAM, 3.6)


def disc(colour, icon):
    return (
        dots([(0, 1.4)], 18, PLUM)
        + piece(circle(0, -0.6, 18), colour)
        + stitch(circle(0, -0.6, 14.4))
        + group(icon, y=-0.6)
    )


def button(look, pixels):
    return svg(pixels, pixels, disc(*look), (-20, -20, 40, 40))


def panel():
    """Its sides are stretched, so it has stitches in its corners only, and a hem between them."""
    corner = stitch('M7.5 20V16A8.5 8.5 0 0 1 16 7.5H20', 1.1, '#B9734F', 1)
    corners = ''.join(group(corner, 80 * (x < 0), 80 * (y < 0), scale=(x, y)) for x in (1, -1) for y in (1, -1))
    return svg(
        160,
        160,
        piece(box(1, 1, 78, 78, 14), '#E9C9A6', 2)
        + f'<path d="{box(4.6, 4.6, 70.8, 70.8, 11)}" fill="#FBEBD3"/>'
        + corners,
        (0, 0, 80, 80),
    )


def row():
    """Tinted by the game."""
    return svg(
        96,
        96,
        piece(box(1, 1, 46, 46, 10), '#FFF', 2, '#555') + line(box(5, 5, 38, 38, 6.5), '#BBB', 1.2),
        (0, 0, 48, 48),
    )


def level_box(width, colour, motif=''):
    return svg(
        2 * width,
        144,
        piece(box(1, 1, width - 2, 70, 9), colour, 2) + stitch(box(5, 5, width - 10, 62, 6)) + motif,
        (0, 0, width, 72),
    )


def little_island():
    outline = (
        'M26 30C37 30 39 20 48 20S61 32 71 32 82 22 91 22 98 28 104 28A10 10 0 0 1 104 48C93 48 90 54 80 54S66 46 56 46'
        ' 40 50 26 50A10 10 0 0 1 26 30z'
    )
    return line(outline, PLUM, 8) + piece(outline, '#B9734F', 5, '#7EDB9A') + stitch(outline, 0.8)


def lock():
    """High in its picture: the caption runs under it."""
    bow = 'M-6-13V-18A6 6 0 0 1 6-18V-13'
    return svg(
        56,
        112,
        line(bow, PLUM, 6)
        + line(bow, CREAM, 3)
        + piece(box(-11, -13, 22, 18, 4), GOLD)
        + dots([(0, -6)], 2.3, PLUM)
        + line('M0-5V0', PLUM, 2),
        (-14, -28, 28, 56),
    )


def medal():
    """The game writes the place on it."""
    petals = [polar(i * 3, 27.5 + 2.6 * abs(math.sin(math.radians(i * 3 * 8)))) for i in range(120)]
    ribbon = piece('M-20 1H-5L7 30H-8z', BLUE) + piece('M20 1H5L-7 30H8z', RED) + stitch('M-12 4L-3 26M12 4L3 26')
    return svg(
        128,
        168,
        ribbon
        + group(
            piece(path(petals), ORANGE) + piece(circle(0, 0, 22), GOLD) + stitch(circle(0, 0, 18.4), colour='#B9734F'),
            y=52,
        ),
        (-32, 0, 64, 84),
    )


def rays():
    """Behind the winner's medal."""
    ray = 'M0 0L-5-54H5z'
    return svg(
        220,
        220,
        ''.join(group(f'<path d="{ray}" fill="{CREAM}" opacity="0.5"/>', turn=30 * i) for i in range(12)),
        (-55, -55, 110, 110),
    )


def planet():
    """A pincushion of a world. Only its rim is ever seen."""
    around = lambda count, radius: [(i, *polar(360 * i / count, radius)) for i in range(count)]
    turf = 'M' + 'A11 11 0 0 0 '.join(f'{x:.1f} {y:.1f}' for _, x, y in around(96, 285) + around(96, 285)[:1])
    trim = ''.join(
        (
            patch(x, y, ['#DE9A5E', '#C9667A'][i % 2], 0.9, 7.5 * i + 90)
            if i % 3 == 0
            else shirt_button(x, y, ['#FFCF8A', '#F2869C', '#9CC7E8', '#FFCF8A'][i % 4], 1.1, 20 * i)
        )
        for i, x, y in around(48, 262)
    )
    return svg(
        1200,
        1200,
        piece(circle(0, 0, 299), '#7EDB9A', 2)
        + dots([(0, 0)], 290.5, '#2FB08A')
        + f'<path d="{turf}" fill="#B9734F"/>'
        + dots([(0, 0)], 244, '#8A5440')
        + stitch(circle(0, 0, 294.6), 1.1)
        + trim,
        (-300, -300, 600, 600),
    )


def title():
    size, letters, x = 54, [], 0
    for letter, colour, turn in zip(
        'Dreskel', [RED, GOLD, '#7EDB9A', '#9CC7E8', ORANGE, '#F2869C', CREAM], [-6, 4, -3, 5, -4, 3, -5]
    ):
        width = text_width(letter, size, **FACE) + 4
        shape = (
            text(letter, 0, 2.6, size, fill=PLUM, rim=PLUM, rim_width=4, **FACE)
            + text(letter, 0, 0, size, fill=PLUM, rim=PLUM, rim_width=4, **FACE)
            + text(letter, 0, 0, size, fill=colour, rim=colour, rim_width=2, **FACE)
            + f'<g stroke="{PLUM}" stroke-opacity="0.45" stroke-width="0.7" stroke-dasharray="1.8 2">'
            + text(letter, 0, 0, size, fill='none', **FACE)
            + '</g>'
        )
        letters.append(group(shape, x + width / 2, 0, turn))
        x += width
    return svg(560, 136, ''.join(letters), (x / 2 - 140, -54, 280, 68))


def files():
    return {
        **{f'widgets/buttons/{name}.png': button(look, 240 if name == 'play' else 140) for name, look in ICONS.items()},
        'widgets/buttons/pause.png': svg(
            120, 360, disc(*ICONS['pause']), (-20, -100, 40, 120)
        ),  # under the coin counter
        'Buttons/button_play.png': svg(
            144,
            144,
            piece(circle(0, 0, 19.4), GOLD, 1.2)  # the rim shows as the countdown
            + group(disc(*ICONS['play']), scale=0.86),
            (-20, -20, 40, 40),
        ),
        'Buttons/button_selection.png': button(CROSS, 80),
        'widgets/checkbox/check_box_normal.png': svg(
            48, 48, piece(box(1, 1, 22, 22, 5), CREAM) + stitch(box(4, 4, 16, 16, 3), 0.8, '#B9734F'), (0, 0, 24, 24)
        ),
        'widgets/checkbox/check_box_active.png': svg(
            48, 48, ''.join(line('M6 12.5L10.5 17 18.5 7', *pen) for pen in [(PLUM, 5.6), (TEAL, 3)]), (0, 0, 24, 24)
        ),
        'button_box_shadow.png': panel(),
        'button_box.png': row(),
        'levelselectbox.png': level_box(74, RED),
        'levelselectbox1.png': level_box(130, TEAL, little_island()),
        'Interface/lock.png': lock(),
        'medal.png': medal(),
        'rays.png': rays(),
        'layers/selectionPlanet.png': planet(),
        'stringpixel.png': svg(2, 1, '<path d="M0 0h2v1H0z" fill="#8A5440"/>'),
        'menu/title.png': title(),
    }
