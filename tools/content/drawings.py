"""Reads a room's drawings/ folder and runs its scripts."""

import importlib
import sys
import traceback

from draw.basics import Drawings
from jobs import SourceError


class RoomDrawings:
    def __init__(self, room):
        self.folder = room / 'drawings'
        self.frames = {}  # name: SVG, for sheets.txt
        self.files = {}  # path below the room: what files() gave for it
        self.parts = set()  # names of frames that need be on no sheet, because scripts use them
        Drawings.folder, Drawings.loaded = self.folder, set()
        self.run_scripts()
        for file in sorted(self.folder.rglob('*.svg')):
            name = str(file.relative_to(self.folder).with_suffix('.png'))
            self.frames.setdefault(name, file.read_text())
            if file in Drawings.loaded or name.startswith('parts/'):
                self.parts.add(name)

    def run_scripts(self):
        """Scripts import each other by their paths below drawings/. They are forgotten afterwards, because the next
        room may have scripts of the same names."""
        scripts = {
            '.'.join(file.relative_to(self.folder).with_suffix('').parts).removesuffix('.__init__'): file
            for file in sorted(self.folder.rglob('*.py'))
        }
        tops = {name.split('.')[0] for name in scripts}
        if 'draw' in tops:
            raise SourceError(f'{self.folder}: "draw" is the name of the common helpers')

        def take_modules():
            return {name: sys.modules.pop(name) for name in list(sys.modules) if name.split('.')[0] in tops}

        hidden = take_modules()
        sys.path.insert(0, str(self.folder))
        try:
            for name, file in scripts.items():
                self.run_script(name, file)
        finally:
            sys.path.pop(0)
            take_modules()
            sys.modules.update(hidden)

    def run_script(self, name, file):
        try:
            module = importlib.import_module(name)
            made = [
                (found, getattr(module, kind)())
                for kind, found in (('frames', self.frames), ('files', self.files))
                if getattr(getattr(module, kind, None), '__module__', None) == name
            ]  # not one that it imported
        except Exception as error:
            steps = [
                step for step in traceback.extract_tb(error.__traceback__) if step.filename.startswith(str(self.folder))
            ]
            place = f'{steps[-1].filename}:{steps[-1].lineno}' if steps else file
            raise SourceError(f'{place}: {type(error).__name__}: {error}') from None
        for found, new in made:
            if twice := found.keys() & new.keys():
                raise SourceError(f'{file}: another script makes {min(twice)} too')
            found.update(new)
