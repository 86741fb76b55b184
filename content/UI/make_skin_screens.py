"""Writes the skins' part of the weapon shop, the screens of new guns and of collections, and the panels of skill sets."""
from make_lobby import part, using
from make_settings import STILL, STRETCH, at, button, calls, dialog, label, node, plate, screen, sparks, wired, write

LEFT, RIGHT, BOLD = {"alignment": "MiddleLeft"}, {"alignment": "MiddleRight"}, {"fontStyle": "Bold"}
AMBER, GREEN = "#FFB21F", "#93C83D"


def icon(name, box, sprite, atlas="UAtlas/AtlasBase"):
    return node(name, box, AtlasImage={"atlas": atlas, "spriteName": sprite, "keepsAspect": True, "takesTouches": False})


def picture(name, box):
    """The code gives it its sprite."""
    return node(name, box, Image={"isBlank": True, "keepsAspect": True, "takesTouches": False})


def hidden(widget):
    return {**widget, "active": False}


def dot(name, x, y):
    return {"name": name, "template": "Prefab/UI/NotificationDot", "Box": {"anchor": "Middle", "anchoredPosition": [x, y]}}


def push(name, box, text, clicked=(), main=False, **components):
    words = label("Text", {**STRETCH, "extraSize": [-24, 0]}, text, "mainButton" if main else "button", fontSize=36, **BOLD)
    return node(name, box, words, Image={"shape": "mainButton" if main else "button"}, Button={"clicked": list(clicked)}, **components)


def scroller(name, box, content, **way):
    return node(name, box, node("Window", {**STRETCH, "extraSize": [-12, -12], "clipsChildren": True}, content),
                Image={"shape": "track"}, ScrollView={"content": "Window/List", "viewport": "Window", **way})


# --- In the shop ---

def line(name, width=350, y=0, color=GREEN, **components):
    return node(name, at(0, y, width, 28), label("Name", at(-40, 0, width - 80, 28), "", "small", fontSize=22, **LEFT),
                label("Value", at(width / 2 - 60, 0, 120, 28), "", "small", fontSize=22, color=color, **BOLD, **RIGHT), **components)


def gives(name, x, title, question, *lines):
    head = node(name + "Head", at(0, 44, 350, 32), label("Title", at(-20, 0, 310, 28), title, "tiny", **LEFT),
                button("Ask", at(156, 0, 38, 32), "?", calls(question, "/")))
    return node(name, at(x, -66, 368, 128), head, node(name + "Lines", at(0, -16, 350, 84), *lines, Column={"alignment": "Top"}),
                Image={"color": "#00000040", "takesTouches": False})


def shop_button(name, *children, **fields):
    return {"name": name, "template": "UI/Screen_WeaponShop/ShopButton", "ShopButtonCtrl": fields,
            "children": [{"name": "Line", "children": [{"name": "Text", "Label": {"overflow": "Shrink"}}]}, *children]}


# What is special about a gun, by its picture's name; see GunInfoCtrl.
PERKS = {"Magnum": ["PAIR", "HEADS"], "XM1014": ["WIDE"], "Sniper_AWM": ["ZOOM", "PIERCES"], "M249": ["PIERCES"], "Minigun": ["WARMS UP"],
         "MGL": ["BLASTS"], "Laser": ["JUMPS ON"], "Blaster": ["CHARGES"], "Crossbow001": ["QUIET", "PIERCES"], "AC12": ["FOLLOWS"],
         "Mc Milan CS5": ["PIERCES"], "Sound Breaker": ["PIERCES", "PUSHES"], "RocketLauncher": ["FOLLOWS", "BLASTS"],
         "MultiRayLaser": ["FAN", "PUSHES"], "ChainSaw": ["JUMPS ON"], "FlameThrower": ["BURNS"], "BrokenThor": ["BEAM"],
         "SmokingHorizon": ["CLOUD"], "Vulcan": ["WARMS UP"], "Bee": ["SWARM"]}


def perks():
    def cube(i, text, count):
        return plate(f"Cube{i}", at(152 * i - 76 * (count - 1), 0, 144, 36), "icon", label("Text", {**STRETCH, "extraSize": [-12, 0]}, text, "tiny", color=AMBER, **BOLD))
    return node("Perks", at(0, 0, 460, 40), *[
        hidden(node(gun, STRETCH, *[cube(i, text, len(own)) for i, text in enumerate(own)], GunInfoCtrl={"_cubes": [f"Cube{i}" for i in range(len(own))]}))
        for gun, own in PERKS.items()])


def promotion():
    """Ten levels as stars, with places for techs, and the way to their boxes. No gun has it at present."""
    def star(name, size, *more):
        glow = node("Lit", at(0, 0, 2 * size, 2 * size), Picture={"texture": "Textures/Glow", "color": AMBER, "takesTouches": False})
        cover = node("Cover", at(0, 0, size, size), Image={"shape": "mark", "color": "#000000A0", "takesTouches": False})
        body = node("Star", at(0, 0, size, size), icon("Shape", STRETCH, "IconStarAvailable", "UAtlas/AtlasRGBA"), *more)
        return hidden(part(name, at(0, 0, 54, 90), [hidden(glow), body, cover, label("Level", at(0, -34, 54, 24), "", "tiny")],
                           "StarDisplayItemCtrl", dict(_levelText="Level", _cover="Cover", _effect="Lit")))
    places = [plate("Open", STRETCH, "icon"), plate("Closed", STRETCH, "input"), label("Number", STRETCH, "", "tiny", **BOLD)]
    slot = part("techslot", at(0, 34, 30, 30), places, "TechSlotDisplay", dict(_goBG="Open", _goBGDisalbe="Closed", _lbSlotName="Number"),
                Image={"color": "#00000000"}, Button={"clicked": calls("GoToInventory", ".")})
    strip = part("Stars", at(92, 0, 550, 100), [node("Row", STRETCH, Row={"spacing": 1, "alignment": "Middle"}), star("Plain", 34), star("Large", 48, slot)],
                 "StarDisplayCtrl", dict(_starRoot="Row", normalStar="Plain", specialStar="Large"))
    return node("Promotion", at(0, 0, 750, 100), strip, button("Techs", at(200, -180, 150, 56), "TECHS"),
                hidden(dot("Free", 272, -156)))


def power_bubble():
    """What the player's power is made of, for a gun in its plain look."""
    return hidden(plate("PowerBubble", at(120, 220, 480, 110), "panel", line("Levels", 420, 18), line("Bonuses", 420, -18),
                        node("Shut", STRETCH, Image={"color": "#00000000"}, Button={}),
                        WeaponToolTip={"_content": "Levels/Name", "_contentValue": "Levels/Value", "_content2": "Bonuses/Name",
                                       "_contentValue2": "Bonuses/Value", "_closeBtn": "Shut"}))


def skin_panel():
    primary = shop_button(
        "Primary",
        node("Lock", STRETCH, picture("LockIcon", at(-135, 0, 40, 40)), label("LockText", at(24, 0, 260, 80), "", "button", **BOLD)),
        node("Ad", at(0, 0, 300, 80), icon("AdIcon", at(-70, 0, 64, 64), "ic_ad"), label("AdText", at(40, 0, 140, 60), "FREE", "button", **BOLD)),
        node("Earned", {"anchor": "TopRight", "extraSize": [40, 40]}, icon("EarnedDot", STRETCH, "img_red_noti_2", "UAtlas/AtlasCrunched")),
        _lockMark="Lock", _lockIcon="Lock/LockIcon", _lockText="Lock/LockText", _ads="Ad")
    primary["QV2TutorialNode"] = {"nodeType": "BuySkin", "offsetMaskSize": [24, 24], "offsetBorder": [30, 30]}
    unused = dict.fromkeys("_subLbl _lockText _fragmentLbl _icon _background _lockIcon _fragmentIcon _subHolder _lockCover "
                           "_lockMark _fragmentGroup _grayBG _ads _button".split())
    cells = node("List", {"anchor": "Left", "pivot": [0, 0.5], "extraSize": [0, 140]},
                 Row={"spacing": 8, "alignment": "Left"}, SizeFitter={"width": "Preferred"})
    collections = node("Collections", at(286, 110, 180, 64), label("Title", at(0, 0, 160, 28), "COLLECTIONS", "small", fontSize=20, **BOLD),
                       switched_off(label("Total", at(0, -14, 160, 26), "", "small", fontSize=20, color=GREEN), dot("News", 84, 30)),
                       Image={"shape": "button"}, Button={"clicked": calls("OnBtnSkinCollectionClick", "/")},
                       QV2TutorialNode={"nodeType": "Undefined", "offsetMaskSize": [24, 24], "offsetBorder": [30, 30]},
                       BtnSkinCollection={"TotalVal": "Activation/Total", "notificationDot": "Activation/News"})
    skill_set = node("Set", at(-286, 222, 180, 64), plate("Open", STRETCH, "chosen"), label("SetName", at(0, 14, 160, 26), "", "tiny"),
                     label("Amount", at(0, -12, 160, 28), "", "small", **BOLD), Image={"shape": "button"},
                     Button={"clicked": calls("ShowPopup", "/Set")},
                     SkillSetButton={"skillsetTxt": "SetName", "amountTxt": "Amount", "skillsetLb": None, "amountLb": None, "openObject": "Open"})
    bubble = hidden(plate("Bubble", at(120, 220, 480, 150), "panel", line("This", 420, 0), line("All", 420, -36),
                          label("FireName", at(-60, 38, 300, 28), "Fire power", "small", fontSize=22, **LEFT),
                          label("Fire", at(130, 38, 160, 28), "", "small", fontSize=22, color=AMBER, **BOLD, **RIGHT),
                          node("Shut", STRETCH, Image={"color": "#00000000"}, Button={}),
                          WeaponToolTip={"_content": "This/Name", "_contentValue": "This/Value", "_content2": "All/Name",
                                         "_contentValue2": "All/Value", "_closeBtn": "Shut"}))
    parts = [
        collections, skill_set, picture("Picture", at(-306, 130, 130, 58)), label("Place", at(-306, 88, 130, 26), "", "tiny"),
        button("Power", at(340, 306, 60, 56), "i", calls("OnBtnPowerClick", "/")),
        label("Skill", at(0, 38, 744, 74), "", "small", fontSize=25),
        gives("Worn", -190, "WHEN WORN", "OnBtnEquipEffectQuestionClick", line("Stat", WeaponSkinStat={"Des": "Name", "Val": "Value"})),
        gives("Owned", 190, "WHEN OWNED", "OnBtnOwnEffectQuestionClick", *[line(f"Bonus{i}") for i in range(3)]),
        scroller("Cells", at(0, -210, 640, 152), cells, scrollsVertically=False),
        button("Previous", at(-350, -210, 52, 152), "<", calls("PreSkin", "/")), button("Next", at(350, -210, 52, 152), ">", calls("NextSkin", "/")),
        node("LeftEnd", at(-420, -210, 0, 0)), node("RightEnd", at(420, -210, 0, 0)), dot("NewsLeft", -350, -140), dot("NewsRight", 350, -140),
        node("Ways", at(0, -370, 752, 104), node("Row", STRETCH, primary, shop_button("Carry"), Row={"spacing": 20, "alignment": "Middle"}),
             node("Progress", at(0, 68, 740, 28), label("Words", STRETCH, "", "small", fontSize=22, color=AMBER),
                  ShopButtonCtrl={"_mainLbl": "Words", **unused})),
        hidden(button("Cheat", at(-286, 300, 180, 60), "")), bubble]
    fields = wired(parts, ScrollRectRef="Cells", RectScroll="Window", _skinItemsHolder="List", _leftPivot="LeftEnd", _rightPivot="RightEnd",
                   redNotiScrollLeft="NewsLeft", redNotiScrollRight="NewsRight", _skinProperties="Skill", _skinIndex="Place",
                   _gunPowerTxt="Fire", _skinPic="Picture", ListWeaponSkinStat=["Stat"], _buffStat="Owned", _equipEffectBG="Worn",
                   txtSkinBonusAtt=[f"Bonus{i}/Name" for i in range(3)], txtSkinBonusValue=[f"Bonus{i}/Value" for i in range(3)],
                   _equipEffectHeader="WornHead", _equipEffectContent="WornLines", GunPWToolTip="Bubble", _btnSkillSet="Set",
                   _buttonHolder="Ways", _btnBuyPrimary="Primary", _btnBuySecondary="Progress", _btnEquipGun="Carry", _goNoti="Earned",
                   notiDot="EarnedDot", QV2TutorialNode="Collections", _btnCheatForceGet="Cheat", _textBtnCheatGetSkin="Cheat/Text")
    # The shop lends it its title and the label of the gun's name.
    return node("SkinPanel", STRETCH, *parts, CanvasGroup={}, WeaponSkinView={**STILL, **fields, "_skinCondition": None, "_skinName": None})


# --- New guns and skins ---

def received(name, box, icon_box, buttons_y, width, height, *more):
    size = at(0, 0, width, height)
    buttons = node("Buttons", at(0, buttons_y, width, height),
                   node("Equipping", STRETCH, push("Equip", size, "EQUIP", main=True), icon("Equipped", at(width / 2, height / 2, 56, 56), "ic_tick")),
                   push("BuyGun", size, "GET THE GUN", main=True), CanvasGroup={})
    parts = [*more, node("Holder", icon_box, picture("Icon", at(0, 0, *icon_box["extraSize"]))), buttons]
    fields = wired(parts, _iconWeapon="Icon", _btnEquip="Equip", _btnBuyGun="BuyGun", _equippedGO="Equipped", _equipGroup="Equipping", _groupButton="Buttons")
    return node(name, box, *parts, PopupReceiveWeaponItem={**fields, "_weaponName": "Name" if more else None})


def receive_screen():
    small = received("Small", at(0, 0, 400, 300), at(0, 66, 320, 144), -100, 280, 68,
                     plate("Card", STRETCH, "card"), label("Name", at(0, -32, 370, 40), "", "text", **BOLD))
    grid = node("List", {"anchor": "StretchTop", "pivot": [0.5, 1], "extraSize": [0, 0]},
                Grid={"cellSize": [400, 300], "spacing": [16, 16], "columns": 4, "alignment": "Top"}, SizeFitter={"height": "Preferred"})
    glow = node("Glow", at(0, 40, 1300, 800), Picture={"texture": "Textures/Glow", "color": AMBER + "50", "takesTouches": False})
    parts = [node("Back", STRETCH, Image={"shape": "screen"}),
             node("Panel", STRETCH, plate("Banner", at(0, 404, 1100, 110), "header"), label("Title", at(0, 404, 1000, 90), "NEW IN YOUR ARSENAL", "title", **BOLD),
                  node("One", STRETCH, glow, received("Big", STRETCH, at(0, 20, 640, 288), -290, 460, 104)),
                  sparks("Sparks", at(0, 20, 0, 0)),
                  scroller("Many", at(0, -10, 1680, 640), grid, scrollsHorizontally=False), hidden(small),
                  label("What", at(0, 284, 1200, 70), "", "title", color=AMBER, **BOLD),
                  node("Line", at(0, 338, 900, 4), Image={"color": AMBER, "takesTouches": False}),
                  push("Claim", at(0, -420, 460, 96), "CONTINUE", BackKeyHandler={}), CanvasGroup={}),
             hidden(node("Overlay", STRETCH, Image={"color": "#00000000"}))]
    fields = wired(parts, _panelCanvasGroup="Panel", _bigItem="Big", _smallItemPrefab="Small", _smallItemContainer="List", _bigItemGroup="One",
                   _smallItemGroup="Many", _claimBtns=["Claim"], _title="Title", _txtGunSkinName="What", _line="Line", _titleBG="Banner", Overlay="Overlay",
                   _effect="Sparks")
    return screen("Screen_ReceiveWeapon", parts, PopupReceiveWeapon={**STILL, **fields})


# --- Collections ---

def switched_off(*parts):
    """Collections aren't activated, so nothing shows what that would bring. The screens still fill these parts."""
    return hidden(node("Activation", STRETCH, *parts))


def collection_cell():
    skin = node("Skin", at(0, 0, 206, 150), picture("Icon", at(0, 20, 180, 82)), label("SkinName", at(0, -48, 186, 34), "", "small", fontSize=20, **BOLD),
                icon("Has", at(82, 54, 40, 40), "ic_tick"), Image={"shape": "card"}, Button={"clicked": calls("OnClickMe", "/Dummy/Skins/Skin")},
                SkinItem={"SkinIcon": "Icon", "SkinName": "SkinName", "Activated": "Has"})
    claim = button("Claim", at(736, 88, 230, 60), "CLAIM", calls("OnBtnClaimClick", "/"), "mainButton")
    claim["children"].append(dot("News", 112, 24))
    values = [node(f"State{i}", at(480, 88, 200, 50), label(f"Value{i}", STRETCH, "", "heading", color=color, **BOLD, **RIGHT))
              for i, color in enumerate(["#9A927F", AMBER, GREEN])]
    parts = [node("Dummy", STRETCH, node("Ground", STRETCH, Image={"color": "#FFFFFF", "takesTouches": False}),
                  label("Title", at(-450, 88, 800, 50), "", "heading", **BOLD, **LEFT), label("Progress", at(740, 88, 200, 44), "", "text", **RIGHT),
                  switched_off(*values, claim),
                  node("Skins", at(0, -40, 1704, 150), skin, Row={"spacing": 8, "alignment": "Left"}))]
    fields = wired(parts, Dummy="Dummy", ListSkinItem=["Skin"], BG="Ground", Values=[f"Value{i}" for i in range(3)], TxtProgress="Progress",
                   TxtName="Title", BtnClaim="Claim", NotificationDot="News")
    return node("Collection", at(0, 0, 1752, 260), *parts, SkinCollectionItem={**fields, "BGColor": ["#23272DFF", "#35461BFF", "#4A3A14FF"]})


def collection_screen():
    cells = node("List", {"anchor": "StretchTop", "pivot": [0.5, 1], "extraSize": [0, 0]},
                 using("Prefab/UI/NativeAds/Advert", "Advert", at(0, 0, 860, 130), NativeAdsDisplayObject={"_placementName": "Skins"}),
                 Column={"spacing": 12, "alignment": "Top"}, SizeFitter={"height": "Preferred"})
    parts = [node("Panel", STRETCH, node("Back", STRETCH, Image={"shape": "screen"}), plate("Frame", at(0, -52, 1848, 904), "panel"),
                  button("All", at(-700, 336, 380, 76), "COLLECTIONS", calls("OnBtnSkinComboClick"), marked=True),
                  switched_off(button("Active", at(-304, 336, 380, 76), "ACTIVATED", calls("OnBtnActivatedCombo"), marked=True),
                               label("Count", at(-160, 336, 60, 50), "", "text", color=AMBER, **BOLD),
                               label("TotalName", at(520, 336, 400, 50), "FIRE POWER BONUS", "dim", **RIGHT),
                               label("Total", at(810, 336, 140, 64), "", "title", **BOLD)),
                  scroller("Collections", at(0, -100, 1780, 760), cells, scrollsHorizontally=False),
                  label("None", at(0, -100, 1000, 60), "There are no collections here.", "dim", fontSize=36),
                  node("Top", at(0, 430, 0, 0)), node("Bottom", at(0, -630, 0, 0)),
                  sparks("Sparks", {"anchor": "StretchBottom", "pivot": [0.5, 0], "extraSize": [0, 0]})),
             node("Fade", STRETCH, Image={"color": "#00000000", "takesTouches": False})]
    fields = wired(parts, TotalVal="Total", TxtActivatedNumber="Count", AnimBtnSkinCombo="All/Mark", AnimBtnActivatedCombo="Active/Mark",
                   ScrollSkinCombo="Collections", RectScrollSkinCombo="Window", Top="Top", Bot="Bottom", fxClaimCollection="Sparks", NoCombo="None", Fade="Fade",
                   NativeAdsDisplay="Advert")
    return screen("Screen_SkinCollection", parts, SkinCollectionView={
        **STILL, **fields, "_localizeTitleId": 941000, "_localizeTitleIdInEvent": 941000, "SkinCollectionItem": "@UI/Screen_SkinCollection/Collection"})


# --- Skill sets, and the choice of equipment ---

def loose(name, parts, **components):
    return node(name, STRETCH, *parts, CanvasGroup={}, **components)


def set_member():
    parts = [plate("Owned", STRETCH, "chosen"), node("Icon", at(-160, 0, 170, 76), AtlasImage={"keepsAspect": True, "takesTouches": False}),
             label("Name", at(70, 0, 260, 60), "", "text", **LEFT), icon("Tick", at(232, 0, 44, 44), "ic_tick")]
    return plate("SkillSetItem", at(0, 0, 530, 90), "card", *parts,
                 SkillSetItemUI=wired(parts, ownedObj="Owned", checkObj="Tick", itemNameLb="Name", itemImg="Icon"))


def set_popup():
    halves = [node(name, at(x, 10, 530, 400), Column={"spacing": 8, "alignment": "Top"}) for name, x in (("First", -275), ("Second", 275))]
    parts = dialog("", [1200, 820], label("Own", at(0, 250, 1000, 44)), *halves, label("Detail", at(0, -290, 1080, 160), "", "small"))
    fields = wired(parts, closeBtn="Close", titleLb="Heading", ownLb="Own", setDetailLb="Detail", elementAnchors=["First", "Second"])
    return loose("PopupSkillSet", parts, PopupSkillSet={**STILL, **fields, "skillSetItemPrefab": "@Prefab/UI/Skins/SkillSetItem"})


def set_help():
    parts = dialog("SKILL SETS", [1000, 460], label("Help", at(0, -50, 860, 240), "Skins with the same skill make a set. The more of them you own, the stronger their skill."))
    return loose("PopupSkillSetInfo", parts, PopupSkillSetInfo={**STILL, **wired(parts, closeBtn="Close")})


def equipment_choice():
    parts = [plate("Panel", at(0, 0, 1100, 240), "panel", *[push(name, at(x, 0, 320, 140), name) for name, x in (("Guns", -350), ("Gloves", 0), ("Drones", 350))],
                   label("Notice", at(-350, -46, 280, 32), "", "warning"))]
    return loose("SelectUIWeapon", parts, SelectUIWeaponView={**STILL, **wired(
        parts, btnGun="Guns", btnGlove="Gloves", btnDrone="Drones", weaponNoticeLb="Notice", weaponTitleLbl="Guns/Text",
        gloveTitleLbl="Gloves/Text", droneTitleLbl="Drones/Text")})


if __name__ == "__main__":
    write("Screen_WeaponShop/SkinPanel", skin_panel())
    write("Screen_WeaponShop/Perks", perks())
    write("Screen_WeaponShop/Promotion", promotion())
    write("Screen_WeaponShop/PowerBubble", power_bubble())
    write("Screen_ReceiveWeapon/Screen_ReceiveWeapon", receive_screen())
    write("Screen_SkinCollection/Collection", collection_cell())
    write("Screen_SkinCollection/Screen_SkinCollection", collection_screen())
    for panel in set_member(), set_popup(), set_help(), equipment_choice():
        write("../Prefab/UI/Skins/" + panel["name"], panel)
