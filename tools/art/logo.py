#!/usr/bin/env python3
"""Draws the name of the game, in letters of its own, and the icon of the app."""

from kit import *

# Centre lines of thick round strokes, in a field of 130 × 180.
LETTERS = {
    "T": "M-6 0H136M65 0V180",
    "U": "M0 0V115A65 65 0 0 0 130 115V0",
    "N": "M0 180V0L126 180V0",
    "E": "M112 0H0V180H112M0 90H94",
    "F": "M116 0H0V184M0 92H96",
    "R": "M0 180V0H68A47 47 0 0 1 68 94H0M62 94L120 180",
    "A": "M0 180V65A65 65 0 0 1 130 65V180M0 118H130",
    "Y": "M0 0V38A65 65 0 0 0 130 38V0M65 103V180",
}
WIDTHS = {"T": 130, "U": 130, "N": 126, "E": 112, "F": 108, "R": 120, "A": 130, "Y": 130}
THICK = 52


def place(path, colour, width, x, y, angle, extra=""):
    return f'<g transform="translate({number(x)} {number(y)}) rotate({angle} 60 90)">{stroke(path, colour, width)}{extra}</g>'


def row(text, left, top, tilt, colour, lip, light):
    """Layers from the back to the front, so that no letter covers its neighbour's face."""
    spots, x = [], left
    for i, letter in enumerate(text):
        spots.append((letter, x, top + (-9 if i % 2 else 7), tilt[i]))
        x += WIDTHS[letter] + THICK + 20
    back = [place(LETTERS[l], INK, THICK + 50, x, y + drop, a) for drop in (22, 0) for l, x, y, a in spots]
    lips = [place(LETTERS[l], lip, THICK, x, y + 17, a) for l, x, y, a in spots]
    faces = [place(LETTERS[l], colour, THICK, x, y, a) for l, x, y, a in spots]
    shine = [place(LETTERS[l], light, 9, x - 1, y - 13, a) for l, x, y, a in spots]
    return back, lips + faces + shine


def logo():
    back1, front1 = row("TUNE", 72, 76, (-5, 2, -2, 4), LANTERN, "#a9480a", "#ffe9a6")
    back2, front2 = row("FRAY", 92, 352, (-4, 3, -3, 5), BRICK, "#8b1b2b", "#ffc2ad")
    return "\n".join(back1 + back2 + front1 + front2)


FUR, FUR_DARK = "#f27a2c", "#b94a14"


def mirrored(path_parts):
    return path_parts + f'<g transform="translate(512 0) scale(-1 1)">{path_parts}</g>'


def icon():
    """The fox sings before the moon."""
    ear = (stroke("M112 92L106 262L246 192Z", INK, 44) + stroke("M112 92L106 262L246 192Z", FUR, 18) +
           fill("M112 92L106 262L246 192Z", FUR) + fill("M130 134L126 226L200 196Z", "#5a1f2e"))
    head = "M92 268C96 196 176 166 256 166S416 196 420 268C424 306 392 322 372 340C340 400 300 448 256 448S172 400 140 340C120 322 88 306 92 268Z"
    cheek = fill(
        "M92 272C140 262 196 288 232 330C240 380 236 440 260 449C196 444 166 392 140 340C120 322 90 308 92 272Z",
        FOAM)
    mouth = "M186 326C230 306 282 306 326 326C334 392 300 432 256 432S178 392 186 326Z"
    return "\n".join([
        '<defs><linearGradient id="s" gradientUnits="userSpaceOnUse" x1="0" y1="0" x2="0" y2="512"><stop offset="0" stop-color="#0b2138"/>'
        '<stop offset="0.6" stop-color="#23607a"/><stop offset="1" stop-color="#d9795a"/></linearGradient></defs>',
        f'<path d="{rounded(0, 0, 512, 512, (150, 92, 150, 92))}" fill="url(#s)"/>',
        '<circle cx="256" cy="226" r="196" fill="#ffe9a6" fill-opacity="0.18"/><circle cx="256" cy="226" r="166" fill="#ffdf8e"/>',
        mirrored(ear),
        stroke(head, INK, 26),
        fill(head, FUR),
        mirrored(cheek),
        mirrored(stroke("M152 262C164 240 196 240 208 262", INK, 17)),
        stroke(mouth, INK, 18),
        fill(mouth, "#5a1226"),
        fill("M206 392C226 366 286 366 306 392C296 418 280 430 256 430S216 418 206 392Z", BRICK),
        fill("M212 320L226 350L242 316ZM300 320L286 350L270 316Z", "#ffffff"),
        fill("M222 278C232 264 280 264 290 278C288 302 270 312 256 312S224 302 222 278Z", INK),
        stroke("M240 280H256", "#ffffff", 8, 0.6)
    ])


write("Ui/AppIcon", 512, 512, icon())
write("Ui/Logo", 900, 700, f'<g transform="translate(34 40) rotate(-4 416 300)">\n{logo()}\n</g>')
