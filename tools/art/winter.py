#!/usr/bin/env python3
"""Winter, for the end of a week around Christmas: flakes that fall, a tree, presents, and a snowy roof to stand on."""

from town import *


def flakes():
    """Repeats upwards and sideways, so none may cross an edge."""
    dice, body = random.Random(24), []
    for _ in range(46):
        radius = dice.choice([4, 5, 6, 8, 11])
        x, y = dice.uniform(radius, 1080 - radius), dice.uniform(radius, 1200 - radius)
        body.append(f'<circle cx="{x:.0f}" cy="{y:.0f}" r="{radius}" fill="#fff" fill-opacity="{dice.choice([0.45, 0.65, 0.85])}"/>')
    write("Ui/Winter/Flakes", 1080, 1200, "\n".join(body))


def drift():
    """A long bank of snow for the lower edge."""
    layer = Layer(-10, 0, 10, 3)
    dice = random.Random(6)
    for y, colour, high in ((1.3, "#8fb9cf", 0.9), (0.7, "#c9e2ee", 0.7), (0.1, "#f2fafd", 0.6)):
        layer.rect(-10, 0, 20, y, colour)
        x = -10.5
        while x < 10.5:
            wide = dice.uniform(1.2, 2.4)
            layer.ellipse(x, y, wide, high * dice.uniform(0.55, 1), colour)
            x += wide * 1.1
    layer.save("Ui/Winter/Drift", pivot=(0, 0))


def tree():
    layer = Layer(-1.3, -0.1, 1.3, 3.5)
    layer.rect(-0.16, 0, 0.32, 0.5, "#7a5136")
    for i, (base, wide, high) in enumerate(((0.4, 1.2, 1.3), (1.15, 0.95, 1.15), (1.85, 0.68, 1.0))):
        green = mix("#14705c", "#2aa583", i / 3)
        layer.shape([(-wide, base), (wide, base), (0, base + high)], INK, round=0.2)
        layer.shape([(-wide, base), (wide, base), (0, base + high)], green, round=0.1)
        layer.shape([(-wide * 0.34, base + high * 0.66), (wide * 0.34, base + high * 0.66), (0, base + high)], "#f2fafd", round=0.09)
    for x, y, colour in ((-0.62, 0.6, BRICK), (0.1, 0.72, LANTERN), (0.74, 0.56, "#48d3ff"), (-0.3, 1.42, LANTERN), (0.42, 1.32, BRICK), (0.02, 2.02, "#48d3ff")):
        layer.glow(x, y, 0.3, colour, 0.8)
        layer.ellipse(x, y, 0.1, 0.1, colour)
    layer.parts.append(stroke(spikes(130, 52, 14, 32, 5), INK, 12))
    layer.parts.append(fill(spikes(130, 52, 14, 32, 5), "#ffe08a"))
    layer.save("Ui/Winter/Tree")


def presents():
    layer = Layer(-1.3, -0.1, 1.3, 2.1)
    for x, y, width, height, colour, ribbon in ((-0.95, 0, 1.25, 1.0, BRICK, LANTERN), (0.22, 0, 0.85, 0.72, TIDE, FOAM),
                                                (-0.55, 1.06, 0.72, 0.55, "#8a63d8", "#ffe08a")):
        layer.rect(x - 0.06, y - 0.06, width + 0.12, height + 0.12, INK, radius=0.12)
        layer.rect(x, y, width, height, colour, radius=0.07)
        layer.rect(x, y + height * 0.72, width, height * 0.28, mix(colour, "#ffffff", 0.2), radius=0.07)
        layer.rect(x + width / 2 - 0.09, y, 0.18, height, ribbon)
        for side in (-1, 1):
            layer.ellipse(x + width / 2 + side * 0.16, y + height + 0.08, 0.17, 0.1, INK)
            layer.ellipse(x + width / 2 + side * 0.16, y + height + 0.08, 0.12, 0.06, ribbon)
    layer.save("Ui/Winter/Presents")


flakes()
drift()
tree()
presents()
