"""Singers kept as GIFs, one for each thing that they do: stickers with a white rim, as chats are full of."""

import subprocess
import tempfile

from cast.atlas import *

PACE = 8  # hundredths of a second for a frame
PIXELS = 132  # to a unit
RIM = ('<filter id="rim" x="-10%" y="-10%" width="120%" height="120%"><feGaussianBlur in="SourceAlpha" '
       'stdDeviation="3.4"/><feComponentTransfer><feFuncA type="linear" slope="40" intercept="-5"/></feComponentTransfer>'
       '<feComposite in2="SourceAlpha" operator="over" result="shape"/><feFlood flood-color="#ffffff"/><feComposite '
       'in2="shape" operator="in"/><feMerge><feMergeNode/><feMergeNode in="SourceGraphic"/></feMerge></filter>')


def moment(singer, box, poses):
    """A picture of it."""
    layer = Layer(*box)
    words = lambda pose: " ".join(
        f"{key}{value:.4f}" if key != "look" else value for key, value in pose.items())
    singer.stand(layer, {part: words(pose) for part, pose in poses.items()})
    wide, high = (box[2] - box[0]) * 100, (box[3] - box[1]) * 100
    return (f'<svg xmlns="http://www.w3.org/2000/svg" width="{wide * PIXELS / 100:.0f}" height="{high * PIXELS / 100:.0f}" '
            f'viewBox="0 0 {wide:.0f} {high:.0f}"><defs>{RIM}{"".join(layer.gradients)}</defs>'
            f'<g filter="url(#rim)">{"".join(layer.parts)}</g></svg>')


def save_gif(singer, box, clip, seconds):
    """The first part of a clip, which then starts over."""
    folder = ASSETS / "chars" / singer.folder
    folder.mkdir(parents=True, exist_ok=True)
    with tempfile.TemporaryDirectory() as work:
        frames = []
        for i in range(round(seconds * 100 / PACE)):
            drawing, frame = f"{work}/{i:02}.svg", f"{work}/{i:02}.png"
            with open(drawing, "w") as file: file.write(moment(singer, box, clip.at(i * PACE / 100)))
            subprocess.run(["rsvg-convert", drawing, "-o", frame], check=True)
            frames.append(frame)
        subprocess.run(["convert", "-dispose", "Background", "-delay", str(PACE), "-loop", "0", *frames, "-channel", "A",
                        "-threshold", "50%", "+channel", "+dither", "-colors", "40", folder / f"{clip.name}.gif"],
                       check=True)


def save_record(singer, box, danceEvery=2):
    """With it the game knows the GIFs, wherever they are."""
    at = f"jar:file://!/assets/chars/{singer.folder}/"
    middle = (box[0] + box[2]) / 2, (box[1] + box[3]) / 2
    animations = [{"name": clip.name, "url": f"{at}{clip.name}.gif", "scale": round(100 / PIXELS, 4),
                   "xOffset": middle[0], "yOffset": middle[1]} for clip in singer.clips]
    return {"id": singer.folder, "animations": animations, "footPosition": [0, 0], "health_icon_url": f"{at}Icons.png",
            "healthbar_colors": [72, 211, 255], "miss_colors": [85, 40, 193], "camera_position": list(singer.focus),
            "sing_duration": 9, "danceEveryNumBeats": danceEvery}


def save_icons(singer, face, of, poses, size=150):
    """As it is, losing and winning, side by side."""
    icons = []
    with tempfile.TemporaryDirectory() as work:
        for i, pose in enumerate(poses):
            layer = Layer(*face)
            singer.stand(layer, pose, of)
            side = (face[2] - face[0]) * 100
            drawing = (f'<svg xmlns="http://www.w3.org/2000/svg" width="{size}" height="{size}" viewBox="0 0 {side:.0f} '
                       f'{side:.0f}"><defs>{RIM}{"".join(layer.gradients)}</defs><g filter="url(#rim)">{"".join(layer.parts)}</g></svg>')
            with open(f"{work}/{i}.svg", "w") as file: file.write(drawing)
            icons.append(f"{work}/{i}.png")
            subprocess.run(["rsvg-convert", f"{work}/{i}.svg", "-o", icons[-1]], check=True)
        subprocess.run(["convert", *icons, "+append", ASSETS / "chars" / singer.folder / "Icons.png"], check=True)
