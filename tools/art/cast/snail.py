"""Maestro Allegro, the slowest conductor alive: he carries his gramophone on his back, and the baton in his tail."""

from cast.motion import *

SKIN, DEEP, BELLY, LINE = "#e8b27a", "#b87a4a", "#f8dcae", "#5a3220"
SHELL, SHELL_DEEP, BRASS, BRASS_DEEP, HAIR = "#8c4a5e", "#5e2c46", "#ffc94a", "#c98a2a", "#f4f0ee"
EYES = Eyes([(-0.12, 0.5), (0.26, 0.46)], SKIN, LINE, size=0.13, tall=1.08)


def foot(layer):
    """All that he has to walk on, and it takes its time."""
    blob(layer, [(-0.98, 0.0), (-0.6, -0.01), (0.5, -0.02), (0.9, 0.0), (0.86, 0.24), (0.5, 0.42),
                 (-0.3, 0.36), (-0.8, 0.22)], SKIN)
    for i in range(8):
        x = -0.74 + i * 0.2
        layer.curve((x, 0.03), (x + 0.1, 0.12), (x + 0.2, 0.03), DEEP, 0.04)


def tail(layer):
    layer.curve((0.14, 0.02), (-0.3, -0.06), (-0.3, 0.3), SKIN, 0.16)
    layer.curve((-0.3, 0.3), (-0.3, 0.46), (-0.16, 0.44), SKIN, 0.11)


def baton(layer):
    layer.line([(0, -0.1), (0, 0.72)], FOAM, 0.035)
    layer.ellipse(0, -0.1, 0.06, 0.075, "#ff5d4a")


def shell(layer):
    """Around its middle."""
    layer.ellipse(0, 0, 0.64, 0.62, SHELL_DEEP)
    layer.ellipse(0.03, 0.03, 0.56, 0.54, SHELL)
    # The groove of a record that has only one side.
    points = []
    for i in range(46):
        angle, radius = math.radians(i * 20 - 60), 0.5 * (1 - i / 48)
        points.append((0.03 + radius * math.cos(angle), 0.03 + radius * math.sin(angle)))
    layer.line(points, SHELL_DEEP, 0.055)
    layer.ellipse(0.03, 0.03, 0.09, 0.09, BRASS)
    layer.curve((-0.36, 0.3), (-0.2, 0.5), (0.04, 0.51), "#c98a94", 0.05)


def horn(layer):
    """Wherever he has been, they have heard him come."""
    layer.curve((0.02, -0.06), (0.06, 0.3), (-0.12, 0.48), BRASS_DEEP, 0.13)
    blob(layer, [(-0.02, 0.38), (-0.16, 0.34), (-0.46, 0.5), (-0.78, 0.6), (-0.62, 1.0), (-0.24, 1.2),
                 (-0.14, 0.86)], BRASS)
    layer.parts.append(f'<g transform="rotate(-48 {layer.x(-0.5)} {layer.y(0.89)})">')
    layer.ellipse(-0.5, 0.89, 0.42, 0.16, BRASS_DEEP)
    layer.ellipse(-0.5, 0.9, 0.34, 0.115, "#6e3a20")
    layer.parts.append("</g>")
    layer.curve((-0.14, 0.46), (-0.26, 0.6), (-0.3, 0.76), "#fff0a8", 0.035)


def chest(layer):
    """From the foot up to the chin, in full dress."""
    blob(layer, [(-0.36, -0.06), (0.36, -0.06), (0.32, 0.4), (0.24, 0.96), (-0.18, 0.96), (-0.26, 0.4)], SKIN)
    blob(layer, [(-0.37, 0.02), (0.38, 0.02), (0.34, 0.4), (0.26, 0.8), (-0.2, 0.8), (-0.28, 0.4)], "#3c3560")
    blob(layer, [(0.06, 0.0), (0.34, 0.02), (0.32, 0.4), (0.24, 0.78), (0.0, 0.78), (0.08, 0.4)], FOAM)
    for y in (0.14, 0.3, 0.46):
        layer.ellipse(0.21, y, 0.024, 0.024, BRASS_DEEP)
    for side in (-1, 1):
        layer.shape([(0.13, 0.68), (0.13 + side * 0.17, 0.77), (0.13 + side * 0.17, 0.59)], "#ff5d4a",
                    round=0.05)
    layer.ellipse(0.13, 0.68, 0.05, 0.055, "#a8283a")


def head(layer):
    blob(layer, [(-0.38, 0.06), (-0.34, 0.38), (0.0, 0.5), (0.42, 0.42), (0.66, 0.14), (0.5, -0.12),
                 (0.0, -0.2), (-0.3, -0.12)], SKIN)
    layer.ellipse(0.02, 0.06, 0.1, 0.065, "#ff8f6e", 0.6)


def hair(layer):
    """Combed by applause."""
    for x, y, size in ((-0.3, 0.02, 0.2), (-0.42, 0.16, 0.17), (-0.34, 0.32, 0.19), (-0.16, 0.42, 0.17),
                       (-0.5, -0.04, 0.14), (-0.24, -0.14, 0.15), (-0.56, 0.3, 0.1)):
        layer.ellipse(x, y, size, size * 0.9, HAIR)
    layer.curve((-0.5, 0.1), (-0.38, 0.3), (-0.2, 0.36), "#cfc5d8", 0.03)
    layer.curve((-0.42, -0.06), (-0.3, 0.08), (-0.2, 0.1), "#cfc5d8", 0.03)


def stalks(layer):
    for (x, y), foot_x in zip(EYES.places, (-0.06, 0.2)):
        layer.line([(foot_x, -0.04), (x, y - 0.06)], SKIN, 0.12)
        layer.ellipse(x, y, 0.17, 0.18, SKIN)
    EYES.whites(layer)


def moustache(layer):
    for side in (-1, 1):
        blob(layer, [(0.0, 0.04), (side * 0.16, 0.05), (side * 0.28, 0.0), (side * 0.36, 0.12),
                     (side * 0.26, -0.1), (side * 0.08, -0.07)], HAIR)
    layer.ellipse(0.03, 0.1, 0.105, 0.09, "#ff8f6e")
    layer.ellipse(0.0, 0.13, 0.03, 0.022, "#ffd2b8")


def mouth(layer, name):
    if name == "Ah": wide(layer, 0.25, 0.3, BELLY)
    elif name == "Ee": toothy(layer, 0.26, 0.22, BELLY)
    elif name == "Oh": round_(layer, 0.25, 0.34, BELLY)
    elif name == "Miss": wobbly(layer, 0.19, LINE)
    else: layer.curve((-0.14, -0.05), (0.04, -0.14), (0.2, -0.03), LINE, 0.038)


RIG = Part(
    "Rig", parts=[
        Part("Foot", draw=foot, box=(-1.0, -0.04, 0.92, 0.44), order=3),
        Part("Tail", (-0.78, 0.1), tail, (-0.42, -0.1, 0.26, 0.54), 2, loose=0.03,
             parts=[Part("Baton", (-0.22, 0.42), baton, (-0.08, -0.2, 0.08, 0.76), 1, turn=24, loose=0.03)]),
        Part("Shell", (-0.36, 0.84), shell, (-0.66, -0.64, 0.66, 0.64), 5, loose=0.04,
             parts=[Part("Horn", (0.02, 0.46), horn, (-0.98, -0.12, 0.2, 1.3), 4, loose=0.04)]),
        Part(
            "Torso", (0.42, 0.2), parts=[
                Part("Body", draw=chest, box=(-0.4, -0.08, 0.4, 0.98), order=6),
                Part(
                    "Neck", (0.05, 0.9), parts=[
                        Part("Hair", (0.0, 0.1), hair, (-0.7, -0.3, 0.04, 0.62), 7, loose=0.04),
                        Part(
                            "Stalks", (0.0, 0.4), stalks, (-0.32, -0.12, 0.46, 0.7), 8, loose=0.03, parts=[
                                Part("Pupils", EYES.middle, looks=EYES.pupil_looks(), box=EYES.pupil_box(),
                                     order=10),
                                Part("Lids", looks=EYES.looks(), box=EYES.box(), order=11)
                            ]),
                        Part("Head", draw=head, box=(-0.42, -0.22, 0.68, 0.5), order=9),
                        Part("Mouth", (0.3, 0.08), looks=looks(mouth), box=(-0.38, -0.58, 0.38, 0.2),
                             order=12),
                        Part("Moustache", (0.34, 0.12), moustache, (-0.38, -0.12, 0.38, 0.2), 13, loose=0.03)
                    ])
            ])
    ])

SINGER = Singer("maestro-allegro", RIG, focus=(1.3, 1.7), voice="Snail")


def moves():
    to = Motions(SINGER)
    # Beats time with his tail, as strictly as he is slow; all the rest of him comes late.
    down = dict(Torso="h0.95 w1.03 r-3", Neck="r-4 y-0.01", Stalks="h0.9 r-4", Hair="r-6", Moustache="h0.9",
                Shell="r3", Horn="r4 h0.96", Tail="r12", Baton="r40", Foot="w0.98")
    up = dict(Torso="h1.03 w0.99 r2", Neck="r3 y0.01", Stalks="h1.08 r5", Hair="r7", Moustache="h1.1",
              Shell="r-3", Horn="r-5 h1.03", Tail="r-8", Baton="r-18", Foot="w1.02")
    to.film("Idle", (0, down), (0.3, up), (0.45, up), (0.54, down, "InQuad"), (0.84, up), (1, up), length=1)

    # One eye on the score, one on the other singer.
    strict = down | dict(Pupils="x0.03", Stalks="h0.92 r8", Neck="r-8", Baton="r20")
    waits = up | dict(Pupils="x0.03", Stalks="h1.04 r14", Neck="r-4", Baton="r-6")
    to.film("Listen", (0, strict), (0.3, waits), (0.45, waits), (0.54, strict, "InQuad"), (0.84, waits),
            (1, waits), length=1)
    moved = waits | dict(Lids="Shut", Neck="r8 y0.02", Hair="r14", Stalks="h0.8 r-4", Baton="r-30")
    to.film("Groove", (0, strict | dict(Lids="Open")), (0.3, moved), (0.48, moved),
            (0.54, strict | dict(Lids="Open"), "InQuad"), (0.84, waits), (1, waits), length=1)

    sung = [
        dict(Rig="x-0.1", Torso="r24 x-0.08", Neck="r4 w-1 x-0.04", Stalks="r6 h1.1", Hair="r-16",
             Shell="r14 x-0.06", Horn="r14 h1.1", Tail="r-20", Baton="r50", Foot="w1.04", Mouth="Ee"),
        dict(Torso="h0.6 w1.2 r-6", Neck="r-8 y-0.04", Stalks="h0.66 w1.15", Hair="r-20",
             Shell="w1.1 h0.88 y-0.06", Horn="h0.84 w1.12", Tail="r16", Baton="r50", Foot="w1.12 h0.85",
             Moustache="y0.04", Mouth="Oh h1.15 w1.15"),
        dict(Torso="h1.3 w0.92 r4", Neck="r18 y0.05", Stalks="h1.35 r6", Hair="r16 h1.15", Shell="r-6 y0.03",
             Horn="h1.3 w1.25 r-10", Tail="r-34 h1.15", Baton="r-34", Foot="w0.94 h1.1",
             Moustache="y0.05 h1.3", Mouth="Ah h1.2 w1.1"),
        dict(Rig="x0.12", Torso="r-20 x0.1", Neck="r6 x0.04", Stalks="r-16 h1.1", Hair="r22",
             Shell="r-12 x0.04", Horn="r-16 h1.1", Tail="r14", Baton="r-80", Foot="w1.06", Moustache="r-6",
             Mouth="Ah w1.15 h0.8", Lids="Joy"),
    ]
    to.sings(sung)

    # The eyes go in first. Then the rest.
    missed = [
        dict(Torso="r14 h0.9", Neck="r14", Stalks="h0.5 r14", Hair="r-30", Shell="r8", Horn="r20 h0.8",
             Tail="r18", Baton="r90", Moustache="r16", Lids="Hurt", Mouth="Miss"),
        dict(Torso="h0.5 w1.12 x-0.12", Neck="y-0.06 r-6", Stalks="h0.24 w1.1", Hair="r-34",
             Shell="w1.06 h0.94 y-0.04", Horn="h0.6 w1.1", Tail="r21", Baton="r110", Foot="w0.92",
             Moustache="h0.7", Lids="Shut", Mouth="Miss"),
        dict(Torso="h1.22 w0.9 r6", Neck="r4 y0.05", Stalks="h1.7 w0.9", Hair="r10 h1.4 w1.2",
             Shell="r-14 y0.08", Horn="r-24 h1.2", Tail="r-30 h1.3", Baton="y0.4 r100", Foot="w0.92 h1.1",
             Moustache="h1.6", Pupils="Fright", Mouth="Miss"),
        dict(Torso="r-18 h0.92", Neck="r-14", Stalks="h0.5 r-20", Hair="r30", Shell="r-10", Horn="r-24 h0.8",
             Tail="r11", Baton="r-130", Moustache="r-16", Lids="Hurt", Mouth="Miss"),
    ]
    to.misses(missed)

    gather = dict(Rig="", Torso="h0.64 w1.14 r-4", Neck="r-8 y-0.04", Stalks="h0.5", Hair="r-16",
                  Shell="w1.05 h0.94", Horn="h0.8", Tail="r15", Baton="r40", Foot="w0.94", Moustache="",
                  Mouth="Rest", Lids="Open")
    finale = dict(Rig="y0.12", Torso="h1.32 w0.93 r6", Neck="r16 y0.05", Stalks="h1.4 r4", Hair="r20 h1.25",
                  Shell="r-10 y0.06", Horn="h1.35 w1.35 r-12", Tail="r-40 h1.2", Baton="r-30", Foot="w0.96",
                  Moustache="h1.4", Mouth="Ah h1.2", Lids="Joy")
    settles = finale | dict(Rig="", Torso="h0.86 w1.06", Neck="r2 y-0.02", Stalks="h0.8", Hair="r-10",
                            Shell="w1.05 h0.94", Horn="h0.9 w1.06", Tail="r13", Baton="r50",
                            Foot="w1.08 h0.9")
    to.film("Hey", (0, gather), (0.12, gather), (0.3, finale, "OutBack"), (0.42, finale),
            (0.54, settles, "InQuad"), (0.8, still_after(finale)))

    bows = dict(Rig="", Torso="h0.9 r-38 x0.04", Neck="r-20", Stalks="h0.7 r-20", Hair="r40 h1.1",
                Shell="r-6", Horn="r-8", Tail="r-10", Baton="r0", Foot="", Moustache="", Mouth="Rest",
                Lids="Shut")
    proud = dict(Torso="h1.08 r6", Neck="r10", Stalks="h1.14", Hair="r6", Shell="", Horn="h1.08 w1.1",
                 Tail="r-20", Baton="r-30", Mouth="Ee h0.8", Lids="Joy")
    to.film("Win", (0, gather), (0.13, gather), (0.34, finale, "OutBack"), (0.52, finale), (0.82, bows),
            (1.06, bows), (1.34, proud), (1.56, proud | dict(Torso="h1.04 r4", Baton="r10", Tail="r6")),
            (1.8, proud))

    # Nobody is at home.
    gone = dict(Torso="h0.26 w0.9 x-0.3", Neck="y-0.2 x-0.16 r20 w0.8 h0.8", Stalks="h0.2 w0.9",
                Hair="r-20 w0.8 h0.7", Shell="y-0.1 r16 w1.05", Horn="h0.7 r26", Tail="r24 w0.8",
                Baton="r130 y-0.1", Foot="w0.74 h0.86", Moustache="h0.6 r14", Mouth="Miss", Lids="Shut")
    peeps = gone | dict(Torso="h0.34 w0.92 x-0.28", Stalks="h0.34 w0.9", Shell="y-0.08 r13 w1.03")
    to.film("Lose", (0, missed[2]), (0.22, missed[2]), (0.6, gone, "InQuad"), (0.76, peeps), (0.94, gone),
            (1.2, peeps), (1.5, gone))
    to.controller()


def faces(singer):
    singer.figure((-1.3, -0.05, 1.3, 2.55))
    singer.faces((-0.66, -0.42, 0.86, 1.1), "Neck", {}, calm={}, happy=dict(Mouth="Ah h0.9", Lids="Joy"),
                 losing=dict(Mouth="Miss", Stalks="h0.7 r10", Hair="r-20", Pupils="Fright"))


def draw():
    SINGER.save_pictures()
    SINGER.save_template()
    moves()
    faces(SINGER)
