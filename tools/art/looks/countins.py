"""Skins for the count-in: three, two, one, go. Each step fades on its own while the next beat comes near."""

from looks.letters import *

STEPS = {"Three": "3", "Two": "2", "One": "1", "Go": "GO!"}


def text_of(text, x, y, size, face, rim, thick=18):
    widths = [width_of(character) * size for character in text]
    left, letters = x - sum(widths) / 2, ""
    for character, wide in zip(text, widths):
        letters += outline(character, left + wide / 2, y + size * CAPITAL / 2, size)
        left += wide
    return stroke(letters, rim, thick) + fill(letters, face)


def graph(path, come, on=None, length=0.0):
    clip(path + "Come", come, ease="OutQuad")
    states = [{"name": "Come", "clip": path + "Come", **({"then": "On"} if on else {})}]
    if on:
        clip(path + "On", on, loop=True, length=length)
        states.append({"name": "On", "clip": path + "On"})
    save(path, {"is": "AnimationGraph", "states": states})
    return {"controller": path}


def template(id, steps):
    """`steps`: by the object's name, what it has beside its picture. They stand above the row of keys."""
    children = [{
        "name": name, "active": False,
        "SpriteRenderer": {"sprite": f"countdownstartgame/{id}/{name}", "sortingOrder": 200}, **steps(name)
    } for name in STEPS]
    sprites = dict(
        zip(("firstSprite", "readySprite", "setSprite", "goSprite"), (f"./Steps/{name}" for name in STEPS)))
    sounds = {
        "intro3Clip": "Audio/intro3", "intro2Clip": "Audio/intro2", "intro1Clip": "Audio/intro1",
        "introGoClip": "Audio/intro4"
    }
    save(
        f"countdownstartgame/{id}", {
            "name": id, "IntroData": sprites | sounds,
            "children": [{"name": "Steps", "position": [0, 1.2], "children": children}]
        })


def picture(id, name, width, height, *parts, per_unit=130, pivot=None):
    write(f"countdownstartgame/{id}/{name}", width, height, "\n".join(parts), data_pixels_per_unit=per_unit,
          **({"data_pivot": pivot} if pivot else {}))


# ---- Hoisted on a mast, each flag a little faster than the wind likes ----


def signal_flags():
    id = "signal-flags"
    looks = {"Three": (TIDE, FOAM), "Two": (LANTERN, FOAM), "One": (BRICK, FOAM), "Go": (KELP, FOAM)}
    for name, text in STEPS.items():
        colour, pale = looks[name]
        width = 340 if name != "Go" else 480
        cloth = f"M30 40C{width * 0.35:g} 16 {width * 0.6:g} 70 {width - 20} 40L{width - 70} 155L{width - 20} 270C{width * 0.6:g} 300 {width * 0.35:g} 246 30 270Z"
        inner = f"M58 78C{width * 0.36:g} 58 {width * 0.56:g} 100 {width - 84} 78L{width - 112} 155L{width - 84} 234C{width * 0.56:g} 256 {width * 0.36:g} 212 58 234Z"
        picture(id, name, width, 310, stroke("M18 8V302", INK, 22), stroke("M18 8V302", "#d9a05f", 9),
                stroke(cloth, INK, 22), fill(cloth, colour), fill(inner, pale),
                text_of(text, width * 0.44, 156, 150 if name != "Go" else 128, INK, pale, 6))
    hoist = graph(
        f"countdownstartgame/{id}/Motion/Hoist", {
            ".": {
                "position.y": "0: -2.2, 0.16: 0.22 OutCubic, 0.24: 0 InOutSine",
                "scale": "0: 0.5 1.1, 0.16: 1.05 0.96, 0.24: 1 1"
            }
        }, {
            ".": {
                "scale": "0: 1 1, 0.12: 0.94 1.03, 0.24: 1.03 0.98, 0.36: 1 1",
                "rotation": "0: 0, 0.12: 2, 0.24: -2, 0.36: 0"
            }
        }, 0.36)
    template(id, lambda name: {"Animator": hoist})


# ---- The ship's bell is struck ----


def ships_bell():
    id = "ships-bell"
    bell = "M180 44C112 44 98 108 94 190C91 236 78 256 54 276C46 284 50 296 62 296H298C310 296 314 284 306 276C282 256 269 236 266 190C262 108 248 44 180 44Z"
    shine = "M132 96C120 130 118 180 114 222"
    for name, text in STEPS.items():
        rays = []
        if name == "Go":
            burst = spikes(180, 180, 138, 168, 16)
            rays = [stroke(burst, INK, 18), fill(burst, BRICK), stroke(burst, "#ffb9a8", 6)]
        picture(id, name, 360, 370, *rays, stroke("M180 10V40", INK, 40), stroke("M180 10V40", "#c79a6b", 20),
                stroke(bell, INK, 24), shade("g", "#ffe9a0", "#e88a12", 40, 300), fill(bell, "url(#g)"),
                fill("M58 270H302V296H58Z", "#b4570c"), stroke(shine, "#fffbe0", 14, 0.8),
                text_of(text, 180, 190, 170 if name != "Go" else 112, "#ffffff", "#5a1a12", 26),
                pivot="0.5 0.97")
    picture(
        id, "Clapper", 90, 90,
        f'<circle cx="45" cy="45" r="42" fill="{INK}"/><circle cx="45" cy="45" r="31" fill="#b4570c"/><circle cx="37" cy="36" r="9" fill="#ffd79a"/>'
    )
    swing = "0: -4, 0.05: 24, 0.17: -19, 0.3: 13, 0.42: -8, 0.54: 4, 0.66: 0"
    ring = graph(
        f"countdownstartgame/{id}/Motion/Ring", {
            ".": {"rotation": swing, "scale": "0: 0.7, 0.07: 1.1, 0.18: 1"}, "Clapper": {
                "position.x": "0: 0.5, 0.08: -0.5, 0.2: 0.42, 0.33: -0.3, 0.46: 0.2, 0.58: -0.1, 0.7: 0"
            }
        })
    template(
        id, lambda name: {
            "position": [0, 1.25], "Animator": ring, "children": [{
                "name": "Clapper", "position": [0, -2.28],
                "SpriteRenderer": {"sprite": f"countdownstartgame/{id}/Clapper", "sortingOrder": 199}
            }]
        })


# ---- Glowing tubes of the pirate station warm up ----


def pirate_radio():
    id = "pirate-radio"
    for name, text in STEPS.items():
        width = 260 if name != "Go" else 480
        middle = width / 2
        glass = rounded(34, 14, width - 68, 300, [min(90, (width - 68) / 2)] * 2 + [26, 26])
        wires = "".join(f"M{x:g} 250V300" for x in (middle - 40, middle, middle + 40))
        pins = "".join(f"M{x:g} 372V392" for x in (middle - 50, middle - 17, middle + 17, middle + 50))
        size = 200 if name != "Go" else 150
        picture(
            id, name, width, 400, stroke(pins, INK, 20), stroke(pins, MIST, 9), stroke(glass, INK, 24),
            fill(glass, "#2b1420"), stroke(glass, "#ffd9b0", 7, 0.75), stroke(wires, "#8a5f3f", 6),
            text_of(text, middle, 160, size, "#ff7a1f", "#ff7a1f", 34).replace("/>", ' opacity="0.35"/>', 1),
            text_of(text, middle, 160, size, "#fff0c2", "#ff9a3d", 14),
            fill(rounded(20, 304, width - 40, 70, 16), INK), fill(rounded(28, 310, width - 56, 54, 10), PLUM),
            stroke(f"M44 322H{width - 44}", "#8a63a8", 6),
            stroke("M62 110C60 76 70 54 86 42", "#ffffff", 9, 0.7))
    picture(
        id, "Glow", 300, 300,
        '<defs><radialGradient id="g" gradientUnits="userSpaceOnUse" cx="150" cy="150" r="150"><stop offset="0" stop-color="#ff9a3d" stop-opacity="0.75"/>'
        '<stop offset="1" stop-color="#ff7a1f" stop-opacity="0"/></radialGradient></defs><circle cx="150" cy="150" r="150" fill="url(#g)"/>'
    )
    warm = graph(
        f"countdownstartgame/{id}/Motion/Warm", {
            ".": {
                "scale": "0: 0.94 1.06, 0.05: 1.05 0.96, 0.12: 1 1",
                "position.x": "0: 0.06, 0.04: -0.05, 0.08: 0.03, 0.12: 0"
            }, "Glow": {
                "active": "0: true, 0.04: false, 0.07: true, 0.1: false, 0.13: true",
                "scale": "0: 1, 0.13: 1.2, 0.2: 2.1"
            }
        }, {"Glow": {"scale": "0: 2.1, 0.15: 1.85, 0.3: 2.1"}}, 0.3)
    template(
        id, lambda name: {
            "Animator": warm, "children": [{
                "name": "Glow", "position": [0, 0.3],
                "SpriteRenderer": {"sprite": f"countdownstartgame/{id}/Glow", "sortingOrder": 199}
            }]
        })


# ---- Fish leap out of the harbour with a number on their side ----


def night_catch():
    id = "night-catch"
    looks = {
        "Three": ("#48d3ff", "#0f5f9e", "#c9f4ff"), "Two": ("#3ed6a0", "#11775f", "#d8ffe9"),
        "One": ("#ffb62e", "#b4570c", "#fff0b8"), "Go": ("#ff6a55", "#a8232b", "#ffc2ad")
    }
    for name, text in STEPS.items():
        colour, deep, light = looks[name]
        body = "M24 150C60 60 170 30 262 62C318 82 346 116 356 150C346 186 318 222 262 240C170 270 60 240 24 150Z"
        tail = "M330 150L432 62C424 118 424 182 432 238Z"
        fins = "M150 48C180 0 250 6 282 22L262 70ZM178 250L214 296L252 240Z"
        scales = "".join(f"M{x} {y}a15 15 0 0 0 0 30"
                         for x, y in ((322, 120), (322, 152), (296, 104), (296, 136), (296, 168)))
        picture(id, name, 450, 310, stroke(tail + fins, INK, 26), stroke(body, INK, 26),
                fill(tail + fins, deep), stroke("M360 150L410 100M360 150H412M360 150L410 200", light, 6,
                                                0.6), fill(body, colour),
                fill("M24 150C70 190 240 220 352 158C340 190 312 224 262 240C170 270 60 240 24 150Z", light),
                stroke(scales, deep, 6), '<circle cx="88" cy="122" r="21" fill="#fff"/>',
                f'<circle cx="84" cy="122" r="11" fill="{INK}"/>', stroke("M44 176Q66 182 82 172", INK, 8),
                text_of(text, *((204, 148, 176) if name != "Go" else (226, 148, 106)), "#ffffff", INK, 24))
    leap = graph(
        f"countdownstartgame/{id}/Motion/Leap", {
            ".": {
                "position": "0: 2.1 -2.4, 0.2: 0 0.25 OutCubic, 0.42: -0.12 0.1 InOutSine",
                "rotation": "0: -52, 0.2: 4, 0.42: 10", "scale": "0: 0.7, 0.2: 1.06, 0.42: 1"
            }
        }, {".": {"rotation": "0: 10, 0.1: 5, 0.2: 10", "position": "0: -0.12 0.1, 0.2: -0.12 0.1"}}, 0.2)
    template(id, lambda name: {"Animator": leap})


def draw():
    signal_flags()
    ships_bell()
    pirate_radio()
    night_catch()
