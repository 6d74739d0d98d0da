"""The colours, props and brush strokes that all scenes share. Lengths are points, y down."""

from draw import group, load, n
from draw.puppet import groups_of

INK, PAPER, SAND, TEAL, LEAF = '#33263B', '#FFF8EA', '#F6CF8E', '#2F6F73', '#5BA077'
GOLD, BRICK, WOOD, FAR_BLUE, SUNLIGHT = '#E9B44C', '#BA4426', '#9A5B3A', '#A0B2CE', '#FFF6D8'
PROPS = groups_of(load('parts/props'))


def prop(name, x=0, y=0, scale=1, **attributes):
    return group(PROPS[name], x, y, scale=scale, **attributes)


def rest(attributes):
    return ''.join(f' {key.replace("_", "-")}="{value}"' for key, value in attributes.items())


def shape(d, colour, **attributes):
    return f'<path d="{d}" fill="{colour}"{rest(attributes)}/>'


def shade(d):
    return shape(d, INK, opacity=0.15)


def line(d, colour, width, **attributes):
    return (
        f'<path d="{d}" fill="none" stroke="{colour}" stroke-width="{width}" stroke-linecap="round"'
        f' stroke-linejoin="round"{rest(attributes)}/>'
    )


def box(x, y, width, height, colour, radius=0, **attributes):
    return (
        f'<rect x="{n(x)}" y="{n(y)}" width="{n(width)}" height="{n(height)}" rx="{radius}"'
        f' fill="{colour}"{rest(attributes)}/>'
    )


def disc(x, y, radius, colour, high=None, **attributes):
    return (
        f'<ellipse cx="{n(x)}" cy="{n(y)}" rx="{n(radius)}" ry="{n(high or radius)}"'
        f' fill="{colour}"{rest(attributes)}/>'
    )


def arch(x, floor, width, height, colour):
    """Around x."""
    return shape(
        f'M{n(x - width / 2)} {floor}v{n(width / 2 - height)}a{n(width / 2)} {n(width / 2)} 0 0 1 {width} 0V{floor}z',
        colour,
    )


def gradient(name, *stops):
    """From top to bottom; a stop is (place, colour) or (place, colour, opacity)."""
    return (
        f'<linearGradient id="{name}" x2="0" y2="1">'
        + ''.join(
            f'<stop offset="{place}" stop-color="{colour}" stop-opacity="{opacity[0] if opacity else 1}"/>'
            for place, colour, *opacity in stops
        )
        + '</linearGradient>'
    )


def sun(x, y, radius=34):
    return disc(x, y, radius * 1.47, SUNLIGHT, opacity=0.4) + disc(x, y, radius, SUNLIGHT)


def hills(heights, colour, width=700):
    """Ground from a soft line through evenly spread heights down to the bottom."""
    step = width / (len(heights) - 1)
    curves = ''.join(
        f'C{n(step * (i + 0.45))} {a} {n(step * (i + 0.55))} {b} {n(step * (i + 1))} {b}'
        for i, (a, b) in enumerate(zip(heights, heights[1:]))
    )
    return shape(f'M0 {heights[0]}{curves}V320H0z', colour)


def specks(chance, count, top, bottom, colour, width=700):
    return ''.join(
        disc(chance.uniform(0, width), chance.uniform(top, bottom), chance.uniform(0.9, 2.1), colour, 0.8)
        for _ in range(count)
    )


def tuft(x, y, colour, size=1):
    return group(line('M-2 0l-2.4-5M0 0v-7M2 0l2.4-5', colour, 1.1), x, y, scale=size)


def rock(x, y, size=1):
    return group(
        shape('M-15 0l6-11 13-3 10 8 1 8z', '#9D5F55') + shape('M-9-11l13-3 10 8-14-1z', '#BC7C68'), x, y, scale=size
    )


def lightning(x, y, turn):
    return group(
        shape('M3-15L-7 2H-1L-4 15 8-4H2L7-15z', '#F6C945', stroke=BRICK, stroke_width=1, stroke_linejoin='round'),
        x,
        y,
        turn,
    )
