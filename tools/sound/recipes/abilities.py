import numpy as np

from audio import RATE, echo, shape
from recipes import sound
from recipes.boat import strokes
from synth import bubble, creak, line, mix, noise, partials, place, scatter, silence, splash, struck, wander


@sound("abilities/banish", -18)
def banish(chance):
    """Glass that is sucked in, a blow, and nothing."""
    seconds, blow = 4, 1.4
    glass = struck(blow, [(hertz, 0.3, 1.6) for hertz in (523, 739, 1046, 1390, 2093, 2780)], chance)[::-1]
    thud = struck(1.2, [(48, 1.2, 1), (71, 0.7, 0.7), (133, 0.4, 0.4)], chance)
    air = noise(seconds, chance, {200: -10, 900: 0, 5000: -10}) * line(seconds, {0: 0, blow: 0.25, blow + 0.02: 0, 4: 0})
    whole = air * wander(seconds, 9, 0.6, 1, chance)
    whole[:len(glass)] += glass * np.linspace(0, 1, len(glass)) ** 2
    whole[len(glass):len(glass) + len(thud)] += thud
    both = np.stack([whole, whole], axis=1)
    return both + 0.35 * echo(both, 2)


def blown(pitch, air, chance):
    """The horn: a reed that needs a lot of air."""
    seconds = len(pitch) / RATE
    bright = partials(pitch, 0.6, 1800) * air ** 2 + 0.7 * partials(pitch * 1.003, 1.1, 900) * air
    return shape(bright + 0.5 * noise(seconds, chance) * air, {60: -8, 110: 0, 330: 3, 900: -4, 2500: -18, 8000: -36})


@sound("abilities/horn", -18, loops=True)
def horn(chance):
    seconds = 3
    return blown(110 * wander(seconds, 6, 0.997, 1.003, chance), wander(seconds, 5, 0.9, 1, chance), chance)


@sound("abilities/horn_end", -19)
def horn_end(chance):
    """The air runs out, and the cliffs answer."""
    seconds = 5
    air = line(seconds, {0: 0.9, 0.15: 0.75, 0.6: 0.4, 0.8: 0, 5: 0})
    tail = blown(line(seconds, {0: 109, 0.15: 84, 0.7: 78, 5: 78}), air, chance)
    both = np.stack([tail, tail], axis=1)
    return (both + 0.6 * echo(both, 3.5, 0.35, 2000)) * line(seconds, {0: 1, 3.5: 1, 4.9: 0, 5: 0})[:, None]


def ping(hertz, seconds, chance):
    rings = struck(seconds, [(hertz, 1, seconds * 0.8), (hertz * 2.01, 0.25, 0.5), (hertz * 3.02, 0.1, 0.3)], chance, 0.02)
    both = np.stack([rings, rings], axis=1)
    return (both + 0.5 * echo(both, 2)) * line(seconds, {0: 1, seconds * 0.7: 0.7, seconds: 0})[:, None]


@sound("abilities/sonar", -19)
def sonar(chance):
    return ping(392, 3, chance)


@sound("abilities/sonar_echo", -22)
def sonar_echo(chance):
    return ping(784, 1.6, chance)


@sound("abilities/lamps", -23)
def lamps(chance):
    """A large switch, and glass that warms up."""
    whole = silence(0.7)
    place(whole, struck(0.2, [(310, 1, 0.06), (870, 0.6, 0.04), (2400, 0.3, 0.02)], chance, 0.6), 0)
    place(whole, 0.2 * struck(0.5, [(1980, 1, 0.3), (3120, 0.6, 0.2)], chance, 0), 0.05)
    return whole


def winch(seconds, count, chance, faster):
    """A pawl that clicks over its wheel."""
    whole = silence(seconds)
    for n in range(count):
        share = (n / count) ** faster
        place(whole, chance.uniform(0.6, 1) * struck(0.09, [(420, 1, 0.05), (1150, 0.6, 0.03)], chance, 0.4), share * seconds * 0.8)
    return whole


@sound("abilities/net_out", -21)
def net_out(chance):
    whole = winch(2.2, 22, chance, 0.8)
    place(whole, 0.8 * splash(1.4, 2.2, chance), 0.7)
    return whole


@sound("abilities/net_in", -21)
def net_in(chance):
    whole = winch(2.4, 26, chance, 1.2)
    place(whole, 0.5 * splash(1.2, 1.8, chance), 0.1)
    place(whole, 0.05 * creak(1.2, 30, 50, chance), 0.9)
    return whole


@sound("abilities/net_catch", -22)
def net_catch(chance):
    """A tug at the ropes, and something flaps."""
    whole = silence(1.3)
    place(whole, 0.08 * creak(0.5, 36, 60, chance), 0)
    for second in (0.25, 0.42, 0.55, 0.8):
        place(whole, chance.uniform(0.3, 0.8) * splash(0.4, 0.8, chance), second)
    return whole


@sound("abilities/net_torn", -19)
def net_torn(chance):
    """Ropes part one after the other."""
    whole = 0.12 * creak(1.5, 40, 90, chance)
    for second in (0.35, 0.6, 0.72, 0.95):
        snap = noise(0.12, chance, {300: -10, 1500: 0, 6000: -6}) * line(0.12, {0: 0, 0.001: 1, 0.03: 0.2, 0.12: 0})
        place(whole, snap + struck(0.12, [(190, 1, 0.08)], chance), second)
    return whole


@sound("abilities/siphon", -24, loops=True)
def siphon(chance):
    """A pump that has something thick to swallow."""
    seconds = 5
    motor = partials(64 * wander(seconds, 2, 0.97, 1.03, chance), 1, 900)
    return mix((0, motor), (2, scatter(seconds, 30, lambda: bubble(130, chance, 0.3), chance)))


@sound("abilities/siphon_idle", -26, loops=True)
def siphon_idle(chance):
    seconds = 4
    return mix((0, partials(78 * wander(seconds, 1, 0.99, 1.01, chance), 1.3, 700)),
               (-4, noise(seconds, chance, {300: -10, 1200: 0, 4000: -12})))


@sound("abilities/pot", -20)
def pot(chance):
    """A cage goes overboard, and its line runs after it."""
    whole = silence(2.2)
    place(whole, 0.4 * struck(0.3, [(240, 1, 0.1), (610, 0.5, 0.06)], chance), 0)
    place(whole, splash(1.5, 2.6, chance), 0.18)
    rope = noise(1.2, chance, {600: -8, 2500: 0, 7000: -8}) * wander(1.2, 40, 0, 1, chance) * line(1.2, {0: 0, 0.1: 1, 1.2: 0})
    place(whole, 0.12 * rope, 0.5)
    return whole


@sound("abilities/bait", -22)
def bait(chance):
    whole = silence(1.2)
    for second in (0, 0.07, 0.13, 0.24, 0.3):
        place(whole, chance.uniform(0.4, 1) * splash(0.5, 0.7, chance), second)
    return whole


@sound("abilities/boost", -20, loops=True)
def boost(chance):
    """The engine gives more than it has."""
    seconds = 9.6
    roar = noise(seconds, chance, {60: -10, 180: 0, 700: -5, 3000: -16}) * wander(seconds, 12, 0.6, 1, chance)
    return mix((0, strokes(seconds, 168, chance, 0.25)), (-3, roar))


@sound("abilities/crackle", -23, loops=True)
def crackle(chance):
    """Hot iron."""
    seconds = 4
    tick = lambda: struck(0.05, [(chance.uniform(900, 4200), 1, 0.02)], chance, 0.8) * chance.uniform(0.1, 1)
    return mix((0, scatter(seconds, 110, tick, chance)), (-8, noise(seconds, chance, {2000: -12, 6000: 0, 12000: -6}, 2)))


def explosion(chance):
    seconds = 2.4
    blast = noise(seconds, chance, {40: -4, 110: 0, 500: -5, 2500: -14, 8000: -24})
    whole = 1.4 * blast * line(seconds, {0: 0, 0.004: 1, 0.15: 0.5, 0.7: 0.12, 2.4: 0})
    place(whole, struck(1, [(46, 1.4, 0.7), (83, 0.8, 0.4)], chance), 0)
    for _ in range(6):
        place(whole, 0.2 * struck(0.3, [(chance.uniform(500, 1900), 1, 0.15)], chance), chance.uniform(0.15, 1.3))
    return whole


for number in (1, 2):
    sound(f"abilities/explosion_{number}", -16)(explosion)


@sound("abilities/atrophy", -22, loops=True)
def atrophy(chance):
    """Something is drawn out of the water that belongs there."""
    seconds = 6
    drain = partials(58 * wander(seconds, 1, 0.94, 1.06, chance), 0.7, 1200) * wander(seconds, 4, 0.3, 1, chance)
    return mix((0, shape(drain, {50: 0, 200: -3, 700: -10})), (-2, scatter(seconds, 40, lambda: bubble(700, chance, 0.2)[::-1], chance)))


@sound("abilities/banishing", -23, loops=True)
def banishing(chance):
    """Wet glasses that somebody strokes."""
    seconds = 8
    glass = sum(loud * partials(hertz * wander(seconds, 1, 0.998, 1.002, chance), 2.2) * wander(seconds, 0.6, 0.2, 1, chance)
                for hertz, loud in [(262, 1), (370, 0.7), (523, 0.6), (739, 0.35)])
    return mix((0, glass), (-14, noise(seconds, chance, {400: -12, 1500: 0, 6000: -14}, 2)))


@sound("abilities/teleport", -18)
def teleport(chance):
    """The sea closes over a hole that was a boat."""
    seconds, gone = 4.5, 1.1
    rise = partials(line(seconds, {0: 70, gone: 420, gone + 0.01: 60, seconds: 48}), 1, 3000)
    rise *= line(seconds, {0: 0, gone: 0.8, gone + 0.03: 0.1, 3: 0, seconds: 0}) * wander(seconds, 20, 0.6, 1, chance)
    place(rise, 1.6 * splash(2, 3, chance), gone)
    place(rise, struck(1.6, [(41, 1.2, 1.2), (62, 0.6, 0.8)], chance), gone)
    both = np.stack([rise, rise], axis=1)
    return both + 0.4 * echo(both, 2.5) * line(seconds, {0: 1, 3.4: 1, seconds: 0})[:, None]


def tube(seconds, chance):
    """One brass tube slides in another and stops at a felt ring."""
    slide = noise(seconds, chance, {300: -20, 1400: -4, 3200: 0, 7000: -10}) * line(seconds, {0: 0, seconds * 0.2: 0.5, seconds * 0.85: 1, seconds: 0})
    return slide * wander(seconds, 60, 0.5, 1, chance)


def tubes(speeds, chance):
    whole = silence(1.2)
    at = 0
    for seconds in speeds:
        place(whole, 0.25 * tube(seconds, chance), at)
        at += seconds
        place(whole, struck(0.25, [(640, 1, 0.08), (1730, 0.5, 0.06), (3900, 0.2, 0.03)], chance, 0.4), at)
        at += 0.05
    return whole


@sound("abilities/spyglass", -24)
def spyglass(chance):
    return tubes((0.16, 0.13, 0.11), chance)


@sound("abilities/spyglass_away", -25)
def spyglass_away(chance):
    return tubes((0.09, 0.08), chance)


def latch(hertz, chance):
    return struck(0.2, [(hertz, 1, 0.05), (hertz * 2.7, 0.5, 0.03), (hertz * 6.1, 0.2, 0.02)], chance, 0.7)


@sound("abilities/camera", -24)
def camera(chance):
    """A leather case opens, and the bellows draw a breath."""
    whole = silence(0.9)
    place(whole, latch(520, chance), 0)
    place(whole, 0.15 * noise(0.4, chance, {200: -12, 700: 0, 3000: -12}) * line(0.4, {0: 0, 0.15: 1, 0.4: 0}), 0.1)
    place(whole, 0.8 * latch(700, chance), 0.46)
    return whole


@sound("abilities/camera_away", -25)
def camera_away(chance):
    whole = silence(0.6)
    place(whole, 0.15 * noise(0.25, chance, {200: -12, 600: 0, 2600: -12}) * line(0.25, {0: 0.6, 0.1: 1, 0.25: 0}), 0)
    place(whole, latch(430, chance), 0.2)
    return whole


def shutter(chance):
    """A blade falls, and a spring draws it up again."""
    whole = silence(0.6)
    place(whole, latch(chance.uniform(850, 1000), chance), 0)
    place(whole, 0.12 * noise(0.1, chance, {900: -10, 3000: 0, 8000: -8}) * line(0.1, {0: 1, 0.1: 0}), 0.01)
    place(whole, 0.8 * latch(chance.uniform(620, 720), chance), chance.uniform(0.1, 0.13))
    return whole


for number in (1, 2, 3):
    sound(f"abilities/shutter_{number}", -23)(shutter)


def pencil(strokes, chance):
    """On the chart."""
    whole = silence(0.5)
    for number in range(strokes):
        stroke = noise(0.1, chance, {600: -16, 2200: 0, 6000: -6}) * line(0.1, {0: 0, 0.02: 1, 0.08: 0.6, 0.1: 0})
        place(whole, stroke * wander(0.1, 120, 0.3, 1, chance), number * 0.12)
    return whole


@sound("abilities/pin", -27)
def pin(chance):
    return pencil(2, chance)


@sound("abilities/unpin", -28)
def unpin(chance):
    """Rubbed out."""
    rub = noise(0.4, chance, {250: -10, 800: 0, 2500: -12}) * np.abs(np.sin(np.arange(round(0.4 * RATE)) / RATE * np.pi * 7.5))
    return rub * line(0.4, {0: 0, 0.05: 1, 0.3: 0.8, 0.4: 0})
