"""What only the puzzle asks of its content."""

import array
import json
import plistlib
import re
import unittest
import wave

from assets import ASSETS, read_texts, sheets_of

GAME = ASSETS / 'quorvel'
SOUNDS = '''pop.mp3 drop2.wav joinblocks.wav hi1.mp3 hi2.mp3 hi3.mp3 squawk1.mp3 squawk2.mp3
    squawk3.mp3 success2.wav success3.wav celebrate1.mp3 celebrate2.mp3 celebrate3.wav achievement.mp3'''.split()


@unittest.skipUnless(GAME.is_dir(), 'the puzzle is not built')
class Puzzle(unittest.TestCase):
    def test_themes_and_characters_name_only_what_exists(self):
        missing = []
        for name in re.search(r'-list \d+ (.*)', (GAME / 'themes/themes.txt').read_text())[1].split():
            missing += [name] * (not (GAME / 'themes' / name).is_file())
        frames = {name for frames in sheets_of(GAME).values() for name in frames}
        for file in GAME.glob('characters/*.txt'):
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
        file = GAME / f'skeleton/{entry["path"]}.json'
        if not file.is_file():
            return [file.name]
        animations = json.loads(file.read_text())['animations']
        return [animation['name'] for animation in entry['animations'] if animation['name'] not in animations]

    def test_texts_fit_their_boxes_and_formats(self):
        for file in sorted(GAME.glob('lang/*')):
            for (section, key), text in read_texts(file).items():
                if section == 'achievement':
                    self.assertLessEqual(len(text.replace('%d', '100')), 34, text)
                if key.startswith('affirmation'):
                    self.assertLessEqual(len(text), 10, text)
        english = read_texts(GAME / 'lang/en')
        formats = {place: re.findall('%.?', text) for place, text in english.items() if '%' in text}
        self.assertEqual(
            formats,
            {
                ('menu', 'credits-statement'): ['%s', '%s'],
                ('misc', 'meet-a'): ['%s'],
                ('achievement', 'finished-percent'): ['%d'],
            },
        )

    def test_sounds_are_level_with_each_other(self):
        for name in SOUNDS:
            with self.subTest(name), wave.open(str(GAME / 'audio' / name)) as sound:
                self.assertEqual((sound.getframerate(), sound.getsampwidth(), sound.getnchannels()), (44100, 2, 1))
                samples = array.array('h', sound.readframes(sound.getnframes()))
                peak = max(map(abs, samples)) / 32768
                self.assertGreater(peak, 0.1)
                self.assertLess(peak, 0.51)
                self.assertLess(abs(samples[-1]), 700, 'ends with a click')
        self.assertEqual((GAME / 'audio/puzzle-corrected.mp3').read_bytes()[:4], b'OggS')
