"""Plain marks of one colour, as SVG text: `from draw.marks import box, disc, line, shape`."""


def line(d, colour, width, more=''):
    return (f'<path d="{d}" fill="none" stroke="{colour}" stroke-width="{width}" stroke-linecap="round" '
            f'stroke-linejoin="round" {more}/>')


def shape(d, colour, rounding=0):
    return f'<path d="{d}" fill="{colour}" stroke="{colour}" stroke-width="{rounding}" stroke-linejoin="round"/>'


def disc(x, y, radius, colour, opacity=1):
    return f'<circle cx="{x}" cy="{y}" r="{radius}" fill="{colour}" opacity="{opacity}"/>'


def box(x, y, width, height, radius, colour, opacity=1):
    return f'<rect x="{x}" y="{y}" width="{width}" height="{height}" rx="{radius}" fill="{colour}" opacity="{opacity}"/>'
