#!/usr/bin/env python3
"""What a player would see or hear if the content were wrong: missing pictures, torn boxes, broken texts, clipping."""

import array
import filecmp
import json
import plistlib
import re
import struct
import subprocess
import tempfile
import unittest
import wave
import zlib
from itertools import combinations
from pathlib import Path

PROJECT = Path(__file__).resolve().parents[2]
TOOL = PROJECT / 'tools/content/build-content'

LOOSE_FILES = '''scale9Medium.png scale9Small.png scale9VerySmall.png scale9Glow.png hiBubbleBg.png konfettiPiece.png pixel.png
    lang/en themes/themes.txt characters/bird.txt
    particles/feathers.plist particles/konfettiPieces.plist particles/squaresScatter.plist particles/squares.plist particles/zzz.plist
    scenes/button/scene.txt scenes/hint-options/scene.txt scenes/reward/scene.txt'''.split()
SHARED_FILES = '''loading/circle.png loading/line.png loading/smallDiamond.png fonts/Exo2-Light.ttf fonts/junegullrg.otf
    fonts/GameSans-Bold.ttf fonts/NotoSansSC-Thin.ttf fonts/NotoSansKR-Thin.ttf fonts/NotoSansJP-Thin.ttf
    fonts/NotoSansDevanagari-Thin.ttf fonts/Kanit-Thin.ttf'''.split()
SOUNDS = '''pop.mp3 drop2.wav joinblocks.wav whoosh1.wav whoosh2.wav whoosh3.wav hi1.mp3 hi2.mp3 hi3.mp3 squawk1.mp3 squawk2.mp3
    squawk3.mp3 success2.wav success3.wav celebrate1.mp3 celebrate2.mp3 celebrate3.wav achievement.mp3'''.split()


def build(out, *options):
    return subprocess.run([TOOL, out, *options], capture_output=True, text=True)


def read_png(file):
    """Width, height and the rows of an RGBA picture, a list of pixels each."""
    data = file.read_bytes()
    width, height = struct.unpack('>II', data[16:24])
    packed, at = b'', 8
    while at < len(data):
        size, kind = struct.unpack('>I4s', data[at:at + 8])
        if kind == b'IDAT':
            packed += data[at + 8:at + 8 + size]
        at += size + 12
    raw, above, rows = zlib.decompress(packed), bytes(4 * width), []
    for start in range(0, len(raw), 4 * width + 1):
        kind, row = raw[start], bytearray(raw[start + 1:start + 1 + 4 * width])
        for i in range(len(row)):
            left, up, corner = row[i - 4] if i > 3 else 0, above[i], above[i - 4] if i > 3 else 0
            guess = left + up - corner
            nearest = min((left, up, corner), key=lambda value: abs(guess - value))
            row[i] = row[i] + (0, left, up, (left + up) // 2, nearest)[kind] & 255
        above = row
        rows.append([bytes(row[i:i + 4]) for i in range(0, len(row), 4)])
    return width, height, rows


def read_texts(file):
    """{(section, key): text}"""
    texts, section = {}, None
    for line in file.read_text().splitlines():
        if line.startswith('-'):
            key, _, text = line[1:].partition(' ')
            texts[section, key] = text
        else:
            section = line
    return texts


class Assets(unittest.TestCase):
    @classmethod
    def setUpClass(cls):
        cls.folder = tempfile.TemporaryDirectory()
        cls.addClassCleanup(cls.folder.cleanup)
        cls.out = Path(cls.folder.name) / 'first'
        cls.built = build(cls.out)
        cls.game, cls.shared = cls.out / 'quorvel', cls.out / 'shared'

    def setUp(self):
        self.assertEqual(self.built.returncode, 0, self.built.stderr)

    def sheets(self):
        for file in sorted(self.game.rglob('*.plist')):
            content = plistlib.loads(file.read_bytes())
            if 'frames' in content:
                yield file, content['frames']

    def frame_names(self):
        return {name for _, frames in self.sheets() for name in frames}

    def test_everything_is_drawn_and_there(self):
        self.assertNotIn('stand-in', self.built.stderr)
        missing = [name for name in LOOSE_FILES if not (self.game / name).is_file()]
        missing += [name for name in SHARED_FILES if not (self.shared / name).is_file()]
        missing += [name for name in SOUNDS if not (self.game / 'audio' / name).is_file()]
        self.assertEqual(missing, [])

    def test_files_name_only_what_exists(self):
        missing = []
        for file in self.game.glob('particles/*.plist'):
            texture = plistlib.loads(file.read_bytes())['texture']
            missing += [texture] * (not (self.game / texture).is_file())
        for file in self.game.glob('scenes/*/scene.txt'):
            for name in re.findall(r'-name (\S+)', file.read_text()):
                missing += [f'{file.parent.name}/{name}'] * (not (file.parent / f'{name}.png').is_file())
        for name in re.search(r'-list \d+ (.*)', (self.game / 'themes/themes.txt').read_text())[1].split():
            missing += [name] * (not (self.game / 'themes' / name).is_file())
        frames = self.frame_names()
        for file in self.game.glob('characters/*.txt'):
            character = plistlib.loads(file.read_bytes())
            parts = [entry['path'] for entry in character['entries']]
            for entry in character['entries']:
                if entry.get('isSkeleton'):
                    missing += self.missing_in_skeleton(entry)
                elif f'character/{entry["path"]}.png' not in frames:
                    missing.append(entry['path'])
            missing += [part for rule in character['rules'] for part in rule['values'] if part not in parts]
        self.assertEqual(missing, [])

    def missing_in_skeleton(self, entry):
        file = self.game / f'skeleton/{entry["path"]}.json'
        if not file.is_file():
            return [file.name]
        skeleton = json.loads(file.read_text())
        atlas = plistlib.loads(file.with_suffix('.atlas').read_bytes())['frames']
        pictures = [picture['frame'] for slot in skeleton['slots'] for picture in slot['pictures'].values()]
        animations = [animation['name'] for animation in entry['animations']]
        return [name for name in pictures if name not in atlas] + \
               [name for name in animations if name not in skeleton['animations']]

    def test_sheets_fit_and_frames_do_not_touch(self):
        names = []
        for file, frames in self.sheets():
            width, height = struct.unpack('>II', file.with_suffix('.png').read_bytes()[16:24])
            self.assertLessEqual(max(width, height), 2048, file)
            names += frames
            for name, frame in frames.items():
                inside = (frame['x'] >= 2 and frame['y'] >= 2 and frame['x'] + frame['width'] <= width - 2
                          and frame['y'] + frame['height'] <= height - 2)
                self.assertTrue(inside, f'{file}: {name}')
            for (name, a), (other, b) in combinations(frames.items(), 2):
                apart = (a['x'] + a['width'] + 2 <= b['x'] or b['x'] + b['width'] + 2 <= a['x']
                         or a['y'] + a['height'] + 2 <= b['y'] or b['y'] + b['height'] + 2 <= a['y'])
                self.assertTrue(apart, f'{file}: {name} and {other}')
        self.assertEqual(len(names), len(set(names)), 'a frame name is used on two sheets')

    def test_boxes_stretch_without_tearing(self):
        """Between the cuts all rows and columns are the same, so a box of any size has clean edges."""
        for name, cut in (('scale9Medium', 1 / 3), ('scale9Small', 1 / 3), ('scale9VerySmall', 0.4), ('scale9Glow', 1 / 3), ('hiBubbleBg', 0.25)):
            with self.subTest(name):
                width, height, rows = read_png(self.game / f'{name}.png')
                middle = slice(round(height * cut), height - round(height * cut))
                self.assertTrue(all(row == rows[height // 2] for row in rows[middle]))
                middle = slice(round(width * cut), width - round(width * cut))
                self.assertTrue(all(len(set(row[middle])) == 1 for row in rows))

    def test_texts(self):
        english = read_texts(self.game / 'lang/en')
        for file in sorted(self.game.glob('lang/*')):
            with self.subTest(file.name):
                content = file.read_text()
                self.assertTrue(content.endswith('\n'))
                self.assertEqual(re.findall(r'.*(?:[ \t]\n|  |\r|\t).*', content), [], 'blanks that join or swallow lines')
                self.assertEqual(re.findall(r'.+ -.*', content), [], 'a word that opens a text of its own')
                texts = read_texts(file)
                self.assertEqual(texts.keys(), english.keys())
                for place, text in texts.items():
                    self.assertTrue(text, place)
                    self.assertEqual(re.findall('%.?', text), re.findall('%.?', english[place]), place)
                    if place[0] == 'achievement':
                        self.assertLessEqual(len(text.replace('%d', '100')), 34, text)
                    if place[1].startswith('affirmation'):
                        self.assertLessEqual(len(text), 10, text)
        formats = {place: re.findall('%.?', text) for place, text in english.items() if '%' in text}
        self.assertEqual(formats, {('menu', 'credits-statement'): ['%s', '%s'], ('misc', 'meet-a'): ['%s'],
                                   ('achievement', 'finished-percent'): ['%d']})

    def test_fonts_have_every_letter(self):
        def letters(font):
            ranges = subprocess.run(['fc-query', '--format=%{charset}', font], capture_output=True, text=True, check=True).stdout
            pairs = [(span.split('-') * 2)[:2] for span in ranges.split()]
            return {chr(code) for first, last in pairs for code in range(int(first, 16), int(last, 16) + 1)}
        texts = [entry for file in self.game.glob('lang/*') for entry in read_texts(file).items()]
        used = set(''.join(text for _, text in texts))
        spoken = set(''.join(text for (section, _), text in texts if section == 'talk'))
        self.assertEqual(used - letters(self.shared / 'fonts/Exo2-Light.ttf'), set())
        self.assertEqual(spoken - letters(self.shared / 'fonts/junegullrg.otf'), set())

    def test_sounds_are_heard_and_do_not_clip(self):
        for name in SOUNDS:
            with self.subTest(name), wave.open(str(self.game / 'audio' / name)) as sound:
                self.assertEqual((sound.getframerate(), sound.getsampwidth(), sound.getnchannels()), (44100, 2, 1))
                samples = array.array('h', sound.readframes(sound.getnframes()))
                peak = max(map(abs, samples)) / 32768
                self.assertGreater(peak, 0.1)
                self.assertLess(peak, 0.51)
                self.assertLess(abs(samples[-1]), 700, 'ends with a click')
        self.assertEqual((self.game / 'audio/puzzle-corrected.mp3').read_bytes()[:4], b'OggS')

    def test_same_sources_make_the_same_bytes(self):
        second = Path(self.folder.name) / 'second'
        self.assertEqual(build(second).returncode, 0)
        files = sorted(file.relative_to(self.out) for file in self.out.rglob('*') if file.is_file())
        self.assertEqual(files, sorted(file.relative_to(second) for file in second.rglob('*') if file.is_file()))
        _, different, unreadable = filecmp.cmpfiles(self.out, second, files, shallow=False)
        self.assertEqual(different + unreadable, [])


class Tool(unittest.TestCase):
    """The tool on a small room of its own."""

    def setUp(self):
        folder = tempfile.TemporaryDirectory()
        self.addCleanup(folder.cleanup)
        self.out = Path(folder.name) / 'out'
        self.room = Path(folder.name) / 'content/room'
        (self.room / 'drawings').mkdir(parents=True)
        self.write('drawings/dot.svg', '<svg width="8" height="8"><circle cx="4" cy="4" r="4"/></svg>')
        self.write('sheets.txt', 'sheet pictures\ndot.png 8 8 white\n')
        self.write('old.txt', 'old')
        self.write('kept.txt', 'kept')

    def write(self, name, text):
        (self.room / name).write_text(text)

    def build(self):
        return build(self.out, '--sources', self.room.parent)

    def test_makes_only_what_changed_and_drops_what_is_gone(self):
        self.assertIn('3 of 3 made', self.build().stdout)
        self.assertIn('0 of 3 made', self.build().stdout)
        (self.room / 'old.txt').unlink()
        self.write('kept.txt', 'changed')
        self.assertIn('1 of 2 made', self.build().stdout)
        self.assertFalse((self.out / 'room/old.txt').exists())
        self.assertEqual((self.out / 'room/kept.txt').read_text(), 'changed')

    def test_a_fault_stops_the_build_and_is_named(self):
        faults = {
            'a drawing that no sheet lists': ('drawings/stray.svg', '<svg/>', 'stray.png'),
            'a line that is no frame': ('sheets.txt', 'sheet pictures\ndot.png 8\n', 'sheets.txt:2'),
            'a picture that is no SVG': ('torn.svg', '<svg><rect', 'rsvg-convert'),
            'a file that is not installed': ('copies.txt', 'a.ttf /nowhere/a.ttf', '/nowhere/a.ttf'),
        }
        for fault, (name, text, named) in faults.items():
            with self.subTest(fault):
                file = self.room / name
                before = file.read_text() if file.exists() else None
                self.write(name, text)
                result = self.build()
                self.assertNotEqual(result.returncode, 0)
                self.assertIn(named, result.stderr)
                file.unlink() if before is None else self.write(name, before)


if __name__ == '__main__':
    unittest.main()
