from cast.snail import *
from wardrobe.things import *

# ---- Prestissimo: faster than ever, by his own watch ----

RED, RED_DEEP = "#ff4f3f", "#a8283a"


def racing_shell(layer):
    layer.ellipse(0, 0, 0.64, 0.62, RED_DEEP)
    layer.ellipse(0.03, 0.03, 0.56, 0.54, RED)
    for y, back in ((0.24, -0.5), (0.0, -0.62), (-0.24, -0.5)):
        blob(layer, [(0.3, y + 0.09), (0.3, y - 0.09), (-0.1, y - 0.06), (back, y + 0.05), (-0.1, y + 0.07)],
             LANTERN)
    layer.ellipse(0.08, 0.02, 0.31, 0.31, FOAM)
    for y, size in ((0.11, 0.075), (-0.08, 0.095)):  # reads the same from both sides
        ring(layer, 0.08, y, size, INK, 0.06)
    layer.curve((-0.36, 0.34), (-0.2, 0.52), (0.04, 0.52), "#ffb0a0", 0.05)


def exhausts(layer):
    for x, y in ((-0.06, 0.0), (0.08, 0.06)):
        layer.curve((x + 0.1, y - 0.1), (x, y + 0.34), (x - 0.46, y + 0.36), "#8fa0b8", 0.13)
        layer.line([(x - 0.46, y + 0.36), (x - 0.5, y + 0.36)], "#4a5670", 0.16)
        layer.curve((x + 0.06, y + 0.02), (x, y + 0.32), (x - 0.34, y + 0.38), "#e6eef5", 0.028)
    blob(layer, [(-0.58, 0.44), (-0.74, 0.52), (-0.96, 0.4), (-0.74, 0.3)], LANTERN)
    blob(layer, [(-0.58, 0.42), (-0.68, 0.46), (-0.8, 0.39), (-0.68, 0.34)], "#fff0a8")


def overalls(layer):
    blob(layer, [(-0.36, -0.06), (0.36, -0.06), (0.32, 0.4), (0.24, 0.96), (-0.18, 0.96), (-0.26, 0.4)], SKIN)
    blob(layer, [(-0.37, 0.02), (0.38, 0.02), (0.34, 0.4), (0.26, 0.8), (-0.2, 0.8), (-0.28, 0.4)], FOAM)
    layer.line([(0.12, 0.06), (0.12, 0.7)], "#a9a0a8", 0.025)
    for i in range(5):
        for k in range(2):
            if (i + k) % 2: layer.rect(-0.24 + i * 0.1, 0.3 + k * 0.09, 0.1, 0.09, INK)


def racing_scarf(layer):
    blob(layer, [(-0.3, 0.1), (0.34, 0.08), (0.34, -0.1), (0.0, -0.16), (-0.32, -0.08)], LANTERN)
    blob(layer, [(-0.2, 0.04), (-0.6, 0.16), (-1.0, 0.02), (-0.66, -0.04), (-0.24, -0.08)], LANTERN)
    layer.curve((-0.3, 0.02), (-0.6, 0.1), (-0.88, 0.03), GOLD_DEEP, 0.025)


def crash_helmet(layer):
    blob(layer, [(-0.5, -0.12), (-0.48, 0.4), (-0.1, 0.6), (0.34, 0.52), (0.5, 0.26), (0.0, 0.18),
                 (-0.1, -0.14)], RED)
    layer.curve((-0.36, -0.04), (-0.36, 0.34), (0.14, 0.48), FOAM, 0.085)


def goggles(layer):
    lenses(layer, EYES.places, 0.2, "#8f5a34", "#8fe8ff", 0.06, 0.25)
    for x, y in EYES.places:
        layer.curve((x - 0.11, y + 0.02), (x - 0.1, y + 0.12), (x, y + 0.14), FOAM, 0.03)


# ---- At home: which he always is ----

WALL, ROOF = "#d98a62", "#6e3a52"


def house_shell(layer):
    """Two rooms, kitchen, view of the harbour."""
    layer.ellipse(0, 0, 0.64, 0.62, mix(WALL, INK, 0.35))
    layer.ellipse(0.02, 0.0, 0.58, 0.57, WALL)
    blob(layer, [(-0.74, 0.1), (-0.5, 0.5), (0.0, 0.72), (0.5, 0.5), (0.74, 0.1), (0.3, 0.24), (-0.3, 0.24)],
         ROOF)
    for x, y in ((-0.34, 0.34), (-0.1, 0.42), (0.14, 0.42), (0.36, 0.32)):
        layer.curve((x - 0.1, y), (x, y - 0.08), (x + 0.1, y), mix(ROOF, FOAM, 0.25), 0.03)
    layer.glow(-0.24, -0.02, 0.3, "#ffd88a", 0.6)
    window(layer, -0.38, -0.14, 0.26, 0.28, WALL, "#ffd88a", 0)
    layer.rect(0.06, -0.48, 0.24, 0.46, "#3f7a8c", radius=0.08)
    layer.ellipse(0.24, -0.26, 0.026, 0.026, LANTERN)
    layer.rect(-0.42, -0.22, 0.34, 0.07, "#7a4a34", radius=0.02)
    for x, colour in ((-0.36, BRICK), (-0.26, LANTERN), (-0.16, "#ff9ac8")):
        layer.ellipse(x, -0.13, 0.045, 0.045, colour)


def chimney_pot(layer):
    for x, y, size in ((-0.1, 0.62, 0.13), (-0.24, 0.8, 0.16), (-0.1, 0.98, 0.12)):
        layer.ellipse(x, y, size, size * 0.9, "#cfc5d8", 0.55)
    layer.rect(-0.12, -0.06, 0.24, 0.46, "#b0583f")
    layer.rect(-0.12, -0.06, 0.08, 0.46, "#8a3f34")
    layer.rect(-0.16, 0.36, 0.32, 0.1, "#8a3f34", radius=0.02)


def dressing_gown(layer):
    blob(layer, [(-0.36, -0.06), (0.36, -0.06), (0.32, 0.4), (0.24, 0.96), (-0.18, 0.96), (-0.26, 0.4)], SKIN)
    blob(layer, [(-0.4, 0.0), (0.42, 0.0), (0.36, 0.4), (0.28, 0.84), (-0.22, 0.84), (-0.3, 0.4)], "#4f8fc4")
    layer.shape([(0.02, 0.82), (0.2, 0.82), (0.2, 0.44)], BELLY, round=0.03)
    layer.line([(0.0, 0.8), (0.2, 0.42), (0.24, 0.04)], FOAM, 0.06)
    layer.line([(-0.28, 0.32), (0.34, 0.32)], LANTERN, 0.07)
    layer.line([(0.16, 0.3), (0.12, 0.12)], LANTERN, 0.045)


def night_cap(layer):
    """Between the eyes, with the end on his back."""
    blob(layer, [(-0.34, -0.02), (-0.3, 0.26), (-0.5, 0.46), (-0.86, 0.3), (-0.6, 0.7), (-0.04, 0.66),
                 (0.34, 0.24), (0.36, -0.02)], "#4f8fc4")
    for a, b in (((-0.2, 0.2), (0.2, 0.3)), ((-0.36, 0.4), (-0.02, 0.54))):
        layer.line([a, b], FOAM, 0.05)
    layer.line([(-0.34, 0.0), (0.36, 0.0)], FOAM, 0.13)
    layer.ellipse(-0.84, 0.34, 0.11, 0.11, FOAM)


OUTFITS = [
    Outfit(
        "allegro-prestissimo", SINGER, {
            "Shell": racing_shell,
            "Horn": (exhausts, (-1.0, -0.2, 0.3, 0.6)),
            "Body": overalls,
            "Baton": None,
            "Hair": (crash_helmet, (-0.54, -0.2, 0.56, 0.64))
        }, {
            "Neck": [Part("Scarf", (0, -0.12), racing_scarf, (-1.02, -0.2, 0.38, 0.2), 8)],
            "Stalks": [Part("Goggles", draw=goggles, box=(-0.38, 0.2, 0.52, 0.76), order=11)]
        }, voice="Snail", hat=0.15, aside=-0.22),
    Outfit(
        "allegro-at-home", SINGER, {
            "Shell": (house_shell, (-0.74, -0.64, 0.74, 0.74)),
            "Horn": (chimney_pot, (-0.44, -0.1, 0.2, 1.14)),
            "Body": (dressing_gown, (-0.42, -0.08, 0.44, 0.98)),
            "Hair": None
        }, {"Neck": [Part("Nightcap", (-0.02, 0.38), night_cap, (-0.98, -0.1, 0.42, 0.74), 7)]},
        voice="Snail", hat=0.21, aside=-0.25),
]
