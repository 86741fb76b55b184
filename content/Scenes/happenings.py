"""What happens in scenes besides the waves: portals, beacons, shooting targets, cut-scenes, holes."""

import itertools
import math

from places import CORNER
from scene_kit import *

UP = [-90, 0, 0]
METAL_SOUND, GLASS_SOUND, KICK_SOUND = 100, 224, 229
PROPS = [("Can", "left", 0.85), ("Cartons", "right", 0.85), ("Sign", "ahead", 0.9)]  # on the way from which door, and how far from the player


# --- Portals ------------------------------------------------------------------------------------------------

def maw_template(name, component, trigger, events, curves, *parts):
    """The model lies under the ground until its portal opens."""
    flesh = [{"lathe": [[1.9, -0.6], [1.75, 0.05], [1.45, 0.4], [1.15, 0.42], [0.95, 0.12]], "segments": 16, "dents": 0.1, "dentSize": 0.4},
             post(1.05, 0.16, color="#b040ff", segments=16, **lit(0.8)),
             *[put([{"tube": [[0, 0.2, 1.45, 0.17], [0, 0.8, 1.4, 0.11], [0, 1.3 - n % 2 * 0.35, 1.05, 0.02]], "segments": 6}],
                   turn=n * 30, color="#d8ccaa", stuff="bone") for n in range(12)]]
    folder = "Animations/Portal/"
    write(folder + "Rest", "clip", {"length": 1, "wrap": "Loop", "curves": {"Maw": {
        "scale": [[0, [1, 1, 1]], [0.5, [1.04, 0.92, 1.04]], [1, [1, 1, 1]]], "position": [[0, [0, 0, 0]]]}}})
    write(folder + trigger, "clip", {"length": events[-1][0] + 0.1, "smooth": True, "curves": {"Maw": curves},
                                     "events": [[time, "CallTrigger", event] for time, event in events]})
    states = {"Rest": "Rest", trigger: {"clip": trigger, "when": trigger, "then": "Rest", "fade": 0.05}}
    controller = write(folder + name, "animator", {"folder": folder, "triggers": [trigger], "states": states})
    model = node("Model", (0, -2.2, 0), node("Maw", **drawn("Meshes/Portal/Maw", flesh, color="#7a2c3c", stuff="flesh")),
                 Animator={"controller": controller}, ChildAnimEventListener={})
    ends = {"animListener": "Model", "anim": "Model", "model": "Model", "showPos": "Shown", "hidePos": "Hidden"}
    scar = drawn("Meshes/Portal/Scar", [post(1.9, 0.03, color="#2a1226", segments=11), post(0.5, 0.04, color="#7a2cb0", **lit(0.4))], shadows=False)
    return write("Prefabs/Portal/" + name, "template", {
        name: ends | component, **scar, "children": [model, node("Shown"), node("Hidden", (0, -2.2, 0)), *parts]})


def portals():
    spray = node("Spray", (0, 0.6, 0), rotation=UP, ParticleSystem=burst(
        "#c060ff", 70, shape="Cone", playsOnEnable=False, lifetime=[0.5, 1], speed=[3, 7], size=[0.15, 0.4], gravity=1))
    glow = node("Idle", (0, 0.2, 0), rotation=UP, active=False, ParticleSystem=particles(
        "#b050ffc0", rate=22, lifetime=1.6, speed=[0.6, 1.6], size=[0.15, 0.5], shapeAngle=8))
    mouth = node("Mouth", layer=2, ChildCollision={}, BoxCollider={"center": [0, 1, 0], "size": [2.6, 2, 2.6], "isTrigger": True})
    way_in = maw_template("PortalIn", {"childCollider": "Mouth", "bite": "Spray", "idleFx": "Idle"}, "Bite",
                          [(0.3, "TriggerBiteFx"), (0.4, "TriggerBite")],
                          {"scale": [[0, [1, 1, 1]], [0.2, [1.5, 1.8, 1.5]], [0.4, [0.5, 2, 0.5]], [0.5, [1, 1, 1]]]}, spray, glow, mouth)
    way_out = maw_template("PortalOut", {"puke": "Spray"}, "Release", [(0.45, "TriggerPuke"), (0.5, "TriggerRelease"), (1.5, "TriggerEnd")],
                           {"position": [[0, [0, 0, 0]], [0.25, [0, 2.2, 0]], [1.2, [0, 2.2, 0]], [1.5, [0, 0, 0]]],
                            "scale": [[0, [0.6, 1.6, 0.6]], [0.5, [1.2, 1, 1.2]], [1.5, [1, 1, 1]]]}, spray)

    def end(name, template, x, z):
        x, z = CORNER[3].world(x, z)
        return node(name, (x, 0, z), template=template)
    groups = [node(name, (0, 0, 0), end("In", way_in, side * 7.2, 16), end("Out", way_out, -side * 3.6, 9),
                   Portal={"portsIn": ["In"], "portOut": "Out", "BiteTime": 5}) for name, side in (("Left", -1), ("Right", 1))]
    write("AssetBundles/Teleport/Teleport_Square", "template", {"TeleportBlocker": {"listPortal": ["Left", "Right"]}, "children": groups})


# --- Beacons ------------------------------------------------------------------------------------------------

def beacons():
    cyan = "#50e0ff"
    for name, shader, values in (("Shield", "Shield", {"_Color": "#60c8ff38", "_EmissionColor": "#103850"}),
                                 ("Charge", "Charge", {"_Control": 1}), ("Vapour", "Vapour", {"_Color": "#208060"})):
        write("Materials/Beacon" + name, "material", {"shader": shader, "values": values})
    leg = [rod((0, 1.3, 0.25), (0, 0.7, 0.8), (0, 0, 0.95), radius=0.07, color=YELLOW), box([0.3, 0.08, 0.3], (0, 0, 0.95), DARK),
           box([0.07, 1.2, 0.07], (0, 1, 0.3), STEEL)]
    body = [post(0.5, 0.7, (0, 0.3, 0), STEEL, top=0.36), post(0.1, 1.3, (0, 1, 0), DARK), post(0.38, 0.2, (0, 2.2, 0), YELLOW),
            *[put(leg, turn=turn) for turn in (0, 120, 240)]]
    head = [post(0.04, 0.7), box([1.1, 0.3, 0.06], (0, 0.25, 0), WHITE), {"sphere": 0.09, "at": [0, 0.75, 0], "color": "#ff3020", **lit(1)}]
    model = [node("Body", **drawn("Meshes/Beacon/Body", body)), node("HEAD", (0, 2.4, 0), **drawn("Meshes/Beacon/Head", head))]
    rings = [post(0.25, 0.13, (0, 1.05, 0), cyan, segments=12, **lit(0.9), **row(6, y=0.19))]
    write("AssetBundles/Poly/BaseSimpleBeacon", "template", {"children": [*model, node("Bar", **drawn("Meshes/Beacon/Bar", rings))]})

    write("Animations/Beacon/Main", "clip", {"length": 4, "curves": {"HEAD": {
        "rotation": [[n / 9, [0, n * 120 % 360, 0]] for n in range(37)], "position": [[0, [0, 2.4, 0]], [3.33, [0, 2.75, 0]]]}}})
    controller = write("Animations/Beacon/Beacon", "animator", {"folder": "Animations/Beacon/", "states": {"Main": "Main"}})

    def effect(name, system, y=1.5):
        return node(name, (0, y, 0), rotation=UP, active=False, ParticleSystem=system)
    ripples = [effect(f"Ripple {n}", burst(cyan, 1, lifetime=0.4, speed=0, size=1.6)) for n in range(3)]
    sparks = [effect(f"Sparks {n}", burst("#ffc060", 18, lifetime=0.4, speed=[1, 4], size=0.1, gravity=1)) for n in range(3)]
    write("AssetBundles/Poly/BaseBeacon", "template", {
        "BeaconController": {"fXController": "."}, "Animator": {"controller": controller},
        "BeaconFXController": {"anim": ".", "chargingBarObj": "Bar", "chargingLight": "Light", "smokeVolumeObj": "Vapour",
                               "shieldObj": "Shield", "smokeBlowout": "Blowout", "smokeArea": "Area", "brokeDown": "Broken",
                               "behitShieldImpact": [each["name"] for each in ripples], "behitPointImpact": [each["name"] for each in sparks]},
        "children": [
            *model, node("Bar", **drawn("Meshes/Beacon/Bar", rings, "BeaconCharge")),
            node("Vapour", **drawn("Meshes/Beacon/Vapour", [post(0.34, 1.2, (0, 1, 0), "#ffffff", segments=12)], "BeaconVapour", False)),
            node("Shield", **drawn("Meshes/Beacon/Shield", [{"sphere": [1.4, 2, 1.4], "segments": 20, "at": [0, 1.3, 0], "color": "#ffffff"}],
                                   "BeaconShield", False, stuff="glass")),
            node("Light", (0, 1.6, 0), active=False, Light={"color": cyan, "range": 6, "intensity": 2}),
            effect("Blowout", burst("#70ffc0c0", 40, "Mist", lifetime=1.5, speed=[3, 8], size=[1.5, 3], drag=1.5)),
            effect("Area", particles("#70ffc060", "Mist", rate=5, lifetime=4, speed=1, size=[2, 4], shape="Circle"), 0.4),
            effect("Broken", particles("#181818b0", "Mist", rate=7, lifetime=3, speed=1, size=[0.7, 1.5], shapeAngle=10, shapeScale=[0.2] * 3)),
            *ripples, *sparks]})


# --- Shooting targets ---------------------------------------------------------------------------------------

def targets(place, are_bullseyes):
    """Six, one after the other. Bullseyes take no harm; the others fall or vanish."""
    rings = [disc(0.62 - 0.12 * n, 0.05 + 0.012 * n, [0, 1.5, 0], color, segments=20, smoothness=0) for n, color in enumerate([WHITE, RED, WHITE, RED, YELLOW])]
    stand = [box([0.09, 1.2, 0.06], (0, 0, 0.05), "#7a6040", stuff="wood"), box([0.7, 0.1, 0.4], color=DARK)]
    write("Prefabs/Street/Target", "template", {
        "layer": "DynamicObject", "Body": {"isKinematic": True, "mass": 12}, "BoxCollider": {"center": [0, 1.5, 0], "size": [1.2, 1.2, 0.12]},
        "TargetObject": {"goObject": "Board", "hitEffect": "Splinters", "hitEffect_Particle": "Splinters"},
        "children": [node("Board", **drawn("Meshes/Street/Target", rings + stand)), node("Splinters", (0, 1.5, 0), ParticleSystem=burst(
            "#ffd8a0", 24, playsOnEnable=False, lifetime=0.5, speed=[1, 4], size=0.1, gravity=1))]})

    def target(n):
        side, z = (-1, 1)[n % 2], 8 + 2 * n
        (x0, z0), (x1, z1) = place.world(side * 3.5, z), place.world(-side * 1.5, z)
        stands_up = n % 3 != 2
        return node(f"Target_{'Bullseye' if are_bullseyes else 'Board'}_{n}", (x0, 0, z0), template="Prefabs/Street/Target", active=False,
                    rotation=[0, place.heading, 0], TargetObject={
                        "appeartype": "Rotate" if stands_up else "None", "destroytype": "Physic" if stands_up else "None",
                        "pos": [x0, 0, z0], "target": [x1, 0, z1], "rot": [0, place.heading, 0], "startfrom": 1 + n // 2 * 9,
                        "duration": 7, "speed": 1 + n / 4, "hp": 1 + n // 4, "Id": 1 if stands_up else 2})
    return [target(n) for n in range(6)]


# --- Cut-scenes, laid out for the first place of their scene -------------------------------------------------

def actor(look, x=0, z=0):
    body = node("Body", SkinnedRenderer={"mesh": "Meshes/Zombies/" + look, "materials": ["Materials/Zombies/Skin"]})
    return node(look, (x, 0, z), body, rotation=[0, 180, 0], ClipPlayer={"defaultClip": "Animations/Zombies/Human/Walk1"})


def titles(text):
    """What the overlay beside the sequence is told."""
    return [{"object": "Overlay", "operation": "Init"},
            {"object": "Overlay", "operation": "SetCutSceneDes", "time": 0.5, "argument": text}]


def sequence_cut_scene():
    """The camera sinks from the cinema's sign to the crowd that leaves it, and backs away."""
    seconds = 8
    flight = write("Animations/Corner/Opening", "clip", {"length": seconds, "smooth": True, "curves": {
        "Camera": {"position": [[0, [2, 7, 19]], [3.5, [-1, 1.4, 16]], [seconds, [0, 1.7, 0]]],
                   "rotation": [[0, [0, -10, 0]], [3.5, [-3, 6, 0]], [seconds, [0, 0, 0]]]},
        "Crowd": {"position": [[0, [0, 0, 25]], [seconds, [0, 0, 18]]]}}})
    item = node("Opening", (0, 0, 0), node("Camera", Camera={"fieldOfView": 45, "depth": 0.5, "farDistance": 400}),
                node("Crowd", (0, 0, 25), actor("Homeless", -1.6), actor("NormalMale", 0.3, -1), actor("Police", 2, 0.6)),
                {"name": "Overlay", "template": "Prefab/UI/Battle/CutScene"},
                node("Wind", SoundSource={"clip": "Sounds/Wind"}), active=False, TLW_CutSceneCreator={}, CutSceneItemV2={"player": "."},
                SequencePlayer={"clips": [{"object": ".", "clip": flight}], "calls": [*titles("The late show is over."), {"object": "Wind", "operation": "play"}]})
    return [item], {"CutSceneManager": {"cutScene": "."}, "CutSceneV2": {"cutsceneitemv2": "Opening"}}


def scripted_cut_scene():
    """A look up at the station's clock, a pane that bursts, and a ride back along the platform."""
    look = node("Look", (0, 0, 0), node("From", (2, 1.6, 18), rotation=[-24, -8, 0]), node("To", (0, 1.6, 20), rotation=[0, 8, 0]),
                CutSceneElemSimple={"From": "From", "To": "To", "MoveSpeed": 1.2, "RotSpeed": 12, "EndSceneDelay": 1})
    way = [node(str(n), at) for n, at in enumerate([(0, 1.6, 20), (-2, 2.4, 14), (1, 2.2, 6), (0, 1.7, 0)])]
    ride = node("Ride", (0, 0, 0), *way, Path={}, QRoute={}, CutSceneElemRoute={"Route": ".", "Speed": 7, "Rotate": False, "AutoBrake": True})
    pane = node("Pane", (0, 0, 29.6), MeshRenderer={"mesh": "Meshes/Street/Pane", "materials": ["Materials/Glass"], "castsShadows": False})
    shards = node("Shards", rotation=[0, 180, 0], active=False, ParticleSystem=burst(
        "#d8f0ff", 90, shape="Box", shapeScale=[2.4, 4, 0.1], lifetime=1, speed=[1, 4], size=0.12, gravity=1))
    arm = node("Signal", (5.6, 3.4, 27), **drawn("Meshes/Station/SignalArm", [box([1.4, 0.24, 0.05], (-0.6, 0, 0), RED)]))
    write("Prefabs/Station/Actor", "template", actor("NormalMale") | {"RovivuCutscene": {}})
    parts = [look, ride, pane, shards, arm, node("Role", CutSceneAction={"RovivuCutscene": ["@Prefabs/Station/Actor"]}),
             node("Break", CutSceneWindowBreak={"Obj": "/CutSceneManager/Pane", "BrokenEffect": "/CutSceneManager/Shards", "EffectDir": "/CutSceneManager/Shards", "StartTime": 2.5}),
             node("Turn", CutSceneObjActionRotate={"Obj": "/CutSceneManager/Signal", "to": [0, 0, -50], "duration": 1, "StartTime": 1}),
             node("Titles", (0, 0, 0), {"name": "Overlay", "template": "Prefab/UI/Battle/CutScene"}, active=False, CutSceneObjAction={},
                  SequencePlayer={"calls": titles("The last train has left.")})]
    return parts, {"CutSceneV1": {}, "CutSceneItem": {"Elements": ["Look", "Ride"]}, "CutSceneSound": {"soundid": GLASS_SOUND, "time": 2.5},
                   "CutSceneManager": {"cutScene": ".", "Scenarios": ["."], "Sounds": ["."], "RovivuActions": ["Role"],
                                       "ObjectAction": ["Break", "Turn", "Titles"]}}


# --- Tanks that burst ---------------------------------------------------------------------------------------

def tanks():
    """They show from afar what is in them: fuel is red, and a lamp blinks on it; nitrogen is white and smokes."""
    def tank(name, kind, shapes, *parts, **members):
        write("Prefabs/Street/" + name, "template", {
            "layer": "DynamicObject", "BoxCollider": {"center": [0, 0.75, 0], "size": [0.9, 1.5, 0.9]},
            "NavObstacle": {"center": [0, 0.75, 0], "size": [0.7, 1.5, 0.7]},
            "ControlDynamicObject": {"typeDynamicObject": kind, "heath": 3, **members}, "children": [
                node("Body", **drawn("Meshes/Street/" + name, shapes)), *parts]})

    def flask(color, band):
        return [post(0.4, 1.1, (0, 0.1, 0), color, segments=14), post(0.4, 0.22, (0, 1.2, 0), color, top=0.14, segments=14),
                post(0.1, 0.16, (0, 1.4, 0), STEEL), post(0.3, 0.1, (0, 0, 0), DARK, segments=14),
                post(0.41, 0.2, (0, 0.62, 0), band, segments=14, **lit(0.35)),
                rod((-0.24, 1.25, 0), (-0.24, 1.6, 0), (0.24, 1.6, 0), (0.24, 1.25, 0), radius=0.03, color=DARK)]

    blinks = particles("#ff5030", loops=True, rate=1.2, lifetime=0.5, speed=0, size=0.8, shape="Point")
    tank("FuelTank", "FuelTank", flask("#b02018", "#ffb020"), node("Lamp", (0, 1.6, 0), ParticleSystem=blinks))
    cold = particles("#c8ecff90", "Mist", rate=6, lifetime=[1, 2], speed=[0.1, 0.4], size=[0.4, 0.9], shape="Circle", startsFull=True)
    tank("NitrogenTank", "LiquidNitrogen", flask("#d4dce0", "#40b0ff"), node("Cold", (0, 0.15, 0), ParticleSystem=cold),
         strDestroyEffect="Effects/FrostBurst")


# --- Props that fall when somebody walks into them ------------------------------------------------------------

def props():
    """Who bumps into them has to be well inside their box, which is larger than the thing."""
    def prop(name, component, values, *parts, **more):
        write("Prefabs/Street/" + name, "template", {
            component: values, "BoxCollider": {"center": [0, 0.6, 0], "size": [1.6, 1.2, 1.6], "isTrigger": True}, **more, "children": parts})

    def clip(name, turns, *events):
        """Tilts the body: (time, towards the player, to the side)."""
        return write("Animations/Street/" + name, "clip", {"length": turns[-1][0], "smooth": True, "events": events, "curves": {"Body": {
            "rotation": [[time, [-tilt, 0, side]] for time, tilt, side in turns]}}})

    can = [post(0.3, 0.95, (0, 0, 0.3), "#3c5a48", top=0.34, segments=12), post(0.36, 0.08, (0, 0.95, 0.3), DARK, segments=12),
           post(0.325, 0.05, (0, 0.25, 0.3), "#2c4436", top=0.33, segments=12, **row(3, y=0.25))]
    falls = clip("CanFalls", [(0, 0, 0), (0.5, 90, 0), (0.62, 80, 0), (0.76, 90, 0), (1.2, 90, 9), (1.7, 90, 3)], [0.5, "PlaySound"], [1.7, "OnEnd"])
    prop("Can", "ObjectPlayAnimOnce", {"AnimationRef": "."}, node("Body", (0, 0, -0.3), **drawn("Meshes/Street/Can", can)),
         node("Way", (0, 0, -0.8), NavObstacle={"center": [0, 0.3, 0], "size": [0.5, 0.6, 0.9], "cuts": False}),
         ClipPlayer={"defaultClip": falls, "playsOnEnable": False}, SoundTrigger={"effectID": KICK_SOUND})

    # No higher than a hip, since those who come straight on walk up behind it.
    board = [box([0.8, 0.06, 0.5], color=DARK), post(0.05, 0.35), box([0.8, 0.44, 0.05], (0, 0.3, 0), YELLOW, bevel=0.02),
             box([0.12, 0.4, 0.06], (-0.26, 0.32, 0), DARK, turn=[0, 0, 24], **row(3, x=0.26))]
    rocks = [(0, 0, 0), (0.2, 48, 0), (0.5, -26, 0), (0.8, 14, 0), (1.1, -7, 0), (1.5, 0, 0)]
    clips = [clip("SignFirst", rocks, [0.2, "PlaySound"]), clip("SignLoop", [(time, tilt / 2, side) for time, tilt, side in rocks])]
    prop("Sign", "ObjectPlayAnimMoreThanOnce", {"AnimationRef": "."}, node("Body", **drawn("Meshes/Street/Sign", board)),
         ClipPlayer={"clips": clips}, SoundTrigger={"effectID": METAL_SOUND})

    size = 0.46
    carton = drawn("Meshes/Street/Carton", [box([size] * 3, (0, -size / 2, 0), "#9a7a50", bevel=0.01, stuff="wood"),
                                            box([0.08, size + 0.01, size + 0.01], (0, -size / 2 - 0.005, 0), "#c8b48c")])
    stack = [(-0.26, 0, 0, 4), (0.26, 0, 0.04, -7), (-0.2, 1, 0.02, -5), (0.24, 1, 0, 10), (0, 2, 0, 20)]
    prop("Cartons", "ObjectPlayPhysicOnce", {"RadiusForce": 3, "Force": 320}, *[
        node(f"Carton {n}", (x, size * (level + 0.5), z), rotation=[0, turn, 0], layer="RovivuPart", **carton,
             BoxCollider={"size": [size] * 3}, Body={"isKinematic": True, "mass": 2}) for n, (x, level, z, turn) in enumerate(stack)])


def scattered(scene):
    """On the ways of those who come in, and only in battles that ask for them."""
    def things(place):
        for name, door, share in PROPS:
            way_in = place.way_in(door)
            x, z = place.world(way_in.x * share, way_in.z * share)
            turn = place.heading + (180 if name == "Cartons" else 0)  # they are pushed the way that they face
            yield node(name, (x, 0, z), rotation=[0, turn, 0], template="Prefabs/Street/" + name, active=False)
    others = [{"DeactivePos": [number for number in range(4) if number != place.number]} for place in scene.places]
    spots = [node(place.name, (0, 0, 0), *things(place), CustomByPlayerPos=rule) for place, rule in zip(scene.places, others)]
    return node("Props", (0, 0, 0), *spots, DynamicObjectManager={"dynamicObjects": [
        {"obj": f"{place.name}/{name}", "isActive": True, "isEnableCollider": True} for place in scene.places for name, *_ in PROPS]})


# --- Doors --------------------------------------------------------------------------------------------------

def doors():
    """Three close a way of 3.7 metres: who comes into their box from behind stops and strikes. The gate is the player's."""
    width, height = 3.7, 2.7
    box_behind = {"center": [0, 1.3, 0.45], "size": [width, 2.6, 0.9], "isTrigger": True}
    shakes = {"style": "BackAndForth", "duration": 0.05, "isScaled": True, "enabled": False}
    strikes = {"HitCountToDown": 2, "shakeeffect": ".", "TimeShake": 0.3}

    def leaf(name, shapes, wide=width, layer="Ground", x=0, y=0, **members):
        return node("Leaf", (0, y, 0), **drawn("Meshes/Street/" + name, shapes), layer=layer, ControlEffectObject={"effectType": "Iron"},
                    BoxCollider={"center": [x, height / 2 - y, 0], "size": [wide, height, 0.1]}, **members)

    def door(name, *parts):
        write("Prefabs/Street/" + name, "template", {"children": parts})

    bars = [box([0.06, height, 0.06], (-1.8, 0, 0), STEEL, **row(16, 0.24)), box([width, 0.1, 0.1], (0, 0.1, 0), STEEL, **row(3, y=1.2))]
    door("CellDoor", node("CellDoor", (0, 0, 0), leaf("CellDoor", bars, layer="Fence"), BoxCollider=box_behind, Body={"isKinematic": True},
                          TweenComponent={"property": "Position", **shakes},
                          ObstaclePrisonDoor={**strikes, "moveDir": [0.06, 0, 0], "moveTarget": [3.6, 0, 0], "TimeOpen": 0.8}))

    slats = [box([width, 0.2, 0.07], (0, -height + 0.02, 0), "#7c8488", **row(12, y=0.222)), box([width, 0.12, 0.14], (0, -height, 0), YELLOW)]
    rolls = {"property": "Scale", "from": [1, 1, 1, 0], "to": [1, 0.06, 1, 0], "duration": 0.9, "isScaled": True, "enabled": False}
    door("Shutter", node("Shutter", (0, 0, 0), leaf("Shutter", slats, y=height, TweenComponent=rolls), BoxCollider=box_behind,
                         Body={"isKinematic": True}, TweenComponent={"property": "Rotation", **shakes}, ObstacleScrollDoor={**strikes, "scrollup": "Leaf"}))

    def wing(name, other, side):
        """Hangs on the left (-1) or on the right (1)."""
        half = width / 2
        panel = [box([half - 0.03, height, 0.08], (-side * half / 2, 0, 0), "#6c4e30", stuff="wood"),
                 box([1.3, 0.9, 0.11], (-side * half / 2, 0.3, 0), "#584228", stuff="wood", **row(2, y=1.15)),
                 post(0.05, 0.3, (-side * (half - 0.2), 1.1, -0.08), YELLOW)]
        behind = {"center": [-side * half / 2, 1.3, 0.45], "size": [half, 2.6, 0.9], "isTrigger": True}
        return node(name, (side * half, 0, 0), leaf(name, panel, half, x=-side * half / 2), BoxCollider=behind, Body={"isKinematic": True},
                    TweenComponent={"property": "Rotation", **shakes},
                    ObstacleDoor={**strikes, "TimeOpen": 0.25, "ShakeDir": [0, 3, 0], "OpenRot": [0, -side * 105, 0], "otherDoor": "/" + other})
    door("DoubleDoor", wing("LeftWing", "RightWing", -1), wing("RightWing", "LeftWing", 1))

    def gate_wing(name, other, side):
        mesh = [box([0.05, 1.9, 0.05], (-side * 0.06, 0.1, 0), STEEL, **row(6, -side * 0.2)), box([1.08, 0.06, 0.06], (-side * 0.55, 0.1, 0), STEEL, **row(3, y=0.92))]
        # It lies so that it turns upwards, on both sides of the gate.
        lever = [post(0.04, 0.16, (0, -0.08, 0), DARK, segments=8), box([0.26, 0.03, 0.05], (side * 0.1, -0.1, 0), YELLOW, **row(2, y=0.17))]
        latch = node("Lock", (-side * 0.98, 1, 0), node("Latch", **drawn("Meshes/Street/Latch" + name, lever)), rotation=[90, 0, 0])
        return node(name, (side * 1.1, 0, 0), node("Leaf", (0, 0, 0), latch, **drawn("Meshes/Street/" + name, mesh)), node("Front", (0, 0, -1)), node("Back", (0, 0, 1)),
                    layer="Ignore Rays", BoxCollider={"center": [-side * 0.55, 0.5, 0], "size": [1.1, 1, 3], "isTrigger": True},
                    ObjDoor={"collider": ".", "front": "Front", "behide": "Back", "door": "Leaf", "otherDoor": "/" + other,
                             "handle": "Leaf/Lock/Latch", "handleOpenAngle": side * 70,
                             "openFromFront": side * 95, "openFromBehide": -side * 95})
    posts = [post(0.06, 2.2, (1.16, 0, 0), STEEL, mirror=True), *[put(fence(0.9, 2), x) for x in (-1.7, 1.7)]]
    door("Gate", gate_wing("LeftGate", "RightGate", -1), gate_wing("RightGate", "LeftGate", 1), node("Fence", **drawn("Meshes/Street/GateFence", posts)))


def gates(scene):
    """Between its places, where the player goes from one to another."""
    def gate(one, other):
        way = math.degrees(math.atan2(other.x - one.x, other.z - one.z))
        return node(f"{one.name} to {other.name}", ((one.x + other.x) / 2, 0, (one.z + other.z) / 2), rotation=[0, way, 0], template="Prefabs/Street/Gate")
    return node("Gates", (0, 0, 0), *[gate(*pair) for pair in itertools.combinations(scene.places, 2)])


# --- Holes through which zombies of a level design come -----------------------------------------------------

def holes():
    rubble = put([box([0.3, 0.14, 0.22], color="#6a665c", stuff="concrete")],
                 scatter={"count": 14, "area": [1.8, 1.8], "varyTurn": 40, "varyScale": 0.5})
    gap = drawn("Meshes/Street/Hole", [post(0.9, 0.06, (0, -0.03, 0), "#08080a", segments=9)], shadows=False)
    debris = drawn("Meshes/Street/Debris", [rubble])
    write("Prefab/EffectEnviroment/GroundHole", "template", {**gap, "children": [node("Debris", **debris)]})
    falls = node("Debris", **debris, ObjectFallDown={"Duration": 0.5, "DelayDisable": 3, "DurationTotal": 5})
    write("Prefab/EffectEnviroment/Hole", "template", {**gap, "children": [node("Below", (0, -4.6, 0), falls)]})
