"""The air of each region by day and by night, and the one sound in each that makes a sailor look up."""
import numpy as np

from audio import echo, shape
from recipes import sound
from recipes.creatures import gull
from recipes.interface import bell
from recipes.sea import wind
from synth import bubble, creak, lap, line, mix, noise, pan, partials, place, resonate, scatter, silence, splash, struck, wander

SECONDS = 26


def lapping(chance, count=16, size=1.0):
    """Small water against stones and piles."""
    return scatter(SECONDS, count, lambda: lap(chance.uniform(1, 1.8), size, chance) * chance.uniform(0.3, 1), chance)


def air(chance, curve, pace=0.25, calm=0.5):
    return noise(SECONDS, chance, curve, 2) * wander(SECONDS, pace, calm, 1, chance)[:, None]


BREEZE = {60: -18, 180: 0, 600: -4, 2500: -16, 9000: -32}
LEAVES = {400: -26, 1600: -4, 4000: 0, 9000: -8, 15000: -22}


def whistle(pitch, loud):
    return partials(pitch, 2.6, 12000) * loud


def song(low, high, notes, chance):
    """A small bird: notes that are its own, said twice."""
    seconds = 0.13 * notes * 2 + 0.5
    whole = silence(seconds)
    tune = [(chance.uniform(low, high), chance.uniform(0.85, 1.25)) for _ in range(notes)]
    for n, (hertz, bend) in enumerate(tune * 2):
        lasts = 0.1
        note = whistle(hertz * line(lasts, {0: 1, lasts: bend}), line(lasts, {0: 0, 0.02: 1, lasts * 0.7: 0.6, lasts: 0}))
        place(whole, note, 0.13 * n + (0.2 if n >= notes else 0))
    return whole


def cricket(hertz, chance):
    seconds = 1.2
    time = line(seconds, {0: 0, seconds: seconds})
    chirps = np.maximum(np.sin(2 * np.pi * 34 * time), 0) ** 2 * (np.sin(2 * np.pi * 2.5 * time) > 0.1)
    smooth = np.convolve(chirps, np.hanning(300) / 150, "same")
    return np.sin(2 * np.pi * hertz * chance.normal(1, 0.01) * time) * smooth * line(seconds, {0: 0, 0.1: 1, 1.1: 1, seconds: 0})


def frog(hertz, chance):
    """Two or three croaks."""
    whole = silence(1.3)
    for n in range(int(chance.integers(2, 4))):
        lasts = 0.24
        croak = partials(hertz * line(lasts, {0: 0.85, 0.1: 1.1, lasts: 0.95}), 0.2, 3000) * line(lasts, {0: 0, 0.03: 1, 0.18: 0.8, lasts: 0})
        place(whole, croak, 0.36 * n)
    return shape(whole, {150: -30, 420: -6, 750: 0, 1400: -5, 2600: -14, 6000: -40})


@sound("regions/harbour_day", -25, loops=True)
def harbour_day(chance):
    """Boats at their ropes, gulls that have eaten, a bird in the gardens."""
    calls = scatter(SECONDS, 4, lambda: gull(chance) * chance.uniform(0.2, 1), chance)
    return mix((0, air(chance, BREEZE)), (-1, lapping(chance)), (-9, 0.4 * calls + 0.6 * echo(calls, 2, 0.06, 5000)),
               (-13, scatter(SECONDS, 5, lambda: song(2300, 4200, 4, chance), chance)),
               (-13, scatter(SECONDS, 4, lambda: creak(0.8, 22, 40, chance), chance)))


@sound("regions/harbour_night", -27, loops=True)
def harbour_night(chance):
    return mix((0, air(chance, BREEZE)), (0, lapping(chance, 12)), (-15, scatter(SECONDS, 16, lambda: cricket(4100, chance), chance, 1)),
               (-10, scatter(SECONDS, 4, lambda: creak(1, 18, 34, chance), chance)))


@sound("regions/cliffs_day", -24, loops=True)
def cliffs_day(chance):
    """Wind over the edge, and birds that live off it."""
    calls = scatter(SECONDS, 7, lambda: gull(chance) * chance.uniform(0.2, 1), chance)
    return mix((0, wind(SECONDS, chance, 240, 520, 0.6)), (-5, lapping(chance, 9, 2.2)), (-9, 0.3 * calls + 0.7 * echo(calls, 3, 0.18, 4000)))


@sound("regions/cliffs_night", -26, loops=True)
def cliffs_night(chance):
    """The holes in the chalk sing."""
    pipes = np.stack([resonate(noise(SECONDS, chance), [(hertz * wander(SECONDS, 0.3, 0.98, 1.02, chance), 12, 1) for hertz in (196, 233, 349)])
                      for _ in range(2)], axis=1)
    return mix((0, wind(SECONDS, chance, 160, 380, 0.7)), (-6, lapping(chance, 8, 2.2)), (-8, pipes * wander(SECONDS, 0.2, 0, 1, chance)[:, None]))


def glass(chance, lasts=4.0):
    """A finger on the rim of something very large."""
    hertz = chance.choice([294, 349, 440, 523, 587])
    loud = line(lasts, {0: 0, lasts * 0.4: 1, lasts: 0}) * wander(lasts, 3, 0.7, 1, chance)
    return whistle(np.full(len(loud), float(hertz)) * wander(lasts, 1, 0.998, 1.002, chance), loud)


@sound("regions/sound_day", -26, loops=True)
def sound_day(chance):
    """Black sand that trickles, and hardly a bird."""
    sand = air(chance, {900: -30, 3500: 0, 8000: -6}, 0.3, 0)
    return mix((0, air(chance, BREEZE, 0.2)), (-3, lapping(chance, 12, 1.4)), (-12, sand), (-14, scatter(SECONDS, 3, lambda: glass(chance), chance)))


@sound("regions/sound_night", -26, loops=True)
def sound_night(chance):
    """The water glows, and hums a little."""
    hum = scatter(SECONDS, 9, lambda: glass(chance, 5.5), chance, 1)
    return mix((0, air(chance, BREEZE, 0.2)), (-3, lapping(chance, 10, 1.2)), (-6, 0.5 * hum + 0.5 * echo(hum, 4, 0.1, 4000)))


@sound("regions/knotwood_day", -25, loops=True)
def knotwood_day(chance):
    """Green, close and full of small mouths."""
    return mix((0, air(chance, LEAVES, 0.3, 0.3)), (0, scatter(SECONDS, 40, lambda: bubble(260, chance, 0.12), chance)),
               (-6, scatter(SECONDS, 12, lambda: song(1700, 3300, int(chance.integers(2, 5)), chance) * chance.uniform(0.3, 1), chance, 1)),
               (-9, scatter(SECONDS, 6, lambda: frog(120, chance), chance)), (-9, air(chance, BREEZE)))


@sound("regions/knotwood_night", -25, loops=True)
def knotwood_night(chance):
    return mix((0, scatter(SECONDS, 20, lambda: frog(chance.choice([95, 118, 150]), chance) * chance.uniform(0.2, 1), chance, 1)),
               (-7, scatter(SECONDS, 30, lambda: cricket(chance.choice([3300, 3700]), chance) * chance.uniform(0.3, 1), chance, 1)),
               (-3, scatter(SECONDS, 30, lambda: bubble(200, chance, 0.16), chance)), (-3, air(chance, BREEZE)),
               (-9, scatter(SECONDS, 5, lambda: creak(1.2, 14, 30, chance), chance)))


def vent(chance):
    lasts = chance.uniform(2, 4)
    steam = noise(lasts, chance, {500: -26, 2200: 0, 7000: -3, 14000: -14})
    return steam * line(lasts, {0: 0, 0.3: 1, lasts * 0.5: 0.6, lasts: 0})


@sound("regions/smithies_day", -25, loops=True)
def smithies_day(chance):
    """Stone that breathes out."""
    deep = air(chance, {25: -14, 45: 0, 110: -4, 300: -20, 900: -40}, 0.3, 0.2)
    return mix((-5, deep), (-2, air(chance, BREEZE)), (-9, scatter(SECONDS, 7, lambda: vent(chance), chance)),
               (-6, scatter(SECONDS, 24, lambda: bubble(90, chance, 0.3), chance)), (-5, lapping(chance, 9, 1.6)))


@sound("regions/smithies_night", -26, loops=True)
def smithies_night(chance):
    """And somewhere below, iron on iron."""
    blows = scatter(SECONDS, 10, lambda: struck(1.6, [(193, 1, 0.9), (437, 0.6, 1.1), (911, 0.4, 0.8), (1730, 0.15, 0.4)], chance, 0.1), chance, 0.3)
    deep = air(chance, {25: -14, 45: 0, 110: -4, 300: -20, 900: -40}, 0.3, 0.3)
    return mix((-5, deep), (-2, air(chance, BREEZE)), (-13, 0.2 * blows + 0.8 * echo(blows, 4, 0.2, 2000)), (-11, scatter(SECONDS, 5, lambda: vent(chance), chance)))


def works(chance, strokes):
    """The pump: it lifts, sighs, and lets go."""
    whole = np.zeros((len(line(SECONDS, {0: 0})), 2))
    for n in range(strokes):
        at = n * SECONDS / strokes
        place(whole, pan(struck(0.9, [(48, 0.35, 0.5), (97, 0.6, 0.35), (262, 0.5, 0.3), (710, 0.25, 0.25)], chance, 0.05), 0.2), at)
        sigh = noise(0.9, chance, {300: -18, 1100: 0, 4000: -7, 12000: -20}) * line(0.9, {0: 0, 0.2: 1, 0.85: 0, 0.9: 0})
        place(whole, pan(0.13 * sigh, -0.3), at + 0.5 * SECONDS / strokes)
    return whole


@sound("regions/pump_day", -24, loops=True)
def pump_day(chance):
    motor = shape(partials(49 * wander(SECONDS, 1, 0.995, 1.005, chance), 0.6, 800), {40: 0, 150: 0, 500: -12})
    return mix((0, works(chance, 10)), (-7, motor), (-2, air(chance, BREEZE)), (-3, lapping(chance, 9, 2.4)),
               (-13, scatter(SECONDS, 3, lambda: gull(chance) * chance.uniform(0.3, 1), chance)))


@sound("regions/pump_night", -25, loops=True)
def pump_night(chance):
    """It runs slower, and the legs of the platform answer."""
    iron = scatter(SECONDS, 5, lambda: creak(2.4, 9, 21, chance), chance)
    return mix((0, works(chance, 7)), (0, air(chance, BREEZE)), (-3, lapping(chance, 9, 2.4)), (-7, 0.3 * iron + 0.7 * echo(iron, 3.5, 0.1, 2000)))


def ice_cracks(chance):
    """High sounds run ahead of the low ones."""
    lasts = 0.5
    pitch = line(lasts, {0: 2600, 0.03: 1300, 0.1: 600, 0.3: 260, lasts: 200}) * chance.uniform(0.7, 1.2)
    return partials(pitch, 1.2, 5000) * line(lasts, {0: 0, 0.004: 1, 0.08: 0.5, 0.4: 0, lasts: 0})


@sound("regions/ice_day", -26, loops=True)
def ice_day(chance):
    """Meltwater drips in a ring of walls."""
    drips = scatter(SECONDS, 26, lambda: bubble(1100, chance, 0.07), chance)
    return mix((0, air(chance, {90: -16, 260: 0, 900: -5, 3000: -14, 9000: -26}, 0.2)), (-8, 0.5 * drips + 0.5 * echo(drips, 2.5, 0.08)),
               (-5, lapping(chance, 9)), (-11, echo(scatter(SECONDS, 3, lambda: ice_cracks(chance), chance), 3.5, 0.1)))


@sound("regions/ice_night", -27, loops=True)
def ice_night(chance):
    """The ice speaks to itself, and the light above it hums."""
    cracks = scatter(SECONDS, 7, lambda: ice_cracks(chance) * chance.uniform(0.2, 1), chance)
    aurora = scatter(SECONDS, 6, lambda: glass(chance, 7), chance, 1)
    return mix((0, air(chance, {60: -16, 160: 0, 600: -5, 2000: -18}, 0.2)), (-8, 0.2 * cracks + 0.8 * echo(cracks, 5, 0.15)), (-10, aurora))


def far_away(piece, seconds, lasts, loud=0.7):
    """Mostly its echo, which is over by the end."""
    whole = np.zeros((len(line(seconds, {0: 0})), 2))
    place(whole, pan(piece, 0), 0)
    return ((1 - loud) * whole + loud * echo(whole, lasts, 0.12, 4000)) * line(seconds, {0: 1, seconds * 0.7: 1, seconds: 0})[:, None]


@sound("regions/harbour_call", -22)
def bell_buoy(chance):
    """The buoy before the harbour."""
    rings = silence(3)
    for at, loud in ((0, 1), (0.75, 0.5), (1.2, 0.7)):
        place(rings, loud * bell(523, 1.3, chance), at)
    return far_away(rings, 5.5, 2)


@sound("regions/cliffs_call", -22)
def stones_fall(chance):
    """A piece of cliff gives up."""
    stones = silence(3)
    for _ in range(16):
        stone = struck(0.2, [(chance.uniform(300, 1100), 1, 0.06), (chance.uniform(90, 200), 0.8, 0.12)], chance)
        place(stones, stone * chance.uniform(0.1, 0.7), chance.beta(1.5, 2.5) * 1.9)
    place(stones, 1.2 * splash(1, 2.6, chance), 1.9)
    return far_away(stones, 6, 2.5, 0.5)


@sound("regions/sound_call", -21)
def dome_rings(chance):
    """The glass dome is touched from inside."""
    ring = struck(4, [(147, 1, 3), (295, 0.6, 2.8), (441, 0.5, 2.4), (622, 0.3, 2), (1180, 0.1, 1)], chance, 0)
    return far_away(ring * line(4, {0: 0, 0.15: 1, 3.2: 1, 4: 0}), 8, 4)


@sound("regions/knotwood_call", -22)
def root_gives_way(chance):
    return far_away(creak(2, 11, 34, chance) + np.roll(creak(2, 8, 26, chance), 9000), 4.5, 1.6, 0.5)


@sound("regions/smithies_call", -20)
def ground_moves(chance):
    seconds = 6
    shakes = line(seconds, {0: 0, 1: 0.5, 2: 1, 3.4: 0.6, 5.8: 0, seconds: 0}) * wander(seconds, 9, 0.3, 1, chance)
    return noise(seconds, chance, {25: -14, 45: 0, 120: -3, 350: -16, 1200: -34}, 2) * shakes[:, None]


@sound("regions/pump_call", -21)
def derrick_groans(chance):
    """Sixty metres of steel lean the other way."""
    pull = 61 * line(3.5, {0: 0.9, 1.2: 1.15, 2.4: 1.02, 3.5: 0.8}) * wander(3.5, 8, 0.97, 1.03, chance)
    steel = partials(pull, 0.3, 2200) * line(3.5, {0: 0, 0.8: 1, 2.4: 0.8, 3.4: 0, 3.5: 0})
    return far_away(shape(steel, {50: -16, 180: -3, 370: 0, 800: -8, 1250: -4, 3000: -26}), 7, 3)


@sound("regions/ice_call", -20)
def wall_cracks(chance):
    """From one end of the ring to the other."""
    run = silence(2)
    for at, loud in ((0, 1), (0.12, 0.6), (0.5, 0.4), (0.62, 0.5)):
        place(run, loud * ice_cracks(chance), at)
    place(run, 0.8 * struck(1.2, [(41, 1, 0.9), (66, 0.7, 0.7)], chance, 0), 0.05)
    return far_away(run, 6.5, 4)
