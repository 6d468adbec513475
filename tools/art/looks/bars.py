"""Skins for the health bar. Two colours push each other along a shape that is always full; what stands between
them carries the singers' faces."""

from looks.files import *

WIDTH = 760
SIDES = {"Player": (LANTERN, "#b4570c"), "Rival": (BRICK, "#9c2330")}


def picture(id, name, width, height, *parts, **attributes):
    write(f"healthbars/{id}/{name}", width, height, "\n".join(filter(None, parts)), **attributes)


def whole(**more):
    return {"anchorMin": [0, 0], "anchorMax": [1, 1], "sizeDelta": [0, 0], **more}


def image(id, name, rect=None, **more):
    sprite = more.pop("sprite", f"healthbars/{id}/{name}")
    looks = {key: more.pop(key) for key in ("type", "color", "fillAmount", "keepAspect") if key in more}
    return {
        "name": name, "UiRect": rect or whole(), "Image": {"sprite": sprite, "takesInput": False, **looks},
        **more
    }


def flipbook(id, name, frames, seconds):
    """Frames on an image; all of a bar keep step."""
    return {
        "ImageAnimate": {
            "spriteList": [f"healthbars/{id}/{name}{frame or ''}" for frame in range(frames)],
            "timeChange": seconds
        }
    }


def faces(id, shape):
    """Frames around the singers' faces, in a field of 160 × 160."""
    for side, (colour, lip) in SIDES.items():
        picture(id, side, 160, 160, stroke(shape, INK, 26),
                f'<g transform="translate(0 5)">{stroke(shape, lip, 14)}</g>', stroke(shape, colour, 14),
                fill(shape, NIGHT))


def template(id, height, between, behind=(), mask=None, inside=(), before=(), track=0, apart=98, count=0):
    """`between` is what stands where the colours meet: its size, and its parts. `mask`: the shape that they fill.
    `count`: how high the number of the health stands."""

    def face(side, x, singer):
        icon = image(id, "Icon", {"anchoredPosition": [0, 2], "sizeDelta": [100, 100]},
                     sprite=f"chars/{singer}/Icon", keepAspect=True,
                     ImageScaleTick={"scale": [1.15, 1.15], "time": 0.12})
        return image(id, side, {"anchoredPosition": [x, 0], "sizeDelta": [132, 132]}, children=[icon])

    size, parts = between
    health = {
        "name": "Health", "UiRect": {"anchoredPosition": [0, count], "sizeDelta": [64, 44]}, "Text": {
            "text": "", "font": "Fonts/Display", "fontSize": 36, "bestFit": True, "smallestSize": 24,
            "wrap": False, "color": FOAM, "outlineWidth": 5, "outlineColor": INK
        }
    }
    fills = [
        image(id, "Mine", sprite="Play/Health/Fill", color=LANTERN),
        image(id, "Theirs", sprite="Play/Health/Fill", color=BRICK, type="Filled", fillAmount=0.5)
    ]
    save(
        f"healthbars/{id}", {
            "name": id, "UiRect": {"sizeDelta": [WIDTH, height]}, "HealthBar": {
                "fillImage": "./Shape/Theirs", "opHealthImage": "./Shape/Theirs",
                "myHealthImage": "./Shape/Mine", "iconSlider": "./Icons",
                "myIcon": "./Icons/Between/Player/Icon", "opIcon": "./Icons/Between/Rival/Icon",
                "txtHealth": "./Icons/Between/Health"
            }, "children": [
                *behind,
                image(id, "Shape", **(mask or {}), Mask={"showsGraphic": False}, children=[*fills, *inside]),
                *before, {
                    "name": "Icons", "UiRect": whole(sizeDelta=[-track, 0]), "Slider": {
                        "interactable": False, "value": 0.5, "direction": "RightToLeft", "handle": "./Between"
                    }, "children": [{
                        "name": "Between", "UiRect": {
                            "anchorMin": [0.5, 0.5], "anchorMax": [0.5, 0.5], "sizeDelta": size
                        }, "children": [
                            face("Rival", -apart, "default-op"),
                            face("Player", apart, "default-bf"), *parts, health
                        ]
                    }]
                }
            ]
        })


# ---- Bunting in the wind ----


def bunting():
    id, frames, count, wide = "bunting", 4, 11, 69

    def pennants(frame, inset=0):
        path = ""
        for i in range(count):
            x = 2 + i * wide
            top = 12 + 12 * math.sin(math.pi * (i + 0.5) / count)
            tip = x + wide / 2 + 9 * math.sin(2 * math.pi * (frame / frames + i * 0.2))
            path += f"M{x + 1 + inset} {top + inset:.1f}H{x + wide - 1 - inset}L{tip:.1f} {top + 74 - 2.4 * inset:.1f}Z"
        return path

    rope = "M0 " + " ".join(
        f"{12 + 12 * math.sin(math.pi * i / 20):.1f}{'L' if i < 20 else ''}{(i + 1) * 38 if i < 20 else ''}"
        for i in range(21))
    for frame in range(frames):
        name = str(frame or "")
        picture(id, "Shape" + name, WIDTH, 100, fill(pennants(frame), "#ffffff"))
        picture(id, "Seams" + name, WIDTH, 100, stroke(pennants(frame), INK, 6),
                stroke(pennants(frame, 6), "#ffffff", 4, 0.6), stroke(rope, INK, 15), stroke(rope, FOAM, 7))
        picture(id, "Shade" + name, WIDTH, 100, stroke(pennants(frame), INK, 16))
    pole = rounded(14, 8, 20, 112, 8)
    picture(id, "Pole", 48, 130, fill(rounded(6, 0, 36, 128, 14), INK), fill(pole, "#d9a05f"),
            stroke("M20 16V110", "#f1c58a", 5),
            f'<circle cx="24" cy="14" r="14" fill="{INK}"/><circle cx="24" cy="14" r="8" fill="{LANTERN}"/>')
    rosette = spikes(80, 80, 58, 66, 14)
    faces(id, rosette)
    template(id, 100, ([48, 130], [image(id, "Pole")]),
             behind=[image(id, "Shade", **flipbook(id, "Shade", frames, 0.12))], mask=flipbook(
                 id, "Shape", frames,
                 0.12), before=[image(id, "Seams", **flipbook(id, "Seams", frames, 0.12))])


# ---- A ship in a bottle, on two seas ----


def bottle():
    id = "bottle"
    glass = "M40 8H590C640 8 640 30 676 30H716V70H676C640 70 640 92 590 92H40C16 92 8 76 8 50C8 24 16 8 40 8Z"
    picture(id, "Glass", WIDTH, 100, fill(rounded(704, 24, 50, 52, 10), INK),
            fill(rounded(712, 31, 36, 38, 6), "#c79a6b"), stroke(glass, INK, 18), fill(glass, "#12283c"))
    picture(id, "Shape", WIDTH, 100, fill(glass, "#ffffff"))
    picture(id, "Shine", WIDTH, 100, stroke(glass, "#d8f3f5", 5, 0.9),
            stroke("M42 22H420M450 22H500", "#ffffff", 8, 0.8), stroke("M60 80H200", "#ffffff", 5, 0.4))
    picture(id, "Waves", 80, 40, fill("M0 0H80V22C66 22 60 36 40 36C20 36 14 22 0 22Z", "#0f2a40", 0.85),
            stroke("M0 24C14 24 20 38 40 38C60 38 66 24 80 24", "#ffffff", 6, 0.85))
    hull = "M14 92L146 92L122 126H38Z"
    sails = "M76 12L76 82H22ZM88 26L136 82H88Z"
    picture(id, "Ship", 160, 140, stroke(hull + sails + "M82 8V92", INK, 20), stroke(
        "M82 8V92", "#8a5630", 7), fill(sails, FOAM), fill("M76 48L76 82H22L48 48Z", "#d8c9ae"),
            fill(hull, "#8a3b2b"), stroke("M26 102H134", LANTERN, 6))
    porthole = "M14 80A66 66 0 0 1 146 80A66 66 0 0 1 14 80Z"
    faces(id, porthole)
    for side, (colour, lip) in SIDES.items():
        bolts = "".join(
            f'<circle cx="{80 + 66 * math.cos(a):.1f}" cy="{80 + 66 * math.sin(a):.1f}" r="6" fill="{lip}"/>'
            for a in (math.pi * (i / 4 + 0.125) for i in range(8)))
        picture(id, side, 160, 160, stroke(porthole, INK, 26), stroke(porthole, colour, 18),
                fill(porthole, NIGHT), stroke(porthole, colour, 12), bolts)
    loop(f"healthbars/{id}/Motion/Swell", {".": {"position.x": "0: -40, 1.6: 40 Linear"}}, ease="Linear")
    loop(f"healthbars/{id}/Motion/Rock", {
        ".": {
            "rotation": "0: -9, 0.7: 9, 1.4: -9", "position.y": "0: 12, 0.35: 18, 0.7: 12, 1.05: 18, 1.4: 12"
        }
    })
    template(
        id, 100, ([120, 105], [
            image(id, "Ship", {"anchoredPosition": [0, 14], "sizeDelta": [128, 112]},
                  Animator={"controller": f"healthbars/{id}/Motion/Rock"})
        ]), behind=[image(id, "Glass")], before=[image(id, "Shine")], track=110, apart=116, count=-12, inside=[
            image(id, "Waves", whole(anchorMin=[0, 1], sizeDelta=[160, 40], pivot=[0.5, 1]), type="Tiled",
                  Animator={"controller": f"healthbars/{id}/Motion/Swell"})
        ])


# ---- The pirate station's dial: it hears the music ----


def dial():
    id, frames, count = "dial", 6, 34
    case = rounded(0, 0, WIDTH, 104, [34, 16] * 2)
    picture(id, "Case", WIDTH, 104, fill(case, INK),
            fill(rounded(7, 7, WIDTH - 14, 90, [28, 11] * 2), "#7a4a2b"), stroke("M36 14H700", "#b9783a", 5),
            fill(rounded(18, 18, WIDTH - 36, 68, [18, 8] * 2), "#0a121c"))
    for frame in range(frames):
        columns = ""
        for i in range(count):
            beat = 0.5 + 0.5 * math.sin(2 * math.pi * (frame / frames + i * 0.37)) * math.cos(i * 1.7)
            rows = 2 + round(4 * beat)
            columns += "".join(rounded(28 + i * 20.8, 70 - row * 9.6, 15.5, 7.4, 2) for row in range(rows))
        picture(id, "Shape" + str(frame or ""), WIDTH, 104, fill(columns, "#ffffff"))
    picture(
        id, "Base", WIDTH, 104,
        fill(
            "".join(
                rounded(28 + i * 20.8, 70 - row * 9.6, 15.5, 7.4, 2) for i in range(count)
                for row in range(6)), "#ffffff", 0.07))
    picture(id, "Needle", 60, 150, fill(rounded(20, 4, 20, 142, 9), INK),
            fill(rounded(25, 9, 10, 132, 5), "#ffffff"),
            f'<circle cx="30" cy="18" r="17" fill="{INK}"/><circle cx="30" cy="18" r="11" fill="{KELP}"/>')
    faces(id, rounded(16, 16, 128, 128, [46, 22] * 2))
    loop(f"healthbars/{id}/Motion/Tremble", {".": {"rotation": "0: -2, 0.07: 2, 0.15: -1, 0.22: 3, 0.3: -2"}})
    template(id, 104,
             ([60, 150], [image(id, "Needle", Animator={"controller": f"healthbars/{id}/Motion/Tremble"})]),
             behind=[image(id, "Case"), image(id, "Base")], mask=flipbook(id, "Shape", frames,
                                                                          0.09), track=56)


# ---- Two bands of cats share a roof, and one sits on the border ----


def ridge():
    id, wide = "ridge", 38
    rows = [(8, 0), (34, wide / 2), (60, 0)]
    tiles = "".join(
        f"M{x - wide / 2:g} {y}H{x + wide / 2:g}V{y + 16}A{wide / 2:g} {wide / 2:g} 0 0 1 {x - wide / 2:g} {y + 16}Z"
        for y, shift in reversed(rows) for x in range(int(wide / 2 + shift), WIDTH - int(shift), wide))
    tops = "".join(f"M{x - wide / 2 + 6:g} {y + 6}H{x + wide / 2 - 6:g}" for y, shift in rows
                   for x in range(int(wide / 2 + shift), WIDTH - int(shift), wide))
    arcs = "".join(f"M{x + wide / 2:g} {y + 16}A{wide / 2:g} {wide / 2:g} 0 0 1 {x - wide / 2:g} {y + 16}"
                   for y, shift in rows for x in range(int(wide / 2 + shift), WIDTH - int(shift), wide))
    picture(id, "Eaves", WIDTH, 100, stroke(tiles, INK, 14))
    picture(id, "Shape", WIDTH, 100, fill(tiles, "#ffffff"))
    picture(id, "Tiles", WIDTH, 100, stroke(arcs, INK, 5, 0.75), stroke(tops, "#ffffff", 4, 0.4),
            stroke("M4 8H756", INK, 16), stroke("M4 7H756", "#c79a6b", 7))
    fur, rim = "#241a3d", "#8a63a8"
    body = "M40 196C28 130 44 96 62 84L52 24L84 46H108L140 24L130 84C150 98 164 130 152 196Z"
    picture(
        id, "Cat", 192, 200, stroke(body, INK, 22), stroke(body, rim, 9), fill(body, fur),
        *(f'<ellipse cx="{x}" cy="68" rx="9" ry="11" fill="#f2ee7a"/><ellipse cx="{x}" cy="68" rx="3" ry="9" fill="{INK}"/>'
          for x in (80, 112)), stroke("M96 150V194M70 176V194M122 176V194", rim, 5))
    tail = "M40 20C64 50 16 76 40 112C50 126 66 122 66 108"
    picture(id, "Tail", 90, 146, stroke(tail, INK, 34), stroke(tail, rim, 23), stroke(tail, fur, 16),
            data_pivot="0.45 0.86")
    eared = "M18 92C18 72 22 58 30 48L30 18L62 30C74 27 86 27 98 30L130 18L130 48C138 58 142 72 142 92C142 124 114 144 80 144C46 144 18 124 18 92Z"
    faces(id, eared)
    loop(f"healthbars/{id}/Motion/Swish", {".": {"rotation": "0: -15, 0.5: 15, 0.8: 4, 1.2: -15"}})
    loop(f"healthbars/{id}/Motion/Breathe", {".": {"scale": "0: 1 1, 0.6: 1.03 0.96, 1.2: 1 1"}})
    template(id, 100, ([92, 96], [
        image(id, "Tail", {"anchoredPosition": [0, 34], "sizeDelta": [52, 84], "pivot": [0.45, 0.86]},
              Animator={"controller": f"healthbars/{id}/Motion/Swish"}),
        image(id, "Cat", {"anchoredPosition": [0, 28], "sizeDelta": [92, 96], "pivot": [0.5, 0]},
              Animator={"controller": f"healthbars/{id}/Motion/Breathe"})
    ]), behind=[image(id, "Eaves")], before=[image(id, "Tiles")], count=52)


def draw():
    bunting()
    bottle()
    dial()
    ridge()
