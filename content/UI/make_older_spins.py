"""Writes the older spins and machines: the casino, the supply depot and the boards of the mystery spins."""
from make_settings import CANVAS, STILL, wired
from older_widgets import BOLD, CLEAR, LEFT, STRETCH, at, blank, hidden, node, part, plate, press, save, screen, sprite, stage, text, using

THEME = "Spins"
BELOW_TOP_BAR = 290
REELS = ["CASH", "GOLD", "SUPPLIES"]
CELL = 115  # height of a cell on a reel
SLOTS = [(x, 186) for x in (-270, -90, 90, 270)] + [(440, 0)] + [(x, -186) for x in (270, 90, -90, -270)] + [(-440, 0)]  # of a board, clockwise


def bar(name, box, way="Right"):
    full = {"Right": {"anchorMin": [0, 0], "anchorMax": [0, 1]}, "Up": {"anchorMin": [0, 0], "anchorMax": [1, 0]}}[way]
    return plate(name, box, "track", node("Fill", {**full, "extraSize": [0, 0]}, Image={"shape": "fill", "takesTouches": False}),
                 ProgressBar={"fill": "Fill", "direction": way})


def leave(operation, x=532, y=290):
    return press("Close", at(x, y, 46, 46), "X", operation, BackHWMine={})


# --- The casino ---

def reel_cell(name, component):
    children = [plate("Border", at(0, 0, 176, 105), "card"), blank("Icon", at(0, 14, 84, 64)), text("Amount", at(0, -36, 160, 26), size=22, **BOLD)]
    return part(name, at(0, 0, 190, CELL), children, component, dict(amount="Amount", icon="Icon", border="Border"))


def reel(i, target):
    """Three cells are seen; the middle one counts."""
    x, window = 258 * (i - 1), at(0, 34, 200, 3 * CELL)
    strip = node("Strip", {"anchor": "Top", "pivot": [0.5, 1], "extraSize": [200, 0]})
    use = at(0, -172, 226, 50)

    coin = [sprite("Coin", at(-34, 0, 32, 32), "Icon_Gold1"), text("Cost", at(14, 0, 60, 40), size=26, look="button", **BOLD)]
    video = [sprite("Film", at(-84, 0, 26, 26), "ic_ad"), text("VideoText", at(14, 0, 160, 30), size=18, look="button", **BOLD)]
    calls = {name: {"clicked": [{"object": target, "call": operation, "argument": i}]} for name, operation in [
        ("FreeSpin", "FreeSpinClick"), ("GoldSpin", "GoldSpinClick"), ("VideoSpin", "VideoSpinclick")]}
    return node(f"Reel{i}", at(x, 0, 240, 560), text("Kind", at(0, 228, 220, 30), REELS[i], 22, "heading", **BOLD),
                node("Window", {**window, "clipsChildren": True}, strip, Image={"shape": "input", "takesTouches": False}),
                hidden(plate("Light", at(0, 34, 206, CELL + 4), "highlight")), node("Pointer", at(0, 34, 206, CELL + 4), Image={"shape": "highlight", "color": "#FFFFFF60", "takesTouches": False}),
                node("FreeSpin", use, text("FreeText", STRETCH, "FREE SPIN", 22, "mainButton", **BOLD), Image={"shape": "mainButton"}, Button=calls["FreeSpin"]),
                node("GoldSpin", use, *coin, Image={"shape": "button"}, Button=calls["GoldSpin"]),
                text("Wait", at(0, -210, 226, 22), size=16, look="dim"),
                node("VideoSpin", at(0, -242, 226, 38), *video, Image={"shape": "button"}, Button=calls["VideoSpin"]))


def reels(target, cell):
    columns = [reel(i, target) for i in range(3)]
    bars = [bar(f"Bar{i}", at(258 * i - 129, 34, 10, 3 * CELL), "Up") for i in range(2)]
    each = dict(itemsPos="Window/Strip", btnFreeSpin="FreeSpin", btnGoldSpin="GoldSpin", btnVideoSpin="VideoSpin", labelCost="GoldSpin/Cost",
                labelFreeSpin="Wait", labelVideoSpin="VideoSpin/VideoText", sprLight="Light")
    return part("Reels", at(-107, -22, 806, 560), [*columns, *bars], "TimingGiftReels",
                {**{field: [f"Reel{i}/{widget}" for i in range(3)] for field, widget in each.items()}, "processBar": ["Bar0", "Bar1"]},
                {"cell": f"@Prefab/UI/Older/{THEME}/{cell}", "cellHeight": CELL, "curveStart": [[0, 0], [0.3, 1]],
                 "curveDown": [[0, 1], [0.5, 0.45], [1, 0.07]], "curveEnd": [[0, 1], [0.3, 0]]}, Image={"shape": "panel", "takesTouches": False})


def milestone():
    children = [hidden(plate("Glow", at(0, 0, 184, 62), "highlight")), text("Spins", at(-68, 0, 40, 30), size=20, **BOLD), blank("Icon", at(-26, 0, 44, 44)),
                text("Reward", at(30, 0, 60, 30), size=20, look="warning", **BOLD), hidden(sprite("Taken", at(74, 0, 26, 26), "ic_tick"))]
    return part("Bonus", at(24, 0, 180, 56), children, "ControlTimingMilestone", dict(
        _milestoneIcon="Icon", _numSpinLabel="Spins", _rewardLabel="Reward", _milestoneEffect="Glow", _bgClaimed="Taken"), {"_btnClaim": "."},
        Image={"shape": "card"}, Button={"clicked": [{"object": ".", "call": "Claim"}]})


def bonuses(panel):
    """Their class reckons the places along a bar of 380 units, which stands upright here."""
    me = panel + "/Bonuses"
    info = press("Info", at(96, 244, 44, 40), "?", "OnShowSpinInfo", me)
    info["children"].append(plate("Dot", at(18, 16, 26, 26), "badge", text("DotCount", STRETCH, size=15, **BOLD)))
    popup = hidden(node("Explained", at(-425, 22, 1136, 640), node("Panel", at(0, 0, 560, 300), text("Next", at(0, 80, 500, 44), size=28, look="heading", **BOLD),
                                                                bar("Way", at(0, 30, 440, 20)), text("How", at(0, -24, 480, 60), size=20),
                                                                press("Understood", at(0, -98, 200, 52), "OK", "OnHideSpinInfo", me), Image={"shape": "panel"}),
                        Image={"shape": "cover"}))
    children = [text("Caption", at(-22, 258, 180, 26), "SPINS TODAY", 18, "dim", **BOLD), text("Count", at(-22, 222, 180, 44), size=36, look="warning", **BOLD), info,
                bar("Track", at(-98, -80, 14, 380), "Up"), milestone(), popup]
    return part("Bonuses", at(425, -22, 244, 560), children, "TimingGiftBonus", dict(
        milestones=["Bonus"], progress="Track", currentSpinCount="Count", notifyDot="Dot", notifyNumber="DotCount", popupProgressBonusSpin="Explained",
        rewardTitle="Next", rewardCaption="How", progressSpin="Way"), Image={"shape": "panel", "takesTouches": False})


def title(words):
    return text("Title", at(-300, 290, 400, 44), words, 32, "title", **BOLD, **LEFT)


def timing_gift():
    backdrop = sprite("Backdrop", at(-107, 0, 900, 900), "Rays", "Wheels", color="#FFFFFF30")
    children = [node("Back", STRETCH, Image={"shape": "screen"}),
                stage(backdrop, title("CASINO"), leave("OnExitClick"), reels("/Stage/Reels", "TimingGiftItem"), bonuses("/Stage"))]
    return screen("TimingGift", children, "ControlTimingGift", active=False, reels="Reels", panelItems="Reels", progressPanel="Bonuses",
                  bloodTransform="Backdrop")


def supply_depot():
    children = [node("Back", STRETCH, Image={"shape": "screen"}),
                stage(plate("Center", at(-107, -22, 818, 572), "chosen"), title("SUPPLY DEPOT"), leave("OnExitClick"), reels("/Stage/Reels", "SupplyDepotItem"), bonuses("/Stage"))]
    return screen("SupplyDepot", children, "SupplyDepotView", STILL, reels="Reels", centerBg="Center")


def badge():
    children = [sprite("Video", at(34, 26, 34, 34), "ic_ad"), text("Number", at(-34, 26, 40, 34), "2", 26, "warning", **BOLD), text("Time", at(0, -34, 130, 26), "01:48", 20, **BOLD)]
    return part("WorldTimingGift", at(0, 0, 130, 110), children, "WorldTimingGift", dict(videoOb="Video", numberTxt="Number", timeTxt="Time"), Image={"shape": "card", "takesTouches": False})


def lucky_spinner():
    """The spinner's own screen, with a way out. The bar along the top lies above it."""
    return {"name": "LuckySpinner", "Box": STRETCH, "Canvas": {**CANVAS, "order": BELOW_TOP_BAR, "overridesOrder": True}, "children": [
        using("UI/Screen_LuckySpinner/Screen_LuckySpinner", "Spinner", STRETCH), stage(leave(None, y=224))]}


# --- The mystery spins ---

def mystery_cell():
    children = [blank("Icon", at(0, 8, 50, 50)), text("Number", at(0, -56, 140, 34), size=28, **BOLD), text("Name", at(0, 60, 140, 24)),
                hidden(sprite("Received", at(0, 0, 90, 90), "ic_tick"))]
    return part("MysteryRewardItem", at(0, 0, 160, 160), children, "MysteryRewardItem", dict(
        NumberLbl="Number", NameLbl="Name", receivedObj="Received", iconSprt="Icon"), Image={"shape": "icon"}, Button={"clicked": [{"object": ".", "call": "Select"}]})


def light(i, x, y):
    flash = node("Flash", STRETCH, Image={"color": "#FFF2C0", "takesTouches": False})
    return part(f"Light{i}", at(x, y, 150, 150), [hidden(plate("Frame", STRETCH, "highlight")), hidden(flash)], "SpinRewardFxItem",
                dict(HighlightPos="Frame", EffSprite="Flash"))


def board(cell, *middle):
    places = [node(f"Slot{i}", at(x, y, 160, 160)) for i, (x, y) in enumerate(SLOTS)]
    lights = [light(i, x, y) for i, (x, y) in enumerate(SLOTS)]
    left = hidden(plate("Stock", at(0, -76, 240, 30), "badge", text("Left", STRETCH, size=18, **BOLD)))
    return part("Board", at(0, -20, 1100, 560), [*places, text("Chosen", at(0, 80, 560, 40), size=30, look="warning", **BOLD), left, *middle, *lights], "MysteryBoard",
                dict(showPos=[f"Slot{i}" for i in range(len(SLOTS))], effs=[f"Light{i}" for i in range(len(SLOTS))], rewardName="Chosen"),
                {"cell": cell, "animSpinCurve": [[0, 0.5], [0.5, 0.8], [0.8, 1.6], [1, 2.6]]})


def price(name, operation):
    return node(name, at(0, -10, 300, 76), text("Spin", at(-62, 0, 130, 50), "SPIN", 32, "mainButton", **BOLD),
                node("Costs", at(76, 0, 130, 50), sprite("Coin", at(0, 0, 52, 40), "Icon_Gold1"), text("Price", at(0, 0, 76, 50), size=30, look="mainButton", **BOLD),
                     Row={"spacing": 2, "alignment": "Middle"}), Image={"shape": "mainButton"}, Button={"clicked": [{"object": "/", "call": operation}]})


def head(info):
    return [text("Event", at(-330, 288, 420, 44), size=32, look="title", **BOLD, **LEFT), text("TimeLeft", at(150, 288, 360, 34), size=22, **BOLD),
            press("Info", at(470, 288, 46, 46), "?", info)]


def mystery_event():
    skill = hidden(plate("Skill", at(0, 46, 320, 24), "card", text("SkillText", STRETCH, "One skin brings a skill of its own", 16)))
    middle = [skill, price("Buy", "DoPurchase"), press("Try", at(240, -10, 130, 56), "TRY IT", "EnterTrialSkinMap"), press("Again", at(-240, -10, 130, 56), "RESET", "Reset")]
    tab = part("Spin", at(0, 0, 170, 46), [text("SpinName", STRETCH, size=20, **BOLD), plate("New", at(78, 18, 18, 18), "badge")], "MysteryEventButton",
               dict(label="SpinName", noti="New"), {"button": ".", "picture": "."},
               AtlasImage={"atlas": "UAtlas/AtlasBase", "spriteName": "btn_green", "kind": "Sliced"}, Button={"clicked": [{"object": ".", "call": "OnClick"}]})
    tabs = node("Spins", at(0, 292, 900, 50), tab, Row={"spacing": 12, "alignment": "Middle"})
    root = node("Root", at(0, 0, 1136, 640), *head("ShowInfo"), board(f"@Prefab/UI/Older/{THEME}/MysteryRewardItem", *middle))
    children = [node("Back", STRETCH, Image={"shape": "screen"}), stage(root, tabs, leave("Hide", 540, 292)), hidden(node("Cover", STRETCH, Image=CLEAR))]
    template = screen("MysteryEvent", children, "MysteryEvent", active=False, root="Root", board="Board", LbEventName="Event", LbEventInfo="TimeLeft",
                      Lbprice="Buy/Costs/Price", iconDiamond="Buy/Costs/Coin", PurchaseBtn="Buy", TrialBtn="Try", CheatBtn="Again", cover="Cover", skillsetFeature="Skill",
                      btnSpinTemplate=["Spins/Spin"])
    return with_stock(template, "MysteryEvent")


def mystery_spin():
    middle = [price("Buy", "OnClickPurchase"), text("Best", at(0, 46, 560, 26), size=18, look="dim"), press("Try", at(240, -10, 130, 56), "TRY IT", "EnterTrialSkinMap"),
              press("Again", at(-240, -10, 130, 56), "RESET", "OnClickResetCheat")]
    children = [node("Back", STRETCH, Image={"shape": "screen"}), stage(*head("OnClickShowInfo"), leave("OnClickHide"), board("@Prefab/UI/Spin/SpinRewardItem", *middle))]
    template = screen("MysterySpin", children, "SpinView", STILL, board="Board", lbEventName="Event", lbEventInfo="TimeLeft", lbprice="Buy/Costs/Price",
                      rewardDetails="Best", trialBtn="Try", cheatBtn="Again", purchaseBtn="Buy", infoBtn="Info")
    return with_stock(template, "SpinView")


def with_stock(template, component):
    """The counter of the limited stock hangs on the screen itself, since its own widget is hidden at times."""
    return {**template, "KillTrak": wired(template["children"], _killTrakHolder="Stock", _limitCountDown="Stock/Left"),
            component: {**template[component], "killTrak": "."}}


if __name__ == "__main__":
    for template in [reel_cell("TimingGiftItem", "ControlTimingGiftItem"), reel_cell("SupplyDepotItem", "SupplyDepotItemCtrl"), timing_gift(), supply_depot(),
                     badge(), lucky_spinner(), mystery_cell(), mystery_event(), mystery_spin()]:
        save(THEME, template)
