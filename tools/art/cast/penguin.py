"""Fridge Pete, a sticker who let go of a refrigerator door one night, and took the music along."""

from cast.sticker import *

COAT, DEEP, BELLY, LINE, BEAK = "#3f6fae", "#28497c", "#fffaf0", "#16273f", "#ffb62e"
PHONES, BAND = "#ff5d4a", "#16273f"
EYES = Eyes([(-0.04, 0.4), (0.34, 0.4)], COAT, LINE, size=0.14, tall=1.1)


def feet(layer):
    for x in (-0.32, 0.14):
        blob(layer, [(x - 0.06, 0.1), (x + 0.2, 0.14), (x + 0.42, 0.04), (x + 0.36, -0.04), (x - 0.02, -0.03)], BEAK)


def body(layer):
    blob(layer, [(-0.46, 0.0), (0.46, 0.0), (0.66, 0.5), (0.5, 1.1), (-0.46, 1.1), (-0.64, 0.5)], COAT)
    blob(layer, [(-0.2, 0.02), (0.42, 0.02), (0.58, 0.46), (0.4, 0.96), (-0.06, 0.96), (-0.28, 0.46)], BELLY)


def tail(layer):
    blob(layer, [(0.1, 0.12), (-0.16, 0.08), (-0.34, -0.08), (-0.1, -0.12), (0.12, -0.08)], DEEP)


def wing(layer):
    blob(layer, [(0.1, 0.08), (-0.1, 0.08), (-0.2, -0.3), (-0.1, -0.66), (0.08, -0.5), (0.14, -0.2)], DEEP)


def head(layer):
    blob(layer, [(-0.6, 0.0), (-0.56, 0.6), (-0.16, 0.9), (0.3, 0.88), (0.62, 0.56), (0.64, 0.0), (0.3, -0.16),
                 (-0.3, -0.16)], COAT)
    blob(layer, [(-0.2, 0.1), (-0.2, 0.5), (0.02, 0.66), (0.14, 0.56), (0.32, 0.66), (0.56, 0.5), (0.58, 0.06),
                 (0.2, -0.1)], BELLY)
    EYES.whites(layer)


def phones(layer):
    """Loud ones."""
    layer.curve((-0.36, 0.2), (-0.42, 1.16), (0.14, 0.9), BAND, 0.09)
    layer.ellipse(-0.36, 0.24, 0.17, 0.23, PHONES)
    layer.ellipse(-0.36, 0.24, 0.09, 0.13, mix(PHONES, INK, 0.35))


def beak(layer, name):
    opened = {"Ah": (0.24, 0.4), "Ee": (0.25, 0.22), "Oh": (0.15, 0.3)}.get(name)
    if opened:
        width, height = opened
        blob(layer, [(-width * 1.15, 0.03), (width * 1.15, 0.03), (width, -height * 0.9), (0, -height * 1.35),
                     (-width, -height * 0.9)], BEAK)
        blob(layer, [(-width * 0.9, 0.0), (width * 0.9, 0.0), (width * 0.76, -height * 0.8), (0, -height * 1.1),
                     (-width * 0.76, -height * 0.8)], DARK)
        layer.ellipse(0, -height * 0.74, width * 0.42, height * 0.2, TONGUE)
        layer.shape([(-width * 0.7, 0.04), (width * 0.7, 0.04), (0.02, -0.09)], BEAK, round=0.06)
    elif name == "Miss":
        layer.shape([(-0.13, 0.03), (0.12, 0.05), (0.1, -0.08)], BEAK, round=0.06)
        layer.shape([(-0.1, -0.08), (0.08, -0.13), (-0.04, -0.16)], "#c9822a", round=0.05)
    else:
        layer.shape([(-0.13, 0.02), (0.15, 0.02), (0.03, -0.12)], BEAK, round=0.07)


WING = dict(draw=wing, box=(-0.26, -0.72, 0.2, 0.14))

RIG = Part(
    "Rig", parts=[
        Part("Feet", draw=feet, box=(-0.46, -0.08, 0.62, 0.2), order=6),
        Part(
            "Torso", (0, 0.1), parts=[
                Part("Body", draw=body, box=(-0.7, -0.04, 0.7, 1.14), order=4),
                Part("Tail", (-0.46, 0.12), tail, (-0.4, -0.2, 0.2, 0.2), 2, loose=0.04),
                Part("FarWing", (0.5, 0.86), turn=24, scale=(-1, 1), order=3, picture="Wing", **WING),
                Part(
                    "Neck", (0.0, 1.06), parts=[
                        Part("Head", draw=head, box=(-0.64, -0.2, 0.68, 0.94), order=7),
                        Part("Pupils", EYES.middle, looks=EYES.pupil_looks(), box=EYES.pupil_box(), order=8),
                        Part("Lids", looks=EYES.looks(), box=EYES.box(), order=9),
                        Part("Beak", (0.2, 0.2), looks=looks(beak), box=(-0.4, -0.6, 0.4, 0.14), order=10),
                        Part("Phones", draw=phones, box=(-0.6, -0.04, 0.5, 1.1), order=11)
                    ]),
                Part("Wing", (-0.5, 0.86), turn=-14, order=12, **WING)
            ])
    ])

SINGER = Singer("fridge-pete", RIG, focus=(1.25, 1.7))


def moves():
    to = Motions(SINGER, Sampled)
    nod = dict(Rig="w1.03 h0.96 r-2", Torso="r-2", Neck="y-0.04 r-8", Wing="r-10", FarWing="r10", Tail="r10")
    up = dict(Rig="w0.98 h1.03 r2", Torso="r2", Neck="y0.03 r6", Wing="r14", FarWing="r-14", Tail="r-10")
    to.film("Idle", (0, nod), (0.24, up, "OutQuad"), (0.48, nod, "InQuad"), (0.72, up, "OutQuad"), (0.96, nod, "InQuad"),
            length=0.96)
    sung = [
        dict(Rig="r12 x-0.04", Neck="r8 x-0.04", Wing="r-80 h1.1", FarWing="r-10", Tail="r-20", Beak="Ee"),
        dict(Rig="w1.1 h0.84", Neck="y-0.1 r-6", Wing="r-50", FarWing="r50", Tail="r16", Beak="Oh h1.2 w1.2"),
        dict(Rig="w0.95 h1.08", Neck="y0.08 r8", Wing="r-130 h1.15", FarWing="r130 h1.15", Tail="r-10", Beak="Ah h1.2"),
        dict(Rig="r-12 x0.04", Neck="r-8 x0.06", Wing="r16", FarWing="r88 h1.1", Tail="r20", Beak="Ah w1.1 h0.8",
             Lids="Joy"),
    ]
    for lane, pose in enumerate(sung): to.sing(lane, pose)
    missed = [
        dict(Rig="r-12", Neck="r24", Wing="r20", FarWing="r40", Lids="Hurt", Beak="Miss"),
        dict(Rig="w1.1 h0.84", Neck="y-0.14", Wing="r10", FarWing="r-10", Lids="Shut", Beak="Miss"),
        dict(Rig="w0.95 h1.06", Neck="y0.1 r10", Wing="r-100", FarWing="r100", Pupils="Fright", Beak="Miss"),
        dict(Rig="r12", Neck="r-24", Wing="r-40", FarWing="r-20", Lids="Hurt", Beak="Miss"),
    ]
    to.misses(missed)


BOX = (-1.36, -0.24, 1.36, 2.56)


def draw():
    moves()
    for clip in SINGER.clips:
        save_gif(SINGER, BOX, clip, 0.96 if clip.name == "Idle" else 0.32)
    SINGER.figure((-1.4, -0.1, 1.4, 2.7))
    face = (-0.76, -0.3, 0.86, 1.32)
    save_icons(SINGER, face, "Neck", [{}, dict(Beak="Miss", Pupils="Fright"), dict(Beak="Ah h0.8", Lids="Joy")])
    record = save_record(SINGER, BOX)
    sample = json.dumps(record | {"id": "my-pete"}, indent=2)  # to begin with in the workshop
    (ASSETS / "chars" / SINGER.folder / "Record.txt").write_text(sample + "\n")
    entry = {"is": "CharacterResource", "id": "fridge-pete", "Name": "Fridge Pete", "iconSprite": "chars/fridge-pete/Figure",
             "gifCharacterData": record}
    rows = json.dumps(entry, indent=2)
    (ASSETS / "characters" / "fridge-pete.json").write_text(rows + "\n")
