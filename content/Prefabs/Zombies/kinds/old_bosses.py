"""The older queen and the giant snake."""

import math

import second_bodies as looks
from kinds.second import bang, puff, skin
from kit import ANIMATED, BLAST, Kind, Row, go, sound, state
from moves import wave
from second_bodies import JOINT, MOUND, NECK, QUEEN, SNAKE
from triggered import BLAST

# --- The queen ------------------------------------------------------------------------------------------------------


def queen_clips():
    def hover(p, beats=3, **joints):
        return {"at": (0, wave(p, 0.07), 0), "L Wing": (0, wave(p, 28, 0, beats) - 10, 0), "Tail": (wave(p, 8, 0.2), 0, 0),
                "L UpperArm": (-14, 0, -12), **joints}

    spread = {"L UpperArm": (-40, 0, -100), "Spine": (-14, 0, 0), "Head": (-26, 0, 0)}
    raised = {"L UpperArm": (-165, 0, -20), "Spine": (-12, 0, 0), "L Wing": (0, -40, 0)}
    cast = {"L UpperArm": (-85, 0, -6), "Spine": (20, 0, 0), "L Wing": (0, 30, 0)}
    limp = {"Spine": (30, 0, 0), "Head": (30, 0, 14), "L Wing": (0, -20, 50), "L UpperArm": (-30, 0, -6)}
    down = {**limp, "at": (0, -0.6, 0), "Tail": (70, 0, 0)}
    flat = {"": (84, 0, 0), "at": (0, 0.25, -1), "L UpperArm": (0, 0, -70)}
    return {"Idle": QUEEN.cycle(1.2, hover, steps=18), "Move": QUEEN.cycle(0.8, lambda p: hover(p, Spine=(18, 0, 0)), steps=18),
            "Appear": QUEEN.clip(1, [(0, {"size": (0.1,) * 3}), (1, hover(0))]),
            "Howl": QUEEN.clip(0.6, [(0, hover(0)), (1, hover(0, **spread))]),
            "HowlLoop": QUEEN.cycle(0.8, lambda p: hover(p, 4, **spread), steps=24),
            "Attack": QUEEN.clip(1.6, [(0, {}), (0.3, raised), (0.5, raised), (0.6, cast), (1, hover(0))]),
            "Attack1": QUEEN.clip(1.3, [(0, {}), (0.35, raised), (0.55, {**cast, "at": (0, -1.7, 1.0)}), (1, hover(0))]),
            "Behit": QUEEN.clip(0.6, [(0, {}), (0.3, {**spread, "": (-20, 0, 0)}), (1, limp)]),
            "Falling": QUEEN.clip(0.7, [(0, limp), (1, {**limp, "L Wing": (0, 0, -50)})]),
            "Crash": QUEEN.clip(0.5, [(0, limp), (1, down)]),
            "Dizzy": QUEEN.cycle(3.5, lambda p: {**down, "Head": (24, wave(p, 24, 0, 3), wave(p, 16, 0.25, 3))}, steps=24),
            "DeadEnd": QUEEN.clip(0.8, [(0, limp), (1, flat)])}


def queen_controller():
    strike = [[0.58, "AttackDone"]]
    states = {"Wait": "Idle", "Appear": state("Appear", when="Appear", then="Idle", fade=0), "Idle": state("Idle", when="Idle"),
              "Move": state("Move", when="Move"), "Howl": state("Howl", when="Howl", then="HowlLoop"), "HowlLoop": "HowlLoop",
              "Attack": state("Attack", when="Attack", then="Idle", events=strike),
              "Attack1": state("Attack1", when="Attack1", then="Idle", events=strike),
              "Behit_Start": state("Behit", when="Behit"), "Behit_Falling": state("Falling", then="Behit_End"),
              "Behit_End": state("Crash", then="Dizzy"), "Dizzy": state("Dizzy", then="Idle"),
              "Dead": state("Behit", when="Dead", then="DeadIdle"), "DeadIdle": state("Falling", then="DeadEnd"), "DeadEnd": "DeadEnd"}
    return {"triggers": "Appear Idle Move Howl Attack Attack1 Behit Fall Dead".split(), "states": states,
            "transitions": [go("Behit_Start", "Behit_Falling", "Fall", after=0.9), go("Behit_Start", "Idle", after=1)]}


def hidden(effect, **more):
    return {**effect, "active": False, **more}


def aura(name, color, **more):
    return hidden(puff(name, color, playsOnEnable=True, inWorld=False, **more))


# --- The snake ------------------------------------------------------------------------------------------------------

def snake_clips():
    def bent(*angles, jaw=4, sway=0, sunk=0):
        """The head stays level."""
        neck = {bone: (angle, 0, sway * (-1) ** i) for i, (bone, angle) in enumerate(zip(NECK, angles))}
        return {**neck, "Head": (10 - sum(angles), 0, 0), "Jaw": (jaw, 0, 0), "at": (0, -sunk, 0)}

    def stretched(clip, keys):
        for bone in NECK[1:] + ["Head"]:
            clip["curves"][SNAKE.path(bone)]["position"] = [[round(share * clip["length"], 3), [0, round(JOINT * far, 3), 0]]
                                                            for share, far in keys]
        return clip

    up, back, below = bent(8, -18, 4, 22), bent(-8, -22, 0, 30, jaw=40), bent(0, 0, 0, 0, sunk=4.6)
    ahead, shut = bent(66, 14, 8, 2, jaw=50), bent(66, 14, 8, 2)  # the neck stretches only while it lies low
    return {"Wait": SNAKE.clip(1, [(0, below)]), "Rise": SNAKE.clip(1, [(0, below), (1, up)]),
            "GetOff": SNAKE.clip(0.9, [(0, up), (1, below)]),
            "Idle_1": SNAKE.cycle(2.6, lambda p: bent(8, -18, 4, 22, sway=wave(p, 10))),
            "Idle_2": SNAKE.cycle(2, lambda p: bent(8 + wave(p, 6), -18 - wave(p, 10), 4, 22, sway=wave(p, 5, 0.3))),
            "PreAttack": SNAKE.clip(1.8, [(0, up), (0.25, back), (1, back)]),
            "Bite": stretched(SNAKE.clip(1.1, [(0, back), (0.18, ahead), (0.3, ahead), (0.4, shut), (0.65, shut), (1, up)]),
                              [(0, 1), (0.16, 1), (0.33, 2.7), (0.42, 2.7), (0.65, 1), (1, 1)]),
            "Spit": SNAKE.clip(0.9, [(0, back), (0.3, bent(20, 0, 10, 20, jaw=50)), (1, up)]),
            "Behit": SNAKE.clip(0.6, [(0, back), (0.3, bent(-20, -20, -20, 0, jaw=40, sway=14)), (1, up)]),
            "Die_1": SNAKE.clip(2, [(0, back), (0.4, bent(60, 24, 6, 0, jaw=30)), (0.6, bent(60, 24, 6, 0, jaw=30)), (1, below)]),
            "Die_2": SNAKE.clip(2, [(0, back), (0.4, bent(-10, -10, 0, 0, jaw=50, sway=30)), (1, below)])}


def snake_controller():
    idles = ("Idle_1", "Idle_2")
    states = {"Wait": "Wait", "Rise": "Rise", "GetOff": "GetOff", **{name: name for name in idles + ("Die_1", "Die_2")},
              "Pre-attack": "PreAttack", "Bite": state("Bite", then="Idle_1", events=[[0.33, "OnHit", "hit"]]),
              "Spit": state("Spit", then="Idle_2", events=[[0.3, "OnHit", "poison"]]), "Behit": state("Behit", then="GetOff")}
    ways = [go(None, f"Die_{i + 1}", f"Dead, PrimaryAnim == {i}") for i in range(2)]
    ways += [go("Wait", "Rise", "State == 1", fade=0), go("Wait", "GetOff", "State == 9", fade=0.9),
             go("GetOff", "Rise", "State == 1", after=1), go("Pre-attack", "Behit", "BeHit")]
    ways += [go("Rise", idle, f"PrimaryAnim == {i}", after=1) for i, idle in enumerate(idles)]
    ways += [go("Pre-attack", attack, f"SecondaryAnim == {i}", after=1) for i, attack in enumerate(("Bite", "Spit"))]
    ways += [way for idle in idles for way in (go(idle, "GetOff", "State == 9"), go(idle, "Pre-attack", "Attack"))]
    return {"folder": "Animations/Zombies/GiantSnake/", "ints": ["State", "PrimaryAnim", "SecondaryAnim"],
            "triggers": ["Attack", "BeHit", "Dead"], "states": states, "transitions": ways}


HEADS = [{"name": f"Head {i + 1}", "template": "Prefabs/Zombies/GiantSnakeHead", "position": [x, 0, z], "rotation": [0, -4 * x, 0], "scale": size}
         for i, (x, z, size) in enumerate([(0, 0.7, 1), (-1, -0.6, 1.25), (1, -0.6, 1.25), (-1.7, 0.5, 0.85), (1.7, 0.5, 0.85),
                                           (-2.9, -0.2, 1.05), (2.9, -0.2, 1.05)])]

KINDS = [
    Kind("Queen", "Queen", looks.queen, "RovivuQueen", skeleton=QUEEN, clips=queen_clips, controller=queen_controller(), shadow=False,
         fields={**dict.fromkeys(ANIMATED), "lHand": QUEEN.path("L Hand"), "rHand": QUEEN.path("R Hand"), "howlEff": "Howl",
                 "ShieldObj": "Shield", "EnergyObjs": [QUEEN.path(hand) + "/Energy" for hand in ("L Hand", "R Hand")],
                 "AttackEffStr": "Effects/QueenBolt", "_baseUIWeakpoint": "@Prefab/Rovivu/WeakpointUI", "normalMoveDuration": 1.6,
                 "utimateMoveAmpSpeed": 3},
         components={"NavAgent": None, "BoxCollider": {"center": [0, 1.3, 0], "size": [3.2, 2.6, 1.6]}, **BLAST},
         hung={hand: [aura("Energy", "#80d0ff", rate=60, size=[0.2, 0.45])] for hand in ("L Hand", "R Hand")},
         children=[{**aura("Howl", "#c04cff", speed=[2, 4], rate=60), "position": [0, 1.8, 0]},
                   {**aura("Shield", "#60c8ff", shape="Circle", shapeScale=[1.25] * 3, speed=0, rate=160, size=[0.1, 0.18]), "position": [0, 1.3, 0]}],
         rows=[Row("Queen", 2401, 2700, 14, 3000, 1, 5, 1.7, cut=False, columns={"armor": 800, "speedRegenArmor": 80})]),
    Kind("GiantSnake", "GiantSnake", looks.mound, "RovivuGiantSnake", skeleton=MOUND, clips=snake_clips, controller=None, shadow=False,
         fields=dict.fromkeys(("headPart", "bodyPart", "pelvis")), children=HEADS,
         components={"NavAgent": None, "BoxCollider": {"center": [0, 2.8, 0], "size": [8.5, 5.6, 3]}},
         rows=[Row("Hydra", 2501, 4200, 12, 3000, 1, 30, cut=False, columns={"rightAimBoss": 20})]),
]


def files():
    return {"Meshes/Zombies/GiantSnakeHead.mesh": SNAKE.mesh(looks.snake_head()),
            "Animations/Zombies/GiantSnake.animator": snake_controller(),
            "Prefabs/Zombies/GiantSnakeHead.template": {
                "layer": "Rovivu", "RovivuGiantSnakeHead": {}, "Animator": {"controller": "Animations/Zombies/GiantSnake"},
                "children": SNAKE.tree({}) + [skin("Skin", "GiantSnakeHead")]},
            "Effects/QueenBolt.template": {"TimedReturn": {"lifetime": 0.5}, "children": [
                {"name": "Bolt", "template": "Effects/Shots/Bolt"},
                bang("Flash", "#a0e0ff", 10, playsOnEnable=True, lifetime=[0.2, 0.4], speed=[3, 9], stretch=0.1, size=[0.08, 0.16])]}}


def sounds():
    wail = sound.voice(2.4, lambda p: 330 + 190 * math.sin(math.pi * p) + 14 * math.sin(70 * p), sound.AH, 320)
    return {"QueenHowl": sound.shaped(wail, sound.swell)}
