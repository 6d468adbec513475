"""Admiral Bubbles, who commands the harbour from inside a bowl, and has put boots on it to get about."""

from cast.atlas import *

GOLD, DEEP, BELLY, LINE, FIN = "#ff8a3c", "#d95a1e", "#ffd98a", "#6a2410", "#ffb054"
GLASS, WATER, CREST = "#a9e4ee", "#2f8fb3", "#7fd4e4"
BOOT, SOLE = "#ffb62e", "#a8690f"
NAVY, TRIM = "#2a3c7a", "#ffd257"
EYES = Eyes([(0.02, 0.12), (0.34, 0.13)], GOLD, LINE, size=0.13, tall=1.12)

MIDDLE, RADIUS = 0.72, 0.74  # of the bowl, above its own foot


def boots(layer):
    for x in (-0.34, 0.2):
        layer.shape([(x - 0.1, 0.34), (x + 0.12, 0.34), (x + 0.13, 0.1), (x + 0.28, 0.09), (x + 0.3, 0.03),
                     (x - 0.1, 0.03)], BOOT, round=0.06)
        layer.line([(x - 0.11, 0.01), (x + 0.32, 0.01)], SOLE, 0.06)
        layer.line([(x - 0.1, 0.34), (x + 0.13, 0.34)], FOAM, 0.07)


def bowl(layer):
    """What is behind the water."""
    layer.ellipse(0, MIDDLE, RADIUS, RADIUS, GLASS, 0.34)
    layer.ellipse(0, 0.03, 0.4, 0.08, mix(GLASS, TIDE, 0.5))


def inside(layer):
    layer.ellipse(0, MIDDLE, RADIUS - 0.05, RADIUS - 0.05, "#ffffff")


def water(layer):
    """As it stands when nobody moves."""
    half = 0.62
    side, level = RADIUS - 0.05, MIDDLE + 0.32
    path = (f"M{layer.x(-half)} {layer.y(level)}A{number(side * 100)} {number(side * 100)} 0 1 0 "
            f"{layer.x(half)} {layer.y(level)}Z")
    layer.parts.append(fill(path, WATER, 0.72))
    layer.line([(-half + 0.03, level), (half - 0.03, level)], CREST, 0.05)


def sea(layer):
    """More than there is room for: the bowl cuts it."""
    waves = [(-1.2, 0.0)]
    for i in range(13):
        waves.append((-1.2 + i * 0.2, 0.03 if i % 2 else -0.03))
    blob(layer, [*waves, (1.3, -1.7), (-1.3, -1.7)], WATER, 0.72)
    for i in range(12):
        x = -1.2 + i * 0.2
        layer.curve((x, -0.01 if i % 2 else 0.01), (x + 0.1, 0.05 if i % 2 else -0.03),
                    (x + 0.2, 0.01 if i % 2 else -0.01), CREST, 0.045)


def bubbles(layer):
    for x, y, size in ((-0.05, 0.0, 0.05), (0.06, 0.13, 0.035), (-0.03, 0.24, 0.025)):
        layer.ellipse(x, y, size, size, FOAM, 0.75)
        layer.ellipse(x + size * 0.15, y - size * 0.1, size * 0.7, size * 0.7, WATER)


def weed(layer):
    for x, high, lean in ((-0.05, 0.5, -0.1), (0.05, 0.38, 0.1)):
        layer.curve((x, 0), (x + lean, high * 0.5), (x - lean * 0.4, high), KELP, 0.07)


def tail(layer):
    """Hangs on the body's left end, like a veil."""
    blob(layer, [(0.06, 0.1), (-0.2, 0.26), (-0.5, 0.34), (-0.38, 0.08), (-0.52, -0.2), (-0.22, -0.24),
                 (0.06, -0.1)], FIN)
    for y in (0.2, 0.04, -0.13):
        layer.line([(-0.04, y * 0.4), (-0.34, y * 1.1)], DEEP, 0.025, 0.7)


def back_fin(layer):
    blob(layer, [(-0.24, -0.04), (-0.26, 0.2), (0.0, 0.26), (0.2, 0.08), (0.22, -0.04)], FIN)
    for x in (-0.14, 0.0):
        layer.line([(x, 0), (x - 0.05, 0.16)], DEEP, 0.025, 0.7)


def body(layer):
    blob(layer, [(-0.52, 0.02), (-0.34, 0.32), (0.1, 0.42), (0.52, 0.28), (0.6, 0.0), (0.48, -0.28),
                 (0.06, -0.4), (-0.34, -0.26)], GOLD)
    blob(layer, [(-0.26, -0.16), (0.1, -0.1), (0.46, -0.12), (0.4, -0.3), (0.06, -0.39), (-0.22, -0.28)], BELLY)
    for x, y in ((-0.3, 0.12), (-0.2, -0.02), (-0.34, -0.04), (-0.16, 0.2)):
        layer.curve((x, y + 0.05), (x + 0.07, y), (x, y - 0.05), DEEP, 0.028, 0.8)
    EYES.whites(layer)
    for x in (0.02, 0.34):  # a sailor's brows
        layer.line([(x - 0.09, 0.33), (x + 0.08, 0.35)], FOAM, 0.06)


def fin(layer):
    """Salutes."""
    blob(layer, [(0.04, 0.07), (-0.12, -0.02), (-0.2, -0.3), (0.0, -0.34), (0.12, -0.2), (0.1, 0.04)], FIN)
    for x in (-0.08, 0.02):
        layer.line([(x * 0.4, -0.06), (x, -0.25)], DEEP, 0.022, 0.7)


def mouth(layer, name):
    if name == "Ah": wide(layer, 0.2, 0.22, DEEP)
    elif name == "Ee": toothy(layer, 0.22, 0.16, DEEP)
    elif name == "Oh": round_(layer, 0.24, 0.3, DEEP)
    elif name == "Miss": wobbly(layer, 0.17, LINE, 0.05)
    else:
        layer.ellipse(0, -0.03, 0.1, 0.07, DEEP)
        layer.ellipse(0, -0.03, 0.055, 0.03, DARK)


def shine(layer):
    """What is in front of everything: light on the glass, and its brass rim."""
    layer.curve((-0.56, 0.98), (-0.7, 0.66), (-0.5, 0.34), FOAM, 0.07, 0.7)
    layer.curve((-0.42, 1.14), (-0.48, 1.1), (-0.52, 1.04), FOAM, 0.07, 0.7)
    layer.curve((0.34, 0.2), (0.56, 0.4), (0.6, 0.64), FOAM, 0.035, 0.45)
    layer.ellipse(0, 1.39, 0.47, 0.09, TRIM)
    layer.ellipse(0, 1.42, 0.4, 0.05, SOLE)


def hat(layer):
    """Of an admiral; he can't wear it, so the bowl does."""
    blob(layer, [(-0.64, 0.04), (-0.5, 0.26), (-0.16, 0.5), (0.16, 0.5), (0.5, 0.26), (0.64, 0.04), (0.3, -0.07),
                 (-0.3, -0.07)], NAVY)
    layer.curve((-0.56, 0.07), (0.0, -0.1), (0.56, 0.07), TRIM, 0.05)
    layer.parts.append(fill(spikes(float(layer.x(0)), float(layer.y(0.2)), 5, 12, 5), TRIM))


RIG = Part(
    "Rig", parts=[
        Part("Boots", draw=boots, box=(-0.54, -0.06, 0.6, 0.42), order=1),
        Part(
            "Torso", (0, 0.3), parts=[
                Part("Bowl", draw=bowl, box=(-0.78, -0.08, 0.78, 1.5), order=2),
                Part("Weed", (-0.4, 0.17), weed, (-0.2, -0.04, 0.2, 0.56), 4, loose=0.06),
                Part("Water", draw=water, box=(-0.78, -0.04, 0.78, 1.16), order=3),
                Part(
                    "Neck", (0.06, MIDDLE - 0.08), scale=(0.82, 0.82), parts=[
                        Part("Tail", (-0.44, 0.02), tail, (-0.56, -0.3, 0.12, 0.4), 5, scale=(0.8, 0.9), loose=0.05),
                        Part("BackFin", (-0.02, 0.34), back_fin, (-0.3, -0.08, 0.28, 0.3), 5, loose=0.03),
                        Part("Body", draw=body, box=(-0.56, -0.44, 0.64, 0.46), order=6),
                        Part("Pupils", EYES.middle, looks=EYES.pupil_looks(), box=EYES.pupil_box(), order=7),
                        Part("Lids", looks=EYES.looks(), box=EYES.box(), order=8),
                        Part("Mouth", (0.34, -0.08), looks=looks(mouth), box=(-0.34, -0.44, 0.34, 0.16), order=9),
                        Part("Fin", (-0.08, -0.1), fin, (-0.26, -0.4, 0.18, 0.12), 10, turn=-24, loose=0.03)
                    ]),
                Part("Shine", draw=shine, box=(-0.78, 0.1, 0.78, 1.52), order=12),
                Part("Hat", (0.0, 1.41), hat, (-0.68, -0.12, 0.68, 0.54), 13, turn=-5, loose=0.04)
            ])
    ])

SINGER = Singer("admiral-bubbles", RIG, focus=(1.25, 1.7), voice="Goldfish")


def moves():
    to = Motions(SINGER, Sampled)
    bob = dict(Rig="w1.04 h0.95", Torso="r-2", Water="r5", Neck="y-0.05 r-5", Tail="w0.8", Fin="r20", BackFin="h0.9",
               Hat="y-0.02 r-4", Weed="r10")
    rise = dict(Rig="w0.98 h1.03", Torso="r2", Water="r-5", Neck="y0.06 r4", Tail="w1.15", Fin="r-22", BackFin="h1.1",
                Hat="y0.05 r4", Weed="r-10")
    to.film("Idle", (0, bob), (0.26, rise, "OutQuad"), (0.42, rise), (0.54, bob, "InQuad"), (0.8, rise, "OutQuad"),
            (1, rise), length=1)

    sung = [
        dict(Torso="r13 x-0.06", Water="r-24", Neck="x-0.08 r14", Tail="w0.7 r20", Fin="r-50", BackFin="r10",
             Hat="r-14 y0.04", Weed="r24", Mouth="Ee"),
        dict(Rig="w1.1 h0.86", Torso="y-0.02", Water="y0.12", Neck="y-0.16 w1.1 h0.92", Tail="h1.2", Fin="r70",
             BackFin="h0.7", Hat="y0.02 w1.05", Weed="h0.8", Mouth="Oh h1.2 w1.2"),
        dict(Rig="h1.08 w0.95", Torso="y0.06", Water="y-0.12", Neck="y0.2 r10 h1.06", Tail="w1.3 r-10", Fin="r-150 h1.2",
             BackFin="h1.3", Hat="y0.26 r8", Weed="h1.2", Mouth="Ah h1.2 w1.1"),
        dict(Torso="r-13 x0.06", Water="r24", Neck="x0.06 r-12", Tail="w1.3 r-16", Fin="r-90 h1.15", BackFin="r-10",
             Hat="r14 y0.04", Weed="r-24", Mouth="Ah w1.1 h0.8", Lids="Joy"),
    ]
    to.sings(sung)

    missed = [
        dict(Torso="r-10", Water="r22", Neck="x-0.06 r-30", Tail="w0.6", Fin="r30", Hat="r26 x-0.1", Lids="Hurt",
             Mouth="Miss"),
        dict(Rig="w1.08 h0.9", Water="y-0.08", Neck="y-0.18 r-8 w1.08 h0.9", Tail="h0.7", Fin="r50", Hat="y-0.06 r-10",
             Lids="Shut", Mouth="Miss"),
        dict(Rig="h1.06 w0.95", Water="y-0.14", Neck="y0.22 r70", Tail="w1.3", Fin="r-100 h1.2", Hat="y0.4 r24",
             Pupils="Fright", Mouth="Miss"),
        dict(Torso="r12", Water="r-22", Neck="x0.04 r34", Tail="w0.7", Fin="r-20", Hat="r-28 x0.1", Lids="Hurt",
             Mouth="Miss"),
    ]
    to.misses(missed)

    duck = dict(Rig="w1.08 h0.9", Torso="", Water="y0.06", Neck="y-0.16", Fin="r30", Tail="w0.8", Hat="y-0.02", Mouth="Rest",
                Lids="Shut")
    leap = dict(Rig="y0.2 h1.06 w0.96", Torso="", Water="y-0.16", Neck="y0.14 r360", Fin="r-140 h1.2", Tail="w1.3",
                Hat="y0.5 r-360", Mouth="Ah h1.1", Lids="Joy")
    lands = dict(Rig="w1.08 h0.9", Torso="", Water="y0.08", Neck="y-0.1 r360", Fin="r-60", Tail="w0.9",
                 Hat="y-0.03 r-360", Mouth="Ah h0.7")
    to.film("Hey", (0, duck), (0.12, duck), (0.32, leap, "OutQuad"), (0.5, lands, "InQuad"),
            (0.8, still_after(leap) | dict(Neck="r360", Hat="r-360")))

    salute = dict(Rig="", Torso="r-3", Water="r5", Neck="y0.06 r6", Fin="r-160 h1.3", Tail="w1.1", Hat="y0.06 r4",
                  Mouth="Ee h0.9", Lids="Open")
    proud = salute | dict(Torso="r3", Water="r-5", Neck="y0.1 r2", Fin="r-150 h1.3", Hat="y0.12 r-4")
    to.film("Win", (0, duck), (0.12, duck), (0.34, leap | dict(Neck="y0.14", Hat="y0.5"), "OutQuad"),
            (0.54, lands | dict(Neck="y-0.1", Hat="y-0.03"), "InQuad"), (0.78, salute), (1.02, proud), (1.26, salute),
            (1.5, proud), (1.8, salute))

    floats = dict(Rig="w1.03 h0.97", Torso="r4", Water="r-6", Neck="y0.24 r172", Tail="w0.7", Fin="r10 h0.8", BackFin="h0.8",
                  Hat="y-0.05 r20 x0.1", Mouth="Miss", Lids="Shut")
    drifts = floats | dict(Torso="r-2", Water="r4", Neck="y0.26 r166 x0.05")
    to.film("Lose", (0, missed[2]), (0.2, missed[2]), (0.6, floats, "InQuad"), (0.9, drifts), (1.2, floats),
            (1.5, drifts))


def faces(singer):
    singer.figure((-1.35, -0.1, 1.35, 2.6))
    singer.faces((-1.04, -0.07, 1.04, 2.01), "Torso", {}, calm={}, happy=dict(Mouth="Ah h0.9", Lids="Joy", Hat="y0.06"),
                 losing=dict(Mouth="Miss", Hat="r14 y0.04", Pupils="Fright", Neck="r24"))


def draw():
    moves()
    save_atlas(
        SINGER,
        cuts={"Water": ("Sea", sea, (-1.3, -1.74, 1.3, 0.12), (0, MIDDLE + 0.32), "Inside", inside, "Bowl")},
        loops={"Bubbles": (bubbles, (-0.14, -0.08, 0.14, 0.32), "Bowl", (0.5, 0.28), 0.62, 11)})
    faces(SINGER)
