"""Writes the screens of the live events: lucky wheel, step-up purchase and wheel of fortune, and the panels that explain rewards."""
from make_lobby import BOLD, LEFT, blank, hidden, main_button, part, popup, sprite, using
from make_settings import STRETCH, at, button, calls, dialog, label, node, plate, write
from make_skin_screens import dot, line

PANELS = "../Prefab/UI/LiveOps/"
STEPS = "Screen_ELO_StepUpPurchase/"


# --- The panels that explain a reward ---

INFO_SIZE = [720, 440]
CARDS = dict(Common="WHITE", Uncommon="GREEN", Rare="BLUE", Legendary="YELLOW")


def effects(name, x, title, question, *lines):
    """What a skin does while it is worn, or as soon as it is owned."""
    return node(name, at(x, -88, 344, 240), label("Title", at(-20, 98, 284, 28), title, "tiny", **LEFT),
                button("Ask", at(146, 98, 38, 34), "?", calls(question, "/Skin")),
                node("Lines", at(0, -18, 328, 184), *lines, Column={"alignment": "Top", "spacing": 2}),
                Image={"color": "#00000040", "takesTouches": False})


def skin_info():
    stat = line("Stat", 328, WeaponSkinStat={"Des": "Name", "Val": "Value"})
    children = [blank("Icon", at(-180, 124, 330, 150)), label("SkinName", at(180, 164, 330, 76), **BOLD),
                button("Video", at(180, 84, 220, 60), "PREVIEW", calls("OnBtnVideoClick", "/Skin")),
                effects("Worn", -180, "WHEN WORN", "OnBtnEquipEffectQuestionClick", stat, label("About", at(0, 0, 328, 96), look="small")),
                effects("Owned", 180, "WHEN OWNED", "OnBtnOwnEffectQuestionClick", *[line(f"Bonus{i}", 328) for i in range(3)])]
    return part("Skin", STRETCH, children, "ELO_GeneralSkinInfo", dict(
        Icon="Icon", Name="SkinName", Des="About", ListWeaponSkinStat=["Stat"], BtnVideo="Video",
        SkinBonusAtt=[f"Bonus{i}/Name" for i in range(3)], SkinBonusValue=[f"Bonus{i}/Value" for i in range(3)]))


def box_info():
    def cards(name, rarity, what):
        """So many cards, or such a chance, of a rarity."""
        return label(name, at(0, 0, 110, 60), look="warning", fontSize=34, **BOLD) | {"children": [
            sprite("Kind", at(-80, 0, 52, 52), "icon_CARD_" + CARDS[rarity], "AtlasRGBA"),
            label("What", at(142, 0, 172, 40), what, "small", **LEFT)]}

    def page(name, title, ask, operation, *lines, **more):
        return node(name, at(180, -30, 344, 356), label("Title", at(-20, 156, 284, 32), title, "dim", **LEFT),
                    button("Ask", at(146, 156, 38, 34), ask, calls(operation, "/Box")),
                    node("Lines", at(-60, -20, 110, 300), *lines, Column={"alignment": "Middle", "spacing": 12}),
                    CanvasGroup=more, Image={"color": "#00000040", "takesTouches": False})

    inside = page("Inside", "IN EACH BOX", "%", "OnQuestionClick", cards("Total", "Common", "cards, at least"),
                  *[cards("Sure" + rarity, rarity, rarity.lower()) for rarity in ("Uncommon", "Rare", "Legendary")])
    chances = page("Chances", "CHANCE OF EACH CARD", "X", "OnCollapseClick", *[cards("Chance" + rarity, rarity, rarity.lower()) for rarity in CARDS],
                   alpha=0, interactable=False, blocksTouches=False)
    children = [blank("Icon", at(-180, 20, 300, 300)), label("BoxName", at(0, 180, 680, 52), look="heading", **BOLD),
                label("Number", at(-180, -170, 300, 60), look="warning", fontSize=44, **BOLD), inside, chances]
    return part("Box", STRETCH, children, "ELO_GeneralBoxInfo", dict(
        Icon="Icon", Name="BoxName", Number="Number", Detal="Inside", TotalCard="Total", Rate="Chances",
        UncommonGuaranteeCard="SureUncommon", RareGuaranteeCard="SureRare", LegendaryGuaranteeCard="SureLegendary",
        CommonRateCard="ChanceCommon", UnCommonRateCard="ChanceUncommon", RareRateCard="ChanceRare", LegendaryRateCard="ChanceLegendary"))


def plain_info(name, component, *more, **fields):
    """A picture and a number."""
    children = [blank("Icon", at(0, 60, 240, 220)), label("Number", at(0, -90, 640, 84), look="title", **BOLD), *more]
    return part(name, STRETCH, children, component, dict(Icon="Icon", Number="Number", **fields))


def info_panels():
    about = at(0, -166, 640, 56)
    panels = [skin_info(), box_info(),
              plain_info("Resource", "ELO_GeneralResourceInfo", node("Naming", about, label("What", STRETCH, look="dim", fontSize=30)), NameObj="Naming", Name="What"),
              plain_info("Cards", "ELO_GeneralCardInfo", label("What", about, "CARDS", "dim", fontSize=30)),
              plain_info("Ticket", "ELO_GeneralTicketInfo", label("What", about, look="dim", fontSize=30), Des="What")]
    return part("RewardInfoPanels", at(0, 0, *INFO_SIZE), [hidden(panel) for panel in panels], "RewardInfoPanels", dict(
        ELO_SkinInfo="Skin", ELO_BoxInfo="Box", ELO_ResourceInfo="Resource", ELO_CardInfo="Cards", ELO_TicketInfo="Ticket"),
        Image={"shape": "card", "takesTouches": False})


# --- Widgets of the events' screens ---

AMBER, CLEAR = "#FFC64A", {"color": "#00000000"}
TICKET = ("wheel_ticket_02", "AtlasRGBA")
RATES = dict(Mythical="#FF8FA0", Legendary=AMBER, Rare="#6FBDEA", Uncommon="#A8DC5A", Common="#B9C2CC")


def priced(name, box, *children, clicked, shape="mainButton", **components):
    """A button whose price the code writes."""
    return node(name, box, *children, Image={"shape": shape}, Button={"clicked": clicked}, **components)


def chances(name, box, rarities):
    width = box["extraSize"][0] / len(rarities)
    return node(name, box, *[
        plate(rarity, at(width * (i - (len(rarities) - 1) / 2), 0, width - 8, 92), "input",
              label("Kind", at(0, 22, width - 20, 30), rarity.upper(), "small", color=RATES[rarity]),
              label("Rate", at(0, -16, width - 20, 48), fontSize=34, **BOLD)) for i, rarity in enumerate(rarities)])


def embers(name, box):
    return node(name, box, ParticleSystem={
        "shape": "Sphere", "rate": 14, "lifetime": [0.6, 1.2], "speed": [40, 120], "size": [10, 26], "drag": 1,
        "color": "#FFE28A", "color2": "#FF9A1F", "colorOverLife": [[0, "#FFFFFFFF"], [1, "#FFFFFF00"]], "materials": ["Materials/Glow"]})


def sliced(name, box, *children, **components):
    """The code gives it its picture."""
    return node(name, box, *children, Image={"kind": "Sliced", "takesTouches": False}, **components)


def held(operation, target="."):
    return {"DetectHolding": {"icon": None, "onPointerDown": calls(operation, target)}}


# --- Lucky wheel ---

RING = [(0, 0), (1, 0), (2, 0), (3, 0), (3, 1), (3, 2), (3, 3), (2, 3), (1, 3), (0, 3), (0, 2), (0, 1)]  # clockwise
PLACE, STEP = 212, 220


def ring_slot(i, column, row):
    children = [blank("Prize", at(0, 26, 184, 124)), label("What", at(0, -72, 192, 44), fontSize=25, **BOLD),
                hidden(embers("Shine", at(0, 20, 0, 0))), hidden(sprite("Won", at(0, 26, 84, 84), "ic_tick"))]
    return part(f"Slot{i}", at(STEP * (column - 1.5), STEP * (1.5 - row), PLACE, PLACE), children, "ELO_LuckyWheelContent",
                dict(Icon="Prize", Des="What", MythicalEffect="Shine", Obtained="Won"),
                {"BG": ".", "setUIEffectUV": ".", "MythicalMat": "Prefab/UI/Cards/FrameShine"},
                Image={"kind": "Sliced"}, SetUIEffectUV={"isNew": True}, Button={"clicked": calls("OnClickMe", ".")})


def wheel_tab():
    return part("Tab", at(0, 0, 280, 64), [hidden(plate("Light", STRETCH, "chosen")), label("Wheel", at(0, 0, 256, 56), fontSize=26, **BOLD)],
                "ELO_LuckyWheelTab", dict(_highlight="Light", _eventText="Wheel"), {"_btn": "."}, Image={"shape": "card"},
                Button={"clicked": calls("OnClick", ".")})


def lucky_wheel():
    spin = priced("Spin", at(0, -16, 380, 132), label("Word", at(-88, 0, 170, 80), "SPIN", "mainButton", fontSize=46, **BOLD),
                  sprite("Coin", at(40, 0, 64, 64), "Icon_Gold1"), label("Cost", at(130, 0, 110, 70), look="mainButton", fontSize=44, **BOLD, **LEFT),
                  clicked=calls("OnSpinClick"))
    back = sliced("Back", at(0, 0, 908, 908))
    middle = sliced("Middle", at(0, 0, 424, 424), label("EndsIn", at(0, 158, 380, 32), "ENDS IN", "dim"), label("Left", at(0, 114, 380, 52), fontSize=38, **BOLD),
                    node("Glow", at(0, -16, 410, 164), Image={"shape": "fill", "color": "#FFFFFF30", "takesTouches": False}), embers("Fire", at(176, 44, 0, 0)), spin,
                    label("Hint", at(0, -146, 390, 80), "No prize comes twice, and each spin costs more.", "small"),
                    plate("AllWon", at(0, -66, 396, 268), "panel", label("Line", at(0, 0, 350, 160), "You have won the whole wheel!", "heading", color=AMBER, **BOLD)))
    ring = part("Ring", at(-474, -60, 908, 908), [back, middle, *[ring_slot(i, *place) for i, place in enumerate(RING)],
                plate("Frame", at(0, 0, PLACE, PLACE), "highlight")], "ELO_LuckyWheelFrame", dict(imgFrame=["Back", "Middle"]))
    tabs = node("Tabs", at(470, 300, 900, 64), wheel_tab(), Row={"spacing": 12, "alignment": "Left"})
    children = [node("Screen", STRETCH, Image={"shape": "screen"}), ring,
                label("Event", at(420, 386, 800, 64), look="heading", **BOLD, **LEFT), button("Rules", at(884, 386, 64, 60), "?", calls("OnQuestionClick")),
                tabs, using("Prefab/UI/LiveOps/RewardInfoPanels", "Info", at(470, 20, 900, 440)),
                node("Chances", at(470, -350, 900, 220), label("About", at(0, 74, 900, 40), "THE NEXT SPIN BRINGS", "dim"),
                     chances("Rates", at(0, 0, 900, 92), ["Mythical", "Legendary", "Rare", "Common"]))]
    return popup("Screen_ELO_LuckyWheel", children, "ELO_LuckyWheelView", {
        "_localizeTitleId": 945020, "MaxRandomTime": 17, "TimeCur": [[0, 0.05], [10, 0.08], [15, 0.2], [17, 0.34]],
        "FinishSpinAlphaCur": [[0, 1], [0.17, 0.1], [0.33, 1], [0.5, 0.1], [0.67, 1], [0.83, 0.1], [1, 1]],
        "infoPanels": "Info", "BtnWatchVideo": "Info/Skin/Video"},
        ListContent=[f"Slot{i}" for i in range(len(RING))], BtnSpin="Spin", Border="Frame", imgGlow="Glow", fxFire="Fire", groupRate="Chances",
        txtRate=[rarity + "/Rate" for rarity in ("Mythical", "Legendary", "Rare", "Common")], TxtEventName="Event", TxtTime="Left", Price="Cost",
        ELO_LuckyWheelFrame="Ring", AllRewardObtained="AllWon", Tabs=["Tab"], SwitchTabGroup="Tabs")


def lucky_reward():
    children = [node("Cover", STRETCH, Image={"shape": "cover"}),
                node("Panel", at(0, 0, 760, 640), label("Heading", at(0, 236, 680, 80), "YOU HAVE WON", "heading", **BOLD),
                     sprite("Rays", at(0, 40, 400, 400), "Rays", "Wheels"), blank("Prize", at(0, 40, 260, 240)),
                     label("What", at(0, -130, 640, 70), look="warning", fontSize=48, **BOLD),
                     main_button("Take", at(0, -236, 340, 92), "TAKE IT", "OnBtnSkipClick"), Image={"shape": "panel"})]
    return popup("Popup_ELO_LuckyWheelReward", children, "ELO_LuckyWheelRewardView", Icon="Prize", Des="What")


# --- Step-up purchase ---

CARD = [330, 640]


def pay_button(name, operation, *children, shape="mainButton"):
    return priced(name, STRETCH, *children, clicked=calls(operation, "/"), shape=shape)


def word(text, x=0, width=270, name="Word"):
    return label(name, at(x, 0, width, 72), text, "mainButton", fontSize=38, **BOLD)


def step_card():
    cell = part("Thing", at(0, 0, 144, 138), [blank("Kind", at(0, 18, 108, 88)), label("Count", at(0, -48, 136, 36), fontSize=26, **BOLD)],
                "ResourceContain", dict(Resource="Kind", val="Count"), Image={"color": "#00000060"}, **held("OnClickMe"))
    skin = node("Skin", at(0, 0, 306, 206), node("Hold", at(0, 26, 300, 144), Image=CLEAR, **held("OnInfoClick", "/")),
                blank("Gun", at(0, 26, 296, 136)), label("SkinName", at(0, -72, 300, 40), fontSize=26, **BOLD),
                button("Video", at(112, 78, 70, 44), "PLAY", calls("OnBtnVideoClick", "/")))
    things = node("Things", at(0, 0, 306, 0), cell, Grid={"cellSize": [144, 138], "spacing": [10, 10], "columns": 2, "alignment": "Top"},
                  SizeFitter={"height": "Preferred"})
    ways = node("Ways", at(0, -254, 294, 92),
                pay_button("Free", "OnFreeCollectClick", word("TAKE IT")),
                pay_button("Ad", "OnWatchAdsCollectClick", sprite("Film", at(-72, 0, 60, 60), "ic_ad"), word("FREE", 36, 150)),
                pay_button("Gold", "OnGoldCollectClick", sprite("Coin", at(-66, 0, 60, 60), "Icon_Gold1"), word("", 40, 140, "Gold")),
                pay_button("Store", "OnIAPCollectClick", word("", name="Dollars")))
    lock = node("Lock", at(0, -254, 302, 100), sprite("Padlock", at(126, 34, 48, 48), "ic_lock"), Image={"color": "#00000090"},
                Button={"clicked": calls("OnClickMe", "/")})
    sweep = node("Sweep", {**STRETCH, "clipsChildren": True}, node("Beam", at(-340, 0, 60, 900), rotation=[0, 0, -16], Image={"color": "#FFFFFF1C", "takesTouches": False}),
                 ShinyLineEffect={"_line": "Beam", "_startAnchorPos": [-340, 0, 0], "_endAnchorPos": [340, 0, 0], "_moveTime": 0.9, "_interval": 1.6})
    children = [sweep, label("Title", at(0, 274, 290, 52), fontSize=36, **BOLD), label("Next", at(0, 230, 300, 32), "after the one before", "small"),
                node("Inside", at(0, 30, 306, 356), skin, things, Column={"alignment": "Middle", "spacing": 12}),
                label("Opens", at(0, -182, 310, 34), look="warning", fontSize=24), ways, lock,
                node("Taken", at(0, -254, 294, 92), sprite("Tick", at(-70, 0, 56, 56), "ic_tick"), label("Done", at(36, 0, 160, 60), "TAKEN", **BOLD)),
                plate("Frame", STRETCH, "highlight")]
    return part("Card", at(0, 0, *CARD), children, "ELO_StepUpPurchaseContent", dict(
        Selected="Frame", Collected="Taken", titleText="Title", TimeAvailable="Opens", Collects=["Ways/Free", "Ways/Ad", "Ways/Gold", "Ways/Store"],
        CollectsHolder="Ways", GoldVal="Gold/Gold", IAPVal="Dollars", Locks=["Lock"], MessageGO="Next", EffectBG="Sweep", SkinContain="Skin",
        SkinInfo="Hold", SkinIcon="Gun", SkinName="SkinName", BtnVideo="Video", ResourceHolder="Things", resourceContains=["Thing"]),
        {"BG": "."}, Image={"kind": "Sliced"}, Button={"clicked": calls("OnClickMe", "/")})


def step_arrow():
    arrow = node("Way", STRETCH, {**sprite("Plain", at(0, 0, 52, 52), "hint_arrow", color="#6A7480"), "rotation": [0, 0, -90]},
                 {**sprite("Light", at(0, 0, 64, 64), "hint_arrow"), "rotation": [0, 0, -90]})
    return part("Arrow", at(0, 0, 60, 80), [arrow], "ELO_StepUpPurchaseContentArrow", dict(_arrowGO="Way", _elementGroups="Light"))


def step_up():
    row = node("Steps", {"anchor": "Left", "pivot": [0, 0.5], "extraSize": [0, CARD[1]]}, using(f"UI/{STEPS}Card", "Card", at(0, 0, *CARD)), step_arrow(),
               Row={"spacing": 10, "alignment": "Left", "margins": {"left": 20, "right": 20}}, SizeFitter={"width": "Preferred"})
    scroll = node("Scroll", at(0, -80, 1920, 700), node("Window", {**STRETCH, "clipsChildren": True}, row), Image=CLEAR,
                  ScrollView={"content": "Window/Steps", "viewport": "Window", "scrollsVertically": False})
    children = [node("Screen", STRETCH, Image={"shape": "screen"}), label("Event", at(-460, 376, 880, 64), look="heading", **BOLD, **LEFT),
                label("EndsIn", at(560, 376, 180, 40), "ENDS IN", "dim", alignment="MiddleRight"), label("Left", at(744, 376, 170, 52), fontSize=32, **BOLD),
                button("Rules", at(884, 376, 64, 60), "?", calls("OnRuleClick")), scroll]
    return popup("Screen_ELO_StepUpPurchase", children, "ELO_StepUpPurchaseView", {"_localizeTitleId": 945020}, TxtEventName="Event", TxtTime="Left", ScrollRectRef="Scroll",
                 ListELO_StepUpPurchaseContent=["Steps/Card"], Arrows=["Arrow"])


# --- Wheel of fortune ---

def fortune_slot(i):
    """A gun lies along its sector; the code places it."""
    at_rim = at(0, 318, 150, 170)
    children = [sliced("Frame", at_rim), sprite("Best", at(0, 318, 190, 190), "Rays", "Wheels"), blank("Prize", at(0, 320, 136, 96)),
                label("Amount", at(0, 250, 140, 36), fontSize=26, **BOLD), label("Turns", at(0, 387, 100, 26), "", "small", fontSize=22, **BOLD),
                node("Empty", at(0, 318, 142, 162), Image={"color": "#000000A0", "takesTouches": False}),
                node("Here", STRETCH, plate("Edge", at_rim, "highlight"), CanvasGroup={"alpha": 0, "blocksTouches": False}),
                node("Owned", STRETCH, sprite("Tick", at(50, 250, 44, 44), "ic_tick"), CanvasGroup={"alpha": 0, "blocksTouches": False}),
                node("Hold", at_rim, Image=CLEAR, **held("OnTouchIconReward", f"/View/Content/Wheel/Slot{i}"))]
    return part(f"Slot{i}", at(0, 0, 880, 880), children, "ELO_WheelOfFortuneSlot", dict(
        imgFrame="Frame", imgHighlight="Best", imgFrameDisable="Empty", imgReward="Prize", txtAmount="Amount", txtRemainTurns="Turns",
        border="Here", ownedSkin="Owned"), rotation=[0, 0, 36 * i + 18])


def wheel_of_fortune():
    wheel = node("Wheel", at(-440, -60, 880, 880), sprite("Disc", at(0, 0, 900, 900), "Disc10", "Wheels"), *[fortune_slot(i) for i in range(10)])
    spin = node("Spin", at(480, -120, 460, 132), sprite("Ticket", at(-130, 0, 80, 80), *TICKET), label("Word", at(40, 0, 260, 80), "SPIN", "button", fontSize=48, **BOLD),
                Image={"kind": "Sliced"}, Button={"clicked": calls("OnButtonSpin")})
    tickets = node("Tickets", at(740, 200, 352, 84), sprite("Ticket", at(-126, 0, 72, 72), *TICKET), label("Owned", at(0, 0, 150, 64), look="warning", fontSize=44, **BOLD),
                   button("More", at(128, 0, 68, 64), "+", calls("OnButtonBuy", "/View/Content/Purse/Tickets")), Image={"shape": "input", "takesTouches": False},
                   ELOWheelOfFortuneTicketPanel={"txtRemainTicket": "Owned"})
    skip = node("Skip", at(300, -226, 56, 56), hidden(sprite("Tick", STRETCH, "ic_tick")), Image={"shape": "input"}, Toggle={"mark": "Tick"})
    finish = node("Finish", at(480, -150, 900, 510), label("Line", at(0, 0, 800, 100), "The wheel is empty. You have won everything!", "heading", color=AMBER, **BOLD),
                  Image={"shape": "panel"}, CanvasGroup={"alpha": 0, "blocksTouches": False})
    content = node("Content", STRETCH, wheel, sprite("Pointer", at(-440, 384, 80, 80), "Pointer", "Wheels"),
                   label("Title", at(400, 376, 740, 64), look="heading", **BOLD, **LEFT), button("Rules", at(884, 376, 64, 60), "?", calls("OnButtonRule")),
                   label("EndsIn", at(120, 296, 180, 40), "ENDS IN", "dim", **LEFT), label("Left", at(360, 296, 400, 52), fontSize=36, **BOLD, **LEFT),
                   node("Purse", STRETCH, tickets, EventWheelOfFortuneOnly={"Dummy": "Tickets"}), spin, skip, label("SkipWord", at(500, -226, 320, 50), "Skip the turning", "small", **LEFT),
                   button("Quests", at(290, -340, 360, 104), "QUESTS", calls("OnButtonQuest")), dot("News", 462, -296),
                   button("Shop", at(670, -340, 360, 104), "MORE TICKETS", calls("OnButtonTicketPack")),
                   node("Chances", at(480, 40, 900, 160), label("About", at(0, 74, 900, 40), "THE NEXT SPIN BRINGS", "dim"),
                        chances("Rates", at(0, 0, 900, 92), ["Legendary", "Rare", "Uncommon", "Common"])), finish,
                   hidden(button("Reset", at(860, -460, 160, 60), "RESET", calls("ResetWheel"))))
    return popup("Screen_ELO_WheelOfFortune", [node("Screen", STRETCH, Image={"shape": "screen"}), content], "ELO_WheelOfFortuneView", {
        "_localizeTitleId": 945020, "curve1": [[0, 0], [0.2, 0.45], [0.4, 0.74], [0.6, 0.91], [0.8, 0.98], [1, 1]], "curve2": [[0, 0], [0.3, 0.5], [0.6, 0.86], [1, 1]],
        "curve3": [[0, 0], [0.15, 0.2], [0.5, 0.8], [0.75, 0.96], [1, 1]], "rotateTime": [3, 4], "minRotation": 5},
        txtTittle="Title", txtTime="Left", Content="Content", groupRate="Chances", txtRate=[rarity + "/Rate" for rarity in ("Legendary", "Rare", "Uncommon", "Common")],
        wheel="Wheel", slots=[f"Slot{i}" for i in range(10)], toggleSkipAnim="Skip", btnSpin="Spin", btnShopTicket="Shop", btnQuest="Quests",
        questNoti="News", groupFinish="Finish", btnReset="Reset")


QUEST = "/View/Panel/Quests/Quest"


def quest_row():
    claim = node("Claim", at(470, 0, 220, 80), label("Word", STRETCH, "CLAIM", "button", **BOLD), Image={"kind": "Sliced"},
                 Button={"clicked": calls("OnButtonClaimReward", QUEST)})
    children = [blank("Icon", at(-540, 0, 84, 84)), label("What", at(-170, 20, 620, 50), fontSize=30, **LEFT),
                label("Progress", at(-170, -26, 620, 36), look="small", **LEFT), sprite("Ticket", at(200, 0, 72, 72), *TICKET),
                label("Tickets", at(290, 0, 90, 56), look="warning", fontSize=38, **BOLD, **LEFT), claim,
                sprite("News", at(574, 34, 32, 32), "img_red_noti_2", "AtlasCrunched"),
                hidden(button("Done", at(-420, 34, 90, 40), "DONE", calls("OnButtonCompleteQuest", QUEST)))]
    return part("Quest", at(0, 0, 1200, 112), children, "ELO_WheelOfFortuneQuestComponent", dict(
        iconQuest="Icon", txtDesc="What", txtTicket="Tickets", txtProgress="Progress", btnClaim="Claim", redNoti="News", btnComplete="Done"),
        Image={"shape": "card", "takesTouches": False})


def quests():
    children = dialog("TICKETS FOR QUESTS", [1300, 820], node("Quests", at(0, -46, 1200, 620), quest_row(), Column={"spacing": 12, "alignment": "Top"}),
                      hidden(button("Reset", at(-520, 338, 160, 60), "RESET", calls("ResetQuest"))), close=calls("OnButtonClose"))
    return popup("Popup_ELO_WheelOfFortuneQuest", children, "ELO_WheelOfFortuneQuestView", quests=["Quest"], btnReset="Reset")


def ticket_pack(i):
    children = [label("PackName", at(0, 170, 340, 52), fontSize=32, **BOLD), sprite("Ticket", at(0, 50, 180, 150), *TICKET),
                label("Tickets", at(0, -74, 320, 80), look="warning", fontSize=60, **BOLD),
                node("Buy", at(0, -160, 300, 88), word("", name="Price"), Image={"kind": "Sliced"}, Button={"clicked": calls("OnButtonBuy", f"/View/Panel/Pack{i}")})]
    return part(f"Pack{i}", at(384 * (i - 1), -50, 368, 440), children, "ELO_WheelOfFortuneTicketPack",
                dict(txtPackName="PackName", txtValue="Tickets", txtPrice="Price", btnBuy="Buy"), Image={"shape": "card", "takesTouches": False})


def ticket_shop():
    children = dialog("MORE TICKETS", [1220, 640], *[ticket_pack(i) for i in range(3)],
                      label("Until", at(0, -296, 1160, 34), "They are worth nothing once the wheel is empty or the event over.", "small"), close=calls("OnButtonClose"))
    return popup("Popup_ELO_WheelOfFortuneShopTicket", children, "ELO_WheelOfFortuneShopTicketView", packs=[f"Pack{i}" for i in range(3)])


if __name__ == "__main__":
    write(PANELS + "RewardInfoPanels", info_panels())
    write(STEPS + "Card", step_card())
    for shell in lucky_wheel(), lucky_reward(), step_up(), wheel_of_fortune(), quests(), ticket_shop():
        write("{0}/{0}".format(shell["name"]), shell)
