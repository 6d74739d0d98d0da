"""Bold Chinese, Korean and Russian, with the letters of the game's own texts only: the whole face is larger than the
game."""

import subprocess
from pathlib import Path
from tempfile import TemporaryDirectory

from draw.basics import Drawings

FACE = '/usr/share/fonts/opentype/noto/NotoSansCJK-Bold.ttc'
LATIN_FACE = '/usr/share/fonts/opentype/league-spartan/LeagueSpartan-Bold.otf'
PYTHON = '/usr/bin/python3'  # the machine's own has fontTools


def texts(language):
    return Drawings.folder.parent / 'lang' / language


def run(*command, result='{}'):
    """Runs it with the path of a file to write as its last argument, and returns what is then in there."""
    with TemporaryDirectory() as folder:
        font = Path(folder, 'font')
        subprocess.run([PYTHON, *command, result.format(font)], check=True)
        return font.read_bytes()


def letters(number, language):
    return run(
        '-m',
        'fontTools.subset',
        FACE,
        f'--font-number={number}',
        '--unicodes=20-7E',
        f'--text-file={texts(language)}',
        '--layout-features=kern',
        result='--output-file={}',
    )


def files():
    return {
        'fonts/OpenSans-Bold.ttf': run(Drawings.folder / 'russian.py', LATIN_FACE, FACE, texts('ru')),
        'fonts/NotoSansKR-Black.ttf': letters(1, 'ko'),
        'fonts/NotoSansSC-Black.ttf': letters(2, 'zh-Hans'),
    }
