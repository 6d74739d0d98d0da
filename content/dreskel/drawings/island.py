"""The island's tiles, drawn along its chain, and the meadow of the menu in the same felt."""

import math
import random

import course
from draw import group, load, n, nested, path, svg
from felt import CREAM, PLUM, box, line, patch, shirt_button, stitch

GRAIN = 2  # the race is seen from afar, so the island's seams are this much coarser than those of the menu
TILE_WIDTH = 500  # units
OVERLAP = 6  # units that neighbours share, or a shrunk picture would show their edges


def along(points, spacing):
    """Points at even distances round a closed outline."""
    lengths = [math.dist(a, b) for a, b in zip(points, points[1:] + points[:1])]
    spacing = sum(lengths) / round(sum(lengths) / spacing)
    even, ahead = [], 0
    for (x0, y0), (x1, y1), length in zip(points, points[1:] + points[:1], lengths):
        while ahead < length - 1e-6:
            even.append((x0 + (x1 - x0) * ahead / length, y0 + (y1 - y0) * ahead / length))
            ahead += spacing
        ahead -= length
    return even


def inset(points, depth):
    """Of an outline that runs clockwise on the page."""
    inner = []
    for (x0, y0), (x, y), (x1, y1) in zip(points[-1:] + points, points, points[1:] + points[:1]):
        share = depth / math.dist((x0, y0), (x1, y1))
        inner.append((x - (y1 - y0) * share, y + (x1 - x0) * share))
    return inner


def scallops(points, depth, width):
    rim = along(inset(points, depth), width)
    arcs = ''.join(f'A{n(width * 0.58)} {n(width * 0.58)} 0 0 0 {n(x)} {n(y)}' for x, y in rim[1:] + rim[:1])
    return f'M{n(rim[0][0])} {n(rim[0][1])}{arcs}Z'


def ground(outline, grain, core_depth):
    """Turf all round, soil inside it, and a dark core."""
    edge, core = path(outline), path(inset(outline, core_depth))
    band = lambda inner, paint: f'<path d="{edge}{inner}" fill-rule="evenodd" {paint}/>'
    return (
        f'<path d="{edge}" fill="#B9734F"/><path d="{core}" fill="#8A5440"/>'
        + stitch(path(inset(outline, core_depth + 3 * grain)), 1.1 * grain, '#FFD9A8', 0.6)
        + band(scallops(outline, 16 * grain, 15 * grain), f'fill="{PLUM}" opacity="0.25"')
        + band(scallops(outline, 13.5 * grain, 15 * grain), 'fill="#2FB08A"')
        + band(path(inset(outline, 8 * grain)), 'fill="#7EDB9A"')
        + stitch(path(inset(outline, 4.4 * grain)), 1.1 * grain, opacity=0.9)
        + line(edge, PLUM, 1.8 * grain)
    )


def pebbles():
    chance, drawn = random.Random(3), []
    for number, x in enumerate(range(20, course.LENGTH + 20, 125)):
        top, bottom = course.height(course.UPPER_HILLS, x), -course.height(course.LOWER_HILLS, course.LENGTH - x)
        y = -(top + bottom) / 2 + chance.uniform(-1, 1) * max(0, (top - bottom) / 2 - 95)
        if number % 3 == 1:
            drawn.append(patch(x, y, chance.choice(['#DE9A5E', '#C9667A']), GRAIN * 0.9, chance.uniform(-12, 12)))
        else:
            drawn.append(shirt_button(x, y, chance.choice(['#FFCF8A', '#F2869C', '#9CC7E8']), GRAIN, x))
    return ''.join(drawn)


def finish_line():
    """A chequered ribbon where the rod ends, and with it each lap."""
    size, top = 12, -course.END_RADIUS + 2
    squares = ''.join(
        f'<rect x="{column * size}" y="{top + row * size}" width="{size}" height="{size}" '
        f'fill="{CREAM if (row + column) % 2 else PLUM}"/>'
        for row in range(6)
        for column in (-1, 0, 1)
    )
    return squares + line(f'M{-size} {top}v{6 * size}h{3 * size}v{-6 * size}', PLUM, 3)


def tiles():
    """Each as (x, y of its lower left corner in px, picture)."""
    outline = [(x, -y) for x, y in course.chain()]
    drawing = ground(outline, GRAIN, 56) + pebbles() + finish_line()
    first, last = -course.END_RADIUS - OVERLAP, course.LENGTH + course.END_RADIUS + OVERLAP
    for left in range(first, last - OVERLAP, TILE_WIDTH):
        right = min(left + TILE_WIDTH + OVERLAP, last)
        heights = [y for x, y in outline if left - course.STEP <= x <= right + course.STEP]
        top, bottom = math.floor(min(heights)) - OVERLAP, math.ceil(max(heights)) + OVERLAP
        view = left, top, right - left, bottom - top
        yield 2 * left, -2 * bottom, svg(2 * view[2], 2 * view[3], drawing, view)


def meadow(with_racers=True):
    """840 × 240 units around the middle of the screen, enough for the longest phone; its top is 200 above the foot."""
    surface = lambda x: 108 + 13 * math.cos((x + 170) / 60)
    outline = (
        [(x, surface(x)) for x in range(-520, 521, 8)]
        + [(520, y) for y in range(140, 400, 20)]
        + [(x, 400) for x in range(520, -521, -40)]
        + [(-520, y) for y in range(380, 120, -20)]
    )
    trees = ''.join(
        nested(load('parts/tree'), x - width / 2, surface(x) + 6 - width * 1.27, width, width * 1.27)
        for x, width in [(-330, 70), (-205, 58), (188, 64), (300, 48), (350, 72)]
    )
    racers = ''.join(
        group(nested(load('parts/racer'), -22, -42, 44, 44), x, surface(x), turn)
        for x, turn in [(-128, -8), (-74, -12)]
    )
    stars = ''.join(nested(load('parts/star'), x - 8, surface(x) - 19, 16, 16) for x in range(66, 150, 19))
    trim = (
        patch(-300, 178, '#C9667A', turn=9)
        + patch(178, 176, '#DE9A5E', turn=-8)
        + patch(318, 184, '#C9667A')
        + shirt_button(-146, 182, '#9CC7E8')
        + shirt_button(226, 186, '#F2869C')
        + shirt_button(-250, 190, '#FFCF8A')
    )
    return svg(
        1680, 480, trees + ground(outline, 1, 36) + trim + (stars + racers if with_racers else ''), (-420, 0, 840, 240)
    )


def nursery():
    """The view behind the mobile of animals, inside the hem of its panel."""
    bands = ''
    for number, colour in enumerate(['#FFD9B8', '#FFC59A', '#F79C8C']):
        wave = [(x, 92 + 40 * number + 8 * math.sin(x / 47 + 2 * number)) for x in range(0, 401, 8)]
        bands += f'<path d="{path(wave + [(400, 260), (0, 260)])}" fill="{colour}"/>' + stitch(
            path([(x, y + 4.5) for x, y in wave], closed=False), 1.1, opacity=0.5
        )
    return svg(
        800,
        520,
        f'<clipPath id="hem"><path d="{box(4.6, 4.6, 390.8, 250.8, 11)}"/></clipPath><g clip-path="url(#hem)">'
        + bands
        + nested(meadow(with_racers=False), -94, 146, 588, 168)
        + '</g>',
        (0, 0, 400, 260),
    )


def files():
    laid = list(tiles())
    return {
        'level999.txt': course.level([(x, y) for x, y, _ in laid]),
        **{f'Gameplay/Islands/level999/island0_{number}.png': tile for number, (_, _, tile) in enumerate(laid)},
        'menu/meadow.png': meadow(),
        'layers/selectionMeadow.png': nursery(),
    }
