"""Draws pictures and sprite sheets from SVG. A sheet is composed as one SVG and rendered in one go."""

import fnmatch
import re
from xml.sax.saxutils import escape

from draw import nested, raster, size_of
from jobs import Job, SourceError, text_job

GAP = 2  # clear pixels around each frame
LIMIT = 2048  # px, the largest sheet that every device takes


class Frame:
    def __init__(self, name, svg, size=None):
        self.name = name
        self.svg = svg
        try:
            self.width, self.height = size or size_of(svg)
        except ValueError as error:
            raise SourceError(f'{name}: {error}') from None


def render(svg, target):
    try:
        target.write_bytes(raster.png(svg))
    except ValueError as error:
        raise SourceError(str(error)) from None


def file_job(svg, output):
    return Job([output], svg, lambda folder: render(svg, folder / output))


def read_sheets(file, drawn):
    """{path: [frame]} of a sheets.txt, in which 'sheet PATH' opens a sheet and each line after it names frames:
    'NAME [WIDTH HEIGHT [white|colour]]'. In a name, '{0..15}' counts and '*' stands for whatever is drawn.
    The last word tells the reader whether the game tints the frame."""
    sheets, frames = {}, None
    for number, line in enumerate(file.read_text().splitlines(), 1):
        if not line.strip() or line.startswith('#'):
            continue
        if match := re.fullmatch(r'sheet\s+(\S+)', line.strip()):
            frames = sheets[match[1]] = {}
            continue
        match = re.fullmatch(r'(\S+)(?:\s+(\d+)\s+(\d+))?(?:\s+(?:white|colour))?', line.strip())
        if not match or frames is None:
            raise SourceError(f'{file}:{number}: {line}')
        size = match[2] and (int(match[2]), int(match[3]))
        names = (
            [name for name in sorted(fnmatch.filter(drawn, match[1])) if name not in frames]
            if '*' in match[1]
            else counted(match[1])
        )
        if not names or set(names) - drawn.keys():
            raise SourceError(f'{file}:{number}: no drawing of {match[1]}')
        frames.update((name, Frame(name, drawn[name], size)) for name in names)
    return {path: list(frames.values()) for path, frames in sheets.items()}


def counted(name):
    match = re.fullmatch(r'(.*)\{(\d+)\.\.(\d+)\}(.*)', name)
    if not match:
        return [name]
    return [f'{match[1]}{i}{match[4]}' for i in range(int(match[2]), int(match[3]) + 1)]


def sheet_jobs(room, drawings):
    file = room / 'sheets.txt'
    sheets = read_sheets(file, drawings.frames) if file.exists() else {}
    listed = {frame.name for frames in sheets.values() for frame in frames}
    if strays := drawings.frames.keys() - listed - drawings.parts:
        raise SourceError(
            f'{drawings.folder}: neither in sheets.txt nor loaded by a script: {", ".join(sorted(strays))}'
        )
    return [sheet_job(f'{room.name}/{path}', frames) for path, frames in sheets.items()]


def script_job(made, output):
    """For one entry of a script's files()."""
    if isinstance(made, dict) and output.endswith(('.plist', '.atlas')):
        return sheet_job(output.removesuffix('.plist'), [Frame(name, svg) for name, svg in made.items()])
    if not isinstance(made, (str, bytes)):
        raise SourceError(f'{output}: files() gave neither text nor the frames of a ".plist" or ".atlas"')
    if isinstance(made, str) and output.endswith(('.png', '.svg')):
        return file_job(made, output[:-4] + '.png')
    return text_job(made, output)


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


def sheet_job(path, frames):
    """The list of frames becomes PATH.plist, or PATH itself when that ends in ".atlas", as skeletons want it."""
    places, width, height = pack(frames)
    parts = [
        f'<svg xmlns="http://www.w3.org/2000/svg" xmlns:xlink="http://www.w3.org/1999/xlink" width="{width}"'
        f' height="{height}">'
    ]
    entries = []
    for frame in frames:
        x, y = places[frame]
        parts.append(nested(frame.svg, x, y, frame.width, frame.height))
        numbers = zip(('x', 'y', 'width', 'height'), (x, y, frame.width, frame.height))
        entries.append(
            f' <key>{escape(frame.name)}</key><dict>'
            + ''.join(f'<key>{key}</key><integer>{value}</integer>' for key, value in numbers)
            + '</dict>\n'
        )
    svg = '\n'.join(parts) + '\n</svg>\n'
    plist = (
        '<?xml version="1.0" encoding="UTF-8"?>\n<plist version="1.0"><dict><key>frames</key><dict>\n'
        + ''.join(entries)
        + '</dict></dict></plist>\n'
    )

    path, kind = (path.removesuffix('.atlas'), 'atlas') if path.endswith('.atlas') else (path, 'plist')

    def make(out):
        render(svg, out / f'{path}.png')
        (out / f'{path}.{kind}').write_text(plist)

    return Job([f'{path}.png', f'{path}.{kind}'], svg + plist, make)
