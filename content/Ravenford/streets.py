"""The plan of Ravenford: the river, the main streets, and the places of the battles on them.

All numbers are units of the world map, x to the right and y up from its middle.
"""

import math

WIDTH, HEIGHT = 2640, 1560  # more than a window between 5:4 and 21:9 shows

# Where a mission stands, by the number of its place in ConfigPosition.txt. No tile of the map lies there.
PLACES = {
    1: (-460, 270), 2: (-197, 270), 3: (-330, 270),     # hospital
    6: (-197, 40), 7: (-46, 40), 8: (105, 40),          # bridge
    21: (305, -190), 22: (105, -190), 23: (305, 40),    # prison
    24: (105, 270), 25: (205, 270), 26: (305, 270),     # station
    27: (-460, 40), 28: (-460, -190), 29: (-197, -190)  # corner: cinema, filling station, city hall
}

# --- The river --------------------------------------------------------------------------------------------

RIVER = [(800, 190), (640, 110), (500, 20), (380, -34), (270, -40), (155, -56), (40, -46), (-75, -34), (-190, -52), (-320, -78),
         (-450, -140), (-600, -250), (-800, -330)]  # y, x of its middle
HALF_RIVER = 92


def along(points, y):
    """The value at y of a list that runs from above to below."""
    for (y1, v1), (y2, v2) in zip(points, points[1:]):
        if y >= y2 or y2 == points[-1][0]:
            share = min(max((y1 - y) / (y1 - y2), 0), 1)
            return v1 + (v2 - v1) * (share * share * (3 - 2 * share))


def river(y):
    return along(RIVER, y)


# --- The main streets -------------------------------------------------------------------------------------
# They run across each other as a net that the river bends. In its middle it passes through the places.

COLUMNS = [-1360, -1190, -1010, -830, -645, -460, -197, 105, 305, 490, 680, 870, 1060, 1230, 1360]
ROWS = [800, 665, 505, 270, 40, -190, -345, -495, -650, -800]
WEST_BANK, EAST_BANK = COLUMNS.index(-197), COLUMNS.index(105)


def corner(column, row):
    """Where a column and a row meet."""
    x, y = COLUMNS[column], ROWS[row]
    bend = river(y) - river(40)
    near = min(abs(x + 197), abs(x - 105)) if not -197 <= x <= 105 else 0
    x += bend * math.exp(-near / 420)
    if abs(x) > 520:
        y += 26 * math.sin(x / 210) + 14 * math.sin(x / 90 + ROWS[row])
    if not -200 < y < 280:
        x += 16 * math.sin(y / 120 + COLUMNS[column])
    return round(x), round(y)


BRIDGES = [2, 3, 4, 5, 7]  # rows that cross the river

# --- What was built later, straight through the blocks ----------------------------------------------------

HIGHWAY = [(985, 800), (930, 560), (800, 330), (742, 120), (748, -120), (820, -360), (905, -560), (915, -800)]
AVENUES = [[(-460, -190), (-640, -330), (-900, -470), (-1340, -640)], [(-460, 270), (-700, 430), (-980, 640), (-1080, 800)],
           [(490, -345), (610, -560), (640, -800)], [(305, 270), (520, 200), (742, 120), (1010, 40), (1340, 10)]]
HIGHWAY_WIDTH, AVENUE_WIDTH = 34, 13


def way_to(point, line):
    """How far a point is from a line of several parts."""
    best = math.inf
    for (ax, ay), (bx, by) in zip(line, line[1:]):
        dx, dy = bx - ax, by - ay
        share = min(max(((point[0] - ax) * dx + (point[1] - ay) * dy) / (dx * dx + dy * dy), 0), 1)
        best = min(best, math.hypot(point[0] - ax - dx * share, point[1] - ay - dy * share))
    return best
