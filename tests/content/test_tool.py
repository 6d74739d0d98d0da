"""The content tool, on small rooms of its own."""

import json
import os
import plistlib
import signal
import subprocess
import tempfile
import textwrap
import time
import unittest
from pathlib import Path

from assets import PROJECT, frames_of, read_png

DOT = '<svg width="8" height="8"><circle cx="4" cy="4" r="4"/></svg>'
TOOL = PROJECT / 'tools/content/build-content'
RED, BLUE, CLEAR = b'\xff\0\0\xff', b'\0\0\xff\xff', bytes(4)


class Tool(unittest.TestCase):
    def setUp(self):
        folder = tempfile.TemporaryDirectory()
        self.addCleanup(folder.cleanup)
        self.sources = Path(folder.name) / 'content'
        self.out = Path(folder.name) / 'out'
        self.write('room/drawings/dot.svg', DOT)
        self.write('room/sheets.txt', 'sheet pictures\ndot.png 8 8 white\n')

    def write(self, name, text):
        (self.sources / name).parent.mkdir(parents=True, exist_ok=True)
        (self.sources / name).write_text(text)

    def script(self, body, room='room'):
        self.write(
            f'{room}/drawings/script.py',
            'from draw import *\ndef files():\n' + textwrap.indent(textwrap.dedent(body), '    '),
        )

    def run_tool(self, *options):
        return subprocess.run([TOOL, self.out, '--sources', self.sources, *options], capture_output=True, text=True)

    def build(self, *options):
        result = self.run_tool(*options)
        self.assertEqual(result.returncode, 0, result.stderr)
        return result.stdout

    def made(self):
        return {
            str(file.relative_to(self.out)): file.read_bytes() for file in self.out.glob('*/**/*') if file.is_file()
        }

    def test_makes_only_what_changed_and_drops_what_is_gone(self):
        self.write('room/old.txt', 'old')
        self.write('room/kept.txt', 'kept')
        self.assertIn('3 of 3 made', self.build())
        self.assertEqual('', self.build())
        (self.out / 'room/kept.txt').unlink()
        self.assertIn('1 of 3 made', self.build(), 'one that was made is gone')
        (self.sources / 'room/old.txt').unlink()
        self.write('room/kept.txt', 'changed')
        self.assertIn('1 of 2 made', self.build())
        self.assertFalse((self.out / 'room/old.txt').exists())
        self.assertEqual((self.out / 'room/kept.txt').read_text(), 'changed')

    def test_same_sources_make_the_same_bytes(self):
        self.write('room/tunes/a.txt', 'tempo=200\nbell program=14: C5/2 F#5+Bb5/2\ndrums: 38/4\n')
        self.write('room/sounds.txt', 'hiss.wav wav 1 synth 0.1 pinknoise\ntune.mp3 ogg tunes/a.txt trim 0 0.3\n')
        self.build()
        first = self.made()
        self.build('--force')
        self.assertEqual(self.made(), first)

    def test_ctrl_c_ends_it_and_what_is_made_by_then_is_whole(self):
        self.write('room/sounds.txt', 'long.wav wav 1 synth 300 pinknoise reverb reverb\n')
        tool = subprocess.Popen(
            [TOOL, self.out, '--sources', self.sources],
            start_new_session=True,
            preexec_fn=lambda: signal.signal(signal.SIGINT, signal.SIG_IGN),  # as in the background of a script
            stderr=subprocess.PIPE,
            text=True,
        )
        while tool.poll() is None and not list(self.out.glob('.making-*/room/long.wav')):
            time.sleep(0.01)
        os.killpg(tool.pid, signal.SIGINT)
        self.assertEqual(tool.communicate()[1], '')
        self.assertEqual(tool.returncode, 130)
        self.assertIn('0 of 2 made', self.build())
        kept = self.made()
        self.build('--force')
        self.assertEqual(self.made(), kept)

    def test_a_build_of_some_rooms_makes_shared_too_and_leaves_the_others_alone(self):
        for room in ('shared', 'other'):
            self.write(f'{room}/a.txt', 'first')
        self.build()
        for room in ('shared', 'other'):
            self.write(f'{room}/a.txt', 'second')
        self.build('--rooms', 'room,common')
        self.assertEqual([self.made()[f'{room}/a.txt'] for room in ('shared', 'other')], [b'second', b'first'])

    def test_only_recipes_are_left_out_of_levels_and_copies_may_have_blanks(self):
        for name in ('0.txt', '0/level0.plist', 'bar/level.txt', 'list.txt', '7.txt'):
            self.write(f'room/levels/{name}', 'x')
        self.write('room/copies.txt', f'fonts/Two Words.ttf   {__file__}\n')
        self.build()
        self.assertEqual(
            {name.removeprefix('room/') for name in self.made() if 'pictures' not in name},
            {
                '.sizes',
                'levels/0/level0.plist',
                'levels/bar/level.txt',
                'levels/list.txt',
                'levels/7.txt',
                'fonts/Two Words.ttf',
            },
        )

    def test_each_room_has_its_own_helpers(self):
        for room in ('one', 'two'):
            self.write(f'{room}/drawings/shapes.py', f'NAME = "{room}"')
            self.write(f'{room}/drawings/deep/shapes.py', f'NAME = "deep {room}"')
            self.script('import shapes, deep.shapes\nreturn {"name.txt": shapes.NAME + ", " + deep.shapes.NAME}', room)
        self.build()
        self.assertEqual(
            [self.made()[f'{room}/name.txt'] for room in ('one', 'two')], [b'one, deep one', b'two, deep two']
        )

    def test_a_frame_lies_on_several_sheets_and_keeps_its_own_gradient(self):
        for name in ('red', 'blue'):
            self.write(
                f'room/drawings/tiles/{name}.svg',
                f'<svg width="6" height="4"><linearGradient id="a"><stop stop-color="{name}"/>'
                '</linearGradient><rect width="6" height="4" fill="url(#a)"/></svg>',
            )
        self.write('room/sheets.txt', 'sheet first\ndot.png\ntiles/*.png\nsheet second.atlas\ntiles/red.png 12 8\n')
        self.build()
        for sheet, name, size, colour in (
            ('first.plist', 'red', (6, 4), RED),
            ('first.plist', 'blue', (6, 4), BLUE),
            ('second.atlas', 'red', (12, 8), RED),
        ):
            box = frames_of(self.out / 'room' / sheet)[f'tiles/{name}.png']
            rows = read_png((self.out / 'room' / sheet).with_suffix('.png'))[2]
            self.assertEqual((box['width'], box['height']), size)
            self.assertEqual(rows[box['y'] + size[1] - 1][box['x'] + size[0] - 1], colour)

    def test_a_room_borrows_what_another_one_has(self):
        self.write('shared/drawings/parts/fair/dot.svg', DOT)
        self.write('room/lang/pt-BR', 'Olá')
        self.write('room/copies.txt', 'lang/pt  ./lang/pt-BR\ncopied.png  ../shared/drawings/parts/fair/dot.svg\n')
        self.script("return {'loaded.png': load('fair/dot')}")
        self.build()
        self.assertEqual(self.made()['room/lang/pt'], 'Olá'.encode())
        self.assertEqual(read_png(self.out / 'room/copied.png'), read_png(self.out / 'room/loaded.png'))

    def test_a_level_names_the_places_of_its_pictures_with_y_up(self):
        self.script(
            '''
            page = Page(100, 200)
            red_box = '<rect x="10" y="20" width="30" height="40" fill="red"/>'
            page.draw('box', red_box, kind='obstacle', z=5, spiky=True, imageless=False)
            page.place('dot', load('dot'), 50, 190, snap='bottom')
            page.entity('spike', 1, points=[(25, 17), (25, 50)])
            return page.files('levels/a', 'level.txt')'''
        )
        self.build()
        self.assertEqual(
            (self.out / 'room/levels/a/level.txt').read_text().splitlines(),
            [
                'view -bounds 2 0 0 100 200',
                'obstacle -name box -rect 2 9.5 139.5 40.5 180.5 -zOrder 5 -spiky',
                'image -name dot -rect 2 48 8 52 12 -zOrder 1 -snap bottom',
                'spike -name 1 -points 2 25 183 25 150',
            ],
        )
        width, height, rows = read_png(self.out / 'room/levels/a/box.png')
        self.assertEqual(
            (width, height, rows[0][0], rows[1][1], rows[-2][-2], rows[-1][-1]), (62, 82, CLEAR, RED, RED, CLEAR)
        )

    def test_a_limb_hangs_from_its_joint(self):
        self.script(
            '''
            figure = Skeleton()
            arm = cut_to_ink('<rect x="-2" y="-2" width="4" height="40"/>')
            figure.part('left', None, arm)
            figure.slot('raised', 'left', arm, x=1, rotation=90, pivot=(0, 0))
            figure.keys('swing', 'left', rotation=wave(-10, 10, 2), colour={0: '#F00'})
            return figure.files('guest')'''
        )
        self.build()
        figure = json.loads((self.out / 'room/guest.json').read_text())
        pictures = [slot['pictures'][slot['picture']] for slot in figure['slots']]
        self.assertEqual([(picture['x'], picture['y']) for picture in pictures], [(0, -18), (19, 0)])
        self.assertEqual({picture['frame'] for picture in pictures}, frames_of(self.out / 'room/guest.atlas').keys())
        swing = figure['animations']['swing']
        self.assertEqual(swing['bones']['left']['rotation'][::6], [[0, -10], [1, 10], [2, -10]])
        self.assertEqual(swing['slots']['left']['color'], [[0, 'ff0000ff']])

    def test_every_letter_of_a_bitmap_font_lies_in_its_box(self):
        self.script('return bitmap_font("fonts/a", 30, rim="#000", rim_width=3, letters="Wijg<É")')
        self.build()
        head, *lines = (self.out / 'room/fonts/a.fnt').read_text().splitlines()
        rows = read_png(self.out / 'room/fonts' / head.split()[0])[2]
        paint = {(x, y) for y, row in enumerate(rows) for x, pixel in enumerate(row) if pixel[3] > 64}
        advances = {}
        for code, x, y, width, height, _, _, advance in (map(int, line.split()) for line in lines):
            advances[chr(code)] = advance
            own = {(px, py) for px, py in paint if x <= px < x + width and y <= py < y + height}
            self.assertGreater(len(own), width * height / 4, chr(code))
            paint -= own
        self.assertEqual(paint, set())
        self.assertGreater(advances['W'], 2 * advances['i'])

    def test_particles_fade_in_their_own_colour(self):
        self.script('return {"a.plist": particles("dot.png", life=(1, 0.5), size=8, colour="#F00")}')
        self.build()
        made = plistlib.loads(self.made()['room/a.plist'])
        self.assertEqual(
            [made[key] for key in ('life', 'endSize', 'startColor', 'endColor')],
            [[1, 0.5], [8, 0], [1, 0, 0, 1], [1, 0, 0, 0]],
        )

    def test_the_contact_sheet_shows_frames_and_loose_pictures(self):
        self.script(
            '''
            tile = lambda colour: svg(9, 9, f'<rect width="9" height="9" fill="{colour}"/>')
            return {'loose.png': tile('red'), 'more.plist': {'frame.png': tile('blue')}}'''
        )
        self.build('--contact-sheet', self.out / 'sheet.png')
        self.assertLessEqual({RED, BLUE}, {pixel for row in read_png(self.out / 'sheet.png')[2] for pixel in row})

    def test_a_fault_stops_the_build_and_is_named(self):
        faults = {
            'a drawing that no sheet lists': ('drawings/stray.svg', '<svg/>', 'stray.png'),
            'a line that is no frame': ('sheets.txt', 'sheet pictures\ndot.png 8\n', 'sheets.txt:2'),
            'a frame that nobody has drawn': ('sheets.txt', 'sheet pictures\ndot.png\nlater.png 4 4\n', 'later.png'),
            'a picture that is no SVG': ('torn.svg', '<svg><rect', 'torn.png'),
            'a file that is not installed': ('copies.txt', 'a.ttf /nowhere/a.ttf', '/nowhere/a.ttf'),
            'a bone that is not there': (
                'drawings/a.py',
                'from draw import *\nSkeleton().bone("arm", "body")',
                'a.py:2',
            ),
            'a face that is not installed': (
                'drawings/a.py',
                'from draw import *\ntext("a", 0, 0, 9, "Nowhere")',
                'Nowhere',
            ),
            'a file made twice': ('drawings/a.py', 'def files(): return {"pictures.png": "<svg/>"}', 'pictures.png'),
        }
        for fault, (name, text, named) in faults.items():
            with self.subTest(fault):
                file = self.sources / 'room' / name
                before = file.read_text() if file.exists() else None
                file.write_text(text)
                result = self.run_tool()
                file.unlink() if before is None else file.write_text(before)
                self.assertNotEqual(result.returncode, 0)
                self.assertIn(named, result.stderr)
                self.assertNotIn('Traceback', result.stderr)
