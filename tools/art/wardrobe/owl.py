from cast.owl import *
from wardrobe.things import *

# ---- Winter: all of it knitted by herself, none of it finished ----

WOOL, WOOL_DEEP, SNOW = "#ff5d4a", "#c23a3a", "#fff3dc"


def bobble_hat(layer):
    layer.ellipse(0.05, 0.62, 0.17, 0.16, SNOW)
    blob(layer, [(-0.5, -0.02), (-0.48, 0.34), (-0.1, 0.58), (0.2, 0.58), (0.5, 0.34), (0.5, -0.02)], WOOL)
    for x in (-0.3, -0.1, 0.1, 0.3):
        layer.curve((x, 0.1), (x * 0.8, 0.3), (x * 0.4 + 0.03, 0.46), WOOL_DEEP, 0.035)
    blob(layer, [(-0.56, -0.06), (-0.54, 0.16), (0.0, 0.2), (0.54, 0.16), (0.56, -0.06), (0.0, -0.02)], SNOW)
    for x in (-0.38, -0.19, 0.0, 0.19, 0.38):
        layer.line([(x, 0.02), (x, 0.1)], "#d9c3a0", 0.03)


def scarf(layer):
    blob(layer, [(-0.44, 0.1), (0.44, 0.1), (0.46, -0.1), (0.0, -0.22), (-0.46, -0.1)], WOOL)
    layer.shape([(0.14, -0.08), (0.32, -0.08), (0.4, -0.6), (0.2, -0.6)], WOOL, round=0.04)
    for y in (-0.26, -0.42):
        layer.line([(0.19, y), (0.36, y)], SNOW, 0.05)
    for x in (0.2, 0.27, 0.34, 0.41):
        layer.line([(x, -0.6), (x, -0.69)], WOOL_DEEP, 0.03)


# ---- The diva: hair that isn't hers, and more pearls than a bay has oysters ----

HAIR, HAIR_DEEP, BOA = "#ffd98a", "#d99a3c", "#ff7fa8"


def beehive(layer):
    blob(layer, [(-0.58, -0.1), (-0.52, 0.4), (-0.34, 0.86), (0.0, 1.1), (0.34, 0.86), (0.52, 0.4),
                 (0.58, -0.1), (0.3, 0.12), (-0.3, 0.12)], HAIR)
    for y, wide in ((0.26, 0.44), (0.5, 0.38), (0.72, 0.28)):
        layer.curve((-wide, y - 0.04), (0.04, y + 0.17), (wide, y - 0.06), HAIR_DEEP, 0.04)
    for side in (-1, 1):
        layer.curve((side * 0.5, 0.0), (side * 0.72, -0.16), (side * 0.52, -0.26), HAIR, 0.1)
    layer.parts.append(fill(star(layer, 0.3, 0.34, 0.15), KELP))


def star(layer, x, y, size):
    return spikes(float(layer.x(x)), float(layer.y(y)), size * 45, size * 100, 5)


def boa(layer):
    dice = random.Random(4)
    for i in range(17):
        x = -0.56 + i * 0.07
        y = -0.02 - 0.16 * (1 - (x / 0.56)**2)
        layer.ellipse(x, y + dice.uniform(-0.03, 0.03), 0.11, 0.1, mix(BOA, "#ffffff", dice.uniform(0, 0.35)))
    for i in range(6):
        layer.ellipse(0.46 + 0.02 * (i % 2), -0.1 - i * 0.09, 0.1, 0.09,
                      mix(BOA, "#ffffff", dice.uniform(0, 0.35)))


def pearls(layer):
    for drop in (0.24, 0.38):
        for i in range(9):
            x = -0.28 + i * 0.07
            layer.ellipse(x, -0.1 - drop * (1 - (x / 0.3)**2), 0.034, 0.034, FOAM)


def lashes(layer):
    for side in (-1, 1):
        for turn in (0.0, 0.07, 0.14):
            layer.line([(side * (0.3 + turn * 0.5), 0.33 - turn * 0.7),
                        (side * (0.37 + turn * 0.7), 0.43 - turn)], LINE, 0.03)


OUTFITS = [
    Outfit("lumi-in-winter", SINGER, {"Tuft": None}, {
        "Torso": [Part("Scarf", (0, 0.78), scarf, (-0.5, -0.74, 0.5, 0.14), 4)],
        "Neck": [Part("Hat", (0, 0.44), bobble_hat, (-0.58, -0.1, 0.58, 0.8), 9, turn=-4)]
    }, hat=0.34),
    Outfit("lumi-the-diva", SINGER, {"Tuft": None}, {
        "Torso": [
            Part("Pearls", (0, 0.72), pearls, (-0.34, -0.54, 0.34, 0), 3),
            Part("Boa", (0, 0.74), boa, (-0.7, -0.68, 0.7, 0.14), 4)
        ],
        "Neck": [
            Part("Lashes", draw=lashes, box=(-0.5, 0.2, 0.5, 0.5), order=8),
            Part("Hair", (0, 0.44), beehive, (-0.66, -0.32, 0.66, 1.12), 9)
        ]
    }, hat=0.36, near=dict(Hair="h0.75")),
]
