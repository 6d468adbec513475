#!/usr/bin/env python3
"""Draws the plates of the interface: buttons, panels, tracks. Run it after changing a colour or a corner."""

from kit import *

# Like a sail: two corners wide, two tight.
SAIL = (46, 20, 46, 20)


def sail(scale):
    return [radius * scale for radius in SAIL]


def plate(name, face, lip, light, size=120, depth=11, corners=SAIL, border=50):
    """An enamel plate: lit along its upper edge, with a lip below."""
    body = f"""
<path d="{rounded(0, 0, size, size, corners)}" fill="{lip}"/>
<path d="{rounded(0, 0, size, size - depth, corners)}" fill="{light}"/>
<path d="{rounded(0, 5, size, size - depth - 5, corners)}" fill="{face}"/>"""
    write("Ui/" + name, size, size, body, data_border=" ".join([str(border)] * 4))


plate("ButtonPrimary", LANTERN, "#b4570c", "#ffe08a")
plate("ButtonSecondary", TIDE, "#0c3950", "#4f9cb8")
plate("ButtonDanger", BRICK, "#9c2330", "#ff9d88")
plate("ButtonGood", KELP, "#11775f", "#a0f5cf")
# To be tinted by a colour of one's own.
plate("ButtonPlain", "#ffffff", "#a8a2b4", "#ffffff")


def slices(left, bottom=None, right=None, top=None):
    """Left, bottom, right, top."""
    return " ".join(str(side) for side in (left, bottom or left, right or left, top or bottom or left))


def draw(name, width, height, body, border=None, **attributes):
    if border:
        attributes["data_border"] = border
    write("Ui/" + name, width, height, body, **attributes)


# ---- Surfaces ----
draw(
    "Panel", 120, 120, f"""
<path d="{rounded(0, 0, 120, 120, sail(0.9))}" fill="{INK}"/>
<path d="{rounded(0, 0, 120, 112, sail(0.9))}" fill="{mix(HARBOUR, TIDE, 0.45)}"/>
<path d="{rounded(0, 4, 120, 108, sail(0.9))}" fill="{HARBOUR}"/>""", slices(48))

# A sign that hangs on the quay: a second line runs around its face.
draw(
    "Popup", 180, 180, f"""
<path d="{rounded(0, 0, 180, 180, sail(1.5))}" fill="{INK}"/>
<path d="{rounded(0, 0, 180, 166, sail(1.5))}" fill="{TIDE}"/>
<path d="{rounded(7, 7, 166, 152, sail(1.37))}" fill="{mix(NIGHT, HARBOUR, 0.55)}"/>
<path d="{rounded(21, 21, 138, 124, sail(1.1))}" fill="none" stroke="{mix(HARBOUR, TIDE, 0.45)}" stroke-width="5"/>""",
    slices(80))

draw(
    "Row", 120, 120, f"""
<path d="{rounded(0, 0, 120, 120, sail(0.7))}" fill="{mix(INK, NIGHT, 0.3)}"/>
<path d="{rounded(0, 0, 120, 114, sail(0.7))}" fill="{mix(NIGHT, HARBOUR, 0.75)}"/>""", slices(40))

# Plain shapes, white, to be tinted.
draw("Sail", 96, 96, f'<path d="{rounded(0, 0, 96, 96, sail(0.9))}" fill="#fff"/>', slices(44))
draw("Pill", 80, 80, '<circle cx="40" cy="40" r="40" fill="#fff"/>', slices(39))
draw("Ring", 96, 96, '<circle cx="48" cy="48" r="43" fill="none" stroke="#fff" stroke-width="10"/>')

# ---- Soft light and shade: white, to be tinted ----
SOFT = """
<defs><radialGradient id="g" gradientUnits="userSpaceOnUse" cx="64" cy="64" r="64">
<stop offset="0" stop-color="#fff" stop-opacity="1"/><stop offset="0.25" stop-color="#fff" stop-opacity="0.74"/>
<stop offset="0.5" stop-color="#fff" stop-opacity="0.36"/><stop offset="0.75" stop-color="#fff" stop-opacity="0.1"/>
<stop offset="1" stop-color="#fff" stop-opacity="0"/></radialGradient></defs>
<rect width="128" height="128" fill="url(#g)"/>"""
draw("Shadow", 128, 128, SOFT, slices(63), data_stretch=8)
draw("Glow", 128, 128, SOFT, data_stretch=8)

# ---- Controls ----
draw(
    "Input", 100, 100, f"""
<path d="{rounded(0, 0, 100, 100, sail(0.7))}" fill="{TIDE}"/>
<path d="{rounded(4, 4, 92, 92, sail(0.62))}" fill="{INK}"/>""", slices(38))

draw(
    "Track", 48, 48, f"""
<circle cx="24" cy="24" r="24" fill="{INK}"/>
<path d="M5 27A19 19 0 0 0 43 27A19 19 0 0 1 5 27Z" fill="{HARBOUR}"/>""", slices(23))
draw(
    "TrackFill", 48, 48, f"""
<circle cx="24" cy="24" r="24" fill="#c2610c"/>
<circle cx="24" cy="21" r="21" fill="{LANTERN}"/>
<path d="M9 17A15.500 15.500 0 0 1 39 17" fill="none" stroke="#ffe08a" stroke-width="5" stroke-linecap="round"/>""",
    slices(23))

# A lamp: what the finger moves.
draw(
    "Knob", 96, 96, f"""
<circle cx="48" cy="51" r="45" fill="{INK}"/>
<circle cx="48" cy="46" r="42" fill="{FOAM}"/>
<circle cx="48" cy="46" r="25" fill="{LANTERN}"/>
<path d="M33 41A17 17 0 0 1 50 29" fill="none" stroke="#fff" stroke-width="7" stroke-linecap="round"/>""")
draw(
    "KnobOff", 96, 96, f"""
<circle cx="48" cy="51" r="45" fill="{INK}"/>
<circle cx="48" cy="46" r="42" fill="{MIST}"/>
<circle cx="48" cy="46" r="25" fill="{mix(TIDE, MIST, 0.3)}"/>""")


# ---- Tabs: flags on a line ----
def flag(name, face, lip, light, drop):
    corners = (8, 8, 42, 16)
    draw(
        name, 120, 120, f"""
<path d="{rounded(0, 0, 120, 120, corners)}" fill="{lip}"/>
<path d="{rounded(0, 0, 120, 120 - drop, corners)}" fill="{face}"/>
<path d="M0 8A8 8 0 0 1 8 0H112A8 8 0 0 1 120 8V12H0Z" fill="{light}"/>""", slices(46))


flag("Tab", HARBOUR, INK, TIDE, 6)
flag("TabOn", BRICK, "#9c2330", "#ff9d88", 10)
draw(
    "Line", 40, 16, f"""
<rect width="40" height="16" fill="{mix(INK, PLUM, 0.6)}"/>
<path d="M0 3H40V10H0Z" fill="#c79a6b"/>
<path d="M4 10L12 3M18 10L26 3M32 10L40 3" stroke="#8a5f3f" stroke-width="3"/>""")
# A row that is yet to be filled in.
draw("Form", 528, 46, fill(rounded(36, 16, 176, 14, 7) + rounded(326, 16, 70, 14, 7), INK, 0.3))

# ---- Signs ----
draw(
    "Ribbon", 200, 132, f"""
<path d="M0 22H60V124H0L22 73Z" fill="#9c2330"/><path d="M200 22H140V124H200L178 73Z" fill="#9c2330"/>
<path d="M36 108L60 124V108ZM164 108L140 124V108Z" fill="#5f1226"/>
<path d="{rounded(36, 0, 128, 110, (10, 10, 10, 10))}" fill="#c93c38"/>
<path d="{rounded(36, 0, 128, 102, (10, 10, 10, 10))}" fill="{BRICK}"/>
<path d="M46 12H154" stroke="#ff9d88" stroke-width="5" stroke-linecap="round"/>""", slices(64, 60))

draw(
    "Rope", 24, 48, f"""
<rect width="24" height="48" fill="#7a5136"/>
<path d="M3 0H21V48H3Z" fill="#c79a6b"/>
<path d="M3 16L21 4M3 32L21 20M3 48L21 36M3 0L9 -4" stroke="#8a5f3f" stroke-width="4"/>""")

draw("Badge", 64, 64, f"""
<circle cx="32" cy="32" r="32" fill="{INK}"/>
<circle cx="32" cy="32" r="27" fill="{BRICK}"/>""", slices(31))

# ---- Things to win and spend, in colour ----
draw(
    "Items/Coin", 96, 96, f"""
<circle cx="48" cy="50" r="44" fill="#7d3a06"/>
<circle cx="48" cy="46" r="44" fill="#e88a12"/>
<circle cx="48" cy="45" r="39" fill="#ffe08a"/>
<circle cx="48" cy="47" r="37" fill="{LANTERN}"/>
<path d="M24 41C33 29 40 29 48 39S63 49 72 37M24 60C33 48 40 48 48 58S63 68 72 56" fill="none" stroke="#a9540a" stroke-width="9" stroke-linecap="round"/>"""
)

# ---- The song's overlay: two sides pull one rope ----
write(
    "Play/Health/Frame", 80, 64, f"""
<path d="{rounded(0, 0, 80, 64, 32)}" fill="{INK}"/>
<path d="{rounded(5, 5, 70, 50, 25)}" fill="{FOAM}"/>
<path d="{rounded(11, 11, 58, 38, 19)}" fill="{INK}"/>""", data_border="32 31 32 31")
write(
    "Play/Health/Fill", 40, 40, """
<rect width="40" height="40" fill="#fff"/>
<rect y="28" width="40" height="12" fill="#000" fill-opacity="0.22"/><rect y="4" width="40" height="6" fill="#fff" fill-opacity="0.5"/>"""
)
write("Play/Health/Strands", 40, 40, """
<path d="M-6 40C10 30 14 10 26 0H36C24 10 20 30 4 40Z" fill="#081a2b" fill-opacity="0.22"/>""")
write(
    "Play/Health/Knot", 72, 96, f"""
<path d="{rounded(4, 6, 64, 84, 22)}" fill="{INK}"/><path d="{rounded(11, 13, 50, 70, 16)}" fill="{FOAM}"/>
<path d="M14 38L58 24M14 58L58 44M14 78L58 64" stroke="#c9a98a" stroke-width="7"/>""")
write(
    "Play/Health/IconFrame", 160, 160, f"""
<circle cx="80" cy="84" r="74" fill="{INK}"/><circle cx="80" cy="78" r="70" fill="#b4570c"/><circle cx="80" cy="74" r="70" fill="{LANTERN}"/>
<circle cx="80" cy="76" r="58" fill="{NIGHT}"/>""")
write(
    "Play/Health/IconFrameRival", 160, 160, f"""
<circle cx="80" cy="84" r="74" fill="{INK}"/><circle cx="80" cy="78" r="70" fill="#9c2330"/><circle cx="80" cy="74" r="70" fill="{BRICK}"/>
<circle cx="80" cy="76" r="58" fill="{NIGHT}"/>""")

# Boosts and rewards: tokens with an icon on them.
TOKENS = {
    "Health": ("health", BRICK, "#9c2330"),
    "SpeedUp": ("speed-up", "#f08a1c", "#8f4612"),
    "SpeedDown": ("speed-down", "#2f9c86", "#0d5546"),
    "GhostTap": ("ghost-tap", "#8a63d8", "#46208f"),
    "LuckyStar": ("lucky-star", "#e0a01a", "#8f5a08"),
    "Revive": ("revive", "#3a94c4", "#124d73"),
    "Gift": ("gift", "#c9507a", "#74204a"),
    "Skin": ("skin", TIDE, "#0c3950"),
    "Character": ("character", "#c2682a", "#6b3210"),
}
for name, (icon, colour, lip) in TOKENS.items():
    body = (ASSETS / f"Ui/Icons/{icon}.svg").read_text().split(">", 1)[1].rsplit("</svg>", 1)[0]
    draw(
        "Items/" + name, 128, 128, f"""
<path d="{rounded(2, 4, 124, 122, (46, 30, 46, 30))}" fill="{INK}"/><path d="{rounded(8, 10, 112, 110, (40, 25, 40, 25))}" fill="{lip}"/>
<path d="{rounded(8, 8, 112, 102, (40, 25, 40, 25))}" fill="{mix(colour, "#ffffff", 0.4)}"/>
<path d="{rounded(8, 12, 112, 98, (40, 25, 40, 25))}" fill="{colour}"/>
<g transform="translate(25 22) scale(0.81)">{body}</g>""")
