"""Reads, levels and writes sounds. A sound is an array with a row of left and right for each moment."""
import re
import subprocess

import numpy as np

RATE = 44100
RAW = ["-f", "f32le", "-ac", "2", "-ar", str(RATE)]
TICKS = 6  # dB from which on a loop's seam is heard
UNHEARD = 0.0002  # so soft a tick is covered by anything


def ffmpeg(*arguments, sound=None):
    """What it writes and what it says."""
    given = b"" if sound is None else sound.astype("<f4").tobytes()
    done = subprocess.run(["ffmpeg", "-hide_banner", "-nostats", *arguments], input=given, capture_output=True, check=False)
    if done.returncode:
        raise SystemExit(done.stderr.decode())
    return done.stdout, done.stderr.decode()


def read(path):
    return np.frombuffer(ffmpeg("-i", path, *RAW, "-")[0], "<f4").reshape(-1, 2)


def is_mono(sound):
    return np.allclose(sound[:, 0], sound[:, 1])


def write(path, sound, quality=1, loops=False):
    """Writes an ogg file: the same sound gives the same bytes. Packing leaves a step between a loop's end and its start, and
    what is soft and deep ticks there: such a loop begins elsewhere."""
    channels = "1" if is_mono(sound) else "2"
    steps = {}
    for turn in range(24 if loops else 1):
        start = turn * len(sound) // 24
        ffmpeg("-y", *RAW, "-i", "-", "-ac", channels, "-c:a", "libvorbis", "-q:a", str(quality),
               "-fflags", "+bitexact", "-flags:a", "+bitexact", str(path), sound=np.roll(sound, -start, axis=0))
        if not loops:
            return
        steps[start] = seam(read(path))
        if steps[start] < TICKS:
            return
    write(path, np.roll(sound, -min(steps, key=steps.get), axis=0), quality)


def seam(sound):
    """How far a loop's step from its end to its start stands out of what is heard around it, in dB."""
    near = np.concatenate([sound[-RATE // 8:], sound[:RATE // 8]]).mean(axis=1)
    high = shape(near * np.hanning(len(near)) ** 0.1, {700: -90, 1500: 0})
    size = RATE // 500
    bursts = np.abs(high[:len(high) // size * size].reshape(-1, size)).max(axis=1)
    middle = len(bursts) // 2
    around = np.delete(bursts, range(middle - 3, middle + 4))[10:-10]
    return 20 * np.log10(bursts[middle - 1:middle + 2].max() / (np.percentile(around, 95) + UNHEARD))


def loudness(sound):
    """Loudness of the whole (LUFS), of its loudest 0.4 s, of its usual ones, and the true peak in its file (dB)."""
    rest = np.zeros((RATE // 2, 2))  # so that the last moments count as well
    _, said = ffmpeg(*RAW, "-i", "-", "-filter_complex", "ebur128=peak=true", "-f", "null", "-",
                     sound=np.concatenate([sound, rest]))
    moments = [float(value) for value in re.findall(r" M:\s*(-?[\d.]+)", said)]
    summary = said[said.rindex("Summary:"):]
    folded = 3 if is_mono(sound) else 0  # one channel carries the power of both
    return (float(re.search(r"I:\s*(-?[\d.]+)", summary)[1]), max(moments), float(np.median(moments)),
            float(re.search(r"Peak:\s*(-?[\d.]+)", summary)[1]) + folded)


def level(sound, target, whole):
    """Brings a whole sound, or its loudest moment, to a loudness. Peaks above -1.5 dB give way, by 9 dB at most."""
    found, most, _, peak = loudness(sound)
    change = target - (found if whole else most)
    if peak + change <= -1.5:
        return sound * 10 ** (change / 20)
    top = -5 if is_mono(sound) else -2  # as packed, one channel carries the power of both
    for more in np.arange(min(change, 7.5 - peak), 7.6 - peak, 0.5):
        held = limit(sound * 10 ** (more / 20), top)
        if loudness(held)[0 if whole else 1] >= target - 0.25:
            break
    return held


def limit(sound, top):
    """Turns a sound down for some milliseconds around each peak above so many dB."""
    reach = RATE // 400
    needed = np.minimum(10 ** (top / 20) / np.maximum(np.abs(sound).max(axis=1), 1e-9), 1)
    least = np.lib.stride_tricks.sliding_window_view(np.pad(needed, 2 * reach, "wrap"), 2 * reach + 1).min(axis=1)
    fade = np.hanning(2 * reach + 3)[1:-1]
    return sound * np.convolve(least, fade / fade.sum(), "valid")[:, None]


def even(sound, most=3):
    """Takes back what stands out, as a hand on the strings does: of what is more than so many dB over the usual, a quarter
    stays."""
    power = (weighed(sound) ** 2).mean(axis=1)
    moment = np.zeros(len(sound))
    moment[:round(0.3 * RATE)] = np.hanning(round(0.3 * RATE))
    moment = np.roll(moment, -round(0.15 * RATE)) / moment.sum()
    loud = np.fft.irfft(np.fft.rfft(power) * np.fft.rfft(moment), len(sound))
    over = 10 * np.log10(np.maximum(loud, 1e-12) / heard(sound) ** 2) - most
    return sound * 10 ** (-0.75 * np.maximum(over, 0) / 20)[:, None]


def shape(sound, curve):
    """Filters by a curve of {Hz: dB}. What leaves at the end comes in at the start, so loops stay whole."""
    pitch = np.fft.rfftfreq(len(sound), 1 / RATE) + 1
    gain = 10 ** (np.interp(np.log(pitch), np.log(list(curve)), list(curve.values())) / 20)
    return np.fft.irfft(np.fft.rfft(sound, axis=0) * (gain if sound.ndim == 1 else gain[:, None]), len(sound), axis=0)


def echo(sound, seconds, distance=0.012, top=7000):
    """What a room of wood answers, or a bay if it lasts long and comes late, about as loud as the sound itself. It goes
    round as `shape` does."""
    chance = np.random.default_rng(7)
    time = np.arange(int(min(seconds * 1.3 * RATE, len(sound)))) / RATE
    answer = np.zeros(sound.shape)
    for low, high, lasts in [(150, 900, 1), (900, 3000, 0.75), (3000, 7000, 0.4)]:
        if low < top:
            tail = chance.normal(size=(len(time), 2)) * (10 ** (-3 * time / (seconds * lasts)) * (time > distance))[:, None]
            answer[:len(time)] += shape(tail, {low / 1.5: -40, low: 0, high: 0, high * 1.5: -40})
    answer /= np.sqrt((answer ** 2).sum(axis=0))
    return np.fft.irfft(np.fft.rfft(sound, axis=0) * np.fft.rfft(answer, axis=0), len(sound), axis=0)


def weighed(sound):
    """Much as an ear weighs it."""
    return shape(sound, {50: -12, 100: -5, 400: 0, 1500: 1, 3000: 4, 10000: 3})


def heard(sound):
    """How loud a sound is while it sounds."""
    count = min(RATE // 2, len(sound))
    moments = np.sqrt((weighed(sound)[:len(sound) // count * count].reshape(len(sound) // count, -1) ** 2).mean(axis=1))
    return np.percentile(moments[moments >= 0.05 * moments.max()], 75)
