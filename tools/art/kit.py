"""The colours of the game and the strokes that all the generators draw with. assets/Design.md says what each
colour is for."""

import math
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
    ("#48d3ff", "#0f5f9e", "#c9f4ff"),
    ("#ffe04a", "#a86a08", "#fffbc9"),
    ("#a05cff", "#46208f", "#ddc6ff"),
]


def channels(colour):
    return [int(colour[i:i + 2], 16) for i in (1, 3, 5)]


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


def stroke(path, colour, width, opacity=1):
    see = f' stroke-opacity="{opacity}"' if opacity < 1 else ""
    return (
        f'<path d="{path}" fill="none" stroke="{colour}" stroke-width="{width}"{see} stroke-linejoin="round" '
        'stroke-linecap="round"/>')


def fill(path, colour, opacity=1):
    see = f' fill-opacity="{opacity}"' if opacity < 1 else ""
    return f'<path d="{path}" fill="{colour}"{see}/>'


def shade(name, top, bottom, y1=24, y2=136):
    return (
        f'<defs><linearGradient id="{name}" gradientUnits="userSpaceOnUse" x1="0" y1="{y1}" x2="0" y2="{y2}">'
        f'<stop offset="0" stop-color="{top}"/><stop offset="1" stop-color="{bottom}"/></linearGradient></defs>'
    )


def spikes(x, y, inner, outer, count, start=-90):
    points = []
    for i in range(2 * count):
        angle = math.radians(start + 180 * i / count)
        radius = outer if i % 2 == 0 else inner
        points.append(f"{x + radius * math.cos(angle):.1f} {y + radius * math.sin(angle):.1f}")
    return "M" + "L".join(points) + "Z"


def write(path, width, height, body, **attributes):
    """assets/PATH.svg; attributes such as data_border="20 20 20 20" go to the <svg>."""
    extra = "".join(f' {name.replace("_", "-")}="{value}"' for name, value in attributes.items())
    file = ASSETS / (path + ".svg")
    file.parent.mkdir(parents=True, exist_ok=True)
    file.write_text(
        f'<svg xmlns="http://www.w3.org/2000/svg" width="{number(width)}" height="{number(height)}" '
        f'viewBox="0 0 {number(width)} {number(height)}"{extra}>\n{body.strip()}\n</svg>\n')
