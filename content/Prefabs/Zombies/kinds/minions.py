"""The walkers with a trick each: fire breather, screamer, nurse, patient and singer."""

import moves
from bodies import (BLOOD, BONE, BARE, arms, ball, band, bare_feet, boots, box, clay, cloth, cuffs, fingers, hands, head,
                    hem, kneaded, legs, limb, lump, neck, skirt, stumps, torso, tube)
from kit import HUMAN, Row, chosen, sound, state, with_rest_places
from moves import clip, cycle, gait, mirrored, pose, wave
from triggered import FLAT_RING, STAINED, by_number, driven, hidden, particles, puff, ways
from walker_bodies import glowing

# --- Bodies -------------------------------------------------------------------------------------------------------


def spike(bone, start, end, thick, look, both=False):
    return tube([(bone, *start, thick), (bone, *end, 0.003)], look, both, segments=6, steps=1)


def stoker():
    """Soot black, with two chimneys on its back and embers in its belly."""
    skin = dict(color="#38332f", stuff="skin")
    iron, ember = dict(color="#6a5a4c", stuff="rust"), glowing("#e03c08", 0.8)
    return [*kneaded(torso(skin, cloth("#26221f"), 1.3), arms(skin, skin, 0, 1.35), hands(skin, 1.3), neck(skin),
                     legs(cloth("#2b2623"), 1.25), boots("#1c1917", w=1.2),
                     ball("Spine1", (0.2, 0.19, 0.17), (0, 0.03, 0.06), skin, soft=0.06), apart=BARE),
            *head(skin, None, "#ffd23c", 0.035), *stumps(1.3), *fingers(skin, 1.3),
            lump("sphere", "Spine1", (0.15, 0.15, 0.09), (0, 0.04, 0.165), ember, segments=14),
            lump("sphere", "Neck", (0.06, 0.07, 0.05), (0, 0.0, 0.07), ember, segments=10),
            box("Spine1", (0.018, 0.3, 0.02), (-0.09, 0.04, 0.25), iron, repeat={"count": 4, "at": [0.06, 0, 0]}),
            tube([("Spine2", -0.1, -0.1, -0.16, 0.075), ("Spine2", -0.2, 0.2, -0.16, 0.065),
                  ("Spine2", -0.27, 0.56, -0.14, 0.065)], iron, True, flatEnds=True),
            lump("cylinder", "Spine2", (0.085, 0.06), (-0.275, 0.58, -0.14), ember, True)]


def screamer():
    """All mouth and white hair, in a violet gown to the ground."""
    skin, gown = dict(color="#74727a", stuff="skin"), cloth("#48266a", **STAINED)
    hair = dict(color="#a4a2ac", stuff="hair", glow=0.05)
    mane = [(-0.36, 0.02), (-0.37, 0.2), (-0.28, 0.36), (-0.14, 0.45), (-0.02, 0.48)]
    return [*kneaded(torso(gown, gown, 0.78), arms(skin, skin, 0, 0.68), hands(skin, 0.9), neck(skin),
                     legs(skin, 0.75), bare_feet(skin), apart=BARE),
            *head(skin, "#dcdae4", "#e070ff", 0.06), *stumps(0.78), *fingers(skin, 1.1),
            lump("sphere", "Head", (0.026, 0.04, 0.015), (0, -0.045, 0.082), glowing("#e070ff")),
            *[spike("Head", (x * 0.1, 0.1, -0.03), (x, y, -0.1), 0.055, hair, True) for x, y in mane],
            *skirt(gown, 0.74, 0.95, 0.2)]


def nurse():
    """In white, under a winged cap, with a syringe as long as her arm."""
    skin, dress = dict(color="#5c685c", stuff="skin"), cloth("#9a968c", **STAINED)
    red, steel = cloth("#8c1414", glow=0.08), dict(color="#c4ccd2", stuff="metal")
    return [*kneaded(torso(dress, dress, 0.88), arms(dress, skin, 0.4, 0.8), hands(skin, 0.85), neck(skin),
                     legs(cloth("#6a6660"), 0.82), boots("#7c786e", w=0.85)),
            *head(skin, "#2a1810", "#ff3c3c", 0.012), *stumps(0.88), *fingers(skin, 0.85),
            *skirt(dress, 0.3, 1.02, 0.04), band("Spine1", -0.02, 0.135, 0.108, 0.09, red, 0.01),
            lump("extrude", "Head", [[-0.09, 0], [0.09, 0], [0.26, 0.17], [0.1, 0.13], [-0.1, 0.13], [-0.26, 0.17]],
                 (0, 0.13, 0.02), dress, depth=0.09),
            box("Head", (0.24, 0.04, 0.1), (0, 0.185, 0.022), red),
            lump("cylinder", "R Hand", (0.045, 0.3), (0, -0.2, 0.03), glowing("#ff3030")),
            spike("R Hand", (0, -0.34, 0.03), (0, -0.62, 0.03), 0.012, steel)]


def patient():
    """A mint gown and a bandaged head; its own bones grow out of its back."""
    skin, gown = dict(color="#666050", stuff="skin"), cloth("#357060", **STAINED)
    bone, gauze = {**BONE, "color": "#b0a070", "glow": 0.05}, cloth("#948e80", dirt=0.35, dirtColor="#6a140c")
    thorns = [((-0.12, 0.14, -0.04), (-0.42, 0.42, -0.1)), ((-0.13, 0.02, -0.06), (-0.52, 0.12, -0.16)),
              ((-0.11, -0.1, -0.05), (-0.44, -0.2, -0.14)), ((-0.05, 0.12, -0.1), (-0.16, 0.52, -0.3))]
    return [*kneaded(torso(gown, gown, 1.0), arms(gown, skin, 0.4, 0.85), hands(skin), neck(skin), legs(skin, 0.85),
                     bare_feet(skin), ball("Spine2", (0.05, 0.09, 0.02), (0.04, 0.0, 0.115), BLOOD, soft=0.01)),
            *head(skin, None, "#b4ff8c", 0.014), *stumps(), *fingers(skin), *skirt(gown, 0.3, 1.04, 0.08),
            clay(0.014, ball("Head", (0.09, 0.075, 0.108), (0, 0.125, -0.008), gauze)),
            *[spike("Spine2", start, end, 0.04, bone, True) for start, end in thorns],
            spike("L Forearm", (0, -0.05, 0), (-0.16, 0.08, -0.1), 0.025, bone, True)]


def singer():
    """A golden jacket, flared trousers, a ball of pink hair, and the microphone still in its hand."""
    skin, jacket = dict(color="#6c6a58", stuff="skin"), dict(color="#94701a", stuff="plastic", **STAINED)
    trousers = cloth("#6c6872")
    return [*kneaded(torso(jacket, trousers, 0.95), arms(jacket, skin, 1, 1.0), hands(skin), neck(skin),
                     legs(trousers, 0.9), boots("#b02878")),
            *head(skin, None, "#ff78d2", 0.025), *stumps(0.95), *fingers(skin), hem(jacket, 0.98, 0.06, 0.02),
            cuffs(trousers, -0.2, 0.02, 1.7),
            lump("sphere", "Head", (0.22, 0.19, 0.17), (0, 0.21, -0.08), dict(color="#9c2c68", stuff="hair", glow=0.06),
                 segments=18, dents=0.02, dentSize=0.05),
            spike("Spine2", (-0.08, 0.17, 0), (-0.3, 0.3, -0.03), 0.06, jacket, True),
            lump("cylinder", "R Hand", (0.018, 0.2), (0.0, -0.08, 0.06), dict(color="#18181a", stuff="plastic"),
                 turn=[90, 0, 0]),
            lump("sphere", "R Hand", 0.04, (0, -0.08, 0.18), dict(color="#d0d4d8", stuff="metal"))]


# --- Clips --------------------------------------------------------------------------------------------------------

def holding(joints, shake=2):
    """A pose for a share of a cycle, in which it trembles."""
    def at(p):
        x, y, z = joints.get("head", (-18, 0, 6))
        return pose((0, -0.05 + wave(p, 0.01), 0), **{**joints, "head": (x, y + wave(p, shake * 2, 0, 3), z + wave(p, shake))})
    return at


def usual(carriage, walk, run=None, idle=2.0):
    """What all of them do; `carriage` gives the upper body for a share of a step."""
    hits = dict(moves.HITS)
    return {"Idle": cycle(idle, lambda p: pose((wave(p, 0.02), -0.05, 0), **carriage(p))),
            "Appear": with_rest_places(clip(1.8, moves.WAKE), HUMAN), "Walk": walk, "Run": run or walk,
            "Behit": clip(0.75, hits["Chest"]), "Dead": clip(1.5, moves.DEATH_BACK),
            "Jump": clip(0.9, [(0, pose()), (0.25, moves.CROUCH), (0.45, moves.FLIGHT), (1, moves.FLIGHT)]),
            "StandUp_01": clip(1.8, [(0, moves.on_back()), (0.5, moves.kneeling(-10)), (0.8, moves.CROUCH), (1, pose())]),
            "StandUp_02": clip(1.8, [(0, moves.face_down()), (0.5, moves.kneeling(30)), (0.8, moves.CROUCH), (1, pose())])}


CRY = dict(turn=(-8, 0, 0), belly=(-10, 0, 0), chest=(-16, 0, 0), head=(-4, 0, 0), l_arm=(-20, 0, -100),
           r_arm=(-20, 0, 100), l_elbow=(-20, 0, 0), r_elbow=(-20, 0, 0), l_fingers=(10, 0, 0), r_fingers=(10, 0, 0))
CURLED = dict(turn=(20, 0, 0), belly=(34, 0, 0), chest=(26, 0, 0), head=(10, 0, 0), l_arm=(-50, 20, 10),
              r_arm=(-50, -20, -10), l_elbow=(-110, 0, 0), r_elbow=(-110, 0, 0))


def crying(length, breath):
    """Curls up for so many seconds, then cries with open arms."""
    start = breath / length
    shakes = [(start + (1 - start) * i / 14, holding(CRY, 5)(i * 0.23)) for i in range(15)]
    return clip(length, [(0, pose()), (start * 0.75, pose((0, -0.22, 0), **CURLED)), *shakes])


def shouts(length, breath):
    return {"Howl": crying(length, breath), "Stand": clip(1, [(0, pose(**CRY)), (1, pose())])}


def stoker_clips():
    def waddle(p):
        return dict(belly=(-4, wave(p, 6, 0.25), wave(p, -9)), chest=(2, 0, wave(p, -7)), head=(-4, 0, wave(p, 12)),
                    l_arm=(wave(p, 12), 0, -34), r_arm=(-wave(p, 12), 0, 34), l_elbow=(-24, 0, 0), r_elbow=(-24, 0, 0))

    def fuming(p):
        return pose((0, -0.16 + wave(p, 0.05), 0), (0.05, 0.08 * max(0, wave(p))), (-0.05, 0.08 * max(0, -wave(p))),
                    belly=(-12, 0, wave(p, 6)), chest=(-14, 0, 0), head=(-10, wave(p, 20, 0, 2), 0),
                    l_arm=(-20, 0, -70 + wave(p, 16, 0, 2)), r_arm=(-20, 0, 70 - wave(p, 16, 0, 2)),
                    l_elbow=(-100, 0, 0), r_elbow=(-100, 0, 0))
    blowing = dict(turn=(12, 0, 0), belly=(12, 0, 0), chest=(8, 0, 0), neck=(4, 0, 0), head=(-32, 0, 0),
                   l_arm=(44, 0, -30), r_arm=(44, 0, 30))
    return {**usual(waddle, gait(1.4, 0.9, waddle, sway=0.09, lean=0)), "Angry": cycle(0.8, fuming),
            "Attack": clip(1.1, [(0, pose()), (0.7, pose((0, -0.02, -0.1), **CRY)), (1, pose(**blowing))]),
            "Flame": cycle(1.2, holding(blowing)), "BehitHead": clip(0.75, dict(moves.HITS)["Head"]),
            "Burning": cycle(1.6, moves.burning, steps=24), "Shocked": cycle(1, moves.shocked, steps=30)}


def screamer_clips():
    def ears_held(p):
        return dict(belly=(6, wave(p, 10), wave(p, 8)), chest=(4, wave(p, 12), 0), head=(-12, wave(p, 24, 0, 2), 0),
                    l_arm=(-100, 0, -60), r_arm=(-100, 0, 60), l_elbow=(-135, 0, 0), r_elbow=(-135, 0, 0))
    return {**usual(ears_held, gait(1.0, 1.1, ears_held, lift=0.05, lean=2),
                    gait(0.6, 2.4, ears_held, stance=0.44, lift=0.16, lean=12)),
            **shouts(4.6, 1.3), "Attack": clip(1.6, moves.hand_down(0.42)), "DeadHeadless": clip(2.3, moves.DEATH_KNEES)}


def nurse_clips():
    def prim(p):
        return dict(belly=(0, wave(p, 4), wave(p, -6)), chest=(-4, 0, 0), neck=(0, 0, 0), head=(0, 0, 24),
                    r_arm=(-40, 0, 44), r_elbow=(-125, 0, 0), r_hand=(0, 0, 0), l_arm=(6, 0, -14), l_elbow=(-8, 0, 0))
    return {**usual(prim, gait(0.7, 1.1, prim, lift=0.05, drop=0.02, sway=0.05, lean=0), idle=1.6), **shouts(6, 1),
            "Attack": clip(1.8, mirrored(moves.hand_down(0.5))), "DeadHeadless": clip(2.3, moves.DEATH_KNEES)}


HALTS_AT = 0.6  # share of the patient's walk


def patient_clips():
    def hunched(p):
        return {**moves.arms_hanging(p), "head": (-40, wave(p, 26, 0, 3), wave(p, 20, 0, 2))}

    def fits(p):
        if p >= HALTS_AT:
            return pose((0, -0.1, 0), (0.2,), (-0.2, 0, 20), **hunched(p * 3))
        step = p / HALTS_AT * 2
        feet = [(wave(step, 0.32, late - 0.25), 0.12 * max(0, wave(step, -1, late))) for late in (0, 0.5)]
        return pose((0, -0.1, 0), *feet, turn=(12, 0, 0), **moves.lurching(step))
    arched = moves.kneeling(-24, **{**CRY, "turn": (-24, 0, 0)})
    swelling = [(0, pose()), (0.25, moves.kneeling(20, **CURLED)), (0.42, arched), (0.5, moves.kneeling(-10, **CRY)),
                (0.58, arched), (0.8, moves.on_back()), (1, moves.on_back())]
    return {**usual(hunched, cycle(2.2, fits, steps=30), idle=1.4), "Attack": clip(1.6, mirrored(moves.hand_up(0.42))),
            "Dead": clip(2.2, swelling), "DeadHeadless": clip(1.9, moves.DEATH_FORWARD)}


def singer_clips():
    def crooning(p):
        return dict(belly=(0, wave(p, 16), wave(p, -12)), chest=(-6, wave(p, 10), wave(p, 8)), head=(-12, 0, wave(p, 14)),
                    r_arm=(-60, -30, 10), r_elbow=(-120, 0, 0), l_arm=(-10, 0, -120 + wave(p, 34)), l_elbow=(-14, 0, 0))
    clips = usual(crooning, gait(1.2, 0.9, crooning, sway=0.1, lean=0),
                  gait(0.66, 1.9, moves.reaching_run, stance=0.44, lift=0.18, lean=14))
    return {**{name: clips[name] for name in ("Walk", "Run", "Behit", "Dead")},
            "Idle": with_rest_places(clips["Idle"], HUMAN), "Howl": crying(2, 0.4),
            "Attack": clip(1.7, mirrored(moves.hand_down(0.4)))}


# --- Controllers --------------------------------------------------------------------------------------------------

ENDS_DEAD = [[0.98, "DeadDone", 0]]


def minion(strike, more=None, first=(), headless=True):
    """`strike` are the events of its attack; `more` adds states or replaces them; the transitions `first` win."""
    states = {"Start": "Idle", "Appear": state("Appear", then="Idle"), "Idle": "Idle", "Walk": "Walk", "Run": "Run",
              "Attack": state("Attack", then="Idle", events=strike), "Behit": "Behit", "Jump": "Jump",
              "StandUp_01": "StandUp_01", "StandUp_02": "StandUp_02", "Dead": state("Dead", events=ENDS_DEAD),
              **({"DeadHeadless": state("DeadHeadless", events=ENDS_DEAD)} if headless else {}), **(more or {})}
    living = " ".join(name for name in states if not name.startswith("Dead"))
    transitions = [*ways(living * headless, "DeadHeadless", "Dead, DeadType == 1"), *ways(living, "Dead", "Dead"),
                   *ways("Start", "Appear", "Appear", 0)]
    for to, when in (*first, ("Behit", "Behit"), ("Attack", "Attack"), ("Jump", "Jump"), ("Idle", "Idle")):
        transitions += ways(living, to, when)
    return {"triggers": "Start Appear Idle Walk Run Attack Behit Dead Jump Angry".split(),
            "ints": ["AppearType", "DeadType", "HitType"], "floats": ["BehitSkillType", "BehitType"],
            "states": states, "transitions": transitions}


SHOUTS = {"Howl": "Howl", "Stand": "Stand"}
FITS = state("Walk", events=[[0.02, "ResumeInternalMovement"], [HALTS_AT, "StopInternalMovement"]])

STOKER = minion([], {"Attack": state("Attack", then="Flame", events=[[0.9, "StartAttack"]]), "Flame": "Flame",
                     "Angry": "Angry", "BehitHead": "BehitHead",
                     "BehitSkill": state(chosen("BehitSkillType", ["Behit", "Burning", "Shocked"]),
                                         ("OnEliteSpitterBehitSkill", {"normalizedTime": 0.9}))},
                [("BehitHead", "Behit, HitType == 0"), ("BehitSkill", "Behit, HitType == 2"), ("Angry", "Angry"),
                 ("Walk", "Walk")], headless=False)


def singer_controller():
    def action(name, *events):
        return state(name, then="Idle", events=[*events, [0.96, "EndAnimCallback"]])
    states = {"Start": "Idle", "Idle": "Idle", "Walk": "Walk", "Run": "Run", "Howl": action("Howl"),
              "Attack": action("Attack", [0.4, "AttackDone"]), "Behit": action("Behit"),
              "Dead": state("Dead", events=[[0.96, "EndAnimCallback"]])}
    numbers = {"Dead": 5, "Behit": 4, "Howl": 13, "Attack": 3, "Walk": 2, "Run": 14, "Idle": 21}
    return {"triggers": ["Active", "Reset", "BeHit"], "ints": ["State"], "states": states,
            "transitions": [*ways("Start", "Idle", "Active", 0), *ways("Dead", "Start", "Reset", 0),
                            *by_number(states, {name: f"State == {number}" for name, number in numbers.items()}),
                            *ways("Behit", "Behit", "BeHit, State == 4", 0.06)]}


# --- Effects ------------------------------------------------------------------------------------------------------

def smoke(name, x):
    return particles(name, "Fire", "#ff9a40c0", "#c8b8a890", {"position": [x, 0.6, -0.14], "rotation": [-90, 0, 0]},
                     playsOnEnable=False, rate=30, lifetime=[0.5, 0.9], speed=[1.5, 2.5], size=[0.25, 0.45],
                     shapeAngle=10, shapeScale=[0.04] * 3, inWorld=True, sizeOverLife=[[0, 0.5], [1, 2]])


FLAME = particles("Flame", "Fire", "#ffb030e0", "#ff4a10e0", {"position": [0, -0.03, 0.12]}, playsOnEnable=False, rate=70,
                  lifetime=[0.4, 0.55], speed=[7, 8.5], size=[0.3, 0.5], rotation=[0, 6.3], shapeAngle=5,
                  shapeScale=[0.03] * 3, inWorld=True, sizeOverLife=[[0, 0.3], [1, 1.8]])
NEEDLES = puff("Needles", "Glow", "#ff5050", 6, "#ffffff", {"position": [0.2, 1.5, 0.9]}, playsOnEnable=False,
               lifetime=0.4, speed=[17, 19], size=0.09, stretch=0.04, shapeAngle=2, shapeScale=[0.1] * 3)
SPLINTERS = hidden("Splinters", puff("Bones", "Drops", "#f0e4c0", 60, "#c8b890", lifetime=[0.4, 0.6], speed=[4, 7],
                                     size=[0.06, 0.12], stretch=0.04, gravity=0.6, shape="Sphere", shapeScale=[0.2] * 3),
                   puff("Cloud", "Mist", "#8a1810b0", 14, "#a8d8a080", lifetime=[0.6, 1], speed=[1.5, 3.5], drag=1,
                        size=[0.8, 1.3], shape="Sphere", shapeScale=[0.2] * 3), position=[0, 0.8, 0])


def wave_of(color):
    """Three rings that run out as far as a shout is heard."""
    return puff("Rings", "Glow", color, 0, duration=1, lifetime=0.6, speed=8, size=0.45,
                bursts=[{"time": time, "count": 48} for time in (0, 0.4, 0.8)], **FLAT_RING)


def aura(color):
    return {"children": [particles("Sparks", "Glow", color, None, {"position": [0, 0.1, -0.2]}, rate=24,
                                   lifetime=[0.7, 1.1], speed=0.05, size=[0.14, 0.26], wind=[0, 2.6, 0], **FLAT_RING)]}


AURAS = "Effects/Rovivus/Aura/"
MOUTH = {"name": "Mouth", "position": [0, 1.4, 0.2]}
BAR = {"hpObject": HUMAN.path("HeadNub")}

# Their reach is measured from their feet to the player's eyes.
KINDS = [
    driven("EliteSpitter", "EliteSpitter", stoker, "RovivuEliteSpitter", clips=stoker_clips, controller=STOKER,
           fields={**BAR, "angryDuration": 2.5, "attackDuration": 3.5, "flameFire": HUMAN.path("Head") + "/Flame",
                   "smokeL": HUMAN.path("Spine2") + "/SmokeL", "smokeR": HUMAN.path("Spine2") + "/SmokeR"},
           components={"RovivuSoundPalette": {"audioClips": ["Sounds/Zombies/" + name for name in
                                                             ("StartAngry", "StartAttack", "LoopAttack")]}},
           hung={"Head": [FLAME], "Spine2": [smoke("SmokeL", -0.275), smoke("SmokeR", 0.275)]},
           rows=[Row("Stoker", 5101, 700, 7, 1500, 0.9, 3, 1.15, cut=False)]),      # a tenth of it puts the flame out
    driven("Screamer", "Screamer", screamer, "RovivuScreamer", clips=screamer_clips,
           controller=minion([[0.42, "AttackDone"]], SHOUTS),
           fields={**BAR, "fxPrefab": "@" + AURAS + "Haste", "shoutFxTF": "Mouth", "fxShoutPosition": "Mouth",
                   "fxShout": "Mouth/Scream"},
           children=[{**MOUTH, "children": [hidden("Scream", wave_of("#d060ff"))]}],
           rows=[Row("Screamer", 3901, 260, 9, 1600, 1.1, 2.5, 1.02, cut=False)]),  # not in a crowd
    driven("Nurse", "Nurse", nurse, "RovivuNurse", clips=nurse_clips,
           controller=minion([[0.42, "FlingNeedles"], [0.62, "AttackDone"]], SHOUTS),
           fields={**BAR, "fxPrefab": "@" + AURAS + "Fury", "shoutFxTF": "Mouth", "needles": "Needles"},
           children=[MOUTH, NEEDLES],
           rows=[Row("Nurse", 801, 200, 8, 1800, 1.1, 2.5, 0.98, cut=False)]),      # hurts from behind the others
    driven("Patient", "Patient", patient, "RovivuPatient", clips=patient_clips,
           controller=minion([[0.42, "AttackDone"]],
                             {"Walk": FITS, "Run": FITS, "Dead": state("Dead", events=[[0.58, "DoDeadFx"], *ENDS_DEAD])}),
           fields={**BAR, "baseBoneCorpseFx": "Splinters"}, children=[SPLINTERS],
           rows=[Row("Patient", 3101, 180, 9, 1600, 1.9, 2.5)]),                    # the head, or from afar
    driven("Singer", "Singer", singer, "RovivuSinger", clips=singer_clips, controller=singer_controller(),
           components={"NavAgent": None},
           rows=[Row("Singer", 2601, 240, 10, 1700, 0.9, 3.0, cut=False)]),         # last of all
]


def files():
    return {AURAS + "RovivuBuff.template": {"RovivuBuff": {}}, AURAS + "Haste.template": aura("#d060ff"),
            AURAS + "Fury.template": aura("#ff3828"),
            AURAS + "NurseShoutWave.template": {"children": [wave_of("#ff3828")]}}


def sounds():
    def cry(seconds, pitch, seed):
        return sound.shaped(sound.voice(seconds, pitch, sound.AH, seed), sound.swell)
    roar = sound.together(sound.darker(sound.noise(1.6, 301), 900), sound.louder(sound.noise(1.6, 302), 0.08))
    kettle = sound.together(sound.resonance(sound.noise(1.6, 303), 2600, 0.04),
                            sound.louder(sound.darker(sound.noise(1.6, 304), 300), 0.7))
    return {"StartAngry": sound.endless(kettle, 0.3), "LoopAttack": sound.endless(roar, 0.3),
            "StartAttack": sound.shaped(sound.resonance(sound.noise(0.9, 305), lambda t: 500 + 1400 * t, 0.3), sound.swell),
            "Scream": sound.together(cry(1.6, lambda p: 820 - 180 * p, 306), cry(1.6, lambda p: 610 - 90 * p, 307))}
