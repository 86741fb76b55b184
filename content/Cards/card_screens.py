"""The collection, the popups of upgrades and new cards, the preview, and the cards on the battle's screen."""
from card_art import RARITIES
from make_settings import CANVAS, STILL, STRETCH, at, button, calls, dialog, label, node, plate, screen, wired

FOLDER = "Prefab/UI/Cards/"
BOLD, LEFT, RIGHT = {"fontStyle": "Bold"}, {"alignment": "MiddleLeft"}, {"alignment": "MiddleRight"}
MATERIALS = [FOLDER + "FrameShine", FOLDER + "FrameBlaze"]
COLORS = ["#C9D0D8", "#A8DC5A", "#7CC4FF", "#FFC64A"]  # by rarity
CLEAR, WHITE = "#FFFFFF00", "#FFFFFFFF"


# --- Widgets ---

def share(left, bottom, right, top):
    """By shares of its parent: cards come in many sizes."""
    return {"anchorMin": [left, bottom], "anchorMax": [right, top], "extraSize": [0, 0]}


def sprite(name, box, picture, **more):
    return node(name, box, AtlasImage={"atlas": "UAtlas/AtlasCards", "spriteName": picture, "takesTouches": False, **more})


def blank(name, box=STRETCH, **more):
    return node(name, box, Image={"isBlank": True, "takesTouches": False, **more})


def glow(name, box, color, **components):
    return node(name, box, Picture={"texture": "Textures/Glow", "color": color, "takesTouches": False}, **components)


def hidden(widget):
    return {**widget, "active": False}


def using(template, name, box, **more):
    return {"name": name, "template": template, "Box": box, **more}


def part(name, box, children, component, values=None, also=None, **fields):
    """A widget whose class finds its children by the ends of their paths."""
    return node(name, box, *children, **{component: {**wired(children, **fields), **(values or {})}}, **(also or {}))


def popup(name, children, component, values=None, **fields):
    return screen(name, children, **{component: {**STILL, **wired(children, **fields), **(values or {})}})


def face():
    return [blank("Back"), blank("Shine", color="#FFFFFF50"),
            blank("Icon", share(0.14, 0.33, 0.86, 0.85), keepsAspect=True)]


def card_name(bottom, top):
    return label("Name", share(0.06, bottom, 0.94, top), fontSize=26, wraps=False, **BOLD)


def flares():
    return [sprite("Flare", STRETCH, "flare", color=CLEAR), sprite("Glare", share(-0.05, -0.04, 1.05, 1.04), "flare", color=CLEAR)]


def flash(name, size):
    return node(name, at(0, 0, size, size), glow("Light", STRETCH, "#FFC64A00"), ClipPlayer={"defaultClip": FOLDER + "Flash", "unscaledTime": True})


def go_on(y):
    return button("Exit", at(0, y, 390, 96), "CONTINUE", calls("OnCloseClick"), "mainButton", BackKeyHandler={})


def cover():
    return node("Cover", STRETCH, Image={"color": "#0B0D10F4"})


# --- Cards ---

def card_cell():
    bar = node("Progress", share(0.08, 0.06, 0.92, 0.165), node("Fill", STRETCH, Image={"kind": "Filled", "color": "#5C8A22", "takesTouches": False}),
               label("Quantity", STRETCH, fontSize=24, **BOLD), Image={"color": "#000000", "takesTouches": False})
    children = [*face(), card_name(0.18, 0.31), bar, label("Level", share(0.08, 0.76, 0.55, 0.93), fontSize=22, wraps=False, overflow="Show", **BOLD, **LEFT),
                label("Power", share(0.55, 0.8, 0.92, 0.91), fontSize=22, wraps=False, **RIGHT), blank("Frame"),
                sprite("Upgrade", share(-0.02, 0.03, 0.22, 0.21), "upgrade"), sprite("New", share(0.62, 0.62, 1, 0.9), "new"),
                node("Lock", STRETCH, sprite("Padlock", share(0.3, 0.45, 0.7, 0.74), "lock"), Image={"color": "#0B0D1090", "takesTouches": False}),
                label("Reason", share(0.06, 0.05, 0.94, 0.18), look="warning", fontSize=24), sprite("Chosen", share(-0.02, -0.015, 1.02, 1.015), "chosen")]
    return part("Card", at(0, 0, 220, 300), children, "CardUI", {"matFrame": MATERIALS, "canvasGroup": "."},
                {"CanvasGroup": {}, "Image": {"color": "#00000000"}, "Button": {"clicked": calls("OnClickCard", ".")}},
                txtCardName="Name", txtLevel="Level", txtQuantity="Quantity", txtPowerIncreaseValue="Power", txtMissionUnlock="Reason",
                progressHolder="Progress", imgProgress="Fill", imgBG="Back", imgCard="Icon", imgFrame="Frame", imgIconUpgrade="Upgrade",
                imgTagNew="New", imgLock="Lock", shinyLineEffect="Shine", imgSelected="Chosen")


def shown_card(x, y, scale):
    """One that can't be chosen."""
    return using(FOLDER + "Card", "Card", at(x, y, 220, 300), scale=[scale, scale, 1], Image={"takesTouches": False})


def drawn_card():
    children = [glow("Legend", share(-0.45, -0.35, 1.45, 1.35), "#FFB21FC0"), *face(), card_name(0.18, 0.31),
                label("Quantity", share(0.06, 0.04, 0.94, 0.19), look="warning", fontSize=34, **BOLD),
                blank("Tag", share(0.27, 0.76, 0.73, 1.1)), sprite("New", share(0.66, 0.66, 1.04, 0.94), "new")]
    return part("GachaItemCard", at(0, 0, 220, 300), children, "GachaItemCardUI", txtCardName="Name", txtQuantity="Quantity", imgBG="Back",
                imgCard="Icon", imgRarityTag="Tag", imgTagNew="New", shinyLineEffect="Shine", _legendaryEffect="Legend")


def stat_table(box):
    """As many lines as the card has values; the others close up."""
    def line(name, look):
        return node(name, at(0, 0, 660, 32), label("What", at(-170, 0, 320, 32), look=look, fontSize=24, **LEFT),
                    label("Now", at(70, 0, 140, 32), look=look, fontSize=24, **RIGHT),
                    *([sprite("Arrow", at(168, 0, 26, 26), "arrow")] if look == "small" else []),
                    label("Next", at(262, 0, 136, 32), look=look, fontSize=24, **LEFT, **BOLD, **({"color": "#A8DC5A"} if look == "small" else {})))

    def values(kind):
        return [{"Holder": f"{kind}{i}", **{field: f"{kind}{i}/{child}" for field, child in
                                            dict(Desc="What", ValueCur="Now", Arrow="Arrow", ValueNext="Next").items()}} for i in range(4)]
    lines = [each for kind in ("Base", "Awaken") for each in [line(kind, "warning"), *[line(f"{kind}{i}", "small") for i in range(4)]]]
    heads = {f"txt{kind}{field}": f"{kind}/{child}" for kind in ("Base", "Awaken") for field, child in dict(Name="What", CurrentLv="Now", NextLv="Next").items()}
    return node("Stats", box, *lines, Column={"alignment": "Top"}, CardStatUI={**heads, "upgradeValues": values("Base"), "awakenValues": values("Awaken")})


# --- Screens ---

def painted_button(name, text, operation, *more):
    return node(name, at(0, 0, 330, 84), label(text, {**STRETCH, "extraSize": [-24, 0]}, fontSize=30, **BOLD), *more, CanvasGroup={},
                AtlasImage={"atlas": "UAtlas/AtlasCards", "spriteName": "button_green", "kind": "Sliced"}, Button={"clicked": calls(operation)})


def collection():
    def group(name, title):
        return [label(name + "Title", at(0, 0, 1040, 50), title, "warning", **BOLD, **LEFT),
                node(name, at(0, 0, 1060, 0), Grid={"spacing": [14, 18], "margins": {"left": 14, "right": 14, "top": 8, "bottom": 8}},
                     SizeFitter={"height": "Preferred"})]
    cards = node("Cards", {"anchor": "StretchTop", "pivot": [0.5, 1], "extraSize": [0, 0]}, *group("Owned", ""), *group("Open", "TO BE FOUND"),
                 *group("Locked", "LOCKED"), Column={"alignment": "Top", "spacing": 6}, SizeFitter={"height": "Preferred"}, CanvasGroup={})
    dot = node("Dot", at(152, 34, 34, 34), sprite("Mark", STRETCH, "img_red_noti_2", atlas="UAtlas/AtlasCrunched"), NotificationDot={"Dot": "Mark", "imgBG": "Mark"})
    detail = plate("Detail", at(538, -52, 716, 850), "card", sprite("Header", at(0, 382, 700, 70), "header_common", kind="Sliced"),
                   label("Title", at(-90, 382, 470, 60), look="heading", **BOLD, **LEFT), label("Rarity", at(240, 382, 190, 50), fontSize=28, **BOLD, **RIGHT),
                   shown_card(-230, 186, 1), label("About", at(116, 252, 436, 168), fontSize=28, alignment="UpperLeft"),
                   node("Awakening", at(116, 98, 436, 126), label("Awakened", at(0, -16, 436, 94), fontSize=24, color="#FFD98A", alignment="UpperLeft"),
                        label("Word", at(-118, 48, 200, 30), "AWAKENED", "dim", **BOLD, **LEFT), sprite("Padlock", at(-20, 48, 30, 30), "lock"),
                        label("From", at(60, 48, 120, 30), look="small", **LEFT), CanvasGroup={}), stat_table(at(0, -146, 660, 330)),
                   node("Buttons", at(0, -368, 690, 84), painted_button("Upgrade", "One", "OnButtonUpgradeCard", dot),
                        painted_button("UpgradeAll", "All", "OnButtonUpgradeAll"), Row={"spacing": 16, "alignment": "Middle"}),
                   button("Video", at(290, 146, 100, 40), "VIDEO", calls("OnBtnVideoClick")))
    cheats = [button(name, at(-60 + 110 * i - 100, 346, 104, 44), text, calls("OnButton" + name))
              for i, (name, text) in enumerate([("CheatCard", "+100"), ("CheatRemoveCard", "DROP"), ("CheatRemoveAllCard", "NONE")])]
    children = [node("Panel", STRETCH, node("Ground", STRETCH, Image={"shape": "screen"}), plate("Board", at(0, -52, 1848, 904), "panel"),
                     node("BonusLine", at(-360, 346, 1040, 56), label("Bonus", at(-370, 0, 300, 50), "POWER FROM CARDS", "text", fontSize=26, **BOLD, **LEFT),
                          label("Total", at(-110, 0, 200, 56), look="heading", color="#A8DC5A", **BOLD, **LEFT)),
                     node("List", at(-360, -84, 1070, 790), cards, Image={"color": "#00000000"}, ScrollView={"content": "Cards", "scrollsHorizontally": False}),
                     detail, *cheats), hidden(node("Screenshot", STRETCH, Picture={"takesTouches": False}))]
    values = {"panel": "Panel", "Screenshot": "Screenshot", "_localizeTitleId": 928000, "_localizeTitleIdInEvent": 928000, "cardPrefabs": "@" + FOLDER + "Card",
              "sprHeader": ["header_" + name for name in RARITIES], "cardColors": COLORS, "sprButtonGreen": "button_green",
              "sprButtonGray": "button_gray", "sprButtonBlue": "button_blue"}
    return popup("Screen_CardInfo", children, "CardInfoView", values, txtGroupOwnedCards="OwnedTitle", txtTotalBonusValue="Total", cardContainer="Cards",
                 cardScroller="List", ownedCardsHeader="OwnedTitle", unlockedCardsHeader="OpenTitle", lockedCardsHeader="LockedTitle",
                 ownedCardsHolder="Owned", unlockedCardsHolder="Open", lockedCardsHolder="Locked", imgHeader="Header", txtCardName="Title",
                 txtCardRarity="Rarity", txtDesc="About", txtDescAwaken="Awakened", txtLvUnlock="From", displayCard="Card", canvasGroupTxtAwaken="Awakening",
                 imgLock="Padlock", cardStatUI="Stats", txtUpgrade="One", txtUpgradeAll="All", btnUpgrade="Upgrade", btnUpgradeAll="UpgradeAll",
                 imgBtnUpgrade="Upgrade", imgBtnUpgradeAll="UpgradeAll", notiUpgrade="Dot", BtnVideo="Video", btnCheatCard="CheatCard",
                 btnCheatRemoveCard="CheatRemoveCard", btnCheatRemoveAllCard="CheatRemoveAllCard")


def rise(x, y, size):
    """From one value to another."""
    return [label("From", at(x - 2.4 * size, y, 3.6 * size, 1.4 * size), fontSize=size, **BOLD, **RIGHT), sprite("To", at(x, y, size, size), "arrow"),
            label("Reached", at(x + 2.4 * size, y, 3.6 * size, 1.4 * size), fontSize=size, color="#A8DC5A", **BOLD, **LEFT)]


def upgrade_tile():
    children = [node("Burst", at(0, 0, 0, 0)), *face(), card_name(0.18, 0.31), blank("Frame"), *rise(0, -114, 24), *flares()]
    return part("UpgradeTile", at(0, 0, 220, 300), children, "CardUpgradeInfo", {"matFrame": MATERIALS}, txtCardNames="Name", txtFromLv="From",
                txtToLv="Reached", imgCard="Icon", imgBGCard="Back", imgArrow="To", imgFrame="Frame", shinyLineEffect="Shine",
                imgFlare=["Flare", "Glare"], fxFlareParent="Burst")


def upgrade_popup():
    bolt = "@" + FOLDER + "Lightning"
    holder = node("Holder", at(-400, 30, 396, 540), node("Burst", at(0, 0, 0, 0)), hidden(flash("Slam", 1500)), shown_card(0, 0, 1.8), *flares())
    one = part("One", STRETCH, [holder, plate("Board", at(300, 30, 760, 540), "panel"), *rise(300, 226, 56), stat_table(at(300, -10, 660, 330)), node("Sky", STRETCH)],
               "Upgrade1CardPanel", {"lightningEffectPrefab": bolt, "shinyLineEffect": "Holder/Card/Shine"}, panelCard="Holder", Card="Card", txtCurLevel="From",
               txtNextLevel="Reached", cardStatUI="Stats", imgFlare=["Flare", "Glare"], nextLevelStats=["To", "Reached", *[f"Base{i}/Next" for i in range(4)]],
               fxPushAwayParent="Burst", lightningEffectParent="Sky", fxSlamCard="Slam")
    tiles = node("Tiles", {"anchor": "StretchTop", "pivot": [0.5, 1], "extraSize": [0, 0]}, SizeFitter={"height": "Preferred"},
                 Grid={"cellSize": [220, 300], "spacing": [30, 16], "alignment": "Middle", "margins": {"top": 8, "bottom": 8}})
    every = part("Every", STRETCH, [node("List", at(0, 76, 1560, 632), tiles, Image={"color": "#00000000"}, ScrollView={"content": "Tiles", "scrollsHorizontally": False}),
                                    label("Power", at(0, -266, 600, 40), "POWER FROM CARD LEVELS", "dim"), *rise(0, -316, 44), node("Spare", STRETCH, Pool={}),
                                    node("Sky", STRETCH, Pool={}), node("End", at(0, 200, 0, 0))],
                 "UpgradeAllCardPanel", {"cardPrefab": "@" + FOLDER + "UpgradeTile", "lightningEffectPrefab": bolt}, containerCSF="Tiles", containerGLG="Tiles",
                 scroller="List", cardsUIPool="Spare", lightingEffectPool="Sky", lightningEffectEndPoint="End", txtFromPower="From", txtToPower="Reached", imgArrow="To")
    return popup("Popup_UpgradeCard", [cover(), label("Heading", at(0, 440, 1200, 90), "LEVEL UP", "title", **BOLD), hidden(one), hidden(every), go_on(-430)],
                 "UpgradeCardView", upgrade1Card="One", upgradeAllCards="Every", btnExit="Exit")


def unlock_popup():
    root = node("Root", STRETCH, hidden({**flash("Slam", 1500), "Box": at(0, 100, 1500, 1500)}), label("Heading", at(0, 440, 1200, 90), "NEW CARD UNLOCKED", "title", **BOLD),
                node("Falling", at(0, 100, 0, 0), shown_card(0, 0, 1.7), CanvasGroup={}), label("About", at(0, -236, 1100, 110), fontSize=34),
                label("Hint", at(0, -320, 1100, 40), "From now on you can find it in boxes.", "dim"))
    return popup("Popup_UnlockCard", [cover(), root, go_on(-430)], "UnlockCardView", rootPanel="Root", fxSlamCard="Slam", canvasGroupUP="Falling", Card="Card",
                 descGraphic=["Heading", "About", "Hint"], txtDesc="About", btnExit="Exit")


def preview():
    def panel(name, component, picture, **fields):
        children = [plate("Screen", at(250, -50, 1080, 620), "input"), node("Film", at(250, -50, 1066, 600), Picture={"takesTouches": False}, VideoPlayer={}, SoundSource={}),
                    picture, label("Name", at(-560, -100, 480, 60), look="heading", **BOLD), label("About", at(-560, -250, 480, 220), fontSize=28, alignment="UpperCenter"),
                    hidden(using("Prefab/UI/Download/Download", "Download", at(250, -50, 400, 200)))]
        return hidden(part(name, STRETCH, children, component, {"canvasGroup": "."}, {"CanvasGroup": {}}, rawImage="Film", videoPlayer="Film", audioSource="Film",
                           download="Download", **fields))
    children = dialog("", [1700, 860], panel("OfCard", "CardVideoPanel", shown_card(-560, 106, 1), cardName="Name", cardDes="About", cardUI="Card"),
                      panel("OfSkin", "GunSkinVideoPanel", blank("Icon", at(-560, 106, 460, 260), keepsAspect=True), Name="Name", Des="About", Icon="Icon"), close=calls("Close"))
    return popup("Screen_PreviewVideo", children, "VideoView", cardVideoPanel="OfCard", gunSkinVideoPanel="OfSkin", titleText="Heading")


# --- In the battle ---

def battle_cards():
    def shown(name, size, kind):
        images = [sprite("Border", STRETCH, "header_common"), blank("Frame"), blank("Icon", share(0.1, 0.1, 0.9, 0.9), keepsAspect=True)]
        return hidden(node(name, at(0, 0, *size), node("Face", STRETCH, *images, CanvasGroup={}), CardImage={each["name"]: "Face/" + each["name"] for each in images},
                           ClipPlayer={"clips": [f"{FOLDER}{kind}{end}" for end in ("Show", "Hide")], "playsOnEnable": False}, **{kind: {"anim": ".", "cardImage": "."}}))
    of_gun = ["DoubleClipSize", "DoubleDamageInClipSize", "DoubleCritChangeInClipSize", "AddCritDamageInClipSize", "PowerFirstBullet", "IceBullet"]
    lasting = [*of_gun, "ShieldUp", "FireWall", "GravityField"]
    acting = [*lasting, "Dodged", "BodyShield", "HealHP", "StrikeRandomRovivu", "ReflectRovivu", "ExplosiveHead", "ElectricShot", "Revival", "UltraRocket"]
    slots = [node(f"Slot{i}", at(-760 + 130 * i, 130, 0, 0), CardBigSlotIngame={}) for i in range(3)]
    small = [shown(f"Small{i}", (54, 66), "CardSmallIngame") for i in range(8)]
    spark = hidden(glow("Trail", at(0, 0, 60, 130), "#FFD060", CardTrailIngame={
        "trail": ".", "Speed": 200, "MinSpeed": 200, "AlphaSpeed": 500, "RotationSpeed": 500, "AlphaRotationSpeed": 3000, "Distance": 24}))
    row = node("Row", {"anchor": "TopLeft", "pivot": [0, 1], "anchoredPosition": [40, -214], "extraSize": [520, 66]}, *small, Row={"spacing": 8, "alignment": "Left"})
    values = {"TypeCardShow": [*acting, "PushNearByRovivuAway"], "TypeCardAwakenShow": [*acting, "FireRate", "Power", "ClipSize", "CritRate"], "TypeCardSmall": lasting,
              "TypeCardAwakenSmall": [*of_gun, "Dodged", "HealHP"], "TypeCardAwakenReplace": of_gun, "TypeCardOnGun": of_gun}
    return part("BattleCards", STRETCH, [*slots, row, shown("Big", (116, 146), "CardBigIngame"), spark], "CardSystemIngame", values, smallHorizontalLayoutGroup="Row",
                cardSmallIngames=[each["name"] for each in small], cardBigSlotIngames=[each["name"] for each in slots], cardBigIngames=["Big"], cardTrailIngames=["Trail"])


def clips():
    def move(seconds, scales, alphas, **more):
        face_curves = {"scale": [[0, [scales[0]] * 3], [seconds, [scales[1]] * 3]], "CanvasGroup.alpha": [[0, alphas[0]], [seconds, alphas[1]]]}
        return {"length": seconds, "curves": {"Face": face_curves, **more}}
    seen = {"Face/Border": {"AtlasImage.color": [[0, WHITE]]}, **{"Face/" + name: {"Image.color": [[0, WHITE]]} for name in ("Icon", "Frame")}}
    return {"CardBigIngameShow": move(0.15, (1.8, 1), (0, 1)), "CardBigIngameHide": move(0.2, (1, 0.3), (1, 0)),
            "CardSmallIngameShow": move(0.2, (1.6, 1), (0, 1), **seen), "CardSmallIngameHide": move(0.45, (1, 0.5), (1, 0)),
            "Flash": {"length": 0.6, "curves": {"Light": {"scale": [[0, [0.4] * 3], [0.6, [1] * 3]], "Picture.color": [[0, "#FFC64AFF"], [0.6, "#FFC64A00"]]}}}}


def files():
    sheet = {"name": "Sheet", "Canvas": {**CANVAS, "mode": "Overlay", "order": 800}, "children": [
        cover(), node("Stage", STRETCH, Picture={}),
        node("Cells", STRETCH, Grid={"cellSize": [180, 244], "spacing": [24, 20], "columns": 8, "alignment": "Middle"})]}
    widgets = [card_cell(), drawn_card(), upgrade_tile(), battle_cards(), sheet, sprite("Lightning", at(0, 900, 260, 700), "bolt")]
    return {**{f"{FOLDER}{each['name']}.template": each for each in widgets},
            **{f"{FOLDER}{name}.clip": each for name, each in clips().items()},
            **{name + ".material": {"shader": "Picture"} for name in MATERIALS},
            **{"UI/{0}/{0}.template".format(each["name"]): each for each in [collection(), upgrade_popup(), unlock_popup(), preview()]},
            **{f"Bundles/CardSystem.qvobj/{name}.template": flash(name, size) for name, size in [("FXFlare", 600), ("FX_Push_Away", 1300)]}}
