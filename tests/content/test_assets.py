#!/usr/bin/env python3
"""What a player of any game would see or hear if its content were wrong. Run as a program, this checks what the build
has made in build/assets and runs the tests of the files beside it too."""

import array
import json
import plistlib
import re
import struct
import subprocess
import sys
import unittest
from concurrent.futures import ThreadPoolExecutor
from itertools import combinations
from pathlib import Path

sys.dont_write_bytecode = True

from assets import ASSETS, PROJECT, ROOMS, SHARED, Face, built_rooms, frames_of, read_png, read_texts, sheets_of

FORMAT = r'%[-+0-9.]*l*[a-z]'
TOKEN = re.compile(r"""//.*|/\*(?s:.*?)\*/|R"\((?s:.*?)\)"|'(?:\\.|[^'\\\n])'|"((?:\\.|[^"\\\n])*)["]""")
FILE_NAME = re.compile(r'\w[\w ./-]*\.(png|plist|atlas|json|mesh|fnt|ttf|otf|mp3|wav|ogg|txt|layout|vsh|fsh)')
CODE = {
    name: PROJECT / folder
    for name, folder in re.findall(r'(?m)^game\((\w+).*FOLDER ([\w/]+)', (PROJECT / 'CMakeLists.txt').read_text())
}


def entry_of(room):
    """The file with the entry of the room's game; only games have one."""
    return CODE.get(room.name, PROJECT / 'Classes' / room.name) / 'Entry.cpp'


def roots_of(room):
    """The room, the rooms that its game's entry names, and shared."""
    entry = entry_of(room)
    named = re.findall(r'"([\w-]+)"', entry.read_text()) if entry.exists() else []
    return [room, *(ASSETS / name for name in named if name in ROOMS and name != room.name), SHARED]


def names_in(roots):
    """Every name under which a file or a frame can be found, whatever the search paths are."""
    names = set()
    for root in roots:
        paths = [file.relative_to(ASSETS).parts for file in root.rglob('*')]
        paths += [name.split('/') for frames in sheets_of(root).values() for name in frames]
        names.update('/'.join(path[start:]) for path in paths for start in range(len(path)))
    return names


def named_in_code(folder):
    """{file name: place} of the texts in C++ that are a whole file name, and not the end of a longer one."""
    named = {}
    for file in sorted([*folder.rglob('*.cpp'), *folder.rglob('*.h')]):
        code = file.read_text()
        for token in TOKEN.finditer(code):
            before = code[max(0, token.start() - 200) : token.start()].rstrip()
            if (
                token[1]
                and FILE_NAME.fullmatch(token[1])
                and not before.endswith(('+', '+=', '<<', '"', '==', 'ends_with('))
            ):
                named.setdefault(token[1], str(file.relative_to(PROJECT)))
    return named


def named_in_file(file):
    """The pictures that a scene, a level, an emitter or a bitmap font needs, by their paths in the room."""
    folder = Path(*file.parent.relative_to(ASSETS).parts[1:])
    if file.name in ('scene.txt', 'level.txt'):
        entities = re.findall(
            r'(?m)^(?:image|obstacle) .*?-name (\S+)(?!\S)(?!.*-(?:placeholder|imageless))', file.read_text()
        )
        return [f'{folder}/{name}.png' for name in entities]
    if file.suffix == '.plist' and b'<key>startSize</key>' in file.read_bytes():
        return [texture] if (texture := plistlib.loads(file.read_bytes()).get('texture')) else []
    if file.suffix == '.fnt':
        return [str(folder / file.read_text().split()[0])]
    return []


def peak_of(sound):
    """From 0 to 1. The games' decoder goes by content, not by the ending of the name."""
    kind = 'ogg' if sound.read_bytes().startswith(b'OggS') else 'wav'
    raw = subprocess.run(['sox', '-t', kind, sound, '-t', 's16', '-', 'trim', '0', '20'], capture_output=True).stdout
    samples = array.array('h', raw)
    return max(max(samples), -min(samples)) / 32768 if samples else 0


class Assets(unittest.TestCase):
    maxDiff = None

    def setUp(self):
        self.assertTrue(SHARED.is_dir(), 'build the assets first')

    def files(self, *patterns):
        return [
            file
            for room in built_rooms()
            for pattern in patterns
            for file in sorted(room.rglob(pattern))
            if file.is_file()
        ]

    def test_every_game_has_an_icon(self):
        for room in built_rooms():
            if entry_of(room).exists():
                with self.subTest(room.name):
                    self.assertEqual(read_png(room / 'icon.png')[:2], (128, 128))

    def test_files_name_only_what_exists(self):
        for room in built_rooms():
            with self.subTest(room.name):
                names = names_in(roots_of(room))
                self.assertEqual(
                    [name for file in room.rglob('*') for name in named_in_file(file) if name not in names], []
                )
                frames = {
                    name for root in roots_of(room) for atlas in root.rglob('*.atlas') for name in frames_of(atlas)
                }
                for file in room.rglob('*.json'):
                    if '"bones"' in (text := file.read_text()):
                        used = {
                            picture['frame']
                            for slot in json.loads(text).get('slots', [])
                            for picture in slot.get('pictures', {}).values()
                        }
                        self.assertEqual(used - frames, set(), file)

    def test_code_names_only_what_exists(self):
        """Code that several games share may name a file of any of them."""
        games = {entry_of(ASSETS / room).parent: ASSETS / room for room in ROOMS if entry_of(ASSETS / room).exists()}
        for folder in sorted(path for path in (PROJECT / 'Classes').iterdir() if path.is_dir()):
            roots = roots_of(games[folder]) if folder in games else [ASSETS / room for room in ROOMS]
            if not all(root.is_dir() for root in roots):
                continue
            with self.subTest(folder.name):
                listed = Path(__file__).parent / 'no-assets' / f'{folder.name}.txt'
                excused = {
                    line.split('#')[0].strip() for line in (listed.read_text().splitlines() if listed.exists() else [])
                }
                found = names_in(roots)
                self.assertEqual(excused & found, set(), f'these exist: take them out of {listed}')
                self.assertEqual(
                    {
                        name: place
                        for name, place in named_in_code(folder).items()
                        if name not in found and name not in excused
                    },
                    {},
                )

    def test_sheets_fit_and_frames_do_not_touch(self):
        for file in self.files('*.plist', '*.atlas'):
            if not (frames := frames_of(file)):
                continue
            width, height = struct.unpack('>II', file.with_suffix('.png').read_bytes()[16:24])
            self.assertLessEqual(max(width, height), 2048, file)
            for name, frame in frames.items():
                inside = (
                    frame['x'] >= 2
                    and frame['y'] >= 2
                    and frame['x'] + frame['width'] <= width - 2
                    and frame['y'] + frame['height'] <= height - 2
                )
                self.assertTrue(inside, f'{file}: {name}')
            for (name, a), (other, b) in combinations(frames.items(), 2):
                apart = (
                    a['x'] + a['width'] + 2 <= b['x']
                    or b['x'] + b['width'] + 2 <= a['x']
                    or a['y'] + a['height'] + 2 <= b['y']
                    or b['y'] + b['height'] + 2 <= a['y']
                )
                self.assertTrue(apart, f'{file}: {name} and {other}')

    def test_sounds_are_heard_and_do_not_clip(self):
        sounds = self.files('*.mp3', '*.wav', '*.ogg')
        with ThreadPoolExecutor(2) as pool:
            peaks = dict(zip(map(str, sounds), pool.map(peak_of, sounds)))
        self.assertEqual({sound: peak for sound, peak in peaks.items() if not 0.02 < peak < 0.999}, {})

    def test_every_language_has_all_texts(self):
        for file in self.files('lang/*'):
            with self.subTest(str(file.relative_to(ASSETS))):
                content = file.read_text()
                self.assertTrue(content.endswith('\n'))
                self.assertEqual(
                    re.findall(r'.*(?:[ \t]\n|  |\r|\t).*', content), [], 'blanks that join or swallow lines'
                )
                self.assertEqual(re.findall(r'.+ -.*', content), [], 'a word that opens a text of its own')
                texts, english = read_texts(file), read_texts(file.with_name('en'))
                self.assertEqual(texts.keys() ^ english.keys(), set())
                for place, text in texts.items():
                    self.assertTrue(text, place)
                    self.assertEqual(re.findall(FORMAT, text), re.findall(FORMAT, english[place]), place)

    def test_every_letter_can_be_shown(self):
        """Whichever face a label has, it borrows what it lacks from the standard ones."""
        fonts = re.findall(r'^[^#\n]+', (SHARED / 'fonts/standard.txt').read_text(), re.M)
        faces = [Face(SHARED / name) for name in fonts[1:]]
        for file in self.files('lang/*'):
            letters = set(''.join(read_texts(file).values())) - set(
                '\u200b\u200c\u200d'
            )  # these only join or part others
            self.assertEqual(
                {letter for letter in letters if not any(face.glyph(letter) for face in faces)}, set(), file
            )

    def test_boxes_stretch_without_tearing(self):
        """Between the cuts all rows and columns are the same, so a box of any size has clean edges."""
        for name, cut in (
            ('scale9Medium', 1 / 3),
            ('scale9Small', 1 / 3),
            ('scale9VerySmall', 0.4),
            ('scale9Glow', 1 / 3),
            ('hiBubbleBg', 0.25),
        ):
            with self.subTest(name):
                width, height, rows = read_png(SHARED / f'{name}.png')
                middle = slice(round(height * cut), height - round(height * cut))
                self.assertTrue(all(row == rows[height // 2] for row in rows[middle]))
                middle = slice(round(width * cut), width - round(width * cut))
                self.assertTrue(all(len(set(row[middle])) == 1 for row in rows))


if __name__ == '__main__':
    unittest.main(module=None, argv=[sys.argv[0], 'discover', '-s', str(Path(__file__).parent), *sys.argv[1:]])
