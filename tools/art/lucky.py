#!/usr/bin/env python3
"""Draws the lucky items of a song: the star that falls down the lanes, and the lantern that waits beside the
health bar. 160 pixels are one unit."""

import math

from kit import *

SIDE = 200


def star(x, y, outer, inner):
    corners = [(x + r * math.sin(i * math.pi / 5), y - r * math.cos(i * math.pi / 5))
               for i in range(10) for r in [inner if i % 2 else outer]]
    return "M" + "L".join(f"{px:.1f} {py:.1f}" for px, py in corners) + "Z"


def outlined(path, colour, width):
    return f'<path d="{path}" fill="{colour}" stroke="{colour}" stroke-width="{width}" stroke-linejoin="round"/>'


STAR = star(100, 106, 62, 33)
FACE = f"""<circle cx="84" cy="104" r="6" fill="{INK}"/><circle cx="116" cy="104" r="6" fill="{INK}"/>
<path d="M88 118Q100 130 112 118" fill="none" stroke="{INK}" stroke-width="5" stroke-linecap="round"/>
<circle cx="73" cy="116" r="7" fill="#ff8a5c" fill-opacity=".6"/><circle cx="127" cy="116" r="7" fill="#ff8a5c" fill-opacity=".6"/>"""


def draw(name, rim, lip, body, light, face):
    write("Play/Lucky/" + name, SIDE, SIDE, "\n".join([
        outlined(STAR, INK, 50), outlined(STAR, rim, 38), outlined(STAR, lip, 22),
        f'<g transform="translate(0 -4)">{outlined(STAR, body, 20)}</g>',
        f'<path d="M100 40L88 74L54 80" fill="none" stroke="{light}" stroke-width="8" stroke-linecap="round" stroke-linejoin="round"/>',
        face]), data_pixels_per_unit=160)


draw("Star", "#ffffff", "#c97a08", "#ffc53d", "#fff0b8", FACE)
draw("StarOff", "#5d7a92", "#1d3348", "#3a566d", "#7f9bb0", FACE)
