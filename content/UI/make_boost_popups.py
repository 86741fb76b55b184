"""Writes the popups that explain the boosts before a battle."""
from make_lobby import BOLD, LEFT, blank, sprite, with_shell
from make_settings import at, calls, dialog, label, node, plate, screen, wired, write

# In the order that the popup's class knows, which writes their names and texts.
BOOSTS = ["Toxic", "Explosive", "Penetrating"]


def boost_card(place, name):
    return plate(name, at(0, 96 - 168 * place, 900, 152), "card", sprite("Icon", at(-372, 0, 110, 110), "Boost_" + name, "AtlasRGBA"),
                 label("Title", at(70, 36, 700, 44), look="warning", **BOLD, **LEFT), label("Text", at(70, -24, 700, 70), look="dim", **LEFT))


def boost_to_come(place, name):
    """Lies below the card until that can be shown."""
    return node(name + "Later", at(0, 96 - 168 * place, 900, 152), sprite("Icon", at(-372, 0, 110, 110), "Boost_" + name, "AtlasRGBA", color="#5A5A5A"),
                label("Title", at(70, 26, 700, 44), look="dim", **BOLD, **LEFT), label("Hint", at(70, -20, 700, 40), "Opens with a later mission.", "dim", **LEFT))


def boosts():
    hint = label("Hint", at(0, 216, 900, 44), "What you take works for the whole battle.", "dim")
    children = dialog("BOOSTS", [1040, 760], hint, *[boost_to_come(i, name) for i, name in enumerate(BOOSTS)],
                      *[boost_card(i, name) for i, name in enumerate(BOOSTS)])
    children[1]["children"][2]["Wrenkit.UI.Button"] = {"ButtonEventName": "CloseBoostInfo", "originalTransform": None}
    return with_shell(screen("Popup_BoostInfo", children), "Popup_BoostInfoView", boosts=["View/Panel/" + name for name in BOOSTS],
                      boostsToCome=[f"View/Panel/{name}Later" for name in BOOSTS])


def running_boost():
    children = dialog("FREE FOR NOW", [900, 520], blank("Icon", at(-290, -40, 180, 180)), label("Boost", at(110, 70, 560, 60), look="warning", fontSize=38, **BOLD, **LEFT),
                      label("About", at(110, -10, 560, 90), look="dim", **LEFT), label("Left", at(110, -100, 560, 70), fontSize=44, **BOLD, **LEFT),
                      label("Limit", at(110, -160, 560, 44), "Not in the tower.", "small", **LEFT),
                      close=calls("OnClick_Close", "/"))
    fields = wired(children, icon="Icon", boostName="Boost", about="About", timeLeft="Left")
    return with_shell(screen("Popup_BoostTimeInfo", children), "Popup_BoostTimeInfoView", **{field: "View/" + path for field, path in fields.items()})


if __name__ == "__main__":
    write("Popup_BoostInfo/Popup_BoostInfo", boosts())
    write("Popup_BoostTimeInfo/Popup_BoostTimeInfo", running_boost())
