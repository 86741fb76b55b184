"""Writes the developer's panels, and the widget of an ad inside of a screen."""
from make_lobby import BOLD, LEFT, field, hidden, list_view, part
from make_settings import CANVAS, STRETCH, at, button, calls, label, node, plate, wired, write

TOOLS = "../Tools/"
CLEAR = {"color": "#00000000"}


def overlay(name, order, children, component, values=None, scale=None, **fields):
    """Lies over the game's screens."""
    return {"name": name, "Canvas": {"mode": "Overlay", "order": order, "scale": scale or CANVAS["scale"]}, "children": children,
            component: {**wired(children, **fields), **(values or {})}}


def small(name, box, text="", **more):
    return label(name, box, text, "small", fontSize=22, **more)


def press(name, box, text, operation, shape="button", target="/", **components):
    return button(name, box, text, calls(operation, target), shape, **components)


def drop_down(name, box, rows=7):
    """Its list lies over the widgets below it."""
    width, height = box["extraSize"]
    row = node("Row", at(0, 0, width - 24, 44), small("Text", {**STRETCH, "extraSize": [-20, 0]}, **LEFT), Image={"shape": "input"}, Button={})
    rows_list = list_view("List", {"anchor": "Bottom", "pivot": [0.5, 1], "extraSize": [width, 46 * rows]}, hidden(row),
                          Column={"spacing": 2, "alignment": "Top", "margins": {"top": 4, "bottom": 4}})
    rows_list.update(active=False, Image={"shape": "panel"}, Canvas={"mode": "Overlay", "order": 990, "overridesOrder": True})
    rows_list["Box"]["clipsChildren"] = True
    return node(name, box, small("Chosen", {**STRETCH, "extraSize": [-70, 0]}, **LEFT), small("Arrow", at(width / 2 - 26, 0, 40, height), "v"),
                rows_list, Image={"shape": "input"}, Button={"clicked": [{"object": ".", "call": "Fold"}]},
                DropDown={"caption": "Chosen", "list": "List", "row": "List/ListContent/Row"})


# --- The test of the level design ---

def entry(title, x, y, widget):
    """A widget of 300 units, with its name on the left."""
    return [small(widget["name"] + "Name", at(x - 195, y, 190, 44), title, **LEFT), {**widget, "Box": at(x + 75, y, 300, 50)}]


def number(title, name, x, y):
    typed = field(name, at(0, 0, 300, 50))
    typed["children"] = [{"name": "Text", "Box": {**STRETCH, "extraSize": [-40, -4]}, "Label": {"fontSize": 22}}]
    return entry(title, x, y, typed)


def choice(title, name, x, y):
    return entry(title, x, y, drop_down(name, at(0, 0, 300, 50)))


def flag(name, text, x, y):
    return node(name, at(x, y, 190, 50), plate("Mark", STRETCH, "chosen"), small("Text", STRETCH, text), Image={"shape": "input"},
                Toggle={"mark": "Mark"})


def level_design(older):
    left, right = -330, 330
    presets = [node(f"Preset{i}", at(-500 + 200 * i, 330, 180, 56), plate("Mark", STRETCH, "chosen"), small("Text", STRETCH, f"PRESET {i + 1}"),
                    Image={"shape": "input"}, Toggle={"mark": "Mark", "group": "/Content/SetUp"}) for i in range(6)]
    rows = [*number("From mission", "From", left, 250), *number("To mission", "To", left, 190), *number("Battles each", "Loop", left, 130),
            *choice("Bot", "Bot", left, 70), *choice("Gun", "Gun", right, 250), *choice("Skin", "Skin", right, 190),
            *number("Gun level", "GunLevel", right, 130), *number("Armour level", "Armour", right, 70)]
    if older:
        rows += [*choice("Drone", "Drone", left, 10), *number("Drone level", "DroneLevel", left, -50), *choice("Glove", "Glove", right, 10)]
        flags = {"NoReload": "NO RELOAD", "Damage": "DAMAGE", "FireRate": "FIRE RATE", "Critical": "CRITICAL"}
        own = dict(toggleNoreload="NoReload", toggleDamage="Damage", toggleFirerate="FireRate", toggleCritical="Critical", popuplistDrone="Drone",
                   popuplistGlove="Glove", inputDroneLevel="DroneLevel")
        missing = ["inputPowerRate", "inputAccuracyRate", "inputHeadshotRate", "toggleToxic", "togglePenetrating", "toggleExplosive", "dragShowHide"]
    else:
        rows += [*number("Power %", "Power", left, 10), *number("Accuracy %", "Accuracy", right, 10), *number("Head shots %", "Heads", left, -50)]
        flags = {"Toxic": "TOXIC", "Penetrating": "PENETRATING", "Explosive": "EXPLOSIVE"}
        own = dict(inputPowerRate="Power", inputAccuracyRate="Accuracy", inputHeadshotRate="Heads", toggleToxic="Toxic",
                   togglePenetrating="Penetrating", toggleExplosive="Explosive", dragShowHide="Show")
        missing = ["toggleNoreload", "toggleDamage", "toggleFirerate", "toggleCritical", "popuplistDrone", "popuplistGlove", "inputDroneLevel"]
    boosts = [flag(name, text, 200 * i - 100 * (len(flags) - 1), -130) for i, (name, text) in enumerate(flags.items())]
    set_up = node("SetUp", STRETCH, *presets, *reversed(rows), *boosts, press("Start", at(0, -330, 390, 84), "START", "StartAutoPlay", "mainButton"),
                  ToggleGroup={})
    progress = node("Progress", STRETCH, label("Doing", at(0, 320, 1100, 50)), small("Loop", at(0, 270, 400, 40)),
                    label("Steps", at(0, -20, 1100, 500), "", "small", alignment="UpperLeft"), press("Stop", at(0, -330, 390, 84), "STOP", "Stop"))
    result = node("Result", STRETCH, list_view("Battles", at(0, 40, 1100, 580), Label={"look": "small", "alignment": "UpperLeft"}),
                  press("Table", at(-400, -330, 360, 84), "SAVE TABLE", "ExportTableData"), press("Log", at(0, -330, 360, 84), "SAVE LOG", "ExportRawData"),
                  press("Finish", at(400, -330, 360, 84), "BACK", "Finish", "mainButton"))
    content = node("Content", at(0, 0, 1320, 960), plate("Header", at(0, 420, 1280, 76), "header"),
                   label("Title", at(0, 420, 1000, 70), "TEST OF THE LEVEL DESIGN", "heading", fontSize=32, **BOLD),
                   press("Close", at(600, 420, 60, 60), "X", "Hide"), set_up, hidden(progress), hidden(result),
                   small("Message", at(0, -430, 1200, 40)), Image={"shape": "panel"})
    opener = press("Show", {"anchor": "TopLeft", "anchoredPosition": [450, -40], "extraSize": [300, 60]}, "Level design", "Show",
                   **({} if older else {"DraggableButton": {}}))
    return overlay("TestLevelDesign" if older else "TestLevelDesignUGUI", 940, [opener, hidden(content)], "LevelDesignPanel",
                   {"isOlder": older, **{name: None for name in missing}}, goContent="Content", bntShow="Show", lbButton="Show/Text", goSettup="SetUp",
                   goProgress="Progress", goResult="Result", lberror="Message", lbMissionProgress="Doing", lbLoopMission="Progress/Loop",
                   lbProgressOutput="Steps", lbResult="BattlesContent", presets=[f"Preset{i}" for i in range(6)], inputMissionFrom="From",
                   inputMissionTo="To", inputLoop="SetUp/Loop", inputGunLevel="GunLevel", inputArmorLevel="Armour", popuplistAI="Bot",
                   popuplistGun="Gun", popuplistGunSkin="Skin", **own)


# --- Displays ---

def frame_rate():
    """300 x 220 units of a screen that is 1080 high."""
    text = node("Text", {**STRETCH, "extraSize": [-20, -12]}, Label={"fontSize": 18, "takesTouches": False, "overflow": "Shrink"})
    window = node("Window", {"anchor": "TopLeft", "pivot": [0, 1], "anchoredPosition": [80, -40], "extraSize": [300, 220]}, text,
                  Image={"color": "#000000A0"}, DraggableButton={})
    scale = {"reference": [1920, 1080], "match": "Blend", "blend": 1}
    return overlay("HUDFPS", 970, [window], "HUDFPS", {"render": True}, scale, window="Window", text="Text")


def frame_monitor():
    bar = node("Bar", {"anchor": "BottomLeft", "pivot": [0, 0], "anchoredPosition": [0, 0], "extraSize": [6, 2]}, Image={"takesTouches": False})
    window = node("Window", {"anchor": "TopRight", "pivot": [1, 1], "anchoredPosition": [-60, -40], "extraSize": [360, 130]},
                  node("Graph", at(0, 12, 360, 100), bar), small("Slowest", at(0, -50, 360, 30)), Image={"color": "#000000A0", "takesTouches": False})
    return overlay("FpsMonitor", 971, [window], "FpsMonitor", bar="Bar", text="Slowest")


def log_board():
    board = node("Board", {"anchor": "StretchLeft", "pivot": [0, 0.5], "extraSize": [960, -60]},
                 list_view("Lines", {**STRETCH, "extraSize": [-40, -120]}, Label={"look": "tiny", "alignment": "UpperLeft", "hasMarkup": False}),
                 press("Save", {"anchor": "Bottom", "anchoredPosition": [0, 36], "extraSize": [240, 52]}, "SAVE", "Save"), Image={"shape": "panel"})
    switch = press("Switch", {"anchor": "TopRight", "anchoredPosition": [-125, -55], "extraSize": [250, 100]}, "", "SwitchBoard")
    return overlay("BoxLogs", 980, [switch, hidden(board)], "BoxLogs", board="Board", caption="Switch/Text", text="LinesContent")


def performance():
    """Lies inside of the game's own object for this; see the first scene."""
    switches = [node(name, at(0, 168 - 62 * i, 300, 54), plate("Mark", STRETCH, "chosen"), small("Text", STRETCH, text), Image={"shape": "input"},
                     Toggle={"mark": "Mark", "isOn": True})
                for i, (name, text) in enumerate({"Weather": "WEATHER", "Log": "LOG", "Fog": "FOG", "Light": "LIGHTS"}.items())]
    height = field("Height", at(0, -86, 300, 50), "Height in pixels")
    height["children"].append({"name": "Text", "Box": {**STRETCH, "extraSize": [-40, -4]}, "Label": {"fontSize": 22}})
    device = plate("Device", at(0, -345, 340, 270), "panel", small("Type", at(0, 110, 300, 36), **BOLD),
                   label("Report", at(0, -18, 310, 224), look="small", fontSize=16, **LEFT))
    body = plate("Body", at(0, -236, 340, 410), "panel", *switches, device, height, drop_down("Resolution", at(0, -148, 300, 50), 3))
    head = node("Panel", {"anchor": "TopRight", "anchoredPosition": [-190, -260], "extraSize": [340, 56]}, small("Title", at(-20, 0, 240, 40), "PERFORMANCE"),
                button("Minimize", at(138, 0, 48, 44), "-"), body, Image={"shape": "header"}, DraggableButton={})
    return {"name": "Performance", "active": False, "Canvas": {"mode": "Overlay", "order": 960, "scale": CANVAS["scale"]}, "children": [head]}


# --- Ads inside of the screens ---

def localized(text):
    return {"LocalizedText_Component": {"idText": text, "UpperCase_All": True, "target": None}}


def native_ad():
    stars = [node(f"Star{i}", at(-36 + 26 * i, -46, 22, 22), Image={"shape": "mark", "kind": "Filled", "takesTouches": False})
             for i in range(5)]
    children = [node("Icon", at(-330, 0, 110, 110), Picture={"takesTouches": False}), node("Picture", at(-150, 0, 200, 112), Picture={"takesTouches": False}),
                {**label("Title", at(85, 34, 270, 44), fontSize=28, **BOLD, **LEFT), **localized(102612)},
                *stars, small("Price", at(0, -6, 100, 30), **LEFT), small("Store", at(140, -6, 170, 30), **LEFT),
                node("Open", at(330, 0, 190, 70), {**label("Text", {**STRETCH, "extraSize": [-16, 0]}, "", "mainButton", fontSize=24, **BOLD), **localized(102613)},
                     Image={"shape": "mainButton"}),
                node("Choices", at(410, 46, 24, 24), Picture={"takesTouches": False})]
    return advert("Advert", 860, 130, children)


def native_ad_card():
    """Upright, for lists of cards."""
    stars = [node(f"Star{i}", at(-48 + 24 * i, -26, 22, 22), Image={"shape": "mark", "kind": "Filled", "takesTouches": False})
             for i in range(5)]
    children = [node("Picture", at(0, 116, 276, 136), Picture={"takesTouches": False}), node("Icon", at(-108, 14, 60, 60), Picture={"takesTouches": False}),
                {**label("Title", at(34, 14, 204, 60), fontSize=22, **BOLD, **LEFT), **localized(102612)},
                *stars, small("Price", at(-70, -66, 130, 28)), small("Store", at(70, -66, 130, 28)),
                node("Open", at(0, -140, 240, 68), {**label("Text", {**STRETCH, "extraSize": [-16, 0]}, "", "mainButton", fontSize=24, **BOLD), **localized(102613)},
                     Image={"shape": "mainButton"}),
                node("Choices", at(130, 176, 24, 24), Picture={"takesTouches": False})]
    return advert("AdvertCard", 300, 392, children)


def advert(name, width, height, children):
    return part(name, at(0, 0, width, height), children, "NativeAdsDisplayObject",
                dict(_adIcon="Icon", _adImage="Picture", _adChoicesIcon="Choices", _adTitle="Title", _adCallToActionLabel="Open/Text",
                     _adCallToActionButtonGO="Open", _adPrice="Price", _adStore="Store", _localizeTextTitle="Title", _localizeTextButton="Open/Text",
                     _adStars=[f"Star{i}" for i in range(5)]),
                {"_canvasGroup": ".", "_placementName": name}, Image={"shape": "card"}, CanvasGroup={"alpha": 0, "interactable": False, "blocksTouches": False})


def ads_debugger():
    follow = node("Follow", at(170, 190, 200, 50), plate("Mark", STRETCH, "chosen"), small("Text", STRETCH, "FOLLOW"), Image={"shape": "input"}, Toggle={"mark": "Mark"})
    info = node("Info", at(0, -10, 560, 130), *[small(name, at(0, 48 - 32 * i, 540, 30), **LEFT) for i, name in enumerate(["Refresh", "Retry", "Count", "Status"])])
    news = node("News", at(0, -190, 560, 220), hidden(node("Line", at(0, 0, 550, 20), Label={"fontSize": 15, "alignment": "MiddleLeft", "takesTouches": False, "overflow": "Shrink"})),
                Column={"spacing": 1, "alignment": "Top"})
    panel = node("Panel", {"anchor": "BottomRight", "anchoredPosition": [-310, 330], "extraSize": [600, 620]}, label("Placement", at(0, 270, 560, 50), "", "text", **BOLD),
                 info, news, follow, drop_down("Unit", at(0, 120, 560, 50), 2), drop_down("Placements", at(-110, 190, 340, 50)), Image={"shape": "panel"})
    return {**overlay("NativeAdsDebugger", 955, [panel], "NativeAdsDebugger", _autoChangeToggle="Follow", _currentPlacementName="Placement", _refreshTimer="Refresh",
                      _retryTimer="Retry", _retryCount="Count", _adStatus="Status", _infoGroup="Info", _dropdown="Placements", _dropdownAdsType="Unit",
                      _eventContainer="News", _eventTextPrefab="Line"), "active": False}


if __name__ == "__main__":
    write(TOOLS + "LevelDesign", level_design(False))
    write(TOOLS + "OlderLevelDesign", level_design(True))
    write("../Prefab/System/HUDFPS", frame_rate())
    write(TOOLS + "FpsMonitor", frame_monitor())
    write(TOOLS + "BoxLogs", log_board())
    write(TOOLS + "Performance", performance())
    write(TOOLS + "NativeAdsDebugger", ads_debugger())
    write("../Prefab/UI/NativeAds/Advert", native_ad())
    write("../Prefab/UI/NativeAds/AdvertCard", native_ad_card())
