"""Writes the list of the live events, the introduction of a lucky wheel, and their icon on the world map."""
from make_lobby import BOLD, LEFT, blank, hidden, main_button, map_card, part, popup, sprite, using
from make_settings import STRETCH, at, button, calls, label, node, plate, write

LIST_TITLE = 945020
CARD = [356, 740]
SKINS = 3  # that a wheel's card shows


def card():
    bar = node("Bar", at(0, -262, 292, 24), node("Fill", STRETCH, Image={"shape": "fill", "takesTouches": False}),
               plate("Knob", at(0, 0, 34, 34), "knob"), Image={"shape": "track", "takesTouches": False},
               ProgressBar={"fill": "Fill", "knob": "Knob"})
    skins = [blank(f"Skin{i}", at(0, 0, 108, 108)) for i in range(SKINS)]
    body = node("Body", STRETCH,
                blank("Picture", at(0, 214, 220, 220)), label("Name", at(0, 60, 304, 60), **BOLD, fontSize=32),
                node("Skins", at(0, -70, 330, 110), *skins, Row={"spacing": 2, "alignment": "Middle"}),
                node("TimeLeft", at(0, -186, 320, 70), label("Ends", at(0, 18, 300, 30), "Ends in", "dim"),
                     label("Clock", at(0, -16, 320, 40), look="warning", **BOLD)),
                bar, label("Percent", at(0, -306, 200, 36), look="small", **BOLD),
                plate("Fresh", at(116, 338, 104, 42), "badge", label("FreshText", STRETCH, "NEW", "small", **BOLD)),
                Image={"kind": "Sliced", "takesTouches": False})
    return part("Card", at(0, 0, *CARD), [body], "EventLiveOpsContent", dict(
        BG="Body", dummy="Body", Picture="Picture", Title="Name", Time="Clock", groupTime="TimeLeft", Progress="Bar", Handle="Knob",
        Percent="Percent", New="Fresh", rewardContainer="Skins", imgReward=[f"Skin{i}" for i in range(SKINS)]),
        Image={"color": "#00000000"}, Button={"clicked": calls("OnClickMe", ".")})


def event_list():
    advert = using("Prefab/UI/NativeAds/AdvertCard", "Advert", at(0, 0, 300, 392), NativeAdsDisplayObject={"_placementName": "LiveEvents"})
    cards = node("Cards", {"anchor": "StretchLeft", "pivot": [0, 0.5], "extraSize": [0, 0]}, card(), node("Adverts", at(0, 0, 300, CARD[1]), advert),
                 Row={"spacing": 24, "alignment": "Left", "margins": {"left": 40, "right": 40}}, SizeFitter={"width": "Preferred"})
    window = node("Window", at(0, -50, 1920, 800), cards, Image={"color": "#00000000"},
                  ScrollView={"content": "Cards", "scrollsVertically": False})
    return popup("Screen_EventLiveOps", [node("Back", STRETCH, Image={"shape": "screen"}), window], "EventLiveOpsView",
                 {"_localizeTitleId": LIST_TITLE, "ListELOContent": ["Panel/Window/Cards/Card"]}, grows=True, NativeAdsDisplay="Advert", NativeAdsContainer="Adverts")


def intro_cells(count):
    """Each skin hangs on the plate with its name."""
    return node(f"Skins{count}", STRETCH, *[
        plate(f"Name{count}{i}", at(0, 0, 320, 60), "input", label(f"Text{count}{i}", {**STRETCH, "extraSize": [-20, 0]}, **BOLD),
              blank(f"Icon{count}{i}", at(0, 0, 330, 230))) for i in range(count)])


def intro():
    children = [node("Cover", STRETCH, Image={"shape": "cover"}),
                node("Panel", at(0, 0, 1200, 720), Image={"shape": "panel"}),
                label("Title", at(0, 292, 900, 84), "A NEW WHEEL", "title", **BOLD),
                label("About", at(0, 214, 900, 50), "Spin it for these skins while it is here."),
                intro_cells(2), intro_cells(3), main_button("Go", at(0, -292, 320, 92), "HAVE A LOOK", "OnGoClick"),
                button("Close", at(548, 308, 72, 72), "X", calls("OnCloseClick"), BackKeyHandler={})]
    def cells(count):
        return [{"Icon": f"Skins{count}/Name{count}{i}/Icon{count}{i}", "Name": f"Skins{count}/Name{count}{i}/Text{count}{i}"} for i in range(count)]
    everything = [(count, i) for count in (2, 3) for i in range(count)]
    return popup("Popup_ELO_LuckyWheelIntro", children, "PopUp_ELO_LuckyWheelIntro",
                 {"ListGunInfoGroup2": cells(2), "ListGunInfoGroup3": cells(3)},
                 BG="Panel", Title="Title", Des="About", Group2="Skins2", Group3="Skins3", ButtonGO="Go",
                 BGs=[f"Name{count}{i}" for count, i in everything], Texts=[f"Text{count}{i}" for count, i in everything])


def map_icon():
    face = map_card("Face", sprite("Wheel", {"anchor": "Left", "anchoredPosition": [52, 0], "extraSize": [76, 76]}, "btn_event_liveops"),
                    label("Word", at(42, 18, 184, 44), "EVENTS", **BOLD, **LEFT),
                    node("Left", at(42, -22, 184, 32), EventLiveOpsTimer={"Text": "."},
                         Label={"look": "tiny", "alignment": "MiddleLeft", "overflow": "Shrink", "takesTouches": False}),
                    hidden(plate("Missing", at(120, 36, 44, 44), "badge", label("Arrow", STRETCH, "!", "small", **BOLD))),
                    hidden(plate("New", at(26, -24, 150, 50), "badge", label("Text", STRETCH, "", "small", fontSize=20, **BOLD),
                                 EventFirstShowPopUp={"txt_FirstTimeShow": "Text"})),
                    using("Prefab/UI/Download/Download", "Download", STRETCH), Button={"clicked": calls("OnClickMe", "/")})
    return {"name": "LiveOpsIcon", "Box": at(0, 0, 300, 104), "children": [face], "EventLiveOpsFlow": {},
            "EventLiveOpsIconController": {"icon": "Face", "download": "Face/Download", "IconDownload": "Face/Missing", "news": "Face/New"}}


for shell in (event_list(), intro()):
    write("{0}/{0}".format(shell["name"]), shell)
write("Screen_WorldMap/LiveOpsIcon", map_icon())
