"""Writes the popup that sells energy for the short-time event."""
from make_settings import STILL, STRETCH, at, button, calls, dialog, label, node, plate, screen, wired, write

BOLD = {"fontStyle": "Bold"}


def sprite(name, box, picture):
    return node(name, box, AtlasImage={"atlas": "UAtlas/AtlasBase", "spriteName": picture, "keepsAspect": True, "takesTouches": False})


def main_button(name, text, operation):
    return button(name, at(0, -212, 330, 92), text, calls(operation), "mainButton")


def offer(x, title, picture, amount, *children):
    """A way to more energy: what it brings, and below it the button."""
    return plate(f"{title.title()}Offer", at(x, -62, 400, 560), "card", label("Title", at(0, 236, 360, 50), title, look="dim", fontSize=28, **BOLD),
                 sprite("Picture", at(0, 104, 170, 170), picture), label(amount, at(0, -22, 360, 80), fontSize=60, **BOLD), *children)


def energy():
    ad = main_button("Watch", "WATCH", "OnAdsRefillClick")
    gold = main_button("Buy", "", "OnGoldRefillClick")
    gold["children"] += [sprite("Coin", at(-90, 0, 56, 56), "Icon_Gold1"), label("GoldPrice", at(26, 0, 180, 70), look="mainButton", fontSize=34, **BOLD)]
    boost = main_button("Boost", "", "OnBoostClick")
    boost["children"] += [label("BoostPrice", STRETCH, look="mainButton", fontSize=34, **BOLD)]
    active = plate("BoostActivated", at(0, -212, 340, 100), "band", label("Active", STRETCH, "ACTIVE", "warning", fontSize=34, **BOLD))
    children = dialog(
        "ENERGY", [1380, 820],
        label("About", at(0, 262, 1200, 44), "Each mission of the event costs one. It comes back with time.", "dim", fontSize=28),
        offer(-430, "VIDEO", "Icon_Energy", "AdsNumber", label("AdsStatus", at(0, -104, 360, 44), look="dim", fontSize=28), ad),
        offer(0, "GOLD", "Icon_Energy", "GoldNumber", label("Hint", at(0, -104, 360, 44), "Each costs more than the last", "dim", fontSize=24), gold),
        offer(430, "RECOVERY", "Icon_Energy", "BoostDes", label("Time", at(0, -104, 360, 44), "faster until the event ends", "dim", fontSize=24),
              boost, active, button("Question", at(156, 236, 56, 56), "?", calls("OnQuestionClick"))),
        close=calls("OnCloseClick"))
    texts = "AdsNumber GoldNumber GoldPrice BoostDes BoostPrice AdsStatus BoostActivated".split()
    return screen("Popup_EST_Energy", children, PopupESTEnergy={**STILL, **wired(children, BtnAds="Watch", **{text: text for text in texts})})


if __name__ == "__main__":
    write("Popup_EST_Energy/Popup_EST_Energy", energy())
