"""The flags of the language boxes, and a panel with all of them."""

from draw import Page, nested, svg
from draw.flags import FLAGS, flag


def panel():
    page = Page(384, 667)
    page.draw(
        'bg',
        (
            '<rect x="44" y="98" width="296" height="480" rx="26" fill-opacity=".16"/>'
            '<rect x="44" y="92" width="296" height="480" rx="26" fill="#FFF"/>'
            '<path d="M74 166H310" stroke="#E6E7E8" stroke-width="2" stroke-linecap="round"/>'
        ),
        box=(42, 90, 300, 490),
        density=3,
    )
    places = {name: (108 + 84 * (i % 3), 210 + 70 * (i // 3)) for i, name in enumerate(FLAGS)}
    page.place(
        'highlight', svg(160, 160, '<circle cx="80" cy="80" r="78" fill="#55C4C8"/>'), *places['english'], width=68
    )
    for name, place in places.items():
        # The rim keeps white stripes from running into the panel.
        rim = '<circle cx="64" cy="64" r="63" fill="#DCDEE0"/>'
        page.place(f'{name}Flag', svg(128, 128, rim + nested(flag(name), 3, 3, 122, 122)), *place, width=56)
    return page.files('scenes/language')


def files():
    return {f'flags/{name}Flag.png': flag(name) for name in FLAGS} | panel()
