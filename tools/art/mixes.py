#!/usr/bin/env python3
"""Draws what loop mixes need beside their singers: their faces for the tray, and who keeps a free place. Who sings
stands in tools/songs/*.mix."""

import importlib
import pathlib
import re

from cast.parts import *
from singers import CAST

MIXES = pathlib.Path(__file__).resolve().parents[1] / "songs"
# From dark to light, the colours of singers in a mix at night; assets/Mixes/Night.glsl has the same.
NIGHT = [(0, "#060a1c"), (0.35, "#1c2154"), (0.62, "#4a3f9a"), (0.84, "#7f86dd"), (1, "#ffe9a0")]


class Poses:
    """Takes in how a singer is photographed for the health bar."""

    def __init__(self, module):
        module.faces(self)

    def figure(self, box):
        pass

    def faces(self, box, of, mouth, calm, happy, losing, plate=None):
        self.box, self.of, self.calm, self.happy = box, of, calm, happy


def wardrobe():
    """By the name of the template: singer or outfit, and the poses."""
    found = {}
    for name in CAST:
        module = importlib.import_module(f"cast.{name}")
        poses = Poses(module)
        for singer in (module.SINGER, *importlib.import_module(f"wardrobe.{name}").OUTFITS):
            found[singer.folder] = singer, poses
    return found


def at_night(match):
    light = sum(share * channel for share, channel in zip((0.3, 0.59, 0.11), channels(match[0]))) / 255
    for (low, dark), (high, bright) in zip(NIGHT, NIGHT[1:]):
        if light <= high: return mix(dark, bright, (light - low) / (high - low))
    return NIGHT[-1][1]


def face(found, name, mix_name, part, plate, pose, night):
    singer, poses = found[name]
    left, bottom, right, top = poses.box
    middle, side = (left + right) / 2, (right - left) * 1.14
    box = middle - side / 2, bottom - side * 0.07, middle + side / 2, bottom + side * 0.93
    path = f"Mixes/{mix_name}/Faces/{part}"
    singer.photo(f"../../{path}", box, pose, poses.of, plate)
    if not night: return
    file = ASSETS / f"{path}.svg"
    head, plate, rest = re.split(r'(<path [^>]*/>)', file.read_text(), maxsplit=1)
    file.write_text(re.sub("#[0-9a-f]{6}", at_night, head) + plate + re.sub("#[0-9a-f]{6}", at_night, rest))


def faces():
    found = wardrobe()
    for file in sorted(MIXES.glob("*.mix")):
        text = file.read_text()
        night = "\nnight" in text
        for part, singer in re.findall(r"^singer +(\S+) +(\S+)", text, re.M):
            poses = found[singer][1]
            face(found, singer, file.stem, part, LANTERN if not night else "#b8493f", poses.happy, night)
            face(found, singer, file.stem, f"{part}-rests", TIDE if not night else "#141a3a", poses.calm, night)


def lamp(name, is_on):
    """Puts the lamps out, and lights them again."""
    layer = Layer(0, 0, 1.6, 1.6)
    layer.parts.append(fill(rounded(0, 16, 160, 144, [48, 19] * 2), "#141a3a" if is_on else LANTERN))
    if is_on:
        layer.glow(0.8, 0.72, 0.6, "#b9c4ff", 0.5)
        layer.ellipse(0.8, 0.72, 0.4, 0.4, "#e9ecff")
        layer.ellipse(0.97, 0.82, 0.34, 0.34, "#141a3a")
        for x, y in ((1.22, 0.54), (1.08, 1.02), (0.4, 1.04)):
            layer.ellipse(x, y, 0.03, 0.03, "#e9ecff")
    else:
        layer.parts.append(fill(spikes(80, 88, 42, 58, 12), FOAM))
        layer.ellipse(0.8, 0.72, 0.36, 0.36, BRICK)
        layer.ellipse(0.72, 0.82, 0.12, 0.1, "#ffb0a0")
    layer.save(f"Mixes/{name}")


def bollard(layer):
    layer.ellipse(0, 0.03, 0.44, 0.09, INK, 0.35)
    layer.rect(-0.22, 0.02, 0.44, 0.62, "#394d66", radius=0.08)
    layer.rect(0.06, 0.04, 0.15, 0.56, "#26384f", radius=0.06)
    layer.rect(-0.32, 0.52, 0.64, 0.2, "#4a6280", radius=0.09)
    layer.rect(-0.26, 0.63, 0.4, 0.04, "#7f9ab5", radius=0.02)
    for y in (0.16, 0.25, 0.34):
        layer.curve((-0.25, y + 0.03), (0, y - 0.07), (0.25, y + 0.03), "#c9a36a", 0.075)
        layer.curve((-0.22, y + 0.05), (0, y - 0.05), (0.2, y + 0.05), "#e8c88e", 0.02)


def chimney_pot(layer):
    layer.ellipse(0, 0.03, 0.46, 0.09, INK, 0.35)
    layer.shape([(-0.3, 0.03), (0.3, 0.03), (0.24, 0.6), (-0.24, 0.6)], "#7a3f46", round=0.04)
    layer.shape([(0.1, 0.04), (0.29, 0.04), (0.23, 0.6), (0.1, 0.6)], "#5b2c38", round=0.02)
    layer.rect(-0.34, 0.56, 0.68, 0.16, "#9a5650", radius=0.05)
    layer.rect(-0.28, 0.65, 0.5, 0.03, "#c98370", radius=0.015)


def ring(layer):
    """Marks the place that the next singer takes."""
    layer.parts.append(
        f'<ellipse cx="{layer.x(0)}" cy="{layer.y(0)}" rx="72" ry="19" fill="{LANTERN}" fill-opacity="0.28" '
        f'stroke="{LANTERN}" stroke-width="7"/>')


def dark(layer):
    """Over the stage while the lamps are out."""
    layer.rect(layer.left, layer.bottom, layer.right - layer.left, layer.top - layer.bottom, "#070b26", 0.62)


def save(name, box, draw):
    layer = Layer(*box)
    draw(layer)
    layer.save(f"Mixes/{name}")


if __name__ == "__main__":
    faces()
    lamp("LampsOutPicture", True)
    lamp("LampsOnPicture", False)
    save("Dark", (-9, -8, 9, 8), dark)
    save("Place/Bollard", (-0.5, -0.1, 0.5, 0.8), bollard)
    save("Place/ChimneyPot", (-0.5, -0.1, 0.5, 0.8), chimney_pot)
    save("Place/Ring", (-0.8, -0.25, 0.8, 0.25), ring)
