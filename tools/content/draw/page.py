"""Scene and level files with their pictures from one description, so that the two can't disagree."""

from concurrent.futures import ThreadPoolExecutor

from .basics import n, size_of
from .ink import cut, ink_box


class Page:
    """All places are in the page's units with y down, as in SVG; the file gets them with y up. Boxes are
    (x, y, width, height). Further keywords become properties: snap='top' is "-snap top", spiky=True is "-spiky"."""

    def __init__(self, width=384, height=667, defs='', density=2):
        self.width = width
        self.height = height
        self.defs = defs  # styles, filters and gradients that all drawings of the page may use
        self.density = density  # px for a unit
        self.entities = []

    def draw(self, name, content, box=None, z=None, kind='image', density=None, **properties):
        """A picture that is drawn where it lies on the page: cut to `box`, or else to its paint.
        Without `z`, later pictures lie above earlier ones."""
        self.entities.append(
            Entity(
                kind, name, box, self.z(z) | properties, drawing=self.defs + content, density=density or self.density
            )
        )

    def place(self, name, picture, x, y, width=None, z=None, kind='image', **properties):
        """A whole picture with its middle at x, y; as wide as its pixels say, unless `width` is given."""
        pixels_wide, pixels_high = size_of(picture)
        width = width or pixels_wide / self.density
        height = width * pixels_high / pixels_wide
        self.entities.append(
            Entity(kind, name, (x - width / 2, y - height / 2, width, height), self.z(z) | properties, picture=picture)
        )

    def placeholder(self, name, box, z=None, kind='image', **properties):
        """A place without a picture, where the game puts a label or a node."""
        self.entities.append(Entity(kind, name, box, self.z(z) | {'placeholder': True} | properties))

    def entity(self, kind, name=None, box=None, points=None, **properties):
        """Anything without a picture: entity('camera', box=…), entity('spike', '1', points=[…])."""
        self.entities.append(Entity(kind, name, box, properties, points=points))

    def z(self, z):
        return {'zOrder': len(self.entities) if z is None else z}

    def files(self, folder, file='scene.txt'):
        """For a script's files(): FOLDER/scene.txt (or "level.txt") and FOLDER/NAME.png."""
        around = (-self.width / 2, -self.height / 2, 2 * self.width, 2 * self.height)
        with ThreadPoolExecutor(4) as pool:
            list(pool.map(lambda entity: entity.finish(around), self.entities))
        files = {}
        for entity in self.entities:
            if entity.picture and files.setdefault(f'{folder}/{entity.name}.png', entity.picture) != entity.picture:
                raise ValueError(f'{folder}: two different pictures are named {entity.name}')
        lines = [f'view -bounds 2 0 0 {n(self.width)} {n(self.height)}', *map(self.line, self.entities)]
        return files | {f'{folder}/{file}': '\n'.join(lines) + '\n'}

    def line(self, entity):
        words = [entity.kind] + ([] if entity.name is None else ['-name', str(entity.name)])
        if entity.box:
            x, y, width, height = entity.box
            words += ['-rect', self.points([(x, y + height), (x + width, y)])]
        if entity.points:
            words += ['-points', self.points(entity.points)]
        for key, value in entity.properties.items():
            if value is True:
                words.append(f'-{key}')
            elif value is not False and value is not None:
                words += [f'-{key}', self.points(value) if isinstance(value, list) else str(value)]
        return ' '.join(words)

    def points(self, points):
        return ' '.join([str(len(points)), *(f'{n(x)} {n(self.height - y)}' for x, y in points)])


class Entity:
    def __init__(self, kind, name, box, properties, drawing=None, density=None, picture=None, points=None):
        self.kind = kind
        self.name = name
        self.box = box
        self.properties = properties
        self.drawing = drawing  # in the page's units, until finish() has made the picture of it
        self.density = density
        self.picture = picture
        self.points = points

    def finish(self, around):
        if self.drawing is None:
            return
        if not self.box:  # a rough look first: filters cost as much as the area that is rendered
            x, y, width, height = ink_box(self.drawing, around, 0.25)
            self.box = ink_box(self.drawing, (x - 8, y - 8, width + 16, height + 16), self.density)
        self.picture = cut(self.drawing, self.box, self.density)
