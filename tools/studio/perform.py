"""A line as its speaker says or sings it."""
import re

from scipy.signal import resample

from kokoro import RATE, Plan
from singing import Sing
from sounds import Sound
from speech import Marks, Words

LEAD = Words("This is what I say:")  # one or two words alone are mumbled


def Pace(text, speed, rest):
    """How fast each sound is spoken: `rest` is how many seconds are left after a sentence, and half as many at a comma."""
    usual = 0.1  # seconds that the model gives a mark
    rests = {mark: rest for mark in ".!?"} | {",": rest / 2}
    return [speed, *(speed / (1 + rests.get(sound, 0) / usual) for sound in text), speed]


def Speak(say, voice, pitch, size, speed, rest):
    words = Words(say)
    lead = LEAD if len(words) < 3 else []
    before = sum(len(spoken) for _, spoken in lead)
    text = "".join(spoken for _, spoken in lead + words)
    plan = Plan(text, voice, Pace(text, speed / size, rest))
    plan.melody = plan.melody * 2 ** (pitch / 12) / size
    times = plan.Times()
    samples, times = plan.Speak()[int(times[before] * RATE) :], times[before:] - times[before]
    return resample(samples, round(len(samples) / size)), Marks(words, times / size)


def Perform(say, voice, pitch=0, speed=1, rest=0, seconds=None, sing=None, beat=0.5):
    """Samples, and marks of what is said when. Who speaks much higher than the voice by itself is smaller, too; still smaller
    would be a mouse from a cartoon."""
    size = 2 ** (2 / 12) if pitch >= 5 else 1
    if sing:
        return Sing(say, sing, beat, voice, size)
    single = re.fullmatch("/([^/]+)/", say)
    if single and seconds:
        return Sound(single[1], seconds, voice, pitch)
    return Speak(say, voice, pitch, size, speed, rest)
