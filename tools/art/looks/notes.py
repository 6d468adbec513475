"""Skins for the notes. Each has a shape that points to its lane: left, down, up, right."""

from looks.files import *
from looks.note_shapes import *

SIDE = 160
LANES_TO = ["Left", "Down", "Up", "Right"]
TURNS = [270, 180, 0, 90]  # clockwise, as pictures turn
HOLD_LISTS = {
    "lineSpriteList": "Hold", "lineSpriteListOpponent": "HoldRival", "lineEndSpriteList": "HoldEnd",
    "lineEndSpriteListOpponent": "HoldEndRival"
}

# ---- What is held ----


def round_end(inset):
    r = 46 - inset
    return f"M{48 - r} 0V6A{r} {r} 0 0 0 {48 + r} 6V0Z"


def swallowtail(inset):
    return f"M{2 + inset} 0V{54 - 2.1 * inset:.1f}L48 {30 - 0.6 * inset:.1f}L{94 - inset} {54 - 2.1 * inset:.1f}V0Z"


def arrow_end(inset):
    return f"M{2 + inset} 0V8L48 {54 - 1.35 * inset:.1f}L{94 - inset} 8V0Z"


def scallops(inset):
    r = 15.4 - inset / 3
    return f"M{2 + inset} 0V26" + f"a{r:.1f} {r:.1f} 0 0 0 {2 * r:.1f} 0" * 3 + "V0Z"


class Skin:
    """`bands`: what a hold consists of, from its edges in: half a width and a paint's name. `motion`: how a key of
    the row moves, by state; it moves up in its own frame, and that is where its lane points. `has_sign`: the last
    shape is drawn on empty keys too, since the outline alone doesn't tell the way."""

    def __init__(self, id, draw, end, bands, motion, sway=None, frames=1, frame_time=0.1, has_sign=False):
        self.id, self.draw, self.end, self.bands, self.has_sign = id, draw, end, bands, has_sign
        self.motion, self.sway, self.frames, self.frame_time = motion, sway, frames, frame_time

    def picture(self, name, lane, *parts, side=SIDE):
        shift = f'<g transform="translate({(side - SIDE) / 2:g} {(side - SIDE) / 2:g})">' if side != SIDE else "<g>"
        body = f'{shift}<g transform="rotate({TURNS[lane]} 80 80)">\n' + "\n".join(filter(
            None, parts)) + "\n</g></g>"
        write(f"notes/{self.id}/{LANES_TO[lane]}{name}", side, side, body, data_pixels_per_unit=SIDE)

    def note(self, name, lane, paint, frame=0):
        outline, face, above = self.draw(lane, paint, frame)
        whole = "".join(outline)
        self.picture(name, lane, stroke(whole, INK, 34), stroke(whole, paint.rim, 22 if paint.is_lit else 15),
                     face, above)

    def draw_lane(self, lane):
        colour, lip, light = LANES[lane]
        lit, unlit = Paint(lane), Paint(lane, False)
        for frame in range(self.frames):
            self.note(str(frame or ""), lane, lit, frame)
        self.note("Rival", lane, unlit)

        outline = self.draw(lane, lit, 0)[0]
        whole, sign = "".join(outline), outline[-1] if self.has_sign else ""
        rest, grey = mix(colour, MIST, 0.3), "#71868f"
        self.picture("Tap", lane, stroke(whole, INK, 32), stroke(whole, rest, 18), fill_all(whole, INK),
                     fill(sign, rest))
        self.picture("TapPressed", lane, stroke(whole, INK, 36), stroke(whole, light, 24),
                     fill_all(whole, mix(INK, colour, 0.6)), fill(sign, light))
        self.picture("TapHit", lane, stroke(whole, colour, 62, 0.25), stroke(whole, colour, 44, 0.5),
                     stroke(whole, light, 26), fill_all(whole, "#ffffff"), fill(sign, colour), side=200)
        self.picture("TapMiss", lane, stroke(whole, INK, 32), stroke(whole, grey, 18),
                     fill_all(whole, mix(INK, BRICK, 0.18)), fill(sign, grey))

        for kind, paint in ("", lit), ("Rival", unlit):
            bands = [(46, INK), (40, paint.rim)] + [(half, getattr(paint, name)) for half, name in self.bands]
            name = f"notes/{self.id}/{LANES_TO[lane]}Hold"
            write(
                name + kind, 96, SIDE, "".join(
                    f'<rect x="{48 - half}" width="{2 * half}" height="{SIDE}" fill="{tone}"/>'
                    for half, tone in bands), data_pivot="0.5 0", data_pixels_per_unit=SIDE)
            write(name + "End" + kind, 96, 56, "".join(
                fill(self.end(46 - half), tone) for half, tone in bands), data_pivot="0.5 1",
                  data_pixels_per_unit=SIDE)

    def lanes(self, ending):
        return [f"notes/{self.id}/{to}{ending}" for to in LANES_TO]

    def save_notes(self):
        icon, moves = {"name": "Icon", "SpriteRenderer": {"sprite": self.lanes("")[0]}}, {}
        if self.frames > 1:
            icon["ImageAnimate"] = {"timeChange": self.frame_time}
            moves["NoteSpriteList"] = {
                "iconSpriteList": [{
                    "sprites": [f"notes/{self.id}/{to}{frame or ''}" for frame in range(self.frames)]
                } for to in LANES_TO]
            }
        if self.sway:
            loop(f"notes/{self.id}/Motion/Sway", {".": self.sway})
            icon["Animator"] = {"controller": f"notes/{self.id}/Motion/Sway"}
        icons = {"iconSpriteList": self.lanes(""), "iconSpriteListOpponent": self.lanes("Rival")}
        save(f"notes/{self.id}/ShortNote", {
            "from": "Prefabs/Play/ShortNote", "name": "ShortNote", "BoxBase": icons,
            **moves, "children": [icon]
        })
        for field, ending in HOLD_LISTS.items():
            icons[field] = self.lanes(ending)
        save(f"notes/{self.id}/LongNote", {
            "from": "Prefabs/Play/LongNote", "name": "LongNote", "BoxBase": icons,
            **moves, "children": [icon]
        })

    def save_row(self):
        states = [{"name": "Rest"}]
        for name, trigger, then in (("Hit", "Touch", True), ("Miss", "Miss", True),
                                    ("Hold", "LongTouch", False), ("Release", "EndLongTouch", True)):
            path = f"notes/{self.id}/Motion/{name}"
            clip(path, self.motion[name], **({"loop": True} if name == "Hold" else {}), ease="OutQuad")
            states.append({"name": name, "clip": path, "on": trigger, **({"then": "Rest"} if then else {})})
        save(f"notes/{self.id}/Motion/Key", {"is": "AnimationGraph", "states": states})

        def key(lane):
            looks = [("Rest", "Tap", 2), ("Held", "TapPressed", 3), ("Missed", "TapMiss", 4),
                     ("Light", "TapHit", 5)]
            parts = [{
                "name": name, "scale": 1.44, **({"active": False} if order > 2 else {}), "SpriteRenderer": {
                    "sprite": self.lanes(ending)[lane], "sortingOrder": order
                }
            } for name, ending, order in looks]
            turn = -TURNS[lane] % 360  # the game turns the other way round
            face = {"name": "Face", **({"rotation": -turn} if turn else {}), "children": parts}
            return {
                "name": f"Lane{lane}", "position": [1.6 * lane - 2.4, 0],
                "Animator": {"controller": f"notes/{self.id}/Motion/Key"}, "children": [{
                    "name": "Way",
                    **({"rotation": turn} if turn else {}), "children": [{"name": "Key", "children": [face]}]
                }]
            }

        def parts(name):
            return [f"./Lane{lane}/Way/Key/Face/{name}" for lane in range(4)]

        return {
            "name": "TapArea", "Animator": {}, "TapAreaController": {
                "sNotesLayer1": parts("Rest"), "sNotesLayer2": parts("Light")
            }, "AnimationTick": {"animators": ["./Line"], "triggerName": "Beat"}, "children": [{
                "name": "Line", "SpriteRenderer": {
                    "sprite": "Play/Notes/PerfectLine", "sortingOrder": 1, "color": [1, 1, 1, 0.6]
                }, "Animator": {"controller": "Play/TapArea/Line"}
            }] + [key(lane) for lane in range(4)]
        }

    def save(self):
        for lane in range(4):
            self.draw_lane(lane)
        self.save_notes()
        save(f"notes/{self.id}/TapArea", self.save_row())
        icons = []
        for to in LANES_TO:
            icon = {"SpriteRenderer": {"sprite": f"notes/{self.id}/{to}", "sortingOrder": 12}}
            if self.frames > 1:
                sprites = [f"notes/{self.id}/{to}{frame or ''}" for frame in range(self.frames)]
                icon["ImageAnimate"] = {"spriteList": sprites, "timeChange": self.frame_time}
            if self.sway: icon["Animator"] = {"controller": f"notes/{self.id}/Motion/Sway"}
            icons.append(icon)
        save_theme(self.id, f"notes/{self.id}", self.motion["Hit"], icons)


def key(here, **parts):
    """Tracks of a key: itself, and which of its pictures show."""
    return {"Way/Key": here} | {f"Way/Key/Face/{name}": track for name, track in parts.items()}


FLASH = {"active": "0: true, 0.26: false", "SpriteRenderer.color.a": "0: 1, 0.08: 1, 0.26: 0 InQuad"}
FADE = {"active": "0: true, 0.2: false", "SpriteRenderer.color.a": "0: 1, 0.2: 0"}
GONE = {"active": "0: true, 0.24: false"}
HELD, GLOW = {"active": "0: true"}, {
    "active": "0: true", "SpriteRenderer.color.a": "0: 0.8, 0.12: 0.45, 0.24: 0.8"
}

# ---- The skin itself, and how it shows what it can do where skins are chosen ----

AT_REST = {
    "active": "false", "scale": "1 1", "position.y": "0", "rotation": "0", "SpriteRenderer.color.a": "1"
}


def later(field, track, seconds):
    """A track that begins after some time, at rest before."""
    keys = []
    for key in track.split(", "):
        time, value = key.split(": ")
        keys.append(f"{float(time) + seconds:g}: {value}")
    return f"0: {AT_REST[field]}, {seconds - 0.001:g}: {AT_REST[field]}, " + ", ".join(keys)


def save_theme(id, folder, hit, icons):
    """Notes fall onto the row, lane by lane, and are hit."""
    beat, tracks = 0.4, {}
    for lane in range(4):
        due = beat * (lane + 2)
        tracks[f"Note{lane}"] = {
            "position.y": f"0: 2.9, {due - 0.75:g}: 2.9, {due:g}: 0 Linear",
            "active": f"0: true, {due:g}: false"
        }
        for part, fields in hit.items():
            path = f"Row/Lane{lane}" + ("" if part == "." else "/" + part)
            tracks[path] = {field: later(field, track, due) for field, track in fields.items()}
    loop(f"notes/{id}/Motion/Preview", tracks, length=6 * beat)
    still = [{"name": f"Lane{lane}", "Animator": None} for lane in range(4)]
    save(
        f"notes/{id}", {
            "name": id, "NoteThemeData": {
                "tapArea": f"assets:{folder}/TapArea", "shortNote": f"assets:{folder}/ShortNote",
                "longNote": f"assets:{folder}/LongNote"
            }, "Animator": {"controller": f"notes/{id}/Motion/Preview"},
            "children": [{"from": f"{folder}/TapArea", "name": "Row", "children": still}] + [{
                "name": f"Note{lane}", "position": [1.6 * lane - 2.4, 2.9],
                "children": [{"name": "Icon", "scale": 1.44, **icon}]
            } for lane, icon in enumerate(icons)]
        })


SKINS = [
    # Hoisted anew with every hit, and stiff in the wind while held.
    Skin(
        "signal-flags", flag, swallowtail, [(32, "body"), (11, "mark")], {
            "Hit": key({"scale": "0: 1.25 0.35, 0.1: 0.92 1.25, 0.18: 1.05 0.94, 0.26: 1 1"}, Light=FLASH),
            "Miss": key(
                {"scale": "0: 1 1, 0.08: 0.9 0.55, 0.26: 1 1 OutBack", "rotation": "0: 0, 0.08: 14, 0.26: 0"},
                Missed=GONE),
            "Hold": key(
                {
                    "scale": "0: 1.04 1.14, 0.12: 1.1 1.02, 0.24: 1.04 1.14",
                    "rotation": "0: -4, 0.12: 4, 0.24: -4"
                }, Held=HELD, Light=GLOW),
            "Release": key({"scale": "0: 1.1 1.1, 0.2: 1 1 OutBack"}, Light=FADE),
        }, frames=4, frame_time=0.09),
    # A hit sends the needle once around; a hold keeps it turning.
    Skin(
        "compass", compass, arrow_end, [(32, "deep"), (13, "body"), (5, "light")], {
            "Hit": key({"rotation": "0: 0, 0.34: -360 OutCubic", "scale": "0: 0.86, 0.08: 1.14, 0.3: 1"},
                       Light=FLASH),
            "Miss": key({"rotation": "0: 0, 0.06: 38, 0.14: -24, 0.22: 12, 0.3: 0"}, Missed=GONE),
            "Hold": key({"rotation": "0: 0, 0.6: -360 Linear", "scale": "0: 1.08"}, Held=HELD,
                        Light={"active": "0: true", "SpriteRenderer.color.a": "0: 0.6"}),
            "Release": key({"rotation": "0: -30, 0.1: 14, 0.2: 0", "scale": "0: 1.08, 0.2: 1"}, Light=FADE),
        }, sway={"rotation": "0: -7, 0.16: 6, 0.3: -3, 0.46: 7, 0.62: -6, 0.76: 3, 0.9: -7"}, has_sign=True),
    # They leap where they swim to, and wriggle while held.
    Skin(
        "night-catch", catch, scallops, [(32, "body"), (22, "deep"), (14, "body"), (5, "light")], {
            "Hit": key(
                {
                    "position.y": "0: -0.1, 0.12: 0.42 OutCubic, 0.26: 0 InQuad",
                    "scale": "0: 1.2 0.8, 0.1: 0.88 1.2, 0.26: 1.08 0.92, 0.32: 1 1"
                }, Light=FLASH),
            "Miss": key({"rotation": "0: 0, 0.05: 20, 0.12: -18, 0.18: 10, 0.24: 0"}, Missed=GONE),
            "Hold": key({"rotation": "0: -9, 0.1: 9, 0.2: -9", "position.y": "0: 0.08, 0.1: 0.14, 0.2: 0.08"},
                        Held=HELD,
                        Light={"active": "0: true", "SpriteRenderer.color.a": "0: 0.8, 0.1: 0.45, 0.2: 0.8"}),
            "Release": key({"position.y": "0: 0.12, 0.2: 0 OutBack"}, Light=FADE),
        }, sway={"rotation": "0: -5, 0.2: 5, 0.4: -5"}, frames=4, frame_time=0.1),
    # They slap, and knead what they hold.
    Skin(
        "roof-cats", paw, round_end, [(32, "body"), (17, "light")], {
            "Hit": key(
                {
                    "position.y": "0: -0.16, 0.07: 0.34 OutQuad, 0.14: 0.3, 0.3: 0 InOutSine",
                    "scale": "0: 0.9, 0.07: 1.2, 0.3: 1"
                }, Light=FLASH),
            "Miss": key(
                {
                    "position.y": "0: 0, 0.06: -0.2, 0.3: 0", "scale": "0: 1, 0.06: 0.82, 0.3: 1",
                    "rotation": "0: 0, 0.06: -10, 0.12: 8, 0.2: 0"
                }, Missed=GONE),
            "Hold": key({"scale": "0: 1.02, 0.15: 1.14, 0.3: 1.02", "position.y": "0: 0, 0.15: 0.12, 0.3: 0"},
                        Held=HELD,
                        Light={"active": "0: true", "SpriteRenderer.color.a": "0: 0.4, 0.15: 0.8, 0.3: 0.4"}),
            "Release": key({"scale": "0: 1.1, 0.24: 1 OutBack"}, Light=FADE),
        }, sway={"rotation": "0: 0, 0.22: 9, 0.44: 0, 0.66: -9, 0.88: 0"}),
]


def draw():
    for skin in SKINS:
        skin.save()
    lamps = [{"SpriteRenderer": {"sprite": f"Play/Notes/{name}", "sortingOrder": 12}}
             for name in ("Shell", "Drop", "Moon", "Ring")]
    hit = json.loads((ASSETS / "Play/TapArea/Hit.json").read_text())["tracks"]
    save_theme("default-note", "Prefabs/Play", hit, lamps)
