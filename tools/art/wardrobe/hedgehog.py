from cast.hedgehog import *
from wardrobe.things import *

# ---- The knight: armed with all that the kitchen had ----

STEEL, STEEL_DEEP, STEEL_LIGHT = "#a9b8c9", "#6d7d96", "#e6eef5"


def colander(layer):
    blob(layer, [(-0.44, -0.02), (-0.4, 0.4), (-0.1, 0.54), (0.16, 0.54), (0.42, 0.38), (0.44, -0.02)], STEEL)
    for row, xs in ((0.12, (-0.28, -0.14, 0.0, 0.14, 0.28)), (0.24, (-0.21, -0.07, 0.07, 0.21)),
                    (0.36, (-0.12, 0.02, 0.16))):
        for x in xs:
            layer.ellipse(x, row, 0.03, 0.03, STEEL_DEEP)
    layer.line([(-0.46, 0.0), (0.46, 0.0)], STEEL_DEEP, 0.075)
    for side in (-1, 1):
        layer.curve((side * 0.42, 0.04), (side * 0.6, 0.1), (side * 0.44, 0.18), STEEL_DEEP, 0.045)
    blob(layer, [(0.0, 0.46), (0.1, 0.8), (0.44, 0.86), (0.56, 0.6), (0.3, 0.64)], BRICK)


def breastplate(layer):
    """A baking tray, and a cloth with his arms: a bun."""
    blob(layer, [(-0.46, -0.14), (0.44, -0.14), (0.52, 0.3), (0.28, 0.8), (-0.28, 0.8), (-0.5, 0.34)],
         STEEL_DEEP)
    blob(layer, [(-0.48, -0.12), (0.28, -0.14), (0.32, 0.3), (0.14, 0.7), (-0.32, 0.7), (-0.52, 0.3)], STEEL)
    layer.shape([(-0.34, 0.48), (0.1, 0.48), (0.1, 0.12), (-0.12, -0.06), (-0.34, 0.12)], "#3f66a8",
                round=0.04)
    blob(layer, [(-0.28, 0.18), (0.04, 0.18), (0.02, 0.36), (-0.12, 0.42), (-0.26, 0.36)], "#f0b45a")
    layer.line([(-0.18, 0.27), (-0.12, 0.35)], "#a8672f", 0.03)
    layer.line([(-0.08, 0.27), (-0.02, 0.35)], "#a8672f", 0.03)


def ladle(layer):
    layer.line([(0, -0.34), (0, 0.42)], STEEL_LIGHT, 0.06)
    layer.line([(0, -0.34), (0, -0.14)], "#8f5a34", 0.085)
    blob(layer, [(-0.17, 0.5), (0.17, 0.5), (0.14, 0.3), (0.0, 0.24), (-0.14, 0.3)], STEEL)
    layer.ellipse(0, 0.48, 0.155, 0.05, STEEL_DEEP)


def pot_lid(layer):
    layer.ellipse(0, 0, 0.36, 0.38, STEEL_DEEP)
    layer.ellipse(-0.02, 0.01, 0.3, 0.32, STEEL)
    layer.curve((-0.22, 0.08), (-0.16, 0.24), (0.0, 0.25), STEEL_LIGHT, 0.045)
    layer.ellipse(-0.02, 0.01, 0.09, 0.09, "#c23a3a")


# ---- The punk: three colours, no sleep ----

PINK, BLUE, LEATHER = "#ff5d9a", "#48d3ff", "#2d2740"


def dyed_far_spines(layer):
    bristles(layer, (0, 0), (0.7, 0.74), -54, 160, 13, BLUE, 0.34)


def dyed_spines(layer):
    bristles(layer, (0, 0), (0.58, 0.62), -76, 150, 11, PINK, 0.3)
    bristles(layer, (-0.04, -0.02), (0.42, 0.46), -76, 150, 9, SPINE_DEEP, 0.2)


def leather_jacket(layer):
    blob(layer, [(-0.44, -0.14), (0.44, -0.14), (0.52, 0.3), (0.28, 0.8), (-0.28, 0.8), (-0.5, 0.34)],
         LEATHER)
    layer.shape([(-0.32, 0.66), (-0.02, 0.7), (-0.2, 0.04), (-0.34, 0.1)], FOAM, round=0.05)
    layer.line([(-0.28, 0.34), (-0.18, 0.46)], BRICK, 0.05)
    layer.line([(-0.28, 0.46), (-0.17, 0.34)], BRICK, 0.05)
    layer.line([(-0.01, 0.72), (-0.18, -0.1)], STEEL_LIGHT, 0.03)
    for x, y in ((0.1, 0.6), (0.2, 0.56), (0.3, 0.5), (0.12, 0.04), (0.24, 0.05), (0.36, 0.08)):
        layer.ellipse(x, y, 0.033, 0.033, STEEL_LIGHT)


def leather_arm(layer):
    layer.line([(0, 0), (-0.2, -0.12), (-0.32, -0.07)], LEATHER, 0.2)
    layer.ellipse(-0.44, 0.0, 0.1, 0.1, FACE)
    for x, y in ((-0.3, -0.13), (-0.34, -0.05), (-0.37, 0.03)):
        layer.ellipse(x, y, 0.03, 0.03, STEEL_LIGHT)


def mohawk(layer):
    for i, colour in enumerate((PINK, LANTERN, BLUE, KELP, PINK)):
        x = -0.34 + i * 0.17
        high = 0.62 - abs(i - 2) * 0.08
        layer.shape([(x - 0.1, -0.06 - 0.02 * i), (x + 0.08, high), (x + 0.16, -0.06 - 0.02 * i)], colour,
                    round=0.05)


def microphone(layer):
    layer.line([(0, -0.34), (0, 0.2)], "#24263c", 0.085)
    layer.ellipse(0, 0.32, 0.13, 0.14, STEEL_DEEP)
    layer.ellipse(-0.02, 0.34, 0.09, 0.1, STEEL_LIGHT)
    layer.line([(-0.07, 0.19), (0.07, 0.19)], LANTERN, 0.05)


def ring_in_nose(layer):
    ring(layer, -0.84, 0.25, 0.07, GOLD, 0.028)


OUTFITS = [
    Outfit("sir-pumpernickel", SINGER, {
        "Body": breastplate,
        "Hat": (colander, (-0.6, -0.06, 0.62, 0.9)),
        "Pin": (ladle, (-0.2, -0.4, 0.2, 0.56))
    }, {"FarArm": [Part("Shield", (-0.42, -0.06), pot_lid, (-0.38, -0.4, 0.38, 0.4), 4)]}, voice="Hedgehog", hat=0.2),
    Outfit(
        "punkernickel", SINGER, {
            "FarSpines": (dyed_far_spines, (-0.96, -1.0, 1.0, 1.02)),
            "Spines": (dyed_spines, (-0.78, -0.84, 0.8, 0.84)),
            "Body": leather_jacket,
            "Arm": leather_arm,
            "Hat": (mohawk, (-0.52, -0.2, 0.6, 0.7)),
            "Pin": (microphone, (-0.16, -0.4, 0.16, 0.5))
        }, {"Neck": [Part("NoseRing", draw=ring_in_nose, box=(-0.96, 0.14, -0.74, 0.36), order=9)]},
        voice="Hedgehog"),
]
