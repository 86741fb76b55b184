"""The level designs of battles: places of their own for all that comes. battle/gameplay/LevelDesign.cpp tells how the game
reads them."""

import math

from kinds.fliers import BAT_AREA, circle, flight, joining
from places import ENTRANCES

EYES = 1.7  # metres above the ground
OVER_A_WALL = 1  # the game's number for such a way
ATTACKS_THERE, STOPS_THERE = 3, 2  # its numbers for a place where somebody stays for a while: what he does, and his way
POINT_COLUMNS = ("ID Mission SpawnPoint JumpPoint TopWallPoint1 TopWallPoint2 WayPoint AppearType WayPointActionType "
                 "WayPointPathType FlyingPath ExtentData")
INFO_COLUMNS = "Mission PlayerPosition PlayerEulerAngle RotateMinMaxX RotateMinMaxY SceneId ExtentData"
SIDES = dict(ahead=0, left=-1, right=1)


def joined(numbers, separator):
    return separator.join(f"{number:.10g}" for number in numbers)


class Design:
    """Gets its rows one by one, and tells for each where the zombie table has to send them."""

    def __init__(self, mission, place):
        self.mission, self.place = mission, place
        self.points = []  # rows
        self.grounds = self.flights = self.areas = self.ravens = 0
        self.holes = []
        self.is_climbed = False

    def add(self, id, **cells):
        row = dict(ID=id, Mission=self.mission, AppearType=0, WayPointActionType=0, WayPointPathType=0)
        self.points.append(row | cells)

    def ground(self, id, door, call=""):
        """With a `call` they wait until the boss wants them."""
        x, z = self.place.world(door.x, door.z)
        extent = [f"Summon:{call}"] if call else []
        if door.entrance == "ledge":
            extent.append(f"JumpAnyHeight:{door.height},{door.gap},0")
        elif door.entrance == "ceiling":
            extent.append(f"BrokenCeiling:1,{x},{door.height},{z},1")  # an open roof: at once, or he would be seen hanging above it
        elif door.entrance == "ground" and (x, z) not in self.holes:
            self.holes.append((x, z))
        way = {}
        if door.entrance == "hurdle":
            way = self.way(*[self.place.world(*point) for point in door.over])
        elif door.over:
            climb, near, far, landing = [self.place.world(*point) for point in door.over]
            way = self.way(climb, landing) | dict(
                TopWallPoint1=joined([near[0], door.height, near[1]], ";"), TopWallPoint2=joined([far[0], door.height, far[1]], ";"),
                WayPointActionType=OVER_A_WALL, WayPointPathType=OVER_A_WALL)
        elif door.first:
            x_there, z_there = self.place.world(*door.first)
            way = dict(JumpPoint=joined([x_there, 0, z_there, self.place.yaw(door)], ";"), WayPointActionType=ATTACKS_THERE, WayPointPathType=STOPS_THERE)
        self.is_climbed |= door.entrance == "wall"
        y = door.height if door.entrance in ("wall", "perch") else 0
        self.add(id, SpawnPoint=joined([x, y, z, self.place.yaw(door)], ";"), ExtentData=";".join(extent),
                 AppearType=ENTRANCES[door.entrance][0] if door.entrance else 0, **way)
        self.grounds += 1
        return self.grounds - 1

    @staticmethod
    def way(start, landing):
        """From one point of the ground to another, with a leap unless something else is said."""
        turn = math.degrees(math.atan2(landing[0] - start[0], landing[1] - start[1])) % 360
        return dict(JumpPoint=joined([start[0], 0, start[1], round(turn)], ";"), WayPoint=joined([landing[0], 0, landing[1]], ";"))

    def path(self, points, separator=";"):
        placed = [(*self.place.world(x, z), y) for x, y, z in points]
        return "|".join(joined((x, y, z), separator) for x, z, y in placed)

    def flight(self, id, side, has_area=False):
        """The way of a vampire. A bat attacks from an area at its end."""
        extent = ""
        if has_area:
            self.areas += 1
            x, z = self.place.world(3 * SIDES[side], 7)
            extent = f"BoxArea:{self.areas}*{joined(BAT_AREA, ',')}*{x},3,{z}"
        self.add(id, FlyingPath=self.path(flight(6 * SIDES[side])), ExtentData=extent)
        self.flights += 1
        return self.flights - 1

    def circling(self, id, side):
        """Ravens from one side go round together."""
        self.add(id, FlyingPath=self.path([*joining(SIDES[side]), (0, 4, 18)]),
                 ExtentData=f"RavenPath:{SIDES[side] + 2}*{self.path(circle(SIDES[side]), ',')}")
        self.ravens += 1
        return self.ravens - 1

    def info(self):
        place = self.place
        extent = []
        if self.holes:
            extent.append("GroundHole:" + ";".join(f"{x},0,{z}" for x, z in self.holes))
        if self.is_climbed and place.climb:
            extent.append("NavMeshLink:" + ";".join(self.links()))
        return dict(Mission=self.mission, PlayerPosition=f"{place.x};{EYES};{place.z}", PlayerEulerAngle=f"0;{place.heading};0",
                    RotateMinMaxX="-75;75", RotateMinMaxY="-35;40", SceneId=place.scene.first_map_place + place.number - 1,
                    ExtentData="|".join(extent))

    def links(self):
        """From the floor to the wall and down again. The wall's ground lies on its side."""
        turn, (up, first, *_, last, down) = self.place.heading, self.place.climb
        for (x, z), (wall_x, y, wall_z) in ((up, first), (down, last)):
            (floor_x, floor_z), (on_x, on_z) = self.place.world(x, z), self.place.world(wall_x, wall_z)
            yield joined([floor_x, 0, floor_z, 0, turn + 180, 0], ",") + "_" + joined([on_x, y, on_z, 0, turn, -90], ",")
