"""Writes the drones' shop."""
from make_lobby import BOLD, blank, hidden, part, sprite, using
from make_settings import STILL, STRETCH, at, label, node, plate, screen, wired, write

# What is special about each, by its picture's name; see GunInfoCtrl.
PERKS = {"Watchdog": ["QUICK", "STEADY", "WIND WALL"], "Mastiff": ["HEAVY", "CLOSE", "WIND WALL"], "Hornet": ["FAR", "SWARM", "WIND WALL"]}


def words(name, box, shown="", size=28, look="text", **more):
    return label(name, box, shown, look, fontSize=size, **more)


def cell():
    children = [hidden(plate("Chosen", STRETCH, "chosen")), blank("Drone", at(0, 18, 170, 96)), words("Name", at(0, -56, 200, 36), size=24, **BOLD),
                hidden(plate("Carried", at(0, 62, 116, 26), "mark", words("Word", STRETCH, "EQUIPPED", 17, "tiny", color="#14161A", **BOLD)))]
    return part("DroneShopItem", at(0, 0, 230, 160), children, "DroneItemCtrl", dict(_selected="Chosen", _carried="Carried", _dronePic="Drone", _droneName="Name"), {"_itemBtn": "."},
                Image={"shape": "card"}, Button={})


def star(name, x):
    return part(name, at(x, 0, 56, 56), [sprite("Star", at(0, 0, 52, 52), "IconStarAvailable", "AtlasRGBA")], "StarAnimCtrl", dict(_icon="Star"), {"_fx": None})


def shop():
    stars = part("Stars", at(-330, -110, 260, 64), [node("Few", STRETCH, *[star(f"Star{i}", 0) for i in range(3)], Row={"spacing": 6, "alignment": "Middle"}),
                                                    node("Many", STRETCH, star("Star", -40), words("Count", at(30, 0, 90, 50), size=34, look="warning", **BOLD))],
                 "ItemStarCtrl", dict(_lsStars=[f"Few/Star{i}" for i in range(3)], _aloneStar="Many/Star", _starLayoutUnderThreeHolder="Few", _starLayoutAboveThreeHolder="Many", _starCount="Count"))
    perks = [part(drone, at(440, 260, 600, 60), [plate(f"Perk{i}", at(200 * i - 200, 0, 184, 52), "icon", words("Text", STRETCH, perk, 24, "warning", **BOLD)) for i, perk in enumerate(own)],
                  "GunInfoCtrl", dict(_cubes=[f"Perk{i}" for i in range(3)])) for drone, own in PERKS.items()]
    bars = [using("UI/Screen_WeaponShop/StatBar", name, at(440, 40 - 84 * i, 600, 62)) for i, name in enumerate(["Damage", "Rest", "Fight"])]
    tickets = hidden(node("AllTickets", at(440, -250, 600, 50), words("Tickets", at(-150, 0, 200, 50)), words("VipTickets", at(150, 0, 200, 50))))
    use = {"name": "Use", "template": "UI/Screen_WeaponShop/ShopButton", "Box": at(440, -250, 600, 116), "Image": {"shape": "mainButton"},
           "children": [{"name": "Line", "children": [{"name": "Text", "Label": {"look": "mainButton"}}]}]}
    frame = plate("Frame", {**STRETCH, "anchoredPosition": [0, -52], "extraSize": [-56, -156]}, "panel")
    children = [node("Back", STRETCH, Image={"shape": "screen"}), frame, node("Window", at(-330, 110, 900, 360), blank("Picture", at(0, 0, 560, 350))),
                words("Name", at(-330, 340, 800, 70), size=46, look="heading", **BOLD), stars, words("Grows", at(-330, -170, 800, 40), "Drones grow with the level of your guns.", 24, "dim"),
                *perks, words("About", at(440, 150, 640, 110), size=26), *bars, tickets, use, node("Drones", at(-330, -330, 900, 170), Row={"spacing": 20, "alignment": "Middle"})]
    write("Screen_DroneShop/Screen_DroneShop", screen("Screen_DroneShop", children, DroneShopView={
        **STILL, "_localizeTitleId": 7610, "_droneItem": "@UI/Screen_DroneShop/DroneShopItem",
        **wired(children, _droneItemHolder="Drones", _droneInfos=list(PERKS), _dronePic="Picture", _droneName="Name",
                _droneDes="About", _normalToken="Tickets", _vipToken="VipTickets", _starHolder="Stars", _progressDmg="Damage", _progressDelayTime="Rest",
                _progressDeployTime="Fight", _btnEquip="Use")}))


if __name__ == "__main__":
    write("Screen_DroneShop/DroneShopItem", cell())
    shop()
