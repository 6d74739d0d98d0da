"""The forms and colours of the card salon: cut corners, fine inner lines, four-pointed stars and fans."""

from draw import group, n, path

NIGHT, WINE, GOLD = '#23224A', '#7A2E5C', '#D9A928'
VIOLET, BLUE, GREEN, YELLOW = '#41407F', '#3E5CAA', '#2BB673', '#E6C128'
RIM = '#CDCDCD'


def cut_box(x, y, width, height, cut):
    right, bottom = x + width, y + height
    return path([(x + cut, y), (right - cut, y), (right, y + cut), (right, bottom - cut),
                 (right - cut, bottom), (x + cut, bottom), (x, bottom - cut), (x, y + cut)])


def inset_box(x, y, width, height, cut, by):
    """The outline that runs so far inside a cut box."""
    return cut_box(x + by, y + by, width - 2 * by, height - 2 * by, cut - 0.586 * by)


def fill(outline, colour):
    return f'<path d="{outline}" fill="{colour}"/>'


def line(outline, colour, width):
    return f'<path d="{outline}" fill="none" stroke="{colour}" stroke-width="{n(width)}" stroke-linecap="round" stroke-linejoin="round"/>'


def plaque(box, cut, face='#FFF', rim=RIM, engraving=RIM, unit=1):
    """`box` is (x, y, width, height); `unit` scales rim and inner line."""
    return (fill(cut_box(*box, cut), rim) + fill(inset_box(*box, cut, 5 * unit), face) +
            line(inset_box(*box, cut, 11 * unit), engraving, 2 * unit))


def sparkle(x, y, radius, colour):
    waist = 0.2 * radius
    return group(fill(f'M0 {-radius}Q{waist} {-waist} {radius} 0Q{waist} {waist} 0 {radius}'
                      f'Q{-waist} {waist} {-radius} 0Q{-waist} {-waist} 0 {-radius}Z', colour), x, y)


def fan(x, y, radius, colour, turn=0):
    """Five leaves that open upwards from x, y."""
    leaf = fill(path([(0, -0.14 * radius), (-0.17 * radius, -0.8 * radius), (0, -radius), (0.17 * radius, -0.8 * radius)]), colour)
    return group(''.join(group(leaf, turn=angle) for angle in (-64, -32, 0, 32, 64)), x, y, turn)
