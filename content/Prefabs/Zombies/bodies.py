"""What zombies look like. Each body is kneaded from lumps on the bones, with clothes and details laid over it; the
README in content/Meshes tells what the shapes mean. Sizes are in metres around the bone that a shape names.
"""

import json

from skeleton import BONES

BLOOD = dict(color="#470b08", stuff="flesh")
GORE = dict(color="#6a1410", stuff="flesh")
BONE = dict(color="#c8b890", stuff="bone")


def on(bone):
    return bone if bone.startswith("Bone") else "Bip001 " + bone


def cloth(color, **more):
    return dict(color=color, stuff="cloth", **more)


def lump(kind, bone, size, at=(0, 0, 0), look=None, both=False, **more):
    shape = {"bone": on(bone), kind: size, "at": at, **(look or {}), **more}
    return {**shape, "mirror": True} if both else shape


def ball(*args, **more):
    return lump("ball", *args, **more)


def block(*args, **more):
    return lump("block", *args, **more)


def limb(bone, start, end, thick, look=None, both=False, **more):
    shape = {"bone": on(bone), "limb": [start, end], "thick": thick, **(look or {}), **more}
    return {**shape, "mirror": True} if both else shape


def box(bone, size, at, look, both=False, bevel=0.004, **more):
    return lump("box", bone, size, at, look, both, bevel=bevel, **more)


def tube(points, look, both=False, **more):
    """Points are (bone, x, y, z, width, depth)."""
    shape = {"tube": [[on(point[0]), *point[1:]] for point in points], **look, **more}
    return {**shape, "mirror": True} if both else shape


def clay(cell, *lumps, **look):
    return {"cell": cell,
            "clay": [one for group in lumps for one in (group if isinstance(group, list) else [group])], **look}


ARMS, FOREARMS, LEGS = ("UpperArm", "Forearm", "Hand"), ("Forearm", "Hand"), ("Calf", "Foot")
BARE = (FOREARMS, LEGS)


def kneaded(*lumps, apart=(ARMS, LEGS)):
    """A whole body, its clothes in folds. Limbs are kneaded for themselves, or they would run into what they hang
    beside, and stay with it when they rise; with BARE the skin runs on from the shoulders to the elbows."""
    groups = {limbs: [] for limbs in (*apart, ())}
    for one in clay(0, *lumps)["clay"]:
        limbs = next((group for group in apart if one["bone"].endswith(group)), ())
        groups[limbs].append({name: value for name, value in one.items() if name != "mirror"} if limbs else one)
    return [clay(0.031, parts, dents=0.007, dentSize=0.08, **({"mirror": True} if limbs else {})) for limbs,
            parts in groups.items() if parts]


# --- The naked body ---------------------------------------------------------------------------------------------

def torso(look, below, w=1.0):
    """`below` is what it wears on the hips; `w` makes it thin or heavy."""
    return [ball("Pelvis", (0.155 * w, 0.115, 0.115 * w), look=below),
            ball("Spine1", (0.135 * w, 0.14, 0.1 * w), (0, 0.02, 0.01), look, soft=0.05),
            ball("Spine2", (0.17 * w, 0.17, 0.12 * w), (0, 0.02, 0), look, soft=0.06),
            limb("Spine2", (-0.035, 0.19, -0.01), (-0.15 * w, 0.12, -0.005), (0.045, 0.05 * w), look, True,
                 soft=0.05)]


def arms(look, skin, sleeve=1.0, w=1.0):
    """`sleeve` is how much of the arms is covered: 1 to the wrist, 0.4 to above the elbow, 0 nothing."""
    upper, lower = (look if sleeve > 0 else skin), (look if sleeve >= 1 else skin)
    parts = [ball("L UpperArm", 0.055 * w, (0.008, -0.01, 0), upper, True, soft=0.05),
             limb("L UpperArm", (0, 0, 0), (-0.03, -0.16, 0), (0.05 * w, 0.049 * w), upper, True),
             limb("L UpperArm", (-0.03, -0.14, 0), (-0.05, -0.27, 0), (0.042 * w, 0.036 * w), lower, True,
                  soft=0.012),
             limb("L Forearm", (0, 0, 0), (-0.02, -0.23, 0.028), (0.038 * w, 0.026 * w), lower, True, soft=0.02)]
    return parts


def hands(skin, w=1.0):
    """Palms, to be kneaded with the arms; the fingers are tubes of their own."""
    return [block("L Hand", (0.035 * w, 0.1, 0.075 * w), (0, -0.045, 0.005), skin, True, soft=0.03)]


def fingers(skin, w=1.0, claw="#2c241c"):
    joints = [("L Hand", 0, -0.075, 0, 0.0115 * w), ("L Finger1", 0, -0.015, 0, 0.0105 * w),
              ("L Finger11", 0, 0, 0, 0.0095 * w), ("L Finger11", 0.008, -0.045, 0, 0.0075 * w)]
    shapes = []
    for place in (-0.027, -0.009, 0.01, 0.028):
        shapes.append(tube([(bone, x, y, place * w * (1 + 0.1 * i), size) for i,
                            (bone, x, y, _, size) in enumerate(joints)],
                           skin, True, segments=6, steps=2))
        shapes.append(tube([("L Finger11", 0.008, -0.04, place * w * 1.3, 0.0065 * w),
                            ("L Finger11", 0.022, -0.068, place * w * 1.35, 0.002)], dict(color=claw, stuff="bone"),
                           True,
                           segments=5, steps=1))
    shapes.append(tube([("L Finger0", -0.005, 0.01, -0.01, 0.013 * w), ("L Finger01", 0, 0, 0, 0.0105 * w),
                        ("L Finger02", 0.002, -0.01, 0.003, 0.006)], skin, True, segments=6, steps=2))
    return shapes


def legs(look, w=1.0, below=None):
    """`below` is what is seen from the knee on, if not the same."""
    return [limb("L Thigh", (0, 0, 0), (0, -0.4, 0.01), (0.092 * w, 0.063 * w), look, True, soft=0.04),
            limb("L Calf", (0, -0.02, 0), (0, -0.33, -0.025), (0.061 * w, 0.05 * w), below or look, True,
                 soft=0.025)]


def boots(color, sole="#161311", w=1.0):
    look = dict(color=color, stuff="leather")
    return [limb("L Foot", (0, 0.06, 0), (0, -0.02, 0.13), (0.056 * w, 0.042 * w), look, True, soft=0.02),
            ball("L Foot", (0.045 * w, 0.055, 0.055), (0, -0.015, -0.025), look, True, soft=0.03),
            block("L Foot", (0.092 * w, 0.03, 0.245), (0, -0.062, 0.048), dict(color=sole, stuff="rubber"), True,
                  soft=0.012)]


def bare_feet(skin):
    return [limb("L Foot", (0, 0.03, -0.01), (0, -0.045, 0.12), (0.042, 0.028), skin, True, soft=0.03),
            block("L Foot", (0.082, 0.03, 0.1), (-0.004, -0.062, 0.13), skin, True, soft=0.02)]


def neck(skin):
    return limb("Neck", (0, -0.05, 0), (0, 0.1, 0.03), (0.056, 0.05), skin, soft=0.025)


def stumps(w=1.0):
    """Raw ends below the skin, seen when a limb or the head is gone."""
    ends = [lump("sphere", "L Clavicle", 0.045 * w, (0.018 - 0.15 * w, -0.04, 0), GORE, True, segments=8),
            lump("sphere", "Spine", (0.055 * w, 0.05, 0.06 * w), (-0.09, -0.115, 0), GORE, True, segments=8),
            lump("sphere", "Neck", (0.05, 0.036, 0.05), (0, 0.125, 0.032), GORE, segments=10),
            lump("cylinder", "Neck", (0.016, 0.1), (0, 0.12, 0.025), BONE, segments=7)]
    return [{**end, "dirt": 0.1} for end in ends]


# --- Heads ------------------------------------------------------------------------------------------------------

def head(skin, hair=None, eye="#ff7a1c", jaw=0.0, beard=None, long_hair=False, old=1.0):
    """A face that has begun to rot. `jaw` opens the mouth, in metres."""
    shade = dict(skin)
    lumps = [ball("Head", (0.078, 0.1, 0.098), (0, 0.075, -0.005), skin),
             ball("Head", (0.054, 0.05, 0.058), (0, -0.018 - jaw, 0.038), shade, soft=0.045),
             limb("Head", (-0.042, 0.073, 0.082), (0.042, 0.073, 0.082), (0.015, 0.015), skin, soft=0.016),
             ball("Head", (0.021, 0.017, 0.02), (-0.053, 0.027, 0.066), skin, True, soft=0.02),
             ball("Head", (0.011, 0.026, 0.016), (0, 0.034, 0.095), shade, soft=0.014),
             ball("Head", (0.012, 0.03, 0.02), (-0.079, 0.045, -0.005), shade, True, soft=0.01),
             ball("Head", (0.016, 0.034, 0.02), (-0.058, -0.004, 0.05), GORE, True, carve=True, soft=0.025)]
    if hair:
        look = dict(color=hair, stuff="hair")
        lumps.append(ball("Head", (0.084, 0.076, 0.102), (0.005, 0.115, -0.022), look, soft=0.006))
        if long_hair:
            lumps += [ball("Head", (0.086, 0.13, 0.06), (0, 0.03, -0.06), look, soft=0.03),
                      limb("Head", (-0.066, 0.1, 0.01), (-0.08, -0.12, 0.03), (0.024, 0.012), look, True,
                           soft=0.02),
                      limb("Head", (0.02, 0.17, 0.07), (0.06, 0.02, 0.095), (0.014, 0.012), look, soft=0.01),
                      limb("Head", (0.06, 0.03, 0.092), (0.05, -0.13, 0.085), (0.013, 0.006), look, soft=0.01),
                      limb("Head", (-0.06, 0.08, -0.04), (-0.09, -0.2, -0.02), (0.03, 0.01), look, True, soft=0.03)]
    if beard:
        lumps += [ball("Head", (0.056, 0.05, 0.045), (0, -0.055, 0.052), dict(color=beard, stuff="hair"),
                       soft=0.012),
                  ball("Head", (0.03, 0.07, 0.03), (0.005, -0.1, 0.06), dict(color=beard, stuff="hair"), soft=0.03)]
    lumps += [ball("Head", (0.022, 0.018, 0.026), (-0.034, 0.05, 0.09), dict(color="#1c0b09", stuff="flesh"), True,
                   carve=True, soft=0.016),
              ball("Head", (0.034, 0.018 + jaw * 0.6, 0.035), (0, -0.018 - jaw * 0.4, 0.1),
                   dict(color="#260806", stuff="flesh"), carve=True, soft=0.01),
              ball("Head", (0.02, 0.03, 0.02), (0.062, 0.0, 0.06), GORE, carve=True, soft=0.012),
              ball("Head", (0.032, 0.03, 0.024), (0.006, -0.042 - jaw, 0.071), BLOOD, soft=0.02)]
    tooth = dict(BONE)
    row = lambda turn: {"count": 6, "at": [0.009, 0, 0], "varyTurn": turn, "varyPlace": 0.001}
    return [clay(0.0125, lumps),
            lump("sphere", "Head", 0.0112, (-0.034, 0.05, 0.081), dict(color=eye, stuff="light"), True, segments=8,
                 dirt=0, glow=0.45),
            lump("box", "Head", (0.008, 0.015, 0.006), (-0.0225, -0.003, 0.091), tooth, repeat=row(12)),
            lump("box", "Head", (0.008, 0.014, 0.006), (-0.0225, -0.034 - jaw, 0.088), tooth, repeat=row(16))]


def wound(bone, at, size=(0.07, 0.085, 0.06)):
    """A hole, to be kneaded into the body."""
    return ball(bone, size, at, GORE, carve=True, soft=0.015)


def ribs(count=4):
    """What is seen in a wound at the right of the chest."""
    return tube([("Spine2", 0.03, 0.02, 0.115, 0.008), ("Spine2", 0.09, 0.0, 0.118, 0.009),
                 ("Spine2", 0.15, -0.01, 0.075, 0.008)], BONE,
                segments=6, repeat={"count": count, "at": [0, -0.034, -0.002]})


# --- Clothes ----------------------------------------------------------------------------------------------------

def hem(look, w=1.0, length=0.1, torn=0.08):
    """What hangs over the belt."""
    return tube([("Spine1", 0, 0.02, 0.01, 0.143 * w, 0.109 * w), ("Pelvis", 0, 0.03, 0, 0.165 * w, 0.127 * w),
                 ("Pelvis", 0, -length, 0, 0.177 * w, 0.142 * w)], look, open=True, torn=torn, segments=26,
                dents=0.008, dentSize=0.06)


def skirt(look, length=0.36, w=1.0, torn=0.1):
    """Hangs from each thigh, so that it swings with the legs."""
    return [tube([("Pelvis", 0, 0.05, 0, 0.163 * w, 0.125 * w), ("Pelvis", 0, -0.12, 0, 0.19 * w, 0.15 * w)], look,
                 open=True,
                 segments=26, dents=0.006, dentSize=0.07),
            tube([("L Thigh", 0.005, 0.0, 0, 0.105 * w, 0.14 * w),
                  ("L Thigh", 0.0, -length * 0.5, 0.005, 0.118 * w, 0.145 * w),
                  ("L Thigh", -0.005, -length, 0.01, 0.13 * w, 0.155 * w)], look, True, open=True, torn=torn,
                 segments=20,
                 dents=0.01, dentSize=0.08)]


def cuffs(look, at=-0.2, torn=0.05, w=1.0):
    """Ends of trouser legs or, above the elbow, of sleeves."""
    return tube([("L Calf", 0, at, -0.01, 0.062 * w), ("L Calf", 0, at - 0.14, -0.025, 0.071 * w)], look, True,
                open=True, torn=torn, segments=14)


def sleeves(look, w=1.0):
    return tube([("L UpperArm", -0.022, -0.1, 0, 0.06 * w), ("L UpperArm", -0.036, -0.19, 0, 0.067 * w)], look,
                True, open=True, torn=0.06,
                segments=14)


def band(bone, y, width, depth, tall, look, z=0.0, **more):
    """A belt or strip around the body."""
    return tube([(bone, 0, y + tall / 2, z, width, depth), (bone, 0, y - tall / 2, z, width, depth)], look,
                open=True, segments=28, steps=1, **more)


def painted(body, colors):
    """The shapes of a body, with some of its colours changed for others."""
    text = json.dumps(body())
    for old, new in colors.items():
        assert old in text, f"{body.__name__} has nothing that is {old}"
        text = text.replace(old, new)
    return json.loads(text)


# --- The kinds --------------------------------------------------------------------------------------------------

def homeless():
    skin = dict(color="#767a5c", stuff="skin")
    coat, trousers = cloth("#1f5266"), cloth("#2c2b27")
    wool = cloth("#9a2c20")
    return [*kneaded(torso(coat, trousers, 1.05), arms(coat, skin, 1, 1.14), hands(skin), neck(skin),
                     legs(trousers), boots("#2d241d"),
                     ball("Spine2", (0.11, 0.045, 0.1), (0, 0.185, 0.01), wool, soft=0.02),
                     wound("Spine2", (0.09, -0.04, 0.105))),
            *head(skin, "#4b453b", beard="#6d675b", jaw=0.006), *stumps(1.05), *fingers(skin), ribs(),
            # woollen cap
            clay(0.013, ball("Head", (0.089, 0.07, 0.107), (0, 0.132, -0.012), wool),
                 limb("Head", (0, 0.19, -0.01), (0, 0.2, -0.01), (0.03, 0.03), wool)),
            tube([("Head", 0, 0.115, -0.01, 0.091, 0.109), ("Head", 0, 0.085, -0.008, 0.093, 0.111)],
                 cloth("#74221a"), open=True, segments=20),
            # the coat's torn skirts, and a scarf
            *skirt(cloth("#1b4758"), 0.4, 1.04, 0.16), cuffs(trousers),
            tube([("Spine2", 0.06, 0.18, 0.1, 0.03, 0.014), ("Spine2", 0.07, 0.02, 0.137, 0.032, 0.012),
                  ("Spine1", 0.075, 0, 0.13, 0.036, 0.01)], wool,
                 torn=0.05, segments=8)]


def beggar():
    """Thin, quick and half naked."""
    skin = dict(color="#726a60", stuff="skin")
    rag = cloth("#463f36")
    cage = [limb("Spine2", (-0.02, y, 0.098 - 0.02 * i), (-0.128, y - 0.035, 0.028), 0.0085, skin, True, soft=0.012)
            for i, y in enumerate((0.05, 0.015, -0.02, -0.055, -0.09))]
    return [*kneaded(torso(skin, rag, 0.84), arms(skin, skin, 0, 0.8), hands(skin, 0.95), neck(skin),
                     legs(rag, 0.84, skin), bare_feet(skin), cage,
                     ball("Spine1", (0.075, 0.07, 0.05), (0, 0.02, 0.085), dict(color="#3a0f0b", stuff="flesh"),
                          carve=True, soft=0.03),
                     ball("Spine2", (0.04, 0.07, 0.02), (0.01, 0.1, 0.1), BLOOD, soft=0.01), apart=BARE),
            *head(skin, None, "#ffb01c", 0.02), *stumps(0.84), *fingers(skin, 1.05),
            # rags and a bandage
            hem(cloth("#40392f"), 0.86, 0.13, 0.1),
            tube([("L Thigh", 0, -0.2, 0.005, 0.078), ("L Thigh", 0, -0.36, 0.01, 0.088)], rag, True, open=True,
                 torn=0.1, segments=14),
            tube([("L Forearm", -0.004, -0.06, 0.006, 0.037), ("L Forearm", -0.017, -0.2, 0.024, 0.03)],
                 cloth("#857a68"), open=True, dents=0.004, dentSize=0.02,
                 dirtColor="#5a120c", dirt=0.5, dirtSize=0.05, segments=12)]


def worker():
    """Broad, in the vest and helmet of a building site."""
    skin = dict(color="#625e4c", stuff="skin")
    suit, vest = cloth("#33383f"), dict(color="#98522c", stuff="plastic", smoothness=0.2)
    strip = dict(color="#b2b29a", stuff="plastic", glow=0.06, dirt=0.3)
    shell = dict(color="#98803a", stuff="plastic", dirt=0.35, dirtColor="#3a2412", dirtSize=0.06)
    return [*kneaded(torso(suit, suit, 1.2), arms(suit, skin, 1, 1.3),
                     hands(dict(color="#6a5434", stuff="leather"), 1.3), neck(skin), legs(suit, 1.16),
                     boots("#5a4024", w=1.12),
                     ball("Spine1", (0.15, 0.1, 0.125), (0, -0.02, 0.045), suit, soft=0.05)),
            *head(skin, "#3b2f24", jaw=0.008), *stumps(1.2),
            *fingers(dict(color="#6a5434", stuff="leather"), 1.25, "#3a2c1c"),
            # vest with its strips
            tube([("Spine2", 0, 0.17, -0.002, 0.125, 0.1), ("Spine2", 0, 0.08, 0.004, 0.212, 0.157),
                  ("Spine2", 0, -0.06, 0.006, 0.21, 0.158),
                  ("Spine1", 0, 0.0, 0.02, 0.19, 0.166), ("Pelvis", 0, 0.03, 0.01, 0.2, 0.16)], vest, open=True,
                 segments=30, torn=0.05),
            band("Spine2", -0.06, 0.216, 0.163, 0.05, strip, 0.006),
            band("Spine1", -0.02, 0.196, 0.172, 0.05, strip, 0.018),
            tube([("Spine2", -0.09, 0.17, 0.09, 0.026, 0.012), ("Spine2", -0.1, 0.06, 0.146, 0.026, 0.012),
                  ("Spine2", -0.1, -0.05, 0.146, 0.026, 0.01)], strip, True, segments=8),
            # helmet
            lump("lathe", "Head", [[0.125, 0.0], [0.122, 0.008], [0.1, 0.012], [0.098, 0.05], [0.08, 0.09],
                                   [0.045, 0.112], [0, 0.118]], (0, 0.105, -0.008), shell, segments=24),
            box("Head", (0.022, 0.02, 0.11), (0, 0.216, -0.01), shell, bevel=0.008),
            box("Head", (0.13, 0.008, 0.07), (0, 0.107, 0.115), shell, turn=[8, 0, 0]),
            # belt
            box("Pelvis", (0.07, 0.13, 0.05), (-0.19, -0.06, 0.02), dict(color="#4a3220", stuff="leather"), True,
                0.01),
            band("Pelvis", 0.045, 0.196, 0.155, 0.045, dict(color="#3c2a1c", stuff="leather"), 0.008),
            cuffs(suit, w=1.12)]


def police():
    skin = dict(color="#58635b", stuff="skin")
    shirt, trousers = cloth("#363d48"), cloth("#181a20")
    armor = dict(color="#15171d", stuff="cloth", smoothness=0.25)
    gold = dict(color="#b8954a", stuff="metal", glow=0.08, dirt=0.1)
    white = dict(color="#b4b8ba", stuff="plastic", glow=0.06, dirt=0.15)
    cap = dict(color="#141c34", stuff="cloth")
    check = [box("Head", (0.017, 0.015, 0.006), (x, 0.123 + y, z), white, turn=[0, turn, 0], bevel=0.001)
             for i, (x, z, turn) in enumerate([(-0.078, 0.06, -52), (-0.055, 0.087, -33), (-0.028, 0.102, -14),
                                               (0.028, 0.102, 14), (0.055, 0.087, 33), (0.078, 0.06, 52)])
             for y in ((0.008,) if i % 2 else (-0.008,))]
    return [*kneaded(torso(shirt, trousers, 1.08), arms(shirt, skin, 0.4, 1.12), hands(skin, 1.05), neck(skin),
                     legs(trousers, 1.08), boots("#101114", w=1.05)),
            *head(skin, "#241f1b", "#ff5a28", 0.01), *stumps(1.08), *fingers(skin, 1.05),
            # armour with its pouches
            tube([("Spine2", 0, 0.15, 0, 0.13, 0.11), ("Spine2", 0, 0.06, 0.004, 0.178, 0.148),
                  ("Spine2", 0, -0.08, 0.006, 0.177, 0.146), ("Spine1", 0, -0.01, 0.012, 0.162, 0.138)],
                 armor, open=True, segments=28, square=0.35),
            box("Spine2", (0.15, 0.045, 0.012), (0, 0.04, 0.152), white, bevel=0.002),
            box("Spine2", (0.022, 0.022, 0.004), (-0.054, 0.04, 0.159), cap, bevel=0.0005,
                repeat={"count": 5, "at": [0.027, 0, 0]}),
            *[box("Spine2", (0.07, 0.08, 0.035), (x, -0.06, 0.155), armor, bevel=0.008) for x in (-0.085, 0,
                                                                                                  0.085)],
            lump("cylinder", "Spine2", (0.022, 0.01), (-0.085, 0.1, 0.135), gold, turn=[75, 0, 0], segments=7),
            # cap
            lump("lathe", "Head", [[0.092, 0.0], [0.096, 0.035], [0.138, 0.062], [0.13, 0.078], [0.05, 0.088],
                                   [0, 0.086]], (0, 0.105, -0.012), cap, segments=24, turn=[-7, 0, 0]),
            box("Head", (0.135, 0.008, 0.075), (0, 0.1, 0.115),
                dict(color="#0a0a0c", stuff="plastic", smoothness=0.8), turn=[22, 0, 0], bevel=0.003),
            lump("cylinder", "Head", (0.021, 0.01), (0, 0.152, 0.108), gold, turn=[70, 0, 0], segments=7), *check,
            # belt
            band("Pelvis", 0.05, 0.172, 0.13, 0.05, dict(color="#0c0c0e", stuff="leather")),
            box("Pelvis", (0.05, 0.035, 0.012), (0, 0.05, 0.13), gold),
            box("Pelvis", (0.045, 0.17, 0.07), (0.185, -0.04, 0), dict(color="#0c0c0e", stuff="leather"),
                bevel=0.01),
            lump("capsule", "Pelvis", (0.017, 0.36), (-0.185, -0.1, -0.01), dict(color="#0e0e10", stuff="rubber"),
                 segments=8),
            sleeves(shirt, 1.12), box("L UpperArm", (0.012, 0.05, 0.045), (-0.062, -0.06, 0), gold, True,
                                      turn=[0, 0, -10])]


def woman():
    """Long black hair and what is left of a red dress."""
    skin = dict(color="#757a6e", stuff="skin")
    dress = cloth("#5c2b2a", dirt=0.55, dirtColor="#1c0c0a", dirtSize=0.12)
    return [*kneaded([ball("Pelvis", (0.15, 0.115, 0.115), look=dress),
                      ball("Spine1", (0.105, 0.14, 0.085), (0, 0.02, 0.008), dress, soft=0.06),
                      ball("Spine2", (0.138, 0.15, 0.1), (0, 0.01, 0), dress, soft=0.05),
                      ball("Spine2", (0.058, 0.055, 0.05), (-0.06, 0.0, 0.085), dress, True, soft=0.035),
                      limb("Spine2", (-0.03, 0.18, -0.01), (-0.125, 0.13, -0.005), (0.036, 0.036), skin, True,
                           soft=0.03)],
                     arms(skin, skin, 0, 0.74), hands(skin, 0.85), neck(skin), legs(skin, 0.84), bare_feet(skin),
                     ball("Spine2", (0.03, 0.08, 0.02), (0.02, 0.08, 0.092), BLOOD, soft=0.01),
                     wound("Spine1", (-0.07, 0.03, 0.08), (0.045, 0.06, 0.04)), apart=BARE),
            *head(skin, "#15110f", "#ffd24a", 0.016, long_hair=True), *stumps(0.8), *fingers(skin, 0.85),
            # dress
            *skirt(dress, 0.34, 0.98, 0.14),
            tube([("Spine2", -0.075, 0.05, 0.1, 0.014, 0.006), ("Spine2", -0.075, 0.16, 0.04, 0.014, 0.006),
                  ("Spine2", -0.07, 0.17, -0.04, 0.014, 0.006)], dress, True, segments=6)]


def man():
    """Was on his way to the office."""
    skin = dict(color="#66685a", stuff="skin")
    shirt, trousers = cloth("#7a776e", dirt=0.5, dirtColor="#3c100c", dirtSize=0.1), cloth("#2f3238")
    tie = cloth("#5a2624")
    return [*kneaded(torso(shirt, trousers), arms(shirt, skin, 0.4), hands(skin), neck(skin), legs(trousers),
                     boots("#1d1714"), wound("Spine2", (0.09, -0.04, 0.105))),
            *head(skin, "#3a2a1c", jaw=0.01), *stumps(), *fingers(skin), ribs(), hem(shirt), sleeves(shirt),
            cuffs(trousers),
            # tie and collar
            tube([("Spine2", 0, 0.165, 0.085, 0.016, 0.012), ("Spine2", -0.01, 0.05, 0.128, 0.022, 0.007),
                  ("Spine1", -0.03, 0.05, 0.125, 0.032, 0.006), ("Spine1", -0.035, 0.0, 0.125, 0.004, 0.004)], tie,
                 segments=8),
            band("Spine2", 0.175, 0.068, 0.07, 0.035, shirt, 0.01)]


def chef():
    skin = dict(color="#6c6554", stuff="skin")
    coat = cloth("#87827a", dirt=0.5, dirtColor="#4a0f0b", dirtSize=0.13)
    check, apron = cloth("#2f3036"), cloth("#7b7568", dirt=0.65, dirtColor="#420c08", dirtSize=0.16)
    steel = dict(color="#b9bec4", stuff="metal", dirt=0.5, dirtColor="#5c0c08", dirtSize=0.06)
    grip = {"bone": on("R Hand"), "at": [0, -0.085, 0.02]}
    return [*kneaded(torso(coat, check, 1.12), arms(coat, skin, 1, 1.2), hands(skin, 1.1), neck(skin),
                     legs(check, 1.08), boots("#18181a"),
                     ball("Spine1", (0.14, 0.11, 0.12), (0, -0.01, 0.05), coat, soft=0.06)),
            *head(skin, "#2a211a", jaw=0.012, beard="#2a211a"), *stumps(1.12), *fingers(skin, 1.1),
            # scarf and buttons
            tube([("Spine2", 0, 0.175, 0.01, 0.07, 0.075), ("Spine2", 0, 0.15, 0.015, 0.08, 0.09)],
                 cloth("#5a2624"), open=True, segments=18),
            lump("sphere", "Spine2", 0.009, (-0.045, 0.07, 0.133), dict(color="#1c1c20", stuff="plastic"), True,
                 segments=6, repeat={"count": 4, "at": [0, -0.05, 0.004]}),
            # apron
            tube([("Spine1", 0, 0.02, 0.012, 0.168, 0.178), ("Pelvis", 0, 0.02, 0.005, 0.184, 0.168)], apron,
                 open=True, segments=28),
            *skirt(apron, 0.36, 1.08, 0.03),
            # hat
            lump("lathe", "Head", [[0.088, 0.0], [0.092, 0.075], [0.088, 0.08], [0.125, 0.14], [0.135, 0.2],
                                   [0.11, 0.245], [0.05, 0.26], [0, 0.258]], (0, 0.1, -0.012), coat, segments=22,
                 dents=0.014, dentSize=0.05, turn=[-9, 0, 8], dirt=0.25),
            # cleaver
            {"group": [{"cylinder": [0.014, 0.13], "at": [0, 0, 0], "turn": [90, 0, 0], "color": "#33231a",
                        "stuff": "wood", "segments": 8},
                       {"extrude": [[-0.02, 0.05], [0.11, 0.05], [0.12, 0.27], [-0.02, 0.28]], "depth": 0.006,
                        "bevel": 0.002, "turn": [0, -90, -90], **steel}], **grip}]


def hazmat():
    suit = dict(color="#8a7230", stuff="plastic", smoothness=0.35, dirt=0.55, dirtColor="#33200f", dirtSize=0.15)
    rubber = dict(color="#17191a", stuff="rubber")
    lens = dict(color="#8cff5a", stuff="light", glow=0.55, dirt=0)
    tank = dict(color="#5f6b45", stuff="paint", dirt=0.5)
    return [*kneaded(torso(suit, suit, 1.2), arms(suit, suit, 1, 1.36), hands(rubber, 1.2), legs(suit, 1.24),
                     boots("#17191a", w=1.2),
                     ball("Neck", (0.1, 0.09, 0.09), (0, 0.02, 0.01), suit, soft=0.05)),
            # hood and mask
            clay(0.014, ball("Head", (0.105, 0.13, 0.12), (0, 0.07, -0.01), suit),
                 ball("Head", (0.08, 0.095, 0.06), (0, 0.05, 0.075), rubber, soft=0.01),
                 limb("Head", (0, 0.0, 0.11), (0, -0.03, 0.155), (0.034, 0.032), rubber, soft=0.015)),
            lump("cylinder", "Head", (0.03, 0.02), (-0.036, 0.062, 0.124), lens, True, turn=[80, -14, 0],
                 segments=14),
            lump("lathe", "Head", [[0.04, -0.012], [0.04, 0.012], [0.031, 0.014], [0.031, -0.01]],
                 (-0.036, 0.062, 0.124), rubber, True, turn=[80, -14, 0], segments=14),
            lump("cylinder", "Head", (0.034, 0.05), (-0.06, -0.035, 0.125), dict(color="#6c6f66", stuff="metal"),
                 True, turn=[70, -55, 0], segments=14, bevel=0.006),
            *stumps(1.2), *fingers(rubber, 1.2, "#101010"),
            # air tanks, their hose and belts
            lump("capsule", "Spine2", (0.07, 0.46), (-0.075, 0.0, -0.2), tank, True, segments=14),
            box("Spine2", (0.3, 0.05, 0.05), (0, 0.08, -0.15), rubber, bevel=0.01),
            tube([("Spine2", 0.09, 0.2, -0.18, 0.016), ("Neck", 0.16, 0.04, -0.02, 0.016),
                  ("Neck", 0.1, -0.02, 0.12, 0.016), ("Head", 0.04, -0.05, 0.14, 0.016)], rubber, segments=8),
            tube([("Spine2", -0.1, 0.17, 0.06, 0.022, 0.01), ("Spine2", -0.115, 0.02, 0.14, 0.022, 0.01),
                  ("Spine1", -0.1, 0, 0.13, 0.022, 0.01)], rubber, True, segments=8),
            band("Pelvis", 0.06, 0.198, 0.152, 0.045, rubber),
            band("L Forearm", -0.19, 0.046, 0.046, 0.04, rubber, 0.024),
            band("R Forearm", -0.19, 0.046, 0.046, 0.04, rubber, 0.024),
            lump("extrude", "Spine2", [[-0.05, -0.04], [0.05, -0.04], [0, 0.05]], (0, 0.05, 0.15),
                 dict(color="#1a1a12", stuff="plastic"), depth=0.01, turn=[-6, 0, 0])]


def soldier():
    skin = dict(color="#555742", stuff="skin")
    camo = cloth("#4b4a3a", dirt=0.5, dirtColor="#242a18", dirtSize=0.13)
    gear = cloth("#5d5342", dirt=0.3, dirtColor="#2c2416")
    shell = dict(color="#4a4b3b", stuff="paint", dirt=0.5, dirtColor="#23281a", dirtSize=0.09)
    dark = dict(color="#1b1c18", stuff="rubber")
    return [*kneaded(torso(camo, camo, 1.16), arms(camo, skin, 1, 1.26), hands(dark, 1.15), neck(skin),
                     legs(camo, 1.16), boots("#4f4230", "#241d14", 1.1),
                     ball("L Thigh", (0.05, 0.07, 0.07), (-0.07, -0.2, 0), camo, True, soft=0.03)),
            *head(skin, "#1c1813", "#ff3a20", 0.008), *stumps(1.16), *fingers(dark, 1.15, "#101010"),
            # armour with its pouches
            tube([("Spine2", 0, 0.14, 0, 0.13, 0.115), ("Spine2", 0, 0.06, 0.005, 0.18, 0.168),
                  ("Spine2", 0, -0.1, 0.005, 0.18, 0.166), ("Spine1", 0, -0.02, 0.01, 0.172, 0.155)], gear,
                 open=True, segments=28, square=0.5),
            *[box("Spine2", (0.075, 0.125, 0.05), (x, -0.1, 0.17), gear, bevel=0.01) for x in (-0.09, 0, 0.09)],
            box("Spine2", (0.1, 0.05, 0.012), (0.04, 0.06, 0.17), dict(color="#2c3020", stuff="cloth")),
            lump("sphere", "Spine2", (0.03, 0.04, 0.03), (-0.12, 0.04, 0.16), dict(color="#39402a", stuff="paint"),
                 segments=10),
            # backpack
            clay(0.03, block("Spine2", (0.32, 0.42, 0.2), (0, -0.02, -0.23), gear),
                 block("Spine2", (0.34, 0.12, 0.14), (0, 0.2, -0.22), camo, soft=0.03)),
            # helmet and goggles
            lump("lathe", "Head", [[0.108, -0.035], [0.112, -0.03], [0.108, 0.02], [0.098, 0.062], [0.07, 0.1],
                                   [0.035, 0.117], [0, 0.12]], (0, 0.1, -0.014), shell, segments=24,
                 scale=[1, 1, 1.14]),
            box("Head", (0.15, 0.042, 0.03), (0, 0.15, 0.1), dark, bevel=0.012, turn=[-16, 0, 0]),
            box("Head", (0.055, 0.032, 0.012), (-0.034, 0.152, 0.113),
                dict(color="#c8a050", stuff="glass", glow=0.1), True, turn=[-16, 0, 0]),
            tube([("Head", -0.095, 0.08, 0.01, 0.007), ("Head", -0.075, -0.03, 0.03, 0.007),
                  ("Head", 0, -0.075, 0.06, 0.007)], dark, True, segments=5),
            # knees, belt and holster
            lump("sphere", "L Calf", (0.066, 0.075, 0.05), (0, 0.0, 0.035), dark, True, segments=12),
            band("Pelvis", 0.05, 0.186, 0.142, 0.05, dark),
            box("R Thigh", (0.05, 0.16, 0.09), (0.11, -0.14, 0.01), dark, bevel=0.012)]


# --- The first boss ---------------------------------------------------------------------------------------------

GIANT = {"Bip001 L Thigh": (-0.15, -0.07, 0), "Bip001 Neck": (0, 0.2, 0.05), "Bip001 Head": (0, 0.02, 0.1),
         "Bip001 L UpperArm": (-0.25, -0.01, 0), "Bip001 L Forearm": (-0.07, -0.32, 0),
         "Bip001 L Hand": (-0.02, -0.3, 0.03)}


def rocky():
    """A giant whose skin has turned to stone, and glows in its cracks."""
    skin = dict(color="#6b665c", stuff="stone", dirt=0.5, dirtColor="#2c2a26", dirtSize=0.12)
    rag = cloth("#4a3524")
    rock = dict(color="#57524b", stuff="stone", crease=25, dirt=0.4, dirtSize=0.2)
    ember = dict(color="#ff5a10", stuff="light", glow=0.85, dirt=0)

    def stones(bone, places, both=True):
        return [lump("sphere", bone, size, at, rock, both, segments=6, turn=[40 * i, 67 * i, 25 * i], dents=0.02,
                     dentSize=0.07)
                for i, (at, size) in enumerate(places)]
    return [*kneaded([ball("Pelvis", (0.18, 0.12, 0.14), look=rag),
                      ball("Spine1", (0.2, 0.16, 0.16), (0, 0.02, 0.02), skin, soft=0.08),
                      ball("Spine2", (0.29, 0.2, 0.2), (0, 0.06, 0), skin, soft=0.08),
                      ball("Spine2", (0.13, 0.1, 0.07), (-0.12, 0.05, 0.15), skin, True, soft=0.04),
                      ball("Spine2", (0.2, 0.12, 0.14), (0, 0.18, -0.08), skin, soft=0.08),
                      ball("L UpperArm", 0.13, (0, -0.02, 0), skin, True, soft=0.06),
                      limb("L UpperArm", (0, 0, 0), (-0.07, -0.32, 0), (0.11, 0.085), skin, True, soft=0.05),
                      limb("L Forearm", (0, 0, 0), (-0.02, -0.28, 0.028), (0.095, 0.11), skin, True, soft=0.04),
                      block("L Hand", (0.12, 0.15, 0.17), (0, -0.06, 0.005), skin, True, soft=0.05)],
                     legs(skin, 1.45), boots("#4a463f", "#35322d", 1.5), apart=BARE),
            clay(0.014, ball("Head", (0.085, 0.095, 0.1), (0, 0.06, 0), skin),
                 ball("Head", (0.08, 0.05, 0.07), (0, -0.03, 0.05), skin, soft=0.04),
                 limb("Head", (-0.05, 0.07, 0.09), (0.05, 0.07, 0.09), (0.026, 0.026), skin, soft=0.015),
                 ball("Head", (0.024, 0.017, 0.03), (-0.037, 0.045, 0.1), dict(color="#120604", stuff="flesh"),
                      True, carve=True, soft=0.012),
                 ball("Head", (0.05, 0.022, 0.04), (0, -0.02, 0.11), dict(color="#a82a08", stuff="light", glow=0.5),
                      carve=True, soft=0.01)),
            lump("sphere", "Head", 0.015, (-0.037, 0.045, 0.088), ember, True, segments=8),
            lump("cylinder", "Head", (0.011, 0.035, 0.002), (-0.045, -0.03, 0.118), BONE, True, segments=6,
                 repeat={"count": 2, "at": [0.025, 0, 0.006]}),
            *fingers(skin, 1.9, "#2c2924"),
            # stones that have grown on it
            *stones("L UpperArm", [((-0.05, 0.09, 0), (0.12, 0.09, 0.12)), ((-0.1, 0.0, 0.05), (0.08, 0.09, 0.08)),
                                   ((-0.09, -0.02, -0.07), (0.08, 0.1, 0.07)),
                                   ((-0.1, -0.16, 0), (0.06, 0.09, 0.07))]),
            *stones("L Forearm",
                    [((-0.08, -0.09, 0.02), (0.06, 0.1, 0.08)), ((-0.1, -0.22, 0.03), (0.06, 0.09, 0.09)),
                     ((-0.02, -0.17, -0.07), (0.07, 0.11, 0.05))]),
            *stones("R Forearm", [((0.0, -0.2, 0.1), (0.12, 0.15, 0.09)), ((0.07, -0.28, 0.0), (0.1, 0.13, 0.13)),
                                  ((0.0, -0.33, 0.08), (0.13, 0.1, 0.13))], False),
            *stones("Spine2", [((-0.13, 0.22, -0.13), (0.13, 0.12, 0.1)), ((-0.1, 0.06, -0.2), (0.12, 0.13, 0.07)),
                               ((-0.22, 0.14, -0.1), (0.09, 0.13, 0.1))]),
            *stones("Spine2", [((0.0, 0.26, -0.15), (0.1, 0.15, 0.09)), ((0.02, -0.06, -0.17), (0.12, 0.1, 0.07))],
                    False),
            *stones("L Thigh", [((-0.09, -0.14, 0.03), (0.06, 0.12, 0.08))]),
            *stones("L Calf", [((-0.01, -0.02, 0.06), (0.07, 0.08, 0.05))]),
            # glowing cracks
            *[tube([("Spine2", *points[0], 0.008, 0.006), ("Spine2", *points[1], 0.012, 0.006),
                    ("Spine2", *points[2], 0.005, 0.004)], ember, segments=5)
              for points in ([(-0.02, 0.14, 0.19), (-0.05, 0.06, 0.225), (-0.13, 0.0, 0.216)],
                             [(0.03, 0.1, 0.205), (0.09, 0.05, 0.225), (0.17, 0.08, 0.19)],
                             [(0.0, 0.06, 0.2), (0.02, -0.02, 0.196), (-0.01, -0.1, 0.185)])],
            tube([("R Forearm", 0.05, -0.04, 0.08, 0.008), ("R Forearm", 0.075, -0.12, 0.085, 0.012),
                  ("R Forearm", 0.05, -0.2, 0.1, 0.006)], ember, segments=5),
            *skirt(rag, 0.26, 1.3, 0.14),
            band("Pelvis", 0.06, 0.215, 0.175, 0.05, dict(color="#2a1c12", stuff="leather"))]


# --- The hound --------------------------------------------------------------------------------------------------

HOUND = {"Bip001": (0, 0.62, -0.3), "Bip001 Footsteps": (0, -0.62, 0.3), "Bip001 Spine": (0, 0, 0.04),
         "Bip001 Spine1": (0, 0.02, 0.18), "Bip001 Spine2": (0, 0, 0.2),
         "Bip001 Neck": (0, 0.06, 0.14), "Bip001 Head": (0, 0.11, 0.12), "Bip001 HeadNub": (0, 0.05, 0.18),
         "Bip001 L Clavicle": (-0.04, -0.08, -0.03),
         "Bip001 L UpperArm": (-0.045, -0.04, 0), "Bip001 L Forearm": (0, -0.24, 0), "Bip001 L Hand": (0, -0.24, 0),
         "Bip001 L Finger1": (0, -0.06, 0.04),
         "Bip001 L Thigh": (-0.085, -0.04, -0.04), "Bip001 L Calf": (0, -0.26, 0), "Bip001 L Foot": (0, -0.25, 0),
         "Bip001 L Toe0": (0, -0.06, 0.04)}


def hound():
    """A big dog, half of its fur gone; pale, to stand out from the dark ground."""
    fur = dict(color="#b09a72", stuff="hair", dirt=0.45, dirtColor="#15100d", dirtSize=0.1)
    bare = dict(color="#a8706a", stuff="skin")
    paws = [box("L Hand", (0.07, 0.04, 0.1), (0, -0.06, 0.025), fur, True, 0.014),
            box("L Foot", (0.07, 0.04, 0.1), (0, -0.07, 0.025), fur, True, 0.014)]
    teeth = [lump("cylinder", "Head", (0.007, 0.028, 0.001), (-0.022, 0.0, 0.17), BONE, True, segments=5,
                  turn=[180, 0, 0], repeat={"count": 4, "at": [0.001, 0, 0.022]}),
             lump("cylinder", "Head", (0.006, 0.024, 0.001), (-0.018, -0.05, 0.14), BONE, True, segments=5,
                  repeat={"count": 4, "at": [0.001, 0.0, -0.022]})]
    cage = [limb("Spine2", (0.02, 0.11, z), (0.105, -0.04, z + 0.02), 0.009, BONE, soft=0.006)
            for z in (-0.1, -0.06, -0.02, 0.02)]
    return [*kneaded(ball("Pelvis", (0.085, 0.1, 0.12), (0, 0, 0.02), fur),
                     ball("Spine1", (0.075, 0.085, 0.15), (0, 0.015, 0), bare, soft=0.06),
                     ball("Spine2", (0.105, 0.145, 0.17), (0, -0.01, 0.02), fur, soft=0.06),
                     limb("Neck", (0, -0.03, -0.04), (0, 0.1, 0.1), (0.092, 0.068), fur, soft=0.06),
                     ball("Spine2", (0.05, 0.09, 0.1), (0.1, 0.02, -0.03), GORE, carve=True, soft=0.015), cage,
                     ball("L UpperArm", (0.05, 0.09, 0.075), (0.01, 0, 0), fur, True, soft=0.05),
                     limb("L UpperArm", (0, 0, 0), (0, -0.24, 0), (0.058, 0.036), fur, True, soft=0.03),
                     limb("L Forearm", (0, 0, 0), (0, -0.26, 0), (0.036, 0.027), bare, True, soft=0.02),
                     limb("L Hand", (0, 0, 0), (0, -0.05, 0.02), (0.03, 0.03), fur, True),
                     ball("L Thigh", (0.055, 0.13, 0.1), (0.008, -0.05, 0), fur, True, soft=0.05),
                     limb("L Thigh", (0, -0.05, 0), (0, -0.26, 0), (0.068, 0.036), fur, True, soft=0.03),
                     limb("L Calf", (0, 0, 0), (0, -0.25, 0), (0.037, 0.025), bare, True, soft=0.02),
                     limb("L Foot", (0, 0, 0), (0, -0.06, 0.02), (0.028, 0.03), fur, True), apart=BARE),
            clay(0.0125, ball("Head", (0.068, 0.066, 0.085), (0, 0.03, 0.02), fur),
                 limb("Head", (0, 0.02, 0.07), (0, 0.012, 0.2), (0.044, 0.028), fur, soft=0.03),
                 limb("Head", (0, -0.025, 0.05), (0, -0.068, 0.16), (0.032, 0.018), bare, soft=0.012),
                 ball("Head", (0.02, 0.016, 0.016), (0, 0.024, 0.222), dict(color="#0c0a09", stuff="leather"),
                      soft=0.01),
                 ball("Head", (0.026, 0.014, 0.07), (0, -0.02, 0.14), dict(color="#4a0c0a", stuff="flesh"),
                      carve=True, soft=0.012),
                 ball("Head", (0.017, 0.015, 0.02), (-0.042, 0.052, 0.086), dict(color="#160907", stuff="flesh"),
                      True, carve=True, soft=0.012),
                 ball("Head", (0.03, 0.03, 0.05), (0.045, 0.01, 0.06), GORE, soft=0.015)),
            lump("sphere", "Head", 0.011, (-0.041, 0.052, 0.084), dict(color="#ff5a1c", stuff="light"), True,
                 segments=8, dirt=0, glow=0.6),
            # ears, teeth, paws, tail and collar
            tube([("Head", -0.05, 0.07, -0.01, 0.028, 0.012), ("Head", -0.075, 0.12, -0.03, 0.02, 0.008),
                  ("Head", -0.085, 0.16, -0.045, 0.004, 0.004)], fur, True, segments=7), *teeth, *paws,
            tube([("Pelvis", 0, 0.05, -0.08, 0.024), ("Pelvis", 0, 0.03, -0.22, 0.018),
                  ("Pelvis", 0.03, -0.1, -0.34, 0.012), ("Pelvis", 0.02, -0.2, -0.36, 0.004)], bare, segments=7),
            tube([("Neck", 0, 0.06, -0.02, 0.08, 0.085), ("Neck", 0, 0.03, 0.0, 0.085, 0.09)],
                 dict(color="#5a1a16", stuff="leather"), open=True, segments=18)]


def mesh(shapes, changed=None):
    """A mesh file around the skeleton, or one with some bones at other places."""
    bones = []
    for name, parent, at in BONES:
        bone = {"name": name, "at": (changed or {}).get(name, at)}
        if parent:
            bone["parent"] = parent
        bones.append({**bone, "mirror": True} if " L " in name else bone)
    return {"dirt": 0.55, "dirtSize": 0.14, "dirtColor": "#1e120d", "bones": bones,
            "shapes": shapes}
