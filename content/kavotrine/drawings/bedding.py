"""The palette, and the stitched buttons and icons that the sheets are made of."""

from draw import star, svg
from draw.marks import box, disc, line, shape

CREAM, CORAL, GOLD, PERIWINKLE, TEAL, LEAF, INK = (
    '#FFF8EC',
    '#F2596B',
    '#FFD35C',
    '#8E8FE0',
    '#22B3B0',
    '#58B56E',
    '#3A2B4D',
)
SHADE, STITCH = '#6C69C4', '#F5C9C4'


def stitches(x, y, width, height, radius, colour, thread=2.5):
    return (
        f'<rect x="{x}" y="{y}" width="{width}" height="{height}" rx="{radius}" fill="none" stroke="{colour}" '
        f'stroke-width="{thread}" stroke-dasharray="8 8" stroke-linecap="round"/>'
    )


def round_button(icon):
    return svg(
        96,
        96,
        disc(48, 51, 44, SHADE, 0.45)
        + disc(48, 46, 44, CREAM)
        + f'<circle cx="48" cy="46" r="36" fill="none" stroke="{STITCH}" stroke-width="2" stroke-dasharray="6 5.3" '
        'stroke-linecap="round"/>' + icon,
    )


def controls():
    """Of the pages for worlds and settings."""
    return {
        'soundOnButton.png': round_button(
            shape('M27 39H35L47 29V63L35 53H27Z', CORAL, 5)
            + line('M57 38Q62 46 57 54M64 31Q74 46 64 61', PERIWINKLE, 4.5)
        ),
        'helpButton.png': round_button(
            line('M37 37Q38 26 48 26Q59 26 59 36Q59 42 52 45Q48 47 48 52', CORAL, 8) + disc(48, 65, 5, PERIWINKLE)
        ),
        'shareButton.png': round_button(
            line('M60 31L33 46L60 61', PERIWINKLE, 5)
            + ''.join(disc(x, y, 8.5, CORAL) for x, y in ((60, 31), (33, 46), (60, 61)))
        ),
        'buttonShort.png': svg(
            224,
            84,
            box(4, 10, 216, 72, 36, '#158A9A')
            + box(4, 2, 216, 72, 36, TEAL)
            + stitches(13, 11, 198, 54, 27, '#A6EBE0'),
        ),
        'buttonSquare.png': svg(
            64,
            64,
            box(3, 7, 58, 56, 14, SHADE, 0.6) + box(3, 2, 58, 56, 14, CREAM) + stitches(10, 9, 44, 42, 9, STITCH, 2),
        ),
        'checkmark.png': svg(64, 64, line('M11 25L22 37L46 9', CREAM, 15) + line('M11 25L22 37L46 9', LEAF, 9)),
        'lock.png': svg(
            96,
            112,
            line('M28 52V34A20 20 0 0 1 68 34V52', CREAM, 11)
            + box(10, 52, 76, 58, 16, '#E0A63C')
            + box(10, 46, 76, 58, 16, GOLD)
            + stitches(18, 54, 60, 42, 10, CREAM, 2)
            + disc(48, 70, 7.5, INK)
            + line('M48 72V84', INK, 7),
        ),
        'dotSelect.png': svg(24, 24, disc(12, 12, 11.5, GOLD)),
        'dotUnselect.png': svg(24, 24, disc(12, 12, 10, CREAM, 0.55)),
        'other/sliderTrack.png': svg(
            320, 24, box(0, 0, 320, 24, 12, CREAM) + line('M14 12H308', STITCH, 2.5, 'stroke-dasharray="8 8"')
        ),
        'other/progressSliderTrack.png': svg(
            320, 24, box(0, 0, 320, 24, 12, TEAL) + line('M14 12H308', '#A6EBE0', 2.5, 'stroke-dasharray="8 8"')
        ),
        'other/sliderThumb.png': svg(
            56,
            56,
            disc(28, 30, 25, '#C93A56')
            + disc(28, 26, 25, CORAL)
            + line('M21 19L35 33M35 19L21 33', '#FFB5B5', 3)
            + ''.join(disc(x, y, 3.2, CREAM) for x in (21, 35) for y in (19, 33)),
        ),
    }


def icons():
    """On the coloured end of a banner, which is wider than high; and the pointer to a ghost, which points right."""
    return {
        'bubbleIcon.png': svg(
            96,
            64,
            box(17, 5, 62, 43, 17, '#FFF')
            + shape('M32 44L28 59L48 46Z', '#FFF', 3)
            + ''.join(disc(x, 27, 4.5, '#2BB673') for x in (34, 48, 62)),
        ),
        'penIcon.png': svg(
            96,
            64,
            shape('M26 57L30 42L62 8L75 20L41 53Z', '#FFF', 4)
            + line('M31 42L41 52M56 15L68 27', '#E0A63C', 2.5)
            + line('M48 58Q54 52 58 57T70 56', '#FFF', 3.5),
        ),
        'achievementIcon.png': svg(
            96,
            64,
            shape('M34 7H62V24A14 14 0 0 1 34 24Z', '#FFF', 4)
            + line('M33 12H23Q23 28 36 30M63 12H73Q73 28 60 30', '#FFF', 4.5)
            + line('M48 38V54M37 56H59', '#FFF', 6.5)
            + f'<path d="{star(48, 21, 8.5)}" fill="{GOLD}"/>',
        ),
        'arrowCircle.png': svg(
            128, 128, shape('M102 45L125 64L102 83Z', CORAL, 4) + disc(64, 64, 46, CORAL) + disc(64, 64, 40, CREAM)
        ),
    }
