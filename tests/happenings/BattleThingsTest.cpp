/*
 * Plays whole battles and checks the things that stand or fly in them: tanks, gift boxes, props,
 * doors and the gate. Instead of waiting for a zombie to pass by, tests move a tank or prop to one
 * that has already come in. Conditions are polled with Until, which returns the time waited, so a
 * result below the limit means success. The battle numbers matter, because they decide which scene
 * and objects are there.
 */
#include "battle/gifts/GiftRouteManager.h"
#include "battle/scene/objects/ControlDynamicObject.h"
#include "battle/scene/objects/ObjDoor.h"
#include "battle/scene/objects/ObstacleBase.h"
#include "battle/scene/props/DynamicObject.h"
#include "engine/object/World.h"
#include "engine/physics/Collider.h"
#include "engine/pool/Pool.h"
#include "tests/happenings/SceneBattle.h"
#include "zombies/RovivuBase.h"
#include "zombies/pool/RovivuPoolManager.h"

namespace QProject {

class ThingsOfBattles : public SceneBattle {
protected:
    using Tank = ControlDynamicObject;

    /// Somebody who has come in and stands beside the tank when it breaks.
    Handle<RovivuBase> BreakBeside(Tank::eTypeDynamicObject kind) {
        const auto& zombies = QSystem::instance()->RovivuPool()->zombiesSpawned;
        const auto isThere = [&] {
            // A zombie still being set up, or immune for the moment, would not show the effect of
            // the tank.
            return !zombies.empty() && zombies.first()->IsInitialized() && !zombies.first()->CCImmune();
        };
        EXPECT_LT(Until(isThere), 40);
        const Handle<RovivuBase> zombie = zombies.first();
        for (const Handle<Tank>& tank : world().all<Tank>()) {
            if (tank->typeDynamicObject != kind) continue;
            // The tank goes to the zombie, whose own walk is left undisturbed.
            tank->object().setPosition(zombie->object().position());
            for (int hits = 0; hits < tank->heath; ++hits) tank->BeHit({}, GunType::Normal);
            Wait(0.2f);
            EXPECT_FALSE(tank->object().isActive());
            return zombie;
        }
        ADD_FAILURE() << "No such tank";
        // Returned after the failure too, so callers can use the result without checking for null.
        return zombie;
    }
};

TEST_F(ThingsOfBattles, fuelBurnsAndNitrogenFreezesWhoStandsAround) {
    Begin(33);
    ASSERT_EQ(world().all<Tank>().size(), 9) << "three at each of its places";
    const Handle<RovivuBase> cold = BreakBeside(Tank::eTypeDynamicObject::LiquidNitrogen);
    EXPECT_TRUE(cold->beingFrozen);
    // Read after the freezing, so the loss that follows is not the nitrogen's. The comparison
    // relies on the same zombie still being first in the list for the second tank.
    const double before = cold->curTotalHP();
    EXPECT_LT(BreakBeside(Tank::eTypeDynamicObject::FuelTank)->curTotalHP(), before);
}

TEST_F(ThingsOfBattles, onlyTheBattlesOwnBoxesFly) {
    Begin(14);
    const Handle<GiftRouteManager> gifts = GiftRouteManager::instance();
    ASSERT_TRUE(gifts);
    List<Handle<SceneObject>> seen;
    // The condition never holds, so this looks at the pool for the full five seconds. A box that
    // comes and goes in that time is still counted, and one that stays is counted once.
    Until(
        [&] {
            for (const Handle<SceneObject>& box : gifts->giftPool->copiesOut()) {
                if (!seen.contains(box)) seen.add(box);
            }
            return false;
        },
        5);
    EXPECT_EQ(seen.size(), 2) << "the third comes later";
}

TEST_F(ThingsOfBattles, propsFallWhenSomebodyWalksIntoThem) {
    Begin(2);
    const auto props = world().all<DynamicObject>();
    ASSERT_EQ(props.size(), 2) << "at the player's place alone";
    const auto& zombies = QSystem::instance()->RovivuPool()->zombiesSpawned;
    EXPECT_LT(Until([&] { return !zombies.empty() && zombies.first()->IsInitialized(); }, 40), 40);
    for (const Handle<DynamicObject>& prop : props) {
        EXPECT_EQ(prop->count, 0);
        // The count is 0 before the prop is put where the zombie is, so a rise within the second
        // comes from the touch.
        prop->object().setPosition(zombies.first()->object().position());
        EXPECT_LT(Until([&] { return prop->count > 0; }, 1), 1) << prop->object().name();
    }
}

struct Closed {
    int battle;
    const char* what;
};

class ClosedWays : public ThingsOfBattles, public testing::WithParamInterface<Closed> {};

TEST_P(ClosedWays, areBrokenOpenByThoseWhoComeFromAfar) {
    Begin(GetParam().battle);
    const auto obstacles = world().all<ObstacleBase>();
    // Points into the list above, which therefore has to live as long as the door is used.
    const Handle<ObstacleBase>* door =
        obstacles.find([](const auto& one) { return one->object().name() == GetParam().what; });
    ASSERT_TRUE(door);
    // Somebody must first be held up by the door, within 120 seconds, and it then has 20 more to
    // fall. A door that was down from the start would not pass.
    EXPECT_LT(Until([&] { return !(*door)->zombiestucklist.empty(); }, 120), 120);
    EXPECT_LT(Until([&] { return (*door)->State == ObstacleState::Down; }, 20), 20);
    // The list may have been emptied when the door fell. In that case there is nobody to follow,
    // and the last check is left out.
    const Handle<RovivuBase> first =
        (*door)->zombiestucklist.empty() ? nullptr : (*door)->zombiestucklist.first();
    if (first) {
        EXPECT_LT(Until([&] { return distance(first->object().position(), Hero().position()) < 6; }, 60), 60);
    }
}

INSTANTIATE_TEST_SUITE_P(InTheirScenes, ClosedWays,
                         testing::Values(Closed{28, "CellDoor"}, Closed{49, "Shutter"}));

TEST_F(ThingsOfBattles, theGateOpensForThePlayerWhoMovesOn) {
    Begin(28);
    // One wing whose collider is off is enough to let the player through.
    const auto isOpen = [] {
        for (const Handle<ObjDoor>& wing : world().all<ObjDoor>()) {
            if (!wing->collider->isEnabled()) return true;
        }
        return false;
    };
    EXPECT_FALSE(isOpen());
    State().player->MoveToNewPosition(Battle().playerMovingRecords);
    EXPECT_LT(Until(isOpen, 10), 10);
}

TEST_F(ThingsOfBattles, whoLeavesTheBattleAsHeSetsOffLooksForNoPlaceOnTheMap) {
    Begin(28);
    // The player must already be on his way when the state changes, since the test is about a move
    // that is cut off.
    State().player->MoveToNewPosition(Battle().playerMovingRecords);
    State().IsExitBattle = true;  // as the pause menu does it
    QSystem::instance()->SwitchState(GameState::GAME_STATE_LOADING_MAP);
    Wait(1);
    // Either the player is gone or he has stopped; both are right.
    EXPECT_FALSE(State().player && State().player->isMoving);
}

}  // namespace QProject
