"""Writes the tables of medals and techs, and of the boxes with modules."""
PROMOTION, MEDALS = "AllItem/PromoteSystem/", "MedalSystem/"
RARITIES, LEVELS = range(1, 6), range(1, 12)  # no tech goes beyond level 10, but the next level is shown
FIRST_TEXT = 924000  # a name, then what it does
# A place on the gun, a name, a kind of effect, its strength at level 1, and what else it needs.
TECHS = [("Cooler", "BOOST_FIRERATE_AFTER_KILL_ROVIVU", 4, "3"), ("Scope", "BOOST_DAMAGE_HEAD_SHOT", 3, "NONE"),
         ("Magazine", "REDUCE_ROVIVU_HEALTH_ROVIVU_WHEN_APPEAR", 1, "15"), ("Trigger", "BOOST_DAMAGE", 2, "NONE")]
EXTRA = "BOOST_DAMAGE"  # that the rare ones have besides
FIRST_RARE = 3
# A name, its buff, the kind of quest by which its feats count, the text that tells them, and the counts of each tier.
FEATS = [("fire", "Sharp eye", "FIRE_POWER", 13, 924101, [100, 250, 1000]), ("health", "Thick skin", "HEALTH", 10, 924102, [5, 20, 60]),
         ("cash", "Scavenger", "CASH_REWARD", 3, 924103, [1, 10, 50]), ("rage", "Berserk", "RAGE_POWER", 13, 924104, [10, 40, 120])]
ANY_OBJECT, ZOMBIES = -1, 924105
BOXES = [("Small box", 30), ("Field box", 80), ("Arsenal box", 200)]


def save(path, header, rows):
    with open(path + ".txt", "w") as file:
        file.write("\n".join("\t".join(map(str, row)) for row in [header.split(), *rows]) + "\n")


def tech_effects():
    for number, (_, kind, _, second) in enumerate(TECHS, 1):
        for rarity in RARITIES:
            yield number, rarity, kind, FIRST_TEXT + 2 * number + 1, "FFFFFF", "BASE_ON_STAR", second, "NONE"
            if rarity >= FIRST_RARE and kind != EXTRA:
                yield number, rarity, EXTRA, FIRST_TEXT + 2 * len(TECHS) + 1, "FFFFFF", "BASE_ON_STAR", "NONE", "NONE"


save(PROMOTION + "ConfigTech", "id slot name nameid icon",
     [(i, i, tech[0], FIRST_TEXT + 2 * i, "tech_" + tech[0].lower()) for i, tech in enumerate(TECHS, 1)])
save(PROMOTION + "ConfigTechShop", "id rare priceintoken",
     [(i, rarity, 10 * 3 ** (rarity - 1)) for rarity in (1, 2, 3) for i in range(1, len(TECHS) + 1)])
save(PROMOTION + "ConfigTechEffect", "techid rare effType effStrId color firstParam secondParam thirdParam", tech_effects())
save(PROMOTION + "ConfigTechEffectBaseOnStar", "effType rare star value",
     [(kind, rarity, level, base * rarity + level - 1) for _, kind, base, _ in TECHS for rarity in RARITIES for level in LEVELS])
save(PROMOTION + "ConfigFusionPrice", "rare star pricegold", [(rarity, level, 5 * rarity * level) for rarity in RARITIES for level in range(1, 10)])
save(PROMOTION + "ConfigModuleBox", "id boxname price tokenreturn freefirsttime freeinhours bonusbuyx10 bonusvipitem",
     [(i, name, price, i, int(i == 1), 24, 1, 1) for i, (name, price) in enumerate(BOXES, 1)])

save(MEDALS + "ConfigMedals", "id icon name buffSTR featIcon",
     [(i, "medal_" + key, name, buff, "feat_" + key) for i, (key, name, buff, *_) in enumerate(FEATS, 1)])
tiers = [(medal, tier) for medal in range(len(FEATS)) for tier in range(3)]
save(MEDALS + "ConfigTiers", "id medalId buffValue", [(i, medal + 1, 2 + 3 * tier) for i, (medal, tier) in enumerate(tiers, 1)])
save(MEDALS + "ConfigFeats", "id tierId goldReward questType descriptionId objectId objectNameId counter",
     [(3 * i + step, i + 1, 5 * (tier + 1), FEATS[medal][3], FEATS[medal][4], ANY_OBJECT, ZOMBIES, FEATS[medal][5][tier] * step)
      for i, (medal, tier) in enumerate(tiers) for step in (1, 2, 3)])
