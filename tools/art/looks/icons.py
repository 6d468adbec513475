"""The pictures of skins in the lists where players choose one: each is put together from the skin's own."""

import re

from looks.files import *

SIDE = 200

LANES = """
        ./Left 51 100 w88
        ./Down 100 149 w88
        ./Up 100 51 w88
        ./Right 149 100 w88
"""
STEPS = """
        ./Go 130 146 w136 h104
        ./Three 68 66 w130 h126
"""

# By template. A line is a picture and where its middle goes; w and h: the room that it may take, r: a turn, s: a
# stretch, a colour: for what is white. "./" is the skin's own folder.
ICONS = {
    "notes/default-note": """
        Play/Notes/Shell 51 100 w88
        Play/Notes/Drop 100 149 w88
        Play/Notes/Moon 100 51 w88
        Play/Notes/Ring 149 100 w88
    """,
    "notes/signal-flags": LANES,
    "notes/night-catch": LANES,
    "notes/compass": LANES,
    "notes/roof-cats": LANES,
    "toucheffects/default-touch-effect": """
        Play/Notes/Wave 100 100 h130 #8be5ff
        Play/Notes/Burst 100 100 h190 #fff08a
        Play/Notes/Spark 48 52 h44 #ff8f7a
        Play/Notes/Spark 154 66 h34 #c39bff
    """,
    "toucheffects/splash": """
        ./Ripple 100 160 h70 #8be5ff
        ./Crown 100 112 h112 #fff08a
        ./Drops 46 44 h40 r-20 #ff8f7a
        ./Drops 150 36 h46 r18 #c39bff
        ./Drops 100 28 h34 #8be5ff
    """,
    "toucheffects/bunting": """
        ./Flash 100 100 h110 r10 #8be5ff
        ./Pennants 44 52 h54 r-30 #fff08a
        ./Ribbons 150 60 h84 r30 #ff8f7a
        ./Pennants 148 146 h50 r140 #c39bff
        ./Ribbons 52 146 h76 r-50 #8be5ff
        ./Pennants 100 32 h44 r10 #fff08a
    """,
    "toucheffects/short-circuit": """
        ./Waves 100 100 h176 #8be5ff
        ./Bolts 72 84 h116 r14 #fff08a
        ./Bolts 136 120 h104 r-16 #ff8f7a
        ./Waves 100 100 h96 r40 #c39bff
    """,
    "toucheffects/cats-paw": """
        ./Claws 112 96 h184 #8be5ff
        ./Print 96 106 h124 r-10 #fff08a
        ./Fur 42 36 h36 #ff8f7a
        ./Fur 168 160 h40 r70 #c39bff
    """,
    "combotexts/default-combo-text": """
        Play/Words/Good 100 66 w190
        Play/Digits/7 58 142 h70
        Play/Digits/2 100 142 h70
        Play/Digits/4 142 142 h70
    """,
    "combotexts/fish-crates": """
        ./Good 100 62 w186 r-4
        ./7 54 144 h68
        ./2 100 144 h68
        ./4 146 144 h68
    """,
    "combotexts/signal-flags": """
        ./Good 100 22 w184
        ./Good0 37 50 h78
        ./Good1 79 50 h78
        ./Good2 121 50 h78
        ./Good3 163 50 h78
        ./7 56 148 h62
        ./2 100 148 h62
        ./4 144 148 h62
    """,
    "combotexts/pirate-radio": """
        ./Cool 100 64 w188
        ./7 48 144 h66
        ./2 100 144 h66
        ./4 152 144 h66
    """,
    "combotexts/roof-cats": """
        ./Cool 100 94 w184
        ./Cool0 34 66 h76
        ./Cool1 78 66 h76
        ./Cool2 122 66 h76
        ./Cool3 166 66 h76
        ./7 56 148 h62
        ./2 100 148 h62
        ./4 144 148 h62
    """,
    "ComboTextEachTurns/default-combo-text-each-turn": """
        Play/Words/Combo 100 140 w180
        Play/Digits/2 72 70 h100
        Play/Digits/4 130 70 h100
    """,
    "ComboTextEachTurns/gulls-banner": """
        ./Banner 100 138 w192 s1.6
        ./Gull 92 78 w120 flip
        ./Wing 100 42 h74
        Play/Digits/2 42 138 h50
        Play/Digits/4 70 138 h50
    """,
    "ComboTextEachTurns/fish-scales": """
        ./Fish 100 150 h92
        ./Dial 100 72 h136
        Play/Digits/2 84 64 h48
        Play/Digits/4 116 64 h48
    """,
    "ComboTextEachTurns/on-air": """
        ./Far 100 38 h72
        ./Near 100 38 h72
        ./Mast 100 70 h84
        combotexts/pirate-radio/2 68 140 h82
        combotexts/pirate-radio/4 132 140 h82
    """,
    "ComboTextEachTurns/chimney-cat": """
        ./Tail 158 58 h90
        ./Head 88 62 h92
        ./Board 100 138 w196 s1.2
        combotexts/roof-cats/2 76 120 h62
        combotexts/roof-cats/4 122 120 h62
    """,
    "countdownstartgame/default-count-down-start-game": """
        Play/CountIn/Go 130 146 w136 h104
        Play/CountIn/3 68 66 w130 h126
    """,
    "countdownstartgame/signal-flags": STEPS,
    "countdownstartgame/ships-bell": STEPS,
    "countdownstartgame/night-catch": STEPS,
    "countdownstartgame/pirate-radio": STEPS,
}


def piece(number_in_picture, path, x, y, *options):
    text = (ASSETS / (path + ".svg")).read_text()
    wide, high = (float(re.search(rf'<svg[^>]* {side}="([\d.]+)"', text)[1]) for side in ("width", "height"))
    body = text.split(">", 1)[1].rsplit("</svg>", 1)[0].strip()
    own = f"p{number_in_picture}"  # gradients of several pictures have the same names
    body = re.sub(r'id="(\w+)"', rf'id="{own}\1"', body).replace("url(#", f"url(#{own}")
    room, turn, stretch, mirror = [], 0, 1, 1
    for option in options:
        if option == "flip": mirror = -1
        elif option[0] == "#": body = re.sub(r"#fff(fff)?\b", option, body)
        elif option[0] == "w": room.append(float(option[1:]) / wide)
        elif option[0] == "h": room.append(float(option[1:]) / high)
        elif option[0] == "r": turn = option[1:]
        elif option[0] == "s": stretch = float(option[1:])
    scale = min(room)
    place = f"translate({x} {y}) rotate({turn}) scale({number(scale * mirror)} {number(scale * stretch)})"
    return f'<g transform="{place} translate({number(-wide / 2)} {number(-high / 2)})">{body}</g>'


def draw(skin, path):
    lines = [line.replace("./", skin + "/").split() for line in ICONS[skin].strip().splitlines()]
    write(path, SIDE, SIDE, "\n".join(piece(i, *words) for i, words in enumerate(lines)))
