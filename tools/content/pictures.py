"""Draws pictures and sprite sheets from SVG.

A sheet is composed as one SVG and rendered in one go. Its frames are listed in sheets.txt and drawn in drawings/:
either as an SVG of the frame's name or by a script there, whose frames() returns {frame name: SVG text}.
"""

import importlib.util
import re
import sys
from pathlib import Path

from jobs import Job, SourceError, run

GAP = 2  # clear pixels around each frame
LIMIT = 2048  # px, the largest sheet that every device takes


class Frame:
    def __init__(self, name, width, height, tinted):
        self.name = name
        self.width = width
        self.height = height
        self.tinted = tinted  # drawn in white and greys, coloured by the game
        self.svg = None  # none: a flat stand-in


def render(svg, target):
    run(['rsvg-convert', '--unlimited', '--output', str(target)], input=svg.encode())


def file_job(svg, output):
    return Job([output], svg, lambda folder: render(svg, folder / output))


def read_sheets(folder):
    """sheets.txt: 'sheet PATH' opens a sheet, then 'NAME WIDTH HEIGHT white|colour', where 'x{0..15}' counts.

    The list of frames becomes PATH.plist, or PATH itself when that ends in ".atlas", as skeletons want it."""
    sheets = {}
    for number, line in enumerate((folder / 'sheets.txt').read_text().splitlines(), 1):
        words = line.split()
        if not words or line.startswith('#'):
            continue
        if words[0] == 'sheet' and len(words) == 2:
            frames = sheets[words[1]] = []
        elif len(words) == 4 and words[3] in ('white', 'colour'):
            frames += [Frame(name, int(words[1]), int(words[2]), words[3] == 'white') for name in counted(words[0])]
        else:
            raise SourceError(f'{folder}/sheets.txt:{number}: {line}')
    return sheets


def counted(name):
    match = re.fullmatch(r'(.*)\{(\d+)\.\.(\d+)\}(.*)', name)
    if not match:
        return [name]
    return [f'{match[1]}{i}{match[4]}' for i in range(int(match[2]), int(match[3]) + 1)]


def read_drawings(folder):
    drawings = {}
    sys.path.insert(0, str(folder))  # the scripts share helpers
    try:
        for file in sorted(folder.rglob('*')):
            if file.suffix == '.svg':
                drawings[str(file.relative_to(folder).with_suffix('.png'))] = file.read_text()
            elif file.suffix == '.py':
                spec = importlib.util.spec_from_file_location(f'drawings_{file.stem}', file)
                module = importlib.util.module_from_spec(spec)
                spec.loader.exec_module(module)
                if hasattr(module, 'frames'):
                    drawings.update(module.frames())
    finally:
        sys.path.pop(0)
    return drawings


def sheets_with_drawings(folder):
    sheets = read_sheets(folder)
    drawings = read_drawings(folder / 'drawings')
    for frame in (frame for frames in sheets.values() for frame in frames):
        frame.svg = drawings.pop(frame.name, None)
        if frame.svg is None:
            print(f'content: {folder.name}: no drawing of {frame.name}, a flat stand-in is used', file=sys.stderr)
    if drawings:
        raise SourceError(f'{folder}/drawings: not in sheets.txt: {", ".join(sorted(drawings))}')
    return sheets


def nested(svg, x, y, width, height, number):
    """The drawing as an inner <svg>. Its ids get a prefix, because one picture's gradient may be named like another's."""
    svg = svg[svg.index('<svg'):]
    root, rest = svg.split('>', 1)
    attributes = dict(re.findall(r'([\w:-]+)="([^"]*)"', root))
    attributes.setdefault('viewBox', f'0 0 {attributes.get("width", width)} {attributes.get("height", height)}')
    attributes.update(x=x, y=y, width=width, height=height)
    root = '<svg ' + ' '.join(f'{key}="{value}"' for key, value in attributes.items())
    rest = re.sub(r'\bid="', f'id="p{number}-', rest)
    rest = re.sub(r'(url\(#|href="#)', rf'\g<1>p{number}-', rest)
    return f'{root}>{rest.strip()}'


def flat(frame):
    colour = '#FFF' if frame.tinted else '#FFCE3D'
    return f'<svg width="{frame.width}" height="{frame.height}"><rect width="{frame.width}" height="{frame.height}" rx="{min(frame.width, frame.height) / 5}" fill="{colour}"/></svg>'


def pack(frames):
    """Shelves of falling height, in the narrowest square-ish sheet. Returns {frame: (x, y)}, width and height."""
    ordered = sorted(frames, key=lambda frame: (-frame.height, -frame.width, frame.name))
    for width in (128, 256, 512, 1024, LIMIT):
        places = {}
        x = y = GAP
        shelf = 0
        for frame in ordered:
            if x + frame.width + GAP > width:
                x, y, shelf = GAP, y + shelf + GAP, 0
            places[frame] = (x, y)
            x += frame.width + GAP
            shelf = max(shelf, frame.height)
        height = y + shelf + GAP
        if height <= max(width, 128) and all(frame.width + 2 * GAP <= width for frame in frames):
            return places, width, height
    raise SourceError(f'more than fits into {LIMIT} × {LIMIT} px: {", ".join(frame.name for frame in frames[:5])} …')


def sheet_jobs(folder):
    return [sheet_job(f'{folder.name}/{path}', frames) for path, frames in sheets_with_drawings(folder).items()]


def sheet_job(path, frames):
    places, width, height = pack(frames)
    parts = [f'<svg xmlns="http://www.w3.org/2000/svg" xmlns:xlink="http://www.w3.org/1999/xlink" width="{width}" height="{height}">']
    entries = []
    for number, frame in enumerate(frames):
        x, y = places[frame]
        parts.append(nested(frame.svg or flat(frame), x, y, frame.width, frame.height, number))
        numbers = zip(('x', 'y', 'width', 'height'), (x, y, frame.width, frame.height))
        entries.append(f' <key>{frame.name}</key><dict>'
                       + ''.join(f'<key>{key}</key><integer>{value}</integer>' for key, value in numbers) + '</dict>\n')
    svg = '\n'.join(parts) + '\n</svg>\n'
    plist = ('<?xml version="1.0" encoding="UTF-8"?>\n<plist version="1.0"><dict><key>frames</key><dict>\n'
             + ''.join(entries) + '</dict></dict></plist>\n')

    path, kind = (path.removesuffix('.atlas'), 'atlas') if path.endswith('.atlas') else (path, 'plist')

    def make(out):
        render(svg, out / f'{path}.png')
        (out / f'{path}.{kind}').write_text(plist)
    return Job([f'{path}.png', f'{path}.{kind}'], svg + plist, make)
