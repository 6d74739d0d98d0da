"""The pub and its sign. The people are placed by the game, from the waypoints: what they reach for is measured here."""

from draw import Page, group, inner, load, svg

NIGHT = '#033D58'  # the game's background
FLOOR = 414
COUNTER_TOP = 324
WAYPOINTS = (-48, 14, 86, 158, 230, 430)  # a guest stands 50 short of each; closer than 56 the queue would jam
COUNTER_POINT = WAYPOINTS[-2]
TAP = 292
SPOUT = (TAP - 10, 295)
TAP_HANDLE = (TAP, 279)

# The game holds a glass by the middle of its left edge.
GLASS_BOX = (-14, -24, 23, 24.5)
GLASS_HEIGHT = COUNTER_TOP + GLASS_BOX[1] + GLASS_BOX[3] / 2  # of that point, on the counter
UNDER_TAP = SPOUT[0] + GLASS_BOX[0]
LET_GO = 253
SERVED = LET_GO - 50


def glass(full=1):
    """Around the middle of its foot."""
    top = -2.4 - 13.6 * full
    drawn = (
        '<g fill="none" stroke="#8A5A2B" opacity=".35"><rect x="-7" y="-18" width="14" height="18" rx="2.2"/>'
        '<rect x="-12" y="-13.4" width="9" height="8.6" rx="2.6" stroke-width="3.2"/></g>'
        '<rect x="-12" y="-13.4" width="9" height="8.6" rx="2.6" fill="none" stroke="#EAF3E6" stroke-width="2.2"/>'
        '<rect x="-7" y="-18" width="14" height="18" rx="2.2" fill="#EAF3E6"/>'
    )
    if full:
        drawn += f'<rect x="-5.6" y="{top:.2f}" width="11.2" height="{13.6 * full:.2f}" rx="1.2" fill="#F2A933"/>'
    drawn += (
        '<path d="M-2.6-12v7M2.6-12v7" stroke="#FFD470" stroke-width="1.3" stroke-linecap="round"/>'
        if full > 0.8
        else ''
    )
    if full == 1:
        return drawn + ''.join(
            f'<circle cx="{x}" cy="{y}" r="{r}" fill="#FFF"/>'
            for x, y, r in ((-5, -18, 3.2), (0, -19.6, 3.8), (5, -18, 3.2), (5.6, -14.6, 1.7))
        )
    return drawn + (
        f'<rect x="-5.6" y="{top - 2.4:.2f}" width="11.2" height="3" rx="1.4" fill="#FFF"/>' if full else ''
    )


def tap(x, colour):
    return group(
        (
            '<rect x="-2.6" y="-38" width="5.2" height="38" rx="1" fill="#D99A2B"/><rect x="-1.6" y="-37" width="1.4"'
            ' height="34" fill="#FFE9A8" opacity=".7"/><rect x="-5" y="-3" width="10" height="3.4" rx="1"'
            ' fill="#B57F25"/><path d="M0-34h-10v4" fill="none" stroke="#D99A2B" stroke-width="3"'
            ' stroke-linecap="round" stroke-linejoin="round"/><rect x="-2.2" y="-53" width="4.4" height="15" rx="2.2"'
            f' fill="{colour}"/>'
        ),
        x,
        COUNTER_TOP,
    )


def quay():
    """The piles under the floor and the lamp's light on the water; tall screens see most of it."""
    piles = ''.join(
        f'<rect x="{x}" y="451" width="13" height="76" rx="2"/><path d="M{x + 6} 462l88 44m0-44l-88 44"'
        ' stroke-width="4"/>'
        for x in range(-22, 320, 88)
    )
    ripples = ((150, 534, 64), (104, 543, 30), (176, 549, 48), (140, 560, 40), (196, 568, 18), (160, 579, 24))
    return (
        f'<g fill="#022C42" stroke="#022C42" stroke-width="0">{piles}</g>'
        + ''.join(
            f'<path d="M{x - 8} 527h29" stroke="#0B5570" stroke-width="2" stroke-linecap="round"/>'
            for x in range(-22, 320, 88)
        )
        + ''.join(
            f'<path d="M{x - wide / 2} {y}h{wide}" stroke="#E9B468" opacity="{(600 - y) / 170:.2f}" stroke-width="2.4" '
            'stroke-linecap="round"/>'
            for x, y, wide in ripples
        )
    )


def draw_on_night(page, name, drawing, box, z):
    """With the background painted in: a picture without a clear pixel is much quicker to show."""
    x, y, width, height = box
    page.draw(name, f'<rect x="{x}" y="{y}" width="{width}" height="{height}" fill="{NIGHT}"/>' + drawing, box=box, z=z)


def files():
    bar = Page(320, 480)
    draw_on_night(bar, 'room', quay() + inner(load('room')), box=(-1, 107, 322, 478), z=0)
    bar.draw('counter', inner(load('counter')), box=(133, COUNTER_TOP - 1, 189, 84), z=10)
    bar.draw('taps', tap(TAP, '#BA4426') + tap(TAP + 19, '#2F6F73'), box=(TAP - 13, 270, 39, 56), z=11)
    bar.draw(
        'beerGlass',
        group(glass(), SPOUT[0], COUNTER_TOP),
        box=(UNDER_TAP, COUNTER_TOP + GLASS_BOX[1], *GLASS_BOX[2:]),
        z=12,
        density=3,
    )
    bar.entity('wayPoints', 'queue', points=[(x, FLOOR) for x in WAYPOINTS])

    hud = Page(320, 480)
    draw_on_night(hud, 'sign', inner(load('sign')), box=(73, -150, 174, 233), z=20)

    icon = svg(
        128,
        128,
        f'<rect width="128" height="128" rx="28" fill="{NIGHT}"/><circle cx="64" cy="64" r="50" fill="#0B5570" '
        'stroke="#C9963E" stroke-width="7"/>' + group(glass(), 71, 100, scale=3.2),
    )
    return bar.files('levels/levelRegularBar', 'level.txt') | hud.files('hud', 'level.txt') | {'icon.png': icon}
