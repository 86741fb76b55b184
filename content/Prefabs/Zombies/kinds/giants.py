"""The armoured giants: chief, sailor, and the two bosses of the raids."""

import beasts
import bodies
import moves
from beasts import HEAVY
from bodies import ball, band, block, boots, box, cloth, fingers, head, kneaded, legs, limb, lump, tube
from kinds.first import GIANT
from kit import BLAST, Row, go, state, with_rest_places
from moves import clip, cycle, gait, mirrored, pose, wave
from state_tables import CLIP_PLAYER
from triggered import BLAST, FLAT_RING, STAINED, by_number, driven, hidden, particles, puff, ways
from walker_bodies import glowing

# --- Bodies -------------------------------------------------------------------------------------------------------


def hulk(skin, shirt, trousers, sleeve, eye, belly=0.2, beard=None):
    return [*kneaded([ball("Pelvis", (0.19, 0.12, 0.15), look=trousers),
                      ball("Spine1", (belly, 0.17, belly * 0.85), (0, 0.02, 0.03), shirt, soft=0.08),
                      ball("Spine2", (0.28, 0.2, 0.19), (0, 0.06, 0), shirt, soft=0.08),
                      ball("L UpperArm", 0.12, (0, -0.02, 0), shirt, True, soft=0.06),
                      limb("L UpperArm", (0, 0, 0), (-0.07, -0.32, 0), (0.1, 0.08), sleeve, True, soft=0.05),
                      limb("L Forearm", (0, 0, 0), (-0.02, -0.28, 0.028), (0.1, 0.085), skin, True, soft=0.04),
                      block("L Hand", (0.09, 0.14, 0.15), (0, -0.06, 0.005), skin, True, soft=0.05)],
                     legs(trousers, 1.45), boots("#17171a", w=1.5)),
            *head(skin, None, eye, 0.015, beard), *fingers(skin, 1.8)]


def officer(coat, plate, light):
    """A peaked cap, a cuirass and broad epaulettes."""
    skin, gold = dict(color="#66705f", stuff="skin"), dict(color="#8c7028", stuff="metal", glow=0.06)
    steel = dict(color=plate, stuff="paint", dirt=0.4)
    return [*hulk(skin, cloth(coat, **STAINED), cloth(coat), cloth(coat), light),
            lump("lathe", "Head", [[0.09, 0], [0.095, 0.04], [0.165, 0.1], [0.15, 0.12], [0, 0.13]], (0, 0.115, 0),
                 cloth(coat), segments=18),
            box("Head", (0.16, 0.012, 0.09), (0, 0.115, 0.115), dict(color="#101012", stuff="plastic")),
            box("Head", (0.05, 0.05, 0.02), (0, 0.18, 0.13), gold),
            box("Spine2", (0.42, 0.27, 0.09), (0, 0.05, 0.17), steel, bevel=0.035),
            box("Spine1", (0.32, 0.07, 0.07), (0, 0.06, 0.19), steel, bevel=0.02, repeat={"count": 2, "at": [0, -0.085, 0]}),
            lump("cylinder", "Spine2", (0.06, 0.02), (-0.1, 0.08, 0.22), gold, turn=[90, 0, 0], segments=5),
            box("L UpperArm", (0.3, 0.06, 0.26), (-0.04, 0.12, 0), gold, True, 0.02),
            box("L Calf", (0.15, 0.26, 0.06), (0, -0.12, 0.08), steel, True, 0.02)]


def chief():
    """In blue; his right forearm is swollen and raw."""
    return [*officer("#16224e", "#5c6672", "#ff5a28"),
            lump("sphere", "R Forearm", (0.16, 0.22, 0.16), (0.01, -0.17, 0.02),
                 dict(color="#e0401c", stuff="flesh", glow=0.45), segments=14, dents=0.02, dentSize=0.07)]


def storm_chief():
    """In white, between two coils."""
    spark, copper = glowing("#2090d0", 0.8), dict(color="#b0683c", stuff="metal")
    return [*officer("#7c8088", "#1c222a", "#58e0ff"),
            lump("cylinder", "Spine2", (0.035, 0.8), (-0.24, 0.3, -0.2), copper, True),
            lump("cylinder", "Spine2", (0.09, 0.025), (-0.24, 0.38, -0.2), copper, True,
                 repeat={"count": 4, "at": [0, 0.07, 0]}),
            lump("sphere", "Spine2", 0.1, (-0.24, 0.74, -0.2), spark, True),
            lump("cylinder", "L Forearm", (0.115, 0.06), (-0.015, -0.2, 0.02), spark, True)]


def lava_rocky():
    """The stone giant with a crown of burning crystals."""
    crystals = [("Spine2", (-0.1, 0.25, -0.12), (-0.2, 0.75, -0.2), 0.08), ("L UpperArm", (-0.05, 0.1, 0), (-0.25, 0.48, 0), 0.08),
                ("L UpperArm", (-0.1, 0.02, 0), (-0.4, 0.16, 0), 0.06), ("L Forearm", (-0.08, -0.15, 0), (-0.3, -0.08, 0), 0.05)]
    return [*bodies.rocky(), *[tube([(bone, *start, thick), (bone, *end, 0.005)], glowing("#c82808", 0.6), True,
                                    segments=5, steps=1) for bone, start, end, thick in crystals]]


def sailor():
    """A striped shirt over a great belly, a white cap and a red beard."""
    white, red = cloth("#8c8a80", **STAINED), cloth("#701818")
    skin = dict(color="#46584f", stuff="skin")
    stripes = [("Spine2", 0.12, 0.278, 0.19, 0), ("Spine2", 0.01, 0.285, 0.205, 0.004), ("Spine1", 0.1, 0.27, 0.228, 0.025),
               ("Spine1", -0.01, 0.268, 0.23, 0.03)]
    return [*hulk(skin, white, cloth("#141a2a"), skin, "#8cffe0", 0.26, "#6a2c12"),
            *[band(bone, y, width, depth, 0.05, red, z) for bone, y, width, depth, z in stripes],
            lump("lathe", "Head", [[0.09, 0], [0.125, 0.06], [0.1, 0.05], [0.07, 0.09], [0, 0.1]], (0, 0.13, 0), white,
                 segments=16),
            lump("cylinder", "L Forearm", (0.11, 0.07), (-0.018, -0.24, 0.025), dict(color="#7a5238", stuff="rust"), True)]


# --- Clips --------------------------------------------------------------------------------------------------------

def still(hips=(0, -0.06, 0), **joints):
    return pose(hips, (0.12, 0, 0, 14), (-0.12, 0, 0, 14), **{**HEAVY, **joints})


LOW = still((0, -0.34, 0), turn=(26, 0, 0), belly=(24, 0, 0), head=(-50, 0, 0), l_arm=(-40, 0, -24), r_arm=(-40, 0, 24))
OVERHEAD = dict(belly=(-4, 0, 0), chest=(-6, 0, 0), head=(-6, 0, 0), l_arm=(-170, 0, -14), r_arm=(-170, 0, 14),
                l_elbow=(-24, 0, 0), r_elbow=(-24, 0, 0))
KNEELS = moves.kneeling(24, **{**HEAVY, "head": (10, 0, 0)})


def hammer(hit):
    """The right arm, lifted for long, then down."""
    up = dict(turn=(-6, 16, 0), chest=(-10, 14, 0), head=(-8, -28, 0), r_arm=(-150, 0, 40), r_elbow=(-50, 0, 0))
    down = still((0, -0.2, 0.4), turn=(18, -14, 0), belly=(22, -8, 0), head=(-46, 20, 0), r_arm=(-96, -10, 0),
                 r_elbow=(-6, 0, 0))
    return [(0, still()), (hit * 0.4, still(**up)), (hit * 0.85, still((0, -0.03, -0.06), **up)), (hit, down),
            (hit + 0.15, down), (1, still())]


def heave(hit):
    """Both arms over the head, and away."""
    away = still((0, -0.14, 0.2), turn=(16, 0, 0), head=(-40, 0, 0), l_arm=(-110, 0, -8), r_arm=(-110, 0, 8),
                 l_elbow=(-6, 0, 0), r_elbow=(-6, 0, 0))
    return [(hit * 0.8, still((0, -0.04, -0.1), **{**OVERHEAD, "turn": (-14, 0, 0)})), (hit + 0.05, away),
            (hit + 0.2, away), (1, still())]


def march(p):
    return {**HEAVY, **dict(belly=(0, 0, 0), chest=(-4, wave(p, 6, 0.25), 0), head=(-6, 0, 0), l_elbow=(-80, 0, 0),
                            l_arm=(-wave(p, 40, 0.25), 0, -14), r_arm=(-8, 0, 26), r_elbow=(-14, 0, 0))}


def chief_clips():
    return {"March": gait(1.5, 1, march, lift=0.24, drop=0.03, lean=0), "Hammer": clip(2.8, hammer(0.6))}


def raid_clips(walk=None):
    giant = beasts.giant()
    return {"Idle": with_rest_places(giant["Idle1"], GIANT), "Walk": walk or giant["Walk1"],
            "Appear": clip(2, [(0, moves.FLIGHT), (0.56, moves.FLIGHT), (0.64, LOW), (0.85, LOW), (1, still())]),
            "Roar": giant["Appear"], "Melee1": clip(2.4, hammer(0.5)),
            "Melee2": clip(2.0, mirrored(hammer(0.5))), "Far1": clip(3, [(0, still()), (0.2, LOW), *heave(0.6)]),
            "Far2": clip(3.2, [(share / 2, one) for share, one in hammer(0.6)]
                         + [(0.5 + share / 2, one) for share, one in mirrored(hammer(0.6))[1:]]),
            "Behit": cycle(2.4, moves.stunned), "Dead": clip(2.3, moves.DEATH_KNEES)}


ANCHOR_RESTS, CHAIN_STARTS, ANCHOR_FLIES = [-0.52, 0.42, 0.1], [-0.2, 0.9, 0.5], 3.6  # at the sailor's size 1


def anchor_throw(frames, swung):
    """The anchor is swung up to a place, flies out on its chain, and is hauled back."""
    length = 3
    far = [0, 0.7, CHAIN_STARTS[2] + ANCHOR_FLIES]
    thrown = clip(length, frames)
    way = [(0, ANCHOR_RESTS), (0.2, swung), (0.42, swung), (0.5, CHAIN_STARTS), (0.66, far), (0.7, far),
           (0.88, CHAIN_STARTS), (1, ANCHOR_RESTS)]
    thrown["curves"]["AnchorWay"] = {"position": [[round(share * length, 2), at] for share, at in way]}
    thrown["curves"]["Chain"] = {"scale": [[round(share * length, 2), [1, 1, ANCHOR_FLIES] if at is far else [0.01] * 3]
                                           for share, at in way]}
    return {**thrown, "smooth": False}


def sailor_clips():
    giant = beasts.giant()

    def leap(arms):
        def at(place):
            return place[0], {**place[1], **arms}
        frames = [(0, still()), (0.14, LOW), (0.3, lifted(moves.FLIGHT, 0.9)), (0.48, lifted(moves.FLIGHT, 0.7)),
                  (0.67, LOW), (0.78, LOW), (1, still())]
        leaping = clip(1.5, [(share, at(one)) for share, one in frames])
        x, y, z = ANCHOR_RESTS
        leaping["curves"]["AnchorWay"] = {"position": [
            [round(share * 1.5, 2), [x, round(y + max(place[1] - moves.HIPS, 0), 2), z]] for share, (place, _) in frames]}
        return leaping

    def lifted(one, height):
        (x, y, z), joints = one
        return (x, y + height, z), joints
    back = still((0, -0.1, -0.2), turn=(-12, 0, 0), belly=(-14, 0, 0), l_arm=(-30, 0, -70), r_arm=(-30, 0, 70))
    belly = still((0, -0.1, 0.7), turn=(-20, 0, 0), belly=(-16, 0, 0), head=(10, 0, 0), l_arm=(40, 0, -50), r_arm=(40, 0, 50))
    left = mirrored(hammer(0.5))
    return {"Idle": with_rest_places(giant["Idle1"], GIANT), "Appear": giant["Appear"],
            "Howl": clip(2.6, [(0, still()), (0.2, back), (0.5, still(**{**OVERHEAD, "head": (-30, 10, 0)})), (0.8, back),
                               (1, still())]),
            "PickUp": clip(2, [(0, still()), (0.35, LOW), (0.5, LOW), (0.85, still(**OVERHEAD)), (1, still(**OVERHEAD))]),
            "Jump": leap({}), "JumpLaden": leap({name: OVERHEAD[name] for name in OVERHEAD if name[1] == "_"}),
            "Throw": clip(2, [(0, still(**OVERHEAD)), *heave(0.5)]),
            "Anchor1": anchor_throw(left, [-0.6, 2.1, -0.1]), "Anchor2": anchor_throw(left, [-1.1, 1.3, -0.3]),
            "LeftFist": clip(2.4, mirrored(hammer(0.6))), "RightFist": clip(2.4, hammer(0.6)),
            "Belly": clip(2.4, [(0, still()), (0.25, back), (0.5, back), (0.6, belly), (0.72, belly), (1, still())]),
            "Fall": clip(0.7, [(0, still()), (0.3, back), (1, KNEELS)]),
            "GetUp": clip(1, [(0, KNEELS), (0.6, LOW), (1, still())]), "Dead": clip(2.3, moves.DEATH_KNEES)}


# --- Controllers --------------------------------------------------------------------------------------------------

def raid_controller(far1, far2):
    """With the events of its two attacks from afar."""
    attacks = {"Melee1": [[0.5, "AttackDone"]], "Melee2": [[0.5, "AttackDone"]], "Far1": far1, "Far2": far2}
    states = {"Start": "Idle", "Appear": state("Appear", then="Roar"), "Roar": state("Roar", then="Idle", speed=1.4),
              "Idle": "Idle", "Walk": "Walk", "Behit": "Behit", "Dead": "Dead",
              **{name: state(name, then="Idle", events=events) for name, events in attacks.items()}}
    strikes = [way for number, name in enumerate(attacks, 6) for way in ways("Idle Walk", name, f"Attack, AttackType == {number}")]
    return {"triggers": "Idle Walk Attack Appear Jump Angry Behit".split(), "ints": ["AttackType"], "states": states,
            "transitions": [*ways("Start", "Appear", "Appear", 0), *strikes, *ways("Idle", "Walk", "Walk", 0.25),
                            *ways("Walk Behit", "Idle", "Idle", 0.25)]}


def sailor_controller():
    def action(name, *events):
        return state(name, then="Idle", fade=0.05, events=[*events, [0.97, "EndAnimCallback"]])
    anchor = [[0.5, "OnThrowAnchor"], [0.66, "OnAnchorReachPlayer"]]
    attacks = {"Anchor1": anchor, "Anchor2": anchor,
               **dict.fromkeys(("LeftFist", "RightFist", "Belly"), [[0.6, "AttackDone"]])}
    states = {"Idle": "Idle", "Appear": action("Appear"), "PickUp": action("PickUp", [0.45, "OnPickContainerDone"]),
              "Jump": action("Jump"), "JumpLaden": action("JumpLaden"), "Howl": action("Howl"),
              "Throw": action("Throw", [0.5, "OnThrowContainer"]), "Fall": "Fall", "GetUp": action("GetUp"), "Dead": "Dead",
              **{name: action(name, *events) for name, events in attacks.items()}}
    strikes = {name: f"State == 3, AttackType == {number}" for number, name in enumerate(attacks, 1)}
    numbers = {"Dead": "State == 5", "Fall": "State == 4", "Appear": "State == 7", "PickUp": "State == 26",
               "JumpLaden": "State == 10, HaveContainer", "Jump": "State == 10, !HaveContainer", "Throw": "State == 11",
               "Howl": "State == 13", **strikes}
    again = [go(start, to, "ResetAttack, " + when, fade=0.25) for to, when in strikes.items() for start in attacks]
    rest = [way for way in by_number(states, numbers) if (way["from"], way["to"]) != ("GetUp", "Fall")]
    return {"bools": ["HaveContainer"], "ints": ["State", "AttackType"], "triggers": ["ResetAttack", "FallReturn"],
            "states": states, "transitions": [*again, *rest, *ways("Fall", "GetUp", "FallReturn")]}


# --- Kinds --------------------------------------------------------------------------------------------------------

def below(bone, child):
    return f"{GIANT.path(bone)}/{child}"


def armour(points, seconds, missile=0):
    """How much it takes, how long it needs to grow back, and the hit points of what its wearer throws."""
    return dict(armor=points, speedRegenArmor=points / seconds, rightAimBoss=missile)


def charge(name, size):
    return hidden(name, particles("Sparks", "Glow", "#58e0ff", "#ffffff", rate=60, lifetime=[0.15, 0.3], speed=[1, 3],
                                  size=[size / 3, size], shape="Sphere", shapeScale=[0.15] * 3))


def flash(name):
    return hidden(name, puff("Flash", "Glow", "#a0f0ff", 3, lifetime=0.3, speed=0, size=2.2), position=[0, 1.6, 0.7])


def with_skull(template):
    """The sailor's stun shows one unit along -x of his head part. That part is turned and shrunk, so that this is
    just above his cap."""
    unit, bone = 0.27, template
    for name in GIANT.path("Head").split("/"):
        bone = next(child for child in bone["children"] if child["name"] == name)
    capsule = bone.pop("FastCollider")["colliderNodes"][0]
    _, y, z = capsule["lastPt"]
    capsule = {**capsule, "lastPt": [round(-y / unit, 3), 0, round(z / unit, 3)], "radius": round(capsule["radius"] / unit, 3)}
    bone["children"].append({"name": "Skull", "rotation": [0, 0, -90], "scale": unit,
                             "RovivuPartDetectOnHit": bone.pop("RovivuPartDetectOnHit"),
                             "FastCollider": {"colliderNodes": [capsule]}})
    template["RovivuSailor"]["headPart"] = below("Head", "Skull")


MARK = {"name": "WeakMark", "template": "Prefab/Rovivu/Rovivu_MarkPoint", "active": False, "scale": 0.9}
DUST = hidden("Dust", puff("Ring", "Mist", "#a89c88b0", 36, lifetime=[0.8, 1.3], speed=[4, 6], drag=1.5, size=[1, 1.8],
                           **FLAT_RING), position=[0, 0.2, 0])
GRIP = {"name": "Grip", "position": [0, -0.25, 0.05], "scale": 0.6}
GIANTS = dict(skeleton=GIANT, components={"NavAgent": None, **BLAST})

KINDS = [
    driven("Chief", "Chief", chief, "RovivuChief", skeleton=GIANT, clips=chief_clips, controller=None,
           components={"NavAgent": None, **CLIP_PLAYER, **BLAST}, children=[MARK],
           fields={"hpObject": GIANT.path("HeadNub"), "weak_indicator": "WeakMark"},
           hung={"Head": [{"name": "Hat", "rotation": [-90, 0, 0], "scale": 0.18}]},
           rows=[Row("Chief", 2301, 1800, 12, 3000, 1.1, 1.2, 1.55, cut=False, columns=armour(300, 6))]),
    driven("Sailor", "Sailor", sailor, "RovivuSailor", clips=sailor_clips, controller=sailor_controller(), skeleton=GIANT,
           components={"NavAgent": None, **BLAST}, finish=with_skull,
           fields={"container": below("R Hand", "Container"), "anchor": "AnchorWay/Anchor", "weak_indicator": "WeakMark"},
           hung={"R Hand": [{"name": "Container", "template": "Prefab/ObjectThrow/Z_Sailor_Container", "active": False,
                             "position": [-0.25, -0.4, 0], "scale": 0.6}]},
           children=[MARK, {"name": "AnchorWay", "position": ANCHOR_RESTS, "children": [
                         {"name": "Anchor", "template": "Prefab/ObjectThrow/Z_Sailor_Anchor", "scale": 0.7}]},
                     {"name": "Chain", "position": CHAIN_STARTS, "rotation": [3, 3, 0], "scale": 0.01,
                      "MeshRenderer": {"mesh": "Meshes/Zombies/Chain", "materials": ["Materials/Surface"]}}],
           rows=[Row("Sailor", 2701, 1900, 11, 3000, 1, 4, 2.4, cut=False, columns=armour(300, 8, 120))]),
    driven("RaidRocky", "RockyRaidboss", lava_rocky, "RovivuBossRocky", clips=raid_clips, **GIANTS,
           controller=raid_controller([[0.2, "PrepareStone", 1], [0.6, "AttackDone"]],
                                      [[0.08, "PrepareStone", 1], [0.29, "AttackDone"], [0.58, "PrepareStone", 0],
                                       [0.79, "AttackDone"]]),
           fields={"rHand": below("R Hand", "Grip"), "lHand": below("L Hand", "Grip"), "FxAppear": "Dust"},
           hung={"R Hand": [GRIP], "L Hand": [GRIP]}, children=[DUST],
           rows=[Row("RaidRocky", 2901, 20000, 30, 3000, 1.3, 4, 2, cut=False, columns=armour(2000, 10, 200))]),
    driven("RaidChief", "ChiefRaidboss", storm_chief, "RovivuBossChief", clips=lambda: raid_clips(chief_clips()["March"]),
           controller=raid_controller([[0.15, "ShowChargeEffect"], [0.6, "ShowFarAttackEffect"], [0.62, "AttackDone"]],
                                      [[0.05, "ShowChargeEffect"], [0.3, "ShowCharge2Effect"],
                                       [0.78, "ShowFarAttackEffect"], [0.8, "AttackDone"]]), **GIANTS,
           fields={"hpObject": GIANT.path("HeadNub"), "fireObject": "Flash1", "FxAppear": "Dust",
                   "chargeEffect": below("R Hand", "Charge"), "charge2Effect": below("L Hand", "Charge"),
                   "attackFar1Effect": "Flash1", "attackFar2Effect": "Flash2",
                   "strEffectLighting": "Effects/Rovivus/ChiefLightning"},
           hung={"R Hand": [charge("Charge", 0.6)], "L Hand": [charge("Charge", 0.6)]},
           children=[DUST, flash("Flash1"), flash("Flash2")],
           rows=[Row("RaidChief", 3001, 20000, 24, 3000, 1.3, 4, 1.9, cut=False, columns=armour(2000, 10))]),
]


def jump_points():
    """In the world: every battle scene has its player near the origin, and room ahead."""
    points = {"Far": ([0.5, 0, 19], ["Left", "Right"], []), "Left": ([-2.2, 0, 12], ["Near"], ["Far"]),
              "Right": ([2.2, 0, 12], ["Near"], ["Far"]), "Near": ([0, 0, 5.5], [], ["Left", "Right"])}
    return {"children": [{"name": name, "position": at, "JumpPos": {"nextpos": ["/" + one for one in ahead],
                                                                    "prevertpos": ["/" + one for one in behind]}}
                         for name, (at, ahead, behind) in points.items()]}


def files():
    bolt = {"name": "Bolt", "template": "Effects/Shots/Bolt"}
    link = {"box": [0.05, 0.02, 0.022], "at": [0, 0, 0.012], "repeat": {"count": 40, "at": [0, 0, 0.025], "turn": [0, 0, 90]}}
    return {"Prefab/SetUpScene/SailorJumpPoint.template": jump_points(),
            "Effects/Rovivus/ChiefLightning.template": {"TimedReturn": {"lifetime": 0.4}, "children": [bolt]},
            "Meshes/Zombies/Chain.mesh": {"color": "#6a625a", "stuff": "metal", "shapes": [link]}}
