#!/usr/bin/env python3
"""Draws what pops up during a song: judgements, digits, the count-in, ratings. The letters come from the
display face, as shapes (needs python3-fonttools)."""

from fontTools.pens.svgPathPen import SVGPathPen
from fontTools.pens.transformPen import TransformPen
from fontTools.ttLib import TTFont

from kit import *

FONT = TTFont(ASSETS / "Fonts/Baloo2-ExtraBold.ttf")
GLYPHS, NAMES = FONT.getGlyphSet(), FONT.getBestCmap()
EM = FONT["head"].unitsPerEm
CAPITAL = FONT["OS/2"].sCapHeight / EM


def outline(character, x, y, size, angle=0):
    """Path data of one character; x is its middle and y its baseline."""
    glyph, scale = GLYPHS[NAMES[ord(character)]], size / EM
    cos, sin = math.cos(math.radians(angle)) * scale, math.sin(math.radians(angle)) * scale
    middle = glyph.width / 2
    pen = SVGPathPen(GLYPHS, ntos=number)
    glyph.draw(TransformPen(pen, (cos, sin, sin, -cos, x - middle * cos, y - middle * sin)))
    return pen.getCommands()


def width_of(character):
    return GLYPHS[NAMES[ord(character)]].width / EM


def line(text, x, y, size, spacing=0.0, wobble=0.0, arch=0.0):
    """The letters of a text around the middle x. They tilt to and fro, and stand on an arch."""
    widths = [width_of(character) * size + spacing for character in text]
    total, left, letters = sum(widths), 0, []
    for i, (character, width) in enumerate(zip(text, widths)):
        place = (left + width / 2 - total / 2) / (total / 2 or 1)  # -1 to 1
        tilt = (wobble if i % 2 else -wobble) + place * arch * 0.35
        letters.append(outline(character, x + place * total / 2, y + place * place * arch, size, tilt))
        left += width
    return " ".join(letters)


def word(path, text, width, height, size, face, light, lip, **layout):
    """Thick letters with a lip, lit from above."""
    baseline = height / 2 + size * CAPITAL / 2 - 4
    letters = line(text, width / 2, baseline, size, **layout)
    depth = size * 0.075
    write(
        path, width, height, "\n".join([
            shade("g", light, face, baseline - size * CAPITAL, baseline),
            f'<g transform="translate(0 {number(depth)})">{stroke(letters, INK, size * 0.2)}</g>',
            stroke(letters, INK, size * 0.2),
            f'<g transform="translate(0 {number(depth)})">{fill(letters, lip)}{stroke(letters, lip, size * 0.03)}</g>',
            fill(letters, "url(#g)")
        ]), data_pixels_per_unit=200)


JUDGEMENTS = {
    "Perfect": ("PERFECT", "#ffb62e", "#fffbd0", "#b4570c"),
    "Good": ("GOOD", "#3ed6a0", "#d8ffe9", "#11775f"),
    "Cool": ("COOL", "#48d3ff", "#e4fbff", "#0f5f9e"),
    "Bad": ("BAD", "#b9a5c9", "#eee4f5", "#62466f"),
    "Miss": ("MISS", "#ff5d4a", "#ffc2ad", "#8b1b2b"),
    "Ouch": ("OUCH!", "#c8ff3d", "#f6ffd6", "#4d7a00"),
}


def lantern(number_text):
    """The count-in: one lantern after the other is lit."""
    body = "M92 84H208C262 130 262 266 208 312H92C38 266 38 130 92 84Z"
    ribs = "M59 136H241M50 180H250M50 216H250M59 260H241"
    glow = (
        f'<defs><radialGradient id="l" gradientUnits="userSpaceOnUse" cx="150" cy="198" r="130"><stop offset="0" stop-color="#fffbd0"/>'
        f'<stop offset="0.55" stop-color="#ffd45a"/><stop offset="1" stop-color="#f58a1f"/></radialGradient></defs>'
    )
    digit = outline(number_text, 150, 198 + 190 * CAPITAL / 2, 190)
    return "\n".join([
        glow,
        stroke("M150 8V60", INK, 22),
        stroke("M150 8V60", "#c79a6b", 9),
        stroke(body, INK, 34),
        stroke("M102 66H198M102 330H198", INK, 56),
        stroke("M150 330V372", INK, 34),
        stroke("M150 330V372", BRICK, 14),
        fill(body, "url(#l)"),
        stroke(ribs, "#d9660f", 5, 0.55),
        stroke("M102 66H198M102 330H198", "#9c2330", 32),
        stroke("M102 62H198M102 326H198", BRICK, 22),
        stroke(digit, "#fff6c2", 18),
        fill(digit, "#5a1a12")
    ])


def go():
    rays = spikes(200, 190, 128, 176, 14)
    letters = line("GO!", 200, 190 + 176 * CAPITAL / 2, 176, wobble=5)
    return "\n".join([
        shade("g", "#ffffff", "#ffe08a", 120, 250),
        stroke(rays, INK, 26),
        fill(rays, BRICK),
        stroke(rays, "#ffb9a8", 7),
        f'<g transform="translate(0 12)">{stroke(letters, INK, 30)}{fill(letters, "#b4570c")}</g>',
        stroke(letters, INK, 30), f'<g transform="translate(0 12)">{fill(letters, "#b4570c")}</g>',
        fill(letters, "url(#g)")
    ])


# Ratings climb from a candle that went out to the star above the harbour: shape, colour and lip.
STAR = spikes(64, 66, 14, 29, 5)
RATINGS = {
    "None":
        None,
    "Bad": (stroke("M64 92V74", FOAM, 9) + stroke("M64 60C52 52 76 46 64 32", MIST, 6) +
            stroke("M48 94H80", FOAM, 9), "#6f5a78", "#3d2b47"),
    "Good":
        (stroke("M64 92V72M48 94H80", FOAM, 9) +
         fill("M64 28C76 44 78 50 78 55A14 14 0 0 1 50 55C50 50 52 44 64 28Z", "#ffd45a"), TIDE, "#0c3950"),
    "Great": (stroke("M64 28V36M52 40H76M52 90H76", FOAM, 8) +
              fill("M50 44H78C90 56 90 74 78 86H50C38 74 38 56 50 44Z", "#ffd45a"), "#149a7d", "#0a5646"),
    "Excellent": (fill("M54 54H74L80 98H48Z", FOAM) + fill("M54 34H74V48H54Z", "#ffd45a") +
                  stroke("M52 31H76M50 51H78", FOAM, 7) + stroke("M42 41L26 36M86 41L102 36", "#ffd45a", 7),
                  "#7b45d6", "#3d1f80"),
    "Perfect": (stroke(STAR, FOAM, 9) + fill(STAR, FOAM), "#f08a1c", "#9a4308"),
    "PerfectGold": (stroke(STAR, "#b4570c", 21) + stroke(STAR, "#ffffff", 9) + fill(STAR, "#ffffff"),
                    "#ffc533", "#b4570c"),
}


def badge(name, drawing):
    if not drawing:
        return f'<circle cx="64" cy="64" r="44" fill="{INK}" fill-opacity="0.5" stroke="{TIDE}" stroke-width="7" stroke-dasharray="15.500 12"/>'
    shape, colour, lip = drawing
    parts = []
    if name == "PerfectGold":
        rays = spikes(64, 64, 50, 60, 12)
        parts = [stroke(rays, INK, 8), stroke(rays, "#fff0a8", 3), fill(rays, "#fff0a8")]
    parts += [
        f'<circle cx="64" cy="66" r="54" fill="{INK}"/>', f'<circle cx="64" cy="66" r="49" fill="{lip}"/>',
        f'<circle cx="64" cy="62" r="49" fill="{mix(colour, "#ffffff", 0.45)}"/>',
        f'<circle cx="64" cy="65" r="46.500" fill="{colour}"/>', shape
    ]
    return "\n".join(parts)


def main():
    for name, (text, face, light, lip) in JUDGEMENTS.items():
        word("Play/Words/" + name, text, 90 + 96 * len(text), 220, 150, face, light, lip, wobble=4, arch=10,
             spacing=4)
    word("Play/Words/Combo", "COMBO", 420, 120, 76, MIST, FOAM, "#476a78", spacing=4)
    for digit in "0123456789":
        word("Play/Digits/" + digit, digit, 120, 160, 140, FOAM, "#ffffff", "#a08a78")
    for letter in "ABCDEFGHIJKLMNOPQRSTUVWXYZ?":  # of the word puzzle: each nods a little
        width = 50 + width_of(letter) * 140
        for frame, tilt in (("1", -4), ("2", 4)):
            name = "1QUESTION" + frame if letter == "?" else letter + frame
            word("Play/Letters/" + name, letter, width, 160, 140, LANTERN, "#fffbd0", "#b4570c", wobble=tilt)
    for text in "321":
        write("Play/CountIn/" + text, 300, 400, lantern(text), data_pixels_per_unit=130)
    write("Play/CountIn/Go", 400, 380, go(), data_pixels_per_unit=110)
    for name, drawing in RATINGS.items():
        write("Play/Ratings/" + name, 128, 128, badge(name, drawing))


if __name__ == "__main__":
    main()
