"""The opening screen on black: the title's word with the logo turning 30 points below its middle."""

from draw import star, svg, text


def files():
    logo = (
        f'<circle r="19" fill="none" stroke="#02B6B4" stroke-width="4"/><path d="{star(0, 0, 25, 0.34, points=4)}"'
        ' fill="#FFCE3D" stroke="#FFCE3D" stroke-width="2" stroke-linejoin="round"/>'
    )
    return {
        'Intro/logo.png': svg(56, 56, logo, '-28 -28 56 56'),
        'Intro/title.png': svg(320, 96, text('muvex', 160, 66, 72)),
    }
