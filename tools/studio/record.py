"""Brings the recordings of a content root in line with its texts: python record.py ROOT OUTPUT, as for `bake`."""
import json
import os
import sys
from multiprocessing import Pool
from pathlib import Path

import numpy as np
import soundfile

from blending import Misfits
from kokoro import RATE
from perform import Perform
from shaping import Levelled


def Trimmed(samples, marks):
    """Without the silence around it."""
    heard = np.flatnonzero(np.abs(samples) > 0.006 * np.abs(samples).max())
    start = max(0, min(heard[0] - RATE // 100, int(marks[0][0] * RATE)))  # a first word may light up before it is heard
    end = heard[-1] + RATE // 25
    seconds = (min(end, len(samples)) - start) / RATE
    moved = [[*(min(max(0, time - start / RATE), seconds) for time in mark[:2]), mark[2]] for mark in marks]
    return samples[start:end], moved


def Record(task):
    """What is wrong with the line, if anything is."""
    file, line = task
    made_of, place, pause = line.pop("madeOf"), line.pop("from"), line.pop("pause", 0)
    try:
        samples, marks = Perform(**line)
    except (ValueError, TypeError) as mistake:
        return f"{place}: {mistake}"
    if "sing" not in line:  # a song keeps its time
        samples, marks = Trimmed(samples, marks)
    samples = np.pad(Levelled(samples), (0, int(pause * RATE)))
    file.parent.mkdir(parents=True, exist_ok=True)
    with soundfile.SoundFile(file, "w", RATE, 1, format="OGG", subtype="VORBIS") as recording:
        recording.title = made_of
        recording.comment = json.dumps([[round(start, 3), round(end, 3), what] for start, end, what in marks])
        recording.write(samples)


if __name__ == "__main__":
    root, baked = map(Path, sys.argv[1:])
    todo = json.loads((baked / "studio.json").read_text())
    for name in todo["remove"]:
        (root / name).unlink()
    waiting = [(root / name, line) for name, line in todo["record"].items()]
    mistakes = []
    with Pool(max(1, min(len(waiting), os.cpu_count() // 2))) as singers:
        for count, mistake in enumerate(singers.imap_unordered(Record, waiting), 1):
            mistakes += [mistake] if mistake else []
            if sys.stdout.isatty() or count == len(waiting):
                recorded = f"\rRecorded {count - len(mistakes)} of {len(waiting)}"
                print(recorded, end="\n" * (count == len(waiting)), flush=True)
    sys.exit("\n".join(mistakes or Misfits(root / "recordings", baked / "data/things")) or None)
