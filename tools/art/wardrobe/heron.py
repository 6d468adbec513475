from cast.heron import *
from wardrobe.things import *

# ---- In tails: dressed for the opera, which has asked him not to come ----

CLOTH, CLOTH_DEEP, SHIRT = "#3b2f5c", "#261d42", "#fff3dc"


def tails(layer):
    for y in (0.0, 0.1):
        blob(layer, [(-0.2, 0.1 - y), (-0.7, -0.02 - y), (-1.12, -0.42 - y), (-0.9, -0.44 - y),
                     (-0.4, -0.24 - y), (0.0, -0.2)], mix(CLOTH_DEEP, CLOTH, y * 6))
    blob(layer, [(-0.7, -0.06), (-0.4, -0.3), (0.2, -0.28), (0.52, 0.1), (0.42, 0.58), (0.08, 0.62),
                 (-0.4, 0.34)], CLOTH)
    blob(layer, [(0.1, -0.25), (0.28, -0.22), (0.5, 0.1), (0.43, 0.52), (0.26, 0.5), (0.26, 0.2)], SHIRT)
    for x, y in ((0.38, 0.2), (0.36, 0.05)):
        layer.ellipse(x, y, 0.022, 0.025, CLOTH_DEEP)


def sleeve(layer):
    for end in ((-0.6, -0.52), (-0.48, -0.63), (-0.34, -0.66)):
        layer.line([(-0.24, -0.3), end], TIP, 0.11)
    blob(layer, [(0.16, 0.12), (-0.1, 0.16), (-0.36, -0.1), (-0.46, -0.42), (-0.16, -0.46), (0.12, -0.26)],
         CLOTH)
    layer.line([(-0.42, -0.34), (-0.18, -0.43)], SHIRT, 0.075)
    layer.ellipse(-0.23, -0.37, 0.025, 0.025, GOLD)


def bow_tie(layer):
    bow(layer, 0.04, 0.12, 0.2, SET, "#a8283a")


def top_hat(layer):
    layer.shape([(-0.24, 0.42), (0.28, 0.5), (0.3, 1.04), (-0.36, 0.97)], CLOTH, round=0.05)
    layer.shape([(-0.24, 0.42), (-0.1, 0.45), (-0.18, 0.98), (-0.36, 0.97)], CLOTH_DEEP, round=0.05)
    layer.line([(-0.26, 0.53), (0.28, 0.6)], SET, 0.1)
    layer.line([(-0.46, 0.41), (0.5, 0.53)], CLOTH_DEEP, 0.08)


def monocle(layer):
    layer.curve((0.36, 0.1), (0.4, -0.2), (0.12, -0.3), GOLD, 0.018)
    layer.ellipse(0.3, 0.22, 0.14, 0.15, "#ffffff", 0.18)
    ring(layer, 0.3, 0.22, 0.145, GOLD, 0.035)


# ---- In a storm: the weather report, live from within ----

RAIN, RAIN_DEEP = "#ffd24a", "#d9952a"


def cape(layer):
    blob(layer, [(-1.08, -0.2), (-0.5, -0.42), (0.3, -0.4), (0.62, 0.06), (0.44, 0.6), (0.08, 0.64),
                 (-0.4, 0.36)], RAIN)
    blob(layer, [(-1.08, -0.2), (-0.5, -0.42), (0.3, -0.4), (0.5, -0.2), (-0.2, -0.26)], RAIN_DEEP)
    for y in (0.4, 0.2, 0.0):
        layer.line([(0.33, y), (0.42, y - 0.01)], "#24384d", 0.045)


def cape_wing(layer):
    for end in ((-0.62, -0.5), (-0.5, -0.62), (-0.34, -0.66)):
        layer.line([(-0.2, -0.22), end], TIP, 0.13)
    blob(layer, [(0.16, 0.12), (-0.1, 0.16), (-0.4, -0.12), (-0.52, -0.4), (-0.16, -0.5), (0.12, -0.26)],
         RAIN)
    layer.curve((-0.48, -0.34), (-0.3, -0.44), (-0.1, -0.41), RAIN_DEEP, 0.05)


def umbrella_hat(layer):
    """Leaves both wings free for the dials."""
    layer.line([(0.02, 0.4), (0.0, 0.74)], "#24384d", 0.045)
    top, edge = (-0.02, 0.98), [(-0.86, 0.5), (-0.5, 0.46), (-0.18, 0.55), (0.18, 0.59), (0.52, 0.58),
                                (0.84, 0.66)]
    for i, (a, b) in enumerate(zip(edge, edge[1:])):
        layer.shape([top, a, ((a[0] + b[0]) / 2, (a[1] + b[1]) / 2 + 0.05), b], FOAM if i % 2 else SET,
                    round=0.03)
    layer.line([(-0.02, 0.96), (-0.03, 1.1)], "#24384d", 0.04)
    layer.curve((-0.12, 0.1), (-0.14, 0.36), (0.02, 0.44), "#24384d", 0.05)


def boot(layer, x, y, turn=1):
    layer.rect(x - 0.1, y, 0.2, 0.4, "#ff5d4a", radius=0.04)
    layer.rect(x - 0.12, y + 0.34, 0.24, 0.08, "#c23a3a", radius=0.03)
    blob(layer, [(x - 0.13, y - 0.02), (x + 0.32 * turn, y - 0.02), (x + 0.28 * turn, y + 0.17),
                 (x, y + 0.2)], "#ff5d4a")


def booted_leg(layer):
    layer.line([(0, 0.05), (-0.02, 0.52), (0.03, 1.2)], LEG, 0.065)
    layer.ellipse(-0.02, 0.52, 0.055, 0.06, LEG)
    boot(layer, 0, 0.02)


def booted_tucked_leg(layer):
    layer.line([(0, 0.1), (0.34, -0.24), (0.06, -0.36)], LEG, 0.065)
    layer.ellipse(0.34, -0.24, 0.05, 0.05, LEG)
    boot(layer, 0.02, -0.68)


STATIC = Outfit("doctor-static", SINGER, voice="Heron")

OUTFITS = [
    STATIC,
    Outfit(
        "static-in-tails", SINGER, {
            "Body": (tails, (-1.14, -0.56, 0.6, 0.65)),
            "Wing": sleeve,
            "Aerial": None,
            "Crest": None,
            "Radio": (bow_tie, (-0.25, -0.06, 0.32, 0.3)),
            "Headphones": (top_hat, (-0.52, 0.3, 0.58, 1.1))
        }, {"Crown": [Part("Monocle", draw=monocle, box=(0.08, -0.34, 0.5, 0.42), order=11)]}, voice="Heron", hat=0.22),
    Outfit(
        "static-in-a-storm", SINGER, {
            "Body": (cape, (-1.1, -0.44, 0.66, 0.65)),
            "Wing": cape_wing,
            "Aerial": None,
            "Leg": booted_leg,
            "FarLeg": (booted_tucked_leg, (-0.18, -0.74, 0.44, 0.15)),
            "Headphones": (umbrella_hat, (-0.9, 0.05, 0.9, 1.14))
        }, voice="Heron", hat=0.16, aside=-0.1, near=dict(Headphones="w0.72 h0.8 y0.06")),
]
