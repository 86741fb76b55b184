"""Writes the options, the settings popup and the cloud screens."""
import json
import os

CANVAS = {"mode": "Camera", "scale": {"reference": [1920, 1080], "match": "Smaller"}}
STRETCH = {"anchor": "Stretch"}
STILL = {"panel": None, "Screenshot": None}  # a view that does not grow out of the map
LANGUAGES = ["English"]  # those that have a table of texts
CELL = [650, 96]  # of an entry; two stand side by side
WIDE, NARROW = 300, 144  # of one button in an entry, and of each of two


# --- Widgets ---

def node(name, box, *children, **components):
    return {"name": name, "Box": box, **components, **({"children": list(children)} if children else {})}


def at(x, y, width, height):
    return {"anchoredPosition": [x, y], "extraSize": [width, height]}


def label(name, box, text="", look="text", **more):
    return node(name, box, Label={"text": text, "look": look, "overflow": "Shrink", "takesTouches": False, **more})


GROWS = {"enabled": False, "property": "Scale", "from": [0.8, 0.8, 1, 0], "to": [1, 1, 1, 0], "duration": 0.2,
         "curve": [[0, 0], [0.7, 1.15], [1, 1]]}  # as a screen opens


def plate(name, box, shape, *children, **components):
    return node(name, box, *children, Image={"shape": shape, "takesTouches": False}, **components)


def caption(text, look="button"):
    return label("Text", {"anchor": "Stretch", "extraSize": [-16, 0]}, text, look, fontStyle="Bold", fontSize=26)


def calls(operation, target="/View", **argument):
    return [{"object": target, "call": operation, **argument}] if operation else []


def button(name, box, text, clicked=(), shape="button", marked=False, **components):
    """Without a shape the code paints it. A marked one has a frame for when it is chosen."""
    mark = [plate("Mark", STRETCH, "chosen")] if marked else []
    return node(name, box, *mark, caption(text, "mainButton" if shape == "mainButton" else "button"),
                Image={"shape": shape} if shape else {"kind": "Sliced"}, Button={"clicked": list(clicked)}, **components)


def right(width=WIDE, place=0):
    """In an entry, counted from its right end."""
    return at(CELL[0] / 2 - 14 - width / 2 - place * (width + 12), 0, width, 68)


def entry(name, title, *controls, room=300):
    text = label("Title", at(-CELL[0] / 2 + 22 + room / 2, 0, room, 80), title, alignment="MiddleLeft", fontSize=28)
    return plate(name + "Entry", at(0, 0, *CELL), "card", text, *controls)


def simple(name, title, text="", operation=None, shape="button"):
    return entry(name, title, button(name, right(), text, calls(operation), shape))


def sensitivity(released=None):
    slider = node("Slider", at(140, 0, 300, 68),
                  plate("Track", at(0, 0, 300, 18), "track", plate("Fill", STRETCH, "fill")),
                  node("Way", at(0, 0, 300, 0), plate("Knob", at(0, 0, 44, 44), "knob")),
                  Image={"color": "#00000000"},
                  Slider={"fill": "Track/Fill", "knob": "Way/Knob", "released": calls(released)})
    return entry("Aim", "Aim sensitivity", slider, room=260)


def hands(right_hand, left_hand):
    return entry("Hand", "Controls", button("Left", right(NARROW, 1), "LEFT", calls(left_hand), marked=True),
                 button("Right", right(NARROW), "RIGHT", calls(right_hand), marked=True))


def page(name, *entries, **more):
    return node(name, at(0, -20, 2 * CELL[0] + 16, 544), *entries,
                Grid={"cellSize": CELL, "spacing": [16, 16], "columns": 2}, **more)


def sparks(name, box):
    return node(name, box, ParticleSystem={
        "shape": "Sphere", "loops": False, "playsOnEnable": False, "duration": 0.1, "rate": 0,
        "bursts": [{"time": 0, "count": 40}], "lifetime": [0.5, 0.9], "speed": [250, 520], "size": [20, 46], "drag": 1.5,
        "color": "#FFE28A", "color2": "#FF9A1F", "colorOverLife": [[0, "#FFFFFFFF"], [1, "#FFFFFF00"]],
        "materials": ["Materials/Glow"]})


def dialog(title, size, *children, close=(), closed_name="Close", back_key="BackKeyHandler"):
    """One in which a lesson can play has "BackHWMine" as its back key, which doesn't close it meanwhile."""
    head = size[1] / 2 - 72
    return [node("Cover", STRETCH, Image={"shape": "cover"}),
            node("Panel", at(0, 0, *size),
                 plate("Header", at(0, head, size[0] - 56, 92), "header"),
                 label("Heading", at(0, head, size[0] - 260, 92), title, "heading", fontStyle="Bold"),
                 button(closed_name, at(size[0] / 2 - 76, head, 72, 72), "X", close, **{back_key: {}}),
                 *children, Image={"shape": "panel"})]


def finder(children):
    """Gives the path that ends as asked, among these widgets and all below them."""
    def paths(nodes, above):
        for each in nodes:
            yield above + each["name"]
            yield from paths(each.get("children", []), above + each["name"] + "/")

    def find(ending):
        [path] = [path for path in paths(children, "") if ("/" + path).endswith("/" + ending)]
        return path
    return find


def wired(children, **fields):
    find = finder(children)
    return {field: [find(each) for each in to] if isinstance(to, list) else find(to) for field, to in fields.items()}


def screen(name, children, **components):
    view = node("View", STRETCH, *children, CanvasGroup={}, **components)
    return {"name": name, "Canvas": CANVAS, "BaseView": {}, "children": [view]}


def tab_box(index):
    return at(-333 + 666 * index, 322, CELL[0], 76)


# --- Options ---

def graphics():
    names = ["Low", "Medium", "High"]
    toggles = [node(name, right(148, 2 - i), plate("Mark", STRETCH, "chosen"), caption(name.upper()),
                    Image={"shape": "button"},
                    Toggle={"mark": "Mark", "colors": {"disabled": "#FFFFFF"},
                            "changed": calls("OnToggleClick", "/View/Panel/GeneralPage/GraphicsEntry", argument=i)})
               for i, name in enumerate(names)]
    return {**entry("Graphics", "Graphics", *toggles, room=140), "GraphicsController": {"toggles": names}}


def language(name, place):
    path = "/View/Panel/GeneralPage/LanguageEntry/" + name
    return button(name, right(WIDE, place), name.upper(), calls("OnClickSelectLanguage", path), marked=True,
                  LanguagesOptionItem={"optionController": "/View", "go_BorderSelected": "Mark", "language": name})


def option_tab(index, name):
    text = caption(name.upper())
    text["Label"]["color"] = "#808080" if index else "#FFFFFF"
    light = node("Light", STRETCH, text,
                 Image={"shape": "chosen", "color": "#FFFFFF00" if index else "#FFFFFF", "takesTouches": False})
    return node(name, tab_box(index), light, Image={"shape": "input"},
                Button={"clicked": calls("OnButtonOpenTab", argument=index)})


def options():
    offered = LANGUAGES if len(LANGUAGES) > 1 else []
    general = page(
        "GeneralPage",
        simple("Sound", "Sound effects", "", "OnButtonSoundClick"), simple("Music", "Music", "", "OnButtonMusicClick"),
        sensitivity("SenRelease"), hands("OnButtonControl1Click", "OnButtonControl2Click"),
        simple("Damage", "", "", "OnButtonShowDamageClick"), graphics(), simple("Notification", "Reminders"),
        simple("FullScreen", "Full screen (F11)", "", "OnButtonFullScreenClick"),
        *[entry("Language", "Language", *[language(name, i) for i, name in enumerate(offered)])] * bool(offered))
    account = page(
        "AccountPage",
        simple("Name", "", "CHANGE NAME", "OnButtonChangeName"), simple("Copy", "", "COPY ID", "OnButtonCopyID"),
        simple("Service", "Game service", "", "OnButtonGameServiceClick"),
        simple("Sync", "Cloud sync", "", "OnButtonSyncClick"),
        entry("Saved", "Saved game", button("Backup", right(180, 1), "BACK UP", calls("OnSyncSaveClick")),
              button("Restore", right(180), "RESTORE", calls("OnSyncLoadClick")), room=220),
        simple("Gift", "Gift code", "ENTER", "OnOpenGiftCodeClick"),
        simple("Support", "Support", "WRITE A MAIL", "OnOpenCustomerSupport"),
        simple("Privacy", "Privacy", "OPTIONS", "OnOpenPrivacyOptions"),
        simple("Delete", "Account", "DELETE", "DeleteAccountClick", "dangerButton"), active=False)
    accept = at(0, -390, 390, 96)
    cover, panel = dialog(
        "SETTINGS", [1400, 1000], option_tab(0, "General"), option_tab(1, "Account"), general, account,
        button("Accept", accept, "SAVE", calls("OnButtonAcceptClick"), "mainButton"),
        node("Block", accept, Image={"color": "#00000000"}),
        label("Version", at(-450, -400, 400, 30), look="tiny", alignment="MiddleLeft"),
        label("Build", at(-450, -430, 400, 30), look="tiny", alignment="MiddleLeft"), close=calls("OnButtonCloseClick"))
    children = [cover, plate("Back", STRETCH, "screen"), panel]
    fields = wired(
        children, TabHeaders=["General/Light", "Account/Light"], Tabs=["GeneralPage", "AccountPage"], imgBG="Back",
        musicLb="Music/Text", soundLb="Sound/Text", txtPlayService="Service/Text", txtUserId="CopyEntry/Title",
        txtUsername="NameEntry/Title", txtBuiNum="Build", txtVer="Version", showDamageCurStt="DamageEntry/Title",
        showDamageNextStt="Damage/Text", notificationLb="Notification/Text", btnNotification="Notification",
        senSlider="Slider", syncBtns="Sync", btnPlaySevices="Service", btnPrivacy="Privacy", btnSave="Accept",
        goSensitive="AimEntry", goRightHandSelect="Right/Mark", goLeftHandSelect="Left/Mark", goGiftcode="GiftEntry",
        goPrivacy="PrivacyEntry", btnSaveBlock="Block", languagesOptionItems=offered, fullScreenLb="FullScreen/Text", graphicsController="GraphicsEntry")
    support = {"SupportEmail": "support@tessaline.example", "SupportTitle": "[Quorvel] Customer Support"}
    return screen("Options", children, OptionController={**STILL, **fields, **support})


def settings_popup():
    names = ["General", "Account"]
    tabs = [button(name, tab_box(i), name.upper(), shape="input") for i, name in enumerate(names)]
    tabs += [plate(name + "Open", tab_box(i), "chosen", caption(name.upper())) for i, name in enumerate(names)]
    general = page("GeneralPage", simple("Sound", "Sound effects", shape=None), simple("Music", "Music", shape=None),
                   sensitivity(), hands("RightHandClick", "LeftHandClick"), simple("Ammo", "Buy ammunition", shape=None),
                   simple("Blood", "Blood", shape=None), simple("Damage", ""),
                   simple("Notification", "Reminders", shape=None))
    sync = entry("Sync", "Cloud sync", node("Synced", right(), caption("SYNCED"), Image={"kind": "Sliced"}),
                 node("SyncButtons", right(), button("btnSyncSave", STRETCH, "SYNC"), button("btnSyncLoad", STRETCH, "LOAD")))
    service = entry("Service", "Game service", node("ServiceIcon", at(-36, 0, 64, 64), Image={"takesTouches": False}),
                    button("Service", right(), "", shape=None), room=230)
    account = page("AccountPage", simple("Copy", "", "COPY ID"), service, sync,
                   simple("Gift", "Gift code", "ENTER"), simple("Support", "Support", "CONTACT"),
                   simple("Delete", "Account", "DELETE", shape="dangerButton"))
    children = dialog("SETTINGS", [1400, 1000], *tabs, general, account,
                      button("Accept", at(0, -390, 390, 96), "SAVE", shape="mainButton"),
                      label("Build", at(-450, -430, 400, 30), look="tiny", alignment="MiddleLeft"))
    fields = wired(
        children, Tabs=["GeneralPage", "AccountPage"], TabsEnable=["GeneralOpen", "AccountOpen"], TabsDisable=names,
        musicLb="Music/Text", soundLb="Sound/Text", autoLb="Ammo/Text", notifyLb="Notification/Text",
        playgameserviceLb="Service/Text", lbBloodColor="Blood/Text", lbUserId="CopyEntry/Title", buildServerInfo="Build",
        showDamageCurStt="DamageEntry/Title", showDamageNextStt="Damage/Text", sendSlider="Slider", notifySP="Synced",
        playgameserviceSP="Service", playgameserviceIcon="ServiceIcon", syncBtns="SyncButtons",
        syncBtns2InDisable="Synced", goSyn="SyncEntry",
        goGiftcode="GiftEntry", goShowDamage="DamageEntry", goGameService="ServiceEntry",
        goNotification="NotificationEntry", goSensitive="AimEntry", goCustomerSupport="SupportEntry",
        goBloodColor="BloodEntry", goRightHandSelect="Right/Mark", goLeftHandSelect="Left/Mark", btnSound="Sound",
        btnMusic="Music", btnAmmo="Ammo", btnRedBlood="Blood", btnShowDmg="Damage", btnNotification="Notification",
        btnSyncSave="btnSyncSave", btnSyncLoad="btnSyncLoad", btnSupport="Support", btnGiftCode="Gift",
        btnDeleteAccount="Delete", btnCopyId="Copy", btnGameService="Service", btnTabGeneral="General",
        btnTabAccount="Account", btnAccept="Accept", btnCancel="Close")
    return screen("Popup_Setting", children, SettingView={**STILL, **fields})


# --- Cloud ---

def column(name, x, title, rows, *more):
    lines = []
    for i, row in enumerate(rows):
        lines += [label(row + "Name", at(-110, 50 - 64 * i, 220, 56), row, "dim", alignment="MiddleLeft", fontSize=30),
                  label(row, at(110, 50 - 64 * i, 220, 56), alignment="MiddleRight", fontSize=36, fontStyle="Bold")]
    return plate(name, at(x, 20, 520, 340), "card", label("Title", at(0, 124, 480, 56), title, "warning", fontStyle="Bold"),
                 node(name + "Values", STRETCH, *lines), *more)


def sync_popup():
    rows = ["Power", "Gold", "Cash"]
    left, other = at(-272, -236, 440, 96), at(272, -236, 440, 96)
    children = dialog(
        "SAVED GAME", [1160, 680], column("Local", -272, "ON THIS DEVICE", rows),
        column("Cloud", 272, "ON THE SERVER", rows, label("Nothing", at(0, -20, 460, 120), "No backup yet.", "dim", fontSize=32)),
        button("Upload", left, "BACK UP", calls("OnButtonUploadDataClick", "/"), "mainButton"),
        button("Download", other, "RESTORE", calls("OnButtonDownloadDataClick", "/")),
        label("Sending", left, "Sending . . ."), label("Loading", other, "Loading . . ."),
        close=calls("OnButtonCancelClick", "/"))
    fields = wired(
        children, txtLocalPower="LocalValues/Power", txtLocalGolds="LocalValues/Gold", txtLocalCashes="LocalValues/Cash",
        txtCloudPower="CloudValues/Power", txtCloudGolds="CloudValues/Gold", txtCloudCashes="CloudValues/Cash",
        cloudGroupInfo="CloudValues", cloudNoDataInfo="Nothing", localWaiting="Sending", cloudWaiting="Loading",
        btnLocalAction="Upload", btnCloudAction="Download", btnCancel="Close")
    return {"name": "Popup_SyncData", "Canvas": CANVAS, "BaseView": {}, "SyncDataGui": fields, "children": children}


def older_cloud_screen(name, component, cancel, **more):
    rows = ["Level", "Cash", "Gold"]
    children = dialog(
        "SAVED GAME", [1160, 680], label("Waiting", at(0, 0, 600, 80), "Please wait"),
        node("Lines", STRETCH, column("Local", -272, "ON THIS DEVICE", rows), column("Cloud", 272, "ON THE SERVER", rows)),
        node("Buttons", STRETCH,
             button("Action", at(0, -236, 440, 96), "Load", calls("OnButtonSaveLoadClick", "/"), "mainButton")),
        close=calls(cancel, "/"))
    fields = wired(children, btnGroup="Buttons", dataLines="Lines", labelSaveLoad="Action/Text",
                   dataLocal=["LocalValues/" + row for row in rows], dataCloud=["CloudValues/" + row for row in rows], **more)
    return {"name": name, "Canvas": {**CANVAS, "order": 900}, component: fields, "children": children}


def write(path, template):
    os.makedirs(os.path.dirname(path), exist_ok=True)
    with open(path + ".template.json", "w") as file:
        file.write(json.dumps(template, indent=1) + "\n")


if __name__ == "__main__":
    write("Common/Options", options())
    for shell in ["Screen_SettingOutGame", "Screen_SettingInGame"]:
        write(f"{shell}/{shell}", {"name": shell, "template": "UI/Common/Options"})
    write("Popup_Setting/Popup_Setting", settings_popup())
    write("Popup_SyncData/Popup_SyncData", sync_popup())
    write("../Prefab/UI/CompareData", older_cloud_screen("CompareData", "CompareDataEvent", "HideMe"))
    write("../Prefab/UI/GuiSyncData",
          older_cloud_screen("GuiSyncData", "GuiSyncDataEvent_Obsolete", "OnButtonCancelClick", labelWaiting="Waiting"))
