"""What zombies of the second generation wear and carry, and the zombies that do.

A held piece hangs on the grip of a hand: -y runs on along the arm, +z is up when the arm is stretched out.
"""

import armed
from bodies import box, lump, tube
from kit import HUMAN, Row

STEEL = dict(color="#b9bec4", stuff="metal", glow=0.1, dirt=0.3, dirtColor="#5c0c08", dirtSize=0.06)
BLACK = dict(color="#1c1d21", stuff="plastic")


def paint(color, glow=0.12):
    return dict(color=color, stuff="paint", glow=glow, dirt=0.25)


def block(size, at, look, **more):
    return {"box": size, "at": at, "bevel": 0.006, **look, **more}


def rod(radius, length, at, look, **more):
    return {"cylinder": [radius, length], "at": at, **look, **more}


def hat(profile, color):
    return [{"lathe": profile, "at": [0, 0.11, -0.01], "segments": 20, **paint(color)}]


def knife():
    return [rod(0.015, 0.12, [0, 0, 0], BLACK, turn=[90, 0, 0]), block([0.008, 0.06, 0.34], [0, -0.012, 0.23], STEEL)]


def sparks(color, **more):
    return {"inWorld": True, "lifetime": [0.15, 0.35], "speed": [1, 4], "size": [0.02, 0.05], "color": color,
            "color2": "#ffffff", "shape": "Sphere", "shapeScale": [0.02] * 3, "materials": ["Materials/Glow"], **more}


ONCE = {"loops": False, "playsOnEnable": False, "rate": 0, "duration": 0.05}
DRILL = ("EquipmentNew_Drill", {"Particles": "Sparks", "SFX_attack": "Sound"},
         [{"name": "Sparks", "position": [0, -0.5, 0.08], "ParticleSystem": sparks("#ffb040", rate=80, gravity=1)},
          {"name": "Sound", "SoundSource": {"clip": "Sounds/Zombies/Drill", "loops": True, "isSpatial": True,
                                            "nearDistance": 4}}])
GUN = ("EquipmentNew_MP5", {"flash": "Flash", "bulletTrail": "Trail"},
       [{"name": "Flash", "position": [0, -0.42, 0.07],
         "ParticleSystem": sparks("#ffd070", **ONCE, bursts=[{"time": 0, "count": 2}], lifetime=0.07, speed=0, size=0.5)},
        {"name": "Trail", "position": [0, -0.42, 0.07], "rotation": [90, 0, 0],
         "ParticleSystem": sparks("#ffe0a0", **ONCE, shape="Point", speed=50, lifetime=0.2, stretch=0.03)}])
TASER = ("EquipmentNew_Taser", {"taser_Light": "Arc"},
         [{"name": "Arc", "position": [0, -0.18, 0.06], "active": False,
           "LineRenderer": {"enabled": False, "width": 0.5, "gradient": [[0, "#d8f0ffff"], [1, "#58a8ffff"]],
                            "materials": ["Materials/Glow"]},
           "Taser_Light": {"lineRenderer": ".", "Glow": "Tip", "spline": "Spline", "pos1Bias": [[0, 0.33]],
                           "pos2Bias": [[0, 0.66]], "verticalMutiply": [[0, 0.2], [0.3, 0.03], [0.6, 0.08], [1, -0.08]]},
           "children": [{"name": "Tip", "ParticleSystem": sparks("#78c0ff", rate=40, speed=0.6)},
                        {"name": "Spline", "Path": {}, "children": [{"name": f"Node {i}"} for i in range(4)]}]}])
PLAIN = ("EquipmentNew", {}, [])

# Type: shapes, the middle and the size of its collider, and its class. Shapes with bones bend with the body.
PIECES = {
    "Hat_01": (hat([[0.17, 0], [0.17, 0.012], [0.098, 0.016], [0.105, 0.2], [0, 0.2]], "#7a2a8c"),
               [0, 0.2, 0], [0.24, 0.2, 0.24], PLAIN),
    "Hat_02": (hat([[0.16, 0], [0.16, 0.02], [0.105, 0.025], [0.02, 0.36], [0, 0.36]], "#ff6a14"),
               [0, 0.24, 0], [0.22, 0.28, 0.22], PLAIN),
    "Helmet": (hat([[0.135, -0.1], [0.142, 0.02], [0.125, 0.1], [0.07, 0.15], [0, 0.16]], "#e4e8ec")
               + [block([0.2, 0.08, 0.04], [0, 0.06, 0.125], dict(color="#3a86c8", stuff="glass", glow=0.3))],
               [0, 0.12, 0], [0.3, 0.28, 0.32], PLAIN),
    "BulletproofVest": ([tube([("Spine2", 0, 0.15, 0, 0.16, 0.15), ("Spine2", 0, 0.06, 0.005, 0.225, 0.215),
                               ("Spine1", 0, -0.03, 0.01, 0.21, 0.21)], paint("#30588c"), open=True, segments=20, square=0.5),
                         box("Spine2", (0.26, 0.06, 0.02), (0, 0.02, 0.22), paint("#f0e050", 0.4))],
                        [0, 0.28, 0.04], [0.44, 0.42, 0.46], PLAIN),
    "SkatingShoes": ([box("L Foot", (0.12, 0.15, 0.27), (0, 0, 0.05), paint("#ff3c96", 0.3), True, 0.03),
                      lump("cylinder", "L Foot", (0.03, 0.13), (0, -0.1, -0.04), paint("#50f0ff", 0.6), True,
                           turn=[0, 0, 90], repeat={"count": 3, "at": [0, 0, 0.09]})],
                     [0, 0.08, 0], [0.4, 0.16, 0.5], PLAIN),
    "L_Knife": (knife(), [0, 0, 0.17], [0.06, 0.1, 0.44], PLAIN),
    "R_Knife": (knife(), [0, 0, 0.17], [0.06, 0.1, 0.44], PLAIN),
    "R_Suitcase": ([block([0.13, 0.36, 0.52], [0, -0.22, 0], paint("#a8642a")), block([0.03, 0.06, 0.14], [0, -0.02, 0], BLACK)],
                   [0, -0.22, 0], [0.13, 0.36, 0.52], PLAIN),
    "R_TrafficSign": ([rod(0.018, 1.0, [0, 0, 0.3], STEEL, turn=[90, 0, 0]),
                       rod(0.27, 0.02, [0, -0.02, 0.85], paint("#d81e1e", 0.35), segments=8),
                       block([0.36, 0.035, 0.09], [0, -0.02, 0.85], paint("#ffffff", 0.4))],
                      [0, -0.02, 0.85], [0.52, 0.08, 0.52], PLAIN),
    "L_Shield": ([block([0.6, 0.03, 1.05], [0.1, -0.06, -0.18], paint("#56687c"), bevel=0.012),
                  block([0.46, 0.036, 0.13], [0.1, -0.06, -0.05], paint("#ffffff", 0.35)),
                  block([0.34, 0.036, 0.09], [0.1, -0.06, 0.22], BLACK)],
                 [0.1, -0.06, -0.18], [0.6, 0.06, 1.05], PLAIN),
    "R_Taser": ([block([0.045, 0.2, 0.06], [0, -0.07, 0.06], paint("#ffd818", 0.4)), block([0.035, 0.04, 0.11], [0, 0, 0], BLACK)],
                [0, -0.07, 0.04], [0.1, 0.24, 0.16], TASER),
    "R_MP5": ([block([0.05, 0.44, 0.08], [0, -0.08, 0.07], BLACK), rod(0.013, 0.14, [0, -0.35, 0.07], STEEL),
               block([0.03, 0.045, 0.2], [0, -0.14, -0.05], BLACK), block([0.035, 0.04, 0.11], [0, 0, 0], BLACK)],
              [0, -0.12, 0.03], [0.1, 0.55, 0.22], GUN),
    "R_Drill": ([block([0.13, 0.3, 0.15], [0, -0.06, 0.08], paint("#18b0a0", 0.25), bevel=0.03),
                 {"cylinder": [0.005, 0.34, 0.04], "at": [0, -0.38, 0.08], **STEEL}],
                [0, -0.18, 0.08], [0.15, 0.6, 0.17], DRILL),
    "R_LaboratoryContainer": ([{"sphere": 0.11, "at": [0, -0.02, -0.1], "color": "#38ffb0", "stuff": "light", "glow": 0.8},
                               rod(0.035, 0.18, [0, -0.02, 0.05], dict(color="#c8e0e0", stuff="glass"), turn=[90, 0, 0])],
                              [0, -0.02, -0.05], [0.26, 0.26, 0.36], ("EquipmentNew_LaboratoryContainer", {}, [])),
}

COLUMNS = ("EquipmentId strEquipmentTypeNew OverrideEquipmentState Hp Damage AttackRange AttackSpeed MoveSpeed "
           "ApplyBiasHealth IsImmortal RunningInactiveHit DamageRatio").split()
TABLE = [(1, "Hat_01", 0, 60, 0, 0, 0, 0, 1, 0, 0, 1), (2, "L_Shield", 7, 300, 0, 0, 0, 0, 1, 0, 1, 1),
         (3, "Helmet", 0, 150, 0, 0, 0, 0, 1, 0, 0, 1), (4, "R_Knife", 3, 40, 4, 0.3, 0, 0, 1, 0, 0, 0.5),
         (5, "L_Knife", 2, 40, 4, 0, 300, 0, 1, 0, 0, 0.5), (6, "Hat_02", 0, 90, 0, 0, 0, 0, 1, 0, 0, 1),
         (7, "R_Suitcase", 1, 120, 6, 0, 0, 0, 1, 0, 0, 1), (8, "SkatingShoes", 5, 1, 0, 0, 0, 1.4, 0, 1, 1, 0),
         (9, "R_TrafficSign", 6, 160, 10, 0.5, 0, 0, 1, 0, 0, 1), (10, "BulletproofVest", 0, 260, 0, 0, 0, 0, 1, 0, 0, 1),
         (11, "R_Taser", 8, 50, 8, 3, 0, 0, 1, 0, 0, 0.5), (12, "R_MP5", 10, 90, 0, 7, 0, 0, 1, 0, 0, 0.5),
         (13, "R_Drill", 11, 120, 2, 0, 0, 0.3, 1, 0, 1, 0.5),
         (14, "R_LaboratoryContainer", 12, 30, 0, 1.5, 0, 0, 1, 0, 0, 0.5)]


def wearing(*types):
    """Cells of a zombie's row."""
    return {"strEquipmentIDs": ";".join(str(row[0]) for row in TABLE if row[1] in types)}


def armed_row(template, types, *row):
    return Row(*row, columns=wearing(*types.split()), template="Prefabs/Zombies/" + template)


MORE_ROWS = [armed_row("NormalMale", "Hat_01 R_Suitcase", "Salesman", 3302, 180, 3, 1800, 1.1, 1.6),
             armed_row("NormalFemale", "Hat_02 SkatingShoes", "Skater", 3402, 110, 3, 1400, 1.4, 1.5),
             armed_row("Chef", "L_Knife R_Knife", "Carver", 5302, 260, 7, 2400, 1.1, 1.7),
             armed_row("Worker", "R_TrafficSign", "Flagman", 3802, 300, 7, 2200, 0.8, 1.7),
             armed_row("Worker", "R_Drill", "Driller", 3803, 300, 7, 2000, 0.9, 1.7),
             armed_row("Police", "Helmet L_Shield R_Taser", "Rioter", 1702, 360, 9, 2200, 0.9, 1.7),
             armed_row("Army", "BulletproofVest R_MP5", "Gunner", 5502, 400, 4, 2600, 0.8, 1.7)]


def piece(name):
    shapes, center, size, (component, fields, children) = PIECES[name]
    bends = "bone" in shapes[-1]
    mesh = {"mesh": "Meshes/Zombies/Equipment/" + name, "materials": ["Materials/Surface"]}
    template = {"layer": "Equipment", "SkinnedRenderer" if bends else "MeshRenderer": mesh,
                component: {"equipmentTypeNew": name, "myRigidbody": ".", **fields,
                            **({"skinnedMeshRenderer": "."} if bends else {})},
                "Body": {"isKinematic": True, "mass": 2, "drag": 0.3, "angularDrag": 1},
                "BoxCollider": {"center": center, "size": size, "overlookedLayers": ["Rovivu", "Equipment", "Player"]},
                **({"children": children} if children else {})}
    return {f"Meshes/Zombies/Equipment/{name}.mesh": HUMAN.mesh(shapes) if bends else {"shapes": shapes},
            f"Prefabs/Equipment/{name}.template": template}


def files():
    made = {place: file for name in PIECES for place, file in piece(name).items()}
    return {**made, **{f"Animations/Zombies/Human/{name}.clip": clip for name, clip in armed.clips().items()},
            "Prefabs/Equipment/Data.data": {"class": "Equipment_New_Data",
                                            "equipmentNews": ["@Prefabs/Equipment/" + name for name in PIECES]},
            "Config/ConfigEquipmentNew.txt": "".join("\t".join(map(str, row)) + "\n" for row in [COLUMNS, *TABLE])}
