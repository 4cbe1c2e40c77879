"""Reads the scores in `music` into notes, and finds notes that clash. README.md explains how a score is written."""
import re
from dataclasses import dataclass, field

TONES = {"C": 0, "D": 2, "E": 4, "F": 5, "G": 7, "A": 9, "B": 11}
CHORDS = {"": [0, 4, 7], "m": [0, 3, 7], "5": [0, 7], "sus2": [0, 2, 7], "sus4": [0, 5, 7], "6": [0, 4, 7, 9], "m6": [0, 3, 7, 9],
          "7": [0, 4, 7, 10], "m7": [0, 3, 7, 10], "maj7": [0, 4, 7, 11], "add9": [0, 2, 4, 7], "madd9": [0, 2, 3, 7],
          "m9": [0, 2, 3, 7, 10], "maj9": [0, 2, 4, 7, 11], "7sus4": [0, 5, 7, 10], "dim": [0, 3, 6], "m7b5": [0, 3, 6, 10]}


@dataclass
class Voice:
    instrument: str
    loudness: float  # in dB; the melody's is 0
    place: float


@dataclass
class Note:
    voice: str
    start: float  # in beats
    length: float
    pitch: int  # 60 is the middle C
    rings_until: float
    line: int


@dataclass
class Chord:
    start: float
    end: float
    tones: set
    bass: int


@dataclass
class Score:
    speed: float = 60
    beats: float = 4
    loops: bool = False
    voices: dict = field(default_factory=dict)
    notes: list = field(default_factory=list)
    chords: list = field(default_factory=list)
    length: float = 0


def tone(name):
    return TONES[name[0]] + name.count("#") - name.count("b")


def pitch(name):
    return 12 * (int(name[-1]) + 1) + tone(name[:-1])


def read_chord(name, start, end):
    root, kind, bass = re.fullmatch(r"([A-G][b#]?)([^/]*)/?([A-G][b#]?)?", name).groups()
    return Chord(start, end, {(tone(root) + step) % 12 for step in CHORDS[kind]}, tone(bass or root) % 12)


def read_chords(bars, beats, start):
    """One chord a bar, or several with commas between them."""
    chords = []
    for bar, names in enumerate(bars):
        share = beats / (names.count(",") + 1)
        for place, name in enumerate(names.split(",")):
            at = start + bar * beats + place * share
            chords.append(read_chord(name, at, at + share))
    return chords


def chord_tone(chord, lowest, count):
    """The first, second … tone of a chord from a pitch on; 0 is its bass."""
    tones = [p for p in range(lowest, lowest + 60) if p % 12 in ({chord.bass} if count == 0 else chord.tones)]
    return tones[max(count - 1, 0)]


def sounds_of(text):
    """Of `C4+E4:2 -`, the names that sound together and how many beats they last."""
    for word in text.split():
        names, _, length = word.partition(":")
        yield [] if names == "-" else names.split("+"), float(length or 1)


def read_figure(voice, lowest, text, chords, line):
    """A figure that begins again with each chord, and is cut off by the next."""
    for chord in chords:
        at = chord.start
        for counts, length in sounds_of(text):
            if at < chord.end:
                for count in counts:
                    yield Note(voice, at, min(length, chord.end - at), chord_tone(chord, lowest, int(count)), chord.end, line)
            at += length


def read_bars(voice, text, start, beats, line):
    at = start
    for written in text.split("|"):
        for names, length in sounds_of(written):
            for name in names:
                yield Note(voice, at, length, pitch(name), at + length, line)
            at += length
        if (at - start) % beats > 1e-6:
            raise SystemExit(f"line {line}: this bar doesn't last whole bars: {written.strip()}")


def read_part(lines, score, start):
    """Adds a part's chords and notes from a beat on, and returns where it ends."""
    chords = [chord for _, name, text in lines if name == "chords" for chord in read_chords(text.split(), score.beats, start)]
    for line, name, text in lines:
        if name == "chords":
            continue
        if name not in score.voices:
            raise SystemExit(f"line {line}: there is no voice {name}")
        figure = re.fullmatch(r"from (\S+): (.*)", text)
        if figure:
            score.notes += read_figure(name, pitch(figure[1]), figure[2], chords, line)
        else:
            score.notes += read_bars(name, text, start, score.beats, line)
        if score.notes[-1].start >= chords[-1].end:
            raise SystemExit(f"line {line}: {name} goes on after the last chord")
    score.chords += chords
    return chords[-1].end


def read_score(path):
    score, parts, lines = Score(), {}, None
    for number, line in enumerate(path.read_text().splitlines(), 1):
        words = line.partition("//")[0].split()
        if not words:
            continue
        if words[0] == "speed":
            score.speed = float(words[1])
        elif words[0] == "beats":
            score.beats = float(words[1])
        elif words[0] == "loops":
            score.loops = True
        elif words[0] == "voice":
            score.voices[words[1]] = Voice(words[2], float(words[3]), float(words[4]))
        elif words[0] == "part":
            lines = parts[words[1]] = []
        elif words[0] == "play":
            for name in words[1:]:
                score.length = read_part(parts[name], score, score.length)
        else:
            lines.append((number, words[0], " ".join(words[1:])))
    return score


def clashes(score):
    """Says which long notes are foreign to their chord, rub at a semitone, or are deep and too close to tell apart."""
    found = {}
    notes = [note for note in score.notes if score.voices[note.voice].instrument != "drum"]
    for note in notes:
        chord = next(c for c in score.chords if c.start <= note.start + 1e-6 < c.end)
        if note.pitch % 12 not in chord.tones | {chord.bass}:
            after = [n for n in notes if n.voice == note.voice and abs(n.start - note.start - note.length) < 1e-6]
            resolved = any(abs(n.pitch - note.pitch) <= 2 for n in after)
            if note.length > (score.beats / 2 if resolved else 0.5):
                found[note.line, note.pitch] = f"line {note.line}: {note.voice} holds a note foreign to the chord, beat {note.start:g}"
        for other in notes:
            both = min(note.start + note.length, other.start + other.length) - max(note.start, other.start)
            apart = other.pitch - note.pitch
            if both > 0.5 and (apart in (1, 13) or 0 < apart < 4 and note.pitch < 43):
                found[note.line, other.line, note.pitch] = (
                    f"lines {note.line} and {other.line}: {note.voice} and {other.voice} rub at beat {max(note.start, other.start):g}")
    return list(found.values())
