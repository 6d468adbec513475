from cast.crab import *
from wardrobe.things import *

# ---- The diver: a helmet for each eye, since none fits over both ----

BRASS, BRASS_DEEP, BRASS_LIGHT, CANVAS = "#d9963c", "#8f5a24", "#ffd98a", "#d9c7a0"


def helmets(layer):
    for x, y in EYES.places:
        layer.ellipse(x, y, 0.27, 0.28, "#a9e6f0", 0.28)
        ring(layer, x, y, 0.26, BRASS, 0.075)
        for i in range(6):
            angle = math.radians(60 * i + 15)
            layer.ellipse(x + 0.26 * math.cos(angle), y + 0.26 * math.sin(angle), 0.022, 0.022, BRASS_LIGHT)
        layer.curve((x - 0.16, y + 0.02), (x - 0.15, y + 0.15), (x - 0.02, y + 0.17), FOAM, 0.035, 0.85)
        layer.rect(x - 0.14, y - 0.33, 0.28, 0.09, BRASS_DEEP, radius=0.03)


def hose(layer):
    """Goes up to somebody who pumps, it is to be hoped."""
    layer.curve((0.55, 0.5), (1.2, 0.9), (0.86, 1.5), "#24384d", 0.13)
    layer.curve((0.55, 0.5), (1.2, 0.9), (0.86, 1.5), "#3d5a75", 0.05)
    layer.line([(0.85, 1.48), (0.88, 1.6)], BRASS, 0.17)


def belt(layer):
    """With weights."""
    layer.shape([(-0.5, 0.06), (0.5, 0.06), (0.46, -0.42), (-0.46, -0.42)], CANVAS, round=0.08)
    layer.line([(0, 0.02), (0, -0.42)], "#a38d62", 0.03)
    layer.line([(-0.56, -0.14), (0.56, -0.14)], "#5b4a3a", 0.11)
    for x in (-0.38, 0.38):
        layer.rect(x - 0.11, -0.3, 0.22, 0.24, "#6d7391", radius=0.04)
        layer.rect(x - 0.11, -0.13, 0.22, 0.06, "#9aa0ba", radius=0.02)
    layer.rect(-0.1, -0.23, 0.2, 0.17, BRASS, radius=0.03)


def shoulders(layer):
    """A copper ring around what would be his neck."""
    blob(layer, [(-0.8, 0.14), (0.8, 0.14), (0.86, -0.08), (0.0, -0.24), (-0.86, -0.08)], BRASS)
    layer.curve((-0.74, 0.0), (0.0, -0.17), (0.74, 0.0), BRASS_DEEP, 0.04)
    for x in (-0.56, -0.2, 0.2, 0.56):
        layer.ellipse(x, -0.02 - 0.09 * (1 - x * x), 0.045, 0.045, BRASS_LIGHT)


# ---- On leave: flowers, shades, and a drink's umbrella against the moon ----

PETALS = ["#ff7fa8", "#ffe04a", "#fff3dc", "#48d3ff"]


def shades(layer):
    (a, y), (b, _) = EYES.places
    for x in (a, b):
        layer.shape([(x - 0.2, y + 0.12), (x + 0.2, y + 0.12), (x + 0.17, y - 0.12), (x - 0.13, y - 0.12)],
                    "#1b1f45", round=0.08)
        layer.line([(x - 0.1, y - 0.07), (x + 0.01, y + 0.1)], "#8f7ad9", 0.05)
    layer.line([(a + 0.2, y + 0.1), (b - 0.2, y + 0.1)], "#ffb62e", 0.05)
    for x in (a, b):
        layer.line([(x - 0.22, y + 0.15), (x + 0.22, y + 0.15)], "#ffb62e", 0.045)


def paper_umbrella(layer):
    layer.line([(0, -0.1), (0.02, 0.42)], "#c98a3c", 0.03)
    layer.shape([(-0.52, 0.22), (0.02, 0.58), (0.56, 0.24), (0.28, 0.16), (0.02, 0.23), (-0.25, 0.15)],
                "#3ed6a0", round=0.03)
    for x in (-0.25, 0.02, 0.28):
        layer.line([(0.02, 0.56), (x, 0.17)], "#1f8f76", 0.022)
    layer.shape([(-0.25, 0.15), (0.02, 0.57), (0.02, 0.23)], "#ffe04a", round=0.01)


def garland(layer):
    for i in range(11):
        x = -0.7 + i * 0.14
        y = 0.06 - 0.3 * (1 - (x / 0.75)**2)
        for k in range(5):
            angle = math.radians(72 * k + i * 20)
            layer.ellipse(x + 0.055 * math.cos(angle), y + 0.055 * math.sin(angle), 0.048, 0.048,
                          PETALS[i % 4])
        layer.ellipse(x, y, 0.035, 0.035, LANTERN if i % 4 != 1 else BRICK)


def bathing_trunks(layer):
    layer.shape([(-0.44, 0.04), (0.44, 0.04), (0.5, -0.36), (0.08, -0.4), (0.0, -0.22), (-0.08, -0.4),
                 (-0.5, -0.36)], "#236683", round=0.08)
    for x, y in ((-0.34, -0.1), (-0.18, -0.28), (0.2, -0.08), (0.36, -0.25), (0.02, -0.04)):
        layer.ellipse(x, y, 0.055, 0.055, "#ffe04a")


PINCH = Outfit("captain-pinch", SINGER, voice="Crab")

OUTFITS = [
    PINCH,
    Outfit("pinch-the-diver", SINGER, {
        "Cap": None,
        "Apron": (belt, (-0.62, -0.5, 0.62, 0.14))
    }, {
        "Neck": [
            Part("Shoulders", (0, -0.3), shoulders, (-0.9, -0.28, 0.9, 0.2), 5),
            Part("Hose", draw=hose, box=(0.4, 0.4, 1.15, 1.72), order=2)
        ],
        "Stalks": [Part("Helmets", draw=helmets, box=(-0.6, 0.0, 0.68, 0.7), order=9)]
    }, voice="Crab", hat=0.3),
    Outfit("pinch-on-leave", SINGER, {
        "Cap": (paper_umbrella, (-0.58, -0.12, 0.62, 0.62)),
        "Apron": (bathing_trunks, (-0.58, -0.48, 0.58, 0.1))
    }, {
        "Neck": [Part("Garland", (0, -0.14), garland, (-0.86, -0.4, 0.86, 0.2), 6)],
        "Stalks": [Part("Shades", draw=shades, box=(-0.56, 0.16, 0.62, 0.56), order=9)]
    }, voice="Crab", hat=0.15),
]
