#!/usr/bin/env python3
"""Draws the flags by which players find their language."""

from kit import *

WIDTH, HEIGHT = 120, 84


def across(*stripes):
    """Stripes from top to bottom, each a colour and its share."""
    return bands(stripes, lambda at, size: f'y="{number(at * HEIGHT)}" width="{WIDTH}" height="{number(size * HEIGHT + 0.5)}"')


def upright(*stripes):
    return bands(stripes, lambda at, size: f'x="{number(at * WIDTH)}" width="{number(size * WIDTH + 0.5)}" height="{HEIGHT}"')


def bands(stripes, place):
    total, at, parts = sum(share for _, share in stripes), 0, []
    for colour, share in stripes:
        parts.append(f'<rect {place(at / total, share / total)} fill="{colour}"/>')
        at += share
    return "".join(parts)


def star(x, y, radius, colour, turn=0):
    points = []
    for i in range(10):
        r, angle = radius * (0.4 if i % 2 else 1), math.radians(36 * i - 90 + turn)
        points.append(f"{number(x + r * math.cos(angle))} {number(y + r * math.sin(angle))}")
    return f'<path d="M{"L".join(points)}Z" fill="{colour}"/>'


def disk(x, y, radius, colour):
    return f'<circle cx="{x}" cy="{y}" r="{radius}" fill="{colour}"/>'


def bars(x, y, angle, broken):
    """Three bars at a corner, of which some are broken in the middle."""
    parts = []
    for i, gap in enumerate(broken):
        top = i * 5 - 7
        pieces = [(-9, 8), (1, 8)] if gap else [(-9, 18)]
        parts += [f'<rect x="{left}" y="{top}" width="{wide}" height="3.500" fill="#222"/>' for left, wide in pieces]
    return f'<g transform="translate({x} {y}) rotate({angle})">{"".join(parts)}</g>'


RED, BLUE, WHITE = "#e23b3b", "#2c4fa3", "#fff8ec"
CORNERS = "M0 0L120 84M120 0L0 84"
CROSS = "M60 0V84M0 42H120"

FLAGS = {
    "de": across(("#22252b", 1), (RED, 1), ("#ffc933", 1)),
    "en": across((BLUE, 1)) + stroke(CORNERS, WHITE, 16) + stroke(CORNERS, RED, 6) + stroke(CROSS, WHITE, 26) +
          stroke(CROSS, RED, 15),
    "es": across((RED, 1), ("#ffc933", 2), (RED, 1)),
    "fr": upright((BLUE, 1), (WHITE, 1), (RED, 1)),
    "it": upright(("#2f9e5b", 1), (WHITE, 1), (RED, 1)),
    "ja": across((WHITE, 1)) + disk(60, 42, 24, RED),
    "ko": across((WHITE, 1)) + '<g transform="rotate(30 60 42)">' + disk(60, 42, 20, BLUE) +
          f'<path d="M40 42A20 20 0 0 1 80 42A10 10 0 0 1 60 42A10 10 0 0 0 40 42Z" fill="{RED}"/></g>' +
          bars(24, 18, -56, (0, 0, 0)) + bars(96, 66, -56, (1, 1, 1)) + bars(96, 18, 56, (1, 0, 1)) +
          bars(24, 66, 56, (0, 1, 0)),
    "pt": across(("#2f9e5b", 1)) + '<path d="M12 42L60 10L108 42L60 74Z" fill="#ffc933"/>' + disk(60, 42, 18, BLUE) +
          stroke("M43 38Q62 34 77 48", WHITE, 5),  # the texts are Brazilian
    "ru": across((WHITE, 1), (BLUE, 1), (RED, 1)),
    "vi": across((RED, 1)) + star(60, 44, 25, "#ffd83d"),
    "zh-CN": across((RED, 1)) + star(26, 28, 16, "#ffd83d") +
             "".join(star(x, y, 5.500, "#ffd83d", turn) for x, y, turn in
                     ((52, 12, 20), (62, 24, 45), (62, 40, 0), (52, 52, 20))),
}

for language, picture in FLAGS.items():
    write(f"Ui/Flags/{language}", WIDTH, HEIGHT, picture + stroke(f"M0 0H{WIDTH}V{HEIGHT}H0Z", INK, 8))
