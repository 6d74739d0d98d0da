"""Gauges, frames and ornaments of the displays and the menu, the pieces of the help cards, and the screens'
particles."""

from draw import group, n, nested, load, particles, polar, svg
from screens.inks import *

HAND = (
    'M27 50V19A7 7 0 0 1 41 19V37Q50 33 53 40Q62 37 64 45Q73 43 73 53V66Q73 80 65 90H36Q28 78 14 62Q9 53 17 51Q22 51'
    ' 27 58Z'
)


def hand(x, y, extra=''):
    """With a dark rim, since it lies on any ground."""
    rim = f'<path d="{HAND}" fill="{NIGHT}" stroke="{NIGHT}" stroke-width="6" stroke-linejoin="round"/>'
    return group(
        extra + rim + fill(HAND) + line('M41 38V51M53 41V53M64 46V55', 2.5, GREY) + box(33, 84, 35, 10, 3, SKY), x, y
    )


def spiky_half():
    """Spikes along half a planet's rim, which is at 110 px, pointing outwards as in play."""

    def spike(angle):
        return group(
            fill('M-13 0H13L0-23Z') + fill('M0 0H13L0-23Z', GREY) + box(-14, -3, 28, 6, 2, PALE),
            *(132 + way for way in polar(angle, 108)),
            angle + 90,
        )

    return svg(264, 264, ''.join(spike(187 + 15 * i) for i in range(12)))


def orbit_logo(words, width, size):
    orbit = f'<ellipse rx="{width / 2 - 8}" ry="{n(size * 0.62)}" fill="none" stroke="{CREAM}" stroke-width="2.5"/>'
    return svg(
        width,
        size * 2,
        group(orbit + lettering(words, 0, size * 0.34, size) + disc(8 - width / 2, 0, 6, GOLD), width / 2, size, -6),
    )


def frames():
    ripples = ring(34, 19, 15, 3, GOLD)
    watch = disc(70, 19, 17, NIGHT) + disc(70, 19, 14, GOLD) + line('M70 10V19L76 23', 3, NIGHT)
    chevrons = ''.join(
        f'<g opacity="{0.4 - 0.09 * i:.2f}">{line(f"M8 {34 + 30 * i}L32 {10 + 30 * i}L56 {34 + 30 * i}", 9)}</g>'
        for i in range(4)
    )
    spoke = line('M0 6H600', 4) + line(''.join(f'M{x} 1V11' for x in range(20, 600, 20)), 2)
    return {
        'dot32x32.png': svg(32, 32, disc(16, 16, 15.5)),
        'ui/disc.png': svg(256, 256, disc(128, 128, 127)),
        'loadingbar.png': svg(
            200, 16, box(0, 0, 200, 16, 8) + line(''.join(f'M{x} 5V11' for x in range(20, 200, 20)), 2, GREY)
        ),
        'ui/clockouter.png': svg(
            160,
            160,
            ring(80, 80, 60, 17, NIGHT)
            + ring(80, 80, 60, 12)
            + ticks(80, 80, 57, 63, 20, 2, GREY)
            + box(66, 0, 28, 13, 5, NIGHT)
            + box(69, 2, 22, 8, 3, GOLD)
            + disc(80, 80, 7, NIGHT),
        ),
        'ui/clockinner.png': svg(112, 112, disc(56, 56, 56, GOLD) + ticks(56, 56, 38, 48, 4, 4, AMBER)),
        'widgets/energyBar.png': svg(32, 400, box(0, 0, 32, 400, 16) + box(4, 4, 24, 392, 12, DARK)),
        'widgets/energyBarFilling.png': svg(
            20, 384, box(0, 0, 20, 384, 10) + line(''.join(f'M3 {y}H10' for y in range(32, 384, 32)), 2, GREY)
        ),
        'obstacles/bgcircle.png': svg(96, 96, disc(48, 48, 47) + ticks(48, 48, 40, 44, 24, 1.5, GREY)),
        'obstacles/bgarrow.png': svg(32, 40, blob('M3 3L29 20L3 37Z', rounding=4)),
        'obstacles/powerupcountingcircle.png': svg(40, 40, disc(20, 20, 19, AMBER) + disc(20, 19, 17, GOLD)),
        'obstacles/chocolate_box.png': svg(
            64,
            64,
            box(0, 0, 64, 64, 9)
            + fill('M62 5V55Q62 62 55 62H5Z', PALE)
            + ''.join(disc(x, y, 4, GREY) for x in (14, 50) for y in (14, 50)),
        ),
        'colliderTutorialSpikySemiCircle.png': spiky_half(),
        'tutorial/touchgesture.png': svg(90, 100, hand(0, 2, ripples)),
        'tutorial/touchgestureup.png': svg(90, 100, hand(9, 5)),
        'tutorial/touchgestureclock.png': svg(90, 100, hand(0, 2, ripples) + watch),
        'ui/menustrip_circle.png': svg(160, 160, ring(80, 80, 77, 5)),
        'ui/menustrip_shortline.png': svg(
            12, 130, line('M6 6V130', 4) + line(''.join(f'M1 {y}H11' for y in range(26, 130, 20)), 2)
        ),
        'ui/menustrip_longline.png': svg(600, 12, spoke),
        'ui/arrowsup.png': svg(64, 132, chevrons),
        'ui/arrowright.png': svg(60, 36, line('M22 6L36 18L22 30', 7, CREAM)),
        'ui/themebox.png': svg(150, 150, box(0, 0, 150, 150, 26)),
        'ui/themeframe.png': svg(
            156, 156, '<rect x="4" y="4" width="148" height="148" rx="26" fill="none" stroke="#FFF" stroke-width="7"/>'
        ),
        'widgets/snapcircle_open.png': svg(32, 32, ring(16, 16, 13, 5)),
        'widgets/snapcircle_closed.png': svg(32, 32, disc(16, 16, 15.5)),
        'widgets/snapcircle_halfopen.png.png': svg(32, 32, ring(16, 16, 13, 5) + fill('M16 3A13 13 0 0 0 16 29Z')),
        'credits/studio.png': orbit_logo('vindle', 300, 58),
        'credits/typefaces.png': svg(
            160,
            90,
            disc(80, 45, 44, NIGHT) + ticks(80, 45, 37, 40, 32, 1.6, GOLD) + lettering('Aa', 80, 59, 40, CREAM, None),
        ),
        'credits/engine.png': svg(
            160,
            70,
            box(0, 4, 160, 62, 16, NIGHT)
            + ticks(30, 35, 12, 16, 8, 7, GOLD)
            + ring(30, 35, 10, 7, GOLD)
            + lettering('vindle', 104, 33, 23, CREAM, None)
            + lettering('engine', 104, 55, 23, SKY, None),
        ),
    }


def files():
    cloud = disc(22, 36, 16) + disc(42, 38, 15) + disc(33, 24, 17)
    trail = ''.join(
        line(f'M{8 + d} 106Q{52 + d} {112 + d} {72 + d} 66', 9, colour)
        for d, colour in ((-7, PINK), (0, YELLOW), (7, SKY))
    )
    return {
        'particles/cloud.png': svg(64, 64, cloud),
        'particles/sparkle.png': svg(32, 32, sparkle(16, 16, 16, WHITE)),
        'particles/cloudpuff.plist': particles(
            'particles/cloud.png',
            rate=50,
            limit=16,
            life=(0.6, 0.15),
            speed=(110, 40),
            size=(34, 8),
            end_size=8,
            spin=(0, 90),
            colour=CREAM,
        ),
        'particles/scatter.plist': particles(
            'particles/sparkle.png',
            rate=22,
            life=(0.8, 0.2),
            speed=(80, 30),
            size=(12, 4),
            end_size=3,
            gravity=(0, -60),
            area=(50, 6),
            colour=GOLD,
        ),
        'particles/menufirebugs.plist': particles(
            'particles/sparkle.png',
            limit=60,
            life=(3, 1),
            speed=(8, 4),
            size=(7, 3),
            end_size=1,
            area=(960, 520),
            colour=CREAM,
        ),
        'icon.png': svg(
            128,
            128,
            box(0, 0, 128, 128, 28, NIGHT)
            + sparkle(26, 28, 12, GOLD)
            + sparkle(108, 106, 8)
            + group(trail, 8, 0)
            + nested(load('world/playerCircle'), 44, 16, 70, 70),
        ),
    }
