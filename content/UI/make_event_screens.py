"""Writes the screens of the golden fortune and of the short-time event."""
from make_lobby import BOLD, LEFT, blank, hidden, main_button, part, popup, sprite, using
from make_settings import STRETCH, at, button, calls, label, node, plate, write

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
                embers("Fire", at(520, -334, 0, 0)),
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


if __name__ == "__main__":
    for template in [golden_fortune(), fortune_reward(), fortune_intro()]:
        write("{0}/{0}".format(template["name"]), template)
