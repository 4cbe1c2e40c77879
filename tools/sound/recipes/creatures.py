import numpy as np

from audio import echo, shape
from recipes import sound
from synth import creak, line, mix, noise, partials, place, scatter, silence, struck, throat, wander


@sound("creatures/deep_call", -18)
def deep_call(chance):
    """Long, far below, and answered by itself."""
    seconds = 9
    pitch = line(seconds, {0: 62, 0.8: 74, 2.2: 98, 3.2: 90, 4.6: 55, 9: 50})
    loud = line(seconds, {0: 0, 0.7: 0.7, 2.2: 1, 3.4: 0.7, 4.8: 0, 9: 0})
    call = throat(pitch, loud, loud * 0.5, {0: "m", 1: "u", 2.3: "a", 3.4: "o", 4.8: "m"}, 0.45, chance, 0.025)
    under = throat(pitch * 0.503, loud, loud * 0, {0: "u", 2.3: "o", 4.8: "u"}, 0.4, chance, 0.04)
    both = shape(call + 0.7 * under, {30: -20, 50: 0, 900: 0, 3000: -10, 9000: -30})
    both = np.stack([both, both], axis=1)
    return (0.6 * both + 0.8 * echo(both, 4, 0.15, 2000)) * line(seconds, {0: 1, 7: 1, 9: 0})[:, None]


@sound("sea/raven", -19)
def raven(chance):
    """Twice, and the second time at you."""
    whole = silence(1.2)
    for at, hertz, lasts in [(0, 310, 0.32), (0.48, 270, 0.5)]:
        loud = line(lasts, {0: 0, 0.03: 1, lasts * 0.6: 0.8, lasts * 0.95: 0, lasts: 0})
        pitch = hertz * line(lasts, {0: 0.9, 0.06: 1.1, lasts: 0.8})
        place(whole, throat(pitch, loud, loud * 0.7, {0: "uh", 0.08: "a", lasts: "a"}, 1.35, chance, 0.09), at)
    return whole


def gull(chance):
    """A few cries, each shorter than the last."""
    size, count = chance.uniform(0.85, 1.15), int(chance.integers(2, 6))
    whole = silence(3.4)
    for n in range(count):
        lasts = chance.uniform(0.3, 0.55) * (1.3 if n == 0 else 0.85)
        pitch = 1150 * size * line(lasts, {0: 0.7, 0.06: 1.15, lasts * 0.5: 1, lasts: 0.72}) * wander(lasts, 25, 0.985, 1.015, chance)
        loud = line(lasts, {0: 0, 0.05: 1, lasts * 0.6: 0.7, lasts: 0}) * wander(lasts, 35, 0.6, 1, chance)
        place(whole, partials(pitch, 0.9, 7500) * loud * 0.9 ** n, n * 0.52 + chance.uniform(0, 0.05))
    return shape(whole, {500: -24, 1000: -2, 2400: 0, 4500: -9, 9000: -26})


@sound("sea/gulls", -25, loops=True)
def gulls(chance):
    """Over the roofs, some near and most of them not."""
    seconds = 26
    cries = scatter(seconds, 9, lambda: gull(chance) * chance.uniform(0.15, 1), chance)
    return 0.5 * cries + 0.6 * echo(cries, 2.2, 0.06, 5000)


@sound("creatures/latch_on", -18)
def latch_on(chance):
    """Something wet takes hold of the planks."""
    whole = silence(1.1)
    wet = noise(0.3, chance, {200: -6, 600: 0, 2200: -4, 8000: -16}) * line(0.3, {0: 0, 0.01: 1, 0.06: 0.2, 0.12: 0.6, 0.28: 0, 0.3: 0})
    place(whole, 0.8 * wet, 0)
    place(whole, struck(0.5, [(72, 1, 0.35), (131, 0.6, 0.2), (340, 0.3, 0.1)], chance), 0.02)
    place(whole, 0.1 * creak(0.8, 34, 70, chance), 0.2)
    return whole


@sound("creatures/gnawing", -22, loops=True)
def gnawing(chance):
    """Teeth that have time."""
    seconds = 7

    def bite():
        lasts = chance.uniform(0.14, 0.3)
        rasp = noise(lasts, chance, {250: -14, 900: 0, 2600: -3, 7000: -18}) * wander(lasts, 70, 0, 1, chance) ** 2
        return rasp * line(lasts, {0: 0, lasts * 0.4: 1, lasts: 0})

    return mix((0, scatter(seconds, 20, bite, chance, 0.5)), (-5, scatter(seconds, 5, lambda: creak(0.9, 26, 60, chance), chance, 0.5)))


@sound("creatures/singing_stones", -24, loops=True)
def singing_stones(chance):
    """Three stones hum with their mouths half open. Now and then two of them agree."""
    seconds = 20
    choir = silence(seconds)
    for n, hertz in enumerate((98, 146.8, 220)):
        loud = wander(seconds, 0.2, 0.05, 1, chance)
        vowels = {at: ("m", "o", "u")[(at // 4 + n) % 3] for at in range(0, seconds, 4)}
        vowels[seconds] = vowels[0]
        choir += throat(hertz * wander(seconds, 0.2, 0.985, 1.015, chance), loud, loud * 0.1, vowels, 0.8 + 0.15 * n, chance, 0.004)
    ringing = partials(880 * wander(seconds, 0.2, 0.998, 1.002, chance), 2, 3000) * wander(seconds, 0.2, 0, 1, chance)
    return mix((0, choir), (-20, ringing))
