"""A skeleton of cut-paper limbs. It keeps its drawings, so that any of its poses is also a still picture."""

import math
import re

from .basics import group, mix, n
from .ink import cut, ink_box
from .skeleton import PIXELS_PER_UNIT, Skeleton, between


def groups_of(picture):
    """{id: content} of an SVG that has one named group a line."""
    return dict(re.findall(r'^<g id="(\w+)">(.*)</g>$', picture, re.M))


class Puppet(Skeleton):
    """Lengths are those of the drawings, with y UP; in the game the figure is `size` times as large. Angles are degrees
    counter-clockwise. The bone "root" is there from the start."""

    REACH = (-100, -100, 200, 200)  # no limb's drawing goes further from its joint

    def __init__(self, size=1):
        super().__init__()
        self.size = size
        self.drawings = {}  # by slot and picture: the drawing and its box
        self.bone('root')

    def joint(self, name, parent, x=0, y=0):
        self.bone(name, parent, x * self.size, y * self.size)

    def lay(self, name, bone, drawings, **slot):
        """A slot with one drawing or {name: drawing}, each around the joint at (0, 0). Later ones lie on top."""
        drawings = {name: drawings} if isinstance(drawings, str) else drawings
        pictures = {}
        for key, drawing in drawings.items():
            box = ink_box(re.sub(r' color="#\w+"', '', drawing), self.REACH)  # measured once for all colours
            # Whole pixels, so that the picture is not stretched.
            box = [math.floor(side * self.size * PIXELS_PER_UNIT) / PIXELS_PER_UNIT for side in box[:2]] + [
                (math.ceil(side * self.size * PIXELS_PER_UNIT) + 1) / PIXELS_PER_UNIT for side in box[2:]
            ]
            self.drawings[name, key] = group(drawing, scale=self.size), box
            pictures[key] = cut(*self.drawings[name, key])
        self.slot(name, bone, pictures, pivot=(0, 0), **slot)

    def limb(self, name, parent, drawings, x=0, y=0, **slot):
        """A joint and a slot of the same name."""
        self.joint(name, parent, x, y)
        self.lay(name, name, drawings, **slot)

    def film(self, animation, seconds, frame_at, rate=24):
        """An animation from a function of the time. It returns {bone or slot: {track: value}}, the tracks being those
        of keys(), and always the same ones. Keys that a straight line replaces are left out."""
        count = max(1, round(seconds * rate))
        times = [seconds * i / count for i in range(count + 1)]
        frames = [frame_at(time) for time in times]
        for name, tracks in frames[0].items():
            for track in tracks:
                values = [frame[name][track] for frame in frames]
                if track == 'position':
                    values = [(x * self.size, y * self.size) for x, y in values]
                self.keys(animation, name, **{track: {times[i]: values[i] for i in needed(values)}})

    def places(self, animation=None, time=0):
        """{bone: (a, b, c, d, x, y)}: the transform of each bone, y up."""
        moved = self.animations[animation].get('bones', {}) if animation else {}
        places = {None: (1, 0, 0, 1, 0, 0)}
        for bone in self.bones:
            tracks = moved.get(bone['name'], {})
            dx, dy = value_at(tracks.get('position'), time, (0, 0))
            wide, high = value_at(tracks.get('scale'), time, (1, 1))
            angle = math.radians(bone['rotation'] + value_at(tracks.get('rotation'), time, (0,))[0])
            cos, sin, x, y = math.cos(angle), math.sin(angle), bone['x'] + dx, bone['y'] + dy
            wide, high = wide * bone['scaleX'], high * bone['scaleY']
            a, b, c, d, e, f = places[bone.get('parent')]
            places[bone['name']] = (
                wide * (a * cos + c * sin),
                wide * (b * cos + d * sin),
                high * (c * cos - a * sin),
                high * (d * cos - b * sin),
                a * x + c * y + e,
                b * x + d * y + f,
            )
        return places

    def shown(self, animation=None, time=0):
        """Slot, drawing, box and transform of everything that shows, from the back to the front."""
        places = self.places(animation, time)
        changed = self.animations[animation].get('slots', {}) if animation else {}
        for slot in self.slots:
            keys = [name for at, name in changed.get(slot['name'], {}).get('picture', []) if at <= time]
            if picture := (keys[-1] if keys else slot['picture']):
                yield slot, *self.drawings[slot['name'], picture], places[slot['bone']]

    def still(self, animation=None, time=0, tints=None):
        """The figure as a drawing (y down, the root at 0, 0). `tints` colours white slots: {slot: colour}."""
        drawn = ''
        for slot, drawing, _, (a, b, c, d, x, y) in self.shown(animation, time):
            if tint := (tints or {}).get(slot['name']):
                drawing = drawing.replace(' color="#FFF"', f' color="{tint}"')
            drawn += f'<g transform="matrix({a:.4f} {-b:.4f} {-c:.4f} {d:.4f} {n(x)} {n(-y)})">{drawing}</g>'
        return drawn

    def bounds(self):
        """x, y (up), width and height of the figure without an animation, as the game measures it."""
        corners = [
            (a * u - c * v + x, b * u - d * v + y)
            for _, _, (left, top, wide, high), (a, b, c, d, x, y) in self.shown()
            for u in (left, left + wide)
            for v in (top, top + high)
        ]
        xs, ys = zip(*corners)
        return min(xs), min(ys), max(xs) - min(xs), max(ys) - min(ys)


def needed(values):
    """The indices of a track's values without those inside a run of equal ones."""
    last = len(values) - 1
    return [i for i, value in enumerate(values) if i in (0, last) or not values[i - 1] == value == values[i + 1]]


def value_at(keys, time, default):
    if not keys:
        return default
    for (start, *first), (end, *second) in zip(keys, keys[1:]):
        if start <= time < end:
            return [between(a, b, (time - start) / (end - start)) for a, b in zip(first, second)]
    return keys[0 if time < keys[0][0] else -1][1:]


def bend(reach, upper, lower, forward=True):
    """The two angles that bring the end of a hanging limb of two lengths to `reach` (x, y from its top). The middle
    joint points forward like a knee, or back like an elbow."""
    far = min(max(math.hypot(*reach), abs(upper - lower) + 0.01), upper + lower - 0.001)
    toward = math.degrees(math.atan2(reach[0], -reach[1]))
    at_top = math.degrees(math.acos((upper**2 + far**2 - lower**2) / (2 * upper * far)))
    in_middle = 180 - math.degrees(math.acos((upper**2 + lower**2 - far**2) / (2 * upper * lower)))
    return (toward + at_top, -in_middle) if forward else (toward - at_top, in_middle)


def footfall(phase, stride, lift, down=0.6):
    """x and y of a foot at a phase of its step. For the share `down` it stands, and goes back by `stride` at an even
    pace; then it swings forward."""
    phase %= 1
    if phase < down:
        return stride * (0.5 - phase / down), 0
    swing = (phase - down) / (1 - down)
    return stride * (-math.cos(math.pi * swing) / 2 - 0.08 * math.sin(2 * math.pi * swing)), lift * math.sin(
        math.pi * swing**0.8
    )


def shaded(colour):
    """The colour of a limb on the far side."""
    return mix(colour, '#33263B', 0.18)
