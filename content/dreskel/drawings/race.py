"""The racer, what stands and flies about on the course, and the game's letters."""

from draw import bitmap_font, fitted, load, nested, particles, svg
from draw.letters import ASCII
from felt import BLUE, CREAM, FACE, GOLD, PLUM, RED, THREAD, box, circle, line, piece, stitch


ANIMALS = (
    'bull bee bunny canary cat chicken cock cow dog donkey duck fly goat goose hamster hen horse mosquito mouse parrot '
    'pig rat turkey'
).split()


def balloon():
    skin = 'M0 44C-8 34-38 20-38-8A38 36 0 0 1 38-8C38 20 8 34 0 44z'
    gore = 'M0 42C-20 14-22-26 0-43C22-26 20 14 0 42z'
    return svg(
        160,
        184,
        piece(skin, RED, 2.4)
        + piece(gore, CREAM, 1.6)
        + stitch('M-10 28C-22 18-33 8-33-8A33 31 0 0 1-14-35M10 28C22 18 33 8 33-8A33 31 0 0 0 14-35', 1.3)
        + stitch('M0-35V30', 1.3, RED)
        + piece(box(-13, 37, 26, 7.6, 3), GOLD, 2),
        (-40, -46, 80, 92),
    )


def crate():
    return svg(
        96,
        80,
        piece(box(1.2, 1.2, 45.6, 37.6, 4), '#F2B25C', 2.4)
        + piece('M20 1.2h8v37.6h-8z', BLUE)
        + piece('M1.2 16h45.6v8H1.2z', BLUE)
        + stitch(box(5, 5, 38, 30, 2), 1.1)
        + piece(circle(24, 20, 6.5), CREAM)
        + line('M22 18l4 4M26 18l-4 4', RED, 1.4),
        (0, 0, 48, 40),
    )


def snowflake():
    arms = 'M0-11V11M-9.5-5.5L9.5 5.5M-9.5 5.5L9.5-5.5'
    return svg(32, 32, line(arms, '#FFF', 3.4) + '<circle r="4.6" fill="#FFF"/>', (-16, -16, 32, 32))


def animal_racer(name, scale=1.3):
    """The ears may reach to the picture's edge. The feet are where those of the sheep are."""
    side = 124 * scale
    return svg(144, 188, nested(load(f'../animals/{name}'), 72 - side / 2, 80 - side / 2, side, side))


def finger_ring():
    spot = lambda r, paint: f'<circle r="{r}" {paint}/>'
    return svg(
        80,
        80,
        spot(17, f'fill="{CREAM}" opacity="0.3"')
        + spot(17, f'fill="none" stroke="{CREAM}" stroke-width="2.6"')
        + spot(10, f'fill="{CREAM}" opacity="0.55"'),
        (-20, -20, 40, 40),
    )


def files():
    racer = load('parts/racer')
    letters = dict(fill=CREAM, rim=PLUM, letters=ASCII, **FACE)
    return {
        # Larger than its body, to be seen from afar, so it stands high in its picture: the feet are where the ground
        # is.
        'Gameplay/Characters/sample.png': svg(144, 188, nested(racer, 0, 0, 144, 144)),
        **{f'Gameplay/Characters/{name}.png': animal_racer(name) for name in ANIMALS},
        'Gameplay/Characters/sheep.png': svg(144, 188, nested(racer, 0, 0, 144, 144)),
        'Gameplay/Tutorial/fingerRing.png': finger_ring(),
        'Gameplay/Backgrounds/tree1.png': load('parts/tree'),
        'Gameplay/star.png': fitted(load('parts/star'), 56, 56),
        'Gameplay/Hud/playerProgressBar.png': svg(
            32, 8, '<path d="M0 0h32v8H0z" fill="#FFF"/><path d="M0 6h32v2H0z" fill="#AAA"/>'
        ),
        'Gameplay/balloon.png': balloon(),
        'Gameplay/basket.png': crate(),
        'Gameplay/balloonrope.png': svg(
            64, 8, f'<path d="M0 0h64v8H0z" fill="{PLUM}"/><path d="M0 2h64v4H0z" fill="{THREAD}"/>'
        ),
        'Particles/fluff.png': svg(16, 16, f'<path d="{box(1, 1, 14, 14, 3)}" fill="#FFF"/>'),
        'Particles/rollingDirtSquares.plist': particles(
            'Particles/fluff.png',
            rate=120,
            limit=60,
            life=(0.3, 0.15),
            speed=(45, 30),
            size=(9, 3),
            end_size=4,
            spin=(0, 400),
            area=(4, 4),
            colour='#FFF1D6',
            end_colour='#7EDB9A40',
        ),
        'Particles/snowflake.png': snowflake(),
        'particles/paper.png': svg(32, 32, f'<path d="{box(4, 9, 24, 14, 2)}" fill="#FFF"/>'),
        'particles/konfettiPieces.plist': particles(
            'particles/paper.png',
            rate=70,
            limit=120,
            life=(2.6, 0.4),
            angle=(90, 22),
            speed=(290, 90),
            size=(11, 3),
            spin=(0, 500),
            gravity=(0, -230),
            area=(240, 4),
        ),
        'Particles/snow.plist': particles(
            'Particles/snowflake.png',
            rate=30,
            limit=200,
            life=(5, 1),
            angle=(-90, 8),
            speed=(70, 20),
            size=(7, 3),
            spin=(0, 60),
            area=(330, 0),
            end_colour='#FFFFFF90',
        ),
        **bitmap_font('fonts/lg', 46, rim_width=3, **letters),
        **bitmap_font('fonts/lg16', 28, rim_width=2.4, **letters),
        'icon.png': svg(
            128,
            128,
            piece(box(2, 2, 124, 124, 26), '#7A4F9B', 4)
            + stitch(box(10, 10, 108, 108, 19), 2.4)
            + nested(racer, 16, 16, 96, 96),
        ),
    }
