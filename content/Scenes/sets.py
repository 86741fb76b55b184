"""What stands in the scenes. The three new ones are squares: the player stands near the middle and looks at one side,
30 metres away. The hospital and the bridge are written by hand, and only get here what their other places look at."""

from places import BRIDGE, CORNER, HOSPITAL, PRISON, STATION
from scene_kit import *

BRICK, SAND, SLATE, OLIVE = "#7c4a38", "#9a8a68", "#5c6670", "#66705a"


def views(scene):
    sets = [Set(place) for place in scene.places]
    for each in sets:
        each.cover()
        each.flat += litter(0, 14, [20, 22])
    return *sets, Set(scene[1], "Behind")


def prison():
    yard, gate, works, behind = views(PRISON)
    cells = dict(bars=True, window=(1, 1.3), bay=2.4, storey=3, lights=0.08)
    for side in (-1, 1):
        yard.house(side * 19.5, 30, 0, 29, 3, BRICK, **cells)
        yard.add(watchtower(), side * 16, 24, side * 25, solid=[2.8, 11, 2.8], surface="Iron")
        yard.add(fence(12), side * 13.5, 15, 90)
        yard.add(bench(), side * 8.5, 11, side * 80, solid=[2, 0.9, 0.6])
    yard.house(0, 28.5, 0, 10, 4, SAND, *doorway(3.4, 3.4), *sign("BLOCK C", 0.7, (0, 4.3, -0.5), "#24384c"),
               box([0.07, 3.4, 0.07], (-1.6, 0, -0.4), STEEL, **row(6, 0.22)), gable(11, 2.4, 9.6, [0, 13.2, 4.5], "#4a3a32"),
               first=2, **cells)
    yard.add([post(0.08, 3.4), box([1.7, 1.1, 0.06], (0, 2.9, -0.3), WHITE), box([0.6, 0.45, 0.08], (0, 3, -0.3), RED),
              post(0.24, 0.04, (0, 3, -0.6), "#d06020")], -7, 14.5, -60)
    yard.flat += [box([13, 0.008, 15], (0, 0, 13.5), "#4a6658", stuff="concrete"), box([4, 0.011, 4.5], (0, 0, 8.25), "#84483a", stuff="concrete"),
                  mark(0.12, 15, 6.5, 13.5, mirror=True), mark(13, 0.12, 0, 6, **row(3, z=7.5))]
    yard.add(drums("#b0601c"), 6.2, 8.5, solid=[1.2, 0.9, 1.2], surface="Iron")

    for side in (-1, 1):
        gate.add(high_wall(34), side * 22, 30, solid=[34, 6, 1, 0.4])
        gate.add(watchtower(9.5), side * 8.5, 32.5)
        gate.prop("Barrier", side * 5.6, 9 + side, 90 + side * 14)
    gate.add([box([1.4, 8, 2], (4.4, 0, 0), SAND, mirror=True, stuff="stone"), box([10.4, 2, 2.2], (0, 6, 0), SAND, stuff="stone"),
              *sign("STATE PRISON", 0.75, (0, 6.6, -1.15), DARK, COLD, **lit()),
              put([box([0.09, 5.6, 0.09], color=STEEL, **row(12, -0.3)), box([3.5, 0.16, 0.12], (-1.7, 0.4, 0), STEEL, **row(3, y=2.4))],
                  3.6, -0.8, -35, mirror=True)], 0, 30, solid=[10, 8, 1, 0.6])
    gate.add([box([3, 2.9, 3], color="#8a9084"), box([3.06, 1, 2.4], (0, 1.3, 0), WARM, **lit(0.4)), box([2.4, 1, 3.06], (0, 1.3, 0), WARM, **lit(0.4)),
              box([3.8, 0.2, 3.8], (0, 2.9, 0), DARK), box([0.25, 1.1, 0.25], (1.9, 0, -1), YELLOW),
              rod((1.9, 1, -1), (4.6, 4, -1), radius=0.07, color=RED)], -8.6, 13.5, solid=[3, 3, 3])
    gate.prop("Bus", 13.5, 17, 20)
    gate.prop("SedanWhite", -13.5, 21, 60)
    gate.prop("Barrel", 4.2, 12)
    gate.flat += [box([8, 0.008, 30], (0, 0, 16), "#343436", stuff="concrete"), mark(0.16, 2, 0, 5, YELLOW, **row(7, z=4)), mark(8, 0.5, 0, 11.5)]
    gate.dress("FlickeringLamp", -6.4, 3.1, 11.6, Light={"range": 14})
    gate.dress("Sparks", -7.1, 3.1, 11.9, rotation=[90, 0, 0])  # a torn cable on the guard's roof
    gate.light(0, 5.6, 27, COLD, reach=20, strength=2.8)

    vestibule(yard, "CellDoor", SAND, back=28.5)

    works.house(-3, 30, 0, 28, 2, BRICK, *doorway(5, 4.2), *sign("LAUNDRY", 0.8, (0, 5.4, -0.4), "#2c4034"),
                {"extrude": [[-3.5, 0], [3.5, 0], [3.5, 2.6]], "depth": 9, "at": [-10.5, 8.8, 4.5], "color": SLATE, **row(4, 7)},
                window=(2.2, 2.3), bay=4, storey=3.8, bars=True, lights=0.45)
    works.add(high_wall(30), 26, 30, solid=[30, 6, 1, 0.4])
    works.add(high_wall(14), -24, 30, solid=[14, 6, 1, 0.4])
    works.add(water_tower(), 15, 25, solid=[3.8, 14, 3.8], surface="Iron")
    works.add(chimney(), -9, 42)
    works.house(-13, 17, -90, 14, 1, OLIVE, depth=6, bars=True, lights=0.5)
    works.add(crates(), -6, 10.5, 20, solid=[2.4, 2.2, 1.2])
    works.add(drums(), 5.8, 9, solid=[1.2, 0.9, 1.2], surface="Iron")
    works.prop("Dumpster", 9, 13, -30)
    works.prop("Barrel", -4.6, 7.6)
    works.flat += [mark(0.3, 2.6, -5, 24, YELLOW, turn=[0, 35, 0]) | {"at": [x, 0.007, 26]} for x in range(-6, 1)]
    works.light(-3, 4.4, 28.6, WARM)
    behind.add(high_wall(70), 0, -32, 180, solid=[70, 6, 1, 0.4])
    return ground(PRISON, "#5a5852", "#38362e", 4), [yard, gate, works, behind]


def vestibule(view, door, color, front=23, back=29):
    """Zombies from afar begin in it, and have to break its door."""
    side, depth = 2, back - front
    for x in (-side, side):
        view.add(box([0.3, 3.2, depth], color=color), x, (front + back) / 2, solid=[0.3, 3.2, depth])
        view.objects.append(node("Way", (x, 0, (front + back) / 2), NavObstacle={"center": [0, 1, 0], "size": [0.3, 2, depth]}))
    view.add([box([4.6, 0.25, depth + 0.4], (0, 3.1, 0), color), box([4.3, 0.5, 0.3], (0, 2.65, -depth / 2), color)], 0, (front + back) / 2)
    view.prop(door, 0, front)


def station():
    platform, freight, shed, behind = views(STATION)
    platform.house(0, 30, 0, 22, 3, SAND, *doorway(3, 3.8), *doorway(2.2, 3, -5), *doorway(2.2, 3, 5),
                   *sign("CENTRAL", 0.75, (0, 4.7, -0.5), "#1c3050", **lit(0.5)), gable(12, 3.6, 9, [0, 11, 4.2], SAND, stuff="stone"),
                   *clock(1.15, [0, 8.4, -0.4]), first=1, lights=0.4, window=(1.4, 2))
    for side, color in ((-1, "#8a2c24"), (1, "#24506e")):
        platform.house(side * 23, 31, 0, 24, 2, BRICK, lights=0.3)
        platform.flat += [put(track(27), side * 9, 16.5), mark(0.3, 27, side * 7.1, 16.5, YELLOW)]
        platform.add(coach(color), side * 9, 20 + side * 1.2, solid=[2.9, 3.9, 17], surface="Iron")
        platform.add([post(0.13, 5, color="#2c4a40", **row(4, z=6.5)), box([4.6, 0.14, 23], (side * 1.2, 5.15, 9.7), "#6a5a4c", turn=[0, 0, side * 9]),
                      put([rod((0, 3.9, 0), (side * 1.8, 5.2, 0), color="#2c4a40"), rod((0, 4.1, 0), (-side, 4.9, 0), color="#2c4a40"),
                           box([0.5, 0.1, 0.2], (-side * 0.5, 4.55, 0), "#ffe0b0", **lit(1))], **row(4, z=6.5))], side * 6.4, 8)
        platform.objects.append(node("Roof", (side * 7.6, 5.22, 17.7), rotation=[0, 0, side * 9], layer="Ground",  # spiders hang from it
                                     BoxCollider={"size": [4.6, 0.14, 23]}, ControlEffectObject={"effectType": "Iron"}))
        platform.add(bench(), side * 5.6, 11 + side, side * 90, solid=[2, 0.9, 0.6])
        platform.add(sign("1" if side < 0 else "2", 0.45, (0, 3.2, -0.2), "#1c3050", **lit(0.5)), side * 6.4, 8)
    platform.add([box([0.7, 0.5, 0.25], color="#6a3a20", bevel=0.04), box([0.5, 0.22, 0.7], (0.7, 0, -0.2), "#2c4458", bevel=0.04)], -3.6, 8, 25)
    platform.flat.append(box([14, 0.008, 27], (0, 0, 16.5), "#77705f", stuff="concrete"))
    platform.flat.append(box([14, 0.011, 0.04], (0, 0, 4), "#3a362e", **row(13, z=2)))
    platform.dress("FlickeringLamp", -5.6, 4.4, 14.5, Light={"range": 16})
    platform.dress("Sparks", 5.6, 4.5, 14.5, rotation=[90, 0, 0])  # where the next one hung
    platform.light(5.6, 4.4, 21, WARM)

    freight.flat += [put(track(66), 0, z, 90) for z in (10, 21, 29)]
    for x, color in ((-13, "#b0aa98"), (-1, "#2a2c30"), (11, "#9a5a20")):
        freight.add(tank_wagon(color), x, 29, 90, solid=[2.7, 3.7, 11], surface="Iron")
    colors = ["#8a3424", "#28587a", "#4a6a3c", "#b08428", "#70747a"]
    for n, x in enumerate(range(-33, 28, 7)):
        for level in range(2 + n * 2 % 3):
            freight.add(container(colors[(n * 2 + level) % 5]), x, 34, 90, level * 2.56)
    for side in (-1, 1):
        freight.add(lattice(1.6, 11, YELLOW), side * 13.5, 24.5, solid=[1.8, 11, 1.8], surface="Iron")
        freight.add(container(colors[side + 1]), side * 13, 14.5, side * 18, solid=[2.4, 2.6, 6], surface="Iron")
    freight.add([box([31, 1.2, 1.8], (0, 11, 0), YELLOW), box([2.6, 1.8, 2.2], (-5, 9.3, 0), RED), lettering("CARGO 4", 0.8, [4, 11.2, -0.93], DARK),
                 rod((-6, 9.4, 0), (-6.5, 7.6, 0), color=DARK), rod((-4, 9.4, 0), (-3.5, 7.6, 0), color=DARK),
                 put(container(colors[1]), -5, 0, 80, 5.1)], 0, 24.5)
    freight.add(drums(RED), -6.4, 8, solid=[1.2, 0.9, 1.2], surface="Iron")
    freight.add(crates(), 7.4, 12.6, -20, solid=[2.4, 2.2, 1.2])

    shed.house(0, 30, 0, 26, 2, BRICK, *[shape for x in (-7.5, 0, 7.5) for shape in doorway(4.4, 5.2, x)],
               gable(27, 4.6, 9.6, [0, 8.2, 4.5], "#5e4638", stuff="stone"), disc(1.2, 0.3, [0, 10, -0.3], COLD, **lit(0.2)),
               *sign("DEPOT", 0.8, (0, 6.4, -0.4), DARK), first=2, storey=3.5)
    shed.flat += [put(track(27), x, 16.5) for x in (-7.5, 0, 7.5)] + [put(track(27), 13, 16.5)]
    shed.add(coach("#3c6040", 14), 13, 19, solid=[2.9, 3.9, 14], surface="Iron")
    shed.add(water_tower(), -16, 26, solid=[3.8, 14, 3.8], surface="Iron")
    shed.house(-12, 14, -70, 6, 2, OLIVE, gable(7, 1.8, 5.6, [0, 7.8, 2.5], "#4a3a32"), depth=5, bay=1.8, lights=0.6)
    shed.house(27, 31, 0, 28, 2, SLATE)
    shed.house(-23, 32, 0, 20, 1, SAND)
    for x, color in ((-3.8, "#ff3020"), (4.2, "#30ff70")):
        shed.add([post(0.07, 4.2), box([0.45, 1, 0.25], (0, 3.4, -0.1), DARK), disc(0.13, 0.3, [0, 4.1, -0.12], color, **lit(1))], x, 13 + x / 2)
    shed.prop("Barrel", 5.6, 7.8)
    vestibule(shed, "Shutter", "#5e4638", back=30)
    for x in (-22, 0, 22):
        behind.house(x, -32, 180, 22, 2, SLATE if x else BRICK, first=1)
    return ground(STATION, "#544e46", "#322c26", 10), [platform, freight, shed, behind]


def corner():
    cinema, fuel, square, behind = views(CORNER)
    pink = "#ff4c8a"
    cinema.house(0, 30, 0, 18, 4, "#80605c", *doorway(5, 3), box([12, 1.5, 2.6], (0, 3.6, -1.3), "#e8d8b0", **lit(0.3)),
                 box([12.3, 0.14, 2.8], (0, 3.5, -1.3), pink, **lit(1), **row(2, y=1.6)), lettering("LAST NIGHT", 0.8, [0, 3.95, -2.65], DARK),
                 *sign("CINEMA", 1.5, (0, 6.2, -0.6), DARK, pink, **lit(1)),
                 box([1.4, 2, 0.1], (4.6, 0.7, -0.2), "#50a0c0", mirror=True, **lit(0.4)), first=2, lights=0.3)
    for side in (-1, 1):
        cinema.house(side * 21.5, 30, 0, 25, 5, SLATE, lights=0.25, first=1)
        cinema.flat += [box([2.6, 0.06, 17], (side * 8.3, 0, 16), "#6a6860", stuff="concrete"), mark(0.12, 16, side * 0.14, 19, YELLOW)]
        cinema.add(lantern(), side * 7.3, 13 + side * 2)
    cinema.house(-9.6, 16.5, -90, 14, 4, BRICK, *shop("BOOKS", -3.2, 4.8, "#2c5a3c"), *shop("BAR", 3.4, 4.8, RED, "#60e0ff"), first=1, lights=0.3, depth=7)
    cinema.house(9.6, 16.5, 90, 14, 3, SAND, *shop("DINER", 0, 9.6, RED), first=1, lights=0.3, depth=7)
    cinema.add([box([0.9, 4.3, 0.3], (0, 4, 0), DARK), *[lettering(letter, 0.62, [0, 7.45 - 0.8 * n, -0.18], "#60e0ff", **lit(1))
                                                       for n, letter in enumerate("HOTEL")]], -8.7, 18)
    for side, floors, color in ((-1, 4, BRICK), (1, 3, SAND)):  # their ends, which the other places see
        cinema.add(building(7, floors, color, depth=0.2, bay=2.2), side * 13.1, 9.4)
        cinema.add(building(14, floors, color, depth=0.2), side * 16.7, 16.5, side * -90)
    cinema.add(traffic_light(), 7.2, 17)
    cinema.flat.append(mark(0.6, 3, -6, 8.5, **row(11, 1.2)))
    cinema.prop("SedanBlue", -5.9, 12.5, 8)
    cinema.prop("SedanBurnt", 5.9, 10.5, 165)
    cinema.light(0, 3.2, 26, pink, reach=18, strength=2.6, halo=7)
    cinema.light(-7.3, 4.4, 11, WARM)
    cinema.light(7.3, 4.4, 15, WARM)

    pump = [box([1.2, 0.2, 2.6], color=WHITE), box([0.6, 1.6, 0.9], (0, 0.2, -0.5), RED, bevel=0.06), box([0.64, 0.4, 0.6], (0, 1.2, -0.5), DARK),
            box([0.4, 0.4, 0.94], (0, 1.2, -0.5), WHITE), box([0.35, 4.8, 0.35], (0, 0, 0.7), WHITE)]
    for side in (-1, 1):
        fuel.add(pump, side * 4.6, 21, solid=[0.8, 1.8, 2.2], surface="Iron")
    fuel.add([box([15, 1, 8], (0, 4.8, 0), WHITE, bevel=0.08), box([15.1, 0.3, 8.1], (0, 4.85, 0), RED), lettering("FUEL", 0.55, [0, 5.2, -4.05], RED)], 0, 22)
    fuel.house(0, 29, 0, 16, 1, "#a09a88", *shop("OPEN", 0, 12, "#28587a", COLD, aside=-4), first=1, storey=4)
    for x, floors, color in ((-29, 4, OLIVE), (-15.5, 3, BRICK), (17, 4, SAND)):
        fuel.house(x, 30, 0, 14 if x < 0 else 17, floors, color, lights=0.04)
    fuel.house(0, 44, 0, 20, 6, SLATE, first=2, lights=0.04)
    fuel.add([post(0.16, 6), *sign("GAS", 0.9, (0, 6.2, -0.2), RED), *sign("3 41", 0.5, (0, 5, -0.2), DARK, YELLOW, **lit())], 9.6, 15)
    fuel.add(tree("#4e6a2c"), -11.5, 21)
    fuel.prop("Sedan", -6.6, 11, 40)
    fuel.prop("Dumpster", 12.5, 25, 10)
    vestibule(fuel, "DoubleDoor", "#a09a88")
    fuel.add(drums(YELLOW), 6, 9, solid=[1.2, 0.9, 1.2], surface="Iron")
    fuel.flat += [box([18, 0.008, 13], (0, 0, 22.5), "#706e66", stuff="concrete"), mark(2, 0.16, -14, 8, **row(8, 4))]

    square.house(0, 31, 0, 28, 3, "#a8987a", *doorway(3, 4), post(0.5, 7, (-7, 0.4, -2), WHITE, top=0.42, segments=12, **row(6, 2.8)),
                 box([17, 0.4, 3.6], (0, 0, -1.5), WHITE), box([16.4, 1.1, 3], (0, 7.4, -1.4), WHITE), lettering("CITY HALL", 0.65, [0, 7.62, -2.93], DARK),
                 gable(17.4, 2.8, 3.2, [0, 8.5, -1.4], WHITE), *clock(0.75, [0, 9.6, -3]), post(3, 2.4, (0, 11, 4), WHITE, segments=12),
                 {"sphere": 3, "segments": 14, "at": [0, 13.4, 4], "color": "#4a8474"}, window=(1.3, 2), lights=0.05)
    for side in (-1, 1):
        square.house(side * 25, 30, 0, 20, 4, BRICK if side < 0 else SLATE, lights=0.05)
        for z in (17, 25):
            square.add(tree("#a8601c" if z < 20 else "#8a3a1c"), side * 12.8, z, z * 20 * side, solid=[0.5, 3, 0.5])
        square.add(lantern(), side * 7.4, 12)
        square.add(bench(), side * 8.6, 13.5, side * 70, solid=[2, 0.9, 0.6])
    square.flat += [box([24, 0.008, 25], (0, 0, 16.5), "#7a6e5e", stuff="stone"), box([24, 0.011, 0.25], (0, 0, 4), "#544a42", **row(7, z=4)),
                    box([0.25, 0.012, 25], (-10, 0, 16.5), "#544a42", **row(6, 4))]
    square.objects.append(node("Manhole", (3.7, 0.01, 15), template="Prefab/EffectEnviroment/GroundHole"))
    for x, color in ((-23, SAND), (0, BRICK), (23, OLIVE)):
        behind.house(x, -32, 180, 23, 3, color, first=1)
    return ground(CORNER, "#403f40", "#2a2928", 20), [cinema, fuel, square, behind]


def hospital():
    entrance, wing, gate = sets = [Set(place) for place in HOSPITAL.places]
    entrance.add([box([13, 4, 0.3], color="#6a7478"), box([13, 0.06, 0.36], (0, 0.3, 0), DARK, **row(9, y=0.4)),
                  *sign("KEEP OUT", 0.6, (0, 2.2, -0.3), RED)], -28.1, 8.5, -90)  # the wing's door is shut
    wing.cover()
    wing.add(crates(), -6.4, 11, 15, solid=[2.4, 2.2, 1.2])
    for x in (-24, -16, -8, 8, 16, 24):
        gate.prop("Wall", x, 29.6)
    gate.add([box([0.9, 5, 0.9], (4, 0, 0), SAND, mirror=True, stuff="stone"), *sign("QUARANTINE", 0.7, (0, 4.3, -0.5), RED),
              box([0.07, 2.8, 0.07], (-3.4, 0, 0), STEEL, **row(9, 0.3))], 0, 29.6)
    gate.flat.append(box([90, 0.1, 14], (0, -0.1, 37), "#38383a", stuff="concrete"))
    for x, floors, color in ((-30, 3, SAND), (-10, 4, BRICK), (10, 3, SLATE), (30, 4, OLIVE)):
        gate.add(building(20, floors, color, lights=0.05), x, 40)
    gate.add(watchtower(5.5), -12, 27, -20, solid=[2.8, 8, 2.8], surface="Iron")
    return sets


def bridge():
    _, middle, far = sets = [Set(place) for place in BRIDGE.places]
    for x, color in ((-6.2, "#28587a"), (0, "#8a3424"), (6.2, "#4a6a3c")):
        middle.add(container(color), x, 36, 90, solid=[2.4, 2.6, 6], surface="Iron")
    middle.add(sign("NO EXIT", 0.8, (0, 3, 0), RED, **lit(0.6)), 0, 35)
    middle.add(watchtower(5.5), -6.5, 31, solid=[2.8, 8, 2.8], surface="Iron")
    middle.light(-5.6, 6.3, 28.6, COLD, reach=24, strength=3)
    middle.objects.append(node("Bank", (0, -15, 170), scale=2.6, MeshRenderer={
        "mesh": "Meshes/Street/Houses", "materials": ["Materials/Surface"], "castsShadows": False}))
    far.prop("Sandbags", -3.1, 3.6, -14)
    far.prop("SedanBurnt", -5.6, 13, 20)
    far.prop("SedanWhite", 7, 15, 150)
    booth = [box([1.6, 2.7, 1.4], color=WHITE), box([1.66, 0.9, 1.46], (0, 1.3, 0), "#141a22", stuff="glass"), box([0.3, 4.6, 0.3], color=STEEL),
             box([3, 0.12, 0.08], (2.2, 1, -0.4), RED)]
    for x in (-7.5, -2.5, 2.5, 7.5):
        far.add(booth, x - 0.4, 27.2, solid=[1.6, 2.7, 1.4])
    far.add([box([19, 0.9, 3], (0, 4.6, 0), "#28587a"), lettering("TOLL", 0.6, [0, 4.75, -1.55])], -0.4, 27.2)
    return sets
