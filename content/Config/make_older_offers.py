"""Writes the older offers: titles, packs and their items, and the rules by which they opened."""
import json
import os

RECOMMEND = "Recommend/"
EVENTS = "../DataEvents/"
YELLOW, WHITE, GREY, GREEN, RED = "FFB21F", "ECE6D9", "9CA4AE", "93C83D", "E23B2E"
# The columns of the three tables of each kind, in their order. Those with a star hold texts, all others numbers.
OFFER = ("id curUserType name* title1* posX1 posY1 color1* size1 title2* posX2 posY2 color2* size2 title3* posX3 posY3 "
         "color3* size3 title4* posX4 posY4 color4* size4 nextPromo userType1 userType2 lifeTime_ alertTime delayTime "
         "repeat timePerRepeat*")
PACK = ("index promoType posX posY sizeX sizeY purchaseId name* balanceUserType price fakePrice* fPosX fPosY fColor* fSize "
        "hasArrow aPosX aPosY aScale label1* dim1* posX1 posY1 color1* size1 label2* dim2* posX2 posY2 color2* size2 "
        "hasOffer offerStr* buyTimes bgExt* highlightText highlightItem highlightItemX highlightItemY hasBandroll "
        "bandrollText* highlightItem2 highlightItem2X highlightItem2Y nameColor* priceX priceY priceColor* priceSize "
        "timerColor* timerX timerY timerSize")
ITEM = ("index packID item* type* icon* amount totalGold scale posX posY label1* posX1 posY1 color1* size1 depth1 label2* "
        "posX2 posY2 color2* size2 depth2 hasExclusive exImage* exScale exPosX exPosY exDimW exDimH exDepth labelDes* "
        "desScale desPosX desPosY desRotX desRotY desRotZ desAlign desColor* desSize desArrowPosX desArrowPosY "
        "hasEventLabel eventName* isShow fakeAmount fakeAmountX fakeAmountY redLineSize extraIcon* label1FontStyle "
        "label2FontStyle")


def write(path, text):
    path = os.path.normpath(path)
    os.makedirs(os.path.dirname(path), exist_ok=True)
    with open(path, "w", encoding="utf-8", newline="\n") as file:
        file.write(text + "\n")


def table(path, columns, rows):
    names = [column.rstrip("*") for column in columns.split()]
    usual = {column.rstrip("*"): "" if column.endswith("*") else 0 for column in columns.split()}
    for row in rows:
        assert not row.keys() - usual.keys(), (path, row.keys() - usual.keys())
    lines = ["\t".join(str({**usual, **row}[name]) for name in names) for row in rows]
    write(path + ".txt", "\n".join(["\t".join(names), *lines]))


def rules(path, content):
    write(path + ".json", json.dumps(content, indent=1))


# --- Rows ---

def offer(number, title, subtitle="", **columns):
    """Both titles stand above the cards."""
    return {"id": number, "name": title, "title1": title, "posY1": 258, "color1": YELLOW, "size1": 44, "title2": subtitle,
            "posY2": 214, "color2": WHITE, "size2": 22, "lifeTime_": 86400, **columns}


def pack(index, promotion, product, name, price, old="", background="bg1", x=0, **columns):
    return {"index": index, "promoType": promotion, "posX": x, "posY": -20, "purchaseId": product, "name": name, "price": price,
            "fakePrice": old, "bgExt": background, "nameColor": WHITE, "priceColor": "14161A", "priceSize": 26, "fColor": GREY,
            "fSize": 20, "color1": WHITE, "size1": 20, "color2": WHITE, "size2": 20, "timerColor": YELLOW, "timerSize": 20, "timerX": 120, "timerY": 176,
            "priceY": -206, **columns}


def item(index, pack_index, kind, icon, amount, scale=0.8, name="", **columns):
    return {"index": index, "packID": pack_index, "item": name, "type": kind, "icon": icon, "amount": amount, "scale": scale,
            "posY1": -62, "color1": YELLOW, "size1": 44, "color2": GREY, "size2": 32, "posY2": -86, "exDimW": -1, "exDimH": -1,
            "isShow": 1, "label1FontStyle": 1, **columns}


def money(first, pack_index, gold, cash):
    return [item(first, pack_index, "GOLD", "Icon_Gold1", gold, posX=-110),
            item(first + 1, pack_index, "CASH", "Icon_Money1", cash, posX=110, label1=str(cash))]


def family(offers, packs, items, *rows):
    for path, columns, content in zip((offers, packs, items), (OFFER, PACK, ITEM), rows):
        table(path, columns, content)


# --- The offers ---

def two_packs(title, subtitle, first, second, number=1, place=0, x=165):
    """Side by side. The place is that of the offer in its table."""
    small, large = 2 * place + 1, 2 * place + 2
    packs = [pack(small, number, small, *first, x=-x), pack(large, number, large, *second, x=x)]
    return offer(number, title, subtitle), packs, money(2 * small - 1, small, 150, 5000) + money(2 * large - 1, large, 400, 20000)


def one_family(folder, names, *sets):
    offers, packs, items = zip(*sets)
    family(*[folder + name for name in names], offers, sum(packs, []), sum(items, []))


def battle_pass():
    """The full card shows all that its rows say."""
    packs = [pack(200, 200, 35, "Battle Pass", 4.99, "$9.99", label1="-", posX1=0, posY1=-120, color1=GREEN, size1=26, dim1="420:34",
                  hasOffer=1, offerStr="50 TIERS"),
             pack(0, 0, 90, "Battle Pass Plus", 9.99, "$24.99", "event_bg_plus", sizeX=465, sizeY=488, label1="-", posY1=-120,
                  color1=GREEN, size1=26, dim1="420:34", hasOffer=1, offerStr="+10 TIERS")]
    items = [item(1, 200, "GUN", "AK47", 1, 0.42, "AK47", posX=-105, posY=30, desRotX=190, desRotY=130),
             item(2, 200, "GOLD", "Icon_Gold3", 600, 0.9, posX=110, posY=30),
             item(3, 0, "SKIN", "AK47_3", 1, 0.42, "AK47", posX=-105, posY=30, desRotX=190, desRotY=130),
             item(4, 0, "GOLD", "Icon_Gold5", 1500, 0.9, posX=110, posY=30, fakeAmount=1000, fakeAmountY=-90, redLineSize=60)]
    family(EVENTS + "ConfigEventBattlePass4_64_1", EVENTS + "ConfigEventBattlePassPacks4_64",
           EVENTS + "ConfigEventBattlePassPacksItems4_64_1", [offer(200, "Battle Pass"), offer(0, "Battle Pass Plus")], packs, items)


def event_tokens():
    packs = [pack(n, 1, 40 + n, f"{count} event tokens", price) for n, count, price in ((1, 20, 0.99), (2, 60, 2.49), (3, 150, 4.99))]
    items = [item(n, n, "EVENT", "Icon_Gold2", count) for n, count in ((1, 20), (2, 60), (3, 150))]
    family(EVENTS + "ConfigEvent", EVENTS + "ConfigEventPacks", EVENTS + "ConfigEventPacksItems", [offer(1, "Event tokens")], packs, items)


if __name__ == "__main__":
    one_family(RECOMMEND + "Drones/", ["ConfigDroneShop", "ConfigDroneShopPacks", "ConfigDroneShopPacksItems"],
               two_packs("DRONE SALE", "", ("Scout drone", 4.99, "$9.99"), ("Hunter drone", 9.99, "$19.99", "bg2")))
    one_family(RECOMMEND + "FirstConversionPack/", ["ConfigFirstConversion", "ConfigFirstConversionPacks", "ConfigFirstConversionPacksItems"],
               two_packs("A HAND IN THE DARK", "Once, and only for you", ("Field ration", 0.99, "$2.99"), ("Full crate", 2.99, "$7.99")))
    for beginning, sets in {
            "Loop1_": [("WEEKEND SUPPLIES", "Until the convoy leaves"), ("NIGHT SHIFT", "What the depot still has")],
            "Form2": [("MIDWEEK SUPPLIES", "Until the convoy leaves"), ("LAST CRATES", "What the depot still has")]}.items():
        ending = "4_44" if beginning == "Loop1_" else ""
        names = [f"{beginning}ConfigSpecialOffer{part}" for part in ("", "Packs" + ending, "PacksItems" + ending)]
        one_family(RECOMMEND + "EventPack/", names, *[
            two_packs(*titles, ("Small crate", 1.99, "$3.99"), ("Large crate", 4.99, "$12.99"), number, number, 195)
            for number, titles in enumerate(sets)])
    one_family(RECOMMEND + "SegmentUserConfig/", ["ConfigSegmentUser", "ConfigSegmentUserPack", "ConfigSegmentUserPackItems"],
               two_packs("FOR YOU", "", ("Gun and gold", 4.99, "$14.99"), ("Gun, skin and gold", 9.99, "$29.99", "bg2")))
    for beginning, title, price in (("ConfigEventSkin", "SKINS OF THE EVENT", 9.99), ("ConfigEventSkinSaleOff", "LAST DAYS: SKINS REDUCED", 4.99)):
        family(EVENTS + beginning, EVENTS + beginning + "Packs", EVENTS + beginning + "PacksItems",
               [offer(1, title, "With the gun, if you don't have it")], [pack(1, 1, 40, "Skin pack", price, "$19.99", "bg2")],
               [item(1, 1, "SKIN", "AK47_3", 1, 0.6, "AK47", desRotX=200, desRotY=140)])
    family(EVENTS + "ConfigMonkeyEvent_v2", EVENTS + "ConfigMonkeyEventPacks_v2", EVENTS + "ConfigMonkeyEventPacksItems_v2",
           [offer(9, "Tickets")], [pack(1, 9, 50, "10 tickets", 0.99), pack(2, 9, 51, "30 tickets", 1.99), pack(3, 9, 52, "100 tickets", 4.99)],
           [item(n, n, "MONKEYEVENT", "raid_ticket", count) for n, count in ((1, 10), (2, 30), (3, 100))])
    family(EVENTS + "ConfigEventEquipment", EVENTS + "ConfigEventEquipmentPacks", EVENTS + "ConfigEventEquipmentPacksItems",
           [offer(1, "Equipment")], [pack(1, 1, 60, "Gloves", 1.99)], [item(1, 1, "EQUIPMENT", "none", 1)])
    battle_pass()
    event_tokens()
    table("PromoPack/ConfigFirstPurchaseItems", "index item* type* icon* amount scale", [
        {"index": 1, "type": "GOLD", "icon": "Icon_Gold3", "amount": 200, "scale": 0.9},
        {"index": 2, "type": "CASH", "icon": "Icon_Money3", "amount": 10000, "scale": 0.9},
        {"index": 3, "type": "GUN", "icon": "Magnum", "amount": 1, "scale": 0.4},
        {"index": 4, "type": "BOOST", "item": "NEVERRELOAD", "icon": "img_booster_clip_size", "amount": 3, "scale": 0.9}])

    # One visit of the street vendor. No server announces it.
    rules(RECOMMEND + "StreetVendor/streetVendorRules", {
        "eventCode": 1, "eventTitle": "STREET VENDOR", "intervalMission": 3, "flashsaleTag": "Cheap, and no questions",
        "logBundleShowed": 3, "packinfos": [
            {"id": number, "oldpurchaseid": product, "newsku": f"com.tessaline.vendor.pack{number}", "packtype": kind, "minmission": 5,
             "installday": 1, "typeltv": "all", "crtprice": price, "fakeprice": old, "saleofftag": "SALE"}
            for number, kind, product, price, old in ((1, 34, 1, "0.99$", "$2.99"), (2, 34, 2, "1.99$", "$7.99"), (3, 38, 1, "2.99$", "$9.99"))]})
    rules(RECOMMEND + "FirstConversionPack/fcpRules", {"root": [
        {"segmenttype": 1, "usertype": "free", "startmission": 5, "endmission": 12, "delay": 86400, "timelife": 3600,
         "reopenatlose": 2, "reopendow": 6}]})
    rules(RECOMMEND + "BattlePass/SaleOffRules", {"root": [{"type": "BattlePassFirst", "usertype": "all", "installdaymin": 3}]})
