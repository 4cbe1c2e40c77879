"""Recipes of sounds, by the names of their files."""
from dataclasses import dataclass
from typing import Callable

import numpy as np

from audio import RATE, level

SOUNDS = {}


@dataclass
class Recipe:
    make_raw: Callable
    loudness: float
    loops: bool

    def make(self, seed):
        raw = self.make_raw(np.random.default_rng(seed))
        both = raw if raw.ndim == 2 else np.stack([raw, raw], axis=1)
        if not self.loops:
            both = both * np.minimum(np.arange(len(both), 0, -1) / (0.04 * RATE), 1)[:, None]
        return level(both, self.loudness, whole=self.loops)


def sound(name, loudness, loops=False):
    """Takes a function as the recipe of a sound, which gets a source of chance. The loudness is that of a whole loop, and
    of the loudest moment of anything else."""
    def keep(make_raw):
        SOUNDS[name] = Recipe(make_raw, loudness, loops)
        return make_raw
    return keep


from recipes import abilities, animals, boat, creatures, deep, docks, fishing, hunters, ice, interface, mind, night, ooze, people, regions, sea, weather  # noqa: E402
