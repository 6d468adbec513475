from cast.fox import *
from wardrobe.things import *

# ---- At sea: oilskins, and a lantern in place of the bag ----

OIL, OIL_DEEP, OIL_LIGHT = "#ffd24a", "#d9952a", "#fff0a8"


def oilskin(layer):
    blob(layer, [(-0.5, -0.26), (0.5, -0.26), (0.46, 0.35), (0.25, 0.85), (-0.25, 0.85), (-0.44, 0.4)], OIL)
    layer.line([(-0.08, -0.2), (-0.06, 0.64)], OIL_DEEP, 0.035)
    layer.line([(-0.42, -0.19), (0.42, -0.19)], OIL_DEEP, 0.05)
    for y in (0.02, 0.24, 0.46):
        layer.line([(-0.16, y), (0.0, y)], "#2a4a66", 0.05)
    blob(layer, [(-0.34, 0.78), (0.34, 0.78), (0.36, 0.6), (0.0, 0.52), (-0.38, 0.6)], OIL_DEEP)


def oilskin_arm(layer):
    layer.line([(0, 0), (-0.24, -0.07), (-0.38, 0.01)], OIL, 0.2)
    layer.line([(-0.38, -0.08), (-0.4, 0.09)], OIL_DEEP, 0.05)
    layer.ellipse(-0.5, 0.05, 0.11, 0.1, DEEP)


def sou_wester(layer):
    """Its brim is long behind, where the rain runs down."""
    blob(layer, [(-0.76, -0.16), (-0.34, 0.1), (0.4, 0.12), (0.86, -0.42), (0.4, -0.22), (-0.2, -0.1)],
         OIL_DEEP)
    blob(layer, [(-0.44, -0.04), (-0.3, 0.42), (0.28, 0.46), (0.48, -0.06), (0.02, -0.04)], OIL)
    layer.curve((0.0, 0.36), (-0.04, 0.18), (-0.02, 0.02), OIL_DEEP, 0.03)
    layer.curve((-0.24, 0.24), (-0.28, 0.14), (-0.27, 0.06), OIL_LIGHT, 0.05)


def lantern(layer):
    layer.glow(0, -0.2, 0.34, "#ffc45a", 0.6)
    layer.curve((-0.1, -0.04), (0.0, 0.1), (0.1, -0.04), "#24384d", 0.03)
    layer.rect(-0.12, -0.09, 0.24, 0.07, "#24384d", radius=0.02)
    layer.rect(-0.1, -0.31, 0.2, 0.23, "#ffe08a", radius=0.04)
    layer.ellipse(0, -0.21, 0.04, 0.07, "#ff9a3c")
    layer.rect(-0.13, -0.36, 0.26, 0.07, "#24384d", radius=0.02)


def rubber_boot(layer):
    layer.rect(-0.12, 0.06, 0.24, 0.42, "#2f8f6b", radius=0.05)
    layer.rect(-0.14, 0.38, 0.28, 0.08, "#1f6b50", radius=0.03)
    blob(layer, [(-0.32, 0.0), (0.18, 0.0), (0.16, 0.22), (-0.12, 0.22)], "#2f8f6b")
    layer.line([(-0.28, 0.02), (0.13, 0.02)], "#1f6b50", 0.045)


# ---- The busker: a waistcoat, a guitar with a patch, and a hat that hopes for coins ----

WAIST, SHIRT, WOOD = "#7b3b6e", "#ffe9cf", "#c9793a"


def waistcoat(layer):
    blob(layer, [(-0.4, -0.1), (0.4, -0.1), (0.42, 0.35), (0.25, 0.85), (-0.25, 0.85), (-0.42, 0.4)], SHIRT)
    for x in (-0.12, 0.0, 0.12):
        layer.line([(x, 0.06), (x, 0.7)], "#e2a98a", 0.028)
    for side in (-1, 1):
        blob(layer, [(side * 0.42, -0.1), (side * 0.1, -0.12), (side * 0.1, 0.22), (side * 0.22, 0.84),
                     (side * 0.38, 0.72), (side * 0.46, 0.3)], WAIST)
    layer.line([(-0.28, 0.76), (0.36, 0.1)], "#3a2440", 0.055)


def shirt_arm(layer):
    layer.line([(0, 0), (-0.2, -0.07)], SHIRT, 0.19)
    layer.line([(-0.2, -0.07), (-0.42, 0.02)], FUR, 0.12)
    layer.line([(-0.22, -0.15), (-0.25, 0.01)], WAIST, 0.04)
    layer.ellipse(-0.49, 0.05, 0.115, 0.1, DEEP)


def guitar(layer):
    """Its neck points to where he looks."""
    layer.line([(0, 0.02), (-0.74, 0.27)], "#5b3320", 0.075)
    layer.line([(-0.72, 0.26), (-0.9, 0.32)], "#3a2018", 0.12)
    layer.ellipse(-0.02, 0.02, 0.2, 0.19, WOOD)
    layer.ellipse(0.24, -0.08, 0.27, 0.25, WOOD)
    layer.ellipse(0.05, 0.0, 0.085, 0.085, "#4a2418")
    layer.line([(0.27, -0.17), (0.31, -0.02)], "#5b3320", 0.045)
    layer.line([(0.28, -0.09), (-0.82, 0.29)], SHIRT, 0.012)
    layer.shape([(0.3, -0.26), (0.42, -0.22), (0.38, -0.12), (0.28, -0.15)], "#3ed6a0", round=0.03)


def busker_hat(layer):
    blob(layer, [(-0.64, -0.08), (-0.3, 0.06), (0.34, 0.08), (0.66, -0.08), (0.3, -0.14), (-0.3, -0.14)],
         "#3f2a4e")
    blob(layer, [(-0.4, -0.06), (-0.38, 0.4), (0.02, 0.28), (0.4, 0.42), (0.42, -0.06)], "#5a3d6e")
    layer.line([(-0.36, 0.02), (0.37, 0.03)], LANTERN, 0.075)
    blob(layer, [(0.22, 0.02), (0.3, 0.42), (0.52, 0.66), (0.46, 0.28)], "#48d3ff")


def busker_glasses(layer):
    lenses(layer, [(-0.3, 0.52), (0.08, 0.52)], 0.155, "#3a2018", "#ffffff", 0.032, 0.14)


OUTFITS = [
    Outfit(
        "fennel-at-sea", SINGER, {
            "Body": (oilskin, (-0.6, -0.28, 0.6, 0.9)),
            "Arm": oilskin_arm,
            "Leg": rubber_boot,
            "Bag": (lantern, (-0.36, -0.56, 0.36, 0.16)),
            "Cap": (sou_wester, (-0.8, -0.44, 0.9, 0.5))
        }, aside=0.05),
    Outfit(
        "fennel-the-busker", SINGER, {
            "Body": waistcoat,
            "Arm": shirt_arm,
            "Cap": (busker_hat, (-0.7, -0.18, 0.7, 0.7)),
            "Bag": (guitar, (-1.0, -0.4, 0.56, 0.42))
        }, {"Neck": [Part("Glasses", draw=busker_glasses, box=(-0.5, 0.32, 0.28, 0.72), order=11)]}, hat=0.08),
]
