#!/usr/bin/env python3
"""The little theatre in which voices are tried out: a curtain, boards, and one lamp that means you."""

from town import *

CLOTH, FOLD, SHINE = "#6b2440", "#4a1832", "#8c3450"
BOARD, GAP = "#5a3a34", "#3a2428"
WOOD, WOOD_DEEP = "#3b2a3c", "#251a2c"


def room():
    layer = Layer(-6, -7, 6, 7)
    dice = random.Random(7)
    layer.rect(-6, -7, 12, 14, NIGHT)
    x = -6.2
    while x < 6.2:  # the curtain
        wide = dice.uniform(0.42, 0.62)
        layer.rect(x, -1.0, wide, 8, mix(CLOTH, FOLD, dice.uniform(0, 0.35)))
        layer.rect(x, -1.0, wide * 0.28, 8, FOLD, 0.75)
        layer.rect(x + wide * 0.55, -1.0, wide * 0.16, 8, SHINE, 0.4)
        layer.curve((x, -0.98), (x + wide / 2, -1.12), (x + wide, -0.98), FOLD, 0.09)
        x += wide
    layer.rect(-6, -0.99, 12, 0.08, LANTERN, 0.65)
    for i in range(8):  # its upper edge, in swags
        left = -6 + i * 1.5
        blob_ = f"M{layer.x(left)} {layer.y(7)}L{layer.x(left + 1.5)} {layer.y(7)}L{layer.x(left + 1.5)} {layer.y(5.4)}" \
                f"Q{layer.x(left + 0.75)} {layer.y(4.5)} {layer.x(left)} {layer.y(5.4)}Z"
        layer.parts.append(fill(blob_, mix(CLOTH, FOLD, 0.5)))
        layer.curve((left, 5.4), (left + 0.75, 4.5), (left + 1.5, 5.4), LANTERN, 0.07, 0.8)
    layer.rect(-6, -7, 12, 6, BOARD)  # the boards
    for i, y in enumerate((-1.0, -1.32, -1.74, -2.3, -3.05, -4.0, -5.2, -6.6)):
        layer.line([(-6, y), (6, y)], GAP, 0.025 + i * 0.008)
        for k in range(5):
            at = -5.4 + k * 2.5 + (i % 2) * 1.2
            layer.line([(at, y), (at, y - 0.3 - i * 0.14)], GAP, 0.02 + i * 0.006)
    layer.rect(-6, -1.5, 12, 0.55, INK, 0.22)
    layer.save("Stages/Rehearsal/Room")


def light():
    layer = Layer(-3, -2.6, 3, 7)
    beam = layer.gradient([(0, "#fff3dc", 0.42), (0.75, "#ffd98a", 0.14), (1, "#ffd98a", 0.05)], 7, -1.9)
    layer.shape([(-0.25, 7), (0.25, 7), (1.75, -1.72), (-1.75, -1.72)], beam)
    layer.glow(0, -1.72, 1.9, "#ffd98a", 0.75, flat=0.24)
    layer.save("Stages/Rehearsal/Light")


def piano():
    """An upright one, with its lid open and a candle."""
    layer = Layer(-1.2, -0.1, 1.2, 2.5)
    layer.rect(-1.0, 0.1, 2.0, 1.75, WOOD, radius=0.06)
    layer.rect(-1.08, 1.8, 2.16, 0.12, mix(WOOD, FOAM, 0.12), radius=0.04)
    layer.rect(-0.84, 1.14, 1.68, 0.56, WOOD_DEEP, radius=0.04)
    for x in (-0.42, 0.42): layer.rect(x - 0.3, 1.22, 0.6, 0.4, mix(WOOD, WOOD_DEEP, 0.4), radius=0.03)
    layer.rect(-1.06, 0.78, 2.12, 0.2, mix(WOOD, FOAM, 0.1), radius=0.04)
    layer.rect(-0.94, 0.9, 1.88, 0.13, FOAM)
    for i in range(13):
        layer.line([(-0.94 + i * 0.145, 0.9), (-0.94 + i * 0.145, 1.03)], "#a9a08c", 0.01)
        if i % 7 not in (2, 6): layer.rect(-0.84 + i * 0.145, 0.95, 0.07, 0.08, INK)
    for x in (-0.94, 0.8): layer.rect(x, 0.0, 0.14, 0.8, WOOD_DEEP)
    layer.glow(0.72, 2.2, 0.42, "#ffc45a", 0.6)
    layer.rect(0.68, 1.92, 0.08, 0.2, FOAM, radius=0.02)
    layer.ellipse(0.72, 2.18, 0.035, 0.06, LANTERN)
    layer.shape([(-0.5, 1.92), (-0.1, 1.96), (-0.14, 2.3), (-0.52, 2.26)], FOAM, round=0.02)
    for y in (2.04, 2.12, 2.2): layer.line([(-0.46, y - 0.01), (-0.17, y + 0.02)], "#a9a08c", 0.012)
    layer.save("Stages/Rehearsal/Piano")


def tune():
    """A sheet of music, for lists."""
    layer = Layer(-0.8, -0.8, 0.8, 0.8)
    layer.shape([(-0.44, -0.6), (0.5, -0.56), (0.44, 0.62), (-0.5, 0.58)], FOAM, round=0.1)
    for y in (0.34, 0.22, 0.1, -0.18, -0.3, -0.42): layer.line([(-0.42, y), (0.42, y + 0.02)], "#a9a08c", 0.022)
    for x, y, colour in ((-0.26, 0.13, LANES[0][0]), (0.06, 0.25, LANES[1][0]), (-0.1, -0.36, LANES[3][0]),
                         (0.24, -0.24, LANES[2][1])):
        layer.line([(x + 0.075, y), (x + 0.075, y + 0.3)], INK, 0.035)
        layer.ellipse(x, y, 0.095, 0.075, colour)
    layer.line([(-0.185, 0.43), (0.135, 0.55)], INK, 0.06)
    layer.save("Ui/Items/Tune", pivot=(0, 0))


if __name__ == "__main__":
    tune()
    room()
    light()
    piano()
