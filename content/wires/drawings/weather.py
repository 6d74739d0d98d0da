"""What falls from the sky and flies from the wires, in every game on wires."""

from draw import particles, star, svg
from draw.marks import box, disc, line, shape

CREAM, GOLD = '#FFF8EC', '#FFD35C'


def lightning():
    """Its middle lies on the sky's, so the tallest phone sees all of it and a tablet only half."""
    bolt = (
        'M222 0L142 236L208 254L112 540L172 558L76 810L138 826L70 1190'
        'L236 768L170 750L262 498L204 482L295 218L234 202L303 0Z'
    )
    forks = 'M168 170L92 262L114 284L56 390M128 540L60 620L84 640L24 740M200 790L262 880L240 902L296 1010'
    return svg(
        320,
        1500,
        f'<g opacity="0.3">{shape(bolt, GOLD, 30)}{line(forks, GOLD, 24)}</g>'
        + line(forks, CREAM, 8)
        + shape(bolt, GOLD, 10)
        + shape(bolt, CREAM),
    )


def glare():
    rays = ''.join(
        f'<path d="M0 0L{a} 520L{b} 520Z" fill="url(#light)"/>' for a, b in ((60, 150), (250, 380), (560, 800))
    )
    return svg(
        520,
        520,
        '<radialGradient id="light" gradientUnits="userSpaceOnUse" cx="0" cy="0" r="510"><stop offset="0"'
        ' stop-color="#FFF8EC" stop-opacity="0.6"/><stop offset="1" stop-color="#FFF8EC"'
        f' stop-opacity="0"/></radialGradient>{rays}'
        + disc(0, 0, 190, CREAM, 0.16)
        + disc(0, 0, 120, CREAM, 0.25)
        + disc(210, 230, 26, CREAM, 0.22)
        + disc(290, 318, 14, GOLD, 0.3)
        + disc(370, 404, 40, CREAM, 0.12),
    )


def files():
    return {
        'bg/lighteningLine.png': lightning(),
        'bg/glare.png': glare(),
        'particles/drop.png': svg(48, 48, line('M19 6L29 42', '#FFF', 3)),
        'particles/spark.png': svg(32, 32, shape(star(16, 16, 14, inner=0.35, points=4), '#FFF', 2)),
        'particles/square.png': svg(24, 24, box(2, 2, 20, 20, 5, '#FFF')),
        # It begins left of the screen, and the wind carries it across.
        'particles/rain.plist': particles(
            'particles/drop.png',
            rate=150,
            limit=180,
            life=1.15,
            angle=(-74, 1),
            speed=(560, 60),
            size=(22, 6),
            colour='#E8F2FFC0',
            end_colour='#E8F2FF70',
        ),
        'particles/sparkles.plist': particles(
            'particles/spark.png',
            rate=60,
            limit=40,
            life=(0.6, 0.2),
            speed=(60, 30),
            size=(13, 4),
            end_size=4,
            spin=(0, 200),
            gravity=(0, -160),
            colour=GOLD,
        ),
        'particles/squareFall.plist': particles(
            'particles/square.png',
            rate=14,
            limit=50,
            life=(2.2, 0.4),
            angle=(-90, 3),
            speed=(50, 20),
            size=(9, 3),
            spin=(0, 120),
            gravity=(0, -20),
            colour='#A6EBE0',
        ),
    }
