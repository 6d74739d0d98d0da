"""Draws every picture of the rooms into one, to be looked at after a change.

What the game tints is shown in two colours, one on a light and one on a dark ground; everything else on both grounds
as it is. Nothing is shown larger than on a phone with two pixels to a point.
"""

import re

import pictures

WIDTH = 1800
LARGEST = 200  # px; larger pictures are shrunk
GROUNDS = (('#DCEBFB', '#EA4F69'), ('#445566', '#55C4C8'))  # ground and tint


def all_pictures(folder):
    """Groups of (title, [frame]) of one room."""
    loose = []
    for file in sorted(folder.rglob('*.svg')):
        path = file.relative_to(folder)
        if path.parts[0] == 'drawings':
            continue
        svg = file.read_text()
        width, height = (int(re.search(rf'\b{side}="(\d+)"', svg)[1]) for side in ('width', 'height'))
        frame = pictures.Frame(str(path.with_suffix('')), width, height, is_grey(svg))
        frame.svg = svg
        loose.append(frame)
    return [(f'{folder.name}, files', loose)] + (
        list(pictures.sheets_with_drawings(folder).items()) if (folder / 'sheets.txt').exists() else [])


def is_grey(svg):
    colours = [colour if len(colour) == 6 else ''.join(2 * digit for digit in colour) for colour in re.findall(r'"#([0-9A-F]+)"', svg)]
    return all(colour[:2] == colour[2:4] == colour[4:] for colour in colours)


def tint_filter(name, colour):
    red, green, blue = (int(colour[i:i + 2], 16) / 255 for i in (1, 3, 5))
    return (f'<filter id="{name}" x="-.5" y="-.5" width="2" height="2" color-interpolation-filters="sRGB"><feColorMatrix '
            f'values="{red:.3f} 0 0 0 0 0 {green:.3f} 0 0 0 0 0 {blue:.3f} 0 0 0 0 0 1 0"/></filter>')


def draw(rooms, target, only=''):
    parts = []  # grounds, labels and pictures that keep their colours
    tinted = [[], []]
    y = 10
    number = 0
    for title, frames in (group for room in rooms for group in all_pictures(room)):
        frames = [frame for frame in frames if only in f'{title}/{frame.name}']
        if not frames:
            continue
        parts.append(f'<text x="10" y="{y + 20}" font-size="20">{title}</text>')
        y += 30
        x, shelf = 10, 0
        for frame in frames:
            burst = title.startswith('effects/')
            scale = min(1, (72 if burst else LARGEST) / max(frame.width, frame.height))
            width, height = frame.width * scale, frame.height * scale
            cell = max(width + 10, 40)
            grounds = GROUNDS[1:] if burst else GROUNDS
            if x + cell * len(grounds) > WIDTH - 10:
                x, y, shelf = 10, y + shelf + 8, 0
            for i, (ground, _) in enumerate(grounds):
                number += 1
                left = x + i * cell
                parts.append(f'<rect x="{left}" y="{y}" width="{cell}" height="{height + 10}" fill="{ground}"/>')
                picture = pictures.nested(frame.svg or pictures.flat(frame), left + (cell - width) / 2, y + 5, width, height, number)
                (tinted[GROUNDS.index(grounds[i])] if frame.tinted else parts).append(picture)
            if not burst:
                parts.append(f'<text x="{x}" y="{y + height + 20}" font-size="8">{frame.name.split("/")[-1].removesuffix(".png")}</text>')
            x += cell * len(grounds) + 4
            shelf = max(shelf, height + (12 if burst else 24))
        y += shelf + 14
    for i, (_, tint) in enumerate(GROUNDS):  # one filter for each tint: every use of one costs a whole picture
        parts += [tint_filter(f'tint{i}', tint), f'<g filter="url(#tint{i})">', *tinted[i], '</g>']
    svg = (f'<svg xmlns="http://www.w3.org/2000/svg" xmlns:xlink="http://www.w3.org/1999/xlink" width="{WIDTH}" height="{int(y)}" font-family="Quicksand" font-weight="bold">'
           f'<rect width="{WIDTH}" height="{int(y)}" fill="#FFF"/>' + ''.join(parts) + '</svg>')
    pictures.render(svg, target)
