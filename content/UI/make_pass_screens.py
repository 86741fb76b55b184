"""Writes the screens of the passes, where they are sold, and the popups that explain them."""
from make_lobby import BOLD, LEFT, blank, hidden, main_button, part, popup, sprite, using, with_shell
from make_settings import STRETCH, at, button, calls, dialog, label, node, plate, screen, wired, write

AMBER, GREEN = "#FFB21F", "#93C83D"
CLEAR = {"color": "#00000000"}
TRACK = at(150, -110, 1520, 720)  # where the tiers stand; the column on their left names their rows
NAMES_X, NAMES_WIDTH = -765, 290
TIER = 230  # width of a tier
CELL_GAP, NUMBER = 10, 64


def rows(heights, top=350):
    """Middles of the cells, from the upper end of the strip; the tier's number stands below the first."""
    middles, y = [], top
    for i, height in enumerate(heights):
        middles.append(y - height / 2)
        y -= height + (NUMBER + CELL_GAP if i == 0 else CELL_GAP)
    return middles, middles[0] - heights[0] / 2 - (NUMBER + CELL_GAP) / 2


# --- A tier ---

def cell(name, y, height, index, on_detail=False):
    """A reward that can be claimed. A tap elsewhere on it may tell more."""
    lock = hidden(sprite("Lock", at(0, 40 - height / 2, 50, 50), "ic_lock"))  # where the button will be
    taken = hidden(plate("Taken", STRETCH, "cover", sprite("Tick", at(0, 0, 90, 90), "ic_tick")))
    claim = main_button("Claim", at(0, 40 - height / 2, 186, 56), "CLAIM", SyncedPingPongScaleAnim={"duration": 0.5, "end": 1.06})
    claim["Button"]["clicked"] = calls("OnButtonClaimReward", "/", argument=index)
    claim["children"].append({"name": "News", "template": "Prefab/UI/NotificationDot"})
    children = [using("Prefab/UI/ItemDisplay", "Reward", at(0, 34, 186, height - 92)),
                hidden(label("Told", at(0, 32, 196, height - 84), look="small", fontSize=21)), taken, lock, claim]
    detail = {"Button": {"clicked": calls("OnButtonDetail", "/")}} if on_detail else {}
    return part(name, at(0, y, TIER - 16, height), children, "RewardPassElement", dict(
        itemDisplay="Reward", TxtDesc="Told", GroupLock="Lock", GroupClaimed="Taken", BtnClaim="Claim", noti="Claim/News"),
        {"btnPreview": None}, Image={"shape": "card"}, **detail)


def tier(name, component, heights, *more, values=None, **fields):
    middles, number = rows(heights)
    cells = [cell(f"Cell{i}", y, height, i, on_detail=bool(more) and i == 2)
             for i, (y, height) in enumerate(zip(middles, heights), 1)]
    mark = plate("Mark", at(0, number, 84, 52), "button", label("Number", STRETCH, fontSize=32, **BOLD))
    return part(name, at(0, 0, TIER, 720), [*cells, mark, *more], component,
                dict(txtLevel="Number", rewards=[each["name"] for each in cells], **fields), values)


SHORT, TALL, TOWER = [250, 250], [280, 280], [196, 196, 196]


def buyable_tier():
    """The player's own is framed, and the next one can be bought."""
    frame = hidden(plate("Own", at(0, 0, TIER, 712), "highlight"))
    buy = hidden(node("Buy", at(0, -306, TIER - 16, 78), label("Word", at(0, 18, 200, 32), "", "small", **BOLD),
                      sprite("Coin", at(-34, -16, 34, 34), "Icon_Gold0"), label("Price", at(24, -16, 80, 34), look="warning", **BOLD, **LEFT),
                      Image={"shape": "button"}, Button={"clicked": calls("OnClickBuyNextTier", "/")}))
    return tier("Tier", "RaidPassRewardUI", SHORT, frame, buy, go_Highlight="Own", groupBuyNextTier="Buy", txt_TextTier="Word",
                txt_TierPrice="Price")


# --- The strip of tiers ---

def strip(name, tier_path, heights, *last, box=TRACK, component="PassTrack"):
    """`last` comes after the tiers, and the line ends inside of it."""
    _, number = rows(heights)
    margin = 40
    after = sum(each["Box"]["extraSize"][0] for each in last)
    line = {"anchor": "StretchAcross", "pivot": [0, 0.5], "anchoredPosition": [0, number]}
    still = {"LayoutElement": {"ignoresLayout": True}}
    tiers = node("Tiers", {"anchor": "Left", "pivot": [0, 0.5], "extraSize": [0, 720]},
                 plate("Line", {**line, "extraSize": [-margin - TIER / 2 - round(after / 1.75), 14]}, "track", **still),
                 plate("Way", {**line, "anchor": "Left", "extraSize": [0, 14]}, "fill", **still), *last,
                 Row={"alignment": "Left", "margins": {"right": margin}}, SizeFitter={"width": "Preferred"})
    window = node("Window", {**STRETCH, "clipsChildren": True}, tiers)
    return part(name, box, [window], component, dict(dash="Line", progressBar="Way"),
                {"rewardPrefab": "@" + tier_path, "scrollView": ".", "scrollTutorial": "."}, Image=CLEAR,
                ScrollView={"content": "Window/Tiers", "viewport": "Window", "scrollsVertically": False},
                IntroductoryScroll={"speedScrollForward": 0.02, "speedScrollBack": 0.04, "ScrollRectRef": None})


def row_name(name, y, height, text, *children, shape="card"):
    return plate(name, at(NAMES_X, TRACK["anchoredPosition"][1] + y, NAMES_WIDTH, height), shape, *children,
                 label("Title", at(0, height / 2 - 36, NAMES_WIDTH - 30, 44), text, "heading", fontSize=32, **BOLD))


def premium(heights, text, operation="OnClick_OpenPurchasePassView"):
    """The second row's name, with the badge of the bought pass or the way to buy it."""
    middles, _ = rows(heights)
    missing = node("Missing", STRETCH, sprite("Lock", at(0, 14, 90, 90), "ic_lock"),
                   main_button("Get", at(0, 46 - heights[1] / 2, NAMES_WIDTH - 40, 68), "GET THE PASS", operation))
    owned = hidden(node("Owned", STRETCH, blank("Badge", at(0, 0, 150, 150)),
                        label("Active", at(0, 34 - heights[1] / 2, 240, 40), "ACTIVE", color=GREEN, **BOLD)))
    return [row_name("Free", middles[0], heights[0], "FREE", label("About", at(0, -20, 240, 80), "For everyone", "dim")),
            row_name("Premium", middles[1], heights[1], text, missing, owned)]


# --- The screens ---

def head(*more, x=-600):
    """The points that lead to the next tier."""
    bar = plate("Bar", at(x, 322, 620, 52), "track",
                node("Earned", {**STRETCH, "extraSize": [-8, -8]}, Image={"kind": "Filled", "color": "#D98A16", "takesTouches": False}),
                label("Points", STRETCH, fontSize=28, **BOLD))
    return [label("PointsTitle", at(x, 372, 620, 30), "POINTS", "tiny", **LEFT), bar,
            plate("Next", at(x + 356, 322, 84, 64), "button", label("NextTier", STRETCH, fontSize=34, color=AMBER, **BOLD)), *more]


def time_left(x=770):
    return node("Time", at(x, 336, 260, 90), label("EndsIn", at(0, 26, 260, 30), "ENDS IN", "dim"),
                label("Left", at(0, -14, 260, 50), look="heading", **BOLD))


def pass_screen(name, component, event, children, title, **fields):
    frame = [node("Back", STRETCH, Image={"shape": "screen"}), plate("Frame", at(0, -52, 1848, 904), "panel")]
    template = popup(name, [*frame, *children, node("TipsGoHere", STRETCH, ToolTipParent={})], component,
                     {"eventId": event, "_localizeTitleId": title,
                      **{field: None for field in ("txt_remaining_time", "lastReward") if field not in fields}},
                     track="Strip", txt_CurrentEXP="Points", txt_next_tier="NextTier", img_EXP_ProgressValue="Earned",
                     go_GroupLock_Pass="Missing", go_GroupUnlock="Owned", img_CurrentPass="Badge", **fields)
    return template


def loop_reward():
    children = [hidden(plate("Frame", STRETCH, "highlight")), label("Title", at(0, 310, 380, 44), "AND THEN", "heading", fontSize=32, **BOLD),
                using("Prefab/UI/ItemDisplay", "Reward", at(0, 180, 190, 180)), label("About", at(0, 10, 380, 130), look="small"),
                plate("Bar", at(0, -100, 360, 44), "track",
                      node("Got", {**STRETCH, "extraSize": [-8, -8]}, Image={"kind": "Filled", "color": "#D98A16", "takesTouches": False}),
                      label("Now", STRETCH, look="small", **BOLD)),
                label("ClaimedTitle", at(-60, -160, 200, 36), "CLAIMED", "dim", **LEFT), label("Count", at(110, -160, 140, 36), look="small", **BOLD),
                node("Claim", at(0, -250, 320, 84), label("Word", STRETCH, "CLAIM", "button", **BOLD), Image={"kind": "Sliced"},
                     Button={"clicked": calls("OnClaimReward", "/View/Strip/Window/Tiers/Last")})]
    return part("Last", at(0, 0, 430, 712), children, "PassLastReward", dict(
        btn_Claim="Claim", img_BtnClaim="Claim", img_RewardItem="Reward", rect_Img_ProgressValue="Got", txt_CurrentEXP="Now",
        txt_LimitReward="Count", txt_Description="About", go_HighLight="Frame"), Image={"shape": "card"})


def raid_pass():
    children = [*head(time_left()), *premium(SHORT, "PREMIUM"), strip("Strip", "UI/Screen_RaidPass/Tier", SHORT, loop_reward())]
    return pass_screen("Screen_RaidPass", "RaidPassView", "BATTLEPASS_RAIDBOSS", children, 936000, txt_remaining_time="Left",
                       lastReward="Last")


def quest_pass():
    title = label("Season", at(600, 336, 560, 80), look="title", **BOLD)
    children = [*head(title), *premium(SHORT, "PREMIUM"), strip("Strip", "UI/Screen_RaidPass/Tier", SHORT, loop_reward())]
    return pass_screen("Screen_QuestPass", "QuestPassView", "BATTLEPASS_DAILY", children, 102262, txt_Title="Season", lastReward="Last")


def gold_chest():
    children = [label("Title", at(0, 310, 400, 44), "GOLD CHEST", "heading", fontSize=32, **BOLD), sprite("Box", at(0, 176, 190, 190), "chest_large", "AtlasRGBA"),
                hidden(sprite("Lock", at(90, 110, 64, 64), "ic_lock")),
                sprite("Coin", at(-130, 40, 56, 56), "Icon_Gold0"), label("Gold", at(30, 40, 260, 56), look="warning", fontSize=38, **BOLD),
                plate("Bar", at(0, -20, 380, 40), "track", plate("Fill", STRETCH, "fill"), ProgressBar={"fill": "Fill"}),
                label("About", at(0, -190, 390, 270), look="small", fontSize=25)]
    return part("Chest", at(0, 0, 450, 712), children, "SeasonPassLastReward", dict(
        _icon_lock="Lock", _slider="Bar", _txtGold="Gold", _txtInfo="About", _iconGold="Coin"), {"sourceGoldPos": "/View/Panel/More"},
        Image={"shape": "card"})


def season_pass():
    more = hidden(node("More", at(-170, 322, 190, 64), sprite("MoreCoin", at(-54, 0, 50, 50), "Icon_Gold0"),
                       label("MoreGold", at(30, 0, 110, 50), look="warning", **BOLD, **LEFT)))
    look = [blank("Look", at(0, -52, 1840, 896)), blank("Name", at(270, 336, 440, 100))]
    look[0]["Image"]["keepsAspect"] = False
    children = [look[0], *head(more, time_left(720), button("Help", at(880, 336, 64, 64), "?", calls("OnHelpClick"))), look[1],
                *premium(TALL, "PREMIUM"), strip("Strip", "UI/Screen_SeasonPass/Tier", TALL, gold_chest())]
    template = pass_screen("Screen_SeasonPass", "SeasonPassView", "BATTLEPASS_SEASONPASS", children, 936001, txt_remaining_time="Left",
                           goldChest="Chest", go_gold_chest_milestone_reward="More", txt_gold_chest_milestone_reward="MoreGold",
                           img_BG="Look", img_Name="Name", grows=True)
    return with_shell(template, "Screen_SeasonPassView", seasonPassView="View")


# --- The tower ---

def tower_pass():
    middles, _ = rows(TOWER)

    def stars(count, y, height, operation):
        marks = [sprite(f"Star{i}", at(48 * i - 24 * (count - 1), 20, 52, 52), "IconStarAvailable", "AtlasRGBA") for i in range(count)]
        missing = node(f"Missing{count}", STRETCH, main_button(f"Get{count}", at(0, 44 - height / 2, NAMES_WIDTH - 40, 64), "", operation))
        owned = hidden(label(f"Owned{count}", at(0, 44 - height / 2, 240, 50), "ACTIVE", color=GREEN, **BOLD))
        return row_name(f"Stars{count}", y, height, f"{count}-STAR PASS", *marks, missing, owned)

    def tab(i, text, operation):
        return node(f"Tab{i}", at(-700 + 450 * (i - 1), 322, 430, 78), label(f"Phase{i}", STRETCH, text, "heading", fontSize=32, **BOLD),
                    {"name": f"News{i}", "template": "Prefab/UI/NotificationDot"}, Image={"kind": "Sliced"}, Button={"clicked": calls(operation)})

    panels = [strip(f"Panel{i}", "UI/Screen_TowerPass/Floor", TOWER, box={**STRETCH}, component="TowerPassPanel") for i in (1, 2)]
    children = [node("Back", STRETCH, Image={"shape": "screen"}), plate("Frame", at(0, -52, 1848, 904), "panel"),
                tab(1, "FLOORS 1 TO 50", "OnButtonClickPass1"), tab(2, "FLOORS 51 TO 100", "OnButtonClickPass2"),
                button("Rules", at(860, 322, 72, 72), "?", calls("OnButtonQuestion")),
                row_name("Free", middles[0], TOWER[0], "FREE", label("About", at(0, -20, 240, 80), "For each floor that you clear", "dim")),
                stars(2, middles[1], TOWER[1], "OnButtonBuyTowerPass2Stars"), stars(3, middles[2], TOWER[2], "OnButtonBuyTowerPass3Stars"),
                node("Panels", {**TRACK, "clipsChildren": True}, *panels), node("TipsGoHere", STRETCH, ToolTipParent={})]
    return popup("Screen_TowerPass", children, "TowerPassView", {"_localizeTitleId": 936002}, towerPassPanel=["Panel1", "Panel2"],
                 imgButtonSwitchPass=["Tab1", "Tab2"], txtSwitchPass=["Phase1", "Phase2"], redNoti=["News1", "News2"],
                 groupLock=["Missing2", "Missing3"], groupUnlock=["Owned2", "Owned3"], txtPrice=["Get2/Text", "Get3/Text"])


def tower_rules():
    lines = ["Each floor of the tower has three rewards. The first is free.",
             "The 2-star pass and the 3-star pass open the others, also for the floors that you have already cleared.",
             "The passes are sold for 50 floors at a time. They don't run out."]
    texts = [label(f"Line{i}", at(0, 90 - 110 * i, 900, 100), text, **LEFT) for i, text in enumerate(lines)]
    children = dialog("TOWER PASS", [1040, 600], *texts)
    children[1]["children"][2]["Wrenkit.UI.Button"] = {"ButtonEventName": "CloseExtremePassRule", "originalTransform": None}
    return with_shell(screen("Popup_ExtremePassRule", children), "Popup_ExtremePassRuleView")


# --- Where passes are sold ---

def price(name, box, operation, target="/View"):
    """The code writes it."""
    widget = main_button(name, box, "", operation, target)
    widget["children"][0]["Label"]["fontSize"] = 44
    return widget


def offer(name, x, title):
    def reward(row, i):
        name = label("Name", {"anchor": "Bottom", "anchoredPosition": [0, 17], "extraSize": [176, 26]}, look="tiny")
        return part(f"{row}{i}", at(0, 0, 120, 120), [blank("Picture", {**STRETCH, "extraSize": [-16, -16]}), name], "PurchasePassViewRewardItem",
                    dict(img_Reward="Picture", txt_Name="Name"), Image={"shape": "icon", "takesTouches": False})

    def reward_row(row, y, count):
        return node(row, at(0, y, 800, 124), *[reward(row, i) for i in range(count)], Row={"spacing": 16, "alignment": "Middle"})
    benefits = [label(f"Benefit{i}", at(0, 0, 780, 40), look="text", fontSize=28) for i in range(5)]
    children = [blank("Badge", at(-290, 316, 150, 150)), label("Title", at(80, 316, 560, 90), title, "title", **BOLD, **LEFT),
                reward_row("Best", 168, 2), reward_row("More", 30, 4),
                node("Benefits", at(0, -160, 800, 220), *benefits, Column={"alignment": "Middle", "spacing": 3}),
                price("Buy", at(0, -350, 400, 100), "OnBuyPass", "/View/" + name)]
    return part(name, at(x, -52, 890, 840), children, "PassViewItem", dict(
        img_Pass_Icon="Badge", btn_Buy="Buy", txt_realPrice="Buy/Text", lst_Reward_First=["Best0", "Best1"], lst_Reward_Second=[f"More{i}" for i in range(4)],
        lst_TextBenefit=[f"Benefit{i}" for i in range(5)]), Image={"shape": "card"},
        TweenComponent={"property": "Scale", "from": [0.8, 0.8, 0.8, 0], "to": [1, 1, 1, 0], "duration": 0.2, "enabled": False})


def purchase():
    children = [node("Back", STRETCH, Image={"shape": "screen"}), plate("Frame", at(0, -52, 1848, 904), "panel"),
                offer("Premium", -455, "PREMIUM"), offer("Plus", 455, "PREMIUM PLUS"),
                plate("Time", at(0, 322, 172, 88), "panel", label("EndsIn", at(0, 20, 160, 28), "ENDS IN", "tiny"),
                      label("Left", at(0, -14, 164, 40), look="text", fontSize=28, **BOLD)),
                button("Rules", at(840, 322, 72, 72), "?", calls("OnClickShowRule"))]
    return popup("Screen_PurchasePass", children, "PurchasePassview", {"_localizeTitleId": 936003}, pass_Premium="Premium", pass_Premium_Plus="Plus",
                 txt_remaining_time="Left")


def season_offer(name, component, title, size, *children, values=None, look=None, **fields):
    parts = dialog(title, size, node("Time", at(-size[0] / 2 + 150, size[1] / 2 - 72, 240, 80), label("EndsIn", at(0, 20, 240, 28), "ENDS IN", "tiny"),
                                     label("Left", at(0, -14, 240, 44), look="text", **BOLD)), *children, close=calls("OnExitBtnClick"))
    picture = {**blank("Look", {**STRETCH, "extraSize": [-16, -16]}), **(look or {})}
    picture["Image"]["keepsAspect"] = False
    parts[1]["children"].insert(0, picture)
    return popup(name, parts, component, {**(values or {})}, panel="Panel", _timeRemaining="Left", _imgBG="Look", **fields)


def buy_season():
    gifts = ["The premium reward of every tier", "Also of those that you have reached before", "The gold in the chest when the season ends"]
    lines = plate("Gifts", at(0, -138, 910, 170), "card", *[label(f"Gift{i}", at(0, 48 - 48 * i, 870, 44), text) for i, text in enumerate(gifts)])
    skins = [plate(f"Skin{i}", at(0, 0, 440, 230), "card", blank(f"Picture{i}", {**STRETCH, "extraSize": [-40, -40]})) for i in range(2)]
    showcase = node("Showcase", at(0, 90, 1100, 270), node("Skins", STRETCH, *skins, Row={"spacing": 30, "alignment": "Middle"}),
                    label("GunName", at(0, -110, 800, 90), fontSize=30))
    name = blank("Season", at(0, 247, 500, 56))
    name["SeasonPassName"] = {"_imgName": "."}
    return season_offer("Popup_BuySeasonPass", "PopupBuySeasonPass", "SEASON PASS", [1200, 800], name, showcase, lines,
                        price("Buy", at(0, -310, 400, 100), "OnBuyPremiumPassClick"), look={"SeasonPassBanner": {"_imgBanner": "."}},
                        _goRewardSkin="Showcase", _gunSkins=["Picture0", "Picture1"], _txtGunName="GunName", _txtPrice="Buy/Text")


def skin_card(name, x):
    """A skin with what it adds and does."""
    def fact(fact_name, y, title):
        return node(fact_name, at(0, y, 560, 34), label("What", at(-70, 0, 420, 34), title, "dim", **LEFT),
                    label("Value", at(210, 0, 140, 34), look="small", color=GREEN, alignment="MiddleRight", **BOLD))
    def ask(ask_name, y, question):
        return button(ask_name, at(108, y, 40, 32), "?", calls(question, f"/View/Panel/{name}"))
    stat = node("Stat", at(0, 0, 560, 30), label("Des", at(-70, 0, 420, 30), look="dim", **LEFT),
                label("Val", at(210, 0, 140, 30), look="small", color=GREEN, alignment="MiddleRight", **BOLD), WeaponSkinStat={"Des": "Des", "Val": "Val"})
    children = [blank("Picture", at(0, 100, 540, 170)), label("Name", at(0, -4, 560, 44), look="warning", **BOLD),
                fact("Damage", -46, "Fire power"), fact("Cash", -80, "Cash"), node("Stats", at(0, -114, 560, 34), stat, Column={"alignment": "Top"}),
                ask("AskOwned", -46, "OnBtnOwnEffectQuestionClick"), ask("AskWorn", -114, "OnBtnEquipEffectQuestionClick"),
                label("About", at(0, -164, 560, 60), look="small", fontSize=21)]
    return part(name, at(x, 66, 620, 410), children, "GunSkinToolTip", dict(
        _txtName="Name", _imgSkin="Picture", _txtDmgBonus="Damage/Value", _skinBonusLbl="Damage/What", _skinBonusStatLbl="Cash/What",
        _skinBonusStatVal="Cash/Value", _txtDescription="About", ListWeaponSkinStat=["Stat"]), {"_bg": None, "_imgBG": None},
        Image={"shape": "card", "takesTouches": False})


def buy_skins():
    coin = part("Money", at(-420, 0, 330, 110), [blank("Kind", at(-108, 0, 80, 80)), label("Sum", at(50, 0, 210, 60), fontSize=38, **BOLD)],
                "ItemReward", dict(img_Reward="Kind", txt_RewardAmound="Sum"), {"img_BG": None}, Image={"shape": "icon", "takesTouches": False})
    buy = node("Buy", at(0, 0, 390, 100), label("Price", STRETCH, look="mainButton", fontSize=44, **BOLD), Image={"kind": "Sliced"}, Button={})
    old = node("Old", at(330, 0, 200, 50), label("OldPrice", STRETCH, look="dim", fontSize=36),
               node("Strike", at(0, 0, 150, 4), Image={"color": "#E23B2E", "takesTouches": False}))
    sale = plate("Sale", at(520, 0, 150, 64), "badge", label("Percent", STRETCH, fontSize=34, **BOLD))
    used = dict(lstItemRewardCurrency=["Money"], img_BtnBuy="Buy", btn_Buy="Buy", txt_realPrice="Price", txt_fakePrice="OldPrice",
                go_GroupFakePrice="Old", go_GroupSaleOff="Sale", txt_SaleOffPercent="Percent")
    rest = ("imgGun_Main img_ProgressFill txt_ProgressPercent txt_PiggyDesc cardUI img_BG_Name txt_CardName txt_CardName_Rarity txt_CardAmount "
            "txt_upperBoxCount txt_premiumBoxCount txt_ultraBoxCount group_BattleItemChest group_Boost group_Consumable go_GoldPrice go_GroupBuy "
            "go_GroupOwned groupClose btn_BuySecondary btn_Video btn_Close exclusiveDealSelection txt_Title txt_Info txt_TimeCountDown "
            "go_GroupTimeCountDown go_NoServerTime root").split()
    pack = part("Pack", at(0, -270, 1240, 130), [coin, buy, old, sale], "PromotionPacksContentFormat", used, dict.fromkeys(rest))
    missing = [plate(f"{name}Missing", at(x, -172, 360, 44), "card", label("Text", STRETCH, look="warning")) for name, x in (("First", -325), ("Second", 325))]
    return season_offer("Popup_BuySeasonPassSkin", "PopupBuySeasonPassSkin", "", [1360, 820], blank("Name", at(0, 338, 600, 84)), skin_card("First", -325),
                        skin_card("Second", 325), *missing, pack, _imgName="Panel/Name", _packContent="Pack", _gun1ToolTip="First", _gun2ToolTip="Second",
                        _gun1Missing="FirstMissing/Text", _gun2Missing="SecondMissing/Text")


# --- What explains them ---

def rules():
    lines = [label(f"Rule{i}", at(0, 0, 940, 70), **LEFT) for i in range(6)]
    children = dialog("HOW IT WORKS", [1080, 660], node("Rules", at(0, -56, 960, 440), *lines, Column={"spacing": 14, "alignment": "Top"}),
                      close=calls("OnClickClosePopUp"))
    return popup("Popup_PassRule", children, "PopUpPassRule", lst_TextRule=[line["name"] for line in lines])


def introduction():
    children = dialog("RAID PASS", [1040, 640], sprite("Badge", at(-330, 30, 260, 260), "RaidPass_Premium", "AtlasRGBA"),
                      label("About", at(150, 40, 620, 260), "Owners of the raid pass sweep the raid without a fight, hit harder, and get up again "
                            "once. Every tier pays them a second reward.", fontSize=32, **LEFT),
                      main_button("Buy", at(0, -220, 420, 96), "SEE THE PASS", "OnClickBuyPass"), close=calls("OnClickClosePopUp"))
    return popup("Popup_IntroducePass", children, "PopUpIntroducePass")


def reward_box(name):
    children = [node("Ground", STRETCH, Image={"kind": "Sliced", "takesTouches": False}), blank("Picture", {**STRETCH, "anchoredPosition": [0, 12], "extraSize": [-30, -50]}),
                node("Edge", STRETCH, Image={"kind": "Sliced", "takesTouches": False}),
                label("Text", {"anchor": "StretchBottom", "pivot": [0.5, 0], "anchoredPosition": [0, 8], "extraSize": [-16, 32]}, look="small", **BOLD)]
    return part(name, at(0, 0, 140, 140), children, "RewardBox", dict(imgFrame="Edge", imgBG="Ground", imgReward="Picture", txtRewardDesc="Text"))


def tier_info():
    """Each tier's reward, and all up to there."""
    cells = node("Total", {"anchor": "Left", "pivot": [0, 0.5], "extraSize": [0, 150]}, reward_box("Box"), Row={"spacing": 14, "alignment": "Left"},
                 SizeFitter={"width": "Preferred"})
    listed = node("List", at(0, -110, 1040, 170), node("Window", {**STRETCH, "clipsChildren": True}, cells), Image=CLEAR,
                  ScrollView={"content": "Window/Total", "viewport": "Window", "scrollsVertically": False})
    children = dialog("", [1120, 760], label("Here", at(0, 236, 900, 40), "YOU WOULD ALSO GET", "dim"), node("Now", at(0, 140, 0, 0), reward_box("Current")),
                      label("SoFar", at(0, 10, 900, 40), "AND SO FAR IN ALL", "dim"), listed,
                      main_button("Buy", at(0, -290, 420, 96), "GET THE PASS", "OnClickGetPremiumPass", "/"), close=calls("OnButtonHidePopup", "/"))
    template = screen("Popup_QuestPassRewardInfo", children)
    view = template["children"][0]
    fields = wired([view], txtTittle="Heading", curReward="Current", totalRewardsContainer="Total", totalRewards=["Box"])
    return with_shell(template, "Popup_QuestPassRewardInfoView", **fields)


if __name__ == "__main__":
    write("Screen_RaidPass/Tier", buyable_tier())
    write("Screen_SeasonPass/Tier", tier("Tier", "RaidPassRewardUI", TALL,
                                         values=dict.fromkeys("go_Highlight groupBuyNextTier txt_TextTier txt_TierPrice".split())))
    write("Screen_TowerPass/Floor", tier("Floor", "TowerPassRewardUI", TOWER))
    for template in [raid_pass(), quest_pass(), season_pass(), tower_pass(), purchase(), buy_season(), buy_skins(), rules(), introduction(),
                     tower_rules(), tier_info()]:
        write(f"{template['name']}/{template['name']}", template)
