"""Sings a line to a tune: a note for each syllable, in ABC notation."""
import re

import numpy as np
from parselmouth import Sound
from scipy.ndimage import gaussian_filter1d
from scipy.signal import resample

from kokoro import RATE, SILENT, STEP, Moments, Plan, Voice
from shaping import Fade, Tuned
from speech import VOWELS, Marks, Words

STRONG = 7  # is a stressed vowel
HIGH = "af_sarah"  # sings high notes clearly
LATE = 0.015  # seconds that a vowel is heard after its time
NEAR = 0.05  # of a note: what is farther off was misheard
HEARD = 0.006  # of a note: what is farther off sounds wrong
VOWEL = 0.4  # how fast what is ahead of a vowel is planned: it lasts as long
TAKES = [(0.7, 0.4), (0.4, 0.7), (0.65, 0.7), (0.5, 0.7)]  # until one is sung without a wrong note
HEIGHTS = dict(C=0, D=2, E=4, F=5, G=7, A=9, B=11)


def Notes(tune, beat):
    """[(start, end, hertz)]"""
    notes, time = [], 0
    for note in re.findall(r"[\^_]*[^\s|][,']*\d*/*", tune):
        parts = re.fullmatch(r"([\^_]*)([A-Ga-gz])([,']*)(\d*)(/*)", note)
        if not parts:
            raise ValueError(f'"{note}" is no note in "{tune}"')
        sharp, name, octaves, times, half = parts.groups()
        end = time + beat * int(times or 1) / 2 ** len(half)
        if name != "z":
            height = HEIGHTS[name.upper()] + 12 * (name.islower() + octaves.count("'") - octaves.count(","))
            notes.append((time, end, 261.626 * 2 ** ((height + sharp.count("^") - sharp.count("_")) / 12)))
        time = end
    return notes


def Openness(samples):
    """How loud an open mouth makes the voice at each step, in decibels: closed lips and noise count little."""
    window = RATE // 50
    parts = np.lib.stride_tricks.sliding_window_view(np.pad(samples, window // 2), window)[:: int(STEP * RATE)]
    spectrum = np.abs(np.fft.rfft(parts * np.hanning(window))) ** 2
    return 10 * np.log10(spectrum[:, 8:70].sum(axis=1) + 1e-9)  # 400 to 3500 hertz


def Steady(openness, begins, ends):
    """The part of a vowel that can be held: all of it that is about as open as its most open moment."""
    edge = min(0.02, (ends - begins) / 4)
    first = int((begins + edge) / STEP)
    vowel = openness[first : int((ends - edge) / STEP) + 1]
    widest = vowel.argmax()
    closed = np.flatnonzero(vowel < vowel[widest] - 3)
    opens = max(closed[closed < widest], default=-1) + 1
    closes = min(closed[closed > widest], default=len(vowel))
    return max(begins + edge, (first + opens) * STEP), min(ends - edge, (first + closes) * STEP)


def Arrange(plan, notes):
    """Where each moment of the speech goes: [(sung, spoken)]. A vowel begins on its note and fills it, but for the
    consonants behind it: they keep their length, up to half of the vowel's."""
    sounds, times, openness = plan.sounds, plan.Times(), Openness(plan.Speak())
    vowels = [i for i, sound in enumerate(sounds) if sound in VOWELS]
    if len(vowels) != len(notes):
        raise ValueError(f"{len(vowels)} syllables for {len(notes)} notes")
    starts = [i - 1 if i > 0 and sounds[i - 1] in "ˈˌ" else i for i in vowels]
    points = []
    for i, (start, end, _) in enumerate(notes):
        if i == 0:
            before = min(times[starts[0]] - times[0], start)
            points.append((start - before, times[0]))
        next_start = notes[i + 1][0] if i + 1 < len(notes) else end
        next_vowel = times[starts[i + 1]] if i + 1 < len(notes) else times[-1]
        begins, ends = times[starts[i]], times[vowels[i] + 1]
        between = next_vowel - ends
        between = min(between, max(0, next_start - end) + 0.45 * (end - start))
        sung_end = next_start - between
        holds, leaves = Steady(openness, begins, ends)
        opening, closing = holds - begins, ends - leaves
        pace = min(1, 2 / 3 * (sung_end - start) / (opening + closing))
        points += [(start, begins), (start + pace * opening, holds), (sung_end - pace * closing, leaves), (sung_end, ends)]
    points.append((notes[-1][1], times[-1]))
    return np.array(points)


def Sustain(plan):
    """Speech fades from its vowels, and the last one creaks. In a song they are voiced and strong to their end."""
    times = plan.Times()
    moments = Moments(plan.melody.shape[1])
    isVowel = np.zeros(len(moments), bool)
    for i, sound in enumerate(plan.sounds):
        if sound in VOWELS:
            isVowel |= (moments >= times[i]) & (moments < times[i + 1])
    plan.melody = np.where(isVowel, np.maximum(plan.melody, 2 * SILENT), plan.melody)
    plan.strength = np.where(isVowel, np.maximum(plan.strength, STRONG), plan.strength).astype(np.float32)


def Melody(notes):
    """How high the voice is at any time: it glides from note to note, and quivers a little where one is long."""
    times = np.arange(0, notes[-1][1] + 0.5, STEP)
    heights = np.full(len(times), 12 * np.log2(notes[0][2]))
    for start, _, pitch in notes:
        heights[times >= start - 0.02] = 12 * np.log2(pitch)
    heights = gaussian_filter1d(heights, 0.02 / STEP, mode="nearest")
    for start, end, _ in notes:
        age = times - start - 0.3
        if end - start > 0.45:
            heights += (age > 0) * (times < end) * 0.25 * np.clip(age / 0.4, 0, 1) * np.sin(2 * np.pi * 5.5 * age)
    return lambda moments: np.interp(moments, times, 2 ** (heights / 12))


def Missed(samples, held, octave_cost=0.03):
    """How much too high or low each vowel is sung, as a factor; 0 where no note is heard. With a small `octave_cost` a voice that
    creaks sounds too low."""
    heard = Sound(samples.astype(float), RATE).to_pitch_ac(0.01, 60, 15, octave_cost=octave_cost, pitch_ceiling=600)
    missed = []
    for start, end, pitch in held:
        heights = [heard.get_value_at_time(time) for time in np.arange(start + 0.06, max(start + 0.09, end - 0.05), 0.01)]
        missed.append(np.nanmedian(heights) / pitch if np.isfinite(heights).any() else 0)
    return missed


def Corrected(samples, notes, held):
    """The vowels that are still off are brought to their height afterwards; it would roughen the others, too."""
    heights = Melody(notes)(np.arange(0, len(samples) / RATE, 0.01))
    tuned = Tuned(samples, heights, 0.8 * heights.min(), 1.25 * heights.max())[: len(samples)]
    share = np.zeros(len(tuned))
    for (start, end, _), missed in zip(held, Missed(samples, held)):
        if abs(missed - 1) > HEARD:
            share[int(start * RATE) : int(end * RATE)] = 1
    share = gaussian_filter1d(share, 0.01 * RATE)
    return samples[: len(tuned)] * (1 - share) + tuned * share


def Take(words, notes, voice, size, speed, share):
    """One try: samples, when each sound is heard, and how many vowels are off. `speed` is that of the plan's vowels, `share` how
    much of the clear high voice a small man borrows."""
    text = "".join(spoken for _, spoken in words)
    speeds = [VOWEL if after in VOWELS else speed if sound in VOWELS else 0.7 for sound, after in zip(text, text[1:] + " ")]
    plan = Plan(text, voice, np.pad(speeds, 1, constant_values=1))
    if size > 1 and voice[1] == "m":  # a man's voice creaks where a child sings
        plan.voice = (1 - share) * plan.voice + share * Voice(HIGH)[len(text)]
    Sustain(plan)
    sung, spoken = Arrange(plan, notes).T
    held = [(start, end, pitch) for (start, _, pitch), end in zip(notes, sung[4::4])]
    until, wanted = np.append(spoken, spoken[-1] + 0.1), np.append(sung, notes[-1][1] + 0.1)

    first_try = Missed(plan.Sing(until, wanted, Melody(notes)), held)
    asked = [(*when, pitch / off if abs(off - 1) < NEAR else pitch) for (*when, pitch), off in zip(notes, first_try)]
    samples = Corrected(plan.Sing(until, wanted, Melody(asked)), notes, held)
    wrong = sum(abs(off - 1) > HEARD for off in Missed(samples, held, 0.01))
    return samples, np.interp(plan.Times(), spoken, sung), wrong


def Sing(say, tune, beat, voice, size=1):
    """`size` makes the singer smaller, or bigger below 1: it sings lower and slower, and is played faster."""
    words, notes = Words(say), Notes(tune, beat)
    slow = [(start * size, end * size, pitch / size) for start, end, pitch in notes]
    best = None
    for speed, share in TAKES:
        take = Take(words, slow, voice, size, speed, share)
        best = take if best is None or take[2] < best[2] else best
        if not best[2]:
            break
    samples, times, _ = best
    samples, times = resample(samples, round(len(samples) / size)), times / size
    first = int(max(0, times[0] - 0.03) * RATE)
    samples[:first] = 0  # the model sometimes breathes before a line
    Fade(samples[first:], 0.01)
    Fade(samples[::-1], 0.05)
    return samples[int(LATE * RATE) :], Marks(words, times)
