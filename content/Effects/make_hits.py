#!/usr/bin/env python3
"""Writes what bursts, splashes and sparks where somebody is hit, and what burning and poisoned zombies show."""
import json

FADE = [[0, "#ffffffff"], [0.5, "#ffffffc0"], [1, "#ffffff00"]]
GROW = [[0, 0.4], [0.3, 1.1], [1, 1.6]]


def particles(material, colors, size, lifetime, speed, **more):
    color, color2 = colors if isinstance(colors, tuple) else (colors, colors)
    return {"shape": "Sphere", "color": color, "color2": color2, "colorOverLife": FADE, "castsShadows": False,
            "materials": ["Materials/" + material], "size": size, "lifetime": lifetime, "speed": speed, **more}


def burst(count, *values, **more):
    """All at once, and where they flew they stay."""
    return {"loops": False, "duration": 0.1, "rate": 0, "bursts": [{"time": 0, "count": count}], "inWorld": True,
            **particles(*values, **more)}


def drops(count, colors, size, speed, lifetime=(0.4, 0.9), **more):
    return burst(count, "Drops", colors, size, list(lifetime), speed, **{"gravity": 1, "stretch": 0.03, **more})


def splash(count, colors, size, **more):
    return burst(count, "Splash", colors, size, [0.25, 0.5], [0.3, 1.2], rotation=[0, 6.3], sizeOverLife=GROW, **more)


def mist(count, colors, size, lifetime, **more):
    return burst(count, "Mist", colors, size, lifetime, [0.3, 1.1], drag=0.7, rotation=[0, 6.3], spin=[-1, 1],
                 sizeOverLife=GROW, **more)


def flash(color, size):
    return burst(1, "Glow", color, size, 0.08, 0, shape="Point")


def smaller(system, factor):
    """For what the game enlarges again."""
    def part(value):
        return [part(one) for one in value] if isinstance(value, list) else value * factor

    return {name: part(value) if name in ("size", "speed", "shapeScale") else value for name, value in system.items()}


BLOOD, DARK_BLOOD = ("#8c1010", "#5c0606"), ("#6a0909f0", "#4a0505f0")
HEAD = [0.12, 0.14, 0.12]
BODY = [0.3, 0.8, 0.3]

# Each with the seconds after which the pool has it back.
BURSTS = {
    "HeadBurst": (1.6, {
        "Splash": splash(6, DARK_BLOOD, [0.35, 0.7], shapeScale=HEAD),
        "Drops": drops(46, BLOOD, [0.025, 0.08], [1.5, 5.5], shapeScale=HEAD, wind=[0, 1.2, 0]),
        "Bone": drops(9, ("#d8cdb4", "#a08f78"), [0.03, 0.07], [2, 4.5], shapeScale=HEAD, wind=[0, 1.5, 0], spin=[-9, 9]),
        "Mist": mist(6, ("#7a101080", "#5c0a0a80"), [0.4, 0.7], [0.6, 1.2], shapeScale=HEAD),
    }),
    "IceBurst": (1.8, {
        "Flash": flash("#d8f4ffa0", 1.8),
        "Shards": drops(60, ("#f2fcff", "#7cc4ee"), [0.05, 0.16], [1.2, 4.5], shapeScale=BODY, lifetime=[0.7, 1.5],
                        stretch=0.05),
        "Splinters": drops(40, "#ffffff", [0.015, 0.04], [2, 6], shapeScale=BODY),
        "Cold": mist(14, ("#c8ecffa0", "#9cd0f0a0"), [0.6, 1.1], [0.8, 1.6], shapeScale=BODY),
    }),
    "FrostBurst": (3, {
        "Flash": flash("#d8f4ffc0", 5),
        "Shards": drops(90, ("#f2fcff", "#7cc4ee"), [0.05, 0.14], [4, 10], shapeScale=BODY, lifetime=[0.7, 1.5], stretch=0.05),
        "Wave": burst(60, "Mist", ("#d8f2ffb0", "#a0d4f4b0"), [1, 2], [1.2, 2.4], [4, 7], shape="Circle", drag=1.6,
                      rotation=[0, 6.3], sizeOverLife=GROW),
    }),
    "ToxicHit": (1, {
        "Splash": splash(3, ("#8cf03ae0", "#3f8a12e0"), [0.2, 0.4], shapeScale=[0.05] * 3),
        "Drops": drops(14, ("#a4ff4a", "#4f9a1a"), [0.02, 0.05], [1, 3.5], shapeScale=[0.05] * 3),
        "Vapour": mist(3, ("#8cf03a60", "#4f9a1a60"), [0.25, 0.45], [0.5, 0.9], shapeScale=[0.05] * 3),
    }),
    "TeamHit": (0.8, {
        "Flash": flash("#ffb070a0", 0.6),
        "Drops": drops(12, BLOOD, [0.02, 0.05], [1, 3], shapeScale=[0.1] * 3),
        "Dust": mist(3, "#b8a89070", [0.3, 0.5], [0.4, 0.8], shapeScale=[0.1] * 3),
    }),
    "RockDust": (1.8, {
        "Pebbles": drops(26, ("#8a8276", "#544e46"), [0.03, 0.1], [1.5, 5], shapeScale=[0.25] * 3, stretch=0),
        "Dust": mist(12, ("#a89c8aa0", "#7c7264a0"), [0.6, 1.2], [0.8, 1.6], shapeScale=[0.3] * 3),
    }),
    "WoodHit": (1, {
        "Splinters": drops(14, ("#c89a5c", "#7a5430"), [0.02, 0.05], [1.5, 4], shapeScale=[0.04] * 3, stretch=0.05),
        "Dust": mist(2, "#a0805870", [0.15, 0.3], [0.4, 0.8], shapeScale=[0.05] * 3),
    }),
    "SnowHit": (1.4, {
        "Flakes": drops(40, "#ffffff", [0.03, 0.08], [1, 4], shapeScale=HEAD, stretch=0),
        "Powder": mist(8, "#f4faffb0", [0.4, 0.8], [0.6, 1.3], shapeScale=HEAD),
    }),
}

# Sparks that fly towards the shooter; RovivuEffect.cpp enlarges them so often, the farther the more.
HEAVY_HIT = {
    "Flash": flash("#ffc870", 0.6),
    "Sparks": burst(16, "Glow", ("#ffb040", "#fff0c8"), [0.05, 0.09], [0.15, 0.4], [1.5, 5], shape="Cone", shapeAngle=65,
                    shapeScale=[0.02] * 3, stretch=0.04, gravity=0.6),
}
ENLARGED = 300

# Held by the middle of the body for as long as the zombie suffers, or by five parts of it, where they are smaller.
AROUND, AT_PART = [0.38, 0.75, 0.38], [0.14] * 3  # a body hides what is inside of it
STATES = {
    "Burning": {
        "Flames": particles("Fire", ("#ffc040", "#ff5a14"), [0.35, 0.65], [0.35, 0.7], [0.1, 0.5], rate=34, inWorld=True,
                            rotation=[0, 6.3], gravity=-0.4, shapeScale=AROUND),
        "Embers": particles("Glow", "#ffa040", [0.03, 0.06], [0.5, 1.1], [0.4, 1.4], rate=14, inWorld=True, gravity=-0.15,
                            shapeScale=AROUND),
    },
    "Poisoned": {
        "Vapour": particles("Mist", ("#8cf03ab0", "#4f9a1ab0"), [0.5, 0.9], [0.8, 1.5], [0.1, 0.35], rate=16, inWorld=True,
                            rotation=[0, 6.3], spin=[-0.5, 0.5], gravity=-0.06, shapeScale=AROUND),
        "Bubbles": particles("Drops", ("#c8ff70", "#6fc020"), [0.04, 0.09], [0.5, 1], [0.1, 0.5], rate=18, inWorld=True,
                             gravity=-0.12, shapeScale=AROUND),
    },
    "PoisonedPart": {
        "Vapour": particles("Mist", ("#8cf03a90", "#4f9a1a90"), [0.25, 0.45], [0.6, 1.1], [0.05, 0.2], rate=4, inWorld=True,
                            rotation=[0, 6.3], gravity=-0.05, shapeScale=AT_PART),
        "Bubbles": particles("Drops", ("#c8ff70", "#6fc020"), [0.03, 0.06], [0.4, 0.8], [0.05, 0.3], rate=5, inWorld=True,
                             gravity=-0.1, shapeScale=AT_PART),
    },
    "ShockedPart": {
        "Sparks": particles("Glow", ("#d8ecff", "#6aa8ff"), [0.02, 0.04], [0.08, 0.25], [1, 3], rate=14, inWorld=True,
                            stretch=0.04, shapeScale=AT_PART),
        "Light": particles("Glow", "#86b8ff80", [0.2, 0.45], 0.06, 0, rate=7, shapeScale=AT_PART),
    },
}


def write(name, height=0, **data):
    """One line for each child."""
    place = {"position": [0, height, 0]} if height else {}
    children = [json.dumps({"name": child, **place, "ParticleSystem": system})
                for child, system in data.pop("children").items()]
    members = [f"    {json.dumps(key)}: {json.dumps(value)},\n" for key, value in data.items()]
    with open(name + ".template.json", "w") as file:
        file.write("{\n" + "".join(members) + '    "children": [\n        ' + ",\n        ".join(children) + "\n    ]\n}\n")


for name, (seconds, children) in BURSTS.items():
    write(name, 0.9 if name == "IceBurst" else 0, TimedReturn={"lifetime": seconds}, children=children)  # from the feet
write("HeavyHit", TimedReturn={"lifetime": 0.5},
      children={name: smaller(system, 1 / ENLARGED) for name, system in HEAVY_HIT.items()})
for name, children in STATES.items():
    write("On" + name, children=children)
