"""What the store sells for the live events, with the prices in dollars."""

STEPS = {number: {"small": (f"com.tessaline.elo.stepup{number}.small", 1.99), "large": (f"com.tessaline.elo.stepup{number}.large", 4.99)}
         for number in (1, 2)}
TICKETS = {"small": ("com.tessaline.elo.tickets.small", 0.99), "medium": ("com.tessaline.elo.tickets.medium", 2.99),
           "large": ("com.tessaline.elo.tickets.large", 7.99)}
ALL = [product for products in (*STEPS.values(), TICKETS) for product in products.values()]
