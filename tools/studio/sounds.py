"""The single sounds that letters stand for. The model can't speak a lone "m", it adds a vowel. So it says a word in which the
sound is long and clear, such as "poppy"; what isn't the sound is cut away, the rest made as long as it has to be."""
from itertools import groupby

import numpy as np
from scipy.ndimage import uniform_filter1d
from scipy.signal import resample

from kokoro import FRAME, RATE, SILENT, STEP, Plan, Voice
from shaping import Fade, Longer, Tuned
from singing import LATE, Openness
from speech import VOWELS, Sounds

BREATHED = "fsʃθhptkʧ"
STOPS = "ptkʧ"
HELD = "mnŋvz"  # they are clear only where the mouth is least open
SHORT = STOPS + HELD + "h"  # in the words that they are taken from
GLIDING = "æAIOWY"  # vowels that are on their way from the first moment
CLEAR = "af_sarah"
# Who speaks these best: they could be anybody's.
LENT = dict.fromkeys("sʃptkʧv", CLEAR) | dict.fromkeys("θz", "bf_emma") | {"f": "am_michael", "h": "af_heart"}
# Who lends only a mouth for these: in others a "yuh" creaks, an "er" is as dark as "or", and an "l" as open as "uh".
MOUTHS = dict.fromkeys(["jʌ", "ŋ", "ɜɹ"], CLEAR) | dict.fromkeys(["ɑ", "ɑɹ"], "af_heart") | {"l": "am_fenrir", "ɪɹ": "am_puck"}
HIGHEST = 6  # semitones: sounds that the model speaks higher are less clear
STOP = 0.15  # seconds that a stop and its breath last, but for "ch"
QUICK = 0.08  # the same when they run into a vowel, as in "kluh"
CRISP = 0.3  # how strong a stop is among other sounds, of 1: they would drown a "p", and a "t" them
CLOSED = 0.16  # seconds in which the mouth opens again for a stop
HOLD = {"z": 0.0625}  # seconds of a held consonant that are drawn out, 0.1 of the others
# The word in which recognisers hear the sound best of all. Most vowels come after a pause: out of "pie" they would hear "hi".
WORDS = {
    "ɛ": "d|ˈɛ|.", "ɪ": "p|ˈɪ|p.", "ʌ": "d|ˈʌ|v.", "m": "ˈʌ|m|ə.", "n": "hˈɪ|n|ɪ.", "ŋ": "hˈɪ|ŋ|ə.",
    "l": "hˈɪ|lll|ɪ.", "ɹ": "ˈʌ|ɹɹ|.", "v": "ˈɪvɐ, ˈɪ|v|ɐ, ˈɪvɐ.", "z": "ˈɪzɐ, ˈɪ|z|ɐ, ˈɪzɐ.", "f": "ˈi|ff|i.", "s": "mˈɑ|ss|ə.",
    "ʃ": "ˈi|ʃʃ|i.", "θ": "ˈi|θθ|i.", "h": "ɐ|h|ˈæ.", "k": "ˈɪ|k|.", "p": "ˈæ|p|.", "t": "ˈɪ|t|.", "ʧ": "ˈæ|ʧ|.",
    "Y": "sˈA, |ˈY|ə.", "æ": "p|ˈæ|pɪ.", "ɜɹ": "p|ˈɜɹ|pɪ.", "ɔ": "j|ˈɔ|n.",
}  # fmt: skip
# What comes after a consonant and its vowel, so that "uh" stays one: "yuck", but "up" after all others.
FOLLOWING = {"d": ".", "j": "k.", "l": "l.", "ɹ": "v.", "w": "l."}
FAST = "mθ"  # they blur when spoken slowly
SOFT = "bʤjɹ"  # after them "uh" needs time to become itself


def Word(sounds):
    """What comes before the sounds, they, and what comes after."""
    if len(sounds) == 1:
        before, spoken, after = WORDS.get(sounds[0], f"sˈA, |ˈ{sounds[0]}|pɪ.").split("|")
        return before, [spoken], after
    if sounds[0][0] in VOWELS:
        return "h", ["ˈ" + sounds[0], *sounds[1:]], "d ɪt."
    return "ɐ", ["ˈ" * (sound[0] in VOWELS) + sound for sound in sounds], FOLLOWING.get(sounds[-2], "p.")


def Released(samples):
    """A stop from the moment when the mouth opens: before that it is silent, and before that comes another sound."""
    part = RATE // 200
    energies = (samples[: len(samples) // part * part].reshape(-1, part) ** 2).mean(axis=1)
    closed = energies[: int(CLOSED * RATE / part)].argmin()
    opens = closed + (energies[closed:] > 0.02 * energies[closed:].max()).argmax()
    return samples[int((opens - 0.5) * part) :]


def Held(plan, start, end, hold, seconds, note):
    """The consonant between these times, drawn out where the mouth is least open: there it has nothing of its neighbours."""
    openness = uniform_filter1d(Openness(plan.Speak()), int(hold / STEP))
    first = int(start / STEP)
    start = (first + openness[first : int(end / STEP)].argmin()) * STEP - hold / 2
    hold *= 0.85  # at its end a "z" has lost its hum
    spoken = np.array([0, start - LATE, start + hold - LATE, len(openness) * STEP])
    sung = spoken + np.array([0, 0, 1, 1]) * (seconds - hold)
    return plan.Sing(spoken, sung, lambda times: np.full(len(times), note))[int(start * RATE) : int((start + seconds) * RATE)]


def Spoken(sounds, voice):
    """The plan of a word in which they are clear, and when each of them is itself, not only heard, and the last one ends."""
    isAlone, isVowel = len(sounds) == 1, sounds[0][0] in VOWELS
    before, spoken, after = Word(sounds)
    text = before + "".join(spoken) + after
    speeds = np.full(len(text) + 2, 0.5 if (isAlone or isVowel) and sounds[0] not in FAST else 0.8)
    if isAlone and len(spoken[0]) == 1 and sounds[0] not in SHORT:
        speeds[len(before) : len(before) + 2] = 0.25  # a sound begins while the one ahead is counted
    if spoken[0] in SOFT:
        speeds[len(before) + 2 : len(before) + 4] = 0.55
    plan = Plan(text, voice, speeds)
    if mouth := MOUTHS.get("".join(sounds)):
        plan.voice = 0.3 * plan.voice + 0.7 * Voice(mouth)[len(text)]
    clear = np.cumsum(plan.frames)[:-1] - 0.7 * plan.frames[:-1] - 0.4
    return plan, clear[len(before) + np.cumsum([0, *map(len, spoken)])] * FRAME / RATE


def Cut(edges, sounds, seconds):
    """Where the sounds have nothing of their neighbours."""
    if len(sounds) == 2:
        return edges + np.array([0.3, 0, 0]) * (edges[1] - edges[0])
    if len(sounds) > 2 or sounds[0] in STOPS + HELD:
        return edges
    if sounds == ["h"]:  # a breath that the vowel ahead rings into
        return edges[0] + 0.02 + np.array([0, seconds])
    cut = [0.03, 0.12] if sounds[0] in GLIDING else 0.2
    edges = edges + np.array([1, -1]) * cut * (edges[1] - edges[0])
    return edges + np.array([1, -1]) * max(0, edges[1] - edges[0] - seconds) / 2


def Syllable(names, seconds, voice, pitch, size):
    """A vowel, alone or with a consonant, or a lone consonant: samples, and when each sound begins and the last one ends."""
    sounds = Sounds(" ".join(names))
    isAlone = len(sounds) == 1
    isBreathed, isStop, isHeld = (isAlone and sounds[0] in some for some in (BREATHED, STOPS, HELD))
    if isAlone and sounds[0] in LENT:
        voice, pitch, size = LENT[sounds[0]], 0, 1
    plan, edges = Spoken(sounds, voice)
    edges = Cut(edges, sounds, seconds * size)
    pitch -= 12 * np.log2(size)
    higher = min(pitch, HIGHEST)
    note = np.median(plan.melody[plan.melody > SILENT]) * 2 ** (higher / 12)
    if isBreathed or isHeld:  # the whole word: a long "z" would lose its voice, and an "s" get some
        plan.melody[:] = 0 if isBreathed else note
    plan.melody = np.where(plan.melody > SILENT, note, plan.melody)
    if isStop:
        samples = Released(plan.Speak()[int(edges[0] * RATE) :])[: int(seconds * RATE)]
    elif isHeld:
        samples = Held(plan, *edges, HOLD.get(sounds[0], 0.1), seconds * size, note)
    else:
        samples = plan.Speak()[int(edges[0] * RATE) : int(edges[-1] * RATE)]
        samples = Released(samples) if len(sounds) > 2 else Longer(samples, seconds * size)
    if pitch > higher:
        samples = Tuned(samples, np.full(int(100 * seconds * size) + 1, note * 2 ** ((pitch - higher) / 12)))
    samples = resample(samples, round(len(samples) / size))
    Fade(samples, 0.002 if isStop else 0.02 if isHeld else 0.01)
    Fade(samples[::-1], 0.06 if isAlone else 0.12)  # a "buh" that stops at once is heard as "bup"
    return samples, (edges - edges[0]) * len(samples) / RATE / (edges[-1] - edges[0])


def Sound(written, seconds, voice, pitch=0, size=1):
    """Consonants come one after the other; the last one is spoken with the vowel, if there is one. `size` makes the speaker
    smaller: it speaks lower and slower, and is played faster."""
    names = [sound for sound, _ in groupby(written.split())]  # it is long as it is
    sounds = Sounds(" ".join(names))
    first = next((place for place, sound in enumerate(sounds) if sound[0] in VOWELS), len(sounds) + 1)
    alone = 0 if sounds[:2] == ["k", "w"] else max(0, first - 1)  # "kw" is one sound to a child, and "k, wuh" isn't it
    parts = [[name] for name in names[:alone]] + [names[alone:]] * (alone < len(names))
    stops = [len(part) == 1 and Sounds(part[0])[0] in STOPS for part in parts]
    stop = QUICK if first < len(sounds) else STOP
    held = seconds if len(parts) == 1 else (seconds - stop * sum(stops)) / max(1, len(stops) - sum(stops))
    samples, marks = np.zeros(0), []
    for part, isStop in zip(parts, stops):
        start = len(samples) / RATE
        heard, times = Syllable(part, stop if isStop and part != ["ch"] else held, voice, pitch, size)
        if isStop and len(parts) > 1:
            heard *= CRISP / np.abs(heard).max()
        samples = np.concatenate([samples, heard])
        marks += [[start + begin, start + end, name] for begin, end, name in zip(times, times[1:], part)]
    return samples, [[0, len(samples) / RATE, f"=/{written}/"], *marks]
