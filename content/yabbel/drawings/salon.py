"""The forms and colours of the card salon: cut corners, fine inner lines, four-pointed stars and fans."""

from draw import group, path
from draw.marks import fill, glint, line

NIGHT, GOLD = '#23224A', '#D9A928'
VIOLET, BLUE, GREEN, YELLOW = '#41407F', '#3E5CAA', '#2BB673', '#E6C128'
RIM = '#CDCDCD'


def cut_box(x, y, width, height, cut):
    right, bottom = x + width, y + height
    return path(
        [
            (x + cut, y),
            (right - cut, y),
            (right, y + cut),
            (right, bottom - cut),
            (right - cut, bottom),
            (x + cut, bottom),
            (x, bottom - cut),
            (x, y + cut),
        ]
    )


def inset_box(x, y, width, height, cut, by):
    """The outline that runs so far inside a cut box."""
    return cut_box(x + by, y + by, width - 2 * by, height - 2 * by, cut - 0.586 * by)


def plaque(box, cut, face='#FFF', rim=RIM, engraving=RIM, unit=1):
    """`box` is (x, y, width, height); `unit` scales rim and inner line."""
    return (
        fill(cut_box(*box, cut), rim)
        + fill(inset_box(*box, cut, 5 * unit), face)
        + line(inset_box(*box, cut, 11 * unit), engraving, 2 * unit)
    )


def sparkle(x, y, radius, colour):
    return glint(x, y, radius, colour, waist=0.2)


def fan(x, y, radius, colour, turn=0):
    """Five leaves that open upwards from x, y."""
    leaf = fill(
        path([(0, -0.14 * radius), (-0.17 * radius, -0.8 * radius), (0, -radius), (0.17 * radius, -0.8 * radius)]),
        colour,
    )
    return group(''.join(group(leaf, turn=angle) for angle in (-64, -32, 0, 32, 64)), x, y, turn)
