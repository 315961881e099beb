"""What can be done to a voice after it has spoken."""
import numpy as np
from parselmouth import Sound
from parselmouth.praat import call
from scipy.signal import butter, sosfilt

from kokoro import RATE

LOUDNESS = -18  # decibels below the loudest possible
HIGHEST = 0.84  # leaves room for what encoding adds
HISS = butter(1, 1500, "high", fs=RATE, output="sos")
SHRILL = 0.58  # how much more of it an ear hears


def Levelled(samples):
    """As loud as the others to an ear: by the louder half of its twentieths of a second, since pauses don't count."""
    part = RATE // 20
    heard = samples + SHRILL * sosfilt(HISS, samples)
    parts = np.pad(heard, (0, max(-len(heard) % part, 4 * part - len(heard)))).reshape(-1, part)
    energies = np.sort((parts**2).mean(axis=1))[::-1]
    strong = energies[: max(4, (len(energies) + 1) // 2)]
    louder = samples * 10 ** (LOUDNESS / 20) / np.sqrt(strong.mean() + 1e-12)
    return louder if np.abs(louder).max() < HIGHEST else HIGHEST * np.tanh(louder / HIGHEST)


def Fade(samples, seconds):
    """From silence. The end fades when `samples` are turned round."""
    length = min(len(samples), int(seconds * RATE))
    samples[:length] *= np.sin(np.linspace(0, np.pi / 2, length)) ** 2


def Hush(samples):
    """Silences what hisses ahead of the voice. What hisses behind it when `samples` are turned round."""
    part = RATE // 100
    parts = samples[: len(samples) // part * part].reshape(-1, part)
    energies = (parts**2).sum(axis=1)
    isHissing = (np.diff(parts) ** 2).sum(axis=1) > energies  # above 4000 hertz
    isHeard = energies > 0.003 * energies.max()
    ahead = np.flatnonzero(isHissing[: (isHeard & ~isHissing).argmax()])
    if len(ahead):
        end = (ahead[-1] + 1) * part
        samples[:end] = 0
        Fade(samples[end:], 0.01)


def Longer(samples, seconds):
    recording = Sound(samples.astype(float), RATE)
    while recording.duration < seconds - 0.001:
        times = min(3, seconds / recording.duration)  # it can't do more at once
        recording = call(recording, "Lengthen (overlap-add)", 75, 600, times)
    return recording.values[0][: int(seconds * RATE)]


def Tuned(samples, heights, lowest=75, highest=600):
    """With the same mouth as high as asked, in hertz for each hundredth of a second. It is now between `lowest` and `highest`."""
    recording = Sound(samples.astype(float), RATE)
    shaping = call(recording, "To Manipulation", 0.01, lowest, highest)
    melody = call("Create PitchTier", "melody", 0, recording.duration)
    for time, height in enumerate(heights):
        call(melody, "Add point", time / 100, float(height))
    call([melody, shaping], "Replace pitch tier")
    return call(shaping, "Get resynthesis (overlap-add)").values[0]
