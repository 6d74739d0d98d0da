"""Everything outside the levels: hand, spatula and sausage, icons, boosts, badges, food and particles.
What the game tints is drawn white."""

import math

from draw import group, particles, path, polar, star, svg
from level_files import medal
from picturebook import DEFS, INK, drawn


def icon(pixels, content, reach=24):
    """A square picture of what is drawn around (0, 0)."""
    return svg(pixels, pixels, DEFS + content, (-reach, -reach, 2 * reach, 2 * reach))


def line(d, colour, width):
    return f'<path class="line" stroke="{colour}" stroke-width="{width}" d="{d}"/>'


def inked_line(d, colour, width):
    return line(d, INK, width + 4.4) + line(d, colour, width)


def thing(name, x=0, y=0, turn=0, scale=1):
    return group(drawn(f'icons.svg#{name}'), x, y, turn, scale)


def spiral(turns, width, colour='#fff'):
    return line(
        path([polar(angle, 21 * angle / 360 / turns) for angle in range(0, 360 * turns + 1, 10)], closed=False),
        colour,
        width,
    )


def snowflake(colour, width):
    return ''.join(group(line('M0 0V-20M-6-16L0-11L6-16', colour, width), turn=turn) for turn in range(0, 360, 60))


def boost(colour, content):
    return icon(
        448,
        f'<g class="object"><circle r="21.5" class="solid" fill="{colour}"/></g><circle r="17" fill="#fff"'
        ' opacity=".22"/>'
        + content
        + '<path class="gloss" style="stroke-width:2" stroke-dasharray="8 4 .5 99" d="M-18-4A18.5 18.5 0 0 1 0-18.5"/>',
    )


BOOSTS = {
    'fire': boost('#ffc83d', thing('magnet', turn=35, scale=0.62)),
    'snow': boost('#62b8f2', group(snowflake(INK, 8) + snowflake('#fff', 3.6), scale=0.62)),
    'bubble': boost(
        '#7a4fc4',
        thing('bubble', -3, 3, scale=0.45) + thing('bubble', 8, -7, scale=0.27) + thing('bubble', 10, 8, scale=0.16),
    ),
}


def world():
    sleeve = group(drawn('objects/hand.svg'), **{'class': 'object'})
    frost = '<circle r="23" fill="#fff" opacity=".55"/>' + line('M-12-6l6-6M4 10l9-9', '#fff', 3)
    return {
        'hand.png': svg(1050, 600, DEFS + sleeve, (-294, -176, 350, 200)),
        'longHand.png': svg(1575, 801, DEFS + sleeve, (-477.75, -243, 525, 267)),
        'handle2.png': svg(792, 168, DEFS + drawn('objects/handle2.svg'), (-2, -28, 264, 56)),
        'sausagePiece.png': icon(64, '<circle r="23.7" fill="#fff"/>'),
        'sausageEnd.png': svg(
            56,
            56,
            DEFS
            + group(
                '<path fill="#fff" stroke="#8f6690" stroke-width="1.5" stroke-linejoin="round" '
                'd="M-2.4 4V-1.6L-4.8-4.6Q-2.6-6.6 0-5.2Q2.6-6.6 4.8-4.6L2.4-1.6V4Z"/>'
                + line('M-3.2-.9h6.4', '#8f6690', 1.8),
                turn=-90,
            ),
            (-10.9, -6.8, 13.6, 13.6),
        ),
        'sausageGroove.png': svg(48, 24, DEFS + line('M-20 6Q0 2 20-6', '#fff', 8), (-24, -12, 48, 24)),
        'arrow.png': icon(
            48,
            (
                '<path fill="#fff" stroke="#fff" stroke-width="7" stroke-linejoin="round" d="M19 0L-3'
                ' 20V7H-18V-7H-3V-20Z"/>'
            ),
        ),
        'circle.png': icon(160, '<circle r="23.8" fill="#fff"/>'),
        'borderCircle.png': icon(96, '<circle r="21.5" fill="none" stroke="#fff" stroke-width="4"/>'),
        'dottedCircle.png': icon(
            128,
            (
                '<circle r="22.5" class="line" stroke="#fff" stroke-width="2.6" stroke-dasharray="2'
                f' {math.pi * 45 / 20 - 2:.3f}"/>'
            ),
        ),
        'puff1.png': icon(
            64, '<path fill="#fff" d="M-12 14a10 10 0 0 1-3-19a13 13 0 0 1 25-4a11.5 11.5 0 0 1 2 23Z"/>'
        ),
        'puff2.png': icon(
            64,
            ''.join(
                f'<circle cx="{x}" cy="{y}" r="{r}" fill="#fff"/>'
                for x, y, r in ((-9, 4, 13), (8, -7, 12), (10, 11, 9))
            ),
        ),
        'spiral.png': icon(128, spiral(3, 3.4)),
        'ai/snowflake.png': icon(64, snowflake('#fff', 4)),
        'ai/frozenSausage.png': icon(64, frost),
        'ai/frozenSausageEnd.png': icon(64, frost + '<path fill="#fff" d="M-19-10l3-11l7 4l9-7l8 7l8-4l3 11Z"/>'),
    }


def interface():
    tick = 'M-14 1l9 10L14-11'
    cog = path(
        [
            polar(45 * tooth + angle, radius)
            for tooth in range(8)
            for angle, radius in ((-14, 15), (-8, 21), (8, 21), (14, 15))
        ]
    )
    return (
        {
            'hamburger.png': svg(
                96, 84, DEFS + inked_line('M-16-12h32M-16 0h32M-16 12h32', '#fff', 5), (-21, -18.4, 42, 36.8)
            ),
            'resetIcon.png': icon(
                128,
                line('M13-11A17 17 0 1 0 17 4', INK, 10.4)
                + '<path class="inked" fill="#fff" d="M22-22L23-3L4-6Z"/>'
                + line('M13-11A17 17 0 1 0 17 4', '#fff', 6),
                26,
            ),
            'crossIcon.png': icon(64, inked_line('M-17-17L17 17M17-17L-17 17', '#fff', 8)),
            'settingsIcon.png': icon(
                96,
                f'<path class="inked" fill="#fff" fill-rule="evenodd" d="{cog}M-7 0a7 7 0 1 0 14 0a7 7 0 1 0-14 0Z"/>',
            ),
            'levelSelectCard.png': svg(
                400,
                424,
                (
                    f'<rect x="3" y="6" width="94" height="98" rx="12" fill="{INK}" opacity=".25"/>'
                    f'<rect x="3" y="2" width="94" height="98" rx="12" fill="#fffaf0" stroke="{INK}" stroke-width="2"/>'
                    '<circle cx="50" cy="51" r="38" fill="#d9ecf7"/>'
                ),
                (0, 0, 100, 106),
            ),
            'lock.png': icon(
                160,
                line('M-10-2v-8a10 10 0 0 1 20 0v8', '#fff', 6) + '<path fill="#fff" fill-rule="evenodd" '
                'd="M-13-3h26q5 0 5 5v16q0 5-5 5h-26q-5 0-5-5v-16q0-5 5-5ZM-2 11v6h4v-6a4 4 0 1 0-4 0Z"/>',
            ),
            'calendarIcon.png': svg(256, 188, DEFS + thing('calendar'), (-32, -24, 64, 47)),
            'notificationIcon.png': svg(112, 72, DEFS + thing('bell'), (-37, -24, 74, 47.6)),
            'starsIcon.png': svg(
                300, 64, DEFS + ''.join(thing('star', 46 * i, scale=1) for i in range(-2, 3)), (-117, -25, 234, 50)
            ),
            'checkmark.png': icon(64, inked_line(tick, '#74c447', 9)),
            'doubleCheckmark.png': icon(
                64, group(inked_line(tick, '#ffc83d', 7), 0, -7) + group(inked_line(tick, '#ffc83d', 7), 0, 7)
            ),
            'muted.png': icon(96, inked_line('M-18 18L18-18', '#ea4a3b', 5)),
            'boost/bubble.png': icon(200, thing('bubble')),
            'boost/winterHat.png': svg(
                192, 104, DEFS + thing('hat'), (-24, -8, 48, 26)
            ),  # flat: the reset button is above it
            'boost/sparkle.png': icon(64, '<path fill="#fff" d="M0-23Q3-3 23 0Q3 3 0 23Q-3 3-23 0Q-3-3 0-23Z"/>'),
            'badges/wing.png': svg(200, 140, DEFS + thing('wing'), (-62, -26, 64, 45)),
            'badges/unknownBadge.png': medal(
                line('M-12-10a12 12 0 1 1 18 10q-6 3-6 9M0 21v.1', '#dbe5ee', 8), '#7c86a6'
            ),
            'badges/singleSausage.png': medal(thing('sausage', turn=-35, scale=1.3), '#2bbcb4'),
            'badges/doubleSausage.png': medal(
                thing('sausage', -13, -3, -55, 0.9) + thing('sausage', 13, -3, 55, 0.9), '#4058a8'
            ),
            'icon.png': icon(
                128,
                '<rect x="-24" y="-24" width="48" height="48" rx="11" fill="#63bee6"/><circle r="19" fill="#95d9ec"/>'
                + group(drawn('objects/fork.svg'), -30, -19, 0, 0.3)
                + thing('sausage', 1, -2, -12, 0.8),
            ),
        }
        | {f'boost/{name}Button.png': picture for name, picture in BOOSTS.items()}
        | {
            f'emojies/emoji{name}.png': icon(96, thing('face') + thing(name.lower()))
            for name in ('Kiss', 'Love', 'Smile', 'Wink')
        }
    )


def effects():
    return {
        'particles/dot.png': icon(32, '<circle r="23" fill="#fff"/>'),
        'wirelink.png': svg(100, 12, '<rect width="100" height="12" rx="2" fill="#fff"/>'),
        'particles/spark.png': icon(32, f'<path fill="#fff" d="{star(0, 0, 23, 0.4, points=4)}"/>'),
        'particles/shatter.plist': particles(
            'particles/dot.png',
            rate=400,
            limit=26,
            life=(0.55, 0.03),
            angle=(90, 110),
            speed=(520, 260),
            size=(30, 12),
            end_size=10,
            gravity=(0, -1500),
        ),
        'particles/dust3.plist': particles(
            'particles/dot.png',
            rate=22,
            limit=40,
            life=(1.1, 0.3),
            angle=(90, 80),
            speed=(26, 12),
            size=(12, 5),
            end_size=(26, 8),
            area=(38, 3),
            colour='#fffaf0cc',
        ),
        'particles/paper.png': icon(32, '<path fill="#fff" d="M-20-12Q0-20 20-12V12Q0 4-20 12Z"/>'),
        'particles/konfettiPieces.plist': particles(
            'particles/paper.png',
            rate=10,
            limit=40,
            life=(1.6, 0.2),
            angle=(90, 80),
            speed=(130, 40),
            size=(13, 3),
            spin=(0, 400),
            gravity=(0, -340),
            area=(24, 14),
        ),
        'particles/magnet.plist': particles(
            'particles/spark.png', rate=24, life=0.8, speed=(14, 8), size=(9, 3), end_size=2, spin=200, area=(26, 26)
        ),
        'particles/snow.plist': particles(
            'ai/snowflake.png',
            rate=100,
            limit=160,
            life=(1.4, 0.4),
            angle=(260, 15),
            speed=(70, 30),
            size=(8, 4),
            spin=(0, 120),
            area=(200, 280),
        ),
        'particles/darkcloud.plist': particles(
            'particles/dot.png',
            rate=16,
            limit=30,
            life=(0.9, 0.2),
            angle=(85, 10),
            speed=(105, 25),
            size=(12, 4),
            end_size=(26, 6),
            area=(3, 3),
            colour='#5d6b8c66',
        ),
        'particles/desertDust.plist': particles(
            'particles/dot.png',
            rate=26,
            limit=80,
            life=(2.4, 0.5),
            angle=(3, 5),
            speed=(190, 50),
            size=(5, 3),
            end_size=(16, 10),
            area=(10, 40),
            colour='#d9b070aa',
        ),
        'particles/fireball.plist': particles(
            'particles/dot.png',
            rate=20,
            limit=20,
            life=(0.45, 0.1),
            angle=(90, 20),
            speed=(50, 15),
            size=(17, 3),
            end_size=3,
            area=(3, 3),
            colour='#ffc83d',
            end_colour='#ea4a3bcc',
        ),
        'particles/cloud.plist': particles(
            'particles/dot.png',
            rate=40,
            limit=40,
            life=(0.9, 0.2),
            angle=(90, 28),
            speed=(120, 50),
            size=(34, 10),
            end_size=(70, 14),
            area=(30, 6),
            colour='#8d90a8',
        ),
        'particles/stars.plist': particles(
            'particles/spark.png',
            rate=40,
            limit=60,
            life=(1.1, 0.3),
            angle=(90, 180),
            speed=(480, 160),
            size=(80, 28),
            end_size=24,
            spin=(0, 200),
            area=(80, 160),
            colour='#ffe27a',
        ),
        'particles/tears.plist': particles(
            'particles/dot.png',
            rate=24,
            limit=40,
            life=(0.7, 0.1),
            angle=(35, 14),
            speed=(110, 25),
            size=(8, 2),
            end_size=4,
            gravity=(0, -420),
            colour='#9fe0ff',
            end_colour='#9fe0ff55',
        ),
    }


def files():
    foods = ('bacon', 'burger', 'cheese', 'chicken', 'fries', 'pizza', 'sausage', 'toast')
    return (
        world()
        | interface()
        | effects()
        | {'intro/food_spritesheet.plist': {f'food/{food}.png': icon(100, thing(food), 26) for food in foods}}
    )
