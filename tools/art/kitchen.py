#!/usr/bin/env python3
"""Draws the kitchen on the quay, in which dishes sing before they are eaten: the room, the table, lids, and all that is
in its pantry."""

import json

from cast.parts import *

WALL, PLANK, WOOD, WOOD_DEEP, WOOD_LIT = "#3a2440", "#2c1b36", "#8a5338", "#4a2a2b", "#b87a4c"
COPPER, COPPER_LIT, IRON = "#a65a3a", "#e0935a", "#22303f"
SILVER, SILVER_LIT, SILVER_DEEP = "#b9cbd3", "#f4fbff", "#6f8b9b"
CRUST, CRUST_LIT, CRUST_DEEP = "#e0a052", "#f6cf86", "#a8662f"


def room():
    """Planks, a round window on the harbour, pans on a rail, jars on a shelf."""
    layer = Layer(-7, -1.5, 7, 9)
    dice = random.Random(3)
    layer.rect(-7, -1.5, 14, 10.5, layer.gradient([(0, "#1d1430", 1), (0.5, WALL, 1), (1, "#57313f", 1)], 8, -1))
    x = -7
    while x < 7:
        wide = dice.uniform(0.7, 1.0)
        layer.rect(x, -1.5, wide, 10.5, PLANK, dice.uniform(0, 0.35))
        layer.line([(x, -1.5), (x, 9)], "#190f24", 0.035, 0.8)
        x += wide
    layer.glow(0.2, 2.6, 4.2, "#ffb04a", 0.34)

    # The window: the sea outside, the lighthouse, a boat.
    cx, cy, r = -1.75, 2.75, 1.12
    layer.ellipse(cx, cy, r + 0.2, r + 0.2, "#1b1124")
    layer.ellipse(cx, cy, r + 0.14, r + 0.14, COPPER)
    layer.ellipse(cx, cy, r + 0.02, r + 0.02, "#5b2f2c")
    layer.ellipse(cx, cy, r, r, layer.gradient([(0, "#0e2b44", 1), (1, "#2f6478", 1)], cy + r, cy))
    sea = math.sqrt(r * r - 0.04)
    layer.parts.append(fill(f"M{layer.x(cx - sea)} {layer.y(cy - 0.2)}H{layer.x(cx + sea)}"
                            f"A{number(r * 100)} {number(r * 100)} 0 0 1 {layer.x(cx - sea)} {layer.y(cy - 0.2)}Z", "#123c52"))
    layer.ellipse(cx + 0.42, cy + 0.58, 0.17, 0.17, "#ffe6a0")
    for px, py in ((-0.5, 0.6), (-0.15, 0.82), (-0.72, 0.2), (0.1, 0.4), (0.75, 0.2)):
        layer.ellipse(cx + px, cy + py, 0.022, 0.022, FOAM, 0.8)
    layer.shape([(cx - 0.62, cy - 0.2), (cx - 0.56, cy + 0.34), (cx - 0.42, cy + 0.34), (cx - 0.36, cy - 0.2)], "#5d7f8c")
    layer.rect(cx - 0.57, cy + 0.34, 0.16, 0.12, "#ffe6a0")
    layer.shape([(cx - 0.61, cy + 0.46), (cx - 0.49, cy + 0.58), (cx - 0.37, cy + 0.46)], "#0f2c3f")
    layer.shape([(cx + 0.1, cy - 0.4), (cx + 0.2, cy - 0.56), (cx + 0.62, cy - 0.56), (cx + 0.74, cy - 0.4)], "#8a3f48", round=0.03)
    layer.shape([(cx + 0.42, cy - 0.34), (cx + 0.42, cy + 0.16), (cx + 0.16, cy - 0.34)], "#d8cdb8")
    for i in range(7):
        y = cy - 0.36 - i * 0.1
        layer.line([(cx + 0.28 + dice.uniform(-0.1, 0.1), y), (cx + 0.56 + dice.uniform(-0.1, 0.1), y)], "#ffe6a0", 0.025, 0.45)
    layer.line([(cx, cy - r), (cx, cy + r)], "#7a4032", 0.07)
    layer.line([(cx - r, cy), (cx + r, cy)], "#7a4032", 0.07)
    for i in range(8):
        angle = i * math.pi / 4 + 0.39
        layer.ellipse(cx + (r + 0.08) * math.cos(angle), cy + (r + 0.08) * math.sin(angle), 0.035, 0.035, COPPER_LIT)

    # A shelf with what keeps.
    layer.rect(-3.6, 0.72, 2.9, 0.12, WOOD, radius=0.03)
    layer.rect(-3.6, 0.68, 2.9, 0.05, "#241521")
    for i, (x, high, colour) in enumerate([(-3.25, 0.5, "#9fb24a"), (-2.75, 0.62, "#c25a3f"), (-2.3, 0.44, "#d9a63c"), (-1.3, 0.56, "#5f8f9b")]):
        layer.rect(x - 0.2, 0.84, 0.4, high, "#a9cfd8", 0.28, radius=0.08)
        layer.rect(x - 0.16, 0.87, 0.32, high * 0.68, colour, 0.85, radius=0.06)
        layer.rect(x - 0.17, 0.84 + high - 0.02, 0.34, 0.1, "#7a4a34", radius=0.03)
        layer.line([(x - 0.12, 0.95), (x - 0.12, 0.8 + high * 0.8)], "#ffffff", 0.03, 0.35)

    # Pans on a rail.
    layer.line([(0.2, 4.72), (7, 4.72)], IRON, 0.08)
    for x, size, kind in ((0.85, 0.42, "pan"), (1.75, 0.34, "pan"), (2.6, 0.46, "pot"), (3.7, 0.4, "pan"), (-0.1 + 5, 0.46, "pot")):
        layer.line([(x, 4.72), (x, 4.58)], IRON, 0.05)
        layer.line([(x, 4.58), (x, 4.05)], COPPER, 0.09)
        layer.ellipse(x, 4.05 - size, size, size, COPPER if kind == "pan" else "#47606f")
        layer.ellipse(x, 4.05 - size, size * 0.78, size * 0.78, COPPER_LIT if kind == "pan" else "#6d8897", 0.55)
        layer.ellipse(x - size * 0.3, 4.05 - size * 0.62, size * 0.2, size * 0.14, "#ffe9cf", 0.55)
    layer.save("Kitchen/Room")


def table():
    """Seen a little from above; below its edge it is calm and dark, for the notes."""
    layer = Layer(-7, -9, 7, -0.2)
    layer.rect(-7, -9, 14, 7.5, layer.gradient([(0, WOOD_DEEP, 1), (0.18, "#33202a", 1), (1, "#140f1c", 1)], -1.5, -8))
    for i in range(15):
        layer.line([(-7 + i, -1.6), (-7 + i, -9)], "#150d18", 0.04, 0.7)
    layer.rect(-7, -1.5, 14, 1.2, layer.gradient([(0, WOOD, 1), (1, WOOD_LIT, 1)], -0.3, -1.5))
    for y, width in ((-0.56, 0.02), (-0.84, 0.025), (-1.18, 0.03)):
        layer.line([(-7, y), (7, y)], "#6b3d2c", width, 0.7)
    for x, y, long in ((-2.9, -0.7, 0.7), (0.7, -1.0, 0.9), (2.5, -0.68, 0.5), (-1.3, -1.34, 0.8), (1.5, -1.36, 0.6)):
        layer.line([(x, y), (x + long, y)], "#6b3d2c", 0.02, 0.5)
    layer.rect(-7, -1.66, 14, 0.2, "#d99a62")
    layer.rect(-7, -1.78, 14, 0.13, "#2a1620", 0.7)
    # A runner of sailcloth.
    layer.shape([(-7, -0.42), (7, -0.42), (7, -0.5), (-7, -0.5)], "#e8d9bd", 0.22)
    for i in range(20):  # its fringe hangs over the edge
        x = -6.8 + i * 0.7
        layer.shape([(x, -1.66), (x + 0.7, -1.66), (x + 0.35, -2.0)], "#a8413f" if i % 2 else "#c9b79c", 0.75, round=0.02)
    layer.save("Kitchen/Table")


def plate():
    layer = Layer(-1.1, -0.4, 1.1, 0.4)
    layer.ellipse(0, -0.07, 1.0, 0.27, INK, 0.35)
    layer.ellipse(0, 0, 0.98, 0.26, "#8fb0bb")
    layer.ellipse(0, 0.03, 0.98, 0.25, "#eaf3f2")
    layer.ellipse(0, 0.03, 0.84, 0.2, TIDE)
    layer.ellipse(0, 0.03, 0.8, 0.185, "#dfeceb")
    layer.ellipse(0, 0.01, 0.62, 0.125, "#c4d8da")
    layer.save("Kitchen/Plate")


def lid():
    layer = Layer(-1.05, -0.25, 1.05, 1.35)

    def outline(grow):
        x, top = 0.84 + grow, 1.0 + grow
        return (f"M{layer.x(-x)} {layer.y(0)}C{layer.x(-x)} {layer.y(top * 0.72)} {layer.x(-0.5)} {layer.y(top)} {layer.x(0)} {layer.y(top)}"
                f"S{layer.x(x)} {layer.y(top * 0.72)} {layer.x(x)} {layer.y(0)}Z")

    layer.ellipse(0, 1.14, 0.13, 0.13, SILVER_DEEP)
    layer.ellipse(-0.02, 1.16, 0.1, 0.1, SILVER)
    layer.ellipse(-0.05, 1.19, 0.035, 0.035, "#ffffff")
    layer.rect(-0.06, 0.96, 0.12, 0.12, SILVER_DEEP)
    layer.parts.append(fill(outline(0), layer.gradient([(0, "#dfeef3", 1), (0.55, SILVER, 1), (1, "#7d9aa9", 1)], 1, 0)))
    layer.parts.append(fill(f"M{layer.x(0.3)} {layer.y(0.95)}C{layer.x(0.7)} {layer.y(0.8)} {layer.x(0.84)} {layer.y(0.5)} {layer.x(0.84)} {layer.y(0)}"
                            f"H{layer.x(0.52)}C{layer.x(0.56)} {layer.y(0.45)} {layer.x(0.5)} {layer.y(0.75)} {layer.x(0.3)} {layer.y(0.95)}Z", SILVER_DEEP, 0.55))
    layer.curve((-0.62, 0.22), (-0.6, 0.66), (-0.26, 0.84), "#ffffff", 0.09, 0.85)
    layer.curve((-0.42, 0.2), (-0.4, 0.45), (-0.28, 0.6), "#ffffff", 0.05, 0.5)
    layer.ellipse(0, 0, 0.92, 0.13, SILVER_DEEP)
    layer.ellipse(0, 0.03, 0.92, 0.12, SILVER_LIT)
    layer.ellipse(0, 0.055, 0.86, 0.085, SILVER)
    layer.save("Kitchen/Lid")


def shutter():
    """Of the hatch, let down when the kitchen is shut."""
    layer = Layer(-7, -7.2, 7, 7.2)
    layer.rect(-7, -7.2, 14, 14.4, "#17405a")
    y = -7.2
    i = 0
    while y < 7.2:
        layer.rect(-7, y, 14, 0.56, "#1d4d69" if i % 2 else "#1a4660")
        layer.rect(-7, y + 0.5, 14, 0.05, "#2f6c8a")
        layer.rect(-7, y, 14, 0.05, "#0d2a3d")
        y += 0.6
        i += 1
    # The sign: a fish on a plate, between knife and fork.
    layer.ellipse(0, 0.4, 2.05, 2.05, INK, 0.45)
    layer.ellipse(0, 0.5, 2.0, 2.0, "#a8413f")
    layer.ellipse(0, 0.5, 1.84, 1.84, FOAM)
    layer.ellipse(0, 0.5, 1.72, 1.72, "#e9d8b8")
    blob(layer, [(-1.05, 0.5), (-0.6, 0.98), (0.25, 0.98), (0.72, 0.5), (0.25, 0.02), (-0.6, 0.02)], TIDE)
    layer.shape([(0.5, 0.5), (1.05, 0.92), (0.95, 0.5), (1.05, 0.08)], TIDE, round=0.08)
    blob(layer, [(-0.95, 0.42), (-0.5, 0.3), (0.2, 0.34), (0.5, 0.46), (0.1, 0.1), (-0.55, 0.08)], MIST)
    layer.ellipse(-0.6, 0.62, 0.09, 0.1, FOAM)
    layer.ellipse(-0.61, 0.61, 0.045, 0.055, INK)
    layer.curve((-0.38, 0.82), (-0.24, 0.5), (-0.38, 0.2), "#17405a", 0.05)
    for x in (-0.05, 0.2):
        layer.curve((x, 0.68), (x + 0.08, 0.52), (x, 0.36), "#17405a", 0.04)
    for x in (-1.34, 1.34):
        layer.line([(x, -0.35), (x, 1.25)], "#6b4a3c", 0.12)
    for x in (-1.5, -1.34, -1.18):
        layer.line([(x, 1.1), (x, 1.5)], "#6b4a3c", 0.06)
    layer.line([(-1.5, 1.1), (-1.18, 1.1)], "#6b4a3c", 0.08)
    blob(layer, [(1.28, 0.7), (1.28, 1.62), (1.6, 1.3), (1.5, 0.7)], "#6b4a3c")
    layer.rect(-7, -7.2, 14, 0.5, "#0d2a3d")
    layer.save("Kitchen/Shutter")


def crumbs():
    layer = Layer(-0.8, -0.6, 0.8, 0.6)
    dice = random.Random(9)
    for i in range(13):
        angle, far = i * 0.483, dice.uniform(0.3, 0.7)
        size = dice.uniform(0.03, 0.075)
        layer.ellipse(far * math.cos(angle), far * 0.8 * math.sin(angle), size, size * 0.8, dice.choice([CRUST, CRUST_LIT, FOAM]))
    layer.save("Kitchen/Crumbs")


# ---- The pantry: each stands on its plate at 0, 0 ----


def steam(layer, *places):
    for x, y in places:
        layer.curve((x, y), (x - 0.12, y + 0.16), (x + 0.01, y + 0.3), FOAM, 0.045, 0.55)


def bowl(layer, colour, inside):
    blob(layer, [(-0.72, 0.5), (-0.66, 0.0), (-0.2, -0.08), (0.2, -0.08), (0.66, 0.0), (0.72, 0.5)], colour)
    layer.shape([(-0.3, 0.0), (0.3, 0.0), (0.34, -0.07), (-0.34, -0.07)], mix(colour, INK, 0.35), round=0.03)
    layer.ellipse(0, 0.42, 0.68, 0.16, mix(colour, "#ffffff", 0.45))
    layer.ellipse(0, 0.42, 0.61, 0.125, inside)
    layer.curve((-0.55, 0.28), (-0.5, 0.08), (-0.3, 0.0), "#ffffff", 0.05, 0.4)


def chowder(layer):
    bowl(layer, "#2f7f8f", "#f7e6bd")
    for x, y, colour in ((-0.3, 0.44, "#f0a04a"), (0.05, 0.39, "#ffffff"), (0.3, 0.45, "#6fae5a"), (-0.08, 0.48, "#6fae5a"), (0.17, 0.47, "#f0a04a")):
        layer.ellipse(x, y, 0.085, 0.04, colour)
    steam(layer, (-0.2, 0.64), (0.1, 0.7), (0.36, 0.62))


def fish_pie(layer):
    blob(layer, [(-0.78, 0.36), (-0.6, -0.06), (0.6, -0.06), (0.78, 0.36)], "#c95f43")
    for x in (-0.4, -0.15, 0.1, 0.35):
        layer.line([(x, 0.02), (x + 0.03, 0.2)], "#8f3a2e", 0.035)
    blob(layer, [(-0.82, 0.24), (-0.6, 0.62), (0.0, 0.82), (0.6, 0.62), (0.82, 0.24), (0.0, 0.14)], CRUST)
    blob(layer, [(-0.56, 0.44), (-0.3, 0.64), (0.05, 0.7), (0.1, 0.62), (-0.3, 0.5)], CRUST_LIT)
    for x in (-0.62, -0.31, 0, 0.31, 0.62):
        layer.ellipse(x, 0.25 - 0.05 * (1 - abs(x)), 0.15, 0.07, CRUST_LIT)
    layer.shape([(0.12, 0.68), (0.26, 1.02), (0.4, 0.98), (0.42, 0.62)], "#6fa9b8", round=0.05)  # a tail looks out
    layer.shape([(0.14, 1.0), (0.3, 0.92), (0.54, 1.0), (0.46, 1.18), (0.32, 1.04), (0.18, 1.2)], "#4b8798", round=0.04)


def mussels(layer):
    blob(layer, [(-0.74, 0.42), (-0.64, -0.06), (0.64, -0.06), (0.74, 0.42)], "#37474f")
    for x in (-0.82, 0.82):
        layer.ellipse(x, 0.3, 0.12, 0.08, "#22303f")
    layer.ellipse(0, 0.4, 0.7, 0.14, "#22303f")
    for x, y, turn in ((-0.42, 0.46, -1), (0.42, 0.48, 1), (0.0, 0.44, 1), (-0.22, 0.66, 1), (0.22, 0.68, -1)):
        blob(layer, [(x - 0.24, y - 0.1), (x - 0.12 * turn, y + 0.26), (x + 0.24, y + 0.08), (x + 0.06, y - 0.14)], "#26345e")
        blob(layer, [(x - 0.15, y - 0.06), (x - 0.06 * turn, y + 0.16), (x + 0.16, y + 0.05), (x + 0.04, y - 0.08)], "#ff9a4c")
        layer.ellipse(x - 0.02, y + 0.02, 0.05, 0.03, "#ffd0a0")
    layer.ellipse(-0.5, 0.66, 0.07, 0.04, "#6fae5a")


def lighthouse_jelly(layer):
    for i, colour in enumerate(["#f0503f", FOAM, "#f0503f", FOAM]):
        low, high = 0.55 - i * 0.085, 0.55 - (i + 1) * 0.085
        layer.shape([(-low, i * 0.2), (low, i * 0.2), (high, (i + 1) * 0.2), (-high, (i + 1) * 0.2)], colour, 0.94, round=0.05)
    layer.ellipse(0, 0.82, 0.25, 0.08, "#c53a34")
    layer.ellipse(0, 0.95, 0.15, 0.14, "#ffd45a")
    layer.ellipse(0, 0.95, 0.08, 0.08, "#fff6cf")
    layer.shape([(-0.2, 1.06), (0, 1.22), (0.2, 1.06)], "#c53a34", round=0.04)
    layer.curve((-0.42, 0.1), (-0.36, 0.42), (-0.26, 0.72), "#ffffff", 0.06, 0.6)


def anchor_pretzel(layer):
    ring = f'<ellipse cx="{layer.x(0)}" cy="{layer.y(0.98)}" rx="13" ry="13" fill="none" stroke="{{}}" stroke-width="{{}}"/>'
    for colour, width in ((CRUST_DEEP, 0.21), ("#c9803a", 0.16)):
        layer.parts.append(ring.format(colour, number(width * 70)))
        layer.line([(0, 0.86), (0, 0.1)], colour, width)
        layer.line([(-0.34, 0.66), (0.34, 0.66)], colour, width)
        layer.curve((-0.6, 0.46), (-0.5, 0.06), (0, 0.08), colour, width)
        layer.curve((0.6, 0.46), (0.5, 0.06), (0, 0.08), colour, width)
    layer.curve((-0.58, 0.4), (-0.48, 0.14), (-0.2, 0.12), CRUST_LIT, 0.035)
    for x, y in ((-0.5, 0.26), (-0.26, 0.1), (0.1, 0.1), (0.4, 0.16), (0.56, 0.38), (0.0, 0.4), (0.01, 0.66), (-0.24, 0.67), (0.24, 0.65)):
        layer.rect(x - 0.025, y - 0.02, 0.05, 0.045, "#ffffff", radius=0.01)


def seaweed_salad(layer):
    bowl(layer, "#7a4a34", "#24522f")
    for x, top, lean, colour in ((-0.46, 0.72, -0.2, "#3f9a55"), (-0.25, 0.95, 0.1, "#59c07a"), (0.0, 0.82, -0.12, "#2f7f48"), (0.2, 1.02, 0.14, "#59c07a"),
                                 (0.44, 0.78, 0.22, "#3f9a55")):
        layer.curve((x, 0.4), (x - lean * 1.4, (top + 0.4) / 2), (x + lean, top), colour, 0.13)
    for x, y in ((-0.12, 0.52), (0.3, 0.55), (-0.38, 0.55)):
        layer.ellipse(x, y, 0.09, 0.08, "#ff6a55")
    for x, y in ((0.05, 0.6), (-0.28, 0.7), (0.2, 0.74)):
        layer.ellipse(x, y, 0.025, 0.02, FOAM)


def lemon_tart(layer):
    blob(layer, [(-0.84, 0.34), (-0.66, -0.06), (0.66, -0.06), (0.84, 0.34)], CRUST)
    for i in range(9):
        x = -0.64 + i * 0.16
        layer.line([(x, 0.0), (x * 1.12, 0.24)], CRUST_DEEP, 0.03)
    layer.ellipse(0, 0.31, 0.76, 0.17, CRUST_LIT)
    layer.ellipse(0, 0.33, 0.67, 0.135, "#ffe04a")
    for x in (-0.34, 0.0, 0.34):  # peaks of foam, browned
        blob(layer, [(x - 0.2, 0.32), (x - 0.16, 0.56), (x + 0.02, 0.86), (x + 0.16, 0.54), (x + 0.2, 0.32)], "#fffaf0")
        layer.ellipse(x - 0.01, 0.64, 0.05, 0.07, "#e9b774")


def berry_pancakes(layer):
    for i in range(4):
        layer.ellipse(0.03 * (-1)**i, 0.06 + i * 0.15, 0.66 - i * 0.03, 0.15, CRUST_DEEP)
        layer.ellipse(0.03 * (-1)**i, 0.1 + i * 0.15, 0.66 - i * 0.03, 0.14, "#f2bd6d")
    blob(layer, [(-0.44, 0.6), (-0.5, 0.26), (-0.36, 0.28), (-0.24, 0.5), (0.1, 0.46), (0.2, 0.12), (0.34, 0.16), (0.42, 0.58), (0.0, 0.74)], "#3f56c9")
    for x, y in ((-0.2, 0.7), (0.02, 0.66), (0.2, 0.72), (-0.06, 0.82), (0.1, 0.84)):
        layer.ellipse(x, y, 0.1, 0.1, "#2b3a9a")
        layer.ellipse(x - 0.03, y + 0.035, 0.03, 0.025, "#a9b8ff")


def plum_pudding(layer):
    blob(layer, [(-0.72, -0.06), (-0.78, 0.5), (-0.4, 0.92), (0.4, 0.92), (0.78, 0.5), (0.72, -0.06)], "#6d2f63")
    blob(layer, [(-0.6, 0.6), (-0.62, 0.4), (-0.4, 0.5), (-0.24, 0.3), (-0.04, 0.52), (0.2, 0.34), (0.36, 0.54), (0.62, 0.42), (0.58, 0.66), (0.3, 0.92), (-0.3, 0.92)], "#fff3dc")
    for x, y in ((-0.4, 0.16), (0.1, 0.1), (0.44, 0.22), (-0.1, 0.28)):
        layer.ellipse(x, y, 0.055, 0.045, "#32122f")
    for x in (-0.16, 0.18):
        blob(layer, [(x - 0.18, 0.88), (x - 0.04, 1.08), (x + 0.18, 0.98), (x + 0.04, 0.84)], "#3f9a55")
    layer.ellipse(0.0, 0.96, 0.09, 0.09, "#ff5d4a")


def oyster(layer):
    blob(layer, [(-0.8, 0.14), (-0.5, -0.1), (0.5, -0.1), (0.82, 0.16), (0.3, 0.3), (-0.3, 0.3)], "#5d7484")
    blob(layer, [(-0.74, 0.3), (-0.72, 0.86), (-0.1, 1.12), (0.62, 0.98), (0.78, 0.34), (0.1, 0.22)], "#6f8898")
    blob(layer, [(-0.6, 0.32), (-0.58, 0.78), (-0.06, 0.98), (0.5, 0.86), (0.64, 0.36), (0.1, 0.26)], "#d7c9ee")
    blob(layer, [(-0.62, 0.2), (-0.3, 0.34), (0.36, 0.36), (0.66, 0.2), (0.2, 0.06), (-0.2, 0.06)], "#f1e6f7")
    layer.ellipse(0.04, 0.32, 0.2, 0.2, "#ffffff")
    layer.ellipse(0.07, 0.29, 0.17, 0.17, "#dcd3f2")
    layer.ellipse(-0.03, 0.39, 0.06, 0.05, "#ffffff")


def shrimp_skewers(layer):
    for x, lean in ((-0.32, -0.14), (0.02, 0.0), (0.36, 0.14)):
        layer.line([(x, 0.0), (x + lean, 1.08)], "#b98a55", 0.045)
        for i in range(3):
            cx, cy = x + lean * (0.24 + i * 0.28), 0.2 + i * 0.28
            layer.curve((cx - 0.15, cy - 0.06), (cx + 0.02, cy + 0.24), (cx + 0.16, cy - 0.04), "#d9503f", 0.13)
            layer.curve((cx - 0.13, cy - 0.03), (cx + 0.02, cy + 0.2), (cx + 0.13, cy - 0.01), "#ff9a80", 0.07)
    for x in (-0.55, 0.58):
        layer.ellipse(x, 0.05, 0.17, 0.09, "#ffe04a")
        layer.ellipse(x, 0.06, 0.12, 0.055, "#fff6b5")


def captains_cheese(layer):
    layer.shape([(-0.7, 0.0), (0.62, 0.0), (0.62, 0.36), (-0.7, 0.36)], "#f2a92e", round=0.06)
    layer.shape([(-0.7, 0.38), (0.62, 0.38), (0.2, 0.76)], "#ffd45a", round=0.06)
    for x, y, size in ((-0.42, 0.2, 0.1), (0.02, 0.12, 0.07), (0.34, 0.24, 0.09), (-0.12, 0.28, 0.05)):
        layer.ellipse(x, y, size, size * 0.85, "#c97d12")
    layer.ellipse(0.14, 0.5, 0.1, 0.05, "#e0a12a")
    layer.line([(0.2, 0.7), (0.2, 1.2)], "#b98a55", 0.04)
    layer.shape([(0.22, 1.2), (0.6, 1.07), (0.22, 0.94)], "#ff5d4a", round=0.02)


def squid_rings(layer):
    ring = '<ellipse cx="{}" cy="{}" rx="{}" ry="{}" fill="none" stroke="{}" stroke-width="{}"/>'
    layer.shape([(-0.72, -0.02), (0.72, -0.02), (0.84, 0.34), (-0.84, 0.34)], "#e9dcc2", round=0.04)
    for x in (-0.5, -0.1, 0.3):
        layer.line([(x, 0.05), (x + 0.28, 0.05)], "#b9aa8d", 0.02)
        layer.line([(x - 0.05, 0.15), (x + 0.34, 0.15)], "#b9aa8d", 0.02)
    for x, y in ((-0.46, 0.44), (0.46, 0.44), (0.0, 0.4), (-0.24, 0.66), (0.26, 0.68), (0.0, 0.88)):
        for colour, width in ((CRUST_DEEP, 13), (CRUST, 10), (CRUST_LIT, 3)):
            layer.parts.append(ring.format(layer.x(x), layer.y(y), 18, 12, colour, width))


def lantern_soup(layer):
    """Pumpkin, in the pumpkin."""
    for x, wide, colour in ((-0.42, 0.34, "#d9701f"), (0.42, 0.34, "#d9701f"), (-0.2, 0.34, "#f08a2c"), (0.2, 0.34, "#f08a2c"), (0, 0.28, "#ff9f3d")):
        layer.ellipse(x, 0.32, wide, 0.4, colour)
    layer.ellipse(0, 0.66, 0.5, 0.12, "#b9581a")
    layer.ellipse(0, 0.66, 0.42, 0.09, "#ffcf5a")
    layer.curve((-0.16, 0.67), (0.0, 0.73), (0.16, 0.66), FOAM, 0.04)
    for x in (-0.22, 0.22):
        layer.shape([(x - 0.09, 0.3), (x, 0.46), (x + 0.09, 0.3)], "#5b2412", round=0.02)
    layer.curve((-0.2, 0.18), (0.0, 0.04), (0.2, 0.18), "#5b2412", 0.06)
    steam(layer, (-0.12, 0.84), (0.18, 0.86))


# Picture, how heavy it is, and the colour of the rivals that it goes with.
PANTRY = [(chowder, 0.6, "#2f7f8f"), (fish_pie, 0.9, "#e0a052"), (mussels, 0.7, "#26345e"), (lighthouse_jelly, 0.4, "#f0503f"),
          (anchor_pretzel, 0.3, "#a8662f"), (seaweed_salad, 0.2, "#3f9a55"), (lemon_tart, 0.5, "#ffe04a"), (berry_pancakes, 0.6, "#3f56c9"),
          (plum_pudding, 1.1, "#6d2f63"), (oyster, 0.1, "#d7c9ee"), (shrimp_skewers, 0.3, "#ff9a80"), (captains_cheese, 0.8, "#f2a92e"),
          (squid_rings, 0.4, "#e9dcc2"), (lantern_soup, 0.9, "#f08a2c")]


def pantry():
    paths = []
    for draw, weight, colour in PANTRY:
        name = "".join(word.capitalize() for word in draw.__name__.split("_"))
        layer = Layer(-1.0, -0.25, 1.0, 1.4)
        draw(layer)
        layer.save(f"Kitchen/Pantry/{name}")
        paths.append(f"Kitchen/Pantry/{name}Food")
        food = {"is": "Food", "foodImage": f"Kitchen/Pantry/{name}", "health": 5, "weight": weight, "color": colour}
        (ASSETS / f"{paths[-1]}.json").write_text(json.dumps(food) + "\n")
    listed = ",\n".join(f"    {json.dumps(path)}" for path in paths)
    (ASSETS / "Kitchen/Pantry.json").write_text('{\n  "is": "FoodList",\n  "list": [\n' + listed + "\n  ]\n}\n")


for draw in room, table, plate, lid, shutter, crumbs, pantry:
    draw()
