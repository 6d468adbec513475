"""Writes the templates of skins as people write them: short things on one line."""

import json

from kit import *


def line(value):
    if isinstance(value, dict):
        return "{ " + ", ".join(f"{json.dumps(k)}: {line(v)}"
                                for k, v in value.items()) + " }" if value else "{}"
    if isinstance(value, (list, tuple)): return "[" + ", ".join(line(v) for v in value) + "]"
    if isinstance(value, float): return number(value)
    return json.dumps(value)


def pretty(value, depth=0, width=112):
    """Broken up only where a line would be too long."""
    short = line(value)
    if not isinstance(value, (dict, list, tuple)) or 2 * depth + len(short) <= width: return short
    inner, outer = "\n" + "  " * (depth + 1), "\n" + "  " * depth
    if isinstance(value, dict):
        items = [f"{json.dumps(k)}: {pretty(v, depth + 1, width)}" for k, v in value.items()]
        return "{" + inner + ("," + inner).join(items) + outer + "}"
    return "[" + inner + ("," + inner).join(pretty(v, depth + 1, width) for v in value) + outer + "]"


def save(path, value):
    """assets/PATH.json"""
    file = ASSETS / (path + ".json")
    file.parent.mkdir(parents=True, exist_ok=True)
    file.write_text(pretty(value) + "\n")


def clip(path, tracks, **options):
    save(path, {"is": "AnimationClip", **options, "tracks": tracks})


def loop(path, tracks, **options):
    """A clip that goes on and on, and the graph that plays it, to be an animator's controller."""
    clip(path + "Clip", tracks, loop=True, **options)
    save(path, {"is": "AnimationGraph", "states": [{"name": "On", "clip": path + "Clip"}]})


def once(path, tracks, **options):
    """The same, played whenever its object appears."""
    clip(path + "Clip", tracks, **options)
    save(path, {"is": "AnimationGraph", "states": [{"name": "On", "clip": path + "Clip"}]})
