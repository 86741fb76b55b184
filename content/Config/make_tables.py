#!/usr/bin/env python3
"""Writes the tables that the balance of the game decides: zombies, waves, battles, pay, guns, levels.

Everything worth tuning stands in the first half of this file. All other tables are plain texts beside it.
Run it after a change: python3 content/Config/make_tables.py
"""

import math
import sys
from dataclasses import replace
from pathlib import Path

sys.dont_write_bytecode = True
sys.path.append(str(Path(__file__).resolve().parents[1] / "Prefabs/Zombies"))
sys.path.append(str(Path(__file__).resolve().parents[1] / "Scenes"))
sys.path.append(str(Path(__file__).resolve().parents[1] / "Guns"))
import kinds
import special_guns
from campaign import (ASH, AURORA, CAMPAIGN, EASY, FIREWORK, HARD, HELL, NORMAL, RAIN, REST, RIP, RULES, SNOW,
                      groups)
from level_designs import INFO_COLUMNS, POINT_COLUMNS, Design
from places import BRIDGE, CORNER, DESIGNED, DOORS, ENTRANCES, Door, HOSPITAL, PRISON, SCENES, STATION, TOWER_SCENE
from zombie_notes import NOTES, note

# --- Power and money --------------------------------------------------------------------------------------

FIRST_POWER = 100      # of the first gun level. A zombie of 100 hit points then stands one second of fire
POWER_GROWTH = 1.07    # with each gun level. One level for each battle won keeps the player in step
BATTLE_GROWTH = 1.075  # of what a battle asks: cards, skins and further guns add their share
GUN_LEVELS = 75        # listed level by level; later ones go on by the loop table
# Of what an easy battle of that number pays. It rises, for battles get harder and pay more, and other modes open.
FIRST_LEVEL_COST, LAST_LEVEL_COST, LAST_COST_LEVEL = 0.65, 0.97, 20
# Levels from this one on are beyond what the written battles ask for. Each gives less, and costs more than the one before:
# three times the cash makes twice as strong, for good.
LATE_LEVEL, LATE_GROWTH = 63, 1.01
LATE_COST, LATE_COST_GROWTH = 600000, 1.025
# Ranks follow when all guns are owned, at their highest level: rank r costs A r^2 + B r + C.
RANK_GROWTH, RANK_COST = 0.015, dict(A=27000, B=1080000, C=48600000)

# What a battle asks of a player with another power than it suggests: its zombies have so many times the health.
WEAK = [(0.95, 1.1), (0.8, 1.25), (0.6, 1.5)]  # up to that share of the power
EASY_LEAD = 1.5        # up to so many times the power, all of it helps
LEAD_KEPT = 0.1        # exponent of what helps of any more

# A new player owns 50,000 cash: the first gun level and most of the second.
PAY_RATE = 10          # all cash is counted in this measure
BASE_PAY = 2785        # times the rate: cash of the first battle; the endless part pays by the same rule
PAY_GROWTH = 0.415     # exponent of the battle's number
# So many times more besides for each battle from there to the last written one. Prices rise with it, so twice the cash
# buys some levels more, and not twice as many.
PAY_RISE, RISE_FROM = 1.05, 10

HEALTH = {EASY: 1, NORMAL: 1.08, HARD: 1.18, HELL: 1.3, RIP: 1.45}
PAY = {EASY: 1, NORMAL: 1.15, HARD: 1.35, HELL: 1.6, RIP: 2}

# --- Zombies ----------------------------------------------------------------------------------------------
# Their values stand beside their looks, in content/Prefabs/Zombies/kinds/.

ZOMBIES = {row.name: row for row in kinds.rows()}
FAMILIES = {row.template: row.family for row in ZOMBIES.values() if row.family}  # also of those who only wear more

# Some don't use the doors. By the side that they come from: the number of their way there, and what they are told.
FLIGHTS = dict(ahead=0, left=1, right=2)
WAYS = {"Lurker": dict(left=0, right=1), "Raven": dict(right=0, left=1), "Vampire": FLIGHTS, "Bat": FLIGHTS}
LEAPS = dict(ahead="6;3|4|5", left="1|3;1|5|6", right="2|4;2|5|6")  # places to land on, and others after a blow
SCRIPTS = {"Leaper": LEAPS, "Vaulter": LEAPS, "Bat": dict(ahead="0|1|5|2|10|3", left="0|2|6|1", right="0|3|6|1")}
OPEN_DOORS, LONG_REACH = ("ahead", "far"), 15  # who throws so far stays where he comes in, and must be seen there
NOT_IN_CAMPAIGN = ["RaidRocky", "RaidChief", "Armoured car", "Cash truck"]
FIRST_DOUBLE = 20      # battle from which two things may be special at once
OUTLINE = "FFC83A"     # of those whom the battle's goal names
WAITS = dict(hits=1, shots=10, seconds=25)  # who stands and waits gets moving at the first of these
PATROL = (4.5, 13)     # its two points lie so far to the sides and ahead
ESCAPE = (9, 20)       # who flees runs there, to the side that is farther from his door
ESCAPE_SPEED = 1.6
HATCHING = 0.8         # times the usual speed

# --- The campaign: campaign.py ----------------------------------------------------------------------------

FIRST_OBSTACLES = 11   # battle from which fuel tanks stand about, but where a boss needs the room
CLEAR_VIEW = 10        # metres around each place of a battle without them
TANK_DAMAGE = 300      # hit points, in the first battle's measure
STONE_HEALTH = 40      # the same of what a boss throws
UNTIL_TOO_HEALTHY = 100  # seconds
OBSTACLES = dict(fuel=0, nitrogen=1)
BOX_REWARDS = [(0, 300, 50), (0, 800, 35), (1, 2, 15)]  # what flies through a battle holds cash (0) or gold (1), and how often
SHORTEST, LONGEST = 90, 300  # seconds that a battle may take; a boss takes as long as he stands
FIRST_BATTLES, LONGEST_FIRST = 3, 130
LEARNING, FIRST_CROWD, CROWD = 16, 8, 16  # most zombies on the field up to that battle, and later; others wait for a place
PACE = [(1, 1), (15, 1.1), (35, 1.35), (60, 1.5)]  # they walk so many times as fast in that battle

# After the campaign these battles come again and again, stronger each time.
LOOP_FROM, LOOP_TO = 31, 60
# From that battle on each asks for so much more than the one before; whenever these sum up to 1, it is twice as much. This
# grows no faster than the cash that missions have paid so far, or players would fall behind. Each begins with a new round.
LOOPS = {61: 0.038, 91: 0.0095, 121: 0.0052, 211: 0.0027, 361: 0.0016, 721: 0.0011, 1501: 0.0006, 3001: 0.0004}

# --- The tower and the farm -------------------------------------------------------------------------------
# A floor has the zombies of a battle, on the bridge, and the strength of the battle of its number and so many more.

TOWER_FLOORS, TOWER_LEAD, TOWER_LOOP_FROM = 30, 14, 16
TOWER_BATTLES = [1, 2, 3, 4, 5, 7, 8, 9, 11, 12, 16, 17, 18, 19, 22, 23, 26, 27, 31, 32, 33, 34, 36, 37, 38, 39, 41, 42, 46, 48]
TOWER_PAY = 0.7        # of that battle's
TOWER_GROWTH = 1.03    # with each floor after the last written one: its pass goes up to the hundredth
TOWER_BOSS, TOWER_BOSS_FLOORS = "Rocky2022", (10, 20, 30)
TOWER_GIFTS = {5: "MP5", 9: "XM1014", 15: "Magnum"}  # later floors ask for them
# The battle whose last wave goes for the beacon again and again, its shield, and a gun that hits what stands there.
BEACON_FLOORS = {4: (2, 1000, "M1911"), 8: (3, 500, "AK47"), 13: (14, 400, "AK47"), 17: (6, 400, "MP5"),
                 23: (7, 400, "AK47"), 27: (18, 300, "AK47")}
BEACON_SECONDS = 60    # of charging
# A level's truck is made for the guns of a mission: the first, and how many missions lie between two levels. It pays that
# part of the mission, which the farm counts three times.
FARM_LEVELS, FARM_FIRST, FARM_STEP, FARM_PAY = 30, 24, 4, 0.15
FARM_BATTLE = 6        # whose looks it has
FARM_VEHICLE = "Cash truck"

# --- Guns -------------------------------------------------------------------------------------------------
# All do the same damage in the long run but for `power`. What differs is how it is dealt out.
# Times in milliseconds; `spread` is the crosshair's width; cash, or gold for the impatient.
# `text`: the number of its name, if that isn't in the row of the first guns; its story has the next one.
# `pic`: its name in the tables, if that isn't its folder's. `flash`: at the muzzle. `cast`: how thick its aim is.
# `kills`: how often a hit on the head does so at once.
# `lands`: how often each of its bullets usually hurts somebody; it does that much less each time.

PLAIN, SHOTGUN, MINIGUN, GRENADES, SNIPER, BLASTER = 1, 2, 4, 5, 9, 15
HOMING, LIGHTNING, WAVE, CROSSBOW, ROCKETS, RAYS, SAW = 3, 6, 7, 10, 11, 12, 13

GUNS = [
    dict(id=2, name="M1911", kind=PLAIN, clip=8, shot=260, reload=1400, spread=8, crit=10, power=1.0,
         mission=0, cash=0, sound=3001),                       # calm and exact; every new player owns it
    dict(id=4, name="P90", kind=PLAIN, clip=50, shot=70, reload=2400, spread=18, crit=4, power=1.0, hold=1,
         mission=0, cash=0, sound=2904),                       # a hose; every new player owns it too
    dict(id=1, name="MP5", kind=PLAIN, clip=30, shot=90, reload=1900, spread=16, crit=6, power=1.05, hold=1,
         mission=3, cash=60000, sound=2901),                   # light and steady
    dict(id=7, name="XM1014", kind=SHOTGUN, clip=7, shot=480, reload=2600, spread=40, crit=5, power=1.1,
         bullets=8, angle=12, mission=5, cash=90000, sound=3003),  # wide, for what stands before you
    dict(id=3, name="Magnum", kind=PLAIN, kills=0.05, clip=12, shot=340, reload=2300, spread=10, crit=25, power=1.1,
         lands=2, flash="none", mission=9, cash=140000, sound=2903),    # one in each hand, made for heads
    dict(id=10, name="AK47", kind=PLAIN, clip=30, shot=115, reload=2200, spread=10, crit=8, power=1.1,
         hold=1, mission=1, cash=20000, sound=3002),           # steady; bought in the tutorial
    dict(id=17, name="Sniper_AWM", kind=SNIPER, kills=0.1, clip=5, shot=1300, reload=3000, spread=2, crit=30, power=1.2,
         pierce=3, mission=15, cash=260000, sound=3004),       # slow and heavy, through three of them
    dict(id=11, name="M249", kind=PLAIN, clip=100, shot=95, reload=4600, spread=12, crit=5, power=1.2, hold=1,
         pierce=2, mission=20, cash=320000, sound=2911),       # long bursts, long reloads
    dict(id=8, name="Minigun", kind=MINIGUN, clip=200, shot=50, reload=6000, spread=6, crit=3, power=1.25,
         hold=1, mission=23, cash=400000, sound=2908),         # needs a moment to turn
    dict(id=13, name="MGL", kind=GRENADES, clip=6, shot=900, reload=3600, spread=6, crit=0, power=1.25,
         mission=27, cash=460000, sound=2913),                 # for crowds, not for what is close
    dict(id=14, name="Laser", kind=LIGHTNING, clip=20, shot=300, reload=2400, spread=1, crit=10, power=1.3,
         bullets=3, lands=0.45, cast=0.15, flash="ef4", mission=31, cash=540000, sound=2914),  # jumps on to two more
    dict(id=25, name="Blaster", kind=BLASTER, clip=24, shot=220, reload=2600, spread=6, crit=12, power=1.35,
         mission=44, cash=650000, sound=2925),                 # charges up while you fire
]
GUNS += [
    dict(id=18, name="Crossbow001", kind=CROSSBOW, clip=6, shot=600, reload=2200, spread=2, crit=20, power=1.1, pierce=2,
         cast=0.08, flash="none", mission=7, cash=120000, sound=2918, text=64000),  # quiet and exact
    dict(id=12, name="AC12", kind=HOMING, clip=16, shot=280, reload=2800, spread=10, crit=5, power=1.15, bullets=3,
         angle=12, cast=2.5, flash="ef4", mission=14, cash=230000, sound=2912, text=64002),  # finds its targets
    dict(id=15, name="McMilanCS5", pic="Mc Milan CS5", kind=SNIPER, clip=8, shot=650, reload=2700, spread=3, crit=20,
         power=1.2, pierce=2, flash="ef3", mission=18, cash=300000, sound=2915, text=64004),  # quicker, without a zoom
    dict(id=16, name="SoundBreaker", pic="Sound Breaker", kind=WAVE, clip=8, shot=700, reload=3000, spread=12, crit=0,
         power=1.2, flash="none", mission=21, cash=370000, sound=2916, text=64006),  # through a whole crowd
    dict(id=19, name="RocketLauncher", kind=ROCKETS, clip=4, shot=1000, reload=3400, spread=6, crit=0, power=1.25,
         bullets=2, lands=1.5, angle=10, cast=2, flash="ef5", mission=25, cash=440000, sound=2919, text=64008),  # two that follow
    dict(id=21, name="MultiRayLaser", kind=RAYS, clip=24, shot=260, reload=2500, spread=4, crit=8, power=1.3, bullets=3,
         angle=1, cast=0.15, flash="ef5", mission=29, cash=510000, sound=2921, text=64010),  # a fan that pushes back
    dict(id=22, name="ChainSaw", kind=SAW, clip=6, shot=650, reload=3000, spread=4, crit=10, power=1.3, cast=0.19, lands=1.8,
         flash="none", mission=38, cash=610000, sound=2922, text=64012),  # from one to the next
]
CASH_PER_GOLD = 2500
TUTORIAL_GUN = 10  # second in the shop; a new player's cash has to pay for it and for one gun level

GUNS += special_guns.ROWS

# --- Armour, ranks, quests --------------------------------------------------------------------------------

ARMOR_LEVELS = 20
RANKS = 30

# === From here on nothing needs tuning ====================================================================

FOLDER = Path(__file__).parent
TOWER_MISSIONS = len(CAMPAIGN)  # the waves of its floors follow those of the campaign


def write(table, columns, rows):
    """A row is a list of cells, or a dictionary: missing cells stay empty and get the column's default."""
    columns = columns.split()
    lines = ["\t".join(columns)]
    for row in rows:
        cells = [row.get(column, "") for column in columns] if isinstance(row, dict) else row
        assert len(cells) == len(columns), (table, row)
        lines.append("\t".join(text(cell) for cell in cells))
    path = FOLDER / (table + ".txt")
    path.parent.mkdir(parents=True, exist_ok=True)
    path.write_text("\n".join(lines) + "\n", encoding="utf-8", newline="\n")


def text(cell):
    return f"{cell:.10g}" if isinstance(cell, float) else str(cell)


def power(level):
    late = max(level - LATE_LEVEL + 1, 0)
    return FIRST_POWER * POWER_GROWTH ** (level - late - 1) * LATE_GROWTH ** late


def doubling(growth):
    """As the loop tables have it: the part of a doubling that each battle brings."""
    return round(math.log2(growth), 4)


def strength(battle):
    """Of the zombies in an easy battle, beside the first one's. After the written battles as the game works it out."""
    first = min(LOOPS)
    result = BATTLE_GROWTH ** (min(battle, first) - 1)
    for start, end in zip(LOOPS, [*list(LOOPS)[1:], math.inf]):
        steps = min(battle, end - 1) - max(start - 1, first)
        doublings, rest = divmod(max(steps, 0) * LOOPS[start], 1)
        result *= 2 ** doublings * (1 + rest)
    return result


def health(battle, difficulty):
    """How many times stronger the zombies are than in the first battle."""
    return round(strength(battle) * HEALTH[difficulty], 3)


def pace(battle):
    """Between the battles that are listed it rises evenly."""
    for (first, slow), (last, fast) in zip(PACE, PACE[1:]):
        if battle <= last:
            return slow + (fast - slow) * (battle - first) / (last - first)
    return PACE[-1][1]


def pay_rate(battle):
    return PAY_RATE * PAY_RISE ** max(min(battle, LOOP_TO) - RISE_FROM, 0)


def pay(battle, difficulty):
    return round(pay_rate(battle) * BASE_PAY * battle ** PAY_GROWTH * PAY[difficulty] / 100) * 100


def level_price(level):
    if level < 2:
        return 0
    rise = min(level / LAST_COST_LEVEL, 1)
    cost = FIRST_LEVEL_COST + (LAST_LEVEL_COST - FIRST_LEVEL_COST) * rise
    if level >= LATE_LEVEL:
        return round(LATE_COST * LATE_COST_GROWTH ** (level - LATE_LEVEL) / 50) * 50
    return round(pay(level, EASY) * cost / 50) * 50


# --- Zombies and waves ------------------------------------------------------------------------------------

WAVE_COLUMNS = ("ID Mission Wave Alert IDRovivu Number Position Speed timeWaitingSpawn maxRovivus timeDelay "
                "strAction spawnImmediately highlightColor baseScore bonusForAR")


def zombie_rows():
    for row in ZOMBIES.values():
        hp = row.hp
        yield dict(rovivuId=row.id, rovivuType=row.id // 100, name=row.name, totalHP=hp, headHP=hp / 2, bodyHP=hp,
                   lArmHP=hp / 4, rArmHP=hp / 4, lLegHP=hp / 3, rLegHP=hp / 3, damage=row.damage,
                   firstdamage=row.damage, attackSpeed=row.strike, level=1,
                   strLocalScale=";".join([str(row.size)] * 3),
                   assetDatabasePath=f"Assets/Resources/{row.template}.template.json", armor=0, speedRegenArmor=0,
                   rightAimBoss=0, applyRootMotion=0, canBeCutOff=int(row.cut), AttackRange=row.reach) | row.columns


def coming(waves, stand, rides=(), first_wave=1):
    """Each group with its wave, and with the place where the player then stands."""
    for wave, text in enumerate(waves, first_wave):
        stand = stand.scene[dict(rides).get(wave, stand.number)]
        for group in groups(text):
            yield wave, stand, group


def check_door(stand, group):
    """Whoever comes in by a door must know its way in."""
    row = ZOMBIES[group.zombie]
    assert row.reach < LONG_REACH or group.door in OPEN_DOORS, f"A {group.zombie} hides {group.door}"
    entrance = group.zombie not in WAYS and stand.way_in(group.door).entrance
    family = FAMILIES.get(row.template, "")
    assert not entrance or {family, group.zombie} & set(ENTRANCES[entrance][2]), f"A {group.zombie} can't come {group.door}, by a {entrance}"
    assert group.orders in ("", "there") or family == "walker" or group.zombie == "Singer", f"A {group.zombie} doesn't know what '{group.orders}' is"


def zombie_row(id, mission, wave, group, position, script, target="", bonus=()):
    battle = mission if mission <= TOWER_MISSIONS else mission - TOWER_MISSIONS + TOWER_LEAD
    haste = pace(battle) if group.orders != "flees" else 1  # who gets away must have been within reach
    return dict(ID=id, Mission=mission, Wave=wave, Alert=0, IDRovivu=ZOMBIES[group.zombie].id, Number=group.number,
                Position=position, Speed=round(ZOMBIES[group.zombie].speed * haste, 2), timeWaitingSpawn=group.start,
                maxRovivus=FIRST_CROWD if battle <= LEARNING else CROWD, timeDelay=group.every, strAction=script,
                spawnImmediately=int(group.orders == "there"),
                highlightColor=OUTLINE if group.zombie == target or group.orders == "flees" else "", baseScore=1, bonusForAR=int(wave in bonus))


def wave_rows(mission, waves, first_id=1, first_wave=1, bonus=(), stand=HOSPITAL[1], rides=(), target=""):
    """`target` is whom the goal names: he is outlined, and so is who flees."""
    for id, (wave, place, group) in enumerate(coming(waves, stand, rides, first_wave), first_id):
        check_door(place, group)
        position = WAYS[group.zombie][group.door] if group.zombie in WAYS else place.door(group.door)
        yield zombie_row(id, mission, wave, group, position, script_of(place, group), target, bonus)


def plainly(wave):
    """The same zombies through ordinary doors, for modes that borrow the battle."""
    return ", ".join(f"{group.number} {group.zombie} {group.door if group.door in DOORS else 'ahead'}/{group.every} @{group.start}"
                     for group in groups(wave))


def endless_waves(first, count):
    """Waves of the modes without an end: a crowd from the sides, and one strong kind from ahead."""
    crowd = ["Drifter", "Runner", "Commuter", "Hound"]
    strong = ["Hauler", "Guard", "Cook", "Cleaner", "Soldier"]
    for wave in range(first, first + count):
        many, few = 3 + wave // 8, 1 + wave // 10
        yield (f"{many} {crowd[wave % 4]} left/3, {many} {crowd[(wave + 1) % 4]} right/3 @4, "
               f"{few} {strong[wave % 5]} ahead/6 @8")


def duration(battle):
    """Seconds that a player of the suggested power needs, who hits with every other shot."""
    walk = 10
    seconds = 0
    for wave in battle.waves:
        shooting = last = 0
        for group in groups(wave):
            shooting += group.number * ZOMBIES[group.zombie].hp / FIRST_POWER * 2
            last = max(last, group.start + (group.number - 1) * group.every + walk)
        seconds += max(shooting, last) + battle.rest
    return seconds


def block_rows(last_wave, bonus=()):
    """Each block of five waves is a mission of its own."""
    rows = []
    for mission, first in enumerate(range(1, last_wave, 5), 1):
        rows += wave_rows(mission, endless_waves(first, 5), len(rows) + 1, first, bonus)
    return rows


ZOMBIE_COLUMNS = ("rovivuId rovivuType name totalHP headHP bodyHP lArmHP rArmHP lLegHP rLegHP damage firstdamage "
                  "attackSpeed level strEquipmentIDs strLocalScale bundleName assetDatabasePath armor speedRegenArmor "
                  "rightAimBoss rovivuSpeed applyRootMotion canBeCutOff AttackRange")


def make_zombies():
    write("Rovivu/ConfigRovivu", ZOMBIE_COLUMNS, zombie_rows())
    write("Rovivu/ConfigRovivuSpeed", "rovivuId Speed", [(row.id, row.speed) for row in ZOMBIES.values()])


def target_of(battle):
    """The kind that the goal names."""
    return battle.goal.split()[2] if battle.goal.startswith("kill") and len(battle.goal.split()) > 2 else ""


def make_waves():
    rows = []
    for number, battle in enumerate(CAMPAIGN, 1):
        waves = [plainly(wave) for wave in battle.waves] if battle.designed else battle.waves
        rows += wave_rows(number, waves, len(rows) + 1, stand=battle.place, rides=battle.rides, target=target_of(battle))
    for floor in range(1, TOWER_FLOORS + 2):
        battle = CAMPAIGN[floor_template(floor) - 1]
        rows += wave_rows(TOWER_MISSIONS + floor, map(plainly, battle.waves), len(rows) + 1, stand=battle.place)
    write("Map/ConfigMission", WAVE_COLUMNS, rows)
    write("Map/ConfigMissionEndless", WAVE_COLUMNS, block_rows(45))
    write("Map/ConfigMissionAR", WAVE_COLUMNS, block_rows(20, bonus=(5, 10, 15, 20)))
    for table, blocks in ("Map/ConfigMissionEndlessBiasHealth", 9), ("Map/ConfigMissionARBiasHealth", 4):
        write(table, "ID Mission FromWave ToWave BiasHealth",
              [(n, n, 5 * n - 4, 5 * n, round(BATTLE_GROWTH ** (5 * n - 5), 3)) for n in range(1, blocks + 1)])


# --- What groups do before they go for the player ---------------------------------------------------------

STAND, MOVE, ESCAPES = 1, 2, 1
BY_TIME, BY_HITS, BY_SHOTS = 1, 2, 6
PLACES = [place for scene in SCENES for place in scene.places]


def script_of(place, group):
    """What leaps or flies gets places; for others it is the numbers of behaviours, one after the other."""
    if group.zombie in SCRIPTS:
        return SCRIPTS[group.zombie][group.door]
    if group.zombie == "Beetle" and group.door == "wall":
        spots = [(*place.world(x, z), y) for x, y, z in place.climb[1:-1]]
        return "|".join(f"{x},{y},{z}" for x, z, y in spots)
    at = PLACES.index(place) * 2 + 3  # the first two are for all places
    return {"": 0, "there": 0, "waits": "1;2", "patrols": f"{at};2", "flees": at + 1}[group.orders]


def make_scripts():
    """Walk from point to point, or run away to one; or wait. All but the fugitives go for the player in the end."""
    behaviours = [(1, STAND, "", 0, 0, "1;2;3"), (2, MOVE, "Player", 0, 0, "")]
    points = []
    for number, place in enumerate(PLACES):
        left, right, exit = names = [f"{place.scene.folder} {place.name} {way}" for way in ("left", "right", "exit")]
        behaviours += [(number * 2 + 3, MOVE, f"{left}|{right}", 0, 0, "1;2"), (number * 2 + 4, MOVE, exit, ESCAPE_SPEED, ESCAPES, "")]
        for name, spot in zip(names, ((-PATROL[0], PATROL[1]), PATROL, ESCAPE)):
            x, z = place.world(*spot)
            points.append((len(points) + 1, name, x, 0, z, 1))
    folder = "RovivuBehavior/"
    write(folder + "RovivuBehavior", "Id Behavior Target Param EndAction ChangeBehaviorTrigger", behaviours)
    write(folder + "RovivuChangeBehaviorCondition", "Id Condition Param",
          [(1, BY_HITS, WAITS["hits"]), (2, BY_SHOTS, WAITS["shots"]), (3, BY_TIME, WAITS["seconds"])])
    write(folder + "RovivuTargetPositionOnMap", "Id Name PosX PosY PosZ Radius", points)


# --- Rules, goals, eggs -----------------------------------------------------------------------------------

FIRST_RULE_TEXT = 103600  # each has a name and a line about it; make_texts.py writes them
FIRST_EGG = 65300
CLEAR, SURVIVE, KILL_KIND, KILL = 1, 2, 3, 4
LETS_ESCAPE = 1


def goal_cells(goal):
    """What the table of goals says, but for the number."""
    words = goal.split()
    if not goal:
        return CLEAR, 0, 0, 0, 0, 0
    if words[0] == "let":
        return CLEAR, 0, 0, 0, LETS_ESCAPE, int(words[1]) + 1  # at none left it is lost
    if words[0] == "survive":
        return SURVIVE, int(words[1]), 0, 0, 0, 0
    assert words[0] == "kill", f"What is the goal {goal}?"
    kind = ZOMBIES[words[2]].id // 100 if len(words) > 2 else 0
    return KILL_KIND if kind else KILL, int(words[1]), kind, 0, 0, 0


def goals():
    return list(dict.fromkeys(["", *(battle.goal for battle in CAMPAIGN)]))


def eggs():
    """All kinds of eggs in the campaign: how many hatch from one, and of whom."""
    return list(dict.fromkeys(egg for battle in CAMPAIGN for egg in battle.eggs.split(", ") if egg))


def make_rules():
    write("Map/ConfigSpecialMission", "id nameid desid color icon",
          [(rule, FIRST_RULE_TEXT + 2 * place, FIRST_RULE_TEXT + 2 * place + 1, color, "rule_" + rule.lower())
           for place, (rule, (_, _, color)) in enumerate(RULES.items())])
    write("Map/ConfigChallengeMission", "ID challengetype count rovivu victimenameid failedcondition failedconditionparam",
          [(id, *goal_cells(goal)) for id, goal in enumerate(goals(), 1)])
    hatch = [(id, *egg.split()) for id, egg in enumerate(eggs(), FIRST_EGG)]
    write("Rovivu/Egg/ConfigRovivuEgg", "id eggId rovivuId amount speed",
          [(row, id, ZOMBIES[kind].id, number, ZOMBIES[kind].speed * HATCHING) for row, (id, number, kind) in enumerate(hatch, 1)])


# --- Level designs ----------------------------------------------------------------------------------------

def place_in(design, id, stand, group, call):
    """Where the zombie table sends the group, and its script."""
    assert group.zombie != "Boomer", "Heavy ones come by the scene's own doors"
    if group.zombie == "Bat":
        return design.flight(id, group.door, True), f"0|{design.areas}"
    if group.zombie in ("Vampire", "Raven"):
        return (design.flight if group.zombie == "Vampire" else design.circling)(id, group.door), 0
    position = WAYS[group.zombie][group.door] if group.zombie in WAYS else design.ground(id, stand.way_in(group.door), call)
    return position, script_of(stand, group)


def called_groups(battle):
    """One zombie each, for a boss waits until all whom he called are gone. With the numbers of call and variant."""
    for call, variants in enumerate(battle.calls, 1):
        for variant, text in enumerate(variants.split(" | "), 1):
            for group in groups(text):
                for place in range(group.number):
                    yield f"{call},{variant}", replace(group, number=1, start=group.start + place * group.every)


def make_designs():
    for old in (FOLDER / "MissionV3").rglob("*.txt"):
        old.unlink()
    for number, battle in enumerate(CAMPAIGN, 1):
        if not battle.designed:
            continue
        design = Design(number, battle.place)
        comers = [(wave, stand, group, "") for wave, stand, group in coming(battle.waves, battle.place)]
        comers += [(len(battle.waves), battle.place, group, call) for call, group in called_groups(battle)]
        rows = []
        for id, (wave, stand, group, call) in enumerate(comers, 1):
            check_door(stand, group)
            rows.append(zombie_row(id, number, wave, group, *place_in(design, id, stand, group, call), target_of(battle)))
        for nest, egg in zip(battle.place.nests, filter(None, battle.eggs.split(", "))):
            id = len(rows) + 1
            rows.append(dict(ID=id, Mission=number, Wave=1, IDRovivu=FIRST_EGG + eggs().index(egg), Number=1,
                             Position=design.ground(id, Door(*nest, "")), maxRovivus=CROWD))
        write(f"MissionV3/LD_{number:05}", WAVE_COLUMNS, rows)
        write(f"MissionV3/LP_{number:05}", POINT_COLUMNS, design.points)
        write(f"MissionV3/MissionInfo/Info_{number:05}", INFO_COLUMNS, [design.info()])


# --- What a campaign must keep to -------------------------------------------------------------------------

def kinds_of(battle):
    called = [text for variants in battle.calls for text in variants.split(" | ")]
    hatched = {egg.split()[1] for egg in battle.eggs.split(", ") if egg}
    return {group.zombie for wave in [*battle.waves, *called] for group in groups(wave)} | hatched | ({battle.boss} - {""})


def happenings_of(battle):
    """What sets it apart from a battle in which all walk in and have to fall."""
    comers = [(stand, group) for _, stand, group in coming(battle.waves, battle.place, battle.rides)]
    found = dict(rule=battle.rule, goal=battle.goal, eggs=battle.eggs, obstacles=battle.obstacles, gifts=battle.gifts, calls=battle.calls,
                 doors=" ".join(sorted({group.door for stand, group in comers if stand.way_in(group.door).entrance})),
                 orders=" ".join(sorted({group.orders for _, group in comers if group.orders})))
    return [f"{field} {what}" for field, what in found.items() if what]


def check_happenings(number, battle, before):
    """Few at once, and only what the battle can bear."""
    what, happenings = f"Battle {number}, {battle.name},", happenings_of(battle)
    assert len(happenings) <= (1 if number < FIRST_DOUBLE else 2), f"{what} has too much going on: {', '.join(happenings)}"
    assert len(happenings) < 2 or len(happenings_of(before)) < 2, f"{what} has as much going on as the one before it"
    assert not battle.rule or battle.rule in RULES, f"{what} has the unknown rule {battle.rule}"
    assert battle.rule != "OVER_NURTURED" or duration(battle) <= UNTIL_TOO_HEALTHY, f"{what} kills whoever is never hit"
    assert not (battle.rule and battle.goal.startswith("let")), f"{what} has more to tell than the screen has room for"
    assert not (battle.boss and battle.goal), f"{what} has another goal than its boss"
    assert not (battle.calls or battle.eggs) or battle.designed, f"{what} needs a design"
    assert not (battle.designed and battle.rides), f"{what} has a design, which is made for one place"
    assert not battle.calls or battle.boss, f"{what} has nobody who would call"
    assert not battle.obstacles or len(battle.obstacles.split()) == len(battle.place.tanks), f"{what} has other obstacles than places for them"
    for first, _ in battle.rides:
        assert 1 < first <= len(battle.waves), f"{what} has a ride before a wave that never comes"
    tied = [group.zombie for wave in battle.waves for group in groups(wave) if group.zombie in WAYS | SCRIPTS]
    assert not (battle.rides and tied), f"{what} has a ride, and a {tied[0]}, whose ways all lead to the first place"
    comers = [group for wave in battle.waves for group in groups(wave)]
    early = [(wave, group.number) for wave, _, group in coming(battle.waves, battle.place) if group.orders == "there"]
    assert set(early) <= {(1, 1)}, f"{what} can open only with single zombies of its first wave"
    assert battle.designed or all(stand.way_in(group.door).entrance not in DESIGNED
                                  for _, stand, group in coming(battle.waves, battle.place, battle.rides)), f"{what} needs a design for its doors"
    kind, count, kind_wanted, *_ = goal_cells(battle.goal)
    if kind == SURVIVE:
        assert 0.6 <= count / duration(battle) <= 1, f"{what} can be cleared in {duration(battle):.0f} seconds"
    elif kind != CLEAR:
        wanted = [group for group in comers if target_of(battle) in ("", group.zombie)]
        assert 0.7 <= count / sum(group.number for group in wanted) <= 1, f"{what} has another number of them"
        assert wanted[-1] in list(groups(battle.waves[-1])), f"{what} is over before its last wave"
        named = [row.name for row in ZOMBIES.values() if row.id // 100 == kind_wanted]  # the game counts by kind, and names the first
        assert kind == KILL or [name for name in named if name in kinds_of(battle)] == named[:1], f"{what} has several of that kind"


def check_campaign():
    assert len(CAMPAIGN) == LOOP_TO, (f"campaign.py has {len(CAMPAIGN)} battles, but the loop begins after {LOOP_TO}: let a new one take the "
                                      "place of another, or move LOOP_TO and LOOPS in make_tables.py")
    met = set()
    for number, battle in enumerate(CAMPAIGN, 1):
        what = f"Battle {number}, {battle.name},"
        new = kinds_of(battle) - met
        met |= new
        assert number <= FIRST_BATTLES or len(new) <= 2, f"{what} brings {new}"
        assert number == 1 or battle.place is not CAMPAIGN[number - 2].place, f"{what} is where the one before it was"
        assert number % 5 or number < 10 or battle.boss, f"{what} lacks a boss"
        check_happenings(number, battle, CAMPAIGN[max(number - 2, 0)])
        seconds, longest = duration(battle), LONGEST_FIRST if number <= FIRST_BATTLES else LONGEST
        assert battle.boss or SHORTEST <= seconds <= longest, f"{what} takes {seconds:.0f} seconds"
    bosses = [battle.boss for battle in CAMPAIGN if battle.boss]
    assert len(set(bosses)) == len(bosses), "A boss comes twice"
    missing = ZOMBIES.keys() - met - set(NOT_IN_CAMPAIGN)
    assert not missing, f"No battle brings {missing}"
    unknown = met - set(bosses) - NOTES.keys()
    assert not unknown, f"The loading screen can't introduce {unknown}: zombie_notes.py"


# --- Battles ----------------------------------------------------------------------------------------------

BATTLE_COLUMNS = (
    "battleInfoID difficultInfo difficultByLevel suggestGun suggestGunLevel idPosition gamemoney "
    "paymoney type suggestGunPower id_NameIconMap baseHP averageHP bossID strSetWeather missionID "
    "timeRelaxPerWave bossStr gift powDamageReceived numberEnvironment biasReward biasHealthRovivu "
    "lightmap minbattleonmap HealthStone FuelDamage IDRovivuPreview PlayerPos SpawnV2 PhysicObjects "
    "ChallengeId ChallengeGoldRate ChallengeCashRate SuggestGunChallenge SuggestGunLevelChallenge")
FIRST_NAME = 60  # the text of a battle's name is this and its number, which make_texts.py writes


def battle_row(number, template):
    """Those after the last written one are the endless part: their template with their own strength."""
    battle = CAMPAIGN[template - 1]
    place, difficulty = battle.place, battle.difficulty
    hp = health(number, difficulty)
    gun = [gun for gun in sorted(GUNS, key=lambda gun: gun["mission"]) if gun["mission"] <= number][-1]
    has_tanks = template >= FIRST_OBSTACLES and not battle.boss
    return dict(
        battleInfoID=number, difficultInfo=difficulty, difficultByLevel=(number - 1) // 10 + 1,
        suggestGun=gun["id"], suggestGunLevel=number, idPosition=place.scene.first_map_place + place.number - 1,
        gamemoney=pay(number, difficulty) * battle.bonus,
        paymoney=25 if battle.boss else 10 if number % 5 == 0 else 0,
        suggestGunPower=round(FIRST_POWER * hp, 1), id_NameIconMap=FIRST_NAME + template,
        bossID=ZOMBIES[battle.boss].id if battle.boss else 0,
        bossStr=";".join(filter(None, [str(place.door("ahead")), battle.boss_text])) if battle.boss else "",
        strSetWeather=battle.weather or 0, gift="|".join(filter(None, [battle.portals, f"boxes:{battle.gifts}" if battle.gifts else ""])),
        missionID=template, timeRelaxPerWave=battle.rest, type=battle.rule, ChallengeId=goals().index(battle.goal) + 1 if battle.goal else "",
        numberEnvironment=len(place.tanks) if has_tanks else 0, biasReward=battle.bonus, biasHealthRovivu=hp,
        HealthStone=round(STONE_HEALTH * hp) if battle.boss else "",
        FuelDamage=round(TANK_DAMAGE * hp) if has_tanks else 0, PlayerPos=place.number, SpawnV2=2 if battle.designed else 0,
        PhysicObjects=int(not battle.boss))  # bosses need the room


def floor_template(floor):
    """The one after the last is only the measure of the endless part."""
    if floor in BEACON_FLOORS:
        return BEACON_FLOORS[floor][0]
    if floor in TOWER_BOSS_FLOORS:
        return next(number for number, battle in enumerate(CAMPAIGN, 1) if battle.boss == TOWER_BOSS)
    return TOWER_BATTLES[floor - 1] if floor <= TOWER_FLOORS else 1


def floor_row(floor):
    """Nothing but the zombies of its battle: neither its rule, its goal nor its design."""
    names = ["P90", "M1911", "AK47"] + [gun for at, gun in TOWER_GIFTS.items() if at < floor]
    gun = TOWER_GIFTS.get(floor - 1, names[(floor - 1) % len(names)])
    if floor in BEACON_FLOORS:
        gun = BEACON_FLOORS[floor][2]
    row = battle_row(floor + TOWER_LEAD, floor_template(floor))
    row |= dict(type="", ChallengeId="", SpawnV2=0, biasReward=1, missionID=TOWER_MISSIONS + floor, bossStr=row["bossStr"] and row["bossStr"].split(";")[0],
                battleInfoID=floor, suggestGun=next(each["id"] for each in GUNS if each["name"] == gun),
                idPosition=BRIDGE.first_map_place + row["PlayerPos"] - 1, numberEnvironment=0, FuelDamage=0,
                gamemoney=round(pay(floor + TOWER_LEAD, row["difficultInfo"]) * TOWER_PAY / 100) * 100, gift=TOWER_GIFTS.get(floor, ""),
                paymoney=15 if floor in TOWER_BOSS_FLOORS else 5 if floor in BEACON_FLOORS else 0)
    return row | (dict(type="C", lightmap=floor) if floor in BEACON_FLOORS else {})


def make_tower():
    floors = [floor_row(floor) for floor in range(1, TOWER_FLOORS + 2)]
    write("Map/ConfigTowerMode", BATTLE_COLUMNS, floors)
    write("Map/Beacon/ConfigMissionBeacon", "ID Mission HP PositionId Speed ChargeTime",
          [(id, floor, shield, floors[floor - 1]["PlayerPos"] - 1, 1, BEACON_SECONDS)
           for id, (floor, (_, shield, _)) in enumerate(BEACON_FLOORS.items(), 1)])
    return floors


def farm_row(level):
    """Battles below 0 are on no map."""
    mission = FARM_FIRST + FARM_STEP * (level - 1)
    return battle_row(mission, FARM_BATTLE) | dict(battleInfoID=-level, difficultByLevel=0, paymoney=0,
                                                   gamemoney=round(pay(mission, EASY) * FARM_PAY / 100) * 100)


def make_farm():
    stand = BRIDGE[1]
    write("FarmMode/ConfigBattleFarmMode", "id battleInfoId bossId idPosition bossPosition playerPositionId",
          [(level, -level, ZOMBIES[FARM_VEHICLE].id, BRIDGE.first_map_place, stand.door("ahead"), stand.number)
           for level in range(1, FARM_LEVELS + 1)])


def make_battles():
    rows = [farm_row(level) for level in range(1, FARM_LEVELS + 1)]
    rows += [battle_row(battle, battle) for battle in range(1, len(CAMPAIGN) + 1)]
    rows.append(battle_row(LOOP_TO + 1, LOOP_FROM))
    write("Map/ConfigBattleUpBurningTown_4.43", BATTLE_COLUMNS, rows)
    balance = "battleInfoID difficultInfo gamemoney suggestGunPower biasHealthRovivu"
    write("Map/ConfigBattleBalance", balance, rows)
    floors = make_tower()
    write("Map/ConfigLoopMission", LOOP_COLUMNS, loop_rows())
    # The endless tower has a rule of its own for its cash; the rate lets it go on from the written floors.
    rate = floors[-1]["gamemoney"] / (20696 * len(floors) ** 0.35)
    write("Map/ConfigLoopTowerMode", LOOP_COLUMNS,
          [[1, len(floors), doubling(TOWER_GROWTH), TOWER_LOOP_FROM, TOWER_FLOORS, *loop_rates(rate)]])


LOOP_COLUMNS = ("ID CheckpointMission IncreaseRate LoopStart LoopEnd Easy Normal Hard Hell RIP CashEasy "
                "CashNormal CashHard CashHell CashRIP PowerRequirement")


def loop_rates(pay_rate):
    return [*HEALTH.values(), *(round(pay_rate * rate, 3) for rate in PAY.values()), 1 / FIRST_POWER]


def loop_rows():
    rounds = LOOP_TO - LOOP_FROM + 1
    assert all((first - LOOP_TO - 1) % rounds == 0 for first in LOOPS), "the round of battles would begin again in its middle"
    return [[id, first, growth, LOOP_FROM, LOOP_TO, *loop_rates(pay_rate(LOOP_TO))] for id, (first, growth) in enumerate(LOOPS.items(), 1)]


def make_power_limits():
    """A row holds below its rate and from the next one's on."""
    step, highest = 1.1, 10 ** 12
    rows, rate = list(reversed(WEAK)) + [(EASY_LEAD, 1)], EASY_LEAD
    while rate < highest:
        health = (rate / EASY_LEAD) ** (1 - LEAD_KEPT)
        rate *= step
        rows.append((round(rate, 3), round(health, 3)) if rate < 1000 else (round(rate), round(health)))
    write("ConfigLimitWinRate", "PowerRate BiasHPIncrease", reversed(rows))


INTRODUCTION_COLUMNS = ("BattleInfoID UseConfigAfterLoading RovivuID Position Rotation Scale StrongPoint1 WeakPoint1 "
                        "StrongPoint2 WeakPoint2 StrongPoint3 WeakPoint3")


def introductions(battles):
    """The loading screen shows who is new. Only one in each battle: the others wait for those that repeat."""
    def row(number, zombie):
        return dict(BattleInfoID=number, RovivuID=ZOMBIES[zombie].id, Position="0|-1|4", Rotation="0|180|0", Scale="1|1|1",
                    StrongPoint1=f"0|Bip001 Spine|{note(zombie)}", WeakPoint1=f"1|Bip001 Head|{note(zombie) + 1}")
    shown, met = {}, set()
    for number, battle in enumerate(battles, 1):
        waiting = [zombie for zombie in NOTES if zombie in kinds_of(battle) and zombie not in shown]
        if waiting and not battle.boss:
            shown[next((zombie for zombie in waiting if zombie not in met), waiting[0])] = number
        met |= kinds_of(battle)
    rows = [row(number, zombie) for zombie, number in shown.items()]
    return rows + [row(-number, zombie) for number, zombie in enumerate(NOTES, 1) if zombie not in shown]


def make_introductions():
    floors = [replace(CAMPAIGN[floor_template(floor) - 1], calls=(), eggs="") for floor in range(1, TOWER_FLOORS + 1)]
    write("ConfigBeforeLoadingNormal", INTRODUCTION_COLUMNS, introductions(CAMPAIGN))
    write("ConfigBeforeLoadingPylon", INTRODUCTION_COLUMNS, introductions(floors))
    write("ConfigBeforeLoadingEST", INTRODUCTION_COLUMNS, introductions([]))  # each event brings its own
    write("ConfigBeforeLoadingFarmMode", INTRODUCTION_COLUMNS, [])  # its truck has a card


def make_places():
    stands = [(scene.id, scene) for scene in SCENES] + [(TOWER_SCENE, BRIDGE)]
    def turns(heading):
        """To the left, the border between them, to the right: never below 0, as the player's own heading never is.
        Who still looks ahead turns right."""
        middle = heading if heading >= 60 else heading + 360
        return [middle - 60, middle + 0.5, middle + 60]
    rows = [[id, place.number, place.x, 1.7, place.z, place.heading - 75, place.heading + 75, -35, 40, place.heading,
             *turns(place.heading), ";".join(map(str, place.sun()))]
            for id, scene in stands for place in scene.places]
    write("Map/ConfigPlayerPosition", "PlayerPosId SceneId PosIndex PosX PosY PosZ RotateMinX RotateMaxX RotateMinY "
          "RotateMaxY PlayerY SwitchL SwitchM SwitchR LightRot", [[id, *row] for id, row in enumerate(rows, 1)])
    write("Map/ConfigPlayerMoveInBattle", "missionId Wave Group time PlayerPos Speed rotateSpeed isMoveForward",
          [(number, wave, 1, 0.5, place, 3, 4, 1) for number, battle in enumerate(CAMPAIGN, 1) for wave, place in battle.rides])
    spots = [(place, *place.world(*tank)) for scene in SCENES for place in scene.places for tank in place.tanks]
    write("Map/ConfigEnvironmentPosition", "ID IDScene pX pY pZ iTypeEnviroment",
          [(id, place.scene.id, x, 0, z, 0) for id, (place, x, z) in enumerate(spots, 1)])
    rows = []
    for number, battle in enumerate(CAMPAIGN, 1):
        usual = "fuel " * len(battle.place.tanks) if number >= FIRST_OBSTACLES and not battle.boss else ""
        stands = [battle.place, *(battle.place.scene[place] for _, place in battle.rides)]
        for stand in stands:
            at = [(id, spot) for id, (place, *spot) in enumerate(spots, 1) if place is stand]
            rows += [(OBSTACLES[kind], number, id) for kind, (id, spot) in zip((battle.obstacles or usual).split(), at)
                     if all(math.dist(spot, (other.x, other.z)) >= CLEAR_VIEW for other in stands)]
    write("Map/ConfigBattleEnvironment", "iTypeEnviroment Mission IDPosition", rows)
    write("Map/ConfigGiftRoute", "index speed alphaSpeed timeSpawn alphaTimeSpawn", [(0, 2.2, 0.4, 25, 5), (1, 2.6, 0.4, 40, 5)])
    write("Map/ConfigGiftRouteReward", "ID Type value percent",
          [(id, kind, value, chance) for id, (kind, value, chance) in enumerate(BOX_REWARDS, 1)])


# --- Guns -------------------------------------------------------------------------------------------------

FIRST_GUN_NAME, FIRST_GUN_STORY = 7001, 7021  # texts, in the order of the guns


def shot_damage(gun, level):
    """Of one bullet, so that a clip and its reload together give the level's power."""
    cycle = gun["shot"] / 1000 * (gun["clip"] - 1) + gun["reload"] / 1000
    critical = 1 + gun["crit"] / 100
    return round(power(level) * gun["power"] * cycle / gun.get("bullets", 1) / gun.get("lands", 1) / gun["clip"] / critical, 3)


def cash_growth(mission):
    """By how much cash packs and the exchange bring more by then."""
    with open("ShopBank/ConfigShopBankCashProgression.txt") as table:
        steps = [line.split() for line in table.readlines()[1:]]
    return max(float(growth) for first, growth in steps if int(first) <= mission)


def gold_price(gun):
    return gun.get("gold", int(gun["cash"] / CASH_PER_GOLD / cash_growth(gun["mission"])))


def gun_row(gun, place):
    gold = gold_price(gun)
    bonus = ("buffFireRate", "buffClipSize")[place % 2]  # for owning it
    row = dict(
        idItem=gun["id"], idName=gun.get("text", FIRST_GUN_NAME + place), levelUnlock=1, unlockByMission=gun["mission"],
        unlockByOnwedGun=0, picName=gun.get("pic", gun["name"]), dpsWeight=gun["power"], maxACC=100 - 2 * gun["spread"],
        maxCLIP=gun["clip"], range=100, stability=100 - gun["spread"], recoil=gun["spread"],
        zoomSight=4 if gun["kind"] == SNIPER else 1, shootType=gun.get("hold", 0), price=gun["cash"],
        priceType=2, priceSale=gold * 3 // 4, isDefault=place + 1 if place < 2 else 0,
        idDes=gun["text"] + 1 if "text" in gun else FIRST_GUN_STORY + place,
        priceUnlock=gold, priceTypeUnlock=1, timeReload=gun["reload"],
        powerRate=1000, goldSkinTotalPieces=0, buffFireRate=0, buffClipSize=0, buffReloadSpeed=0)
    return row | {bonus: 0.01}


def in_shop_order(rows):
    return rows[:1] + sorted(rows[1:], key=lambda row: (row["idItem"] != TUTORIAL_GUN, row["unlockByMission"]))


def bars(gun, level):
    """What the shop shows of a gun beside the best one: for damage, clip, fire rate and reloading each what it
    has, what the next level adds, and what is still open. Square roots keep small guns visible."""
    def parts(quality, gain=0):
        best = max(quality(other) for other in GUNS)
        has = round((100 - gain) * math.sqrt(quality(gun) / best))
        return f"{has}:{gain}:{100 - gain - has}"
    return ";".join([parts(lambda g: shot_damage(g, level), gain=3), parts(lambda g: g["clip"]),
                     parts(lambda g: 1 / g["shot"]), parts(lambda g: 1 / g["reload"])])


# Which parts of the crosshair a kind shows, and the picture in its middle. The sniper has four arms alone, shotguns have
# four aslant around a ring, what explodes a chevron, what sprays or glows eight around a bracket; all others four and a dot.
CROSSHAIRS = {SNIPER: (2, 0), SHOTGUN: (1, 1), GRENADES: (1, 2), ROCKETS: (1, 2), **dict.fromkeys((MINIGUN, WAVE, BLASTER, RAYS), (5, 3))}


def gun_level_row(gun, level):
    parts, picture = CROSSHAIRS.get(gun["kind"], (0, 0))
    return dict(
        idItem=gun["id"], level=level, lockUpByRank=0, damage=shot_damage(gun, level), maxClip=gun["clip"],
        price=level_price(level), priceType=2, fireRate=gun["shot"], radius=gun["spread"], radiusCast=gun.get("cast", 0.04),
        gunType=gun["kind"], angle=gun.get("angle", 0), bulletCount=gun.get("bullets", 1),
        fatalPercent=gun["crit"], progressShow=bars(gun, level), instantKillOnHeadRate=gun.get("kills", ""),
        # Three shots open the crosshair; then it closes in about half a second, with heavy guns in one.
        alphaUpRadius=400, alphaDownRadius=250 - 4 * gun["spread"],
        canHoldBtnToFire=1, penetrateLimit=gun.get("pierce", 1),
        armorPiercing=int("pierce" in gun), trailSize=0.05, arrowVelocity=45, arrowSpeedRatio=1, arrowSize=1, arrowTrailSize=0.25,
        # Lost limbs fly off, or burst where the shot explodes.
        gunEffect=4 if gun["kind"] in (GRENADES, BLASTER) else 3, dameTaken=1,
        # How far off a kill throws the body harder than other guns do, and how hard.
        ragdollDistance={SHOTGUN: 10, SNIPER: 100}.get(gun["kind"], 0),
        ragdollForce={SHOTGUN: 8000, SNIPER: 6000}.get(gun["kind"], 3000),
        typeTarget=parts, spriteCenter=picture, spriteUp=255, spriteUpRight=255,  # 255: what is there
        upLocalY=28 if picture else 20, upRightLocalY=22 if picture else 14,
        # The share of the player's power that stands for full damage: a smaller one is a stronger gun.
        dps=round(gun.get("lands", 1) / gun["power"], 4))


# The muzzle lights up the dark under clouds, and less under a bright sky.
USUAL_MUZZLE_LIGHT = 4
MUZZLE_LIGHT = {RAIN: 6.4, ASH: 6.4, SNOW: 5.6, AURORA: 3.2, FIREWORK: 2.8}


LIGHT_GUNS = ("M1911", "P90", "MP5", "Magnum", "Crossbow001")


def gun_clips_row(gun):
    """The clips of hands and gun. What fires without a pause has a loop for it."""
    look = gun["name"]
    barrels = (6102, 6103) if gun["kind"] == MINIGUN else (-1, -1)
    row = dict(id=gun["id"], modelName=f"Guns/{look}/{look}", hsX=1, hsY=1, hsZ=1, gsX=1, gsY=1, gsZ=1,
               soundShootStart=barrels[0], soundShoot=gun["sound"], soundShootEnd=barrels[1],
               soundReload=0 if look in special_guns.OWN_SOUNDS else 3100 + gun["id"],
               soundLoad=6100 if look in LIGHT_GUNS else 6101,
               FlashEffect=gun.get("flash", "ef1"), bulletSpeed=120, FlashEffectColor=0)
    row |= {part + axis: 0 for part in ("hp", "hr", "gp", "gr") for axis in "XYZ"}
    loops = gun["kind"] == MINIGUN or gun.get("loops")
    for part, clips in (("hand", HAND_CLIPS), ("gun", GUN_CLIPS)):
        for clip in clips:
            isLoop = clip in ("ShootIdle", "ShootEnd")
            folder = "_Shared" if clip.startswith(("Throw", "Change")) else look
            if part == "hand" and clip.startswith("Change") and look in ("M1911", "Magnum", "Minigun"):
                folder = look
            row[part + clip] = f"{folder}/{part.capitalize()}_{clip}" if loops or not isLoop else "None"
    for clip in ("ShootLeft", "ShootRight", "ShootUltimate"):
        row |= {part + clip: f"{look}/{part.capitalize()}_{clip}" if look == "Magnum" else "None" for part in ("hand", "gun")}
    return row | dict(AnimCamShotStart="None", AnimCamShot="None", AnimCamShotEnd="None")


def body_clips_row(gun):
    """The same for players who are seen from outside."""
    row = dict(id=gun["id"], picName=gun.get("pic", gun["name"]), hsX=1, hsY=1, hsZ=1)
    row |= {part + axis: 0 for part in ("hp", "hr", "spinePos", "spineRot", "spineCopyRot") for axis in "XYZ"}
    for clip in BODY_CLIPS:
        isLoop = clip in ("ShootIdle", "ShootEnd")
        file = {"GunUp": "HandChangeGunUp", "GunDown": "HandChangeGunDown", "PlayerDead": "PlayerDead"}.get(clip, "Hand" + clip)
        row["anim" + clip] = f"_Full/{file}" if gun["kind"] == MINIGUN or gun.get("loops") or not isLoop else "None"
    return row


SHOT_CLIPS = ["Idle", "ShootStart", "ShootIdle", "ShootEnd", "Reload"]
THROW_CLIPS = ["ThrowGrenadeStart", "ThrowGrenadeIdle", "ThrowGrenadeEnd"]
HAND_CLIPS = SHOT_CLIPS + THROW_CLIPS + ["ChangeGunUp", "ChangeGunDown"]
GUN_CLIPS = SHOT_CLIPS + ["ChangeGunUp", "ChangeGunDown"]
BODY_CLIPS = SHOT_CLIPS + THROW_CLIPS + ["GunUp", "GunDown", "PlayerDead"]


def make_guns():
    write("AllItem/ConfigWeapon_4.92",
          "idItem idName levelUnlock unlockByMission unlockByOnwedGun picName dpsWeight maxACC "
          "maxCLIP range stability zoomSight recoil shootType price priceType priceSale isDefault "
          "idDes priceUnlock priceTypeUnlock timeReload powerRate goldSkinTotalPieces buffFireRate "
          "buffClipSize buffReloadSpeed", in_shop_order([gun_row(gun, place) for place, gun in enumerate(GUNS)]))
    write("AllItem/ConfigUpgradeWeapon_4.43_0.8.0",
          "idItem level lockUpByRank damage maxClip price priceType fireRate radius radiusCast gunType "
          "gunEffect angle bulletCount dameTaken fatalPercent progressShow ammoPrice ammoPriceType "
          "alphaUpRadius alphaDownRadius canHoldBtnToFire penetrateLimit armorPiercing trailSize "
          "ragdollPercent ragdollDistance ragdollForce typeTarget spriteCenter spriteUp upLocalY "
          "spriteUpRight upRightLocalY AmmoGainOH100 GiaSuaSungOH100 ThoiGianNguoiOH100 DamageDesOH "
          "instantKillOnHeadRate instantKillOnBodyRate iceBulletRate arrowVelocity arrowSpeedRatio "
          "arrowSize arrowTrailSize dps ttk",
          [gun_level_row(gun, level) for gun in GUNS for level in range(GUN_LEVELS + 1)])
    write("AllItem/ConfigUpgradeWeaponLoopInfi",
          "idItem price damage param1 param2 param3 param4 AmmoGainOH100 GiaSuaSungOH100",
          [(gun["id"], 1000, round(shot_damage(gun, GUN_LEVELS + 1) - shot_damage(gun, GUN_LEVELS), 3),
            0, 0, 0, 0, 0, 0) for gun in GUNS])
    write("AllItem/ConfigWeaponAnimation",
          "id modelName handIdle handShootStart handShootIdle handShootEnd handReload handThrowGrenadeStart "
          "handThrowGrenadeIdle handThrowGrenadeEnd handChangeGunUp handChangeGunDown handShootLeft "
          "handShootRight handShootUltimate hpX hpY hpZ hrX hrY hrZ hsX hsY hsZ gunIdle gunShootStart "
          "gunShootIdle gunShootEnd gunReload gunChangeGunUp gunChangeGunDown gunShootLeft gunShootRight "
          "gunShootUltimate gpX gpY gpZ grX grY grZ gsX gsY gsZ soundShootStart soundShoot soundShootEnd "
          "soundReload soundLoad FlashEffect bulletSpeed FlashEffectColor AnimCamShotStart AnimCamShot "
          "AnimCamShotEnd", [gun_clips_row(gun) for gun in GUNS])
    write("AllItem/ConfigWeaponFullModelAnimation",
          "id picName hpX hpY hpZ hrX hrY hrZ hsX hsY hsZ spinePosX spinePosY spinePosZ spineRotX spineRotY "
          "spineRotZ spineCopyRotX spineCopyRotY spineCopyRotZ animIdle animShootStart animShootIdle "
          "animShootEnd animReload animThrowGrenadeStart animThrowGrenadeIdle animThrowGrenadeEnd animGunUp "
          "animGunDown animPlayerDead", [body_clips_row(gun) for gun in GUNS])
    write("Map/ConfigMissionGunLight", "battleInfoID lightIntensity",
          [(0, USUAL_MUZZLE_LIGHT)] + [(number, MUZZLE_LIGHT[battle.weather]) for number, battle in enumerate(CAMPAIGN, 1)
                      if battle.weather in MUZZLE_LIGHT])
    write("AllItem/ConfigUpgradeDPS", "level dps price",
          [(level, round(power(level), 2), level_price(level)) for level in range(1, 271)])  # beyond the last gun's
    write("RankUp/ConfigRankUp", "id powerIncrease rateStep rateIncrease range costBasePower costIncreasePower costCeilingRank "
          "costCeilingNumber A B C", [(1, RANK_GROWTH, 1, 0.05, 0, 10000, 2000, 100, 1, *RANK_COST.values())])


# --- The player's progress --------------------------------------------------------------------------------

def make_progress():
    # Level 0 says how the levels after the last one go on.
    write("AllItem/ConfigUpgradeArmor", "level treeUpgrade valueArmor percentReduce priceType price",
          [(0, 1, 20, 40, 0, 5000)] + [(level, 1, 80 + 20 * level, min(10 + 2 * level, 40), 0,
                                       round(pay(level, EASY) * 0.5 / 50) * 50)
                                      for level in range(1, ARMOR_LEVELS + 1)])
    write("ConfigLevelUp", "level idNameRank gameMoney payMoney boostID iconName boostNum",
          [(0, 160, 2000, 5, 0, "", 0)] + [(rank, 151 + (rank - 1) // 3, pay(rank, EASY) // 2, 5, rank % 3,
                                           f"Rank{(rank - 1) // 3 + 1}", 1) for rank in range(1, RANKS + 1)])
    write("Quest/ConfigQuestMission", "missionId numberOfSkull totalReward",
          [(0, 1, 5000)] + [(rank, min(3 + rank // 3, 12), pay(rank, EASY)) for rank in range(1, RANKS + 1)])


if __name__ == "__main__":
    check_campaign()
    make_zombies()
    make_waves()
    make_scripts()
    make_rules()
    make_designs()
    make_battles()
    make_farm()
    make_power_limits()
    make_introductions()
    make_places()
    make_guns()
    make_progress()
