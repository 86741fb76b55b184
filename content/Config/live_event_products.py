"""What the store sells for the live events, with the prices in dollars, and the gun skins that only those events give."""

STEPS = {number: {"small": (f"com.tessaline.elo.stepup{number}.small", 1.99), "large": (f"com.tessaline.elo.stepup{number}.large", 4.99)}
         for number in (1, 2)}
TICKETS = {"small": ("com.tessaline.elo.tickets.small", 0.99), "medium": ("com.tessaline.elo.tickets.medium", 2.99),
           "large": ("com.tessaline.elo.tickets.large", 7.99)}
ALL = [product for products in (*STEPS.values(), TICKETS) for product in products.values()]

# The best prize comes first; the others are also in the shop.
WHEEL_SKINS = {1: ("AK47_5", "Magnum_5", "P90_5"), 2: ("M249_5", "XM1014_5", "MP5_5"), 3: ("Crossbow001_5", "Minigun_5", "MGL_5")}
FORTUNE_SKIN, CRYSTAL_SKIN = "AK47_4", "Crossbow001_4"
LUCKY_WHEEL, WHEEL_OF_FORTUNE, CRYSTALS = 13, 19, 20  # price types
SALES = {best: ("A", LUCKY_WHEEL) for best, *_ in WHEEL_SKINS.values()}
SALES |= {FORTUNE_SKIN: ("A", WHEEL_OF_FORTUNE), CRYSTAL_SKIN: ("A", CRYSTALS)}
