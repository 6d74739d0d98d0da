"""The tin cars and the coin. Models have y up and their nose along x; the game shows them at 0.6."""

import math

from draw import star, svg

CREAM, GLASS, TYRE, STEEL = '#FFF6E3', '#27395C', '#3B3048', '#D9DCE8'


class Model:
    def __init__(self, *opening):
        self.lines = list(opening)
        self.corners = 0

    def face(self, points, colour):
        for point in points:
            self.lines.append('corner ' + ' '.join(f'{value:.2f}' for value in point))
        self.lines.append('color ' + colour[1:])
        self.lines.append('face ' + ' '.join(str(self.corners + i) for i in range(len(points))))
        self.corners += len(points)

    def painted(self, points, colour):
        """With its shade: the more upright a face stands, the more it turns towards night blue."""
        normal = [
            sum(
                (a[(i + 1) % 3] - b[(i + 1) % 3]) * (a[(i + 2) % 3] + b[(i + 2) % 3])
                for a, b in zip(points, points[1:] + points[:1])
            )
            for i in range(3)
        ]
        share = 0.3 * (1 - abs(normal[1]) / (math.hypot(*normal) or 1))
        own, night = (bytes.fromhex(text[1:]) for text in (colour, '#2A1F4A'))
        self.face(points, '#' + bytes(round(a + (b - a) * share) for a, b in zip(own, night)).hex())

    def loft(self, rings, colours):
        """Rings of equal length, one after the other: the skin between them and a lid on each end."""
        for (near, far), colour in zip(zip(rings, rings[1:]), colours):
            for i in range(len(near)):
                self.painted([near[i - 1], near[i], far[i], far[i - 1]], colour)
        self.painted(rings[0], colours[0])
        self.painted(rings[-1], colours[-1])

    def box(self, x, y, z, colour):
        self.loft([slab(*x, level, *z, cut=0.8) for level in y], [colour])

    def text(self):
        return '\n'.join(self.lines) + '\n'


def slab(back, front, y, left, right, cut):
    """A level rectangle with its corners cut off."""
    return [
        (back + cut, y, left),
        (front - cut, y, left),
        (front, y, left + cut),
        (front, y, right - cut),
        (front - cut, y, right),
        (back + cut, y, right),
        (back, y, right - cut),
        (back, y, left + cut),
    ]


def disc(x, y, z, radius, sides=12):
    return [
        (x + radius * math.cos(2 * math.pi * i / sides), y + radius * math.sin(2 * math.pi * i / sides), z)
        for i in range(sides)
    ]


def car(paint, cabin, roof, roof_y):
    """`cabin` and `roof` are where they begin and end along the car."""
    toy = Model()
    toy.loft(
        [
            slab(-38, 38, 5, -17, 17, 5),
            slab(-40, 40, 9, -19, 19, 6),
            slab(-40, 40, 18, -19, 19, 6),
            slab(-36, 36, 23, -16, 16, 5),
        ],
        [paint] * 3,
    )
    toy.loft(
        [
            slab(*cabin, 23, -15.5, 15.5, 2),
            slab(*roof, roof_y - 2, -13, 13, 2),
            slab(roof[0] + 1.5, roof[1] - 1.5, roof_y, -11.5, 11.5, 2),
        ],
        [GLASS, paint],
    )
    for side in (-1, 1):
        for foot, top in (*zip(cabin, roof), (sum(cabin) / 2, sum(roof) / 2)):
            toy.loft(
                [
                    slab(foot - 1.8, foot + 1.8, 23, side * 14.6 - 1.5, side * 14.6 + 1.5, 0.4),
                    slab(top - 1.8, top + 1.8, roof_y - 1.9, side * 12.1 - 1.5, side * 12.1 + 1.5, 0.4),
                ],
                [paint],
            )
        for axle in (-24, 24):
            toy.loft([disc(axle, 10, side * 15, 10), disc(axle, 10, side * 23, 10)], [TYRE])
            toy.face(disc(axle, 10, side * 23.6, 5), '#EBDDC6')
        lamp = sorted((side * 6, side * 13))
        toy.box((38, 42), (13, 19), lamp, '#FFEC9E')
        toy.box((-42, -38), (14, 18), lamp, '#F2586B')
    for end in ((39, 44), (-44, -39)):
        toy.box(end, (6, 11), (-16, 16), STEEL)
    return toy


def stripes(toy, back, front, y):
    for left, right in ((-7, -2), (2, 7)):
        toy.face(
            [(back, y + 0.6, left), (front, y + 0.6, left), (front, y + 0.6, right), (back, y + 0.6, right)], CREAM
        )


def coupe():
    toy = car('#1FA3B8', cabin=(-27, 16), roof=(-17, 5), roof_y=38)
    for back, front, y in ((16.5, 36, 23), (-15.5, 3.5, 38), (-36, -27.5, 23)):
        stripes(toy, back, front, y)
    return toy.text()


def van():
    toy = car('#6B4FC4', cabin=(-34, 20), roof=(-32, 12), roof_y=42)
    toy.box((-30, 10), (42, 43), (-11, 11), CREAM)
    toy.loft([slab(-24, 2, 43, -9, 9, 2), slab(-24, 2, 49, -9, 9, 2), slab(-22, 0, 51, -7, 7, 2)], ['#F2586B'] * 2)
    return toy.text()


def coin():
    """Both sides show the whole picture; the edge takes the colour of its rim."""
    radius = 22
    piece = Model()
    rings = [
        [(x, y, z, 0.5 + x / radius * 0.48, 0.5 - y / radius * 0.48) for x, y, z in disc(0, 0, depth, radius, 20)]
        for depth in (-3.5, 3.5)
    ]
    for ring in rings:
        piece.face(ring, '#FFFFFF')
    for i in range(20):
        piece.face([rings[0][i - 1], rings[0][i], rings[1][i], rings[1][i - 1]], '#DDB890')
    return piece.text()


def files():
    return {
        '3d/car/character1.mesh': coupe(),
        '3d/car/character2.mesh': van(),
        '3d/coin.mesh': coin(),
        '3d/coin.png': svg(
            64,
            64,
            (
                '<rect width="64" height="64" fill="#FFDF5E"/>'
                '<circle cx="32" cy="32" r="23" fill="#F5B92E"/>'
                f'<path d="{star(32, 33, 17)}" fill="{CREAM}" stroke="{CREAM}" stroke-width="2" '
                'stroke-linejoin="round"/>'
            ),
        ),
        'carShadow.png': svg(116, 68, '<rect x="2" y="2" width="112" height="64" rx="16" opacity="0.2"/>'),
    }
