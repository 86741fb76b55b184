"""Writes the older screens for skins, medals, techs and modules."""
from make_lobby import BOLD, LEFT, blank, dot, grid, hidden, list_view, part, popup, sprite, using
from make_settings import STRETCH, at, button, calls, dialog, label, node, plate, sparks, wired
from older_widgets import save, screen

THEME = "Equipment"
TECH = "Prefab/UI/TechItem"
UPPER = {"alignment": "UpperLeft"}
GUNS = "../Config/AllItem/ConfigWeaponUpgradeEffect.txt"
ROOT = "/"


# --- Widgets ---

def picture(name, box, **more):
    """Of a gun, a skin or a glove."""
    return node(name, box, QImage={"isBlank": True, "keepsAspect": True, "takesTouches": False, **more})


def press(name, box, text, operation=None, target="/View", shape="button", caption="Text", **components):
    face = label(caption, {**STRETCH, "extraSize": [-16, 0]}, text, "mainButton" if shape == "mainButton" else "button", **BOLD)
    return node(name, box, face, Image={"shape": shape}, Button={"clicked": calls(operation, target)}, **components)


def older_dialog(*arguments, **more):
    """Below no other screen: the key goes to its X before it comes to the map."""
    cover, panel = dialog(*arguments, **more)
    for each in panel["children"]:
        if each.pop("BackKeyHandler", None) is not None:
            each["BackHWMine"] = {}
    return [cover, panel]


def full(title, *children):
    """A screen below the bar along the top."""
    return [node("Back", STRETCH, Image={"shape": "screen"}),
            node("Panel", at(0, -52, 1848, 904), plate("Header", at(0, 396, 1810, 80), "header"), label("Heading", at(0, 396, 1400, 80), title, "heading", **BOLD),
                 button("Close", at(860, 396, 72, 72), "X", calls("OnCloseClick", ROOT), BackKeyHandler={}), *children, Image={"shape": "panel"})]


def tech(name, x, y, scale):
    return {"name": name, "template": TECH, "Box": {"anchoredPosition": [x, y]}, "scale": [scale, scale, 1]}


def skill_set(name, box):
    children = [label(name + "Set", at(0, 14, 220, 32), look="small", **BOLD), label(name + "Count", at(0, -16, 220, 28), look="warning", fontSize=22)]
    return part(name, box, children, "SkillSetButton", dict(skillsetLb=name + "Set", amountLb=name + "Count"),
                {"skillsetTxt": None, "amountTxt": None, "openObject": None}, Image={"shape": "card", "takesTouches": False})


def steppers(y, target="/View"):
    ways = [("Less10", -390, "-10", "Pre10"), ("Less1", -270, "-1", "Pre1"), ("More1", 270, "+1", "Next1"), ("More10", 390, "+10", "Next10")]
    return [press(name, at(x, y, 104, 80), text, way, target) for name, x, text, way in ways]


# --- Skins ---

def skin_cell():
    children = [plate("Face", STRETCH, "card"), picture("Look", at(0, 18, 210, 90)), label("CellName", at(0, -38, 220, 30), look="small", fontSize=20),
                node("Blur", STRETCH, Image={"color": "#0B0D1090", "takesTouches": False}),
                sprite("Lock", at(86, 50, 34, 34), "ic_lock_unlock"), node("Wear", at(0, -66, 220, 26), label("Label", STRETCH, look="warning", fontSize=18, **BOLD)),
                label("Get", at(0, -66, 220, 26), "LOCKED", "dim", fontSize=18)]
    return part("Cell", at(0, 0, 236, 166), children, "ItemSkin", dict(Name="CellName", Image="Look", Blur="Blur", Lock="Lock", BtnUse="Wear", BtnGet="Get"),
                {"button": "."}, Image={"color": "#00000000"}, Button={})


def skins(name, component, title):
    place = at(0, -166, 420, 84)
    price = press("Buy", place, "", "BtnBuy_OnClick", ROOT, "mainButton", "Price")
    price["children"].append(sprite("Gold", at(-150, 0, 50, 50), "Icon_Gold0"))
    waits = node("Waits", place, label("Label", at(0, 16, 400, 34), look="dim"), label("Timer", at(0, -18, 400, 36), look="warning", **BOLD), Image={"shape": "card"}, Button={})
    row = node("Looks", {"anchor": "StretchLeft", "pivot": [0, 0.5], "extraSize": [0, 0]}, skin_cell(), Row={"spacing": 14, "alignment": "Left"}, SizeFitter={"width": "Preferred"})
    children = older_dialog(
        title, [1760, 1000], picture("Large", at(0, 110, 760, 340)), picture("Effect", at(0, 110, 760, 340)), label("SkinName", at(0, 330, 900, 60), look="heading", **BOLD),
        label("Place", at(0, -92, 200, 34), look="dim"), label("Hint", at(-690, 110, 330, 360), look="dim"), label("Detail", at(690, 110, 330, 360), fontSize=28),
        press("Previous", at(-440, 110, 80, 130), "<", "BtnPrev_OnClick", ROOT), press("Next", at(440, 110, 80, 130), ">", "BtnNext_OnClick", ROOT),
        press("Use", place, "USE", "BtnUse_OnClick", ROOT, "mainButton", "Label"), press("Event", place, "IN THE EVENT", "BtnGet_OnClick", ROOT), price,
        press("Unlock", place, "GET THE GUN", "BtnUnlock_OnClick", ROOT, "mainButton"), waits, node("Soon", place, label("Word", STRETCH, "COMING SOON", "dim", **BOLD), Image={"shape": "card"}, Button={}),
        press("AddSkin", at(-640, -166, 300, 60), "ADD SKIN", "BtnGet_Cheat_OnClick", ROOT), press("DropSkin", at(-640, -166, 300, 60), "DROP SKIN", "BtnDel_Cheat_OnClick", ROOT),
        press("DropGun", at(640, -166, 300, 60), "DROP GUN", "Btn_Del_Item_Cheat_OnClick", ROOT), using("UI/Common/MiniLoading", "Progress", at(0, 110, 300, 20)),
        label("Missing", at(0, 110, 600, 60), "The picture can't be downloaded.", "alarm"),
        node("Shelf", at(0, -360, 1660, 200), row, Image={"shape": "input"}, ScrollView={"content": "Looks", "scrollsVertically": False}), close=calls("Close", ROOT))
    return screen(name, children, component, active=False, Container="Looks", OriginalSkin="Cell", Name="SkinName", Hint="Hint", Detail="Detail", lbSkinIndex="Place", Pic="Large", Pic_Effect="Effect",
                  goldIcon="Gold", Btn_Use="Use", Btn_Get="Event", Btn_Buy="Buy", Btn_Unlock="Unlock", Btn_NextEvent="Waits", Btn_ComingSoon="Soon", Btn_Del_Cheat="DropSkin", Btn_Get_Cheat="AddSkin",
                  Btn_Del_Item_Cheat="DropGun", DownloadingStatus="Progress", ErrorObj="Missing")


def item_info():
    body = at(0, 20, 1080, 460)
    skin = part("Skin", body, [
        blank("SkinPic", at(-270, 30, 460, 240)), blank("SkinEffect", at(-270, 30, 460, 240)), label("SkinTitle", at(-270, 180, 480, 50), look="heading", **BOLD),
        label("SkinHint", at(270, 130, 500, 110), look="dim"), label("SkinDetail", at(270, -30, 500, 180)), press("Wear", at(270, -170, 300, 76), "USE", "BtnUseClick", "/Panel/Skin", "mainButton"),
        press("Go", at(270, -170, 300, 76), "GO", "BtnGoClick", "/Panel/Skin", "mainButton")],
        "ItemSkinDetail", dict(Title="SkinTitle", GunPic="SkinPic", GunPicEffect="SkinEffect", Hint="SkinHint", Detail="SkinDetail", BtnUse="Wear", BtnGo="Go"), {"BtnSkillSet": None})
    glove = part("Glove", body, [
        blank("GlovePic", at(-270, 0, 400, 300)), label("GloveName", at(270, 150, 500, 60), look="heading", **BOLD), label("GloveHint", at(270, 50, 500, 100), look="dim"),
        label("GloveDetail", at(270, -100, 500, 160))],
        "ItemGloveDetail", dict(glovename="GloveName", Detail="GloveDetail", Hint="GloveHint", pic="GlovePic"), {"BtnSkillSet": None})
    box = part("Box", body, [blank("BoxPic", at(-270, 0, 320, 320)), label("BoxName", at(270, 110, 500, 60), look="heading", **BOLD), label("BoxText", at(270, -30, 500, 200))],
               "BoxInfoDetail", dict(lbname="BoxName", lbdes="BoxText", icon="BoxPic"))
    listed = part("List", body, [label("ListTitle", at(0, 180, 900, 60), "SKINS OF THE COLLECTION", "heading", **BOLD), node("ListGuns", at(0, 0, 1000, 260), *[sprite(gun, at(0, 0, 230, 120), gun, "AtlasGunShop") for gun in ["AK47", "P90", "MP5", "M249", "MGL", "Magnum"]], Grid=grid(230, 120, 14, 3)),
                                 label("ListHint", at(0, -170, 900, 60), "Collect them all for a bonus.", "dim")],
                  "SkinListDetail", dict(lbTitle="ListTitle", Hint="ListHint", gunGrid="ListGuns"))
    token = part("Token", body, [
        picture("TokenPic", at(0, 20, 520, 240)), picture("TokenEffect", at(0, 20, 520, 240)), label("TokenTitle", at(0, 180, 900, 56), look="heading", **BOLD),
        label("TokenHint1", at(0, -130, 960, 44), fontSize=28), label("TokenHint2", at(0, -180, 960, 44), look="dim")],
        "PopupGunToken", dict(Title="TokenTitle", GunPic="TokenPic", GunPicEffect="TokenEffect", Hint1="TokenHint1", Hint2="TokenHint2"))
    children = older_dialog(
        "ABOUT", [1180, 860], skin, glove, box, listed, token, press("Trial", at(0, -340, 390, 90), "TRY IT", "EnterTrialSkinMap", ROOT, "mainButton"),
        press("UseToken", at(0, -340, 390, 90), "BORROW IT", "UseGunToken", ROOT, "mainButton"), label("TokenText", at(0, -256, 900, 40), "It is yours for one mission.", "dim"),
        skill_set("Set", at(-430, -340, 240, 84)), close=calls("Hide", ROOT))
    return screen("ItemInfo", children, "PopupItemInfo", active=False, skinInfo="Skin", gloveInfo="Glove", boxInfo="Box", skinlist="List", popupGunToken="Token", TrialBtn="Trial",
                  btnUseToken="UseToken", desUseToken="TokenText", btnSkillSet="Set")


def small_skin():
    children = [picture("Pic", at(-110, 0, 200, 120)), label("Name", at(110, 44, 210, 40), look="small", **BOLD), label("Text", at(110, -20, 210, 80), look="dim", fontSize=18),
                sprite("Waits", at(-110, 0, 50, 50), "Waiting"), label("Fails", at(-110, 0, 190, 40), "No picture", "alarm", fontSize=20)]
    return part("SkinDetailMini", at(0, 0, 450, 150), children, "SkinDetailMini", dict(Title="Name", Detail="Text", GunPic="Pic", waiting="Waits", downloadfailded="Fails"), Image={"shape": "card"})


def glove_info():
    face = older_dialog("", [1000, 620], picture("Glove", at(-270, 0, 360, 300)), label("First", at(190, 120, 500, 110)), label("Gun", at(190, -10, 500, 120), look="dim"),
                  label("Second", at(190, -120, 500, 50)), press("Ok", at(0, -226, 390, 90), "OK", "OnBtnOk", ROOT, "mainButton"), close=calls("OnBtnOk", ROOT))
    children = [node("Dialog", STRETCH, *face)]
    return screen("GloveInfo", children, "GuiHandSkinInfo", _BaseDialog="Dialog", txtBtnOK="Ok/Text", txtTitle="Heading", txtDes1="First", txtDes2="Second", txtGunInfo="Gun", iconHand="Glove")


def gloves():
    children = full("GLOVES", picture("Glove", at(0, 60, 700, 420)), label("Name", at(0, 310, 900, 60), look="heading", **BOLD), label("Place", at(0, -190, 200, 40), look="dim"),
                    label("Hint", at(-690, 60, 400, 360), look="dim"), label("Detail", at(690, 60, 400, 360)), press("Previous", at(-420, 60, 80, 130), "<", "BtnPrev_OnClick"),
                    press("Next", at(420, 60, 80, 130), ">", "BtnNext_OnClick"), press("Get", at(0, -320, 420, 96), "TO THE SALE", "BtnGet_OnClick", shape="mainButton"))
    return popup("Gloves", children, "GlovesView", Name="Name", lbSkinIndex="Place", Hint="Hint", Detail="Detail", Pic="Glove", Btn_Get="Get")


# --- The older weapon shop ---

def gun_outline():
    """The ways along which sparks run: above and below the gun."""
    def way(name, points):
        return node(name, at(0, 0, 0, 0), *[node(f"P{i}", at(x, y, 0, 0)) for i, (x, y) in enumerate(points)], Path={})
    return node("GunOutline", at(0, 0, 0, 0), way("Upper", [(-240, 0), (-110, 70), (50, 84), (240, 30)]), way("Lower", [(240, 30), (80, -60), (-80, -84), (-240, 0)]))


def glow(name, rate, **more):
    return node(name, at(0, 0, 10, 10), ParticleSystem={
        "shape": "Sphere", "playsOnEnable": False, "rate": rate, "lifetime": [0.4, 0.9], "speed": [20, 90], "size": [14, 34], "color": "#FFE28A", "color2": "#FF9A1F",
        "colorOverLife": [[0, "#FFFFFFFF"], [1, "#FFFFFF00"]], "materials": ["Materials/Glow"], **more})


def equipment_place(name, x, index, other):
    children = [picture("Gun", at(0, 16, 240, 90)), label("GunName", at(0, -50, 240, 30), look="small", fontSize=20, **BOLD)]
    return part(name, at(x, -330, 270, 140), children, "ControlItemEquiped", dict(pic="Gun", name="GunName"), {"indexEquip": index, "controlItemEquiped": "/Panel/" + other}, Image={"shape": "card"},
                Button={"clicked": calls("OnClick", ".")})


def value_bar(name, y, title):
    def bar(part_name, color, x=0):
        return node(part_name, {"anchor": "Left", "pivot": [0, 0.5], "anchoredPosition": [x, 0], "extraSize": [2, 18]}, Image={"color": color, "takesTouches": False})
    badge = node("More", {"anchor": "Right", "pivot": [0, 0.5], "anchoredPosition": [12, 0], "extraSize": [10, 26]}, label("MoreText", STRETCH, look="small", fontSize=20, **BOLD),
                 Image={"shape": "mark", "takesTouches": False})
    children = [label("Title", at(-240, 0, 150, 34), title, "dim", **LEFT), node("Bars", at(40, 0, 380, 26), bar("All", "#14161A"), bar("Line", "#2B3038"), bar("Most", "#474E58"),
                                                                                bar("Next", "#93C83D"), bar("Now", "#FFB21F"), badge)]
    return part(name, at(600, y, 640, 40), children, "CtrProgressItemShop", dict(backAll="All", backLine="Line", backBase="Now", backAdd1="Next", backAdd2="Most", backAdd="More", numAdd="MoreText"))


def gun_shop():
    guns = [line.split("\t")[1] for line in open(GUNS).read().splitlines()[1:]]
    outlines = node("Outlines", at(0, 0, 0, 0), *[{"name": gun, "template": f"Prefab/UI/Older/{THEME}/GunOutline"} for gun in guns])
    effect = part("Upgrade", at(0, 60, 560, 360), [
        outlines, hidden(node("Black", STRETCH, Image={"color": "#0B0D1060", "takesTouches": False})), sprite("Gun", at(0, 0, 520, 260), "AK47", "AtlasGunShop"), glow("Smoke", 14, speed=[10, 40], size=[40, 90], color="#9CA4AE", color2="#474E58"), glow("Sparks1", 90), glow("Sparks2", 90),
        glow("End", 0, loops=False, duration=0.1, bursts=[{"time": 0, "count": 60}]), hidden(sprite("FlyingStar", at(0, 0, 44, 44), "IconStarAvailable", "AtlasRGBA")), node("Anchor", at(-340, 150, 0, 0))],
        "ControlItemShopUpgradeEffect", dict(Smoke="Smoke", UpgradeFinish="End", UpgradeProcess1="Sparks1", UpgradeProcess2="Sparks2", Splines="Outlines", Black="Black", Star="FlyingStar", AnchorLeft="Anchor"))
    stars = [sprite(f"Star{i}", at(54 * (i - 1), -66, 46, 46), "IconStarInvisible", "AtlasRGBA", "QImage") for i in range(3)]
    level = part("StarLevel", at(-620, 140, 460, 260), [sprite("LevelGun", at(0, 40, 380, 140), "", "AtlasGunShop", "QImage"), *stars, label("StarCount", at(40, -66, 90, 44), look="warning", **BOLD)],
                 "ControlWeaponStarLevel", dict(image="LevelGun", star1Obj="Star0", star2Obj="Star1", star3Obj="Star2", numOfStarLbl="StarCount"), {"nameLbl": None, "gunscale": 0.85}, Image={"shape": "card", "takesTouches": False})
    notice = part("Unlocked", at(-620, -90, 460, 120), [picture("NewGun", at(-130, 0, 180, 90)), label("NewName", at(90, 0, 250, 60), look="small", **BOLD)],
                  "UnlockItemUIInfo", dict(picsp="NewGun", namelb="NewName"), Image={"shape": "card", "takesTouches": False})
    left = node("Left", STRETCH, node("LeftControl", STRETCH, level, label("GunTitle", at(-620, 304, 460, 50), "YOUR GUN", look="heading", fontSize=34, **BOLD), notice))
    right = node("Right", STRETCH, node("RightControl", STRETCH, value_bar("Power", 170, "Power"), value_bar("Rate", 110, "Fire rate"), value_bar("Clip", 50, "Clip"),
                                        label("Ammo", at(600, -20, 560, 36), "Ammunition is free in battles.", "dim"), node("CoolDown", at(600, -60, 0, 0)), node("Bullets", at(600, -60, 0, 0)),
                                        node("SkinButton", at(600, -60, 0, 0)), plate("SalePlate", at(600, -110, 420, 90), "badge"), label("SaleTitle", at(600, -92, 380, 36), "ON SALE", **BOLD),
                                        label("SaleText", at(600, -126, 380, 30), "for one hour", "small"), label("SalePrice", at(600, -190, 380, 50), "450", "warning", **BOLD)))
    skin_parts = [node("Skin" + name, at(0, -420, 0, 0)) for name in ["Look", "Name", "Hint", "Detail", "Left", "Right", "Use", "Get", "Buy", "Unlock", "Event", "Soon"]]
    children = older_dialog("WEAPONS", [1800, 980], label("Info", at(0, 304, 600, 40), "Choose where the new gun goes.", "dim"), left, right, effect, *skin_parts,
                      equipment_place("Place0", -160, 0, "Place1"), equipment_place("Place1", 160, 1, "Place0"), close=calls("Close", ROOT))
    template = screen("GunShop", children, "ControlShop", active=False, bs_Left="Left", bs_Left_Control_StarLevel="StarLevel", bs_Left_Control_Name="GunTitle", bs_LeftControl="LeftControl", bs_Right="Right",
                      bs_RightControl="RightControl", bs_RightControl_ButtonAmmo="Ammo", bs_RightControl_ButtonCoolDown="CoolDown", bs_RightControl_BulletInfo="Bullets", bs_RightControl_ButtonSkin="SkinButton",
                      bs_RightControl_Sale_BackSale="SalePlate", bs_RightControl_Sale_SaleText1="SaleTitle", bs_RightControl_Sale_SaleText2="SaleText", bs_RightControl_Sale_Price="SalePrice", bs_Info_1InfoTop="Info",
                      bs_UpgradeEffect="Upgrade", bs_Skin_Skin="SkinLook", bs_BtnExit="Close", bs_Skin_Name="SkinName", bs_Skin_Hint="SkinHint", bs_Skin_Detail="SkinDetail", bs_Skin_Arrow_Left="SkinLeft",
                      bs_Skin_Arrow_Right="SkinRight", bs_Skin_Button_Use="SkinUse", bs_Skin_Button_Get="SkinGet", bs_Skin_Button_Buy="SkinBuy", bs_Skin_Button_Unlock="SkinUnlock", bs_Skin_Button_NextEvent="SkinEvent",
                      bs_Skin_Button_ComingSoon="SkinSoon")
    return template


# --- Medals ---

def feat_cell():
    def face(name, **more):
        return node(name, at(0, 0, 70, 70), Image={"isBlank": True, "keepsAspect": True, "takesTouches": False, **more})
    children = [plate("Reached", STRETCH, "chosen"), node("Unreached", STRETCH, face("Pale", color="#FFFFFF40")), face("Progress", kind="Filled", fillWay="Up"),
                node("Light", at(0, -44, 80, 6), Image={"shape": "mark", "takesTouches": False}), dot("FeatNews", 38, 38)]
    return part("Feat", at(0, 0, 96, 96), children, "FeatItemCtrl", dict(_goActive="Reached", _goUnacquired="Unreached", _ProgressHighlight="Light", _goNoti="FeatNews", _progressImg="Progress", _UnacquiredImg="Pale"),
                Image={"shape": "icon", "takesTouches": False})


def medals():
    medal = part("MedalItem", at(0, 0, 400, 170), [
        plate("Chosen", STRETCH, "chosen"), blank("MedalIcon", at(-120, 0, 130, 130)), label("Bonus", at(70, 26, 230, 44), look="small", **BOLD), label("BonusValue", at(70, -26, 230, 50), look="warning", **BOLD),
        dot("MedalNews", 176, 64), sparks("Reached", at(-120, 0, 10, 10)), sparks("Raised", at(-120, 0, 10, 10))],
        "MedalItemCtrl", dict(_icon="MedalIcon", _lbBonus="Bonus", _lbBonusValue="BonusValue", _selected="Chosen", _noti="MedalNews", _medalActiveEff="Reached", _medalEnhanceEff="Raised"), {"_itemBtn": "."},
        Image={"shape": "card"}, Button={})
    tier = part("TierItem", at(0, 0, 1240, 190), [
        label("TierName", at(-470, 24, 260, 50), look="heading", fontSize=34, **BOLD), label("TierValue", at(-470, -32, 260, 44), look="warning", **BOLD),
        node("Feats", at(150, 0, 860, 110), feat_cell(), Row={"spacing": 60, "alignment": "Middle"})],
        "TierItemCtrl", dict(_lbTier="TierName", _lbBuffValue="TierValue", _feats=["Feat"]), Image={"shape": "card", "takesTouches": False})
    details = part("Details", at(240, -44, 1300, 780), [
        label("MedalName", at(0, 340, 900, 70), look="heading", **BOLD), sparks("Shine", at(0, 340, 10, 10)), node("Tiers", at(0, -40, 1260, 640), tier, Column={"spacing": 16, "alignment": "Top"})],
        "MedalDetailCrtl", dict(_lbName="MedalName", _tierItems=["TierItem"], _effectMedalTitle="Shine"))
    children = full("MEDALS", node("List", at(-680, -44, 420, 780), medal, Column={"spacing": 16, "alignment": "Top"}), details)
    return popup("Medals", children, "MedalSystemView", _medalItems=["MedalItem"], _medalDetails="Details")


def feat_quest():
    def bubble(side, x):
        children = [label("Quest", at(x, 70, 440, 130), fontSize=28), sprite("Gold", at(x - 60, -30, 56, 56), "Icon_Gold0"), label("Reward", at(x + 30, -30, 120, 50), look="warning", **BOLD),
                    press("Claim", at(x, -100, 260, 70), "CLAIM", shape="mainButton"), press("Go", at(x, -100, 260, 70), "GO"), label("Done", at(x, -60, 300, 50), "COMPLETED", "dim", **BOLD)]
        return part(side, at(0, 0, 10, 10), [plate("Face", at(x, 0, 500, 300), "panel"), *children], "FeatQuestItem",
                    dict(_lbQuest="Quest", _lbRewardAmount="Reward", _lbGo="Go/Text", _iconGold="Gold", _btnClaim="Claim", _btnGo="Go", _goCompleted="Done"))
    beside = 320
    children = [node("Around", STRETCH, Image={"color": "#0B0D1060"}, Button={"clicked": calls("Close")}, BackKeyHandler={}), bubble("Right", beside), bubble("Left", -beside)]
    return popup("FeatQuest", children, "PopupFeatQuest", _questItemRight="Right", _questItemLeft="Left")


# --- Techs ---

def tech_name(box):
    """Its rarity is written in a size of 10."""
    scale = 2.4
    box = {**box, "extraSize": [side / scale for side in box["extraSize"]]}
    return {**label("TechName", box, fontSize=18, **BOLD), "scale": [scale, scale, 1]}


def property_row(name, box, stars=10, step=24):
    marks = [sprite(f"{name}Star{i}", {"anchor": "Left", "pivot": [0, 0.5], "anchoredPosition": [14 + step * i, 0], "extraSize": [24, 24]}, "IconStarAvailable", "AtlasRGBA") for i in range(stars)]
    room = 34 + step * stars
    words = label(name + "Text", {"anchor": "Stretch", "anchoredPosition": [room / 2, 0], "extraSize": [-room - 16, -8]}, fontSize=24, **LEFT)
    return part(name, box, [*marks, words], "TechPropertyCtrl", dict(_stars=[mark["name"] for mark in marks], _lbProperty=name + "Text"), Image={"shape": "card", "takesTouches": False})


def tech_inventory():
    cell = part("TechCell", at(0, 0, 170, 170), [
        plate("Picked", STRETCH, "chosen"), tech("Tech", 0, 4, 3), node("Used", at(0, -64, 160, 34), node("Banner", STRETCH, Image={"shape": "mark", "takesTouches": False}), blank("UsedBy", at(0, 0, 120, 32))),
        plate("Fusible", at(64, -62, 40, 40), "mark", label("Plus", STRETCH, "+", "mainButton", fontSize=30, **BOLD))],
        "TechInventoryItem", dict(_techItemDisplay="Tech", _goSelect="Picked", _goEquiped="Used", _fuseIcon="Fusible", _picGunEquiped="UsedBy", _bannerGunEquiped="Banner"), {"button": "."}, Image={"shape": "icon"}, Button={})
    slots = []
    for i in range(4):
        children = [plate(f"Marked{i}", STRETCH, "chosen"), node(f"Open{i}", STRETCH, Image={"color": "#93C83D30", "takesTouches": False}), sprite(f"Shut{i}", at(0, 30, 50, 50), "ic_lock_unlock"), label(f"SlotName{i}", at(0, -30, 120, 60), look="heading", **BOLD)]
        slots.append(part(f"Slot{i}", at(-460 + 180 * i, 260, 160, 150), children, "TechSlotDisplay", dict(_goBG=f"Open{i}", _goBGDisalbe=f"Shut{i}", _lbSlotName=f"SlotName{i}"), Image={"shape": "card"},
                          Button={"clicked": calls("GoToInventory", ".")}))
    info = node("Info", at(560, -44, 660, 780), tech_name(at(0, 340, 620, 60)), label("NowTitle", at(0, 276, 620, 36), "Now", "dim"), property_row("Now", at(0, 186, 640, 136), 10, 14),
                label("NextTitle", at(0, 96, 620, 36), "At the next level", "dim"), property_row("Then", at(0, 6, 640, 136), 11, 14), press("Fuse", at(0, -300, 360, 90), "FUSE"),
                {**label("FusePrice", at(20, -226, 120, 44), look="warning", **BOLD), "children": [sprite("FuseGold", at(-70, 0, 44, 44), "Icon_Gold0")]}, Image={"shape": "card", "takesTouches": False})
    children = full("INVENTORY", label("Title", at(-740, 260, 320, 150), fontSize=40), *slots, node("Techs", at(-350, -130, 1080, 560), cell, Grid={**grid(170, 170, 10), "alignment": "Top"}), info, {**fuse_effect(), "active": False})
    return popup("TechInventory", children, "TechInventoryView", _lbTittle="Title", _lbTechName="TechName", _lbFusionPrice="FusePrice", _items=["TechCell"], _slots=[slot["name"] for slot in slots],
                 _slotSelects=[f"Marked{i}" for i in range(4)], _goTechInfo="Info", _btnFuse="Fuse", _techPropertyCurLevel="Now", _techPropertyNextLevel="Then", _fuseEffect="Fusion")


def fuse_effect():
    children = [tech("First", -300, 60, 5), tech("Other", 300, 60, 5), tech("Fused", 0, 140, 6), property_row("Result", at(0, -90, 760, 130)), label("Touch", at(0, -240, 700, 60), "TOUCH TO SKIP", **BOLD)]
    return part("Fusion", STRETCH, children, "TechFuseEffectCtrl", dict(_techItem1="First", _techItem2="Other", _techItemFinal="Fused", _techProperty="Result", _lbTouch="Touch"),
                Image={"shape": "cover"}, Button={"clicked": calls("SkipEffect", ".")}, BackKeyHandler={})


def tech_info():
    children = dialog("TECH", [1160, 980], tech("Tech", -470, 300, 3), tech_name(at(60, 300, 860, 70)),
                      list_view("Levels", at(0, -110, 1080, 660), property_row("Level", at(0, 0, 1060, 70)), Column={"spacing": 8, "alignment": "Top"}), close=calls("Close"))
    return popup("TechInfo", children, "PopupTechInfo", _lbTechName="TechName", _techItem="Tech", _properties=["Level"])


def exchange(name, component, thing, **fields):
    children = dialog("EXCHANGE", [1060, 700], thing, label("Amount", at(0, -70, 300, 80), look="heading", **BOLD), *steppers(-70), label("Price", at(60, -160, 200, 50), look="warning", **BOLD, **LEFT),
                      label("Tokens", at(-120, -160, 160, 50), "Tokens:", "dim"), press("Exchange", at(0, -256, 390, 96), "EXCHANGE", "Exchange", shape="mainButton"), close=calls("Close"))
    return popup(name, children, component, _lbAmount="Amount", _lbPrice="Price", **fields)


# --- Modules ---

def module_cell(name, component, action, labels, fields):
    children = [blank("Gun", at(0, 40, 230, 100)), *labels, press("Press", at(0, -86, 220, 56), action)]
    return part(name, at(0, 0, 256, 236), children, component, dict(_picWeapon="Gun", button="Press", **fields), Image={"shape": "card", "takesTouches": False})


def module_inventory():
    cell = module_cell("Module", "ModuleInventoryItem", "", [label("Count", at(0, -30, 230, 44), look="warning", **BOLD)], dict(_lbAmount="Count", _lbConvertToken="Press/Text"))
    children = full("MODULES", label("About", at(0, 310, 1500, 44), "A gun needs its modules for each third level.", "dim"), list_view("Modules", at(0, -80, 1760, 700), cell, Grid=grid(256, 236, 20, 6)))
    return popup("ModuleInventory", children, "ModuleInventoryView", items=["Module"])


def convert_module():
    children = dialog("CONVERT", [1060, 700], blank("Gun", at(0, 130, 420, 180)), label("Amount", at(0, -50, 300, 80), look="heading", **BOLD), *steppers(-50), label("Tokens", at(-60, -150, 200, 50), "Tokens:", "dim"),
                      label("Gain", at(80, -150, 160, 50), look="warning", **BOLD), press("Convert", at(0, -256, 390, 96), "CONVERT", "Convert", shape="mainButton"), close=calls("Close"))
    return popup("ConvertModule", children, "PopupConvertModule", _picGun="Gun", _lbAmountToken="Gain", _lbAmountConvert="Amount")


def missing_modules():
    ways = [("Mission", "MISSION", "GoToMission"), ("Boxes", "MODULE BOXES", "GoToModuleBoxs"), ("Shop", "MODULE SHOP", "GoToModuleShop"), ("Endless", "ENDLESS", "GoToEndless")]
    children = dialog("MODULES", [1160, 640], label("Message", at(0, 130, 1000, 110)), node("Ways", at(0, -110, 1000, 260), *[press(name, at(0, 0, 420, 96), text, way) for name, text, way in ways], Grid=grid(320, 96, 20, 3)), close=calls("Close"))
    return popup("MissingModules", children, "PopupNotEnoughModule", _btnEndless="Endless", _lbMessage="Message")


def promote_shop():
    names = ["MODULES", "MODULE BOXES", "TECHS", "TECH BOXES"]
    tabs = [node(f"Tab{i}", at(-660 + 440 * i, 306, 420, 76), plate(f"Chosen{i}", STRETCH, "chosen"), label("Word", STRETCH, name, "button", fontSize=28, **BOLD), Image={"shape": "input"}, Button={}) for i, name in enumerate(names)]
    tabs[1]["children"].append(dot("ModuleNews", 196, 28))
    tabs[3]["children"].append(dot("TechNews", 196, 28))

    def tokens(name, about, switch):
        return node(name, at(0, 216, 1760, 76), label(name + "Count", at(-810, 0, 110, 60), "0", "warning", **BOLD, **LEFT), press(name + "About", at(-570, 0, 70, 60), "?", about),
                    press(switch, at(740, 0, 260, 64), ""), label(name + "Title", at(-680, 0, 130, 50), "tokens", "dim", **LEFT))
    module = module_cell("Module", "ModuleShopItem", "GET", [label("ModulePrice", at(0, -30, 230, 44), look="warning", **BOLD)], dict(_lbPrice="ModulePrice"))
    place = at(0, -120, 1780, 580)
    modules = part("Modules", place, [list_view("ModuleList", STRETCH, module, Grid=grid(256, 236, 20, 6))], "ModuleShopCtrl", dict(items=["Module"]))
    box = part("Box", at(0, 0, 540, 540), [
        label("BoxName", at(0, 220, 500, 56), look="heading", fontSize=34, **BOLD), blank("BoxIcon", at(0, 90, 190, 190)), label("One", at(-110, -60, 200, 40), "1 box", "dim"), label("Price1", at(-110, -104, 200, 46), look="warning", **BOLD),
        label("Ten", at(110, -60, 200, 40), "10 boxes", "dim"), label("Price10", at(110, -104, 200, 46), look="warning", **BOLD),
        node("Need", at(0, -200, 500, 100), blank("NeedGun", at(-130, 0, 200, 80)), label("NeedCount", at(110, 0, 250, 46), fontSize=28), Image={"shape": "input", "takesTouches": False})],
        "ModuleBoxItem", dict(_lbName="BoxName", _lbPrice1="Price1", _lbPrice10="Price10", _boxIcon="BoxIcon", _goHint="Need", _hintGun="NeedGun", _hintGunAmout="NeedCount"), Image={"shape": "card", "takesTouches": False})
    boxes = part("Boxes", place, [node("BoxRow", STRETCH, box, Row={"spacing": 30, "alignment": "Middle"})], "ModuleBoxCtrl", dict(boxs=["Box"]))
    offer = part("TechOffer", at(0, 0, 256, 236), [tech("Tech", 0, 46, 2.8), label("TechPrice", at(0, -32, 230, 40), look="warning", **BOLD), press("GetTech", at(0, -86, 220, 56), "GET")],
                 "TechShopItem", dict(_techdisplay="Tech", _lbPrice="TechPrice", _btnBuy="GetTech"), Image={"shape": "card", "takesTouches": False})
    techs = part("Techs", place, [list_view("TechList", STRETCH, offer, Grid=grid(256, 236, 20, 6))], "TechShopCtrl", dict(items=["TechOffer"]))
    tech_boxes = node("TechBoxes", place, label("Soon", STRETCH, "There are no tech boxes yet.", "dim", fontSize=32))
    children = full("PROMOTION", *tabs, tokens("ModuleTokens", "GunTokenInfo", "ModuleSwitch"), tokens("TechTokens", "TechTokenInfo", "TechSwitch"), modules, boxes, techs, tech_boxes,
                    hidden(press("Recycle", at(420, 216, 260, 64), "RECYCLE")))
    return popup("PromoteShop", children, "PromoteSystemShopView", _tabs=[tab["name"] for tab in tabs], _tabsSelect=[f"Chosen{i}" for i in range(4)], _tabsContens=["Modules", "Boxes", "Techs", "TechBoxes"],
                 _groupModuleToken="ModuleTokens", _groupTechToken="TechTokens", _lbToken="ModuleTokensCount", _lbTechToken="TechTokensCount", _btnModuleTokenButton="ModuleSwitch", _btnTechTokenButton="TechSwitch",
                 _lbModuleTokenButton="ModuleSwitch/Text", _lbTechTokenButton="TechSwitch/Text", _btnRecycle="Recycle", _notiModuleBox="ModuleNews", _notiTechBox="TechNews", _moduleShopCtrl="Modules",
                 _moduleBoxCtrl="Boxes", _techShopCtrl="Techs")


# --- The legacy collection ---

def legacy_collection():
    tab = part("Tab", at(0, 0, 380, 130), [plate("Open", STRETCH, "chosen"), sprite("TabIcon", at(-120, 0, 100, 100), "", "AtlasRGBA"), label("TabName", at(50, 0, 230, 60), look="small", **BOLD)],
               "LegacyCollectionTabCtrl", dict(_image="TabIcon", _lbName="TabName", _select="Open"), {"_btnTab": "."}, Image={"shape": "card"}, Button={})
    quest = part("Quest", at(0, 0, 1300, 120), [
        label("Task", at(-200, 0, 840, 60), **LEFT), node("Running", at(480, 0, 260, 70), label("Word", STRETCH, "IN PROGRESS", "dim")), plate("Ready", at(-640, 0, 8, 100), "mark"),
        press("Claim", at(480, 0, 260, 76), "CLAIM", shape="mainButton"), label("Taken", at(480, 0, 260, 70), "CLAIMED", "warning", **BOLD)],
        "LegacyCollectionQuestCtrl", dict(_lbDes="Task", _btnClaim="Claim", _goClaimed="Taken", _goDisables=["Running"], _goActives=["Ready"]), Image={"shape": "card", "takesTouches": False})
    children = full("LEGACY COLLECTION", node("Tabs", at(-690, -44, 400, 780), tab, Column={"spacing": 14, "alignment": "Top"}), node("Quests", at(220, -44, 1320, 780), quest, Column={"spacing": 14, "alignment": "Top"}))
    return popup("LegacyCollection", children, "LegacyCollectionView", tabs=["Tab"], quests=["Quest"])


def legacy_offer():
    children = dialog("", [1000, 640], *[sprite(f"Skin{i}", at(300 * (i - 1), 30, 270, 190), name, "AtlasGunShop") for i, name in enumerate(["AK47", "P90", "MP5"])],
                      press("Buy", at(0, -220, 390, 96), "GET THEM", shape="mainButton"))
    return popup("LegacyOffer", children, "PopupLegacyCollection", {"_canvasGroup": "."}, _title="Heading", _closeBtn="Close", _buyBtn="Buy")


if __name__ == "__main__":
    for template in [
            skins("GunSkins", "ControlItemSkin", "GUN SKINS"), skins("DroneSkins", "ControlDroneSkin", "DRONE SKINS"), item_info(), small_skin(), glove_info(), gloves(), gun_outline(), gun_shop(), medals(), feat_quest(),
            tech_inventory(), tech_info(), exchange("ExchangeTech", "PopupExchangeTech", tech("Tech", 0, 110, 4.4), _techItem="Tech"),
            exchange("ExchangeModule", "PopupExchangeModule", blank("Gun", at(0, 120, 420, 180)), _picGun="Gun"), module_inventory(), convert_module(), missing_modules(), promote_shop(), legacy_collection(), legacy_offer()]:
        save(THEME, template)
