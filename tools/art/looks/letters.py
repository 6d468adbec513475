"""Four ways to write: on flags, as cats, on crates, in lights. What pops up during a song is made of them."""

from looks.files import *
from words import CAPITAL, JUDGEMENTS, outline, width_of

UNIT = 200  # pixels of a unit, as in all words

# In lights: rows from above, five lamps each.
LAMPS = {
    "0": "01110 10001 10011 10101 11001 10001 01110",
    "1": "00100 01100 00100 00100 00100 00100 01110",
    "2": "01110 10001 00001 00110 01000 10000 11111",
    "3": "11110 00001 00001 01110 00001 00001 11110",
    "4": "00010 00110 01010 10010 11111 00010 00010",
    "5": "11111 10000 11110 00001 00001 10001 01110",
    "6": "00110 01000 10000 11110 10001 10001 01110",
    "7": "11111 00001 00010 00100 01000 01000 01000",
    "8": "01110 10001 10001 01110 10001 10001 01110",
    "9": "01110 10001 10001 01111 00001 00010 01100",
    "A": "01110 10001 10001 11111 10001 10001 10001",
    "B": "11110 10001 10001 11110 10001 10001 11110",
    "C": "01110 10001 10000 10000 10000 10001 01110",
    "D": "11110 10001 10001 10001 10001 10001 11110",
    "E": "11111 10000 10000 11110 10000 10000 11111",
    "F": "11111 10000 10000 11110 10000 10000 10000",
    "G": "01110 10001 10000 10111 10001 10001 01110",
    "L": "10000 10000 10000 10000 10000 10000 11111",
    "M": "10001 11011 10101 10101 10001 10001 10001",
    "O": "01110 10001 10001 10001 10001 10001 01110",
    "P": "11110 10001 10001 11110 10000 10000 10000",
    "R": "11110 10001 10001 11110 10100 10010 10001",
    "T": "11111 00100 00100 00100 00100 00100 00100",
    "!": "00100 00100 00100 00100 00100 00000 00100",
}


def lamps(text, x, y, pitch):
    """The lamps that are lit and those that aren't, as two paths; x and y are those of the upper left one."""
    lit = dark = ""
    radius = pitch * 0.4
    for i, character in enumerate(text):
        for row, dots in enumerate(LAMPS[character].split()):
            for column, dot in enumerate(dots):
                cx, cy = x + (i * 6 + column) * pitch, y + row * pitch
                lamp = f"M{number(cx - radius)} {number(cy)}a{number(radius)} {number(radius)} 0 1 1 {number(2 * radius)} 0" \
                       f"a{number(radius)} {number(radius)} 0 1 1 {number(-2 * radius)} 0Z"
                if dot == "1": lit += lamp
                else: dark += lamp
    return lit, dark


def panel(text, face, light, lip, pitch=16):
    """A board of lamps: its width, height and drawing."""
    width, height = (len(text) * 6 - 1) * pitch + 5 * pitch, 7 * pitch + 4 * pitch
    lit, dark = lamps(text, 3 * pitch, 2.5 * pitch, pitch)
    glow = fill(lit, face, 0.35).replace(
        "/>", f' stroke="{face}" stroke-opacity="0.35" stroke-width="{pitch * 0.7:g}"/>')
    return width, height, "\n".join([
        fill(rounded(0, 0, width, height, pitch), INK),
        fill(rounded(5, 5, width - 10, height - 10, pitch * 0.8), lip),
        fill(rounded(11, 11, width - 22, height - 22, pitch * 0.5), "#0b1420"),
        fill(dark, mix("#0b1420", face, 0.22)), glow,
        fill(lit, light)
    ])


def flag(character, face, light, lip, is_white):
    """88 × 150, hung from the middle of its upper edge."""
    cloth = "M8 8H80V130L44 108L8 130Z"
    ground, ink = (FOAM, lip) if is_white else (face, "#ffffff")
    letter = outline(character, 44, 60 + 84 * CAPITAL / 2, 84)
    edge = lip if not is_white else face
    return "\n".join([
        stroke(cloth, INK, 15),
        fill(cloth, ground),
        fill("M8 8H80V20H8Z", edge), *([stroke(letter, INK, 13)] if not is_white else []),
        fill(letter, ink)
    ])


def cat(character, face, light, lip):
    """A letter with ears, and eyes where there is room: 130 × 190 around its middle, standing on y 172."""
    size, x, base = 150, 65, 168
    top, half = base - size * CAPITAL, 24 if character == "A" else max(24, width_of(character) * size * 0.36)
    letter = outline(character, x, base, size)
    ears = f"M{x - half:.0f} {top + 16:.0f}L{x - half + 2:.0f} {top - 24:.0f}L{x - half + 30:.0f} {top + 4:.0f}Z" \
           f"M{x + half:.0f} {top + 16:.0f}L{x + half - 2:.0f} {top - 24:.0f}L{x + half - 30:.0f} {top + 4:.0f}Z"
    parts = [
        stroke(letter + ears, INK, 30),
        f'<g transform="translate(0 9)">{fill(letter, lip)}{stroke(letter, INK, 4)}</g>',
        stroke(ears, face, 6),
        fill(ears, face),
        stroke(letter, light, 6),
        fill(letter, face)
    ]
    if character in "O0D":
        middle = base - size * CAPITAL / 2
        parts += [fill(rounded(x - 22, middle - 26, 44, 52, 20), INK)] + [
            f'<ellipse cx="{x + side * 11}" cy="{middle - 2:.0f}" rx="7" ry="10" fill="#fff4a8"/><ellipse cx="{x + side * 11}" cy="{middle - 2:.0f}" rx="2.500" ry="8" fill="{INK}"/>'
            for side in (-1, 1)
        ]
    return "\n".join(parts)


def crate(text, face, light, lip, size=112, margin=34):
    """Boards with stencilled letters: width, height and drawing."""
    spacing = 12
    widths = [width_of(character) * size + spacing for character in text]
    width, height = sum(widths) + 2 * margin, 150
    x, letters, bridges = margin, "", ""
    for character, wide in zip(text, widths):
        letters += outline(character, x + wide / 2, 75 + size * CAPITAL / 2, size)
        bridges += f"M{x + wide / 2:.1f} {75 - size * CAPITAL / 2 - 4:.1f}V{75 + size * CAPITAL / 2 + 4:.1f}"
        x += wide
    wood, dark, pale = "#d9a05f", "#8a5630", "#f1c58a"
    nails = "".join(f'<circle cx="{cx:.0f}" cy="{cy}" r="5" fill="{INK}"/>' for cx in (20, width - 20)
                    for cy in (26, 62, 96, 126))
    return width, height, "\n".join([
        fill(rounded(0, 0, width, height, 12), INK),
        fill(rounded(7, 7, width - 14, 64, 5), wood),
        fill(rounded(7, 78, width - 14, 64, 5), wood),
        stroke(f"M12 11H{width - 12:.0f}M12 82H{width - 12:.0f}", pale, 5),
        stroke(
            f"M60 30H{width * 0.5:.0f}M{width * 0.6:.0f} 54H{width - 60:.0f}M50 106H{width * 0.4:.0f}M{width * 0.5:.0f} 128H{width - 70:.0f}",
            dark, 3, 0.5),
        stroke(letters, INK, 22),
        stroke(letters, light, 7),
        fill(letters, face),
        stroke(bridges, INK, 6), nails
    ])
