"""What the content's tests share: the built assets, and readers of their files."""

import plistlib
import sys
from pathlib import Path

PROJECT = Path(__file__).resolve().parents[2]
ASSETS = PROJECT / 'build/assets'
SHARED = ASSETS / 'shared'

sys.path.insert(0, str(PROJECT / 'tools/content'))

from draw.ink import read_png as decode_png
from draw.letters import Face

ROOMS = [room.name for room in sorted((PROJECT / 'content').iterdir()) if room.is_dir()]


def built_rooms():
    """A build of some games only makes their rooms."""
    return [ASSETS / room for room in ROOMS if (ASSETS / room).is_dir()]


def read_png(file):
    """Width, height and the rows of a picture, a list of RGBA pixels each."""
    width, height, data = decode_png(file.read_bytes())
    pixels = [data[i : i + 4] for i in range(0, len(data), 4)]
    return width, height, [pixels[y * width : (y + 1) * width] for y in range(height)]


def read_texts(file):
    """{(section, key): text}"""
    texts, section = {}, None
    for line in file.read_text().splitlines():
        if line.startswith('-'):
            key, _, text = line[1:].partition(' ')
            texts[section, key] = text
        elif line.strip():
            section = line.strip()
    return texts


def frames_of(file):
    """{name: box} of a sheet or an atlas; empty for another kind of property list."""
    data = file.read_bytes()
    return plistlib.loads(data).get('frames', {}) if b'<key>frames</key>' in data else {}


def sheets_of(room):
    return {file: frames for file in sorted(room.rglob('*.plist')) if (frames := frames_of(file))}
