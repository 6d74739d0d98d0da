"""Where the display's pictures lie, and how a net is knotted."""

from draw import Page, load


def display():
    """In one row with the score, below the banners, which aren't smaller on a narrow screen."""
    page = Page(320, 480)
    page.place('energyBar', load('energyBar'), 78, 92, snap='top')
    page.place('pauseButton', load('pauseButton'), 260, 92, width=38, snap='top')
    page.place('finger', load('finger'), 182, 400, snap='bottom')
    return page.files('definitions/ui', 'level.txt')


def net():
    """Three rows of diamonds, from the rim down to an opening that the ball just fits through."""
    page = Page(100, 94)
    rim = [(18, 4), (50, 9), (82, 4)]
    shoulder = [(5, 33), (35, 35), (65, 35), (95, 33)]
    waist = [(21, 64), (50, 65), (79, 64)]
    hem = [(12, 94), (37, 94), (63, 94), (88, 94)]
    for name, edge, x in (('leftSide', 0, 0), ('rightSide', -1, 100)):
        page.entity('wayPoints', 'attachment', points=[(x, 0), shoulder[edge]])
        page.entity('wayPoints', name, points=[shoulder[edge], hem[edge]])
    for name, knots, row in (('middleAttachment', rim, shoulder), ('web', waist, shoulder), ('web', waist, hem)):
        for i, knot in enumerate(knots):
            for neighbour in row[i : i + 2]:
                page.entity('wayPoints', name, points=[knot, neighbour])
    return page.files('definitions/net', 'level.txt')


def files():
    return {**display(), **net()}
