#!/usr/bin/env python3
"""Draws what comes and goes on the stages while a song is played: listeners, weather, and surprises. All of it
stays darker than the notes."""

from stages import *

COATS = {"cat": "#4a4468", "hare": "#4f5f74", "mouse": "#56505e", "sailor": "#35566e", "wool": "#3f5a5c", "straw": "#5a4a5c"}
RIM = "#b4c8d4"


def ears(layer, x, y, size, shape, coat):
    """Of a listener seen from behind."""
    for side in (-1, 1):
        if shape == "cat":
            layer.shape([(x + side * 0.1 * size, y + 0.3 * size), (x + side * 0.36 * size, y + 0.62 * size),
                         (x + side * 0.4 * size, y + 0.1 * size)], coat, round=0.05)
        if shape == "hare":
            layer.shape([(x + side * 0.1 * size, y + 0.3 * size), (x + side * 0.2 * size, y + 0.95 * size),
                         (x + side * 0.32 * size, y + 0.93 * size), (x + side * 0.3 * size, y + 0.25 * size)],
                        coat, round=0.08)
        if shape == "mouse":
            layer.ellipse(x + side * 0.38 * size, y + 0.36 * size, 0.21 * size, 0.21 * size, coat)
            layer.ellipse(x + side * 0.38 * size, y + 0.36 * size, 0.12 * size, 0.12 * size, mix(coat, RIM, 0.25))


def hat(layer, x, y, size, shape, coat):
    if shape == "sailor":
        layer.rect(x - 0.36 * size, y + 0.22 * size, 0.72 * size, 0.16 * size, mix(coat, RIM, 0.75), radius=0.06)
        layer.ellipse(x, y + 0.42 * size, 0.3 * size, 0.1 * size, mix(coat, RIM, 0.6))
        for side in (-1, 1):
            layer.line([(x, y + 0.26 * size), (x + side * 0.07 * size, y - 0.08 * size)], mix(coat, RIM, 0.2), 0.05)
    if shape == "wool":
        layer.shape(ring(x, y + 0.1 * size, 0.42 * size, 0, 180, 14), "#8a4a50", round=0.04)
        layer.rect(x - 0.45 * size, y + 0.04 * size, 0.9 * size, 0.15 * size, "#a8666a", radius=0.06)
        layer.ellipse(x, y + 0.58 * size, 0.12 * size, 0.12 * size, "#a8666a")
    if shape == "straw":
        layer.ellipse(x, y + 0.2 * size, 0.66 * size, 0.13 * size, "#8f7852")
        layer.shape(ring(x, y + 0.2 * size, 0.33 * size, 0, 180, 14), "#a38a60", round=0.04)
        layer.rect(x - 0.34 * size, y + 0.2 * size, 0.68 * size, 0.08 * size, "#6b3f48")


def listener(layer, x, y, size, shape):
    coat = COATS[shape]
    layer.shape([(x - 0.62 * size, -2.6), (x - 0.6 * size, y - 0.75 * size), (x - 0.3 * size, y - 0.42 * size),
                 (x + 0.3 * size, y - 0.42 * size), (x + 0.6 * size, y - 0.75 * size), (x + 0.62 * size, -2.6)],
                mix(coat, INK, 0.45), round=0.16)
    ears(layer, x, y, size, shape, coat)
    layer.ellipse(x, y, 0.44 * size, 0.42 * size, coat)
    # The stage's light on the edge of the head.
    layer.line(ring(x, y, 0.42 * size, 50, 130, 12, 0.95), RIM, 0.03, 0.6)
    hat(layer, x, y, size, shape, coat)


def listeners():
    """Three rows from the back to the front, each for itself, and the lanterns that they hold up."""
    rows = {
        "First": [(-4.6, 0.05, 0.8, "mouse"), (-2.55, 0.0, 0.9, "cat"), (0.35, -0.1, 0.8, "sailor"),
                  (2.5, 0.05, 0.9, "hare"), (4.7, 0.0, 0.9, "wool")],
        "More": [(-3.6, -0.1, 0.85, "wool"), (-1.15, -0.05, 0.9, "straw"), (1.45, -0.1, 0.85, "mouse"),
                 (3.6, -0.05, 0.85, "cat")],
        "All": [(-4.0, -1.0, 1.1, "hare"), (-1.9, -0.95, 1.15, "sailor"), (-0.35, -1.05, 1.05, "cat"),
                (1.0, -1.0, 1.1, "wool"), (2.7, -0.95, 1.15, "straw"), (4.3, -1.0, 1.1, "mouse")],
    }
    for name, heads in rows.items():
        row = Layer(-5.6, -2.6, 5.6, 0.95)
        for head in heads:
            listener(row, *head)
        row.save("Stages/Listeners/" + name)
    lights = Layer(-5.6, -1.6, 5.6, 1.0)
    for x, y in [(-3.2, 0.25), (-0.4, 0.35), (1.95, 0.25), (3.75, 0.35)]:
        lights.line([(x - 0.1, -1.6), (x, y - 0.34)], COATS["cat"], 0.13)
        lights.glow(x, y, 0.55, "#ff9d3c", 0.35)
        lights.ellipse(x, y, 0.17, 0.2, "#8f4612")
        lights.ellipse(x, y, 0.15, 0.18, "#c9823a")
        lights.ellipse(x, y - 0.02, 0.08, 0.11, "#e8b872")
    lights.save("Stages/Listeners/Lights")
    umbrellas = Layer(-5.6, -0.6, 5.6, 1.6)
    for x, y, colour in [(-4.6, 0.5, "#6b3346"), (-2.55, 0.45, "#2f5f68"), (0.35, 0.35, "#7a5a38"),
                         (2.5, 0.5, "#6b3346"), (4.7, 0.45, "#2f5f68")]:
        umbrellas.line([(x, y - 0.9), (x, y + 0.85)], INK, 0.05)
        top = ring(x, y, 0.85, 180, 0, 20, 0.8)
        scallops = [(x + 0.85 - 0.17 * k, y + (0.1 if k % 2 else -0.02)) for k in range(1, 10)]
        umbrellas.shape(top + scallops, colour, round=0.03)
        umbrellas.shape([(x, y + 0.68)] + ring(x, y, 0.85, 25, 0, 6, 0.8) + [(x + 0.45, y + 0.08)],
                        mix(colour, INK, 0.3))
        umbrellas.curve((x, y + 0.68), (x - 0.28, y + 0.5), (x - 0.35, y + 0.02), mix(colour, INK, 0.35), 0.025)
        umbrellas.line(ring(x, y, 0.84, 100, 160, 10, 0.8), mix(colour, FOAM, 0.4), 0.03, 0.7)
        # Slightly used.
        umbrellas.rect(x - 0.62, y + 0.18, 0.17, 0.15, mix(colour, FOAM, 0.28), radius=0.02)
    umbrellas.save("Stages/Listeners/Umbrellas")


def weather():
    drop = Layer(-0.06, -0.3, 0.06, 0.3)
    drop.line([(0, -0.26), (0, 0.26)], "#a9cfd8", 0.03, 0.55)
    drop.save("Stages/Weather/Drop")

    dice = random.Random(17)
    clouds = Layer(-7, -1.2, 7, 2.4)
    clouds.rect(-7, 0.9, 14, 1.5, "#161a30")
    for row, colour in enumerate(["#2c3150", "#20253f", "#161a30"]):
        x = -7
        while x < 7:
            width = dice.uniform(1.2, 2.2)
            clouds.ellipse(x + width / 2, 0.5 + row * 0.35, width * 0.62, dice.uniform(0.5, 0.8), colour)
            x += width * 0.8
    clouds.save("Stages/Weather/Clouds")

    fog = Layer(-7, -1.2, 7, 1.2)
    for _ in range(16):
        fog.glow(dice.uniform(-6, 6), dice.uniform(-0.5, 0.4), dice.uniform(1.2, 2.4), "#b9b6d6", 0.34, 0.3)
    fog.save("Stages/Weather/Fog")

    bolt = Layer(-1.6, 0, 1.6, 6)
    path, x = [(0.2, 6)], 0.2
    for y in (5.1, 4.4, 3.5, 2.9, 1.9, 1.2, 0.1):
        x += dice.uniform(0.15, 0.5) * (1 if len(path) % 2 else -1.2)
        path.append((x, y))
    for width, colour, opacity in ((0.34, "#8fa8ff", 0.18), (0.18, "#b9c9ff", 0.35), (0.07, "#f2f4ff", 1)):
        bolt.line(path, colour, width, opacity)
        bolt.line([path[3], (path[3][0] + 0.55, 2.7), (path[3][0] + 0.4, 2.1), (path[3][0] + 0.95, 1.2)], colour,
                  width * 0.6, opacity)
    bolt.save("Stages/Weather/Bolt")

    light = Layer(0, 0, 0.4, 0.4)
    light.rect(0, 0, 0.4, 0.4, "#ffffff")
    light.save("Stages/Weather/Light", pivot=(0.2, 0.2))

    star = Layer(-0.1, -0.1, 2.2, 1.2)
    for length, width, opacity in ((2, 0.02, 0.25), (1.3, 0.03, 0.4), (0.6, 0.045, 0.7)):
        star.line([(0, 0), (length, length * 0.5)], FOAM, width, opacity)
    star.ellipse(0, 0, 0.05, 0.05, FOAM)
    star.save("Stages/Weather/ShootingStar")

    # Skies of other hours, as narrow as a gradient needs to be.
    for name, stops in {
            "Dusk": [(0, "#1b2f52", 1), (0.4, "#4a4a72", 1), (0.7, "#a8606a", 1), (0.88, "#d98a5c", 1), (1, "#e0a468", 1)],
            "Dawn": [(0, "#2b2450", 1), (0.4, "#6d3f6a", 1), (0.7, "#b9646a", 1), (0.9, "#dc9468", 1), (1, "#e6b078", 1)],
    }.items():
        sky = Layer(0, -1, 0.4, 9)
        sky.rect(0, -1, 0.4, 10, sky.gradient(stops, 9, 0.6))
        sky.save("Stages/Weather/" + name, pivot=(0.2, 0))

    # Curtains of light, strip by strip.
    aurora = Layer(-7, 0, 7, 6)
    for colour, base, height, wave, opacity in (("#c46aff", 2.3, 3.4, 2.6, 0.2), ("#6a8cff", 1.7, 3.3, 1.7, 0.22),
                                                ("#3ed6a0", 1.1, 3.3, 0.4, 0.34)):
        for k in range(-35, 36):
            x = k / 5
            low = base + 0.5 * math.sin(x * 0.8 + wave) + 0.16 * math.sin(x * 2.3 + wave)
            high = low + height * (0.7 + 0.3 * math.sin(x * 1.7 + wave * 2)) * dice.uniform(0.85, 1)
            bright = opacity * (0.62 + 0.38 * math.sin(x * 1.3 + wave * 3)) * dice.uniform(0.8, 1)
            light = aurora.gradient([(0, colour, 0), (0.5, colour, number(bright * 0.45)), (0.84, colour, number(bright)),
                                     (1, colour, 0)], high, low)
            aurora.rect(x, low, 0.21, high - low, light)
    aurora.save("Stages/Weather/Aurora")


def town_folk():
    """What happens on the quay."""
    bell = Layer(-0.35, -0.75, 0.35, 0.1)
    bell.line([(0, 0.05), (0, -0.1)], INK, 0.04)
    bell.ellipse(0, -0.62, 0.07, 0.07, "#6d4a22")
    bell.shape([(-0.1, -0.12), (0.1, -0.12), (0.16, -0.4), (0.27, -0.56), (-0.27, -0.56), (-0.16, -0.4)], "#b9853c",
               round=0.05)
    bell.shape([(-0.08, -0.14), (-0.02, -0.14), (-0.08, -0.42), (-0.16, -0.54), (-0.22, -0.54), (-0.13, -0.4)],
               "#e0b872", round=0.01)
    bell.line([(-0.28, -0.57), (0.28, -0.57)], "#8a5f2a", 0.05)
    bell.save("Stages/Quay/Bell")

    candles = Layer(-3.5, -0.9, 3.5, 1.2)
    dice = random.Random(4)
    for i in range(11):
        x, y = -3.1 + i * 0.62 + dice.uniform(-0.15, 0.15), dice.uniform(-0.5, 0.75)
        size = 1.4 - y * 0.6
        candles.glow(x, y + 0.06, 0.3 * size, "#ff9d3c", 0.55)
        candles.shape([(x - 0.1 * size, y + 0.02), (x + 0.1 * size, y + 0.02), (x + 0.06 * size, y - 0.04),
                       (x - 0.06 * size, y - 0.04)], "#a8655a", round=0.01)
        candles.ellipse(x, y + 0.07 * size, 0.025 * size, 0.05 * size, "#ffe6a0")
        candles.rect(x - 0.02, y - 0.2 * size, 0.04, 0.1 * size, "#ffc45a", 0.35, radius=0.01)
    candles.save("Stages/Quay/Candles")

    puddle = Layer(-1.5, -0.3, 1.5, 0.3)
    puddle.ellipse(0, 0, 1.3, 0.2, "#6fa3b5", 0.6)
    puddle.ellipse(-0.5, 0.04, 0.7, 0.1, "#a9cfd8", 0.45)
    puddle.ellipse(0.6, -0.05, 0.4, 0.05, "#a9cfd8", 0.4)
    puddle.save("Stages/Quay/Puddle")

    # Shoppers on the run, with what they have just bought.
    for name, step in (("A", 1), ("B", -1)):
        crowd = Layer(-2.6, -0.1, 2.6, 1.9)
        for i, (x, shape, coat) in enumerate([(-1.9, "cat", "#6a5478"), (-0.6, "hare", "#3f7480"),
                                              (0.7, "mouse", "#84505e"), (1.9, "cat", "#566c8a")]):
            way = step if i % 2 else -step
            for side in (-1, 1):
                crowd.line([(x, 0.4), (x + side * way * 0.26, 0.2), (x + side * way * 0.3 - 0.1, 0.0)], mix(coat, INK, 0.4),
                           0.1)
            crowd.shape([(x - 0.2, 0.36), (x + 0.18, 0.36), (x + 0.26, 0.85), (x - 0.06, 0.9)], coat, round=0.12)
            for side in (-1, 1):
                if shape == "cat":
                    crowd.shape([(x + 0.12 + side * 0.07, 1.25), (x + 0.1 + side * 0.2, 1.48), (x + 0.12 + side * 0.22, 1.15)],
                                mix(coat, FOAM, 0.1), round=0.03)
                if shape == "hare":
                    crowd.line([(x + 0.12 + side * 0.07, 1.25), (x - 0.12 + side * 0.08, 1.72)], mix(coat, FOAM, 0.1), 0.1)
                if shape == "mouse":
                    crowd.ellipse(x + 0.1 + side * 0.2, 1.32, 0.12, 0.12, mix(coat, FOAM, 0.1))
            crowd.ellipse(x + 0.13, 1.12, 0.24, 0.21, mix(coat, FOAM, 0.1))
            crowd.ellipse(x + 0.25, 1.15, 0.025, 0.035, INK)
            crowd.line([(x + 0.15, 0.75), (x + 0.42, 0.85 + 0.05 * way)], mix(coat, INK, 0.2), 0.09)
            if i % 2:
                crowd.ellipse(x + 0.5, 0.98, 0.2, 0.08, "#8fb6b4")
                crowd.shape([(x + 0.66, 0.98), (x + 0.8, 1.07), (x + 0.8, 0.89)], "#8fb6b4", round=0.02)
            else:
                crowd.rect(x + 0.36, 0.76, 0.3, 0.24, "#8a5f48", radius=0.02)
        crowd.save("Stages/Quay/Runners" + name)

    flower = Layer(-0.2, -0.2, 0.2, 0.2)
    for turn in range(5):
        flower.ellipse(0.09 * math.cos(turn * 1.257), 0.09 * math.sin(turn * 1.257), 0.075, 0.075, "#d9776a")
    flower.ellipse(0, 0, 0.05, 0.05, "#e8c06a")
    flower.save("Stages/Quay/Flower")
    weed = Layer(-0.2, -0.2, 0.2, 0.2)
    weed.curve((-0.16, -0.1), (0.0, 0.2), (0.15, -0.05), "#4f8a68", 0.06)
    weed.curve((-0.02, 0.04), (0.1, 0.18), (0.16, 0.12), "#6fae7c", 0.045)
    weed.save("Stages/Quay/Seaweed")


def mast():
    """What the radio brings about."""
    fox = Layer(-1.9, -0.9, 1.9, 1.3)
    for x, y, rx, ry in [(-0.9, -0.35, 0.85, 0.34), (0.9, -0.35, 0.85, 0.34), (0, -0.2, 0.95, 0.6), (0, 0.1, 0.72, 0.5)]:
        fox.ellipse(x, y, rx, ry, "#a87a8c")
    for side in (-1, 1):
        fox.shape([(side * 0.22, 0.45), (side * 0.66, 1.1), (side * 0.7, 0.15)], "#a87a8c", round=0.14)
        fox.ellipse(side * 0.27, 0.12, 0.07, 0.1, "#4a3560")
        fox.ellipse(side * 0.5, -0.25, 0.34, 0.24, "#c9a3a8")
    fox.ellipse(0, -0.2, 0.1, 0.07, "#4a3560")
    fox.curve((-0.2, -0.36), (0, -0.52), (0.2, -0.36), "#4a3560", 0.04)
    fox.save("Stages/Tower/FoxCloud")

    call = Layer(-4, -4, 4, 4)
    for way in (0, 180):
        call.line(ring(0, 0, 3.8, way - 42, way + 42, 40), "#ff9d88", 0.16)
    call.save("Stages/Tower/Call")

    spot = Layer(-1.2, -0.5, 1.2, 4.4)
    spot.shape([(-0.08, 4.3), (0.08, 4.3), (0.95, 0), (-0.95, 0)],
               spot.gradient([(0, "#ffffff", 0.5), (1, "#ffffff", 0.16)], 4.3, 0))
    spot.glow(0, 0, 1.15, "#ffffff", 0.85, 0.3)
    spot.save("Stages/Tower/Spot")

    dice = random.Random(9)
    answers = Layer(-4.8, -0.2, 4.8, 1.7)
    for i in range(10):
        x, y, high = -4.3 + i * 0.95 + dice.uniform(-0.15, 0.15), dice.uniform(0, 0.2), dice.uniform(0.6, 1.0)
        answers.line([(x, y), (x, y + high)], "#14163a", 0.04)
        answers.shape([(x + 0.05, y + 0.12), (x + 0.05, y + high * 0.8), (x + 0.3, y + 0.16)], "#3a3a66", round=0.02)
        answers.shape([(x - 0.28, y + 0.08), (x + 0.34, y + 0.08), (x + 0.22, y - 0.08), (x - 0.2, y - 0.08)], "#14163a",
                      round=0.03)
        answers.glow(x, y + high, 0.42, "#ffd88a", 0.8)
        answers.ellipse(x, y + high, 0.06, 0.06, "#fff1c0")
    answers.save("Stages/Tower/Answers")


def above_the_roofs():
    for name, colour, ear in (("Cat", "#1b0d24", 0.2), ("Fox", "#2c1430", 0.28)):
        leap = Layer(-1, -0.5, 1, 0.7)
        leap.shape([(-0.45, -0.02), (-0.2, 0.16), (0.25, 0.16), (0.5, 0.06), (0.3, -0.08), (-0.2, -0.1)], colour, round=0.14)
        for x, way in ((0.36, 0.34), (0.24, 0.38), (-0.4, -0.34), (-0.3, -0.4)):
            leap.line([(x, -0.02), (x + way, -0.2 + abs(x) * 0.1)], colour, 0.09)
        leap.ellipse(0.56, 0.24, 0.2, 0.17, colour)
        leap.shape([(0.68, 0.3), (0.68, 0.14), (0.68 + ear, 0.18)], colour, round=0.04)
        for x in (0.45, 0.6):
            leap.shape([(x - 0.06, 0.34), (x, 0.36 + ear), (x + 0.08, 0.34)], colour, round=0.03)
        leap.curve((-0.45, 0.02), (-0.8, 0.05), (-0.82, 0.42), colour, 0.08 if name == "Cat" else 0.2)
        leap.save("Stages/Roofs/Leap" + name)

    crown = Layer(-0.6, -0.1, 0.6, 0.9)
    crown.glow(0, 0.3, 0.58, "#ffc45a", 0.4)
    crown.shape([(-0.36, 0), (-0.44, 0.5), (-0.2, 0.26), (0, 0.62), (0.2, 0.26), (0.44, 0.5), (0.36, 0)], "#c9953c",
                round=0.04)
    crown.rect(-0.38, -0.03, 0.76, 0.13, "#a8702a", radius=0.03)
    for x, y, colour in ((-0.44, 0.52, "#b5503f"), (0, 0.65, "#3f8a9a"), (0.44, 0.52, "#b5503f"), (0, 0.03, "#b5503f")):
        crown.ellipse(x, y, 0.055, 0.055, colour)
    crown.save("Stages/Roofs/Crown")

    cloud = Layer(-2.6, -0.8, 2.6, 1.0)
    for x, y, rx, ry in [(-1.5, -0.25, 1.0, 0.4), (1.5, -0.25, 1.0, 0.42), (0, -0.3, 1.9, 0.45), (-0.6, 0.12, 0.85, 0.6),
                         (0.55, 0.02, 0.8, 0.5)]:
        cloud.ellipse(x, y, rx, ry, "#5a3558")
    for x, y, rx, ry in [(-0.62, 0.3, 0.6, 0.34), (0.55, 0.16, 0.55, 0.3), (-1.6, -0.12, 0.6, 0.2)]:
        cloud.ellipse(x, y, rx, ry, "#6d4466")
    cloud.save("Stages/Roofs/Cloud")

    # Windows that open for the music.
    dice = random.Random(12)
    windows = Layer(-4.6, -0.6, 4.6, 2.6)
    for x, y in [(-3.9, 1.1), (-3.75, 0.3), (-2.05, 0.05), (-1.15, -0.25), (0.62, 0.2), (1.75, -0.1), (2.2, 0.75), (3.85, 0.9),
                 (4.1, 0.2)]:
        windows.glow(x, y, 0.5, "#ffb04a", 0.5)
        windows.rect(x - 0.13, y - 0.16, 0.26, 0.34, "#e0a850", radius=0.03)
        for side in (-1, 1):
            windows.rect(x + side * 0.19 - 0.06, y - 0.18, 0.12, 0.38, "#5a2a44", radius=0.02)
        if dice.random() < 0.7:
            windows.ellipse(x, y - 0.06, 0.085, 0.085, "#2c1636")
            for side in (-1, 1):
                windows.shape([(x + side * 0.02, y), (x + side * 0.07, y + 0.09), (x + side * 0.08, y - 0.03)], "#2c1636",
                              round=0.01)
    windows.save("Stages/Roofs/Windows")

    spark = Layer(-0.12, -0.12, 0.12, 0.12)
    spark.glow(0, 0, 0.12, "#ffffff", 0.9)
    spark.ellipse(0, 0, 0.035, 0.035, "#ffffff")
    spark.save("Stages/Weather/Spark")


if __name__ == "__main__":
    listeners()
    weather()
    town_folk()
    mast()
    above_the_roofs()
