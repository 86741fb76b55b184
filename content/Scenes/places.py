"""The battle scenes and the places where the player stands in them. The tables and the scenes are made from this.

What belongs to a place is given as the player sees it: x to the right, z ahead.
"""

import math
from dataclasses import dataclass

# Where zombies enter. Every place has these six, in this order.
DOORS = ["ahead", "left", "right", "far", "farleft", "farright"]
WIDE = [(0.5, 19), (-8.5, 18), (8.5, 18), (0, 25), (-9, 24), (9, 24)]
NARROW = [(0.5, 19), (-3.5, 20), (3.5, 21), (0, 24), (-4.5, 24), (4.5, 23.5)]
TANKS = [(-3, 12.5), (4, 16.5), (1.8, 14.5)]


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


@dataclass
class Place:
    name: str
    x: float
    z: float
    heading: float
    mood: Mood
    doors: list = None
    tanks: list = None
    number: int = 0  # from 1 in its scene
    scene: "Scene" = None

    def world(self, x, z):
        turn = math.radians(self.heading)
        return (round(self.x + x * math.cos(turn) + z * math.sin(turn), 2) + 0,
                round(self.z - x * math.sin(turn) + z * math.cos(turn), 2) + 0)

    def door(self, name):
        """Its number among all spawn points of the scene."""
        return (self.number - 1) * len(DOORS) + DOORS.index(name)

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


HOSPITAL = Scene(
    2, "Hospital", 1,
    Place("Entrance", 0, 0, 0, NIGHT, [(0.5, 19), (-10.5, 18.5), (10.8, 17.8), (0, 25.5), (-12, 24), (9.5, 23.5)],
          [(-2.8, 12.5), (4.6, 17.2), (1.8, 15.4)]),
    Place("Wing", 6, -5, 275, AFTERNOON, [(0.5, 19), (-6, 18), (5, 17), (0, 26), (-7, 24), (4.5, 25)]),
    Place("Gate", 0, 14, 180, HAZE, [(0.5, 19), (-7, 18.5), (7, 18.5), (0, 25), (-8, 24), (8, 24)],
          [(-3, 14), (4, 16.5), (1.8, 15)]))
BRIDGE = Scene(
    3, "Bridge", 6,
    Place("Barricade", 0, 0, 0, SUNSET, [(0.5, 19), (-2.8, 21), (3, 22), (0.4, 25), (-4, 26.5), (6.6, 27)],
          [(-3.4, 13.2), (3.4, 16.2), (0.6, 20.5)]),
    Place("Middle", 0, 14, 180, FULL_MOON, NARROW, [(-3, 14), (4, 16.5), (1.8, 15)]),
    Place("Far End", -1.5, 36, 4, MORNING, NARROW))
PRISON = Scene(4, "Prison", 21, Place("Yard", 0, 4, 0, MORNING), Place("Gate", 4, -4, 90, FULL_MOON),
               Place("Workshop", -4, -4, 270, DUSK))
STATION = Scene(5, "Station", 24, Place("Platform", 0, 4, 0, DUSK, NARROW), Place("Freight Yard", 4, -4, 90, EVENING),
                Place("Engine Shed", -4, -4, 270, HAZE))
CORNER = Scene(6, "Corner", 27, Place("Cinema", 0, 4, 0, FULL_MOON, NARROW), Place("Filling Station", 4, -4, 90, MORNING),
               Place("Square", -4, -4, 270, AFTERNOON))
SCENES = [HOSPITAL, BRIDGE, PRISON, STATION, CORNER]
TOWER_SCENE = 23  # its battles are fought on the bridge
