"""Writes the bundles of the live events: when a new player meets them, their pictures, and the tables of each.

Each kind of event has a section of its own below. An event is a bundle; the server's schedule and the calendar of new players name it.
"""
import sys
from pathlib import Path

sys.dont_write_bytecode = True
import live_event_art as art
from compact_json import text
from live_event_products import CRYSTAL_SKIN, FORTUNE_SKIN, STEPS, TICKETS, WHEEL_SKINS

BUNDLES = Path("../Bundles")


def table(bundle, name, columns, rows):
    columns = columns.split()
    lines = ["\t".join(columns)]
    for row in rows:
        assert len(row) <= len(columns), (name, row)
        lines.append("\t".join(str(cell) for cell in row))
    file = BUNDLES / f"{bundle}.qvobj" / f"{name}.txt"
    file.parent.mkdir(parents=True, exist_ok=True)
    file.write_text("\n".join(lines) + "\n", encoding="utf-8", newline="\n")


def data(bundle, name, value, ending="data"):
    file = BUNDLES / f"{bundle}.qvobj" / f"{name}.{ending}.json"
    file.parent.mkdir(parents=True, exist_ok=True)
    file.write_text(text(value) + "\n", encoding="utf-8", newline="\n")


# --- What all events share ------------------------------------------------------------------------------------------------

data("EventLiveOpsData", "EventLiveOps_RGBA_Atlas", art.small(), "atlas")
data("EventLiveOpsData", "EventLiveOps_RGB_Atlas", art.large(), "atlas")

# --- The calendar of new players ------------------------------------------------------------------------------------------
# Days since the events of a kind were unlocked: five weeks in which something new begins every few days. Then the server's events follow.

FIRST = "EventLiveOpsFirst"
table(FIRST, "ConfigEventLiveOpsLocal", "EventName EventNameDes strEventType DaysStart DaysEnd BundleTemplate BundleIntro strReplaceSkin", [
    ("New_LuckyWheel_1", 102605, "EVENT_LUCKY_WHEEL", 0, 7, "ELO_LuckyWheel_1.qvobj", "ELO_LuckyWheelIntro_1.qvobj", ""),
    ("New_LuckyWheel_2", 102606, "EVENT_LUCKY_WHEEL", 21, 28, "ELO_LuckyWheel_2.qvobj", "ELO_LuckyWheelIntro_2.qvobj", ""),
    ("New_StepUpPurchase_1", 102521, "EVENT_STEP_UP_PURCHASE", 5, 12, "ELO_StepUpPurchase_1.qvobj", "ELO_LuckyWheelIntro_General.qvobj", ""),
    ("New_WheelOfFortune_1", 102395, "EVENT_WHEEL_OF_FORTUNE", 10, 17, "ELO_WheelOfFortune_1.qvobj", "ELO_LuckyWheelIntro_General.qvobj", ""),
    ("New_ExchangeSpin_1", 102648, "EVENT_EXCHANGE_SPIN", 15, 22, "ELO_ExchangeSpin_1.qvobj", "ELO_LuckyWheelIntro_General.qvobj", ""),
    ("New_StepUpPurchase_2", 102521, "EVENT_STEP_UP_PURCHASE", 27, 34, "ELO_StepUpPurchase_2.qvobj", "ELO_LuckyWheelIntro_General.qvobj", ""),
])
data(FIRST, "ConfigEventLiveOpsExcludeOnLocal", {
    "class": "ConfigEventLiveOpsExcludeOnLocal", "ListEventNameExclude": [],
    "ListEventTypeExclude": ["EVENT_LUCKY_WHEEL", "EVENT_STEP_UP_PURCHASE", "EVENT_WHEEL_OF_FORTUNE", "EVENT_EXCHANGE_SPIN"]})

# --- Lucky wheel ----------------------------------------------------------------------------------------------------------
# Every slot is won once. No slot may be uncommon: the wheel never draws one.

WHEEL_PRICES = (10, 15, 20, 30, 40, 50, 65, 80, 100, 125, 150, 180)  # in gold: the more was won, the dearer
for number, (best, *others) in WHEEL_SKINS.items():
    bundle = f"ELO_LuckyWheel_{number}"
    table(bundle, "ConfigELOLuckyWheelDetail", "ID strType Val Amount strRarity IconScale", [
        (1, "WEAPON_SKIN", best, 1, "Mythical", 1), (2, "GOLD", "Icon_Gold0", 15, "Common", 1),
        (3, "CARD", "Rare", 6, "Rare", 1), (4, "CASH", "Icon_Money2", 60000, "Common", 1),
        (5, "WEAPON_SKIN", others[0], 1, "Legendary", 1), (6, "LUCKY_SPINNER_TICKET", "ticket_luckySpinner", 2, "Common", 1),
        (7, "GACHABOX", "PREMIUM", 1, "Rare", 1), (8, "GOLD", "Icon_Gold3", 60, "Rare", 1),
        (9, "WEAPON_SKIN", others[1], 1, "Legendary", 1), (10, "CASH", "Icon_Money0", 30000, "Common", 1),
        (11, "CARD", "Legendary", 3, "Legendary", 1), (12, "RAIDBOSS_TICKET", "ticket_raidBoss", 1, "Common", 1)])
    table(bundle, "ConfigELOLuckyWheelPrice", "ID Price", enumerate(WHEEL_PRICES))
    table(bundle, "ConfigELOLuckyWheelRate", "ID strRarity InitRate",
          [(1, "Common", 40), (2, "Uncommon", 0), (3, "Rare", 16), (4, "Legendary", 5), (5, "Mythical", 2)])

# Its introduction: the looks of each, and where the skins stand in all of them.
INTROS = {"General": ("elo_bg_night", "#FFE694", "#F08A2C"), 1: ("elo_bg_fire", "#FFE694", "#FF6A52"), 2: ("elo_bg_violet", "#F4EEDF", "#D9A8FF"),
          3: ("elo_bg_green", "#F4EEDF", "#C9F06E")}
for number, (background, up, down) in INTROS.items():
    bundle = f"ELO_LuckyWheelIntro_{number}"
    data(bundle, "Data", {"class": "PopUp_ELO_LuckyWheelIntroObject", "BGSprite": background, "TitleColorUp": up, "TitleColorDown": down,
                          "DesColor": "#F4EEDF", "BGGunNameColor": "#00000090", "TextGunNameColor": up})

    def places(columns, size):
        return [{"BGPosition": [x, -150], "SkinPosition": [0, 150], "SkinEulerRotation": [0, 0, 12], "SkinScale": size} for x in columns]
    data(bundle, "PositionData", {
        "class": "PopUp_ELO_LuckyWheelIntroObjectPosition", "BGSize": [1200, 720], "BGPosition": [0, 0], "TitlePosition": [0, 292],
        "DesPosition": [0, 214], "ButtonMainSize": [320, 92], "ButtonMainPosition": [0, -292],
        "TwoItemPositions": places((-260, 260), 1.2), "ThreeItemPositions": places((-370, 0, 370), 1)})

# --- Step-up purchase -----------------------------------------------------------------------------------------------------
# A step's content has the step's own number.

STEP_COLUMNS = "ID ItemDetail str_ELO_SUPContainObjectStyle str_ELO_SUPItemType Val Amount"
STEP_LOOKS = {"Gray": "gray", "Green": "green", "Blue": "blue", "Orange": "orange", "BigOrange": "big_orange"}
for number, form, cheap_skin, best_skin in ((1, "Form1", "M1911_5", "XM1014_4"), (2, "Form2", "P90_4", "MGL_4")):
    bundle = f"ELO_StepUpPurchase_{number}"
    steps = [("Gray", "Free", "", "", [("GOLD", "Icon_Gold0", 10)]),
             ("Green", "WatchAds", "", "", [("CASH", "Icon_Money0", 40000), ("LUCKY_SPINNER_TICKET", "ticket_luckySpinner", 1)]),
             ("Blue", "Gold", "", 40, [("CARD", "Rare", 5), ("GACHABOX", "UPPER", 1)]),
             ("Orange", "IAP", *STEPS[number]["small"],
              [("WEAPON_SKIN", cheap_skin, 1), ("GOLD", "Icon_Gold3", 80), ("CASH", "Icon_Money2", 150000)]),
             ("Gray", "Free", "", "", [("RAIDBOSS_TICKET", "ticket_raidBoss", 1)]),
             ("Blue", "Gold", "", 90, [("CARD", "Legendary", 3), ("GACHABOX", "PREMIUM", 1)]),
             ("BigOrange", "IAP", *STEPS[number]["large"],
              [("WEAPON_SKIN", best_skin, 1), ("GOLD", "Icon_Gold5", 250), ("GACHABOX", "ULTRA", 1)])]
    table(bundle, "ConfigELOStepUpPurchaseItems", STEP_COLUMNS,
          [(step, step, style, way, product, price) for step, (style, way, product, price, _) in enumerate(steps)])
    table(bundle, "ConfigELOStepUpPurchaseItemDetail", "ID str_Type Val Amount",
          [(step, *reward) for step, (*_, rewards) in enumerate(steps) for reward in rewards])
    data(bundle, "Data", {"class": "ELO_StepUpPurchaseObject", "Form": form, "listSUPContainObject": [
        {"style": style, "ItemTextTitleColor": "#FFE694" if "Orange" in style else "#F4EEDF", "ItemBGSprite": "sup_" + look}
        for style, look in STEP_LOOKS.items()]})

# --- Wheel of fortune -----------------------------------------------------------------------------------------------------
# Ten slots, numbered from 0. The rates weigh every win that is left.

WOF = "ELO_WheelOfFortune_1"
table(WOF, "ConfigELOWheelOfFortuneDetail", "ID strType Val RewardAmount Capacity strRarity IconScale", [
    (0, "WEAPON_SKIN", FORTUNE_SKIN, 1, 1, "Legendary", 1), (1, "GOLD", "Icon_Gold1", 5, 12, "Common", 1),
    (2, "CARD", "Uncommon", 8, 6, "Uncommon", 1), (3, "CASH", "Icon_Money1", 20000, 12, "Common", 1),
    (4, "GACHABOX", "PREMIUM", 1, 3, "Rare", 1), (5, "HIJACK_TICKET", "ticket_hijack", 1, 6, "Uncommon", 1),
    (6, "GOLD", "Icon_Gold1", 100, 1, "Legendary", 1), (7, "CASH", "Icon_Money1", 50000, 6, "Uncommon", 1),
    (8, "CARD", "Rare", 5, 4, "Rare", 1), (9, "LUCKY_SPINNER_TICKET", "ticket_luckySpinner", 1, 8, "Common", 1)])
table(WOF, "ConfigELOWheelOfFortuneRate", "ID strRarity InitRate", [(1, "Common", 10), (2, "Uncommon", 8), (3, "Rare", 6), (4, "Legendary", 5)])
table(WOF, "ConfigELOQuest", "ID questType descriptionID initObjective stepObjective limit strRewardType ticketReward", [
    (1, 54, 945001, 1, 1, 6, "TICKET", 2), (2, 47, 945002, 100, 100, 9, "TICKET", 1), (3, 48, 945003, 40, 40, 9, "TICKET", 1),
    (4, 37, 945004, 1, 1, 4, "TICKET", 2), (5, 36, 945005, 2, 2, 4, "TICKET", 1)])
table(WOF, "ConfigELOEventTicketPack", "SKU PackName Price Value", [
    (TICKETS[size][0], text, TICKETS[size][1], count) for size, text, count in (("small", 945011, 5), ("medium", 945012, 18), ("large", 945013, 55))])

# --- Gacha box ------------------------------------------------------------------------------------------------------------
# A box costs 50 gold. Where a reward is a skin, one is drawn from the last table: one that the player lacks, or else the first.

GACHA = "ELO_GachaBox"
GACHA_SKINS = ("M1911_4", "MP5_4", "Magnum_4", "P90_3", "M249_3", "Minigun_4", "XM1014_6", "AK47_6")
table(GACHA, "ConfigELOGachaBoxRate", "Level LevelUpPoint RateCommon RateUncommon RateRare RateLegendary RateMythic", [
    (1, 10, 48, 28, 15, 6, 3), (2, 20, 44, 29, 16.5, 7, 3.5), (3, 40, 40, 30, 18, 8, 4), (4, 70, 36, 31, 19.5, 9, 4.5), (5, 100, 32, 32, 21, 10, 5)])
table(GACHA, "ConfigELOGachaBoxDetail", "ID strRarity strRewardType RewardAmount RewardID ImageScale", [
    (1, "Common", "CASH", 40000, "", 1), (2, "Common", "CASH", 60000, "", 1), (3, "Common", "HIJACK_TICKET", 1, "", 1),
    (4, "Common", "LUCKY_SPINNER_TICKET", 1, "", 1), (5, "Uncommon", "CASH", 100000, "", 1), (6, "Uncommon", "GOLD", 25, "", 1),
    (7, "Uncommon", "CARD", 10, "Common", 0.9), (8, "Uncommon", "RAIDBOSS_TICKET", 1, "", 1), (9, "Rare", "GOLD", 60, "", 1),
    (10, "Rare", "CARD", 5, "Rare", 0.9), (11, "Rare", "GACHABOX", 1, "UPPER", 1), (12, "Legendary", "GOLD", 150, "", 1),
    (13, "Legendary", "GACHABOX", 1, "PREMIUM", 1), (14, "Legendary", "WEAPON_SKIN", 1, "", 1), (15, "Mythical", "WEAPON_SKIN", 1, "", 1)])
table(GACHA, "ConfigELOGachaBoxRateSkin", "ID picName Rate", [(number + 1, skin, 1) for number, skin in enumerate(GACHA_SKINS)])

# --- Exchange spin --------------------------------------------------------------------------------------------------------
# A spin costs 9 gold. Slots and offers are numbered from 0, in the order of their places on the screen.

SPIN = "ELO_ExchangeSpin_1"
SCALES = {"WEAPON_SKIN": 0.5, "CARD": 0.46, "GACHABOX": 0.46, "ELO_CRYSTAL": 0.7}  # their pictures have different sizes
SPIN_COLUMNS = "ID StrType RewardID SpriteName IconScaleX IconScaleY RewardAmount "


def spin_rows(rows):
    return [(number, kind, name, picture, SCALES.get(kind, 1), SCALES.get(kind, 1), *rest) for number, (kind, name, picture, *rest) in enumerate(rows)]


table(SPIN, "ConfigELOExchangeSpinRewards", SPIN_COLUMNS + "ReceiveTimes Rate", spin_rows([  # the rates add up to 100
    ("WEAPON_SKIN", "M249_4", "M249_4", 1, 1, 0.3), ("GOLD", "", "Icon_Gold0", 5, 0, 13), ("CARD", "Common", "Common", 12, 0, 14),
    ("CASH", "", "Icon_Money0", 25000, 0, 12), ("GACHABOX", "PREMIUM", "PREMIUM", 1, 3, 0.7), ("CASH", "", "Icon_Money0", 10000, 0, 22),
    ("CARD", "Uncommon", "Uncommon", 6, 0, 8), ("GOLD", "", "Icon_Gold0", 50, 0, 1.5), ("ELO_CRYSTAL", "", "ELO_Crystal", 5, 0, 13.7),
    ("CARD", "Rare", "Rare", 3, 0, 3), ("GACHABOX", "UPPER", "UPPER", 1, 10, 2), ("CASH", "", "Icon_Money0", 60000, 0, 4),
    ("CARD", "Legendary", "Legendary", 1, 3, 0.5), ("GOLD", "", "Icon_Gold0", 15, 0, 5), ("WEAPON_SKIN", "Minigun_5", "Minigun_5", 1, 1, 0.3)]))
table(SPIN, "ConfigELOExchangeSpinMilestones", "ID SpinRequire RewardTypeStr RewardID RewardAmount",
      [(step, spins, "ELO_CRYSTAL", "", crystals) for step, (spins, crystals) in enumerate(((10, 10), (25, 20), (50, 35), (100, 60), (200, 120)))])
table(SPIN, "ConfigELOExchangeSpinExchangeRewards", SPIN_COLUMNS + "ExchangeTimes CrystalCost", spin_rows([
    ("WEAPON_SKIN", CRYSTAL_SKIN, CRYSTAL_SKIN, 1, 1, 160), ("GACHABOX", "ULTRA", "ULTRA", 1, 2, 90), ("GACHABOX", "PREMIUM", "PREMIUM", 1, 5, 40),
    ("CARD", "Legendary", "Legendary", 1, 3, 45), ("CARD", "Rare", "Rare", 5, 10, 25),
    ("LUCKY_SPINNER_TICKET", "ticket_luckySpinner", "ticket_luckySpinner", 1, 10, 8), ("GOLD", "", "Icon_Gold0", 15, 0, 10),
    ("CASH", "", "Icon_Money0", 50000, 0, 10)]))
