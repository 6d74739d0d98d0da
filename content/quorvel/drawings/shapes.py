"""Shapes that several drawings share: tiles and the bird."""

from draw import darker, n

# The blocks' colours, as the board shows them.
GREEN, RED, YELLOW, BLUE, ORANGE, PURPLE, CYAN = (
    '#63B76F',
    '#EA4F69',
    '#FFCE3D',
    '#44B2D8',
    '#F0913A',
    '#9E7BB7',
    '#5EC7DA',
)
CELL = '#ECF0F3'


def tiles(cells, colour):
    """Joined tiles of 64 units, y up, cell (0, 0) at the origin. `colour` is one colour or one for each cell."""
    colours = {cell: colour if isinstance(colour, str) else colour[i] for i, cell in enumerate(cells)}
    parts = []
    for (x, y), own in colours.items():
        face = darker(own, 10 * ((x + y) % 2))
        edge = darker(face, 6)
        parts.append(
            f'<g transform="translate({64 * x} {-64 * y - 64})">'
            f'<rect width="64" height="64" rx="13" fill="{edge}"/>'
            f'<rect x="11" y="11" width="42" height="42" rx="9" fill="{face}"/>'
        )
        sides = [(1, 0), (0, -1), (-1, 0), (0, 1)]  # clockwise on the screen, from the right
        joined = [colours.get((x + dx, y + dy)) == own for dx, dy in sides]
        for turn in range(4):
            if not joined[turn]:
                continue
            parts.append(
                f'<rect transform="rotate({90 * turn} 32 32)" x="50" y="7" width="14" height="50" fill="{edge}"/>'
            )
            (ax, ay), (bx, by) = sides[turn], sides[(turn + 1) % 4]
            if joined[(turn + 1) % 4] and colours.get((x + ax + bx, y + ay + by)) == own:
                parts.append(
                    f'<rect transform="rotate({90 * turn} 32 32)" x="48" y="48" width="16" height="16" fill="{edge}"/>'
                )
        parts.append('</g>')
    return ''.join(parts)


# The bird's parts, in points on a block of 32: the origin is where each is fastened.
TAIL = '<path d="M2-7C-6-12-13-12-17-9-13-7-9-4-6-1Z"/><path d="M2 0C-7-3-14-1-17 3-12 3-8 4-5 5Z"/>'
CREST = (
    '<path d="M-8 0C-15-6-14-13-9-16-8-10-5-6-1-3Z"/><path d="M-4 0C-7-9-3-17 3-19 1-12 2-6 4-2Z"/><path d="M1 0C3-7'
    ' 9-12 15-12 11-8 9-3 8 0Z"/>'
)
EYE = (
    '<circle r="10" fill="#FFF"/><circle cx="2.6" cy="-.6" r="5.6" fill="#2C3A47"/><circle cx="4.6" cy="-2.8" r="1.9"'
    ' fill="#FFF"/>'
)
BEAK = (
    '<path d="M0-6.5C7-7 14-3 17 1.2 12 2.6 5 2.4 0 1Z" fill="#F7A531"/><path d="M0 .6C5 2 9 2.4 13 2 10 6 5 7.4 0'
    ' 6.6Z" fill="#D9822B"/>'
)
GLASSES = (
    '<g fill="none" stroke="#2C3A47" stroke-width="2.2" stroke-linecap="round"><circle r="12.4"/>'
    '<path d="M-12.4-1.5-32-4.5"/></g>'
)


def part(cell, x, y, drawing, colour='', flipped=False):
    """A part of the bird, fastened x and y points from the middle of the cell."""
    fill = f' fill="{colour}"' if colour else ''
    return (
        f'<g transform="translate({n(cell[0] * 64 + 32 + 2 * x)} {n(-cell[1] * 64 - 32 - 2 * y)}) '
        f'scale({-2 if flipped else 2} 2)"{fill}>{drawing}</g>'
    )


def bird(cells, colour, front=None, eye=EYE):
    """The bird over tiles of 64 units: eye and beak at the right end of the lowest row (or on `front`), the tail at its
    left end and the crest on the left of the top row."""
    colours = [colour] * len(cells) if isinstance(colour, str) else colour
    colour_of = dict(zip(cells, colours))
    low, top = min(y for _, y in cells), max(y for _, y in cells)
    front = front or max(cell for cell in cells if cell[1] == low)
    back = min(cell for cell in cells if cell[1] == low)
    crest = min(cell for cell in cells if cell[1] == top)
    return (
        part(back, -13, 0, TAIL, darker(colour_of[back], 28))
        + part(crest, 2, 15, CREST, darker(colour_of[crest], 28))
        + tiles(cells, colours)
        + part(front, 14, 0, BEAK)
        + part(front, 2, 2, eye)
    )


def centred(drawing, cells, x, y, size):
    """Tiles or a bird moved so that the middle of its cells is at x, y; `size` is that of one tile."""
    middle_x = (min(cx for cx, _ in cells) + max(cx for cx, _ in cells) + 1) * 32
    middle_y = -(min(cy for _, cy in cells) + max(cy for _, cy in cells) + 1) * 32
    return (
        f'<g transform="translate({n(x)} {n(y)}) scale({n(size / 64)})'
        f' translate({n(-middle_x)} {n(-middle_y)})">{drawing}</g>'
    )
