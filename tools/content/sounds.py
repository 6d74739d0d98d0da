"""Makes sounds from recipes: sox draws the short ones, fluidsynth plays what is written as notes.

A line of sounds.txt is 'FILE wav|ogg SOURCE EFFECT…'. The source is a number of empty channels, which the sox effects
fill, or a tune below the room's folder, which they trim and level. The games' decoder goes by content, so a file may
well be a WAV under a name that ends in .mp3.

A tune has one line for each part: 'NAME program=N volume=N pan=N octave=N: NOTES'. Notes are 'C5/4' (length in
sixteenths), 'F#4/2', 'Bb3/2', 'C4+E4+G4/8' (a chord), '-/4' (a rest); '|' stands between bars and is checked.
'tempo=N passes=N' opens the file: with two passes the last notes of the first ring into the second. 'drums' as a name
plays percussion, whose notes are numbers. A line that starts with a blank goes on with the part above.
"""

import re

from jobs import Job, SourceError, run

SOUND_FONT = '/usr/share/sounds/sf2/TimGM6mb.sf2'
TICKS = 24  # for each sixteenth
BAR = 16
DRUMS = 9  # their MIDI channel
SEMITONES = {'C': 0, 'D': 2, 'E': 4, 'F': 5, 'G': 7, 'A': 9, 'B': 11}


def jobs(folder):
    for number, line in enumerate((folder / 'sounds.txt').read_text().splitlines(), 1):
        if not line.strip() or line.startswith('#'):
            continue
        words = line.split()
        if len(words) < 4 or words[1] not in ('wav', 'ogg'):
            raise SourceError(f'{folder}/sounds.txt:{number}: {line}')
        yield job(folder, *words[:3], words[3:])


def job(folder, name, form, source, effects):
    output = f'{folder.name}/{name}'
    command = ['sox', '-R']  # repeats its random numbers, so that the bytes stay the same
    if source.isdigit():

        def make(out):
            run([*command, '-r', '44100', '-c', source, '-n', '-b', '16', '-t', form, str(out / output), *effects])

        return Job([output], ' '.join([form, source, *effects]), make)

    midi = read_tune(folder / source)

    def play(out):
        notes, sound = out / 'notes.mid', out / 'notes.wav'
        notes.write_bytes(midi)
        run(
            [
                'fluidsynth',
                '-ni',
                '-q',
                '-r',
                '44100',
                '-g',
                '0.5',
                '-T',
                'wav',
                '-F',
                str(sound),
                SOUND_FONT,
                str(notes),
            ]
        )
        run(
            [
                *command,
                str(sound),
                *(['-b', '16'] if form == 'wav' else ['-C', '5']),
                '-t',
                form,
                str(out / output),
                *effects,
            ]
        )

    return Job([output], midi + ' '.join([form, *effects]).encode(), play)


def read_tune(file):
    """The tune as a MIDI file."""
    settings = {'tempo': 100, 'passes': 1}
    parts = []
    for number, line in enumerate(file.read_text().splitlines(), 1):
        if not line.strip() or line.startswith('#'):
            continue
        if line[0].isspace():
            parts[-1][1].extend(line.split())
        elif ':' in line:
            head, notes = line.split(':', 1)
            parts.append((head.split(), notes.split()))
        else:
            settings.update((key, int(value)) for key, value in (word.split('=') for word in line.split()))
    tracks = [track([(0, b'\xff\x51\x03' + (60_000_000 // settings['tempo']).to_bytes(3, 'big'))])]
    for channel, (head, notes) in enumerate(parts):
        tracks.append(part_track(file, channel, head, notes, settings['passes']))
    return (
        b'MThd'
        + (6).to_bytes(4, 'big')
        + b'\x00\x01'
        + len(tracks).to_bytes(2, 'big')
        + (4 * TICKS).to_bytes(2, 'big')
        + b''.join(tracks)
    )


def part_track(file, channel, head, notes, passes):
    name, options = head[0], {'program': 0, 'volume': 90, 'pan': 64, 'octave': 0}
    options.update((key, int(value)) for key, value in (word.split('=') for word in head[1:]))
    drums = name.startswith('drums')
    channel = DRUMS if drums else channel + (channel >= DRUMS)
    events = [(0, bytes([0xB0 | channel, 10, options['pan']])), (0, bytes([0xC0 | channel, options['program']]))]
    time = 0
    for word in notes * passes:
        if word == '|':
            if time % BAR:
                raise SourceError(f'{file}: {name}: bar {time // BAR + 1} is {time % BAR} sixteenths long')
            continue
        match = re.fullmatch(r'(\S+)/(\d+)', word)
        if not match:
            raise SourceError(f'{file}: {name}: {word} is no note')
        length = int(match[2])
        for note in match[1].split('+') if match[1] != '-' else []:
            key = key_of(note, options['octave'])
            if key not in range(128):
                raise SourceError(f'{file}: {name}: {word} is no note')
            # Notes on the beat are a little louder than those between, as a hand would play them.
            loud = options['volume'] - (0 if time % 8 == 0 else 6 if time % 4 == 0 else 14)
            events.append((time * TICKS, bytes([0x90 | channel, key, loud])))
            events.append(((time + length) * TICKS - 2, bytes([0x80 | channel, key, 0])))
        time += length
    events.append((time * TICKS + 16 * TICKS, bytes([0xB0 | channel, 10, options['pan']])))  # lets the last notes ring
    return track(events)


def key_of(note, octaves):
    """The MIDI key of a note's name or a drum's number, or None."""
    if note.isdigit():
        return int(note)
    match = re.fullmatch(r'([A-G])([#b]?)(\d)', note)
    return match and SEMITONES[match[1]] + {'': 0, '#': 1, 'b': -1}[match[2]] + 12 * (int(match[3]) + 1 + octaves)


def track(events):
    data, last = b'', 0
    for time, event in sorted(events, key=lambda entry: entry[0]):
        data += variable(time - last) + event
        last = time
    data += b'\x00\xff\x2f\x00'
    return b'MTrk' + len(data).to_bytes(4, 'big') + data


def variable(value):
    """A number in the MIDI way: seven bits a byte, the highest bit set on all but the last."""
    data = [value & 0x7F]
    while value := value >> 7:
        data.insert(0, value & 0x7F | 0x80)
    return bytes(data)
