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
    assert gun in plain["drawings"], f"{gun} has no drawing in UAtlas/AtlasGunShop.atlas.json"
    drawings = {f"{gun}_{index}": list(painted(plain["drawings"][gun], index, color)) for index, color in skins}
    return {**plain, "parts": parts, "drawings": drawings}


def sparks(color):
    """They rise from the gun's body."""
    return {"ParticleSystem": {"rate": 22, "lifetime": [0.5, 0.9], "speed": [0.02, 0.06], "size": [0.008, 0.018], "gravity": -0.015,
                               "shape": "Sphere", "shapeScale": [0.03, 0.03, 0.12], "inWorld": False, "color": color,
                               "color2": shade(color, 1, 0.5), "sizeOverLife": [[0, 0.3], [0.3, 1], [1, 0]],
                               "materials": ["DataEvents/SkinSpark"]}}


def charm_mesh(color):
    return {"color": "#c8b070", "stuff": "metal", "shapes": [
        {"cylinder": [0.0015, 0.06], "segments": 6, "at": [0, -0.03, 0]},
        {"cylinder": [0.007, 0.006], "segments": 10, "at": [0, -0.06, 0]},
        {"sphere": 0.015, "at": [0, -0.076, 0], "color": color, "stuff": "light", "glow": 0.4}]}


def charm(mesh):
    """A bead on a cord below the barrel. The unseen weight is heavy, for a shot pushes hard."""
    cord = 0.12
    return {"children": [{
        "name": "Charm", "SkinAttachment": {"anchor": "Anchor", "physic": "Weight", "display": "Bead", "mark": "Mark"}, "children": [
            {"name": "Anchor", "Body": {"isKinematic": True, "usesGravity": False}},
            {"name": "Weight", "position": [0, -cord, 0], "Body": {"mass": 20, "drag": 3, "angularDrag": 3},
             "Joint": {"connected": "/Charm/Anchor", "anchor": [0, cord, 0], "axis": [0, 1, 0], "swingAxis": [1, 0, 0],
                       "lowTwist": -5, "highTwist": 5, "swing": 50, "otherSwing": 50}},
            {"name": "Bead", "MeshRenderer": {"mesh": mesh, "materials": ["Materials/Surface"], "castsShadows": False}},
            {"name": "Mark", "position": [-0.008, -0.004, -0.06]}]}]}


def effect_list(adorned):
    """It replaces the game's own lists (meta/events/SkinEffects.cpp), so it repeats the bullets; their body effects aren't shipped."""
    def section(entries):
        return [{"key": gun, "value": ["empty"] * index + [path]} for gun, index, path in entries]
    unused = ("MATERIAL_PATHINFOS", "TRAIL_BULLET_INFOS", "CUBE_BULLET_INFOS", "CIFI_EFFECT_INFOS", "RING_MATERIAL_INFOS")
    return dict.fromkeys(unused, []) | {
        "FLAME_BULLET_INFOS": [{"key": "Sound Breaker", "value": ["2"]}],
        "BULLET_EFFECT_INFOS": section((gun, 2, f"Effects/EF_Bullet_{gun}_Skin_2") for gun in ("MGL", "Blaster")),
        "BODY_EFFECT_INFOS": section((gun, index, f"DataEvents/Sparks_{gun}") for gun, (index, _) in adorned.items()),
        "GUN_ACCESORY_INFOS": section((gun, index, f"DataEvents/Charm_{gun}") for gun, (index, _) in adorned.items())}


def write_all(content, guns, skins, adorned):
    """Skins are (gun, number, colour); of the adorned ones each gun has at most one."""
    def write(place, what):
        path = content / (place + ".json")
        path.parent.mkdir(parents=True, exist_ok=True)
        path.write_text(json.dumps(what) + "\n", encoding="utf-8", newline="\n")
    plain = json.loads((content / "UAtlas/AtlasGunShop.atlas.json").read_text())
    model = {gun: gun.replace(" ", "") for gun in guns}
    for gun in guns:
        write(f"Materials/Guns/{model[gun]}.material", {"shader": "Surface"})
        own = [(index, color) for of, index, color in skins if of == gun]
        if own:
            write(f"UAtlas/AtlasGunShopSkins/{gun}.atlas", atlas(plain, gun, own))
    for gun, index, color in [RUST, *skins]:
        write(f"DataEvents/{model[gun]}_{index}.material", material(color))
    write("DataEvents/SkinSpark.material", {"shader": "Light", "values": {"_MainTex": "Textures/Glow"}})
    for gun, (_, color) in adorned.items():
        write(f"DataEvents/Sparks_{gun}.template", sparks(color))
        write(f"Meshes/Weapons/Charms/{gun}.mesh", charm_mesh(color))
        write(f"DataEvents/Charm_{gun}.template", charm(f"Meshes/Weapons/Charms/{gun}"))
    (content / "DataEvents/eventAffectResource.txt").write_text(json.dumps(effect_list(adorned)) + "\n", encoding="utf-8", newline="\n")
