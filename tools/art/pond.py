#!/usr/bin/env python3
"""Draws the reed pond behind the town, at three hours of a summer's night: a jetty, lilies, and a clock far off."""

from stages import *

# By hour: the sky from above to the far shore, and the water from there to the jetty.
HOURS = {
    "Dusk": (["#15303f", "#2f5d5f", "#8a8f66", "#e2a35c", "#f6c67c"], ["#d99f62", "#7c8562", "#2f5a56", "#143438"]),
    "Mist": (["#0b2534", "#174656", "#38707a", "#79a49c", "#a9c3ae"], ["#8fb3a4", "#4b8084", "#1f5058", "#0f2f3a"]),
    "Night": (["#050c20", "#0a1a38", "#10304e", "#1b4c60", "#2c6468"], ["#2a6068", "#174456", "#0f2f44", "#091d30"]),
}
LAND, REED, TIP = "#16383c", "#2f5c40", "#6a4630"


def shaded(layer, colours, top, bottom):
    last = len(colours) - 1
    return layer.gradient([(round(i / last, 2), colour, 1) for i, colour in enumerate(colours)], top, bottom)


def reed(layer, x, base, height, lean, colour=REED, wide=0.05):
    layer.curve((x, base), (x + lean * 0.2, base + height * 0.6), (x + lean, base + height), colour, wide)


def cattail(layer, x, base, height, lean):
    reed(layer, x, base, height, lean, "#4d7148", 0.035)
    tip = x + lean * 0.98, base + height * 0.97
    layer.line([(tip[0] - lean * 0.1, tip[1] - 0.34), tip], TIP, 0.12)
    layer.line([(tip[0] - lean * 0.1 - 0.02, tip[1] - 0.3), (tip[0] - 0.025, tip[1] - 0.04)], "#94694a", 0.03)
    layer.line([tip, (tip[0] + lean * 0.08, tip[1] + 0.16)], "#94694a", 0.025)


def background():
    dice = random.Random(8)
    for hour, (above, below) in HOURS.items():
        sky = Layer(-7, 0.6, 7, 9)
        sky.rect(-7, 0.6, 14, 8.4, shaded(sky, above, 8, 1.3))
        if hour != "Mist": stars(sky, dice, 40 if hour == "Dusk" else 130, 4.4 if hour == "Dusk" else 2.2)
        if hour == "Dusk":
            for x, y, wide in ((-3.4, 3.3, 2.6), (1.2, 2.75, 3.2), (3.6, 3.9, 1.9), (-1.2, 4.3, 1.5)):
                sky.rect(x - wide / 2, y, wide, 0.09, "#f6c67c", 0.35, radius=0.045)
                sky.rect(x - wide / 3, y - 0.16, wide * 0.8, 0.07, "#e08a5c", 0.35, radius=0.035)
        sky.save("Stages/Pond/Sky" + hour)

        water = Layer(-7, -9, 7, 1.3)
        water.rect(-7, -9, 14, 10.25, shaded(water, below, 1.25, -3.6))
        water.rect(-7, 0.55, 14, 0.7, water.gradient([(0, LAND, 0.75), (1, LAND, 0)], 1.25, 0.55))
        glitter(water, dice, 90, -7, 7, -2, 1.2, above[3], 0.3)
        water.save("Stages/Pond/Water" + hour)

    # Hills, and the town on them, with the tower of the clock that everybody goes by.
    town = Layer(-7, 0.9, 7, 4.9)
    town.shape([(-7, 1), (-7, 2.3), (-4.6, 2.1), (-2.6, 1.75), (-0.6, 1.5), (1.2, 1.45), (3.1, 1.8), (5.2, 2.5),
                (7, 2.4), (7, 1)], "#2a4f50", round=0.2)
    skyline(town, 1.45, "#20434a", dice, 0.2, 0.55, 0)
    town.rect(-1.98, 1.3, 0.86, 2.5, "#1b3b44")
    town.rect(-1.98, 1.3, 0.1, 2.5, "#315a5e")
    town.shape([(-2.08, 3.78), (-1.55, 4.8), (-1.02, 3.78)], "#16323c", round=0.05)
    town.line([(-1.55, 4.7), (-1.55, 4.88)], "#16323c", 0.03)
    for x in (-1.75, -1.47): town.rect(x, 2.3, 0.11, 0.26, "#10262f", radius=0.05)
    town.rect(-7, 0.95, 14, 0.42, LAND)
    for i in range(150):
        x = -7 + i * 0.094
        reed(town, x, 1.1, dice.uniform(0.3, 0.62), dice.uniform(-0.08, 0.08), mix(LAND, REED, dice.uniform(0, 0.5)),
             0.04)
    town.save("Stages/Pond/Town")
    lamps = Layer(-7, 0.9, 7, 3)
    for _ in range(64):
        x = dice.choice([dice.uniform(-6.8, -2.2), dice.uniform(-0.9, 6.8)])
        y = dice.uniform(1.6, 1.95)
        lamps.rect(x, y, 0.055, 0.08, dice.choice(WINDOWS), 0.95)
        if dice.random() < 0.3: lamps.glow(x + 0.03, y + 0.04, 0.26, "#ffb04a", 0.4)
    lamps.save("Stages/Pond/Lamps")
    for name in "AB":
        lights = Layer(-7, -1.2, 7, 1.2)
        glitter(lights, dice, 60, -6.5, 6.5, -1, 1.1, "#ffd28a", 0.55)
        lights.save("Stages/Pond/Glitter" + name)

    dial = Layer(-0.4, -0.4, 0.4, 0.4)
    dial.ellipse(0, 0, 0.36, 0.36, "#10262f")
    dial.ellipse(0, 0, 0.3, 0.3, "#7e8f80")
    dial.save("Stages/Pond/Dial")
    face = Layer(-1.2, -1.2, 1.2, 1.2)
    face.glow(0, 0, 1.18, "#ffd88a", 0.75)
    face.ellipse(0, 0, 0.3, 0.3, "#fff1c0")
    for turn in range(0, 360, 30):
        face.line([ring(0, 0, 0.26, turn, turn, 1)[0], ring(0, 0, 0.22, turn, turn, 1)[0]], "#6b4a2c", 0.02)
    face.save("Stages/Pond/ClockFace")
    for name, length, wide in (("HandLong", 0.23, 0.025), ("HandShort", 0.14, 0.038)):
        hand = Layer(-0.04, -0.05, 0.04, 0.26)
        hand.line([(0, -0.03), (0, length)], "#4b2a24", wide)
        hand.save("Stages/Pond/" + name)
    stroke_ = Layer(-1, -1, 1, 1)
    stroke_.line(ring(0, 0, 0.92), "#ffe6a0", 0.05, 0.9)
    stroke_.save("Stages/Pond/Stroke")

    moon = Layer(-2.6, -2.6, 2.6, 2.6)
    moon.glow(0, 0, 2.55, "#ffe9b8", 0.5)
    moon.ellipse(0, 0, 0.78, 0.78, "#f3dba6")
    moon.ellipse(0.04, 0.04, 0.72, 0.72, "#fbe8bd")
    for x, y, radius in ((-0.3, 0.22, 0.17), (0.26, -0.14, 0.13), (-0.14, -0.36, 0.1), (0.3, 0.36, 0.08)):
        moon.ellipse(x, y, radius, radius * 0.9, "#ecd29c")
    moon.save("Stages/Pond/Moon")
    path = Layer(-1.1, -1.3, 1.1, 1.3)
    for i in range(34):
        y = 1.2 - 2.4 * (i / 34)
        wide = dice.uniform(0.15, 0.4) + i * 0.028
        path.rect(dice.uniform(-0.35, 0.35) - wide / 2, y, wide, 0.05, "#fff1c8", dice.uniform(0.35, 0.8), radius=0.025)
    path.save("Stages/Pond/MoonPath")
    star = Layer(-0.2, -0.2, 2.4, 0.9)
    star.shape([(0, 0.03), (2.3, 0.8), (0.03, -0.03)], "#fff6d8", 0.5)
    star.glow(0, 0, 0.18, "#ffffff", 1)
    star.save("Stages/Pond/Star")


def jetty():
    """Wide enough for a band, and older than the town. Planks grow towards the viewer."""
    dice = random.Random(4)
    wood, dark = "#8a7552", "#1a2a26"
    deck = Layer(-7, -9, 7, -0.7)
    half = lambda y: 3.35 + (-1 - y) * 1.15
    deck.rect(-7, -1.22, 14, 0.16, "#0d2428", 0.35, radius=0.05)
    rows, y, size = [], -1.0, 0.26
    while y > -9:
        rows.append((y, size))
        y, size = y - size, size * 1.17
    for i, (y, size) in enumerate(rows):
        fade = min(1, i / 11)
        colour = mix(mix(wood, dark, 0.12 + 0.62 * fade), dice.choice([FOAM, dark]), dice.uniform(0, 0.07))
        low, shift = y - size * 0.9, dice.uniform(-0.12, 0.12)
        deck.shape([(-half(y) + shift, y), (half(y) + shift, y), (half(low) + shift, low), (-half(low) + shift, low)],
                   colour, round=0.02)
        deck.line([(-half(y) + shift, y - 0.01), (half(y) + shift, y - 0.01)], mix(colour, FOAM, 0.25), 0.03, 0.7)
        for _ in range(3):
            x, long = dice.uniform(-half(y) * 0.9, half(y) * 0.7), dice.uniform(0.4, 1.3)
            deck.line([(x, y - size * 0.5), (x + long, y - size * dice.uniform(0.4, 0.6))], dark, 0.02, 0.35)
        for side in (-1, 1):
            deck.ellipse(side * (half(y) - 0.3) + shift, y - size * 0.45, 0.03 + size * 0.04, 0.02 + size * 0.04, dark, 0.7)
    for x in (-2, 2): deck.glow(x, -1.9, 2.0, "#ffdf9a", 0.24, 0.3)
    deck.save("Stages/Pond/Jetty")

    post = Layer(-0.3, -1.3, 0.3, 0.8)
    post.rect(-0.17, -1.2, 0.34, 1.75, "#5f5140", radius=0.05)
    post.rect(-0.17, -1.2, 0.09, 1.72, "#85735a", radius=0.04)
    post.ellipse(0, 0.54, 0.17, 0.06, "#a08c6c")
    for y in (0.1, 0.18, 0.26): post.line([(-0.18, y), (0.18, y + 0.03)], "#c9b084", 0.055)
    post.save("Stages/Pond/Post")

    for name, seed in (("ReedsA", 5), ("ReedsB", 12)):
        dice = random.Random(seed)
        reeds = Layer(-1.5, -0.4, 1.5, 3.2)
        for _ in range(26):
            x = dice.uniform(-0.95, 0.95)
            reed(reeds, x, -0.35, dice.uniform(1.1, 2.5), dice.uniform(-0.4, 0.4), mix(REED, dice.choice([INK, "#8fa85c"]),
                                                                                 dice.uniform(0.05, 0.35)), 0.07)
        for i in range(5):
            cattail(reeds, -0.8 + i * 0.4, -0.35, dice.uniform(2.1, 3.05), dice.uniform(-0.3, 0.3))
        reeds.save("Stages/Pond/" + name)
    willow = Layer(-4.6, -4.2, 0.4, 0.6)
    for i in range(30):
        x = -i * 0.145
        long = 0.8 + 2.9 * (i / 30)**1.4 + dice.uniform(-0.4, 0.4)
        colour = mix("#28523f", dice.choice([INK, "#9dae5c"]), dice.uniform(0.1, 0.4))
        willow.curve((x, 0.6), (x + 0.12, -long * 0.4), (x + dice.uniform(-0.15, 0.1), -long), colour, 0.03)
        for k in range(int(long / 0.17)):
            y = 0.4 - k * 0.17
            side = 0.08 if k % 2 else -0.08
            willow.line([(x + 0.05, y), (x + 0.05 + side, y - 0.12)], colour, 0.05)
    willow.save("Stages/Pond/Willow")


def pond_life():
    for name, flower in (("Lily", None), ("LilyWhite", "#f6ecdf"), ("LilyPink", "#eea0a0")):
        pad = Layer(-0.65, -0.25, 0.65, 0.4)
        pad.ellipse(0, -0.05, 0.56, 0.17, "#123a34", 0.6)
        pad.shape(ring(0, 0, 0.54, 20, 330, 40, 0.3) + [(0, 0)], "#4f8a4c", round=0.02)
        pad.shape(ring(0, 0.015, 0.46, 24, 326, 40, 0.28) + [(0, 0.01)], "#67a457", 0.8)
        for turn in (60, 120, 180, 240, 300):
            pad.line([(0, 0.01), ring(0, 0, 0.44, turn, turn, 1, 0.3)[0]], "#3c713f", 0.014)
        if flower:
            for turn, high in ((160, 0.1), (20, 0.1), (125, 0.17), (55, 0.17), (90, 0.2)):
                x = 0.3 + 0.14 * math.cos(math.radians(turn))
                pad.shape([(0.27, 0.03), (x, 0.06 + high), (0.33, 0.03)], flower, round=0.06)
            pad.ellipse(0.3, 0.08, 0.06, 0.03, "#f5c04a")
        pad.save("Stages/Pond/" + name)

    fly = Layer(-0.5, -0.5, 0.5, 0.5)
    fly.glow(0, 0, 0.48, "#e8ff8a", 0.8)
    fly.ellipse(0, 0, 0.055, 0.055, "#fbffd8")
    fly.save("Stages/Pond/Firefly")
    mist = Layer(-5, -0.8, 5, 0.8)
    for x, y, wide, high in ((-2.6, 0, 2.3, 0.62), (-0.4, 0.1, 2.8, 0.7), (2.3, -0.04, 2.5, 0.64), (0.9, -0.15, 2.4, 0.5),
                             (-1.8, -0.1, 2, 0.5)):
        mist.glow(x, y, wide, "#dcece4", 0.85, round(high / wide, 3))
    mist.save("Stages/Pond/Mist")

    fish = Layer(-0.6, -0.3, 0.6, 0.3)
    fish.shape([(-0.3, 0), (-0.56, 0.2), (-0.5, 0), (-0.56, -0.2)], "#d9793c", round=0.03)
    fish.ellipse(0.03, 0, 0.4, 0.19, "#ee9a4a")
    fish.ellipse(0.05, -0.07, 0.3, 0.1, "#ffd9a0")
    fish.shape([(-0.1, 0.15), (0.08, 0.28), (0.16, 0.15)], "#d9793c", round=0.03)
    fish.curve((0.2, 0.12), (0.14, 0), (0.2, -0.12), "#c2622f", 0.025)
    fish.ellipse(0.28, 0.05, 0.045, 0.05, FOAM)
    fish.ellipse(0.29, 0.05, 0.024, 0.03, INK)
    fish.save("Stages/Pond/Fish")
    rings = Layer(-0.8, -0.25, 0.8, 0.25)
    for size in (0.72, 0.42): rings.line(ring(0, 0, size, flat=0.27), "#e6f2e4", 0.035, 0.8)
    rings.save("Stages/Pond/Ring")
    splash = Layer(-1.3, -0.2, 1.3, 1.2)
    for turn, far, size in ((12, 1.05, 0.09), (32, 0.9, 0.14), (58, 0.95, 0.1), (84, 1.0, 0.12), (118, 0.95, 0.14),
                            (146, 0.98, 0.1), (167, 1.08, 0.12)):
        x, y = ring(0, 0, far, turn, turn, 1)[0]
        splash.shape([(x - size * 0.8, y), (x * 0.6, y * 0.6 - 0.04), (x + size * 0.8, y)], "#8f6c47", round=0.04)
        splash.ellipse(x, y, size, size, "#8f6c47")
        splash.ellipse(x - size * 0.3, y + size * 0.3, size * 0.35, size * 0.35, "#d9bd92")
    splash.save("Stages/Pond/Splash")
    puddle = Layer(-1.1, -0.35, 1.1, 0.35)
    puddle.ellipse(0, 0, 1.02, 0.26, "#4a3a2c", 0.9)
    puddle.ellipse(0.5, -0.06, 0.5, 0.2, "#4a3a2c", 0.9)
    puddle.ellipse(-0.08, 0.03, 0.78, 0.16, "#6b5540")
    puddle.rect(-0.6, 0.06, 0.5, 0.03, "#c9a878", 0.6, radius=0.015)
    puddle.save("Stages/Pond/Puddle")
    fluff = Layer(-0.2, -0.2, 0.2, 0.2)
    for turn in range(0, 360, 45):
        fluff.line([(0, 0), ring(0, 0, 0.12, turn, turn, 1)[0]], "#f2ead2", 0.016, 0.9)
    fluff.ellipse(0, 0, 0.035, 0.035, "#c9a878")
    fluff.save("Stages/Pond/Fluff")


if __name__ == "__main__":
    background()
    jetty()
    pond_life()
