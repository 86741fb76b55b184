"""The small scenes in which boxes and packs of cards open."""
from card_art import BOXES, RARITIES
from card_effects import GOLD, UPWARDS, burst, off, sparks, thing

BUNDLE = "Bundles/CardSystem.qvobj/"
FOLDER = "Cards/Stage/"
STAGE = {"animator": ".", "myCamera": "Eye", "FoVMaps": [[1.33, 40], [1.78, 34]]}
SHUT, WIDE, ONE = [0, 0, 0], [115, 0, 0], [1, 1, 1]


def metal(size, at, color="#3a3f47", **more):
    return {"box": size, "at": at, "bevel": 0.015, "color": color, "stuff": "metal", **more}


def chest(color):
    return {"shapes": [{"box": [1.3, 0.62, 0.8], "at": [0, 0.31, 0], "bevel": 0.04, "color": color, "stuff": "paint"},
                       metal([0.12, 0.64, 0.84], [0.42, 0.31, 0], mirror=True), metal([0.2, 0.22, 0.06], [0, 0.5, -0.42], "#e0b040"),
                       {"box": [1.16, 0.02, 0.66], "at": [0, 0.62, 0], "color": "#ffe9a0", "glow": 1}]}


def lid(color):
    return {"shapes": [{"box": [1.36, 0.28, 0.86], "at": [0, 0.14, -0.4], "bevel": 0.08, "color": color, "stuff": "paint"},
                       metal([0.12, 0.3, 0.89], [0.42, 0.15, -0.4], mirror=True)]}


def model(name, mesh, material="Materials/Surface", **more):
    return thing(name, MeshRenderer={"mesh": FOLDER + mesh, "materials": [material]}, **more)


def player(*clips):
    return {"clips": [FOLDER + clip for clip in clips], "playsOnEnable": False}


def clip(length, curves, *events):
    return {"length": length, "curves": curves, "events": list(events)}


def shine(y):
    return off("Shine", ParticleSystem=burst(GOLD, 50, 0.16, 4, 0.9, shape="Cone", shapeScale=[0.4] * 3, **UPWARDS), position=[0, y, 0])


def opening(part, field, shut, wide):
    """A box's three clips."""
    return [clip(0.1, {part: {field: [[0, shut]]}, "Shine": {"active": [[0, False]]}}),
            clip(0.3, {part: {field: [[0, shut], [0.25, wide]]}, "Shine": {"active": [[0, True]]}}),
            clip(0.1, {part: {field: [[0, wide]]}})]


def flight(seconds, turns):
    """From the box to the eye; and the clip that ends it."""
    there = [0, 1.35, -1.6]
    return [clip(seconds, {"Face": {"position": [[0, [0, 0.2, 0]], [seconds * 0.7, there]], "scale": [[0, [0.1] * 3], [seconds * 0.7, ONE]],
                                    "rotation": [[seconds * 0.8 * i / (4 * turns), [0, 90 * i, 0]] for i in range(4 * turns + 1)]}},
                 [0.05, "OnCardAppear"], [seconds * 0.95, "OnEndCardAnim"]),
            clip(0.02, {"Face": {"position": [[0, there]], "scale": [[0, ONE]], "rotation": [[0, SHUT]]}})]


def room():
    return [thing("Eye", position=[0, 1.35, -5.2], Camera={"nearDistance": 0.1, "farDistance": 30, "background": "#00000000", "drawsSky": False}),
            thing("Key", position=[-2, 3.5, -3.5], Light={"kind": "Point", "color": "#ffe6c0", "range": 16, "intensity": 1.2}),
            thing("Fill", position=[3, 1.2, -3], Light={"kind": "Point", "color": "#8fa8d0", "range": 12, "intensity": 0.7})]


def picture(name, order, y, width, height, x=0):
    """Sprites of the bundle's atlases are 2.56 wide and high."""
    return thing(name, position=[x, y, -0.002 * order], scale=[width / 2.56, height / 2.56, 1], SpriteRenderer={"sortingOrder": order})


def words(name, y, size):
    return thing(name, Box={"anchoredPosition": [0, y], "extraSize": [390, 70]},
                 Label={"fontSize": size, "fontStyle": "Bold", "overflow": "Shrink", "takesTouches": False})


def card_stage():
    boxes = [thing(name, model("Chest", name + "_Chest"), model("Lid", name + "_Lid", position=[0, 0.62, 0.4]), shine(0.6),
                   ClipPlayer=player("Reset", "Open", "End")) for name in BOXES]
    pack = thing("Pack", model("Wrapper", "Pack", FOLDER + "Wrapper"), model("Seal", "Seal", FOLDER + "Wrapper", position=[0, 1.3, 0]), shine(1.2),
                 ClipPlayer=player("Card_Reset", "Card_Open", "Card_End"), CardGacha3D={"animation": ".", "meshRenderers": ["Wrapper", "Seal"]})
    face = thing("Face", picture("Back", 1, 0, 1.1, 1.5), picture("Icon", 2, 0.13, 0.8, 0.8), picture("Tag", 3, 0.66, 0.5, 0.5),
                 picture("New", 4, 0.7, 0.4, 0.4, x=0.5))
    card = off("Flight", face, ClipPlayer=player(*[f"CardAnim_{kind}{end}" for kind in ("Normal", "Legendary") for end in ("", "_End")]),
               Card3D={"imgBG": "Face/Back", "imgCard": "Face/Icon", "imgRarityTag": "Face/Tag", "imgTagNew": "Face/New", "eye": "/Eye",
                       "texts": "/Screen/Texts", "txtCardName": "/Screen/Texts/Name", "txtQuantity": "/Screen/Texts/Quantity"})
    screen = thing("Screen", off("Texts", words("Name", -150, 52), words("Quantity", -228, 64), Box={}),
                   Canvas={"mode": "Overlay", "order": 850, "takesTouches": False})
    return thing("BoxGacha3DController", *room(), thing("Drop", thing("Boxes", *boxes, rotation=[-12, 20, 0]), pack), card, screen,
                 off("Rays", position=[0, 1.35, 2], SpriteRenderer={}), Animator={"controller": FOLDER + "Staging"},
                 BoxGacha3DController={
                     **STAGE, "boxMaps": [{"boxType": name, "animation": "Drop/Boxes/" + name} for name in BOXES], "cardGacha3D": "Drop/Pack",
                     "cardMaps": [{"cardRarity": rarity, "texture": FOLDER + "Wrapper_" + name}
                                  for rarity, name in zip(["Common", "Uncommon", "Rare", "Legendary"], RARITIES)],
                     "cardAnim": "Flight", "card3D": "Flight", "BGLegendary": "Rays"})


def event_box(name):
    """A model of the gacha event. Its timeline opens it and tells the claim screen."""
    way = {"trackName": "Lid", "gameObject": ".", "animator": ".", "startTime": 0, "endTime": 1,
           "animInfo": [{"animationClip": FOLDER + "EventOpening", "speedMultiple": 1, "clipIn": 0, "start": 0, "duration": 1}]}
    return thing(name, model("Chest", name + "_Chest"), model("Lid", name + "_Lid", position=[0, 0.62, 0.4]), shine(0.6), rotation=[-12, 20, 0],
                 Animator={"controller": FOLDER + "EventBox"}, TimelineInfo={"trackInfos": [way], "maxLength": 1},
                 ELO_Box3D={"timelineInfo": ".", "itemTemplate": "@UI/Screen_ELO_GachaBoxClaimReward/FlyingReward"})


def event_stage():
    names = ["EVENT_COMMON", "EVENT_RARE", "LOOT"]
    boxes = ["Drop/" + name for name in names]
    dust = sparks("Dust", burst("#a08060", 30, 0.4, 3, 0.6, shape="Circle", playsOnEnable=False, **UPWARDS))
    return thing("BoxGacha3DGunSkin", *room(), thing("Drop", *map(event_box, names)), dust, position=[0, -50, 0], Animator={"controller": FOLDER + "Dropping"},
                 BoxGacha3DGunSkin={**STAGE, "box3D": boxes[0], "boxes3D": boxes, "DirLight": "Key", "hitGroundParticle": "Dust"})


def files():
    ground, below = [0, 0.6, 0], [0, -2.6, 0]
    clips = {"Wait": clip(0.1, {"Drop": {"position": [[0, [0, 5, 0]]]}}),
             "Fall": clip(0.5, {"Drop": {"position": [[0, [0, 4, 0]], [0.3, ground], [0.38, [0, 0.75, 0]], [0.46, ground]]}},
                          [0, "SetBoxState", 1], [0.3, "OnHitGround"]),
             "Opening": clip(0.7, {"Drop": {"position": [[0, ground]]}}, [0, "SetBoxState", 2], [0.6, "PlayCardAnim"]),
             "Leave": clip(0.3, {"Drop": {"position": [[0, ground], [0.3, below]]}}),
             **dict(zip(["Reset", "Open", "End"], opening("Lid", "rotation", SHUT, WIDE))),
             "EventOpening": clip(1, {"Lid": {"rotation": [[0, SHUT], [0.35, [8, 0, 0]], [0.45, SHUT], [0.7, WIDE]]}, "Shine": {"active": [[0, False], [0.6, True]]}},
                                  [0, "OnTVStart"], [0.5, "OnOpenBox"], [0.75, "PlayAnimGun"]),
             **dict(zip(["Card_Reset", "Card_Open", "Card_End"], opening("Seal", "position", [0, 1.3, 0], [2.5, 6.5, 0]))),
             **dict(zip(["CardAnim_Normal", "CardAnim_Normal_End"], flight(0.6, 1))),
             **dict(zip(["CardAnim_Legendary", "CardAnim_Legendary_End"], flight(1.5, 3)))}
    made = {name + ".clip": each for name, each in clips.items()}
    made["Staging.animator"] = {
        "folder": FOLDER, "fade": 0, "ints": ["GachaType"], "triggers": ["Start", "Open", "End"],
        "states": {name: name for name in ["Wait", "Fall", "Opening", "Leave"]},
        "transitions": [{"from": "Wait", "to": "Fall", "when": "Start", "fade": 0}, {"from": "Fall", "to": "Opening", "when": "Open", "after": 0.9, "fade": 0},
                        *[{"from": state, "to": "Leave", "when": "End", "fade": 0} for state in ["Wait", "Fall", "Opening"]]]}
    made["Dropping.animator"] = {"folder": FOLDER, "states": {"Fall": "Fall"}}
    made["EventBox.animator"] = {"folder": FOLDER, "states": {"Shut": "Reset"}}
    for name, color in BOXES.items():
        made.update({name + "_Chest.mesh": chest(color), name + "_Lid.mesh": lid(color)})
    made["Pack.mesh"] = {"shapes": [{"box": [0.9, 1.25, 0.1], "at": [0, 0.62, 0], "bevel": 0.04, "color": "#ffffff"},
                                    {"box": [0.36, 0.36, 0.12], "at": [0, 0.66, 0], "turn": [0, 0, 45], "bevel": 0.02, "color": "#505050"}]}
    made["Seal.mesh"] = {"shapes": [{"box": [0.94, 0.13, 0.05], "bevel": 0.015, "color": "#b0b0b0"}]}
    made["Wrapper.material"] = {"shader": "Surface"}
    for name, (color, _) in RARITIES.items():
        made[f"Wrapper_{name}.texture"] = {"pattern": "Spot", "size": 4, "colors": [[0, color], [1, color]]}
    return {**{FOLDER + name: each for name, each in made.items()}, BUNDLE + "BoxGacha3DController.template": card_stage(),
            "Prefab/System/BoxGacha3DGunSkin.template": event_stage()}
