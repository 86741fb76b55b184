"""The cards' pictures, written down as shapes: icons, backs, tags, frames and boxes."""

RARITIES = {"common": ["#8C96A3", "#2B3038"], "uncommon": ["#7FB23A", "#1F3210"], "rare": ["#3F94D6", "#10243F"],
            "legend": ["#F2A81F", "#5A2408"]}
BOXES = {"LOOT": "#9C6A3E", "UPPER": "#6F8F4A", "RARE": "#3F84C6", "SUPER_RARE": "#7A58C0", "PREMIUM": "#B04AA8",
         "MEGA": "#C9483A", "ULTRA": "#E8A620", "LEGENDARY": "#1FB5A0", "RAID_BOX_BASIC": "#8E2A20",
         "EVENT_BOX_BASIC": "#C96A12", "IAP": "#C9C2B0", "EVENT_COMMON": "#7C8794", "EVENT_RARE": "#4A6FD0",
         "EVENT_ULTRA": "#D0509A"}
COLORS = {"edge": "#14110E", "gold": ["#FFE694", "#C06F10"], "steel": ["#D5DCE4", "#56606C"], "red": ["#FF6A52", "#8E1A10"],
          "green": ["#C9F06E", "#4F7A17"], "ice": ["#DDF6FF", "#3F94D6"], "fire": ["#FFE066", "#E2451B"],
          "bone": ["#F4EEDF", "#A89E88"], "violet": ["#D9A8FF", "#54258E"], "dark": "#14161AD0"}


def path(way, fill, width=4):
    return {"path": way, "fill": fill, "line": "edge", "width": width}


def stroke(way, color, width=6):
    return {"path": way, "line": color, "width": width}


def disc(x, y, radius, fill):
    return {"circle": [x, y, radius], "fill": fill, "line": "edge", "width": 4}


def slab(x, y, width, height, fill, corner=4, line=4):
    return {"box": [x, y, width, height, corner], "fill": fill, **({"line": "edge", "width": line} if line else {})}


def rim(x, y, width, height, color, line, corner=8):
    return {"box": [x, y, width, height, corner], "line": color, "width": line}


def put(name, x=0, y=0, scale=1, **more):
    return {"part": name, "at": [x, y], "scale": scale, **more}


def badge(name):
    return put(name, 52, 52, 0.46)


PARTS = {
    "Bullet": [path("M36 42 Q36 16 50 6 Q64 16 64 42 Z", "red"), slab(34, 42, 32, 50, "gold", 3)],
    "Clip": [path("M30 20 L62 20 Q62 60 78 84 L48 94 Q30 62 30 20 Z", "steel"), slab(34, 8, 26, 12, "gold"),
             stroke("M44 32 Q46 60 58 82", "#39414C", 4)],
    "Shield": [path("M50 8 L86 20 Q88 70 50 94 Q12 70 14 20 Z", "ice", 5), stroke("M50 18 L50 82", "#FFFFFF90", 4)],
    "Skull": [path("M18 46 Q18 10 50 10 Q82 10 82 46 Q82 62 70 68 L70 88 L30 88 L30 68 Q18 62 18 46 Z", "bone"),
              disc(37, 48, 8, "edge"), disc(63, 48, 8, "edge"), stroke("M43 76 L43 88 M57 76 L57 88", "edge", 4)],
    "Bolt": [path("M58 4 L20 56 L44 56 L36 96 L80 38 L54 38 Z", "gold")],
    "Flame": [path("M50 4 Q56 30 74 44 Q92 74 66 92 L36 92 Q10 74 26 42 Q32 54 38 52 Q36 24 50 4 Z", "fire")],
    "Burst": [path("M50 2 L60 30 L88 16 L72 42 L98 54 L70 62 L80 92 L54 74 L38 98 L34 68 L4 72 L26 50 L6 26 L38 30 Z", "fire")],
    "Sight": [{"circle": [50, 50, 32], "line": "red", "width": 8}, stroke("M50 4 V34 M50 66 V96 M4 50 H34 M66 50 H96", "bone"),
              disc(50, 50, 6, "red")],
    "Cash": [slab(8, 28, 84, 46, "green"), disc(50, 51, 14, "bone")],
    "Coin": [disc(50, 50, 38, "gold"), stroke("M50 30 V70", "#8A4A0C", 9)],
    "Cross": [path("M36 10 H64 V36 H90 V64 H64 V90 H36 V64 H10 V36 H36 Z", "green", 5)],
    "Heart": [path("M50 90 Q4 56 10 30 Q22 4 50 28 Q78 4 90 30 Q96 56 50 90 Z", "red", 5)],
    "Up": [path("M50 6 L90 50 H66 V92 H34 V50 H10 Z", "green", 6)],
    "Fast": [path("M8 16 L46 50 L8 84 Z", "gold"), path("M50 16 L92 50 L50 84 Z", "gold")],
    "Gun": [path("M4 36 H70 V30 H76 V36 H96 V46 H66 L62 54 H54 L58 76 H46 L42 54 H34 L28 70 H18 L22 52 L4 58 Z", "steel")],
    "Tower": [path("M26 94 L32 34 H22 V8 H34 V18 H44 V8 H56 V18 H66 V8 H78 V34 H68 L74 94 Z", "steel")],
    "Snow": [stroke("M50 6 V94 M12 28 L88 72 M12 72 L88 28", "edge", 14), stroke("M50 6 V94 M12 28 L88 72 M12 72 L88 28", "ice", 8),
             disc(50, 50, 11, "ice")],
    "Lock": [stroke("M32 46 V32 Q32 12 50 12 Q68 12 68 32 V46", "steel", 10), slab(20, 44, 60, 46, "gold", 6), disc(50, 66, 5, "edge")],
    "Card": [slab(20, 8, 60, 84, "#FFFFFF", 7, 5), {"path": "M50 28 L66 50 L50 72 L34 50 Z", "fill": "#00000060"}],
    "Chest": [slab(10, 46, 80, 42, ["#FFFFFF", "#808080"]), stroke("M26 48 V86 M74 48 V86", "#00000060", 7)],
    "Lid": [path("M8 48 Q8 18 30 18 H70 Q92 18 92 48 Z", ["#FFFFFF", "#B0B0B0"]), stroke("M26 22 V46 M74 22 V46", "#00000060", 7)],
}


def mastery(rank):
    return [put("Gun", 0, -10)] + [slab(50 - 10 * rank + 20 * i + 3, 76, 14, 14, "gold") for i in range(rank)]


ICONS = {
    "quick finger": [put("Bullet", -14), put("Fast", 46, 26, 0.5)], "heavy rounds": [put("Bullet", -10), badge("Up")],
    "deep pockets": [put("Clip", -12), badge("Up")], "good deal": [put("Cash", 0, -14), put("Cash", 0, 10)],
    "cold eye": [put("Sight")], "bandage": [put("Cross")],
    "light feet": [stroke("M4 36 H26 M0 54 H22 M6 72 H22", "ice"), path("M34 10 H62 V54 L94 70 V88 H30 Z", "bone")],
    "bad thoughts": [put("Burst"), put("Skull", 22, 24, 0.56)], "high stakes": [put("Tower", -10), badge("Cash")],
    "big game": [put("Skull", -8, -6), badge("Cash")], "shield up": [put("Shield")],
    "fine print": [slab(14, 8, 58, 80, "bone"), stroke("M26 26 H60 M26 42 H60 M26 58 H48", "edge", 4), badge("Coin")],
    "body shield": [put("Shield", -6), badge("Cross")], "double drum": [put("Clip", -20), put("Clip", 18)],
    "hot load": [put("Clip", -14), put("Flame", 42, 34, 0.6)],
    "back off": [disc(22, 50, 12, "bone"), stroke("M42 30 Q56 50 42 70 M58 18 Q80 50 58 82 M74 6 Q106 50 74 94", "ice", 7)],
    "thunderbolt": [put("Bolt")], "first word": [put("Burst", 14, -2, 0.72), put("Bullet", 10, 20, 0.8)],
    "payback": [put("Shield", -6, 16, 0.7), path("M40 42 L70 22 L62 12 L96 8 L86 42 L78 34 L48 54 Z", "red")],
    "live wire": [put("Skull", 0, 22, 0.7), put("Bolt", 40, 0, 0.66)], "lucky clip": [put("Clip", -14), badge("Sight")],
    "fire wall": [put("Flame", -6, 34, 0.62), put("Flame", 44, 34, 0.62), put("Flame", 5, 6, 0.9)],
    "street guns": mastery(1), "field guns": mastery(2), "strange guns": mastery(3), "last guns": mastery(4),
    "hollow points": [put("Sight"), put("Bullet", 18, 16, 0.64)],
    "gravity well": [disc(50, 50, 42, "violet"), stroke("M14 50 Q30 14 62 26 M86 50 Q70 86 38 74", "#FFFFFFA0", 4), disc(50, 50, 18, "edge")],
    "second wind": [put("Heart"), stroke("M16 48 H36 L44 32 L56 66 L64 48 H84", "bone", 5)],
    "air mail": [put("Flame", 2, 58, 0.4), path("M28 56 L10 52 L28 36 L44 38 L62 56 L64 72 L48 90 L44 72 Z", "red"),
                 path("M26 58 Q52 12 94 6 Q88 48 42 74 Z", "steel"), disc(66, 34, 7, "ice")],
    "cold snap": [put("Snow")]}


def atlas(drawings, canvas=(100, 100), scale=1.6, **more):
    return {"canvas": list(canvas), "scale": scale, "colors": COLORS, "parts": PARTS, "drawings": drawings, **more}


def icons():
    return atlas(ICONS, scale=2.56)


def back(colors):
    """Fills the square; whoever shows it stretches it to a card."""
    return [slab(1, 1, 98, 98, colors, 6, 2), {"circle": [50, 42, 40, 29], "fill": "#FFFFFF18"},
            slab(4, 68, 92, 28, "dark", 3, 0), rim(3, 2.5, 94, 95, colors[0], 2, 5)]


def rewards():
    drawings = {"card_tag_new": [slab(4, 30, 92, 40, "red", 10),
                                 stroke("M16 61 V39 L32 61 V39 M54 39 H41 V61 H54 M41 50 H52 M61 39 L66 61 L73 46 L80 61 L85 39", "#FFFFFF", 5)],
                "Box_Exp_BG": [slab(2, 2, 96, 96, RARITIES["rare"], 7, 2)]}
    for (name, colors), color, pips in zip(RARITIES.items(), ["WHITE", "GREEN", "BLUE", "YELLOW"], range(1, 5)):
        drawings["card_bg_" + name] = back(colors)
        drawings["card_tag_" + name] = [slab(4, 36, 92, 28, colors, 12, 3)] + [disc(60 - 10 * pips + 20 * i, 50, 7, "bone") for i in range(pips)]
        drawings["icon_CARD_" + color] = [put("Card", tint="#E8E8E8" if pips == 1 else colors[0])]
    for box, color in BOXES.items():
        name = {"ULTRA": "LEGENDARY", "LEGENDARY": "ULTRA"}.get(box, box)  # each shows the other's picture
        drawings["BOX_" + name] = [put("Chest", tint=color), put("Lid", tint=color), slab(41, 38, 18, 22, "gold")]
        drawings[f"BOX_{name}_OPEN"] = [put("Lid", 0, -14, tint=color), put("Card", 10, 14, 0.5), put("Card", 40, 10, 0.5, tint="#FFD060"),
                                        put("Chest", 0, 4, tint=color)]
    drawings["unknown card"] = drawings["card_bg_common"]
    drawings["ic_box_loot"] = drawings["BOX_LOOT"]
    drawings["BOX_CARD_TYPE"] = drawings["BOX_CARD_TYPE_OPEN"] = [put("Card", -10, 2, tint="#3F94D6"), put("Card", 10, -2, tint="#F2A81F")]
    return atlas(drawings, scale=2.56, borders={"Box_Exp_BG": [12] * 4})


def backdrops():
    rays = [{"path": "M0 0 L-5 -49 L5 -49 Z", "fill": "#FFB21F50", "at": [50, 50], "turn": 30 * i} for i in range(12)]
    return atlas({"BGLegendary": rays}, scale=5)


def widgets():
    """What the screens need without the bundle."""
    drawings = {"lock": [put("Lock")], "upgrade": [put("Up")], "bolt": [put("Bolt")], "chosen": [rim(2, 2, 96, 96, "#FFFFFF", 3.5, 6)],
                "arrow": [{"path": "M10 38 H52 V18 L92 50 L52 82 V62 H10 Z", "fill": "green"}], "flare": [slab(1, 1, 98, 98, "#FFFFFF", 6, 0)],
                "new": rewards()["drawings"]["card_tag_new"]}
    for level, color in enumerate(["#C98A52", "#D5DCE4", "#FFD24A", "#7FE6FF", "#FF6A9A"], 1):
        drawings[f"img_frame_lv0{level}"] = [rim(3, 2.5, 94, 95, color, 4.5, 5)] + [
            {"path": "M0 -4 L5 0 L0 4 L-5 0 Z", "fill": color, "line": "edge", "width": 1, "at": [56 - 6 * level + 12 * i, 5]} for i in range(level)]
    plates = {"header_" + name: colors for name, colors in RARITIES.items()}
    plates.update(button_green=["#7FB23A", "#35540F"], button_blue=["#3F94D6", "#17406B"], button_gray=["#6A727C", "#33383F"])
    drawings.update({name: [slab(2, 2, 96, 96, colors, 7, 2)] for name, colors in plates.items()})
    return atlas(drawings, borders={name: [12] * 4 for name in plates})
