"""The walkers that animation tables drive. Where the second generation has a class for the same kind, the waves name that
one, and the one here is "Old"."""

import beasts
import bodies
import bursts
import everyday_bodies as everyday
import service_bodies as service
import walker_bodies as made
from kit import HUMAN, Kind, Row, human, sound
from state_tables import CLIP_PLAYER, LANDING, creature

HOUND = human(bodies.HOUND, 0.8)
REACH = 3  # to the player's eyes, from the arc at which their ways end; some kinds add a slack of their own to less

# It follows an explorer, so it has no agent; a push moves it for half a second and must not tip it over.
FOLLOWER = {**CLIP_PLAYER, "NavAgent": None, "Body": {"freezesRotation": True},
            "BoxCollider": {"center": [0, 1.05, 0]}}


def without_agent(kind, files):
    template = files[f"Prefabs/Zombies/{kind.name}.template"]
    template["children"] = [child for child in template["children"] if child["name"] != "CheckAgent"]


def walker(name, model, body, component, row, **more):
    return Kind(name, model, body, component, controller=None, components=FOLLOWER, finish=without_agent, rows=[row],
                table_driven=name not in ("OldDog", "Boomer", "OldToad"), **more)


def once(name, bright, dark, at):
    """A small burst that the zombie plays itself."""
    puff = bursts.puff(name, "Fire", 10, bright, dark, playsOnEnable=False, lifetime=[0.3, 0.6], speed=[0.5, 2],
                       size=[0.4, 0.8], shapeScale=[0.2, 0.2, 0.2])
    return {**puff, "position": at}


def arc(seconds, height, end=0.0):
    """The curve of a jump: up and down as a thrown thing goes."""
    slope = round(4 * height / seconds, 3)
    keys = [[0, 0, slope, slope], [seconds / 2, height, 0, 0], [seconds, 0, -slope, -slope]]
    return keys + [[round(seconds - end / slope, 3), end, -slope, -slope]] if end else keys


# --- What the kinds carry ---------------------------------------------------------------------------------------

POISON_BALL = {"name": "Ball", "active": False,
               "SoundSource": {"clip": "Sounds/Zombies/Hawk", "playsAtStart": True}, "SoundFxController": {},
               "children": [bursts.particles("Core", "Drops", inWorld=False, rate=30, lifetime=0.1, speed=0, size=0.2,
                                             shapeScale=[0.02] * 3, color="#b6ff3a", color2="#86e02a"),
                            bursts.particles("Trail", "Drops", rate=50, lifetime=[0.3, 0.5], speed=0.3, gravity=0.4,
                                             size=[0.04, 0.08], shapeScale=[0.08] * 3, color="#b6ff3a", color2="#3f8a14")]}
MOUTH = {"name": "Mouth", "position": [0, -0.03, 0.11],
         "children": [bursts.particles("Drip", "Drops", loops=False, playsOnEnable=False, duration=0.6, rate=14,
                                       lifetime=0.5, speed=0.1, gravity=0.6, size=0.04, shapeScale=[0.02] * 3,
                                       color="#b6ff3a", color2="#86e02a")]}
HEAD, LEFT_HAND = (HUMAN.path(bone) for bone in ("Head", "L Hand"))


def dog_clips():
    clips = beasts.hound()
    creep = {**clips["Crawl1"], "wrap": "Once", "events": [[0.95, "EndCreepOut"]]}
    creep["curves"] = {**creep["curves"], "Bip001": {**creep["curves"]["Bip001"],
                                                      "position": [[0, [0, -0.3, -1.3]], [0.9, [0, 0.45, -0.3]]]}}
    del creep["travel"]
    return {"Idle": clips["Idle1"], "Move": clips["Run1"], "Attack": clips["LeftHandUp"], "Hit": clips["SkillHit"],
            "Dead": clips["DieBack"], "CreepOut": creep}


KINDS = [
    walker("OldHomeless", "Homeless", everyday.tramp, "RovivuWalk", Row("Tramp", 151, 160, 3, 1600, 1.0, REACH)),
    walker("OldBeggar", "Beggar", everyday.beggar, "RovivuBeggar", Row("Beggar", 3751, 90, 3, 1500, 1.8, REACH, 0.95)),
    walker("OldWorker", "Worker", everyday.navvy, "RovivuWorker", Row("Navvy", 3851, 300, 5, 2200, 0.8, REACH, 1.07)),
    walker("OldPolice", "Police", service.constable, "RovivuPoliceman", Row("Constable", 1751, 420, 5, 1800, 1.0, REACH, 1.04)),
    walker("OldMale", "NormalMale", everyday.bookkeeper, "RovivuNormal", Row("Bookkeeper", 3351, 150, 3, 1500, 1.1, REACH)),
    walker("OldFemale", "NormalFemale", everyday.shopper, "RovivuFemale",
           Row("Shopper", 3451, 120, 3, 1400, 1.4, REACH, 0.94)),
    walker("OldHazmat", "Hazmat", service.sweeper, "RovivuHazmat", Row("Sweeper", 3551, 380, 7, 1800, 0.9, REACH)),
    walker("Machinist", "Machinist", made.machinist, "RovivuMachinist", Row("Welder", 1451, 240, 9, 1900, 1.0, REACH)),

    walker("OldSpitter", "Spitter", service.retcher, "RovivuSpitter", Row("Retcher", 4651, 140, 10, 2500, 1.0, REACH),
           hung={"Head": [MOUTH]}, children=[POISON_BALL],
           fields={"_mouth": HEAD + "/Mouth", "_poisonEff": HEAD + "/Mouth/Drip", "_ball": "Ball", "distance": 6}),
    walker("OldAthlete", "Athlete", service.tackler, "RovivuAthlete", Row("Tackler", 3651, 220, 10, 1600, 1.0, REACH, 1.06)),
    walker("OldHazmatBurn", "HazmatBurn", service.gasman, "RovivuHazmatBurn",
           Row("Gasman", 4951, 260, 25, 1500, 0.9, 2.4, cut=False),
           children=[once("Leak", "#ffc23a", "#ff5c14", [0, 1.9, -0.2]), bursts.warning(2.4, [0, 1.25, 0.4])],
           fields={"activeHPPercent": 0.5, "activeSpeed": 2.6, "alphaDistance": 0.6, "rangeExplore": 4,
                   "boomExplore": "Effects/Ef_RovivuBoomExplosion_01", "EffSmallExplosion": "Leak"}),
    walker("OldScientist", "Scientist", service.professor, "RovivuScientist",
           Row("Professor", 2251, 180, 9, 2500, 1.0, REACH, cut=False),
           fields={"leftHand": LEFT_HAND, "poisonPos": [0, -0.14, 0.04], "FullModel": "Body_0000_H",
                   "boomExplore": "Effects/Ef_RovivuScientistExplosion_Red",
                   "poisonExplore": "Effects/Thrown/RedSplash"}),
    walker("OldDog", "Dog", service.stray, "RovivuDog", Row("Stray", 1351, 70, 3, 1100, 3.0, 1.5, cut=False),
           skeleton=HOUND, clips=dog_clips,
           # on the ground below it: where it stands when it has crept out
           hung={"Neck": [{"name": "Bip001 Neck1", "position": [0, -0.53, -0.1]}]}),
    walker("Boomer", "Boomer", made.boomer, "RovivuBoomer", Row("Boomer", 1801, 200, 30, 1500, 0.9, 2.4, cut=False),
           skeleton=made.BOOMER, clips=made.boomer_clips,
           children=[once("Gas", "#ffc83a", "#b0706a", [0, 1.2, 0.2]), bursts.warning(2.6, [0, 1.1, 0.7])],
           fields={"alphaDistance": 0.6, "rangeExplore": 3.5, "EffBeginDead": "Gas"}),
    walker("OldToad", "Toad", made.toad, "RovivuToad", Row("Bullfrog", 2051, 60, 18, 1500, 1.6, 2.5, cut=False),
           skeleton=made.TOAD, clips=made.toad_clips, shadow=False, children=[bursts.warning(1.7, [0, 0.45, 0.55])],
           fields={"alphaDistance": 0.5, "rangeExplore": 3.5, "boomExplore": "Effects/Ef_RovivuToadExplosion_01",
                   "curve": arc(0.7, 0.8), "terrainCurve": arc(0.7, 0.8, -12), "curveJumpDown": arc(1, 0.8),
                   "curveJumpUp": arc(1, 1.6)}),
]


def files():
    dog = creature("Dog", "OldDog", HOUND, "Dog.", "BeHitDog.", "DeadDog.", speed=3, strikes=[0.32])
    dog.appear("Appear.CreepOut", "CreepOut", "AppearCreepOut")
    boomer = creature("Boomer", "Boomer", made.BOOMER, "Boomer.", "BeHitBoomer.", "DeadBoomer.", speed=1, strikes=[0.5])
    toad = creature("Toad", "OldToad", made.TOAD, "Toad.", "BeHitToad.", "DeadToad.", speed=2.4, strikes=[0.5], Move="Hop")
    toad.state("Toad.ToEarth", "Land", then=toad.idle, fade=0.05)
    toad.go("Toad.Move", "Toad.ToEarth", 0.05, CurrentStatus=LANDING)
    return {**dog.files(), **boomer.files(), **toad.files(),
            **{f"Effects/{name}.template": effect for name, effect in bursts.EFFECTS.items()}}


def sounds():
    def croak(seconds, pitch, seed):
        voice = sound.voice(seconds, lambda p: pitch * (1 - 0.3 * p), sound.UH, seed)
        rattle = sound.tone(seconds, 34)
        return sound.shaped([one * max(0, beat) for one, beat in zip(voice, rattle)], sound.swell)

    cackle = [(0.17 * i, sound.shaped(sound.voice(0.13, lambda p, i=i: 330 - 22 * i - 60 * p, sound.AH, 310 + i), sound.swell))
              for i in range(6)]
    return {"ToadCroak": sound.together(croak(0.3, 120, 300), (0.38, croak(0.4, 100, 301))),
            "ToadPop": sound.together(croak(0.15, 220, 302), (0.08, sound.louder(sound.wet(303, 0.35), 4))),
            "Cackle": sound.together(*cackle),
            "Hawk": sound.faded(sound.brighter(sound.noise(0.3, 304), 1500), 0.06, 0.03)}
