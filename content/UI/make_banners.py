"""Writes the banners that advertise the passes on the world map, and the popup of the head-shot master."""
import sys

sys.path.append("../Config")
import pass_skins  # noqa: E402
from make_lobby import BOLD, LEFT, blank, hidden, main_button, part, popup, sprite, using  # noqa: E402
from make_settings import STRETCH, at, button, calls, dialog, label, node, plate, write  # noqa: E402

SIZE = [1240, 800]


def banner(name, title, component, go, *children, values=None, **fields):
    button = [main_button("Go", at(0, -322, 420, 100), go, "OnButtonGoToPassClick")] if go else []
    return popup(name, dialog(title, SIZE, *children, *button, close=calls("OnButtonCloseClick")), component, values, panel="Panel", **fields)


def shelf(name, x, y, skin=None):
    """A skin on its plate; without a name the code puts one there."""
    box = at(0, 0, 300, 130)
    gun = sprite("Skin", box, skin, "AtlasGunShopSkins/" + skin.rsplit("_", 1)[0]) if skin else blank(name + "Skin", box)
    return plate(name, at(x, y, 340, 170), "card", gun)


def promise(i, text):
    return node(f"Promise{i}", at(0, 196 - 62 * i, 900, 56), sprite("Tick", at(-400, 0, 44, 44), "ic_tick"),
                label("Text", at(40, 0, 800, 52), text, fontSize=34, **LEFT))


# --- The raid pass ---

def raid():
    skins = [shelf(f"Shelf{i}", 370 * (i - 1), -130, skin) for i, skin in enumerate(pass_skins.RAID_PASS.values())]
    return banner("Popup_RaidPassBanner", "RAID PASS", "PopupRaidPassBanner", "TO THE RAID",
                  promise(0, "20% more damage in every raid"), promise(1, "Get up again once in each raid"),
                  promise(2, "Sweep raids without a fight"), promise(3, "A better reward on every tier, and these skins"), *skins, btnClose="Close")


# --- The tower pass ---

def column(name, x, title):
    skins = [blank(f"{name}Skin{i}", at(0, 62 - 140 * i, 330, 126)) for i in range(2)]
    return node(name, at(x, -20, 540, 450), blank(name + "Back", at(0, 0, 540, 450)), label("Title", at(0, 178, 500, 56), title, "heading", fontSize=38, **BOLD),
                *skins, sprite("Coin", at(-90, -178, 66, 66), "Icon_Gold1"),
                label(name + "Gold", at(50, -178, 200, 66), look="warning", fontSize=48, **BOLD, **LEFT))


def tower():
    columns = [column("Small", -290, "2-STAR PASS"), column("Large", 290, "3-STAR PASS")]
    for each in columns:
        each["children"][0]["Image"].update(keepsAspect=False)
    return banner("Popup_TowerPassBanner", "THE TOWER PAYS MORE", "PopupTowerPassBanner", "SEE THE PASS", label("Floors", at(0, 244, 1000, 50), fontSize=34), *columns,
                  values={"sprExtremePassPhase1": "tower_pass_1", "sprUpgradedExtremePassPhase1": "tower_pass_plus_1",
                          "sprExtremePassPhase2": "tower_pass_2", "sprUpgradedExtremePassPhase2": "tower_pass_plus_2"},
                  btnClose="Close", txtPhase="Floors", bgExtremePass="SmallBack", bgUpgradedExtremePass="LargeBack",
                  imgSkinExtremePass2S=["SmallSkin0", "SmallSkin1"], imgSkinExtremePass3S=["LargeSkin0", "LargeSkin1"],
                  txtGoldExtremePass2S="SmallGold", txtGoldExtremePass3S="LargeGold")


# --- The daily pass ---

COLORS = ["#3F94D6", "#7FB23A", "#C9483A", "#8A5AC8", "#E8A620"]  # of its first seasons, and of all later ones


def season(i, color):
    name = f"Season{i + 1}"
    places = [(-370, -20), (0, 50), (370, -20)] if i % 2 == 0 else [(-370, 50), (0, -20), (370, 50)]
    children = [node("Stripe", at(0, 15, 1180, 330), Image={"color": color + "60", "takesTouches": False}),
                label(name + "Title", at(0, 240, 900, 60), look="heading", fontSize=44, **BOLD),
                *[shelf(f"{name}Shelf{place}", x, y) for place, (x, y) in enumerate(places)],
                label(name + "Time", at(0, -204, 500, 50), look="warning", fontSize=36, **BOLD),
                main_button("Go", at(0, -322, 420, 100), "TO THE QUESTS", "OnButtonGoToPassClick", f"/View/Panel/{name}")]
    return hidden(part(name, at(0, 0, 1180, 700), children, "QuestPassBannerFormat", dict(
        txtSeason=name + "Title", txtRemainTime=name + "Time", imgSkin=[f"{name}Shelf{place}Skin" for place in range(3)])))


def quests():
    seasons = [season(i, color) for i, color in enumerate(COLORS)]
    return banner("Popup_QuestPassBanner", "DAILY PASS", "PopupQuestPassBanner", "", *seasons, formats=[f"Season{i + 1}" for i in range(len(COLORS))])


# --- Head-shot master ---

BADGES = {"spriteTier": "tier_badge", "spriteTierAchieve": "tier_badge_done"}
STEP = 250  # from one tier to the next; the code draws the line between them by it
LINE = {"anchor": "Left", "pivot": [0, 0.5]}


def tier():
    done = plate("Done", at(0, -20, 220, 190), "cover", sprite("Tick", at(70, -62, 60, 60), "ic_tick"))
    return part("Tier", at(0, 0, 230, 330), [plate("Back", at(0, -20, 220, 190), "card"), using("Prefab/UI/ItemDisplay", "Reward", at(0, -20, 160, 160)), hidden(done),
                                             blank("Badge", at(0, 122, 76, 76)), label("Number", at(0, 122, 76, 76), fontSize=34, **BOLD)],
                "HeadShotMasterItem", dict(txt_Tier="Number", img_Tier_BG="Badge", reward="Reward", claimed="Done"), BADGES)


def head_shots():
    items = node("Tiers", {**LINE, "anchoredPosition": [5, 0], "extraSize": [0, 330]}, tier(), Row={"spacing": STEP - 230, "alignment": "Left"}, SizeFitter={"width": "Preferred"})
    lines = [plate("Line", {**LINE, "anchoredPosition": [0, 122], "extraSize": [0, 14]}, "track"),
             node("Walked", {**LINE, "anchoredPosition": [0, 122], "extraSize": [0, 8]}, Image={"color": "#FFB21F", "takesTouches": False})]
    road = node("Road", {"anchor": "StretchLeft", "pivot": [0, 0.5], "extraSize": [0, 0]}, *lines, items)
    view = node("View", at(0, -130, 1380, 360), road, node("Rest", {"anchor": "Left", "anchoredPosition": [690, 0]}), Image={"color": "#00000000"},
                ScrollView={"content": "Road", "scrollsVertically": False},
                SnapToClosestItem={"_snapTargets": ["Rest"], "_scrollViewContentRoot": "Road/Tiers"})
    bar = plate("Track", at(0, 136, 454, 50), "track", plate("Gained", {**LINE, "anchoredPosition": [4, 0], "extraSize": [0, 42]}, "fill"), label("Points", STRETCH, **BOLD))
    children = dialog("HEAD-SHOT MASTER", [1480, 700], label("About", at(-500, 136, 420, 90), "Points come from zombies that you kill by a shot in the head.", look="small", **LEFT),
                      blank("Next", at(-286, 136, 100, 100)), label("NextTier", at(-286, 136, 100, 100), fontSize=44, **BOLD), bar,
                      label("Ends", at(540, 160, 260, 34), "ENDS IN", "dim"), label("Left", at(540, 118, 300, 48), fontSize=36, **BOLD), view,
                      button("Info", at(560, 278, 72, 72), "?", calls("OnInfoClick")), close=calls("OnExitBtnClick"))
    return popup("Popup_HeadShotMaster", children, "PopupHeadShotMaster", BADGES, panel="Panel", txtRemainingTime="Left", txtTierProgress="Points", txtTier="NextTier",
                 imgTierBG="Next", imgTierProgress="Gained", imgLine="Line", imgLineProgress="Walked", itemTemplate="Tier", transItemRoot="Tiers", transScrollViewContent="Road",
                 snapSrollRect="Panel/View")


if __name__ == "__main__":
    for template in (raid(), tower(), quests(), head_shots()):
        write(f"{template['name']}/{template['name']}", template)
