"""Bold Chinese and Korean, with the letters of the game's own texts only: the whole face is larger than the game."""

import subprocess
from pathlib import Path
from tempfile import TemporaryDirectory

from draw.basics import Drawings

FACE = '/usr/share/fonts/opentype/noto/NotoSansCJK-Bold.ttc'
SUBSET = '/usr/bin/python3', '-m', 'fontTools.subset'  # the machine's own Python has the package


def letters(number, language):
    texts = Drawings.folder.parent / 'lang' / language
    with TemporaryDirectory() as folder:
        font = Path(folder, 'font')
        subprocess.run([*SUBSET, FACE, f'--font-number={number}', '--unicodes=20-7E', f'--text-file={texts}',
                        '--layout-features=kern', f'--output-file={font}'], check=True)
        return font.read_bytes()


def files():
    return {'fonts/NotoSansKR-Black.ttf': letters(1, 'ko'), 'fonts/NotoSansSC-Black.ttf': letters(2, 'zh-Hans')}
