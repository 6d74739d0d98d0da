"""The pier in the rain, and the large pictures of the menu's further pages."""

import random
import re

from cast import owl
from draw import group, load, mix, nested, star, svg
from draw.basics import channels
from draw.marks import box, line
from poster import CREAM, GOLD, PLUM, RED, TEAL, bulbs, inked, inked_box, inked_disc, inked_line


def sky_picture(number):
    return load('fairground/sky') if number == 2 else load(f'../bg/sky{number}')


def funfair():
    """As high in its picture as it can be, since that rises slowly from below. Its piles go on downwards."""
    pier, lift = load('fairground/skyline'), 140
    return svg(
        640,
        960,
        '<clipPath id="piles"><path d="M0 820H640V960H0Z"/></clipPath>'
        + nested(pier, 0, -lift, 640, 960)
        + f'<g clip-path="url(#piles)">{nested(pier, 0, 0, 640, 960)}</g>',
    )


def rainy_pier():
    def slate(match):
        if match[0] == '#FFFBE0':
            return '#FFE070'  # the lamps are lit
        return mix('#39477F', '#B4C2E8', min(1, max(0, (sum(channels(match[0])[:3]) / 3 - 100) / 130)))

    return re.sub('#[0-9A-F]{6}', slate, load('fairground/skyline')).replace('opacity=".62"', 'opacity=".75"')


def at(picture, x, y, size):
    return nested(picture, x - size / 2, y - size / 2, size, size)


def rope(y, width, hoop_x, ball=''):
    """Straight across, with a hoop. The ball lies between the halves of the rim."""
    mesh = ''.join(
        f'M{hoop_x + top} {y}L{hoop_x + bottom} {y + 62}'
        for top, bottom in ((-38, -27), (-38, 0), (-13, -27), (-13, 27), (13, -27), (13, 27), (38, 0), (38, 27))
    )
    return (
        line(f'M0 {y}H{hoop_x - 40}M{hoop_x + 40} {y}H{width}', PLUM, 6)
        + line(f'M0 {y}H{hoop_x - 40}M{hoop_x + 40} {y}H{width}', CREAM, 3)
        + nested(load('fairground/netRimBack'), hoop_x - 45, y - 18, 90, 36)
        + ball
        + line(mesh, PLUM, 5)
        + line(mesh, CREAM, 2.4)
        + nested(load('fairground/netRimFront'), hoop_x - 45, y - 18, 90, 36)
    )


def ticket(scenery):
    return svg(
        512,
        200,
        box(0, 6, 512, 194, 22, PLUM)
        + inked_box(3, 3, 506, 188, 20, GOLD, 6)
        + '<clipPath id="window"><rect x="30" y="14" width="452" height="166" rx="12"/></clipPath>'
        + f'<g clip-path="url(#window)">{scenery}{box(0, 130, 512, 60, 0, PLUM, 0.75)}</g>'
        + inked_box(30, 14, 452, 166, 12, 'none')
        + ''.join(bulbs(17, 495, y, 2, 5.5) for y in range(29, 180, 34)),
    )


def previews():
    def sky(number, top):
        return nested(sky_picture(number), 0, top, 512, 835)

    chance = random.Random(4)
    rain = ''.join(
        line(f'M{chance.randrange(512)} {chance.randrange(130)}l7 20', '#E4F0FF', 2, 'opacity="0.7"') for _ in range(46)
    )
    return {
        'sunnySkiesPreview.png': ticket(
            sky(1, -500) + rope(84, 512, 150, at(load('fairground/ball'), 150, 52, 58)) + at(load('bomb'), 390, 56, 60)
        ),
        'rainyCityPreview.png': ticket(
            box(0, 0, 512, 200, 0, '#9FB0D0')
            + nested(rainy_pier(), 0, -150, 512, 768)
            + rain
            + rope(84, 512, 370)
            + at(load('bomb'), 110, 56, 60)
        ),
        'nightOwlsPreview.png': ticket(
            sky(4, -180)
            + rope(96, 512, 300)
            + at(owl(1, 1), 100, 58, 76)
            + at(owl(2, 3), 180, 66, 58)
            + at(owl(3, 1), 420, 64, 64)
        ),
    }


def help_card():
    """Three panels without words: a tap is a bounce; a hoop is good; a bomb is not."""

    def track(d):
        return line(d, '#FFF', 5, 'stroke-dasharray="1 12"')

    def verdict(colour, d):
        return inked_disc(496, 50, 30, colour) + inked_line(d, CREAM, 6)

    panels = [
        nested(load('finger'), 40, 50, 96, 128)
        + track('M170 160Q225 40 280 150Q330 20 400 84')
        + at(load('fairground/ball'), 440, 104, 80),
        track('M90 70Q190 -20 250 60')
        + rope(122, 540, 276, at(load('fairground/ball'), 276, 92, 62))
        + verdict(TEAL, 'M482 51L493 62L510 40'),
        rope(150, 540, 96)
        + inked(star(292, 84, 46, inner=0.55, points=9), GOLD, 3)
        + at(load('bomb'), 330, 108, 88)
        + group(at(load('fairground/ball'), 0, 0, 72), 252, 60, turn=-25)
        + verdict(RED, 'M486 40L506 60M506 40L486 60'),
    ]
    content = box(2, 10, 624, 722, 34, PLUM) + inked_box(5, 5, 618, 714, 30, GOLD, 7)
    content += ''.join(bulbs(25, 603, y, 2, 7) for y in range(42, 700, 58))
    content += '<clipPath id="panel"><rect width="540" height="212" rx="18"/></clipPath>'
    for row, panel in enumerate(panels):
        content += group(
            f'<g clip-path="url(#panel)">{box(0, 0, 540, 212, 0, "#F59A9A")}{panel}</g>'
            + inked_box(0, 0, 540, 212, 18, 'none', 5),
            44,
            28 + 228 * row,
        )
    return svg(628, 732, content)
