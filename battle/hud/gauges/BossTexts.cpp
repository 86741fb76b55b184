/*
 * Finds a boss's name and advice by adding its kind to a base text number. Kinds missing from the
 * list in HasBossTexts get the name in their record and no advice.
 */
#include "battle/hud/gauges/BossTexts.h"

#include <algorithm>
#include <array>

#include "config/zombies/ConfigRovivu.h"
#include "core/definitions/RovivuModel.h"
#include "core/util/QUtil.h"
#include "engine/base/Text.h"

namespace QProject {

namespace {

// Kind 7 would have its name in text 932007 and its advice in 932107. Kinds must stay below 100,
// or names would run into the advice.
constexpr int kBossNames = 932000, kBossAdvice = 932100;  // text numbers, to which the kind's is added

bool HasBossTexts(const RovivuRecord& zombie) {
    using enum RovivuModel;
    // A new boss has to be entered here, or its texts are not looked up.
    constexpr std::array kKinds = {Rocky,          Troll,      Butcher,       Chief,         Queen,
                                   GiantSnake,     Sailor,     RockyRaidboss, ChiefRaidboss, BossSurgeon,
                                   RipperBoss,     Sailor2022, Rocky2022,     Humvee_1,      Chief2023,
                                   RipperBoss2023, Queen2024};
    return std::ranges::count(kKinds, RovivuModel(zombie.rovivuType)) > 0;
}

}  // namespace

std::string BossTexts::Name(const RovivuRecord& zombie) {
    return toUpper(HasBossTexts(zombie) ? QUtil::GetString(kBossNames + zombie.rovivuType) : zombie.name);
}

std::string BossTexts::Advice(const RovivuRecord& zombie) {
    return HasBossTexts(zombie) ? QUtil::GetString(kBossAdvice + zombie.rovivuType) : "";
}

}  // namespace QProject
