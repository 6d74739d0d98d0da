"""Lettering in installed faces, and fonts whose letters are pictures."""

import ctypes
import functools
import math
import subprocess
from xml.sax.saxutils import escape

from .basics import n, svg

ASCII = ''.join(map(chr, range(32, 127)))
LATIN = ASCII + ''.join(map(chr, range(0xA1, 0x100))).replace('\xad', '')
LATIN += 'ĄąĆćĘęĞğİıŁłŃńŒœŚśŞşŹźŻż’…'


class Face:
    """The measures of a font file, in ems."""

    def __init__(self, file):
        self.library = ctypes.CDLL('libharfbuzz.so.0')
        face = self.create('hb_face_create', self.create('hb_blob_create_from_file', str(file).encode()), 0)
        self.font = self.create('hb_font_create', face)
        self.em = self.library.hb_face_get_upem(face)

    def create(self, function, *arguments):
        getattr(self.library, function).restype = ctypes.c_void_p
        return ctypes.c_void_p(getattr(self.library, function)(*arguments))

    def glyph(self, letter):
        """0 when the face lacks the letter."""
        glyph = ctypes.c_uint32()
        self.library.hb_font_get_nominal_glyph(self.font, ord(letter), ctypes.byref(glyph))
        return glyph.value

    def advance(self, letter):
        return self.library.hb_font_get_glyph_h_advance(self.font, self.glyph(letter)) / self.em

    def bounds(self, letter):
        """Left, top, right and bottom from the pen, y down."""
        extents = (ctypes.c_int32 * 4)()
        self.library.hb_font_get_glyph_extents(self.font, self.glyph(letter), extents)
        left, top, width, height = (value / self.em for value in extents)
        return left, -top, left + width, -top - height


@functools.cache
def installed(family, weight):
    pattern = f'{family}:weight={200 if weight == "bold" else 80}'
    found = subprocess.run(
        ['fc-match', '--format=%{family}\n%{file}', pattern], capture_output=True, text=True, check=True
    )
    families, file = found.stdout.split('\n')
    if family not in families.split(','):
        raise ValueError(f'the face {family} is not installed (see tools/packages.txt)')
    return Face(file)


def text_width(words, size, family='Quicksand', weight='bold'):
    """Without kerning."""
    return size * sum(map(installed(family, weight).advance, words))


def text(words, x, y, size, family='Quicksand', weight='bold', fill='#FFF', rim=None, rim_width=0, anchor='middle'):
    """Words on the base line y. The rim stands `rim_width` outside the letters. `weight` is 'bold' or 'normal'."""
    installed(family, weight)
    start = (
        f'<text x="{n(x)}" y="{n(y)}" font-family="{family}" font-weight="{weight}" font-size="{n(size)}"'
        f' text-anchor="{anchor}"'
    )
    behind = (
        f'{start} fill="{rim}" stroke="{rim}" stroke-width="{n(2 * rim_width)}"'
        f' stroke-linejoin="round">{escape(words)}</text>'
    )
    return (behind if rim else '') + f'{start} fill="{fill}">{escape(words)}</text>'


def bitmap_font(
    path, size, family='Quicksand', weight='bold', fill='#FFF', rim=None, rim_width=0, letters=LATIN, spacing=0
):
    """For a script's files(): PATH.fnt and PATH.png with those `letters` that the face has. Lengths are px."""
    face = installed(family, weight)
    margin = math.ceil(rim_width) + 1
    boxes = {}
    for letter in filter(face.glyph, letters):
        left, top, right, bottom = (size * side for side in face.bounds(letter))
        left, top = math.floor(left) - margin, math.floor(top) - margin
        boxes[letter] = left, top, math.ceil(right) + margin - left, math.ceil(bottom) + margin - top
    base_line = math.ceil(0.9 * size + rim_width)
    page_width = 512 if size <= 40 else 1024
    lines, drawn = [f'{path.rpartition("/")[2]}.png {math.ceil(1.15 * size + 2 * rim_width)} {base_line}'], []
    x = y = shelf = 0
    for letter, (left, top, width, height) in boxes.items():
        if x + width > page_width:
            x, y, shelf = 0, y + shelf + 2, 0
        advance = round(size * face.advance(letter) + rim_width + spacing)
        lines.append(
            f'{ord(letter)} {x} {y} {width} {height} {left + round(rim_width / 2)} {base_line + top} {advance}'
        )
        drawn.append(text(letter, x - left, y - top, size, family, weight, fill, rim, rim_width, 'start'))
        x, shelf = x + width + 2, max(shelf, height)
    return {f'{path}.fnt': '\n'.join(lines) + '\n', f'{path}.png': svg(page_width, y + shelf, ''.join(drawn))}
