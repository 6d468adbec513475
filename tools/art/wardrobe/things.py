"""What more than one singer puts on."""

from cast.outfit import *

GOLD, GOLD_DEEP = "#ffc94a", "#c98a1e"


def lenses(layer, eyes, size, frame, glass=None, width=0.035, see=0.35):
    """Round glasses before the eyes: (x, y) each, in the place of the part that they hang on."""
    for x, y in eyes:
        if glass: layer.ellipse(x, y, size, size, glass, see)
        ring(layer, x, y, size, frame, width)
    for (x, y), (right, other) in zip(eyes, eyes[1:]):
        layer.curve((x + size, y), ((x + right) / 2, (y + other) / 2 + 0.05), (right - size, other), frame,
                    width)


def ring(layer, x, y, radius, colour, width):
    r, n = radius * 100, number
    layer.parts.append(
        stroke(
            f"M{n(float(layer.x(x)) - r)} {layer.y(y)}a{n(r)} {n(r)} 0 1 0 {n(2 * r)} 0"
            f"a{n(r)} {n(r)} 0 1 0 {n(-2 * r)} 0", colour, n(width * 100)))


def bow(layer, x, y, size, colour, deep):
    for side in (-1, 1):
        layer.shape([(x, y), (x + side * size, y + size * 0.55), (x + side * size, y - size * 0.55)], colour,
                    round=size * 0.3)
        layer.line([(x + side * size * 0.25, y), (x + side * size * 0.75, y + size * 0.1)], deep, size * 0.12)
    layer.ellipse(x, y, size * 0.3, size * 0.34, deep)
