"""The sheet that the loading scene waits for: a plain block, its bridge to the right and the filler of a corner."""

from draw import svg

PARTS = {
    'full': '<rect x="2" y="2" width="60" height="60" rx="12" fill="#FFF"/>',
    'side': '<rect x="48" y="2" width="16" height="60" fill="#FFF"/>',
    'corner': '<rect x="48" y="48" width="16" height="16" fill="#FFF"/>',
}


def files():
    return {
        'spritesheet/block0.plist': {
            f'block_{name}_{size}.png': svg(size, size, part, '0 0 64 64')
            for size in (64, 128)
            for name, part in PARTS.items()
        }
    }
