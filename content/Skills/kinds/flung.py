"""What is cast at the zombie that was hit: a tornado, cards, bubbles, spears, saws, a snowman and shurikens."""

import math

from skill_kit import Skill, boom, burst, chime, model, noise, passing, ring, sound, stream, wave, whoosh, zap

WIND, GOLD, SOAP, SPARK, SNOW, VIOLET, RED = "#b8d8d0", "#ffd040", "#70e0ff", "#ffb050", "#e8f4ff", "#b070ff", "#d02030"

SKILLS = [
    Skill("tornado", "Tornado", "tornado:12:2:12:0.8:0.5:4",
          "{0} chance of a tornado that pulls zombies in, deals {1} damage, and then {2} every {3} seconds.", WIND),
    Skill("royal", "Royal Flush", "royal:10:0.5:12:0.5:2:4",
          "{0} chance that three cards fall for {3} damage each and an ace for {4}, in a rain of {1} every {2} seconds.", RED),
    Skill("boucingBubble", "Bouncing Bubble", "boucingBubble:25:1.5:8",
          "{0} chance of a bubble that deals {1} damage, splits twice, and slows all that it splashes.", SOAP),
    Skill("spear", "Twin Spears", "spear:12:5:9", "{0} chance of two spears whose impacts each deal {1} damage along their line.", GOLD),
    Skill("whirlingsaw", "Whirling Saw", "whirlingsaw:8:6:8",
          "{0} chance of saws that cut for {1} damage on their way out and again on their way back: {2} in all.", SPARK),
    Skill("snowman", "Snowman", "snowman:15:3:16:0.8",
          "{0} chance of a snowman that stuns all zombies, and deals {1} damage to those near it and {2} to the rest.", SNOW),
    Skill("shuriken", "Shuriken", "shuriken:12:2.5:10", "{0} chance of five shurikens, each of which bursts for {1} damage and echoes.", VIOLET)]

STEEL = dict(color="#c8ccd4", stuff="metal", glow=0.25)
CARDS = ["Jack", "Queen", "King", "Ace"]


def spinning(thing, turn):
    return {**thing, "MyRotation": {"rot": turn}}


def star(points, outer, inner):
    return [[round((inner if i % 2 else outer) * f(math.pi * i / points), 3) for f in (math.cos, math.sin)] for i in range(2 * points)]


def tornado():
    funnel = [spinning({"name": f"Whirl {i}", "position": [0, round(0.45 * i, 2), 0], "children": [
        ring("Gust", WIND + "90", round(0.3 + 0.22 * i, 2), rate=30 + 14 * i, inWorld=False)]}, [0, 420 + 40 * i, 0]) for i in range(9)]
    return {"TornadoStrike": {}, "children": [*funnel, ring("Foot", WIND, 2.2), noise("Tornado"),
                                              stream("Dust", WIND, shape="Cone", shapeRotation=[-90, 0, 0], speed=[2, 5], rate=50)]}


def card_mesh(name):
    """A red diamond on white; the court cards have one, two and three marks above it."""
    marks = CARDS.index(name) + 1 if name != "Ace" else 0
    paint = dict(color=RED if marks else "#181820", stuff="paint", glow=0.2)
    return {"shapes": [{"box": [0.9, 1.3, 0.03], "at": [0, 0.65, 0], "color": "#f0ece0" if marks else GOLD, "stuff": "paint", "glow": 0.35},
                       {"box": [0.36, 0.36, 0.05], "at": [0, 0.6, 0], "turn": [0, 0, 45], **paint},
                       *[{"box": [0.09, 0.16, 0.05], "at": [round(0.32 - 0.14 * i, 2), 1.14, 0], **paint} for i in range(marks)]]}


def royal_flush():
    places = [[1.8, 0, -0.4], [-1.8, 0, -0.4], [0.9, 0, -1.2], [-0.5, 0, -1.4]]
    return {"RoyalFlush": {"cards": CARDS, "explosions": [name + " Lands" for name in CARDS], "fallingSpeed": 30}, "children": [
        *[model(name, "Card" + name, position=at, scale=[1.5 if name == "Ace" else 1] * 3) for name, at in zip(CARDS, places)],
        *[{"name": name + " Lands", "active": False, "children": [
            {**wave("Wave", GOLD, 5.5 if name == "Ace" else 3.5), "position": [0, 0.75 if name == "Ace" else 0.25, 0]}, noise("Card")]}
          for name in CARDS],
        stream("Rain", GOLD, at=(0, 3, 0), shape="Box", shapeScale=[6, 6, 0.1], shapeRotation=[90, 0, 0], speed=[4, 6], size=[0.06, 0.12], rate=70)]}


def bubbles():
    def bubble(name):
        return {"name": name, "active": False, "children": [model("Skin", "Bubble", "Skills/Soap")]}
    return {"BouncingBubble": {"main": "Main", "childrenRoot": "Small", "time": 0.6, "rovivuEffectFx": "@Skills/BubbleFoam",
                               "impactFx": "@Skills/BubbleImpact", "explosionFx": "@Skills/BubbleSplash",
                               "soundFirst": "Sounds/Skills/BubbleBig", "soundSecond": "Sounds/Skills/BubbleSmall"},
            "children": [bubble("Main"), {"name": "Small", "children": [bubble(f"Bubble {i}") for i in range(9)]}]}


def spears():
    def impact(name):
        return {"name": name, "active": False, "children": [
            stream("Crack", GOLD, "Fire", at=(0, 0.2, 0), rate=160, size=[0.3, 0.6], lifetime=[0.3, 0.5], speed=[1, 3])]}
    return {"Spear": {"lSpear": "Left", "rSpear": "Right", "lImpact": "Left Impact", "rImpact": "Right Impact", "appearAngle": 24, "appearHeight": -0.2},
            "children": [model("Left", "Spear"), model("Right", "Spear"), impact("Left Impact"), impact("Right Impact"), noise("Spears")]}


def saws():
    def blade(name):
        return {"name": name, "children": [spinning(model("Blade", "Saw", position=[0, 0.6, 0], rotation=[0, 0, 65]), [0, 1400, 0]),
                                           stream("Sparks", SPARK, at=(0, 0.1, 0), rate=90, speed=[1, 4], size=[0.05, 0.1], gravity=1)]}
    return {"layer": "Bullet", "WhirlingSaw": {"Speed": 16, "dmgFx": "@Skills/SawCut", "saw1": "Right", "saw2": "Left"},
            "Body": {"isKinematic": True, "usesGravity": False},
            "BoxCollider": {"size": [2.2, 1.6, 1.2], "center": [0, 0.8, 0], "isTrigger": True},
            "children": [blade("Right"), blade("Left"), noise("Saws")]}


def snowman():
    """It stands behind the zombie, as the player sees it."""
    return {"SnowMan": {"locFx": "@Skills/SnowLock", "snowMan": "Falls", "snowManStartLocalPos": [0, 5, 0], "fallDelay": 0.75, "fallTime": 0.35},
            "children": [{"name": "Falls", "children": [model("Snowman", "Snowman", position=[0, 0.25, 0.5])]},
                         ring("Shadow", SNOW, 0.7, size=[0.08, 0.14], loops=False, duration=1.1), wave("Wave", SNOW, 2.3, 1.1, size=[0.2, 0.3]),
                         noise("Snowman")]}


def files():
    snow, coal = dict(color=SNOW, stuff="plaster", glow=0.3), dict(color="#18181c", stuff="stone")
    return {
        "Skills/EF_TornadoStrike.template": tornado(),
        "Skills/EF_RoyalFlush.template": royal_flush(),
        **{f"Meshes/Skills/Card{name}.mesh": card_mesh(name) for name in CARDS},
        "Skills/EF_BouncingBubble.template": bubbles(),
        "Skills/BubbleFoam.template": {"children": [stream("Foam", SOAP, at=(0, 0.3, 0), rate=14, shapeScale=[0.4] * 3, gravity=-0.1)]},
        "Skills/BubbleImpact.template": passing(0.9, burst("Drops", SOAP, 22, at=(0, 0.2, 0), gravity=1)),
        "Skills/BubbleSplash.template": passing(0.6, wave("Wave", SOAP, 3)),
        "Meshes/Skills/Bubble.mesh": {"shapes": [{"sphere": 0.42, "segments": 14, "color": "#ffffff", "stuff": "glass", "glow": 0.5}]},
        "Materials/Skills/Soap.material": {"shader": "Glass", "values": {"_Color": SOAP + "70"}},
        "Skills/FX_Spear.template": spears(),
        "Meshes/Skills/Spear.mesh": {"shapes": [
            {"cylinder": [0.025, 1.7, 0.025], "turn": [90, 0, 0], "at": [0, 0, -0.25], "color": "#a07030", "stuff": "wood", "glow": 0.2},
            {"cylinder": [0.11, 0.5, 0.003], "segments": 4, "turn": [90, 0, 0], "at": [0, 0, 0.85], "color": GOLD, "stuff": "light", "glow": 0.6}]},
        "Skills/FX_WhirlingSaw.template": saws(),
        "Skills/SawCut.template": passing(0.8, burst("Sparks", SPARK, 16, at=(0, 0.9, 0), gravity=1)),
        "Meshes/Skills/Saw.mesh": {"shapes": [{"extrude": star(14, 0.6, 0.47), "depth": 0.03, "turn": [90, 0, 0], **STEEL},
                                              {"cylinder": [0.14, 0.08, 0.14], "color": SPARK, "stuff": "light", "glow": 0.6}]},
        "Skills/FX_Snowman_Smash.template": snowman(),
        "Skills/SnowLock.template": {"children": [ring("Frost", SNOW, 0.5, size=[0.1, 0.2])]},
        "Meshes/Skills/Snowman.mesh": {"shapes": [
            *[{"sphere": radius, "at": [0, height, 0], **snow} for radius, height in ((0.3, 0.28), (0.22, 0.68), (0.16, 0.98))],
            {"cylinder": [0.11, 0.14, 0.11], "at": [0, 1.18, 0], **coal}, {"cylinder": [0.18, 0.02, 0.18], "at": [0, 1.11, 0], **coal},
            {"sphere": 0.022, "at": [0.06, 1.02, -0.14], "mirror": True, **coal},
            {"cylinder": [0.17, 0.05, 0.15], "at": [0, 0.86, 0], "color": RED, "stuff": "cloth", "glow": 0.2},
            {"cylinder": [0.03, 0.16, 0.002], "turn": [-90, 0, 0], "at": [0, 0.97, -0.22], "color": "#ff7a20", "stuff": "paint", "glow": 0.4}]},
        "Skills/FX_Shuriken.template": {"Shuriken": {"baseItem": "@Skills/ShurikenItem", "baseExplode": "@Skills/ShurikenBurst"}},
        "Skills/ShurikenItem.template": {"ShurikenItem": {"core": "Core"}, "children": [
            {"name": "Core", "children": [spinning(model("Star", "Shuriken"), [0, 1200, 0])]},
            stream("Tail", VIOLET, rate=90, speed=0, lifetime=0.25, size=[0.3, 0.5]), noise("Shuriken")]},
        "Skills/ShurikenBurst.template": {"ShurikenExplode": {"lifetime": 0.85}, "children": [
            burst("Flash", VIOLET, 14, at=(0, 0.3, 0)), *[wave(f"Wave {i}", VIOLET, 2.5 + i / 4, round(0.3 * i, 1), size=[0.2, 0.35]) for i in range(3)]]},
        "Meshes/Skills/Shuriken.mesh": {"shapes": [{"extrude": star(4, 1, 0.28), "depth": 0.06, "turn": [90, 0, 0], **STEEL}]}}


def sounds():
    return {"Tornado": sound.together(*[(0.8 * i, whoosh(701 + i, 200 + 60 * i, 700, 1.5)) for i in range(4)]),
            "Card": sound.together(boom(706, 90, 0.35), chime(1320)),
            "BubbleBig": sound.together(sound.thud(0.3, 160), chime(520, 780, every=0.04)), "BubbleSmall": sound.thud(0.12, 420),
            "Spears": sound.together(chime(880, 1175), (1, whoosh(707, 900, 300, 1)), (2.4, whoosh(708, 400, 2400, 0.3))),
            "Saws": sound.together(whoosh(709, 2200, 3400, 1.4), zap(710, 0.5), (1.3, whoosh(711, 3400, 2200, 1.4))),
            "Snowman": sound.together(chime(2100, 2100, 2640, 1760, every=0.14), (0.7, whoosh(712, 1500, 300, 0.4))),
            "Shuriken": whoosh(713, 3000, 1500, 0.35)}
