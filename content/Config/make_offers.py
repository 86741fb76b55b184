"""Writes the promotion packs, the piggy bank and the one-time offer."""
import json

STORE = "com.tessaline."
DAY = 24 * 60  # minutes
CARDS = 12  # the mission of the map's icon "CardSystem": no card or box is sold before it
NEVER = 999999
SEASONS = 32  # the mission from which the season pass runs
PASSES = [("event.seasonpass", 9.99), ("raidpass", 7.99), ("raidpassplus", 9.99), ("dailypass", 7.99), ("dailypassplus", 9.99),
          ("tower.pass", 4.99), ("tower.passplus", 9.99), ("tower.pass.phase2", 7.99), ("tower.passplus.phase2", 14.99)]
PACK_COLUMNS = ("id sku title des limitedTime priceDisplay oldPrice saleOff missionUnlock missionExpire priorityPopUp layer "
                "sessionPlayed pacingMission orderInShop userType purchaseProfile playingDate strPackFormat limitShow "
                "strPackType gunReccomend triggerPopUp fromVersion").split()


def item(kind, amount=1, picture="", gold=0):
    """A gun or skin that the player has already turns into so much gold."""
    return [kind, amount, picture, gold, 0]


def pack(name, title, price, worth, layout, items, mission, kind="PROMO", layer=0, icon=None, **columns):
    """Packs of a layer share a popup; those of layer 0 never pop up. An icon is its group on the map and its picture."""
    sku = name if name.startswith("gold.") else STORE + ("" if name.startswith("event.") else "promo.") + name
    return {"sku": sku, "title": title, "priceDisplay": price, "oldPrice": worth,
            "saleOff": f"-{int(100 - 100 * price / worth)}%" if worth else "", "strPackFormat": f"FORMAT_{layout}",
            "strPackType": kind, "missionUnlock": mission, "layer": layer, "triggerPopUp": int(layer > 0),
            "pacingMission": 6, "userType": "all", "purchaseProfile": 0, "limitShow": 0, "items": items, "icon": icon,
            **columns}


def gun_deal(number, gun, price, worth, gold, mission):
    return pack(f"gundeal{number}", 933002, price, worth, 3, [item("WEAPON", 1, gun, gold), item("GOLD", gold)], mission,
                "GUN_RECOMMENDATION", 1, (2, "icon_offer_gun"), gunReccomend=gun, limitedTime=2 * DAY, limitShow=1)


def skin_deal(gun, skin, price, worth, gold, mission):
    return pack(f"skindeal.{gun.lower()}", 933003, price, worth, 6, [item("WEAPON_SKIN", 1, f"{gun}_{skin}", 120), item("GOLD", gold)],
                mission, "SKIN_COMBO", 1, gunReccomend=gun, limitedTime=DAY, limitShow=1, missionExpire=mission + 3)


def box_deal(number, price, upper, premium, ultra):
    boxes = [item("GACHABOX", count, kind) for kind, count in (("2", upper), ("5", premium), ("7", ultra)) if count]
    return pack(f"box.combo{number}", 933009, price, 0, 12, boxes, CARDS, layer=3, icon=(4, "icon_offer_card_box_deal"),
                limitedTime=DAY)


def sold_by_screen(name, price, title):
    """A popup or screen of its own offers it, and no list does."""
    return pack(name, title, price, 0, 14, [], 0, "BATTLE_PASS", orderInShop=0)


def season_skins(name, price, gold):
    """Two skins that only the season's shop has; the season pass's table says which."""
    return pack(name, 933011, price, 14.99, 18, [item("WEAPON_SKIN", 1, "SeasonPassSkin3", gold),
                                                 item("WEAPON_SKIN", 1, "SeasonPassSkin4", gold), item("GOLD", 1000)],
                SEASONS, "SEASONPASS", icon=(0, "SeasonPassSkin"))


# The gun, the price, what it is worth, the gold that comes with it, and the mission: some before the armoury sells it for cash.
GUN_DEALS = [("AC12", 2.99, 4.99, 330, 10), ("M249", 4.99, 7.99, 600, 18), ("FlameThrower", 2.99, 4.99, 330, 13),
             ("Mc Milan CS5", 3.99, 6.49, 460, 15), ("Sound Breaker", 4.99, 7.99, 600, 19), ("Minigun", 4.99, 7.99, 600, 20),
             ("RocketLauncher", 5.99, 9.49, 730, 22), ("MGL", 5.99, 9.49, 730, 24), ("MultiRayLaser", 5.99, 9.49, 730, 26),
             ("Laser", 6.99, 10.99, 870, 28), ("BrokenThor", 6.99, 10.99, 870, 32), ("ChainSaw", 6.99, 10.99, 870, 35),
             ("SmokingHorizon", 7.99, 12.99, 1000, 38), ("Blaster", 7.99, 12.99, 1000, 41), ("Vulcan", 8.99, 14.49, 1150, 44),
             ("Bee", 9.99, 15.99, 1300, 47), ("Sniper_AWM", 2.99, 4.99, 330, 13)]

PIGGIES = [(40, 1.99), (110, 4.99), (240, 9.99)]  # gold for each mission, and the price
PIGGY_STEPS = [2, 5, 8, 10]  # it is announced after the first, sold from the second on, and full with the last

PACKS = [
    pack("01starterpack", 933000, 1.99, 4.99, 1,
         [item("WEAPON", 1, "Magnum", 100), item("GOLD", 250), item("CASH", 500000)], 6, layer=1,
         icon=(1, "icon_offer_gun"), limitedTime=3 * DAY, userType="free", missionExpire=20),
    pack("001startergold", 933001, 0.99, 1.99, 5, [item("PROMO_ITEM", 1, "img_gold_cash_offer"), item("GOLD", 140),
                                                   item("CASH", 210000)], 6, layer=1, icon=(1, "img_gold_cash_offer"),
         limitedTime=2 * DAY, userType="free", des=933020),
    *[gun_deal(number, *deal) for number, deal in enumerate(GUN_DEALS, 1)],
    skin_deal("AK47", 1, 1.99, 3.49, 230, 11), skin_deal("M249", 3, 2.99, 4.99, 360, 24),
    skin_deal("Minigun", 4, 2.99, 4.99, 360, 30), skin_deal("MGL", 5, 3.99, 6.99, 490, 37),
    pack("destruction", 933004, 9.99, 19.99, 2,
         [item("WEAPON", 1, "Minigun", 150), item("WEAPON", 1, "RocketLauncher", 150), item("WEAPON", 1, "MGL", 150),
          item("GOLD", 1200), item("CASH", 2000000), item("BOOST_COMBO", 5), item("CONSUM_GRENADE", 10)], 22, layer=1,
         icon=(2, "chest_large"), limitedTime=3 * DAY, missionExpire=36),
    pack("adsfree.7d", 933005, 2.99, 0, 4, [item("REMOVE_ADS", 7, "icon_offer_no_ads"), item("GOLD", 100)], 9,
         "REMOVE_ADS", 1, des=933021, limitShow=1),
    pack("dealoftheweek", 933006, 4.99, 8.99, 8, [item("CARD", 10, "5"), item("GOLD", 550)], CARDS + 2, layer=3,
         icon=(4, "icon_offer_card_box_deal"), limitedTime=7 * DAY),
    pack("gold.fieldkit", 933007, 45, 0, 14,
         [item("PROMO_ITEM", 1, "chest_large"), item("BOOST_COMBO", 2), item("CONSUM_COMBO", 2)], 17, des=933022),
    *[pack(f"piggy{level}", 102001, price, 0, 7, [item("PIGGYBANK_ITEM", 1, f"piggy_{level}")], 8, "PIGGYBANK", 2,
           (3, "icon_offer_the_vault"), pacingMission=5) for level, (_, price) in enumerate(PIGGIES, 1)],
    box_deal(1, 0.99, 2, 0, 0), box_deal(2, 2.49, 4, 2, 0), box_deal(3, 4.99, 6, 4, 0), box_deal(4, 7.49, 6, 4, 2),
    box_deal(5, 9.99, 8, 6, 2), box_deal(6, 14.99, 10, 8, 4), box_deal(7, 19.99, 12, 10, 6),
    sold_by_screen("hijack.membership", 4.99, 933008),
    *[sold_by_screen(name, price, 933010) for name, price in PASSES],
    # The player chooses one of the skins of past events; the first item only holds its place.
    pack("exclusivedeal", 103502, 4.99, 9.99, 16, [item("WEAPON_SKIN", 1, "ExclusiveSkin", 150), item("GOLD", 300)], SEASONS, "EXCLUSIVE"),
    # The skins of the daily pass's last season, by how many the player lacks. It is switched off, and so are they.
    *[pack(f"dailypass.{count}skin", 933012, price, 0, 2, [], NEVER, "GUN_COMBO", limitedTime=3 * DAY)
      for count, price in enumerate((1.99, 3.99, 5.99), 1)],
    # The first half of a season, and the second.
    season_skins("event.seasonpass.exclusivepack", 9.99, 180), season_skins("event.seasonpass.exclusivepack.saleoff", 7.99, 180),
]

# Who lets the starter pack run out is offered a cheaper one; a gun's deal ends when the gun is bought otherwise.
TRIGGERS = [[STORE + "promo.001startergold", "IAP_EXPIRED", STORE + "promo.01starterpack", "", 0, "NONE", "", "", 0],
            *[[each["sku"], "NONE", "", "", 0, "GUN_UNLOCK", each["gunReccomend"], "", 0]
              for each in PACKS if each["strPackType"] == "GUN_RECOMMENDATION"]]


def one_time_offer():
    def offers(*dollars):
        cash_per_dollar = 700000  # about twice what the shop gives
        return [{"Sku": f"{STORE}flashsale.group{group}.{price:03}pack", "Price": round(price - 0.01, 2),
                 "PackValue": price * cash_per_dollar} for group, price in enumerate(dollars, 1)]
    return {"class": "ConfigOneTimeOffer", "MissionUnlock": 10, "SessionTrigger": 2, "BattleTrigger": 2,
            "PurchaseMileStone": "5|10|20", "Pack1": offers(3, 8, 12, 25), "Pack2": offers(7, 15, 25, 50)}


def write(name, columns, rows):
    with open(name + ".txt", "w") as file:
        file.writelines("\t".join(map(str, row)) + "\n" for row in [columns, *rows])


if __name__ == "__main__":
    numbered = [{"id": i, "priorityPopUp": i, "orderInShop": i, **each} for i, each in enumerate(PACKS, 1)]
    write("Promotion/ConfigPromotionPacks_0.9.0", PACK_COLUMNS,
          [[each.get(column, "") for column in PACK_COLUMNS] for each in numbered])
    items = [[each["sku"], *row] for each in PACKS for row in each["items"]]
    write("Promotion/ConfigPromotionPacksItems_0.9.0", "id sku str_itemType amount gunPic convertGold convertCash".split(),
          [[i, *row] for i, row in enumerate(items, 1)])
    write("Promotion/ConfigPromotionPacksOnWM", "sku group_priority item_priority icon".split(),
          [[each["sku"], each["icon"][0], each["id"], each["icon"][1]] for each in numbered if each["icon"]])
    write("Promotion/ConfigPromotionPacksTrigger_0.5.0",
          "Sku AdvUnlockLogic AdvUnlockParams AdvUnlockParamsDes DelayInSecond AdvExpireLogic AdvExpireParams "
          "AdvExpireParamsDes CooldownInSecond".split(), TRIGGERS)
    write("Promotion/ConfigPromotionPacksEndBattle", "Sku Order MinMisison MaxMisison MissionResult Weight".split(),
          [[PACKS[0]["sku"], 1, 6, 19, "All", 1]])
    write("PiggyBank/ConfigPiggyBankInfo",
          "PigLevel GoldPerStep GoldMax strShowingSteps ShowingStepDistance ExpirationTime Sku iconPiggy".split(),
          [[level, gold, gold * PIGGY_STEPS[-1], "|".join(map(str, PIGGY_STEPS)), 5, 2 * DAY * 60,
            f"{STORE}promo.piggy{level}", f"piggy_{level}"] for level, (gold, _) in enumerate(PIGGIES, 1)])
    with open("Promotion/ConfigOneTimeOffer.data.json", "w") as asset:
        asset.write(json.dumps(one_time_offer(), indent=1) + "\n")
