"""What lives in the ice and under it, and the jellyfish of warmer nights."""
import numpy as np

from audio import shape
from recipes import sound
from recipes.night import far, gulp, variants
from synth import creak, line, mix, noise, partials, place, scatter, silence, splash, struck, throat, wander


def crack(seconds, low, chance):
    """Ice that gives: a snap, and its way through the sheet."""
    whole = silence(seconds)
    place(whole, struck(min(seconds, 0.9), [(low, 1, 0.5), (low * 2.3, 0.6, 0.3), (low * 5.1, 0.4, 0.15)], chance, 1.6), 0)
    for _ in range(int(12 * seconds)):
        at = seconds * 0.8 * chance.beta(1, 3)
        glass = struck(0.18, [(chance.uniform(1400, 4200), 0.35, 0.1), (chance.uniform(700, 1500), 0.3, 0.08)], chance, 0.5)
        place(whole, glass[:len(whole)] * chance.uniform(0.15, 0.6), min(at, seconds - 0.19))
    return shape(whole, {60: -6, 300: 0, 2500: -3, 7000: -18})


@variants("ice/floe_breaks", -18, 3)
def floe_breaks(chance):
    """Sugar under a boot, the size of a room."""
    whole = crack(1.9, chance.uniform(85, 120), chance)
    place(whole, 0.5 * splash(1.3, 2.2, chance), 0.2)
    return whole


# The hunter under the ice.

@sound("ice/hunter_emerges", -17)
def hunter_emerges(chance):
    """Somebody knocks from below, and doesn't wait."""
    whole = silence(4)
    for second, loud in ((0, 0.25), (0.5, 0.4), (0.95, 1)):
        place(whole, loud * crack(2, 70, chance), second)
    place(whole, splash(2.4, 3.4, chance), 1.05)
    return whole


def howl(seconds, top, chance):
    """A seal, if seals were sorry for nothing."""
    pitch = top * line(seconds, {0: 0.5, 0.3: 1, 0.9: 0.86, 1.5: 0.62, seconds: 0.45})
    loud = line(seconds, {0: 0, 0.15: 1, 1: 0.8, 1.9: 0, seconds: 0})
    return throat(pitch, loud, 0.7 * loud, {0: "u", 0.3: "a", 1: "o", 1.8: "m"}, 0.62, chance, 0.1)


@sound("ice/hunter_call", -17)
def hunter_call(chance):
    return far(howl(4, 240, chance), 3, 3000) * line(4, {0: 1, 2.6: 1, 4: 0})[:, None]


@variants("ice/hunter_bark", -19, 3)
def hunter_bark(chance):
    whole = silence(2.2)
    for second in np.cumsum(chance.uniform(0.28, 0.42, size=int(chance.integers(2, 4)))) - 0.28:
        loud = line(0.3, {0: 0, 0.03: 1, 0.16: 0.5, 0.26: 0, 0.3: 0})
        bark = throat(chance.uniform(150, 190) * line(0.3, {0: 1.2, 0.3: 0.7}), loud, loud, {0: "a", 0.3: "uh"}, 0.65, chance, 0.1)
        place(whole, bark, second)
    return far(whole, 1.6, 2600) * line(2.2, {0: 1, 1.5: 1, 2.2: 0})[:, None]


@sound("ice/hunter_sniffs", -21)
def hunter_sniffs(chance):
    """It smells diesel, and somebody who had mackerel."""
    whole = silence(1.8)
    for second, lasts in ((0, 0.25), (0.36, 0.22), (0.7, 0.7)):
        air = noise(lasts, chance, {300: -14, 900: 0, 2200: -3, 6000: -14})
        place(whole, air * line(lasts, {0: 0, lasts * 0.7: 1, lasts: 0}), second)
    return whole


@sound("ice/hunter_swims", -24, loops=True)
def hunter_swims(chance):
    """Strokes under the floes."""
    seconds, strokes = 8, 6
    water = noise(seconds, chance, {90: -4, 320: 0, 900: -8, 4000: -28}, 2)
    water *= (0.5 - 0.5 * np.cos(np.linspace(0, strokes * 2 * np.pi, len(water))))[:, None] ** 2 + 0.08
    scrapes = scatter(seconds, 7, lambda: creak(chance.uniform(0.4, 0.9), 60, 170, chance), chance, 0.5)
    return mix((0, water), (-6, scrapes))


@sound("ice/hunter_leaps", -18)
def hunter_leaps(chance):
    whole = silence(2.4)
    place(whole, splash(1.1, 2.6, chance), 0)
    place(whole, 0.4 * noise(0.8, chance, {200: -10, 700: 0, 3000: -12}) * line(0.8, {0: 0, 0.4: 1, 0.8: 0}), 0.2)
    place(whole, 1.2 * splash(1.3, 3.2, chance), 1)
    return whole


@sound("ice/hunter_leaves", -20)
def hunter_leaves(chance):
    whole = gulp(3, 44, 190, chance)
    place(whole, 0.8 * splash(1.6, 3, chance), 0.3)
    place(whole, 0.2 * howl(2.4, 130, chance), 0)
    return whole


@sound("ice/hunter_eats", -20)
def hunter_eats(chance):
    """No table manners, and no leftovers."""
    whole = silence(3.8)
    for second in (1, 1.5, 1.9, 2.4, 2.7):
        place(whole, chance.uniform(0.5, 1) * splash(0.5, 1.4, chance), second)
        place(whole, 0.5 * struck(0.2, [(170, 0.8, 0.1), (420, 0.5, 0.06)], chance, 0.9), second + 0.05)
    place(whole, 0.7 * gulp(0.8, 8, 130, chance), 2.9)
    return whole


# The narwhal and its wall.

@sound("ice/narwhal_sings", -20)
def narwhal_sings(chance):
    """High, and out of tune with everything but ice."""
    seconds = 3.6
    pitch = 620 * line(seconds, {0: 0.8, 0.5: 1.1, 1.2: 0.95, 1.8: 1.4, 2.6: 1, 3.6: 0.9})
    tone = partials(pitch * (1 + 0.02 * np.sin(np.linspace(0, 2 * np.pi * 19, len(pitch)))), 1.8, 5000)
    return far(tone * line(seconds, {0: 0, 0.3: 1, 1.2: 0.5, 1.8: 1, 2.7: 0, 3.6: 0}), 2.5, 3500) * line(seconds, {0: 1, 3: 1, 3.6: 0})[:, None]


@sound("ice/wall_falls", -16)
def wall_falls(chance):
    """A winter's work, undone by a nose."""
    whole = silence(7)
    for second, low, loud in ((0, 62, 1), (0.5, 95, 0.6), (1.1, 50, 1), (1.7, 80, 0.7), (2.5, 58, 0.6), (3.2, 100, 0.3)):
        place(whole, loud * crack(2.4, low, chance), second)
    for second in (0.8, 1.5, 2.1, 2.9):
        place(whole, chance.uniform(0.6, 1) * splash(2.6, 3.6, chance), second)
    return whole


# The giant.

def beat(whole, second, low, loud, chance):
    place(whole, loud * struck(0.9, [(low, 1, 0.55), (low * 1.6, 0.6, 0.3), (low * 3.1, 0.4, 0.18)], chance, 0.02), second)
    place(whole, 0.7 * loud * struck(0.8, [(low * 0.86, 1, 0.5), (low * 1.5, 0.5, 0.3)], chance, 0.02), second + 0.34)


def heart(name, low, at):
    @sound(name, -21)
    def heartbeat(chance):
        whole = silence(3.2)
        for second in at:
            beat(whole, second, low, 1, chance)
        place(whole, 0.05 * creak(1.4, 22, 50, chance), at[-1] + 0.3)
        return shape(whole, {30: -8, 50: 0, 400: -4, 2000: -24}) * line(3.2, {0: 1, 2.8: 1, 3.1: 0, 3.2: 0})


heart("ice/heart_calm", 52, (0,))
heart("ice/heart_awake", 56, (0, 1.2))
heart("ice/heart_afraid", 62, (0, 0.75, 1.5))


@sound("ice/giant_seen", -19)
def giant_seen(chance):
    """A wall that has a face."""
    seconds = 8
    swell = line(seconds, {0: 0, 2.6: 1, 4: 0.8, 6.5: 0, 8: 0})
    low = partials(49 * wander(seconds, 0.6, 0.99, 1.01, chance), 1, 900) * swell
    high = sum(partials(hertz * wander(seconds, 0.5, 0.995, 1.005, chance), 2, 4000) * swell for hertz in (392, 415, 587))
    whole = mix((0, low), (-9, high))
    whole += 0.05 * np.stack([crack(seconds, 60, chance)] * 2, axis=1)
    return whole * line(seconds, {0: 1, 7: 1, 8: 0})[:, None]


@variants("ice/giant_groans", -17, 3)
def giant_groans(chance):
    """He was asleep."""
    seconds, low = 6.5, chance.uniform(0.9, 1.1)
    loud = line(seconds, {0: 0, 0.9: 1, 2.6: 0.8, 4.4: 0, 6.5: 0})
    voice = throat(low * line(seconds, {0: 46, 1: 62, 2.6: 55, 4.4: 38, 6.5: 36}), loud, 0.5 * loud, {0: "m", 0.9: "o", 2.5: "uh", 4.2: "m"}, 0.34, chance, 0.05)
    return mix((0, far(voice, 4, 1600)), (-12, crack(seconds, 55, chance))) * line(seconds, {0: 1, 5: 1, 6.5: 0})[:, None]


# Jellyfish.

@sound("creatures/jelly_swells", -21)
def jelly_swells(chance):
    """A wine glass that has had enough."""
    seconds = 1.5
    pitch = 320 * line(seconds, {0: 1, 1.3: 2.1, 1.5: 2.2})
    hum = partials(pitch, 1.6, 4000) + partials(pitch * 1.26, 1.8, 4000)
    return hum * line(seconds, {0: 0, 1.2: 1, 1.42: 1, 1.5: 0})


@sound("creatures/jelly_bursts", -18)
def jelly_bursts(chance):
    whole = silence(1.7)
    place(whole, 1.2 * struck(0.5, [(98, 1, 0.3), (180, 0.6, 0.2)], chance, 0.4), 0)
    place(whole, splash(1.1, 2, chance), 0)
    place(whole, 0.5 * noise(1.4, chance, {800: -12, 2600: 0, 7000: -6}) * line(1.4, {0: 0, 0.05: 1, 1.4: 0}), 0.05)
    return whole
