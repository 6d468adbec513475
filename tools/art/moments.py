#!/usr/bin/env python3
"""Draws what comes and goes on the stages while a song is played: listeners, weather, and surprises.
All of it stays darker than the notes."""

from stages import *

COATS = {
    "cat": "#4a4468",
    "hare": "#4f5f74",
    "mouse": "#56505e",
    "sailor": "#35566e",
    "wool": "#3f5a5c",
    "straw": "#5a4a5c",
}
RIM = "#b4c8d4"


def ears(layer, shape, coat):
    for side in (-1, 1):
        if shape == "cat":
            layer.shape([(side * 0.1, 0.3), (side * 0.36, 0.62), (side * 0.4, 0.1)], coat, round=0.05)
        if shape == "hare":
            layer.shape([(side * 0.1, 0.3), (side * 0.2, 0.95), (side * 0.32, 0.93), (side * 0.3, 0.25)], coat,
                        round=0.08)
        if shape == "mouse":
            layer.ellipse(side * 0.38, 0.36, 0.21, 0.21, coat)
            layer.ellipse(side * 0.38, 0.36, 0.12, 0.12, mix(coat, RIM, 0.25))


def hat(layer, shape, coat):
    if shape == "sailor":
        layer.rect(-0.36, 0.22, 0.72, 0.16, mix(coat, RIM, 0.75), radius=0.06)
        layer.ellipse(0, 0.42, 0.3, 0.1, mix(coat, RIM, 0.6))
        for side in (-1, 1):
            layer.line([(0, 0.26), (side * 0.07, -0.08)], mix(coat, RIM, 0.2), 0.05)
    if shape == "wool":
        layer.shape(ring(0, 0.1, 0.42, 0, 180, 14), "#8a4a50", round=0.04)
        layer.rect(-0.45, 0.04, 0.9, 0.15, "#a8666a", radius=0.06)
        layer.ellipse(0, 0.58, 0.12, 0.12, "#a8666a")
    if shape == "straw":
        layer.ellipse(0, 0.2, 0.66, 0.13, "#8f7852")
        layer.shape(ring(0, 0.2, 0.33, 0, 180, 14), "#a38a60", round=0.04)
        layer.rect(-0.34, 0.2, 0.68, 0.08, "#6b3f48")


def listeners():
    """Seen from behind, each for itself; stages put them into rows."""
    for shape, coat in COATS.items():
        side = 0.7 if shape == "straw" else 0.64
        one = Layer(-side, -1.9, side, 1.05 if shape == "hare" else 0.72)
        one.shape([(-0.55, -1.9), (-0.54, -0.7), (-0.28, -0.42), (0.28, -0.42), (0.54, -0.7), (0.55, -1.9)],
                  mix(coat, INK, 0.45), round=0.16)
        ears(one, shape, coat)
        one.ellipse(0, 0, 0.44, 0.42, coat)
        # The stage's light on the edge of the head.
        one.line(ring(0, 0, 0.42, 50, 130, 12, 0.95), RIM, 0.03, 0.6)
        hat(one, shape, coat)
        one.save("Stages/Listeners/" + shape.capitalize())

    lantern = Layer(-0.55, -1.6, 0.55, 0.55)
    lantern.line([(-0.1, -1.6), (0, -0.34)], COATS["cat"], 0.13)
    lantern.glow(0, 0, 0.54, "#ff9d3c", 0.35)
    lantern.ellipse(0, 0, 0.17, 0.2, "#8f4612")
    lantern.ellipse(0, 0, 0.15, 0.18, "#c9823a")
    lantern.ellipse(0, -0.02, 0.08, 0.11, "#e8b872")
    lantern.save("Stages/Listeners/Lantern")

    # Its colour is up to the stage.
    umbrella = Layer(-0.9, -0.9, 0.9, 0.9)
    cloth = "#c8c8c8"
    umbrella.line([(0, -0.9), (0, 0.85)], INK, 0.05)
    scallops = [(0.85 - 0.17 * k, 0.1 if k % 2 else -0.02) for k in range(1, 10)]
    umbrella.shape(ring(0, 0, 0.85, 180, 0, 20, 0.8) + scallops, cloth, round=0.03)
    umbrella.shape([(0, 0.68)] + ring(0, 0, 0.85, 25, 0, 6, 0.8) + [(0.45, 0.08)], mix(cloth, INK, 0.3))
    umbrella.curve((0, 0.68), (-0.28, 0.5), (-0.35, 0.02), mix(cloth, INK, 0.35), 0.025)
    umbrella.line(ring(0, 0, 0.84, 100, 160, 10, 0.8), "#ffffff", 0.03, 0.7)
    # Slightly used.
    umbrella.rect(-0.62, 0.18, 0.17, 0.15, "#ffffff", radius=0.02)
    umbrella.save("Stages/Listeners/Umbrella")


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
        fork, y = path[3]
        bolt.line([(fork, y), (fork + 0.55, 2.7), (fork + 0.4, 2.1), (fork + 0.95, 1.2)], colour, width * 0.6,
                  opacity)
    bolt.save("Stages/Weather/Bolt")

    star = Layer(-0.1, -0.1, 2.2, 1.2)
    for length, width, opacity in ((2, 0.02, 0.25), (1.3, 0.03, 0.4), (0.6, 0.045, 0.7)):
        star.line([(0, 0), (length, length * 0.5)], FOAM, width, opacity)
    star.ellipse(0, 0, 0.05, 0.05, FOAM)
    star.save("Stages/Weather/ShootingStar")

    # Skies of other hours, as narrow as a gradient needs to be. What is below them is covered.
    for name, stops in {
            "Dusk": [(0, "#1b2f52", 1), (0.4, "#4a4a72", 1), (0.7, "#a8606a", 1), (0.88, "#d98a5c", 1),
                     (1, "#e0a468", 1)],
            "Evening": [(0, "#10233c", 1), (0.4, "#2a3c56", 1), (0.7, "#5d5662", 1), (0.88, "#87685f", 1),
                        (1, "#8c7564", 1)],
            "Dawn": [(0, "#2b2450", 1), (0.4, "#6d3f6a", 1), (0.7, "#b9646a", 1), (0.9, "#dc9468", 1),
                     (1, "#e6b078", 1)],
    }.items():
        sky = Layer(0, 0.3, 0.4, 9)
        sky.rect(0, 0.3, 0.4, 8.7, sky.gradient(stops, 9, 0.6))
        sky.save("Stages/Weather/" + name, pivot=(0.2, 0))

    # Curtains of light, strip by strip.
    aurora = Layer(-7, 0.5, 7, 5)
    for colour, base, height, wave, opacity in (("#c46aff", 2.0, 2.8, 2.6, 0.22),
                                                ("#6a8cff", 1.6, 2.7, 1.7, 0.26),
                                                ("#3ed6a0", 1.2, 2.7, 0.4, 0.38)):
        for k in range(-35, 36):
            x = k / 5
            low = base + 0.5 * math.sin(x * 0.8 + wave) + 0.16 * math.sin(x * 2.3 + wave)
            high = low + height * (0.7 + 0.3 * math.sin(x * 1.7 + wave * 2)) * dice.uniform(0.85, 1)
            bright = opacity * (0.62 + 0.38 * math.sin(x * 1.3 + wave * 3)) * dice.uniform(0.8, 1)
            light = aurora.gradient([(0, colour, 0), (0.5, colour, number(bright * 0.45)),
                                     (0.84, colour, number(bright)), (1, colour, 0)], high, low)
            aurora.rect(x, low, 0.21, high - low, light)
    aurora.save("Stages/Weather/Aurora")


def town_folk():
    """What happens on the quay."""
    bell = Layer(-0.35, -0.75, 0.35, 0.1)
    bell.line([(0, 0.05), (0, -0.1)], INK, 0.04)
    bell.ellipse(0, -0.62, 0.07, 0.07, "#6d4a22")
    bell.shape([(-0.1, -0.12), (0.1, -0.12), (0.16, -0.4), (0.27, -0.56), (-0.27, -0.56),
                (-0.16, -0.4)], "#b9853c", round=0.05)
    bell.shape([(-0.08, -0.14), (-0.02, -0.14), (-0.08, -0.42), (-0.16, -0.54), (-0.22, -0.54),
                (-0.13, -0.4)],
               "#e0b872", round=0.01)
    bell.line([(-0.28, -0.57), (0.28, -0.57)], "#8a5f2a", 0.05)
    bell.save("Stages/Quay/Bell")

    candle = Layer(-0.4, -0.3, 0.4, 0.46)
    candle.glow(0, 0.06, 0.38, "#ff9d3c", 0.55)
    candle.shape([(-0.13, 0.02), (0.13, 0.02), (0.08, -0.05), (-0.08, -0.05)], "#a8655a", round=0.01)
    candle.ellipse(0, 0.09, 0.03, 0.065, "#ffe6a0")
    candle.rect(-0.025, -0.26, 0.05, 0.13, "#ffc45a", 0.35, radius=0.01)
    candle.save("Stages/Quay/Candle")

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
                crowd.line([(x, 0.4), (x + side * way * 0.26, 0.2), (x + side * way * 0.3 - 0.1, 0.0)],
                           mix(coat, INK, 0.4), 0.1)
            crowd.shape([(x - 0.2, 0.36), (x + 0.18, 0.36), (x + 0.26, 0.85), (x - 0.06, 0.9)], coat,
                        round=0.12)
            for side in (-1, 1):
                if shape == "cat":
                    crowd.shape([(x + 0.12 + side * 0.07, 1.25), (x + 0.1 + side * 0.2, 1.48),
                                 (x + 0.12 + side * 0.22, 1.15)],
                                mix(coat, FOAM, 0.1), round=0.03)
                if shape == "hare":
                    crowd.line([(x + 0.12 + side * 0.07, 1.25), (x - 0.12 + side * 0.08, 1.72)],
                               mix(coat, FOAM, 0.1), 0.1)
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
    for x, y, rx, ry in [(-0.9, -0.35, 0.85, 0.34), (0.9, -0.35, 0.85, 0.34), (0, -0.2, 0.95, 0.6),
                         (0, 0.1, 0.72, 0.5)]:
        fox.ellipse(x, y, rx, ry, "#a87a8c")
    for side in (-1, 1):
        fox.shape([(side * 0.22, 0.45), (side * 0.66, 1.1), (side * 0.7, 0.15)], "#a87a8c", round=0.14)
        fox.ellipse(side * 0.27, 0.12, 0.07, 0.1, "#4a3560")
        fox.ellipse(side * 0.5, -0.25, 0.34, 0.24, "#c9a3a8")
    fox.ellipse(0, -0.2, 0.1, 0.07, "#4a3560")
    fox.curve((-0.2, -0.36), (0, -0.52), (0.2, -0.36), "#4a3560", 0.04)
    fox.save("Stages/Tower/FoxCloud")

    # Half of a ring: a whole one would be mostly air.
    call = Layer(2.7, -2.7, 4, 2.7)
    call.line(ring(0, 0, 3.8, -42, 42, 40), "#ff9d88", 0.16)
    call.save("Stages/Tower/Call")

    spot = Layer(-0.95, -0.32, 0.95, 3)
    spot.shape([(-0.08, 3), (0.08, 3), (0.8, 0), (-0.8, 0)],
               spot.gradient([(0, "#ffffff", 0.5), (1, "#ffffff", 0.16)], 3, 0))
    spot.glow(0, 0, 0.94, "#ffffff", 0.85, 0.3)
    spot.save("Stages/Tower/Spot")

    ship = Layer(-0.45, -0.15, 0.45, 1.3)
    ship.line([(0, 0), (0, 0.85)], "#14163a", 0.04)
    ship.shape([(0.05, 0.12), (0.05, 0.7), (0.3, 0.16)], "#3a3a66", round=0.02)
    ship.shape([(-0.28, 0.08), (0.34, 0.08), (0.22, -0.08), (-0.2, -0.08)], "#14163a", round=0.03)
    ship.glow(0, 0.85, 0.44, "#ffd88a", 0.9)
    ship.ellipse(0, 0.85, 0.07, 0.07, "#fff1c0")
    ship.save("Stages/Tower/Ship")


def above_the_roofs():
    for name, colour, ear in (("Cat", "#1b0d24", 0.2), ("Fox", "#2c1430", 0.28)):
        leap = Layer(-1, -0.5, 1, 0.7)
        leap.shape([(-0.45, -0.02), (-0.2, 0.16), (0.25, 0.16), (0.5, 0.06), (0.3, -0.08), (-0.2, -0.1)], colour,
                   round=0.14)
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
    crown.shape([(-0.36, 0), (-0.44, 0.5), (-0.2, 0.26), (0, 0.62), (0.2, 0.26), (0.44, 0.5), (0.36, 0)],
                "#c9953c", round=0.04)
    crown.rect(-0.38, -0.03, 0.76, 0.13, "#a8702a", radius=0.03)
    for x, y, colour in ((-0.44, 0.52, "#b5503f"), (0, 0.65, "#3f8a9a"), (0.44, 0.52, "#b5503f"),
                         (0, 0.03, "#b5503f")):
        crown.ellipse(x, y, 0.055, 0.055, colour)
    crown.save("Stages/Roofs/Crown")

    cloud = Layer(-2.6, -0.8, 2.6, 1.0)
    for x, y, rx, ry in [(-1.5, -0.25, 1.0, 0.4), (1.5, -0.25, 1.0, 0.42), (0, -0.3, 1.9, 0.45),
                         (-0.6, 0.12, 0.85, 0.6), (0.55, 0.02, 0.8, 0.5)]:
        cloud.ellipse(x, y, rx, ry, "#5a3558")
    for x, y, rx, ry in [(-0.62, 0.3, 0.6, 0.34), (0.55, 0.16, 0.55, 0.3), (-1.6, -0.12, 0.6, 0.2)]:
        cloud.ellipse(x, y, rx, ry, "#6d4466")
    cloud.save("Stages/Roofs/Cloud")

    # It has been opened for the music.
    window = Layer(-0.5, -0.5, 0.5, 0.5)
    window.glow(0, 0, 0.48, "#ffb04a", 0.5)
    window.rect(-0.13, -0.16, 0.26, 0.34, "#e0a850", radius=0.03)
    window.ellipse(0, -0.06, 0.085, 0.085, "#2c1636")
    for side in (-1, 1):
        window.rect(side * 0.19 - 0.06, -0.18, 0.12, 0.38, "#5a2a44", radius=0.02)
        window.shape([(side * 0.02, 0), (side * 0.07, 0.09), (side * 0.08, -0.03)], "#2c1636", round=0.01)
    window.save("Stages/Roofs/Window")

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
