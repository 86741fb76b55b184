#include <gtest/gtest.h>

#include "tests/support/Allocations.h"
#include "tests/zombies/kinds/KindBattle.h"

namespace QProject {
namespace {

TEST(QuietCrowd, ofMixedKindsNeedsNoMemoryWhileItComes) {
    KindBattle field;
    // A first life fills the pools and lets the work lists grow.
    const List<Handle<RovivuBase>> first = field.SpawnMixedCrowd();
    field.Run(12);
    for (const Handle<RovivuBase>& zombie : first) zombie->DeadImmediately();
    field.Run(5);

    const List<Handle<RovivuBase>> crowd = field.SpawnMixedCrowd();
    field.Run(3);
    const long before = allocations();
    field.session.frames(60);
    EXPECT_EQ(allocations() - before, 0);
    for (const Handle<RovivuBase>& zombie : crowd) EXPECT_FALSE(zombie->isDeadAlready) << zombie->rovivuID;
}

}  // namespace
}  // namespace QProject
