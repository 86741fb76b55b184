"""The pictures that the live events share, written down as shapes."""

COLORS = {"edge": "#14110E", "gold": ["#FFE694", "#C06F10"], "steel": ["#D5DCE4", "#56606C"], "red": ["#FF6A52", "#8E1A10"],
          "green": ["#C9F06E", "#4F7A17"], "ice": ["#DDF6FF", "#3F94D6"], "violet": ["#D9A8FF", "#54258E"], "bone": ["#F4EEDF", "#A89E88"],
          "crystal": ["#B8FFF4", "#128C96"], "iron": ["#4A525D", "#1B1F24"]}
RARITIES = {"common": ["#8C96A3", "#3A414B"], "uncommon": ["#8FC24A", "#2E4A14"], "rare": ["#4FA3E0", "#16365C"],
            "legendary": ["#F2A81F", "#6A3208"], "mythical": ["#F0607A", "#5A1030"]}
WHEEL_FRAMES = {"muted_blue": ["#5F7F9C", "#1E2C3A"], "olive_green": ["#8A9448", "#2C3014"], "bronze": ["#B07A48", "#3C2412"],
                "purple": ["#8A5CB0", "#2A163C"], "turquoise": ["#3FA8A0", "#103834"], "brown": ["#8C6244", "#2C1A0E"]}
STEPS = {"gray": ["#747E8A", "#2E333A"], "green": ["#7FB23A", "#26400E"], "blue": ["#3F94D6", "#123250"], "orange": ["#F08A2C", "#5C2608"],
         "big_orange": ["#FFC03A", "#7A3208"]}


def fill(way, color, width=5):
    return {"path": way, "fill": color, "line": "edge", "width": width}


def stroke(way, color, width=6):
    return {"path": way, "line": color, "width": width}


def disc(x, y, radius, color, width=5):
    return {"circle": [x, y, radius], "fill": color, "line": "edge", "width": width}


def slab(x, y, width, height, color, corner=8, line=3):
    return {"box": [x, y, width, height, corner], "fill": color, "line": "edge", "width": line}


def rim(color, width=5, corner=12):
    return {"box": [5, 5, 90, 90, corner], "line": color, "width": width}


def put(name, x=0, y=0, scale=1, **more):
    return {"part": name, "at": [x, y], "scale": scale, **more}


PARTS = {
    "Skull": [fill("M18 46 Q18 10 50 10 Q82 10 82 46 Q82 62 70 68 L70 88 L30 88 L30 68 Q18 62 18 46 Z", "bone"),
              disc(37, 48, 8, "edge"), disc(63, 48, 8, "edge"), stroke("M43 76 V88 M57 76 V88", "edge", 4)],
    "Ticket": [fill("M6 28 H94 V42 Q84 50 94 58 V72 H6 V58 Q16 50 6 42 Z", "#FFFFFF"), stroke("M30 34 V66", "#00000060", 4)],
    "Gem": [fill("M50 6 L86 34 L50 94 L14 34 Z", "crystal"), stroke("M14 34 H86 M36 34 L50 90 L64 34 L50 8 Z", "#FFFFFFB0", 4)],
    "Star": [fill("M50 6 L62 36 L94 38 L69 58 L78 90 L50 72 L22 90 L31 58 L6 38 L38 36 Z", "gold")],
}


def wheel(first, second):
    """Eight fields around a hub."""
    fields = [{"path": "M0 0 L-16 -39 L16 -39 Z", "fill": second if i % 2 else first, "line": "edge", "width": 2,
               "at": [50, 50], "turn": 45 * i} for i in range(8)]
    return [disc(50, 50, 46, "gold"), *fields, disc(50, 50, 11, "gold"), fill("M50 2 L60 20 H40 Z", "red", 4)]


def small():
    """Icons and frames, with clear parts: EventLiveOps_RGBA_Atlas."""
    drawings = {
        # the quests of the wheel of fortune
        "img_icon_quest_watch_ads": [slab(8, 18, 84, 60, "iron"), fill("M40 34 L68 48 L40 62 Z", "gold"), stroke("M34 88 H66", "steel")],
        "img_icon_quest_kill_boss": [put("Skull", 6, 12, 0.88), fill("M14 26 L22 2 L38 16 L50 0 L62 16 L78 2 L86 26 Z", "gold")],
        "img_icon_quest_kill_zombies": [put("Skull", -8, 18, 0.7), put("Skull", 38, 18, 0.7), put("Skull", 12, -2, 0.78)],
        "img_icon_quest_head_shot": [put("Skull", 13, 14, 0.74), {"circle": [50, 48, 42], "line": "red", "width": 7},
                                     stroke("M50 0 V22 M50 74 V96 M2 48 H24 M76 48 H98", "red")],
        "img_icon_quest_login": [slab(14, 16, 72, 74, "bone"), slab(14, 16, 72, 20, "red"), stroke("M34 62 L46 76 L70 46", "green", 11)],
        # what is paid with, and won
        "elo_ticket": [put("Ticket", tint="#FFC64A"), put("Star", 38, 30, 0.4)],
        "ELO_Crystal": [put("Gem")],
        # the events themselves
        "elo_kind_lucky_wheel": wheel("#F25A45", "#F4EEDF"),
        "elo_kind_step_up": [slab(6, 66, 26, 28, "green"), slab(36, 44, 26, 50, "ice"), slab(66, 18, 28, 76, "gold"), put("Star", 62, -12, 0.36)],
        "elo_kind_wheel_of_fortune": wheel("#8A5CB0", "#FFC64A"),
        "elo_kind_gacha_box": [slab(10, 44, 80, 46, "violet"), fill("M6 46 Q6 18 30 18 H70 Q94 18 94 46 Z", "violet"), slab(41, 38, 18, 22, "gold", 4)],
        "elo_kind_exchange_spin": [put("Gem", 21, 18, 0.58), stroke("M14 60 Q8 14 60 12", "gold", 9),
                                   stroke("M86 40 Q92 86 40 88", "gold", 9), fill("M56 0 L76 12 L56 26 Z", "gold", 3), fill("M44 74 L24 88 L44 100 Z", "gold", 3)],
        "elo_lock": [stroke("M32 46 V32 Q32 12 50 12 Q68 12 68 32 V46", "steel", 10), slab(20, 44, 60, 46, "gold", 6), disc(50, 66, 5, "edge")],
        "elo_check": [disc(50, 50, 44, "green"), stroke("M28 52 L44 68 L74 34", "#FFFFFF", 12)],
        "elo_arrow": [fill("M8 38 H52 V16 L94 50 L52 84 V62 H8 Z", "gold")],
    }
    drawings["icon_gacha_gunskin"] = [fill("M6 34 H92 V46 H64 L60 56 H44 L38 78 H20 L28 52 H6 Z", "gold")]
    for name, colors in RARITIES.items():
        drawings["img_icon_" + name.removesuffix("al")] = [slab(3, 3, 94, 94, colors), rim(colors[0], 3, 10)]
        drawings["img_frame_reward_" + name] = [slab(5, 5, 90, 90, colors, 14), rim(colors[0], 4)]
    slots = {"common": "common", "uncommon": "rare", "rare": "legendary", "legend": "mythical"}  # one step above their names
    for slot, rarity in slots.items():
        drawings["lw_slot" + slot] = [slab(3, 3, 94, 94, RARITIES[rarity], 12), rim(RARITIES[rarity][0], 3)]
    drawings["lw_slotinactive"] = [slab(3, 3, 94, 94, ["#343A42", "#1C1F24"], 12)]
    for name, colors in WHEEL_FRAMES.items():
        drawings["lw_bg_" + name] = [slab(2, 2, 96, 96, colors, 10), rim(colors[0], 2)]
    for name, colors in STEPS.items():
        drawings["sup_" + name] = [slab(2, 2, 96, 96, colors, 9), rim(colors[0], 2, 8)]
    stretched = [name for name in drawings if name.startswith(("lw_", "sup_", "img_frame"))]
    return {"canvas": [100, 100], "scale": 1.6, "colors": COLORS, "parts": PARTS, "drawings": drawings,
            "borders": {name: [16] * 4 for name in stretched}}


def large():
    """Backgrounds without clear parts: EventLiveOps_RGB_Atlas."""
    def rays(colors, light):
        return [{"box": [0, 0, 100, 60], "fill": colors}] + [
            {"path": "M0 0 L-5 -70 L5 -70 Z", "fill": light, "at": [50, 34], "turn": 24 * i} for i in range(15)]
    drawings = {"elo_bg_night": rays(["#1E2A3A", "#0C0F14"], "#FFFFFF08"), "elo_bg_fire": rays(["#5A2014", "#140806"], "#FFB21F14"),
                "elo_bg_violet": rays(["#3A2058", "#0E0816"], "#D9A8FF14"), "elo_bg_green": rays(["#26401E", "#0A0F08"], "#C9F06E10")}
    return {"canvas": [100, 60], "scale": 6, "colors": COLORS, "parts": {}, "drawings": drawings}
