#!/usr/bin/env python3
"""Writes the templates of the tutorials: highlights, the narrator and the hints of a battle."""
import json
from pathlib import Path

AMBER, CLEAR = "#FFB21F", "#00000000"
OVER_SCREENS = {"mode": "Overlay", "order": 925}  # above the top bar, below messages
FAR = 6000  # canvas units that cover any screen


def node(name, box=None, *children, **components):
    return {"name": name, "Box": box or {}, **components, **({"children": list(children)} if children else {})}


def box(width=100, height=100, anchor="Middle", at=(0, 0), **more):
    return {"anchor": anchor, "anchoredPosition": list(at), "extraSize": [width, height], **more}


def stretch(width=0, height=0):
    return {"anchor": "Stretch", "extraSize": [width, height]}


def picture(**fields):
    return {"takesTouches": False, **fields}


def label(size=38, **fields):
    return picture(look="text", fontSize=size, fontStyle="Bold", overflow="Shrink", **fields)


def sprite(name):
    return picture(atlas="UAtlas/AtlasBase", spriteName=name, keepsAspect=True)


def to_and_fro(property, start, end, seconds=0.5):
    return {"property": property, "from": start, "to": end, "duration": seconds, "style": "BackAndForth"}


def around(reach, **components):
    """Four plates that leave just their parent's box free."""
    return [node("Above", box(2 * reach, reach, "Top", pivot=[0.5, 0]), **components),
            node("Below", box(2 * reach, reach, "Bottom", pivot=[0.5, 1]), **components),
            node("Left", box(reach, 0, "StretchLeft", pivot=[1, 0.5]), **components),
            node("Right", box(reach, 0, "StretchRight", pivot=[0, 0.5]), **components)]


def arrow_down(name):
    """Bobs above its parent's middle."""
    return node(name, box(96, 110, at=(0, 100)), rotation=[0, 0, 180], AtlasImage=sprite("hint_arrow"),
                TweenComponent=to_and_fro("Position", [0, 100, 0, 0], [0, 72, 0, 0]))


def plate(name, size, **more):
    return node(name, size, node("Text", stretch(-48, -28), Label=label(34)), Image=picture(shape="panel"), **more)


def highlight():
    frame = picture(shape="highlight")
    return {
        "name": "QV2TutorialNodeOB", "Canvas": OVER_SCREENS,
        "QV2TutorialNodeOB": {
            "MyCanvas": ".", "AllGO": "All", "Mask": "All/Mask", "TweenMask": "All/Mask",
            "img_BlackMask": "All/Mask/Dark", "Colliders": "All/Colliders", "Border": "All/Border",
            "BorderGradient": "All/Border/Shine", "RectHand": "All/Hand", "Hand": "All/Hand/Picture",
            "RectTip": "All/Tips", "BGTip": "All/Tips/Tip", "Tip": "All/Tips/Tip/Text",
            "BGSubTip": "All/Tips/SubTip", "SubTip": "All/Tips/SubTip/Text"},
        "children": [node(
            "All", box(),
            node("Mask", box(1, 1), node("Dark", box(1, 1), *around(100, Image=picture(color="#000000B4"))),
                 TweenComponent={"property": "Scale", "from": [1, 1, 1, 0], "to": [1, 1, 1, 0], "duration": 0.3}),
            node("Colliders", box(), *around(FAR, Image={"color": CLEAR})),
            node("Border", box(),
                 node("Shine", stretch(16, 16), Image=frame,
                      TweenComponent=to_and_fro("Alpha", [0.8, 0, 0, 0], [0, 0, 0, 0], 1)), Image=frame),
            node("Hand", box(0, 0, "Top"), arrow_down("Picture")),
            node("Tips", box(0, 0, "Top"), plate("Tip", box(480, 170, at=(0, 240))),
                 plate("SubTip", box(480, 90), active=False)))]}


def narrator():
    face = node("Portrait", box(190, 190, "Left", (130, 0)), AtlasImage=sprite("Rank3"))
    return {
        "name": "QuickTutorial", "Canvas": OVER_SCREENS,
        "QuickTutorial": {
            "npc": "Narrator", "txtNPCMessage": "Narrator/Panel/Message", "imgIcon": "Narrator/Panel/Next",
            "btnNextMessage": "Narrator", "block": "Block", "tweenAnimations": ["Narrator/Panel"]},
        "children": [
            node("Block", stretch(), Image={"color": CLEAR}),
            node("Narrator", stretch(), node(
                "Panel", box(1320, 270, "Bottom", (0, 200)), face,
                node("Name", box(600, 44, "TopLeft", (560, -44)),
                     Label=label(30, text="HEADQUARTERS", color=AMBER, alignment="MiddleLeft")),
                node("Message", box(950, 160, "TopLeft", (735, -160)), Label=label(alignment="UpperLeft")),
                node("Next", box(48, 48, "BottomRight", (-56, 52)), rotation=[0, 0, -90],
                     AtlasImage=sprite("hint_arrow")),
                Image=picture(shape="panel"),
                TweenComponent={"property": "Scale", "from": [0.9, 0.9, 1, 0], "to": [1, 1, 1, 0], "duration": 0.15}),
                Image={"color": "#00000099"}, Button={"colors": {"pressed": "#FFFFFF"}})]}


def veil():
    marker = node("Marker", stretch(), node("Top", box(0, 0, "Top"), arrow_down("Arrow")),
                  Image=picture(shape="highlight"))
    hole = node("Hole", box(0, 0), node("Dark", stretch(), *around(FAR, Image={"color": "#000000"}),
                                        CanvasGroup={"alpha": 0, "blocksTouches": False}), marker)
    return node("Veil", stretch(), hole, active=False,
                HintVeil={"dark": "Hole/Dark", "unmask": "Hole", "marker": "Hole/Marker"})


def hint(name, text, *for_finger, y=230, **more):
    """`text` is the one for the mouse; that for fingers follows it."""
    words = {"withMouse": text, "withFinger": text + 1, "forFinger": f"/FirstBattle/{name}/Finger" if for_finger else None}
    card = node("Card", box(1240, 110, at=(0, y)), Image=picture(shape="panel"))
    return node(name, stretch(), card,
                node("Text", box(1190, 90, at=(0, y)), Label=label(36), HintText=words), *for_finger, **more)


def consumable(name, kind, text, **more):
    return node(name, stretch(), veil(), hint("Hint", text, active=False),
                TutorialConsumable={"imgFade": "Veil", "consumableID": kind, "tutorConsumable": "Hint",
                                    "mirrorUI": None, **more})


def battle_hints():
    unseen = {"alpha": 0, "blocksTouches": False}
    touch = picture(atlas="UAtlas/AtlasBattle", spriteName="hud_ring")
    swipe = node("Finger", box(0, 0, "BottomLeft", (520, 150)), node(
        "Touch", box(110, 110), AtlasImage=touch, TweenComponent=to_and_fro("Position", [-150, 0, 0, 0], [150, 0, 0, 0], 0.8)))
    thumb = node("Finger", box(90, 90, at=(690, 230)), AtlasImage=touch, RightThumbTouch={})
    return node(
        "BattleHints", stretch(),
        node("FirstBattle", stretch(), veil(), hint("Aim", 922000, swipe, y=-230, CanvasGroup=unseen),
             hint("Fire", 922002, thumb, CanvasGroup=unseen),
             TutorialMission1={"imgFade": "Veil", "tutorAim": "Aim", "tutorFire": "Fire",
                               "rightThumbTouch": "Fire/Finger", "aim": 2}),
        node("SecondBattle", stretch(), veil(), hint("Hint", 922004, active=False),
             TutorialMission2={"imgFade": "Veil", "tutorChangeGun": "Hint"}),
        node("ReachHint", stretch(), hint("Hint", 104300, active=False), ReachHint={"words": "Hint"}),
        consumable("GrenadeLesson", 0, 922006), consumable("CapsuleLesson", 1, 922008),
        consumable("PainkillerLesson", 2, 922010, pulsesHealth=True),
        node("Skip", box(290, 60, "TopRight", (-210, -200)),
             node("Text", stretch(-20), Label=label(26), HintText={"withMouse": 922012, "withFinger": 922013, "forFinger": None}),
             Image={"shape": "button"}, CanvasGroup=unseen, CheatTutorial={"canvasGroup": "."},
             Button={"clicked": [{"object": ".", "call": "OnButtonCheatTutorial"}]}))


def older_overlay(name, speaks):
    """Of the tutorial of nodes. Those that only frame a widget say nothing."""
    panels = [node(panel, box(1, 1), Image=picture(color="#000000B4"), TouchArea={}, TutorialDimmingPanel={})
              for panel in ("OverTop", "OverBot", "OverLeft", "OverRight")]
    frame = picture(shape="highlight")
    tip = node("Tip", box(472, 90), node("Dialog", stretch(40, 30), active=False, Image=picture(shape="panel", depth=-1)),
               Label=label(35), active=speaks)
    return node(
        name, box(0, 0),
        node("All", box(0, 0), *panels,
             node("Over", box(2, 2), Image=picture(color="#FFFFFF20"),
                  TweenComponent={"enabled": False, "property": "Scale", "from": [0, 0, 1, 0], "to": [1, 1, 1, 0]}),
             node("Circle", box(), active=False, Image=frame), node("Rectangle", box(), active=False, Image=frame),
             tip, node("Arrow", box(0, 0), node("Picture", box(96, 110), AtlasImage=sprite("hint_arrow")), active=speaks),
             node("Touch", box(90, 90), active=False, Image=picture(shape="knob")), node("Next", box(520, 120)),
             node("Continue", box(500, 60), active=False, Label=label(32, text="TOUCH TO CONTINUE")), CanvasGroup={}),
        node("Blockers", box(0, 0), node("Hole", box(2, 2), *around(50, TouchArea={}), active=False)),
        TutorialNodeOB={
            "lbTip": "All/Tip", "lbTouchToContinue": "All/Continue", "textBG": None, "textBGOutline": None,
            "goDialog": "All/Tip/Dialog", "goTouch": "All/Touch", "spImange": "All/Arrow/Picture", "goImange": "All/Arrow",
            "spOutlineCircle": "All/Circle", "spOutlineRect": "All/Rectangle", "spOverTop": "All/OverTop",
            "spOverBot": "All/OverBot", "spOverLef": "All/OverLeft", "spOverRig": "All/OverRight", "allGo": "All",
            "allCollider": "Blockers", "colliderUGUI": "Blockers/Hole", "btnNext": "All/Next", "over": "All/Over"})


def introduction(name):
    """Pages through the texts about a thing of the battle."""
    return node(
        name, box(0, 0), node("Cover", box(FAR, FAR), Image=picture(color="#00000060")),
        node("Touch", box(FAR, FAR), Image={"color": CLEAR}, Button={"clicked": [{"object": "/", "call": "OnClick"}]}),
        arrow_down("Arrow"), node("Text", box(1100, 140, at=(0, -260)), Label=label(), TweenTextMatrix={"label": "."}),
        active=False, **{name: {"lbText": "Text", "tweenText": "Text", "arrow": "Arrow", "cover": "Cover",
                                "covercollider": "Touch"}})


def hole():
    """For tutorials that are written as flow data."""
    fade = lambda name, color: node(
        name, box(0, 0), AnimationControl={},
        UIGraphicAnimation={"animationDuration": 0.2, "animationDelay": 0, "entities": [
            {"UIGraphic": "/Hole", "AnimationTemplate": "ToGraphic", "GraphicColor": color}]})
    return node("TutorialHole", stretch(), node("Hole", box(0, 0), *around(FAR, Image=picture(color=CLEAR))),
                fade("Darken", "#000000B4"), fade("Clear", CLEAR),
                TutorialHole={"Hole": "Hole", "showAnim": "Darken", "hideAnim": "Clear",
                              "backgroundImage": "Hole/Above"})


def dialog():
    """Says something beside a widget. The boxes leave room for the arrow."""
    width, height, arrow = 560, 150, 170
    corners = {"RightTop": (1, 1), "LeftTop": (-1, 1), "RightBottom": (1, -1), "LeftBottom": (-1, -1)}
    boxes = [node(name, box(0, 0), node(
        "Panel", box(width, height, at=(x * width / 4, y * (arrow + height / 2))),
        node("Text", stretch(-48, -28), Label=label(34)), Image=picture(shape="panel")),
        active=False, TutorialDialogMsg={"message": "Panel/Text"}) for name, (x, y) in corners.items()]
    sides = {"Up": (0, -1, 0), "Down": (0, 1, 180), "Left": (1, 0, 90), "Right": (-1, 0, -90)}
    arrows = [node(name, box(0, 0), node("Picture", box(96, 110, at=(70 * x, 70 * y)), rotation=[0, 0, turned],
                                         AtlasImage=sprite("hint_arrow")), active=False)
              for name, (x, y, turned) in sides.items()]
    grow = [{"TransformObject": f"/{name}/Panel", "AnimationTemplate": "FromScale", "TargetScale": [0.9, 0.9]}
            for name in corners]
    return node("TutorialDialog", stretch(), *boxes, *arrows,
                node("Grow", box(0, 0), AnimationControl={},
                     ScaleAnimation={"animationDuration": 0.15, "animationDelay": 0, "entities": grow}),
                TutorialDialog={"RDialog": "RightTop", "LDialog": "LeftTop", "RBDialog": "RightBottom",
                                "LBDialog": "LeftBottom", "ArrowU": "Up", "ArrowD": "Down", "ArrowL": "Left",
                                "ArrowR": "Right", "AnimationIn": "Grow"})


def flow():
    """Runs a tutorial of flow data; who uses it says which."""
    return {"name": "TutorialFlow", "MultiFlowTutorial": {"ListTutorialFlow": ["."]}, "TutorialManager": {"tutorialFlow": None},
            "DefaultTutorialFactory": {"holeTemplate": "@Prefab/UI/Tutorial/TutorialHole",
                                       "dialogTemplate": "@Prefab/UI/Tutorial/TutorialDialog"}}


def text_of(thing, indent=""):
    """One line for each object."""
    own = json.dumps({key: value for key, value in thing.items() if key != "children"})
    if "children" not in thing:
        return indent + own
    children = ",\n".join(text_of(child, indent + "    ") for child in thing["children"])
    return f'{indent}{own[:-1]}, "children": [\n{children}\n{indent}]}}'


for template in (highlight(), narrator(), battle_hints(), {"name": "QV2TutorialViewNew", "QV2TutorialViewNew": {}},
                 older_overlay("TutorialNodeOB", True), older_overlay("TutorialNodeOBNew", True),
                 older_overlay("TutorialAssistNodeOB", False), older_overlay("TutorialAssistNodeOBNew", False),
                 introduction("SimpleTutorialNodeOB"), introduction("SimpleTutorialNodeOBUI"),
                 hole(), dialog(), flow()):
    Path(template["name"] + ".template.json").write_text(text_of(template) + "\n")
