"""What is heard as the mind gives way: the first layer comes early, the last only near the end."""
import numpy as np

from recipes import sound
from synth import line, mix, noise, partials, place, resonate, scatter, silence, struck, throat, wander

SECONDS = 24


def hum(hertz, fall, chance):
    """A tone that never quite stands still."""
    return partials(hertz * wander(SECONDS, 0.3, 0.99, 1.01, chance), fall, 1500) * wander(SECONDS, 0.3, 0.3, 1, chance)


@sound("mind/unease", -27, loops=True)
def unease(chance):
    """The wind has found a note, and keeps to it."""
    air = np.stack([resonate(noise(SECONDS, chance), [(311 * wander(SECONDS, 0.4, 0.985, 1.015, chance), 14, 1),
                                                      (466 * wander(SECONDS, 0.4, 0.985, 1.015, chance), 16, 0.5)]) for _ in range(2)], axis=1)
    return mix((0, air * wander(SECONDS, 0.3, 0.3, 1, chance)[:, None]), (-6, hum(55, 1.2, chance) + hum(58.3, 1.2, chance)))


@sound("mind/whispers", -27, loops=True)
def whispers(chance):
    """Nearly words, from behind."""
    def whisper():
        lasts, count = chance.uniform(1, 2), int(chance.integers(4, 8))
        breath = line(lasts, {0: 0, lasts: 0}).copy()
        for n in range(count):
            at = lasts * (n + 0.1) / count
            breath += line(lasts, {0: 0, at: 0, at + 0.05: chance.uniform(0.4, 1), at + 0.75 * lasts / count: 0})
        vowels = {lasts * n / count: chance.choice(["a", "o", "u", "e", "i", "uh"]) for n in range(count)}
        return throat(np.full(len(breath), 120.0), breath * 0, breath, vowels, chance.uniform(0.95, 1.3), chance)
    return scatter(SECONDS, 17, whisper, chance, 1)


@sound("mind/heartbeat", -25, loops=True)
def heartbeat(chance):
    """Yours, or that of what you are in."""
    beats, count = silence(SECONDS), 26
    for n in range(count):
        for late, loud in ((0, 1), (0.27, 0.7)):
            beat = struck(0.35, [(52, 1, 0.22), (83, 0.6, 0.16), (140, 0.2, 0.08)], chance, 0) * line(0.35, {0: 0, 0.015: 1})
            place(beats, beat * loud * chance.uniform(0.9, 1), n * SECONDS / count + late + chance.normal(0, 0.008))
    return mix((0, beats), (-5, hum(73.4, 1.6, chance) + hum(77.8, 1.6, chance)))


@sound("mind/voices", -26, loops=True)
def voices(chance):
    """A choir that has forgotten how to stop."""
    choir = np.zeros((len(line(SECONDS, {0: 0})), 2))
    for n, hertz in enumerate((220, 233, 277, 311, 147)):
        loud = wander(SECONDS, 0.25, 0, 1, chance)
        vowels = {at: chance.choice(["a", "o", "u"]) for at in range(0, SECONDS, 3)}
        vowels[SECONDS] = vowels[0]
        voice = throat(hertz * wander(SECONDS, 0.25, 0.975, 1.025, chance), loud, loud * 0.2, vowels, 1 + 0.05 * n, chance, 0.01)
        choir += np.stack([voice * (0.3 + 0.1 * n), voice * (0.8 - 0.1 * n)], axis=1)
    ringing = partials(3130 * wander(SECONDS, 0.2, 0.997, 1.003, chance), 1, 4000) * wander(SECONDS, 0.2, 0, 1, chance)
    return mix((0, choir), (-16, ringing))
