"""Singers made of bones: a skeleton with what hangs on it, and clips that move the bones. Each look of a part is a
bone of its own, of which one is seen."""

from cast.motion import *


def shown_looks(part):
    return [name for name, draw in part.looks.items() if draw]


class BoneClip(Clip):

    def save(self):
        tracks = {}
        for name, keys in self.keys.items():
            part = self.singer.parts[name]
            fields = {"position": self.track(keys, lambda p: (part.at[0] + p["x"], part.at[1] + p["y"]), part.at),
                      "rotation": self.track(keys, lambda p: (part.turn + p["r"], ), (part.turn, )),
                      "scale": self.track(keys, lambda p: (p["w"], p["h"]), (1, 1))}
            tracks[part.path] = {field: track for field, track in fields.items() if track}
        # All of them, since a bone that nobody mentions is seen.
        for part in self.singer.parts.values():
            if not part.looks: continue
            shown = self.looks.get(part.name) or [(0, next(iter(part.looks)))]
            for look in shown_looks(part):
                keys, last = [], None
                for time, now in shown:
                    if (now == look) != last: keys.append(f"{number(time)}: {'true' if now == look else 'false'}")
                    last = now == look
                tracks[f"{part.path}/{look}"] = {"active": ", ".join(keys)}
        head = '{ "is": "AnimationClip",' + (' "loop": true,' if self.loop else "")
        if self.length: head += f' "length": {number(self.length)},'
        text = head + '\n  "tracks": {\n' + ",\n".join(
            f'    "{path}": {line(fields)}' for path, fields in tracks.items() if fields) + " } }\n"
        file = ASSETS / "chars" / self.singer.folder / "Motion" / f"{self.name}.json"
        file.parent.mkdir(parents=True, exist_ok=True)
        file.write_text(text)


def save_skeleton(singer):
    folder = f"chars/{singer.folder}"
    bones, hung = [], []

    def add(part, parent):
        assert part.scale == (1, 1), f"{part.name}: bones have no size"
        bone = {"name": part.name, "position": part.at}
        if parent: bone["parent"] = parent
        if part.turn: bone["rotation"] = part.turn
        bones.append(bone)
        if part.draw: hung.append((part.order, part.path, part.picture or part.name))
        for look in shown_looks(part) if part.looks else []:
            bones.append({"name": look, "parent": part.path})
            hung.append((part.order, f"{part.path}/{look}", look))
        for child in part.parts:
            add(child, part.path)

    add(singer.rig, "")
    hung.sort(key=lambda entry: entry[0])
    attachments = [{"bone": bone, "sprite": f"{folder}/{picture}"} for _, bone, picture in hung]
    rows = lambda entries: ",\n".join(f"    {line(entry)}" for entry in entries)
    (ASSETS / folder / "Skeleton.json").write_text(
        f'{{ "is": "Skeleton",\n  "bones": [\n{rows(bones)} ],\n  "attachments": [\n{rows(attachments)} ] }}\n')

    holds = [f"{folder}/Motion/SingLongStart{lane}" for lane in range(4)]
    character = {"animator": "/", "idleClip": f"{folder}/Motion/Idle", "singLongClip": holds, "icon": f"{folder}/Icon",
                 "iconDie": f"{folder}/IconLosing", "iconFull": f"{folder}/IconWinning", "footTranform": "foot",
                 "focusCameraTranform": "focus", **voice_fields(singer.voice)}
    (ASSETS / f"{folder}.json").write_text(
        f'{{\n  "name": "{singer.folder}",\n  "SkeletonRenderer": {line({"skeleton": folder + "/Skeleton", "sortingOrder": 5})},\n'
        f'  "Animator": {line({"controller": folder + "/Motion/Singer"})},\n  "SkeletalCharacter": {line(character)},\n'
        f'  "children": [{{ "name": "foot" }}, {line({"name": "focus", "position": singer.focus})}]\n}}\n')
