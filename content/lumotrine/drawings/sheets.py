"""What lies on which sheet, and what trails and bursts."""

from cards import funfair, help_card, previews, rainy_pier
from cast import frames_of_the_cast, lanterns, pennant
from draw import fitted, load, particles, svg
from draw.marks import line
from poster import controls, icons
from prizes import prizes

WORLD = [
    'fairground/ball',
    'lemonBall',
    'bomb',
    'fairground/netRimBack',
    'fairground/netRimFront',
    'wireLink',
    'pathBlockBasketball',
    'fairground/cloud',
    'bubble',
]
SCREENS = ['playButton', 'homeButton', 'ballSelectButton', 'checkmark', 'dotSelect', 'dotUnselect', 'newrecord']


def named(names):
    return {name.removeprefix('fairground/') + '.png': load(name) for name in names}


def trails():
    """The skins set the sizes; only their proportions count here."""
    return {
        'particles/sprinkle.png': svg(16, 16, line('M3 3L13 13', '#FFF', 6)),
        'particles/darkcloud.plist': particles(
            'particles/puff.png',
            rate=22,
            limit=24,
            life=(0.6, 0.15),
            speed=(10, 6),
            size=(20, 4),
            end_size=7,
            spin=(0, 90),
            gravity=(0, 40),
            area=(6, 6),
            colour='#3B1B45A0',
        ),
        'particles/fireball.plist': particles(
            'particles/flame.png',
            rate=80,
            limit=50,
            life=(0.42, 0.1),
            angle=(90, 25),
            speed=(55, 20),
            size=(40, 6),
            end_size=8,
            spin=(0, 60),
            gravity=(0, 90),
            area=(5, 5),
            colour='#FFE45C',
            end_colour='#F0281E70',
        ),
        'particles/donutTrail.plist': particles(
            'particles/sprinkle.png',
            rate=60,
            limit=70,
            life=(0.9, 0.2),
            speed=(25, 15),
            size=(4, 1),
            end_size=9,
            spin=(0, 300),
            gravity=(0, -40),
            area=(10, 10),
        ),
        'particles/explosion.plist': particles(
            'particles/puff.png',
            rate=420,
            limit=60,
            duration=0.12,
            life=(0.6, 0.2),
            speed=(95, 70),
            size=(36, 12),
            end_size=10,
            spin=(0, 160),
            gravity=(0, 60),
            area=(5, 5),
            colour='#FFE45C',
            end_colour='#F0281E30',
        ),
    }


def files():
    return {
        # The doughnut also fills most of a screen.
        'spritesheet/spritesheet0.plist': {
            **named(WORLD),
            'donutBall.png': fitted(load('donutBall'), 360, 360),
            **frames_of_the_cast(),
        },
        'spritesheet/spritesheet1.plist': {**named(SCREENS), **icons(), **controls(), **prizes()},
        **trails(),
        'bg/bgCity.png': rainy_pier(),
        'bg/skyscrapers.png': funfair(),
        # Seldom seen, so they are read when they are asked for.
        **previews(),
        'helpDescr.png': help_card(),
        'postDecoration1.png': pennant(),
        'postDecorationAsian.png': lanterns(),
        'spritesheets/secondary0.plist': previews(),
        'spritesheets/secondary1.plist': {'helpDescr.png': help_card()},
    }
