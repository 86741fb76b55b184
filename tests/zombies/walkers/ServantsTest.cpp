/*
 * Calls the troll's servants four times in a row and checks that every one arrives alive with a
 * body that no other has. The same spawn entries serve all four calls, so the list is fetched just
 * once.
 */
#include "tests/zombies/walkers/WalkerField.h"

namespace QProject {

using Servants = WalkerField;

TEST_F(Servants, everyCallBringsAllOfThemWithBodiesOfTheirOwn) {
    battle().numberWaveBattle = 1;
    const List<Shared<RovivuSpawned>> servants = battle().gamePlayWaves.first()->rovivuList;
    ASSERT_GE(servants.size(), 2);
    const auto isThere = [](const Shared<RovivuSpawned>& servant) {
        return servant->hasCome && servant->rovivuBase->livingState == RovivuLivingState::ROVIVU_LIVING;
    };
    for (int call = 0; call < 4; ++call) {
        SCOPED_TRACE(call);
        battle().TrollCallServant();
        Run(1.9f);
        // Shortly after each call nobody may count as alive yet; otherwise servants of the
        // previous call could satisfy the wait below.
        EXPECT_TRUE(battle().IsAllServantDead());
        ASSERT_TRUE(RunUntil([&] { return std::ranges::all_of(servants, isThere); }, 60));
        List<Handle<RovivuBase>> bodies;
        for (const Shared<RovivuSpawned>& servant : servants) {
            EXPECT_FALSE(bodies.contains(servant->rovivuBase));
            bodies.add(servant->rovivuBase);
        }
    }
}

}  // namespace QProject
