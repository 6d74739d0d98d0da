"""The settings and the languages, each on one large plaque. The game writes the words."""

from draw import Page, darker, group, lighter, svg
from draw.flags import FLAGS
from salon import BLUE, GOLD, GREEN, NIGHT, VIOLET, YELLOW, cut_box, fan, fill, line, plaque, sparkle

PANEL = (42, 88, 300, 490)
WHITE = '#FFF'

# Around (0, 0), about 26 across.
SIGNS = {
    'resume': fill('M-7-11L12 0L-7 11Z', WHITE),
    'sound': fill('M-12-4H-7L1-11V11L-7 4H-12Z', WHITE)
    + line('M5-4L7.500 0L5 4M8.500-8.500L13 0L8.500 8.500', WHITE, 2),
    'vibartion': line(cut_box(-5.5, -10, 11, 20, 2.5), WHITE, 2.2)
    + line('M-10-6L-13-2L-10 2L-13 6M10-6L13-2L10 2L13 6', WHITE, 1.8),
    'bubbles': fill(cut_box(-12, -10, 24, 17, 4) + 'M-4 6L0 12L4 6Z', WHITE) + sparkle(0, -1.5, 6, VIOLET),
    'privacyPolicy': fill('M0-12L10-8V3L0 12L-10 3V-8Z', WHITE) + sparkle(0, -1, 7, BLUE),
    'language': line('M-11 0A11 11 0 1 1 11 0A11 11 0 1 1-11 0H11M0-11Q-10 0 0 11Q10 0 0-11', WHITE, 1.9),
}
FACES = {'resume': GREEN, 'privacyPolicy': BLUE, 'language': BLUE}


def panel():
    x, y, width, height = PANEL
    middle = x + width / 2
    page = Page(384, 667)
    rule = line(f'M{x + 34} 166H{middle - 22}M{middle + 22} 166H{x + width - 34}', GOLD, 1.5) + fan(
        middle, 173, 17, GOLD
    )
    stars = ''.join(sparkle(middle + side * 122, at, 6, GOLD) for side in (-1, 1) for at in (y + 28, y + height - 28))
    page.draw('bg', plaque(PANEL, 26, WHITE, NIGHT, GOLD, 0.9) + rule + stars, box=PANEL, density=3)
    return page


def button(name):
    face = FACES.get(name, VIOLET)
    content = plaque((0, 0, 236, 48), 11, face, darker(face, 26), lighter(face, 34), 0.45)
    return svg(708, 144, content + group(SIGNS[name], 27.8, 24, scale=0.9) + sparkle(210, 24, 6, YELLOW), '0 0 236 48')


def settings():
    page = panel()
    for row, name in reversed(list(enumerate(SIGNS))):  # the game expects them from the bottom
        page.place(f'{name}Button', button(name), 192, 212 + 57 * row, width=236)
    return page.files('scenes/paused')


def languages():
    page = panel()
    places = {name: (108 + 84 * (i % 3), 216 + 69 * (i // 3)) for i, name in enumerate(FLAGS)}
    # It waits off the screen: a language without a flag marks none.
    page.place('highlight', svg(140, 140, fill(cut_box(0, 0, 140, 140, 29), GOLD)), 192, -667, width=68)
    for name, place in places.items():
        outline = cut_box(0, 0, 60, 60, 11)
        flag = f'<clipPath id="cut"><path d="{outline}"/></clipPath><g clip-path="url(#cut)">{FLAGS[name]}</g>' + line(
            outline, NIGHT, 2
        )
        page.place(f'{name}Flag', svg(168, 168, flag, '-1 -1 62 62'), *place, width=56)
    return page.files('scenes/language')


def files():
    return settings() | languages()
