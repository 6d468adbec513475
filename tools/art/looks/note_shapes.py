"""The shapes of the note skins, all pointing up in a field of 160 × 160. Each gives its outlines, what is painted
within them, and what lies above their rim."""

from kit import *

FRAMES = 4


class Paint:
    """What a shape is painted with: its lane's colours when it is lit, hardly any when it is the rival's."""

    def __init__(self, lane, is_lit=True):
        colour, lip, light = LANES[lane]
        self.rim = "#ffffff" if is_lit else mix(colour, lip, 0.15)
        self.body = colour if is_lit else mix(INK, colour, 0.35)
        self.deep = lip if is_lit else mix(INK, colour, 0.22)
        self.light = light if is_lit else mix(colour, lip, 0.3)
        self.mark = "#ffffff" if is_lit else mix(colour, lip, 0.25)
        self.is_lit = is_lit


def wave(frame, shift=0.0):
    return math.sin(2 * math.pi * (frame / FRAMES - shift))


def fill_all(shapes, colour):
    """Each on its own, for where they overlap, their insides could cancel each other out."""
    return "".join(fill("M" + shape, colour) for shape in "".join(shapes).split("M")[1:])


def curve(points):
    """A closed shape through points, as path data."""
    return "M" + "L".join(f"{number(x)} {number(y)}" for x, y in points) + "Z"


# ---- Signal flags: pennants in the wind ----


def cloth(from_t, to_t, frame, left=-1.0, right=1.0):
    """A piece of the pennant: t runs from the pole to the tip, left and right from edge to edge."""

    def at(t, side):
        sway = 10 * t * wave(frame, t * 0.9)
        return 80 + sway + side * 47 * (1 - t)**0.92, 124 - 104 * t

    steps = [from_t + (to_t - from_t) * i / 10 for i in range(11)]
    return curve([at(t, left) for t in steps] + [at(t, right) for t in reversed(steps)])


def flag(lane, paint, frame):
    whole = cloth(0, 1, frame)
    marks = [
        fill(cloth(0.18, 0.32, frame) + cloth(0.48, 0.62, frame), paint.mark),
        fill(cloth(0, 1, frame, -0.3, 0.3), paint.mark),
        fill(cloth(0.08, 0.4, frame, -1, 0) + cloth(0.4, 1, frame, 0, 1), paint.deep),
        fill(cloth(0.44, 1, frame), paint.deep) + fill(cloth(0.16, 0.32, frame, -0.5, 0.5), paint.mark),
    ][lane]
    pole = "M25 134H135"
    face = fill(whole, paint.body) + marks
    wood = stroke(pole, INK, 23) + stroke(pole, LANTERN if paint.is_lit else paint.rim, 11)
    return [whole], face, wood


# ---- Compasses: a needle that trembles ----


def compass(lane, paint, frame):
    dial = "M30 88A50 50 0 0 1 130 88A50 50 0 0 1 30 88Z"
    needle = "M80 20L112 108L80 91L48 108Z"
    ticks = "".join(
        f"M{80 + 35 * math.cos(a):.1f} {88 + 35 * math.sin(a):.1f}L{80 + 45 * math.cos(a):.1f} {88 + 45 * math.sin(a):.1f}"
        for a in (math.pi * i / 4 for i in range(8)))
    face = (fill(dial, paint.deep) + stroke(ticks, paint.light, 6) + stroke(needle, INK, 17) +
            stroke(needle, paint.rim, 7) + fill(needle, paint.body) +
            fill("M80 20L80 91L48 108Z", paint.light))
    return [dial, needle], face, ""


# ---- The night's catch: whatever swims ahead ----


def perch(paint, sway):
    body = "M80 18C108 34 116 62 108 88C102 104 92 114 84 120H76C68 114 58 104 52 88C44 62 52 34 80 18Z"
    s = sway * 9
    tail = f"M80 108L{104 + s} 142L{80 + s * 0.7} 134L{56 + s} 142Z"
    fin = "M108 50L130 74L124 96L104 94Z"
    face = (
        fill(tail + fin, paint.deep) + fill(body, paint.body) +
        fill("M80 18C66 30 58 58 62 92C44 72 50 36 80 18Z", paint.light) +
        stroke("M62 66C72 72 88 72 100 66M60 84C72 91 88 91 100 84", paint.deep, 6) +
        f'<circle cx="92" cy="45" r="9" fill="{paint.mark}"/><circle cx="93" cy="43" r="5" fill="{INK}"/>')
    return [body, tail, fin], face


def squid(paint, sway):
    mantle = "M80 14L128 62L108 66L104 96H56L52 66L32 62Z"
    arms = "".join(f"M{x} 94Q{x + sway * 9 * side:.1f} 116 {x + 3 * side + sway * 7:.1f} 140"
                   for x, side in ((62, -1), (80, 1), (98, 1)))
    body = mantle + "".join(f"M{x - 7} 94L{x - 6 + sway * 7:.1f} 140H{x + 6 + sway * 7:.1f}L{x + 7} 94Z"
                            for x in (62, 80, 98))
    face = (stroke(arms, paint.deep, 13) + fill(mantle, paint.body) + fill(
        "M80 14L32 62L52 66L60 60Z", paint.light
    ) + "".join(
        f'<circle cx="{x}" cy="80" r="10" fill="{paint.mark}"/><circle cx="{x}" cy="78" r="5.500" fill="{INK}"/>'
        for x in (66, 94)))
    return [body], face


def jellyfish(paint, sway):
    dome = "M28 84C27 56 48 40 80 20C112 40 133 56 132 84C124 94 112 94 106 84C98 94 88 94 80 84C72 94 62 94 54 84C48 94 36 94 28 84Z"
    arms = "".join(
        f"M{x} 86C{x + 12 * sway * side:.1f} 102 {x - 12 * sway * side:.1f} 118 {x + 5 * sway:.1f} 138"
        for x, side in ((48, 1), (80, -1), (112, 1)))
    body = dome + "".join(f"M{x - 6} 84L{x - 4 + 5 * sway:.1f} 138H{x + 4 + 5 * sway:.1f}L{x + 6} 84Z"
                          for x in (48, 80, 112))
    face = (stroke(arms, paint.deep, 10) + fill(dome, paint.body) +
            stroke("M45 66C48 52 58 43 71 35", paint.light, 10) +
            f'<circle cx="66" cy="66" r="7" fill="{INK}"/><circle cx="94" cy="66" r="7" fill="{INK}"/>' +
            stroke("M72 76Q80 83 88 76", INK, 5))
    return [body], face


def swordfish(paint, sway):
    s = sway * 9
    body = "M80 20L89 56C112 68 112 92 86 120H74C48 92 48 68 71 56Z"
    tail = f"M80 108L{114 + s} 143L{80 + s * 0.6} 130L{46 + s} 143Z"
    fin = "M58 66L22 80L34 96L54 100ZM104 74L122 92L104 98Z"
    face = (
        fill(tail + fin, paint.deep) + fill(body, paint.body) +
        fill("M80 20L89 56C104 66 106 84 92 104C96 84 92 68 80 56Z", paint.light) +
        f'<circle cx="68" cy="74" r="9" fill="{paint.mark}"/><circle cx="67" cy="72" r="5" fill="{INK}"/>')
    return [body, tail, fin], face


def catch(lane, paint, frame):
    outline, face = [perch, squid, jellyfish, swordfish][lane](paint, wave(frame))
    return outline, face, ""


# ---- Paws of the roof cats, each with a fur of its own ----


def paw(lane, paint, frame):
    toes = "".join(f"M{x - r} {y}A{r} {r} 0 0 1 {x + r} {y}A{r} {r} 0 0 1 {x - r} {y}Z"
                   for x, y, r in ((44, 52, 18), (80, 37, 20), (116, 52, 18)))
    pad = "M34 66C34 40 126 40 126 66C126 88 118 96 110 100V138H50V100C42 96 34 88 34 66Z"
    fur = [
        fill("M50 106H82L50 114ZM50 122H82L50 131ZM110 104H92L110 112ZM110 120H92L110 129Z", paint.deep),
        fill("M50 116L58 109L66 116L74 109L82 116L90 109L98 116L106 109L110 113V138H50Z", paint.mark),
        f'<circle cx="64" cy="112" r="8" fill="{paint.deep}"/><circle cx="94" cy="124" r="10" fill="{paint.deep}"/><circle cx="100" cy="104" r="5" fill="{paint.deep}"/>',
        fill("M50 112H110V124H50Z", LANTERN if paint.is_lit else paint.light) +
        f'<circle cx="80" cy="126" r="9" fill="{INK}"/><circle cx="80" cy="125" r="6" fill="{paint.mark}"/>',
    ][lane]
    beans = "".join(f'<ellipse cx="{x}" cy="{y}" rx="{r}" ry="{r * 1.15:.1f}" fill="{paint.light}"/>'
                    for x, y, r in ((46, 52, 9), (80, 38, 10), (114, 52, 9)))
    face = fill(toes + pad, paint.body) + fur + beans + fill(
        "M58 84C58 68 70 60 80 60C90 60 102 68 102 84C102 94 90 92 80 92C70 92 58 94 58 84Z", paint.light)
    return [toes, pad], face, ""
