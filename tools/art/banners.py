#!/usr/bin/env python3
"""Draws the house's own banners: a board for each week or mod of the story, and one for events. The words
stand on the left and a button on the right, the scenery between them."""

import math

from kit import *

WIDTH, HEIGHT = 720, 132
GROUND = 108


def board(name, top, bottom, scenery):
    body = rounded(4, 4, WIDTH - 8, HEIGHT - 16, (34, 14, 34, 14))
    write("Banners/" + name, WIDTH, HEIGHT, "\n".join([
        shade("sky", top, bottom, 4, HEIGHT - 12),
        fill(rounded(0, 0, WIDTH, HEIGHT, (38, 18, 38, 18)), INK),
        fill(rounded(4, 12, WIDTH - 8, HEIGHT - 16, (34, 14, 34, 14)), mix(bottom, INK, .55)),
        fill(body, "url(#sky)"), f'<g transform="translate(104 14) scale(.78)">{scenery}</g>',
        stroke(rounded(7, 7, WIDTH - 14, HEIGHT - 22, (31, 11, 31, 11)), LANTERN, 3, .8)]))


def disc(x, y, radius, colour, opacity=1):
    return f'<circle cx="{number(x)}" cy="{number(y)}" r="{number(radius)}" fill="{colour}" fill-opacity="{opacity}"/>'


def box(x, y, width, height, colour, radius=3, opacity=1):
    return fill(rounded(x, y, width, height, radius), colour, opacity)


def fish(x, y, size, colour):
    return fill(f"M{x - size} {y}Q{x} {y - size * .7} {x + size * .7} {y}L{x + size * 1.2} {y - size * .4}V{y + size * .4}"
                f"L{x + size * .7} {y}Q{x} {y + size * .7} {x - size} {y}Z", colour) + disc(x - size * .5, y - 2, 2.4, INK)


def market():
    parts = [disc(600, 62, 60, LANTERN, .16), disc(600, 62, 34, LANTERN, .2)]
    for i in range(7):
        colour = BRICK if i % 2 == 0 else FOAM
        parts.append(fill(f"M{516 + 24 * i} 22H{540 + 24 * i}V44A12 12 0 0 1 {516 + 24 * i} 44Z", colour))
    parts += [box(520, 46, 5, 60, INK), box(676, 46, 5, 60, INK)]
    for x, y, colour in [(536, 82, "#8a5a3a"), (584, 82, "#7a4a33"), (632, 82, "#8a5a3a"), (560, 60, "#7a4a33")]:
        parts += [box(x, y, 44, 24, colour), box(x, y + 10, 44, 3, INK, 1, .3)]
    return "\n".join(parts + [fish(658, 72, 14, "#8fd3e6"), fish(584, 54, 13, "#ffb08a")])


def radio():
    parts = [stroke(f"M602 {GROUND}L626 34L650 {GROUND}M609 86H643M615 66H637M606 96L640 76M646 96L612 76", FOAM, 4, .75)]
    for radius in (22, 38, 54):
        for side in (-1, 1):
            x = 626 + side * radius * .8
            parts.append(stroke(f"M{number(x)} {34 - radius * .5}A{radius} {radius} 0 0 {int(side > 0)} {number(x)} "
                                f"{34 + radius * .5}", LANES[1][0], 4, round(1.05 - radius / 64, 2)))
    wave = "M440 84" + "".join(f"L{440 + 8 * i} {number(84 - 16 * math.sin(i * 1.1) * math.sin(i * math.pi / 18))}" for i in range(1, 19))
    return "\n".join(parts + [disc(626, 32, 7, BRICK), stroke(wave, LANES[3][2], 4, .8)])


def roofs():
    parts = [disc(642, 44, 26, FOAM, .9), disc(632, 38, 5, MIST, .5), disc(652, 52, 4, MIST, .5)]
    for x, width, height, colour in [(440, 110, 44, "#6d3350"), (536, 96, 58, "#8a3d4e"), (616, 94, 40, "#5d2c4c")]:
        parts.append(fill(f"M{x} {GROUND}L{x + width / 2} {GROUND - height}L{x + width} {GROUND}Z", colour))
    for x, y in [(470, 62), (596, 52)]:
        parts += [box(x, y, 16, 36, "#3b2140"), box(x - 3, y - 4, 22, 7, "#54305a")]
        parts += [disc(x + 8 + 5 * i, y - 14 - 10 * i, 6 + 2 * i, MIST, .35 - .1 * i) for i in range(3)]
    parts.append(fill(f"M576 62Q570 40 584 42L588 34L594 41H602L608 34L611 44Q616 56 608 62Z", INK))
    return "\n".join(parts + [disc(594, 48, 2.6, LANTERN), disc(604, 48, 2.6, LANTERN)])


def pond():
    parts = [disc(636, 42, 46, FOAM, .14), disc(636, 42, 26, "#fbe8bd"), box(506, 78, 214, 30, "#2f6468", 10)]
    for x, height, lean in [(520, 66, -6), (533, 84, 2), (546, 58, 8), (668, 62, -6), (684, 80, 3), (700, 54, 8)]:
        parts.append(stroke(f"M{x} {GROUND}L{x + lean} {GROUND - height}", KELP, 4))
        parts.append(stroke(f"M{x + lean} {GROUND - height}L{x + lean * .8} {GROUND - height + 20}", "#8a5a3a", 9))
    parts.append(fill("M566 94A34 9 0 1 0 634 94A34 9 0 1 0 566 94Z", "#4f8a4c"))
    for x in (588, 612): parts += [disc(x, 62, 9, "#7cc24a"), disc(x, 61, 5.5, FOAM), disc(x, 61, 2.8, INK)]
    parts += [fill("M574 76Q576 64 600 64T626 76Q628 92 600 92T574 76Z", "#7cc24a"),
              stroke("M584 77Q600 86 616 77", INK, 3)]
    for x, y in [(568, 40), (606, 26), (656, 76), (548, 22)]: parts += [disc(x, y, 10, "#e8ff8a", .25), disc(x, y, 3.4, "#e8ff8a")]
    return "\n".join(parts)


def mixes():
    parts = []
    for i, x in enumerate((478, 548, 618, 672)):
        colour = LANES[i][0]
        size = 30 - 3 * i
        parts += [disc(x, 62, size, colour, .25), disc(x, 62, size * .72, colour, .5), disc(x, 62, size * .3, FOAM)]
    return "\n".join(parts + [stroke("M446 62Q500 20 548 62T650 62T700 48", FOAM, 3, .4)])


def event():
    parts = [stroke("M430 22Q560 60 708 18", INK, 3)]
    for i, (x, y) in enumerate([(470, 38), (528, 48), (590, 48), (652, 36)]):
        colour = (LANTERN, BRICK)[i % 2]
        parts += [disc(x, y + 10, 24, colour, .2), box(x - 11, y, 22, 22, colour, 9), box(x - 6, y - 4, 12, 5, INK, 2)]
    for x, colour in [(500, FOAM), (620, KELP)]:
        parts += [fill(f"M{x} 90H{x + 62}L{x + 50} 106H{x + 12}Z", "#7a4a33"), fill(f"M{x + 30} 60V86H{x + 54}Z", colour),
                  fill(f"M{x + 26} 66V86H{x + 10}Z", colour, .7)]
    return "\n".join(parts)


board("market", "#1d5a70", "#17405a", market())
board("radio", "#3a2a6a", "#1f2550", radio())
board("roofs", "#5a2b5c", "#2b2048", roofs())
board("pond", "#2f6a5c", "#173f46", pond())
board("mixes", "#1f6460", "#14384a", mixes())
board("event", "#1b4a78", "#12304f", event())
