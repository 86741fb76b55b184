#pragma once

#include <gtest/gtest.h>

#include "tests/zombies/kinds/KindBattle.h"

namespace QProject {

/// A class of zombies, as the test `EveryKind` takes it through two lives.
struct KindRow {
    using Step = std::function<bool(KindBattle&, const Handle<RovivuBase>&)>;

    std::string name;  ///< of its class; "_Something" may follow, to tell two rows of one class apart
    int id = 0;        ///< in the table of zombies
    int place = 0;     ///< spawn point or route
    std::string script = "0";
    float patience = 60;      ///< seconds that it may need for its job
    bool isImmune = false;    ///< to being frozen and pushed
    bool isPushed = true;     ///< false: it can be frozen, but no push moves it
    bool isBoss = false;      ///< nothing kills it at once, and no decoy deceives it
    bool winsBattle = false;  ///< by its death; its first life is ended from outside
    std::function<void(KindBattle&)> prepare = nullptr;  ///< before it comes: what it needs in the scene
    Step hasDoneJob = nullptr;                           ///< asked every frame; none: it has hurt the player
    Step kill = nullptr;                                 ///< none: bullets into its chest

    friend void PrintTo(const KindRow& row, std::ostream* out) { *out << row.name; }
};

/// For the tests of a kind's own rules.
class KindTest : public testing::Test, public KindBattle {
public:
    using KindBattle::Run;
};

class EveryKind : public testing::TestWithParam<KindRow> {};

/// Adds rows, from any file: EVERY_KIND(Animals, KindRow{.name = "RovivuDeer", .id = 6301}, KindRow{...});
#define EVERY_KIND(group, ...)                                               \
    INSTANTIATE_TEST_SUITE_P(group, EveryKind, testing::Values(__VA_ARGS__), \
                             [](const auto& row) { return row.param.name; })

}  // namespace QProject
