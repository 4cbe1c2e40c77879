"""What sounds are made of. All of it goes round: what passes the end comes in at the start, so loops have no seam."""
import numpy as np

from audio import RATE, heard, shape

VOWELS = {"a": (700, 1150, 2500, 3400), "o": (450, 800, 2550, 3400), "u": (320, 750, 2300, 3300), "e": (450, 1850, 2550, 3500),
          "i": (290, 2250, 2900, 3500), "uh": (530, 1350, 2450, 3400), "m": (240, 1000, 2200, 3300)}


def noise(seconds, chance, curve=None, sides=1):
    """Hiss, shaped by a curve of {Hz: dB}; with two sides it comes from all around."""
    count = round(seconds * RATE)
    hiss = chance.normal(size=count if sides == 1 else (count, sides))
    return hiss if curve is None else shape(hiss, curve)


def wander(seconds, pace, low, high, chance):
    """A curve that drifts between two values, with about `pace` turns a second."""
    turns = np.fft.rfft(chance.normal(size=round(seconds * RATE)))
    turns[max(int(pace * seconds), 1) + 1:] = 0
    turns[0] = 0
    curve = np.fft.irfft(turns, round(seconds * RATE))
    return low + (high - low) * (curve - curve.min()) / np.ptp(curve)


def line(seconds, points):
    """A curve through {second: value}."""
    return np.interp(np.arange(round(seconds * RATE)) / RATE, list(points), list(points.values()))


def silence(seconds):
    return np.zeros(round(seconds * RATE))


def place(sound, piece, second):
    """Adds a shorter piece to a sound from a second on."""
    start = round(second * RATE) % len(sound)
    fits = len(sound) - start
    sound[start:start + len(piece)] += piece[:fits]
    sound[:max(len(piece) - fits, 0)] += piece[fits:]


def pan(sound, side):
    """From -1, left, to 1, right."""
    return np.stack([sound * np.sqrt((1 - side) / 2), sound * np.sqrt((1 + side) / 2)], axis=1)


def scatter(seconds, count, make, chance, width=0.8):
    """So many pieces, each made anew, at any time and from any side."""
    both = np.zeros((round(seconds * RATE), 2))
    for n in range(count):
        place(both, pan(make(), chance.uniform(-width, width)), (n + chance.uniform(0, 1)) * seconds / count)
    return both


def mix(*layers):
    """Adds layers of (dB, sound). Each is first made as loud as the others to the ear, whatever it is made of."""
    return sum(10 ** (decibels / 20) / heard(sound) * (sound if sound.ndim == 2 else np.stack([sound, sound], axis=1))
               for decibels, sound in layers)


def partials(pitch, fall, top=6000):
    """A full tone along a curve of Hz; each of its partials is weaker by a power of its number."""
    turns = np.cumsum(pitch) / RATE
    turn = 2 * np.pi * turns * max(round(turns[-1]), 1) / turns[-1]  # whole turns, so that it goes round
    return sum(np.sin(n * turn) * n ** -fall * (n * pitch < top) for n in range(1, int(top / pitch.min()) + 1))


def struck(seconds, tones, chance, tick=0.3):
    """Something hit: tones of (Hz, loudness, seconds until it is gone), and a tick."""
    time = np.arange(round(seconds * RATE)) / RATE
    rings = sum(loud * np.sin(2 * np.pi * hertz * time + chance.uniform(0, 6)) * 10 ** (-3 * time / lasts)
                for hertz, loud, lasts in tones)
    return rings * np.minimum(time / 0.001, 1) + tick * chance.normal(size=len(time)) * np.exp(-time / 0.002) * np.minimum(time / 0.0003, 1)


def bubble(hertz, chance, lasts=0.08):
    """Air that closes under water: a tone that rises as it dies."""
    seconds = lasts * 1.5
    time = np.arange(round(seconds * RATE)) / RATE
    pitch = hertz * chance.uniform(0.8, 1.25) * (1 + 0.7 * time / lasts)
    return np.sin(2 * np.pi * np.cumsum(pitch) / RATE) * 10 ** (-3 * time / lasts) * np.minimum(time / 0.002, 1)


def splash(seconds, size, chance):
    """Water that is hit by something: 1 is a fist, 3 a barrel."""
    fall = line(seconds, {0: 0, 0.008 * size: 1, seconds * 0.25: 0.25, seconds * 0.9: 0, seconds: 0})
    water = noise(seconds, chance, {120 / size: -20, 400 / size: 0, 2500 / size: -4, 9000: -20}) * fall
    for _ in range(int(14 * size)):
        at = seconds * chance.beta(1.2, 3) * 0.85
        drop = bubble(chance.uniform(350, 1300) / size ** 0.7, chance, min(0.07 * size, 0.3 * seconds))
        place(water, 0.5 * drop[:len(water)] * chance.uniform(0.2, 1), min(at, seconds - len(drop) / RATE))
    return water


def lap(seconds, size, chance):
    """Water that runs up against a hull or a stone, and back: 1 is a hand's breadth. It never slaps."""
    climb = seconds * chance.uniform(0.3, 0.45)
    height = np.sin(np.pi / 2 * line(seconds, {0: 0, climb: 1, seconds: 0})) ** 2
    water = noise(seconds, chance, {110 / size: -20, 330 / size: 0, 1100 / size: -5, 3500: -18, 9000: -36}) * height * wander(seconds, 9, 0.6, 1, chance)
    for _ in range(int(5 * size)):
        drop = bubble(chance.uniform(260, 620) / size ** 0.7, chance, 0.13)
        drop *= np.sin(np.linspace(0, np.pi, len(drop))) ** 2
        place(water, 0.35 * drop * chance.uniform(0.2, 1), climb + chance.uniform(0, 0.4) * (seconds - climb))
    return water


def creak(seconds, low, high, chance):
    """Rope or wood under strain: it sticks and slips."""
    pull = line(seconds, {0: low, seconds * 0.4: high, seconds: low}) * wander(seconds, 18, 0.85, 1.15, chance)
    strain = line(seconds, {0: 0, seconds * 0.15: 0.7, seconds * 0.5: 1, seconds * 0.9: 0, seconds: 0})
    return shape(partials(pull, 0.25, 3200) * strain * wander(seconds, 30, 0.4, 1, chance),
                 {100: -24, 300: -8, 520: 0, 900: -7, 1500: -3, 3000: -20, 9000: -50})


def resonate(sound, peaks):
    """Lets a sound resonate at peaks that move: a list of (curve of Hz, width in Hz, loudness)."""
    size, step = 2048, 512
    window = np.hanning(size + 1)[:-1]
    pitch = np.fft.rfftfreq(size, 1 / RATE)
    result = np.zeros(len(sound))
    count = max(round(len(sound) / step), 1)  # evenly spread, so that a loop's seam is like any other place
    for n in range(count):
        at = (n * len(sound) // count + np.arange(size)) % len(sound)
        middle = at[size // 2]
        gain = sum(loud / np.sqrt(1 + ((pitch - curve[middle]) / (width / 2)) ** 2) ** 1.5 for curve, width, loud in peaks)
        np.add.at(result, at, np.fft.irfft(np.fft.rfft(sound[at] * window) * gain, size) * window / 1.5)
    return result


def throat(pitch, voiced, breath, vowels, size, chance, rough=0.01):
    """A voice without words: curves of Hz, of voice and of breath, {second: vowel}, and how small the mouth is (a man's is 1)."""
    seconds = len(pitch) / RATE
    shaky = pitch * (1 + rough * (wander(seconds, 30, -1, 1, chance) + wander(seconds, 6, -1, 1, chance)))
    source = partials(shaky, 1.3) * voiced + noise(seconds, chance, {100: -12, 1000: 0, 8000: 0}) * breath * 0.5
    peaks = [(line(seconds, {second: VOWELS[vowel][n] * size for second, vowel in vowels.items()}), width * size, loud)
             for n, (width, loud) in enumerate([(90, 1), (110, 0.6), (170, 0.35), (250, 0.25)])]
    return resonate(source, peaks)
