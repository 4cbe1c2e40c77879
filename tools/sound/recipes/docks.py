"""What is heard at the doors of a dock's places, and while one is there."""
import numpy as np

from audio import echo, shape
from recipes import sound
from recipes.boat import hull
from recipes.interface import bell, iron, tap, together
from synth import bubble, creak, lap, line, mix, noise, partials, place, scatter, silence, struck, wander


def step(chance):
    """A boot on planks: the heel, then the sole."""
    scrape = noise(0.12, chance, {250: -12, 900: 0, 3500: -8, 12000: -30}) * line(0.12, {0: 0, 0.02: 1, 0.12: 0})
    return together(0.5, (0, 1, hull(0.3, chance, 105, 1)), (0.09, 0.45, hull(0.3, chance, 135, 1)), (0.07, 0.08, scrape))


def steps(count, pace, chance):
    return [(n * pace + chance.uniform(0, 0.04), chance.uniform(0.6, 0.8), step(chance)) for n in range(count)]


def answered(inside, seconds, loud):
    """With what a room says to it."""
    both = np.stack([inside, inside], axis=1)
    return both + loud * echo(both, seconds, 0.008, 3000)


def latch(chance):
    return together(0.3, (0, 0.5, iron(0.05, chance)), (0.08, 0.8, tap(310, 0.08, chance)))


@sound("docks/steps", -24)
def boards(chance):
    """Along the quay."""
    return together(2.2, *steps(4, 0.44, chance))


@sound("docks/door", -23)
def door(chance):
    """A latch, a hinge that wants oil, a step inside, and the door falls shut."""
    hinge = 0.05 * creak(0.6, 60, 105, chance)
    return answered(together(2.8, (0, 0.4, latch(chance)), (0.16, 1, hinge), *[(0.75 + at, loud, one) for at, loud, one in steps(2, 0.42, chance)],
                             (1.5, 1.3, hull(0.5, chance, 82, 1)), (1.54, 0.35, latch(chance))), 0.5, 0.3)


@sound("docks/shop_door", -23)
def shop_door(chance):
    """The bell over it tells that somebody wants something."""
    ringing = [(0.3 + 0.13 * n, 0.22 * 0.75 ** n, bell(1760 * chance.normal(1, 0.004), 0.9, chance)) for n in range(5)]
    return answered(together(2.8, (0, 0.4, latch(chance)), *ringing, *[(0.7 + at, loud, one) for at, loud, one in steps(2, 0.42, chance)],
                             (1.45, 1, hull(0.5, chance, 92, 1))), 0.45, 0.25)


@sound("docks/hatch", -23)
def hatch(chance):
    """An iron door on a rig: the wheel, the hinge, and the whole wall rings."""
    wall = struck(1.8, [(88, 1, 0.9), (171, 0.7, 0.8), (293, 0.45, 0.7), (467, 0.3, 0.5), (811, 0.15, 0.4)], chance)
    wheel = [(0.14 * n, 0.35, iron(0.08, chance)) for n in range(3)]
    return answered(together(3, *wheel, (0.45, 0.05, creak(0.6, 75, 130, chance)), (1.15, 1, wall)), 0.9, 0.3)


@sound("docks/lid", -24)
def lid(chance):
    """A chest is opened."""
    return together(1.5, (0, 0.5, latch(chance)), (0.12, 0.05, creak(0.55, 50, 90, chance)), (0.72, 0.8, hull(0.4, chance, 150, 1)))


def room(seconds, chance):
    """Nothing, but with walls around it."""
    return noise(seconds, chance, {40: -8, 110: 0, 300: -10, 1000: -26, 4000: -46}, 2) * wander(seconds, 0.3, 0.7, 1, chance)[:, None]


def fire(seconds, chance):
    """Wood that burns behind an iron door."""
    draught = noise(seconds, chance, {60: -10, 160: 0, 500: -8, 2000: -24, 8000: -60}, 2) * wander(seconds, 1.5, 0.4, 1, chance)[:, None]
    snap = lambda: struck(0.05, [(chance.uniform(700, 1900), 1, 0.022)], chance, 0.25) * chance.uniform(0.3, 1) ** 2  # noqa: E731
    crackling = shape(scatter(seconds, round(12 * seconds), snap, chance, 0.3), {300: -6, 900: 0, 2500: -4, 7000: -14, 16000: -40})
    return mix((-3, draught), (0, crackling))


@sound("docks/stove", -27, loops=True)
def stove(chance):
    """A warm room. A kettle thinks about boiling."""
    seconds = 24
    kettle = noise(seconds, chance, {700: -30, 1500: -4, 2300: 0, 4000: -16, 12000: -50}) * wander(seconds, 0.4, 0, 1, chance) ** 3
    return mix((0, fire(seconds, chance)), (-22, kettle), (-18, room(seconds, chance)))


def plane(chance):
    """Takes a shaving off a plank."""
    push = line(0.8, {0: 0, 0.08: 0.8, 0.55: 1, 0.62: 0, 0.8: 0})
    return noise(0.8, chance, {300: -20, 900: -4, 2200: 0, 5000: -10, 14000: -34}) * push * wander(0.8, 40, 0.5, 1, chance)


@sound("docks/workshop", -27, loops=True)
def workshop(chance):
    """Somebody planes a plank, and somebody behind the wall drives nails."""
    seconds = 28
    planing, nails = silence(seconds), silence(seconds)
    for stroke in (1, 2.15, 3.3, 4.5, 11, 12.1, 13.3, 20.5, 21.7, 22.8, 24):
        place(planing, plane(chance) * chance.uniform(0.7, 1), stroke + chance.uniform(0, 0.1))
    for first in (6.5, 8.6, 16, 17.9, 26):
        for blow in range(4):
            place(nails, hull(0.3, chance, 190 + 14 * blow, 0.5 + 0.15 * blow), first + 0.36 * blow + chance.uniform(0, 0.03))
    distant = shape(answered(nails, 0.6, 0.6), {200: 0, 900: -4, 2500: -20})
    return mix((0, planing), (-4, distant), (-11, fire(seconds, chance)))


@sound("docks/machinery", -27, loops=True)
def machinery(chance):
    """Behind iron walls a pump goes on, whatever for. A pipe ticks, steam leaves."""
    seconds = 24
    strokes, pipes, steam = silence(seconds), silence(seconds), silence(seconds)
    for n in range(12):
        fall = struck(1.2, [(84, 1, 0.6), (163, 0.9, 0.5), (281, 0.6, 0.4), (455, 0.3, 0.3)], chance, 0.1)
        place(strokes, fall * chance.uniform(0.8, 1), 2 * n + 0.3)
        place(strokes, 0.4 * fall, 2 * n + 1.1)
    for first in (4.7, 13.1, 19.6):
        for n in range(chance.integers(2, 5)):
            place(pipes, iron(0.3, chance) * chance.uniform(0.4, 1), first + 0.7 * n + chance.uniform(0, 0.3))
    for second in (8.2, 16.9):
        hiss = noise(1.6, chance, {500: -24, 2000: -4, 4500: 0, 9000: -10, 16000: -30})
        place(steam, hiss * line(1.6, {0: 0, 0.1: 1, 0.8: 0.5, 1.6: 0}), second)
    hum = partials(line(seconds, {0: 50}), 0.9, 700) * wander(seconds, 0.5, 0.7, 1, chance)
    return mix((0, answered(strokes, 1.1, 0.5)), (-9, hum), (-7, answered(pipes, 1.4, 0.6)), (-9, steam))


@sound("docks/clock", -28, loops=True)
def clock(chance):
    """A still room. The clock has time, and a board remembers somebody."""
    seconds = 24
    ticks = silence(seconds)
    for n in range(24):
        place(ticks, together(0.3, (0, 1, tap(620 if n % 2 else 490, 0.06, chance)), (0.03, 0.3, tap(1300, 0.03, chance))), 0.2 + n)
    boards = silence(seconds)
    for second in (7.4, 18.7):
        place(boards, creak(0.7, 24, 38, chance), second)
    return mix((0, answered(ticks, 0.4, 0.25)), (-13, boards), (-16, room(seconds, chance)))


@sound("docks/dripping", -28, loops=True)
def dripping(chance):
    """A damp roof, and buckets that have been put under it."""
    seconds = 24
    drop = lambda: bubble(chance.choice([620, 830, 1100]), chance, 0.07) * chance.uniform(0.3, 1)  # noqa: E731
    drops = scatter(seconds, 26, drop, chance)
    return mix((0, drops + 0.5 * echo(drops, 1.2, 0.02, 5000)), (-16, room(seconds, chance)))


@sound("docks/laboratory", -28, loops=True)
def laboratory(chance):
    """Something boils in glass, something else hums, and both are recorded."""
    seconds = 24
    boiling = scatter(seconds, 260, lambda: bubble(900, chance, 0.035) * chance.uniform(0.2, 1), chance, 0.4)
    coil = partials(line(seconds, {0: 100}), 1, 900) * wander(seconds, 0.5, 0.7, 1, chance)
    glass = scatter(seconds, 5, lambda: struck(0.8, [(2950 * chance.normal(1, 0.1), 0.6, 0.5), (6100, 0.2, 0.2)], chance, 0.1), chance)
    return mix((0, boiling * wander(seconds, 0.5, 0.3, 1, chance)[:, None]), (-10, coil), (-8, glass), (-16, room(seconds, chance)))


@sound("docks/quay", -27, loops=True)
def quay(chance):
    """The sea has a word with the piles, ropes answer, and a halyard taps its mast."""
    seconds = 26
    lapping = scatter(seconds, 24, lambda: lap(chance.uniform(1.1, 2), chance.uniform(1, 1.8), chance) * chance.uniform(0.3, 1), chance)
    ropes = scatter(seconds, 6, lambda: creak(chance.uniform(0.6, 1), 22, 42, chance), chance, 0.5)
    halyard = silence(seconds)
    for first in (3.1, 12.4, 20.2):
        for n in range(chance.integers(3, 6)):
            place(halyard, iron(0.1, chance) * chance.uniform(0.3, 0.7), first + 0.5 * n + chance.uniform(0, 0.12))
    water = noise(seconds, chance, {120: -18, 400: 0, 1500: -6, 5000: -20, 14000: -50}, 2) * wander(seconds, 0.4, 0.3, 1, chance)[:, None]
    return mix((0, lapping), (-4, water), (-11, ropes), (-17, halyard))
