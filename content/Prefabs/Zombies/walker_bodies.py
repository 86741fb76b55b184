"""Bodies and gaits of athlete, spitter, burning hazmat, scientist, machinist, boomer and toad. Each has one
colour and one outline that no other kind has, and something that glows, so that it is known in the dark.
"""

import moves
from bodies import (BONE, GORE, BARE, arms, ball, band, bare_feet, block, boots, box, clay, cloth, fingers, hands,
                    head, kneaded, legs, limb, lump, neck, skirt, stumps, torso, tube)
from kit import CHEST, HEAD, Skeleton, human
from moves import wave


def glowing(color, glow=0.7):
    return dict(color=color, stuff="light", glow=glow, dirt=0)


def athlete():
    """A football player: blue, with shoulders twice as wide as its hips, and a white helmet."""
    skin = dict(color="#5d6350", stuff="skin")
    jersey = cloth("#1c3c94", dirt=0.5, dirtColor="#2a0c0c", glow=0.03)
    white = dict(color="#a9adb0", stuff="plastic", glow=0.04, dirt=0.35, dirtColor="#3c100c", dirtSize=0.06)
    pants = cloth("#8e9094", dirt=0.5, dirtColor="#3c100c")
    bar = dict(color="#22252a", stuff="metal")
    return [*kneaded(torso(jersey, pants, 1.08), arms(jersey, skin, 0.4, 1.25), hands(skin, 1.1), neck(skin),
                     legs(pants, 1.1, jersey), boots("#16171a")),
            clay(0.025, ball("Spine2", (0.15, 0.085, 0.15), (-0.2, 0.16, 0), jersey, True),
                 block("Spine2", (0.42, 0.16, 0.27), (0, 0.1, 0), jersey, soft=0.05)),
            box("Spine2", (0.035, 0.03, 0.27), (-0.24, 0.225, 0), white, True, turn=[0, 0, 14]),
            *head(skin, None, "#ff4a1c", 0.012), *stumps(1.08), *fingers(skin, 1.1),
            # its number
            box("Spine2", (0.04, 0.19, 0.012), (-0.05, -0.02, 0.142), white, True),
            # helmet, with stripe and guard
            clay(0.014, ball("Head", (0.118, 0.13, 0.13), (0, 0.08, -0.015), white),
                 block("Head", (0.15, 0.16, 0.14), (0, 0.005, 0.1), white, carve=True, soft=0.015)),
            tube([("Head", 0, 0.13, 0.105, 0.02, 0.006), ("Head", 0, 0.205, 0.03, 0.02, 0.008),
                  ("Head", 0, 0.19, -0.09, 0.02, 0.008)], jersey, segments=6),
            tube([("Head", -0.1, 0.01, 0.03, 0.007), ("Head", -0.06, 0.005, 0.135, 0.007),
                  ("Head", 0.06, 0.005, 0.135, 0.007), ("Head", 0.1, 0.01, 0.03, 0.007)], bar, segments=5,
                 repeat={"count": 2, "at": [0, -0.045, 0]})]


def spitter():
    """Gaunt and violet, with a bright green sac for a throat and more of them on its back."""
    skin = dict(color="#5b4468", stuff="skin")
    rag = cloth("#2a2430")
    sac = glowing("#86e02a", 0.55)
    boils = [lump("sphere", "Spine2", size, at, sac, segments=10, dents=0.01, dentSize=0.05)
             for size, at in ((0.12, (-0.17, 0.24, -0.1)), (0.09, (0.17, 0.21, -0.1)), (0.1, (0.04, 0.12, -0.17)),
                              (0.06, (-0.09, -0.02, -0.13)))]
    return [*kneaded(torso(skin, rag, 0.8), arms(skin, skin, 0, 0.72), hands(skin), neck(skin),
                     legs(rag, 0.78, skin), bare_feet(skin),
                     ball("Spine2", (0.17, 0.12, 0.12), (0, 0.14, -0.08), skin, soft=0.05), apart=BARE),
            *head(skin, None, "#b6ff3a", 0.04), *stumps(0.8), *fingers(skin, 1.2), *boils,
            lump("sphere", "Neck", (0.125, 0.13, 0.115), (0, -0.07, 0.11), sac, segments=14, dents=0.008, dentSize=0.05),
            # what has run down its chest
            tube([("Spine2", 0.02, 0.03, 0.1, 0.035, 0.01), ("Spine1", -0.01, 0.02, 0.092, 0.02, 0.008),
                  ("Pelvis", 0.01, 0.0, 0.098, 0.006, 0.004)], sac, segments=6)]


def burning_hazmat():
    """An orange suit under a gas tank that stands high over its head."""
    suit = dict(color="#a8440f", stuff="plastic", smoothness=0.35, glow=0.02, dirt=0.55, dirtColor="#1c0f08",
                dirtSize=0.15)
    rubber = dict(color="#17191a", stuff="rubber")
    tank = dict(color="#8c1610", stuff="paint", glow=0.04, dirt=0.4)
    steel = dict(color="#8a8d90", stuff="metal")
    return [*kneaded(torso(suit, suit, 1.2), arms(suit, suit, 1, 1.36), hands(rubber, 1.2), legs(suit, 1.24),
                     boots("#17191a", w=1.2), ball("Neck", (0.1, 0.09, 0.09), (0, 0.02, 0.01), suit, soft=0.05)),
            clay(0.016, block("Head", (0.21, 0.25, 0.22), (0, 0.07, 0), suit)),
            box("Head", (0.16, 0.1, 0.02), (0, 0.07, 0.112), glowing("#ffc23a"), bevel=0.008),
            *stumps(1.2), *fingers(rubber, 1.2, "#101010"),
            lump("capsule", "Spine2", (0.2, 1.0), (0, 0.2, -0.33), tank, segments=16),
            lump("cylinder", "Spine2", (0.205, 0.08), (0, 0.48, -0.33), glowing("#ffd83a", 0.45), segments=16),
            lump("cylinder", "Spine2", (0.04, 0.12), (0, 0.74, -0.33), steel, segments=8),
            lump("cylinder", "Spine2", (0.09, 0.02), (0, 0.8, -0.33), steel, segments=8),
            tube([("Spine2", -0.1, 0.2, -0.14, 0.025, 0.01), ("Spine2", -0.1, 0.18, 0.07, 0.025, 0.01),
                  ("Spine2", -0.115, 0.02, 0.14, 0.025, 0.01), ("Spine1", -0.1, 0, 0.13, 0.025, 0.01)], rubber, True,
                 segments=8),
            band("Pelvis", 0.06, 0.198, 0.152, 0.045, rubber),
            lump("extrude", "Spine2", [[-0.07, -0.06], [0.07, -0.06], [0, 0.07]], (0, 0.02, 0.15),
                 glowing("#ffd83a", 0.45), depth=0.01, turn=[-6, 0, 0])]


def scientist():
    """A long white coat, wild hair, and a belt of red flasks."""
    skin = dict(color="#6b7060", stuff="skin")
    coat = cloth("#adb3b0", glow=0.03, dirt=0.35, dirtColor="#5a120c", dirtSize=0.09)
    trousers, glove = cloth("#22252c"), dict(color="#8a1a24", stuff="rubber")
    hair = dict(color="#e4e4dc", stuff="hair", glow=0.1, dirt=0)
    poison = glowing("#ff2a3c")
    tufts = [tube([("Head", 0.5 * x, 0.1, 0.5 * z, 0.045), ("Head", x, y, z, 0.03), ("Head", 1.5 * x, y + 0.05, 1.4 * z, 0.004)],
                  hair, True, segments=6)
             for x, y, z in ((-0.13, 0.1, -0.02), (-0.11, 0.18, -0.01), (-0.045, 0.22, -0.03), (-0.08, 0.12, -0.11))]
    flasks = [lump("lathe", "Spine2", [[0, -0.06], [0.036, -0.055], [0.036, 0], [0.012, 0.03], [0.012, 0.06], [0, 0.06]],
                   (x, y, 0.14), poison, segments=8) for x, y in ((-0.095, 0.06), (0, -0.02), (0.095, -0.1))]
    return [*kneaded(torso(coat, coat, 0.95), arms(coat, skin, 1, 1.05), hands(glove), neck(skin),
                     legs(trousers, 0.88), boots("#17130f")),
            *head(skin, "#c8c8c0", "#ff2a3c", 0.014), *stumps(0.95), *fingers(glove, 1, "#5a1018"), *tufts, *flasks,
            lump("cylinder", "Head", (0.03, 0.025), (-0.036, 0.055, 0.098), poison, True, turn=[88, -10, 0], segments=12),
            tube([("Spine2", -0.15, 0.16, 0.05, 0.02, 0.008), ("Spine2", -0.05, 0.04, 0.122, 0.02, 0.008),
                  ("Spine1", 0.13, 0.04, 0.08, 0.02, 0.008)], dict(color="#2a1c12", stuff="leather"), segments=6),
            *skirt(coat, 0.62, 1.0, 0.06)]


def machinist():
    """Green overalls, a welder's mask with a slit of blue light, and a spanner as long as its arm."""
    skin = dict(color="#62604e", stuff="skin")
    overalls = cloth("#2a5c34", glow=0.02, dirt=0.5, dirtColor="#0e0e0c")
    glove, steel = dict(color="#8a6a3c", stuff="leather"), dict(color="#aeb4ba", stuff="metal", glow=0.1)
    return [*kneaded(torso(overalls, overalls, 1.1), arms(overalls, skin, 0, 1.25), hands(glove, 1.3), neck(skin),
                     legs(overalls, 1.1), boots("#1d1a16", w=1.1)),
            *head(skin, "#2a211a"), *stumps(1.1), *fingers(glove, 1.25),
            box("Head", (0.22, 0.32, 0.12), (0, 0.04, 0.085), dict(color="#3a3f46", stuff="metal"), bevel=0.03),
            box("Head", (0.15, 0.04, 0.01), (0, 0.07, 0.147), glowing("#6ad0ff")),
            box("R Hand", (0.025, 0.045, 0.6), (0, -0.085, 0.22), steel),
            box("R Hand", (0.03, 0.045, 0.13), (0, -0.135, 0.55), steel, repeat={"count": 2, "at": [0, 0.1, 0]})]


# --- The boomer -------------------------------------------------------------------------------------------------

BOOMER = human({"Bip001 L UpperArm": (-0.3, -0.05, 0), "Bip001 L Thigh": (-0.17, -0.07, 0)})
BOOMER.parts["Bip001 Spine1"] = (BOOMER.parts["Bip001 Spine1"][0], (0, 0.05, 0.1), 0.42)


def boomer():
    """A ball on legs, pink and stretched so thin that the yellow in it shines through."""
    skin = dict(color="#8c5852", stuff="skin", glow=0.02, dirt=0.55, dirtColor="#3a1428")
    shorts = cloth("#2c2a2a")
    pus = glowing("#d89a22", 0.45)
    blisters = [lump("sphere", "Spine1", size, at, pus, segments=10)
                for size, at in ((0.13, (0.1, 0.05, 0.47)), (0.09, (-0.22, 0.17, 0.41)), (0.08, (-0.14, -0.15, 0.45)),
                                 (0.1, (0.38, 0.14, 0.24)), (0.09, (-0.42, -0.04, 0.22)), (0.1, (0.1, 0.2, -0.26)))]
    return [clay(0.045, ball("Spine1", (0.48, 0.42, 0.44), (0, 0.03, 0.1), skin),
                 ball("Spine2", (0.33, 0.2, 0.25), (0, 0.04, 0.01), skin, soft=0.08),
                 ball("Neck", (0.14, 0.08, 0.13), (0, 0.02, 0.04), skin, soft=0.05),
                 ball("Pelvis", (0.33, 0.17, 0.26), (0, -0.16, 0.02), shorts, soft=0.03), dents=0.012, dentSize=0.15),
            *kneaded(arms(skin, skin, 0, 1.7), hands(skin, 1.3), legs(shorts, 1.6, skin), bare_feet(skin)),
            *head(skin, None, "#ffd83a", 0.02), *fingers(skin, 1.3), *blisters]


WIDE = dict(belly=(-4, 0, 0), chest=(0, 0, 0), head=(-6, 0, 0), l_arm=(-10, 0, -44), r_arm=(-10, 0, 44))


def swollen(clip, keys):
    """The clip with its whole body blown up by so much at shares of its length."""
    clip["curves"]["Bip001"]["scale"] = [[round(share * clip["length"], 3), [size, round(size ** 0.4, 3), size]]
                                         for share, size in keys]
    return clip


def boomer_clips():
    def still(**joints):
        return moves.pose((0, -0.08, 0), (0.05, 0, 0, 16), (-0.05, 0, 0, 16), **{**WIDE, **joints})

    def waddle(p):
        return {**WIDE, "turn": (-3, wave(p, 14, -0.25), wave(p, 11, 0.05)), "head": (-6, 0, wave(p, -12, 0.05)),
                "l_arm": (wave(p, 20), 0, -50), "r_arm": (wave(p, -20), 0, 50)}

    up = dict(l_arm=(-150, 0, -40), r_arm=(-150, 0, 40), head=(-34, 0, 0))
    breath = [(0, 1), (0.5, 1.06), (1, 1)]
    return {"Idle": swollen(moves.cycle(1.6, lambda p: still(head=(-6, wave(p, 16), wave(p, 8)))), breath),
            "Move": swollen(moves.gait(0.8, 1, waddle, lift=0.07, drop=0.08, sway=0.09), breath),
            "Attack": swollen(moves.clip(1.4, [(0, still()), (0.35, still(turn=(-14, 0, 0), **up)),
                                               (0.5, still(turn=(24, 0, 0))), (1, still())]), [(0, 1)]),
            "Hit": swollen(moves.clip(0.45, [(0, still()), (0.25, still(turn=(-12, 8, 0), head=(-30, 14, 0))),
                                             (1, still())]), [(0, 1), (0.25, 1.12), (0.6, 0.96), (1, 1)]),
            "Dead": swollen(moves.clip(0.5, [(0, still()), (0.4, still(**up)), (1, still(**up))]),
                            [(0, 1), (0.4, 1.3), (0.55, 1.2), (1, 1.6)])}


# --- The toad ---------------------------------------------------------------------------------------------------

TOAD = Skeleton([("Footsteps", "", (0, 0, 0)), ("Pelvis", "", (0, 0.3, -0.08)), ("Head", "Pelvis", (0, 0.14, 0.26)),
                 ("HeadNub", "Head", (0, 0.2, 0)),
                 ("L UpperArm", "Pelvis", (-0.2, 0, 0.24)), ("L Forearm", "L UpperArm", (-0.08, -0.14, 0)),
                 ("L Thigh", "Pelvis", (-0.2, -0.06, -0.16)), ("L Calf", "L Thigh", (-0.18, 0.04, 0.24)),
                 ("L Foot", "L Calf", (0.02, -0.24, -0.2))],
                parts={"Head": (HEAD, (0, 0, 0.1), 0.19), "Pelvis": (CHEST, (0, 0.03, 0.1), 0.3)}, top="HeadNub")


def toad():
    """Knee-high and as wide as long: bright turquoise, with orange warts and eyes."""
    skin = dict(color="#17705f", stuff="skin", smoothness=0.6, glow=0.05, dirt=0.5, dirtColor="#0c2c2a", dirtSize=0.08)
    throat = dict(color="#9c9668", stuff="skin", glow=0.04, dirt=0.3)
    orange = glowing("#ff8a1c")
    warts = [lump("sphere", "Pelvis", size, at, orange, True, segments=8)
             for size, at in ((0.06, (-0.13, 0.21, 0)), (0.045, (-0.23, 0.12, 0.1)), (0.05, (-0.07, 0.19, -0.16)))]
    return [clay(0.025, ball("Pelvis", (0.28, 0.23, 0.33), look=skin),
                 ball("Head", (0.23, 0.11, 0.2), (0, 0.01, 0.04), skin, soft=0.08),
                 ball("Head", (0.17, 0.13, 0.14), (0, -0.13, 0.05), throat, soft=0.03),
                 ball("Head", 0.065, (-0.13, 0.1, 0.06), skin, True),
                 ball("Head", (0.24, 0.022, 0.13), (0, -0.025, 0.17), GORE, carve=True, soft=0.01)),
            clay(0.022, limb("L UpperArm", (0, 0, 0), (-0.08, -0.14, 0), (0.06, 0.04), skin),
                 limb("L Forearm", (0, 0, 0), (0.02, -0.14, 0.05), (0.04, 0.03), skin),
                 block("L Forearm", (0.12, 0.03, 0.12), (0.02, -0.145, 0.09), skin), mirror=True),
            clay(0.025, limb("L Thigh", (0, 0, 0), (-0.18, 0.04, 0.24), (0.12, 0.07), skin),
                 limb("L Calf", (0, 0, 0), (0.02, -0.24, -0.2), (0.06, 0.04), skin),
                 block("L Foot", (0.15, 0.035, 0.26), (-0.03, -0.02, 0.1), skin), mirror=True),
            lump("sphere", "Head", 0.05, (-0.135, 0.115, 0.09), orange, True, segments=10),
            box("Head", (0.055, 0.016, 0.01), (-0.137, 0.117, 0.138), dict(color="#100806", stuff="flesh"), True),
            lump("cylinder", "Head", (0.01, 0.04, 0.001), (-0.025, -0.02, 0.225), BONE, True, segments=5,
                 turn=[180, 0, 0], repeat={"count": 3, "at": [0.045, 0, -0.014]}), *warts]


def toad_clips():
    """The hop has no height of its own: the game lifts the toad."""
    crouch = {"at": (0, -0.06, 0), "size": (1.12, 0.85, 1.05), "Head": (8, 0, 0)}
    leap = {"": (-22, 0, 0), "size": (0.92, 1, 1.12), "L Thigh": (96, 0, 0), "L Calf": (-70, 0, 0),
            "L Foot": (90, 0, 0), "L UpperArm": (30, 0, -14)}
    dive = {**leap, "": (14, 0, 0), "L Thigh": (60, 0, 0), "L UpperArm": (-50, 0, -10)}
    blown = {"size": (1.6, 1.7, 1.4), "Head": (-24, 0, 0)}
    return {"Idle": TOAD.cycle(1, lambda p: {"size": (1 + wave(p, 0.04),) * 3, "Head": (wave(p, 4), 0, 0)}),
            "Hop": TOAD.clip(0.7, [(0, crouch), (0.2, leap), (0.75, dive), (1, {})]),
            "Land": TOAD.clip(0.2, [(0, {}), (0.4, crouch), (1, {})]),
            "Attack": TOAD.clip(1, [(0, {}), (0.35, crouch), (0.5, {**leap, "at": (0, 0.2, 0.35)}), (1, {})]),
            "Hit": TOAD.clip(0.3, [(0, {}), (0.3, crouch), (1, {})]),
            "Dead": TOAD.clip(0.3, [(0, {}), (1, blown)])}
