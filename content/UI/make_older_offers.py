"""Writes the dialogs of the older offers, and the panels around them."""
import json

from make_older_cards import GROWS, RED, tween
from older_widgets import (BOLD, CLEAR, COVER, LEFT, STRETCH, at, blank, calls, hidden, node, part, plate, press, save, screen,
                           sprite, stage, text, using, window, write)

THEME = "Offers"
CARD = "@Prefab/UI/Older/Cards/PackCard"
BUNDLE = "../Bundles/StreetVendorUI.qvobj/StreetVendorUI"
TITLES = ["Title1", "Title2", "Title3", "Title4"]


def empty(*fields):
    """Widgets that this layout does without."""
    return {field: None for field in fields}


# --- Dialogs with cards ---

def offer_widgets(*more, cards=1):
    titles = node("Titles", STRETCH, *[text(name, at(0, 0, 1000, 60), size=30, **BOLD) for name in TITLES], TweenComponent=GROWS)
    left = {**text("Left", at(0, -266, 420, 40), size=24, look="warning", **BOLD), "TweenComponent": GROWS}
    return node("All", STRETCH, COVER, stage(titles, {**node("Packs", at(0, -20, 0, 0)), "scale": [cards, cards, 1]}, left, *more))


def offer_fields(**more):
    return dict(goScale="All", countDownTimeLbl="Left", packsPos="Packs", promostitletween="Titles", timeendtween="Left",
                **{f"lblTile{i + 1}": name for i, name in enumerate(TITLES)}, **more)


def offer_popup(name, component):
    later = {**press("Later", at(500, 266, 56, 56), "X", "BtnLater", BackHWMine={}), "active": False}
    later["TweenComponent"] = GROWS
    skip = node("Skip", at(-400, -266, 280, 44), sprite("Tick", at(-116, 0, 34, 34), "ic_tick"), text("Words", at(20, 0, 220, 40), size=17, **LEFT),
                Image={"shape": "input"}, Button={"clicked": calls("BtnSkipClick", "/")})
    return screen(name, [offer_widgets(later, skip)], component, {"PromoPackTemplate": CARD, **empty("btnlatertween")}, **offer_fields(
        btnLater="Later", objSkipOption="Skip", objCheckBoxSkipOption="Tick", lblSkipOptionText="Words"))


def passing_dialog(name, component):
    later = {**press("Later", at(440, -266, 200, 56), "LATER", "BtnLater"), "TweenComponent": GROWS}
    key = node("BackKey", at(0, 0, 0, 0), Button={"clicked": calls("BtnLater", "/")}, BackHWMine={})
    return screen(name, [offer_widgets(later, key, cards=0.8)], component, {"PromoPackTemplate": CARD},
                  **offer_fields(btnlatertween="Later", backHWMine="BackKey"))


def flash_sale(name, component):
    """The vendor's pictures lie over plain plates, which stay when he has none."""
    def picture(title, box, *children):
        return node(title, box, *children, AtlasImage={"takesTouches": False})
    panel = node("Panel", at(0, 0, 1090, 560), picture("Ground", STRETCH), plate("Header", at(0, 238, 1060, 60), "header"),
                 text("Title", at(0, 238, 700, 60), size=34, look="heading", **BOLD), plate("TagPlate", at(-380, 186, 280, 36), "badge"),
                 picture("Tag", at(-380, 186, 280, 36), text("Words", STRETCH, size=17, **BOLD)),
                 plate("Clock", at(380, 186, 220, 36), "input"),
                 picture("TimeGround", at(380, 186, 220, 36), text("Left", STRETCH, size=20, **BOLD)),
                 node("Packs", at(-36, -90, 0, 0)), press("Later", at(506, 238, 48, 48), "X", "BtnLater", BackHWMine={}), Image={"shape": "panel"})
    children = [node("All", STRETCH, COVER, stage(panel))]
    return screen(name, children, component, {"PromoPackTemplate": CARD}, goScale="All", goBg="Ground", goTag="Tag", goTimeBg="TimeGround",
                  lblTile="Panel/Title", lblTag="Tag/Words", countDownTimeLbl="TimeGround/Left", packsPos="Packs")


def strip(name, width, height, *children):
    """A row of cards that scrolls sideways."""
    content = node("Cards", {"anchor": "StretchLeft", "pivot": [0, 0.5], "extraSize": [0, 0]}, *children,
                   Row={"spacing": 16, "alignment": "Middle", "margins": {"left": 12, "right": 12}}, SizeFitter={"width": "Preferred"})
    return node(name, at(0, -24, width, height), content, Image=CLEAR, ScrollView={"content": "Cards", "scrollsVertically": False})


def recommended():
    """The strip gets as wide as the screen allows, on a band that crosses all of it."""
    band = node("Band", {"anchor": "StretchAcross", "extraSize": [8, 1040]}, Image={"shape": "panel"})
    title = text("Title", at(0, 274, 700, 52), "RECOMMENDED", 26, "heading", **BOLD)
    leave = press("Close", at(510, 274, 44, 44), "X", "OnBtnExitClick", BackHWMine={})
    return screen("RecommendPacks", [COVER, band, stage(title, leave, strip("Strip", 960, 520))], "GuiRecommendPackEvent", {"PromoPackTemplate": CARD}, Container="Cards")


def older_pass():
    panel = window("BATTLE PASS", 1090, 600, node("Packs", at(-232, -24, 0, 0)), close="Hide", close_name="Back")
    return screen("OlderPass", [COVER, stage(panel)], "BattlePass35", {"PromoPackTemplate": CARD}, Container="Packs", btnBack="Back")


def segment():
    def thing(i):
        return plate(f"Thing{i}", at(-150 + 300 * i, -10, 280, 240), "card", blank("Picture", at(0, 40, 240, 110)),
                     text("Name", at(0, -42, 260, 30), size=20, **BOLD), text("About", at(0, -84, 260, 50), size=15, look="dim"))
    info = part("Info", STRETCH, [COVER, window("WHAT IS IN IT", 680, 360, thing(0), thing(1), close="HideDialogInfo", close_name="CloseInfo",
                                               title_name="InfoTitle")], "SegmentPackInfo", dict(items=["Thing0", "Thing1"]))
    panel = window("FOR YOU", 1090, 600, node("Packs", at(-300, -24, 0, 0)), text("Time", at(-400, 232, 240, 30), size=17, look="dim"),
                   hidden(press("Ask", at(440, 232, 44, 44), "?", "OpenDialogInfo")), close="Hide")
    content = node("Content", STRETCH, COVER, stage(panel, hidden(info)))
    return screen("SegmentOffer", [content], "SegmentOffer", {"PromoPackTemplate": CARD}, goContent="Content", lbEventTime="Time",
                  Container="Panel/Packs", btnInfo="Ask", dialogInfo="Info")


# --- Other dialogs ---

def not_enough():
    def panel(name, words, picture, more=None):
        ask = [press("More", at(0, -84, 240, 54), "GET MORE", more, shape="mainButton")] if more else []
        return hidden(node(name, STRETCH, sprite("Picture", at(-220, 40, 130, 130), picture), text("Words", at(70, 40, 400, 60), words, 24, **LEFT),
                           node("SuggestItems", at(0, -30, 0, 0)), *ask))
    free = part("Free", at(0, -172, 640, 50), [
        press("Page1", at(-220, 0, 200, 44), "VISIT OUR PAGE", "BtnFacebook", "/Stage/Panel/Free", size=16),
        press("Wall", at(0, 0, 200, 44), "FREE GOLD", "BtnTapjoy", "/Stage/Panel/Free", size=16),
        press("Page2", at(220, 0, 200, 44), "VISIT THE STORE", "BtnGooglePlay", "/Stage/Panel/Free", size=16)],
        "FreeGoldController", dict(facebook="Page1", tapjoy="Wall", googlePlay="Page2"))
    box = window("NOT ENOUGH", 760, 440, node("Small", at(0, 0, 0, 0)), hidden(plate("Big", at(0, -24, 740, 380), "icon")),
                 {**panel("Gold", "You don't have enough gold.", "Icon_Gold3", "BtnPayMoneyBuyMore"), "active": True},
                 panel("Diamonds", "You don't have enough diamonds.", "Icon_Diamond1"),
                 panel("Cash", "You don't have enough cash.", "Icon_Money3", "BtnGameMoneyBuyMore"),
                 panel("Pumpkins", "You don't have enough tokens.", "Icon_Gold2"), panel("Tickets", "You need a ticket.", "raid_ticket"),
                 free, close="HideMe")
    return screen("NotEnough", [COVER, stage(box)], "DialogNotEnough", {"PromoPackTemplate": CARD, "tweenScale": "."}, components={
        "TweenComponent": {**GROWS, "finished": calls("FinishMove", "/")}}, baseDialog="Small", baseDialog_Big="Big", payMoney="Gold",
        diamondMoney="Diamonds", gameMoney="Cash", pumpkin="Pumpkins", ticket="Tickets", freeGold="Free")


def tech_offer():
    panel = window("PARTS FOR GUNS", 760, 420, text("Left", at(0, 126, 500, 32), size=22, **BOLD), node("Packs", at(0, -30, 0, 0)),
                   text("About", at(0, -40, 600, 60), "The workshop has nothing on offer.", 22, "dim"))
    return screen("TechOffer", [node("All", STRETCH, COVER, stage(panel))], "DialogTechOffer", goScale="All", countDownTimeLbl="Left", packsPos="Packs")


def daily_pack():
    take = press("Take", at(0, -116, 220, 56), "OK", shape="mainButton")
    take["Button"]["clicked"] = calls("BtnAcceptClick", "/") + calls("HideMe", "/")
    panel = window("DAILY PACK", 520, 360, sprite("Picture", at(0, 30, 130, 130), "Icon_Gold3"),
                   text("About", at(0, -56, 460, 30), "It comes with each new day.", 20, "dim"), take, close="HideMe")
    return screen("DailyPack", [COVER, stage(panel)], "DialogDailyPack")


def boost_bonus():
    note = plate("Note", at(0, 200, 420, 70), "header", sprite("Icon", at(-170, 0, 54, 54), "img_booster_damage"),
                 text("Words", at(30, 0, 320, 50), "BOOST ACTIVE", 26, **BOLD), CanvasGroup={}, TweenComponent=tween("Alpha", [1], [0], 0.5))
    return screen("BoostNote", [stage(note)], "BoostBonus", tweenalpha="Note")


def first_purchase():
    def slot(i):
        return node(f"Frame{i}", at(-285 + 190 * i, 10, 170, 190), node(f"Slot{i}", at(0, 24, 10, 10), blank(f"Item{i}", at(0, 0, 128, 128))),
                    text(f"Amount{i}", at(0, -70, 190, 30), size=22, **BOLD), Image={"shape": "card", "takesTouches": False})
    ok, cancel = press("Ok", at(0, -150, 220, 56), "OK", shape="mainButton"), press("Cancel", at(-130, -150, 220, 56), "LATER")
    ok["Button"]["clicked"] = calls("BtnOKClick", "/") + calls("HideMe", "/")
    cancel["Button"]["clicked"] = calls("BtnCancelClick", "/") + calls("HideMe", "/")
    panel = window("WITH YOUR FIRST PURCHASE", 820, 440, *[slot(i) for i in range(4)], ok, cancel,
                   press("Buy", at(130, -150, 220, 56), "BUY NOW", "BtnBuyNowClick", shape="mainButton"), close="HideMe")
    fields = dict(btnOK="Ok", btnBuyNow="Buy", btnCancel="Cancel", itemsSprite=[f"Item{i}" for i in range(4)],
                  itemsAmount=[f"Amount{i}" for i in range(4)])
    return screen("FirstPurchase", [COVER, stage(panel)], "DialogFirstPurchase", {"tweenScale": "."},
                  components={"TweenComponent": {**GROWS, "duration": 0.4}}, **fields)


def login_reward():
    def gift(name, operation, *widgets):
        return node(name, STRETCH, *widgets, press("Take", at(0, -116, 240, 58), "TAKE IT", operation, shape="mainButton"))
    on_time = gift("OnTime", "ClaimRewards", sprite("Cash", at(-110, 40, 120, 120), "Icon_Money3"), text("Sum", at(-110, -36, 200, 34), size=26, look="warning", **BOLD),
                   sprite("Gold", at(110, 40, 120, 120), "Icon_Gold3"), text("Gold10", at(110, -36, 200, 34), "10", 26, "warning", **BOLD))
    daily = hidden(gift("Daily", "ClaimRewardsDaily", sprite("Cash", at(0, 40, 120, 120), "Icon_Money1"), text("DailySum", at(0, -36, 200, 34), size=26, look="warning", **BOLD)))
    panel = window("", 620, 400, on_time, daily, close="HideMe")
    skins = hidden(using("Prefab/UI/Older/Offers/SkinPack", "Skins", STRETCH))
    return screen("LoginReward", [node("Reward", STRETCH, COVER, stage(panel)), skins], "DialogLoginReward", title="Panel/Title", moneyAmount="Sum",
                  moneyAmount_Daily="DailySum", Dialog_Reward="Reward", Dialog_SkinPack="Skins", Reward_Daily="Daily", Reward_OnTime="OnTime")


def drone_parts():
    return screen("DronePartBox", [stage(plate("Box", at(0, 0, 320, 220), "panel", sprite("Picture", STRETCH, "Chest")))], "DialogDronePartBox")


# --- Sales ---

def gun_sale():
    old = node("Old", at(205, 84, 230, 40), sprite("OldCash", at(-80, 0, 36, 36), "Icon_Money0"),
               sprite("OldGold", at(-80, 0, 36, 36), "Icon_Gold0"), sprite("OldDiamond", at(-80, 0, 36, 36), "Icon_Diamond1"),
               {**text("OldPrice", {"pivot": [0, 0.5], "anchoredPosition": [-51, 0], "extraSize": [150, 40]}, size=26, look="dim", **LEFT),
                "SizeFitter": {"width": "Preferred"},
                "children": [node("Strike", {**STRETCH, "extraSize": [12, -37]}, Image={"color": RED, "takesTouches": False})]})
    covered = node("Covered", at(0, -94, 836, 130), text("Over", STRETCH, "THE SALE IS OVER", 26, "dim", **BOLD),
                   Image={"shape": "panel"})
    panel = window(
        "", 860, 440, plate("Stand", at(-205, 34, 400, 190), "card", blank("Gun", at(0, 14, 360, 130)),
                            text("Name", at(0, -76, 380, 30), size=22, **BOLD)),
        plate("Banner", at(205, 130, 230, 40), "badge", text("Percent", STRETCH, size=22, **BOLD)), old,
        text("Price", at(205, 24, 300, 64), size=48, look="warning", **BOLD),
        press("Shop", at(205, -100, 240, 58), "TO THE ARMOURY", "BtnShopClick", shape="mainButton"),
        press("Try", at(-205, -100, 200, 58), "TRY IT", "BtnTryClick"), covered,
        text("Left", at(0, -186, 600, 32), size=20, **BOLD), close="BtnCloseSlick")
    children = [COVER, stage(node("AllControl", STRETCH, panel))]
    return screen("GunSale", children, "SaleUI", active=False, titleLabel="Title", namegun="Name", remainTime="Left",
                  price="Price", percent="Percent", priceOld="OldPrice", iconGun="Gun", goBanrollSale="Banner",
                  DisBuyGO="Covered", iconGameMoneyOld="OldCash", iconPayMoneyOld="OldGold",
                  iconDiamondMoneyOld="OldDiamond", btnTry="Try", btnShop="Shop")


def boost_sale():
    panel = window("BOOSTS ON SALE", 560, 300, text("About", at(0, -16, 480, 80), "There are none of these boosts any more.", 22, "dim"))
    return screen("BoostSale", [COVER, stage(panel)], "BoostSaleUI")


def summer_sale():
    pack = part("Pack", at(0, -30, 360, 200), [sprite("Picture", at(-90, 0, 150, 150), "bag_cash_gold", "AtlasRGBA"),
                text("Sum", at(84, 40, 170, 34), "1,200 gold", 24, "warning", **BOLD), text("Off", at(84, 4, 170, 28), "HALF PRICE", 20, color="#93C83D", **BOLD),
                press("Buy", at(84, -48, 150, 50), "$4.99", "BtnBuyPack", "/Stage/Panel/Pack", "mainButton")], "EventPackObject",
                dict(lblPrice="Buy/Text", lblResourceAmount="Sum", lblSaleoffInfo="Off"), Image={"shape": "card"},
                TweenComponent=[GROWS, tween("Rotation", [0, 0, -90], [])])
    back = press("Back", at(0, -180, 200, 54), "BACK", "OnBtnBack", BackHWMine={})
    left = text("Left", at(0, 96, 520, 30), size=20, look="warning", **BOLD)
    panel = window("", 620, 460, text("About", at(0, 134, 540, 34), size=22), {**left, "active": False, "TweenComponent": GROWS}, hidden(pack),
                   {**back, "active": False, "TweenComponent": GROWS})
    return screen("SummerSale", [COVER, stage(panel)], "SaleoffEventController", components={"TweenComponent": GROWS},
                  eventTitle="Title", eventDesc="About", eventEndDesc="Left", packageInfo="Pack", btnBack="Back")


# --- The street vendor's pictures, which are downloaded ---

def vendor_atlas():
    def card(width, height, top, bottom, edge):
        return [{"box": [2, 2, width - 4, height - 4, 10], "fill": [top, bottom], "line": edge, "width": 3}]
    stripes = [{"box": [6 + 22 * i, 3, 11, 12], "fill": "#7E1710"} for i in range(24)]
    return {"canvas": [545, 280], "scale": 1, "drawings": {
        "bg": [*card(545, 280, "#33281E", "#17120D", "#8A4F2A"), *stripes],
        "tag": card(545, 280, "#E23B2E", "#7E1710", "#ECE6D9"), "base_time": card(545, 280, "#14161A", "#0B0D10", "#8A4F2A")}}


if __name__ == "__main__":
    write(BUNDLE, {"name": "StreetVendorUI", "AtlasImage": {"atlas": "StreetVendorAtlas"}})
    with open("../Bundles/StreetVendorUI.qvobj/StreetVendorAtlas.atlas.json", "w") as file:
        file.write(json.dumps(vendor_atlas(), indent=1) + "\n")
    for template in [offer_popup("CustomOffer", "DialogCustomOffer"),
                     offer_popup("PromoPack", "DialogPromoPack"), passing_dialog("SpecialOffer", "DialogSpecialOffer"),
                     passing_dialog("SpecialOfferForm2", "DialogSpecialOfferForm2"), passing_dialog("SkinPack", "DialogSkinPack"),
                     flash_sale("StreetVendor", "DialogStreetVendor"), flash_sale("DroneSale", "DialogDroneSale"), recommended(), older_pass(),
                     segment(), not_enough(), tech_offer(), daily_pack(), boost_bonus(), first_purchase(), login_reward(), drone_parts(), gun_sale(),
                     boost_sale(), summer_sale()]:
        save(THEME, template)
