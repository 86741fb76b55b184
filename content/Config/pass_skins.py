"""The gun skins that passes and competitions give, by their keys. ../Skills/skins.py takes them out of the shop's usual list,
make_passes.py puts them into the tables. Pictures whose gun has a "_" in its name can't be among them."""

# A season's bundle, its two skins to earn, and the two in its pack. After the last season the first one follows.
SEASON_PASS = [("SeasonPass_Harbour", "M1911_8", "AK47_7", "MP5_6", "Minigun_7"),
               ("SeasonPass_Frost", "P90_7", "M249_7", "XM1014_6", "MGL_8"),
               ("SeasonPass_Embers", "Magnum_8", "AK47_8", "P90_6", "Crossbow001_7")]
SURVIVAL_CUP = ["AK47_6", "M249_6", "XM1014_5", "Minigun_6"]  # one for each season
RAID_PASS = {10: "MP5_8", 20: "XM1014_8", 25: "M249_9"}       # by tier
TOWER_PASS = {25: ("M1911_6", "Magnum_6"), 50: ("MP5_5", "AK47_9"),  # by floor: of the smaller pass, and of the larger one
              75: ("XM1014_7", "Minigun_9"), 100: ("P90_8", "Crossbow001_8")}
# The daily pass is switched off: what it would give is in the shop.
QUEST_PASS = [("P90_4", "AK47_4", "Minigun_4"), ("MP5_4", "M249_4", "MGL_4"), ("XM1014_4", "M249_5", "Crossbow001_4"),
              ("Magnum_4", "AK47_5", "Minigun_5")]

GOLD, TOWER, HIDDEN = 1, 9, 36  # price types
SALES = {key: ("SEASONPASS", GOLD) for _, *skins in SEASON_PASS for key in skins}
SALES |= {key: ("SURVIVALCUP", GOLD) for key in SURVIVAL_CUP}
SALES |= {key: ("A", HIDDEN) for key in RAID_PASS.values()}
SALES |= {key: ("A", TOWER) for skins in TOWER_PASS.values() for key in skins}
