"""The opening screen on black: the title's word with the logo turning 30 points below its middle."""

from draw import group, svg, text

COLOURS = ('#EA4F69', '#FFCE3D', '#63B76F', '#44B2D8')


def files():
    tiles = ''.join(group(f'<rect x="1.5" y="1.5" width="21" height="21" rx="6" fill="{colour}"/>', turn=90 * i) for i, colour in enumerate(COLOURS))
    return {'Intro/logo.png': svg(56, 56, tiles, '-24 -24 48 48'),
            'Intro/title.png': svg(320, 96, text('muvex', 160, 58, 72))}
