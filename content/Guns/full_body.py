"""Players who are seen from outside: their figure, and the clips by which it holds any gun.

A clip moves the gun, and both hands follow it; make_guns.py calls `make` with itself, for its tools.
"""

# Places from the parent's. All hangs on the object that the clips move, which is as high as the shoulders.
BONES = [("Hips", "", (0, -0.42, 0)), ("Chest", "Hips", (0, 0.24, 0)), ("Head", "Chest", (0, 0.34, 0.02)),
         ("LeftArm", "Chest", (-0.2, 0.2, 0)), ("LeftForearm", "LeftArm", (-0.04, -0.28, 0)), ("LeftHand", "LeftForearm", (0, -0.25, 0.06)),
         ("LeftThigh", "Hips", (-0.1, -0.04, 0)), ("LeftShin", "LeftThigh", (-0.02, -0.42, 0.01))]
FOLDER = "Guns/_Full/"
HOLD = (0.09, 0.02, 0.24), (0, 0, 0)  # where the right hand has the gun
CLIPS = ["HandIdle", "HandShootStart", "HandShootIdle", "HandShootEnd", "HandReload", "HandThrowGrenadeStart", "HandThrowGrenadeIdle",
         "HandThrowGrenadeEnd", "HandChangeGunUp", "HandChangeGunDown", "PlayerDead"]
STANCE = (2, 28, 0)  # of the chest: the left shoulder is ahead

CLOTH, GEAR, SKIN, BOOT = "#4a5240", "#2c3028", "#8c5c42", "#1c1a18"


def twin(name):
    return name.replace("Left", "Right")


def skeleton():
    """Each bone once, with its parent and its place."""
    for name, parent, (x, y, z) in BONES:
        yield name, parent, (x, y, z)
        if name != twin(name):
            yield twin(name), twin(parent), (-x, y, z)


def path(bone):
    parent = next(parent for name, parent, _ in skeleton() if name == bone)
    return f"{path(parent)}/{bone}" if parent else bone


def figure():
    def limb(bone, end, thick, color=CLOTH, **more):
        return {"bone": bone, "limb": [[0, 0, 0], end], "thick": thick, "color": color, **({"mirror": True} if "Left" in bone else {}), **more}
    lumps = [
        limb("Hips", [0, 0.16, 0], [0.15, 0.13]), {"bone": "Chest", "ball": [0.19, 0.2, 0.125], "at": [0, 0.1, 0], "color": GEAR, "soft": 0.05},
        limb("Chest", [0, 0.3, 0.01], [0.1, 0.055], SKIN), {"bone": "Head", "ball": [0.082, 0.11, 0.1], "at": [0, 0.09, 0], "color": SKIN},
        {"bone": "Head", "ball": [0.1, 0.085, 0.115], "at": [0, 0.14, -0.01], "color": GEAR, "soft": 0.01},
        limb("LeftArm", [-0.04, -0.28, 0], [0.068, 0.05]), limb("LeftForearm", [0, -0.22, 0.05], [0.05, 0.036]),
        {"bone": "LeftHand", "ball": [0.035, 0.05, 0.035], "color": BOOT, "mirror": True},
        limb("LeftThigh", [-0.02, -0.42, 0.01], [0.095, 0.065]), limb("LeftShin", [0, -0.38, -0.02], [0.065, 0.045]),
        {"bone": "LeftShin", "block": [0.1, 0.09, 0.26], "at": [0, -0.425, 0.05], "color": BOOT, "mirror": True, "soft": 0.02}]
    bones = [{"name": name, "at": list(at), **({"parent": parent} if parent else {}), **({"mirror": True} if "Left" in name else {})}
             for name, parent, at in BONES]
    return {"color": CLOTH, "stuff": "cloth", "shapes": [{"cell": 0.02, "clay": lumps}], "bones": bones}


def template():
    """What the clips move. The gun itself says where the left hand holds it."""
    def tree(above):
        for name, parent, at in skeleton():
            if parent == above:
                below = tree(name)
                yield {"name": name, "position": list(at), **(reach("Left") if name == "LeftArm" else {}), **({"children": [*below]} if below else {})}

    def reach(side, arm="", **more):
        return {"TwoBoneReach": {"root": arm.rstrip("/") or ".", "mid": f"{arm}{side}Forearm", "tip": f"{arm}{side}Forearm/{side}Hand", **more}}
    look = {"SkinnedRenderer": {"mesh": "Meshes/Player/Figure", "materials": ["Materials/Surface"]}}
    return {"Animator": {"controller": FOLDER + "Player"}, "HandAnimEvent": {}, **reach("Right", path("RightArm") + "/", target="Holder"),
            "children": [*tree(""), {"name": "Holder", "position": list(HOLD[0])}, {"name": "Figure", **look}]}


def clips(tools):
    none = (0, 0, 0)

    def clip(name, length, gun=tools.STILL, chest=((0, none),), left=((0, (-50, 0, 0), (-60, 0, 0)),), wrap="Once", **more):
        """`gun` as in make_guns.py; `chest` turns from the stance; `left` turns that arm while it lets go of the gun."""
        turns = lambda keys, rest=none: {"rotation": [[time, tools.rounded(tools.add(rest, turn))] for time, turn in keys]}
        still = {bone: turns([(0, none)]) for bone in ("Hips", "LeftThigh", "LeftShin", "RightThigh", "RightShin")}
        tracks = still | {"Chest": turns(chest, STANCE), "Head": turns([(0, (-2, -28, 0))]),
                          "LeftArm": turns([(time, upper) for time, upper, _ in left]),
                          "LeftForearm": turns([(time, lower) for time, _, lower in left]),
                          "RightArm": turns([(0, (-20, 0, 30))]), "RightForearm": turns([(0, (-90, 0, 0))])} | more
        tools.write(f"_Full/{name}", length, {path(bone): track for bone, track in tracks.items()} | {"Holder": tools.curves(gun, HOLD)}, wrap)

    clip("HandIdle", 3, [(0, none, none), (1.5, (0, -0.008, 0), (1, 0, 0)), (3, none, none)], [(0, none), (1.5, (1.5, 0, 0)), (3, none)], wrap="Loop")
    kick = [(0, none, none), (0.04, (0, 0.008, -0.05), (-5, 0, 0)), (0.2, none, none)]
    clip("HandShootStart", 0.22, kick, [(0, none), (0.05, (-4, 2, 0)), (0.2, none)])
    clip("HandShootIdle", 0.1, [(0, (0, 0, -0.02), none), (0.05, (0.004, 0.003, -0.035), (-1, 0, 0)), (0.1, (0, 0, -0.02), none)], wrap="Loop")
    clip("HandShootEnd", 0.3, [(0, (0, 0, -0.02), none), (0.3, none, none)])
    to_magazine, to_belt = ((-48, 10, 0), (-62, 0, 30)), ((10, 0, 0), (-40, 0, 20))
    clip("HandReload", 2, [(0, none, none), (0.3, (-0.04, -0.08, -0.04), (-22, 0, 25)), (1.6, (-0.04, -0.08, -0.04), (-22, 0, 25)), (2, none, none)],
         [(0, none), (0.3, (10, -12, 0)), (1.6, (10, -12, 0)), (2, none)],
         [(0, *to_magazine), (0.5, *to_magazine), (0.9, *to_belt), (1.1, *to_belt), (1.5, *to_magazine), (2, *to_magazine)])
    low = (0.02, -0.3, -0.1), (50, 0, 0)
    clip("HandChangeGunUp", 0.5, [(0, *low), (0.4, none, none), (0.5, none, none)])
    clip("HandChangeGunDown", 0.5, [(0, none, none), (0.25, *low), (0.5, *low)])
    back, ahead = ((40, 0, -60), (-90, 0, 0)), ((-120, 0, 0), (-10, 0, 0))
    clip("HandThrowGrenadeStart", 0.6, [(0, *low)], [(0, none), (0.6, (-8, -50, 0))], [(0, *to_belt), (0.6, *back)])
    clip("HandThrowGrenadeIdle", 0.3, [(0, *low)], [(0, (-8, -50, 0))], [(0, *back)])
    clip("HandThrowGrenadeEnd", 0.6, [(0, *low)], [(0, (-8, -50, 0)), (0.2, (14, 10, 0)), (0.6, none)], [(0, *back), (0.2, *ahead), (0.6, *to_belt)])
    sinks = {"position": [[0, [0, -0.42, 0]], [0.7, [0, -1.2, -0.3]]], "rotation": [[0, [0, 0, 0]], [0.7, [-80, 0, 10]]]}
    clip("PlayerDead", 0.8, [(0, none, none), (0.6, (0.1, -1.1, 0.1), (40, 0, 60))], Hips=sinks)


def make(tools, write):
    clips(tools)
    write(FOLDER + "Player.animator", {"folder": FOLDER, "triggers": CLIPS, "states": {name: {"clip": name, "when": name} for name in CLIPS}})
    write(FOLDER + "Player.template", template())
    write("Meshes/Player/Figure.mesh", figure())
