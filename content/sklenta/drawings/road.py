"""What lies flat: the paving, the finish line, and the small things."""

import random

from draw import particles, svg
from toys import CREAM, GLASS, TYRE

STONE = 32


def paving():
    """Octagons in white and light greys, to be tinted; the same in every direction, and seamless."""
    chance = random.Random(4)
    near, far, cut = 0.9, STONE - 0.9, 9.6
    shape = (
        f'M{cut} {near}H{STONE - cut}L{far} {cut}V{STONE - cut}L{STONE - cut} {far}H{cut}L{near} {STONE - cut}V{cut}Z'
    )
    parts = ['<rect width="128" height="128" fill="#E3E3E3"/>']
    for y in range(0, 129, STONE):
        for x in range(0, 129, STONE):
            grey = chance.choice(['#FFFFFF', '#FFFFFF', '#FBFBFB', '#F4F4F4'])
            parts.append(f'<path transform="translate({x} {y})" d="{shape}" fill="{grey}"/>')
            parts.append(f'<path transform="translate({x} {y})" d="M0-8 8 0 0 8-8 0Z" fill="#FFF"/>')
    return svg(128, 128, ''.join(parts))


def checks(columns, size):
    return ''.join(
        f'<rect x="{column * size}" y="{row * size}" width="{size}" height="{size}" '
        f'fill="{TYRE if (row + column) % 2 else CREAM}"/>'
        for row in range(2)
        for column in range(columns)
    )


def hand():
    """The tip of the finger is where the ring has its middle."""
    ink = 'stroke="#27395C" stroke-linejoin="round" stroke-linecap="round"'
    return svg(
        182,
        220,
        (
            '<g transform="rotate(-18)"><path d="M-4 1a4 4 0 0 1 8 0V12c3-3 6-1 6.6 1c3-2 5.4 0 5.8 2c3-1 5 '
            f'1 5 4C21.4 28 19 32 17 35H1C-3 30-9 26-12 20c-1-4 4-5 8 1z" fill="{CREAM}" stroke-width="1.8" {ink}/>'
            f'<rect x="-1" y="34" width="20" height="7" rx="2" fill="#1FA3B8" stroke-width="1.8" {ink}/>'
            f'<path d="M4 12v5M10.6 13v5M16.4 15v4" fill="none" stroke-width="1.3" {ink}/></g>'
        ),
        (-14, -13, 48, 58),
    )


def finger_ring():
    return svg(
        114, 114, '<circle r="13" fill="#FFF" fill-opacity="0.35" stroke="#FFF" stroke-width="2"/>', (-15, -15, 30, 30)
    )


def icon():
    wheels = ''.join(
        f'<circle cx="{x}" cy="86" r="14" fill="{TYRE}"/><circle cx="{x}" cy="86" r="6" fill="{CREAM}"/>'
        for x in (38, 92)
    )
    return svg(
        128,
        128,
        (
            '<rect width="128" height="128" rx="26" fill="#FBCC3E"/>'
            '<path d="M12 64l16-6 14-24h36l16 24 22 6v22H12z" fill="#1FA3B8"/>'
            f'<path d="M37 58l10-17h11v17zM64 41h10l11 17H64z" fill="{GLASS}"/>{wheels}'
        ),
    )


def files():
    return {
        'icon.png': icon(),
        'square128x128.png': paving(),
        'finishLine.png': svg(180, 36, checks(10, 18)),
        'circle.png': svg(64, 64, '<circle cx="32" cy="32" r="31" fill="#FFF"/>'),
        'hand.png': hand(),
        'fingerRing.png': finger_ring(),
        'arrow.png': svg(
            40,
            56,
            (
                '<path d="M10 9l21 19-21 19" fill="none" stroke="#FFF" stroke-width="14" '
                'stroke-linecap="round" stroke-linejoin="round"/>'
            ),
        ),
        'particles/square.png': svg(16, 16, '<rect x="1" y="1" width="14" height="14" rx="2" fill="#FFF"/>'),
        'particles/squares.plist': particles(
            'particles/square.png',
            rate=45,
            life=(0.5, 0.15),
            angle=(180, 35),
            speed=(50, 20),
            size=(6, 2),
            end_size=2,
            spin=(0, 300),
        ),
    }
