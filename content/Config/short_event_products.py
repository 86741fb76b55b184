"""What the store sells for the short-time events, with the prices in dollars."""

ENERGY = ("com.tessaline.refillenergy.est", 2.99)  # the game itself makes this name
TOKENS = ("com.tessaline.tokenbooster.est", 1.99)
COINS = ("com.tessaline.coins.est", 0.99)
TICKETS = ("com.tessaline.wheeltickets.est", 0.99)
ALL = [ENERGY, TOKENS, COINS, TICKETS]
