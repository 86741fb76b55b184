#!/usr/bin/env python3
"""Writes the tables that the balance of the game decides: zombies, waves, battles, pay, guns, levels.

Everything worth tuning stands in the first half of this file. All other tables are plain texts beside it.
Run it after a change: python3 content/Config/make_tables.py
"""

import math
import sys
from pathlib import Path

sys.dont_write_bytecode = True
sys.path.append(str(Path(__file__).resolve().parents[1] / "Prefabs/Zombies"))
sys.path.append(str(Path(__file__).resolve().parents[1] / "Scenes"))
sys.path.append(str(Path(__file__).resolve().parents[1] / "Guns"))
import kinds
import special_guns
from places import BRIDGE, CORNER, HOSPITAL, PRISON, SCENES, STATION, TOWER_SCENE

# --- Power and money --------------------------------------------------------------------------------------

FIRST_POWER = 100      # of the first gun level. A zombie of 100 hit points then stands one second of fire
POWER_GROWTH = 1.07    # with each gun level. One level for each battle won keeps the player in step
GUN_LEVELS = 40        # listed level by level; later ones go on by the loop table
# Of what an easy battle of that number pays. It rises, for battles get harder and pay more, and in the end all
# guns are bought.
FIRST_LEVEL_COST, LAST_LEVEL_COST, LAST_COST_LEVEL = 0.75, 1.05, 40

# A new player owns 50,000 cash: the first gun level and most of the second.
PAY_RATE = 10          # all cash is counted in this measure
BASE_PAY = 2785        # times the rate: cash of the first battle; the endless part pays by the same rule
PAY_GROWTH = 0.415     # exponent of the battle's number

EASY, NORMAL, HARD, HELL, RIP = 1, 2, 3, 4, 5
HEALTH = {EASY: 1, NORMAL: 1.08, HARD: 1.18, HELL: 1.3, RIP: 1.45}
PAY = {EASY: 1, NORMAL: 1.15, HARD: 1.35, HELL: 1.6, RIP: 2}

# --- Zombies ----------------------------------------------------------------------------------------------
# Their values stand beside their looks, in content/Prefabs/Zombies/kinds/.

ZOMBIES = {row.name: row for row in kinds.rows()}

# --- The campaign -----------------------------------------------------------------------------------------
# A wave is a list of groups: "4 Runner left/3 @10" are four runners from the left, one every three seconds,
# the first after ten. Every battle teaches one thing, or asks for several that were taught.
# The places, and the doors that each has, stand in content/Scenes/places.py.

CAMPAIGN = [
    ("First night", HOSPITAL[1], EASY, [        # aim
        "4 Drifter ahead/5",
        "3 Drifter ahead/9, 2 Stroller far/9 @4.5",
        "4 Clerk ahead/6, 3 Drifter farright/6 @3",
        "3 Drifter ahead/9, 2 Clerk farleft/9 @4.5, 3 Stroller far/6 @4"]),
    ("Three doors", HOSPITAL[2], EASY, [        # look to both sides
        "3 Drifter ahead/5, 2 Drifter left/5 @12",
        "3 Drifter right/5, 2 Drifter ahead/5 @12",
        "3 Drifter left/6, 3 Drifter right/6 @3",
        "3 Drifter left/6, 3 Drifter right/6 @2, 2 Drifter ahead/8 @4"]),
    ("Quick feet", CORNER[1], EASY, [           # runners first
        "2 Runner far/8, 2 Drifter ahead/8 @12",
        "3 Runner far/6, 3 Drifter ahead/6 @3",
        "3 Runner farleft/6, 3 Drifter ahead/6 @2",
        "4 Runner far/5, 4 Drifter left/5 @2"]),
    ("Eight rounds", CORNER[2], NORMAL, [       # reload between groups
        "4 Drifter ahead/1.5, 4 Drifter ahead/1.5 @18",
        "4 Drifter left/1.5, 4 Drifter right/1.5 @18",
        "5 Drifter ahead/1.5, 3 Runner far/2 @20",
        "5 Drifter ahead/1.5, 5 Drifter left/1.5 @20"]),
    ("Night shift", HOSPITAL[3], NORMAL, [      # haulers: the head
        "1 Hauler ahead/1, 3 Drifter left/5 @10",
        "2 Hauler ahead/10, 3 Drifter right/5 @5",
        "2 Hauler left/12, 2 Hauler right/12 @6",
        "3 Hauler ahead/9, 4 Drifter far/6 @3"]),
    ("Both at once", BRIDGE[1], EASY, [         # choose whom to shoot first
        "2 Hauler ahead/10, 3 Runner far/7 @4",
        "2 Hauler left/10, 4 Runner farright/6 @3",
        "3 Hauler ahead/8, 4 Runner farleft/6 @4",
        "3 Hauler right/8, 5 Runner far/5 @4"]),
    ("The long span", BRIDGE[3], NORMAL, [      # far targets, time to aim
        "5 Drifter far/5",
        "3 Drifter farleft/6, 3 Drifter farright/6 @3",
        "3 Hauler far/8, 3 Runner farleft/8 @4",
        "4 Drifter farleft/5, 4 Drifter farright/5 @2, 2 Hauler far/10 @5"]),
    ("Badge and helmet", PRISON[1], NORMAL, [   # guards
        "1 Guard ahead/1, 3 Drifter left/6 @6",
        "1 Guard left/1, 1 Guard right/1 @10, 3 Drifter ahead/6 @4",
        "2 Guard ahead/12, 4 Runner far/6 @3",
        "3 Guard far/9, 3 Drifter left/8 @4"]),
    ("No pause", STATION[1], EASY, [            # many small waves
        "4 Drifter ahead/4, 2 Runner left/6 @6",
        "4 Drifter right/4, 2 Runner far/6 @6",
        "4 Drifter left/4, 2 Hauler ahead/8 @4",
        "5 Runner far/4, 1 Guard ahead/1 @8",
        "5 Drifter ahead/4, 3 Runner right/5 @4"]),
    ("Last bus", BRIDGE[2], HARD, [             # all four
        "4 Drifter ahead/4, 3 Runner farleft/5 @6",
        "3 Hauler ahead/7, 4 Runner farright/5 @4",
        "2 Guard left/9, 4 Drifter right/5 @3",
        "2 Guard ahead/10, 2 Hauler right/9 @4, 4 Runner far/5 @6"]),
    ("Fuel", CORNER[2], EASY, [                 # crowds, and tanks that burn them
        "6 Commuter ahead/1.5, 4 Commuter ahead/1.5 @16",
        "6 Commuter left/1.5, 5 Commuter right/1.5 @16",
        "8 Commuter far/1.2, 2 Hauler ahead/6 @14",
        "8 Commuter ahead/1.2, 6 Commuter left/1.5 @18"]),
    ("Hot kitchen", PRISON[3], NORMAL, [        # cooks must not arrive
        "2 Cook far/10, 4 Drifter ahead/5 @3",
        "3 Cook ahead/8, 3 Runner left/6 @5",
        "2 Cook left/9, 2 Cook right/9 @4, 3 Drifter ahead/6 @6",
        "4 Cook far/6, 5 Commuter ahead/3 @8"]),
    ("Crossfire", CORNER[1], EASY, [            # left, right, left
        "3 Drifter left/4, 3 Drifter right/4 @12",
        "3 Runner left/3, 3 Runner right/3 @10, 3 Drifter left/4 @18",
        "2 Hauler right/6, 4 Commuter left/3 @8, 3 Runner right/3 @18",
        "4 Commuter left/3, 4 Commuter right/3 @8, 2 Cook ahead/8 @14"]),
    ("The pack", STATION[2], NORMAL, [          # hounds: let them come, then shoot
        "2 Hound far/4, 4 Drifter ahead/5 @8",
        "4 Hound far/3, 3 Drifter left/6 @12",
        "4 Hound farleft/3, 4 Hound farright/3 @14",
        "6 Hound far/2.5, 2 Guard ahead/9 @6"]),
    ("Visiting hours", PRISON[2], HARD, [
        "6 Commuter ahead/2, 2 Cook far/8 @8",
        "4 Hound far/3, 2 Hauler ahead/8 @8",
        "2 Guard left/9, 4 Runner right/4 @5, 3 Hound far/3 @16",
        "3 Cook ahead/7, 8 Commuter far/2 @6"]),
    ("White suits", STATION[3], EASY, [         # cleaners take much: stay on one
        "2 Cleaner ahead/10, 3 Drifter left/6 @5",
        "3 Cleaner ahead/8, 3 Runner far/6 @6",
        "2 Cleaner left/9, 2 Cleaner right/9 @5, 3 Commuter ahead/5 @8",
        "4 Cleaner far/7, 4 Runner left/5 @8"]),
    ("Dogs and men", BRIDGE[1], NORMAL, [
        "3 Hauler ahead/7, 3 Hound far/4 @5",
        "2 Cleaner ahead/9, 5 Hound farleft/3 @5",
        "2 Guard right/9, 5 Hound farright/3 @6",
        "3 Cleaner ahead/8, 6 Hound far/2.5 @10"]),
    ("Checkpoint", PRISON[2], NORMAL, [         # soldiers: slow, and worth a whole clip
        "1 Soldier far/1, 4 Drifter ahead/5 @4",
        "2 Soldier far/12, 4 Runner left/5 @4",
        "2 Soldier ahead/12, 4 Commuter right/4 @5",
        "3 Soldier far/9, 3 Cook ahead/8 @6"]),
    ("The barrier", STATION[2], HARD, [
        "2 Soldier ahead/10, 5 Runner far/4 @4",
        "2 Cleaner left/8, 2 Cleaner right/8 @4, 4 Hound far/4 @10",
        "8 Commuter ahead/2, 2 Guard far/8 @8",
        "3 Soldier far/8, 4 Runner left/4 @6, 4 Runner right/4 @14"]),
    ("Rocky", BRIDGE[1], HARD, [                # the first boss; this wave comes again until it falls
        "2 Drifter left/8, 2 Drifter right/8 @4, 2 Runner far/6 @16"]),
    ("Aftermath", CORNER[3], EASY, [            # portals, which swallow the welders
        "4 Welder left/4, 3 Runner far/5 @6",
        "3 Hauler ahead/6, 3 Welder right/4 @4",
        "2 Soldier far/9, 3 Welder farleft/4 @6",
        "4 Cook ahead/6, 3 Welder farright/4 @5"]),
    ("Ward nine", HOSPITAL[3], NORMAL, [        # only from the sides
        "4 Commuter left/3, 4 Commuter right/3 @5, 2 Cook left/8 @14",
        "2 Guard left/8, 2 Guard right/8 @4, 3 Runner farleft/5 @8",
        "3 Cleaner right/7, 5 Hound left/3 @8",
        "3 Cook left/6, 3 Cook right/6 @3, 4 Runner farright/4 @10"]),
    ("Stampede", BRIDGE[2], NORMAL, [           # speed
        "8 Runner far/2.5, 3 Hound farleft/4 @12",
        "6 Hound far/2.5, 6 Runner farright/2.5 @10",
        "8 Commuter ahead/2, 6 Runner far/2.5 @8",
        "6 Hound farleft/2.5, 6 Hound farright/2.5 @8, 4 Runner far/3 @16"]),
    ("Heavy load", STATION[1], EASY, [          # strength
        "4 Hauler ahead/6, 1 Soldier far/1 @10",
        "3 Cleaner ahead/7, 2 Guard left/9 @5",
        "3 Soldier ahead/9, 3 Hauler right/8 @5",
        "3 Soldier far/8, 3 Guard ahead/8 @4"]),
    ("Long corridor", HOSPITAL[1], HELL, [
        "3 Guard far/7, 5 Runner ahead/4 @5",
        "3 Soldier far/8, 4 Hound far/3 @8",
        "4 Cook far/5, 3 Cleaner ahead/8 @5",
        "3 Soldier ahead/8, 8 Commuter far/2 @8, 3 Cook left/6 @12"]),
    ("Short breath", PRISON[3], EASY, [         # five waves, little rest
        "6 Commuter ahead/2.5, 2 Cook far/6 @6",
        "5 Runner left/3, 2 Guard right/7 @5",
        "4 Hauler far/5, 4 Hound ahead/4 @6",
        "3 Cleaner ahead/6, 4 Runner farleft/4 @5",
        "2 Soldier ahead/8, 6 Commuter right/2.5 @6"]),
    ("Feeding time", STATION[3], NORMAL, [
        "5 Hound far/3, 3 Cook ahead/7 @6",
        "5 Hound farleft/3, 3 Hauler ahead/7 @4, 3 Hound far/3 @18",
        "4 Cook left/5, 6 Hound farright/3 @6",
        "8 Hound far/2, 3 Guard ahead/7 @5"]),
    ("Roadblock", PRISON[1], NORMAL, [
        "3 Soldier far/7, 6 Drifter ahead/3 @4",
        "3 Guard left/7, 3 Guard right/7 @4",
        "4 Cleaner ahead/6, 5 Runner far/4 @6",
        "4 Soldier far/6, 3 Cook left/6 @6, 4 Runner right/4 @12"]),
    ("Code black", HOSPITAL[2], HARD, [
        "10 Commuter ahead/1.5, 3 Cook far/5 @8",
        "4 Guard ahead/6, 5 Hound far/3 @6",
        "4 Cleaner left/6, 4 Cook right/6 @4",
        "4 Soldier ahead/6, 6 Runner far/3 @6, 4 Hound far/3 @20"]),
    ("The last span", BRIDGE[3], HELL, [        # everything
        "8 Drifter ahead/2.5, 6 Runner far/3 @6",
        "4 Hauler left/5, 4 Cook right/5 @4, 4 Hound far/3 @12",
        "4 Cleaner ahead/6, 3 Guard left/7 @4, 4 Runner farright/4 @10",
        "4 Soldier far/6, 4 Guard ahead/6 @5, 6 Hound far/3 @14"]),
]
BOSSES = {20: "Rocky2022"}
RIDES = {13: (3, 3), 17: (3, 2), 24: (3, 2), 25: (3, 2), 28: (3, 2)}  # by battle: before which wave, to which place
PORTALS = {21: "teleport:Square"}
FIRST_OBSTACLES = 11   # battle from which fuel tanks stand about
TANK_DAMAGE = 300      # hit points, in the first battle's measure
REST = 5               # seconds between waves
SHORT_REST = {9: 2, 26: 2}
SHORTEST, LONGEST = 120, 300  # seconds that a battle may take; the boss takes as long as it stands
CROWD = 10             # most zombies on the field; they wait for a place

# After the campaign these battles come again and again, stronger each time.
LOOP_FROM, LOOP_TO = 11, 30

# --- The tower and the farm -------------------------------------------------------------------------------
# A floor has the waves of a battle, on the bridge, and the strength of the battle of its number and so many more.

TOWER_FLOORS, TOWER_LEAD, TOWER_LOOP_FROM = 30, 14, 16
TOWER_PAY = 0.5        # of that battle's
TOWER_BOSS, TOWER_BOSS_FLOORS = "Rocky2022", (10, 20, 30)
TOWER_GIFTS = {5: "MP5", 9: "XM1014", 15: "Magnum"}  # later floors ask for them
# The battle whose last wave goes for the beacon again and again, its shield, and a gun that hits what stands there.
BEACON_FLOORS = {4: (2, 1000, "M1911"), 8: (3, 500, "AK47"), 13: (14, 400, "AK47"), 17: (6, 400, "MP5"),
                 23: (7, 400, "AK47"), 27: (18, 300, "AK47")}
BEACON_SECONDS = 60    # of charging
FARM_BATTLES = [6, 9, 11, 16, 18, 22, 27, 29, 30]  # a level has the gun level of its battle, and three times its pay
FARM_VEHICLE = "Cash truck"

# --- Guns -------------------------------------------------------------------------------------------------
# All do the same damage in the long run but for `power`. What differs is how it is dealt out.
# Times in milliseconds; `spread` is the crosshair's width; cash, or gold for the impatient.
# `text`: the number of its name, if that isn't in the row of the first guns; its story has the next one.
# `pic`: its name in the tables, if that isn't its folder's. `flash`: at the muzzle. `cast`: how thick its aim is.
# `lands`: how often each of its bullets usually hurts somebody; it does that much less each time.

PLAIN, SHOTGUN, MINIGUN, GRENADES, SNIPER, BLASTER = 1, 2, 4, 5, 9, 15
HOMING, LIGHTNING, WAVE, CROSSBOW, ROCKETS, RAYS, SAW = 3, 6, 7, 10, 11, 12, 13

GUNS = [
    dict(id=2, name="M1911", kind=PLAIN, clip=8, shot=260, reload=1400, spread=8, crit=10, power=1.0,
         mission=0, cash=0, sound=3001),                       # calm and exact; every new player owns it
    dict(id=4, name="P90", kind=PLAIN, clip=50, shot=70, reload=2400, spread=30, crit=4, power=1.0, hold=1,
         mission=0, cash=0, sound=2904),                       # a hose; every new player owns it too
    dict(id=1, name="MP5", kind=PLAIN, clip=30, shot=90, reload=1900, spread=16, crit=6, power=1.05, hold=1,
         mission=3, cash=60000, sound=2901),                   # light and steady
    dict(id=7, name="XM1014", kind=SHOTGUN, clip=7, shot=480, reload=2600, spread=40, crit=5, power=1.1,
         bullets=8, angle=12, mission=5, cash=90000, sound=3003),  # wide, for what stands before you
    dict(id=3, name="Magnum", kind=PLAIN, clip=12, shot=340, reload=2300, spread=10, crit=25, power=1.1,
         flash="none", mission=8, cash=140000, sound=2903),    # one in each hand, made for heads
    dict(id=10, name="AK47", kind=PLAIN, clip=30, shot=115, reload=2200, spread=10, crit=8, power=1.1,
         hold=1, mission=1, cash=20000, sound=3002),           # steady; bought in the tutorial
    dict(id=17, name="Sniper_AWM", kind=SNIPER, clip=5, shot=1300, reload=3000, spread=2, crit=30, power=1.2,
         pierce=3, mission=13, cash=260000, sound=3004),       # slow and heavy, through three of them
    dict(id=11, name="M249", kind=PLAIN, clip=100, shot=95, reload=4600, spread=26, crit=5, power=1.2, hold=1,
         pierce=2, mission=16, cash=320000, sound=2911),       # long bursts, long reloads
    dict(id=8, name="Minigun", kind=MINIGUN, clip=200, shot=50, reload=6000, spread=34, crit=3, power=1.25,
         hold=1, mission=19, cash=400000, sound=2908),         # needs a moment to turn
    dict(id=13, name="MGL", kind=GRENADES, clip=6, shot=900, reload=3600, spread=6, crit=0, power=1.25,
         mission=22, cash=460000, sound=2913),                 # for crowds, not for what is close
    dict(id=14, name="Laser", kind=LIGHTNING, clip=20, shot=300, reload=2400, spread=1, crit=10, power=1.3,
         bullets=3, lands=0.45, cast=0.15, flash="ef4", mission=25, cash=540000, sound=2914),  # jumps on to two more
    dict(id=25, name="Blaster", kind=BLASTER, clip=24, shot=220, reload=2600, spread=6, crit=12, power=1.35,
         mission=28, cash=650000, sound=2925),                 # charges up while you fire
]
GUNS += [
    dict(id=18, name="Crossbow001", kind=CROSSBOW, clip=6, shot=600, reload=2200, spread=2, crit=20, power=1.1, pierce=2,
         cast=0.08, flash="none", mission=7, cash=120000, sound=2918, text=64000),  # quiet and exact
    dict(id=12, name="AC12", kind=HOMING, clip=16, shot=280, reload=2800, spread=10, crit=5, power=1.15, bullets=3,
         angle=12, cast=2.5, flash="ef4", mission=12, cash=230000, sound=2912, text=64002),  # finds its targets
    dict(id=15, name="McMilanCS5", pic="Mc Milan CS5", kind=SNIPER, clip=8, shot=650, reload=2700, spread=3, crit=20,
         power=1.2, pierce=2, flash="ef3", mission=15, cash=300000, sound=2915, text=64004),  # quicker, without a zoom
    dict(id=16, name="SoundBreaker", pic="Sound Breaker", kind=WAVE, clip=8, shot=700, reload=3000, spread=12, crit=0,
         power=1.2, flash="none", mission=18, cash=370000, sound=2916, text=64006),  # through a whole crowd
    dict(id=19, name="RocketLauncher", kind=ROCKETS, clip=4, shot=1000, reload=3400, spread=6, crit=0, power=1.25,
         bullets=2, lands=1.5, angle=10, cast=2, flash="ef5", mission=21, cash=440000, sound=2919, text=64008),  # two that follow
    dict(id=21, name="MultiRayLaser", kind=RAYS, clip=24, shot=260, reload=2500, spread=4, crit=8, power=1.3, bullets=3,
         angle=1, cast=0.15, flash="ef5", mission=24, cash=510000, sound=2921, text=64010),  # a fan that pushes back
    dict(id=22, name="ChainSaw", kind=SAW, clip=6, shot=650, reload=3000, spread=4, crit=10, power=1.3, cast=0.19, lands=1.8,
         flash="none", mission=27, cash=610000, sound=2922, text=64012),  # from one to the next
]
CASH_PER_GOLD = 2500
TUTORIAL_GUN = 10  # second in the shop; a new player's cash has to pay for it and for one gun level

GUNS += special_guns.ROWS

# --- Armour, ranks, quests --------------------------------------------------------------------------------

ARMOR_LEVELS = 20
RANKS = 30

# === From here on nothing needs tuning ====================================================================

FOLDER = Path(__file__).parent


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
    return FIRST_POWER * POWER_GROWTH ** (level - 1)


def health(battle, difficulty):
    """How many times stronger the zombies are than in the first battle."""
    return round(POWER_GROWTH ** (battle - 1) * HEALTH[difficulty], 3)


def pay(battle, difficulty):
    return round(PAY_RATE * BASE_PAY * battle ** PAY_GROWTH * PAY[difficulty] / 100) * 100


def level_price(level):
    if level < 2:
        return 0
    rise = min(level / LAST_COST_LEVEL, 1)
    cost = FIRST_LEVEL_COST + (LAST_LEVEL_COST - FIRST_LEVEL_COST) * rise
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


def wave_rows(mission, waves, first_id=1, first_wave=1, bonus=(), stand=HOSPITAL[1], ride=(0, 0)):
    id = first_id
    for wave, groups in enumerate(waves, first_wave):
        if wave == ride[0]:
            stand = stand.scene[ride[1]]
        for group in groups.split(", "):
            number, zombie, place, *start = group.split()
            point, every = place.split("/")
            yield dict(ID=id, Mission=mission, Wave=wave, Alert=0, IDRovivu=ZOMBIES[zombie].id, Number=number,
                       Position=stand.door(point), Speed=ZOMBIES[zombie].speed,
                       timeWaitingSpawn=start[0][1:] if start else 0, maxRovivus=CROWD, timeDelay=every,
                       strAction=0, spawnImmediately=0, baseScore=1, bonusForAR=int(wave in bonus))
            id += 1


def endless_waves(first, count):
    """Waves of the modes without an end: a crowd from the sides, and one strong kind from ahead."""
    crowd = ["Drifter", "Runner", "Commuter", "Hound"]
    strong = ["Hauler", "Guard", "Cook", "Cleaner", "Soldier"]
    for wave in range(first, first + count):
        many, few = 3 + wave // 8, 1 + wave // 10
        yield (f"{many} {crowd[wave % 4]} left/3, {many} {crowd[(wave + 1) % 4]} right/3 @4, "
               f"{few} {strong[wave % 5]} ahead/6 @8")


def duration(battle, waves):
    """Seconds that a player of the suggested power needs, who hits with every other shot."""
    hit_points = {row.id: row.hp for row in ZOMBIES.values()}
    walk = 10
    seconds = 0
    for wave in waves:
        shooting = coming = 0
        for row in wave_rows(battle, [wave]):
            number = int(row["Number"])
            shooting += number * hit_points[row["IDRovivu"]] / FIRST_POWER * 2
            last = float(row["timeWaitingSpawn"]) + (number - 1) * float(row["timeDelay"])
            coming = max(coming, last + walk)
        seconds += max(shooting, coming) + SHORT_REST.get(battle, REST)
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


def make_waves():
    rows = []
    for battle, (name, place, _, waves) in enumerate(CAMPAIGN, 1):
        rows += wave_rows(battle, waves, len(rows) + 1, stand=place, ride=RIDES.get(battle, (0, 0)))
        seconds = duration(battle, waves)
        assert battle in BOSSES or SHORTEST <= seconds <= LONGEST, f"{name} takes {seconds} seconds"
    write("Map/ConfigMission", WAVE_COLUMNS, rows)
    write("Map/ConfigMissionEndless", WAVE_COLUMNS, block_rows(45))
    write("Map/ConfigMissionAR", WAVE_COLUMNS, block_rows(20, bonus=(5, 10, 15, 20)))
    for table, blocks in ("Map/ConfigMissionEndlessBiasHealth", 9), ("Map/ConfigMissionARBiasHealth", 4):
        write(table, "ID Mission FromWave ToWave BiasHealth",
              [(n, n, 5 * n - 4, 5 * n, round(POWER_GROWTH ** (5 * n - 5), 3)) for n in range(1, blocks + 1)])


# --- Battles ----------------------------------------------------------------------------------------------

BATTLE_COLUMNS = (
    "battleInfoID difficultInfo difficultByLevel suggestGun suggestGunLevel idPosition gamemoney "
    "paymoney type suggestGunPower id_NameIconMap baseHP averageHP bossID strSetWeather missionID "
    "timeRelaxPerWave bossStr gift powDamageReceived numberEnvironment biasReward biasHealthRovivu "
    "lightmap minbattleonmap HealthStone FuelDamage IDRovivuPreview PlayerPos SpawnV2 PhysicObjects "
    "ChallengeId ChallengeGoldRate ChallengeCashRate SuggestGunChallenge SuggestGunLevelChallenge")
WEATHER = {  # by battle; battle/scene/weather/WeatherData.h says how it is written
    17: "f(200_25_45; -5; 80; 220_25_30; -10; 65; 15; -1) | p(Rain; 1; 0; 0; 1)",
    21: "f(10_50_35; -5; 70; 15_80_25; -10; 70; 60; 1) | p(Ash; 0; 157; 0; 1)",
    22: "f(150_40_14; -5; 70; 170_40_10; -5; 60; 15; -1) | p(Firefly; 1; 0; 0; 1)",
    23: "f(230_75_25; -20; 600; 180_80_25; -20; 600; 60; -1) | p(Aurora; 1; 0; 0; 0)",
    24: "f(45_35_50; -5; 90; 35_45_35; -5; 80; 60; 1) | p(Leaf; 0; 259; 0; 1)",
    26: "f(200_20_60; -5; 80; 220_30_45; -10; 65; 15; -1) | p(Snow; 1; 0; 0; 1)",
    30: "f(180_50_15; 500; 1000; 270_50_15; 500; 1000; 15; -1) | p(Firework01; 0; 0; 0; 0)",
}
FIRST_NAME = 200  # the text of a battle's name is this and its number


def battle_row(battle, template):
    """Battle 31 is the first of the endless part: its template with its own strength."""
    _, place, difficulty, _ = CAMPAIGN[template - 1]
    hp = health(battle, difficulty)
    gun = [gun for gun in sorted(GUNS, key=lambda gun: gun["mission"]) if gun["mission"] <= battle][-1]
    boss = BOSSES.get(template)
    has_tanks = template >= FIRST_OBSTACLES
    return dict(
        battleInfoID=battle, difficultInfo=difficulty, difficultByLevel=(battle - 1) // 10 + 1,
        suggestGun=gun["id"], suggestGunLevel=battle, idPosition=place.scene.first_map_place + place.number - 1,
        gamemoney=pay(battle, difficulty), paymoney=25 if boss else 10 if battle % 5 == 0 else 0,
        suggestGunPower=round(FIRST_POWER * hp, 1), id_NameIconMap=FIRST_NAME + template,
        bossID=ZOMBIES[boss].id if boss else 0, bossStr=place.door("ahead") if boss else "",
        strSetWeather=WEATHER.get(template, 0), gift=PORTALS.get(template, ""),
        missionID=template, timeRelaxPerWave=SHORT_REST.get(template, REST),
        numberEnvironment=len(place.tanks) if has_tanks else 0, biasReward=1, biasHealthRovivu=hp,
        FuelDamage=round(TANK_DAMAGE * hp) if has_tanks else 0, PlayerPos=place.number, SpawnV2=0)


def floor_row(floor):
    """The one after the last is only the measure of the endless part."""
    plain = [battle for battle in range(1, len(CAMPAIGN) + 1) if battle not in BOSSES | RIDES | PORTALS]
    boss = min(battle for battle, name in BOSSES.items() if name == TOWER_BOSS)
    place = floor - 1 if floor <= len(plain) else floor - 1 - len(plain) // 2
    template = 1 if floor > TOWER_FLOORS else boss if floor in TOWER_BOSS_FLOORS else plain[place % len(plain)]
    names = ["P90", "M1911", "AK47"] + [gun for at, gun in TOWER_GIFTS.items() if at < floor]
    gun = TOWER_GIFTS.get(floor - 1, names[(floor - 1) % len(names)])
    if floor in BEACON_FLOORS:
        template, _, gun = BEACON_FLOORS[floor]
    row = battle_row(floor + TOWER_LEAD, template)
    row |= dict(battleInfoID=floor, suggestGun=next(each["id"] for each in GUNS if each["name"] == gun),
                idPosition=BRIDGE.first_map_place + row["PlayerPos"] - 1, numberEnvironment=0, FuelDamage=0,
                gamemoney=round(row["gamemoney"] * TOWER_PAY / 100) * 100, gift=TOWER_GIFTS.get(floor, ""),
                paymoney=15 if floor in TOWER_BOSS_FLOORS else 5 if floor in BEACON_FLOORS else 0)
    return row | (dict(type="C", lightmap=floor) if floor in BEACON_FLOORS else {})


def make_tower():
    floors = [floor_row(floor) for floor in range(1, TOWER_FLOORS + 2)]
    write("Map/ConfigTowerMode", BATTLE_COLUMNS, floors)
    write("Map/Beacon/ConfigMissionBeacon", "ID Mission HP PositionId Speed ChargeTime",
          [(id, floor, shield, floors[floor - 1]["PlayerPos"] - 1, 1, BEACON_SECONDS)
           for id, (floor, (_, shield, _)) in enumerate(BEACON_FLOORS.items(), 1)])
    return floors


def make_farm():
    stand = BRIDGE[1]
    write("FarmMode/ConfigBattleFarmMode", "id battleInfoId bossId idPosition bossPosition playerPositionId",
          [(level, battle, ZOMBIES[FARM_VEHICLE].id, BRIDGE.first_map_place, stand.door("ahead"), stand.number)
           for level, battle in enumerate(FARM_BATTLES, 1)])


def make_battles():
    rows = [battle_row(battle, battle) for battle in range(1, len(CAMPAIGN) + 1)]
    rows.append(battle_row(LOOP_TO + 1, LOOP_FROM))
    write("Map/ConfigBattleUpBurningTown_4.43", BATTLE_COLUMNS, rows)
    balance = "battleInfoID difficultInfo gamemoney suggestGunPower biasHealthRovivu"
    write("Map/ConfigBattleBalance", balance, rows)
    floors = make_tower()
    # The strength doubles with each full pool of 1 (see the power table), which matches the players' growth.
    growth = round(math.log2(POWER_GROWTH), 4)
    def rates(pay_rate):
        return [*HEALTH.values(), *(round(pay_rate * rate, 3) for rate in PAY.values()), 1 / FIRST_POWER]

    columns = ("ID CheckpointMission IncreaseRate LoopStart LoopEnd Easy Normal Hard Hell RIP CashEasy "
               "CashNormal CashHard CashHell CashRIP PowerRequirement")
    write("Map/ConfigLoopMission", columns, [[1, LOOP_TO + 1, growth, LOOP_FROM, LOOP_TO, *rates(PAY_RATE)]])
    # The endless tower has a rule of its own for its cash; the rate lets it go on from the written floors.
    rate = floors[-1]["gamemoney"] / (20696 * len(floors) ** 0.35)
    write("Map/ConfigLoopTowerMode", columns, [[1, len(floors), growth, TOWER_LOOP_FROM, TOWER_FLOORS, *rates(rate)]])


def make_places():
    stands = [(scene.id, scene) for scene in SCENES] + [(TOWER_SCENE, BRIDGE)]
    rows = [[id, place.number, place.x, 1.7, place.z, place.heading - 75, place.heading + 75, -35, 40, place.heading,
             place.heading - 60, place.heading, place.heading + 60, ";".join(map(str, place.sun()))]
            for id, scene in stands for place in scene.places]
    write("Map/ConfigPlayerPosition", "PlayerPosId SceneId PosIndex PosX PosY PosZ RotateMinX RotateMaxX RotateMinY "
          "RotateMaxY PlayerY SwitchL SwitchM SwitchR LightRot", [[id, *row] for id, row in enumerate(rows, 1)])
    write("Map/ConfigPlayerMoveInBattle", "missionId Wave Group time PlayerPos Speed rotateSpeed isMoveForward",
          [(battle, wave, 1, 0.5, to, 3, 4, 1) for battle, (wave, to) in RIDES.items()])
    spots = [(place, *place.world(*tank)) for scene in SCENES for place in scene.places for tank in place.tanks]
    write("Map/ConfigEnvironmentPosition", "ID IDScene pX pY pZ iTypeEnviroment",
          [(id, place.scene.id, x, 0, z, 0) for id, (place, x, z) in enumerate(spots, 1)])
    write("Map/ConfigBattleEnvironment", "iTypeEnviroment Mission IDPosition", [
        (0, battle, id) for battle, (_, place, _, _) in enumerate(CAMPAIGN, 1) if battle >= FIRST_OBSTACLES
        for id, spot in enumerate(spots, 1) if spot[0] is place])


# --- Guns -------------------------------------------------------------------------------------------------

FIRST_GUN_NAME, FIRST_GUN_STORY = 7001, 7021  # texts, in the order of the guns


def shot_damage(gun, level):
    """Of one bullet, so that a clip and its reload together give the level's power."""
    cycle = gun["shot"] / 1000 * (gun["clip"] - 1) + gun["reload"] / 1000
    critical = 1 + gun["crit"] / 100
    return round(power(level) * gun["power"] * cycle / gun.get("bullets", 1) / gun.get("lands", 1) / gun["clip"] / critical, 3)


def gun_row(gun, place):
    gold = gun["cash"] // CASH_PER_GOLD
    bonus = ("buffFireRate", "buffClipSize", "buffReloadSpeed")[place % 3]  # for owning it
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


def gun_level_row(gun, level):
    return dict(
        idItem=gun["id"], level=level, lockUpByRank=0, damage=shot_damage(gun, level), maxClip=gun["clip"],
        price=level_price(level), priceType=2, fireRate=gun["shot"], radius=gun["spread"], radiusCast=gun.get("cast", 0.04),
        gunType=gun["kind"], angle=gun.get("angle", 0), bulletCount=gun.get("bullets", 1),
        fatalPercent=gun["crit"], progressShow=bars(gun, level),
        # Three shots open the crosshair; then it closes in about half a second, with heavy guns in one.
        alphaUpRadius=400, alphaDownRadius=250 - 4 * gun["spread"],
        canHoldBtnToFire=1, penetrateLimit=gun.get("pierce", 1),
        armorPiercing=int("pierce" in gun), trailSize=0.05, arrowVelocity=45, arrowSpeedRatio=1, arrowSize=1, arrowTrailSize=0.25,
        # Lost limbs fly off, or burst where the shot explodes.
        gunEffect=4 if gun["kind"] in (GRENADES, BLASTER) else 3, dameTaken=1,
        # How far off a kill throws the body harder than other guns do, and how hard.
        ragdollDistance={SHOTGUN: 10, SNIPER: 100}.get(gun["kind"], 0),
        ragdollForce={SHOTGUN: 8000, SNIPER: 6000}.get(gun["kind"], 3000),
        # Four arms without a dot for the sniper, four aslant for shotguns. 255: the sprites that are there.
        typeTarget=2 if gun["kind"] == SNIPER else 3 if gun["kind"] == SHOTGUN else 0,
        spriteCenter=255, spriteUp=255, spriteUpRight=255, upLocalY=20, upRightLocalY=14,
        # The share of the player's power that stands for full damage: a smaller one is a stronger gun.
        dps=round(gun.get("lands", 1) / gun["power"], 4))


def gun_clips_row(gun):
    """The clips of hands and gun. What fires without a pause has a loop for it."""
    look = gun["name"]
    row = dict(id=gun["id"], modelName=f"Guns/{look}/{look}", hsX=1, hsY=1, hsZ=1, gsX=1, gsY=1, gsZ=1,
               soundShootStart=-1, soundShoot=gun["sound"], soundShootEnd=-1, soundReload=3005, soundLoad=-1,
               FlashEffect=gun.get("flash", "ef1"), bulletSpeed=120, FlashEffectColor=0)
    row |= {part + axis: 0 for part in ("hp", "hr", "gp", "gr") for axis in "XYZ"}
    loops = gun["kind"] == MINIGUN or gun.get("loops")
    for part, clips in (("hand", HAND_CLIPS), ("gun", GUN_CLIPS)):
        for clip in clips:
            isLoop = clip in ("ShootIdle", "ShootEnd")
            folder = "_Shared" if clip.startswith(("Throw", "Change")) else look
            if part == "hand" and clip.startswith("Change") and look in ("M1911", "Magnum"):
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
        row["anim" + clip] = f"_Full/{clip}" if gun["kind"] == MINIGUN or gun.get("loops") or not isLoop else "None"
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
    write("AllItem/ConfigUpgradeDPS", "level dps price",
          [(level, round(power(level), 2), level_price(level)) for level in range(1, 271)])  # beyond the last gun's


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
    make_zombies()
    make_waves()
    make_battles()
    make_farm()
    make_places()
    make_guns()
    make_progress()
