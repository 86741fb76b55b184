#include <gtest/gtest.h>

#include "tests/battle/LiveBattle.h"
#include "tests/support/Allocations.h"

namespace QProject {
namespace {

/// A battle that asks for memory in every frame stutters sooner or later.
TEST(QuietBattle, needsNoMemoryWhileZombiesWalk) {
    constexpr int kZombies = 10, kSecond = 60;
    LiveBattle battle(kZombies);
    battle.session.frames(5 * kSecond);  // until all are on their way and the work lists have grown

    const long before = allocations();
    battle.session.frames(kSecond);
    EXPECT_EQ(allocations() - before, 0);
    EXPECT_EQ(Gameplay::instance()->currRovivuAlive, kZombies);
}

}  // namespace
}  // namespace QProject
