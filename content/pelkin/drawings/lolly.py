"""A swirled lolly. Its sweet is the middle of the picture, and clear enough at the heart for the circle to shine
through."""

import math

from draw import svg

PLUM, CREAM = '#3B1B45', '#FFF4DC'


def swirl(phase, colour):
    def turn(offset):
        return [(r * math.cos(r / 26 + offset), r * math.sin(r / 26 + offset)) for r in range(0, 151, 3)]

    edge = turn(phase) + turn(phase + math.pi / 3)[::-1]
    return f'<path d="M{"L".join(f"{x:.1f} {y:.1f}" for x, y in edge)}Z" fill="{colour}"/>'


def sweet():
    stripes = ''.join(swirl(i * 2 * math.pi / 3, colour) for i, colour in enumerate(['#F0483E', '#19B5AE', '#FFC93C']))
    return (
        '<mask id="sugar"><circle r="118" fill="#FFF"/><circle r="30" fill="#777"/></mask>'
        f'<g mask="url(#sugar)"><circle r="118" fill="{CREAM}"/>{stripes}</g>'
        f'<circle r="120" fill="none" stroke="{CREAM}" stroke-width="9"/>'
        '<path d="M-88-40a97 97 0 0 1 50-49" fill="none" stroke="#FFF" stroke-width="11" stroke-linecap="round" '
        'opacity="0.75"/>'
    )


def files():
    stick = (
        f'<rect x="-10" y="110" width="20" height="205" rx="10" fill="{CREAM}"/>'
        '<path d="M0 146l-46-22v48zM0 146l46-22v48z" fill="#F0483E" stroke="#F0483E" stroke-width="10" '
        'stroke-linejoin="round"/><circle cy="147" r="14" fill="#C93630"/>'
    )
    return {
        'lolly.png': svg(256, 640, f'<g transform="translate(128 320)">{stick}{sweet()}</g>'),
        'circle.png': svg(96, 96, '<circle cx="48" cy="48" r="47" fill="#FFF"/>'),
        'icon.png': svg(
            128,
            128,
            (
                f'<rect width="128" height="128" rx="26" fill="{PLUM}"/>'
                f'<g transform="translate(64 64) scale(0.42)">{sweet()}</g>'
            ),
        ),
    }
