"""The screens, laid out on 640 × 960. Scenes keep their height on wide screens and their width on tall ones."""

from draw import Page, group, inner, load, n, size_of, svg, text
from sewing import (
    BLUE,
    DENSITY,
    GREEN,
    INK,
    RED,
    THREAD,
    WOOD,
    YELLOW,
    arrow,
    band,
    box,
    cross_stitches,
    glint,
    hand,
    label_button,
    line,
    pinked_cloth,
    put,
    quilt,
    seam,
    sewing_button,
    sharp,
    trim,
    white_card,
)

NIGHT = '#6A62B8'


class Screen(Page):
    """`kept` is how much of the width a tall phone shows. A ribbon needs more of it than the board does."""

    def __init__(self, kept=590):
        super().__init__(640, 960, density=DENSITY)
        self.kept = kept

    def put(self, name, picture, x, y, width=None):
        self.place(name, sharp(picture), x, y, width or size_of(picture)[0])

    def trims(self):
        strip = svg(224, 1440, trim(1440), '-160 0 224 1440')
        self.place('trimLeft', strip, -48, 480, 224)
        self.place('trimRight', svg(224, 1440, group(trim(1440), scale=(-1, 1)), '-64 0 224 1440'), 688, 480, 224)

    def card(self, name, top, height, content=''):
        self.draw(
            name,
            group(pinked_cloth(520, height), 60, top) + white_card(90, top + 30, 460, height - 60) + content,
            box=(60, top, 520, height + 10),
        )

    def ribbon(self, title, y=160):
        self.draw(
            'banner',
            put('banner', 320, y, 580) + (text(title, 320, y + 4, 42) if title else ''),
            box=(30, y - 70, 580, 140),
        )

    def scene(self, name):
        files = self.files(f'scenes/{name}')
        file = f'scenes/{name}/scene.txt'
        files[file] = (
            f'view -bounds 2 {n(320 - self.kept / 2)} 0 {n(320 + self.kept / 2)} 960\n' + files[file].partition('\n')[2]
        )
        return files


def lines(words, y, size=27, fill=INK):
    return ''.join(text(one, 320, y + 1.33 * size * i, size, fill=fill) for i, one in enumerate(words))


def menu():
    screen = Screen(kept=552.7)
    screen.trims()
    screen.put('logo', load('logo'), 320, 290, 490)
    screen.put('playButton', load('playButton'), 320, 650, 220)
    return screen.scene('menu')


def gameplay():
    screen = Screen(kept=552.7)
    screen.trims()
    # Below the quilt is a hem, on which the bonuses are shown. The score has the room up to the buttons.
    screen.placeholder('playArea', (96, 100, 448, 804))
    for name, x, width in [('timeIcon', 96, 48), ('starIcon', 254, 48), ('helpIcon', 488, 52), ('pauseIcon', 542, 52)]:
        screen.place(name, load(name), x, 52, width)
    return screen.scene('gameplayWithAds')


SIGNS = {
    'sound': (
        'Sound',
        BLUE,
        '<path d="M-21-7H-12L0-18V20L-12 9H-21Z" fill="#FFF" stroke="#FFF" stroke-width="4" stroke-linejoin="round"/>'
        + line('M9-6Q14 1 9 8M16-14Q27 1 16 16', '#FFF', 4.5),
    ),
    'music': (
        'Music',
        RED,
        line('M-7 13V-14L17-19V8', '#FFF', 5.5)
        + '<circle cx="-13" cy="14" r="8" fill="#FFF"/><circle cx="11" cy="9" r="8" fill="#FFF"/>',
    ),
    'nightMode': (
        'Night',
        NIGHT,
        '<path d="M2-21A22 22 0 1 0 21 9A18 18 0 0 1 2-21Z" fill="#FFF"/>' + glint(14, -10, 18),
    ),
    'vibartion': (
        'Vibration',
        GREEN,
        box(-10, -18, 20, 38, 5, 'none', 'stroke="#FFF" stroke-width="4.500"')
        + line('M-19-10L-24-4L-19 1L-24 6L-19 12M19-10L24-4L19 1L24 6L19 12', '#FFF', 3.5),
    ),
}


def paused():
    screen = Screen()
    screen.card('bg', 180, 600, cross_stitches(135, 566, 16))
    screen.ribbon('Paused')
    for name, words, colour, y in [
        ('resume', 'Resume', GREEN, 290),
        ('help', 'How to Play', BLUE, 396),
        ('abort', 'Give Up', RED, 502),
    ]:
        screen.put(f'{name}Button', label_button(words, colour, 380), 320, y)
    for i, (name, (words, colour, sign)) in enumerate(SIGNS.items()):
        # The button is in the middle of its picture, where the pin goes when it is off.
        toggle = group(sewing_button(colour) + sign, scale=0.88) + text(words, 0, 70, 20, fill=INK)
        screen.put(f'{name}Button', svg(96, 152, toggle, '-48 -76 96 152'), 162 + 105 * i, 642)
    link = box(1, 1, 238, 50, 18, THREAD, f'stroke="{WOOD}" stroke-width="2"') + text(
        'Privacy Policy', 120, 35, 25, fill=INK
    )
    screen.put('privacyPolicyButton', svg(240, 52, link), 320, 840)
    return screen.scene('paused')


def abort_confirmation():
    screen = Screen()
    scraps = quilt([' a    ', 'aab cc', 'ddbeec'], dict(a=YELLOW, b=BLUE, c=RED, d=GREEN, e=YELLOW), 170, 270, 50)
    screen.card(
        'bg',
        180,
        600,
        scraps
        + lines(['Leave this quilt unfinished?', 'Its score will not count.'], 490, 29)
        + cross_stitches(135, 566, 16),
    )
    screen.ribbon('Give Up?')
    screen.put('yesButton', label_button('Yes', RED, 180), 212, 660)
    screen.put('noButton', label_button('No', GREEN, 180), 428, 660)
    return screen.scene('abortConfirmation')


def result():
    screen = Screen()
    screen.card('bg', 175, 500, cross_stitches(135, 467, 16))
    screen.ribbon(None)
    screen.draw('newRecordStart', group(put('newRecordStart', 0, 0, 104), 320, 266, -6), box=(260, 208, 120, 118))
    for name, y, height, title_width in [
        ('score', 354, 68, 180),
        ('bestScore', 414, 45, 180),
        ('combo', 532, 45, 286),
        ('bestCombo', 586, 45, 180),
    ]:
        screen.placeholder(f'{name}Title', (132, y - height / 2, title_width, height))
        screen.placeholder(f'{name}Value', (144 + title_width, y - height / 2, 364 - title_width, height))
    # The game writes into its middle, so the lip gets as much room above as it takes below.
    screen.put('continueButton', svg(400, 88, group(inner(label_button('', GREEN)), 0, 6)), 320, 770)
    return screen.scene('completedImproved')


def plain_result():
    screen = Screen()
    screen.card('bg', 260, 340, put('starIcon', 320, 360, 84) + cross_stitches(135, 524, 16))
    screen.ribbon('Your Score', 240)
    screen.placeholder('scoreValueLabel', (130, 405, 380, 110))
    screen.put('continueButton', label_button('Continue', GREEN), 320, 690)
    return screen.scene('completed')


def short_intro():
    screen = Screen()
    screen.card('bg', 250, 460, put('logo', 320, 440, 400) + lines(['Thanks for playing!'], 620, 32))
    return screen.scene('shortIntro')


def gameplay_intro():
    screen = Screen()
    for side, y, colour in [('Top', 265, YELLOW), ('Bottom', 695, GREEN)]:
        screen.draw(f'bg{side}', group(pinked_cloth(520, 300), 60, y - 150), box=(60, y - 150, 520, 310))
        screen.draw(f'mask{side}', box(90, y - 120, 460, 240, 20, '#FFF'), box=(90, y - 120, 460, 240))
        screen.put(f'banner{side}', load('banner'), 320, y + 75, 420)
        spare = quilt(['aab', 'abb'] if side == 'Top' else ['abb', 'aab'], dict(a=RED, b=colour), 260, y - 86, 40)
        screen.draw(
            f'box{side}',
            box(240, y - 106, 160, 120, 18, THREAD) + seam(249, y - 97, 142, 102, 11, WOOD) + spare,
            box=(240, y - 106, 160, 120),
        )
    return screen.scene('gameplayIntro')


# The moves of the help pages, each on 400 × 300.


def full_row():
    rows = ['........', '.a....b.', 'caadeebf', 'cggdd..f']
    colours = dict(a=YELLOW, b=RED, c=GREEN, d=BLUE, e=GREEN, f=YELLOW, g=RED)
    return (
        quilt(rows, colours, 8, 60, 48)
        + box(4, 154, 392, 52, 12, 'none', f'stroke="{INK}" stroke-width="4" stroke-dasharray="12 9"')
        + text('+100', 200, 138, 40, 'Cherry Bomb', 'normal', RED, '#FFF', 4)
        + glint(130, 118, 34)
        + glint(268, 108, 26)
    )


def slide():
    rows = ['........', '........', '.aa.....', 'bbcc..dd', 'be.cffg.', 'eehh.ggi']
    colours = dict(a=RED, b=YELLOW, c=BLUE, d=GREEN, e=GREEN, f=YELLOW, g=BLUE, h=RED, i=RED)
    way = 'M160 126H228Q248 126 248 146V176M235 163L248 176L261 163'
    return quilt(rows, colours, 8, 6, 48) + line(way, '#FFF', 13) + line(way, INK, 6) + hand(112, 128)


def combo():
    rows = ['........', '......a.', 'bbccddae', 'bffghhae', 'ii.gg.kl']
    colours = dict(a=RED, b=BLUE, c=YELLOW, d=GREEN, e=YELLOW, f=RED, g=GREEN, h=BLUE, i=YELLOW, k=YELLOW, l=GREEN)
    shine = (
        box(8, 102, 384, 96, 8, '#FFF', 'opacity="0.45"')
        + glint(60, 122, 44, '#FFF')
        + glint(200, 172, 52, '#FFF')
        + glint(330, 132, 40, '#FFF')
    )
    return (
        quilt(rows, colours, 8, 6, 48)
        + shine
        + band('ROW x2  +300', 150, 60, 230, BLUE)
        + band('COMBO x2  +250', 200, 274, 384, RED)
    )


def drop():
    rows = [' AA  B  ', '.!!..BB.', '.!!..!!.', '.!!..!!.', 'c!!d.!!e', 'cffddgge']
    colours = dict(A=RED, B=BLUE, c=GREEN, d=YELLOW, e=RED, f=BLUE, g=GREEN)
    return quilt(rows, colours, 8, 6, 48) + arrow(200, 50, 130, 90) + hand(214, 96)


def clock():
    digits = lambda words, x, y, colour: text(words, x, y, 64, 'Cherry Bomb', 'normal', colour, anchor='start')
    return (
        put('timeIcon', 115, 70, 96)
        + digits('3:00', 180, 96, '#00A651')
        + cross_stitches(15, 145, 16)
        + put('starIcon', 115, 226, 96)
        + digits('4270', 180, 250, INK)
    )


HELP = [
    ('Fill the Rows', full_row, None, ['A row without a gap is snipped', 'out, and all above it tumbles.']),
    ('Slide', slide, 'helpMoves', ['Drag a patch to the side.', 'Let go, and everything falls.']),
    ('Combos', combo, 'helpCombo', ['Clear rows together, or move', 'after move, for extra points.']),
    ('Drop', drop, 'helpDragDown', ['Nothing to slide? Swipe the', 'waiting patches down.']),
    ('Beat the Clock', clock, None, ['At 0:00 the game is over.', 'Keep the pile below the top!']),
]


def help_page(number, title, move, clip, words):
    screen = Screen()
    screen.draw('cloth', group(pinked_cloth(520, 600), 60, 180), box=(60, 180, 520, 610))
    screen.draw(
        'bg',
        white_card(90, 210, 460, 540) + ('' if clip else group(move(), 120, 250)) + lines(words, 608, 26),
        box=(90, 210, 460, 540),
    )
    screen.ribbon(title)
    if clip:
        screen.placeholder('videoBounds', (120, 250, 400, 300))
    screen.put('nextButton', label_button('Next' if number < len(HELP) else 'Got It', GREEN, 300), 320, 850)
    return screen.scene(f'tutorial{number}') | ({f'video/{clip}.png': sharp(svg(400, 300, move()))} if clip else {})


def files():
    made = (
        menu()
        | gameplay()
        | paused()
        | abort_confirmation()
        | result()
        | plain_result()
        | short_intro()
        | gameplay_intro()
    )
    for number, page in enumerate(HELP, 1):
        made |= help_page(number, *page)
    return made
