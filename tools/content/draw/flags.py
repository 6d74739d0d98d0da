"""Round flags for language boxes: stripes, discs and stars on a field of 60, cut by one round mask."""

from .basics import n, star, svg


def across(*colours):
    """Stripes from top to bottom. 'colour:3' is three times as high."""
    return stripes(
        colours, lambda at, size, colour: f'<rect y="{n(at)}" width="60" height="{n(size)}" fill="{colour}"/>'
    )


def upright(*colours):
    return stripes(
        colours, lambda at, size, colour: f'<rect x="{n(at)}" width="{n(size)}" height="60" fill="{colour}"/>'
    )


def stripes(colours, draw):
    pairs = [(colour.split(':') + ['1'])[:2] for colour in colours]
    unit = 60 / sum(float(size) for _, size in pairs)
    at, parts = 0, []
    for colour, size in pairs:
        parts.append(draw(at, float(size) * unit, colour))
        at += float(size) * unit
    return ''.join(parts)


def field(colour):
    return f'<rect width="60" height="60" fill="{colour}"/>'


def stars(colour, *places):
    return (
        f'<g fill="{colour}">'
        + ''.join(f'<path d="{star(x, y, r, 0.42, turn)}"/>' for x, y, r, turn in places)
        + '</g>'
    )


def crescent(x, y, r, colour, behind):
    return (
        f'<circle cx="{x}" cy="{y}" r="{r}" fill="{colour}"/><circle cx="{n(x + r * 0.28)}" cy="{y}" r="{n(r * 0.8)}"'
        f' fill="{behind}"/>'
    )


def bars(turn):
    """Three short bars in a corner."""
    return (
        f'<path transform="rotate({turn} 30 30)" d="M30 6.5V13.5M26 6.5V13.5M34 6.5V13.5" stroke="#2C3A47"'
        ' stroke-width="2.6"/>'
    )


FLAGS = {
    'english': (
        field('#2B4C8C')
        + '<g fill="none"><path d="M0 0 60 60M60 0 0 60" stroke="#FFF" stroke-width="11"/><path d="M0 0 60 60M60 0 0'
        ' 60" stroke="#D8404F" stroke-width="4"/><path d="M30 0V60M0 30H60" stroke="#FFF" stroke-width="18"/><path'
        ' d="M30 0V60M0 30H60" stroke="#D8404F" stroke-width="10"/></g>'
    ),
    'french': upright('#2F55A4', '#FFF', '#E2424F'),
    'italian': upright('#2F9E5B', '#FFF', '#D94450'),
    'german': across('#2C3036', '#DD3A3A', '#FFCE3D'),
    'spanish': across('#CF3340', '#FFC93A:2', '#CF3340'),
    'chinese': field('#DF3434')
    + stars('#FFDA45', (21, 27, 11, 0), (38, 14, 4.2, 20), (45, 23, 4.2, -20), (45, 34, 4.2, 0), (38, 43, 4.2, 20)),
    'brazilian': (
        field('#2F9E4F')
        + '<path d="M30 9 56 30 30 51 4 30Z" fill="#FFD83D"/><circle cx="30" cy="30" r="11.5" fill="#2F4C97"/>'
        '<path d="M19.5 27.5C26 25.5 35 27.5 40.5 33.5" stroke="#FFF" stroke-width="2.6" fill="none"/>'
    ),
    'russian': across('#FFF', '#3557B0', '#DB3B3B'),
    'japanese': field('#FFF') + '<circle cx="30" cy="30" r="14" fill="#D23247"/>',
    'korean': (
        field('#FFF') + '<g transform="rotate(28 30 30)"><circle cx="30" cy="30" r="13" fill="#2F55A4"/>'
        '<path d="M17 30A13 13 0 0 1 43 30 6.5 6.5 0 0 1 30 30 6.5 6.5 0 0 0 17 30Z" fill="#D63A47"/></g>'
        + bars(-52)
        + bars(52)
        + bars(128)
        + bars(232)
    ),
    'turkish': field('#DE3340') + crescent(25, 30, 13, '#FFF', '#DE3340') + stars('#FFF', (41, 30, 6.5, -18)),
    'malay': (
        across(*(['#D8404F', '#FFF'] * 5))
        + '<rect width="34" height="30" fill="#2B4C8C"/>'
        + crescent(17, 17, 8, '#FFD33D', '#2B4C8C')
        + stars('#FFD33D', (26, 17, 5, 0))
    ),
    'hindi': (
        across('#F59A3D', '#FFF', '#3C9A4E')
        + '<g fill="none" stroke="#2F4C97"><circle cx="30" cy="30" r="6.8" stroke-width="2.2"/>'
        '<path d="M30 24V36M24 30H36M25.8 25.8 34.2 34.2M34.2 25.8 25.8 34.2" stroke-width="1.2"/></g>'
    ),
    'thai': across('#D63A47', '#FFF', '#34427D:2', '#FFF', '#D63A47'),
    'polish': across('#FFF', '#DC3B50'),
}


def flag(name, size=60):
    """The whole picture of one of FLAGS, `size` px across."""
    mask = '<clipPath id="round"><circle cx="30" cy="30" r="29"/></clipPath>'
    return svg(size, size, f'{mask}<g clip-path="url(#round)">{FLAGS[name]}</g>', '0 0 60 60')
