"""The animation tables of the walkers and the older bosses, and the clips that only they need. All of them fit the human
skeleton; the creatures' tables stand beside their kinds."""

import bodies
import moves
from kit import HUMAN, human
from moves import CLIMB, CROUCH, FLIGHT, clip, crawl, face_down, kneeling, mirrored, on_back, pose
from skeleton import path
from state_tables import (ANY, BE_HIT, BUFF, CHANGE, CLIMB_DOWN, CLIMB_UP, DEAD, HOWL, JUMP, LIE_DOWN, OVER_OBSTACLE, PARTS,
                          SKILLS, STAND_UP, THROW, StateTables, but, creature, rested)

OWN = "Tables/"
HIT_CLIPS = dict(zip(PARTS, "HitHead HitChest HitBelly HitLeftUpperArm HitLeftForearm HitRightUpperArm HitRightForearm "
                            "HitLeftThigh HitLeftShin HitRightThigh HitRightShin".split()))
SKILL_CLIPS = {"Fire": "SkillHit", "Lightning": "Shocked", "Electric": "Shocked", "OnFire1": "Burning"}
TO_WALKER, TO_CRAWLER = 1, 2  # "NextState"

# --- Clips --------------------------------------------------------------------------------------------------------


def shifted(one, up=0.0, ahead=0.0, right=0.0):
    (x, y, z), turns = one
    return (x + right, y + up, z + ahead), turns


def leap_in(up, back, side=0.0):
    """From somewhere behind and above to where the zombie stands."""
    return [(0, shifted(CROUCH, up, -back, side)), (0.15, shifted(CROUCH, up, -back, side)),
            (0.4, shifted(FLIGHT, up * 0.8 + 0.3, -back / 2, side / 2)), (0.62, CROUCH), (0.72, shifted(CROUCH, -0.05)),
            (1, pose())]


def over(height, stand):
    """Onto something and 1.5 metres on. The zombie is put where its feet are at the end."""
    top = 0 if height else 0.5
    return [(0, stand), (0.2, CROUCH), (0.45, shifted(CLIMB, height + top, 0.4)),
            (0.65, shifted(FLIGHT, height + top, 1.0)), (0.85, shifted(stand, top, 1.5)), (1, shifted(stand, top, 1.5))]


BELOW = shifted(CLIMB, -2.2)
DESCENT = [(0, pose()), (0.25, CROUCH), (0.5, shifted(CLIMB, -0.7)), (1, BELOW)]


def stand_up(lies):
    return [(0, lies), (0.2, lies), (0.55, kneeling(30, head=(-40, 0, 10))), (0.8, CROUCH), (1, pose())]


def heave():
    """Leans far back with its head up, for all to see, and spits at 0.6."""
    back = dict(turn=(-10, 0, 0), belly=(-14, 0, 0), chest=(-22, 0, 0), head=(-30, 0, 0), l_arm=(-20, 0, -60),
                r_arm=(-20, 0, 60))
    out = dict(turn=(16, 0, 0), belly=(16, 0, 0), chest=(14, 0, 0), head=(-50, 0, 0), l_arm=(40, 0, -30),
               r_arm=(40, 0, 30))
    return [(0, pose()), (0.3, pose((0, -0.03, -0.1), **back)), (0.5, pose((0, -0.03, -0.12), **back)),
            (0.6, pose((0, -0.1, 0.15), **out)), (0.75, pose((0, -0.1, 0.15), **out)), (1, pose())]


def toss():
    """Takes something from the belt at 0.2, holds it high, and lets go at 0.7."""
    high = dict(turn=(-6, -24, 0), chest=(-10, -20, 0), head=(-4, 40, 0), l_arm=(-178, 0, -20), l_elbow=(-40, 0, 0))
    return [(0, pose()), (0.2, pose(chest=(20, -14, 0), l_arm=(20, 0, -16), l_elbow=(-50, 0, 0))),
            (0.42, pose((0, -0.04, -0.08), **high)), (0.6, pose((0, -0.04, -0.12), **high)),
            (0.7, pose((0, -0.08, 0.12), turn=(10, 14, 0), l_arm=(-130, 8, 0), l_elbow=(-6, 0, 0))),
            (0.82, pose((0, -0.08, 0.14), turn=(14, 18, 0), l_arm=(-60, 16, 8))), (1, pose())]


def behind_shield(whole):
    """The right forearm stays level before the chest."""
    held = {"R UpperArm": [-52, -24, 0], "R Forearm": [-62, 0, 0], "R Hand": [0, 0, -22]}
    return {**whole, "curves": {**whole["curves"], **{path("Bip001 " + bone): {"rotation": [[0, angles]]}
                                                      for bone, angles in held.items()}}}


def own_clips():
    shared, lies = moves.human(), crawl(0.3, 0.3)
    return {"Still": {"length": 0.05, "curves": {}},
            "Drop": clip(1.6, [(0, shifted(FLIGHT, 5)), (0.25, shifted(FLIGHT, 3.6)), (0.5, CROUCH),
                               (0.65, shifted(CROUCH, -0.08)), (1, pose())]),
            "LeapIn": clip(1.4, leap_in(1, 2)), "LeapLeft": clip(1.4, leap_in(0.6, 0.5, -2)),
            "LeapRight": clip(1.4, leap_in(0.6, 0.5, 2)), "LeapDown": clip(1.7, leap_in(2.6, 2.5)),
            "Vault": clip(1.6, over(0.7, pose())), "StepUp": clip(1.2, over(0, pose())),
            "JumpNow": clip(0.95, [(0, pose()), (0.24, CROUCH), (0.45, FLIGHT), (0.8, FLIGHT), (1, CROUCH)]),
            "CrawlOver": clip(1.6, [(0, lies), (0.5, shifted(lies, 0.8, 0.75)), (0.85, shifted(lies, 0, 1.5)),
                                    (1, shifted(lies, 0, 1.5))]),
            "JumpBegin": clip(0.6, [(0, pose()), (0.4, CROUCH), (1, shifted(FLIGHT, 0.5))]),
            "JumpEnd": clip(0.6, [(0, shifted(FLIGHT, 0.5)), (0.5, CROUCH), (1, pose())]),
            "ClimbDown": clip(1.4, DESCENT), "Below": clip(1, [(0, BELOW), (1, BELOW)]),
            "ClimbUp": clip(1.4, [(1 - share, one) for share, one in reversed(DESCENT)]),
            "CrawlJump": clip(0.95, [(0, lies), (1, lies)]),
            "CrawlDead": clip(1.2, [(0, lies), (0.5, face_down()), (1, face_down())]),
            "StandUp1": rested(clip(1.8, stand_up(on_back())), HUMAN),
            "StandUp2": rested(clip(1.8, stand_up(face_down())), HUMAN),
            "Heave": clip(1.8, heave()), "Toss": clip(2, toss()), "SlowToss": clip(3.2, toss()),
            "Hurl": clip(2.4, mirrored(toss())),
            **{"Shield" + name: behind_shield(shared[name])
               for name in ("Idle1", "Walk2", "LeftHandDown", "HitChest")}}


# --- Walkers ------------------------------------------------------------------------------------------------------

def entrances(tables):
    windows = {f"JumpWindow{number}": OWN + "LeapIn" for number in range(1, 5)}
    for way, file in {"ClimbUp": "Rise", "CreepOut": "Rise", "JumpUp": "Rise", "FallDown": OWN + "Drop",
                      "JumpLeft": OWN + "LeapLeft", "JumpRight": OWN + "LeapRight", **windows,
                      "JumpTube": OWN + "LeapIn", "JumpContainer": OWN + "LeapDown",
                      "JumpLancan": OWN + "LeapDown"}.items():
        tables.appear("Appear." + way, file, "Appear" + way)


def obstacles(tables, prefix, jump="JumpNow", vault="Vault", step="StepUp"):
    for number, (name, file) in enumerate({"JumpNow": jump, "StepUpFenceAndJump": vault, "StepUp": step}.items(), 1):
        tables.state(prefix + name, OWN + file, then=tables.idle, fade=0.1, mode="Play")  # the body has been moved
        tables.go(ANY, prefix + name, 0.1, CurrentStatus=OVER_OBSTACLE, JumpType=number)


def jumping_and_climbing(tables):
    """A jump on the spot; and down out of sight, where it waits, and up again."""
    free = [name for name, row in tables.states.items() if row[3].startswith(("Idle", "Move"))]
    tables.state("Normal.JumpBegin", OWN + "JumpBegin", then="Normal.JumpEnd", fade=0.05)
    tables.state("Normal.JumpEnd", OWN + "JumpEnd", then=tables.idle)
    tables.state("Normal.ClimbDown", OWN + "ClimbDown", then="Normal.Waiting")
    tables.state("Normal.Waiting", OWN + "Below", loop=True)
    tables.state("Normal.ClimbUp", OWN + "ClimbUp", then=tables.idle)
    tables.go(free, "Normal.JumpBegin", CurrentStatus=JUMP)
    tables.go([*free, "Normal.JumpEnd"], "Normal.ClimbDown", CurrentStatus=CLIMB_DOWN)
    tables.go([*free, "Normal.JumpEnd"], "Normal.ClimbUp", CurrentStatus=CLIMB_UP)
    tables.go("Normal.Waiting", "Normal.ClimbUp", CurrentStatus=but(CLIMB_DOWN))


def lying_down(tables):
    """The walker plays its own way of getting up; meanwhile the tables play nothing."""
    living = [name for name, row in tables.states.items() if row[3] != "Dead"]
    tables.state("Normal.LieDown", OWN + "Still")
    for status in (LIE_DOWN, STAND_UP):
        tables.go(living, "Normal.LieDown", 0, "Play", CurrentStatus=status)
    tables.go("Normal.LieDown", tables.idle, CurrentStatus=but(LIE_DOWN, STAND_UP))
    for number in (1, 2):
        tables.clip(f"{OWN}StandUp{number}")
        tables.clip(f"{OWN}StandUp{number}", purpose="parasite", name=f"StandUpParasite{number}")


def walker(name, idle, walks, hurries=("WalkFast",) * 3, runs=("Run1", "Run2", "Run1"), rushes=False):
    tables = StateTables(name, "Human", HUMAN, "Human")
    tables.state("Normal.Idle", idle, "Idle")
    gaits = [(f"Move.Move{word}{variant}", file, speed)
             for word, files, speed in (("Walk", walks, 1), ("WalkFast", hurries, 1.8), ("Run", runs, 2.6))
             for variant, file in enumerate(files, 1)]
    for number, gait in enumerate(gaits, 1):
        tables.move(*gait, MoveType=number)
    if rushes:  # at four times the "Speed"
        tables.move("Move.MoveRushAttack", "Run2", 0.8, MoveType=11)
        tables.attack("Attack.RushAttack", "HeadButt", 0.56, kind=13)
    blows = {"LeftHandDown": 0.275, "LeftHandUp": 0.32, "RightHandDown": 0.34, "RightHandUp": 0.33}
    for number, (blow, share) in enumerate(blows.items(), 1):
        tables.attack("Attack." + blow, blow, share, kind=number)
    tables.attack("Attack.RightHandStick", "Chop", 0.29, kind=11)
    tables.attack("Attack.Head", "HeadButt", 0.56)
    tables.attack("Normal.Throw", OWN + "Heave", 0.6, type="Throw", status=THROW)
    tables.attack("Normal.Buff", "Appear", type="None", status=BUFF)
    tables.reactions(BE_HIT, "BeHit.", SKILL_CLIPS | HIT_CLIPS, "BodyUpper")

    for number, file in enumerate(["DieBack", "DieKnees", "DieForward"] * 2, 1):
        state = tables.reaction(DEAD, f"Dead.{PARTS[number > 3]}{(number - 1) % 3 + 1}", file)
        tables.go(ANY, state, 0.1, CurrentStatus=DEAD, DeadType=number)
    tables.reactions(DEAD, "Dead.", {"SpecState": "DieBack", "Fire": "DieBack", "BodyBelow": "DieForward"}, "BodyBelow")

    tables.state("Normal.BeforeCrawl", "LoseLeg", "ChangeState", then="Normal.CrawlIdle")
    tables.state("Normal.CrawlIdle", "CrawlIdle", loop=True)
    tables.go(ANY, "Normal.BeforeCrawl", 0.1, CurrentStatus=CHANGE, NextState=TO_CRAWLER)
    obstacles(tables, "Move.")
    jumping_and_climbing(tables)
    entrances(tables)
    lying_down(tables)
    return tables


def scientist():
    tables = StateTables("Scientist", "Human", HUMAN, "Human")
    tables.state("Normal.Idle", "Idle2", "Idle")
    for name, file, speed, number in (("Walk", "Walk2", 1, 1), ("WalkFast", "WalkFast", 1.8, 4), ("Run", "Run1", 2.6, 7)):
        tables.move(f"Move.Move{name}1", file, speed, MoveType=number)
    tables.attack("Attack2", OWN + "SlowToss", 0.2, 0.7, kind=9)
    tables.attack("Attack", OWN + "Toss", 0.2, 0.7)
    tables.go(ANY, tables.reaction(BE_HIT, "BeHit.Head", "HitHead"), 0.1, CurrentStatus=BE_HIT, ActionPart=1)
    for word, file in SKILL_CLIPS.items():
        tables.go(ANY, tables.reaction(BE_HIT, "BeHit." + word, file), 0.1, CurrentStatus=BE_HIT, ActionSkill=SKILLS[word])
    tables.otherwise(BE_HIT, tables.reaction(BE_HIT, "BeHit.Body", "HitChest"))
    tables.otherwise(DEAD, tables.reaction(DEAD, "Dead", "DieKnees"))
    obstacles(tables, "Move.")
    entrances(tables)
    lying_down(tables)
    return tables


def shield_bearer():
    tables = creature("BringShield", "Human", HUMAN, "BringShield.", "BeHitBS.", "DeadBS.", 1, [0.275],
                      Idle=OWN + "ShieldIdle1", Move=OWN + "ShieldWalk2", Attack=OWN + "ShieldLeftHandDown",
                      Hit=OWN + "ShieldHitChest", Dead="DieBack")
    tables.state("BringShield.BeforeCrawl", "LoseLeg", "ChangeState", then="BringShield.CrawlIde")
    tables.state("BringShield.CrawlIde", "CrawlIdle", loop=True)
    tables.state("BringShield.NormalIde", "Idle1", loop=True)
    tables.go(ANY, "BringShield.BeforeCrawl", 0.1, CurrentStatus=CHANGE, NextState=TO_CRAWLER)
    tables.go(ANY, "BringShield.NormalIde", 0.1, CurrentStatus=CHANGE, NextState=TO_WALKER)
    return tables


def crawler():
    tables = StateTables("Crawl", "Human", HUMAN, "Human")
    tables.state("Crawl.Idle", "CrawlIdle", "Idle")
    tables.move("Crawl.Move", "Crawl1", 0.6)
    tables.attack("CrawlAttack.LeftHand", "CrawlLeft", 0.37, kind=1)
    tables.attack("CrawlAttack.RightHand", "CrawlRight", 0.3)
    tables.reactions(BE_HIT, "BeHitCrawl.", {"BodyUpper": "CrawlHit"}, "BodyUpper")
    tables.reactions(DEAD, "DeadCrawl.", {"BodyUpper": OWN + "CrawlDead"}, "BodyUpper")
    obstacles(tables, "Crawl.", "CrawlJump", "CrawlOver", "CrawlOver")
    return tables


# --- Bosses -------------------------------------------------------------------------------------------------------

GIANT = human(bodies.GIANT)


def first_boss():
    """The game shakes the camera as state 33 ends, so the landing must have that number."""
    tables = StateTables("Boss", "Rocky", GIANT, "Giant")
    tables.state("Boss.Idle", "Idle1", "Idle")
    tables.move("Boss.Move", "Walk1", 1)
    tables.attack("Boss.AttackLeftHand", "LeftHandUp", 0.32, kind=1)
    tables.attack("Boss.AttackRightHand", "RightHandUp", 0.33)
    tables.attack("Boss.Throw", OWN + "Hurl", 0.7, type="Throw", status=THROW)
    tables.go("Boss.Move", "Boss.Throw", ended=True)  # after each two steps
    causes = {"Fire": "SkillHit", "Ice": "SkillHit", "Lightning": "Shocked"} | HIT_CLIPS
    tables.reactions(BE_HIT, "BeHitBoss.", {word: "Human/" + file for word, file in causes.items()}, "BodyUpper")
    tables.reactions(DEAD, "DeadBoss.", dict.fromkeys(causes, "Human/DieKnees"), "BodyUpper")
    tables.appear("Appear.FallDown", OWN + "Drop", "AppearFallDown")
    assert tables.states["Appear.FallDown"][0] == 33
    return tables


def leaper(name, prefix="", attack="Attack", hit="BeHit", walk="Walk1", blow=("RightHandUp", 0.33)):
    """A boss that comes with a jump and strikes with its right arm."""
    tables = StateTables(name, "Rocky", GIANT, "Giant")
    tables.state(prefix + "Idle", "Idle1", "Idle")
    tables.move(prefix + "Move", walk, 1)
    tables.attack(prefix + attack, *blow)
    tables.otherwise(BE_HIT, tables.reaction(BE_HIT, prefix + hit, "Human/SkillHit"))
    tables.otherwise(DEAD, tables.reaction(DEAD, prefix + "Dead", "Human/DieKnees"))
    tables.appear(prefix + "AppearJump", OWN + "LeapDown", "AppearJump")
    return tables


def queen():
    tables = leaper("Boss_Queen")
    tables.attack("Howl", "Appear", type="None", status=HOWL, then="HowlLoop")
    tables.state("HowlLoop", "Idle2", then=tables.idle)
    return tables


def butcher():
    tables = leaper("Butcher", "Butcher.", "AttackKnife1", "BeHit1")
    tables.appear("Butcher.AppearAngry", "Appear", "AppearAngry")
    tables.state("Butcher.Howl", "Appear", then=tables.idle)
    tables.go([tables.idle, "Butcher.Move"], "Butcher.Howl", CurrentStatus=HOWL)
    return tables


def files():
    plain = ("Walk1", "Walk2", "Walk3")
    sets = [walker("Walk", "Idle1", plain), walker("Venom", "Idle1", plain),
            walker("Male", "Idle3", ("Walk2", "Walk2", "Walk3")),
            walker("Female", "Idle2", ("Walk1", "WalkLimp", "WalkLimp")),
            walker("Hazmat", "Idle1", ("Walk1",) * 3), walker("HazmatBurn", "Idle2", ("Walk3",) * 3, runs=("Run2",) * 3),
            walker("Spitter", "Idle3", ("Walk2",) * 3), walker("Athlete", "Idle2", plain, rushes=True),
            scientist(), shield_bearer(), crawler(), first_boss(), leaper("Boss_Chief", walk="Chief/March", blow=("Chief/Hammer", 0.6)),
            queen(), butcher()]
    found = {f"Animations/Zombies/{OWN}{name}.clip": one for name, one in own_clips().items()}
    for tables in sets:
        found.update(tables.files())
    return found
