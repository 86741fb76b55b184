"""The second generation's kinds with rules of their own: jumpers, toad, burning hazmat, doctor, athlete, spitter, dog,
scientist, brute and the vermin."""

import math

import beasts
import bodies
import moves
import second_bodies as looks
import walker_bodies
from kinds.equipment import wearing
from kit import HUMAN, Kind, Row, chosen, controller, go, human, sound, state, with_rest_places
from moves import FLIGHT, clip, cycle, pose, wave
from normal import variant

GAITS = ("Walk", "Run")  # the beginnings of the names of these states
UNCUT = ("LoseLeg", "Crawl")
SKIN = ["Materials/Zombies/Skin"]
HOUND, GIANT = human(bodies.HOUND, 0.8), human(bodies.GIANT, 1.9)


def own(kind, names):
    """Its own clips, and human ones for the rest."""
    return lambda name: f"{kind if name in names else 'Human'}/{name}"


def only(kind, **clips):
    """A few clips stand for all, by the beginnings of their names; for the rest it stands idle."""
    return lambda name: f"{kind}/" + next((file for start, file in clips.items() if name.startswith(start)), "Idle")


def one_gait(name):
    return [go("Idle", "Stuck", "!IsTargetReached, !IsCanMove"), go("Idle", name, "!IsTargetReached", fade=0.2),
            go(name, "Idle", "IsTargetReached", fade=0.2), go(name, "Stuck", "!IsCanMove")]


def skin(name, mesh, **more):
    return {"name": name, "layer": "Rovivu", "SkinnedRenderer": {"mesh": "Meshes/Zombies/" + mesh, "materials": SKIN, **more}}


def puff(name, color, **more):
    return {"name": name, "ParticleSystem": {"playsOnEnable": False, "inWorld": True, "rate": 30, "lifetime": [0.3, 0.6],
                                             "speed": [0.2, 0.8], "size": [0.1, 0.25], "shape": "Sphere", "shapeScale": [0.08] * 3,
                                             "color": color, "color2": color, "sizeOverLife": [[0, 1], [1, 0.1]],
                                             "materials": ["Materials/Glow"], **more}}


def bang(name, color, count, **more):
    return puff(name, color, **{"loops": False, "duration": 0.1, "rate": 0, "bursts": [{"time": 0.02, "count": count}],
                                "speed": [1, 4], "size": [0.3, 0.7], **more})


def stock(template, count=3):
    """Children, and the field that names them."""
    names = [f"Poison {i + 1}" for i in range(count)]
    return [{"name": name, "template": "Prefab/ObjectThrow/" + template, "active": False} for name in names], names


# --- Jumpers --------------------------------------------------------------------------------------------------------

def squat(depth=0.45, **joints):
    return pose((0, -depth, -0.05), (0.12, 0, 20, 24), (0.06, 0, 20, 24),
                **{**dict(turn=(34, 0, 0), belly=(14, 0, 0), head=(-62, 0, 0), l_arm=(-70, 0, -24), r_arm=(-70, 0, 24),
                          l_elbow=(-20, 0, 0), r_elbow=(-20, 0, 0)), **joints})


def jumper_clips():
    rear = pose((0, -0.05, 0), turn=(-6, 0, 0), chest=(-16, 0, 0), head=(-24, 0, 0), l_arm=(-60, 0, -110), r_arm=(-60, 0, 110))
    slash = pose((0, -0.2, 0.5), (0.7,), (-0.1, 0, 40), turn=(16, 0, 0), head=(-40, 0, 0), l_arm=(-96, 20, 0), r_arm=(-96, -20, 0),
                 l_elbow=(-6, 0, 0), r_elbow=(-6, 0, 0))
    air = [(0, squat()), (0.2, squat(0.58)), (0.32, FLIGHT), (0.62, FLIGHT)]
    return {"Idle": with_rest_places(cycle(1, lambda p: squat(0.45 + wave(p, 0.03), head=(-62, wave(p, 24), 0))), HUMAN),
            "Turn": clip(0.35, [(0, squat()), (0.5, squat(0.3)), (1, squat())]),
            "Leap": clip(1.2, air + [(0.75, squat(0.58)), (1, squat())]),
            "Angry": clip(1.1, [(0, squat()), (0.3, rear), (0.8, rear), (1, squat())]),
            "Pounce": clip(1.4, air + [(0.7, rear), (0.8, slash), (1, squat(0.3))]),
            "Slash": clip(1.2, [(0, squat(0.3)), (0.4, rear), (0.55, slash), (1, squat())]),
            "Hit": clip(0.7, [(0, squat(0.2, turn=(-20, 0, 0))), (0.5, squat(0.6)), (1, squat())])}


def jumper_controller(is_elite):
    turning = {"timeStartRot": 0.05, "timeEndRot": 0.9}
    states = {"Appear": state("Turn", "OnAppear", then="Idle", when="Appear", fade=0),
              "Idle": state("Idle", "JumperOnIdle", *["JumperEliteOnBeginIdle"] * is_elite),
              "Turn": state("Turn", ("JumperOnRotateToTarget", turning), "JumperOnBeginJump", then="Leap", fade=0.05),
              "Leap": state("Leap", ("JumperOnJump", {"timeStartJump": 0.25, "timeEndJump": 0.7}), "JumperOnEndJump",
                            speedBy="JumpSpeed", then="Idle"),
              "Angry": state("Angry", ("JumperEliteOnRotateToTarget", turning) if is_elite else "JumperOnAngry", then="Pounce"),
              "Pounce": state("Pounce", ("JumperOnAttack", {"timeStartJump": 0.25, "timeEndJump": 0.7, "timeAttackDone": 0.8}),
                              speedBy="JumpSpeed", then="Slash"),
              "Slash": state("Slash", ("JumperOnAttackAgain", {"timeAttackDone": 0.55}), speedBy="AttackAgainSpeed", then="Idle"),
              "Hit": state("Hit", ("JumperOnBehit", {"TimeEndJump": 0.5}), speedBy="BehitSpeed"),
              "Locked": state("Idle", "OnLock", speed=0.2)}
    return controller({"Wait": "Idle", **states},
                      [go("Pounce", "Hit", "IsBehit", fade=0.05), go("Slash", "Hit", "IsBehit", fade=0.05), go("Hit", "Idle", after=1),
                       go("Idle", "Locked", "IsLock"), go("Locked", "Idle", "!IsLock"),
                       go("Idle", "Turn", "Jump", fade=0.05), go("Idle", "Angry", "Attack")],
                      bools="Attack AlreadyLockatTarget", floats="JumpSpeed AttackAgainSpeed BehitSpeed BehitOffset RotateType",
                      JumpSpeed=1, AttackAgainSpeed=1, BehitSpeed=1) | {"folder": "Animations/Zombies/Jumper/"}


def jumper(name, body, component, row, is_elite=False, **more):
    return Kind(name, name, body, component, controller=jumper_controller(is_elite), rows=[row],
                fields={"JumperJumpRef": ".", "JumperRotateToTargetRef": ".", "timeIdle": 1.2, "PercentTriggerBehit": 0.3,
                        "NewAgent": None, "CheckAgent": None, **({"shells": ["Shell"]} if is_elite else {})},
                components={"JumperJump": {"enabled": False}, "RotateToTarget": {"enabled": False}, "NavAgent": None}, **more)


# --- The toad -------------------------------------------------------------------------------------------------------

TOAD = walker_bodies.TOAD


def pale_toad():
    """Its level gives it its colour."""
    return bodies.painted(walker_bodies.toad, {"#17705f": "#98a83c"})


def toad_clips():
    clips = walker_bodies.toad_clips()
    tongue = TOAD.path("Head") + "/Tongue"
    clips["Attack"]["curves"][tongue] = {"scale": [[time, [1, far, far]] for time, far in
                                                   ((0, 0.02), (0.38, 0.02), (0.5, 1), (0.55, 1), (0.75, 0.02), (1, 0.02))]}
    return {name: clips[name] for name in ("Idle", "Hop", "Land", "Attack", "Hit")}


TOAD_CONTROLLER = variant(
    only("Toad", Hop="Hop", Fly="Hop", Climb="Hop", Land="Land", JumpStart="Land", Attack="Attack", Hit="Hit", SkillHit="Hit"),
    {"Release": state("Land", "OnToadReleaseAgent", speed=0.45, speedBy="AnimMoveMultiplier", then="Hop", fade=0),
     "Hop": state("Hop", "OnToadJump", speedBy="AnimMoveMultiplier", then="Idle", fade=0),
     "Attack": state("Attack", ("OnAttackToad", {"attackDoneNornalize": 0.5}), speed=0.7, speedBy="AnimAttackMultiplier",
                     then="Idle", events=[[0.1, "OnPlayerReached"]])},
    [go("Idle", "Release", "!IsTargetReached", fade=0)], GAITS + UNCUT + ("AttackKnife",))


# --- The dog --------------------------------------------------------------------------------------------------------

def dog_clips():
    clips = beasts.hound(pounces=True)
    return {**clips, "Appear": with_rest_places(clips["Appear"], HOUND), "Climb": clips["Fly"]}


DOG_CONTROLLER = variant(
    lambda name: "Dog/" + name,
    {"Run": state("Run1", ("OnDogMove", {"averageSpeedz": 3}), speedBy="AnimMoveMultiplier"),
     "SpecialAttack": state("Pounce", "OnLookAtTarget", ("OnDogSpecialAttack", {"counterStep1": 0.38, "counterStep2": 0.58}),
                            speed=0.55, then="Idle")},
    [go("Idle", "SpecialAttack", "IsTargetReached, HaveSpecialAttack"), go("SpecialAttack", "Hit", "!InBlockStep"), *one_gait("Run")],
    GAITS + ("AttackKnife",), "HaveSpecialAttack IsInSpecialAttack")


# --- Throwers -------------------------------------------------------------------------------------------------------

def spit_clips():
    back = pose((0, -0.04, -0.12), turn=(-10, 0, 0), belly=(-14, 0, 0), chest=(-22, 0, 0), head=(-36, 0, 0), l_arm=(20, 0, -50), r_arm=(20, 0, 50))
    ahead = pose((0, -0.14, 0.2), (0.36,), turn=(18, 0, 0), belly=(18, 0, 0), head=(-52, 0, 0), l_arm=(50, 0, -30), r_arm=(50, 0, 30))
    return {"Spit": clip(2.2, [(0, pose()), (0.2, back), (0.36, back), (0.43, ahead), (0.6, ahead), (1, pose())])}


THROWS = {"Throw": (2.4, 0.15, 0.6), "ThrowSlow": (4.5, 0.4, 0.8)}  # seconds; when it takes a flask, and lets go


def throw_clips():
    belt = pose(r_arm=(10, 0, 10), r_elbow=(-70, 0, 0), head=(10, 20, 0))
    high = pose(turn=(-4, 20, 0), belly=(-4, 0, 0), chest=(-8, 16, 0), head=(-4, -30, 0), r_arm=(-176, 0, 20), r_elbow=(-30, 0, 0), l_arm=(-80, 0, -10))
    gone = pose((0, -0.1, 0.2), (0.4,), turn=(12, -14, 0), head=(-34, 14, 0), r_arm=(-120, 0, 0), r_elbow=(-6, 0, 0))
    return {name: clip(length, [(0, pose()), (take, belt), (take + 0.12, high), (release - 0.06, high), (release, gone), (1, pose())])
            for name, (length, take, release) in THROWS.items()}


SPITTLE, SPITTLE_NAMES = stock("Z_Spitter_Poison")
FLASKS, FLASK_NAMES = stock("Z_Scientist_Poison_Red")
MOUTH = HUMAN.path("Head") + "/Mouth"


# --- The brute and the vermin ---------------------------------------------------------------------------------------

BRUTE_CLIPS = ("Idle1", "Idle2", "Idle3", "Walk1", "Appear", "LeftHandDown")


def brute_clips():
    clips = beasts.giant()
    return {name: clips[name] for name in BRUTE_CLIPS}


def vermin_clips():
    bones = looks.VERMIN

    def scuttle(p):
        swing = wave(p, 24)
        return {"L Fore": (0, swing, 0), "R Fore": (0, swing, 0), "L Middle": (0, -swing, 0), "R Middle": (0, -swing, 0),
                "L Hind": (0, swing, 0), "R Hind": (0, swing, 0), "at": (0, wave(p, 0.015, 0, 2), 0)}

    rear = {"": (-40, 0, 0), "at": (0, 0.15, -0.1), "L Fore": (0, 0, -50)}
    return {"Idle": bones.cycle(1, lambda p: {"Head": (wave(p, 6), wave(p, 10, 0.3), 0), "at": (0, wave(p, 0.015), 0)}),
            "Walk": bones.cycle(0.3, scuttle, 1.8), "Hit": bones.clip(0.4, [(0, {}), (0.3, {"size": (1.2, 0.7, 1)}), (1, {})]),
            "Bite": bones.clip(1.3, [(0, {}), (0.2, rear), (0.42, rear), (0.55, {**rear, "at": (0, 1, 1.4)}), (0.75, {"at": (0, 0, 0.6)}), (1, {})])}


VERMIN_CONTROLLER = variant(
    only("Parasite", Walk="Walk", Run="Walk", Bite="Bite", Hit="Hit", SkillHit="Hit"),
    {"Attack": state("Bite", ("OnAttackBrute", {"attackDoneNornalize": 0.55}), speedBy="AnimAttackMultiplier", then="Idle")},
    without=UNCUT + ("AttackKnife",))


def vermin(name, model, body, component, row, **more):
    return Kind(name, model, body, component, skeleton=looks.VERMIN, controller=VERMIN_CONTROLLER, rows=[row],
                components={"BoxCollider": {"center": [0, 0.8, 0.4], "size": [1, 1.6, 2.2]},
                            "NavAgent": {"radius": 0.3, "acceleration": 14, "angularSpeed": 400}}, **more)


def level(number, **more):
    return {"level": number, **more}


KINDS = [
    jumper("Jumper", looks.jumper, "RovivuJumperNew", Row("Leaper", 6601, 220, 9, 1500, 1, 2, cut=False), clips=jumper_clips),
    jumper("JumperElite", looks.elite_jumper, "RovivuJumperEliteNew", Row("Vaulter", 6701, 300, 9, 1500, 1, 2, 1.15, cut=False),
           True, children=[skin("Shell", "JumperShell", enabled=False)]),
    Kind("Toad", "Toad", pale_toad, "RovivuToadNew", skeleton=TOAD, clips=toad_clips, controller=TOAD_CONTROLLER,
         fields={"Agent": "Agent", "NewAgent": "Agent", "skinnedMeshRenderer": "Body_0000_H", "rangeExplore": 4,
                 "textureLv1": "Textures/Tints/Green", "textureLv2": "Textures/Tints/Red", "EffBeginDead": "Slime",
                 "boomExplore": "Effects/Ef_RovivuToadExplosion_01", "curve": [[0, 0], [0.25, 0.75], [0.5, 1], [0.75, 0.75], [1, 0]]},
         components={"NavAgent": None, "BoxCollider": {"center": [0, 0.4, 0], "size": [1, 0.9, 1.1]}},
         children=[{"name": "Agent", "NavAgent": {"enabled": False, "radius": 0.4}}, bang("Slime", "#8cf028", 8)],
         hung={"Head": [{"name": "Tongue", "position": [0, -0.02, 0.12], "scale": [1, 0.02, 0.02], "AlwaysLookPlayer": {"enabled": False},
                         "MeshRenderer": {"mesh": "Meshes/Zombies/Tongue", "materials": ["Materials/Surface"]}}]},
         rows=[Row("Lasher", 2001, 110, 6, 2200, 2, 3, 1.1, cut=False),
               Row("Popper", 2002, 70, 24, 2200, 2.4, 3, 1.3, cut=False, columns=level(2))]),
    Kind("HazmatBurn", "HazmatBurn", walker_bodies.burning_hazmat, "RovivuHazmatBurnNew",
         controller=variant(own("", ()), {"Dead": state("SkillHit", "OnHazmatBurnDead")}, without=UNCUT + ("AttackKnife",)),
         fields={"activeHPPercent": 0.5, "activeSpeed": 2.8, "rangeExplore": 4, "boomExplore": "Effects/Ef_RovivuBoomExplosion_01",
                 "EffSmallExplosion": HUMAN.path("Spine2") + "/Fire", "EffDeadExplosion": "Blast of a Hazmat"},
         hung={"Spine2": [{**puff("Fire", "#ff8020", rate=50, size=[0.3, 0.55], wind=[0, 5, 0]), "position": [0, 0.5, -0.2]}]},
         children=[{**bang("Blast of a Hazmat", "#ffa030", 14), "position": [0, 1, 0]}],
         rows=[Row("Torch", 4901, 340, 20, 1800, 0.9, 1.6, cut=False)]),
    Kind("Doctor", "Doctor", looks.doctor, "RovivuDoctorNew", components={"RovivuEquipmentNew": {}},
         fields={"Lv1Meshes": ["Body_0000_H"], "Lv2Meshes": ["Chief"], "Lv3Meshes": ["Changed"]},
         children=[{**skin("Chief", "DoctorChief"), "active": False}, {**skin("Changed", "DoctorChanged"), "active": False}],
         rows=[Row("Intern", 6901, 170, 9, 1600, 1.1, 1.6),
               Row("Surgeon", 6902, 240, 18, 1600, 1.1, 1.6, columns=level(2, **wearing("R_LaboratoryContainer"))),
               Row("Changeling", 36, 700, 18, 1600, 1.7, 1.6, 1.3, cut=False, columns=level(3, rovivuType=69, rovivuSpeed=1.7))]),
    Kind("Athlete", "Athlete", walker_bodies.athlete, "RovivuAthleteNew",
         controller=variant(own("", ()), {"Run": state("Run1", "OnAthleteMove", speed=1.4),
                                          "Tackle": state("HeadButt", "OnLookAtTarget", ("OnAthleteAttack", {"counter": 0.56}), then="Idle")},
                            [go("Idle", "Run", "!IsTargetReached"), go("Run", "Tackle", "IsTargetReached"),
                             go("Idle", "Tackle", "IsTargetReached", after=0.15)],
                            GAITS + UNCUT + ("Attack", "Hit", "SkillHit", "Stuck", "Jump", "Wall")),
         rows=[Row("Linebacker", 3601, 200, 10, 1500, 1.1, 1.6, 1.05, cut=False, columns={"firstdamage": 16})]),
    Kind("Spitter", "Spitter", walker_bodies.spitter, "RovivuSpitterNew", clips=spit_clips,
         controller=variant(own("Spitter", ("Spit",)), {"Attack": state("Spit", "OnSpitterAttack", "OnLookAtTarget",
                                                                        speedBy="AnimAttackMultiplier", then="Idle")},
                            without=UNCUT + ("AttackKnife",)),
         fields={"AttackRange": 9, "mouth": MOUTH, "PoisonPos": MOUTH, "poisonEff": MOUTH, "PoisonsObj": SPITTLE_NAMES},
         hung={"Head": [{**puff("Mouth", "#8cf028", gravity=0.5), "position": [0, 0, 0.14]}]}, children=SPITTLE,
         rows=[Row("Spewer", 4601, 150, 10, 3200, 1.0, 9, cut=False)]),
    Kind("Dog", "Dog", bodies.hound, "RovivuDogNew", "Z_Dog00_00_Idle_0000_H", HOUND, dog_clips, DOG_CONTROLLER,
         fields={"MainTexs": ["Textures/Tints/None", "Textures/Tints/Red"]},
         rows=[Row("Hound", 1301, 70, 3, 1100, 3.0, 1.6, cut=False),    # low, quick, never alone
               Row("Alpha", 1302, 160, 9, 1100, 3.0, 1.6, 1.15, cut=False, columns=level(2, firstdamage=20))]),
    Kind("Scientist", "Scientist", walker_bodies.scientist, "RovivuScientistNew", clips=throw_clips,
         controller=variant(own("Scientist", THROWS),
                            {"Attack": state(chosen("AttackType", THROWS), "OnScientistAttack", "OnLookAtTarget",
                                             speedBy="AnimAttackMultiplier", then="Idle"),
                             "Dead": state("DieKnees", ("OnScientistDead", {"normalizedTime": 0.45}))}, without=UNCUT + ("AttackKnife",)),
         fields={"PoisonPos": HUMAN.path("R Hand") + "/Bone010", "PoisonsObj": FLASK_NAMES,
                 "NormalizedTimeAttackMap": [times for _, *times in THROWS.values()]}, children=FLASKS,
         rows=[Row("Chemist", 2201, 130, 6, 3000, 1.0, 30, cut=False)]),
    Kind("Brute", "Brute", looks.brute, "RovivuBrute", skeleton=GIANT, clips=brute_clips,
         controller=variant(own("Brute", BRUTE_CLIPS),
                            {"Walk": state("Walk1", "OnMove", speedBy="AnimMoveMultiplier"),
                             "Attack": state("LeftHandDown", ("OnAttackToad", {"attackDoneNornalize": 0.275}), speed=0.7,
                                             speedBy="AnimAttackMultiplier", then="Idle")},
                            one_gait("Walk"), GAITS + UNCUT + ("AttackKnife", "SkillHit")),
         fields={"beHitMarkBaseOnHPRate": [0.75, 0.5, 0.25], "attackRange": 3.4},
         components={"BoxCollider": {"size": [1.5, 2, 1.4]}, "NavAgent": {"radius": 0.7, "angularSpeed": 240}},
         rows=[Row("Crusher", 6001, 1400, 30, 3200, 0.9, 3.4, 1.4, cut=False)]),
    vermin("Parasite", "ParasiteNew", looks.parasite, "RovivuParasiteNew", Row("Creeper", 201, 50, 5, 1500, 2.2, 3, cut=False), clips=vermin_clips),
    vermin("Scarab", "Scarab", looks.scarab, "RovivuScarab", Row("Scarab", 5801, 120, 7, 1800, 1.5, 3, 1.15, cut=False)),
]


def files():
    def tint(color):
        return {"pattern": "Spot", "size": 4, "colors": [[0, color], [1, color]]}

    fumes = bang("Fumes", "#38ffb0", 30, playsOnEnable=True, lifetime=[0.6, 1.1], speed=[0.4, 1.6], shapeScale=[0.3, 0.8, 0.3])
    tongue = {"tube": [[0, 0, 0, 0.04], [0, 0.5, 2.2, 0.03], [0, 0.8, 4, 0.06]], "color": "#f05878", "stuff": "flesh", "glow": 0.3}
    return {"Meshes/Zombies/JumperShell.mesh": HUMAN.mesh(looks.elite_shell()),
            "Meshes/Zombies/DoctorChief.mesh": HUMAN.mesh(looks.chief_doctor()),
            "Meshes/Zombies/DoctorChanged.mesh": HUMAN.mesh(looks.changed_doctor()),
            "Meshes/Zombies/Tongue.mesh": {"shapes": [tongue]},
            "Textures/Tints/None.texture": tint("#ffffffff"), "Textures/Tints/Green.texture": tint("#78d030ff"),
            "Textures/Tints/Red.texture": tint("#ff4028ff"),
            "Effects/Eff_Transform.template": {"TimedReturn": {"lifetime": 1.5}, "children": [
                {"name": "Small", "scale": 0.003333333, "children": [{**fumes, "position": [0, 1, 0]}]}]}}


def sounds():
    def cry(seconds, pitch, seed, loudness=sound.swell):
        return sound.shaped(sound.voice(seconds, pitch, sound.AH, seed), loudness)

    gulps = [(0.25 * i, sound.faded(sound.tone(0.14, lambda t: 170 + 1500 * t), 0.04, 0.02)) for i in range(4)]
    return {"JumperScreech": cry(0.6, lambda p: 520 + 260 * math.sin(3 * p), 310), "JumperYelp": cry(0.22, lambda p: 640 - 220 * p, 311),
            "JumperDeath": cry(0.9, lambda p: 660 - 420 * p, 312, sound.dying),
            "JumperLanding": sound.together(sound.thud(0.25, 80), sound.wet(313, 0.15)), "Gulps": sound.together(*gulps),
            "Clink": sound.together(sound.bell(2400, 0.3, 0.05), (0.09, sound.bell(3100, 0.2, 0.03))),
            "Drill": sound.endless(sound.driven(sound.tone(0.6, 410, sound.buzz), 3), 0.1)}
