#!/usr/bin/env python3
"""Draws Ravenford for the world map: once in the dark, and once more what shines when it is lit.

The streets stand in streets.py, the buildings that everybody knows in landmarks.py.
"""

import json
import random
import sys

sys.dont_write_bytecode = True
import landmarks
from streets import (AVENUE_WIDTH, AVENUES, BRIDGES, COLUMNS, EAST_BANK, HALF_RIVER, HEIGHT, HIGHWAY, HIGHWAY_WIDTH, PLACES,
                     ROWS, WEST_BANK, WIDTH, corner, river, way_to)

STREET, GROUND, QUAY = "#1D232A", "#13171C", "#171B20"
NIGHT = "#111418"
WATER = ["#0A131C", "#0C1621"]
ROOFS = ["#1E242B", "#222931", "#1A2026"]
HEIGHTS = [3, 6]

rnd = random.Random(1887)


def place(x, y):
    """From the map to the picture, which counts from its upper left corner."""
    return round(x + WIDTH / 2), round(HEIGHT / 2 - y)


def outline(points, lift=0):
    """A closed path; each further point is written by its way from the last."""
    spots = [place(x, y + lift) for x, y in points]
    ways = [f"{bx - ax} {by - ay}" for (ax, ay), (bx, by) in zip(spots, spots[1:])]
    return f"M{spots[0][0]} {spots[0][1]}l" + " ".join(ways).replace(" -", "-") + "z"


def lines(points):
    return "M" + "L".join(f"{x} {y}" for x, y in (place(*point) for point in points))


# --- Blocks and houses ------------------------------------------------------------------------------------
# A quarter has four corners: upper left, upper right, lower right, lower left.

def between(a, b, share):
    return a[0] + (b[0] - a[0]) * share, a[1] + (b[1] - a[1]) * share


def far(a, b):
    return ((a[0] - b[0]) ** 2 + (a[1] - b[1]) ** 2) ** 0.5


def shrunk(quarter, by):
    """Each corner goes so far along both of its edges."""
    moved = []
    for i, spot in enumerate(quarter):
        x, y = spot
        for other in (quarter[i - 1], quarter[(i + 1) % 4]):
            length = max(far(spot, other), 1)
            x += (other[0] - spot[0]) / length * by
            y += (other[1] - spot[1]) / length * by
        moved.append((x, y))
    return moved


def cut(quarter, gap, share):
    """Across its longer side."""
    a, b, c, d = quarter
    width, height = far(a, b), far(b, c)
    if width >= height:
        low, high = share - gap / width / 2, share + gap / width / 2
        return ([a, between(a, b, low), between(d, c, low), d], [between(a, b, high), b, c, between(d, c, high)])
    low, high = share - gap / height / 2, share + gap / height / 2
    return ([a, b, between(b, c, low), between(a, d, low)], [between(a, d, high), between(b, c, high), c, d])


def pieces(quarter, largest, gap):
    a, b, c, d = quarter
    if max(far(a, b), far(b, c)) <= largest * rnd.uniform(0.85, 1.3):
        return [quarter]
    return [piece for half in cut(quarter, gap, rnd.uniform(0.4, 0.6)) for piece in pieces(half, largest, gap)]


def middle(quarter):
    return sum(x for x, _ in quarter) / 4, sum(y for _, y in quarter) / 4


def is_open(spot):
    return not any(left < spot[0] < right and low < spot[1] < high for left, low, right, high in landmarks.GROUNDS)


def is_free(quarter):
    x, y = middle(quarter)
    half = far(quarter[0], quarter[2]) / 2 * 0.75
    if way_to((x, y), HIGHWAY) < HIGHWAY_WIDTH / 2 + half or any(way_to((x, y), avenue) < AVENUE_WIDTH / 2 + half for avenue in AVENUES):
        return False
    return is_open((x, y))


def quarters():
    for row in range(len(ROWS) - 1):
        for column in range(len(COLUMNS) - 1):
            if column == WEST_BANK: continue
            yield shrunk([corner(column, row), corner(column + 1, row), corner(column + 1, row + 1), corner(column, row + 1)], 8)


blocks = [block for quarter in quarters() for block in pieces(quarter, 120, 8)]
houses = {}  # by roof and height
for block in blocks:
    for lot in pieces(shrunk(block, 3), 38, 3):
        if is_free(lot) and rnd.random() < 0.93:
            houses.setdefault((rnd.randrange(len(ROOFS)), rnd.choice(HEIGHTS)), []).append(shrunk(lot, 1))


# --- The city in the dark ---------------------------------------------------------------------------------

def bank(side, gap=0):
    return [(river(y) + side * (HALF_RIVER + gap), y) for y in range(800, -801, -40)]


def water():
    shapes = [{"path": outline(bank(-1, 14) + bank(1, 14)[::-1]), "fill": QUAY},
              {"path": outline(bank(-1) + bank(1)[::-1]), "fill": WATER}]
    shapes += [{"path": lines(bank(side)), "line": "#2B353F", "width": 2} for side in (-1, 1)]
    glints = ""
    for _ in range(170):
        y = rnd.uniform(-780, 780)
        x = river(y) + rnd.uniform(-0.9, 0.9) * HALF_RIVER
        at = place(x, y)
        glints += f"M{at[0]} {at[1]}h{rnd.randint(6, 26)}"
    return shapes + [{"path": glints, "line": "#1B2A3866", "width": 1.5}]


def bridge(row):
    ends = corner(WEST_BANK, row), corner(EAST_BANK, row)
    width = 24 if ROWS[row] == 40 else 14
    return [{"path": lines(ends), "line": "#05070A90", "width": width + 4, "at": [0, 12]},
            {"path": lines(ends), "line": "#39424D", "width": width + 3}, {"path": lines(ends), "line": "#222831", "width": width}]


def roads():
    """The highway lies on pillars, above all streets."""
    shapes = [{"path": "".join(lines(avenue) for avenue in AVENUES), "line": STREET, "width": AVENUE_WIDTH}]
    way = lines(HIGHWAY)
    return shapes, [{"path": way, "line": "#00000070", "width": HIGHWAY_WIDTH, "at": [9, 12]}, {"path": way, "line": "#3A434D", "width": HIGHWAY_WIDTH},
                    {"path": way, "line": "#252B33", "width": HIGHWAY_WIDTH - 4}, {"path": way, "line": "#4A545E", "width": 2}]


def house_parts():
    return {f"Houses{roof}{height}": [{"path": "".join(outline(house, height) for house in row), "fill": ROOFS[roof]}]
            for (roof, height), row in sorted(houses.items())}


def house_shapes(parts):
    shapes = []
    for name in parts:
        height = int(name[-1])
        shapes.append({"part": name, "at": [height, height * 2], "tint": "#00000066"})
    for name in parts:
        height = int(name[-1])
        shapes += [{"part": name, "at": [0, height], "tint": "#8C8C98"}, {"part": name}]
    return shapes


def edges():
    """Wider windows see more than the city; it ends in the dark."""
    steps, width = 14, 12
    return [shape for step in range(steps) for shape in (
        {"box": [0, 0, (steps - step) * width, HEIGHT], "fill": NIGHT + "2C"},
        {"box": [WIDTH - (steps - step) * width, 0, (steps - step) * width, HEIGHT], "fill": NIGHT + "2C"})]


def city():
    parts = house_parts()
    shapes = [{"box": [0, 0, WIDTH, HEIGHT], "fill": STREET}, {"path": "".join(outline(block) for block in blocks), "fill": GROUND}]
    avenues, highway = roads()
    shapes += avenues + water()
    for row in BRIDGES:
        shapes += bridge(row)
    shapes += house_shapes(parts) + landmarks.shapes(place) + highway + edges()
    return {"canvas": [WIDTH, HEIGHT], "scale": 1, "parts": parts | landmarks.PARTS, "drawings": {"City": shapes}}


# --- What shines ------------------------------------------------------------------------------------------

def streets():
    """Each from corner to corner. None runs through a known building."""
    for row in range(len(ROWS)):
        for column in range(len(COLUMNS)):
            for end in ((column + 1, row), (column, row + 1)):
                crosses_river = column == WEST_BANK and end[0] == EAST_BANK
                if end[0] == len(COLUMNS) or end[1] == len(ROWS) or crosses_river and row not in BRIDGES: continue
                if is_open(between(corner(column, row), corner(*end), 0.5)):
                    yield (column, row), end


def lights():
    glow = "".join(lines((corner(*a), corner(*b))) for a, b in streets()) + "".join(map(lines, [*AVENUES, HIGHWAY]))
    lamps = ""
    ends = [(corner(*a), corner(*b)) for a, b in streets()]
    for line in [*AVENUES, HIGHWAY]:
        ends += zip(line, line[1:])
    for start, end in ends:
        count = max(int(far(start, end) / 34), 1)
        for i in range(count):
            x, y = place(*between(start, end, (i + 0.5) / count))
            lamps += f"M{x} {y - 6}h2v2h-2z"
    windows = {"#FFD28A": "", "#FFB85C": "", "#CFE0F0": ""}
    for (_, height), row in sorted(houses.items()):
        for house in row:
            if rnd.random() < 0.35: continue
            color = rnd.choices(list(windows), [5, 4, 1])[0]
            for _ in range(rnd.randint(1, 3)):
                x, y = place(*between(house[3], house[2], rnd.uniform(0.12, 0.85)))
                windows[color] += f"M{x} {y - rnd.randint(2, max(height, 3))}h2v2h-2z"
    shapes = [{"path": glow, "line": "#FF9A3820", "width": 46, "blur": 60}, {"path": glow, "line": "#FFB05430", "width": 7, "blur": 8},
              {"path": lamps, "fill": "#FFD9A0"}]
    shapes += [{"path": path, "fill": color + "C0"} for color, path in windows.items()]
    return {"canvas": [WIDTH, HEIGHT], "scale": 0.75, "parts": landmarks.LIGHTS, "drawings": {"Lights": shapes + landmarks.lights(place)}}


# --- Files ------------------------------------------------------------------------------------------------

def write(path, content):
    with open(path, "w") as file:
        json.dump(content, file, separators=(",", ":"))
        file.write("\n")


def name(text, x, y, turn=0):
    return {"name": text.title(), "Box": {"anchoredPosition": [x, y], "extraSize": [0, 0]}, "rotation": [0, 0, turn],
            "Label": {"text": text, "look": "tiny", "fontSize": 17, "fontStyle": "Bold", "color": "#A9B6C48C", "takesTouches": False}}


def outskirts():
    """Windows of unusual shapes see beyond the picture."""
    across, beside = [WIDTH, WIDTH], [WIDTH, HEIGHT + 2 * WIDTH]
    places = [([-WIDTH, 0], beside), ([WIDTH, 0], beside), ([0, (HEIGHT + WIDTH) / 2], across), ([0, -(HEIGHT + WIDTH) / 2], across)]
    return [{"name": "Outskirts", "Box": {"anchoredPosition": place, "extraSize": size}, "Image": {"color": NIGHT}} for place, size in places]


def template():
    """The city with its main streets and its names, and the slots of the missions."""
    spots = sorted({corner(*end) for street in streets() for end in street})
    plan = [{"from": spots.index(corner(*a)), "to": spots.index(corner(*b))} for a, b in streets()]
    write("../UI/Screen_WorldMap/City.template.json", {
        "name": "City", "Box": {"extraSize": [WIDTH, HEIGHT]},
        "CityMap": {"city": "UAtlas/Ravenford", "lights": "UAtlas/RavenfordLights", "corners": spots,
                    "streets": plan},
        "children": [*outskirts(), *(name(*row) for row in landmarks.NAMES)]})
    write("../UI/Screen_WorldMap/Slots.template.json", {
        "name": "Slots", "Box": {"extraSize": [0, 0]},
        "children": [{"name": str(number), "Box": {"anchoredPosition": spot, "extraSize": [0, 0]}} for number, spot in PLACES.items()]})


template()
write("../UAtlas/Ravenford.atlas.json", city())
write("../UAtlas/RavenfordLights.atlas.json", lights())
