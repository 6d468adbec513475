"""Lady Downside, of the best family under any roof: she hangs from a lamp post, and finds that all others stand on
their heads. She is drawn upright and turned over as a whole."""

from cast.motion import *

FUR, DEEP, RUFF, WING, BONE, LINE = "#8a6fb8", "#5d4690", "#f4e2ee", "#4a3478", "#7a5fae", "#2c1a4c"
EYES = Eyes([(-0.18, 0.26), (0.18, 0.26)], FUR, LINE, size=0.14, tall=1.1)


def post(layer):
    layer.glow(0, 3.52, 0.62, "#ffc45a", 0.5)
    layer.rect(-0.2, 0, 0.4, 0.12, "#0b2233", radius=0.03)
    layer.rect(-0.05, 0.1, 0.1, 3.2, "#12324a")
    layer.line([(-0.46, 3.2), (0.46, 3.2)], "#0b2233", 0.075)
    for side in (-1, 1):
        layer.ellipse(side * 0.48, 3.2, 0.06, 0.06, "#0b2233")
        layer.curve((side * 0.3, 3.17), (side * 0.08, 3.08), (side * 0.05, 2.86), "#0b2233", 0.04)
    layer.shape([(-0.12, 3.34), (0.12, 3.34), (0.18, 3.68), (-0.18, 3.68)], "#ffd978", round=0.03)
    layer.line([(0, 3.34), (0, 3.68)], "#a86a12", 0.025)
    layer.shape([(-0.24, 3.7), (0.24, 3.7), (0.0, 3.86)], "#0b2233", round=0.04)
    layer.line([(-0.14, 3.33), (0.14, 3.33)], "#0b2233", 0.06)


def feet(layer):
    for side in (-1, 1):
        x = side * 0.13
        layer.line([(x, 0.22), (x, 0.03)], DEEP, 0.075)
        for toe in (-0.055, 0.0, 0.055):
            layer.line([(x, 0.04), (x + toe, -0.055)], DEEP, 0.04)


def body(layer):
    blob(layer, [(-0.28, 0.0), (0.28, 0.0), (0.4, 0.34), (0.26, 0.78), (-0.26, 0.78), (-0.4, 0.34)], FUR)
    blob(layer, [(-0.16, 0.08), (0.16, 0.08), (0.24, 0.36), (0.14, 0.66), (-0.14, 0.66), (-0.24, 0.36)],
         mix(FUR, RUFF, 0.4))


def ruff(layer):
    """Lace; it falls the wrong way, so she has starched it."""
    for i in range(9):
        x = -0.32 + i * 0.08
        layer.ellipse(x, 0.02 - 0.07 * (1 - (x / 0.34)**2), 0.085, 0.1, RUFF)
    layer.ellipse(0, -0.07, 0.06, 0.07, KELP)


def wing(layer):
    """The left one, folded like a cloak."""
    blob(layer, [(0.1, 0.08), (-0.1, 0.2), (-0.24, 0.0), (-0.36, -0.4), (-0.24, -0.86), (-0.14, -0.6),
                 (-0.02, -0.74), (0.06, -0.5), (0.18, -0.56), (0.18, -0.2)], WING)
    layer.line([(-0.08, 0.12), (-0.27, -0.3), (-0.24, -0.74)], BONE, 0.05)
    layer.line([(-0.2, -0.12), (-0.03, -0.62)], BONE, 0.032)
    layer.line([(-0.14, 0.02), (0.12, -0.48)], BONE, 0.032)
    layer.line([(-0.08, 0.14), (-0.16, 0.26)], RUFF, 0.045)


def ear(layer):
    """The left one."""
    blob(layer, [(0.16, -0.1), (0.1, 0.26), (-0.16, 0.6), (-0.24, 0.2), (-0.16, -0.12)], FUR)
    blob(layer, [(0.07, -0.02), (0.04, 0.2), (-0.12, 0.42), (-0.15, 0.16), (-0.1, -0.04)], "#e79ac0")


def head(layer):
    blob(layer, [(-0.48, 0.02), (-0.46, 0.42), (-0.2, 0.62), (0.2, 0.62), (0.46, 0.42), (0.48, 0.02),
                 (0.2, -0.18), (-0.2, -0.18)], FUR)
    blob(layer, [(-0.3, 0.02), (0.0, 0.16), (0.3, 0.02), (0.16, -0.17), (-0.16, -0.17)], mix(FUR, RUFF, 0.55))
    for side in (-1, 1):
        layer.ellipse(side * 0.34, 0.07, 0.075, 0.05, "#ff7fa8", 0.6)
        for turn in (0.0, 0.055):
            layer.line([(side * (0.3 + turn * 0.6), 0.36 - turn),
                        (side * (0.39 + turn * 0.6), 0.43 - turn * 1.6)], LINE, 0.028)
    EYES.whites(layer)
    blob(layer, [(-0.07, 0.12), (0.0, 0.18), (0.07, 0.12), (0.03, 0.05), (-0.03, 0.05)], LINE)


def hat(layer):
    """Small, with a veil, and pinned where it would fall from."""
    layer.shape([(-0.14, 0.04), (0.16, 0.04), (0.13, 0.25), (-0.12, 0.25)], "#b8325a", round=0.05)
    layer.line([(-0.24, 0.03), (0.26, 0.03)], "#8a2048", 0.06)
    layer.line([(-0.13, 0.1), (0.15, 0.1)], LANTERN, 0.045)
    blob(layer, [(0.1, 0.1), (0.22, 0.3), (0.44, 0.4), (0.3, 0.14)], "#48d3ff")


def mouth(layer, name):
    if name == "Ah":
        wide(layer, 0.21, 0.24, mix(FUR, RUFF, 0.55))
        fangs(layer, 0.12, 0.1)
    elif name == "Ee":
        toothy(layer, 0.21, 0.18, mix(FUR, RUFF, 0.55))
        fangs(layer, 0.15, 0.12)
    elif name == "Oh":
        round_(layer, 0.2, 0.26, mix(FUR, RUFF, 0.55))
    elif name == "Miss":
        wobbly(layer, 0.14, LINE, 0.036)
    else:
        layer.curve((-0.11, 0.02), (0.0, -0.08), (0.11, 0.02), LINE, 0.034)
        fangs(layer, 0.06, 0.07)


def fangs(layer, x, length):
    for side in (-1, 1):
        layer.shape([(side * x - 0.022, 0.0), (side * x + 0.022, 0.0), (side * x, -length)], "#fffaf0",
                    round=0.014)


WINGS = dict(draw=wing, box=(-0.4, -0.9, 0.22, 0.3), order=4)
EAR = dict(draw=ear, box=(-0.26, -0.16, 0.2, 0.62), order=3, loose=0.04)

RIG = Part(
    "Rig", (0, 1.54), turn=180, parts=[
        Part(
            "Torso", (0, 0.16), parts=[
                Part("Body", draw=body, box=(-0.42, -0.02, 0.42, 0.8), order=2),
                Part("Wing", (-0.25, 0.6), **WINGS),
                Part("FarWing", (0.25, 0.6), scale=(-1, 1), picture="Wing", **WINGS),
                Part(
                    "Neck", (0, 0.76), parts=[
                        Part("Ear", (-0.28, 0.5), turn=8, **EAR),
                        Part("FarEar", (0.28, 0.5), turn=-8, scale=(-1, 1), picture="Ear", **EAR),
                        Part("Ruff", (0, -0.04), ruff, (-0.42, -0.18, 0.42, 0.16), 5),
                        Part("Head", draw=head, box=(-0.52, -0.2, 0.52, 0.64), order=6),
                        Part("Pupils", EYES.middle, looks=EYES.pupil_looks(), box=EYES.pupil_box(), order=7),
                        Part("Lids", looks=EYES.looks(), box=EYES.box(), order=8),
                        Part("Mouth", (0, 0.0), looks=looks(mouth), box=(-0.32, -0.48, 0.32, 0.14), order=9),
                        Part("Hat", (0.02, 0.57), hat, (-0.28, -0.02, 0.46, 0.42), 10, turn=-6, loose=0.03)
                    ])
            ]),
        Part("Feet", draw=feet, box=(-0.24, -0.1, 0.24, 0.28), order=3)
    ])

POST = Part("Post", (0, -1.66), post, (-0.66, -0.05, 0.66, 4.14), 0)
SINGER = Singer("lady-downside", RIG, focus=(0, -0.46), foot=(0, -1.66), others=[POST], voice="Bat")


def moves():
    to = Motions(SINGER)

    # Swings like a bell, and what hangs on her swings on.
    def dance(side):
        beat = dict(Torso=f"h1.06 w0.97 r{3 * side}", Neck=f"y0.02 r{-4 * side}", Wing="r4", FarWing="r-4",
                    Ear="r6 h1.06", FarEar="r-6 h1.06", Hat="r0", Pupils=f"x{0.02 * side}", Lids="Open")
        swing = dict(Torso=f"h0.98 w1.01 r{11 * side}", Neck=f"r{12 * side}",
                     Wing=f"r{-24 if side > 0 else 2}", FarWing=f"r{-2 if side > 0 else 24}",
                     Ear=f"r{-9 * side}", FarEar=f"r{-9 * side}", Hat=f"r{-10 * side}",
                     Pupils=f"x{0.035 * side}")
        drift = swing | dict(Torso=f"r{8 * side}", Neck=f"r{6 * side}", Wing="r-4", FarWing="r4")
        return (0, beat), (0.32, swing, "OutQuad"), (0.7, drift), (1, drift)

    to.film("danceLeft", *dance(-1), length=1)
    first, *others = dance(1)
    to.film("danceRight", (0, first[1] | dict(Lids="Shut")), (0.2, dict(Lids="Open")), *others, length=1)

    sung = [
        dict(Torso="r-18", Neck="r-16", Wing="r10", FarWing="r96 h1.15", Ear="r14", FarEar="r10", Hat="r12",
             Pupils="x0.04", Mouth="Ee h1.15 w1.15"),
        dict(Torso="h1.2 w0.95", Neck="y0.08", Wing="r-50", FarWing="r50", Ear="r-10 h1.15",
             FarEar="r10 h1.15", Hat="y0.04", Pupils="y0.03", Mouth="Oh h1.25 w1.25"),
        dict(Torso="h0.8 w1.1", Neck="y-0.06 r0", Wing="r-124 h1.25 w1.1", FarWing="r124 h1.25 w1.1",
             Ear="r26", FarEar="r-26", Hat="r-8", Pupils="y-0.04", Mouth="Ah h1.25 w1.25"),
        dict(Torso="r18", Neck="r18", Wing="r-96 h1.15", FarWing="r-10", Ear="r-10", FarEar="r-14",
             Hat="r-14", Mouth="Ah w1.2", Lids="Joy"),
    ]
    to.sings(sung)

    missed = [
        dict(Torso="r12", Neck="r-26", Wing="r-30", FarWing="r6", Ear="r36", FarEar="r-10", Hat="r30",
             Lids="Hurt", Mouth="Miss"),
        dict(Torso="h1.16 w0.92", Neck="y0.06", Wing="r16 w1.2", FarWing="r-16 w1.2", Ear="r50",
             FarEar="r-50", Hat="y0.12", Lids="Shut", Mouth="Miss"),
        dict(Torso="h0.82 w1.06", Neck="y-0.04", Wing="r-80 h1.1", FarWing="r80 h1.1", Ear="r-16 h1.25",
             FarEar="r16 h1.25", Hat="y0.3 r30", Pupils="Fright", Mouth="Miss w1.2"),
        dict(Torso="r-12", Neck="r26", Wing="r-6", FarWing="r30", Ear="r10", FarEar="r-36", Hat="r-30",
             Lids="Hurt", Mouth="Miss"),
    ]
    to.misses(missed)

    # Once around the bar, as no lady should.
    wrapped = dict(Rig="r0", Torso="h0.92 w1.04", Neck="y-0.04", Wing="r12 w1.1", FarWing="r-12 w1.1",
                   Ear="r10", FarEar="r-10", Hat="", Mouth="Rest", Lids="Open")
    over = dict(Rig="r200", Torso="h1.06", Neck="y0.03", Wing="r-110 h1.15", FarWing="r110 h1.15", Ear="r20",
                FarEar="r-20", Hat="", Mouth="Ah h1.2 w1.2", Lids="Joy")
    around = over | dict(Rig="r360", Torso="h1.1 w0.97", Wing="r-40", FarWing="r40", Ear="r-10", FarEar="r10")
    to.film("Hey", (0, wrapped), (0.1, wrapped), (0.3, over, "InQuad"), (0.5, around, "OutQuad"),
            (0.8, still_after(over) | dict(Rig="r360")))

    bows = dict(Rig="r360", Torso="r8 h1.04", Neck="r10", Wing="r-90 h1.1", FarWing="r10", Ear="r-6",
                FarEar="r-6", Hat="r-8", Mouth="Ee h1.1 w1.1", Lids="Joy")
    other = bows | dict(Torso="r-8 h1.04", Neck="r-10", Wing="r-10", FarWing="r90 h1.1", Ear="r6",
                        FarEar="r6", Hat="r8")
    to.film("Win", (0, wrapped), (0.12, wrapped), (0.32, over, "InQuad"), (0.54, around, "OutQuad"),
            *((0.76 + 0.2 * i, other if i % 2 else bows) for i in range(6)))

    # Pulls the cloak over everything.
    hides = dict(Torso="h0.9 w1.05", Neck="y-0.12", Wing="r18 w1.35 h1.06 y0.2",
                 FarWing="r-18 w1.35 h1.06 y0.2", Ear="r46", FarEar="r-46", Hat="r14", Mouth="Miss",
                 Lids="Shut")
    sigh = hides | dict(Torso="h0.95 w1.03", Neck="y-0.1")
    to.film("Lose", (0, missed[2] | dict(Lids="Open")), (0.22, missed[2] | dict(Lids="Open")), (0.55, hides),
            (0.7, sigh), (0.88, hides), (1.2, sigh), (1.5, hides))
    to.dancing_controller()


def faces(singer):
    singer.figure((-1.15, -0.55, 1.15, 1.75))
    singer.faces((-0.78, -0.44, 0.78, 1.12), "Neck", {}, calm={}, happy=dict(Mouth="Ah h1.1 w1.1", Lids="Joy"),
                 losing=dict(Mouth="Miss", Ear="r36", FarEar="r-36", Hat="r24", Pupils="Fright"))


def draw():
    SINGER.save_pictures()
    SINGER.save_template("danceLeft")
    moves()
    faces(SINGER)
