"""lang/CODE from texts.txt and the titles in the levels' <desc>. Both hold all languages in one line, between bars."""

from pathlib import Path

from level_files import level_names
from picturebook import read

CODES = 'en fr it de es zh-Hans pt-BR ru ja ko tr ms hi th pl'.split()


def files():
    sections = {}
    for line in (Path(__file__).parent / 'texts.txt').read_text().splitlines():
        if line.startswith('-'):
            key, texts = line[1:].split(' ', 1)
            section[key] = texts
        elif line.strip():
            section = sections[line.strip()] = {}
    sections['level'] |= {name: title for name in level_names() if (title := read(f'levels/{name}').findtext('desc'))}

    lines = {code: [] for code in CODES}
    for name, section in sections.items():
        for code in CODES:
            lines[code].append(name)
        for key, texts in section.items():
            if len(texts := texts.split('|')) != len(CODES):
                raise ValueError(f'{key} has {len(texts)} texts, for {" ".join(CODES)}')
            for code, text in zip(CODES, texts):
                lines[code].append(f'-{key} {" ".join(text.split())}')
    return {f'lang/{name}': '\n'.join(lines[code]) + '\n' for code in CODES for name in (code, code.split('-')[0])}
