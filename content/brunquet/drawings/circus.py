"""The awning round the rooms, the ball and the icon."""

from draw import load, nested, svg

# Solid towards the open cells: above; above on the left; above and on the left.
EDGE = '<path d="M0 0H32V14Q24 26 16 14Q8 26 0 14z"/><circle cx="8" cy="26" r="2"/><circle cx="24" cy="26" r="2"/>'
OUTER = '<path d="M0 0H14Q26 8 14 14Q8 26 0 14z"/><circle cx="22" cy="22" r="2"/>'
INNER = '<path d="M0 0H32V14Q24 26 18 18Q26 24 14 32H0z"/>'


def tile(shape, quarter_turns):
    return svg(64, 64, f'<g transform="scale(2) rotate({90 * quarter_turns} 16 16)">{shape}</g>')


def files():
    walls = {}
    for turns, (side, corner) in enumerate([('0x1', '-1x1'), ('1x0', '1x1'), ('0x-1', '1x-1'), ('-1x0', '-1x-1')]):
        walls[f'block{side}.png'] = tile(EDGE, turns)
        walls[f'block{corner}.png'] = tile(OUTER, turns)
        walls[f'block{corner}-inverted.png'] = tile(INNER, turns)
    ball = load('wireObstacle')
    return walls | {
        'brunquet/wireObstacle.png': ball,
        'icon.png': svg(
            128, 128, '<rect width="128" height="128" rx="26" fill="#FFF1D9"/>' + nested(ball, 14, 14, 100, 100)
        ),
    }
