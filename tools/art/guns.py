#!/usr/bin/env python3
"""Draws the toys that notes are shot with, seen from behind: muzzle up, held at the lower end. And their sight."""

from kit import *

WIDTH, HEIGHT = 180, 260


def outlined(path, colour):
    return stroke(path, INK, 14) + fill(path, colour)


def box(x, y, width, height, corners):
    return rounded(x, y, width, height, corners)


def circle(x, y, r):
    return f"M{x - r} {y}A{r} {r} 0 1 0 {x + r} {y}A{r} {r} 0 1 0 {x - r} {y}Z"


def save(name, *parts):
    write(f"Play/Guns/{name}", WIDTH, HEIGHT, "\n".join(parts), data_pivot="0.5 0.12", data_stretch="2")


def water():
    body, grip = "M62 112Q62 98 76 98H104Q118 98 118 112V196Q118 212 102 212H78Q62 212 62 196Z", "M102 158L164 176Q174 180 171 190L160 222Q156 232 146 229L84 212Z"
    tank, barrel = box(24, 88, 54, 116, 24), box(72, 32, 36, 74, 6)
    save("water-pistol", stroke("M116 120Q150 122 146 168", INK, 22), stroke("M116 120Q150 122 146 168", "#e08a34", 9), outlined("M116 134L132 146L118 158Z", "#d8cdb8"),
         outlined(tank, "#2d7fa6"), fill("M29 134Q40 126 51 134T73 134V180Q73 199 53 199H49Q29 199 29 180Z", "#4fb4d8"), stroke("M38 120V112Q38 102 47 100", "#a9dde6", 7),
         outlined(grip, "#c9702a"), stroke("M136 178L126 212M152 183L142 217", "#8f4b18", 6), outlined(barrel, "#2f9a7c"), fill(box(72, 32, 12, 74, (6, 0, 0, 6)), "#5cc4a6"),
         outlined(body, "#e08a34"), fill("M62 112Q62 98 76 98H80V212H78Q62 212 62 196Z", "#f2aa5e"), stroke("M92 124H106M92 138H106M92 152H106", "#b9601f", 6),
         outlined(box(64, 20, 52, 24, 9), "#e08a34"), fill(box(64, 20, 16, 24, (9, 0, 0, 9)), "#f2aa5e"), outlined(box(82, 9, 16, 14, 4), "#d8cdb8"))


def cork():
    stock = "M62 166H118L127 238Q128 249 114 249H66Q52 249 53 238Z"
    save("cork-gun", outlined(stock, "#7a4a2a"), stroke("M78 186L72 240M102 186L108 240", "#5b3319", 5),
         outlined(box(56, 44, 68, 138, 12), "#a8703f"), fill(box(56, 44, 20, 138, (12, 0, 0, 12)), "#c48b56"),
         outlined(box(66, 8, 48, 48, (14, 14, 4, 4)), "#d3a873"), fill(circle(80, 24, 4) + circle(98, 34, 5) + circle(90, 18, 3), "#a97c4a"),
         outlined(box(48, 44, 84, 22, 8), "#b98a2c"), outlined(box(48, 150, 84, 24, 8), "#b98a2c"),
         fill(box(54, 48, 26, 6, 3) + box(54, 154, 26, 6, 3), "#e6c06a"), outlined(circle(90, 108, 13), "#b94438"),
         stroke("M122 60Q154 92 128 152", "#d8cdb8", 5))


def bubbles():
    horn = "M74 150C74 112 70 92 44 66H136C110 92 106 112 106 150Z"
    save("bubble-blower", outlined(box(62, 150, 56, 100, (14, 14, 26, 26)), "#6b3a72"), fill(box(62, 150, 17, 100, (14, 0, 0, 26)), "#8d5694"),
         outlined(horn, "#b0527a"), fill("M74 150C74 112 70 92 44 66H66C82 92 84 112 84 150Z", "#cf7799"),
         outlined(box(54, 140, 72, 22, 9), "#3b8f9c"), outlined("M34 50A56 40 0 1 0 146 50A56 40 0 1 0 34 50Z", "#3b8f9c"),
         fill("M48 50A42 27 0 1 0 132 50A42 27 0 1 0 48 50Z", "#163a52"), fill("M48 50A42 27 0 1 0 132 50A42 27 0 1 0 48 50Z", "#7fb8d8", 0.45),
         stroke("M62 44Q76 31 96 32", "#d7ecf4", 6), fill(circle(90, 200, 15), "#3b8f9c"), stroke("M82 200H98M90 192V208", "#d7ecf4", 5))


def sight():
    ring, ticks = "M28 100A72 72 0 1 0 172 100A72 72 0 1 0 28 100Z", "M100 14V42M100 158V186M14 100H42M158 100H186"
    write("Play/Guns/Sight", 200, 200, "\n".join([stroke(ring, INK, 16, 0.8), stroke(ticks, INK, 18, 0.8), stroke(ring, FOAM, 6), stroke(ticks, FOAM, 8),
          fill(circle(100, 100, 9), INK), fill(circle(100, 100, 5), LANTERN)]), data_stretch="2")


def small_things():
    write("Play/Guns/Drop", 32, 32, fill("M16 3C22 13 26 17 26 22A10 9 0 0 1 6 22C6 17 10 13 16 3Z", "#8fdcf5") + fill(circle(12, 21, 3), "#ffffff"))
    write("Play/Guns/Cork", 32, 32, outlined_small(box(8, 4, 16, 24, 4), "#d3a873") + fill(circle(14, 12, 2) + circle(19, 20, 2), "#a97c4a"))
    write("Play/Guns/Bubble", 48, 48, fill(circle(24, 24, 20), "#bfe6f5", 0.25) + stroke(circle(24, 24, 20), "#d7f1fa", 3) + stroke("M13 20Q17 12 24 11", "#ffffff", 4))
    write("Play/Guns/Puff", 48, 48, fill(circle(18, 26, 13) + circle(31, 22, 12) + circle(26, 32, 11), "#e9e0cd"))


def outlined_small(path, colour):
    return stroke(path, INK, 5) + fill(path, colour)


for draw in water, cork, bubbles, sight, small_things:
    draw()
