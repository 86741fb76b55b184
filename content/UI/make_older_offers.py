"""Writes the older offers: their dialogs, cards and cells."""
from older_widgets import BOLD, COVER, LEFT, STRETCH, at, blank, node, plate, press, save, screen, sprite, stage, text, window

THEME = "Offers"


def gun_sale():
    old = node("Old", at(205, 84, 230, 40), sprite("OldCash", at(-80, 0, 36, 36), "Icon_Money0"),
               sprite("OldGold", at(-80, 0, 36, 36), "Icon_Gold0"), sprite("OldDiamond", at(-80, 0, 34, 34), "Icon_Diamond1"),
               text("OldPrice", at(24, 0, 150, 40), size=26, look="dim", **LEFT),
               node("Strike", at(6, 0, 130, 3), Image={"color": "#E23B2E", "takesTouches": False}))
    covered = node("Covered", at(0, -94, 836, 130), text("Over", STRETCH, "THE SALE IS OVER", 26, "dim", **BOLD),
                   Image={"shape": "panel"})
    panel = window(
        "", 860, 440, plate("Stage", at(-205, 34, 400, 190), "card", blank("Gun", at(0, 14, 360, 130)),
                            text("Name", at(0, -76, 380, 30), size=22, **BOLD)),
        plate("Banner", at(205, 130, 230, 40), "badge", text("Percent", STRETCH, size=22, **BOLD)), old,
        text("Price", at(205, 24, 300, 64), size=48, look="warning", **BOLD),
        press("Shop", at(205, -100, 240, 58), "TO THE ARMOURY", "BtnShopClick", shape="mainButton"),
        press("Try", at(-205, -100, 200, 58), "TRY IT", "BtnTryClick"), covered,
        text("Left", at(0, -186, 600, 32), size=20, **BOLD), close="BtnCloseSlick")
    children = [COVER, stage(node("AllControl", STRETCH, panel))]
    return screen("GunSale", children, "SaleUI", active=False, titleLabel="Title", namegun="Name", remainTime="Left",
                  price="Price", percent="Percent", priceOld="OldPrice", iconGun="Gun", goBanrollSale="Banner",
                  DisBuyGO="Covered", iconGameMoneyOld="OldCash", iconPayMoneyOld="OldGold",
                  iconDiamondMoneyOld="OldDiamond", btnTry="Try", btnShop="Shop")


if __name__ == "__main__":
    for template in [gun_sale()]:
        save(THEME, template)
