from cast.frog import *
from wardrobe.things import *

# ---- The prince: nobody has kissed him yet, he just says so ----

VELVET, VELVET_DEEP, ERMINE = "#c2314e", "#861f42", "#fff6e6"


def doublet(layer):
    blob(layer, [(-0.38, -0.2), (0.38, -0.2), (0.42, 0.2), (0.26, 0.6), (-0.26, 0.6), (-0.42, 0.2)],
         "#f2e4c8")
    layer.line([(-0.3, 0.44), (0.32, -0.08)], "#48a3d3", 0.13)
    layer.ellipse(0.1, 0.11, 0.09, 0.09, GOLD)
    for y in (0.34, 0.2, 0.04):
        layer.ellipse(-0.16, y - 0.02, 0.03, 0.03, GOLD_DEEP)
    blob(layer, [(-0.4, -0.04), (0.4, -0.04), (0.44, -0.24), (0.0, -0.2), (-0.44, -0.24)], "#48a3d3")


def mantle(layer):
    blob(layer, [(-0.2, 0.56), (0.36, 0.56), (0.62, 0.06), (0.86, -0.4), (0.3, -0.32), (-0.3, -0.38),
                 (-0.4, 0.06)], VELVET)
    layer.curve((0.3, 0.42), (0.5, 0.06), (0.58, -0.26), VELVET_DEEP, 0.05)
    layer.line([(-0.26, -0.34), (0.28, -0.29), (0.76, -0.37)], ERMINE, 0.14)
    for x in (-0.16, 0.06, 0.3, 0.54):
        layer.line([(x, -0.29), (x + 0.01, -0.36)], "#24263c", 0.035)


def ermine(layer):
    blob(layer, [(-0.4, 0.08), (0.44, 0.08), (0.48, -0.1), (0.0, -0.2), (-0.44, -0.1)], ERMINE)
    for x in (-0.3, -0.1, 0.12, 0.32):
        layer.line([(x, -0.03 - 0.05 * (1 - abs(x) * 2)), (x, -0.1 - 0.05 * (1 - abs(x) * 2))], "#24263c",
                   0.035)


def crown_jewel(layer):
    layer.shape([(-0.3, -0.12), (-0.36, 0.32), (-0.18, 0.12), (-0.02, 0.4), (0.14, 0.12), (0.32, 0.32),
                 (0.26, -0.12)], GOLD, round=0.05)
    layer.line([(-0.3, -0.1), (0.27, -0.1)], GOLD_DEEP, 0.07)
    for x, y, colour in ((-0.36, 0.34, BRICK), (-0.02, 0.43, "#48d3ff"), (0.32, 0.34, KELP), (-0.02, 0.06,
                                                                                              BRICK)):
        layer.ellipse(x, y, 0.055, 0.055, colour)


def golden_plunger(layer):
    layer.line([(0, -0.34), (0, 0.26)], GOLD_DEEP, 0.065)
    blob(layer, [(-0.22, 0.3), (-0.12, 0.56), (0.12, 0.56), (0.22, 0.3), (0.0, 0.22)], GOLD)
    layer.line([(-0.2, 0.54), (0.2, 0.54)], GOLD_DEEP, 0.075)
    layer.line([(-0.11, 0.36), (-0.08, 0.46)], "#fff0a8", 0.04)
    layer.ellipse(0, -0.36, 0.07, 0.07, BRICK)


# ---- Overboard: he fell in on purpose ----

RUBBER_DUCK, FIN = "#ffd24a", "#2fa6a0"


def swim_suit(layer):
    blob(layer, [(-0.34, -0.16), (0.34, -0.16), (0.4, 0.2), (0.24, 0.6), (-0.24, 0.6), (-0.4, 0.2)], BELLY)
    blob(layer, [(-0.38, -0.2), (0.38, -0.2), (0.42, 0.16), (0.26, 0.46), (-0.26, 0.46), (-0.42, 0.16)], FOAM)
    for y, wide_ in ((0.36, 0.28), (0.22, 0.35), (-0.08, 0.34)):
        layer.line([(-wide_, y), (wide_, y)], "#c23a3a", 0.06)


def duck_ring(layer):
    """Swims better than it looks."""
    blob(layer, [(-0.6, 0.1), (-0.3, 0.2), (0.3, 0.2), (0.62, 0.12), (0.64, -0.08), (0.3, -0.2), (-0.3, -0.2),
                 (-0.62, -0.1)], RUBBER_DUCK)
    layer.curve((-0.42, 0.06), (0.0, -0.02), (0.44, 0.07), "#fff0a8", 0.045)
    layer.line([(-0.52, 0.02), (-0.6, 0.24)], RUBBER_DUCK, 0.2)
    layer.ellipse(-0.62, 0.34, 0.17, 0.16, RUBBER_DUCK)
    layer.shape([(-0.76, 0.36), (-0.92, 0.3), (-0.75, 0.28)], "#ff8a3c", round=0.04)
    layer.ellipse(-0.66, 0.39, 0.028, 0.034, INK)
    blob(layer, [(0.52, 0.1), (0.82, 0.24), (0.72, -0.02)], RUBBER_DUCK)


def flipper(layer):
    layer.line([(0.0, 0.56), (0.2, 0.5), (0.04, 0.3)], SKIN, 0.14)
    layer.line([(0.04, 0.3), (0.02, 0.1)], SKIN, 0.11)
    blob(layer, [(0.16, 0.0), (0.16, 0.2), (-0.08, 0.18), (-0.62, 0.08), (-0.66, 0.0)], FIN)
    for x in (-0.18, -0.3, -0.42):
        layer.line([(-0.04, 0.09), (x - 0.12, 0.035)], mix(FIN, INK, 0.3), 0.022)


def snorkel(layer):
    layer.curve((0.44, 0.02), (0.86, 0.1), (0.74, 0.5), "#ff5d4a", 0.085)
    layer.line([(0.74, 0.5), (0.72, 1.0)], "#ff5d4a", 0.085)
    layer.line([(0.725, 0.9), (0.72, 1.02)], FOAM, 0.095)


def diving_mask(layer):
    layer.line([(0.36, 0.56), (0.6, 0.46)], "#24384d", 0.07)
    blob(layer, [(-0.7, 0.78), (-0.12, 0.84), (0.44, 0.82), (0.44, 0.4), (-0.1, 0.34), (-0.68, 0.38)],
         "#a9e6f0", 0.3)
    points = [(-0.6, 0.74), (-0.12, 0.79), (0.34, 0.78), (0.38, 0.58), (0.32, 0.4), (-0.12, 0.37),
              (-0.6, 0.4), (-0.64, 0.56), (-0.6, 0.74)]
    layer.line(points, FIN, 0.07)
    layer.line([(-0.5, 0.5), (-0.4, 0.68)], FOAM, 0.04, 0.8)


def landing_net(layer):
    layer.line([(0, -0.34), (0, 0.24)], "#c98a4a", 0.055)
    blob(layer, [(-0.2, 0.4), (0.2, 0.4), (0.26, 0.12), (0.16, -0.04), (0.02, 0.14)], FOAM, 0.45)
    ring(layer, 0, 0.42, 0.2, "#a9b8c9", 0.045)
    layer.line([(-0.16, 0.36), (0.15, 0.5)], FOAM, 0.018)
    layer.line([(-0.16, 0.5), (0.16, 0.36)], FOAM, 0.018)


OUTFITS = [
    Outfit(
        "prince-wellington", SINGER, {
            "Body": (doublet, (-0.46, -0.28, 0.46, 0.62)),
            "Hat": (crown_jewel, (-0.44, -0.18, 0.4, 0.52)),
            "Plunger": (golden_plunger, (-0.24, -0.46, 0.24, 0.6))
        }, {
            "Torso": [
                Part("Mantle", draw=mantle, box=(-0.44, -0.48, 0.88, 0.58), order=1),
                Part("Ermine", (0, 0.56), ermine, (-0.5, -0.2, 0.5, 0.1), 6)
            ]
        }, voice="Frog"),
    Outfit(
        "wellington-overboard", SINGER, {
            "Body": swim_suit,
            "Leg": (flipper, (-0.68, -0.03, 0.34, 0.66)),
            "Hat": None,
            "Plunger": (landing_net, (-0.28, -0.38, 0.28, 0.66))
        }, {
            "Torso": [Part("Ring", draw=duck_ring, box=(-0.94, -0.24, 0.84, 0.52), order=6)],
            "Neck": [
                Part("Snorkel", draw=snorkel, box=(0.38, -0.04, 0.86, 1.1), order=7),
                Part("Mask", draw=diving_mask, box=(-0.72, 0.3, 0.66, 0.88), order=10)
            ]
        }, voice="Frog", aside=0.07),
]
