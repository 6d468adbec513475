from cast.octopus import *
from wardrobe.things import *

# ---- In the ring: nobody has got close enough to hit back ----

GLOVE, GLOVE_DEEP = "#ff4f3f", "#b02a34"


def boxing_glove(layer):
    blob(layer, [(-0.2, -0.1), (0.16, -0.12), (0.26, 0.14), (0.16, 0.36), (-0.12, 0.36), (-0.25, 0.14)],
         GLOVE)
    blob(layer, [(0.08, 0.0), (0.3, 0.02), (0.28, 0.2), (0.1, 0.18)], GLOVE_DEEP)
    layer.line([(-0.13, -0.13), (0.11, -0.14)], FOAM, 0.1)
    layer.curve((-0.14, 0.14), (-0.12, 0.27), (0.0, 0.28), "#ffb0a0", 0.04)


def sweatband(layer):
    blob(layer, [(-0.55, 0.02), (0.55, 0.02), (0.58, 0.18), (0.0, 0.24), (-0.58, 0.18)], FOAM)
    layer.line([(-0.5, 0.11), (0.0, 0.15), (0.5, 0.11)], GLOVE, 0.04)
    for end in ((0.84, 0.16), (0.8, -0.06)):
        layer.line([(0.54, 0.1), end], FOAM, 0.07)


def belt(layer):
    """Of a champion, in which class nobody has dared to ask."""
    blob(layer, [(-0.52, 0.1), (0.52, 0.1), (0.52, -0.04), (0.0, -0.1), (-0.52, -0.04)], "#3f66a8")
    layer.ellipse(0, 0.0, 0.16, 0.13, GOLD)
    layer.parts.append(fill(spikes(float(layer.x(0)), float(layer.y(0)), 4, 9, 5), "#fff0a8"))


# ---- Madame: sees the future, and charges for the past ----

SILK, SILK_DEEP = "#3fb5a8", "#227a78"


def turban(layer):
    blob(layer, [(-0.6, -0.08), (-0.62, 0.3), (-0.3, 0.62), (0.2, 0.66), (0.6, 0.34), (0.6, -0.08),
                 (0.0, 0.06)], SILK)
    for a, b, c in (((-0.52, 0.08), (-0.1, 0.2), (0.3, 0.6)), ((-0.5, 0.3), (-0.1, 0.36), (0.1, 0.6)),
                    ((0.5, 0.06), (0.2, 0.2), (-0.06, 0.24))):
        layer.curve(a, b, c, SILK_DEEP, 0.04)
    blob(layer, [(0.0, 0.2), (-0.16, 0.56), (-0.02, 0.98), (0.2, 0.6)], "#ff7fd0")
    layer.curve((0.0, 0.3), (-0.02, 0.6), (0.0, 0.86), "#b8407f", 0.025)
    layer.ellipse(0, 0.18, 0.11, 0.12, GOLD)
    layer.ellipse(0, 0.18, 0.065, 0.075, BRICK)


def earrings(layer):
    for side in (-1, 1):
        ring(layer, side * 0.54, -0.02, 0.1, GOLD, 0.035)


def ring(layer, x, y, radius, colour, width):
    r = radius * 100
    layer.parts.append(
        stroke(
            f"M{number(float(layer.x(x)) - r)} {layer.y(y)}a{r} {r} 0 1 0 {2 * r} 0a{r} {r} 0 1 0 {-2 * r} 0",
            colour, width * 100))


def crystal_ball(layer):
    layer.glow(0, 0.12, 0.42, "#8fe8ff", 0.55)
    layer.ellipse(0, 0.12, 0.21, 0.21, "#7cc8e8")
    layer.ellipse(-0.03, 0.15, 0.16, 0.15, "#c9f4ff")
    layer.curve((-0.1, 0.1), (0.0, 0.24), (0.1, 0.08), "#a05cff", 0.04, 0.7)
    layer.line([(-0.12, -0.09), (0.12, -0.09)], GOLD_DEEP, 0.07)


def cards(layer):
    for turn, colour in ((-26, BRICK), (0, "#48d3ff"), (26, LANTERN)):
        layer.parts.append(f'<g transform="rotate({turn} {layer.x(0)} {layer.y(-0.06)})">')
        layer.rect(-0.09, 0.0, 0.18, 0.3, FOAM, radius=0.03)
        layer.ellipse(0, 0.15, 0.045, 0.06, colour)
        layer.parts.append("</g>")


OUTFITS = [
    Outfit(
        "octavia-knockout", SINGER, {
            "Tambourine": (boxing_glove, (-0.28, -0.2, 0.32, 0.4)),
            "Shaker": (boxing_glove, (-0.28, -0.2, 0.32, 0.4)),
            "Star": None
        }, {
            "Torso": [Part("Belt", (0, 0.1), belt, (-0.56, -0.14, 0.56, 0.16), 6)],
            "Neck": [Part("Band", (0, 0.46), sweatband, (-0.62, -0.14, 0.9, 0.26), 7)]
        }, voice="Octopus", aside=0.11),
    Outfit(
        "madame-octavia", SINGER, {
            "Tambourine": (crystal_ball, (-0.44, -0.32, 0.44, 0.56)),
            "Shaker": (cards, (-0.32, -0.14, 0.32, 0.34)),
            "Star": None,
            "Dome": None
        }, {
            "Neck": [
                Part("Earrings", draw=earrings, box=(-0.68, -0.16, 0.68, 0.12), order=7),
                Part("Turban", (0, 0.5), turban, (-0.66, -0.12, 0.66, 1.0), 7)
            ]
        }, voice="Octopus", hat=0.18),
]
