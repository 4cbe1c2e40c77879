import numpy as np

from audio import shape
from recipes import sound
from recipes.interface import iron, tap, wet
from synth import bubble, line, mix, noise, place, silence, splash, struck, wander


def clicks(seconds, count, tones, chance, turns=0):
    """Teeth that run over a pawl, none like the other; faster and slower with each turn of a hand."""
    whole = silence(seconds)
    for n in range(count):
        swing = 0.045 * np.sin(2 * np.pi * turns * n / count)
        tooth = [(hertz * chance.normal(1, 0.01), loud * chance.uniform(0.6, 1), lasts) for hertz, loud, lasts in tones]
        place(whole, struck(0.14, tooth, chance) * chance.uniform(0.7, 1), (n + chance.normal(0, 0.04)) * seconds / count + swing)
    return whole


@sound("fishing/reel", -26, loops=True)
def reel(chance):
    """A small reel, wound by somebody who is in no hurry."""
    seconds = 9.6
    return mix((0, clicks(seconds, 150, [(1900, 0.4, 0.03), (3100, 0.2, 0.025), (760, 0.25, 0.04)], chance, 13)),
               (-14, noise(seconds, chance, {300: -20, 1200: 0, 4000: -8}) * wander(seconds, 2, 0.5, 1, chance)))


@sound("fishing/winch", -24, loops=True)
def winch(chance):
    """The crane's, under load."""
    seconds = 9.6
    turning = noise(seconds, chance, {40: -10, 120: 0, 500: -6, 3000: -20}) * wander(seconds, 3, 0.5, 1, chance)
    return mix((0, clicks(seconds, 64, [(410, 0.5, 0.09), (1130, 0.4, 0.12), (2240, 0.25, 0.1), (3710, 0.12, 0.06)], chance)), (-6, turning))


@sound("fishing/cast", -22)
def cast(chance):
    """The line runs out, and the float lands."""
    whole = silence(1.3)
    rod = noise(0.4, chance, {400: -20, 1300: 0, 5000: -9}) * line(0.4, {0: 0, 0.12: 1, 0.3: 0.2, 0.4: 0})
    place(whole, 0.3 * rod, 0)
    place(whole, 0.6 * splash(0.7, 1, chance), 0.5)
    return whole


@sound("fishing/hit", -24)
def hit(chance):
    return tap(660, 0.35, chance)


@sound("fishing/switch", -24)
def switch(chance):
    """The crane's other gear."""
    whole = silence(0.4)
    place(whole, iron(0.1, chance), 0)
    place(whole, iron(0.16, chance), 0.07)
    return whole


@sound("fishing/miss", -25)
def miss(chance):
    """The line goes slack."""
    whole = silence(0.5)
    place(whole, tap(185, 0.3, chance), 0)
    place(whole, 0.5 * bubble(240, chance, 0.14), 0.07)
    return whole


def block(hertz, chance):
    """A hollow piece of wood."""
    return struck(0.3, [(hertz * chance.normal(times, 0.01), loud, lasts)
                        for times, loud, lasts in ((1, 1, 0.1), (1.47, 0.8, 0.09), (2.09, 0.6, 0.07), (3.42, 0.3, 0.05), (5.2, 0.15, 0.03))], chance, 0.05)


@sound("fishing/caught", -22)
def caught(chance):
    """Out of the water and onto the planks, and a small rhythm for it: wood has no key that a song could mind."""
    whole = silence(1.9)
    place(whole, 0.6 * splash(0.9, 1.4, chance), 0)
    for at, loud, low in ((0.24, 0.5, 300), (0.36, 0.6, 390), (0.48, 0.7, 510), (0.72, 1, 680)):
        place(whole, loud * block(low, chance), at)
    for at, loud in ((0.74, 0.8), (0.98, 0.35), (1.1, 0.5)):
        place(whole, loud * wet(0.3, chance), at)
    return whole


def leap(size, chance):
    return shape(splash(0.5 + 0.35 * size, size, chance), {60: -10, 150: 0, 6000: 0, 12000: -12})


for number in (1, 2, 3):
    sound(f"fishing/leap_{number}", -24)(lambda chance: leap(0.8, chance))
    sound(f"fishing/big_leap_{number}", -21)(lambda chance: leap(2.4, chance))


def seeping(chance):
    """Air comes up from what lies on the ground."""
    whole = silence(1.2)
    for _ in range(9):
        place(whole, bubble(190, chance, 0.16) * chance.uniform(0.3, 1), chance.uniform(0, 0.9))
    return whole


for number in (1, 2, 3):
    sound(f"fishing/bubbles_{number}", -24)(seeping)
