"""The black water around the pump, and what lives in it."""
import numpy as np

from audio import echo
from recipes import sound
from synth import bubble, line, mix, noise, partials, place, resonate, scatter, silence, splash, struck, throat, wander


def thick(seconds, chance, size=1.0):
    """Something heavy falls into tar."""
    whole = silence(seconds)
    slap = noise(0.5, chance, {40: -4, 110: 0, 420: -8, 1600: -26}) * line(0.5, {0: 0, 0.02: 1, 0.2: 0.3, 0.5: 0})
    place(whole, size * slap, 0.02)
    for n in range(9):
        place(whole, 0.5 * bubble(chance.uniform(70, 190) / size, chance, 0.2) * 0.85 ** n, 0.12 + n * 0.09 + chance.uniform(0, 0.04))
    return whole


for number in (1, 2):
    @sound(f"ooze/entry_{number}", -19)
    def entry(chance):
        """The bow runs into it, and it gives way slowly."""
        whole = thick(1.8, chance, 1.3)
        place(whole, 0.25 * splash(1.2, 3, chance), 0.05)
        return whole


@sound("ooze/ambience", -27, loops=True)
def ambience(chance):
    """It hums, as if it thought of something."""
    seconds = 16
    low = partials(41.2 * wander(seconds, 0.3, 0.985, 1.015, chance), 1.2, 500) * wander(seconds, 0.4, 0.4, 1, chance)
    voices = sum(throat(hertz * wander(seconds, 0.3, 0.97, 1.03, chance), loud, loud * 0.6, {0: "u", 8: "m", seconds: "u"}, 0.5, chance, 0.02)
                 for hertz in (73.4, 77.8) for loud in [wander(seconds, 0.3, 0, 1, chance) ** 2])
    return mix((0, low), (-5, voices), (-9, scatter(seconds, 26, lambda: bubble(chance.uniform(60, 160), chance, 0.3), chance)))


for number in (1, 2, 3):
    @sound(f"ooze/pop_{number}", -17)
    def pop(chance):
        """A full skin bursts."""
        whole = thick(1.5, chance, 1.1)
        burst = noise(0.3, chance, {200: -6, 600: 0, 2500: -6, 8000: -18}) * line(0.3, {0: 0, 0.004: 1, 0.06: 0.25, 0.3: 0})
        place(whole, 0.9 * burst, 0)
        place(whole, struck(0.4, [(chance.uniform(80, 100), 1, 0.16), (190, 0.5, 0.08)], chance, 0), 0)
        return whole


def wet_voice(chance, seconds, pitches, vowels, size, rough):
    """A throat that is full of it."""
    loud = line(seconds, {0: 0, seconds * 0.2: 1, seconds * 0.6: 0.7, seconds * 0.9: 0, seconds: 0})
    pitch = line(seconds, {share * seconds: hertz for share, hertz in pitches.items()}) * wander(seconds, 9, 0.95, 1.05, chance)
    voice = throat(pitch, loud, loud * 0.5, {n * seconds / len(vowels): vowel for n, vowel in enumerate(vowels)}, size, chance, rough)
    whole = voice / np.abs(voice).max()
    for _ in range(int(seconds * 6)):
        place(whole, 0.3 * bubble(chance.uniform(150, 420), chance, 0.08), chance.uniform(0, seconds * 0.8))
    return whole


for number in (1, 2):
    @sound(f"ooze/eye_rests_{number}", -24)
    def eye_rests(chance):
        """A lid that opens and shuts."""
        whole = silence(1.2)
        for at in (0.05, 0.5):
            place(whole, noise(0.14, chance, {300: -8, 900: 0, 3000: -8}) * line(0.14, {0: 0, 0.05: 1, 0.14: 0}), at)
            place(whole, bubble(chance.uniform(240, 330), chance, 0.1), at + 0.05)
        return whole

    @sound(f"ooze/eye_sees_{number}", -21)
    def eye_sees(chance):
        """It has noticed somebody."""
        return wet_voice(chance, 1.7, {0: 130, 0.4: 260, 1: 205}, "mou", 0.8, 0.03)

    @sound(f"ooze/eye_goes_{number}", -19)
    def eye_goes(chance):
        return wet_voice(chance, 1.5, {0: 330, 0.3: 410, 1: 90}, "iau", 0.8, 0.08)

    @sound(f"ooze/hunter_rises_{number}", -17)
    def hunter_rises(chance):
        """From below, and not far away."""
        call = wet_voice(chance, 3.6, {0: 42, 0.35: 96, 1: 38}, "moau", 0.45, 0.07)
        both = np.stack([call, call], axis=1)
        return (both + 0.4 * echo(both, 2.4, 0.1, 1400)) * line(3.6, {0: 1, 2.8: 1, 3.6: 0})[:, None]


@sound("ooze/hunter_swims", -24, loops=True)
def hunter_swims(chance):
    """A body that drags itself through it."""
    seconds = 6
    pulls = sum(line(seconds, {0: 0, at: 0, at + 0.5: 1, at + 1.3: 0, 6: 0}) for at in (0.05, 1.55, 3.05, 4.55))
    drag = noise(seconds, chance, {50: -8, 150: 0, 600: -8, 2200: -24}, 2) * (0.15 + pulls)[:, None]
    return mix((0, drag), (-4, scatter(seconds, 30, lambda: bubble(chance.uniform(80, 240), chance, 0.2), chance)))


@sound("ooze/hunter_leaps", -16)
def hunter_leaps(chance):
    whole = wet_voice(chance, 2, {0: 70, 0.25: 190, 1: 60}, "aau", 0.5, 0.1)
    place(whole, 0.6 * thick(1.4, chance, 1.6), 0.4)
    return whole


@sound("ooze/drill", -24, loops=True)
def drill(chance):
    """A long way down, steel turns in something that is no rock."""
    seconds = 10
    turning = partials(55 * wander(seconds, 0.6, 0.985, 1.015, chance), 1.1, 1200) * (0.7 + 0.3 * np.cos(line(seconds, {0: 0, seconds: 2 * np.pi * 24})))
    grind = resonate(noise(seconds, chance), [(hertz * wander(seconds, 1, 0.95, 1.05, chance), hertz / 9, loud) for hertz, loud in ((310, 1), (740, 0.5))]) * wander(seconds, 1.2, 0.1, 1, chance) ** 2
    return mix((0, turning), (-7, grind))


@sound("ooze/drill_idle", -26, loops=True)
def drill_idle(chance):
    """The pump has stopped. The pipe has not."""
    seconds = 12
    pipe = resonate(noise(seconds, chance), [(hertz * wander(seconds, 0.4, 0.99, 1.01, chance), 4, loud) for hertz, loud in ((92, 1), (147, 0.7), (231, 0.4))]) * wander(seconds, 0.6, 0.1, 1, chance)
    return mix((0, pipe), (-8, scatter(seconds, 7, lambda: struck(1.4, [(118, 1, 0.7), (263, 0.5, 0.4)], chance, 0.2), chance)))
