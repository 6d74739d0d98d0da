"""The little aviator in pieces, so that it can flap, look about and tumble. Every piece is as large as the whole
bird."""

from draw import group, inner, load, star, svg
from draw.marks import disc, fill, line, shape

INK, BEAK, MOUTH, BLUSH = '#3A2B4D', '#FFB03B', '#E9682E', '#FF9FB0'
RIM, FEATHER = '#6B4A5E', '#B9A7C9'

WING = shape('M26 76C8 72 0 54 3 32C8 31 11 37 13 42C15 37 20 39 21 47C26 47 28 52 31 62Z', RIM, 1.5) + line(
    'M9 50Q12 62 20 68M17 51Q19 58 23 62', '#F3C9B4', 2
)
SCARF = fill('M82 84C96 80 104 92 116 86L112 96L118 103C102 108 96 94 82 94Z', '#D93A4C')
KNOT = line('M27 80Q60 98 93 80', '#F24B58', 10) + line('M33 80Q48 88 62 87', '#FF8A8A', 2.2)

CHEEKS = ''.join(f'<ellipse cx="{x}" cy="69" rx="6.5" ry="4.2" fill="{BLUSH}"/>' for x in (32, 88))
SMILE = fill('M55 68Q60 80 65 68Z', MOUTH) + shape('M53 66Q60 59 67 66L60 71Z', BEAK, 1.5)


def mirrored(content):
    return group(content, x=120, scale=(-1, 1))


def looking(dx, dy):
    """With both eyes open."""
    eyes = ''.join(
        f'<ellipse cx="{x + dx}" cy="{58 + dy}" rx="5.6" ry="7" fill="{INK}"/>' + disc(x + 2 + dx, 55 + dy, 2.3, '#FFF')
        for x in (44, 76)
    )
    return eyes + CHEEKS + SMILE


FACES = {
    'Level': looking(3, 0),
    'Up': looking(2, -4),
    'Down': looking(3, 5),
    'Happy': line('M37 60Q44 50 51 60M69 60Q76 50 83 60', INK, 4.4) + CHEEKS + SMILE,
    'Shocked': (
        ''.join(
            f'<circle cx="{x}" cy="57" r="12" fill="#FFF" stroke="{RIM}" stroke-width="2.2"/>' + disc(x, 57, 4, INK)
            for x in (43, 77)
        )
        + fill('M52 70Q60 64 68 70L64 84Q60 88 56 84Z', '#C93E2A')
        + fill('M50 71Q60 60 70 71L60 74Z', BEAK)
        + fill('M56 86Q60 90 64 86L62 82H58Z', BEAK)
    ),
    'Dizzy': (
        line('M38 52l12 12M50 52l-12 12M70 52l12 12M82 52l-12 12', INK, 4)
        + CHEEKS
        + fill('M52 71Q60 66 68 71L60 76Z', BEAK)
    ),
}


def whole():
    """At rest, looking to the right."""
    return svg(120, 120, WING + mirrored(WING) + inner(load('simpleBird')) + mirrored(SCARF) + KNOT + FACES['Level'])


def burst(points, radius, waist, colour):
    """A flash where something is hit."""
    return svg(
        128,
        128,
        (
            f'<path d="{star(64, 64, radius, waist, points=points)}" fill="{colour}" stroke="#F7B93E" '
            'stroke-width="4" stroke-linejoin="round"/>'
        ),
    )


def pieces():
    """Looking to the right, with the scarf behind. The game mirrors them."""
    return {
        'test/simpleBird.png': load('simpleBird'),
        'birdWingLeft.png': svg(120, 120, WING),
        'birdWingRight.png': svg(120, 120, mirrored(WING)),
        'birdScarf.png': svg(120, 120, mirrored(SCARF)),
        **{f'birdFace{name}.png': svg(120, 120, KNOT + face) for name, face in FACES.items()},
    }


def effects():
    return {
        'puff.png': svg(32, 32, disc(16, 16, 15, '#FFF')),
        'rush.png': svg(56, 48, line('M6 45V11M28 45V3M50 45V11', '#FFF', 5, 'opacity="0.75"')),
        'leaf.png': svg(24, 28, fill('M12 3C21 8 21 20 12 25C3 20 3 8 12 3Z', '#3FA46A')),
        'feather.png': svg(
            28,
            44,
            f'<path d="M14 4C24 10 24 28 14 36C4 28 4 10 14 4Z" fill="#FFF" stroke="{FEATHER}" stroke-width="1.5"/>'
            + line('M14 10V40', FEATHER, 1.6),
        ),
        'dizzyStar.png': svg(
            28,
            28,
            (
                f'<path transform="translate(14 14.500)" d="M0-11L3-3.500 11-3 5 2.500 7 10.500 0 6-7 10.500-5 '
                f'2.500-11-3-3-3.500Z" fill="#FFD84A" stroke="#C98A1C" stroke-width="1.5" stroke-linejoin="round"/>'
            ),
        ),
        'bump.png': burst(13, 58, 0.45, '#FFF3B0'),
    }
