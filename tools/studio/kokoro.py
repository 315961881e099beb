"""The voice model Kokoro in two halves: what is planned, the length of each sound, the melody and the strength, can be
changed before it is heard."""
import functools
import json
import sys
from importlib import resources
from pathlib import Path

import numpy as np
import onnx
import onnx.utils
import onnxruntime

STUDIO = Path(sys.prefix)  # where `record` has set it up
RATE = 24000  # samples a second
FRAME = 600  # samples: the step in which sounds are timed
STEP = FRAME / RATE / 2  # seconds: the one in which the voice moves
MOUTH = 128  # so many numbers of a voice tell how its mouth sounds, the others how it speaks
SILENT = 50  # hertz: where the melody is lower there is only breath
MIDDLE = ["/encoder/MatMul_1_output_0", "/encoder/Reshape_output_0", "/encoder/Reshape_1_output_0"]
LENGTHS = "/encoder/Clip_output_0"
SHAPE = "/decoder/decoder/decode.3/Div_4_output_0"  # of the mouth
SOUNDS = json.loads((resources.files("kokoro_onnx") / "config.json").read_text())["vocab"]


class Plan:
    """How a text will be spoken: which sounds, how long each, how high and strong the voice is. Melody and strength have two
    values for each frame."""

    def __init__(self, sounds, voice, speed=1.0):
        """`speed` is one number, or one for the silence before, each sound, and the silence after."""
        self.sounds = sounds
        self.voice = Voice(voice)[len(self.sounds)]
        tokens = [0, *(SOUNDS[sound] for sound in self.sounds), 0]
        first = {"tokens": np.int64([tokens]), "style": self.voice, "speed": np.broadcast_to(np.float32(speed), len(tokens))}
        self.sound, self.melody, self.strength, frames = Parts()[0].run(None, first)
        self.frames = frames.ravel().astype(int)

    def Times(self):
        """When each sound begins to be heard, and the silence after them, in seconds: they run into each other, so that is
        before the model has counted the one ahead to its end."""
        early = [Early(mark, length) for mark, length in zip("." + self.sounds, self.frames)]
        early[0] = 3  # out of silence
        return np.maximum(0, np.cumsum(self.frames)[:-1] - early) * FRAME / RATE

    def Speak(self):
        return self.Sound(self.Mouth(self.melody), self.melody)

    def Sing(self, spoken, sung, Height):
        """What would be heard at the seconds `spoken` comes at `sung`, and the voice is as high as Height(seconds) says."""
        planned = self.melody[0]
        heights = Height(np.interp(Moments(len(planned)), spoken, sung))
        shape = self.Mouth(np.where(planned > SILENT, heights, planned)[None])
        times = Moments(int(sung[-1] / STEP))
        steps = (np.interp(times, sung, spoken) / STEP).astype(int).clip(0, len(planned) - 1)
        melody = np.where(planned[steps] > SILENT, Height(times), planned[steps])
        return self.Sound(shape[:, :, steps], melody[None])

    def Mouth(self, melody):
        """How it moves: in another way for another height."""
        given = zip(MIDDLE, (self.sound, melody.astype(np.float32), self.strength))
        return Parts()[1].run(None, dict(given, style=self.voice))[0]

    def Sound(self, shape, melody):
        given = {SHAPE: shape, MIDDLE[1]: melody.astype(np.float32), "style": self.voice}
        return Parts()[2].run(None, given)[0].ravel()


def Moments(count):
    """The middles of the first steps, in seconds."""
    return (np.arange(count) + 0.5) * STEP


def Early(mark, length):
    """How many frames before the end of this sound, stress or space the next sound is heard, as measured."""
    if mark in "ˈˌ":
        return 2
    return 1.2 * length + 0.6 if mark == " " else max(0.7 * length + 0.4, length - 1.5)


@functools.cache
def Voice(name):
    """"af_heart+bf_emma" speaks as the first one does, with a mouth between both."""
    if "+" in name:
        first, second = map(Voice, name.split("+"))
        return np.concatenate([(first + second)[..., :MOUTH] / 2, first[..., MOUTH:]], axis=-1)
    file = STUDIO / f"package/voices/{name}.bin"
    if not file.exists():
        raise ValueError(f'the studio has no voice "{name}", but {", ".join(sorted(f.stem for f in file.parent.iterdir()))}')
    return np.fromfile(file, np.float32).reshape(-1, 1, 256)


@functools.cache
def Parts():
    model = onnx.load(STUDIO / "model.onnx")
    speed = next(given for given in model.graph.input if given.name == "speed")
    speed.type.tensor_type.shape.dim[0].dim_param = "sequence_length"  # one for each sound
    cut = onnx.utils.Extractor(model)
    options = onnxruntime.SessionOptions()
    options.log_severity_level = 3
    options.intra_op_num_threads = 1  # lines are recorded side by side
    parts = (
        (["tokens", "style", "speed"], [*MIDDLE, LENGTHS]),
        ([*MIDDLE, "style"], [SHAPE]),
        ([SHAPE, MIDDLE[1], "style"], ["audio"]),
    )
    return [
        onnxruntime.InferenceSession(cut.extract_model(given, wanted).SerializeToString(), options)
        for given, wanted in parts
    ]
