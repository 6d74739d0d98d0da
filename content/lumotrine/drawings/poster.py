"""The palette, and the rosettes, tickets and icons of the stall. What can be touched has a plum outline."""

from draw import load, star, svg
from draw.marks import box, disc, line, shape

PLUM, CREAM, RED, GOLD, TEAL = '#3B1B45', '#FFF4DC', '#F0483E', '#FFC93C', '#19B5AE'


def inked(d, colour, outline=4):
    return (
        f'<path d="{d}" fill="{colour}" stroke="{PLUM}" stroke-width="{outline}" stroke-linejoin="round"'
        ' stroke-linecap="round"/>'
    )


def inked_disc(x, y, radius, colour, outline=4):
    return disc(x, y, radius + outline / 2, PLUM) + disc(x, y, radius - outline / 2, colour)


def inked_box(x, y, width, height, radius, colour, outline=4):
    return (
        f'<rect x="{x}" y="{y}" width="{width}" height="{height}" rx="{radius}" fill="{colour}" stroke="{PLUM}" '
        f'stroke-width="{outline}"/>'
    )


def inked_line(d, colour, width):
    return line(d, PLUM, width + 7) + line(d, colour, width)


def bulbs(left, right, y, count, radius=4.5):
    return ''.join(inked_disc(left + (right - left) * i / (count - 1), y, radius, '#FFF', 1.6) for i in range(count))


def rosette(icon):
    """The pause button with another icon."""
    pause = load('pauseButton')
    return pause[: pause.index('<rect')] + icon + '</g></svg>'


def controls():
    """Of the pages for worlds and settings."""
    stripes = ''.join(f'<path d="M{x} 20l10-16h12l-10 16Z" fill="{CREAM}"/>' for x in range(12, 296, 25))
    return {
        'soundOnButton.png': rosette(
            inked_line('M76 52Q81 62 76 72M84 44Q95 62 84 80', CREAM, 3)
            + inked('M36 53H47L64 40V84L47 71H36Z', CREAM, 3.5)
        ),
        'helpButton.png': rosette(
            inked_line('M52 51Q53 39 64 39Q77 39 77 50Q77 57 68 61Q64 63 64 68', CREAM, 8)
            + inked_disc(64, 85, 6.5, CREAM, 3.5)
        ),
        'shareButton.png': rosette(
            inked_line('M76 45L46 62L76 79', CREAM, 3)
            + ''.join(inked_disc(x, y, 9.5, CREAM, 3.5) for x, y in ((76, 45), (46, 62), (76, 79)))
        ),
        'buttonShort.png': svg(
            224,
            84,
            box(2, 8, 220, 76, 14, PLUM)
            + inked_box(4, 3, 216, 72, 12, GOLD, 5)
            + inked_box(30, 12, 164, 54, 8, RED, 3)
            + ''.join(bulbs(17, 207, y, 2) for y in (20, 39, 58)),
        ),
        'buttonSquare.png': svg(
            64,
            64,
            box(2, 6, 60, 58, 14, PLUM) + inked_box(4, 4, 56, 54, 12, GOLD) + inked_box(13, 13, 38, 36, 6, CREAM, 3),
        ),
        'lock.png': svg(
            96,
            112,
            inked_line('M28 52V34A20 20 0 0 1 68 34V52', CREAM, 9)
            + inked_box(10, 48, 76, 60, 14, GOLD, 5)
            + disc(48, 72, 8, PLUM)
            + line('M48 74V90', PLUM, 7)
            + bulbs(22, 74, 60, 2, 3.5)
            + bulbs(22, 74, 96, 2, 3.5),
        ),
        'other/sliderTrack.png': svg(320, 24, inked_box(2, 2, 316, 20, 10, CREAM)),
        'other/progressSliderTrack.png': svg(
            320, 24, box(2, 2, 316, 20, 10, RED) + stripes + inked_box(2, 2, 316, 20, 10, 'none')
        ),
        'other/sliderThumb.png': svg(56, 56, inked_disc(28, 28, 25, TEAL) + inked(star(28, 29, 16), GOLD, 2.5)),
    }


def icons():
    """On the coloured end of a banner, which is wider than high; and the pointer to a ghost, which points right."""
    return {
        'bubbleIcon.png': svg(
            96,
            64,
            inked('M32 5H64Q80 5 80 21V31Q80 47 64 47H48L28 60L32 47Q16 47 16 31V21Q16 5 32 5Z', CREAM, 3.5)
            + inked(star(48, 27, 15), GOLD, 2.5),
        ),
        'penIcon.png': svg(
            96,
            64,
            inked('M26 58L30 41L63 6L78 20L43 54Z', RED, 3.5)
            + inked('M26 58L30 41L43 54Z', CREAM, 3)
            + inked('M56 13L63 6L78 20L71 27Z', TEAL, 3)
            + line('M50 59Q55 53 59 58T72 57', PLUM, 3),
        ),
        'achievementIcon.png': svg(
            96,
            64,
            inked_line('M33 13H23Q23 28 36 30M63 13H73Q73 28 60 30M48 38V54', CREAM, 2)
            + inked('M32 5H64V24A16 16 0 0 1 32 24Z', CREAM, 3.5)
            + inked_box(34, 51, 28, 9, 3, TEAL, 3)
            + shape(star(48, 21, 9.5), RED),
        ),
        'arrowCircle.png': svg(
            128,
            128,
            inked('M100 43L125 64L100 85Z', RED) + inked_disc(64, 64, 45, GOLD) + inked_disc(64, 64, 37, CREAM, 3),
        ),
    }
