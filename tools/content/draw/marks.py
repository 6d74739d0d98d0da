"""Plain marks of one colour, as SVG text: `from draw.marks import box, disc, fill, glint, line, shape`."""

from .basics import group, n


def line(d, colour, width, more=''):
    return (
        f'<path d="{d}" fill="none" stroke="{colour}" stroke-width="{n(width)}" stroke-linecap="round" '
        f'stroke-linejoin="round" {more}/>'
    )


def fill(d, colour):
    return f'<path d="{d}" fill="{colour}"/>'


def shape(d, colour, rounding=0):
    return f'<path d="{d}" fill="{colour}" stroke="{colour}" stroke-width="{rounding}" stroke-linejoin="round"/>'


def disc(x, y, radius, colour, opacity=1):
    return f'<circle cx="{x}" cy="{y}" r="{radius}" fill="{colour}" opacity="{opacity}"/>'


def box(x, y, width, height, radius, colour, opacity=1):
    return (
        f'<rect x="{x}" y="{y}" width="{width}" height="{height}" rx="{radius}" fill="{colour}" opacity="{opacity}"/>'
    )


def glint(x, y, radius, colour, waist=0.25):
    """A star of four hollow points. `waist` is a share of the radius."""
    bend = waist * radius
    return group(
        fill(
            (
                f'M0 {-radius}Q{bend} {-bend} {radius} 0Q{bend} {bend} 0 {radius}'
                f'Q{-bend} {bend} {-radius} 0Q{-bend} {-bend} 0 {-radius}Z'
            ),
            colour,
        ),
        x,
        y,
    )
