"""A line as its speaker says or sings it."""
import re

import numpy as np
from scipy.signal import resample

from kokoro import RATE, Plan
from shaping import Fade, Levelled
from singing import Sing
from sounds import Sound
from speech import MARKS, VOWELS, Marks, ReadAlong, Sounds, Words

LEAD = Words("This is what I say:")  # one or two words alone are mumbled
GAP = 0.1  # seconds around a single sound
RESTS = {".": 1, "!": 1, "?": 1, ",": 0.5}  # how long they are, compared with each other
LONGEST = 1.4  # seconds
SHORTEST = 0.2  # seconds that a word lasts which is read along; a longer "a" sounds like another word


def Clear(words, voice, speed):
    """How fast each sound is spoken so that even the smallest word can be read along."""
    text = "".join(spoken for _, spoken in words)
    starts = np.cumsum([0] + [len(spoken) for _, spoken in words])
    starts[-1] = len(text.rstrip(MARKS + " "))
    speeds = np.full(len(text), speed)
    for _ in range(4):
        lengths = np.diff(Plan(text, voice, np.pad(speeds, 1, constant_values=1)).Times()[starts])
        lengths[0] -= 0.06  # out of silence the first is heard later than that
        for start, end, length in zip(starts, starts[1:], lengths):
            # A sound is heard while the model still counts the one ahead.
            speeds[max(0, start - 1) : max(2, end - 1)] *= min(1, length / SHORTEST)
    return speeds


def Rested(samples, times, text, seconds):
    """The same with longer rests between its phrases, so that it lasts as long as asked, and the times of its sounds then."""
    places = [i for i, sound in enumerate(text.rstrip(MARKS + " ")) if sound in RESTS]
    missing = seconds - len(samples) / RATE
    longer = np.clip(missing / max(1, sum(RESTS[text[i]] for i in places)), 0, LONGEST)
    times = times.copy()
    for i in places:
        following = next(k for k in range(i, len(text)) if text[k] not in MARKS + " ")
        middle = int((times[i] + times[following]) / 2 * RATE)
        rest = int(longer * RESTS[text[i]] * RATE)
        samples = np.concatenate([samples[:middle], np.zeros(rest), samples[middle:]])
        times[following:] += rest / RATE
    return samples, times


def Speak(say, voice, pitch, size, speed, pace=None):
    words = Words(say)
    lead = LEAD if len(words) < 3 and not pace else []
    before = sum(len(spoken) for _, spoken in lead)
    text = "".join(spoken for _, spoken in lead + words)
    speeds = Clear(words, voice, speed) if pace else np.full(len(text), speed)
    plan = Plan(text, voice, np.pad(speeds, 1, constant_values=1) / size)
    plan.melody = plan.melody * 2 ** (pitch / 12) / size
    times = plan.Times()
    # Around a line the model sometimes breathes or says "uh".
    start, end = max(0, times[before] - 0.03), times[len(text.rstrip(MARKS + " "))] + 0.15
    samples, times = plan.Speak()[int(start * RATE) : int(end * RATE)], times - start
    Fade(samples, 0.01)
    Fade(samples[::-1], 0.1)
    if pace:
        samples, times = Rested(samples, times, text, 60 / pace * len(words))
    marks = Marks(words, times[before:] / size)
    return resample(samples, round(len(samples) / size)), ReadAlong(marks) if pace else marks


def IsAlone(written):
    """Whether these sounds have no vowel but "ah" at most: within a sentence the model would make something else of them."""
    return all(sound == "ʌ" or sound[0] not in VOWELS for sound in Sounds(written))


def Parts(say):
    """The line as texts and, at every other place, single sounds that stand alone."""
    parts = [""]
    for piece in re.split(r"(/[^/]+/[^\w/]*)", say):
        single = re.match("/([^/]+)/", piece)
        if single and IsAlone(single[1]):
            parts += [single[1], ""]
        else:
            parts[-1] += piece
    return [part.strip() for part in parts]


def Perform(say, voice, pitch=0, speed=1, pace=None, seconds=0.4, sing=None, beat=0.5):
    """Samples, and marks of what is said when. Who speaks much higher than the voice by itself is smaller, too; still smaller
    would be a mouse from a cartoon."""
    size = 2 ** (2 / 12) if pitch >= 5 else 1
    if sing:
        return Sing(say, sing, beat, voice, size)
    if single := re.fullmatch("/([^/]+)/", say):
        return Sound(single[1], seconds, voice, pitch, size)
    samples, marks = np.zeros(0), []
    for place, part in enumerate(Parts(say)):
        if not part:
            continue
        heard, said = Sound(part, seconds, voice, pitch, size) if place % 2 else Speak(part, voice, pitch, size, speed, pace)
        start = len(samples) / RATE
        marks += [[begin + start, end + start, what] for begin, end, what in said]
        samples = np.concatenate([samples, Levelled(heard), np.zeros(int(GAP * RATE))])
    return samples, marks
