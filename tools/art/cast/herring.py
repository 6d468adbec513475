"""Old Herringbone: what was left of a pirate, and still has plenty to say."""

from cast.bones import *

BONE, DEEP, GLOW = "#f6ecd2", "#cdbb92", "#3ed6a0"
HAT, HAT_DEEP, BAND = "#8c3a5c", "#5c2444", "#ffb62e"
STEEL, GRIP = "#cfe3e8", "#a8690f"
EYES = Eyes([(0.24, 0.26)], BONE, INK, size=0.13, tall=1.05, white=INK, pupil=GLOW)


def tail(layer):
    """He stands on it."""
    for side in (-1, 1):
        for reach, high in ((0.5, 0.0), (0.34, 0.02), (0.17, 0.03)):
            layer.line([(0, 0.3), (side * reach, high)], BONE, 0.07)
    layer.curve((-0.42, 0.1), (0.0, 0.2), (0.42, 0.1), DEEP, 0.045)
    layer.ellipse(0, 0.3, 0.09, 0.08, BONE)


def spine(layer):
    """From the tail up, with its ribs."""
    layer.line([(0, -0.02), (0, 0.98)], DEEP, 0.05)
    for i in range(7):
        y = 0.06 + i * 0.145
        wide = (0.16, 0.28, 0.38, 0.44, 0.44, 0.36, 0.24)[i]
        for side in (-1, 1):
            layer.curve((side * 0.04, y + 0.02), (side * wide * 0.8, y + 0.06), (side * wide, y - 0.1), BONE, 0.065)
        layer.ellipse(0, y, 0.075, 0.055, BONE)


def sash(layer):
    blob(layer, [(-0.5, 0.12), (0.5, 0.04), (0.5, -0.1), (-0.5, -0.02)], BAND)
    blob(layer, [(-0.36, 0.04), (-0.5, -0.1), (-0.46, -0.4), (-0.3, -0.3), (-0.26, -0.02)], BAND)
    layer.rect(0.04, -0.08, 0.17, 0.17, GRIP, radius=0.03)
    layer.rect(0.08, -0.04, 0.09, 0.09, BAND, radius=0.01)


def back_fin(layer):
    for x, y in ((-0.1, 0.36), (-0.28, 0.26), (-0.36, 0.08), (-0.3, -0.12)):
        layer.line([(0.02, y * 0.5), (x, y)], BONE, 0.055)
    layer.curve((-0.1, 0.34), (-0.42, 0.2), (-0.29, -0.12), DEEP, 0.03)


def arm(layer):
    """Two bones and a fin."""
    layer.line([(0, 0), (0.04, -0.26)], BONE, 0.085)
    layer.ellipse(0.04, -0.28, 0.065, 0.06, DEEP)
    layer.line([(0.04, -0.3), (0.0, -0.5)], BONE, 0.075)
    for x in (-0.1, 0.0, 0.1):
        layer.line([(0, -0.5), (x, -0.66)], BONE, 0.055)


def cutlass(layer):
    blob(layer, [(-0.05, 0.1), (0.06, 0.1), (0.15, 0.5), (0.04, 0.95), (-0.05, 0.5)], STEEL)
    layer.curve((0.02, 0.14), (0.1, 0.5), (0.04, 0.86), FOAM, 0.025)
    layer.line([(-0.13, 0.08), (0.13, 0.08)], BAND, 0.07)
    layer.line([(0, 0.06), (0, -0.12)], GRIP, 0.08)


def skull(layer):
    blob(layer, [(-0.44, 0.12), (-0.4, 0.54), (0.04, 0.66), (0.5, 0.48), (0.9, 0.12), (0.84, -0.02), (0.3, -0.08),
                 (-0.3, -0.12)], BONE)
    layer.curve((-0.2, 0.42), (-0.34, 0.16), (-0.16, -0.06), DEEP, 0.055)
    layer.curve((-0.3, 0.38), (-0.42, 0.16), (-0.28, -0.04), DEEP, 0.035)
    layer.ellipse(0.72, 0.16, 0.035, 0.03, DEEP)
    layer.line([(0.02, 0.56), (0.1, 0.44), (0.05, 0.38)], DEEP, 0.025)  # an old quarrel
    EYES.whites(layer)


def jaw(layer, name):
    """Hinged at the left, with the teeth of a much larger fish."""
    drop = {"Ah": 0.5, "Ee": 0.2, "Oh": 0.36, "Miss": 0.1}.get(name, 0.07)
    reach = 0.5 if name == "Oh" else 0.64
    if drop > 0.15: blob(layer, [(-0.2, 0.06), (reach, 0.1), (reach * 0.94, -drop), (0.0, -drop * 0.7)], DARK)
    blob(layer, [(-0.3, 0.06), (-0.06, -drop * 0.4), (reach, -drop + 0.05), (reach * 0.96, -drop - 0.1),
                 (0.1, -drop - 0.12), (-0.34, -0.12)], BONE)
    for i in range(5):
        x = 0.06 + i * (reach - 0.1) / 5
        y = -drop * (0.45 + i * 0.13) + 0.02
        if name == "Miss": x, y = x + (0.03 if i % 2 else -0.02), y + 0.02
        layer.shape([(x - 0.04, y - 0.02), (x + 0.04, y - 0.02), (x, y + 0.08)], FOAM, round=0.015)
        if drop > 0.15: layer.shape([(x - 0.02, 0.05), (x + 0.06, 0.05), (x + 0.02, -0.05)], FOAM, round=0.015)


def hat(layer):
    blob(layer, [(-0.74, 0.06), (-0.5, 0.3), (-0.2, 0.5), (0.26, 0.5), (0.56, 0.28), (0.82, 0.04), (0.4, -0.06),
                 (-0.4, -0.06)], HAT)
    layer.curve((-0.66, 0.08), (0.04, -0.1), (0.74, 0.07), BAND, 0.045)
    layer.ellipse(0.04, 0.27, 0.11, 0.1, BONE)
    for x in (0.0, 0.08): layer.ellipse(x, 0.28, 0.026, 0.03, HAT_DEEP)
    layer.line([(-0.1, 0.14), (0.18, 0.18)], BONE, 0.035)
    layer.line([(-0.1, 0.18), (0.18, 0.14)], BONE, 0.035)


def feather(layer):
    layer.curve((0, 0), (-0.3, 0.4), (-0.62, 0.36), BRICK, 0.13)
    layer.curve((0, 0), (-0.28, 0.36), (-0.6, 0.36), FOAM, 0.025)


ARM = dict(draw=arm, box=(-0.16, -0.72, 0.16, 0.08))

RIG = Part(
    "Rig", parts=[
        Part("Tail", draw=tail, box=(-0.56, -0.05, 0.56, 0.4), order=2),
        Part(
            "Torso", (0, 0.3), parts=[
                Part("Spine", draw=spine, box=(-0.5, -0.12, 0.5, 1.1), order=5),
                Part("BackFin", (-0.2, 0.62), back_fin, (-0.42, -0.2, 0.08, 0.42), 3, loose=0.05),
                Part("Sash", (0, 0.28), sash, (-0.54, -0.44, 0.54, 0.16), 6, loose=0.03),
                Part("FarArm", (0.34, 0.82), turn=30, order=4, picture="Arm", **ARM),
                Part(
                    "Neck", (0.0, 1.0), parts=[
                        Part("Mouth", (0.16, 0.0), looks=looks(jaw), box=(-0.4, -0.72, 0.72, 0.18), order=7),
                        Part("Skull", draw=skull, box=(-0.46, -0.14, 0.92, 0.7), order=8),
                        Part("Pupils", EYES.middle, looks=EYES.pupil_looks(), box=EYES.pupil_box(), order=9),
                        Part("Lids", looks=EYES.looks(), box=EYES.box(), order=10),
                        Part("Feather", (-0.3, 0.72), feather, (-0.72, -0.08, 0.1, 0.5), 11, loose=0.06),
                        Part("Hat", (0.02, 0.54), hat, (-0.78, -0.12, 0.86, 0.54), 12, turn=4, loose=0.03)
                    ]),
                Part("Arm", (-0.3, 0.8), turn=-30, order=14, parts=[
                    Part("Cutlass", (0.0, -0.6), cutlass, (-0.18, -0.18, 0.2, 1.0), 13, turn=62, loose=0.02)
                ], **ARM)
            ])
    ])

SINGER = Singer("old-herringbone", RIG, focus=(1.25, 1.7), voice="Herring")


def moves():
    to = Motions(SINGER, BoneClip)
    rattle = dict(Torso="h0.96 w1.03 r-2", Neck="y-0.05 r-6", Hat="y-0.02 r-4", Feather="r-10", Arm="r-6", FarArm="r6",
                  BackFin="w0.8", Sash="r3", Cutlass="r8", Tail="w1.04 h0.95")
    rise = dict(Torso="h1.03 w0.98 r2", Neck="y0.03 r4", Hat="y0.05 r4", Feather="r14", Arm="r6", FarArm="r-6",
                BackFin="w1.15", Sash="r-3", Cutlass="r-8", Tail="")
    to.film("Idle", (0, rattle), (0.26, rise, "OutQuad"), (0.42, rise), (0.54, rattle, "InQuad"),
            (0.8, rise, "OutQuad"), (1, rise), length=1)
    # His head has its own opinion, and turns to whoever sings.
    looks_back = rattle | dict(Neck="y-0.04 r-16", Pupils="x-0.04")
    around = rise | dict(Neck="y0.1 r12", Pupils="x0.04", Hat="y0.1 r8")
    for name in ("Listen", "Groove"):
        to.film(name, (0, looks_back), (0.24, around, "OutQuad"), (0.42, around), (0.54, looks_back, "InQuad"),
                (0.78, around, "OutQuad"), (1, around), length=1)

    sung = [
        dict(Torso="r14 x-0.06", Neck="r8 x-0.08", Arm="r-70 h1.1", Cutlass="r-30", FarArm="r-20", BackFin="w1.3",
             Sash="r-8", Hat="r-10 y0.03", Feather="r-30", Mouth="Ee"),
        dict(Torso="h0.82 w1.1", Neck="y-0.1 r-8", Arm="r-20", Cutlass="r40", FarArm="r26", BackFin="h0.8",
             Hat="y-0.04 r4", Feather="r30", Tail="w1.2 h0.8", Mouth="Oh h1.1"),
        dict(Torso="h1.1 w0.95 r2", Neck="y0.16 r14", Arm="r-140 h1.15", Cutlass="r-60", FarArm="r96 h1.15",
             BackFin="w1.4 h1.2", Hat="y0.2 r14", Feather="r-20", Tail="w0.94 h1.06", Mouth="Ah h1.1"),
        dict(Torso="r-14 x0.08", Neck="r-4 x0.12", Arm="r30", Cutlass="r-120", FarArm="r70 h1.2", BackFin="w1.2",
             Sash="r8", Hat="r-8", Feather="r24", Mouth="Ah w1.08 h0.8", Lids="Shut"),
    ]
    to.sings(sung)

    missed = [  # He falls apart easily.
        dict(Torso="r-8", Neck="r40 x0.1 y0.1", Arm="r-30 y-0.1", Cutlass="r90 y-0.1", FarArm="r40 x0.1", Hat="r30 y0.1",
             Lids="Hurt", Mouth="Miss"),
        dict(Torso="h0.8 w1.1", Neck="y-0.2 r-12", Arm="r10 y-0.14", FarArm="r-20 y-0.14", Hat="y-0.1 r-6",
             Tail="w1.2 h0.8", Mouth="Miss y-0.1"),
        dict(Torso="h1.05", Neck="y0.42 r20", Arm="r-90 x-0.14", Cutlass="r30 y0.2", FarArm="r90 x0.14", Hat="y0.4 r30",
             Feather="r-40", Pupils="Fright", Mouth="Miss y-0.08"),
        dict(Torso="r12", Neck="r-50 x-0.12 y0.08", Arm="r40 x-0.1", Cutlass="r-60", FarArm="r-10 y-0.1",
             Hat="r-30 y0.1", Lids="Hurt", Mouth="Miss"),
    ]
    to.misses(missed)

    gather = dict(Torso="h0.88 w1.06", Neck="y-0.1 r-10", Arm="r20", Cutlass="r20", FarArm="r-14", Hat="y-0.04",
                  Feather="r20", Mouth="Rest", Lids="Shut")
    toss = dict(Torso="h1.08 w0.97", Neck="y0.6 r360", Arm="r-150 h1.1", Cutlass="r-40", FarArm="r100 h1.1", Hat="y0.1 r8",
                Feather="r-30", Mouth="Ah", Lids="Open")
    catch = dict(Torso="h0.94 w1.04", Neck="y-0.04 r360", Arm="r-60", Cutlass="r-10", FarArm="r50", Hat="y0.02 r-4",
                 Feather="r10", Mouth="Ah h0.7")
    to.film("Hey", (0, gather), (0.12, gather), (0.32, toss, "OutQuad"), (0.5, catch, "InQuad"),
            (0.8, still_after(toss) | dict(Neck="r360")))

    jig = dict(Rig="x-0.08", Torso="r6 h1.02", Neck="y0.06 r-8", Arm="r-120 h1.1", Cutlass="r-50", FarArm="r40",
               Hat="y0.04 r6", Feather="r-10", Tail="r6", Mouth="Ee", Lids="Open")
    jag = jig | dict(Rig="x0.08", Torso="r-6 h1.02", Neck="y0.06 r8", Arm="r-100 h1.1", FarArm="r90", Hat="y0.04 r-6",
                     Tail="r-6")
    to.film("Win", (0, gather), (0.13, gather), (0.34, toss, "OutQuad"), (0.54, catch, "InQuad"),
            *((0.76 + 0.2 * i, (jig if i % 2 else jag) | dict(Neck=f"y0.06 r{368 if i % 2 else 352}")) for i in range(6)))

    heap = dict(Torso="y-0.14 h0.84 w1.06 r-7", Neck="y-1.1 x0.5 r18", Arm="r44 y-0.4 x-0.3", Cutlass="r34 y-0.1",
                FarArm="r-60 y-0.2", BackFin="r-30", Sash="y-0.1", Hat="y0.05 r10", Feather="r-30", Tail="w1.2 h0.8",
                Mouth="Miss", Lids="Shut")
    sigh = heap | dict(Torso="y-0.12 h0.88 w1.04 r-6", Hat="y0.09 r14")
    to.film("Lose", (0, missed[2]), (0.2, missed[2]), (0.55, heap, "InQuad"), (0.85, sigh), (1.15, heap), (1.5, heap))
    to.controller()


def faces(singer):
    singer.figure((-1.35, -0.1, 1.45, 2.7))
    singer.faces((-1.03, -0.58, 0.93, 1.38), "Neck", {}, calm={}, happy=dict(Mouth="Ah h0.8", Hat="y0.06"),
                 losing=dict(Mouth="Miss", Hat="r18 y0.06", Pupils="Fright"))


def draw():
    SINGER.save_pictures()
    save_skeleton(SINGER)
    moves()
    faces(SINGER)
