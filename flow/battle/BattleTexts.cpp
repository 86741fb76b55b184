#include "flow/battle/BattleTexts.h"

#include <iterator>

#include "config/ConfigManager.h"
#include "config/missions/ConfigBattle.h"
#include "config/missions/ConfigPosition.h"
#include "core/util/QUtil.h"
#include "engine/base/Format.h"
#include "engine/base/Text.h"

namespace QProject {

std::string BattleTexts::Difficulty(const BattleConfig& battle) {
    constexpr int kTextDifficulty = 101837;  // the names of the five difficulties follow it
    constexpr const char* kColors[] = {"FFFF00", "FFBF00", "FF7F00", "FF4000", "FF0000"};
    const int difficulty = battle.difficultInfo;
    const bool isKnown = difficulty >= 1 && difficulty <= int(std::size(kColors));
    return format("<color=#9f9f9f>{0} </color><color=#{1}>{2}</color>", QUtil::GetString(kTextDifficulty),
                  isKnown ? kColors[difficulty - 1] : "FFFFFF",
                  isKnown ? toUpper(QUtil::GetString(kTextDifficulty + difficulty)) : std::string());
}

std::string BattleTexts::Place(const BattleConfig& battle) {
    const auto place = ConfigManager::instance().configPosition()->GetConfigByID(battle.idPosition);
    return place ? toUpper(QUtil::GetString(place->nameIDAtPos)) : std::string();
}

}  // namespace QProject
