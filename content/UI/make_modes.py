"""Writes the tower's screen, the farm's part of the mission screen, the sweep and the challenge mode's widgets."""
from make_settings import GROWS, STILL, STRETCH, at, calls, label, node, plate, screen, wired, write

BASE, RGBA = "UAtlas/AtlasBase", "UAtlas/AtlasRGBA"
LEFT = {"alignment": "MiddleLeft"}
BOLD = {"fontStyle": "Bold"}
AMBER, GREEN = "#FFB21F", "#93C83D"


def icon(name, box, sprite, atlas=BASE):
    return node(name, box, AtlasImage={"atlas": atlas, "spriteName": sprite, "keepsAspect": True, "takesTouches": False})


def picture(name, box, **more):
    """The code gives it its sprite."""
    return node(name, box, Image={"isBlank": True, "keepsAspect": True, "takesTouches": False, **more})


def hidden(widget):
    return {**widget, "active": False}


def made_from(template, name, box, **more):
    return {"name": name, "template": template, "Box": box, **more}


def push(name, x, y, width, height, text, clicked=(), *children, main=False, size=34, shift=0, room=30):
    words = label("Text", at(shift, 0, width - room, height - 16), text, "mainButton" if main else "button", fontSize=size, **BOLD)
    return node(name, at(x, y, width, height), words, *children,
                Image={"shape": "mainButton" if main else "button"}, Button={"clicked": list(clicked)})


# --- The tower ---

PAGES, FLOORS_A_PAGE, FLOOR_WIDTH, STRIP_HEIGHT = 4, 5, 200, 330


def floor_node():
    parts = [plate("Card", at(0, 0, 140, 166), "card"),
             node("Passed", at(0, 0, 136, 162), Image={"color": "#47661B70", "takesTouches": False}),
             label("Number", at(0, 52, 120, 50), "1", "heading", **BOLD),
             picture("Reward", at(0, -22, 60, 60)),
             icon("Lock", at(52, -66, 44, 44), "ic_lock"), icon("Tick", at(52, -66, 48, 48), "ic_tick"),
             hidden({**plate("Selected", at(0, 0, 228, 266), "highlight"), "scale": [0.7, 0.7, 1]}),
             node("Division", at(0, 0, 0, 0))]
    fields = wired(parts, txtLevel="Number", imgLock="Lock", imgTick="Tick", imgPassed="Passed", imgSelected="Selected",
                   imgReward="Reward", divisionPos="Division")
    return node("Floor", at(0, 0, 150, 176), *parts, TowerNode=fields, Image={"color": "#00000000"},
                Button={"clicked": calls("OnClick", "/")})


def strip():
    width = FLOORS_A_PAGE * FLOOR_WIDTH
    names = [f"Floor{i}" for i in range(FLOORS_A_PAGE)]
    pages = [node(f"Page{page}", at((page - (PAGES - 1) / 2) * width, 0, width, STRIP_HEIGHT),
                  *[made_from("UI/Screen_TowerInfo/Floor", name, {"anchoredPosition": [(i - 2) * FLOOR_WIDTH, 0]})
                    for i, name in enumerate(names)], TowerMapBG={"btnTowers": names}) for page in range(PAGES)]
    content = node("Content", {"anchor": "Left", "pivot": [0, 0.5], "extraSize": [PAGES * width + 80, STRIP_HEIGHT]},
                   node("Stairs", at(0, 0, PAGES * width, 10), Image={"color": "#474E58", "takesTouches": False}),
                   node("Line", at(0, 0, 6, STRIP_HEIGHT), Image={"color": AMBER + "A0", "takesTouches": False}),
                   node("Pages", at(0, 0, PAGES * width, STRIP_HEIGHT), *pages))
    return node("Strip", at(0, 200, 1780, STRIP_HEIGHT + 12),
                node("Window", {**STRETCH, "extraSize": [-12, -12], "clipsChildren": True}, content),
                Image={"shape": "track"},
                ScrollView={"content": "Window/Content", "viewport": "Window", "scrollsVertically": False})


def condition(name, x, title, *children):
    tab = node(name + "Tab", at(0, 96, 500, 56), Image={"isBlank": True, "kind": "Sliced", "takesTouches": False})
    warning = plate(name + "Warning", at(240, 120, 44, 44), "badge", label("Mark", STRETCH, "!", "small", **BOLD))
    return plate(name, at(x, 0, 530, 270), "card", tab, label("Head", at(0, 98, 440, 44), title, "small", **BOLD),
                 warning, *children, TweenComponent=GROWS)


def reward(name, sprite):
    return node(name, at(0, 0, 200, 180), icon("Icon", at(0, 26, 110, 110), sprite),
                label(name + "Amount", at(0, -62, 190, 50), "", "heading", **BOLD))


def tower():
    upgrade = push("Upgrade", 0, -88, 300, 68, "UPGRADE", (),
                   plate("Hint", at(144, 28, 40, 40), "badge", label("Mark", STRETCH, "!", "small", **BOLD)), size=28)
    details = node(
        "Details", at(0, -204, 1780, 270),
        condition("Power", -625, "POWER",
                  label("YoursHead", at(-120, 44, 220, 30), "YOURS", "tiny"),
                  label("Yours", at(-120, -2, 220, 60), "", "title", **BOLD),
                  label("NeededHead", at(120, 44, 220, 30), "NEEDED", "tiny"),
                  label("Needed", at(120, -2, 220, 60), "", "title", **BOLD), upgrade),
        condition("Gun", -75, "THIS FLOOR'S GUN",
                  node("Armoury", at(0, -30, 500, 190), Image={"color": "#00000000"}, Button={"clicked": calls("OnShopClick")}),
                  picture("GunPicture", at(0, -8, 370, 140)),
                  label("GunName", at(0, -104, 480, 40), "", "text", **BOLD)),
        plate("Pay", at(550, 0, 680, 270), "card",
              label("Head", at(-170, 108, 300, 32), "A WIN PAYS", "tiny", **LEFT),
              plate("Bonus", at(200, 106, 230, 40), "mark", label("BonusText", STRETCH, "", "mainButton", fontSize=24)),
              node("Rewards", at(0, -20, 660, 180), reward("Cash", "Icon_Money1"), reward("Gold", "Icon_Gold1"),
                   node("Gift", at(0, 0, 240, 180), picture("GiftPicture", at(0, 26, 230, 110)),
                        label("GiftName", at(0, -62, 230, 50), "", "warning", **BOLD)),
                   Row={"spacing": 8, "alignment": "Middle"}),
              icon("Taken", at(296, -92, 64, 64), "ic_tick"), TweenComponent=GROWS))
    stripe = node("Stripe", at(-320, 0, 60, 4), Image={"color": "#FF0000", "takesTouches": False})
    tower_pass = node("Pass", at(750, -414, 280, 110), push("OpenPass", 0, 0, 280, 110, "PASS", calls("OnButtonTowerPass"),
                                                            {"name": "News", "template": "Prefab/UI/NotificationDot"}))
    panel = node(
        "Panel", STRETCH, node("Back", STRETCH, Image={"shape": "screen"}), plate("Frame", at(0, -52, 1848, 904), "panel"),
        strip(), label("Title", at(-640, -20, 500, 76), "", "title", **BOLD, **LEFT),
        {**label("Rule", at(250, -14, 1280, 44), "", "dim", fontSize=28, alignment="MiddleRight"), "TweenTextMatrix": {"label": "."}},
        hidden(node("Stripes", {**at(600, -46, 580, 4), "clipsChildren": True}, stripe)), details,
        push("Start", 0, -414, 900, 110, "FIGHT", main=True, size=52),
        label("Cleared", at(0, -414, 900, 80), "CLEARED", "title", color=GREEN, **BOLD), tower_pass,
        hidden(made_from("Prefab/UI/Download/BattlePanel", "Download", {"anchoredPosition": [0, -204]})))
    children = [panel, hidden(node("Screenshot", STRETCH, Picture={"takesTouches": False}))]
    fields = wired(
        children, panel="Panel", Screenshot="Screenshot", txtArea="Title", lbspecialmissiondes="Rule",
        gospecialmissiondesbg="Stripes", txtGoldReward="GoldAmount", txtCashReward="CashAmount", txtGift="GiftName",
        txtPowerPlayer="Yours", txtPowerRequired="Needed", lbBonus="BonusText", txtGun="GunName", panelGold="Gold",
        panelCash="Cash", panelGift="Gift", dailyBonusOB="Bonus", goRecommendAndRewards="Details", imgGift="GiftPicture",
        picGunRecommend="GunPicture", imgTabTitle=["PowerTab", "GunTab"], imgTabWarning=["PowerWarning", "GunWarning"],
        btnStart="Start", btnUpgrade="Upgrade", _gunPowerNoti="Hint", groupTowerPass="Pass", redNoti="News",
        goClaimeds=["Cleared", "Taken"], downloadCtrl="Download", infiniteScroll="Strip", mapHolder="Pages",
        VerticalLine="Line", appearAnims=["Details/Power", "Details/Gun", "Details/Pay"])
    return screen("Screen_TowerInfo", children,
                  TowerInfoView={**fields, "sprTabTitle": ["btn_green", "btn_red"], "_localizeTitleId": 101874})


def too_weak():
    """Nobody may start a floor all the same."""
    panel = {"name": "Panel", "children": [{"name": "Start", "active": False},
                                           {"name": "Ways", "Box": {"anchoredPosition": [0, 80]}}]}
    return {"name": "Popup_IncreasePowerTower", "template": "UI/Popup_IncreasePower/Popup_IncreasePower",
            "children": [{"name": "View", "children": [{"name": "Dialog", "children": [panel]}]}]}


# --- The farm ---

def farm():
    def own(operation, **argument):
        return calls(operation, "/", **argument)

    def start(name, text, operation, *children, **more):
        return push(name, 75, -402, 700, 118, text, own(operation), *children, main=True, size=48, room=300, **more)

    def sweep(name, text, operation, *children):
        return push(name, 660, -402, 430, 118, text, own(operation), *children, room=150, shift=30 if children else 0)

    def closed(name, x, width, text):
        return plate(name, at(x, -402, width, 118), "track", label("Text", at(0, 0, width - 40, 100), text, "dim", fontSize=30))

    buttons = node(
        "Buttons", at(0, 0, 0, 0),
        start("Free", "", "OnStartClick", label("Plays", at(250, 0, 150, 70), "", "mainButton", fontSize=40, **BOLD)),
        start("Ticket", "FIGHT", "OnStartClickByTicket", icon("Icon", at(-250, 0, 90, 90), "ic_hijack_ticket")),
        start("Ad", "", "OnStartClickByAds", icon("Icon", at(-250, 0, 80, 80), "ic_ad")),
        closed("NoPlays", 75, 700, "No more attempts today."),
        sweep("Sweep", "", "OnSweepClick"),
        sweep("SweepTicket", "SWEEP", "OnSweepClick", icon("Icon", at(-150, 0, 76, 76), "ic_hijack_ticket")),
        sweep("SweepAd", "", "OnSweepClickByAds", icon("Icon", at(-160, 0, 64, 64), "ic_ad")),
        closed("NoSweeps", 660, 430, "Nothing left to sweep."),
        sweep("SweepLocked", "SWEEP", "OnClickBuyHijackMembership", icon("Icon", at(-150, 0, 64, 64), "ic_lock")))
    join = push("Join", -596, 284, 500, 68, "BECOME A MEMBER", own("OnClickBuyHijackMembership"),
                node("Glow", at(0, 0, 40, 60), Image={"color": "#FFFFFF28", "takesTouches": False}), size=28)
    children = [
        push("Previous", -239, 330, 72, 72, "◀", own("OnClickSelect_FarmModeMission", argument=-1)),
        label("Level", at(-20, 330, 350, 76), "", "title", **BOLD),
        push("Next", 199, 330, 72, 72, "▶", own("OnClickSelect_FarmModeMission", argument=1)),
        label("Goal", at(85, 262, 720, 40), "", "dim", **LEFT),
        label("Renewal", at(675, 262, 400, 40), "", "small", alignment="MiddleRight"),
        icon("NoTime", at(450, 262, 36, 36), "Waiting"),
        {"name": "Tickets", "template": "UI/Top_HUD/Counter", "active": False,
         "Box": {"anchoredPosition": [0, 0], "extraSize": [220, 64]},
         "children": [{"name": "Icon", "AtlasImage": {"spriteName": "ic_hijack_ticket"}}, {"name": "Text"},
                      {"name": "Add", "Button": {"clicked": own("OnClickGetHijackTicket")}}]},
        label("Bonus", at(791, 134, 140, 50), "", color=GREEN, **LEFT), join,
        plate("Member", at(-596, 284, 500, 68), "card", label("Head", at(-140, 0, 180, 50), "MEMBER", "warning", **BOLD),
              label("MemberTime", at(90, 0, 290, 50))), buttons]
    fields = wired(
        children, txt_CurMissionFarmMode="Level", txt_RemainingTimeFarmMode="Renewal",
        txt_RemainingHijackTicket="Tickets/Text", txt_Fire="Free/Text", txt_FreeHijackRemaining="Plays", txt_FireAds="Ad/Text",
        txt_Sweep="Sweep/Text", txt_SweepAds="SweepAd/Text", txtRemainTimeHijackMembership="MemberTime",
        txtBonusRewardHijack="Bonus", txtRewardClaimable="Goal", go_NoServerTime="NoTime", btn_NextFarmMode="Next",
        btn_PrevFarmMode="Previous", buttons="Buttons", btnStart="Free", btnStart_Ticket="Ticket", btnStart_Ads="Ad",
        btn_OutOfAttemp="NoPlays", btnSweep="Sweep", btnSweep_Ticket="SweepTicket", btnSweep_Ads="SweepAd",
        btn_OutOfAttemp_Sweep="NoSweeps", btnSweepLocked="SweepLocked", btnHijackMembership="Join",
        remainTimeHijackMembership="Member", ticketHijackTopBar="Tickets", imgGlowHijack="Glow")
    return node("Farm", at(0, 0, 0, 0), *children, FarmLayout=fields)


def sweep_popup():
    def cell(name):
        return plate(name, at(0, 0, 280, 280), "card", picture("Picture", at(0, 30, 170, 170)),
                     label("Amount", at(0, -96, 250, 60), "", "heading", **BOLD),
                     SweepRewardItem={"txt_RewardAmount": "Amount", "img_Reward": "Picture"})
    claim = {**push("Claim", 0, -220, 440, 100, "CLAIM", calls("OnClaimRewardClick"), main=True), "BackKeyHandler": {}}
    children = [node("Cover", STRETCH, Image={"shape": "cover"}),
                node("Panel", at(0, 0, 900, 620), plate("Header", at(0, 238, 844, 92), "header"),
                     label("Title", at(0, 238, 780, 92), "Sweep", "heading", **BOLD),
                     node("Cells", at(0, 14, 800, 280), cell("Cash"), cell("Box"), Row={"spacing": 30, "alignment": "Middle"}),
                     claim, Image={"shape": "panel"})]
    fields = wired(children, txtTittle="Title", sweepRewardItem_1="Cash", sweepRewardItem_2="Box")
    return screen("Popup_Sweep", children, PopUpSweep={**STILL, **fields})


def map_point(function, name, hint, has_news):
    parts = [picture("Icon", at(-98, 0, 76, 76)), label("Name", at(42, 16, 184, 44), name, **BOLD, **LEFT),
             label("Hint", at(42, -24, 184, 32), hint, "tiny", **LEFT),
             *([{"name": "News", "template": "Prefab/UI/NotificationDot"}] if has_news else []),
             {"name": "Download", "template": "Prefab/UI/Download/Download"}]
    without = "halo iconspecialmission goPylonMission txtMission txtPowerInfo numR blueNotifier adsNotifier WaitingObj goNoServerTime"
    return node(function, at(0, 0, 300, 104), *parts, Image={"shape": "card"}, Button={}, ControlPointMap2DCtrl={
        "funcName": function, "pic": "Icon", "button": ".", "notifier": "News" if has_news else None,
        "_defaultIconSize": [76, 76], **dict.fromkeys(without.split())})


# --- The challenge mode ---

def challenge(component, older=False):
    def own(operation):
        return calls(operation, "/")

    def switch(name, x, y):
        return node(name, at(x, y, 290, 64), label("Text", at(24, 0, 210, 50), "CHALLENGE", "small", **BOLD),
                    plate("Tickbox", at(-110, 0, 40, 40), "input"), hidden(icon("Check", at(-110, 0, 44, 44), "ic_tick")),
                    Image={"isBlank": True, "kind": "Sliced"}, Button={"clicked": own("OnClickChallengeMode")})

    rules = "Fight this mission with a stronger gun.\nYour strongest gun is equipped for it."
    hint = node("Hint", at(0, -250, 620, 400), label("Title", at(0, 140, 560, 80), "", "warning", **BOLD),
                label("Rules", at(0, 20, 560, 150), rules, "small"),
                push("Ok", 0, -130, 300, 76, "OK", calls("Close", "/Hint"), main=True),
                push("GetGun", 0, -130, 300, 76, "GET THE GUN", own("GetGunBtnOnClick"), main=True, size=28),
                push("Leave", 280, 170, 52, 52, "X", calls("Close", "/Hint"), room=10, size=26),
                Image={"shape": "panel"}, ChallengeHintPanel={})
    second = node("Second", at(0, -190, 620, 280), label("More", at(0, 60, 500, 100), "Switch it on here.", "small"),
                  switch("Copy", 0, -60), push("Done", 280, 110, 52, 52, "X", own("Close"), room=10, size=26),
                  Image={"shape": "panel"})
    children = [*([plate("Glow", at(0, 0, 300, 74), "highlight")] if older else []), switch("Switch", 0, 0),
                push("Explain", 184, 0, 64, 64, "?", own("ShowHintPanel"), room=10), hidden(hint), hidden(second)]
    more = dict(BtnEff="Glow", HintP2CheckedObj="Copy/Check", HintDescLbl="Rules", HintP2DescLbl="More") if older else {}
    fields = wired(children, BtnSprite="Switch", HintBtnSprite="Copy", BtnCheckLbl="Switch/Text", HintBtnLbl="Copy/Text",
                   HintTitleLbl="Title", checkMark="Switch/Check", HintPanel="Hint", HintGetGunBtn="GetGun", HintOkBtn="Ok",
                   ShowHintBtn="Explain", HintP2Obj="Second", **more)
    unset = {} if older else dict.fromkeys(["cashLbl", "txtCashBonusByBooster", "showPowerGunTextPos"])
    return node("Challenge", at(0, 0, 290, 64), *children, **{component: {**fields, **unset}})


def bubble(component, **fields):
    children = [node("Root", at(0, 0, 0, 0), plate("Bubble", at(0, 150, 460, 130), "panel", label("Text", at(0, 0, 420, 110))),
                     icon("Arrow", at(0, 20, 70, 70), "hint_arrow"))]
    return node("Bubble", at(0, 0, 0, 0), *children, **{component: wired(children, **fields)})


if __name__ == "__main__":
    write("Screen_TowerInfo/Floor", floor_node())
    write("Screen_TowerInfo/Screen_TowerInfo", tower())
    write("Popup_IncreasePowerTower/Popup_IncreasePowerTower", too_weak())
    write("Screen_MissionInfo/Farm", farm())
    write("Popup_Sweep/Popup_Sweep", sweep_popup())
    write("Screen_WorldMap/TowerPoint", map_point("TowerMode", "TOWER", "Floor after floor", True))
    write("Screen_WorldMap/FarmPoint", map_point("Battle_FarmMode", "HIGHWAY", "Stop the cash truck", False))
    write("Screen_MissionInfo/Challenge", challenge("BattlePrepareChallangeCtrl"))
    write("../Prefab/UI/Challenge/OlderSwitch", challenge("NewChallengeModeComponent", older=True))
    write("../Prefab/UI/Challenge/Introduce", bubble("ChallengeIntroduce", Root="Root", DescLabel="Text"))
    write("../Prefab/UI/Challenge/IntroInShop",
          bubble("ChallengeModeIntroInShopCtrl", _tutorialNode="Root", _lbTutor="Text", _arrow="Arrow"))
