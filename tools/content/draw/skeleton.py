"""Figures that move: bones, the pictures on them, and animations."""

import json
import math

from .basics import channels, size_of, split

PIXELS_PER_UNIT = 2


class Skeleton:
    """Lengths are units (2 px) with y UP, angles degrees counter-clockwise, times seconds, as the games read them."""

    def __init__(self):
        self.bones = []
        self.slots = []
        self.animations = {}
        self.frames = {}

    def bone(self, name, parent=None, x=0, y=0, rotation=0, scale=(1, 1)):
        """A joint at x, y of its parent."""
        if parent:
            require(parent, self.bones, 'bone')
        self.bones.append({'name': name, **({'parent': parent} if parent else {}), **pose(x, y, rotation, scale)})

    def slot(self, name, bone, pictures, x=0, y=0, rotation=0, scale=(1, 1), pivot=None, colour=None, shown=True):
        """A whole picture on a bone, or {name: picture} of which the first shows (or the one named by `shown`, or none
        with False). Later slots lie above earlier ones. The picture's middle is at x, y of the bone; with `pivot`,
        that point of the drawing (its own coordinates, y down) is there instead."""
        require(bone, self.bones, 'bone')
        pictures = {name: pictures} if isinstance(pictures, str) else pictures
        first = next(iter(pictures), '') if shown is True else shown or ''
        slot = {
            'name': name,
            'bone': bone,
            'picture': first,
            'pictures': {},
            **({'color': rgba(colour)} if colour else {}),
        }
        for key, picture in pictures.items():
            frame = self.frames.setdefault(picture, f'{name}/{key}.png')  # the same picture lies in the atlas once
            dx, dy = middle_from(pivot, picture) if pivot else (0, 0)
            middle = complex(dx * scale[0], dy * scale[1]) * 1j ** (rotation / 90)
            slot['pictures'][key] = {'frame': frame, **pose(x + middle.real, y + middle.imag, rotation, scale)}
        self.slots.append(slot)

    def part(self, name, parent, pictures, x=0, y=0, rotation=0, pivot=(0, 0), **slot):
        """A bone and a slot of the same name: a limb that is drawn around its joint."""
        self.bone(name, parent, x, y, rotation)
        self.slot(name, name, pictures, pivot=pivot, **slot)

    def keys(self, animation, name=None, **tracks):
        """Tracks are {time: value}. Of a bone: position (x, y) and rotation, added to its own; scale, a number or
        (x, y). Of a slot: picture (a name, '' for none) and colour. Without a name: an animation that holds still."""
        entry = self.animations.setdefault(animation, {})
        for track, keys in tracks.items():
            if track not in VALUES:
                raise ValueError(f'{animation}: {track} is none of {", ".join(VALUES)}')
            of_slot = track in ('picture', 'colour')
            found = require(name, self.slots, 'slot') if of_slot else require(name, self.bones, 'bone')
            if track == 'picture' and (unknown := set(keys.values()) - {'', *found['pictures']}):
                raise ValueError(f'{animation}: slot {name} has no picture {unknown.pop()}')
            rows = [[round(time, 4), *VALUES[track](value)] for time, value in sorted(keys.items())]
            entry.setdefault('slots' if of_slot else 'bones', {}).setdefault(name, {})[
                track.replace('colour', 'color')
            ] = rows

    def event(self, animation, time, name, text='', number=0):
        self.animations.setdefault(animation, {}).setdefault('events', []).append([time, name, text, number])

    def files(self, path, atlas=None):
        """For a script's files(): PATH.json, and PATH.atlas (or ATLAS.atlas) with its picture."""
        description = {'bones': self.bones, 'slots': self.slots, 'animations': self.animations}
        return {
            f'{path}.json': json.dumps(description) + '\n',
            f'{atlas or path}.atlas': {frame: picture for picture, frame in self.frames.items()},
        }


def require(name, entries, kind):
    for entry in entries:
        if entry['name'] == name:
            return entry
    raise ValueError(f'no {kind} is named {name} so far')


def pose(x, y, rotation, scale):
    return {'x': round(x, 3), 'y': round(y, 3), 'rotation': rotation, 'scaleX': scale[0], 'scaleY': scale[1]}


def middle_from(pivot, picture):
    """From a point of the drawing to the picture's middle, in units with y up."""
    width, height = size_of(picture)
    view = split(picture)[0].get('viewBox', f'0 0 {width} {height}')
    left, top, wide, high = map(float, view.replace(',', ' ').split())
    return (
        (0.5 - (pivot[0] - left) / wide) * width / PIXELS_PER_UNIT,
        ((pivot[1] - top) / high - 0.5) * height / PIXELS_PER_UNIT,
    )


def rgba(colour):
    return bytes((channels(colour) + [255])[:4]).hex()


def pair(value):
    return [round(side, 3) for side in (value if isinstance(value, (tuple, list)) else (value, value))]


VALUES = {
    'position': pair,
    'scale': pair,
    'rotation': lambda angle: [round(angle, 2)],
    'picture': lambda name: [name],
    'colour': lambda colour: [rgba(colour)],
}


def between(start, end, share):
    if isinstance(start, (tuple, list)) or isinstance(end, (tuple, list)):
        return tuple(between(a, b, share) for a, b in zip(pair(start), pair(end)))
    return start + (end - start) * share


def smooth(keys, steps=5):
    """A track that eases out of each key and into the next; the games join keys by straight lines."""
    times = sorted(keys)
    eased = dict(keys)
    for start, end in zip(times, times[1:]):
        for step in range(1, steps):
            eased[between(start, end, step / steps)] = between(
                keys[start], keys[end], (1 - math.cos(math.pi * step / steps)) / 2
            )
    return eased


def wave(low, high, period, phase=0, times=1):
    """A track that swings from `low` to `high` and back, and loops without a jolt. `phase` is a share of the period."""
    return {
        period * step / 12: between(low, high, (1 - math.cos(2 * math.pi * (step / 12 + phase))) / 2)
        for step in range(12 * times + 1)
    }
