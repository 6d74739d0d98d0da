"""The rainy city, and the snores."""

import re

from draw import load, mix, particles
from draw.basics import channels


def city():
    """The hazy town of the sunny skies in wet slate, with its lamps lit. It stays light, for the wires are dark."""

    def slate(match):
        if match[0] == '#FFFBE6':
            return '#FFE08A'
        lightness = (sum(channels(match[0])[:3]) / 3 - 150) / 90
        return mix('#7885B4', '#BAC4E2', min(1, max(0, lightness)))

    town = re.sub(r'(fill="#FFFBE6") opacity="[\d.]+"', r'\1 opacity="0.75"', load('../bg/skyscrapers'))
    return re.sub('#[0-9A-F]{6}', slate, town)


def files():
    return {
        'bg/bgCity.png': city(),
        'particles/zzz.plist': particles(
            'particles/z.png', rate=0.5, limit=3, life=(1.9, 0.2), angle=(62, 10), speed=(19, 3), size=6, end_size=16
        ),
    }
