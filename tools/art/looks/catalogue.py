"""The lists of skins that players choose from: names, prices, and a picture for each."""

import re

from looks.files import *

SIDE = 200


class Drawing:
    """A picture put together from others."""

    def __init__(self):
        self.parts = []

    def add(self, path, x=100, y=100, width=None, height=None, turn=0, tint=None, flip=False, stretch=1):
        """As large as fits into width and height; its middle goes to x, y. `tint` colours what is white."""
        text = (ASSETS / (path + ".svg")).read_text()
        wide, high = (float(re.search(rf'<svg[^>]* {side}="([\d.]+)"', text)[1])
                      for side in ("width", "height"))
        scale = min((width or wide * 9) / wide, (height or high * 9) / high)
        body = text.split(">", 1)[1].rsplit("</svg>", 1)[0].strip()
        own = f"p{len(self.parts)}"
        body = re.sub(r'id="(\w+)"', rf'id="{own}\1"', body).replace("url(#", f"url(#{own}")
        if tint: body = re.sub(r"#fff(fff)?\b", tint, body)
        self.parts.append(
            f'<g transform="translate({number(x)} {number(y)}) rotate({turn}) scale({number(-scale if flip else scale)} {number(scale * stretch)}) '
            f'translate({number(-wide / 2)} {number(-high / 2)})">{body}</g>')
        return self

    def save(self, path):
        write(path, SIDE, SIDE, "\n".join(self.parts))


def notes(names):
    drawing = Drawing()
    for name, (x, y) in zip(names, ((51, 100), (100, 149), (100, 51), (149, 100))):
        drawing.add(name, x, y, width=88)
    return drawing


def word(folder, word, letters, pitch, y, size, number=(7, 2, 4)):
    drawing = Drawing().add(f"{folder}/{word}", y=y, width=184)
    for i in range(letters):
        drawing.add(f"{folder}/{word}{i}", 100 + (i - (letters - 1) / 2) * pitch,
                    y + 28 if pitch == 42 else y - 28, height=size)
    for i, digit in enumerate(number):
        drawing.add(f"{folder}/{digit}", 56 + 44 * i, 148, height=62)
    return drawing


def splash(id, *layers):
    drawing, colours = Drawing(), ["#8be5ff", "#fff08a", "#ff8f7a", "#c39bff"]
    for i, (name, x, y, height, turn) in enumerate(layers):
        drawing.add(f"toucheffects/{id}/{name}" if "/" not in name else name, x, y, height=height, turn=turn,
                    tint=colours[i % 4] if i else colours[0])
    return drawing


def pair(folder, first, second):
    return Drawing().add(f"{folder}/{second}", 130, 146, 136, 104).add(f"{folder}/{first}", 68, 66, 130, 126)


LANES_TO = ["Left", "Down", "Up", "Right"]


def of_lanes(id):
    return notes([f"notes/{id}/{to}" for to in LANES_TO])


def turn_digits(drawing, folder, digits, x, y, height, gap):
    for i, digit in enumerate(digits):
        drawing.add(f"{folder}/{digit}", x + i * gap, y, height=height)
    return drawing


# By kind: folder, catalogue, and the skins: id, name, coins (0: an ad, or nothing for the first), picture. The
# health bars' pictures are taken from the game.
KINDS = {
    "notes": ("ListNoteResourceCollection", [
        ("default-note", "Harbour Lamps", 0,
         lambda: notes([f"Play/Notes/{name}" for name in ("Shell", "Drop", "Moon", "Ring")])),
        ("signal-flags", "Signal Flags", 120, lambda: of_lanes("signal-flags")),
        ("night-catch", "Night Catch", 0, lambda: of_lanes("night-catch")),
        ("compass", "Compass", 220, lambda: of_lanes("compass")),
        ("roof-cats", "Roof Cats", 400, lambda: of_lanes("roof-cats")),
    ]),
    "healthbars": ("HealthBarResourceCollection", [
        ("default-health-bar", "Tug of Rope", 0, None),
        ("bunting", "Bunting", 0, None),
        ("dial", "Pirate Dial", 180, None),
        ("bottle", "Ship in a Bottle", 250, None),
        ("ridge", "Cat on the Ridge", 350, None),
    ]),
    "toucheffects": ("TouchEffectResourceCollection", [
        ("default-touch-effect", "Sparks", 0,
         lambda: splash("", ("Play/Notes/Wave", 100, 100, 130, 0), ("Play/Notes/Burst", 100, 100, 190, 0),
                        ("Play/Notes/Spark", 48, 52, 44, 0), ("Play/Notes/Spark", 154, 66, 34, 0))),
        ("splash", "Splash", 0, lambda: splash("splash", ("Ripple", 100, 160, 70, 0),
                                               ("Crown", 100, 112, 112, 0), ("Drops", 46, 44, 40, -20),
                                               ("Drops", 150, 36, 46, 18), ("Drops", 100, 28, 34, 0))),
        ("bunting", "Confetti", 100,
         lambda: splash("bunting", ("Flash", 100, 100, 110, 10), ("Pennants", 44, 52, 54, -30),
                        ("Ribbons", 150, 60, 84, 30), ("Pennants", 148, 146, 50, 140),
                        ("Ribbons", 52, 146, 76, -50), ("Pennants", 100, 32, 44, 10))),
        ("short-circuit", "Short Circuit", 160,
         lambda: splash("short-circuit", ("Waves", 100, 100, 176, 0), ("Bolts", 72, 84, 116, 14),
                        ("Bolts", 136, 120, 104, -16), ("Waves", 100, 100, 96, 40))),
        ("cats-paw", "Cat's Paw", 240, lambda: splash("cats-paw", ("Claws", 112, 96, 184, 0),
                                                      ("Print", 96, 106, 124, -10), ("Fur", 42, 36, 36, 0),
                                                      ("Fur", 168, 160, 40, 70))),
    ]),
    "combotexts": ("ComboTextResourceCollection", [
        ("default-combo-text", "Enamel", 0,
         lambda: turn_digits(Drawing().add("Play/Words/Good", y=66, width=190), "Play/Digits",
                             (7, 2, 4), 58, 142, 70, 42)),
        ("fish-crates", "Fish Crates", 0, lambda: turn_digits(
            Drawing().add("combotexts/fish-crates/Good", y=62, width=186, turn=-4), "combotexts/fish-crates",
            (7, 2, 4), 54, 144, 68, 46)),
        ("signal-flags", "Flag Line", 150, lambda: word("combotexts/signal-flags", "Good", 4, 42, 22, 78)),
        ("pirate-radio", "Night Lights", 200, lambda: turn_digits(
            Drawing().add("combotexts/pirate-radio/Cool", y=64, width=188), "combotexts/pirate-radio",
            (7, 2, 4), 48, 144, 66, 52)),
        ("roof-cats", "Letter Cats", 300, lambda: word("combotexts/roof-cats", "Cool", 4, 44, 94, 76)),
    ]),
    "ComboTextEachTurns": ("ComboTextEachTurnResourceCollection", [
        ("default-combo-text-each-turn", "Plain Figures", 0,
         lambda: turn_digits(Drawing().add("Play/Words/Combo", y=140, width=180), "Play/Digits",
                             (2, 4), 72, 70, 100, 58)),
        ("gulls-banner", "Gull's Banner", 0, lambda: turn_digits(
            Drawing().add("ComboTextEachTurns/gulls-banner/Banner", 100, 138, 192, stretch=1.6).add(
                "ComboTextEachTurns/gulls-banner/Gull", 92, 78, width=120, flip=True).add(
                    "ComboTextEachTurns/gulls-banner/Wing", 100, 42, height=74), "Play/Digits",
            (2, 4), 42, 138, 50, 28)),
        ("fish-scales", "Fish Scales", 120, lambda: turn_digits(
            Drawing().add("ComboTextEachTurns/fish-scales/Fish", 100, 150, height=92).add(
                "ComboTextEachTurns/fish-scales/Dial", 100, 72, height=136), "Play/Digits",
            (2, 4), 84, 64, 48, 32)),
        ("on-air", "On the Air", 180, lambda: turn_digits(
            Drawing().add("ComboTextEachTurns/on-air/Far", 100, 38, height=72).add(
                "ComboTextEachTurns/on-air/Near", 100, 38, height=72).add(
                    "ComboTextEachTurns/on-air/Mast", 100, 70, height=84), "combotexts/pirate-radio",
            (2, 4), 68, 140, 82, 64)),
        ("chimney-cat", "Chimney Cat", 280, lambda: turn_digits(
            Drawing().add("ComboTextEachTurns/chimney-cat/Tail", 158, 58, height=90).add(
                "ComboTextEachTurns/chimney-cat/Head", 88, 62, height=92).add(
                    "ComboTextEachTurns/chimney-cat/Board", 100, 138, width=196, stretch=1.2),
            "combotexts/roof-cats", (2, 4), 76, 120, 62, 46)),
    ]),
    "countdownstartgame": ("CountDownStartGameResourceCollection", [
        ("default-count-down-start-game", "Paper Lanterns", 0, lambda: pair("Play/CountIn", "3", "Go")),
        ("signal-flags", "Hoisted Flags", 0, lambda: pair("countdownstartgame/signal-flags", "Three", "Go")),
        ("ships-bell", "Ship's Bell", 100, lambda: pair("countdownstartgame/ships-bell", "Three", "Go")),
        ("night-catch", "Leaping Fish", 200, lambda: pair("countdownstartgame/night-catch", "Three", "Go")),
        ("pirate-radio", "Glowing Tubes", 300,
         lambda: pair("countdownstartgame/pirate-radio", "Three", "Go")),
    ]),
}

# The game's own looks, for the lists; songs find them without.
DEFAULTS = {
    "healthbars/default-health-bar": {
        "from": "Prefabs/Play/HealthBar", "UiRect": {"sizeDelta": [760, 64]}, "children": [{
            "name": "Icons", "children": [{
                "name": "Knot", "children": [{
                    "name": side, "children": [{"name": "Icon", "Image": {"sprite": f"chars/{singer}/Icon"}}]
                } for side, singer in (("Rival", "default-op"), ("Player", "default-bf"))]
            }]
        }]
    },
    "toucheffects/default-touch-effect": {"from": "Prefabs/Play/TouchBurst"},
    "combotexts/default-combo-text": {"from": "Prefabs/Play/Judgement"},
    "ComboTextEachTurns/default-combo-text-each-turn": {"from": "Prefabs/ComboTextEffectEachTurn"},
    "countdownstartgame/default-count-down-start-game": {"from": "Prefabs/Play/CountIn"},
}


def draw():
    for folder, (catalogue, skins) in KINDS.items():
        for id, name, coin, picture in skins:
            icon = f"{folder}/{'avatars' if folder == 'healthbars' else 'icons'}/{id}"
            if picture: picture().save(icon)
            save(
                f"{folder}/items/{id}", {
                    "is": "CustomObjectResource", "id": id, "Name": name, "iconSprite": icon,
                    "prefabFolder": folder, **({"coin": coin} if coin else {})
                })
        save(f"{folder}/{catalogue}",
             {"is": "CustomObjectCollection", "collection": [f"{folder}/items/{id}" for id, *_ in skins]})
    for path, template in DEFAULTS.items():
        save(path, {"from": template["from"], "name": path.split("/")[1], **template})
