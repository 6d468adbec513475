"""Movements from poses. A pose says of some parts how they differ from rest (see `rig.read`); times are seconds.
Loose parts, such as tails and ears, follow a little later and swing on."""

from cast.rig import *

MOUTHS = ("Mouth", "Beak")

# How much of a pose there is when. A sung note must be seen at once: it starts almost there, and goes beyond.
STRUCK = [(0, 0.75), (0.05, 1.15), (0.12, 0.95), (0.2, 1), (0.34, 1), (0.45, -0.07), (0.52, 0)]
STRUCK_LOOSE = [(0, -0.5), (0.1, 1.3), (0.19, 0.8), (0.28, 1.05), (0.36, 1), (0.47, -0.25), (0.58, 0)]
RECOILED = [(0, 0.5), (0.05, 1.3), (0.11, 0.85), (0.17, 1.12), (0.23, 0.95), (0.3, 1), (0.5, 0.9)]
RECOILED_LOOSE = [(0, -0.8), (0.1, 1.5), (0.2, 0.7), (0.3, 1.15), (0.5, 0.9)]


def partly(pose, share):
    """So much of it, numbers only."""

    def scaled(key, value):
        if key not in "wh": return value * share
        side = -1 if value < 0 and share > 0.5 else 1  # turned to the other side
        return side * ((abs(value) - 1) * share + 1)

    return {key: scaled(key, value) for key, value in pose.items() if key != "look"}


def still_after(pose, mouth="Mouth"):
    """Back to rest, with all parts of that pose."""
    return {part: "" for part in pose} | {mouth: "Rest", "Lids": "Open"}


class Clip:

    def __init__(self, singer, name, length=0, loop=False):
        self.singer, self.name, self.length, self.loop = singer, name, length, loop
        self.keys = {}  # by part: (time, pose, ease)
        self.looks = {}  # by part: (time, look)

    def key(self, part, time, pose, ease=""):
        self.keys.setdefault(part, []).append((time, pose, ease))

    def look(self, part, time, look):
        shown = self.looks.setdefault(part, [])
        if not shown or shown[-1][1] != look: shown.append((time, look))

    def save(self):
        tracks = {}
        for name, keys in self.keys.items():
            part = self.singer.parts[name]
            fields = {}
            fields["position"] = self.track(keys, lambda p: (part.at[0] + p["x"], part.at[1] + p["y"]),
                                            part.at)
            fields["rotation"] = self.track(keys, lambda p: (part.turn + p["r"], ), (part.turn, ))
            fields["scale"] = self.track(keys, lambda p: (part.scale[0] * p["w"], part.scale[1] * p["h"]),
                                         part.scale)
            tracks[part.path] = {field: track for field, track in fields.items() if track}
        sprites = []
        for name, shown in self.looks.items():
            part = self.singer.parts[name]
            track = tracks.setdefault(part.path, {})
            pictures = [(time, look) for time, look in shown if part.looks[look]]
            if pictures:
                track["SpriteRenderer.sprite"] = ", ".join(
                    f"{number(time)}: {look}" for time, look in pictures)
            sprites += [f"chars/{self.singer.folder}/{look}" for _, look in pictures]
            if not all(part.looks.values()):
                track["active"] = ", ".join(
                    f"{number(time)}: {'true' if part.looks[look] else 'false'}" for time, look in shown)
        text = '{ "is": "AnimationClip",' + (' "loop": true,' if self.loop else "")
        if self.length: text += f' "length": {number(self.length)},'
        if sprites: text += '\n  "sprites": ' + line(sorted(set(sprites))) + ","
        text += '\n  "tracks": {\n' + ",\n".join(f'    "{path}": {line(fields)}'
                                                 for path, fields in tracks.items() if fields) + " } }\n"
        file = ASSETS / "chars" / self.singer.folder / "Motion" / f"{self.name}.json"
        file.parent.mkdir(parents=True, exist_ok=True)
        file.write_text(text)

    @staticmethod
    def track(keys, value_of, rest):
        """Nothing for what stays at rest."""
        values = [(time, tuple(round(v, 3) for v in value_of(pose)), ease) for time, pose, ease in keys]
        if all(value == tuple(rest) for _, value, _ in values): return ""
        needed = [
            key for i, key in enumerate(values)
            if i in (0, len(values) - 1) or not values[i - 1][1] == key[1] == values[i + 1][1]
        ]
        if len({value for _, value, _ in needed}) == 1: needed = needed[:1]
        return ", ".join(f"{number(time)}: {' '.join(fine(v) for v in value)}{' ' + ease if ease else ''}"
                         for time, value, ease in needed)


def fine(value):
    return f"{value:.3f}".rstrip("0").rstrip(".")


class Motions:
    """Writes the clips of a singer, and the controller that leads from one to the next. `clip`: makes one of them,
    for singers who are kept in another way."""

    def __init__(self, singer, clip=Clip):
        self.singer, self.clip = singer, clip

    def film(self, name, *frames, length=0, loop=False):
        """From pose to pose: (time, pose) or (time, pose, ease). Parts that a pose leaves out aren't held there; one
        that comes in later is at rest until then."""
        end = frames[-1][0]
        clip = self.clip(self.singer, name, length or end, loop)
        before = 0
        for time, pose, *ease in frames:
            for name, values in pose.items():
                at, part = read(values), self.singer.parts[name]
                if "look" in at:
                    if time > 0 and name not in clip.looks: clip.look(name, 0, next(iter(part.looks)))
                    clip.look(name, time, at["look"])
                    if len(values.split()) == 1: continue
                late = 0 if loop or time in (0, end) else part.loose
                if time > 0 and name not in clip.keys:
                    for start in sorted({0, before}):
                        clip.key(name, start, read(""))
                clip.key(name, time + late, at, *ease)
            before = time
        clip.save()

    def sings(self, poses):
        """One for each lane, struck and held."""
        for lane, pose in enumerate(poses):
            self.sing(lane, pose)
            self.hold(lane, pose)

    def misses(self, poses):
        for lane, pose in enumerate(poses):
            self.miss(lane, pose)

    def sing(self, lane, pose):
        clip = self.clip(self.singer, f"Sing{lane}")
        for part, values in pose.items():
            at = read(values)
            if part in MOUTHS:
                clip.look(part, 0, at["look"])
                clip.look(part, 0.36, "Rest")
                for time, share in ((0, 0.7), (0.05, 1.18), (0.13, 0.94), (0.2, 1), (0.35, 0.55), (0.36, 1)):
                    clip.key(part, time, at | {"w": at["w"] * (0.5 + share / 2), "h": at["h"] * share})
                continue
            if "look" in at:
                clip.look(part, 0, at["look"])
                clip.look(part, 0.34, next(iter(self.singer.parts[part].looks)))
                continue
            for time, share in STRUCK_LOOSE if self.singer.parts[part].loose else STRUCK:
                clip.key(part, time, partly(at, share))
        clip.save()

    def hold(self, lane, pose):
        """Trembles, a little more in what is loose. Each third of the beat is alike: it may start anew there."""
        clip = self.clip(self.singer, f"SingLongStart{lane}", length=0.6, loop=True)
        for part, values in pose.items():
            at = read(values)
            if "look" in at: clip.look(part, 0, at["look"])
            more = 1.22 if self.singer.parts[part].loose else 1.1
            if part in MOUTHS: more = 1.16
            elif "look" in at: continue
            for i in range(13):
                clip.key(
                    part, i * 0.05,
                    partly(at, more if i % 2 else 1) if part not in MOUTHS else at
                    | {"h": at["h"] * (more if i % 2 else 1)})
        clip.save()

    def miss(self, lane, pose):
        clip = self.clip(self.singer, f"MissNote{lane}")
        for part, values in pose.items():
            at = read(values)
            if "look" in at:
                clip.look(part, 0, at["look"])
                continue
            for time, share in RECOILED_LOOSE if self.singer.parts[part].loose else RECOILED:
                clip.key(part, time, partly(at, share))
        clip.save()

    def controller(self):
        """Idles to the beat, and after two beats without a note listens to whoever sings."""
        folder = f"chars/{self.singer.folder}/Motion"
        states = [{"name": name, "clip": f"{folder}/{name}", "speedBy": "IdleSpeed", "blend": 0.07}
                  for name in ("Idle", "Listen", "Groove")]
        ways = [{"from": a, "to": b, "when": "Idle"}
                for a, b in (("Idle", "Listen"), ("Listen", "Groove"), ("Groove", "Listen"))]
        ways += [{"from": name, "to": "Idle", "when": "Idle", "blend": 0.12}
                 for name in (*(f"MissNote{lane}" for lane in range(4)), "Hey", "Win", "Lose")]
        self.save_controller(states, ways, rest="Idle")

    def dancing_controller(self):
        """From one side to the other, a beat each."""
        states = [{"name": "idle_stop"}]
        states += [self.state(name, 0.08, speedBy="IdleSpeed") for name in ("danceRight", "danceLeft")]
        self.save_controller(states, [{"to": "idle_stop", "when": "Idle", "blend": 0.12}], rest="idle_stop")

    def state(self, name, blend, **more):
        return {
            "name": name, "clip": f"chars/{self.singer.folder}/Motion/{name}", "on": name, **more, "blend":
            blend
        }

    def save_controller(self, states, ways, rest):
        for lane in range(4):
            states += [
                self.state(f"Sing{lane}", 0.04, then=rest),
                self.state(f"SingLongStart{lane}", 0.04, speedBy=f"SingLongSpeed{lane}"),
                self.state(f"MissNote{lane}", 0.05, then=rest)
            ]
            ways.append({"to": rest, "when": f"SingLongEnd{lane}", "blend": 0.12})
        states += [self.state("Hey", 0.05, then=rest), self.state("Win", 0.08), self.state("Lose", 0.08)]
        speeds = ["IdleSpeed", *(f"SingLongSpeed{lane}" for lane in range(4))]
        parameters = [{"name": name, "kind": "Float", "value": 1} for name in speeds]
        lists = {"parameters": parameters, "states": states, "transitions": ways}
        text = '{\n  "is": "AnimationGraph",\n' + ",\n".join(
            f'  "{name}": [\n' + ",\n".join(f"    {line(entry)}" for entry in entries) + "\n  ]"
            for name, entries in lists.items()) + "\n}\n"
        (ASSETS / "chars" / self.singer.folder / "Motion" / "Singer.json").write_text(text)
