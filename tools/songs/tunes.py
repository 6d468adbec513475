#!/usr/bin/env python3
"""Old tunes to try out a character's voice with. There is no music to them: the player's taps play them, note by note.

Notes are a quarter long, or as long as they say: "C#5:0.5". Those of two quarters and more are held."""

import json
import pathlib

ASSETS = pathlib.Path(__file__).resolve().parents[2] / "assets"
SPEEDS = {"-easy": 0.75, "": 1, "-hard": 1.3}
KEYS = {"C": 0, "D": 2, "E": 4, "F": 5, "G": 7, "A": 9, "B": 11}

ODE = "E4 E4 F4 G4 G4 F4 E4 D4 C4 C4 D4 E4 "
KING = ("B3:.5 C#4:.5 D4:.5 E4:.5 F#4:.5 D4:.5 F#4 F4:.5 C#4:.5 F4 E4:.5 C4:.5 E4 "
        "B3:.5 C#4:.5 D4:.5 E4:.5 F#4:.5 D4:.5 F#4:.5 B4:.5 A4:.5 F#4:.5 D4:.5 F#4:.5 A4:2 ")
SLEEVES = "C5:2 D5 E5:1.5 F5:.5 E5 D5:2 B4 G4:1.5 A4:.5 B4 "
SLEEVES_END = "C5:1.5 B4:.5 A4 G#4:1.5 F#4:.5 G#4 "
JOY = "G5:3 G5:1.5 F#5:.5 E5 D5:2 B4 G4:1.5 A4:.5 B4 "
ELISE = "E5:.5 D#5:.5 E5:.5 D#5:.5 E5:.5 B4:.5 D5:.5 C5:.5 A4 C4:.5 E4:.5 A4:.5 B4 "
STAR = "C4 C4 G4 G4 A4 A4 G4:2 F4 F4 E4 E4 D4 D4 C4:2 "
SAILOR = ("A4 A4:.5 A4:.5 A4 A4:.5 A4:.5 A4 D4 F4 A4 G4 G4:.5 G4:.5 G4 G4:.5 G4:.5 G4 C4 E4 G4 "
          "A4 A4:.5 A4:.5 A4 A4:.5 A4:.5 A4 B4 C5 D5 C5 A4 G4 E4 D4:2 D4:2 ")
SAILOR_CHORUS = ("A4:2 A4:2 A4 D4 F4 A4 G4:2 G4:2 G4 C4 E4 G4 A4:2 A4:2 A4 B4 C5 D5 C5 A4 G4 E4 D4:2 D4:2 ")

TUNES = [
    ("twinkle", "Twinkle, Twinkle", "Traditional", 110,
     STAR + "G4 G4 F4 F4 E4 E4 D4:2 " * 2 + STAR),
    ("jacques", "Frère Jacques", "Traditional", 120,
     ("C4 D4 E4 C4 " * 2 + "E4 F4 G4:2 " * 2 + "G4:.5 A4:.5 G4:.5 F4:.5 E4 C4 " * 2 + "C4 G3 C4:2 " * 2) * 2),
    ("odejoy", "Ode to Joy", "Ludwig van Beethoven", 126,
     ODE + "E4:1.5 D4:.5 D4:2 " + ODE + "D4:1.5 C4:.5 C4:2 " +
     "D4 D4 E4 C4 D4 E4:.5 F4:.5 E4 C4 D4 E4:.5 F4:.5 E4 D4 C4 D4 G3:2 " + ODE + "D4:1.5 C4:.5 C4:2"),
    ("sailor", "Drunken Sailor", "Sailors", 132, (SAILOR + SAILOR_CHORUS) * 2),
    ("greensleeves", "Greensleeves", "Traditional", 140,
     "A4 " + SLEEVES + "C5:2 A4 A4:1.5 G#4:.5 A4 B4:2 G#4 E4:2 A4 " + SLEEVES + SLEEVES_END + "A4:3 A4:3 " +
     JOY + "C5:2 A4 A4:1.5 G#4:.5 A4 B4:2 G#4 E4:3 " + JOY + SLEEVES_END + "A4:3"),
    ("elise", "Für Elise", "Ludwig van Beethoven", 92,
     (ELISE + "E4:.5 G#4:.5 B4:.5 C5 E4:.5 " + ELISE + "E4:.5 C5:.5 B4:.5 A4:2 ") * 2),
    ("mountainking", "The Mountain King", "Edvard Grieg", 138,
     KING * 2 + KING.replace("4", "5").replace("3", "4") * 2 + "B4 B4 B4 B5:2"),
]


def key(name):
    return KEYS[name[0]] + ("#" in name) + 12 * (int(name[-1]) + 1)


def chart(tune, bpm, title, speed):
    """Four beats of silence come first."""
    bars, beat = [], 4.0
    for word in tune.split():
        name, length = (word + ":1").split(":")[:2]
        midi, length = key(name), float(length)
        while len(bars) <= beat // 4: bars.append([])
        hold = round((length - 0.5) * 60000 / bpm) if length >= 2 else 0
        bars[int(beat // 4)].append([round(beat * 60000 / bpm), midi % 4, hold, "", midi])
        beat += length
    notes = ",\n".join(
        f'    {{ "mustHitSection": true, "sectionBeats": 4, "sectionNotes": {json.dumps(bar)} }}' for bar in bars)
    return (f'{{ "song": {{\n  "song": {json.dumps(title, ensure_ascii=False)}, "bpm": {bpm}, "speed": {speed},\n'
            f'  "notes": [\n{notes} ] }} }}\n')


folder = ASSETS / "LevelCharacterTest"
folder.mkdir(exist_ok=True)
entries = []
for name, title, author, bpm, tune in TUNES:
    for ending, speed in SPEEDS.items():
        (folder / f"{name}{ending}.json").write_text(chart(tune, bpm, title, speed))
    entries.append({"id": name, "songName": title, "singer": author, "weekId": "tunes", "modId": "tunes", "modName": "Tunes",
                    "gameType": "Vesk", "bpm": bpm, "createdDate": "2025-12-01", "opCharacterIcon": "Ui/Items/Tune"})
rows = ",\n".join(f"    {json.dumps(entry, ensure_ascii=False)}" for entry in entries)
(ASSETS / "SongDataCharacterTest.json").write_text(f'{{ "is": "SongData",\n  "listSong": [\n{rows} ] }}\n')
