#!/usr/bin/env python3
"""Draws what singers may wield when it comes to the worst. Each is held at its lower end and points up."""

from kit import *


def save(name, width, height, grip, *parts):
    file = ASSETS / f"weapons/pictures/{name}.svg"
    file.parent.mkdir(parents=True, exist_ok=True)
    file.write_text(
        f'<svg xmlns="http://www.w3.org/2000/svg" width="{width}" height="{height}" viewBox="0 0 {width} {height}" '
        f'data-stretch="4" data-pivot="{grip[0] / width:.4f} {1 - grip[1] / height:.4f}">\n' + "\n".join(parts) + "\n</svg>\n")


def dot(x, y, r, colour):
    return f'<circle cx="{x}" cy="{y}" r="{r}" fill="{colour}"/>'


def fish():
    body = "M40 26C66 44 66 104 42 128L38 128C14 104 14 44 40 26Z"
    save("cold-fish", 80, 164, (40, 138), fill("M40 122L16 160L40 150L64 160Z", "#3f8fa8"), fill(body, "#63bcd0"),
         fill("M40 26C58 44 60 104 42 128C46 100 46 60 40 26Z", "#a9dde6"), fill("M17 74L4 92L18 96Z", "#3f8fa8"),
         stroke("M26 62Q40 70 54 62", "#3f8fa8", 4), dot(32, 48, 6, FOAM), dot(32, 47, 3, INK))


def umbrella():
    save("umbrella", 96, 190, (48, 170), stroke("M48 18V166Q48 182 34 182Q24 182 24 170", "#7a4a2a", 8),
         fill("M48 14C74 40 84 84 82 112Q71 102 60 114Q54 104 48 114Q42 104 36 114Q25 102 14 112C12 84 22 40 48 14Z", BRICK),
         fill("M48 14C56 40 62 80 60 114Q54 104 48 114Z", "#ffc2ad"), fill("M48 14C40 40 34 80 36 114Q25 102 14 112C12 84 22 40 48 14Z", "#d63f36"),
         stroke("M48 4V16", "#7a4a2a", 6))


def paddle():
    save("paddle", 70, 200, (35, 176), stroke("M35 60V190", "#a8703f", 12), stroke("M20 192H50", "#a8703f", 12),
         fill(rounded(10, 6, 50, 84, (25, 25, 14, 14)), "#d89a5b"), fill(rounded(10, 6, 50, 26, (25, 25, 2, 2)), KELP),
         stroke("M35 36V78", "#a8703f", 4))


def mop():
    strands = "M22 52Q10 20 20 10M30 52Q24 16 32 6M40 52V4M50 52Q56 16 48 6M58 52Q70 20 60 10"
    save("deck-mop", 80, 200, (40, 176), stroke("M40 50V194", "#a8703f", 9), stroke(strands, "#d8cdb8", 13),
         stroke(strands, FOAM, 7), fill(rounded(16, 44, 48, 16, 8), TIDE))


def lantern():
    save("storm-lantern", 84, 190, (42, 170), stroke("M42 92V184", "#4b5a66", 8), stroke("M20 40Q42 -6 64 40", "#4b5a66", 6),
         dot(42, 58, 36, "#ffb62e40"), fill(rounded(18, 34, 48, 56, 12), "#ffe08a"), fill("M42 46Q56 62 42 78Q28 62 42 46Z", "#ff8a3c"),
         fill(rounded(12, 28, 60, 12, 6), "#4b5a66"), fill(rounded(12, 84, 60, 12, 6), "#4b5a66"))


def anchor():
    save("little-anchor", 110, 180, (55, 28), stroke("M55 40V150", "#8da3ae", 13), stroke("M32 62H78", "#8da3ae", 11),
         stroke("M14 108Q20 152 55 152Q90 152 96 108", "#8da3ae", 13), fill("M2 118L16 88L32 116Z", "#8da3ae"), fill("M108 118L94 88L78 116Z", "#8da3ae"),
         '<circle cx="55" cy="26" r="15" fill="none" stroke="#8da3ae" stroke-width="9"/>', stroke("M51 44V144", "#c5d3da", 4))


for draw in fish, umbrella, paddle, mop, lantern, anchor:
    draw()
