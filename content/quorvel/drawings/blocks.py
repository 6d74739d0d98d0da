"""A block, its bridge to the right and the filler of a corner, each in two sizes."""

from draw import load


def frames():
    return {
        f'block_{part}_{size}.png': load(f'parts/block/{part}')
        for part in ('full', 'side', 'corner')
        for size in (64, 128)
    }
