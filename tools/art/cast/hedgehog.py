"""Pumpernickel, who bakes while the town sleeps: round, warm, and full of flour up to the last spine."""

from cast.motion import *

SPINE, SPINE_DEEP, SPINE_TIP, FACE, LINE = "#8a5a44", "#5f3a36", "#d9b08a", "#f6d3ad", "#5a2f2a"
WHITE, SHADE, CHECK = "#fff6e6", "#d9c7b0", "#7ea8c9"
EYES = Eyes([(-0.34, 0.42), (0.0, 0.42)], FACE, LINE, size=0.088, tall=1.25)


def bristles(layer, middle, size, start, end, count, colour, length=0.2):
    """Around an ellipse, from one angle to the other."""
    points = [middle]
    for i in range(2 * count + 1):
        angle = math.radians(start + (end - start) * i / (2 * count))
        reach = 1 + length if i % 2 else 1
        points.append(
            (middle[0] + size[0] * reach * math.cos(angle), middle[1] + size[1] * reach * math.sin(angle)))
    layer.shape(points, colour, round=0.05)


def far_spines(layer):
    bristles(layer, (0, 0), (0.66, 0.7), -54, 160, 13, SPINE_DEEP, 0.26)


def spines(layer):
    bristles(layer, (0, 0), (0.56, 0.6), -76, 150, 11, SPINE, 0.24)
    for angle in (-52, -22, 8, 38, 68):
        x, y = math.cos(math.radians(angle)), math.sin(math.radians(angle))
        layer.line([(x * 0.44, y * 0.47), (x * 0.54, y * 0.57)], SPINE_TIP, 0.045)


def body(layer):
    blob(layer, [(-0.44, -0.14), (0.44, -0.14), (0.52, 0.3), (0.28, 0.8), (-0.28, 0.8), (-0.5, 0.34)], FACE)
    blob(layer, [(-0.46, -0.12), (0.26, -0.14), (0.3, 0.3), (0.1, 0.62), (-0.34, 0.62), (-0.51, 0.3)], WHITE)
    layer.line([(-0.3, 0.58), (-0.12, 0.78)], WHITE, 0.07)
    layer.line([(0.02, 0.58), (0.2, 0.74)], WHITE, 0.07)
    layer.curve((-0.36, 0.26), (-0.14, 0.18), (0.12, 0.26), SHADE, 0.035)
    layer.ellipse(-0.3, 0.06, 0.07, 0.05, SHADE, 0.8)


def leg(layer):
    blob(layer, [(-0.28, 0.0), (0.16, 0.0), (0.17, 0.22), (0.02, 0.34), (-0.14, 0.24)], SPINE_DEEP)


def arm(layer):
    layer.line([(0, 0), (-0.2, -0.12), (-0.38, -0.04)], FACE, 0.17)
    layer.line([(0.0, 0.0), (-0.15, -0.09)], WHITE, 0.22)
    layer.ellipse(-0.44, 0.0, 0.1, 0.1, FACE)


def rolling_pin(layer):
    """Conducts with it. Bakes with it, too."""
    layer.line([(0, -0.36), (0, 0.5)], "#8f5a34", 0.07)
    layer.rect(-0.085, -0.22, 0.17, 0.58, "#dba163", radius=0.06)
    layer.line([(-0.03, -0.12), (-0.03, 0.26)], "#f2c78c", 0.035)
    for y in (-0.36, 0.5):
        layer.ellipse(0, y, 0.055, 0.055, "#8f5a34")


def ear(layer):
    layer.ellipse(0, 0.02, 0.14, 0.14, SPINE_DEEP)
    layer.ellipse(-0.02, 0.01, 0.085, 0.085, "#e79a86")


def head(layer):
    bristles(layer, (0.1, 0.4), (0.5, 0.46), -70, 175, 12, SPINE, 0.24)
    blob(layer, [(-0.98, 0.34), (-0.6, 0.46), (-0.42, 0.74), (0.1, 0.76), (0.36, 0.44), (0.26, 0.0),
                 (-0.2, -0.12), (-0.6, 0.04)], FACE)
    layer.ellipse(-0.84, 0.34, 0.1, 0.085, INK)
    layer.ellipse(-0.87, 0.37, 0.03, 0.022, "#ffffff", 0.8)
    layer.ellipse(0.12, 0.2, 0.1, 0.065, "#f09a80", 0.7)
    EYES.whites(layer)


def toque(layer):
    """It rises like his dough."""
    for x, y, size in ((-0.24, 0.42, 0.22), (0.26, 0.44, 0.22), (0.0, 0.52, 0.28)):
        layer.ellipse(x, y, size, size * 0.88, WHITE)
    layer.shape([(-0.25, 0.04), (0.27, 0.04), (0.3, 0.4), (-0.28, 0.4)], WHITE, round=0.05)
    for x in (-0.1, 0.12):
        layer.line([(x, 0.2), (x * 1.3, 0.42)], SHADE, 0.03)
    layer.line([(-0.26, 0.06), (0.28, 0.06)], CHECK, 0.12)


def mouth(layer, name):
    if name == "Ah": wide(layer, 0.25, 0.3, FACE)
    elif name == "Ee": toothy(layer, 0.24, 0.24, FACE)
    elif name == "Oh": round_(layer, 0.22, 0.34, FACE)
    elif name == "Miss": wobbly(layer, 0.18, LINE)
    else: layer.curve((-0.18, 0.03), (0.02, -0.11), (0.19, 0.04), LINE, 0.04)


RIG = Part(
    "Rig", parts=[
        Part(
            "Torso", (0.04, 0.28), parts=[
                Part("Body", draw=body, box=(-0.56, -0.16, 0.56, 0.82), order=5),
                Part("FarSpines", (0.2, 0.5), far_spines, (-0.8, -0.92, 0.9, 0.92), 1, loose=0.05),
                Part("Spines", (0.2, 0.48), spines, (-0.7, -0.8, 0.76, 0.8), 2, loose=0.03),
                Part("FarArm", (0.16, 0.52), arm, (-0.58, -0.26, 0.14, 0.16), 3, scale=(0.9, 0.9),
                     picture="Arm"),
                Part(
                    "Neck", (-0.04, 0.66), parts=[
                        Part("Head", draw=head, box=(-0.98, -0.2, 0.76, 1.02), order=8),
                        Part("Ear", (0.2, 0.62), ear, (-0.16, -0.14, 0.16, 0.18), 9, loose=0.03),
                        Part("Pupils", EYES.middle, looks=EYES.pupil_looks(), box=EYES.pupil_box(), order=9),
                        Part("Lids", looks=EYES.looks(), box=EYES.box(), order=10),
                        Part("Mouth", (-0.42, 0.14), looks=looks(mouth), box=(-0.4, -0.62, 0.4, 0.2),
                             order=11),
                        Part("Hat", (-0.06, 0.74), toque, (-0.5, -0.06, 0.52, 0.82), 12, turn=-6, loose=0.03)
                    ]),
                Part(
                    "Arm", (-0.24, 0.4), arm, (-0.58, -0.26, 0.14, 0.16), 7, parts=[
                        Part("Pin", (-0.45, 0.02), rolling_pin, (-0.12, -0.44, 0.12, 0.58), 6, turn=52,
                             loose=0.03)
                    ])
            ]),
        Part("FarLeg", (0.2, 0), leg, (-0.3, -0.02, 0.2, 0.36), 3, picture="Leg"),
        Part("Leg", (-0.14, 0), leg, (-0.3, -0.02, 0.2, 0.36), 4)
    ])

SINGER = Singer("pumpernickel", RIG, focus=(-1.25, 1.7), turns_left=True, voice="Hedgehog", hat=0.16)


def moves():
    to = Motions(SINGER)
    # Kneads the air: down on the beat, then the dough rises, hat and spines last.
    knead = dict(Torso="y-0.05 h0.94 w1.05", Neck="y-0.02 r4", Arm="r16", FarArm="r14", Pin="r-10",
                 Spines="r-3 w0.97", FarSpines="r-5 w0.96", Hat="h0.86 w1.05", Ear="r-8", Leg="r0",
                 FarLeg="r0")
    rise = dict(Torso="y0.03 h1.03 w0.98", Neck="y0.02 r-3", Arm="r-12", FarArm="r-10", Pin="r10",
                Spines="r3 w1.03", FarSpines="r5 w1.05", Hat="h1.1 w0.97", Ear="r8", Leg="r-8", FarLeg="r0")
    to.film("Idle", (0, knead), (0.24, rise, "OutQuad"), (0.42, rise),
            (0.54, knead | dict(Leg="r0"), "InQuad"), (0.78, rise | dict(Leg="r0", FarLeg="r-8"), "OutQuad"),
            (1, rise | dict(Leg="r0", FarLeg="r-8")), length=1)

    # Taps the pin into his other paw, like one who waits for a late customer.
    tap = knead | dict(Arm="r-4", Pin="r58", FarArm="r26 w1.1", Pupils="x-0.02",
                       Torso="y-0.03 h0.97 w1.02 r2")
    lift = rise | dict(Arm="r-22", Pin="r36", FarArm="r24 w1.1", Pupils="x-0.02", Leg="r0")
    to.film("Listen", (0, tap), (0.22, lift, "OutQuad"), (0.42, lift), (0.54, tap, "InQuad"),
            (0.76, lift, "OutQuad"), (1, lift), length=1)
    sniff = lift | dict(Neck="r-14 y0.04", Lids="Shut")
    to.film("Groove", (0, tap | dict(Lids="Open")), (0.22, sniff, "OutQuad"),
            (0.44, sniff | dict(Neck="r-10 y0.04")), (0.54, tap | dict(Lids="Open"), "InQuad"),
            (0.76, lift, "OutQuad"), (1, lift), length=1)

    sung = [
        dict(Torso="r13 x-0.14", Neck="r6 x-0.05", Arm="r-4 w1.35", Pin="r10", FarArm="r-30",
             Spines="r-12 w1.06", FarSpines="r-20 w1.1", Hat="r-10", Ear="r-12", Leg="x-0.1", FarLeg="r10",
             Mouth="Ee"),
        dict(Rig="w1.06 h0.92", Torso="y-0.1 h0.9 w1.08", Neck="r10 y-0.06", Arm="r50", Pin="r-60",
             FarArm="r46", Spines="w1.12 h0.92", FarSpines="w1.2 h0.9", Hat="h0.7 w1.14", Ear="r20",
             Leg="x-0.07", FarLeg="x0.07", Mouth="Oh h1.1 w1.1"),
        dict(Rig="w0.97 h1.06", Torso="y0.08 r-3 h1.06", Neck="r-17 y0.05", Arm="r-48 w1.4",
             Pin="r4 x-0.24 y0.12", FarArm="r-110 w1.3", Spines="w1.1 h1.14", FarSpines="w1.16 h1.22",
             Hat="y0.1 h1.3 w0.92 r-6", Ear="r-8", Leg="r-12", Mouth="Ah h1.1"),
        dict(Torso="r-14 x0.12", Neck="r-5 x0.05", Arm="r24", Pin="r-36", FarArm="r-170 w1.3",
             Spines="r14 w1.05", FarSpines="r22 w1.08", Hat="r13", Ear="r12", Leg="y0.08 r-22 x-0.05",
             Mouth="Ah w1.1 h0.75", Lids="Joy"),
    ]
    to.sings(sung)

    # In fright every spine stands up; in shame he nearly rolls himself up.
    missed = [
        dict(Torso="r-12 x0.08", Neck="r15 y-0.04", Arm="r60", Pin="r-70", FarArm="r40", Spines="w1.16 h1.14",
             FarSpines="w1.26 h1.24 r10", Hat="r-24 x-0.04", Ear="r26", Lids="Hurt", Mouth="Miss"),
        dict(Rig="w1.08 h0.9", Torso="y-0.1 h0.92 r10", Neck="y-0.14 r18", Arm="r74", Pin="r-80",
             FarArm="r70", Spines="w1.2 h1.1 r14", FarSpines="w1.3 h1.18 r20", Hat="h0.5 w1.2 y-0.04",
             Ear="r30", Lids="Shut", Mouth="Miss"),
        dict(Rig="h1.06 w0.95", Torso="y0.07 r-5", Neck="r-6 y0.05", Arm="r-40 w1.3", Pin="y0.3 x-0.1 r80",
             FarArm="r-120 w1.2", Spines="w1.24 h1.26", FarSpines="w1.4 h1.42", Hat="y0.3 r22", Ear="r-10",
             Pupils="Fright", Mouth="Miss"),
        dict(Torso="r17 x-0.1 y-0.02", Neck="r-14", Arm="r-10 w1.2", Pin="r-100", FarArm="r-150",
             Spines="w1.14 h1.12", FarSpines="w1.24 h1.2 r-14", Hat="r26 x0.05", Ear="r20",
             FarLeg="r18 y0.06", Lids="Hurt", Mouth="Miss"),
    ]
    to.misses(missed)

    crouch = dict(Rig="w1.07 h0.9", Torso="y-0.08 r5 h0.94", Neck="r10 y-0.06", Arm="r40", Pin="r-30",
                  FarArm="r36", Spines="w1.02", FarSpines="w1.02", Hat="h0.75 w1.1", Ear="r12", Mouth="Rest",
                  Lids="Open")
    leap = dict(Rig="y0.36 w0.95 h1.07", Torso="y0.04 r-4", Neck="r-12", Arm="r-44 w1.4",
                Pin="r400 y0.3 x-0.1", FarArm="r-120 w1.3", Spines="w1.12 h1.14", FarSpines="w1.2 h1.24",
                Hat="y0.18 h1.2 r-8", Ear="r-8", Leg="r-18", FarLeg="r18", Mouth="Ah", Lids="Joy")
    landed = dict(Rig="w1.1 h0.88", Torso="y-0.06", Neck="r5 y-0.04", Arm="r-40 w1.1", Pin="r376",
                  FarArm="r-90 w1.1", Hat="h0.7 w1.12", Leg="r0", FarLeg="r0")
    to.film("Hey", (0, crouch), (0.1, crouch), (0.28, leap, "OutQuad"), (0.45, landed, "InQuad"),
            (0.58, dict(Rig="w0.98 h1.03", Torso="y0.02", Hat="h1.1 w0.97")),
            (0.8, still_after(leap) | dict(Pin="r360")))

    proud = dict(Rig="", Torso="y0.03 r-5 h1.03", Neck="r-8", Arm="r-46 w1.4", Pin="r330", FarArm="r60",
                 Spines="w1.05", FarSpines="w1.08", Hat="h1.16", Ear="", Leg="", FarLeg="", Mouth="Ee",
                 Lids="Joy")
    waved = proud | dict(Torso="y0 r-3 h1", Neck="r-3", Arm="r-30 w1.4", Pin="r350", Hat="h0.96 w1.02")
    to.film("Win", (0, crouch), (0.13, crouch), (0.36, leap, "OutQuad"), (0.55, landed, "InQuad"),
            (0.75, proud), (0.95, waved), (1.15, proud), (1.35, waved), (1.55, proud), (1.8, proud))

    # Rolls up. Only the hat looks out.
    ball = dict(Rig="w1.06 h0.94", Torso="y-0.1 r24 h0.9 x0.04", Neck="r34 y-0.2 x0.12", Arm="r94 x0.1",
                Pin="r-96 y-0.1", FarArm="r90 x0.06", Spines="w1.2 h1.2 x-0.08 r10",
                FarSpines="w1.2 h1.2 x-0.1 r16", Hat="h0.55 w1.1 r10", Ear="r36", Lids="Shut", Mouth="Miss")
    sigh = ball | dict(Torso="y-0.08 r22 h0.94 x0.04", Neck="r30 y-0.18 x0.12", Hat="h0.62 w1.08 r8")
    to.film("Lose", (0, missed[2]), (0.2, missed[2] | dict(Hat="y0.4 r40")), (0.52, ball, "InQuad"),
            (0.66, sigh), (0.82, ball), (1.15, sigh), (1.5, ball))
    to.controller()


def faces(singer):
    singer.figure((-1.3, -0.05, 1.3, 2.55))
    singer.faces((-1.02, -0.42, 0.82, 1.42), "Neck", {}, calm={}, happy=dict(Mouth="Ah h0.9", Lids="Joy",
                                                                             Hat="y0.03"),
                 losing=dict(Mouth="Miss", Hat="h0.6 r-16", Ear="r30", Pupils="Fright"))


def draw():
    SINGER.save_pictures()
    SINGER.save_template()
    moves()
    faces(SINGER)
