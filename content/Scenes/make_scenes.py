#!/usr/bin/env python3
"""Writes the generated battle scenes, and for all five the template "Places": spawn points, light and what happens.

After a change to what is solid, save the scene's ground anew: ./play --headless --scene NAME --save-ground GROUND
"""

import happenings
import sets
from places import BRIDGE, CORNER, DOORS, ENTRANCES, HOSPITAL, PRISON, STATION
from scene_kit import Set, node, write

SKIES = {"Day": "#78b4ff", "Dusk": "#6a5ca8", "Overcast": "#d0dcd8"}


def gameplay(scene, targets):
    """The first child holds the spawn points: some modes look for them there."""
    doors, ways = [], []
    for place, name in [*((place, door) for place in scene.places for door in DOORS), *scene.more_doors()]:
        door = place.way_in(name)
        x, z = place.world(door.x, door.z)
        entry = {"rovivuRotate": place.yaw(door)}
        if door.entrance:
            entry |= {"appearanceType": ENTRANCES[door.entrance][1], "AppearHeight": door.height, "AppearJumpDistance": door.gap}
            if door.entrance == "fall":
                entry["fallDownHeight"] = door.height
        if door.entrance == "rooftop":
            entry["longRangeAttack"] = True
        doors.append(node(f"{place.name} {name}", (x, door.height if door.entrance in ("rooftop", "perch") else 0, z), rotation=[0, place.yaw(door), 0], RovivuPlacement=entry))
        if name in DOORS:
            x, z = place.world(door.x / 5, door.z * 0.58)
            ways.append(node(f"{place.name} {name}", (x, 0, z)))
    groups = {"rovivuSpawnPoints": ("Doors", doors), "rovivuWayPoints": ("Ways", ways), "targetObjects": ("Targets", targets)}
    fields = {field: [f"{name}/{part['name']}" for part in parts] for field, (name, parts) in groups.items()}
    return node("Gameplay", (0, 0, 0), *[node(name, (0, 0, 0), *parts) for name, parts in groups.values() if parts], smoke(scene),
                Gameplay={**fields, "Smoke3": "Smoke"})


def smoke(scene):
    """Hides the doors of the first place when a battle is played in the player's own room."""
    x, z = scene.places[0].world(0, 13)
    cloud = {"loops": False, "playsOnEnable": False, "rate": 14, "shape": "Box", "shapeScale": [16, 0.6, 3], "lifetime": [4, 6],
             "speed": [0.05, 0.2], "size": [2, 4], "gravity": -0.01, "color": "#8a94a028", "color2": "#c8d0d818",
             "sizeOverLife": [[0, 0.4], [0.4, 1], [1, 0.8]], "colorOverLife": [[0, "#ffffff00"], [0.3, "#ffffffff"], [1, "#ffffff00"]]}
    return node("Smoke", (x, 0.4, z), active=False, ParticleSystem=cloud)


def light_of(view):
    """Battles that name no place get the light of the first."""
    place, mood = view.place, view.place.mood
    above, beside, below = mood.ambient
    air = {"fog": True, "fogMode": "ExponentialSquared", "fogColor": mood.fog, "fogDensity": mood.density,
           "sky": f"Materials/{mood.sky}Sky", "ambientSky": above, "ambientEquator": beside, "ambientGround": below,
           "ambientIntensity": mood.brightness}
    suns = [node(name, rotation=[mood.sun[0], mood.sun[1], 0],
                 Light={"kind": "Directional", "color": sun[0], "intensity": sun[1], "castsShadows": name == "Sun"})
            for name, sun in (("Sun", (mood.color, mood.strength)), ("Skylight", mood.second)) if sun]
    others = [number for number in range(0 if place.number > 1 else 1, len(place.scene.places) + 1) if number != place.number]
    return view.placed(f"Light of {place.name}", *suns, *view.lights, SceneSettings=air, CustomByPlayerPos={"DeactivePos": others})


def beacon_points(scene):
    points = [node(place.name, (x, 0, z)) for place in scene.places for x, z in [place.world(-2.4, 8)]]
    return node("Beacons", (0, 0, 0), *points, BeaconManager={"SpawnPoint": "."},
                BeaconSpawnPoint={"SpawnPoint": [point["name"] for point in points]})


def air(scene):
    """What the place sounds like between the shots."""
    return node("Air", (0, 0, 0), SoundItemComponent={"_type": "Effect"},
                SoundSource={"clip": "Sounds/Air/" + scene.folder, "volume": 0.5, "loops": True, "playsAtStart": True})


def write_places(scene, views, targets=(), cut_scene=((), {"CutSceneManager": {}})):
    parts, members = cut_scene
    return write(f"Prefabs/{scene.folder}/Places", "template", {"children": [
        *[light_of(view) for view in views[:len(scene.places)]], *[view.build() for view in views],
        gameplay(scene, targets), beacon_points(scene), air(scene), happenings.scattered(scene), Set(scene[1]).placed("CutSceneManager", *parts, **members)]})


def write_scene(scene, name, ground_name, layout, **happens):
    ground, views = layout
    write("Scenes/" + name, "scene", {"objects": [
        ground, {"name": "Places", "template": write_places(scene, views, **happens)},
        {"name": "Battle", "template": "Prefabs/Battle/Battle"}, happenings.gates(scene),
        {"name": "Walkable Ground", "NavMeshData": {"mesh": f"NavMesh/Data/{ground_name}/Walker"}}]})


for sky, color in SKIES.items():
    write(f"Materials/{sky}Sky", "material", {"shader": "Sky", "values": {"_Color": color}})
write_places(HOSPITAL, sets.hospital())
write_places(BRIDGE, sets.bridge())
write_scene(PRISON, "EVR_Prison_001", "Prison", sets.prison(), targets=happenings.targets(PRISON[1], False))
write_scene(STATION, "EVR_TrainStation_001", "Subway_Station", sets.station(), targets=happenings.targets(STATION[2], True),
            cut_scene=happenings.scripted_cut_scene())
write_scene(CORNER, "EVR_City Corner_001", "City_Corner", sets.corner(), cut_scene=happenings.sequence_cut_scene())
happenings.portals()
happenings.beacons()
happenings.holes()
happenings.tanks()
happenings.props()
happenings.doors()
