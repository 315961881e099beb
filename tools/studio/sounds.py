"""The single sounds that letters stand for. The model can't speak a lone "m", it adds a vowel. So it says a made-up word in
which the sound is long and clear, such as "himmi"; what isn't the sound is cut away, the rest made as long as it has to be."""
from itertools import groupby

import numpy as np

from kokoro import RATE, SILENT, STEP, Plan
from shaping import Fade, Longer, Tuned
from speech import VOWELS, Sounds

BREATHED = "fsʃθh"
CUT_OFF = "ptkʧ"  # at the end of a word they are a puff of breath
BREATH = "af_sarah"  # hers is the clearest, and it could be anybody's
# What is clearest between these, said twice or once; other consonants are in "himmi".
BETWEEN = {"m": ("ˈæ", 2, "ə."), "ŋ": ("ˈʌ", 1, "."), "ʃ": ("ˈæ", 2, "ə."), "n": ("ɐ", 2, "ˈʌ."), "ɹ": ("ˈʌ", 2, "."),
           "v": ("ɐ", 2, "ˈʌ."), "h": ("ɐ", 3, "ˈʌt.")}
SHORT = "ɛɑʌ"  # vowels that are clearest in "bed"; the others are in "had it"
HIGHEST = 6  # semitones: sounds that the model speaks higher are less clear


def Word(sounds):
    """The made-up word: what comes before the sounds, they, and what comes after."""
    first = next((i for i, sound in enumerate(sounds) if sound[0] in VOWELS), None)
    if first is None:
        if len(sounds) > 1 or sounds[0] in CUT_OFF:
            return "ˈæ", sounds, "."
        before, times, after = BETWEEN.get(sounds[0], ("hˈɪ", 2, "ɪ."))
        return before, [sounds[0] * times], after
    if first and sounds[-1] == "ʌ":
        return "ɐ", [*sounds[:-1], "ˈʌ"], "."  # "buh": short, the consonant strong
    stressed = [*sounds[:first], "ˈ" + sounds[first], *sounds[first + 1 :]]
    if first:
        return "ɐ", stressed, "d ɪt."
    return ("b", stressed, "d.") if sounds[0] in SHORT else ("h", stressed, "d ɪt.")


def Sound(written, seconds, voice, pitch=0):
    names = [sound for sound, _ in groupby(written.split())]  # it is long as it is
    sounds = Sounds(" ".join(names))
    if all(sound in BREATHED + CUT_OFF for sound in sounds):
        voice, pitch = BREATH, 0
    before, spoken, after = Word(sounds)
    isHeld = len(sounds) == 1 and sounds[0] not in CUT_OFF
    plan = Plan(before + "".join(spoken) + after, voice, 0.5 if isHeld else 0.8)
    edges = plan.Times()[len(before) + np.cumsum([0, *map(len, spoken)])]
    if isHeld:  # nothing of its neighbours; but "ay" is on its way from the first moment
        edges += np.array([0.03 if sounds[0][0] in VOWELS else 0.15, -0.12]) * (edges[1] - edges[0])
    else:
        edges[0] += 0.3 * (edges[1] - edges[0])
    if not isHeld and after == ".":
        edges[-1] = edges[0] + seconds  # it fades by itself
    higher = min(pitch, HIGHEST)
    note = np.median(plan.melody[plan.melody > SILENT]) * 2 ** (higher / 12)
    plan.melody = np.where(plan.melody > SILENT, note, plan.melody)
    if isHeld and sounds[0][0] not in VOWELS:  # a long "z" would lose its voice, and an "s" get some
        plan.melody[:, slice(*(edges / STEP).astype(int))] = 0 if sounds[0] in BREATHED else note
    samples = plan.Speak()[int(edges[0] * RATE) : int(edges[-1] * RATE)]
    samples = Longer(samples, seconds)
    if pitch > higher:
        samples = Tuned(samples, np.full(int(100 * seconds) + 1, note * 2 ** ((pitch - higher) / 12)))
    Fade(samples, 0.01)
    Fade(samples[::-1], 0.06 if isHeld else 0.15)  # a "buh" that stops at once is heard as "bup"
    times = (edges - edges[0]) * seconds / (edges[-1] - edges[0])
    return samples, [[0, seconds, f"=/{written}/"], *map(list, zip(times, times[1:], names))]
