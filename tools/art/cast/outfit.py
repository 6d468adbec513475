"""A singer in other clothes. They move as the singer does: what is put on hangs on the parts of the body."""

import copy

from cast.rig import *


class Outfit(Singer):
    """`wears`: by the name of a picture, what is drawn in its place, (draw, box) if it needs more room, or None to
    take it off. `adds`: by the name of a part, what else hangs on it. `voice`: the one it sings with. `hat`,
    `aside` and `near`: how all that it wears fits into the picture of its face, as Singer has it."""

    def __init__(self, folder, singer, wears={}, adds={}, voice=None, hat=0, aside=0, near={}):
        parts = copy.deepcopy((singer.rig, singer.others))
        super().__init__(folder, parts[0], singer.focus, singer.foot, singer.turns_left, parts[1], voice,
                         hat, aside, near)
        self.base, self.changed, self.new = singer.folder, set(), set()
        for part in list(self.parts.values()):
            self.dress(part, wears)
            new = adds.get(part.name, [])
            part.parts = (*part.parts, *new)
            self.new |= {one.name for top in new for one in top.all()}
        self.parts = {part.name: part for top in (self.rig, *self.others) for part in top.all()}
        unknown = {*wears} - {part.picture or part.name
                              for part in self.parts.values()} | {*adds} - {*self.parts}
        assert not unknown, f"{folder}: no {unknown}"

    def dress(self, part, wears):
        picture = part.picture or part.name
        if picture not in wears: return
        self.changed.add(part.name)
        part.draw = wears[picture]
        if isinstance(part.draw, tuple): part.draw, part.box = part.draw

    def save_pictures(self):
        for name in sorted(self.changed | self.new):
            part = self.parts[name]
            if part.draw and not part.picture: self.save(name, part.box, part.draw)

    def figure(self, box):
        if self.changed | self.new: super().figure(box)

    def faces(self, *box, plate=None, **poses):
        if self.changed | self.new: super().faces(*box, **poses)

    def save_template(self):
        folder = f"chars/{self.folder}"
        character = {}
        if self.changed | self.new:
            character = {
                "icon": f"{folder}/Icon",
                "iconDie": f"{folder}/IconLosing",
                "iconFull": f"{folder}/IconWinning"
            }
        if self.voice: character |= voice_fields(self.voice)
        text = f'{{\n  "from": "chars/{self.base}",\n  "name": "{self.folder}"'
        if character: text += ',\n  "Character": ' + line(character)
        children = [entry for entry in (self.change(top, 2) for top in (self.rig, *self.others)) if entry]
        if children: text += ',\n  "children": [\n    ' + ",\n    ".join(children) + " ]"
        (ASSETS / f"{folder}.json").write_text(text + "\n}\n")

    def change(self, part, depth):
        """What differs from the singer's own template, there and below; nothing if all is as it was."""
        if part.name in self.new: return self.entry(part, depth)
        break_ = ",\n" + "  " * (depth + 1)
        below = [entry for entry in (self.change(child, depth + 1) for child in part.parts) if entry]
        entry = {"name": part.name}
        if part.name in self.changed:
            sprite = {"sprite": f"chars/{self.folder}/{part.picture or part.name}"} if part.draw else None
            entry["SpriteRenderer"] = sprite
        if not below: return line(entry) if len(entry) > 1 else None
        return line(entry)[:-2] + ', "children": [\n' + "  " * (depth + 1) + break_.join(below) + " ] }"
