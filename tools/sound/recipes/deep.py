"""What comes up out of the deep, or seems to."""
import numpy as np

from audio import echo, shape
from recipes import sound
from synth import bubble, creak, line, mix, noise, partials, place, resonate, scatter, silence, splash, struck, throat, wander


@sound("deep/emerge", -17)
def emerge(chance):
    """Much water lifted at once, and something that groans as it rises."""
    seconds = 3
    whole = silence(seconds)
    place(whole, splash(2.4, 3, chance), 0.15)
    place(whole, 0.6 * splash(1.4, 2, chance), 0.9)
    loud = line(seconds, {0: 0, 0.3: 0.8, 1.2: 1, 2.4: 0, 3: 0})
    groan = throat(line(seconds, {0: 44, 1: 68, 3: 40}), loud, loud * 0.4, {0: "m", 0.8: "o", 2.2: "u"}, 0.5, chance, 0.05)
    return 0.8 * whole + 0.5 * groan / np.abs(groan).max()


@sound("deep/submerge", -19)
def submerge(chance):
    """It goes, and the hole that it leaves closes."""
    seconds = 2.6
    whole = silence(seconds)
    place(whole, splash(1.6, 2.4, chance), 0)
    for n in range(14):
        place(whole, 0.4 * bubble(chance.uniform(110, 320), chance, 0.16) * 0.93 ** n, 0.6 + n * 0.1 + chance.uniform(0, 0.05))
    return whole


@sound("deep/lash", -17)
def lash(chance):
    """A heavy arm through the air, and what it meets."""
    seconds = 1.6
    air = noise(0.45, chance, {150: -20, 500: 0, 1800: -6, 6000: -24}) * line(0.45, {0: 0, 0.34: 1, 0.4: 0, 0.45: 0})
    whole = silence(seconds)
    place(whole, 0.5 * air, 0)
    place(whole, struck(0.7, [(58, 1, 0.4), (97, 0.7, 0.3), (210, 0.4, 0.12)], chance), 0.4)
    place(whole, splash(1.1, 2, chance), 0.42)
    return whole


@sound("deep/swimming", -25, loops=True)
def swimming(chance):
    """Something broad that parts the water, stroke after stroke."""
    seconds = 8
    strokes = sum(line(seconds, {0: 0, at: 0, at + 0.7: 1, at + 1.9: 0, 8: 0}) for at in (0.05, 2.05, 4.05, 6.05))
    water = noise(seconds, chance, {80: -18, 250: 0, 900: -8, 4000: -26}, 2) * (0.25 + strokes)[:, None]
    return mix((0, water), (-12, scatter(seconds, 30, lambda: bubble(chance.uniform(120, 500), chance, 0.1), chance)))


@sound("deep/dread", -26, loops=True)
def dread(chance):
    """Two low notes that do not go together."""
    seconds = 12
    low = partials(49 * wander(seconds, 0.4, 0.99, 1.01, chance), 1.3, 900)
    other = partials(51.9 * wander(seconds, 0.4, 0.99, 1.01, chance), 1.3, 900)
    bow = resonate(noise(seconds, chance), [(392 * wander(seconds, 0.4, 0.98, 1.02, chance), 12, 1)])
    return mix((0, low + other), (-3, bow * wander(seconds, 0.5, 0.2, 1, chance)))


@sound("deep/dissolve", -20)
def dissolve(chance):
    """Sand that falls upwards."""
    seconds = 2.6
    grains = noise(seconds, chance, {1500: -24, 3500: 0, 8000: -6}, 2) * wander(seconds, 60, 0, 1, chance)[:, None] ** 3
    swell = line(seconds, {0: 0, 1.9: 1, 2.3: 0.2, 2.6: 0})
    tone = partials(line(seconds, {0: 180, 2.6: 430}), 1.6, 2500) * swell
    return mix((0, grains * swell[:, None]), (-8, tone))


@sound("deep/bite", -17)
def bite(chance):
    """Jaws that close on planks."""
    whole = silence(1.3)
    place(whole, struck(0.5, [(120, 1, 0.2), (331, 0.8, 0.1), (720, 0.5, 0.06)], chance, 1), 0.02)
    place(whole, 0.35 * creak(0.7, 60, 190, chance), 0.04)
    place(whole, 0.7 * splash(1.1, 1.6, chance), 0.1)
    return whole


@sound("deep/rumble", -22, loops=True)
def rumble(chance):
    """The sea floor, moving."""
    seconds = 14
    ground = noise(seconds, chance, {20: -10, 38: 0, 75: -6, 200: -30}, 2) * wander(seconds, 0.8, 0.4, 1, chance)[:, None]
    return mix((0, ground), (-6, partials(36.7 * wander(seconds, 0.5, 0.98, 1.02, chance), 1.1, 400)))


@sound("deep/torrent", -22, loops=True)
def torrent(chance):
    """Tons of water that run off a back."""
    seconds = 10
    fall = noise(seconds, chance, {90: -14, 300: 0, 1800: -5, 7000: -18}, 2) * wander(seconds, 2, 0.6, 1, chance)[:, None]
    return mix((0, fall), (-10, scatter(seconds, 12, lambda: splash(1.2, 2.5, chance), chance)))


def leviathan(chance, seconds, hertz, vowels):
    """A throat as wide as a harbour, and the sea that answers."""
    pitch = hertz * line(seconds, {0: 0.8, seconds * 0.3: 1.25, seconds * 0.6: 1, seconds: 0.6})
    loud = line(seconds, {0: 0, seconds * 0.2: 0.8, seconds * 0.45: 1, seconds * 0.75: 0, seconds: 0})
    call = throat(pitch, loud, loud * 0.5, {n * seconds / len(vowels): vowel for n, vowel in enumerate(vowels)}, 0.4, chance, 0.06)
    under = partials(pitch * 0.5, 0.9, 500) * loud
    both = call / np.abs(call).max() + 0.7 * under / np.abs(under).max()
    both = np.stack([both, both], axis=1)
    return (0.6 * both + 0.9 * echo(both, 4.5, 0.2, 1500)) * line(seconds, {0: 1, seconds - 1.5: 1, seconds: 0})[:, None]


@sound("deep/leviathan_1", -17)
def leviathan_1(chance):
    return leviathan(chance, 7, 58, "moaum")


@sound("deep/leviathan_2", -17)
def leviathan_2(chance):
    return leviathan(chance, 8, 47, "uoom")


@sound("deep/leviathan_rises", -17)
def leviathan_rises(chance):
    """First nothing, then everything."""
    seconds = 5
    swell = line(seconds, {0: 0, 2.2: 1, 3.4: 0.5, 5: 0})
    low = partials(line(seconds, {0: 28, 2.4: 52, 5: 33}), 0.8, 600) * swell
    return mix((0, low), (-3, noise(seconds, chance, {40: -6, 130: 0, 700: -14, 4000: -30}, 2) * (swell ** 2)[:, None]))


@sound("deep/leviathan_swallows", -16)
def leviathan_swallows(chance):
    """All the water goes one way, and then the jaws."""
    seconds = 6
    pull = line(seconds, {0: 0, 2.7: 1, 3: 0.1, 6: 0})
    whole = noise(seconds, chance, {60: -8, 220: 0, 1400: -7, 6000: -22}) * pull
    place(whole, 2 * struck(1.6, [(41, 1, 1.2), (63, 0.8, 0.8), (118, 0.5, 0.4), (290, 0.2, 0.1)], chance, 1), 2.9)
    place(whole, 1.2 * splash(2.4, 3, chance), 3.1)
    return whole


def whale(chance, seconds, hertz, way):
    """One long word; the sea says it again."""
    pitch = hertz * line(seconds, {n * seconds / (len(way) - 1): step for n, step in enumerate(way)})
    pitch *= wander(seconds, 3, 0.985, 1.015, chance)
    loud = line(seconds, {0: 0, seconds * 0.12: 1, seconds * 0.5: 0.8, seconds * 0.62: 0, seconds: 0})
    call = shape(partials(pitch, 1.5, 2400) * loud, {60: -16, 180: 0, 900: -4, 2600: -24})
    both = np.stack([call, call], axis=1)
    return (0.5 * both + 0.8 * echo(both, 3.5, 0.12, 2600)) * line(seconds, {0: 1, seconds - 1: 1, seconds: 0})[:, None]


@sound("deep/whale_1", -21)
def whale_1(chance):
    return whale(chance, 6, 170, [0.7, 1.1, 1.5, 1.3, 1.3])


@sound("deep/whale_2", -21)
def whale_2(chance):
    return whale(chance, 7, 120, [1.4, 1, 0.8, 1.2, 1.2])


@sound("deep/blow", -20)
def blow(chance):
    """A breath as long as a boat."""
    seconds = 2.6
    breath = line(seconds, {0: 0, 0.05: 1, 0.5: 0.55, 1.3: 0.1, 1.6: 0, 2.6: 0})
    air = noise(seconds, chance, {180: -14, 500: -2, 1500: 0, 6000: -10, 12000: -24}, 2) * breath[:, None]
    return mix((0, air), (-16, scatter(seconds, 20, lambda: bubble(chance.uniform(600, 1600), chance, 0.05), chance)))


def dolphin(chance):
    """Clicks that run together, and a whistle that asks."""
    seconds = 1.5
    whole = silence(seconds)
    for n in range(int(chance.integers(14, 24))):
        place(whole, 0.35 * struck(0.03, [(chance.uniform(2100, 2700), 1, 0.015)], chance, 0.5), 0.02 + n * 0.024 * 0.97 ** n)
    lasts = chance.uniform(0.4, 0.6)
    pitch = chance.uniform(1500, 1900) * line(lasts, {0: 0.8, lasts * 0.4: 1.35, lasts * 0.7: 1.1, lasts: 1.5})
    place(whole, partials(pitch, 2.4, 7000) * line(lasts, {0: 0, 0.05: 1, lasts * 0.8: 0.7, lasts: 0}), 0.65)
    return whole


@sound("deep/dolphin_1", -23)
def dolphin_1(chance):
    return dolphin(chance)


@sound("deep/dolphin_2", -23)
def dolphin_2(chance):
    return dolphin(chance)


@sound("deep/crocodile", -20)
def crocodile(chance):
    """More felt than heard: the water dances on its back."""
    seconds = 2.4
    loud = line(seconds, {0: 0, 0.3: 1, 1.4: 0.8, 2: 0, 2.4: 0}) * wander(seconds, 28, 0.1, 1, chance)
    growl = throat(line(seconds, {0: 52, 0.6: 66, 2.4: 48}), loud, loud * 0.5, {0: "u", 0.7: "o", 1.8: "u"}, 0.7, chance, 0.12)
    return growl


@sound("deep/waterspout", -22, loops=True)
def waterspout(chance):
    """A wind that has found something to drink."""
    seconds = 9
    howl = np.stack([resonate(noise(seconds, chance), [(250 * wander(seconds, 0.6, 0.85, 1.2, chance), 60, 1),
                                                       (610 * wander(seconds, 0.6, 0.85, 1.2, chance), 120, 0.5)]) for _ in range(2)], axis=1)
    spray = noise(seconds, chance, {400: -16, 1800: 0, 7000: -6}, 2) * wander(seconds, 5, 0.5, 1, chance)[:, None]
    return mix((0, howl), (-4, spray))


@sound("deep/ghost_wind", -25, loops=True)
def ghost_wind(chance):
    """It wants to show you something."""
    seconds = 11
    def voice(hertz):
        return resonate(noise(seconds, chance), [(hertz * wander(seconds, 0.5, 0.94, 1.06, chance), 10, 1)]) * wander(seconds, 0.5, 0.1, 1, chance)
    return mix((0, np.stack([voice(523), voice(659)], axis=1)), (-3, np.stack([voice(392), voice(784)], axis=1)),
               (-9, noise(seconds, chance, {500: -18, 1500: 0, 5000: -14}, 2)))


@sound("deep/ghost_horn", -20, loops=True)
def ghost_horn(chance):
    """A horn that nobody has blown for forty years."""
    seconds = 6
    reed = partials(92.5 * wander(seconds, 0.6, 0.985, 1.015, chance), 0.5, 1800) + partials(138 * wander(seconds, 0.6, 0.98, 1.02, chance), 0.7, 1800)
    both = np.stack([reed, np.roll(reed, 900)], axis=1)
    return shape(both, {70: -14, 180: 0, 700: -6, 1800: -24}) * wander(seconds, 0.7, 0.75, 1, chance)[:, None]


@sound("deep/parasite", -20)
def parasite(chance):
    """Small, wet, and in a hurry to get in."""
    whole = silence(2.2)
    place(whole, splash(0.4, 0.6, chance), 0)
    for n in range(11):
        step = noise(0.07, chance, {700: -8, 2400: 0, 7000: -8}) * line(0.07, {0: 0, 0.012: 1, 0.07: 0})
        place(whole, 0.35 * step * chance.uniform(0.5, 1), 0.45 + n * 0.13 + chance.uniform(0, 0.04))
    place(whole, 0.12 * throat(line(0.6, {0: 900, 0.6: 1300}), line(0.6, {0: 0, 0.1: 1, 0.6: 0}), line(0.6, {0: 0, 0.1: 1, 0.6: 0}), {0: "i"}, 2, chance, 0.1), 1.55)
    return whole
