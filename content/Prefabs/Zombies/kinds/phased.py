"""The giants that follow a script: the stone giant, the chief with baton and shield, the sailor with his anchor.
Their times, hit points and damage stand in Config/Rovivu/ConfigBossAction.txt."""

import math

import beasts
import bodies
import moves
from bodies import box, lump
from kinds.first import GIANT
from kinds.giants import (GRIP, LOW, KNEELS, OVERHEAD, armour, below, hammer, heave, march, officer, sailor, still)
from kit import Row, go, sound, state, with_rest_places
from moves import clip, cycle, gait, mirrored, wave
from triggered import FLAT_RING, by_number, driven, hidden, particles, puff, ways
from walker_bodies import glowing

SPECIAL, SHIELD = 2 ** 18, 2 ** 11  # numbers of parts

# --- What they share ----------------------------------------------------------------------------------------------

BACK = still((0, -0.1, -0.2), turn=(-12, 0, 0), belly=(-14, 0, 0), head=(-20, 0, 0), l_arm=(-30, 0, -70), r_arm=(-30, 0, 70))
UP = still(**OVERHEAD)
DOWN = still((0, -0.3, 0.35), turn=(26, 0, 0), belly=(30, 0, 0), head=(-56, 0, 0), l_arm=(-70, 10, 4), r_arm=(-70, -10, -4),
             l_elbow=(-8, 0, 0), r_elbow=(-8, 0, 0))


def lifted(one, height):
    (x, y, z), joints = one
    return (x, y + height, z), joints


def shared_clips():
    giant = beasts.giant()
    return {"Idle": with_rest_places(giant["Idle1"], GIANT), "Roar": giant["Appear"], "Dead": clip(2.3, moves.DEATH_KNEES),
            "Stun": clip(2.2, [(0, still()), (0.12, BACK), (0.35, KNEELS), (0.7, KNEELS), (0.88, LOW), (1, still())])}


def falling(lands):
    """From the sky; it has landed at that share."""
    return [(0, lifted(moves.FLIGHT, 9)), (lands * 0.6, lifted(moves.FLIGHT, 5)), (lands, LOW)]


def script(kind, numbers, phases, text):
    return {"class": kind, "Actions": [{"PhaseHp": phases, "ActionPhases": [numbers.index(name) for name in text.split()]}]}


def dust(name, speed=5, **place):
    return hidden(name, puff("Ring", "Mist", "#a89c8890", 24, lifetime=[0.6, 1], speed=[speed - 2, speed], drag=1.5,
                             size=[0.6, 1.2], **FLAT_RING), **place)


def flames(name, color="#ff7a20", **place):
    return hidden(name, particles("Flames", "Fire", color, rate=30, lifetime=[0.3, 0.5], speed=[0.3, 1], size=[0.2, 0.4],
                                  shape="Sphere", shapeScale=[0.12] * 3, inWorld=True), **place)


def sparks(name, color="#ffd060", **place):
    return hidden(name, particles("Sparks", "Glow", color, "#ffffff", rate=50, lifetime=[0.15, 0.35], speed=[1, 3],
                                  size=[0.04, 0.1], shape="Sphere", shapeScale=[0.15] * 3, inWorld=True), **place)


def thing(name, mesh, **more):
    return {"name": name, "MeshRenderer": {"mesh": "Meshes/Zombies/" + mesh, "materials": ["Materials/Surface"]}, **more}


def target(name, part, radius, **more):
    return {"name": name, "RovivuPartDetectOnHit": {"part": part},
            "FastCollider": {"colliderNodes": [{"firstPt": [0, -0.02, 0], "lastPt": [0, 0.02, 0], "radius": radius}]}, **more}


def boss(name, body, clips, controller, fields, row, **more):
    usual = {"_baseUIWeakpointPrefab": "@Prefab/Rovivu/WeakpointUI", "_soundPrefab": "@Prefab/Rovivu/GiantSounds",
             "_actions": f"Prefabs/Zombies/{name}Actions", "_bodyMat": "Body_0000_H",
             "_defaultBodyMat": "Materials/Zombies/Skin", "_dangerBodyMat": "Materials/Zombies/Danger"}
    return driven(name, name, body, "Rovivu" + name, skeleton=GIANT, components={"NavAgent": None}, clips=clips,
                  controller=controller, fields=usual | fields, rows=[row], **more)


BLASTS = {"_deadLightFx": "@Effects/Zombies/BossFlash", "_deadExplodeFx": "@Effects/Zombies/BossBlast"}

# --- The stone giant ----------------------------------------------------------------------------------------------

ROCKY = ("None Idle Appear RoarAppear BeginLoop ThrowStone ThrowMultiStoneRight EndPhase MiniStun Showoff1 ShoulderCharge "
         "MeleeRightHand MeleeLeftHand MeleeTwoHands Knockback EyeOpen Ultimate Dead ThrowMultiStoneLeft SpawnRovivus").split()
ROCKY_SCRIPT = """Appear SpawnRovivus BeginLoop ThrowStone ThrowMultiStoneRight EndPhase
    Showoff1 ShoulderCharge MeleeRightHand MeleeTwoHands MeleeLeftHand EyeOpen Knockback ThrowMultiStoneLeft EndPhase
    Knockback RoarAppear ThrowStone Ultimate ShoulderCharge MeleeTwoHands MeleeLeftHand EyeOpen EndPhase"""


def stone_giant():
    """Of smooth granite and slate, with a socket in his chest."""
    colors = {"#6b665c": "#5e5a52", "#57524b": "#3a4250"}

    def recoloured(shape):
        shape = {**shape, **({"color": colors[shape["color"]], "dirt": 0.15} if shape.get("color") in colors else {})}
        return {**shape, "clay": [recoloured(one) for one in shape["clay"]]} if "clay" in shape else shape
    return [*map(recoloured, bodies.rocky()),
            lump("sphere", "Spine2", (0.11, 0.1, 0.04), (0, 0.04, 0.205), dict(color="#2a1410", stuff="stone"), segments=12)]


def rocky_clips():
    bare = still(chest=(-14, 0, 0), belly=(-4, 0, 0), head=(-10, 0, 0), l_arm=(10, 0, -60), r_arm=(10, 0, 60))
    scoop = [(0, still()), (0.25, LOW), *hammer(0.65)[1:]]
    scoop[2] = (0.45, scoop[2][1])

    def shoulder(p):
        return {**beasts.HEAVY, "chest": (16, 24 + wave(p, 6), 0), "head": (-34, -24, 0), "l_arm": (-60, 0, 10), "l_elbow": (-100, 0, 0)}
    run = gait(0.8, 1.8, shoulder, stance=0.52, lift=0.2, drop=0.1, lean=18)
    return {**shared_clips(),
            "Appear": clip(3.6, [*falling(0.25), (0.4, LOW), (0.5, UP), (0.58, DOWN), (0.7, UP), (0.78, DOWN), (1, still())]),
            "ThrowStone": clip(3.2, [(0, still()), (0.2, LOW), *heave(0.62)]),
            "ThrowRight": clip(2.8, scoop), "ThrowLeft": clip(2.8, mirrored(scoop)),
            "Showoff": clip(2.2, [(0, still()), (0.3, BACK), (0.5, UP), (0.7, DOWN), (1, LOW)]),
            "Crouch": clip(0.7, [(0, still()), (1, LOW)]), "Run": run, "Halt": clip(0.9, [(0, LOW), (0.4, BACK), (1, still())]),
            "Retreat": cycle(0.6, lambda p: lifted(BACK, 0.1 + wave(p, 0.1))),
            "RightHand": clip(2, hammer(0.5)), "LeftHand": clip(2.3, mirrored(hammer(0.55))),
            "Raise": clip(0.9, [(0, still()), (0.4, UP), (1, UP)]), "Hold": cycle(0.6, lambda p: lifted(UP, wave(p, 0.01))),
            "Smash": clip(1.4, [(0, UP), (0.2, DOWN), (0.5, DOWN), (1, still())]),
            "Bare": clip(0.7, [(0, still()), (1, bare)]), "Pant": cycle(1.2, lambda p: lifted(bare, wave(p, 0.02))),
            "Cover": clip(0.7, [(0, bare), (1, still())]),
            "Ultimate": clip(2.8, [(0, still()), (0.15, LOW), (0.3, lifted(UP, 0.7)), (0.45, lifted(UP, 0.6)), (0.54, DOWN),
                                   (0.8, DOWN), (1, still())]),
            "Eye": {"length": 1, "wrap": "Loop", "curves": {below("Spine2", "Eye/Ball"): {"scale": [[0, [1, 1, 1]]]}}}}


def rocky_controller():
    def action(name, *events, **more):
        return state(name, then="Idle", events=[*events, [0.96, "BackToIdle"]], **more)

    def volley(name):
        return action(name, [0.2, "BeginPickUp", 1], [0.26, "ThrowPrepareMultiStone"], [0.62, "ThrowMultiDone"])

    def fist(name, side, hit):
        return action(name, [0.02, "BeginSpakleOnArm", side], [hit, "AttackDone"], [hit + 0.05, "StopSpakleOnArm", side])
    states = {
        "Start": "Idle", "Idle": "Idle",
        "Appear": state("Appear", then="Idle", events=[[0.02, "AppearBegin"], [0.25, "AppearLanding"], [0.58, "AppearSlam1"],
                                                       [0.78, "AppearSlam2"], [0.85, "AppearUION"], [0.96, "AppearDone"]]),
        "RoarAppear": action("Roar", [0.45, "BeginRoar"], [0.45, "PlaySoundFormAnimation", "Roar"], speed=1.5),
        "SpawnRovivus": action("Roar", [0.45, "BeginRoar"], [0.45, "PlaySoundFormAnimation", "Roar"], speed=1.3),
        "ThrowStone": action("ThrowStone", [0.18, "BeginPickUp", 0], [0.2, "PlaySoundFormAnimation", "pickupRock"],
                             [0.22, "ThrowPrepareStone"], [0.62, "ThrowDone"]),
        "ThrowMultiStoneRight": volley("ThrowRight"), "ThrowMultiStoneLeft": volley("ThrowLeft"),
        "Showoff1": state("Showoff", then="Idle", events=[[0.3, "BeginFireOnArm", 1], [0.35, "BeginFireOnArm", 0],
                                                          [0.7, "DoStompFx"], [0.96, "Showoff1Done"]]),
        "ShoulderCharge": state("Crouch", then="Run", events=[[0.1, "BeginShoulderCharge"], [0.9, "ShoulderChargeBeginMove"]]),
        "Run": "Run", "Halt": action("Halt", [0.1, "ShoulderChargeEndMoveMove"], [0.6, "ShoulderChargeBackEndMove"]),
        "Knockback": state("Crouch", then="Retreat", events=[[0.9, "KnockbackBeginMove"]]), "Retreat": "Retreat",
        "Land": action("Halt", [0.1, "ShoulderChargeBackEndMove"]),
        "MeleeRightHand": fist("RightHand", 0, 0.5), "MeleeLeftHand": fist("LeftHand", 1, 0.55),
        "MeleeTwoHands": state("Raise", then="Hold", events=[[0.1, "TwoHandOpenEyeBegin"], [0.15, "TwoHandOpenEye"]]),
        "Hold": "Hold", "Smash": action("Smash", [0.2, "AttackDone"]),
        "EyeOpen": state("Bare", then="Pant", events=[[0.1, "TwoHandOpenEye"], [0.5, "EyeOpenBegin"]]), "Pant": "Pant",
        "Cover": action("Cover"),
        "Ultimate": action("Ultimate", [0.05, "BeginUtilmate"], [0.53, "DoAttackUltimateFX"], [0.55, "UltimateDone"]),
        "MiniStun": action("Stun", speed=2),
        "Stun": action("Stun", [0.02, "StopSpakleOnArm", 0], [0.03, "StopSpakleOnArm", 1]),
        "Dead": state("Dead", events=[[0.6, "BeginDead"]])}
    begins = [go("Idle", name, f"State == {number}") for number, name in enumerate(ROCKY) if name in states
              and name not in ("Idle", "Appear", "Dead")]
    ends = [go(loop, end, "ConditionAwait") for loop, end in
            (("Run", "Halt"), ("Retreat", "Land"), ("Hold", "Smash"), ("Pant", "Cover"))]
    return {"ints": ["State"], "triggers": ["Stun", "Dead", "ConditionAwait"], "layers": [
        {"name": "Base", "states": states,
         "transitions": [go(None, "Dead", "Dead"), go(None, "Stun", "Stun"), go("Start", "Appear", "State == 2", fade=0), *begins, *ends]},
        {"name": "Eye", "weight": 0, "states": {"Open": "Eye"}}]}


def rocky():
    hands = {side: [GRIP, flames("Fire"), sparks("Sparks")] for side in ("L Hand", "R Hand")}
    on_him = dict(_appearGateFx=dust("Gate"), _appearFlyingFx=sparks("Rush", position=[0, 0.3, 0]), _appearLandingFx=dust("Landing", 8),
                  _bossAppearGroundFx=dust("Ground", 3), _pickUpBig=dust("PickUpBig", 3, position=[0, 0, 0.7]),
                  _pickUpSmall=dust("PickUpSmall", 2.5, position=[0, 0, 0.7]), _fxroar=dust("Roar", 7, position=[0, 1.4, 0]),
                  _fxStomp=dust("Stomp", 4, position=[0, 0.1, 1]), _fxUltimatePunch=dust("Punch", 9, position=[0, 0.1, 1]))
    eye = target("Eye", SPECIAL, 0.16, position=[0, 0.04, 0.23],
                 children=[thing("Ball", "RockyEye", scale=[1, 0.15, 1]), sparks("Glow", "#ff5a10")])
    stones = "@Prefab/ObjectThrow/Rovivu@Z_Boss_0001_Attack_ThowStone_000"
    return boss("Rocky2022", stone_giant, rocky_clips, rocky_controller(), {
        **BLASTS, **{field: effect["name"] for field, effect in on_him.items()},
        "SpecialPart": below("Spine2", "Eye"), "_eyeOpenFx": below("Spine2", "Eye/Glow"),
        "_bracerGo": below("L Forearm", "Bracer"), "_bracerMat": below("L Forearm", "Bracer"),
        "_rHand": below("R Hand", "Grip"), "_lHand": below("L Hand", "Grip"),
        "_fireOnLHandFx": below("L Hand", "Fire"), "_fireOnRHandFx": below("R Hand", "Fire"),
        "_fxSparkleOnLArm": below("L Hand", "Sparks"), "_fxSparkleOnRArm": below("R Hand", "Sparks"),
        "_baseBigStone": [stones + "1", stones + "2"], "_baseSmallStone": ["@Prefab/ObjectThrow/Z_Rocky2022_Pebble"],
        "_stoneSmallDestroyFx": "@Effects/Zombies/Grit", "stoneExploFx": "@Effects/Zombies/StonePieces",
        "_ultimateFxBase": "@Effects/Zombies/RockyUltimate"},
        Row("Rocky2022", 4401, 1800, 13, 3000, 1, 3.5, 1.6, cut=False, columns=armour(150, 12)),
        hung={**hands, "Spine2": [eye], "L Forearm": [thing("Bracer", "Bracer", position=[-0.015, -0.17, 0.02])]},
        children=list(on_him.values()))


# --- The chief ----------------------------------------------------------------------------------------------------

CHIEF = ("None Idle Move Appear RoarAppear BeginLoop HeadWeakPoint BellyWeakPoint KneeWeakPoint MeleeAttackLeft "
         "MeleeAttackRight RangedAttack PickUpBaton EndPhase Stun ShieldUp MeleeAttackLeftAdvanced MeleeAttackRightAdvanced "
         "Dead MoveToBaton AppearWithShield MeleeAttackLeftDropBaton MeleeAttackRightDropBaton SpawnRovivus").split()
CHIEF_SCRIPT = """Appear BeginLoop SpawnRovivus HeadWeakPoint MeleeAttackLeft BellyWeakPoint MeleeAttackRight KneeWeakPoint
    MeleeAttackLeftDropBaton EndPhase
    RoarAppear SpawnRovivus BeginLoop RangedAttack BellyWeakPoint MeleeAttackRight KneeWeakPoint MeleeAttackRightDropBaton EndPhase
    BeginLoop MeleeAttackLeftAdvanced RangedAttack MeleeAttackRightAdvanced Move EndPhase"""


def riot_chief():
    """In black and yellow."""
    return [*officer("#2c3038", "#b89018", "#ffd040"),
            box("Spine2", (0.36, 0.05, 0.02), (0, 0.1, 0.222), glowing("#e8e8e0", 0.2))]


def chief_clips():
    guard = dict(l_arm=(-70, 30, 0), l_elbow=(-70, 0, 0))

    def guarded(frames):
        return [(share, (place, {**joints, **guard})) for share, (place, joints) in frames]

    def reeling(**joints):
        hurt = still((0, -0.16, -0.15), **joints)
        return clip(1.8, [(0, still()), (0.15, hurt), (0.7, hurt), (1, still())])
    high = still(turn=(-6, 0, 0), head=(-30, 0, 0), r_arm=(-176, 0, 10), r_elbow=(-6, 0, 0))
    point = still((0, -0.1, 0.2), r_arm=(-100, 0, 0), r_elbow=(-4, 0, 0))
    sweep = still((0, -0.14, 0.35), turn=(10, -30, 0), head=(-26, 30, 0), r_arm=(-92, -40, 0), r_elbow=(-10, 0, 0))
    wound = still(turn=(0, 34, 0), head=(-20, -34, 0), r_arm=(-50, 0, 96), r_elbow=(-30, 0, 0))
    backhand = [(0, still()), (0.25, wound), (0.48, wound), (0.58, sweep), (0.75, sweep), (1, still())]
    return {**shared_clips(),
            "Appear": clip(6, [*falling(0.16), (0.35, LOW), (0.5, still()), (0.6, high), (0.72, still()), (0.87, BACK), (1, still())]),
            "March": gait(1.3, 1, march, lift=0.24, drop=0.03, lean=0),
            "Advance": gait(1.3, 1, lambda p: {**march(p), **guard}, lift=0.16, drop=0.06, lean=8),
            "Left": clip(2.4, backhand), "Right": clip(2.4, hammer(0.58)),
            "ShieldLeft": clip(2.4, guarded(backhand)), "ShieldRight": clip(2.4, guarded(hammer(0.58))),
            "Call": clip(3, [(0, still()), (0.15, high), (0.55, high), (0.65, point), (0.85, point), (1, still())]),
            "PickUp": clip(2, [(0, still()), (0.35, LOW), (0.6, LOW), (1, still())]),
            "StunHead": reeling(head=(-60, 0, 20), l_arm=(-130, 0, 20), l_elbow=(-110, 0, 0)),
            "StunBelly": reeling(belly=(44, 0, 0), head=(0, 0, 0), l_arm=(-40, 40, 0), l_elbow=(-90, 0, 0)),
            "StunArm": reeling(turn=(-10, 30, 0), r_arm=(30, 0, 80)), "StunShield": reeling(turn=(-10, -30, 0), l_arm=(20, 0, -80))}


def chief_controller():
    done = [0.96, "BackToIdle"]

    def blow(name, *after):
        return state(name, events=[[0.58, "AttackDone"], *(after or [done])])
    drops = [0.7, "DropBaton"]
    walk = state("March", speedBy="WalkToBatonSpeed")
    states = {"Idle": "Idle", **dict.fromkeys(("Appear", "AppearWithShield"), state("Appear", events=[done])),
              **dict.fromkeys(("RoarAppear", "SpawnRovivus"),
                              state("Roar", speed=1.4, events=[[0.45, "PlaySoundFormAnimation", "Roar"], done])),
              **dict.fromkeys(("Move", "HeadWeakPoint", "BellyWeakPoint", "KneeWeakPoint", "MoveToBaton"), walk),
              "ShieldUp": "Advance", "MeleeAttackLeft": blow("Left"), "MeleeAttackRight": blow("Right"),
              "MeleeAttackLeftDropBaton": blow("Left", drops), "MeleeAttackRightDropBaton": blow("Right", drops),
              "MeleeAttackLeftAdvanced": blow("ShieldLeft"), "MeleeAttackRightAdvanced": blow("ShieldRight"),
              "RangedAttack": state("Call", events=[[0.12, "StorageEnergy"], [0.65, "AttackDone"], done]),
              "PickUpBaton": state("PickUp", events=[[0.45, "PickBaton"], done])}
    numbers = {name: f"State == {number}" for number, name in enumerate(CHIEF) if name in states}
    stuns = {"Stun": "StunArm", "Stun Head": "StunHead", "Stun Belly": "StunBelly", "Stun Knee": "Stun", "Stun Shield": "StunShield"}
    states |= {name: state(one, events=[done]) for name, one in stuns.items()}
    states |= {"Stun Baton": state("StunArm", events=[[0.12, "DropBaton"]]), "Dead": "Dead"}
    triggers = ["Dead", *stuns, "Stun Baton"]
    from_rest = [way for way in by_number(states, numbers)
                 if "Idle" in (way["from"], way["to"]) or way["to"] in ("MoveToBaton", "PickUpBaton")]
    return {"ints": ["State"], "floats": {"WalkToBatonSpeed": 1}, "triggers": ["Idle", *triggers], "states": states,
            "transitions": [*[go(None, name, name) for name in triggers],
                            *[{**way, "fade": 0} if way["to"].startswith("Appear") else way for way in from_rest]]}


def chief():
    baton = thing("Baton", "Baton", position=[0, -0.1, 0.02], rotation=[70, 0, 0],
                  children=[sparks("Tip", "#58e0ff", position=[0, 0.8, 0])])
    return boss("Chief2023", riot_chief, chief_clips, chief_controller(), {
        **BLASTS, "_walkSpeed": 1.1, "_walkToBatonSpeed": 1.2, "_weakPointDistance": 2, "_batonDropDistance": 7,
        "_baton": below("R Hand", "Baton"), "_batonLightRoot": below("R Hand", "Baton/Tip"),
        "_batonLightQueue": [1, 2, 3], "_batonLightDelay": 0.6,
        "_shieldOnHand": below("L Forearm", "Shield"), "_shieldOnBack": below("Spine2", "Shield")},
        Row("Chief2023", 4701, 2700, 16, 3000, 1, 3.5, 1.5, cut=False, columns=armour(450, 10)),
        hung={"R Hand": [baton], "Spine2": [thing("Shield", "RiotShield", position=[0, 0, -0.26], rotation=[0, 180, 0])],
              "L Forearm": [thing("Shield", "RiotShield", position=[-0.12, -0.16, 0.02], rotation=[90, -90, 0])]})


# --- The sailor ---------------------------------------------------------------------------------------------------

SAILOR = ("None Idle Appear RoarAppear AttackRangedFront AttackRangedLeft AttackRangedRight AttackRangedTopdown RoarUtil "
          "JumpToPlayer AttackMeleeTopdown AttackMeleeLeft AttackMeleeRight JumpBack BeHit Stun Dead JumpPoint TurnLeft "
          "TurnRight AttackMeleeFront AtackRangedThrowBarrel AttackMeleeFrontAdvanced Swing Arming BeginLoop EndPhase "
          "AttackMeleeFrontLeft AttackMeleeFrontRight AppearWithAnchor SpawnRovivus").split()
SAILOR_SCRIPT = """Appear BeginLoop AtackRangedThrowBarrel JumpPoint AtackRangedThrowBarrel JumpToPlayer AttackMeleeFrontLeft
    AttackMeleeFrontRight JumpBack EndPhase
    JumpBack Arming BeginLoop AttackRangedFront Swing AttackRangedLeft AttackRangedRight Swing AttackRangedTopdown EndPhase
    RoarUtil SpawnRovivus BeginLoop JumpToPlayer AttackMeleeLeft AttackMeleeRight AttackMeleeFront AttackMeleeTopdown
    AttackMeleeFrontAdvanced JumpBack AttackRangedFront EndPhase"""
ANCHOR_HANGS = [0, -0.3, 0.05]


def old_salt():
    """The sailor, pale from the sea and grown with coral."""
    coral = dict(color="#d8604a", stuff="stone", dents=0.02, dentSize=0.05)
    return [*sailor(), *[lump("sphere", bone, size, at, coral, True, segments=7) for bone, size, at in (
        ("L UpperArm", (0.1, 0.08, 0.1), (-0.05, 0.1, 0)), ("L UpperArm", 0.06, (-0.12, 0, 0.05)), ("L Calf", 0.06, (-0.04, -0.05, 0.07)))],
        lump("sphere", "Spine2", 0.035, (-0.14, 0.16, 0.17), glowing("#40ffd0", 0.7), True)]


def sailor_clips():
    def hurled(length, frames, hit):
        """The anchor leaves his hand on its chain, and is hauled back."""
        thrown = clip(length, frames)
        near, far = ANCHOR_HANGS, [0, -5, 0.05]
        way = [(0, near), (hit - 0.08, near), (hit + 0.02, far), (hit + 0.08, far), (hit + 0.3, near)]
        thrown["curves"][below("L Hand", "Anchor")] = {"position": [[round(share * length, 2), at] for share, at in way]}
        thrown["curves"][below("L Hand", "Chain")] = {"scale": [[round(share * length, 2), [1, 1, -at[1]]] for share, at in way]}
        return {**thrown, "smooth": False}

    def both(hit):
        return [(0, still()), (hit * 0.4, UP), (hit * 0.8, UP), (hit, DOWN), (hit + 0.2, DOWN), (1, still())]
    left = mirrored(hammer(0.36))
    idle = shared_clips()["Idle"]
    idle["curves"] |= {below("L Hand", "Anchor"): {"position": [[0, ANCHOR_HANGS]]},
                       below("L Hand", "Chain"): {"scale": [[0, [1, 1, 0.3]]]}}
    swing = still(l_arm=(-170, 0, -10), l_elbow=(-10, 0, 0))
    return {**shared_clips(), "Idle": idle,
            "Appear": clip(3.4, [(0, moves.FLIGHT), (0.27, moves.FLIGHT), (0.32, LOW), (0.45, LOW), (0.62, BACK), (0.85, BACK), (1, still())]),
            "Jump": clip(1.8, [(0, still()), (0.18, LOW), (0.3, moves.FLIGHT), (0.56, moves.FLIGHT), (0.66, LOW), (0.8, LOW), (1, still())]),
            "Turn": clip(0.7, [(0, still()), (0.5, lifted(still(), 0.08)), (1, still())]),
            "Swing": clip(1.8, [(0, still()), (0.25, swing), (0.45, lifted(swing, 0.7)), (0.66, LOW), (1, still())]),
            "Arming": clip(2.4, [(0, still()), (0.3, LOW), (0.45, LOW), (0.75, swing), (1, still())]),
            "Barrel": clip(4.4, [(0, still()), (0.18, LOW), (0.25, LOW), (0.42, UP), *heave(0.68)]),
            "Hurl": hurled(2, left, 0.36), "HurlLate": hurled(3, mirrored(hammer(0.5)), 0.5),
            "Left": clip(2, left), "Right": clip(2, hammer(0.36)), "Both": clip(2.2, both(0.36)), "Slam": clip(2.4, both(0.55))}


def sailor_controller():
    def action(name, *events, **more):
        return state(name, then="Idle", events=[*events, [0.95, "OnBackToIdle"]], **more)
    hit, light = [0.37, "AttackDone"], [0.39, "MiniAttackDone"]
    roar = action("Roar", [0.45, "PlaySoundFormAnimation", "Roar"], speed=1.4)
    numbered = {
        "AttackRangedFront": action("Hurl"), "AttackRangedTopdown": action("HurlLate"),
        **dict.fromkeys(("AttackRangedLeft", "AttackRangedRight"), action("Hurl", light, [0.44, "MiniAttackDone"])),
        "AttackMeleeLeft": action("Left", [0.38, "DoShakeCam", 0]), "AttackMeleeRight": action("Right", [0.38, "DoShakeCam", 1]),
        "AttackMeleeFrontLeft": action("Left", hit), "AttackMeleeFrontRight": action("Right", hit),
        "AttackMeleeFront": action("Both", hit), "AttackMeleeFrontAdvanced": action("Both", hit, [0.4, "DoStompFx"], speed=1.2),
        "AttackMeleeTopdown": action("Slam", [0.55, "AttackDone"], [0.56, "DoShakeCam", 2]),
        **dict.fromkeys(("JumpToPlayer", "JumpBack", "JumpPoint"), action("Jump")), "RoarUtil": roar, "SpawnRovivus": roar,
        "Swing": action("Swing", [0.28, "StartSwing"], [0.66, "DoLandingFx"]), "Arming": action("Arming", [0.4, "ActiveArchon"]),
        "AtackRangedThrowBarrel": action("Barrel", [0.22, "ThrowPrepareStone"], [0.68, "ThrowDone"])}
    triggered = {"Dead": "Dead", "Stun": action("Stun"), "Behit": action("Stun", speed=2), "Roar": roar,
                 "TurnLeft": action("Turn"), "TurnRight": action("Turn")}
    triggers = {name: name.replace("Behit", "BeHit") for name in triggered}
    return {"ints": ["State"], "triggers": list(triggers.values()),
            "states": {"Start": "Idle", "Idle": "Idle", "Appear": state("Appear", then="Idle"), **numbered, **triggered},
            "transitions": [*[go(None, name, trigger) for name, trigger in triggers.items()],
                            *[way for number in (2, 29) for way in ways("Start", "Appear", f"State == {number}", 0)],
                            *[go("Idle", name, f"State == {SAILOR.index(name)}", fade=0.05) for name in numbered]]}


def salt():
    anchor = target("Anchor", SHIELD, 0.3, position=ANCHOR_HANGS, children=[
        {"name": "Iron", "scale": 0.5, "MeshRenderer": {"mesh": "Meshes/Thrown/Anchor", "materials": ["Materials/Surface"]}},
        sparks("Trail", "#40ffd0")])
    hand = [anchor, thing("Chain", "Chain", rotation=[90, 0, 0], scale=[1, 1, 0.3])]
    death = {"name": "Death", "SC_EF_LoadEF_01": {
        "DoiTuongDeactive": "/Body_0000_H", "DelayDeactive": 2.5,
        "Effect2": "@Effects/Zombies/BossBlast", "PosEffect2": "/", "DelayEffect2": 2.45}}
    arc = [[0, 0], [0.5, 1], [1, 0]]
    return boss("Sailor2022", old_salt, sailor_clips, sailor_controller(), {
        "_jumpPointFrontOfPlayerDistance": 4, "_jumpToPlayerDelay": 0.4, "_jumpBackDelay": 0.4,
        "_jumpCurve": arc, "_jumpBackCurve": [[at, height * 0.35] for at, height in arc],
        "_baseBigStone": ["@Prefab/ObjectThrow/Z_Sailor2022_Barrel"], "_baseStoneHp": 50,
        "_rFist": GIANT.path("R Hand"), "_lFist": GIANT.path("L Hand"), "_barrelRoot": below("R Hand", "Grip"),
        "_anchorRoot": below("L Hand", "Anchor"), "_anchorMesh": below("L Hand", "Chain"),
        "_anchorRens": [below("L Hand", "Anchor/Iron")], "_defaultAnchorMat": "Materials/Surface",
        "_effectAnchorTrail": below("L Hand", "Anchor/Trail"), "_effectRage": "Rage", "_effectJump": "Landing",
        "_effectAppear": "Stomp", "_fxDead": "Death"},
        Row("Sailor2022", 4301, 2900, 16, 3000, 1, 3.5, 1.6, cut=False, columns=armour(600, 10)),
        hung={"L Hand": hand, "R Hand": [GRIP]},
        children=[flames("Rage", position=[0, 1.4, 0]), dust("Landing", 7), dust("Stomp"), death])


KINDS = [rocky(), chief(), salt()]

# --- What they throw and leave ------------------------------------------------------------------------------------


def thrown(mesh, size, speed, arc):
    return {"OBThrowByRovivu": {"obThrow": "Body", "posEffect": "Body", "type": "Stone", "speed": speed, "amountY": arc,
                                "amouttYDown": 0.3, "_baseWeakpoint": "@Prefab/Rovivu/WeakpointUI", "_weakpointScale": size * 1.3},
            "children": [
                {**target("Body", 2 ** 12, size * 0.55), "layer": "Rovivu", "Body": {"isKinematic": True},
                 "SphereCollider": {"radius": size * 0.55, "isTrigger": True, "overlookedLayers": ["Rovivu", "Player"]},
                 "RovivuThrowHelper": {"OBThrowByRovivu": "/"},
                 "children": [{"name": "Look", "scale": size, "MeshRenderer": {"mesh": mesh, "materials": ["Materials/Surface"]}}]},
                {"name": "markpoint", "template": "Prefab/Rovivu/Rovivu_MarkPoint", "scale": size * 1.3}]}


def passing(seconds, *children):
    return {"TimedReturn": {"lifetime": seconds}, "children": list(children)}


def grit(count, size, speed, **place):
    return puff("Grit", "Mist", "#8a847af0", count, place=place, lifetime=[0.5, 1], speed=[speed / 2, speed], gravity=1,
                size=[size / 2, size], shape="Sphere")


PIECES = [(math.cos(2.4 * i) * (0.5 + 0.15 * i), math.sin(2.4 * i) * (0.5 + 0.15 * i)) for i in range(6)]


def stone_pieces():
    """They fall 2.9 metres from where the stone broke. The clip holds them as long as they are there."""
    def fall(x, z):
        return [[0, [0, 2.9, 0]], [0.25, [round(x / 2, 2), 2.6, round(z / 2, 2)]], [0.7, [round(x, 2), 0.1, round(z, 2)]]]
    curves = {f"Piece {i}": {"position": fall(*at)} for i, at in enumerate(PIECES)}
    return {"length": 7, "curves": {**curves, "": {"RemapExplosionPosition.time": [[0, 0], [0.7, 1]]}}}


def files():
    steel = dict(color="#30343a", stuff="metal")
    pieces = [{"name": f"Piece {i}", "scale": 0.3, "MeshRenderer": {"mesh": "Meshes/Thrown/Stone", "materials": ["Materials/Surface"]}}
              for i in range(len(PIECES))]
    runs = particles("Impact", "Fire", "#ff8030", rate=90, lifetime=[0.3, 0.6], speed=[1, 3], size=[0.4, 0.9], inWorld=True,
                     shape="Sphere", shapeScale=[0.3] * 3)
    chest = {"position": [0, 1.6, 0]}
    return {
        "Prefabs/Zombies/Rocky2022Actions.data": script("Rocky2022ActionData", ROCKY, [1, 0.75, 0.35], ROCKY_SCRIPT),
        "Prefabs/Zombies/Chief2023Actions.data": script("Chief2023ActionData", CHIEF, [1, 0.75, 0.35], CHIEF_SCRIPT),
        "Prefabs/Zombies/Sailor2022Actions.data": script("Sailor2022ActionData", SAILOR, [1, 0.7, 0.35], SAILOR_SCRIPT),
        "Materials/Zombies/Danger.material": {"shader": "Bumped Specular - ClothColor", "values": {
            "_ColorCloth": "#ffffff", "_Shininess": 0.4, "_EmissionColor": "#280400"}},
        "Meshes/Zombies/RockyEye.mesh": {"shapes": [{"sphere": [0.085, 0.075, 0.04], **glowing("#ff9a20", 0.9)},
                                                    {"sphere": [0.015, 0.06, 0.02], "at": [0, 0, 0.03], "color": "#180400"}]},
        "Meshes/Zombies/Bracer.mesh": {"shapes": [{"cylinder": [0.14, 0.14], "bevel": 0.02, "color": "#8a5a2c", "stuff": "rust"}]},
        "Meshes/Zombies/Baton.mesh": {"shapes": [{"cylinder": [0.035, 0.9], "at": [0, 0.3, 0], **steel},
                                                 {"cylinder": [0.05, 0.2], "at": [0, 0.72, 0], **glowing("#40b0f0", 0.8)}]},
        "Meshes/Zombies/RiotShield.mesh": {"shapes": [{"box": [0.5, 0.8, 0.04], "bevel": 0.02, **steel},
                                                      {"box": [0.42, 0.1, 0.05], "at": [0, 0.1, 0], "color": "#c8a020"}]},
        "Meshes/Thrown/Barrel.mesh": {"shapes": [
            {"cylinder": [0.36, 0.95], "bevel": 0.04, "color": "#b02818", "stuff": "paint", "dirt": 0.3},
            {"cylinder": [0.375, 0.05], "at": [0, -0.25, 0], "repeat": {"count": 2, "at": [0, 0.5, 0]}, **steel}]},
        "Prefab/ObjectThrow/Z_Rocky2022_Pebble.template": thrown("Meshes/Thrown/Stone", 0.55, 5, 3),
        "Prefab/ObjectThrow/Z_Sailor2022_Barrel.template": thrown("Meshes/Thrown/Barrel", 1, 5, 4),
        "Prefab/Rovivu/GiantSounds.template": {"RovivuSoundPalette": {"audioClips": [f"Sounds/Zombies/Giant/{name}" for name in VOICES]}},
        "Prefabs/Battle/SailorAppear.template": {"position": [0, 0, 13], "rotation": [0, 180, 0], "children": [
            {"name": name, "position": at} for name, at in (("Middle", [0, 0, 0.5]), ("Right", [-2.5, 0, 2.5]), ("Left", [2.5, 0, 2.5]))]},
        "Animations/Zombies/StonePieces.clip": stone_pieces(),
        "Effects/Zombies/StonePieces.template": {
            **passing(6.5, *pieces, grit(14, 0.7, 3, position=[0, 2.9, 0])),
            "ClipPlayer": {"clips": ["Animations/Zombies/StonePieces"], "defaultClip": "Animations/Zombies/StonePieces", "playsOnEnable": True},
            "RemapExplosionPosition": {"animObjs": [piece["name"] for piece in pieces]}},
        "Effects/Zombies/Grit.template": passing(1.2, grit(12, 0.3, 3)),
        "Effects/Zombies/RockyUltimate.template": {**passing(2, runs), "RockyUltimate": {"_impact": "Impact"}},
        "Effects/Zombies/BossFlash.template": passing(1, puff("Flash", "Glow", "#ffe0b0", 3, place=chest, lifetime=0.5, speed=0, size=5)),
        "Effects/Zombies/BossBlast.template": passing(2.5, grit(40, 0.9, 7, **chest), puff(
            "Fire", "Fire", "#ff9038", 30, place=chest, shape="Sphere", speed=[2, 6], size=[0.8, 1.8], lifetime=[0.4, 0.9])),
        "Effects/EF_LightingEffectBossQueen.template": {"template": "Effects/QueenBolt"},
        "Effects/EF_BoxExplosion_0001.template": passing(1.5, puff(
            "Fire", "Fire", "#ff9038", 20, shape="Sphere", speed=[1, 4], size=[0.5, 1.1], lifetime=[0.3, 0.6]))}


def cry(seconds, pitch, vowel, seed, shape=sound.swell):
    return lambda: sound.shaped(sound.voice(seconds, lambda p: pitch * (1.15 - 0.4 * p), vowel, seed), shape)


def crash(frequency, seed, ring=0):
    def make():
        parts = [sound.thud(0.4, frequency), sound.faded(sound.darker(sound.noise(0.5, seed), frequency * 12), 0.08)]
        return sound.together(*parts, *([sound.louder(sound.bell(ring, 0.6, 0.1), 0.4)] if ring else []))
    return make


def rush(seconds, frequency, seed):
    return lambda: sound.shaped(sound.resonance(sound.noise(seconds, seed), lambda t: frequency * (1 + t), 0.4), sound.swell)


VOICES = {"Appear": cry(0.9, 80, sound.UH, 501), "Roar": cry(1.4, 62, sound.AH, 502), "Stun": cry(0.5, 110, sound.OH, 503),
          "Dead": cry(1.5, 70, sound.OH, 504, sound.dying), "Dead2": crash(45, 505), "Charging": cry(0.7, 55, sound.UH, 506),
          "smash_hand5": crash(50, 507), "smash_hand6": crash(60, 508), "Jump": crash(42, 509), "Attack_Hand": crash(80, 510),
          "Attack_Anchor": crash(70, 511, 420), "Attack_Baton": crash(110, 512, 900), "Attack_Barrel": rush(0.4, 400, 513),
          "incoming": rush(0.9, 300, 514), "Throwbigrock": rush(0.7, 160, 515), "pickupRock": rush(0.6, 90, 516),
          "Flying": rush(1, 500, 517), "Attack_Lighting": lambda: sound.faded(sound.driven(sound.noise(0.5, 518), 6), 0.09)}


def sounds():
    return {"Giant/" + name: make() for name, make in VOICES.items()}
