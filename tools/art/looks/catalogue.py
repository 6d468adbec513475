"""The lists of skins that players choose from."""

from looks import icons
from looks.files import *

# By folder: the catalogue, and the name of each skin with its price in coins. At 0 it is for an ad, and one without a
# price has to be won; the first is everybody's.
KINDS = {
    "notes": ("ListNoteResourceCollection", {
        "default-note": ("Harbour Lamps", 0),
        "signal-flags": ("Signal Flags", 120),
        "night-catch": ("Night Catch", 0),
        "compass": ("Compass", 220),
        "roof-cats": ("Roof Cats", 400),
    }),
    "healthbars": ("HealthBarResourceCollection", {
        "default-health-bar": ("Tug of Rope", 0),
        "bunting": ("Bunting", None),
        "dial": ("Pirate Dial", 180),
        "bottle": ("Ship in a Bottle", 250),
        "ridge": ("Cat on the Ridge", 350),
    }),
    "toucheffects": ("TouchEffectResourceCollection", {
        "default-touch-effect": ("Sparks", 0),
        "splash": ("Splash", 0),
        "bunting": ("Confetti", 100),
        "short-circuit": ("Short Circuit", 160),
        "cats-paw": ("Cat's Paw", 240),
    }),
    "combotexts": ("ComboTextResourceCollection", {
        "default-combo-text": ("Enamel", 0),
        "fish-crates": ("Fish Crates", None),
        "signal-flags": ("Flag Line", 150),
        "pirate-radio": ("Night Lights", 200),
        "roof-cats": ("Letter Cats", 300),
    }),
    "ComboTextEachTurns": ("ComboTextEachTurnResourceCollection", {
        "default-combo-text-each-turn": ("Plain Figures", 0),
        "gulls-banner": ("Gull's Banner", None),
        "fish-scales": ("Fish Scales", 120),
        "on-air": ("On the Air", 180),
        "chimney-cat": ("Chimney Cat", 280),
    }),
    "countdownstartgame": ("CountDownStartGameResourceCollection", {
        "default-count-down-start-game": ("Paper Lanterns", 0),
        "signal-flags": ("Hoisted Flags", 0),
        "ships-bell": ("Ship's Bell", 100),
        "night-catch": ("Leaping Fish", 200),
        "pirate-radio": ("Glowing Tubes", 300),
    }),
}

# The game's own looks, for the lists; songs find them without.
DEFAULTS = {
    "healthbars/default-health-bar": {
        "from": "Prefabs/Play/HealthBar", "UiRect": {"sizeDelta": [760, 64]}, "children": [{
            "name": "Icons", "children": [{
                "name": "Knot", "children": [{
                    "name": side, "children": [{"name": "Icon", "Image": {"sprite": f"chars/{singer}/Icon"}}]
                } for side, singer in (("Rival", "default-op"), ("Player", "default-bf"))]
            }]
        }]
    },
    "toucheffects/default-touch-effect": {"from": "Prefabs/Play/TouchBurst"},
    "combotexts/default-combo-text": {"from": "Prefabs/Play/Judgement"},
    "ComboTextEachTurns/default-combo-text-each-turn": {"from": "Prefabs/ComboTextEffectEachTurn"},
    "countdownstartgame/default-count-down-start-game": {"from": "Prefabs/Play/CountIn"},
}


def draw():
    for folder, (catalogue, skins) in KINDS.items():
        for id, (name, coin) in skins.items():
            icon = f"{folder}/icons/{id}"
            if folder == "healthbars": icon = f"healthbars/avatars/{id}"  # from build/healthbars
            else: icons.draw(f"{folder}/{id}", icon)
            entry = {
                "is": "CustomObjectResource", "id": id, "Name": name, "iconSprite": icon,
                "prefabFolder": folder
            }
            price = {"canUnlockByAds": False} if coin is None else {"coin": coin} if coin else {}
            save(f"{folder}/items/{id}", entry | price)
        save(f"{folder}/{catalogue}",
             {"is": "CustomObjectCollection", "collection": [f"{folder}/items/{id}" for id in skins]})
    for path, template in DEFAULTS.items():
        save(path, {"from": template["from"], "name": path.split("/")[1], **template})
