"""Writes the tables of the passes and of the competitions: seasons, tiers, rewards, rivals and what battles score.
docs/balance.md says what they come to."""
from pathlib import Path

import pass_skins

MISSIONS = 32  # won battles from which passes and competitions run
NEVER = 999999  # the daily pass is switched off
DAY = 24 * 60  # minutes
SLOTS = range(1, 14)  # rewards in a row, at most
DIFFICULTIES = range(1, 8)  # easy, normal, hard, hell, RIP; bonus and boss battles
BOSS_BATTLE, BOSS = -1, -2


def table(path, columns, rows):
    columns = columns.split()
    lines = ["\t".join(columns)]
    for row in rows:
        row = dict(zip(columns, row)) if isinstance(row, (list, tuple)) else row
        assert set(row) <= set(columns), set(row) - set(columns)
        lines.append("\t".join(str(row.get(column, "")) for column in columns))
    file = Path(path + ".txt")
    file.parent.mkdir(parents=True, exist_ok=True)
    file.write_text("\n".join(lines) + "\n", encoding="utf-8", newline="\n")


def slots(reward="reward", value="value", item="itemid"):
    return " ".join(f"{reward}{i} {value}{i} {item}{i}" for i in SLOTS)


def rewards(gifts, reward="reward", value="value", item="itemid"):
    """Cells for (kind, amount, item) triples; the item may be left out."""
    cells = {}
    for i, gift in enumerate(gifts, 1):
        kind, amount, name = (*gift, "")[:3]
        cells.update({f"{reward}{i}": kind, f"{value}{i}": amount, f"{item}{i}": name})
    return cells


# --- Raid pass and daily pass ---------------------------------------------------------------------------------------------

PASS_COLUMNS = "ID Reward1 Value1 ItemId1 Reward2 Value2 ItemId2 Description level tierCost exp triggerOffer"


COMMON, UNCOMMON, RARE = range(3)  # cards
LOOT, UPPER, PREMIUM = 1, 2, 5     # boxes
RARE_BOX, SUPER_RARE, MEGA, LEGENDARY = 3, 4, 6, 8


OFFERS = 3, 8, 15  # the tiers whose free reward brings up the offer of the pass


def tiers(count, exp, cost, skins, first=(), better=None):
    """Free and premium rewards take turns; premium skins come at these tiers. `first` says what the pass itself brings,
    `better` which boxes take the place of the usual ones."""
    free = [("Gold", 5, ""), ("Cash", 20000, ""), ("Card", 4, UNCOMMON), ("Cash", 30000, ""), ("Box", 1, UPPER)]
    paid = [("Gold", 25, ""), ("Cash", 80000, ""), ("Box", 1, PREMIUM), ("Gold", 30, ""), ("Card", 5, RARE)]
    for tier in range(1, count + 1):
        skin = skins.get(tier)
        premium = ("Skin", 1, skin) if skin else paid[tier % 5]
        texts = first if tier == 1 else ()
        gift = free[tier % 5]
        if better and tier in better:
            gift, premium = [("Box", 1, better[tier]) if each[0] == "Box" else each for each in (gift, premium)]
        yield (tier, *gift, *(("Description", 1, "") if texts else premium), ";".join(map(str, texts)), tier, cost,
               0 if tier == 1 else exp, "true" if tier in OFFERS else "false")


# Texts of what the raid pass brings: damage, a second life, the sweep; and of the passes' further promises and rules.
DAMAGE, REVIVAL, SWEEP = 935101, 935102, 935103
EVERY_TIER, TIERS_AT_ONCE = 935104, 935105
RAID_RULES, QUEST_RULES = range(935110, 935115), range(935115, 935119)


def quest_skins(season):
    return dict(zip((5, 15, 30), pass_skins.QUEST_PASS[season - 1]))


table("BattlePass/ConfigRaidPass", PASS_COLUMNS, tiers(25, 1, 60, pass_skins.RAID_PASS, (DAMAGE, REVIVAL, SWEEP),
                                                  {14: RARE_BOX, 17: MEGA, 22: LEGENDARY, 24: SUPER_RARE}))
table("BattlePass/ConfigQuestPass", PASS_COLUMNS, tiers(30, 400, 50, quest_skins(1)))
table("BattlePass/ConfigQuestPass_before_1.24", PASS_COLUMNS, tiers(20, 400, 50, {20: pass_skins.QUEST_PASS[0][1]}))
table("ConfigPassLoopReward", "ID Reward Value ItemID Description rewardLimit exp",
      [(1, "gold", 10, 0, "", 20, 1)])
table("HB4Event/SeasonPass/ConfigSeasonPassLoopReward", "ID Reward Value ItemID Description rewardLimit exp",
      [(10, "gold", 10, 0, "", 20, 100)])
table("BattlePass/ConfigBattlePassIntro", "ID strEventID MissionAppear strPacingMission strResetBannerNewSession",
      [(1, "BATTLEPASS_RAIDBOSS", MISSIONS, "3|10|25", "false"), (2, "BATTLEPASS_DAILY", NEVER, "0", "true"),
       (3, "BATTLEPASS_EXTREME", MISSIONS, "3|10|25", "false")])
table("BattlePass/ConfigPassRule", "Id Rule eventId",
      [(event, ";".join(map(str, rules)), event) for event, rules in ((1, RAID_RULES), (2, QUEST_RULES))])


def benefits():
    """Two rows for each pass on offer: its texts and best rewards, and some more. Boxes and cards go by their kinds."""
    raid, quest = list(pass_skins.RAID_PASS.values()), pass_skins.QUEST_PASS[0]
    raid_texts, quest_texts = [DAMAGE, REVIVAL, SWEEP, EVERY_TIER], [EVERY_TIER]
    for event, kind, texts, skins in ((1, "Premium", raid_texts, raid), (1, "Premium_Plus", raid_texts + [TIERS_AT_ONCE], raid),
                                      (2, "Premium", quest_texts, quest), (2, "Premium_Plus", quest_texts + [TIERS_AT_ONCE], quest)):
        yield ";".join(map(str, texts)), "Skin;Gold", f"{skins[-1]};", event, kind
        yield "", "Skin;Cash;Box;Card", f"{skins[0]};;PREMIUM;Rare", event, kind


table("BattlePass/ConfigPassBenefits", "id Description Reward Value eventId passType",
      [(number, *row) for number, row in enumerate(benefits(), 1)])
for name in ("ConfigQuestPassGunSkin", "ConfigQuestPassGunSkin_before_1.34.4"):
    table("BattlePass/" + name, "id season rewardId rewardIndex picName",
          [(3 * season + place + 1, season + 1, tier, 2, skin) for season, skins in enumerate(pass_skins.QUEST_PASS)
           for place, (tier, skin) in enumerate(zip((5, 15, 30), skins))])
table("BattlePass/ConfigQuestPassLoopGoldConvert", "slot gold", [(1, 100), (2, 150), (3, 200)])

# --- Tower pass -----------------------------------------------------------------------------------------------------------

PHASE = 50  # floors


def tower_floors():
    """Gold and cash take turns; the second phase pays half as much again. Every 25th floor has the passes' skins."""
    for floor in range(1, 2 * PHASE + 1):
        rate = 1 if floor <= PHASE else 1.5
        skins = pass_skins.TOWER_PASS.get(floor)
        kind, amounts = ("Gold", (3, 20, 45)) if floor % 2 == 0 else ("Cash", (15000, 40000, 80000))
        free, small, large = [(kind, round(amount * rate)) for amount in amounts]
        yield (floor, *free, *((skins[0], 1) if skins else small), *((skins[1], 1) if skins else large))


table("BattlePass/ConfigTowerPass", "ID Reward1 Value1 Reward2 Value2 Reward3 Value3", tower_floors())

# --- Timed events ---------------------------------------------------------------------------------------------------------

table("HB4Event/ConfigEventDefine", "name missionUnlock duration waitingFailed waitingWin goldChest_NumOfMilestone "
      "goldChest_ExpPerMilestone goldChest_GoldPerMilestone",
      # One after the other, so that not all of them greet the player at once.
      [("SeasonPass", MISSIONS, 14 * DAY, 2 * DAY, 2 * DAY, 10, 600, 30),
       ("HeadshotMaster", MISSIONS + 1, 5 * DAY, 2 * DAY, 2 * DAY, 0, 0, 0),
       ("BulletRush", MISSIONS, 2 * DAY, DAY, 2 * DAY, 0, 0, 0),
       ("SurvivalCup", MISSIONS + 2, 4 * DAY, 2 * DAY, 3 * DAY, 0, 0, 0),
       ("UltimateStreak", MISSIONS + 3, DAY, DAY, 2 * DAY, 0, 0, 0)])
table("HB4Event/ConfigEventStartReward", "id eventname reward value item_id",
      [(1, "BulletRush", "Penetrating", 1, ""), (2, "BulletRush", "X2_Point_Time", 15, ""), (3, "SurvivalCup", "Painkiller", 2, ""),
       (4, "SurvivalCup", "X2_Point_Time", 15, "")])


def scores(path, each, boss_battle, boss=None):
    rows = [(difficulty, f"Difficulty {difficulty}", each(difficulty)) for difficulty in DIFFICULTIES]
    rows.append((BOSS_BATTLE, "Boss battle", boss_battle))
    if boss is not None:
        rows.append((BOSS, "Boss", boss))
    table("HB4Event/" + path, "id name score", rows)


scores("SeasonPass/ConfigSeasonPassScore", lambda d: 50 + 50 * d, 300)
scores("HeadShotMaster/ConfigHeadShotMasterScore", lambda d: d, 2)
scores("BulletRush/ConfigBulletRushScore", lambda d: d, 2, 48)
scores("SurvivalCup/ConfigSurvivalCupScore", lambda d: d, 8)
scores("UltimateStreak/ConfigUltimateStreakMissionRate", lambda d: 95 - 10 * d, 70)

TIER_COLUMNS = ("ID " + slots("FreeReward", "FreeValue", "FreeItemId") + " " +
                slots("PremiumReward", "PremiumValue", "PremiumItemId") + " Description level tierCost exp triggerOffer")


def season_tiers(path, first, exps, free, paid, offers=()):
    rows = []
    for number, exp in enumerate(exps):
        rows.append({"ID": number + 1, "level": first + number, "tierCost": 20, "exp": exp,
                     "triggerOffer": "true" if first + number in offers else "false",
                     **rewards(free(number), "FreeReward", "FreeValue", "FreeItemId"),
                     **rewards(paid(number), "PremiumReward", "PremiumValue", "PremiumItemId")})
    table("HB4Event/" + path, TIER_COLUMNS, rows)


def pass_free(cash):
    return lambda tier: [[("Cash", cash)], [("Toxic", 1)], [("Gold", 5)], [("FragGrenade", 1)], [("X2_Cash_Time", 15)]][tier % 5]


def pass_paid(cash):
    """The season's two skins come at its middle and at its end."""
    def at(tier):
        if tier in (9, 19):
            return [("Skin", 1 if tier == 9 else 2)]
        return [[("Cash", 3 * cash), ("Gold", 50)], [("Explosive", 2), ("Toxic", 2)], [("Gold", 100)], [("CryoCapsule", 3)],
                [("X2_Point_Time", 30), ("X2_Cash_Time", 30)]][tier % 5]
    return at


SEASON_EXP = [0] + [150 + 30 * tier for tier in range(1, 20)]
HEAD_SHOTS = [10 + 5 * tier for tier in range(12)]
BANDS = [("Early", 0, 60, 40000), ("Late", 61, -1, 120000)]  # tables for players of these missions, and their cash
for name, _, _, cash in BANDS:
    season_tiers("SeasonPass/SeasonPass" + name, 1, SEASON_EXP, pass_free(cash), pass_paid(cash), OFFERS)
    season_tiers("HeadShotMaster/HeadShotMaster" + name, 1, HEAD_SHOTS,
                 lambda tier, cash=cash: [[("Cash", cash)], [("Painkiller", 1)], [("Gold", 8)], [("Penetrating", 1)]][tier % 4],
                 lambda tier: [])
season_tiers("SeasonPass/ConfigSeasonPass", 1, SEASON_EXP, pass_free(40000), pass_paid(40000), OFFERS)
season_tiers("HeadShotMaster/ConfigSeasonPass", 1, HEAD_SHOTS, pass_free(40000), lambda tier: [])
for event, path in (("SeasonPass", "SeasonPass/ConfigSeasonPassByMaxMission"),
                    ("HeadShotMaster", "HeadShotMaster/ConfigHeadShotMasterByMaxMission")):
    table("HB4Event/" + path, "from to configName", [(low, high, event + name) for name, low, high, _ in BANDS])

def skin(key):
    gun, index = key.rsplit("_", 1)
    return gun, int(index)


table("HB4Event/SeasonPass/ConfigSeasonPassSkinReward",
      "season bundle picname skinindex picname2 skinindex2 picname3 skinindex3 picname4 skinindex4 loop",
      [(season, bundle, *(cell for key in skins for cell in skin(key)), "true" if season == 1 else "false")
       for season, (bundle, *skins) in enumerate(pass_skins.SEASON_PASS, 1)])

# --- Competitions ---------------------------------------------------------------------------------------------------------

table("HB4Event/BulletRush/ConfigBulletRush", "id fromMission toMission NumOfPlayer RangeMissionFrom RangeMissionTo "
      "DefaultMaxScore MaxScoreFrom MaxScoreTo RewardCashPercent RewardCashMissionCount " + slots(),
      [{"id": 1, "fromMission": 0, "toMission": -1, "NumOfPlayer": 20, "RangeMissionFrom": -20, "RangeMissionTo": 30,
        "DefaultMaxScore": 600, "MaxScoreFrom": 300, "MaxScoreTo": 3000, "RewardCashPercent": 50, "RewardCashMissionCount": 5,
        **rewards([("Gold", 60), ("Cash", 100000), ("Explosive", 3), ("X2_Cash_Time", 60)])}])
NAMES = ("Ashgrove Nightowl Brisa Marshal Kestrel Varga Juniper Deadeye Saltmarsh Pike Rook Tamsin Cinder Holt Maren Osprey Quill "
         "Sable Thorne Wren Yarrow Zephyr Bramble Corvid Dunmore Ember Flint Garnet Heron Islay").split()
table("HB4Event/BulletRush/ConfigBulletRushBot", "id name avatarlink",
      [(i, name, f"Avatar_{i % 11 + 1}") for i, name in enumerate(NAMES, 1)])
table("HB4Event/SurvivalCup/ConfigSurvivalCup", "id fromMission toMission NumOfPlayer RangeMissionFrom RangeMissionTo "
      "DefaultMaxScore MaxScoreFrom MaxScoreTo", [(1, 0, -1, 30, -20, 30, 60, 30, 300)])
table("HB4Event/SurvivalCup/ConfigSurvivalCupSkinReward", "season picname skinindex loop",
      [(season, *skin(key), "true" if season == 1 else "false")
       for season, key in enumerate(pass_skins.SURVIVAL_CUP, 1)])
CUP = [[("Skin", 1), ("Gold", 80), ("Cash", 200000)], [("Gold", 60), ("Cash", 150000)], [("Gold", 40), ("Cash", 100000)]]
CUP += [[("Gold", 20), ("Cash", 50000)]] * 7
table("HB4Event/SurvivalCup/ConfigSurvivalCupRewards", "eventid rank " + slots(),
      [{"eventid": 1, "rank": rank, **rewards(gifts)} for rank, gifts in enumerate(CUP, 1)])
table("HB4Event/UltimateStreak/ConfigUltimateStreak",
      "id fromMission toMission NumOfPlayer NumOfStreak GoldReward RangeMissionFrom RangeMissionTo", [(1, 0, -1, 100, 7, 1000, -20, 30)])
