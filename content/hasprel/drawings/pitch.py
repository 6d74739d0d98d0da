"""A football pitch from above. Its z-orders count from 50, and the discs drive at 0."""

from draw import Page, group

CHALK = 'fill="none" stroke="#FFF" stroke-width="2" stroke-linejoin="round"'


def half():
    return (
        '<path d="M14 240V50H306V240zM86 50V118H234V50M124 50V74H196V50M131 118a36 36 0 0 0 58 0M14 58a8 8 0 0 0'
        f' 8-8M298 50a8 8 0 0 0 8 8" {CHALK}/><circle cx="160" cy="97" r="2" fill="#FFF"/>'
    )


def goal(top):
    mesh = ''.join(f'M{x} {top}v16' for x in range(136, 185, 6)) + ''.join(f'M130 {top + y}h60' for y in (4, 8, 12))
    return f'<path d="{mesh}" stroke="#FFF" stroke-width=".6"/><rect x="130" y="{top}" width="60" height="16" {CHALK}/>'


def files():
    page = Page(320, 480)
    grass = ''.join(
        f'<rect x="-1" y="{y}" width="322" height="41" fill="{("#2E8B4F", "#237A43")[y // 40 % 2]}"/>'
        for y in range(-160, 640, 40)
    )
    page.draw(
        'pitch',
        grass + half() + group(half(), 320, 480, turn=180) + f'<circle cx="160" cy="240" r="38" {CHALK}/>',
        box=(-1, -160, 322, 800),
        z=-60,
    )
    for name, top in (('farGoal', 34), ('nearGoal', 430)):
        page.draw(name, goal(top), z=-59, boxPhysics=True)
    page.placeholder('ballPlaceholder', (152, 232, 16, 16))
    return page.files('design/levels/soccer', 'level.txt')
