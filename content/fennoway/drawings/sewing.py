"""What lies on the sewing table: felt, thread, gingham and buttons. Lengths are pixels of a 640 × 960 screen."""

from draw import darker, fitted, group, inner, load, mix, n, nested, path, size_of, svg, text
from draw.marks import line

RED, YELLOW, BLUE, GREEN = '#F0545D', '#F2D312', '#33C4EB', '#50BFA5'
THREAD, WOOD, INK = '#FFF8EC', '#E3A867', '#4A3F5C'
TILE, WARNING = '#EDEDED', '#F2C2C5'
SUITS = {RED: 'cardHeart', YELLOW: 'cardDiamond', BLUE: 'cardSpades', GREEN: 'cardClub'}
DENSITY = 1.5  # larger phones show more pixels than the design has


def box(x, y, width, height, radius, fill, more=''):
    return (
        f'<rect x="{n(x)}" y="{n(y)}" width="{n(width)}" height="{n(height)}" rx="{n(radius)}" fill="{fill}" {more}/>'
    )


def seam(x, y, width, height, radius, colour):
    return box(
        x,
        y,
        width,
        height,
        radius,
        'none',
        f'stroke="{colour}" stroke-width="3" stroke-linecap="round" stroke-dasharray="9 8"',
    )


def cross_stitches(x, y, count):
    return line(''.join(f'M{n(x + 24 * i)} {n(y)}l10 10m0-10l-10 10' for i in range(count)), '#9FDFCE', 3)


def lip(colour):
    return mix(colour, INK, 0.3)


def sharp(picture):
    width, height = size_of(picture)
    return fitted(picture, round(width * DENSITY), round(height * DENSITY))


def put(name, x, y, width):
    """One of the drawings, by its middle."""
    picture = load(name)
    height = width * size_of(picture)[1] / size_of(picture)[0]
    return nested(picture, x - width / 2, y - height / 2, width, height)


def gingham(name, outline, x, y, width, height, stripe):
    """The cloth within an outline."""
    stripes = [box(x + at, y, stripe, height, 0, BLUE, 'opacity="0.42"') for at in range(0, width, 2 * stripe)]
    stripes += [box(x, y + at, width, stripe, 0, BLUE, 'opacity="0.42"') for at in range(0, height, 2 * stripe)]
    return (
        f'<clipPath id="{name}"><path d="{outline}"/></clipPath><path d="{outline}" fill="#DDF5FC"/>'
        f'<g clip-path="url(#{name})">{"".join(stripes)}</g>'
    )


def pinked_cloth(width, height):
    """Gingham cut with pinking shears, and its shadow 10 px lower. Both sides are multiples of 20."""

    def edge(length):
        return [(at, 0 if at % 20 else 8) for at in range(10, length, 10)]

    outline = path(
        [(at, tooth) for at, tooth in edge(width)]
        + [(width - tooth, at) for at, tooth in edge(height)]
        + [(width - at, height - tooth) for at, tooth in edge(width)]
        + [(tooth, height - at) for at, tooth in edge(height)]
    )
    return group(f'<path d="{outline}" fill="{INK}" opacity="0.18"/>', 0, 10) + gingham(
        'cloth', outline, 0, 0, width, height, 20
    )


def white_card(x, y, width, height):
    return box(x, y, width, height, 20, '#FFF') + seam(x + 12, y + 12, width - 24, height - 24, 12, '#F5A3A9')


def trim(height):
    """The strip at the left of the board, from x = -160 to its pinked edge at 64."""
    outline = path([(-160, 0)] + [(64 if at % 20 else 56, at) for at in range(0, height + 1, 10)] + [(-160, height)])
    return (
        gingham('trim', outline, -160, 0, 224, height, 16)
        + box(24, 0, 16, height, 0, RED)
        + line(f'M32 4V{height}', THREAD, 3, 'stroke-dasharray="12 10"')
    )


def label_button(words, colour, width=400):
    return svg(
        width,
        84,
        box(2, 8, width - 4, 74, 24, lip(colour))
        + box(2, 2, width - 4, 74, 24, colour)
        + seam(11, 11, width - 22, 56, 17, mix(colour, '#FFF', 0.6))
        + (text(words, width / 2, 52, 38) if words else ''),
    )


def sewing_button(colour):
    """96 px across, round (0, 0), without holes."""
    return (
        f'<circle cy="4" r="46" fill="{lip(colour)}"/><circle r="46" fill="{colour}"/><circle r="35"'
        f' fill="{mix(colour, INK, 0.14)}"/><path d="M-34.900 2A35 35 0 0 1 34.900 2A35 35 0 0 1 -34.900 2Z"'
        f' fill="{mix(colour, "#FFF", 0.12)}"/>' + line('M-37-16Q-30-33-14-38', '#FFF', 3.5, 'opacity="0.6"')
    )


def dyed(name, colour):
    """A white block frame as the game tints it."""
    return inner(load(name)).replace('#FFF', colour).replace('#CBCBCB', mix(colour, '#000', 0.204))


def patch(cells, colour, suit=None):
    """A shape of joined blocks in cells of 128 px, y down."""
    parts = []
    for x, y in cells:
        block = dyed('block_full_128', colour)
        for turn, (dx, dy) in enumerate([(1, 0), (0, 1), (-1, 0), (0, -1)]):
            if (x + dx, y + dy) in cells:
                block += f'<g transform="rotate({90 * turn} 64 64)">{dyed("block_side_128", colour)}</g>'
        if suit:
            block += group(put(suit, 64, 64, 64), opacity=0.5)
        parts.append(group(block, 128 * x - 1, 128 * y - 1, scale=1.02))
    return ''.join(parts)


def quilt(rows, colours, x, y, cell):
    """A small board. In `rows` a letter is a shape, '.' a tile, '!' a red one and ' ' nothing; capitals wait at the
    top."""
    cells = {}
    for row, letters in enumerate(rows):
        for column, letter in enumerate(letters):
            cells.setdefault(letter, []).append((column, row))
    tiles = [patch([at], {'.': TILE, '!': WARNING}[kind]) for kind in '.!' for at in cells.get(kind, [])]
    shapes = [
        patch(cells[letter], mix(colour, '#FFF', 0.45) if letter.isupper() else colour, SUITS[colour])
        for letter, colour in colours.items()
    ]
    return group(''.join(tiles + shapes), x, y, scale=cell / 128)


def arrow(x, y, length, turn=0):
    """From x, y to the right, before it is turned."""
    way = f'M0 0H{length}M{length - 13} -13L{length} 0L{length - 13} 13'
    return group(line(way, '#FFF', 13) + line(way, INK, 6), x, y, turn)


def hand(x, y, scale=0.6):
    """Its thimble is at x, y."""
    return group(group(inner(load('hand')), -45, -3), x, y, -28, scale)


def glint(x, y, size, colour=YELLOW):
    return group(inner(load('sparkle')).replace('#FFF', colour), x - size / 2, y - size / 2, scale=size / 64)


def band(words, x, y, width, colour):
    return box(x - width / 2, y - 19, width, 38, 16, darker(colour, 20)) + text(
        words, x, y + 9, 25, 'Cherry Bomb', 'normal'
    )
