"""Skins for the number of hits that pops up after a turn without a miss. They are big and live as long as they are
seen, so they may swing, flap and wink."""

from looks.letters import *

NUMBERS = "ComboTextEachTurns"


def picture(id, name, width, height, *parts, pivot="0.5 0.5"):
    write(f"{NUMBERS}/{id}/{name}", width, height, "\n".join(parts), data_pixels_per_unit=UNIT,
          data_pivot=pivot)


def part(id, name, at=(0, 0), order=100, children=(), **more):
    return {
        "name": name, **({"position": list(at)} if any(at) else {}), **more, "SpriteRenderer": {
            "sprite": f"{NUMBERS}/{id}/{name.rstrip('0123456789')}", "sortingOrder": order
        }, **({"children": list(children)} if children else {})
    }


def digits(folder, first, pitch, y, scale, order=102):
    return [{
        "name": f"Digit{i}", "position": [first + i * pitch, y], "scale": scale,
        "SpriteRenderer": {"sprite": f"{folder}/0", "sortingOrder": order}
    } for i in range(4)]


def template(id, folder, parts, tracks, where="", lift=0.7):
    loop(f"{NUMBERS}/{id}/Motion/Live", tracks)
    save(
        f"{NUMBERS}/{id}", {
            "name": id, "layer": "Map", "ComboTextEffect": {
                "container": "./Container", "numSprites": [f"./Container/{where}Digit{i}" for i in range(4)],
                "numSpritesSource": [f"{folder}/{digit}" for digit in range(10)]
            }, "children": [{
                "name": "Container", "position": [0, lift], "scale": 0,
                "Animator": {"controller": f"{NUMBERS}/{id}/Motion/Live"}, "children": parts
            }]
        })


def letters(text, x, y, size, face, rim, thick, spacing=2.0):
    widths = [width_of(character) * size + spacing for character in text]
    left, path = x - sum(widths) / 2, ""
    for character, wide in zip(text, widths):
        path += outline(character, left + wide / 2, y + size * CAPITAL / 2, size)
        left += wide
    return (stroke(path, rim, thick) if thick else "") + fill(path, face)


# ---- A gull tows the number across the sky ----


def gulls_banner():
    id = "gulls-banner"
    cloth = "M16 24C160 4 330 44 480 22C620 4 720 34 800 20L766 92L800 164C720 178 620 148 480 166C330 188 160 148 16 168Z"
    picture(id, "Banner", 820, 190, stroke(cloth, INK, 22), fill(cloth, FOAM),
            stroke("M34 40C160 24 330 60 480 40C620 24 700 46 764 38", BRICK, 9),
            stroke("M34 152C160 134 330 170 480 150C620 134 700 158 764 148", BRICK, 9),
            letters("COMBO", 590, 96, 92, HARBOUR, INK, 0))
    picture(id, "Rope", 90, 40, stroke("M8 30C30 36 60 30 82 8", INK, 16),
            stroke("M8 30C30 36 60 30 82 8", "#d9a05f", 7))
    body = "M14 66C50 40 96 40 128 56C140 34 176 34 184 58L210 68L182 78C168 108 80 116 14 66Z"
    picture(id, "Gull", 220, 130, stroke(body, INK, 20), fill(body, "#ffffff"),
            fill("M182 56L210 68L180 78Z", LANTERN),
            fill("M14 66C60 96 120 104 170 88C140 112 70 108 14 66Z", "#b9ccd6"),
            f'<circle cx="160" cy="58" r="6" fill="{INK}"/>')
    wing = "M50 150C20 110 20 50 70 10C86 50 100 100 94 148C80 160 62 160 50 150Z"
    picture(id, "Wing", 120, 170, stroke(wing, INK, 18), fill(wing, "#dfe9ee"),
            fill("M70 10C50 34 38 60 34 86C50 64 64 44 76 34Z", "#5c7688"), pivot="0.6 0.1")
    numbers = digits("Play/Digits", -1.66, 0.5, 0, 0.78)
    template(
        id, "Play/Digits", [
            part(id, "Rope", (-2.25, 0.06), 99),
            part(id, "Banner", children=numbers),
            {
                "name": "Flyer", "position": [-2.62, 0.3], "scale": [-0.9, 0.9],
                "children": [part(id, "Gull", order=103),
                             part(id, "Wing", (-0.05, 0.12), 104)]
            },
        ], {
            "Banner": {"rotation": "0: -2, 0.3: 2, 0.6: -2", "position.y": "0: -0.04, 0.3: 0.05, 0.6: -0.04"
                       }, "Flyer": {"position.y": "0: 0.38, 0.15: 0.26, 0.3: 0.38, 0.45: 0.26, 0.6: 0.38"},
            "Flyer/Wing": {"scale.y": "0: 1, 0.15: -0.8, 0.3: 1, 0.45: -0.8, 0.6: 1"}
        }, "Banner/", lift=1.2)


# ---- Weighed on the fishmonger's scales ----


def fish_scales():
    id = "fish-scales"
    dial = f'<circle cx="260" cy="260" r="{{}}" fill="{{}}"/>'
    ticks = "".join(
        f"M{260 + 206 * math.cos(a):.1f} {260 + 206 * math.sin(a):.1f}L{260 + 182 * math.cos(a):.1f} {260 + 182 * math.sin(a):.1f}"
        for a in (math.radians(150 + 10 * i) for i in range(25)))
    picture(id, "Dial", 520, 520, stroke("M260 8V40", INK, 44), stroke("M260 8V40", MIST, 20),
            dial.format(246, INK), dial.format(234, "#d94f3f"), dial.format(216, "#fff8e8"),
            stroke(ticks, HARBOUR, 7), letters("COMBO", 260, 356, 78, BRICK, INK, 0))
    picture(id, "Pointer", 44, 210, stroke("M22 12L32 190H12Z", INK, 12), fill("M22 12L32 190H12Z", BRICK),
            pivot="0.5 0.08")
    body = "M110 20C170 60 176 150 124 230H96C44 150 50 60 110 20Z"
    tail = "M110 210L164 290L110 272L56 290Z"
    picture(id, "Fish", 220, 310, stroke("M110 2V30", INK, 22), stroke("M110 2V30", MIST, 9),
            stroke(body + tail, INK, 22), fill(tail, "#0f5f9e"), fill(body, "#48d3ff"),
            fill("M110 20C66 60 64 150 100 226C50 150 50 60 110 20Z", "#c9f4ff"),
            '<circle cx="132" cy="78" r="15" fill="#fff"/>', f'<circle cx="133" cy="80" r="7" fill="{INK}"/>',
            stroke("M84 128C100 138 120 138 136 128M82 164C100 174 120 174 138 164", "#0f5f9e",
                   7), pivot="0.5 0.98")
    numbers = digits("Play/Digits", -1.02, 0.52, 0.14, 0.84, 104)
    template(
        id, "Play/Digits", [
            part(id, "Fish", (0, -1.12), 99, scale=0.9),
            part(id, "Dial", children=numbers),
            part(id, "Pointer", order=101, position=[0, 0.0], scale=[1, -1])
        ], {
            "Fish": {"rotation": "0: 9, 0.25: -9, 0.5: 9"}, "Pointer": {
                "rotation": "0: -70, 0.12: -40, 0.25: -62, 0.38: -46, 0.5: -70"
            }, "Dial": {"rotation": "0: -2, 0.25: 2, 0.5: -2"}
        }, "Dial/")


# ---- On air: a sign with an aerial that sends the number into the night ----


def on_air():
    id = "on-air"
    width, height, body = panel("COMBO", BRICK, "#ffd9cf", "#7a1f24", pitch=11)
    picture(id, "Word", width, height, body)
    picture(id, "Mast", 150, 230,
            stroke("M75 16L30 224M75 16L120 224M50 130H100M40 180H110M52 130L110 180M98 130L40 180", INK, 20),
            stroke("M75 16L30 224M75 16L120 224M50 130H100M40 180H110M52 130L110 180M98 130L40 180", MIST, 8),
            f'<circle cx="75" cy="20" r="18" fill="{INK}"/><circle cx="75" cy="20" r="11" fill="{BRICK}"/>')
    arcs = "M150 60A56 56 0 0 1 150 132M96 60A56 56 0 0 0 96 132"
    far = "M184 32A96 96 0 0 1 184 160M62 32A96 96 0 0 0 62 160"
    picture(id, "Near", 246, 192, stroke(arcs, INK, 24), stroke(arcs, LANTERN, 12))
    picture(id, "Far", 246, 192, stroke(far, INK, 24), stroke(far, LANTERN, 12))
    numbers = digits("combotexts/pirate-radio", -1.2, 0.62, 0, 1)
    blink = {"Near": "0: false, 0.1: true, 0.4: false", "Far": "0: false, 0.2: true, 0.4: false"}
    template(id, "combotexts/pirate-radio", [
        part(id, "Mast", (0, 1.0), 98),
        part(id, "Near", (0, 1.48), 99),
        part(id, "Far", (0, 1.48), 99), *numbers,
        part(id, "Word", (0, -0.78), 101)
    ], {name: {"active": track}
        for name, track in blink.items()} | {"Word": {"scale": "0: 1, 0.2: 1.05, 0.4: 1"}})


# ---- A cat behind the chimney holds up the number, and his tail can't keep still ----


def chimney_cat():
    id = "chimney-cat"
    fur, rim = "#3a2860", "#8a63a8"
    board = rounded(14, 14, 612, 232, [60, 22] * 2)
    picture(
        id, "Board", 640, 260, fill(rounded(0, 0, 640, 260, [70, 30] * 2), INK), fill(board, "#9c4a3c"),
        fill(rounded(26, 24, 588, 198, [50, 16] * 2), "#c9704f"),
        stroke(
            "M40 90H600M40 156H600M200 26V90M420 26V90M110 90V156M310 90V156M520 90V156M200 156V220M420 156V220",
            "#9c4a3c", 7), letters("COMBO", 320, 196, 62, FOAM, INK, 14))
    head = "M40 210C20 150 30 110 46 84L40 14L104 56C130 48 170 48 196 56L260 14L254 84C270 110 280 150 260 210Z"
    picture(
        id, "Head", 300, 220, stroke(head, INK, 24), fill(head, fur),
        stroke("M58 44L92 66M242 44L208 66", rim, 9),
        *(f'<ellipse cx="{x}" cy="124" rx="25" ry="28" fill="#f2ee7a"/><ellipse cx="{x}" cy="124" rx="7" ry="23" fill="{INK}"/>'
          for x in (100, 200)), fill("M140 156H160L150 168Z", BRICK), pivot="0.5 0")
    picture(id, "Lids", 300, 220,
            *(f'<ellipse cx="{x}" cy="124" rx="28" ry="31" fill="{fur}"/>' for x in (100, 200)),
            stroke("M78 126Q100 142 122 126M178 126Q200 142 222 126", rim, 8), pivot="0.5 0")
    picture(id, "Paw", 90, 80, stroke(rounded(14, 12, 62, 58, 28), INK, 18),
            fill(rounded(14, 12, 62, 58, 28), fur), stroke("M35 46V62M55 46V62", rim, 6))
    tail = "M30 200C120 190 60 110 84 70C96 46 128 44 134 66"
    picture(id, "Tail", 170, 220, stroke(tail, INK, 46), stroke(tail, fur, 26), pivot="0.18 0.08")
    numbers = digits("combotexts/roof-cats", -1.14, 0.6, 0.16, 0.78, 103)
    template(
        id, "combotexts/roof-cats", [
            part(id, "Tail", (1.1, 0.3), 97),
            part(id, "Head", (-0.35, 0.5), 98, children=[part(id, "Lids", order=99)]),
            part(id, "Board", order=100),
            part(id, "Paw1", (-1.05, 0.6), 104),
            part(id, "Paw2", (0.35, 0.6), 104), *numbers
        ], {
            "Tail": {"rotation": "0: -14, 0.3: 16, 0.6: -14"}, "Head": {
                "position.y": "0: 0.46, 0.3: 0.56, 0.6: 0.46", "rotation": "0: -3, 0.3: 3, 0.6: -3"
            }, "Head/Lids": {"active": "0: false, 0.4: true, 0.5: false"}
        })


def draw():
    gulls_banner()
    fish_scales()
    on_air()
    chimney_cat()
