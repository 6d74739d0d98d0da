"""Buttons, icons and bars. White ones are tinted by the game."""

from draw import path, polar, star, svg
from paper import BRICK, GOLD, INK, PAPER, TEAL, box, disc, line, prop, shape

WHITE = '#FFF'


def picture(width, height, content, density=2):
    return svg(round(width * density), round(height * density), content, (0, 0, width, height))


def round_button(sign):
    return picture(48, 48, disc(24, 24, 17, '#A9A9A9') + disc(24, 24, 16, PAPER) + sign)


def rating_star(colour, shadow):
    def points(dy, fill):
        return shape(star(18, 18.5 + dy, 15, 0.52), fill, stroke=fill, stroke_width=3, stroke_linejoin='round')

    return picture(36, 36, points(1.4, shadow) + points(0, colour))


def clock():
    marks = ''.join(
        line(path([(30 + x, 34 + y) for x, y in (polar(angle, 15), polar(angle, 17))], False), INK, 1.2)
        for angle in range(0, 360, 30)
    )
    return picture(
        60,
        62,
        line('M16 53l-4 6M44 53l4 6', WHITE, 4)
        + shape('M5 20A12 12 0 0 1 21 5zM55 20A12 12 0 0 0 39 5z', WHITE)
        + line('M14 14l6 6M46 14l-6 6M26 6h8M30 6v5', WHITE, 3)
        + f'<circle cx="30" cy="34" r="22" fill="none" stroke="{WHITE}" stroke-width="4"/>'
        + marks
        + line('M30 22V34l8 5', INK, 2.4),
    )


def files():
    cog = ''.join(
        line(path([(12 + x, 12 + y) for x, y in (polar(angle, 6.5), polar(angle, 8.2))], False), INK, 3)
        for angle in range(0, 360, 45)
    )
    arrow = 'M6 9H34M27 3l7 6-7 6'
    pictures = {
        'hamburgerButton': picture(30, 30, prop('hamburgerButton')),
        'settingsIcon': picture(
            24, 24, cog + f'<circle cx="12" cy="12" r="5" fill="none" stroke="{INK}" stroke-width="3.2"/>'
        ),
        'puzzleSelectBg': picture(456, 80, box(0, 0, 456, 80, WHITE, 10)),
        'moreButton': picture(30, 30, line(star(15, 16, 12, 0.5), WHITE, 2.4)),
        'progressBarBorder': picture(240, 10, box(0.6, 0.6, 238.8, 8.8, 'none', 4.4, stroke=INK, stroke_width=1.2)),
        'progressBarFillingWhite': picture(240, 10, box(0.6, 0.6, 238.8, 8.8, PAPER, 4.4)),
        'progressBarFilling': picture(240, 10, box(2, 2, 236, 6, TEAL, 3)),
        'speechBubble': picture(
            60, 38, shape('M15 2H45A13 13 0 0 1 45 28H34L21 38 24 28H15A13 13 0 0 1 15 2z', '#FFFBF0')
        ),
        'speechBubbleDot': picture(7, 7, disc(3.5, 3.5, 3.1, INK)),
        'controlHint': picture(40, 18, line(arrow, PAPER, 5.6) + line(arrow, INK, 2.4)),
        'pauseButton': round_button(line('M20 18v12M28 18v12', INK, 3.4)),
        'playButton': round_button(
            shape('M20 17.5v13L31 24z', INK, stroke=INK, stroke_width=2, stroke_linejoin='round')
        ),
        'clock': clock(),
        'clockShadow': picture(40, 6, disc(20, 3, 19, INK, 2.4, opacity=0.2)),
        'backIcon': picture(24, 15, line('M22 7.5H2.5M8.5 1.5l-6 6 6 6', WHITE, 2.4)),
        'circle': picture(100, 100, disc(50, 50, 49.5, WHITE)),
        'square': picture(4, 4, box(0, 0, 4, 4, PAPER, opacity=0.86)),
        'checkmarkIcon': picture(30, 30, line('M6 16l6 6L24 9', WHITE, 4)),
        'shareIcon': picture(
            36,
            36,
            line('M26 9L10 18l16 9', TEAL, 2.4)
            + disc(26, 9, 4.4, TEAL)
            + disc(10, 18, 4.4, TEAL)
            + disc(26, 27, 4.4, TEAL),
        ),
        'leaderboardIcon': picture(36, 36, line('M9 30V22M18 30V18M27 30V25', TEAL, 5) + shape(star(18, 8, 6), GOLD)),
        'youtubeIcon': picture(
            36,
            36,
            box(4, 7, 28, 22, 'none', 3, stroke=TEAL, stroke_width=2.4)
            + line('M9 7v22M27 7v22', TEAL, 1.6)
            + shape('M15 13.5v9L22.5 18z', BRICK),
        ),
        'ai/grayRateStar': rating_star('#DAD5D0', '#BDB7B4'),
        'ai/rateStar': rating_star('#F6C945', '#D9A441'),
    }
    return {f'normal/{name}.png': drawing for name, drawing in pictures.items()}
