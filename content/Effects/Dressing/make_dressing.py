#!/usr/bin/env python3
"""Writes all that lies here: a template for each small effect that a scene can be dressed with. Also the floating
texts of gains and losses with their numbers for battles, the map's cloud, and the panel that tunes a gun."""
import json
import math
import os
import struct
import zlib

HERE = "Effects/Dressing/"
FADE = [[0, "#ffffffff"], [0.6, "#ffffffff"], [1, "#ffffff00"]]


def write(name, data):
    os.makedirs(os.path.dirname(name) or ".", exist_ok=True)
    with open(name + ".json", "w") as file:
        print(json.dumps(data, indent=1), file=file)


def node(name, *children, **more):
    return {"name": name, **more, **({"children": list(children)} if children else {})}


def particles(material, color, **values):
    return {"color": color, "color2": color, "colorOverLife": FADE, "shape": "Point", "speed": 0,
            "materials": [material if "/" in material else "Materials/" + material], **values}


def once(count):
    return {"playsOnEnable": False, "loops": False, "duration": 0.05, "rate": 0, "bursts": [{"time": 0, "count": count}]}


def shown(mesh, material="Materials/Surface"):
    return {"mesh": mesh, "materials": [material]}


def canvas(order):
    return {"mode": "Camera", "order": order, "takesTouches": False,
            "scale": {"reference": [1920, 1080], "match": "Smaller"}}


# ---- Glyphs: strokes on a grid of 4 by 6, y downwards. Each pair of digits is a point, a blank lifts the pen.

STROKES = {
    "0": "103041453616050110", "1": "112026 1636", "2": "011030414206 0646", "3": "01103041423313 334445361605",
    "4": "36300444", "5": "4000023243453606", "6": "3010010516364543321203", "7": "004016",
    "8": "13020110304142331304051636454433", "9": "4334140301103041453616",
    "M": "0600234046", "U": "000516364540", "L": "000646", "T": "0040 2026", "I": "2026", "K": "0006 400346",
    "E": "40000646 0333", "G": "41301001051636454323", "A": "062046 1434", " ": "",
    "+": "2125 0343", "-": "0343", "hat": "0545 1512213235", "shield": "01204143260301",
}


def segments(sign):
    for stroke in STROKES[sign].split():
        points = [(int(stroke[i]), int(stroke[i + 1])) for i in range(0, len(stroke), 2)]
        yield from zip(points, points[1:])


def distance(x, y, a, b):
    dx, dy = b[0] - a[0], b[1] - a[1]
    t = max(0, min(1, ((x - a[0]) * dx + (y - a[1]) * dy) / (dx * dx + dy * dy)))
    return math.hypot(x - a[0] - t * dx, y - a[1] - t * dy)


def glyph(name, signs, color, size=48, span=9, lift=0, shift=0, coin=None):
    """Signs with a dark edge, in a square of `span` units; on a coin of that colour, if one is named."""
    left = (span - (6 * len(signs) - 2)) / 2 + shift
    top = (span - 6) / 2 - lift
    lines = [[(left + 6 * i + x, top + y) for x, y in line] for i, sign in enumerate(signs) for line in segments(sign)]
    unit, rows = span / size, b""
    for row in range(size):
        rows += b"\0"
        for column in range(size):
            x, y = (column + 0.5) * unit, (row + 0.5) * unit
            if abs(y - top - 3) > 4.5:
                rows += bytes(4)
                continue
            near = min(distance(x, y, *line) for line in lines)
            edge = math.hypot(x - left - 2, y - top - 3) - 3.9 if coin else near - 1.1
            ink, cover = (max(0, min(1, 0.5 - gap / unit)) for gap in (near - 0.6, edge))
            behind = coin if coin and edge < -0.5 else (20, 18, 14)
            rows += bytes([*(round(b + (c - b) * ink) for b, c in zip(behind, color)), round(255 * cover)])

    def chunk(kind, data):
        return struct.pack(">I", len(data)) + kind + data + struct.pack(">I", zlib.crc32(kind + data))

    os.makedirs("Glyphs", exist_ok=True)
    with open(f"Glyphs/{name}.png", "wb") as file:
        file.write(b"\x89PNG\r\n\x1a\n" + chunk(b"IHDR", struct.pack(">IIBBBBB", size, size, 8, 6, 0, 0, 0))
                   + chunk(b"IDAT", zlib.compress(rows, 0)) + chunk(b"IEND", b""))
    write(f"Glyphs/{name}.material", {"shader": "Picture", "values": {"_MainTex": f"{HERE}Glyphs/{name}"}})
    return node(name, active=False, ParticleSystem=particles(
        f"{HERE}Glyphs/{name}", "#ffffff", playsOnEnable=False, loops=False, rate=0))


def make_numbers():
    white, cash, gold = (255, 255, 255), (70, 150, 70), (215, 150, 30)
    wood, steel, red, green = (200, 150, 90), (170, 190, 210), (255, 80, 60), (150, 230, 70)
    # A label is centred on the first digit, so each is drawn beside the middle of its picture.
    labels = [glyph(name, sign, white, 96, 26, shift=-8.5, coin=coin) for name, sign, coin in (
        ("addMoney", "+", cash), ("subMoney", "-", cash), ("addGold", "+", gold), ("subGold", "-", gold))]
    labels += [glyph(name, title, red, 160, 70) for name, title in (("multiKill", "MULTI KILL"), ("megaKill", "MEGA KILL"))]
    labels += [glyph("shotoff" + thing + kind, [thing], color, 96, 60, shift=-6) for thing, kind, color in (
        ("hat", "", wood), ("hat", "_metal", steel), ("hat", "_immortal", red), ("hat", "_parasite", green),
        ("shield", "", wood), ("shield", "_metal", steel), ("shield", "_immortal", red))]
    digits = [glyph(f"Digit{digit}", str(digit), white) for digit in range(10)]
    write("ParNum.template", {
        "scale": 0.2, "ParticleActivatonController": {},
        "ParNumControler": {
            **{label["name"]: label["name"] for label in labels}, "numParticles": [digit["name"] for digit in digits],
            "Duration": 1.2, "ParSize": 0.26, "Space": 0.125, "Velocity": [0, 0.3, 0], "TextOffset": [-0.19, -0.3, 0]},
        "children": labels + digits})


# ---- Floating texts

SHIPPED = {"iconGame": ("Base", "Icon_Money1"), "iconPay": ("Base", "Icon_Gold1"), "iconDiamond": ("Base", "Icon_Diamond1"),
           "energyImage": ("Base", "Icon_Energy"), "wheelTicket": ("RGBA", "wheel_ticket_01"),
           "hijackTicketImage": ("RGBA", "ticket_hijack"), "raidBossTicketImage": ("RGBA", "ticket_raidBoss"),
           "luckySpinnerImage": ("RGBA", "ticket_luckySpinner"),
           "iconBoost": ("RGBA", "Boost_Combo_Item")}
DRAWN = {"iconEXP": ("star", "#FFD24A"), "iconPassEXP": ("star", "#7AD0FF"), "iconSeasonPassScore": ("star", "#FF8A4A"),
         "iconToken": ("coin", "#C890FF"), "iconMuduleToken": ("coin", "#9AE07A"), "iconTechToken": ("coin", "#7AD0FF"),
         "iconskinpart": ("gem", "#FFB21F"),
         "imgExchangeSpinCrystal": ("gem", "#4FD8C8"), "imgWheelOfFortuneTicket": ("ticket", "#FFD24A")}
OF_EVENT = {"estCoinImage": {"spriteName": "EST_Coin"}, "estTokenImage": {"spriteName": "EST_Token", "checkTheme": True}}
BOXES = {"icon_buy_drone_2": ("gem", "#C9CED2"), "drone_normal_box_close": ("box", "#9AA4AE"),
         "drone_vip_box_close": ("box", "#FFD24A"), "drone_high_box_close": ("box", "#7AD0FF")}


def make_texts():
    solid, line = {"fill": ["#FFFFFF", "#A8A8A8"], "line": "#15120E", "width": 6}, {"line": "#606060", "width": 5}
    parts = {
        "star": [{"path": "M50 8 L62 37 L93 39 L69 59 L77 90 L50 73 L23 90 L31 59 L7 39 L38 37 Z", **solid}],
        "coin": [{"circle": [50, 50, 42], **solid}, {"circle": [50, 50, 25], **line}],
        "gem": [{"path": "M28 16 H72 L92 42 L50 92 L8 42 Z", **solid}, {"path": "M12 42 H88 M38 18 L50 86 L62 18", **line}],
        "ticket": [{"path": "M6 26 H94 V42 Q82 50 94 58 V74 H6 V58 Q18 50 6 42 Z", **solid}, {"path": "M32 34 V66", **line}],
        "box": [{"box": [10, 22, 80, 60, 8], **solid}, {"path": "M12 42 H88 M50 36 V56", **line}]}
    write("Icons.atlas", {"canvas": [100, 100], "parts": parts, "drawings": {
        name: [{"part": part, "tint": tint}] for name, (part, tint) in {**DRAWN, **BOXES}.items()}})

    place = {"anchoredPosition": [-96, -70], "extraSize": [56, 56]}

    def icon(name, **picture):
        kind = "AtlasImage" if "atlas" in picture else "Image"
        return node(name, Box=place, **{kind: {**picture, "keepsAspect": True, "takesTouches": False}})

    icons = [icon(name, atlas="UAtlas/Atlas" + atlas, spriteName=sprite) for name, (atlas, sprite) in SHIPPED.items()]
    icons[0]["EventShortTimeImageOverride"] = {}  # the event has cash of its own
    icons += [icon(name, atlas=HERE + "Icons", spriteName=name) for name in DRAWN]
    icons += [icon(name, isBlank=True) | {"EventShortTimeSpecialSprite": {**sprite, "image": "."}} for name, sprite in OF_EVENT.items()]
    icons += [icon("iconsBox", atlas=HERE + "Icons", spriteName="icon_buy_drone_2"), icon("iconItemNormal", isBlank=True)]
    text = node("Text", Box={"pivot": [1, 0.5], "anchoredPosition": [-132, -70], "extraSize": [900, 60]},
                Label={"look": "heading", "fontSize": 42, "fontStyle": "Bold", "alignment": "MiddleRight",
                       "wraps": False, "takesTouches": False})
    fade = {"property": "Alpha", "from": [1, 0, 0, 0], "to": [0, 0, 0, 0], "duration": 1.2, "delay": 0.7}
    write("../../Prefab/UI/BigShop/EffTextChange.template", {
        "Box": {}, "DestroyThisTimed": {"destroyTime": 2, "useUnscaledTime": True},
        "TextChangeEff": {"goCen": None, "received": None, "parNumControler": None,
                          "GOEff": "Group", "textlb": "Group/Text", "tweenAlphaShow": "Group", "techItem": "Group/Tech/Cell",
                          **{one["name"]: "Group/" + one["name"] for one in icons}},
        "children": [node("Group", text, *icons, node("Tech", node("Cell", template="Prefab/UI/TechItem"), Box=place),
                          Box={}, CanvasGroup={}, TweenComponent=fade)]})
    title = node("Title", Box={"extraSize": [0, 64]}, LayoutElement={"preferredSize": [-1, 64]},
                 Label={"text": "YOU RECEIVED", "look": "heading", "fontStyle": "Bold", "wraps": False, "takesTouches": False})
    received = node("Received", title, node("Grid", Box={}, Grid={"cellSize": [380, 84], "spacing": [12, 8], "columns": 3}),
                    active=False, Box={}, Image={"shape": "panel", "takesTouches": False}, CanvasGroup={},
                    Column={"spacing": 12, "alignment": "Middle", "sizesWidth": True, "sizesHeight": True,
                            "margins": {"left": 40, "right": 40, "top": 20, "bottom": 32}},
                    SizeFitter={"width": "Preferred", "height": "Preferred"})
    write("TextChanges.template", {
        "TextChangeEff": {"goCen": "Screen/Middle", "received": "Screen/Received", "parNumControler": "Numbers"},
        "children": [node("Screen", node("Middle", Box={"anchoredPosition": [130, 70]}), received, Canvas=canvas(870)),
                     node("Numbers", template=HERE + "ParNum")]})


# ---- Dressing

def make_clouds():
    def cloud(seed):
        lumps = [(40 + 24 * i, 62 - 16 * math.sin(i * 0.63), 22 + (seed * 7 + i * 5) % 13) for i in range(6)]
        return [{"circle": [x, round(y), radius, round(radius * 0.7)], "fill": ["#E8ECF0", "#C4CCD6"]} for x, y, radius in lumps]

    write("Clouds.atlas", {"canvas": [200, 100], "drawings": {f"Cloud_{i}": cloud(i) for i in range(1, 7)}})
    write("../../Prefab/UI/BigMap/Cloud.template", {
        "Box": {}, "AtlasImage": {"atlas": HERE + "Clouds", "spriteName": "Cloud_1", "color": "#FFFFFF70", "takesTouches": False}})
    edges = {"Top": [0, 540, 0], "Bottom": [0, -540, 0], "Left": [-960, 0, 0], "Right": [960, 0, 0]}
    sky = node("Sky", node("Container", Box={}), *[node(name, position=at) for name, at in edges.items()], Box={},
               Enviroment_Cloud={**{name: name for name in edges}, "Container": "Container", "ViewCamera": "/View"})
    write("CloudLayer.template", {"Canvas": canvas(1), "children": [node("View"), sky]})


def path(name, points, **form):
    return node(name, *[node(str(i), position=point) for i, point in enumerate(points)], Path=form)


def make_dressing():
    write("Vine.material", {"shader": "Vine", "values": {"_Color": "#4a7028", "_EmissionColor": "#040802"}})
    write("Vine.template", {
        "MyBranch2": {"Number": 3, "branchRadius": 0.035, "branchMaterial": HERE + "Vine", "resolution": 0.04,
                      "radius": 0.12, "animationCurve": [[0, 0.6], [0.5, 1], [1, 0.3]]},
        "children": [path("Way", [[-1, 0, 0], [-0.4, 0.9, 0], [0.4, -0.5, 0], [1, 0.3, 0]])]})
    write("SnowGusts.template", {
        "Enviroment_Snow": {"SnowParticles": "Flakes", "StrengtWind": 0.4, "CurverParAnim": [[0, 0], [0.4, 1], [1, 0]]},
        "children": [node("Flakes", ParticleSystem=particles(
            "Glow", "#ffffff", shape="Box", shapeScale=[5, 3, 2], rate=12, startsFull=True, lifetime=5,
            size=[0.05, 0.1], gravity=0.02))]})
    flicker = [[round(i * 0.11, 2), round(1.6 + math.sin(i * i * 0.7) * 1.4, 2)] for i in range(90)] + [[10, 1.6]]
    write("FlickeringLamp.template", {
        "Light": {"color": "#ffc070", "range": 7}, "SC_EF_LightAnim_01": {"LightAnimCurve": flicker},
        "SC_EF_DisWakeUp_01": {},
        "children": [node("Bulb", ParticleSystem=particles("Glow", "#ffc070", rate=12, lifetime=0.2, size=[0.25, 0.4]))]})
    write("Border.template", {
        "BorderFx": {"Spline": "Edge", "Particle": "Spark", "Trail": "Spark"},
        "children": [
            path("Edge", [[-0.6, 0.35, 0], [0.6, 0.35, 0], [0.6, -0.35, 0], [-0.6, -0.35, 0]], closed=True, smooth=False),
            node("Spark", position=[-0.6, 0.35, 0], UpParticleUI={},
                 ParticleSystem=particles("Glow", "#ffd060", playsOnEnable=False, inWorld=True, rate=60, lifetime=0.4,
                                          size=[0.1, 0.2]),
                 TrailRenderer={"time": 0.4, "width": 0.6, "materials": ["Materials/Glow"]})]})
    write("HitSplash.template", {
        "SEF_PlayerBehit_01": {"MainPar": "Splash", "MainParO": "Splash", "pos1": [0, -1, 0], "pos2": [-1.7, 0, 0],
                               "pos3": [0, 1, 0], "pos4": [1.7, 0, 0]},
        "children": [node("Splash", ParticleSystem=particles("Splash", "#b01410", **once(1), lifetime=0.9))]})
    write("Sparks.template", {
        "ParticleSystem": particles("Glow", "#ffd070", **once(30), shape="Cone", shapeAngle=35, shapeScale=[0.3, 0.02, 0.02],
                                    lifetime=[0.4, 0.9], speed=[1, 2.5], size=[0.04, 0.08], gravity=0.5),
        "ParticleActivator": {"intervalMin": 0.5, "intervalMax": 1.5}, "ParticleLerpParam": {"rotationSpeed": 3}})
    write("GoldenGun.template", {
        "StandardShaderControl": {"meshGun": "Gun"}, "RotationController": {"speedX": 0, "speedZ": 0},
        "children": [node("Gun", scale=2, MeshRenderer=shown("Drones/Rifle"))]})
    write("TunedGun.template", {"TestGun": {"MainGun": "Gun"}, "MyRotation": {"rot": [0, 40, 0]},
                                "children": [node("Gun", scale=2, MeshRenderer=shown("Drones/Scattergun"))]})
    write("BlurredCamera.template", {
        "Camera": {"depth": 1}, "GD_IE_RadialBlurFilter": {},
        "CameraShake": {"frequency": 6, "amplitudePosition": 0.03, "amplitudeRotation": 0.01}})
    blend = [[0, 0], [0.5, 1], [1, 0]]
    write("Blink.clip", {"length": 1, "wrap": "Loop",
                         "curves": {"Plate": {"FadeAnimColor.blend": blend}, "Text": {"TextAnimColor.blend": blend}}})
    write("Waiting.template", {"Canvas": canvas(1), "children": [node(
        "Sign",
        node("Plate", Box={"extraSize": [420, 110]}, Image={"takesTouches": False},
             FadeAnimColor={"image": "/Sign/Plate", "startColor": "#15120EC0", "endColor": "#7A1810C0"}),
        node("Text", Box={"extraSize": [340, 80]}, Label={"text": "WAITING", "look": "heading", "alignment": "MiddleLeft"},
             TextAnim={}, TextAnimColor={"textMesh": "/Sign/Text", "startColor": "#FFFFFF", "endColor": "#FFB21F"}),
        Box={"anchoredPosition": [0, -330]}, ClipPlayer={},
        IntroPlayAnimations={"animation": "/Sign", "anims": [HERE + "Blink"]})]})


def make_gun_panel():
    def at(y, height):
        return {"anchor": "TopLeft", "pivot": [0, 1], "anchoredPosition": [10, -y], "extraSize": [150, height]}

    def caption(text, box):
        return node("Text", Box=box, Label={"text": text, "fontSize": 14, "takesTouches": False})

    rows = [node("Rotation", caption("Turn off rotation", {"anchor": "Stretch"}), Box=at(10, 30),
                 Image={"shape": "button"}, Button={})]
    for i, (name, title) in enumerate((("MainColor", "Main color"), ("Shininess", "Shininess"), ("ReflectColor", "Reflect color"))):
        fill = node("Fill", Box={"anchor": "Stretch"}, Image={"shape": "fill", "takesTouches": False})
        rows += [caption(title, at(45 + 35 * i, 30)) | {"name": title + " Text"},
                 node(name, fill, Box=at(70 + 35 * i, 10), Image={"shape": "track"}, Slider={"fill": "Fill"})]
    write("../../Tools/TestGun.template", {"Canvas": {"mode": "Overlay", "order": 900}, "children": rows})


make_numbers()
make_texts()
make_clouds()
make_dressing()
make_gun_panel()
