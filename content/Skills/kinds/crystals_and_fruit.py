"""What skins put into the battle to be shot."""

from skill_kit import Skill, boom, burst, chime, model, noise, passing, ring, sound, stream, wave

COLORS = {"Red": "#ff2818", "Orange": "#ff8010", "Yellow": "#ffe020", "Green": "#30e030", "Blue": "#3080ff", "Violet": "#a030ff",
          "Rainbow": "#e0e0e0"}
FRUIT = {"Grape": "#a02880", "Watermelon": "#ff5030", "Coconut": "#b0e0ff", "Pineapple": "#ffc830"}  # the colour of their juice

SKILLS = [
    Skill("crystal", "Crystal Garden", "crystal:16:16:16:16:16:15:5:3:1.5:8:10",
          "Three crystals appear. Shoot them to blast, burn, shock, poison, freeze or stun the zombies nearby.", "#c090ff"),
    Skill("fruit", "Fruit Salad", "fruit:25:25:25:25:2:1:10:8",
          "Giant fruit appear, and burst for {0} damage: they frighten, burn, freeze or stun.", "#80d040")]


def target(radius, height=0):
    """Shots meet it, and so do zombies."""
    return {"layer": "DynamicObject", "Body": {"isKinematic": True}, "SphereCollider": {"isTrigger": True, "radius": radius, "center": [0, height, 0]}}


def crystals():
    materials = ["Materials/Skills/Crystal" + name for name in COLORS]
    turns = {"property": "Rotation", "from": [0, 0, 0, 0], "to": [0, 360, 0, 0], "duration": 3, "style": "Loop", "isScaled": True}
    shatters = {"property": "Scale", "from": [1.8, 1.8, 1.8, 0], "to": [0, 0, 0, 0], "duration": 0.3, "style": "Loop", "isScaled": True}
    cores = [stream(name, color, rate=14) if name != "Rainbow"
             else {"name": name, "children": [stream(one, COLORS[one], rate=5) for one in list(COLORS)[:-1]]} for name, color in COLORS.items()]
    return {
        "Skills/CrystalItem.template": {
            "CrystalItem": {"Mats": materials, "Renderer": "Stone", "Cores": list(COLORS), "AOE": [f"@Skills/CrystalWave{name}" for name in COLORS],
                            "baseExplosion": "@Skills/CrystalExplosion", "yellowItem": "@Skills/CrystalField", "baseAppearFx": "@Skills/CrystalFlash"},
            **target(0.45),  # guns that choose their targets find it like a part of a zombie
            "FastCollider": {"colliderNodes": [{"firstPt": [0, -0.15, 0], "lastPt": [0, 0.15, 0], "radius": 0.3}]}, "RovivuPartDetectOnHit": {},
            "children": [{**model("Stone", "Crystal"), "TweenComponent": turns}, *cores]},
        "Skills/CrystalExplosion.template": {"CrystalExplosion": {"Mats": materials, "Render": "Shards"},
                                             **passing(0.28, {**model("Shards", "Crystal"), "TweenComponent": shatters})},
        "Skills/CrystalField.template": {"CrystalYellowItem": {}, "children": [stream("Sparks", COLORS["Yellow"], speed=[2, 4], stretch=0.05)]},
        "Skills/CrystalFlash.template": passing(0.6, burst("Flash", "#ffffff", 10, speed=[1, 2], lifetime=0.3)),
        **{f"Skills/CrystalWave{name}.template": passing(1, wave("Wave", color, 4.5), noise("Crystal")) for name, color in COLORS.items()},
        **{material + ".material": {"shader": "Bumped Specular - ClothColor", "values": {"_EmissionColor": color}}
           for material, color in zip(materials, COLORS.values())},
        "Meshes/Skills/Crystal.mesh": {"shapes": [{"lathe": [[0, -0.4], [0.2, -0.1], [0.2, 0.1], [0, 0.4]], "segments": 6, "crease": 10,
                                                   "color": "#181818", "stuff": "plastic"}]}}


def fruit():
    leaves = {"color": "#40a030", "stuff": "leaves"}
    shapes = {
        "Grape": [*[{"sphere": 0.055, "segments": 8, "at": [x, y, z], "color": FRUIT["Grape"]} for x, y, z in (
            (0, 0.06, 0), (0.05, 0.14, 0.03), (-0.05, 0.14, 0.03), (0, 0.14, -0.06), (0.08, 0.22, -0.04), (-0.08, 0.22, -0.04), (0, 0.22, 0.08))],
            {"sphere": [0.07, 0.015, 0.05], "at": [0, 0.3, 0], **leaves}],
        "Watermelon": [{"sphere": [0.19, 0.14, 0.14], "at": [0, 0.14, 0], "color": "#50b040", "dirt": 0.5, "dirtColor": "#104010", "dirtSize": 0.06}],
        "Coconut": [{"sphere": 0.14, "at": [0, 0.14, 0], "color": "#705030", "stuff": "wood"},
                    {"cylinder": [0.09, 0.03, 0.09], "at": [0, 0.265, 0], "color": "#f8f8f0"}],
        "Pineapple": [{"sphere": [0.1, 0.14, 0.1], "at": [0, 0.14, 0], "segments": 8, "crease": 10, "color": "#e0a020"},
                      *[{"cylinder": [0.025, 0.14, 0.002], "segments": 4, "at": [0, 0.32, 0], "turn": [25, a, 0], **leaves} for a in range(0, 360, 72)]]}

    def phases(name, juice):
        return {"name": name, "FruitItem4Phase": {"Core": "Core", "StartObj": "Start", "LoopObj": "Loop", "ExplodeObj": "Explode", "DestroyObj": "Pulp"},
                "children": [model("Core", "Fruit" + name), burst("Start", juice, 12, speed=[0.3, 0.8], size=[0.05, 0.1]),
                             ring("Loop", juice, 0.22, rate=20, size=[0.04, 0.08]),
                             {"name": "Explode", "children": [wave("Wave", juice, 2, size=[0.15, 0.25]), noise("Fruit")]},
                             burst("Pulp", juice, 24, at=(0, 0.15, 0), speed=[1, 2.5], size=[0.05, 0.12], gravity=0.6)]}
    return {
        "Skills/FruitItem.template": {"FruitItem": {"fearFx": "@Skills/FruitFear", "item4Phase": list(FRUIT)}, **target(0.18, 0.15),
                                      "children": [phases(name, juice) for name, juice in FRUIT.items()]},
        "Skills/FruitFear.template": passing(2, stream("Sweat", FRUIT["Grape"], at=(0, 1.8, 0), rate=20)),
        **{f"Meshes/Skills/Fruit{name}.mesh": {"stuff": "plastic", "glow": 0.25, "shapes": parts} for name, parts in shapes.items()}}


def files():
    return {**crystals(), **fruit()}


def sounds():
    return {"Crystal": chime(3500, 2900, 4200, 3200, every=0.03), "Fruit": sound.together(boom(9375, 110, 0.4), chime(500))}
