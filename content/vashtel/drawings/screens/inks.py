"""The game's own colours, and the few strokes that its pictures are printed with."""

from draw import marks, n, polar

WHITE, PALE, GREY, DARK = '#FFF', '#DCDCDC', '#BDBDBD', '#4A4A4A'
GOLD, AMBER, CREAM, NIGHT = '#FFC83D', '#E8901E', '#FFF3D6', '#2B2350'
PINK, YELLOW, SKY = '#ED3895', '#FECE05', '#44C8F5'
RED, DEEP_RED, GREEN, DEEP_GREEN = '#EF384E', '#C21F3F', '#4FC26F', '#2E9A57'


def fill(d, colour=WHITE):
    return f'<path d="{d}" fill="{colour}" fill-rule="evenodd"/>'


def line(d, width=6, colour=WHITE):
    return marks.line(d, colour, width)


def blob(d, colour=WHITE, rounding=5):
    """A shape with round corners."""
    return marks.shape(d, colour, rounding)


def disc(x, y, radius, colour=WHITE):
    return marks.disc(x, y, radius, colour)


def ring(x, y, radius, width, colour=WHITE):
    return f'<circle cx="{n(x)}" cy="{n(y)}" r="{n(radius)}" fill="none" stroke="{colour}" stroke-width="{width}"/>'


def box(x, y, width, height, corner, colour=WHITE):
    return marks.box(x, y, width, height, corner, colour)


def ticks(x, y, inner, outer, count, width, colour):
    """The scale of a dial."""
    ends = ((polar(360 * i / count, inner), polar(360 * i / count, outer)) for i in range(count))
    return line(''.join(f'M{n(x + a)} {n(y + b)}L{n(x + c)} {n(y + d)}' for (a, b), (c, d) in ends), width, colour)


def sparkle(x, y, radius, colour=CREAM):
    return marks.glint(x, y, radius, colour, waist=0.16)


def lettering(words, x, y, size, colour=CREAM, rim=NIGHT):
    """As on the title: plump letters on a dark rim that drops a little."""

    def layer(down, ink, width):
        return (
            f'<text x="{x}" y="{n(y + down)}" font-family="Comfortaa" font-weight="700" font-size="{size}"'
            f' text-anchor="middle" fill="{ink}" stroke="{ink}" stroke-width="{n(width)}"'
            f' stroke-linejoin="round">{words}</text>'
        )

    behind = layer(size * 0.1, rim, size * 0.29) + layer(0, rim, size * 0.29) if rim else ''
    return behind + layer(0, colour, size * 0.077)
