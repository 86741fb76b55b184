"""What a hit puts on the ground or lets fall on it: traps that hold zombies, and blows from above and below."""

import math

from skill_kit import Skill, boom, burst, chime, model, noise, passing, ring, sound, stream, wave, whoosh, zap

ROSE, STEEL, EMBER, VOID, WATER, GOLD, PINK = "#d02848", "#9aa4b0", "#ff7a28", "#9040ff", "#40b0ff", "#ffd870", "#ff6aa8"
INK, PUMPKIN, GRAVE, MOON, YELLOW = "#b050c8", "#f08018", "#50e0a0", "#b8d0ff", "#e8b420"

SKILLS = [
    Skill("rose", "Death Rose", "rose:12:3:8:2", "{0}% chance of a rose that holds zombies for {2} seconds and deals {1}% damage.", ROSE),
    Skill("betty", "Bouncing Betty", "betty:12:2:10", "{0}% chance of two jumping mines that each deal {1}% damage far around.", "#88a048"),
    Skill("chainlink", "Chain Link", "chainlink:12:4:12", "{0}% chance of chains that haul zombies in and explode for {1}% damage.", STEEL),
    Skill("octopus", "Octopus", "octopus:15:4:10:2",
          "{0}% chance of an octopus that slows zombies, then deals {1}% damage and stuns them for {2} seconds.", INK),
    Skill("hellbeckons", "Hell Beckons", "hellbeckons:10:4:16", "{0} chance of hands that hold zombies and strike their heads for {1} damage.", GRAVE),
    Skill("shadow", "Summon Shadow", "shadow:10:1:25",
          "{0}% chance of a giant that holds all zombies: three blows of {1}% damage, and one of 1000%. At most once in {2} seconds.", "#7058a8"),
    Skill("incendiary", "Incendiary", "incendiary:10:5:9:1.5:2",
          "{0}% chance of a fire that holds zombies and deals {1}% damage a second for {2} seconds, then explodes for {3}%.", EMBER),
    Skill("trick", "Trick or Treat", "trick:12:2:12:7:1.25",
          "{0} chance of a growing pumpkin that explodes for up to {1} damage. Shoot it to set it off early.", PUMPKIN),
    Skill("whirlpool", "Whirlpool", "whirlpool:15:0.8:5:12:25",
          "{0}% chance of a whirlpool that holds zombies and deals {1}% damage a second. {2}% of them bring a shark.", WATER),
    Skill("heartdrop", "Heart Drop", "heartdrop:12:3:14", "{0} chance of a falling heart that deals {1} damage and stuns.", PINK),
    Skill("lunisolar", "Lunisolar", "lunisolar:12:3:14:0.5:1:1",
          "{0} chance of an eclipse: {1} damage near it, {4} to all others, and {2} every {3} s after.", MOON),
    Skill("naval", "Naval Mine", "naval:15:5:6", "{0}% chance of a fan of mines that each deal {1}% damage and stun.", "#4888a8"),
    Skill("voidcall", "Void Call", "voidcall:12:2:9:0.6:3", "{0} chance of a dark sphere: {1} damage, then {2} a second for {3} seconds.", VOID),
    Skill("heatwave", "Heat Wave", "heatwave:12:0.4:8",
          "{0}% chance to burn two zombies for 5 seconds: twice {1}% damage a second, doubled each time it jumps from the dead.", "#ffa030"),
    Skill("spartan", "Spartan", "spartan:12:3:7", "{0}% chance of sixteen spears that each deal {1}% damage.", "#c89040"),
    Skill("arrow", "Raining Arrows", "arrow:20:0.8:10", "{0}% chance of three volleys of arrows, of which each arrow deals {1}% damage.", "#70c8a0"),
    Skill("Bus", "Rush Hour", "Bus:60:10:6:12", "Every {1} seconds a bus falls for {0}% damage, or two crash with less force and more reach.", YELLOW),
    Skill("bomb", "Bomb Carpet", "bomb:10:1.5:8:14", "{0}% chance of an air raid: eight bombs of {1}% damage each.", "#708058"),
    Skill("lava", "Lava Floor", "lava:12:3:0.05:3:8",
          "{0}% chance of a pool of lava that deals {1}% damage to all who step into it, and sets them on fire.", "#ff4818"),
    Skill("ascended", "Ascended", "ascended:15:2:5", "{0}% chance of a burst of light that deals {1}% damage.", GOLD)]

MESHES, CLIPS = {}, {}  # filled while the templates are put together


def thing(name, shapes, **place):
    """A model with a mesh of its own."""
    MESHES[f"Meshes/Skills/Strikes/{name}.mesh"] = {"shapes": shapes}
    return model(name, "Strikes/" + name, **place)


def group(name, *children, **more):
    return {"name": name, **more, "children": list(children)}


def clip(name, length, curves, **more):
    CLIPS[f"Animations/Skills/{name}.clip"] = {"length": length, "curves": curves, **more}
    return "Animations/Skills/" + name


def plays(name, length, curves, **more):
    """Played from the start whenever its object is shown."""
    path = clip(name, length, curves, **more)
    return {"ClipPlayer": {"clips": [path], "defaultClip": path}}


def spins(speed):
    return {"RotationController": {"speedX": 0, "speedY": speed, "speedZ": 0}}


def lit(color, glow=0.5):
    return {"color": color, "stuff": "light", "glow": glow}


def around(count, radius, height=0, step=None):
    """(degrees, place) along a circle."""
    for i in range(count):
        degrees = i * (step or 360 / count)
        yield degrees, [round(radius * math.sin(math.radians(degrees)), 3), height, round(radius * math.cos(math.radians(degrees)), 3)]


def blast(color, radius, delay=0, at=(0, 0.4, 0)):
    return [wave("Wave", color, radius, delay), burst("Fire", color, 14, "Fire", at, delay, size=[0.5, 1.1], lifetime=[0.2, 0.5])]


def flames(name, color, radius, **values):
    return stream(name, color, "Fire", **{"shape": "Box", "shapeRotation": [-90, 0, 0], "shapeScale": [radius, radius, 0.1],
                                         "size": [0.25, 0.5], "speed": [0.8, 1.8], "lifetime": [0.3, 0.6], **values})


def touches(collider, **shape):
    return {"layer": "Bullet", "Body": {"isKinematic": True}, collider: {"isTrigger": True, **shape}}


# --- Traps ---------------------------------------------------------------------------------------------------------

def rose():
    petals = [{"sphere": [0.2 + 0.3 * r, 0.04, 0.2 + 0.4 * r], "at": at, "turn": [-70 + 60 * r, degrees, 0], **lit(ROSE, 0.25 + 0.1 * (n % 2))}
              for n, (r, count) in enumerate(((0.15, 4), (0.4, 5), (0.75, 7))) for degrees, at in around(count, r, 0.4 - 0.3 * r)]
    thorns = [{"cylinder": [0.09, 0.6, 0.005], "segments": 4, "at": at, "turn": [75, degrees + 35, 0], **lit("#308838", 0.2)}
              for degrees, at in around(12, 1.3, 0.1)]
    return {"Skills/EF_DeathRose.template": {"DeathRose": {}, "children": [thing("Rose", petals + thorns), ring("Edge", ROSE, 1.5)]},
            "Skills/EF_DeathRoseExplode.template": passing(1.5, wave("Wave", ROSE, 2.5),
                                                           burst("Petals", ROSE, 50, at=(0, 0.5, 0), gravity=0.5, lifetime=[0.6, 1.2]))}


def betty():
    can = [{"cylinder": [0.17, 0.3, 0.17], "at": [0, 0.15, 0], "bevel": 0.03, **lit("#68783c", 0.2)},
           {"sphere": 0.07, "at": [0, 0.35, 0], **lit("#ff2010", 1)}]

    def holder(n):
        return group(f"Holder{n}", group("Mine", thing("Betty", can), {**flames("Up", EMBER, 0.1, rate=90, speed=0.1), "active": False},
                                         group("Blast", *blast(EMBER, 7), active=False), position=[0, -0.5, 0]))
    return {"Effects/EF_BouncingBetty.template": {"BouncingBetty": {
        "betty1": "Holder1/Mine", "betty2": "Holder2/Mine",
        **{field: [f"Holder{n}/Mine/{part}" for n in (1, 2)]
           for field, part in (("upEffects", "Up"), ("explosionEffects", "Blast"), ("bettyModels", "Betty"))}},
        "children": [holder(1), holder(2)]}}


def chain_link():
    # Drawn a tenth as wide, and 0.15 times as long for each metre.
    links = [{"box": [1, 0.25, 0.42], "bevel": 0.08, "at": [0, 0, round((i - 5.5) * 0.555, 3)], **lit(STEEL, 0.4)} for i in range(12)]
    core = [{"sphere": 0.25, **lit("#404850", 0.2)}] + [
        {"cylinder": [0.07, 0.3, 0.005], "segments": 5, "at": at, "turn": [90, degrees, 0], **lit(EMBER)} for degrees, at in around(6, 0.35)]
    return {"Skills/EF_ChainLink.template": {"ChainLink": {"connectBaseObj": "@Skills/ChainLinkConnect"}, "children": [
        group("Turning", thing("ChainCore", core), **spins(200)), group("Ground", ring("Edge", STEEL, 4.5), position=[0, -1.5, 0])]},
        "Skills/ChainLinkConnect.template": {"ChainLinkConnect": {"ConnectPlane1": "Plane1", "ConnectPlane2": "Plane2"},
                                             "children": [{**thing("Chain", links), "name": f"Plane{n}"} for n in (1, 2)]},
        "Skills/EF_ChainLinkExplode.template": passing(1, *blast(EMBER, 4.5, at=(0, 0, 0)), burst("Links", STEEL, 30, gravity=1))}


def octopus():
    arms = [{"tube": [[0, -0.1, 0.15, 0.2, 0.2], [0, -0.3, 0.55, 0.15, 0.15], [0, -0.6, 0.75, 0.1, 0.1], [0, -0.6, 1.1, 0.03, 0.03]],
             "turn": [0, degrees + 22, 0], **lit(INK, 0.3)} for degrees, _ in around(8, 1)]
    head = [{"sphere": [0.38, 0.48, 0.38], "at": [0, 0.3, 0], **lit(INK, 0.3)},
            {"sphere": 0.09, "at": [0.16, 0.2, 0.32], "mirror": True, **lit("#ffffa0", 1)}]
    swell = {"Body/Octopus": {"scale": [[0, [0.1] * 3], [0.3, [1] * 3], [2.3, [1] * 3], [2.8, [1.4] * 3]]}}
    return {"Skills/EF_Octopus.template": {"Octopus": {"appearFx": "Body"}, **plays("Octopus", 2.8, swell), "children": [
        group("Body", thing("Octopus", head + arms), stream("Drips", INK, gravity=0.6, shapeScale=[0.8] * 3), position=[0, 0.5, 0]),
        burst("Ink", INK, 50, delay=2.8, gravity=1, size=[0.2, 0.5]),
        group("Ground", ring("Edge", INK, 2.5, loops=False, duration=2.8), position=[0, -2, 0])]}}


def hell_beckon():
    bone = lit("#78a890", 0.25)
    hand = [{"cylinder": [0.07, 0.9, 0.055], "at": [0, 0.45, 0], **bone}, {"box": [0.24, 0.26, 0.07], "bevel": 0.03, "at": [0, 1, 0], **bone},
            *[{"tube": [[x, 1.1, 0, 0.05, 0.05], [x * 1.4, 1.28, 0.06, 0.045, 0.045], [x * 1.5, 1.34, 0.22, 0.015, 0.015]], **bone}
              for x in (-0.1, -0.035, 0.035, 0.1)],
            {"tube": [[0.1, 0.92, 0, 0.06, 0.06], [0.22, 1.02, 0.06, 0.045, 0.045], [0.24, 1.08, 0.18, 0.015, 0.015]], **bone}]
    mound = [{"sphere": [0.7, 0.2, 0.7], "dents": 0.08, "dentSize": 0.3, "color": "#30281e", "stuff": "earth"}]
    strike = {"Hand/Arm": {"position": [[0, [0, -1.4, 0]], [0.6, [0, -0.3, 0]], [5, [0, -0.3, 0]], [6.5, [0, -1.4, 0]]],
                           "rotation": [[0, [0, 0, 0]], [3.2, [0, 0, 0]], [3.8, [-25, 0, 0]], [4, [60, 0, 0]], [5, [75, 0, 0]]]}}
    return {"Skills/FX_HellBeckon.template": {
        "HellBeckon": {"lifeTime": 7, "locFx": "@Skills/HellFetter", "stunPos": "Hold", "hand": "Hand", "bia": "Base"},
        **plays("HellBeckon", 6.5, strike), "children": [
            group("Hand", group("Arm", thing("HellHand", hand))), group("Base", thing("HellMound", mound)),
            group("Hold", ring("Edge", GRAVE, 0.5, rate=30), position=[0, 0, 1.17]), noise("HellBeckon")]},
        "Skills/HellFetter.template": {"children": [ring("Halo", GRAVE, 0.25, rate=40, size=0.1, inWorld=False)]}}


def shadow():
    dark = lit("#140c28", 0.1)
    body = [{"lathe": [[0.1, 0], [0.3, 1.2], [0.75, 2.6], [0.7, 2.95], [0.15, 3.15]], "scale": [1, 1, 0.6], **dark},
            {"sphere": [0.3, 0.38, 0.3], "at": [0, 3.45, 0], **dark}, {"sphere": [0.08, 0.04, 0.04], "at": [0.12, 3.5, 0.27], "mirror": True, **lit("#e0a0ff", 1)},
            {"cylinder": [0.08, 0.6, 0.005], "at": [0.3, 3.9, 0], "turn": [0, 0, -25], "mirror": True, **dark}]
    arms = [{"tube": [[0.7, 0, 0, 0.35, 0.35], [1.15, -0.8, 0, 0.28, 0.28], [0.9, -1.7, 0.2, 0.2, 0.2]], "mirror": True, **dark},
            {"sphere": 0.24, "at": [0.9, -1.8, 0.2], "mirror": True, **lit(VOID)}]

    def swing(name, length):
        return clip(name, length, {"Shoulders": {"rotation": [[0, [-30, 0, 0]], [length * 0.4, [-100, 0, 0]], [length * 0.8, [-170, 0, 0]], [length, [-30, 0, 0]]]}})
    blow = {"events": [[0.98, "AttackDone"]]}
    return {"Animations/Skills/Shadow.animator": {"states": {
        "AttackMelee1": {"clip": swing("ShadowRises", 1.5), **blow},
        **{f"AttackMelee{n}": {"clip": swing("ShadowStrikes", 0.9), **blow} for n in (2, 3, 4)},
        "AttackMelee5": {"clip": clip("ShadowRests", 2, {"Shoulders": {"rotation": [[0, [-30, 0, 0]], [2, [0, 0, 0]]]}})}}},
        "Effects/EF_SummonShadow.template": {
        "SummonShadow": {"displayEffect": "Smoke", "attackEffect": "Sparks", "explosionEffect": "Blast", "boss": "Figure", "animator": "Figure"},
        "children": [
            group("Figure", thing("Shadow", body), group("Shoulders", thing("ShadowArms", arms), position=[0, 2.8, 0]),
                  Animator={"controller": "Animations/Skills/Shadow"}, SummonShadowEvent={"summonShadow": "/"}),
            group("Smoke", ring("Edge", VOID, 1.4), noise("Shadow")),
            stream("Sparks", VOID, at=(0, 0.5, 1), rate=0, speed=[4, 8], size=[0.4, 0.7]), group("Blast", *blast(VOID, 10), active=False)]}}


def incendiary():
    can = [{"cylinder": [0.05, 0.16, 0.05], "bevel": 0.01, **lit("#b02818", 0.3)}]
    return {"Effects/EF_Incendiary.template": {
        "TacticalIncendiary": {"heightCurve": [[0, 0], [0.25, 0.75], [0.5, 1], [0.75, 0.75], [1, 0]], "grenadeObj": "Grenade", "frameObj": "Field"},
        "children": [group("Grenade", thing("Incendiary", can), stream("Fuse", EMBER, "Fire", rate=60, size=[0.05, 0.15], shapeScale=[0.02] * 3)),
                     group("Field", ring("Edge", EMBER, 1.5, "Fire"), flames("Flames", EMBER, 2, rate=70), *blast(EMBER, 2.5, 2.33))]}}


def pumpkin():
    ribs = [{"sphere": [0.15, 0.22, 0.15], "at": at, **lit("#c85008", 0.05)} for _, at in around(8, 0.13, 0.22)]
    face = [{"cylinder": [0.05, 0.04, 0.05], "segments": 3, "at": [0.1, 0.29, 0.255], "turn": [90, 0, 0], "mirror": True, **lit("#ffff80", 1)},
            {"box": [0.24, 0.04, 0.04], "at": [0, 0.15, 0.26], **lit("#ffff80", 1)},
            {"cylinder": [0.035, 0.14, 0.02], "at": [0, 0.46, 0], **lit("#487028", 0.2)}]
    return {"Effects/EF_TrickTreat.template": {
        "TrickOrTreat": {"collisionRadius": 0.3, "root": "Middle"}, "TrickOrTreatTarget": {}, "layer": "Rovivu", "Body": {"isKinematic": True},
        "SphereCollider": {"isTrigger": True, "center": [0, 0.17, 0], "radius": 0.22, "overlookedLayers": ["Rovivu", "Player"]},
        "children": [thing("TrickPumpkin", ribs + face, scale=0.75), {"name": "Middle", "position": [0, 0.17, 0]}]},
        "Effects/EF_TrickTreatExplode.template": passing(1.5, *blast(PUMPKIN, 6), burst("Sweets", PINK, 40, color2=GOLD, gravity=1, speed=[3, 8]))}


def whirlpool(radius, *more, **components):
    name = f"Whirl{radius}"
    foam = [{"sphere": [0.05 + 0.012 * i, 0.03, 0.12 + radius * 0.018 * i], "turn": [0, degrees + 75, 0], **lit(WATER if i % 3 else "#d0f0ff"),
             "at": [round(r * math.sin(math.radians(degrees)), 3), 0.08, round(r * math.cos(math.radians(degrees)), 3)]}
            for arm in range(4) for i in range(1, 13) for r, degrees in [(radius * i / 12.5, arm * 90 + i * 22)]]
    turn = plays("Whirl", 1, {"Foam": {"rotation": [[i / 4, [0, -90 * i, 0]] for i in range(5)]}}, wrap="Loop")
    return {"WhirlPool": {}, **components, "children": [
        group("Water", group("Foam", thing(name, foam)), **turn, SpeedController={"AnimSpeed": 0.6, "IsLoop": True}),
        ring("Edge", WATER, radius), noise("Whirlpool"), *more]}


def whirlpools():
    skin = lit("#587890", 0.25)
    shark = [{"lathe": [[0.1, -4.5], [0.6, -3], [1.1, -1], [1.05, 0]], **skin}, {"cylinder": [0.95, 0.05, 0.95], **lit("#701020", 0.3)},
             *[{"lathe": [[0.9, 0], [0.6, 0.8], [0.02, 1.4]], "scale": [0.45, 1, 1], "at": [0.55, -0.1, 0], "turn": [0, 0, -18], "mirror": True, **skin}],
             *[{"cylinder": [0.09, 0.35, 0.005], "segments": 4, "at": at, **lit("#ffffff")} for _, at in around(14, 0.9, 0.15)],
             {"sheet": [[1, -1.2], [2.1, -2.4], [0.8, -2.2]], "mirror": True, **skin}]
    leap = {"Shark": {"active": [[0, False], [5.2, True], [6.3, False]],
                      "position": [[0, [0, -1.6, 0]], [5.2, [0, -1.6, 0]], [5.55, [0, 2, 0]], [5.8, [0, 2.2, 0]], [6.3, [0, -1.6, 0]]]}}
    return {"Skills/FX_WhirlPool.template": whirlpool(3),
            "Skills/FX_WhirlPoolSpecial.template": whirlpool(
                5, thing("Shark", shark, active=False), burst("Spray", WATER, 60, delay=5.3, gravity=1, speed=[4, 8]), **plays("Shark", 7, leap))}


# --- Blows ---------------------------------------------------------------------------------------------------------

def heart():
    outline = [[round(0.028 * -16 * math.sin(t) ** 3, 3), round(0.028 * (13 * math.cos(t) - 5 * math.cos(2 * t) - 2 * math.cos(3 * t) - math.cos(4 * t)), 3)]
               for t in [math.tau * i / 20 for i in range(20)]]
    fall = {"Heart": {"position": [[0, [0, 2, 0]], [1.8, [0, 2.3, 0]], [2.15, [0, 0.3, 0]]], "active": [[0, True], [2.3, False]],
                      "scale": [[0, [0.1] * 3], [0.5, [1] * 3], [0.8, [0.85] * 3], [1.1, [1.1] * 3], [1.4, [0.95] * 3], [1.8, [1.3] * 3]]}}
    shape = [{"extrude": outline, "depth": 0.2, **lit("#d82060", 0.15)}]
    return {"Skills/FX_HeartDrop.template": {"HeartDrop": {"lifeTime": 6.5, "locFx": "@Skills/Lovestruck"}, **plays("HeartDrop", 2.4, fall), "children": [
        thing("Heart", shape), wave("Wave", PINK, 5, 2.15), burst("Shards", PINK, 40, delay=2.15), noise("HeartDrop")]},
        "Skills/Lovestruck.template": {"children": [{**thing("Heart", shape, scale=0.3, position=[0, 0.2, 0]), **spins(180)}]}}


def lunisolar():
    meet = {name: {"position": [[0, [x, 1.5, 0]], [0.8, [x * 0.7, 2.8, 0]], [1.5, [0, 3, 0]]], "active": [[0, True], [1.6, False]]}
            for name, x in (("Sun", -3), ("Moon", 3))}
    return {"Skills/FX_Lunisolar_Skill.template": {"LuniSolar": {"lifeTime": 5, "dmgFx": "@Skills/LunisolarFlash"}, **plays("Lunisolar", 1.7, meet), "children": [
        thing("Sun", [{"sphere": 0.5, **lit("#ffb020", 1)}]), thing("Moon", [{"sphere": 0.45, "dents": 0.03, "dentSize": 0.2, **lit(MOON, 0.6)}]),
        burst("Flash", GOLD, 60, at=(0, 3, 0), delay=1.5, color2=MOON, speed=[5, 10]), wave("Wave", MOON, 12, 1.5),
        ring("Edge", GOLD, 5, "Fire", startDelay=1.5), noise("Lunisolar")]},
        "Skills/LunisolarFlash.template": {"children": [burst("Flash", MOON, 14, at=(0, 1, 0), color2=GOLD)]}}


def naval_mine():
    spouts = [burst(f"Spout {step} {degrees}", WATER, 8, at=(round(1.5 * step * math.sin(math.radians(degrees)), 2), 0.1, round(1.5 * step * math.cos(math.radians(degrees)), 2)),
                    delay=round(0.2 * step, 1), color2="#ffffff", shape="Cone", shapeAngle=12, shapeRotation=[-90, 0, 0], gravity=1.5, size=[0.25, 0.5], lifetime=0.4)
              for step in range(1, 7) for degrees in (-30, -15, 0, 15, 30)]
    mine = [{"sphere": 0.22, **lit("#304858", 0.3)}] + [{"sphere": 0.05, "at": at, **lit(ROSE)} for _, at in around(6, 0.22, 0.1)]
    return {"Effects/EF_NavalMine.template": {"NavalMine": {}, "children": [thing("NavalMine", mine, position=[0, 0.15, 0]), *spouts, noise("NavalMine")]}}


def void_call():
    def rock(name):
        return group(name, thing("VoidRock", [{"sphere": [0.3, 0.4, 0.3], "segments": 6, "dents": 0.08, "dentSize": 0.25, **lit("#382858", 0.3)}]),
                     stream("Dust", VOID, rate=40, loops=False, duration=1.5))
    return {"Skills/EF_VoidCall.template": {
        "VoidCall": {"mid": "Sphere", "left": "Left", "right": "Right", "explosionFX": "Blast", "sphereSpeed": 10, "rockSpeed": 10,
                     "sphereRadius": 2.5, "rockRadius": 1.5, "rockDist": 2.5},
        "children": [group("Sphere", thing("VoidSphere", [{"sphere": 0.22, **lit("#180830", 0.2)}]), stream("Tail", VOID, rate=120, shapeScale=[0.3] * 3)),
                     rock("Left"), rock("Right"), group("Blast", *blast(VOID, 3, at=(0, 0, 0)))]},
        "Skills/EF_VoidCall_Fire.template": {"children": [flames("Flames", VOID, 0.5, at=(0, 0.6, 0))]}}


def heat_wave():
    return {"Effects/EF_HeatWave.template": {"HeatWave": {f"{part.lower()}Prefab": "@Skills/HeatWave" + part for part in ("Fire", "Reheat", "Splash", "Link")}},
            "Skills/HeatWaveFire.template": {"children": [flames("Flames", EMBER, 0.5, at=(0, 0.7, 0), rate=40)]},
            "Skills/HeatWaveReheat.template": {"children": [wave("Pulse", "#ffb040", 1, loops=True, duration=1, size=0.2)]},
            "Skills/HeatWaveSplash.template": {"children": [burst("Sparks", EMBER, 24, at=(0, 1, 0))]},
            "Skills/HeatWaveLink.template": {"HeatWaveLink": {}, "children": [stream("Spark", EMBER, "Fire", rate=200, size=[0.2, 0.4])]}}


def volleys():
    def shaft(name, color, length, thickness):
        along = {"turn": [90, 0, 0], "segments": 5}
        shapes = [{"cylinder": [thickness, length, thickness], "at": [0, 0, -length / 2], **along, **lit(color, 0.4)},
                  {"cylinder": [thickness * 3, 0.4, 0.005], "at": [0, 0, 0.2], **along, **lit("#e0e0e0")},
                  {"box": [thickness * 6, 0.01, 0.3], "at": [0, 0, 0.15 - length], **lit(ROSE, 0.4)}]
        return {"SpartanSkill": {"HitFx": "Hit"}, **touches("BoxCollider", size=[0.9, 0.9, 1.6]),
                "children": [thing(name, shapes), group("Hit", burst("Sparks", color, 6, at=(0, 0, -0.6)))]}

    def impact(color):
        return passing(0.6, wave("Wave", color, 0.7, size=0.15))
    return {"Skills/FX_SpartanSpear.template": shaft("SpartanSpear", "#c89040", 2.6, 0.03), "Skills/FX_SpartanImpact.template": impact(GOLD),
            "Skills/FX_RainingArrow.template": shaft("RainingArrow", "#70c8a0", 1.7, 0.018), "Skills/FX_RainingArrows_Impact.template": impact("#70c8a0")}


def bus():
    dark = {"color": "#182028", "stuff": "rubber"}
    coach = [{"box": [1.8, 1.7, 5.5], "bevel": 0.15, "at": [0, 0.2, -2.75], **lit(YELLOW, 0.3)}, {"box": [1.5, 0.6, 0.05], "at": [0, 0.55, 0], **dark},
             {"box": [1.84, 0.55, 0.7], "at": [0, 0.55, -0.8], "repeat": {"count": 5, "at": [0, 0, -0.95]}, **dark},
             *[{"cylinder": [0.42, 1.9, 0.42], "at": [0, -0.65, z], "turn": [0, 0, 90], **dark} for z in (-1, -4.4)],
             {"sphere": 0.14, "at": [0.6, -0.25, 0], "mirror": True, **lit("#ffffe0", 1)}]

    def crash(radius):
        return passing(3.5, ring("Edge", YELLOW, radius, loops=False, duration=2), *blast(EMBER, radius, 2), noise("Bus"),
                       burst("Scrap", YELLOW, 40, delay=2, gravity=1.5, speed=[4, 9]))
    return {"Skills/FX_BusSkill.template": {"BusSkill": {}}, "Skills/FX_BusBase.template": {"BusBase": {"body": "Bus"}, "children": [thing("Bus", coach)]},
            "Skills/FX_Bus_Crash1.template": crash(3), "Skills/FX_Bus_Crash2.template": crash(5)}


def bomb_carpet():
    flat = {"turn": [90, 0, 0], "at": [0, 0.05, 0], "color": "#060608", "stuff": "cloth"}
    plane = [{"sheet": [[0, -2.5], [0.35, -2.5], [0.35, 1.8], [0, 2.8]], "mirror": True, **flat},
             {"sheet": [[0, -0.3], [3.5, -1], [3.5, -0.4], [0, 1.2]], "mirror": True, **flat}, {"sheet": [[0, -2.5], [1.3, -2.7], [0, -1.7]], "mirror": True, **flat}]
    marks = [{"box": [0.1, 0.02, 0.8], "at": [2, 0.05, -6], "mirror": True, "repeat": {"count": 11, "at": [0, 0, 1.2]}, **lit("#ff3020", 1)},
             *[{"box": [0.9, 0.02, 0.1], "at": [x, 0.05, z], "turn": [0, turn, 0], **lit("#ff3020", 1)}
               for x in (-1, 1) for z in (5.625, 3.375, 1.125, -5.625) for turn in (45, -45)]]
    opens = clip("BombMarks", 0.4, {"BombMarks": {"scale": [[0, [0.1, 1, 1]], [0.4, [1, 1, 1]]]}})
    return {"Animations/Skills/BombMarks.animator": {"states": {"Open": opens}},
            "Effects/BombCarpet/FX_BombShadow.template": {"BombShadow": {}, "children": [thing("BomberShadow", plane)]},
            "Effects/BombCarpet/FX_BombFloor.template": {"BombFloor": {"ExplodeContainer": "Bombs", "Floor": "Floor", "Animator": "Floor"}, "children": [
                {"name": "Bombs"}, group("Floor", thing("BombMarks", marks), Animator={"controller": "Animations/Skills/BombMarks"})]},
            "Effects/BombCarpet/FX_BombExplode.template": {"children": blast(EMBER, 2.5)}}


def lava():
    pool = [{"cylinder": [2, 0.06, 1.9], "segments": 14, "at": [0, 0.03, 0], **lit("#ff4008", 0.9)},
            *[{"sphere": [0.3, 0.07, 0.22], "segments": 6, "at": [round(at[0] * k, 2), 0.06, round(at[2] * k, 2)], "turn": [0, degrees, 0], "color": "#301410", "stuff": "stone"}
              for i, (degrees, at) in enumerate(around(22, 2, step=137.5)) for k in [math.sqrt((i + 1) / 22)]]]
    spread = {"Lava": {"scale": [[0, [0.1, 1, 0.1]], [0.3, [1] * 3], [4.7, [1] * 3], [5, [0.1, 1, 0.1]]]}}
    return {"Skills/FX_LavaFloor.template": {"LavaFloor": {}, **touches("BoxCollider", center=[0, 0.4, 0], size=[3.6, 0.8, 3.6]), **plays("Lava", 5, spread),
                                             "children": [thing("Lava", pool), flames("Flames", EMBER, 2.8)]}}


def ascended():
    rays = ring("Rays", GOLD, 3.5, loops=False, duration=0.5, rate=260, wind=[0, 22, 0], stretch=0.25, size=[0.1, 0.2], lifetime=0.7)
    return {"Skills/FX_Ascended.template": {"AscendedSkill": {"lifeTime": 1.5}, "children": [rays, wave("Wave", GOLD, 3.5), noise("Ascended")]}}


def files():
    made = {}
    for skill in (rose, betty, chain_link, octopus, hell_beckon, shadow, incendiary, pumpkin, whirlpools, heart, lunisolar, naval_mine,
                  void_call, heat_wave, volleys, bus, bomb_carpet, lava, ascended):
        made |= skill()
    return made | MESHES | CLIPS


def sounds():
    def horn(seconds):
        return sound.faded(sound.together(sound.tone(seconds, 330, sound.buzz), sound.tone(seconds, 415, sound.buzz)), seconds, 0.02)
    return {"SpearThunder": boom(701, 40, 1.4), "SpearFalls": whoosh(702, 2600, 900, 0.2), "BombRaid": whoosh(703, 2400, 500, 1.6),
            "LavaBubbles": sound.together(*[(i * 0.17, sound.wet(704 + i, 0.25)) for i in range(6)]), "MineRises": zap(711, 0.15),
            "HellBeckon": sound.together(whoosh(712, 90, 400, 1.2), (3.95, boom(713, 70, 0.5))), "Shadow": whoosh(714, 400, 70, 1.5),
            "Whirlpool": sound.together(*[(i * 1.1, whoosh(715 + i, 500, 1100, 1.6)) for i in range(4)]),
            "HeartDrop": sound.together(*[(at, sound.driven(sound.thud(0.25, 75), 4)) for at in (0.4, 0.6, 1.1, 1.3)]),
            "Lunisolar": chime(660, 880, 990, 1320, every=0.35), "NavalMine": sound.together(*[(0.2 * i, boom(720 + i, 90, 0.25)) for i in range(1, 7)]),
            "Bus": sound.together(horn(0.25), (0.4, horn(0.9)), (2, boom(730, 45, 1.1))), "Ascended": chime(1050, 1320, 1570, 2100)}
