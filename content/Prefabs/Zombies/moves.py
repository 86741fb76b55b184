"""How zombies move. A clip is a list of poses at shares of its length; a pose says where hips and feet are and how
far the other joints turn, in degrees. Legs reach for the feet by themselves.

A joint's angles are (x, y, z): x positive bends forward and down, so an arm is lifted by a negative one; y positive
turns to its right; z tilts. Of pairs `l_` is the left.
"""

from math import acos, atan2, cos, degrees, hypot, pi, radians, sin

from skeleton import other_side, path

# --- Joints ---------------------------------------------------------------------------------------------------

SINGLE = {"turn": "Bip001", "belly": "Bip001 Spine1", "chest": "Bip001 Spine2", "neck": "Bip001 Neck",
          "head": "Bip001 Head"}
PAIRED = {"shoulder": ["Bip001 L Clavicle"], "arm": ["Bip001 L UpperArm"], "elbow": ["Bip001 L Forearm"],
          "hand": ["Bip001 L Hand"], "fingers": ["Bip001 L Finger1", "Bip001 L Finger11"],
          "thumb": ["Bip001 L Finger0"], "leg": ["Bip001 L Thigh"], "knee": ["Bip001 L Calf"],
          "foot": ["Bip001 L Foot"]}
JOINTS = {joint: [bone] for joint, bone in SINGLE.items()}
for _joint, _bones in PAIRED.items():
    JOINTS["l_" + _joint] = _bones
    JOINTS["r_" + _joint] = [other_side(bone) for bone in _bones]

HIPS = 0.95                    # height of the hips of one who stands straight
THIGH, SHIN, ANKLE, SOLE = 0.42, 0.4, 0.08, 0.12

# How a zombie holds itself when nothing else is said: bent, arms half lifted, fingers like claws.
SLOUCH = dict(belly=(10, 0, 0), chest=(12, 0, 0), neck=(6, 0, 0), head=(-18, 0, 6),
              l_arm=(-22, 0, -9), l_elbow=(-42, 0, 0), l_hand=(18, 0, 0), l_fingers=(-22, 0, 0),
              l_thumb=(-10, 0, 0),
              r_arm=(-12, 0, 8), r_elbow=(-30, 0, 0), r_hand=(14, 0, 0), r_fingers=(-28, 0, 0), r_thumb=(-10, 0, 0))


def reach_with(upper, lower, down, forward):
    """How far a limb of two parts swings ahead, and folds, to end at a place below and ahead of its joint."""
    far = min(max(hypot(down, forward), 0.15), (upper + lower) * 0.998)
    fold = 180 - degrees(acos((upper ** 2 + lower ** 2 - far ** 2) / (2 * upper * lower)))
    return degrees(atan2(forward,
                         down)) + degrees(acos((upper ** 2 + far ** 2 - lower ** 2) / (2 * upper * far))), fold


def leg(hips, pitch, foot):
    """Angles of thigh, shin and foot for a foot at (ahead, height, heel up in degrees, toes out in degrees)."""
    ahead, height, heel, out = (tuple(foot) + (0, 0, 0, 0))[:4]
    joint_y = hips[1] - 0.05 * cos(radians(pitch))
    joint_z = hips[2] - 0.05 * sin(radians(pitch))
    down = joint_y - (ANKLE + height + SOLE * sin(radians(max(heel, 0))))
    lift, bend = reach_with(THIGH, SHIN, down, ahead - joint_z)
    return (-lift - pitch, out, 0), (bend, 0, 0), (heel + lift - bend, 0, 0)


def pose(hips=(0, -0.04, 0), left=(0.09,), right=(-0.1,), **joints):
    """`hips` is how far they are from where they stand. `left` and `right` are the feet; without them the legs
    are what `joints` says."""
    place = (hips[0], HIPS + hips[1], hips[2])
    turns = {**SLOUCH, **joints}
    pitch = turns.get("turn", (0, 0, 0))[0]
    for side, foot, sign in (("l", left, -1), ("r", right, 1)):
        if foot is None:
            continue
        turns[side + "_leg"], turns[side + "_knee"], turns[side + "_foot"] = leg(place, pitch, foot)
        x, out, z = turns[side + "_leg"]
        turns[side + "_leg"] = (x, sign * (6 + out), z)
    return place, turns


def lying(hips, **joints):
    """Legs are free; without a word of them they are stretched."""
    legs = dict(l_leg=(0, -8, -4), r_leg=(0, 8, 4), l_knee=(8, 0, 0), r_knee=(8, 0, 0), l_foot=(35, 0, 0),
                r_foot=(35, 0, 0))
    return pose((hips[0], hips[1] - HIPS, hips[2]), None, None, **{**legs, **joints})


def mirrored(frames):
    """The same the other way round."""
    def flip(one):
        (x, y, z), turns = one
        swapped = {}
        for joint, (a, b, c) in turns.items():
            twin = {"l_": "r_", "r_": "l_"}.get(joint[:2])
            swapped[twin + joint[2:] if twin else joint] = (a, -b, -c)
        return (-x, y, z), swapped
    return [(share, flip(one)) for share, one in frames]


# --- Clips ----------------------------------------------------------------------------------------------------

def tidy(numbers, digits):
    return [round(number, digits) + 0.0 for number in numbers]


def clip(length, frames, loop=False, speed=0):
    """What a clip file holds. `speed` is how fast it walks, in metres a second."""
    def curve(values, digits):
        keys = [[round(share * length, 3), tidy(value, digits)] for (share, _), value in zip(frames, values)]
        return keys[:1] if all(key[1] == keys[0][1] for key in keys) else keys

    curves = {"Bip001": {"position": curve([place for _, (place, _) in frames], 3)}}
    for joint, bones in JOINTS.items():
        keys = curve([turns.get(joint, (0, 0, 0)) for _, (_, turns) in frames], 1)
        for bone in bones:
            curves.setdefault(path(bone), {})["rotation"] = keys
    file = {"length": length, "wrap": "Loop" if loop else "Once", "smooth": True}
    if speed:
        file["travel"] = {"position": [[0, [0, 0, 0]], [length, [0, 0, round(speed * length, 3)]]]}
    return {**file, "curves": curves}


def wave(share, size=1.0, late=0.0, times=1):
    """Swings once round, `late` by a share of the way."""
    return size * sin(2 * pi * (share * times - late))


def cycle(length, at, speed=0, steps=12):
    """A clip that goes round; `at` gives the pose for a share."""
    return clip(length, [(i / steps, at(i / steps % 1)) for i in range(steps + 1)], True, speed)


def gait(length, speed, upper, stance=0.6, lift=0.09, drop=0.05, sway=0.03, lean=6, drag=0.0):
    """A walk whose feet stay where they are put. With `drag` the right leg is pulled after it, stiff."""
    reach = speed * length * stance / 2

    def foot(phase, dragged):
        out = 40 * dragged
        if phase < stance:
            done = phase / stance
            return reach * (1 - 2 * done), 0, 32 * max(0, done - 0.65) / 0.35 * (1 - dragged), out
        swing = (phase - stance) / (1 - stance)
        eased = swing * swing * (3 - 2 * swing)
        return (reach * (2 * eased - 1), lift * sin(pi * swing) * (1 - 0.85 * dragged),
                (32 * (1 - swing) - 12 * swing * (1 - swing) * 4) * (1 - dragged), out)

    def at(share):
        turns = {"turn": (lean, wave(share, 7, -0.25), wave(share, 3 + 5 * drag, 0.05)), **upper(share)}
        hips = (wave(share, -sway, 0.05), -drop + 0.018 * cos(4 * pi * (share - 0.3)) - 0.03 * drag * (share > 0.5),
                0)
        return pose(hips, foot(share, 0), foot((share + 0.5) % 1, drag), **turns)
    return cycle(length, at, speed)


# --- Standing and walking -------------------------------------------------------------------------------------

def idle_sway(p):
    """Reels from one leg to the other, and the head lolls after it."""
    return pose((wave(p, 0.07), -0.08 + wave(p, 0.025, 0, 2), wave(p, 0.03, 0.2)), turn=(6, wave(p, 9), wave(p, -7)),
                belly=(15 + wave(p, 6, 0.1, 2), wave(p, 9), wave(p, -5, 0.1)),
                chest=(15 + wave(p, 7, 0.2, 2), wave(p, 12, 0.2), wave(p, -6, 0.2)),
                head=(-16 + wave(p, 12, 0.3, 2), wave(p, 24, 0.4), 12 + wave(p, 16, 0.3)),
                l_arm=(-34 + wave(p, 16, 0.1), 0, -12 + wave(p, 6, 0.3)), l_elbow=(-28 + wave(p, 16, 0.3), 0, 0),
                r_arm=(-18 + wave(p, 18, 0.55), 0, 12 + wave(p, 6, 0.3)), r_elbow=(-20 + wave(p, 14, 0.7), 0, 0))


def idle_twitch(p):
    jerk = max(0, sin(2 * pi * p * 3)) ** 6 * (p > 0.3)
    return pose((wave(p, 0.015), -0.07, 0), (0.14,), (-0.12, 0, 0, 20), turn=(6, -8, 2),
                belly=(14, -6, 4), chest=(16 + 8 * jerk, -8 + 12 * jerk, 6), neck=(6, 0, 4),
                head=(-20 + 14 * jerk, 8 - 30 * jerk, -20 + 34 * jerk),
                l_arm=(-62 + wave(p, 6) - 10 * jerk, 0, -12), l_elbow=(-55 - 20 * jerk, 0, 0), l_hand=(30, 0, 0),
                r_arm=(8 + wave(p, 5, 0.3), 0, 12), r_elbow=(-18, 0, 0))


def idle_search(p):
    look = wave(p, 1)
    return pose((0.03 * look, -0.12, 0), (0.12, 0, 0, 8), (-0.14, 0, 0, 12), turn=(10, 12 * look, 0),
                belly=(22, 8 * look, 0), chest=(18, 14 * look, 0),
                head=(-34 + wave(p, 4, 0, 2), 30 * look, 8 * look),
                l_arm=(-26 + wave(p, 7, 0.2), 0, -16), l_elbow=(-66, 0, 0), r_arm=(-24 - wave(p, 7, 0.2), 0, 16),
                r_elbow=(-70, 0, 0), l_hand=(40, 0, 0), r_hand=(36, 0, 0))


def arms_out(p):
    """Both hands reach for you."""
    return dict(belly=(10 + wave(p, 2, 0, 2), wave(p, 5, 0.25), wave(p, -4)),
                chest=(9, wave(p, 7, 0.25), wave(p, -3)),
                head=(-20 + wave(p, 4, 0.1), wave(p, 5, 0.3), 12 + wave(p, 5)),
                l_arm=(-98 + wave(p, 7), 4, -7), l_elbow=(-14 + wave(p, 7, 0.2), 0, 0),
                l_hand=(34 + wave(p, 9), 0, 0),
                r_arm=(-82 + wave(p, 8, 0.4), -4, 7), r_elbow=(-26 + wave(p, 7, 0.1), 0, 0),
                r_hand=(38 + wave(p, 9, 0.5), 0, 0))


def arms_hanging(p):
    """Bent low, arms dangling like dead weight."""
    return dict(belly=(20 + wave(p, 3, 0, 2), wave(p, 7, 0.25), wave(p, -6)),
                chest=(20, wave(p, 10, 0.25), wave(p, -6)),
                head=(-36 + wave(p, 6, 0.1, 2), wave(p, 8, 0.1), -16 + wave(p, 7)),
                l_arm=(-34 + wave(p, 14), 0, -6), l_elbow=(-10 + wave(p, 8, 0.2), 0, 0), l_hand=(4, 0, 0),
                r_arm=(-34 - wave(p, 14), 0, 6), r_elbow=(-10 - wave(p, 8, 0.2), 0, 0), r_hand=(4, 0, 0))


def arm_ahead(p):
    """One arm claws ahead, the other is useless, and the head has sunk to the shoulder."""
    return dict(belly=(8, -8 + wave(p, 4, 0.25), 8), chest=(12, -12 + wave(p, 5, 0.25), 9), neck=(8, 4, -6),
                head=(-14 + wave(p, 4), 14, -30 + wave(p, 6, 0.2)),
                r_arm=(-116 + wave(p, 9, 0.1), -10, 4), r_elbow=(-14 + wave(p, 10, 0.3), 0, 0), r_hand=(40, 0, 0),
                l_arm=(4 + wave(p, 10, 0.1), 0, -16), l_elbow=(-8, 0, 0), l_hand=(2, 0, 0))


def lurching(p):
    """Falls from one leg to the other and snatches at you on the way."""
    return dict(belly=(20, wave(p, 12, 0.25), wave(p, -7)), chest=(16, wave(p, 16, 0.25), wave(p, -6)),
                head=(-36 + wave(p, 5, 0.1, 2), wave(p, -14, 0.25), wave(p, 8)),
                l_arm=(-58 - wave(p, 34, 0.25), 0, -12), l_elbow=(-52, 0, 0), l_hand=(26, 0, 0),
                r_arm=(-58 + wave(p, 34, 0.25), 0, 12), r_elbow=(-52, 0, 0), r_hand=(26, 0, 0))


def sprinting(p):
    """Head first, arms flung back and clawing ahead in turn."""
    return dict(belly=(22, wave(p, 12, 0.25), 0), chest=(20, wave(p, 18, 0.25), wave(p, -5)),
                head=(-50 + wave(p, 5, 0, 2), wave(p, -16, 0.25), wave(p, 6)),
                l_arm=(-38 - wave(p, 62, 0.25), 0, -14), l_elbow=(-70, 0, 0), l_hand=(20, 0, 0),
                r_arm=(-38 + wave(p, 62, 0.25), 0, 14), r_elbow=(-70, 0, 0), r_hand=(20, 0, 0))


def reaching_run(p):
    return {**sprinting(p), **dict(l_arm=(-100 + wave(p, 14), 0, -8), l_elbow=(-24, 0, 0), l_hand=(38, 0, 0),
                                   r_arm=(-92 + wave(p, 14, 0.4), 0, 8), r_elbow=(-28, 0, 0), r_hand=(38, 0, 0))}


# --- Blows ----------------------------------------------------------------------------------------------------

def lunge(hit, wind_up, blow, after, reach=0.8, sink=0.08):
    """Draws back, steps in and has hit at the share `hit`; then back to where it stood."""
    def at(far, heel=0, height=0, **joints):
        return pose((0, -0.05 - sink * far, reach * far), (0.09 + reach * 1.25 * far, height), (-0.1, 0, heel),
                    **joints)
    return [(0, pose()), (hit * 0.55, at(-0.12, 0, 0.0, **wind_up)),
            (hit * 0.8, at(0.5, 25, 0.09, **{**wind_up, "turn": (10, 0, 0)})),
            (hit, at(1, 48, **blow)), (hit + 0.12, at(1, 48, **after)), (0.74, at(0.4, 18, 0.04)), (1, pose())]


def hand_down(hit):
    """The left hand from above, into the face. The eyes stay on you."""
    return lunge(hit, dict(turn=(-4, -22, 0), belly=(-4, -12, 0), chest=(-8, -20, -6), head=(-2, 50, 6),
                           l_arm=(-176, 0, -14), l_elbow=(-58, 0, 0), l_hand=(-24, 0, 0), r_arm=(-46, 0, 14)),
                 dict(turn=(8, 10, 0), belly=(8, 8, 0), chest=(6, 12, 2), head=(-24, -28, 6),
                      l_arm=(-124, 10, 2), l_elbow=(-8, 0, 0), l_hand=(16, 0, 0), r_arm=(16, 0, 18)),
                 dict(turn=(10, 16, 0), belly=(10, 10, 0), chest=(8, 14, 4), head=(-30, -38, 6),
                      l_arm=(-84, 22, 16), l_elbow=(-14, 0, 0), l_hand=(30, 0, 0), r_arm=(24, 0, 20)))


def hand_up(hit):
    """The left hand from the side, across the face."""
    return lunge(hit, dict(turn=(4, -30, 0), belly=(8, -16, 0), chest=(6, -26, 0), head=(-18, 66, 0),
                           l_arm=(-30, 0, -84), l_elbow=(-40, 0, 0), l_hand=(-16, 0, 0), r_arm=(-50, 0, 10)),
                 dict(turn=(8, 8, 0), belly=(8, 8, 0), chest=(6, 14, 0), head=(-22, -28, 8),
                      l_arm=(-116, 0, -14), l_elbow=(-10, 0, 0), l_hand=(10, 0, 0), r_arm=(16, 0, 16)),
                 dict(turn=(8, 20, 0), belly=(6, 14, 0), chest=(2, 22, 0), head=(-18, -52, 8),
                      l_arm=(-124, 34, 10), l_elbow=(-22, 0, 0), l_hand=(4, 0, 0), r_arm=(24, 0, 16)))


def bite(hit):
    """Without arms it throws its head."""
    return lunge(hit, dict(turn=(-10, 0, 0), belly=(-10, 0, 0), chest=(-14, 0, 0), head=(-10, 0, 14),
                           l_arm=(20, 0, -20), r_arm=(20, 0, 20)),
                 dict(turn=(16, 0, 0), belly=(12, 0, 0), chest=(12, 0, 0), neck=(12, 0, 0), head=(-46, 0, 0),
                      l_arm=(34, 0, -24), r_arm=(34, 0, 24)),
                 dict(turn=(16, 0, 0), belly=(14, 6, 0), chest=(12, 8, 0), neck=(12, 0, 0), head=(-36, 4, 26),
                      l_arm=(30, 0, -24), r_arm=(30, 0, 24)), 0.9)


def both_knives():
    """Two cuts, one with each hand."""
    def at(share, far, **joints):
        return share, pose((0, -0.06 - 0.08 * far, 0.6 * far), (0.09 + 0.75 * far,), (-0.1, 0, 44 * far), **joints)
    up = dict(l_arm=(-150, 0, -24), l_elbow=(-60, 0, 0))
    return [(0, pose()), at(0.08, 0.5, turn=(4, -18, 0), chest=(0, -20, 0), **up, r_arm=(-150, 0, 24),
                            r_elbow=(-60, 0, 0)),
            at(0.15, 1, turn=(14, 12, 0), chest=(16, 22, 0), head=(-34, -18, 0), l_arm=(-86, 12, 10),
               l_elbow=(-8, 0, 0),
               r_arm=(-150, 0, 24), r_elbow=(-70, 0, 0)),
            at(0.26, 1, turn=(12, 16, 0), chest=(10, 22, 0), l_arm=(-30, 10, 4), r_arm=(-168, 0, 20),
               r_elbow=(-64, 0, 0)),
            at(0.37, 1.1, turn=(16, -14, 0), chest=(18, -24, 0), head=(-36, 20, 0), r_arm=(-86, -12, -10),
               r_elbow=(-8, 0, 0),
               l_arm=(10, 0, -18)),
            at(0.5, 1, turn=(16, -20, 0), chest=(20, -26, 0), r_arm=(-40, -14, -12)), at(0.75, 0.4), (1, pose())]


# --- Being hit ------------------------------------------------------------------------------------------------

def flinch(back=0.1, drop=0.05, left=(0.09,), right=(-0.1,), **joints):
    """Thrown into a pose at once, and slowly out of it."""
    half = {joint: tuple(0.7 * angle for angle in angles) for joint, angles in joints.items()}
    return [(0, pose()), (0.16, pose((0, -0.04 - drop, -back), left, right, **joints)),
            (0.42, pose((0, -0.04 - drop * 0.8, -back * 0.9), left, right, **half)), (1, pose())]


HITS = [  # in the order in which the game numbers the parts; of pairs the left one
        ("Head", flinch(0.16, 0.04, turn=(-8, 0, 0), belly=(-8, 0, 0), chest=(-16, 10, 0), neck=(-14, 0, 0),
                        head=(-48, 24, 12), l_arm=(-44, 0, -30), r_arm=(-40, 0, 34))),
        ("Chest", flinch(0.2, 0.08, turn=(-4, 0, 0), belly=(20, 0, 0), chest=(-20, -16, 0), head=(14, 10, 0),
                         l_arm=(-70, 0, -34), r_arm=(-66, 0, 38), l_elbow=(-60, 0, 0), r_elbow=(-60, 0, 0))),
        ("Belly", flinch(0.22, 0.14, turn=(18, 0, 0), belly=(38, 0, 0), chest=(26, 0, 0), head=(-30, 0, 8),
                         l_arm=(-50, 16, 10), r_arm=(-50, -16, -10), l_elbow=(-80, 0, 0), r_elbow=(-80, 0, 0))),
        ("UpperArm", flinch(0.08, 0.05, turn=(0, -22, 0), belly=(6, -18, -6), chest=(4, -34, -10),
                            head=(-14, 34, 10),
                            l_arm=(44, 0, -44), l_elbow=(-14, 0, 0))),
        ("Forearm", flinch(0.05, 0.04, turn=(0, -14, 0), belly=(8, -10, -4), chest=(6, -20, -6), head=(-14, 22, 8),
                           l_arm=(30, 0, -30), l_elbow=(-6, 0, 0), l_hand=(-40, 0, 0))),
        ("Thigh", flinch(0.04, 0.2, (-0.16, 0, 40), (0.16,), turn=(10, 10, 12), belly=(22, 0, 10),
                         chest=(14, 0, 10),
                         head=(-30, 0, -10), l_arm=(-20, 0, -50), r_arm=(-50, 0, 30))),
        ("Shin", flinch(0.02, 0.15, (-0.26, 0.05, 55), (0.1,), turn=(14, 8, 9), belly=(20, 0, 8), chest=(14, 0, 6),
                        head=(-34, 0, -8), l_arm=(-60, 0, -36), r_arm=(-64, 0, 30))),
    ]


def burning(p):
    return pose((wave(p, 0.05), -0.08, -0.05), (0.14, 0.1 * max(0, wave(p, 1, 0, 2))),
                (-0.14, 0.1 * max(0, -wave(p, 1, 0, 2))),
                turn=(0, wave(p, 18), 0), belly=(-4, wave(p, 12, 0.1), 0), chest=(-8, wave(p, 20, 0.15), 0),
                head=(-34 + wave(p, 10, 0, 3), wave(p, 26, 0.4, 2), 0),
                l_arm=(-120 + wave(p, 40, 0, 3), 0, -34), l_elbow=(-60 + wave(p, 30, 0.2, 3), 0, 0),
                r_arm=(-110 - wave(p, 40, 0.15, 3), 0, 34), r_elbow=(-60 - wave(p, 30, 0.1, 3), 0, 0))


def shocked(p):
    shake = sin(2 * pi * p * 6) * 7
    return pose((0, -0.03, -0.03), turn=(-6, shake * 0.4, shake * 0.3), belly=(-12, 0, shake),
                chest=(-18, shake, -shake),
                head=(-40 + shake, -shake, shake), l_arm=(-30 + shake, 0, -38), l_elbow=(-74 - shake, 0, 0),
                l_fingers=(-50, 0, 0), r_arm=(-30 - shake, 0, 38), r_elbow=(-74 + shake, 0, 0),
                r_fingers=(-50, 0, 0))


def stunned(p):
    return pose((wave(p, 0.05), -0.08, wave(p, 0.03, 0.25)), (0.16, 0, 0, 14), (-0.12, 0, 0, 18),
                turn=(4 + wave(p, 5, 0.25), 0, wave(p, -6)), belly=(14, 0, wave(p, -5)),
                chest=(16 + wave(p, 5, 0.25), 0, 0),
                head=(6 + wave(p, 16, 0.25), 0, wave(p, 24)), l_arm=(-8 + wave(p, 8), 0, -14), l_elbow=(-12, 0, 0),
                r_arm=(-8 - wave(p, 8), 0, 14), r_elbow=(-12, 0, 0))


# --- On the ground --------------------------------------------------------------------------------------------

PRONE = dict(turn=(84, 0, 0), belly=(-12, 0, 0), chest=(-16, 0, 0), neck=(-14, 0, 0), head=(-46, 0, 0))


def crawl(left, right, p=0.0):
    """Pulls itself along; `left` and `right` are how far the arms are stretched, 0 to 1."""
    def arm(side, far):
        sign = -1 if side == "l" else 1
        return {side + "_arm": (-62 - 104 * far, 0, sign * (34 - 22 * far)),
                side + "_elbow": (-86 + 72 * far, 0, 0),
                side + "_hand": (-34 + 24 * far, 0, 0), side + "_fingers": (-30, 0, 0)}
    return lying((0, 0.15, 0),
                 **{**PRONE, "turn": (84, (left - right) * 7, 0), "chest": (-18, 0, (left - right) * 12),
                    "head": (-48, (right - left) * 10, wave(p, 8))}, **arm("l", left), **arm("r", right),
                 l_leg=(6, -10, -8), r_leg=(4 + wave(p, 5), 10, 8))


def stretch(p):
    """Quickly ahead, slowly back with the body's weight on it."""
    return p / 0.3 if p < 0.3 else 1 - (p - 0.3) / 0.7


def crawl_blow(hit):
    """Rears up on the right hand and strikes with the left."""
    up = {**PRONE, "belly": (-30, 0, 0), "chest": (-30, -16, 0), "head": (-36, 14, 0)}
    rest, ready = crawl(0.3, 0.3), crawl(0.2, 0.3)[1]
    def at(**joints):
        return lying((0, 0.17, 0), **{**ready, **up, **joints})
    return [(0, rest), (hit * 0.65, at(l_arm=(-190, 0, -30), l_elbow=(-70, 0, 0), l_hand=(-20, 0, 0))),
            (hit, at(chest=(-26, 18, 0), l_arm=(-128, 0, 0), l_elbow=(-8, 0, 0), l_hand=(16, 0, 0))),
            (hit + 0.15, at(belly=(-16, 0, 0), chest=(-18, 20, 0), l_arm=(-96, 0, 4), l_elbow=(-12, 0, 0))),
            (1, rest)]


def face_down():
    return lying((0, 0.13, 0.25), turn=(88, 6, 0), belly=(-2, 0, 0), chest=(-2, 0, 0), head=(-8, 55, 0),
                 l_arm=(-150, 0, -30), l_elbow=(-40, 0, 0), r_arm=(-20, 0, 40), r_elbow=(-50, 0, 0))


def on_back():
    return lying((0, 0.13, -0.5), turn=(-86, -8, 0), belly=(0, 0, 6), chest=(-2, 0, 4), head=(-4, 40, 0),
                 l_arm=(-10, 0, -70), l_elbow=(-40, 0, 0), r_arm=(-30, 0, 100), r_elbow=(-30, 0, 0),
                 l_leg=(-30, -20, -10), l_knee=(56, 0, 0), r_leg=(-4, 14, 12), r_knee=(10, 0, 0))


def kneeling(lean=8, **joints):
    return lying((0, 0.52, 0.02),
                 **{**dict(turn=(lean, 0, 0), l_leg=(-6 - lean, -6, 0), r_leg=(2 - lean, 6, 0), l_knee=(96, 0, 0),
                           r_knee=(88, 0, 0), l_foot=(30, 0, 0), r_foot=(30, 0, 0), head=(16, 0, 14)), **joints})


DEATH_BACK = [(0, pose()), (0.12, pose((0, -0.06, -0.12), turn=(-12, 0, 0), chest=(-22, 10, 0), head=(-46, 20, 0),
                                       l_arm=(-80, 0, -50), r_arm=(-70, 0, 55))),
              (0.4, pose((0, -0.45, -0.34), (0.12,), (-0.02,), turn=(-42, -5, 0), chest=(-8, 0, 0),
                         head=(20, 10, 0),
                         l_arm=(-110, 0, -50), r_arm=(-100, 0, 60))),
              (0.62, on_back()), (0.68, lying((0, 0.17, -0.5), **{**on_back()[1], "head": (-14, 40, 0)})),
              (0.76, on_back()),
              (1, on_back())]
DEATH_FORWARD = [(0, pose()),
                 (0.15, pose((0, -0.1, 0.1), turn=(14, 0, 0), belly=(26, 0, 0), chest=(20, 0, 0),
                             head=(-10, 0, 10))),
                 (0.38, kneeling(10, l_arm=(-14, 0, -10), r_arm=(-10, 0, 10))),
                 (0.5, kneeling(16, belly=(20, 0, 0))),
                 (0.72, face_down()), (1, face_down())]
DEATH_KNEES = [(0, pose()),
               (0.14, pose((0, -0.08, -0.06), chest=(-14, -18, 0), head=(-40, -20, 0), l_arm=(-60, 0, -40))),
               (0.4, kneeling(2, chest=(6, 0, 0), head=(34, 0, 16))),
               (0.6, kneeling(-4, chest=(0, 0, 0), head=(-30, 0, 20))),
               (0.82, on_back()), (1, on_back())]

FALL_ON_HANDS = [(0, pose()),
                 (0.25, pose((0, -0.25, 0.05), (-0.1, 0.1, 60), (0.12,), turn=(24, 0, 14), belly=(24, 0, 0),
                             chest=(16, 0, 0), head=(-40, 0, 0), l_arm=(-90, 0, -30), r_arm=(-100, 0, 30))),
                 (0.5, lying((0, 0.3, 0), turn=(66, 0, 6), belly=(-4, 0, 0), chest=(-6, 0, 0), head=(-40, 0, 0),
                             l_arm=(-110, 0, -20), r_arm=(-110, 0, 20), l_elbow=(-30, 0, 0), r_elbow=(-30, 0, 0))),
                 (0.62, lying((0, 0.13, 0), **{**PRONE, "head": (-10, 20, 0), "chest": (-4, 0, 0)},
                              l_arm=(-130, 0, -30),
                              r_arm=(-120, 0, 30), l_elbow=(-60, 0, 0), r_elbow=(-60, 0, 0))),
                 (1, crawl(0.3, 0.3))]

# --- Appearing ------------------------------------------------------------------------------------------------

ASLEEP = dict(belly=(26, 0, 4), chest=(26, 0, 6), neck=(16, 0, 0), head=(26, 0, 20), l_arm=(-40, 0, -3),
              r_arm=(-38, 0, 3),
              l_elbow=(-4, 0, 0), r_elbow=(-4, 0, 0), l_hand=(0, 0, 0), r_hand=(0, 0, 0))
AWAKE = dict(belly=(-2, 0, 0), chest=(-10, 0, 0), head=(-30, 0, 10), l_arm=(-30, 0, -40), r_arm=(-26, 0, 44),
             l_elbow=(-64, 0, 0),
             r_elbow=(-60, 0, 0), l_fingers=(-50, 0, 0), r_fingers=(-50, 0, 0))
WAKE = [(0, pose((0, -0.08, 0), **ASLEEP)), (0.3, pose((0, -0.08, 0), **ASLEEP)),
        (0.38, pose((0, -0.08, 0), **{**ASLEEP, "head": (-8, -24, -26)})),
        (0.48, pose((0, -0.07, 0), **{**ASLEEP, "head": (0, 10, 18)})),
        (0.62, pose((0, -0.02, 0), **AWAKE)), (0.8, pose((0, -0.03, 0), **{**AWAKE, "head": (-36, 8, -6)})),
        (1, pose())]
RISE = [(0, lying((0, -0.55, 0), turn=(10, 0, 0), head=(-20, 0, 0), l_arm=(-170, 0, -16), r_arm=(-150, 0, 18),
                  l_elbow=(-10, 0, 0))),
        (0.2, lying((0, -0.3, 0), turn=(14, 6, 0), head=(-40, 0, 10), l_arm=(-130, 0, -20), r_arm=(-165, 0, 20),
                    l_elbow=(-50, 0, 0))),
        (0.42, lying((0, 0.12, 0.05), turn=(46, -6, 0), belly=(-8, 0, 0), chest=(-10, 0, 0), head=(-44, 0, -10),
                     l_arm=(-90, 0, -22),
                     r_arm=(-100, 0, 22), l_elbow=(-40, 0, 0), r_elbow=(-60, 0, 0), l_leg=(-10, 0, 0),
                     l_knee=(60, 0, 0))),
        (0.66, kneeling(30, head=(-40, 0, 10), l_arm=(-60, 0, -12), r_arm=(-50, 0, 12))),
        (0.84, pose((0, -0.3, 0), (0.2,), (-0.25, 0, 50), turn=(24, 0, 0), belly=(20, 0, 0), head=(-44, 0, 0))),
        (1, pose())]

CROUCH = pose((0, -0.3, -0.04), (0.1,), (-0.12, 0, 12), turn=(26, 0, 0), belly=(20, 0, 0), head=(-44, 0, 0),
              l_arm=(40, 0, -16), r_arm=(40, 0, 16))
FLIGHT = lying((0, 0.98, 0), turn=(16, 0, 0), belly=(6, 0, 0), chest=(0, 0, 0), head=(-24, 0, 0),
               l_arm=(-140, 0, -26), r_arm=(-128, 0, 30),
               l_elbow=(-40, 0, 0), r_elbow=(-44, 0, 0), l_leg=(-56, -6, 0), l_knee=(76, 0, 0), r_leg=(-8, 6, 0),
               r_knee=(44, 0, 0))
CLIMB = lying((0, 0.9, 0.1), turn=(-6, 0, 0), head=(-40, 0, 0), l_arm=(-176, 0, -10), r_arm=(-150, 0, 12),
              l_elbow=(-12, 0, 0),
              r_elbow=(-60, 0, 0), l_leg=(-86, -10, 0), l_knee=(98, 0, 0), r_leg=(-14, 10, 0), r_knee=(30, 0, 0))


def buckle(side):
    """Only the legs, laid over whatever else it does."""
    frames = [(0, pose((0, -0.14, 0), (-0.12, 0, 34), (0.1,)))]
    frames = frames if side == "left" else mirrored(frames)
    whole = clip(0.5, frames, True)
    return {**whole, "curves": {bone: keys for bone, keys in whole["curves"].items()
                                if any(part in bone for part in ("Thigh", "Calf", "Foot"))}}


# --- All of them ----------------------------------------------------------------------------------------------

def human():
    """Clips of an ordinary human zombie by name. The blows land when the game expects them."""
    clips = {
        "Idle1": cycle(2.8, idle_sway), "Idle2": cycle(3, idle_twitch, steps=24),
        "Idle3": cycle(5, idle_search),
        "Walk1": gait(1.3, 1, arms_out), "Walk2": gait(1.2, 1, arms_hanging, lean=10, drop=0.08, sway=0.05),
        "Walk3": gait(1.35, 1, arm_ahead, drag=0.8, sway=0.05),
        "WalkFast": gait(0.8, 1.8, lurching, stance=0.5, lift=0.12, drop=0.09, sway=0.05, lean=12),
        "Run1": gait(0.62, 2.6, sprinting, stance=0.42, lift=0.2, drop=0.1, lean=16),
        "Run2": gait(0.6, 2.6, reaching_run, stance=0.42, lift=0.2, drop=0.1, lean=14),
        "Shamble": gait(1.5, 0.5, arms_out, lift=0.06),
        "Stagger": gait(1.7, 0.42, arm_ahead, drag=0.9, sway=0.06),  # in the title
        "Appear": clip(2.2, WAKE), "Rise": clip(2.8, RISE),
        "LeftHandDown": clip(1.5, hand_down(0.275)), "LeftHandUp": clip(1.5, hand_up(0.32)),
        "RightHandDown": clip(1.5, mirrored(hand_down(0.34))),
        "RightHandUp": clip(1.5, mirrored(hand_up(0.33))),
        "HeadButt": clip(1.5, bite(0.56)),
        "LeftKnife": clip(1.4, hand_down(0.38)), "RightKnife": clip(1.4, mirrored(hand_down(0.38))),
        "BothKnives": clip(1.8, both_knives()),
        "SkillHit": clip(0.9, flinch(0.3, 0.12, (0.12,), (-0.3, 0, 30), turn=(-14, 0, 0), belly=(-6, 0, 0),
                                     chest=(-22, 0, 0),
                                     head=(-40, 0, 14), l_arm=(-70, 0, -60), r_arm=(-66, 0, 62))),
        "Burning": cycle(1.6, burning, steps=24), "Shocked": cycle(1, shocked, steps=30),
        "Stunned": cycle(2.4, stunned),
        "LoseLeg": clip(1.3, FALL_ON_HANDS),
        "CrawlIdle": cycle(2.6, lambda p: crawl(0.3 + wave(p, 0.06), 0.3 - wave(p, 0.06), p)),
        "Crawl1": cycle(1.5, lambda p: crawl(stretch(p), stretch((p + 0.5) % 1), p), 1),
        "Crawl2": cycle(1.3, lambda p: crawl(stretch(p), 0.1, p), 1),
        "Crawl3": cycle(1.3, lambda p: crawl(0.1, stretch(p), p), 1),
        "CrawlLeft": clip(1.4, crawl_blow(0.37)), "CrawlRight": clip(1.4, mirrored(crawl_blow(0.3))),
        "CrawlHit": clip(0.6,
                         [(0, crawl(0.3, 0.3)),
                          (0.2, lying((0, 0.13, -0.08), **{**crawl(0.1, 0.2)[1], "head": (6, 24, 0)})),
                          (1, crawl(0.3, 0.3))]),
        "DieBack": clip(1.5, DEATH_BACK), "DieForward": clip(1.9, DEATH_FORWARD),
        "DieKnees": clip(2.3, DEATH_KNEES),
        "WalkLimp": gait(1.3, 1,
                         lambda p: {**arms_hanging(p),
                                    **dict(belly=(16, wave(p, 8, 0.25), -10), head=(-24, 10, -34))}, drag=0.7,
                         sway=0.06),
        "Chop": clip(1.5, mirrored(hand_down(0.29))),
        "Land": clip(0.6,
                     [(0, CROUCH),
                      (0.3, pose((0, -0.42, 0), turn=(34, 0, 0), belly=(24, 0, 0), head=(-50, 0, 0))),
                      (1, pose())]),
        "JumpStart": clip(0.5, [(0, pose()), (0.6, CROUCH), (1, CROUCH)]),
        "Fly": clip(0.6, [(0, CROUCH), (0.25, FLIGHT), (1, FLIGHT)]),
        "Climb": clip(0.7, [(0, CROUCH), (0.4, CLIMB), (1, CLIMB)]),
        "LeftLegBuckles": buckle("left"), "RightLegBuckles": buckle("right"),
    }
    for part, frames in HITS:
        paired = part not in ("Head", "Chest", "Belly")
        clips["Hit" + ("Left" if paired else "") + part] = clip(0.75, frames)
        if paired:
            clips["HitRight" + part] = clip(0.75, mirrored(frames))
    return clips
