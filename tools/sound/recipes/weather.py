import numpy as np

from audio import echo
from recipes import sound
from recipes.sea import swell, wind
from synth import bubble, line, mix, noise, scatter, silence, struck, wander


def drops(seconds, count, chance):
    """Rain on deck and cabin."""
    return scatter(seconds, count, lambda: chance.uniform(0.02, 0.3) * struck(0.03, [(chance.uniform(1100, 4200), 1, 0.02)], chance), chance, 1)


@sound("weather/rain", -24, loops=True)
def rain(chance):
    seconds = 24
    veil = noise(seconds, chance, {500: -34, 1800: -8, 4500: 0, 9000: -7, 15000: -18}, 2) * wander(seconds, 0.3, 0.65, 1, chance)[:, None]
    onto_water = scatter(seconds, 500, lambda: bubble(1500, chance, 0.03) * chance.uniform(0.1, 1), chance, 1)
    return mix((0, veil), (-5, drops(seconds, 900, chance)), (-8, onto_water),
               (-8, noise(seconds, chance, {60: -12, 160: 0, 600: -6, 2000: -24}, 2)))


@sound("weather/storm", -22, loops=True)
def storm(chance):
    seconds = 26
    sheets = noise(seconds, chance, {700: -34, 2500: -4, 6000: 0, 14000: -12}, 2) * wander(seconds, 0.4, 0.3, 1, chance)[:, None]
    return mix((0, wind(seconds, chance, 260, 820)), (-4, sheets), (-3, swell(seconds, chance, 0.25, 0.3)), (-12, drops(seconds, 700, chance)))


@sound("weather/wind", -25, loops=True)
def strong_wind(chance):
    return wind(26, chance, 220, 600)


@sound("weather/snow", -28, loops=True)
def snow(chance):
    """Hardly anything: the air is full, and swallows the rest."""
    seconds = 24
    hush = noise(seconds, chance, {90: -16, 260: 0, 900: -4, 3000: -14, 9000: -26}, 2) * wander(seconds, 0.2, 0.5, 1, chance)[:, None]
    flakes = noise(seconds, chance, {3000: -30, 7000: 0, 12000: -6}, 2) * (wander(seconds, 9, 0, 1, chance) ** 3)[:, None]
    return mix((0, hush), (-15, flakes))


def rolls(seconds, start, chance):
    """The sky moves its furniture."""
    loud = silence(seconds)
    for n in range(int(chance.integers(4, 7))):
        at = start + n * chance.uniform(0.4, 0.9)
        loud += line(seconds, {0: 0, at: 0, at + 0.07: 1, at + 0.5: 0.45, at + 3: 0}) * chance.uniform(0.4, 1) * 0.85 ** n
    return loud * (0.4 + 0.6 * wander(seconds, 22, 0, 1, chance))


def body(seconds, at, chance):
    """The blow that is felt rather than heard, and that no wind covers."""
    deep = noise(seconds, chance, {25: -18, 38: 0, 85: 0, 160: -12, 400: -40})
    return (1.3 * deep * line(seconds, {0: 0, at: 0, at + 0.06: 1, at + 0.5: 0.5, at + 2.5: 0, seconds: 0}))[:, None]


def thunder(chance):
    """A second or two after the flash."""
    seconds = 9
    rumble = noise(seconds, chance, {25: -20, 45: 0, 150: -2, 500: -13, 2000: -28}, 2) * rolls(seconds, 0.15, chance)[:, None]
    crack = noise(seconds, chance, {200: -10, 900: 0, 5000: -14}, 2) * line(seconds, {0: 0, 0.08: 0, 0.1: 1, 0.25: 0.25, 1.2: 0})[:, None]
    return (rumble + 0.22 * crack * wander(seconds, 30, 0.1, 1, chance)[:, None] + body(seconds, 0.12, chance)) * line(seconds, {0: 1, 7: 1, 8.8: 0, 9: 0})[:, None]


def far_thunder(chance):
    """Behind the horizon."""
    seconds = 9
    rumble = noise(seconds, chance, {25: -16, 50: 0, 110: -3, 300: -18, 900: -40}, 2)
    swells = np.convolve(rolls(seconds, 0.4, chance)[::441], np.hanning(80) / 40, "same")
    slow = np.interp(np.arange(len(rumble)), np.arange(len(swells)) * 441, swells)
    return rumble * (slow * line(seconds, {0: 0, 0.5: 1, 6.5: 1, 8.8: 0, 9: 0}))[:, None]


def lightning(chance):
    """The strike itself: the air tears, and only then falls together."""
    seconds = 3.2
    tear = noise(seconds, chance, {300: -14, 1500: 0, 6000: -4, 14000: -14}, 2) * line(seconds, {0: 0, 0.01: 0.5, 0.16: 0.3, 0.18: 1, 0.3: 0.3, 0.9: 0})[:, None]
    blow = noise(seconds, chance, {30: -10, 60: 0, 240: -3, 900: -16}, 2) * line(seconds, {0: 0, 0.17: 0, 0.19: 1, 0.6: 0.4, 2.4: 0})[:, None]
    both = tear * (wander(seconds, 90, 0, 1, chance) ** 2)[:, None] + 0.9 * blow + 0.7 * body(seconds, 0.17, chance)
    return both + 0.2 * echo(both, 1.6, 0.1, 3000) * line(seconds, {0: 1, 2: 1, 3.1: 0})[:, None]


for number in (1, 2):
    sound(f"weather/thunder_{number}", -11)(thunder)
    sound(f"weather/far_thunder_{number}", -14)(far_thunder)
    sound(f"weather/lightning_{number}", -11)(lightning)
