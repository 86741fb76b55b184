"""The buildings of Ravenford that everybody knows, as seen from above and a little from the south.

Each is a part, drawn around its middle; y runs down, as in the picture.
"""

ROOF, PALE, EDGE, WALL = "#303944", "#3E4956", "#56636F", "#14181D"
RED, AMBER, RUST, TEAL = "#8E3F38", "#A47C36", "#5C4334", "#2F4A50"


def raised(height, fill, *shapes, edge=EDGE):
    """Shapes as high as that, with their walls and their shadow."""
    shadow = [{**shape, "at": [height * 0.7, height * 0.9], "fill": "#00000078"} for shape in shapes]
    walls = [{**shape, "at": [0, -step], "fill": WALL} for step in range(0, height, 3) for shape in shapes]
    roofs = [{**shape, "at": [0, -height], "fill": fill, **({"line": edge, "width": 1.2} if edge else {})} for shape in shapes]
    return shadow + walls + roofs


def box(x, y, width, height, radius=0):
    return {"box": [x, y, width, height, radius]}


def flat(fill, *shapes):
    return [{**shape, "fill": fill} for shape in shapes]


def line(path, color, width=1.5, **more):
    return {"path": path, "line": color, "width": width, **more}


def hospital():
    wings = [box(-92, -52, 44, 108), box(48, -52, 44, 108), box(-48, -18, 96, 38)]
    return [*flat("#171C21", box(-102, -62, 204, 128, 4)), *raised(12, ROOF, *wings, edge=None),
            line("M-92 -64h44v34h96v-34h44v108h-44v-36h-96v36h-44z", EDGE),
            {"circle": [0, -11, 16], "fill": "#7C8791"}, {"path": "M-4 -23h8v8h8v8h-8v8h-8v-8h-8v-8h8z", "fill": RED},
            {"circle": [70, 18, 17], "fill": "#262E37", "line": "#7C8791", "width": 1.6}, line("M65 10v16M75 10v16M65 18h10", "#7C8791", 2),
            *flat(PALE, *(box(x, y, 9, 7) for x, y in ((-82, -54), (-66, -50), (-78, 20), (-64, 26), (60, -54), (76, -48)))),
            *raised(4, "#4B5661", box(-17, 26, 34, 13, 2)),
            *flat("#6B747D", box(-38, 50, 15, 7, 1), box(22, 52, 15, 7, 1)), *flat(RED, box(-32, 50, 3, 7), box(28, 52, 3, 7))]


def station():
    rails = "".join(f"M70 {y}h1200" for y in range(-40, 30, 9))
    ribs = "".join(f"M{x} -44v60" for x in range(-58, 70, 12))
    cars = [box(x, y, 44, 6, 2) for x, y in ((100, -35), (147, -35), (194, -35), (330, 10), (377, 10), (150, 1), (197, 1))]
    goods = [(x, y) for x in range(352, 470, 30) for y in (-33, -24)]
    return [*flat("#171B20", box(-82, -50, 1360, 84, 3)), line(rails, "#343D47", 1.2), *flat("#2A323B", box(66, -32, 170, 6), box(66, -5, 170, 6)),
            *flat(TEAL, *cars), *[{"box": [x, y, 27, 7], "fill": (RUST, TEAL, "#454B38", "#3A4048")[(x // 30 + y) % 4]} for x, y in goods],
            *raised(13, "#2C3640", box(-72, -32, 144, 60, 5)), line(ribs, "#43505D", 1.5), line("M-72 -15h144", "#5E6C79", 2),
            *raised(24, PALE, box(-10, 16, 20, 14)), {"circle": [0, -1, 5], "fill": "#8C8674"}]


def engine_shed():
    """Around its turntable."""
    return [*raised(9, ROOF, {"path": "M-46 6C-46 -30 -24 -48 0 -48C24 -48 46 -30 46 6L22 6C22 -14 12 -24 0 -24C-12 -24 -22 -14 -22 6z"}),
            line("M0 6L-38 -18M0 6L-22 -40M0 6L0 -50M0 6L22 -40M0 6L38 -18", "#20272F", 2),
            {"circle": [0, 8, 15], "fill": "#20262D", "line": "#4A5560", "width": 1.5}, line("M-13 12L13 4", "#77828C", 3)]


def prison():
    towers = [box(x, y, 17, 17, 2) for x, y in ((-88, -76), (71, -76), (-88, 61), (71, 61))]
    return [*flat("#191D21", box(-80, -68, 160, 138)), *raised(6, "#4A535C", box(-82, -70, 164, 5), edge=None),
            *raised(10, ROOF, {"path": "M-58 -42L-44 -56L0 -14L44 -56L58 -42L14 0L58 42L44 56L0 14L-44 56L-58 42L-14 0z"}),
            {"circle": [0, -10, 13], "fill": PALE, "line": EDGE, "width": 1.5},
            line("M-70 -14h26v34h-26zM-70 3h26", "#343C44", 1.2), *flat("#262D34", box(48, -14, 22, 30)),
            *raised(6, "#4A535C", box(-82, -70, 5, 140), box(77, -70, 5, 140), box(-82, 65, 66, 5), box(16, 65, 66, 5), edge=None),
            *raised(16, PALE, *towers)]


def bridge():
    """Its ropes hang from two gates."""
    gates = [part for x in (-74, 74) for part in (
        line(f"M{x - 3} 14v-62M{x + 3} -12v-52", "#55616D", 4), line(f"M{x - 3} -46L{x + 3} -62M{x - 3} -24L{x + 3} -38", "#55616D", 3))]
    ropes = [line(f"M-150 {y + 2}Q-112 {y - 10} {-74 + way} {top}Q0 {y + 14} {74 + way} {top}Q112 {y - 10} 150 {y + 2}", "#6B7884", 1.4)
             for y, way, top in ((-12, 3, -62), (12, -3, -46))]
    hangers = "".join(f"M{x} {12}V{round(9 - 52 * (x / 74) ** 2)}" for x in range(-60, 70, 12))
    return [line("M-150 0h300", "#46515C", 29), line("M-150 0h300", "#262D36", 24), line("M-148 0h300", "#59626B", 1, ),
            ropes[0], line(hangers, "#4A555F", 0.8), *gates, ropes[1], *raised(6, PALE, box(-146, -17, 12, 34, 2))]


def cinema():
    return [*raised(11, ROOF, box(-42, -25, 84, 50, 2)), *flat(PALE, box(-34, -30, 26, 9), box(12, -28, 10, 8)),
            *raised(6, RED, box(-26, 22, 52, 9, 2)), line("M-22 20h44", "#C9A56A", 1.6, ), *raised(18, RED, box(36, 12, 9, 14))]


def filling_station():
    return [*flat("#1C2127", box(-50, -30, 100, 62, 3)), *raised(6, ROOF, box(-46, -26, 30, 44)), *flat("#59626B", box(4, 10, 5, 8), box(24, 10, 5, 8)),
            *raised(10, "#59636D", box(-8, -12, 52, 28, 2)), line("M-7 -21h50v26h-50z", AMBER, 2.5), *raised(20, AMBER, box(-50, 22, 8, 8, 1))]


def city_hall():
    columns = "".join(f"M{x} 18v10" for x in range(-30, 34, 7))
    return [*flat("#1F242A", box(-62, -36, 124, 74, 3)), *raised(11, "#3A4049", box(-48, -26, 96, 42)), line("M-48 -16h96", "#4E5863", 1),
            *raised(6, PALE, box(-34, 12, 68, 12)), line(columns, "#76808A", 2), *raised(17, "#5E6A5E", {"circle": [0, -6, 13]}), *raised(27, PALE, {"circle": [0, -6, 4]})]


def park():
    trees = [(-128, -40), (-110, -22), (-130, 6), (-118, 30), (-92, 42), (-70, -44), (-48, -34), (-30, 44), (-6, -46), (18, -38), (40, 42),
             (62, 30), (74, -44), (96, -30), (112, -8), (126, 16), (108, 38), (-84, 0), (84, 4), (-4, 46), (128, -44), (-60, 34)]
    return [*flat(["#18221C", "#151E19"], box(-146, -58, 292, 116, 10)),
            line("M-146 8C-90 -30 -60 44 0 20C40 2 90 -30 146 -6", "#29322D", 4),
            {"path": "M-44 -8C-30 -28 30 -30 44 -10C52 8 10 16 -10 10C-34 14 -52 8 -44 -8z", "fill": WATER_OF_PARK, "line": "#2B3A3A", "width": 1.5},
            *[shape for x, y in trees for shape in ({"circle": [x + 4, y + 5, 8], "fill": "#00000060"}, {"circle": [x, y, 8], "fill": ["#2A3A2C", "#1E2B22"]})]]


WATER_OF_PARK = "#0D1820"


def harbour():
    """On the western bank; its piers lie in the water."""
    boxes = [(x, y) for x in range(-92, 0, 24) for y in range(18, 46, 9)]
    return [*flat("#1C2127", box(-106, -54, 200, 112, 3)), *flat("#2B323A", box(90, -36, 46, 12), box(90, 24, 46, 12)),
            *raised(8, ROOF, box(-98, -46, 82, 24), box(-6, -46, 60, 24)), line("M-98 -42h82M-6 -42h60", "#46515C", 1),
            *[{"box": [x, y, 21, 7], "fill": (RUST, TEAL, "#454B38", "#3A4048", "#5A3A36")[(x // 24 + y) % 5]} for x, y in boxes],
            line("M46 40L72 -4M40 40L40 46M72 -4L104 -14M52 40L78 -2", AMBER + "C0", 2.5), *raised(3, "#313B45", {"path": "M98 -16L150 -18Q166 -8 150 2L98 4z"}),
            *flat("#59636D", box(104, -14, 14, 11))]


PARTS = {"Hospital": hospital(), "Station": station(), "EngineShed": engine_shed(), "Prison": prison(), "Bridge": bridge(), "Cinema": cinema(),
         "FillingStation": filling_station(), "CityHall": city_hall(), "Park": park(), "Harbour": harbour()}

# Where they stand on the map; and what they keep free of houses: left, lower, right and upper edge around that.
SPOTS = {"Hospital": (-330, 347, -108, -70, 108, 70), "Station": (205, 358, -88, -40, 1200, 56), "Prison": (205, -72, -90, -80, 90, 84),
         "Bridge": (-46, 40, 0, 0, 0, 0), "Cinema": (-335, 96, -48, -36, 48, 34), "FillingStation": (-338, -122, -54, -36, 54, 34),
         "CityHall": (-268, -52, -60, -40, 60, 40), "EngineShed": (400, 160, -52, -26, 52, 56), "Park": (300, -270, -150, -62, 150, 62),
         "Harbour": (-300, -270, -110, -62, 100, 58)}
NAMES = [("HOSPITAL", -330, 425), ("STATION", 175, 418), ("PRISON", 205, -163), ("OLD BRIDGE", -46, 8), ("CINEMA", -286, 145),
         ("FUEL", -338, -167), ("CITY HALL", -240, -104), ("RAVEN PARK", 300, -318), ("HARBOUR", -335, -341), ("RIVER RAVEN", -52, -105, 84)]
GROUNDS = [(x + left, y + low, x + right, y + high) for x, y, left, low, right, high in SPOTS.values()]


def shapes(place):
    return [{"part": name, "at": place(*spot[:2])} for name, spot in SPOTS.items()]


# --- What shines of them ----------------------------------------------------------------------------------

def shine(x, y, color, reach=40, strength="40"):
    return {"circle": [x, y, reach * 0.55], "fill": color + strength, "blur": reach}


def windows(color, *rows):
    """Each row: x, y, how many, and the way from one to the next."""
    path = "".join(f"M{x + i * step} {y}h3v2h-3z" for x, y, count, step in rows for i in range(count))
    return {"path": path, "fill": color}


COLD, WARM, NEON, WHITE = "#BFE0FF", "#FFCB80", "#FF5A48", "#FFFFFF"
LIGHTS = {
    "Hospital": [shine(0, -11, WHITE, 60), shine(0, 36, WARM, 46), windows(COLD, (-89, 50, 7, 6), (51, 50, 7, 6), (-44, 14, 14, 6)),
                 {"path": "M-4 -23h8v8h8v8h-8v8h-8v-8h-8v-8h8z", "fill": "#FF4A3A90"}, windows("#FF6A50", (52, 0, 1, 6), (86, 0, 1, 6), (52, 34, 1, 6), (86, 34, 1, 6))],
    "Station": [{"box": [-70, -42, 140, 54, 5], "fill": "#FFD08A2C"}, shine(0, 30, WARM, 60), windows(WARM, (-64, 22, 8, 7), (14, 22, 8, 7), (80, -30, 12, 14), (80, -3, 12, 14))],
    "Prison": [shine(x, y, WHITE, 34, "50") for x, y in ((-80, -84), (80, -84), (-80, 53), (80, 53))] + [windows(COLD, (-40, 38, 4, -5), (26, 38, 4, 5))],
    "Bridge": [windows(WARM, (-146, -14, 24, 13), (-140, 11, 24, 13)), shine(0, 0, WARM, 50, "20"), windows("#FF6A50", (-76, -64, 1, 6), (72, -64, 1, 6))],
    "Cinema": [shine(0, 24, NEON, 54, "60"), windows("#FFE0A0", (-24, 17, 10, 5), (-24, 23, 10, 5)), {"box": [36, -6, 9, 14], "fill": "#FF5A4890"}],
    "FillingStation": [shine(18, 8, WHITE, 60, "50"), {"box": [-8, -22, 52, 28, 2], "fill": "#E8F2FF38"}, {"box": [-50, 2, 8, 8], "fill": "#FFC04090"}],
    "CityHall": [shine(0, 26, WARM, 56), windows(WARM, (-44, 10, 5, 6), (20, 10, 5, 6)), {"circle": [0, -28, 6], "fill": "#FFE0A060"}],
    "EngineShed": [shine(0, 8, WARM, 44, "30")],
    "Park": [windows(WARM, (-100, -2, 1, 1), (-60, 16, 1, 1), (-20, 22, 1, 1), (30, 10, 1, 1), (70, -8, 1, 1), (110, -8, 1, 1))],
    "Harbour": [shine(60, 10, WARM, 60, "30"), windows(WARM, (-94, -24, 12, 7), (0, -24, 8, 7), (100, -34, 3, 12), (100, 26, 3, 12))]}


def lights(place):
    return [{"part": name, "at": place(*spot[:2])} for name, spot in SPOTS.items()]
