"""Writes the boards of the golden fortune, with their prices and chances, and the pictures of its slots."""
import json
import os

DAY = 24 * 60  # minutes
PAUSE = 2 * DAY
PRICES = [10, 15, 20, 30, 40, 55, 75, 100, 130, 165, 205, 250]  # in gold, by the pulls made
# What a prize counts in the draw. The player is shown chances made of these numbers, so every prize of a rarity
# has the same one, and all can be won from the first pull on.
WEIGHTS = dict(Common=30, Rare=10, Legendary=3, Mythical=1)


def skin(name, rarity, gold):
    """The player who has it already finds so much gold in its place."""
    return ["WEAPON_SKIN", name, 1, rarity, 1, gold]


def prize(kind, picture, amount, rarity="Common", scale=0.8):
    return [kind, picture, amount, rarity, scale, 0]


CASH = prize("CASH", "Icon_Money2", 60000)
SMALL_CASH = prize("CASH", "Icon_Money2", 25000)
GOLD = prize("GOLD", "Icon_Gold3", 60, "Rare")
BOOSTS = prize("BOOST_COMBO", "Boost_Combo_Item", 3)
ITEMS = prize("CONSUM_COMBO", "Consumable_Combo_Item", 3)
TURNS = prize("LUCKY_SPINNER_TICKET", "wheel_ticket_01", 3)
RAIDS = prize("RAIDBOSS_TICKET", "raid_ticket", 2)
PREMIUM = prize("GACHABOX", "PREMIUM", 1, "Rare")
ULTRA = prize("GACHABOX", "ULTRA", 1, "Legendary")
RARE_CARDS = prize("CARD", "Rare", 5, "Rare")

# In the order in which they lie on the board, four in a row.
BOARDS = [
    [skin("AK47_8", "Mythical", 180), CASH, PREMIUM, BOOSTS, ITEMS, skin("M1911_8", "Legendary", 100), SMALL_CASH, GOLD, RARE_CARDS,
     TURNS, prize("TBOOST_EXPLOSIVE", "Boost_Explosive", 30), ULTRA],
    [SMALL_CASH, GOLD, skin("P90_7", "Legendary", 100), TURNS, skin("MP5_8", "Mythical", 180), ITEMS, CASH, PREMIUM, RAIDS, ULTRA,
     prize("TBOOST_TOXIC", "Boost_Toxic", 30), RARE_CARDS],
    [RARE_CARDS, BOOSTS, CASH, skin("XM1014_8", "Mythical", 180), GOLD, TURNS, ULTRA, ITEMS,
     prize("TBOOST_PENETRATING", "Boost_Penetrating", 30), PREMIUM, skin("Magnum_7", "Legendary", 100), SMALL_CASH]]

DETAIL = "ID OrderID strType Val Amount strRarity IconScale Weight UnlockTurn GoldCompensation"


def table(path, header, rows):
    path = f"GoldenFortune/{path}.txt"
    os.makedirs(os.path.dirname(path), exist_ok=True)
    with open(path, "w") as file:
        for row in [header.split(), *rows]:
            file.write("\t".join(map(str, row)) + "\n")


def slots(board):
    for i, (kind, value, amount, rarity, scale, gold) in enumerate(board, 1):
        yield [i, i, kind, value, amount, rarity, scale, WEIGHTS[rarity], 0, gold]


def pictures():
    """A plate for each rarity, and one for what was won."""
    def slot(top, bottom, edge):
        return [{"box": [2, 2, 96, 96, 7], "fill": [top, bottom], "line": edge, "width": 3},
                {"box": [5, 70, 90, 25, 4], "fill": "#00000060"}]
    return {"scale": 2, "colors": {}, "borders": {name: [14, 32, 14, 14] for name in ["common", "rare", "legendary", "mythical", "won"]},
            "drawings": {"common": slot("#3A424D", "#20252C", "#66717F"), "rare": slot("#2A5878", "#16293A", "#59A9D8"),
                         "legendary": slot("#62407E", "#2B1A3A", "#B77AE0"), "mythical": slot("#A0661A", "#4A2408", "#FFC64A"),
                         "won": slot("#1D2126", "#14171B", "#353C45")}}


table("ConfigEventGoldenFortune", "ID Duration Waiting", [[event, DAY, PAUSE] for event, _ in enumerate(BOARDS, 1)])
for event, board in enumerate(BOARDS, 1):
    table(f"{event}/ConfigGoldenFortuneDetail", DETAIL, slots(board))
    table(f"{event}/ConfigGoldenFortunePrice", "ID Price", enumerate(PRICES))
    table(f"{event}/ConfigGoldenFortuneRate", "ID strRarity InitRate", [[i, *each] for i, each in enumerate(WEIGHTS.items(), 1)])
with open("../UAtlas/Fortune.atlas.json", "w") as file:
    file.write(json.dumps(pictures(), indent=1) + "\n")
