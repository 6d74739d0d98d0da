"""Runs the steps that make asset files, many at a time, and leaves out those whose sources are unchanged."""

import concurrent.futures
import fcntl
import hashlib
import json
import os
import shutil
import subprocess
import tempfile
import time
from pathlib import Path

STAMPS = '.content-stamps.json'
LOCK = '.content-lock'
SIZES = '.sizes'
SECONDS_BETWEEN_NEWS = 5


class SourceError(Exception):
    """A fault in the content sources or a missing program; its text is what the person at the build reads."""


class Job:
    """Makes files. `outputs` are paths below the output folder, `key` is all that they depend on, and `make` gets
    a folder in which it writes each output under its path."""

    def __init__(self, outputs, key, make):
        self.outputs = outputs
        self.key = key if isinstance(key, bytes) else key.encode()
        self.make = make


def text_job(content, output):
    """Writes text or bytes as they are."""
    data = content if isinstance(content, bytes) else content.encode()
    return Job([output], data, lambda folder: (folder / output).write_bytes(data))


def run(command, **options):
    """Runs a program and returns what it printed."""
    try:
        # In a session of its own no Ctrl+C reaches it: sox would end half a sound as if it were whole.
        result = subprocess.run(command, capture_output=True, start_new_session=True, **options)
    except FileNotFoundError:
        raise SourceError(f'{command[0]} is not installed (see tools/packages.txt)') from None
    if result.returncode != 0:
        raise SourceError(f'{" ".join(map(str, command))[:300]}\n{result.stderr.decode(errors="replace")[:2000]}')
    return result.stdout


def tool_key():
    digest = hashlib.sha256()
    for name in ('pictures.py', 'sounds.py'):  # what else goes into a file is part of its job's key
        digest.update(Path(__file__).with_name(name).read_bytes())
    return digest.digest()


def load_notes(file):
    """What an earlier run has noted; nothing when there was none."""
    try:
        return json.loads(file.read_text())
    except (OSError, ValueError):
        return {}


def save_notes(notes, file):
    file.parent.mkdir(parents=True, exist_ok=True)
    aside = file.with_suffix(f'.{os.getpid()}')
    aside.write_text(json.dumps(notes, indent=0, sort_keys=True))
    aside.replace(file)


def list_sizes(out, rooms, outputs):
    """By this list in each room a game knows that a file is gone or has lost its end."""
    for room in rooms:
        files = [out / output for output in sorted(outputs) if output.startswith(room + '/')]
        lines = [f'{file.stat().st_size} {file.relative_to(out / room)}\n' for file in files if file.exists()]
        if lines:
            (out / SIZES).write_text(''.join(lines))
            (out / SIZES).replace(out / room / SIZES)


def run_jobs(jobs, out, rooms, force=False):
    """Runs what is out of date and removes what no source makes any more. Returns how many jobs ran."""
    owners = {}
    for job in jobs:
        for output in job.outputs:
            if output in owners:
                raise SourceError(f'two sources make {output}')
            owners[output] = job

    out.mkdir(parents=True, exist_ok=True)
    lock = open(out / LOCK, 'w')
    fcntl.flock(lock, fcntl.LOCK_EX)  # two kinds of build share the folder and may run side by side
    for left in out.glob('.making-*'):  # by a build that was killed
        shutil.rmtree(left, ignore_errors=True)

    old = load_notes(out / STAMPS)
    tool = tool_key()
    stamps = {}
    waiting = []
    for job in jobs:
        stamp = hashlib.sha256(tool + job.key).hexdigest()
        stamps.update({output: stamp for output in job.outputs})
        fresh = all(old.get(output) == stamp and (out / output).exists() for output in job.outputs)
        if force or not fresh:
            waiting.append(job)

    def make(job):
        # Written aside and moved into place, so that a stopped build leaves no half files.
        with tempfile.TemporaryDirectory(dir=out, prefix='.making-') as folder:
            for output in job.outputs:
                (Path(folder) / output).parent.mkdir(parents=True, exist_ok=True)
                (out / output).parent.mkdir(parents=True, exist_ok=True)
            try:
                job.make(Path(folder))
            except SourceError as error:
                raise SourceError(f'{job.outputs[0]}: {error}') from None
            for output in job.outputs:
                os.replace(Path(folder) / output, out / output)
                old[output] = stamps[output]

    try:
        with concurrent.futures.ThreadPoolExecutor(int(os.environ.get('JOBS') or os.cpu_count())) as pool:
            # The results are read in order, so the first fault of the sources is reported, whichever ended first.
            told = time.monotonic()
            for done, _ in enumerate(pool.map(make, waiting)):
                if time.monotonic() > told + SECONDS_BETWEEN_NEWS:
                    told = time.monotonic()
                    print(f'content: {done} of {len(waiting)}', flush=True)
    except BaseException:
        save_notes(old, out / STAMPS)  # what was made before the fault needn't be made again
        raise
    finally:
        list_sizes(out, rooms, stamps)

    others = {output: stamp for output, stamp in old.items() if output.split('/')[0] not in rooms}
    for output in old.keys() - stamps.keys() - others.keys():
        (out / output).unlink(missing_ok=True)
    save_notes(others | stamps, out / STAMPS)
    lock.close()
    return len(waiting)
