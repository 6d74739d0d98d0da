"""Cuts each levels/NAME.svg into the level's pictures, its level.txt, its preview and, for a boss, its badge."""

import copy
import functools
import hashlib
import re
from concurrent.futures import ThreadPoolExecutor
from pathlib import Path

from draw import Page, Skeleton, ink, ink_box, nested, pixels, svg
from draw.ink import cut
from picturebook import DEFS, classes, drawn, markup, moved, read, walk

BACKDROP = (-60, -50, 504, 910)
BACKDROP_DENSITY = 1.5
AROUND = (-400, -500, 1200, 1600)
FLAGS = ('spiky', 'imageless', 'physicsless', 'boxPhysics', 'roundPhysics', 'attachSpike', 'placeholder')
STAGE = {'surface': (-60, 438, 260, 24), 'sausage': (95.4, 230, 19.2, 61)}
STAGE_Z = {'surface': 10, 'sausage': 20, 'camera': None}


def level_names():
    return sorted(file.stem for file in (Path(__file__).parent / 'levels').glob('*.svg'))


def box_of(rect, transform):
    x, y, width, height = (float(rect.get(key, 0)) for key in ('x', 'y', 'width', 'height'))
    (left, top), (right, bottom) = moved((x, y), transform), moved((x + width, y + height), transform)
    return min(left, right), min(top, bottom), abs(right - left), abs(bottom - top)


def points_of(line, transform):
    words = line.get('points') or ' '.join(line.get(key, '0') for key in ('x1', 'y1', 'x2', 'y2'))
    numbers = [float(word) for word in re.findall(r'-?[\d.]+', words)]
    return [moved(point, transform) for point in zip(numbers[::2], numbers[1::2])]


def painted_box(drawing):
    x, y, width, height = ink_box(drawing, AROUND, 0.25)
    return ink_box(drawing, (x - 8, y - 8, width + 16, height + 16))


def count_pieces(picture):
    """Of paint that hangs together. Remembered between builds, like the measures."""
    key = 'pieces-' + hashlib.sha1(picture.encode()).hexdigest()
    if key not in ink.measured:
        width, height, data = pixels(picture)
        paint = data[3::4].translate(bytes(alpha > 127 for alpha in range(256)))
        joined, above = [], []

        def first(piece):
            while joined[piece] != piece:
                piece = joined[piece]
            return piece

        for y in range(height):
            row = []
            for run in re.finditer(b'\x01+', paint[y * width : (y + 1) * width]):
                joined.append(len(joined))
                row.append((*run.span(), joined[-1]))
                for start, end, piece in above:
                    if start <= run.end() and end >= run.start():
                        low, high = sorted((first(piece), first(len(joined) - 1)))
                        joined[high] = low
            above = row
        ink.measured[key] = sum(piece == root for piece, root in enumerate(joined))
    return ink.measured[key]


class Piece:
    """A named group of a level: one entity of its file, and one picture."""

    def __init__(self, element, above, own):
        self.element, self.transform, self.name = element, own, element.get('data-name')
        self.flags = set(classes(element))
        self.placed = f'<g transform="{above.strip() or "scale(1)"}">{markup(element)}</g>'
        self.spikes = [line for line in element.iter('line') if 'spike' in classes(line)]
        self.is_image = bool(self.flags & {'image', 'backdrop'})
        self.is_solid = not self.is_image and not self.flags & {'physicsless', 'placeholder'}
        self.z = int(element.get('data-z', -40 if 'backdrop' in self.flags else 5))
        self.box = self.picture = None

    def finish(self):
        frames = [box_of(rect, own) for rect, _, own in walk(self.element, self.transform) if 'frame' in classes(rect)]
        backdrop = 'backdrop' in self.flags
        self.box = frames[0] if frames else BACKDROP if backdrop else painted_box(DEFS + self.placed)
        if 'placeholder' in self.flags:
            return
        self.picture = cut(DEFS + self.placed, self.box, BACKDROP_DENSITY if backdrop else 2)
        if self.is_solid and not self.flags & {'boxPhysics', 'roundPhysics'} and count_pieces(self.picture) != 1:
            raise ValueError(f'{self.name} is solid, so it must hang together: make what is loose an "image"')


class Level:
    def __init__(self, name):
        self.name = name
        self.root = read(f'levels/{name}')
        self.found = list(walk(self.root))
        self.pieces = [
            Piece(*entry) for entry in self.found if entry[0].get('data-name') and 'points' not in classes(entry[0])
        ]
        try:
            with ThreadPoolExecutor(3) as pool:
                list(pool.map(Piece.finish, self.pieces))
        except ValueError as error:
            raise ValueError(f'{name}: {error}') from None

    def marked(self, mark):
        return [(element, own) for element, _, own in self.found if mark in classes(element)]

    def files(self):
        folder = f'levels/{self.name}'
        pictures = {f'{folder}/{piece.name}.png': piece.picture for piece in reversed(self.pieces) if piece.picture}
        return pictures | self.page().files(folder, 'level.txt') | self.preview() | self.badge()

    def page(self):
        page = Page()
        spikes = self.marked('spike')
        numbers = {line: int(line.get('data-index', number)) for number, (line, _) in enumerate(spikes, 1)}
        for piece in self.pieces:
            flags = {flag: True for flag in FLAGS if flag in piece.flags or (flag == 'spiky' and piece.spikes)}
            if 'attachSpike' in flags and len(piece.spikes) == 1 < len(spikes):
                flags['attachedSpikeIndex'] = numbers[piece.spikes[0]]
            page.entity(
                'image' if piece.is_image else 'obstacle',
                piece.name,
                piece.box,
                zOrder=piece.z,
                **({} if piece.is_image else flags),
            )
        for line, transform in spikes:
            page.entity('spike', numbers[line], points=points_of(line, transform))
        for kind in ('points', 'hint'):
            for line, transform in self.marked(kind):
                page.entity(kind, line.get('data-name'), points=points_of(line, transform))

        # These come last: the game needs them, and so it notices a file that is cut short.
        def shifted(box, mark):
            right, down = map(float, self.root.get(mark, '0 0').split())
            return box[0] + right, box[1] + down, *box[2:]

        boxes = {kind: shifted(box, 'data-stage') for kind, box in STAGE.items()}
        boxes['sausage'] = shifted(boxes['sausage'], 'data-hand')
        x, y = points_of(*spikes[0])[0] if spikes else (192, 333)
        boxes['camera'] = (min(x - 80, 250), y - 70, 160, 240)
        for kind, box in boxes.items():
            given = self.marked(kind)
            page.entity(
                kind,
                box=box_of(*given[0]) if given else box,
                zOrder=int(given[0][0].get('data-z', STAGE_Z[kind] or 0)) if given else STAGE_Z[kind],
            )
        return page

    def portrait(self):
        """What stands for the level: the pieces marked "preview", or else those that carry a spike."""
        chosen = [piece for piece in self.pieces if 'preview' in piece.flags] or [
            piece for piece in self.pieces if piece.spikes
        ]
        return sorted(chosen, key=lambda piece: piece.z)

    def preview(self):
        if not (pieces := self.portrait()):
            return {}
        left, top = (min(piece.box[axis] for piece in pieces) for axis in (0, 1))
        right, bottom = (max(piece.box[axis] + piece.box[axis + 2] for piece in pieces) for axis in (0, 1))
        frames = [box_of(rect, '') for rect in self.root if 'frame' in classes(rect)]
        box = frames[0] if frames else (left, top, right - left, bottom - top)
        return {f'previews/{self.name}.png': above_number(DEFS + ''.join(piece.placed for piece in pieces), box)}

    def badge(self):
        if not (marks := self.marked('badge')):
            return {}
        face = cut(DEFS + ''.join(piece.placed for piece in self.portrait()), box_of(*marks[0]))
        return {
            f'badges/{self.name}.png': medal(nested(face, -38, -38, 76, 76), marks[0][0].get('data-colour', '#7a4fc4'))
        }

    def skeleton(self, name, followed='torso'):
        """The piece as a figure. Its groups with data-bone are the limbs, in the order in which they are drawn; they
        hang
        on the bone "figure", which stands upright on the bone that the body follows, or on "ground", which stays put.
        """
        piece = next(piece for piece in self.pieces if piece.name == name)
        joints = dict.fromkeys(('figure', 'ground'), (piece.box[0] + piece.box[2] / 2, piece.box[1] + piece.box[3] / 2))
        limbs = {
            limb.get('data-bone'): (limb, above, own)
            for limb, above, own in walk(piece.element, piece.transform)
            if limb.get('data-bone')
        }
        figure = Skeleton()
        figure.bone('ground')
        figure.bone(followed, 'ground', rotation=-90)
        figure.bone('figure', followed, rotation=90)

        def add_bone(bone):
            if bone in joints:
                return
            limb, _, own = limbs[bone]
            add_bone(parent := limb.get('data-parent', 'figure'))
            joints[bone] = moved(map(float, limb.get('data-joint').split()), own)
            figure.bone(bone, parent, joints[bone][0] - joints[parent][0], joints[parent][1] - joints[bone][1])

        for bone, (limb, above, _) in limbs.items():
            add_bone(bone)
            drawings = {
                mood: f'{DEFS}<g class="object"><g transform="{above.strip() or "scale(1)"}">{markup(shown)}</g></g>'
                for mood, shown in (moods_of(limb) or {bone: limb}).items()
            }
            figure.slot(
                bone,
                bone,
                {mood: cut(drawing, painted_box(drawing)) for mood, drawing in drawings.items()},
                pivot=joints[bone],
            )
        return figure


def moods_of(limb):
    """The limb once with each of its groups that have a data-mood."""
    moods = {}
    for mood in [group.get('data-mood') for group in limb.iterfind('.//*[@data-mood]')]:
        moods[mood] = copy.deepcopy(limb)
        for group in moods[mood].iterfind('.//*[@data-mood]'):
            group.set('display', 'inline' if group.get('data-mood') == mood else 'none')
    return moods


def medal(content, colour):
    """A badge around what is drawn within 38 of (0, 0)."""
    return svg(
        320,
        320,
        (
            f'{DEFS}{drawn("props.svg#medal")}<clipPath id="face"><circle r="36"/></clipPath><circle r="36"'
            f' fill="{colour}"/><g clip-path="url(#face)">{content}</g><circle r="36" class="inked" fill="none"/>'
        ),
        (-52, -52, 104, 104),
    )


def above_number(drawing, box):
    """The picture for a level's card, with room below the drawing where it would lie under the card's number."""
    x, y, width, height = box
    for room in range(0, 60, 4):
        picture = cut(drawing, (x, y, width, whole := height * (1 + room / 100)), 360 / max(width, whole))
        key = 'number-' + hashlib.sha1(picture.encode()).hexdigest()
        if key not in ink.measured:
            ink.measured[key] = is_under_number(*pixels(picture))
        if not ink.measured[key]:
            break
    return picture


def is_under_number(width, height, data):
    """The card is 1 wide and 1.06 high; the picture fills 0.9 of its width or 0.7 of its height, around its middle."""
    scale = min(0.9 / width, 0.742 / height)
    left, right = (max(0, min(width, round((x - 0.5) / scale + width / 2))) for x in (0.62, 0.87))
    top, bottom = (max(0, min(height, round((0.53 - y) / scale + height / 2))) for y in (0.32, 0.16))
    return any(
        max(data[4 * (row * width + left) + 3 : 4 * (row * width + right) : 4], default=0) > 127
        for row in range(top, bottom)
    )


level = functools.cache(Level)


def files():
    with ThreadPoolExecutor(4) as pool:  # measuring is slow at the first build
        list(pool.map(level, level_names()))
    # The one sheet that obstacles can be frames of.
    frames = {f'levelBbq/{piece.name}.png': piece.picture for piece in level('levelBbq').pieces if piece.is_solid}
    return {path: made for name in level_names() for path, made in level(name).files().items()} | {
        'levels/levelBbq/spritesheet-half.plist': frames
    }
