#!/usr/bin/env python3
"""Draws the layers of the stages. The camera shows x from -3.2 to 3.2 and y from -5.7 to 5.7 on most screens; the singers stand
at y -1.7."""

from town import *


# The string of lanterns over the quay, as bends: start, what it sags towards, end.
ROPES = [((-7, 4.4), (-5.2, 2.6), (-3.35, 4.1)), ((-3.35, 4.1), (-0.3, 2.1), (2.67, 4.12)), ((2.67, 4.12), (5, 2.9), (7, 4.6))]


def quay():
    """The fish market: houses to both sides, between them the harbour, in front the stones on which the singers stand."""
    dice = random.Random(5)

    sky = Layer(-7, 0.5, 7, 9)
    sky.rect(-7, 0.5, 14, 8.5, sky.gradient([(0, "#08182b", 1), (0.45, "#0e2b44", 1), (0.8, "#1d4a60", 1), (1, "#4c5a68", 1)], 9, 0.7))
    stars(sky, dice, 70, 2.8)
    sky.save("Stages/Quay/Sky")

    far = Layer(-7, 0.9, 7, 4.2)
    far.shape([(-7, 1), (-7, 1.7), (-4, 2.1), (-1.4, 1.6), (0.4, 1.35), (2.2, 1.9), (5, 2.3), (7, 1.8), (7, 1)], "#1a4259", round=0.3)
    skyline(far, 1.0, "#143549", dice, 0.25, 0.75, 0.35)
    far.save("Stages/Quay/Far")

    water = Layer(-7, -1.1, 7, 1.05)
    water.rect(-7, -1.1, 14, 2.15, water.gradient([(0, "#2b5a6b", 1), (0.25, "#194a5e", 1), (1, "#0d2f44", 1)], 1.05, -1))
    glitter(water, dice, 60, -7, 7, -0.9, 1.0, "#5b93a0", 0.28)
    water.save("Stages/Quay/Water")
    for name in "AB":
        lights = Layer(-7, -1.0, 7, 1.05)
        glitter(lights, dice, 34, -3.2, 3.2, -0.85, 0.95, "#ffc45a", 0.5)
        lights.save("Stages/Quay/Glitter" + name)

    tower = Layer(-0.4, 0.9, 0.4, 2.9)
    tower.ellipse(0, 0.98, 0.4, 0.14, "#143549")
    tower.shape([(-0.2, 1), (-0.11, 2.25), (0.11, 2.25), (0.2, 1)], "#4b6a78")
    tower.shape([(-0.17, 1.4), (-0.145, 1.75), (0.145, 1.75), (0.17, 1.4)], "#8a4450")
    tower.rect(-0.17, 2.22, 0.34, 0.06, "#0f2c3f")
    tower.rect(-0.09, 2.28, 0.18, 0.2, "#ffe6a0")
    tower.shape([(-0.14, 2.48), (0, 2.66), (0.14, 2.48)], "#0f2c3f", round=0.03)
    tower.save("Stages/Quay/Lighthouse")
    beam = Layer(0, -0.5, 4, 0.5)
    beam.shape([(0, 0.03), (4, 0.5), (4, -0.5), (0, -0.03)], "#ffe6a0", 0.16)
    beam.shape([(0, 0.03), (4, 0.25), (4, -0.25), (0, -0.03)], "#ffe6a0", 0.12)
    beam.save("Stages/Quay/Beam")
    boat("Stages/Quay/BoatA", "#8a3f48", 1.15)
    boat("Stages/Quay/BoatB", "#2f6f7c", 0.95)
    for name, wings in (("Up", 1), ("Down", -0.7)):
        gull("Stages/Motion/Gull" + name, wings)
    hanging_lamp("Stages/Motion/LampAmber", "#f2a93a", "#8f4612")
    hanging_lamp("Stages/Motion/LampCoral", "#ee7455", "#7f2230", 0.21)

    houses = Layer(-7, -1.2, 7, 7)
    left = [(-6.9, 1.3, 3.6, "point"), (-5.7, 1.25, 4.6, "steps"), (-4.5, 1.2, 3.4, "point"), (-3.45, 1.25, 4.35, "steps"), (-2.2, 0.95, 2.5, "point")]
    right = [(1.45, 0.9, 2.1, "point"), (2.3, 1.3, 3.9, "point"), (3.6, 1.2, 4.7, "steps"), (4.8, 1.2, 3.5, "flat"), (5.9, 1.2, 4.3, "steps")]
    for i, (x, width, height, gable) in enumerate(left + right):
        house(houses, x, -1.1, width, height, WALLS[(i * 2 + i // 5) % len(WALLS)], dice, gable, lit=0.5, dim=0.34)
    chimney(houses, 2.55, 3.3, 0.24, 0.75, "#4b2a44")
    houses.save("Stages/Quay/Houses")

    # The crab's stall, its lamp, and what was landed today.
    market = Layer(-7, -1.6, 7, 2.5)
    market.glow(-2.2, 0.5, 1.5, "#ffb04a", 0.4)
    for x in (-3.5, -0.98):
        market.rect(x, -1.1, 0.09, 2.7, "#2a1f2e")
    stripes, left_end, step = 8, -3.75, 0.375
    for i in range(stripes):
        colour = "#a8413f" if i % 2 else "#c9b79c"
        x = left_end + i * step
        market.shape([(x + 0.12, 2.1), (x + step + 0.12, 2.1), (x + step, 1.4), (x, 1.4)], colour)
        market.ellipse(x + step / 2, 1.4, step / 2, 0.15, mix(colour, INK, 0.12))
    market.rect(left_end + 0.1, 2.05, stripes * step + 0.04, 0.1, "#5f1f2b", radius=0.04)
    market.rect(-3.6, -1.1, 2.7, 0.72, "#5a3a38")
    for i in range(5):
        market.line([(-3.6 + i * 0.54, -1.1), (-3.6 + i * 0.54, -0.4)], "#3d2529", 0.03)
    market.rect(-3.7, -0.45, 2.9, 0.14, "#8a5f48", radius=0.03)
    market.shape([(-3.5, -0.31), (-3.3, -0.12), (-1.2, -0.12), (-1.0, -0.31)], "#a9cfd8", 0.8, round=0.04)
    for i, colour in enumerate(["#5b93a0", "#c77a5a", "#5b93a0", "#8fb6b4", "#c77a5a"]):
        x = -3.15 + i * 0.44
        market.ellipse(x, -0.08, 0.17, 0.075, colour)
        market.shape([(x + 0.14, -0.08), (x + 0.26, 0.0), (x + 0.26, -0.16)], colour, round=0.02)
        market.ellipse(x - 0.1, -0.065, 0.016, 0.016, INK)
    for x, y, width, height, colour in [(2.35, -1.25, 0.95, 0.6, "#6b4a3c"), (2.5, -0.65, 0.75, 0.5, "#7a553f"), (3.25, -1.25, 0.9, 0.8, "#5c3f3a")]:
        market.rect(x, y, width, height, colour, radius=0.03)
        for k in (0.2, 0.55):
            market.rect(x, y + height * k, width, 0.05, mix(colour, INK, 0.45))
        market.rect(x, y, 0.08, height, mix(colour, FOAM, 0.18))
        market.rect(x + width - 0.08, y, 0.08, height, mix(colour, INK, 0.25))
    market.ellipse(2.88, -0.13, 0.3, 0.1, "#8fb6b4")
    market.save("Stages/Quay/Market")

    rope = Layer(-7, 2.4, 7, 4.9)
    for start, middle, end in ROPES:
        rope.curve(start, middle, end, "#0a1c2b", 0.035)
    rope.save("Stages/Quay/Rope")

    ground = Layer(-7, -9, 7, -0.8)
    ground.rect(-7, -9, 14, 8.1, ground.gradient([(0, "#2a5263", 1), (0.12, "#1f4456", 1), (0.5, "#12303f", 1), (1, "#0a1f2e", 1)], -0.9, -8.5))
    ground.rect(-7, -1.02, 14, 0.16, "#4a7480")
    ground.rect(-7, -1.1, 14, 0.08, "#10293a")
    rows = [-1.1, -1.42, -1.86, -2.46, -3.3, -4.4, -5.9, -7.9]
    for y in rows[1:]:
        ground.line([(-7, y), (7, y)], "#0d2636", 0.035, 0.55)
    for i in range(len(rows) - 1):
        for k in range(-12, 13):
            if (k + i) % 2:
                x = k * 0.42
                ground.line([(x * (2.2 - rows[i]) / 3.3, rows[i]), (x * (2.2 - rows[i + 1]) / 3.3, rows[i + 1])], "#0d2636", 0.03, 0.5)
    for x, y, radius in [(-2, -1.9, 2.1), (2, -1.9, 2.1)]:
        ground.glow(x, y, radius, "#ffb04a", 0.3, 0.3)
    ground.save("Stages/Quay/Ground")


quay()
