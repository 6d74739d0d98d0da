"""A scene of a story: its pictures, its figures, and the two files that tell the game where they stand."""

from draw import group, ink_box, n, polar, svg
from draw.ink import cut
from paper import lightning

HEIGHT = 320
PREVIEW = (912, 160)  # px


class Stage:
    """Places are points from the upper left corner. Later things lie on top. Every screen shows the scene from its
    lower
    left corner on: a tablet 427 points of its width, a long phone up to 700 of its width and the lower 212 below the
    speech bubble.
    """

    def __init__(self, puzzle, scene, width=700, parent=None):
        """With `parent`, everything hangs on a node of that name, which the game can pan."""
        self.puzzle, self.scene, self.width = puzzle, scene, width
        self.drawing = [f'artboard -bounds 2 0 0 {width} {-HEIGHT}']
        self.nodes = [f'node -name {parent} -newNode'] if parent else []
        self.parent = parent
        self.made = {}
        self.still = ''  # all that shows at first

    def layer(self, name, box, image=None):
        x, y, width, height = box
        self.drawing.append(
            f'layer -name {name} -bounds 2 {n(x)} {n(-y)} {n(x + width)} {n(-y - height)}'
            + (f' -path {image}' if image else '')
        )

    def node(self, name, *properties, hidden=False):
        hung = f'-setParent {self.parent} -zorder {len(self.nodes)}' if self.parent else ''
        self.nodes.append(' '.join(filter(None, ['node -name', name, *properties, hung, '-hide' if hidden else ''])))

    def image(self, name, drawing, box):
        path = f'puzzles/puzzle{self.puzzle}/{name}.png'
        self.made[f'normal/{path}'] = cut(drawing, box)
        return path

    def picture(self, name, drawing, box=None, image=None, hidden=False, properties=''):
        """Drawn in its place, and cut to its paint unless `box` says how."""
        box = box or ink_box(drawing, (-20, 0, self.width + 40, HEIGHT))
        image = image or f'{name}-{self.scene}'
        self.image(image, drawing, box)
        self.layer(name, box, image)
        self.node(name, '-fromIllustrator', properties, hidden=hidden)
        self.still += '' if hidden else drawing

    def backdrop(self, drawing, name='bg'):
        self.picture(name, drawing, (0, 0, self.width, HEIGHT))

    def figure(self, name, puppet, file, x, y, animation, scale=1, flipped=False, hidden=False, properties=''):
        """With its root at x, y."""
        _, _, width, height = puppet.bounds()
        self.made |= puppet.files(f'normal/skeletons/{file}')
        self.layer(name, (x, y - height * scale, width * scale, height * scale))
        self.node(
            name,
            f'-skeleton skeletons/{file} -fromIllustrator -animation {animation}',
            '-flipx' if flipped else '',
            properties,
            hidden=hidden,
        )
        if not hidden:
            self.still += group(puppet.still(animation, 0.3, TINTS), x, y, scale=(-scale if flipped else scale, scale))

    def boxed_figure(self, name, puppet, file, x, y, animation, **more):
        """For one that the game measures or takes touches on: its node begins at the lower left corner of its
        pictures."""
        left, bottom, _, _ = puppet.bounds()
        puppet.bones[0].update(x=puppet.bones[0]['x'] - left, y=puppet.bones[0]['y'] - bottom)
        self.figure(name, puppet, file, x + left, y - bottom, animation, **more)

    def mark(self, name, x, y):
        """A place that the game asks for."""
        self.layer(name, (x, y - 10, 10, 10))
        self.nodes.append(f'node -name {name} -ignore')

    def thinking_bubble(self, name, x, y, flipped=False):
        """Around x, with the tip of its tail at the height y."""
        self.layer(name, (x - 30, y - 38, 60, 38))
        self.node(name, '-speechBubble -fromIllustrator', '-flipx' if flipped else '')

    def lightnings(self, x, y, radius):
        for i, angle in enumerate((-172, -131, -90, -49, -8), 1):
            dx, dy = polar(angle, radius)
            self.picture(f'angerLightening{i}', lightning(x + dx, y + dy, angle + 90), hidden=True)

    def path(self, name, points):
        self.drawing.append(
            f'path -name {name} -points {len(points)} ' + ' '.join(f'{n(x)} {n(-y)}' for x, y in points)
        )

    def files(self):
        ending = f'{self.puzzle}-{self.scene}.txt'
        return {
            **self.made,
            f'normal/definitions/puzzle-illustrator-{ending}': '\n'.join(self.drawing) + '\n',
            f'normal/definitions/puzzle-{ending}': '\n'.join(self.nodes) + '\n',
        }


TINTS = {'saddle_bottom': '#BA4426', 'head_band': '#F15C28'}  # as the game colours them


def preview(puzzle, drawing, left, top, width=520):
    """A strip of a drawing, for the puzzle's card in the list."""
    return {
        f'normal/backgrounds/previews/previewPuzzle{puzzle}.png': svg(
            *PREVIEW, drawing, (left, top, width, width * PREVIEW[1] / PREVIEW[0])
        )
    }
