"""The prototypes draw everything themselves; only their windows need icons."""

from draw import svg

SQUARES = (
    '<path d="' + ''.join(f'M{i} 14V114M14 {i}H114' for i in range(14, 115, 20)) + '" stroke="#FFF" stroke-width="2"/>'
)


def cells(*places):
    return ''.join(
        f'<rect x="{14 + 20 * x}" y="{14 + 20 * y}" width="20" height="20" fill="#FFF" opacity=".45" stroke="none"/>'
        for x, y in places
    )


SKETCHES = {
    'test-spring': (
        '<path d="M12 100H116" stroke="#80E680"/><rect x="30" y="82" width="68" height="11" stroke="#E6B3B3"/>'
        '<rect x="58" y="24" width="11" height="66" transform="rotate(-20 64 88)" stroke="#E6B3B3"/>'
    ),
    'test-turn': (
        '<path d="M16 84H84V16" stroke="#F33"/><path d="M16 108H108V16" stroke="#0F0"/><path d="M44 84Q84 84 84 44"'
        ' stroke="#37F"/>'
    ),
    'test-hill': '<path d="M12 40C30 22 38 30 46 52S66 62 76 62S92 98 116 94" stroke="#F33" stroke-width="7"/>',
    'test-line': (
        cells((0, 4), (0, 3), (1, 3), (1, 2), (2, 2), (3, 2), (3, 1), (4, 1))
        + SQUARES
        + '<path d="M20 98L108 38" stroke="#FFF"/>'
    ),
    'test-polygon': (
        cells(*((x, y) for x in range(5) for y in range(5) if abs(x - 2) <= (y + 1) // 2))
        + SQUARES
        + '<path d="M22 104H106L64 22z" stroke="#FFF"/>'
    ),
    'test-rope': (
        '<circle cx="70" cy="66" r="24" fill="#FF0" stroke="#37F" stroke-width="7"/><path d="M22 108L41 56A31 31 0 0 1'
        ' 72 35L106 38" stroke="#FF8000"/><circle cx="106" cy="38" r="7" fill="#F00"/>'
    ),
}


def icon(sketch):
    return svg(
        128,
        128,
        (
            '<rect width="128" height="128" rx="24" fill="#1C212E"/>'
            f'<g fill="none" stroke-width="5" stroke-linecap="round" stroke-linejoin="round">{sketch}</g>'
        ),
    )


def files():
    return {f'{name}/icon.png': icon(sketch) for name, sketch in SKETCHES.items()} | {'icon.png': icon(SQUARES)}
