"""What constable, sweeper, retcher, tackler, gasman, professor and stray look like. Each comes in one crowd with a newer kind of
the same build, so it has other colours than that, and one thing more that is seen from afar.
"""

import bodies
import walker_bodies
from bodies import BONE, box, cloth, lump, painted, tube
from walker_bodies import glowing


def constable():
    """In a yellow vest, under a helmet as high as his face."""
    helmet = cloth("#10183a", dirt=0.4)
    silver = dict(color="#a8acb0", stuff="metal", glow=0.1)
    return [*painted(bodies.police, {"#363d48": "#446680", "#15171d": "#7c7c24", "#181a20": "#1c2438"}),
            lump("lathe", "Head", [[0.168, 0], [0.17, 0.01], [0.146, 0.022], [0.144, 0.09], [0.128, 0.16], [0.085, 0.225],
                                   [0.03, 0.25], [0, 0.252]], (0, 0.095, -0.008), helmet, segments=20, turn=[-7, 0, 3]),
            lump("sphere", "Head", 0.028, (0.012, 0.355, -0.04), silver, segments=8),
            lump("cylinder", "Head", (0.045, 0.02), (0, 0.2, 0.135), silver, turn=[84, 0, 0], segments=8)]


def sweeper():
    """In a white suit, with a besom on his back that stands high over his shoulder."""
    twig = {"cylinder": [0.02, 0.42, 0.05], "at": [0.07, 0.24, 0], "turn": [0, 0, -12], "segments": 6,
            "repeat": {"count": 8, "turn": [0, 45, 0], "varyTurn": [6, 12, 6]}}
    besom = [{"cylinder": [0.018, 1.3], "at": [0, -0.6, 0], "color": "#6a4828", "stuff": "wood"},
             {"cylinder": [0.05, 0.07], "at": [0, 0.06, 0], "color": "#8c1c14", "stuff": "cloth"}, twig]
    return [*painted(bodies.hazmat, {"#8a7230": "#868e90", "#5f6b45": "#2c5c8c", "#8cff5a": "#5ac8ff"}),
            lump("group", "Spine2", besom, (0.22, 0.44, -0.3), dict(color="#9a7430", stuff="hair"), turn=[0, 0, -14])]


def retcher():
    """Sallow, with sore boils, and a blue bucket round its neck that runs over."""
    plastic, rope = dict(color="#1c4c84", stuff="plastic", dirt=0.4), cloth("#8a7a58")
    sick = glowing("#86e02a", 0.55)
    return [*painted(walker_bodies.spitter, {"#5b4468": "#7c6c40", "#2a2430": "#1e3428", "#86e02a": "#a8241c"}),
            lump("lathe", "Spine1", [[0, 0], [0.1, 0], [0.14, 0.23], [0.155, 0.235], [0.155, 0.25], [0.13, 0.25], [0.12, 0.19]],
                 (0, -0.06, 0.25), plastic, segments=18),
            lump("sphere", "Spine1", (0.13, 0.05, 0.13), (0, 0.17, 0.25), sick, segments=12),
            tube([("Spine1", 0.05, 0.2, 0.36, 0.04, 0.02), ("Spine1", 0.05, 0.17, 0.4, 0.04, 0.015),
                  ("Spine1", 0.06, 0.02, 0.375, 0.015, 0.01)], sick, segments=6),
            tube([("Spine1", -0.14, 0.18, 0.25, 0.012), ("Spine2", -0.1, 0.14, 0.1, 0.012), ("Spine2", -0.07, 0.18, -0.06, 0.012)],
                 rope, True, segments=5)]


def tackler():
    """Red, with the horns of a bull on a golden helmet."""
    return [*painted(walker_bodies.athlete, {"#1c3c94": "#881818", "#a9adb0": "#a87c20"}),
            tube([("Head", -0.09, 0.13, 0, 0.04), ("Head", -0.2, 0.15, 0.01, 0.036), ("Head", -0.25, 0.23, 0.04, 0.022),
                  ("Head", -0.23, 0.32, 0.07, 0.003)], BONE, True, segments=8)]


def gasman():
    """In blue, with a yellow tank, and a gauge on his chest that stands in the red."""
    steel = dict(color="#22252a", stuff="metal")
    return [*painted(walker_bodies.burning_hazmat, {"#a8440f": "#1c3c5c", "#8c1610": "#947a18", "#ffd83a": "#ff4a1c"}),
            lump("cylinder", "Spine2", (0.12, 0.03), (0, 0, 0.16), steel, turn=[84, 0, 0], segments=18),
            lump("cylinder", "Spine2", (0.1, 0.035), (0, 0, 0.163), glowing("#e0e0d0", 0.4), turn=[84, 0, 0], segments=18),
            box("Spine2", (0.02, 0.09, 0.01), (0.03, 0.03, 0.182), glowing("#ff2a1c"), turn=[-6, 0, -50])]


def professor():
    """In a gown of brown tweed and the square cap of a university."""
    felt, tassel = cloth("#641420", glow=0.03), glowing("#e0a030", 0.4)
    return [*painted(walker_bodies.scientist, {"#adb3b0": "#4a3220", "#22252c": "#2c2c24"}),
            lump("cylinder", "Head", (0.1, 0.13), (0, 0.19, -0.01), felt, segments=14, turn=[10, 0, 6]),
            lump("cylinder", "Head", (0.26, 0.018), (0, 0.272, 0), felt, segments=4, turn=[10, 0, 6]),
            tube([("Head", 0, 0.287, 0, 0.008), ("Head", 0.15, 0.277, 0.12, 0.008), ("Head", 0.16, 0.14, 0.13, 0.016),
                  ("Head", 0.16, 0.09, 0.13, 0.02)], tassel, segments=6)]


def stray():
    """Grey, with eyes like ice and a pale mane that stands on end down to its tail."""
    mane = dict(color="#a8a698", stuff="hair", glow=0.03, dirt=0.5)

    def tuft(bone, x, y, z, long):
        return tube([(bone, 0.4 * x, 0.4 * y, z + 0.04, 0.05), (bone, x, y, z, 0.032, 0.028),
                     (bone, long * x, long * y - 0.03, z - 0.1, 0.003)], mane, x != 0, segments=5, steps=2)
    neck = [tuft("Neck", x, y, 0.02 * (i % 2), (1.75, 1.45)[i % 2]) for i, (x, y) in enumerate(
        ((0, 0.15), (-0.04, 0.14), (-0.07, 0.12), (-0.1, 0.08), (-0.11, 0.04), (-0.12, 0), (-0.11, -0.05), (-0.09, -0.09)))]
    back = [tuft(bone, 0, y, z, 1.6) for bone, y, z in (("Spine2", 0.16, 0.08), ("Spine2", 0.15, -0.04), ("Spine1", 0.13, 0.02),
                                                        ("Spine1", 0.12, -0.1), ("Pelvis", 0.12, -0.02))]
    return [*painted(bodies.hound, {"#b09a72": "#46525c", "#a8706a": "#5c5458", "#ff5a1c": "#5ad0ff"}), *neck, *back]
