"""The colours of the game, and what all the generators draw with. assets/Design.md says what each is for."""

import pathlib

ASSETS = pathlib.Path(__file__).resolve().parents[2] / "assets"

INK = "#081a2b"
NIGHT = "#0f2a40"
HARBOUR = "#17405a"
TIDE = "#236683"
MIST = "#a9cfd8"
FOAM = "#fff3dc"
LANTERN = "#ffb62e"
BRICK = "#ff5d4a"
KELP = "#3ed6a0"
PLUM = "#4b2449"

# By lane: colour, its dark lip, its light.
LANES = [
    ("#ff6a55", "#a8232b", "#ffc2ad"),
    ("#3fc8ff", "#0f5f9e", "#c4f1ff"),
    ("#ffe04a", "#a86a08", "#fffbc9"),
    ("#b67dff", "#552aa6", "#e6d3ff"),
]


def channels(colour):
    return [int(colour[i : i + 2], 16) for i in (1, 3, 5)]


def mix(a, b, share):
    """From colour a (0) to colour b (1)."""
    return "#" + "".join(f"{round(p + (q - p) * share):02x}" for p, q in zip(channels(a), channels(b)))


def number(value):
    return f"{value:.2f}".rstrip("0").rstrip(".")


def rounded(x, y, width, height, corners):
    """A rectangle as path data; corners: one radius, or four from the upper left on, clockwise."""
    a, b, c, d = corners if isinstance(corners, (tuple, list)) else [corners] * 4
    n = number
    right, bottom = x + width, y + height
    return (f"M{n(x + a)} {n(y)}H{n(right - b)}A{n(b)} {n(b)} 0 0 1 {n(right)} {n(y + b)}"
            f"V{n(bottom - c)}A{n(c)} {n(c)} 0 0 1 {n(right - c)} {n(bottom)}"
            f"H{n(x + d)}A{n(d)} {n(d)} 0 0 1 {n(x)} {n(bottom - d)}"
            f"V{n(y + a)}A{n(a)} {n(a)} 0 0 1 {n(x + a)} {n(y)}Z")


def write(path, width, height, body, **attributes):
    """assets/PATH.svg; attributes such as data_border="20 20 20 20" go to the <svg>."""
    extra = "".join(f' {name.replace("_", "-")}="{value}"' for name, value in attributes.items())
    file = ASSETS / (path + ".svg")
    file.parent.mkdir(parents=True, exist_ok=True)
    file.write_text(f'<svg xmlns="http://www.w3.org/2000/svg" width="{number(width)}" height="{number(height)}" '
                    f'viewBox="0 0 {number(width)} {number(height)}"{extra}>\n{body.strip()}\n</svg>\n')
