"""Writes the cards of the promotion packs, their popup and icons, the piggy bank and the other offers."""
from make_lobby import BOLD, LEFT, alone, blank, hidden, main_button, part, popup, sprite, using
from make_settings import STILL, STRETCH, at, button, calls, dialog, label, node, plate, write

PACKS = "Popup_PromotionPack/"
OLDER = "../Prefab/UI/PiggyBank/"
CARD = at(0, 0, 1100, 800)
CLEAR = {"color": "#00000000"}
GREEN = "#93C83D"
# The layout of each PromotionPackFormat, from FORMAT_1 on.
LAYOUTS = ("Guns Arsenal Guns Picture Picture Skins Piggy Card Picture Arsenal Picture Boxes Picture Picture Picture "
           "Exclusive Picture Skins").split()
# Widgets that only some layouts have, or none.
OPTIONAL = ("txtSkinGun imgGun_Main img_ProgressFill txt_ProgressPercent txt_PiggyDesc cardUI img_BG_Name txt_CardName "
            "txt_CardName_Rarity txt_CardAmount txt_upperBoxCount txt_premiumBoxCount txt_ultraBoxCount group_Boost "
            "group_Consumable btn_BuySecondary btn_Video exclusiveDealSelection txt_Info go_NoServerTime root").split()


def row(name, box, *children, spacing=16, **more):
    return node(name, box, *children, Row={"spacing": spacing, "alignment": "Middle"}, **more)


def painted_button(name, box, *children, clicked=()):
    """The code gives it its colour."""
    return node(name, box, *children, Image={"kind": "Sliced"}, Button={"clicked": list(clicked)})


def bar(name, box, *children):
    fill = node(name + "Fill", {**STRETCH, "extraSize": [-8, -8]},
                Image={"kind": "Filled", "color": "#D98A16", "takesTouches": False})
    return plate(name, box, "track", fill, *children)


def numbered(name, count):
    return [f"{name}{i}" for i in range(count)]


# --- The cards of the packs: each answers its widgets and their fields ---

def gun_slot(i, width, *more):
    owned = part(f"Converted{i}", at(0, -30, 230, 96),
                 [label("Had", at(0, 24, 214, 34), look="small"), sprite("Coin", at(-56, -18, 44, 44), "Icon_Gold0"),
                  label("Gold", at(28, -18, 110, 44), look="warning", **BOLD, **LEFT)],
                 "PromotionPackConverItemGroup", dict(txt_GoldValue="Gold", txt_OwnedItem="Had"),
                 Image={"shape": "input", "takesTouches": False})
    tip = node(f"Tip{i}", STRETCH, Image=CLEAR,
               DetectHolding={"icon": None, "onPointerDown": calls("OnToolTipBtnPointerDown", "/", argument=i)})
    return plate(f"Slot{i}", at(0, 0, width, 350), "card", blank(f"Gun{i}", at(0, 44, width - 30, 230)),
                 label(f"Name{i}", at(0, -104, width - 20, 44), **BOLD, fontSize=34),
                 label(f"Power{i}", at(0, -146, width - 20, 32), look="small", color=GREEN), *more, hidden(owned), tip)


def guns(count, *more):
    slots = [gun_slot(i, min(500, 1020 // count - 12), *(each(i) for each in more)) for i in range(count)]
    return [row("Slots", at(0, 90, 1040, 350), *slots, spacing=12)], dict(
        imgGuns=numbered("Gun", count), txtGunsName=numbered("Name", count), txtSkinPower=numbered("Power", count),
        lst_GameObjectConver=numbered("Converted", count), btnToolTips=numbered("Tip", count))


def gun_of_skin(i):
    return label(f"For{i}", at(0, 148, 480, 34), look="small")


def skins():
    widgets, fields = guns(2, gun_of_skin)
    return [*widgets, blank("Main", at(-400, -185, 200, 90)), hidden(button("Video", at(400, -300, 200, 72), "PREVIEW"))], {
        **fields, "txtSkinGun": numbered("For", 2), "imgGun_Main": "Main", "btn_Video": "Video"}


def exclusive():
    widgets, fields = guns(1, gun_of_skin)
    cell = part("Option", at(0, 0, 240, 130), [hidden(plate("Frame", STRETCH, "highlight")), blank("Skin", at(0, 0, 220, 110))],
                "ExclusiveSkinOption", dict(imgItem="Skin", imgBorder="Frame"), {"container": "/Chooser"},
                Image={"shape": "card"}, Button={"clicked": calls("Select", ".")})
    cells = node("Options", at(0, 30, 1020, 480), cell, Grid={"cellSize": [240, 130], "spacing": [16, 16], "columns": 4})
    chooser = part("Chooser", STRETCH,
                   [label("Ask", at(0, 330, 900, 70), "CHOOSE YOUR SKIN", "heading", **BOLD), cells,
                    button("Cancel", at(-200, -310, 340, 92), "CANCEL", calls("Cancel", "/Chooser")),
                    main_button("Confirm", at(200, -310, 340, 92), "CONFIRM", "Confirm", "/Chooser")],
                   "ExclusiveDealSelection", dict(container="Options", skinOptions=["Option"]), Image={"shape": "panel"})
    change = button("Change", at(392, 90, 230, 84), "CHANGE", calls("ChooseSkinClick", "/"))
    return [*widgets, change, hidden(chooser)], {**fields, "txtSkinGun": numbered("For", 1), "exclusiveDealSelection": "Chooser"}


def picture():
    stage = plate("Stage", at(0, 90, 1020, 350), "card", blank("Picture", at(-320, 0, 290, 290)),
                  label("About", at(170, 30, 620, 220), fontSize=36, **LEFT),
                  hidden(label("Offline", at(170, -120, 620, 40), "Waiting for the server's time", "dim", **LEFT)),
                  hidden(label("Info", at(170, -118, 620, 90), fontSize=32, **LEFT)))
    return [stage], dict(imgGuns=["Picture"], txtGunsName=["About"], go_NoServerTime="Offline", txt_Info="Info")


def piggy():
    stage = plate("Stage", at(0, 20, 1020, 490), "card", blank("Pig", at(-300, 50, 340, 340)),
                  sprite("Coin", at(-10, 150, 96, 96), "Icon_Gold1"),
                  label("Saved", at(250, 150, 380, 100), look="warning", fontSize=76, **BOLD, **LEFT),
                  label("About", at(200, -20, 520, 200), **LEFT),
                  bar("Bar", at(0, -186, 920, 56), label("Percent", STRETCH, **BOLD)))
    return [stage], dict(imgGuns=["Pig"], txtGunsName=["Saved"], img_ProgressFill="BarFill", txt_ProgressPercent="Bar/Percent",
                         txt_PiggyDesc="About")


def collectible():
    backs = [blank(f"Behind{i}", at(x, 0, 200, 270)) for i, x in enumerate([-370, -320])]
    stage = plate("Stage", at(0, 90, 1020, 350), "card", *backs,
                  using("Prefab/UI/Cards/GachaItemCard", "Face", {"anchoredPosition": [-240, 0]}),
                  node("Band", at(200, 44, 520, 6), Image={"takesTouches": False}),
                  label("Name", at(200, 86, 520, 64), look="heading", **BOLD), label("Rarity", at(200, 4, 520, 44), **BOLD),
                  label("Amount", at(200, -84, 520, 80), look="warning", fontSize=64, **BOLD))
    return [stage], dict(cardUI="Face", lst_ImgBehind=numbered("Behind", 2), img_BG_Name="Band", txt_CardName="Name",
                         txt_CardName_Rarity="Rarity", txt_CardAmount="Stage/Amount")


def boxes():
    def slot(name, drawing, title):
        return plate(name + "Slot", at(0, 0, 328, 470), "card", sprite("Picture", at(0, 70, 260, 260), drawing, "AtlasRGBA"),
                     label("Name", at(0, -100, 300, 44), title, **BOLD),
                     label(name, at(0, -170, 300, 76), look="warning", fontSize=60, **BOLD))
    slots = [slot("Upper", "offer_box_upper", "UNCOMMON BOX"), slot("Premium", "offer_box_premium", "PREMIUM BOX"),
             slot("Ultra", "offer_box_ultra", "ULTRA BOX")]
    return [row("Slots", at(0, 30, 1040, 470), *slots)], dict(
        txt_upperBoxCount="Upper", txt_premiumBoxCount="Premium", txt_ultraBoxCount="Ultra")


def currency(i):
    return part(f"Money{i}", at(0, 0, 330, 130),
                [blank("Kind", at(-108, 0, 84, 84)), label("Sum", at(50, 0, 210, 60), fontSize=38, **BOLD)],
                "ItemReward", dict(img_Reward="Kind", txt_RewardAmound="Sum"), {"img_BG": None},
                Image={"shape": "icon", "takesTouches": False})


def card(name, layout):
    widgets, fields = layout
    price = row("PriceRow", STRETCH, hidden(sprite("InGold", at(0, 0, 60, 60), "Icon_Gold1")),
                label("Price", at(0, 0, 220, 80), look="mainButton", fontSize=44, **BOLD), spacing=0)
    old = node("Old", at(-330, -316, 200, 50), label("OldPrice", STRETCH, look="dim", fontSize=36),
               node("Strike", at(0, 0, 150, 4), Image={"color": "#E23B2E", "takesTouches": False}))
    time = node("Time", at(370, -316, 260, 80), label("EndsIn", at(0, 22, 260, 30), "ENDS IN", "dim"),
                label("Left", at(0, -16, 260, 44), look="warning", fontSize=34, **BOLD))
    hint = label("Hint", at(-12, -80, 230, 30), "Hold to look inside", "dim")
    children = [
        plate("Header", at(0, 328, 1044, 92), "header"), label("Title", at(0, 328, 640, 92), look="heading", **BOLD),
        plate("Sale", at(-420, 328, 150, 64), "badge", label("Percent", STRETCH, fontSize=34, **BOLD)),
        button("Close", at(474, 328, 72, 72), "X"), row("Money", at(0, -168, 700, 130), currency(0), currency(1)),
        using("Prefab/UI/ItemDisplay", "Chest", at(432, -168, 130, 130), children=[hint]), old, time,
        node("Buying", at(0, -316, 390, 100), painted_button("Buy", STRETCH, price)),
        label("Owned", at(0, -316, 390, 100), "ACTIVE", "heading", color=GREEN, **BOLD), *widgets]
    return part("Pack" + name, CARD, children, "PromotionPacksContentFormat", dict(
        txt_Title="Title", go_GroupSaleOff="Sale", txt_SaleOffPercent="Sale/Percent", groupClose="Close", btn_Close="Close",
        lstItemRewardCurrency=numbered("Money", 2), group_BattleItemChest="Chest", go_GroupFakePrice="Old",
        txt_fakePrice="OldPrice", go_GroupTimeCountDown="Time", txt_TimeCountDown="Left", go_GroupBuy="Buying",
        btn_Buy="Buy", img_BtnBuy="Buy", txt_realPrice="Price", go_GoldPrice="InGold", go_GroupOwned="Owned", **fields),
        {field: None for field in OPTIONAL if field not in fields}, Image={"shape": "panel"})


# --- Their popup, and their icons on the map ---

def side_icon(name, x, arrow):
    def group(group_name, count):
        return hidden(node(group_name, at(0, 20, 190, 190), *[blank(f"{group_name}{i}", at(0, 0, 170, 170 // count)) for i in range(count)],
                           Column={"alignment": "Middle"}))
    children = [blank("Single", at(0, 20, 160, 160)), group("Guns", 2), group("Skins", 3), group("Arsenal", 4),
                group("Exclusive", 1), label("Arrow", at(0, -96, 100, 50), arrow, "warning", fontSize=44, **BOLD)]
    return part(name, at(x, 0, 210, 260), children, "IconOfferPromotionPacks", dict(
        baseIcon="Single", iconGunDeal="Guns", imgGunDeal=numbered("Guns", 2), iconSkinDeal="Skins",
        imgSkinDeal=numbered("Skins", 3), iconDestructionPack="Arsenal", imgDestructionPack=numbered("Arsenal", 4),
        iconExclusiveSkinDeal="Exclusive", imgExclusiveSkinDeal="Exclusive0"), Image={"shape": "card"},
        CanvasGroup={"alpha": 0.6}, Button={"clicked": calls(f"OnClick{name}Icon")})


def packs_popup():
    main = node("Main", STRETCH, node("Pages", at(0, 0, 1920, 800), Image=CLEAR, Pager={}),
                side_icon("Left", -720, "<"), side_icon("Right", 720, ">"),
                row("Dots", at(0, -430, 600, 24), CanvasGroup={}),
                label("NoAds", at(0, -480, 1200, 40), "Paying real money ends the ads between battles.", "small"), CanvasGroup={})
    key = node("BackKey", at(0, 0, 0, 0), Button={"clicked": calls("OnBackKey")}, BackHWMine={})
    return popup("Popup_PromotionPack", [node("Cover", STRETCH, Image={"shape": "cover"}), main, key], "PopupPromotionPacks",
                 {"prefabContentItem": f"@UI/{PACKS}PackHolder", "toggleTemplate": f"@UI/{PACKS}PageDot"},
                 overlay="Cover", mainUI="Main", scrollSnap="Pages", groupPages="Dots", LeftIcon="Left", RightIcon="Right",
                 iconLeft="Left", iconRight="Right", noMoreForceAds="NoAds")


def holder():
    return part("PackHolder", CARD, [node("Container", CARD)], "PromotionPacksContentItem", dict(container="Container"),
                {"lst_ContentFormats": [f"@UI/{PACKS}Pack{name}" for name in LAYOUTS]})


def map_icons():
    def icon(i):
        time = plate("Time", at(0, -48, 134, 32), "input", sprite("Clock", at(-52, 0, 20, 20), "Icon_Clock"),
                     label("Left", at(11, 0, 104, 32), look="small", fontSize=20, **BOLD))
        return part(f"Offer{i}", at(0, 0, 144, 140), [blank("Picture", at(0, 12, 104, 104)), time], "PromotionIconUI",
                    dict(imgIcon="Picture", objTime="Time", txtTime="Left"), Image={"shape": "chosen"},
                    Button={"clicked": calls("OnClick", ".")})
    return part("OfferIcons", at(0, 0, 144, 596), [icon(i) for i in range(4)], "PromotionIconController",
                dict(iconList=numbered("Offer", 4)), Column={"spacing": 12, "alignment": "Top"})


# --- The other offers ---

def one_time_offer():
    def offer(number, x, drawing):
        buy = main_button(f"Buy{number}", at(0, -170, 360, 92), "", f"OnClickPurchaseOffer{number}")
        buy["children"][0]["Label"]["fontSize"] = 40
        return plate(f"Offer{number}", at(x, -70, 440, 480), "card", sprite(f"Cash{number}", at(0, 90, 240, 240), drawing),
                     label(f"Value{number}", at(0, -66, 400, 76), color=GREEN, fontSize=60, **BOLD), buy)
    children = dialog("ONE-TIME OFFER", [1040, 760], label("About", at(0, 216, 900, 50), "More cash than the depot gives for the price."),
                      offer(1, -236, "Icon_Money3"), offer(2, 236, "Icon_Money7"), close=calls("OnButtonCloseClick"))
    return popup("Popup_OneTimeOffer", children, "PopupOneTimeOffer", txtPackPrice1="Buy1/Text", imgPack1="Cash1",
                 txtPackValue1="Value1", txtPackPrice2="Buy2/Text", imgPack2="Cash2", txtPackValue2="Value2")


def membership():
    buy = painted_button("Buy", at(0, -200, 390, 96), label("Price", STRETCH, look="button", fontSize=40, **BOLD),
                         clicked=calls("OnEnrollMembershipClick"))
    children = dialog("HIGHWAY MEMBERSHIP", [1040, 600], sprite("Picture", at(-320, 30, 240, 240), "bag_cash_gold", "AtlasRGBA"),
                      label("About", at(140, 40, 620, 200), "Members earn more cash, have more time and a second run "
                            "each day, and may sweep.", fontSize=34, **LEFT),
                      label("Expires", at(0, -116, 900, 44), look="warning"), buy, close=calls("OnExitClick"))
    return popup("Popup_BuyHijackMembership", children, "PopupHijackMembership", txtExpire="Expires", btnPurchase="Buy",
                 txtPrice="Price")


# --- The piggy bank ---

def result_piggy():
    coins = [hidden(sprite(f"Coin{i}", at(0, 0, 36, 36), "Icon_Gold0")) for i in range(4)]
    track = bar("Bar", at(-30, -24, 220, 32))
    progress = label("Progress", at(48, 22, 64, 32), look="small", fontSize=20, alignment="MiddleRight", **BOLD)
    way = node("Way", {**at(-136, -24, 212, 32), "pivot": [0, 0.5]},
               node("Flare", at(0, 0, 6, 36), Image={"color": "#FFFFFFC0", "takesTouches": False}))
    group = plate("Group", STRETCH, "panel", blank("Pig", at(-196, 0, 92, 92)), sprite("Kind", at(-120, 22, 40, 40), "Icon_Gold0"),
                  label("Saved", at(-42, 22, 102, 44), look="warning", fontSize=36, **BOLD, **LEFT), progress, track, way,
                  node("Source", at(-196, 110, 0, 0), *coins), node("Slot", at(-196, 20, 0, 0)), node("Floor", at(0, -120, 0, 0)),
                  main_button("Break", at(166, 0, 140, 72), "BUY", "OnClickBuyPiggy", "/"))
    return part("PiggyBankEndBattle", at(0, 0, 500, 104), [hidden(group)], "PiggyBankEndBattle", dict(
        go_GroupMain="Group", img_PiggyBank="Pig", img_ProgressFill="BarFill", txt_PiggyBank_Progress="Progress",
        txt_RewardAmount="Saved", goldPos="Slot", lst_TransGoldIcons=numbered("Coin", 4), trans_GoldDrop="Floor",
        flareRange="Way", progressFlare="Flare"), {"ColorFullPiggy": "#FFF2B0"})


def swelling(size=1.3, seconds=0.25):
    return {"enabled": False, "property": "Scale", "from": [size, size, size, 0], "to": [1, 1, 1, 0], "duration": seconds}


def older_piggy_dialog(progress, target=None):
    """The panel binds its buttons here, the popup in its code."""
    def bound(operation):
        return calls(operation, target) if target else []
    marks = [node(name, at(x, -92, 150, 44), label("Gold", STRETCH, look="warning", **BOLD), TweenComponent=swelling())
             for name, x in (("Half", 0), ("Whole", 440))]
    tick = node("NotToday", at(-430, -236, 56, 56), hidden(sprite("Tick", STRETCH, "ic_tick")), Image={"shape": "input"},
                Button={"clicked": bound("NotShowAdsToday")})
    return dialog("PIGGY BANK", [1080, 640], sprite("Hungry", at(-280, 92, 200, 200), "piggy_1"),
                  sprite("Fed", at(-280, 92, 200, 200), "piggy_3"),
                  node("Holder", at(120, 120, 400, 90), label("Saved", STRETCH, look="warning", fontSize=72, **BOLD)),
                  label("Status", at(120, 44, 500, 44), "PIGGY BANK IS FULL"), progress, *marks, tick,
                  label("Later", at(-270, -236, 240, 40), "Not today", "dim", **LEFT),
                  button("Open", at(120, -226, 390, 96), "OPEN", bound("PopupPiggy_OpenButton_OnClick"), "mainButton"),
                  close=bound("PopupPiggy_CloseButton_OnClick"))


def older_piggy_panel():
    fill = plate("Fill", {**at(4, 0, 0, 32), "anchor": "Left", "pivot": [0, 0.5]}, "fill")
    icon = node("Icon", at(-760, -400, 160, 160), hidden(plate("Shade", STRETCH, "cover")),
                sprite("OnMap", STRETCH, "piggy_1"), sprite("OnResult", STRETCH, "piggy_1"),
                {**label("Amount", at(0, -96, 160, 40), look="warning", **BOLD), "TweenComponent": swelling()},
                hidden(sprite("Coin", at(0, 0, 40, 40), "Icon_Gold0")), node("Source", at(0, 300, 0, 0)),
                node("Target", at(0, 40, 0, 0)), Image=CLEAR, Button={"clicked": calls("IconPiggy_OnClick", "/")})
    window = node("Popup", STRETCH, *older_piggy_dialog(plate("Track", at(0, -44, 903, 40), "track", fill), "/"),
                  TweenComponent=swelling(0))
    return {"Panel": {}, **alone(
        "PiggyBankUI", [icon, hidden(window)], "PiggyBankUI", PiggyIcon="Icon", PiggyPopup="Popup", PiggyIcon_GoldNum="Amount",
        PiggyIcon_GoldTweenScale="Amount", PiggyIcon_TransBG="Shade", PiggyIcon_GoldIcon="Coin", PiggyIcon_PosSource="Source",
        PiggyIcon_PosTarget="Target", PiggyPopup_GoldNum="Saved", PiggyPopup_Text="Status", PiggyPopup_TweenScale="Popup",
        _buyButton="Open", _fillSprite="Fill", _firstMileStoneScale="Half", _secondMileStoneScale="Whole",
        _firstMileStoneValue="Half/Gold", _SecondMileStoneValue="Whole/Gold", _iconPigWMWidget="OnMap",
        _iconPigResultWidget="OnResult", _popupTitle="Heading", _notShowAdsCheck="Tick", _hideWhenFull=["Hungry"],
        _showWhenFull=["Fed"])}


def older_piggy_popup():
    progress = plate("Track", at(0, -44, 903, 40), "track", plate("Fill", STRETCH, "fill"), ProgressBar={"fill": "Fill"})
    return alone("PopupPiggyBank", older_piggy_dialog(progress), "PopupPiggyBank", STILL, _amount="Saved",
                 _firstMileStoneAmount="Half/Gold", _secondMileStoneAmount="Whole/Gold", _progress="Track", _closeBtn="Close",
                 _openBtn="Open", _notShowToday="NotToday", _notShowAdsCheck="Tick", _firstMileStone="Half",
                 _secondMileStone="Whole", _amountHodler="Holder", _hideWhenFull=["Hungry"], _showWhenFull=["Fed", "Status"])


def older_piggy_button():
    picture_box = at(0, 16, 100, 100)
    children = [plate("Back", STRETCH, "card"), plate("FullBack", STRETCH, "chosen"), sprite("Hungry", picture_box, "piggy_1"),
                sprite("Fed", picture_box, "piggy_3"), label("Amount", at(0, -50, 130, 32), look="warning", **BOLD)]
    return part("PiggyBankIcon", at(0, 0, 144, 140), children, "PiggyBankIconCtrl", dict(
        _goIcon="Hungry", _goIconFull="Fed", _goBG="Back", _goBGFull="FullBack", _amount="Amount"), {"_button": "."},
        Image=CLEAR, Button={})


if __name__ == "__main__":
    for name, layout in dict(Guns=guns(2), Arsenal=guns(4), Skins=skins(), Exclusive=exclusive(), Picture=picture(),
                             Piggy=piggy(), Card=collectible(), Boxes=boxes()).items():
        write(PACKS + "Pack" + name, card(name, layout))
    write(PACKS + "PackHolder", holder())
    write(PACKS + "PageDot", plate("PageDot", at(0, 0, 24, 24), "track", plate("Mark", STRETCH, "mark"),
                                   Toggle={"mark": "Mark", "interactable": False, "colors": {"disabled": "#FFFFFF"}}))
    write(PACKS + "Popup_PromotionPack", packs_popup())
    write("Screen_WorldMap/OfferIcons", map_icons())
    write("Popup_OneTimeOffer/Popup_OneTimeOffer", one_time_offer())
    write("Popup_BuyHijackMembership/Popup_BuyHijackMembership", membership())
    for template in [result_piggy(), older_piggy_panel(), older_piggy_popup(), older_piggy_button()]:
        write(OLDER + template["name"], template)
