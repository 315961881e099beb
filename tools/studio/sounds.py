"""The single sounds that letters stand for. The model can't speak a lone "m", it adds a vowel. So it sings a made-up word on
one note in which the sound is long and clear, "ammuh" or "had it"; the sound is cut out and made as long as it has to be."""
from itertools import groupby

import numpy as np
import parselmouth

from kokoro import FRAME, RATE, Plan
from speech import VOWELS, Sounds

BREATHED = {"f", "hh", "s", "sh", "th"}
HUMMED = {"v", "z", "zh", "dh"}


def Around(sounds):
    """The made-up word: what comes before the sounds, they, what comes after, and how fast it is said."""
    spoken = Sounds(" ".join(sounds))
    vowel = next((i for i, sound in enumerate(spoken) if sound[0] in VOWELS), None)
    if vowel is None:
        before, after = ("hˈɪ", "ɪ.") if sounds[0] in HUMMED else ("ˈæ", "ə.")
        return before, [spoken[0] * 2] if len(spoken) == 1 else spoken, after, 0.6  # a doubled one is long and steady
    if vowel and sounds[-1] == "ah":
        return "ɐ", [*spoken[:-1], "ˈə"], ".", 1  # "buh": short, the consonant strong
    spoken[vowel] = "ˈ" + spoken[vowel]
    return ("ɐ", spoken, "d ɪt.", 1) if vowel else ("h", spoken, "d ɪt.", 0.6)


def Sound(sounds, seconds, voice, pitch):
    sounds = [sound for sound, _ in groupby(sounds.split())]
    before, spoken, after, speed = Around(sounds)
    plan = Plan(before + "".join(spoken) + after, voice, speed)
    edges = plan.Times()[len(before) + np.cumsum([0, *map(len, spoken)])]
    if after == ".":
        edges[-1] = edges[0] + seconds
    note = np.median(plan.melody[plan.melody > 50]) * 2 ** (pitch / 12)
    plan.melody = np.where(plan.melody > 50, note, plan.melody)
    if len(spoken[0]) > 1 and after != "d ɪt.":  # else a long "z" loses its voice, and an "s" gets some from its neighbours
        isBreathed = sounds[0] in BREATHED
        plan.melody[:, slice(*(edges / FRAME * RATE * 2).astype(int))] = 0 if isBreathed else note
        if isBreathed:
            edges += 0.03, -0.03
    samples = plan.Speak()[int(edges[0] * RATE) : int(edges[-1] * RATE)].astype(float)
    longer = max(1, seconds * RATE / len(samples))
    if longer > 1:
        short = parselmouth.Sound(samples, RATE)
        samples = parselmouth.praat.call(short, "Lengthen (overlap-add)", 75, 600, longer).values[0]
    samples = samples[: int(seconds * RATE)]
    Fade(samples, 0.01)
    Fade(samples[::-1], 0.05)
    edges = np.minimum((edges - edges[0]) * longer, seconds)
    return samples, [[0, seconds, f"=/{' '.join(sounds)}/"], *map(list, zip(edges, edges[1:], sounds))]


def Fade(samples, seconds):
    length = int(seconds * RATE)
    samples[:length] *= np.sin(np.linspace(0, np.pi / 2, length)) ** 2
