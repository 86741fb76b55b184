"""Writes the mailbox, the login and idle gifts, the profile and the small popups of the lobby."""
from make_settings import CANVAS, STILL, STRETCH, at, button, calls, dialog, label, node, plate, screen, wired, write

LOBBY = "../Prefab/UI/Lobby/"
DAILY = "../Prefab/UI/GuiOptimizeMemory/DailyBonus/"
BOLD = {"fontStyle": "Bold"}
LEFT = {"alignment": "MiddleLeft"}


# --- Widgets ---

def sprite(name, box, picture, atlas="AtlasBase", kind="AtlasImage", **more):
    return node(name, box, **{kind: {"atlas": "UAtlas/" + atlas, "spriteName": picture, "keepsAspect": True,
                                     "takesTouches": False, **more}})


def blank(name, box):
    """The code gives it its picture."""
    return node(name, box, Image={"isBlank": True, "keepsAspect": True, "takesTouches": False})


def hidden(widget):
    return {**widget, "active": False}


def using(template, name, box, **components):
    return {"name": name, "template": template, "Box": box, **components}


def dot(name, x, y):
    return sprite(name, at(x, y, 36, 36), "img_red_noti_2", "AtlasCrunched")


def field(name, box, hint="", **more):
    return using("UI/Common/Input", name, box, TextField=more, children=[{"name": "Hint", "Label": {"text": hint}}])


def main_button(name, box, text, operation=None, target="/View", **components):
    return button(name, box, text, calls(operation, target), "mainButton", **components)


def list_view(name, box, *children, **components):
    """Scrolls upright over content that is as high as what it holds."""
    content = node(name + "Content", {"anchor": "StretchTop", "pivot": [0.5, 1], "extraSize": [0, 0]}, *children,
                   SizeFitter={"height": "Preferred"}, **components)
    return node(name, box, content, Image={"color": "#00000000"},
                ScrollView={"content": name + "Content", "scrollsHorizontally": False})


def grid(width, height, gap, columns=0):
    return {"cellSize": [width, height], "spacing": [gap, gap], "columns": columns, "alignment": "Middle"}


def part(name, box, children, component, fields, values=None, **components):
    """A widget whose class finds its children by the ends of their paths."""
    return node(name, box, *children, **{component: {**wired(children, **fields), **(values or {})}}, **components)


GROWING = {"panel": "Panel", "Screenshot": "Screenshot"}  # a view that grows out of its place on the map


def growing(*children):
    """What such a view holds."""
    return [node("Panel", STRETCH, *children), hidden(node("Screenshot", STRETCH, Picture={"takesTouches": False}))]


def popup(name, children, component, values=None, grows=False, **fields):
    content = growing(*children) if grows else children
    return screen(name, content, **{component: {**(GROWING if grows else STILL), **wired(content, **fields), **(values or {})}})


def with_shell(template, shell, **fields):
    return {(shell if key == "BaseView" else key): (fields if key == "BaseView" else value)
            for key, value in template.items()}


def alone(name, children, component, values=None, **fields):
    """A screen without a shell, above the others."""
    return {"name": name, "Canvas": {**CANVAS, "order": 900, "overridesOrder": True}, "children": children,
            component: {**wired(children, **fields), **(values or {})}}


def map_card(name, *children, **components):
    return node(name, at(0, 0, 300, 104), *children, Image={"shape": "card"}, **components)


# --- Mail ---

def mail_row():
    icon = at(-228, 0, 76, 76)
    children = [plate("Outline", STRETCH, "chosen"), plate("Fresh", at(-282, 0, 8, 96), "mark"),
                sprite("NewMail", icon, "btn_mail"), sprite("OldMail", icon, "btn_mail", color="#808080"),
                sprite("NewGift", icon, "bag_cash_gold", "AtlasRGBA"),
                sprite("OldGift", icon, "bag_cash_gold", "AtlasRGBA", color="#707070"),
                label("Title", at(38, 16, 420, 68), hasMarkup=False, fontSize=26, **BOLD, **LEFT),
                label("Age", at(-22, -38, 300, 30), look="dim", **LEFT),
                label("New", at(226, -38, 90, 30), "NEW", "warning", fontSize=22, **BOLD), dot("Dot", 268, 38)]
    return part("MailRow", at(0, 0, 590, 124), children, "MailBoxItemUGUI", dict(
        bg_new="Fresh", go_new_message="New", go_icon_new_mail="NewMail", go_icon_old_mail="OldMail",
        go_icon_new_mail_reward="NewGift", go_icon_old_mail_reward="OldGift", lbtime="Age", lbtittle="Title",
        go_outline="Outline", _rewardNoti="Dot"), {"_btn": "."}, Image={"shape": "card"}, Button={})


def mail_reward():
    children = [blank("Icon", at(0, 18, 84, 84)), label("Amount", at(0, -48, 124, 34), look="warning", **BOLD)]
    return part("MailReward", at(0, 0, 140, 140), children, "MailBoxItemReward",
                dict(rewardIcon="Icon", rewardNum="Amount"), Image={"shape": "icon", "takesTouches": False})


def mailbox():
    action = at(360, -330, 340, 92)
    letter = [label("Subject", at(-90, 356, 880, 70), look="heading", hasMarkup=False, **BOLD, **LEFT),
              label("Date", at(-90, 304, 880, 32), look="dim", **LEFT), button("Copy", at(450, 350, 160, 64), "COPY"),
              list_view("Letter", at(0, 26, 1060, 490), Label={"look": "text", "alignment": "UpperLeft"}),
              node("Rewards", at(-190, -320, 680, 140), Row={"spacing": 16, "alignment": "Left"}),
              main_button("Claim", action, "CLAIM"), button("Link", action, "OPEN LINK"), dot("Waiting", 524, -288),
              label("Notice", at(340, -258, 400, 36), "Open the link to get the rewards.", "dim")]
    cell = "@UI/Screen_MailBox/MailReward"
    content = part("Content", at(320, -52, 1130, 830), letter, "MailContentItemUGUI", dict(
        lbdate="Date", lbtittle="Subject", lbcontent="LetterContent", btnCopy="Copy", btnclaim="Claim",
        btnOpenLink="Link", groupRewards="Rewards", goNotice="Notice", rewardNotice="Waiting"),
        {"reward_item_template": cell, "reward_big_template": cell}, Image={"shape": "card"})
    children = [node("Back", STRETCH, Image={"shape": "screen"}), plate("Frame", at(0, -52, 1848, 904), "panel"),
                list_view("Mails", at(-580, -52, 620, 830),
                          Column={"spacing": 14, "alignment": "Top", "margins": {"top": 8, "bottom": 8}}),
                label("Hint", at(320, -52, 900, 60), look="dim", fontSize=30), content]
    return popup("Screen_MailBox", children, "MailBoxView",
                 {"mail_box_item_template": "@UI/Screen_MailBox/MailRow", "_localizeTitleId": 921000},
                 grid_mails="MailsContent", mail_content="Content", hint="Hint")


def gift_code():
    children = dialog("GIFT CODE", [960, 520], label("About", at(0, 84, 820, 50), "Type the code exactly as you got it."),
                      field("Code", at(0, -10, 720, 88), "Your code", longest=64, submitted=calls("BtnOKClick")),
                      main_button("Redeem", at(0, -160, 390, 96), "REDEEM", "BtnOKClick"), close=calls("BtnCancelClick"))
    return popup("Popup_GiftCode", children, "GiftCodeEvent", inputField="Code", btnOK="Redeem")


# --- Login bonus ---

def day_face():
    return [label("Day", at(0, 88, 170, 36), look="small", **BOLD), blank("Icon", at(0, 4, 84, 84)),
            label("Amount", at(0, -84, 170, 40), look="warning", **BOLD),
            hidden(plate("Taken", STRETCH, "cover", label("Mark", STRETCH, "TAKEN", "dim", **BOLD)))]


def day_cell(name="ItemDailyBonus", box=at(0, 0, 190, 230), path="/"):
    again = button("Again", at(0, -78, 174, 60), "AGAIN", calls("Reclaim", path), "mainButton")
    again["children"].append(sprite("Ad", at(78, 26, 36, 36), "btn_daily"))
    children = [hidden(plate("Today", STRETCH, "chosen")),
                hidden(node("Week", at(0, 88, 182, 44), Image={"color": "#8A4F2AA0", "takesTouches": False})),
                hidden(node("Fortnight", at(0, 88, 182, 44), Image={"color": "#7E1710C0", "takesTouches": False})),
                hidden(sprite("Shine", at(0, 4, 170, 170), "btn_battle_medium_hologram", color="#FFFFFF60")),
                *day_face(), hidden(sprite("Waiting", at(0, 0, 56, 56), "Waiting")),
                hidden(label("Failed", at(0, 0, 56, 56), "!", "alarm")), hidden(again)]
    return part(name, box, children, "ItemDailyBonus", dict(
        icon="Icon", icAds="Ad", day="Day", num="Amount", goGot="Today", recievedIcon="Taken", waitingObj="Waiting",
        errorObj="Failed", bgDay7="Week", bgDay14="Fortnight", specialEffect="Shine", reclaim="Again"),
        Image={"shape": "card", "takesTouches": False})


def pooled_day_cell():
    children = [node("Back", STRETCH, Image={"takesTouches": False}), plate("Today", STRETCH, "chosen"), *day_face()]
    return part("ItemDailyBonusCtrl", at(0, 0, 190, 230), children, "ItemDailyCtrl", dict(
        _itemBg="Back", _itemIcon="Icon", _day="Day", _num="Amount", _goGot="Today", _recievedIcon="Taken"))


def days(y):
    return list_view("Days", at(0, y, 1470, 520), Grid={**grid(190, 230, 16, 7), "margins": {"top": 20, "bottom": 20}})


def headed(name, title, size, *children):
    """A dialog's panel without a close button."""
    panel = dialog(title, size, *children)[1]
    return {**panel, "name": name, "children": [each for each in panel["children"] if each["name"] != "Close"]}


def daily_login():
    double = button("Double", at(220, -330, 390, 96), "", calls("OnButtonClaimDoubleClick"))
    double["children"].append(plate("Video", at(150, 46, 96, 34), "badge", label("Word", STRETCH, "VIDEO", "small", fontSize=18, **BOLD)))
    children = [node("Cover", STRETCH, Image={"shape": "cover"}),
                headed("Panel", "LOGIN BONUS", [1560, 860], days(24), double,
                       main_button("Claim", at(-220, -330, 390, 96), "CLAIM", "BtnClaimClick", BackKeyHandler={})),
                hidden(headed("Received", "RECEIVED", [720, 620], day_cell("Gift", at(0, 30, 190, 230), "/View/Received/Gift"),
                              label("About", at(0, -120, 600, 40), "The next gift waits tomorrow.", "dim"),
                              main_button("Done", at(0, -214, 390, 96), "OK", "BtnBackClick", BackKeyHandler={})))]
    return popup("Popup_DailyLogin", children, "DailyBonusGui", {"loginDaysLb": None}, lb_x2Value="Double/Text", goDialogInfo="Panel",
                 goDialogOk="Received", itemReceive="Gift", scrollRect="Days", icAds="Video")


def daily_tab():
    children = [node("Page", STRETCH, label("Streak", at(0, 280, 900, 56), look="heading", **BOLD), days(-30))]
    return part("DailyBonusTab", at(0, 0, 1500, 640), children, "DailyBonusGui",
                dict(loginDaysLb="Streak", goDialogInfo="Page", scrollRect="Days"), {**STILL, **dict.fromkeys(["lb_x2Value", "goDialogOk", "itemReceive", "icAds"]), "isQuestTab": True})


def daily_rewards():
    children = dialog("LOGIN BONUS", [1560, 860], node("Days", at(0, 24, 1470, 500), Grid=grid(190, 230, 16, 7)),
                      main_button("Accept", at(0, -330, 390, 96), "CLAIM"), close=calls("OnCloseClick", "/"))
    return popup("PopupDailyRewards", children, "PopupDailyRewards", _giftHolder="Days", _btnOk="Accept")


# --- Idle rewards ---

def idle_icon():
    return map_card("AFKIcon", sprite("Icon", at(-98, 0, 76, 76), "Icon_Money7"),
                    label("Name", at(42, 16, 184, 44), "SALVAGE", fontSize=32, **BOLD, **LEFT),
                    label("For", at(-34, -24, 32, 32), "for", "tiny", **LEFT), label("Time", at(63, -24, 162, 32), look="tiny", **LEFT),
                    using("Prefab/UI/NotificationDot", "News", {}), Button={"clicked": calls("OnClick", ".")}, AFKIcon={"_textTotalTime": "Time", "_noti": "News"})


def idle_rewards():
    claim, cell = at(0, -386, 390, 96), "Prefab/UI/GameItemDisplay"
    children = dialog(
        "SALVAGE", [1100, 960], label("About", at(0, 326, 980, 40), "Your crew scavenges while you are away, for up to a day.", "dim"),
        node("Rates", at(0, 218, 980, 170), using(cell, "Rate", {}), Grid=grid(184, 166, 14)),
        plate("Store", at(0, -100, 1000, 450), "input"), plate("Light", at(0, -100, 1000, 450), "chosen"),
        node("Rewards", at(0, -100, 980, 430), using(cell, "Reward", {}), Grid=grid(200, 200, 30)),
        label("None", at(0, -100, 900, 60), "Nothing yet. Come back later.", "dim", fontSize=30),
        label("Full", at(350, -386, 270, 80), "The store is full.", "alarm", **BOLD), main_button("Claim", claim, "CLAIM"),
        plate("Dark", claim, "card", label("Word", STRETCH, "CLAIM", "dim", fontSize=26, **BOLD)),
        using("Prefab/UI/NotificationDot", "News", {"anchor": "Middle", "anchoredPosition": [190, -342]}))
    return popup("Popup_AFKReward", children, "PopupAFKRewards", panel="Panel", _btnExit="Close", _btnClaim="Claim",
                 _itemRewardTemplate="Reward", _goNone="None", _goFull="Full", _goLight="Light", _inactiveBtnBG="Dark",
                 _gridRewards="Rewards", _noti="News", _itemsPerMin=["Rate"])


# --- Profile ---

def player_info(name, box, picture, text, **components):
    return part(name, box, [blank("Picture", picture), label("Name", text, hasMarkup=False, **BOLD, **LEFT)],
                "PlayerInfoItem", dict(_txtUserName="Name", _imgAvatar="Picture"), **components)


def user_profile():
    facts = {"Power": "Fire power", "Mission": "Highest mission", "Wins": "Won at the first try", "Skins": "Skins"}
    cards = [plate(name + "Card", at(-240 + 480 * (i % 2), -70 - 150 * (i // 2), 460, 130), "card",
                   label("Title", at(0, 34, 420, 36), title, "dim"), label(name, at(0, -20, 420, 60), look="heading", **BOLD))
             for i, (name, title) in enumerate(facts.items())]
    children = dialog("PROFILE", [1060, 700], player_info("Player", at(-110, 116, 720, 170), at(-275, 0, 170, 170), at(100, 0, 500, 60)),
                      button("Edit", at(370, 116, 200, 76), "EDIT", calls("OpenEditProfile")), *cards, close=calls("OnExitBtnClick"))
    template = popup("Popup_UserProfile", children, "PopupUserProfile", panel="Panel", _playerInfo="Player", _goEdit="Edit",
                     _txtPower="Power", _txtMaxMission="Mission", _txtFirstTryWins="Wins", _txtOwnedSkins="Skins")
    return with_shell(template, "Popup_UserProfileView", _popupUserProfile="View")


def avatar(name):
    children = [plate("Frame", STRETCH, "chosen"), blank("Picture", at(0, 0, 132, 132)),
                plate("Used", at(0, -58, 96, 28), "mark", label("Word", STRETCH, "IN USE", "mainButton", fontSize=18, **BOLD))]
    return part(name, at(0, 0, 150, 150), children, "AvatarItem", dict(_imgAvatar="Picture", _goSelect="Frame", _goCheck="Used"),
                {"_btnSelect": "."}, Image={"shape": "icon"}, Button={})


def edit_profile():
    children = dialog("EDIT PROFILE", [1120, 800],
                      field("Name", at(0, 200, 720, 84), "Your name", longest=20, changed=calls("OnNameChange"), ended=calls("OnSubmit")),
                      node("Pictures", at(0, -40, 1000, 330), avatar("Online"), avatar("Local"), Grid=grid(150, 150, 16, 6)),
                      main_button("Save", at(0, -300, 390, 96), "SAVE", "OnSaveChange"), close=calls("OnExitBtnClick"))
    return popup("Popup_EditProfile", children, "PopupEditProfile", _editUserName="Name", _btnSave="Save",
                 _avatarOnline="Online", _avatarLocalTemplate="Local")


def change_name():
    place = at(0, -160, 390, 96)
    paid = main_button("Pay", place, "", "OnChangeByGoldClick")
    paid["children"].append(sprite("Gold", at(-80, 0, 56, 56), "Icon_Gold0"))
    children = dialog("YOUR NAME", [960, 520], label("About", at(0, 84, 820, 50), "This name stands on the leaderboards."),
                      field("Name", at(0, -10, 720, 88), longest=32), main_button("Accept", place, "ACCEPT", "OnAcceptClick"),
                      paid, close=calls("OnLaterClick"), closed_name="Later")
    return popup("Popup_ChangeName", children, "ChangeNameView", inputName="Name", txtPlaceholder="Name/Hint",
                 txtPrice="Pay/Text", btnLater="Later", btnAccept="Accept", btnChangeByGold="Pay")


def load_profile():
    lines = [label(name, at(0, 150 - 56 * i, 800, 50), text, hasMarkup=False, **LEFT)
             for i, (name, text) in enumerate([("Event", ""), ("Player", "Player name: -"), ("Score", "Score: -")])]
    children = dialog("LOAD A RECORD", [960, 660], *lines, field("Id", at(0, -70, 800, 84), "The player's id"),
                      button("Load", at(-210, -226, 380, 96), "LOAD", calls("LoadProfile")),
                      main_button("Apply", at(210, -226, 380, 96), "APPLY", "ApplyProfile"), close=calls("Hide"))
    fields = wired(children, txtEvent="Event", txtPlayer="Player", txtScore="Score", inputPlayerid="Id", btnApply="Apply")
    return with_shell(screen("Popup_LoadProfileEvent", children, PopupLoadPlayerProfile=fields),
                      "Popup_LoadProfileEventView", popup="View")


def log():
    children = dialog("HISTORY", [1200, 860], list_view("Log", at(0, -56, 1100, 660),
                      Label={"look": "small", "alignment": "UpperLeft", "hasMarkup": False}), close=calls("Back"))
    return with_shell(popup("Popup_Log", children, "PopupLog", txtLog="LogContent"), "Popup_LogView", popupLog="View")


# --- Popups of the lobby ---

def offer(name, component, title, picture, text, action, operation, close, **fields):
    children = dialog(title, [960, 640], sprite("Picture", at(0, 90, 170, 170), picture), label("About", at(0, -70, 820, 110), text),
                      main_button("Go", at(0, -220, 390, 96), action, operation), close=calls(close))
    return popup(name, children, component, **fields)


def news_page():
    children = [sprite("Picture", at(0, 110, 200, 200), "event_city", "AtlasRGBA"), label("Title", at(0, -50, 900, 60), look="heading", **BOLD),
                label("About", at(0, -140, 900, 100))]
    return part("WhatsNewPage", at(0, 0, 1000, 460), children, "WhatsNewPage",
                dict(imgWhatsNew="Picture", txtWhatsNew="Title", txtDesc="About"), {"idWhatsNew": 921001, "idDesc": 921002})


def whats_new():
    page = "UI/Popup_WhatsNew/WhatsNewPage"
    pages = node("Pages", {"anchor": "StretchLeft", "pivot": [0, 0.5], "extraSize": [0, 0]}, using(page, "First", {}),
                 Row={"alignment": "Left"}, SizeFitter={"width": "Preferred"})
    book = node("Book", at(0, -40, 1000, 460), pages, node("Rest", {"anchor": "Left", "anchoredPosition": [500, 0]}),
                Image={"color": "#00000000"}, ScrollView={"content": "Pages", "scrollsVertically": False},
                SnapToClosestItem={"_snapTargets": ["Rest"], "_scrollViewContentRoot": "Pages"})
    marker = node("Marker", at(0, 0, 44, 44), plate("Off", at(0, 0, 22, 22), "button"), plate("On", at(0, 0, 22, 22), "mark"),
                  Image={"color": "#00000000"}, Toggle={"mark": "On"})
    back, forward = (button(name, at(x, -40, 72, 96), arrow, calls("TurnPages", argument=by))
                     for name, x, arrow, by in [("Back", -490, "<", -1), ("Forward", 490, ">", 1)])
    children = dialog("HOW IT WORKS", [1100, 800], label("Rule", at(0, 230, 980, 50), look="warning"), book,
                      node("Markers", at(0, -326, 600, 44), marker, Row={"alignment": "Middle"}), back, forward,
                      close=calls("OnButtonCloseClick"))
    return popup("Popup_WhatsNew", children, "PopupWhatsNew", {"whatsNewPage": "@" + page}, overlay="Panel",
                 txtEventRule="Rule", scrollSnap="Book", markers="Markers", back="Back", forward="Forward")


def rank_badge():
    ways = [node(f"Way{way}", STRETCH, *[blank(f"Part{i}", at(0, 10, 300, 300)) for i in range(5)], CanvasGroup={})
            for way in range(6)]
    return part("Rank", at(0, 0, 600, 600), [blank("Shield", STRETCH), node("Ways", STRETCH, *ways)], "RankItemCtrl",
                dict(_rankBG="Shield", _iconGroups=[way["name"] for way in ways], _rankHolder="Ways"), CanvasGroup={})


def level_up():
    holes = [node(f"Hole{i}", at(x, y, 46, 46), Image={"shape": "knob", "color": "#30303000", "takesTouches": False},
                  BulletHoleCtrl={"hole1": "."}) for i, (x, y) in enumerate([(-620, 260), (540, 310), (-480, -220), (660, -120)])]
    stripes = [node(f"Stripe{i}", at(0, y, 1000, 14), Image={"color": "#FFB21F50", "takesTouches": False})
               for i, y in enumerate([410, 290])]
    icons = [sprite("CashIcon", at(0, 24, 120, 120), "Icon_Money2"), sprite("GoldIcon", at(0, 24, 120, 120), "Icon_Gold1"),
             blank("BoostIcon", at(0, 24, 120, 120))]
    slots = [plate(name + "Slot", at(260 * (i - 1), 0, 230, 230), "card", icons[i], label(name, at(0, -76, 200, 44), look="warning", **BOLD))
             for i, name in enumerate(["Cash", "Gold", "Boost"])]
    children = [node("Back", STRETCH, *stripes, *holes, label("Title", at(0, 350, 900, 100), "PROMOTED", "title", **BOLD),
                     Image={"shape": "screen"}),
                {**rank_badge(), "CanvasGroup": {"alpha": 0}}, node("RankGoal", at(0, 180, 0, 0)),
                node("Rewards", at(0, -1200, 800, 230), *slots), node("RewardGoal", at(0, -70, 0, 0)),
                button("Shop", at(-220, -400, 390, 96), "ARMOURY", calls("OnShopClick")),
                main_button("Close", at(220, -400, 390, 96), "CONTINUE", "OnCloseClick", BackKeyHandler={})]
    places = {"posShowRe": [-260, -130, 0, 130, 260], "posShowInfo": [120, 60, 0, -60, -120]}
    return popup("LevelUp", children, "LevelUpView", places, backAll="Back", rewardsAllOB="Rewards", numlb1="Cash", numlb2="Gold",
                 numlb3="Boost", picsp3="BoostIcon", holes=[hole["name"] for hole in holes], rankControl="Rank",
                 rankControlCanvas="Rank", finalRankPos="RankGoal", rewardFinalPos="RewardGoal", rankupBg=["Stripe0", "Stripe1"])


# --- Popups of the inventory ---

def fading(name, component, title, size, children, values=None, **fields):
    return popup(name, dialog(title, size, *children), component, {"_canvasGroup": ".", **(values or {})}, _closeBtn="Close", **fields)


def inventory_popups():
    pages = {"ComingSoonPage": ("MedalSystemComingSoonCtrl", ["_lbDes"]), "MedalsPage": ("MedalInfoHelpCtrl", ["_lbFlame", "_lbM4A1", "_lbAk", "_lbTier"]),
             "TechsPage": ("TechSystemHelpCtrl", ["_lbText1", "_lbText2"])}
    for name, (component, lines) in pages.items():
        texts = [label(line, at(0, 0, 920, 440 / len(lines)), fontSize=28) for line in lines]
        yield part(name, STRETCH, texts, component, {line: line for line in lines}, Column={"spacing": 16, "alignment": "Middle"})
    yield fading("PopupInfo", "PopupInfo", "", [1100, 700], [node("Pages", at(0, -56, 1000, 500))], {"_Infos": [{"infoType": i, "AssetRef": f"@Prefab/UI/Lobby/{name}"} for i, name in enumerate(pages, 1)]},
                 _title="Heading", _infoHolder="Pages")
    yield part("ModuleItem", at(0, 0, 150, 90), [blank("Gun", at(0, 14, 140, 60)), label("Count", at(0, -30, 140, 30), look="warning", fontSize=24, **BOLD)],
               "ModuleItemDisplayUGUI", dict(_iconGun="Gun", _amount="Count"), Image={"shape": "icon"}, Button={"clicked": calls("ShowInfo", ".")})
    yield fading("PopupUnlockGun", "PopupUnlockGun", "", [1000, 700], [
        sprite("Gun", at(0, 80, 520, 240), "", "AtlasGunShop", "QImage"), label("Question", at(0, 80, 120, 120), "?", "title", **BOLD),
        label("About", at(0, -100, 880, 50)), button("Shop", at(-220, -246, 390, 96), "ARMOURY", calls("GoShop")),
        main_button("Play", at(220, -246, 390, 96), "PLAY", "GoMission")],
        _lbTitle="Heading", _lbMissionDes="About", _gunPic="Gun", _question="Question")
    row = node("Row", {"anchor": "StretchLeft", "pivot": [0, 0.5], "extraSize": [0, 0]}, Row={"spacing": 16, "alignment": "Left"},
               SizeFitter={"width": "Preferred"})
    yield fading("PopupRewardRecieved", "PopupRewardRecieved", "", [1300, 520], [
        node("Rewards", at(0, -50, 1000, 300), row, Image={"shape": "input"}, ScrollView={"content": "Row", "scrollsVertically": False}),
        button("Previous", at(-570, -50, 80, 120), "<", calls("OnPre")), button("Next", at(570, -50, 80, 120), ">", calls("OnNext"))],
        _title="Heading", _rewardsRoot="Row", _scrollRewards="Rewards")
    yield fading("PopupConfirmReceiveGift", "PopupConfirmReceiveGift", "RECEIVED", [800, 480], [
        blank("Icon", at(-120, -10, 160, 160)), label("Amount", at(140, -10, 300, 70), look="heading", **BOLD),
        label("About", at(0, -150, 700, 60), look="dim")], _amount="Amount", _description="About", _icon="Icon")
    yield popup("PopupGachInfo", dialog("CONTENTS", [1100, 700], node("Items", at(0, -56, 1000, 500), Grid=grid(150, 150, 16)),
                                        close=calls("OnCloseClick", "/")), "PopupGachInfo",
                {"_itemModuleTemplate": None, "_itemTechTemplate": None}, _lbBoxName="Heading", _rootItems="Items")
    stars = [sprite(f"Star{i}", at(48 * (i - 1), -70, 44, 44), "IconStarInvisible", "AtlasRGBA", "QImage") for i in range(3)]
    yield part("GunStarItem", at(0, 0, 320, 220), [
        sprite("Gun", at(0, 36, 260, 120), "", "AtlasGunShop", "QImage"), label("Name", at(0, -26, 290, 36), look="small", **BOLD),
        *stars, label("Count", at(20, -70, 80, 40), look="warning", **BOLD)], "GunStarItem",
        dict(image="Gun", nameLbl="Name", numOfStarLbl="Count", star1Obj="Star0", star2Obj="Star1", star3Obj="Star2"),
        Image={"shape": "card", "takesTouches": False})


# --- Older panels ---

def older_panels():
    switches = {"Daily": "Daily gift", "DailyQuest": "Daily orders", "PromoPack": "Offers"}
    rows = [each for i, (name, title) in enumerate(switches.items()) for each in (
        label(name + "Title", at(-170, 110 - 100 * i, 400, 60), title, **LEFT),
        button(name, at(250, 110 - 100 * i, 240, 76), "", calls(f"Notify{name}Click", "/"), "knob"))]
    yield alone("NotificationSettings", dialog("REMINDERS", [900, 640], *rows, main_button("Save", at(0, -220, 390, 96), "SAVE", "Save", "/"),
                                               close=calls("Back", "/")),
                "NotificationGuiEvent", {"blue": "#3A8FC0", "red": "#C03A2E"},
                **{"lb" + name: name + "/Text" for name in switches}, **{"sp" + name: name for name in switches})

    inputs = [field(name, at(0, 130 - 100 * i, 720, 84), name) for i, name in enumerate(["Health", "Gold", "Cash"])]
    yield alone("PlayerSetting", [headed("Panel", "DEVELOPER", [900, 660], *inputs,
                                         button("Immortal", at(-200, -226, 360, 96), "IMMORTAL", calls("BtnImmortal", "/")),
                                         main_button("Apply", at(200, -226, 360, 96), "OK", "BtnOKOnClick", "/"))],
                "GuiPlayerSettingEvent", MaxHPInputField="Health", PayMoneyInputField="Gold", GameMoneyInputField="Cash")

    def answers(yes, no):
        return node("YesNo", STRETCH, button("No", at(-220, -226, 390, 96), "NO", calls(no, "/")),
                    main_button("Yes", at(220, -226, 390, 96), "YES", yes, "/"))

    def reward(name, picture):
        return node(name, at(0, 0, 0, 0), sprite("Icon", at(0, 0, 100, 100), picture), label(name + "Amount", at(0, -76, 180, 40), look="warning", **BOLD))

    icons = [hidden(sprite(name, at(-400, 0, 90, 90), "btn_mail")) for name in ["Like", "Invite", "Activities", "Notices"]]
    yield alone("GuiFreeGoldFB", [node("Dialog", STRETCH, *dialog(
        "", [1000, 660], label("About", at(0, 140, 880, 70)), reward("Gold", "Icon_Gold1"), reward("Cash", "Icon_Money1"), *icons,
        answers("Hide", "Hide"), main_button("Only", at(0, -226, 390, 96), "", "Hide", "/"), close=calls("Hide", "/")))],
        "GuiFreeGoldFB", _BaseDialog="Dialog", groupButton=["YesNo", "Only"], iconLikeFB="Like", iconInviteFB="Invite",
        iconActivities="Activities", iconNotifications="Notices", LabelYesOnly="Only/Text", LabelTittle="Heading", LabelDesc="About",
        LabelNumGold="GoldAmount", LabelNumCash="CashAmount", GoldReward="Gold", CashReward="Cash")
    yield alone("RemindLoginFB", [node("Dialog", STRETCH, *dialog(
        "", [1000, 660], label("First", at(0, 70, 880, 70)), label("Second", at(0, -20, 880, 70), look="dim"),
        answers("OnBtnYes", "OnBtnNo"), close=calls("OnBtnNo", "/")))],
        "RemindLoginFB", _BaseDialog="Dialog", LabelTittle="Heading", LabelDesc1="First", LabelDesc2="Second")


SHELLS = [
    mailbox(), gift_code(), daily_login(), idle_rewards(), user_profile(), edit_profile(), change_name(), load_profile(), log(),
    whats_new(),
    offer("Popup_AllowNotification", "PopupAllowNotification", "REMINDERS", "btn_daily",
          "Shall we tell you when gifts and events are waiting?", "ALLOW", "OnAllowNotification", "OnExitBtnClick", panel="Panel"),
    offer("Popup_DoubleReward", "PopupDoubleReward", "DOUBLE REWARD", "Icon_Money7",
          "The depot has an offer on cash for you.", "GET NOW", "OnButtonGetNowClick", "OnButtonCloseClick", overlay="Panel")]
PLACES = {
    "Screen_MailBox/": [mail_row(), mail_reward()], "Screen_WorldMap/": [idle_icon()], "Popup_WhatsNew/": [news_page()],
    DAILY: [day_cell(), daily_tab()],
    LOBBY: [pooled_day_cell(), daily_rewards(), level_up(), *inventory_popups(), *older_panels()]}

for shell in SHELLS:
    write("{0}/{0}".format(shell["name"]), shell)
for folder, templates in PLACES.items():
    for template in templates:
        write(folder + template["name"], template)
