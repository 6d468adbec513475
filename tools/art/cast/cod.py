"""The Codfather, to whom every chip shop owes a favour: speaks softly, with his mouth full, and never blinks first."""

from cast.motion import *

SKIN, DEEP, BELLY, LIP, LINE = "#a9b06c", "#77803f", "#f3ecc4", "#d9907a", "#3b4020"
SUIT, SUIT_DEEP, STRIPE, TIE = "#535ea0", "#3a4478", "#a9b5e4", "#ff5d4a"
EYES = Eyes([(0.16, 0.5), (0.54, 0.52)], SKIN, LINE, size=0.14, tall=1.1, rest="Half")


def tail(layer):
    """He stands on it, like others on their dignity."""
    for side in (-1, 1):
        blob(layer, [(side * 0.04, 0.4), (side * 0.26, 0.26), (side * 0.62, 0.0), (side * 0.3, -0.02),
                     (0.0, 0.08), (side * -0.06, 0.3)], DEEP)
        for reach in (0.24, 0.38):
            layer.line([(side * 0.08, 0.24), (side * reach, 0.05)], SKIN, 0.025)


def body(layer):
    """From the tail up."""
    blob(layer, [(-0.2, -0.06), (0.2, -0.06), (0.5, 0.4), (0.46, 1.0), (-0.46, 1.0), (-0.52, 0.4)], SUIT)
    for x in (-0.34, -0.21, -0.08, 0.36):
        layer.curve((x * 0.6, 0.02), (x * 1.18, 0.4), (x * 0.98, 0.86), STRIPE, 0.016, 0.75)
    layer.shape([(0.0, 0.94), (0.36, 0.94), (0.2, 0.34)], FOAM, round=0.03)
    layer.shape([(0.14, 0.88), (0.26, 0.88), (0.28, 0.52), (0.2, 0.4), (0.13, 0.52)], TIE, round=0.02)
    layer.shape([(-0.08, 0.96), (0.06, 0.96), (0.2, 0.34), (0.02, 0.6)], SUIT_DEEP, round=0.04)
    layer.shape([(0.3, 0.96), (0.42, 0.96), (0.4, 0.6), (0.22, 0.34)], SUIT_DEEP, round=0.04)
    for y in (0.14, 0.26):
        layer.ellipse(0.18, y, 0.032, 0.032, LANTERN)
    layer.shape([(-0.27, 0.64), (-0.12, 0.66), (-0.16, 0.74), (-0.22, 0.69), (-0.27, 0.75)], TIE, round=0.02)


def back_fin(layer):
    """Breaks out of the jacket."""
    blob(layer, [(0.1, 0.3), (-0.14, 0.42), (-0.4, 0.2), (-0.24, 0.06), (-0.38, -0.12), (-0.14, -0.2),
                 (0.1, -0.3)], DEEP)
    for y in (0.2, 0.02, -0.12):
        layer.line([(0.04, y * 0.8), (-0.22, y * 1.1)], SKIN, 0.025)


def arm(layer):
    """A sleeve with a fin; hangs from the shoulder."""
    for x in (-0.1, 0.02, 0.14):
        layer.line([(0.03, -0.4), (x, -0.68)], SKIN, 0.1)
    layer.line([(0, 0), (0.06, -0.2), (0.03, -0.4)], SUIT, 0.24)
    layer.line([(-0.07, -0.43), (0.14, -0.44)], FOAM, 0.07)
    layer.line([(-0.03, -0.04), (0.0, -0.34)], STRIPE, 0.016, 0.75)


def chips(layer):
    """An offer that nobody refuses."""
    dice = random.Random(3)
    for i in range(7):
        x = -0.15 + i * 0.05
        layer.line([(x * 0.6, 0.1), (x + dice.uniform(-0.03, 0.03), 0.4 + dice.uniform(-0.06, 0.08))],
                   dice.choice(["#ffd257", "#ffc23a", "#f0a830"]), 0.05)
    layer.shape([(-0.17, 0.24), (0.17, 0.24), (0.03, -0.18), (-0.03, -0.18)], "#fff3dc", round=0.03)
    for a, b in (((-0.12, 0.18), (0.1, 0.18)), ((-0.09, 0.1), (0.08, 0.1)), ((-0.06, 0.02), (0.05, 0.02))):
        layer.line([a, b], "#a9a08c", 0.016)


def head(layer):
    blob(layer, [(-0.56, 0.08), (-0.5, 0.62), (-0.1, 0.92), (0.42, 0.86), (0.86, 0.5), (0.98, 0.16),
                 (0.66, -0.14), (0.0, -0.2), (-0.4, -0.14)], SKIN)
    blob(layer, [(-0.1, -0.04), (0.3, 0.14), (0.9, 0.18), (0.9, 0.02), (0.6, -0.14), (0.0, -0.18)], BELLY)
    layer.curve((-0.16, 0.46), (-0.34, 0.16), (-0.12, -0.1), DEEP, 0.05)
    layer.curve((-0.26, 0.42), (-0.43, 0.16), (-0.24, -0.06), DEEP, 0.035, 0.7)
    for x, y, size in ((-0.3, 0.62, 0.05), (-0.12, 0.74, 0.04), (-0.4, 0.46, 0.035), (-0.06, 0.6, 0.03),
                       (0.34, 0.76, 0.035)):
        layer.ellipse(x, y, size, size * 0.85, DEEP, 0.8)
    EYES.whites(layer)


def barbel(layer):
    """The beard of his kind."""
    layer.curve((0, 0), (0.1, -0.14), (-0.02, -0.28), DEEP, 0.05)


def fedora(layer):
    blob(layer, [(-0.78, -0.04), (-0.4, 0.06), (0.4, 0.1), (0.86, -0.06), (0.4, -0.12), (-0.4, -0.14)],
         "#6b78b8")
    blob(layer, [(-0.46, -0.04), (-0.46, 0.36), (-0.1, 0.46), (0.06, 0.36), (0.34, 0.46), (0.5, 0.3),
                 (0.46, -0.02)], SUIT)
    layer.curve((-0.43, 0.05), (0.0, 0.02), (0.45, 0.07), TIE, 0.1)


def mouth(layer, name):
    """Mostly lips."""
    if name == "Ah":
        wide(layer, 0.33, 0.32, LIP)
    elif name == "Ee":
        toothy(layer, 0.34, 0.24, LIP)
    elif name == "Oh":
        round_(layer, 0.36, 0.42, LIP)
    elif name == "Miss":
        wobbly(layer, 0.26, LIP, 0.12)
        wobbly(layer, 0.26, LINE, 0.03)
    else:
        layer.curve((-0.26, -0.05), (0.08, 0.06), (0.32, -0.03), LIP, 0.11)
        layer.curve((-0.24, -0.1), (0.08, -0.14), (0.3, -0.07), LIP, 0.1)
        layer.curve((-0.25, -0.07), (0.08, -0.02), (0.31, -0.05), LINE, 0.025)


RIG = Part(
    "Rig", scale=(0.96, 0.96), parts=[
        Part(
            "Torso", (0, 0.26), parts=[
                Part("Body", draw=body, box=(-0.56, -0.08, 0.56, 1.04), order=5),
                Part("BackFin", (-0.4, 0.56), back_fin, (-0.42, -0.34, 0.14, 0.44), 2, loose=0.05),
                Part("FarArm", (0.38, 0.82), arm, (-0.18, -0.76, 0.22, 0.14), 3, turn=34, scale=(-0.94, 0.94),
                     picture="Arm"),
                Part(
                    "Neck", (-0.02, 0.96), parts=[
                        Part("Head", draw=head, box=(-0.58, -0.22, 0.98, 0.94), order=8),
                        Part("Pupils", EYES.middle, looks=EYES.pupil_looks(), box=EYES.pupil_box(), order=9),
                        Part("Lids", looks=EYES.looks(), box=EYES.box(), order=10),
                        Part("Mouth", (0.54, 0.16), looks=looks(mouth), box=(-0.5, -0.68, 0.5, 0.2),
                             order=11),
                        Part("Barbel", (0.5, -0.12), barbel, (-0.08, -0.32, 0.14, 0.06), 7, loose=0.05),
                        Part("Hat", (0.02, 0.76), fedora, (-0.8, -0.16, 0.88, 0.48), 12, turn=5, loose=0.03)
                    ]),
                Part(
                    "Arm", (-0.36, 0.72), arm, (-0.18, -0.76, 0.22, 0.14), 14, turn=-26, parts=[
                        Part("Chips", (0.0, -0.62), chips, (-0.24, -0.22, 0.24, 0.52), 13, turn=34,
                             loose=0.02)
                    ])
            ]),
        Part("Tail", draw=tail, box=(-0.56, -0.04, 0.56, 0.42), order=4)
    ])

SINGER = Singer("codfather", RIG, focus=(1.3, 1.7), voice="Cod", hat=0.06)


def moves():
    to = Motions(SINGER)
    # Hardly moves. Others do that for him. Only the hat nods, and the fin on his back opens.
    nod = dict(Torso="h0.97 w1.02 r-1", Neck="y-0.02 r-4", Hat="y-0.01 r-3", BackFin="w0.86", Arm="r-4",
               FarArm="r4", Barbel="r-14", Chips="r4", Tail="w1.03 h0.96")
    lift = dict(Torso="h1.02 w0.99 r1", Neck="y0.01 r2", Hat="y0.02 r3", BackFin="w1.16", Arm="r4",
                FarArm="r-4", Barbel="r12", Chips="r-4", Tail="")
    to.film("Idle", (0, nod), (0.26, lift, "OutQuad"), (0.42, lift), (0.54, nod, "InQuad"),
            (0.8, lift, "OutQuad"), (1, lift), length=1)

    # Considers a chip, then the one who sings.
    weighs = nod | dict(Arm="r100 h0.9", Chips="r-90", Pupils="x-0.03 y-0.03", Neck="y-0.02 r-8")
    looks_up = lift | dict(Arm="r106 h0.9", Chips="r-102", Pupils="x0.03", Neck="y0.01 r3")
    to.film("Listen", (0, weighs), (0.24, looks_up, "OutQuad"), (0.42, looks_up), (0.54, weighs, "InQuad"),
            (0.78, looks_up, "OutQuad"), (1, looks_up), length=1)
    eats = looks_up | dict(Arm="r128 h1", Chips="r-90", Mouth="Oh w0.7 h0.7", Lids="Shut")
    to.film("Groove", (0, weighs | dict(Mouth="Rest", Lids="Open")), (0.24, eats, "OutQuad"), (0.42, eats),
            (0.54, weighs | dict(Mouth="Rest", Lids="Open"), "InQuad"), (0.66, dict(Mouth="Rest w0.8")),
            (0.78, looks_up | dict(Mouth="Rest"), "OutQuad"), (1, looks_up), length=1)

    sung = [
        dict(Torso="r14 x-0.08", Neck="r10 x-0.06", Arm="r-80 h1.15", Chips="r66", FarArm="r-24",
             BackFin="w1.3 r-10", Barbel="r-30", Hat="r8", Tail="r4", Mouth="Ee"),
        dict(Rig="w1.05 h0.92", Torso="h0.84 w1.1 r-3", Neck="y-0.08 r-10", Arm="r-30", Chips="r30",
             FarArm="r20", BackFin="w1.1 h0.8", Barbel="r30 h1.3", Hat="y-0.05 r-4", Tail="w1.2 h0.8",
             Mouth="Oh h1.1 w1.1"),
        dict(Rig="h1.05 w0.97", Torso="h1.08 w0.96 r3", Neck="r16 y0.04", Arm="r-130 h1.2",
             Chips="r120 y-0.06", FarArm="r84 h1.2", BackFin="w1.5 h1.15", Barbel="r-20 h1.3",
             Hat="y0.14 r12", Tail="w0.94 h1.06", Mouth="Ah h1.15"),
        dict(Torso="r-15 x0.1", Neck="r-6 x0.08", Arm="r30", Chips="r-20", FarArm="r66 h1.3",
             BackFin="w1.3 r10", Barbel="r36", Hat="r-8", Tail="r-4", Mouth="Ah w1.12 h0.78", Lids="Shut"),
    ]
    to.sings(sung)

    missed = [
        dict(Torso="r-8 x0.04", Neck="r16", Arm="r-40", Chips="r70", FarArm="r30", BackFin="w0.6",
             Barbel="r40", Hat="r26 x-0.06", Lids="Hurt", Mouth="Miss"),
        dict(Rig="w1.06 h0.92", Torso="h0.86 w1.08", Neck="y-0.1 r-6", Arm="r20", Chips="r-20", FarArm="r-20",
             BackFin="w0.5", Barbel="h1.5", Hat="y-0.26 r-3", Tail="w1.2 h0.8", Mouth="Miss"),
        dict(Rig="h1.06 w0.95", Torso="h1.04 w0.95", Neck="y0.06 r6", Arm="r-100 h1.15",
             Chips="r40 y-0.3 x-0.1", FarArm="r90 h1.15", BackFin="w1.7 h1.25", Barbel="r-60 h1.3",
             Hat="y0.34 r20", Pupils="Fright", Lids="Wide", Mouth="Miss"),
        dict(Torso="r14 x-0.06", Neck="r-18", Arm="r40", Chips="r-60", FarArm="r-10", BackFin="w0.7",
             Barbel="r-40", Hat="r-24 x0.08", Lids="Hurt", Mouth="Miss"),
    ]
    to.misses(missed)

    gather = dict(Rig="w1.06 h0.9", Torso="h0.9 w1.06 r-4", Neck="y-0.08 r-10", Arm="r20", Chips="r-16",
                  FarArm="r-14", BackFin="w0.8", Barbel="r20", Hat="y-0.04", Tail="w1.16 h0.84", Mouth="Rest",
                  Lids="Shut")
    flip = dict(Rig="y0.3 h1.05 w0.97", Torso="h1.08 w0.97 r6", Neck="r14 y0.04", Arm="r-140 h1.2",
                Chips="r120", FarArm="r90 h1.2", BackFin="w1.6 h1.2", Barbel="r-40", Hat="y0.4 r374",
                Tail="w0.8 h1.2 r8", Mouth="Ah h1.1", Lids="Joy")
    slap = dict(Rig="w1.08 h0.9", Torso="h0.94 w1.05", Neck="y-0.04 r-4", Arm="r-40", Chips="r36",
                FarArm="r50", BackFin="w1.2", Hat="y-0.02 r360", Tail="w1.3 h0.8", Mouth="Ah h0.7")
    to.film("Hey", (0, gather), (0.12, gather), (0.3, flip, "OutQuad"), (0.46, slap, "InQuad"),
            (0.6, dict(Rig="w0.99 h1.02", Tail="")), (0.8, still_after(flip) | dict(Hat="r360")))

    offers = dict(Rig="", Torso="r-4 h1.02", Neck="r4", Arm="r62 h1.1", Chips="r-60", FarArm="r40",
                  BackFin="w1.2", Barbel="r10", Hat="y0.02 r364", Tail="", Mouth="Ee h0.85", Lids="Open")
    insists = offers | dict(Torso="r-8 h1 x0.04", Neck="r-4", Arm="r70 h1.3", Chips="r-66", Hat="y0 r357")
    to.film("Win", (0, gather), (0.13, gather), (0.34, flip, "OutQuad"), (0.54, slap, "InQuad"),
            (0.78, offers), (1.02, insists), (1.26, offers), (1.5, insists), (1.8, offers))

    # On dry land after all.
    gasps = dict(Rig="w1.04 h0.96", Torso="r34 h0.92 x0.1 y-0.04", Neck="r20 y-0.06", Arm="r-70",
                 Chips="r120 y-0.1", FarArm="r-60", BackFin="w0.5", Barbel="r50", Hat="r-40 y0.06 x0.2",
                 Tail="r14 w1.1", Mouth="Oh w0.7 h0.6", Lids="Shut")
    shut = gasps | dict(Mouth="Miss", Torso="r32 h0.95 x0.1 y-0.03")
    to.film("Lose", (0, missed[2]), (0.2, missed[2] | dict(Hat="y0.5 r60")), (0.55, gasps, "InQuad"),
            (0.75, shut), (0.95, gasps), (1.2, shut), (1.5, shut))
    to.controller()


def faces(singer):
    singer.figure((-1.4, -0.05, 1.55, 2.9))
    singer.faces((-0.72, -0.54, 1.12, 1.3), "Neck", {}, calm={}, happy=dict(Mouth="Ah h0.9", Lids="Joy",
                                                                            Hat="y0.04"),
                 losing=dict(Mouth="Miss", Hat="r16 y0.04", Pupils="Fright", Lids="Wide"), plate="#7a2f3c")


def portraits():
    SINGER.portraits((-0.95, 0.5, 1.2, 2.65), {}, glad=dict(Mouth="Ee", Lids="Joy", Hat="y0.04"),
                     upset=dict(Mouth="Miss", Lids="Wide", Pupils="Fright", Hat="r12 y0.03"))


def draw():
    SINGER.save_pictures()
    SINGER.save_template()
    moves()
    faces(SINGER)
    portraits()
