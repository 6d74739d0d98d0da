"""What power-ups, spare lessons and the level editor show."""

from draw import bitmap_font, polar, svg

DARK, BLUE, RED = '#455967', '#517BB8', '#E9506B'


def glove():
    """It punches downwards, four cells wide."""
    return svg(
        200,
        220,
        f'''
<rect x="52" y="4" width="104" height="58" rx="14" fill="#FFF"/>
<path d="M52 44H156V62H52Z" fill="#D3DBE3"/>
<path d="M92 14 116 26M116 14 92 26M92 28 116 40M116 28 92 40" stroke="{DARK}" stroke-width="4" stroke-linecap="round"/>
<path d="M56 56H152C178 76 192 108 192 148 192 194 162 216 116 216 70 216 44 196 44 156Z" fill="{RED}"/>
<path d="M178 96C188 112 192 128 192 148 192 194 162 216 116 216 86 216 64 208 54 190 120 214 186 182 178 96Z"
fill="#CC3650"/>
<path d="M58 58C28 70 8 98 8 128 8 152 22 164 40 164 60 164 70 148 68 124Z" fill="#F26C83"/>
<path d="M68 104C72 146 62 164 42 164" fill="none" stroke="#CC3650" stroke-width="6" stroke-linecap="round"/>
<path d="M128 84C144 92 154 106 158 124" fill="none" stroke="#FFF" stroke-opacity=".5" stroke-width="10"
stroke-linecap="round"/>''',
    )


def dial():
    hours = ''.join(
        '<circle cx="%.1f" cy="%.1f" r="%d"/>' % (*polar(30 * hour, 54), 3 if hour % 3 else 6) for hour in range(12)
    )
    return svg(
        160,
        160,
        (
            f'<rect x="2" y="2" width="156" height="156" rx="34" fill="{BLUE}"/>'
            f'<circle cx="80" cy="80" r="67" fill="#FFF"/><g fill="{DARK}" transform="translate(80 80)">{hours}</g>'
        ),
    )


def clock_hand():
    return svg(
        160,
        160,
        (
            f'<path d="M80 92V36" stroke="{RED}" stroke-width="9" stroke-linecap="round"/><circle cx="80" cy="80" r="9"'
            f' fill="{DARK}"/>'
        ),
    )


def guy():
    """A bird with a teacher's cap."""
    return svg(
        200,
        240,
        f'''
<rect x="20" y="150" width="120" height="90" rx="24" fill="#3AA0C6"/>
<rect x="20" y="56" width="120" height="120" rx="26" fill="#45B2D9"/>
<rect x="40" y="76" width="80" height="80" rx="18" fill="#4DBAE0"/>
<circle cx="96" cy="112" r="28" fill="#FFF"/><circle cx="104" cy="110" r="15" fill="#2E3D47"/>
<circle cx="109" cy="104" r="5" fill="#FFF"/>
<path d="M134 102C160 102 182 110 196 122H134Z" fill="#F5A831"/>
<path d="M134 122H182C168 134 152 138 134 138Z" fill="#DB8420"/>
<path d="M42 36H118V60C96 70 64 70 42 60Z" fill="#2E3D47"/><path d="M4 30 80 6 156 30 80 52Z" fill="{DARK}"/>
<path d="M80 29 22 36V66" fill="none" stroke="#FFCE3D" stroke-width="4" stroke-linecap="round"/>
<circle cx="22" cy="70" r="6" fill="#FFCE3D"/>''',
    )


def key(fill, rim):
    return svg(
        48, 48, f'<rect x="1.5" y="1.5" width="45" height="45" rx="11" fill="{fill}" stroke="{rim}" stroke-width="3"/>'
    )


def stepper(sign, flip):
    half = (
        f'<path d="M64 0H14A14 14 0 0 0 0 14V38A14 14 0 0 0 14 52H64Z" fill="{DARK}"/><path d="M63 0V52"'
        ' stroke="#2E3D47" stroke-width="2"/>'
    )
    return svg(
        64,
        52,
        (
            f'<g transform="{"matrix(-1 0 0 1 64 0)" if flip else "scale(1)"}">{half}</g>'
            f'<path d="{sign}" stroke="#FFF" stroke-width="5" stroke-linecap="round"/>'
        ),
    )


def stroke(size, d, width):
    return svg(
        size,
        size,
        (
            f'<path d="{d}" fill="none" stroke="#FFF" stroke-width="{width}" stroke-linecap="round"'
            ' stroke-linejoin="round"/>'
        ),
    )


def files():
    return {
        'boxingglove.png': glove(),
        'slowmoblock.png': dial(),
        'slowmoclockcue.png': clock_hand(),
        'tutorial/guy.png': guy(),
        'hintArrow.png': stroke(100, 'M10 92C12 50 38 24 88 22M66 6 90 22 70 42', 8),
        'blocks/colorblind/triangle.png': stroke(64, 'M32 18 47 44H17Z', 6),
        'blocks/colorblind/circle.png': stroke(64, 'M18 32A14 14 0 0 0 46 32 14 14 0 0 0 18 32Z', 6),
        'blocks/colorblind/cross.png': stroke(64, 'M20 20 44 44M44 20 20 44', 6),
        'editor/button.png': key('#2E3D47', DARK),
        'editor/buttonHighlighted.png': key(BLUE, '#7FA3D6'),
        'editor/stepper-minus.png': stepper('M22 26H42', False),
        'editor/stepper-plus.png': stepper('M22 26H42M32 16V36', True),
        **bitmap_font('fonts/lg', 48, rim=DARK, rim_width=4),
    }
