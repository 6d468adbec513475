from cast.bat import *
from wardrobe.things import *

# ---- At home: it is morning somewhere, and she was just going to bed ----

SILK, SILK_DEEP, CURLER = "#ffb0c8", "#e07a9c", "#48c3d8"


def night_gown(layer):
    blob(layer, [(-0.36, -0.06), (0.36, -0.06), (0.46, 0.3), (0.28, 0.8), (-0.28, 0.8), (-0.46, 0.3)], SILK)
    for i in range(7):
        layer.ellipse(-0.33 + i * 0.11, -0.03, 0.08, 0.075, FOAM)
    for y in (0.3, 0.48):
        layer.ellipse(0, y, 0.035, 0.035, FOAM)
    for x, y in ((-0.2, 0.2), (0.2, 0.28), (-0.2, 0.52), (0.18, 0.56)):
        layer.ellipse(x, y, 0.03, 0.03, SILK_DEEP)


def slippers(layer):
    feet(layer)
    for side in (-1, 1):
        x = side * 0.16
        blob(layer, [(x - 0.15, -0.02), (x + 0.15, -0.02), (x + 0.15, 0.18), (x - 0.15, 0.18)], SILK_DEEP)
        layer.ellipse(x, 0.1, 0.07, 0.065, FOAM)


def curlers(layer):
    """Instead of a hat, and with more authority."""
    for x, y, turn in ((-0.26, 0.0, -24), (0.0, 0.08, 0), (0.26, 0.0, 24), (-0.13, 0.22, -10), (0.15, 0.22,
                                                                                                12)):
        layer.parts.append(f'<g transform="rotate({turn} {layer.x(x)} {layer.y(y)})">')
        layer.rect(x - 0.14, y - 0.08, 0.28, 0.16, CURLER, radius=0.06)
        for k in (-0.06, 0.0, 0.06):
            layer.line([(x + k, y - 0.06), (x + k, y + 0.06)], "#2a7f98", 0.02)
        layer.parts.append("</g>")


def sleeping_mask(layer):
    """Pushed up. That is, down."""
    layer.line([(-0.46, 0.46), (0.46, 0.46)], "#b8325a", 0.045)
    for side in (-1, 1):
        layer.ellipse(side * 0.17, 0.47, 0.18, 0.085, "#b8325a")
        layer.curve((side * 0.1, 0.47), (side * 0.17, 0.42), (side * 0.24, 0.47), FOAM, 0.022)


# ---- Incognito: she was never here ----

COAT, COAT_DEEP = "#d9b27a", "#a67f4c"


def trench_coat(layer):
    blob(layer, [(-0.4, -0.06), (0.4, -0.06), (0.46, 0.3), (0.3, 0.82), (-0.3, 0.82), (-0.46, 0.3)], COAT)
    layer.line([(0.02, 0.0), (0.02, 0.7)], COAT_DEEP, 0.03)
    layer.line([(-0.38, 0.34), (0.38, 0.34)], COAT_DEEP, 0.09)
    layer.rect(-0.06, 0.28, 0.14, 0.12, GOLD, radius=0.02)
    for x, y in ((-0.1, 0.16), (0.14, 0.16), (-0.1, 0.52), (0.14, 0.52)):
        layer.ellipse(x, y, 0.03, 0.03, "#6b4a2a")


def coat_collar(layer):
    for side in (-1, 1):
        blob(layer, [(side * 0.02, -0.16), (side * 0.4, -0.1), (side * 0.48, 0.22), (side * 0.26, 0.1)], COAT)
        layer.curve((side * 0.08, -0.12), (side * 0.3, 0.0), (side * 0.42, 0.17), COAT_DEEP, 0.03)


def headscarf(layer):
    blob(layer, [(-0.52, -0.36), (-0.56, 0.04), (-0.26, 0.2), (0.26, 0.2), (0.56, 0.04), (0.52, -0.36),
                 (0.34, -0.06), (-0.34, -0.06)], BRICK)
    for x, y in ((-0.42, -0.06), (-0.24, 0.08), (0.0, 0.1), (0.24, 0.08), (0.42, -0.06)):
        layer.ellipse(x, y, 0.038, 0.038, FOAM)


def huge_shades(layer):
    for x in (-0.2, 0.2):
        layer.ellipse(x, 0.26, 0.2, 0.19, "#1d1634")
        layer.curve((x - 0.1, 0.26), (x - 0.08, 0.36), (x + 0.02, 0.38), "#8f7ad9", 0.04)
    layer.line([(-0.05, 0.3), (0.05, 0.3)], "#1d1634", 0.06)


OUTFITS = [
    Outfit(
        "lady-downside-at-home", SINGER, {
            "Body": (night_gown, (-0.48, -0.12, 0.48, 0.82)),
            "Feet": (slippers, (-0.36, -0.1, 0.36, 0.28)),
            "Hat": (curlers, (-0.46, -0.16, 0.46, 0.36)),
            "Ruff": None
        }, {"Neck": [Part("Mask", draw=sleeping_mask, box=(-0.5, 0.36, 0.5, 0.58), order=9)]}, voice="Bat"),
    Outfit(
        "lady-downside-incognito", SINGER, {
            "Body": (trench_coat, (-0.48, -0.1, 0.48, 0.84)),
            "Ruff": (coat_collar, (-0.5, -0.2, 0.5, 0.26)),
            "Hat": (headscarf, (-0.6, -0.42, 0.6, 0.22))
        }, {"Neck": [Part("Shades", draw=huge_shades, box=(-0.42, 0.04, 0.42, 0.48), order=9)]}, voice="Bat"),
]
