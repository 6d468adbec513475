from cast.cod import *
from wardrobe.things import *

# ---- Undercover: the constable whom nobody has seen together with him ----

BLUE, BLUE_DEEP = "#3c5a9c", "#263c70"


def uniform(layer):
    blob(layer, [(-0.2, -0.06), (0.2, -0.06), (0.5, 0.4), (0.46, 1.0), (-0.46, 1.0), (-0.52, 0.4)], BLUE)
    for y in (0.56, 0.7, 0.84):
        layer.ellipse(0.14, y, 0.038, 0.038, GOLD)
    layer.line([(-0.47, 0.36), (0.46, 0.36)], BLUE_DEEP, 0.12)
    layer.rect(0.06, 0.29, 0.17, 0.14, GOLD, radius=0.02)
    layer.parts.append(fill(spikes(float(layer.x(-0.2)), float(layer.y(0.72)), 5, 11, 8), "#e6eef5"))
    layer.curve((0.3, 0.9), (0.42, 0.7), (0.3, 0.6), "#e6eef5", 0.025)


def uniform_arm(layer):
    for x in (-0.1, 0.02, 0.14):
        layer.line([(0.03, -0.4), (x, -0.68)], SKIN, 0.1)
    layer.line([(0, 0), (0.06, -0.2), (0.03, -0.4)], BLUE, 0.24)
    for y in (-0.3, -0.38):
        layer.line([(-0.07, y), (0.15, y)], FOAM, 0.03)


def helmet(layer):
    blob(layer, [(-0.46, 0.0), (-0.42, 0.5), (-0.14, 0.78), (0.16, 0.78), (0.44, 0.5), (0.48, 0.0)], BLUE)
    layer.line([(-0.52, 0.01), (0.56, 0.03)], BLUE_DEEP, 0.09)
    layer.line([(-0.42, 0.16), (0.44, 0.17)], BLUE_DEEP, 0.05)
    layer.parts.append(fill(spikes(float(layer.x(0.06)), float(layer.y(0.38)), 8, 17, 8), "#e6eef5"))
    layer.ellipse(0.06, 0.38, 0.06, 0.06, BLUE)
    layer.ellipse(0.01, 0.76, 0.065, 0.065, "#e6eef5")


def false_moustache(layer):
    """It comes off when he laughs."""
    for side in (-1, 1):
        blob(layer, [(0.54, 0.34), (0.54 + side * 0.16, 0.38), (0.54 + side * 0.38, 0.3),
                     (0.54 + side * 0.44, 0.14), (0.54 + side * 0.2, 0.22)], "#4a2f28")


def truncheon(layer):
    layer.line([(0, -0.14), (0, 0.5)], "#4a2f28", 0.11)
    layer.line([(-0.02, 0.2), (-0.02, 0.44)], "#8a5f4c", 0.03)
    layer.line([(-0.08, 0.0), (0.08, 0.0)], GOLD_DEEP, 0.05)


# ---- Friday night: when the shop is full, and the floor is his ----

WHITE, SHADE = "#fff6ea", "#d9c9d8"


def white_suit(layer):
    blob(layer, [(-0.2, -0.06), (0.2, -0.06), (0.5, 0.4), (0.46, 1.0), (-0.46, 1.0), (-0.52, 0.4)], WHITE)
    layer.shape([(-0.06, 0.96), (0.38, 0.96), (0.18, 0.3)], BELLY, round=0.03)
    layer.shape([(-0.14, 1.0), (0.02, 1.0), (0.16, 0.32), (-0.2, 0.66), (-0.12, 0.74)], SHADE, round=0.04)
    layer.shape([(0.32, 1.0), (0.46, 0.96), (0.46, 0.68), (0.4, 0.7), (0.2, 0.32)], SHADE, round=0.04)
    layer.curve((0.0, 0.92), (0.14, 0.5), (0.32, 0.92), GOLD, 0.035)
    layer.ellipse(0.15, 0.66, 0.08, 0.08, GOLD)
    layer.line([(-0.4, 0.2), (0.38, 0.2)], GOLD, 0.05)


def white_arm(layer):
    for x in (-0.1, 0.02, 0.14):
        layer.line([(0.03, -0.42), (x, -0.68)], SKIN, 0.1)
    layer.line([(0, 0), (0.06, -0.2)], WHITE, 0.24)
    layer.shape([(-0.04, -0.18), (0.16, -0.18), (0.2, -0.46), (-0.14, -0.46)], WHITE, round=0.05)
    layer.line([(-0.15, -0.46), (0.21, -0.46)], GOLD, 0.035)


def afro(layer):
    for i in range(14):
        angle = math.radians(-20 + i * 17)
        layer.ellipse(0.02 + 0.66 * math.cos(angle), 0.28 + 0.52 * math.sin(angle), 0.155, 0.15, "#5a2f4a")
    blob(layer, [(-0.68, -0.02), (-0.66, 0.6), (0.0, 0.92), (0.7, 0.6), (0.7, -0.02), (0.3, 0.1),
                 (-0.3, 0.06)], "#5a2f4a")
    for x, y in ((-0.44, 0.5), (-0.16, 0.66), (0.16, 0.64), (0.42, 0.48), (-0.3, 0.3), (0.02, 0.4), (0.34,
                                                                                                     0.26)):
        layer.curve((x - 0.08, y - 0.02), (x, y + 0.11), (x + 0.08, y - 0.02), "#8a5277", 0.035)


def star_glasses(layer):
    for x, y in EYES.places:
        path = spikes(float(layer.x(x)), float(layer.y(y)), 12, 26, 5, -84)
        layer.parts.append(fill(path, "#ff5d9a", 0.5))
        layer.parts.append(stroke(path, LANTERN, 5))


def mirror_ball(layer):
    layer.glow(0, 0.12, 0.46, "#ffffff", 0.4)
    layer.line([(0, -0.1), (0, 0.5)], "#a9b8c9", 0.025)
    layer.ellipse(0, 0.12, 0.22, 0.22, "#8fa3c8")
    for row in range(5):
        y = -0.02 + row * 0.075
        half = math.sqrt(max(0, 0.2**2 - (y - 0.12)**2))
        count = max(2, int(half * 2 / 0.08))
        for k in range(count):
            x = -half + (k + 0.5) * 2 * half / count
            layer.rect(x - 0.027, y - 0.025, 0.054, 0.05,
                       ["#e6f6ff", "#48d3ff", "#ff9ac8", "#b9c8e4",
                        "#fff0a8"][(row * 3 + k * 2) % 5], radius=0.008)


OUTFITS = [
    Outfit(
        "constable-haddock", SINGER, {
            "Body": uniform,
            "Arm": uniform_arm,
            "Hat": (helmet, (-0.58, -0.06, 0.62, 0.86)),
            "Chips": (truncheon, (-0.12, -0.22, 0.12, 0.58))
        }, {"Neck": [Part("Moustache", draw=false_moustache, box=(0.08, 0.1, 1.0, 0.42), order=12)]},
        voice="Cod", hat=0.37),
    Outfit(
        "friday-night-fillet", SINGER, {
            "Body": white_suit,
            "Arm": white_arm,
            "Hat": (afro, (-0.9, -0.1, 0.94, 0.94)),
            "Chips": (mirror_ball, (-0.48, -0.36, 0.48, 0.6))
        }, {"Neck": [Part("Glasses", draw=star_glasses, box=(-0.16, 0.2, 0.86, 0.84), order=11)]},
        voice="Cod", hat=0.5),
]
