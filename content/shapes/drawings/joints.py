"""What the grid puzzles' shared pieces draw with, unless a game has its own: all white, for tinting."""

from draw import svg


def corner_mark(right, upper):
    return svg(64, 64, f'<circle cx="{54 if right else 10}" cy="{10 if upper else 54}" r="7" fill="#FFF"/>')


def files():
    return {
        'blocks/white_side.png': svg(64, 64, '<rect x="48" y="2" width="16" height="60" fill="#FFF"/>'),
        'blocks/white_corner.png': svg(64, 64, '<rect x="48" y="48" width="16" height="16" fill="#FFF"/>'),
        'dot32.png': svg(32, 32, '<circle cx="16" cy="16" r="15" fill="#FFF"/>'),
    } | {f'test/corner{i}{j}.png': corner_mark(i, j) for i in (0, 1) for j in (0, 1)}
