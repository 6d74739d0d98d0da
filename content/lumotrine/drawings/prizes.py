"""What stands for a level's goal, and what comes when it is reached."""

from draw import group, inner, load, nested, path, polar, star, svg
from draw.marks import disc, line
from poster import CREAM, GOLD, PLUM, RED, inked

STRINGS = ('M-45 8L-38 62', 'M-27 8L-10 62', 'M-9 8L-14 62', 'M9 8L14 62', 'M27 8L10 62', 'M45 8L38 62')
TEAR = ((192, -10), (202, 40), (186, 78), (204, 116), (186, 152), (204, 196), (192, 244))


def hoop():
    rims = [nested(load(f'fairground/netRim{side}'), -55, -22, 110, 44) for side in ('Back', 'Front')]
    net = ''.join(line(string, PLUM, 9) + line(string, CREAM, 5) for string in STRINGS)
    return svg(64, 64, group(rims[0] + net + rims[1], 32, 21, scale=0.5))


def flame():
    tongue = inner(load('../particles/flame'))

    def tinted(colour):
        return tongue.replace('#FFF', colour)
    return svg(64, 64, tinted(RED) + group(tinted('#FFA52E'), 14, 24, scale=0.56))


def glow():
    return svg(96, 96, disc(48, 48, 46, '#FFD84A', 0.35) + disc(48, 48, 36, '#FFD84A', 0.6))


def rays():
    beams = ''.join(f'<path d="{path([(0, 0), polar(24 * i, 640), polar(24 * i + 11, 640)])}" fill="#FFE9A8"/>' for i in range(15))
    return svg(640, 640, group(beams, 320, 320, scale=0.5))


def half_a_ticket(name, outer):
    """Torn off along a jagged line. Each half is as wide as the whole."""
    edge = path([*TEAR, (outer, 244), (outer, -10)])
    return svg(384, 232, f'<clipPath id="{name}"><path d="{edge}"/></clipPath><g clip-path="url(#{name})">' +
               nested(load('playButton'), 0, 0, 384, 232) + '</g>')


def prizes():
    return {
        'goalHoop.png': hoop(),
        'goalStar.png': svg(64, 64, inked(star(32, 34, 27, 0.46), GOLD, 5)),
        'goalFlame.png': flame(),
        'goalGlow.png': glow(),
        'rays.png': rays(),
        'ticketLeft.png': half_a_ticket('left', -10),
        'ticketRight.png': half_a_ticket('right', 394),
    }
