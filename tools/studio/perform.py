"""A line as its speaker says or sings it."""
import re

import numpy as np
from scipy.signal import resample

from kokoro import RATE, Plan
from shaping import Fade, Hush, Levelled
from singing import Sing
from sounds import Sound
from speech import HUMMED, MARKS, VOWELS, Marks, ReadAlong, Sounds, Words

LEAD = Words("This is what I say:")  # one or two words alone are mumbled
GAP = 0.1  # seconds around a single sound
RESTS = {".": 1, "!": 1, "?": 1, ",": 0.5}  # how long they are, compared with each other
LONGEST = 1.8  # seconds
SHORTEST = 0.2  # seconds that a word lasts which is read along
SMALL = {"a": 0.08, "the": 0.14}  # the same for words that sound like others, or like two, when they last longer


def SlowDown(speeds, words, voice):
    """Brings the speed of each sound down until even the smallest word can be read along."""
    text = "".join(spoken for _, spoken in words)
    starts = np.cumsum([0] + [len(spoken) for _, spoken in words])
    starts[-1] = len(text.rstrip(MARKS + " "))
    shortest = [SMALL.get(written.lower(), SHORTEST) for written, _ in words]
    for _ in range(4):
        lengths = np.diff(Plan(text, voice, np.pad(speeds, 1, constant_values=1)).Times()[starts])
        lengths[0] -= 0.06  # out of silence the first is heard later than that
        for start, end, length, least in zip(starts, starts[1:], lengths, shortest):
            # A sound is heard while the model still counts the one ahead.
            speeds[max(0, start - 1) : max(2, end - 1)] *= min(1, length / least)


def Speak(say, voice, pitch, size, speed, isRead=False):
    words = Words(say)
    lead = LEAD if len(words) < 3 else []
    before = sum(len(spoken) for _, spoken in lead)
    text = "".join(spoken for _, spoken in lead + words)
    speeds = np.full(len(text), float(speed))
    if isRead:
        SlowDown(speeds[before:], words, voice)
    plan = Plan(text, voice, np.pad(speeds, 1, constant_values=1) / size)
    plan.melody = plan.melody * 2 ** (pitch / 12) / size
    times = plan.Times()
    said = text[before:].strip(MARKS + " ˈˌ")
    # Around a line the model sometimes breathes, hisses or says "uh".
    start, end = max(0, times[before] - 0.03), times[len(text.rstrip(MARKS + " "))] + 0.15
    samples = plan.Speak()[int(start * RATE) : int(end * RATE)]
    if said[0] in HUMMED:
        Hush(samples)
    if said[-1] in HUMMED:
        Hush(samples[::-1])
    Fade(samples, 0.01)
    Fade(samples[::-1], 0.1)
    return resample(samples, round(len(samples) / size)), Marks(words, (times[before:] - start) / size)


def Joined(parts, rests):
    """One after the other, equally loud, with so many seconds of silence behind each."""
    samples, marks = np.zeros(0), []
    for (heard, said), rest in zip(parts, rests):
        start = len(samples) / RATE
        marks += [[begin + start, end + start, what] for begin, end, what in said]
        samples = np.concatenate([samples, Levelled(heard), np.zeros(int(rest * RATE))])
    return samples, marks


def Read(say, voice, pitch, size, speed, pace):
    """A page of a book, phrase by phrase: so small words stay clear, and rests can last as long as its pace asks for."""
    phrases = re.split(r"(?<=[.,!?]) ", say)
    parts = [Speak(phrase, voice, pitch, size, speed, isRead=True) for phrase in phrases]
    rests = np.array([RESTS.get(phrase[-1], 0) for phrase in phrases])
    missing = 60 / pace * len(say.split()) - sum(len(samples) for samples, _ in parts) / RATE
    samples, marks = Joined(parts, rests * np.clip(missing / max(1, sum(rests[:-1])), GAP, LONGEST))
    return samples, ReadAlong(marks)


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
    if pace:
        return Read(say, voice, pitch, size, speed, pace)
    parts = [
        Sound(part, seconds, voice, pitch, size) if place % 2 else Speak(part, voice, pitch, size, speed)
        for place, part in enumerate(Parts(say))
        if part
    ]
    return Joined(parts, [GAP] * len(parts))
