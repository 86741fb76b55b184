"""Writes the screens of the golden fortune and of the short-time event."""
from make_lobby import BOLD, LEFT, alone, blank, hidden, list_view, main_button, part, popup, sprite, using, with_shell
from make_settings import CANVAS, STRETCH, at, button, calls, dialog, label, node, plate, sparks, wired, write

CLEAR = {"color": "#00000000"}


# --- Golden fortune ---

SLOT, GAP, COLUMNS, SLOTS = (228, 212), 14, 4, 12
RATES = dict(Mythical="#FFC64A", Legendary="#C88BEF", Rare="#6FBDEA", Common="#B9C2CC")  # as the labels follow


def embers(name, box):
    return node(name, box, ParticleSystem={
        "shape": "Sphere", "rate": 14, "lifetime": [0.6, 1.2], "speed": [40, 120], "size": [10, 26], "drag": 1,
        "color": "#FFE28A", "color2": "#FF9A1F", "colorOverLife": [[0, "#FFFFFFFF"], [1, "#FFFFFF00"]], "materials": ["Materials/Glow"]})


def fortune_slot(i):
    x, y = ((i % COLUMNS) - (COLUMNS - 1) / 2, 1 - i // COLUMNS)
    children = [blank("Prize", at(0, 28, 190, 116)), label("What", at(0, -76, 206, 44), fontSize=25, **BOLD),
                hidden(embers("Shine", at(0, 20, 0, 0))),
                hidden(sprite("Won", at(0, 28, 84, 84), "ic_tick"))]
    return part(f"Slot{i}", at(x * (SLOT[0] + GAP), y * (SLOT[1] + GAP), *SLOT), children, "GoldenFortuneContent",
                dict(icon="Prize", des="What", mythicalEffect="Shine", obtained="Won"),
                {"bg": ".", "setUIEffectUV": ".", "sprBG_slotcommon": "common", "sprBG_slotuncommon": "rare", "sprBG_slotrare": "legendary",
                 "sprBG_slotlegend": "mythical", "sprBG_slotinactive": "won"},
                AtlasImage={"atlas": "UAtlas/Fortune", "spriteName": "common", "kind": "Sliced"}, SetUIEffectUV={"isNew": True},
                Button={"clicked": calls("OnClickMe", ".")})


def golden_fortune():
    board = node("Board", at(-420, -66, 960, 672), *[fortune_slot(i) for i in range(SLOTS)],
                 hidden(plate("Frame", at(0, 0, *SLOT), "highlight")))
    rates = node("Rates", at(520, -176, 720, 92), *[
        plate(name, at(182 * (i - 1.5), 0, 174, 92), "input", label("Kind", at(0, 22, 160, 30), name.upper(), "small", color=color),
              label("Rate", at(0, -16, 160, 48), look="text", fontSize=34, **BOLD)) for i, (name, color) in enumerate(RATES.items())])
    spin = main_button("Spin", at(520, -334, 440, 124), "PULL", "OnSpinClick")
    spin["children"] = [label("Word", at(-88, 0, 180, 80), "PULL", "mainButton", fontSize=46, **BOLD),
                        sprite("Coin", at(46, 0, 64, 64), "Icon_Gold1"), label("Cost", at(142, 0, 120, 70), look="mainButton", fontSize=46, **BOLD, **LEFT)]
    children = [node("Back", STRETCH, Image={"shape": "screen"}),
                label("Left", at(-744, 322, 312, 50), look="text", fontSize=36, **BOLD, **LEFT),
                label("About", at(-330, 322, 460, 40), "No prize comes twice.", "dim"),
                button("Rules", at(28, 322, 60, 60), "?", calls("OnQuestionClick")), board,
                using("Prefab/UI/LiveOps/RewardInfoPanels", "Info", at(520, 126, 720, 440)), rates,
                node("Glow", at(520, -334, 480, 164), Image={"shape": "fill", "color": "#FFFFFF30", "takesTouches": False}), spin,
                embers("Fire", at(700, -290, 0, 0)),
                hidden(plate("AllWon", at(520, -278, 720, 310), "panel", label("Line", at(0, 0, 640, 100), "You have won the whole board.", **BOLD)))]
    return popup("Screen_GoldenFortune", children, "GoldenFortuneView", {
        "_localizeTitleId": 930201, "_localizeTitleIdInEvent": 930201, "MaxRandomTime": 17,
        "TimeCur": [[0, 0.05], [10, 0.08], [15, 0.2], [17, 0.34]], "MythicalMat": "Prefab/UI/Cards/FrameShine",
        "FinishSpinAlphaCur": [[0, 1], [0.17, 0.1], [0.33, 1], [0.5, 0.1], [0.67, 1], [0.83, 0.1], [1, 1]],
        "infoPanels": "Info", "BtnWatchVideo": "Info/Skin/Video", "BtnEquipEffectInfo": "Info/Skin/Worn/Ask",
        "BtnOwnerEffectInfo": "Info/Skin/Owned/Ask"},
        ListContent=[f"Slot{i}" for i in range(SLOTS)], BtnSpin="Spin", BtnMainInfo="Rules", TxtTime="Left", Price="Cost", Border="Frame",
        imgGlow="Glow", fxFire="Fire", groupRate="Rates", txtRate=[name + "/Rate" for name in RATES], AllRewardObtained="AllWon")


def fortune_reward():
    children = [node("Cover", STRETCH, Image={"shape": "cover"}),
                node("Panel", at(0, 0, 760, 640), label("Heading", at(0, 236, 680, 80), "YOU HAVE WON", "heading", **BOLD),
                     sprite("Rays", at(0, 40, 400, 400), "Rays", "Wheels"), blank("Prize", at(0, 40, 260, 240)),
                     label("What", at(0, -130, 640, 70), look="warning", fontSize=48, **BOLD),
                     main_button("Take", at(0, -236, 340, 92), "TAKE IT", "OnBtnSkipClick"), Image={"shape": "panel"})]
    return popup("Popup_GoldenFortuneReward", children, "GoldenFortuneRewardView", Icon="Prize", Des="What")


def fortune_intro():
    """Its shell has the buttons' operations."""
    children = [node("Cover", STRETCH, Image={"shape": "cover"}),
                node("Panel", at(0, 0, 1040, 700), label("Heading", at(0, 262, 800, 84), "GOLDEN FORTUNE", "title", color="#FFC64A", **BOLD),
                     button("Close", at(450, 276, 72, 72), "X", calls("OnCloseClick", "/"), BackKeyHandler={}),
                     sprite("Rays", at(0, 30, 440, 440), "Rays", "Wheels"), sprite("Chest", at(0, 40, 300, 300), "GoldenFortune", "AtlasRGBA"),
                     label("About", at(0, -158, 900, 60), "A board of skins, boxes and gold. Every pull wins.", fontSize=34),
                     main_button("Join", at(0, -262, 400, 100), "TAKE A LOOK", "OnJoinClick", "/"), Image={"shape": "panel"})]
    template = popup("Popup_GoldenFortuneIntro", children, "View")
    return {("Popup_GoldenFortuneIntroView" if key == "BaseView" else key): value for key, value in template.items()}


# --- The slot machine of the short-time event ---

CELL_SIZE = 196
REELS = 5  # at its highest level
MACHINE = "Screen_EST_SpinMachine/"
AMBER = "#FFC64A"


def row(name, box, *children, spacing=12, alignment="Middle", **more):
    return node(name, box, *children, Row={"spacing": spacing, "alignment": alignment}, **more)


def pips(name, box):
    return part(name, box, [row("Pips", STRETCH, spacing=6)], "SpinMachineLevelDisplay", dict(_levelContainer="Pips"),
                {"pip": f"@UI/{MACHINE}Pip", "_fillSprite": "mark", "_emptySprite": "track"})


def machine_cell():
    children = [blank(name, at(0, 0, 100, 100)) for name in ("Above", "Below", "Icon")]
    children.append(label("Amount", at(0, -62, 180, 40), look="warning", fontSize=34, **BOLD))
    return part("Cell", at(0, 0, CELL_SIZE, CELL_SIZE), children, "SpinMachineReward", dict(
        _icon="Icon", _iconFakeTop="Above", _iconFakeBottom="Below", _amount="Amount"),
        {"_alphaRealCurve": [[0, 1], [1, 0.5]], "_alphaFakeCurve": [[0, 0], [1, 0.45]]})


def machine_column():
    lock = plate("Lock", STRETCH, "cover", sprite("Padlock", at(0, 60, 84, 84), "ic_lock"), label("Word", at(0, -20, 170, 36), "FROM LEVEL", "tiny"),
                 pips("Needed", at(0, -64, 170, 30)))
    children = [node("Window", at(0, -CELL_SIZE, CELL_SIZE, CELL_SIZE), node("Strip", at(0, 0, CELL_SIZE, CELL_SIZE))), hidden(lock)]
    return part("Reel", {**at(0, 0, CELL_SIZE, 3 * CELL_SIZE), "clipsChildren": True}, children, "SpinMachineColumn",
                dict(_rollObject="Strip", lock="Lock", _requireLevelDisplay="Needed"), Image={"shape": "input", "takesTouches": False})


def machine_row():
    """Its parts have the sizes that the code gives them, and are shown smaller."""
    inside = node("Inside", {**at(0, 0, 2000, 200)}, row("Pattern", at(-230, 0, 1200, 200), spacing=6),
                  label("Gives", at(430, 0, 60, 80), "=", "title", **BOLD), node("Place", at(600, 0, 200, 200), {**machine_cell(), "name": "Prize"}),
                  label("Rate", at(860, 0, 260, 90), look="text", fontSize=54, **BOLD), scale=[0.6, 0.6, 1])
    return part("PrizeRow", at(0, 0, 1240, 132), [inside], "SpinMachineRewardRow", dict(
        _rewardPatternContainer="Pattern", _finalReward="Prize", _rewardRate="Rate"), {"plus": f"@UI/{MACHINE}Plus"},
        Image={"shape": "card", "takesTouches": False})


def counter(name, x, picture):
    return plate(name, at(x, 0, 236, 64), "input", picture, label(name + "Text", at(26, 0, 160, 50), look="warning", fontSize=34, **BOLD))


def event_picture(name, box, picture, themed=False):
    """Out of the event's own bundle."""
    return node(name, box, Image={"isBlank": True, "keepsAspect": True, "takesTouches": False},
                EventShortTimeSpecialSprite={"spriteName": picture, "checkTheme": themed, "image": "."})


def event_counters(box):
    return row("Purse", box, counter("Tokens", 0, event_picture("Token", at(-86, 0, 48, 48), "EST_Token", True)),
               counter("Coins", 0, event_picture("Coin", at(-86, 0, 48, 48), "EST_Coin")))


def spin_machine():
    me = "/View/Panel/Table"
    reels = node("Machine", at(-330, -60, REELS * (CELL_SIZE + 12) + 36, 3 * CELL_SIZE + 36), row("Reels", STRETCH),
                 plate("Line", at(0, 0, REELS * (CELL_SIZE + 12) + 20, CELL_SIZE + 12), "highlight"), Image={"shape": "panel", "takesTouches": False})
    final = node("Final", at(-330, -60, 0, 0), {**machine_cell(), "name": "Won"}, label("WonAmount", at(0, -70, 500, 90), look="title", **BOLD),
                 sparks("Sparks", at(0, 60, 0, 0)))
    table = node("Table", STRETCH, *dialog("PRIZES AND CHANCES", [1400, 900], list_view(
        "Rows", at(0, -40, 1300, 740), Column={"spacing": 10, "alignment": "Top"}), close=calls("Hide", me)))
    table["SpinMachineRewardPanel"] = {"row": f"@UI/{MACHINE}PrizeRow", "_rowContainer": "Panel/Rows/RowsContent"}
    spin = node("Spin", at(620, -330, 480, 124), label("Word", at(-96, 0, 220, 80), "SPIN", "mainButton", fontSize=48, **BOLD),
                event_picture("Coin", at(60, 0, 64, 64), "EST_Coin"), plate("Plate", at(156, 0, 110, 64), "input"),
                label("Cost", at(156, 0, 104, 60), fontSize=42, **BOLD), Image={"shape": "mainButton"}, Button={})
    level = plate("Level", at(620, -66, 480, 300), "panel", label("Title", at(0, 106, 440, 44), "SPINNER LEVEL", "heading", **BOLD),
                  pips("Lights", at(0, 52, 440, 34)), label("Gain", at(0, 8, 440, 36), "More reels, and more in each prize", "dim"),
                  node("Raise", at(0, -80, 420, 100), label("Word", at(-110, 0, 180, 60), "RAISE", "button", fontSize=36, **BOLD),
                       event_picture("Token", at(8, 0, 52, 52), "EST_Token", True), label("Needs", at(120, 0, 160, 50), fontSize=32, **BOLD),
                       Image={"shape": "button"}, Button={}))
    children = [node("Back", STRETCH, Image={"shape": "screen"}), event_counters(at(620, 322, 480, 64)),
                button("Prizes", at(620, 200, 480, 84), "PRIZES AND CHANCES", calls("ShowRewardPanel")), level, spin, reels, final, hidden(table)]
    spin["Button"], level["children"][3]["Button"] = {"clicked": calls("Spin")}, {"clicked": calls("LevelUp")}
    return popup("Screen_EST_SpinMachine", children, "SpinMachineView", {
        "_localizeTitleId": 930202, "_localizeTitleIdInEvent": 930202, "column": f"@UI/{MACHINE}Reel", "cell": f"@UI/{MACHINE}Cell",
        "_rewardSize": [CELL_SIZE, CELL_SIZE], "_rollSpeed": 5200, "_finalRewardAmount": "Panel/Final/WonAmount"}, grows=True,
        _columnContainer="Reels", _rewardPanel="Table", _spinCost="Spin/Cost", _levelUpCost="Needs", _spinBtn="Spin", _levelUpBtn="Raise",
        _showRewardPanelBtn="Prizes", _currentLevelDisplay="Lights", _currentCoinText="CoinsText", _currentTokenText="TokensText",
        _finalReward="Final/Won", _finalEffect="Sparks")


# --- What the event pays ---

RANK = "Screen_EventRank/"


def milestone_card(name="MilestoneCard", *before):
    """One for all forms of events; where tokens are asked for, their picture stands before the number."""
    children = [hidden(plate("Shine", STRETCH, "chosen")), label("Rank", at(-92, 108, 90, 40), look="dim", fontSize=30, **BOLD, **LEFT),
                blank("Prize", at(0, 30, 150, 130)), label("Amount", at(0, -58, 250, 50), look="warning", fontSize=40, **BOLD),
                node("Asked", at(0, -108, 260, 36), *before, label("Needs", STRETCH, look="small", fontSize=22)),
                sprite("Reached", at(96, 104, 48, 48), "ic_tick"), hidden(sprite("Lock", at(98, 104, 44, 44), "ic_lock")),
                hidden(label("Taken", at(0, -108, 260, 36), "COLLECTED", "small", color="#93C83D", **BOLD)), hidden(plate("Dark", STRETCH, "cover"))]
    return part(name, at(0, 0, 284, 280), children, "EventShortTimeRewardItem", dict(
        Effect="Shine", Rank="Rank", IconReward="Prize", Number="Amount", Required="Needs", Check="Reached", Lock="Lock", Dark="Dark", Collected="Taken"),
        {"anim": ".", "IconRewardDefaultRect": [0, 30, 150, 130], "rewardTypeIconRewardRects": []}, Image={"shape": "card"},
        DetectHolding={"icon": None, "onPointerDown": calls("OnToolTipTouchAreaPointerDown", ".")},
        TweenComponent={"enabled": False, "property": "Scale", "from": [1.25, 1.25, 1, 0], "to": [1, 1, 1, 0], "duration": 0.45})


def milestone_card_of(form):
    return f"@UI/{RANK}MilestoneCard{'Tokens' if form == 3 else ''}"


def summary(name, first, second):
    def half(i, x, what):
        return [label(f"What{i}", at(x, 18, 330, 30), what, "tiny"), label(f"Text{i}", at(x, -12, 330, 44), look="warning", fontSize=34, **BOLD)]
    return part(name, at(0, 0, 700, 84), [*half(1, -175, first), *half(2, 175, second)], "EventShortTimeMilestoneSummary",
                dict(text1="Text1", text2="Text2"), Image={"shape": "input", "takesTouches": False})


def rank_row(name, height=76):
    me = "/View/Panel/Board/Places/PlacesContent/" + name

    def reward(i):
        x = 250 + 180 * i
        return [blank(f"Prize{i}", at(x, 0, 56, 56)), label(f"Amount{i}", at(x + 78, 0, 96, 44), look="small", fontSize=26, **BOLD, **LEFT),
                node(f"Touch{i}", at(x + 40, 0, 170, 70), Image=CLEAR, DetectHolding={"icon": None, "onPointerDown": calls("OnToolTipTouchAreaPointerDown", me, argument=i + 1)})]

    def aside(panel, y, text):
        return hidden(plate(panel, at(-240, y, 760, 40), "chosen", label(text, STRETCH, look="small", fontSize=22)))
    widgets = [plate("Own", STRETCH, "chosen"), plate("Border", STRETCH, "highlight"), label("Place", at(-690, 0, 180, 56), look="heading", **BOLD),
               label("Player", at(-340, 0, 460, 56), fontSize=32, **LEFT), node("Score", at(30, 0, 150, 56), label("Points", STRETCH, look="warning", fontSize=34, **BOLD)),
               aside("Above", 58, "Next"), aside("Below", -58, "Mine"), *[each for i in range(3) for each in reward(i)]]
    return part(name, at(0, 0, 1600, height), widgets, "RankUI", dict(
        imgBG="Own", border="Border", txtTop="Place", txtUsername="Player", scoreGroup="Score", txtUserScore="Points", topPanel="Above",
        botPanel="Below", txtNextRank="Next", txtCurrentScore="Mine", imgRewards=[f"Prize{i}" for i in range(3)],
        txtRewardAmount=[f"Amount{i}" for i in range(3)]), Image={"shape": "card", "takesTouches": False})


def event_rank():
    def tab(name, x, text, operation):
        tab = button(name, at(x, 342, 420, 76), text, calls(operation), shape="")
        tab["children"].insert(0, plate("Mark", STRETCH, "highlight"))
        return tab
    rows, ranges = [f"Rank{i + 1}" for i in range(10)], [f"Range{i + 1}" for i in range(4)]
    spacers = [hidden(node(f"Room{i}", at(0, 0, 1600, 36))) for i in range(2)]
    board = node("Board", at(0, -104, 1680, 720), label("Error", at(0, 40, 1200, 60), look="warning"), sprite("Loading", at(0, 40, 96, 96), "Waiting"),
                 label("First", at(0, -302, 1400, 50), "Win a mission here, and you are on the board.", "warning"),
                 list_view("Places", at(0, 24, 1640, 592), *[rank_row(name) for name in [*rows, *ranges]], *spacers, Column={"spacing": 8, "alignment": "Top"}))
    board["LeaderboardPanel"] = {"txtNoInternet": "Error", "imgLoading": "Loading", "scrollRect": "Places", "content": "Places/PlacesContent",
                                 "txtFirstMission": "First", "top10": [f"Places/PlacesContent/{name}" for name in rows],
                                 "ranges": [f"Places/PlacesContent/{name}" for name in ranges], "padding": ["Places/PlacesContent/Room0", "Places/PlacesContent/Room1"]}
    cards = node("Milestones", at(0, -104, 1680, 720), list_view("Cards", at(0, 0, 1640, 700), Grid={
        "cellSize": [284, 280], "spacing": [20, 20], "columns": 5, "alignment": "Top"}))
    claim = main_button("Claim", at(0, -440, 460, 104), "COLLECT REWARDS", "OnClaimRewardsClick")
    children = [node("Back", STRETCH, Image={"shape": "screen"}), tab("Rewards", -690, "REWARDS", "OnTabMileStoneRewardsClick"),
                tab("Players", -250, "PLACES", "OnTabLeaderboardClick"), node("Summary", at(470, 342, 700, 84)),
                label("Caption", at(0, 276, 1640, 40), look="dim"), cards, hidden(board),
                plate("Running", at(0, -468, 1100, 44), "input", label("Line", STRETCH, "The rewards are paid when the event ends.", "small")), claim]
    forms = [{"EventForm": form, "SummaryPrefab": f"@UI/{RANK}{'SummaryTokens' if form == 3 else 'Summary'}", "RewardItemPrefab": milestone_card_of(form)}
             for form in (1, 2, 3)]
    return popup("Screen_EventRank", children, "EventRankView", {"_localizeTitleId": 930203, "_localizeTitleIdInEvent": 930203, "PrefabRefs": forms}, grows=True,
                 InEvent="Running", BtnClaim="Claim", scrollRect="Cards", btnTabMilestoneRewards="Rewards", btnTabLeaderBoard="Players",
                 selectMilestoneRewards="Rewards/Mark", selectLeaderboard="Players/Mark", milestoneRewardGroup="Milestones", leaderboardGroup="Board",
                 txtCaption="Caption", RewardItemContainer="CardsContent", SummaryContainer="Summary")


# --- The event on the world map ---

MAP = "Screen_WorldMap/"
FORMS = (1, 2, 3)


def milestone_mini():
    """The panel is lent to the question whether to leave."""
    light = part("Light", at(0, 0, 22, 30), [plate("Off", STRETCH, "track"), hidden(plate("On", STRETCH, "mark")), hidden(plate("Flash", at(0, 0, 34, 42), "highlight"))],
                 "EventShortTimeMilestoneRankMini", dict(On="On", Off="Off", Effect="Flash"), {"animation": "."},
                 TweenComponent={"enabled": False, "property": "Scale", "from": [1.5, 1.5, 1, 0], "to": [1, 1, 1, 0], "duration": 0.25})

    def badge(name, icon):
        return hidden(plate(name, at(0, 0, 52, 44), "chosen", icon))
    boosts = [row(name, at(150, -30, 130, 46), *badges, spacing=6) for name, badges in (
        ("Boosts", [badge("Energy1", sprite("Icon", at(0, 0, 34, 34), "Icon_Energy"))]),
        ("BoostsTokens", [badge("Energy2", sprite("Icon", at(0, 0, 34, 34), "Icon_Energy")), badge("Token2", event_picture("Icon", at(0, 0, 34, 34), "EST_Token", True))]))]
    panel = node("Panel", at(0, 0, 460, 124), label("Title", at(-110, 36, 210, 36), "REWARDS", "small", **BOLD, **LEFT),
                 {**label("Count", at(150, 36, 130, 40), look="warning", fontSize=32, **BOLD), "QLabel": {}}, row("Lights", at(-72, -30, 280, 40), light, spacing=5),
                 *boosts, Image={"shape": "card"}, Button={"clicked": calls("OnPanelClick", "/Corner/Milestones")})
    return part("Milestones", at(0, 0, 460, 124), [panel], "EventShortTimeMilestoneMini", dict(
        goEnergyBoosteds=["Energy1", "Energy2"], goTokenBoosteds=["Token2"], boostFormat1="Boosts", boostFormat2="BoostsTokens",
        ListEventShortTimeMilestoneRankMini=["Light"], CurRank="Count"), {"CanvasGroup": "."}, CanvasGroup={})


def event_space():
    """What the world map has in addition while the player is in the event's own city."""
    def purse(name, x):
        return plate(name, at(x, 0, 200, 56), "input", event_picture("Icon", at(-70, 0, 42, 42), name, name == "EST_Token"),
                     label(name + "Text", at(24, 0, 130, 44), look="warning", fontSize=30, **BOLD))
    city = node("City", {"anchor": "BottomLeft", "pivot": [0, 0], "anchoredPosition": [48, 44], "extraSize": [760, 110]},
                plate("Shade", {"anchor": "Left", "pivot": [0, 0.5], "anchoredPosition": [-28, -2], "extraSize": [524, 136]}, "band"),
                label("Place", {"anchor": "StretchTop", "pivot": [0.5, 1], "extraSize": [0, 64]}, "LANTERN CITY", "title", **BOLD, **LEFT),
                label("State", {"anchor": "StretchBottom", "pivot": [0.5, 0], "extraSize": [0, 40]},
                      "Another city. <color=#FFB21F>Nobody knows you here.</color>", "dim", **LEFT))
    children = [node("Corner", {"anchor": "Left", "anchoredPosition": [239, 364], "extraSize": [0, 0]}, {**hidden(milestone_mini()), "Box": at(0, 0, 460, 124)}, scale=[0.82, 0.82, 1]),
                node("Purses", at(-10, -432, 0, 0), purse("EST_Token", -104), purse("EST_Coin", 104)), hidden(city)]
    return part("EventSpace", STRETCH, children, "EventShortTimeInMapController", dict(
        EventShortTimeMilestoneController="Milestones", MilestoneMiniPanel="Milestones/Panel", currentTokenText="EST_TokenText",
        currentCoinText="EST_CoinText", listOtherFuncEventShortTime=["EST_Token", "EST_Coin"]),
        {"tag": f"@UI/{MAP}EventTag", "BGEvent": None, "listNativeAdsInWorldMap": []}, EventShortTimeOnly={"Dummy": "City"})


def event_icon():
    """Its looks lie below one another: locked, open, the way back, and the last two pressed."""
    looks = [node(f"Look{i}", STRETCH, Image={"shape": shape, "color": color, "takesTouches": False})
             for i, (shape, color) in enumerate([("card", "#FFFFFF"), ("chosen", "#FFFFFF"), ("button", "#FFFFFF"), ("chosen", "#B0B0B0"), ("button", "#B0B0B0")])]
    looks[0]["children"] = [label("Later", at(42, -26, 184, 32), "Opens later", "tiny", **LEFT)]
    download = {"name": "Fetching", "template": "Prefab/UI/Download/Download"}
    children = [*looks, sprite("City", at(-98, 0, 80, 80), "event_city", "AtlasRGBA"), label("State", at(42, 16, 184, 48), fontSize=27, **BOLD, **LEFT),
                label("Usual", at(42, 16, 184, 44), "FESTIVAL", **BOLD, **LEFT),
                {**label("Time", at(42, -26, 184, 32), look="warning", fontSize=22, **LEFT), "EventShortTimeTimer": {"Text": "."}}, hidden(sprite("Gift", at(126, 34, 52, 52), "reward_box", "AtlasRGBA")),
                hidden(sprite("Fetch", at(126, 34, 48, 48), "icon_gpgs_download", "AtlasRGBA")), download]
    return part("EventIcon", at(0, 0, 300, 104), children, "EventShortTimeIconController", dict(
        Icon="City", IconGift="Gift", Text="State", txtTimer="Time", TextHide="Usual", effects=[f"Look{i}" for i in range(5)], download="Fetching",
        IconDownload="Fetch"), Image=CLEAR, Button={"clicked": calls("OnClickMe", ".")},
        PointerTrigger={"down": calls("OnPointerDown", "."), "up": calls("OnPointerUp", ".")}, EventShortTimeFlow={})


def rank_point():
    """In the event's city it stands where the raid stands at home. The rank is written above it, on a tab."""
    children = [plate("Tab", at(0, 74, 140, 56), "card"), sprite("Icon", at(-98, 0, 76, 76), "btn_event"), label("Name", at(42, 16, 184, 44), "REWARDS", **BOLD, **LEFT),
                label("Hint", at(42, -24, 184, 32), "Milestones and places", "tiny", **LEFT),
                label("Rank", {"pivot": [0.5, 0], "extraSize": [300, 56]}, "", alignment="LowerCenter", **BOLD)]
    unused = dict.fromkeys("halo iconspecialmission goPylonMission txtMission txtPowerInfo notifier blueNotifier adsNotifier WaitingObj goNoServerTime".split())
    return part("EventRankPoint", at(0, 0, 300, 104), children, "ControlPointMap2DCtrl", dict(pic="Icon", numR="Rank"),
                {"funcName": "EventRank", "button": ".", "_defaultIconSize": [76, 76], **unused}, Image={"shape": "card"}, Button={})


def battle_buffs():
    """Below the player's health, behind the other boosts."""
    def buff(name, kind, x, picture):
        badge = plate("Badge", at(0, 0, 64, 64), "chosen", event_picture("Icon", at(0, 0, 52, 52), picture, True))
        return part(name, at(x, 0, 64, 64), [hidden(badge), hidden(label("Value", at(0, -46, 90, 34), look="small", **BOLD))], "EventShortTimePlayerBuff",
                    dict(_buffs=["Badge"] * 2, _buffValue="Value", _controlSizeGO="Value"), {"_type": kind, "_root": "."})
    place = {"anchor": "TopLeft", "anchoredPosition": [456, -176], "extraSize": [144, 64]}
    return node("EventBuffs", place, buff("Find", "HiddenObject", -40, "EST_Hidden_Object"), buff("Tokens", "TokenBoost", 40, "EST_Token"))


def introduction():
    me = "/Introduction"
    cards = [{"EventForm": form, "RewardItemPrefab": milestone_card_of(form)} for form in FORMS]
    panel = node("Panel", at(0, 0, 1240, 800), plate("Header", at(0, 328, 1184, 92), "header"),
                 label("Heading", at(0, 328, 900, 92), "THE FESTIVAL", "heading", **BOLD), button("Close", at(544, 328, 72, 72), "X", calls("OnBtnCloseClick", me), BackHWMine={}),
                 label("About", at(0, 196, 1120, 130), fontSize=32), label("Word", at(0, 104, 900, 36), "THE GREATEST REWARDS", "dim"),
                 node("Card0", at(-170, -60, 284, 280)), node("Card1", at(170, -60, 284, 280)),
                 button("Rules", at(-230, -300, 360, 100), "HOW IT WORKS", calls("OnBtnShowRuleClick", me)),
                 main_button("Go", at(230, -300, 420, 100), "GO THERE", "OnBtnExploreClick", me), Image={"shape": "panel"})
    template = alone("Introduction", [node("Cover", STRETCH, Image={"shape": "cover"}), panel], "EventShortTimeUIIntroduceController", {"PrefabRefs": cards},
                     Panel="Panel", Item0Container="Card0", Item1Container="Card1", txt_Introduce="About")
    template["Canvas"] = {**CANVAS, "order": 399, "overridesOrder": True}  # the popups begin above: its button opens one
    return hidden(template)


def greeting():
    panel = node("Panel", at(0, 0, 1000, 560), label("Heading", at(0, 190, 900, 80), "WELCOME TO THE FESTIVAL", "heading", **BOLD),
                 label("About", at(0, 20, 940, 220), "Energy takes you into battle here, and comes back by itself.\n"
                       "Cash, guns and cards of this city stay in it.\nEach milestone pays at home.", fontSize=30),
                 {**main_button("Go", at(0, -190, 380, 100), "LET'S GO", "OnCloseEventFirstShow", "/"), "BackHWMine": {}}, Image={"shape": "panel"})
    template = alone("Greeting", [node("Cover", STRETCH, Image={"shape": "cover"}), panel], "Canvas")
    return hidden({**template, "Canvas": {**CANVAS, "order": 901, "overridesOrder": True}})


def exit_popup():
    panel = node("Panel", at(0, 0, 1000, 640), plate("Header", at(0, 248, 944, 92), "header"), label("Heading", at(0, 248, 760, 92), "LEAVE THE FESTIVAL?", "heading", **BOLD),
                 button("Close", at(424, 248, 72, 72), "X", calls("OnBtnCloseClick"), BackKeyHandler={}), label("Ask", at(0, 120, 900, 120), fontSize=32),
                 node("Lent", at(0, -30, 460, 124)), button("Stay", at(-210, -220, 380, 100), "STAY", calls("OnBtnStayClick")),
                 main_button("Leave", at(210, -220, 380, 100), "GO HOME", "OnBtnLeaveClick"), Image={"shape": "panel"})
    children = [node("Cover", STRETCH, Image={"shape": "cover"}), panel]
    template = popup("Popup_EST_Exit", children, "View")
    template["children"][0]["EventShortTimePopupExit"] = wired(children, txt_Exit="Ask", panel="Panel", place="Lent")
    return with_shell(template, "Popup_EST_ExitView", eventShortTimePopupExit="View")


def event():
    """The controller of the event, for the whole run."""
    return {"name": "ShortTimeEvent", "EventShortTimeController": {"isScheduled": True, "EventIcon": "IconHome/EventIcon", "UIIntroduce": "Introduction",
                                                                   "EventFirstShow": "Greeting"},
            "EventShortTimeEnergyController": {"ESTEnergyDetails": [
                {"Is4D": False, "MaxEnergy": 10, "Countdown": 900, "MaxAdsRefill": 5}, {"Is4D": True, "MaxEnergy": 15, "Countdown": 600, "MaxAdsRefill": 8}]},
            "children": [{"name": "IconHome", "active": False, "Box": {}, "children": [{"name": "EventIcon", "template": f"UI/{MAP}EventIcon"}]}, introduction(), greeting()]}


if __name__ == "__main__":
    for template in [golden_fortune(), fortune_reward(), fortune_intro(), spin_machine(), event_rank(), exit_popup()]:
        write("{0}/{0}".format(template["name"]), template)
    for template in [machine_cell(), machine_column(), machine_row(), plate("Pip", at(0, 0, 26, 26), "mark"),
                     label("Plus", at(0, 0, 40, 80), "+", "title", **BOLD)]:
        write(MACHINE + template["name"], template)
    token = event_picture("Token", at(-52, 0, 30, 30), "EST_Token", True)
    for template in [milestone_card(), milestone_card("MilestoneCardTokens", token), summary("Summary", "", "REACHED"), summary("SummaryTokens", "TOKENS NOW", "TOKENS EARNED")]:
        write(RANK + template["name"], template)
    tag = part("EventTag", STRETCH, [event_picture("Mark", {"anchor": "TopLeft", "extraSize": [52, 52]}, "EST_Token", True)], "EventShortTimeTag", dict(image="Mark"))
    for template in [event_space(), event_icon(), rank_point(), tag]:
        write(MAP + template["name"], template)
    write("../Prefab/UI/Battle/EventBuffs", battle_buffs())
    write("../Prefab/UI/ShortTimeEvent", event())
