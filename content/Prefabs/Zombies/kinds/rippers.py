"""The rippers, overgrown by something that flowers with eyes: two small kinds and two bosses. How tough the second
boss's weak points are, and how fast his hands, stands in Config/Rovivu/ConfigBossAction.txt."""

import math

import bodies
import moves
from bodies import arms, ball, bare_feet, block, fingers, hands, head, kneaded, legs, limb, lump, neck, stumps, torso, tube
from kinds.first import GIANT
from kinds.giants import KNEELS, LOW, OVERHEAD, below, still
from kinds.minions import BAR, CRY, ENDS_DEAD, holding, spike, usual
from kinds.phased import BACK, SPECIAL, crash, cry, dust, grit, lifted, passing, rush, target, thing
from kit import HEAD, HUMAN, Row, go, human, sound, state, with_rest_places
from moves import clip, cycle, gait, mirrored, pose, wave
from triggered import driven, hidden, particles, puff, ways
from walker_bodies import glowing

STONE, SCENERY, HAT, LEFT_HAND, RIGHT_HAND = (2 ** bit for bit in (12, 13, 14, 19, 20))  # numbers of parts
BUDS = {"RightUp": 2 ** 30, "LeftUp": 2 ** 28, "RightDown": -2 ** 31, "LeftDown": 2 ** 29}
HERE, HEARD = "Effects/Zombies/Ripper/", "Sounds/Zombies/Ripper/"
BEAM = "#ff3c28"
VINE = dict(color="#3c5a24", stuff="leaves")
THORN = dict(color="#b0a070", stuff="bone")

FAMILY = {"laserPrefab": "@" + HERE + "Laser", "disabledEyeFxPrefab": "@" + HERE + "Smoke", "behitFx": "@" + HERE + "Sap",
          "soundPrefab": "@Prefab/Rovivu/RipperSounds", "deadFXs": ["Spores"], "behitSounds": [HEARD + "Hurt1", HEARD + "Hurt2"],
          "appearSound": HEARD + "Appear", "attackSound": HEARD + "Laser", "chargingSound": HEARD + "Charge",
          "deathSound": HEARD + "Death", "playerBehitPrefab": HERE + "Scorch"}


def sap(count, size, speed, **place):
    return puff("Sap", "Drops", "#a8e040", count, "#50801c", place, lifetime=[0.3, 0.7], speed=[speed / 2, speed], gravity=1,
                size=[size / 2, size], shape="Sphere", shapeScale=[0.1] * 3)


def gleam(name, size, **values):
    return particles(name, "Glow", BEAM, "#ff6030", rate=10, lifetime=0.25, speed=0, size=[size * 0.7, size], shape="Point", **values)


def spores(name="Spores"):
    return hidden(name, sap(40, 0.16, 5), puff("Cloud", "Mist", "#88b04080", 12, lifetime=[0.8, 1.4], speed=[0.5, 2], drag=1,
                                               size=[0.6, 1.1], shape="Sphere", shapeScale=[0.2] * 3), position=[0, 1.2, 0])


def eyed(name, mesh, part, radius, at, size=1.0):
    """Something that shots meet, with the place where its beam begins."""
    return target(name, part, radius, position=list(at),
                  children=[{"name": "Eye", "position": [0, 0, round(radius * 0.6, 3)]}, thing("Look", mesh, scale=size)])


def leave(start, to, when):
    """When its clip has ended."""
    return go(start, to, when, after=1)


def walking(starts="Idle Walk"):
    return [*ways(starts, "Wander", "Wander", 0.2), *ways("Idle", "Walk", "Move", 0.2), *ways("Walk", "Idle", "!Move", 0.2)]


# --- The small ones -----------------------------------------------------------------------------------------------

def twinbud():
    """Thin and green. Its two heads sit on stalks, and are things of their own."""
    skin = dict(color="#5c7044", stuff="skin", dirt=0.3, dirtColor="#283818")
    return [*kneaded(torso(skin, VINE, 0.85), arms(skin, skin, 0, 0.8), hands(skin), neck(skin), legs(VINE, 0.85),
                     bare_feet(skin)), *stumps(0.85), *fingers(skin, 1.3),
            tube([("Neck", 0, 0.02, 0, 0.045), ("Head", -0.06, 0, 0, 0.035), ("Head", -0.12, 0.08, 0, 0.035)], VINE, True),
            *[spike("Spine2", (-0.1, y, -0.04), (-0.36, y + 0.16, -0.1), 0.035, VINE, True) for y in (-0.08, 0.04, 0.14)]]


def thornback():
    """Heavy, dark and barked, with a stalk from each shoulder."""
    skin = dict(color="#3c3444", stuff="skin", dirt=0.5, dirtColor="#24301c")
    return [*kneaded(torso(skin, VINE, 1.3), arms(skin, skin, 0, 1.4), hands(skin, 1.4), neck(skin), legs(VINE, 1.25),
                     bare_feet(skin)), *head(skin, None, BEAM, 0.035), *stumps(1.3), *fingers(skin, 1.5),
            tube([("Spine2", -0.1, 0.08, -0.08, 0.06), ("Spine2", -0.3, 0.22, -0.1, 0.04), ("Spine2", -0.36, 0.4, -0.02, 0.035)], VINE, True),
            *[spike("L Forearm", (0, y, 0), (-0.17, y + 0.08, 0), 0.028, THORN, True) for y in (-0.05, -0.16)]]


STARE = dict(turn=(8, 0, 0), belly=(6, 0, 0), chest=(0, 0, 0), neck=(0, 0, 0), head=(-14, 0, 0), l_arm=(30, 0, -40), r_arm=(30, 0, 40))


def staring(length, charge):
    """Opens its arms while it charges, and leans into the shot."""
    start = charge / length
    trembling = [(start * i / 10, holding(CRY, 2)(i * 0.23)) for i in range(2, 10)] if charge else []
    return clip(length, [(0, pose()), *trembling, (start + 0.08, pose(**STARE)), (0.92, pose(**STARE)), (1, pose())])


def stalking(p):
    return dict(belly=(4, wave(p, 8), 0), chest=(2, 0, 0), neck=(0, 0, 0), head=(-8, 0, wave(p, 5)),
                l_arm=(-20 + wave(p, 14), 0, -24), r_arm=(-20 - wave(p, 14), 0, 24), l_elbow=(-40, 0, 0), r_elbow=(-40, 0, 0))


def small_clips(**more):
    clips = usual(stalking, gait(1.1, 1, stalking, lean=2), idle=1)
    clips["Drop"] = clip(1.9, [(0, pose(**CRY)), (0.42, pose(**CRY)), (0.5, moves.FLIGHT), (0.73, moves.FLIGHT), (0.8, moves.CROUCH), (1, pose())])
    return {**{name: one for name, one in clips.items() if name != "Run"}, **more}


def twinbud_clips():
    def sidling(p):
        return pose((0, -0.14, 0), (0.05, 0.1 * max(0, wave(p))), (-0.05, 0.1 * max(0, -wave(p))), **stalking(p))
    return small_clips(Attack=staring(3.2, 2), Attack1=staring(0.7, 0), Wander=cycle(0.45, sidling))


def thornback_clips():
    return small_clips(AttackFar=staring(5.3, 4), AttackNear=clip(1.7, moves.hand_down(0.45)))


def small_controller(own, attacks):
    """`attacks` are {state: condition}."""
    states = {"Start": "Idle", "Idle": "Idle", "Walk": "Walk", "Jump": "Jump", **own,
              **{name: state(name, then="Idle") for name in ("Appear", "Drop", "Behit", "StandUp_01", "StandUp_02")},
              "Dead": state("Dead", events=ENDS_DEAD)}
    living = " ".join(name for name in states if name != "Dead")
    transitions = [*ways(living, "Dead", "Dead"), *ways("Start", "Drop", "Appear, AppearType == 3", 0), *ways("Start", "Appear", "Appear", 0)]
    for to, when in (*attacks.items(), ("Behit", "Behit"), ("Jump", "Jump")):
        transitions += ways(living, to, when)
    transitions += [*ways("Jump", "Walk", "Move"), *[way for way in walking() if way["to"] in states]]
    return {"triggers": "Start Appear Idle Attack Behit Dead Jump".split(), "bools": "Move Wander IsDead IsInAttack".split(),
            "ints": "AppearType AttackType HitType WanderType".split(), "states": states, "transitions": transitions}


def normal():
    def one(name, x):
        eye = {"name": "Eye", "position": [0, 0, 0.08], "children": [hidden("Charged", gleam("Gleam", 0.3))]}
        face = {"name": "Face", "rotation": [-90, 0, 0], "children": [eye, thing("Look", "RipperBud", scale=0.62)]}
        return {"name": name, "position": [x, 0.11, 0.02], "rotation": [90, 0, 0], "children": [face]}
    bones = human()
    bones.parts["Bip001 Head"] = (HEAD, (0, 0.11, 0), 0.2)
    heads = [f"{HUMAN.path('Head')}/{side}" for side in ("Right", "Left")]
    looks = [[round(step / 12, 3), "LookAtPlayer"] for step in range(12)]
    controller = small_controller({"Attack": state("Attack", then="Idle"), "Attack1": state("Attack1", then="Idle"),
                                   "Wander": state("Wander", events=looks)}, {"Attack1": "Attack, Wander", "Attack": "Attack"})
    return driven("RipperNormal", "RipperNormal", twinbud, "RovivuRipperNormal", skeleton=bones, clips=twinbud_clips,
                  controller=controller, hung={"Head": [one("Right", 0.13), one("Left", -0.13)]}, children=[spores()],
                  fields={**BAR, **FAMILY, "aimCollider": ".", "fireTFs": [one + "/Face/Eye" for one in heads],
                          "headControls": [{"tf": one} for one in heads]},
                  rows=[Row("Twinbud", 4001, 190, 3, 1500, 1, 2.5, cut=False)])


def elite():
    eyes = [{"name": name, "position": [x, 0.09, 0.11]} for name, x in (("Right", 0.035), ("Left", -0.035))]
    buds = [eyed(name, "RipperBud", SPECIAL, 0.13, (x, 0.42, 0), 0.7) for name, x in (("RightBud", 0.36), ("LeftBud", -0.36))]
    controller = small_controller({"AttackFar": state("AttackFar", then="Idle"),
                                   "AttackNear": state("AttackNear", then="Idle", events=[[0.45, "DoNearAttackPlayer"]])},
                                  {"AttackNear": "Attack, AttackType == 1", "AttackFar": "Attack"})
    return driven("RipperElite", "RipperElite", thornback, "RovivuRipperElite", clips=thornback_clips, controller=controller,
                  hung={"Head": eyes, "Spine2": buds}, children=[spores(), dust("Rubble", 2.5)],
                  components={"BoxCollider": {"size": [1.1, 2.1, 1]}},
                  fields={**BAR, **FAMILY, "aimCollider": ".", "rageSound": HEARD + "Rage", "stoneFxs": ["Rubble"],
                          "fireTFs": [*[f"{HUMAN.path('Head')}/{eye['name']}" for eye in eyes],
                                      *[f"{HUMAN.path('Spine2')}/{bud['name']}/Eye" for bud in buds]]},
                  rows=[Row("Thornback", 4101, 440, 2, 1700, 0.8, 3, 1.15, cut=False)])


# --- The bosses' bodies -------------------------------------------------------------------------------------------

BUD_PLACES = {"RightUp": (0.52, 0.66, 0.06), "LeftUp": (-0.52, 0.66, 0.06), "RightDown": (0.86, 0.16, 0.1), "LeftDown": (-0.86, 0.16, 0.1)}
HALF = (0.115, 0.1, 0.04)  # of his head


def bulk(color, stain):
    skin = dict(color=color, stuff="skin", dirt=0.25, dirtColor=stain, dirtSize=0.14)
    return skin, [ball("Pelvis", (0.19, 0.13, 0.15), look=VINE), ball("Spine1", (0.18, 0.17, 0.15), (0, 0.02, 0.02), skin, soft=0.08),
                  ball("Spine2", (0.28, 0.2, 0.18), (0, 0.05, 0), skin, soft=0.08),
                  limb("Neck", (0, -0.04, 0), (0, 0.08, 0.1), (0.1, 0.08), skin, soft=0.05),
                  ball("L UpperArm", 0.11, (0, -0.02, 0), skin, True, soft=0.06),
                  limb("L UpperArm", (0, 0, 0), (-0.07, -0.32, 0), (0.09, 0.065), skin, True, soft=0.05),
                  limb("L Forearm", (0, 0, 0), (-0.02, -0.28, 0.028), (0.065, 0.08), skin, True, soft=0.04),
                  block("L Hand", (0.09, 0.13, 0.14), (0, -0.06, 0.005), skin, True, soft=0.05)]


def growth(skin):
    """Stalks to his buds, and thorns."""
    def stalk(x, y, z):
        return tube([("Spine2", -0.1, 0.06, -0.12, 0.07), ("Spine2", x * 0.7, y * 0.5 + 0.12, -0.2, 0.045),
                     ("Spine2", x, y, z - 0.1, 0.03)], VINE, True)
    return [stalk(*BUD_PLACES["LeftUp"]), stalk(*BUD_PLACES["LeftDown"]), *fingers(skin, 1.8),
            *[spike("L UpperArm", (0, y, 0), (-0.24, y + 0.14, 0), 0.04, THORN, True) for y in (0, -0.14)],
            *[tube([("Spine2", -0.25, y + 0.05, 0.07, 0.016), ("Spine2", -0.14, y, 0.165, 0.02), ("Spine2", -0.02, y - 0.04, 0.18, 0.012)],
                   THORN, True, segments=6) for y in (0.1, 0.03, -0.04)]]


def walker():
    skin, lumps = bulk("#66784c", "#2c3c1c")
    return [*kneaded(lumps, legs(skin, 1.4), bare_feet(skin)), *growth(skin)]


def rooted():
    """He stands on a trunk, whose roots are in the ground."""
    skin, lumps = bulk("#8a4048", "#381420")
    bark = dict(color="#4c3c2c", stuff="wood")

    def root(turn):
        x, z = math.sin(turn), math.cos(turn)
        return tube([("Pelvis", x * 0.07, 0, z * 0.07, 0.1), ("Footsteps", x * 0.16, 0.45, z * 0.16, 0.1),
                     ("Footsteps", x * 0.34, 0.12, z * 0.34, 0.08), ("Footsteps", x * 0.75, -0.02, z * 0.75, 0.02)], bark)
    return [*kneaded(lumps), *growth(skin), *[root(i * math.tau / 7) for i in range(7)]]


def flower(petals, size, color):
    """An eye among petals; it looks along z."""
    return [{"sphere": [size * 0.6, size * 0.6, size * 0.55], "at": [0, 0, -size * 0.2], **VINE},
            {"sphere": [size * 0.48, size * 0.48, size * 0.4], "at": [0, 0, size * 0.12], **glowing("#ffc030", 0.8)},
            {"sphere": [size * 0.1, size * 0.34, size * 0.1], "at": [0, 0, size * 0.46], "color": "#200400"},
            *[{"sphere": [size * 0.28, size * 0.42, size * 0.08], "turn": [0, 0, round(-360 * i / petals, 1)], "color": color,
               "at": [round(size * 0.75 * way(math.tau * i / petals), 3) for way in (math.sin, math.cos)] + [0],
               "stuff": "flesh", "glow": 0.12, "segments": 8} for i in range(petals)]]


# --- Their clips --------------------------------------------------------------------------------------------------
# Which of the head's eyes is hit goes by the side of his middle, so he never leans far sideways.

TALL = dict(belly=(2, 0, 0), chest=(0, 0, 0), neck=(0, 0, 0), head=(-2, 0, 0), l_arm=(-10, 0, -16), r_arm=(-10, 0, 16),
            l_elbow=(-24, 0, 0), r_elbow=(-24, 0, 0))
SPREAD = dict(chest=(-6, 0, 0), head=(6, 0, 0), l_arm=(6, 0, -36), r_arm=(6, 0, 36), l_elbow=(-8, 0, 0), r_elbow=(-8, 0, 0))
EYES = {3: "RightEye", 4: "LeftEye", 5: "RightUp", 6: "LeftUp", 7: "RightDown", 8: "LeftDown", 9: "All"}


def tall(hips=(0, -0.06, 0), **joints):
    return still(hips, **{**TALL, **joints})


def boss_clips():
    def shot(twist):
        aimed = tall((0, -0.12, 0.08), **{**SPREAD, "chest": (8, twist, 0), "head": (-8, -twist, 0)})
        return clip(0.5, [(0, tall(**SPREAD)), (0.5, aimed), (1, aimed)])

    def stride(p):
        return {**TALL, "l_arm": (-10 + wave(p, 14, 0.25), 0, -16), "r_arm": (-10 - wave(p, 14, 0.25), 0, 16)}

    def treading(p):
        return pose((0, -0.09 + wave(p, 0.015, 0, 2), 0), (0.1, 0.06 * max(0, wave(p))), (-0.1, 0.06 * max(0, -wave(p))), **stride(p))
    raised = {**TALL, "l_arm": (-20, 0, -125), "r_arm": (-20, 0, 125)}
    up = tall(**raised)
    swung = {**raised, "r_arm": (-70, 0, 10)}
    hurl = [(0, tall()), (0.2, up), (0.5, up), (0.58, tall(**swung)), (0.68, tall(**swung)),
            (0.76, tall(l_arm=(-70, 0, -10))), (1, tall())]
    return {"Idle": with_rest_places(cycle(1.6, lambda p: tall((0, -0.06 + wave(p, 0.012), 0))), GIANT),
            "Appear": clip(3.6, [(0, lifted(LOW, -1.9)), (0.45, LOW), (0.62, tall(**SPREAD)), (0.85, BACK), (1, tall())]),
            "Walk": gait(1.8, 0.42, stride, sway=0.015, lean=0), "Wander": cycle(2.2, treading),
            "ChargeStart": clip(0.5, [(0, tall()), (1, tall(**SPREAD))]),
            "ChargeLoop": cycle(0.9, lambda p: tall((0, -0.06 + wave(p, 0.008), 0), **SPREAD)),
            "Ready": clip(0.5, [(0, tall(**SPREAD)), (1, tall((0, -0.04, -0.06), **SPREAD))]),
            **{"Fire" + name: shot(0 if name == "All" else -12 if name.startswith("Right") else 12) for name in EYES.values()},
            "Recover": clip(0.7, [(0, tall(**SPREAD)), (1, tall())]), "Hurl": clip(3.6, hurl),
            "Behit": clip(0.8, [(0, tall()), (0.3, tall((0, -0.1, -0.1), chest=(-14, 0, 0))), (1, tall())]),
            "Dead": clip(3.2, [(0, tall()), (0.15, BACK), (0.32, tall(**SPREAD)), (0.5, KNEELS), (0.66, KNEELS),
                                (0.85, moves.on_back()), (1, moves.on_back())])}


def rooted_clips():
    def halves(apart, opened):
        return {"length": 1, "wrap": "Loop", "curves": {
            path: curve for side, sign in (("Right", 1), ("Left", -1)) for path, curve in (
                (below("Head", side), {"position": [[0, [sign * apart, *HALF[1:]]]]}),
                (below("Head", side + "/Look"), {"rotation": [[0, [0, 0 if opened else sign * 150, 0]]]}))}}
    reach = dict(r_arm=(-62, 0, 8), r_elbow=(-4, 0, 0))
    wound = tall(r_arm=(-150, 0, 30), r_elbow=(-50, 0, 0))
    right = [(0, tall()), (0.45, wound), (0.7, wound), (0.9, tall(**reach)), (1, tall(**reach))]
    both = tall(**reach, l_arm=(-62, 0, -8), l_elbow=(-4, 0, 0))
    limp = dict(belly=(14, 0, 0), chest=(8, 0, 0), head=(-6, 0, 0), l_arm=(-16, 0, -6), r_arm=(-16, 0, 6))
    clips = boss_clips()
    return {**clips, "Walk": clips["Idle"], "Wander": clips["Idle"],
            "ReachRight": clip(1.3, right), "ReachLeft": clip(1.3, mirrored(right)),
            "ReachBoth": clip(1.3, [(0, tall()), (0.45, tall(**OVERHEAD)), (0.7, tall(**OVERHEAD)), (0.9, both), (1, both)]),
            "Open": clip(4, [(0, tall()), (0.1, tall(**limp)), (0.5, tall((0, -0.1, 0), **limp)), (0.88, tall(**limp)), (1, tall())]),
            "Whole": halves(0.07, False), "Split": halves(0.15, True),
            "Young": {"length": 1, "wrap": "Loop", "curves": {
                below("Spine2", bud + "/Look"): {"scale": [[0, [0.8] * 3]]} for bud in ("RightUp", "LeftUp")}}}


def boss_controller(own=None, first=()):
    """He charges, takes a pose for each eye that fires, and recovers. The transitions `first` win."""
    steps = [[0.02, "PlayLeftFootSound"], [0.52, "PlayRightFootSound"]]
    fires = {"Fire" + name: state("Fire" + name, events=[[0.5, "SetAllReady" if name == "All" else f"Set{name}AnimReady"]])
             for name in EYES.values()}
    states = {"Start": "Idle", "Appear": state("Appear", then="Walk", events=[[0.4, "PlayAppearSound"]]), "Idle": "Idle",
              "Walk": state("Walk", events=steps), "Wander": state("Wander", events=steps),
              "ChargeStart": state("ChargeStart", then="ChargeLoop"), "ChargeLoop": "ChargeLoop", "Ready": "Ready", **fires,
              "Recover": state("Recover", then="Idle"), "Behit": "Behit",
              "Hurl": state("Hurl", then="Idle", events=[[0.56, "ShotFirstStone"], [0.74, "ShotSecondStone"], [0.96, "DoneCritAttack"]]),
              "Dead": state("Dead", events=[[0.5, "ShowDeadFX"]]), **(own or {})}
    awake = " ".join(name for name in states if name not in ("Start", "Appear", "Dead"))
    volley = ["ChargeStart", "ChargeLoop", "Ready", *fires]
    poses = [way for number, name in EYES.items() for way in ways(
        " ".join(one for one in (*volley, "Behit") if one != "Fire" + name), "Fire" + name,
        f"IsInAttack, AttackType == 0, Eye == {number}")]
    transitions = [go(None, "Dead", "Dead"), *ways("Start", "Appear", "Appear", 0), *ways(awake, "Behit", "Behit"), *first,
                   *ways(AT_EASE, "ChargeStart", "Attack, FacePlayer, AttackType == 0"),
                   *ways(AT_EASE, "Hurl", "Attack, FacePlayer, AttackType == 1"), *poses,
                   *ways(" ".join(volley), "Recover", "!IsInAttack"), *ways("ChargeLoop", "Ready", "PrepareDone"),
                   leave("Behit", "ChargeLoop", "IsInAttack"), leave("Behit", "Idle", "!IsInAttack"), *walking()]
    return {"triggers": "Start Appear Idle Attack Behit Dead AttackTreeTrigger MeleeAttackTrigger".split(),
            "bools": "Move Wander IsDead IsInAttack IsCharging FacePlayer PrepareDone".split(),
            "ints": "AppearType AttackType Eye AttackBlendType MeleeAttackHand BossPhaseType".split(),
            "floats": "HitType EyeBlend EyeBlend2 BossLevel".split(),
            "layers": [{"name": "Base", "states": states, "transitions": transitions}]}


AT_EASE = "Idle Walk Wander Behit"


def rooted_controller():
    """After each grasp he is open to harm. The stones follow a volley of all eyes at once."""
    grasps = ["ReachLeft", "ReachRight", "ReachBoth"]
    own = {**{name: state(name, events=[[0.9, "BeginSkill", hand]]) for hand, name in enumerate(grasps)},
           "Open": state("Open", "AnimationEventHandler", then="Idle"), "Walk": "Walk", "Wander": "Wander"}
    first = [*[way for hand, name in enumerate(grasps) for way in ways("Idle Walk Wander", name, f"MeleeAttackTrigger, MeleeAttackHand == {hand}")],
             *ways(" ".join(grasps), "Open", "!IsInAttack", 0.3), leave("Behit", "Open", "AttackType == 2"),
             *ways("FireAll", "Hurl", "!IsInAttack")]
    controller = boss_controller(own, first)
    controller["layers"] += [{"name": "Young", "weight": 0, "states": {"Young": "Young"}},
                             {"name": "Head", "states": {"Head": {"clips": [[0, "Whole"], [1, "Split"]], "blendBy": "BossLevel"}}}]
    return controller


# --- The bosses ---------------------------------------------------------------------------------------------------

def boss(name, body, clips, controller, row, fields, children=()):
    bones = human(bodies.GIANT, 1.7)
    del bones.parts["Bip001 Head"]
    x, y, z = HALF
    halves = [eyed("Right", "RipperHead", HEAD, 0.11, (x, y, z)), eyed("Left", "RipperHead", HAT, 0.11, (-x, y, z))]
    buds = [eyed(bud, "RipperBud", part, 0.17, BUD_PLACES[bud]) for bud, part in BUDS.items()]
    rock = {"MeshRenderer": {"mesh": "Meshes/Thrown/Stone", "materials": ["Materials/Surface"]}, "scale": 0.3}
    crumbs = particles("Crumbs", "Mist", "#8a847a80", rate=4, lifetime=0.8, speed=0, gravity=0.2, size=0.1, shape="Sphere", shapeScale=[0.1] * 3)
    hung, stones, loose = {"Head": halves, "Spine2": buds}, [], []
    for side, part in (("R", SCENERY), ("L", STONE)):
        hung[side + " Hand"] = [target("Stone", part, 0.17, position=[0, -0.22, 0.04], children=[{"name": "View", **rock}, hidden("Trail", crumbs)])]
        held = below(side + " Hand", "Stone")
        stones.append({"gameObject": held, "view": held + "/View", "trailFx": held + "/Trail", "flyingStone": "Flying" + side,
                       "explosionFx": "Burst" + side})
        loose += [{"name": "Flying" + side, "active": False, **rock}, hidden("Burst" + side, grit(14, 0.3, 3))]
    voice = {"rageSound": "Rage", "wpExlosionSound": "Burst", "rightFootSound": "Step1", "leftFootSound": "Step2", "eyeDeadSound": "Pop",
             "bodyExplosionSound": "Burst", "stoneBehitSound": "Chip", "stone1OnPlayerSound": "Step1", "stone2OnPlayerSound": "Burst",
             "appearSound": "Roar", "deathSound": "Roar", "chargingSound": "Hum"}
    return driven(name, name, body, "Rovivu" + name, skeleton=bones, clips=clips, controller=controller, hung=hung, rows=[row],
                  components={"BoxCollider": {"center": [0, 1.15, 0], "size": [2.2, 2.3, 0.8]}},
                  children=[spores(), spores("Blast"), dust("Rubble", 4), *loose, *children],
                  fields={**FAMILY, **{field: HEARD + one for field, one in voice.items()}, "headPart": below("Head", "Right"),
                          "fireTFs": [below("Head", "Right/Eye"), below("Head", "Left/Eye"), *[below("Spine2", bud + "/Eye") for bud in BUDS]],
                          "deadFx": "Blast", "stoneFxs": ["Rubble"], "stoneTFs": stones, "weakpointUI": "@" + HERE + "Marker",
                          "deathEyeFxPrefab": "@" + HERE + "Wound", "chargedEyeFxPrefab": "@" + HERE + "Charge",
                          "stoneBehitFx": "@Effects/Zombies/Grit", **fields})


def second_boss():
    def tip(name, part):
        return target(name, part, 0.14, layer="Rovivu", children=[thing("Look", "RipperClaw", scale=0.7)],
                      SphereCollider={"radius": 0.14, "isTrigger": True, "overlookedLayers": ["Rovivu", "Player"]})
    return boss("RipperBoss2023", rooted, rooted_clips, rooted_controller(), Row("Ripper2023", 5001, 3500, 8, 3000, 1, 3.5, 3, cut=False), {
        "maxAnimSpeed": 0.01, "baseSkill": "@" + HERE + "Hand", "baseSubSkill": "@" + HERE + "Hand",
        "actionDatas": "Prefabs/Zombies/RipperBoss2023Actions", "handTrans": [GIANT.path("L Hand"), GIANT.path("R Hand")],
        "lskillWeapoint": "LeftTip", "rskillWeapoint": "RightTip", "bodyRender": "Body_0000_H", "playerBehitPrefab2": HERE + "Lash",
        "shieldMat": "Materials/Zombies/RipperShield", "defaultBodyMat": "Materials/Zombies/Skin"},
        [tip("LeftTip", LEFT_HAND), tip("RightTip", RIGHT_HAND)])


KINDS = [normal(), elite(), second_boss(),
         boss("RipperBoss", walker, boss_clips, boss_controller(), Row("Ripper", 4201, 3700, 7, 3000, 1, 3.5, 2.6, cut=False), {"maxAnimSpeed": 1.1})]

# --- What else they need ------------------------------------------------------------------------------------------

RANGED, MELEE = 0, 2
BEGIN_LOOP, LEFT, RIGHT, BOTH, END, SUMMON = 3, 5, 6, 7, 11, 14


def script(phases, *actions):
    return {"PhaseHp": [{"Phase": phase, "HpThreshold": until} for phase, until in phases], "ActionPhases": [BEGIN_LOOP, *actions, END]}


def routes():
    """His left hand comes on the player's right. The first pair bends outwards, the second creeps along the ground."""
    lines = [[(2, 3, 14), (4, 3, 11), (3, 2, 7), (0.9, 1.1, 3)], [(1.5, 2, 14), (1, 0.5, 11), (2.6, 0.6, 7), (0.8, 0.8, 3)]]
    paths = [{"name": f"{side}{i}", "Path": {}, "children": [{"name": str(n), "position": [sign * x, y, z]} for n, (x, y, z) in enumerate(line)]}
             for i, line in enumerate(lines) for side, sign in (("Left", 1), ("Right", -1))]
    return {"Ripper2023RootBase": {"Route": [{"Index": i, "Spline0": f"Left{i}", "Spline1": f"Right{i}"} for i in range(len(lines))]},
            "children": paths}


def on_screen(color, size):
    return {**passing(0.35), "Box": {"extraSize": size}, "Picture": {"texture": "Textures/Glow", "color": color, "takesTouches": False}}


def files():
    # Ten metres long. It sinks a little, or the player would see only its end.
    beam = {"tube": [[0, 0, 0, 0.05], [0, -0.2, -5, 0.03], [0, -0.4, -10, 0.012]], "segments": 6, **glowing(BEAM, 1)}
    claws = [{"tube": [[0.08 * x, 0.08 * y, 0, 0.025], [0.15 * x, 0.15 * y, 0.1, 0.018], [0.09 * x, 0.09 * y, 0.22, 0.003]], **THORN}
             for x, y in ((0, 1), (0.87, -0.5), (-0.87, -0.5))]
    return {
        "Meshes/Zombies/RipperBud.mesh": {"shapes": flower(7, 0.17, "#b02860")},
        "Meshes/Zombies/RipperHead.mesh": {"shapes": [{"sphere": [0.11, 0.14, 0.1], "at": [0, 0, -0.04], "color": "#6c5048", "stuff": "skin"},
                                                      {"group": flower(9, 0.105, "#d8c8a0"), "at": [0, 0, 0.05]}]},
        "Meshes/Zombies/RipperClaw.mesh": {"shapes": [{"sphere": 0.09, **glowing("#ff8020", 0.7)}, *claws]},
        "Meshes/Zombies/RipperBeam.mesh": {"shapes": [beam]},
        "Materials/Zombies/RipperShield.material": {"shader": "Bumped Specular - ClothColor", "values": {
            "_ColorCloth": "#ffffff", "_Shininess": 0.9, "_EmissionColor": "#082038"}},
        HERE + "Laser.template": {"children": [gleam("Gleam", 0.35), hidden("End", puff("Flash", "Glow", BEAM, 3, lifetime=0.25, speed=0, size=0.6)),
                                               thing("Beam", "RipperBeam", active=False)]},
        # Six of them stand side by side.
        HERE + "Marker.template": {"template": "Prefab/Rovivu/WeakpointUI", "children": [{"name": "Root", "scale": 0.4}]},
        HERE + "Charge.template": gleam("Charge", 0.5, playsOnEnable=False),
        HERE + "Smoke.template": particles("Smoke", "Mist", "#303030c0", playsOnEnable=False, rate=10, lifetime=0.8, speed=0.1,
                                           size=[0.12, 0.25], wind=[0, 1, 0], inWorld=True, shape="Sphere", shapeScale=[0.05] * 3),
        HERE + "Wound.template": {"children": [sap(30, 0.12, 3)]}, HERE + "Sap.template": passing(0.8, sap(8, 0.1, 3)),
        HERE + "Hand.template": {"MyBranch2": {"Number": 3, "branchRadius": 0.07, "branchMaterial": "Effects/Dressing/Vine", "resolution": 0.04,
                                               "radius": 0.16, "animationCurve": [[0, 1], [1, 0.4]]}},
        HERE + "Scorch.template": on_screen("#ff402048", [900, 900]), HERE + "Lash.template": on_screen("#70b02070", [1500, 400]),
        "Prefab/Rovivu/RipperSounds.template": {"RovivuRipperSound": {"audioClips": [HEARD + name for name in VOICES]}},
        "Prefabs/Battle/RipperRoot.template": routes(),
        "Prefabs/Zombies/RipperBoss2023Actions.data": {"class": "RipperBoss2023ActionData", "Actions": [
            script([(RANGED, 0.85), (MELEE, 0.3), (RANGED, 0)], SUMMON, LEFT, RIGHT, BOTH),
            script([(MELEE, 0.6), (RANGED, 0)], RIGHT, LEFT, SUMMON, BOTH)]}}


VOICES = {"Appear": cry(0.9, 150, sound.UH, 601), "Hurt1": cry(0.3, 190, sound.AH, 602), "Hurt2": cry(0.3, 160, sound.OH, 603),
          "Death": cry(1, 170, sound.OH, 604, sound.dying), "Rage": cry(0.8, 95, sound.AH, 605), "Roar": cry(1.6, 58, sound.AH, 606),
          "Charge": lambda: sound.shaped(sound.tone(2, lambda t: 300 + 350 * t), lambda p: p),
          "Hum": lambda: sound.endless(sound.together(sound.tone(1.2, 220), sound.tone(1.2, 335)), 0.2),
          "Laser": lambda: sound.faded(sound.tone(0.9, lambda t: 250 + 1500 * math.exp(-5 * t), sound.buzz), 0.25),
          "Step1": crash(44, 607), "Step2": crash(50, 608), "Burst": crash(62, 609), "Chip": rush(0.1, 1400, 610),
          "Pop": lambda: sound.together(sound.louder(sound.wet(611, 0.4), 4), sound.thud(0.3, 120))}


def sounds():
    return {"Ripper/" + name: make() for name, make in VOICES.items()}
