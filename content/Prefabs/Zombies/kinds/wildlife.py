"""Crocodile, hedgehog, deer and piranha."""

from math import cos, radians, sin

from animal_kit import (FREE, IVORY, MAW, again, box, cry, flinch, four_legs, hiss, lit, look, loose, orb, particles,
                        prop, quadruped, spike, strike, trot, walker)
from bodies import GORE, ball, clay, limb, lump, tube
from kit import CHEST, HEAD, Kind, Row, Skeleton, controller, go, sound, state, with_rest_places
from moves import wave

# --- The crocodile: long, flat and green, with a row of yellow plates -----------------------------------------------

CROC = quadruped(0.42, 1.2, 0.22, (0, 0.05, 0.3), 0.32, sprawl=0.25)


def crocodile():
    hide, belly, plate = look("#3a5c28", "leather"), look("#8f8a5a", "leather"), look("#a89830", "bone", glow=0.12)
    teeth = {"count": 6, "at": [0.008, 0, 0.1]}
    return [tube([("Tail1", 0, -0.2, -1.0, 0.02), ("Tail1", 0, 0, 0, 0.14, 0.17), ("Tail", 0, 0, 0, 0.24, 0.21),
                  ("Spine", 0, 0, 0, 0.38, 0.26), ("Spine2", 0, 0, 0, 0.32, 0.23), ("Head", 0, 0.02, 0, 0.23, 0.15),
                  ("Head", 0, 0.02, 0.35, 0.15, 0.07), ("Head", 0, 0.03, 0.78, 0.11, 0.055)], hide, dents=0.012,
                 dentSize=0.08),
            tube([("Jaw", 0, -0.05, -0.05, 0.2, 0.08), ("Jaw", 0, -0.05, 0.72, 0.1, 0.035)], belly),
            orb("Jaw", (0.12, 0.03, 0.33), (0, -0.01, 0.32), look("#c8403a", "flesh", glow=0.15)),
            spike("Head", (-0.14, -0.02, 0.22), (-0.14, -0.12, 0.22), 0.018, IVORY, True, repeat=teeth),
            orb("Head", 0.065, (-0.12, 0.14, 0.08), hide, True), orb("Head", 0.04, (-0.125, 0.16, 0.12), lit("#ffd21c"), True),
            *[spike(bone, (-0.1, 0.18, -0.2), (-0.14, 0.42, -0.25), 0.07, plate, True, repeat={"count": 3, "at": [0, 0, 0.19]})
              for bone in ("Pelvis", "Spine", "Spine2")],
            spike("Tail1", (0, 0.1, 0.2), (0, 0.34, 0.15), 0.06, plate, repeat={"count": 5, "at": [0, -0.055, -0.22]}),
            *four_legs(hide, 0.13, 0.075)]


def crocodile_clips():
    def waddle(p):
        turn = wave(p, 28)
        return {"Pelvis": (0, wave(p, 7), 0), "Spine": (0, wave(p, -12), 0), "Head": (0, wave(p, 6), 0),
                "Tail": (0, wave(p, 16, 0.15), 0), "Tail1": (0, wave(p, 24, 0.3), 0), "Jaw": (8, 0, 0),
                "L Thigh": (0, turn, min(0, wave(p, 14, 0.25))), "R Thigh": (0, turn, max(0, wave(p, 14, 0.25))),
                "L UpperArm": (0, -turn, 0), "R UpperArm": (0, -turn, 0)}
    gape = {"at": (0, 0.1, -0.15), "": (-14, 0, 0), "Head": (-32, 0, 0), "Jaw": (55, 0, 0)}
    return {"Move": with_rest_places(CROC.cycle(2.4, waddle), CROC),
            "Idle": CROC.cycle(2.5, lambda p: {"": (-6, 0, 0), "Jaw": (16 + wave(p, 8), 0, 0), "Tail1": (0, wave(p, 20), 0)}),
            "Attack": strike(CROC, 2.2, 0.32, gape, {"at": (0, 0.35, 0.9), "": (-24, 0, 0), "Head": (10, 0, 14)})}


# --- The hedgehog: a ball of pale spikes with orange tips -----------------------------------------------------------

HOG = quadruped(0.36, 0.5, 0.2, (0, -0.02, 0.25), 0.42)
QUILL, QUILL_TIP = look("#d9c9a8", "bone", 0.1), lit("#ff7a1c", 0.35)


def hedgehog():
    fur = look("#7c6248", "hair")
    quills = []
    for ring in range(-75, 61, 27):
        count = max(3, round(9 * cos(radians(ring))))
        for i in range(count):
            round_ = radians(-105 + 210 * (i + 0.5 * (ring % 2)) / (count - 0.5))
            way = (sin(round_) * cos(radians(ring)), cos(round_) * cos(radians(ring)), sin(radians(ring)) - 0.2)
            at = lambda far: (round(way[0] * far, 3), round(0.1 + way[1] * far, 3), round(way[2] * far, 3))
            quills += [spike("Spine", at(0.3), at(0.72), 0.05, QUILL), spike("Spine", at(0.6), at(0.8), 0.02, QUILL_TIP)]
    return [orb("Spine", (0.4, 0.38, 0.5), (0, 0.1, -0.03), look("#5a3d28", "hair"), segments=14), *quills,
            tube([("Head", 0, 0.03, -0.15, 0.2), ("Head", 0, 0, 0.08, 0.15), ("Head", 0, -0.04, 0.32, 0.04)], fur),
            orb("Head", 0.045, (0, -0.035, 0.34), look("#e07a7a", "flesh")),
            orb("Head", 0.028, (-0.085, 0.07, 0.16), lit("#ff3a1c"), True), *four_legs(fur, 0.07, 0.04)]


def hedgehog_clips():
    ball_ = {"at": (0, -0.12, 0), "Neck": (100, 0, 0), "Spine": (25, 0, 0), "L Thigh": (-85, 0, 0),
             "L UpperArm": (85, 0, 0), "size": (1.15, 1.15, 1.0)}
    return {"Move": with_rest_places(HOG.cycle(1, lambda p: {**trot(p, 35), "": (0, 0, wave(p, 7))}), HOG),
            "Idle": HOG.cycle(1.2, lambda p: {"Head": (wave(p, 6, 0, 3), wave(p, 16), 0)}), "Hit": flinch(HOG),
            "Curl": HOG.clip(0.4, [(0, {}), (1, ball_)]), "Uncurl": HOG.clip(0.5, [(0, ball_), (1, {})]),
            "Ball": HOG.cycle(0.3, lambda p: {**ball_, "": (0, wave(p, 3), 0)}),
            "Attack": strike(HOG, 1.8, 0.38, {"at": (0, 0, -0.25), "": (-30, 0, 0), "size": (1.25, 1.25, 1)},
                             {**ball_, "at": (0, 0.9, 1.5), "": (50, 0, 0)})}


HOG_STATES = walker(["OnHedgehogMove"], ["OnAttack"],
                    {"Curl": state("Curl", "OnHedgehogBeginDef", then="Ball"), "Ball": "Ball",
                     "Uncurl": state("Uncurl", "OnHedgehogEndDef", then="Idle")},
                    [go("Move", "Curl", "InBlockStep"), go("Idle", "Curl", "InBlockStep"),
                     go("Ball", "Uncurl", "!InBlockStep")])
# The flag that curls it is clear while it uncurls, when it must not flinch either.
for way in HOG_STATES["layers"][0]["transitions"]:
    if way["to"] == "SkillHit":
        way["when"] += ", !IsLockBehitSkill"

SPIKES = [prop(f"Spike {i}", "Spike", active=False,
               HedgehogSpike={"Speed": 40, "subDistance": 0.35, "particleSystems": ["Trail"]},
               children=[{"name": "Trail", **particles("#ffb060", "Glow", rate=90, speed=0, size=0.08)}])
          for i in (1, 2, 3)]

# --- The deer: tall, red, with white antlers ------------------------------------------------------------------------

DEER = quadruped(1.05, 0.85, 0.13, (0, 0.55, 0.3), 0.28, parts={"Neck": (CHEST, "Head", 0.13)})


def deer():
    coat, pale = look("#7e4220", "hair"), look("#a89878", "hair")
    ribs = [limb("Spine", (0.12, 0.16, z), (0.23, -0.1, z), 0.016, IVORY, soft=0.008) for z in (0.0, 0.08, 0.16)]
    return [clay(0.035, ball("Pelvis", (0.2, 0.23, 0.27), look=coat), ball("Spine", (0.19, 0.21, 0.4), look=coat, soft=0.1),
                 ball("Spine2", (0.22, 0.29, 0.28), (0, -0.02, -0.03), coat, soft=0.1),
                 ball("Spine2", (0.13, 0.2, 0.12), (0, 0.02, 0.17), pale, soft=0.05),
                 limb("Neck", (0, 0.08, 0), (0, 0.52, 0.28), (0.14, 0.08), coat, soft=0.08),
                 ball("Spine", (0.08, 0.15, 0.16), (0.2, 0, 0.08), GORE, carve=True), ribs),
            tube([("Head", 0, 0.02, -0.08, 0.085), ("Head", 0, 0.01, 0.08, 0.095), ("Head", 0, -0.06, 0.32, 0.04)], pale),
            orb("Head", 0.025, (-0.075, 0.04, 0.12), look("#160907"), True),
            spike("Head", (-0.06, 0.06, -0.04), (-0.26, 0.14, -0.08), 0.045, coat, True),
            orb("Pelvis", (0.06, 0.1, 0.05), (0, 0.1, -0.27), pale), *four_legs(coat, 0.1, 0.032)]


def antlers(size, tines):
    beam = [(-0.05, 0.08, 0), (-0.22 * size, 0.28 * size, -0.06), (-0.36 * size, 0.52 * size, 0), (-0.3 * size, 0.75 * size, 0.1)]
    horn = {**IVORY, "glow": 0.15}
    return loose([tube([("Head", *at, 0.034 - 0.008 * i) for i, at in enumerate(beam)], horn, True, segments=6),
                  *[spike("Head", at, (at[0] + aside * size, at[1] + 0.22 * size, at[2] + 0.2 * size), 0.024, horn, True)
                    for at, aside in ((beam[1], 0.1), (beam[2], -0.2), (beam[1], -0.26), (beam[2], 0.16))[:tines]]])


def deer_clips():
    down = {"Neck": (105, 0, 0), "Head": (-35, 0, 0)}
    crouch = {"at": (0, -0.15, 0), "Neck": (40, 0, 0), "L Thigh": (-35, 0, 0), "L Calf": (60, 0, 0),
              "L UpperArm": (25, 0, 0), "L Forearm": (-45, 0, 0)}
    air = {"at": (0, 0.7, 0), "": (-12, 0, 0), "Neck": (25, 0, 0), "L Thigh": (55, 0, 0), "L UpperArm": (-70, 0, 0),
           "L Forearm": (70, 0, 0)}
    rear = {"at": (0, 0, -0.2), "": (-45, 0, 0), "L Thigh": (45, 0, 0), "L UpperArm": (-40, 0, 0), "L Forearm": (90, 0, 0)}
    gore = {"at": (0, 0, 1.2), "Neck": (50, 0, 0), "Head": (30, 0, 0), "L Thigh": (35, 0, 0), "L UpperArm": (-25, 0, 0)}
    return {"Appear": with_rest_places(DEER.clip(1.2, [(0, {}), (0.5, {"Head": (0, 35, 0)}), (1, {})]), DEER),
            "EatGrass": DEER.clip(3, [(0, {}), (0.2, down), (0.4, {**down, "Head": (-25, 10, 0)}), (0.8, down), (1, {})]),
            "Walk": DEER.cycle(1.1, lambda p: {**trot(p, 17), "Neck": (wave(p, 4, 0, 2), 0, 0)}),
            "Angry": DEER.cycle(0.7, lambda p: {"Neck": (50, 0, 0), "Head": (0, wave(p, 18), 0), "R UpperArm": (wave(p, 30), 0, 0),
                                                "R Forearm": (30 + wave(p, 30, 0.25), 0, 0), "L UpperArm": (0, 0, 0)}),
            "Idle": DEER.cycle(1.5, lambda p: {"Neck": (25 + wave(p, 5), 0, 0)}), "Hit": flinch(DEER),
            "Crouch": DEER.clip(0.3, [(0, {}), (1, crouch)]), "Jump": DEER.clip(0.65, [(0, crouch), (0.4, air), (1, {})]),
            "Attack": strike(DEER, 2, 0.32, crouch, gore), "Special": strike(DEER, 2.2, 0.37, rear, gore)}


STANDS = "OnDeerAgentUpdate"
CALM = ("EatGrass", "Patrol", "Walk", "LastBite")
DEER_STATES = controller(
    {"Appear": state("Appear", "OnAppear", "OnRandomOffsetEatGrass"),
     "Walk": state("Walk", "OnDeerWalk", speedBy="AnimMoveMultiplier"),
     "EatGrass": state("EatGrass", STANDS, then="Patrol"), "Patrol": state("Walk", "OnDeerPatrol"),
     "LastBite": state("EatGrass", STANDS, then="Angry"),
     "Angry": state("Angry", ("OnAngry", {"angrytime": 2}), "OnLookAtTarget"),
     "Idle": state("Idle", STANDS, "OnLookAtTarget"),
     "Crouch": state("Crouch", "OnDeerReleaseAgent", then="Jump", fade=0.05),
     "Jump": state("Jump", "OnDeerJump", speedBy="AnimMoveMultiplier", then="Idle", fade=0.05),
     "Special": state("Special", "OnDeerSpecialAttack", "OnLookAtTarget", speedBy="AnimAttackMultiplier", then="Idle"),
     "Attack": state("Attack", "OnAttack", "OnLookAtTarget", speedBy="AnimAttackMultiplier", then="Idle"),
     "Hit": state("Hit", "OnBehit", then="Idle"), "Locked": state("Idle", "OnLock", speed=0.2)},
    [go(None, "Locked", f"IsLock, {FREE}"), go("Locked", "Angry", "!IsLock, !HaveAngry"), go("Locked", "Idle", "!IsLock"),
     go("Appear", "Walk", "HaveWayPoint", after=1), go("Appear", "EatGrass", after=1),
     *[go(calm, "Angry", harm) for calm in CALM for harm in ("IsBehit", "IsBehitSkill")],
     go("Walk", "EatGrass", "EatGrass"), go("Patrol", "LastBite", "EatGrass"),
     go("Patrol", "Angry", after=8), go("Walk", "Angry", after=25),  # when something is in its way
     go("Angry", "Idle", "HaveAngry"), go("Idle", "Special", "IsTargetReached, HaveSpecialAttack"),
     go("Idle", "Attack", "IsTargetReached, IsCanAttack"), go("Idle", "Hit", "IsBehit, IsTargetReached", fade=0.06),
     go("Idle", "Crouch", "!IsTargetReached", fade=0.05)],
    bools="HaveSpecialAttack HaveWayPoint InAngry HaveAngry", triggers="EatGrass")
ON_HEAD = DEER.path("Head") + "/"

# --- The piranha: a silver disc with a red belly, all jaws ----------------------------------------------------------

FISH = Skeleton([("Pelvis", "", (0, 0, 0)), ("Head", "Pelvis", (0, 0, 0.25)), ("Jaw", "Head", (0, -0.12, -0.02)),
                 ("Tail", "Pelvis", (0, 0, -0.35))],
                {"Head": (HEAD, (0, 0, 0.1), 0.24), "Pelvis": (CHEST, "Tail", 0.36)})


def piranha():
    scales, red = look("#56788a", "metal", glow=0.05), look("#a82416", "flesh", glow=0.1)
    fin = lambda bone, outline: {"bone": "Bip001 " + bone, "sheet": outline, "turn": [0, -90, 0], **red}
    return [orb("Pelvis", (0.22, 0.38, 0.48), (0, 0.03, 0), scales, segments=16), orb("Pelvis", (0.2, 0.24, 0.36), (0, -0.16, 0), red),
            orb("Head", (0.19, 0.2, 0.27), (0, 0.06, 0.05), scales), orb("Jaw", (0.17, 0.09, 0.26), (0, -0.06, 0.15), red),
            orb("Head", (0.14, 0.1, 0.2), (0, -0.08, 0.1), MAW), orb("Head", 0.055, (-0.14, 0.12, 0.18), lit("#ffe23a"), True),
            *[spike(bone, (x, y, z), (x, y + way, z), 0.026, IVORY, True)
              for bone, y, way, far in (("Jaw", -0.02, 0.13, 0.37), ("Head", -0.02, -0.12, 0.29))
              for x, z in ((-0.03, far), (-0.08, far - 0.04), (-0.12, far - 0.11))],
            fin("Tail", [[0, 0], [-0.42, 0.32], [-0.28, 0], [-0.42, -0.32]]),
            fin("Pelvis", [[0.15, 0.35], [-0.1, 0.65], [-0.35, 0.25]]),
            spike("Pelvis", (-0.18, -0.1, 0.1), (-0.5, -0.22, -0.1), 0.08, red, True)]


def piranha_clips():
    swim = lambda p: {"Tail": (0, wave(p, 35), 0), "Head": (0, wave(p, -8), 0), "Jaw": (18 + wave(p, 16), 0, 0)}
    return {"Swim": FISH.cycle(0.3, swim), "Sink": FISH.clip(0.5, [(0, {})]),
            "Bite": strike(FISH, 1, 0.75, {"": (-25, 0, 0), "Jaw": (55, 0, 0), "Head": (-18, 0, 0)}, {"at": (0, -0.2, 1.7)})}


FISH_STATES = controller(
    {"Appear": state("Sink", "OnAppear", "OnPiranhasAppear", then="SwimAround", fade=0),
     "SwimAround": state("Swim", "OnPiranhasSwimAround"), "Bubble": state("Swim", "OnPiranhasBubble", "OnLookAtTarget"),
     "Move": state("Swim", "OnPiranhasMove", "OnLookAtTarget"),
     "Attack": state("Bite", "OnPiranhasAttack", speedBy="AnimAttackMultiplier", then="JumpBack", fade=0),
     "JumpBack": state("Swim", "OnPiranhasJumpBack")},
    [go("SwimAround", "Bubble", "Bubble", fade=0), go("Bubble", "Move", "Attack", fade=0),
     go("Move", "Attack", "Attack", fade=0), go("JumpBack", "Bubble", "Bubble", fade=0)], triggers="Bubble Attack")
WATER, POOL = "#bfe6ffd0", prop("Pool", "Pool")
NO_AGENT = dict.fromkeys(("NewAgent", "CheckAgent"))

KINDS = [
    Kind("Crocodile", "Crocodile", crocodile, "RovivuCrocodile", skeleton=CROC, clips=crocodile_clips,
         controller=walker(["OnCrocodileMove"], ["OnAttack"], flinches=False, bools="IsSaw"),
         fields={"maxAnimSpeed": 6, "seeDetects": [CROC.path(bone) for bone in ("Head", "Spine", "Tail1")]},
         components=box((0, 0.4, 0), (1, 0.8, 2.6)),
         rows=[Row("Crocodile", 1601, 420, 16, 2600, 2.0, 3, cut=False)]),      # keep an eye on it, and shoot it last
    Kind("Hedgehog", "Hedgehog", hedgehog, "RovivuHedgehog", skeleton=HOG, clips=hedgehog_clips, controller=HOG_STATES,
         fields={"hedgehogSpikes": [one["name"] for one in SPIKES], "number": 3, "delay": 0.1, "TimeDef": 3},
         components=box((0, 0.5, 0), (1, 1, 1.2)), children=SPIKES,
         rows=[Row("Hedgehog", 401, 220, 10, 2200, 1.3, 3, cut=False)]),        # hold your fire while it is a ball
    Kind("Deer", "Deer", deer, "RovivuDeer", skeleton=DEER, clips=deer_clips, controller=DEER_STATES,
         fields={"NewAgent": "Agent", "Agent": "Agent", "zigZagPathHelper": ".", "Eyes": [ON_HEAD + "Eyes"],
                 "goJuniorDeer": ON_HEAD + "Junior", "goElderDeer": ON_HEAD + "Elder"},
         components={"NavAgent": None, "ZigZagPathHelper": {"navMeshAgent": "Agent", "zigZagWidth": 4}},
         children=[{"name": "Agent", "NavAgent": {"enabled": False, "radius": 0.4}}],
         hung={"Head": [prop("Junior", "AntlersSmall"), prop("Elder", "AntlersLarge", active=False),
                        prop("Eyes", "DeerEyes", active=False)]},
         rows=[Row("Deer", 6301, 260, 16, 2400, 1.0, 3, cut=False),             # harmless until it looks up
               Row("Stag", 6302, 400, 10, 2400, 1.0, 3, 1.2, cut=False, columns={"level": 2})]),
    Kind("Piranha", "Piranhas", piranha, "RovivuPiranhas", skeleton=FISH, clips=piranha_clips, controller=FISH_STATES,
         shadow=False, components={"NavAgent": None, **box((0, 0, 0), (0.6, 0.8, 1))},
         fields={**NO_AGENT, "meshRenderer": "Body_0000_H", "fxWaterSwim": "Wake", "fxWaterPrepare": "Bubbles",
                 "fxWaterJump": "Piranha Splash", "waitToAttack": 3, "bubbleTime": 2.5, "jumpPower": 3},
         children=[{"name": "Wake", "active": False, "children": [POOL],
                    **particles(WATER, rate=25, speed=[0.5, 1.2], size=[0.1, 0.2], gravity=0.4)},
                   {"name": "Bubbles", "active": False, "children": [POOL],
                    **particles(WATER, rate=60, speed=[1.5, 3.5], size=[0.12, 0.3], gravity=0.6)},
                   {"name": "Piranha Splash", "active": False, "TimedReturn": {"lifetime": 1.2}, "children": [POOL],
                    **particles(WATER, count=30, speed=[2, 5], size=[0.1, 0.25], gravity=1)}],
         rows=[Row("Piranha", 6201, 60, 5, 2000, 2.5, 3, cut=False)]),         # only in the air
]


def files():
    return {"Meshes/Zombies/Spike.mesh": loose([spike("Head", (0, 0, -0.3), (0, 0, 0.3), 0.03, QUILL_TIP)]),
            "Meshes/Zombies/AntlersSmall.mesh": antlers(0.75, 2), "Meshes/Zombies/AntlersLarge.mesh": antlers(1.2, 4),
            "Meshes/Zombies/DeerEyes.mesh": loose([orb("Head", 0.045, (-0.075, 0.04, 0.13), lit("#ff2a10", 1), True)]),
            "Meshes/Zombies/Pool.mesh": loose([lump("cylinder", "Head", (0.9, 0.03), (0, 0.01, 0),
                                                    look("#1d4f68", "glass", 0, glow=0.05), segments=20)])}


def sounds():
    return {"CrocRumble": cry(1.2, 48, 38, sound.UH, 300),
            "CrocSnap": sound.together(hiss(0.6, 900, 2200, 301), (0.62, sound.louder(sound.click(302, 380, 0.02), 2))),
            "DeerBellow": cry(1.2, 150, 290, sound.OH, 303), "DeerDeath": cry(0.9, 380, 160, sound.OH, 304),
            "Hooves": again(2, 0.11, lambda i: sound.click(305 + i, 420, 0.012)),
            "Chew": again(4, 0.2, lambda i: hiss(0.1, 1500, 900, 307 + i)),
            "Splash": sound.together(sound.faded(hiss(0.5, 2600, 700, 312), 0.12), sound.louder(sound.wet(313, 0.3), 2))}
