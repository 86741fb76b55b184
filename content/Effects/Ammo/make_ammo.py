#!/usr/bin/env python3
"""The looks of special ammunition: for each kind an effect on the zombie, a burst and a skin; and the puddle.
Also the gas of the tech that freezes."""
import json

FADE = [[0, "#ffffff00"], [0.15, "#ffffffff"], [1, "#ffffff00"]]
BODY = [0.3, 0.75, 0.3]
# Two colours, the skin's glow, and how fast what comes off the body rises.
KINDS = {
    "Incendiary": ("#ffb030", "#ff4810", "#200600", 1.4),
    "Cryo": ("#dff4ff", "#70b8ff", "#081828", -0.3),
    "Corrosive": ("#a8f03a", "#3f9a14", "#061400", -0.7),
    "Electric": ("#fff8a0", "#a080ff", "#100a24", 0),
}


def particles(material, colors, height, **values):
    system = {"shape": "Sphere", "rotation": [0, 6.3], "color": colors[0], "color2": colors[1],
              "colorOverLife": FADE, "materials": ["Materials/" + material], **values}
    return {"name": material, "position": [0, height, 0], "ParticleSystem": system}


def once(count):
    return {"inWorld": True, "loops": False, "duration": 0.1, "rate": 0, "startDelay": 0.02,
            "bursts": [{"time": 0, "count": count}]}


def write(path, children, seconds=None):
    head = f'    "DestroyThisTimed": {{"destroyTime": {seconds}}},\n' if seconds else ""
    rows = ",\n".join("        " + json.dumps(child) for child in children)
    with open(path + ".template.json", "w") as file:
        file.write(f'{{\n{head}    "children": [\n{rows}\n    ]\n}}\n')


for kind, (light, dark, glow, rise) in KINDS.items():
    colors, thin = (light, dark), (light + "90", dark + "90")
    write(kind, [
        particles("Fire", thin, 1, rate=36, lifetime=[0.3, 0.7], speed=[0, 0.2], size=[0.5, 0.9],
                  shapeScale=BODY, wind=[0, rise, 0]),
        particles("Glow", colors, 1, rate=30, lifetime=[0.2, 0.6], speed=[0.3, 1.6], size=[0.06, 0.14],
                  shapeScale=BODY, wind=[0, rise, 0])])
    reach = 0.4 if kind == "Electric" else 1  # that one shows at every stun
    write(kind + "Burst", [
        particles("Fire", thin, 1, **once(14), lifetime=[0.3, 0.8], speed=[reach, 5 * reach], drag=0.8,
                  size=[reach, 2 * reach], shapeScale=[0.3] * 3),
        particles("Glow", colors, 1, **once(40), lifetime=[0.3, 0.8], speed=[3 * reach, 8 * reach],
                  size=[0.08, 0.18], gravity=0.6, shapeScale=[0.3] * 3)], seconds=1)
    with open(kind + "Skin.material.json", "w") as file:
        print(json.dumps({"shader": "Surface", "values": {"_Color": light, "_EmissionColor": glow}}), file=file)

acid = KINDS["Corrosive"][:2]
write("Puddle", [
    particles("Mist", [color + "90" for color in acid], 0.12, rate=40, lifetime=[1, 1.8], speed=0,
              size=[0.6, 1], shapeScale=[2.6, 0.02, 2.6]),
    particles("Glow", acid, 0.05, rate=30, lifetime=[0.5, 1], speed=0, size=[0.08, 0.18],
              shapeScale=[2.6, 0.02, 2.6], wind=[0, 0.6, 0])])

write("../EF_Gas_0001", [
    particles("Mist", ("#dff4ff70", "#a8dcff70"), 0.3, **once(36), lifetime=[0.7, 1.3], speed=[4, 9], drag=0.8,
              size=[0.8, 1.5], shapeScale=[1, 0.05, 1])], seconds=1.5)
