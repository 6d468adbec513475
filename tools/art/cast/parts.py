"""What all singers are drawn with: soft outlines, eyes and mouths."""

from town import *

DARK = "#4a1022"
TONGUE = "#ff7f72"


def blob(layer, points, colour, opacity=1.0):
    """A soft outline: it swings from the middle of one edge to the next."""
    mid = [((ax + bx) / 2, (ay + by) / 2) for (ax, ay), (bx, by) in zip(points, points[1:] + points[:1])]
    path = f"M{layer.x(mid[-1][0])} {layer.y(mid[-1][1])}"
    for (x, y), (mx, my) in zip(points, mid):
        path += f"Q{layer.x(x)} {layer.y(y)} {layer.x(mx)} {layer.y(my)}"
    layer.parts.append(fill(path + "Z", colour, opacity))


# ---- Eyes: whites belong to the head; pupils look around, and lids come down over both ----


class Eyes:

    def __init__(self, places, lid, line, size=0.085, tall=1.3, white=FOAM, pupil=INK, slit=1.0, rest=None):
        self.places, self.lid, self.line, self.size, self.tall = places, lid, line, size, tall
        self.white, self.pupil, self.slit, self.rest = white, pupil, slit, rest
        self.middle = sum(x for x, _ in places) / len(places), sum(y for _, y in places) / len(places)

    def whites(self, layer):
        for x, y in self.places:
            layer.ellipse(x, y, self.size, self.size * self.tall, self.white)

    def pupils(self, layer, share=1.0):
        """Around the middle between the eyes; share: smaller in fright."""
        s = self.size * share
        for x, y in self.places:
            x, y = x - self.middle[0], y - self.middle[1]
            layer.ellipse(x, y - s * 0.1, s * 0.64 * self.slit, s * self.tall * 0.68, self.pupil)
            layer.ellipse(x - s * 0.2, y + s * 0.32, s * 0.22, s * 0.25, "#ffffff")

    def box(self):
        """Around all eyes, lids too."""
        xs, ys = [x for x, _ in self.places], [y for _, y in self.places]
        wide, high = self.size * 1.6, self.size * self.tall * 1.4
        return min(xs) - wide, min(ys) - high, max(xs) + wide, max(ys) + high

    def pupil_box(self):
        left, bottom, right, top = self.box()
        return left - self.middle[0], bottom - self.middle[1], right - self.middle[0], top - self.middle[1]

    def pupil_looks(self):
        return {"Pupils": self.pupils, "Fright": lambda layer: self.pupils(layer, 0.5)}

    def looks(self):
        """Open eyes have no lids to be seen, unless these always hang a little."""
        half = {"Open": self.half_lids, "Wide": None} if self.rest == "Half" else {"Open": None}
        return half | {
            name: lambda layer, name=name: self.lids(layer, name)
            for name in ("Shut", "Joy", "Hurt")
        }

    def half_lids(self, layer):
        for x, y in self.places:
            s, high = self.size * 1.1, self.size * self.tall * 1.1
            edge = layer.y(y + high * 0.16)
            path = f"M{layer.x(x - s)} {edge}A{number(s * 100)} {number(high * 100)} 0 0 1 {layer.x(x + s)} {edge}Z"
            layer.parts.append(fill(path, self.lid))
            layer.line([(x - s, y + high * 0.16), (x + s, y + high * 0.16)], self.line, self.size * 0.3)

    def lids(self, layer, name):
        s, high = self.size, self.size * self.tall
        for i, (x, y) in enumerate(self.places):
            layer.ellipse(x, y, s * 1.12, high * 1.1, self.lid)
            width = s * 0.5
            if name == "Shut":
                layer.curve((x - s, y - high * 0.1), (x, y - high * 0.75), (x + s, y - high * 0.1), self.line,
                            width)
            elif name == "Joy":
                layer.curve((x - s, y - high * 0.3), (x, y + high * 0.95), (x + s, y - high * 0.3), self.line,
                            width)
            else:  # squeezed, as after a slap
                way = 1 if i == 0 else -1
                layer.line([(x - way * s * 0.8, y + high * 0.55), (x + way * s * 0.6, y),
                            (x - way * s * 0.8, y - high * 0.55)], self.line, width)


# ---- Mouths, around the middle of their upper edge ----


def wide(layer, width, height, rim):
    """Aah: the jaw drops."""
    blob(layer, [(-width * 1.2, 0.05), (width * 1.2, 0.05), (width * 1.12, -height * 1.1),
                 (0, -height * 1.75), (-width * 1.12, -height * 1.1)], rim)
    blob(layer, [(-width, 0.05), (0, 0.1), (width, 0.05), (width * 0.9, -height), (0, -height * 1.4),
                 (-width * 0.9, -height)], DARK)
    layer.ellipse(0, -height * 0.86, width * 0.5, height * 0.26, TONGUE)


def toothy(layer, width, height, rim):
    """Eeh: from ear to ear."""
    blob(layer, [(-width * 1.3, 0.14), (0, 0.02), (width * 1.3, 0.14), (width * 0.9, -height * 0.95),
                 (0, -height * 1.35), (-width * 0.9, -height * 0.95)], rim)
    blob(layer, [(-width * 1.2, 0.12), (0, 0.0), (width * 1.2, 0.12), (width * 0.8, -height * 0.75),
                 (0, -height * 1.05), (-width * 0.8, -height * 0.75)], DARK)
    blob(layer, [(-width * 1.02, 0.08), (0, -0.01), (width * 1.02, 0.08), (width * 0.8, -height * 0.18),
                 (0, -height * 0.34), (-width * 0.8, -height * 0.18)], "#fffaf0")


def round_(layer, width, height, rim):
    """Ooh."""
    layer.ellipse(0, -height * 0.5, width * 0.78, height * 0.72, rim)
    layer.ellipse(0, -height * 0.5, width * 0.58, height * 0.56, DARK)
    layer.ellipse(0, -height * 0.78, width * 0.34, height * 0.22, TONGUE)


def wobbly(layer, width, line, thick=0.045):
    x, y = layer.x, layer.y
    path = (
        f"M{x(-width)} {y(-0.07)}Q{x(-width * 0.6)} {y(0.07)} {x(-width * 0.2)} {y(-0.03)}"
        f"Q{x(width * 0.15)} {y(-0.12)} {x(width * 0.45)} {y(-0.02)}Q{x(width * 0.7)} {y(0.05)} {x(width)} {y(-0.07)}"
    )
    layer.parts.append(stroke(path, line, number(thick * 100)))


def looks(mouth):
    return {name: lambda layer, name=name: mouth(layer, name) for name in ("Rest", "Ah", "Ee", "Oh", "Miss")}
