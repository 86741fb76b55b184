"""Writes the older events and rewards: their screens, popups, rows, and buttons on the map."""
from make_lobby import list_view
from older_widgets import (BOLD, CLEAR, COVER, FOLDER, LEFT, STRETCH, at, blank, calls, hidden, node, part, plate, press, save, screen, sprite, stage,
                           text, using, window, write)

THEME = "Events"
OLDER, BANNERS = "OlderEvents", "OlderBanners"
ROOT = "/"
BACK = node("Back", STRETCH, Image={"shape": "screen"})


def picture(name, box, shown="", atlas=OLDER, **more):
    """The code changes what it shows."""
    return sprite(name, box, shown, atlas, "QImage", **more)


def save_part(widget):
    write(f"{FOLDER}{THEME}/{widget['name']}", widget)


def bar(name, box):
    return plate(name, box, "track", plate(name + "Fill", STRETCH, "fill"), ProgressBar={"fill": name + "Fill"})


def corner(operation):
    """The way out, in the upper left corner."""
    return node("Corner", at(-540, 0, 0, 0), press("Exit", at(100, 252, 130, 46), "BACK", operation, BackHWMine={}))


# --- Boss challenge ---

def boss_place():
    def reward(i):
        return node(f"Reward{i}", at(-40 + 130 * i, 0, 120, 84), node("Icon", at(0, 6, 112, 56), QImage={"isBlank": True, "keepsAspect": True, "takesTouches": False}),
                    hidden(text("Number", at(0, -30, 110, 22), size=16, look="warning", **BOLD)), node("SkinInfo", at(0, 0, 0, 0), EventSkinInfo={}), node("GloveInfo", at(0, 0, 0, 0), EventGloveInfo={}))
    parts = [text("Rank", at(-230, 14, 170, 34), size=22, look="heading", **BOLD, **LEFT), text("Needed", at(-230, -18, 170, 26), size=16, look="dim", **LEFT),
             *map(reward, range(3)), hidden(sprite("Claimed", at(290, 0, 44, 44), "complete_box", OLDER)),
             {**sprite("Waiting", at(290, 0, 40, 40), "Waiting"), "scale": [0, 0, 0]}, {**text("Warning", at(286, 0, 80, 60), "No picture", 14, "alarm"), "scale": [0, 0, 0]}]
    save_part(part("BossPlace", at(0, 0, 660, 92), parts, "BossChallengeRewardItem", dict(
        lbRankName="Rank", lbItemRequired="Needed", rewards=[f"Reward{i}" for i in range(3)], claimed="Claimed", goGlovesWaiting="Waiting",
        lbGlovesDownloadWarning="Warning"), Image={"shape": "card", "takesTouches": False}))


def boss_challenge():
    boss_place()
    rules = window("", 720, 480, text("Rules", at(0, -26, 660, 370), size=19), close="HideInfo", title_name="RulesTitle", close_name="CloseRules")
    board = node("Board", at(0, 0, 1040, 570), text("Name", at(-100, 240, 700, 50), size=32, look="heading", **BOLD), text("Left", at(-100, 200, 700, 34), size=20, **BOLD),
                 node("Hunt", at(-340, -26, 300, 396), sprite("Boss", at(0, 40, 260, 260), "ROCKY", "AtlasRovivus"), text("Tokens", at(0, -160, 240, 36), "Bosses to beat: 5", 20, **BOLD),
                      node("Beside", at(0, 0, 0, 0)), Image={"shape": "card", "takesTouches": False}),
                 list_view("Places", at(160, -26, 680, 396), Column={"spacing": 4, "alignment": "Top"}),
                 text("Reward", at(0, -252, 980, 40), "What you have reached is yours when the event ends.", look="dim"),
                 press("ShowRules", at(330, 240, 170, 46), "RULES", "ShowInfo"), sprite("Dot", at(410, 258, 26, 26), "img_red_noti_2", "AtlasCrunched"),
                 press("Close", at(470, 240, 46, 46), "X", "Hide", BackHWMine={}))
    content = node("Content", STRETCH, stage(plate("Frame", at(0, 0, 1060, 590), "panel"), board, hidden({**rules, "name": "RulesPanel"})))
    save(THEME, screen("BossChallenge", [COVER, content], "BossChallengeEventV2", {"RankTemplate": f"@Prefab/UI/Older/{THEME}/BossPlace"}, goContent="Content", goInfo="RulesPanel",
                       goInfoNotify="Dot", goRewardDesc="Reward", goEventItemAlign="Beside", eventPanel="Board", eventBG="Frame", lbEventName="Name", lbEventNameInfo="RulesTitle",
                       lbEventItem="Tokens", lbEventTime="Left", lbInfo="Rules", rankPanel="Places", rankGrid="PlacesContent"))


# --- Achievements ---

def achievements():
    done = node("Done", at(290, 0, 180, 60), sprite("DoneIcon", at(-50, 0, 40, 40), "complete_box", OLDER), text("DoneReward", at(30, 0, 110, 40), size=20, look="warning", **BOLD))
    going = node("Going", at(290, 0, 190, 64), bar("Progress", at(0, -16, 180, 16)), text("GoingReward", at(0, 14, 180, 30), size=18, **BOLD))
    face = node("Face", STRETCH, text("Name", at(-110, 16, 500, 32), size=22, **BOLD, **LEFT), text("About", at(-110, -16, 500, 28), size=16, look="dim", **LEFT), done, going,
                Image={"shape": "card", "takesTouches": False})
    save_part(part("Achievement", at(0, 0, 780, 84), [face], "AchievementItem", dict(
        lbName="Face/Name", lbDesc="About", groupCompleted="Done", groupProcess="Going", lbRewardCompleted="DoneReward", lbRewardProcess="GoingReward", progress="Progress", goGui="Face")))
    rows = list_view("Rows", at(120, -30, 800, 480), Column={"spacing": 8, "alignment": "Top"})
    children = [BACK, stage(plate("Frame", at(0, -10, 1095, 600), "panel"), text("Title", at(120, 258, 700, 50), "ACHIEVEMENTS", 30, "heading", **BOLD),
                            picture("Medal", at(-410, 40, 210, 210), "KillRovivus1"), text("MedalText", at(-410, -90, 220, 60), "Skulls make\nyour medal", look="dim"), rows,
                            node("Top", at(0, 256, 0, 0)), node("Bottom", at(0, -316, 0, 0)), node("Pool", at(0, 0, 0, 0), Pool={}), corner("OnBtnExitClick"))]
    save(THEME, screen("Achievements", children, "GuiAchievementEvent", gridContainer="RowsContent", draggablePanel="Rows", poolAchi="Pool", topOBY="Top", botOBY="Bottom",
                       spMedal="Medal", btnExit="Exit"))


# --- The sponsor's ladder ---

def sponsor():
    def gift(i):
        parts = [text("Step", at(0, 62, 120, 30), size=20, **BOLD), picture("Icon", at(0, 4, 84, 84), "Icon_Gold1", "AtlasBase"), text("Amount", at(0, -60, 130, 32), size=20, look="warning", **BOLD),
                 hidden(sprite("Check", at(40, 40, 40, 40), "complete_box", OLDER))]
        return part(f"Gift{i}", at(156 * (i - 2), 30, 144, 170), parts, "SponsorGiftItem", dict(lbStt="Step", sprRwImg="Icon", lbRwValue="Amount", objCheck="Check"),
                    Image={"shape": "card", "takesTouches": False})
    panel = window("TODAY'S GIFTS", 840, 440, *map(gift, range(5)), bar("Ladder", at(0, -84, 760, 18)), press("Claim", at(170, -152, 300, 64), "AWESOME", "OnAwesomeClick", shape="mainButton"),
                   press("NoAds", at(-170, -152, 300, 64), "CLAIM, AND NO MORE ADS", "OnAdsOfferClick", size=17), close="Close")
    save(THEME, screen("SponsorTV", [COVER, stage(panel)], "SponsorTVGui", progress="Ladder", giftItems=[f"Gift{i}" for i in range(5)], buttonAdsOffer="NoAds", buttonClaim="Claim"))


# --- Challenges ---

def challenge_skin():
    parts = [blank("Look", at(0, 60, 240, 110)), text("Name", at(0, -10, 250, 30), size=20, **BOLD), text("Mission", at(0, -44, 250, 40), size=15, look="dim"),
             text("Pieces", at(0, -92, 200, 34), size=24, look="warning", **BOLD), hidden(sprite("Waiting", at(0, 60, 44, 44), "Waiting")), hidden(text("Failed", at(0, 60, 200, 60), "No picture", 16, "alarm")),
             hidden(sprite("Complete", at(100, 110, 44, 44), "complete_box", OLDER)), hidden(node("Chosen", STRETCH, Image={"shape": "highlight", "takesTouches": False})),
             hidden(node("Locked", STRETCH, sprite("Lock", at(0, 40, 60, 60), "ic_lock"), Image={"shape": "cover", "takesTouches": False})), text("LockedText", at(0, -60, 240, 50), "Not open yet", 18, "warning")]
    save_part(part("ChallengeSkin", at(0, 0, 270, 280), parts, "GuiChallengeSkinItem", dict(
        Skin="Look", Waiting="Waiting", ErrorObj="Failed", SkinName="Name", SkinMission="Mission", SkinInfo="Pieces", Check="Complete", SelectedBorder="Chosen", goLocked="Locked",
        lbLockedInfo="LockedText"), Image={"shape": "card"}, Button={"clicked": calls("OnSkinItemClick", ROOT)}))


def challenge():
    challenge_skin()
    unlock = node("Unlock", at(0, 0, 1000, 480), sprite("Sign", at(0, 110, 130, 130), "IconChallenge"), text("Level", at(0, 10, 900, 50), size=28, look="warning", **BOLD),
                  text("Mode", at(0, -40, 900, 40), size=22), text("About", at(0, -130, 800, 90), look="dim"))
    line = {"anchor": "Left", "pivot": [0, 0.5], "extraSize": [0, 280]}
    skins = node("Skins", at(0, 0, 1060, 480), node("SkinView", at(0, 30, 1050, 300), node("Cells", line, Row={"spacing": 15, "alignment": "Left"}, SizeFitter={"width": "Preferred"}),
                                                    Image=CLEAR, ScrollView={"content": "Cells", "scrollsVertically": False}), press("Accept", at(0, -180, 260, 62), "ACCEPT", "OnBtnAcceptClick", shape="mainButton"))
    hard = [press(name.capitalize(), at(-370 + 150 * i, 16, 140, 52), name, f"OnBtn{name.capitalize()}Click", size=18) for i, name in enumerate(["EASY", "NORMAL", "HARD"])]
    stars = [hidden(sprite(f"Star{i}", at(-370 + 44 * i, -44, 40, 40), "IconStarAvailable", "AtlasRGBA")) for i in range(3)]
    fight = node("Difficulty", at(0, 0, 1060, 480), picture("Place", at(0, 130, 900, 150), "Bridge0", "OlderPlaces"), *hard, *stars, hidden(text("StarCount", at(-370, -44, 60, 40), size=24, **BOLD)),
                 hidden(sprite("MoreStars", at(-310, -44, 40, 40), "IconStarAvailable", "AtlasRGBA")), text("Task", at(0, -100, 900, 60), "Win the battle with the gun of this skin."),
                 text("PieceCount", at(240, 0, 100, 50), size=30, look="warning", **BOLD), text("PieceWord", at(350, 0, 120, 40), "pieces", **LEFT), press("Fight", at(0, -170, 280, 70), "FIGHT", "OnBtnFightClick", shape="mainButton", size=26),
                 hidden(window("THE SKIN", 520, 280, text("Detail", at(0, -10, 460, 100), "All pieces together make the skin."), close="OnBtnCloseSkinDetailClick", title_name="SkinTitle", close_name="CloseSkin")))
    children = [BACK, stage(plate("Frame", at(0, -10, 1095, 600), "panel"), text("Title", at(0, 252, 700, 50), "CHALLENGES", 30, "heading", **BOLD), unlock, hidden(skins), hidden(fight), corner("OnBtnExitClick")),
                using(f"Prefab/UI/Older/{THEME}/ChallengePieces", "Pieces", STRETCH, active=False)]
    save(THEME, screen("Challenge", children, "GuiChallengeEvent", Screen_UnlockInfo="Unlock", Screen_SelectSkin="Skins", Screen_SelectDifficulty="Difficulty", UnlockInfo1="Level", UnlockInfo2="Mode",
                       ChallengeDescUnlock="About", SkinItemList="Cells", SelectSkin_ScrollView="SkinView", BtnAccept="Accept", PicMap="Place", SelectDifficulty_Description="Task",
                       SelectDifficulty_SkinDetail="Difficulty/Panel", BtnDifficulties=["Easy", "Normal", "Hard"], firstStar="Star0", secondStar="Star1", thirdStar="Star2", otherStar="MoreStars",
                       lbnumofstars="StarCount", PieceReward="PieceCount", GetPiecePopup="Pieces", BtnExit="Exit"))


def challenge_pieces():
    won = node("Won", at(190, 40, 160, 60), text("Count", STRETCH, size=36, look="warning", **BOLD), CanvasGroup={"blocksTouches": False})
    won["TweenComponent"] = {"enabled": False, "property": "Position", "from": [190, 0, 0, 0], "to": [190, 60, 0, 0], "duration": 0.6}
    won["children"][0]["TweenComponent"] = {"enabled": False, "property": "Alpha", "from": [0, 0, 0, 0], "to": [1, 0, 0, 0], "duration": 0.6}
    panel = window("", 700, 420, hidden(plate("Flash", at(0, 50, 420, 190), "highlight")), blank("Look", at(-20, 60, 360, 160)), bar("Bar", at(0, -60, 440, 24)), text("Amount", at(-20, -96, 120, 34), size=22, **BOLD),
                   sprite("PieceIcon", at(60, -96, 30, 30), "EventToken", OLDER), text("Note", at(0, -60, 620, 60), size=20), won,
                   hidden(press("Open", at(0, -150, 260, 58), "TO THE SKIN", "OnBtnOpenSkinClick", shape="mainButton")), close="OnBtnCloseClick")
    save(THEME, screen("ChallengePieces", [COVER, stage(panel)], "GuiChallengePopupEvent", Name="Title", Note="Note", Image="Look", Flash="Flash", BtnOpenSkin="Open", Progress="Bar", Amount="Amount",
                       PieceIcon="PieceIcon", Notice="Won", Notice_Num="Count", Notice_TPos="Won", Notice_TAlpha="Count"))


# --- Popups ---

def new_feature():
    panel = window("", 760, 520, picture("Banner", at(0, 82, 700, 190), "GunTrial", BANNERS), text("About", at(0, -90, 680, 150), size=19), press("Go", at(0, -206, 240, 60), "TRY IT", "Go", shape="mainButton"), close="Hide")
    save(THEME, screen("NewFeature", [node("Content", STRETCH, COVER, stage(panel))], "NewFeaturePopup", goContent="Content", Tittle="Title", Des="About", lbGo="Go/Text", Banner="Banner"))


def event_notice():
    tick = node("Skip", at(-330, -222, 40, 40), hidden(sprite("Tick", at(0, 0, 34, 34), "ic_tick")), Image={"shape": "input"}, UICheckBox={"CheckSprite": "Tick"})
    panel = node("Panel", at(0, 0, 960, 560), picture("Banner", at(0, 27, 900, 500), "contentImg", "OlderNotice", keepsAspect=False), text("Title", at(0, 170, 800, 60), size=36, look="heading", **BOLD), text("About", at(0, -110, 800, 90), size=22),
                 tick, text("SkipText", at(-210, -222, 190, 40), "Not again today", 17, **LEFT), press("Act", at(60, -222, 260, 60), "", "PopupClickAction", shape="mainButton"),
                 press("Close", at(440, 240, 46, 46), "X", "Hide", BackHWMine={}), Image={"shape": "panel"})
    save(THEME, screen("EventNotice", [node("Content", STRETCH, COVER, stage(panel))], "EventNotiPopup", goContent="Content", Banner="Banner", skip="Skip", eventTitle="Title", eventDesc="About", actionBtnText="Act/Text"))


def survey():
    questions = ["How did you like the missions?", "Were they as hard as they should be?", "Would you play more of them?"]

    def question(i, words):
        own = f"/Stage/Panel/Question{i}"
        marks = [node(f"Mark{n}", at(10 + 58 * n, -12, 50, 50), text("Number", STRETCH, str(n), 20, **BOLD), hidden(node("Checked", STRETCH, Image={"shape": "highlight", "takesTouches": False})), Image={"shape": "input"},
                      UIQuestionOption={"question": own, "option": n, "goChecked": "Checked"}, Button={"clicked": calls("OnClick", f"{own}/Mark{n}")}) for n in range(1, 6)]
        parts = [text("Words", at(0, 34, 720, 30), words, 20, **BOLD, **LEFT), text("Least", at(-60, -12, 80, 30), "not at all", 15, "dim", alignment="MiddleRight"), *marks, text("Most", at(350, -12, 60, 30), "very", 15, "dim")]
        return part(f"Question{i}", at(0, 110 - 112 * i, 760, 104), parts, "UIQuestion", dict(lbquestion="Words", lbmin="Least", lbmax="Most", options=[f"Mark{n}" for n in range(1, 6)]),
                    {"questionid": i + 1}, Image={"shape": "card", "takesTouches": False})
    panel = window("HOW WAS IT?", 820, 520, *[question(*each) for each in enumerate(questions)], press("Send", at(0, -216, 240, 58), "SEND", "OnSend", shape="mainButton"), close="Hide")
    save(THEME, screen("Survey", [COVER, stage(panel)], "TrialEventSurvey", lbtitle="Title", btnSend="Send", questions=[f"Question{i}" for i in range(3)]))


# --- The battle pass ---

def pass_popups():
    card = "@Prefab/UI/Older/Cards/PackCard"
    children = [COVER, stage(plate("Frame", at(0, 0, 1060, 590), "panel"), text("Title", at(0, 250, 700, 50), "UPGRADE YOUR PASS", 30, "heading", **BOLD), node("Cards", at(-260, 0, 0, 0)),
                             text("Only", at(0, 20, 800, 60), "There are no packs at the moment.", 24, "dim"), text("Or", at(0, 20, 80, 40), "OR", 24, **BOLD), text("About", at(0, -220, 900, 70)), corner("Hide"))]
    save(THEME, screen("PassUpgrade", children, "BattlePassUpgrade", {"PromoPackTemplate": card, "PromoPackNewTemplate": "@Prefab/UI/Older/Cards/DialogCard"}, Container="Cards", textOnly="Only", textDesc="About", textOr="Or", btnBack="Exit"))

    info = window("HOW IT WORKS", 640, 460, text("Rules", at(0, -20, 580, 380), size=19), close="HideInfo", title_name="RulesTitle", close_name="CloseRules")
    children = [COVER, stage(plate("Frame", at(0, 0, 1060, 590), "panel"), text("Title", at(0, 250, 600, 50), "MORE TOKENS", 30, "heading", **BOLD), node("Cards", at(-260, 35, 0, 0)), text("Note", at(0, 0, 900, 140), size=24),
                             press("ShowRules", at(430, 250, 150, 46), "RULES", "ShowInfo"), corner("Hide"), hidden({**info, "name": "RulesPanel"}))]
    save(THEME, screen("PassTokens", children, "BattlePassX2Token", {"PromoPackTemplate": card}, Container="Cards", goInfo="RulesPanel", lbInfo="Rules", lbNote="Note"))

    thanks = window("THANK YOU", 600, 320, sprite("Pass", at(0, 26, 110, 110), "RaidPass_Premium", "AtlasRGBA"), press("Take", at(0, -104, 240, 60), "TAKE IT", "ReceiveRewards", shape="mainButton", BackHWMine={}))
    save(THEME, screen("PassBought", [COVER, stage(thanks)], "BattlePassPopupSuccess"))
    message = window("BATTLE PASS", 620, 300, text("Message", at(0, 10, 560, 110), size=22), press("Ok", at(0, -96, 220, 56), "OK", "OnUpgradeBattlePass", shape="mainButton", BackHWMine={}))
    save(THEME, screen("PassMessage", [COVER, stage(message)], "UpgradeBattlePassPopup", lbMessage="Message"))


# --- Trading event items ---

def exchange():
    def offer(i):
        own = f"/Stage/Offer{i}"
        parts = [picture("Reward", at(0, 96, 90, 90), "Icon_Gold0"), text("Amount", at(0, 34, 150, 34), size=24, look="warning", **BOLD), sprite("Item", at(-36, -8, 34, 34), "EventToken", OLDER), text("Needed", at(20, -8, 80, 34), size=20, **BOLD),
                 bar("Have", at(0, -44, 170, 16)), press("Change", at(0, -100, 170, 52), "TRADE", "BtnChangeClick", own, size=18)]
        return part(f"Offer{i}", at(-408 + 204 * i, -10, 192, 300), parts, "EventItemController", dict(iconReward="Reward", numberReward="Amount", iconEventItem="Item", numberEventItem="Needed", progressBar="Have",
                    buttonChange="Change", buttonText="Change/Text"), Image={"shape": "card", "takesTouches": False})
    dialog = node("Dialog", STRETCH, COVER, window("YOURS", 420, 300, picture("Won", at(0, 20, 110, 110), "Icon_Gold0"), text("WonAmount", at(0, -70, 200, 44), size=30, look="warning", **BOLD), close="BtnExit", target="/Stage/Dialog", title_name="DialogTitle", close_name="CloseDialog"))
    dialog["EventDialog"] = {"sprite": "Panel/Won", "number": "Panel/WonAmount"}
    children = [BACK, stage(plate("Frame", at(0, -10, 1095, 600), "panel"), text("Title", at(0, 252, 600, 50), "TRADE WHAT YOU HAVE FOUND", 28, "heading", **BOLD), sprite("Found", at(-60, 190, 50, 50), "EventToken", OLDER),
                            text("FoundCount", at(20, 190, 100, 50), size=32, look="warning", **BOLD), *map(offer, range(5)), text("DropText", at(-70, -220, 300, 36), "Battles drop them for", look="dim"),
                            text("DropTime", at(170, -220, 200, 36), size=22, **BOLD, **LEFT), corner("HideEvent"), hidden(dialog))]
    save(THEME, screen("EventExchange", children, "EventController", listEventItems=[f"Offer{i}" for i in range(5)], iconItem="Found", numberItemsCollected="FoundCount", eventDialog="Dialog", dropItemIn="DropTime"))


# --- The offer campaign ---

def campaign():
    def pack(i):
        def amount(name, y, icon):
            return node(name + "Row", at(0, y, 200, 46), sprite(name + "Icon", at(-56, 0, 42, 42), icon), text(name, at(24, 0, 120, 42), size=24, **BOLD))
        line = [picture("Line", at(125, 0, 230, 20), "bar_black", keepsAspect=False)] if i < 3 else []
        spot = {**picture("Spot", at(0, 196, 20, 20), "spot_inactive"), "children": line}
        extra = hidden(node("Extra", at(80, 110, 70, 50), hidden(plate("UI_Flare", STRETCH, "highlight")), picture("xvalue", STRETCH, "EventToken")))
        parts = [spot, node("Card", at(0, -20, 236, 350), picture("Face", STRETCH, "active_box", keepsAspect=False), hidden(plate("Glow", STRETCH, "chosen")), amount("Golds", 50, "Icon_Gold1"),
                            amount("Cashes", 50, "Icon_Money1"), amount("Diamonds", 50, "Icon_Diamond1"), sprite("Crate", at(0, -30, 90, 90), ["reward_box", "pack_gold_2", "pack_gold_4", "reward_box_2"][i], "AtlasRGBA"),
                            picture("Blur", STRETCH, "bg_blur", keepsAspect=False), text("Title", at(0, 140, 220, 40), size=20, **BOLD), extra, hidden(picture("Claimed", at(0, -128, 60, 60), "complete_box")),
                            hidden(press("Take", at(0, -132, 190, 54), "FREE", "OnButtonClick", f"/Stage/Sale/Pack{i}", "mainButton")))]
        return part(f"Pack{i}", at(-375 + 250 * i, -40, 240, 420), parts, "UIOfferItemPack", dict(packTitle="Title", buttonBuyLabel="Take/Text", goldValue="Golds", cashValue="Cashes", diamondValue="Diamonds", buttonBuy="Take", background="Face",
                    bg_blur="Blur", spotHighlight="Spot", claimedSign="Claimed", packFrame="Card", effect="Glow", xvaluegroup="Extra"))
    sale = node("Sale", at(0, 0, 1095, 580), text("Name", at(0, 250, 600, 50), size=34, look="heading", **BOLD), text("Left", at(330, 250, 200, 40), size=20, **BOLD), text("About", at(0, 206, 700, 34), look="dim"), *map(pack, range(4)),
                press("Rules", at(-440, 250, 130, 46), "RULES", "ShowInfo", size=18), press("Close", at(490, 250, 46, 46), "X", "Close", BackHWMine={}))
    save(THEME, screen("OfferCampaign", [BACK, stage(plate("Frame", at(0, -5, 1110, 610), "panel"), sale)], "OfferCampaignEvent", Root="Sale", LbEventName="Name", LbEventInfo="Left", LbEventDetail="About",
                       offerpacks=[f"Pack{i}" for i in range(4)]))


# --- Friends ---

def social_links():
    def link(name, x, title, icon, operation):
        return node(name + "Side", at(x, -10, 320, 250), sprite(name + "Icon", at(0, 64, 90, 90), icon), text(name + "Gold", at(0, 0, 280, 40), size=24, look="warning", **BOLD), press(name, at(0, -76, 270, 60), title, operation, shape="mainButton"),
                    hidden(sprite(name + "Done", at(126, 92, 46, 46), "complete_box", OLDER)), Image={"shape": "card", "takesTouches": False})
    panel = window("MEET THE OTHERS", 740, 400, link("Page", -175, "OUR PAGE", "btn_event", "OpenFacebookFanpage"), link("Chat", 175, "JOIN THE CHAT", "btn_mail", "OpenDiscordFanpage"), close="Close")
    save(THEME, screen("SocialLinks", [COVER, stage(panel)], "SocialInteractiveController", goFacebookBtn="Page", goDiscordBtn="Chat", goFacebookRewarded="PageDone", goDiscordRewarded="ChatDone",
                       lbFacebookReward="PageGold", lbDiscordReward="ChatGold"))


def invite_friends():
    gold = [10, 20, 30, 40]
    markers = [node(f"Goal{i}", at(-150, 150 - 100 * i, 250, 88), text("Friends", at(-20, 0, 150, 40), size=20, **BOLD), sprite("Coin", at(62, 0, 36, 36), "Icon_Gold0"), text("Pay", at(98, 0, 44, 36), str(gold[i]), 20, "warning", **BOLD),
                    Image={"shape": "card", "takesTouches": False}) for i in range(4)]
    info = node("Goals", at(-240, -20, 300, 420), *markers)
    boards = [node("Mine", at(160, -50, 620, 360), text("NoFriends", at(0, 0, 560, 60), "None of your friends play yet.", look="dim"), Image={"shape": "card"}),
              hidden(node("Others", at(160, -50, 620, 360), text("NoOthers", at(0, 0, 560, 60), "There is nobody to invite.", look="dim"), Image={"shape": "card"}))]
    tabs = node("Tabs", at(160, 170, 620, 56), press("MyFriends", at(-155, 0, 300, 50), "MY FRIENDS", "TabMyFriend_Click"), press("Invite", at(155, 0, 300, 50), "INVITE", "TabInvitableFriend_Click"))
    children = [BACK, stage(plate("Frame", at(0, -10, 1095, 600), "panel"), text("Title", at(0, 252, 700, 50), "INVITE YOUR FRIENDS", 30, "heading", **BOLD), info, *boards, tabs, corner("OnBtnExitClick"))]
    save(THEME, screen("InviteFriends", children, "GuiFBEvent", friendMarker=[f"Goal{i}" for i in range(4)], tabs=["MyFriends", "Invite"], myFriendBoard="Mine", invitableFriendBoard="Others", btnBackGO="Corner", btnExitFB="Exit",
                       infoPanelFB="Goals", tagGroupFB="Tabs"))


# --- In battle, and on the map ---

def wave_bonus():
    def item(name, icon, box, atlas=OLDER):
        return node(name, box, picture("Icon", at(-40, 0, 80, 80), icon, atlas), text("lbNumber", at(50, 0, 110, 50), size=28, look="warning", **BOLD, **LEFT))
    icons = ["DoubleCash", "Icon_Gold0", "ItemGra", "ItemAID", "50Dam", "DoubleFatal", "30Firerate", "NoReload", "InfiBullet", "NeverRepair"]
    reel = node("Reel", {**at(0, -24, 260, 110), "clipsChildren": True}, *[item(f"Item{i}", icon, at(0, -110 * i, 240, 110)) for i, icon in enumerate(icons)], Image={"shape": "track", "takesTouches": False})
    first = node("First", at(0, -24, 520, 110), item("Gold", "Icon_Gold1", at(0, 0, 240, 110), "AtlasBase"), item("Cash", "Icon_Money1", at(0, 0, 240, 110), "AtlasBase"), Row={"spacing": 20, "alignment": "Middle"})
    panel = plate("Panel", at(0, 60, 560, 230), "panel", text("Title", at(0, 76, 520, 50), "WAVE BONUS", 30, "heading", **BOLD), first, hidden(reel))
    save(THEME, screen("WaveBonus", [stage(panel)], "WaveBonusDialog", components={"CanvasGroup": {"blocksTouches": False}, "TweenComponent": {"enabled": False, "property": "Alpha", "from": [0, 0, 0, 0], "to": [1, 0, 0, 0], "duration": 0.5}},
                       values={"tweenalpha": ".", "curveStart": 1, "curveEnd": 1}, RewardFirstItems=["First/Gold", "First/Cash"], goRewardRandom="Reel", RewardRandomItems=[f"Item{i}" for i in range(len(icons))]))


def map_buttons():
    def button(name, component, **fields):
        parts = [picture("Icon", at(0, 10, 90, 90), "EventToken"), text("Name", at(0, -56, 200, 28), size=17, **BOLD), text("Left", at(0, -80, 200, 26), size=16, **BOLD),
                 node("Download", at(0, -56, 200, 50), sprite("Arrow", at(-64, 0, 22, 22), "hint_arrow"), text("DownloadText", at(9, 0, 130, 28), "DOWNLOAD", 15, **BOLD), hidden(text("Percent", at(9, -24, 80, 24), size=15))), *fields.pop("more")]
        save_part(part(name, at(0, 0, 200, 190), parts, component, dict(eventIcon="Icon", lbEventName="Name", lbEventTime="Left", goDownload="Download", downloadIcon="Arrow", lbDownload="DownloadText", lbPercent="Percent", **fields),
                       {"button": "."}, Image=CLEAR, Button={}))
    dot = hidden(sprite("News", at(40, 46, 28, 28), "img_red_noti_2", "AtlasCrunched"))
    button("CampaignButton", "OfferCampaignEventButton", goNoti="News", more=[dot])
    button("CampaignSign", "OfferCampaignEventButtonCtrl", goNoti="News", more=[dot])
    button("LegacyButton", "LegacyCollectionEventButtonCtrl", notiNew="New", more=[text("New", at(40, 46, 60, 30), size=16, look="alarm", **BOLD)])


def event_sign():
    parts = [picture("Icon", at(0, 16, 100, 100), "EventToken"), text("Left", at(0, -52, 200, 30), size=18, **BOLD)]
    save_part(part("EventSign", at(0, 0, 200, 140), parts, "EventIconOnMapCtrl", dict(spriteRenderer="Icon", labTime="Left")))


if __name__ == "__main__":
    for make in (boss_challenge, achievements, sponsor, challenge_pieces, challenge, new_feature, event_notice, survey, pass_popups, exchange, campaign, social_links, invite_friends, wave_bonus, map_buttons, event_sign):
        make()
