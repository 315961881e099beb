"""Games sound a word out letter by letter, then say it whole: a child learns to read where both are the same word."""
import json
import re

import soundfile

from speech import NAMES, VOWELS

WEAK = "ax"  # what any vowel may become, as in "panda"
FULL = {name for sound, name in NAMES.items() if sound in VOWELS}
CLOSE = {("s", "z"), ("n", "ng")}  # what a letter says, and is in "flies" and "skunk"


def Said(recording):
    with soundfile.SoundFile(recording) as file:
        return [what for _, _, what in json.loads(file.comment) if what[0] != "="]


def SoundedOut(letters, voices):
    """What is heard of c-a-k-a_e, without the "ah" that helps many consonants."""
    sounds = [voices.get(letter, []) for letter in letters]
    for place, letter in enumerate(letters):
        if letter.endswith("_e"):  # speaks in place of its vowel
            sounds[place - 2], sounds[place] = sounds[place], []
        elif letters[place - 1 : place + 1] == ["q", "u"]:
            sounds[place] = []
    return [sound for said in sounds for sound in (said[:-1] if len(said) > 1 and said[-1] == "ah" else said)]


def Joined(sounds):
    """With one sound for a doubled consonant, and for a vowel that the "r" behind it has coloured."""
    text = re.sub(r"\b(\w+) \1\b", r"\1", " ".join(sounds))
    text = re.sub(r"\b(ax|er) r\b", "er", text).replace("ao r", "aor")
    return re.sub(r"(?<=\w[wy]) ax l\b", " l", text).split()  # "seal" glides into its end


def IsAlike(letter, sound):
    return letter == sound or sound == WEAK and letter in FULL or (letter, sound) in CLOSE


def Blend(sounded, said):
    sounded, said = Joined(sounded), Joined(said)
    return len(sounded) == len(said) and all(map(IsAlike, sounded, said))


def Misfits(recordings, things):
    """What is wrong with each word that its letters don't give."""
    voices = {file.parent.name: Said(file) for file in recordings.glob("letters/*/sound.ogg")}
    for file in sorted(things.glob("*.json")):
        letters = json.loads(file.read_text())["FavouriteThingAsset"]["WordMagicDisplayString"]
        sounded, said = SoundedOut(letters.split("-"), voices), Said(recordings / f"things/{file.stem}.ogg")
        if not Blend(sounded, said):
            yield f'"{file.stem}" is /{" ".join(said)}/, but {letters} says /{" ".join(sounded)}/'
