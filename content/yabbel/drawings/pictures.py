"""The sheet of blocks and suits, the plaques that stretch, and the small pictures that belong to no scene."""

from draw import load, nested, svg
from salon import NIGHT, RIM, VIOLET, YELLOW, cut_box, fill, inset_box, line, plaque

SUITS = ['cardHeart', 'cardSpades', 'cardClub', 'cardDiamond']


def stretching(side):
    """The corners must end within the share of the picture that the game keeps unstretched."""
    return svg(side, side, plaque((0, 0, side, side), 15))


def icon():
    def card(x, y, suit, face):
        tinted = load(suit).replace('fill="#FFF" mask', f'fill="{VIOLET}" mask')
        return plaque((x, y, 52, 52), 8, face, '#B89A20', '#B89A20', 0.5) + nested(tinted, x + 10, y + 10, 32, 32)

    cards = [card(10 + 56 * (i % 2), 10 + 56 * (i // 2), suit, YELLOW if i else '#FFF') for i, suit in enumerate(SUITS)]
    return svg(128, 128, fill(cut_box(0, 0, 128, 128, 16), VIOLET) + ''.join(cards))


def files():
    # The suits lie on the blocks' own sheet, so that a whole board is drawn in one go.
    blocks = {f'block_{part}_128.png': load(f'block_{part}_128') for part in ('full', 'side', 'corner')}
    time = (0, 0, 384, 32)
    return {
        'spritesheet/block0.plist': blocks | {f'cards/{suit}.png': load(suit) for suit in SUITS},
        'scale9VerySmall.png': stretching(72),
        'scale9Small.png': stretching(72),
        'scale9Medium.png': stretching(88),
        'endlessBar.png': svg(384, 32, fill(cut_box(*time, 9), '#FFF') + line(inset_box(*time, 9, 4.5), RIM, 2)),
        'offMark.png': svg(64, 64, line('M10 54L54 10', '#23224A', 13) + line('M10 54L54 10', '#FFF', 6)),
        'intro/bgEffectTile.png': svg(
            128,
            128,
            (
                f'<path fill-rule="evenodd" fill="#FFF" d="{cut_box(4, 4, 120, 120, 24)}'
                'M64 24Q72 56 104 64Q72 72 64 104Q56 72 24 64Q56 56 64 24Z"/>'
            ),
        ),
        'loading/smallDiamond.png': svg(
            32, 32, fill(cut_box(0, 0, 32, 32, 7), NIGHT) + fill(cut_box(5, 5, 22, 22, 4), '#FFF')
        ),
        'icon.png': icon(),
    }
