"""Raven and bat, and their ways through the air of every battle."""

from math import cos, pi, sin

from animal_kit import IVORY, MAW, again, box, cry, flinch, hiss, lit, look, orb, particles, spike, strike
from kit import CHEST, HEAD, Kind, Row, Skeleton, chosen, controller, go, sound, state, with_rest_places
from moves import wave

NO_AGENT = dict.fromkeys(("NewAgent", "CheckAgent"))


def sheet(bone, outline, how, **more):
    return {"bone": bone, "sheet": outline, **how, **more}


# --- The raven: blue wings with pale tips, and a bare skull ---------------------------------------------------------

RAVEN = Skeleton([("Pelvis", "", (0, 0, 0)), ("Head", "Pelvis", (0, 0.08, 0.3)), ("L Wing", "Pelvis", (-0.1, 0.05, 0.08)),
                  ("L Tip", "L Wing", (-0.45, 0, 0))],
                 {"Head": (HEAD, (0, 0, 0.1), 0.14), "Pelvis": (CHEST, (0, 0, -0.25), 0.24),
                  "L Wing": (CHEST, "L Tip", 0.16), "R Wing": (CHEST, "R Tip", 0.16)})


def raven():
    feathers, pale = look("#26346e", "hair", glow=0.15), look("#8490b0", "hair", glow=0.15)
    return [orb("Pelvis", (0.15, 0.15, 0.34), (0, 0, 0), feathers), orb("Head", 0.11, (0, 0, 0), {**IVORY, "glow": 0.25}),
            spike("Head", (0, 0, 0.06), (0, -0.05, 0.36), 0.06, look("#f0b020", "bone", 0, glow=0.2)),
            orb("Head", 0.03, (-0.07, 0.03, 0.07), lit("#ff2a1c"), True),
            orb("L Wing", (0.3, 0.045, 0.2), (-0.22, 0, -0.05), feathers, True),
            *[spike("L Tip", (0.05, 0, 0.05 - 0.05 * i), (-0.55 + 0.07 * i, 0, 0.12 - 0.15 * i), 0.06, pale, True) for i in range(4)],
            *[spike("Pelvis", (0, 0, -0.2), (x, 0, -0.7), 0.06, feathers) for x in (-0.16, 0, 0.16)],
            spike("Pelvis", (-0.06, -0.1, 0), (-0.07, -0.3, 0.08), 0.025, IVORY, True)]


def raven_clips():
    beat = lambda p: {"L Wing": (0, 0, wave(p, 42)), "L Tip": (0, 0, wave(p, 30, 0.15)), "at": (0, wave(p, 0.05, 0.5), 0)}
    flared = {"": (-50, 0, 0), "Head": (45, 0, 0), "L Wing": (0, 15, -45)}
    return {"Beat": RAVEN.cycle(0.5, beat),
            "Glide": RAVEN.cycle(0.5, lambda p: {"L Wing": (0, 0, -14 + wave(p, 14)), "L Tip": (0, 0, 12 + wave(p, 8, 0.15))}),
            "Attack": strike(RAVEN, 1.4, 0.7, {"L Wing": (0, -35, -35), "at": (0, 0.6, 0)}, {**flared, "at": (0, 1.3, 0)})}


RAVEN_STATES = controller({"Fly": state(chosen("MoveType", ["Beat", "Glide"]), "RavenOnFly"),
                           "Attack": state("Attack", "RavenOnAttack", then="Fly")},
                          [go("Fly", "Attack", "Attack")], bools="Attack")

# --- The bat: upright, with broad magenta wings and tall ears -------------------------------------------------------

WINGS = ((-1, "Bone018", "Bone019", "Bone021"), (1, "Bone031", "Bone032", "Bone034"))
BAT = Skeleton([("Bone_ALL", "", (0, 0, 0)), ("Bone003_Spine1", "Bone_ALL", (0, 0.02, 0)),
                ("Bone064_Spine2", "Bone003_Spine1", (0, 0.2, 0.03)), ("Bone066_Head", "Bone064_Spine2", (0, 0.18, 0.06)),
                ("L Thigh", "Bone_ALL", (-0.08, -0.12, 0)),
                *[bone for side, arm, wrist, tip in WINGS
                  for bone in ((arm, "Bone064_Spine2", (0.1 * side, 0, 0)), (wrist, arm, (0.4 * side, 0.15, 0)),
                               (tip, wrist, (0.5 * side, -0.05, 0)))]],
               {"Bone066_Head": (HEAD, (0, 0.05, 0), 0.15), "Bone003_Spine1": (CHEST, "Bone064_Spine2", 0.2),
                **{arm: (CHEST, wrist, 0.17) for _, arm, wrist, _ in WINGS}},
               head="Bone066_Head", chest="Bone003_Spine1", hips="Bone003_Spine1", feet=())


def bat():
    fur, skin, head = look("#5e504e", "hair", glow=0.05), look("#822456", "flesh", glow=0.14), "Bone066_Head"
    wings = []
    for side, arm, wrist, _ in WINGS:
        across = lambda outline: [[x * side, y] for x, y in outline][::side]
        wings += [sheet(arm, across([(-0.03, -0.36), (0.2, -0.22), (0.42, -0.33), (0.42, 0.15), (-0.03, 0)]), skin),
                  sheet(wrist, across([(0, -0.48), (0.16, -0.26), (0.36, -0.36), (0.4, -0.14), (0.62, -0.08), (0, 0)]), skin),
                  spike(arm, (0, 0, 0.01), (0.55 * side, 0.21, 0.01), 0.04, fur),
                  *[spike(wrist, (0, 0, 0.01), (x * side, y, 0.01), 0.022, IVORY) for x, y in ((0.62, -0.08), (0.36, -0.36), (0, -0.48))],
                  spike(head, (0.07 * side, 0.06, 0), (0.17 * side, 0.38, 0), 0.065, skin),
                  orb(head, 0.03, (0.055 * side, 0.03, 0.1), lit("#7af0ff")),
                  spike(head, (0.035 * side, -0.03, 0.12), (0.035 * side, -0.14, 0.13), 0.016, IVORY)]
    return [orb("Bone003_Spine1", (0.15, 0.27, 0.14), (0, 0.06, 0), fur), orb(head, 0.125, (0, 0, 0), fur),
            orb(head, (0.06, 0.045, 0.04), (0, -0.05, 0.1), MAW), spike("L Thigh", (0, 0.03, 0), (-0.04, -0.3, 0), 0.04, fur, True), *wings]


def bat_clips():
    def wings(ahead, up, fold=0):
        return {bone: (0, -side * turn, side * lift) for side, arm, wrist, _ in WINGS
                for bone, turn, lift in ((arm, ahead, up), (wrist, fold, 0))}

    def beat(p):
        return {**wings(wave(p, 35), wave(p, -28), wave(p, 30, 0.15)), "at": (0, wave(p, 0.07), 0)}
    return {"Fly": with_rest_places(BAT.cycle(0.4, lambda p: {**beat(p), "": (35, 0, 0), "Bone066_Head": (-35, 0, 0)}), BAT),
            "Hover": BAT.cycle(0.45, beat), "Hit": flinch(BAT, **wings(60, -20)),
            "Charge": BAT.cycle(0.2, lambda p: {**wings(-20, 25 + wave(p, 6)), "Bone066_Head": (-25, 0, 0)}),
            "Cry": BAT.clip(0.8, [(0, wings(-20, 25)), (0.2, {**wings(60, 0, 30), "at": (0, 0, 0.2)}), (1, {})])}


BAT_STATES = controller(
    {"Fly": "Fly", "Hover": "Hover", "Charge": state("Charge", "BatOnAttackLoop"),
     "Cry": state("Cry", "BatOnAttackDone", then="Hover"), "Hit": state("Hit", "BatOnBehit", then="Fly", fade=0)},
    [*[go(calm, "Hit", "IsBehit", fade=0.05) for calm in ("Fly", "Hover", "Charge", "Cry")],
     go("Fly", "Hover", "IsMoveToArea"), go("Hover", "Charge", "IsCanAttack"), go("Charge", "Cry", "!IsAttackLoop", fade=0.05)],
    bools="IsMoveToArea")
CRY = "#7af0ff"


def rings():
    """Six metres of them."""
    return {"color": CRY, "stuff": "light", "glow": 0.8, "shapes": [
        {"lathe": [[0.1 + 0.07 * i, 0], [0.115 + 0.07 * i, 0.02], [0.1 + 0.07 * i, 0.04], [0.085 + 0.07 * i, 0.02], [0.1 + 0.07 * i, 0]],
         "segments": 20, "turn": [90, 0, 0], "at": [0, 0, 0.5 + 0.8 * i]} for i in range(7)]}


KINDS = [
    Kind("Raven", "Raven", raven, "RovivuRavenNew", skeleton=RAVEN, clips=raven_clips, controller=RAVEN_STATES, shadow=False,
         fields={**NO_AGENT, "myMoveSpeed": 5, "alpha": 4, "AttackDelay": 6, "attackSpline": "Swoop"},
         components={"NavAgent": None, **box((0, 0, 0), (1, 0.5, 1))},
         children=[{"name": "Swoop", "Path": {}, "children": [{"name": str(i)} for i in range(10)]}],
         rows=[Row("Raven", 6801, 50, 8, 1000, 7.0, 3, cut=False)]),            # easiest when it comes straight at you
    Kind("Bat", "Bat", bat, "RovivuBatNew", skeleton=BAT, clips=bat_clips, controller=BAT_STATES, shadow=False,
         fields={**NO_AGENT, "boxCollider": ".", "rigidbody": ".", "MaxTimeRandomPosition": 2.5, "TimeAttackLoop": 1.6,
                 "PercentTriggerBehit": 0.3, "ParAttackLoop": "Charge", "BatSonicWaveRef": "Wave"},
         components={"NavAgent": None, **box((0, 0.15, 0), (1, 0.8, 0.5))},
         children=[{"name": "Charge", "position": [0, 0.35, 0.3], "active": False,
                    **particles(CRY, "Glow", rate=30, speed=0.2, size=[0.2, 0.5], lifetime=0.3, inWorld=False,
                                shape="Sphere", shapeScale=[0.1] * 3)},
                   {"name": "Wave", "position": [0, 0.35, 0.2], "active": False, "BatSonicWave": {},
                    "MeshRenderer": {"mesh": "Meshes/Zombies/Cry", "materials": ["Materials/Surface"], "castsShadows": False}}],
         rows=[Row("Bat", 6101, 110, 6, 6000, 4.0, 3, cut=False, columns={"rovivuSpeed": 4})]),  # hit it while it glows
]

# --- Their ways: the player stands near the origin and looks along z ------------------------------------------------


def way(name, points, path=None, **more):
    return {"name": name, "Path": path or {}, **more,
            "children": [{"name": str(i), "position": [round(x, 2) for x in at]} for i, at in enumerate(points)]}


def flight(x):
    """A way in through the air, to the end of which the bats and the vampires come."""
    return [(x, 7, 26), (x * 0.3 - 2, 4.5, 19), (x * 0.5 + 2, 3.5, 13), (x * 0.3, 3, 7)]


def circle(side):
    """Where ravens go round, and how they come to it."""
    return [(side * 4.5 * sin(i * pi / 4), 4 + 0.5 * side * sin(i * pi / 2), 13 + 5 * cos(i * pi / 4)) for i in range(8)]


def joining(side):
    return [(-side * 4, 10, 27), (-side * 4, 6, 22)]


BAT_AREA = (4, 1.5, 2)  # its size; there is one before the player, and one on each side


def skies():
    def joined(name, side):
        return way(name, [*joining(side), *[(0, 4, 18)] * 3],
                   RavenAppearPath={"appearSpline": ".", "moveSpline": f"/Ravens/Move/{name}", "numEndNodes": 3, "val": 0,
                                    "alpha": 2, "RUN": True})
    sides = (("Right", 1), ("Left", -1))
    return {"children": [
        {"name": "Ravens", "RavenSplineManager": {}, "children": [
            {"name": "Appear", "children": [joined(*side) for side in sides]},
            {"name": "Move", "children": [way(name, circle(side), {"closed": True}) for name, side in sides]}]},
        {"name": "Bats", "BatAreaManager": {}, "children": [
            {"name": name, "position": [x, 3, 7], "BatAttackArea": {"Size": list(BAT_AREA)}}
            for name, x in (("Ahead", 0), ("Left", -3), ("Right", 3))]}]}


def files():
    return {"Meshes/Zombies/Cry.mesh": rings(), "Prefabs/Battle/Skies.template": skies(),
            "Prefabs/Battle/FlyRoutes.template": {"FlyRouteManager": {}, "children": [
                way(name, flight(x), QRoute={})
                for name, x in (("Ahead", 0), ("Left", -6), ("Right", 6))]}}


def sounds():
    return {"Caw": again(2, 0.32, lambda i: cry(0.26, 560, 400, sound.AH, 350 + i)),
            "Screech": cry(0.5, 1500, 2100, sound.AH, 352), "Wingbeat": again(2, 0.45, lambda i: hiss(0.2, 500, 250, 353 + i))}
