#!/usr/bin/env python3
"""Draws the layers of the stages. The camera shows x from -3.2 to 3.2 and y from -5.7 to 5.7 on most screens;
the singers stand at y -1.7."""

from town import *

# The string of lanterns over the quay, as bends: start, what it sags towards, end.
ROPES = [((-7, 4.4), (-5.2, 2.6), (-3.35, 4.1)), ((-3.35, 4.1), (-0.3, 2.1), (2.67, 4.12)),
         ((2.67, 4.12), (5, 2.9), (7, 4.6))]


def quay():
    """The fish market: houses to both sides, between them the harbour, in front the stones on which the
    singers stand."""
    dice = random.Random(5)

    sky = Layer(-7, 0.5, 7, 9)
    sky.rect(
        -7, 0.5, 14, 8.5,
        sky.gradient([(0, "#08182b", 1), (0.45, "#0e2b44", 1), (0.8, "#1d4a60", 1), (1, "#4c5a68", 1)], 9,
                     0.7))
    stars(sky, dice, 70, 2.8)
    sky.save("Stages/Quay/Sky")

    far = Layer(-7, 0.9, 7, 4.2)
    far.shape([(-7, 1), (-7, 1.7), (-4, 2.1), (-1.4, 1.6), (0.4, 1.35), (2.2, 1.9), (5, 2.3), (7, 1.8),
               (7, 1)], "#1a4259", round=0.3)
    skyline(far, 1.0, "#143549", dice, 0.25, 0.75, 0.35)
    far.save("Stages/Quay/Far")

    water = Layer(-7, -1.1, 7, 1.05)
    water.rect(-7, -1.1, 14, 2.15,
               water.gradient([(0, "#2b5a6b", 1), (0.25, "#194a5e", 1), (1, "#0d2f44", 1)], 1.05, -1))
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
    left = [(-6.9, 1.3, 3.6, "point"), (-5.7, 1.25, 4.6, "steps"), (-4.5, 1.2, 3.4, "point"),
            (-3.45, 1.25, 4.35, "steps"), (-2.2, 0.95, 2.5, "point")]
    right = [(1.45, 0.9, 2.1, "point"), (2.3, 1.3, 3.9, "point"), (3.6, 1.2, 4.7, "steps"),
             (4.8, 1.2, 3.5, "flat"), (5.9, 1.2, 4.3, "steps")]
    for i, (x, width, height, gable) in enumerate(left + right):
        house(houses, x, -1.1, width, height, WALLS[(i * 2 + i // 5) % len(WALLS)], dice, gable, lit=0.5,
              dim=0.34)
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
    for x, y, width, height, colour in [(2.35, -1.25, 0.95, 0.6, "#6b4a3c"),
                                        (2.5, -0.65, 0.75, 0.5, "#7a553f"),
                                        (3.25, -1.25, 0.9, 0.8, "#5c3f3a")]:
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
    ground.rect(
        -7, -9, 14, 8.1,
        ground.gradient([(0, "#2a5263", 1), (0.12, "#1f4456", 1), (0.5, "#12303f", 1), (1, "#0a1f2e", 1)],
                        -0.9, -8.5))
    ground.rect(-7, -1.02, 14, 0.16, "#4a7480")
    ground.rect(-7, -1.1, 14, 0.08, "#10293a")
    rows = [-1.1, -1.42, -1.86, -2.46, -3.3, -4.4, -5.9, -7.9]
    for y in rows[1:]:
        ground.line([(-7, y), (7, y)], "#0d2636", 0.035, 0.55)
    for i in range(len(rows) - 1):
        for k in range(-12, 13):
            if (k + i) % 2:
                x = k * 0.42
                ground.line([(x * (2.2 - rows[i]) / 3.3, rows[i]),
                             (x * (2.2 - rows[i + 1]) / 3.3, rows[i + 1])], "#0d2636", 0.03, 0.5)
    for x, y, radius in [(-2, -1.9, 2.1), (2, -1.9, 2.1)]:
        ground.glow(x, y, radius, "#ffb04a", 0.3, 0.3)
    ground.save("Stages/Quay/Ground")


def on_ellipse(x, top, rx, ry):
    """Height of a flat round platform's rim at x; its highest point is at x 0."""
    return top - ry + ry * math.sqrt(max(0.0, 1 - (x / rx)**2))


def tower():
    """Pirate radio on top of the lighthouse: a round deck with a railing, high above the sea."""
    dice = random.Random(11)

    sky = Layer(-7, -1.5, 7, 9)
    sky.rect(
        -7, -1.5, 14, 10.5,
        sky.gradient([(0, "#0b1030", 1), (0.4, "#1c1f4d", 1), (0.75, "#3d2f62", 1), (1, "#6d4666", 1)], 9,
                     0.3))
    stars(sky, dice, 80, 1.6)
    sky.save("Stages/Tower/Sky")

    sea = Layer(-7, -2.6, 7, 1.1)
    sea.rect(-7, -2.6, 14, 2.95,
             sea.gradient([(0, "#3a3a66", 1), (0.3, "#242a55", 1), (1, "#141a3d", 1)], 0.35, -2.6))
    # The town, far below.
    sea.shape([(0.2, 0.34), (1.1, 0.62), (2.4, 0.8), (4.6, 1), (7, 0.8), (7, 0.34)], "#1d2149", round=0.08)
    for _ in range(90):
        x = dice.uniform(0.7, 7)
        sea.rect(x, 0.33 + dice.uniform(0, 0.36) * min(1, (x - 0.4) / 2), 0.045, 0.045, dice.choice(WINDOWS),
                 0.8)
    for _ in range(40):
        sea.rect(dice.uniform(0.7, 4), dice.uniform(-0.25, 0.28), dice.uniform(0.05, 0.2), 0.025, "#ffc45a",
                 0.3, radius=0.01)
    glitter(sea, dice, 60, -7, 7, -1.6, 0.3, "#6a6aa0", 0.35)
    sea.save("Stages/Tower/Sea")

    for name, y, width, colour in (("CloudA", 0, 3.4, "#4a4480"), ("CloudB", 0, 2.3, "#6a4f80")):
        cloud = Layer(-2.2, -0.4, 2.2, 0.8)
        for dx, dy, w, h in ((-0.5, -0.2, 1, 0.3), (-0.34, 0.02, 0.62, 0.34), (-0.16, 0.2, 0.34, 0.36)):
            cloud.rect(dx * width, dy, w * width, h, colour, 0.75, radius=h / 2)
        cloud.save("Stages/Tower/" + name)

    beam = Layer(-2, 0, 2, 12)
    beam.shape([(-0.1, 0), (-1.5, 12), (1.5, 12), (0.1, 0)],
               beam.gradient([(0, "#ffe6a0", 0), (0.4, "#ffe6a0", 0.1), (1, "#ffe6a0", 0.26)], 12, 0))
    beam.save("Stages/Tower/Beam")

    mast = Layer(-1.2, -1.2, 1.2, 5.6)
    dark, edge = "#14163a", "#34386b"
    foot, tip, top = 0.6, 0.1, 3.7
    width_at = lambda y: foot + (tip - foot) * (y + 1.1) / (top + 1.1)
    levels = [-1.1, -0.1, 0.75, 1.45, 2.05, 2.55, 3.0, 3.38, 3.7]
    for low, high in zip(levels, levels[1:]):
        a, b = width_at(low), width_at(high)
        mast.line([(-a, low), (b, high)], dark, 0.045)
        mast.line([(a, low), (-b, high)], dark, 0.045)
        mast.line([(-b, high), (b, high)], dark, 0.045)
    mast.line([(-foot, -1.1), (-tip, top)], dark, 0.09)
    mast.line([(foot, -1.1), (tip, top)], edge, 0.09)
    mast.line([(0, top), (0, 4.2)], edge, 0.06)
    mast.save("Stages/Tower/Mast")
    lamp = Layer(-0.5, -0.5, 0.5, 0.5)
    lamp.glow(0, 0, 0.48, "#ff4a4a", 0.75)
    lamp.ellipse(0, 0, 0.075, 0.075, "#ff8a78")
    lamp.save("Stages/Tower/Signal")
    wave = Layer(-1, -1, 1, 1)
    for side in (-1, 1):
        wave.parts.append(
            stroke(f"M{100 + side * 62} 44A84 84 0 0 {1 if side > 0 else 0} {100 + side * 62} 156", "#ff9d88",
                   7))
    wave.save("Stages/Tower/Wave")

    deck = Layer(-7, -9, 7, 0.2)
    rim = [(x / 10, on_ellipse(x / 10, -0.9, 9, 2.6)) for x in range(-70, 71, 2)]
    deck.shape(
        rim + [(7, -9), (-7, -9)],
        deck.gradient([(0, "#4a4577", 1), (0.14, "#37355f", 1), (0.5, "#221f42", 1), (1, "#14122c", 1)], -0.9,
                      -8.5))
    deck.line(rim, "#6f679e", 0.09)
    for drop in (0.42, 1.05, 1.95, 3.2, 5.0):
        deck.line([(x / 10, on_ellipse(x / 10, -0.9 - drop, 9 + drop, 2.6)) for x in range(-70, 71, 2)],
                  "#17152f", 0.035, 0.6)
    for k in range(-9, 10):
        x = k * 0.8
        deck.line([(x, on_ellipse(x, -0.9, 9, 2.6)), (x * 3.4, -9)], "#17152f", 0.03, 0.45)
    for x, y, radius in [(-2, -1.9, 2.1), (2, -1.9, 2.1)]:
        deck.glow(x, y, radius, "#ff7a6a", 0.24, 0.3)
    deck.save("Stages/Tower/Deck")

    rail = Layer(-7, -2.9, 7, 0.4)
    for k in range(-12, 13):
        x = k * 0.55
        y = on_ellipse(x, -0.92, 9, 2.6)
        rail.line([(x, y), (x, y + 0.95)], "#1b1a3f", 0.055)
    for up, width in ((0.95, 0.1), (0.5, 0.05)):
        rail.line([(x / 10, on_ellipse(x / 10, -0.92, 9, 2.6) + up) for x in range(-70, 71, 2)],
                  "#2a2856" if width < 0.1 else "#59538a", width)
    rail.save("Stages/Tower/Rail")

    # The heron's studio, and what sends his songs over the sea.
    studio = Layer(-7, -1.9, 7, 4)
    studio.glow(-2.4, 0.4, 1.7, "#ff9a5c", 0.3)
    wall, trim = "#3b3f73", "#22244d"
    studio.rect(-4.4, -1.5, 3.1, 2.75, wall)
    for i in range(13):
        studio.rect(-4.4 + i * 0.24, -1.5, 0.05, 2.75, trim, 0.45)
    studio.shape([(-4.6, 1.2), (-4.4, 1.62), (-1.25, 1.5), (-1.08, 1.2)], "#7c3a52", round=0.05)
    studio.rect(-3.3, -0.25, 1.62, 1.05, trim, radius=0.08)
    studio.rect(-3.22, -0.17, 1.46, 0.89, "#f2a95a", radius=0.04)
    studio.rect(-3.22, -0.17, 1.46, 0.3, "#7c3a52")
    studio.line([(-2.95, 0.13), (-2.95, 0.42), (-2.72, 0.52)], trim, 0.04)
    studio.ellipse(-2.68, 0.53, 0.075, 0.1, trim)
    studio.rect(-2.05, 0.13, 0.16, 0.42, "#7c3a52", radius=0.02)
    studio.line([(-1.95, 1.5), (-1.95, 2.5)], trim, 0.05)
    studio.line([(-2.25, 2.2), (-1.65, 2.2)], trim, 0.035)
    studio.line([(-2.17, 2.4), (-1.73, 2.4)], trim, 0.035)
    studio.rect(2.62, -1.45, 0.16, 1.9, trim)
    studio.rect(2.3, -1.5, 0.8, 0.16, trim, radius=0.04)
    dish = [(2.7 + 0.98 * math.cos(a) * 0.95 - 0.28 * math.sin(a),
             0.75 + 0.98 * math.cos(a) * 0.55 + 0.52 * math.sin(a))
            for a in (i * math.pi / 16 for i in range(33))]
    studio.shape([(x + 0.16, y - 0.26) for x, y in dish], trim)
    studio.shape(dish, "#6f679e")
    studio.shape([(2.7 + (x - 2.7) * 0.8, 0.75 + (y - 0.75) * 0.8) for x, y in dish], "#544e86")
    studio.line([(2.7, 0.75), (2.3, 1.5)], "#a79fce", 0.045)
    studio.ellipse(2.28, 1.53, 0.08, 0.08, "#ff8a78")
    studio.shape([(-1.62, 1.72), (-1.02, 2.06), (-0.9, 1.42), (-1.58, 1.56)], "#6f679e", round=0.05)
    studio.line([(-0.98, 2.04), (-0.88, 1.45)], "#a79fce", 0.07)
    studio.line([(-1.6, 1.4), (-1.5, 1.64)], trim, 0.07)
    studio.save("Stages/Tower/Studio")
    bar = Layer(-0.06, 0, 0.06, 0.4)
    bar.rect(-0.045, 0, 0.09, 0.4, "#a8ffcf")
    bar.save("Stages/Tower/Meter")


def roofs():
    """The tomcat's roofs under a full moon: chimneys, washing on the line, and tiles under the singers'
    feet."""
    dice = random.Random(3)

    sky = Layer(-7, -1.5, 7, 9)
    sky.rect(
        -7, -1.5, 14, 10.5,
        sky.gradient([(0, "#150c2c", 1), (0.4, "#321a47", 1), (0.75, "#5c2d52", 1), (1, "#8d4c55", 1)], 9,
                     0.2))
    stars(sky, dice, 70, 2.2)
    sky.save("Stages/Roofs/Sky")

    moon = Layer(-3.4, -3.4, 3.4, 3.4)
    moon.glow(0, 0, 3.35, "#e8b88a", 0.36)
    moon.ellipse(0, 0, 1.32, 1.32, "#bd977f")
    moon.ellipse(0.06, 0.05, 1.25, 1.25, "#cfac8e")
    for x, y, radius in ((-0.5, 0.4, 0.3), (0.45, -0.2, 0.22), (-0.2, -0.62, 0.18), (0.5, 0.66, 0.13),
                         (-0.85, -0.18, 0.12)):
        moon.ellipse(x, y, radius, radius * 0.92, "#bb957c")
    moon.save("Stages/Roofs/Moon")

    far = Layer(-7, -1.4, 7, 3)
    skyline(far, -1.3, "#44234a", dice, 1.4, 2.7, 0.3)
    far.save("Stages/Roofs/Far")

    near = Layer(-7, -1.4, 7, 4.2)
    for i, (x, width, height) in enumerate([(-2.5, 1.2, 1.0), (-1.3, 1.45, 0.55), (0.15, 1.05, 1.05),
                                            (1.2, 1.3, 0.7)]):
        house(near, x, -1.3, width, height, ["#4a2648", "#3a2149"][i % 2], dice, "point", lit=0.45, dim=0.42,
              roof=["#2c1636", "#33193a"][i % 2], size=0.22)
    chimney(near, -0.95, -0.2, 0.2, 0.5, "#33193a")
    for x, width, height, gable in [(-6.6, 1.5, 2.6, "point"), (-5, 1.3, 3.2, "steps"),
                                    (-3.6, 1.45, 2.2, "point"), (1.9, 1.5, 1.9, "point"),
                                    (3.5, 1.3, 2.9, "steps"), (4.9, 1.6, 2.4, "point")]:
        house(near, x, -1.3, width, height, dice.choice(["#35204a", "#40213f", "#2c2a52"]), dice, gable,
              lit=0.4, dim=0.4)
    near.save("Stages/Roofs/Near")

    # Tiles in rows that grow towards the viewer.
    roof = Layer(-7, -9, 7, -0.7)
    roof.rect(
        -7, -9, 14, 8.1,
        roof.gradient([(0, "#6d3550", 1), (0.15, "#552a47", 1), (0.5, "#351c38", 1), (1, "#1e1026", 1)], -0.9,
                      -8.5))
    y, size, row = -1.06, 0.4, 0
    while y > -9:
        half = size * 0.9
        x = -half * 2 * (math.ceil(7 / half / 2) + 0.5 * (row % 2))
        while x < 7.5:
            roof.parts.append(
                stroke(
                    f"M{roof.x(x)} {roof.y(y - size * 0.28)}A{number(half * 100)} {number(size * 50)} 0 0 0 "
                    f"{roof.x(x + half * 2)} {roof.y(y - size * 0.28)}", "#1b0d24", number(2 + size * 3),
                    0.36))
            x += half * 2
        y, size, row = y - size * 0.62, size * 1.2, row + 1
    roof.rect(-7, -1.1, 14, 0.24, "#8d4c55", radius=0.1)
    for k in range(-12, 13):
        roof.rect(k * 0.58, -1.12, 0.07, 0.28, "#5a2a44", radius=0.03)
    for x, y, radius in [(-2, -1.9, 2.1), (2, -1.9, 2.1)]:
        roof.glow(x, y, radius, "#ffd9a0", 0.2, 0.3)
    roof.save("Stages/Roofs/Tiles")

    chimneys = Layer(-7, -1.4, 7, 3.4)
    for x, width, height, colour, pots in [(-3.25, 0.95, 2.75, "#6b3346", 2), (2.5, 0.8, 2.25, "#5c2e4c", 2),
                                           (-5.4, 0.8, 2, "#5c2e4c", 1), (4.9, 1, 2.6, "#6b3346", 2)]:
        chimneys.rect(x, -1.1, width, height, colour)
        for i in range(int(height / 0.22)):
            for k in range(3):
                if dice.random() < 0.45:
                    chimneys.rect(x + 0.06 + k * width * 0.31, -1.05 + i * 0.22, width * 0.24, 0.1,
                                  mix(colour, FOAM, 0.1), radius=0.02)
        chimneys.rect(x + width - 0.16, -1.1, 0.16, height, "#1b0d24", 0.3)
        chimneys.rect(x - 0.09, -1.1 + height - 0.06, width + 0.18, 0.18, mix(colour, "#1b0d24", 0.45),
                      radius=0.04)
        for i in range(pots):
            px = x + width * (i + 0.5) / pots
            chimneys.shape([(px - 0.15, -1 + height), (px - 0.11, -0.68 + height),
                            (px + 0.11, -0.68 + height), (px + 0.15, -1 + height)], "#a8553f", round=0.03)
    chimneys.save("Stages/Roofs/Chimneys")

    line = Layer(-4, 0, 4, 3)
    line.curve((-2.35, 1.35), (0, 0.62), (2.55, 0.95), "#1b0d24", 0.03)
    line.save("Stages/Roofs/Line")
    cloth = {
        "Shirt": ("#7d93a8", [(-0.2, 0), (0.2, 0), (0.42, -0.2), (0.3, -0.36), (0.2, -0.28), (0.2, -0.74),
                              (-0.2, -0.74), (-0.2, -0.28), (-0.3, -0.36), (-0.42, -0.2)]),
        "Sock": ("#b56a54", [(-0.09, 0), (0.09, 0), (0.09, -0.32), (0.27, -0.42), (0.25, -0.54),
                             (-0.05, -0.52), (-0.09, -0.4)]),
        "Sheet": ("#a79a9c", [(-0.4, 0), (0.4, 0), (0.38, -0.62), (0.2, -0.56), (0, -0.64), (-0.2, -0.56),
                              (-0.38, -0.62)]),
    }
    for name, (colour, shape) in cloth.items():
        piece = Layer(-0.5, -0.8, 0.5, 0.1)
        piece.shape(shape, colour, round=0.04)
        piece.shape([(x * 0.999, y) for x, y in shape if x >= 0] +
                    [(0.08, shape[-1][1] if name == "Sock" else -0.5), (0.08, 0)], "#1b0d24", 0.14)
        for x in (-0.12, 0.12) if name != "Sock" else (0,):
            piece.rect(x - 0.02, -0.05, 0.04, 0.11, "#d9a05b", radius=0.01)
        piece.save("Stages/Roofs/" + name)

    smoke = Layer(-0.5, -0.5, 0.5, 0.5)
    smoke.glow(0, 0, 0.5, "#cdb3bb", 0.4)
    smoke.save("Stages/Roofs/Smoke")
    eyes = Layer(-0.2, -0.1, 0.2, 0.1)
    for x in (-0.09, 0.09):
        eyes.ellipse(x, 0, 0.055, 0.065, "#e8ff8a")
        eyes.ellipse(x, 0, 0.016, 0.055, "#1b0d24")
    eyes.save("Stages/Roofs/Eyes")


def menus():
    """The town behind the menus, seen from a roof: 100 pixels are 100 units of the interface. What stands
    at the sides shows on wide screens."""
    dice = random.Random(8)
    sky = Layer(0, 0, 0.4, 19.2)
    sky.rect(
        0, 0, 0.4, 19.2,
        sky.gradient([(0, "#08182b", 1), (0.32, "#10304a", 1), (0.52, "#275868", 1), (0.66, "#8a6468", 1),
                      (1, "#c4745a", 1)], 19.2, 0))
    sky.save("Ui/Background/Sky")
    calm = Layer(0, 0, 0.4, 19.2)
    calm.rect(0, 0, 0.4, 19.2,
              calm.gradient([(0, "#0a1c2e", 1), (0.6, "#0e273b", 1), (1, "#123049", 1)], 19.2, 0))
    calm.save("Ui/Background/CalmSky")

    heaven = Layer(-10, 0, 10, 9)
    stars(heaven, dice, 150, 0.5)
    heaven.save("Ui/Background/Stars")
    moon = Layer(-1, -1, 1, 1)
    moon.parts.append(f'<path transform="translate({moon.x(0)} {moon.y(0)})" fill="{FOAM}" '
                      'd="M-6 -90A90 90 0 1 0 87 26A74 74 0 0 1 -6 -90Z"/>')
    moon.save("Ui/Background/Moon")

    far = Layer(-10, 0, 10, 7)
    far.shape([(-10, 0), (-10, 4.6), (-6, 5.4), (-2.5, 4.4), (1, 3.9), (4.6, 5.1), (10, 4.4), (10, 0)],
              "#2b5468", round=0.3)
    skyline(far, 2.6, "#1d4459", dice, 0.8, 1.9, 0.4)
    far.rect(-10, 0, 20, 2.7, far.gradient([(0, "#3f6f7c", 1), (0.5, "#1d4a5e", 1), (1, "#123347", 1)], 2.7,
                                           0))
    glitter(far, dice, 90, -6, 6, 0.4, 2.6, "#ffc45a", 0.45)
    far.save("Ui/Background/Far")

    near = Layer(-10, -0.2, 10, 6.4)
    for i, (x, width, height, gable) in enumerate([(-9.6, 1.9, 3.2, "point"), (-7.6, 1.7, 4, "steps"),
                                                   (-5.8, 1.9, 3.1, "point"), (-4.1, 1.5, 2.2, "point"),
                                                   (2.5, 1.5, 1.9, "point"), (3.8, 1.9, 3.4, "steps"),
                                                   (5.8, 1.8, 2.8, "point"), (7.7, 1.9, 3.6, "point")]):
        house(near, x, -0.2, width, height, WALLS[(i * 2 + 1) % len(WALLS)], dice, gable, lit=0.6, dim=0.2,
              size=0.36)
    near.save("Ui/Background/Houses")

    # The roof on which one sits, with a chimney and a cat that listens.
    roof = Layer(-10, -0.2, 10, 3.4)
    tile, dark = "#3a1f3c", "#1f1029"
    roof.rect(2.7, 0.6, 1.1, 1.9, "#552c42")
    roof.rect(3.55, 0.6, 0.25, 1.9, dark, 0.35)
    roof.rect(2.58, 2.4, 1.34, 0.22, "#36192f", radius=0.05)
    for x in (2.95, 3.5):
        roof.shape([(x - 0.17, 2.6), (x - 0.12, 2.95), (x + 0.12, 2.95), (x + 0.17, 2.6)], "#a8553f",
                   round=0.03)
    ridge = [(-10, 0.2), (-5.6, 0.55), (0, 1.15), (5.6, 0.55), (10, 0.2)]
    roof.shape([(-10, -0.2)] + ridge + [(10, -0.2)], tile, round=0.1)
    for k in range(4):
        for i in range(-40, 41):
            x = (i + 0.5 * (k % 2)) * 0.42
            y = 1.15 - abs(x) * 0.107 - 0.1 - k * 0.3
            if y > -0.3:
                roof.curve((x - 0.21, y), (x, y - 0.22), (x + 0.21, y), dark, 0.035, 0.6)
    roof.line(ridge, "#7a3d50", 0.1)
    body = [(-2.34, 0.82), (-2.47, 1.15), (-2.21, 1.75), (-2.09, 1.75), (-1.83, 1.15), (-1.96, 0.82)]
    head = [(-2.44, 1.86), (-2.42, 2.28), (-2.27, 2.12), (-2.03, 2.12), (-1.88, 2.28), (-1.86, 1.86),
            (-2.02, 1.66), (-2.28, 1.66)]
    roof.shape(body, dark, round=0.12)
    roof.shape(head, dark, round=0.05)
    roof.curve((-2.3, 0.95), (-2.75, 0.95), (-2.66, 0.42), dark, 0.1)
    roof.save("Ui/Background/Roof")

    rope = Layer(-10, 0, 10, 1.8)
    rope.curve((-10, 1.7), (-7.7, -0.2), (-5.4, 1.7), "#4d4a4c", 0.045)
    rope.curve((-5.4, 1.7), (0, -1.1), (5.4, 1.7), "#4d4a4c", 0.045)
    rope.curve((5.4, 1.7), (7.7, -0.2), (10, 1.7), "#4d4a4c", 0.045)
    rope.save("Ui/Background/Rope")

    low = Layer(-10, 0, 10, 3.2)
    skyline(low, 0, "#0b2033", dice, 0.9, 2.1, 0.12)
    low.save("Ui/Background/CalmTown")


if __name__ == "__main__":
    menus()
    quay()
    tower()
    roofs()
