"""Skins for what flies off where a note is hit. Everything is white here: the game tints it in the lane's light."""

from looks.files import *

WHITE = "#ffffff"
UNDER_NOTES = 9  # what is large and stays for a while
OUT = ["#ffffff", "#ffffff", "#ffffff00"]


def picture(id, name, size, *parts):
    write(f"toucheffects/{id}/{name}", *(size if isinstance(size, tuple) else (size, size)), "\n".join(parts),
          data_pixels_per_unit=160)


def template(id, time, **layers):
    """Each layer is a swarm of one picture; the first is the lowest."""
    children = []
    for order, (name, swarm) in enumerate(layers.items()):
        count = swarm.pop("count", 1)
        bursts = swarm.pop("bursts", [{"count": count}])
        children.append({
            "name": name, "ParticleSystem": {
                "sprite": f"toucheffects/{id}/{name}", "sortingOrder": 89 + order, "playOnWake": False,
                "duration": swarm.pop("duration", 0.1), "bursts": bursts, **swarm
            }
        })
    colours = ["#ff8f7a", "#8be5ff", "#fff08a", "#c39bff"]
    save(
        f"toucheffects/{id}", {
            "name": id, "TouchEffect": {
                "id": id, "particle": f"./{next(iter(layers))}", "colorLane": colours, "time": time
            }, "children": children
        })


# ---- A stone into the harbour: a crown of water, drops that fall back, rings that widen ----


def splash():
    id = "splash"
    picture(id, "Ripple", (320, 150),
            f'<ellipse cx="160" cy="75" rx="148" ry="62" fill="none" stroke="{WHITE}" stroke-width="13"/>')
    crown = "M30 190C40 150 34 120 18 92C52 108 66 132 76 160C78 118 74 84 60 52C96 80 106 118 110 150C116 104 122 60 120 14C146 58 148 108 146 152C156 118 168 84 200 54C188 88 184 122 186 160C196 132 212 108 242 92C226 122 222 150 232 190C200 214 62 214 30 190Z"
    picture(id, "Crown", (260, 220), fill(crown, WHITE, 0.9))
    picture(id, "Drops", (48, 64), fill("M24 3C31 22 43 30 43 43A19 19 0 0 1 5 43C5 30 17 22 24 3Z", WHITE))
    template(
        id, 0.8, Ripple={
            "sortingOrder": UNDER_NOTES, "life": [0.45, 0.45], "speed": [0, 0], "size": [1.05, 1.05],
            "sizeOverLife": [0.35, 0.8, 1.05, 1.2], "colorOverLife": OUT,
            "bursts": [{"count": 1}, {"time": 0.1, "count": 1}], "duration": 0.15
        }, Crown={
            "life": [0.26, 0.26], "speed": [0.9, 0.9], "direction": 90, "spread": 0, "gravity": -4,
            "size": [1.7, 1.7], "sizeOverLife": [0.4, 0.95, 1, 0.8], "colorOverLife": OUT
        }, Drops={
            "count": 11, "life": [0.5, 0.75], "speed": [5, 8.5], "direction": 90, "spread": 95,
            "gravity": -24, "size": [0.22, 0.45], "sizeOverLife": [1, 1, 0.7]
        })


# ---- Bunting: pennants burst off and sail down ----


def bunting():
    id = "bunting"
    star = spikes(160, 160, 60, 150, 8)
    picture(id, "Flash", 320, fill(star, WHITE, 0.85))
    picture(id, "Pennants", (64, 72), fill("M4 6H60L32 70Z", WHITE, 0.95), fill("M4 6H60V17H4Z", INK, 0.35))
    picture(id, "Ribbons", (40, 120), stroke("M20 6C38 22 2 38 20 56C38 74 2 90 20 114", WHITE, 9))
    template(
        id, 1.2, Flash={
            "life": [0.16, 0.16], "speed": [0, 0], "size": [2.3, 2.3], "sizeOverLife": [0.5, 1, 0.9],
            "colorOverLife": OUT, "angle": [0, 45]
        }, Ribbons={
            "count": 5, "life": [0.5, 0.8], "speed": [3, 5], "gravity": -7, "spin": [-260, 260],
            "angle": [0, 360], "size": [0.5, 0.8], "colorOverLife": OUT
        }, Pennants={
            "count": 9, "life": [0.7, 1.1], "speed": [3.5, 6], "direction": 90, "spread": 200, "gravity": -9,
            "spin": [-520, 520], "angle": [0, 360], "size": [0.3, 0.46],
            "colorOverLife": [*OUT[:2], "#ffffff", "#ffffff00"]
        })


# ---- Short circuit: waves one after the other, and lightning that jumps from place to place ----


def short_circuit():
    id = "short-circuit"
    arcs = ""
    for i in range(4):
        a, b = math.radians(90 * i + 18), math.radians(90 * i + 72)
        arcs += f"M{160 + 142 * math.cos(a):.1f} {160 + 142 * math.sin(a):.1f}A142 142 0 0 1 {160 + 142 * math.cos(b):.1f} {160 + 142 * math.sin(b):.1f}"
    picture(id, "Waves", 320, stroke(arcs, WHITE, 19))
    picture(id, "Bolts", (120, 240), fill("M70 4L18 128H54L36 236L104 94H64L92 4Z", WHITE))
    picture(id, "Static", (40, 16), fill("M0 0H40V16H0Z", WHITE))
    template(
        id, 0.7, Waves={
            "life": [0.32, 0.32], "speed": [0, 0], "size": [2.5, 2.5], "sizeOverLife": [0.3, 0.7, 1],
            "colorOverLife": OUT, "spin": [120, 120], "duration": 0.25,
            "bursts": [{"count": 1}, {"time": 0.08, "count": 1}, {"time": 0.16, "count": 1}]
        }, Static={
            "count": 5, "shape": "Box", "shapeSize": [2.2, 1.8], "life": [0.05, 0.3], "speed": [0, 0],
            "size": [0.06, 0.14], "duration": 0.25, "bursts": [{"count": 5}, {"time": 0.1, "count": 5},
                                                               {"time": 0.2, "count": 4}]
        }, Bolts={
            "shape": "Circle", "shapeSize": [1.3, 1.1], "life": [0.07, 0.13], "speed": [0, 0],
            "size": [0.7, 1.2], "angle": [-70, 70], "duration": 0.25,
            "bursts": [{"count": 2}, {"time": 0.08, "count": 2}, {"time": 0.16, "count": 2}]
        })


# ---- A cat was here: its paw, its claws, and tufts of fur in the air ----


def cats_paw():
    id = "cats-paw"
    toes = "".join(f'<ellipse cx="{x}" cy="{y}" rx="24" ry="31" fill="{WHITE}"/>'
                   for x, y in ((52, 116), (106, 62), (178, 56), (240, 104)))
    picture(
        id, "Print", 300, toes,
        fill(
            "M150 128C196 128 238 176 238 222C238 262 192 252 150 252C108 252 62 262 62 222C62 176 104 128 150 128Z",
            WHITE))
    picture(
        id, "Claws", 320,
        *(fill(f"M{x} 34C{x - 6} 120 {x - 34} 210 {x - 78} 292C{x - 20} 226 {x + 16} 130 {x} 34Z", WHITE)
          for x in (130, 190, 250, 304)))
    picture(
        id, "Fur", (70, 60),
        fill(
            "M6 50C10 28 22 12 40 6C34 16 36 20 40 22C48 18 56 18 64 22C54 26 52 32 54 38C44 38 36 42 30 54C28 46 20 44 6 50Z",
            WHITE))
    template(
        id, 1.0, Claws={
            "life": [0.2, 0.2], "speed": [0, 0], "size": [2.5, 2.5], "sizeOverLife": [0.8, 1.05, 1.1],
            "colorOverLife": OUT, "angle": [-12, 12]
        }, Print={
            "sortingOrder": UNDER_NOTES, "life": [0.42, 0.42], "speed": [0.5, 0.5], "direction": 90,
            "spread": 0, "size": [1.45, 1.45], "sizeOverLife": [0.3, 1.15, 1, 1, 0.95], "angle": [-16, 16],
            "colorOverLife": [*OUT[:2], "#ffffff", "#ffffff00"]
        }, Fur={
            "count": 7, "life": [0.6, 0.95], "speed": [2, 4], "gravity": -2.5, "spin": [-160, 160],
            "angle": [0, 360], "size": [0.22, 0.4], "colorOverLife": OUT
        })


def draw():
    splash()
    bunting()
    short_circuit()
    cats_paw()
