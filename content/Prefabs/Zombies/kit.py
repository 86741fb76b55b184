"""What a kind of zombie is put together from. A module of kinds/ says, for example:

    TOAD = Skeleton([("Pelvis", "", (0, 0.3, 0)), ("Head", "Pelvis", (0, 0.1, 0.3)), ("L Thigh", "Pelvis", ...)],
                    parts={"Head": (HEAD, (0, 0, 0.1), 0.2), "Pelvis": (CHEST, "Head", 0.3)})

    def clips():
        return {"Idle": TOAD.cycle(2, lambda p: {"Head": (wave(p, 5), 0, 0)}),
                "Bite": TOAD.clip(1, [(0, {}), (0.5, {"at": (0, 0, 0.4), "Head": (-30, 0, 0)}), (1, {})])}

    KINDS = [Kind("Toad", "Toad", body, "RovivuToad", skeleton=TOAD, clips=clips, fields={"leap": 3},
                  controller=controller({"Idle": "Idle", "Bite": state("Bite", "OnAttack", when="IsCanAttack",
                                                                       then="Idle", events=[[0.5, "OnHit"]])}),
                  rows=[Row("Croaker", 1401, hp=90, damage=8, strike=1500, speed=1.5, reach=1.6)])]

bodies.py has the shapes for bodies, moves.py the poses and gaits of the human skeleton.
"""

import sys
from dataclasses import dataclass, field
from pathlib import Path

import bodies
from moves import tidy
from skeleton import BONES, GRIP, HOLDERS, other_side

sys.path.append(str(Path(__file__).resolve().parents[2] / "Sounds"))
import make_sounds as sound  # noqa: F401  (what the kinds make their sounds with)

ZOMBIE_LAYER = 12
CLOTHES = ["#ffffff", "#c9b9a6", "#a9a6b8"]  # tints by the level of a zombie; its own colours first
# The second blast, in which a dead boss goes up.
BLAST = {"SC_EF_LoadEF_01": {"Effect2": "@Effects/Zombies/BossBlast", "PosEffect2": ".", "DelayEffect2": 1.5}}

# Fields that only the classes with an animator have.
ANIMATED = ("animator", "NewAgent", "CheckAgent", "rays", "ColorsByLevel", "Pelvis")

# --- Skeletons ----------------------------------------------------------------------------------------------------

# The numbers of the parts in the game.
HEAD, CHEST, BELLY, L_ARM, L_FOREARM, R_ARM, R_FOREARM, L_THIGH, L_SHIN, R_THIGH, R_SHIN = (2 ** i for i in range(11))


def full(bone):
    return bone if bone.startswith(("Bip001", "Bone")) else ("Bip001 " + bone).strip()


class Skeleton:
    """Bones, and where they can be hit. Names may leave out the "Bip001 " that all but "Bone..." begin with; "" is the root.

    `bones` are (name, parent, place from the parent); one whose name begins with "L " gets a twin.
    `parts` are {bone: (number of the part, the bone or the place to which its capsule reaches, radius)}.
    `head`, `chest`, `hips`, `top` and `feet` name the bones that the game asks for.
    """

    def __init__(self, bones, parts, head="Head", chest="Pelvis", hips="Pelvis", top=None, feet=("Pelvis",),
                 holders=None):
        if bones[0][0] != "Bip001":
            bones = [("Bip001", "", (0, 0, 0))] + [(full(name), full(parent), at) for name, parent, at in bones]
        self.left = bones
        self.bones = bones + [(other_side(name), other_side(parent), (-x, y, z))
                              for name, parent, (x, y, z) in bones if " L " in name]
        self.parents = {name: parent for name, parent, _ in self.bones}
        self.places = {name: at for name, _, at in self.bones}
        self.parts = {full(bone): part for bone, part in parts.items()}
        self.head, self.chest, self.hips, self.top, self.feet = head, chest, hips, top or head, feet
        self.holders = holders or {}

    def path(self, bone):
        """The way to a bone from the zombie's own object."""
        parent = self.parents[full(bone)]
        return f"{self.path(parent)}/{full(bone)}" if parent else full(bone)

    def tree(self, hung, parent=""):
        """The bones below one, as children of a template, with what is `hung` on them."""
        children = []
        for name, above, at in self.bones:
            if above != parent:
                continue
            bone = {"name": name, "position": list(at)}
            if name in self.parts:
                part, end, radius = self.parts[name]
                end = self.places[full(end)] if isinstance(end, str) else end
                bone["RovivuPartDetectOnHit"] = {"part": part}
                bone["FastCollider"] = {"colliderNodes": [
                    {"firstPt": [0, 0, 0], "lastPt": [round(way, 3) for way in end], "radius": round(radius, 3)}]}
            below = self.tree(hung, name)
            below += [{"name": holder, "position": list(GRIP)} for holder in self.holders.get(name, [])]
            below += [one for on, things in hung.items() if full(on) == name for one in things]
            children.append({**bone, "children": below} if below else bone)
        return children

    def mesh(self, shapes):
        bones = [{"name": name, "at": at, **({"parent": parent} if parent else {}),
                  **({"mirror": True} if " L " in name else {})} for name, parent, at in self.left]
        return {**bodies.mesh(shapes), "bones": bones}

    def clip(self, length, frames, loop=False, speed=0, **more):
        """Frames are (share of the length, pose). A pose is {bone: angles}; "at" shifts the root, "" turns it and
        "size" scales it. A left bone's twin does the same unless it is named too. `speed` is how fast it walks."""
        def curve(value, digits):
            keys = [[round(share * length, 3), tidy(value(pose), digits)] for share, pose in frames]
            return keys[:1] if all(key[1] == keys[0][1] for key in keys) else keys

        def angles(pose, bone):
            short = bone.removeprefix("Bip001").strip()
            x, y, z = pose.get("L " + short[2:], (0, 0, 0)) if short.startswith("R ") else (0, 0, 0)
            return pose.get(short, (x, -y, -z))

        curves = {self.path(bone): {"rotation": curve(lambda pose: angles(pose, bone), 1)} for bone in self.parents}
        curves["Bip001"]["position"] = curve(
            lambda pose: [a + b for a, b in zip(self.places["Bip001"], pose.get("at", (0, 0, 0)))], 3)
        curves["Bip001"]["scale"] = curve(lambda pose: pose.get("size", (1, 1, 1)), 3)
        file = {"length": length, "wrap": "Loop" if loop else "Once", "smooth": True, **more}
        if speed:
            file["travel"] = {"position": [[0, [0, 0, 0]], [length, [0, 0, round(speed * length, 3)]]]}
        return {**file, "curves": curves}

    def cycle(self, length, at, speed=0, steps=12, **more):
        """A clip that goes round; `at` gives the pose for a share."""
        return self.clip(length, [(i / steps, at(i / steps % 1)) for i in range(steps + 1)], True, speed, **more)


def human(changed=None, thick=1.0):
    """The human skeleton. `changed` puts some bones elsewhere, `thick` widens the capsules."""
    bones = [(name, parent, (changed or {}).get(name, at)) for name, parent, at in BONES]
    crown = [0.6 * way for way in next(at for name, _, at in bones if name == "Bip001 HeadNub")]
    parts = {"Head": (HEAD, crown, 0.105),
             "Spine2": (CHEST, "Neck", 0.15), "Spine1": (BELLY, "Spine2", 0.14), "Pelvis": (BELLY, "Spine", 0.14),
             "L UpperArm": (L_ARM, "L Forearm", 0.065), "L Forearm": (L_FOREARM, "L Hand", 0.055),
             "R UpperArm": (R_ARM, "R Forearm", 0.065), "R Forearm": (R_FOREARM, "R Hand", 0.055),
             "L Thigh": (L_THIGH, "L Calf", 0.085), "L Calf": (L_SHIN, "L Foot", 0.07),
             "R Thigh": (R_THIGH, "R Calf", 0.085), "R Calf": (R_SHIN, "R Foot", 0.07)}
    return Skeleton(bones, {bone: (part, end, radius * thick) for bone, (part, end, radius) in parts.items()},
                    chest="Spine2", top="HeadNub", feet=("L Foot", "R Foot"), holders=HOLDERS)


HUMAN = human()

# --- Controllers --------------------------------------------------------------------------------------------------
# engine/animation/ControllerFile.h tells what the words mean.


def chosen(parameter, clips):
    """One clip for each whole number of a parameter."""
    return {"clips": [[number, clip] for number, clip in enumerate(clips)], "blendBy": parameter}


def state(clip, *handlers, **more):
    """`clip` is a name or `chosen(...)`; a handler is a name, or (name, fields)."""
    called = dict((one, {}) if isinstance(one, str) else one for one in handlers)
    return {**({"clip": clip} if isinstance(clip, str) else clip), **more, **({"handlers": called} if called else {})}


def go(start, to, when="", **more):
    """A transition; without a `start` it leaves any state."""
    return {**({"from": start} if start else {}), "to": to, **({"when": when} if when else {}), **more}


def controller(states, transitions=(), bools="", ints="", floats="", triggers="", **first):
    """States of its own, with the kind's own clips. It has all parameters of the shared controller and those named
    here, separated by blanks; `first` gives first values."""
    import normal
    shared = normal.animator()

    def values(known, names, zero):
        return {name: first.get(name, value) for name, value in (known | dict.fromkeys(names.split(), zero)).items()}

    return {"bools": values(shared["bools"], bools, False), "ints": values(dict.fromkeys(shared["ints"], 0), ints, 0),
            "floats": values(shared["floats"], floats, 0), "triggers": shared["triggers"] + triggers.split(),
            "layers": [{"name": "Base", "states": states, "transitions": list(transitions)}]}


def like(base="Normal", **clips):
    """Another controller's states. The kind's own clips replace those of their names; so do `Walk1="Human/Walk2"`."""
    return {"like": "Animations/Zombies/" + base,
            "clips": {clip: "Animations/Zombies/" + file for clip, file in clips.items()}}


# --- Kinds --------------------------------------------------------------------------------------------------------

@dataclass
class Row:
    """A line of the zombie table; waves name it."""
    name: str
    id: int            # the number of its kind in the game, and two digits
    hp: float
    damage: float      # of a strike
    strike: int        # milliseconds between strikes
    speed: float
    reach: float       # metres
    size: float = 1
    cut: bool = True   # limbs can be shot off
    columns: dict = field(default_factory=dict)  # other cells of the table
    template: str = ""                           # filled in by its kind, as the next one
    family: str = ""                             # whose ways in it knows, see ENTRANCES in content/Scenes/places.py


OWN_WAYS = {"RovivuBeetle": "climber", "RovivuSpider": "climber", "RovivuDog": "hound", "RovivuDeer": "deer", "RovivuToad": "toad",
            "RovivuRipperNormal": "ripper", "RovivuRipperElite": "ripper"}


@dataclass
class Kind:
    """A template "Prefabs/Zombies/<name>" with all that belongs to it."""
    name: str
    model: str                           # its `RovivuModel`
    body: object                         # a function that gives its shapes, or the name of a kind whose mesh it wears
    component: str = "RovivuNormalNew"
    mesh_object: str = "Body_0000_H"
    skeleton: Skeleton = HUMAN
    clips: object = None                 # a function that gives {name: clip}; they go to "Animations/Zombies/<name>/"
    controller: object = "Normal"        # the name of a file, `like(...)`, `controller(...)`, or None for no Animator
    fields: dict = field(default_factory=dict)      # authored on the component; None takes a usual one away
    components: dict = field(default_factory=dict)  # more on its object, such as a "ClipPlayer"; None takes one away
    children: list = field(default_factory=list)
    hung: dict = field(default_factory=dict)        # {bone: children}
    shadow: bool = True
    finish: object = None                # a function (kind, files) that adds to its files or changes them
    table_driven: bool = False           # an older walker, whose animation tables have the ways in
    rows: list = field(default_factory=list)

    def __post_init__(self):
        for row in self.rows:
            row.template, row.family = "Prefabs/Zombies/" + self.name, self.family()

    def family(self):
        """Only those who are built like people jump into a battle."""
        if self.component in OWN_WAYS:
            return OWN_WAYS[self.component]
        if self.skeleton is not HUMAN or not self.controller:
            return "walker" if self.table_driven else ""
        own = self.controller if isinstance(self.controller, dict) and "like" not in self.controller else None
        return "human" if not own or "LedgeRun" in own.get("layers", [{}])[0].get("states", {}) else ""

    def files(self):
        folder = f"Animations/Zombies/{self.name}"
        clips = self.clips() if self.clips else {}
        files = {f"{folder}/{name}.clip": clip for name, clip in clips.items()}
        if isinstance(self.controller, dict) and "like" in self.controller:
            own = {name: f"{folder}/{name}" for name in clips}
            files[folder + ".animator"] = {**self.controller, "clips": own | self.controller["clips"]}
        elif isinstance(self.controller, dict):
            files[folder + ".animator"] = {"folder": folder + "/", **self.controller}
        if callable(self.body):
            files[f"Meshes/Zombies/{self.name}.mesh"] = self.skeleton.mesh(self.body())
        files[f"Prefabs/Zombies/{self.name}.template"] = self.template()
        if self.finish:
            self.finish(self, files)
        return files

    def template(self):
        is_plain = (self.skeleton is HUMAN and self.component == "RovivuNormalNew" and self.controller and self.shadow
                    and not self.hung and None not in (*self.fields.values(), *self.components.values()))
        own = {"template": "Prefabs/Zombies/Human"} if is_plain else skinless(self)
        if self.controller:
            file = self.controller if isinstance(self.controller, str) else self.name
            own["Animator"] = {"controller": "Animations/Zombies/" + file}
        own[self.component] = given({**own.get(self.component, {}), "rovivuModel": self.model,
                                     "mainMesh": self.mesh_object, **self.fields})
        for name, values in self.components.items():
            own[name] = None if values is None else {**own.get(name, {}), **values}
        mesh = "Meshes/Zombies/" + (self.name if callable(self.body) else self.body)
        skin = {"name": self.mesh_object, "layer": ZOMBIE_LAYER,
                "SkinnedRenderer": {"mesh": mesh, "materials": ["Materials/Zombies/Skin"]}}
        children = own.pop("children", []) + [skin] + self.children
        return given({"name": self.name, **own, "children": children})


def given(values):
    return {name: value for name, value in values.items() if value is not None}


def skinless(kind):
    """All that a zombie has but its skin. One without a controller gets only the fields that every class has."""
    bones = kind.skeleton
    head, chest, hips = bones.path(bones.head), bones.path(bones.chest), bones.path(bones.hips)
    walker = {"enabled": False, "radius": 0.4}
    fields = {"animator": ".", "NewAgent": ".", "CheckAgent": "CheckAgent", "rays": [head, chest],
              "ColorsByLevel": CLOTHES,
              "Pelvis": hips, "headPart": head, "bodyPart": chest, "pelvis": hips, "headTop": bones.path(bones.top)}
    shadow = {"name": "Shadow", "position": [0, 0.01, 0],
              "MeshRenderer": {"mesh": "Meshes/Zombies/Shadow", "materials": ["Materials/Zombies/Shadow"],
                               "castsShadows": False},
              "ShadowController": {"MeshRendererRef": ".",
                                   "Transforms": ["/" + bones.path(foot) for foot in bones.feet]}}
    return given({
        "layer": ZOMBIE_LAYER,
        kind.component: {name: value for name, value in fields.items() if kind.controller or name not in ANIMATED},
        "Animator": {"controller": "Animations/Zombies/Normal"} if kind.controller else None,
        "NavAgent": walker,
        # It looks out for fences and windows; its fellows are the business of its agent.
        "BoxCollider": {"center": [0, 1, 0], "size": [1, 2, 1], "isTrigger": True, "overlookedLayers": ["Rovivu"]},
        "Body": {"isKinematic": True, "usesGravity": False},
        "children": bones.tree(kind.hung) + [{"name": "CheckAgent", "NavAgent": walker}] + [shadow] * kind.shadow})


def with_rest_places(clip, skeleton):
    """One clip of a kind names the places of all bones: an animator puts back only what it moves, and a fall
    shifts all."""
    for bone, _, at in skeleton.bones:
        clip["curves"].setdefault(skeleton.path(bone), {}).setdefault("position", [[0, list(at)]])
    return clip
