"""What the older walkers wear and carry, and the marker of weak points."""

import math

from kit import HUMAN, Kind, Row, go

from .walkers import FOLLOWER, REACH, without_agent

EQUIPMENT_LAYER = 15
SHIELD, HAT = 1 << 11, 1 << 14  # as parts of a zombie

PUMPKIN = 9  # an event's item: its id and its type

# Rows of the table of equipment; a walker's template names them by id, see `wearing`.
CAP, HELMET, DOOR, STEEL_DOOR, PIPE, FIELD, PARASITE = 1, 2, 4, 6, 8, 15, 16
ROWS = [(CAP, 1, "Hat_0001", 60, 0, 1, 0), (HELMET, 2, "Helmet_0001", 160, 0, 1, 0),
        (DOOR, 4, "Shield_0001", 150, 0, 1, 0), (STEEL_DOOR, 6, "Shield_0002", 900, 0, 1, 1), (PIPE, 8, "Stick_0001", 1, 4, 0, 0),
        (FIELD, 15, "EnergyShield_0001", 200, 0, 1, 0), (PARASITE, 16, "Parasite_0001", 1, 0, 0, 0)]


def wearing(**ids):
    """The component for a human template: `wearing(HatId=HELMET, ShieldId=DOOR)`."""
    return {"RovivuEquipment": {"Head": HUMAN.path("Head"), "RightHand": HUMAN.path("R Hand"),
                                "EnergyShieldAnchor": HUMAN.path("Spine1"), **ids}}


# --- Pieces -------------------------------------------------------------------------------------------------------

def look(name):
    return {"MeshRenderer": {"mesh": "Meshes/Equipment/" + name, "materials": ["Materials/Surface"]}}


def hat(name, component="Equipment", **fields):
    """Every shot at the head meets it first."""
    return {"layer": EQUIPMENT_LAYER, component: {"rigidCollider": ".", **fields}, **look(name),
            "RovivuPartDetectOnHit": {"part": HAT},
            "BoxCollider": {"center": [0, 0.15, 0], "size": [0.24, 0.14, 0.26]}}


SHIELD_CLIPS = {"Rovivu_0001_Idle_Shield_0001": (2.4, 2, "Loop"), "Rovivu_0001_WalkShield_0001": (1.2, 4, "Loop"),
                "Rovivu_0001_Attack_Shield_0001": (1.5, 14, "Once"), "Rovivu_0001_Shield_Body_0001": (0.4, 9, "Once")}


def shield(name):
    capsules = [{"firstPt": [x, -0.5, 0.14], "lastPt": [x, 0.3, 0.14], "radius": 0.12} for x in (-0.2, 0, 0.2)]
    return {"ShieldEquipment": {"animation": ".", "fastColliders": ["Plate"]},
            "ClipPlayer": {"clips": ["Animations/Equipment/" + name for name in SHIELD_CLIPS], "playsOnEnable": False},
            "children": [{"name": "Plate", "layer": EQUIPMENT_LAYER, **look(name),
                          "RovivuPartDetectOnHit": {"part": SHIELD}, "FastCollider": {"colliderNodes": capsules}}]}


def tilt(length, angle, wrap):
    keys = [[round(length * share, 3), [0, 0, angle * way]] for share, way in ((0, 0), (0.25, 1), (0.75, -1), (1, 0))]
    return {"length": length, "wrap": wrap, "smooth": True, "curves": {"Plate": {"rotation": keys}}}


def throb(length, size):
    keys = [[0, [1, 1, 1]], [length / 2, [size] * 3], [length, [1, 1, 1]]]
    return {"length": length, "wrap": "Loop", "smooth": True, "curves": {"": {"scale": keys}}}


STEEL = dict(color="#8d949a", stuff="metal")
RIBS = [math.radians(45 * rib) for rib in range(8)]
CARVED = dict(turn=[90, 0, 0], color="#ffc838", stuff="light", glow=1)
MESHES = {
    "Cap": [{"sphere": [0.1, 0.075, 0.115], "at": [0, 0.14, 0], "color": "#b0271c", "stuff": "cloth"},
            {"box": [0.15, 0.012, 0.11], "at": [0, 0.125, 0.14], "bevel": 0.004, "color": "#b0271c", "stuff": "cloth"}],
    "Helmet": [{"lathe": [[0.155, 0], [0.12, 0.02], [0.112, 0.08], [0.075, 0.135], [0, 0.15]], "at": [0, 0.1, 0],
                "segments": 16, **STEEL},
               {"cylinder": [0.118, 0.025], "at": [0, 0.15, 0], "segments": 16, "color": "#e8c020", "stuff": "paint",
                "glow": 0.3}],
    "Door": [{"box": [0.15, 1.05, 0.035], "at": [-0.24, -0.1, 0.14], "bevel": 0.006, "color": "#a9834f", "stuff": "wood",
              "repeat": {"count": 4, "at": [0.16, 0, 0], "varyColor": 0.15}},
             {"box": [0.66, 0.09, 0.02], "at": [0, -0.4, 0.165], "color": "#d8d2c0", "stuff": "paint", "glow": 0.15,
              "repeat": {"count": 2, "at": [0, 0.6, 0]}}],
    "SteelDoor": [{"box": [0.64, 1.05, 0.03], "at": [0, -0.1, 0.14], "bevel": 0.008, "color": "#4c5258", "stuff": "metal"},
                  {"box": [0.66, 0.05, 0.02], "at": [0, -0.56, 0.165], "bevel": 0.004, **STEEL,
                   "repeat": {"count": 4, "at": [0, 0.305, 0]}},
                  {"sphere": 0.014, "at": [-0.29, -0.56, 0.178], **STEEL, "repeat": {"count": 5, "at": [0.145, 0, 0]}},
                  {"sphere": 0.014, "at": [-0.29, 0.355, 0.178], **STEEL, "repeat": {"count": 5, "at": [0.145, 0, 0]}},
                  {"box": [0.26, 0.07, 0.02], "at": [0, 0.2, 0.165], "color": "#101214", "stuff": "rubber"}],
    "Pipe": [{"cylinder": [0.018, 0.7], "at": [0, -0.08, 0.22], "turn": [90, 0, 0], **STEEL},
             {"cylinder": [0.034, 0.09], "at": [0, -0.08, 0.54], "turn": [90, 0, 0], **STEEL}],
    "Pumpkin": [*({"sphere": [0.088, 0.135, 0.088], "at": [round(0.085 * math.sin(rib), 3), 0.09, round(0.085 * math.cos(rib), 3)],
                   "color": "#d8701c", "stuff": "skin"} for rib in RIBS),
                {"cylinder": [0.02, 0.08, 0.014], "at": [0, 0.25, 0], "turn": [0, 0, 14], "color": "#56702c", "stuff": "wood"},
                {"cylinder": [0.03, 0.03], "segments": 3, "at": [0.06, 0.12, 0.16], "mirror": True, **CARVED},
                {"box": [0.12, 0.02, 0.02], "at": [0, 0.045, 0.165], **CARVED, "turn": [0, 0, 0]},
                {"box": [0.02, 0.03, 0.02], "at": [0.055, 0.058, 0.16], "mirror": True, **CARVED, "turn": [0, 0, 0]}],
    "Parasite": [{"sphere": [0.14, 0.12, 0.16], "at": [0, 0.19, -0.02], "color": "#9a3b58", "stuff": "flesh",
                  "dents": 0.015},
                 {"sphere": 0.04, "at": [0.06, 0.25, 0.09], "mirror": True, "color": "#e8ff50", "stuff": "light"},
                 {"tube": [[0.1, 0.17, -0.08, 0.02], [0.17, 0.1, -0.08, 0.014], [0.09, -0.05, -0.06, 0.005]],
                  "mirror": True, "color": "#5a2034", "stuff": "flesh", "repeat": {"count": 3, "at": [0, 0, 0.07]}}]}


# --- The marker ---------------------------------------------------------------------------------------------------

STAGES = [[0, "#50ff60"], [0.5, "#ffe030"], [1, "#ff3820"]]


def steady(size, material, **more):
    """One picture that stays."""
    return {"rate": 0, "bursts": [{"time": 0, "count": 1}], "loops": False, "duration": 0.05, "lifetime": 3600,
            "speed": 0, "size": size, "shape": "Point", "materials": ["Materials/" + material], **more}


def marker():
    """Its ring is wider than a limb, in whose middle it stands."""
    timed = {"colorOverLife": STAGES, "sizeOverLife": [[0, 1.3], [1, 0.8]]}
    impacts = [{"name": f"Impact{stage}", "ParticleSystem": {
        "playsOnEnable": False, "loops": False, "duration": 0.05, "rate": 0, "bursts": [{"time": 0, "count": 30}],
        "lifetime": [0.3, 0.6], "speed": [2, 5], "size": [0.1, 0.22], "shape": "Sphere", "shapeScale": [0.2, 0.2, 0.2],
        "color": color, "color2": "#ffffff", "sizeOverLife": [[0, 1], [1, 0]], "materials": ["Materials/Glow"]}}
        for stage, (_, color) in enumerate(STAGES)]
    main = {"name": "Ring", "ParticleSystem": steady(1.1, "WeakpointRing", **timed), "children": [
        {"name": "Halo", "ParticleSystem": steady(1.0, "Glow", **timed)},
        {"name": "Crack", "ParticleSystem": steady(1.2, "Splash", color="#ffffff", color2="#ffffff")}]}
    return {"WeakpointUI": {"_root": "Root", "_main": "Root/Ring", "_sub": ["Root/Ring/Halo"],
                            "_breakRen": "Root/Ring/Crack", "_impacts": ["Root/" + one["name"] for one in impacts],
                            "_shakeStrengh": 0.06, "_colorOverTime": STAGES},
            "children": [{"name": "Root", "children": [main, *impacts]}]}


# In a picture, where nothing else moves the arm that holds it.
HOLDS_SHIELD = {"ClipPlayer": {"defaultClip": "Animations/Zombies/Tables/ShieldIdle1"}}


def geared(name, model, body, row, **ids):
    return Kind(name, model, body, "RovivuWalk", controller=None,
                components={**FOLLOWER, **(HOLDS_SHIELD if "ShieldId" in ids else {}), **wearing(**ids)},
                finish=without_agent, rows=[row], table_driven="ShieldId" not in ids)


KINDS = [geared("ShieldBearer", "Homeless", "Homeless", Row("Doorman", 161, 160, 5, 1800, 0.9, REACH), ShieldId=DOOR, HatId=CAP),
         geared("SteelBearer", "Homeless", "Homeless", Row("Bouncer", 165, 200, 12, 1800, 0.8, REACH), ShieldId=STEEL_DOOR,
                HatId=CAP),
         geared("Helmeted", "Homeless", "Homeless", Row("Picket", 162, 160, 3, 1600, 1.0, REACH), HatId=HELMET,
                HandWeaponId=PIPE),
         geared("Screened", "Homeless", "Homeless", Row("Warden", 163, 160, 8, 1600, 1.0, REACH), EnergyShieldId=FIELD),
         geared("Infested", "Homeless", "Homeless", Row("Host", 164, 160, 8, 1600, 1.0, REACH), HatId=PARASITE),
         geared("Pumpkinhead", "Homeless", "Homeless", Row("Scarecrow", 166, 160, 5, 1600, 1.1, REACH), EventEquiptID=PUMPKIN,
                EventEquiptType=PUMPKIN)]


def files():
    table = [("EquipmentId", "EquipmentType", "SourceName", "Hp", "Damage", "ApplyBiasHealth", "IsImmortal"), *ROWS]
    clear, white = "#ffffff00", "#ffffffff"
    return {"Config/ConfigEquipment.txt": "".join("\t".join(map(str, row)) + "\n" for row in table),
            **{f"Meshes/Equipment/{name}.mesh": {"shapes": shapes} for name, shapes in MESHES.items()},
            **{f"Animations/Equipment/{name}.clip": tilt(*way) for name, way in SHIELD_CLIPS.items()},
            "Prefab/Equipment/Hat/Hat_0001.template": hat("Cap"),
            "AssetBundles/Equipments/Helmet_0001.template": hat("Helmet"),
            "AssetBundles/Hat/Parasite_0001.template": {
                **hat("Parasite", "ParasiteEquipment", effPos=".", animatorController="."),
                "Animator": {"controller": "Animations/Equipment/Parasite"}},
            "Animations/Equipment/ParasiteAsleep.clip": throb(2.4, 1.04),
            "Animations/Equipment/ParasiteAwake.clip": throb(0.5, 1.3),
            "Animations/Equipment/Parasite.animator": {
                "folder": "Animations/Equipment/", "bools": {"isActivated": False},
                "layers": [{"name": "Base", "states": {"Asleep": "ParasiteAsleep", "Awake": "ParasiteAwake"},
                            "transitions": [go("Asleep", "Awake", "isActivated")]}]},
            "Prefab/Equipment/Shield/Shield_0001.template": shield("Door"),
            "AssetBundles/Equipments/Shield_0002.template": shield("SteelDoor"),
            "Prefab/Equipment/HandWeapon/Stick_0001.template": {
                "Equipment": {"rigidCollider": "."}, **look("Pipe"),
                "BoxCollider": {"center": [0, -0.08, 0.22], "size": [0.06, 0.06, 0.7]}},
            "Prefab/Equipment/Pumpkin/Rovivu_pumpkin_001.template": {
                "Equipment": {"rigidCollider": "."}, "SphereCollider": {"center": [0, 0.09, 0], "radius": 0.16},
                "children": [{"name": "Look", **look("Pumpkin")}]},
            "Prefab/Equipment/EnergyShield/EnergyShield_0001.template": {
                "Equipment": {}, "ParticleSystem": steady(2.3, "WeakpointRing", color="#50b0ff", color2="#50b0ff")},
            "Prefab/Rovivu/WeakpointUI.template": marker(),
            "Textures/Ring.texture": {"pattern": "Spot", "size": 128,
                                      "colors": [[0, clear], [0.03, clear], [0.07, white], [0.16, white], [0.3, clear]]},
            "Materials/WeakpointRing.material": {"shader": "Light",
                                                 "values": {"_MainTex": "Textures/Ring", "_Color": "#ffffff"}}}
