#!/usr/bin/env python3
"""Makes the music: a piece for the map, one for battles and one for bosses. Each goes round and round without a seam,
since what rings on past its end is heard at its beginning."""

import math
from functools import cache
from pathlib import Path

from make_sounds import RATE, brighter, buzz, darker, driven, faded, louder, noise, save, shaped, together, tone

STEPS = {"C": 0, "C#": 1, "D": 2, "Eb": 3, "E": 4, "F": 5, "F#": 6, "G": 7, "G#": 8, "A": 9, "Bb": 10, "B": 11}


def pitch(note):
    """Of a note such as "Bb3"."""
    return 440 * 2 ** ((STEPS[note[:-1]] - STEPS["A"]) / 12 + int(note[-1]) - 4)


class Piece:
    """So many beats at so many in a minute."""

    def __init__(self, beats, tempo):
        self.beat = 60 / tempo
        self.sound = [0.0] * round(beats * self.beat * RATE)

    def play(self, beat, sound, loudness=1.0):
        first, count = round(beat * self.beat * RATE), len(self.sound)
        for i, value in enumerate(sound, first):
            self.sound[i % count] += value * loudness

    def save(self, name, peak):
        (Path(__file__).parent / "Music").mkdir(exist_ok=True)
        save("Music/" + name, driven(self.sound, 0.5), peak, soft_end=False)


# ---- Instruments

@cache
def strings(note, seconds):
    """Two players who are never quite in tune; they come and go slowly."""
    height = pitch(note)
    bows = together(tone(seconds, height * 0.998, buzz), louder(tone(seconds, height * 1.003, buzz), 0.4))
    return shaped(darker(brighter(bows, 150), 900), lambda place: math.sin(math.pi * place) ** 0.7)


@cache
def bell(note):
    """A music box in an empty house."""
    return together(*[louder(faded(tone(3, pitch(note) * part), fade, rise=0.004), strength)
                      for part, fade, strength in ((1, 0.55, 1), (2, 0.3, 0.35), (3.01, 0.12, 0.2), (5.4, 0.04, 0.12))])


@cache
def bass(note, seconds=0.4):
    height = pitch(note)
    return faded(darker(brighter(tone(seconds, height, buzz), 90), height * 7), 0.1, rise=0.006)


@cache
def pluck(note):
    return faded(darker(tone(0.35, pitch(note), buzz), 1100), 0.05, rise=0.003)


@cache
def horns(note, seconds):
    """They swell into their note, and stop short."""
    height = pitch(note)
    return shaped(driven(darker(together(tone(seconds, height, buzz), tone(seconds, height * 1.004, buzz)), 700), 1.5),
                  lambda place: min(1, 0.25 + 2 * place) * min(1, 8 * (1 - place)))


@cache
def drum(depth):
    skin = faded(tone(0.6, lambda t: depth * (1 + 1.4 * math.exp(-t * 28))), 0.09, rise=0.003)
    return together(skin, louder(faded(darker(noise(0.15, 400), 900), 0.015), 0.7))


@cache
def brush():
    return faded(brighter(noise(0.12, 401), 3500), 0.014)


@cache
def plank():
    """Wood on wood."""
    return together(faded(darker(noise(0.3, 402), 1700), 0.035), louder(faded(tone(0.3, 185), 0.03), 0.5))


# ---- Pieces

def make_map():
    """Slow and lonely: long chords, and a music box that hardly plays."""
    piece = Piece(beats=48, tempo=60)
    chords = (("D2", "A2", "F3", "A3"), ("Bb1", "F2", "D3", "A3"), ("G1", "D2", "Bb2", "G3"),
              ("D2", "A2", "D3", "F3"), ("Bb1", "F2", "D3", "F3"), ("A1", "E2", "C#3", "A3"))
    for i, chord in enumerate(chords):
        for note in chord:
            piece.play(8 * i - 0.7, strings(note, 9.4), 0.45)
        piece.play(8 * i, drum(42), 0.5)
        piece.play(8 * i + 0.6, drum(42), 0.3)
    melody = ((1, "A4"), (4, "F4"), (5, "E4"), (9, "D4"), (12, "F4"), (13, "A4"), (17, "Bb4"), (20, "G4"), (21, "D4"),
              (25, "F4"), (28, "E4"), (29, "D4"), (33, "D5"), (36, "A4"), (37, "F4"), (41, "E4"), (44, "C#4"), (45, "A3"))
    for beat, note in melody:
        piece.play(beat, bell(note), 0.9)
        piece.play(beat + 0.75, bell(note), 0.25)  # comes back from the walls
    piece.save("Map", 0.32)


def make_battle():
    """A quick pulse that drives on and leaves room for what the dead have to say."""
    piece = Piece(beats=48, tempo=104)
    bars = [("D", "A", "F")] * 4 + [("Bb", "F", "D")] * 2 + [("C", "G", "E")] * 2 + [("G", "D", "Bb")] * 2 + [("A", "E", "C#")] * 2
    for bar, (root, fifth, third) in enumerate(bars):
        start = 4 * bar
        low = root + ("1" if root in ("A", "Bb", "G") else "2")
        for i, strength in enumerate((1, 0.5, 0.6, 0.85, 0.5, 0.6, 0.9, 0.6)):
            piece.play(start + i / 2, bass(low), 0.5 * strength)
        for i, note in enumerate((root, third, fifth, third, root, third, fifth, fifth)):
            piece.play(start + i / 2 + 0.25, pluck(note + "3"), 0.5)
        for note in (root + "3", third + "3"):
            piece.play(start - 0.3, strings(note, 2.7), 0.25)
        for beat, depth, strength in ((0, 52, 1), (1.5, 52, 0.7), (2.5, 70, 0.6)):
            piece.play(start + beat, drum(depth), 0.75 * strength)
        piece.play(start + 3, plank(), 0.5)
        for i in range(8):
            piece.play(start + i / 2, brush(), 0.1 if i % 2 else 0.05)
        if bar % 4 == 3:
            for i in range(4):
                piece.play(start + 3 + i / 4, drum(95 - 9 * i), 0.35 + 0.08 * i)
    piece.save("Battle", 0.42)


def make_boss():
    """Heavy drums, and horns that lean on the half step above the ground note."""
    piece = Piece(beats=48, tempo=126)
    riff = ("D2", "D2", "D2", "Eb2", "D2", "D2", "F2", "Eb2")
    for bar in range(12):
        start = 4 * bar
        lifted = {"D2": "F2", "Eb2": "F#2", "F2": "G#2"} if bar in (6, 7) else {}
        for i, note in enumerate(riff):
            piece.play(start + i / 2, bass(lifted.get(note, note), 0.35), 0.6)
        for beat, depth, strength in ((0, 46, 1), (0.75, 46, 0.6), (1, 60, 0.8), (2, 46, 1), (2.75, 60, 0.6), (3, 74, 0.9)):
            piece.play(start + beat, drum(depth), 0.8 * strength)
        for beat in (1, 3):
            piece.play(start + beat, plank(), 0.55)
        for i in range(8):
            piece.play(start + i / 2 + 0.25, brush(), 0.09)
    for bar, notes in ((0, ("D2", "A2", "D3")), (2, ("Eb2", "Bb2", "Eb3")), (4, ("D2", "A2", "D3")), (6, ("F2", "C3", "F3")),
                       (8, ("Eb2", "Bb2", "Eb3")), (10, ("D2", "G#2", "D3"))):
        for note in notes:
            piece.play(4 * bar, horns(note, 1.7), 0.28)
            piece.play(4 * bar + 6, horns(note, 0.4), 0.24)
            piece.play(4 * bar + 7, horns(note, 0.4), 0.24)
    for bar in range(0, 12, 4):
        for i, note in enumerate(("A3", "Bb3")):
            piece.play(4 * bar + 8 * i - 0.3, strings(note, 4.3), 0.3)
    piece.save("Boss", 0.45)


make_map()
make_battle()
make_boss()
