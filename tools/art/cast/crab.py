"""Captain Pinch of the fish market: loud, broad, and never seen to walk straight ahead."""

from cast.motion import *

SHELL, DEEP, LIGHT, LINE = "#e2513f", "#a82c33", "#ff8d6e", "#5a1420"
EYES = Eyes([(-0.27, 0.36), (0.35, 0.36)], SHELL, LINE, size=0.17, tall=1.06)


def body(layer):
    blob(layer, [(-0.75, -0.32), (0.75, -0.32), (0.85, 0.25), (-0.85, 0.25)], DEEP)


def legs(layer):
    """Of the left side; they stand around 0, 0 and reach up to the shell."""
    for i, foot in enumerate((-0.72, -0.9, -0.98)):
        layer.line([(-0.42, 0.5), (foot + 0.06, 0.52 - i * 0.06), (foot, 0.05)], DEEP, 0.105)


def apron(layer):
    layer.shape([(-0.36, 0), (0.36, 0), (0.42, -0.46), (-0.42, -0.46)], "#f3ead7", round=0.08)
    for x in (-0.24, 0.0, 0.24):
        layer.shape([(x - 0.045, 0.02), (x + 0.045, 0.02), (x * 1.15 + 0.05, -0.48),
                     (x * 1.15 - 0.05, -0.48)], "#5aa3b0")


def arm(layer):
    """The left one, up to the claw's fixed half."""
    layer.line([(0, 0), (-0.24, -0.08), (-0.42, 0.06)], DEEP, 0.15)
    blob(layer, [(-0.3, 0.0), (-0.62, -0.12), (-0.98, 0.16), (-0.92, 0.76), (-0.72, 0.78), (-0.7, 0.42),
                 (-0.46, 0.36), (-0.26, 0.24)], SHELL)
    blob(layer, [(-0.84, 0.22), (-0.9, 0.6), (-0.82, 0.72), (-0.76, 0.4)], LIGHT)


def pincer(layer):
    """The half that snaps; shut at rest."""
    blob(layer, [(-0.1, -0.12), (0.16, -0.1), (0.22, 0.26), (-0.08, 0.62), (-0.2, 0.6), (-0.1, 0.2)], SHELL)
    blob(layer, [(0.03, 0.0), (0.13, 0.04), (0.12, 0.24), (0.0, 0.4), (0.03, 0.2)], LIGHT)


def head(layer):
    blob(layer, [(-0.95, 0.05), (-0.75, 0.6), (-0.3, 0.82), (0.3, 0.82), (0.75, 0.6), (0.95, 0.05),
                 (0.55, -0.35), (-0.55, -0.35)], SHELL)
    blob(layer, [(-0.7, 0.32), (-0.45, 0.68), (0.1, 0.74), (-0.25, 0.56)], LIGHT, 0.8)
    layer.ellipse(-0.52, 0.16, 0.13, 0.08, LIGHT)
    layer.ellipse(0.64, 0.16, 0.13, 0.08, LIGHT)


def stalks(layer):
    for x in (-0.27, 0.35):
        layer.line([(x * 0.9 + 0.01, -0.05), (x, 0.3)], DEEP, 0.1)
    EYES.whites(layer)


def cap(layer):
    """Of a captain, though nobody has seen his ship."""
    blob(layer, [(-0.36, 0.1), (-0.3, 0.34), (0.3, 0.36), (0.38, 0.1)], FOAM)
    layer.shape([(-0.2, 0.02), (0.22, 0.02), (0.24, 0.13), (-0.22, 0.13)], "#4f9fb4", round=0.04)
    blob(layer, [(-0.24, 0.04), (0.28, 0.04), (0.42, -0.08), (0.02, -0.06)], "#2f7a94")
    layer.ellipse(0.01, 0.14, 0.05, 0.05, LANTERN)


def mouth(layer, name):
    if name == "Ah": wide(layer, 0.46, 0.38, SHELL)
    elif name == "Ee": toothy(layer, 0.42, 0.3, SHELL)
    elif name == "Oh": round_(layer, 0.38, 0.42, SHELL)
    elif name == "Miss": wobbly(layer, 0.3, LINE, 0.055)
    else: layer.curve((-0.3, 0.0), (0.02, -0.16), (0.28, 0.02), LINE, 0.05)


# A claw is shut at rest; turned the other way than the arm, the pincer opens.
PINCER = dict(draw=pincer, box=(-0.24, -0.15, 0.24, 0.66))
ARM = dict(draw=arm, box=(-1.0, -0.2, 0.1, 0.82))
LEGS = dict(draw=legs, box=(-1.05, -0.02, -0.34, 0.6))

RIG = Part(
    "Rig", scale=(0.92, 0.92), parts=[
        Part(
            "Torso", (0, 0.5), parts=[
                Part("Body", draw=body, box=(-0.9, -0.35, 0.9, 0.3), order=3),
                Part("Apron", (0.02, 0.02), apron, (-0.5, -0.56, 0.5, 0.08), 6, loose=0.04),
                Part(
                    "Neck", (0, 0.18), parts=[
                        Part(
                            "Stalks", (0, 0.62), stalks, (-0.48, -0.12, 0.56, 0.58), 4, loose=0.04, parts=[
                                Part("Pupils", EYES.middle, looks=EYES.pupil_looks(), box=EYES.pupil_box(),
                                     order=7),
                                Part("Lids", looks=EYES.looks(), box=EYES.box(), order=8),
                                Part("Cap", (-0.29, 0.48), cap, (-0.38, -0.08, 0.42, 0.38), 9, turn=10,
                                     scale=(0.7, 0.7), loose=0.03)
                            ]),
                        Part("Head", draw=head, box=(-0.95, -0.35, 0.95, 0.85), order=5),
                        Part("Mouth", (0.06, 0.2), looks=looks(mouth), box=(-0.58, -0.72, 0.58, 0.2),
                             order=10)
                    ]),
                Part("Arm", (-0.58, -0.04), order=11, turn=38, scale=(0.84, 0.84),
                     parts=[Part("Pincer", (-0.42, 0.2), order=12, **PINCER)], **ARM),
                Part("FarArm", (0.58, -0.04), order=11, turn=-38, scale=(-0.84, 0.84), picture="Arm",
                     parts=[Part("FarPincer", (-0.42, 0.2), order=12, picture="Pincer", **PINCER)], **ARM)
            ]),
        Part("Legs", order=1, **LEGS),
        Part("FarLegs", scale=(-1, 1), order=1, picture="Legs", **LEGS)
    ])

SINGER = Singer("default-op", RIG, focus=(1.25, 1.7))


def moves():
    to = Motions(SINGER)
    # Snaps his claws to the beat, rocking from one side to the other.
    left = dict(Torso="y-0.08 h0.95 w1.02 r3", Neck="r1", Stalks="r-7 h0.94", Cap="y-0.01", Apron="r-5",
                Arm="r5", FarArm="r3", Pincer="r4", FarPincer="r4", Legs="x-0.03", FarLegs="x-0.02")
    right = left | dict(Torso="y-0.08 h0.95 w1.02 r-3", Neck="r-1", Stalks="r7 h0.94", Apron="r5", Arm="r-3",
                        FarArm="r-5", Legs="x0.02", FarLegs="x0.03")
    open_ = dict(Torso="y0.03 h1.02 w0.99", Neck="r0", Stalks="h1.04", Cap="y0.03", Apron="r0", Arm="r-6",
                 FarArm="r6", Pincer="r-30", FarPincer="r-30", Legs="", FarLegs="")
    to.film("Idle", (0, left), (0.26, open_, "OutQuad"), (0.44, open_), (0.54, right, "InQuad"),
            (0.8, open_, "OutQuad"), (1, open_), length=1)

    # Claws on his apron; one taps while he waits for his turn.
    waits = left | dict(Torso="y-0.07 h0.96 w1.02", Arm="r38 x0.1 y0.06", FarArm="r-38 x-0.1 y0.06",
                        FarPincer="r0", Pupils="x0.05", Stalks="r-5 h0.9")
    taps = open_ | dict(Torso="y0.02 h1.01", Arm="r36 x0.1 y0.06", FarArm="r-24 x-0.08 y0.08", Pincer="r0",
                        FarPincer="r-20", Pupils="x0.05", Stalks="r-9 h1")
    to.film("Listen", (0, waits), (0.2, taps, "OutQuad"), (0.42, taps), (0.54, waits, "InQuad"),
            (0.76, taps, "OutQuad"), (1, taps), length=1)
    blink = dict(Lids="Shut", Stalks="r-5 h0.8")
    to.film("Groove", (0, waits), (0.2, taps | dict(Neck="r5"), "OutQuad"), (0.44, taps | dict(Neck="r5")),
            (0.54, waits | blink, "InQuad"), (0.64, dict(Lids="Open")), (0.76, taps, "OutQuad"), (1, taps),
            length=1)

    sung = [
        dict(Rig="x-0.2", Torso="r13 y0.02", Neck="r4", Stalks="r14", Cap="r6", Apron="r-16",
             Arm="r-56 x-0.08 w1.1 h1.1", FarArm="r-8", Pincer="r-34", FarPincer="r-6", Legs="x0.06",
             FarLegs="w0.9 r4", Mouth="Ee"),
        dict(Torso="y-0.26 h0.92 w1.08", Neck="y-0.03", Stalks="h0.68 w1.1", Cap="y-0.02", Apron="h0.6",
             Arm="r12 y0.08", FarArm="r-12 y0.08", Pincer="r-40", FarPincer="r-40", Legs="w1.1 h0.72 x-0.06",
             FarLegs="w1.1 h0.72 x0.06", Mouth="Oh w1.15 h1.1"),
        dict(Torso="y0.2 h1.05 w0.98", Neck="y0.04", Stalks="h1.25", Cap="y0.14 r-10", Apron="h1.06",
             Arm="r-62 x-0.1 y0.1 w1.15 h1.15", FarArm="r62 x0.1 y0.1 w1.15 h1.15", Pincer="r-42",
             FarPincer="r-42", Legs="h1.22 w0.93", FarLegs="h1.22 w0.93", Mouth="Ah h1.1"),
        dict(Rig="x0.2", Torso="r-13 y0.02", Neck="r-4", Stalks="r-14", Cap="r-10", Apron="r16", Arm="r8",
             FarArm="r56 x0.08 w1.1 h1.1", Pincer="r-6", FarPincer="r-34", Legs="w0.9 r-4", FarLegs="x-0.06",
             Mouth="Ah w1.1 h0.74", Lids="Joy"),
    ]
    to.sings(sung)

    missed = [
        dict(Rig="x0.1", Torso="r-14", Neck="r-5", Stalks="r-26", Cap="r-26 x0.12", Apron="r12", Arm="r24",
             FarArm="r10", Legs="r-6", Lids="Hurt", Mouth="Miss"),
        dict(Torso="y-0.3 h0.88 w1.06", Neck="y-0.04", Stalks="h0.5", Cap="y-0.06", Apron="h0.5",
             Arm="r26 y0.1", FarArm="r-26 y0.1", Legs="h0.66 w1.12", FarLegs="h0.66 w1.12", Lids="Shut",
             Mouth="Miss"),
        dict(Torso="y0.16 h1.03", Stalks="h1.4 w1.06", Cap="y0.42 r24", Arm="r-48 x-0.08 y0.06",
             FarArm="r48 x0.08 y0.06", Pincer="r-50", FarPincer="r-50", Legs="h1.18", FarLegs="h1.18",
             Pupils="Fright", Mouth="Miss"),
        dict(Rig="x-0.1", Torso="r15", Neck="r5", Stalks="r28", Cap="r28 x-0.12", Apron="r-12", Arm="r-8",
             FarArm="r-24", FarLegs="r6", Lids="Hurt", Mouth="Miss"),
    ]
    to.misses(missed)

    crouch = dict(Rig="", Torso="y-0.24 h0.92 w1.05", Neck="y-0.02", Stalks="h0.7", Cap="", Apron="h0.7",
                  Arm="r20 y0.08", FarArm="r-20 y0.08", Pincer="r4", FarPincer="r4", Legs="h0.76 w1.08",
                  FarLegs="h0.76 w1.08", Mouth="Rest", Lids="Open")
    leap = dict(Rig="y0.3", Torso="y0.1 h1.06 w0.97", Neck="y0.03", Stalks="h1.25", Cap="y0.28 r-16",
                Apron="h1.05 r10", Arm="r-64 x-0.1 y0.12 w1.15 h1.15", FarArm="r64 x0.1 y0.12 w1.15 h1.15",
                Pincer="r-44", FarPincer="r-44", Legs="r14 h1.06", FarLegs="r-14 h1.06", Mouth="Ah",
                Lids="Joy")
    landed = crouch | dict(Arm="r-50 x-0.08", FarArm="r50 x0.08", Pincer="r6", FarPincer="r6", Cap="y-0.04",
                           Stalks="h0.74", Mouth="Ah h0.7", Lids="Joy")
    to.film("Hey", (0, crouch), (0.11, crouch), (0.29, leap, "OutQuad"), (0.45, landed, "InQuad"),
            (0.58, dict(Torso="y0.03", Pincer="r-30", FarPincer="r-30")), (0.8, still_after(leap)))

    struts = dict(Rig="x-0.12", Torso="y0.08 r7", Neck="r2", Stalks="r8 h1.06", Cap="r4 y0.02", Apron="r-6",
                  Arm="r-60 x-0.08 y0.04", FarArm="r-30", Pincer="r-36", FarPincer="r2", Legs="",
                  FarLegs="h1.06", Mouth="Ee", Lids="Joy")
    struts_back = struts | dict(Rig="x0.12", Torso="y0.08 r-7", Neck="r-2", Stalks="r-8 h1.06", Arm="r30",
                                FarArm="r60 x0.08 y0.04", Pincer="r2", FarPincer="r-36", Apron="r6",
                                Legs="h1.06", FarLegs="")
    to.film("Win", (0, crouch), (0.13, crouch), (0.34, leap, "OutQuad"), (0.52, landed, "InQuad"),
            (0.76, struts), (0.96, struts), (1.16, struts_back), (1.36, struts_back), (1.56, struts),
            (1.8, struts))

    flat = dict(Rig="w1.04", Torso="y-0.36 h0.84 w1.08", Neck="y-0.04", Stalks="h0.42 r-14",
                Cap="r-16 x-0.08 y-0.02", Apron="h0.34", Arm="r34 y0.14", FarArm="r-34 y0.14", Pincer="r4",
                FarPincer="r4", Legs="h0.56 w1.18", FarLegs="h0.56 w1.18", Mouth="Miss", Lids="Shut")
    sigh = flat | dict(Torso="y-0.33 h0.88 w1.06", Stalks="h0.5 r-10")
    to.film("Lose", (0, missed[2]), (0.2, missed[2] | dict(Cap="y0.5 r40")), (0.5, flat, "InQuad"),
            (0.63, sigh), (0.8, flat), (1.15, sigh), (1.5, flat))
    to.controller()


def faces(singer):
    singer.figure((-1.65, -0.3, 1.65, 3))
    face = (-0.98, -0.52, 0.98, 1.44)
    singer.faces(face, "Neck", dict(Mouth="Ee"), calm={},
                 happy=dict(Mouth="Ah h0.9", Lids="Joy", Cap="y0.03"), losing=dict(
                     Mouth="Miss", Stalks="r8 h0.86", Cap="r-20 x0.08", Pupils="Fright"), plate="#1d5a74")


def portraits():
    SINGER.portraits((-1.3, 0.2, 1.3, 2.8), dict(Arm="r-20 x0.12", FarArm="r20 x-0.12"),
                     glad=dict(Mouth="Ee", Lids="Joy", Arm="r-34 x0.12 y0.1", FarArm="r34 x-0.12 y0.1"),
                     upset=dict(Mouth="Miss", Lids="Hurt", Stalks="h0.86", Cap="r-12 x0.04", Arm="x0.12", FarArm="x-0.12"))


def draw():
    SINGER.save_pictures()
    SINGER.save_template()
    moves()
    faces(SINGER)
    portraits()
