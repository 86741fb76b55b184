"""The controller that ordinary zombies share. Kinds with other clips for its states say `like(...)`."""

import armed
from kit import chosen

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


def animator(is_armed=True):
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
        "WallStart": {"clip": "JumpStart", "then": "WallUp", "fade": 0, "handlers": {"OnWallJumpBegin": {}}},
        "WallUp": {"clip": "Climb", "speedBy": "AnimFallingSpeed", "then": "WallAcross", "fade": 0,
                   "handlers": {"OnWallJumpJumpUp": {"TimeEnd": 0.9}}},
        "WallAcross": {"clip": "Land", "speedBy": "AnimFallingSpeed", "then": "WallDown", "fade": 0,
                       "handlers": {"OnWallJumpMoveToNextGripPoint": {"TimeEnd": 0.9}}},
        "WallDown": {"clip": "Fly", "speedBy": "AnimFallingSpeed", "then": "Idle",
                     "handlers": {"OnWallJumpFall": {"TimeEnd": 0.9}}},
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
    to("WallStart", f"WallJump, {FREE}, {STANDS}")
    if is_armed:
        states.update(armed.states())
        go += armed.transitions(f"{FREE}, {STANDS}")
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
                       {"name": "LegsBehit", "weight": 0, "states": {"Legs": legs}}]
            + [armed.shield_layer()] * is_armed}


def variant(clip_of, states=None, first=(), without=(), bools="", floats=""):
    """The shared controller, unarmed, for a kind with rules of its own. `clip_of` gives the file for a clip's name,
    as "Human/Walk1". `states` are added or replace; `first` are transitions that come before the others; `without`
    are the beginnings of the names of states that it lacks."""
    file = animator(False)
    base = file["layers"][0]
    kept = {name: one for name, one in base["states"].items() if not name.startswith(tuple(without))}
    base["states"] = {name: {"clip": one} if isinstance(one, str) else dict(one)
                      for name, one in (kept | (states or {})).items()}
    for one in base["states"].values():
        if "clip" in one:
            one["clip"] = clip_of(one["clip"])
        else:
            one["clips"] = [[value, clip_of(name)] for value, name in one["clips"]]
    base["transitions"] = [*first, *(one for one in base["transitions"]
                                     if {one["to"], one.get("from", one["to"])} <= kept.keys())]
    return {**file, "folder": "Animations/Zombies/", "layers": [base],
            "bools": file["bools"] | dict.fromkeys(bools.split(), False),
            "floats": file["floats"] | dict.fromkeys(floats.split(), 1)}
