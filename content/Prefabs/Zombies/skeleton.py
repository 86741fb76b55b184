"""The bones that all human zombies share, and how their files name them."""

# Name, parent, and place from the parent in metres: x to its right, y up, z ahead. Of pairs the left one stands
# here; its twin has " R " in its name. Legs hang from the lowest part of the spine and arms from the neck.
BONES = [
    ("Bip001", "", (0, 0.95, 0)),
    ("Bip001 Footsteps", "Bip001", (0, -0.95, 0)),
    ("Bip001 Pelvis", "Bip001", (0, 0, 0)),
    ("Bip001 Spine", "Bip001 Pelvis", (0, 0.02, 0)),
    ("Bip001 Spine1", "Bip001 Spine", (0, 0.12, 0)),
    ("Bip001 Spine2", "Bip001 Spine1", (0, 0.2, 0)),
    ("Bip001 Neck", "Bip001 Spine2", (0, 0.2, 0.01)),
    ("Bip001 Head", "Bip001 Neck", (0, 0.09, 0.03)),
    ("Bip001 HeadNub", "Bip001 Head", (0, 0.19, 0)),
    ("Bip001 L Clavicle", "Bip001 Neck", (-0.03, -0.04, -0.01)),
    ("Bip001 L UpperArm", "Bip001 L Clavicle", (-0.155, -0.03, 0)),
    ("Bip001 L Forearm", "Bip001 L UpperArm", (-0.05, -0.27, 0)),
    ("Bip001 L Hand", "Bip001 L Forearm", (-0.02, -0.25, 0.03)),
    ("Bip001 L Finger0", "Bip001 L Hand", (0.005, -0.02, 0.04)),
    ("Bip001 L Finger01", "Bip001 L Finger0", (0.015, -0.03, 0.025)),
    ("Bip001 L Finger02", "Bip001 L Finger01", (0.008, -0.035, 0.007)),
    ("Bip001 L Finger0Nub", "Bip001 L Finger02", (0, -0.02, 0)),
    ("Bip001 L Finger1", "Bip001 L Hand", (0, -0.085, 0.005)),
    ("Bip001 L Finger11", "Bip001 L Finger1", (-0.004, -0.04, 0)),
    ("Bip001 L Finger12", "Bip001 L Finger11", (0.012, -0.04, 0)),
    ("Bip001 L Thigh", "Bip001 Spine", (-0.095, -0.07, 0)),
    ("Bip001 L Calf", "Bip001 L Thigh", (0, -0.42, 0.01)),
    ("Bip001 L Foot", "Bip001 L Calf", (0, -0.4, -0.03)),
    ("Bip001 L Toe0", "Bip001 L Foot", (0, -0.05, 0.12)),
    ("Bip001 L Toe0Nub", "Bip001 L Toe0", (0, 0, 0.06)),
]

# What equipment is hung on, by the names that its pieces ask for.
HOLDERS = {
    "Bip001 L Hand": ["Bone_ChefWeapon_L", "Dummy_Shield"],
    "Bip001 R Hand": ["Bone_ChefWeapon_R", "Bone010", "Dummy001", "Dummy002", "Dummy_Taser"],
}
GRIP = (0, -0.08, 0.01)  # of a hand, from its bone


def other_side(name):
    return name.replace(" L ", " R ")


def all_bones(changed=None):
    """Every bone with both sides, parents first; `changed` puts some of them elsewhere."""
    bones = [(name, parent, (changed or {}).get(name, at)) for name, parent, at in BONES]
    return bones + [(other_side(name), other_side(parent), (-x, y, z))
                    for name, parent, (x, y, z) in bones if " L " in name]


PARENTS = {name: parent for name, parent, _ in all_bones()}


def path(bone):
    """The way to a bone from the zombie's own object, as clips write it."""
    return f"{path(PARENTS[bone])}/{bone}" if PARENTS[bone] else bone
