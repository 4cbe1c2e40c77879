"""Reads, levels and writes sounds. A sound is an array with a row of left and right for each moment."""
import re
import subprocess

import numpy as np

RATE = 44100
RAW = ["-f", "f32le", "-ac", "2", "-ar", str(RATE)]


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


def write(path, sound, quality=1):
    """Writes an ogg file: the same sound gives the same bytes."""
    channels = "1" if is_mono(sound) else "2"
    ffmpeg("-y", *RAW, "-i", "-", "-ac", channels, "-c:a", "libvorbis", "-q:a", str(quality),
           "-fflags", "+bitexact", "-flags:a", "+bitexact", str(path), sound=sound)


def loudness(sound):
    """Loudness of the whole (LUFS), of its loudest 0.4 s, and the true peak in its file (dB)."""
    rest = np.zeros((RATE // 2, 2))  # so that the last moments count as well
    _, said = ffmpeg(*RAW, "-i", "-", "-filter_complex", "ebur128=peak=true", "-f", "null", "-",
                     sound=np.concatenate([sound, rest]))
    moments = [float(value) for value in re.findall(r" M:\s*(-?[\d.]+)", said)]
    summary = said[said.rindex("Summary:"):]
    folded = 3 if is_mono(sound) else 0  # one channel carries the power of both
    return (float(re.search(r"I:\s*(-?[\d.]+)", summary)[1]), max(moments),
            float(re.search(r"Peak:\s*(-?[\d.]+)", summary)[1]) + folded)


def level(sound, target, whole):
    """Brings a whole sound, or its loudest moment, to a loudness, with peaks below -1.5 dB."""
    found, most, peak = loudness(sound)
    change = min(target - (found if whole else most), -1.5 - peak)
    return sound * 10 ** (change / 20)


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


def heard(sound):
    """How loud a sound is while it sounds, much as an ear weighs it."""
    weighed = shape(sound, {50: -12, 100: -5, 400: 0, 1500: 1, 3000: 4, 10000: 3})
    count = min(RATE // 2, len(sound))
    moments = np.sqrt((weighed[:len(sound) // count * count].reshape(len(sound) // count, -1) ** 2).mean(axis=1))
    return np.percentile(moments[moments >= 0.05 * moments.max()], 75)
