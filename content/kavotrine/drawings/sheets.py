"""What lies on which sheet, and the icon."""

from aviator import effects, pieces
from bedding import CORAL, GOLD, LEAF, PERIWINKLE, box, controls, disc, icons, line, shape
from cards import help_card, previews
from draw import load, svg

BIRDS = [
    f'{kind}{number}-{state}'
    for kind, count in (('sleepy', 6), ('owl', 4))
    for number in range(1, count + 1)
    for state in (1, 2, 3)
]
WORLD = [
    'wireLink',
    'electrifiedWireLink',
    'pathBlock',
    'pathBlockRainyCity',
    'pathBlockAsian',
    'cloud',
    'egg',
    'bubble',
]
SCREENS = ['playButton', 'pauseButton', 'menuButton', 'buttonLong', 'kvtTitle', 'newrecord']


def bird_house():
    return svg(
        128,
        160,
        box(58, 100, 12, 60, 5, '#6B566B')
        + shape('M26 58L64 24L102 58V112H26Z', CORAL, 10)
        + line('M14 62L64 16L114 62', PERIWINKLE, 15)
        + disc(64, 70, 15, '#3A2B4D')
        + line('M52 98H76', GOLD, 6)
        + shape('M70 142Q78 122 98 126Q92 146 70 142Z', LEAF, 2),
    )


def lantern():
    return svg(
        256,
        200,
        line('M4 22Q110 2 180 26V46', '#3F8F5F', 9)
        + shape('M70 14Q92 34 84 62Q62 42 70 14Z', LEAF, 2)
        + disc(180, 104, 72, GOLD, 0.2)
        + f'<ellipse cx="180" cy="104" rx="56" ry="48" fill="{CORAL}"/>'
        + line('M180 58Q136 104 180 150M180 58Q224 104 180 150M180 58V150', '#FFB5B5', 2.5)
        + box(158, 46, 44, 14, 5, GOLD)
        + box(158, 148, 44, 14, 5, GOLD)
        + line('M172 164V190M180 164V195M188 164V190', GOLD, 4),
    )


def named(names):
    return {f'{name}.png': load(name) for name in names}


def files():
    french_ribbon = (
        load('newrecord').replace('New record!', 'Record battu !').replace('font-size="52"', 'font-size="47"')
    )
    return {
        'spritesheet/spritesheet0.plist': {
            **{f'{name}.png': load(f'birds/{name}') for name in BIRDS},
            **named(WORLD),
            **pieces(),
            **effects(),
        },
        'spritesheet/spritesheet1.plist': {
            **named(SCREENS),
            'newrecord-fr.png': french_ribbon,
            **icons(),
            **controls(),
        },
        # Seldom seen, so they are read when they are asked for.
        **previews(),
        'helpDescr.png': help_card(),
        'postDecoration1.png': bird_house(),
        'postDecorationAsian.png': lantern(),
        'spritesheets/secondary0.plist': previews(),
        'spritesheets/secondary1.plist': {'helpDescr.png': help_card()},
    }
