"""SVG as text: whole pictures, groups, colours and a few outlines."""

import hashlib
import math
import re

NAMESPACES = 'xmlns="http://www.w3.org/2000/svg" xmlns:xlink="http://www.w3.org/1999/xlink"'


class Drawings:
    """The drawings/ folder whose scripts are running, and the files that they have loaded from it."""

    folder = None
    loaded = set()


def load(name):
    """The picture drawings/NAME.svg of the script's own room, or else shared/drawings/parts/NAME.svg."""
    places = Drawings.folder, Drawings.folder.parents[1] / 'shared/drawings/parts'
    files = [place / f'{name}.svg' for place in places]
    file = next((file for file in files if file.exists()), files[0])
    Drawings.loaded.add(file)
    return file.read_text()


def n(value):
    """A number as short text."""
    text = f'{value:.2f}'.rstrip('0').rstrip('.')
    return '0' if text == '-0' else text


def svg(width, height, content, view=None, attributes=''):
    """A whole picture of width × height px. `view` is what it shows: 'x y width height', or those four numbers."""
    view = view or (0, 0, width, height)
    view = view if isinstance(view, str) else ' '.join(map(n, view))
    return f'<svg {NAMESPACES} width="{width}" height="{height}" viewBox="{view}" {attributes}>{content}</svg>'


def split(picture):
    """The attributes of a whole picture's root, and what is inside it."""
    root = re.search(r'<svg\b([^>]*)>', picture)
    if not root:
        raise ValueError(f'no whole SVG picture: {picture[:80]}')
    attributes = {key: value for key, _, value in re.findall(r'''([\w:-]+)=(["'])(.*?)\2''', root[1], re.S)}
    return attributes, picture[root.end() :].rpartition('</svg>')[0].strip()


def inner(picture):
    """What a whole picture holds, in its own units."""
    return split(picture)[1]


def size_of(picture):
    """Width and height in px."""
    attributes, _ = split(picture)
    if 'width' in attributes and 'height' in attributes:
        sides = attributes['width'], attributes['height']
    elif 'viewBox' in attributes:
        sides = attributes['viewBox'].replace(',', ' ').split()[2:]
    else:
        raise ValueError(f'a picture without a size: {picture[:80]}')
    return tuple(math.ceil(float(side.removesuffix('px'))) for side in sides)


def nested(picture, x, y, width, height):
    """A whole picture as a part of another. Its ids get a prefix, because two pictures may name their gradients
    alike."""
    attributes, content = split(picture)
    attributes.setdefault('viewBox', f'0 0 {attributes.get("width", width)} {attributes.get("height", height)}')
    attributes.update(x=n(x), y=n(y), width=n(width), height=n(height))
    whole = '<svg ' + ' '.join(f'{key}="{value}"' for key, value in attributes.items()) + f'>{content}</svg>'
    prefix = 'p' + hashlib.sha1(picture.encode()).hexdigest()[:8]
    return re.sub(r'(\sid="|url\(#|href="#)', rf'\g<1>{prefix}-', whole)


def fitted(picture, width, height):
    """The same picture at another size in px."""
    return svg(width, height, nested(picture, 0, 0, width, height))


def group(content, x=0, y=0, turn=0, scale=1, **attributes):
    """Moved, turned (degrees clockwise) and scaled (a number or a pair); stroke_width=2 becomes stroke-width="2"."""
    scale_x, scale_y = scale if isinstance(scale, tuple) else (scale, scale)
    others = ''.join(f' {key.strip("_").replace("_", "-")}="{value}"' for key, value in attributes.items())
    return (
        f'<g transform="translate({n(x)} {n(y)}) rotate({n(turn)})'
        f' scale({scale_x:g} {scale_y:g})"{others}>{content}</g>'
    )


def channels(colour):
    """'#RGB', '#RRGGBB' or '#RRGGBBAA' as numbers up to 255."""
    digits = colour.removeprefix('#')
    return list(bytes.fromhex(''.join(2 * digit for digit in digits) if len(digits) <= 4 else digits))


def darker(colour, steps):
    """The colour with every channel lowered, as the games do it for ledges and shadows."""
    return '#' + ''.join(f'{min(255, max(0, channel - steps)):02X}' for channel in channels(colour)[:3])


def lighter(colour, steps):
    return darker(colour, -steps)


def mix(colour, other, share):
    """From `colour` at 0 to `other` at 1."""
    return '#' + ''.join(f'{round(a + (b - a) * share):02X}' for a, b in zip(channels(colour)[:3], channels(other)))


def polar(angle, radius):
    """A point at an angle in degrees, clockwise from the right."""
    return radius * math.cos(math.radians(angle)), radius * math.sin(math.radians(angle))


def path(points, closed=True):
    """The `d` of straight lines through the points."""
    return 'M' + 'L'.join(f'{n(x)} {n(y)}' for x, y in points) + ('Z' if closed else '')


def star(x, y, radius, inner=0.5, turn=0, points=5):
    """The `d` of a star whose first point looks up."""
    corners = (polar(180 * i / points - 90 + turn, radius * (inner if i % 2 else 1)) for i in range(2 * points))
    return path((x + dx, y + dy) for dx, dy in corners)
