"""The characters to choose from: faces on four joined tiles."""

from draw import darker, svg
from shapes import YELLOW, tiles

HEAD = [(0, 0), (1, 0), (0, 1), (1, 1)]
DARK = '#2C3A47'


def eyes(y=92, apart=25, size=12):
    return ''.join(
        f'<circle cx="{100 + x}" cy="{y}" r="{size}" fill="#FFF"/><circle cx="{100 + x + 2}" cy="{y - 1}"'
        f' r="{size * .55}" fill="{DARK}"/><circle cx="{100 + x + 4}" cy="{y - 3}" r="{size * .2}" fill="#FFF"/>'
        for x in (-apart, apart)
    )


def round_ears(colour, radius, inside):
    return ''.join(
        f'<circle cx="{x}" cy="50" r="{radius}" fill="{darker(colour, 20)}"/><circle cx="{x}" cy="52"'
        f' r="{radius * .55}" fill="{inside}"/>'
        for x in (46, 154)
    )


def face(colour, behind='', front=''):
    """The tiles cover the square from (36, 48) to (164, 176)."""
    return svg(200, 200, f'{behind}<g transform="translate(36 176)">{tiles(HEAD, colour)}</g>{front}')


def pointed_ears(colour):
    return f'<g fill="{darker(colour, 22)}"><path d="M42 62 46 22 80 50Z"/><path d="M158 62 154 22 120 50Z"/></g>'


def frames():
    pig, bear, turtle, mouse, sir = '#F29BAE', '#B98559', '#6FBF73', '#A9B4C0', '#5C8FD6'
    crest = (
        f'<g fill="{darker(YELLOW, 28)}"><path d="M84 52C66 40 68 22 80 14 82 28 90 36 98 44Z"/><path d="M94 50C88 30'
        ' 98 10 114 6 108 22 112 38 116 48Z"/></g>'
    )
    beak = (
        '<path d="M74 124Q100 108 126 124 122 138 100 138 78 138 74 124Z" fill="#F7A531"/><path d="M76 128Q100 140 124'
        ' 128 118 146 100 146 82 146 76 128Z" fill="#D9822B"/>'
    )
    snout = (
        f'<ellipse cx="100" cy="130" rx="28" ry="20" fill="{darker(pig, 26)}"/><ellipse cx="90" cy="130" rx="5" ry="8"'
        ' fill="#A9485F"/><ellipse cx="110" cy="130" rx="5" ry="8" fill="#A9485F"/>'
    )
    muzzle = (
        '<ellipse cx="100" cy="134" rx="28" ry="22" fill="#E8CBA8"/><ellipse cx="100" cy="124" rx="11" ry="8"'
        f' fill="{DARK}"/><path d="M100 131V140M90 143Q100 150 110 143" fill="none" stroke="{DARK}" stroke-width="4"'
        ' stroke-linecap="round"/>'
    )
    shell = (
        '<path d="M16 170C10 90 54 26 100 26S190 90 184 170Z" fill="#8C6B46"/><path d="M30 168C26 98 62 42 100 42S174'
        ' 98 170 168Z" fill="#A98456"/>'
    )
    smile = f'<path d="M84 132Q100 146 116 132" fill="none" stroke="{DARK}" stroke-width="5" stroke-linecap="round"/>'
    nose = (
        '<circle cx="100" cy="124" r="9" fill="#E8788F"/><path d="M78 128 50 122M78 135 52 140M122 128 150 122M122 135'
        f' 148 140" stroke="{DARK}" stroke-opacity=".5" stroke-width="3" stroke-linecap="round"/>'
    )
    hat = (
        f'<rect x="30" y="42" width="140" height="14" rx="7" fill="{DARK}"/><rect x="54" y="2" width="92" height="46"'
        f' rx="8" fill="{DARK}"/><rect x="54" y="32" width="92" height="10" fill="#EA4F69"/>'
    )
    monocle = (
        '<circle cx="125" cy="92" r="17" fill="none" stroke="#FFCE3D" stroke-width="4"/><path d="M140 102 150 140"'
        ' stroke="#FFCE3D" stroke-width="3"/>'
    )
    beard = (
        '<path d="M100 126C92 116 76 118 66 134 82 138 94 138 100 130 106 138 118 138 134 134 124 118 108 116 100'
        f' 126Z" fill="{DARK}"/>'
    )
    return {
        'duckPreview.png': face(YELLOW, crest, eyes() + beak),
        'pigPreview.png': face(pig, pointed_ears(pig), eyes() + snout),
        'bearPreview.png': face(bear, round_ears(bear, 24, '#E8CBA8'), eyes(90, 24, 11) + muzzle),
        'turtlePreview.png': face(turtle, shell, eyes() + smile),
        'mousePreview.png': face(mouse, round_ears(mouse, 34, '#F2B8C4'), eyes() + nose),
        'sirPreview.png': face(sir, '', eyes() + monocle + beard + hat),
    }
