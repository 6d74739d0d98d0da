"""The stuff that everything is sewn from."""

from draw import group, n
from draw.marks import line

PLUM, CREAM, THREAD = '#35213F', '#FFF6E3', '#FFF1D6'
RED, TEAL, BLUE, ORANGE, GOLD, VIOLET = '#F2586B', '#1FA58C', '#2B7FB8', '#FF9A3C', '#FFCF3F', '#8C6BB0'
FACE = dict(family='RocknRoll One', weight='normal')
ROUND = 'stroke-linecap="round" stroke-linejoin="round"'


def stitch(d, width=1, colour='#FFF', opacity=0.8):
    return line(d, colour, width, f'stroke-dasharray="{n(2 * width)} {n(2.4 * width)}" opacity="{opacity}"')


def piece(d, colour, outline=1.6, rim=PLUM):
    return f'<path d="{d}" fill="{colour}" stroke="{rim}" stroke-width="{n(outline)}" {ROUND}/>'


def circle(x, y, r):
    return f'M{n(x)} {n(y - r)}a{n(r)} {n(r)} 0 1 0 0 {n(2 * r)}a{n(r)} {n(r)} 0 1 0 0 {n(-2 * r)}z'


def box(x, y, width, height, r):
    corner = lambda dx, dy: f'a{n(r)} {n(r)} 0 0 1 {n(dx * r)} {n(dy * r)}'
    across, down = width - 2 * r, height - 2 * r
    return (
        f'M{n(x + r)} {n(y)}h{n(across)}{corner(1, 1)}v{n(down)}{corner(-1, 1)}'
        f'h{n(-across)}{corner(-1, -1)}v{n(-down)}{corner(1, -1)}z'
    )


def shirt_button(x, y, colour, scale=1, turn=0):
    holes = ''.join(f'<circle cx="{dx}" cy="{dy}" r="0.7" fill="{PLUM}"/>' for dx in (-1.4, 1.4) for dy in (-1.4, 1.4))
    return group(piece(circle(0, 0, 5), colour, 1) + holes, x, y, turn, scale)


def patch(x, y, colour, scale=1, turn=0):
    threads = 'M-7-12v4M0-12v4M7-12v4M-7 8v4M0 8v4M7 8v4M-15-4h4M-15 4h4M11-4h4M11 4h4'
    return group(
        f'<path d="{box(-13, -10, 26, 20, 2)}" fill="{colour}"/>' + line(threads, THREAD, 1), x, y, turn, scale
    )
