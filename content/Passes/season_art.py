"""The looks of the season pass's seasons, written down as shapes: a place at dusk, its name in letters of steel, and an icon."""
import random

EDGE = "#14110E"
# Pictures that fill a screen count in 192 x 108 units, banners in 150 x 100.
VIEW, BANNER = (192, 108), (150, 100)

# Strokes on 60 x 100 units.
LETTERS = {"A": "M6 94 L30 6 L54 94 M15 62 H45", "B": "M8 50 H34 Q54 50 54 72 Q54 94 34 94 H8 V6 H32 Q50 6 50 28 Q50 50 32 50",
           "E": "M52 6 H8 V94 H52 M8 50 H44", "F": "M52 6 H8 V94 M8 48 H44", "H": "M8 6 V94 M52 6 V94 M8 50 H52",
           "M": "M6 94 V6 L30 58 L54 6 V94", "O": "M30 6 Q54 6 54 50 Q54 94 30 94 Q6 94 6 50 Q6 6 30 6 Z",
           "R": "M8 94 V6 H34 Q54 6 54 28 Q54 50 34 50 H8 M30 50 L54 94",
           "S": "M52 22 Q48 6 30 6 Q8 6 8 28 Q8 46 30 50 Q54 54 54 74 Q54 94 30 94 Q10 94 6 78", "T": "M4 6 H56 M30 6 V94",
           "U": "M8 6 V62 Q8 94 30 94 Q52 94 52 62 V6"}


def fill(way, color):
    return {"path": way, "fill": color}


def box(x, y, width, height, color, corner=0):
    return {"box": [x, y, width, height, corner], "fill": color}


def disc(x, y, radius, color):
    return {"circle": [x, y, radius], "fill": color}


def stroke(way, color, width):
    return {"path": way, "line": color, "width": width}


def scattered(seed, count, area, sizes, color):
    """Snow, sparks, lit windows."""
    chance, (x, y, width, height) = random.Random(seed), area
    return [disc(round(x + chance.random() * width, 1), round(y + chance.random() * height, 1),
                 round(chance.uniform(*sizes), 2), color) for _ in range(count)]


# --- The places. Each fills any size: its horizon lies at two thirds ---

def harbour(wide, high):
    sea = high * 0.66
    crane = [stroke("M0 0 V-44 M10 0 V-44 M0 -14 L10 -28 M10 -14 L0 -28", "#1B1426", 1.8),
             stroke("M-22 -40 H34 M-22 -40 L5 -54 L34 -40 M5 -54 V-40 M-16 -40 V-26", "#1B1426", 1.6), box(4, -43, 8, 6, "#1B1426")]
    stacks = [(0, 6, "#6B2F2A"), (15, 6, "#2F4A5C"), (30, 6, "#7A5A2A"), (7, 12, "#3E5A3A"), (22, 12, "#6B2F2A")]
    ship = [fill("M0 0 H58 L52 9 H6 Z", "#221A2C"), box(42, -13, 11, 13, "#2C2238"), box(44, -10, 7, 2, "#F7C66A")]
    ship += [box(4 + x * 0.8, -y * 0.7, 11, 4, color) for x, y, color in stacks]
    glitter = [stroke(f"M{wide * 0.36 - reach} {sea + 4 + 5 * i} H{wide * 0.36 + reach}", "#FFC36E90", 1)
               for i, reach in enumerate((13, 9, 11, 6, 7, 4))]
    quay = [fill(f"M0 {high} V{high - 14} H{wide * 0.3} L{wide * 0.34} {high} Z", "#120E18")]
    return [box(0, 0, wide, sea + 1, ["#2A2146", "#E07A3E"]), disc(wide * 0.36, sea - 5, 14, "#FFD58A"),
            fill(f"M0 {sea * 0.5} Q{wide * 0.3} {sea * 0.42} {wide * 0.62} {sea * 0.52} Q{wide * 0.3} {sea * 0.56} 0 {sea * 0.5} Z", "#FFB07050"),
            *[{**shape, "at": [wide * 0.72, sea + 1]} for shape in crane], *[{**shape, "at": [wide * 0.9, sea + 1], "scale": 0.8} for shape in crane],
            box(0, sea, wide, high - sea, ["#8A4A4A", "#171722"]), *glitter,
            *[{**shape, "at": [wide * 0.46, sea + 3], "scale": 0.9} for shape in ship], *quay]


def frost(wide, high):
    snow = high * 0.7
    def peaks(top, steps, color, cap):
        ridge = [(wide * x, high * y) for x, y in steps]
        way = f"M0 {snow + 4} " + " ".join(f"L{x:.1f} {y:.1f}" for x, y in ridge) + f" L{wide} {snow + 4} Z"
        caps = [fill(f"M{x:.1f} {y:.1f} l-7 9 l4 -2 l3 4 l4 -4 l3 3 Z", cap) for x, y in ridge if y < high * top]
        return [fill(way, color), *caps]
    pine = [fill("M0 -26 L7 -13 H4 L10 -3 H-10 L-4 -13 H-7 Z", "#16303C"), box(-1, -3, 2, 4, "#16303C"), fill("M0 -26 L3 -20 L0 -18 L-3 -20 Z", "#DCEEF6")]
    lights = [fill(f"M0 {high * y} Q{wide * 0.3} {high * (y - 0.2)} {wide * 0.6} {high * y} Q{wide * 0.8} {high * (y + 0.1)} {wide} {high * (y - 0.06)} "
                   f"L{wide} {high * (y + 0.03)} Q{wide * 0.7} {high * (y + 0.1)} {wide * 0.5} {high * (y + 0.08)} "
                   f"Q{wide * 0.24} {high * (y - 0.06)} 0 {high * (y + 0.13)} Z", color)
              for y, color in ((0.2, "#5CE0B038"), (0.28, "#5AB8E830"))]
    return [box(0, 0, wide, snow + 2, ["#0B1730", "#6F9DB8"]), *scattered(3, 40, (0, 0, wide, high * 0.4), (0.2, 0.5), "#FFFFFFB0"), *lights,
            disc(wide * 0.8, high * 0.2, 8, "#EAF6FF"),
            *peaks(0.5, [(0.08, 0.5), (0.2, 0.36), (0.3, 0.52), (0.44, 0.32), (0.58, 0.55), (0.74, 0.4), (0.9, 0.52)], ["#7C9FB5", "#4C6E86"], "#EAF4FA"),
            *peaks(0.56, [(0.05, 0.62), (0.16, 0.54), (0.34, 0.66), (0.66, 0.66), (0.84, 0.55)], ["#56788F", "#3A5870"], "#D2E4EE"),
            fill(f"M0 {snow} Q{wide * 0.3} {snow - 6} {wide * 0.6} {snow + 2} Q{wide * 0.8} {snow + 6} {wide} {snow - 2} V{high} H0 Z", ["#DCEBF3", "#7FA2B8"]),
            *[{**shape, "at": [wide * x, high * y], "scale": size} for x, y, size in
              ((0.07, 0.84, 1.1), (0.15, 0.78, 0.8), (0.88, 0.8, 0.9), (0.95, 0.88, 1.25)) for shape in pine],
            *scattered(5, 60, (0, 0, wide, high), (0.3, 0.9), "#FFFFFFC0")]


def embers(wide, high):
    chance = random.Random(11)
    street = high * 0.84
    def skyline(step, tops, color):
        houses, x = [], 0.0
        while x < wide:
            width, top = step * chance.uniform(0.7, 1.3), high * chance.uniform(*tops)
            houses.append(fill(f"M{x:.1f} {street} V{top + chance.uniform(0, 5):.1f} L{x + width * 0.4:.1f} {top:.1f} L{x + width:.1f} {top + 3:.1f} V{street} Z", color))
            x += width
        return houses
    flame = [fill("M0 0 Q-9 -9 -3 -20 Q-1 -13 2 -14 Q1 -24 7 -30 Q6 -20 11 -13 Q15 -5 9 0 Z", ["#FFC94A", "#E2451B"]),
             fill("M2 0 Q-2 -6 3 -12 Q5 -8 7 -9 Q10 -4 7 0 Z", "#FFF0A8")]
    smoke = [fill(f"M{wide * x} {high * 0.6} Q{wide * x - 14} {high * 0.34} {wide * x + 4} {high * 0.2} Q{wide * x + 22} {high * 0.04} {wide * x + 44} 0 "
                  f"H{wide * x + 70} Q{wide * x + 34} {high * 0.16} {wide * x + 24} {high * 0.32} Q{wide * x + 14} {high * 0.5} {wide * x + 10} {high * 0.6} Z",
                  "#2A171750") for x in (0.1, 0.42, 0.7)]
    return [box(0, 0, wide, high, ["#1E0D12", "#C4451A"]), disc(wide * 0.5, high * 0.8, 46, "#FF8A3040"), *smoke,
            *skyline(15, (0.4, 0.62), "#5A1F18"), *skyline(21, (0.36, 0.68), "#33130F"),
            *[box(round(wide * chance.random(), 1), round(high * chance.uniform(0.62, 0.8), 1), 1.4, 2, "#FFB84A") for _ in range(26)],
            *[{**shape, "at": [wide * x, street + 1], "scale": size} for x, size in
              ((0.04, 0.9), (0.2, 0.6), (0.33, 1), (0.55, 0.7), (0.66, 1.1), (0.86, 0.8), (0.95, 0.6)) for shape in flame],
            box(0, street, wide, high - street, ["#2A100C", "#0E0706"]), *scattered(2, 60, (0, 0, wide, high * 0.9), (0.25, 0.8), "#FFC05AE0")]


# --- Names and icons ---

def name(word, light, dark):
    """The canvas is as wide for all of them."""
    step, high = 66, 120
    start = (7 * step - len(word) * step) / 2 + 18
    letters = [{"path": LETTERS[letter], "at": [start + step * i, 10]} for i, letter in enumerate(word)]
    return [{**letter, "line": color, "width": width} for color, width in ((EDGE, 26), (dark, 17), (light, 8)) for letter in letters], (7 * step + 30, high)


ANCHOR = [stroke("M50 26 V82 M32 40 H68 M20 60 Q24 84 50 84 Q76 84 80 60", "#E8EEF4", 8), {"circle": [50, 19, 8], "line": "#E8EEF4", "width": 6}]
FLAKE = [stroke("M50 12 V88 M17 31 L83 69 M17 69 L83 31 M40 18 L50 28 L60 18 M40 82 L50 72 L60 82", "#F2FAFF", 7)]
FIRE = [fill("M50 12 Q54 34 70 46 Q88 70 64 86 H36 Q12 70 30 44 Q36 54 42 52 Q38 30 50 12 Z", ["#FFE07A", "#E2451B"]),
        fill("M50 50 Q64 64 58 86 H42 Q36 66 50 50 Z", "#FFF3B8")]


def icon(emblem, colors):
    """A crate's lid with the season's mark."""
    return [{"box": [4, 4, 92, 92, 16], "fill": colors, "line": EDGE, "width": 4}, {"box": [10, 10, 80, 80, 11], "line": "#FFFFFF50", "width": 2},
            *[{**shape, "at": [10, 10], "scale": 0.8} for shape in emblem]]


SEASONS = {"SeasonPass_Harbour": (harbour, ("HARBOUR", "#FFD9A0", "#C4662E"), (ANCHOR, ["#D8743C", "#3A2650"])),
           "SeasonPass_Frost": (frost, ("FROST", "#F2FAFF", "#4E93BE"), (FLAKE, ["#6FB4DC", "#1C3A5E"])),
           "SeasonPass_Embers": (embers, ("EMBERS", "#FFE07A", "#D2431A"), (FIRE, ["#7A2A1C", "#2A0E0C"]))}


def atlases(season):
    """One for each picture, as they count in units of their own."""
    place, word, badge = SEASONS[season]
    letters, size = name(*word)
    pictures = {"View_BG": (VIEW, 5.3, place(*VIEW)), "Banner_BG": (BANNER, 6, place(*BANNER)), "Name": (size, 1.6, letters),
                "Pack_Icon": ((100, 100), 2.56, icon(*badge))}
    return {picture: {"canvas": list(canvas), "scale": scale, "drawings": {picture: shapes}} for picture, (canvas, scale, shapes) in pictures.items()}
