#!/usr/bin/env python3
"""Draws what players are rewarded with, the prize wheel, and the town through which the challenges lead."""

import random

from town import *


# ---- Tickets ----
def ticket(name, face, lip, picture):
    """A paper ticket with two bites, a little askew."""
    edge = "M14 38H114V52A13 13 0 0 0 114 78V92H14V78A13 13 0 0 0 14 52Z"
    write(
        name, 128, 128, f"""
<g transform="rotate(-14 64 64)">
{stroke(edge, INK, 14)}
<g transform="translate(0 6)">{fill(edge, lip)}</g>
{fill(edge, face)}
<path d="M90 44V86" fill="none" stroke="{mix(face, INK, 0.45)}" stroke-width="4" stroke-dasharray="6 6"/>
{picture}
</g>""")


ticket("gacha/Ticket", LANTERN, "#b4570c", f"""
{fill("M30 65C40 50 58 50 68 65C58 80 40 80 30 65Z", INK)}{fill("M66 65L80 54V76Z", INK)}
<circle cx="43" cy="62" r="3.5" fill="{LANTERN}"/>""")

# ---- The prize wheel ----
spokes = "".join(
    f'<path d="M360 360L360 40" stroke="{mix(HARBOUR, TIDE, 0.5)}" stroke-width="14" transform="rotate({i * 30 + 15} 360 360)"/>'
    for i in range(12))
lamps = "".join(
    f'<circle cx="360" cy="20" r="9" fill="{LANTERN if i % 2 else FOAM}" transform="rotate({i * 15} 360 360)"/>'
    for i in range(24))
write(
    "gacha/Wheel", 720, 720, f"""
<circle cx="360" cy="368" r="352" fill="{INK}"/>
<circle cx="360" cy="360" r="352" fill="{mix(PLUM, INK, 0.2)}"/>
<circle cx="360" cy="360" r="326" fill="{HARBOUR}"/>
{spokes}{lamps}
<circle cx="360" cy="360" r="150" fill="{INK}"/><circle cx="360" cy="360" r="140" fill="{NIGHT}"/>""")

# ---- What opens a mode ----
write(
    "achievements/unlock_mode_icon", 96, 96, f"""
{stroke("M30 44V32A18 18 0 0 1 64 24", "#ffffff", 10)}
{fill(rounded(20, 44, 56, 40, 10), "#ffffff", 0.35)}{stroke(rounded(20, 44, 56, 40, 10), "#ffffff", 10)}""")

# ---- The town of the challenges, from the quay up to the lighthouse ----
WIDTH = 14.4  # tablets see all of it
LEFT, RIGHT = -WIDTH / 2, WIDTH / 2


def faded(colour, share=0.62):
    return mix(colour, NIGHT, share)


def small_house(layer, x, base, width, height, gable, wall, dice):
    house(layer, x, base, width, height, faded(wall), dice, gable, lit=0.35, dim=0.45,
          roof=mix(faded(PLUM, 0.4), INK, 0.3))


def terraces():
    """Two rows of houses, for the sides of wide windows."""
    dice = random.Random(7)
    layer = Layer(0, 0, 11, 8)
    for base in (0, 4):
        x = 0.1
        while x < 9.6:
            width = 0.8 + dice.random() * 0.6
            small_house(layer, x, base, width, 0.8 + dice.random() * 0.5, dice.choice(["point", "steps", "flat"]),
                        dice.choice(WALLS), dice)
            x += width + 0.2
    layer.save("achievements/road/Terraces")


def houses():
    """They stand wherever the road leaves room for them."""
    dice = random.Random(4)
    for i, (width, height, gable) in enumerate([(1.2, 0.9, "point"), (1.0, 1.3, "steps"), (1.4, 1.0, "flat"),
                                                (0.9, 1.1, "point"), (1.3, 1.1, "steps"), (0.8, 0.8, "flat"),
                                                (1.1, 1.2, "point")]):
        piece = Layer(-width / 2 - 0.1, 0, width / 2 + 0.1, height + (0.2 if gable == "flat" else 0.1 + width * 0.62))
        small_house(piece, -width / 2, 0, width, height, gable, WALLS[i % len(WALLS)], dice)
        piece.save(f"achievements/road/House{i + 1}")


def clipped(name, height, draw, reach=RIGHT):
    """Only what lies between 0 and the height, so that one tile goes on in the next."""
    layer = Layer(-reach, 0, reach, height)
    draw(layer)
    layer.save(name)


def town(layer):
    layer.rect(LEFT, 0, WIDTH, 4, mix(NIGHT, HARBOUR, 0.2))
    layer.rect(LEFT, 4, WIDTH, 4, mix(NIGHT, HARBOUR, 0.28))


def quay(layer):
    dice = random.Random(11)
    layer.rect(LEFT, 0, WIDTH, 3.0, mix(HARBOUR, NIGHT, 0.35))
    layer.rect(LEFT, 2.86, WIDTH, 0.14, TIDE)
    layer.rect(LEFT, 0, WIDTH, 1.3, mix("#0c3950", INK, 0.3))
    glitter(layer, dice, 40, LEFT, RIGHT, 1.2, 0.05, LANTERN, 0.35)
    for x in (-5.6, -3.4, 3.4, 5.6):
        layer.rect(x - 0.13, 1.1, 0.26, 0.55, INK, radius=0.08)


def hill(layer):
    dice = random.Random(5)
    reach = layer.right
    layer.rect(-reach, 0, 2 * reach, 9, layer.gradient([(0, INK, 1), (1, NIGHT, 1)], 9, 0))
    stars(layer, dice, 175, 2)
    layer.ellipse(0, 0, 30, 1.3, mix(NIGHT, HARBOUR, 0.35))
    layer.ellipse(0, 0, 8.5, 2.9, mix(NIGHT, HARBOUR, 0.45))
    layer.glow(0, 6.1, 3.6, LANTERN, 0.4)
    for side in (-reach, reach):
        layer.shape([(0, 6.1), (side, 6.1 + reach * 0.18), (side, 6.1 - reach * 0.07)], LANTERN, 0.12)
    layer.shape([(-0.75, 2.4), (-0.5, 5.7), (0.5, 5.7), (0.75, 2.4)], mix(FOAM, NIGHT, 0.25))
    for y in (2.9, 4.1, 5.2):
        layer.rect(-0.72 + (y - 2.4) * 0.076, y, 1.44 - (y - 2.4) * 0.152, 0.5, mix(BRICK, NIGHT, 0.25))
    layer.rect(-0.66, 5.66, 1.32, 0.14, INK)
    layer.rect(-0.4, 5.8, 0.8, 0.62, LANTERN)
    layer.shape([(-0.6, 6.42), (0, 6.95), (0.6, 6.42)], mix(BRICK, NIGHT, 0.25), round=0.05)


terraces()
houses()
clipped("achievements/road/Town", 8, town)
clipped("achievements/road/Quay", 3, quay)
clipped("achievements/road/Hill", 9, hill, 18)  # one that fills the widest window

# Cobbles, from one lantern to the next.
for name, face, light in (("Road", mix(NIGHT, HARBOUR, 0.8), mix(HARBOUR, TIDE, 0.4)),
                          ("RoadOpen", mix(LANTERN, HARBOUR, 0.35), mix(LANTERN, FOAM, 0.3))):
    stones = "".join(
        fill(rounded(6 + column * 30 + (15 if row % 2 else 0), 8 + row * 22, 24, 17, 7), light, 0.75)
        for row in range(3) for column in range(3))
    write("achievements/road/" + name, 120, 80,
          f'{fill("M0 0H120V80H0Z", mix(face, INK, 0.45))}{fill("M0 5H120V75H0Z", face)}{stones}')

# ---- What falls off a roof ----
write("Stages/Roofs/Tile", 60, 74, f"""
{stroke("M8 8H52V44A22 22 0 0 1 8 44Z", INK, 10)}{fill("M8 8H52V44A22 22 0 0 1 8 44Z", "#b8503c")}
{fill("M8 8H52V18H8Z", "#d9745a")}""")
