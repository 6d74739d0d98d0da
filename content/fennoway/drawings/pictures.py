"""The sheet of blocks and suits, and the small pictures that belong to no scene."""

from draw import group, load, particles, svg, text, text_width
from sewing import BLUE, GREEN, INK, RED, SUITS, THREAD, YELLOW, box, hand, line, lip, patch

PRAISE = {
    'great': GREEN,
    'super': BLUE,
    'fantastic': RED,
    'mega': YELLOW,
    'superb': GREEN,
    'maniac': BLUE,
    'astonishing': RED,
}


def praise(word, colour):
    words = word.capitalize() + '!'
    width = round(text_width(words, 76, 'Cherry Bomb', 'normal')) + 24
    return svg(
        width,
        105,
        ''.join(
            text(words, width / 2, y, 76, 'Cherry Bomb', 'normal', fill, rim, 4)
            for y, fill, rim in [(79, lip(colour), lip(colour)), (74, colour, THREAD)]
        ),
    )


def pin():
    shaft = 'M-31 31L27-27'
    return (
        line(shaft, '#FFF', 11)
        + '<circle cx="31" cy="-31" r="12" fill="#FFF"/>'
        + line(shaft, INK, 5)
        + f'<circle cx="31" cy="-31" r="9" fill="{INK}"/>'
    )


def spool():
    thread = ''.join(line(f'M29 {y}L67 {y + 5}', '#FFF', 5) for y in range(29, 66, 8))
    return (
        box(20, 14, 56, 10, 4, '#FFF')
        + box(20, 75, 56, 10, 4, '#FFF')
        + thread
        + line('M67 66Q86 64 84 46', '#FFF', 3.5)
    )


def files():
    # The suits lie on the blocks' own sheet, so that a whole board is drawn in one go.
    blocks = {f'block_{part}_128.png': load(f'block_{part}_128') for part in ('full', 'side', 'corner')}
    suits = {f'cards/{suit}.png': load(suit) for suit in SUITS.values()}
    patches = patch([(0, 0), (1, 0), (0, 1)], RED, SUITS[RED]) + patch([(1, 1)], YELLOW, SUITS[YELLOW])
    return {
        'spritesheet/block0.plist': blocks | suits,
        'hand.png': svg(180, 198, hand(7, 7, 1), '0 0 140 154'),  # the game holds it by its upper left corner
        'sparkle.png': load('sparkle'),
        'offMark.png': svg(156, 156, pin(), '-52 -52 104 104'),
        'achievementIcon.png': svg(128, 128, spool(), '-12 -10 120 120'),
        'dotSelect.png': svg(24, 24, f'<circle cx="12" cy="12" r="11.500" fill="{RED}"/>'),
        'dotUnselect.png': svg(24, 24, '<circle cx="12" cy="12" r="11.500" fill="#D6D2DC"/>'),
        'particles/snippet.png': svg(
            24, 24, box(1, 1, 22, 22, 5, '#FFF') + line('M8 8L16 16M16 8L8 16', '#CBCBCB', 2.5)
        ),
        'particles/squares.plist': particles(
            'particles/snippet.png',
            rate=20,
            limit=6,
            life=(0.65, 0.15),
            angle=(90, 70),
            speed=(110, 50),
            size=(11, 3),
            end_size=4,
            spin=(0, 360),
            gravity=(0, -420),
            area=(10, 10),
        ),
        'icon.png': svg(128, 128, box(0, 0, 128, 128, 26, THREAD) + group(patches, 9, 9, scale=110 / 256)),
    } | {f'combo/{word}.png': praise(word, colour) for word, colour in PRAISE.items()}
