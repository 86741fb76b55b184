"""Writes the raid's screen and its point on the map, the panels of the older raid, and the result's extras."""
import json
import os

from make_settings import GROWS, STRETCH, at, button, calls, label, node, plate, screen, wired

AMBER, GREEN = "#FFB21F", "#93C83D"
LEFT = {"alignment": "MiddleLeft"}
BOLD = {"fontStyle": "Bold"}


def save(path, template):
    path = f"../{path}.template.json"
    os.makedirs(os.path.dirname(path), exist_ok=True)
    with open(path, "w") as file:
        file.write(json.dumps(template, indent=1) + "\n")


def hidden(widget):
    return {**widget, "active": False}


def icon(name, box, sprite, atlas="AtlasBase"):
    return node(name, box, AtlasImage={"atlas": "UAtlas/" + atlas, "spriteName": sprite, "keepsAspect": True,
                                       "takesTouches": False})


def picture(name, box, **more):
    return node(name, box, Image={"isBlank": True, "keepsAspect": True, "takesTouches": False, **more})


# --- The raid's screen ---

def play_button(name, shape, *content, call=None, **control):
    """What is on it stands in a row, and shrinks where the button is narrow."""
    row = node("Content", {**STRETCH, "extraSize": [-24, -16]}, *content,
               Row={"alignment": "Middle", "spacing": 10, "sizesWidth": True, "sizesHeight": True, "fillsHeight": True})
    return node(name, at(0, 0, 560, 118), row, Image={"shape": shape}, Button={"clicked": calls(call), **control},
                LayoutElement={"preferredSize": [560, 118]})


def word(name, text="", width=130, look="button", wraps=False):
    return label(name, at(0, 0, width, 60), text, look, fontSize=42, wraps=wraps, **BOLD)


def play_buttons():
    ticket, ad = (icon("Icon", at(0, 0, 64, 64), sprite) for sprite in ("raid_ticket", "ic_ad"))
    fight, sweep = word("Word", "FIGHT", 150, "mainButton"), word("Word", "SWEEP", 170)
    return node(
        "Plays", at(300, -402, 1150, 118),
        play_button("SweepLock", "button", icon("Icon", at(0, 0, 56, 56), "ic_lock"), sweep, call="OnClick_Sweep"),
        hidden(play_button("Sweep", "button", sweep, word("Count"), call="OnClick_Sweep")),
        hidden(play_button("SweepTicket", "button", sweep, ticket, call="OnClick_Sweep")),
        hidden(play_button("SweepAds", "button", ad, sweep, word("Count"), call="OnClickSweepByAds")),
        hidden(play_button("SweepOut", "button", word("Word", "NO SWEEP LEFT", 400), interactable=False)),
        play_button("Start", "mainButton", fight, word("Count", look="mainButton")),
        hidden(play_button("StartTicket", "mainButton", fight, ticket)),
        hidden(play_button("StartAds", "mainButton", ad, word("Count", width=290, look="mainButton", wraps=True))),
        hidden(play_button("StartOut", "button", label("Word", at(0, 0, 420, 60), "BACK TOMORROW", "button", fontSize=24, **BOLD), interactable=False)),
        Row={"alignment": "Middle", "spacing": 30, "sizesWidth": True})


def figure(name, x, title, **look):
    return plate(name, at(x, 36, 370, 140), "card", label("Head", at(0, 40, 322, 32), title, "tiny", **LEFT),
                 label("Value", at(0, -18, 322, 64), "", "heading", **BOLD, **LEFT, **look), TweenComponent=GROWS)


def guns():
    here = "/View/Panel/Info/Guns"
    return plate("Guns", at(300, -180, 1150, 250), "card",
                 label("Head", at(-401, 95, 300, 32), "YOU CARRY", "tiny", **LEFT),
                 picture("Gun1", at(-360, -14, 370, 170)), picture("Gun2", at(60, -14, 370, 170)),
                 node("Line", at(-151, -6, 2, 170), Image={"color": "#8C96A360", "takesTouches": False}),
                 button("Change", at(425, 52, 260, 84), "CHANGE", calls("OnChangeGunClick", here)),
                 button("Swap", at(425, -52, 260, 84), "SWAP", calls("OnSwapGunClick", here)),
                 BattleEquipment={"imgGuns": ["Gun1", "Gun2"], "imgLine": "Line"}, TweenComponent=GROWS)


def pass_group():
    return hidden(node(
        "Pass", at(715, 322, 320, 100), icon("Icon", at(-112, 0, 72, 72), "btn_raidboss"),
        label("Tier", at(40, 20, 210, 40), "", **BOLD, **LEFT), label("Time", at(40, -22, 210, 32), "", "tiny", **LEFT),
        hidden(icon("NoTime", at(130, -22, 32, 32), "Waiting")), {"name": "News", "template": "Prefab/UI/NotificationDot"},
        Image={"shape": "card"}, Button={"clicked": calls("OnClick_OpenRaidPass")}))


def raid_screen():
    stage = plate("Stage", at(-596, -52, 580, 840), "track",
                  picture("Scene", at(0, 0, 564, 824), keepsAspect=False),
                  node("Model", at(0, 30, 560, 700), ModelPicture={"facing": 180}), picture("Portrait", at(0, 30, 480, 480)),
                  label("Head", at(0, 384, 520, 34), "TODAY", "tiny", color=AMBER, **BOLD, **LEFT), TweenComponent=GROWS)
    info = node("Info", STRETCH, stage,
                label("Name", at(125, 312, 800, 80), "", "title", **BOLD, **LEFT),
                label("Rules", at(300, 196, 1150, 130), "", "dim", fontSize=30, **LEFT),
                figure("Best", -90, "BEST DAMAGE"), figure("Last", 300, "LAST FIGHT"),
                figure("Pay", 690, "BEST BARS, AND THEIR CASH", color=GREEN), guns(), play_buttons(),
                hidden(label("Exp", at(830, -326, 90, 30), "+EXP", "tiny", color=AMBER)))
    tickets = {"name": "Tickets", "template": "UI/Top_HUD/Counter", "active": False,
               "Box": {"anchoredPosition": [0, 0], "extraSize": [220, 64]},
               "children": [{"name": "Icon", "AtlasImage": {"spriteName": "raid_ticket"}}, {"name": "Text"},
                            {"name": "Add", "Button": {"clicked": calls("OnClickGetTicket")}}]}
    children = [
        node("Panel", STRETCH, node("Back", STRETCH, Image={"shape": "screen"}), plate("Frame", at(0, -52, 1848, 904), "panel"),
             info, label("Countdown", at(125, 364, 800, 36), "", "small", color=AMBER, **BOLD, **LEFT),
             hidden(icon("NoTime", at(200, 364, 36, 36), "Waiting")), pass_group(),
             hidden(icon("Flyer", at(0, 0, 64, 64), "Icon_Skull")), tickets,
             {"name": "Download", "template": "Prefab/UI/Download/BattlePanel", "active": False,
              "Box": {"anchoredPosition": [0, -52]}}),
        hidden(node("Screenshot", STRETCH, Picture={"takesTouches": False}))]
    fields = wired(
        children, panel="Panel", Screenshot="Screenshot", raidBoss_MissionInfo_Group="Info",
        raidBoss_MissionInfo_NoServerTime="Panel/NoTime", downloadCtrl="Download", txt_CountDown="Countdown",
        txt_BossName="Name", txt_HighestDamage_Value="Best/Value", txt_LastBattleDamage_Value="Last/Value",
        txt_Rules="Rules", txt_Pay="Pay/Value", picScene="Scene", bossModel="Model", picZB="Portrait",
        battleEquipment="Guns", appearAnims=["Stage", "Best", "Last", "Pay", "Guns"], groupBtnStart="Plays", startBtn="Start", startBtnByTicket="StartTicket",
        startBtnByAds="StartAds", outOfAttemptBtn="StartOut", txt_Limit="Start/Content/Count",
        txt_Limit_Ads="StartAds/Content/Count", btn_SweepLock="SweepLock", btn_Sweep="Sweep", btn_SweepTicket="SweepTicket",
        btn_SweepAds="SweepAds", btn_SweepOutOfAttemp="SweepOut", txt_SweepCount="Sweep/Content/Count",
        txt_SweepCount_Ads="SweepAds/Content/Count", btn_StartTicketContentContainer="StartTicket/Content",
        btn_SweepTicketContentContainer="SweepTicket/Content", ticketRaidBossTopBar="Tickets", txt_RemainTicket="Tickets/Text",
        go_GroupPass="Pass", go_GroupPass_NoServerTime="Pass/NoTime", go_GroupPass_Icon="Pass/Icon", redNoti="News",
        txt_RaidPass_Tier="Tier", txt_PassEventTime="Time", go_RaidPassEXP="Exp", effectExpIncrease="Flyer")
    return screen("Screen_RaidBoss", children, RaidBoss_QV2_View={"_localizeTitleId": 8011, **fields})


def map_point():
    unused = "halo iconspecialmission goPylonMission txtMission txtPowerInfo numR blueNotifier adsNotifier WaitingObj goNoServerTime"
    return node("Raid", at(0, 0, 300, 104), picture("Icon", at(-98, 0, 76, 76)),
                label("Name", at(42, 16, 184, 44), "RAID", **BOLD, **LEFT),
                label("Hint", at(42, -24, 184, 32), "A boss a day", "tiny", **LEFT),
                {"name": "News", "template": "Prefab/UI/NotificationDot"},
                {"name": "Download", "template": "Prefab/UI/Download/Download", "active": False},
                Image={"shape": "card"}, Button={},
                ControlPointMap2DCtrl={"funcName": "RaidBoss", "pic": "Icon", "button": ".", "notifier": "News",
                                       "_defaultIconSize": [76, 76], **dict.fromkeys(unused.split())})


# --- The older raid ---

TEAM = range(4)


def panel(name, size, kind, children, values=None, **fields):
    return node(name, at(0, 0, *size), *children, Image={"shape": "panel"},
                **{kind: {**wired(children, **fields), **(values or {})}})


def readout():
    children = [label("RankCaption", at(-90, 34, 150, 32), "", "dim"), label("Rank", at(-90, -16, 150, 64), "1", "heading", color="#FFFFFF", **BOLD),
                label("ScoreCaption", at(80, 34, 170, 32), "", "dim"), label("Score", at(80, -16, 170, 64), "0", "heading", color="#FFFFFF", **BOLD)]
    return panel("Readout", (400, 160), "MainUIRaidboss", children, {"panel": "."}, raidbossRankValue="Rank",
                 raidbossScoreValue="Score", raidbossRankLb="RankCaption", raidbossScoreLb="ScoreCaption")


def revive():
    def line(id):
        health = node("Health", {**at(-80, 0, 200, 16), "pivot": [0, 0.5]}, Image={"color": GREEN, "takesTouches": False})
        return plate(f"Player{id}", at(0, 90 - 60 * id, 560, 56), "card", label("Name", at(-180, 0, 170, 44), **LEFT), health,
                     label("Points", at(200, 0, 130, 44), alignment="MiddleRight"),
                     RevivePlayerInfoUI={"playerNameLb": "Name", "pointLb": "Points", "currentHP": "Health", "maxHPWidth": 200})
    children = [label("Title", at(0, 190, 900, 70), "", "heading", **BOLD), node("Players", at(180, -22, 560, 240), *map(line, TEAM)),
                node("Countdown", at(-300, -22, 240, 240), label("Seconds", at(0, 24, 200, 120), "", "title", **BOLD),
                     node("Left", at(0, -64, 220, 18), Image={"kind": "Filled", "color": AMBER, "takesTouches": False})),
                node("Spawn", at(230, -210, 400, 84), label("Text", at(-70, 0, 220, 50), "RESPAWN", "mainButton", fontSize=32, **BOLD),
                     icon("Gold", at(90, 0, 48, 48), "Icon_Gold0"), label("Price", at(150, 0, 70, 50), "", "mainButton", fontSize=32),
                     Image={"shape": "mainButton"}, Button={"clicked": calls("OkClick", "/")}),
                button("Back", at(230, -210, 400, 84), "BACK", calls("BackClick", "/")),
                button("Surrender", at(-230, -210, 400, 84), "SURRENDER", calls("SurrenderClick", "/"))]
    return panel("Revive", (1040, 580), "ReviveRaidbossUI", children, titleLb="Title", countdownLb="Seconds", priceLb="Price",
                    coutdowntSprite="Left", playerElements=[f"Player{id}" for id in TEAM], playerInfoPanel="Players",
                    countdownPanel="Countdown", spawnBtnObj="Spawn", backBtnObj="Back")


def revive_screen():
    """The older offer of another life, with the raid's panel behind it."""
    bar = node("Left", {**at(-324.5, 60, 649, 18), "pivot": [0, 0.5]}, Image={"color": AMBER, "takesTouches": False})
    offer = plate(
        "Offer", at(0, 0, 1040, 580), "panel", label("Question", at(0, 220, 900, 70), "ANOTHER LIFE?", "heading", **BOLD),
        label("Time", at(0, 130, 200, 100), "10", "title", **BOLD), bar,
        node("Support", at(0, -40, 240, 90), picture("Gift", at(44, 0, 72, 72)), label("Amount", at(-40, 0, 90, 60), **BOLD)),
        button("Cancel", at(-335, -200, 300, 84), "GIVE UP", calls("CancleClick", "/")),
        node("Video", at(0, -200, 300, 84), icon("VideoIcon", at(-90, 0, 52, 52), "img_ic_video"),
             label("Word", at(34, 0, 170, 50), "WATCH", "button", fontSize=32, **BOLD),
             Image={"shape": "button"}, Button={"clicked": calls("VideoClick", "/")}),
        node("Ok", at(335, -200, 300, 84), icon("Coin", at(-40, 0, 48, 48), "Icon_Gold0"),
             label("Cost", at(34, 0, 90, 50), "", "mainButton", fontSize=32, **BOLD),
             Image={"shape": "mainButton"}, Button={"clicked": calls("OkClick", "/")}))
    fields = wired([offer], normalUI="Offer", priceSP="Cost", lbTime="Time", lbRemaining="Question", timeBack="Left", goBtnOk="Ok",
                   goBtnCancel="Cancel", goBtnVideo="Video", grenadeIcon="Gift", grenadeLb="Amount")
    return node("ReviveUI", STRETCH, offer, hidden(revive()), Canvas={"overridesOrder": True, "order": 905},
                ReviveUI={**fields, "raidbossUI": "Revive"})


def lobby():
    def gun(name, y):
        return {"name": name, "template": "Prefab/UI/Lobby/GunStarItem", "scale": [0.7, 0.7, 1], "Box": {"anchoredPosition": [0, y]},
                "GunStarItem": {"gunscale": 0.85}}

    def place(id):
        joined = hidden(node("Joined", STRETCH, label("Name", at(0, 235, 290, 50), hasMarkup=False, **BOLD), gun("Gun1", 90), gun("Gun2", -145)))
        return plate(f"Place{id}", at(-510 + 340 * id, 0, 324, 560), "card", joined, label("Empty", at(0, 0, 290, 50), "Searching...", "dim"),
                     BotPlayerInfoElement={"playerNameTxt": "Joined/Name", "gun1": "Joined/Gun1", "gun2": "Joined/Gun2",
                                           "joinedPanel": "Joined", "unjoinedPanel": "Empty"})

    def notice(name, text):
        return hidden(label(name, at(0, -340, 1200, 50), text, "dim"))
    children = [label("Title", at(0, 340, 900, 70), "YOUR TEAM", "heading", **BOLD), node("Players", STRETCH, *map(place, TEAM)),
                notice("Waiting", "Looking for a team..."), notice("Limited", "Only for a limited time."),
                hidden(node("Closed", STRETCH, label("Why", at(0, -320, 1200, 40), "The raid is closed."),
                            label("When", at(0, -360, 1200, 40), "Come back later.", "dim"))),
                hidden(node("Block", STRETCH, Image={"color": "#00000000"})),
                hidden(label("Countdown", at(0, -340, 600, 80), "", "title", color=AMBER, **BOLD))]
    return panel("Lobby", (1440, 820), "ControlBotPlayerInfo", children, elements=[f"Place{id}" for id in TEAM],
                 coundownLabel="Countdown", coundownPanel="Countdown", playersPanel="Players", waitingPanel="Waiting",
                 notAvailablePanel="Closed", blockPanel="Block", limitedNoticePanel="Limited", lockTxt1="Why", lockTxt2="When")


def end_battle():
    columns = dict(nameTxt="Name", dmgToBossTxt="Boss", dmgToRovivuTxt="Servants", rovivuKillTxt="Kills", totalPointTxt="Total")

    def cells(look, has_text):
        return [label(name, at(-400 + 200 * i, 0, 180, 44), name.upper() if has_text else "", look)
                for i, name in enumerate(columns.values())]
    lines = [plate(f"Line{id}", at(0, 70 - 72 * id, 1040, 64), "card", *cells("text", False), PlayerBattleStatElement=columns) for id in TEAM]
    titles = [label(name, at(0, 230, 900, 80), text, "title", **BOLD)
              for name, text in (("Win", "IT IS DEAD"), ("Failed", "OUT OF TIME"), ("Lose", "THE TEAM FELL"))]
    children = [node("Glow", at(0, 230, 900, 160), Picture={"texture": "Textures/Glow", "color": "#FFB21F30", "takesTouches": False}),
                titles[0], *map(hidden, titles[1:]),
                node("Points", at(0, 0, 1040, 360), node("Head", at(0, 136, 1040, 44), *cells("dim", True)), *lines,
                     ControlPlayerBattleStat={"elements": [line["name"] for line in lines]}),
                button("Continue", at(0, -250, 400, 84), "CONTINUE", calls("Hide", "/"), "mainButton")]
    return panel("EndBattle", (1160, 660), "RaidbossEndBattleUI", children, glowObject="Glow", titleWin="Win",
                 titleFailed="Failed", titleLose="Lose", raidbossGachaBtn="Continue", raidbossStat="Points")


def player_name():
    children = [label("Title", at(0, 120, 660, 60), "YOUR NAME", "heading", **BOLD),
                {"name": "Input", "template": "UI/Common/Input", "Box": {"anchoredPosition": [0, 10]},
                 "children": [{"name": "Hint", "Label": {"text": "3 to 12 letters"}}]},
                button("Done", at(0, -110, 300, 84), "OK", calls("CheckName", "/"), "mainButton")]
    return panel("PlayerName", (760, 400), "PlayerNameUI", children, {"minLength": 3, "maxLength": 12}, input="Input")


# --- The result's extras ---

def video_offer():
    def block(name, sprite):
        return node(name, at(0, -30, 90, 110), icon("Icon", at(0, 22, 64, 64), sprite), label("Amount", at(0, -32, 90, 40), **BOLD))
    watch = button("Watch", at(0, -170, 360, 84), "", shape="mainButton")
    del watch["Button"]
    children = [label("Title", at(0, 190, 560, 64), "", "heading", **BOLD), label("Offer", at(0, 96, 680, 90)),
                icon("Won", at(0, -30, 120, 120), "Icon_Money3"),
                node("Lost", STRETCH, block("Gold", "Icon_Gold0"), block("Cash", "Icon_Money0")),
                {**watch, "StateButton": {"clicked": calls("OnWatchVideoClick", "/")}},
                button("Close", at(330, 196, 72, 72), "X", calls("OnCloseClick", "/"))]
    return panel("VideoOffer", (800, 520), "EndBattleVideoAdsPopup", children, title="Title", des="Offer", lbgold="Gold/Amount",
                 lbcash="Cash/Amount", lbtextbutton="Watch/Text", groupwin="Won", grouplose="Lost", btnWatchAd="Watch")


if __name__ == "__main__":
    save("UI/Screen_RaidBoss/Screen_RaidBoss", raid_screen())
    save("UI/Screen_RaidBoss/MapPoint", map_point())
    for make in readout, revive_screen, lobby, end_battle, player_name, video_offer:
        template = make()
        save("Prefab/UI/Raid/" + template["name"], template)
