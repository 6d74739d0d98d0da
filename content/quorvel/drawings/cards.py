"""Chapter cards, the title and the small scenes of the tutorial: wherever a screen needs the bird."""

from draw import darker, svg
from shapes import BLUE, CELL, EYE, GLASSES, GREEN, ORANGE, PURPLE, RED, YELLOW, bird, centred, tiles

CARD = '<rect width="480" height="480" rx="44" fill="{}"/>'
# The caption on the lower third is dark.
CAPTION = '<path d="M0 320H480V436A44 44 0 0 1 436 480H44A44 44 0 0 1 0 436Z" fill="#FFF" fill-opacity=".92"/>'


def card(ground, content):
    return svg(480, 480, CARD.format(ground) + content + CAPTION)


def simple_card(ground, cells, colour, size, x=240, y=182):
    return card(ground, centred(bird(cells, colour), cells, x, y, size))


def gap_card():
    """The bird bends round a hole in the board."""
    hole = (2, 1)
    board = [(x, y) for x in range(5) for y in range(3) if (x, y) != hole]
    ground = ''.join(f'<g transform="translate({64 * x} {-64 * y})">{tiles([(0, 0)], CELL)}</g>' for x, y in board)
    cells = [(1, 2), (1, 1), (1, 0), (2, 0), (3, 0)]
    return card('#60C4B2', centred(f'<g opacity=".92">{ground}</g>' + bird(cells, ORANGE), board, 240, 176, 74))


def title():
    letters = zip('Vindle!', (RED, ORANGE, YELLOW, GREEN, BLUE, PURPLE, RED), (-5, 4, -3, 5, -4, 3, 5))
    parts = []
    for i, (letter, colour, turn) in enumerate(letters):
        parts.append(
            f'<g transform="translate({256 + 71 * (i - 3)} {56 + 14 * (i % 2)}) rotate({turn}) scale(1.88)"><rect'
            f' x="-18" y="-14.5" width="36" height="36" rx="8" fill="{darker(colour, 30)}"/><rect x="-18" y="-18"'
            f' width="36" height="36" rx="8" fill="{colour}"/><text y="10" font-family="Cherry Bomb" font-size="30"'
            f' fill="#FFF" text-anchor="middle">{letter}</text></g>'
        )
    return svg(512, 128, ''.join(parts))


def avatar():
    cells = [(x, y) for y in range(4) for x in range(2)]  # the lowest row and the tail are cut off
    drawing = bird(cells, YELLOW, front=(1, 3), eye=EYE + GLASSES)
    return svg(160, 192, f'<g transform="translate(6 272) scale(.9)">{drawing}</g>')


def spikes_preview():
    startled = (
        '<circle r="11" fill="#FFF"/><circle cx="2.5" r="4" fill="#2C3A47"/><circle cx="3.8" cy="-1.5" r="1.3"'
        ' fill="#FFF"/>'
    )
    cells = [(0, 0), (0, 1)]
    thorns = (
        '<g fill="#C9404A" stroke="#C9404A" stroke-width="3" stroke-linejoin="round"><path d="M92 30 66 38 92 46ZM92 52'
        ' 66 60 92 68ZM92 74 66 82 92 90Z"/></g>'
    )
    return svg(
        100,
        100,
        f'<g transform="translate(10 92) scale(.54)">{bird(cells, YELLOW, eye=startled)}</g>'
        '<rect x="90" y="22" width="10" height="76" rx="4" fill="#B9C3CC"/>' + thorns,
    )


def mirror_hint():
    shape, mirrored = [(0, 0), (1, 0), (0, 1), (0, 2)], [(1, 0), (0, 0), (1, 1), (1, 2)]
    line = (
        '<path d="M100 10V112" stroke="#9EAAB6" stroke-width="5" stroke-linecap="round" stroke-dasharray="0.1 12.6"/>'
    )
    return svg(
        200,
        120,
        centred(tiles(shape, YELLOW), shape, 48, 60, 36)
        + line
        + centred(tiles(mirrored, YELLOW), mirrored, 152, 60, 36),
    )


def frames():
    return {
        'levelSelect1.png': simple_card('#68A6EF', [(0, 0), (1, 0), (0, 1)], YELLOW, 104, 228, 184),
        'levelSelect2.png': simple_card('#8CC152', [(0, 0), (1, 0), (2, 0), (2, 1)], RED, 92, 236, 184),
        'levelSelect3.png': gap_card(),
        'levelSelect4.png': simple_card(
            '#D47E96', [(0, 0), (1, 0), (2, 0), (3, 0), (0, 1), (1, 1), (2, 1), (1, 2), (2, 2)], BLUE, 74, 232, 188
        ),
        'levelSelect5.png': simple_card(
            '#FB7A5C', [(0, 0), (1, 0), (2, 0), (0, 1), (2, 1)], [RED, GREEN, YELLOW, PURPLE, ORANGE], 88, 234, 184
        ),
        'chapterExtrusion.png': svg(480, 480, CARD.format('#FFF')),
        'vindleTitleColorful.png': title(),
        'programmerAvatar.png': avatar(),
        'spikesPreview.png': spikes_preview(),
        'symmetricityHint.png': mirror_hint(),
    }
