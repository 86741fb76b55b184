#!/usr/bin/env python3
"""Writes the bundles of the short-time events: their battles and economy, their pictures and the lantern that zombies hide.

An event is a small game of its own. Its tables are those of the game, with what stands in the first half of this file.
Two events take turns in the same city: in one the player collects lanterns, in the other he hunts bosses.
"""
import json
import math
import random
import sys
from dataclasses import dataclass, replace
from pathlib import Path

import live_event_art as art
import make_offers
import make_tables as game
import short_event_products as products
from campaign import BRIDGE, CORNER, EASY, HARD, HOSPITAL, NORMAL, PRISON, STATION, Battle
from live_event_art import disc, fill, put, slab, stroke

THEME = "Lantern"

# --- Battles ----------------------------------------------------------------------------------------------
# They are written as those of the campaign, begin as gently as that does, and come three times before they go on for
# ever. A player brings along nothing but experience, so all kinds of zombies come early.

BATTLES = [
    Battle("Lamplighters", HOSPITAL[2], EASY, [
        "4 Drifter ahead/5",
        "3 Drifter left/6, 3 Drifter right/6 @3",
        "4 Runner far/6, 3 Drifter ahead/6 @4",
        "4 Drifter left/5, 4 Drifter right/5 @3"]),
    Battle("Paper street", CORNER[1], EASY, [
        "4 Runner far/5, 3 Drifter ahead/6 @4",
        "6 Commuter ahead/2.5, 2 Runner farleft/6 @12",
        "4 Drifter left/4, 4 Runner farright/5 @4",
        "6 Commuter left/2.5, 4 Commuter right/2.5 @10"]),
    Battle("Night market", STATION[1], NORMAL, [
        "2 Hauler ahead/9, 4 Drifter left/5 @5",
        "6 Commuter right/2.5, 2 Hauler ahead/8 @8",
        "3 Hound far/5, 4 Drifter ahead/5 @10",
        "3 Hauler ahead/8, 5 Runner far/4 @6"]),
    Battle("Wax and wire", PRISON[3], EASY, [
        "2 Cook far/9, 4 Drifter ahead/5 @4",
        "3 Cook ahead/8, 4 Commuter left/4 @6",
        "2 Guard left/9, 3 Runner right/6 @6",
        "3 Cook far/7, 2 Guard ahead/9 @6"]),
    Battle("The long parade", BRIDGE[3], HARD, [
        "6 Scarecrow ahead/3.5",
        "6 Commuter farleft/3, 6 Commuter farright/3 @6",
        "4 Runner far/4, 8 Commuter ahead/2.5 @8",
        "2 Guard ahead/9, 8 Commuter far/2.5 @8"]),
    Battle("Fire brigade", PRISON[1], NORMAL, [
        "2 Guard ahead/9, 4 Runner far/5 @5",
        "4 Cook ahead/6, 3 Drifter left/5 @6",
        "3 Guard far/8, 4 Hound far/4 @12",
        "3 Cleaner ahead/8, 4 Runner left/5 @6"]),
    Battle("Smoke", CORNER[3], EASY, [
        "3 Cleaner ahead/8, 4 Drifter left/5 @5",
        "5 Hound far/3.5, 3 Hauler ahead/8 @8",
        "2 Cleaner left/9, 2 Cleaner right/9 @5, 4 Runner far/5 @10",
        "4 Cleaner far/7, 5 Commuter ahead/4 @8"]),
    Battle("Last train home", STATION[3], NORMAL, [
        "1 Soldier far/1, 5 Commuter ahead/4 @5",
        "2 Soldier ahead/11, 5 Hound far/4 @8",
        "4 Hauler left/7, 4 Runner right/5 @5",
        "3 Soldier far/9, 4 Cook ahead/7 @8"]),
    Battle("Candle ward", HOSPITAL[3], HARD, [
        "3 Guard ahead/8, 6 Commuter left/3 @8",
        "2 Soldier far/9, 4 Runner farright/4 @6",
        "3 Cook left/7, 3 Cook right/7 @4, 4 Hound far/4 @14",
        "3 Soldier ahead/9, 3 Cleaner far/8 @6"]),
    Battle("The lantern keeper", BRIDGE[1], HARD, [
        "2 Drifter left/8, 2 Drifter right/8 @4, 2 Runner far/6 @16"], boss="Rocky2022"),
]
HUNTED = {  # who comes instead in the battles of the hunt, with his escort, to a place with room for him
    3: dict(boss="Butcher", difficulty=EASY, place=PRISON[3], waves=["2 Drifter left/8, 2 Drifter right/8 @4"]),
    5: dict(boss="Rocky", difficulty=NORMAL, place=BRIDGE[3], waves=["2 Drifter left/9, 2 Commuter right/9 @5, 1 Runner far/1 @16"]),
    7: dict(boss="BossSurgeon", place=HOSPITAL[1], waves=["2 Commuter left/10, 2 Commuter right/10 @5"]),
}
HUNTED_HEALTH = {3: 0.65, 7: 1.35, 10: 1.2}  # times the usual, for bosses who are hard or easy to hit
HUNT_BATTLES = [replace(battle, **HUNTED.get(number, {})) for number, battle in enumerate(BATTLES, 1)]
ROUNDS = -(-game.LOOP_TO // len(BATTLES))  # later battles go by the game's loop, which looks for all of its own here
FIRST_NAME = 240       # the text of a battle's name is this and its number

# --- Money ------------------------------------------------------------------------------------------------

# The player begins with nothing, so a battle has to pay for the next gun level and a little more.

LEVEL_COSTS = 1.05, 1.47, 40  # of what a battle pays: the first level, the last, and which that is
GUN_PRICE = 0.4        # of the campaign's, as all prices here; in gold too, since the guns are lost at the end
BOX_PRICE = 0.6        # in gold, which is the player's own
PACE = 5               # guns and cards come so many times as early
BOOSTERS_LAST = 2      # times as long
PAID_ELSEWHERE = "CashInTower", "CashInBoss", "GoldInQuest"  # cards for what the city doesn't have
# Skins for the guns that everybody has, with twice their power: gun, skin, gold, what it does.
SKINS = [("M1911", 2, 20, "excellentdamage:0.16:2"), ("M1911", 3, 25, "toxic:0.6:3"), ("M1911", 4, 30, "burningdamage:0.3"),
         ("P90", 2, 20, "lightingdamage:0.1:3"), ("P90", 3, 25, "betty:6:2:10")]

# --- Tokens, coins and the slot machine -------------------------------------------------------------------
# A battle has some 30 zombies, and so about 20 tokens. Tokens reach the milestones and raise the machine; coins come
# from quests and with time, and turn it.

TOKENS = dict(Min=1, Max=3, Rate=33)
LANTERN = dict(MissionPacing=2, DelayStartBattle=15, DelayInBattle=20, LifeTime=12, WarningTime=8)
FADING = [[0, 1], [0.2, 0.35], [0.4, 1], [0.6, 0.3], [0.8, 0.8], [1, 0]]  # it blinks, from the warning on
BOOSTERS = {"TokenBoost": 50, "HiddenObject": 25}  # per cent

#            reels, coins for a spin, times the base prizes, tokens for the next level
MACHINE = [(3, 2, 1, 40), (3, 2, 1.4, 80), (4, 3, 2, 140), (4, 3, 2.6, 220), (5, 4, 3.5, 0)]
PRIZES = dict(Cash=20000, CardCommon=3, CardUncommon=2, CardRare=1, CardLegendary=1, Gold=3, PremiumBox=1, UltraBox=1)
# By the number of reels: the prize, how many reels show it, times the level's prize, and the chance in per cent.
PATTERNS = {
    3: [("Cash", 2, 1, 40), ("Cash", 3, 2.5, 18), ("CardCommon", 2, 1, 18), ("CardUncommon", 2, 1, 10),
        ("Gold", 3, 1, 8), ("CardRare", 3, 1, 4.5), ("PremiumBox", 3, 1, 1.5)],
    4: [("Cash", 2, 1, 34), ("Cash", 4, 3, 16), ("CardCommon", 3, 1.5, 18), ("CardUncommon", 3, 1.5, 13),
        ("Gold", 3, 1, 9), ("CardRare", 3, 1, 6.5), ("PremiumBox", 4, 1, 2.5), ("CardLegendary", 4, 1, 1)],
    5: [("Cash", 3, 1, 30), ("Cash", 5, 3.5, 14), ("CardCommon", 3, 1.5, 18), ("CardUncommon", 3, 1.5, 15),
        ("Gold", 4, 1.5, 10), ("CardRare", 4, 1.5, 7.5), ("PremiumBox", 4, 1, 3), ("CardLegendary", 5, 1, 1.5), ("UltraBox", 5, 1, 1)],
}

COMMON, UNCOMMON, RARE, LEGENDARY = range(4)
PREMIUM, ULTRA, EVENT_COMMON, EVENT_RARE, EVENT_ULTRA = 5, 7, 13, 14, 15
# Tokens earned in all, or bosses beaten, and what that brings in the normal game.
MILESTONES = [(20, "Cash", 0, 30000), (60, "Gold", 0, 5), (110, "Box", EVENT_COMMON, 1), (170, "RaidBossTicket", 0, 1),
              (240, "Cash", 0, 80000), (330, "Card", UNCOMMON, 10), (430, "Gold", 0, 15), (550, "Box", EVENT_RARE, 1),
              (700, "Card", RARE, 5), (900, "Box", EVENT_ULTRA, 1)]
HUNT_MILESTONES = [(bosses, *reward) for bosses, (_, *reward) in zip((1, 2, 3, 4, 5, 7, 9, 11, 13, 15), MILESTONES)]
# The last rank of each tier, with up to three rewards.
RANKS = [(1, ("Gold", 0, 200), ("Box", ULTRA, 2), ("Card", LEGENDARY, 2)), (2, ("Gold", 0, 150), ("Box", ULTRA, 1), ("Card", LEGENDARY, 1)),
         (3, ("Gold", 0, 120), ("Box", ULTRA, 1), ("Card", RARE, 8)), (5, ("Gold", 0, 90), ("Box", PREMIUM, 2), ("Card", RARE, 6)),
         (10, ("Gold", 0, 70), ("Box", PREMIUM, 2), ("Card", RARE, 4)), (50, ("Gold", 0, 50), ("Box", PREMIUM, 1), ("Card", RARE, 2)),
         (100, ("Gold", 0, 30), ("Box", PREMIUM, 1)), (1000, ("Gold", 0, 15), ("Cash", 0, 100000)), (99999999, ("Gold", 0, 5), ("Cash", 0, 40000))]

# (kind, text, how many, coins), as the daily quests have them.
QUESTS = [("KillRovivus", 7243, 40, 3), ("KillRovivus", 7243, 70, 5), ("Headshot", 7244, 15, 3),
          ("Headshot", 7244, 30, 5), ("KillRovivuLeg", 7245, 3, 3), ("KillRovivuArm", 7246, 3, 3),
          ("UpgradeGun", 7247, 1, 4), ("WinBattle", 920003, 1, 3), ("WinBattle", 7242, 3, 6),
          ("PlayMission", 7241, 1, 2), ("PlayMission", 920002, 4, 6)]
QUEST_SLOTS = [0, 0, 1, 1, 2, 2, 3, 4, 5, 6, 7]
IDLE = ("Cash1", 100, 1), ("EST_Coin", 1, 30)  # an amount, every so many minutes

# The hunt has a wheel instead of the machine. Each of its ten prizes comes as often as the others, for a ticket or an ad.
HUNT_QUESTS = [(kind, text, count, 1 if coins < 5 else 2) for kind, text, count, coins in QUESTS]  # in tickets
HUNT_IDLE = ("Cash1", 100, 1), ("WheelTicket", 1, 120)
WHEEL = [("Cash1", 10000), ("CardCommon", 6), ("Gold1", 2), ("Cash2", 20000), ("LootBox", 1),
         ("Cash3", 30000), ("CardUncommon", 4), ("Gold2", 5), ("CardRare", 2), ("CashJackpot", 80000)]

# --- Pictures ---------------------------------------------------------------------------------------------

HOME = json.loads((Path(__file__).parents[1] / "UAtlas/AtlasRGBA.atlas.json").read_text(encoding="utf-8"))
COLORS = {"warning": HOME["colors"]["warning"], **art.COLORS, "paper": ["#FFD98A", "#E2572B"], "glow": "#FFF3C4", "ink": "#5A1A10", "note": ["#F3B08A", "#A3412A"],
          "noteDark": "#5E1E14", "wood": ["#9C6A3E", "#4A2C16"]}
PARTS = {
    **art.PARTS, "Crate": HOME["parts"]["Crate"],
    "Lantern": [stroke("M50 2 V14", "edge", 5), fill("M34 14 H66 L70 22 H30 Z", "wood", 4),
                fill("M30 22 Q10 50 30 78 H70 Q90 50 70 22 Z", "paper"), {"circle": [50, 52, 13, 19], "fill": "glow"},
                stroke("M40 23 Q30 50 40 77 M60 23 Q70 50 60 77", "#5A1A1070", 3), fill("M34 78 H66 L62 86 H38 Z", "wood", 4),
                stroke("M44 86 V98 M50 86 V99 M56 86 V98", "red", 3)],
    "Coin": [disc(50, 50, 40, "gold", 6), put("Lantern", 24, 22, 0.54)],
    "Note": [slab(8, 28, 84, 44, "note", 5, 6), disc(50, 50, 13, "noteDark", 3), {"circle": [50, 50, 6, 8], "fill": "glow"}],
    "Notes": [slab(8, 34, 72, 42, "note"), slab(18, 24, 72, 42, "note"), disc(54, 45, 13, "noteDark", 3),
              {"circle": [54, 45, 6, 8], "fill": "glow"}],
}
MAP_ICONS = {
    "Icon_Money0": [put("Notes")],
    "Icon_Money1": [put("Notes")],
    # what the depot sells, in the city's own notes, and a red crate for the green one
    **{name: json.loads(json.dumps(shapes).replace("#7FA845", "#C8553A"))
       for name, shapes in HOME["drawings"].items() if name.startswith("pack_cash_")},
    "EST_Coin": [put("Coin")],
    "EST_SpinMachine_Anything": [stroke("M32 36 Q34 16 52 16 Q72 18 70 38 Q68 52 52 56 V66", "gold", 12), disc(52, 84, 7, "gold", 3)],
    "Map_btn_spin_2": art.wheel("#F25A45", "#FFD98A"),
    "Map_btn_spin_3": [slab(8, 18, 76, 66, "iron"), slab(16, 32, 18, 36, "bone"), slab(38, 32, 18, 36, "bone"), slab(60, 32, 18, 36, "bone"),
                       put("Lantern", 16, 41, 0.18), put("Lantern", 38, 41, 0.18), put("Lantern", 60, 41, 0.18),
                       stroke("M84 60 H92 V26", "steel", 6), disc(92, 22, 8, "red", 4)],
    "Map_btn_dailytask_2": [slab(16, 12, 68, 78, "bone"), slab(34, 4, 32, 16, "wood"), stroke("M28 36 L35 43 L46 30 M28 62 L35 69 L46 56", "red", 6),
                            stroke("M54 38 H74 M54 64 H74", "edge", 5)],
    # tabs: behind, and in front
    "EST_bg_4": [{"box": [2, 6, 96, 90, 10], "fill": ["#3A2A26", "#231A19"], "line": "#6A4436", "width": 3}],
    "EST_bg_5": [{"box": [2, 2, 96, 96, 10], "fill": ["#B4492C", "#6E2416"], "line": "#FFD98A", "width": 4}],
}
SPECIALS = {
    "EST_Coin": [put("Coin")],
    "EST_Token": [put("Lantern")],
    f"EST_Token_{THEME}": [put("Lantern")],
    "EST_Halo": [{"circle": [50, 50, r], "fill": "#FFB04A0D"} for r in range(12, 49, 2)],
    f"EST_Hidden_Object_{THEME}": [{"circle": [50, 52, 46], "fill": "#FFE08A50"}, put("Lantern")],
}

def street(ground, heights, wall, roof, window=None):
    """A row of houses with curved roofs, each with up to two smaller storeys on top."""
    shapes, x, places = [], -2.0, random.Random(len(heights))
    for height in heights:
        width, floor = places.uniform(7, 11), ground
        middle = x + width / 2
        for storey in range(1 + height // 10):
            half, top = width * (0.5 - 0.13 * storey), floor - (9 if storey == 0 else 6)
            shapes.append({"box": [middle - half * 0.8, top, half * 1.6, floor - top], "fill": wall})
            if window:
                shapes += [{"box": [middle + half * at - 0.6, top + 2.4, 1.2, 3], "fill": window} for at in (-0.5, 0, 0.5)
                           if places.random() < 0.7]
            shapes.append({"path": f"M{middle - half - 1:.1f} {top + 0.6:.1f} Q{middle - half * 0.5:.1f} {top - 1:.1f} {middle - half * 0.3:.1f} {top - 4:.1f} "
                                   f"H{middle + half * 0.3:.1f} Q{middle + half * 0.5:.1f} {top - 1:.1f} {middle + half + 1:.1f} {top + 0.6:.1f} Z", "fill": roof})
            floor = top - 3
        x += width + places.uniform(0.5, 2.5)
    return shapes


def hung(*places):
    return [put("Lantern", x, y, [0.045, 0.08]) for x, y in places]


BACKGROUND = {  # a canal between houses, under lanterns
    "Event_Map": [{"box": [0, 0, 100, 100], "fill": ["#120C20", "#7A3420"]},
                  *[{"circle": [62, 30, 3.4 + 0.6 * ring, 6 + 1.05 * ring], "fill": "#FFE2B00C"} for ring in range(12)],
                  {"circle": [62, 30, 3.4, 6], "fill": "#FFEBCB"},
                  *street(66, [4, 22, 8, 14, 25, 6, 12, 21, 9, 15, 5, 13], "#2A1526", "#1F1020"),
                  stroke("M38 30 V76 M64 30 V76", "#140B16", 0.4),  # the masts of the lower strings
                  *street(80, [12, 5, 21, 7, 14, 3, 11, 24, 6, 13, 8], ["#5A2A22", "#3A1A1C"], ["#8A3B26", "#4A1C1C"], "#FFC766"),
                  {"box": [0, 80, 100, 20], "fill": ["#6A3526", "#140B16"]},
                  *[stroke(f"M{x} {y} h{length}", "#FFC76638", 0.5) for x, y, length in
                    ((6, 84, 7), (21, 88, 10), (33, 83, 5), (44, 91, 12), (57, 85, 8), (68, 89, 6), (79, 84, 9), (90, 92, 7), (12, 95, 9), (72, 96, 11))],
                  {"path": "M36 84 Q50 68 64 84 H60 Q50 74 40 84 Z", "fill": ["#A3482C", "#5A241C"]},
                  stroke("M0 10 Q26 30 52 12 Q78 28 100 8", "#000000A0", 0.4), stroke("M0 34 Q20 44 38 30", "#000000A0", 0.4),
                  stroke("M64 30 Q82 46 100 32", "#000000A0", 0.4),
                  *hung((8, 14), (17, 18), (26, 19), (35, 18), (60, 15), (69, 18), (78, 18), (87, 15), (10, 37), (22, 37), (74, 37), (86, 37))],
}

# === From here on nothing needs tuning ====================================================================

CONFIG = Path(__file__).parent
BUNDLES = CONFIG.parent / "Bundles"


@dataclass
class Event:
    """What the two don't share."""
    name: str    # in the numbers of its quests
    bundle: str
    battles: list
    health: dict  # of the zombies in some battles, times what the battle gives them
    milestones: list
    quests: list
    idle: tuple
    packs: list  # product, title, layout, what it gives, how much of it, picture

    def folder(self):
        return BUNDLES / f"{self.bundle}.qvobj"


ENERGY_PACK = (products.ENERGY, 951001, 13, "REFILL_ENERGY", 1, "Icon_Energy")
LANTERNS = Event("lantern", f"EventShortTimeForm3{THEME}", BATTLES, {}, MILESTONES, QUESTS, IDLE, [
    ENERGY_PACK, (products.TOKENS, 951002, 17, "EST_TOKEN_BOOSTER", 1, f"EST_Token_{THEME}"), (products.COINS, 951003, 14, "EST_COIN", 60, "EST_Coin")])
HUNT = Event("hunt", "EventShortTimeForm2Hunt", HUNT_BATTLES, HUNTED_HEALTH, HUNT_MILESTONES, HUNT_QUESTS, HUNT_IDLE, [
    ENERGY_PACK, (products.TICKETS, 104200, 11, "WHEEL_TICKET", 15, "wheel_ticket_01")])


def read(table):
    """The rows of a table of the normal game, as dictionaries."""
    lines = [line.split("\t") for line in (CONFIG / f"{table}.txt").read_text(encoding="utf-8").splitlines()]
    return lines[0], [dict(zip(lines[0], line)) for line in lines[1:]]


def write(table, columns, rows, event=None):
    """For one event, or for both."""
    rows = list(rows)
    for each in [event] if event else (LANTERNS, HUNT):
        game.FOLDER = each.folder()
        game.write(table, columns if isinstance(columns, str) else " ".join(columns), rows)


def changed(table, change=lambda row: {}, keeps=lambda row: True):
    """The game's table, with what `change` puts into each row. Only for tables that no other generator writes."""
    columns, rows = read(table)
    write(table.split("/")[-1], columns, [row | change(row) for row in rows if keeps(row)])


def captured(module, writer, make):
    """What another generator would write: columns and rows by the table's name."""
    tables = {}

    def take(name, columns, rows):
        columns = columns.split()
        tables[name.split("/")[-1]] = columns, [row if isinstance(row, dict) else dict(zip(columns, row)) for row in rows]

    keep = getattr(module, writer)
    setattr(module, writer, take)
    make()
    setattr(module, writer, keep)
    return tables


# --- Battles ---

def battle(number, health):
    template = (number - 1) % len(BATTLES) + 1
    row = game.battle_row(number, template)
    return row | {"SpawnV2": 1, "biasHealthRovivu": round(row["biasHealthRovivu"] * health.get(template, 1), 3),
                  "paymoney": 0}  # a box comes instead of gold


def make_battles(event):
    game.BATTLE_GROWTH = game.POWER_GROWTH  # there are no skins or modes that would add to the guns
    game.LOOPS = {game.LOOP_TO + 1: game.doubling(game.BATTLE_GROWTH)}
    game.CAMPAIGN, game.FIRST_NAME, game.FIRST_OBSTACLES = event.battles, FIRST_NAME, len(BATTLES) + 1
    # The one after the last is the measure of the endless part.
    write("ConfigBattleUpBurningTown", game.BATTLE_COLUMNS, [battle(number, event.health) for number in range(1, len(BATTLES) * ROUNDS + 2)], event)
    waves = []
    for number, each in enumerate(event.battles, 1):
        seconds = game.duration(each)
        assert each.boss or game.SHORTEST <= seconds <= game.LONGEST, f"{each.name} takes {seconds} seconds"
        waves += game.wave_rows(number, each.waves, len(waves) + 1, stand=each.place)
    write("ConfigMission2", game.WAVE_COLUMNS, waves, event)
    write("ConfigLoopMission", game.LOOP_COLUMNS, game.loop_rows(), event)
    write("ConfigBeforeLoadingEST", game.INTRODUCTION_COLUMNS, game.introductions(event.battles), event)


# --- Guns, cards and what is sold ---

def make_guns():
    """All guns of the game, sooner and for less."""
    game.GUNS = [gun | dict(mission=math.ceil(gun["mission"] / PACE), cash=round(gun["cash"] * GUN_PRICE / 1000) * 1000,
                            gold=int(game.gold_price(gun) * GUN_PRICE)) for gun in game.GUNS]
    game.FIRST_LEVEL_COST, game.LAST_LEVEL_COST, game.LAST_COST_LEVEL = LEVEL_COSTS
    game.LATE_LEVEL = math.inf  # its battles go on as they began
    tables = captured(game, "write", game.make_guns)
    for name in ("ConfigWeapon_4.92", "ConfigUpgradeWeapon_4.43_0.8.0", "ConfigUpgradeDPS"):
        write(name.split("_")[0], *tables[name])
    write("ConfigSkinForSale", "picName skinIndex price pricesaleoff group strtimestart strtimeend strtimeforavailable pricetype",
          [[gun, skin, gold, gold, "A", "", "", "", 1] for gun, skin, gold, _ in SKINS])
    write("ConfigWeaponSkinExtend", "picName index extend", [[gun, skin, deed] for gun, skin, _, deed in SKINS])


def make_boxes():
    changed("Gacha/ConfigBoxBaseStats")
    changed("Gacha/ConfigBoxGachaGuarantee")
    changed("Gacha/ConfigBoxDetail", lambda row: {"realPrice": cheaper(row["realPrice"])})
    changed("CardSystem/ConfigCard", lambda row: {"MissionUnlock": math.ceil(int(row["MissionUnlock"]) / PACE)},
            keeps=lambda row: row["strCardStat"] not in PAID_ELSEWHERE)
    changed("Battle/ConfigSupplyBox", lambda row: {"Duration": int(row["Duration"]) * BOOSTERS_LAST})


def cheaper(gold):
    """Boxes that aren't sold have a price of 0 or -1."""
    return round(int(gold) * BOX_PRICE / 5) * 5 if int(gold) > 0 else gold


def make_shop():
    sys.path.append(str(CONFIG.parent / "UI"))
    import make_shop as shop
    changed("ShopBank/ConfigShopBankBoxItem", lambda row: {"price": cheaper(row["price"])})
    changed("ShopBank/ConfigShopBankOfferItem")
    tables = captured(shop, "table", shop.write_tables)
    write("ConfigShopBankCashItem", *tables["ConfigShopBankCashItem"])
    columns, rows = tables["ConfigShopBankView"]
    write("ConfigShopBankView", columns, [row | {"isShow": int(row["itemType"] != "GROWTH")} for row in rows])  # that is about the campaign


def make_packs(event):
    """The last one stands first in the depot: it turns the event's machine or wheel, which send players there."""
    write("ConfigPromotionPacks", make_offers.PACK_COLUMNS, [
        dict(id=i, sku=sku, title=title, priceDisplay=price, oldPrice=0, missionUnlock=0, priorityPopUp=i, layer=0, pacingMission=0,
             orderInShop=i % len(event.packs) + 1, userType="all", purchaseProfile=0, strPackFormat=f"FORMAT_{layout}", limitShow=0, strPackType="PROMO", triggerPopUp=0)
        for i, ((sku, price), title, layout, *_) in enumerate(event.packs, 1)], event)
    write("ConfigPromotionPacksItems", "id sku str_itemType amount gunPic convertGold convertCash",
          [[i, sku, kind, amount, picture, 0, 0] for i, ((sku, _), _, _, kind, amount, picture) in enumerate(event.packs, 1)], event)


# --- What only events have ---

def make_rewards(event):
    write("ConfigEventShortTimeMilestone", "MissionFinished strRewardType RewardID Amount", event.milestones, event)
    write("ConfigDailyQuest", "index questType descId objId counter rate useRank money gold moneyBonus goldBonus questId slot",
          [(i, kind, text, -1, count, 10, 0, 0, pay, 0, 0, f"{event.name}_{i}", slot)
           for i, ((kind, text, count, pay), slot) in enumerate(zip(event.quests, QUEST_SLOTS), 1)], event)
    write("ConfigAFKRewards", "ID strRewardType Amount Mins show", [(i, *row, 1) for i, row in enumerate(event.idle, 1)], event)


def make_ranks():
    reward = "strRewardType{0} RewardID{0} AmountReward{0}"
    write("ConfigESTLeaderboard", "Top " + " ".join(reward.format(n) for n in (1, 2, 3)),
          [[top, *sum((*rewards, ("Cash", 0, 0), ("Cash", 0, 0))[:3], ())] for top, *rewards in RANKS])


def make_wheel():
    write("ConfigLuckySpinnerReward", "ID Slot strRewardType Amount IsHighlight Weight",
          [[i, i, kind, amount, int(kind == "CashJackpot"), 1] for i, (kind, amount) in enumerate(WHEEL, 1)], HUNT)


def make_machine():
    """With the tokens and lanterns that go with it."""
    write("ConfigESTTokenDrop", "ID Min Max Rate", [{"ID": 0, **TOKENS}], LANTERNS)
    write("ConfigESTHiddenObject", "ID MissionPacing DelayStartBattle DelayInBattle LifeTime WarningTime", [{"ID": 0, **LANTERN}], LANTERNS)
    write("ConfigESTTokenBooster", "ID BoostValue", list(BOOSTERS.items()), LANTERNS)
    write("ConfigESTSpinMachineLevel", "MachineLevel Slot SpinCost RewardFactor LevelUpCost",
          [(level, *row) for level, row in enumerate(MACHINE)], LANTERNS)
    write("ConfigESTSpinMachineRewardBase", "ID Cash CardCommon CardUncommon CardRare CardLegendary Gold PremiumBox UltraBox",
          [{"ID": 0, **PRIZES}], LANTERNS)
    patterns = []
    for reels, rows in PATTERNS.items():
        assert abs(sum(rate for *_, rate in rows) - 100) < 1e-6, f"the chances on {reels} reels"
        patterns += [(len(patterns) + i, reels, "|".join([prize] * shown), prize, factor, rate) for i, (prize, shown, factor, rate) in enumerate(rows, 1)]
    write("ConfigESTSpinMachineRewardPattern", "ID MachineSlot RewardPatternStr RewardStr RewardFactor Rate", patterns, LANTERNS)


# --- Pictures and objects ---

def save(path, data):
    path.parent.mkdir(parents=True, exist_ok=True)
    path.write_text(json.dumps(data, indent=1) + "\n", encoding="utf-8")


def atlas(path, drawings, scale, borders=()):
    borders = {name: [24] * 4 for name in borders}
    save(path, {"canvas": [100, 100], "scale": scale, "colors": COLORS, "parts": PARTS, **({"borders": borders} if borders else {}), "drawings": drawings})


def make_pictures():
    data = BUNDLES / "EventShortTimeData.qvobj"
    atlas(data / "Event_RGBA_Atlas.atlas.json", MAP_ICONS, 1.6, borders=["EST_bg_4", "EST_bg_5"])
    atlas(data / "Event_RGB_Atlas.atlas.json", BACKGROUND, 8)
    atlas(LANTERNS.folder() / "Special.atlas.json", SPECIALS, 1.6)


def make_lantern():
    frame = {"color": "#4a2c16", "stuff": "wood"}
    save(LANTERNS.folder() / "Lantern.mesh.json", {"shapes": [
        {"lathe": [[0.06, -0.16], [0.13, -0.08], [0.15, 0], [0.13, 0.08], [0.06, 0.16]], "color": "#ff9a3c", "glow": 0.8, "stuff": "light"},
        *[{"cylinder": [radius, 0.006, radius], "at": [0, y, 0], **frame} for radius, y in ((0.134, -0.08), (0.153, 0), (0.134, 0.08))],
        {"cylinder": [0.07, 0.03, 0.07], "at": [0, 0.17, 0], **frame}, {"cylinder": [0.07, 0.03, 0.07], "at": [0, -0.17, 0], **frame},
        {"cylinder": [0.008, 0.1, 0.008], "at": [0, 0.23, 0], **frame}]})
    save(LANTERNS.folder() / "Lantern.material.json", {"shader": "Glass", "values": {"_Color": "#ffffffff"}})
    halo = {"name": "Halo", "SpriteRenderer": {"isSliced": True, "size": [0.9, 0.9], "sortingOrder": -1},
            "EventShortTimeSpecialSprite": {"spriteName": "EST_Halo", "spriteRenderer": "."}}
    save(LANTERNS.folder() / f"EST_Hidden_Object_{THEME}.template.json", {
        "name": "HiddenObject",
        "EventShortTimeHiddenObject": {"_renderer": "Body", "_spriteRenderer": "Halo", "_alphaCurve": FADING},
        "children": [{"name": "Body", "MeshRenderer": {"mesh": "Lantern", "materials": ["Lantern"], "castsShadows": False}}, halo]})


if __name__ == "__main__":
    make_guns()
    for event in (LANTERNS, HUNT):
        make_battles(event)
        make_packs(event)
        make_rewards(event)
    make_boxes()
    make_shop()
    make_ranks()
    make_machine()
    make_wheel()
    make_pictures()
    make_lantern()
