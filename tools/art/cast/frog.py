"""Wellington, who keeps the drains: all legs and throat, and he sings into whatever he has in hand."""

from cast.motion import *

SKIN, DEEP, BELLY, LINE = "#7cc24a", "#4a8f3c", "#eef2b4", "#23552f"
DENIM, DENIM_DEEP, RUBBER, RUBBER_DEEP = "#3f66a8", "#2c4880", "#ff6a4a", "#b83a34"
EYES = Eyes([(-0.4, 0.56), (0.14, 0.58)], SKIN, LINE, size=0.15, tall=1.04, slit=1.1)


def body(layer):
    blob(layer, [(-0.34, -0.16), (0.34, -0.16), (0.4, 0.2), (0.24, 0.6), (-0.24, 0.6), (-0.4, 0.2)], BELLY)
    blob(layer, [(-0.38, -0.2), (0.38, -0.2), (0.42, 0.12), (0.22, 0.28), (-0.22, 0.28), (-0.42, 0.12)],
         DENIM)
    layer.shape([(-0.22, 0.16), (0.14, 0.16), (0.11, 0.4), (-0.2, 0.4)], DENIM, round=0.05)
    layer.line([(-0.19, 0.38), (-0.24, 0.6)], DENIM_DEEP, 0.06)
    layer.line([(0.1, 0.38), (0.24, 0.58)], DENIM_DEEP, 0.06)
    for x in (-0.18, 0.09):
        layer.ellipse(x, 0.37, 0.036, 0.036, LANTERN)
    layer.rect(-0.12, 0.17, 0.17, 0.13, DENIM_DEEP, radius=0.03)
    layer.line([(-0.04, 0.27), (-0.01, 0.4)], "#b9c4d6", 0.035)


def leg(layer):
    """Much more of it than he needs; folded at the knee."""
    layer.line([(0.0, 0.56), (0.2, 0.5), (0.04, 0.3)], DENIM, 0.17)
    layer.rect(-0.1, 0.06, 0.26, 0.32, RUBBER, radius=0.05)
    blob(layer, [(-0.42, 0.0), (0.18, 0.0), (0.17, 0.24), (-0.14, 0.26), (-0.38, 0.17)], RUBBER)
    layer.line([(-0.1, 0.35), (0.16, 0.35)], RUBBER_DEEP, 0.09)
    layer.line([(-0.34, 0.02), (0.13, 0.02)], RUBBER_DEEP, 0.05)
    layer.line([(-0.02, 0.12), (-0.02, 0.24)], "#ffb09a", 0.04)


def arm(layer):
    layer.line([(0, 0), (-0.2, -0.18), (-0.42, -0.06)], SKIN, 0.105)
    for x, y in ((-0.54, -0.08), (-0.54, 0.0), (-0.49, 0.07)):
        layer.line([(-0.42, -0.05), (x, y)], SKIN, 0.05)
        layer.ellipse(x, y, 0.042, 0.042, SKIN)


def plunger(layer):
    """What others call a tool is a microphone."""
    layer.line([(0, -0.34), (0, 0.26)], "#c98a4a", 0.06)
    blob(layer, [(-0.22, 0.3), (-0.12, 0.56), (0.12, 0.56), (0.22, 0.3), (0.0, 0.22)], "#c23a3a")
    layer.line([(-0.2, 0.54), (0.2, 0.54)], "#8f2632", 0.075)
    layer.line([(-0.11, 0.36), (-0.08, 0.46)], "#ff8a7a", 0.04)


def throat(layer):
    blob(layer, [(-0.4, 0.05), (0.4, 0.05), (0.36, -0.12), (0.0, -0.2), (-0.36, -0.12)], BELLY)
    layer.curve((-0.2, -0.06), (-0.14, -0.12), (-0.02, -0.13), "#ffffff", 0.03, 0.7)


def head(layer):
    for x, y in EYES.places:
        layer.ellipse(x, y - 0.02, 0.215, 0.215, SKIN)
    blob(layer, [(-0.92, 0.16), (-0.74, 0.48), (-0.2, 0.56), (0.36, 0.54), (0.66, 0.26), (0.56, -0.08),
                 (-0.1, -0.16), (-0.74, -0.06)], SKIN)
    blob(layer, [(-0.88, 0.08), (-0.4, 0.16), (0.2, 0.14), (0.62, 0.16), (0.5, -0.08), (-0.1, -0.16),
                 (-0.72, -0.06)], BELLY)
    for x, y in ((0.42, 0.4), (0.5, 0.3), (0.34, 0.48)):
        layer.ellipse(x, y, 0.035, 0.03, DEEP)
    for x in (-0.78, -0.7):
        layer.ellipse(x, 0.33, 0.018, 0.024, LINE)
    EYES.whites(layer)


def head_lamp(layer):
    layer.glow(-0.12, 0.12, 0.36, "#ffe08a", 0.5)
    layer.curve((-0.3, -0.1), (0.0, 0.0), (0.34, -0.1), "#24384d", 0.075)
    layer.ellipse(-0.02, 0.05, 0.15, 0.15, "#24384d")
    layer.ellipse(-0.04, 0.06, 0.105, 0.11, "#fff0a8")


def mouth(layer, name):
    if name == "Ah": wide(layer, 0.46, 0.32, BELLY)
    elif name == "Ee": toothless(layer)
    elif name == "Oh": round_(layer, 0.34, 0.36, BELLY)
    elif name == "Miss": wobbly(layer, 0.42, LINE)
    else: layer.curve((-0.56, 0.06), (-0.02, -0.14), (0.5, 0.08), LINE, 0.042)


def toothless(layer):
    """From ear to ear, if he had any."""
    blob(layer, [(-0.7, 0.14), (0, 0.0), (0.64, 0.16), (0.44, -0.22), (0.0, -0.34), (-0.48, -0.22)], BELLY)
    blob(layer, [(-0.62, 0.1), (0, 0.0), (0.57, 0.12), (0.38, -0.18), (0.0, -0.28), (-0.42, -0.18)], DARK)
    blob(layer, [(-0.26, -0.12), (0.0, -0.08), (0.26, -0.12), (0.14, -0.24), (-0.14, -0.24)], TONGUE)


RIG = Part(
    "Rig", parts=[
        Part(
            "Torso", (0.06, 0.6), parts=[
                Part("Body", draw=body, box=(-0.44, -0.22, 0.44, 0.62), order=5),
                Part("FarArm", (0.22, 0.42), arm, (-0.62, -0.26, 0.08, 0.14), 2, scale=(0.94, 0.94),
                     picture="Arm"),
                Part(
                    "Neck", (0.0, 0.66), parts=[
                        Part("Throat", (-0.1, 0.0), throat, (-0.46, -0.24, 0.46, 0.08), 7, loose=0.03),
                        Part("Head", draw=head, box=(-0.94, -0.18, 0.7, 0.82), order=8),
                        Part("Pupils", EYES.middle, looks=EYES.pupil_looks(), box=EYES.pupil_box(), order=9),
                        Part("Lids", looks=EYES.looks(), box=EYES.box(), order=10),
                        Part("Mouth", (-0.16, 0.13), looks=looks(mouth), box=(-0.74, -0.6, 0.7, 0.2),
                             order=11),
                        Part("Hat", (-0.12, 0.6), head_lamp, (-0.5, -0.26, 0.38, 0.5), 7, loose=0.02)
                    ]),
                Part(
                    "Arm", (-0.2, 0.36), arm, (-0.62, -0.26, 0.08, 0.14), 7, parts=[
                        Part("Plunger", (-0.44, -0.04), plunger, (-0.24, -0.38, 0.24, 0.6), 6, turn=50,
                             loose=0.03)
                    ])
            ]),
        Part("FarLeg", (0.24, 0), leg, (-0.44, -0.03, 0.34, 0.66), 3, picture="Leg"),
        Part("Leg", (-0.12, 0), leg, (-0.44, -0.03, 0.34, 0.66), 6)
    ])

SINGER = Singer("wellington", RIG, focus=(-1.25, 1.7), turns_left=True, voice="Frog")


def moves():
    to = Motions(SINGER)
    # Knees like springs: he sinks on the beat, and his throat fills on the way up.
    sink = dict(Torso="y-0.14 h0.95 w1.04", Neck="y-0.03 r3", Throat="h0.7", Arm="r14", FarArm="r12",
                Plunger="r-8", Leg="h0.84 w1.07", FarLeg="h0.84 w1.07")
    float_ = dict(Torso="y0.03 h1.03 w0.98", Neck="y0.01 r-3", Throat="h1.51 w1.06", Arm="r-8", FarArm="r-8",
                  Plunger="r8", Leg="h1.03", FarLeg="h1.03")
    to.film("Idle", (0, sink), (0.26, float_, "OutBack"), (0.42, float_), (0.54, sink, "InQuad"),
            (0.8, float_, "OutBack"), (1, float_), length=1)

    # Turns the plunger like a baton, and lets one boot tap.
    near = sink | dict(Torso="y-0.08 h0.97 r3", Leg="h0.92", FarLeg="h0.92", Plunger="r-50", Pupils="x-0.025")
    far = float_ | dict(Torso="y0.02 r2", Leg="r-16 h1.02", Plunger="r30", Pupils="x-0.025", Throat="h1.17")
    to.film("Listen", (0, near | dict(Leg="r0 h0.92")), (0.24, far, "OutQuad"), (0.42, far),
            (0.54, near | dict(Leg="r0 h0.92"), "InQuad"), (0.76, far, "OutQuad"), (1, far), length=1)
    gulp = far | dict(Throat="h2.27 w1.16", Lids="Shut", Neck="r-6 y0.02")
    to.film("Groove", (0, near | dict(Leg="r0 h0.92", Lids="Open")), (0.24, gulp, "OutBack"), (0.44, gulp),
            (0.54, near | dict(Leg="r0 h0.92", Lids="Open"), "InQuad"), (0.76, far, "OutQuad"), (1, far),
            length=1)

    sung = [
        dict(Torso="r14 x-0.14 y-0.08", Neck="r5 x-0.08", Throat="h1.85 w1.1", Arm="r-16 w1.2", Plunger="r40",
             FarArm="r-160 w1.2", Leg="h0.86 x-0.14 r4", FarLeg="h0.98 r-14", Mouth="Ee"),
        dict(Torso="y-0.38 h0.92 w1.1", Neck="y-0.06 r6", Throat="h2.53 w1.24", Arm="r30", Plunger="r-30",
             FarArm="r30", Leg="h0.46 w1.24 x-0.1", FarLeg="h0.46 w1.24 x0.12", Mouth="Oh h1.1 w1.1"),
        dict(Torso="y0.32 h1.06 w0.97", Neck="r-14 y0.04", Throat="h2.19 w1.1", Arm="r-24 w1.7",
             Plunger="r-30", FarArm="r-130 w1.4", Leg="h1.5 w0.9", FarLeg="h1.5 w0.9", Hat="y0.03",
             Mouth="Ah h1.15"),
        dict(Torso="r-15 x0.12 y-0.06", Neck="r-6 x0.04", Throat="h1.85 w1.1", Arm="r14 w1.1", Plunger="r-34",
             FarArm="r-175 w1.5", Leg="y0.16 r-34 x-0.12 h0.95", FarLeg="h0.88", Mouth="Ah w1.06 h0.8",
             Lids="Joy"),
    ]
    to.sings(sung)

    missed = [
        dict(Torso="r-13 x0.1 y-0.05", Neck="r16 y-0.03", Throat="h0.5", Arm="r50", Plunger="r-90",
             FarArm="r40", Leg="h0.9", FarLeg="h0.9", Lids="Hurt", Mouth="Miss"),
        dict(Torso="y-0.36 h0.9 w1.1", Neck="y-0.1 r4", Throat="h0.4 w1.1", Arm="r66", Plunger="r-110",
             FarArm="r60", Leg="h0.48 w1.26 x-0.14", FarLeg="h0.48 w1.26 x0.16", Lids="Shut", Mouth="Miss"),
        dict(Torso="y0.3 h1.05 w0.94 r-5", Neck="r-6 y0.06", Throat="h2.7 w0.9", Arm="r-20 w1.6",
             Plunger="y0.3 x-0.2 r70", FarArm="r-140 w1.4", Leg="h1.48 w0.88", FarLeg="h1.48 w0.88 r10",
             Hat="y0.16 r20", Pupils="Fright", Mouth="Miss"),
        dict(Torso="r18 x-0.12 y-0.1", Neck="r-16", Throat="h0.6", Arm="r-6 w1.2", Plunger="r-70",
             FarArm="r-150 w1.3", Leg="h0.86 x-0.16", FarLeg="r24 y0.12", Lids="Hurt", Mouth="Miss"),
    ]
    to.misses(missed)

    # Nobody jumps higher.
    crouch = dict(Rig="", Torso="y-0.4 h0.9 w1.1", Neck="y-0.06 r6", Throat="h1.34 w1.1", Arm="r40",
                  Plunger="r-30", FarArm="r40", Leg="h0.42 w1.26 x-0.1", FarLeg="h0.42 w1.26 x0.12",
                  Mouth="Rest", Lids="Open")
    leap = dict(Rig="y0.62", Torso="y0.2 h1.08 w0.95 r-4", Neck="r-12 y0.04", Throat="h1.85", Arm="r-26 w1.7",
                Plunger="r-20", FarArm="r-140 w1.5", Leg="h1.3 w0.9 r-16", FarLeg="h1.3 w0.9 r20", Mouth="Ah",
                Lids="Joy")
    landed = crouch | dict(Torso="y-0.3 h0.92 w1.08", Arm="r-30 w1.2", FarArm="r-110 w1.3",
                           Leg="h0.55 w1.2 x-0.08", FarLeg="h0.55 w1.2 x0.1", Mouth="Ah h0.8", Lids="Joy")
    to.film("Hey", (0, crouch), (0.1, crouch), (0.28, leap, "OutQuad"), (0.46, landed, "InQuad"),
            (0.6, dict(Torso="y0.06 h1.04", Leg="h1.08", FarLeg="h1.08")), (0.8, still_after(leap)))

    bow = dict(Rig="", Torso="y0.02 r-4", Neck="r-6", Throat="h2.02 w1.1", Arm="r-14 w1.6", Plunger="r-20",
               FarArm="r30", Leg="", FarLeg="", Mouth="Ee", Lids="Joy")
    kick = bow | dict(Torso="y-0.06 r-9 x0.04", Leg="y0.14 r-40 x-0.1", FarLeg="h0.92", Throat="h1.34")
    other = bow | dict(Torso="y-0.06 r7 x-0.04", FarLeg="y0.14 r34 x0.1", Leg="h0.92", Throat="h1.34")
    to.film("Win", (0, crouch), (0.13, crouch), (0.36, leap, "OutQuad"), (0.56, landed, "InQuad"),
            (0.76, bow), (0.96, kick), (1.16, bow), (1.36, other), (1.56, bow), (1.8, bow))

    # Sits down in his boots, with a leaking throat.
    flat = dict(Torso="y-0.44 h0.88 w1.12 r6", Neck="r14 y-0.14", Throat="h0.3 w1.1", Arm="r80",
                Plunger="r-120 y-0.04", FarArm="r74", Leg="h0.4 w1.3 x-0.2 r6", FarLeg="h0.4 w1.3 x0.2 r-6",
                Hat="r12 y-0.03", Mouth="Miss", Lids="Shut")
    sigh = flat | dict(Torso="y-0.41 h0.92 w1.09 r5", Throat="h0.8 w1.1", Neck="r11 y-0.12")
    to.film("Lose", (0, missed[2]), (0.2, missed[2]), (0.52, flat, "InQuad"), (0.66, sigh), (0.84, flat),
            (1.16, sigh), (1.5, flat))
    to.controller()


def faces(singer):
    singer.figure((-1.25, -0.05, 1.35, 2.55))
    singer.faces((-1.02, -0.6, 0.78, 1.2), "Neck", {}, calm={}, happy=dict(Mouth="Ah h0.9", Lids="Joy",
                                                                           Throat="h1.51"),
                 losing=dict(Mouth="Miss", Throat="h0.5", Hat="r14", Pupils="Fright"), plate="#2f5a4a")


def portraits():
    SINGER.portraits((-1.2, 0.45, 0.95, 2.6), {}, glad=dict(Mouth="Ee", Lids="Joy", Throat="h1.5"),
                     upset=dict(Mouth="Miss", Lids="Hurt", Throat="h0.5", Hat="r12"))


def draw():
    SINGER.save_pictures()
    SINGER.save_template()
    moves()
    faces(SINGER)
    portraits()
