"""The zombies that follow routes: troll, ceiling crawler and old bat, and the routes of the first two."""

import json

import beasts
import bodies
from bodies import BONE, ball, block, cloth, limb, lump, tube
from kit import CHEST, HEAD, HUMAN, L_ARM, R_ARM, Kind, Row, Skeleton, human, sound
from moves import clip, cycle, gait, lying, pose, wave
from state_tables import (BE_HIT, DEAD, HOWL, HOWL_BACK, IDLE, MOVE, POW_FAIL, POW_HIT, SOME, WAITING,
                          StateTables, creature)

from .walkers import without_agent


def on_route(name, **more):
    """It has no agent, and holds itself as in life even where nobody lives in it."""
    return {"ClipPlayer": {"defaultClip": f"Animations/Zombies/{name}/Idle"}, "NavAgent": None, **more}


def glowing(color):
    return dict(color=color, stuff="light", glow=0.9, dirt=0)


# --- The troll ----------------------------------------------------------------------------------------------------

TROLL = human({**bodies.GIANT, "Bip001 Head": (0, 0.03, 0.13)}, 1.7)


def troll():
    """Moss green, all belly, with tusks, ears like sails and a tree for a club."""
    skin = dict(color="#46602f", stuff="skin", dirt=0.35, dirtColor="#33491f", dirtSize=0.14)
    pale, fur = {**skin, "color": "#858a52"}, cloth("#6b3a1c")
    wood = dict(color="#7a5630", stuff="wood", dents=0.012, dentSize=0.06)
    return [*bodies.kneaded([ball("Pelvis", (0.21, 0.13, 0.17), look=fur),
                             ball("Spine1", (0.27, 0.23, 0.26), (0, 0.03, 0.07), pale, soft=0.08),
                             ball("Spine2", (0.26, 0.18, 0.18), (0, 0.06, 0), skin, soft=0.08),
                             ball("Spine2", (0.19, 0.17, 0.16), (0, 0.22, -0.1), skin, soft=0.08),
                             ball("L UpperArm", 0.11, (0, -0.02, 0), skin, True, soft=0.06),
                             limb("L UpperArm", (0, 0, 0), (-0.07, -0.32, 0), (0.085, 0.065), skin, True, soft=0.05),
                             limb("L Forearm", (0, 0, 0), (-0.02, -0.28, 0.028), (0.07, 0.085), skin, True, soft=0.04),
                             block("L Hand", (0.09, 0.14, 0.15), (0, -0.06, 0.005), skin, True, soft=0.05)],
                            bodies.legs(skin, 1.35), bodies.boots("#3f572a", "#33491f", 1.6)),
            bodies.clay(0.014, ball("Head", (0.095, 0.095, 0.1), (0, 0.07, 0), skin),
                        ball("Head", (0.11, 0.055, 0.09), (0, -0.02, 0.06), pale, soft=0.04),
                        ball("Head", (0.032, 0.04, 0.055), (0, 0.045, 0.115), skin, soft=0.02),
                        limb("Head", (-0.06, 0.1, 0.08), (0.06, 0.1, 0.08), (0.022, 0.022), skin, soft=0.015),
                        limb("Head", (-0.08, 0.08, 0), (-0.23, 0.17, -0.03), (0.045, 0.014), skin, True)),
            lump("sphere", "Head", 0.018, (-0.045, 0.07, 0.088), glowing("#ffe030"), True, segments=8),
            tube([("Head", -0.07, -0.01, 0.11, 0.02), ("Head", -0.1, 0.05, 0.15, 0.015), ("Head", -0.09, 0.13, 0.16, 0.002)],
                 {**BONE, "color": "#f4ecd0"}, True, segments=7),
            *bodies.fingers(skin, 1.8), *bodies.skirt(fur, 0.26, 1.5, 0.14),
            tube([("R Hand", 0, -0.09, -0.16, 0.03), ("R Hand", 0, -0.1, 0.2, 0.04), ("R Hand", 0, -0.12, 0.55, 0.1),
                  ("R Hand", 0, -0.12, 0.72, 0.085)], wood, segments=9)]


def plates():
    iron = dict(color="#6d767d", stuff="metal", dirt=0.3, dirtColor="#6a3a1c")
    return {"shapes": [{"box": [0.4, 0.24, 0.05], "at": [0, 0.06, 0.2], "turn": [-12, 0, 0], "bevel": 0.02, **iron},
                       {"sphere": [0.16, 0.09, 0.16], "at": [0.29, 0.22, 0.03], "turn": [0, 0, -20], "mirror": True,
                        "segments": 7, **iron},
                       {"cylinder": [0.04, 0.2, 0.002], "at": [0.34, 0.37, 0.03], "turn": [0, 0, -20], "mirror": True,
                        "segments": 6, **iron}]}


def troll_clips():
    heavy = {**beasts.HEAVY, "belly": (4, 0, 0), "head": (-16, 0, 0)}
    raised = dict(turn=(-8, 0, 0), belly=(-8, 0, 0), chest=(-8, 0, 0), head=(14, 0, 0), r_arm=(-160, 0, 34),
                  r_elbow=(-30, 0, 0), l_arm=(-30, 0, -60), l_elbow=(-70, 0, 0))
    down = dict(turn=(26, -10, 0), belly=(24, 0, 0), head=(-56, 0, 0), r_arm=(-76, -10, 0), r_elbow=(-6, 0, 0),
                r_hand=(50, 0, 0), l_arm=(30, 0, -30))

    def stand(hips=(0, -0.06, 0), **joints):
        return pose(hips, (0.14, 0, 0, 16), (-0.14, 0, 0, 16), **{**heavy, **joints})

    def waddle(p):
        return {**heavy, "belly": (2, wave(p, 6, 0.25), wave(p, -12)), "chest": (8, 0, wave(p, -8)),
                "l_arm": (-10 - wave(p, 24, 0.25), 0, -30), "r_arm": (-50, 0, 22), "r_elbow": (-100, 0, 0)}

    def tremble(p):
        return stand((wave(p, 0.008, 0, 4), -0.08, -0.04), **{**raised, "r_arm": (-160 + wave(p, 4, 0, 4), 0, 34)})

    low = pose((0, -0.28, 0.4), (0.6, 0, 0, 14), (-0.16, 0, 36, 14), **{**heavy, **down})
    reels = stand((0, -0.2, -0.2), turn=(-14, 16, 0), head=(-40, 24, 0), l_arm=(-150, 30, 0), l_elbow=(-90, 0, 0),
                  r_arm=(20, 0, 40))
    return {"Idle": cycle(3, lambda p: stand(belly=(4 + wave(p, 4), 0, 0), head=(-16, wave(p, 14, 0.2), 0))),
            "Walk": gait(1.5, 1, waddle, lift=0.14, sway=0.11, lean=0),
            "Run": gait(0.9, 1.7, waddle, stance=0.52, lift=0.2, drop=0.1, sway=0.08, lean=14),
            "Back": gait(0.9, -1.5, waddle, stance=0.55, lift=0.12, sway=0.08, lean=-2),
            "Charge": {**cycle(1, tremble, steps=16), "events": [[0.2, "PlayEffectIncrease"]]},
            "Smash": clip(1.8, [(0, tremble(0)), (0.15, stand((0, 0, -0.1), **{**raised, "r_arm": (-200, 0, 20)})),
                                (0.3, low), (0.6, low), (1, stand())]),
            "Reel": clip(1.4, [(0, stand()), (0.2, reels), (0.6, reels), (1, stand())])}


def troll_tables():
    tables = StateTables("Troll", "Troll", TROLL)
    idle = tables.state("Troll.Idle", "Idle", "Idle")
    tables.move("Troll.Move", "Walk", 16)  # its manager says ten times its speed
    tables.state("Troll.Howl", "Rocky/Appear", then="Troll.Run")
    tables.state("Troll.Run", "Run", loop=True)
    tables.state("Troll.WaitingToAttack", "Idle", loop=True)
    tables.attack("Troll.Attack", "Rocky/RightHandUp", 0.33, then="Troll.Increase")
    tables.state("Troll.Increase", "Charge", loop=True)
    tables.state("Troll.PowHit", "Smash", "PowHit", 0.3, then="Troll.MoveBack")
    tables.state("Troll.PowFail", "Reel", then="Troll.MoveBack")
    tables.state("Troll.MoveBack", "Back", loop=True)
    tables.state("Troll.HowlBack", "Rocky/Appear", then="Troll.MoveBack")
    for source, to, status in (("Move", "Howl", HOWL), ("Run", "WaitingToAttack", WAITING), ("WaitingToAttack", "Idle", IDLE),
                               ("Increase", "PowHit", POW_HIT), ("Increase", "PowFail", POW_FAIL),
                               ("MoveBack", "HowlBack", HOWL_BACK), ("MoveBack", "Move", MOVE)):
        tables.go("Troll." + source, "Troll." + to, 0.25, CurrentStatus=status)

    # After a hit it goes on with the part of its round that it was in.
    for part, sources, to in (("BodyUpper", "Idle Move Howl Run WaitingToAttack Attack", idle),
                              ("Head", "Increase", "Troll.Increase"),
                              ("BodyBelow", "PowHit PowFail MoveBack HowlBack", "Troll.MoveBack")):
        hit = tables.state("Troll.Behit." + part, "Human/SkillHit", "BeHit", then=to)
        for cause in ("ActionPart", "ActionSkill"):
            tables.go([hit] + ["Troll." + one for one in sources.split()], hit, 0.1, CurrentStatus=BE_HIT, **{cause: SOME})
    tables.reactions(DEAD, "Troll.Dead.", {"BodyUpper": "Human/DieKnees"}, "BodyUpper")
    return tables


def sparks(name, **values):
    return {"name": name, "ParticleSystem": {
        "playsOnEnable": False, "lifetime": [0.3, 0.6], "size": [0.06, 0.14], "shape": "Sphere", "color": "#ffd040",
        "color2": "#ff5010", "sizeOverLife": [[0, 1], [1, 0]], "materials": ["Materials/Glow"], **values},
        "position": [0, -0.12, 0.55]}


def gore(count, speed, size):
    return {"ParticleSystem": {
        "loops": False, "duration": 0.05, "rate": 0, "bursts": [{"time": 0, "count": count}], "lifetime": [0.6, 1.3],
        "speed": [speed / 3, speed], "size": [size / 2, size], "gravity": 0.4, "shape": "Sphere", "shapeScale": [0.3, 0.3, 0.3],
        "color": "#7a1410", "color2": "#46602f", "sizeOverLife": [[0, 1], [0.7, 1], [1, 0]], "materials": ["Materials/Splash"]}}


# Its chest bursts open; the rest flies apart in the blast that wins the battle.
BELLY = "/" + TROLL.path("Spine1")
DEATH = {"name": "Death", "SC_EF_LoadEF_01": {
    "Effect1": "@Effects/Zombies/TrollWound", "PosEffect1": BELLY, "RandomPosEf": [0.1, 0.1, 0.1], "DelayEffect1": 0.1,
    "DoiTuongDeactive": "/Body_0000_H", "DelayDeactive": 3.5,
    "Effect2": "@Effects/Zombies/TrollBurst", "PosEffect2": BELLY, "DelayEffect2": 3.45}}


# --- The ceiling crawler ------------------------------------------------------------------------------------------

def crawler():
    """Pale and starved, with a red spine and claws as long as its forearms."""
    skin = dict(color="#9a928a", stuff="skin", dirt=0.25, dirtColor="#7a4a50", dirtSize=0.1)
    rag, red = cloth("#3a2030"), glowing("#ff2a48")
    return [*bodies.kneaded(bodies.torso(skin, rag, 0.8), bodies.arms(skin, skin, 0, 0.85), bodies.hands(skin),
                            bodies.neck(skin), bodies.legs(skin, 0.7), bodies.bare_feet(skin)),
            *bodies.head(skin, eye="#ff2a48", jaw=0.03), *bodies.stumps(0.8), *bodies.fingers(skin),
            *[tube([("L Hand", 0, -0.08, z, 0.012), ("L Hand", 0, -0.22, z * 2, 0.009), ("L Hand", 0.04, -0.33, z * 2.5, 0.002)],
                   BONE, True, segments=5) for z in (-0.025, 0.025)],
            *[lump("cylinder", bone, (0.028, 0.17, 0.002), (0, y, -0.14), red, segments=6, turn=[-90, 0, 0])
              for bone, y in (("Pelvis", 0.02), ("Spine1", 0), ("Spine1", 0.1), ("Spine2", 0.02), ("Spine2", 0.13))]]


def crawler_clips():
    def hang(left, right, drop=0.0, ahead=0.0, **joints):
        """Belly up under its route, like a spider; `left` and `right` are how far the arms reach ahead, -1 to 1."""
        limbs = {}
        for side, far, out in (("l", left, -1), ("r", right, 1)):
            limbs |= {side + "_arm": (-60 - 36 * far, 0, out * 60), side + "_elbow": (-74 + 30 * far, 0, 0),
                      side + "_leg": (-70 - 28 * far, out * 40, out * 16), side + "_knee": (96 + 20 * far, 0, 0)}
        return lying((0, -0.42 - drop, ahead - 0.3), **{
            "turn": (-92, (left - right) * 4, 180), "belly": (0, 0, (left - right) * 5), "chest": (-8, 0, 0),
            "neck": (-26, 0, 0), "head": (-56, 0, 0), **limbs, **joints})

    coiled = hang(-0.6, -0.6, -0.05, -0.2, l_arm=(-30, 0, -100), r_arm=(-30, 0, 100), l_elbow=(-20, 0, 0), r_elbow=(-20, 0, 0))
    strikes = hang(0, 0, 0.35, 0.8, turn=(-116, 0, 180), l_arm=(-170, 0, 4), r_arm=(-170, 0, -4), l_elbow=(-8, 0, 0),
                   r_elbow=(-8, 0, 0), head=(-30, 0, 0))
    limp = hang(0, 0, 0.7, turn=(-170, 0, 180), l_arm=(-170, 0, -10), r_arm=(-170, 0, 10))
    return {"Idle": cycle(1.6, lambda p: hang(0, 0, wave(p, 0.03), head=(-56, wave(p, 24), wave(p, 20, 0, 2)))),
            "Move": cycle(0.6, lambda p: hang(wave(p), -wave(p), wave(p, 0.03, 0, 2))),
            "Attack": clip(1.5, [(0, hang(0, 0)), (0.25, coiled), (0.45, coiled), (0.55, strikes), (0.7, strikes),
                                 (1, hang(0, 0))]),
            "Hit": clip(0.6, [(0, hang(0, 0)), (0.25, hang(-1, 1, 0.25, -0.15, head=(0, 30, 0))), (1, hang(0, 0))]),
            "Dead": clip(0.8, [(0, hang(0, 0)), (1, limp)])}


# --- The old bat --------------------------------------------------------------------------------------------------
# Its bones have the names that its ragdoll asks for.

BODY, CHEST_BONE, SKULL, SNOUT = "Bone001", "Bone004", "Bone007_delete", "Bone048"
WINGS = {-1: ("Bone021", "Bone022", "Bone023"), 1: ("Bone034", "Bone035", "Bone036")}
LEGS = {-1: ("Bone019", "Bone020"), 1: ("Bone032", "Bone033")}
BAT = Skeleton(
    [(BODY, "", (0, 0.1, -0.15)), (CHEST_BONE, BODY, (0, 0.04, 0.2)), (SKULL, CHEST_BONE, (0, 0.05, 0.16)),
     (SNOUT, SKULL, (0, 0, 0.14)),
     *[bone for side, (arm, hand, tip) in WINGS.items()
       for bone in ((arm, CHEST_BONE, (side * 0.08, 0.04, 0)), (hand, arm, (side * 0.36, 0, 0)), (tip, hand, (side * 0.42, 0, 0)))],
     *[bone for side, (leg, foot) in LEGS.items()
       for bone in ((leg, BODY, (side * 0.06, -0.04, -0.08)), (foot, leg, (0, -0.14, -0.1)))]],
    parts={SKULL: (HEAD, (0, 0, 0.08), 0.12), BODY: (CHEST, CHEST_BONE, 0.17),
           WINGS[-1][0]: (L_ARM, (-0.6, 0, 0), 0.15), WINGS[1][0]: (R_ARM, (0.6, 0, 0), 0.15)},
    head=SKULL, chest=BODY, hips=BODY, feet=(BODY,))


def bat():
    """Dark fur between wings of glowing crimson."""
    fur = dict(color="#4a3038", stuff="hair")
    web = dict(color="#c8283c", stuff="skin", glow=0.3, dirt=0.2)
    shapes = [bodies.clay(0.02, ball(BODY, (0.11, 0.11, 0.17), look=fur), ball(CHEST_BONE, (0.14, 0.13, 0.14), look=fur, soft=0.06),
                          ball(SKULL, (0.095, 0.085, 0.1), (0, 0, 0.03), fur), ball(SKULL, (0.05, 0.04, 0.06), (0, -0.02, 0.12), web))]
    for side, (arm, hand, tip) in WINGS.items():
        shapes += [
            tube([(arm, 0, 0, 0, 0.03), (hand, 0, 0, 0, 0.022), (tip, 0, 0, 0, 0.005)], fur, segments=6),
            lump("sheet", arm, [[0, 0], [side * 0.36, 0], [side * 0.36, -0.42], [side * 0.18, -0.28], [0, -0.36]], look=web,
                 turn=[50, 0, 0]),
            lump("sheet", hand, [[0, 0], [side * 0.42, 0], [side * 0.28, -0.14], [side * 0.26, -0.34], [side * 0.1, -0.28],
                                 [0, -0.42]], look=web, turn=[50, 0, 0]),
            lump("cylinder", SKULL, (0.05, 0.2, 0.003), (side * 0.075, 0.15, 0), web, segments=5, turn=[0, 0, -side * 18]),
            lump("sphere", SKULL, 0.02, (side * 0.045, 0.03, 0.11), glowing("#ffe860"), segments=8),
            lump("cylinder", SKULL, (0.002, 0.07, 0.011), (side * 0.025, -0.075, 0.15), BONE, segments=5),
            tube([(LEGS[side][0], 0, 0, 0, 0.03), (LEGS[side][1], 0, 0, 0, 0.012)], fur, segments=6)]
    return shapes


def bat_clips():
    def wings(up, tips, pitch=-10, at=(0, 0, 0), **more):
        turns = {bone: (0, 0, side * angle) for side, bones in WINGS.items() for bone, angle in zip(bones, (up, tips))}
        return {"at": at, BODY: (pitch, 0, 0), SKULL: (-pitch, 0, 0), **turns, **more}

    def flap(size, pitch):
        return lambda p: wings(8 + wave(p, size), wave(p, size * 0.7, 0.15), pitch, (0, wave(p, -0.05, 0.1), 0))

    rears, bites = wings(60, -10, -50, (0, 0.3, -0.3)), wings(-20, -50, 14, (0, -0.15, 1.0))
    return {"Idle": BAT.cycle(0.5, flap(36, -34)), "Move": BAT.cycle(0.42, flap(48, -12)),
            "Attack": BAT.clip(1.2, [(0, wings(8, 0, -34)), (0.15, wings(-30, -20, -40, (0, 0.15, -0.2))), (0.3, rears),
                                     (0.48, rears), (0.6, bites), (0.8, wings(50, 20, -30, (0, 0, 0.3))), (1, wings(8, 0, -34))]),
            "Hit": BAT.clip(0.5, [(0, wings(8, 0)), (0.3, wings(70, 30, -60, (0, -0.15, -0.25))), (1, wings(8, 0))]),
            "Dead": BAT.clip(0.6, [(0, wings(8, 0)), (1, wings(80, 30, 60, (0, -0.4, 0)))])}


def plain_bone_names(files):
    for place, content in files.items():
        if not isinstance(content, str):
            files[place] = json.loads(json.dumps(content).replace("Bip001 Bone", "Bone"))
    return files


def finish_bat(kind, files):
    without_agent(kind, files)
    plain_bone_names(files)


# --- Routes -------------------------------------------------------------------------------------------------------
# The player stands at the origin and looks along z.

def mirrored(points):
    return [[-x, y, z] for x, y, z in points]


TROLL_WAY = [[0, 0, 23], [-1, 0, 15], [-0.9, 0, 9], [-0.4, 0, 5.6]]
CABLE = [[-6.5, 6.4, 26], [-4.6, 4.6, 17], [-2.4, 3.3, 8], [-0.9, 2.7, 3.2]]
# They part on their way from the mast, so that whoever hangs at the end of one has room.
CABLES_OF_A_SIDE = [[[round(x - apart * share, 2), y, z] for (x, y, z), share in zip(CABLE, (0, 0.4, 0.85, 1))]
                    for apart in (0, 1.5, 3)]


def routes(kind, ways, *scenery, **known):
    """Each of them left and right, in turn. `known`: the scenery that the manager knows."""
    return {kind + "RouteManager": known, "children": [
        *({"name": f"Route {number}", "Path": {}, "QRoute": {},
           "children": [{"name": f"Node {i}", "position": point} for i, point in enumerate(points)]}
          for number, points in enumerate(side for way in ways for side in (way, mirrored(way)))), *scenery]}


# The battles are fought in the open, so the crawlers come along cables.
CABLES = {"name": "Cables", "MeshRenderer": {"mesh": "Meshes/Street/Cables", "materials": ["Materials/Surface"],
                                             "castsShadows": False}}


def cables():
    mast, behind = [-7, 7, 28], [0.9, 3.6, -5]
    return {"shapes": [*[{"tube": [[*point, 0.022] for point in (mast, *cable, behind)], "mirror": True, "segments": 5,
                          "color": "#1c1c1e", "stuff": "rubber"} for cable in CABLES_OF_A_SIDE],
                       *[{"cylinder": [0.11, y + 0.3], "at": [x, y / 2 + 0.15, z], "mirror": True, "color": "#4a3a2c",
                          "stuff": "wood"} for x, y, z in (mast, behind)]]}


# --- All of them --------------------------------------------------------------------------------------------------

HAND = TROLL.path("R Hand")
KINDS = [
    Kind("Troll", "Troll", troll, "RovivuTroll", skeleton=TROLL, clips=troll_clips, controller=None, components=on_route("Troll"),
         fields={"_baseUIWeakpoint": "@Prefab/Rovivu/WeakpointUI", "positionBossTrollAttack": "Blow", "animDead": "Death",
                 "effectIncrease": HAND + "/Charge", "effectIncreaseEnd": HAND + "/ChargeEnd",
                 "armourPlates": TROLL.path("Spine2") + "/Plates"},
         children=[{"name": "Blow", "position": [0, 0, 1.8]}, DEATH],
         hung={"R Hand": [sparks("Charge", rate=70, speed=[0.3, 1], shapeScale=[0.2, 0.2, 0.2]),
                          sparks("ChargeEnd", loops=False, duration=0.1, rate=300, speed=[1, 3])],
               "Spine2": [{"name": "Plates", "MeshRenderer": {"mesh": "Meshes/Zombies/TrollPlates",
                                                              "materials": ["Materials/Surface"]}}]},
         finish=without_agent, rows=[Row("Troll", 1901, 1300, 12, 2000, 1.2, 5, 2.2, cut=False, columns={"armor": 400})]),
    Kind("CrawlCeiling", "CrawlCeiling", crawler, "RovivuCrawlCeiling", clips=crawler_clips, controller=None, shadow=False,
         components=on_route("CrawlCeiling", BoxCollider={"center": [0, -0.4, 0], "size": [1, 0.8, 1.6]}), finish=without_agent,
         rows=[Row("Lurker", 601, 110, 10, 1600, 2.0, 3, cut=False)]),
    Kind("Desmodus", "Desmodus", bat, "RovivuDesmodus", skeleton=BAT, clips=bat_clips, controller=None, shadow=False,
         components=on_route("Desmodus", BoxCollider={"center": [0, 0.1, -0.2], "size": [1, 0.8, 1.8]}),
         finish=finish_bat, rows=[Row("Vampire", 1501, 50, 5, 1400, 3.0, 1.8, cut=False)]),
]


def files():
    return {**troll_tables().files(),
            **creature("CrawlCeiling", "CrawlCeiling", HUMAN, "CrawlCeiling.", "BeHitCC.", "DeadCC.", 2, [0.55]).files(),
            **plain_bone_names(creature("Desmodus", "Desmodus", BAT, "Desmodus.", "BeHitCC.", "DeadCC.", 3, [0.6]).files()),
            "Meshes/Zombies/TrollPlates.mesh": plates(), "Meshes/Street/Cables.mesh": cables(),
            "Effects/Zombies/TrollWound.template": gore(50, 2, 0.25),
            "Effects/Zombies/TrollBurst.template": gore(120, 2.5, 0.4),
            "Prefabs/Battle/TrollRoutes.template": routes("Troll", [TROLL_WAY]),
            "Prefabs/Battle/CrawlRoutes.template": routes("Crawl", CABLES_OF_A_SIDE, CABLES, cables="Cables")}


def sounds():
    """The troll's growl as it gathers strength; it goes round."""
    return {"TrollCharge": sound.endless(sound.voice(1.8, lambda p: 56 + 5 * wave(p, 1, 0, 3), sound.UH, 913), 0.3)}
