#!/usr/bin/env python3
"""Draws the parts of which players make their own characters, and lists them. All heads have the same face between
forehead and chin, all bodies the same shoulders, so that anything fits anything."""

from cast.parts import *
from cast.rig import line as as_json

FOLDER = "CharacterParts"
TYPES = ["Head", "Eyes", "Mouth", "Body", "Accessory"]

# ---- Heads: from the neck (0, 0); eyes sit at (0, 0.62), mouths at (0, 0.3), hats at (0, 1.02) ----


def skull(layer, colour, deep, light, wide=0.66):
    blob(layer, [(-wide, 0.5), (-0.54, 1.06), (0, 1.2), (0.54, 1.06), (wide, 0.5), (0.5, 0.02), (0, -0.1), (-0.5, 0.02)], colour)
    blob(layer, [(-0.5, 0.12), (0, 0.2), (0.5, 0.12), (0.42, -0.02), (0, -0.1), (-0.42, -0.02)], deep, 0.5)
    layer.curve((-0.5, 0.72), (-0.46, 0.98), (-0.24, 1.06), light, 0.05, 0.8)


def cheeks(layer, colour="#ff7f72"):
    for x in (-0.44, 0.44): layer.ellipse(x, 0.38, 0.1, 0.065, colour, 0.55)


def both(layer, draw):
    for side in (-1, 1): draw(layer, side)


def cat(layer):
    def ear(layer, s):
        layer.shape([(s * 0.2, 0.98), (s * 0.56, 1.42), (s * 0.62, 0.74)], "#f09a3c", round=0.08)
        layer.shape([(s * 0.34, 1.0), (s * 0.53, 1.24), (s * 0.55, 0.88)], "#ffc7a8", round=0.04)
    both(layer, ear)
    skull(layer, "#f09a3c", "#c8702a", "#ffd39a")
    for x, height in ((-0.12, 0.12), (0, 0.17), (0.12, 0.12)): layer.line([(x, 1.08), (x, 1.08 - height)], "#c8702a", 0.05)
    cheeks(layer)


def bear(layer):
    def ear(layer, s):
        layer.ellipse(s * 0.48, 1.06, 0.21, 0.21, "#9a6a4a")
        layer.ellipse(s * 0.48, 1.06, 0.11, 0.11, "#e0b08a")
    both(layer, ear)
    skull(layer, "#9a6a4a", "#6f4630", "#c99a72")
    layer.ellipse(0, 0.27, 0.31, 0.21, "#e0b08a")
    cheeks(layer)


def frog(layer):
    def bump(layer, s): layer.ellipse(s * 0.34, 1.02, 0.25, 0.23, "#5cb85a")
    both(layer, bump)
    skull(layer, "#5cb85a", "#37883f", "#a9e48a", 0.74)
    for x, y in ((-0.5, 0.82), (0.5, 0.9), (0.58, 0.72)): layer.ellipse(x, y, 0.045, 0.04, "#37883f", 0.7)
    cheeks(layer, "#f2e05a")


def rabbit(layer):
    def ear(layer, s):
        blob(layer, [(s * 0.12, 1.0), (s * 0.16, 1.72), (s * 0.4, 1.9), (s * 0.52, 1.5), (s * 0.42, 0.95)], "#e9e4f2")
        blob(layer, [(s * 0.22, 1.08), (s * 0.25, 1.6), (s * 0.36, 1.72), (s * 0.42, 1.44), (s * 0.35, 1.04)], "#ffb8b8")
    both(layer, ear)
    skull(layer, "#e9e4f2", "#b9aecb", "#ffffff")
    cheeks(layer)


def fish(layer):
    def fin(layer, s): blob(layer, [(s * 0.56, 0.62), (s * 0.92, 0.86), (s * 1.0, 0.56), (s * 0.86, 0.26), (s * 0.56, 0.38)], "#2a8fb0")
    both(layer, fin)
    blob(layer, [(-0.3, 1.0), (-0.16, 1.46), (0.16, 1.4), (0.3, 1.0)], "#2a8fb0")
    skull(layer, "#4fc0d8", "#2a8fb0", "#c4f2f6")
    for x, y in ((-0.56, 0.6), (0.56, 0.6), (-0.5, 0.86), (0.5, 0.86)): layer.curve((x - 0.05, y + 0.05), (x + 0.03, y), (x - 0.05, y - 0.05), "#2a8fb0", 0.025)
    cheeks(layer)


def chick(layer):
    for x, y, turn in ((-0.1, 1.38, -0.08), (0.04, 1.46, 0), (0.17, 1.36, 0.08)): layer.line([(0.02, 1.08), (x, y)], "#ffb62e", 0.1)
    skull(layer, "#ffe04a", "#e0a52a", "#fff8c0", 0.7)
    cheeks(layer, "#ff9a5a")


def pumpkin(layer):
    layer.curve((0.02, 1.1), (0.0, 1.34), (0.16, 1.4), "#4a8a4a", 0.11)
    blob(layer, [(0.06, 1.24), (0.36, 1.48), (0.5, 1.24), (0.24, 1.12)], "#5cb85a")
    skull(layer, "#ff8a3c", "#c9582a", "#ffc07a", 0.76)
    for s in (-1, 1): layer.curve((s * 0.26, 1.1), (s * 0.52, 0.56), (s * 0.24, -0.02), "#c9582a", 0.03, 0.55)
    layer.curve((0, 1.12), (0.02, 0.9), (0, 0.8), "#c9582a", 0.03, 0.55)


def robot(layer):
    def bolt(layer, s): layer.rect(s * 0.72 - 0.08, 0.44, 0.16, 0.24, "#6d86a0", radius=0.05)
    both(layer, bolt)
    layer.rect(-0.66, -0.06, 1.32, 1.2, "#a9bfd2", radius=0.24)
    layer.rect(-0.66, -0.06, 1.32, 0.26, "#7f99b2", radius=0.13)
    layer.rect(-0.54, 0.1, 1.08, 0.84, "#cfdeea", radius=0.18)
    for x in (-0.57, 0.57): layer.ellipse(x, 1.02, 0.03, 0.03, "#6d86a0")


HEADS = dict(cat=cat, bear=bear, frog=frog, rabbit=rabbit, fish=fish, chick=chick, pumpkin=pumpkin, robot=robot)

# ---- Eyes, around the middle between them ----


def pair(layer, rx=0.14, ry=0.17, look=(0.02, -0.01), white=FOAM, pupil=INK, apart=0.25):
    for s in (-1, 1):
        layer.ellipse(s * apart, 0, rx, ry, white)
        layer.ellipse(s * apart + look[0], look[1], rx * 0.56, ry * 0.6, pupil)
        layer.ellipse(s * apart + look[0] - 0.03, look[1] + 0.05, rx * 0.2, ry * 0.2, "#ffffff")


def round_eyes(layer): pair(layer)


def sleepy(layer):
    pair(layer, look=(0, -0.05))
    for s in (-1, 1):
        x = s * 0.25
        blob(layer, [(x - 0.17, 0.0), (x - 0.16, 0.2), (x, 0.24), (x + 0.16, 0.2), (x + 0.17, 0.0), (x, 0.03)], "#5a4a7a")
        layer.curve((x - 0.16, 0.04), (x, 0.0), (x + 0.16, 0.04), INK, 0.035)


def merry(layer):
    for s in (-1, 1): layer.curve((s * 0.25 - 0.13, -0.05), (s * 0.25, 0.2), (s * 0.25 + 0.13, -0.05), INK, 0.065)


def glasses(layer):
    pair(layer, 0.11, 0.13)
    for s in (-1, 1): layer.parts.append(f'<circle cx="{layer.x(s * 0.25)}" cy="{layer.y(0)}" r="20" fill="#ffffff" fill-opacity="0.16" stroke="{BRICK}" stroke-width="6"/>')
    layer.line([(-0.06, 0.03), (0.06, 0.03)], BRICK, 0.055)


def cross_eyes(layer):
    pair(layer, 0.15, 0.15, look=(0, 0))
    for s in (-1, 1): layer.line([(s * 0.11, 0.17), (s * 0.38, 0.27)], INK, 0.07)


def cyclops(layer):
    layer.ellipse(0, 0.03, 0.28, 0.27, FOAM)
    layer.ellipse(0.02, 0.02, 0.16, 0.17, "#2a8fb0")
    layer.ellipse(0.02, 0.02, 0.08, 0.09, INK)
    layer.ellipse(-0.04, 0.1, 0.045, 0.045, "#ffffff")


def stars(layer):
    for s in (-1, 1):
        layer.parts.append(fill(spikes(float(layer.x(s * 0.26)), float(layer.y(0)), 9, 20, 5), LANTERN))
        layer.ellipse(s * 0.26, 0, 0.035, 0.04, "#fff8c0")


def lashes(layer):
    pair(layer, 0.13, 0.18)
    for s in (-1, 1):
        for dx, dy in ((0.12, 0.08), (0.15, 0.01), (0.07, 0.14)):
            layer.line([(s * (0.25 + dx * 0.8), 0.06 + dy * 0.8), (s * (0.25 + dx * 1.4), 0.08 + dy * 1.4)], INK, 0.035)


EYES = {"round": round_eyes, "sleepy": sleepy, "merry": merry, "glasses": glasses, "stern": cross_eyes, "cyclops": cyclops, "stars": stars, "lashes": lashes}

# ---- Mouths, around their middle: they open by growing taller ----


def bowl(layer, wide, high, colour=DARK):
    blob(layer, [(-wide, 0.07), (0, 0.05), (wide, 0.07), (wide * 0.85, -high), (0, -high * 1.25), (-wide * 0.85, -high)], colour)


def smile(layer):
    bowl(layer, 0.25, 0.15)
    blob(layer, [(-0.12, -0.06), (0.12, -0.06), (0.1, -0.14), (-0.1, -0.14)], TONGUE)


def oh(layer):
    layer.ellipse(0, -0.02, 0.1, 0.12, DARK)
    layer.ellipse(0, -0.08, 0.06, 0.04, TONGUE)


def teeth(layer):
    layer.rect(-0.25, -0.11, 0.5, 0.19, DARK, radius=0.09)
    layer.rect(-0.21, -0.07, 0.42, 0.11, FOAM, radius=0.04)
    for x in (-0.1, 0, 0.1): layer.line([(x, -0.06), (x, 0.03)], "#c9b8a8", 0.016)


def beak(layer):
    layer.shape([(-0.17, -0.01), (0.17, -0.01), (0, -0.16)], "#c9702a", round=0.05)
    layer.shape([(-0.2, 0.02), (0.2, 0.02), (0, 0.13)], "#ff9a3c", round=0.05)


def moustache(layer):
    bowl(layer, 0.12, 0.14)
    for s in (-1, 1): blob(layer, [(0, 0.13), (s * 0.2, 0.16), (s * 0.4, 0.02), (s * 0.36, -0.02), (s * 0.16, 0.02), (0, 0.02)], "#5a3a2a")


def whiskers(layer):
    layer.shape([(-0.06, 0.13), (0.06, 0.13), (0, 0.06)], "#ff7f72", round=0.03)
    bowl(layer, 0.1, 0.1)
    for s in (-1, 1):
        layer.curve((0, 0.04), (s * 0.09, -0.04), (s * 0.17, 0.03), INK, 0.035)
        for y in (0.07, 0.0): layer.line([(s * 0.27, y), (s * 0.48, y + 0.03 * (1 if y else -1))], "#3a2a3a", 0.02, 0.7)


def tongue(layer):
    layer.curve((-0.2, 0.04), (0, -0.08), (0.2, 0.04), DARK, 0.055)
    blob(layer, [(0.0, -0.01), (0.15, 0.01), (0.16, -0.17), (0.07, -0.22), (-0.01, -0.15)], TONGUE)
    layer.line([(0.075, -0.03), (0.075, -0.12)], "#d0504a", 0.018)


def fangs(layer):
    bowl(layer, 0.24, 0.14)
    for s in (-1, 1): layer.shape([(s * 0.2, 0.05), (s * 0.1, 0.05), (s * 0.15, -0.08)], FOAM, round=0.015)


MOUTHS = dict(smile=smile, oh=oh, teeth=teeth, beak=beak, moustache=moustache, whiskers=whiskers, tongue=tongue, fangs=fangs)

# ---- Bodies: feet at 0, the neck at (0, 0.94) ----


def figure(layer, colour, deep, limbs, shoes, bare_legs=None):
    for s in (-1, 1):
        layer.line([(s * 0.16, 0.34), (s * 0.18, 0.1)], bare_legs or deep, 0.17)
        blob(layer, [(s * 0.06, 0.12), (s * 0.26, 0.14), (s * 0.4, 0.02), (s * 0.28, -0.02), (s * 0.06, -0.02)], shoes)
        layer.curve((s * 0.3, 0.8), (s * 0.56, 0.66), (s * 0.56, 0.42), deep, 0.16)
        layer.ellipse(s * 0.56, 0.36, 0.095, 0.095, limbs)
    blob(layer, [(-0.36, 0.24), (-0.44, 0.6), (-0.3, 0.98), (0.3, 0.98), (0.44, 0.6), (0.36, 0.24), (0, 0.18)], colour)


def sailor(layer):
    figure(layer, FOAM, "#e3d3b8", "#ffcf9a", "#2a4a66", "#2a4a66")
    for y in (0.36, 0.5, 0.64): layer.curve((-0.35, y), (0, y - 0.05), (0.35, y), "#2f6fa8", 0.06)
    layer.shape([(-0.27, 0.93), (0.27, 0.93), (0, 0.66)], "#2f6fa8", round=0.05)
    layer.shape([(-0.07, 0.7), (0.07, 0.7), (0.05, 0.56), (-0.05, 0.56)], BRICK, round=0.03)


def oilskin(layer):
    figure(layer, "#ffd24a", "#d9952a", "#ffcf9a", "#3a5a46", "#d9952a")
    layer.line([(0, 0.24), (0, 0.9)], "#d9952a", 0.04)
    for y in (0.4, 0.56, 0.72): layer.line([(-0.07, y), (0.07, y)], "#2a4a66", 0.05)


def suit(layer):
    figure(layer, "#3d3a6a", "#2a284e", "#ffcf9a", INK)
    layer.shape([(-0.15, 0.94), (0.15, 0.94), (0, 0.5)], FOAM, round=0.02)
    layer.shape([(-0.05, 0.86), (0.05, 0.86), (0.06, 0.62), (0, 0.54), (-0.06, 0.62)], BRICK, round=0.02)
    for y in (0.3, 0.42): layer.ellipse(0, y, 0.025, 0.025, LANTERN)


def dress(layer):
    figure(layer, "#e0508a", "#b03a70", "#ffcf9a", "#7a2a5a", "#ffcf9a")
    blob(layer, [(-0.3, 0.6), (-0.6, 0.16), (0, 0.1), (0.6, 0.16), (0.3, 0.6)], "#e0508a")
    for x, y in ((-0.36, 0.27), (0, 0.24), (0.36, 0.27), (-0.18, 0.42), (0.18, 0.42), (0, 0.6), (-0.2, 0.72), (0.2, 0.72)): layer.ellipse(x, y, 0.045, 0.045, "#ffd0e0")
    layer.line([(-0.34, 0.55), (0.34, 0.55)], "#7a2a5a", 0.05)


def dungarees(layer):
    figure(layer, "#ff7a5a", "#d9523c", "#ffcf9a", "#6a4630", "#3a6fa0")
    blob(layer, [(-0.36, 0.24), (-0.42, 0.52), (-0.24, 0.56), (-0.22, 0.74), (0.22, 0.74), (0.24, 0.56), (0.42, 0.52), (0.36, 0.24), (0, 0.18)], "#3a6fa0")
    for s in (-1, 1):
        layer.line([(s * 0.17, 0.68), (s * 0.2, 0.92)], "#3a6fa0", 0.07)
        layer.ellipse(s * 0.17, 0.68, 0.035, 0.035, LANTERN)
    layer.rect(-0.12, 0.42, 0.24, 0.17, "#2f5a86", radius=0.04)


def apron(layer):
    figure(layer, "#5a9a8a", "#3f7a6c", "#ffcf9a", "#3a2a3a", "#3a4a5a")
    blob(layer, [(-0.3, 0.18), (-0.3, 0.5), (-0.2, 0.78), (0.2, 0.78), (0.3, 0.5), (0.3, 0.18), (0, 0.14)], FOAM)
    for x in (-0.15, 0, 0.15): layer.line([(x, 0.22), (x, 0.7)], BRICK, 0.05, 0.8)


def feathers(layer):
    figure(layer, "#9a6ad0", "#7048a8", "#ffb62e", "#ffb62e", "#ffb62e")
    blob(layer, [(-0.24, 0.26), (-0.27, 0.6), (0, 0.78), (0.27, 0.6), (0.24, 0.26), (0, 0.2)], "#e0c8ff")
    for x, y in ((-0.12, 0.58), (0.12, 0.58), (0, 0.46), (-0.12, 0.34), (0.12, 0.34)): layer.curve((x - 0.06, y), (x, y - 0.07), (x + 0.06, y), "#9a6ad0", 0.028)


def jumper(layer):
    figure(layer, "#2f8a5a", "#216a44", "#ffcf9a", "#5a3a2a", "#6a5a4a")
    layer.curve((-0.28, 0.92), (0, 0.82), (0.28, 0.92), "#a8e0b0", 0.08)
    layer.line([(0, 0.7), (0, 0.38)], FOAM, 0.05)
    layer.line([(-0.1, 0.62), (0.1, 0.62)], FOAM, 0.045)
    layer.curve((-0.17, 0.48), (0, 0.28), (0.17, 0.48), FOAM, 0.05)
    layer.ellipse(0, 0.73, 0.045, 0.045, FOAM)


BODIES = dict(sailor=sailor, oilskin=oilskin, suit=suit, dress=dress, dungarees=dungarees, apron=apron, feathers=feathers, jumper=jumper)

# ---- Accessories, on top of the head ----


def cap(layer):
    blob(layer, [(-0.42, -0.04), (-0.34, 0.3), (0.34, 0.3), (0.42, -0.04)], "#2f6fa8")
    blob(layer, [(-0.44, 0.02), (-0.1, 0.06), (0.44, 0.02), (0.8, -0.06), (0.5, -0.12), (-0.44, -0.1)], "#23527e")
    layer.ellipse(0, 0.12, 0.08, 0.08, LANTERN)


def top_hat(layer):
    layer.shape([(-0.28, 0.0), (0.28, 0.0), (0.32, 0.52), (-0.32, 0.52)], "#3d3a6a", round=0.05)
    layer.rect(-0.3, 0.02, 0.6, 0.12, BRICK)
    layer.rect(-0.52, -0.08, 1.04, 0.12, "#2a284e", radius=0.06)


def bow(layer):
    for s in (-1, 1): blob(layer, [(0, 0.06), (s * 0.38, 0.3), (s * 0.42, -0.02), (s * 0.3, -0.14)], "#ff5d8a")
    layer.ellipse(0, 0.05, 0.09, 0.1, "#d03a68")


def crown(layer):
    layer.shape([(-0.34, -0.04), (0.34, -0.04), (0.4, 0.34), (0.2, 0.16), (0, 0.42), (-0.2, 0.16), (-0.4, 0.34)], LANTERN, round=0.05)
    for x, colour in ((-0.2, BRICK), (0, KELP), (0.2, "#48d3ff")): layer.ellipse(x, 0.05, 0.045, 0.05, colour)


def headphones(layer):
    layer.curve((-0.7, -0.46), (0, 0.72), (0.7, -0.46), "#26384f", 0.1)
    for s in (-1, 1):
        layer.rect(s * 0.7 - 0.12, -0.66, 0.24, 0.38, BRICK, radius=0.11)
        layer.rect(s * 0.7 - 0.05, -0.58, 0.1, 0.22, "#ffb0a0", 0.7, radius=0.05)


def flower(layer):
    layer.curve((0.1, -0.04), (0.16, 0.1), (0.2, 0.2), "#4a8a4a", 0.06)
    for i in range(6):
        angle = math.radians(60 * i)
        layer.ellipse(0.2 + 0.14 * math.cos(angle), 0.26 + 0.14 * math.sin(angle), 0.1, 0.1, "#ff8ab0")
    layer.ellipse(0.2, 0.26, 0.09, 0.09, LANTERN)


def miner(layer):
    blob(layer, [(-0.5, -0.06), (-0.4, 0.34), (0.4, 0.34), (0.5, -0.06)], "#ffd24a")
    layer.rect(-0.54, -0.1, 1.08, 0.1, "#d9952a", radius=0.05)
    layer.glow(0, 0.12, 0.3, "#fff0a8", 0.7)
    layer.ellipse(0, 0.12, 0.12, 0.12, "#26384f")
    layer.ellipse(0, 0.12, 0.08, 0.08, "#fff8d8")


def pirate(layer):
    blob(layer, [(-0.72, -0.08), (-0.5, 0.3), (0, 0.5), (0.5, 0.3), (0.72, -0.08), (0, 0.08)], "#26243e")
    layer.curve((-0.62, -0.02), (0, 0.16), (0.62, -0.02), LANTERN, 0.045)
    layer.ellipse(0, 0.26, 0.09, 0.08, FOAM)
    for s in (-1, 1): layer.line([(-0.12, 0.2 - s * 0.05), (0.12, 0.2 + s * 0.05)], FOAM, 0.035)
    for s in (-1, 1): layer.ellipse(s * 0.035, 0.27, 0.018, 0.022, "#26243e")


ACCESSORIES = {"cap": cap, "top-hat": top_hat, "bow": bow, "crown": crown, "headphones": headphones, "flower": flower, "lamp": miner, "pirate": pirate}

BOXES = dict(Head=(-1.05, -0.15, 1.05, 1.95), Eyes=(-0.5, -0.3, 0.5, 0.32), Mouth=(-0.52, -0.26, 0.52, 0.2), Body=(-0.72, -0.05, 0.72, 1.02), Accessory=(-0.86, -0.7, 0.86, 0.62))
ORDERS = dict(Head=5, Eyes=7, Mouth=6, Body=2, Accessory=9)

# ---- Signs for the loops ----


def sign(layer, draw):
    layer.parts.append(fill(rounded(4, 4, 152, 152, [46, 18] * 2), HARBOUR))
    draw(layer)


def drum(layer):
    layer.rect(0.36, 0.36, 0.88, 0.56, BRICK, radius=0.1)
    layer.ellipse(0.8, 0.92, 0.44, 0.15, FOAM)
    for x in (0.5, 0.7, 0.9, 1.1): layer.line([(x, 0.42), (x + 0.08, 0.72)], LANTERN, 0.035)
    for s in (-1, 1): layer.line([(0.8 + s * 0.1, 1.0), (0.8 + s * 0.44, 1.34)], "#c99a62", 0.06)


def hat(layer):
    layer.line([(0.8, 0.24), (0.8, 1.0)], MIST, 0.05)
    for y in (0.86, 1.0): layer.ellipse(0.8, y, 0.5, 0.075, LANTERN)
    layer.ellipse(0.8, 1.08, 0.06, 0.05, FOAM)


def hands(layer):
    for s in (-1, 1):
        blob(layer, [(0.8 + s * 0.06, 0.44), (0.8 + s * 0.08, 1.1), (0.8 + s * 0.36, 1.16), (0.8 + s * 0.46, 0.6), (0.8 + s * 0.3, 0.36)], "#ffcf9a")
    for x in (0.5, 0.8, 1.1): layer.line([(x, 1.24), (x + (x - 0.8) * 0.2, 1.36)], LANTERN, 0.05)


def tuba(layer):
    layer.curve((0.5, 0.5), (0.44, 1.3), (0.9, 1.14), LANTERN, 0.14)
    layer.curve((0.5, 0.5), (0.8, 0.2), (1.06, 0.56), LANTERN, 0.14)
    layer.shape([(0.76, 1.34), (1.3, 1.28), (1.1, 0.98), (0.94, 1.02)], "#ffd98a", round=0.05)


def bass(layer):
    layer.line([(0.62, 0.5), (1.18, 1.3)], "#7a4a2a", 0.09)
    blob(layer, [(0.34, 0.3), (0.26, 0.66), (0.6, 0.86), (0.86, 0.56), (0.7, 0.26)], BRICK)
    layer.ellipse(0.58, 0.52, 0.08, 0.08, INK)


def keys(layer):
    layer.rect(0.3, 0.42, 1.0, 0.72, FOAM, radius=0.06)
    for x in (0.5, 0.7, 0.9, 1.1): layer.line([(x, 0.46), (x, 1.1)], "#b9a890", 0.02)
    for x in (0.5, 0.7, 1.1): layer.rect(x - 0.06, 0.72, 0.12, 0.42, INK, radius=0.02)


def squeezebox(layer):
    for i in range(6): layer.rect(0.5 + i * 0.1, 0.46, 0.1, 0.66, BRICK if i % 2 else "#c03a34")
    for x in (0.3, 1.08): layer.rect(x, 0.42, 0.22, 0.74, "#7a4a2a", radius=0.05)
    for y in (0.6, 0.78, 0.96): layer.ellipse(0.41, y, 0.035, 0.035, FOAM)


def harp(layer):
    layer.curve((0.42, 1.2), (0.34, 0.5), (0.52, 0.34), LANTERN, 0.1)
    layer.curve((0.42, 1.22), (0.8, 1.34), (1.2, 1.12), LANTERN, 0.1)
    layer.line([(0.52, 0.34), (1.2, 1.12)], LANTERN, 0.1)
    for i in range(4): layer.line([(0.56 + i * 0.14, 0.46 + i * 0.15), (0.56 + i * 0.14, 1.16)], FOAM, 0.02)


def flute(layer):
    layer.line([(0.34, 0.44), (1.26, 1.16)], MIST, 0.13)
    for i in range(4): layer.ellipse(0.66 + i * 0.14, 0.69 + i * 0.11, 0.035, 0.035, INK)


def trumpet(layer):
    layer.line([(0.3, 0.8), (1.0, 0.8)], LANTERN, 0.09)
    layer.shape([(0.98, 0.84), (1.3, 1.08), (1.3, 0.52), (0.98, 0.76)], "#ffd98a", round=0.05)
    for x in (0.56, 0.7, 0.84): layer.line([(x, 0.66), (x, 1.0)], "#ffd98a", 0.06)


def violin(layer):
    layer.line([(0.7, 0.6), (1.12, 1.32)], INK, 0.07)
    blob(layer, [(0.4, 0.3), (0.36, 0.58), (0.5, 0.66), (0.56, 0.9), (0.86, 0.86), (0.86, 0.62), (0.74, 0.5), (0.7, 0.26)], "#c9582a")
    layer.line([(0.3, 1.02), (1.26, 0.62)], "#ffd98a", 0.035)


def voice(layer):
    layer.line([(0.46, 0.34), (0.84, 0.84)], MIST, 0.13)
    layer.ellipse(0.96, 0.98, 0.24, 0.24, BRICK)
    for x in (0.86, 0.96, 1.06): layer.line([(x - 0.1, 1.06), (x + 0.1, 0.9)], "#ffb0a0", 0.02)


LOOPS = dict(kick=drum, cymbals=hat, clapping=hands, tuba=tuba, strolling=bass, piano=keys, squeezebox=squeezebox, harp=harp, whistle=flute, trumpet=trumpet, fiddle=violin, singing=voice)


def save(kind, name, draw):
    layer = Layer(*BOXES[kind])
    draw(layer)
    path = f"{FOLDER}/{kind}/{name}"
    layer.save(path, is_sharp=True)
    part = {"name": name, "SpriteRenderer": {"sprite": path, "sortingOrder": ORDERS[kind]}}
    (ASSETS / f"{FOLDER}/{kind}-{name}.json").write_text(as_json(part) + "\n")


def shape(kind, draw, *colours):
    """Stands on the stage until such a part is chosen."""
    layer = Layer(*BOXES[kind])
    draw(layer, *colours)
    layer.save(f"{FOLDER}/{kind}/shape", is_sharp=True)


def mouth_icon(name, draw):
    """Large, on a bit of skin."""
    layer = Layer(-0.32, -0.28, 0.32, 0.28)
    layer.ellipse(0, 0, 0.32, 0.28, "#ffcf9a")
    draw(layer)
    layer.save(f"{FOLDER}/Mouth/{name}-icon", is_sharp=True)


def lists():
    for kind, parts in zip(TYPES, (HEADS, EYES, MOUTHS, BODIES, ACCESSORIES)):
        for name, draw in parts.items():
            save(kind, name, draw)
            if kind == "Mouth": mouth_icon(name, draw)
        icon = "-icon" if kind == "Mouth" else ""
        entries = ",\n    ".join(as_json({"id": f"{kind}-{name}", "icon": f"{FOLDER}/{kind}/{name}{icon}", "type": kind}) for name in parts)
        (ASSETS / f"{FOLDER}/{kind}List.json").write_text(
            '{ "is": "ListCharacterPartData",\n  "listCharacterPartData": [\n    ' + entries + " ] }\n")


if __name__ == "__main__":
    lists()
    shape("Head", skull, *[TIDE] * 3)
    shape("Body", figure, *[TIDE] * 4)
    for name, draw in LOOPS.items():
        layer = Layer(0, 0, 1.6, 1.6)
        sign(layer, draw)
        layer.save(f"{FOLDER}/Music/{name}", is_sharp=True)
