"""What stands still: the farm's armoured car, and the egg."""

from animal_kit import particles, prop
from kit import Kind, Row, sound

# --- The car --------------------------------------------------------------------------------------------------------

DOOR, GLASS, BONNET, WHEEL, HULL, AERIAL, TURRET = (2 ** i for i in range(21, 28))
FALLEN = 16  # the layer of bodies that lie
SAND, STEEL = dict(color="#7e7044", stuff="paint", dirt=0.45), dict(color="#2c2e30", stuff="metal")
GOLD = dict(color="#ffd23a", stuff="light", glow=0.4)
BILLS = [0.38, 0.06, 0.18]
MONEY = {"_moneyModelPrefab": "@Prefabs/Zombies/Bills", "coneAngle": 35, "minForce": 250, "maxForce": 380, "minTorque": -3,
         "maxTorque": 3, "limit": 41, "explodeLimit": 40, "notVisibleZone": "NotVisibleZone"}


def slab(size, at, look, **more):
    return {"box": size, "at": at, "bevel": 0.04, **look, **more}


def hull(paint):
    return [slab([2.1, 0.7, 4.4], [0, 0.85, 0], paint), slab([1.9, 0.75, 2.2], [0, 1.55, -0.5], paint),
            slab([2.2, 0.2, 0.25], [0, 0.6, 2.25], STEEL), slab([0.06, 0.4, 0.05], [-0.4, 0.95, 2.21], STEEL,
                                                               repeat={"count": 7, "at": [0.133, 0, 0]})]


def tyre(height):
    return [{"cylinder": [0.48, 0.36], "turn": [0, 0, 90], "scale": [height, 1, 1], "bevel": 0.06, "color": "#18181a",
             "stuff": "rubber", "segments": 16}, {"cylinder": [0.22, 0.38], "turn": [0, 0, 90], **SAND}]


CAR_MESHES = {
    "Hull": hull(SAND) + [{"sphere": 0.12, "at": [-0.75, 1, 2.2], "mirror": True, **GOLD},
                          slab([0.5, 0.3, 0.5], [-0.45, 1.35, -1.9], GOLD, mirror=True)],
    "Wreck": hull(dict(color="#221c18", stuff="rust", dents=0.06, dentSize=0.4)),
    "Door": [slab([0.08, 0.9, 1.1], [0, 0, 0], SAND), slab([0.1, 0.3, 0.3], [0, -0.1, 0], GOLD)],
    "Glass": [slab([1.7, 0.5, 0.08], [0, 0, 0], dict(color="#2c4a5a", stuff="glass"))],
    "Bonnet": [slab([1.7, 0.1, 1.4], [0, 0, 0.7], SAND)], "Tyre": tyre(1), "FlatTyre": tyre(0.65),
    "Aerial": [{"cylinder": [0.025, 1.6, 0.01], "at": [0, 0.8, 0], **STEEL}],
    "Turret": [{"cylinder": [0.5, 0.4], "bevel": 0.05, **SAND}, slab([0.1, 0.1, 1.3], [0, 0.1, 0.9], STEEL)]}


def piece(name, kind, part, at, capsule, size, center=(0, 0, 0), mesh=None, **more):
    """`capsule` is where shots meet it, `size` what lies on the ground when it has fallen."""
    first, last, radius = capsule
    return {**(prop(name, "Car" + mesh) if mesh else {"name": name}), "position": at, "layer": "Rovivu",
            "RovivuPartDetectOnHit": {"part": part},
            "FastCollider": {"colliderNodes": [{"firstPt": first, "lastPt": last, "radius": radius}]},
            **({"BoxCollider": {"size": size, "center": center}} if size else {}),
            **({} if part == HULL else {"Body": {"isKinematic": True, "usesGravity": False}}),
            f"Humvee{kind}Component": more.pop("fields", {"Max_BehitCount": 1, "canBe_Disable": True}), **more}


def car():
    def smoke(number, at, color, material, size):
        return {"name": f"Harm {number}", "position": at, "active": False,
                **particles(color, material, rate=10, speed=[0.8, 1.6], size=size, lifetime=[0.8, 1.6])}
    two_looks = {"orignal_Object": "Whole", "broken_Object": "Broken"}
    wheels = [piece(f"Wheel {i}", "Wheel", WHEEL, [x, 0.48, z], ([-0.1, 0, 0], [0.1, 0, 0], 0.48), None,
                    fields=two_looks, SphereCollider={"radius": 0.48},
                    children=[prop("Whole", "CarTyre"), prop("Broken", "CarFlatTyre", active=False, position=[0, -0.16, 0])])
              for i, (x, z) in enumerate(((-1.1, 1.4), (1.1, 1.4), (-1.1, -1.4), (1.1, -1.4)), 1)]
    pieces = [
        *wheels,
        *[piece(f"Door {i}", "Door", DOOR, [x, 1.25, -0.1], ([0, 0, -0.2], [0, 0, 0.2], 0.4), [0.08, 0.9, 1.1], mesh="Door")
          for i, x in ((1, -1.1), (2, 1.1))],
        piece("Glass", "Glass", GLASS, [0, 1.6, 0.66], ([-0.6, 0, 0], [0.6, 0, 0], 0.27), [1.7, 0.5, 0.08], mesh="Glass"),
        piece("Bonnet", "Capo", BONNET, [0, 1.26, 0.75], ([-0.5, 0, 0.8], [0.5, 0, 0.8], 0.3), [1.7, 0.1, 1.4], [0, 0, 0.7],
              "Bonnet", fields={"Max_DestroyPhase": 2, "lst_HPThreshold": [0.7, 0.4]},
              rotation=[0, 0, 180],  # it is thrown open towards its own underside
              Joint={"lowTwist": -70, "highTwist": 70, "swing": 0, "otherSwing": 0}),
        piece("Aerial", "Antena", AERIAL, [0.8, 1.95, -1.4], ([0, 0, 0], [0, 1.6, 0], 0.1), [0.06, 1.6, 0.06], [0, 0.8, 0], "Aerial"),
        piece("Turret", "Turret", TURRET, [0, 2.15, -0.5], ([0, 0, 0], [0, 0, 0.6], 0.4), [0.9, 0.4, 0.9], mesh="Turret",
              fields={"Max_DestroyPhase": 1, "lst_HPThreshold": [0.5]},
              Animator={"enabled": False, "controller": "Animations/Zombies/CarTurret"}),
        piece("Hull", "Body", HULL, [0, 0, 0], ([0, 1, -1.2], [0, 1, 1.2], 1), [1.8, 0.6, 4.2], [0, 0.85, 0],
              fields={**two_looks, "explosionEff": "Blast", "Max_DestroyPhase": 3, "lst_HPThreshold": [0.7, 0.5, 0.3],
                      **{f"group_Eff_{i}": f"Harm {i}" for i in (1, 2, 3, 4)}},
              SoundSource={"clip": "Sounds/Explosion"},
              children=[prop("Whole", "CarHull"),
                        prop("Broken", "CarWreck", active=False, layer=FALLEN, Body={"mass": 20},
                             BoxCollider={"size": [2.1, 1.3, 4.4], "center": [0, 1.15, 0]}),
                        smoke(1, [0, 1.3, 1.5], "#b0b0b080", "Mist", [0.4, 0.8]), smoke(2, [0, 1.9, -1], "#303030c0", "Mist", [0.8, 1.4]),
                        smoke(3, [0.6, 1.2, 1.9], "#ffc060", "Glow", [0.05, 0.1]), smoke(4, [0, 1.3, 1.3], "#ff8030", "Fire", [0.6, 1.1]),
                        {"name": "Blast", "position": [0, 1, 0], "active": False,
                         **particles("#ff9038", "Fire", 40, shape="Sphere", speed=[2, 7], size=[1, 2.2], playsOnEnable=True)}])]
    mark = particles("#ffd23a", "Glow", rate=3, speed=0, size=0.25, inWorld=False, shape="Point")
    return {"name": "Humvee", "layer": "Rovivu", "SoundSource": {},
            "RovivuHumvee": {"rovivuModel": "Humvee_1", "bodyPart": "Hull", "headPart": "Hull", "audSource_CashEff": ".",
                             "audClip_CashEnd": "Sounds/Zombies/Coins", "_psTarget": "Mark", "effMoneyBurst": "Money",
                             "lst_HumveeComponents": [one["name"] for one in pieces], "mr": ["Hull/Whole"],
                             "wh_Colliders": [one["name"] for one in wheels]},
            "children": [*pieces, {"name": "Mark", "position": [0, 3.2, 0], "active": False, **mark},
                         {"name": "Money", "position": [0, 2, 0], "active": False, "Eff_MoneyBurst": MONEY, "children": [
                             {"name": "NotVisibleZone", "position": [0, -4, 0],
                              "BoxCollider": {"size": [30, 2, 30], "isTrigger": True}}]}]}


def as_car(kind, made):
    made["Prefabs/Zombies/Humvee.template"] = car()
    made["Prefabs/Zombies/Bills.template"] = {
        "layer": FALLEN, "MoneyBurstCash": {"Rigidbody": "."}, "Body": {"drag": 0.6}, "BoxCollider": {"size": BILLS},
        "MeshRenderer": {"mesh": "Meshes/Zombies/Bills", "materials": ["Materials/Surface"], "castsShadows": False}}
    made["Meshes/Zombies/Bills.mesh"] = {"shapes": [{"box": BILLS, "color": "#58b060", "stuff": "light", "glow": 0.25},
                                                    {"box": [0.08, 0.07, 0.19], "color": "#e8e0c0", "stuff": "cloth"}]}


KINDS = [Kind("Humvee", "Humvee_1", "CarHull", controller=None, finish=as_car,
              rows=[Row("Armoured car", 4501, 6000, 0, 1000, 1, 3, cut=False),
                    Row("Cash truck", 4502, 80, 0, 1000, 1, 3, cut=False)])]  # the farm halves it: 40 seconds of fire

# --- The egg --------------------------------------------------------------------------------------------------------

EGG_SIZES = (0.6, 0.85, 1.1, 1.4)


def egg():
    def hit(size):
        return {"BoxCollider": {"size": [size, size * 1.4, size], "center": [0, size * 0.7, 0], "isTrigger": True},
                "FastCollider": {"colliderNodes": [{"firstPt": [0, size * 0.5, 0], "lastPt": [0, size * 0.9, 0], "radius": size / 2}]}}

    def goo(name, count, speed):
        return {"name": name, "position": [0, 0.6, 0], **particles("#9cff3a", count=count, speed=speed, size=[0.06, 0.16], gravity=0.6)}
    levels = range(len(EGG_SIZES))
    return {"name": "Egg", "layer": "Rovivu", **hit(EGG_SIZES[0]), "RovivuPartDetectOnHit": {},
            "RovivuEgg": {"boxCollider": ".", "fastCollider": ".", "hatchFx": "Hatch", "explosionFx": "Crack",
                          "levelUpFx": "Scaler/Grow", "lvUpScaler": "Scaler",
                          "eggInfos": [{"view": f"View {i}", "collider": f"Size {i}", "fastCollider": f"Size {i}",
                                        "levelUpFxScale": EGG_SIZES[i]} for i in levels]},
            "children": [*[prop(f"View {i}", "Egg", scale=EGG_SIZES[i], active=i == 0) for i in levels],
                         *[{"name": f"Size {i}", "active": False, **hit(EGG_SIZES[i])} for i in levels],
                         goo("Crack", 20, [1, 3]), goo("Hatch", 60, [2, 5]), {"name": "Scaler", "children": [goo("Grow", 25, [1, 2])]}]}


def files():
    swing = {"length": 2, "wrap": "Loop", "smooth": True,
             "curves": {"": {"rotation": [[0, [0, 0, 0]], [0.5, [6, 40, 0]], [1.5, [6, -40, 0]], [2, [0, 0, 0]]]}}}
    shell = {"color": "#d8d0a0", "stuff": "flesh", "dirt": 0.5, "dirtColor": "#6a2a3a", "dirtSize": 0.12, "shapes": [
        {"lathe": [[0, 0], [0.35, 0.1], [0.5, 0.5], [0.42, 0.95], [0.2, 1.32], [0, 1.4]], "segments": 16},
        {"sphere": [0.1, 0.16, 0.06], "at": [0, 0.6, 0.46], "color": "#9cff3a", "stuff": "light", "glow": 0.6, "dirt": 0},
        {"sphere": [0.65, 0.14, 0.65], "color": "#6a2a3a", "dents": 0.05, "dentSize": 0.15}]}
    return {**{f"Meshes/Zombies/Car{name}.mesh": {"shapes": shapes} for name, shapes in CAR_MESHES.items()},
            "Animations/Zombies/Car/Swing.clip": swing,
            "Animations/Zombies/CarTurret.animator": {"states": {"Swing": "Animations/Zombies/Car/Swing"}},
            "Meshes/Zombies/Egg.mesh": shell, "Prefab/Rovivu/Egg.template": egg()}


def sounds():
    return {"Coins": sound.together(*[(0.05 * i, sound.bell(1800 + 370 * (i * 5 % 7), 0.3, 0.05)) for i in range(12)])}
