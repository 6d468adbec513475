#!/usr/bin/env python3
"""Draws the singers with all that they can wear, and writes how they move. assets/chars/README.md tells what they
consist of. Guests need the packages librsvg2-bin and imagemagick."""

import importlib
import sys

from cast import crab, heron, tomcat
from town import Layer

CAST = ["fox", "hedgehog", "frog", "owl", "octopus", "bat", "crab", "heron", "tomcat", "cod", "snail"]
GUESTS = ["goldfish", "herring", "penguin"]  # made in other ways, and without other clothes


def rivals():
    """For the choice to leave it to each song who sings against the player."""
    layer = Layer(-1.7, -0.2, 1.7, 3.2)
    heron.SINGER.stand(layer, {}, x=-0.9, y=0.35, size=0.84)
    tomcat.SINGER.stand(layer, {}, x=0.78, y=0.35, size=0.8)
    crab.SINGER.stand(layer, {}, x=0, y=0, size=0.78)
    layer.save("chars/Faces/rivals", is_sharp=True)


if __name__ == "__main__":
    rivals()
    for name in sys.argv[1:] or CAST + GUESTS:
        singer = importlib.import_module(f"cast.{name}")
        singer.draw()
        if name in GUESTS: continue
        for outfit in importlib.import_module(f"wardrobe.{name}").OUTFITS:
            outfit.save_pictures()
            outfit.save_template()
            singer.faces(outfit)
