"""What one hears at night, and would rather not."""
import numpy as np

from audio import RATE, echo, shape
from recipes import sound
from synth import bubble, creak, line, mix, noise, partials, place, resonate, scatter, silence, splash, struck, throat, wander


def variants(name, loudness, count):
    """The same recipe gives so many sounds, NAME_1 and so on."""
    def keep(make_raw):
        for n in range(count):
            sound(f"{name}_{n + 1}", loudness)(make_raw)
        return make_raw
    return keep


def far(whole, seconds=3, top=1800):
    """Heard over open water."""
    both = np.stack([whole, whole], axis=1)
    return 0.7 * both + 0.7 * echo(both, seconds, 0.1, top)


def gulp(seconds, count, low, chance):
    """Air that leaves something large."""
    whole = silence(seconds)
    for n in range(count):
        piece = bubble(low * chance.uniform(0.7, 1.8), chance, chance.uniform(0.1, 0.3))
        place(whole, piece * chance.uniform(0.3, 1), min(seconds * (n / count) ** 0.8, seconds - len(piece) / RATE))
    return whole


@sound("creatures/plunge", -18)
def plunge(chance):
    """Something large goes through the surface."""
    whole = silence(3)
    place(whole, splash(2.8, 3.4, chance), 0)
    place(whole, 1.4 * struck(1.2, [(41, 1, 0.9), (63, 0.6, 0.6)], chance, 0), 0.02)
    place(whole, 0.5 * splash(1.6, 2, chance), 0.9)
    return whole


# The wanderer: a drowned ship that breathes.

@sound("creatures/wanderer_idle", -25, loops=True)
def wanderer_idle(chance):
    """Planks that are none, and slow air."""
    seconds = 14
    breath = noise(seconds, chance, {80: -8, 260: 0, 700: -10, 3000: -30}, 2)
    breath *= (0.5 - 0.5 * np.cos(np.linspace(0, 3 * 2 * np.pi, len(breath))))[:, None] ** 2
    timbers = scatter(seconds, 6, lambda: creak(chance.uniform(1, 2.2), 18, 40, chance), chance, 0.4)
    return mix((0, breath), (-3, timbers), (-4, partials(41 * wander(seconds, 0.5, 0.98, 1.02, chance), 1.2, 400)))


@sound("creatures/wanderer_hunt", -22, loops=True)
def wanderer_hunt(chance):
    """It has begun to count."""
    seconds, strokes = 6, 8
    whole = silence(seconds)
    for n in range(strokes):
        thump = struck(0.6, [(46, 1, 0.4), (78, 0.6, 0.25), (210, 0.2, 0.1)], chance, 0.05)
        place(whole, thump * (1 if n % 2 else 0.6), n * seconds / strokes)
    timbers = scatter(seconds, 9, lambda: creak(0.7, 30, 75, chance), chance, 0.3)
    growl = partials(58 * wander(seconds, 5, 0.93, 1.07, chance), 0.7, 900) * wander(seconds, 3, 0.4, 1, chance)
    return mix((0, whole), (-3, growl), (-4, timbers))


@variants("creatures/wanderer_call", -19, 3)
def wanderer_call(chance):
    """A hull that settles, and then goes on too long."""
    seconds, low = 6, chance.uniform(0.85, 1.1)
    pitch = low * line(seconds, {0: 58, 1.4: 82, 2.6: 74, 4.4: 47, 6: 44})
    loud = line(seconds, {0: 0, 1.2: 1, 2.8: 0.7, 4.2: 0, 6: 0})
    whole = throat(pitch, loud, 0.4 * loud, {0: "m", 1.2: "o", 2.6: "uh", 4.4: "m"}, 0.4, chance, 0.05)
    place(whole, 0.25 * creak(3.2, 16, 38, chance), 0.3)
    return far(whole) * line(seconds, {0: 1, 4.6: 1, 6: 0})[:, None]


@variants("creatures/wanderer_cry", -17, 2)
def wanderer_cry(chance):
    """It has seen the lamps."""
    seconds, size = 3.4, chance.uniform(0.9, 1.1)
    pitch = size * line(seconds, {0: 90, 0.25: 205, 0.9: 175, 1.7: 95, 3.4: 70})
    loud = line(seconds, {0: 0, 0.08: 1, 1: 0.9, 1.9: 0, 3.4: 0})
    whole = throat(pitch, loud, loud, {0: "u", 0.2: "a", 1.1: "a", 1.9: "o"}, 0.55, chance, 0.12)
    place(whole, 0.3 * creak(1.5, 45, 120, chance), 0)
    return far(whole, 2, 3000) * line(seconds, {0: 1, 2.2: 1, 3.4: 0})[:, None]


@sound("creatures/wanderer_bite", -17)
def wanderer_bite(chance):
    """Two rows of ribs close on planks."""
    whole = silence(1.8)
    place(whole, struck(0.7, [(58, 1.3, 0.5), (122, 0.9, 0.3), (305, 0.5, 0.15)], chance, 0.8), 0)
    for second in (0.03, 0.09, 0.17, 0.3):
        place(whole, chance.uniform(0.4, 0.9) * noise(0.1, chance, {300: -8, 1200: 0, 5000: -8}) * line(0.1, {0: 0, 0.002: 1, 0.1: 0}), second)
    place(whole, 0.5 * splash(1.3, 2.6, chance), 0.1)
    place(whole, 0.15 * creak(0.9, 30, 80, chance), 0.2)
    return whole


@sound("creatures/wanderer_leave", -20)
def wanderer_leave(chance):
    """Down again, with all its air."""
    seconds = 5
    pitch = line(seconds, {0: 120, 0.6: 105, 2.6: 42, 5: 38})
    loud = line(seconds, {0: 0, 0.2: 1, 1.4: 0.7, 3: 0, 5: 0})
    voice = throat(pitch, loud, 0.6 * loud, {0: "a", 1: "o", 2.6: "m"}, 0.45, chance, 0.06)
    return mix((0, far(voice)), (-4, gulp(seconds, 46, 150, chance))) * line(seconds, {0: 1, 3.6: 1, 5: 0})[:, None]


# The mouth: wet, and never alone.

def many(pitch, loud, vowels, chance, size=0.7):
    """One voice in five throats."""
    return sum(throat(pitch * chance.uniform(0.97, 1.03) * step, loud, 0.5 * loud, vowels, size * chance.uniform(0.9, 1.1), chance, 0.07)
               for step in (1, 1.06, 1.5, 0.5, 2.02))


@variants("creatures/mouth_call", -21, 2)
def mouth_call(chance):
    """It swallows, and hums."""
    seconds = 5
    loud = line(seconds, {0: 0, 1.3: 1, 2.4: 0.5, 3.4: 0, 5: 0})
    hum = many(88 * line(seconds, {0: 0.9, 1.5: 1.08, 3.4: 0.95, 5: 0.95}), loud, {0: "m", 1.2: "u", 3: "m"}, chance)
    return mix((0, far(hum)), (-5, gulp(seconds, 26, 110, chance))) * line(seconds, {0: 1, 3.6: 1, 5: 0})[:, None]


@variants("creatures/mouth_cry", -18, 2)
def mouth_cry(chance):
    """All of it at once."""
    seconds = 3
    loud = line(seconds, {0: 0, 0.15: 1, 1: 0.8, 1.8: 0, 3: 0})
    cry = many(150 * line(seconds, {0: 0.8, 0.3: 1.35, 1.8: 0.8, 3: 0.8}), loud, {0: "o", 0.3: "a", 1.7: "uh"}, chance, 0.8)
    return far(cry, 2, 3500) * line(seconds, {0: 1, 2: 1, 3: 0})[:, None]


@sound("creatures/mouth_rear", -20)
def mouth_rear(chance):
    """An arm is drawn back, and drips."""
    whole = silence(1.4)
    place(whole, 0.5 * creak(1.2, 40, 130, chance), 0)
    place(whole, 2 * gulp(1.2, 20, 420, chance), 0.1)
    return whole


@sound("creatures/mouth_strike", -17)
def mouth_strike(chance):
    whole = silence(2)
    air = noise(0.35, chance, {200: -14, 900: 0, 4000: -8}) * line(0.35, {0: 0, 0.2: 1, 0.26: 0, 0.35: 0})
    place(whole, air, 0)
    place(whole, 1.5 * struck(0.6, [(52, 1, 0.5), (97, 0.7, 0.3)], chance, 0.5), 0.22)
    place(whole, splash(1.6, 3, chance), 0.23)
    return whole


@sound("creatures/mouth_emerge", -19)
def mouth_emerge(chance):
    whole = gulp(3.4, 60, 160, chance)
    place(whole, 0.7 * splash(2, 3, chance), 1)
    return whole


@sound("creatures/mouth_submerge", -20)
def mouth_submerge(chance):
    whole = gulp(3.4, 70, 130, chance)
    place(whole, 0.6 * splash(1.6, 2.6, chance), 0)
    return whole


# What lies in the wreck: rust and patience.

@sound("creatures/wreck_emerge", -19)
def wreck_emerge(chance):
    """Plates bend, then water."""
    whole = silence(2.4)
    place(whole, 0.4 * creak(1.6, 50, 150, chance), 0)
    place(whole, struck(1.6, [(163, 0.7, 1.2), (247, 0.5, 0.9), (611, 0.3, 0.5)], chance, 0.4), 0.25)
    place(whole, 0.8 * splash(1.6, 3, chance), 0.5)
    return whole


@sound("creatures/wreck_slam", -17)
def wreck_slam(chance):
    whole = silence(2.2)
    place(whole, 1.4 * struck(1, [(39, 1.2, 0.8), (88, 0.8, 0.5), (190, 0.4, 0.3)], chance, 0.8), 0)
    place(whole, splash(2, 3.4, chance), 0.01)
    return whole


@sound("creatures/wreck_swipe", -19)
def wreck_swipe(chance):
    whole = silence(1.5)
    place(whole, noise(0.6, chance, {120: -10, 500: 0, 3000: -10}) * line(0.6, {0: 0, 0.35: 1, 0.5: 0.1, 0.6: 0}), 0)
    place(whole, 0.6 * splash(0.9, 2, chance), 0.4)
    return whole


@sound("creatures/wreck_retreat", -20)
def wreck_retreat(chance):
    whole = gulp(2.6, 50, 170, chance)
    place(whole, 0.3 * creak(1.4, 30, 90, chance), 0.2)
    return whole


@sound("creatures/fog_devil", -23, loops=True)
def fog_devil(chance):
    """Wind that goes round something which is not there."""
    seconds = 16
    air = np.stack([resonate(noise(seconds, chance), [(hertz * wander(seconds, 0.7, 0.85, 1.2, chance), 24, loud)
                                                      for hertz, loud in ((190, 1), (415, 0.7), (830, 0.3))]) for _ in range(2)], axis=1)
    sob = wander(seconds, 1.2, 0.15, 1, chance)[:, None]
    low = noise(seconds, chance, {40: 0, 120: -4, 400: -24}) * wander(seconds, 0.6, 0.3, 1, chance)
    return mix((0, air * sob), (-4, low))


@sound("creatures/far_siren", -21)
def far_siren(chance):
    """Two voices that agree on nothing but you."""
    seconds = 8
    whole = silence(seconds)
    for step, late in ((1, 0), (1.189, 0.9)):
        pitch = 392 * step * line(seconds, {0: 0.94, 1.6: 1, 3.4: 1.122, 4.6: 1.06, 8: 0.94})
        loud = line(seconds, {0: 0, late: 0, late + 1.4: 1, 4: 0.8, 5.6: 0, 8: 0})
        shake = 1 + 0.008 * np.sin(2 * np.pi * 5.2 * np.arange(len(pitch)) / RATE)
        whole += throat(pitch * shake, loud, 0.15 * loud, {0: "u", 2: "a", 4: "o", 5.6: "u"}, 1.2, chance, 0.004)
    return far(whole, 4, 4000) * line(seconds, {0: 1, 6: 1, 8: 0})[:, None]


@sound("creatures/banish_machine", -25, loops=True)
def banish_machine(chance):
    """Glass that is kept ringing by a small engine."""
    seconds = 8
    glass = sum(partials(hertz * wander(seconds, 0.5, 0.998, 1.002, chance), 2, 4000) * wander(seconds, 0.8, 0.2, 1, chance)
                for hertz in (261, 392, 523, 739))
    engine = partials(49 * wander(seconds, 2, 0.98, 1.02, chance), 0.9, 700)
    return mix((0, glass), (-5, engine))


@sound("abilities/lamps_flicker", -20)
def lamps_flicker(chance):
    """The current cannot decide."""
    seconds = 5
    gate = (wander(seconds, 9, 0, 1, chance) > 0.45) * line(seconds, {0: 1, 3.8: 1, 4.2: 0, 5: 0})
    gate = np.convolve(gate, np.ones(200) / 200, "same")
    buzz = partials(np.full(len(gate), 100.0), 0.35, 4000) * gate
    whole = shape(buzz, {80: -16, 300: -4, 1400: 0, 4000: -10})
    for _ in range(16):
        place(whole, 0.5 * struck(0.2, [(chance.uniform(1700, 3400), 1, 0.1)], chance, 0.8), chance.uniform(0, 3.8))
    return whole
