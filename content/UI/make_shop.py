"""Writes the shop with its cells, the growth fund's popup, and the tables of what the shop sells."""
import json
import os
import sys

sys.dont_write_bytecode = True
sys.path.append("../Config")
import live_event_products  # noqa: E402
import short_event_products  # noqa: E402

CANVAS = {"mode": "Camera", "scale": {"reference": [1920, 1080], "match": "Smaller"}}
STRETCH = {"anchor": "Stretch"}
WIDTH = 1476  # of the shop's list
SKU = "com.tessaline."


# --- What is sold. The more a pack costs, the more it gives for the money; the last one is the best value ---

PRICES = [1.99, 4.99, 9.99, 19.99, 49.99, 99.99]
GOLD = [200, 550, 1200, 2600, 7000, 15000]
CASH = [700_000, 1_900_000, 4_100_000, 8_800_000, 23_000_000, 49_000_000]  # before it grows with the player
EXCHANGE = [(20, 50_000), (55, 150_000), (130, 400_000), (300, 1_000_000)]  # gold for cash
FREE_CASH = 10_000
EXTRAS = {2: [("CONSUM_COMBO", 2)], 3: [("BOOST_COMBO", 3)], 4: [("BOOST_COMBO", 5), ("CONSUM_COMBO", 5)],
          5: [("BOOST_COMBO", 10), ("CONSUM_COMBO", 10), ("TBOOST_COMBO", 60)]}  # by the pack's place
FUND_PRICE = 4.99
FUND = [(5, 200), (10, 250), (15, 300), (20, 400), (25, 450), (30, 600)]  # mission, gold
BEST_VALUE, FUND_TITLE = 5000025, 929010
# Category, its text, its columns. Those with one wide cell have one.
CATEGORIES = [("OFFER", 929001, 1), ("CASH", 929002, len(CASH) + 1), ("GOLD", 929003, len(GOLD)), ("EXCHANGE", 929004, len(EXCHANGE)),
              ("GROWTH", 929005, 1), ("BOOST", 929006, 3), ("CONSUMABLE", 929007, 3), ("BOX", 929008, 1)]
GAP = 12
SCALE = 1.8  # the code enlarges cells of cash and gold by this


def cell_width(cells):
    return (WIDTH - GAP * (cells - 1)) / cells


def table(name, columns, rows):
    with open(f"../Config/{name}.txt", "w") as file:
        file.write("".join("\t".join(map(str, row)) + "\n" for row in [columns.split(), *rows]))


def items(name, rows):
    table("ShopBank/" + name, "id sku desc title itemValue itemFormatId price priceUnit fakePrice backGroundImage itemImage "
          "itemSizeScale itemImagePosY bannerDesc specialDesc isShow itemReward itemRewardAmount levelUnlocked", rows)


def item(number, sku, value, size, price, unit, picture, is_best=False, desc="", title=""):
    return [number, sku, desc, title, value, size, price, unit, 0, "BG_BEST" if is_best else "BG_GRAY_SHORT", picture, 1, 36,
            BEST_VALUE if is_best else "", "", 1, "", "", 0]


def packs(kind, amounts, size, picture):
    best = max(range(len(amounts)), key=lambda i: amounts[i] / PRICES[i])
    return [item(i + 1, f"{SKU}{round(price):03}{kind}", amount, size, price, "IAP", f"{picture}{i + 1}", i == best)
            for i, (price, amount) in enumerate(zip(PRICES, amounts))]


def write_tables():
    gold, cash = packs("paymoney", GOLD, 3, "pack_gold_"), packs("gamemoney", CASH, 4, "pack_cash_")
    fund = item(1, SKU + "promo.growthfund", 1, 1, FUND_PRICE, "IAP", "pack_gold_6", title=FUND_TITLE,
                desc=f"{sum(reward for _, reward in FUND) // GOLD[PRICES.index(FUND_PRICE)]}x")
    best = max(EXCHANGE, key=lambda trade: trade[1] / trade[0])
    items("ConfigShopBankGoldItem", gold)
    items("ConfigShopBankCashItem", [item(0, "", FREE_CASH, 4, 0, "ADS", "Icon_Money0"), *cash])
    items("ConfigShopBankExchangeItem", [item(i + 1, "", amount, 5, price, "GOLD", f"pack_cash_{i + 1}", (price, amount) == best)
                                         for i, (price, amount) in enumerate(EXCHANGE)])
    items("ConfigShopBankGrowthFundPackItem", [fund])
    for name, rows in [("Gold", gold), ("Cash", cash)]:
        extras = [[rows[place][1], *extra] for place in EXTRAS for extra in EXTRAS[place]]
        table(f"ShopBank/ConfigShopBank{name}ItemExtra", "id sku str_itemType amount", [[i + 1, *row] for i, row in enumerate(extras)])
    table("ShopBank/ConfigCashGoldFirstPurchase", "sku priceType additionalResource",
          [[row[1], currency, 1] for currency, rows in [(1, gold), (2, cash)] for row in rows])
    table("ShopBank/ConfigCashGoldPromotion", "sku additionalResource", [[row[1], row[4] // 5] for row in gold + cash])
    table("ConfigSKU", "sku type price",
          [[row[1], "consumable", row[6]] for row in [*gold, *cash, fund]] + [[sku, "consumable", price] for sku, price in live_event_products.ALL + short_event_products.ALL])
    table("GrowthFund/ConfigGrowthFund", "id mission rewardAmount imageReward imgPosY desc",
          [[i + 1, mission, reward, f"pack_gold_{i + 1}", 56, ""] for i, (mission, reward) in enumerate(FUND)])
    # 1: boxes; 2: where the player has run short; then gold, cash and the exchange.
    sizes = [(272, 400), (200, 233)] + [(int(cell_width(cells) / SCALE), 205) for cells in (len(GOLD), len(CASH) + 1, len(EXCHANGE))]
    table("ShopBank/ConfigShopBankFormatItem", "id width height", [[i + 1, *size] for i, size in enumerate(sizes)])
    table("ShopBank/ConfigShopBankView",
          "id itemType categoryName isShow rowNum maxColumn spacingBetweenColumn itemPerColumn itemSpacingInColumn iconName "
          "rowPaddingTop rowPaddingBot requiredBundleName defaultShow controlChildSize_Width controlChildSize_Height "
          "useChildScale_Width useChildScale_Height childForceExpand_Width childForceExpand_Height horizontalFit verticalFit",
          [[i, name, text, 1, 1, columns, GAP, ";".join("1" * columns), ";".join("0" * columns), "shop_" + name.lower(), 66, 16, "", 1,
            *[int(name != "OFFER")] * 2, 1, 1, 0, 0, 2, 2] for i, (name, text, columns) in enumerate(CATEGORIES)])


# --- Widgets. A component that is `bound` finds the widgets that bear the names of its fields ---

CELLS = ["ShopBankItem" + kind for kind in "CashGold Boost Consumable Fund Box Offer".split()]
CELL_FIELDS = ("img_BackGround img_IconItem img_PriceIcon img_ButtonBuy layoutElement txt_Title txt_ItemValue txt_Desc txt_Price "
               "txt_Banner_Value txt_SpecialDesc btnBuy_Primary btnBuy_Secondary go_Banner go_SpecialDesc contentScrollRect").split()


def node(name, box, *children, **components):
    return {"name": name, "Box": box, **components, **({"children": list(children)} if children else {})}


def below(parent, path=""):
    for child in parent.get("children", []):
        yield child["name"], path + child["name"]
        yield from below(child, path + child["name"] + "/")


def bound(widget, component, **more):
    """Widgets whose names begin with a capital are no fields; nor is what lies in a widget with a component of its own."""
    own = [path + "/" for name, path in below(widget) if name == "_cashGoldPromotion"]
    fields = {name: path for name, path in below(widget)
              if (not name[0].isupper() or name == "RedNoti") and not any(path.startswith(inner) for inner in own)}
    unused = dict.fromkeys(CELL_FIELDS) if component in CELLS else {}
    return {**widget, component: {**unused, **fields, **more}}


def at(x, y, width, height):
    return {"anchoredPosition": [x, y], "extraSize": [width, height]}


def across(edge, y, height, inset=0):
    """Along the upper or lower edge, `y` away from it."""
    return {"anchor": "Stretch" + edge, "pivot": [0.5, int(edge == "Top")], **at(0, -y if edge == "Top" else y, -2 * inset, height)}


def corner(x, y, width, height):
    return {"anchor": "TopLeft", "pivot": [0, 1], **at(x, -y, width, height)}


def hidden(widget):
    return {**widget, "active": False}


def label(name, box, size, text="", look="text", bold=True, **more):
    return node(name, box, Label={"text": text, "look": look, "fontSize": size, "fontStyle": "Bold" if bold else "Normal",
                                  "overflow": "Shrink", "takesTouches": False, **more})


def plate(name, box, shape, *children, **components):
    return node(name, box, *children, Image={"shape": shape, "takesTouches": False}, **components)


def icon(name, box, sprite=None, atlas="Base", **components):
    """Without a sprite the code gives it one."""
    look = {"keepsAspect": True, "takesTouches": False}
    picture = {"AtlasImage": {"atlas": "UAtlas/Atlas" + atlas, "spriteName": sprite, **look}} if sprite else {"Image": {"isBlank": True, **look}}
    return node(name, box, **picture, **components)


def calls(operation):
    return {"clicked": [{"object": "/", "call": operation}]}


def button(name, box, *children, shape="mainButton", clicked=None, **components):
    return node(name, box, *children, Image={"shape": shape, "kind": "Sliced"}, Button=clicked or {}, **components)


def sprite_button(name, box, *children):
    """The code gives it its colour. The sprite is drawn at its own height and then scaled down, which keeps its edge clean."""
    shrink = box["extraSize"][1] / 128
    spread = (1 / shrink - 1) / 2
    face = node("img_ButtonBuy", {"anchorMin": [-spread] * 2, "anchorMax": [1 + spread] * 2, "extraSize": [0, 0]}, scale=[shrink, shrink, 1],
                Image={"kind": "Sliced", "takesTouches": False})
    return node(name, box, face, *children, Image={"color": "#00000000"}, Button={"target": "img_ButtonBuy"})


def touch_area(name, clicked=None):
    return node(name, STRETCH, Image={"color": "#00000000"}, Button=clicked or {})


def price(name, size, coin="Coin"):
    """A coin and a number, side by side in the middle."""
    return node(name, STRETCH, icon(coin, {}, None if coin == "img_PriceIcon" else "Icon_Gold1", LayoutElement={"preferredSize": [size * 1.4] * 2}),
                label("txt_Price", {}, size, look="mainButton", overflow="Show", wraps=False),
                Row={"spacing": size / 4, "alignment": "Middle", "sizesWidth": True, "sizesHeight": True})


def dot(name):
    return {"name": name, "template": "Prefab/UI/NotificationDot", "Box": {"anchoredPosition": [-10, -10]}}


def sized(width, height):
    return {"LayoutElement": {"preferredSize": [width, height]}}


def shop(name):
    return "@UI/Screen_ShopBank/" + name


# --- Cells ---

def cash_gold_cell():
    foot = across("Bottom", 7, 36, 7)
    header = bound(plate("_cashGoldPromotion", corner(0, -32, 260, 30), "band", label("_txtTitle", at(-62, 0, 120, 26), 13),
                         icon("_objClock", at(10, 0, 16, 16), "Waiting"), label("_txtRemainingTime", at(74, 0, 106, 26), 11)),
                   "ShopBankCashGoldPromotion")
    extras = node("_goBattleItem", STRETCH, icon("_goBattleItem_Boost", {"anchor": "Right", **at(-17, 12, 24, 24)}, "Boost_Combo_Item", "RGBA"),
                  icon("_goBattleItem_Consum", {"anchor": "Left", **at(17, 12, 24, 24)}, "Consumable_Grenade", "RGBA"),
                  node("_goBattleItem_Footer", {**across("Bottom", 60, 16, 5), "pivot": [0.5, 0.5]},
                       label("_goBattleItem_Quantity", STRETCH, 11, look="warning", bold=False)))
    return bound(node(
        "CashGoldCell", at(0, 0, 200, 233),
        node("img_BackGround", STRETCH, Image={"shape": "card", "kind": "Sliced", "takesTouches": False}), touch_area("btnBuy_Primary"),
        icon("img_IconItem", at(0, 36, 76, 76)), label("txt_ItemValue", {"anchor": "StretchAcross", **at(0, -18, -14, 24)}, 19, wraps=False),
        hidden(label("_txtCashGoldPromotionAddtionalResource", at(0, 0, 100, 16), 13, look="warning")), extras,
        hidden(plate("go_Banner", across("Top", 6, 20, 7), "mark", label("txt_Banner_Value", STRETCH, 13, look="mainButton"))),
        hidden(node("go_SpecialDesc", across("Top", 26, 14, 7), label("txt_SpecialDesc", STRETCH, 11, look="dim"))),
        sprite_button("btnBuy_Secondary", foot, price("Price", 18, "img_PriceIcon")),
        button("btnGetFree", foot, label("txtGetFree", STRETCH, 18, look="mainButton"), clicked=calls("OnClickGetFree")),
        button("btnWatchAds", foot, icon("Ad", {"anchor": "Left", **at(14, 0, 18, 18)}, "ic_ad"),
               label("txtWatchAds", {**STRETCH, **at(10, 0, -28, 0)}, 15, wraps=False), plate("goWatchAdsDisable", STRETCH, "cover"),
               shape="button", clicked=calls("OnClickWatchAds")),
        hidden(node("goRefill", across("Bottom", 48, 22, 5), label("txtRefill", STRETCH, 11, look="dim", bold=False))),
        hidden(header), **sized(200, 233)), "ShopBankItemCashGold", layoutElement=".")


def battle_cell(kind):
    width = cell_width(3)
    return bound(plate(
        kind + "Cell", at(0, 0, width, 290), "card", touch_area("btnBuy_Primary"),
        plate("Frame", corner(20, 20, 160, 160), "icon", icon("img_IconItem", at(0, 0, 128, 128)),
              plate("Number", at(52, -58, 68, 42), "mark", label("txt_ItemValue", STRETCH, 28, look="mainButton"))),
        label("txt_Title", corner(200, 20, 268, 44), 30, alignment="MiddleLeft", wraps=False),
        label("txt_Desc", corner(200, 68, 268, 112), 24, look="dim", bold=False, alignment="UpperLeft"),
        label("txt_Owner", corner(20, 206, 160, 64), 24, bold=False),
        button("btnBuy_Secondary", corner(200, 206, 264, 64), price("Price", 32)), **sized(width, 290)), "ShopBankItem" + kind)


def fund_reward():
    foot, claim = across("Bottom", 14, 60, 12), calls("OnClaimReward")
    return bound(node(
        "FundReward", at(0, 0, 168, 340), plate("go_imgBG_Normal", STRETCH, "card"), plate("go_imgBG_Claimed", STRETCH, "track"),
        touch_area("go_Btn_Claim_Secondary", claim), icon("img_Reward", at(0, 56, 124, 124)), label("txt_RewardAmount", at(0, -46, 150, 48), 36),
        plate("go_Btn_Lock", foot, "track", icon("Lock", {"anchor": "Left", **at(20, 0, 26, 26)}, "ic_lock"),
              label("txt_MissionLocked", {**STRETCH, **at(14, 0, -40, 0)}, 20, look="dim", wraps=False)),
        button("go_Btn_Claim", foot, label("Text", STRETCH, 28, "CLAIM", "mainButton"), dot("redNoti"), clicked=claim),
        icon("go_Btn_Claimed", foot, "ic_tick")), "ShopBankItemFundContent")


def countdown(name, box):
    return plate(name, box, "track", icon("Clock", {"anchor": "Left", **at(32, 0, 30, 30)}, "Waiting"), label("txt_Time", STRETCH, 28, look="alarm"))


def fund_cell():
    return bound(plate(
        "FundCell", at(0, 0, WIDTH, 380), "panel", label("txt_Title", corner(28, 24, 340, 56), 38, look="warning"),
        label("txt_Desc", corner(28, 84, 340, 130), 26, bold=False), countdown("go_ExpireTime", corner(28, 220, 340, 48)),
        node("go_BtnBuy", corner(28, 280, 340, 76), button("btnBuy_Primary", STRETCH, label("txt_Price", STRETCH, 36, look="mainButton"))),
        plate("go_BtnPurchased", corner(28, 280, 340, 76), "track", icon("Tick", at(-110, 0, 48, 48), "ic_tick"),
              label("Text", at(20, 0, 220, 60), 30, "BOUGHT")),
        node("transformContent", corner(390, 20, 1070, 340), Row={"spacing": 10}), **sized(WIDTH, 380)),
        "ShopBankItemFund", itemContent=shop("FundReward"))


def box_cell():
    ads = node("go_GroupBoxAds", STRETCH, icon("Ad", {"anchor": "Left", **at(32, 0, 36, 36)}, "ic_ad"),
               label("txt_BoxAds", at(22, 0, 170, 56), 28, look="mainButton"), label("txt_Ads_limit", at(-40, 0, 56, 56), 24, look="mainButton"),
               label("txt_CountDownAds", at(50, 0, 124, 58), 19, look="mainButton"))
    return bound(node(
        "BoxCell", at(0, 0, 272, 400), plate("Back", STRETCH, "card"), icon("img_BackGround", at(0, 56, 184, 184)),
        touch_area("btnBuy_Primary"),
        label("txt_ItemValue", across("Top", 12, 44, 12), 28, wraps=False), icon("img_IconItem", at(0, 56, 150, 150)),
        hidden(icon("img_IconItem_withEffect", at(0, 56, 172, 172))),
        icon("Cards", at(-44, -58, 44, 44), "icon_CARD_BLUE", "RGBA"), label("txt_TotalCardValue", at(36, -58, 110, 44), 30, alignment="MiddleLeft"),
        label("txt_CountDownFree", across("Bottom", 86, 28, 10), 20, look="warning", bold=False, wraps=False),
        hidden(icon("go_NoServerTime", at(-106, -100, 26, 26), "Waiting")),
        sprite_button("btnBuy_Secondary", across("Bottom", 14, 68, 14), price("go_GroupBoxPrice", 32),
               hidden(node("go_GroupBoxFree", STRETCH, label("txt_BoxFree", STRETCH, 32, look="mainButton"))), hidden(ads)),
        dot("RedNoti"), **sized(272, 400)), "ShopBankItemBox", layoutElement=".")


def box_block():
    bar = plate("Bar", at(30, 0, 1000, 36), "track",
                node("img_Progress_Value", STRETCH, Image={"shape": "fill", "kind": "Filled", "takesTouches": False}), label("txt_EXP_Value", STRETCH, 24))
    level = plate("Level", corner(0, 0, WIDTH, 76), "card", icon("img_BG", at(-696, 0, 60, 60)), icon("Box", at(-696, 0, 36, 36), "shop_box"),
                  label("txt_Level", at(-568, 0, 180, 56), 34, look="warning"), bar,
                  button("Info", at(640, 0, 150, 52), label("Text", STRETCH, 24, "NEXT"), shape="button", clicked=calls("OnClickShowBoxLevelInfo")))
    cells = node("shopBankItem_BoxParent", corner(0, 88, WIDTH, 400), Row={"spacing": GAP, "alignment": "Top", "sizesWidth": True, "sizesHeight": True})
    return bound(node("BoxBlock", at(0, 0, WIDTH, 488), level, cells, **sized(WIDTH, 488)), "ShopBankBoxContent", shopbankItemBox_Prefab=shop("BoxCell"))


def offer_cell():
    def group(name, y):
        return node(name, across("Top", y, 90), Row={"spacing": 8, "alignment": "Middle"})

    return bound(node(
        "OfferCell", at(0, 0, 272, 400), node("img_BackGround", STRETCH, Image={"shape": "card", "kind": "Sliced", "takesTouches": False}),
        label("txt_Title", across("Top", 10, 40, 12), 28), label("txt_Desc", across("Top", 50, 40, 12), 20, look="dim", bold=False),
        group("group_IconOfferImage", 92), label("txt_ItemValue", across("Top", 182, 36, 12), 28), group("group_ItemReward", 220),
        sprite_button("btnBuy_Primary", across("Bottom", 14, 68, 14), label("txt_Price", STRETCH, 32, look="mainButton")), **sized(272, 400)),
        "ShopBankItemOffer", layoutElement=".", iconOffer=shop("OfferIcon"), itemReward=shop("OfferReward"))


def offer_reward():
    return bound(plate("OfferReward", at(0, 0, 84, 84), "icon", icon("img_Reward", at(0, 12, 48, 48)), label("txt_RewardAmound", at(0, -26, 76, 26), 20)),
                 "ItemReward", img_BG=".")


# --- The screen ---

def category_button():
    return bound(button(
        "CategoryButton", at(0, 0, 310, 88), node("selectedContainer", STRETCH), icon("img_Icon", at(-106, 0, 56, 56)),
        label("txt_ButtonCategoryName", at(38, 0, 210, 56), 28, alignment="MiddleLeft", wraps=False), dot("RedNoti"),
        shape="card", clicked=calls("OnClickCategory")), "ShopBankButtonCategory", defaultColor="#9CA4AE", selectedColor="#FFB21F")


def row():
    title = {**label("txt_Title", corner(6, 10, 800, 48), 34, alignment="MiddleLeft"), "LayoutElement": {"ignoresLayout": True}}
    made = node("Row", corner(0, 0, WIDTH, 100), title, Image={"color": "#00000000"}, Row={}, SizeFitter={}, CanvasGroup={},
                ShopBankNestedScrollRect={"enabled": False, "scrollsVertically": False})
    return bound(made, "ShopBankRow", horizontalLayoutGroup=".", row_ContentSizeFitter=".", row_ScrollRect=".", row_CanvasGroup=".")


def column():
    return node("Column", {}, Column=dict.fromkeys(["sizesWidth", "sizesHeight", "countsWidthScale", "countsHeightScale"], True),
                ShopBankColumn={"verticalLayoutGroup": "."})


def screen():
    content = node("rect_Content", {"anchor": "Top", "pivot": [0.5, 1], "extraSize": [WIDTH, 0]},
                   Column={"margins": {"bottom": 12}}, SizeFitter={"height": "Preferred"})
    window = node("rect_ScrollView", {"anchor": "StretchUpright", **at(166, -8, WIDTH, -36)}, node("Window", STRETCH, content),
                  Image={"color": "#00000000"}, ScrollView={"content": "Window/rect_Content", "viewport": "Window", "scrollsHorizontally": False})
    bar = node("group_ButtonShopBankCategory", {"anchor": "Top", "pivot": [0.5, 1], **at(-749, -36, 310, 760)}, Column={"spacing": 8})
    badge = plate("noMoreForceAds", {"anchor": "Bottom", **at(-749, 56, 310, 64)}, "band",
                  label("Text", {**STRETCH, "extraSize": [-32, -8]}, 20, "Paying real money ends the ads between battles", bold=False))
    advert = node("nativeAdsContainer", at(0, 0, 300, 392), {"name": "Advert", "template": "Prefab/UI/NativeAds/AdvertCard",
                                                             "NativeAdsDisplayObject": {"_placementName": "Offers"}}, **sized(300, 392))
    frame = plate("Frame", {**STRETCH, **at(0, -62, -56, -156)}, "panel",
                  node("canvasGroup_Center", STRETCH, bar, window, badge, CanvasGroup={}),
                  hidden(plate("rect_Selected_Category", STRETCH, "chosen")), hidden(advert))
    panel = node("panel", STRETCH, node("Back", STRETCH, Image={"shape": "screen"}), frame,
                 node("go_BlockTouch", STRETCH, Image={"color": "#00000000"}))
    view = bound(node("View", STRETCH, panel, hidden(node("Screenshot", STRETCH, Picture={"takesTouches": False})), CanvasGroup={}),
                 "ShopBankView", Screenshot="Screenshot", NativeAdsDisplay="panel/Frame/nativeAdsContainer/Advert", _localizeTitleId=929000, _localizeTitleIdInEvent=929000,
                 promoPacksContentItem="@UI/Popup_PromotionPack/PackHolder", shopBank_buttonCategory=shop("CategoryButton"), shopBank_Row=shop("Row"), shopBank_Column=shop("Column"),
                 shopBank_BoxContent=shop("BoxBlock"), shopBank_ItemCashGold=shop("CashGoldCell"), shopBank_ItemFund=shop("FundCell"),
                 shopBank_ItemBoost=shop("BoostCell"), shopBank_ItemConsumable=shop("ConsumableCell"))
    return {"name": "Screen_ShopBank", "Canvas": CANVAS, "BaseView": {}, "children": [view]}


def fund_popup():
    def press(operation):
        return {"clicked": [{"object": "/View", "call": operation}]}

    def reward(x, caption, sprite, amount):
        return plate("Reward" + sprite[-1], at(x, -10, 380, 290), "card", label("Caption", at(0, 112, 340, 40), 26, caption, "dim"),
                     icon("Gold", at(0, 14, 150, 150), sprite, "RGBA"), label(amount, at(0, -98, 340, 60), 48, look="warning"))

    panel = node("Panel", at(0, 0, 1080, 800),
                 plate("Header", across("Top", 26, 92, 28), "header", label("Title", STRETCH, 40, "GROWTH FUND")),
                 button("Close", {"anchor": "TopRight", **at(-72, -72, 72, 72)}, label("Text", STRETCH, 34, "X"), shape="button",
                        clicked=press("OnClickClosePopUp"), BackKeyHandler={}),
                 label("txt_Desc", at(0, 208, 920, 110), 32, bold=False), reward(-210, "FIRST REWARD", "pack_gold_2", "txt_FirstRewardAmount"),
                 reward(210, "IN ALL", "pack_gold_6", "txt_TotalRewardAmount"), countdown("obj_ExpireTime", at(0, -204, 380, 52)),
                 button("GoNow", at(0, -306, 390, 96), label("txt_GoNow", STRETCH, 36, look="mainButton"), clicked=press("OnClickGoNow")),
                 Image={"shape": "panel"})
    view = bound(node("View", STRETCH, node("Cover", STRETCH, Image={"shape": "cover"}), panel, CanvasGroup={}), "PopupGrowthFund", panel=None, Screenshot=None)
    return {"name": "Popup_GrowthFund", "Canvas": CANVAS, "BaseView": {}, "children": [view]}


def promotion_badge():
    return bound(node("CashGoldPromotion", {"anchor": "Bottom", **at(0, 60, 220, 52)},
                      hidden(plate("_content", STRETCH, "band", icon("Gold", at(-74, 0, 40, 40), "Icon_Gold2"),
                                   label("_txtRemainingTime", at(24, 0, 150, 44), 26)))), "CashGoldPromotionWorldMap")


def write(folder, template):
    os.makedirs(folder, exist_ok=True)
    with open(f"{folder}/{template['name']}.template.json", "w") as file:
        file.write(json.dumps(template, indent=1) + "\n")


if __name__ == "__main__":
    write_tables()
    write("Popup_GrowthFund", fund_popup())
    for part in [screen(), category_button(), row(), column(), cash_gold_cell(), battle_cell("Boost"), battle_cell("Consumable"), fund_cell(),
                 fund_reward(), box_block(), box_cell(), offer_cell(), offer_reward(), icon("OfferIcon", at(0, 0, 84, 84), ShopBankIconOffer={"img_IconOffer": "."}),
                 promotion_badge()]:
        write("Screen_ShopBank", part)
