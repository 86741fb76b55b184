/*
 * Turns the data of a battle into the short texts and the colour that screens show. Difficulty,
 * Place and Terms look up rows and text numbers by the ids in the battle's configuration, while
 * Goal reads a ChallengeChecker and can word a goal that is already partly done. Terms uses Goal
 * for its second half. No state is kept between calls, and most lookups that find nothing end in
 * an empty string.
 */
#include "flow/battle/BattleTexts.h"

#include <algorithm>
#include <cmath>
#include <iterator>

#include "battle/gameplay/WaveRecords.h"
#include "config/ConfigManager.h"
#include "config/missions/ConfigBattle.h"
#include "config/missions/ConfigChallengeMode.h"
#include "config/missions/ConfigPosition.h"
#include "config/missions/ConfigSpecialMission.h"
#include "config/zombies/ConfigRovivu.h"
#include "core/util/QUtil.h"
#include "engine/base/Format.h"
#include "engine/base/Text.h"

namespace QProject {

std::string BattleTexts::Difficulty(const BattleConfig& battle) {
    constexpr int kTextDifficulty = 101837;  // the names of the five difficulties follow it
    constexpr const char* kColors[] = {"FFFF00", "FFBF00", "FF7F00", "FF4000", "FF0000"};
    const int difficulty = battle.difficultInfo;
    // The range check guards both the colour table and the text number. Difficulty 3 takes
    // kColors[2], "FF7F00", and text 101840; 0 or 6 gives white and an empty name after the grey
    // label.
    const bool isKnown = difficulty >= 1 && difficulty <= int(std::size(kColors));
    return format("<color=#9f9f9f>{0} </color><color=#{1}>{2}</color>", QUtil::GetString(kTextDifficulty),
                  isKnown ? kColors[difficulty - 1] : "FFFFFF",
                  isKnown ? toUpper(QUtil::GetString(kTextDifficulty + difficulty)) : std::string());
}

std::string BattleTexts::Place(const BattleConfig& battle) {
    const auto place = ConfigManager::instance().configPosition()->GetConfigByID(battle.idPosition);
    return place ? toUpper(QUtil::GetString(place->nameIDAtPos)) : std::string();
}

std::string BattleTexts::Terms(const BattleConfig& battle) {
    List<std::string> terms;
    // Rule and goal are looked up independently, so either can stand alone; the comma appears only
    // between two terms.
    if (const auto rule = Tables().configSpecialMission()->GetConfigById(battle.type))
        terms.add(format("<color=#{0}>{1}</color>", rule->color, toUpper(QUtil::GetString(rule->nameid))));
    if (const auto row = Tables().configChallengeMission()->GetConfigByID(battle.ChallengeId)) {
        ChallengeChecker goal;
        goal.Init(*row);
        if (const std::string text = Goal(goal); !text.empty()) terms.add(toUpper(text));
    }
    return join(terms, ", ");
}

std::string BattleTexts::Goal(const ChallengeChecker& goal) {
    constexpr int kTextSurvive = 103620, kTextKill = 103621, kTextKillKind = 103622, kTextEscape = 103623;
    switch (goal.challengeType) {
        case ChallengeType::Survive:
            // Rounded up, so 12.3 seconds left read as 13 and 0 appears only when the time has run
            // out; a negative rest counts as 0.
            return QUtil::ParseString(kTextSurvive, int(std::ceil(std::max(goal.SurviveTime, 0.0f))));
        case ChallengeType::KillAnyRovivu:
            // What is left, not the target: 20 asked and 5 killed gives 15.
            return QUtil::ParseString(kTextKill, int(goal.CountTarget) - goal.KillRovivu);
        case ChallengeType::KillRovivuByType: {
            const auto kind = Tables().configRovivu()->GetConfigByRovivuModel(int(goal.killRovivuType));
            return QUtil::ParseString(kTextKillKind, int(goal.CountTarget) - goal.KillRovivuByType,
                                      kind ? kind->name : "");
        }
        default:
            break;
    }
    // Reached by the challenge types without a text of their own. The number written is one below
    // the parameter: 3 gives 2.
    const bool countsEscapes = goal.failedCondition == ChallengeFailedCondtion::RovivuEscape;
    return countsEscapes ? QUtil::ParseString(kTextEscape, goal.failedParam - 1) : std::string();
}

Color BattleTexts::ColorOf(const SpecialMissionRecord& rule) {
    Color color = Color::white();
    // The table holds the colour without its "#". The result of the parse isn't checked, which is
    // why color has a value beforehand.
    tryParseColor("#" + rule.color, color);
    return color;
}

}  // namespace QProject
