#!/usr/bin/env python3
"""Two small games of the harbour fair: a frosty window with somebody behind it, and a bay with buoys to light."""

from town import *

STONE, JOINT = "#2c3a52", "#1d2a40"
PANE = (-2.9, -3.6, 2.9, 3.6)  # the glass


def room():
    """What is behind the glass: wallpaper, a lamp, a shelf."""
    layer = Layer(-3.1, -3.8, 3.1, 3.8)
    layer.rect(-3.1, -3.8, 6.2, 7.6, "#5a2f3c")
    for i in range(11): layer.rect(-3.1 + i * 0.6, -3.8, 0.26, 7.6, "#6a3843")
    layer.rect(-3.1, -3.8, 6.2, 1.5, "#4a2a2c")
    layer.rect(-3.1, -2.36, 6.2, 0.12, "#8a5440")
    layer.rect(1.2, 1.1, 1.7, 0.12, "#8a5440", radius=0.03)
    for x, height, colour in ((1.34, 0.62, BRICK), (1.56, 0.74, TIDE), (1.8, 0.56, KELP), (2.02, 0.7, LANTERN)):
        layer.rect(x, 1.22, 0.17, height, mix(colour, "#4a2a2c", 0.35), radius=0.02)
    layer.ellipse(2.56, 1.42, 0.2, 0.2, "#a9cfd8", 0.7)
    layer.glow(-1.5, 2.2, 3.4, "#ffc45a", 0.75)
    layer.line([(-1.5, 3.8), (-1.5, 2.6)], INK, 0.04)
    layer.shape([(-1.95, 2.1), (-1.05, 2.1), (-1.3, 2.62), (-1.7, 2.62)], "#ffb62e", round=0.05)
    layer.ellipse(-1.5, 2.08, 0.2, 0.14, "#fff6d0")
    layer.save("Stages/Window/Room")


def house():
    """A wall with a hole for the glass, snow on it, and shutters. Wide enough for any screen."""
    left, bottom, right, top = PANE
    layer = Layer(-14, -11, 14, 11)
    dice = random.Random(12)
    for x, y, width, height in ((-14, -11, 14 + left, 22), (right, -11, 14 - right, 22), (left, -11, right - left, 11 + bottom),
                                (left, top, right - left, 11 - top)):
        layer.rect(x - 0.01, y - 0.01, width + 0.02, height + 0.02, STONE)
    inside = lambda x, y, width, height: x < right and x + width > left and y < top and y + height > bottom
    for row in range(34):
        x, y = -14 + (row % 2) * 0.55, -11 + row * 0.65
        while x < 14:
            width = dice.uniform(0.95, 1.3)
            if not inside(x, y, width, 0.6) and dice.random() < 0.5:
                layer.rect(x + 0.04, y + 0.04, width - 0.08, 0.56, mix(STONE, dice.choice([JOINT, "#41506c"]), dice.uniform(0.2, 0.7)),
                           radius=0.07)
            x += width
    wood, deep = "#b4503f", "#7c3034"
    for side in (-1, 1):  # shutters
        x = left - 2.0 if side < 0 else right + 0.3
        layer.rect(x - 0.04, bottom - 0.16, 1.78, top - bottom + 0.24, INK, 0.5, radius=0.1)
        layer.rect(x, bottom - 0.08, 1.7, top - bottom + 0.16, wood, radius=0.08)
        for i in range(19):
            layer.rect(x + 0.2, bottom + 0.2 + i * 0.37, 1.3, 0.2, deep, radius=0.04)
        layer.rect(x + 0.12, bottom - 0.08, 0.08, top - bottom + 0.16, mix(wood, FOAM, 0.25), 0.7)
    frame, light = "#d9b48a", "#f3dcb8"  # the frame around the glass
    layer.rect(left - 0.3, top - 0.02, right - left + 0.6, 0.34, frame, radius=0.06)
    layer.rect(left - 0.3, bottom - 0.3, 0.32, top - bottom + 0.6, frame, radius=0.06)
    layer.rect(right - 0.02, bottom - 0.3, 0.32, top - bottom + 0.6, frame, radius=0.06)
    layer.rect(left - 0.3, top + 0.24, right - left + 0.6, 0.08, light, radius=0.04)
    layer.rect(left - 0.7, bottom - 0.46, right - left + 1.4, 0.48, frame, radius=0.08)
    layer.rect(left - 0.7, bottom - 0.56, right - left + 1.4, 0.16, "#8a6248", radius=0.06)
    snow = "#eaf6fb"
    for y, from_, to, thick in ((bottom - 0.02, left - 0.66, right + 0.66, 0.15), (top + 0.34, left - 0.3, right + 0.3, 0.2)):
        x = from_ + 0.2
        while x < to - 0.1:
            layer.ellipse(x, y, dice.uniform(0.28, 0.44), thick * dice.uniform(0.8, 1.3), snow)
            x += 0.3
    for _ in range(14):  # icicles
        x, length = dice.uniform(left - 0.5, right + 0.5), dice.uniform(0.2, 0.62)
        layer.shape([(x - 0.07, bottom - 0.5), (x + 0.07, bottom - 0.5), (x, bottom - 0.5 - length)], "#bfe3f2", 0.85)
    layer.save("Stages/Window/House")


def fern(layer, dice, x, y, angle, length, width):
    """A flower of ice: a bent stem with ever smaller twigs."""
    points, twigs = [(x, y)], []
    steps = max(3, int(length / 0.16))
    for i in range(steps):
        angle += dice.uniform(-7, 7)
        x += math.cos(math.radians(angle)) * length / steps
        y += math.sin(math.radians(angle)) * length / steps
        points.append((x, y))
        if length > 0.7: twigs.append((x, y, angle, length * (0.42 - 0.3 * i / steps)))
    layer.line(points, "#ffffff", width, 0.85)
    for x, y, angle, length in twigs:
        for side in (-1, 1): fern(layer, dice, x, y, angle + side * dice.uniform(38, 56), length, width * 0.62)


def frost():
    left, bottom, right, top = PANE
    layer = Layer(*PANE)
    dice = random.Random(5)
    layer.rect(left, bottom, right - left, top - bottom, layer.gradient([(0, "#9fc6d8", 1), (1, "#c3dfe9", 1)], top, bottom))
    for _ in range(46):
        size = dice.uniform(0.3, 1.1)
        layer.glow(dice.uniform(left, right), dice.uniform(bottom, top), size, dice.choice(["#e8f6fb", "#7fb0c8"]), 0.5)
    for x, y, angle, length in ((left, bottom, 52, 2.7), (right, bottom, 124, 2.9), (left, top, -40, 2.2), (right, top, -132, 2.5),
                                (-0.4, bottom, 88, 2.3), (left, 0.2, 8, 1.8), (right, 0.6, 176, 1.9), (0.5, top, -84, 1.7)):
        fern(layer, dice, x, y, angle, length, 0.05)
    layer.save("Stages/Window/Frost")


def bay():
    """The water from above; more of it than tall or wide screens show."""
    layer = Layer(-14, -11, 14, 11)
    dice = random.Random(3)
    layer.rect(-14, -11, 28, 22, "#14506a")
    for _ in range(26):
        layer.glow(dice.uniform(-14, 14), dice.uniform(-11, 11), dice.uniform(1.5, 3.5), dice.choice(["#1d6b84", "#0f3f58"]), 0.6)
    for _ in range(230):
        x, y, width = dice.uniform(-14, 14), dice.uniform(-11, 11), dice.uniform(0.2, 0.55)
        layer.curve((x, y), (x + width / 2, y + 0.13), (x + width, y), "#5fb4c4", 0.035, dice.choice([0.25, 0.4, 0.55]))
    layer.save("Stages/Bay/Water")


def rope():
    """Around the course of the boat, which is as large in any window."""
    low, high = (-5.15, -3.7), (5.15, 4.75)
    layer = Layer(low[0] - 0.25, low[1] - 0.25, high[0] + 0.25, high[1] + 0.25)
    corners = [low, (high[0], low[1]), high, (low[0], high[1]), low]
    layer.line(corners, "#0c3347", 0.07, 0.7)
    for (x, y), (to_x, to_y) in zip(corners, corners[1:]):
        count = 12
        for i in range(count):
            at_x, at_y = x + (to_x - x) * i / count, y + (to_y - y) * i / count
            layer.ellipse(at_x, at_y, 0.13, 0.11, INK, 0.6)
            layer.ellipse(at_x, at_y + 0.02, 0.1, 0.085, FOAM if i % 2 else BRICK)
    layer.save("Stages/Bay/Rope")


def skiff():
    """From above, its bow up."""
    layer = Layer(-0.7, -0.95, 0.7, 0.95)
    def hull(wide, long, colour):
        x, y = layer.x, layer.y
        layer.parts.append(fill(f"M{x(0)} {y(long)}C{x(wide * 1.15)} {y(long * 0.45)} {x(wide * 1.1)} {y(-long * 0.4)} {x(wide * 0.72)} {y(-long)}"
                                f"L{x(-wide * 0.72)} {y(-long)}C{x(-wide * 1.1)} {y(-long * 0.4)} {x(-wide * 1.15)} {y(long * 0.45)} {x(0)} {y(long)}Z", colour))
    hull(0.54, 0.9, INK)
    hull(0.47, 0.82, BRICK)
    hull(0.38, 0.68, FOAM)
    hull(0.32, 0.6, "#b27a4c")
    for y in (-0.32, -0.16, 0.0, 0.16): layer.line([(-0.28, y), (0.28, y)], "#8a5a3a", 0.022)
    layer.rect(-0.25, -0.42, 0.5, 0.4, INK, radius=0.07)
    layer.rect(-0.21, -0.38, 0.42, 0.32, "#d9edf0", radius=0.05)
    layer.rect(-0.21, -0.14, 0.42, 0.08, TIDE, radius=0.03)
    layer.ellipse(0, 0.34, 0.1, 0.1, INK)
    layer.ellipse(0, 0.34, 0.07, 0.07, LANTERN)
    layer.save("Stages/Bay/Boat")


def buoy(name, body, lamp):
    """From above and a little aside."""
    layer = Layer(-1, -0.8, 1, 1.2)
    layer.glow(0, 0.2, 0.95, lamp, 0.75)
    layer.ellipse(0, -0.24, 0.46, 0.2, "#9fd6dd", 0.45)
    layer.ellipse(0, -0.14, 0.36, 0.24, INK)
    layer.ellipse(0, -0.12, 0.31, 0.2, mix(body, INK, 0.35))
    layer.shape([(-0.24, -0.08), (0.24, -0.08), (0.1, 0.36), (-0.1, 0.36)], INK, round=0.09)
    layer.shape([(-0.23, -0.06), (0.23, -0.06), (0.09, 0.35), (-0.09, 0.35)], body, round=0.02)
    layer.shape([(-0.18, 0.08), (0.18, 0.08), (0.14, 0.2), (-0.14, 0.2)], FOAM)
    layer.ellipse(0, 0.47, 0.16, 0.16, INK)
    layer.ellipse(0, 0.47, 0.115, 0.115, lamp)
    layer.ellipse(-0.02, 0.49, 0.06, 0.06, "#fffbd0")
    layer.save(f"Stages/Bay/{name}")


room()
house()
frost()
bay()
rope()
skiff()
buoy("BuoyNext", BRICK, "#48d3ff")
buoy("BuoyLit", KELP, LANTERN)
