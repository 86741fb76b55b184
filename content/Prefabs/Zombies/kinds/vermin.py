"""Worm, beetle, spider, leech and snail."""

from math import cos, pi, sin

from animal_kit import (IVORY, MAW, again, box, cry, flinch, hiss, lit, look, loose, orb, particles, prop, spike,
                        strike, walker)
from bodies import lump, tube
from kit import CHEST, HEAD, Kind, Row, Skeleton, controller, go, sound, state, with_rest_places
from moves import wave


def ring(count, radius):
    return [(round(radius * cos(2 * pi * i / count), 3), round(radius * sin(2 * pi * i / count), 3)) for i in range(count)]


# --- The worm: a pink pillar with a ring of teeth -------------------------------------------------------------------

WORM = Skeleton([("Pelvis", "", (0, 0, 0)), ("Spine", "Pelvis", (0, 0.7, 0)), ("Neck", "Spine", (0, 0.7, 0)),
                 ("Head", "Neck", (0, 0.45, 0.15)), ("Jaw", "Head", (0, 0, 0.4)), ("HeadNub", "Jaw", (0, 0.3, 0))],
                {"Head": (HEAD, (0, 0, 0.2), 0.32), "Spine": (CHEST, "Neck", 0.3), "Pelvis": (CHEST, "Spine", 0.34)},
                chest="Spine", top="HeadNub")


def worm():
    flesh, fold = look("#9a5860", "flesh"), look("#5a2030", "flesh")
    return [tube([("Pelvis", 0, -0.6, 0, 0.36), ("Pelvis", 0, 0.1, 0, 0.34), ("Spine", 0, 0, 0, 0.3), ("Neck", 0, 0, 0, 0.27),
                  ("Head", 0, -0.03, -0.02, 0.29), ("Head", 0, 0, 0.3, 0.33)], flesh, segments=14, flatEnds=True),
            *[orb(bone, (size, 0.06, size), (0, y, 0), fold, segments=14)
              for bone, y, size in (("Pelvis", 0.15, 0.38), ("Pelvis", 0.42, 0.36), ("Spine", 0, 0.34), ("Spine", 0.3, 0.32),
                                    ("Neck", -0.08, 0.31))],
            orb("Head", (0.26, 0.26, 0.05), (0, 0, 0.3), MAW), orb("Head", 0.1, (0, 0, 0.3), lit("#9cff3a")),
            *[spike("Head", (x, y, 0.28), (x * 1.25, y * 1.25, 0.55), 0.045, IVORY) for x, y in ring(9, 0.28)]]


def worm_clips():
    below = {"at": (0, -2.6, 0)}
    reared = {"Spine": (-18, 0, 0), "Neck": (-22, 0, 0), "Head": (-10, 0, 0), "size": (1.12, 1, 1.12)}
    travel = WORM.clip(0.1, [(0, below)], True)
    travel["curves"]["Mound"] = {"active": [[0, True]]}
    return {"Travel": with_rest_places(travel, WORM), "Rise": WORM.clip(0.8, [(0, below), (0.6, {"at": (0, 0.2, 0)}), (1, {})]),
            "Sway": WORM.cycle(2.2, lambda p: {"Pelvis": (0, 0, wave(p, 7)), "Spine": (4, 0, wave(p, -13, 0.1)),
                                               "Neck": (6, 0, wave(p, 9, 0.2))}),
            "Rear": WORM.clip(0.8, [(0, {}), (1, reared)]),
            "Spit": WORM.clip(1.2, [(0, reared), (0.12, {"Spine": (20, 0, 0), "Neck": (15, 0, 0), "Head": (-35, 0, 0)}), (1, {})]),
            "Dive": WORM.clip(0.9, [(0, {}), (0.3, reared), (1, below)]),
            "Die": WORM.clip(1.2, [(0, {}), (0.25, reared), (0.8, fallen := {"Pelvis": (20, 0, 55), "Spine": (10, 0, 35)}), (1, fallen)])}


def waiting(seconds, trigger):
    return "OnWaitForDoSomeThing", {"waitTime": seconds, "strTrigger": trigger}


WORM_STATES = controller(
    {"Start": "Sway", "Travel": state("Travel", ("OnWormMoveEffect", {"HideState": True}), "OnMove"),
     "Hidden": state("Travel", ("OnHide", {"hideTime": 0.8})), "Moved": state("Travel", then="Rise", fade=0),
     "Rise": state("Rise", "OnWormAppear", "OnLookAtTarget", then="Rear"),
     "Rear": state("Rear", waiting(1.2, "Attack"), "OnLookAtTarget"),
     "Spit": state("Spit", "OnWormAttack", then="Rest"),
     "Rest": state("Sway", waiting(4, "Again"), "OnLookAtTarget"),  # until its one flask has landed
     "Dive": state("Dive", "OnWormHide", then="Travel", fade=0), "Dead": "Die"},
    [go(None, "Dead", "IsDead"), go("Start", "Travel", "Appear", fade=0),
     *[go(up, "Dive", "Behit") for up in ("Rise", "Rear", "Spit", "Rest")],
     go("Travel", "Hidden", "ReadyForAppear", fade=0), go("Hidden", "Moved", "Appear", fade=0),
     go("Rear", "Spit", "Attack", fade=0.05), go("Rest", "Rear", "Again")],
    bools="ReadyForAppear", triggers="Behit Attack Again")
EARTH = "#a08058e0"

# --- Many legs ------------------------------------------------------------------------------------------------------


def bug(height, pairs, parts):
    legs = [(f"L Leg{i}", "Pelvis", (-0.12, 0, 0.2 - 0.11 * i)) for i in range(pairs)]
    return Skeleton([("Pelvis", "", (0, height, 0)), ("Head", "Pelvis", (0, 0, 0.32)), ("Tail", "Pelvis", (0, 0.05, -0.2)),
                     *legs], parts)


def bug_legs(pairs, height, reach, knee, how, joint):
    shapes = []
    for i in range(pairs):
        ahead = reach * (0.8 - 1.6 * i / (pairs - 1))
        bone, top = f"L Leg{i}", (-reach * 0.5, knee, ahead * 0.55)
        shapes += [tube([(bone, 0, 0, 0, 0.04), (bone, *top, 0.032)], how, True, segments=6, steps=1),
                   spike(bone, top, (-reach, -height, ahead), 0.036, how, True), orb(bone, 0.05, top, joint, True, segments=6)]
    return shapes


def scuttle(p, pairs):
    """Every other leg is in the air."""
    pose = {}
    for i in range(pairs):
        for side, sign, late in (("L", 1, i / 2), ("R", -1, (i + 1) / 2)):
            pose[f"{side} Leg{i}"] = (0, sign * wave(p, 18, late), -sign * max(0, wave(p, 16, late - 0.25)))
    return pose


# --- The beetle: a turquoise shell over a glowing charge ------------------------------------------------------------

BEETLE = bug(0.3, 3, {"Head": (HEAD, (0, 0, 0.08), 0.16), "Pelvis": (CHEST, "Tail", 0.36)})


def beetle():
    shell, dark = look("#12706c", "paint", glow=0.08), look("#1c2c34", "leather")
    return [orb("Pelvis", (0.22, 0.27, 0.42), (-0.15, 0.1, -0.1), shell, True, segments=14),
            orb("Pelvis", (0.13, 0.3, 0.44), (0, 0.1, -0.12), lit("#ff8a1c", 0.9)), orb("Head", (0.19, 0.14, 0.17), (0, 0, 0), dark),
            tube([("Head", 0, 0.05, 0.1, 0.06), ("Head", 0, 0.2, 0.3, 0.045), ("Head", 0, 0.5, 0.28, 0.008)], shell, segments=6),
            orb("Head", 0.04, (-0.11, 0.04, 0.12), lit("#ff8a1c"), True), *bug_legs(3, 0.3, 0.42, 0.08, dark, shell)]


def beetle_clips():
    spread = {f"L Leg{i}": (0, 0, -40) for i in range(3)}
    swollen = {"at": (0, -0.08, -0.1), "": (-25, 0, 0), "size": (1.3, 1.3, 1.1)}
    return {"Move": BEETLE.cycle(0.9, lambda p: scuttle(p, 3)),
            "Jump": BEETLE.clip(0.8, [(0, {}), (0.2, {"at": (0, -0.1, 0)}), (0.5, {**spread, "at": (0, 0.4, 0)}), (1, {})]),
            "Attack": BEETLE.clip(1.8, [(0, {}), (0.2, swollen), (0.32, {**swollen, "size": (1.1, 1.1, 1)}), (0.45, swollen),
                                        (0.6, {**spread, "": (-50, 0, 0)}), (1, {**spread, "": (-50, 0, 0)})])}


BEETLE_STATES = controller(
    {"Move": state("Move", "OnBeelteMove", speedBy="AnimMoveMultiplier"),
     "Jump": state("Jump", ("OnBeelteJump", {"timeStartJump": 0.2, "timeEndJump": 0.9}), speedBy="JumpSpeed"),
     "Attack": state("Attack", ("OnBeelteAttack", {"timeStartJump": 0.5, "timeEndJump": 0.98}), speedBy="JumpSpeed"),
     "Locked": state("Move", "OnLock", speed=0.1)},
    [go("Move", "Jump", "Jump", fade=0.05), go("Jump", "Move", "!Jump"), go("Move", "Attack", "IsTargetReached"),
     go("Move", "Locked", "IsLock"), go("Locked", "Move", "!IsLock")], floats="JumpSpeed", JumpSpeed=1)

# --- The spider: wide, violet, with yellow knees --------------------------------------------------------------------

SPIDER = bug(0.5, 4, {"Head": (HEAD, (0, 0, 0.05), 0.18), "Pelvis": (CHEST, "Tail", 0.24),
                      "Tail": (CHEST, (0, 0.2, -0.35), 0.36)})


def spider(color="#4c2c70", mark="#ffd83a"):
    hair, mark = look(color, "hair", glow=0.05), lit(mark, 0.3)
    return [orb("Pelvis", (0.2, 0.16, 0.28), (0, 0, 0.03), hair), orb("Tail", (0.35, 0.34, 0.44), (0, 0.2, -0.32), hair, segments=14),
            orb("Tail", (0.1, 0.2, 0.3), (0, 0.35, -0.17), mark), orb("Head", 0.16, (0, 0, 0), hair),
            *[orb("Head", size, at, lit("#ff2a2a"), True) for size, at in ((0.04, (-0.05, 0.05, 0.14)), (0.026, (-0.11, 0.08, 0.09)))],
            spike("Head", (-0.06, -0.06, 0.12), (-0.04, -0.28, 0.2), 0.04, IVORY, True), *bug_legs(4, 0.5, 0.95, 0.45, hair, mark)]


def widow():
    return spider("#1c1a20", "#ff2a1c")


def spider_clips():
    reared = {"": (-35, 0, 0), "L Leg0": (-60, 0, -30), "L Leg1": (-25, 0, -20), "Tail": (50, 0, 0)}
    return {"Move": SPIDER.cycle(0.9, lambda p: scuttle(p, 4)), "Hit": flinch(SPIDER),
            "Idle": SPIDER.cycle(1.4, lambda p: {"at": (0, wave(p, 0.03), 0), "L Leg0": (wave(p, 10) - 10, 0, 0)}),
            "Rear": SPIDER.clip(0.7, [(0, {}), (1, reared)]),
            "Attack": SPIDER.clip(1, [(0, reared), (0.17, {"at": (0, 0, 0.2), "Tail": (70, 0, 0)}), (1, {})]),
            "Hang": SPIDER.cycle(1.4, lambda p: {f"L Leg{i}": (0, wave(p, 10, i / 4), 25) for i in range(4)})}


SPIDER_STATES = walker(["OnSpiderMove"], ["OnSpiderAttack"],
                       {"Rear": state("Rear", "OnLookAtTarget", then="Attack", fade=0),
                        "Hang": state("Hang", "OnSpiderHanging")},
                       [go("Idle", "Hang", "IsHanging"), go("Hang", "Attack", "IsCanAttack", after=0.2),
                        go("Idle", "Rear", "IsTargetReached, IsCanAttack")], bools="IsHanging")


def web():
    silk = lit("#f0f0ff", 0.4)
    strand = lambda a, b: tube([("Head", *a, 0, 0.008), ("Head", *b, 0, 0.008)], silk, segments=4, steps=1)
    return loose([strand((0, 0), end) for end in ring(8, 0.6)] +
                 [strand(a, b) for far in (0.2, 0.35, 0.5) for a, b in zip(ring(8, far), ring(8, far)[1:] + ring(8, far))])


# --- The leech: a blood-red arch with a white sucker ----------------------------------------------------------------

LEECH = Skeleton([("Pelvis", "", (0, 0.18, -0.45)), ("Spine", "Pelvis", (0, 0.1, 0.4)), ("Neck", "Spine", (0, 0.05, 0.35)),
                  ("Head", "Neck", (0, 0.25, 0.2))],
                 {"Head": (HEAD, (0, 0, 0.1), 0.2), "Spine": (CHEST, "Neck", 0.27), "Pelvis": (CHEST, "Spine", 0.24)},
                 chest="Spine", feet=("Spine",))


def leech():
    return [tube([("Pelvis", 0, -0.1, -0.4, 0.04), ("Pelvis", 0, 0, 0, 0.19), ("Spine", 0, 0, 0, 0.27), ("Neck", 0, 0, 0, 0.21),
                  ("Head", 0, 0, 0, 0.15), ("Head", 0, 0, 0.14, 0.19)], look("#8a0e1a", "flesh", glow=0.08), flatEnds=True),
            *[orb(bone, 0.07, (-0.15, y, 0), lit("#c08070", 0.1), True) for bone, y in (("Pelvis", 0.1), ("Spine", 0.19), ("Neck", 0.12))],
            orb("Head", (0.15, 0.15, 0.03), (0, 0, 0.14), MAW),
            *[spike("Head", (x, y, 0.13), (x * 0.4, y * 0.4, 0.22), 0.035, IVORY) for x, y in ring(8, 0.17)]]


def leech_clips():
    arch = lambda p: {"Pelvis": (-18 + wave(p, 20), wave(p, 10), 0), "Spine": (30 - wave(p, 36), 0, 0), "Neck": (-14 + wave(p, 18), 0, 0)}
    swollen = {"Spine": (-40, 0, 0), "Head": (30, 0, 0), "size": (1.5, 1.4, 1)}
    return {"Move": LEECH.cycle(0.55, arch), "Idle": LEECH.cycle(1.2, arch),
            "Attack": strike(LEECH, 1.4, 0.7, swollen, {"at": (0, 1, 1.6), "size": (1.6, 1.6, 1)})}


# --- The snail: a tall striped shell --------------------------------------------------------------------------------

SNAIL = Skeleton([("Pelvis", "", (0, 0.15, 0)), ("Shell", "Pelvis", (0, 0.55, -0.15)), ("Neck", "Pelvis", (0, 0, 0.3)),
                  ("Head", "Neck", (0, 0.45, 0.45))],
                 {"Head": (HEAD, (0, 0.1, 0), 0.2), "Neck": (CHEST, "Head", 0.2), "Shell": (CHEST, (0, 0, 0.05), 0.58)},
                 chest="Shell", hips="Shell")


def snail():
    slime = look("#74843c", "flesh")
    coil = [orb("Shell", (0.42 - 0.013 * i,) + (0.36 - 0.0125 * i,) * 2,
                (0, round((0.3 - 0.011 * i) * -cos(i * 0.5), 3), round((0.3 - 0.011 * i) * -sin(i * 0.5), 3)),
                look("#a89872" if i % 2 else "#8a4614", "bone"), segments=12) for i in range(14)]
    return [*coil, tube([("Pelvis", 0, -0.1, -0.95, 0.04), ("Pelvis", 0, 0, -0.3, 0.3, 0.16), ("Pelvis", 0, 0, 0.15, 0.3, 0.16)], slime),
            tube([("Neck", 0, 0, -0.1, 0.24, 0.16), ("Neck", 0, 0.1, 0.3, 0.2), ("Head", 0, 0.05, 0, 0.17)], slime),
            tube([("Head", -0.08, 0.1, 0, 0.04), ("Head", -0.22, 0.5, 0.08, 0.025)], slime, True, segments=6),
            orb("Head", 0.06, (-0.22, 0.53, 0.08), lit("#ff4a1c"), True), orb("Head", (0.1, 0.08, 0.05), (0, 0, 0.15), MAW)]


def snail_clips():
    def drawn_in(clip, sizes):
        clip["curves"][SNAIL.path("Neck")]["scale"] = [[time, [size] * 3] for time, size in sizes]
        return clip
    sunk = {"at": (0, -0.16, 0)}
    creep = lambda p: {"size": (1, 1 - wave(p, 0.04), 1 + wave(p, 0.08)), "Neck": (wave(p, 8), 0, 0), "Head": (0, 0, wave(p, 10, 0.2))}
    return {"Move": SNAIL.cycle(1.4, creep), "Idle": SNAIL.cycle(2.5, creep), "Hit": flinch(SNAIL),
            "Hide": drawn_in(SNAIL.clip(0.3, [(0, {}), (1, sunk)]), [(0, 1), (0.3, 0.05)]),
            "Attack": strike(SNAIL, 2, 0.32, {"Neck": (-40, 0, 0), "": (-12, 0, 0)},
                             {"at": (0, 0.3, 1), "Neck": (10, 0, 0), "size": (1, 1, 1.4)}),
            "Die": drawn_in(SNAIL.clip(0.8, [(0, {}), (1, {"at": (0, 0.3, 0), "": (0, 0, 85)})]), [(0, 1), (0.2, 0.05)])}


SNAIL_STATES = walker(["OnMove", ("OnWaitForHide", {"waitTime": 4})], ["OnAttack"],
                      {"Hide": state("Hide", ("OnHide", {"hideTime": 2})), "Dead": "Die"},
                      [go(None, "Dead", "IsDead"), go("Start", "Move", "Appear", fade=0), go("Move", "Hide", "Hide"),
                       go("Hide", "Idle", "Appear", fade=0.3)], flinches=False, first={"Start": "Idle"}, triggers="Hide")

ON_WALLS = {"NavAgent": {"agentType": 5}}


def webbed(name, body, row, **more):
    return Kind(name, "Spider", body, "RovivuSpider", skeleton=SPIDER,
                fields={"attackRange": 11, "spiderWeb": "Web", "spiderSilk": "Silk", "HangingLength": 2},
                components={**ON_WALLS, **box((0, 0.5, 0), (1.2, 1, 1.4))},
                children=[prop("Web", "Web", active=False, SpiderWeb={"Speed": 18, "subDistance": 0}),
                          {"name": "Silk", "LineRenderer": {"width": 0.25, "materials": ["Materials/Drops"]}}],
                rows=[row], **more)


KINDS = [
    Kind("Worm", "Worm", worm, "RovivuWorm", skeleton=WORM, clips=worm_clips, controller=WORM_STATES, shadow=False,
         fields={"poison": "Poison", "_appearEffect": "Earth", "appearPos": "Hole", "hidePos": "Hole"},
         children=[{"name": "Poison", "template": "Prefab/ObjectThrow/Z_Worm_Poison", "active": False}, {"name": "Hole"},
                   {"name": "Earth", **particles(EARTH, count=40, speed=[2, 6], size=[0.1, 0.3], gravity=1)},
                   prop("Mound", "Mound", active=False, **particles(EARTH, "Mist", rate=14, speed=[0.4, 1], size=[0.5, 0.9]))],
         rows=[Row("Worm", 6501, 360, 12, 3000, 2.0, 3, cut=False)]),           # shoot its spit, or hurt it enough
    Kind("Beetle", "Beetle", beetle, "RovivuBeetle", skeleton=BEETLE, clips=beetle_clips, controller=BEETLE_STATES,
         fields={"beetleJump": ".", "boomExplore": "Effects/Zombies/BeetleBurst"},
         components={"BeetleJump": {"enabled": False}, **ON_WALLS, **box((0, 0.3, 0), (0.8, 0.6, 1))},
         rows=[Row("Beetle", 7001, 50, 18, 1000, 1.8, 2, cut=False)]),          # a bomb on legs
    webbed("Spider", spider, Row("Spider", 5901, 150, 8, 3200, 1.6, 9, cut=False),             # keeps its distance
           clips=spider_clips, controller=SPIDER_STATES),
    webbed("Widow", widow, Row("Widow", 5902, 220, 10, 3200, 1.6, 9, cut=False, columns={"level": 2}),  # hangs from ceilings
           controller="Spider"),
    Kind("Leech", "Leech", leech, "RovivuLeech", skeleton=LEECH, clips=leech_clips,
         controller=walker(["OnLeechMove"], ["OnAttack"], flinches=False), fields={"zigZagPathHelper": "."},
         components={"ZigZagPathHelper": {"navMeshAgent": "."}, **box((0, 0.3, 0), (0.6, 0.6, 1.4))},
         rows=[Row("Leech", 5701, 60, 14, 1000, 2.0, 3, cut=False)]),           # hard to follow, easy to kill
    Kind("Snail", "Snail", snail, "RovivuSnail", skeleton=SNAIL, clips=snail_clips, controller=SNAIL_STATES,
         fields={"sphereCollider": "."},
         components={"SphereCollider": {"enabled": False, "center": [0, 0.6, -0.15], "radius": 0.58},
                     **box((0, 0.6, 0), (1, 1.2, 1.6))},
         rows=[Row("Snail", 6401, 300, 14, 2400, 0.9, 3, cut=False)]),          # waste nothing on the shell
]


def files():
    fire = particles("#ffa040", "Fire", 14, speed=[1, 3], size=[0.4, 0.8], shape="Sphere", playsOnEnable=True)
    splinters = particles("#18b8b0", count=24, speed=[2, 6], size=[0.05, 0.12], shape="Sphere", gravity=1, playsOnEnable=True)
    return {"Meshes/Zombies/Web.mesh": web(),
            "Meshes/Zombies/Mound.mesh": loose([orb("Head", (0.6, 0.3, 0.8), (0, 0, 0), look("#a08058", "earth"), dents=0.08, dentSize=0.2)]),
            "Effects/Zombies/BeetleBurst.template": {"TimedReturn": {"lifetime": 1.2}, **fire,
                                                     "children": [{"name": "Splinters", **splinters}]}}


def sounds():
    return {"Burrow": sound.shaped(sound.darker(sound.noise(1.5, 320), 140), sound.swell),
            "WormSpit": sound.together(cry(0.4, 70, 120, sound.UH, 321), (0.1, sound.louder(sound.wet(322, 0.3), 5))),
            "Chitter": again(8, 0.05, lambda i: sound.click(323 + i, 2400 + 90 * i, 0.003)),
            "Skitter": again(8, 0.11, lambda i: sound.click(331 + i, 1300, 0.002)),
            "Hiss": hiss(0.5, 3200, 1800, 340), "Squelch": again(2, 0.28, lambda i: sound.wet(341 + i, 0.25))}
