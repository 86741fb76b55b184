"""Writes the popups of card boxes, the two wheels, the supply box, and their points on the map."""
import json
import math

from make_settings import CANVAS, STILL, STRETCH, at, button, calls, dialog, label, node, plate, screen, sparks, wired, write

BOLD = {"fontStyle": "Bold"}
LEFT = {"alignment": "MiddleLeft"}
RARITIES = range(4)


# --- Widgets ---

def sprite(name, box, picture, atlas="AtlasBase", **more):
    return node(name, box, AtlasImage={"atlas": "UAtlas/" + atlas, "spriteName": picture, "keepsAspect": True,
                                       "takesTouches": False, **more})


def blank(name, box, **more):
    """The code gives it its picture."""
    return node(name, box, Image={"isBlank": True, "keepsAspect": True, "takesTouches": False, **more})


def hidden(widget):
    return {**widget, "active": False}


def part(name, box, children, component, fields, values=None, **components):
    """A widget whose class finds its children by the ends of their paths."""
    return node(name, box, *children, **{component: {**wired(children, **fields), **(values or {})}}, **components)


def arrow(box):
    return {**sprite("Arrow", box, "hint_arrow"), "rotation": [0, 0, -90]}


def dot(name):
    return {"name": name, "template": "Prefab/UI/NotificationDot"}


def touch_area(name, operation, target="/View", **components):
    return node(name, STRETCH, Image={"color": "#00000000"}, Button={"clicked": calls(operation, target)}, **components)


def bar(name, box):
    fill = node(name + "Fill", {"anchor": "Stretch", "extraSize": [-6, -6]},
                Image={"kind": "Filled", "color": "#E89A1C", "takesTouches": False})
    return plate(name, box, "track", fill, label(name + "Text", STRETCH, fontSize=24, **BOLD))


def no_ads(name, box, target="/View"):
    return button(name, box, "REMOVE ADS", calls("OnButtonRemoveAds", target))


# --- Boxes ---

def certain_cards(box, size):
    cells = [part(f"Certain{i}", at(0, 0, 2 * size, size),
                  [blank("Icon", at(-size / 2, 0, size, size)), label("Amount", at(size / 2, 0, size, size), **BOLD, **LEFT)],
                  "ItemCardInfo", dict(icon="Icon", txtAmount="Amount")) for i in RARITIES]
    return node("Certain", box, *cells, Grid={"cellSize": [2 * size, size], "spacing": [4, 4], "alignment": "Middle"})


def contents(name, box, children, has_exp=True, group="Certain", **components):
    fields = dict(txtTotalCard="Total", groupGuarantee=group, lst_ItemCardInfo=[f"Certain{i}" for i in RARITIES])
    return part(name, box, children, "BoxContents", {**fields, **({"txtEXP": "Exp"} if has_exp else {})},
                {} if has_exp else {"txtEXP": None}, **components)


def kinds(has_exp):
    """Each kind of box at two levels."""
    def side(name, x):
        total = label("Total", at(-205, 18 if has_exp else 0, 130, 50), look="warning", fontSize=38, **BOLD)
        exp = [label("Exp", at(-205, -26, 130, 32), look="dim", fontSize=22)] if has_exp else []
        return contents(name, at(x, 0, 560, 130), [total, *exp, certain_cards(at(70, 0, 420, 120), 64)], has_exp)

    def row(i):
        children = [blank("Picture", at(-620, 0, 150, 126)), side("Lower", -250), side("Higher", 420),
                    arrow(at(80, 0, 56, 56))]
        return part(f"Kind{i}", at(0, 190 - 152 * i, 1440, 140), children, "PopUpBoxGacha_InfoItem",
                    dict(imgBox="Picture", lower="Lower", higher="Higher"),
                    Image={"shape": "card", "takesTouches": False})

    return [row(i) for i in range(4)]


def levels(box):
    """Their headings."""
    def heading(name, x, look):
        return [label(name + "Word", at(x - 60, 0, 160, 50), "LEVEL", "dim", alignment="MiddleRight"),
                label(name, at(x + 86, 0, 110, 50), look=look, fontSize=40, **BOLD, **LEFT)]

    return node("Levels", box, *heading("LowerLevel", -250, "text"), *heading("HigherLevel", 420, "warning"))


KINDS = [f"Kind{i}" for i in range(4)]


def next_level():
    children = dialog("BOXES AT THE NEXT LEVEL", [1520, 920], levels(at(0, 296, 1440, 50)), *kinds(True),
                      label("Note", at(0, -396, 1400, 40), "Boxes of the depot give experience. The cards shown are certain.", "dim"),
                      close=calls("OnClickClose"))
    return screen("Popup_BoxGacha_InfoNextLevel", children, PopUpBoxGacha_InfoNextLevel={
        **STILL, **wired(children, items=KINDS, txtLevel="LowerLevel", txtNextLevel="HigherLevel")})


def level_up():
    me = "/View/LevelUp"
    head = node("Head", at(0, 0, 1464, 92), plate("Header", STRETCH, "header"), label("Heading", STRETCH, "BOX LEVEL UP!", "heading", **BOLD),
                button("Close", at(684, 0, 72, 72), "X", calls("OnClickClosePopUp", me), BackKeyHandler={}))
    panel = node("Panel", at(0, 0, 1520, 0), head, levels(at(0, 0, 1440, 50)), *kinds(False), Image={"shape": "panel"},
                 Column={"spacing": 12, "alignment": "Top", "margins": {"top": 26, "bottom": 40}}, SizeFitter={"height": "Preferred"})
    cover = node("Cover", STRETCH, Image={"shape": "cover"})
    return hidden(part("LevelUp", STRETCH, [cover, touch_area("Outer", "OnClickClosePopUp", me), panel], "BoxLevelUpInfo", dict(
        content="Panel", btn_CloseOuter="Outer", txt_PrevLevel_Value="LowerLevel", txt_CurretLevel_Value="HigherLevel", rows=KINDS)))


def box_info():
    me = "/View/Info"
    page = at(270, -8, 660, 380)

    def tab(i, text):
        return button(f"Tab{i}", at(102 + 336 * (i - 1), 228, 324, 64), text, calls(f"GoToBoxInfoPage{i}", me), marked=True)

    def odds(i):
        return part(f"Odds{i}", at(0, 132 - 74 * i, 600, 70),
                    [blank("Icon", at(-260, 0, 62, 62)), label("Rarity", at(-50, 0, 320, 60), **LEFT),
                     label("Percent", at(200, 0, 180, 60), look="warning", alignment="MiddleRight", **BOLD)],
                    "ItemCardPercent", dict(icon="Icon", txtRarity="Rarity", txtPercent="Percent"))

    def cost(name, *icon):
        return node(name, STRETCH, *icon, label(name + "Text", at(30 if icon else 0, 0, 240, 70), look="button", fontSize=38, **BOLD))

    card = {"Image": {"shape": "card", "takesTouches": False}}
    inside = contents("Page1", page, [
        label("CardsWord", at(-160, 140, 280, 40), "CARDS", "dim"), label("Total", at(-160, 80, 280, 80), look="warning", fontSize=64, **BOLD),
        label("Exp", at(160, 100, 280, 60), fontSize=36, **BOLD),
        node("Sure", at(0, 0, 0, 0), label("CertainWord", at(0, -20, 600, 40), "CERTAIN AMONG THEM", "dim"),
             certain_cards(at(0, -104, 640, 110), 100))], group="Sure", **card)
    chances = node("Page2", page, *map(odds, RARITIES), label(
        "Rule", at(0, -156, 630, 56), "For each card that isn't certain. After a legendary card, chance gives no other in the same box.",
        "dim", fontSize=20), **card)
    icon = at(-110, 0, 60, 60)
    opener = node("Open", at(270, -276, 400, 104), cost("Price", sprite("Gold", icon, "Icon_Gold1")), cost("Free"),
                  cost("Ads", sprite("Ad", icon, "ic_ad")), Image={"kind": "Sliced"}, Button={"clicked": calls("OnClickOpenBoxGacha")})
    opener["children"][1]["children"].append(dot("Waiting"))
    picture = at(-350, 20, 440, 440)
    children = dialog("", [1280, 780], sprite("Glow", at(-350, 20, 520, 520), "Rays", "Wheels"), blank("Plain", picture),
                      blank("Shining", picture), label("Level", at(-350, -276, 440, 50), look="dim", fontSize=32, **BOLD),
                      tab(1, "CONTENTS"), tab(2, "ODDS"), inside, chances, opener, close=calls("OnClickClosePopUp"))
    return part("Info", STRETCH, children, "BoxInfoPage", dict(
        pages=["Page1", "Page2"], tabMarks=["Tab1/Mark", "Tab2/Mark"], txtName="Heading", txtLevel="Level", imgBox="Plain",
        imgBoxEffect="Shining", imgGlow="Glow", contents="Page1", lst_ItemCardPercent=[f"Odds{i}" for i in RARITIES], btnOpen="Open",
        imgOpen="Open", groupPrice="Price", groupFree="Free", groupAds="Ads", txtPrice="PriceText", txtFree="FreeText",
        txtAds="AdsText", notificationDot="Waiting"))


def box_opening():
    cells = node("Cells", {"anchor": "StretchTop", "pivot": [0.5, 1], "extraSize": [0, 0]}, SizeFitter={"height": "Preferred"},
                 Grid={"cellSize": [220, 300], "spacing": [16, 16], "columns": 7, "alignment": "Middle"})
    cards = node("List", at(0, 110, 1680, 720), cells, Image={"color": "#00000000"},
                 ScrollView={"content": "Cells", "scrollsHorizontally": False}, Button={"clicked": calls("OnClickMainButtonOpenGacha")},
                 BackKeyHandler={})
    experience = part("Experience", at(0, -330, 900, 110), [
        blank("Backing", at(0, 0, 900, 110), keepsAspect=False, kind="Sliced"), label("Word", at(-340, 0, 170, 60), "BOX LEVEL", "dim"),
        label("Number", at(-200, 0, 90, 70), look="warning", fontSize=48, **BOLD), bar("Bar", at(140, 0, 540, 44))],
        "BoxExpBar", dict(txtLevel="Number", txtEXP="BarText", imgFill="BarFill"))
    skip = button("Skip", {"anchor": "BottomRight", "anchoredPosition": [-190, 90], "extraSize": [260, 88]}, "", calls("OnClickSkipShowPerCard"), BackKeyHandler={})
    return hidden(node("Opening", STRETCH, node("Night", STRETCH, Image={"shape": "screen"}),
                       node("Stage", STRETCH, Picture={"takesTouches": False}), touch_area("Anywhere", "OnClickMainButtonOpenGacha"),
                       node("AllCards", STRETCH, cards, experience),
                       label("State", {"anchor": "Bottom", "anchoredPosition": [0, 90], "extraSize": [900, 60]}, look="heading", **BOLD), skip))


def box_popup():
    children = [box_info(), box_opening(), level_up()]
    return screen("Popup_BoxGacha", children, PopUpBoxGacha={**STILL, **wired(
        children, infoPage="Info", btnOpen="Open", groupOpening="Opening", groupAllCards="AllCards", imgBackground="Backing",
        rawImage="Stage", txtState="State", txtSkip="Skip/Text", btnMain="Anywhere", btnSkip="Skip", scrollAllCards="List",
        groupEXP="Experience", boxLevelUpInfo="LevelUp")})


# --- Wheels ---

def wheel_pictures():
    def point(degrees, radius):
        return f"{50 + radius * math.sin(math.radians(degrees)):.2f} {50 - radius * math.cos(math.radians(degrees)):.2f}"

    def sector(middle, half, radius):
        return "M50 50 " + " ".join("L" + point(middle + half * step / 4, radius) for step in range(-4, 5)) + " Z"

    def disc(slots, way):
        return [{"circle": [50, 50, 49], "fill": ["#C98A24", "#6A4210"], "line": "#14110E", "width": 1},
                *[{"path": sector(way * i, way / 2, 46), "fill": ["#2C333D", "#1B2027"][i % 2], "line": "#14110E", "width": 0.6} for i in range(slots)],
                *[{"circle": [*map(float, point(way * (i + 0.5), 47.5).split()), 1], "fill": "#FFE694"} for i in range(slots)],
                {"circle": [50, 50, 8], "fill": ["#FFE694", "#C06F10"], "line": "#14110E", "width": 1}]
    return {"scale": 8, "colors": {}, "drawings": {
        "Disc": disc(8, 45), "Disc10": disc(10, 36), "Landed": [{"path": sector(0, 22.5, 45.5), "fill": "#FFB21F30", "line": "#FFB21F", "width": 1}],
        "Pointer": [{"path": "M14 8 L86 8 L50 92 Z", "fill": ["#F0604A", "#9A2012"], "line": "#14110E", "width": 8}],
        "Rays": [{"path": sector(30 * i, 7, 49), "fill": "#FFB21F20"} for i in range(12)]}}


def slot(number, box, border, y=0, **more):
    children = [hidden(border), sprite("Best", at(0, y + 10, 190, 190), "Rays", "Wheels"), blank("Prize", at(0, y + 20, 116, 88)),
                label("Value", at(0, y - 48, 160, 44), look="warning", fontSize=32, **BOLD)]
    return part(f"Slot{number}", box, children, "LuckySpinnerSlot",
                dict(imgReward="Prize", txtValue="Value", highlight="Best", border="Border"), {"slot": number}, **more)


def wheel_screen(name, component, title, slots, widgets, curve, **fields):
    prize = node("Content", at(0, 0, 640, 480), sprite("Shine", at(0, 60, 340, 340), "Rays", "Wheels"), blank("Currency", at(0, 60, 200, 200)),
                 label("Amount", at(0, -110, 560, 90), look="title", **BOLD), label("Hint", at(0, -186, 560, 40), "Touch to go on", "dim"),
                 sparks("Sparks", at(0, 60, 0, 0)), Image={"shape": "panel", "takesTouches": False})
    reward = node("Reward", STRETCH, prize, CanvasGroup={}, Image={"shape": "cover"}, Button={"clicked": calls("OnClosePanelReward")})
    children = [node("Panel", STRETCH, node("Back", STRETCH, Image={"shape": "screen"}), *widgets, hidden(reward)),
                hidden(node("Screenshot", STRETCH, Picture={"takesTouches": False}))]
    return screen(name, children, **{component: {
        "_localizeTitleId": title, "_localizeTitleIdInEvent": title, "curve": curve, "strCurrency": ["Icon_Money2", "Icon_Gold3"],
        **wired(children, panel="Panel", Screenshot="Screenshot", slots=[f"Slot{i + 1}" for i in range(slots)], btnRewardedAds="AdSpin",
                lbRemainAds="AdSpin/Text", panelReward="Reward", rewardContent="Content", imgCurrency="Currency",
                txtValueReward="Amount", fxReward="Sparks", **fields)}})


def spin_button(name, box, operation, *more, icon=None, **components):
    picture = [sprite("Icon", at(-box["extraSize"][0] / 2 + 66, 0, 64, 64), *icon)] if icon else []
    text = label("Text", at(36 if icon else 0, 0, box["extraSize"][0] - 130, 80), look="mainButton", fontSize=38, **BOLD)
    return node(name, box, *picture, text, *more, Image={"shape": "mainButton"}, Button={"clicked": calls(operation)}, **components)


TICKET = ("wheel_ticket_01", "AtlasRGBA")


def running_light(width, height):
    """Runs round a button that shall draw the eye. Its edge is measured in hundreds of units."""
    x, y = width / 200, height / 200
    corners = [{"name": str(i), "position": [a, b, 0]} for i, (a, b) in enumerate(((-x, y), (x, y), (x, -y), (-x, -y)))]
    return {"name": "Light", "template": "Effects/Dressing/Border", "scale": 100,
            "children": [{"name": "Edge", "children": corners}, {"name": "Spark", "position": corners[0]["position"]}]}


def lucky_spinner():
    whole = at(0, 0, 820, 820)
    slots = [slot(i + 1, whole, sprite("Border", whole, "Landed", "Wheels"), 272, rotation=[0, 0, 45 * i]) for i in range(8)]
    stand = node("Stand", at(-380, -66, 820, 820), node("Wheel", whole, sprite("Disc", whole, "Disc", "Wheels"), *slots),
                 sprite("Pointer", at(0, 408, 80, 80), "Pointer", "Wheels"),
                 TweenComponent={"property": "Scale", "from": [0.85, 0.85, 1, 0], "to": [1, 1, 1, 0], "duration": 0.3})
    place = at(0, 0, 460, 120)
    buttons = node("Buttons", at(480, -110, 460, 120), plate("Spent", place, "input"),
                   spin_button("FreeSpin", place, "OnButtonFreeSpin", running_light(460, 120), dot("FreeDot"), QV2TutorialNode={"nodeType": "Undefined"}),
                   spin_button("TicketSpin", place, "OnButtonTicketSpin", dot("TicketDot"), icon=TICKET),
                   spin_button("AdSpin", place, "OnButtonWatchAds", icon=("ic_ad",)))
    counter = hidden(node("TicketCounter", at(0, 0, 96, 64), sprite("Ticket", at(0, 0, 56, 56), *TICKET), Image={"shape": "input"},
                          Button={"clicked": calls("OnButtonGetTicket")}))
    widgets = [stand, label("Call", at(480, 170, 660, 90), "TRY YOUR LUCK", "title", **BOLD),
               label("About", at(480, 66, 620, 90), "Every turn wins. New turns come three times a day.", "dim", fontSize=30), buttons,
               label("Refill", at(480, -220, 460, 50), fontSize=32), sprite("NoTime", at(740, -220, 40, 40), "Waiting"),
               no_ads("NoAds", at(480, -340, 340, 76)), counter]
    return wheel_screen("Screen_LuckySpinner", "LuckySpinner", 930000, 8, widgets,
                        [[0, 0], [0.2, 0.45], [0.4, 0.74], [0.6, 0.91], [0.8, 0.98], [1, 1]],
                        wheel="Wheel", groupButtons="Buttons", btnFreeSpin="FreeSpin", btnTicketSpin="TicketSpin", lbRemainFree="FreeSpin/Text",
                        lbTickets="TicketSpin/Text", txtNextFreeSpinAfter="Refill", inactiveBackground="Spent", bannerRemoveAds="NoAds",
                        goNoServerTime="NoTime", ticketCounter="TicketCounter", notiDots=["FreeDot", "TicketDot"], TutorialNodes=["FreeSpin"])


def event_wheel():
    ring = [(0, 0), (1, 0), (2, 0), (3, 0), (3, 1), (3, 2), (2, 2), (1, 2), (0, 2), (0, 1)]  # clockwise
    slots = [slot(i + 1, at(360 * column - 540, 220 - 270 * row, 336, 246), plate("Border", STRETCH, "chosen"),
                  Image={"shape": "card", "takesTouches": False}) for i, (column, row) in enumerate(ring)]
    widgets = [*slots, spin_button("AdSpin", at(-176, -30, 320, 110), "OnButtonWatchAds", icon=("ic_ad",)),
               spin_button("TicketSpin", at(176, -30, 320, 110), "OnButtonTicket", dot("TicketDot"), icon=TICKET),
               label("Refill", at(-176, -120, 330, 40), look="dim")]
    return wheel_screen("Screen_EST_Wheel10Slot", "LuckyWheel", 930010, 10, widgets, [[0, 0.04], [0.6, 0.06], [0.85, 0.15], [1, 0.35]],
                        txtNextAdsSpinAfter="Refill", btnSpinTicket="TicketSpin", textTicketAmount="TicketSpin/Text", notiDot="TicketDot")


def mystery_cell():
    children = [blank("Icon", at(0, 0, 60, 60)), label("Name", at(0, -60, 150, 30)), sprite("Received", at(0, 0, 90, 90), "ic_tick")]
    return part("SpinRewardItem", at(0, 0, 160, 160), children, "SpinRewardItem", dict(NameLbl="Name", receivedObj="Received", iconSprt="Icon"),
                Image={"shape": "icon"}, Button={"clicked": calls("Select", ".")})


def mystery_mark():
    children = [hidden(plate("Frame", STRETCH, "chosen")), hidden(sprite("Flash", STRETCH, "Rays", "Wheels"))]
    return part("SpinRewardFxItem", at(0, 0, 170, 170), children, "SpinRewardFxItem", dict(HighlightPos="Frame", EffSprite="Flash"))


# --- The supply box ---

def booster(index, kind, picture):
    me = "/Sheet/Panel/Boosters/" + kind
    place = at(0, -206, 340, 88)
    claim = node("Claim", place, sprite("Ad", at(-122, 0, 52, 52), "ic_ad"), label("Word", at(0, 0, 150, 60), "CLAIM", "button", **BOLD),
                 label("Ads", at(120, 0, 70, 50), look="button", fontSize=24),
                 Image={"kind": "Sliced"}, Button={"clicked": calls("OnButtonWatchAdsClick", me)})
    time = node("Time", at(66, -126, 216, 40), label("Left", STRETCH, look="warning", fontSize=24))
    children = [label("About", at(0, 226, 380, 50), fontSize=32, **BOLD), sprite("Picture", at(-90, 90, 190, 190), picture),
                label("Value", at(105, 112, 180, 70), look="warning", fontSize=52, **BOLD), label("Level", at(105, 52, 180, 44), look="dim", fontSize=30),
                bar("Progress", at(0, -52, 340, 36)),
                node("Light", at(-124, -126, 152, 44), label("Status", STRETCH, fontSize=21, **BOLD), Image={"color": "#667080", "takesTouches": False}),
                time, sprite("NoTime", at(190, -126, 30, 30), "Waiting"), claim,
                plate("Spent", place, "input", label("Tomorrow", STRETCH, look="dim")), sparks("Sparks", at(0, -52, 0, 0))]
    return part(kind, at(440 * (index - 1), 0, 416, 540), children, "BoosterUI", dict(
        txtLevel="Level", txtDesc="About", txtValue="Value", txtStatus="Status", imgProgress="ProgressFill", txtUpgradeProgress="ProgressText",
        remainTime="Time", goNoServerTime="NoTime", txtRemainTime="Left", txtRemainAds="Ads", btnWatchAds="Claim", imgButton="Claim",
        imgIconAds="Ad", btnOutOfBooster="Spent", txtOutOfBooster="Tomorrow", particle="Sparks"),
        {"boosterType": kind, "imgBG": ".", "sprBG": ["card", "chosen"]}, Image={"shape": "card", "takesTouches": False})


def booster_level_up():
    def side(name, x, look):
        return node(name, at(x, 20, 300, 340), blank(name + "Picture", at(0, 60, 200, 200)), label(name + "Level", at(0, -72, 280, 44), look="dim", fontSize=32),
                    label(name + "Value", at(0, -132, 280, 70), look=look, fontSize=52, **BOLD), CanvasGroup={})

    sweep = node("Sweep", {**at(0, 20, 900, 360), "clipsChildren": True}, node("From", at(-540, 0, 0, 0)), node("To", at(540, 0, 0, 0)),
                 node("Glow", at(-540, 0, 70, 460), rotation=[0, 0, -16], Image={"color": "#FFFFFF14", "takesTouches": False}))
    children = [node("Veil", STRETCH, Image={"shape": "cover"}),
                node("Board", at(0, 0, 960, 680), label("Headline", at(0, 262, 880, 80), look="heading", **BOLD), side("Before", -230, "text"),
                     arrow(at(0, 70, 90, 90)), side("After", 230, "warning"), sweep,
                     button("OK", at(0, -246, 340, 92), "OK", calls("HideLevelUp", "/"), "mainButton", CanvasGroup={}, BackKeyHandler={}),
                     Image={"shape": "panel"})]
    both = lambda what: ["Before" + what, "After" + what]
    return hidden(part("LevelUp", STRETCH, children, "BoosterLevelUp", dict(
        groupPreLv="Before", groupNextLv="After", btnOK="OK", txtHeader="Headline", imgBooster=both("Picture"), txtLv=both("Level"),
        txtBoosterValue=both("Value"), imgGlow="Glow", glowMotion=["From", "To"])))


def supply_box():
    cells = [booster(0, "Damage", "img_booster_damage"), booster(1, "Ammo", "img_booster_clip_size"), booster(2, "Cash", "img_booster_cash")]
    row = node("Boosters", {**at(0, -50, 1320, 560), "clipsChildren": True}, *cells, SupplyBoxAppearAnim={"boosterRoot": "."})
    sheet = node("Sheet", STRETCH, *dialog(
        "", [1400, 920], label("What", at(0, 306, 1300, 44)), label("How", at(0, 262, 1300, 40), look="dim"), row,
        node("AllTaken", at(0, -386, 620, 44), label("Line", STRETCH, "That was all for today. Come back tomorrow.", "warning"), CanvasGroup={}),
        no_ads("NoAds", at(498, -386, 300, 68), "/"), button("Cheat", at(-498, -386, 300, 68), "RESET", calls("ResetAds", "/")),
        close=calls("Hide", "/"), back_key="BackHWMine"), booster_level_up())
    children = [hidden(sheet), hidden(node("Screenshot", STRETCH, Picture={"takesTouches": False}))]
    return {"name": "SupplyBox", "Canvas": {**CANVAS, "mode": "Overlay", "order": 900}, "children": children, "SupplyBox": wired(
        children, panel="Sheet", Screenshot="Screenshot", bannerRemoveAds="NoAds", btnCheat="Cheat", titleText="Heading",
        txtSupplyBoxDesc=["What", "How"], boosters=["Damage", "Ammo", "Cash"], panelLevelUp="LevelUp", groupNoMoreAds="AllTaken")}


# --- On the map ---

def map_point(name, function, title, hint, *more):
    children = [blank("Icon", at(-98, 0, 76, 76)), label("Name", at(42, 16, 184, 44), title, **BOLD, **LEFT),
                label("Hint", at(42, -24, 184, 32), hint, "tiny", **LEFT),
                # Its flow places it by its pivot, above the middle of the point: from there it reaches down to the hint's line.
                hidden(node("Countdown", {"pivot": [0.25, 1], "extraSize": [400, 264]},
                            Label={"fontStyle": "Bold", "alignment": "MiddleLeft", "takesTouches": False}, scale=[0.5, 0.5, 1])),
                hidden(sprite("NoTime", at(92, 54, 26, 26), "Waiting")), dot("News"), *more]
    unused = dict.fromkeys(["halo", "iconspecialmission", "goPylonMission", "txtMission", "txtPowerInfo", "blueNotifier", "adsNotifier", "WaitingObj"])
    return part(name, at(0, 0, 300, 104), children, "ControlPointMap2DCtrl", dict(pic="Icon", notifier="News", numR="Countdown", goNoServerTime="NoTime"),
                {"funcName": function, "button": ".", "_defaultIconSize": [76, 76], **unused}, Image={"shape": "card"}, Button={})


for shell in [box_popup(), next_level(), lucky_spinner(), event_wheel()]:
    write("{0}/{0}".format(shell["name"]), shell)
write("Screen_WorldMap/SpinnerPoint", map_point("SpinnerPoint", "TimingGift", "SPINNER", "Every turn wins"))
# What the supplies have given stands in their hint's line for as long as it lasts.
boosters = node("Boosters", at(0, -30, 274, 34), {"name": "Row", "template": "Prefab/UI/BoosterGroup", "Box": {"anchor": "Stretch", "anchoredPosition": [0, 0], "extraSize": [0, 0]},
                                                  "BoosterGroup": {"sizeFilter": True, "placeTaken": "/Hint"}})
write("Screen_WorldMap/SupplyPoint", map_point("SupplyPoint", "Buff", "SUPPLIES", "Daily boosters", boosters))
write("../Prefab/UI/GuiManager/_UICamera/SupplyBox", supply_box())
for cell in [mystery_cell(), mystery_mark()]:
    write("../Prefab/UI/Spin/" + cell["name"], cell)
with open("../UAtlas/Wheels.atlas.json", "w") as file:
    file.write(json.dumps(wheel_pictures(), indent=1) + "\n")
