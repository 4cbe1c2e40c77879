import numpy as np

from recipes import sound
from recipes.interface import bell, together
from synth import mix, noise, resonate, wander


def swell(seconds, chance, pace, bright):
    """Waves that come in, break and run out, each side a little later than the other."""
    sides = []
    for _ in range(2):
        height = wander(seconds, pace, 0, 1, chance)
        deep = noise(seconds, chance, {40: -12, 90: 0, 350: -5, 1500: -18, 6000: -36}) * (0.15 + height)
        foam = noise(seconds, chance, {300: -24, 900: -3, 2500: 0, 7000: -10, 14000: -24}) * np.roll(height, len(height) // 60) ** 3
        sides.append(deep + bright * foam)
    return np.stack(sides, axis=1)


@sound("sea/waves", -24, loops=True)
def waves(chance):
    return swell(28, chance, 0.22, 0.35)


@sound("sea/heavy_waves", -23, loops=True)
def heavy_waves(chance):
    """Hills of water, and the wind tears their tops off."""
    seconds = 26
    return mix((0, swell(seconds, chance, 0.16, 0.6)),
               (-7, noise(seconds, chance, {30: -8, 60: 0, 130: -6, 400: -26}, 2) * wander(seconds, 0.2, 0.1, 1, chance)[:, None]))


def wind(seconds, chance, low, high, gusty=0.8):
    """Wind that howls between two pitches, higher as it gets stronger."""
    gusts = wander(seconds, 0.25, 1 - gusty, 1, chance)
    sides = []
    for _ in range(2):
        howl = low + (high - low) * gusts + wander(seconds, 0.6, -0.08, 0.08, chance) * high
        tones = resonate(noise(seconds, chance), [(howl, 70, 0.8), (howl * 1.9, 120, 0.3)])
        rush = noise(seconds, chance, {50: -20, 150: 0, 500: -4, 2000: -16, 8000: -34})
        sides.append(tones * gusts ** 1.5 + 0.6 * rush * gusts)
    return np.stack(sides, axis=1)


@sound("sea/night_wind", -26, loops=True)
def night_wind(chance):
    return wind(26, chance, 180, 420, 0.7)



@sound("sea/buoy_bell", -19)
def buoy_bell(chance):
    """The buoy's bell when a boat pushes it."""
    return together(3.4, (0, 1, bell(523, 1.6, chance)), (0.5, 0.7, bell(523, 1.4, chance)), (1.15, 0.45, bell(523, 1.3, chance)))
