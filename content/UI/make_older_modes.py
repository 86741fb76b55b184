"""Writes the older modes: the screens before their battles, the choice of a raid boss, the endless mode."""
import json

from make_lobby import field
from make_raid import lobby
from make_settings import STILL, calls, write
from make_settings import screen as shell
from older_widgets import (BOLD, CLEAR, COVER, LEFT, STRETCH, at, hidden, label, node, part, plate, press, save, screen, sprite, stage,
                           text, using, window, wired)

THEME = "Modes"
MODES, PLACES, LOADING, GUNS, ROVIVUS = "OlderModes", "OlderPlaces", "AtlasLoading", "AtlasGunShop", "AtlasRovivus"


def picture(name, box, shown="", atlas=MODES, **more):
    """The code changes what it shows."""
    return sprite(name, box, shown, atlas, "QImage", **more)


def view(name, component, children, values=None, **fields):
    """A full screen below the bar along the top."""
    frame = plate("Frame", at(0, -31, 1095, 535), "panel")
    content = [node("Back", STRETCH, Image={"shape": "screen"}), stage(frame, *children)]
    template = shell(name, content, **{component: {**STILL, **wired(content, **fields), **(values or {})}})
    write(f"{name}/{name}", template)


def renamed(template, **names):
    text = json.dumps(template)
    for old, new in names.items():
        text = text.replace(f'"{old}"', f'"{new}"')
    return json.loads(text)


# --- The choice of a raid boss ---

PLACE_NAMES = ["FIRST", "SECOND", "THIRD"]
BOSS_STEP = 240  # from one boss to the next


def boss_cell(name, component):
    parts = [hidden(plate("Chosen", at(0, 0, 230, 124), "chosen")), picture("Boss", at(0, 0, 108, 108), atlas=LOADING),
             sprite("Lock", at(84, 34, 34, 34), "ic_lock")]
    return part(name, at(0, 0, 230, 124), parts, component, dict(selectedHighlight="Chosen", bossImg="Boss", lockObj="Lock"),
                Image={"shape": "card"}, Button={"clicked": calls("OnClick", "/")})


def boss_row(**more):
    """As wide as the screen."""
    line = {"anchor": "Left", "pivot": [0, 0.5], "extraSize": [0, 124]}
    return node("Bosses", at(0, -226, 1070, 130), node("Row", line, Row={"spacing": BOSS_STEP - 230, "alignment": "Left"},
                                                       SizeFitter={"width": "Preferred"}), *more.pop("children", []),
                Image=CLEAR, ScrollView={"content": "Row", "scrollsVertically": False}, **more)


def reward(place, line):
    name = f"Reward{place}{line}"
    parts = [picture("Icon", at(-50, 0, 44, 44), "drone_normal_box_close"), text("Rate", at(30, 0, 110, 34), size=20, **BOLD),
             text("Gift", at(30, 0, 110, 34), size=18, **BOLD)]
    return part(name, at(190 * line - 110, 78 - 84 * place, 180, 66), parts, "RewardRateInfoCtrl", dict(icon="Icon", rateLb="Rate", giftLb="Gift"),
                Image={"shape": "card", "takesTouches": False})


def boss_stage(root, rewards):
    """`root`: the path of the screen that takes the buttons."""
    own = f"{root.rstrip('/')}/Stage/Choice"
    places = [text(name, at(-300, 78 - 84 * i, 150, 40), name, 22, "warning", **BOLD) for i, name in enumerate(PLACE_NAMES)]
    rates = window("WHAT THE PLACES GIVE", 760, 380, *places, *[reward(i, j) for i in range(3) for j in range(3)],
                   close="HideRewardInfoPanel", target=own, title_name="RatesTitle", close_name="CloseRates")
    rules = window("THE RAID", 760, 420, text("Rules", at(0, -28, 700, 320), size=19), close="HideModeInfoPanel", target=own,
                   title_name="RulesTitle", close_name="CloseRules")
    over = lambda name, panel: hidden(node(name, STRETCH, COVER, panel))  # nothing else takes touches meanwhile
    buttons = node("Buttons", at(330, -40, 400, 180), press("Equip", at(0, 46, 380, 64), "EQUIP", "Equip", root),
                   press("Fight", at(0, -40, 380, 76), "", "Fight", root, "mainButton", 24))
    children = [
        plate("Place", at(-200, 50, 640, 330), "track"),
        node("Slide", at(-200, 50, 300, 300), picture("Large", at(0, 0, 300, 300), atlas=LOADING)),
        picture("Sign", at(60, 160, 84, 84), atlas=LOADING), text("Notice", at(330, 20, 400, 120), size=24, look="warning", **BOLD),
        press("ShowRules", at(250, 186, 170, 46), "RULES", "ShowModeInfoPanel", own), press("ShowRates", at(430, 186, 170, 46), "REWARDS", rewards, root),
        buttons,
        over("RulesPanel", rules), over("RatesPanel", rates)]
    fields = wired(children, bossImg="Large", bossNameImg="Sign", noticeTxt="Notice", fightTxt="Fight/Text", infoLb="Rules", btnPanel="Buttons",
                   rewardInfoPanel="RatesPanel", modeInfoPanel="RulesPanel", rewardRateInfoList=[f"Reward{i}{j}" for i in range(3) for j in range(3)])
    return node("Choice", STRETCH, *children, RaidbossStage=fields)


def raid_screens():
    write(f"../Prefab/UI/Older/{THEME}/BossCell", boss_cell("BossCell", "BossSelectionItemCtrl"))
    write("../Prefab/UI/GuiManager/RaidbossPanel/ItemBossSelection", boss_cell("ItemBossSelection", "BossSelectElementUI"))
    row = boss_row(children=[node("Rest", {"anchor": "Left", "anchoredPosition": [125, 0], "extraSize": [0, 0]})],
                   SnapToClosestItem={"_snapTargets": ["Rest"], "_scrollViewContentRoot": "Row"})
    view("Screen_RaidbossSelection", "RaidbossSelectionView", [row, boss_stage("/View", "ShowRewardPanel")],
         {"_localizeTitleId": 8011, "bossItemPrefab": f"@Prefab/UI/Older/{THEME}/BossCell"}, stage="Choice", snapToScroll="Bosses", bossItemRoot="Row")

    choice = boss_stage("/", "ShowRewardInfoPanel")
    [slide] = [child for child in choice["children"] if child["name"] == "Slide"]
    slide["TweenComponent"] = {"enabled": False, "property": "Position", "from": [-1000, 50, 0, 0], "to": [-200, 50, 0, 0], "duration": 0.3}
    children = [node("Back", STRETCH, Image={"shape": "screen"}),
                stage(plate("Frame", at(0, -10, 1095, 600), "panel"), boss_row(), choice,
                      node("LeftEdge", at(-470, -226, 0, 0)), node("RightEdge", at(470, -226, 0, 0)),
                      text("Title", at(0, 262, 600, 50), "CHOOSE A BOSS", 30, "heading", **BOLD),
                      press("Leave", at(-450, 262, 150, 46), "BACK", "Back", BackHWMine={}))]
    save(THEME, screen("RaidbossSelectBoss", children, "RaidbossSelectBossUI",
                       {"itemBossSelection": "@Prefab/UI/GuiManager/RaidbossPanel/ItemBossSelection"}, active=False, stage="Choice",
                       dragablePanel="Bosses", tweenPosPic="Slide", goLeftAutoMove="LeftEdge", goRightAutoMove="RightEdge"))


def raid_condition():
    panels = [node("Offline", at(0, -20, 520, 180), text("WhyOffline", at(0, 40, 480, 90), "The raid needs a connection to the internet."),
                   press("Ok", at(0, -70, 200, 52), "OK", "BtnCancel", shape="mainButton")),
              node("SignIn", at(0, -20, 520, 180), text("WhySignIn", at(0, 40, 480, 90), "Sign in to the game service to join a team."),
                   press("Cancel", at(-120, -70, 200, 52), "CANCEL", "BtnCancel"), press("Login", at(120, -70, 200, 52), "SIGN IN", "BtnLogin", shape="mainButton"))]
    save(THEME, screen("RaidCondition", [COVER, stage(window("THE RAID", 600, 320, *panels, close="BtnCancel"))], "DialogRaidbossCondition",
                       noInternetPanel="Offline", noLoginPanel="SignIn"))


def raid_lobby():
    players = renamed(lobby(), ControlBotPlayerInfo="ControlBotPlayerInfoNew", BotPlayerInfoElement="BotPlayerInfoElementNew")
    save(THEME, {**players, "name": "RaidLobby"})


# --- The endless mode ---

def endless():
    locked = node("Locked", at(0, -165, 900, 130), sprite("Lock", at(-400, 0, 60, 60), "ic_lock"),
                  text("Condition", at(30, 26, 760, 40), size=22, look="warning", **BOLD), text("Mode", at(30, -22, 760, 40)))
    children = [picture("Scene", at(0, 110, 1000, 198), atlas=PLACES), text("Name", at(0, -12, 900, 56), size=38, look="heading", **BOLD),
                text("Description", at(0, -66, 900, 50)), locked, node("Rewards", at(-200, -230, 400, 60), text("Pay", STRETCH, "MONEY FOR EACH WAVE")),
                press("Start", at(380, -230, 240, 64), "START", shape="mainButton"),
                using("Prefab/UI/Download/BattlePanel", "Download", {"anchoredPosition": [0, -230]}, active=False)]
    view("Screen_Endless", "EndlessView", children, title="Name", descript="Description", lockEndLessTxt1="Condition",
         lockEndLessTxt2="Mode", picScene="Scene", btnStart="Start", goRewardAndScore="Rewards", unlockEndLess="Locked", downloadCtrl="Download")


REEL = 8  # icons


def boost_reel():
    def icon(i):
        return part(f"Boost{i}", {"anchor": "Top", "anchoredPosition": [0, -65 - 130 * i], "extraSize": [130, 130]},
                    [picture("Icon", at(0, 0, 104, 104))], "BoostEndlessItem", dict(_imgIcon="Icon"))
    strip = node("Strip", {"anchor": "Top", "pivot": [0.5, 1], "extraSize": [130, 130 * REEL]}, *[icon(i) for i in range(REEL)])
    reel = node("Window", {**at(0, 40, 130, 130), "clipsChildren": True}, strip, Image={"shape": "track"}, Button={"clicked": calls("OnBtnItem", "/View/Stage/Panel/Reel")})
    get = press("Get", at(0, -84, 220, 56), "GET", shape="mainButton")
    element = part("Reel", at(0, -30, 300, 260), [reel, get], "BoostEndlessElement", dict(
        _btnGet="Get", _btnItem="Window", _txtButtonGet="Get/Text", _rtfSpin="Strip", _spinBoosts=[f"Boost{i}" for i in range(REEL)]))
    panel = window("A BOOST FOR THE NEXT WAVES", 560, 360, element, close="OnCloseClick")
    children = [COVER, stage(panel)]
    write("Popup_BoostEndless/Popup_BoostEndless", shell("Popup_BoostEndless", children, BoostEndlessPopup=STILL))


def endless_rewards():
    def amount(name, x, icon):
        return [sprite(name + "Icon", at(x - 46, 0, 36, 36), icon), text(name, at(x + 22, 0, 90, 40), size=22, **BOLD)]
    gold, cash = "Icon_Gold0", "Icon_Money0"
    guns = [part(f"Parts{i}", at(80 * i, 0, 76, 50), [picture("Gun", at(0, 6, 70, 32), atlas=GUNS), text("Count", at(0, -18, 70, 20), size=14)],
                 "ModuleItemDisplayUGUI", dict(_iconGun="Gun", _amount="Count")) for i in range(2)]
    parts = [text("Wave", at(-215, 0, 150, 40), size=24, look="warning", **BOLD, **LEFT), node("Gold", at(0, 0, 200, 50), *amount("GoldOnly", 0, gold)),
             node("Cash", at(0, 0, 200, 50), *amount("CashOnly", 0, cash)), node("Both", at(0, 0, 300, 50), *amount("Golds", -70, gold), *amount("Cashes", 70, cash)),
             node("Box", at(0, 0, 100, 50), picture("Crate", at(0, 0, 48, 48), "drone_high_box_close")), node("Fragments", at(190, 0, 0, 0), *map(hidden, guns))]
    row = part("EndlessReward", at(0, 0, 620, 60), parts, "EndlessRewardItemCtrl", dict(
        endlessWave="Wave", endlessGoldNum="GoldOnly", endlessCashNum="CashOnly", endlessBothGoldNum="Golds", endlessBothCashNum="Cashes",
        endlessGoldObj="Gold", endlessCashObj="Cash", endlessBothdObj="Both", endlessBoxObj="Box", groupFragments="Fragments",
        _moduleItems=["Parts0", "Parts1"]), Image={"shape": "card", "takesTouches": False})
    write(f"../Prefab/UI/Older/{THEME}/EndlessReward", row)


# --- Panels of the map ---

TRIAL_BOOSTS = dict(lbDoubelCash="DoubleCashLeft", lbInfinityBullets="BulletsLeft", lbNoReload="ReloadLeft", lbUnbreakable="ArmourLeft", nothingLeft="Nothing")


def trial_boosts(target, close):
    """`target`: the path of the list."""
    kinds = [("DoubleCash", "Double cash", "X2Cash", "ShowBoostX2Gold"), ("Bullets", "Infinite bullets", "InfiniteBullet", "ShowBoostInfinityBullets"),
             ("Reload", "No reload", "NoReload", "ShowBoostNoReload"), ("Armour", "Unbreakable", "Unbreakable", "ShowBoostUnbreakable")]
    rows = [node(name, at(0, 0, 460, 62), sprite("Icon", at(-190, 0, 48, 48), icon, MODES), text("Name", at(0, 0, 280, 40), title, 22, **LEFT),
                 text(name + "Left", at(190, 0, 60, 40), size=24, look="warning", **BOLD), Image={"shape": "card"}, Button={"clicked": calls(call, target)})
            for name, title, icon, call in kinds]
    return window("YOUR BOOSTS", 540, 400, node("Rows", at(0, -30, 480, 280), *rows, Column={"spacing": 8, "alignment": "Middle"}),
                  text("Nothing", at(0, -30, 460, 60), "You have no boosts to try.", look="dim"), **close)


def group_panels():
    save(THEME, screen("GroupBoost", [COVER, stage(trial_boosts("/", dict(close="Close")))], "GroupBoostGui", **TRIAL_BOOSTS))
    panel = trial_boosts("/View/Stage/Panel", dict(close="OnBack", target="/View"))
    panel["TrialBoosts"] = wired(panel["children"], **TRIAL_BOOSTS)
    write("Popup_GroupBoost/Popup_GroupBoost", shell("Popup_GroupBoost", [COVER, stage(panel)], GroupBoostPopup={**STILL, "boosts": "Stage/Panel"}))
    events = window("EVENTS", 640, 320, text("Soon", at(0, -20, 560, 90), "No event is on at the moment.\nCome back later.", look="dim"), close="Close")
    save(THEME, screen("GroupEvent", [COVER, stage(events)], "GroupEventGui"))


def map_buttons():
    """The buttons of the older map, by the names that their notices know."""
    names = {"BtnNotification": "MAIL", "5btnAddFriend": "FRIENDS", "2.btnAchievement": "AWARDS", "Quest": "QUESTS", "Weapon": "ARMOURY", "Store": "STORE",
             "newhero": "HEROES", "Halloween": "EVENT", "DoubleCash": "DOUBLE CASH", "InfiniteBullets": "BULLETS", "NoReload": "NO RELOAD", "Unbreakable": "ARMOUR"}
    buttons = []
    for i, (name, caption) in enumerate(names.items()):
        button = press(name, at(190 * (i % 4) - 285, 90 - 90 * (i // 4), 170, 64), caption, size=18)
        button["children"].append({**text("Notice", at(66, 30, 80, 28), size=20, look="warning", **BOLD), "ControlMap2DNotice": {}})
        buttons.append(button)
    write(f"../Prefab/UI/Older/{THEME}/MapButtons", node("MapButtons", at(0, 0, 780, 280), *buttons, Image={"shape": "panel"}))


def replay():
    again = press("OKBtn", at(0, -70, 220, 60), "FIGHT AGAIN", shape="mainButton")
    again["Button"]["clicked"] = calls("OnClick", "/", argument="OKBtn")
    panel = window("REPLAY", 520, 260, text("Question", at(0, 20, 460, 70), "Begin this battle anew?"), again, close="Hide")
    save(THEME, screen("Replay", [COVER, stage(panel)], "UIReplay"))


def loading_tips():
    words = ["Runners first. The slow ones wait.", "Two shots to the head count for three.", "Reload behind a fence, not in front of it."]
    tips = [hidden(text(f"Tip{i}", at(0, -10, 620, 80), line)) for i, line in enumerate(words)]
    parts = [text("Mission", at(-160, 72, 300, 36), look="warning", **LEFT), text("Rovivu", at(160, 72, 300, 36), **BOLD), *tips]
    write(f"../Prefab/UI/Older/{THEME}/LoadingTips", part("LoadingTips", at(0, 0, 700, 220), parts, "LoadingTipCotroller", dict(
        tip=[f"Tip{i}" for i in range(len(words))], zMissionTips="Mission", zRovivuNameTips="Rovivu"), Image={"shape": "panel"}))


def recommendation():
    box = node("Box", {"anchor": "Bottom", "anchoredPosition": [0, 130], "extraSize": [620, 110]}, label("Title", at(0, 28, 580, 36), "", "warning", fontSize=26, **BOLD),
               label("Text", at(0, -18, 580, 56), "", "text", fontSize=24), Image={"shape": "panel"}, Button={"clicked": calls("RecomentBoxClick", "/")})
    write("../Prefab/UI/BigMap/Recommend", part("Recommend", STRETCH, [box], "QRecommend", dict(group="Box", lbTitle="Title", lbDes="Text")))


# --- The older mission panel ---

def stars(x, y):
    frames = [sprite(f"Frame{i}", at(x + 30 * i, y, 28, 28), "IconStarInvisible", "AtlasRGBA") for i in range(3)]
    return frames + [sprite(f"Star{i}", at(x + 30 * i, y, 28, 28), "IconStarAvailable", "AtlasRGBA") for i in range(3)]


def swelling():
    return {"enabled": False, "property": "Scale", "from": [1, 1, 1, 0], "to": [1.2, 1.2, 1, 0], "duration": 0.2}


def mission():
    special = node("Special", at(0, 84, 1000, 60), plate("Stripes", at(0, 0, 1000, 56), "track"), text("SpecialNumber", at(-380, 0, 220, 40), size=18),
                   text("SpecialName", at(-120, 0, 260, 40), size=22, **BOLD), text("SpecialText", at(240, 0, 460, 40), size=17))
    warning = plate("Warning", at(370, -60, 270, 190), "card", text("Beware", at(0, 72, 250, 30), "BEWARE OF", 18, "alarm", **BOLD),
                    picture("Zombie", at(0, 0, 110, 110), atlas=ROVIVUS), text("ZombieName", at(0, -74, 250, 30), size=20, **BOLD))
    gun = plate("Recommended", at(-295, -60, 420, 190), "card", text("Recommend", at(-100, 72, 200, 30), size=18, look="warning", **BOLD), *stars(66, 72),
                text("Times", at(100, 72, 20, 30), size=20, **BOLD), text("Number", at(126, 72, 40, 30), size=22, **BOLD),
                picture("Gun", at(0, 2, 300, 100), atlas=GUNS), press("Buy", at(0, -68, 180, 42), "CHECK IT", "OnBuyClick", size=18),
                text("Equipped", at(0, -68, 180, 42), "EQUIPPED", 18, "dim", **BOLD))
    pay = plate("Reward", at(75, -60, 270, 190), "card", text("RewardTitle", at(0, 72, 250, 30), "REWARD", 18, "warning", **BOLD),
                sprite("goldIcon", at(-70, 14, 44, 44), "Icon_Gold0"), node("GoldPlace", at(30, 14, 130, 44), text("GoldPay", STRETCH, size=26, **BOLD), TweenComponent=swelling()),
                sprite("cashIcon", at(-70, -44, 44, 44), "Icon_Money0"),
                node("CashPlace", at(30, -44, 130, 44), text("CashPay", STRETCH, size=26, **BOLD), TweenComponent=swelling()))
    bonus = plate("Bonus", at(420, 212, 200, 36), "badge", text("BonusText", STRETCH, size=18, **BOLD))
    locked = node("Locked", at(0, -210, 700, 100), text("Condition", at(0, 22, 700, 36), size=20, look="warning", **BOLD), text("Mode", at(0, -14, 700, 36), size=17))
    place = [picture("Scene", at(0, 154, 1000, 198), atlas=PLACES), text("Place", at(-230, 214, 500, 44), size=30, look="heading", **BOLD, **LEFT),
             text("Mission", at(-180, 88, 600, 36), size=22, **BOLD, **LEFT), text("Difficulty", at(330, 88, 300, 36), size=20, **BOLD),
             text("Trial", at(0, 30, 800, 44), size=28, look="heading", **BOLD)]
    endless = [node("EndlessPay", at(0, -60, 10, 10)), node("HighScore", at(0, -60, 10, 10)), node("Line", at(0, 58, 1000, 2), Image={"color": "#8C96A360", "takesTouches": False})]
    right = node("Right", at(330, -220, 0, 0), press("Shop", at(-180, 0, 170, 58), "ARMOURY", "OnShopClick"))
    children = [COVER, stage(
        node("Panel", at(0, 0, 1060, 590), *place, special, *endless, warning, gun, pay, bonus, locked, right,
             press("Start", at(390, -220, 220, 64), "FIGHT", "OnStartClick", shape="mainButton", size=26), hidden(press("Fresh", at(-420, -220, 170, 50), "REFRESH")),
             press("Close", at(492, 262, 44, 44), "X", "OnCloseClick", BackHWMine={}),
             {**using("Prefab/UI/Challenge/OlderSwitch", "Challenge", {"anchoredPosition": [-390, -220]}, active=False), "scale": [0.6, 0.6, 1]},
             {**using("Prefab/UI/Download/ScenePopup", "Download", {"anchoredPosition": [0, -120]}, active=False), "scale": [0.6, 0.6, 1]},
             {**using("Prefab/UI/Raid/Lobby", "Lobby", {"anchoredPosition": [0, 0]}, active=False), "scale": [0.6, 0.6, 1]},
             Image={"shape": "panel"}))]
    save(THEME, screen(
        "Mission", children, "ControlMission", active=False, title="Place", descript="Mission", lbmission="SpecialNumber", lbspecialmission="SpecialName",
        lbspecialmissiondes="SpecialText", gospecialmission="Special", gospecialmissiondesbg="Stripes", picScene="Scene", txtMissionDiff="Difficulty",
        dailyBonusOB="Bonus", goWarning="Warning", lbBonus="BonusText", lbNameZB="ZombieName", picZB="Zombie", goRecommend="Recommended", btnBuy="Buy",
        goEquiped="Equipped", picGunRecommend="Gun", lbGunRecom="Buy/Text", lbRecommend="Recommend", addStarNum="Number", txtX="Times",
        arrStarA=[f"Star{i}" for i in range(3)], arrStarInactive=[f"Frame{i}" for i in range(3)], goReward="Reward", lbgoldReward="GoldPay",
        lbcashReward="CashPay", cashTween="CashPlace", goldTween="GoldPlace", btnStart="Start", btnFreshTimeOfPlay="Fresh", _rightObj="Right",
        separator="Line", goRewardEndless="EndlessPay", goEndlessHighScore="HighScore", unlockEndLess="Locked", GunTrialTitle="Trial",
        lockEndLessTxt1="Condition", lockEndLessTxt2="Mode", downloadCtrl="Download", newChallengeModeComp="Challenge", lobby="Lobby", Content="Stage/Panel",
        exitButton="Panel/Close"))


# --- The screen before a battle ---

BOOSTS = ["X2Cash", "NoReload", "InfiniteBullet", "AddDamage50", "AddFireRate30", "DoubleCrit"]


def preparation():
    def gun(slot, x):
        here = f"/View/Stage/Body/Slot{slot}"
        star_names = [f"Star{i}" for i in range(3)]
        shown = [picture(star, at(34 * (i - 1), -64, 30, 30), "IconStarInvisible", "AtlasRGBA") for i, star in enumerate(star_names)]
        card = part("Card", at(0, 26, 290, 200), [picture("Gun", at(0, 36, 270, 90), atlas=GUNS), text("Name", at(0, -30, 280, 30), "EMPTY", size=18, **BOLD), *shown,
                                                  text("Count", at(20, -64, 60, 30), size=22, look="warning", **BOLD)], "WeaponInfoCtrl",
                    dict(image="Gun", nameLbl="Name", numOfStarLbl="Count", star1Obj="Star0", star2Obj="Star1", star3Obj="Star2"), {"gunscale": 0.75})
        parts = [card, press("Shop", at(-70, -106, 130, 42), "CHANGE", "OnWeaponShopClick", here, size=17), press("Skins", at(70, -106, 130, 42), "SKINS", "OnBuySkinClick", here, size=17),
                 hidden(node("Covered", STRETCH, sprite("Lock", at(0, 0, 60, 60), "ic_lock"), Image={"shape": "cover"}))]
        return node(f"Slot{slot}", at(x, 82, 300, 270), *parts, Image={"shape": "card", "takesTouches": False},
                    BattlePrepareWeaponCtrl={**wired(parts, weaponInfoCtrl="Card", challengeLockObj="Covered"), "view": "/View"})

    def item(name, component, y, title, icon, call, *more):
        marks = [sprite("Waiting", at(0, 0, 40, 40), "Waiting"), text("Failed", at(0, 0, 40, 40), "!", 30, "alarm", **BOLD)]
        icon_part = part(name + "Icon", at(0, 8, 70, 70), [picture("Picture", at(0, 0, 70, 70), icon), *map(hidden, marks)], component,
                         dict(icon="Picture", waitingObj="Waiting", errorObj="Failed"))
        return node(name, at(440, y, 170, 130), icon_part, text(name + "Name", at(0, -40, 160, 24), title, 15, "dim"), *more,
                    Image={"shape": "card"}, Button={"clicked": calls(call)})

    armour = plate("Armour", at(250, 82, 190, 270), "card", text("Level", at(0, 112, 170, 28), size=20, look="warning", **BOLD), picture("Vest", at(0, 44, 96, 96), "Armor_1", "AtlasBase"),
                   text("Left", at(0, -16, 170, 26), size=18, **BOLD), press("Upgrade", at(0, -62, 176, 42), "", "OnUpgradeArmorClick", "/View"),
                   text("UpgradeWord", at(-46, -62, 76, 30), "UPGRADE", 13, **BOLD), picture("UpgradeMoney", at(10, -62, 22, 22), "Icon_Money0", "AtlasBase"), text("UpgradePrice", at(52, -62, 56, 30), size=13, **BOLD),
                   node("Repair", at(0, -108, 176, 36), text("RepairWord", at(-40, 0, 80, 28), "REPAIR", 14), text("RepairPrice", at(44, 0, 60, 28), size=14), Image={"shape": "track", "takesTouches": False}, Button={}),
                   hidden(node("Promotion", at(0, 112, 180, 34), plate("Glow", STRETCH, "highlight"), CanvasGroup={"blocksTouches": False})),
                   hidden(node("NoArmour", STRETCH, sprite("Lock", at(0, 20, 60, 60), "ic_lock"), text("ArmourRank", at(0, -50, 170, 50), size=16), Image={"shape": "cover"})))
    drone = item("Drone", "DroneInfoCtrl", 152, "DRONE", "droneIcon", "OnDroneClick",
                 hidden(node("NoDrone", STRETCH, text("DroneMission", at(0, 0, 160, 60), size=15), Image={"shape": "cover", "takesTouches": False})), using("Prefab/UI/NotificationDot", "DroneNews", {"anchoredPosition": [74, 54]}))
    glove = item("Glove", "GloveInfoCtrl", 12, "GLOVE", "HandDefault", "OnGloveClick")

    cells = [part(f"Own{i}", at(62 * i - 155, 0, 56, 56), [sprite("Icon", at(0, 0, 44, 44), icon, MODES, "QImage")], "InventoryBoostCtrl", dict(icon="Icon"),
                  Image={"shape": "card"}, Button={"clicked": calls("OnClick", f"/View/Stage/Body/Boosts/First/Own{i}")}) for i, icon in enumerate(BOOSTS)]
    taken = [node(f"Taken{i}", at(62 * i, 0, 56, 56), Image={"shape": "chosen"}, EquippedBoostCtrl={},
                  Button={"clicked": calls("OnClick", f"/View/Stage/Body/Boosts/Second/Taken{i}")}) for i in range(2)]
    boosts = plate("Boosts", at(-232, -124, 610, 126), "card", text("BoostTitle", at(-140, 42, 300, 28), size=18, look="warning", **BOLD, **LEFT),
                   text("BoostText", at(150, 42, 280, 28), size=15), node("First", at(-100, -16, 380, 60), *cells), node("Second", at(110, 0, 130, 60), *taken),
                   hidden(node("CapsuleTaken", at(0, 0, 10, 10), EquippedBoostCtrl={})), hidden(node("CapsuleOwn", at(0, 0, 10, 10), InventoryBoostCtrl={"icon": None})))
    bonus = plate("Video", at(345, -124, 380, 126), "card", sprite("VideoIcon", at(-150, 26, 44, 44), "img_ic_video"),
                  text("VideoText", at(30, 28, 300, 50), "A short video for a boost", 17),
                  node("BonusArea", at(365, -57, 0, 0), press("Bonus", at(-365, 29, 320, 50), "FREE BOOST", "OnBoostBonusClick", "/View", size=18)))

    def page(name, words, call):
        return hidden(node(name, at(0, 0, 560, 260), text(name + "Text", at(0, 30, 500, 120), words), press(name + "Ok", at(0, -84, 180, 50), "OK", call, "/View", "mainButton"), Image={"shape": "panel"}))
    first = page("BonusPage1", "A short video gives you a boost for this battle.", "OnHint1Close")
    first["children"].append(node("BonusCopy", at(-365, 29, 0, 0)))
    second = page("BonusPage2", "It comes to those that you have, and is used when you choose it.", "OnHint2Close")
    info = hidden(window("BEFORE THE BATTLE", 640, 320, text("Normal", at(0, -10, 580, 180), "Choose your guns, look after your armour, and take a boost along."),
                         text("P2P", at(0, -10, 580, 180), "Your rival fights with guns like yours."), close="OnInfoClick", target="/View", title_name="InfoTitle", close_name="CloseInfo"))
    info["name"] = "Info"

    here = "/View/Stage/Warning"
    warning = window("", 640, 300, text("Caption", at(0, 20, 580, 110)), press("Yes", at(-140, -96, 230, 56), "", "OnYes", here), press("No", at(140, -96, 230, 56), "", "OnNo", here, "mainButton"),
                     close="OnBack", target=here, title_name="WarningTitle", close_name="CloseWarning")
    warning = hidden({**warning, "name": "Warning", "EnterBattleWarningCtrl": wired(warning["children"], lbTitle="WarningTitle", lbCaption="Caption", lbYes="Yes/Text", lbNo="No/Text")})
    change = window("NOTICE", 640, 280, text("Change", at(0, 10, 580, 110)), press("ChangeOk", at(0, -90, 200, 54), "OK", "OnBack", "/View/Stage/CashChange", "mainButton"),
                    close="OnBack", target="/View/Stage/CashChange", title_name="ChangeTitle", close_name="CloseChange")
    change = hidden({**change, "name": "CashChange", "ChallengeModeCashChangeCtrl": wired(change["children"], lbCaption="Change")})

    hint = hidden(node("NameHint", at(0, 0, 440, 60), node("Pointer", at(0, -120, 50, 50), sprite("PointerIcon", STRETCH, "hint_arrow")),
                       node("TakeHint", STRETCH, Image=CLEAR, Button={"clicked": calls("OnNameHintClick")})))
    name_parts = [text("YourName", at(-170, 0, 120, 40), "YOUR NAME", 17, "dim"), {**field("Input", {"anchoredPosition": [40, 0], "extraSize": [420, 70]}, "3 to 12 letters"), "scale": [0.6, 0.6, 1]},
                  press("Edit", at(204, 0, 76, 40), "EDIT", "FocusInput", "/View/Stage/Body/Player", size=16), hint]
    player = part("Player", at(-40, -243, 500, 76), name_parts, "PlayerNameUICtrl", dict(input="Input", playerNameHint="NameHint", arrow="Pointer"), {"minLength": 3, "maxLength": 12},
                  Image={"shape": "track", "takesTouches": False})
    play = at(405, -243, 260, 84)
    body = node("Body", at(0, 0, 1095, 535), gun(1, -386), gun(2, -78), armour, drone, glove, boosts, bonus, hidden(player),
                press("Switch", at(-232, 200, 90, 34), "SWAP", "OnSwitchGunClick", "/View", size=15), press("Help", at(-350, -243, 64, 64), "?", "OnInfoClick", "/View", size=24),
                press("Me", at(-460, -243, 140, 64), "PROFILE", "OnAvatarClick", "/View", size=18), press("Play", play, "FIGHT", "OnPlayClick", "/View", "mainButton", 30),
                press("Raid", play, "FIGHT", "OnShowMap", "/View", "mainButton", 20), node("Items", at(0, 0, 1095, 10)),
                {**using("UI/Screen_MissionInfo/Challenge", "Challenge", {"anchoredPosition": [150, -243]}, active=False), "scale": [0.6, 0.6, 1]})
    view("Screen_BattlePreparation", "BattlePreparationView", [body, first, second, info, warning, change],
         {"_localizeTitleId": 101681, "newChallengeModeComp": "Stage/Body/Challenge"}, playBtn="Play", showMapBtn="Raid", battlePrepareWeapon1Ctrl="Slot1", battlePrepareWeapon2Ctrl="Slot2",
         boostGroup1Obj="First", boostGroup2=["Second"], arrEBoostCtrl=["Taken0", "Taken1"], arrIBoostCtrl=[f"Own{i}" for i in range(len(BOOSTS))],
         expCapsuleEquipped="CapsuleTaken", expCapsuleInventory="CapsuleOwn", lbNameBoost="BoostTitle", lbDetailBoost="BoostText", numlbArmorLevel="Armour/Level",
         numlbArmorHP="Armour/Left", lbUnlockAmmor="ArmourRank", lbUpgradeAmmorPrice="UpgradePrice", lbRepairAmmorPrice="RepairPrice", iconMoneyUpgrade="UpgradeMoney",
         spIconArmor="Vest", btnArmorRepair="Repair", goArmorLock="NoArmour", promoUpgrade="Promotion", gloveInfoCtrl="GloveIcon", droneInfoCtrl="DroneIcon",
         lbUnlockDrone="DroneMission", droneBlurObj="NoDrone", droneNotificationIcon="DroneNews", droneBtn="Drone", battleWarning="Warning", challengeCashChange="CashChange",
         playerNameUI="Player", fightLb="Raid/Text", hintDialog="Info", hintContentNormal="Normal", hintContentP2P="P2P", BBHintChild1="BonusPage1", BBHintChild2="BonusPage2",
         BBBtn="Bonus", BBHintBtn="BonusCopy", mainBody="Body", posShow="Items")


if __name__ == "__main__":
    for make in (raid_screens, raid_condition, raid_lobby, endless, boost_reel, endless_rewards, group_panels, map_buttons, replay, loading_tips, recommendation, mission, preparation):
        make()
