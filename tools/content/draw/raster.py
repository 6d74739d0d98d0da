"""Turns SVG into pictures, by the library behind rsvg-convert: a program for each of thousands of pictures would spend
most of its time on starting. Safe to use from several threads."""

import contextlib
import ctypes
from ctypes import POINTER, byref, c_char_p, c_double, c_int, c_size_t, c_uint, c_void_p

UNLIMITED = 1  # also for very large drawings
PIXELS_PER_INCH = 96
ARGB32 = 0


class Error(ctypes.Structure):
    """GLib's GError."""

    _fields_ = [('domain', c_uint), ('code', c_int), ('message', c_char_p)]


class Box(ctypes.Structure):
    """RsvgRectangle."""

    _fields_ = [(name, c_double) for name in ('x', 'y', 'width', 'height')]


Writer = ctypes.CFUNCTYPE(c_int, c_void_p, c_void_p, c_uint)


def load(library, functions):
    loaded = ctypes.CDLL(library)
    for name, (result, *arguments) in functions.items():
        function = getattr(loaded, name)
        function.restype, function.argtypes = result, arguments
    return loaded


try:
    cairo = load(
        'libcairo.so.2',
        {
            'cairo_image_surface_create': (c_void_p, c_int, c_int, c_int),
            'cairo_image_surface_get_data': (c_void_p, c_void_p),
            'cairo_surface_flush': (None, c_void_p),
            'cairo_surface_destroy': (None, c_void_p),
            'cairo_surface_status': (c_int, c_void_p),
            'cairo_surface_write_to_png_stream': (c_int, c_void_p, Writer, c_void_p),
            'cairo_create': (c_void_p, c_void_p),
            'cairo_destroy': (None, c_void_p),
        },
    )
    rsvg = load(
        'librsvg-2.so.2',
        {
            'rsvg_handle_new_with_flags': (c_void_p, c_int),
            'rsvg_handle_set_dpi': (None, c_void_p, c_double),
            'rsvg_handle_write': (c_int, c_void_p, c_char_p, c_size_t, POINTER(POINTER(Error))),
            'rsvg_handle_close': (c_int, c_void_p, POINTER(POINTER(Error))),
            'rsvg_handle_get_intrinsic_size_in_pixels': (c_int, c_void_p, POINTER(c_double), POINTER(c_double)),
            'rsvg_handle_render_document': (c_int, c_void_p, c_void_p, POINTER(Box), POINTER(POINTER(Error))),
        },
    )
    gobject = load('libgobject-2.0.so.0', {'g_object_unref': (None, c_void_p)})
except OSError as error:
    raise SystemExit(f'{error}: librsvg2-bin is not installed (see tools/packages.txt)') from None


@contextlib.contextmanager
def drawn(svg):
    """The picture as a surface of cairo, with its width and height."""
    fault = POINTER(Error)()

    def check(done):
        if not done:
            raise ValueError(f'no picture: {fault.contents.message.decode() if fault else "it has no size"}')

    handle = rsvg.rsvg_handle_new_with_flags(UNLIMITED)
    surface = context = None
    try:
        rsvg.rsvg_handle_set_dpi(handle, PIXELS_PER_INCH)
        data = svg.encode()
        check(rsvg.rsvg_handle_write(handle, data, len(data), byref(fault)))
        check(rsvg.rsvg_handle_close(handle, byref(fault)))
        width, height = c_double(), c_double()
        check(rsvg.rsvg_handle_get_intrinsic_size_in_pixels(handle, byref(width), byref(height)))
        columns, rows = round(width.value), round(height.value)
        surface = cairo.cairo_image_surface_create(ARGB32, columns, rows)
        check(cairo.cairo_surface_status(surface) == 0)
        context = cairo.cairo_create(surface)
        check(rsvg.rsvg_handle_render_document(handle, context, byref(Box(0, 0, width, height)), byref(fault)))
        cairo.cairo_surface_flush(surface)
        yield surface, columns, rows
    finally:
        if context:
            cairo.cairo_destroy(context)
        if surface:
            cairo.cairo_surface_destroy(surface)
        gobject.g_object_unref(handle)


def png(svg):
    """The picture as a PNG file."""
    parts = []

    def write(_, data, length):
        parts.append(ctypes.string_at(data, length))
        return 0

    with drawn(svg) as (surface, _, _):
        if cairo.cairo_surface_write_to_png_stream(surface, Writer(write), None):
            raise ValueError('no PNG can be written')
    return b''.join(parts)


def alpha(svg):
    """Width, height and how opaque each pixel is, a byte each, row by row from the top."""
    with drawn(svg) as (surface, width, height):
        return width, height, ctypes.string_at(cairo.cairo_image_surface_get_data(surface), 4 * width * height)[3::4]
