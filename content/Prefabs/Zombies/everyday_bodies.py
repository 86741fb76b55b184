"""Bodies of everyday people who share their shapes with others of `bodies.py`. Each is one of those in other colours, with one
thing that tells the two apart across a street.
"""

import bodies
from bodies import box, cloth, lump, painted, tube


def cords(bone, x, y, z, collar):
    """From the corners of what hangs on the chest around the neck, where its clothes reach `collar` ahead."""
    return tube([(bone, -x, y, z, 0.008), ("Spine2", -0.07, 0.17, collar, 0.008), ("Spine2", -0.05, 0.2, -0.05, 0.008)],
                dict(color="#2a1c12", stuff="leather"), True, segments=5)


def tramp():
    """White-bearded, under a broad hat, with his bed on his back."""
    felt, hair, blanket = cloth("#3c2c20"), dict(color="#d8d4c8", stuff="hair", dirt=0.3), cloth("#7c8468", dirt=0.6)
    coat = {"#1f5266": "#74522c", "#1b4758": "#664826", "#9a2c20": "#3c2c20", "#74221a": "#1c1410", "#6d675b": "#d8d4c8"}
    return [*painted(bodies.homeless, coat),
            lump("lathe", "Head", [[0.2, -0.03], [0.205, -0.022], [0.1, 0.012], [0.09, 0]], (0, 0.115, -0.01), felt,
                 segments=20, turn=[-6, 0, 4], dents=0.012, dentSize=0.08),
            tube([("Head", 0, -0.04, 0.06, 0.06, 0.04), ("Head", 0.01, -0.16, 0.085, 0.06, 0.03),
                  ("Head", 0.02, -0.28, 0.08, 0.01, 0.008)], hair, segments=8, dents=0.008, dentSize=0.04),
            lump("cylinder", "Spine2", (0.085, 0.62), (0, 0.19, -0.2), blanket, turn=[0, 0, 86], segments=14, bevel=0.03,
                 dents=0.012, dentSize=0.08),
            lump("cylinder", "Spine2", (0.091, 0.035), (-0.17, 0.19, -0.2), dict(color="#2a1c12", stuff="leather"), True,
                 turn=[0, 0, 86], segments=14)]


def navvy():
    """A pickaxe stands over his shoulder."""
    wood, steel = dict(color="#7a5a30", stuff="wood"), dict(color="#8c9094", stuff="metal", dirt=0.6, dirtColor="#5a2a14")
    return [*painted(bodies.worker, {"#33383f": "#4c3a2a", "#98522c": "#8a9428", "#98803a": "#b4b8bc"}),
            lump("cylinder", "Spine2", (0.02, 1), (0.13, 0.1, -0.2), wood, turn=[0, 0, -18], segments=8),
            tube([("Spine2", -0.02, 0.53, -0.2, 0.006), ("Spine2", 0.28, 0.58, -0.2, 0.036), ("Spine2", 0.54, 0.34, -0.2, 0.006)],
                 steel, segments=6)]


def bookkeeper():
    """Grey, in a plum waistcoat and a green eyeshade, with his book open on his chest."""
    paper, cover = dict(color="#c4b898", stuff="cloth", dirt=0.4, dirtColor="#5a120c"), dict(color="#2a1610", stuff="leather")
    shade = dict(color="#2c7c44", stuff="plastic", glow=0.05)
    return [*painted(bodies.man, {"#7a776e": "#46303c", "#5a2624": "#b09a3c", "#3a2a1c": "#a8a498"}),
            lump("lathe", "Head", [[0.088, -0.012], [0.096, 0.02], [0.09, 0.022]], (0, 0.1, -0.01), shade, segments=16,
                 scale=[1, 1, 1.15]),
            box("Head", (0.18, 0.008, 0.12), (0, 0.095, 0.13), shade, turn=[20, 0, 0]),
            box("Spine1", (0.42, 0.27, 0.02), (0, 0.02, 0.17), cover, turn=[0, 0, 5]),
            box("Spine1", (0.19, 0.24, 0.03), (-0.1, 0.025, 0.185), paper, turn=[0, 8, 5]),
            box("Spine1", (0.19, 0.24, 0.03), (0.1, 0.035, 0.185), paper, turn=[0, -8, 5]),
            cords("Spine1", 0.19, 0.14, 0.17, 0.07)]


def beggar():
    """Hooded, with a sign on his chest."""
    hood, card = cloth("#46503c"), dict(color="#a07c48", stuff="cloth")
    return [*painted(bodies.beggar, {"#726a60": "#727858", "#463f36": "#46503c", "#40392f": "#3c4634"}),
            tube([("Head", 0, 0.22, -0.06, 0.02, 0.02), ("Head", 0, 0.17, -0.035, 0.088, 0.1), ("Head", 0, 0.05, -0.045, 0.108, 0.11),
                  ("Head", 0, -0.09, -0.04, 0.11, 0.1)], hood, open=True, torn=0.06, segments=14, steps=2, dents=0.008, dentSize=0.06),
            tube([("Spine2", 0, 0.21, -0.01, 0.08, 0.09), ("Spine2", 0, 0.14, 0, 0.2, 0.135), ("Spine2", 0, 0, 0, 0.25, 0.16)],
                 hood, open=True, torn=0.14, segments=18, steps=2, dents=0.01, dentSize=0.08),
            lump("extrude", "Spine2", [[-0.2, -0.13], [0.17, -0.12], [0.19, 0.1], [0.13, 0.13], [-0.19, 0.12]], (0, -0.12, 0.175), card,
                 depth=0.012, turn=[0, 0, -5]),
            *[box("Spine2", (wide, 0.022, 0.004), (x, y, 0.184), dict(color="#1c1410", stuff="paint"), turn=[0, 0, -5])
              for x, y, wide in ((0, -0.06, 0.28), (-0.03, -0.12, 0.22), (0.01, -0.18, 0.25))],
            cords("Spine2", 0.17, -0.01, 0.17, 0.12)]


def shopper():
    """Still has her bags. They hang askew, since her arms are now down and now stretched out."""
    paper = dict(color="#a8a498", stuff="plastic", dirt=0.7, dirtColor="#4a0f0b", dirtSize=0.12)
    place, askew = (-0.03, -0.29, -0.09), dict(turn=[25, 0, 0])
    return [*painted(bodies.woman, {"#5c2b2a": "#96803c", "#15110f": "#8a5230"}),
            box("L Hand", (0.13, 0.34, 0.32), place, paper, True, **askew),
            box("L Hand", (0.135, 0.1, 0.325), place, {**paper, "color": "#a82850"}, True, **askew),
            tube([("L Hand", -0.03, -0.16, 0.05, 0.006), ("L Hand", -0.01, -0.07, -0.01, 0.006), ("L Hand", -0.03, -0.12, -0.1, 0.006)],
                 paper, True, segments=5)]


def stroller():
    """In grey-blue, with a parasol on her shoulder. It leans back: her head must be free when she bends ahead."""
    silk, wood = cloth("#b09890", dirt=0.5, dirtColor="#4a1c14"), dict(color="#4a3220", stuff="wood")
    return [*painted(bodies.woman, {"#5c2b2a": "#4a5c70", "#15110f": "#4c3a2c"}),
            lump("cylinder", "Spine2", (0.012, 0.75), (0.17, 0.17, -0.2), wood, turn=[-45, 0, 0], segments=6),
            lump("lathe", "Spine2", [[0.4, 0], [0.26, 0.12], [0, 0.18], [0, 0.16], [0.25, 0.1], [0.39, 0]], (0.17, 0.32, -0.35), silk,
                 segments=10, turn=[-45, 0, 0], dents=0.02, dentSize=0.15)]
