"""What jumpers, doctors, the brute, the vermin, the queen and the snake look like; bodies.py has the shapes."""

from bodies import (BONE, GORE, BARE, arms, ball, band, bare_feet, block, boots, box, clay, cloth, fingers, hands, head, hem,
                    kneaded, legs, limb, lump, neck, skirt, stumps, torso, tube)
from kit import BELLY, CHEST, HEAD, Skeleton
from walker_bodies import glowing


def hide(color, glow=0.1, **more):
    return dict(color=color, stuff="skin", glow=glow, dirt=0.25, **more)


def spike(bone, length, at, turn, look=BONE, both=False, **more):
    return lump("cylinder", bone, (length / 6, length, 0.002), at, look, both, turn=turn, segments=6, **more)


def jumper(color="#b8d8e8", mark="#20d0ff"):
    """All legs and claws, pale as ice, with a crest that shines."""
    skin = hide(color)
    return [*kneaded(torso(skin, skin, 0.82), arms(skin, skin, 0, 0.85), hands(skin), neck(skin), legs(skin, 1.3),
                     bare_feet(skin)),
            *head(skin, None, mark, 0.03), *stumps(0.82), *fingers(skin, 1.3),
            spike("L Hand", 0.4, (0, -0.3, -0.03), [180, 0, 0], glowing(mark, 0.5), True, repeat={"count": 2, "at": [0, 0, 0.06]}),
            spike("Head", 0.3, (0, 0.27, -0.06), [-30, 0, 0], glowing(mark)),
            spike("Spine2", 0.34, (0, 0.18, -0.22), [-65, 0, 0], glowing(mark), repeat={"count": 3, "at": [0, -0.13, 0]})]


def elite_jumper():
    return jumper("#8c2c38", "#ffc020")


def elite_shell():
    """Plates of gold that close over it while nothing can hurt it."""
    gold = dict(color="#ffc020", stuff="metal", glow=0.55, dirt=0)
    return [lump("sphere", "Head", (0.13, 0.15, 0.15), (0, 0.06, 0.01), gold, segments=6),
            lump("sphere", "Spine2", (0.22, 0.26, 0.17), (0, 0, 0), gold, segments=6),
            lump("sphere", "L UpperArm", (0.1, 0.17, 0.1), (-0.02, -0.08, 0), gold, True, segments=6),
            lump("sphere", "L Thigh", (0.15, 0.25, 0.15), (0, -0.2, 0), gold, True, segments=6)]


def doctor(color="#3cb4a4"):
    """In scrubs, cap and mask, with a lamp on his brow."""
    skin, scrubs = hide("#6b7060", 0), cloth(color, glow=0.1, dirt=0.35, dirtColor="#4a0f0b")
    gloves = dict(color="#e8e8e0", stuff="rubber", glow=0.15)
    return [*kneaded(torso(scrubs, scrubs), arms(scrubs, skin, 0.4), hands(gloves), neck(skin), legs(scrubs), boots("#d0d0c8")),
            *head(skin), *stumps(), *fingers(gloves), hem(scrubs, 1, 0.2),
            lump("sphere", "Head", (0.092, 0.075, 0.11), (0, 0.135, -0.012), scrubs),
            lump("sphere", "Head", (0.066, 0.048, 0.05), (0, -0.012, 0.072), gloves),
            lump("cylinder", "Head", (0.04, 0.02), (0, 0.125, 0.105), glowing("#ffffe0", 1), turn=[80, 0, 0])]


def chief_doctor():
    return [*doctor("#4a78d8"), *skirt(cloth("#4a78d8", glow=0.1, dirt=0.3), 0.42, 1.04, 0.1)]


def changed_doctor():
    """He has burst out of his gown, and the drink shines in his veins."""
    skin, rag, vein = hide("#3c8c64"), cloth("#4a78d8"), glowing("#38ffb0")
    return [*kneaded(torso(skin, rag, 1.4), arms(skin, skin, 0, 2), hands(skin, 1.7), neck(skin), legs(rag, 1.3, skin),
                     bare_feet(skin), ball("Spine2", (0.2, 0.14, 0.14), (0, 0.17, -0.1), skin, soft=0.06)),
            *head(skin, None, "#38ffb0", 0.03), *stumps(1.4), *fingers(skin, 1.7), *skirt(rag, 0.24, 1.3, 0.16),
            lump("sphere", "L UpperArm", 0.07, (-0.05, 0.08, 0.02), vein, True), lump("sphere", "Spine2", 0.06, (0.08, 0.03, 0.15), vein),
            lump("sphere", "Spine1", 0.045, (-0.09, 0.03, 0.13), vein)]


def brute():
    """A flayed red mountain in an iron mask, with a block of iron on each fist."""
    flesh, iron = hide("#a8382c", dirtColor="#40100c"), dict(color="#9aa0a8", stuff="metal", glow=0.1, dirt=0.35)
    return [*kneaded(ball("Pelvis", (0.22, 0.14, 0.17), look=cloth("#2a2622")),
                     ball("Spine1", (0.27, 0.2, 0.24), (0, 0.02, 0.05), flesh, soft=0.08),
                     ball("Spine2", (0.32, 0.21, 0.21), (0, 0.06, 0), flesh, soft=0.08),
                     ball("L UpperArm", 0.15, (0, -0.02, 0), flesh, True, soft=0.06),
                     limb("L UpperArm", (0, 0, 0), (-0.07, -0.32, 0), (0.13, 0.09), flesh, True, soft=0.05),
                     limb("L Forearm", (0, 0, 0), (-0.02, -0.28, 0.028), (0.1, 0.1), flesh, True, soft=0.04),
                     legs(cloth("#2a2622"), 1.55), boots("#1c1a18", w=1.5), apart=BARE),
            lump("cylinder", "Head", (0.125, 0.26), (0, 0.07, 0.01), iron, segments=10, bevel=0.03),
            box("Head", (0.17, 0.025, 0.04), (0, 0.08, 0.115), glowing("#ffe040", 1)),
            spike("Head", 0.26, (-0.17, 0.2, 0), [0, 0, 40], both=True),
            box("L Hand", (0.24, 0.26, 0.26), (0, -0.07, 0.01), iron, True, 0.03),
            band("Pelvis", 0.07, 0.26, 0.22, 0.09, iron, 0.02)]


# --- Vermin ---------------------------------------------------------------------------------------------------------

VERMIN = Skeleton([("Footsteps", "", (0, 0, 0)), ("Pelvis", "", (0, 0.3, 0)), ("Head", "Pelvis", (0, 0.03, 0.26)),
                   ("L Fore", "Pelvis", (-0.12, 0, 0.14)), ("L Middle", "Pelvis", (-0.15, 0, 0)),
                   ("L Hind", "Pelvis", (-0.12, 0, -0.14))],
                  parts={"Head": (HEAD, (0, 0, 0.08), 0.14), "Pelvis": (CHEST, (0, 0, -0.12), 0.25)})


def six_legs(look, thick):
    return [tube([(bone, 0, 0, 0, thick), (bone, -0.17, 0.12, ahead / 2, thick * 0.8), (bone, -0.3, -0.3, ahead, thick / 3)],
                 look, True, segments=6) for bone, ahead in (("L Fore", 0.2), ("L Middle", 0), ("L Hind", -0.2))]


def parasite():
    """A pink brain on legs with one eye, and a sting over its back."""
    flesh = hide("#f078a0", 0.25)
    return [lump("sphere", "Pelvis", (0.2, 0.2, 0.26), (0, 0.05, -0.03), flesh, dents=0.03, dentSize=0.07, segments=18),
            lump("sphere", "Head", 0.12, (0, 0, 0.02), GORE), lump("sphere", "Head", 0.075, (0, 0.01, 0.09), glowing("#fff060", 1)),
            tube([("Pelvis", 0, 0.1, -0.22, 0.06), ("Pelvis", 0, 0.42, -0.36, 0.04), ("Pelvis", 0, 0.62, -0.14, 0.03),
                  ("Pelvis", 0, 0.56, 0.08, 0.004)], flesh, segments=7), *six_legs(flesh, 0.03)]


def scarab():
    """A golden dome with one great horn."""
    gold, dark = dict(color="#e0b028", stuff="metal", glow=0.3, dirt=0.1), hide("#2038a0", 0.2)
    return [lump("sphere", "Pelvis", (0.16, 0.19, 0.33), (-0.1, 0.04, -0.05), gold, True, segments=14),
            lump("sphere", "Head", (0.15, 0.11, 0.13), (0, 0, 0), dark), lump("sphere", "Head", 0.03, (-0.08, 0.03, 0.1), glowing("#ff3020", 1), True),
            tube([("Head", 0, 0.04, 0.08, 0.05), ("Head", 0, 0.2, 0.2, 0.035), ("Head", 0, 0.42, 0.16, 0.004)], gold, segments=7),
            *six_legs(dark, 0.028)]


# --- The queen ------------------------------------------------------------------------------------------------------

L_WING, R_WING = 2 ** 19, 2 ** 20  # the numbers of these parts in the game
QUEEN = Skeleton([("Footsteps", "", (0, 0, 0)), ("Pelvis", "", (0, 1.1, 0)), ("Spine", "Pelvis", (0, 0.3, 0)),
                  ("Head", "Spine", (0, 0.45, 0.03)), ("HeadNub", "Head", (0, 0.4, 0)), ("Tail", "Pelvis", (0, -0.3, -0.08)),
                  ("L UpperArm", "Spine", (-0.2, 0.28, 0)), ("L Hand", "L UpperArm", (-0.12, -0.62, 0.06)),
                  ("L Wing", "Spine", (-0.12, 0.25, -0.14)),
                  ("L Eyespot", "L Wing", (-0.4, 0.17, 0.22))],  # before the wing, or that would hide its marker
                 parts={"Head": (HEAD, (0, 0.14, 0), 0.17), "Spine": (CHEST, (0, 0.25, 0), 0.24),
                        "Pelvis": (BELLY, (0, -0.6, -0.1), 0.3), "L Eyespot": (L_WING, (-0.95, 0.4, 0), 0.3),
                        "R Eyespot": (R_WING, (0.95, 0.4, 0), 0.3)}, chest="Spine", top="HeadNub")


def queen():
    """Half woman, half wasp: violet wings, a golden crown, and a striped tail in place of legs."""
    skin, shell, gold = hide("#b8a8c8"), hide("#3c1c58"), glowing("#ffc830", 0.5)
    wing = dict(color="#a848f0", stuff="glass", glow=0.45, dirt=0)
    return [clay(0.028, ball("Spine", (0.17, 0.2, 0.12), (0, 0.18, 0), shell), ball("Spine", (0.09, 0.2, 0.08), (0, -0.08, 0), skin, soft=0.06),
                 ball("Pelvis", (0.2, 0.18, 0.16), look=shell, soft=0.06), ball("Spine", 0.07, (-0.07, 0.17, 0.1), shell, True),
                 limb("Spine", (0, 0.3, 0), (0, 0.48, 0.03), (0.05, 0.04), skin), block("L UpperArm", (0.14, 0.08, 0.14), look=shell, both=True)),
            *head(skin, "#f0f0ff", "#ff30e0", 0.02, long_hair=True),
            spike("Head", 0.3, (0, 0.3, 0), [0, 0, 0], gold), spike("Head", 0.22, (-0.09, 0.25, 0), [0, 0, 24], gold, True),
            tube([("L UpperArm", 0, 0, 0, 0.05), ("L UpperArm", -0.08, -0.32, -0.03, 0.038), ("L Hand", 0, 0, 0, 0.028)], skin, True),
            spike("L Hand", 0.24, (0, -0.11, -0.03), [180, 0, 0], gold, True, repeat={"count": 3, "at": [0, 0, 0.03]}),
            lump("sphere", "Tail", (0.27, 0.4, 0.27), (0, -0.15, 0), shell, segments=16),
            *[band("Tail", y, wide, wide, 0.07, gold) for y, wide in ((0.02, 0.255), (-0.15, 0.28), (-0.32, 0.255))],
            spike("Tail", 0.32, (0, -0.66, 0), [180, 0, 0], gold),
            lump("sphere", "L Wing", (0.75, 0.26, 0.015), (-0.68, 0.3, 0), wing, True, turn=[0, 0, -24]),
            lump("sphere", "L Wing", (0.5, 0.17, 0.015), (-0.45, -0.2, 0), wing, True, turn=[0, 0, 24])]


# --- The snake ------------------------------------------------------------------------------------------------------

NECK, JOINT = ["Neck1", "Neck2", "Neck3", "Neck4"], 0.9  # metres from one to the next
SNAKE = Skeleton([("Neck1", "", (0, 0, 0)), *[(bone, below, (0, JOINT, 0)) for below, bone in zip(NECK, NECK[1:] + ["Head"])],
                  ("Jaw", "Head", (0, -0.1, 0.05))],
                 parts={"Head": (HEAD, (0, 0, 0.45), 0.33), "Neck4": (BELLY, (0, 0.5, 0), 0.36), "Neck2": (CHEST, (0, 1.6, 0), 0.34)})
MOUND = Skeleton([("Mound", "", (0, 0, 0))], {}, "Mound", "Mound", "Mound", feet=("Mound",))


def snake_head():
    """A green cobra with a yellow throat, where two hits drive it back."""
    scales, throat = hide("#2c8c3c", dirtSize=0.1), glowing("#ffd84a", 0.4)
    return [tube([("Neck1", 0, -0.1, 0, 0.38), *[(bone, 0, 0, 0, 0.36 - 0.035 * i) for i, bone in enumerate(NECK)],
                  ("Head", 0, 0, 0, 0.2)], scales, segments=12),
            lump("sphere", "Neck4", (0.62, 0.62, 0.12), (0, 0.35, -0.06), scales), lump("sphere", "Neck4", (0.22, 0.4, 0.14), (0, 0.25, 0.17), throat),
            lump("sphere", "Head", (0.3, 0.17, 0.48), (0, 0.04, 0.24), scales), lump("sphere", "Jaw", (0.24, 0.07, 0.4), (0, -0.02, 0.22), GORE),
            lump("sphere", "Head", 0.06, (-0.19, 0.12, 0.44), glowing("#ff3020", 1), True),
            spike("Head", 0.26, (-0.12, -0.16, 0.56), [180, 0, 0], both=True)]


def mound():
    earth = dict(color="#4a3a2a", stuff="earth")
    return [lump("sphere", "Mound", (4, 0.45, 1.9), (0, 0, 0), earth, dents=0.2, dentSize=0.7, segments=28),
            lump("sphere", "Mound", (3.2, 0.4, 1.3), (0, 0.14, 0), dict(color="#0c0a08", stuff="earth"), segments=20)]
