/*
 * Reads single numbers out of the present boss's semicolon-separated text.
 */
#include "zombies/bosses/BossString.h"

#include "battle/Gameplay.h"
#include "config/missions/ConfigBattle.h"
#include "core/definitions/GameState.h"
#include "core/system/QSystem.h"
#include "data/MissionList.h"
#include "engine/base/Text.h"

namespace QProject {

int BossStringField(std::string_view text, int field) {
    const List<std::string> fields = split(text, ';');
    // Fields count from 0: "3;0;1" gives 1 for field 2 and 0 for field 3, which it lacks.
    return field < fields.size() ? parseOr(fields[field], 0) : 0;
}

int BossStringField(RovivuModel boss, int field) {
    QSystem& system = *QSystem::instance();
    std::string text;
    // This raid's text is looked up by the boss's kind; otherwise the selected battle supplies it.
    if (system.missiontype() == MissionType::RaidBoss_QV2) {
        text = Gameplay::GetRaidBossStri(boss).value_or("");
    } else if (const Shared<BattleConfig> battle = system.missions.GetCurBattleSelect()) {
        text = battle->bossStr;
    }
    return BossStringField(text, field);
}

}  // namespace QProject
