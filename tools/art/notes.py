#!/usr/bin/env python3
"""Draws the notes of the four lanes: lamps in the shape of a shell, a drop, a moon and a ring. Run it after
changing a lane's colour. A lane is 1.6 units wide; 160 pixels here are one unit, which the game scales to the
lane."""

import math

from kit import *

SIDE = 160


def shell():
    """A fan of five lobes above its hinge."""
    x, y, radius, count = 80, 85, 49, 5
    first, last = math.radians(-203), math.radians(23)
    points = [(x + radius * math.cos(first + (last - first) * i / count),
               y + radius * math.sin(first + (last - first) * i / count)) for i in range(count + 1)]
    lobe = math.dist(points[0], points[1]) / 2 * 1.02
    path = f"M63 128L{points[0][0]:.1f} {points[0][1]:.1f}"
    path += "".join(f"A{lobe:.1f} {lobe:.1f} 0 0 1 {px:.1f} {py:.1f}" for px, py in points[1:])
    path += "L97 128Z"
    ridges = "".join(
        f"M80 119L{80 + (px - 80) * 0.7:.1f} {119 + (py - 119) * 0.7:.1f}" for px, py in points[1:-1])
    return path, ridges


SHELL, RIDGES = shell()
# By lane: the outline, and what is drawn on it.
SHAPES = {
    "Shell": (SHELL, RIDGES),
    "Drop": ("M80 22C99 50 125 70 125 95A45 45 0 0 1 35 95C35 70 61 50 80 22Z", "M56 95A24 24 0 0 0 80 119"),
    "Moon": ("M104 30A55 55 0 1 0 130 106A41 41 0 0 1 104 30Z", "M50 60A36 36 0 0 0 52 106"),
    "Ring": ("M28 80A52 52 0 0 1 132 80A52 52 0 0 1 28 80ZM60 80A20 20 0 0 0 100 80A20 20 0 0 0 60 80Z",
             "M51 51L60 60M109 51L100 60M51 109L60 100M109 109L100 100"),
}


def picture(name, *parts, width=SIDE, height=SIDE, **attributes):
    """Centred on what is drawn in a field of 160 × 160."""
    body = "\n".join(parts)
    if (width, height) != (SIDE, SIDE):
        body = f'<g transform="translate({number((width - SIDE) / 2)} {number((height - SIDE) / 2)})">\n{body}\n</g>'
    write("Play/Notes/" + name, width, height, body, data_pixels_per_unit=SIDE, **attributes)


for (name, (path, inner)), (colour, lip, light) in zip(SHAPES.items(), LANES):
    # The player's: a lit lamp with a white rim.
    picture(name, shade("g", mix(colour, light, 0.55), colour), stroke(path, INK, 34),
            stroke(path, "#ffffff", 22), stroke(path, lip, 5), fill(path, "url(#g)"),
            stroke(inner, "#ffffff", 8))
    # The rival's: the same lamp, unlit.
    picture(name + "Rival", stroke(path, INK, 34), fill(path, mix(INK, colour, 0.35)),
            stroke(path, mix(colour, lip, 0.15), 15), stroke(inner, mix(colour, lip, 0.3), 8))

    # Where notes are hit.
    ground = fill(path, INK)
    picture(name + "Tap", stroke(path, INK, 28), ground, stroke(path, mix(colour, MIST, 0.3), 9))
    picture(name + "TapPressed", stroke(path, INK, 32), fill(path, mix(INK, colour, 0.6)),
            stroke(path, light, 14))
    picture(name + "TapHit", stroke(path, colour, 62, 0.25), stroke(path, colour, 44, 0.5),
            stroke(path, light, 26), fill(path, "#ffffff"), width=200, height=200)
    picture(name + "TapMiss", stroke(path, INK, 28), fill(path, mix(INK, BRICK, 0.18)),
            stroke(path, "#71868f", 10))

    # What is held: a band as long as the note. It is stretched, so nothing on it changes along its length.
    def band(rim, body, core):
        return (
            f'<rect x="2" width="92" height="{SIDE}" fill="{INK}"/><rect x="8" width="80" height="{SIDE}" fill="{rim}"/>'
            f'<rect x="16" width="64" height="{SIDE}" fill="{body}"/><rect x="38" width="20" height="{SIDE}" fill="{core}"/>'
        )

    # Its end hangs below its upper edge.
    def end(rim, body, core):
        def cap(x, radius, colour):
            return f'<path d="M{48 - radius} 0V{x}A{radius} {radius} 0 0 0 {48 + radius} {x}V0Z" fill="{colour}"/>'

        return cap(6, 46, INK) + cap(6, 40, rim) + cap(6, 32, body) + cap(6, 10, core)

    for kind, colours in {
            "": ("#ffffff", colour, light),
            "Rival": (mix(colour, lip, 0.15), mix(INK, colour, 0.35), mix(INK, colour, 0.35))
    }.items():
        write(f"Play/Notes/{name}Hold{kind}", 96, SIDE, band(*colours), data_pivot="0.5 0",
              data_pixels_per_unit=SIDE)
        write(f"Play/Notes/{name}HoldEnd{kind}", 96, 56, end(*colours), data_pivot="0.5 1",
              data_pixels_per_unit=SIDE)

# ---- Paper lanterns in the shapes of the lanes: on a string, with ribs and a tassel ----
RIBS = {
    "Shell": RIDGES,
    "Drop": "M80 40C62 66 58 84 60 104C62 122 70 133 80 138M80 40C98 66 102 84 100 104C98 122 90 133 80 138",
    "Moon": "M104 30A41.4 41.4 0 1 0 130 106M104 30A47.1 47.1 0 1 0 130 106",
    "Ring": "M51 51L60 60M109 51L100 60M51 109L60 100M109 109L100 100M80 30V44M80 130V116M30 80H44M130 80H116",
}


def lantern(name, rim, body, rib, metal, *light):
    path = SHAPES[name][0]
    string, cap, tassel = "M80 -16V6", "M66 9H94", "M80 140V176M72 146L68 168M88 146L92 168"
    hung = stroke(string + tassel, INK, 15) + stroke(string + tassel, metal, 6)
    picture("Lantern" + name + ("" if light else "Rival"), *light, hung, stroke(path, INK, 34),
            stroke(path, rim, 22), fill(path, body), stroke(RIBS[name], rib, 5), stroke(cap, INK, 22),
            stroke(cap, metal, 11), width=200, height=200)


for name, (colour, lip, light) in zip(SHAPES, LANES):
    flame = (f'<defs><radialGradient id="g" gradientUnits="userSpaceOnUse" cx="80" cy="88" r="62">'
             f'<stop offset="0" stop-color="#fffbe0"/><stop offset="0.35" stop-color="{light}"/>'
             f'<stop offset="1" stop-color="{colour}"/></radialGradient></defs>')
    lantern(name, "#ffffff", "url(#g)", mix(colour, lip, 0.35), LANTERN, flame,
            stroke(SHAPES[name][0], colour, 66, 0.14), stroke(SHAPES[name][0], colour, 50, 0.3))
    lantern(name, mix(colour, lip, 0.15), mix(INK, colour, 0.35), mix(colour, lip, 0.3), mix(LANTERN, INK, 0.45))

# ---- Notes that are no lane's own ----
# An angry sea urchin: dark where notes are bright, and full of spikes.
URCHIN, ACID = spikes(80, 80, 40, 64, 11), "#c8ff3d"
picture("Urchin", stroke(URCHIN, INK, 22), stroke(URCHIN, ACID, 12), fill(URCHIN, "#2a1030"),
        stroke("M54 66L72 75M106 66L88 75", ACID, 8),
        '<circle cx="65" cy="83" r="7" fill="#fff"/><circle cx="95" cy="83" r="7" fill="#fff"/>',
        stroke("M66 104L73 98L80 104L87 98L94 104", ACID, 6))

STAR = spikes(80, 85, 27, 54, 5)
picture(
    "LuckyStar", shade("g", "#fff6c2", LANTERN), stroke(STAR, "#ffffff", 60, 0.16), stroke(STAR, INK, 46),
    stroke(STAR, "#ffffff", 35), stroke(STAR, "#ffcf4d", 22), fill(STAR, "url(#g)"),
    '<circle cx="66" cy="80" r="6.500" fill="#5a2400"/><circle cx="94" cy="80" r="6.500" fill="#5a2400"/>',
    stroke("M72 91A9 9 0 0 0 88 91", "#5a2400", 6),
    '<circle cx="55" cy="92" r="6" fill="#ff7d5c"/><circle cx="105" cy="92" r="6" fill="#ff7d5c"/>',
    width=200, height=200)

# The line on which a hit is perfect, over all four lanes.
write(
    "Play/Notes/PerfectLine", 1024, 40, f"""
<defs><linearGradient id="g" gradientUnits="userSpaceOnUse" x1="0" y1="0" x2="0" y2="40">
<stop offset="0" stop-color="{FOAM}" stop-opacity="0"/><stop offset="0.5" stop-color="{FOAM}" stop-opacity="0.3"/>
<stop offset="1" stop-color="{FOAM}" stop-opacity="0"/></linearGradient></defs>
<rect width="1024" height="40" fill="url(#g)"/>
<path d="M0 20H1024" stroke="{FOAM}" stroke-opacity="0.8" stroke-width="4" stroke-dasharray="20 12"/>""",
    data_pixels_per_unit=SIDE)

# ---- Where a note was hit: white, to be tinted in the lane's light ----
rays = "".join(
    f"M{160 + 78 * math.cos(a):.1f} {160 + 78 * math.sin(a):.1f}L{160 + r * math.cos(a):.1f} {160 + r * math.sin(a):.1f}"
    for a, r in ((math.pi * i / 6 + math.pi / 12, 140 if i % 2 else 116) for i in range(12)))
write("Play/Notes/Burst", 320, 320, stroke(rays, "#ffffff", 17), data_pixels_per_unit=SIDE)
write("Play/Notes/Wave", 320, 320,
      '<circle cx="160" cy="160" r="140" fill="none" stroke="#fff" stroke-width="18"/>',
      data_pixels_per_unit=SIDE)
write("Play/Notes/Spark", 64, 64,
      fill("M32 2C35 22 42 29 62 32C42 35 35 42 32 62C29 42 22 35 2 32C22 29 29 22 32 2Z", "#ffffff"),
      data_pixels_per_unit=SIDE)
