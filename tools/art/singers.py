#!/usr/bin/env python3
"""Draws the singers and writes how they move. assets/chars/README.md tells what they consist of."""

import sys

from cast import crab, fox, heron, owl, tomcat

if __name__ == "__main__":
    for name in sys.argv[1:] or ["fox", "owl", "crab", "heron", "tomcat"]:
        sys.modules[f"cast.{name}"].draw()
