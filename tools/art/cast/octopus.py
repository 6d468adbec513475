"""Octavia, eight arms and never enough to do: she keeps time for everybody, from the top of a mooring post."""

from cast.motion import *

SKIN, DEEP, LIGHT, LINE = "#ee7aa6", "#b44a80", "#ffc2d0", "#5a1f4a"
EYES = Eyes([(-0.19, 0.3), (0.19, 0.3)], SKIN, LINE, size=0.125, tall=1.2)


def post(layer):
    """With the rope of a boat that left long ago."""
    layer.shape([(-0.2, 0.0), (0.2, 0.0), (0.17, 1.62), (-0.17, 1.62)], "#4a3040", round=0.04)
    layer.shape([(-0.2, 0.0), (-0.08, 0.0), (-0.07, 1.62), (-0.17, 1.62)], "#35233a", round=0.04)
    layer.ellipse(0, 1.63, 0.2, 0.06, "#7a5560")
    for y in (0.62, 0.7, 0.78):
        layer.line([(-0.2, y), (0.2, y + 0.02)], "#c9a878", 0.065)
    layer.curve((0.18, 0.64), (0.34, 0.3), (0.22, 0.06), "#c9a878", 0.05)
    layer.line([(0.06, 0.98), (0.05, 1.3)], "#35233a", 0.025)


def body(layer):
    """Where the arms begin."""
    blob(layer, [(-0.5, -0.08), (0.5, -0.08), (0.46, 0.2), (0.26, 0.42), (-0.26, 0.42), (-0.46, 0.2)], SKIN)


def curl(layer, points, width):
    """An arm, thinner towards its end, with suckers on one side."""
    for (ax, ay), (bx, by), thick in zip(points, points[1:], width):
        layer.line([(ax, ay), (bx, by)], SKIN, thick)


def front_arm(layer):
    """Lies around the post."""
    layer.curve((0, 0.04), (-0.16, -0.2), (0.02, -0.42), SKIN, 0.17)
    layer.curve((0.02, -0.42), (0.12, -0.54), (0.2, -0.42), SKIN, 0.1)
    for x, y in ((-0.05, -0.12), (-0.06, -0.24), (-0.01, -0.36)):
        layer.ellipse(x + 0.03, y, 0.032, 0.032, LIGHT)


def side_arm(layer):
    layer.curve((0.06, 0), (-0.2, -0.14), (-0.42, 0.04), SKIN, 0.19)
    for x, y in ((-0.14, -0.12), (-0.26, -0.1), (-0.37, -0.02)):
        layer.ellipse(x, y, 0.034, 0.034, LIGHT)


def side_tip(layer):
    layer.curve((0, 0), (-0.2, 0.14), (-0.14, 0.36), SKIN, 0.145)
    layer.curve((-0.14, 0.36), (-0.08, 0.48), (0.03, 0.42), SKIN, 0.085)
    for x, y in ((-0.13, 0.12), (-0.15, 0.24)):
        layer.ellipse(x - 0.02, y, 0.028, 0.028, LIGHT)


def back_arm(layer):
    layer.curve((0, 0), (-0.3, 0.04), (-0.36, 0.34), DEEP, 0.16)
    layer.curve((-0.36, 0.34), (-0.36, 0.5), (-0.22, 0.47), DEEP, 0.09)


def tambourine(layer):
    ring(layer, 0, 0, 0.17, "#dba163", 0.075)
    layer.ellipse(0, 0, 0.14, 0.14, FOAM, 0.9)
    for i in range(6):
        angle = math.radians(60 * i)
        layer.ellipse(0.17 * math.cos(angle), 0.17 * math.sin(angle), 0.045, 0.045, LANTERN)


def ring(layer, x, y, radius, colour, width):
    layer.ellipse(x, y, radius + width / 2, radius + width / 2, colour)


def shaker(layer):
    layer.line([(0, -0.08), (0, 0.16)], "#8f5a34", 0.055)
    layer.ellipse(0, 0.28, 0.125, 0.15, KELP)
    layer.curve((-0.11, 0.26), (0, 0.2), (0.11, 0.26), FOAM, 0.035)
    layer.curve((-0.1, 0.34), (0, 0.29), (0.1, 0.34), LANTERN, 0.03)


def dome(layer):
    blob(layer, [(-0.46, -0.04), (-0.64, 0.4), (-0.4, 0.84), (0.06, 0.92), (0.5, 0.78), (0.62, 0.34),
                 (0.46, -0.04)], SKIN)
    blob(layer, [(-0.44, 0.3), (-0.34, 0.7), (-0.06, 0.78), (-0.26, 0.5)], LIGHT, 0.7)
    for x, y, size in ((0.34, 0.56, 0.07), (0.42, 0.38, 0.045), (0.2, 0.7, 0.045)):
        layer.ellipse(x, y, size, size * 0.9, DEEP, 0.55)


def head(layer):
    blob(layer, [(-0.5, 0.0), (-0.52, 0.42), (-0.2, 0.62), (0.2, 0.62), (0.52, 0.42), (0.5, 0.0),
                 (0.2, -0.14), (-0.2, -0.14)], SKIN)
    for x in (-0.36, 0.36):
        layer.ellipse(x, 0.1, 0.085, 0.055, "#ff5d7a", 0.5)
    EYES.whites(layer)


def sea_star(layer):
    """Thinks that it is a bow."""
    x, y = float(layer.x(0)), float(layer.y(0))
    path = spikes(x, y, 9, 21, 5, -80)
    layer.parts.append(fill(path, "#ffb62e"))
    layer.parts.append(stroke(path, "#ffb62e", 6))
    for i in range(5):
        angle = math.radians(72 * i + 80)
        layer.ellipse(0.1 * math.cos(angle), 0.1 * math.sin(angle), 0.018, 0.018, "#fff0a8")


def mouth(layer, name):
    if name == "Ah": wide(layer, 0.2, 0.25, SKIN)
    elif name == "Ee": toothy(layer, 0.2, 0.18, SKIN)
    elif name == "Oh": round_(layer, 0.2, 0.28, SKIN)
    elif name == "Miss": wobbly(layer, 0.15, LINE, 0.038)
    else: layer.curve((-0.1, 0.0), (0.0, -0.09), (0.1, 0.0), LINE, 0.038)


SIDE = dict(draw=side_arm, box=(-0.54, -0.24, 0.16, 0.16))
TIP = dict(draw=side_tip, box=(-0.26, -0.1, 0.1, 0.54))
BACK = dict(draw=back_arm, box=(-0.48, -0.1, 0.1, 0.58), order=1, loose=0.05)
FRONT = dict(draw=front_arm, box=(-0.2, -0.58, 0.28, 0.16), order=7, loose=0.03)

RIG = Part(
    "Rig", parts=[
        Part(
            "Torso", (0, 0.08), parts=[
                Part("Body", draw=body, box=(-0.5, -0.1, 0.5, 0.44), order=4),
                Part("BackArm", (-0.3, 0.14), **BACK),
                Part("FarBackArm", (0.3, 0.14), scale=(-1, 1), picture="BackArm", **BACK),
                Part(
                    "Arm", (-0.34, 0.02), order=3, parts=[
                        Part(
                            "Tip", (-0.42, 0.04), order=3, loose=0.05, parts=[
                                Part("Tambourine", (-0.04, 0.5), tambourine, (-0.24, -0.24, 0.24, 0.24), 2)
                            ], **TIP)
                    ], **SIDE),
                Part(
                    "FarArm", (0.34, 0.02), scale=(-1, 1), order=3, picture="Arm", parts=[
                        Part(
                            "FarTip", (-0.42, 0.04), order=3, loose=0.05, picture="Tip", parts=[
                                Part("Shaker", (-0.06, 0.42), shaker, (-0.16, -0.14, 0.16, 0.46), 2, turn=-12)
                            ], **TIP)
                    ], **SIDE),
                Part("FrontArm", (-0.2, 0.02), **FRONT),
                Part("FarFrontArm", (0.2, 0.02), scale=(-1, 0.86), picture="FrontArm", **FRONT),
                Part(
                    "Neck", (0, 0.18), parts=[
                        Part(
                            "Dome", (0, 0.3), dome, (-0.64, -0.08, 0.64, 0.94), 5, loose=0.05, parts=[
                                Part("Star", (0.34, 0.66), sea_star, (-0.26, -0.26, 0.26, 0.26), 9,
                                     loose=0.03)
                            ]),
                        Part("Head", draw=head, box=(-0.54, -0.16, 0.54, 0.64), order=6),
                        Part("Pupils", EYES.middle, looks=EYES.pupil_looks(), box=EYES.pupil_box(), order=8),
                        Part("Lids", looks=EYES.looks(), box=EYES.box(), order=9),
                        Part("Mouth", (0, 0.1), looks=looks(mouth), box=(-0.32, -0.5, 0.32, 0.14), order=10)
                    ])
            ])
    ])

POST = Part("Post", (0, -1.66), post, (-0.32, -0.06, 0.4, 1.72), 0)
SINGER = Singer("octavia", RIG, focus=(0, -0.46), foot=(0, -1.66), others=[POST], voice="Octopus")


def moves():
    to = Motions(SINGER)

    # Rattles on one side, jingles on the other, and the head comes after.
    def dance(side):
        beat = dict(Torso=f"h0.92 w1.05 r{2 * side}", Neck=f"y-0.02 r{5 * side}",
                    Dome=f"h0.9 w1.05 r{4 * side}", Arm="r10", FarArm="r-10", Tip="r14", FarTip="r14",
                    BackArm="r8", FarBackArm="r-8", FrontArm="r4", FarFrontArm="r-4", Star="r0",
                    Pupils=f"x{-0.015 * side}", Lids="Open")
        up = dict(Torso=f"h1.03 y0.01 r{6 * side}", Neck=f"r{-8 * side}", Dome=f"h1.06 w0.98 r{-10 * side}",
                  Arm=f"r{-26 if side > 0 else 10}", FarArm=f"r{-10 if side > 0 else 26}",
                  Tip=f"r{8 if side > 0 else 20}", FarTip=f"r{20 if side > 0 else 8}",
                  BackArm=f"r{-14 * side}", FarBackArm=f"r{-14 * side}", FrontArm=f"r{-10 * side}",
                  FarFrontArm=f"r{-10 * side}", Star=f"r{14 * side}", Pupils=f"x{-0.03 * side}")
        drift = up | dict(Torso=f"r{4 * side}", Dome=f"r{-4 * side}", Tip="r8", FarTip="r8",
                          Neck=f"r{-5 * side}")
        return (0, beat), (0.28, up, "OutBack"), (0.7, drift), (1, drift)

    to.film("danceLeft", *dance(1), length=1)
    first, *others = dance(-1)
    to.film("danceRight", (0, first[1] | dict(Lids="Shut")), (0.2, dict(Lids="Open")), *others, length=1)

    sung = [
        dict(Torso="r12 x-0.06", Neck="r8 x-0.05", Dome="r14 h1.06", Arm="r-12 w1.4", Tip="r22 h1.2",
             FarArm="r-10", FarTip="r40", BackArm="r24 w1.2", FarBackArm="r10", FrontArm="r-24",
             FarFrontArm="r-16", Star="r-10", Pupils="x-0.035", Mouth="Ee h1.15 w1.15"),
        dict(Torso="h0.8 w1.14", Neck="y-0.06 h0.96", Dome="h0.74 w1.18", Arm="r34 w1.15", Tip="r50",
             FarArm="r-34 w1.15", FarTip="r50", BackArm="r46", FarBackArm="r-46", FrontArm="r-14 h1.15",
             FarFrontArm="r14 h1.15", Star="r16", Pupils="y-0.02", Mouth="Oh h1.25 w1.25"),
        dict(Rig="y0.03", Torso="h1.08 w0.96", Neck="y0.05", Dome="h1.26 w0.94", Arm="r-30 w1.35",
             Tip="r16 h1.3", FarArm="r30 w1.35", FarTip="r16 h1.3", BackArm="r-20 h1.3",
             FarBackArm="r20 h1.3", FrontArm="r-30", FarFrontArm="r30", Star="y0.06 r-14", Pupils="y0.03",
             Mouth="Ah h1.3 w1.3"),
        dict(Torso="r-12 x0.06", Neck="r-8 x0.05", Dome="r-14 h1.06", Arm="r10", Tip="r40", FarArm="r12 w1.4",
             FarTip="r22 h1.2", BackArm="r-10", FarBackArm="r-24 w1.2", FrontArm="r16", FarFrontArm="r24",
             Star="r14", Mouth="Ah w1.3", Lids="Joy"),
    ]
    to.sings(sung)

    missed = [
        dict(Torso="r-10", Neck="r14", Dome="r-24 h0.94", Arm="r50", Tip="r70", FarArm="r20", FarTip="r-40",
             BackArm="r30", FarBackArm="r30", Star="r-40 x-0.03", Lids="Hurt", Mouth="Miss"),
        dict(Torso="h0.78 w1.12", Neck="y-0.08", Dome="h0.6 w1.22", Arm="r58", Tip="r86", FarArm="r-58",
             FarTip="r86", BackArm="r80", FarBackArm="r-80", Star="r30 y-0.06", Lids="Shut", Mouth="Miss"),
        dict(Torso="h1.06 w0.94", Neck="y0.05", Dome="h1.3 w0.84", Arm="r-20 w1.4", Tip="r-6 h1.3",
             FarArm="r20 w1.4", FarTip="r-6 h1.3", BackArm="r-30 h1.4", FarBackArm="r30 h1.4",
             FrontArm="r-50", FarFrontArm="r50", Star="y0.2 r40", Pupils="Fright", Mouth="Miss w1.2"),
        dict(Torso="r11", Neck="r-14", Dome="r24 h0.94", Arm="r-20", Tip="r-40", FarArm="r-50", FarTip="r70",
             BackArm="r-30", FarBackArm="r-30", Star="r40 x0.03", Lids="Hurt", Mouth="Miss"),
    ]
    to.misses(missed)

    # All eight at once.
    tucked = dict(Rig="", Torso="h0.84 w1.1", Neck="y-0.05", Dome="h0.8 w1.12", Arm="r40", Tip="r50",
                  FarArm="r-40", FarTip="r50", BackArm="r40", FarBackArm="r-40", FrontArm="r0",
                  FarFrontArm="r0", Star="", Mouth="Rest", Lids="Open")
    burst = dict(Rig="y0.22", Torso="h1.1 w0.96", Neck="y0.05", Dome="h1.2 w0.96", Arm="r-32 w1.4",
                 Tip="r18 h1.3", FarArm="r32 w1.4", FarTip="r18 h1.3", BackArm="r-30 h1.4",
                 FarBackArm="r30 h1.4", FrontArm="r-70", FarFrontArm="r70", Star="r360 y0.1",
                 Mouth="Ah h1.3 w1.3", Lids="Joy")
    lands = burst | dict(Rig="", Torso="h0.9 w1.06", Neck="y-0.03", Dome="h0.86 w1.08", Arm="r-20",
                         FarArm="r20", FrontArm="r-10", FarFrontArm="r10", Star="r360")
    to.film("Hey", (0, tucked), (0.1, tucked), (0.28, burst, "OutQuad"), (0.46, lands, "InQuad"),
            (0.8, still_after(burst) | dict(Star="r360")))

    left = dict(Rig="", Torso="r5 h1.02", Neck="r-5", Dome="r-8 h1.04", Arm="r-34 w1.3", Tip="r10",
                FarArm="r-10", FarTip="r30", BackArm="r-20 h1.2", FarBackArm="r-10", FrontArm="r-24",
                FarFrontArm="r-10", Star="r360", Mouth="Ee h1.1 w1.2", Lids="Joy")
    right = left | dict(Torso="r-5 h1.02", Neck="r5", Dome="r8 h1.04", Arm="r10", Tip="r30",
                        FarArm="r34 w1.3", FarTip="r10", BackArm="r10", FarBackArm="r20 h1.2", FrontArm="r10",
                        FarFrontArm="r24")
    to.film("Win", (0, tucked), (0.12, tucked), (0.3, burst, "OutQuad"), (0.5, lands, "InQuad"),
            *((0.7 + 0.18 * i, right if i % 2 else left) for i in range(7)))

    droops = dict(Torso="h0.76 w1.12", Neck="y-0.08", Dome="h0.62 w1.16 r14", Arm="r70 w1.05", Tip="r96",
                  FarArm="r-70 w1.05", FarTip="r96", BackArm="r96", FarBackArm="r-96", FrontArm="h1.1",
                  FarFrontArm="h1.1", Star="r40 y-0.04", Mouth="Miss", Lids="Shut")
    sigh = droops | dict(Torso="h0.8 w1.09", Dome="h0.72 w1.12 r11")
    to.film("Lose", (0, missed[2] | dict(Lids="Open")), (0.22, missed[2] | dict(Lids="Open")), (0.55, droops),
            (0.7, sigh), (0.88, droops), (1.2, sigh), (1.5, droops))
    to.dancing_controller()


def faces(singer):
    singer.figure((-1.1, -0.4, 1.1, 1.8))
    singer.faces((-0.8, -0.36, 0.8, 1.24), "Neck", {}, calm={}, happy=dict(Mouth="Ah h1.1 w1.1", Lids="Joy"),
                 losing=dict(Mouth="Miss", Dome="h0.8 w1.06 r8", Star="r40", Pupils="Fright"))


def draw():
    SINGER.save_pictures()
    SINGER.save_template("danceLeft")
    moves()
    faces(SINGER)
