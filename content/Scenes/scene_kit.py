"""What the scenes are built from: shapes, props that are made of them, and the files that hold both.

A prop is a list of shapes around its own origin, its front towards -z. Drawing costs by object and by light, so a
`Set` merges its props into one mesh, and only its colliders are objects of their own.
"""

import json
import random
from pathlib import Path

CONTENT = Path(__file__).resolve().parents[1]
DARK, STEEL, RUST, YELLOW, WHITE, RED = "#1c1e22", "#565c60", "#5a3420", "#c09a2a", "#b8b4a6", "#9a2c20"
WARM, COLD = "#f0b060", "#b8dcf0"


# --- Files --------------------------------------------------------------------------------------------------

def rounded(value):
    if isinstance(value, float):
        return int(round(value, 3)) if round(value, 3).is_integer() else round(value, 3)
    if isinstance(value, dict):
        return {key: rounded(each) for key, each in value.items()}
    return [rounded(each) for each in value] if isinstance(value, (list, tuple)) else value


def lines(record, indent=""):
    """One line for each object or shape."""
    key = next((key for key in ("objects", "children", "shapes", "group") if key in record), None)
    if not key or len(json.dumps(record)) < 160:
        return json.dumps(record)
    head = json.dumps({name: value for name, value in record.items() if name != key})[:-1]
    inner = indent + "    "
    body = ",\n".join(inner + lines(each, inner) for each in record[key])
    return f'{head}{", " if len(head) > 1 else ""}"{key}": [\n{body}\n{indent}]}}'


def write(path, kind, record):
    file = CONTENT / f"{path}.{kind}.json"
    file.parent.mkdir(parents=True, exist_ok=True)
    file.write_text(lines(rounded(record)) + "\n")
    return path


def drawn(path, shapes, material="Surface", shadows=True, **look):
    """Writes a mesh; answers the component that shows it."""
    write(path, "mesh", {"stuff": "paint", **look, "shapes": shapes})
    return {"MeshRenderer": {"mesh": path, "materials": ["Materials/" + material], "castsShadows": shadows}}


def node(name, at=(0, 0, 0), *children, **members):
    return {"name": name, "position": at, **members, **({"children": list(children)} if children else {})}


def particles(color, material="Glow", **values):
    return {"color": color, "color2": color, "materials": ["Materials/" + material],
            "colorOverLife": [[0, "#ffffff00"], [0.2, "#ffffffff"], [1, "#ffffff00"]], **values}


def burst(color, count, material="Glow", **values):
    return particles(color, material, loops=False, duration=0.1, rate=0, bursts=[{"time": 0, "count": count}],
                     **{"shape": "Sphere", "shapeScale": [0.1] * 3, "inWorld": True, **values})


def lamp_light(at, color, reach=16, strength=2.2, halo=3.5):
    glow = {"rate": 0, "bursts": [{"time": 0, "count": 1}], "duration": 1e6, "lifetime": 1e6, "speed": 0, "size": halo,
            "shape": "Point", "color": color + "60", "color2": color + "60", "materials": ["Materials/Glow"]}
    return node("Lamp", at, Light={"color": color, "range": reach, "intensity": strength}, ParticleSystem=glow)


# --- Shapes: they stand on the height that they are given ---------------------------------------------------

def box(size, at=(0, 0, 0), color=None, **more):
    return {"box": size, "at": [at[0], at[1] + size[1] / 2, at[2]], **({"color": color} if color else {}), **more}


def post(radius, height, at=(0, 0, 0), color=STEEL, top=None, **more):
    return {"cylinder": [radius, height, radius if top is None else top], "segments": 8,
            "at": [at[0], at[1] + height / 2, at[2]], "color": color, **more}


def rod(*points, radius=0.04, color=STEEL, **more):
    return {"tube": [[*point, radius] for point in points], "segments": 4, "steps": 1 if len(points) < 3 else 3,
            "flatEnds": True, "color": color, **more}


def disc(radius, thick, at, color, along="z", **more):
    return {"cylinder": [radius, thick], "segments": 16, "at": at, "color": color,
            "turn": [90, 0, 0] if along == "z" else [0, 0, 90], **more}


def gable(width, height, depth, at, color, **more):
    return {"extrude": [[-width / 2, 0], [width / 2, 0], [0, height]], "depth": depth, "at": at, "color": color, **more}


def row(count, x=0, y=0, z=0, **more):
    return {"repeat": {"count": count, "at": [x, y, z], **more}}


def put(shapes, x=0, z=0, turn=0, y=0, **more):
    return {"group": shapes, "at": [x, y, z], "turn": [0, turn, 0], **more}


def lit(glow=0.7):
    return {"stuff": "light", "glow": glow, "dirt": 0}


def mark(width, length, x, z, color=WHITE, **more):
    """Paint on the ground."""
    return box([width, 0.014, length], (x, 0, z), color, stuff="concrete", dirt=0.6, dirtSize=0.4, **more)


# Five rows of three dots for each letter.
LETTERS = dict(zip("ABCDEFGHIKLMNOPQRSTUVXY1234 ", (
    "25755 65656 34443 65556 74647 74644 34553 55755 72227 55655 44447 57755 65555 75557 65644 75571 65655 34216 72222 "
    "55557 55552 55255 55222 26227 61247 61216 55711 00000").split()))


def lettering(text, height, at, color=WHITE, **look):
    dot = height / 5
    runs = {1: [(2, 1)], 2: [(1, 1)], 3: [(1, 2)], 4: [(0, 1)], 5: [(0, 1), (2, 1)], 6: [(0, 2)], 7: [(0, 3)], 0: []}
    left = -(len(text) * 4 - 1) / 2
    shapes = [box([width * dot, dot, 0.04], ((left + 4 * place + first + width / 2) * dot, (4 - line) * dot, 0))
              for place, letter in enumerate(text) for line, dots in enumerate(LETTERS[letter])
              for first, width in runs[int(dots)]]
    return {"group": shapes, "at": at, "color": color, "dirt": 0, **look}


def sign(text, height, at, board, color=WHITE, **look):
    x, y, z = at
    return [box([(len(text) * 4 + 3) * height / 5, height * 1.6, 0.16], (x, y - height * 0.3, z), board),
            lettering(text, height, [x, y, z - 0.1], color, **look)]


# --- Props --------------------------------------------------------------------------------------------------

def building(width, floors, color, depth=9, storey=3.3, bay=3, window=(1.3, 1.7), lights=0.15, bars=False,
             trim="#8e897c", first=0, stuff="stone"):
    """Its front stands at z = 0. The floors below `first` have no windows."""
    chance = random.Random(f"{width} {floors} {color}")
    height, bays = floors * storey + 0.8, int(width / bay)
    left = -(bays - 1) * bay / 2
    wide, high = window
    shapes = [box([width, height, depth], (0, 0, depth / 2), color, stuff=stuff, dirtSize=3),
              box([width + 0.2, 0.7, 0.3], (0, 0, 0), "#4e4b45", stuff="concrete"),
              box([width + 0.7, 0.4, depth + 0.7], (0, height, depth / 2), trim, bevel=0.08, stuff="concrete"),
              box([width + 0.1, 0.2, 0.25], (0, storey, 0), trim, **row(floors, y=storey)),
              box([0.45, height, 0.3], (width / 2 - 0.22, 0, 0), trim, mirror=True, stuff="concrete"),
              post(0.07, height, (left + bay / 2, 0, -0.15), DARK),
              box([1.3, 1.9, 1.3], (width / 4, height, 2), "#443c36")]
    for floor in range(first, floors):
        y = floor * storey + 1.05
        frame = [box([wide, high, 0.08], (0, y, 0), "#141a22", stuff="glass"),
                 box([wide + 0.35, 0.13, 0.36], (0, y - 0.13, 0), trim),
                 box([wide + 0.25, 0.2, 0.2], (0, y + high, 0), trim),
                 box([0.05, high, 0.05], (-wide / 3, y, -0.12), STEEL, **row(3, wide / 3)) if bars
                 else box([0.07, high, 0.05], (0, y, -0.09), trim)]
        shapes.append(put(frame, left, **row(bays, bay)))
        for place in range(bays):
            x, luck = left + place * bay, chance.random()
            if luck < lights:
                shapes.append(box([wide, high, 0.02], (x, y, -0.055), chance.choice([WARM, WARM, "#78a4c0"]), **lit(0.2)))
            elif luck > 0.9 and not bars:
                shapes.append(box([wide + 0.3, 0.24, 0.05], (x, y + 0.15, -0.15), "#6a5238", stuff="wood",
                                  **row(3, y=0.5, varyTurn=[0, 0, 7])))
    return shapes


def doorway(width, height, x=0, color="#0a0b0d", frame="#8e897c"):
    return [box([width, height, 0.2], (x, 0, -0.15), color, dirt=0, smoothness=0),
            box([0.4, height, 0.7], (x - width / 2 - 0.2, 0, -0.2), frame, **row(2, width + 0.4)),
            box([width + 1.1, 0.5, 0.8], (x, height, -0.2), frame, bevel=0.05)]


def shop(name, x, width, color, glow=WARM, aside=0):
    stripes = int(width / 1.2)
    return [box([width, 2.1, 0.1], (x, 0.6, -0.17), glow, stuff="light", glow=0.16, dirt=0.7, dirtColor=DARK, dirtSize=1),
            box([0.12, 2.7, 0.14], (x - width / 2, 0, -0.22), DARK, **row(5, width / 4)),
            *[box([0.6, 0.05, 1.5], (x - width / 2 + 0.3 + shift, 2.75, -0.85), cloth, turn=[-22, 0, 0], **row(stripes, 1.2))
              for shift, cloth in ((0, color), (0.6, WHITE))],
            *sign(name, 0.55, (x + aside, 3.45, -0.3), DARK, glow, **lit())]


def wire(length, y):
    """Coils of razor wire."""
    return [
        put([{"lathe": [[0.36, 0], [0.39, 0.02], [0.36, 0.04], [0.36, 0]], "segments": 6, "turn": [0, 14, 80]}],
            -length / 2, y=y + 0.36, color="#7c8084", stuff="metal", **row(int(length / 0.6), 0.6))]


def high_wall(length, height=6, color="#85806f"):
    return [box([length, height, 0.8], (0, 0, 0.4), color, stuff="concrete", dirtSize=2.5),
            box([length, 1.3, 0.9], (0, 0, 0.4), "#4f5a58", stuff="plaster"),
            box([length, 0.3, 1.2], (0, height, 0.4), "#6c685e", bevel=0.05),
            box([0.7, height, 0.5], (-length / 2 + 0.35, 0, -0.1), color, bevel=0.05, **row(int(length / 5) + 1, (length - 0.7) / int(length / 5))),
            *wire(length, height + 0.3)]


def fence(length, height=3.2):
    return [post(0.05, height, (-length / 2, 0, 0), **row(int(length / 3) + 1, 3)),
            box([length, 0.03, 0.03], (0, 0.3, 0), STEEL, **row(5, y=(height - 0.35) / 4)),
            box([0.018, height, 0.018], (-length / 2, 0, 0), STEEL, **row(int(length / 0.3), 0.3)), *wire(length, height)]


def lattice(width, height, color=STEEL):
    """Four legs with braces."""
    half, steps = width / 2, int(height / 2.6)
    step = height / steps
    side = [box([0.2, height, 0.2], (-half, 0, -half), color),
            put([rod((-half, 0, -half), (half, step, -half), color=color, radius=0.05),
                 rod((half, 0, -half), (-half, step, -half), color=color, radius=0.05),
                 box([width, 0.1, 0.1], (0, step - 0.1, -half), color)], **row(steps, y=step))]
    return [put(side, turn=turn) for turn in (0, 90, 180, 270)]


def watchtower(height=8.5):
    return [*lattice(2.6, height), box([4.2, 0.25, 4.2], (0, height, 0), "#4a4c48"),
            box([3.2, 1.1, 3.2], (0, height + 0.25, 0), "#6a7464"), box([3, 1.1, 3], (0, height + 1.35, 0), WARM, **lit(0.3)),
            box([0.16, 1.1, 3.2], (-1.52, height + 1.35, 0), DARK, **row(3, 1.52)),
            post(3.1, 1.1, (0, height + 2.45, 0), "#4a3a32", top=0.1, segments=4, turn=[0, 45, 0]),
            disc(0.35, 0.4, [0.9, height + 0.8, -1.95], "#f4f8ff", **lit(1))]


def water_tower():
    return [*lattice(3.6, 10.5, RUST), post(2.7, 3.8, (0, 10.5, 0), "#7d8a8c", segments=16),
            post(2.76, 0.14, (0, 11, 0), RUST, segments=16, **row(3, y=1.3)),
            post(2.95, 1.3, (0, 14.3, 0), "#6a3a2c", top=0.1, segments=16)]


def chimney(height=22):
    return [post(1.3, height, color="#6e4032", top=0.8, segments=12, stuff="stone"),
            post(0.98, 1, (0, height - 3, 0), WHITE, segments=12, **row(2, y=2))]


def crates():
    crate = [box([1.1, 1.1, 1.1], color="#7a6040"), box([1.16, 0.14, 1.16], color="#584228", **row(2, y=0.98)),
             box([0.14, 1.1, 1.16], (0.5, 0, 0), "#584228", mirror=True)]
    return [put(crate, -0.62, stuff="wood"), put(crate, 0.62, 0.1, 12, stuff="wood"), put(crate, 0, 0, -20, 1.12, stuff="wood")]


def drums(color="#2c4c6a"):
    drum = [post(0.3, 0.9, color=color, segments=10), post(0.315, 0.04, (0, 0.28, 0), RUST, segments=10, **row(2, y=0.3))]
    return [put(drum, x, z) for x, z in ((-0.35, 0), (0.33, 0.1), (0, 0.62))]


def bench():
    return [box([2, 0.05, 0.13], (0, 0.45, -0.16), "#6c4e30", stuff="wood", **row(3, z=0.16)),
            box([2, 0.13, 0.04], (0, 0.6, 0.27), "#6c4e30", stuff="wood", **row(2, y=0.18)),
            box([0.07, 0.45, 0.46], (0.85, 0, 0), DARK, mirror=True), box([0.07, 0.9, 0.06], (0.85, 0, 0.31), DARK, mirror=True)]


def lantern(height=4.2):
    return [post(0.13, 0.8, color=DARK, top=0.08), post(0.05, height, color=DARK),
            post(0.14, 0.45, (0, height, 0), "#ffd8a0", top=0.24, segments=6, **lit(0.9)),
            post(0.32, 0.22, (0, height + 0.45, 0), DARK, top=0.03, segments=6)]


def clock(radius, at):
    x, y, z = at
    return [disc(radius * 1.14, 0.24, at, DARK), disc(radius, 0.3, at, "#e8dcb0", **lit(0.35)),
            box([radius * 0.08, radius * 0.85, 0.04], (x, y, z - 0.18), DARK),
            box([radius * 0.6, radius * 0.1, 0.04], (x - radius * 0.28, y - radius * 0.05, z - 0.18), DARK)]


def track(length):
    """Along z, sunk into the ground."""
    return [box([3, 0.03, length], color="#3a342e", stuff="earth"),
            box([2.4, 0.06, 0.24], (0, 0, -length / 2), "#4a3828", stuff="wood", **row(int(length / 0.8), z=0.8)),
            box([0.08, 0.13, length], (0.72, 0, 0), "#8a8480", stuff="metal", mirror=True)]


def chassis(length):
    return [box([2.6, 0.3, length], (0, 0.8, 0), DARK),
            *[disc(0.42, 1.7, [0, 0.5, end * (length / 2 - 2) + axle], "#34302c", "x", segments=10)
              for end in (-1, 1) for axle in (-0.7, 0.7)],
            disc(0.2, length + 0.9, [0.85, 1, 0], STEEL, mirror=True, segments=8)]


def coach(color, length=17):
    count = int((length - 4) / 1.7)
    return [*chassis(length), box([2.9, 2.7, length], (0, 1.05, 0), color, bevel=0.3),
            box([2.5, 0.35, length - 0.4], (0, 3.65, 0), "#585a5c", bevel=0.16),
            box([2.94, 0.22, length - 0.5], (0, 1.75, 0), "#d0c498"),
            box([2.96, 0.85, 1.2], (0, 2.2, -length / 2 + 3), "#141a22", stuff="glass", **row(count, z=1.7)),
            box([2.98, 0.85, 1.2], (0, 2.2, -length / 2 + 4.7), WARM, **lit(0.3), **row(count // 3 + 1, z=5.1)),
            box([2.97, 2.1, 0.9], (0, 1.15, -length / 2 + 1.2), DARK, **row(2, z=length - 2.4)),
            box([0.95, 0.85, 0.1], (0.58, 2.45, -length / 2), "#141a22", stuff="glass", mirror=True),
            box([2.3, 0.4, 0.08], (0, 1.65, -length / 2), YELLOW),
            disc(0.14, 0.2, [0.85, 1.85, -length / 2], "#fff0c8", mirror=True, **lit(1))]


def tank_wagon(color):
    return [*chassis(11), {"capsule": [1.35, 10.6], "segments": 14, "at": [0, 2.4, 0], "turn": [90, 0, 0], "color": color},
            disc(1.39, 0.16, [0, 2.4, -3], RUST, segments=14), disc(1.39, 0.16, [0, 2.4, 3], RUST, segments=14),
            post(0.45, 0.5, (0, 3.6, 0), DARK), box([2.74, 0.5, 0.9], (0, 2.15, 1.4), "#c8641c")]


def container(color):
    return [box([2.4, 2.55, 6], color=color), box([2.5, 2.25, 0.16], (0, 0.15, -2.7), color, **row(13, z=0.45)),
            box([0.05, 2.4, 6.08], (0.3, 0.08, 0), STEEL, mirror=True)]


def traffic_light():
    return [post(0.1, 5.6, color=DARK), rod((0, 5.4, 0), (-4.6, 5.7, 0), radius=0.06, color=DARK),
            box([0.42, 1.15, 0.3], (-4.3, 4.6, 0), YELLOW), disc(0.13, 0.36, [-4.3, 5.52, 0], "#ff3020", **lit(1)),
            disc(0.13, 0.36, [-4.3, 5.18, 0], DARK), disc(0.13, 0.36, [-4.3, 4.84, 0], DARK)]


def tree(color="#8a5a22"):
    return [post(0.24, 3.2, color="#3e3026", top=0.14, stuff="wood"),
            *[{"sphere": size, "segments": 8, "at": at, "color": color, "stuff": "leaves", "dents": 0.35, "dentSize": 0.7}
              for size, at in ((1.7, [0, 4.4, 0]), (1.2, [1.3, 3.7, 0.3]), (1.25, [-1.2, 3.9, -0.3]), (1, [0.2, 5.7, 0]))]]


def litter(x, z, area):
    """Paper, stones, stains and puddles."""
    def strewn(count, **more):
        return {"scatter": {"count": count, "area": area, "varyTurn": [0, 180, 0], "varyScale": 0.5, "varyColor": 0.25, **more}}
    blot = [[1, 0], [0.7, 0.35], [0.2, 0.42], [-0.3, 0.6], [-0.9, 0.3], [-0.8, -0.2], [-0.2, -0.35], [0.5, -0.5]]
    def flat(size, y, color, **look):
        return [{"sheet": [[a * size, b * size] for a, b in blot], "turn": [-90, 0, 0], "at": [0, y, 0], "color": color, **look}]
    return [put([put([box([0.22, 0.02, 0.3], color="#a09c8e")], **strewn(26)),
                 put([box([0.14, 0.07, 0.1], color="#5e5a52", stuff="stone")], **strewn(50)),
                 put(flat(0.6, 0.02, "#3c1410", stuff="rubber"), **strewn(5)),
                 put(flat(1.1, 0.017, "#262c34", stuff="glass", smoothness=0.8), **strewn(5))], x, z, dirt=0)]


# --- Sets ---------------------------------------------------------------------------------------------------

class Set:
    """What is seen from one place, laid out as the player sees it."""

    def __init__(self, place, name=None):
        self.place, self.name = place, name or place.name
        self.shapes, self.flat, self.objects, self.lights = [], [], [], []

    def add(self, shapes, x=0, z=0, turn=0, y=0, solid=None, surface="Wall"):
        """`solid` is the size of what stops shots and zombies; a fourth number moves it along z."""
        self.shapes.append(put(shapes, x, z, turn, y))
        if solid:
            collider = {"center": [0, solid[1] / 2, solid[3] if len(solid) > 3 else 0], "size": solid[:3]}
            self.objects.append(node("Solid", (x, y, z), rotation=[0, turn, 0], layer="Ground", BoxCollider=collider,
                                     ControlEffectObject={"effectType": surface}))

    def house(self, x, z, turn, width, floors, color, *details, **style):
        depth, height = style.get("depth", 9), floors * style.get("storey", 3.3) + 0.8
        self.add([*building(width, floors, color, **style), *details], x, z, turn, solid=[width, height, depth, depth / 2])

    def prop(self, template, x, z, turn=0):
        self.objects.append(node(template, (x, 0, z), rotation=[0, turn, 0], template="Prefabs/Street/" + template))

    def cover(self):
        """What the player stands behind."""
        self.prop("Sandbags", -3.1, 3.6, -14)
        self.prop("Sandbags", 3.2, 3.5, 12)

    def light(self, x, y, z, color, **more):
        """It burns only in battles that begin at this place."""
        self.lights.append(lamp_light((x, y, z), color, **more))

    def dress(self, effect, x, y, z, **more):
        """One of the small effects that lie ready in content/Effects/Dressing."""
        self.objects.append(node(effect, (x, y, z), template="Effects/Dressing/" + effect, **more))

    def placed(self, name, *children, **members):
        place = self.place
        return node(name, (place.x, 0, place.z), *children, rotation=[0, place.heading, 0], **members)

    def build(self):
        path = f"Meshes/{self.place.scene.folder}/{self.name.replace(' ', '')}"
        worn = {"dirt": 0.45, "dirtColor": "#3a3228", "dirtSize": 1.2}
        parts = list(self.objects)
        if self.shapes:
            parts.append(node("Props", **drawn(path, self.shapes, ground=True, **worn)))
        if self.flat:
            parts.append(node("Floor", **drawn(path + "Floor", self.flat, shadows=False, **worn)))
        return self.placed(self.name, *parts)


def ground(scene, color, stain, joints):
    """Sixteen tiles, so that each takes only the lights that are near it."""
    side = 20
    # Lower than the slabs that sets lay on it: at one height they would flicker.
    seams = [put([box([side, 0.005, 0.05], (0, 0, -side / 2), "#22201e", **row(side // joints, z=joints))], turn=turn)
             for turn in (0, 90)]
    tile = drawn(f"Meshes/{scene.folder}/Ground", [{"field": [side, side], "cell": 1}, *seams], shadows=False,
                 color=color, stuff="concrete", dirt=0.5, dirtColor=stain, dirtSize=2.6)
    tiles = [node("Tile", ((x - 1.5) * side, 0, (z - 1.5) * side), **tile) for x in range(4) for z in range(4)]
    return node("Ground", (0, 0, 0), *tiles, layer="Ground", ControlEffectObject={"effectType": "Ground"},
                BoxCollider={"center": [0, -0.5, 3], "size": [70, 1, 64]})
