/*
 * Puts a bought item into the user's stock, sets it off through the HUD or the item manager, and
 * runs the battle until a zombie shows the effect. LiveBattle supplies the running battle with
 * three living zombies and a player who can't die. Gather brings the zombies to one spot, and
 * Happens moves the session on while it asks them through OnField. Stock, place, use and frames
 * must come in this order.
 */
#include <gtest/gtest.h>

#include <algorithm>
#include <cmath>
#include <functional>

#include "battle/hud/MainUIEvent.h"
#include "battle/items/BattleItemManager.h"
#include "battle/items/ExplosiveBoost.h"
#include "battle/player/PlayerController.h"
#include "core/definitions/BoostType.h"
#include "core/definitions/ConsumableType.h"
#include "data/UserData.h"
#include "engine/object/World.h"
#include "tests/battle/LiveBattle.h"
#include "zombies/RovivuBase.h"
#include "zombies/base/Harm.h"
#include "zombies/pool/RovivuPoolManager.h"

namespace QProject {
namespace {

/// What the player buys for a battle, used in the first battle as it ships.
class ItemsInBattleTest : public testing::Test {
protected:
    /// Within so many seconds it holds for one of the zombies.
    bool Happens(float seconds, const std::function<bool(RovivuBase&)>& toOne) {
        // Sixty frames count as a second, so 5 seconds are at most 300 frames. It stops in the
        // first frame that fits, and the battle stands at that moment for whatever follows.
        for (int frame = 0; frame < int(seconds * 60); ++frame) {
            battle.session.frame();
            if (std::ranges::any_of(OnField(), [&](const auto& zombie) { return toOne(*zombie); }))
                return true;
        }
        return false;
    }
    static List<Handle<RovivuBase>> OnField() {
        List<Handle<RovivuBase>> zombies;
        for (const Handle<RovivuBase>& zombie : QSystem::instance()->RovivuPool()->zombiesSpawned) {
            // A zombie that hasn't started to act is left out, as is an empty handle, so the
            // callers may dereference what they get.
            if (zombie && zombie->isStartedAction) zombies.add(zombie);
        }
        return zombies;
    }
    /// Where a level throw comes down.
    static void Gather() {
        constexpr Vector3 kBeforeThePlayer = {0, 0, 12.5f};
        const Handle<PlayerController> player = QSystem::instance()->state.player;
        const Vector3 place = player->object().toWorld(kBeforeThePlayer).withY(0);
        for (const Handle<RovivuBase>& zombie : OnField()) {
            zombie->object().setPosition(place);
        }
    }

    LiveBattle battle{3};
    // Stands after battle because members are built in this order, and LiveBattle's constructor is
    // what waits until QSystem exists.
    UserData& user = QSystem::instance()->userData;
};

TEST_F(ItemsInBattleTest, aCapsuleMakesThemStiffForAWhile) {
    user.consumables.set(int(ConsumableType::CryoCapsule), 1);
    Gather();
    MainUIEvent::instance()->OnClick_Capsule();
    const auto isStiff = [](RovivuBase& zombie) { return zombie.animSpeed < 0.5f; };
    EXPECT_TRUE(Happens(5, isStiff));
    // These 900 frames let the effect run out. After them one more second must pass without a
    // single stiff frame.
    battle.session.frames(15 * 60);
    EXPECT_FALSE(Happens(1, isStiff)) << "the cold has gone";
}

TEST_F(ItemsInBattleTest, aGrenadeKillsWhoStandsNear) {
    user.consumables.set(int(ConsumableType::FragGrenade), 1);
    Gather();
    MainUIEvent::instance()->OnClick_Grenade();
    EXPECT_TRUE(Happens(8, [](RovivuBase& zombie) { return zombie.isDead(); }));
}

TEST_F(ItemsInBattleTest, aThrowAtTheFeetReachesWhoStandsThere) {
    PlayerController& player = *QSystem::instance()->state.player;
    for (const float away : {1.0f, 2.0f, 4.0f}) {
        const Handle<RovivuBase> zombie = OnField().first();
        const Vector3 ahead = Vector3::forward() * away;
        zombie->object().setPosition(player.object().toWorld(ahead).withY(0));
        // The angle from the player's height down to the spot: at a height of 2, a zombie 2 away
        // lies 45 degrees down, one 4 away about 27.
        const float down = std::atan2(player.object().position().y, away) * kDegreesPerRadian;
        // The player can't look down further than minimumY allows, so a steeper angle is cut to
        // that limit.
        player.SetPlayerRotation(Quaternion::euler(std::min(down, -player.minimumY), 0, 0) *
                                 player.destinationRot);
        user.consumables.set(int(ConsumableType::FragGrenade), 1);
        MainUIEvent::instance()->OnClick_Grenade();
        // The death of another zombie doesn't count, it must be the one that was placed.
        EXPECT_TRUE(Happens(5, [&](RovivuBase& one) { return &one == zombie.get() && one.isDead(); }))
            << away;
        battle.session.frames(3 * 60);
    }
}

TEST_F(ItemsInBattleTest, boostsWorkWithEachShot) {
    for (const BoostType boost : {BoostType::Toxic, BoostType::Explosive}) {
        user.boosts.set(int(boost), 1);
        BattleItemManager::ActivateBoostUI(boost);
    }
    BattleItemManager::ApplyBoostForBattle();
    // LiveBattle has switched the bot off, and without it nobody would fire the shots that carry
    // the boosts.
    PlayerAutoPlay::ofMainPlayer()->isAutoPlayBattle = true;
    EXPECT_TRUE(Happens(20, [](RovivuBase& zombie) { return zombie.harm.beingToxicBoost; }));
    EXPECT_FALSE(world().all<ExplosiveBoost>().empty());
}

}  // namespace
}  // namespace QProject
