"""A singer as a tree of parts, each drawn around the joint at which it turns. From one tree come the pictures,
the template that the stage places, and portraits in any pose."""

import json

from cast.parts import *


class Part:
    """An object of the template. `draw` paints it; `looks` are pictures to choose from, the first one being that
    at rest (None: nothing is seen); `picture` is that of another part; `loose` parts come after the others, by so
    many seconds."""

    def __init__(self, name, at=(0, 0), draw=None, box=None, order=0, turn=0, scale=(1, 1), loose=0.0,
                 looks=None, picture=None, parts=()):
        self.name, self.at, self.draw, self.box, self.order = name, at, draw, box, order
        self.turn, self.scale, self.loose, self.looks, self.picture, self.parts = turn, scale, loose, looks, picture, parts
        self.path = name
        for part in self.all():
            if part is not self: part.path = f"{name}/{part.path}"

    def all(self):
        yield self
        for part in self.parts:
            yield from part.all()


def read(values):
    """ "r12 x-0.1 h1.05 Ah": turned, moved and stretched from rest, with the look Ah."""
    pose = {"r": 0.0, "x": 0.0, "y": 0.0, "w": 1.0, "h": 1.0}
    for word in values.split():
        if word[0] in pose: pose[word[0]] = float(word[1:])
        else: pose["look"] = word
    return pose


class Singer:

    def __init__(self, folder, rig, focus, foot=(0, 0), turns_left=False, others=(), voice=None, hat=0,
                 aside=0, near={}):
        self.folder, self.rig, self.focus, self.foot, self.turns_left = folder, rig, focus, foot, turns_left
        self.voice = voice  # without one, songs have it on their own track
        self.others = others  # parts that stand still
        self.hat = hat  # how much taller and wider the picture of the face is, so that a hat isn't cut off
        self.aside = aside  # how far that picture moves to the right, for what hangs out there
        self.near = near  # how what is too large for it is drawn there, or the face would be small
        self.parts = {part.name: part for top in (rig, *others) for part in top.all()}

    # ---- Pictures ----

    def save_pictures(self):
        for part in self.parts.values():
            if part.draw and not part.picture: self.save(part.name, part.box, part.draw)
            for name, draw in (part.looks or {}).items():
                if draw: self.save(name, part.box, draw)

    def save(self, name, box, draw):
        layer = Layer(*box)
        draw(layer)
        layer.save(f"chars/{self.folder}/{name}")

    def faces(self, box, of, mouth, calm, happy, losing, plate=None):
        """For the health bar; and on a plate for lists of songs, which know them by the singer's id."""
        self.photo("Icon", box, calm, of)
        self.photo("IconWinning", box, happy, of)
        self.photo("IconLosing", box, losing, of)
        if not plate: return
        middle, bottom, side = (box[0] + box[2]) / 2, box[1], (box[2] - box[0]) * 1.14
        self.photo(f"../Faces/{self.folder}",
                   (middle - side / 2, bottom - side * 0.07, middle + side / 2, bottom + side * 0.93),
                   calm | mouth, of, plate)

    def figure(self, box):
        """From head to foot, for lists in which somebody is chosen."""
        self.photo("Figure", box, {})

    def photo(self, name, box, pose, of=None, plate=None):
        """The singer, or one part and what hangs on it, in a pose."""
        if of:  # a face, whose chin stays where it is
            left, bottom, right, top = box
            box = left - self.hat / 2 + self.aside, bottom, right + self.hat / 2 + self.aside, top + self.hat
            pose = pose | self.near
        layer = Layer(*box)
        if plate:
            size = (box[2] - box[0]) * 100
            layer.parts.append(
                fill(rounded(0, size * 0.1, size, size * 0.9, [size * 0.3, size * 0.12] * 2), plate))
        self.stand(layer, pose, of)
        layer.save(f"chars/{self.folder}/{name}", pivot=((box[0] + box[2]) / 2, (box[1] + box[3]) / 2), is_sharp=True)

    def stand(self, layer, pose, of=None, x=0, y=0, size=1):
        """In a picture, there."""
        found = []
        for top in [self.parts[of]] if of else [self.rig, *self.others]:
            self.collect(top, pose, "", found, bool(of))
        found.sort(key=lambda entry: entry[0])
        place = f"translate({layer.x(x)} {layer.y(y)})" + (f" scale({size})" if size != 1 else "")
        for _, transform, draw in found:
            canvas = Layer(0, 0, 0, 0)
            canvas.gradients = layer.gradients
            draw(canvas)
            layer.parts.append(f'<g transform="{place}{transform}">{"".join(canvas.parts)}</g>')

    def collect(self, part, pose, transform, found, is_top=False):
        now = read(pose.get(part.name, ""))
        if not is_top:
            x, y = part.at[0] + now["x"], part.at[1] + now["y"]
            wide, high = part.scale[0] * now["w"], part.scale[1] * now["h"]
            transform += f" translate({number(x * 100)} {number(-y * 100)}) rotate({number(-part.turn - now['r'])})"
            transform += f" scale({number(wide)} {number(high)})"
        draw = part.draw
        if part.looks: draw = part.looks[now.get("look", next(iter(part.looks)))]
        if draw: found.append((part.order, transform, draw))
        for child in part.parts:
            self.collect(child, pose, transform, found)

    # ---- In conversations ----

    def portraits(self, bust, calm, glad, upset, ah="Ah h0.7", mouth="Mouth"):
        """With the mouth shut and open, in three moods; calm is part of the others. The dialogue's expressions
        are the clips' names."""
        moods = {"": calm, "Glad": calm | glad, "Upset": calm | upset}
        for mood, pose in moods.items():
            shut, open = f"Portrait{mood}", f"Portrait{mood}Talking"
            self.photo(shut, bust, pose)
            self.photo(open, bust, pose | {mouth: ah})
            babble = ", ".join(f"{time}: {open if i % 2 else shut}"
                               for i, time in enumerate((0, 0.05, 0.19, 0.26, 0.36, 0.43, 0.62, 0.7, 0.84)))
            self.save_talk(mood or "Calm", {
                "is": "AnimationClip", "loop": True, "length": 0.92,
                "sprites": [f"chars/{self.folder}/{picture}" for picture in (shut, open)],
                "tracks": {".": {"Image.sprite": babble}}})
        self.save_talk("Talk", {"is": "AnimationGraph", "states": [
            {"name": mood, "clip": f"chars/{self.folder}/Talk/{mood}"} for mood in ("Calm", "Glad", "Upset")]})

    def save_talk(self, name, value):
        folder = ASSETS / "chars" / self.folder / "Talk"
        folder.mkdir(exist_ok=True)
        (folder / f"{name}.json").write_text(line(value) + "\n")

    # ---- The template ----

    def save_template(self, idle="Idle"):
        folder = f"chars/{self.folder}"
        holds = [f"{folder}/Motion/SingLongStart{lane}" for lane in range(4)]
        character = {"animator": "/", "idleClip": f"{folder}/Motion/{idle}", "singLongClip": holds}
        for state, picture in ("icon", "Icon"), ("iconDie", "IconLosing"), ("iconFull", "IconWinning"):
            character[state] = f"{folder}/{picture}"
        character |= {"footTranform": "foot", "focusCameraTranform": "focus"}
        if self.turns_left: character["isBoyfriendPrefab"] = True
        if self.voice: character |= voice_fields(self.voice)
        children = [self.entry(top, 2) for top in (self.rig, *self.others)]
        children += [
            line({"name": "foot", **({"position": self.foot} if any(self.foot) else {})}),
            line({"name": "focus", "position": self.focus})
        ]
        text = ('{\n  "name": ' + json.dumps(self.folder) + ',\n  "Animator": ' +
                line({"controller": f"{folder}/Motion/Singer"}) + ',\n  "Character": {\n    ' +
                ",\n    ".join(f'"{key}": {line(value)}' for key, value in character.items()) +
                ' },\n  "children": [\n    ' + ",\n    ".join(children) + "\n  ]\n}\n")
        (ASSETS / f"{folder}.json").write_text(text)

    def entry(self, part, depth):
        entry = {"name": part.name}
        if any(part.at): entry["position"] = part.at
        if part.turn: entry["rotation"] = part.turn
        if part.scale != (1, 1): entry["scale"] = part.scale
        picture = part.picture or part.name
        if part.looks:
            seen = [name for name, draw in part.looks.items() if draw]
            picture = seen[0]
            if not next(iter(part.looks.values())): entry["active"] = False
        if part.draw or part.looks:
            entry["SpriteRenderer"] = {"sprite": f"chars/{self.folder}/{picture}", "sortingOrder": part.order}
        if not part.parts: return line(entry)
        break_ = ",\n" + "  " * (depth + 1)
        return (line(entry)[:-2] + ', "children": [\n' + "  " * (depth + 1) +
                break_.join(self.entry(child, depth + 1) for child in part.parts) + " ] }")


def voice_fields(name):
    return {"SoundFontClip": f"Audio/Voices/{name}", "SoundFontTextAsset": f"Audio/Voices/{name}Notes",
            "soundFontSampleRate": 44100}


def line(value):
    """JSON as people write it, on one line."""
    if isinstance(value, dict):
        return "{ " + ", ".join(f"{json.dumps(k)}: {line(v)}" for k, v in value.items()) + " }"
    if isinstance(value, (list, tuple)): return "[" + ", ".join(line(v) for v in value) + "]"
    if isinstance(value, float): return number(value)
    return json.dumps(value)
