#!/usr/bin/env python3
"""What a player of any game would see or hear if its content were wrong. Run as a program, this checks what the build
has made in build/assets and runs the tests of the files beside it too."""

import re
import struct
import sys
import unittest
from itertools import combinations
from pathlib import Path

sys.dont_write_bytecode = True

from assets import SHARED, built_rooms, frames_of, read_png, read_texts


class Assets(unittest.TestCase):
    def test_boxes_stretch_without_tearing(self):
        """Between the cuts all rows and columns are the same, so a box of any size has clean edges."""
        for name, cut in (('scale9Medium', 1 / 3), ('scale9Small', 1 / 3), ('scale9VerySmall', 0.4), ('scale9Glow', 1 / 3), ('hiBubbleBg', 0.25)):
            with self.subTest(name):
                width, height, rows = read_png(SHARED / f'{name}.png')
                middle = slice(round(height * cut), height - round(height * cut))
                self.assertTrue(all(row == rows[height // 2] for row in rows[middle]))
                middle = slice(round(width * cut), width - round(width * cut))
                self.assertTrue(all(len(set(row[middle])) == 1 for row in rows))


if __name__ == '__main__':
    unittest.main(module=None, argv=[sys.argv[0], 'discover', '-s', str(Path(__file__).parent), *sys.argv[1:]])
