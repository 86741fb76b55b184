/*
 * Follows the portals of battle 21 through their cycle, watching the left one. Walkers are
 * swallowed, kept far off the field and released at another portal; without walkers the cycle
 * keeps going until the battle ends. The last test passes its own list of portal numbers to the
 * blocker.
 */
#include "battle/BattleEvent.h"
#include "battle/scene/objects/TeleportBlocker.h"
#include "battle/scene/portals/Portal.h"
#include "battle/scene/portals/PortalOut.h"
#include "core/EventManager.h"
#include "tests/happenings/SceneBattle.h"
#include "zombies/RovivuBase.h"
#include "zombies/pool/RovivuPoolManager.h"

namespace QProject {

class Portals : public SceneBattle {
protected:
    Portals() { Begin(21); }
    static TeleportBlocker& Blocker() { return *Battle().baseTeleport; }
    static Portal& Left() { return *Blocker().listPortal[0]; }
    // Returns the seconds until the left portal enters the state, so consecutive calls measure the
    // length of its phases.
    float UntilState(PortalState state) {
        return Until([state] { return Left().State() == state; });
    }
};

TEST_F(Portals, swallowWalkersAndSpitThemOutElsewhere) {
    ASSERT_LT(Until([] { return !Left().hidenRovivu.empty(); }), 40);
    const Handle<RovivuBase> zombie = Left().hidenRovivu.first();
    UntilState(PortalState::Hide);
    EXPECT_TRUE(zombie->IsInPortal());
    // While hidden, the zombie is parked far away from the field.
    EXPECT_GT(zombie->object().position().x, 900);

    EXPECT_NEAR(UntilState(PortalState::Release), 1, 0.05);
    EXPECT_NEAR(Until([&] { return !zombie->IsInPortal(); }), 0.5, 0.1);
    EXPECT_LE(distance(zombie->object().position(), Left().portOut->object().position()), 1.1f);
    EXPECT_LT(Until([&] { return distance(zombie->object().position(), Hero().position()) < 4; }), 20);
}

TEST_F(Portals, goRoundEmptyUntilTheBattleEnds) {
    Battle().FreezeBattle();
    // The spawning must have begun before it can be stopped; then whoever is already there is
    // removed.
    Until([] { return !Battle().SpawnRovivuCoroutine.empty(); });
    Battle().StopAllSpawnRovivuCoroutine();
    QSystem::instance()->RovivuPool()->DeSpawnAll();
    // Waiting for Begin and then Bite puts the clock at the very start of a phase, so the 5
    // seconds can be measured exactly. ActivePortal in between must not restart them.
    UntilState(PortalState::Begin);
    UntilState(PortalState::Bite);
    Blocker().ActivePortal();  // a new wave changes nothing
    EXPECT_NEAR(UntilState(PortalState::Begin), 5, 0.05);
    EXPECT_NEAR(UntilState(PortalState::Bite), 1, 0.05);
    QSystem::Events().HandleEvent(OnBattleEndEvent());
    Wait(2);
    EXPECT_EQ(Left().State(), PortalState::None);
}

TEST_F(Portals, areChosenByNumberAndBadNumbersAreSkipped) {
    EXPECT_EQ(Blocker().activePortal.size(), 2);
    // Has to be announced before Init, which reports the bad entry.
    errors.expect("\"x\" is no number of a portal");
    Blocker().Init({"teleport", "Square", "x", "1", "1", "7"});
    // Numbers count from 0, so "1" is the second portal. Given twice, it is still listed once, and
    // 7 is left out.
    EXPECT_EQ(Blocker().activePortal, List<Handle<Portal>>{Blocker().listPortal[1]});
    EXPECT_FALSE(Left().object().isActive());
}

}  // namespace QProject
