#!/usr/bin/env python3
"""Draws the skins that players can choose, and writes their templates: skins.py [notes judgements …] Needs
python3-fonttools."""

import sys

from looks import bars, catalogue, countins, judgements, notes, splashes, turns

if __name__ == "__main__":
    for name in sys.argv[1:] or ["notes", "bars", "splashes", "judgements", "turns", "countins", "catalogue"]:
        sys.modules[f"looks.{name}"].draw()
