"""What a skin looks like: its gun in the skin's colour, as a model's material and as a picture for the lists."""

import json

RUST = ("AK47", 1, "#d9822b")  # it has no skill, and its picture is drawn by hand
PAINTED = {"metal": 1, "wood": 0.55, "olive": 0.8, "dark": 0.4}  # colours of the pictures, and how bright each becomes


def channels(color):
    return [int(color[i:i + 2], 16) / 255 for i in (1, 3, 5)]


def shade(color, factor, white=0):
    return "#" + "".join(f"{round(255 * (part * factor * (1 - white) + white)):02X}" for part in channels(color))


def material(color):
    """The meshes are dark, so the tint is far above 1."""
    return {"shader": "Surface", "values": {"_Color": [round(0.5 + 2.6 * part, 2) for part in channels(color)] + [1],
                                            "_EmissionColor": shade(color, 0.06)}}


def atlas(plain, gun, skins):
    parts = {}

    def painted(shapes, index, color):
        for shape in map(dict, shapes):
            if isinstance(shape.get("fill"), str) and shape["fill"] in PAINTED:
                bright = PAINTED[shape["fill"]]
                shape["fill"] = [shade(color, bright, 0.15 * bright), shade(color, bright * 0.5)]
            if "tint" in shape:
                shape["tint"] = shade(color, PAINTED["wood"])
            if "part" in shape:
                name = f"{shape['part']}{index}"
                parts[name] = list(painted(plain["parts"][shape["part"]], index, color))
                shape["part"] = name
            yield shape
    drawings = {f"{gun}_{index}": list(painted(plain["drawings"][gun], index, color)) for index, color in skins}
    return {**plain, "parts": parts, "drawings": drawings}


def write_all(content, guns, skins):
    """Skins are (gun, number, colour)."""
    def write(place, what):
        path = content / (place + ".json")
        path.parent.mkdir(parents=True, exist_ok=True)
        path.write_text(json.dumps(what) + "\n", encoding="utf-8", newline="\n")
    plain = json.loads((content / "UAtlas/AtlasGunShop.atlas.json").read_text())
    for gun in guns:
        write(f"Materials/Guns/{gun}.material", {"shader": "Surface"})
        own = [(index, color) for of, index, color in skins if of == gun]
        if own:
            write(f"UAtlas/AtlasGunShopSkins/{gun}.atlas", atlas(plain, gun, own))
    for gun, index, color in [RUST, *skins]:
        write(f"DataEvents/{gun}_{index}.material", material(color))
