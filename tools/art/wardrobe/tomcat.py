from cast.tomcat import *
from wardrobe.things import *

# ---- The pirate: he has heard that fish come by ship ----

COAT, COAT_DEEP, FELT = "#a8283a", "#6e1a33", "#2b2547"


def frock(layer):
    """Open over his belly."""
    body(layer)
    for side in (-1, 1):
        blob(layer, [(side * 0.86, -0.24), (side * 0.34, -0.2), (side * 0.5, 0.4), (side * 0.2, 1.16),
                     (side * 0.5, 1.22), (side * 0.95, 0.42)], COAT)
        layer.curve((side * 0.4, -0.16), (side * 0.56, 0.4), (side * 0.3, 1.0), GOLD, 0.05)
        for y in (0.06, 0.3, 0.54):
            layer.ellipse(side * (0.64 - abs(y - 0.3) * 0.12), y, 0.045, 0.045, GOLD)
    layer.line([(-0.52, 0.02), (0.56, 0.02)], "#3a2018", 0.13)
    layer.rect(-0.08, -0.07, 0.24, 0.18, GOLD, radius=0.03)
    layer.rect(-0.03, -0.03, 0.14, 0.1, "#3a2018", radius=0.02)


def coat_tails(layer):
    blob(layer, [(-0.5, 0.1), (0.5, 0.1), (0.9, -0.3), (1.1, -1.3), (0.5, -1.2), (0.0, -1.0), (-0.5, -1.2),
                 (-1.1, -1.3), (-0.9, -0.3)], COAT_DEEP)
    for side in (-1, 1):
        layer.curve((side * 0.6, -1.16), (side * 0.84, -1.2), (side * 0.98, -1.17), GOLD, 0.05)


def cuffed_arm(layer):
    layer.line([(0, 0), (0.07, -0.24), (0.02, -0.4)], COAT, 0.31)
    layer.ellipse(0.02, -0.58, 0.165, 0.14, LIGHT)
    layer.line([(-0.12, -0.43), (0.16, -0.43)], COAT_DEEP, 0.14)
    layer.line([(-0.13, -0.36), (0.18, -0.36)], GOLD, 0.035)


def cravat(layer):
    blob(layer, [(-0.5, 0.08), (0.0, -0.04), (0.5, 0.08), (0.46, -0.14), (0.0, -0.24), (-0.46, -0.14)], SHEET)
    for x, low in ((-0.1, -0.48), (0.12, -0.5), (0.0, -0.58)):
        blob(layer, [(-0.08, -0.12), (0.1, -0.12), (x + 0.12, low), (x - 0.12, low)], SHEET)
    layer.line([(0.0, -0.24), (0.01, -0.46)], "#d9c3a0", 0.025)
    layer.ellipse(0.0, -0.14, 0.075, 0.065, "#3ed6a0")


def tricorne(layer):
    blob(layer, [(-0.38, -0.06), (-0.34, 0.34), (0.0, 0.44), (0.34, 0.34), (0.38, -0.06)], FELT)
    blob(layer, [(-0.74, 0.24), (-0.44, -0.08), (0.0, -0.2), (0.44, -0.08), (0.74, 0.24), (0.34, 0.2),
                 (0.0, 0.34), (-0.34, 0.2)], mix(FELT, FUR, 0.25))
    layer.curve((-0.64, 0.16), (-0.3, 0.1), (0.0, 0.2), GOLD, 0.04)
    layer.curve((0.64, 0.16), (0.3, 0.1), (0.0, 0.2), GOLD, 0.04)
    # A fish that has been eaten.
    layer.line([(-0.15, 0.03), (0.1, 0.03)], FOAM, 0.03)
    for x in (-0.07, 0.0, 0.07):
        layer.line([(x, 0.09), (x, -0.03)], FOAM, 0.022)
    layer.shape([(0.1, 0.08), (0.2, 0.03), (0.1, -0.03)], FOAM, round=0.03)
    layer.shape([(-0.15, 0.03), (-0.22, 0.09), (-0.22, -0.03)], FOAM, round=0.02)


def eye_patch(layer):
    layer.line([(-0.6, 0.62), (0.72, 0.26)], FELT, 0.045)
    blob(layer, [(-0.36, 0.58), (0.04, 0.56), (0.04, 0.34), (-0.16, 0.2), (-0.36, 0.34)], FELT)


# ---- After midnight: cool, with a saxophone that used to be a drainpipe ----

KNIT, KNIT_DEEP = "#2a2440", "#18142c"


def pullover(layer):
    blob(layer, [(-0.82, -0.2), (0.82, -0.2), (0.92, 0.4), (0.45, 1.2), (-0.45, 1.2), (-0.92, 0.4)], FUR)
    blob(layer, [(-0.84, -0.02), (0.84, -0.02), (0.94, 0.42), (0.45, 1.22), (-0.45, 1.22), (-0.94, 0.42)],
         KNIT)
    layer.curve((-0.7, 0.06), (0.0, 0.0), (0.7, 0.06), KNIT_DEEP, 0.09)


def roll_neck(layer):
    blob(layer, [(-0.5, 0.12), (0.5, 0.12), (0.52, -0.1), (0.0, -0.26), (-0.52, -0.1)], KNIT)
    layer.curve((-0.4, -0.04), (0.0, -0.18), (0.4, -0.04), "#463d66", 0.035)


def knitted_arm(layer):
    layer.line([(0, 0), (0.07, -0.24), (0.03, -0.44)], KNIT, 0.29)
    layer.line([(-0.09, -0.46), (0.15, -0.46)], KNIT_DEEP, 0.07)
    layer.ellipse(0.02, -0.58, 0.165, 0.14, LIGHT)
    for x in (-0.04, 0.07):
        layer.line([(x, -0.64), (x, -0.68)], LINE, 0.022)


def saxophone(layer):
    layer.curve((-0.3, 0.62), (-0.42, 0.72), (-0.44, 0.6), "#8f5a24", 0.05)
    layer.line([(-0.3, 0.62), (-0.02, -0.16)], GOLD, 0.1)
    layer.curve((-0.02, -0.16), (0.12, -0.5), (0.36, -0.14), GOLD, 0.15)
    blob(layer, [(0.27, -0.2), (0.44, -0.22), (0.68, 0.26), (0.3, 0.3), (0.22, 0.12)], GOLD)
    layer.ellipse(0.47, 0.25, 0.19, 0.07, "#8f5a24")
    for i in range(4):
        layer.ellipse(-0.22 + i * 0.06, 0.42 - i * 0.165, 0.045, 0.045, FOAM)
    layer.line([(0.1, -0.26), (0.22, -0.27)], GOLD_DEEP, 0.03)


def beret(layer):
    blob(layer, [(-0.62, 0.02), (-0.56, 0.34), (0.1, 0.42), (0.56, 0.24), (0.46, -0.06), (-0.2, -0.08)],
         BRICK)
    layer.curve((-0.4, -0.02), (0.0, 0.02), (0.42, -0.04), "#a8283a", 0.07)
    layer.line([(0.0, 0.34), (0.03, 0.45)], "#a8283a", 0.05)


def dark_glasses(layer):
    for x in (-0.16, 0.3):
        blob(layer, [(x - 0.24, 0.56), (x + 0.24, 0.56), (x + 0.2, 0.28), (x, 0.22), (x - 0.2, 0.28)],
             KNIT_DEEP)
        layer.line([(x - 0.09, 0.34), (x + 0.02, 0.48)], "#7b6bb0", 0.05)
    layer.line([(-0.6, 0.54), (0.72, 0.54)], KNIT_DEEP, 0.05)


SOOT = Outfit("baron-soot", SINGER, voice="Tomcat")

OUTFITS = [
    SOOT,
    Outfit(
        "soot-the-pirate", SINGER, {
            "Body": (frock, (-1.0, -0.26, 1.0, 1.26)),
            "Robe": coat_tails,
            "Arm": cuffed_arm,
            "Collar": (cravat, (-0.56, -0.66, 0.56, 0.14)),
            "Crown": (tricorne, (-0.8, -0.24, 0.8, 0.5))
        }, {"Neck": [Part("Patch", draw=eye_patch, box=(-0.64, 0.16, 0.76, 0.68), order=10)]},
        voice="Tomcat", hat=0.06, aside=0.05),
    Outfit(
        "soot-after-midnight", SINGER, {
            "Body": pullover,
            "Robe": None,
            "Arm": knitted_arm,
            "Collar": roll_neck,
            "Crown": (beret, (-0.66, -0.14, 0.62, 0.5))
        }, {
            "Torso": [Part("Saxophone", (0.08, 0.44), saxophone, (-0.52, -0.46, 0.74, 0.8), 6)],
            "Neck": [Part("Glasses", draw=dark_glasses, box=(-0.64, 0.18, 0.76, 0.62), order=11)]
        }, voice="Tomcat", hat=0.04),
]
