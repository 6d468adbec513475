"""Baron Soot, to whom the roofs belong: heavy and lazy, until he yowls. His crown is a chimney pot, his robe a sheet
that somebody misses on a washing line."""

from cast.motion import *

FUR, DEEP, LIGHT, LINE = "#6a78a8", "#485385", "#d5dcee", "#2b2c52"
SLEEVE = mix(FUR, DEEP, 0.55)
SHEET, STRIPE, POT, POT_DEEP = "#fbeeda", "#ff8f78", "#e0693c", "#a8432a"
EYES = Eyes([(-0.16, 0.42), (0.3, 0.42)], FUR, LINE, size=0.145, tall=1.05, white="#eef27a", slit=0.55,
            rest="Half")


def body(layer):
    """Around the hip."""
    blob(layer, [(-0.82, -0.2), (0.82, -0.2), (0.92, 0.4), (0.45, 1.2), (-0.45, 1.2), (-0.92, 0.4)], FUR)
    blob(layer, [(-0.82, -0.2), (-0.91, 0.4), (-0.6, 0.96), (-0.74, 0.3), (-0.5, -0.14)], DEEP)
    blob(layer, [(-0.3, -0.16), (0.62, -0.16), (0.66, 0.36), (0.4, 0.8), (-0.02, 0.8), (-0.34, 0.36)], LIGHT)


def robe(layer):
    """Behind him, from the neck down."""
    blob(layer, [(-0.6, 0.2), (0.6, 0.2), (0.98, -0.3), (1.24, -1.36), (0.7, -1.1), (0.0, -1.3), (-0.7, -1.1),
                 (-1.24, -1.36), (-0.98, -0.3)], SHEET)
    for side in (-1, 1):
        layer.shape([(side * 0.68, -0.02), (side * 0.75, -0.08), (side * 1.07, -1.08), (side * 0.97, -1.1)],
                    STRIPE, round=0.03)


def collar(layer):
    """Of the robe, held by two pegs."""
    blob(layer, [(-0.62, 0.1), (0.0, -0.08), (0.62, 0.1), (0.6, -0.14), (0.02, -0.34), (-0.6, -0.14)], SHEET)
    layer.curve((-0.5, -0.08), (0.0, -0.28), (0.5, -0.08), STRIPE, 0.045)
    for x, turn in ((-0.06, 0.03), (0.1, -0.03)):
        layer.line([(x - turn, -0.1), (x + turn, -0.34)], "#c98a3c", 0.06)
    layer.line([(-0.08, -0.2), (0.12, -0.2)], "#8f959f", 0.03)


def foot(layer):
    blob(layer, [(-0.3, 0.0), (0.34, 0.0), (0.36, 0.24), (-0.22, 0.26)], DEEP)
    for x in (0.08, 0.19):
        layer.line([(x, 0.05), (x - 0.01, 0.1)], LINE, 0.025)


def arm(layer):
    """Hangs from the shoulder."""
    layer.line([(0, 0), (0.07, -0.24), (0.02, -0.46)], SLEEVE, 0.28)
    layer.ellipse(0.02, -0.56, 0.165, 0.145, LIGHT)
    for x in (-0.04, 0.07):
        layer.line([(x, -0.63), (x, -0.67)], LINE, 0.022)


def tail(layer):
    layer.curve((0, 0), (-0.42, -0.22), (-0.62, 0.12), DEEP, 0.2)
    layer.curve((-0.34, -0.16), (-0.37, -0.07), (-0.36, 0.02), LINE, 0.055)


def tip(layer):
    layer.curve((0, 0), (-0.16, 0.34), (0.1, 0.48), DEEP, 0.2)
    layer.line([(0.06, 0.47), (0.12, 0.48)], LIGHT, 0.2)


def ear(layer):
    layer.shape([(-0.16, -0.06), (-0.1, 0.26), (0.18, 0.0)], FUR, round=0.07)
    layer.shape([(-0.08, 0.0), (-0.06, 0.15), (0.08, 0.01)], "#b8688a", round=0.03)


def bitten_ear(layer):
    """From a fight that he calls won."""
    layer.shape([(-0.18, 0.0), (0.04, 0.14), (0.03, 0.22), (0.11, 0.26), (0.16, -0.06)], FUR, round=0.07)
    layer.shape([(-0.07, 0.01), (0.06, 0.1), (0.08, 0.0)], "#b8688a", round=0.03)


def head(layer):
    for side in (-1, 1):
        for y, reach in ((0.3, 0.8), (0.14, 0.84), (0.0, 0.72)):
            layer.shape([(side * 0.4 + 0.05, y + 0.12), (side * reach + 0.05, y),
                         (side * 0.4 + 0.05, y - 0.1)], FUR, round=0.05)
    blob(layer, [(-0.66, 0.0), (-0.6, 0.6), (-0.2, 0.84), (0.3, 0.84), (0.7, 0.6), (0.76, 0.0), (0.4, -0.26),
                 (-0.3, -0.26)], FUR)
    for x, high in ((-0.06, 0.1), (0.06, 0.15), (0.18, 0.1)):
        layer.line([(x, 0.72), (x, 0.72 - high)], DEEP, 0.05)
    blob(layer, [(-0.28, 0.16), (0.08, 0.34), (0.44, 0.16), (0.42, -0.16), (0.08, -0.22), (-0.26, -0.16)],
         LIGHT)
    EYES.whites(layer)


def nose(layer):
    for side in (-1, 1):
        for y, end in ((-0.06, -0.03), (-0.12, -0.17)):
            layer.line([(side * 0.26, y), (side * 0.74, end)], LIGHT, 0.018, 0.85)
    layer.shape([(-0.06, 0.03), (0.06, 0.03), (0, -0.04)], "#ff8a7a", round=0.05)


def mouth(layer, name):
    if name == "Ah":
        wide(layer, 0.4, 0.4, LIGHT)
        fangs(layer, 0.22, 0.15)
    elif name == "Ee":
        toothy(layer, 0.34, 0.28, LIGHT)
        fangs(layer, 0.29, 0.19)
    elif name == "Oh":
        round_(layer, 0.34, 0.42, LIGHT)
    elif name == "Miss":
        wobbly(layer, 0.25, LINE)
    else:
        layer.curve((0, 0.03), (-0.1, -0.1), (-0.24, -0.0), LINE, 0.035)
        layer.curve((0, 0.03), (0.1, -0.1), (0.27, 0.03), LINE, 0.035)
        layer.shape([(0.12, -0.05), (0.19, -0.05), (0.16, -0.12)], "#fffaf0", round=0.01)


def fangs(layer, x, length):
    for side in (-1, 1):
        layer.shape([(side * x - 0.045, 0.03), (side * x + 0.045, 0.03), (side * x, 0.03 - length)],
                    "#fffaf0", round=0.02)


def crown(layer):
    layer.shape([(-0.2, 0), (0.2, 0), (0.16, 0.34), (-0.16, 0.34)], POT, round=0.04)
    layer.shape([(-0.2, 0), (-0.08, 0), (-0.07, 0.34), (-0.16, 0.34)], POT_DEEP, round=0.04)
    layer.ellipse(0, 0.4, 0.2, 0.05, "#3a1a2a")
    layer.line([(-0.2, 0.34), (0.2, 0.34)], mix(POT, "#ffd0a0", 0.3), 0.09)
    layer.line([(-0.21, 0.04), (0.21, 0.04)], POT_DEEP, 0.09)


def puff(layer):
    for x, y, size in ((0, 0, 0.16), (0.15, 0.06, 0.12), (-0.13, 0.08, 0.11), (0.03, 0.17, 0.13)):
        layer.ellipse(x, y, size, size, "#cfc5d8", 0.8)


RIG = Part(
    "Rig", parts=[
        Part(
            "Torso", (0, 0.28), parts=[
                Part("Body", draw=body, box=(-0.95, -0.22, 0.95, 1.22), order=4),
                Part("Robe", (0, 1.0), robe, (-1.2, -1.32, 1.2, 0.2), 2, loose=0.04),
                Part("Tail", (-0.5, 0.06), tail, (-0.76, -0.25, 0.14, 0.26), 1, loose=0.03,
                     parts=[Part("Tip", (-0.62, 0.12), tip, (-0.2, -0.14, 0.26, 0.62), 1, loose=0.09)]),
                Part("FarArm", (0.6, 0.84), arm, (-0.18, -0.74, 0.24, 0.16), 5, turn=8, scale=(-1, 1),
                     picture="Arm"),
                Part("Collar", (0.02, 1.04), collar, (-0.66, -0.4, 0.66, 0.14), 6),
                Part(
                    "Neck", (0.06, 1.12), parts=[
                        Part("Ear", (-0.38, 0.66), ear, (-0.25, -0.12, 0.25, 0.34), 6, turn=14, loose=0.03),
                        Part("BittenEar", (0.5, 0.66), bitten_ear, (-0.25, -0.12, 0.25, 0.34), 6, turn=-12,
                             loose=0.03),
                        Part("Smoke", (0.08, 1.42), looks={"None": None, "Puff": puff},
                             box=(-0.26, -0.17, 0.28, 0.32), order=5),
                        Part("Crown", (0.04, 0.7), crown, (-0.26, -0.05, 0.26, 0.46), 14, turn=-7,
                             scale=(1.35, 1.35), loose=0.03),
                        Part("Head", draw=head, box=(-0.82, -0.3, 0.94, 0.86), order=7),
                        Part("Pupils", EYES.middle, looks=EYES.pupil_looks(), box=EYES.pupil_box(), order=9),
                        Part("Lids", looks=EYES.looks(), box=EYES.box(), order=10),
                        Part("Mouth", (0.08, 0.08), looks=looks(mouth), box=(-0.5, -0.74, 0.5, 0.2),
                             order=11),
                        Part("Nose", (0.08, 0.17), nose, (-0.76, -0.2, 0.76, 0.08), 12)
                    ]),
                Part("Arm", (-0.56, 0.84), arm, (-0.18, -0.74, 0.24, 0.16), 13, turn=-8)
            ]),
        Part("FarFoot", (0.42, 0), foot, (-0.32, -0.02, 0.38, 0.28), 5, picture="Foot"),
        Part("Foot", (-0.34, 0), foot, (-0.32, -0.02, 0.38, 0.28), 5)
    ])

SINGER = Singer("tomcat", RIG, focus=(1.3, 1.7))


def moves():
    to = Motions(SINGER)
    # Breathes like a bellows. On the beat only his belly, the tip of his tail and the crown move.
    out = dict(Torso="h0.965 w1.035", Neck="y-0.05 r-2", Robe="w0.97", Tail="r-4", Tip="r-26",
               Crown="y-0.01 r3", Arm="r-5", FarArm="r5", Foot="r0", BittenEar="r0")
    fill_ = dict(Torso="h1.02 w0.985", Neck="y0.025 r2", Robe="w1.03", Tail="r5", Tip="r24",
                 Crown="y0.03 r-4", Arm="r3", FarArm="r-3", Foot="r9", BittenEar="r-9")
    to.film("Idle", (0, out), (0.3, fill_), (0.54, out, "InQuad"), (0.82, fill_), (1, fill_), length=1)

    # Looks at the other one from above, and taps a claw on his belly.
    bored = out | dict(Neck="y-0.04 r6 x-0.03", Pupils="x0.04 y-0.03", Arm="r44 h0.9", FarArm="r-52 h0.9")
    still = fill_ | dict(Neck="y0.02 r9 x-0.04", Pupils="x0.04 y-0.03", Arm="r48 h0.9", FarArm="r-64 h0.86")
    to.film("Listen", (0, bored), (0.16, still), (0.27, dict(FarArm="r-52 h0.9")), (0.4, still),
            (0.54, bored), (0.7, still), (0.81, dict(FarArm="r-52 h0.9")), (1, still), length=1)
    yawn = still | dict(Neck="y0.05 r14 x-0.05", Lids="Shut", Mouth="Oh w0.8 h0.8")
    to.film("Groove", (0, bored), (0.2, still | dict(Mouth="Rest", Lids="Open")), (0.42, yawn),
            (0.66, yawn | dict(Mouth="Oh w0.9 h1")), (0.82, still | dict(Mouth="Rest", Lids="Open")),
            (1, still), length=1)

    sung = [
        dict(Torso="r11 x-0.12", Neck="r12 x-0.08", Arm="r-78 h1.1", FarArm="r20", Robe="r-12 w1.06",
             Tail="r-26", Tip="r-30", Crown="r12 x-0.04", FarFoot="r10", Mouth="Ee"),
        dict(Rig="w1.07 h0.9", Torso="h0.9 w1.06", Neck="y-0.2 r-4", Arm="r-30", FarArm="r30",
             Robe="w1.12 h0.9", Tail="r-16", Tip="r50", Crown="y-0.03", Ear="r24", BittenEar="r-24",
             Mouth="Oh h1.15 w1.15"),
        dict(Rig="h1.05 w0.97", Torso="h1.05 w0.97", Neck="y0.06 r4", Arm="r-148 h1.1", FarArm="r148 h1.1",
             Robe="w1.14 h0.95", Tail="r22", Tip="r-50", Crown="y0.16 r-8", Smoke="Puff y0.2 w1.3 h1.3",
             Mouth="Ah h1.15"),
        dict(Torso="r-13 x0.12", Neck="r-8 x0.1 y-0.04", Arm="r-36", FarArm="r96 h1.2", Robe="r14 w1.05",
             Tail="r34", Tip="r36", Crown="r-14 x0.05", Foot="r-14 y0.05", Mouth="Ah w1.15 h0.8",
             Lids="Shut"),
    ]
    to.sings(sung)

    missed = [
        dict(Torso="r8 x-0.06", Neck="r-16 x0.04", Arm="r-50", FarArm="r10", Robe="r8", Tail="r-34 w1.1",
             Tip="r-44", Crown="r-40 x0.2 y-0.02", Ear="r20", BittenEar="r-30", Lids="Hurt", Mouth="Miss"),
        dict(Rig="w1.06 h0.92", Torso="h0.92", Neck="y-0.18", Arm="r18", FarArm="r-18", Robe="w1.08",
             Tail="r-12", Tip="r70", Crown="y-0.34 r4 w1.25", Ear="r44", BittenEar="r-44", Mouth="Miss"),
        dict(Rig="h1.07 w0.94", Torso="h1.06 w0.95", Neck="y0.08", Arm="r-120", FarArm="r120",
             Robe="w1.16 h0.92", Tail="r30 w1.15 h1.5", Tip="w1.5", Crown="y0.4 r26", Ear="r-10",
             BittenEar="r10", Pupils="Fright", Lids="Wide", Mouth="Miss"),
        dict(Torso="r-15 x0.08", Neck="r18 x-0.04", Arm="r-70", FarArm="r60", Robe="r-12", Tail="r40",
             Tip="r60", Crown="r38 x-0.2 y-0.04", Foot="r-16", Ear="r34", BittenEar="r-20", Lids="Hurt",
             Mouth="Miss"),
    ]
    to.misses(missed)

    gather = dict(Rig="w1.07 h0.9", Torso="h0.92 w1.05", Neck="y-0.16 r-5", Arm="r16", FarArm="r-16",
                  Robe="w0.94", Tail="r-14", Tip="r40", Crown="y-0.03", Smoke="None", Mouth="Rest",
                  Lids="Shut")
    yowl = dict(Rig="y0.1 h1.05 w0.97", Torso="h1.06 w0.98", Neck="y0.08 r4", Arm="r-154 h1.15",
                FarArm="r154 h1.15", Robe="w1.18 h0.95", Tail="r26", Tip="r-40", Crown="y0.22 r-10",
                Smoke="Puff y0.25 w1.5 h1.5", Mouth="Ah h1.2", Lids="Joy")
    thud = dict(Rig="w1.1 h0.88", Torso="h0.94 w1.05", Neck="y-0.12", Arm="r-60", FarArm="r60", Robe="w1.05",
                Tail="r-10", Tip="r30", Crown="y-0.02", Smoke="Puff y0.5 w1.9 h1.7", Mouth="Ah h0.7")
    to.film("Hey", (0, gather), (0.13, gather), (0.3, yowl, "OutBack"), (0.4, yowl), (0.52, thud, "InQuad"),
            (0.8, still_after(yowl) | dict(Smoke="None")))

    regal = dict(Rig="", Torso="h1.02", Neck="y0.04 r9", Arm="r50 h0.92", FarArm="r104 h1.1", Robe="w1.1",
                 Tail="r10", Tip="r-20", Crown="y0.02 r4", Smoke="None", Mouth="Ee h0.8", Lids="Open")
    waved = regal | dict(Torso="h0.99 w1.01", Neck="y0 r6", FarArm="r126 h1.1", Tip="r20")
    to.film("Win", (0, gather), (0.14, gather), (0.34, yowl, "OutBack"), (0.54, yowl), (0.68, thud, "InQuad"),
            (0.9, regal), (1.1, waved), (1.3, regal), (1.5, waved), (1.8, regal))

    topple = dict(Rig="w1.08 h0.9", Torso="h0.86 w1.08 r-4", Neck="y-0.3 r-10 x0.04", Arm="r14",
                  FarArm="r-14", Robe="w1.1 h0.86", Tail="r-20", Tip="r90", Crown="y-0.36 r10 w1.25",
                  Ear="r46", BittenEar="r-46", Mouth="Miss", Lids="Shut")
    sigh = topple | dict(Torso="h0.9 w1.06 r-4", Neck="y-0.26 r-8 x0.04")
    to.film("Lose", (0, missed[2]), (0.22, missed[2] | dict(Crown="y0.5 r50")), (0.55, topple, "InQuad"),
            (0.68, sigh), (0.84, topple), (1.15, sigh), (1.5, topple))
    to.controller()


def faces(singer):
    singer.figure((-1.45, -0.05, 1.45, 2.85))
    face = (-0.86, -0.44, 0.98, 1.4)
    singer.faces(
        face, "Neck", dict(Mouth="Ee"), calm={}, happy=dict(Mouth="Ah h0.8", Lids="Joy", Crown="y0.05"),
        losing=dict(Mouth="Miss", Ear="r40", BittenEar="r-40", Crown="r-24 x0.1", Pupils="Fright",
                    Lids="Wide"), plate="#6b2f55")


def portraits():
    SINGER.portraits((-1.2, 0.64, 1.2, 3.04), dict(Tail="r-60"), glad=dict(Mouth="Ee", Lids="Joy", Crown="y0.05"),
                     upset=dict(Mouth="Miss", Lids="Wide", Pupils="Fright", Ear="r30", BittenEar="r-30", Crown="r-16 x0.08"),
                     ah="Ah h0.6")


def draw():
    SINGER.save_pictures()
    SINGER.save_template()
    moves()
    faces(SINGER)
    portraits()
