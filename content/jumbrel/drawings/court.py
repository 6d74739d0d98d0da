"""A basketball court on the fairground's pier. The page is as wide as the screen; tall ones see from -220 to 1180."""

from draw import Page, group, load, n, nested, path, star, svg, text

INK, CREAM, RED, GOLD, TEAL = '#3B1B45', '#FFF4DC', '#F0483E', '#FFC93C', '#19B5AE'
LINE = f'stroke="{INK}" stroke-width="5" stroke-linejoin="round"'
TOP, BOTTOM, FENCE, FLOOR = -300, 1260, 640, 716


def bulbs(points):
    return ''.join(
        f'<circle cx="{n(x)}" cy="{n(y)}" r="10.5" fill="#FFF6C0" opacity=".35"/>'
        f'<circle cx="{n(x)}" cy="{n(y)}" r="5.5" fill="#FFFDF0" stroke="#C9741A" stroke-width="1.6"/>'
        for x, y in points
    )


def gold_star(x, y, radius):
    return f'<path d="{star(x, y, radius)}" fill="{GOLD}" stroke="{INK}" stroke-width="3" stroke-linejoin="round"/>'


def pole(x, top, bottom, width):
    length = width * 176 / 72
    pieces = ''.join(
        nested(load('candyPole'), i * length, -width / 2, length + 0.6, width)
        for i in range(int((bottom - top) / length) + 1)
    )
    return group(pieces, x, top, turn=90)


def sky():
    flags = ''.join(
        f'<path d="M-17 0H17L0 38z" transform="translate({x} {n(178 - (x - 320) ** 2 / 1500)})'
        f' rotate({n((320 - x) / 13)})" fill="{(GOLD, CREAM, TEAL)[i % 3]}" stroke="{INK}" stroke-width="3"'
        ' stroke-linejoin="round"/>'
        for i, x in enumerate(range(56, 600, 44))
    )
    clouds = ''.join(
        group(nested(load('fairground/cloud'), 0, 0, 256, 116), x, y, scale=size, opacity=0.5)
        for x, y, size in ((30, 250, 0.55), (450, 330, 0.5), (70, -110, 0.7), (400, -40, 0.55))
    )
    return (
        nested(load('fairground/sky'), -48, TOP, 736, 1200)
        + clouds
        + nested(load('fairground/skyline'), 0, 110, 640, 960)
        + f'<path d="M0 109.7Q320 246.3 640 109.7" fill="none" stroke="{INK}" stroke-width="3"/>'
        + flags
    )


def fence():
    boards = ''.join(
        f'<path d="M{x} {FLOOR}V{FENCE + 20}a20 20 0 0 1 40 0V{FLOOR}z" fill="{("#128A90", TEAL)[i % 2]}" {LINE}/>'
        + (gold_star(x + 20, FENCE + 34, 11) if i % 2 else '')
        for i, x in enumerate(range(-20, 660, 40))
    )
    return boards


def floor():
    def on(across, y):
        """`across` is the distance from the middle at the fence."""
        return 320 + across * (1 + (y - FLOOR) / 260), y

    planks = ''.join(
        f'<path d="{path([on(x, FLOOR), on(x + 36, FLOOR), on(x + 36, BOTTOM), on(x, BOTTOM)])}" '
        f'fill="{("#F6B45E", "#EFA24C")[i % 2]}" stroke="#C9741A" stroke-width="1.5"/>'
        for i, x in enumerate(range(-342, 342, 36))
    )
    paint = f'stroke="{CREAM}" stroke-width="7" stroke-linejoin="round"'
    return (
        planks + f'<path d="M70 742C-30 990 670 990 570 742" fill="none" {paint}/>'
        f'<ellipse cx="320" cy="842" rx="104" ry="44" fill="{TEAL}" {paint}/>'
        f'<path d="{path([on(-70, 742), on(70, 742), on(70, 842), on(-70, 842)])}" fill="{RED}" {paint}/>'
        f'<path d="M0 742H640M0 1090H640" {paint}/><ellipse cx="320" cy="1090" rx="150" ry="66" fill="{RED}" {paint}/>'
        + group(gold_star(0, 0, 92), 320, 1094, scale=(1.15, 0.55))
        + f'<ellipse cx="428" cy="893" rx="54" ry="13" fill="{INK}" opacity=".22"/>'
        f'<rect y="{FLOOR}" width="640" height="12" fill="{INK}" opacity=".18"/><path d="M-2 {FLOOR}H642" {LINE}/>'
    )


def backboard():
    rim = [(200 + 30 * i, y) for i in range(9) for y in (256, 414)] + [
        (x, 256 + 31.6 * i) for i in range(1, 5) for x in (200, 440)
    ]
    return (
        f'<rect x="182" y="238" width="276" height="194" rx="24" fill="{GOLD}" {LINE}/>'
        f'<rect x="218" y="274" width="204" height="122" rx="10" fill="{CREAM}" {LINE}/>'
        f'<rect x="278" y="322" width="84" height="62" rx="5" fill="none" stroke="{RED}" stroke-width="8"/>'
        + bulbs(rim)
        + gold_star(248, 304, 14)
        + gold_star(392, 304, 14)
    )


def net():
    rows = [
        [(320 + (i - (count - 1) / 2) * step, y) for i in range(count)]
        for count, step, y in ((5, 28, 402), (6, 22, 432), (5, 21, 458), (6, 17, 482), (5, 18, 504))
    ]
    cords = ''
    for upper, lower in zip(rows, rows[1:]):
        short, long = sorted((upper, lower), key=len)
        cords += path([point for pair in zip(long, short) for point in pair] + [long[-1]], closed=False)
    return ''.join(
        f'<path d="{cords}" fill="none" stroke="{colour}" stroke-width="{width}" stroke-linecap="round"'
        ' stroke-linejoin="round"/>'
        for colour, width in ((INK, 7.5), (CREAM, 3.8))
    )


def banner():
    tail = f'<path d="M62 78H146V148H62L88 113Z" fill="#128A90" {LINE}/>'
    words = group(
        text('Hoops', 0, 0, 62, 'Lobster Two', fill=CREAM, rim=INK, rim_width=3.5), 320, 105, font_style='italic'
    )
    return (
        tail
        + group(tail, 640, scale=(-1, 1))
        + f'<rect x="114" y="44" width="412" height="88" fill="{TEAL}" {LINE}/>'
        + bulbs((134 + 31 * i, y) for i in range(13) for y in (44, 132))
        + words
        + gold_star(166, 88, 17)
        + gold_star(474, 88, 17)
    )


def files():
    # The banner's z-order counts from 25 and the court's from 50: the sky has to go below both.
    court = Page(640, 960, density=1)
    court.draw('sky', sky() + fence(), box=(-2, TOP, 644, FLOOR - TOP + 2), z=-40)
    # Like the sky it has no clear pixel, not even between the planks, which makes it much quicker to show.
    underlay = f'<rect x="-2" y="{FLOOR - 2}" width="644" height="{BOTTOM - FLOOR}" fill="#C9741A"/>'
    court.draw('floor', underlay + floor(), box=(-2, FLOOR - 2, 644, BOTTOM - FLOOR), z=-39)
    court.draw(
        'post',
        pole(320, 420, 700, 40)
        + f'<rect x="286" y="700" width="68" height="36" rx="8" fill="{GOLD}" {LINE}/>'
        + bulbs((x, 718) for x in (301, 320, 339)),
        box=(280, 420, 80, 320),
        z=1,
    )
    court.draw('backboard', backboard(), z=2, boxPhysics=True)
    court.place('rimBack', load('fairground/netRimBack'), 320, 392, width=150, z=3)
    court.draw('net', net(), z=4)
    court.place('rimFront', load('fairground/netRimFront'), 320, 392, width=150, z=5)
    court.place('ball', load('fairground/ball'), 428, 846, width=104, z=6)
    court.placeholder('ballPlaceholder', (376, 794, 104, 104))
    for name, x in (('leftWall', 18), ('rightWall', 622)):
        court.draw(name, pole(x, TOP, BOTTOM, 48), box=(x - 24, TOP, 48, BOTTOM - TOP), z=7, boxPhysics=True)
    court.draw(
        'ground',
        f'<rect y="898" width="640" height="40" fill="{INK}"/>',
        box=(0, 898, 640, 40),
        density=0.25,
        boxPhysics=True,
        imageless=True,
    )

    hud = Page(640, 960, density=1)
    hud.draw('banner', banner(), z=0, snap='top')

    icon = svg(
        128,
        128,
        f'<rect width="128" height="128" rx="28" fill="{TEAL}"/>' + nested(load('fairground/ball'), 14, 14, 100, 100),
    )
    return (
        court.files('design/levels/basketball', 'level.txt') | hud.files('design/hud', 'level.txt') | {'icon.png': icon}
    )
