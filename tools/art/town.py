"""Houses, windows, water and lamps: what the stages and the backgrounds of the menus are drawn with."""

import random

from kit import *

WINDOWS = ["#ffc45a", "#ffd88a", "#f7a844"]
WALLS = ["#3a2a4a", "#4b2a44", "#234a5c", "#2b3c5e", "#54333f", "#1f5060"]


class Layer:
    """A picture measured in units of the world. It stands right with its object at 0, 0."""
    def __init__(self, left, bottom, right, top):
        self.left, self.bottom, self.right, self.top = left, bottom, right, top
        self.parts, self.gradients = [], []

    def x(self, x):
        return number((x - self.left) * 100)

    def y(self, y):
        return number((self.top - y) * 100)

    def gradient(self, stops, top, bottom):
        """Stops from the upper end: (share, colour, opacity). The result is a fill."""
        name = f"g{len(self.gradients)}"
        inner = "".join(f'<stop offset="{share}" stop-color="{colour}" stop-opacity="{opacity}"/>'
                        for share, colour, opacity in stops)
        self.gradients.append(
            f'<linearGradient id="{name}" gradientUnits="userSpaceOnUse" x1="0" y1="{self.y(top)}" x2="0" '
            f'y2="{self.y(bottom)}">{inner}</linearGradient>')
        return f"url(#{name})"

    def glow(self, x, y, radius, colour, opacity=1.0, flat=1.0):
        """A soft light; flat below 1 lays it on the ground."""
        name = f"g{len(self.gradients)}"
        self.gradients.append(
            f'<radialGradient id="{name}" gradientUnits="userSpaceOnUse" cx="0" cy="0" r="{number(radius * 100)}">'
            f'<stop offset="0" stop-color="{colour}" stop-opacity="{opacity}"/><stop offset="0.5" stop-color="{colour}" '
            f'stop-opacity="{number(opacity * 0.35)}"/><stop offset="1" stop-color="{colour}" stop-opacity="0"/></radialGradient>'
        )
        self.parts.append(
            f'<circle transform="translate({self.x(x)} {self.y(y)}) scale(1 {flat})" r="{number(radius * 100)}" '
            f'fill="url(#{name})"/>')

    def rect(self, x, y, width, height, colour, opacity=1.0, radius=0.0):
        """x and y: its lower left corner."""
        extra = f' fill-opacity="{opacity}"' if opacity < 1 else ""
        extra += f' rx="{number(radius * 100)}"' if radius else ""
        self.parts.append(
            f'<rect x="{self.x(x)}" y="{self.y(y + height)}" width="{number(width * 100)}" height="{number(height * 100)}" '
            f'fill="{colour}"{extra}/>')

    def shape(self, points, colour, opacity=1.0, round=0.0):
        """A filled polygon; round: how thick its soft edge is."""
        path = "M" + "L".join(f"{self.x(x)} {self.y(y)}" for x, y in points) + "Z"
        extra = f' fill-opacity="{opacity}"' if opacity < 1 else ""
        extra += f' stroke="{colour}" stroke-width="{number(round * 100)}" stroke-linejoin="round"' if round else ""
        self.parts.append(f'<path d="{path}" fill="{colour}"{extra}/>')

    def ellipse(self, x, y, rx, ry, colour, opacity=1.0):
        extra = f' fill-opacity="{opacity}"' if opacity < 1 else ""
        self.parts.append(
            f'<ellipse cx="{self.x(x)}" cy="{self.y(y)}" rx="{number(rx * 100)}" ry="{number(ry * 100)}" fill="{colour}"{extra}/>'
        )

    def line(self, points, colour, width, opacity=1.0):
        path = "M" + "L".join(f"{self.x(x)} {self.y(y)}" for x, y in points)
        self.parts.append(stroke(path, colour, number(width * 100), opacity))

    def curve(self, start, middle, end, colour, width, opacity=1.0):
        path = f"M{self.x(start[0])} {self.y(start[1])}Q{self.x(middle[0])} {self.y(middle[1])} {self.x(end[0])} {self.y(end[1])}"
        self.parts.append(stroke(path, colour, number(width * 100), opacity))

    def save(self, path, pivot=(0, 0), is_sharp=False, **attributes):
        """is_sharp: seen small here and large there, so it is drawn for each size."""
        width, height = self.right - self.left, self.top - self.bottom
        share = (pivot[0] - self.left) / width, (pivot[1] - self.bottom) / height
        defs = f"<defs>{''.join(self.gradients)}</defs>\n" if self.gradients else ""
        # A camera that comes closer doesn't have large ones drawn anew in the middle of a song.
        stretch = {} if is_sharp else {"data_stretch": 1.5 if width > 3 else 4}
        write(path, width * 100, height * 100, defs + "\n".join(self.parts),
              **stretch, data_pivot=f"{share[0]:.4f} {share[1]:.4f}", **attributes)


def ring(x, y, radius, start=0, end=360, steps=40, flat=1.0):
    """Points on a circle, counterclockwise from the right."""
    turn = lambda i: math.radians(start + (end - start) * i / steps)
    return [(x + radius * math.cos(turn(i)), y + radius * math.sin(turn(i)) * flat) for i in range(steps + 1)]


def window(layer, x, y, width, height, wall, light, dim=0.25):
    """Lit when it has a light; dim: how far it sinks into the wall."""
    frame = mix(wall, INK, 0.45)
    layer.rect(x - 0.03, y - 0.03, width + 0.06, height + 0.06, frame, radius=0.05)
    layer.rect(x, y, width, height, mix(light, wall, dim) if light else mix(wall, INK, 0.25), radius=0.03)
    if height > 0.2:
        layer.rect(x + width / 2 - 0.014, y, 0.028, height, frame)
        layer.rect(x, y + height * 0.55, width, 0.028, frame)


def house(layer, x, base, width, height, wall, dice, gable="point", lit=0.5, dim=0.3, roof=None, size=0.26):
    """A narrow house of the harbour, gable to the front; height: of its walls."""
    top = base + height
    roof = roof or mix(wall, INK, 0.5)
    middle, edge = x + width / 2, mix(wall, "#ffffff", 0.08)
    rise = width * 0.62
    if gable == "point":
        layer.shape([(x - 0.08, top), (middle, top + rise), (x + width + 0.08, top)], roof, round=0.06)
        layer.shape([(x + 0.12, top - 0.01), (middle, top + rise - 0.2), (x + width - 0.12, top - 0.01)],
                    wall)
    elif gable == "steps":
        steps = 4
        for i in range(steps):
            share = 1 - i / steps
            layer.rect(middle - width / 2 * share, top + rise * i / steps - 0.02, width * share,
                       rise / steps + 0.02, wall)
            layer.rect(middle - width / 2 * share - 0.03, top + rise * (i + 1) / steps - 0.05,
                       width * share + 0.06, 0.07, roof, radius=0.02)
    elif gable == "flat":
        layer.rect(x - 0.07, top - 0.04, width + 0.14, 0.16, roof, radius=0.03)
    layer.rect(x, base, width, height, wall)
    layer.rect(x, base, 0.07, height, edge)
    layer.rect(x + width - 0.14, base, 0.14, height, INK, 0.18)
    if gable != "flat" and width > 0.8:
        window(layer, middle - size * 0.4, top + rise * 0.12, size * 0.8, size * 0.9, wall,
               dice.choice(WINDOWS) if dice.random() < lit else None, dim)
    columns = max(1, int((width - 0.1) / (size * 1.75)))
    rows = max(1, int((height - 0.25) / (size * 2)))
    gap = (width - columns * size) / (columns + 1)
    for row in range(rows):
        for column in range(columns):
            light = dice.choice(WINDOWS) if dice.random() < lit else None
            window(layer, x + gap + column * (size + gap), top - 0.2 - size * 1.25 - row * size * 2, size,
                   size * 1.25, wall, light, dim)


def chimney(layer, x, y, width, height, colour):
    layer.rect(x, y, width, height, colour)
    layer.rect(x - 0.05, y + height - 0.03, width + 0.1, 0.12, mix(colour, INK, 0.4), radius=0.02)


def skyline(layer, base, colour, dice, low=0.5, high=1.4, lights=0.25):
    """Far houses in one colour."""
    layer.rect(layer.left, base, layer.right - layer.left, low, colour)
    x = layer.left - 0.2
    while x < layer.right:
        width, height = dice.uniform(0.35, 0.85), dice.uniform(low, high)
        if dice.random() < 0.7:
            layer.shape([(x, base), (x, base + height), (x + width / 2, base + height + width * 0.5),
                         (x + width, base + height), (x + width, base)], colour)
        else:
            layer.rect(x, base, width, height, colour)
        if dice.random() < 0.5:
            layer.rect(x + width * 0.7, base + height, 0.1, width * 0.45, colour)
        for _ in range(3):
            if dice.random() < lights:
                layer.rect(x + dice.uniform(0.06, width - 0.14), base + dice.uniform(0.15, height - 0.1),
                           0.07, 0.1, "#ffc45a", 0.55)
        x += width * dice.uniform(0.9, 1.05)


def stars(layer, dice, count, bottom):
    for _ in range(count):
        x, y = dice.uniform(layer.left, layer.right), dice.uniform(bottom, layer.top)
        radius = dice.choice([0.016, 0.02, 0.02, 0.032])
        layer.ellipse(x, y, radius, radius, FOAM, dice.choice([0.35, 0.5, 0.7]))


def glitter(layer, dice, count, left, right, bottom, top, colour, opacity=0.5):
    """Light on the water: short flat strokes, wider towards the viewer."""
    for _ in range(count):
        y = dice.uniform(bottom, top)
        near = (top - y) / (top - bottom)
        width = dice.uniform(0.12, 0.4) * (0.4 + near)
        x = dice.uniform(left, right - width)
        layer.rect(x, y, width, 0.028 + 0.022 * near, colour, opacity, radius=0.02)


def hanging_lamp(path, colour, deep, radius=0.24):
    """A paper lantern on its string, with its light around it; it turns about its upper end."""
    layer = Layer(-0.9, -1.35, 0.9, 0.45)
    layer.glow(0, -0.42, 0.86, mix(colour, "#ff7a3c", 0.5), 0.4)
    layer.line([(0, 0), (0, -0.14)], INK, 0.03)
    layer.ellipse(0, -0.42, radius, radius * 1.08, deep)
    layer.ellipse(0, -0.42, radius * 0.92, radius, colour)
    layer.ellipse(-0.02, -0.4, radius * 0.55, radius * 0.68, mix(colour, "#fff6d0", 0.6))
    layer.line([(-radius * 0.78, -0.33), (radius * 0.78, -0.33)], deep, 0.014, 0.6)
    layer.line([(-radius * 0.9, -0.44), (radius * 0.9, -0.44)], deep, 0.014, 0.6)
    layer.line([(-radius * 0.7, -0.55), (radius * 0.7, -0.55)], deep, 0.014, 0.6)
    layer.rect(-0.1, -0.2, 0.2, 0.055, deep, radius=0.02)
    layer.rect(-0.1, -0.7, 0.2, 0.055, deep, radius=0.02)
    layer.line([(0, -0.7), (0, -0.84)], deep, 0.04)
    layer.save(path)


def boat(path, hull, length=1.1):
    """A small fishing boat at anchor; it turns about its middle in the water."""
    layer = Layer(-0.8, -0.35, 0.8, 1.5)
    half = length / 2
    layer.glow(0.13, 0.95, 0.35, "#ffc45a", 0.5)
    layer.line([(0.05, 0), (0.05, 1.35)], "#0c2333", 0.05)
    layer.line([(0.05, 1.3), (half - 0.05, 0.2)], "#0c2333", 0.018)
    layer.line([(0.05, 1.3), (-half + 0.05, 0.2)], "#0c2333", 0.018)
    layer.shape([(0.05, 0.38), (0.05, 1.12), (-0.32, 0.45)], "#4d7080", round=0.03)
    layer.rect(0.1, 0.88, 0.09, 0.12, "#ffc45a", radius=0.02)
    layer.rect(0.12, 0.1, 0.28, 0.26, mix(hull, FOAM, 0.25), radius=0.03)
    layer.rect(0.18, 0.2, 0.1, 0.1, "#ffc45a", radius=0.02)
    layer.shape([(-half, 0.2), (half, 0.24), (half - 0.16, -0.12), (-half + 0.2, -0.12)], hull, round=0.06)
    layer.line([(-half, 0.2), (half, 0.24)], mix(hull, FOAM, 0.55), 0.045)
    layer.rect(-half + 0.08, -0.25, length - 0.2, 0.05, "#5b93a0", 0.35, radius=0.02)
    layer.save(path)


def gull(path, wings):
    """In flight; wings: how high they are, from -1 to 1."""
    layer = Layer(-0.4, -0.25, 0.4, 0.3)
    for side in (-1, 1):
        layer.curve((0, 0), (side * 0.14, 0.12 + wings * 0.12), (side * 0.34, wings * 0.16), "#c3d6d8", 0.065)
    layer.ellipse(0, -0.01, 0.075, 0.06, "#dfe9e6")
    layer.save(path)
