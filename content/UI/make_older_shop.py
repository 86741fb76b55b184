"""Writes the older shop: its banks, skins, pack cards and popups."""
from make_older_cards import light
from make_settings import STILL, calls, screen as shell, write
from older_widgets import (BOLD, CLEAR, COVER, LEFT, STRETCH, at, blank, hidden, label, node, part, plate, press, save, screen, sprite,
                           stage, text, using, window, wired)

THEME = "Shop"
HERE = f"@Prefab/UI/Older/{THEME}/"
BANK_CARD = "@Prefab/UI/Older/Cards/BankCard"
WIDTH = 1476  # of a page
LINE = {"anchor": "Left", "pivot": [0, 0.5]}
FITS = dict.fromkeys(["sizesWidth", "sizesHeight", "countsWidthScale", "countsHeightScale"], True)


def words(name, box, shown="", size=28, look="text", **more):
    return text(name, box, shown, size, look, **more)


def knob(name, box, caption, operation=None, target="/", shape="button", size=28, **more):
    return press(name, box, caption, operation, target, shape, size, **more)


def view(name, component, children, title, values=None, **fields):
    """A full screen below the bar along the top."""
    frame = plate("Frame", {**STRETCH, "anchoredPosition": [0, -52], "extraSize": [-56, -156]}, "panel")
    content = [node("Back", STRETCH, Image={"shape": "screen"}), frame, *children]
    write(f"{name}/{name}", shell(name, content, **{component: {**STILL, "_localizeTitleId": title, **wired(content, **fields), **(values or {})}}))


def line_of(name, box, height, content="Row", gap=14, **more):
    """Scrolls sideways over what it holds."""
    return node(name, box, node(content, {**LINE, "extraSize": [0, height]}, Row={"spacing": gap, "alignment": "Left"}, SizeFitter={"width": "Preferred"}),
                Image=CLEAR, ScrollView={"content": content, "scrollsVertically": False}, **more)


# --- Skins ---

def skin_gun():
    children = [plate("Chosen", STRETCH, "chosen"), blank("Gun", at(0, 0, 160, 84)),
                plate("Sale", at(52, 44, 84, 28), "badge", words("SaleText", STRETCH, "SALE", 18, **BOLD)),
                hidden(plate("Locked", STRETCH, "cover", words("Mission", STRETCH, size=20, **BOLD)))]
    return part("SkinGun", at(0, 0, 190, 118), children, "BankSkinItem",
                dict(gunicon="Gun", select="Chosen", saleoff="Sale", locked="Locked", lockedinfo="Mission"),
                Image={"shape": "card"}, Button={"clicked": calls("OnItemClick", "/")})


def skin_card():
    price = node("Price", at(0, -196, 260, 56), sprite("Gold", at(-70, 0, 44, 44), "Icon_Gold1"), words("Now", at(12, 0, 110, 50), size=34, look="warning", **BOLD),
                 words("Usual", at(96, 0, 80, 36), size=22, look="dim"))
    children = [words("Name", at(0, 196, 280, 44), size=26, **BOLD), blank("Skin", at(0, 100, 270, 140)),
                words("Waiting", at(0, 100, 270, 60), "ON ITS WAY", 22, "dim"), words("Offline", at(0, 100, 270, 60), "NO CONNECTION", 22, "alarm"),
                words("Details", at(0, -66, 276, 176), size=20), price, words("Status", at(0, -196, 276, 70), size=24, look="warning", **BOLD),
                plate("Off", at(98, 156, 96, 40), "badge", words("Percent", STRETCH, size=20, **BOLD)),
                hidden(plate("Banner", at(0, 236, 200, 34), "mark", words("BannerText", STRETCH, "SALE", 20, "mainButton", **BOLD))), light(300, 460)]
    return part("SkinCard", at(0, 0, 300, 460), children, "BankSkinSellPack", dict(
        pic="Skin", waitfordownload="Waiting", noconnection="Offline", skinname="Name", skininfo="Details", status="Status", pricegroup="Price",
        goldIcon="Gold", saleoff="Off", saleoff_banner="Banner", price="Now", oldprice="Usual", saleoff_percent="Percent"), {"popsIn": True},
        Image={"shape": "card"}, Button={"clicked": calls("OnItemClick", "/")})


def skin_shop(box, path):
    """`path`: where it lies in its template."""
    groups = node("Groups", {**LINE, "extraSize": [0, 460]}, Row={"alignment": "Left"}, SizeFitter={"width": "Preferred"})
    children = [line_of("Strip", at(0, 276, WIDTH - 200, 130), 118, "Guns"),
                knob("Left", at(-690, 276, 72, 110), "<", "OnLeftClick", path), knob("Right", at(690, 276, 72, 110), ">", "OnRightClick", path),
                node("Cards", at(0, -70, WIDTH, 490), groups, Image=CLEAR, ScrollView={"content": "Groups", "scrollsVertically": False})]
    return part("Skins", box, children, "BankSkinUI",
                dict(listgun="Guns", scrolllistgun="Strip", container="Groups", scrollviewlistskin="Cards"),
                {"guntemplate": HERE + "SkinGun", "grouptemplate": HERE + "SkinGroup", "gunskinselltemplate": HERE + "SkinCard"})


def skins():
    """A shop of its own for the skins."""
    panel = node("Panel", at(0, 0, 1560, 900), plate("Header", at(0, 392, 1500, 76), "header"), words("Title", at(0, 392, 1200, 76), "GUN SKINS", 38, "heading", **BOLD),
                 skin_shop(at(0, -46, WIDTH, 740), "/Panel/Skins"), Image={"shape": "panel"})
    template = screen("BankSkins", [COVER, panel], "")
    del template[""]
    return template


# --- Banks ---

def basic_pack():
    usual = node("Usual", at(-10, 8, 110, 30), words("UsualAmount", STRETCH, size=20, look="dim"), node("Line", at(0, 0, 80, 3), Image={"color": "#E23B2E", "takesTouches": False}))
    children = [hidden(plate("Wanted", STRETCH, "chosen")), blank("Icon", at(-178, 6, 92, 92)), words("Amount", at(-46, 44, 160, 50), size=36, look="warning", **BOLD, **LEFT),
                usual, words("Note", at(-20, -38, 212, 50), size=19, look="dim", **LEFT),
                plate("Buy", at(156, -8, 130, 76), "mainButton", sprite("Gold", at(-42, 0, 34, 34), "Icon_Gold1"), sprite("Cash", at(-42, 0, 34, 34), "Icon_Money1"),
                      words("Price", at(6, 0, 116, 60), size=28, look="mainButton", **BOLD)),
                words("UsualPrice", at(156, -60, 130, 28), size=19, look="dim"),
                plate("Bonus", at(156, 56, 130, 34), "badge", words("BonusName", at(-33, 0, 54, 30), "BONUS", 13, **BOLD), words("BonusText", at(28, 0, 60, 30), size=18, **BOLD)),
                words("SaleTime", at(-20, -62, 212, 24), size=17)]
    return part("PaymentGuiItem", at(0, 0, 462, 156), children, "GuiPaymentItem", dict(
        lbPrice="Price", lbAmount="Amount", lbSpecNote="Note", icon="Icon", spYellow="Wanted", iconGoldEx="Buy/Gold", iconCashEx="Cash",
        tooltip1="UsualAmount", tooltip2="UsualPrice", linePrice1="Line", bonusGO="Bonus", lbNameBonus="BonusName", lbBonus="BonusText", TimeSaleOff="SaleTime"),
        Image={"shape": "card"}, Button={"clicked": calls("OnClick", "/")})


def goods(name, box=None):
    """Filled with cells of today's shop."""
    return node(name, box or at(0, 0, WIDTH, 700), Row={"spacing": 12, "alignment": "Middle", **FITS})


def pack_list(box, path, columns):
    """Recommended packs above those that are always there. Developers can go through all kinds below them."""
    width, height = box["extraSize"]
    fits = {"width": "Preferred", "height": "Preferred"}
    cards = node("Recommended", {"extraSize": [0, 0]}, SizeFitter=fits, **{"Row" if columns > 1 else "Column": {"spacing": 16}})
    basic = node("Packs", {"extraSize": [0, 0]}, Grid={"cellSize": [462, 156], "spacing": [16, 12], "columns": columns}, SizeFitter=fits)
    content = node("AllPacks", {"anchor": "StretchTop", "pivot": [0.5, 1], "extraSize": [0, 0]}, cards, basic, Column={"spacing": 16, "alignment": "Top"}, SizeFitter={"height": "Preferred"})
    kinds = part("Kinds", at(0, 30 - height / 2, 460, 60), [knob("Last", at(-200, 0, 56, 56), "<", "CheatShowPacksPre", path + "/Kinds"),
                                                            words("Kind", at(0, 0, 330, 50), "none", 24), knob("Next", at(200, 0, 56, 56), ">", "CheatShowPacksNext", path + "/Kinds")],
                 "PackTypeBrowser", dict(lbShowPacksCheat="Kind"), {"bank": path})
    return part(path.rsplit("/", 1)[1], box, [node("List", STRETCH, content, Image=CLEAR, ScrollView={"content": "AllPacks", "scrollsHorizontally": False}),
                                              words("NoPack", at(0, 0, width - 20, 80), size=30, look="dim"), kinds],
                "RecommendedPacks", dict(packs="Recommended", basic="Packs", lbNoPack="NoPack"), {"PromoPackTemplate": BANK_CARD})


def with_badge(tab, name):
    tab["children"].append(hidden(plate(name, at(96, 30, 100, 34), "badge", words(name + "Text", STRETCH, size=18, **BOLD))))
    return tab


def bank():
    tabs = [knob("GoldTab", at(-290, 296, 250, 80), "GOLD", "TagGoldClick_PlaySound"), knob("CashTab", at(-26, 296, 250, 80), "CASH", "TagCashClick_PlaySound"),
            with_badge(knob("SkinTab", at(238, 296, 250, 80), "SKINS", "TagSkinClick"), "News"),
            with_badge(knob("DroneTab", at(502, 296, 250, 80), "DRONES", "TagDroneClick"), "DroneNews")]
    panel = node("Panel", at(0, 0, 1880, 900), plate("Header", at(0, 392, 1820, 76), "header"), words("Title", at(0, 392, 1200, 76), "BANK", 38, "heading", **BOLD),
                 knob("Close", at(866, 392, 64, 64), "X", "OnCloseClick", BackHWMine={}), *tabs, pack_list(at(-676, -54, 480, 770), "/Panel/PackList", 1),
                 node("Goods", {**at(250, -90, WIDTH, 700)}, goods("Gold"), goods("Cash"), scale=[0.9, 0.9, 1]), Image={"shape": "panel"})
    return screen("Bank", [COVER, panel], "GuiPayment", active=False, packs="Packs", gold="Goods/Gold", cash="Goods/Cash", recommended="PackList", goldTab="GoldTab",
                  cashTab="CashTab", lbNewSkinShop="NewsText", lbNotiDrone="DroneNewsText")


TABS = ["PACKS", "GOLD", "CASH", "ITEMS", "BOOSTS", "SKINS", "EXCHANGE", "DRONES"]


def newer_bank():
    tabs = [knob(f"Tab{i}", at(-750, 300 - 92 * i, 300, 80), caption) for i, caption in enumerate(TABS)]
    for tab, name in ((5, "News"), (7, "DroneNews")):
        with_badge(tabs[tab], name)
    first = node("Page0", STRETCH, pack_list(at(0, 0, WIDTH, 780), "/View/Pages/Page0/PackList", 3))
    pages = [first]
    for i in range(1, len(TABS)):
        inside = [skin_shop(at(0, 0, WIDTH, 740), "/View/Pages/Page5/Skins")] if i == 5 else []
        if i == 7:
            inside = [words("NoDrone", at(0, 0, 900, 80), "No drone is on sale today.", 30, "dim")]
        pages.append(node(f"Page{i}", STRETCH, *inside, goods(f"Goods{i}")))
    children = [*tabs, node("Pages", at(166, -52, WIDTH, 780), *pages), hidden(plate("Wanted", at(0, 0, 500, 306), "highlight"))]
    view("Screen_Payment", "PaymentView", children, 929000,
         goInven=[f"Page{i}" for i in range(8)], posShowItem=["Packs", *[f"Goods{i}" for i in range(1, 8)]], Tabs=[f"Tab{i}" for i in range(8)],
         lbNewSkinShop="NewsText", lbNotiDrone="DroneNewsText", goOverYellow="Wanted", recommended="PackList", bankskin="Skins")


# --- The diamond dealer ---

def dealer():
    tabs = [knob(f"Tab{i}", at(-420 + 420 * i, 270, 400, 76), caption, operation, "/View") for i, (caption, operation) in enumerate([
        ("SUPER BUNDLE", "OnSwitchTabSuperBundle"), ("ULTRA BUNDLE", "OnSwitchTabUltraBundle"), ("ULTIMATE BUNDLE", "OnSwitchTabUltimateBundle")])]
    for i, tab in enumerate(tabs):
        tab["children"].append(hidden(plate(f"Open{i}", STRETCH, "highlight")))
    children = [COVER, node("Panel", at(0, 0, 1640, 900), plate("Header", at(0, 392, 1580, 76), "header"), words("Title", at(0, 392, 1000, 76), "DIAMOND DEALER", 38, "heading", **BOLD),
                            knob("Close", at(746, 392, 64, 64), "X", "OnCloseClick", "/View", BackKeyHandler={}), *tabs, words("Time", at(560, 330, 400, 40), size=26, **BOLD),
                            words("Extra", at(0, -380, 900, 60), size=34, look="warning", **BOLD), node("Packs", at(0, -60, 1580, 460), Row={"spacing": 14, "alignment": "Middle"}),
                            Image={"shape": "panel"})]
    write("Popup_DiamondDealer/Popup_DiamondDealer", shell("Popup_DiamondDealer", children, PopupDiamondDealer={
        **STILL, **wired(children, packsPos="Packs", lstGOToggleImg=[f"Open{i}" for i in range(3)], lbEventTime="Time", lbExtraValues="Extra"), "card": BANK_CARD}))


# --- Small popups ---

def arrows():
    ticket = node("Ticket", at(0, -20, 400, 60), words("TicketText", at(-60, 0, 160, 40), "TICKETS", 22, "dim"), words("Tickets", at(70, 0, 100, 40), size=28, look="warning", **BOLD))
    gold = node("Gold", at(0, -20, 400, 60), sprite("Coin", at(-110, 0, 40, 40), "Icon_Gold1"), words("Price", at(-50, 0, 80, 40), size=28, look="warning", **BOLD),
                words("For", at(30, 0, 60, 40), "for", 20, "dim"), words("Amount", at(90, 0, 60, 40), size=28, look="warning", **BOLD))
    panel = window("", 620, 380, words("About", at(0, 64, 540, 90), size=22), ticket, gold, press("Leave", at(-140, -130, 240, 62), "GIVE UP", "BtnClick_Cancel"),
                   press("Shoot", at(140, -130, 240, 62), "SHOOT ON", "BtnClick_OK", shape="mainButton"), close="BtnClick_Cancel")
    return screen("BuyArrow", [COVER, stage(panel)], "BuyArrowUI", active=False, go_convertTicket="Ticket", go_buyTicket="Panel/Gold", lbl_title="Title", lbl_content="About",
                  lbl_ticketInfo="Tickets", lbl_price="Price", lbl_amount="Amount")


def battle_warning():
    panel = window("", 620, 320, words("About", at(0, 20, 540, 110), size=24), press("No", at(-140, -100, 240, 62), "", "OnBtnNo"),
                   press("Yes", at(140, -100, 240, 62), "", "OnBtnYes", shape="mainButton"), close="OnBtnBack")
    return screen("EnterBattleWarning", [COVER, stage(panel)], "EnterBattleWarning", active=False, lbTitle="Title", lbCaption="About", lbYes="Yes/Text", lbNo="No/Text")


def details(name, component, close, picture, extra=(), values=None, **fields):
    panel = window("", 700, 420, plate("Frame", at(-190, 10, 270, 220), "icon", blank("Picture", at(0, 0, 250, 200)), *picture), words("About", at(140, 70, 360, 110), size=20),
                   words("Details", at(140, -40, 360, 110), size=20), *extra, close=close)
    return screen(name, [COVER, stage(panel)], component, values, active=False, **fields)


def gloves():
    bar = part("Loading", at(0, -90, 360, 30), [plate("Track", STRETCH, "track"), node("Fill", {**STRETCH, "extraSize": [-6, -6]}, Image={"shape": "fill", "kind": "Filled", "takesTouches": False}),
                                                words("Size", STRETCH, size=16)], "QMiniLoading", dict(foreground="Fill", des="Size"))
    panel = window("GLOVES", 620, 360, words("About", at(0, 20, 420, 80), "New gloves are on their way.", 22, "dim"), bar,
                   press("Last", at(-250, 0, 60, 90), "<", "BtnPrev_OnClick"), press("Next", at(250, 0, 60, 90), ">", "BtnNext_OnClick"))
    return screen("Gloves", [COVER, stage(panel)], "ControlGloveSkin", downloadingStatus="Loading")


if __name__ == "__main__":
    go = [press("Use", at(40, -150, 200, 56), "WEAR IT", "BtnUseClick", shape="mainButton"), press("Go", at(40, -150, 200, 56), "GO THERE", "BtnGoClick", shape="mainButton")]
    for template in [
            skins(), skin_gun(), skin_card(), node("SkinGroup", {"extraSize": [0, 460]}, Row={"spacing": 16, "alignment": "Left"}, SizeFitter={"width": "Preferred"}), bank(),
            arrows(), battle_warning(), gloves(),
            details("BoxInfo", "BoxInfoDetailCtrl", "Hide", [], lbname="Title", lbdes="About", icon="Picture"),
            details("GloveInfo", "ItemGloveDetailCtrl", "Hide", [], glovename="Title", Hint="About", Detail="Details", pic="Picture"),
            details("SkinInfo", "ItemSkinDetailCtrl", "BtnCloseClick", [node("Effect", at(0, 0, 250, 200), Image={"isBlank": True, "takesTouches": False})], go, Title="Title", Hint="About", Detail="Details", GunPic="Picture",
                    GunPicEffect="Effect", BtnUse="Use", BtnGo="Go")]:
        save(THEME, template)
    write("../Prefab/UI/PaymentGuiItem", basic_pack())
    newer_bank()
    dealer()
