"""Doctor Static, who runs a radio station that nobody allowed: long, calm, and in love with his own voice."""

from cast.motion import *

PLUME, WING, TIP, CREST = "#c9d8ea", "#7c95c2", "#3a4c7d", "#2a2f5c"
BEAK, UNDER, LEG, SET = "#ffb23e", "#e5862c", "#f0956b", "#ff5d4a"
EYES = Eyes([(0.1, 0.21), (0.3, 0.22)], PLUME, CREST, size=0.1, tall=1.2, rest="Half")


def body(layer):
    """Around the hip."""
    blob(layer, [(-1.02, -0.12), (-0.5, -0.3), (0.2, -0.28), (0.52, 0.1), (0.42, 0.58), (0.08, 0.62),
                 (-0.4, 0.34)], PLUME)
    blob(layer, [(-1.04, -0.14), (-0.6, -0.22), (-0.3, -0.12), (-0.5, 0.08)], TIP)
    blob(layer, [(-0.3, -0.26), (0.2, -0.27), (0.5, 0.08), (0.2, -0.08)], mix(PLUME, TIP, 0.25))
    for x, y in ((0.34, 0.36), (0.39, 0.22), (0.36, 0.08)):
        layer.ellipse(x, y, 0.025, 0.045, CREST)


def radio(layer):
    """A small one, hung around his neck; it swings."""
    layer.line([(-0.1, 0.02), (-0.13, 0.22)], CREST, 0.035)
    layer.line([(0.1, 0.02), (0.13, 0.22)], CREST, 0.035)
    layer.rect(-0.23, -0.27, 0.46, 0.31, "#8c3f3a", radius=0.06)
    layer.rect(-0.19, -0.23, 0.38, 0.23, "#b9574a", radius=0.04)
    layer.ellipse(-0.08, -0.115, 0.08, 0.08, "#4a2130")
    layer.ellipse(-0.08, -0.115, 0.045, 0.045, "#7a3a40")
    layer.rect(0.035, -0.1, 0.12, 0.065, "#ffe08a", radius=0.015)
    layer.line([(0.1, -0.09), (0.1, -0.045)], SET, 0.014)
    layer.ellipse(0.06, -0.17, 0.025, 0.025, FOAM)
    layer.ellipse(0.13, -0.17, 0.025, 0.025, FOAM)


def wing(layer):
    """Hangs from the shoulder, with three fingers of feathers."""
    for end, side in (((-0.62, -0.5), 0.1), ((-0.5, -0.62), 0.09), ((-0.34, -0.66), 0.08)):
        layer.line([(-0.2, -0.22), end], TIP, 0.13)
    blob(layer, [(0.16, 0.12), (-0.1, 0.16), (-0.36, -0.1), (-0.5, -0.46), (-0.16, -0.5), (0.12, -0.26)],
         WING)
    layer.curve((-0.3, -0.14), (-0.2, -0.34), (-0.02, -0.32), mix(WING, TIP, 0.4), 0.03)


def segment(layer, length, low, high):
    """Of the neck: it grows thinner, and hides its joints under round ends."""
    layer.shape([(-low, 0), (low, 0), (high, length), (-high, length)], PLUME)
    layer.ellipse(0, 0, low, low, PLUME)
    layer.ellipse(0, length, high, high, PLUME)


def neck(layer):
    segment(layer, 0.5, 0.135, 0.115)
    layer.line([(0.07, 0.12), (0.065, 0.2)], CREST, 0.03)
    layer.line([(0.06, 0.3), (0.055, 0.38)], CREST, 0.03)


def throat(layer):
    segment(layer, 0.46, 0.115, 0.1)
    layer.line([(0.055, 0.08), (0.05, 0.16)], CREST, 0.03)


def head(layer):
    blob(layer, [(-0.32, 0.16), (-0.16, 0.46), (0.3, 0.48), (0.5, 0.14), (0.24, -0.12), (-0.2, -0.12)], PLUME)
    blob(layer, [(-0.3, 0.3), (-0.14, 0.46), (0.3, 0.48), (0.42, 0.32), (0.1, 0.37)], CREST)
    EYES.whites(layer)


def crest(layer):
    """The two long feathers behind."""
    blob(layer, [(0.06, 0.07), (-0.3, 0.1), (-0.72, -0.14), (-0.32, -0.05), (0.04, -0.07)], CREST)
    blob(layer, [(0.06, 0.02), (-0.25, -0.02), (-0.52, -0.3), (-0.16, -0.12), (0.04, -0.07)],
         mix(CREST, TIP, 0.5))


def headphones(layer):
    layer.curve((-0.13, 0.1), (-0.12, 0.5), (0.06, 0.48), "#57357a", 0.075)
    layer.ellipse(-0.15, 0.1, 0.155, 0.175, "#a8283a")
    layer.ellipse(-0.16, 0.11, 0.125, 0.145, SET)
    layer.ellipse(-0.18, 0.14, 0.055, 0.065, "#ffab8e")


def aerial(layer):
    """Of bent wire, on the headphones."""
    layer.line([(0, 0), (-0.04, 0.16), (0.03, 0.2), (-0.05, 0.25), (0.0, 0.42)], MIST, 0.03)
    layer.glow(0.0, 0.45, 0.16, SET, 0.6)
    layer.ellipse(0.0, 0.45, 0.05, 0.05, "#ff8d6e")


def beak(layer, name):
    """Points to the right, with its joint in the head."""
    if name == "Rest":
        layer.shape([(0, -0.1), (0.72, -0.07), (0, 0.02)], UNDER, round=0.03)
        layer.shape([(0, 0.1), (0.8, -0.04), (0, -0.03)], BEAK, round=0.03)
        layer.line([(0.2, 0.03), (0.3, 0.015)], UNDER, 0.025)
    elif name == "Miss":
        layer.shape([(0, -0.08), (0.3, -0.16), (0.36, -0.02), (0.66, -0.2), (0.3, 0.08), (0.24, 0.0)], UNDER,
                    round=0.04)
        layer.shape([(0, 0.1), (0.3, 0.06), (0.38, 0.17), (0.84, -0.08), (0.36, 0.06), (0.28, -0.04),
                     (0, -0.02)], BEAK, round=0.04)
    else:
        up, down, length = {"Ah": (0.32, -0.42, 0.76), "Ee": (0.1, -0.3, 0.8), "Oh": (0.2, -0.22, 0.6)}[name]
        layer.shape([(0, 0.06), (length * 0.66, up * 0.72), (length * 0.36, (up + down) / 2 + 0.02),
                     (length * 0.6, down * 0.74), (0, -0.08)], DARK, round=0.02)
        blob(layer, [(0.06, -0.06), (length * 0.3, down * 0.2), (length * 0.56, down * 0.4),
                     (length * 0.4, down * 0.62), (0.06, -0.14)], TONGUE)
        layer.shape([(0, -0.12), (length * 0.92, down), (0, -0.02)], UNDER, round=0.035)
        layer.shape([(0, 0.12), (length, up), (0, 0.01)], BEAK, round=0.035)


def leg(layer):
    layer.line([(0, 0.05), (-0.02, 0.52), (0.03, 1.2)], LEG, 0.065)
    layer.ellipse(-0.02, 0.52, 0.055, 0.06, LEG)
    for x in (-0.14, 0.12, 0.26):
        layer.line([(0, 0.06), (x, 0.03)], LEG, 0.06)


def tucked_leg(layer):
    """Drawn up to the belly; from the hip."""
    layer.line([(0, 0.1), (0.34, -0.24), (0.04, -0.4)], LEG, 0.065)
    layer.ellipse(0.34, -0.24, 0.05, 0.05, LEG)
    for x, y in ((0.0, -0.56), (0.1, -0.55), (-0.09, -0.5)):
        layer.line([(0.04, -0.4), (x, y)], LEG, 0.055)


RIG = Part(
    "Rig", parts=[
        Part(
            "Torso", (-0.12, 0.9), parts=[
                Part("Body", draw=body, box=(-1.05, -0.32, 0.6, 0.65), order=4),
                Part("FarWing", (0.24, 0.4), wing, (-0.72, -0.76, 0.2, 0.2), 1, turn=30, scale=(0.9, 0.9),
                     picture="Wing"),
                Part("FarLeg", (0.08, -0.08), tucked_leg, (-0.15, -0.62, 0.42, 0.15), 2, loose=0.02),
                Part(
                    "Neck", (0.27, 0.38), neck, (-0.16, -0.16, 0.16, 0.66), 3, turn=26, parts=[
                        Part(
                            "Throat", (0, 0.5), throat, (-0.14, -0.14, 0.14, 0.6), 5, turn=-44, parts=[
                                Part(
                                    "Crown", (0, 0.42), turn=18, scale=(1.22, 1.22), parts=[
                                        Part("Crest", (-0.2, 0.3), crest, (-0.72, -0.32, 0.1, 0.14), 6,
                                             loose=0.05),
                                        Part("Beak", (0.36, 0.08), looks=looks(beak),
                                             box=(-0.05, -0.5, 0.96, 0.4), order=7),
                                        Part("Head", draw=head, box=(-0.35, -0.15, 0.55, 0.52), order=8),
                                        Part("Pupils", EYES.middle, looks=EYES.pupil_looks(),
                                             box=EYES.pupil_box(), order=9),
                                        Part("Lids", looks=EYES.looks(), box=EYES.box(), order=10),
                                        Part("Headphones", draw=headphones, box=(-0.34, -0.1, 0.14, 0.56),
                                             order=11),
                                        Part("Aerial", (-0.08, 0.4), aerial, (-0.18, -0.05, 0.18, 0.64), 6,
                                             loose=0.05)
                                    ])
                            ])
                    ]),
                Part("Radio", (0.3, 0.16), radio, (-0.25, -0.3, 0.25, 0.25), 12, loose=0.04),
                Part("Wing", (-0.04, 0.36), wing, (-0.72, -0.76, 0.2, 0.2), 13)
            ]),
        Part("Leg", (-0.08, 0), leg, (-0.2, -0.02, 0.32, 1.25), 3)
    ])

SINGER = Singer("heron", RIG, focus=(1.45, 1.7))


def moves():
    to = Motions(SINGER)
    # Nods from the chest up, the neck one step behind the body; the drawn-up foot beats time.
    dip = dict(Torso="y-0.05 r-2", Neck="r14", Throat="r-26", Crown="r14 y-0.01", Crest="r-8", Aerial="r14",
               Wing="r4", FarWing="r3", FarLeg="r-9", Radio="r6 y-0.01")
    up = dict(Torso="y0.02 r1", Neck="r-6", Throat="r10", Crown="r-5", Crest="r9", Aerial="r-14", Wing="r-3",
              FarWing="r-3", FarLeg="r12", Radio="r-5")
    to.film("Idle", (0, dip), (0.22, up, "OutQuad"), (0.42, up), (0.54, dip, "InOutSine"),
            (0.76, up, "OutQuad"), (1, up), length=1)

    # A wing to his chin: he has heard better.
    near = dip | dict(Torso="y-0.03 r-4", Wing="r-186 w0.78 h0.98 x0.04", Crown="r6", Pupils="x0.012")
    far = up | dict(Torso="y0.02 r-2", Wing="r-180 w0.78 h1.04 x0.04", Crown="r-12", Pupils="x0.012")
    to.film("Listen", (0, near), (0.22, far, "OutQuad"), (0.42, far), (0.54, near), (0.76, far, "OutQuad"),
            (1, far), length=1)
    sway = far | dict(Neck="r10", Throat="r-2", Crown="r-16", Crest="r-14")
    to.film("Groove", (0, near | dict(Lids="Shut")), (0.22, sway, "OutQuad"), (0.42, sway),
            (0.54, near | dict(Lids="Shut")), (0.76, far | dict(Lids="Open"), "OutQuad"), (1, far), length=1)

    sung = [
        dict(Torso="r16 x-0.12", Neck="r22", Throat="r10", Crown="r-10 w-1", Crest="r-12", Aerial="r16",
             Wing="r-30", FarWing="r40", FarLeg="r-14", Radio="r-18", Beak="Ee"),
        dict(Rig="h0.95 w1.03", Torso="y-0.26 r-12", Neck="r-18", Throat="r-40", Crown="r24", Crest="r28",
             Aerial="r-24", Wing="r-36", FarWing="r-24", FarLeg="r26 y0.04", Radio="r14", Beak="Oh"),
        dict(Rig="h1.03", Torso="y0.05 r10", Neck="r-30", Throat="r36", Crown="r42", Crest="r-18",
             Aerial="r-20", Wing="r-100 h1.15", FarWing="r96 h1.15", FarLeg="r-20", Radio="r-12", Beak="Ah"),
        dict(Torso="r-15 x0.06", Neck="r-26", Throat="r4", Crown="r26", Crest="r20", Aerial="r26",
             Wing="r-62 h1.1", FarWing="r74 h1.1", FarLeg="r34", Radio="r22", Beak="Ah h0.85", Lids="Shut"),
    ]
    to.sings(sung)

    missed = [
        dict(Torso="r12 x-0.08", Neck="r30", Throat="r-50", Crown="r-24", Crest="r40", Aerial="r50",
             Wing="r20", FarLeg="r-20", Lids="Hurt", Beak="Miss"),
        dict(Torso="y-0.2", Neck="r-50", Throat="r-44", Crown="r40", Crest="r44", Aerial="r-60", Wing="r16",
             FarWing="r16", Lids="Shut", Beak="Miss"),
        dict(Rig="h1.04", Torso="y0.05 r4", Neck="r-24", Throat="r40", Crown="r-16", Crest="r-40",
             Aerial="r36 h1.2", Wing="r-70 h1.1", FarWing="r60 h1.1", FarLeg="r-34", Pupils="Fright",
             Lids="Wide", Beak="Miss"),
        dict(Torso="r-20 x0.08", Neck="r-10", Throat="r-24", Crown="r-20", Crest="r30", Aerial="r-50",
             Wing="r-76", FarWing="r90", FarLeg="r50", Radio="r40", Lids="Hurt", Beak="Miss"),
    ]
    to.misses(missed)

    folded = dict(Torso="y-0.16 r-6", Neck="r20", Throat="r-54", Crown="r30", Crest="r16", Aerial="r-20",
                  Wing="r10", FarWing="r8", FarLeg="r16", Radio="r6", Beak="Rest", Lids="Shut")
    on_air = dict(Rig="y0.16", Torso="y0.06 r10", Neck="r-28", Throat="r38", Crown="r30", Crest="r-24",
                  Aerial="r16", Wing="r-112 h1.2", FarWing="r108 h1.2", FarLeg="r-26", Radio="r-26",
                  Beak="Ah", Lids="Joy")
    to.film("Hey", (0, folded), (0.1, folded), (0.28, on_air, "OutBack"), (0.42, on_air | dict(Rig="")),
            (0.6, dict(Rig="", Wing="r-60", FarWing="r60")), (0.8, still_after(on_air, "Beak")))

    bow = dict(Torso="y-0.1 r-22", Neck="r-34", Throat="r-30", Crown="r16", Crest="r34", Aerial="r-30",
               Wing="r34", FarWing="r100 h1.1", FarLeg="r30", Radio="r22", Beak="Rest", Lids="Shut")
    smug = dict(Rig="", Torso="y0.02 r8", Neck="r10", Throat="r4", Crown="r6", Crest="r-8", Aerial="r-8",
                Wing="r-176 w0.8 h1.04 x0.04", FarWing="r4", FarLeg="r0", Radio="", Beak="Ee h0.5", Lids="Open")
    cool = smug | dict(Torso="y-0.01 r6", Neck="r4", Crown="r0", Aerial="r10")
    to.film("Win", (0, folded), (0.12, folded), (0.32, on_air, "OutBack"), (0.55, on_air), (0.85, bow),
            (1.1, bow), (1.35, smug), (1.6, cool), (1.8, smug))

    off_air = dict(Torso="y-0.3 r-4", Neck="r-66", Throat="r-58", Crown="r44", Crest="r40", Aerial="r-84",
                   Wing="r18", FarWing="r14", FarLeg="r-16", Radio="r8", Beak="Miss", Lids="Shut")
    sigh = off_air | dict(Torso="y-0.27 r-3", Neck="r-62")
    to.film("Lose", (0, missed[2]), (0.2, missed[2] | dict(Crown="r-24")), (0.55, off_air, "InQuad"),
            (0.68, sigh), (0.84, off_air), (1.15, sigh), (1.5, off_air))
    to.controller()


def faces(singer):
    singer.figure((-1.52, -0.05, 2.08, 3.55))
    # His face would be small beside the whole beak.
    face, near = (-0.46, -0.36, 0.8, 0.9), dict(Crest="w0.4 h0.8 r-20", Aerial="h0.6")
    singer.faces(face, "Crown", dict(Beak="Ee w0.48"), calm=near | dict(Beak="w0.46 h1.15"),
                 happy=near | dict(Beak="Ah w0.5 h0.9", Lids="Joy"),
                 losing=near | dict(Beak="Miss w0.46 h1.1", Aerial="r50 h0.6", Lids="Wide", Pupils="Fright"),
                 plate="#4a3a8c")


def portraits():
    SINGER.portraits((-0.91, 1.3, 1.61, 3.82), {}, glad=dict(Lids="Joy", Aerial="r-14"),
                     upset=dict(Lids="Wide", Pupils="Fright", Aerial="r30", Neck="r-6"), mouth="Beak")


def draw():
    SINGER.save_pictures()
    SINGER.save_template()
    moves()
    faces(SINGER)
    portraits()
