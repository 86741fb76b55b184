"""The skills that come with a shot: a ghost, a clock, a pumpkin, a deer, rockets, a boat, bubbles and a trap."""

import math

from skill_kit import Skill, boom, burst, chime, model, noise, passing, ring, sound, stream, wave, whoosh

SPIRIT, GOLD, PUMPKIN, BEER, SEA, STEEL = "#90d8ff", "#ffd050", "#f08020", "#f0b030", "#48a8e0", "#9098a0"
STAGES = {"Red": "#ff0000", "Yellow": "#ffeb04", "Green": "#00ff00"}

SKILLS = [
    Skill("ghostdmg", "Poltergeist", "ghostdmg:10:4:2:1|excellentdamage:0:2",
          "{0}% chance to send out a ghost that bites heads for {1} seconds.", SPIRIT),
    Skill("deathtimer", "Last Hour", "deathtimer:30:0.5:5:10:0.4",
          "{0}% chance of a clock that slows the zombies on it and deals {1}% damage in all.", GOLD),
    Skill("pumpkindmg", "Baby Pumpkin", "pumpkindmg:4:2:2",
          "{0}% chance of a pumpkin that explodes three times, each for {1}% damage, and sets zombies on fire.", PUMPKIN),
    Skill("deerdamage", "Stampede", "deerdamage:15:2:8", "{0}% chance of a deer that tramples zombies for {1}% damage.", "#c89058"),
    Skill("fireworkdamage", "Firework", "fireworkdamage:0.06:1.6",
          "{0}% chance of a shot with {1}% damage that also launches a rocket.", "#ff5080"),
    Skill("boatdmg", "Broadside", "boatdmg:20:1.5:10:3",
          "{0}% chance of a boat whose three blasts each deal {1}% damage, and together hold zombies for nearly {2} seconds.", SEA),
    Skill("beerdmg", "Beer Rush", "beerdmg:25:2:4", "{0}% chance of a bubble that deals {1}% damage, slows, and splits in two.", BEER),
    Skill("trapper", "Trapper", "trapper:20:4:2:1:6",
          "{0}% chance of a trap that holds a zombie and explodes for {1}% damage.", STEEL)]


def trigger(radius, height=0):
    """What makes a thing that moves by itself meet zombies."""
    return {"layer": "Bullet", "Body": {"isKinematic": True},
            "SphereCollider": {"isTrigger": True, "radius": radius, "center": [0, height, 0], "overlookedLayers": ["Bullet"]}}


def trail(color, width, seconds):
    return {"time": seconds, "width": width, "widthCurve": [[0, 1], [1, 0]], "gradient": [[0, color + "c0"], [1, color + "00"]],
            "castsShadows": False, "materials": ["Effects/Shots/Line"]}


def blast(color, radius):
    return [wave("Wave", color, radius), burst("Fire", color, 12, "Fire", (0, 0.4, 0), size=[0.5, 1.1], lifetime=[0.2, 0.45])]


def ghost():
    return {
        "Skills/EF_Ghost_Flash.template": {
            "Ghost": {"trail": ".", "maxspeed": 7, "accelerate": 14}, "TrailRenderer": trail(SPIRIT, 0.25, 0.35),
            "children": [model("Sheet", "Ghost", rotation=[0, 180, 0])]},
        "Meshes/Skills/Ghost.mesh": {"shapes": [
            {"lathe": [[0.13, -0.16], [0.1, -0.05], [0.1, 0.06], [0.06, 0.13], [0, 0.15]], "color": SPIRIT, "stuff": "light", "glow": 0.5},
            {"sphere": 0.022, "at": [0.04, 0.05, 0.09], "mirror": True, "color": "#102030"},
            {"sphere": [0.025, 0.035, 0.02], "at": [0, -0.02, 0.095], "color": "#102030"}]},
        "Effects/FX_BlueBlood.template": passing(1, burst("Drops", "#4080ff", 16, gravity=1), noise("GhostBite"))}


def clock():
    def hand(name, length, seconds):
        turns = {"property": "Rotation", "from": [0, 0, 0, 0], "to": [0, 360, 0, 0], "duration": seconds, "style": "Loop", "isScaled": True}
        return {"name": name, "TweenComponent": turns, "children": [model("Hand", "ClockHand", scale=[1, 1, length])]}
    look = {"color": GOLD, "stuff": "light", "glow": 0.6}
    return {
        "Effects/FX_NewYear.template": {"DeathTimer": {}, "children": [
            model("Dial", "ClockDial"), hand("Minutes", 2.4, 1), hand("Hours", 1.5, 6), ring("Edge", GOLD, 3), noise("Clock")]},
        "Meshes/Skills/ClockDial.mesh": {**look, "shapes": [
            {"box": [0.14, 0.2, 0.5], "at": [round(2.7 * math.sin(math.radians(a)), 2), 0.1, round(2.7 * math.cos(math.radians(a)), 2)],
             "turn": [0, a, 0]} for a in range(0, 360, 30)]},
        "Meshes/Skills/ClockHand.mesh": {**look, "shapes": [{"box": [0.14, 0.08, 1], "at": [0, 0.1, 0.5]}]}}


def pumpkin():
    bars = {"a": (0, 0.2), "g": (0, 0), "d": (0, -0.2), "b": (0.1, 0.1), "c": (0.1, -0.1), "e": (-0.1, -0.1)}
    figures = {3: "abgcd", 2: "abged", 1: "bc"}
    return {
        "Skills/BabyPumpkin.template": {
            "BabyPumpkin": {**{"eff_" + name.lower(): name for name in STAGES}, "countdown": [f"Figure {n}" for n in figures],
                            "stageColors": ["Materials/Skills/Pumpkin" + name for name in STAGES], "tweenScale": "Body"},
            "children": [
                {**model("Body", "BabyPumpkin", rotation=[0, 180, 0]), "TweenComponent": {
                    "property": "Scale", "from": [0.5, 0.5, 0.5, 0], "to": [1, 1, 1, 0], "duration": 0.25, "isScaled": True}},
                *[model(f"Figure {n}", f"Figure{n}", position=[0, 0.9, 0]) for n in figures],
                *[ring(name, color, 0.5, rate=40) for name, color in STAGES.items()]]},
        "Meshes/Skills/BabyPumpkin.mesh": {"shapes": [
            *[{"sphere": [0.17, 0.22, 0.17], "segments": 8, "color": PUMPKIN, "stuff": "plastic", "glow": 0.2,
               "at": [round(0.12 * math.sin(i * math.pi / 3), 2), 0.22, round(0.12 * math.cos(i * math.pi / 3), 2)]} for i in range(6)],
            {"cylinder": [0.04, 0.12, 0.025], "at": [0, 0.47, 0], "color": "#406020"},
            {"box": [0.06, 0.06, 0.04], "at": [0.09, 0.29, 0.25], "turn": [0, 0, 45], "mirror": True, "color": "#fff080", "stuff": "light"},
            {"box": [0.2, 0.04, 0.04], "at": [0, 0.16, 0.27], "color": "#fff080", "stuff": "light"}]},
        **{f"Meshes/Skills/Figure{n}.mesh": {"color": "#202020", "shapes": [
            {"box": [0.25, 0.05, 0.04] if bars[bar][0] == 0 else [0.05, 0.25, 0.04], "at": [*bars[bar], 0]} for bar in lit]}
           for n, lit in figures.items()},
        **{f"Materials/Skills/Pumpkin{name}.material": {"shader": "Bumped Specular - ClothColor", "values": {"_EmissionColor": color}}
           for name, color in STAGES.items()},
        **{f"Effects/FX_Pumkin_{name}_Explose.template": passing(1, *blast(color, 4)) for name, color in STAGES.items()}}


def deer():
    return {
        "Skills/EF_Deer.template": {"DeerPet": {"speed": 9}, **trigger(0.9, 0.9), "children": [
            {**model("Body", "ChargingDeer"), "TweenComponent": {"property": "Position", "from": [0, 0, 0, 0], "to": [0, 0.25, 0, 0],
                                                               "duration": 0.18, "style": "BackAndForth", "isScaled": True}},
            stream("Stars", GOLD, at=(0, 0.7, -0.5), rate=70), noise("Deer")]},
        "Meshes/Skills/ChargingDeer.mesh": {"color": "#c89058", "stuff": "hair", "glow": 0.35, "shapes": [
            {"sphere": [0.24, 0.27, 0.6], "at": [0, 0.9, 0]}, {"capsule": [0.11, 0.6], "at": [0, 1.2, 0.55], "turn": [30, 0, 0]},
            {"sphere": [0.11, 0.11, 0.22], "at": [0, 1.48, 0.78]}, {"sphere": 0.05, "at": [0, 1.46, 1], "color": "#ff2020", "stuff": "light"},
            *[{"cylinder": [0.035, 0.8, 0.07], "segments": 6, "at": [0.14, 0.45, z], "turn": [tilt, 0, 0], "mirror": True}
              for z, tilt in ((0.55, -30), (-0.6, 35))],
            {"tube": [[0.05, 1.55, 0.7, 0.04], [0.22, 1.8, 0.62, 0.035], [0.25, 2.05, 0.7, 0.01]], "mirror": True, "color": GOLD},
            {"tube": [[0.2, 1.77, 0.63, 0.03], [0.42, 1.92, 0.6, 0.01]], "mirror": True, "color": GOLD}]}}


def firework():
    colors = ["#ff5080", GOLD, "#60e0ff", "#80ff70"]
    kinds = [{"name": f"Kind {i}", "children": [
        burst("Stars", color, 36, speed=[4, 5], drag=2, gravity=0.3, lifetime=[0.6, 0.9], stretch=0.05, playsOnEnable=False)]}
        for i, color in enumerate(colors)]
    return {
        "Effects/EF_FireworkBullet.template": {
            "FireworkBullet": {"BulletGo": "Rocket", "bulletR": 0.25, "bulletS": 2, "MaxSpeed": 14}, **trigger(0.15), "children": [
                {**model("Rocket", "FireworkRocket"), "TrailRenderer": trail(GOLD, 0.08, 0.3), "children": [stream("Sparks", GOLD, rate=80)]},
                noise("Rocket")]},
        "Meshes/Skills/FireworkRocket.mesh": {"shapes": [
            {"lathe": [[0.04, -0.15], [0.04, 0.1], [0.06, 0.1], [0, 0.22]], "turn": [90, 0, 0], "color": "#e03040", "stuff": "paint"}]},
        "Effects/EF_Firework.template": {"FireworkSkill": {"MaxDelay": 0.6, "types": [kind["name"] for kind in kinds]}, **passing(2, *kinds)}}


def boat():
    large = 303  # the game shows both at 0.0033 of their size

    def in_metres(*children):
        return {"name": "Metres", "scale": [large] * 3, "children": list(children)}
    hull = [[-0.9, 0], [0.6, 0], [1.2, 0.45], [-1, 0.45]]
    return {
        "Skills/EF_Boat.template": {"Eff_Boat": {"speedBoat": 8, "curve": [[0, 1], [1, 0.3]]}, **trigger(0.9 * large, 0.5 * large), **passing(
            3, in_metres(model("Hull", "Boat"), stream("Foam", SEA, at=(0, 0.1, -0.6), rate=70, size=[0.2, 0.45]), noise("Boat")))},
        "Skills/EF_BoatExplode.template": {"Eff_BoatExplode": {}, **trigger(3 * large), **passing(0.7, in_metres(
            wave("Wave", SEA, 3), burst("Spray", "#c0e8ff", 30, gravity=1.2, speed=[3, 7], size=[0.2, 0.4]), noise("BoatBlast")))},
        "Meshes/Skills/Boat.mesh": {"glow": 0.2, "shapes": [
            {"extrude": hull, "depth": 0.6, "bevel": 0.08, "turn": [0, -90, 0], "color": "#805030", "stuff": "wood"},
            {"cylinder": [0.03, 1.1, 0.03], "at": [0, 1, 0], "color": "#604020", "stuff": "wood"},
            {"sheet": [[-0.4, 0.65], [0.4, 0.65], [0.3, 1.45], [-0.3, 1.45]], "at": [0, 0, 0.05], "color": "#f0e8d8", "stuff": "paint"}]}}


def bubbles():
    return {
        "Effects/EF_BubbleBullet.template": {"BubbleBullet": {"Core": "Core", "Speed": 12}, "children": [
            {"name": "Core", "BubbleBulletCore": {}, **trigger(0.25)}, model("Ball", "BeerBubble"),
            stream("Fizz", "#fff0c0", size=[0.05, 0.12])]},
        "Meshes/Skills/BeerBubble.mesh": {"shapes": [
            {"sphere": 0.16, "color": BEER, "stuff": "glass", "glow": 0.5},
            {"sphere": [0.12, 0.06, 0.12], "at": [0, 0.13, 0], "color": "#fff8e8", "glow": 0.5}]},
        "Effects/EF_BubbleExplose.template": passing(1, burst("Foam", BEER, 24, gravity=0.8), noise("BubblePop")),
        "Effects/EF_Drunk.template": passing(3, stream("Hiccups", BEER, rate=12, wind=[0, 1.5, 0], size=[0.1, 0.2]))}


def trap():
    spin = {"property": "Rotation", "from": [0, 0, 0, 0], "to": [0, 360, 0, 0], "duration": 0.25, "style": "Loop", "isScaled": True}
    teeth = [{"box": [0.03, 0.05, 0.13], "at": [round(0.24 * math.cos(math.radians(a)), 3), 0, round(-0.24 * math.sin(math.radians(a)), 3)],
              "turn": [0, a, 0], "color": STEEL if a % 90 else "#ff3020", "stuff": "metal", "glow": 0.3} for a in range(0, 360, 30)]
    return {
        "Skills/FX_Trapper.template": {
            "Eff_Trapper": {"InitSpeed": 18, "Torque": 2, "TweenRotate": "Jaws", "Rig": "."}, "Body": {"usesGravity": False, "angularDrag": 2},
            "children": [{**model("Jaws", "Trap"), "TweenComponent": spin}, stream("Fuse", "#ff6030", rate=20)]},
        "Meshes/Skills/Trap.mesh": {"shapes": teeth + [
            {"cylinder": [0.025, 0.12, 0.002], "segments": 4, "at": [tooth["at"][0], 0.08, tooth["at"][2]], "color": "#e0e0e0", "stuff": "metal"}
            for tooth in teeth]},
        "Effects/EF_TrapperExplode.template": passing(1, *blast("#ff9040", 3), burst("Splinters", "#e0e8f0", 20, speed=[6, 10], stretch=0.04))}


def files():
    return {**ghost(), **clock(), **pumpkin(), **deer(), **firework(), **boat(), **bubbles(), **trap()}


def sounds():
    def tick(pitch):
        return sound.bell(pitch, 0.08, 0.015)
    return {
        "GhostBite": whoosh(9361, 900, 300, 0.35), "Clock": chime(660, 520, 590, 390, every=0.25),
        "PumpkinLaugh": sound.together(*[(0.13 * i, whoosh(9362 + i, 1100 - 120 * i, 700 - 90 * i, 0.11)) for i in range(4)]),
        "PumpkinTick": tick(1800), "Deer": chime(2100, 2600, 2100, 2600, 2100, 2800, every=0.09), "Rocket": whoosh(9367, 1500, 4500, 0.7),
        "Boat": sound.together(chime(880, 880, every=0.2), whoosh(9368, 300, 700, 0.9)), "BoatBlast": boom(9369, 70, 0.6),
        "BubblePop": whoosh(9370, 400, 2200, 0.1), "TrapSnap": sound.together(sound.thud(0.15, 160), tick(2400)),
        "TrapTicking": sound.together(*[(0.25 * i, tick(1300 + 300 * (i % 2))) for i in range(7)])}
