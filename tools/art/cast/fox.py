"""Fennel, the courier: light on his feet, always about to run."""

from cast.motion import *

FUR, DEEP, LIGHT, COAT, LINE = "#f2812f", "#c9571f", "#ffe9cf", "#2a9d96", "#6b2d1c"
EYES = Eyes([(-0.3, 0.52), (0.08, 0.52)], FUR, LINE)


def tail(layer):
    blob(layer, [(-0.1, -0.1), (0.35, -0.3), (0.85, 0.0), (0.95, 0.55), (0.7, 1.05), (0.62, 0.55),
                 (0.3, 0.25), (0, 0.2)], FUR)
    blob(layer, [(0.93, 0.45), (0.72, 1.05), (0.62, 0.62), (0.75, 0.62)], LIGHT)


def leg(layer):
    layer.rect(-0.1, 0.08, 0.2, 0.5, "#24384d", radius=0.06)
    blob(layer, [(-0.3, 0.0), (0.16, 0.0), (0.15, 0.2), (-0.12, 0.2)], "#6b3a22")


def body(layer):
    """From the hips up."""
    blob(layer, [(-0.42, -0.1), (0.42, -0.1), (0.44, 0.35), (0.25, 0.85), (-0.25, 0.85), (-0.42, 0.4)], COAT)
    layer.shape([(-0.06, 0.02), (0.02, 0.02), (0.02, 0.7), (-0.06, 0.7)], mix(COAT, INK, 0.35))
    layer.line([(-0.2, 0.62), (0.33, 0.2)], "#7a4a24", 0.075)


def bag(layer):
    """Hangs from its strap."""
    layer.rect(-0.18, -0.3, 0.36, 0.3, "#a8672f", radius=0.05)
    layer.rect(-0.18, -0.13, 0.36, 0.13, "#8a5224", radius=0.04)
    layer.rect(-0.07, -0.24, 0.2, 0.13, FOAM, radius=0.01)
    layer.ellipse(0, -0.12, 0.03, 0.03, LANTERN)


def arm(layer):
    layer.line([(0, 0), (-0.24, -0.07), (-0.42, 0.02)], COAT, 0.17)
    layer.ellipse(-0.49, 0.05, 0.115, 0.1, DEEP)


def ear(layer):
    layer.shape([(-0.17, -0.08), (-0.08, 0.42), (0.2, 0.0)], DEEP, round=0.08)
    layer.shape([(-0.08, 0.02), (-0.05, 0.25), (0.09, 0.03)], "#5b2a2a", round=0.03)


def head(layer):
    blob(layer, [(-0.95, 0.28), (-0.55, 0.62), (-0.35, 0.98), (0.35, 1.0), (0.66, 0.6), (0.58, 0.1),
                 (0.1, -0.12), (-0.45, -0.02)], FUR)
    blob(layer, [(-0.92, 0.26), (-0.5, 0.42), (-0.05, 0.26), (0.62, 0.34), (0.5, 0.02), (0.05, -0.12),
                 (-0.5, 0.0)], LIGHT)
    layer.ellipse(-0.8, 0.33, 0.09, 0.075, INK)
    EYES.whites(layer)


def cap(layer):
    blob(layer, [(-0.42, -0.06), (-0.3, 0.28), (0.25, 0.34), (0.46, -0.02), (0.0, -0.08)], LANTERN)
    blob(layer, [(-0.72, -0.14), (-0.35, 0.04), (0.0, 0.0), (-0.2, -0.1)], "#d98a12")
    layer.ellipse(-0.06, 0.1, 0.07, 0.07, FOAM)


def mouth(layer, name):
    if name == "Ah": wide(layer, 0.28, 0.34, LIGHT)
    elif name == "Ee": toothy(layer, 0.27, 0.26, LIGHT)
    elif name == "Oh": round_(layer, 0.24, 0.36, LIGHT)
    elif name == "Rest": layer.curve((-0.22, 0.02), (0.0, -0.1), (0.22, 0.0), LINE, 0.04)
    else: wobbly(layer, 0.22, LINE)


RIG = Part(
    "Rig", parts=[
        Part(
            "Torso", (0, 0.38), parts=[
                Part("Body", draw=body, box=(-0.6, -0.12, 0.6, 0.9), order=5),
                Part("Bag", (0.3, 0.24), bag, (-0.22, -0.34, 0.22, 0.04), 6, loose=0.05),
                Part("Tail", (0.22, 0.04), tail, (-0.2, -0.3, 1.0, 1.05), 1, loose=0.04),
                Part("FarArm", (0.2, 0.6), arm, (-0.64, -0.25, 0.15, 0.2), 2, scale=(0.9, 0.9),
                     picture="Arm"),
                Part(
                    "Neck", (-0.02, 0.76), parts=[
                        Part("FarEar", (0.34, 0.84), ear, (-0.3, -0.18, 0.3, 0.5), 7, turn=-14, loose=0.03,
                             picture="Ear"),
                        Part("Ear", (-0.24, 0.86), ear, (-0.3, -0.18, 0.3, 0.5), 7, turn=10, loose=0.03),
                        Part("Head", draw=head, box=(-0.95, -0.2, 0.7, 1.0), order=8),
                        Part("Pupils", EYES.middle, looks=EYES.pupil_looks(), box=EYES.pupil_box(), order=9),
                        Part("Lids", looks=EYES.looks(), box=EYES.box(), order=10),
                        Part("Mouth", (-0.42, 0.15), looks=looks(mouth), box=(-0.45, -0.7, 0.45, 0.2),
                             order=11),
                        Part("Cap", (0, 0.8), cap, (-0.75, -0.2, 0.5, 0.4), 12, loose=0.03)
                    ]),
                Part("Arm", (-0.2, 0.58), arm, (-0.64, -0.25, 0.15, 0.2), 13)
            ]),
        Part("FarLeg", (0.2, 0), leg, (-0.35, -0.05, 0.25, 0.62), 3, picture="Leg"),
        Part("Leg", (-0.2, 0), leg, (-0.35, -0.05, 0.25, 0.62), 4)
    ])

SINGER = Singer("default-bf", RIG, focus=(-1.25, 1.7), turns_left=True)


def moves():
    to = Motions(SINGER)
    dip = dict(Torso="y-0.06 h0.95 w1.03 r1", Neck="r3", Arm="r10", FarArm="r8", Tail="r-6", Bag="r5",
               Leg="r0", Ear="r3", FarEar="r-3")
    up = dict(Torso="y0.035 h1.02 w0.99 r-1", Neck="r-2", Arm="r-8", FarArm="r-6", Tail="r7", Bag="r-4",
              Leg="r-13", Ear="r-3", FarEar="r3")
    to.film("Idle", (0, dip), (0.2, up, "OutQuad"), (0.4, up), (0.54, dip, "InQuad"), (0.74, up, "OutQuad"),
            (1, up), length=1)

    # Leans in, one ear up, and taps along.
    near = dict(Torso="y-0.05 h0.96 w1.02 r5", Neck="r6 x-0.03", Arm="r38", FarArm="r30", Tail="r-12",
                Bag="r7", Leg="r0", Ear="r-6", FarEar="r4", Pupils="x-0.02", Lids="Open")
    far = dict(Torso="y0.02 h1.02 w1 r3", Neck="r1 x-0.02", Arm="r32", FarArm="r24", Tail="r14", Bag="r-4",
               Leg="r-14", Ear="r6", FarEar="r-8", Pupils="x-0.025")
    to.film("Listen", (0, near), (0.2, far, "OutQuad"), (0.4, far), (0.54, near, "InQuad"),
            (0.74, far, "OutQuad"), (1, far), length=1)
    other = far | dict(Neck="r-6 x0.02", Tail="r-16")
    to.film("Groove", (0, near), (0.2, other, "OutQuad"), (0.4, other), (0.5, dict(Lids="Shut")),
            (0.54, near | dict(Lids="Shut"), "InQuad"), (0.6, dict(Lids="Open")), (0.74, far, "OutQuad"),
            (1, far), length=1)

    sung = [
        dict(Torso="r15 x-0.13", Neck="r5 x-0.06", Arm="r14 w1.3", FarArm="r-150 w1.15", Tail="r-28",
             Bag="r-22", Leg="x-0.12 r6", Ear="r-14", FarEar="r-10", Cap="r-5", Mouth="Ee"),
        dict(Rig="w1.05 h0.94", Torso="y-0.14 r5 w1.06 h0.92", Neck="r13 y-0.05", Arm="r62", FarArm="r48",
             Tail="r26", Bag="r12", Leg="x-0.06", FarLeg="x0.06", Ear="r18", FarEar="r-18", Cap="y-0.02",
             Mouth="Oh"),
        dict(Rig="w0.97 h1.07", Torso="y0.08 r-4 h1.05", Neck="r-17 y0.04", Arm="r38 w1.2",
             FarArm="r-142 w1.35", Tail="r-20", Bag="r-10", Leg="r-16", Ear="r-6", FarEar="r6",
             Cap="y0.13 r-10", Mouth="Ah"),
        dict(Torso="r-15 x0.14", Neck="r-4 x0.04", Arm="r52 w0.95", FarArm="r-172 w1.4", Tail="r20",
             Bag="r18", Leg="y0.1 r-22 x-0.05", Ear="r8", FarEar="r10", Cap="r6", Mouth="Ah w1.1 h0.72",
             Lids="Joy"),
    ]
    to.sings(sung)

    missed = [
        dict(Torso="r-12 x0.1", Neck="r16 y-0.04", Arm="r70", FarArm="r55", Tail="r30", Ear="r32",
             FarEar="r-26", Cap="r-22 x0.05 y0.03", Lids="Hurt", Mouth="Miss"),
        dict(Rig="w1.08 h0.88", Torso="y-0.1", Neck="y-0.08 r4", Arm="r85", FarArm="r75", Tail="r-30",
             Ear="r40", FarEar="r-40", Cap="y-0.24 r4", Mouth="Miss"),
        dict(Rig="h1.06 w0.95", Torso="y0.07 r-6", Neck="r-8 y0.04", Arm="r30 w1.25", FarArm="r-145 w1.4",
             Tail="r-34 w0.9", Ear="r-8", FarEar="r8", Cap="y0.26 r24", Pupils="Fright", Mouth="Miss"),
        dict(Torso="r19 x-0.1 y-0.03", Neck="r-14", Arm="r22 w1.3", FarArm="r-165 w1.2", Tail="r-40",
             Leg="x-0.14", FarLeg="r18 y0.06", Ear="r26", FarEar="r-20", Cap="x-0.08 r14", Lids="Hurt",
             Mouth="Miss"),
    ]
    to.misses(missed)

    crouch = dict(Rig="w1.06 h0.9", Torso="y-0.14 r6", Neck="r10 y-0.04", Arm="r55", FarArm="r50", Tail="r24",
                  Bag="r-4", Ear="r14", FarEar="r-14", Cap="y0", Mouth="Rest", Lids="Open")
    leap = dict(Rig="y0.42 w0.95 h1.07", Torso="y0.04 r-3", Neck="r-12", Arm="r20 w1.35",
                FarArm="r-140 w1.45", Tail="r-28", Bag="r-30", Ear="r-8", FarEar="r8", Cap="y0.2 r-14",
                Leg="r-18", FarLeg="r20", Mouth="Ah", Lids="Joy")
    landed = dict(Rig="w1.1 h0.88", Torso="y-0.1 r2", Neck="r5 y-0.04", Arm="r34 w1.2", FarArm="r-150 w1.2",
                  Tail="r18", Bag="r14", Ear="r12", FarEar="r-12", Cap="y-0.03", Leg="r0", FarLeg="r0")
    still = still_after(leap)
    to.film("Hey", (0, crouch), (0.1, crouch), (0.27, leap, "OutQuad"), (0.43, landed, "InQuad"),
            (0.54, dict(Rig="w0.98 h1.03", Torso="y0.02", Neck="r-4")),
            (0.66, dict(Arm="r30 w1.1", FarArm="r-120 w1.2", Tail="r-6")), (0.8, still))

    proud = dict(Rig="", Torso="y0.04 r-7 h1.03", Neck="r-9", Arm="r64 w0.9", FarArm="r-132 w1.5",
                 Tail="r-14", Bag="", Ear="", FarEar="", Cap="", Leg="r-10 x-0.05", FarLeg="",
                 Mouth="Ah h0.8", Lids="Joy")
    breath = dict(Torso="y0.01 r-6 h1", Neck="r-5", FarArm="r-138 w1.45", Tail="r6")
    to.film("Win", (0, crouch), (0.14, crouch), (0.36, leap | dict(Cap="y0.75 r-200"), "OutQuad"),
            (0.56, landed | dict(Cap="y0.5 r-330"), "InQuad"), (0.72, proud | dict(Cap="y0 r-360")),
            (0.95, breath), (1.2, proud | dict(Cap="r-360")), (1.5, breath), (1.8, proud | dict(Cap="r-360")))

    reel = dict(Torso="r-14 x0.08 y0.03", Neck="r-16", Arm="r24 w1.2", FarArm="r-150 w1.3", Tail="r-30",
                Ear="r-8", FarEar="r8", Leg="r-12", Cap="y0.1 r-10", Lids="Hurt", Mouth="Miss")
    slump = dict(Rig="w1.04 h0.96", Torso="y-0.2 r11 h0.95", Neck="r20 y-0.08 x-0.03", Arm="r92",
                 FarArm="r88", Tail="r-46 w0.94", Bag="r-10", Ear="r46", FarEar="r-44", Leg="x-0.07 r8",
                 FarLeg="x0.07 r-8", Cap="y-0.13 r12 x-0.04", Lids="Shut", Mouth="Miss")
    sigh = slump | dict(Torso="y-0.17 r10 h0.97", Neck="r17 y-0.07 x-0.03")
    to.film("Lose", (0, reel), (0.18, reel | dict(Torso="r-17 x0.1 y0.04")), (0.5, slump, "InQuad"),
            (0.62, sigh), (0.78, slump), (1.1, sigh), (1.5, slump))

    # A bite that takes all of it, and three times to chew.
    gape = dict(Rig="w0.98 h1.04", Torso="y0.05 r5", Neck="r-12 y0.05", Arm="r60", FarArm="r40", Tail="r18",
                Ear="r-10", FarEar="r10", Cap="y0.08 r-8", Mouth="Ah w1.25 h1.3", Lids="Open")
    shut = dict(Rig="w1.06 h0.93", Torso="y-0.05 r2", Neck="r7 y-0.05 w1.07 h0.95", Arm="r30", FarArm="r24",
                Tail="r-10", Ear="r12", FarEar="r-12", Cap="y-0.03", Mouth="Rest w1.1", Lids="Joy")
    chew = dict(Rig="", Torso="r2", Neck="r-2 w0.97 h1.04", Ear="r2", FarEar="r-2", Cap="y0.02",
                Mouth="Rest w0.8")
    pleased = proud | dict(Tail="r24", Cap="y0.02 r-6")
    to.film("Eat", (0, gape), (0.12, gape), (0.24, shut, "InQuad"), (0.42, chew), (0.58, shut), (0.76, chew),
            (0.92, shut), (1.1, chew), (1.24, shut), (1.42, pleased, "OutBack"), (1.9, pleased))
    to.controller()


def faces(singer):
    singer.figure((-1.2, -0.05, 1.4, 2.55))
    face = (-1.0, -0.42, 0.78, 1.36)
    singer.faces(face, "Neck", dict(Mouth="Ee"), calm={},
                 happy=dict(Mouth="Ah h0.9", Lids="Joy", Cap="y0.05 r-5"), losing=dict(
                     Mouth="Miss", Ear="r38", FarEar="r-34", Cap="y-0.05 r8",
                     Pupils="Fright"), plate="#17606b")


def portraits():
    SINGER.portraits((-1.15, 0.62, 0.95, 2.72), dict(Arm="r30", FarArm="r90", Torso="r3", Neck="r-3", Tail="r-80"),
                     glad=dict(Mouth="Ee", Lids="Joy", Cap="y0.03 r-4"),
                     upset=dict(Mouth="Miss", Lids="Hurt", Ear="r30", FarEar="r-28", Cap="y-0.04 r6"), ah="Ah h0.8")


def draw():
    SINGER.save_pictures()
    SINGER.save_template()
    moves()
    faces(SINGER)
    portraits()
