"""Writes the quest screens, their rows and their small widgets."""
import json
import os

CANVAS = {"mode": "Camera", "scale": {"reference": [1920, 1080], "match": "Smaller"}}
STRETCH = {"anchor": "Stretch"}
FOLDER = "Prefab/UI/Quest/"
ROW = 117  # from one row of a list to the next


# --- Widgets. In the fields of a component "@Name" stands for the path to the widget of that name below it ---

def node(name, box, *children, **components):
    made = {"name": name, "Box": box, **components, **({"children": list(children)} if children else {})}
    return {key: value if key == "children" else resolved(value, made) for key, value in made.items()}


def paths(parent, name):
    for child in parent.get("children", []):
        if child["name"] == name:
            yield name
        yield from (child["name"] + "/" + path for path in paths(child, name))


def resolved(value, owner):
    if isinstance(value, dict):
        return {key: resolved(inner, owner) for key, inner in value.items()}
    if isinstance(value, list):
        return [resolved(inner, owner) for inner in value]
    if isinstance(value, str) and value.startswith("@"):
        name, slash, rest = value[1:].partition("/")
        (path,) = paths(owner, name)
        return path + slash + rest
    return value


def named(fields, **others):
    """Fields whose widgets bear their names."""
    return {**{field: "@" + field for field in fields.split()}, **others}


def at(x, y, width, height):
    return {"anchoredPosition": [x, y], "extraSize": [width, height]}


def hanging(width, height):
    return {"anchor": "Top", "pivot": [0.5, 1], "extraSize": [width, height]}


def hidden(widget):
    return {**widget, "active": False}


def use(name, template, box=None, **more):
    return {"name": name, "template": template, **({"Box": box} if box else {}), **more}


def label(name, box, text="", look="text", **more):
    return node(name, box, Label={"text": text, "look": look, "overflow": "Shrink", "takesTouches": False, **more})


def left(name, box, text="", look="text", **more):
    return label(name, box, text, look, alignment="MiddleLeft", **more)


def plate(name, box, shape, *children, **components):
    return node(name, box, *children, Image={"shape": shape, "takesTouches": False}, **components)


def icon(name, box, sprite=None, *children, **components):
    """Without a sprite the code gives it one."""
    picture = {"AtlasImage": {"atlas": "UAtlas/AtlasBase", "spriteName": sprite}} if sprite else {"Image": {"isBlank": True}}
    next(iter(picture.values())).update(keepsAspect=True, takesTouches=False)
    return node(name, box, *children, **picture, **components)


def calls(operation, target="/", **argument):
    return [{"object": target, "call": operation, **argument}]


def button(name, box, clicked, text="", caption=None, shape="button", *more, size=28, inset=0):
    words = label(caption or "Text", {"anchor": "Stretch", "anchoredPosition": [inset / 2, 0], "extraSize": [-16 - inset, 0]},
                  text, "mainButton" if shape == "mainButton" else "button", fontStyle="Bold", fontSize=size)
    return node(name, box, words, *more, Image={"shape": shape}, Button={"clicked": clicked})


def ad_button(name, box, clicked, caption, badge, size=28):
    mark = icon(badge, {"anchor": "Left", **at(32, 0, 40, 40)}, "ic_ad")
    return button(name, box, clicked, "", caption, "button", mark, size=size, inset=46)


def filling(name):
    return node(name, STRETCH, Image={"shape": "fill", "kind": "Filled", "takesTouches": False})


def bar(name, box):
    return plate(name, box, "track", filling("Fill"), ProgressBar={"fill": "Fill"})


def dot(name):
    return use(name, "Prefab/UI/NotificationDot", {"anchoredPosition": [-8, -8]})


def tween(group, what, start, end, seconds, **more):
    return {"enabled": False, "group": group, "property": what, "from": start, "to": end, "duration": seconds, **more}


def rows(name, box, grid, row):
    width, height = box["extraSize"]
    window = node("Window", hanging(width, height), node(grid, hanging(width, height)))
    return node(name, {**box, "pivot": [0.5, 1]}, window, hidden(use("Row", FOLDER + row)), Image={"color": "#00000000"},
                ScrollView={"content": "@" + grid, "viewport": "Window", "scrollsHorizontally": False})


# --- The quest screen of the world map ---

def daily_row():
    content = node(
        "content", STRETCH,
        plate("imgBGNormal", at(0, 0, 1435, 107), "card"), plate("imgBGHighlight", at(0, 0, 1435, 107), "chosen"),
        left("txtDesc", at(-360, 18, 660, 50), fontStyle="Bold"),
        plate("groupProcess", at(-360, -26, 660, 18), "track", filling("imgProgress")),
        node("groupReward", at(150, 0, 290, 100), left("txt_Reward", at(0, 32, 280, 28), look="tiny"),
             icon("reward01Icon", at(-116, -12, 48, 48)), left("txtReward01Number", at(-20, -12, 130, 48), fontStyle="Bold"),
             icon("reward02Icon", at(-16, -12, 48, 48)), left("txtReward02Number", at(74, -12, 120, 48), fontStyle="Bold")),
        hidden(node("go_PassEXP", at(-80, 22, 110, 40), icon("icExp", at(-36, 0, 36, 36), "Rank1"),
                    left("txt_PassEXP", at(22, 0, 70, 36), look="small"), node("trans_EXPEffect", at(0, 0, 0, 0)))),
        ad_button("btnClaimX2", at(412, 0, 220, 76), calls("OnButtonClaimDoubleRewardClick"), "txtClaimX2", "icAds", 24),
        button("btnClaim", at(618, 0, 166, 76), calls("OnButtonClaimRewardClick"), "", "txtClaim", "mainButton"),
        button("btnGo", at(618, 0, 166, 76), calls("OnButtonGoClick"), "GO"),
        icon("imgTick", at(618, 0, 68, 68), "ic_tick"))
    return node("DailyQuestRow", hanging(1435, ROW), content, DailyQuestUI=named(
        "content imgBGNormal imgBGHighlight imgProgress imgTick txtDesc txt_Reward txtReward01Number txtReward02Number "
        "txtClaim txtClaimX2 groupProcess btnClaimX2 icAds go_PassEXP trans_EXPEffect txt_PassEXP icExp groupReward "
        "reward01Icon reward02Icon btnClaim btnGo"))


def daily_panel():
    def press(operation, **argument):
        return calls(operation, "/View/Panel/Daily", **argument)

    reward = plate(
        "Reward", at(-730, -153, 400, 726), "panel",
        label("Title", at(0, 318, 340, 50), "PRIZE", "heading", fontStyle="Bold", fontSize=34),
        {**label("EndOfDay", at(0, 267, 360, 56), look="tiny"), "EndDayCountdown": {"useServerTime": True}},
        icon("_imgBigReward", at(-50, 180, 116, 116)),
        label("txtClaimCount", at(86, 183, 120, 80), look="warning", fontStyle="Bold", fontSize=60),
        label("txtAllReward", at(0, 84, 340, 80), look="small"),
        plate("InProcess", at(0, 10, 340, 40), "track", filling("imgProgress"),
              label("txtProgress", STRETCH, fontStyle="Bold", fontSize=26)),
        label("txtBackTomorrow", at(0, -60, 340, 140), look="warning"),
        button("btnClaimAll", at(0, -80, 340, 84), press("OnButtonClaimAllClick"), "", "txtClaimText", "mainButton", dot("ClaimDot")),
        ad_button("btnClaimAllX2", at(0, -180, 340, 84), press("OnButtonClaimAllX2Click", argument=False), "txtClaimAllX2", "Ad"),
        button("btnReclaim", at(0, -180, 340, 84), press("OnButtonClaimAllX2Click", argument=True), "ONCE MORE", None, "button",
               icon("Ad2", at(-138, 0, 40, 40), "ic_ad"), icon("imgRewardReclaim", at(92, 0, 44, 44)),
               label("txtRewardReclaim", at(138, 0, 50, 44), fontStyle="Bold"), size=24, inset=-40),
        hidden(node("groupQuestPass", at(0, -290, 360, 100), button(
            "Pass", STRETCH, press("OnClick_OpenQuestPass"), "", None, "card", icon("icPass", at(-140, 0, 64, 64), "Rank3"),
            left("txt_QuestPass", at(0, 22, 200, 36), look="small"), left("txt_PassTier", at(-50, -20, 100, 32), look="tiny"),
            left("txt_PassEndTime", at(70, -20, 130, 32), look="tiny"), icon("go_NoServerTime", at(152, -20, 30, 30), "Waiting"),
            icon("icExp", at(110, 22, 30, 30), "Rank1"), label("txt_PassEXP_Value", at(150, 22, 50, 30), look="tiny"), dot("PassDot")))))
    return node(
        "Daily", STRETCH, reward, rows("List", at(212, 415, 1435, 8 * ROW), "TaskGrid", "DailyQuestRow"),
        button("btnRefresh", at(-730, -500, 200, 50), press("OnButtonRefreshClick"), "Draw anew", size=22),
        node("_poolEffectContainer", STRETCH, hidden(icon("_effectPrefab", at(0, 0, 48, 48)))),
        DailyQuestPanel=named(
            "TaskGrid btnRefresh txtAllReward txtClaimText txtClaimCount txtClaimAllX2 txtBackTomorrow txtRewardReclaim "
            "txtProgress EndOfDay btnClaimAll btnClaimAllX2 btnReclaim _imgBigReward imgRewardReclaim imgProgress InProcess "
            "groupQuestPass go_NoServerTime txt_QuestPass txt_PassEXP_Value txt_PassTier txt_PassEndTime icExp icPass "
            "_poolEffectContainer _effectPrefab",
            questInfoView="/View", _nativeAdsDisplay=None, _TemplateItem="@Row", imgBtnClaim="@btnClaimAll", icGold="@_imgBigReward", icAds=["@Ad", "@Ad2"],
            txtNotifyQuest="/View/Panel/_goTabs/DailyTab/Waiting", _txtNewQuestShortTimeEventComing="/View/Panel/_goShortTimeEventQuest"))


def quest_screen():
    def tab(name, y, text, operation, *more):
        return node(name, at(-730, y, 400, 84), plate("Lit", STRETCH, "chosen"), plate("Mark", at(-186, 0, 8, 56), "mark"),
                    label("Text", at(0, 0, 280, 70), text, "button", fontStyle="Bold", fontSize=30), *more,
                    Image={"shape": "card"}, Button={"clicked": calls(operation, "/View")})

    tabs = [tab("DailyTab", 368, "DAILY QUESTS", "DailyClick", label("Waiting", at(160, 0, 50, 50), look="warning"), dot("DailyDot")),
            tab("LoginTab", 270, "LOGIN GIFTS", "LoginAttendanceClick"),
            hidden(tab("MainTab", 172, "MAIN QUESTS", "QuestClick")), hidden(tab("EventTab", 74, "EVENT", "EventClick"))]
    panel = node("Panel", STRETCH, node("Back", STRETCH, Image={"shape": "screen"}), node("_goTabs", STRETCH, *tabs),
                 label("_goShortTimeEventQuest", at(-730, 320, 400, 160), look="warning"), daily_panel(),
                 hidden(use("dailyBonusGui", "Prefab/UI/GuiOptimizeMemory/DailyBonus/DailyBonusTab", at(212, 110, 1500, 640), scale=[0.95, 0.95, 1])), node("gridContainer", at(212, 0, 1435, 800)))
    view = node("View", STRETCH, panel, hidden(node("Screenshot", STRETCH, Picture={"takesTouches": False})),
                CanvasGroup={}, QuestInfoView=named(
                    "Screenshot _goTabs _goShortTimeEventQuest dailyBonusGui gridContainer", panel="Panel", btnBackGO=None,
                    _localizeTitleId=7132, _localizeTitleIdInEvent=7132,
                    goQuestTabs=["@" + one["name"] for one in tabs], lst_ImgSelected=[f"@{one['name']}/Mark" for one in tabs],
                    notiDot=["@DailyDot", "@ClaimDot", "@PassDot"], goDailyPanel="@Daily", dailytask="@Daily",
                    dailyQuestReward="@Reward", dailyQuestTemp="@List", DailyTaskPanel="@List"))
    return {"name": "Screen_DailyQuest", "Canvas": CANVAS, "BaseView": {}, "children": [view]}


# --- Main quests. These and the newer screen are laid out for 1280 by 720 ---

CELL = ("progressBar progressBarCur txtDesc txtPayMoney lbNumSkull lbNumBoost iconCheck finishGO groupOB1 skullSource "
        "skullTarget1 skullTarget2 skullEffect1 skullEffect2 skullNumber goBoost spBoost")


def main_cell(name, boost, skull, *more, **components):
    body = plate(
        "groupOB1", STRETCH, "card", left("txtDesc", at(-70, 48, 460, 44), fontSize=24),
        hidden(bar("progressBarCur", at(-70, 10, 460, 14))), bar("progressBar", at(-70, 10, 460, 14)),
        node("goCash", at(-130, -40, 160, 40), icon("Icon", at(-60, 0, 36, 36), "Icon_Money3"),
             left("txtPayMoney", at(24, 0, 110, 36), look="small"), CanvasGroup={}),
        node("goBoost", at(10, -40, 100, 40), boost, left("lbNumBoost", at(24, 0, 50, 36), look="small"), CanvasGroup={}),
        node("skullNumber", at(276, 36, 50, 40), label("lbNumSkull", STRETCH, fontStyle="Bold")),
        button("finishGO", at(240, -40, 120, 48), calls("OnBtnSkipClick"), "SKIP", size=20),
        hidden(icon("iconCheck", at(135, -40, 48, 48), "ic_tick")), *more, skull)
    return node(name, at(0, 0, 630, 160), body, node("skullTarget1", at(0, 0, 0, 0)), node("skullTarget2", at(-640, 100, 0, 0)),
                hidden(icon("skullEffect1", at(0, 0, 200, 200), "btn_battle_boss_hologram")),
                hidden(icon("skullEffect2", at(-640, 100, 140, 140), "btn_battle_boss_hologram")), **components)


def quest_item():
    return main_cell("QuestItem", icon("spBoost", at(-24, 0, 36, 36)), icon("skullSource", at(222, 36, 56, 56), "Icon_Skull"),
                     left("lblReward", at(-255, -40, 90, 30), "Reward", "tiny"), label("txtTogo", at(110, -10, 100, 24), look="tiny"),
                     button("tipGO", at(86, -40, 44, 44), calls("ShowTip"), "?", size=22),
                     QuestItem=named(CELL + " txtTogo lblReward goCash tipGO", tmpParent="."))


def older_quest_item():
    home, one = [222, 36, 0, 0], [1, 1, 1, 0]
    skull = node("Way", at(222, 36, 0, 0), node("Size", at(0, 0, 0, 0), icon(
        "Skull", at(0, 0, 56, 56), "Icon_Skull", TweenComponent=tween(3002, "Rotation", [0, 0, 360, 0], [0, 0, 0, 0], 0.5)),
        TweenComponent=tween(3001, "Scale", one, one, 0.5)), TweenComponent=tween(3000, "Position", home, home, 0.5))
    return main_cell("GuiQuestItem", icon("spBoost", at(-24, 0, 36, 36), "Rank1"), node("groupOB2", STRETCH, skull),
                     hidden(plate("bkgFinish", STRETCH, "unfinished")), node("skullSource", at(222, 36, 0, 0)),
                     GuiQuestItem=named(CELL + " bkgFinish groupOB2"))


def simple_quest_item():
    return plate("GuiQuestItemSimple", at(0, 0, 630, 70), "card", left("lbDes", at(-70, 8, 460, 36), look="small"),
                 label("lbprogress", at(210, 0, 100, 36), look="dim"), bar("Progress", at(-70, -20, 460, 10)),
                 icon("goFinished", at(284, 0, 40, 40), "ic_tick"), GuiQuestItemSimple=named("lbDes lbprogress goFinished Progress"))


def unlock(name, sprite=None, *more):
    return node(name, at(0, 0, 300, 220), icon("iconGun", at(0, 30, 200, 150), sprite), icon("iconItem", at(0, 30, 110, 110), sprite),
                label("lbNum", at(0, -56, 200, 40), fontStyle="Bold"), label("lbInfo", at(0, -92, 280, 32), look="dim"), *more,
                **{name: named("iconGun iconItem lbNum lbInfo " + " ".join(one["name"] for one in more))})


def skull():
    socket = icon("backGround", STRETCH, "Icon_Skull")
    socket["AtlasImage"]["color"] = "#474E58"
    return node("Skull", at(0, 0, 64, 64), socket, icon("foreGround", STRETCH, "Icon_Skull"),
                SkullLevelItem=named("foreGround backGround"))


def notice():
    group = plate("group", at(0, 620, 800, 110), "chosen", label("lbTitle", at(0, 24, 740, 44), look="warning"),
                  label("lbCaption", at(0, -22, 740, 40), look="small"), TouchArea={})
    return node("QuestNotice", STRETCH, hidden(group), node("positionIn", at(0, 360, 0, 0)), node("positionOut", at(0, 620, 0, 0)),
                Canvas={**CANVAS, "order": 800}, Panel={},
                QNofitication=named("group positionIn positionOut lbTitle lbCaption", thisPanel="."))


# --- The newer quest screen ---

def task_row():
    return node(
        "DailyTaskItem", hanging(630, ROW), plate("goBGNormal", at(0, 0, 630, 107), "card"), plate("goBGSpecial", at(0, 0, 630, 107), "chosen"),
        left("lbDesc", at(-70, 30, 460, 34), fontSize=22), bar("progress", at(-70, 2, 460, 12)),
        node("groupReward", at(-150, -28, 300, 36), icon("reward01Icon", at(-132, 0, 32, 32)),
             left("lbReward01Number", at(-60, 0, 100, 32), look="small"), icon("reward02Icon", at(10, 0, 32, 32)),
             left("lbReward02Number", at(84, 0, 100, 32), look="small")), icon("token", at(130, -28, 32, 32), "Icon_Diamond1"),
        button("btnClaim", at(240, 0, 120, 56), calls("ClaimRewardClick"), "", "lbClaim", "mainButton", size=20),
        button("btnGo", at(240, 0, 120, 56), calls("GoClick"), "GO", size=20),
        DailyTaskItem=named("lbDesc lbReward01Number lbReward02Number lbClaim progress token goBGNormal goBGSpecial groupReward "
                            "reward01Icon reward02Icon btnClaim btnGo"))


def event_row():
    return plate("EventTaskItem", hanging(630, 107), "card",
                 button("btnClaim", at(240, 0, 120, 56), calls("OnButtonClaimRewardClick"), "CLAIM", "lbClaim", "mainButton", size=20),
                 GuiEventTaskItem=named("btnClaim lbClaim"))


def task_page():
    reward = plate(
        "dailyQuestReward", at(320, -300, 630, 100), "header", left("lbAllReward", at(-110, 24, 370, 36), fontSize=20),
        node("InProcess", at(-110, -20, 370, 28), bar("sliderProgress", STRETCH), label("lbProgress", STRETCH, fontSize=20)),
        left("lbComplete", at(-110, -20, 370, 32), look="tiny"), icon("Gold", at(104, 0, 40, 40), "Icon_Gold3"),
        label("lblRewardNum", at(148, 0, 44, 40), look="warning"),
        button("btnClaimAll", at(240, 0, 120, 56), calls("ClaimAllClick", "/Scaled/DailyPage"), "", "lbbtnClaimText", "mainButton", size=20))
    return node("DailyPage", STRETCH, node("infoPanel", STRETCH, rows("dailyQuestTemp", at(320, 182, 630, 424), "container", "DailyTaskItem"), reward),
                icon("lockDailyQuest", at(320, 0, 120, 120), "ic_lock"),
                button("btnRefresh", at(-320, -320, 160, 40), calls("RefreshClick", "/Scaled/DailyPage"), "Draw anew", size=18),
                DailyTaskEventPanel=named("container lockDailyQuest dailyQuestReward dailyQuestTemp infoPanel InProcess lbAllReward "
                                          "lbbtnClaimText lblRewardNum lbComplete lbProgress btnClaimAll btnRefresh sliderProgress", baseItem="@Row"))


def rank_panel():
    carousel = node("Carousel", at(0, 0, 0, 0), *(use(f"Unlock{i}", FOLDER + "QuestUnlockItem", at(300 * i, 0, 300, 220)) for i in range(5)),
                    TweenComponent=tween(100, "Position", [0] * 4, [0] * 4, 0.4, delay=2, finished=calls("ShowUnlockArmor")))
    return plate(
        "Rank", at(-325, -50, 600, 600), "panel", left("Title", at(-190, 250, 140, 50), "RANK", "heading", fontStyle="Bold"),
        left("lbNumRank", at(-80, 250, 100, 50), look="warning", fontSize=40, fontStyle="Bold"),
        icon("Skull", at(-236, 170, 56, 56), "Icon_Skull"), bar("progressBarSkull", at(30, 170, 460, 34)),
        label("lbNumNeed", at(30, 170, 200, 34), look="small"), label("Next", at(0, 96, 400, 30), "NEXT RANK", "tiny"),
        label("lbNameRank", at(0, 56, 400, 44), fontStyle="Bold"),
        node("Unlocks", {**at(0, -110, 300, 230), "clipsChildren": True}, carousel),
        icon("goLockNextRank", at(220, 76, 56, 56), "ic_lock"),
        node("step3", STRETCH, icon("step3Icon1", at(-236, 170, 56, 56), "Icon_Skull"), node("step3Back1", at(-100, 250, 0, 0))),
        node("goCheatRank", at(0, 0, 0, 0)), node("inputCheat", at(0, 0, 0, 0)))


def newer_screen():
    def tab(name, x, text, operation, caption="Text", *more):
        made = button(name, at(x, 219.5, 150, 56), calls(operation), text, caption, "card", *more, size=20)
        return {**made, "OnOffComponent": {"graphics": [caption], "activeColor": "#FFB21F", "deactiveColor": "#9CA4AE"}}

    def badge(name):
        return label(name, at(60, 16, 24, 24), look="alarm", fontSize=20)

    tabs = [tab("MainTab", 80, "MAIN", "QuestClick"), tab("DailyTab", 240, "DAILY", "DailyClick", "Text", badge("lbNotify_Daily")),
            tab("EventTab", 400, "", "EventClick", "lblTabEvent", badge("lbNotify_Event")), tab("LoginTab", 560, "LOGIN", "LoginAttendanceClick")]
    days = node("_giftHolder", at(320, -40, 1400, 480), scale=[0.45, 0.45, 1],
                Grid={"cellSize": [190, 230], "spacing": [10, 10], "columns": 7})
    pages = [node("MainPage", STRETCH, *(use(f"Quest{i}", FOLDER + "QuestItem", at(320, 100 - 175 * i, 630, 160)) for i in range(3))),
             task_page(),
             node("EventPage", STRETCH, rows("Events", at(320, 182, 630, 530), "TaskGrid", "EventTaskItem"),
                  GuiEventTaskEvent=named("TaskGrid", _TemplateItem="@Row", _Count=4)),
             node("LoginPage", STRETCH, label("_countDaylbl", at(320, 140, 600, 40)), days,
                  DailyLoginPanel=named("_giftHolder _countDaylbl", _isQuestTab=True))]
    tip = plate("tipGO", at(0, -40, 520, 320), "panel", label("lbNameZBTip", at(0, 120, 440, 44), look="warning"),
                icon("spPic", at(0, 10, 160, 160)), label("lbTip", at(0, 10, 440, 150), look="small"),
                button("Close", at(0, -116, 160, 52), calls("HideTip"), "OK", size=20))
    scaled = node("Scaled", at(0, 0, 1280, 720), rank_panel(), *tabs, *pages, hidden(tip),
                  button("btnBackGO", at(-545, 305, 160, 56), calls("OnBtnExitClick"), "BACK", size=20), scale=[1.45, 1.45, 1])
    return node("QuestView", STRETCH, node("Back", STRETCH, Image={"shape": "screen"}), scaled, Canvas={**CANVAS, "order": 600}, CanvasGroup={},
                QuestView=named("btnBackGO lblTabEvent lbNotify_Daily lbNotify_Event lbNumRank lbNameRank lbNumNeed progressBarSkull "
                                "goLockNextRank step3 step3Icon1 step3Back1 goCheatRank inputCheat tipGO lbNameZBTip lbTip spPic",
                                panel=None, Screenshot=None, goQuestTabs=["@" + one["name"] for one in tabs],
                                goQuestTabsContent=["@" + one["name"] for one in pages], questItems=[f"@Quest{i}" for i in range(3)],
                                listQuestUnlockItem=[f"@Unlock{i}" for i in range(5)],
                                dailytask="@DailyPage", eventtask="@EventPage", dailyBonusGui="@LoginPage"))


def write(folder, template):
    os.makedirs(folder, exist_ok=True)
    with open(f"{folder}{template['name']}.template.json", "w") as file:
        file.write(json.dumps(template, indent=1) + "\n")


write("Screen_DailyQuest/", quest_screen())
for made in [daily_row(), quest_item(), older_quest_item(), simple_quest_item(), unlock("QuestUnlockItem"),
             unlock("UnlockItemControl", "Rank1", label("lbX", at(-50, -56, 30, 40))), skull(), notice(), task_row(), event_row(),
             newer_screen()]:
    write("../" + FOLDER, made)
