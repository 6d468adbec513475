#!/usr/bin/env python3
"""Draws the singers in parts, each around the joint at which it turns. assets/chars/README.md tells how they are
put together. The player's character looks to the left, rivals to the right."""

from town import *


def blob(layer, points, colour, opacity=1.0):
    """A soft outline: it swings from the middle of one edge to the next."""
    mid = [((ax + bx) / 2, (ay + by) / 2) for (ax, ay), (bx, by) in zip(points, points[1:] + points[:1])]
    path = f"M{layer.x(mid[-1][0])} {layer.y(mid[-1][1])}"
    for (x, y), (mx, my) in zip(points, mid):
        path += f"Q{layer.x(x)} {layer.y(y)} {layer.x(mx)} {layer.y(my)}"
    layer.parts.append(fill(path + "Z", colour, opacity))


def eye(layer, x, y, size=0.085, look=-0.02, white=FOAM):
    layer.ellipse(x, y, size, size * 1.3, white)
    layer.ellipse(x + look, y - size * 0.15, size * 0.62, size * 0.85, INK)
    layer.ellipse(x + look - size * 0.15, y + size * 0.3, size * 0.2, size * 0.22, "#ffffff")


def mouth(layer, x, y, width, height, shape="round"):
    """Wide open: the dark, a tongue in it, light on the upper edge."""
    if shape == "round":
        blob(layer, [(x - width, y + 0.04), (x, y + 0.1), (x + width, y + 0.04), (x + width * 0.85, y - height),
                     (x, y - height * 1.35), (x - width * 0.85, y - height)], "#4a1022")
        layer.ellipse(x, y - height * 0.82, width * 0.48, height * 0.26, "#ff7f72")


def faces(folder, box, draw, **attributes):
    """The three mouths: at rest, singing, and after a miss. They lie over the head, around the same joint."""
    for name in ("Rest", "Sing", "Miss"):
        layer = Layer(*box)
        draw(layer, name)
        layer.save(f"chars/{folder}/{name}", **attributes)


def icons(folder, box, draw_head, draw_face):
    """For the health bar."""
    for name, face in (("Icon", "Rest"), ("IconLosing", "Miss"), ("IconWinning", "Sing")):
        layer = Layer(*box)
        draw_head(layer)
        draw_face(layer, face)
        layer.save(f"chars/{folder}/{name}", pivot=((box[0] + box[2]) / 2, (box[1] + box[3]) / 2))


def fox():
    fur, shade_, light, coat = "#f2812f", "#c9571f", "#ffe9cf", "#2a9d96"

    tail = Layer(-0.2, -0.25, 1.0, 1.0)
    blob(tail, [(-0.1, -0.1), (0.35, -0.3), (0.85, 0.0), (0.95, 0.55), (0.7, 1.05), (0.62, 0.55), (0.3, 0.25), (0, 0.2)], fur)
    blob(tail, [(0.93, 0.45), (0.72, 1.05), (0.62, 0.62), (0.75, 0.62)], light)
    tail.save("chars/default-bf/Tail")

    body = Layer(-0.6, -0.05, 0.6, 1.35)
    for x in (-0.2, 0.2):
        body.rect(x - 0.1, 0.08, 0.2, 0.45, "#24384d", radius=0.06)
        blob(body, [(x - 0.3, 0.0), (x + 0.16, 0.0), (x + 0.15, 0.2), (x - 0.12, 0.2)], "#6b3a22")
    blob(body, [(-0.42, 0.3), (0.42, 0.3), (0.44, 0.75), (0.25, 1.25), (-0.25, 1.25), (-0.42, 0.8)], coat)
    body.shape([(-0.06, 0.42), (0.02, 0.42), (0.02, 1.1), (-0.06, 1.1)], mix(coat, INK, 0.35))
    body.line([(-0.28, 1.02), (0.33, 0.56)], "#7a4a24", 0.075)
    body.rect(0.12, 0.34, 0.36, 0.27, "#a8672f", radius=0.05)
    body.rect(0.12, 0.49, 0.36, 0.12, "#8a5224", radius=0.04)
    body.ellipse(0.3, 0.5, 0.03, 0.03, LANTERN)
    body.save("chars/default-bf/Body")

    arm = Layer(-0.6, -0.25, 0.15, 0.2)
    arm.line([(0, 0), (-0.24, -0.07), (-0.4, 0.02)], coat, 0.17)
    arm.ellipse(-0.45, 0.04, 0.1, 0.09, shade_)
    arm.save("chars/default-bf/Arm")

    box = (-0.95, -0.3, 0.7, 1.3)

    def head(layer):
        for points in ([(-0.42, 0.66), (-0.36, 1.25), (0.0, 0.86)], [(0.1, 0.86), (0.5, 1.2), (0.5, 0.56)]):
            layer.shape(points, shade_, round=0.08)
        layer.shape([(-0.32, 0.74), (-0.3, 1.06), (-0.1, 0.84)], "#5b2a2a", round=0.03)
        layer.shape([(0.2, 0.84), (0.42, 1.04), (0.42, 0.68)], "#5b2a2a", round=0.03)
        blob(layer, [(-0.95, 0.28), (-0.55, 0.62), (-0.35, 0.98), (0.35, 1.0), (0.66, 0.6), (0.58, 0.1), (0.1, -0.12),
                     (-0.45, -0.02)], fur)
        blob(layer, [(-0.92, 0.26), (-0.5, 0.42), (-0.05, 0.26), (0.62, 0.34), (0.5, 0.02), (0.05, -0.12), (-0.5, 0.0)], light)
        layer.ellipse(-0.8, 0.33, 0.09, 0.075, INK)
        eye(layer, -0.3, 0.52)
        eye(layer, 0.08, 0.52)
        # A courier's cap.
        blob(layer, [(-0.42, 0.74), (-0.3, 1.08), (0.25, 1.14), (0.46, 0.78), (0.0, 0.72)], LANTERN)
        blob(layer, [(-0.72, 0.66), (-0.35, 0.84), (0.0, 0.8), (-0.2, 0.7)], "#d98a12")
        layer.ellipse(-0.06, 0.9, 0.07, 0.07, "#fff3dc")

    def face(layer, name):
        if name == "Sing":
            mouth(layer, -0.42, 0.18, 0.26, 0.3)
        elif name == "Rest":
            layer.curve((-0.64, 0.18), (-0.42, 0.06), (-0.2, 0.16), "#6b2d1c", 0.04)
        else:
            layer.curve((-0.6, 0.08), (-0.42, 0.2), (-0.22, 0.08), "#6b2d1c", 0.045)
            layer.line([(-0.42, 0.76), (-0.22, 0.68)], "#6b2d1c", 0.04)
            layer.line([(0.0, 0.68), (0.2, 0.76)], "#6b2d1c", 0.04)

    layer = Layer(*box)
    head(layer)
    layer.save("chars/default-bf/Head")
    faces("default-bf", box, face)
    icons("default-bf", (-0.98, -0.28, 0.72, 1.42), head, face)


def crab():
    shell, dark, light = "#e2513f", "#a82c33", "#ff8d6e"
    smaller = {"data_pixels_per_unit": 118}

    body = Layer(-1.0, -0.05, 1.0, 0.8)
    for side in (-1, 1):
        for i, reach in enumerate((0.72, 0.86, 0.92)):
            body.line([(side * 0.45, 0.5), (side * (reach - 0.1), 0.5 - i * 0.08), (side * reach, 0.04)], dark, 0.1)
    blob(body, [(-0.75, 0.2), (0.75, 0.2), (0.85, 0.75), (-0.85, 0.75)], dark)
    body.save("chars/default-op/Body", **smaller)

    apron = Layer(-0.5, -0.6, 0.5, 0.1)
    apron.shape([(-0.36, 0), (0.36, 0), (0.42, -0.5), (-0.42, -0.5)], "#f3ead7", round=0.08)
    for x in (-0.24, 0.0, 0.24):
        apron.shape([(x - 0.045, 0.02), (x + 0.045, 0.02), (x * 1.15 + 0.05, -0.52), (x * 1.15 - 0.05, -0.52)], "#5aa3b0")
    apron.save("chars/default-op/Apron", **smaller)

    claw = Layer(-0.85, -0.2, 0.25, 0.95)
    claw.line([(0, 0), (-0.3, 0.05), (-0.38, 0.3)], dark, 0.15)
    blob(claw, [(-0.15, 0.3), (-0.1, 0.75), (-0.32, 0.95), (-0.42, 0.62), (-0.56, 0.95), (-0.82, 0.7), (-0.68, 0.28),
                (-0.4, 0.2)], shell)
    blob(claw, [(-0.2, 0.45), (-0.2, 0.72), (-0.3, 0.8), (-0.33, 0.5)], light)
    claw.save("chars/default-op/Arm", **smaller)

    box = (-0.95, -0.35, 0.95, 1.15)

    def head(layer):
        for x in (-0.26, 0.32):
            layer.line([(x, 0.6), (x * 1.1, 0.85)], dark, 0.09)
        blob(layer, [(-0.95, 0.05), (-0.75, 0.6), (-0.3, 0.82), (0.3, 0.82), (0.75, 0.6), (0.95, 0.05), (0.55, -0.35), (-0.55, -0.35)], shell)
        blob(layer, [(-0.7, 0.32), (-0.45, 0.68), (0.1, 0.74), (-0.25, 0.56)], light, 0.8)
        for x in (-0.29, 0.35):
            layer.ellipse(x, 0.92, 0.17, 0.18, FOAM)
            layer.ellipse(x + 0.05, 0.91, 0.09, 0.11, INK)
            layer.ellipse(x + 0.02, 0.96, 0.03, 0.035, "#ffffff")
        layer.ellipse(-0.5, 0.15, 0.13, 0.08, light)
        layer.ellipse(0.62, 0.15, 0.13, 0.08, light)

    def face(layer, name):
        if name == "Sing":
            mouth(layer, 0.08, 0.22, 0.4, 0.34)
        elif name == "Rest":
            layer.curve((-0.22, 0.16), (0.1, 0.0), (0.36, 0.18), "#5a1420", 0.05)
        else:
            layer.curve((-0.18, 0.04), (0.08, 0.2), (0.32, 0.04), "#5a1420", 0.05)

    layer = Layer(*box)
    head(layer)
    layer.save("chars/default-op/Head", **smaller)
    faces("default-op", box, face, **smaller)
    icons("default-op", (-0.97, -0.52, 0.97, 1.32), head, face)


def owl():
    down, dark, belly = "#b98a63", "#7b5342", "#f2dcb8"

    post = Layer(-0.6, -0.05, 0.6, 1.75)
    post.glow(0, 1.42, 0.55, "#ffc45a", 0.55)
    post.rect(-0.2, 0, 0.4, 0.12, "#0b2233", radius=0.03)
    post.rect(-0.055, 0.1, 0.11, 1.1, "#12324a")
    post.shape([(-0.13, 1.2), (0.13, 1.2), (0.19, 1.58), (-0.19, 1.58)], "#ffd978", round=0.03)
    post.line([(-0.16, 1.2), (0.16, 1.2)], "#0b2233", 0.06)
    post.line([(0, 1.2), (0, 1.58)], "#a86a12", 0.025)
    post.rect(-0.26, 1.57, 0.52, 0.08, "#0b2233", radius=0.03)
    post.save("chars/default-gf/Post")

    body = Layer(-0.55, -0.08, 0.55, 0.95)
    for x in (-0.14, 0.14):
        body.line([(x - 0.06, 0.0), (x, 0.08), (x + 0.06, 0.0)], "#e8a33c", 0.05)
    blob(body, [(-0.4, 0.05), (0.4, 0.05), (0.52, 0.5), (0.35, 0.95), (-0.35, 0.95), (-0.52, 0.5)], down)
    blob(body, [(-0.26, 0.08), (0.26, 0.08), (0.34, 0.45), (0.18, 0.78), (-0.18, 0.78), (-0.34, 0.45)], belly)
    for row, xs in ((0.56, (-0.12, 0.12)), (0.4, (-0.2, 0.0, 0.2)), (0.24, (-0.12, 0.12))):
        for x in xs:
            body.curve((x - 0.05, row), (x, row - 0.07), (x + 0.05, row), dark, 0.03, 0.7)
    body.save("chars/default-gf/Body")

    wing = Layer(-0.45, -0.65, 0.15, 0.12)
    blob(wing, [(0.08, 0.08), (-0.12, 0.08), (-0.28, -0.2), (-0.3, -0.6), (0.02, -0.35)], dark)
    wing.save("chars/default-gf/Wing")

    box = (-0.62, -0.25, 0.62, 0.75)

    def head(layer):
        for side in (-1, 1):
            layer.shape([(side * 0.25, 0.52), (side * 0.5, 0.7), (side * 0.48, 0.35)], dark, round=0.05)
        blob(layer, [(-0.56, -0.05), (-0.5, 0.5), (-0.2, 0.66), (0.2, 0.66), (0.5, 0.5), (0.56, -0.05), (0.25, -0.25), (-0.25, -0.25)], down)
        for x in (-0.21, 0.21):
            layer.ellipse(x, 0.18, 0.23, 0.24, belly)
            layer.ellipse(x, 0.18, 0.15, 0.16, LANTERN)
            layer.ellipse(x, 0.17, 0.085, 0.1, INK)
            layer.ellipse(x - 0.03, 0.22, 0.03, 0.035, "#ffffff")

    def face(layer, name):
        if name == "Sing":
            blob(layer, [(-0.12, 0.05), (0, 0.12), (0.12, 0.05), (0.1, -0.2), (0, -0.28), (-0.1, -0.2)], "#4a1022")
            layer.shape([(-0.08, 0.06), (0.08, 0.06), (0, -0.06)], "#f2a93a", round=0.04)
        else:
            layer.shape([(-0.07, 0.05), (0.07, 0.05), (0, -0.1)], "#f2a93a", round=0.04)
        if name == "Miss":
            for side in (-1, 1):
                blob(layer, [(side * 0.02, 0.34), (side * 0.42, 0.2), (side * 0.46, 0.44), (side * 0.1, 0.48)], down)

    layer = Layer(*box)
    head(layer)
    layer.save("chars/default-gf/Head")
    faces("default-gf", box, face)
    icons("default-gf", (-0.64, -0.38, 0.64, 0.9), head, face)


if __name__ == "__main__":
    fox()
    crab()
    owl()
