"""Lays the built pictures of some rooms side by side with their names, to be looked at after a change.

The ground is a middle grey, on which both white and dark pictures show. Nothing is larger than on a phone with two
pixels to a point.
"""

import base64
import plistlib
import struct
from xml.sax.saxutils import escape

import pictures
from draw import svg
from jobs import SourceError

WIDTH = HEIGHT = 1800  # px of a page; what doesn't fit goes to FILE-2.png and on
LARGEST = 220  # px; larger pictures are shrunk
GROUND = '#8796A8'


def built_pictures(out, room):
    """Name, file and (x, y, width, height) in the file of every loose picture and every frame."""
    for file in sorted((out / room).rglob('*.png')):
        name = str(file.relative_to(out).with_suffix(''))
        lists = [path for path in (file.with_suffix('.plist'), file.with_suffix('.atlas')) if path.exists()]
        frames = plistlib.loads(lists[0].read_bytes()).get('frames') if lists else None
        for frame, box in (frames or {}).items():
            yield f'{name}:{frame.removesuffix(".png")}', file, (box['x'], box['y'], box['width'], box['height'])
        if not frames:
            yield name, file, (0, 0, *size_of(file))


def size_of(file):
    with open(file, 'rb') as picture:
        return struct.unpack('>II', picture.read(24)[16:])


def lay_out(entries):
    """Pages, each a list of (entry, x, y, cell width, scale)."""
    page, x, y, shelf = [], 6, 6, 0
    for entry in entries:
        width, height = entry[2][2:]
        scale = min(1, LARGEST / max(width, height))
        cell = max(round(width * scale) + 8, 84)
        if x + cell > WIDTH:
            x, y, shelf = 6, y + shelf, 0
            if y + LARGEST + 40 > HEIGHT:
                yield page, y
                page, y = [], 6
        page.append((entry, x, y, cell, scale))
        x, shelf = x + cell + 4, max(shelf, round(height * scale) + 38)
    yield page, y + shelf


def draw_page(page, page_height):
    files = {file: f'file{number}' for number, file in enumerate(dict.fromkeys(entry[1] for entry, *_ in page))}
    parts = ['<defs>']
    for file, key in files.items():
        width, height = size_of(file)
        parts.append(
            f'<image id="{key}" width="{width}" height="{height}"'
            f' href="data:image/png;base64,{base64.b64encode(file.read_bytes()).decode()}"/>'
        )
    parts.append(f'</defs><rect width="{WIDTH}" height="{page_height}" fill="#FFF"/>')
    for (name, file, box), x, y, cell, scale in page:
        width, height = box[2] * scale, box[3] * scale
        folder, _, leaf = name.replace(':', '/').partition('/')[2].rpartition('/')
        parts.append(
            f'<rect x="{x}" y="{y}" width="{cell}" height="{height + 8}" fill="{GROUND}"/><svg'
            f' x="{x + (cell - width) // 2}" y="{y + 4}" width="{width}" height="{height}"'
            f' viewBox="{" ".join(map(str, box))}"><use href="#{files[file]}"/></svg><text x="{x}"'
            f' y="{y + height + 19}" font-size="11">{escape(leaf[-cell // 6:])}</text><text x="{x}"'
            f' y="{y + height + 30}" font-size="9" fill="#777">{escape(folder[-cell // 5:])}</text>'
        )
    return svg(WIDTH, page_height, ''.join(parts), attributes='font-family="Quicksand" font-weight="bold"')


def draw(out, rooms, target, match=''):
    """Returns the files that it wrote."""
    entries = [entry for room in rooms for entry in built_pictures(out, room) if match in entry[0]]
    if not entries:
        raise SourceError('no picture for the contact sheet')
    target.parent.mkdir(parents=True, exist_ok=True)
    written = []
    for number, (page, height) in enumerate(lay_out(entries), 1):
        written.append(target.with_stem(f'{target.stem}-{number}') if number > 1 else target)
        pictures.render(draw_page(page, height), written[-1])
    return written
