"""Plays a score with recorded instruments, a little less exactly than it is written."""
import subprocess
import tempfile
from dataclasses import dataclass
from pathlib import Path

import numpy as np

from audio import RATE, echo, even, heard, shape
from needs import files_of

TOUCH = 58  # how hard keys and strings are struck, of 127: it changes the tone, for each voice is levelled later
LEAD = 0.3  # seconds of silence before the first beat while playing
FONT = next(file for file in files_of("musescore-general-soundfont") if file.endswith("_Full.sf3"))


@dataclass
class Instrument:
    bank: int
    program: int
    held: bool  # sounds as long as it is played, and swells
    tone: dict  # {Hz: dB}
    room: float = 0.3  # how much of it the room answers
    early: float = 0  # seconds that it needs to speak, and so starts before the beat


SOFT = {100: 0, 2000: 0, 5000: -5, 12000: -18}
INSTRUMENTS = {
    "piano": Instrument(8, 0, False, {60: -4, 200: 0, 2000: 0, 5000: -6, 12000: -20}),
    "harp": Instrument(0, 46, False, SOFT),
    "guitar": Instrument(0, 24, False, SOFT, 0.2),
    "vibraphone": Instrument(0, 11, False, SOFT, 0.4),
    "celesta": Instrument(0, 8, False, {200: 0, 2000: 0, 5000: -8, 12000: -20}, 0.45),
    "plucked_bass": Instrument(0, 32, False, {40: 0, 700: 0, 3000: -10}, 0.1),
    "plucked_strings": Instrument(0, 45, False, SOFT, 0.35),
    "drum": Instrument(8, 116, False, {50: 0, 300: 0, 2000: -8}, 0.35),
    "cellos": Instrument(40, 49, True, {60: -3, 250: -2, 1500: 0, 5000: -6, 12000: -16}, 0.4, 0.22),
    "violas": Instrument(30, 49, True, {150: 0, 2500: -2, 6000: -9, 12000: -18}, 0.4, 0.2),
    "basses": Instrument(50, 49, True, {40: 0, 800: 0, 4000: -10}, 0.25, 0.25),
    "clarinet": Instrument(0, 71, True, {100: 0, 1500: 0, 4000: -6, 12000: -18}, 0.35, 0.04),
    "horn": Instrument(0, 60, True, SOFT, 0.5),
    "harmonium": Instrument(0, 20, True, {100: -2, 700: 0, 2500: -7, 8000: -22}, 0.25),
    "bandoneon": Instrument(0, 23, True, {100: -2, 900: 0, 3000: -6, 9000: -20}, 0.3),
}


def number(value):
    """A number as MIDI files write it."""
    bytes_ = [value & 127]
    while value := value >> 7:
        bytes_.insert(0, value & 127 | 128)
    return bytes(bytes_)


def midi(events):
    """A MIDI file of (seconds, message), which counts in milliseconds."""
    track, last = b"", 0
    for time, message in sorted(events, key=lambda event: event[0]):
        now = max(round(time * 1000), last)
        track, last = track + number(now - last) + bytes(message), now
    track += b"\x00\xff\x2f\x00"
    return b"MThd\0\0\0\x06\0\0\0\x01\x01\xf4MTrk" + len(track).to_bytes(4, "big") + track


def perform(score, name, beat, chance):
    """The events of a voice. Players sway around the beat, roll chords, stress bars and shape phrases."""
    voice, instrument = score.voices[name], INSTRUMENTS[score.voices[name].instrument]
    sway = max(round(score.length / score.beats / 4), 1) * 2 * np.pi / score.length
    notes = sorted((n for n in score.notes if n.voice == name), key=lambda n: (n.start, n.pitch))
    middle = np.mean([n.pitch for n in notes])
    events = [(0, [0xB0, 0, instrument.bank]), (0, [0xC0, instrument.program]), (0, [0xB0, 10, round(64 + 60 * voice.place)])]
    late, before, ends_of = 0, None, {}
    for note in notes:
        rolls = before and note.start == before.start
        late = late + chance.uniform(0.008, 0.03) if rolls and not instrument.held else abs(chance.normal(0, 0.012))
        start = note.start * beat + 0.05 * np.sin(sway * note.start) + late + LEAD - instrument.early
        stress = 1.06 if note.start % score.beats < 0.01 else 0.97
        strength = TOUCH * stress * chance.normal(1, 0.05) + 0.35 * (note.pitch - middle)
        ends = note.start + note.length if instrument.held else max(note.rings_until, note.start + note.length)
        lasts = (ends - note.start) * beat + (0.04 if instrument.held else 0.15)
        if note.pitch in ends_of:  # an end would silence the same pitch played again
            ends_of[note.pitch][0] = min(ends_of[note.pitch][0], start - 0.005)
        ends_of[note.pitch] = [start + lasts, [0x80, note.pitch, 0]]
        events += [(start, [0x90, note.pitch, int(np.clip(strength, 8, 120))]), ends_of[note.pitch]]
        if instrument.held and not rolls:
            for step in np.arange(0, 1, 0.12 / max(lasts, 0.2)):
                swell = 72 + 38 * np.sin(np.pi * min(step * 1.1, 1)) ** 0.8 * min(lasts / 1.5, 1)
                events.append((start + step * lasts, [0xB0, 11, int(swell)]))
        before = note
    return events


def record(events):
    """What the instruments make of the events."""
    with tempfile.TemporaryDirectory() as folder:
        notes, sound = Path(folder, "notes.mid"), Path(folder, "sound")
        notes.write_bytes(midi(events))
        subprocess.run(["fluidsynth", "-niq", "-osynth.dynamic-sample-loading=1", "-R0", "-C0", "-g0.5", f"-r{RATE}",
                        "-Traw", "-Ofloat", f"-F{sound}", FONT, notes],
                       check=True, capture_output=True, stdin=subprocess.DEVNULL)
        return np.fromfile(sound, "<f4").reshape(-1, 2)[int(LEAD * RATE):]


def fit(played, length, loops):
    """Of that length. What still rings at a loop's end is laid over its start."""
    whole = np.zeros((length, 2))
    for start in range(0, len(played) if loops else length, length):
        piece = played[start:start + length]
        whole[:len(piece)] += piece
    return whole


def play(score, seed):
    """The piece as a sound, up to a hundredth faster or slower than written, for some lengths are quick to filter."""
    chance = np.random.default_rng(seed)
    rings = 0 if score.loops else 5 * RATE
    wanted = score.length * 60 / score.speed * RATE + rings
    length = min((2 ** a * 3 ** b * 5 ** c for a in range(8, 24) for b in range(12) for c in range(9)), key=lambda one: abs(one - wanted))
    beat = (length - rings) / RATE / score.length
    mix = np.zeros((length, 2))
    for name in dict.fromkeys(note.voice for note in score.notes):
        voice, instrument = score.voices[name], INSTRUMENTS[score.voices[name].instrument]
        played = shape(fit(record(perform(score, name, beat, chance)), length, score.loops), instrument.tone)
        played += instrument.room * echo(played, 1.4)
        if not instrument.held:  # a pure tone that the room likes would stand out
            played = even(played, 1)
        mix += played * 10 ** (voice.loudness / 20) / heard(played)
    whole = even(shape(mix, {20: -40, 35: 0, 20000: 0}), 2)
    if not score.loops:  # players who swell have begun before the beat
        whole[:RATE // 50] *= np.linspace(0, 1, RATE // 50)[:, None]
        whole[-2 * RATE:] *= np.linspace(1, 0, 2 * RATE)[:, None] ** 2
    return whole
