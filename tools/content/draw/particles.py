"""Files of particle emitters."""

import plistlib

from .basics import channels


def particles(
    texture,
    rate=40,
    limit=100,
    duration=-1,
    life=1,
    angle=(90, 180),
    speed=60,
    size=10,
    end_size=None,
    spin=0,
    gravity=(0, 0),
    area=(0, 0),
    colour='#FFF',
    end_colour=None,
):
    """The text of a ".plist". Life, angle (0 right, 90 up), speed, sizes and spin are a number or (middle, spread);
    a duration of -1 never ends. Unless `end_colour` ('#RRGGBBAA') says otherwise, a particle fades out."""

    def spread(value):
        return [float(part) for part in (value if isinstance(value, (tuple, list)) else (value, 0))]

    def shares(colour):
        return [round(channel / 255, 3) for channel in (channels(colour) + [255])[:4]]

    return plistlib.dumps(
        {
            'texture': texture,
            'rate': float(rate),
            'limit': limit,
            'duration': float(duration),
            'life': spread(life),
            'angle': spread(angle),
            'speed': spread(speed),
            'gravity': spread(gravity),
            'area': spread(area),
            'startSize': spread(size),
            'endSize': spread(size if end_size is None else end_size),
            'spin': spread(spin),
            'startColor': shares(colour),
            'endColor': shares(end_colour) if end_colour else shares(colour)[:3] + [0.0],
        },
        sort_keys=False,
    ).decode()
