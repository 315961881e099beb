"""The single sounds that letters stand for. The model can't speak a lone "m", it adds a vowel. So it says a word in which the
sound is long and clear, such as "poppy"; what isn't the sound is cut away, the rest made as long as it has to be."""
from itertools import groupby

import numpy as np
from scipy.signal import resample

from kokoro import FRAME, RATE, SILENT, STEP, Plan
from shaping import Fade, Longer, Tuned
from speech import VOWELS, Sounds

BREATHED = "fsʃθhptkʧ"
STOPS = "ptkʧh"  # they are long as they are
GLIDING = "æAIOWY"  # vowels that are on their way from the first moment
BREATH = "af_sarah"  # hers is the clearest, and it could be anybody's
HIGHEST = 6  # semitones: sounds that the model speaks higher are less clear
STOP = 0.18  # seconds that a stop and its breath last among other sounds
QUICK = 0.14  # the same when they run into a vowel, as in "kwuh"
CRISP = 0.13  # how strong a stop is there, of 1: the vowel would drown a "p", and a "t" the vowel
# The word in which recognisers hear the sound best of all. What follows a stop is whispered, and is its breath.
WORDS = {
    "ɛ": "d|ˈɛ|.", "ɪ": "p|ˈɪ|p.", "ʌ": "d|ˈʌ|d.", "u": "d|ˈu|.", "m": "ˈʌ|m|ə.", "n": "ɐ|n|ˈʌ.", "ŋ": "sˈɪ|ŋ|.", "l": "hˈɪ|lll|ɪ.",
    "ɹ": "ˈʌ|ɹɹ|.", "v": "ˈʌ|vv|.", "z": "ɐ|z|ˈʌ.", "f": "ɐ|ff|ˈʌ.", "s": "mˈɑ|ss|ə.", "ʃ": "ˈi|ʃʃ|i.", "θ": "hˈɪ|θ|ɪ.",
    "h": "ɐ|h|ˈæ.", "k": "ɐ|k|hˈʌ.", "p": "ɐ|p|hˈʌt.", "t": "ˈæ|t|.", "ʧ": "ˈæ|ʧ|.",
    "mp": "ˈʌ|mm|p.", "nt": "ˈʌ|nn|.", "ŋk": "pˈɪ|ŋŋŋ|kʌ.",  # nasals that close into a stop
}  # fmt: skip
# What comes after a consonant and its vowel, so that "uh" stays one: "yuck", but "up" after all others.
FOLLOWING = {"d": ".", "j": "k.", "l": "l.", "ɹ": "v.", "w": "l."}
SOFT = "bʤjɹ"  # after them "uh" needs time to become itself


def Word(sounds, ahead):
    """What comes before the sounds, they, and what comes after. `ahead` is the sound that a lone one leads to, if any."""
    if len(sounds) == 1:
        before, spoken, after = (WORDS.get(sounds[0] + ahead) or WORDS.get(sounds[0], f"p|ˈ{sounds[0]}|pɪ.")).split("|")
        return before, [spoken], after
    if sounds[0][0] in VOWELS:
        return "h", ["ˈ" + sounds[0], *sounds[1:]], "d ɪt."
    return "ɐ", [sounds[0], "ˈ" + sounds[1], *sounds[2:]], FOLLOWING.get(sounds[0], "p.")


def Syllable(names, ahead, seconds, voice, pitch, size):
    """A vowel, alone or with a consonant, or a lone consonant: samples, and when each sound begins and the last one ends."""
    sounds = Sounds(" ".join(names))
    isVowel, isAlone = sounds[0][0] in VOWELS, len(sounds) == 1
    isBreathed, isStop = isAlone and sounds[0] in BREATHED, isAlone and sounds[0] in STOPS
    if isBreathed:
        voice, pitch, size = "af_heart" if sounds == ["h"] else BREATH, 0, 1
    before, spoken, after = Word(sounds, ahead)
    text = before + "".join(spoken) + after
    speeds = np.full(len(text) + 2, 0.5 if isAlone or isVowel else 0.8)
    if isAlone and not isStop and len(spoken[0]) == 1:
        speeds[len(before) : len(before) + 2] = 0.25  # a sound begins while the one ahead is counted
    if spoken[0] in SOFT:
        speeds[len(before) + 2 : len(before) + 4] = 0.55
    plan = Plan(text, voice, speeds)
    clear = np.cumsum(plan.frames)[:-1] - 0.7 * plan.frames[:-1] - 0.4  # when each sound is itself, not only heard
    edges = clear[len(before) + np.cumsum([0, *map(len, spoken)])] * FRAME / RATE
    if isStop:
        start = edges[0] + (0.05 if ahead in set("lɹw") else 0.02)  # the vowel before it rings on a little
        edges = np.array([start, start + seconds])
    elif isAlone:  # nothing of its neighbours
        cut = [0.03, 0.12] if sounds[0] in GLIDING else 0.2
        edges += np.array([1, -1]) * cut * (edges[1] - edges[0])
        edges += np.array([1, -1]) * max(0, edges[1] - edges[0] - seconds * size) / 2
    else:
        edges[0] += 0.3 * (edges[1] - edges[0])
    pitch -= 12 * np.log2(size)
    higher = min(pitch, HIGHEST)
    note = np.median(plan.melody[plan.melody > SILENT]) * 2 ** (higher / 12)
    plan.melody = np.where(plan.melody > SILENT, note, plan.melody)
    if isAlone and not isVowel:  # a long "z" would lose its voice, and an "s" get some
        plan.melody[:, slice(*(edges / STEP).astype(int))] = 0 if isBreathed else note
    samples = Longer(plan.Speak()[int(edges[0] * RATE) : int(edges[-1] * RATE)], seconds * size)
    if pitch > higher:
        samples = Tuned(samples, np.full(int(100 * seconds * size) + 1, note * 2 ** ((pitch - higher) / 12)))
    samples = resample(samples, round(len(samples) / size))
    Fade(samples, 0.01)
    Fade(samples[::-1], 0.06 if isAlone else 0.12)  # a "buh" that stops at once is heard as "bup"
    return samples, (edges - edges[0]) * seconds / (edges[-1] - edges[0])


def Sound(written, seconds, voice, pitch=0, size=1):
    """Consonants come one after the other; the last one is spoken with the vowel, if there is one. `size` makes the speaker
    smaller: it speaks lower and slower, and is played faster."""
    names = [sound for sound, _ in groupby(written.split())]  # it is long as it is
    sounds = Sounds(" ".join(names))
    first = next((place for place, sound in enumerate(sounds) if sound[0] in VOWELS), len(sounds) + 1)
    alone = max(0, first - 1)
    parts = [[name] for name in names[:alone]] + [names[alone:]] * (alone < len(names))
    stops = [len(part) == 1 and Sounds(part[0])[0] in STOPS for part in parts]
    hasVowel = first < len(sounds)
    stop = QUICK if hasVowel else STOP
    held = seconds if len(parts) == 1 else (seconds - stop * sum(stops)) / max(1, len(stops) - sum(stops))
    samples, marks = np.zeros(0), []
    for part, isStop, ahead in zip(parts, stops, [*sounds[1:], ""]):
        start = len(samples) / RATE
        heard, times = Syllable(part, ahead, stop if isStop and len(parts) > 1 else held, voice, pitch, size)
        if isStop and hasVowel:
            heard *= CRISP / np.abs(heard).max()
        samples = np.concatenate([samples, heard])
        marks += [[start + begin, start + end, name] for begin, end, name in zip(times, times[1:], part)]
    return samples, [[0, len(samples) / RATE, f"=/{written}/"], *marks]
