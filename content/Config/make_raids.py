#!/usr/bin/env python3
"""Writes the tables of the raids. docs/balance.md says what they come to."""

import sys

sys.dont_write_bytecode = True
import make_tables as tables
from make_tables import BRIDGE, CORNER, PRISON, ZOMBIES, write

OPENS = 12         # the mission for whose players the first bar is made
SECONDS = 90
FIRST_BAR = 340    # hit points, in the first battle's measure
# From that bar on each has so many times as much as the one before. A boss doesn't grow with the player, but his bars do:
# more and more of them fall up to mission 60, and few more in later ones, whose pay hardly rises either.
BAR_GROWTH = [(1, 1.25), (13, 1.14), (30, 2.2), (80, 0)]
# Each bar pays so many per cent of the first one more than the last. In all that is 30,000, and some 1,100 times the bars squared.
CASH, FIRST_BAR_PAYS, BAR_PAYS_MORE = 30750, 1500, 150
BARS_PER_CARD = (1.3, 2.6, 6, 13)  # in the box: common to legendary

# One a day, in this order: its name, its row among the zombies, where it is fought, that place's picture, and how large its
# bars are, since some are harder to hit.
BOSSES = [("The Stone Giant", "Rocky2022", BRIDGE[1], "raid_bridge", 1.27),
          ("The Riot Chief", "Chief2023", PRISON[1], "raid_prison", 1),
          ("Old Salt", "Sailor2022", CORNER[3], "raid_corner", 0.95),
          ("The Bat Queen", "Queen2024", CORNER[1], "raid_corner", 0.75),
          ("The Wasp Queen", "Queen", CORNER[2], "raid_corner", 1)]
# Again and again. They are few and weak, or a gun that is slow with them would never get to the boss.
ESCORT, ESCORT_HEALTH = "2 Drifter left/12 @6, 2 Drifter right/12 @12, 1 Runner far/12 @20", 0.5
TEAM_BOSSES = ["RaidRocky", "RaidChief"]  # of the older raid, whose battles follow those of the others
WEIGHTS = {"Drifter": 100, "Stroller": 100, "Clerk": 100, "Runner": 50}  # of servants there


# A boss goes by its row of the campaign once it acts, so all hit points are scaled instead.
SCALE = round(FIRST_BAR / ZOMBIES[BOSSES[0][1]].hp, 4)


def zombie_rows():
    rows = {row["name"]: row for row in tables.zombie_rows()}
    yield from (rows[kind] | dict(name=name) for name, kind, *_ in BOSSES)
    yield from (rows[name] for name in TEAM_BOSSES)
    yield from (rows[name] | dict(totalHP=round(rows[name]["totalHP"] * ESCORT_HEALTH / SCALE)) for name in WEIGHTS)


def battle_row(id, boss, place, mission, strength=1):
    """It asks for no power, or its zombies would grow with the player's."""
    hp = round(tables.health(OPENS, tables.EASY) * strength, 3)
    return dict(battleInfoID=id, difficultInfo=tables.HARD, difficultByLevel=2, suggestGun=2, suggestGunLevel=OPENS,
                idPosition=place.scene.first_map_place + place.number - 1, gamemoney=0, paymoney=0,
                suggestGunPower=0, bossID=ZOMBIES[boss].id, strSetWeather=0,
                missionID=mission, timeRelaxPerWave=tables.REST, bossStr=place.door("ahead"), numberEnvironment=0,
                biasReward=1, biasHealthRovivu=hp, PlayerPos=place.number, SpawnV2=0)


def bars():
    """How many times as much as the boss's row says each bar has."""
    scale = SCALE
    for (first, growth), (end, _) in zip(BAR_GROWTH, BAR_GROWTH[1:]):
        for bar in range(first, end):
            yield bar, bar - 1, round(scale, 4) if scale < 1000 else round(scale)
            scale *= growth


def main():
    raids = list(enumerate(BOSSES, 1))
    places = [place for scene in tables.SCENES for place in scene.places]
    write("RaidBoss/ConfigRovivuRaidBossV2", tables.ZOMBIE_COLUMNS, zombie_rows())
    write("RaidBoss/RaidbossConfig",
          "id sceneId battleId positionConfigId playerPosIdRaw bossSpawnPosId bossId rewardScaleId battleTime limitPerDay",
          [(id, place.scene.id, id, place.number, [each is place for each in places].index(True) + 1,
            place.door("ahead"), ZOMBIES[kind].id, 1, SECONDS, 2) for id, (_, kind, place, *_) in raids])
    write("RaidBoss/ConfigRaidBossScene", "Id SceneId SceneNamePic",
          [(id, place.scene.id, picture) for id, (_, _, place, picture, _) in raids])
    write("RaidBoss/ConfigBattleRaidBoss", tables.BATTLE_COLUMNS,
          [battle_row(id, kind, place, id, strength) for id, (_, kind, place, _, strength) in raids] +
          [battle_row(id, kind, BRIDGE[1], 1) for id, kind in enumerate(TEAM_BOSSES, len(raids) + 1)])
    waves = []
    for id, (_, _, place, *_) in raids:
        waves += tables.wave_rows(id, [ESCORT], len(waves) + 1, stand=place)
    write("Raidboss/RaidbossConfigMission", tables.WAVE_COLUMNS, waves)
    write("Raidboss/ConfigRaidBossHPScale", "id mileStone biasHP", bars())
    write("Raidboss/ConfigRewardScaleRaidBoss",
          "id cashRatio cashStart cashBase commonRate uncommonRate rareRate legendaryRate",
          [(1, BAR_PAYS_MORE, FIRST_BAR_PAYS, CASH, *BARS_PER_CARD)])
    write("Raidboss/ConfigRaidBossBoxGacha", "id mileStone boxId", [(1, 0, 9)])
    write("RaidBoss/ConfigRaidBossHPContributeOnWave", "battleid wave hprate", [(id, 1, 100) for id, _ in raids])
    write("RaidBoss/ConfigRaidBossHPContributeOnRovivu", "zombietype zombiename hatid shieldid hprate",
          [(ZOMBIES[name].id // 100, name, 0, 0, weight) for name, weight in WEIGHTS.items()])


if __name__ == "__main__":
    main()
