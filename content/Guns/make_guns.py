#!/usr/bin/env python3
"""Writes the guns' models and all clips of hands and guns: python3 make_guns.py

The hands hang on the player's "Hand": "Grip" carries everything, "Grip/Right" and "Grip/Left" are the arms. Each
clip writes all three and the guns' two holders, since a pose stays when its clip ends. Poses are offsets from how the gun is held: place in
metres and turn in degrees.
"""
import json
import math
import pathlib
import sys

import full_body
import special_guns

from fittings import FITTINGS

sys.path.append(str(pathlib.Path(__file__).resolve().parents[1] / "Skills"))
import skins

HERE = pathlib.Path(__file__).parent
SKINNED = {gun.replace(" ", "") for gun in skins.GUNS}
REST = (0.155, -0.2, 0.56), (-1, -3, 1)

# For each gun: where it is held, from the usual place; where the left hand lies and how it is turned; where that of other
# players does, if elsewhere; the seconds of a shot and how far it throws the gun back; the seconds of a reload; the muzzle; the part that moves in a shot, and the
# one that is changed with the way it comes out; where empty shells fly out. Parts are (mesh, place).
GUNS = {
    "M1911": dict(hold=(-0.035, 0.085, -0.04), left=((-0.004, -0.096, -0.078), (0, 0, -12)), shot=(0.2, 0.03, -7), reload=1.4,
                  muzzle=(0, 0.034, 0.12), slides=("Slide", "M1911Slide", (0, 0.034, 0), 0.035),
                  changes=("Magazine", "M1911Magazine", (0, -0.045, -0.082), (0, -0.1, -0.02)),
                  shells=(0.012, 0.046, 0)),
    "P90": dict(left=((0.003, -0.021, 0.095), (0, 0, 0)), shot=(0.14, 0.024, -1.1), reload=2.4, muzzle=(0, 0.034, 0.3),
                changes=("Magazine", "P90Magazine", (0, 0.079, -0.03), (0, 0.035, -0.015)),
                shells=(0, -0.03, -0.1)),
    "MP5": dict(left=((-0.002, -0.018, 0.21), (0, 0, 5)), shot=(0.14, 0.02, -1.2), reload=1.9, muzzle=(0, 0.034, 0.375),
                changes=("Magazine", "MP5Magazine", (0, 0.004, 0.075), (0, -0.12, 0)),
                shells=(0.016, 0.03, 0.05)),
    "XM1014": dict(left=((0, -0.012, 0.27), (0, 0, 0)), shot=(0.46, 0.085, -7), reload=2.6, muzzle=(0, 0.044, 0.63),
                   slides=("Bolt", "XM1014Bolt", (0.0215, 0.042, 0.06), 0.06),
                   shells=(0.022, 0.042, 0.06)),
    "Magnum": dict(hold=(-0.005, 0.055, 0), left=((-0.3, -0.6, -0.3), (0, 0, 0)), shot=(0.3, 0.05, -12), reload=2.3,
                   muzzle=(0, 0.036, 0.21)),
    "AK47": dict(left=((-0.012, -0.002, 0.285), (0, 0, 0)), shot=(0.16, 0.034, -1.8), reload=2.2, muzzle=(0, 0.035, 0.675),
                 changes=("Magazine", "AK47Magazine", (0, 0.006, 0.062), (0, -0.13, 0.02)),
                 shells=(0.018, 0.045, 0.05)),
    "Sniper_AWM": dict(left=((-0.004, -0.026, 0.22), (0, 0, 0)), shot=(1, 0.11, -8), reload=3, muzzle=(0, 0.046, 0.76),
                       slides=("Bolt", "Sniper_AWMBolt", (0.01, 0.046, -0.07), 0.07),
                       shells=(0.014, 0.05, -0.03)),
    "M249": dict(hold=(0, -0.015, 0), left=((-0.004, -0.02, 0.27), (0, 0, 0)), shot=(0.14, 0.026, -0.9), reload=4.6,
                 muzzle=(0, 0.038, 0.755), changes=("Magazine", "M249Magazine", (0, -0.004, 0.06), (-0.1, -0.06, 0)),
                 shells=(0.02, 0.03, 0.05)),
    "Minigun": dict(hold=(0.01, -0.05, 0.02), left=((-0.002, 0.153, 0.02), (0, 14, -14)),
                    others=(-0.01, -0.065, 0.17), shot=(0.4, 0.012, -0.6), reload=6,
                    muzzle=(0, 0.052, 0.57), slides=("Barrels", "MinigunBarrels", (0, 0.02, 0.14), 0),
                    shells=(0.03, -0.02, 0)),
    "MGL": dict(left=((0.012, -0.045, 0.285), (0, 0, 0)), shot=(0.6, 0.09, -9), reload=3.6, muzzle=(0, 0.07, 0.425),
                changes=("Drum", "MGLDrum", (0, 0.052, 0.1), (-0.09, -0.03, 0))),
    "Laser": dict(left=((0, -0.018, 0.16), (0, 0, 8)), shot=(0.26, 0.03, -2), reload=2.4, muzzle=(0, 0.033, 0.57),
                  changes=("Cell", "LaserCell", (0, -0.014, 0.07), (0, -0.08, 0))),
    "AC12": dict(left=((-0.002, -0.002, 0.24), (0, 0, 0)), shot=(0.24, 0.035, -2), reload=2.8, muzzle=(0, 0.04, 0.45),
                 changes=("Drum", "AC12Drum", (0, 0, 0.09), (0, -0.1, 0))),
    "McMilanCS5": dict(left=((-0.002, -0.002, 0.21), (0, 0, 0)), shot=(0.6, 0.08, -5), reload=2.7, muzzle=(0, 0.05, 0.62),
                       changes=("Magazine", "McMilanCS5Magazine", (0, 0, 0.08), (0, -0.09, 0)), shells=(0.018, 0.05, 0.03)),
    "SoundBreaker": dict(left=((-0.002, -0.014, 0.22), (0, 0, 0)), shot=(0.6, 0.09, -4), reload=3, muzzle=(0, 0.04, 0.47),
                         changes=("Cell", "SoundBreakerCell", (0, 0.074, 0.03), (-0.03, 0.05, 0))),
    "Crossbow001": dict(hold=(-0.01, -0.01, 0), left=((-0.002, -0.01, 0.19), (0, 0, 0)), shot=(0.55, 0.03, -3), reload=2.2,
                        muzzle=(0, 0.048, 0.42), slides=("String", "Crossbow001String", (0, 0.046, 0), 0)),
    "RocketLauncher": dict(hold=(0.03, -0.01, 0.04), left=((-0.002, -0.05, 0.225), (0, 0, 10)), shot=(0.8, 0.1, -5), reload=3.4,
                           muzzle=(0, 0.05, 0.5)),
    "MultiRayLaser": dict(left=((0, -0.008, 0.16), (0, 0, 4)), shot=(0.24, 0.03, -1.6), reload=2.5, muzzle=(0, 0.045, 0.48),
                          changes=("Cell", "LaserCell", (0, -0.014, 0.07), (0, -0.08, 0))),
    "ChainSaw": dict(hold=(0, 0.01, 0.02), left=((0, 0, 0.24), (0, 0, 0)), shot=(0.5, 0.07, -5), reload=3, muzzle=(0, 0.06, 0.46)),
    "Blaster": dict(left=((0, -0.018, 0.15), (0, 0, 8)), shot=(0.22, 0.045, -3), reload=2.6, muzzle=(0, 0.034, 0.49),
                    changes=("Cell", "BlasterCell", (0, 0.02, 0.02), (-0.06, -0.04, 0))),
}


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


NONE = (0, 0, 0)
STILL = [(0, NONE, NONE)]


def write(path, length, tracks, wrap="Once"):
    text = f'{{\n    "length": {length},\n    "wrap": "{wrap}",\n    "smooth": true,\n    "curves": {{\n'
    lines = []
    for name, track in tracks.items():
        parts = ",\n".join(f'            "{kind}": {json.dumps(keys)}' for kind, keys in track.items())
        lines.append(f'        "{name}": {{\n{parts}\n        }}')
    file = HERE / f"{path}.clip.json"
    file.parent.mkdir(parents=True, exist_ok=True)
    file.write_text(text + ",\n".join(lines) + "\n    }\n}\n")


UPPER_AWAY = (-0.3, -0.5, -0.2), NONE


def upper_hand(path, length):
    """It holds the handle on top of the gun, and lets go while the left hand is seen reloading."""
    keys = [(0, NONE, NONE), (round(length * 0.1, 3), *UPPER_AWAY), (round(length * 0.85, 3), *UPPER_AWAY), (length, NONE, NONE)]
    return curves(keys if path.endswith("Reload") else STILL, ((-0.01, 0.108, 0.02), (0, 20, -12)))


FREE = (-0.004, -0.028, 0.09), (0, 0, 20)  # where the left hand is without a gun


def hands(path, length, grip=STILL, right=STILL, left=STILL, gun="P90", wrap="Once", frame=None, guns=(STILL, STILL)):
    hold = (0, 0.07, 0) if frame else GUNS[gun].get("hold", NONE)  # what is thrown is held higher
    rest = add(REST[0], hold), REST[1]
    upper = {}
    if frame or path.endswith("Summon"):  # the other two are seen without the gun
        upper = {"Grip/UpperHand": curves(STILL, UPPER_AWAY)}
    elif gun == "Vulcan" or path.startswith("_"):  # what all guns share moves it, too
        upper = {"Grip/UpperHand": upper_hand(path, length)}
    write(path, length, {"Grip": curves(grip, rest, frame), "Grip/Right": curves(right, (NONE, NONE)),
                         "Grip/Left": curves(left, FREE if frame else GUNS[gun]["left"]), "Grip/GunHolder": curves(guns[0], (NONE, NONE)),
                         "Grip/GunHolderL": curves(guns[1], ((-0.3, 0, 0), NONE)), **upper}, wrap)


# --- Each gun -----------------------------------------------------------------------------------------------

def held(name, gun):
    hands(f"{name}/Hand_Idle", 4, [(0, NONE, NONE), (1, (0.002, -0.003, -0.001), (0.4, -0.3, 0.3)),
                                   (2, (0, -0.005, 0), (0.6, -0.4, 0.4)), (3, (-0.002, -0.003, 0.001), (0.3, 0.2, -0.2)),
                                   (4, NONE, NONE)], gun=name, wrap="Loop")
    length, back, up = gun["shot"]
    peak = min(0.05, length / 4)
    kick = [(0, NONE, NONE), (peak, (0.002, back / 5, -back), (up, -up / 8, -up / 4)),
            (round(peak + length * 0.25, 3), (0.001, back / 7, -back * 0.55), (up * 0.6, 0, -up / 6))]
    if length > 0.4:
        kick.append((round(length * 0.75, 3), (0, -0.004, 0.004), (0.8, 0, -0.4)))
    hands(f"{name}/Hand_ShootStart", length, kick + [(length, NONE, NONE)], gun=name)


def reload(name, gun):
    """The gun tilts towards the player, and the left hand changes what is empty."""
    length = gun["reload"]
    at = lambda share: round(length * share, 3)
    tilt = [(0, NONE, NONE), (at(0.14), (-0.05, -0.02, -0.03), (-9, 10, 24)), (at(0.4), (-0.05, -0.03, -0.03), (-7, 11, 27)),
            (at(0.66), (-0.055, -0.025, -0.03), (-9, 10, 25)), (at(0.7), (-0.05, -0.04, -0.03), (-5, 10, 22)),
            (at(0.85), (-0.01, -0.012, -0.01), (-2, 2, 5)), (at(0.92), NONE, NONE), (length, NONE, NONE)]
    if "changes" not in gun:
        return hands(f"{name}/Hand_Reload", length, tilt, gun=name, left=single_rounds(name, gun))
    _, _, place, way = gun["changes"]
    top = 0.04 if way[1] > 0 else -0.06  # the hand comes from above or from below
    grab = tuple(p - r for p, r in zip(add(place, (-0.01, top, 0)), gun["left"][0]))
    out = add(grab, way)
    away = (-0.16, -0.3, -0.2)
    hands(f"{name}/Hand_Reload", length, tilt, gun=name,
          left=[(0, NONE, NONE), (at(0.16), grab, NONE), (at(0.23), out, NONE), (at(0.38), away, (20, 0, 0)),
                (at(0.46), away, (20, 0, 0)), (at(0.61), out, NONE), (at(0.68), grab, NONE), (at(0.82), NONE, NONE),
                (length, NONE, NONE)])


def single_rounds(name, gun):
    """Round after round goes in from below."""
    length, left = gun["reload"], gun["left"][0]
    near = tuple(p - r for p, r in zip((-0.005, -0.055, 0.08), left))
    far = add(near, (-0.12, -0.17, -0.05))
    keys = [(0, NONE, NONE), (round(length * 0.12, 3), far, (12, 0, 0))]
    rounds = 4
    for i in range(rounds):
        start = length * (0.18 + 0.16 * i)
        keys += [(round(start, 3), near, NONE), (round(start + length * 0.05, 3), add(near, (0, 0.01, 0.05)), NONE),
                 (round(start + length * 0.11, 3), far, (12, 0, 0))]
    return keys + [(round(length * 0.9, 3), NONE, NONE), (length, NONE, NONE)]


def moving(name, gun):
    """Clips of the gun's own parts."""
    def clip(path, length, slide=STILL, change=STILL, wrap="Once"):
        tracks = {}
        for part, keys in (("slides", slide), ("changes", change)):
            if part in gun:
                tracks[gun[part][0]] = curves(keys, (gun[part][2], NONE))
        write(f"{name}/{path}", length, tracks, wrap)

    length, full = gun["shot"][0], gun["reload"]
    back = (0, 0, -gun["slides"][3]) if "slides" in gun else NONE
    slide = [(0, NONE, NONE), (round(length * 0.12, 3), back, NONE), (round(length * 0.3, 3), NONE, NONE), (length, NONE, NONE)]
    if name == "Sniper_AWM":  # it is worked by hand
        slide = [(0, NONE, NONE), (0.4, NONE, NONE), (0.5, NONE, (0, 0, 60)), (0.62, back, (0, 0, 60)), (0.78, NONE, (0, 0, 60)),
                 (0.88, NONE, NONE), (1, NONE, NONE)]
    at = lambda share: round(full * share, 3)
    way = gun["changes"][3] if "changes" in gun else NONE
    away = add(way, (-0.2, -0.36, -0.1))
    clip("Gun_Idle", 1, wrap="Loop")
    clip("Gun_ShootStart", length, slide)
    clip("Gun_Reload", full,
         [(0, NONE, NONE), (at(0.1), back, NONE), (at(0.76), back, NONE), (at(0.8), NONE, NONE), (full, NONE, NONE)],
         [(0, NONE, NONE), (at(0.17), NONE, NONE), (at(0.23), way, NONE), (at(0.38), away, (30, 0, 20)),
          (at(0.46), away, (30, 0, 20)), (at(0.61), way, NONE), (at(0.67), NONE, NONE), (full, NONE, NONE)])


def model(name, gun, side=""):
    def part(part_name, mesh, place):
        return {"name": part_name, "position": list(place),
                "MeshRenderer": {"mesh": f"Meshes/Weapons/{mesh}", "materials": ["Materials/Surface"], "castsShadows": False}}
    parts = [part("Body", name, NONE)] + [part(*gun[kind][:3]) for kind in ("slides", "changes") if kind in gun]
    parts.append({"name": "Muzzle", "position": list(gun["muzzle"]), "PosEffOnGun": {}})
    events, more = {"LeftHandPoint": "LeftHand"}, ""
    parts.append({"name": "LeftHand", "position": list(gun.get("others", gun["left"][0]))})
    if name in SKINNED:  # a skin's material is named after the body's
        parts[0]["MeshRenderer"]["materials"] = [f"Materials/Guns/{name}"]
        # The sniper's last shot hides the further meshes.
        events = {"gunMesh": "Body", "ortherMeshs": [one["name"] for one in parts[1:-1] if name != "Sniper_AWM"]}
        parts.append({"name": "BodyEffects", "position": [round(0.5 * gun["muzzle"][0], 4), gun["muzzle"][1], round(0.5 * gun["muzzle"][2], 4)]})
        events["BodyEffects"] = "BodyEffects"
    if "shells" in gun:
        turn = [90, 0, 0] if name == "P90" else [-45, 80, 0]
        shells = {"name": "Shells", "template": "Guns/_Shared/Shells", "position": list(gun["shells"]), "rotation": turn}
        if name == "Sniper_AWM":  # when the bolt is pulled
            shells["ParticleSystem"] = {"startDelay": 0.6}
        parts.append(shells)
        events["effectGunShell"] = "Shells"
    if name == "Blaster":
        parts.append({"name": "Charge", "template": "Guns/Blaster/Effects/Charge"})
        events["SpecialTrans"] = "Charge"
        more = '    "SoundSource": {},\n'
    if name in FITTINGS:
        FITTINGS[name](parts, events, side)
    lines = ",\n".join("        " + json.dumps(one) for one in parts)
    (HERE / name / f"{name}{side}.template.json").write_text(
        f'{{\n    "GunAnimEvent": {json.dumps(events)},\n{more}    "children": [\n{lines}\n    ]\n}}\n')


for name, gun in GUNS.items():
    held(name, gun)
    reload(name, gun)
    moving(name, gun)
    model(name, gun)

# The minigun turns before it fires, and for a moment after.
SHAKE = [(0, (0, 0, -0.012), (-0.6, 0, 0)), (0.03, (0.003, 0.003, -0.022), (-1.2, 0.4, 0.8)),
         (0.07, (-0.003, 0.001, -0.014), (-0.8, -0.4, -0.6)), (0.12, (0, 0, -0.012), (-0.6, 0, 0))]
hands("Minigun/Hand_ShootIdle", 0.12, SHAKE, gun="Minigun", wrap="Loop")
hands("Minigun/Hand_ShootEnd", 0.6, [(0, (0, 0, -0.012), (-0.6, 0, 0)), (0.2, (0, -0.006, 0.006), (1.2, 0, 0)), (0.6, NONE, NONE)],
      gun="Minigun")
for clip, length, turns in (("ShootStart", 0.4, (0, 20, 90, 200, 360)), ("ShootIdle", 0.12, (0, 90, 180, 270, 360)),
                            ("ShootEnd", 0.6, (0, 170, 280, 340, 360))):
    place = list(GUNS["Minigun"]["slides"][2])
    keys = [[round(length * i / 4, 3), rounded(quaternion((0, 0, turn)))] for i, turn in enumerate(turns)]
    write(f"Minigun/Gun_{clip}", length, {"Barrels": {"position": [[0, place]], "rotation": keys}},
          "Loop" if clip == "ShootIdle" else "Once")

# The crossbow's string springs forward, and is drawn again with the next arrow.
for clip, length, loose, drawn in (("Idle", 1, 0, 0), ("ShootStart", 0.55, 0.3, 0.5), ("Reload", 2.2, 1.5, 1.9)):
    def snap(tense, slack):
        return [[0, slack], [loose, slack], [drawn, tense], [length, tense]] if drawn else [[0, tense]]
    write(f"Crossbow001/Gun_{clip}", length,
          {"String": {"position": snap([0, 0.046, 0], [0, 0.046, 0.28]), "scale": snap([1, 1, 1], [1, 1, 0.04])},
           "Loaded": {"scale": snap([1, 1, 1], [0, 0, 0])}}, "Once" if drawn else "Loop")


# The Magnums have a hand each, and kick one by one. The left one's model brings its hand along.
def magnums(clip, length, right, left, grip=STILL):
    hands(f"Magnum/Hand_{clip}", length, grip, right, gun="Magnum", guns=(right, left))


def kicks(times, lasts, length):
    keys = [(0, NONE, NONE)]
    for time in times:
        keys += [(round(time + 0.03, 3), (0, 0.014, -0.05), (-16, 0, 0)), (round(time + lasts, 3), NONE, NONE)]
    return keys + [(length, NONE, NONE)]


model("Magnum", GUNS["Magnum"], "_L")
magnums("ShootRight", 0.4, kicks([0], 0.2, 0.4), STILL)
magnums("ShootLeft", 0.4, STILL, kicks([0], 0.2, 0.4))
magnums("ShootUltimate", 0.9, kicks([0, 0.15, 0.3, 0.45], 0.14, 0.9), kicks([0.05, 0.2, 0.35, 0.5], 0.14, 0.9))
TIPPED = lambda roll: [(0, NONE, NONE), (0.35, (0, 0.03, 0), (-50, 0, roll)), (0.7, (0, 0.02, 0), (-55, 0, roll)),
                       (1, (0, -0.3, 0), (30, 0, 0)), (1.6, (0, -0.3, 0), (30, 0, 0)), (2.05, NONE, NONE), (2.3, NONE, NONE)]
magnums("Reload", 2.3, TIPPED(25), TIPPED(-25))
for clip in ("Left", "Right", "Ultimate"):
    write(f"Magnum/Gun_Shoot{clip}", 0.4, {})

# --- All guns -----------------------------------------------------------------------------------------------

BELOW = (0.02, -0.32, -0.06), (28, -14, 10)
for folder, name in (("_Shared", "P90"), *((gun, gun) for gun in ("M1911", "Magnum", "Minigun"))):  # held in their own way
    hands(f"{folder}/Hand_ChangeGunUp", 0.5, [(0, *BELOW), (0.32, (0, 0.008, 0.01), (-2, 0.5, -1)), (0.5, NONE, NONE)], gun=name)
    hands(f"{folder}/Hand_ChangeGunDown", 0.5, [(0, NONE, NONE), (0.25, *BELOW), (0.5, *BELOW)], gun=name)
for clip in ("Up", "Down"):
    write(f"_Shared/Gun_ChangeGun{clip}", 0.5, {})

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

special_guns.make(sys.modules[__name__])
full_body.make(sys.modules[__name__], special_guns.write)
