"""Writes the screens of the gacha box and of the exchange spin, and their pictures."""
import json
import sys

from make_lobby import BOLD, LEFT, blank, grid, hidden, list_view, main_button, part, popup, sprite, using
from make_settings import STRETCH, at, button, calls, dialog, label, node, plate, sparks, write

sys.path.append("../Config")
from live_event_art import COLORS, PARTS  # noqa: E402, lies in that folder

RARITIES = [("COMMON", "#C9CED2"), ("UNCOMMON", "#93C83D"), ("RARE", "#4FA3E8"), ("LEGENDARY", "#FFB21F"), ("MYTHICAL", "#E2574C")]
CLEAR = {"color": "#00000000"}
UI, BOX, SPIN = "UI/", "Screen_ELO_GachaBox", "Screen_ELO_ExchangeSpin"


def drawn(name, box, picture, **more):
    return sprite(name, box, picture, "Draws", **more)


def gold(name, box, size=44):
    """A price, with its coin."""
    return node(name, box, sprite("Coin", at(0, 0, size, size), "Icon_Gold1"), label("Price", at(0, 0, 110, size + 20), look="mainButton", fontSize=size - 4, **BOLD),
                Row={"spacing": 4, "alignment": "Middle"})


def back():
    return node("Back", STRETCH, Image={"shape": "screen"})


def touch(name, box, operation, target="/View", **components):
    return node(name, box, Image=CLEAR, Button={"clicked": calls(operation, target)}, **components)


def pictures():
    wood, steel = {"fill": ["#8C6237", "#4E3319"], "line": "#14110E", "width": 2}, {"fill": ["#C9D2DC", "#5B6672"], "line": "#14110E", "width": 2}
    crate = [{"path": "M10 38 L50 26 L90 38 L90 78 L50 92 L10 78 Z", **wood}, {"path": "M10 38 L50 50 L90 38 L50 26 Z", "fill": ["#B98950", "#7E5A30"], "line": "#14110E", "width": 2},
             {"path": "M50 50 V92", "line": "#14110E", "width": 2}, {"path": "M18 40.5 L26 43 V84 L18 81 Z", **steel}, {"path": "M82 40.5 L74 43 V84 L82 81 Z", **steel},
             {"path": "M42 47.5 H58 V66 L50 71 L42 66 Z", "fill": ["#FFE694", "#C06F10"], "line": "#14110E", "width": 2}, {"circle": [50, 57, 3.4], "fill": "#14110E"},
             {"path": "M50 61 L48 66 H52 Z", "fill": "#14110E"}]
    return {"scale": 4, "colors": COLORS, "parts": {"Gem": PARTS["Gem"]}, "drawings": {"Crate": crate, "Crystal": [{"part": "Gem"}]}}


# --- The gacha box ---

def box_screen():
    level = plate("Level", at(470, 230, 880, 250), "panel", label("Number", at(0, 66, 800, 60), look="heading", fontStyle="Bold"),
                  plate("Track", at(0, 4, 780, 44), "track",
                        node("Fill", {**STRETCH, "extraSize": [-8, -8]}, Image={"kind": "Filled", "color": "#E89A1C", "takesTouches": False}),
                        label("Progress", STRETCH, fontSize=28, **BOLD)),
                  label("Hint", at(0, -62, 800, 44), "Each box counts. Higher levels have better odds.", "dim", fontSize=26))
    info = [button(name, at(470 + 300 * i, 30, 280, 90), text, calls(operation)) for i, name, text, operation in [
        (-1, "Rewards", "REWARDS", "OnButtonShowRewardInfo"), (0, "Odds", "ODDS", "OnButtonShowProbability"), (1, "Rules", "RULES", "OnButtonShowRule")]]

    def opener(name, x, text, boxes, *prices):
        return node(name, at(x, -230, 430, 280), label("Word", at(0, 52, 400, 60), text, "mainButton", fontSize=44, **BOLD), *prices,
                    Image={"shape": "mainButton"}, Button={"clicked": calls("OnClickPlay", argument=boxes)})

    before = node("Before", at(-112, -44, 130, 60), label("Whole", STRETCH, look="mainButton", fontSize=38),
                  node("Strike", at(0, 0, 96, 5), Image={"color": "#B01C10", "takesTouches": False}))
    children = [back(), label("Title", at(-480, 372, 860, 84), look="title", **BOLD), label("Time", at(-480, 312, 860, 44), look="warning"),
                sprite("Shine", at(-480, -100, 860, 860), "Rays", "Wheels"), drawn("Box", at(-480, -100, 640, 640), "Crate"), level, *info,
                opener("Open1", 248, "OPEN 1", 1, gold("Cost1", at(0, -44, 240, 60))),
                opener("Open10", 692, "OPEN 10", 10, before, gold("Cost10", at(50, -44, 240, 60)))]
    return popup(BOX, children, "ELO_GachaBoxView", {"_localizeTitleId": 945020}, txtTittle="Title", txtTime="Time", txtLevel="Number", txtLevelProgress="Progress",
                 imgLevelProgress="Fill", imgBoxCenter="Box", txtPriceX1="Cost1/Price", txtPriceX10="Whole", txtPriceX10Discount="Cost10/Price")


def reward_cell(name="Reward", size=(220, 224)):
    width, height = size
    return part(name, at(0, 0, width, height), [blank("Frame", at(0, 18, width - 30, height - 60)), blank("Picture", at(0, 18, width - 70, height - 100)),
                                                label("Text", at(0, -height / 2 + 26, width - 12, 40), fontSize=28, **BOLD)],
                "ELO_GachaBoxReward", dict(imgBG="Frame", imgReward="Picture", txtDesc="Text"), Image={"shape": "card", "takesTouches": False})


def claim_screen():
    stage = node("Stage", STRETCH, Picture={"takesTouches": False})
    glows = [hidden(sprite(f"Glow{i}", at(0, 40, size, size), "Rays", "Wheels")) for i, size in enumerate([1100, 760])]
    opener = touch("Open", STRETCH, "OnClickMainButtonOpenGacha")
    opener["children"] = [label("Hint", {"anchor": "Bottom", "anchoredPosition": [0, 120], "extraSize": [900, 70]}, "TOUCH TO OPEN", "heading", **BOLD)]
    effects = [sparks(name, at(0, 40, 0, 0)) for name in ("GunAura", "SkinAura", "GunSparks", "SkinSparks")]
    title = node("Title", at(0, 380, 1600, 160), label("Name", at(0, 0, 1500, 90), look="title", **BOLD), CanvasGroup={})
    single = node("Single", at(0, 40, 2600, 1400), label("Amount", at(0, -210, 800, 90), look="warning", fontSize=72, **BOLD), CanvasGroup={},
                  Image={"shape": "cover", "takesTouches": False})
    place = at(0, 0, 400, 100)
    of_gun = node("OfGun", place, main_button("Equip", place, "EQUIP", "OnButtonEquip"),
                  main_button("BuyGun", place, "GET ITS GUN", "OnButtonBuyGunToUnlockSkin"), label("Equipped", at(0, 84, 400, 44), "EQUIPPED", "warning", **BOLD))
    buttons = node("Buttons", at(0, -400, 860, 100), button("Claim", place, "CLAIM", calls("OnButtonClaim")), of_gun,
                   Row={"spacing": 60, "alignment": "Middle"})
    cells = node("Cells", at(0, 10, 1240, 520), reward_cell(), Grid=grid(220, 224, 20, 5))
    several = node("Several", STRETCH, label("Caption", at(0, 400, 1400, 80), look="heading", **BOLD), cells,
                   main_button("ClaimAll", at(0, -400, 420, 104), "CLAIM ALL", "OnButtonClaimX10"), CanvasGroup={}, Image={"shape": "cover"})
    children = [back(), stage, *glows, single, title, node("Source", at(0, -220, 0, 0)), node("Goal", at(0, 60, 0, 0)), *effects, buttons, several, opener]
    return popup("Screen_ELO_GachaBoxClaimReward", children, "ELO_GachaBoxClaimRewardView", {
        "defaultRenderingSetting": {"ambientIntensity": 1, "ambientSky": "#000000"}},
        box3dImage="Stage", btnOpen="Open", auraFXGun="GunAura", auraFXSkin="SkinAura", gunAppearFX="GunSparks", skinAppearFX="SkinSparks",
        imgGlow=["Glow0", "Glow1"], groupTittle="Title", groupReward="Single", txtGunSkinName="Name", txtAmount="Amount", posRewardBegin="Source",
        posRewardEnd="Goal", groupButtons="Buttons", groupButtonGunSkin="OfGun", btnEquip="Equip", btnBuyGun="BuyGun", equippedGO="Equipped",
        groupRewardX10="Several", txtReward10Boxes="Caption", rewardsX10=["Reward"], btnClaimX10="ClaimAll")


def odds(name, x, first, step=74, width=760):
    """A line for each rarity; their values bear the name and the rarity's place."""
    return [plate(f"{name}Line{i}", at(x, first - step * i, width, step - 10), "card",
                  label("Rarity", at(-width / 4 + 10, 0, width / 2 - 40, 44), text, color=color, **BOLD, **LEFT),
                  label(f"{name}{i}", at(width / 4 - 20, 0, width / 2 - 40, 44), alignment="MiddleRight", **BOLD)) for i, (text, color) in enumerate(RARITIES)]


def numbered(name):
    return [f"{name}{i}" for i in range(len(RARITIES))]


def box_popups():
    close = calls("OnButtonClose")
    level = node("LevelRow", at(0, 214, 600, 60), label("Word", at(-50, 0, 300, 60), "BOX LEVEL", "dim", fontSize=32), label("Level", at(110, 0, 120, 60), look="warning", fontSize=44, **BOLD))
    chances = dialog("ODDS", [960, 780], level, *odds("Rate", 0, 132), label("Note", at(0, -300, 860, 60), "A reward's own chance stands in the list of rewards.", "dim"), close=close)
    yield popup("Popup_ELO_GachaBoxProbability", chances, "ELO_GachaBoxProbability", txtLevel="Level", txtCommonValue="Rate0", txtUncommonValue="Rate1",
                txtRareValue="Rate2", txtLegendaryValue="Rate3", txtMythicalValue="Rate4")

    better = dialog("BOX LEVEL UP!", [1240, 780], label("Lower", at(-300, 210, 300, 70), look="text", fontSize=52, **BOLD), label("Higher", at(300, 210, 300, 70), look="warning", fontSize=52, **BOLD),
                    {**sprite("Arrow", at(0, 210, 64, 64), "hint_arrow"), "rotation": [0, 0, -90]}, *odds("Old", -300, 120, width=560), *odds("New", 300, 120, width=560),
                    label("Note", at(0, -310, 1100, 44), "The better odds hold from now on.", "dim"), close=close)
    yield popup("Popup_ELO_GachaBoxLevelUp", better, "ELO_GachaBoxLevelUp", txtLevelBeforeValue="Lower", txtLevelAfterValue="Higher",
                txtProbabilityBefore=numbered("Old"), txtProbabilityAfter=numbered("New"))

    cells = list_view("List", at(0, -46, 1360, 720), reward_cell(), Grid=grid(220, 224, 14, 5))
    every = dialog("REWARDS", [1440, 920], cells, close=close)
    yield popup("Popup_ELO_GachaBoxRewardInfo", every, "ELO_GachaBoxRewardInfo", gachaBoxRewards=["Reward"])


def flying_reward():
    return blank("FlyingReward", at(0, 0, 420, 320))


# --- The exchange spin ---

SLOT = [238, 186]
COLUMNS, ROWS = 5, 3  # of its board


def spin_reward():
    """On the board, in the list of chances, and among those won."""
    width, height = SLOT
    place = at(0, 18, 100, 100)
    children = [plate("Plate", STRETCH, "card"), blank("Icon", place), label("Amount", at(0, -height / 2 + 24, width - 16, 40), fontSize=30, **BOLD),
                hidden(node("Gone", STRETCH, blank("IconGone", place), plate("Shade", STRETCH, "cover"), sprite("Tick", at(0, 0, 72, 72), "ic_tick"))),
                plate("Frame", STRETCH, "highlight"), hidden(button("Video", at(width / 2 - 34, height / 2 - 28, 58, 46), ">", calls("OnBtnVideoClick", "/")))]
    return part("Reward", at(0, 0, width, height), children, "ELO_ExchangeSpinRewardItem", dict(
        _icon="Icon", _amount="Amount", _received="Gone", _iconReceived="IconGone", _border="Frame", _bg="Plate", _btnVideo="Video"))


def milestone():
    children = [hidden(node("Take", STRETCH, plate("Glow", at(0, 8, 104, 104), "highlight"), Image=CLEAR, Button={"clicked": calls("OnClickClaim", "/")})),
                blank("Icon", at(0, 16, 56, 56)), label("Gives", at(0, -26, 110, 34), look="warning", fontSize=26, **BOLD),
                hidden(sprite("Taken", at(26, 0, 40, 40), "ic_tick")), label("Needs", at(0, -58, 110, 30), look="dim")]
    return part("Milestone", at(0, 0, 120, 150), children, "ELO_ExchangeSpinMilestoneItem", dict(
        _requireText="Needs", _rewardAmountText="Gives", _rewardIcon="Icon", _glow="Glow", _claimBtn="Take", _claimedGO="Taken"), Image={"shape": "icon", "takesTouches": False})


def chance():
    return part("Chance", at(0, 0, 250, 280), [using(UI + SPIN + "/Reward", "Picture", at(0, 40, *SLOT)), label("Name", at(0, -76, 244, 36), look="small", **BOLD),
                                               label("Percent", at(0, -114, 244, 40), look="warning", **BOLD)],
                "ELO_ExchangeSpinRewardRateItem", dict(_item="Picture", _title="Name", _rate="Percent"))


def spin_button(name, x, text, operation):
    return node(name, at(x, -452, 400, 116), label("Word", at(-76, 0, 220, 80), text, "mainButton", fontSize=40, **BOLD), gold("Cost", at(112, 0, 150, 60)),
                Image={"shape": "mainButton"}, Button={"clicked": calls(operation)})


def won():
    me = "/View/Won"
    strip = node("Strip", at(-290, -452, 1250, 150), Image={"shape": "panel", "takesTouches": False}, CanvasGroup={})
    table = node("Table", at(0, 20, 1640, 560), Image={"shape": "panel", "takesTouches": False}, CanvasGroup={})
    children = [node("Veil", STRETCH, Image={"shape": "cover"}), strip, table, using(UI + SPIN + "/Reward", "WonReward", at(0, 0, *SLOT)),
                main_button("Take", at(0, -400, 420, 104), "CLAIM", "OnClickConfirmClaim", me), button("Done", at(0, -400, 420, 104), "CLOSE", calls("OnClickClose", me))]
    return hidden(part("Won", STRETCH, children, "ELO_ExchangeSpinRewardPanel", dict(
        _rewards=["WonReward"], _miniPanel="Strip", _bigPanel="Table", _overlay="Veil", _btnClaim="Take", _btnClose="Done")))


def spin_screen():
    def slot(i):
        place = at(250 * (i % COLUMNS) - 790, 168 - 198 * (i // COLUMNS), *SLOT)
        tip = node("Touch", {**STRETCH, "anchoredPosition": [0, -28], "extraSize": [0, -56]}, Image=CLEAR,
                   DetectHolding={"icon": None, "onPointerDown": calls("OnToolTipTouchAreaPointerDown", argument=i)})
        return using(UI + SPIN + "/Reward", f"Slot{i}", place, children=[tip])

    slots = [slot(i) for i in range(COLUMNS * ROWS)]
    done = node("Done", {"anchorMin": [0, 0], "anchorMax": [0, 1], "extraSize": [0, 0]}, Image={"shape": "fill", "takesTouches": False})
    way = part("Milestones", at(-290, 356, 1120, 20), [done, using(UI + SPIN + "/Milestone", "First", at(0, 0, 120, 150))], "ELO_ExchangeSpinMilestones",
               dict(_items=["First"], _progressImage="Done"), Image={"shape": "track", "takesTouches": False})

    def line(name, y, text, look="warning"):
        return [label(name + "Word", at(560, y, 250, 44), text, "dim", fontSize=28, **LEFT), label(name, at(790, y, 220, 50), look=look, fontSize=36, alignment="MiddleRight", **BOLD)]

    side = [plate("Side", at(670, -52, 520, 964), "panel"), *line("Left", 372, "ENDS IN"), *line("Made", 312, "SPINS MADE", "text"),
            drawn("Crystal", at(670, 176, 140, 140), "Crystal"), label("Crystals", at(670, 66, 440, 80), look="warning", fontSize=64, **BOLD),
            main_button("Shop", at(670, -44, 440, 96), "CRYSTAL SHOP", "OnClickExchange"), button("Chances", at(670, -160, 440, 84), "CHANCES", calls("OnClickRewardRateBtn")),
            button("Rules", at(670, -262, 440, 84), "RULES", calls("OnClickQuestion")),
            node("Skip", at(482, -366, 52, 52), hidden(sprite("SkipTick", STRETCH, "ic_tick")), Image={"shape": "input"}, Toggle={"mark": "SkipTick"}),
            label("SkipWord", at(710, -366, 380, 44), "Skip the animation", "text", **LEFT)]
    cheats = [button(f"Cheat{i}", at(510 + 160 * i, -440, 150, 50), text, calls(operation, **more)) for i, (text, operation, more) in enumerate([
        ("RESET", "CheatResetAll", {}), ("SPINS", "CheatResetSpin", {}), ("+100", "CheatAddCrystal", {"argument": 100})])]
    cheats += [button(f"Cheat{i}", at(510 + 160 * (i - 3), -498, 150, 50), text, calls(operation)) for i, (text, operation) in [
        (3, ("SHOP", "CheatResetExchange")), (4, ("STEPS", "CheatResetMilestones"))]]
    controls = node("Controls", STRETCH, *slots, way, *side, spin_button("Once", -510, "SPIN", "OnClickSpin"), spin_button("TenTimes", -70, "SPIN 10", "OnClickSpin10Times"),
                    hidden(node("Cheats", STRETCH, *cheats)), CanvasGroup={})
    me = "/View/Odds"
    cells = list_view("List", at(0, -46, 1400, 740), using(UI + SPIN + "/Chance", "FirstChance", at(0, 0, 250, 280)), Grid=grid(250, 280, 16, 5))
    odds_list = hidden(part("Odds", STRETCH, dialog("CHANCES", [1480, 920], cells, close=calls("OnClickClose", me)), "ELO_ExchangeSpinRewardRatePanel", dict(_rewards=["FirstChance"])))
    children = [back(), controls, won(), odds_list]
    return popup(SPIN, children, "ELO_ExchangeSpinView", {"_maxRandomTime": 12, "_localizeTitleId": 102648}, _cheatGroup="Cheats", _groupInteractable="Controls", _currentCrystal="Crystals",
                 _spinCostLabel="Once/Cost/Price", _spin10TimesCostLabel="TenTimes/Cost/Price", _spinCount="Made", _remainingTime="Left", _spinBtn="Once", _spin10TimesBtn="TenTimes",
                 _milestones="Milestones", _rewardPanel="Won", _rewardRatePanel="Odds", _rewards=[f"Slot{i}" for i in range(COLUMNS * ROWS)], _toggleSkipAnimation="Skip")


# --- Its shop ---

OFFERS = 8


def offer():
    width, height = 250, 420
    me = "/"
    left = at(0, -58, width - 20, 34)
    buy = node("Buy", at(0, -156, width - 28, 76), plate("TooDear", STRETCH, "button"), drawn("Gem", at(-48, 0, 50, 50), "Crystal"), label("Cost", at(28, 0, 100, 60), fontSize=38, **BOLD),
               Image={"shape": "mainButton"}, Button={"clicked": calls("OnClickExchange", me)})
    gone = node("Gone", STRETCH, sprite("Tick", at(0, 60, 90, 90), "ic_tick"), Image={"shape": "cover"})
    children = [blank("Icon", at(0, 96, 120, 120)), label("Amount", at(0, -8, width - 20, 50), fontSize=36, **BOLD),
                node("Once", left, label("OnceWord", STRETCH, "ONLY ONCE", "dim")), node("Some", left, label("Remaining", STRETCH, look="dim")),
                node("Always", left, label("AlwaysWord", STRETCH, "NO LIMIT", "dim")), buy, hidden(gone)]
    return part("Offer", at(0, 0, width, height), children, "ELO_ExchangeSpinExchangeItem", dict(
        _icon="Icon", _amount="Amount", _cost="Cost", _oneExchangeGroup="Once", _limitedExchangeGroup="Some", _unlimitedExchangeGroup="Always",
        _remainingExchange="Remaining", _inactiveBG="TooDear", _received="Gone"), {"_redLabelColor": "#FF7A6A"},
        Image={"shape": "card"}, Button={"clicked": calls("OnClickContain", me)})


def exchange_panel():
    me = "/View/Exchange"
    slider = node("Slider", at(0, 0, 440, 68), plate("Track", at(0, 0, 440, 18), "track", plate("Fill", STRETCH, "fill")),
                  node("Way", at(0, 0, 440, 0), plate("Knob", at(0, 0, 44, 44), "knob")), Image=CLEAR,
                  Slider={"fill": "Track/Fill", "knob": "Way/Knob", "wholeNumbers": True, "changed": calls("OnExchangeTimesSliderValueChanged", me)})
    times = node("Times", at(0, -124, 700, 80), button("Less", at(-290, 0, 80, 72), "-", calls("OnClickMinus", me)), slider, button("More", at(290, 0, 80, 72), "+", calls("OnClickAdd", me)))
    icon = at(0, 0, 100, 100)
    icons = {**node("Icons", at(0, 126, 0, 0), blank("SkinIcon", icon), blank("BoxIcon", icon), blank("Goods", icon)), "scale": [1.8, 1.8, 1]}
    pay = node("Confirm", at(0, -250, 420, 104), drawn("Gem", at(-70, 0, 60, 60), "Crystal"), label("Total", at(34, 0, 180, 70), look="mainButton", fontSize=44, **BOLD),
               Image={"shape": "mainButton"}, Button={"clicked": calls("OnClickConfirm", me)})
    children = dialog("CRYSTAL SHOP", [900, 800], icons, label("Received", at(0, 6, 500, 64), look="warning", fontSize=48, **BOLD),
                      label("About", at(0, -50, 800, 50)), times, pay, close=calls("OnClickClose", me))
    return hidden(part("Exchange", STRETCH, children, "ELO_ExchangeSpinExchangePanel", dict(
        _totalCost="Total", _totalReceived="Received", _description="About", _weaponSkinIcon="SkinIcon", _boxIcon="BoxIcon", _resourceIcon="Goods",
        _exchangeTimesGroup="Times", _exchangeTimesSlider="Slider")))


def exchange_screen():
    offers = [using(UI + SPIN + "Exchange/Offer", f"Offer{i}", at(266 * (i % 4) - 800, 198 - 436 * (i // 4), 250, 420)) for i in range(OFFERS)]
    counter = hidden(node("Counter", at(0, 0, 190, 64), drawn("Gem", at(-66, 0, 44, 44), "Crystal"), label("Crystals", at(22, 0, 110, 50), fontSize=32, **BOLD),
                          Image={"shape": "input"}, Button={"clicked": calls("OnClickAddCrystal")}))
    info = using("Prefab/UI/LiveOps/RewardInfoPanels", "Info", at(576, 188, 720, 440))
    more = plate("More", at(576, -238, 720, 384), "panel", drawn("Gem", at(-220, 0, 220, 220), "Crystal"), label("MoreWord", at(110, 90, 420, 60), "MORE CRYSTALS", "heading", **BOLD, **LEFT),
                 label("MoreText", at(110, -30, 420, 160), "They lie on the board, and each milestone of your spins gives more.", **LEFT))
    children = [back(), *offers, info, more, counter, exchange_panel()]
    return popup(SPIN + "Exchange", children, "ELO_ExchangeSpinExchangeView", {"_localizeTitleId": 945031}, _items=[f"Offer{i}" for i in range(OFFERS)], _info="Info",
                 _exchangePanel="Exchange", _crystalTopBar="Counter", _currentCrystal="Crystals")


if __name__ == "__main__":
    for shell in [box_screen(), claim_screen(), *box_popups(), spin_screen(), exchange_screen()]:
        write("{0}/{0}".format(shell["name"]), shell)
    write("Screen_ELO_GachaBoxClaimReward/FlyingReward", flying_reward())
    for cell in [spin_reward(), milestone(), chance()]:
        write(SPIN + "/" + cell["name"], cell)
    write(SPIN + "Exchange/Offer", offer())
    with open("../UAtlas/Draws.atlas.json", "w") as file:
        file.write(json.dumps(pictures(), indent=1) + "\n")
