"""What people say without words. A new speaker is a line in SPEAKERS and gets all of it."""
from recipes import sound
from synth import line, throat

SPEAKERS = {  # Hz of the voice, how small the mouth is (a man's is 1), how rough the voice
    "keeper": (105, 0.97, 0.02),
    "fishmonger": (190, 1.15, 0.012),
    "shipwright": (165, 1.1, 0.015),
    "painter": (225, 1.22, 0.01),
    "smith": (150, 1.06, 0.028),
    "doctor": (122, 1.02, 0.008),
    "photographer": (212, 1.18, 0.009),
    "soldier": (98, 0.94, 0.024),
    "hermit": (174, 1.12, 0.035),
    "foreman": (88, 0.9, 0.022),
    "walker": (200, 1.14, 0.014),
    "stranger": (74, 0.86, 0.04),
}


def aah(hertz, size, rough, chance):
    """So that is how it is."""
    pitch = hertz * line(0.95, {0: 1.15, 0.2: 1.35, 0.85: 0.85})
    return throat(pitch, line(0.95, {0: 0, 0.08: 0.8, 0.4: 0.7, 0.85: 0, 0.95: 0}), line(0.95, {0: 0, 0.1: 0.2, 0.85: 0.1, 0.95: 0}),
                  {0: "uh", 0.15: "a", 0.8: "a"}, size, chance, rough)


def chuckle(hertz, size, rough, chance):
    seconds, count = 1.5, int(chance.integers(4, 6))
    pitch, voiced, breath = hertz * line(seconds, {0: 1.7, 1: 1.2}), 0, 0
    for n in range(count):
        at, loud = 0.04 + n * 0.19 * (1 + 0.04 * n), 0.85 ** n
        voiced += line(seconds, {0: 0, at + 0.03: 0, at + 0.06: loud, at + 0.1: loud * 0.8, at + 0.15: 0})
        breath += line(seconds, {0: 0, at: 0, at + 0.03: loud * 0.6, at + 0.08: 0.1, at + 0.13: loud * 0.35, at + 0.19: 0})
        pitch += hertz * line(seconds, {0: 0, at: 0, at + 0.05: 0.25 * loud, at + 0.15: 0})
    return throat(pitch, voiced, breath, {0: "uh", 0.1: "a", 1: "uh"}, size, chance, rough)


def gasp(hertz, size, rough, chance):
    """Breath drawn in, and held."""
    breath = line(0.55, {0: 0, 0.06: 0.3, 0.3: 1, 0.36: 0.1, 0.42: 0, 0.55: 0})
    voiced = line(0.55, {0: 0, 0.08: 0, 0.2: 0.25, 0.33: 0.1, 0.38: 0, 0.55: 0})
    return throat(hertz * line(0.55, {0: 1.5, 0.35: 2.1}), voiced, breath, {0: "uh", 0.3: "a"}, size * 1.05, chance, rough)


def grunt(hertz, size, rough, chance):
    """No."""
    voiced = line(0.45, {0: 0, 0.03: 1, 0.14: 0.7, 0.32: 0, 0.45: 0})
    return throat(hertz * line(0.45, {0: 0.95, 0.3: 0.72}), voiced, voiced * 0.35, {0: "uh", 0.2: "m"}, size * 0.96, chance, rough * 1.6 + 0.01)


def hmm(hertz, size, rough, chance):
    """Hm?"""
    return throat(hertz * line(0.6, {0: 1, 0.2: 0.95, 0.45: 1.35}), line(0.6, {0: 0, 0.07: 0.8, 0.3: 0.7, 0.5: 0}),
                  line(0.6, {0: 0, 0.04: 0.15, 0.5: 0}), {0: "m"}, size, chance, rough)


def mutter(hertz, size, rough, chance):
    """A whole sentence, for nobody."""
    seconds, count = 1.4, 7
    voiced = 0
    for n in range(count):
        at = 0.05 + 0.17 * n + chance.uniform(-0.02, 0.02)
        voiced += line(seconds, {0: 0, at: 0, at + 0.04: chance.uniform(0.5, 1), at + 0.1: 0.4, at + 0.16: 0})
    vowels = {0.05 + 0.17 * n: chance.choice(["uh", "o", "e", "m", "u"]) for n in range(count)}
    pitch = hertz * line(seconds, {0: 1.02, 0.5: 0.95, 1.2: 0.8})
    return throat(pitch, voiced, voiced * 0.4, vowels, size * 0.98, chance, rough)


def sigh(hertz, size, rough, chance):
    seconds = 1.5
    pitch = hertz * line(seconds, {0: 1.25, 0.35: 1.2, 1.2: 0.8})
    voiced = line(seconds, {0: 0, 0.12: 0, 0.3: 0.5, 0.6: 0.3, 1.0: 0})
    breath = line(seconds, {0: 0, 0.15: 0.8, 0.4: 0.6, 0.9: 0.4, seconds: 0})
    return throat(pitch, voiced, breath, {0: "uh", 0.4: "a", 1.2: "uh"}, size, chance, rough)


def whimper(hertz, size, rough, chance):
    seconds = 1
    voiced = line(seconds, {0: 0, 0.08: 0.6, 0.3: 0.15, 0.42: 0.7, 0.8: 0, seconds: 0})
    pitch = hertz * line(seconds, {0: 1.7, 0.3: 1.45, 0.42: 1.75, 0.8: 1.2}) * (1 + 0.03 * line(seconds, {n / 16: n % 2 for n in range(17)}))
    return throat(pitch, voiced, voiced * 0.5, {0: "m", 0.5: "u"}, size, chance, rough)


def gurgle(hertz, size, rough, chance):
    """There is water where the breath should be."""
    seconds = 1.4
    bubbles = 0.5 + 0.5 * line(seconds, {n / 20: n % 2 for n in range(29)})
    voiced = line(seconds, {0: 0, 0.2: 0.8, 0.9: 0.6, 1.3: 0, seconds: 0}) * bubbles
    return throat(hertz * line(seconds, {0: 0.9, 0.6: 1.1, 1.3: 0.7}), voiced, voiced * 0.8, {0: "u", 0.5: "o", 1: "u"}, size, chance, rough)


for speaker, voice in SPEAKERS.items():
    for saying in (aah, chuckle, gasp, grunt, gurgle, hmm, mutter, sigh, whimper):
        if saying is not gurgle or speaker == "stranger":
            sound(f"people/{speaker}/{saying.__name__}", -22)(lambda chance, saying=saying, voice=voice: saying(*voice, chance))
