"""What flies, turns and sparkles between the planets. White and grey pictures are tinted by the game."""

from draw import group, load, particles, path, polar, svg
from draw.marks import disc, glint

GOLD, AMBER, CREAM, NIGHT, PINK = '#FFC83D', '#E8901E', '#FFF3D6', '#2B2350', '#ED3895'

DRAWN = {
    'arrow': 'arrow',
    'roundMiddleOuter': 'roundMiddleOuter',
    'roundMiddleInner': 'roundMiddleInner',
    'playerCircle': 'playerCircle',
    'collectable': 'collectable',
    'crown': 'crown',
    'circleWithDot': 'circleWithDot',
    'candy/spike': 'candy-spike',
    'obstacles/rotatingSpike': 'rotatingSpike',
    'obstacles/chocolate_line': 'chocolate_line',
    'entities/klepsydra': 'klepsydra',
}


def tooth(base, tip, half_width):
    """A faceted spike on the x axis."""
    return (
        f'<path d="{path([(base, -half_width), (tip, 0), (base, half_width)])}" fill="#FFF"/>'
        f'<path d="{path([(base, 0), (tip, 0), (base, half_width)])}" fill="#C4C4C4"/>'
    )


def around(content, count):
    return ''.join(group(content, turn=360 * i / count) for i in range(count))


def cannon(barrels):
    """Looks right. It turns about the middle of its body, half its height from its left edge."""
    barrel = (
        '<rect x="8" y="-18" width="60" height="36" rx="4" fill="#D2D2D2"/>'
        '<rect x="42" y="-18" width="6" height="36" fill="#9A9A9A"/>'
        '<rect x="58" y="-25" width="18" height="50" rx="7" fill="#FFF"/>'
    )
    mounts = {1: [(0, 0, 1)], 2: [(-14, 0, 0.52), (14, 0, 0.52)], 3: [(0, -24, 0.45), (0, 0, 0.45), (0, 24, 0.45)]}
    drawing = ''.join(group(group(barrel, y=y, scale=(1, slim)), turn=turn) for y, turn, slim in mounts[barrels])
    drawing += around(tooth(36, 51, 12), 12) + disc(0, 0, 38, '#FFF') + disc(0, 0, 25, '#555')
    drawing += disc(6, 0, 12, '#FFF') + disc(9, 0, 5.5, '#333')
    return svg(208, 166, drawing, view=(-52, -52, 130, 104))


def gift():
    ticks = around(f'<path d="M108 0h9" stroke="{AMBER}" stroke-width="4" stroke-linecap="round"/>', 36)
    bow = (
        f'<path d="M0-36C-14-78-62-70-48-46C-42-36-20-35 0-36Z" fill="none" stroke="{GOLD}" stroke-width="11"'
        ' stroke-linejoin="round"/>'
    )
    box = (
        f'<rect x="-48" y="-12" width="96" height="74" rx="8" fill="{PINK}"/>'
        '<path d="M0-12H48V54Q48 62 40 62H0Z" fill="#C42678"/>'
        f'<rect x="-57" y="-36" width="114" height="28" rx="7" fill="{CREAM}"/>'
        f'<rect x="-11" y="-36" width="22" height="98" fill="{GOLD}"/>'
        f'<rect x="0" y="-36" width="11" height="98" fill="{AMBER}"/>'
    )
    return svg(
        256,
        256,
        disc(0, 0, 126, GOLD)
        + ticks
        + disc(0, 0, 100, NIGHT)
        + bow
        + group(bow, scale=(-1, 1))
        + box
        + glint(-72, 18, 12, CREAM)
        + glint(74, 4, 9, CREAM),
        view=(-128, -128, 256, 256),
    )


def monster():
    eye = disc(0, 0, 15, '#444') + disc(3, 2, 6, '#FFF')
    return svg(
        128,
        128,
        around(tooth(42, 63, 13), 10)
        + disc(0, 0, 47, '#FFF')
        + group(eye, -18, -10)
        + group(eye, 18, -10)
        + '<path d="M-25 14H25Q22 37 0 37T-25 14Z" fill="#444"/>'
        + '<path d="M-18 14l6 11 6-11M6 14l6 11 6-11" fill="#FFF"/>',
        view=(-64, -64, 128, 128),
    )


def frames():
    rivets = ''.join(disc(x, 74, 3.2, '#8C8C8C') for x in (14, 32, 50))
    ring = '<circle r="{}" fill="none" stroke="#FFF" stroke-width="{}"/>'
    return {f'{name}.png': load(f'world/{file}') for name, file in DRAWN.items()} | {
        'entities/cannon.png': cannon(1),
        'entities/cannon2.png': cannon(2),
        'entities/cannon3.png': cannon(3),
        'giftCircle.png': gift(),
        'monsters/monster.png': monster(),
        'spike.png': svg(
            64,
            80,
            group(tooth(10, 80, 28), 32, 80, turn=-90)
            + '<rect y="67" width="64" height="13" rx="5" fill="#E2E2E2"/>'
            + rivets,
        ),
        'obstacles/outerspikecircle.png': svg(
            192, 192, around(tooth(90, 62, 13), 16) + ring.format(91, 8), view=(-96, -96, 192, 192)
        ),
        'circleBorder.png': svg(96, 96, ring.format(44, 5), view=(-48, -48, 96, 96)),
        'questionMark.png': svg(
            64,
            64,
            group(
                f'<path d="M20 21Q21 8 33 8T45 19Q45 25 38 29T32 39" fill="none" stroke="{GOLD}" stroke-width="9" '
                'stroke-linecap="round"/>' + disc(32, 54, 5.5, GOLD)
            ),
        ),
        'pathDot.png': svg(
            48, 48, disc(24, 24, 23, '#FFF') + '<path d="M40.3 7.7A23 23 0 0 1 7.7 40.3Z" fill="#CFCFCF"/>'
        ),
        'orbitDot.png': svg(20, 12, '<rect x="1" y="2" width="18" height="8" rx="4" fill="#FFF"/>'),
    }


def files():
    plate = '<rect width="64" height="64" fill="#FFF"/><path d="M64 0V64H0Z" fill="#E4E4E4"/>' + ''.join(
        disc(32 + x, 32 + y, 4, '#A8A8A8') for x, y in (polar(45 + 90 * i, 22.6) for i in range(4))
    )
    return {
        'square64x64.png': svg(64, 64, plate),
        'particles/worldGlint.png': svg(48, 48, glint(24, 24, 23, '#FFF')),
        'particles/sparksBig.plist': particles(
            'particles/worldGlint.png',
            rate=200,
            limit=200,
            life=(0.35, 0.15),
            angle=(90, 70),
            speed=(170, 110),
            size=(24, 10),
            end_size=6,
            spin=(0, 400),
            colour=CREAM,
            end_colour=AMBER + '60',
        ),
        'particles/poweruptrail.plist': particles(
            'particles/worldGlint.png',
            rate=128,
            limit=110,
            life=(0.6, 0.2),
            angle=(180, 45),
            speed=(130, 70),
            size=(38, 14),
            end_size=8,
            spin=(0, 240),
            area=(16, 16),
            colour=GOLD,
            end_colour=PINK + '50',
        ),
        'particles/starpickup.plist': particles(
            'particles/worldGlint.png',
            rate=400,
            limit=14,
            duration=0.05,
            life=(0.55, 0.1),
            speed=(170, 60),
            size=(30, 8),
            end_size=6,
            spin=(0, 300),
            colour=GOLD,
            end_colour=CREAM + '40',
        ),
    }
