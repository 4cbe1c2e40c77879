import numpy as np

from audio import RATE, echo, shape
from recipes import sound
from synth import bubble, creak, line, mix, noise, partials, place, scatter, silence, splash, struck, wander


def strokes(seconds, count, chance, uneven, size=1):
    """A motor of one cylinder: each stroke thumps and puffs, none like the other. A bigger one is deeper."""
    motor = silence(seconds)
    for n in range(count):
        strength = chance.uniform(1 - uneven, 1) * (1 if n % 2 else 0.82)
        thump = struck(0.16 * size, [(hertz / size * chance.normal(1, 0.01), loud, lasts * size) for hertz, loud, lasts in
                              [(62, 0.6, 0.13), (118, 0.8, 0.11), (236, 0.55, 0.07), (540, 0.3, 0.04)]], chance, 0.05)
        puff = noise(0.11, chance, {90 / size: -10, 220 / size: 0, 700: -7, 2500: -20}) * line(0.11, {0: 0, 0.012: 1, 0.05: 0.35, 0.11: 0})
        place(motor, strength * thump, (n + chance.normal(0, 0.03 * uneven)) * seconds / count)
        place(motor, strength * 2.4 * puff, (n + 0.12) * seconds / count)
    return motor


@sound("boat/engine", -22, loops=True)
def engine(chance):
    seconds = 12
    hum = noise(seconds, chance, {40: -20, 80: 0, 300: -4, 1500: -16, 6000: -36}) * wander(seconds, 3, 0.7, 1, chance)
    return mix((0, strokes(seconds, 100, chance, 0.15)), (-12, hum))


@sound("boat/engine_twin", -22, loops=True)
def engine_twin(chance):
    """Two cylinders that take turns, rounder and in more of a hurry."""
    seconds = 12
    second = np.roll(strokes(seconds, 80, chance, 0.1, 1.35), round(0.55 * seconds / 80 * RATE))
    hum = partials(line(seconds, {0: 80}), 1.2, 700) * wander(seconds, 3, 0.8, 1, chance)
    return mix((0, strokes(seconds, 80, chance, 0.1, 1.15)), (-1, second), (-13, hum))


@sound("boat/engine_diesel", -22, loops=True)
def engine_diesel(chance):
    """Four cylinders under a hatch: they growl, and their valves clatter."""
    seconds = 12
    growl = shape(partials(line(seconds, {0: 50}), 0.6, 1200), {40: -4, 100: 0, 300: -3, 1200: -18}) * wander(seconds, 5, 0.75, 1, chance)
    valves = silence(seconds)
    for n in range(300):
        valve = struck(0.05, [(1350 * chance.normal(1, 0.05), 0.5, 0.02), (2600, 0.2, 0.015)], chance)
        place(valves, valve * chance.uniform(0.4, 1), (n + chance.normal(0, 0.05)) * seconds / 300)
    return mix((0, strokes(seconds, 150, chance, 0.12, 1.4)), (-5, growl), (-16, valves))


@sound("boat/engine_deep", -22, loops=True)
def engine_deep(chance):
    """A slow diesel as tall as a man. One feels each stroke in the planks, and the air it draws between them."""
    seconds = 16
    air = noise(seconds, chance, {120: -16, 350: 0, 900: -5, 3000: -22})
    draught = 0.3 + np.abs(np.sin(np.pi * 60 * np.arange(len(air)) / len(air))) ** 3
    growl = shape(partials(line(seconds, {0: 37.5}), 0.5, 600), {30: -4, 75: 0, 225: -4, 600: -18}) * wander(seconds, 2, 0.8, 1, chance)
    return mix((0, strokes(seconds, 60, chance, 0.08, 2)), (-7, growl), (-12, air * draught))


@sound("boat/engine_held", -22, loops=True)
def engine_held(chance):
    """The engine pulls, and nothing comes of it."""
    seconds = 12
    groan = shape(partials(38 * wander(seconds, 1, 0.9, 1.1, chance), 0.5, 900), {40: -12, 120: 0, 400: -5, 900: -20})
    return mix((0, strokes(seconds, 66, chance, 0.6)), (-6, groan * wander(seconds, 1, 0.2, 1, chance)))


@sound("boat/horn", -17)
def horn(chance):
    """A low note that drops with a grunt when the air runs out, and comes back from the cliffs."""
    seconds = 7
    pitch = line(seconds, {0: 96, 0.25: 110, 2: 109, 2.15: 82, 2.7: 78, 7: 78}) * wander(seconds, 8, 0.996, 1.004, chance)
    air = line(seconds, {0: 0, 0.12: 0.5, 0.5: 1, 2: 0.95, 2.15: 0.8, 2.6: 0.5, 2.8: 0, 7: 0})
    bright = partials(pitch, 0.6, 1800) * air ** 2 + 0.7 * partials(pitch * 1.003, 1.1, 900) * air
    blown = shape(bright + 0.5 * noise(seconds, chance) * air, {60: -8, 110: 0, 330: 3, 900: -4, 2500: -18, 8000: -36})
    both = np.stack([blown, blown], axis=1)
    return both + 0.45 * echo(both, 3.5, 0.35, 2000) * line(seconds, {0: 1, 5: 1, 7: 0})[:, None]


@sound("boat/wake", -24, loops=True)
def wake(chance):
    """The water along the hull."""
    seconds = 8
    foam = noise(seconds, chance, {200: -24, 700: -3, 2200: 0, 6000: -9, 14000: -24}, 2) * wander(seconds, 5, 0.45, 1, chance)[:, None]
    return mix((0, foam), (-5, scatter(seconds, 90, lambda: bubble(420, chance), chance, 0.5)))


def hull(seconds, chance, low, loud):
    """Planks that are hit."""
    tones = [(low * chance.normal(1, 0.04) * times, loudness, lasts)
             for times, loudness, lasts in [(1, 1, 0.3), (1.7, 0.7, 0.22), (2.9, 0.45, 0.14), (5.3, 0.25, 0.08), (9.1, 0.12, 0.05)]]
    return loud * struck(seconds, tones, chance)


@sound("boat/bump", -21)
def bump(chance):
    """Against the fenders, or along a friendly rock."""
    knock = hull(0.7, chance, 85, 1)
    rub = creak(0.6, 30, 48, chance)
    knock[3000:3000 + len(rub)] += 0.05 * rub[:len(knock) - 3000]
    return knock


def crash(chance):
    """Wood breaks, and water comes over the bow."""
    seconds = 1.7
    whole = 0.9 * hull(seconds, chance, 58, 1)
    for _ in range(7):
        place(whole, hull(0.2, chance, chance.uniform(260, 700), 0.5) * chance.uniform(0.3, 1), chance.uniform(0, 0.28))
    crunch = noise(seconds, chance, {150: -12, 600: 0, 3500: -5, 9000: -18})
    whole += 0.6 * crunch * line(seconds, {0: 0, 0.004: 1, 0.12: 0.3, 0.35: 0, seconds: 0}) * wander(seconds, 60, 0, 1, chance) ** 2
    place(whole, 0.22 * splash(1.3, 2.4, chance), 0.2)
    return whole


for number in (1, 2, 3):
    sound(f"boat/crash_{number}", -17)(crash)


@sound("boat/sunk", -18)
def sunk(chance):
    """The last planks give way, water runs in, she groans as her stern comes up, and all her air leaves her at once."""
    seconds = 11
    rush = noise(seconds, chance, {90: -12, 300: 0, 1200: -6, 5000: -20}, 2) * wander(seconds, 7, 0.5, 1, chance)[:, None]
    rush *= line(seconds, {0: 0, 0.3: 0.4, 1.4: 0.7, 4.4: 0.5, 5.6: 1, 6.6: 0.8, 8: 0.1, 9.5: 0, seconds: 0})[:, None]
    air = silence(seconds)
    for start in np.sort(np.concatenate([chance.uniform(1.2, 5.4, 40), chance.uniform(5.4, 7.6, 90), chance.uniform(7.6, 10, 14)])):
        place(air, bubble(440 - 34 * start, chance, 0.06 + 0.02 * start) * chance.uniform(0.3, 1), start)
    wood = silence(seconds)
    place(wood, crash(chance), 0)
    for start, low in [(0.9, 30), (2, 24), (3.3, 19), (4.4, 15)]:
        place(wood, 0.1 * creak(1.6, low, low * 1.7, chance), start)
    place(wood, 0.35 * hull(1.2, chance, 44, 1), 5.3)
    return mix((0, wood), (1, rush), (0, air)) * line(seconds, {0: 1, 9: 1, seconds: 0})[:, None]


@sound("boat/swallowed", -18)
def swallowed(chance):
    """From within: it has shut above her, the planks give way one after the other, and it swallows."""
    seconds = 8
    wood = silence(seconds)
    place(wood, hull(1.6, chance, 34, 2), 0)
    for start, loud in [(1.1, 0.5), (1.9, 0.8), (2.4, 1), (3.5, 0.4)]:
        place(wood, loud * crash(chance), start)
        place(wood, 0.12 * creak(1.2, 17, 32, chance), start - 0.8)
    gulp = silence(seconds)
    for start in (4.3, 5.2):
        place(gulp, bubble(70, chance, 0.9), start)
        place(gulp, 0.6 * bubble(110, chance, 0.5), start + 0.1)
    breath = noise(seconds, chance, {40: -6, 110: 0, 300: -14, 900: -40}, 2) * wander(seconds, 1.2, 0.1, 1, chance)[:, None]
    within = shape(mix((0, wood), (1, gulp), (-4, breath)), {60: -3, 160: 0, 420: -6, 1000: -20, 4000: -44})
    return within * line(seconds, {0: 1, 5.6: 1, seconds: 0})[:, None]


@sound("boat/mooring", -25, loops=True)
def mooring(chance):
    """The boat is worked into its place: water churns between hull and piles, ropes run."""
    seconds = 6
    churn = noise(seconds, chance, {80: -12, 260: 0, 900: -6, 4000: -20}, 2) * wander(seconds, 2, 0.3, 1, chance)[:, None]
    ropes = scatter(seconds, 4, lambda: creak(chance.uniform(0.5, 0.9), 24, 44, chance), chance, 0.4)
    return mix((0, churn), (-3, scatter(seconds, 50, lambda: bubble(300, chance, 0.12), chance, 0.6)), (-9, ropes))


@sound("boat/moored", -20)
def moored(chance):
    """She lies against the fenders, and the rope takes her weight."""
    whole = silence(2.2)
    place(whole, hull(0.8, chance, 74, 1), 0)
    place(whole, hull(0.6, chance, 90, 0.35), 0.42)
    place(whole, 0.05 * creak(1.1, 22, 46, chance), 0.5)
    place(whole, 0.06 * splash(0.8, 1.6, chance), 0.15)
    return whole


@sound("boat/cast_off", -21)
def cast_off(chance):
    """The rope lands on deck, and a foot pushes off."""
    whole = silence(1.9)
    place(whole, 0.05 * creak(0.6, 44, 26, chance), 0)
    slap = noise(0.25, chance, {200: -10, 700: 0, 3000: -8, 9000: -20}) * line(0.25, {0: 0, 0.004: 1, 0.04: 0.3, 0.2: 0, 0.25: 0})
    place(whole, 0.5 * slap, 0.55)
    place(whole, hull(0.5, chance, 110, 0.5), 0.56)
    place(whole, 0.16 * splash(0.9, 1.8, chance), 0.9)
    return whole


@sound("boat/ooze", -24, loops=True)
def ooze(chance):
    """Something thick sucks at the planks."""
    seconds = 8
    thick = noise(seconds, chance, {50: -8, 140: 0, 420: -6, 1200: -24}, 2) * (wander(seconds, 1.5, 0.1, 1, chance) ** 2)[:, None]
    return mix((0, thick), (-1, scatter(seconds, 22, lambda: bubble(110, chance, 0.35), chance)),
               (-8, scatter(seconds, 30, lambda: bubble(260, chance, 0.15), chance)))
