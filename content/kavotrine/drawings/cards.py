"""The large pictures of the menu's further pages. They have no words, so they serve every language."""

import random

from aviator import whole
from bedding import CORAL, CREAM, GOLD, INK, LEAF, PERIWINKLE, SHADE, STITCH, box, disc, line, shape, stitches
from draw import group, load, nested, star, svg
from weather import city


def wire(left, right, y, sag):
    d = f'M{left} {y}Q{(left + right) / 2} {y + 2 * sag} {right} {y}'
    return line(d, '#7D6B68', 6) + line(d, '#54464A', 5, 'stroke-dasharray="1 8"')


def sitting(birds, left, right, y, sag):
    """A wire with birds on it: (name, x, size) each."""

    def height(x):
        share = (x - left) / (right - left)
        return y + 4 * sag * share * (1 - share)

    return wire(left, right, y, sag) + ''.join(
        nested(load(f'birds/{name}'), x - size / 2, height(x) - size + 1, size, size) for name, x, size in birds
    )


def preview(scenery, birds):
    return svg(
        512,
        200,
        box(0, 6, 512, 194, 30, SHADE)
        + box(0, 0, 512, 194, 30, CREAM)
        + '<clipPath id="window"><rect x="8" y="8" width="496" height="178" rx="23"/></clipPath>'
        + f'<g clip-path="url(#window)">{scenery}{sitting(birds, 0, 512, 92, 20)}'
        + f'{box(0, 130, 512, 60, 0, INK, 0.55)}</g>'
        + stitches(15, 15, 482, 164, 17, CREAM, 2),
    )


def previews():
    def sky(number, top):
        return nested(load(f'../bg/sky{number}'), 0, top, 512, 835)

    chance = random.Random(4)
    rain = ''.join(
        line(f'M{chance.randrange(512)} {chance.randrange(170)}l7 20', '#E4F0FF', 2, 'opacity="0.6"') for _ in range(46)
    )
    return {
        'sunnySkiesPreview.png': preview(
            sky(2, -150), [('sleepy5-1', 300, 60), ('sleepy1-1', 372, 88), ('sleepy5-1', 446, 60)]
        ),
        'rainyCityPreview.png': preview(
            box(0, 0, 512, 200, 0, '#9FB0D0') + nested(city(), 0, -40, 512, 768) + rain,
            [('sleepy2-1', 70, 62), ('sleepy4-1', 146, 86), ('sleepy6-1', 430, 64)],
        ),
        'nightOwlsPreview.png': preview(sky(5, -120), [('owl1-1', 76, 84), ('owl2-1', 156, 62), ('owl3-1', 226, 70)]),
    }


def help_card():
    """Three panels: a tap is a flap; the gap is good; a sleeper is not."""

    def hero(x, y):
        return nested(whole(), x - 40, y - 40, 80, 80)

    def track(d):
        return line(d, '#FFF', 5, 'stroke-dasharray="1 12"')

    def verdict(colour, d):
        return disc(500, 52, 30, colour) + line(d, CREAM, 8)

    hand = (
        disc(0, 0, 36, '#FFF', 0.35)
        + disc(0, 0, 22, '#FFF', 0.6)
        + line('M0 4V60', '#FFD9B8', 24)
        + box(-16, 42, 68, 62, 24, '#FFD9B8')
        + line('M-10 84L-30 62', '#FFD9B8', 20)
        + line('M14 46V60M32 48V60', '#E9B48E', 2.5)
        + box(-12, 98, 60, 30, 6, PERIWINKLE)
    )
    panels = [
        group(hand, 92, 84) + track('M170 160Q225 40 280 150Q330 20 400 84') + hero(440, 104),
        sitting(
            [('sleepy1-1', 70, 92), ('sleepy5-1', 160, 64), ('sleepy2-1', 400, 64), ('sleepy3-1', 480, 80)],
            0,
            552,
            160,
            20,
        )
        + track('M130 36Q200 0 236 50')
        + hero(262, 86)
        + line('M278 136V166M266 155L278 168L290 155', GOLD, 7)
        + verdict(LEAF, 'M486 53L497 64L515 41'),
        sitting([('sleepy5-3', 80, 64), ('sleepy1-3', 280, 96), ('sleepy2-3', 440, 64)], 0, 552, 160, 20)
        + group(hero(0, 0), 216, 70, turn=-20)
        + shape(star(252, 100, 20, points=7), GOLD, 2)
        + verdict(CORAL, 'M489 41L511 63M511 41L489 63'),
    ]
    content = (
        box(4, 12, 620, 716, 44, SHADE) + box(4, 4, 620, 716, 44, CREAM) + stitches(19, 19, 590, 686, 32, STITCH, 3)
    )
    content += '<clipPath id="panel"><rect width="552" height="206" rx="22"/></clipPath>'
    for row, panel in enumerate(panels):
        content += group(
            f'<g clip-path="url(#panel)">{box(0, 0, 552, 206, 0, "#86CDEF")}{panel}</g>', 38, 38 + 221 * row
        )
    return svg(628, 732, content)
