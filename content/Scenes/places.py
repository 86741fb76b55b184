"""The battle scenes and the places where the player stands in them. The tables and the scenes are made from this.

What belongs to a place is given as the player sees it: x to the right, z ahead.
"""

import math
from dataclasses import dataclass, field

# Where zombies walk in. Every place has these six, in this order.
DOORS = ["ahead", "left", "right", "far", "farleft", "farright"]
WIDE = [(0.5, 19), (-8.5, 18), (8.5, 18), (0, 25), (-9, 24), (9, 24)]
NARROW = [(0.5, 19), (-3.5, 20), (3.5, 21), (0, 24), (-4.5, 24), (4.5, 23.5)]
TANKS = [(-3, 12.5), (4, 16.5), (1.8, 14.5)]

# Other ways in: the game's number and word for each, and who knows it, by name or family. "human" are those with the newer controller, "walker"
# those whose tables drive them.
ENTRANCES = {"ground": (1, "ClimbUp", ("human", "walker")), "ledge": (15, "Jump_Any_Height", ("human",)),
             "ceiling": (16, "Broken_Ceiling", ("human",)), "window": (5, "Jump_Window_1", ("walker",)),
             "container": (11, "Jump_Container", ("walker",)), "wall": (0, "Normal", ("climber",)),
             "fall": (14, "FallDown_Ragdoll", ("walker",)), "drop": (2, "Falldown", ("walker",)), "fence": (0, "Normal", ("human",)),
             "hurdle": (0, "Normal", ("human", "walker")), "wreck": (4, "CreepOut", ("hound",)),
             "manhole": (13, "JumpUp", ("walker",)), "tree": (2, "Falldown", ("ripper",)), "meadow": (0, "Normal", ("deer",)), "perch": (0, "Normal", ("toad",)),
             "rooftop": (1, "ClimbUp", ("Professor",))}  # he throws from up there
DESIGNED = ("ceiling", "wall", "fence", "hurdle", "meadow", "perch")  # these need the holes, links and ways of a level design


@dataclass
class Door:
    """Where somebody stands once he is in, and how he gets there."""
    x: float
    z: float
    entrance: str
    height: float = 0     # of the ledge, of the ceiling, or of the fall; for climbers, of where they begin
    gap: float = 0        # from the ledge's edge to here
    facing: float = None  # degrees to the right of the player's view; without it he faces the player
    over: tuple = ()      # a fence: where he begins to climb, both edges of its top at that height, and where he lands;
                          # a hurdle, which he leaps: where he takes off, and where he lands, two metres on
    first: tuple = ()     # where a deer goes and grazes before all else, or a toad leaps to


@dataclass
class Mood:
    """The light of a place: the sun or moon by height and by where it shines, and the air."""
    sun: tuple
    color: str
    strength: float
    sky: str
    fog: str
    density: float
    ambient: tuple  # from above, from the sides, from below
    brightness: float = 1
    second: tuple = None  # colour and strength of a second sun


NIGHT = Mood((38, 292), "#9db8ff", 1.05, "Night", "#263348", 0.02, ("#4a5a78", "#353e50", "#252427"))
FULL_MOON = Mood((30, 140), "#a8c4ff", 1.3, "Night", "#1e2c46", 0.014, ("#566a92", "#46526c", "#2a2a30"), 1.25)
SUNSET = Mood((9, 212), "#ffb479", 1.7, "Dawn", "#a07a62", 0.0085, ("#7a85a6", "#8c7a78", "#4a4142"), 1.35,
              ("#b4bfdc", 0.7))
EVENING = Mood((17, 62), "#ffa860", 1.9, "Dawn", "#a8806a", 0.009, ("#7480a8", "#7c7080", "#463e40"), 1.2)
DUSK = Mood((14, 230), "#ff7858", 1.5, "Dusk", "#5e4660", 0.012, ("#6a6498", "#72607c", "#3a3240"), 1.35)
MORNING = Mood((27, 305), "#ffe6bc", 1.5, "Day", "#a4b2bc", 0.008, ("#7c92b8", "#767c88", "#48443e"), 1.15)
AFTERNOON = Mood((36, 22), "#ffd49a", 1.6, "Dawn", "#b0987c", 0.008, ("#8490b4", "#8a8088", "#4e4640"), 1.2)
HAZE = Mood((42, 40), "#e4ecd0", 0.95, "Overcast", "#7e8c84", 0.016, ("#84948e", "#6c7672", "#3e403a"), 1.15)


@dataclass(eq=False)
class Place:
    name: str
    x: float
    z: float
    heading: float
    mood: Mood
    doors: list = None
    tanks: list = None
    more_doors: dict = field(default_factory=dict)  # by their names; new ones change no number of the others' doors
    climb: tuple = ()     # over a wall to the right of which there is room: a point on the floor, points (x, y, z) on it, one below
    nests: tuple = ((-2.6, 11), (2.8, 13.5), (-0.4, 16))  # where eggs lie
    number: int = 0       # from 1 in its scene
    scene: "Scene" = None

    def world(self, x, z):
        turn = math.radians(self.heading)
        return (round(self.x + x * math.cos(turn) + z * math.sin(turn), 2) + 0,
                round(self.z - x * math.sin(turn) + z * math.cos(turn), 2) + 0)

    def door(self, name):
        """Its number among all spawn points of the scene."""
        if name in DOORS:
            return (self.number - 1) * len(DOORS) + DOORS.index(name)
        return len(self.scene.places) * len(DOORS) + self.scene.more_doors().index((self, name))

    def way_in(self, name):
        if name in DOORS:
            return Door(*self.doors[DOORS.index(name)], "")
        assert name in self.more_doors, f"{self.scene.folder}, {self.name}, has no door {name}: places.py"
        return self.more_doors[name]

    def yaw(self, door):
        """Where somebody looks who comes in there."""
        turn = 180 + math.degrees(math.atan2(door.x, door.z)) if door.facing is None else door.facing
        return round(self.heading + turn) % 360

    def sun(self):
        return [self.mood.sun[0], (self.mood.sun[1] + self.heading) % 360, 0]


class Scene:
    def __init__(self, id, folder, first_map_place, *places):
        self.id, self.folder, self.first_map_place, self.places = id, folder, first_map_place, places
        for number, place in enumerate(places, 1):
            place.number, place.scene = number, self
            place.doors, place.tanks = place.doors or WIDE, place.tanks or TANKS

    def __getitem__(self, number):
        return self.places[number - 1]

    def more_doors(self):
        return [(place, name) for place in self.places for name in place.more_doors]


HOSPITAL = Scene(
    2, "Hospital", 1,
    Place("Entrance", 0, 0, 0, NIGHT, [(0.5, 19), (-10.5, 18.5), (10.8, 17.8), (0, 25.5), (-12, 24), (9.5, 23.5)],
          [(-2.8, 12.5), (4.6, 17.2), (1.8, 15.4)], {
              "ambulance": Door(-4.7, 13.3, "container", facing=108), "wreck": Door(6.4, 12.5, "wreck", facing=156)}),
    Place("Wing", 6, -5, 275, AFTERNOON, [(0.5, 19), (-6, 18), (5, 17), (0, 26), (-7, 24), (4.5, 25)]),
    Place("Gate", 0, 14, 180, HAZE, [(0.5, 19), (-7, 18.5), (7, 18.5), (0, 25), (-8, 24), (8, 24)],
          [(-3, 14), (4, 16.5), (1.8, 15)]))
BRIDGE = Scene(
    3, "Bridge", 6,
    Place("Barricade", 0, 0, 0, SUNSET, [(0.5, 19), (-2.8, 21), (3, 22), (0.4, 25), (-4, 26.5), (6.6, 27)],
          [(-3.4, 13.2), (3.4, 16.2), (0.6, 20.5)], {"container": Door(4.4, 14.9, "container", facing=204)}),
    Place("Middle", 0, 14, 180, FULL_MOON, NARROW, [(-3, 14), (4, 16.5), (1.8, 15)], {"girder": Door(-1.6, 18, "fall", 6.5)}),
    Place("Far End", -1.5, 36, 4, MORNING, NARROW))
PRISON = Scene(
    4, "Prison", 21,
    Place("Yard", 0, 4, 0, MORNING, more_doors={
        "tunnel": Door(2.5, 14, "ground"),
        "fence": Door(16.5, 14.5, "fence", 3.3, over=((14.4, 14), (13.6, 14), (13.3, 14), (11.6, 13.6))),
        "bench": Door(-10.8, 19, "hurdle", over=((-9.6, 11.2), (-7.6, 10.9)))}),
    Place("Gate", 4, -4, 90, FULL_MOON, more_doors={"booth": Door(-5.2, 13.2, "ledge", 3.1, 1.5, 90)}),
    Place("Workshop", -4, -4, 270, DUSK, more_doors={"dumpster": Door(7.2, 12.1, "window", facing=243)}))
STATION = Scene(
    5, "Station", 24,
    Place("Platform", 0, 4, 0, DUSK, NARROW, more_doors={
        "train": Door(-5.4, 16, "window", facing=90), "roof": Door(5.9, 15, "ceiling", 5),
        "wall": Door(-4.5, 24, "wall"), "rafters": Door(6.4, 8, "wall", 5), "eaves": Door(4.1, 16.5, "drop")},
        climb=((-6.6, 24), (-7.55, 1.6, 24), (-7.55, 2.6, 18), (-7.55, 1.6, 12), (-6.4, 11))),
    Place("Freight Yard", 4, -4, 90, EVENING, more_doors={"container": Door(-10.2, 14.5, "container", facing=90), "perch": Door(12.3, 13, "perch", 2.6, first=(8.6, 10.6))}),
    Place("Engine Shed", -4, -4, 270, HAZE, more_doors={"coach": Door(9.6, 18, "window", facing=270)}))
CORNER = Scene(
    6, "Corner", 27,
    Place("Cinema", 0, 4, 0, FULL_MOON, NARROW, more_doors={
        "marquee": Door(-2.5, 25.2, "ledge", 5.2, 2.1), "shop": Door(-7.5, 19.5, "window", facing=90)}),
    Place("Filling Station", 4, -4, 90, MORNING, more_doors={"canopy": Door(0.5, 20, "ceiling", 4.8), "rooftop": Door(-3.4, 18.6, "rooftop", 5.8)}),
    Place("Square", -4, -4, 270, AFTERNOON, more_doors={
        "grave": Door(-0.6, 14, "ground"), "manhole": Door(4.6, 15, "manhole"),
        "tree": Door(-11.8, 16.4, "tree"), "maple": Door(11.8, 16.4, "tree"),
        "meadow": Door(-8.5, 22.5, "meadow", first=(-4, 16))}))
SCENES = [HOSPITAL, BRIDGE, PRISON, STATION, CORNER]
TOWER_SCENE = 23  # its battles are fought on the bridge
