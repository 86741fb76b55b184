"""What the animals of kinds/ share: looks, effects, four legs, voices, and the controller of those that walk."""

from bodies import lump, tube
from kit import CHEST, HEAD, BELLY, Skeleton, controller, go, sound, state
from moves import wave

# --- Looks --------------------------------------------------------------------------------------------------------


def look(color, stuff="skin", dirt=0.5, **more):
    return dict(color=color, stuff=stuff, dirt=dirt, **more)


def lit(color, glow=0.7):
    return dict(color=color, stuff="light", glow=glow, dirt=0)


IVORY = look("#c8bc9c", "bone", 0.1)
MAW = look("#4a0c0a", "flesh")


def orb(bone, size, at, how, both=False, **more):
    return lump("sphere", bone, size, at, how, both, **{"segments": 10, **more})


def spike(bone, start, end, thick, how, both=False, **more):
    return tube([(bone, *start, thick), (bone, *end, thick * 0.08)], how, both, segments=5, steps=1, **more)


def prop(name, mesh, **more):
    """A child that shows a mesh of Meshes/Zombies/."""
    return {"name": name, "MeshRenderer": {"mesh": "Meshes/Zombies/" + mesh, "materials": ["Materials/Surface"]}, **more}


def loose(shapes):
    """A mesh without bones from shapes that name one."""
    def freed(shape):
        shape = {name: value for name, value in shape.items() if name != "bone"}
        return {**shape, "tube": [point[1:] for point in shape["tube"]]} if "tube" in shape else shape
    return {"shapes": [freed(shape) for shape in shapes]}


def box(center, size):
    return {"BoxCollider": {"center": list(center), "size": list(size)}}


def particles(color, material="Drops", count=0, **more):
    """They rise and fade. With a `count` it is one burst that waits to be played, else a steady stream."""
    once = {"loops": False, "duration": 0.1, "rate": 0, "bursts": [{"time": 0, "count": count}],
            "playsOnEnable": False}
    return {"ParticleSystem": {
        "inWorld": True, "shapeRotation": [-90, 0, 0], "shapeScale": [0.3, 0.3, 0.3], "lifetime": [0.5, 0.9],
        "color": color, "color2": color, "colorOverLife": [[0, "#ffffffff"], [0.6, "#ffffffc0"], [1, "#ffffff00"]],
        "materials": ["Materials/" + material], **(once if count else {}), **more}}


# --- Four legs ----------------------------------------------------------------------------------------------------

def quadruped(height, length, width, neck, thick, sprawl=0.0, parts=None):
    """With the bones that a fall needs. `neck` leads from the shoulders to the head; `sprawl` puts knees outwards."""
    half = height / 2 - 0.02
    upper, lower = (-sprawl, -half * (0.4 if sprawl else 1), 0), (0, -half * (1.6 if sprawl else 1), 0)
    bones = [("", None, (0, height, -length / 2)), ("Pelvis", "", (0, 0, 0)), ("Spine", "Pelvis", (0, 0, length / 2)),
             ("Spine2", "Spine", (0, 0, length / 2)), ("Neck", "Spine2", (0, 0, 0.05)), ("Head", "Neck", neck),
             ("Jaw", "Head", (0, -0.04, 0.03)),
             ("Tail", "Pelvis", (0, 0, -length / 4)), ("Tail1", "Tail", (0, -0.05, -length / 2)),
             ("L Thigh", "Pelvis", (-width, 0, 0)), ("L Calf", "L Thigh", upper), ("L Foot", "L Calf", lower),
             ("L Toe0", "L Foot", (0, -0.02, 0.06)),
             ("L UpperArm", "Spine2", (-width, 0, 0)), ("L Forearm", "L UpperArm", upper),
             ("L Hand", "L Forearm", lower), ("L Finger01", "L Hand", (0, -0.02, 0.06)),
             ("L Finger0Nub", "L Finger01", (0, 0, 0.02))]
    named = [(("Bip001 " + name).strip(), "" if parent is None else ("Bip001 " + parent).strip(), at)
             for name, parent, at in bones]
    return Skeleton(named, {"Head": (HEAD, (0, 0, thick * 0.8), thick * 0.6), "Spine": (CHEST, "Spine2", thick),
                            "Pelvis": (BELLY, "Spine", thick), **(parts or {})},
                    chest="Spine", feet=("L Foot", "R Hand"))


def four_legs(how, thigh, shin):
    return [tube([(top, 0, 0.03, 0, thigh), (knee, 0, 0, 0, shin * 1.2), (foot, 0, 0, 0, shin),
                  (foot, 0, -0.02, 0.07, shin)], how, True, segments=8)
            for top, knee, foot in (("L Thigh", "L Calf", "L Foot"), ("L UpperArm", "L Forearm", "L Hand"))]


def trot(p, swing):
    """Diagonal legs go together."""
    pose = {}
    for top, knee, late in (("L Thigh", "L Calf", 0), ("R UpperArm", "R Forearm", 0),
                            ("R Thigh", "R Calf", 0.5), ("L UpperArm", "L Forearm", 0.5)):
        pose[top] = (wave(p, swing, late), 0, 0)
        pose[knee] = (max(0, wave(p, swing * 1.4, late + 0.25)), 0, 0)
    return pose


def flinch(skeleton, **more):
    jolt = {"at": (0, 0.04, -0.15), "": (-8, 8, 6), "Head": (-20, 20, 0), **more}
    return skeleton.clip(0.5, [(0, {}), (0.25, jolt), (1, {})])


def strike(skeleton, length, lands, drawn_back, struck):
    """It draws back for all to see, and lands at a share of the clip."""
    return skeleton.clip(length, [(0, {}), (lands * 0.45, drawn_back), (lands * 0.8, drawn_back), (lands, struck),
                                  (lands + (1 - lands) * 0.3, struck), (1, {})])


# --- Controllers --------------------------------------------------------------------------------------------------

FREE = "!InBlockStep, !IsDead"


def walker(move, attack, states=None, transitions=(), flinches=True, first=None, **more):
    """Goes to its target, turns to it and attacks. `move` and `attack` are the handlers of these states; `states`
    and `transitions` are its own, and go first."""
    shared = {"Move": state("Move", *move, speedBy="AnimMoveMultiplier"),
              "Idle": state("Idle", "OnLookAtTarget"),
              "Attack": state("Attack", *attack, speedBy="AnimAttackMultiplier", then="Idle"),
              "Locked": state("Idle", "OnLock", speed=0.2)}
    ways = [*transitions, go(None, "Locked", f"IsLock, {FREE}"), go("Locked", "Idle", "!IsLock"),
            go("Move", "Idle", "IsTargetReached"), go("Idle", "Attack", "IsTargetReached, IsCanAttack"),
            go("Idle", "Move", "!IsTargetReached")]
    if flinches:
        shared["Hit"] = state("Hit", "OnBehit", then="Idle")
        shared["SkillHit"] = state("Hit", ("OnBehitSkill", {"normalizedTime": 0.6}), then="Idle")
        ways = [go(None, "SkillHit", f"IsBehitSkill, !IsLock, {FREE}", fade=0.06),
                go(None, "Hit", f"IsBehit, !IsLockBehit, !IsLockBehitSkill, !IsLock, {FREE}", fade=0.06), *ways]
    return controller({**(first or {}), **shared, **(states or {})}, ways, **more)


# --- Voices -------------------------------------------------------------------------------------------------------

def cry(seconds, start, end, vowel, seed):
    return sound.shaped(sound.voice(seconds, lambda p: start + (end - start) * p, vowel, seed), sound.swell)


def hiss(seconds, start, end, seed):
    rush = sound.resonance(sound.noise(seconds, seed), lambda t: start + (end - start) * t / seconds, 0.5)
    return sound.shaped(rush, sound.swell)


def again(count, every, beat):
    """`beat` gives the sound for a number."""
    return sound.together([0.0] * int(count * every * sound.RATE), *[(i * every, beat(i)) for i in range(count)])
