#!/usr/bin/env python3
"""Draws who else is about at night: gulls, fish that aren't sold yet, the cats of the roof band, seals at dinner, and
the choir of the pond. They belong to the stages, so they are calmer and darker than the singers."""

from cast.parts import *

CAT, RIM, EYE = "#2a1d45", "#6a4d88", "#e3e76e"


def save(name, box, draw, *options):
    layer = Layer(*box)
    draw(layer, *options)
    layer.save(f"Stages/Guests/{name}")


def gull(layer):
    for x in (-0.04, 0.05):
        layer.line([(x, 0.01), (x, 0.12)], "#b9783a", 0.025)
    blob(layer, [(-0.42, 0.14), (-0.1, 0.06), (0.16, 0.1), (0.2, 0.34), (0.02, 0.42), (-0.16, 0.3)],
         "#c6d3d8")
    blob(layer, [(-0.46, 0.14), (-0.14, 0.1), (0.06, 0.18), (0.02, 0.34), (-0.16, 0.3)], "#7d93a6")
    layer.line([(-0.36, 0.165), (-0.22, 0.175)], "#2d3d55", 0.04)


def gull_head(layer, is_open):
    layer.line([(0, -0.02), (0.02, 0.08)], "#c6d3d8", 0.15)
    layer.ellipse(0.03, 0.11, 0.1, 0.09, "#c6d3d8")
    layer.ellipse(0.06, 0.13, 0.018, 0.02, INK)
    if is_open:
        layer.shape([(0.11, 0.13), (0.26, 0.2), (0.12, 0.09)], "#d9963c", round=0.02)
        layer.shape([(0.11, 0.08), (0.23, 0.04), (0.1, 0.06)], "#b9743a", round=0.02)
    else:
        layer.shape([(0.11, 0.13), (0.27, 0.08), (0.11, 0.07)], "#d9963c", round=0.02)


def fish(layer, is_open):
    """Upright in the ice."""
    colour, belly = "#5f9cab", "#a9c7c6"
    if is_open:
        layer.shape([(-0.1, 0.16), (0.0, 0.14), (0.1, 0.16), (0.0, 0.02)], DARK, round=0.04)
        blob(layer, [(-0.13, -0.06), (0.02, -0.06), (-0.02, 0.14), (-0.12, 0.36), (-0.2, 0.28)], colour)
        blob(layer, [(0.13, -0.06), (-0.02, -0.06), (0.02, 0.12), (0.14, 0.3), (0.2, 0.2)], belly)
    else:
        blob(layer, [(-0.14, -0.06), (0.14, -0.06), (0.14, 0.14), (0.04, 0.34), (-0.06, 0.34), (-0.15, 0.14)],
             colour)
        blob(layer, [(0.02, -0.06), (0.14, -0.06), (0.14, 0.14), (0.05, 0.3), (0.02, 0.14)], belly)
    layer.ellipse(-0.07, 0.1, 0.032, 0.036, FOAM)
    layer.ellipse(-0.07, 0.105, 0.016, 0.02, INK)


def cat(layer, side=1):
    layer.curve((-0.14 * side, 0.06), (-0.42 * side, 0.0), (-0.36 * side, 0.3), CAT, 0.07)
    blob(layer, [(-0.24, 0.0), (0.24, 0.0), (0.24, 0.24), (0.12, 0.54), (-0.12, 0.54), (-0.24, 0.24)], CAT)
    layer.curve((-0.17, 0.14), (-0.2, 0.3), (-0.08, 0.46), RIM, 0.025)


def cat_head(layer):
    for way in (-1, 1):
        layer.shape([(way * 0.05, 0.2), (way * 0.15, 0.31), (way * 0.17, 0.1)], CAT, round=0.03)
    blob(layer, [(-0.22, 0.02), (-0.16, 0.24), (0.16, 0.24), (0.22, 0.02), (0.08, -0.06), (-0.08, -0.06)],
         CAT)
    layer.curve((-0.18, 0.08), (-0.17, 0.2), (-0.06, 0.21), RIM, 0.02)
    for x in (-0.075, 0.075):
        layer.ellipse(x, 0.1, 0.042, 0.036, EYE)
        layer.ellipse(x, 0.1, 0.012, 0.03, INK)


def drum(layer):
    """A bucket, upside down."""
    layer.shape([(-0.15, 0.24), (0.15, 0.24), (0.21, 0.0), (-0.21, 0.0)], "#6d7391", round=0.03)
    layer.line([(-0.16, 0.25), (0.16, 0.25)], "#9aa0ba", 0.04)
    layer.line([(-0.2, 0.05), (0.2, 0.05)], "#565b78", 0.03)


def stick(layer):
    layer.line([(0, 0), (0.1, -0.06)], RIM, 0.08)
    layer.line([(0.08, -0.07), (0.28, 0.02)], "#b98a5a", 0.03)


def bass(layer):
    """A tub, a broom and a string."""
    layer.line([(0.02, 0.1), (0.17, 0.92)], "#8a6344", 0.045)
    layer.line([(-0.1, 0.22), (0.15, 0.88)], "#c9b79c", 0.014)
    layer.shape([(-0.24, 0.22), (0.18, 0.22), (0.13, 0.0), (-0.19, 0.0)], "#7b4a4a", round=0.03)
    layer.line([(-0.25, 0.23), (0.19, 0.23)], "#a06a5c", 0.035)
    for x in (0.12, 0.17, 0.22):
        layer.line([(0.165, 0.9), (x + 0.01, 1.04)], "#c79a55", 0.035)


def paw(layer):
    layer.line([(0, 0), (0.15, -0.09)], RIM, 0.085)


def bellows(layer):
    """Of a squeezebox, between its two ends."""
    for i in range(7):
        layer.rect(-0.175 + i * 0.05, -0.09, 0.05, 0.18, "#a84a4a" if i % 2 else "#7e3340")
    for x in (-0.24, 0.17):
        layer.rect(x, -0.12, 0.07, 0.24, "#c9a05a", radius=0.02)


def seal(layer):
    """Up to the edge of the table, with a napkin."""
    blob(layer, [(-0.3, -0.1), (0.3, -0.1), (0.3, 0.16), (0.14, 0.4), (-0.14, 0.4), (-0.3, 0.16)], "#4f5f74")
    layer.shape([(-0.15, 0.3), (0.15, 0.3), (0.0, 0.02)], "#c9bda6", round=0.04)


def seal_head(layer, is_full):
    blob(layer, [(-0.26, 0.0), (-0.22, 0.3), (0.0, 0.36), (0.22, 0.3), (0.26, 0.0), (0.1, -0.08),
                 (-0.1, -0.08)], "#5f7188")
    for x in (-0.1, 0.1):
        layer.ellipse(x, 0.17, 0.035, 0.04 if not is_full else 0.012, INK)
    for x in (-0.06, 0.06):
        layer.ellipse(x, 0.05, 0.085 if is_full else 0.07, 0.06, "#93a3b3")
    layer.ellipse(0, 0.1, 0.04, 0.028, INK)
    for side in (-1, 1):
        for y in (0.03, 0.07):
            layer.line([(side * 0.13, 0.05), (side * 0.27, y)], "#93a3b3", 0.012)


def puffin(layer, step):
    """A born waiter; step: which foot is in front."""
    for x, y in ((-0.07, 0.03 * (step > 0)), (0.09, 0.03 * (step < 0))):
        layer.line([(x, 0.14), (x, y), (x + 0.08, y)], "#d9793c", 0.045)
    blob(layer, [(-0.2, 0.1), (0.18, 0.1), (0.24, 0.4), (0.14, 0.66), (-0.14, 0.66), (-0.24, 0.36)],
         "#1c2338")
    blob(layer, [(0.0, 0.13), (0.17, 0.14), (0.21, 0.38), (0.12, 0.54), (0.0, 0.4)], "#cfd3d6")
    layer.ellipse(0.0, 0.76, 0.19, 0.17, "#1c2338")
    layer.ellipse(0.07, 0.76, 0.12, 0.12, "#cfd3d6")
    layer.shape([(0.15, 0.84), (0.36, 0.72), (0.15, 0.67)], "#d9793c", round=0.03)
    layer.line([(0.21, 0.81), (0.21, 0.69)], "#d9b03c", 0.03)
    layer.ellipse(0.08, 0.79, 0.025, 0.025, INK)
    layer.shape([(0.0, 0.6), (0.1, 0.56), (0.1, 0.64), (0.2, 0.56), (0.2, 0.64), (0.1, 0.6)], "#a8413f",
                round=0.015)
    layer.line([(-0.04, 0.5), (0.2, 0.4), (0.34, 0.52)], "#1c2338", 0.1)


def tray(layer):
    layer.line([(-0.26, 0), (0.26, 0)], "#9aa6b0", 0.05)


def cover(layer):
    """Nobody may see what is below it."""
    layer.shape(ring(0, 0.03, 0.2, 0, 180, 16), "#b9c3ca", round=0.02)
    layer.curve((-0.12, 0.08), (-0.1, 0.18), (0.0, 0.2), "#e6ecee", 0.025)
    layer.ellipse(0, 0.25, 0.03, 0.03, "#d9a04a")


def frog(layer):
    """Of the choir of the pond, on its lily."""
    for side in (-1, 1):
        blob(layer, [(side * 0.1, 0.0), (side * 0.36, 0.0), (side * 0.36, 0.12), (side * 0.2, 0.22), (side * 0.1, 0.14)],
             "#4f8447")
        layer.line([(side * 0.12, 0.12), (side * 0.13, 0.01), (side * 0.2, 0.01)], "#6da458", 0.05)
    blob(layer, [(-0.2, 0.04), (0.2, 0.04), (0.2, 0.26), (0.0, 0.34), (-0.2, 0.26)], "#649a50")
    layer.ellipse(0, 0.13, 0.13, 0.11, "#c3cf94")


def frog_head(layer, is_croaking):
    if is_croaking: layer.ellipse(0, -0.05, 0.2, 0.17, "#d9e0a8")
    for x in (-0.14, 0.14): layer.ellipse(x, 0.17, 0.075, 0.075, "#649a50")
    blob(layer, [(-0.26, 0.04), (-0.16, 0.17), (0.16, 0.17), (0.26, 0.04), (0.12, -0.05), (-0.12, -0.05)], "#6da458")
    for x in (-0.14, 0.14):
        layer.ellipse(x, 0.185, 0.046, 0.05 if not is_croaking else 0.014, "#f1ecc4")
        layer.ellipse(x, 0.185, 0.022, 0.034 if not is_croaking else 0.012, INK)
    if is_croaking: layer.ellipse(0, 0.03, 0.09, 0.045, DARK)
    else: layer.curve((-0.17, 0.05), (0, -0.01), (0.17, 0.05), "#2f5a34", 0.022)


def duck(layer, is_small):
    coat, wing, bill = ("#e0bd5a", "#c79a3f", "#d9793c") if is_small else ("#8f7558", "#6d563f", "#d9a03c")
    blob(layer, [(-0.34, 0.2), (-0.22, 0.02), (0.2, 0.0), (0.3, 0.14), (0.16, 0.24), (-0.14, 0.2)], coat)
    blob(layer, [(-0.24, 0.18), (-0.1, 0.08), (0.1, 0.1), (0.06, 0.2), (-0.1, 0.22)], wing)
    layer.line([(0.2, 0.14), (0.22, 0.34)], coat, 0.13)
    layer.ellipse(0.24, 0.4, 0.115, 0.1, coat if is_small else "#3f6a55")
    layer.shape([(0.33, 0.42), (0.48, 0.37), (0.33, 0.35)], bill, round=0.03)
    layer.ellipse(0.27, 0.43, 0.018, 0.02, INK)
    layer.rect(-0.4, -0.03, 0.84, 0.035, "#cfe0cc", 0.5, radius=0.015)


def eyes(layer):
    """All that is seen of guests in the dark."""
    for x in (-0.1, 0.1):
        layer.ellipse(x, 0, 0.05, 0.055, "#ffe9a8")
        layer.ellipse(x, 0, 0.022, 0.035, INK)


if __name__ == "__main__":
    save("Gull", (-0.45, -0.02, 0.25, 0.45), gull)
    save("GullHead", (-0.1, -0.12, 0.3, 0.25), gull_head, False)
    save("GullCall", (-0.1, -0.12, 0.3, 0.25), gull_head, True)
    save("Fish", (-0.24, -0.08, 0.24, 0.4), fish, False)
    save("FishSnap", (-0.24, -0.08, 0.24, 0.4), fish, True)
    save("Cat", (-0.45, -0.02, 0.45, 0.56), cat)
    save("CatHead", (-0.24, -0.1, 0.24, 0.36), cat_head)
    save("Drum", (-0.24, -0.02, 0.24, 0.3), drum)
    save("Stick", (-0.06, -0.14, 0.32, 0.06), stick)
    save("Bass", (-0.28, -0.02, 0.3, 1.08), bass)
    save("Paw", (-0.06, -0.16, 0.22, 0.06), paw)
    save("Bellows", (-0.26, -0.14, 0.26, 0.14), bellows)
    save("Seal", (-0.34, -0.14, 0.34, 0.44), seal)
    save("SealHead", (-0.3, -0.12, 0.3, 0.38), seal_head, False)
    save("SealFull", (-0.3, -0.12, 0.3, 0.38), seal_head, True)
    save("PuffinA", (-0.3, -0.05, 0.42, 0.98), puffin, 1)
    save("PuffinB", (-0.3, -0.05, 0.42, 0.98), puffin, -1)
    save("Tray", (-0.3, -0.05, 0.3, 0.05), tray)
    save("Cover", (-0.24, -0.02, 0.24, 0.3), cover)
    save("Frog", (-0.42, -0.04, 0.42, 0.4), frog)
    save("FrogHead", (-0.32, -0.26, 0.32, 0.3), frog_head, False)
    save("FrogCroak", (-0.32, -0.26, 0.32, 0.3), frog_head, True)
    save("Duck", (-0.46, -0.06, 0.54, 0.54), duck, False)
    save("Duckling", (-0.46, -0.06, 0.54, 0.54), duck, True)
    save("Eyes", (-0.18, -0.08, 0.18, 0.08), eyes)
