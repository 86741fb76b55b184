#!/usr/bin/env python3
"""Makes the zombies: run it here, and their bodies, clips, animators and templates are written anew, always the
same.

bodies.py says what they look like, moves.py and beasts.py how they move, skeleton.py how their bones hang together.
This file says which kinds there are, when they do what, and where they can be hit.
"""

import json
import re
import sys
from pathlib import Path

sys.dont_write_bytecode = True
import beasts
import bodies
import moves
from skeleton import GRIP, HOLDERS, all_bones, path

CONTENT = Path(__file__).resolve().parents[2]

# --- The kinds ----------------------------------------------------------------------------------------------------

# Name of the template: (kind in the game, name of its mesh object, body, animator). Some have bones of their own.
KINDS = {
    "Homeless": ("Homeless", "ZM_Cutoff_0000_H", bodies.homeless, "Normal"),
    "Beggar": ("Beggar", "0_ZM_Cutoff_0000_H", bodies.beggar, "Normal_Male"),
    "Worker": ("Worker", "0_ZM_Cutoff_0000_H", bodies.worker, "Normal"),
    "Police": ("Police", "Z_M_04_Cutoff_0000_H", bodies.police, "Police"),
    "NormalMale": ("NormalMale", "Z_Male_0000_H", bodies.man, "Normal_Male"),
    "NormalFemale": ("NormalFemale", "Z_Female_0000_H", bodies.woman, "Normal_Female"),
    "Chef": ("ChefNew", "_0000_H", bodies.chef, "Normal_Chef"),
    "Hazmat": ("Hazmat", "Z_Hazmat_0000_H", bodies.hazmat, "Normal"),
    "Army": ("ArmyNew", "_0000_H", bodies.soldier, "Normal"),
    "Rocky": ("Rocky", "Z_Boss_0000_H", bodies.rocky, "Rocky"),
    "Dog": ("Dog", "Z_Dog00_00_Idle_0000_H", bodies.hound, "Dog"),
}
BONES = {"Rocky": bodies.GIANT, "Dog": bodies.HOUND}
CLOTHES = ["#ffffff", "#c9b9a6", "#a9a6b8"]  # tints by the level of a zombie; its own colours first

# --- Animators ----------------------------------------------------------------------------------------------------

BOOLS = """IsOnNavMesh InBlockStep IsTargetReached IsAttacking IsAiming IsDrink IsAttackLoop Jump WallJump
IsCanAttack AttackObjectInteraction IsBehit IsLockBehit IsBehitSkill IsLockBehitSkill IsLock FirstAttack LostLeg
IsDropEquipment IsDead IsImmediateStart""".split()
NUMBERS = """MoveSuperType MoveType IdleType AttackType BehitType BehitSkillType EquipmentState DropType BodyState
WallJumpType""".split()
SPEEDS = "AnimMoveMultiplier AnimAttackMultiplier AnimAimingMultiplier AnimFallingSpeed LevelState".split()

STANDS, CRAWLS = "BodyState < 0.5", "BodyState >= 0.5"
FREE = "!InBlockStep, !IsDead, !LostLeg"
PACES = {"Walk": "MoveSuperType < 0.5", "WalkFast": "MoveSuperType >= 0.5, MoveSuperType < 1.5",
         "Run": "MoveSuperType >= 1.5"}
HIT_CLIPS = ["HitHead", "HitChest", "HitBelly", "HitLeftUpperArm", "HitLeftForearm", "HitRightUpperArm",
             "HitRightForearm", "HitLeftThigh", "HitLeftShin", "HitRightThigh", "HitRightShin"]


def chosen(parameter, clips):
    """One clip for each whole number of a parameter."""
    return {"clips": [[number, clip] for number, clip in enumerate(clips)], "blendBy": parameter}


def animator():
    """What an ordinary zombie does when. The handlers call the zombie back; see zombies/normal."""
    states = {
        "Wait": "Idle1",
        "Appear": {"clip": "Appear", "then": "Idle", "fade": 0.3, "handlers": {"OnAppear": {}}},
        "Rise": {"clip": "Rise", "then": "Idle", "fade": 0.2, "handlers": {"OnAppear": {}}},
        "CeilingHang": {"clip": "Fly", "handlers": {"OnBeginAppearFallDown": {}}},
        "CeilingFall": {"clip": "Fly", "speedBy": "AnimFallingSpeed",
                        "handlers": {"OnUpdateAppearFallDown": {}}},
        "CeilingLand": {"clip": "Land", "then": "Idle", "handlers": {"OnEndAppearFallDown": {}}},
        "LedgeRun": {"clip": "Run1", "handlers": {"OnBeginAppearJump": {}}},
        "LedgeJump": {"clip": "Fly", "speedBy": "AnimFallingSpeed", "handlers": {"OnUpdateAppearJump": {}}},
        "LedgeLand": {"clip": "Land", "then": "Idle", "handlers": {"OnEndAppearJump": {}}},
        "Idle": {**chosen("IdleType", ["Idle1", "Idle2", "Idle3"]),
                 "handlers": {"OnIdle": {}, "OnLookAtTarget": {}}},
        "Stuck": {"clip": "Idle3", "handlers": {"OnCantMove": {}}},
        "Walk": {**chosen("MoveType", ["Walk1", "Walk2", "Walk3"]), "speedBy": "AnimMoveMultiplier",
                 "handlers": {"OnMove": {}}},
        "WalkFast": {"clip": "WalkFast", "speedBy": "AnimMoveMultiplier", "handlers": {"OnMove": {}}},
        "Run": {**chosen("MoveType", ["Run1", "Run2", "Run1"]), "speedBy": "AnimMoveMultiplier",
                "handlers": {"OnMove": {}}},
        "Attack": {**chosen("AttackType", ["LeftHandDown", "LeftHandUp", "RightHandDown", "RightHandUp",
                                           "HeadButt"]),
                   "speedBy": "AnimAttackMultiplier", "then": "Idle", "handlers": {"OnAttack": {}}},
        "AttackKnife": {"clips": [[2, "LeftKnife"], [3, "RightKnife"], [4, "BothKnives"]],
                        "blendBy": "EquipmentState", "speedBy": "AnimAttackMultiplier", "then": "Idle",
                        "handlers": {"OnAttack": {}}},
        "Hit": {**chosen("BehitType", HIT_CLIPS), "then": "Idle", "fade": 0.08, "handlers": {"OnBehit": {}}},
        "SkillHit": {**chosen("BehitSkillType", ["SkillHit", "Burning", "Shocked"]), "then": "Idle",
                     "fade": 0.08, "handlers": {"OnBehitSkill": {"normalizedTime": 0.6}}},
        "Locked": {"clip": "Stunned", "handlers": {"OnLock": {}}},
        "JumpStart": {"clip": "JumpStart", "then": "Jump", "fade": 0.1, "handlers": {"OnBeginJump": {}}},
        "Jump": {"clip": "Fly", "speedBy": "AnimFallingSpeed", "then": "Idle",
                 "handlers": {"OnJump": {"AnimStart": 0, "AnimEnd": 1}}},
        "LoseLeg": {"clip": "LoseLeg", "then": "CrawlIdle", "fade": 0.1, "handlers": {"OnLostLeg": {}}},
        "CrawlIdle": {"clip": "CrawlIdle", "handlers": {"OnLookAtTarget": {}}},
        "Crawl": {**chosen("MoveType", ["Crawl1", "Crawl2", "Crawl3"]), "speedBy": "AnimMoveMultiplier",
                  "handlers": {"OnMove": {}}},
        "CrawlAttack": {**chosen("AttackType",
                                 ["CrawlLeft", "CrawlLeft", "CrawlRight", "CrawlRight", "CrawlHit"]),
                        "speedBy": "AnimAttackMultiplier", "then": "CrawlIdle", "handlers": {"OnAttack": {}}},
        "CrawlHit": {"clip": "CrawlHit", "then": "CrawlIdle", "fade": 0.08, "handlers": {"OnBehit": {}}},
        "CrawlSkillHit": {"clip": "CrawlHit", "then": "CrawlIdle", "fade": 0.08,
                          "handlers": {"OnBehitSkill": {"normalizedTime": 0.6}}},
        "CrawlLocked": {"clip": "CrawlIdle", "speed": 0.3, "handlers": {"OnLock": {}}},
        "Dead": chosen("MoveType", ["DieBack", "DieForward", "DieKnees"]),
    }
    go = []

    def to(state, when, start=None, fade=None, after=None):
        more = {"from": start, "fade": fade, "after": after}
        go.append({"to": state, "when": when, **{name: value for name, value in more.items() if value is not None}})

    # Whatever it does:
    to("Dead", "IsDead", fade=0.1)
    for type, state in ((1, "Rise"), (4, "Rise"), (15, "LedgeRun"), (16, "CeilingHang")):
        to(state, f"Appear, AppearType == {type}", fade=0)
    to("Appear", "Appear", fade=0)
    to("LoseLeg", f"LostLeg, !IsDead, {STANDS}", fade=0.08)
    to("JumpStart", f"Jump, {FREE}, {STANDS}")
    to("Locked", f"IsLock, {FREE}, {STANDS}")
    to("CrawlLocked", f"IsLock, {FREE}, {CRAWLS}")
    to("SkillHit", f"IsBehitSkill, !IsLock, {FREE}, {STANDS}", fade=0.06)
    to("CrawlSkillHit", f"IsBehitSkill, !IsLock, {FREE}, {CRAWLS}", fade=0.06)
    hit = f"IsBehit, !IsBehitSkill, !IsLockBehitSkill, !IsLock, {FREE}"
    to("Hit", f"{hit}, {STANDS}", fade=0.06)
    to("CrawlHit", f"{hit}, {CRAWLS}", fade=0.06)

    # From one thing to the next:
    for place, step in (("Ceiling", "BrokenCeilingStep"), ("Ledge", "JumpAnyHeightStep")):
        first, second = ("Hang", "Fall") if place == "Ceiling" else ("Run", "Jump")
        to(place + second, f"{step} == 1", place + first, 0.1)
        to(place + "Land", f"{step} == 2", place + second, 0.08)
    to("Idle", "!IsLock", "Locked")
    to("CrawlIdle", "!IsLock", "CrawlLocked")
    to("AttackKnife", "IsTargetReached, IsCanAttack, EquipmentState > 1.5, EquipmentState < 4.5", "Idle")
    to("Attack", "IsTargetReached, IsCanAttack", "Idle")
    to("Stuck", "!IsTargetReached, !IsCanMove", "Idle")
    to("Idle", "IsCanMove", "Stuck")
    to("Idle", "IsTargetReached", "Stuck")
    for pace, speed in PACES.items():
        to(pace, f"!IsTargetReached, {speed}", "Idle", 0.25)
        to("Idle", "IsTargetReached", pace, 0.2)
        to("Stuck", "!IsCanMove", pace)
        for other in PACES:
            if other != pace:
                to(pace, speed, other, 0.3)
    to("CrawlAttack", "IsTargetReached, IsCanAttack", "CrawlIdle")
    to("Crawl", "!IsTargetReached", "CrawlIdle", 0.25)
    to("CrawlIdle", "IsTargetReached", "Crawl", 0.2)

    legs = {"clips": [[0, "LeftLegBuckles"], [8, "LeftLegBuckles"], [9, "RightLegBuckles"]], "blendBy": "BehitType"}
    return {"folder": "Animations/Zombies/Human/",
            "bools": {**{name: False for name in BOOLS}, "IsCanMove": True},
            "ints": ["AppearType", "BrokenCeilingType", "BrokenCeilingStep", "JumpAnyHeightStep"],
            "floats": {**{name: 0 for name in NUMBERS}, **{name: 1 for name in SPEEDS}}, "triggers": ["Appear"],
            "layers": [{"name": "Base", "states": states, "transitions": go},
                       {"name": "LegsBehit", "weight": 0, "states": {"Legs": legs}}]}


# Which clips of its own an animator has, by those that they replace.
VARIANTS = {"Normal_Male": {"Walk1": "Human/Walk2", "Idle1": "Human/Idle3"},
            "Normal_Female": {"Walk2": "Human/WalkLimp", "Idle3": "Human/Idle2"},
            "Normal_Chef": {"RightHandUp": "Human/RightHandDown", "LeftHandDown": "Human/Chop",
                            "LeftHandUp": "Human/Chop"},
            "Police": {"Walk3": "Human/Walk1"},
            "Rocky": {}, "Dog": {}}

# --- Templates ----------------------------------------------------------------------------------------------------

# Where it can be hit: number of the part in the game, from which bone to which, and how thick.
PARTS = {
    "Head": (1, "HeadNub", 0.105),
    "Spine2": (2, "Neck", 0.15), "Spine1": (4, "Spine2", 0.14), "Pelvis": (4, "Spine", 0.14),
    "L UpperArm": (8, "L Forearm", 0.065), "L Forearm": (16, "L Hand", 0.055),
    "R UpperArm": (32, "R Forearm", 0.065), "R Forearm": (64, "R Hand", 0.055),
    "L Thigh": (128, "L Calf", 0.085), "L Calf": (256, "L Foot", 0.07),
    "R Thigh": (512, "R Calf", 0.085), "R Calf": (1024, "R Foot", 0.07),
}
THICK = {"Rocky": 1.7, "Dog": 0.8}  # how much thicker these capsules are


def capsule(bones, part, thick):
    """From a bone towards the next one, as that bone sees it."""
    _, end, radius = PARTS[part]
    reach = 0.6 if part == "Head" else 1
    return {"firstPt": [0, 0, 0], "lastPt": [round(reach * way, 3) for way in bones["Bip001 " + end]],
            "radius": round(radius * thick, 3)}


def bone_tree(parent="", changed=None, thick=1.0):
    """The bones below one, as children of a template."""
    children = []
    places = {name: at for name, _, at in all_bones(changed)}
    for name, above, at in all_bones(changed):
        if above != parent:
            continue
        bone = {"name": name, "position": list(at)}
        part = name.removeprefix("Bip001 ")
        if part in PARTS:
            bone["RovivuPartDetectOnHit"] = {"part": PARTS[part][0]}
            bone["FastCollider"] = {"colliderNodes": [capsule(places, part, thick)]}
        below = bone_tree(name, changed, thick)
        below += [{"name": holder, "position": list(GRIP)} for holder in HOLDERS.get(name, [])]
        children.append({**bone, "children": below} if below else bone)
    return children


def human(changed=None, thick=1.0):
    """All that a zombie has but its skin."""
    head, chest, hips = path("Bip001 Head"), path("Bip001 Spine2"), path("Bip001 Pelvis")
    feet = [path("Bip001 L Foot"), path("Bip001 R Foot")]
    walker = {"enabled": False, "radius": 0.4}
    return {
        "layer": 12,
        "RovivuNormalNew": {
            "animator": ".", "NewAgent": ".", "CheckAgent": "CheckAgent", "rays": [head, chest],
            "ColorsByLevel": CLOTHES,
            "Pelvis": hips, "headPart": head, "bodyPart": chest, "pelvis": hips, "headTop": path("Bip001 HeadNub")},
        "Animator": {"controller": "Animations/Zombies/Normal"},
        "NavAgent": walker,
        # It looks out for fences and windows; its fellows are the business of its agent.
        "BoxCollider": {"center": [0, 1, 0], "size": [1, 2, 1], "isTrigger": True, "overlookedLayers": ["Rovivu"]},
        "Body": {"isKinematic": True, "usesGravity": False},
        "children": bone_tree("", changed, thick) + [
            {"name": "CheckAgent", "NavAgent": walker},
            {"name": "Shadow", "position": [0, 0.01, 0],
             "MeshRenderer": {"mesh": "Meshes/Zombies/Shadow", "materials": ["Materials/Zombies/Shadow"],
                              "castsShadows": False},
             "ShadowController": {"MeshRendererRef": ".", "Transforms": ["/" + foot for foot in feet]}}]}


def template(name, kind, mesh, controller):
    own = human(BONES[name], THICK[name]) if name in BONES else {"template": "Prefabs/Zombies/Human"}
    skin = {"name": mesh, "layer": 12,
            "SkinnedRenderer": {"mesh": "Meshes/Zombies/" + name, "materials": ["Materials/Zombies/Skin"]}}
    return {"name": name, **own, "Animator": {"controller": "Animations/Zombies/" + controller},
            "RovivuNormalNew": {**own.get("RovivuNormalNew", {}), "rovivuModel": kind, "mainMesh": mesh},
            "children": own.get("children", []) + [skin]}


# --- Files --------------------------------------------------------------------------------------------------------

def write(place, content):
    """One line for each thing that fits into one."""
    def lay(value, indent, room):
        flat = json.dumps(value)
        if len(flat) <= room or not isinstance(value, (dict, list, tuple)) or not value:
            return flat
        inner = " " * (indent + 4)
        if isinstance(value, dict):
            parts = [f"{json.dumps(name)}: {lay(one, indent + 4, room - 4 - len(name))}"
                     for name, one in value.items()]
        else:
            parts = [lay(one, indent + 4, room - 4) for one in value]
        start, end = "{}" if isinstance(value, dict) else "[]"
        return start + "\n" + ",\n".join(inner + part for part in parts) + "\n" + " " * indent + end
    path = CONTENT / (place + ".json")
    path.parent.mkdir(parents=True, exist_ok=True)
    path.write_text(lay(content, 0, 120) + "\n", encoding="utf-8", newline="\n")


def main():
    for kind, clips in (("Human", moves.human()), ("Rocky", beasts.giant()), ("Dog", beasts.hound())):
        # One clip names the places of all bones: an animator puts back only what it moves, and a fall shifts all.
        for bone, _, at in all_bones(BONES.get(kind)):
            clips["Appear"]["curves"].setdefault(path(bone), {}).setdefault("position", [[0, list(at)]])
        for name, clip in clips.items():
            write(f"Animations/Zombies/{kind}/{name}.clip", clip)
            if kind != "Human":
                VARIANTS[kind][name] = f"{kind}/{name}"
    write("Animations/Zombies/Normal.animator", animator())
    for name, own in VARIANTS.items():
        write(f"Animations/Zombies/{name}.animator",
              {"like": "Animations/Zombies/Normal",
               "clips": {clip: "Animations/Zombies/" + file for clip, file in own.items()}})

    write("Prefabs/Zombies/Human.template", human())
    for name, (kind, mesh, body, controller) in KINDS.items():
        write(f"Meshes/Zombies/{name}.mesh", bodies.mesh(body(), BONES.get(name)))
        write(f"Prefabs/Zombies/{name}.template", template(name, kind, mesh, controller))


if __name__ == "__main__":
    main()
