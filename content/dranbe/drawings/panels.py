"""The scene files of the panels. Their pictures are dense, because the game sizes its texts by them."""

from draw import Page, group, nested, path, polar
from draw.flags import FLAGS, flag
from picturebook import DEFS, INK, drawn
from pictures import BOOSTS, thing

DENSITY = 3.4


def rounded(x, y, width, height, radius, attributes):
    return f'<rect x="{x}" y="{y}" width="{width}" height="{height}" rx="{radius}" {attributes}/>'


def panel(top, height):
    page = Page(defs=DEFS, density=DENSITY)
    page.draw(
        'bg',
        rounded(44, top + 8, 296, height - 10, 24, f'fill="{INK}" opacity=".3"')
        + rounded(44, top + 2, 296, height - 10, 24, f'fill="#fffaf0" stroke="{INK}" stroke-width="3"')
        + rounded(
            52, top + 10, 280, height - 26, 17, 'fill="none" stroke="#f3e2bd" stroke-width="2" stroke-dasharray="7 6"'
        ),
        box=(42, top, 300, height),
    )
    return page


def whole(content, box):
    """A picture that may be placed several times."""
    return (
        f'<svg xmlns="http://www.w3.org/2000/svg" width="{round(box[2] * DENSITY)}" height="{round(box[3] * DENSITY)}" '
        f'viewBox="{" ".join(map(str, box))}">{DEFS}{content}</svg>'
    )


FACE = whole(rounded(-118, -24, 236, 48, 18, 'fill="#fff" stroke="#6a2a50" stroke-width="2.6"'), (-120, -26, 240, 52))
SHADOW = whole(rounded(-119, -25, 238, 50, 19, f'fill="{INK}"'), (-120, -26, 240, 52))
STRIPES = whole('<path fill="#fff" d="M-14 21L-2-21H8L-4 21ZM1 21L13-21H17L5 21Z"/>', (-18, -22, 36, 44))


def small(content, scale=0.75):
    return whole(group(content, scale=scale), (-20, -20, 40, 40))


def button(page, name, y, icon=None, stripes=False):
    page.place(f'{name}Shadow', SHADOW, 192, y + 4)
    page.place(f'{name}Bottom', FACE, 192, y)
    if icon:
        page.place(f'{name}Top', small(icon), 102, y)
    else:
        page.place(
            f'{name}Top',
            whole('<path class="gloss" stroke-dasharray="22 7 1 99" d="M-14 10q0-14 14-14h22"/>', (-20, -20, 48, 40)),
            100,
            y - 11,
        )
    if stripes:
        page.place('highlightStripes', STRIPES, 192, y)


def settings():
    page = panel(83, 500)
    for row, name in enumerate(('Language', 'Privacy', 'Sound', 'Music', 'Rate', 'Customize')):
        y = 500 - 63 * row
        page.place('buttonShadow', SHADOW, 192, y + 4)
        page.place('button', FACE, 192, y)
        page.place(f'icon{name}', small(thing({'Rate': 'star'}.get(name, name.lower()))), 102, y)
        page.placeholder('title', (146, y - 16, 152, 32))
    return page.files('scenes/settings')


def languages():
    page = panel(83, 500)
    places = {name: (108 + 84 * (i % 3), 202 + 71 * (i // 3)) for i, name in enumerate(FLAGS)}
    # It waits off the screen: a language without a flag marks none.
    page.place('highlight', whole('<circle r="35" class="inked" fill="#ffc83d"/>', (-37, -37, 74, 74)), 192, -667)
    for name, place in places.items():
        page.place(
            f'{name}Flag',
            whole(
                nested(flag(name), -26, -26, 52, 52) + '<circle r="26" class="inked" fill="none"/>', (-28, -28, 56, 56)
            ),
            *place,
        )
    return page.files('scenes/language')


def boost():
    page = panel(218, 230)
    button(page, 'watchAdButton', 332, thing('star'), stripes=True)
    for name, picture in zip(('Magnet', 'Freeze', 'Bubble'), BOOSTS.values()):
        page.place(f'watchAdIcon{name}', picture, 286, 332, width=42)
    return page.files('scenes/boost')


def award():
    page = Page(defs=DEFS, density=DENSITY)
    rays = ''.join(path([(0, 0), polar(angle, 170), polar(angle + 15, 170)]) for angle in range(0, 360, 30))
    page.draw(
        'spiral',
        '<radialGradient id="glow" gradientUnits="userSpaceOnUse" cx="0" cy="0" r="168"><stop offset=".3"'
        ' stop-color="#fff"/><stop offset="1" stop-color="#fff" stop-opacity="0"/></radialGradient>'
        + group(f'<path fill="url(#glow)" d="{rays}"/>', 192, 240),
        box=(22, 70, 340, 340),
        density=1.5,
    )
    button(page, 'button', 440, thing('star'), stripes=True)
    return page.files('scenes/boost-award')


def small_panels():
    like = panel(183, 300)
    button(like, 'yesButton', 296, thing('face') + thing('love'), stripes=True)
    button(like, 'noButton', 364, thing('face') + thing('unsure'))

    rate = panel(183, 300)
    rate.draw(
        'stars', ''.join(thing('star', 192 + 50 * i, 256 + 5 * i * i, 9 * i, 1.15 - 0.1 * abs(i)) for i in range(-2, 3))
    )
    button(rate, 'okButton', 360, thing('face') + thing('love'))

    info = panel(228, 210)
    button(info, 'okButton', 336)

    promo = panel(70, 480)
    blocks = ''.join(
        group(rounded(-21, -21, 42, 42, 9, f'class="solid" fill="{colour}"'), 192 + 44 * x, 346 - 44 * y)
        for x, y, colour in (
            (-2, 0, '#ffc83d'),
            (-1, 0, '#ffc83d'),
            (0, 0, '#74c447'),
            (1, 0, '#74c447'),
            (2, 0, '#ff9130'),
            (-2, 1, '#ffc83d'),
            (1, 1, '#74c447'),
            (2, 1, '#ff9130'),
            (-1, 3, '#9a6fe0'),
            (0, 3, '#9a6fe0'),
        )
    )
    eyes = ''.join(group(drawn('props.svg#eye'), x, 210, scale=0.75) for x in (184, 202))
    promo.draw(
        'promo',
        rounded(66, 96, 252, 290, 16, 'class="inked" fill="#4058a8"')
        + blocks
        + eyes
        + '<path class="inked" fill="#ff9130" d="M212 216l16 6l-16 7Z"/>',
        box=(64, 94, 256, 294),
    )
    button(promo, 'okButton', 446)
    return (
        like.files('scenes/do-you-like')
        | rate.files('scenes/rate')
        | info.files('scenes/info')
        | promo.files('scenes/promo')
    )


def files():
    return settings() | languages() | boost() | award() | small_panels()
