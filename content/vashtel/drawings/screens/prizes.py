"""What a combo brings: words of praise, the slot machine's pictures and the faces that cheer."""

from draw import group, svg
from screens.inks import *

PRAISE = {
    'amazing': GOLD,
    'brilliant': '#FF8CC6',
    'fantastic': '#6FD8FA',
    'terrific': GOLD,
    'noway': '#FF8CC6',
    'superb': '#6FD8FA',
    'splendid': CREAM,
    'wonderful': GOLD,
}


def praise(name, colour):
    words = 'no way!' if name == 'noway' else name
    orbit = f'<ellipse cx="0" cy="0" rx="170" ry="30" fill="none" stroke="{CREAM}" stroke-width="3"/>'
    return svg(
        360,
        108,
        group(orbit, 180, 52, -7)
        + disc(22, 82, 8, colour)
        + sparkle(334, 22, 17)
        + group(lettering(words, 0, 17, 52 if len(words) < 9 else 48, colour), 180, 52, -7),
    )


def token(sign, colour, shade):
    return (
        disc(48, 49, 40, shade)
        + disc(48, 46, 37, colour)
        + ticks(48, 46, 30, 33, 24, 2, shade)
        + lettering(sign, 48, 62, 46, WHITE, None)
    )


GRAPES = [(30, 38), (48, 36), (66, 38), (38, 55), (58, 55), (48, 73)]
SLOT_PICTURES = {
    'horseshoe': (
        line('M31 17C8 50 26 78 48 78C70 78 88 50 65 17', 17, '#5B6B9E')
        + line('M31 15C8 48 26 75 48 75C70 75 88 48 65 15', 13, '#8FA3D6')
        + ''.join(
            disc(x, y, 2.6, NIGHT) for x, y in ((26, 26), (22, 46), (31, 67), (48, 75), (65, 67), (74, 46), (70, 26))
        )
    ),
    'peach': (
        fill('M48 26C14 8-4 66 48 88C100 66 82 8 48 26Z', '#FF9B70')
        + fill('M48 26Q64 54 48 88C100 66 82 8 48 26Z', '#F2705B')
        + fill('M48 26Q52 4 76 8Q70 28 48 26Z', GREEN)
        + line('M24 46Q25 37 33 35', 5, CREAM)
    ),
    'banana': (
        blob('M72 18C92 62 48 94 10 68C42 70 66 52 66 20Z', '#FFD83D')
        + fill('M82 42C80 78 40 92 9 70C42 80 72 68 82 42Z', '#F2A52B')
        + line('M68 19L70 9', 8, '#7A4A2A')
        + disc(10, 69, 4, '#7A4A2A')
    ),
    'bell': (
        disc(48, 78, 10, DEEP_RED)
        + disc(48, 13, 7, AMBER)
        + blob('M48 17C22 17 28 52 14 70H82C68 52 74 17 48 17Z', GOLD)
        + fill('M54 15C77 21 70 52 85 69L82 72H62Q64 36 54 15Z', AMBER)
        + line('M13 71H83', 9, AMBER)
        + line('M36 42Q36 31 42 27', 5, CREAM)
    ),
    'questionMark': token('?', '#8B5FD0', '#5F3C9E'),
    'seven': (
        blob('M22 20H80V33Q56 54 53 85H31Q35 56 56 38H22Z', DEEP_RED)
        + blob('M19 15H76V28Q52 49 49 80H28Q32 51 53 33H19Z', RED)
        + sparkle(76, 66, 13, GOLD)
    ),
    'dollar': token('$', GREEN, DEEP_GREEN),
    'watermelon': group(
        fill('M-44 0A44 44 0 0 0 44 0Z', DEEP_GREEN)
        + fill('M-38 0A38 38 0 0 0 38 0Z', CREAM)
        + fill('M-34 0A34 34 0 0 0 34 0Z', RED)
        + line('M-20 9l-2 3M-9 19l-1 4M0 8v4M9 19l1 4M20 9l2 3', 4, NIGHT),
        44,
        33,
        -20,
    ),
    'bar': (
        box(4, 26, 88, 46, 10, NIGHT) + line('M13 20H83M13 78H83', 4, AMBER) + lettering('BAR', 48, 61, 32, GOLD, None)
    ),
    'grapes': (
        line('M48 30V11', 5, '#7A4A2A')
        + fill('M50 20Q58 2 80 10Q70 28 50 20Z', GREEN)
        + ''.join(
            disc(x, y, 13.5, '#5F3C9E') + disc(x - 1, y - 2, 11, '#8B5FD0') + disc(x - 4, y - 6, 2.6, CREAM)
            for x, y in GRAPES
        )
    ),
}


def heart(x, y, size):
    return group(fill('M0 9C-14 0-12-10-5-10Q-1-10 0-6Q1-10 5-10C12-10 14 0 0 9Z', RED), x, y, scale=size)


EYES = disc(22, 27, 4, NIGHT) + disc(42, 27, 4, NIGHT)
SMILE = line('M21 40Q32 51 43 40', 4, NIGHT)
FROWN = line('M23 47Q32 38 41 47', 4, NIGHT)
FACES = {
    'Smile': EYES + SMILE,
    'Laugh': (
        line('M16 27Q22 19 27 27M37 27Q42 19 48 27', 4, NIGHT)
        + fill('M17 35H47A15 17 0 0 1 17 35Z', NIGHT)
        + fill('M24 49Q32 40 40 49Q32 55 24 49Z', RED)
    ),
    'Love': heart(21, 27, 0.85) + heart(43, 27, 0.85) + SMILE,
    'Wink': disc(22, 27, 4, NIGHT) + line('M37 28Q42 23 48 28', 4, NIGHT) + SMILE,
    'Kiss': (
        disc(22, 26, 4, NIGHT)
        + line('M37 27Q42 22 48 27M28 37Q39 39 31 43Q39 47 28 49', 3.5, NIGHT)
        + heart(51, 45, 0.9)
    ),
    'Ko': line('M17 22l10 10m0-10l-10 10M37 22l10 10m0-10l-10 10', 3.5, NIGHT) + disc(32, 45, 6, NIGHT),
    'Sad': EYES + FROWN,
    'Tear': EYES + FROWN + fill('M47 32Q57 46 47 49Q38 46 47 32Z', SKY),
}


def frames():
    head = disc(32, 32, 31, AMBER) + disc(31, 30, 28.5, GOLD)
    return {
        **{f'widgets/affirmations/{name}.png': praise(name, colour) for name, colour in PRAISE.items()},
        **{f'{name}Icon.png': svg(96, 96, picture) for name, picture in SLOT_PICTURES.items()},
        **{f'emoji{name}.png': svg(64, 64, head + face) for name, face in FACES.items()},
    }
