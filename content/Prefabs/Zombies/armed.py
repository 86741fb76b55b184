"""What ordinary zombies do with the things that they hold: clips, and their states in the shared controller."""

import moves
from kit import chosen, go, state
from moves import clip, cycle, hand_down, mirrored, pose, wave

# The numbers of `EquipmentState`.
SUITCASE, SKATES, SIGN, SHIELD, TASER, TASER_SHIELD, GUN, DRILL, FLASK = 1, 5, 6, 7, 8, 9, 10, 11, 12

UPRIGHT = dict(belly=(4, 0, 0), chest=(4, 0, 0), head=(-10, 0, 4))
POINTING = dict(UPRIGHT, r_arm=(-94, -6, 0), r_elbow=(-6, 0, 0), r_hand=(0, 0, 0))
BOTH_HANDS = dict(POINTING, l_arm=(-80, 34, 0), l_elbow=(-30, 0, 0))


def holds(first, last=None):
    return f"EquipmentState > {first - 0.5}, EquipmentState < {(last or first) + 0.5}"


def clips():
    def firing(p):
        kick = wave(p, 4, 0, 20) * (0.34 < p < 0.48 or p > 0.92)
        return pose(**{**BOTH_HANDS, "r_arm": (-94 - abs(kick), -6, 0), "chest": (4 - abs(kick), 0, 0)})

    def boring(p):
        shake = wave(p, 3, 0, 4)
        return pose((0, -0.12, 0.75), (0.95,), (-0.1, 0, 44), **{**BOTH_HANDS, "chest": (10 + shake, shake, 0),
                                                                 "r_arm": (-112 + shake, -6, 0)})

    def writhing(p):
        return pose((0, -0.3 + 0.26 * p, 0), belly=(40 - 56 * p, wave(p, 14, 0, 4), 0),
                    chest=(24 - 44 * p, 0, wave(p, 10, 0, 5)), head=(-30, wave(p, 24, 0, 3), 0),
                    l_arm=(-40, 0, -20 - 70 * p), r_arm=(-40, 0, 20 + 70 * p), l_elbow=(-90, 0, 0), r_elbow=(-90, 0, 0))

    raised = pose(**UPRIGHT, r_arm=(-150, 0, 10), r_elbow=(-20, 0, 0))
    sip = pose(belly=(-6, 0, 0), chest=(-10, 0, 0), head=(-44, 0, 0), r_arm=(-112, -30, 0), r_elbow=(-118, 0, 0))
    whole = clip(1, [(0, pose(l_arm=(-70, 26, 0), l_elbow=(-44, 0, 0), l_hand=(0, -16, 0)))], True)
    dropped = moves.flinch(0.08, 0.05, chest=(4, -30, -8), head=(10, -30, 0), l_arm=(20, 0, -50))
    return {"Swing": clip(1.8, mirrored(hand_down(0.55))), "QuickSwing": clip(1.8, mirrored(hand_down(0.25))),
            "Point": clip(2.4, [(0, pose()), (0.2, pose(**POINTING)), (0.8, pose(**POINTING)), (1, pose())]),
            "Aim": clip(1, [(0, pose()), (0.4, pose(**BOTH_HANDS)), (1, pose(**BOTH_HANDS))]),
            "Fire": clip(2, [(i / 80, firing(i / 80)) for i in range(81)]),
            "Bore": cycle(0.5, boring, steps=16),
            "Drink": clip(2.6, [(0, pose()), (0.25, raised), (0.45, raised), (0.6, sip), (1, sip)]),
            "Transform": clip(2.2, [(i / 20, writhing(i / 20)) for i in range(21)]),
            "DropLeft": clip(0.8, dropped), "DropRight": clip(0.8, mirrored(dropped)),
            "HoldShield": {**whole, "curves": {bone: keys for bone, keys in whole["curves"].items()
                                               if "L UpperArm" in bone}}}


def states():
    """Each blow lands when the game expects it for what is held."""
    def attack(name, **more):
        return state(name, "OnAttack", speedBy="AnimAttackMultiplier", then="Idle", **more)

    burst = [[round(0.36 + i / 120, 4), "UpdateAttack", round(0.36 + i / 120, 4)] for i in range(1, 12)]
    drop = chosen("DropType", ["DropLeft", "DropRight"])
    return {"Swing": attack("Swing"), "QuickSwing": attack("QuickSwing"), "Bash": attack("RightHandUp"),
            "Shock": attack("Point"), "Fire": attack("Fire", events=burst),
            "Aim": state("Aim", "OnAiming", "OnLookAtTarget", speedBy="AnimAimingMultiplier", then="Fire"),
            "Bore": state("Bore", "OnAttackLoop"),
            "Rush": state("HeadButt", ("OnAttackFirst", {"normalizedTime": 0.56}), speed=1.5, then="Idle"),
            "Drink": state("Drink", "OnDrink", then="Transform"),
            "DrinkDrop": state("DropRight", "OnDrinkDrop", then="Idle"),
            "Transform": state("Transform", ("OnTransform", {"normalizedTimes": [0.4, 0.6]}), then="Idle"),
            "Drop": state(drop, "OnDropEquipment", then="SteppingStone"),
            "SteppingStone": state("Idle1", "OnSteppingStone")}


def transitions(free):
    """They come before all others of their kind."""
    ready = "IsTargetReached, IsCanAttack, "
    return [go(None, "Drop", f"IsDropEquipment, !IsLock, {free}", fade=0.08),
            go("Idle", "Drink", "IsDrink"), go("Drink", "DrinkDrop", "IsDropEquipment"), go("Drink", "Idle", "!IsDrink"),
            go("Idle", "Aim", "IsAiming"), go("Idle", "Bore", "IsAttackLoop"), go("Bore", "Idle", "!IsAttackLoop"),
            go("Idle", "Rush", "IsTargetReached, FirstAttack, " + holds(SKATES)),
            go("Idle", "Swing", ready + holds(SUITCASE)), go("Idle", "QuickSwing", ready + holds(SIGN)),
            go("Idle", "QuickSwing", ready + holds(FLASK)), go("Idle", "Bash", ready + holds(SHIELD)),
            go("Idle", "Shock", ready + holds(TASER, TASER_SHIELD))]


def shield_layer():
    """The left arm stays up, whatever the rest does."""
    return {"name": "Shield", "states": {"None": {}, "Up": "HoldShield"},
            "transitions": [go("None", "Up", holds(SHIELD)), go("None", "Up", holds(TASER_SHIELD)),
                            go("Up", "None", f"EquipmentState < {SHIELD - 0.5}"), go("Up", "None", holds(TASER))]}
