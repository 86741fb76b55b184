/*
 * Tests the gifts of a battle and the fireball of the player's skill. Drops wait in listGiftReward
 * until the gift controller turns them into effects, so the tests watch that list shrink and the
 * pool empty again. Boxes travel on routes whose tables are replaced before the manager starts.
 * The fireball tests place their own walls on the ground layer, as the flight depends on what the
 * shot can reach.
 */
#include <gtest/gtest.h>

#include "battle/gifts/Eff_BossDrop.h"
#include "battle/gifts/Gift.h"
#include "battle/gifts/GiftRouteManager.h"
#include "battle/gifts/LuckyGiftController.h"
#include "battle/hud/popups/Text3D.h"
#include "battle/hud/screens/BattleScreenControllers.h"
#include "battle/player/abilities/ControlSkillBullet.h"
#include "battle/shots/FastCollider.h"
#include "battle/shots/FastColliderWallGroup.h"
#include "battle/weapons/GunController.h"
#include "battle/weapons/GunTypes.h"
#include "config/ConfigManager.h"
#include "config/TableClass.h"
#include "config/missions/ConfigBattle.h"
#include "config/positions/ConfigGiftRoute.h"
#include "config/rewards/ConfigGiftReward.h"
#include "core/definitions/GameState.h"
#include "core/system/SystemState.h"
#include "data/Player.h"
#include "data/UserData.h"
#include "engine/assets/Assets.h"
#include "engine/drawing/Camera.h"
#include "engine/object/Layers.h"
#include "engine/object/World.h"
#include "engine/physics/Collider.h"
#include "engine/pool/Pool.h"
#include "engine/routine/Routine.h"
#include "engine/ui/AtlasImage.h"
#include "engine/ui/Label.h"
#include "services/analytics/TrackingManager.h"
#include "tests/hud/HudBattle.h"
#include "zombies/RovivuBase.h"
#include "zombies/pool/RovivuPoolManager.h"

namespace QProject {

class HudGifts : public HudBattle {
protected:
    /// Two routes with one box each, and a row for a route that the scene lacks.
    Handle<GiftRouteManager> StartRoutes() {
        const auto routes = Shared<ConfigGiftRoute>::make();
        routes->LoadFromString("index\tspeed\ta\ttime\tb\n0\t4\t0\t99\t0\n1\t4\t0\t99\t0\n7\t4\t0\t99\t0\n");
        const auto rewards = Shared<ConfigGiftRouteReward>::make();
        // A chance of 100 percent leaves nothing to luck, and the value of 7 is the gold that an
        // opened box must bring.
        rewards->LoadFromString("id\ttype\tvalue\tpercent\n1\t1\t7\t100\n");
        // Both tables are in place before the manager is made and started, so it works with these
        // rows.
        Tables().Store("_configGiftRoute", Hold(routes));
        Tables().Store("_configGiftRouteReward", Hold(rewards));
        const auto manager =
            world().copy(load<SceneObject>("Prefabs/Battle/Gifts/GiftRoutes"))->component<GiftRouteManager>();
        manager->Init();
        session.frames(2);
        return manager;
    }
};

TEST_F(HudGifts, aBossDropsTheBattlesGoldNewestFirst) {
    const Handle<Gift> gifts = Open<GiftController>()->gift;
    const Shared<BattleConfig> battle = system->GetConfigByID(system->state.curBattleIDSelect);
    // The values are listed in the order of the waiting list, since that order is a part of what
    // is checked.
    const auto waiting = [&] {
        List<int> values;
        for (const Gift::Drop& drop : gifts->listGiftReward) values.add(drop.reward->value);
        return values;
    };
    // The record is shared with the system, so changing it here changes what the gifts read.
    battle->paymoney = 23;
    gifts->CreateVisualGift({}, true, eTypeGiftReward::GameMoney);
    EXPECT_TRUE(waiting().empty());  // it has no boss
    battle->bossID = 1;
    gifts->CreateVisualGift({}, true, eTypeGiftReward::GameMoney);
    // The 23 are split into five drops: 23 / 5 gives 4 for each, and the last one also takes the
    // remainder of 3, which makes 7.
    EXPECT_EQ(waiting(), List<int>({4, 4, 4, 4, 7}));
    battle->bossID = 0;
    Wait(0.3f);
    // Drops leave from the end of the list, so the 7 and one 4 are gone, and two effects are in
    // the world for them.
    EXPECT_EQ(waiting(), List<int>({4, 4, 4}));
    EXPECT_EQ(world().all<Eff_BossDrop>().size(), 2);
    Wait(3);
    EXPECT_TRUE(gifts->giftPool->copiesOut().empty());
    EXPECT_FALSE(world().first<Eff_BossDrop>());
}

TEST_F(HudGifts, aRealGiftLiesOnTheGroundAndIsReported) {
    const Handle<Gift> gifts = Open<GiftController>()->gift;
    const int before = TrackingManager::counters().receivedGifts.size();
    gifts->CreateGift(Gift::GetVisualGift(eTypeGiftReward::Grenades, 1), {1, 5, 6}, true, false);
    ASSERT_EQ(gifts->listGiftReward.size(), 1);
    // The gift was made at a height of 5 and is laid down to 0, while x and z stay. The extra
    // parentheses keep the macro from splitting its arguments at the commas in the braces.
    EXPECT_EQ(gifts->listGiftReward[0].point, (Vector3{1, 0, 6}));
    EXPECT_EQ(TrackingManager::counters().receivedGifts.size(), before + 1);
}

TEST_F(HudGifts, whatIsNoMoneyShowsItsPicture) {
    const Handle<Gift> gifts = Open<GiftController>()->gift;
    gifts->CreateGiftRewardVisual(Gift::GetVisualGift(eTypeGiftReward::Grenades, 2), {0, 1, 5});
    session.frames(2);
    const Handle<Text3D> label = world().first<Text3D>();
    ASSERT_TRUE(label);
    EXPECT_EQ(label->label->text(), "+2");
    EXPECT_EQ(label->icon->spriteName, "ItemGra");
    const float height = label->object().position().y;
    // The label rises and fades over about one second: half of its opacity is left after 0.5 s,
    // and after 1.1 s it can't be found any more.
    Wait(0.5f);
    EXPECT_GT(label->object().position().y, height);
    EXPECT_NEAR(label->label->color.a, 0.5f, 0.1f);
    Wait(0.6f);
    EXPECT_FALSE(world().first<Text3D>());

    // The world no longer finds the label, but the handle still reaches it, so Init is called on
    // it directly. The last argument picks the picture, and -1 hides the icon.
    label->Init("", {}, Color::white(), int(eTypeGiftReward::CrossbowPiece));
    EXPECT_EQ(label->icon->spriteName, "Icon_Money1");
    label->Init("", {}, Color::white(), -1);
    EXPECT_FALSE(label->icon->object().isActiveSelf());
}

TEST_F(HudGifts, boxesTravelStandStillAndLeave) {
    const Handle<GiftRouteManager> manager = StartRoutes();
    // Three rows give two boxes, because the row for route 7 is passed over.
    ASSERT_EQ(manager->giftPool->copiesOut().size(), 2);
    // This box isn't hit itself; it serves to show that the effect of the other box reaches it.
    const auto box = manager->giftPool->copiesOut()[0]->component<LuckyGiftController>();
    manager->CreateGift(1, 1, eLuckyGift::SlowDownGift, {});
    // The newest copy is the last one in the pool's list, so this strikes the box made in the line
    // above.
    manager->giftPool->copiesOut().last()->component<LuckyGiftController>()->BeHit({}, GunType::ShotGun);
    session.frames(3);
    const float stopped = box->routeFactor;
    // The stop lasts about three seconds: the box hasn't moved after 2.8 and is on its way again
    // one second later. The counting of the gift time halts and resumes with it.
    Wait(2.8f);
    EXPECT_EQ(box->routeFactor, stopped);
    EXPECT_FALSE(hud->CountingTimeGift);
    Wait(1);
    EXPECT_GT(box->routeFactor, stopped);
    EXPECT_TRUE(hud->CountingTimeGift);
    Wait(4);
    EXPECT_TRUE(manager->giftPool->copiesOut().empty());
}

TEST_F(HudGifts, theThirdBulletOpensABox) {
    const Handle<GiftRouteManager> manager = StartRoutes();
    manager->CreateGift(0, 1, eLuckyGift::Gift, {});
    const Handle<SceneObject> box = manager->giftPool->copiesOut().last();
    // Stopped, so that its route doesn't carry it away from where the test puts it.
    box->component<LuckyGiftController>()->Stop();
    const int gold = User().payMoney;
    for (int shots = 0; shots < 3; ++shots) {
        // Checked before each shot, so neither the first nor the second bullet may have opened the
        // box.
        EXPECT_TRUE(box->isActive()) << shots;
        const SceneObject& eyes = player->mainCamera->object();
        // Placed anew before the eyes for each shot, so a view moved by the last one doesn't make
        // the next one miss.
        box->setPosition(eyes.position() + eyes.forward() * 1.5f);
        session.frames(2);
        // The button is held for a single frame, and the second after its release keeps the shots
        // apart.
        hud->SimulateFireButtonFressed(true, player);
        session.frame();
        hud->SimulateFireButtonFressed(false, player);
        Wait(1);
    }
    EXPECT_FALSE(box->isActive());
    EXPECT_EQ(User().payMoney, gold + 7);
}

TEST(LuckyGiftSides, giveTheTurnOfAnEffect) {
    EXPECT_EQ(LuckyGiftController::GetTran("z", ""), Vector3());
    // The opposite side gives no turn at all, not a half one. Of the two others, y is reached by
    // -90 degrees about the x axis and -x by 270 about the y axis.
    EXPECT_EQ(LuckyGiftController::GetTran("z", "-z"), Vector3());
    EXPECT_EQ(LuckyGiftController::GetTran("z", "y"), (Vector3{-90, 0, 0}));
    EXPECT_EQ(LuckyGiftController::GetTran("z", "-x"), (Vector3{0, 270, 0}));
}

using HudFireball = HudBattle;

TEST_F(HudFireball, fliesAndLeavesNothingBehind) {
    // Fires at the given pitch, where a negative one looks up, and tells whether the bullet still
    // exists a frame later.
    const auto fire = [&](float pitch) {
        player->object().setLocalEulerAngles({pitch, player->object().localEulerAngles().y, 0});
        world().create("FireSpAb")->add<ControlSkillBullet>()->FireSpAb(player->spAbFire, player);
        session.frame();
        return bool(world().first<ControlSkillBullet>());
    };
    EXPECT_FALSE(fire(-85));  // into the sky
    const Handle<SceneObject> wall = create("Wall");
    wall->setLayer(kLayerGround);
    wall->setPosition(player->object().position() + Vector3::up() * 20);
    wall->add<BoxCollider>()->setSize({50, 1, 50});
    session.frames(2);
    // The same shot as before, which now lives on because there is a wall 20 metres above to fly
    // to.
    EXPECT_TRUE(fire(-85));
    Wait(2.5f);  // 20 metres at 10 in a second
    EXPECT_FALSE(world().first<ControlSkillBullet>());
}

/// From what the player aims at, right behind the zombie, the way to it is much shorter than his own.
TEST_F(HudFireball, hurtsWhoStandsBeforeAWall) {
    const Handle<RovivuBase> zombie = system->RovivuPool()->zombiesSpawned.first();
    const Vector3 way = zombie->object().position() - player->object().position();
    // The height is taken out of the direction, so the player turns towards the zombie without
    // tilting.
    player->object().setRotation(Quaternion::lookRotation(way.withY(0)));
    const Handle<SceneObject> wall = create("Wall");
    wall->setLayer(kLayerGround);
    // One metre beyond the zombie on the line from the player, so the aim ends on the wall right
    // behind it.
    wall->setPosition(zombie->object().position() + way.normalized());
    wall->add<BoxCollider>()->setSize({20, 20, 0.5f});
    session.frame();
    const double before = zombie->curTotalHP();
    world().create("FireSpAb")->add<ControlSkillBullet>()->FireSpAb(player->spAbFire, player);
    Wait(4);
    EXPECT_LT(zombie->curTotalHP(), before);
}

TEST_F(HudFireball, wallsStayWithTheZombiesUntilTheNextScene) {
    const Handle<SceneObject> walls = create("Walls");
    walls->add<FastColliderWallGroup>();
    const Handle<FastCollider> wall = create("Wall", walls)->add<FastCollider>();
    // Marks the colliders below the group as walls and adds them to the active ones that the
    // zombie pool hands out.
    FastColliderWallGroup::InitMe();
    EXPECT_TRUE(wall->isWall);
    EXPECT_TRUE(system->RovivuPool()->GetActiveFastColliders().contains(wall));
    system->SwitchState(GameState::GAME_STATE_LOADING_MAP);
    Wait(5);
    // A handle turns false once its object is gone, so this shows that the whole group went with
    // the old scene.
    EXPECT_FALSE(walls);
}

}  // namespace QProject
