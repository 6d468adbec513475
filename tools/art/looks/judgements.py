"""Skins for the judgements that pop up at every hit, with the combo below them. How far they rise and when they
fade is the game's; how they come and what they do meanwhile is the skin's."""

from looks.letters import *

WORDS = ["Perfect", "Good", "Cool", "Bad"]
NUMBER = (FOAM, "#ffffff", "#a08a78")  # face, light, lip of the combo


def colours(word):
    return JUDGEMENTS[word][1:]


def template(id, words, digit_gap=0.56):
    """`words`: what the object of each judgement has."""
    digits = [f"combotexts/{id}/{digit}" for digit in range(10)]
    places = [{
        "name": f"Digit{i}", "position": [(i - 1) * digit_gap, 0], "SpriteRenderer": {"sprite": digits[0]}
    } for i in range(4)]
    save(
        f"combotexts/{id}", {
            "from": "Prefabs/Play/Judgement", "name": id,
            "TextScoreBonusEffect": {"id": id, "numSpritesSource": digits}, "children": [{
                "name": "Container", "children": [{
                    "name": "Rating", "children": [{"name": word, **parts} for word, parts in words.items()]
                }, {"name": "Combo", "children": places}]
            }]
        })


def motion(id, name, come, on, length):
    """How a word comes, and what it does as long as it is seen."""
    path = f"combotexts/{id}/Motion/{name}"
    clip(path + "Come", come, ease="OutQuad")
    clip(path + "On", on, loop=True, length=length)
    save(
        path, {
            "is": "AnimationGraph", "states": [{"name": "Come", "clip": path + "Come", "then": "On"},
                                               {"name": "On", "clip": path + "On"}]
        })
    return {"controller": path}


def spelt(id, text, pitch, drop, picture):
    """A child for each letter: `picture` draws one and returns its width, height and pivot."""
    letters = []
    for i, character in enumerate(text.upper()):
        width, height, pivot, body = picture(i, character)
        path = f"combotexts/{id}/{text}{i}"
        write(path, width, height, body, data_pixels_per_unit=UNIT, data_pivot=pivot)
        letters.append({
            "name": f"Letter{i}", "position": [(i - (len(text) - 1) / 2) * pitch, drop],
            "SpriteRenderer": {"sprite": path}
        })
    return letters


# ---- Flags unfurl along a line, one after the other, and swing on it ----


def signal_flags():
    id, words = "signal-flags", {}
    for text in WORDS:
        face, light, lip = colours(text)
        width = 92 * len(text) + 60
        rope = f"M10 26Q{width / 2:g} 38 {width - 10:g} 26"
        write(f"combotexts/{id}/{text}", width, 60,
              stroke(rope, INK, 18) + stroke(rope, "#d9a05f", 8), data_pixels_per_unit=UNIT)
        letters = spelt(id, text, 0.46, 0.04, lambda i, c:
                        (88, 150, "0.5 0.95", flag(c, face, light, lip, i % 2 == 1)))
        come, on = {}, {}
        for i in range(len(text)):
            start = 0.012 * i
            come[f"Letter{i}"] = {
                "scale": f"0: 1 0.3, {start:g}: 1 0.3, {start + 0.05:g}: 0.94 1.2, {start + 0.12:g}: 1 1",
                "rotation": f"0: 0, {start:g}: -14, {start + 0.08:g}: 9, {start + 0.18:g}: 0"
            }
            on[f"Letter{i}"] = {
                "rotation": f"0: 0, 0.2: {5 if i % 2 else -5}, 0.6: {-5 if i % 2 else 5}, 0.8: 0"
            }
        words[text] = {
            "position": [0, 0.3], "SpriteRenderer": {"sprite": f"combotexts/{id}/{text}"}, "Animator": motion(
                id, f"Flags{len(text)}", come, on, 0.8), "children": letters
        }
    for digit in range(10):
        write(f"combotexts/{id}/{digit}", 88, 150, flag(str(digit), TIDE, FOAM, HARBOUR, True),
              data_pixels_per_unit=UNIT)
    template(id, words, digit_gap=0.47)


# ---- Letters with ears jump onto the ridge of a roof ----


def roof_cats():
    id, words = "roof-cats", {}
    for text in WORDS:
        face, light, lip = colours(text)
        width = 108 * len(text) + 70
        tiles = "".join(f"M{x} 34V22A18 18 0 0 1 {x + 36} 22V34Z" for x in range(17, int(width) - 50, 36))
        write(f"combotexts/{id}/{text}", width, 50,
              stroke(tiles, INK, 16) + fill(tiles, "#9c4a3c") + stroke(tiles, "#c9704f", 4),
              data_pixels_per_unit=UNIT)
        letters = spelt(id, text, 0.54, 0.04, lambda i, c: (130, 190, "0.5 0.12", cat(c, face, light, lip)))
        come, on = {}, {}
        for i in range(len(text)):
            start = 0.012 * i
            come[f"Letter{i}"] = {
                "position.y": f"0: -0.06, {start:g}: -0.06, {start + 0.06:g}: 0.24 OutQuad, {start + 0.13:g}: 0.04 InQuad",
                "scale": f"0: 0.9 0.5, {start:g}: 0.9 0.5, {start + 0.05:g}: 0.9 1.12, {start + 0.14:g}: 1.12 0.84, {start + 0.2:g}: 1 1"
            }
            on[f"Letter{i}"] = {
                "scale": "0: 1 1, 0.2: 1.04 0.95, 0.4: 1 1" if i %
                2 else "0: 1.04 0.95, 0.2: 1 1, 0.4: 1.04 0.95"
            }
        words[text] = {
            "position": [0, -0.3], "SpriteRenderer": {"sprite": f"combotexts/{id}/{text}"},
            "Animator": motion(id, f"Cats{len(text)}", come, on, 0.4), "children": letters
        }
    for digit in range(10):
        write(f"combotexts/{id}/{digit}", 130, 190, cat(str(digit), *NUMBER), data_pixels_per_unit=UNIT)
    template(id, words, digit_gap=0.56)


# ---- A crate is dropped on the quay ----


def fish_crates():
    id, words = "fish-crates", {}
    motions = motion(
        id, "Drop", {
            ".": {
                "scale": "0: 1.7, 0.09: 0.96 InQuad, 0.13: 1.06 0.9, 0.2: 1 1",
                "rotation": "0: 13, 0.09: -4, 0.16: 2, 0.24: 0"
            }
        }, {".": {"rotation": "0: 0, 0.3: 2.5, 0.9: -2.5, 1.2: 0"}}, 1.2)
    for text in WORDS:
        width, height, body = crate(text.upper(), *colours(text))
        write(f"combotexts/{id}/{text}", width, height, body, data_pixels_per_unit=UNIT)
        words[text] = {"SpriteRenderer": {"sprite": f"combotexts/{id}/{text}"}, "Animator": motions}
    for digit in "0123456789":
        margin = (104 - width_of(digit) * 112 - 12) / 2
        _, height, body = crate(digit, *NUMBER, margin=margin)
        write(f"combotexts/{id}/{digit}", 104, height, body, data_pixels_per_unit=UNIT)
    template(id, words, digit_gap=0.53)


# ---- A board of lamps is switched on, and can't hold its station ----


def pirate_radio():
    id, words = "pirate-radio", {}
    motions = motion(
        id, "Tune", {
            ".": {
                "scale": "0: 1.5 0.06, 0.05: 1.3 0.1, 0.11: 0.94 1.2, 0.17: 1 1",
                "position.x": "0: 0, 0.06: 0.2, 0.09: -0.14, 0.13: 0.07, 0.17: 0"
            }
        }, {
            ".": {
                "position.x": "0: 0, 0.5: 0, 0.53: 0.08, 0.56: -0.06, 0.6: 0",
                "scale": "0: 1 1, 0.5: 1 1, 0.54: 1.05 0.92, 0.6: 1 1"
            }
        }, 0.9)
    for text in WORDS:
        width, height, body = panel(text.upper(), *colours(text), pitch=14)
        write(f"combotexts/{id}/{text}", width, height, body, data_pixels_per_unit=UNIT)
        words[text] = {"SpriteRenderer": {"sprite": f"combotexts/{id}/{text}"}, "Animator": motions}
    for digit in "0123456789":
        width, height, body = panel(digit, LANTERN, "#fff0b8", "#7a4a12", pitch=12)
        write(f"combotexts/{id}/{digit}", width, height, body, data_pixels_per_unit=UNIT)
    template(id, words, digit_gap=0.58)


def draw():
    signal_flags()
    roof_cats()
    fish_crates()
    pirate_radio()
