"""What the makers of the older screens share. Their code places things on a screen of 1136 x 640 units; a `stage` has
these, and lies in the middle of the real one."""
from make_lobby import BOLD, LEFT, blank, hidden, part, sprite, using
from make_settings import CANVAS, STRETCH, at, calls, label, node, plate, wired, write

FOLDER = "../Prefab/UI/Older/"
STAGE = [1136, 640]
COVER = node("Cover", STRETCH, Image={"shape": "cover"})
CLEAR = {"color": "#00000000"}
BELOW_POPUPS = 390  # above the bar along the top. What offers missing gold lies higher
BUTTON_TEXT = {"mainButton": "mainButton", "dangerButton": "button", "button": "button"}


def text(name, box, words="", size=20, look="text", **more):
    return label(name, box, words, look, fontSize=size, **more)


def stage(*children, name="Stage"):
    scale = CANVAS["scale"]["reference"][1] / STAGE[1]
    return {**node(name, at(0, 0, *STAGE), *children), "scale": [scale, scale, 1]}


def press(name, box, words, operation=None, target="/", shape="button", size=20, **components):
    """A button with a text."""
    caption = text("Text", {**STRETCH, "extraSize": [-10, 0]}, words, size, BUTTON_TEXT[shape], **BOLD)
    return node(name, box, caption, Image={"shape": shape}, Button={"clicked": calls(operation, target)}, **components)


def window(title, width, height, *children, close=None, target="/", title_name="Title", close_name="Close"):
    """A panel with a title. Its X also answers the back key."""
    top = height / 2 - 36
    leave = [press(close_name, at(width / 2 - 38, top, 44, 44), "X", close, target, BackHWMine={})] if close else []
    return node("Panel", at(0, 0, width, height), plate("Header", at(0, top, width - 24, 52), "header"),
                text(title_name, at(0, top, width - 140, 52), title, 26, "heading", **BOLD), *leave, *children,
                Image={"shape": "panel"})


def screen(name, children, component, values=None, active=True, components=None, **fields):
    """A screen of its own, whose class finds its widgets by the ends of their paths."""
    return {"name": name, **({} if active else {"active": False}), "Box": STRETCH,
            "Canvas": {**CANVAS, "order": BELOW_POPUPS, "overridesOrder": True}, "children": children,
            component: {**wired(children, **fields), **(values or {})}, **(components or {})}


def save(theme, template):
    write(f"{FOLDER}{theme}/{template['name']}", template)
