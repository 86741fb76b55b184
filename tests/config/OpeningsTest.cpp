/*
 * Holds the campaign tables to a steady pace by collecting the missions at which their rows unlock
 * something and looking for gaps among the first 60 battles.
 */
#include <gtest/gtest.h>

#include "config/ConfigManager.h"
#include "config/battleitems/ConfigBattleItems.h"
#include "config/cards/ConfigCard.h"
#include "config/map/ConfigIconOnMapUI.h"
#include "config/missions/ConfigBattle.h"
#include "config/passes/ConfigEventDefine.h"
#include "config/weapons/ConfigWeapon.h"
#include "engine/base/OrderedSet.h"
#include "engine/session/Session.h"

namespace QProject {

/// Guns, cards, items, features and events; new zombies come besides.
TEST(Campaign, bringsSomethingNewInEverySecondBattle) {
    constexpr int kBattles = 60;
    Session session;
    ConfigManager& tables = ConfigManager::instance();
    OrderedSet<int> opens;
    // The member pointer names the unlock field, which lets one lambda read tables with different
    // record types.
    const auto add = [&](const auto& table, auto mission) {
        for (const auto& row : *table) opens.add((*row).*mission);
    };
    add(tables.configItem(), &ItemConfig::unlockByMission);
    add(tables.Base_ConfigCard(), &ConfigCardRecord::MissionUnlock);
    add(tables.ConfigTutorialConsumable(), &ConfigTutorialConsumableRecord::missionUnlock);
    add(tables.configIconOnMapUI(), &IconOnMapUIConfig::missionUnlock);
    add(tables.configEventDefine(), &SeasonPassDefineRecord::missionUnlock);
    // Battles go in pairs, 1 and 2, 3 and 4, up to 59 and 60, and one unlock in either is enough.
    // Missions outside that range are in the set too, but are not asked for. A failure prints the
    // odd battle of its pair.
    for (int battle = 1; battle <= kBattles; battle += 2)
        EXPECT_TRUE(opens.contains(battle) || opens.contains(battle + 1)) << battle;
}

}  // namespace QProject
