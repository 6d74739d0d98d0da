"""Those who appear in the other worlds only: four owls in show hats, an egg, and what hangs beside the path."""

from draw import darker, group, star, svg
from draw.marks import disc, line, shape
from poster import CREAM, GOLD, PLUM, RED, TEAL, inked, inked_box, inked_disc, inked_line

HATS = [
    inked_box(44, 4, 32, 26, 3, PLUM)
    + inked_box(44, 19, 32, 8, 1, RED, 2)
    + inked_box(33, 27, 54, 6, 3, PLUM),  # ringmaster
    inked('M42 33L60 9L78 33Z', GOLD, 3.5) + line('M52 23L69 26', TEAL, 4) + inked_disc(60, 8, 5.5, RED, 3),  # clown
    inked('M43 33L47 9H73L77 33Z', RED, 3.5) + inked_line('M60 9Q80 6 82 22', GOLD, 1.5),  # conjurer
    inked_box(42, 13, 36, 16, 4, '#F2D5A0', 3.5)
    + inked_box(42, 22, 36, 7, 1, TEAL, 2)
    + inked_box(28, 28, 64, 6, 3, '#F2D5A0', 3),  # barker
]
FEATHERS = ['#A9703F', '#8E6BC8', TEAL, '#E0769A']


def mirrored(half):
    return half + group(half, x=120, scale=(-1, 1))


def owl(number, state):
    """State 1 dozes, 2 flaps, 3 fumes."""
    feathers = FEATHERS[number - 1]
    wing = inked(
        'M26 72Q2 68 4 34Q12 44 16 40Q18 52 30 54Z' if state == 2 else 'M22 66Q6 88 24 106Q34 88 22 66Z',
        darker(feathers, 35),
        3.5,
    )
    eye = (
        inked_disc(43, 61, 15, '#FFF' if state < 3 else GOLD, 3)
        + {
            1: line('M35 62Q43 69 51 62', PLUM, 3.5),
            2: disc(44, 61, 6.5, PLUM) + disc(46, 58.5, 2, '#FFF'),
            3: disc(46, 64, 5, PLUM) + inked('M27 45L59 59V45Z', feathers, 0) + line('M28 47L58 59', PLUM, 5),
        }[state]
    )
    return svg(
        120,
        120,
        mirrored(inked('M24 54L20 26L46 36Z', feathers))
        + inked_disc(60, 72, 42, feathers, 4.5)
        + f'<ellipse cx="60" cy="94" rx="24" ry="17" fill="{CREAM}"/>'
        + line('M46 92q4 5 8 0M66 92q4 5 8 0M56 101q4 5 8 0', feathers, 2.5)
        + mirrored(wing + eye + inked_box(40, 109, 15, 8, 4, GOLD, 3))
        + inked('M53 70H67L60 84Z', RED if state == 3 else GOLD, 3)
        + HATS[number - 1],
    )


def egg():
    return svg(
        64,
        80,
        inked('M32 4C48 4 60 32 60 49A28 27 0 0 1 4 49C4 32 16 4 32 4Z', CREAM)
        + line('M8 52L17 44L27 53L37 44L47 53L56 45', RED, 5)
        + shape(star(32, 27, 8), TEAL, 1)
        + disc(22, 64, 3, GOLD)
        + disc(42, 64, 3, GOLD),
    )


def pennant():
    return svg(
        128,
        160,
        inked_line('M20 16V154', CREAM, 7)
        + inked('M26 24L122 56L26 92Z', RED)
        + inked(star(56, 57, 15), GOLD, 2.5)
        + inked_disc(20, 13, 10, GOLD),
    )


def lanterns():
    def lantern(x, y, colour):
        return (
            disc(x, y, 46, GOLD, 0.2)
            + inked_disc(x, y, 31, colour)
            + inked_box(x - 12, y - 37, 24, 10, 3, GOLD, 3)
            + line(f'M{x} {y - 27}q-28 27 0 55M{x} {y - 27}q28 27 0 55', CREAM, 2.5)
            + inked_box(x - 12, y + 27, 24, 9, 3, GOLD, 3)
        )

    return svg(
        256,
        140,
        inked_line('M6 12Q128 84 250 12', CREAM, 2)
        + lantern(48, 68, RED)
        + lantern(208, 68, RED)
        + lantern(128, 88, TEAL),
    )


def frames_of_the_cast():
    return {
        **{f'owl{number}-{state}.png': owl(number, state) for number in range(1, 5) for state in (1, 2, 3)},
        'egg.png': egg(),
        'electrifiedWireLink.png': svg(
            36,
            24,
            line('M3 12H33', '#BFF6FF', 14, 'opacity="0.5"') + line('M2 12L9 5L15 19L22 5L28 18L34 12', '#FFF27A', 3),
        ),
    }
