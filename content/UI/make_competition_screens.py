"""Writes the competitions' boards, the ladder of the ultimate streak, the popup of all timed events and their icons on the map."""
from make_lobby import BOLD, LEFT, blank, hidden, list_view, main_button, part, player_info, popup, sprite, using, with_shell
from make_settings import STRETCH, at, button, calls, dialog, label, node, plate, wired, write

AMBER, GREEN = "#FFB21F", "#93C83D"


def art(name, box, picture):
    return sprite(name, box, picture, "AtlasRGBA")


def row(name, box, *children, spacing=12, **more):
    return node(name, box, *children, Row={"spacing": spacing, "alignment": "Middle"}, **more)


def rewards(name, box, size, spacing=12):
    cell = using("Prefab/UI/ItemDisplay", "Cell", at(0, 0, size, size), ItemDisplay={"_checkSkinSize": True})
    return row(name, box, cell, spacing=spacing, RewardRow={"cells": ["Cell"]})


def owed_rewards(name, box):
    """A season pass can owe twelve kinds."""
    return node(name, box, using("Prefab/UI/ItemDisplay", "Cell", at(0, 0, 140, 140)), RewardRow={"cells": ["Cell"]},
                Grid={"cellSize": [140, 140], "spacing": [12, 12], "columns": 6, "alignment": "Middle"})


# --- Icons on the map, in one line above its lower edge ---

HEIGHT = 80
LINE = -432  # from the middle of the map


def map_icon(name, width, picture, children, component, fields, values=None):
    time = label("Time", at(36, -20, width - 84, 30), look="small", fontSize=24, **BOLD)
    return part(name, at(0, 0, width, HEIGHT), [art("Picture", at(40 - width / 2, 0, 52, 52), picture), time, *children], component,
                {"txt_remaining_time": "Time", **fields}, values, Image={"shape": "card"}, Button={"clicked": calls("OnIconClick", ".")})


def ring(width):
    """Open at its lower end; the code fills it from there."""
    picture = {"atlas": "UAtlas/AtlasRGBA", "spriteName": "event_ring", "takesTouches": False, "kind": "Filled", "fillWay": "Clockwise"}
    return [node(name, at(40 - width / 2, 0, 72, 72), rotation=[0, 0, 180], AtlasImage={**picture, "color": color, "fillAmount": amount})
            for name, color, amount in (("Track", "#00000080", 0.86), ("Ring", AMBER, 0.14))]


def board_icon(name, picture):
    width = 200
    standing = [label("Rank", at(16, 16, 70, 40), fontSize=34, **BOLD, alignment="MiddleRight"),
                label("Ending", at(80, 12, 50, 30), look="small", **LEFT), label("Waiting", at(36, 16, 110, 34), "EVENT", "dim", fontSize=24)]
    return map_icon(name, width, picture, standing, name, dict(txt_rank="Rank", txt_rank_sub="Ending", gowaiting="Waiting"))


def streak_icon():
    width = 200
    return map_icon("UltimateStreakIcon", width, "ultimate_streak_icon", [*ring(width), label("Name", at(36, 16, 110, 34), "STREAK", "small", fontSize=24)],
                    "UltimateStreakIcon", dict(img_tier_progress="Ring"))


def season_icon():
    width = 200
    news = using("Prefab/UI/NotificationDot", "News", {"anchor": "TopRight"})
    return map_icon("SeasonPassIcon", width, "icon_season_pass_score", [*ring(width), label("Name", at(36, 16, 110, 34), "SEASON", "small", fontSize=24), news],
                    "SeasonPassIcon", dict(img_tier_progress="Ring", _noti="News"))


def event_icons():
    avatar = player_info("avatar", {"anchor": "Left", "anchoredPosition": [200, 364], "extraSize": [300, 96]}, at(-100, 0, 76, 76), at(44, 0, 188, 44),
                         Image={"shape": "card"}, Button={})
    events = [season_icon(), board_icon("BulletRushIcon", "bullet_rush_score"), board_icon("SurvivalCupIcon", "survival_cup_score"), streak_icon()]
    line = node("Events", {"pivot": [0, 0.5], **at(-425, LINE, 870, HEIGHT)}, *events, Row={"spacing": 10, "alignment": "Left"})
    return node("EventIcons", STRETCH, avatar, line)


def head_shot_icon():
    width, bar = 300, 114
    start = {"anchor": "Left", "pivot": [0, 0.5]}
    track = plate("Track", at(-20, 14, bar + 8, 30), "track", plate("Gained", {**start, "anchoredPosition": [4, 0], "extraSize": [0, 22]}, "fill"),
                  label("Points", STRETCH, look="small", fontSize=22, **BOLD))
    children = [label("Tier", at(-92, -22, 40, 34), color=AMBER, fontSize=26, **BOLD), track, using("Prefab/UI/ItemDisplay", "Reward", at(112, 0, 74, 74)),
                hidden(sprite("Done", at(112, 0, 64, 64), "ic_tick"))]
    icon = map_icon("HeadShotMaster", width, "headshot_master_score", children, "HeadShotMasterIcon",
                    dict(img_tier_progress="Gained", txt_tier_progress="Points", txt_tier="Tier", itemDisplay="Reward", goDone="Done"),
                    {"progressValue_Width_Max": bar})
    icon["children"][1]["Box"] = at(-20, -20, bar, 30)  # the time
    return icon


# --- Boards ---

WIDTH = 1740


def rank_row():
    developer = node("Developer", at(560, 0, 320, 100), label("Total", at(-60, 20, 180, 32), look="tiny"), label("Id", at(-60, -20, 180, 32), look="tiny", hasMarkup=False),
                     button("Log", at(76, 0, 64, 64), "LOG", calls("ShowHistory", "/")), button("Load", at(146, 0, 64, 64), "GET", calls("LoadProfileFromServer", "/")))
    children = [hidden(plate("You", STRETCH, "chosen")), art("Badge", at(-800, 4, 96, 96), "event_medal"), label("Rank", at(-800, -6, 100, 60), fontSize=40, **BOLD),
                player_info("Who", at(-490, 0, 460, 100), at(-180, 0, 84, 84), at(60, 0, 360, 50)),
                rewards("Rewards", at(130, 0, 500, 100), 100), hidden(using("Prefab/UI/ItemDisplay", "Box", at(330, 0, 100, 100))),
                label("Score", at(720, 0, 220, 60), fontSize=42, **BOLD, alignment="MiddleRight"), hidden(developer)]
    return part("RankRow", at(0, 0, WIDTH, 108), children, "BulletRushRankItem",
                dict(goYou="You", imgRank="Badge", txtRank="Rank", txtScore="Score", info="Who", itemReward="Rewards", itemRewardBox="Box",
                     goDeveloper="Developer", txtTotalScore="Total", txtUserId="Id"), {"imgBG": "."},
                Image={"shape": "cell"}, Button={"clicked": calls("ShowProfile", ".")})


def view(name, title, component, children, values=None, **fields):
    frame = [node("Back", STRETCH, Image={"shape": "screen"}), plate("Frame", at(0, -52, 1848, 904), "panel")]
    return popup(name, [*frame, *children], component, {"_localizeTitleId": title, **(values or {})}, grows=True, **fields)


def board(name, title, component, about, edge=False):
    def using_row(row_name, **more):
        return using("UI/Screen_BulletRush/RankRow", row_name, at(0, 0, WIDTH, 108), **more)
    head = [label("About", at(-330, 346, 1080, 60), about, "dim", fontSize=30, **LEFT), label("Ends", at(500, 346, 160, 40), "ENDS IN", "dim"),
            label("Left", at(670, 346, 220, 50), fontSize=36, **BOLD), button("Info", at(850, 346, 72, 72), "?", calls("OnInfoClick"))]
    rows = list_view("Places", at(0, -100, WIDTH + 20, 790), using_row("First"), Column={"spacing": 10, "alignment": "Top"})
    rows["Box"]["clipsChildren"] = True
    fields = dict(_itemTemplate="First", txt_remaining_time="Left")
    marks = []
    if edge:
        marks = [node("Upper", at(0, 240, 0, 0)), node("Lower", at(0, -440, 0, 0)),
                 node("AtTop", at(0, 241, 0, 0), using_row("Mine", BulletRushRankItem={"isFix": True})), node("AtBottom", at(0, -441, 0, 0))]
        fields.update(_itemPlayer="Mine", _topBoard="Upper", _botBoard="Lower", _PlayerTopPos="AtTop", _PlayerBotPos="AtBottom")
    return view(name, title, component, [*head, rows, *marks],
                {} if edge else dict.fromkeys(["_itemPlayer", "_topBoard", "_botBoard", "_PlayerTopPos", "_PlayerBotPos"]), **fields)


# --- The streak ---

STEPS = [(-380, -330, 1), (260, -240, 0.94), (-350, -130, 0.87), (250, -40, 0.8), (-310, 60, 0.73), (220, 142, 0.66), (-240, 226, 0.6), (60, 324, 0.66)]


def step(i, x, y, size):
    last = i == len(STEPS) - 1
    ground = node("Ground", at(0, -14 * size, 560 * size, 150 * size), Image={"shape": "mainButton" if last else "card", "takesTouches": False})
    number = label("Number", at(-232 * size, -64 * size, 80, 34), "START" if i == 0 else str(i), "tiny", **BOLD)
    area = node("Area", at(0, 0, 0, 0), scale=[4.6 * size, size, 1])
    return part(f"Step{i}", at(x, y, 0, 0), [ground, number, area], "UltimateStreakStepItem", dict(_range="Area"))


def racer():
    inner = node("Body", at(0, 0, 64, 64), node("Frame", STRETCH, Image={"shape": "icon", "takesTouches": False}),
                 blank("Face", at(0, 0, 54, 54)), hidden(node("Out", STRETCH, Image={"color": "#000000", "takesTouches": False})),
                 hidden(label("You", at(0, 52, 90, 32), "YOU", "warning", **BOLD)))
    return part("Racer", at(0, 0, 64, 64), [inner], "UltimateStreakPlayer",
                dict(goYou="You", imgAvatar="Face", imgKhung="Frame", imgDied="Out", transPlayer="Body"))


def streak():
    def fact(name, y, title, **look):
        return plate(name + "Fact", at(0, y, 380, 110), "card", label("Title", at(0, 28, 340, 30), title, "dim"), label(name, at(0, -16, 340, 54), fontSize=42, **BOLD, **look))
    tip = hidden(plate("Tip", at(0, -16, 420, 150), "panel", label("Words", {**STRETCH, "extraSize": [-40, -24]}, look="small", pictures="UAtlas/TextIcons")))
    prize = node("Prize", at(0, 296, 380, 150), label("Title", at(0, 48, 340, 32), "GRAND PRIZE", "dim"), sprite("Coin", at(-110, -16, 84, 84), "Icon_Gold3"),
                 label("Gold", at(50, -16, 210, 70), color=AMBER, fontSize=56, **BOLD), Image={"shape": "chosen"}, Button={"clicked": calls("ShowToolTip")})
    side = node("Side", at(690, -52, 400, 860), prize, fact("Streak", 150, "STREAK"), fact("People", 28, "STILL IN THE RACE"), fact("Left", -94, "ENDS IN"),
                label("About", at(0, -220, 370, 100), look="small"), button("Info", at(0, -330, 300, 80), "HOW IT WORKS", calls("OnInfoClick")), tip)
    steps = [step(i, *place) for i, place in enumerate(STEPS)]
    steps[0]["children"].append(racer())
    ladder = node("Ladder", {**at(-215, -52, 1390, 880), "clipsChildren": True}, *reversed(steps))
    return view("Screen_UltimateStreak", 935203, "UltimateStreakView", [ladder, side], txt_remaining_time="LeftFact/Left", txt_des="About", txt_Streak="StreakFact/Streak",
                txt_Participants="People", txtGrandReward="Gold", steps=[f"Step{i}" for i in range(len(STEPS))], playerTemplate="Racer", goToolTip="Tip",
                txtToolTip="Words", btnRewardToolTip="Prize")


def burst(name, count, colors, seconds, speed, *pieces):
    return node(name, at(0, 0, 0, 0), *pieces, ParticleSystem={
        "shape": "Sphere", "loops": False, "playsOnEnable": False, "duration": 0.1, "rate": 0, "bursts": [{"time": 0, "count": count}], "lifetime": seconds,
        "speed": speed, "size": [10, 24], "drag": 1.5, "color": colors[0], "color2": colors[1], "colorOverLife": [[0, "#FFFFFFFF"], [1, "#FFFFFF00"]],
        "materials": ["Materials/Glow"]})


# --- The popup of all timed events ---

SIZE = [1180, 800]
EVENTS = {  # picture; what it is about; its start; its end
    "Season pass": ("icon_season_pass_score", ["Every mission that you win brings points.", "Each tier has a free reward, and one for owners of the pass.",
                                               "After the last tier the gold chest fills. Owners of the pass get its gold at the season's end."],
                    "New tiers, new rewards, and two skins for owners of the pass.", "The season is over. A new one will start soon."),
    "Head-shot master": ("headshot_master_score", ["Every zombie that you kill by a shot in the head brings points.", "Each tier pays its reward at once.",
                                                   "The event ends with its time, or when you reach the last tier."],
                         "Aim for the head. Every tier pays at once.", "The head hunt is over. The next one will start soon."),
    "Bullet rush": ("bullet_rush_score", ["Every zombie that you kill in a mission you win brings points. Hard missions bring more.",
                                          "Special ammunition brings a bonus on top.", "Only the first place wins."],
                    "Kill more zombies than anybody else. The first place takes it all.", "Bullet rush is over. A new one will start soon."),
    "Survival cup": ("survival_cup_score", ["Every mission that you win brings points. Hard missions bring more.", "The first ten places win.",
                                            "The first one also gets the season's skin."],
                     "Win missions and climb the board. The first ten places win.", "The survival cup is over. A new one will start soon."),
    "Ultimate streak": ("ultimate_streak_icon", ["Win one battle after the other. Everybody who does takes the next step.", "Who loses or leaves a battle is out.",
                                                 "All who reach the top share the gold."],
                        "How long can you go on winning? Who reaches the top gets a share of the gold.", "The race is over. The next one will start soon."),
}


def heading(text):
    return label("Title", at(0, SIZE[1] / 2 - 72, 800, 92), text.upper(), "heading", **BOLD)


def info_page(name, picture, lines):
    rows = [plate(f"Line{i}", at(110, 150 - 150 * i, 800, 130), "card", label("Number", at(-350, 0, 70, 70), str(i + 1), color=AMBER, fontSize=50, **BOLD),
                  label("Text", at(40, 0, 680, 110), text, fontSize=30, **LEFT)) for i, text in enumerate(lines)]
    return node(name + " info", STRETCH, heading(name), art("Picture", at(-430, 0, 200, 200), picture), *rows,
                main_button("Go", at(0, -312, 360, 96), "GOT IT", "OnExitBtnClick"))


def start_page(name, picture, about):
    is_pass = name in ("Season pass", "Head-shot master")
    go = main_button("Go", at(0, -312, 420, 100), "OPEN" if is_pass else "JOIN", "OnOpenEventClick" if is_pass else "OnJoinClick")
    if name != "Season pass":
        return node(name + " start", STRETCH, heading(name), art("Picture", at(0, 150, 230, 230), picture), label("About", at(0, -24, 960, 90), about, fontSize=34), go)
    skins = [plate(f"Shelf{i}", at(-270 + 540 * i, -90, 440, 170), "card", blank(f"Skin{i}", at(0, 0, 400, 140))) for i in (0, 1)]
    children = [node("Banner", at(0, 130, 1100, 260), Image={"isBlank": True, "takesTouches": False}), blank("Name", at(0, 160, 620, 130)),
                node("Band", at(0, 28, 1100, 56), Image={"color": "#000000A8", "takesTouches": False}),
                label("About", at(0, 28, 1040, 50), about, fontSize=30), *skins]
    return node(name + " start", STRETCH, heading(name), part("Look", STRETCH, children, "PopupStartSeasonPass",
                                                              dict(_imgName="Name", _imgBG="Banner", _imgSkin1="Skin0", _imgSkin2="Skin1")), go)


def end_page(name, picture, about):
    return node(name + " end", STRETCH, heading(name), art("Picture", at(0, 110, 230, 230), picture), label("About", at(0, -90, 960, 90), about, fontSize=36),
                main_button("Go", at(0, -312, 420, 100), "CONTINUE", "OnExitBtnClick"))


def events_popup():
    pages = [page for name, (picture, lines, start, end) in EVENTS.items()
             for page in (info_page(name, picture, lines), start_page(name, picture, start), end_page(name, picture, end))]
    won = node("Won", STRETCH, heading("Your rewards"), label("Result", at(0, 150, 1020, 170), fontSize=34, pictures="UAtlas/TextIcons"),
               owed_rewards("Prizes", at(0, -82, 1080, 300)), main_button("Go", at(0, -312, 420, 100), "CLAIM", "OnClaimRewardClick"))
    gifts = node("Gifts", at(0, -170, 900, 140), label("For", at(-210, 0, 300, 50), "FOR JOINING", "dim", fontSize=28), rewards("Given", at(130, 0, 400, 130), 124))
    time = label("Left", at(0, -224, 500, 56), fontSize=40, **BOLD)
    children = dialog("", SIZE, *[hidden(page) for page in pages], hidden(won), hidden(gifts), hidden(time),
                      label("Place", at(0, -196, 900, 70), color=AMBER, fontSize=44, **BOLD), close=calls("OnExitBtnClick"))
    template = popup("Popup_SeasonPass", children, "PopupSeasonPass", panel="Panel", pages=[page["name"] for page in pages], _remainTime="Panel/Left", _txtResult="Place",
                     _goStartReward="Gifts", _itemStartReward="Given", _goRewards="Won", _itemRewards="Prizes", _txtDesPopupRewards="Result")
    return with_shell(template, "Popup_SeasonPassView", popupSeasonPass="View")


if __name__ == "__main__":
    for icons in (event_icons(), head_shot_icon()):
        write("../Prefab/UI/HB4/" + icons["name"], icons)
    write("Screen_BulletRush/RankRow", rank_row())
    boards = [board("Screen_BulletRush", 935201, "BulletRushEventView", "Kill zombies in missions. The first place takes it all."),
              board("Screen_SurvivalCup", 935202, "SurvivalCupEventView", "Win missions. The first ten places win.", edge=True)]
    for template in (*boards, streak(), events_popup()):
        write("{0}/{0}".format(template["name"]), template)
    write("../Avatar/AvatarEff", burst("AvatarEff", 24, ["#FFE28A", "#FF9A1F"], [0.5, 0.9], [120, 320]))
    pieces = [blank(f"Piece{i}", at(0, 0, 30, 30)) for i in range(6)]
    write("../Avatar/AvatarDieEff", burst("AvatarDieEff", 30, ["#FFFFFF", "#707A86"], [0.6, 1.4], [80, 260], *pieces))
