"""The plain white icons of the buttons, and those of the four modes."""

from draw import group, star, svg
from screens.inks import *

QUESTION = line('M20 23Q21 10 33 10Q45 11 45 22Q44 29 37 32Q32 35 32 40', 7.5) + disc(32, 54, 5)
CROSS = line('M17 17L47 47M47 17L17 47', 9)

ICONS = {
    'sound': blob('M9 24H19L32 13V49L19 38H9Z') + line('M42 23Q47 31 42 39M49 15Q60 31 49 47', 5),
    'music': line('M25 44V15L50 10V39', 6) + blob('M25 15L50 10V18L25 23Z') + disc(18, 44, 10) + disc(43, 39, 10),
    'help': QUESTION,
    'more': ''.join(box(x, y, 20, 20, 6) for x in (10, 34) for y in (9, 33)),
    'share': line('M20 26H12V55H52V26H44M32 40V9M22 18L32 8L42 18', 6),
    'store': fill(
        'M13 8H51L59 25Q59 33 52.5 33Q46 33 45.5 27Q45 33 38.8 33Q32.5 33 32 27Q31.5 33 25.2 33Q19 33 18.5 27Q18 33'
        ' 11.5 33Q5 33 5 25ZM11 38H53V54Q53 57 50 57H14Q11 57 11 54ZM17 43V51H30V43ZM36 43V57H46V43Z'
    ),
    'brush': blob('M53 8L57 11L36 38L28 31Z', rounding=6) + fill('M23 35L33 43Q32 59 6 57Q13 52 13 45Q14 36 23 35Z'),
    'close': CROSS,
    'pause': box(17, 12, 11, 40, 4) + box(36, 12, 11, 40, 4),
    'arrowicon': line('M23 9L45 32L23 55', 12),
    'leaderboard': (
        box(5, 28, 16, 28, 3) + box(24, 22, 16, 34, 3) + box(43, 37, 16, 19, 3) + blob(star(32, 11, 7.5), rounding=2)
    ),
    'rate': blob(star(32, 34, 25)),
    'like': fill('M32 56C2 36 4 11 20 11Q28 11 32 20Q36 11 44 11C60 11 62 36 32 56Z'),
    'fb': box(6, 28, 11, 27, 3) + blob('M23 29Q31 21 32 9Q41 9 38 26H52Q57 27 56 33L52 49Q51 53 46 53H23Z', rounding=4),
    'twitter': fill(
        'M16 10H48Q58 10 58 20V36Q58 46 48 46H30L15 58L17 46Q6 46 6 36V20Q6 10 16 10Z'
        + ''.join(f'M{x - 4} 28a4 4 0 1 0 8 0a4 4 0 1 0-8 0Z' for x in (20, 32, 44))
    ),
}

MODES = {
    'missionicon': ring(29, 39, 17, 5) + disc(29, 39, 7) + line('M29 39V6', 4) + blob('M30 6L54 11L30 19Z', rounding=3),
    'chasericon': (
        line('M10 58V8', 5)
        + line('M12 9H56V39H12', 3)
        + ''.join(box(12 + 11 * c, 9 + 10 * r, 11, 10, 0) for c in range(4) for r in range(3) if (c + r) % 2 == 0)
    ),
    'cannonicon': (
        group(blob('M-14-10L24-7V7L-14 10A10 10 0 0 1-14-10Z', rounding=3) + box(24, -10, 6, 20, 2), 28, 28, -35)
        + ring(24, 47, 10, 5)
        + disc(24, 47, 3.5)
        + disc(56, 40, 5)
    ),
    'timeicon': (
        line('M14 7H50M14 57H50', 6)
        + line('M19 8Q18 24 32 32Q46 40 45 56M45 8Q46 24 32 32Q18 40 19 56', 4.5)
        + fill('M23 19H41L32 31ZM21 55Q24 46 32 42Q40 46 43 55Z')
    ),
}


def frames():
    return {
        **{f'widgets/buttons/{name}.png': svg(64, 64, icon) for name, icon in ICONS.items()},
        **{f'modes/icons/{name}.png': svg(96, 96, icon, view=(0, 0, 64, 64)) for name, icon in MODES.items()},
        'widgets/buttons/ring.png': svg(128, 128, ring(64, 64, 59, 8)),
        'ui/questionmark.png': svg(40, 64, QUESTION, view=(12, 0, 40, 64)),
        'ui/cross.png': svg(64, 64, CROSS, view=(12, 12, 40, 40)),
        'ui/checkmark.png': svg(64, 64, disc(32, 32, 31) + disc(32, 32, 26, '#2CC990') + line('M20 33L29 42L45 23', 7)),
        'ui/film.png': svg(
            64,
            64,
            fill(
                'M9 10H55Q60 10 60 15V49Q60 54 55 54H9Q4 54 4 49V15Q4 10 9 10ZM26 22V42L42 32Z'
                + ''.join(f'M{x} {y}h6v6h-6Z' for x in (9, 49) for y in (16, 29, 42))
            ),
        ),
        'interface/lock.png': svg(
            64,
            64,
            line('M20 30V20A12 12 0 0 1 44 20V30', 8, NIGHT)
            + line('M20 30V20A12 12 0 0 1 44 20V30', 4, CREAM)
            + box(9, 27, 46, 35, 8, AMBER)
            + box(9, 27, 46, 30, 8, GOLD)
            + disc(32, 39, 5, NIGHT)
            + line('M32 40V49', 4, NIGHT),
        ),
        'checkboxbg.png': svg(72, 36, box(0, 0, 72, 36, 18)),
        'checkboxcircle.png': svg(36, 36, disc(18, 18, 16) + disc(18, 18, 5, PALE)),
    }
