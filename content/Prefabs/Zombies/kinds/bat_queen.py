"""The bat queen. Her damage and the hit points of her weak points stand in Config/Rovivu/ConfigBossAction.txt."""

import math

from bodies import ball, clay, cloth, head, limb, lump, skirt, tube
from kinds.phased import cry, passing, rush, thrown
from kit import BELLY, CHEST, HEAD, L_FOREARM, R_FOREARM, Row, Skeleton, go, sound, state
from moves import wave
from second_bodies import L_WING, R_WING, hide, spike
from triggered import driven, hidden, particles, puff
from walker_bodies import glowing

BAT = Skeleton([("Footsteps", "", (0, 0, 0)), ("Pelvis", "", (0, 0.85, 0)), ("Spine", "Pelvis", (0, 0.26, 0)),
                ("Head", "Spine", (0, 0.42, 0.04)), ("HeadNub", "Head", (0, 0.3, 0)), ("L Thigh", "Pelvis", (-0.1, -0.08, 0)),
                ("L UpperArm", "Spine", (-0.2, 0.26, 0)), ("L Hand", "L UpperArm", (-0.1, -0.56, 0.06)),
                ("L Wing", "Spine", (-0.1, 0.24, -0.12)), ("L Wingtip", "L Wing", (-0.6, 0.3, 0))],
               parts={"Head": (HEAD, (0, 0.12, 0), 0.18), "Spine": (CHEST, (0, 0.2, 0), 0.2), "Pelvis": (BELLY, (0, -0.5, 0), 0.22),
                      "L Hand": (L_FOREARM, (0, -0.08, 0), 0.2), "R Hand": (R_FOREARM, (0, -0.08, 0), 0.2),
                      "L Wingtip": (L_WING, (-0.3, -0.3, 0), 0.36), "R Wingtip": (R_WING, (0.3, -0.3, 0), 0.36)},
               chest="Spine", top="HeadNub")
BLOOD = "#e01028"


def body():
    """Pale, in a black gown, with the ears and the red wings of a bat."""
    skin, gown, bone = hide("#c8bcc0", 0.15), cloth("#2a1424", glow=0.1), hide("#38202c")
    leather = dict(color="#a01830", stuff="skin", glow=0.3, dirt=0.2)
    tips = [(-0.95, 0.1), (-0.85, -0.55), (-0.35, -0.85)]
    return [clay(0.026, ball("Spine", (0.16, 0.19, 0.11), (0, 0.16, 0), gown), ball("Spine", (0.09, 0.18, 0.08), (0, -0.08, 0), gown, soft=0.06),
                 ball("Pelvis", (0.17, 0.15, 0.13), look=gown, soft=0.06), ball("Spine", 0.065, (-0.065, 0.16, 0.09), gown, True),
                 limb("Spine", (0, 0.28, 0), (0, 0.44, 0.03), (0.06, 0.04), skin), ball("L UpperArm", 0.065, look=skin, both=True)),
            *head(skin, "#181018", "#ff2020", 0.025, long_hair=True), *skirt(gown, 0.5, 1.1, 0.2),
            spike("Head", 0.36, (-0.12, 0.25, -0.01), [0, 0, 22], leather, True),
            lump("sphere", "Spine", 0.035, (0, 0.28, 0.1), glowing(BLOOD, 0.9)),
            tube([("L UpperArm", 0, 0, 0, 0.048), ("L UpperArm", -0.07, -0.3, -0.03, 0.036), ("L Hand", 0, -0.04, 0, 0.03)], skin, True),
            spike("L Hand", 0.22, (-0.03, -0.13, 0), [180, 0, 0], glowing(BLOOD, 0.5), True, repeat={"count": 3, "at": [0.03, 0, 0]}),
            tube([("L Thigh", 0, -0.36, 0.08, 0.05), ("L Thigh", 0, -0.76, -0.04, 0.015)], skin, True),  # the gown opens above when she dives
            tube([("L Wing", 0, 0, 0, 0.045), ("L Wingtip", 0, 0, 0, 0.035), ("L Wingtip", 0.02, 0.2, 0, 0.004)], bone, True),
            *[tube([("L Wingtip", 0, 0, 0, 0.025), ("L Wingtip", x, y, 0, 0.008)], bone, True, segments=5) for x, y in tips],
            lump("sheet", "L Wing", [[0, 0], [-0.6, 0.3], [-0.95, -0.55], [-0.45, -0.35], [0, -0.5]], look=leather, both=True),
            lump("sheet", "L Wingtip", [[0, 0], [-0.95, 0.1], [-0.7, -0.2], [-0.85, -0.55], [-0.48, -0.52], [-0.35, -0.85]],
                 look=leather, both=True)]


def clips():
    def hover(p, beats=2, **joints):
        return {"at": (0, wave(p, 0.06, 0, beats), 0), "L Wing": (0, wave(p, 14, 0, beats), wave(p, 20, 0.25, beats)),
                "L UpperArm": (-14, 0, -16), "L Thigh": (10 + wave(p, 6), 0, 0), **joints}
    wrapped = {"L Wing": (0, 70, 10), "L Wingtip": (0, 60, 0), "Head": (24, 0, 0)}
    spread = {"L UpperArm": (-30, 0, -100), "Spine": (-14, 0, 0), "Head": (-24, 0, 0), "L Wing": (0, -10, -24)}
    diving = {"at": (0, -0.5, 0), "L UpperArm": (-130, 0, -50), "L Thigh": (50, 0, 0), "Spine": (14, 0, 0), "Head": (-14, 0, 0)}
    slash = {"at": (0, -1.1, 2), "L UpperArm": (-70, 30, 0), "Spine": (30, 0, 0), "Head": (-30, 0, 0), "L Wing": (0, -40, 0)}
    reach = {"L UpperArm": (-60, 0, -50), "Head": (-12, 0, 0)}
    raised = {"L UpperArm": (-165, 0, -14), "Spine": (-12, 0, 0)}
    limp = {"Spine": (30, 0, 0), "Head": (30, 0, 14), "L Wing": (0, -20, 40), "L UpperArm": (-30, 0, -6)}
    down = {**limp, "at": (0, -0.55, 0), "L Thigh": (70, 0, 0)}
    return {"Idle": BAT.cycle(1.2, hover, steps=16), "Walk": BAT.cycle(0.7, lambda p: hover(p, Spine=(18, 0, 0)), steps=16),
            "Appear": BAT.clip(3, [(0, {**wrapped, "size": (0.1,) * 3}), (0.3, wrapped), (0.45, wrapped), (0.58, spread), (0.85, spread),
                                   (1, hover(0))]),
            "Dive": BAT.cycle(0.8, lambda p: {**hover(p), **diving}, steps=16),
            "Slash": BAT.clip(0.9, [(0, diving), (0.3, slash), (0.45, slash), (1, hover(0))]),
            "Reach": BAT.clip(1.5, [(0, hover(0)), (0.3, spread), (0.7, hover(0, **reach)), (1, hover(0, **reach))]),
            "Suck": BAT.cycle(1.6, lambda p: {**hover(p, **reach), "at": (0, 0, 0)}, steps=16),
            "Cast": BAT.clip(1.9, [(0, hover(0)), (0.25, raised), (0.6, raised), (0.72, {"L UpperArm": (-80, 0, -6), "Spine": (20, 0, 0)}),
                                   (1, hover(0))]),
            "Wrap": BAT.clip(1.8, [(0, hover(0)), (0.3, wrapped), (0.6, wrapped), (0.75, spread), (1, hover(0))]),
            "Behit": BAT.clip(0.6, [(0, {}), (0.3, {**spread, "": (-20, 0, 0)}), (1, limp)]),
            "Falling": BAT.clip(0.7, [(0, limp), (1, {**limp, "L Wing": (0, 0, -50)})]),
            "Crash": BAT.clip(2.4, [(0, limp), (0.1, down), (0.75, down), (1, hover(0))]),
            "DeadEnd": BAT.clip(0.8, [(0, limp), (1, {"": (84, 0, 0), "at": (0, 0.2, -0.8), "L UpperArm": (0, 0, -70)})])}


def controller():
    states = {"Start": "Idle", "Idle": "Idle", "Walk": "Walk",
              "Appear": state("Appear", then="Idle", events=[[0.45, "AnimEvent_Appear"], [0.55, "DoTriggerShieldMat", 0]]),
              "Dive": "Dive", "Slash": state("Slash", then="Idle", events=[[0.3, "AttackDone"]]),
              "Reach": state("Reach", then="Suck", events=[[0.85, "AnimEvent_ActiveFxBs", 1]]), "Suck": "Suck",
              "Cast": state("Cast", then="Idle"), "Hide": state("Wrap", then="Idle"),
              "Replica": state("Wrap", then="Idle", speed=0.7, events=[[0.2, "AnimEvent_ShowReplica"]]),
              "Behit": "Behit", "Behit_Falling": state("Falling", then="Behit_End"), "Behit_End": state("Crash", then="Idle"),
              "Dead": state("Behit", then="DeadIdle"), "DeadIdle": state("Falling", then="DeadEnd"), "DeadEnd": "DeadEnd"}
    return {"bools": ["PrepareDone", "IsCharging", "Fall"], "ints": ["AttackType", "BeHitType"],
            "triggers": "Start Dead Appear Idle Move Attack Behit Jump".split(), "states": states, "transitions": [
                go(None, "Dead", "Dead"), go(None, "Behit", "Behit"), go(None, "Walk", "Move"), go("Start", "Appear", "Appear", fade=0),
                *[go("Idle", name, f"Attack, AttackType == {number}") for name, number in (("Dive", 4), ("Reach", 9), ("Cast", 10))],
                go("Idle", "Hide", "AttackType == 6"), go("Idle", "Replica", "AttackType == 11"), go("Dive", "Slash", "PrepareDone", fade=0.05),
                go("Walk", "Idle", "Idle"), go("Suck", "Idle", "Idle"),
                go("Behit", "Behit_Falling", "Fall", after=0.9), go("Behit", "Idle", after=1)]}


ACTIONS = ("None Appear Idle Move Scratch Shield HideBegin HideLoop HideEnd BloodSucking BloodBlind Replica Dead BeginLoop EndLoop "
           "Stun SpawnRovivus").split()
# The first entry is never played; it says that she has a double.
SCRIPT = """Replica SpawnRovivus BeginLoop Move BloodBlind Move Scratch EndLoop
    SpawnRovivus BeginLoop Move BloodSucking Move Scratch Move BloodBlind EndLoop
    HideBegin Move BloodBlind Move BloodBlind HideEnd BeginLoop Move Scratch Move BloodSucking EndLoop"""


def drops(name, **values):
    return particles(name, "Glow", BLOOD, **{"rate": 30, "lifetime": [0.2, 0.4], "speed": [0.2, 0.8], "size": [0.08, 0.2], "shape": "Sphere",
                                             "shapeScale": [0.05] * 3, **values})


def queen():
    hands = [BAT.path(side + " Hand") for side in "LR"]
    beam = hidden("Beam", drops("Glow"), {"name": "Stream", "MeshRenderer": {
        "mesh": "Meshes/Zombies/BloodBeam", "materials": ["Materials/Surface"], "castsShadows": False}})
    eyes = [hidden(name, drops("Glow", speed=0, size=0.3, shapeScale=[0.01] * 3), position=[x, 0.05, 0.12])
            for name, x in (("LeftEye", -0.06), ("RightEye", 0.06))]
    splash = {**puff("Splash", "Mist", "#a00818e0", 14, place={"position": [0, 0, 0.7]}, inWorld=False, lifetime=[1.5, 2.5], speed=0.03,
                     size=[0.15, 0.3], shape="Sphere", shapeScale=[0.45, 0.25, 0.01]), "active": False}
    swarm = {**particles("Swarm", "Mist", "#501020e0", place={"position": [0, 1.1, 0]}, loops=False, duration=3, rate=50, lifetime=[0.5, 0.9],
                         speed=[1, 2], size=[0.4, 0.8], shape="Sphere", shapeScale=[0.6] * 3), "active": False}
    sounds = [{"Name": name, "Clip": "Sounds/Zombies/BatQueen/" + name} for name in VOICES]
    return driven("Queen2024", "Queen2024", body, "RovivuQueen2024", skeleton=BAT, clips=clips, controller=controller(), fields={
        "_baseUIWeakpointPrefab": "@Prefab/Rovivu/WeakpointUI", "actionDatas": "Prefabs/Zombies/Queen2024Actions",
        "bodyRender": "Body_0000_H", "shieldMat": "Materials/Zombies/BloodShield", "defaultBodyMat": "Materials/Zombies/Skin",
        "bsFxs": [hand + "/Beam" for hand in hands], "bsPlayersFxs": ["LeftDrain", "RightDrain"],
        "baseBBFx": "@Prefab/ObjectThrow/Z_Queen2024_BloodBall", "BBStartAnchor": "BallAnchor", "bbFxExplode": "@Effects/Zombies/BloodBurst",
        "behitBBUI": "BeforeEyes/Splash", "EyeFxs": [f"{BAT.path('Head')}/{eye['name']}" for eye in eyes], "FogColor": "#40202c",
        "replicaShowFx": "Swarm", "audioDatas": sounds},
        components={"NavAgent": None, "BoxCollider": {"center": [0, 1.1, 0], "size": [3.6, 2.4, 2]},
                    "SC_EF_LoadEF_01": {"Effect2": "@Effects/Zombies/BloodBurst", "PosEffect2": BAT.path("Spine"), "DelayEffect2": 1.9}},
        hung={"L Hand": [beam], "R Hand": [beam], "Head": eyes},
        children=[{"name": "BallAnchor", "position": [0, 2.2, 0.3]}, {"name": "BeforeEyes", "children": [splash]}, swarm,
                  *[hidden(name, drops("Drops", size=[0.01, 0.03])) for name in ("LeftDrain", "RightDrain")]],
        rows=[Row("Queen2024", 5201, 4100, 10, 3000, 1, 5, 1.5, cut=False)])


VOICES = {"Entrance": lambda: sound.shaped(sound.voice(1.6, lambda p: 620 + 260 * math.sin(math.pi * p) + 30 * math.sin(90 * p), sound.AH, 521),
                                           sound.swell),
          "Bloodsucking": rush(1.2, 240, 522), "Skill": cry(0.6, 520, sound.OH, 523)}
KINDS = [queen()]


def route():
    """Low enough for the player to see the ground too."""
    points = {"Middle": [0, 0.2, -5], "Left": [-3, 0.3, -5], "Right": [2.6, 0.6, -4]}
    return {"position": [0, 1, 17], "QueenRootBase": {"movePoints": list(points)},
            "children": [{"name": name, "position": at, "RovivuQueenMovePoint": {"pointType": "Attack"}} for name, at in points.items()]}


def files():
    ball = thrown("Meshes/Thrown/BloodBall", 0.8, 4.5, 0)
    ball["OBThrowByRovivu"] |= {"type": "Poison", "useDOJump": True, "jumpPower": 0.3, "amouttYDown": 0, "subObThrow": "Body/Look",
                                "RandomAffectedCurve": [[0, 0], [0.4, 1], [1, 0]]}
    script = {"PhaseHp": [1, 0.8, 0.55], "ActionPhases": [ACTIONS.index(name) for name in SCRIPT.split()], "ActiveReplicaHPThreshold": 0.3}
    return {"Prefabs/Zombies/Queen2024Actions.data": {"class": "BatQueen2024ActionData", "Actions": [script]},
            "Prefab/ObjectThrow/Z_Queen2024_BloodBall.template": ball, "Prefabs/Battle/BatQueenRoute.template": route(),
            "Meshes/Thrown/BloodBall.mesh": {"shapes": [{"sphere": 0.42, "dents": 0.04, "dentSize": 0.2, **glowing(BLOOD, 0.7)}]},
            "Meshes/Zombies/BloodBeam.mesh": {"shapes": [{"box": [0.025, 0.025, 9], "at": [0, 0, 4.5], **glowing(BLOOD, 0.9)}]},
            "Materials/Zombies/BloodShield.material": {"shader": "Bumped Specular - ClothColor", "values": {
                "_ColorCloth": "#ffffff", "_EmissionColor": "#801020"}},
            "Effects/Zombies/BloodBurst.template": passing(1.5, puff("Drops", "Mist", "#b01020f0", 26, lifetime=[0.5, 1], speed=[2, 5], gravity=1,
                                                                     size=[0.2, 0.6], shape="Sphere"))}


def sounds():
    return {"BatQueen/" + name: make() for name, make in VOICES.items()}
