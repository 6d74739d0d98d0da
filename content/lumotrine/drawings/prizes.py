"""What comes when a level's goal is reached."""

from draw import group, load, nested, path, polar, svg

TEAR = ((192, -10), (202, 40), (186, 78), (204, 116), (186, 152), (204, 196), (192, 244))


def rays():
    beams = ''.join(
        f'<path d="{path([(0, 0), polar(24 * i, 640), polar(24 * i + 11, 640)])}" fill="#FFE9A8"/>' for i in range(15)
    )
    return svg(640, 640, group(beams, 320, 320, scale=0.5))


def half_a_ticket(name, outer):
    """Torn off along a jagged line. Each half is as wide as the whole."""
    edge = path([*TEAR, (outer, 244), (outer, -10)])
    return svg(
        384,
        232,
        f'<clipPath id="{name}"><path d="{edge}"/></clipPath><g clip-path="url(#{name})">'
        + nested(load('playButton'), 0, 0, 384, 232)
        + '</g>',
    )


def prizes():
    return {
        'rays.png': rays(),
        'ticketLeft.png': half_a_ticket('left', -10),
        'ticketRight.png': half_a_ticket('right', 394),
    }
