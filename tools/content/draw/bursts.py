"""Short bursts that fly apart and are gone: flat white shapes around the middle of 144 px."""

import math
import random

from .basics import n, polar, star, svg


def out(t):
    """Fast at first, then slowing down."""
    return 1 - (1 - t) ** 2


def disc(x, y, r):
    return f'<circle cx="{n(x)}" cy="{n(y)}" r="{n(r)}" fill="#FFF"/>' if r > 0.2 else ''


def ring(x, y, r, line):
    return (
        f'<circle cx="{n(x)}" cy="{n(y)}" r="{n(r)}" fill="none" stroke="#FFF" stroke-width="{n(line)}"/>'
        if line > 0.2
        else ''
    )


def stroke(points, line, closed=False):
    path = 'M' + 'L'.join(f'{n(x)} {n(y)}' for x, y in points) + ('Z' if closed else '')
    return (
        f'<path d="{path}" fill="none" stroke="#FFF" stroke-width="{n(line)}" stroke-linecap="round"'
        ' stroke-linejoin="round"/>'
        if line > 0.2
        else ''
    )


def cloud(t, _):
    dice = random.Random(1)
    parts = []
    for i in range(8):
        x, y = polar(45 * i + dice.uniform(-12, 12), 58 * dice.uniform(0.75, 1) * out(t))
        parts.append(disc(x, y, 22 * dice.uniform(0.7, 1) * (1 - t)))
    return ''.join(parts)


def bubble_burst(t, _):
    dice = random.Random(2)
    parts = []
    for i in range(10):
        x, y = polar(137.5 * i + 20, 14 + 40 * math.sqrt((i + 0.5) / 10))
        size = dice.uniform(8, 14)
        age = (t - 0.055 * i) / 0.5
        if 0 <= age < 0.6:
            parts.append(ring(x, y, size * (0.35 + out(age / 0.6) * 0.65), 4 - 2 * age))
        elif 0.6 <= age < 1:
            gone = (age - 0.6) / 0.4
            for k in range(6):
                dx, dy = polar(60 * k + 15 * i, size * (1.05 + 0.5 * gone))
                parts.append(disc(x + dx, y + dy, 2.6 * (1 - gone)))
    return ''.join(parts)


def splash(t, _):
    dice = random.Random(3)
    parts = []
    for i in range(12):
        angle = 30 * i + dice.uniform(-8, 8)
        size = dice.uniform(6, 9) * (1 - t) ** 0.7
        far = 12 + (66 - 12 - size) * dice.uniform(0.7, 1) * out(t)
        if size > 0.3:  # a round head outside, the point towards the middle
            parts.append(
                f'<path transform="rotate({n(angle)}) translate({n(far)}) scale({n(size)})" fill="#FFF" d="M-3'
                ' 0C-1.5-.3-.9-1 0-1A1 1 0 0 1 0 1C-.9 1-1.5.3-3 0Z"/>'
            )
    return ''.join(parts)


def arc(start, end, radius, line):
    steps = max(2, int(abs(end - start) / 6) + 1)
    return stroke([polar(start + (end - start) * i / steps, radius) for i in range(steps + 1)], line)


def rotate(t, _):
    line = 10 - 8 * t
    head = 180 * out(t)
    tail = 180 * t**2
    parts = []
    for side in (0, 180):
        size = line * 1.5 * min(1, 4 * (1 - t))
        x, y = polar(head + side, 50)
        parts.append(arc(tail + side, head + side, 50, line * min(1, 3 * (1 - t))))
        parts.append(
            f'<path transform="translate({n(x)} {n(y)}) rotate({n(head + side + 90)}) scale({n(size)})" fill="#FFF"'
            ' stroke="#FFF" stroke-width=".3" stroke-linejoin="round" d="M-.2-1 1.1 0-.2 1Z"/>'
        )
    return ''.join(parts)


def double_spin(t, _):
    parts = []
    fade = min(1, 2.5 * (1 - t))
    head = 540 * t
    length = 110 * min(1, 5 * t + 0.1)
    for side in (0, 180):
        for i in range(24):  # the tail is a row of shrinking discs, close enough to read as one
            x, y = polar(head + side - length * i / 24, 48 - 6 * t)
            parts.append(disc(x, y, 10 * fade * (1 - i / 24)))
    return ''.join(parts)


def rays(t, count, inner, outer, line, turn=0):
    parts = []
    for i in range(count):
        angle = 360 * i / count + turn
        if outer - inner > 0.5:
            parts.append(stroke([polar(angle, inner), polar(angle, outer)], line))
    return ''.join(parts)


def line(t, _):
    return rays(t, 8, 8 + 56 * t**1.6, 14 + 52 * out(min(1, 1.3 * t)), 7 * (1 - t) ** 0.5, 22.5)


def circle_burst1(t, _):
    return ring(0, 0, min(10 + 56 * out(t), 72 - 8 * (1 - t)), 16 * (1 - t))


def circle_burst2(t, _):
    return ring(0, 0, 8 + 40 * out(t), 13 * (1 - t)) + rays(t, 8, 20 + 46 * t, 26 + 42 * out(t), 6 * (1 - t) ** 0.6)


def circle_burst3(t, _):
    parts = []
    for start, far in ((0, 62), (0.3, 44)):
        age = (t - start) / (1 - start)
        if age > 0:
            parts.append(ring(0, 0, 6 + (far - 6) * out(age), 12 * (1 - age)))
    for i in range(8):
        x, y = polar(45 * i + 22.5, 18 + 48 * out(t))
        parts.append(disc(x, y, 6 * (1 - t)))
    return ''.join(parts)


def zigzag(dice, start, end, steps, radius, depth):
    return [
        polar(start + (end - start) * i / steps, radius + (depth if i % 2 else -depth) * dice.uniform(0.3, 1))
        for i in range(steps + 1)
    ]


def electric_cloud(t, frame):
    dice = random.Random(100 + frame // 2)
    radius = 20 + 40 * out(t)
    points = zigzag(dice, 0, 360, 22, radius, 7)[:-1]
    return stroke(points, 5 * (1 - t) ** 0.6, closed=True)


def electric_rotation(t, frame):
    dice = random.Random(200 + frame // 2)
    fade = min(1, 6 * t + 0.4, 3 * (1 - t))
    return ''.join(
        stroke(zigzag(dice, 360 * t + 120 * i, 360 * t + 120 * i + 75, 7, 50, 8), 5.5 * fade) for i in range(3)
    )


def shards(t, angles, dice):
    """Splinters that fly out from the middle, the broad end first."""
    parts = []
    for angle in angles:
        reach = dice.uniform(0.72, 1)
        tip, head = reach * (6 + 56 * t), reach * (34 + 34 * out(t))
        half = dice.uniform(5, 8) * (1 - t)
        parts.append(
            f'<path transform="rotate({n(angle + dice.uniform(-5, 5))})" fill="#FFF" '
            f'd="M{n(tip)} 0L{n(head - half)} {n(-half)} {n(head)} 0 {n(head - half)} {n(half)}Z"/>'
        )
    return ''.join(parts)


def smash_center(t, _):
    flash = f'<path d="{star(0, 0, 30 * (1 - 2.5 * t), points=9)}" fill="#FFF"/>' if t < 0.4 else ''
    return flash + shards(t, range(10, 370, 40), random.Random(4))


def smash_side(t, _):
    """A hit against something flat below the middle: all flies up and to the sides."""
    dust = ''.join(disc(side * (14 + 44 * out(t)), -6 - 4 * t, 9 * (1 - t)) for side in (-1, 1))
    return dust + shards(t, range(-150, -29, 24), random.Random(5))


FAMILIES = {
    'cloud': (16, cloud),
    'bubbleBurst': (14, bubble_burst),
    'splash': (7, splash),
    'rotate': (14, rotate),
    'doubleSpin': (20, double_spin),
    'line': (11, line),
    'circleBurst1': (11, circle_burst1),
    'circleBurst2': (12, circle_burst2),
    'circleBurst3': (15, circle_burst3),
    'electricCloud': (19, electric_cloud),
    'electricRotation': (23, electric_rotation),
    'smashCenter': (7, smash_center),
    'smashSide': (6, smash_side),
}


def effects_sheet(**own):
    """All thirteen. `splash=function` draws that one in a game's own way, from the time (0 to 1) and the frame's
    number."""
    result = {}
    for name, (count, draw) in FAMILIES.items():
        draw = own.get(name, draw)
        for frame in range(count):
            last = frame == count - 1  # every burst ends at nothing
            result[f'{name}/{frame}.png'] = svg(
                144, 144, '' if last else draw(frame / (count - 1), frame), '-72 -72 144 144'
            )
    return {'effects/effects.plist': result}
