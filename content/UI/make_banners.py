"""Writes the banners that advertise the passes on the world map."""
import sys

sys.path.append("../Config")
import pass_skins  # noqa: E402
from make_lobby import BOLD, LEFT, blank, hidden, main_button, part, popup, sprite  # noqa: E402
from make_settings import at, calls, dialog, label, node, plate, write  # noqa: E402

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
    columns = [column("Small", -290, "TOWER PASS"), column("Large", 290, "TOWER PASS PLUS")]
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


if __name__ == "__main__":
    for template in (raid(), tower(), quests()):
        write(f"{template['name']}/{template['name']}", template)
