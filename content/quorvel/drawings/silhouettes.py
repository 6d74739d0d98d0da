"""White silhouettes of the bird, scattered behind the loading scene and the menu."""

from draw import n, svg
from shapes import BEAK, CREST, TAIL, part

OPEN = '<circle r="7.5"/><circle cx="2.4" cy="-1.6" r="2.6" fill="#FFF"/>'
ASLEEP = '<path d="M-7 0A7.2 6 0 0 0 7 0" fill="none" stroke="#000" stroke-width="3.4" stroke-linecap="round"/>'
WING = (
    '<path d="M-8 4C-15-2-19-10-18-17-13-15-10-14-8-11-9-17-8-23-5-28-1-23 1-20 1-15 3-18 6-20 10-21 11-12 9-2 5 4Z"/>'
)


def body(cells):
    """Tiles grown together into one outline."""
    parts = [f'<rect x="{64 * x}" y="{-64 * y - 64}" width="64" height="64" rx="15"/>' for x, y in cells]
    for x, y in cells:
        if (x + 1, y) in cells:
            parts.append(f'<rect x="{64 * x + 32}" y="{-64 * y - 64}" width="64" height="64"/>')
        if (x, y + 1) in cells:
            parts.append(f'<rect x="{64 * x}" y="{-64 * y - 96}" width="64" height="64"/>')
    return ''.join(parts)


def silhouette(cells, head, place, turn=0, eye=OPEN, back=False, crest=True, more=''):
    """`head` is the cell with the eye, `back` lets it look over its shoulder, `place` is x, y and the size of a
    tile."""
    x, y, size = place
    side = -1 if back else 1
    outline = (
        part(min(cells), -13, 0, TAIL)
        + (part(head, 2 * side, 15, CREST, flipped=back) if crest else '')
        + part(head, 14 * side, 0, BEAK.replace('fill=', 'class='), flipped=back)
        + body(cells)
    )
    return svg(
        100,
        100,
        (
            '<mask id="eye" maskUnits="userSpaceOnUse" x="-200" y="-400" width="800" height="800"><rect x="-200"'
            f' y="-400" width="800" height="800" fill="#FFF"/>{part(head, 2 * side, 2, eye, flipped=back)}</mask><g'
            f' fill="#FFF" transform="translate({x} {y}) rotate({turn}) scale({n(size / 64)})"><g'
            f' mask="url(#eye)">{outline}</g>{more}</g>'
        ),
    )


def frames():
    standing = [(0, 0), (1, 0), (1, 1)]
    sleepy = (
        '<path d="M84-100H104L84-78H104M116-134H130L116-118H130" fill="none" stroke="#FFF" stroke-width="7"'
        ' stroke-linecap="round" stroke-linejoin="round"/>'
    )
    hops = '<path d="M14 26V44M64 34V56M114 26V44" fill="none" stroke="#FFF" stroke-width="10" stroke-linecap="round"/>'
    return {
        'birds/bird1.png': silhouette(standing, (1, 1), (18, 90, 30)),
        'birds/bird2.png': silhouette([(0, 0), (1, 0)], (1, 0), (22, 50, 29), turn=34),
        'birds/bird3.png': silhouette(standing, (1, 1), (26, 90, 30), back=True),
        'birds/bird4.png': silhouette([(0, 0), (1, 0)], (1, 0), (18, 66, 32), turn=-14, more=hops),
        'birds/bird5.png': silhouette([(0, 0), (1, 0)], (1, 0), (17, 84, 32), eye=ASLEEP, crest=False, more=sleepy),
        'birds/bird6.png': silhouette(
            [(0, 0), (1, 0)], (1, 0), (20, 88, 32), crest=False, more=part((0, 0), 8, 14, WING)
        ),
    }
