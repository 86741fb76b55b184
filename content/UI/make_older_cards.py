"""Writes the cards of the older packs: one for each look, what lies on them, and entries of lists."""
from older_widgets import (BOLD, CLEAR, LEFT, STRETCH, at, blank, calls, hidden, node, part, plate, press, save, sprite, text)

THEME = "Cards"
RED = "#E23B2E"


def tween(kind, start, end, seconds=0.25, **more):
    def four(numbers):
        return numbers + [0] * (4 - len(numbers))
    return {"enabled": False, "property": kind, "from": four(start), "to": four(end), "duration": seconds, **more}


GROWS = tween("Scale", [0, 0, 1], [1, 1, 1])


def strike(box):
    return node("Strike", box, Image={"color": RED, "takesTouches": False})


def item():
    """The rows count the letters and sizes of its texts twice as large."""
    def half(widget):
        return {**widget, "scale": [0.5, 0.5, 1]}
    crossed = node("Was", at(0, 0, 90, 24), text("Amount", STRETCH, size=18, look="dim"), strike(at(0, 0, 60, 2)))
    children = [hidden(plate("Back", at(0, 0, 190, 130), "icon")), node("Holder", at(0, 0, 10, 10), blank("Picture", at(0, 0, 128, 128))),
                half(text("Name", at(0, -62, 360, 70), size=40, **BOLD)), half(text("About", at(0, -86, 360, 48), size=32, look="dim")),
                hidden(crossed), hidden(blank("Badge", at(60, 50, 48, 48))), hidden(sprite("Part", at(-60, 50, 32, 32), "ic_tick")),
                hidden(node("Description", at(0, 60, 180, 40), TweenComponent=tween("Alpha", [0], [1])))]
    return part("PackItem", at(0, 0, 200, 180), children, "PromoPackItem", dict(
        promoItemImg="Picture", promoItemLablel1="Name", promoItemLablel2="About", promoItemFakeAmount="Was",
        promoItemFakeAmount_Label="Was/Amount", promoItemFakeAmount_RedLine="Strike", exclusiveImg="Badge", extraPic="Part",
        goDes="Description", bg="Back"))


def light(width, height):
    """Runs along the edge of a card."""
    right, top = width / 2, height / 2
    sparks = {"shape": "Sphere", "loops": True, "playsOnEnable": False, "duration": 1, "rate": 40, "lifetime": [0.3, 0.6], "speed": [10, 40],
              "size": [10, 26], "color": "#FFE28A", "color2": "#FF9A1F", "colorOverLife": [[0, "#FFFFFFFF"], [1, "#FFFFFF00"]],
              "materials": ["Materials/Glow"]}
    return node("Light", at(-right, top, 4, 4), ParticleSystem=sparks,
                OutlineLight={"tweenpos1": [-right, top, 0], "tweenpos2": [right, top, 0], "tweenpos3": [right, -top, 0]})


# --- Cards ---

FIELDS = dict(
    bgSprite="Back", promoPackTitle="Title", middleText="Middle", descText3="More", btnBuy="Buy", promoPackPriceIcon="InGold", promoPackPrice="Price",
    promoPackFakePrice="OldPrice", arrowFakePrice="Arrow", extraText1="Line1", extraText2="Line2", itemsPos="Items", lifeTimeObj="Time", lifeTimeText="Left",
    bgBonus="Ribbon", bgBonusDes="Offer", bandRoll="Band", xvaluegroup="Worth", xvalue="Times", highlightText="Light0", highlightItem="Light1",
    highlightItem2="Light2", locked="Lock", unlockFreeImg="Free", groupClaimed="Claimed", nextArrow="Next")


def card(name, look, width, height, size, items, places):
    """`size`: of the usual letters. `places`: x, y, width and height of what its rows don't place."""
    def place(thing):
        return at(*places[thing])
    glow = {"color": "#FFB21F18", "takesTouches": False}
    old = {**text("OldPrice", place("OldPrice"), size=size, look="dim"), "children": [strike({**STRETCH, "extraSize": [-10, 3 - places["OldPrice"][3]]})]}
    buy = node("Buy", place("Buy"), sprite("InGold", at(-0.34 * places["Buy"][2], 0, 40, 40), "Icon_Gold1"),
               text("Price", {**STRETCH, "extraSize": [-20, 0]}, size=round(1.4 * size), look="mainButton", **BOLD), Image={"shape": "mainButton"},
               Button={"clicked": calls("BtnBuyPack", "/")})
    kind = [text("Middle", place("Middle"), size=18, look="dim"), text("More", place("More"), "10 tiers at once", 18, "dim")] if "Middle" in places else []
    children = [plate("Back", STRETCH, "card"), *[hidden(node(f"Light{i}", place(f"Light{i}"), Image=glow)) for i in range(3)],
                text("Title", place("Title"), size=round(1.35 * size), look="heading", **BOLD),
                hidden(plate("Ribbon", place("Ribbon"), "badge", text("Offer", {**STRETCH, "extraSize": [-10, 0]}, size=round(0.85 * size), **BOLD))),
                hidden(blank("Band", place("Band"))), *kind, {**node("Items", place("Items")), "scale": [items, items, 1]},
                text("Line1", place("Line1"), size=size, look="warning", **BOLD), text("Line2", place("Line2"), size=size, look="warning", **BOLD), old,
                hidden(text("Arrow", place("Arrow"), ">", size)), node("Time", place("Time"), text("Left", STRETCH, size=size, look="warning", **BOLD)), buy,
                hidden(plate("Worth", place("Worth"), "badge", text("Times", STRETCH, size=round(1.2 * size), **BOLD))), hidden(plate("Free", STRETCH, "highlight")),
                hidden(blank("Lock", place("Lock"))), hidden(text("Next", at(width / 2 + 16, 0, 40, 60), ">", 44, "warning")),
                hidden(node("Claimed", STRETCH, plate("Shade", STRETCH, "cover"), sprite("Tick", at(0, 0.1 * height, 100, 100), "ic_tick")))]
    return part(name, at(0, 0, width, height), children, "PackCard", {field: widget for field, widget in FIELDS.items() if kind or widget not in ("Middle", "More")},
                {**({} if kind else {"middleText": None, "descText3": None}), "look": look, "prefabItem": f"@Prefab/UI/Older/{THEME}/PackItem"})


DIALOG = dict(
    Title=(0, 216, 430, 45), Ribbon=(-82, 176, 138, 34), Time=(120, 176, 200, 30), Band=(-120, 130, 70, 70), Middle=(0, 136, 420, 30), Items=(0, 0, 0, 0),
    More=(0, -94, 420, 24), Line1=(0, -120, 420, 34), Line2=(0, -150, 420, 30), OldPrice=(150, -160, 110, 26), Arrow=(90, -160, 30, 30), Buy=(0, -206, 250, 60),
    Light0=(0, -120, 300, 40), Light1=(-105, 20, 200, 190), Light2=(105, 20, 200, 190), Worth=(180, 150, 70, 50), Lock=(190, 200, 44, 44))
BANK = dict(
    Title=(0, 188, 276, 50), Ribbon=(0, 224, 190, 36), Time=(0, 152, 200, 34), Band=(-90, 130, 70, 70), Items=(0, 52, 0, 0),
    Line1=(0, -88, 280, 34), Line2=(-56, -118, 160, 34), OldPrice=(80, -118, 110, 30), Arrow=(20, -118, 30, 30), Buy=(0, -174, 250, 70),
    Light0=(0, -118, 280, 40), Light1=(-70, 52, 130, 150), Light2=(70, 52, 130, 150), Worth=(110, 130, 80, 54), Lock=(116, 130, 56, 56))


def classic_card():
    """It looks the same for every pack, and says that none is sold."""
    children = [plate("Plate", {**STRETCH, "extraSize": [-14, -14]}, "card"),
                text("Title", {"anchor": "StretchTop", "pivot": [0.5, 1], "anchoredPosition": [0, -20], "extraSize": [-40, 40]}, "SUPPLY PACK", 26, "heading", **BOLD),
                sprite("Picture", at(0, 30, 210, 190), "bag_cash_gold", "AtlasRGBA"), text("About", at(0, -92, 270, 30), "Gold, cash and more", 18, "dim"),
                press("Buy", at(0, -152, 210, 56), "BUY", "BtnBuyPack", shape="mainButton", size=24)]
    return part("PackCard", at(0, 0, 300, 400), children, "PromoPackObject", {}, {
        "lockstr": "These packs are no longer sold.", **dict.fromkeys([*FIELDS, "prefabItem"])},
        Image=CLEAR, TweenComponent=[{**GROWS, "enabled": True}, tween("Rotation", [0, 0, -90], [], enabled=True)])


def list_entry():
    children = [sprite("Icon", at(-190, 0, 56, 56), "Icon_Gold2"), text("Name", at(-40, 0, 220, 40), size=22, **BOLD, **LEFT),
                text("Count", at(-190, -24, 60, 22), size=16, look="warning", **BOLD),
                press("Buy", at(170, 0, 110, 46), "", "BtnBuyPack", shape="mainButton")]
    return part("PackEntry", at(0, 0, 480, 76), children, "PromoPackPumpkinItem",
                dict(packName="Name", price="Buy/Text", number="Count", icon="Icon"), Image={"shape": "card"})


if __name__ == "__main__":
    for template in [item(), classic_card(), card("DialogCard", "Dialog", 465, 488, 20, 1, DIALOG), card("BankCard", "Bank", 300, 440, 22, 1.2, BANK),
                     card("ListCard", "List", 300, 440, 22, 1.2, BANK), list_entry()]:
        save(THEME, template)
