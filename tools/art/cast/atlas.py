"""Singers kept as an atlas: one image with all their pictures, and a file that says where each is in every frame."""

import math
import subprocess
import tempfile

from cast.motion import *

RATE = 24  # frames a second
FINE = 2  # pixels of the image to one of the drawing, 100 to a unit
WIDE = 1024

EASES = {
    "": lambda t: 0.5 - 0.5 * math.cos(math.pi * t),
    "InQuad": lambda t: t * t,
    "OutQuad": lambda t: t * (2 - t),
    "OutBack": lambda t: 1 + 2.70158 * (t - 1)**3 + 1.70158 * (t - 1)**2,
}


class Sampled(Clip):
    """Is kept by its singer, who can be asked for any moment of it."""

    def save(self):
        if not hasattr(self.singer, "clips"): self.singer.clips = []
        self.singer.clips.append(self)
        times = [time for keys in (*self.keys.values(), *self.looks.values()) for time, *_ in keys]
        self.seconds = self.length or max(times)

    def at(self, time):
        """By part: its pose, with a look if it has one."""
        poses = {}
        for part, keys in self.keys.items():
            after = next((i for i, key in enumerate(keys) if key[0] > time), len(keys))
            before = keys[max(0, after - 1)]
            next_ = keys[min(after, len(keys) - 1)]
            share = EASES[next_[2]]((time - before[0]) / (next_[0] - before[0])) if next_[0] > before[0] else 0
            poses[part] = {key: before[1][key] + (next_[1][key] - before[1][key]) * share for key in "rxywh"}
        for part, shown in self.looks.items():
            pose = poses.setdefault(part, read(""))
            for start, look in shown:
                if start <= time + 0.001: pose["look"] = look
        return poses


# ---- Places, as SVG has them: y grows downwards ----


def times(m, n):
    return (m[0] * n[0] + m[2] * n[1], m[1] * n[0] + m[3] * n[1], m[0] * n[2] + m[2] * n[3],
            m[1] * n[2] + m[3] * n[3], m[0] * n[4] + m[2] * n[5] + m[4], m[1] * n[4] + m[3] * n[5] + m[5])


def moved(x, y, turn=0, wide=1, high=1):
    cosine, sine = math.cos(math.radians(-turn)), math.sin(math.radians(-turn))
    return cosine * wide, sine * wide, -sine * high, cosine * high, x * 100, -y * 100


def places(part, poses, outer=(1, 0, 0, 1, 0, 0), found=None):
    """By name, the place of every part and which look it has."""
    found = {} if found is None else found
    now = poses.get(part.name, read(""))
    place = times(outer, moved(part.at[0] + now["x"], part.at[1] + now["y"], part.turn + now["r"],
                               part.scale[0] * now["w"], part.scale[1] * now["h"]))
    look = now.get("look", next(iter(part.looks)) if part.looks else None)
    found[part.name] = place, look
    for child in part.parts:
        places(child, poses, place, found)
    return found


# ---- The image ----


def pack(pictures):
    """Side by side in rows, the highest first. Some lie on their side, which fits better."""
    x = y = row = 0
    spots, body, gradients = {}, [], []
    size = lambda box: (math.ceil((box[2] - box[0]) * 100 * FINE), math.ceil((box[3] - box[1]) * 100 * FINE))
    turned = lambda box: size(box)[1] > 1.25 * size(box)[0]
    for name, (draw, box) in sorted(pictures.items(), key=lambda entry: -min(size(entry[1][1]))):
        wide, high = size(box)
        if turned(box): wide, high = high, wide
        if x + wide > WIDE: x, y, row = 0, y + row + 2, 0
        layer = Layer(*box)
        layer.gradients = gradients
        draw(layer)
        spin = f" translate({wide} 0) rotate(90)" if turned(box) else ""
        body.append(f'<g transform="translate({x} {y}){spin} scale({FINE})">{"".join(layer.parts)}</g>')
        spots[name] = {"name": name, "x": x, "y": y, "w": wide, "h": high, "rotated": turned(box)}
        x, row = x + wide + 2, max(row, high)
    defs = f"<defs>{''.join(gradients)}</defs>" if gradients else ""
    return spots, (f'<svg xmlns="http://www.w3.org/2000/svg" width="{WIDE}" height="{y + row}">{defs}'
                   f'{"".join(body)}</svg>')


# ---- The animation ----


def matrix(place, box):
    """Pictures hang at their upper left corner."""
    m = times(place, (1 / FINE, 0, 0, 1 / FINE, box[0] * 100, -box[3] * 100))
    short = lambda value: float(f"{value:.4g}") if abs(value) > 0.0005 else 0
    a, b, c, d, x, y = (short(value) for value in m)
    return [a, b, 0, 0, c, d, 0, 0, 0, 0, 1, 0, x, y, 0, 1]


def placed(name, place, box, colour=None):
    entry = {"SN": name, "BM": {"N": name}, "ST": "G", "M3D": matrix(place, box)}
    return [{"SI": entry | ({"color": colour} if colour else {})}]


def keyframes(elements):
    """One for each stretch of frames that are alike."""
    frames = []
    for i, element in enumerate(elements):
        if frames and frames[-1]["E"] == element: frames[-1]["DU"] += 1
        else: frames.append({"I": i, "DU": 1, "E": element})
    return frames


def save_atlas(singer, cuts={}, loops={}):
    """cuts: parts with a larger picture, (name, draw, box, place), that a mask cuts, (name, draw, the part with which it
    moves). loops: what rises all the time, (draw, box, the part that it is in, from, how far, order)."""
    pictures, order = {}, {}
    for part in singer.parts.values():
        for name, draw in (part.looks or {part.name: part.draw}).items():
            if draw: pictures[part.picture or name] = draw, part.box
    for _, (name, draw, box, _, mask, mask_draw, holder) in cuts.items():
        pictures[name], pictures[mask] = (draw, box), (mask_draw, singer.parts[holder].box)
    for name, (draw, box, *_) in loops.items():
        pictures[name] = draw, box

    labels, moments = [], []
    for clip in singer.clips:
        count = round(clip.seconds * RATE)
        labels.append({"N": clip.name, "I": len(moments), "DU": count, "E": []})
        moments += [(clip, places(singer.rig, clip.at(i / RATE))) for i in range(count)]

    layers = []
    for part in singer.parts.values():
        if not part.draw and not part.looks: continue
        shown = []
        for clip, found in moments:
            place, look = found[part.name]
            name = look if part.looks else part.picture or part.name
            shown.append(placed(name, place, part.box) if not part.looks or part.looks[look] else [])
        if part.name in cuts:
            name, _, box, at, mask, _, holder = cuts[part.name]
            mask_box = singer.parts[holder].box
            layers.append((part.order + 0.1, {"LN": mask, "LT": "Clp", "FR": keyframes(
                [placed(mask, found[holder][0], mask_box) for _, found in moments])}))
            rage = {"M": "T", "TC": PLUM, "TM": 0.55}
            shown = [placed(name, times(found[part.name][0], moved(*at)), box, rage if "Miss" in clip.name else None)
                     for clip, found in moments]
            layers.append((part.order, {"LN": part.name, "Clipped_by": mask, "FR": keyframes(shown)}))
        else:
            layers.append((part.order, {"LN": part.name, "FR": keyframes(shown)}))

    symbols = []
    for name, (_, box, holder, start, rise, depth) in loops.items():
        rising = [placed(name, moved(0, rise * i / RATE), box, {"M": "CA", "AM": round(1 - i / RATE, 2)})
                  for i in range(RATE)]
        symbols.append({"SN": name + "Loop", "TL": {"L": [{"LN": name, "FR": keyframes(rising)}]}})
        shown = []
        for _, found in moments:
            m = times(found[holder][0], moved(*start))
            place = [round(v, 3) for v in (m[0], m[1], 0, 0, m[2], m[3], 0, 0, 0, 0, 1, 0, m[4], m[5], 0, 1)]
            shown.append([{"SI": {"SN": name + "Loop", "ST": "MC", "M3D": place}}])
        layers.append((depth, {"LN": name, "FR": keyframes(shown)}))

    layers.sort(key=lambda entry: -entry[0])
    still = [1, 0, 0, 0, 0, 1, 0, 0, 0, 0, 1, 0, 0, 0, 0, 1]
    whole = {f"m{i}{i}": 1 for i in range(4)}
    timeline = {"L": [{"LN": "Labels", "FR": labels}, *(layer for _, layer in layers)], "M3D": whole}
    file = {"AN": {"SN": singer.folder, "STI": {"SI": {"SN": singer.folder, "M3D": still}}, "TL": timeline},
            "SD": {"S": symbols}, "MD": {"FRT": RATE}}

    folder = ASSETS / "chars" / singer.folder
    folder.mkdir(parents=True, exist_ok=True)
    compact = lambda value: json.dumps(value, separators=(",", ":"))
    (folder / "Animation.txt").write_text(compact(file) + "\n")
    spots, image = pack(pictures)
    (folder / "SpriteMap.txt").write_text(
        compact({"ATLAS": {"SPRITES": [{"SPRITE": spot} for spot in spots.values()]}}) + "\n")
    # The same as other tools write it, for those that read such sheets.
    pieces = "\n".join(f'  <SubTexture name="{spot["name"]}" x="{spot["x"]}" y="{spot["y"]}" width="{spot["w"]}" '
                       f'height="{spot["h"]}"/>' for spot in spots.values())
    (folder / "Sheet.xml").write_text(f'<TextureAtlas imagePath="Atlas.png">\n{pieces}\n</TextureAtlas>\n')
    with tempfile.NamedTemporaryFile("w", suffix=".svg") as drawing:
        drawing.write(image)
        drawing.flush()
        subprocess.run(["rsvg-convert", drawing.name, "-o", folder / "Atlas.png"], check=True)
    save_template(singer)


def save_template(singer):
    folder = f"chars/{singer.folder}"
    files = {"animationJson": f"{folder}/Animation", "spritemapJson": f"{folder}/SpriteMap",
             "spritemap": f"{folder}/Atlas", "sortingOrder": 1}
    character = {"icon": f"{folder}/Icon", "iconDie": f"{folder}/IconLosing", "iconFull": f"{folder}/IconWinning",
                 "footTranform": "foot", "focusCameraTranform": "focus", **voice_fields(singer.voice)}
    text = (f'{{\n  "name": "{singer.folder}",\n  "MainAnimation": {line(files)},\n  "Animator": {{}},\n  "AtlasSinger": {{}},\n'
            f'  "Character": {line(character)},\n  "children": [{{ "name": "foot" }}, '
            f'{line({"name": "focus", "position": singer.focus})}]\n}}\n')
    (ASSETS / f"{folder}.json").write_text(text)
