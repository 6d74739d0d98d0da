"""Where a drawing has paint. Measuring means rendering, so the build keeps the results between its runs."""

import ctypes
import hashlib
import math

from . import raster
from .basics import svg

FAINT = bytes(0 if alpha < 3 else 1 for alpha in range(256))  # the last trace of a blur is no paint
measured = {}  # by the hash of the picture: left, top, right, bottom in px, or None


class PngImage(ctypes.Structure):
    """libpng's png_image."""

    RGBA = 3
    _fields_ = [
        ('opaque', ctypes.c_void_p),
        *((name, ctypes.c_uint32) for name in ('version', 'width', 'height', 'format', 'flags', 'colours', 'fault')),
        ('message', ctypes.c_char * 64),
    ]


def read_png(data):
    """Width, height and four bytes (RGBA) for each pixel, row by row from the top."""
    library = ctypes.CDLL('libpng16.so.16')
    image = PngImage(version=1)
    if library.png_image_begin_read_from_memory(ctypes.byref(image), data, ctypes.c_size_t(len(data))):
        image.format = PngImage.RGBA
        rows = ctypes.create_string_buffer(4 * image.width * image.height)
        if library.png_image_finish_read(ctypes.byref(image), None, rows, 0, None):
            return image.width, image.height, rows.raw
    raise ValueError(f'no PNG: {image.message.decode()}')


def pixels(picture):
    """A whole picture rendered, as read_png gives it. This is slow, and nothing is kept."""
    return read_png(raster.png(picture))


def painted(picture):
    width, _, opacity = raster.alpha(picture)
    paint = opacity.translate(FAINT)
    if 1 not in paint:
        return None
    top, bottom = paint.index(1) // width, paint.rindex(1) // width + 1
    rows = [row for row in (paint[y * width : (y + 1) * width] for y in range(top, bottom)) if 1 in row]
    return min(row.index(1) for row in rows), top, max(row.rindex(1) for row in rows) + 1, bottom


def ink_box(content, within, density=2):
    """(x, y, width, height) around all paint of `content` inside the box `within`, with one clear pixel on each side.
    `density` is pixels for a unit. Safe to call from several threads."""
    x, y = within[:2]
    width, height = (math.ceil(side * density) for side in within[2:])
    picture = svg(width, height, content, (x, y, width / density, height / density))
    key = hashlib.sha1(picture.encode()).hexdigest()
    if key not in measured:
        measured[key] = painted(picture)
    if not measured[key]:
        raise ValueError(f'nothing is painted inside {within}: …{content[-120:]}')
    left, top, right, bottom = measured[key]
    return x + (left - 1) / density, y + (top - 1) / density, (right - left + 2) / density, (bottom - top + 2) / density


def cut(content, box, density=2):
    """The whole picture that shows exactly this box of a drawing."""
    return svg(
        max(1, round(box[2] * density)), max(1, round(box[3] * density)), content, box, 'preserveAspectRatio="none"'
    )


def cut_to_ink(content, within=(-200, -200, 400, 400), density=2):
    """The smallest whole picture that shows all of `content`. Its viewBox keeps the drawing's own origin."""
    return cut(content, ink_box(content, within, density), density)
