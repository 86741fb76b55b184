#pragma once

#include <gtest/gtest.h>

#include "tests/skinskills/SkillBattle.h"

namespace QProject {

/// A skill, as the test `EverySkill` sets it off among `SkillBattle::Crowd`.
struct SkillRow {
    using Crowd = List<Handle<RovivuBase>>;
    using Step = std::function<void(SkillBattle&, const Crowd&)>;

    std::string name;
    std::string extend;     ///< with a chance of 100 and a short delay; its key alone: as it ships
    DamageType type{};      ///< of its hits
    double share = 0;       ///< its first hit, as a multiple of the gun's; 0: `check` says what it does
    float lasts = 10;       ///< seconds, after which all is over
    int level = 0;          ///< skins of its set that the player owns
    Step check = nullptr;   ///< right after it was set off; may let time pass
    Step setOff = nullptr;  ///< none: a shot at the first zombie
    int gun = SkillBattle::kRifle;

    friend void PrintTo(const SkillRow& row, std::ostream* out) { *out << row.name; }
};

class EverySkill : public testing::TestWithParam<SkillRow> {};

/// Adds rows, from any file below tests/skinskills.
#define EVERY_SKILL(group, ...)                                               \
    INSTANTIATE_TEST_SUITE_P(group, EverySkill, testing::Values(__VA_ARGS__), \
                             [](const auto& row) { return row.param.name; })

}  // namespace QProject
