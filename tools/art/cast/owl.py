"""Lumi, who keeps the lamps: she sways on hers, sleepy and kind, and turns her head further than is decent."""

from cast.motion import *

DOWN, DEEP, BELLY, LINE, BEAK = "#b98a63", "#7b5342", "#f2dcb8", "#5a3a30", "#f2a93a"
EYES = Eyes([(-0.21, 0.2), (0.21, 0.2)], DOWN, LINE, size=0.16, tall=1.06, white=LANTERN)


def post(layer):
    layer.glow(0, 1.42, 0.55, "#ffc45a", 0.55)
    layer.rect(-0.2, 0, 0.4, 0.12, "#0b2233", radius=0.03)
    layer.rect(-0.055, 0.1, 0.11, 1.1, "#12324a")
    layer.shape([(-0.13, 1.2), (0.13, 1.2), (0.19, 1.58), (-0.19, 1.58)], "#ffd978", round=0.03)
    layer.line([(-0.16, 1.2), (0.16, 1.2)], "#0b2233", 0.06)
    layer.line([(0, 1.2), (0, 1.58)], "#a86a12", 0.025)
    layer.rect(-0.26, 1.57, 0.52, 0.08, "#0b2233", radius=0.03)


def feet(layer):
    for x in (-0.14, 0.14):
        layer.line([(x - 0.07, 0.0), (x, 0.09), (x + 0.07, 0.0)], "#e8a33c", 0.055)
        layer.line([(x, 0.0), (x, 0.12)], "#e8a33c", 0.055)


def body(layer):
    blob(layer, [(-0.4, -0.03), (0.4, -0.03), (0.52, 0.42), (0.35, 0.87), (-0.35, 0.87), (-0.52, 0.42)], DOWN)
    blob(layer, [(-0.26, 0.0), (0.26, 0.0), (0.34, 0.37), (0.18, 0.7), (-0.18, 0.7), (-0.34, 0.37)], BELLY)
    for row, xs in ((0.48, (-0.12, 0.12)), (0.32, (-0.2, 0.0, 0.2)), (0.16, (-0.12, 0.12))):
        for x in xs:
            layer.curve((x - 0.05, row), (x, row - 0.07), (x + 0.05, row), DEEP, 0.03, 0.7)


def tail(layer):
    for x, turn in ((-0.1, -0.05), (0.1, 0.05), (0.0, 0.0)):
        layer.line([(x, 0), (x + turn, -0.24)], DEEP, 0.14)


def wing(layer):
    """The left one; hangs from the shoulder."""
    for end in ((-0.26, -0.56), (-0.16, -0.6), (-0.06, -0.56)):
        layer.line([(-0.12, -0.26), end], mix(DEEP, INK, 0.2), 0.1)
    blob(layer, [(0.1, 0.1), (-0.14, 0.1), (-0.32, -0.2), (-0.3, -0.54), (-0.06, -0.5), (0.06, -0.3)], DEEP)


def tuft(layer):
    """Over the left eye."""
    layer.shape([(0.12, -0.08), (-0.1, 0.22), (-0.12, -0.14)], DEEP, round=0.06)


def head(layer):
    blob(layer, [(-0.56, -0.05), (-0.5, 0.5), (-0.2, 0.66), (0.2, 0.66), (0.5, 0.5), (0.56, -0.05),
                 (0.25, -0.25), (-0.25, -0.25)], DOWN)
    for x in (-0.21, 0.21):
        layer.ellipse(x, 0.18, 0.235, 0.25, BELLY)
    EYES.whites(layer)


def beak(layer, name):
    """Around its upper end."""
    opened = {"Ah": (0.2, 0.42), "Ee": (0.2, 0.24), "Oh": (0.13, 0.3)}.get(name)
    if opened:
        width, height = opened
        blob(layer, [(-width * 1.15, 0.02), (width * 1.15, 0.02), (width, -height * 0.9), (0, -height * 1.35),
                     (-width, -height * 0.9)], BEAK)
        blob(layer, [(-width, 0.02), (width, 0.02), (width * 0.84, -height * 0.84), (0, -height * 1.12),
                     (-width * 0.84, -height * 0.84)], DARK)
        layer.ellipse(0, -height * 0.74, width * 0.42, height * 0.2, TONGUE)
        layer.shape([(-width * 0.62, 0.03), (width * 0.62, 0.03), (0, -0.1)], BEAK, round=0.05)
    elif name == "Miss":
        layer.shape([(-0.08, 0.02), (0.07, 0.04), (0.07, -0.1)], BEAK, round=0.045)
        layer.shape([(-0.07, -0.06), (0.02, -0.1), (-0.04, -0.14)], "#c9822a", round=0.04)
    else:
        layer.shape([(-0.075, 0.02), (0.075, 0.02), (0, -0.13)], BEAK, round=0.045)


WING = dict(draw=wing, box=(-0.36, -0.68, 0.12, 0.12))
TUFT = dict(draw=tuft, box=(-0.2, -0.2, 0.2, 0.3), order=4, loose=0.03)

RIG = Part(
    "Rig", parts=[
        Part(
            "Torso", (0, 0.08), parts=[
                Part("Body", draw=body, box=(-0.52, -0.05, 0.52, 0.88), order=2),
                Part("Tail", (0, 0.1), tail, (-0.24, -0.34, 0.24, 0.08), 1, loose=0.04),
                Part("FarWing", (0.37, 0.62), scale=(-1, 1), order=3, picture="Wing", **WING),
                Part("Wing", (-0.37, 0.62), order=3, **WING),
                Part(
                    "Neck", (0, 0.76), parts=[
                        Part("Tuft", (-0.36, 0.5), turn=6, **TUFT),
                        Part("FarTuft", (0.36, 0.5), turn=-6, scale=(-1, 1), picture="Tuft", **TUFT),
                        Part("Head", draw=head, box=(-0.56, -0.25, 0.56, 0.66), order=5),
                        Part("Pupils", EYES.middle, looks=EYES.pupil_looks(), box=EYES.pupil_box(), order=6),
                        Part("Lids", looks=EYES.looks(), box=EYES.box(), order=7),
                        Part("Beak", (0, 0.04), looks=looks(beak), box=(-0.26, -0.62, 0.26, 0.1), order=8)
                    ])
            ]),
        Part("Feet", draw=feet, box=(-0.26, -0.04, 0.26, 0.16), order=3)
    ])

POST = Part("Post", (0, -1.66), post, (-0.6, -0.05, 0.6, 1.75), 0)
SINGER = Singer("default-gf", RIG, focus=(0, -0.46), foot=(0, -1.66), others=[POST])


def moves():
    to = Motions(SINGER)

    # Hops her weight over on the beat, then drifts on; she looks to that side, where somebody sings.
    def dance(side):
        hop = dict(Torso=f"h0.93 w1.04 r{2 * side}", Neck=f"y-0.03 r{4 * side}", Wing=f"r{-4 * side}",
                   FarWing=f"r{-4 * side}", Tail="r0", Tuft="r8", FarTuft="r-8", Pupils=f"x{-0.02 * side}",
                   Lids="Open")
        lean = dict(Torso=f"y0.02 h1.02 r{9 * side}", Neck=f"y0.01 r{-15 * side}",
                    Wing=f"r{-20 if side > 0 else -6}", FarWing=f"r{6 if side > 0 else 20}",
                    Tail=f"r{-14 * side}", Tuft="r-5", FarTuft="r5", Pupils=f"x{-0.035 * side}")
        drift = lean | dict(Torso=f"r{7 * side}", Neck=f"r{-11 * side}", Wing="r-6", FarWing="r6")
        return (0, hop), (0.3, lean, "OutBack"), (0.7, drift), (1, drift)

    to.film("danceLeft", *dance(1), length=1)
    first, *others = dance(-1)
    to.film("danceRight", (0, first[1] | dict(Lids="Shut")), (0.2, dict(Lids="Open")), *others, length=1)

    sung = [
        dict(Torso="r13 x-0.05", Neck="r12 x-0.04", Wing="r-88", FarWing="r14", Tail="r-30", Tuft="r12",
             FarTuft="r-4", Pupils="x-0.05", Beak="Ee"),
        dict(Torso="h0.84 w1.1", Neck="y-0.1", Wing="r-34", FarWing="r34", Tail="h0.8", Tuft="r30",
             FarTuft="r-30", Pupils="y-0.03", Beak="Oh h1.2 w1.2"),
        dict(Rig="y0.04", Torso="h1.08 w0.96", Neck="y0.07", Wing="r-122 h1.15", FarWing="r122 h1.15",
             Tail="h1.2", Tuft="r-14", FarTuft="r14", Pupils="y0.05", Beak="Ah"),
        dict(Torso="r-13 x0.05", Neck="r-34 x0.05", Wing="r-14", FarWing="r88", Tail="r30", Tuft="r4",
             FarTuft="r-12", Beak="Ah h0.8 w1.1", Lids="Joy"),
    ]
    to.sings(sung)

    missed = [
        dict(Torso="r-10", Neck="r28", Wing="r10", FarWing="r50", Tail="r20", Tuft="r34", FarTuft="r-14",
             Lids="Hurt", Beak="Miss"),
        dict(Torso="h0.82 w1.08", Neck="y-0.14 h0.94", Wing="r14", FarWing="r-14", Tuft="r44", FarTuft="r-44",
             Lids="Shut", Beak="Miss"),
        dict(Rig="y0.06", Torso="h1.06 w0.94", Neck="y0.07", Wing="r-70", FarWing="r70", Tuft="r-20 h1.2",
             FarTuft="r20 h1.2", Pupils="Fright", Beak="Miss"),
        dict(Torso="r12", Neck="r-30", Wing="r-50", FarWing="r-10", Tail="r-20", Tuft="r14", FarTuft="r-34",
             Lids="Hurt", Beak="Miss"),
    ]
    to.misses(missed)

    # Once around with the head, as only she can.
    tucked = dict(Rig="", Torso="h0.9 w1.06", Neck="y-0.06 r16", Wing="r6", FarWing="r-6", Tail="",
                  Tuft="r20", FarTuft="r-20", Beak="Rest", Lids="Shut")
    flaps = dict(Rig="y0.16", Torso="h1.06 w0.97", Neck="y0.05 r-180", Wing="r-120 h1.15",
                 FarWing="r120 h1.15", Tail="h1.2", Tuft="r-10", FarTuft="r10", Beak="Ah", Lids="Joy")
    lands = flaps | dict(Rig="", Torso="h0.93 w1.04", Neck="y-0.03 r-372", Wing="r-50", FarWing="r50")
    to.film("Hey", (0, tucked), (0.1, tucked), (0.28, flaps), (0.46, lands, "OutQuad"),
            (0.8, still_after(flaps, "Beak") | dict(Neck="r-360")))

    claps = dict(Rig="", Torso="h1.02", Neck="y0.02 r-366", Wing="r-30", FarWing="r30", Beak="Ah h0.7",
                 Lids="Joy")
    clapped = claps | dict(Torso="h0.97 w1.02", Neck="y-0.02 r-354", Wing="r36", FarWing="r-36")
    to.film("Win", (0, tucked), (0.12, tucked), (0.3, flaps), (0.5, lands, "OutQuad"),
            *((0.7 + 0.16 * i, claps if i % 2 else clapped) for i in range(8)))

    hides = dict(Torso="h0.86 w1.05", Neck="y-0.14 r4", Wing="r30 h0.95", FarWing="r-30 h0.95", Tail="h0.9",
                 Tuft="r48", FarTuft="r-48", Lids="Shut", Beak="Miss")
    sigh = hides | dict(Torso="h0.9 w1.03", Neck="y-0.11 r4")
    to.film("Lose", (0, missed[2] | dict(Lids="Open")), (0.22, missed[2] | dict(Lids="Open")), (0.55, hides),
            (0.7, sigh), (0.88, hides), (1.2, sigh), (1.5, hides))
    to.dancing_controller()


def faces(singer):
    singer.figure((-1.3, -0.1, 1.3, 2.5))
    face = (-0.66, -0.4, 0.66, 0.92)
    singer.faces(face, "Neck", {}, calm={}, happy=dict(Beak="Ah h0.8", Lids="Joy"), losing=dict(
        Beak="Miss", Tuft="r36", FarTuft="r-36", Pupils="Fright"), plate="#2c4a7c")


def portraits():
    SINGER.portraits((-0.82, 0.14, 0.82, 1.78), {}, glad=dict(Lids="Joy", Tuft="r-8", FarTuft="r8"),
                     upset=dict(Lids="Shut", Tuft="r30", FarTuft="r-30"), ah="Ah h0.6", mouth="Beak")


def draw():
    SINGER.save_pictures()
    SINGER.save_template("danceLeft")
    moves()
    faces(SINGER)
    portraits()
