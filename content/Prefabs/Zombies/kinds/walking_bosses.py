"""The butcher and the surgeon. The third boss on foot, the stone thrower, is in first.py."""

import moves
from bodies import band, box, cloth, lump, skirt
from kinds.first import GIANT
from kinds.giants import KNEELS, LOW, armour, below, hammer, hulk, march, still
from kinds.phased import BACK, UP, crash, cry, lifted, rush, shared_clips, thing
from kit import BLAST, Row, go, sound, state
from moves import clip, cycle, gait, mirrored, wave
from triggered import BLAST, FLAT_RING, STAINED, driven, particles, puff, ways
from walker_bodies import glowing

STEEL = dict(color="#a8b0b8", stuff="metal", glow=0.12)


def ring(name, size, material):
    return {"name": name, "scale": size, "MeshRenderer": {"mesh": "Meshes/Zombies/Dial", "materials": ["Materials/Zombies/" + material],
                                                          "castsShadows": False}}


# --- The butcher --------------------------------------------------------------------------------------------------


def fat_man():
    """A bloody apron over a great belly, and a pig's snout."""
    skin, apron = dict(color="#8a6050", stuff="skin"), cloth("#8c8474", **STAINED)
    return [*hulk(skin, apron, cloth("#30261e"), skin, "#c8ff30", 0.3), *skirt(apron, 0.45, 1.55, 0.08),
            band("Spine1", -0.08, 0.29, 0.25, 0.05, dict(color="#401810", stuff="leather"), 0.03),
            lump("cylinder", "Head", (0.045, 0.07), (0, 0.01, 0.12), skin, turn=[90, 0, 0]),
            lump("cylinder", "Head", (0.045, 0.14, 0.003), (-0.09, 0.18, 0), skin, True, turn=[0, 0, 30], segments=5),
            lump("sphere", "L Hand", 0.09, (0.02, -0.17, 0.08), glowing("#8cf028", 0.8))]


def butcher_clips():
    shared = shared_clips()
    leap = [(0, still()), (0.2, LOW), (0.28, moves.FLIGHT), (0.45, moves.FLIGHT), (0.52, LOW), (0.75, LOW), (1, still())]
    chop = hammer(0.6)
    chop[3:5] = [(share, ((x, y, z + 0.9), joints)) for share, ((x, y, z), joints) in chop[3:5]]
    return {**shared, "Walk": gait(1.5, 1, march), "Jump": clip(1.6, leap), "Chop": clip(1.8, chop), "Throw": clip(2.6, mirrored(hammer(0.6))),
            "Leap": clip(1.7, [(0, LOW), (0.3, lifted(moves.FLIGHT, 1.2)), (0.52, lifted(moves.FLIGHT, 0.8)), (0.6, LOW), (1, LOW)])}


def butcher_controller():
    strike = [[0.6, "AttackDone"]]
    states = {"Start": "Idle", "AppearJump": state("Leap", then="AppearAngry"), "AppearAngry": state("Roar", then="Idle"), "Idle": "Idle",
              "Walk": "Walk", "Jump2": state("Jump", then="Idle"), "Howl": state("Roar", then="Idle", speed=1.3),
              "AttackKnife": state("Chop", then="Idle", events=strike), "AttackGun": state("Throw", then="Idle", events=strike),
              "Behit": state("Stun", then="Idle"), "Dead": "Dead"}
    from_rest = {"Behit": "Behit", "Howl": "Angry", "AttackKnife": "AttackKnife", "AttackGun": "AttackGun", "Jump2": "Jump", "Walk": "Walk"}
    return {"triggers": "Idle Walk AttackKnife AttackGun Behit Dead Appear Jump Angry".split(), "states": states,
            "transitions": [*[go(name, "Dead", "Dead") for name in states if name != "Dead"], go("Start", "AppearJump", "Appear", fade=0),
                            *[go("Idle", name, trigger) for name, trigger in from_rest.items()], go("Walk", "Idle", "Idle")]}


def butcher_places():
    """He lands far enough from each hole not to fall in. The last one is within reach of his knife."""
    deep = -3.6
    holes = {"Left": (-2.2, 13), "Right": (2.2, 13), "Near": (0, 7.5)}
    landings = {"Left": (-1.8, 10.8), "Right": (1.8, 10.8), "Near": (0, 5)}
    pit = thing("Pit", "Pit", position=[0, -deep + 0.02, 0])
    return {"ButcherMovement": {"AppearPos": ["Entrance"], "HidePos": ["Hole" + name for name in holes],
                                "ShowAfterPos": ["Before" + name for name in landings]},
            "children": [{"name": "Entrance", "position": [0, 0, 10.5]},
                         *[{"name": "Hole" + name, "active": False, "position": [x, deep, z], "children": [pit]} for name, (x, z) in holes.items()],
                         *[{"name": "Before" + name, "position": [x, 0, z]} for name, (x, z) in landings.items()]]}


def butcher():
    return driven("Butcher", "Butcher", fat_man, "RovivuBossButcher", skeleton=GIANT, clips=butcher_clips, controller=butcher_controller(),
                  components={"NavAgent": None, "BoxCollider": {"size": [1.6, 2.2, 1.6], "overlookedLayers": []},
                              "ButcherColliderTrigger": {"butcher": "."}, **BLAST},
                  fields={"leftHand": below("L Hand", "Grip"), "Knife": "Knife", "heldKnife": below("R Hand", "Cleaver"), "distanceDrop": 3.85},  # to a hole's bottom, from its rim
                  hung={"L Hand": [{"name": "Grip", "position": [0, -0.2, 0.05]}],
                        "R Hand": [thing("Cleaver", "Cleaver", position=[0, -0.1, 0.02], rotation=[80, 0, 0])]},
                  children=[{"name": "markpoint", "active": False, "children": [ring("Ring", 0.55, "WeakRing")]}, {"name": "Knife", "active": False, "children": [
                      thing("Cleaver", "Cleaver", position=[0.4, 0.5, 0], rotation=[160, 0, 0])]}],
                  rows=[Row("Butcher", 2101, 2800, 24, 3000, 1, 3, 1.55, cut=False, columns=armour(400, 8, 20))])


# --- The surgeon --------------------------------------------------------------------------------------------------

def masked_man():
    """In a green gown, with cap, mask and lamp."""
    skin, gown = dict(color="#8c9888", stuff="skin"), cloth("#3c9080", glow=0.08, **STAINED)
    above_elbows = [shape for shape in hulk(skin, gown, gown, gown, "#ff3020", 0.18) if "tube" not in shape or "Finger" not in str(shape)]
    trimmed = [{**shape, "clay": [one for one in shape["clay"] if not one["bone"].endswith(("Forearm", "Hand"))]} if "clay" in shape else shape
               for shape in above_elbows]
    return [*trimmed, *skirt(gown, 0.5, 1.3, 0.1), lump("sphere", "L Forearm", 0.085, look=dict(color="#8a1410", stuff="flesh"), both=True),
            lump("sphere", "Head", (0.095, 0.07, 0.11), (0, 0.14, 0), gown), box("Head", (0.12, 0.075, 0.06), (0, -0.02, 0.09), cloth("#e0e8e8"), bevel=0.02),
            lump("cylinder", "Head", (0.035, 0.02), (0, 0.13, 0.115), glowing("#fff8d0", 1), turn=[90, 0, 0]),
            box("Spine2", (0.16, 0.05, 0.02), (0, 0.08, 0.19), glowing("#e02020", 0.4)), box("Spine2", (0.05, 0.16, 0.02), (0, 0.08, 0.19), glowing("#e02020", 0.4))]


CHARGED = 3.9  # seconds into each attack's clip
ATTACK = 6


def surgeon_clips():
    def charged(held, blow):
        at = CHARGED / ATTACK
        return [(0, still()), (0.08, held), (at - 0.02, held), (at + 0.02, blow), (at + 0.12, blow), (1, still())]
    aims = still(turn=(0, -10, 0), r_arm=(-70, 0, 40), r_elbow=(-40, -30, 0))
    kicked = still((0, -0.08, -0.15), turn=(-8, 0, 0), r_arm=(-125, 0, 30), r_elbow=(-30, 0, 0))
    raised, struck = hammer(0.5)[1][1], hammer(0.5)[3][1]
    drawn = still((0, -0.2, -0.1), r_arm=(-10, 0, 60), r_elbow=(-90, 0, 0))
    shared = shared_clips()
    return {**shared, "Walk": gait(1.3, 1, march), "Sniper": clip(ATTACK, charged(aims, kicked)),
            "Shotgun": clip(ATTACK, mirrored(charged(aims, kicked))), "KnifeClaw": clip(ATTACK, mirrored(charged(raised, struck))),
            "Drill": clip(ATTACK, charged(drawn, struck)),
            "Retreat": clip(1.8, [(0, still()), (0.25, BACK), (0.4, lifted(BACK, 0.6)), (0.8, LOW), (1, BACK)]),
            "Grow": cycle(0.5, lambda p: lifted(BACK, wave(p, 0.015))), "Kneel": cycle(1.5, lambda p: lifted(KNEELS, wave(p, 0.02))),
            "Grown": clip(1.2, [(0, BACK), (0.4, UP), (1, still())])}


def surgeon_controller():
    def attack(name, *events):
        timed = [(0.1, "StartProtectPart"), (2.2, "FXAttackPhase1"), *events, (CHARGED + 0.1, "AttackDone")]
        return state(name, then="Idle", events=[[round(second / ATTACK, 3), call] for second, call in sorted(timed)])
    attacks = {"Shotgun": attack("Shotgun"), "Sniper": attack("Sniper"), "KnifeClaw": attack("KnifeClaw"),
               "Drill": attack("Drill", (3.1, "DashForward"), (4.05, "DashEnd"), (4.8, "DashBackBegin"), (5.55, "DashEnd"))}
    states = {"Start": "Idle", "Appear": state("Roar", then="Idle", events=[[0.5, "FXAppear"]]), "Idle": "Idle", "Walk": "Walk", "Jump": "Idle",
              **attacks, "Behit": state("Stun", then="Idle"), "Dead": "Dead", "Grow": "Grow", "Kneel": "Kneel",
              "Howl": state("Retreat", then="Grow", events=[[0.1, "FXPreRecovery"], [0.35, "JumpbackBegin"], [0.78, "JumpbackEnd"],
                                                            [0.97, "StartProtectPart"]]),
              "Grown": state("Grown", events=[[0.9, "RecoveryDone"]])}
    begins = [way for number, name in enumerate(attacks) for way in ways("Idle Walk", name, f"Attack, AttackType == {number}")]
    return {"ints": ["AttackType"], "triggers": "Appear Idle Walk Jump Attack Dead Howl Cancel RecoveryDone StunDone".split(), "states": states,
            "transitions": [go(None, "Dead", "Dead"), go(None, "Howl", "Howl"), go("Start", "Appear", "Appear", fade=0), *begins,
                            *ways(" ".join(attacks), "Behit", "Cancel"), go("Grow", "Kneel", "Cancel"), go("Kneel", "Grow", "StunDone"),
                            go("Grow", "Grown", "RecoveryDone")]}


def surgeon():
    def off(effect):
        return {**effect, "active": False}

    def glow(name, color, size, **values):
        return off(particles(name, "Glow", color, place={"position": [0, -0.7, 0]}, **{
            "rate": 30, "lifetime": [0.15, 0.3], "speed": 0.3, "size": [size / 2, size], "shape": "Sphere", "shapeScale": [0.04] * 3, **values}))

    def burst(name, material, color, at, speed=4, **values):
        return off(puff(name, material, color, 16, place={"position": at}, **{
            "lifetime": [0.2, 0.5], "speed": [speed / 2, speed], "size": [0.3, 0.7], "shape": "Sphere", **values}))

    def arm(mesh, color):
        return [thing("Arm", mesh), {"name": "Mark", "position": [0, -0.15, 0]}, burst("Lost", "Mist", "#a01010f0", [0, 0, 0]),
                burst("Muzzle", "Fire", "#ffc060", [0, -0.7, 0]), glow("Blood", "#c01010", 0.12), glow("Warning", color, 0.45),
                glow("Trail", color, 0.08, speed=[1, 2])]

    rings = {"name": "Weakness", "active": False, "RovivuWeaknessIndicator": {"outerRing": "Damage", "innerRing": "Charge"},
             "children": [ring("Damage", 1, "DamageDial"), ring("Charge", 0.78, "ChargeDial"), ring("Ring", 0.58, "WeakRing")]}
    left, right = (lambda name, side=side: below(side + " Forearm", name) for side in "LR")
    return driven("BossSurgeon", "BossSurgeon", masked_man, "RovivuBossSurgeon", skeleton=GIANT, clips=surgeon_clips,
                  controller=surgeon_controller(), components={"NavAgent": None}, fields={
                      "appearPlace": [0, 0, 14], "SizeColliderBoss": [2, 2.2, 2], "WeaknessIndicator": "Weakness", "hpObject": GIANT.path("HeadNub"),
                      "LeftArmTrans": left("Mark"), "RightArmTrans": right("Mark"), "LeftArmObj": left("Arm"), "RightArmObj": right("Arm"),
                      **{field: [GIANT.path(f"{side} {bone}") for bone in ("UpperArm", "Forearm")] for field, side in (("leftArm", "L"), ("rightArm", "R"))},
                      "ShotgunMuzzel": left("Muzzle"), "ShotgunBlood": left("Blood"), "ShotgunWarning": left("Warning"), "ShotgunTrail": [left("Trail")],
                      "SniperMuzzel": right("Muzzle"), "SniperBlood": right("Blood"), "SniperWarning": right("Warning"), "SniperTrail": right("Trail"),
                      "LArmLost": left("Lost"), "RArmLost": right("Lost"), **{name: name for name in ("DrillDirt", "DrillSmoke", "Howl", "Shockwave")}},
                  hung={"L Forearm": arm("ShotgunArm", "#ff9020"), "R Forearm": arm("SniperArm", "#ff3040")},
                  children=[rings, burst("DrillDirt", "Mist", "#80705cc0", [0, 0.1, 0], **FLAT_RING), burst("DrillSmoke", "Mist", "#a0a0a070", [0, 0.4, 0], 1),
                            burst("Howl", "Glow", "#60ff80", [0, 1.5, 0]), burst("Shockwave", "Mist", "#d0d0d050", [0, 1.4, 0.9], 7)],
                  rows=[Row("BossSurgeon", 3201, 4000, 11, 3000, 1.3, 3, 1.55, cut=False)])


KINDS = [butcher(), surgeon()]


def files():
    dark = dict(color="#30343a", stuff="metal")
    sleeve = {"cylinder": [0.1, 0.3], "at": [0, -0.16, 0], "bevel": 0.02, **STEEL}

    def dial(color, fill=0):
        return {"shader": "Gauge", "values": {"_MainTex": "Textures/Ring", "_Color": color, "_Fill": fill}}
    return {"Prefabs/Battle/ButcherPlaces.template": butcher_places(),
            "Meshes/Zombies/Pit.mesh": {"shapes": [{"cylinder": [1.05, 0.02], "color": "#040302", "segments": 20},
                                                   {"cylinder": [1.25, 0.01], "color": "#4a2418", "stuff": "stone", "segments": 11}]},
            "Meshes/Zombies/Cleaver.mesh": {"shapes": [{"cylinder": [0.03, 0.3], "color": "#3a2414"},
                                                       {"box": [0.025, 0.5, 0.26], "at": [0, 0.38, 0.08], **STEEL, **STAINED}]},
            "Meshes/Zombies/ShotgunArm.mesh": {"shapes": [
                sleeve, {"cylinder": [0.045, 0.42], "at": [-0.045, -0.46, 0], "repeat": {"count": 2, "at": [0.09, 0, 0]}, **dark},
                {"box": [0.012, 0.5, 0.05], "at": [-0.07, -0.5, 0.1], "repeat": {"count": 3, "at": [0.07, 0, 0]}, **STEEL},
                {"cylinder": [0.108, 0.04], "at": [0, -0.2, 0], **glowing("#ff9020", 0.7)}]},
            "Meshes/Zombies/SniperArm.mesh": {"shapes": [
                sleeve, {"cylinder": [0.022, 0.7], "at": [0, -0.45, 0.11], **dark},
                {"cylinder": [0.1, 0.42, 0.005], "at": [0, -0.52, 0], "turn": [180, 0, 0], "segments": 7, **STEEL},
                {"cylinder": [0.108, 0.04], "at": [0, -0.2, 0], **glowing("#ff3040", 0.7)}]},
            "Meshes/Zombies/Dial.mesh": {"shapes": [{"sheet": [[0, 0], [1, 0], [1, 1], [0, 1]], "at": [-0.5, -0.5, 0], "color": "#ffffff", "dirt": 0}]},
            "Materials/Zombies/WeakRing.material": dial("#ffe030", 1),
            "Materials/Zombies/DamageDial.material": dial("#60ff70"), "Materials/Zombies/ChargeDial.material": dial("#ff4030")}


def sounds():
    return {"Surgeon/LostHand": cry(0.9, 150, sound.AH, 531)(), "Surgeon/Shotgun": sound.shot(532, 0.5, 70, 1800, 0.1),
            "Surgeon/Sniper": sound.shot(533, 0.6, 120, 4000, 0.08), "Surgeon/Claw": crash(160, 534, 1900)(),
            "Surgeon/Drill": sound.driven(rush(1.6, 700, 535)(), 4), "Surgeon/Breath": sound.louder(rush(2.4, 180, 536)(), 0.4)}
