#!/usr/bin/env python3
"""Writes the clips of hands and guns: python3 make_clips.py

The hands hang on the player's "Hand": "Grip" carries everything, "Grip/Right" and "Grip/Left" are the arms. Each
clip writes all three, since a pose stays when its clip ends. Poses are offsets from how the gun is held: place in
metres and turn in degrees.
"""
import json
import math
import pathlib

HERE = pathlib.Path(__file__).parent
REST = (0.165, -0.195, 0.5), (-1, -3, 1)

# Where the left hand holds each gun, and how it is turned.
LEFT = {"P90": ((-0.004, -0.028, 0.09), (0, 0, 20)), "XM1014": ((0, -0.012, 0.27), (0, 0, 0)),
        "Blaster": ((0, -0.018, 0.15), (0, 0, 8))}
RELOAD = {"P90": 2.4, "XM1014": 2.6, "Blaster": 2.6}


def add(a, b):
    return tuple(x + y for x, y in zip(a, b))


# --- Turns: about z, then x, then y -------------------------------------------------------------------------

def times(a, b):
    ax, ay, az, aw = a
    bx, by, bz, bw = b
    return (aw * bx + ax * bw + ay * bz - az * by, aw * by - ax * bz + ay * bw + az * bx,
            aw * bz + ax * by - ay * bx + az * bw, aw * bw - ax * bx - ay * by - az * bz)


def quaternion(angles):
    x, y, z = (math.radians(angle) / 2 for angle in angles)
    return times(times((0, math.sin(y), 0, math.cos(y)), (math.sin(x), 0, 0, math.cos(x))),
                 (0, 0, math.sin(z), math.cos(z)))


def turned(rotation, vector):
    back = (-rotation[0], -rotation[1], -rotation[2], rotation[3])
    return times(times(rotation, (*vector, 0)), back)[:3]


def seen_from(frame, place, angles):
    """The pose as it has to be written below an object that stands elsewhere."""
    back = quaternion(frame[1])
    back = (-back[0], -back[1], -back[2], back[3])
    return turned(back, tuple(p - f for p, f in zip(place, frame[0]))), times(back, quaternion(angles))


# --- Writing ------------------------------------------------------------------------------------------------

def rounded(values, digits=4):
    return [round(value, digits) + 0.0 for value in values]


def curves(keys, rest, frame=None):
    """Keys are (time, offset, turn)."""
    position, rotation = [], []
    for time, offset, turn in keys:
        place, angles = add(rest[0], offset), add(rest[1], turn)
        if frame:
            place, angles = seen_from(frame, place, angles)
        position.append([time, rounded(place)])
        rotation.append([time, rounded(angles)])
    return {"position": position, "rotation": rotation}


STILL = [(0, (0, 0, 0), (0, 0, 0))]


def write(path, length, tracks, wrap="Once"):
    text = f'{{\n    "length": {length},\n    "wrap": "{wrap}",\n    "smooth": true,\n    "curves": {{\n'
    lines = []
    for name, track in tracks.items():
        parts = ",\n".join(f'            "{kind}": {json.dumps(keys)}' for kind, keys in track.items())
        lines.append(f'        "{name}": {{\n{parts}\n        }}')
    file = HERE / f"{path}.clip.json"
    file.parent.mkdir(parents=True, exist_ok=True)
    file.write_text(text + ",\n".join(lines) + "\n    }\n}\n")


def hands(path, length, grip=STILL, right=STILL, left=STILL, gun="P90", wrap="Once", frame=None):
    write(path, length, {"Grip": curves(grip, REST, frame), "Grip/Right": curves(right, ((0, 0, 0), (0, 0, 0))),
                         "Grip/Left": curves(left, LEFT[gun])}, wrap)


NONE = (0, 0, 0)

# --- Each gun -----------------------------------------------------------------------------------------------

for gun in LEFT:
    hands(f"{gun}/Hand_Idle", 4, [(0, NONE, NONE), (1, (0.002, -0.003, -0.001), (0.4, -0.3, 0.3)),
                                  (2, (0, -0.005, 0), (0.6, -0.4, 0.4)), (3, (-0.002, -0.003, 0.001), (0.3, 0.2, -0.2)),
                                  (4, NONE, NONE)], gun=gun, wrap="Loop")

hands("P90/Hand_ShootStart", 0.14, [(0, NONE, NONE), (0.03, (0.001, 0.002, -0.024), (-1.1, 0.3, 0.6)),
                                    (0.14, NONE, NONE)], gun="P90")
hands("XM1014/Hand_ShootStart", 0.46,
      [(0, NONE, NONE), (0.05, (0.004, 0.016, -0.085), (-7, 1, 2)), (0.16, (0.002, 0.012, -0.05), (-4.5, 0.5, 1.5)),
       (0.34, (0, -0.004, 0.004), (0.8, 0, -0.4)), (0.46, NONE, NONE)], gun="XM1014")
hands("XM1014/Hand_ShootIdle", 0.12, [(0, (0, 0, -0.012), (-0.6, 0, 0)), (0.03, (0.003, 0.003, -0.026), (-1.4, 0.5, 1)),
                                      (0.07, (-0.003, 0.001, -0.014), (-0.8, -0.5, -0.8)),
                                      (0.12, (0, 0, -0.012), (-0.6, 0, 0))], gun="XM1014", wrap="Loop")
hands("XM1014/Hand_ShootEnd", 0.4, [(0, (0, 0, -0.012), (-0.6, 0, 0)), (0.15, (0, -0.006, 0.006), (1.2, 0, 0)),
                                    (0.4, NONE, NONE)], gun="XM1014")
hands("Blaster/Hand_ShootStart", 0.22, [(0, NONE, NONE), (0.04, (0.002, 0.006, -0.045), (-3, 0.4, 1)),
                                        (0.22, NONE, NONE)], gun="Blaster")

# The gun tilts towards the player; the left hand changes what is empty.
TILT = [(0, NONE, NONE), (0.3, (-0.05, -0.02, -0.03), (-9, 10, 24)), (0.9, (-0.05, -0.03, -0.03), (-7, 11, 27)),
        (1.5, (-0.055, -0.025, -0.03), (-9, 10, 25)), (1.62, (-0.05, -0.04, -0.03), (-5, 10, 22))]
hands("P90/Hand_Reload", 2.4, TILT + [(1.95, (-0.01, -0.012, -0.01), (-2, 2, 5)), (2.2, NONE, NONE), (2.4, NONE, NONE)],
      left=[(0, NONE, NONE), (0.35, (-0.01, 0.11, -0.12), (0, 0, 0)), (0.55, (-0.02, 0.14, -0.13), (0, 0, 0)),
            (0.9, (-0.16, -0.3, -0.2), (20, 0, 0)), (1.1, (-0.16, -0.3, -0.2), (20, 0, 0)),
            (1.45, (-0.02, 0.14, -0.13), (0, 0, 0)), (1.62, (-0.01, 0.11, -0.12), (0, 0, 0)), (1.95, NONE, NONE),
            (2.4, NONE, NONE)], gun="P90")
SHELLS = [(0, NONE, NONE), (0.3, (-0.16, -0.22, -0.24), (15, 0, 0))]
for i in range(4):
    start = 0.45 + i * 0.42
    SHELLS += [(round(start, 2), (-0.005, -0.045, -0.19), (0, 0, 0)), (round(start + 0.12, 2), (-0.005, -0.035, -0.14), (0, 0, 0)),
               (round(start + 0.28, 2), (-0.12, -0.2, -0.24), (12, 0, 0))]
hands("XM1014/Hand_Reload", 2.6, [(0, NONE, NONE), (0.3, (-0.04, 0.02, -0.04), (-16, 8, 30)),
                                  (1.2, (-0.045, 0.015, -0.04), (-15, 9, 32)), (2.0, (-0.04, 0.02, -0.04), (-16, 8, 30)),
                                  (2.35, NONE, NONE), (2.6, NONE, NONE)],
      left=SHELLS + [(2.3, NONE, NONE), (2.6, NONE, NONE)], gun="XM1014")
hands("Blaster/Hand_Reload", 2.6, TILT + [(2.1, (-0.01, -0.012, -0.01), (-2, 2, 5)), (2.4, NONE, NONE), (2.6, NONE, NONE)],
      left=[(0, NONE, NONE), (0.4, (-0.03, -0.02, -0.11), (0, 0, 20)), (0.6, (-0.06, -0.05, -0.12), (0, 0, 20)),
            (0.95, (-0.16, -0.3, -0.2), (20, 0, 0)), (1.15, (-0.16, -0.3, -0.2), (20, 0, 0)),
            (1.5, (-0.06, -0.05, -0.12), (0, 0, 20)), (1.62, (-0.03, -0.02, -0.11), (0, 0, 20)), (2.0, NONE, NONE),
            (2.6, NONE, NONE)], gun="Blaster")


def part(path, length, name, rest, keys, wrap="Once", more=None):
    tracks = {name: curves(keys, (rest, NONE))} if name else {}
    write(path, length, {**tracks, **(more or {})}, wrap)


MAGAZINE = (0, 0.079, -0.03)
CELL = (0, 0.02, 0.02)
BOLT = (0.0215, 0.042, 0.06)
part("P90/Gun_Idle", 1, "Magazine", MAGAZINE, STILL, "Loop")
part("P90/Gun_ShootStart", 0.14, "Magazine", MAGAZINE, STILL)
AWAY = [(0, NONE, NONE), (0.4, NONE, NONE), (0.55, (0, 0.035, -0.015), (-8, 0, 0)), (0.9, (-0.2, -0.36, -0.1), (30, 0, 20)),
        (1.1, (-0.2, -0.36, -0.1), (30, 0, 20)), (1.45, (0, 0.035, -0.015), (-8, 0, 0)), (1.6, NONE, NONE)]
part("P90/Gun_Reload", 2.4, "Magazine", MAGAZINE, AWAY + [(2.4, NONE, NONE)])
part("XM1014/Gun_Idle", 1, "Bolt", BOLT, STILL, "Loop")
part("XM1014/Gun_ShootStart", 0.46, "Bolt", BOLT, [(0, NONE, NONE), (0.05, (0, 0, -0.06), NONE), (0.12, NONE, NONE), (0.46, NONE, NONE)])
part("XM1014/Gun_ShootIdle", 0.12, "Bolt", BOLT, [(0, NONE, NONE), (0.04, (0, 0, -0.06), NONE), (0.1, NONE, NONE), (0.12, NONE, NONE)], "Loop")
part("XM1014/Gun_ShootEnd", 0.4, "Bolt", BOLT, STILL)
part("XM1014/Gun_Reload", 2.6, "Bolt", BOLT, [(0, NONE, NONE), (2.1, NONE, NONE), (2.2, (0, 0, -0.06), NONE), (2.3, NONE, NONE), (2.6, NONE, NONE)])
part("Blaster/Gun_Idle", 1, "Cell", CELL, STILL, "Loop")
part("Blaster/Gun_ShootStart", 0.22, "Cell", CELL, STILL)
part("Blaster/Gun_Reload", 2.6, "Cell", CELL,
     [(0, NONE, NONE), (0.45, NONE, NONE), (0.6, (-0.06, -0.04, 0), (0, 0, 0)), (0.95, (-0.2, -0.3, -0.1), (30, 0, 30)),
      (1.15, (-0.2, -0.3, -0.1), (30, 0, 30)), (1.5, (-0.06, -0.04, 0), (0, 0, 0)), (1.62, NONE, NONE), (2.6, NONE, NONE)])

# --- All guns -----------------------------------------------------------------------------------------------

BELOW = (0.02, -0.32, -0.06), (28, -14, 10)
hands("_Shared/Hand_ChangeGunUp", 0.5, [(0, *BELOW), (0.32, (0, 0.008, 0.01), (-2, 0.5, -1)), (0.5, NONE, NONE)])
hands("_Shared/Hand_ChangeGunDown", 0.5, [(0, NONE, NONE), (0.25, *BELOW), (0.5, *BELOW)])
part("_Shared/Gun_ChangeGunUp", 0.5, "", None, None)
part("_Shared/Gun_ChangeGunDown", 0.5, "", None, None)

# The player puts the hands elsewhere for what they do without a gun; these are the same places.
GRENADE = (0.16, -1.64, -0.25), (9.86, 0.06, -1.56)
CAPSULE = (0.27, -1.75, -0.15), (12.9, -2.87, -0.45)
PAINKILLER = (0.03, -1.9, -0.1), (12.9, -2.87, -0.45)
HIDDEN_LEFT = [(0, (-0.1, -0.5, -0.2), NONE)]

PULL = [(0, (-0.1, -0.4, -0.1), NONE), (0.2, (0.02, 0.02, -0.09), (0, 0, -30)), (0.3, (0.02, 0.02, -0.09), (0, 0, -30)),
        (0.42, (-0.1, -0.02, -0.1), (0, 0, -30)), (0.6, (-0.2, -0.4, -0.2), NONE), (0.8, (-0.2, -0.5, -0.2), NONE)]
hands("_Shared/Hand_ThrowGrenadeStart", 0.8,
      [(0, (-0.02, -0.3, 0), (10, 0, 0)), (0.2, (-0.04, 0.02, 0), (-6, -6, 10)), (0.35, (-0.03, 0.02, 0), (-8, -6, 8)),
       (0.55, (0.08, 0.1, -0.2), (-34, 8, -6)), (0.7, (0.02, 0.16, 0.1), (-10, 0, 0)), (0.8, (-0.02, 0.1, 0.22), (16, -4, 4))],
      left=PULL, frame=GRENADE)
hands("_Shared/Hand_ThrowGrenadeIdle", 0.3, [(0, (0.08, 0.1, -0.2), (-34, 8, -6))], left=HIDDEN_LEFT, frame=GRENADE)
hands("_Shared/Hand_ThrowGrenadeEnd", 0.7,
      [(0, (-0.02, 0.1, 0.22), (16, -4, 4)), (0.12, (-0.08, -0.08, 0.18), (40, -10, 10)), (0.35, (-0.06, -0.36, 0), (50, -10, 10)),
       (0.7, (-0.06, -0.5, 0), (50, -10, 10))], left=HIDDEN_LEFT, frame=GRENADE)
hands("_Consumables/Capsule/Anim_Hand/Hand_ThrowCapsule_01", 0.9,
      [(0, (-0.02, -0.3, 0), (10, 0, 0)), (0.22, (-0.04, 0.02, 0), (-6, -6, 10)), (0.4, (0.04, -0.02, -0.14), (14, 4, -4)),
       (0.6, (-0.02, 0.06, 0.2), (-20, -2, 0)), (0.72, (-0.02, 0.1, 0.24), (-30, -2, 0)), (0.9, (-0.04, -0.3, 0.05), (10, 0, 0))],
      left=HIDDEN_LEFT, frame=CAPSULE)
hands("_Consumables/Painkiller/Anim_Hand/Hand_ThrowPainkiller_01", 1.3,
      [(0, (-0.05, -0.3, 0), (10, 0, 0)), (0.25, (-0.08, 0.03, 0.02), (-6, -20, 20)), (0.45, (-0.08, 0.03, 0.02), (-6, -20, 20)),
       (1.0, (-0.08, 0.02, 0.02), (-5, -20, 20)), (1.3, (-0.08, -0.4, 0), (10, -10, 10))],
      right=[(0, NONE, NONE), (0.3, (0.03, 0.03, -0.02), (0, 0, 20)), (0.48, (-0.05, -0.045, 0.02), (0, -20, 55)),
             (0.9, (-0.05, -0.05, 0.02), (0, -20, 55)), (1.05, (0.02, 0, 0), (0, 0, 20)), (1.3, NONE, NONE)],
      left=[(0, (-0.03, -0.06, -0.02), (0, -35, -60))], frame=PAINKILLER)
hands("_Consumables/Revive/Revive", 1.6,
      [(0, (0.05, -0.36, -0.05), (40, -20, 30)), (0.5, (0.03, -0.1, -0.02), (12, -8, 14)), (0.9, (0, -0.12, -0.03), (16, -4, 6)),
       (1.3, (0, 0.008, 0.01), (-2, 0.5, -1)), (1.6, NONE, NONE)])
hands("MC_Stand_Hand_Gun_Summon", 1.2,
      [(0, (0, -0.3, 0), (10, 0, 0)), (0.3, (-0.1, 0.04, 0.02), (-20, 0, 0)), (0.9, (-0.1, 0.06, 0.03), (-24, 0, 0)),
       (1.2, (-0.1, -0.4, 0), (10, 0, 0))], right=[(0, (0.1, -0.4, -0.2), NONE)])

# --- What is thrown -----------------------------------------------------------------------------------------

for path, length in (("Grenade/Anim_Grenade/ThrowGrenade_Begin_0001", 0.8), ("Grenade/Anim_Grenade/ThrowGrenade_End_0001", 0.3),
                     ("Capsule/Anim_Capsule/Capsule_ThrowCapsule_01", 0.9)):
    write(f"_Consumables/{path}", length, {"Body": {"position": [[0, [0, 0, 0]]]}})
write("_Consumables/Painkiller/Anim_Painkiller/Painkiller_ThrowPainkiller_01", 1.3,
      {"Body": {"position": [[0, [0, 0, 0]], [0.5, [0, 0, 0]], [0.9, [0, -0.012, 0]], [1.3, [0, -0.012, 0]]]}})
