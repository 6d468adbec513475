#!/usr/bin/env python3
"""Draws the two stages of the lighthouse: the restaurant in its cellar, and the room of the great lamp."""

from stages import *

PORTHOLES = [(-4.6, 3.05), (-1.75, 3.05), (1.75, 3.05), (4.6, 3.05)]


def cellar():
    """The Codfather's restaurant below the lighthouse: a vault under the sea, with a gallery for the guests."""
    dice = random.Random(21)
    stone, dark, wood, brass = "#4d2c33", "#1d1019", "#6b4034", "#c08a45"

    sea = Layer(-7, 1.9, 7, 4.2)
    sea.rect(-7, 1.9, 14, 2.3,
             sea.gradient([(0, "#2c6b78", 1), (0.5, "#1a4a60", 1), (1, "#0c2a42", 1)], 4.2, 1.9))
    for _ in range(40):
        x, y = dice.uniform(-7, 7), dice.uniform(2, 4.1)
        sea.ellipse(x, y, 0.03, 0.03, "#8fd0cf", dice.uniform(0.2, 0.5))
    sea.save("Stages/Cellar/Sea")

    # The wall has holes where the portholes are.
    wall = Layer(-7, -1.3, 7, 9)
    holes = "".join(f"M{wall.x(x - 0.72)} {wall.y(y)}a72 72 0 1 0 144 0a72 72 0 1 0 -144 0Z"
                    for x, y in PORTHOLES)
    light = wall.gradient([(0, "#150b14", 1), (0.45, "#3a2029", 1), (0.75, stone, 1), (1, "#2f1b25", 1)], 9,
                          -1.3)
    wall.parts.append(f'<path fill="{light}" fill-rule="evenodd" d="M0 0H1400V1030H0Z{holes}"/>')
    for row in range(16):
        y, shift = 1.42 + row * 0.36, 0.36 * (row % 2)
        for k in range(-10, 10):
            x = k * 0.72 + shift
            if dice.random() < 0.45 and all(
                    math.hypot(x + 0.33 - px, y + 0.15 - py) > 1.22 for px, py in PORTHOLES):
                wall.rect(x, y, 0.66, 0.3, mix(stone, dice.choice([FOAM, dark]), dice.uniform(0.03, 0.16)),
                          dice.uniform(0.3, 0.7) * (1 - row / 22), radius=0.06)
    for x, y in PORTHOLES:
        wall.line(ring(x, y, 0.82), dark, 0.1)
        wall.line(ring(x, y, 0.75), "#8a5d38", 0.13)
        wall.line(ring(x, y, 0.78, 60, 170), brass, 0.05)
        for turn in range(0, 360, 60):
            wall.ellipse(*ring(x, y, 0.75, turn, turn, 1)[0], 0.03, 0.03, dark)
    # Below the gallery: barrels in the dark of three arches.
    wall.rect(-7, -1.3, 14, 2.7, "#2a1720")
    for middle in (-5.6, -2.8, 0, 2.8, 5.6):
        arch = [(middle - 1.1, -1.3)] + ring(middle, 0.1, 1.1, 180, 0, 24, 0.85) + [(middle + 1.1, -1.3)]
        wall.shape(arch, dark)
        wall.line(arch, "#5b3438", 0.09)
    for x, y, size in [(-3.1, -0.72, 0.44), (-2.3, -0.72, 0.42), (-2.7, -0.02, 0.4), (2.45, -0.72, 0.42),
                       (3.25, -0.72, 0.45), (2.85, -0.02, 0.4), (5.4, -0.72, 0.44), (-5.5, -0.72, 0.44)]:
        wall.ellipse(x, y, size, size, mix(wood, dark, 0.45))
        wall.line(ring(x, y, size * 0.93), "#94663e", 0.05, 0.7)
        for k in (-0.5, -0.17, 0.17, 0.5):
            half = size * math.sqrt(1 - k * k) * 0.84
            wall.line([(x + k * size, y - half), (x + k * size, y + half)], dark, 0.025, 0.6)
        wall.ellipse(x, y - size * 0.3, 0.045, 0.045, brass)
    wall.save("Stages/Cellar/Wall")

    rail = Layer(-7, 1.0, 7, 2.0)
    rail.rect(-7, 1.05, 14, 0.24, mix(wood, dark, 0.35))
    rail.rect(-7, 1.24, 14, 0.07, "#94603f")
    for k in range(-20, 21):
        rail.line([(k * 0.34, 1.3), (k * 0.34, 1.72)], mix(wood, dark, 0.25), 0.06)
    rail.rect(-7, 1.7, 14, 0.1, "#94603f", radius=0.04)
    for middle in (-3.55, -0.95, 0.95, 3.55):
        cloth = [(middle - 0.36, 1.78), (middle + 0.36, 1.78), (middle + 0.36, 1.36), (middle, 1.24),
                 (middle - 0.36, 1.36)]
        rail.shape(cloth, "#c9b79c", round=0.03)
        for i in range(4):
            rail.rect(middle - 0.36 + i * 0.2, 1.42, 0.1, 0.36, "#a8413f", 0.75)
        rail.rect(middle - 0.37, 1.55, 0.74, 0.09, "#a8413f", 0.6)
    rail.save("Stages/Cellar/Rail")

    # Tiles like a tablecloth, larger towards the viewer.
    floor = Layer(-7, -9, 7, -0.9)
    floor.rect(-7, -9, 14, 8,
               floor.gradient([(0, "#6b4243", 1), (0.2, "#4d2e36", 1), (1, "#21131f", 1)], -1, -8.5))
    rows = [-1.0, -1.26, -1.6, -2.05, -2.66, -3.5, -4.65, -6.2, -8.4, -9]
    place = lambda k, y: k * 0.5 * (1.5 - y) / 2.5
    for i, (high, low) in enumerate(zip(rows, rows[1:])):
        for k in range(-16, 16):
            if (k + i) % 2:
                floor.shape([(place(k, high), high), (place(k + 1, high), high), (place(k + 1, low), low),
                             (place(k, low), low)], "#1d1019", 0.42)
    floor.rect(-7, -1.06, 14, 0.1, "#8a5a4a")
    for x in (-2, 2):
        floor.glow(x, -1.9, 2.1, "#ffb04a", 0.26, 0.3)
    floor.save("Stages/Cellar/Floor")

    lamp = Layer(-0.6, -0.5, 0.6, 4.2)
    lamp.line([(0, 0.2), (0, 4.2)], dark, 0.035)
    lamp.shape([(-0.1, 0.26), (0.1, 0.26), (0.42, -0.06), (-0.42, -0.06)], "#2f6a5c", round=0.06)
    lamp.shape([(-0.07, 0.22), (-0.01, 0.22), (-0.16, -0.02), (-0.32, -0.02)], "#5fa08a", 0.7, round=0.02)
    lamp.ellipse(0, -0.1, 0.12, 0.1, "#5a4a44")
    lamp.save("Stages/Cellar/Lamp")
    glow = Layer(-2, -3.4, 2, 1.6)
    glow.glow(0, -0.1, 1.55, "#ffb04a", 0.5)
    glow.shape([(-0.36, -0.1), (0.36, -0.1), (1.5, -3.3), (-1.5, -3.3)],
               glow.gradient([(0, "#ffd88a", 0.34), (1, "#ffb04a", 0)], -0.1, -3.3))
    glow.ellipse(0, -0.1, 0.13, 0.11, "#fff1c0")
    glow.save("Stages/Cellar/LampLight")

    candle = Layer(-0.6, -0.5, 0.6, 0.7)
    candle.glow(0, 0.14, 0.55, "#ffb04a", 0.6)
    candle.rect(-0.045, -0.3, 0.09, 0.34, "#e9dcc0", radius=0.02)
    candle.shape([(-0.035, 0.1), (0, 0.25), (0.035, 0.1), (0, 0.06)], "#fff1c0", round=0.03)
    candle.save("Stages/Cellar/Candle")

    shade = Layer(0, 0, 0.4, 0.4)
    shade.rect(0, 0, 0.4, 0.4, "#060b16")
    shade.save("Stages/Cellar/Shade", pivot=(0.2, 0.2))
    spot = Layer(-1.9, -0.6, 1.9, 9)
    spot.shape([(-0.25, 9), (0.25, 9), (1.35, 0), (-1.35, 0)],
               spot.gradient([(0, "#fff1c0", 0.1), (1, "#ffe6a0", 0.4)], 9, 0))
    spot.glow(0, 0, 1.85, "#ffe6a0", 0.75, 0.3)
    spot.save("Stages/Cellar/Spot")
    flame = Layer(-2.4, -2.4, 2.4, 2.4)
    flame.glow(0, 0, 2.35, "#ff9d3c", 0.5)
    flame.line([(0.02, -0.3), (0, 0)], "#c9a47a", 0.045)
    flame.shape([(-0.06, 0.03), (0, 0.3), (0.06, 0.03), (0, -0.03)], "#fff1c0", round=0.05)
    flame.save("Stages/Cellar/Match")

    shoal = Layer(-0.9, -0.5, 0.9, 0.5)
    for x, y, size in ((0.4, 0.14, 1), (-0.1, -0.18, 0.8), (-0.5, 0.2, 0.7)):
        shoal.ellipse(x, y, 0.22 * size, 0.1 * size, "#8fc4c4")
        shoal.shape([(x - 0.18 * size, y), (x - 0.34 * size, y + 0.1 * size),
                     (x - 0.34 * size, y - 0.1 * size)], "#8fc4c4", round=0.02)
        shoal.ellipse(x + 0.12 * size, y + 0.02, 0.022, 0.022, INK)
    shoal.save("Stages/Cellar/Shoal")

    # For the opera: a curtain, a bill that has no end, and somebody who came to listen.
    curtain = Layer(-0.2, -2.9, 4.2, 7)
    for i in range(11):
        x = i * 0.38
        curtain.shape([(x, 7), (x + 0.38, 7), (x + 0.38, -2.62 - 0.1 * (i % 2)), (x, -2.72 + 0.1 * (i % 2))],
                      ["#8c2733", "#6b1b2b", "#a23440"][i % 3], round=0.02)
    curtain.rect(-0.02, -2.5, 4.2, 0.14, brass)
    curtain.save("Stages/Cellar/Curtain")
    bill = Layer(-0.5, -3.3, 0.5, 0.2)
    bill.rect(-0.4, -3.1, 0.8, 3.1, "#e9dcc0", radius=0.03)
    for i in range(11):
        y = -0.36 - i * 0.23
        bill.line([(-0.3, y), (dice.uniform(-0.1, 0.06), y)], "#6b5a52", 0.035)
        bill.line([(0.17, y), (0.3, y)], "#a8413f", 0.045)
    bill.ellipse(0, -3.1, 0.42, 0.1, "#c9b79c")
    bill.rect(-0.46, -0.08, 0.92, 0.16, wood, radius=0.06)
    bill.save("Stages/Cellar/Bill")
    whale = Layer(-1.3, -1, 1.3, 1)
    whale.ellipse(0, 0, 1.25, 0.95, "#34566e")
    whale.ellipse(0, 0.02, 0.36, 0.34, FOAM)
    whale.ellipse(-0.03, 0, 0.2, 0.24, INK)
    whale.ellipse(-0.09, 0.1, 0.06, 0.07, "#ffffff")
    whale.curve((-0.42, 0.3), (0, 0.56), (0.42, 0.26), "#22405a", 0.09)
    whale.curve((-0.36, -0.36), (0, -0.5), (0.36, -0.36), "#22405a", 0.05)
    whale.save("Stages/Cellar/Whale")


def lantern():
    """The top of the lighthouse: windows all around, and in the middle the lamp that lit the whole town."""
    dice = random.Random(34)
    iron, edge, brass = "#152a40", "#3f6a80", "#d9a04a"

    sky = Layer(-7, -0.6, 7, 9)
    sky.rect(
        -7, -0.6, 14, 9.6,
        sky.gradient([(0, "#040a18", 1), (0.5, "#0a2036", 1), (0.85, "#164056", 1), (1, "#24586a", 1)], 9,
                     0.9))
    stars(sky, dice, 90, 1.9)
    sky.save("Stages/Lantern/Sky")
    dawn = Layer(-7, 0.6, 7, 7)
    dawn.rect(
        -7, 0.6, 14, 6.4,
        dawn.gradient([(0, "#ff9d6a", 0), (0.5, "#e8785f", 0.4), (0.85, "#ffb46a", 0.75),
                       (1, "#ffe0a0", 0.9)], 7, 0.9))
    dawn.save("Stages/Lantern/Dawn")

    sea = Layer(-7, -1.5, 7, 1.3)
    sea.rect(-7, -1.5, 14, 2.45,
             sea.gradient([(0, "#2a6072", 1), (0.3, "#174558", 1), (1, "#0b2a3e", 1)], 0.95, -1.4))
    glitter(sea, dice, 70, -7, 7, -1.2, 0.9, "#5b93a0", 0.3)
    sea.save("Stages/Lantern/Sea")
    for name in "AB":
        lights = Layer(-7, -1.2, 7, 0.95)
        glitter(lights, dice, 60, -6.5, 6.5, -1, 0.85, "#ffc45a", 0.6)
        lights.save("Stages/Lantern/Glitter" + name)

    # The town lies on both sides of the bay. Its lamps are pictures of their own, street by street.
    town = Layer(-7, 0.6, 7, 3.3)
    lamps = [Layer(-7, base - 0.3, 7, base + 1.2) for base in (1.36, 1.04, 0.76)]
    for side in (-1, 1):
        hill = [(side * 0.7, 0.8), (side * 1.3, 1.12), (side * 2.4, 1.5), (side * 4, 2), (side * 7, 2.2),
                (side * 7, 0.8)]
        town.shape(hill, "#0f2e42", round=0.1)
        for street, (base, colour) in enumerate([(1.36, "#14374c"), (1.04, "#112f44"), (0.76, "#0d273a")]):
            x = 1.0 + 0.5 * (2 - street) * 0.9
            while x < 6.9:
                width, height = dice.uniform(0.3, 0.52), dice.uniform(0.34, 0.62) + x * 0.05
                left = x if side > 0 else -x - width
                town.shape([(left, base), (left, base + height),
                            (left + width / 2, base + height + width * 0.5), (left + width, base + height),
                            (left + width, base)], colour)
                for wx, wy in ((0.25, 0.3), (0.62, 0.3), (0.25, 0.68), (0.62, 0.68)):
                    if dice.random() < 0.75:
                        lamps[street].rect(left + width * wx, base + height * wy, 0.07, 0.1,
                                           dice.choice(WINDOWS))
                lamps[street].glow(left + width / 2, base + height * 0.5, 0.42, "#ffb04a", 0.28)
                x += width * dice.uniform(1.0, 1.25)
    town.save("Stages/Lantern/Town")
    for street, layer in enumerate(lamps):
        layer.save(f"Stages/Lantern/Lamps{street + 1}")

    # Breakers, each with a crest that curls over to the right.
    wave = Layer(-7, -1.6, 7, 1.5)
    water = wave.gradient([(0, "#4b93a0", 1), (1, "#1a4a5e", 1)], 1.1, -1.6)
    for i, x in enumerate((-7.6, -5.2, -3.1, -0.6, 1.7, 4.1)):
        size = (1.05, 0.8, 1.1, 0.85, 1.15, 0.9)[i]
        at = lambda dx, dy: f"{wave.x(x + dx * size)} {wave.y(dy * size - 0.3)}"
        back = (f"M{at(-0.6, 0)}C{at(0.5, 0.1)} {at(0.9, 1.25)} {at(2.1, 1.2)}"
                f"C{at(2.6, 1.15)} {at(2.7, 0.8)} {at(2.5, 0.6)}")
        hollow = f"C{at(2.35, 0.85)} {at(1.75, 0.8)} {at(1.9, 0.3)}C{at(2, 0.05)} {at(2.5, 0)} {at(3.2, 0)}"
        wave.parts.append(fill(back + hollow + f"L{at(3.2, -1.7)}L{at(-0.6, -1.7)}Z", water))
        wave.parts.append(stroke(back, "#cfe6e3", 12))
        for _ in range(7):
            wave.ellipse(x + dice.uniform(1.7, 2.9) * size,
                         dice.uniform(0.9, 1.35) * size - 0.3, 0.035, 0.035, "#cfe6e3", 0.8)
    wave.save("Stages/Lantern/Wave")

    beam = Layer(0, -1.9, 8, 1.9)
    beam.shape([(0, 0.12), (8, 1.8), (8, -1.8), (0, -0.12)], "#ffe6a0", 0.2)
    beam.shape([(0, 0.08), (8, 0.95), (8, -0.95), (0, -0.08)], "#fff1c0", 0.2)
    beam.save("Stages/Lantern/Beam")

    # What surrounds the windows, in pieces: one picture would be mostly air.
    dome = Layer(-7, 4.7, 7, 9)
    dome.shape([(-7, 9), (7, 9),
                (7, 5.2)] + [(x / 10, 5.0 + 0.35 * math.cos(x / 45)) for x in range(70, -71, -5)], "#0c1b2c")
    dome.line([(x / 10, 4.98 + 0.35 * math.cos(x / 45)) for x in range(-70, 71, 5)], edge, 0.1)
    for k in range(-6, 7):
        dome.line([(k * 0.55, 9), (k * 1.1, 5.1 + 0.3 * math.cos(k * 0.24))], iron, 0.07)
    dome.save("Stages/Lantern/Dome")
    post = Layer(-0.1, -0.1, 0.1, 5.3)
    post.line([(0, 5.3), (0, -0.1)], iron, 0.15)
    post.line([(-0.05, 5.2), (-0.05, -0.1)], edge, 0.03, 0.7)
    post.save("Stages/Lantern/Post")
    bar = Layer(-7, 2.7, 7, 3.05)
    bar.line([(-7, 2.8), (0, 2.96), (7, 2.8)], iron, 0.09)
    bar.save("Stages/Lantern/Bar")
    wall = Layer(-7, -1.4, 7, 0.1)
    wall.rect(-7, -1.4, 14, 1.4, "#7d3340")
    wall.rect(-7, -1.4, 14, 1.4, wall.gradient([(0, "#081a2b", 0.1), (1, "#081a2b", 0.6)], 0, -1.4))
    for k in range(-9, 10):
        wall.line([(k * 0.75, 0), (k * 0.75, -1.1)], "#3a1626", 0.03, 0.7)
        wall.ellipse(k * 0.75 + 0.12, -0.2, 0.03, 0.03, "#b06a62")
    wall.rect(-7, -0.06, 14, 0.14, brass)
    wall.save("Stages/Lantern/Wall")

    floor = Layer(-7, -9, 7, -0.8)
    rim = [(x / 10, on_ellipse(x / 10, -0.95, 11, 1.9)) for x in range(-70, 71, 2)]
    floor.shape(
        rim + [(7, -9), (-7, -9)],
        floor.gradient([(0, "#3d5f70", 1), (0.15, "#284757", 1), (0.5, "#152d3f", 1), (1, "#0a1c2b", 1)],
                       -0.95, -8.5))
    floor.line(rim, brass, 0.07)
    for drop in (0.32, 0.8, 1.5, 2.5, 4, 6):
        floor.line([(x / 10, on_ellipse(x / 10, -0.95 - drop, 11 + drop, 1.9)) for x in range(-70, 71, 2)],
                   "#0a1c2b", 0.035, 0.6)
    for k in range(-12, 13):
        floor.line([(k * 0.6, on_ellipse(k * 0.6, -0.95, 11, 1.9)), (k * 2.1, -9)], "#0a1c2b", 0.03, 0.5)
    floor.save("Stages/Lantern/Floor")

    # The great lamp: rings of glass in a cage of brass.
    lens = Layer(-1.3, -1.4, 1.3, 5.3)
    lens.shape([(-0.5, 0.3), (0.5, 0.3), (0.72, -1.3), (-0.72, -1.3)], "#2b4456")
    lens.shape([(-0.5, 0.3), (-0.3, 0.3), (-0.45, -1.3), (-0.72, -1.3)], edge, 0.5)
    glass = [(0.55, 0.45), (0.86, 0.9), (1.02, 1.6), (1.06, 2.5), (1.02, 3.3), (0.84, 4.0), (0.5, 4.5)]
    outline = glass + [(-x, y) for x, y in reversed(glass)]
    lens.shape(outline, "#3d7484", round=0.08)
    for (x, y), (nx, ny) in zip(glass, glass[1:]):
        for share in (0, 0.5):
            wide, high = x + (nx - x) * share, y + (ny - y) * share
            lens.curve((-wide, high), (0, high - 0.16), (wide, high), "#7fb6bd", 0.045, 0.7)
    lens.shape([(-0.8, 1.3), (-0.55, 1.25), (-0.6, 3.5), (-0.82, 3.4)], "#cfe6e3", 0.25, round=0.05)
    for x in (-1, -0.36, 0.36, 1):
        lens.curve((x * 0.55, 0.42), (x * 1.5, 2.5), (x * 0.5, 4.5), brass, 0.06)
    lens.rect(-0.66, 0.26, 1.32, 0.2, brass, radius=0.05)
    lens.rect(-0.6, 4.44, 1.2, 0.18, brass, radius=0.05)
    lens.shape([(-0.4, 4.62), (0.4, 4.62), (0.1, 4.95), (-0.1, 4.95)], "#a8773a", round=0.04)
    lens.save("Stages/Lantern/Lens")
    shine = Layer(-4.2, -2, 4.2, 7)
    shine.glow(0, 2.5, 4.15, "#ffd88a", 0.62)
    shine.glow(0, 2.5, 1.9, "#fff1c0", 0.85)
    shine.save("Stages/Lantern/Shine")

    # A parcel for the keeper that hums by itself.
    parcel = Layer(-0.4, -0.05, 0.4, 0.6)
    parcel.rect(-0.32, 0, 0.64, 0.4, "#b58450", radius=0.04)
    parcel.rect(0.14, 0, 0.18, 0.4, INK, 0.16, radius=0.03)
    parcel.rect(-0.05, 0, 0.1, 0.4, "#e9dcc0")
    parcel.rect(-0.28, 0.22, 0.17, 0.12, FOAM, radius=0.01)
    parcel.save("Stages/Lantern/Parcel")
    lid = Layer(-0.45, -0.05, 0.45, 0.3)
    lid.rect(-0.36, 0, 0.72, 0.13, "#cc9a62", radius=0.03)
    lid.rect(-0.05, 0, 0.1, 0.13, "#e9dcc0")
    for side in (-1, 1):
        lid.curve((0, 0.13), (side * 0.22, 0.3), (side * 0.16, 0.12), "#e9dcc0", 0.035)
    lid.save("Stages/Lantern/Lid")
    song = Layer(-0.9, -0.9, 0.9, 0.9)
    song.glow(0, 0, 0.88, "#ffc45a", 0.9)
    song.ellipse(-0.1, -0.12, 0.13, 0.1, "#fffbe6")
    song.line([(0.01, -0.1), (0.01, 0.28), (0.2, 0.2)], "#fffbe6", 0.055)
    song.save("Stages/Lantern/Song")


if __name__ == "__main__":
    cellar()
    lantern()
