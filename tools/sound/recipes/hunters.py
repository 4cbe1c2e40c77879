"""Those who keep to one region, and what comes down or bursts where they live."""
import numpy as np

from audio import RATE
from recipes import sound
from recipes.night import far, gulp, variants
from synth import bubble, creak, line, mix, noise, partials, place, resonate, scatter, silence, splash, struck, throat, wander


# Kettle Cliffs: it whistles through its teeth, as the holes there do.

def whistle(seconds, pitch, loud, chance):
    """Air through a narrow place, at a curve of Hz."""
    shaky = pitch * (1 + 0.012 * wander(seconds, 9, -1, 1, chance))
    air = resonate(noise(seconds, chance), [(shaky, 60, 1), (shaky * 2.02, 130, 0.25)])
    return (air / np.abs(air).max() + 0.35 * partials(shaky, 2.4, 8000)) * loud


@variants("creatures/kettle_call", -21, 2)
def kettle_call(chance):
    """A kettle that nobody takes off the fire, somewhere behind the rocks."""
    seconds, low = 6, chance.uniform(0.9, 1.1)
    pitch = low * line(seconds, {0: 420, 1.8: 860, 3: 910, 4.2: 640, 6: 500})
    loud = line(seconds, {0: 0, 1.6: 0.8, 2.8: 1, 4.3: 0, 6: 0})
    return far(whistle(seconds, pitch, loud, chance), 4, 3500) * line(seconds, {0: 1, 4.6: 1, 6: 0})[:, None]


@variants("creatures/kettle_cry", -18, 2)
def kettle_cry(chance):
    """Now it boils."""
    seconds, size = 3, chance.uniform(0.92, 1.08)
    pitch = size * line(seconds, {0: 500, 0.3: 1350, 0.9: 1500, 1.7: 800, 3: 600})
    loud = line(seconds, {0: 0, 0.12: 1, 1.1: 0.9, 1.8: 0, 3: 0})
    low = throat(pitch / 9, loud, loud, {0: "e", 0.8: "a", 1.8: "o"}, 0.5, chance, 0.14)
    return mix((0, far(whistle(seconds, pitch, loud, chance), 2, 5000)), (-3, low)) * line(seconds, {0: 1, 2: 1, 3: 0})[:, None]


@sound("creatures/kettle_seen", -17)
def kettle_seen(chance):
    """The lid comes off."""
    seconds = 2.2
    loud = line(seconds, {0: 0, 0.05: 1, 0.7: 0.8, 1.3: 0, 2.2: 0})
    growl = throat(line(seconds, {0: 70, 0.4: 130, 2.2: 60}), loud, loud, {0: "e", 0.4: "a", 1.3: "o"}, 0.45, chance, 0.16)
    return mix((0, far(growl, 2, 3000)), (-6, splash(seconds, 2.6, chance)))


@sound("creatures/kettle_idle", -25, loops=True)
def kettle_idle(chance):
    """Water that is not far from boiling, and a slow hiss."""
    seconds = 12
    hiss = noise(seconds, chance, {300: -20, 1500: 0, 5000: -6, 9000: -20}, 2) * wander(seconds, 0.5, 0, 1, chance)[:, None] ** 2
    simmer = scatter(seconds, 160, lambda: bubble(chance.uniform(180, 520), chance, 0.1), chance, 0.6)
    return mix((-4, hiss), (0, simmer))


@sound("creatures/kettle_hunt", -22, loops=True)
def kettle_hunt(chance):
    """The same, on a high flame."""
    seconds = 6
    simmer = scatter(seconds, 260, lambda: bubble(chance.uniform(140, 800), chance, 0.1), chance, 0.6)
    rush = noise(seconds, chance, {60: 0, 200: -4, 900: -16}, 2) * (0.55 + 0.45 * np.cos(np.linspace(0, 12 * np.pi, round(seconds * RATE))))[:, None]
    tone = whistle(seconds, 700 * wander(seconds, 1, 0.94, 1.07, chance), wander(seconds, 2, 0.2, 1, chance), chance)
    return mix((0, rush), (-3, simmer), (-13, tone))


@sound("creatures/kettle_bite", -17)
def kettle_bite(chance):
    """Needles go through planks."""
    whole = silence(1.8)
    place(whole, struck(0.6, [(66, 1.3, 0.45), (140, 0.9, 0.3), (420, 0.5, 0.1)], chance, 0.9), 0)
    for _ in range(9):
        tick = noise(0.06, chance, {900: -10, 2500: 0, 7000: -8}) * line(0.06, {0: 0, 0.002: 1, 0.06: 0})
        place(whole, chance.uniform(0.3, 0.8) * tick, chance.uniform(0, 0.3))
    place(whole, 0.5 * splash(1.3, 2.4, chance), 0.08)
    return whole


@sound("creatures/kettle_banished", -19)
def kettle_banished(chance):
    """Taken off the fire at last."""
    seconds = 4
    pitch = line(seconds, {0: 1200, 0.5: 1000, 2.4: 260, 4: 200})
    loud = line(seconds, {0: 0, 0.05: 1, 1.2: 0.7, 2.6: 0, 4: 0})
    return mix((0, far(whistle(seconds, pitch, loud, chance), 3, 4000)), (-6, gulp(seconds, 44, 170, chance))) * line(seconds, {0: 1, 3: 1, 4: 0})[:, None]


def stones(seconds, count, low, chance):
    """Stones that hit a cliff and each other on their way down."""
    whole = silence(seconds)
    for _ in range(count):
        size = chance.uniform(0.5, 2)
        knock = struck(0.3, [(low * size, 1, 0.12), (low * 2.3 * size, 0.6, 0.07), (low * 5.1 * size, 0.3, 0.04)], chance, 0.8)
        place(whole, chance.uniform(0.2, 1) * knock, seconds * 0.7 * chance.beta(1.3, 1.6))
    return whole


@sound("regions/pebbles", -22)
def pebbles(chance):
    """The cliff clears its throat."""
    return far(stones(3, 60, 700, chance), 2, 5000)


@sound("regions/rockfall", -17)
def rockfall(chance):
    """And speaks."""
    whole = silence(5)
    place(whole, 1.6 * stones(2.2, 46, 150, chance), 0)
    rumble = noise(3, chance, {30: 0, 120: -3, 400: -18}) * line(3, {0: 0, 0.3: 1, 1.4: 0.8, 3: 0})
    place(whole, 0.5 * rumble, 0)
    for second in (1.5, 1.8, 2.3):
        place(whole, 0.8 * splash(2, 3.4, chance), second)
    return far(whole, 2, 4000)


# The Smithies: an old one with a fire inside, and the sparks that it loses.

@sound("creatures/smith_call", -20)
def smith_call(chance):
    """Iron is set down, far below."""
    seconds = 6
    whole = silence(seconds)
    for second, size in ((0.2, 1), (1.3, 0.94)):
        place(whole, struck(3, [(92 * size, 1, 2.4), (247 * size, 0.7, 1.9), (421 * size, 0.5, 1.3), (893 * size, 0.2, 0.6)], chance, 0.5), second)
    loud = line(seconds, {0: 0, 1: 0.2, 2.2: 1, 3.6: 0.6, 4.8: 0, 6: 0})
    groan = throat(line(seconds, {0: 50, 2.2: 66, 4.8: 42, 6: 42}), loud, 0.5 * loud, {0: "m", 2: "o", 4.6: "m"}, 0.38, chance, 0.07)
    return far(0.5 * whole + groan, 4, 2500) * line(seconds, {0: 1, 4.8: 1, 6: 0})[:, None]


@sound("creatures/smith_answer", -16)
def smith_answer(chance):
    """It was called."""
    seconds = 4.5
    loud = line(seconds, {0: 0, 0.25: 1, 1.7: 0.9, 2.8: 0, 4.5: 0})
    roar = throat(line(seconds, {0: 58, 0.5: 118, 1.6: 96, 2.8: 48, 4.5: 48}), loud, loud, {0: "o", 0.4: "a", 1.8: "a", 2.8: "o"}, 0.36, chance, 0.16)
    furnace = noise(seconds, chance, {60: 0, 300: -5, 1400: -14, 5000: -24}) * loud
    return mix((0, far(roar, 3, 3000)), (-6, furnace)) * line(seconds, {0: 1, 3.2: 1, 4.5: 0})[:, None]


@sound("creatures/smith_strike", -16)
def smith_strike(chance):
    """Hammer, boat, anvil."""
    whole = silence(2.6)
    place(whole, 1.5 * struck(1.4, [(47, 1.3, 0.8), (96, 0.9, 0.5), (233, 0.5, 0.6), (610, 0.3, 0.4)], chance, 0.9), 0)
    place(whole, splash(2.3, 3.4, chance), 0.05)
    hiss = noise(1.6, chance, {800: -10, 3000: 0, 9000: -6}) * line(1.6, {0: 0, 0.1: 0.4, 1.6: 0})
    place(whole, 0.5 * hiss, 0.15)
    return whole


@variants("creatures/cinder_chatter", -21, 3)
def cinder_chatter(chance):
    """Small teeth on a hot plate."""
    whole = silence(1.4)
    for n in range(chance.integers(7, 12)):
        tick = struck(0.09, [(chance.uniform(900, 1700), 1, 0.05), (chance.uniform(2200, 3600), 0.5, 0.03)], chance, 0.6)
        place(whole, chance.uniform(0.4, 1) * tick, 0.09 * n + chance.uniform(0, 0.04))
    return whole


@sound("creatures/cinder_latch", -19)
def cinder_latch(chance):
    """One of them has found something to hold."""
    whole = silence(1.2)
    place(whole, struck(0.4, [(150, 1, 0.2), (390, 0.7, 0.12)], chance, 0.8), 0)
    place(whole, 0.5 * noise(0.7, chance, {1200: -8, 4000: 0, 9000: -8}) * line(0.7, {0: 0, 0.03: 1, 0.7: 0}), 0.03)
    return whole


@sound("creatures/cinder_scream", -19)
def cinder_scream(chance):
    """Put out."""
    seconds = 1.5
    loud = line(seconds, {0: 0, 0.04: 1, 0.5: 0.7, 1: 0, 1.5: 0})
    cry = throat(line(seconds, {0: 500, 0.1: 760, 1: 260, 1.5: 240}), loud, loud, {0: "i", 0.4: "e", 1: "uh"}, 1.5, chance, 0.12)
    return mix((0, far(cry, 1, 6000)), (-6, noise(seconds, chance, {1500: -6, 5000: 0}) * loud)) * line(seconds, {0: 1, 1: 1, 1.5: 0})[:, None]


# Knotwood: wood that looks.

@sound("creatures/rooteye_search", -24, loops=True)
def rooteye_search(chance):
    """It turns, and nothing else dares to."""
    seconds = 10
    timbers = scatter(seconds, 8, lambda: creak(chance.uniform(0.8, 1.8), 24, 60, chance), chance, 0.5)
    hum = partials(73 * wander(seconds, 0.6, 0.97, 1.03, chance), 1.1, 700)
    glassy = partials(659 * wander(seconds, 0.8, 0.98, 1.03, chance), 2.2, 3000) * wander(seconds, 0.6, 0, 1, chance)
    return mix((0, timbers), (-3, hum), (-10, glassy))


@sound("creatures/rooteye_stare", -20, loops=True)
def rooteye_stare(chance):
    """It has found you, and thinks about it aloud."""
    seconds = 8
    loud = wander(seconds, 1.5, 0.4, 1, chance)
    voices = sum(throat(hertz * wander(seconds, 1, 0.97, 1.03, chance), loud, loud * 0.6,
                        {0: "m", 2: "u", 4: "o", 6: "u", seconds: "m"}, 0.7, chance, 0.05) for hertz in (62, 66, 93, 131))
    throb = partials(55 * wander(seconds, 0.5, 0.99, 1.01, chance), 0.8, 400) * (0.6 + 0.4 * np.cos(np.linspace(0, 16 * 2 * np.pi, len(loud))))
    return mix((0, voices), (-2, throb))


@variants("creatures/rooteye_rise", -18, 2)
def rooteye_rise(chance):
    """An old tree stands up."""
    seconds = 4
    whole = gulp(seconds, 46, 140, chance)
    place(whole, 0.9 * creak(3.2, 16, 52, chance), 0.1)
    place(whole, 0.5 * creak(1.8, 40, 90, chance), 1.2)
    return far(whole, 2, 2600) * line(seconds, {0: 1, 3.2: 1, 4: 0})[:, None]


@sound("creatures/rooteye_sink", -19)
def rooteye_sink(chance):
    """And lies down again."""
    whole = gulp(3.6, 70, 150, chance)
    place(whole, 0.7 * creak(2.4, 50, 20, chance), 0)
    place(whole, 0.5 * splash(1.8, 3, chance), 0.2)
    return whole


@sound("creatures/rooteye_eats", -20)
def rooteye_eats(chance):
    """It is not used to being fed."""
    whole = silence(2.4)
    for second in (0, 0.5, 1.1, 1.6):
        crunch = noise(0.2, chance, {200: -8, 800: 0, 3000: -8}) * wander(0.2, 60, 0, 1, chance)
        place(whole, crunch * line(0.2, {0: 0, 0.02: 1, 0.2: 0}), second)
        place(whole, 0.6 * gulp(0.5, 8, 260, chance), second + 0.1)
    return whole


@sound("creatures/rooteye_caught", -17)
def rooteye_caught(chance):
    """It understands bait now."""
    seconds = 3
    loud = line(seconds, {0: 0, 0.08: 1, 1.3: 0.8, 2.2: 0, 3: 0})
    cry = throat(line(seconds, {0: 110, 0.2: 240, 1.2: 190, 2.2: 80, 3: 80}), loud, loud, {0: "o", 0.2: "a", 1.6: "uh"}, 0.5, chance, 0.15)
    return mix((0, far(cry, 2, 3500)), (-5, creak(seconds, 40, 130, chance))) * line(seconds, {0: 1, 2.3: 1, 3: 0})[:, None]


@sound("regions/trap_snaps", -18)
def trap_snaps(chance):
    """A chain runs out, and holds."""
    whole = silence(1.8)
    for n in range(12):
        place(whole, 0.5 * struck(0.12, [(chance.uniform(700, 1300), 1, 0.06), (2900, 0.5, 0.04)], chance, 0.5), 0.045 * n)
    place(whole, 1.4 * struck(1, [(180, 1, 0.5), (433, 0.8, 0.4), (977, 0.4, 0.3)], chance, 0.9), 0.6)
    return whole


@sound("regions/mushroom_swells", -21)
def mushroom_swells(chance):
    """Skin that is too small for what is in it."""
    seconds = 2.2
    pitch = line(seconds, {0: 90, 1.8: 300, 2.2: 320})
    skin = partials(pitch * wander(seconds, 24, 0.94, 1.06, chance), 0.9, 2600) * line(seconds, {0: 0, 0.3: 0.5, 1.9: 1, 2.2: 0})
    return mix((0, skin), (-6, creak(seconds, 40, 160, chance)))


@sound("regions/mushroom_bursts", -18)
def mushroom_bursts(chance):
    """A wet cough, and dust."""
    whole = silence(2)
    place(whole, 1.2 * struck(0.4, [(95, 1, 0.16), (210, 0.7, 0.1)], chance, 1), 0)
    place(whole, noise(1.8, chance, {300: -10, 1200: 0, 5000: -4, 10000: -16}) * line(1.8, {0: 0, 0.01: 1, 0.2: 0.3, 1.8: 0}), 0)
    return whole


@sound("regions/roots_rise", -19)
def roots_rise(chance):
    """The way back closes."""
    whole = silence(3.4)
    for second in (0, 0.5, 1.1):
        place(whole, 0.5 * creak(2, 22, 80, chance), second)
    place(whole, 0.8 * splash(2, 3, chance), 0.3)
    return whole


@sound("regions/roots_sink", -21)
def roots_sink(chance):
    """Or was never closed."""
    whole = gulp(3, 50, 190, chance)
    place(whole, 0.5 * creak(2, 70, 20, chance), 0)
    return whole
