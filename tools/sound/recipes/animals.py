"""Animals around the harbours."""
import numpy as np

from recipes import sound
from synth import line, throat


def bark(hertz, chance):
    """One bark: the voice jumps up and falls, the mouth opens and snaps shut."""
    seconds = 0.42
    pitch = hertz * chance.uniform(0.95, 1.05) * line(seconds, {0: 0.9, 0.045: 1.55, 0.16: 1.05, 0.3: 0.7})
    voiced = line(seconds, {0: 0, 0.02: 0.5, 0.05: 1, 0.13: 0.75, 0.21: 0})
    breath = line(seconds, {0: 0, 0.015: 1, 0.08: 0.5, 0.2: 0.25, 0.3: 0})
    return throat(pitch, voiced, breath, {0: "u", 0.05: "a", 0.14: "o", 0.22: "u"}, 0.95, chance, 0.09)


@sound("creatures/dog_bark", -20)
def dog_bark(chance):
    return bark(210, chance)


@sound("creatures/dog_barks", -20)
def dog_barks(chance):
    return np.concatenate([bark(205, chance)[:13000], bark(225, chance)])
