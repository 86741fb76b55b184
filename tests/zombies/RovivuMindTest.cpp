/*
 * Checks how a living zombie chooses targets, keeps its distance, strikes, obeys locks and
 * scripts, and moves, and then what the pool works out about several zombies at once. The fixture
 * prepares the table, spawns the zombie and enters it in the pool's list, so each test starts with
 * a life already running. From there a test changes the state directly, by moving the player,
 * removing an arm or setting a hit count, and lets Pass run the updates that react to it.
 */
#include "battle/shots/FastCollider.h"
#include "config/zombies/ConfigRovivuBehavior.h"
#include "engine/physics/Collider.h"
#include "tests/zombies/RovivuFightTest.h"
#include "zombies/body/RovivuBone.h"
#include "zombies/body/RovivuPartDetectOnHit.h"

namespace QProject {
namespace {

/// A zombie that lives, and the player 10 metres in front of it.
class RovivuMindTest : public RovivuFightTest {
protected:
    // The rows are changed before Spawn, so that the life begins with a range of 2 and a damage of
    // 8. The pool's list is filled by hand, because the pool tests read it.
    RovivuMindTest() {
        game->state.players = {player};
        for (const Shared<RovivuRecord>& row : ConfigManager::instance().configRovivu()->records) {
            row->AttackRange = 2;
            row->damage = 8;
        }
        zombie->maxAnimSpeed = 5;
        Spawn();
        game->RovivuPool()->zombiesSpawned = {zombie};
    }
};

TEST_F(RovivuMindTest, keepsItsTargetAndItsDistance) {
    zombie->FindTargetPlayer();
    // At exactly 250 the target is still kept; half a metre more and the zombie wants another one.
    player->object().setPosition({0, 0, 250});
    EXPECT_FALSE(zombie->CheckRefreshTarget());
    player->object().setPosition({0, 0, 250.5f});
    EXPECT_TRUE(zombie->CheckRefreshTarget());

    // The player is now too close and also one metre higher. The step back must ignore the height,
    // or the zombie would leave the ground.
    player->object().setPosition({0, 1, 1});
    Pass(1);
    EXPECT_LT(zombie->object().position().z, -0.4f) << "it steps back";
    EXPECT_EQ(zombie->object().position().y, 0);
}

TEST_F(RovivuMindTest, raidersAttackWhoeverIsNearOrNew) {
    const Handle<PlayerController> mate = create("Player")->add<PlayerController>();
    mate->SetCurHP(50);
    mate->object().setPosition({0, 0, 3});
    game->state.players.add(mate);
    EXPECT_FALSE(zombie->FindNearestTarget(0)) << "outside of raids";
    game->state.missionType = MissionType::RaidBoss;
    EXPECT_EQ(zombie->FindNearestTarget(0), mate);
    // The argument is a least distance: the mate at 3 metres is nearer than 5 and is skipped,
    // which leaves the player at 10.
    EXPECT_EQ(zombie->FindNearestTarget(5), player);
    // With two players the random choice has to exclude the current target. Ten rounds make it
    // unlikely that a plain coin toss would pass.
    for (int i = 0; i < 10; ++i) {
        const Handle<IEnemyTarget> before = zombie->targetPlayer;
        zombie->FindRandomTargetPlayer();
        EXPECT_FALSE(zombie->targetPlayer == before) << "they take turns";
    }
}

TEST_F(RovivuMindTest, strikesWhatStandsBeforeIt) {
    zombie->FindTargetPlayer();
    zombie->AttackDone();
    EXPECT_EQ(player->curHP(), 92);
    // Only the hit points are changed and Dead isn't called, so AttackDone has to look at the hit
    // points itself before it does harm.
    zombie->SetCurTotalHP(0);
    zombie->AttackDone();
    EXPECT_EQ(player->curHP(), 92) << "it died in its strike";

    EXPECT_NE(zombie->AttackByArms(), AnimAttackType::Head);
    zombie->curLArmHP = 0;
    // The strike is drawn at random between the two of the right hand, hence several draws. Once
    // the right arm is gone too, the head is all that remains.
    for (int i = 0; i < 10; ++i) {
        const AnimAttackType strike = zombie->AttackByArms();
        EXPECT_TRUE(strike == AnimAttackType::RightHandDown || strike == AnimAttackType::RightHandUp);
    }
    zombie->curRArmHP = 0;
    EXPECT_EQ(zombie->AttackByArms(), AnimAttackType::Head);
}

TEST_F(RovivuMindTest, oneThatNobodyCanReachIsKilled) {
    for (RovivuPart kind : {RovivuPart::Head, RovivuPart::BodyUpper}) {
        const Handle<SceneObject> part = create("Part", zombie->object());
        // Switched off while the component gets its kind, so that the part is complete when it
        // becomes active.
        part->setActive(false);
        part->add<RovivuPartDetectOnHit>()->part = kind;
        part->setActive(true);
    }
    Pass(21);
    EXPECT_EQ(deaths, 0) << "it is in sight";
    // Stands halfway between the zombie and the player at 10 metres and hides the one from the
    // other. Its layer makes it count as ground.
    const Handle<SceneObject> wall = create("Wall");
    wall->setLayer(kLayerGround);
    wall->setPosition({0, 0, 5});
    wall->add<BoxCollider>()->setSize({20, 20, 1});
    // A move starts the wait afresh: ten seconds after it the zombie still lives, after twenty it
    // is dead. The 21 seconds in plain sight before the wall don't count either.
    zombie->object().setPosition({1, 0, 0});
    Pass(10);
    EXPECT_EQ(deaths, 0) << "it has moved";
    Pass(10);
    EXPECT_EQ(deaths, 1);
}

TEST_F(RovivuMindTest, theEndOfALockIsToldUntilItOpens) {
    int told = 0;
    player->pow = true;  // until the rage is over the zombie stays locked
    zombie->LockRovivuInDuration(
        0.1f, [&](const auto&) { ++told; }, false, nullptr);
    // The lock of 0.1 seconds has long run out, but the player's rage holds it. The callback is
    // repeated meanwhile, so it must bear being called more than once.
    Pass(0.5f);
    EXPECT_GT(told, 1);
    EXPECT_TRUE(zombie->beLocked);
    player->pow = false;
    told = 0;
    Pass(0.1f);
    EXPECT_EQ(told, 1);
    EXPECT_FALSE(zombie->beLocked);
}

TEST_F(RovivuMindTest, followsItsScript) {
    ConfigManager& tables = ConfigManager::instance();
    const auto step = [&](int id, RovivuBehavior behavior, std::string target, std::string triggers) {
        auto row = Shared<ConfigRovivuBehaviorRecord>::make();
        row->Id = id;
        row->Behavior = int(behavior);
        row->Target = std::move(target);
        row->ChangeBehaviorTrigger = std::move(triggers);
        tables.configRovivuBehavior()->records.add(row);
    };
    const auto trigger = [&](int id, TriggerBehavior condition, float param) {
        auto row = Shared<ConfigBehaviorTriggerRecord>::make();
        row->Id = id;
        row->Condition = int(condition);
        row->Param = param;
        tables.configBehaviorTrigger()->records.add(row);
    };
    const auto place = [&](int id, const char* name, float x) {
        auto row = Shared<ConfigRovivuTargetPosRecord>::make();
        row->Id = id;
        row->Name = name;
        row->PosX = x;
        tables.configRovivuTargetPos()->records.add(row);
    };
    // Each table is emptied and opened before its rows go in, and closed after the last one. The
    // script is set only then, because its ids are looked up in these tables.
    tables.configRovivuBehavior()->records.clear();
    tables.configRovivuBehavior()->BeginLoadAppend();
    tables.configBehaviorTrigger()->records.clear();
    tables.configBehaviorTrigger()->BeginLoadAppend();
    tables.configRovivuTargetPos()->records.clear();
    tables.configRovivuTargetPos()->BeginLoadAppend();
    // Triggers are parted by semicolons, and one of them is enough to end the step: here 2 seconds
    // or 3 hits.
    step(12, RovivuBehavior::Stand, "", "1;2");
    step(13, RovivuBehavior::Teleport, "nowhere", "");
    step(15, RovivuBehavior::Move, "A|B|nowhere", "3");
    step(16, RovivuBehavior::Stand, "", "");
    trigger(1, TriggerBehavior::Time, 2);
    trigger(2, TriggerBehavior::Behit, 3);
    // Measured in percent of the total, so 500 of 1000 hit points will meet it exactly.
    trigger(3, TriggerBehavior::HPRovivu, 50);
    place(1, "A", 7);
    place(2, "B", 9);
    tables.configRovivuBehavior()->EndLoadAppend();
    tables.configBehaviorTrigger()->EndLoadAppend();
    tables.configRovivuTargetPos()->EndLoadAppend();

    // Three entries lead nowhere: x is no number, 13 teleports to a place without a row, and 4711
    // has no row itself. The zombie must go from 12 straight to 15.
    zombie->SetAction("12;x;13;4711;15;16");
    zombie->ApplyNextBehavior();
    EXPECT_EQ(zombie->curBehavior, RovivuBehavior::Stand);
    Pass(1);
    EXPECT_EQ(zombie->curBehavior, RovivuBehavior::Stand);
    // Only 1.1 seconds of the 2 will have passed, so it is the hits that end the step and not the
    // time.
    zombie->behitCount = 3;
    Pass(0.1f);
    EXPECT_EQ(zombie->curBehavior, RovivuBehavior::Move) << "what isn't there is passed over";
    EXPECT_EQ(zombie->CurTargetPos.x, 7);
    // The positions go round: from A at 7 to B at 9, then past the unknown third name back to A at
    // 7.
    for (float x : {9, 7}) {
        zombie->MoveNextPos();
        EXPECT_EQ(zombie->CurTargetPos.x, x);
    }
    zombie->SetCurTotalHP(500);
    Pass(0.1f);
    EXPECT_EQ(zombie->curBehavior, RovivuBehavior::Stand);
    Pass(5);
    EXPECT_EQ(zombie->curBehavior, RovivuBehavior::Stand) << "the last one lasts";
}

TEST_F(RovivuMindTest, isPulledToAPoint) {
    // At speed 2 the zombie is at -2 after one second. The next second would carry it to -4, so it
    // has to stop by itself when it reaches -3.
    zombie->SetMoveToPosition({0, 0, -3}, 2, false);
    Pass(1);
    EXPECT_NEAR(zombie->object().position().z, -2, 0.1f);
    Pass(1);
    EXPECT_FALSE(zombie->IsMoveToPosition);
    EXPECT_NEAR(zombie->object().position().z, -3, 0.2f);
}

TEST_F(RovivuMindTest, speedsStayWithinItsAnimations) {
    int changes = 0;
    zombie->OnSpeedChanged.add([&] { ++changes; });
    zombie->SetOriginalSpeed(4);
    // 4 times 1.5 would be 6, but maxAnimSpeed holds the speed at 5.
    zombie->SetMoveSpeedFactor(1.5f);
    EXPECT_EQ(zombie->moveSpeed, 5);
    zombie->rushAttack = true;
    // During a rush a new speed isn't taken over, so it stays at 5.
    zombie->SetMoveSpeed(1);
    EXPECT_EQ(zombie->moveSpeed, 5);
    zombie->initRovivuState = InitState::INIT_STEP_SUB_1;
    zombie->SetMoveSpeed(1);
    // Four calls set a speed or a factor, but listeners hear of two changes only. Whoever listens
    // can't count on one message per call.
    EXPECT_EQ(changes, 2);
}

TEST_F(RovivuMindTest, lightningJumpsToTheNextInReach) {
    RovivuPoolManager& pool = *game->RovivuPool();
    // The fixture's own zombie would otherwise join the chain and the counts below.
    pool.zombiesSpawned.clear();
    for (float x : {0, 2, 5, 20}) {
        const Handle<PlainRovivu> link = create("Zombie")->add<PlainRovivu>();
        link->object().setPosition({x, 0, 0});
        link->bodyPart = link->object().add<RovivuPartDetectOnHit>();
        link->bodyPart->rovivuBase = link;
        // These four never go through a spawn, so they are marked as living by hand.
        link->livingState = RovivuLivingState::ROVIVU_LIVING;
        pool.zombiesSpawned.add(link);
    }
    // From x = 2 the nearest is x = 0, 2 metres away, ahead of x = 5 at 3 metres. From 0 the next
    // one is 5 metres off and out of reach, and the one at 2 has already been struck, so the chain
    // ends with two.
    const auto& parts = pool.GetListColliderLightning(pool.zombiesSpawned[1]->bodyPart, 5, 4);
    ASSERT_EQ(parts.size(), 2);
    EXPECT_EQ(parts[1], pool.zombiesSpawned[0]->bodyPart) << "from there the third is too far away";

    RovivuPoolManager::Rovivus near;
    pool.GetRovivuInRange({0, 0, 0}, 5, near);
    EXPECT_EQ(near.size(), 2) << "nobody at the very edge";
    EXPECT_EQ(pool.NumOfActiveRovivu(), 4);
}

TEST_F(RovivuMindTest, theBotKnowsWhatItsRageIsWorth) {
    const RovivuPoolManager& pool = *game->RovivuPool();
    EXPECT_EQ(pool.incomingDamage(), 0) << "nobody has struck yet";
    // Only zombies that have struck the player count towards the incoming damage, each with the
    // damage of its row, here 8.
    zombie->hasAttackPlayer = true;
    EXPECT_EQ(pool.incomingDamage(), 8);

    EXPECT_TRUE(pool.isRageSafe(10, true, false)) << "no grenade would do instead";
    EXPECT_TRUE(pool.isRageSafe(60, false, true))
        << "1000 hit points, of which ten seconds of fire leave 400";
    EXPECT_FALSE(pool.isRageSafe(60, true, true));
    // Ten seconds at 50 leave 500 hit points, which take exactly ten seconds more, and that is
    // already too long. At 60 the remaining 400 fall in under seven.
    EXPECT_FALSE(pool.isRageSafe(50, false, true)) << "ten more seconds are left";
}

TEST_F(RovivuMindTest, allLookForANewTarget) {
    zombie->targetPlayer = nullptr;
    // A zombie that is initialized but not yet living must be reached too, or it would start its
    // life without a target.
    zombie->livingState = RovivuLivingState::ROVIVU_INITIALIZED;
    game->RovivuPool()->ReselectTarget();
    EXPECT_EQ(zombie->targetPlayer, Handle<IEnemyTarget>(player));
}

TEST(RovivuBone, pathsLeadThroughTheSkeleton) {
    EXPECT_EQ(RovivuBone::GetNameByBonePartName(BonePartName::Root), "Bip001");
    EXPECT_EQ(RovivuBone::GetNameByBonePartName(BonePartName::HeadTop),
              "Bip001/Bip001 Pelvis/Bip001 Spine/Bip001 Spine1/Bip001 Spine2/Bip001 Neck/Bip001 Head/"
              "Bip001 HeadNub");
    EXPECT_EQ(RovivuBone::GetNameByBonePartName(BonePartName::ToeTopLeft),
              "Bip001/Bip001 Pelvis/Bip001 Spine/Bip001 L Thigh/Bip001 L Calf/Bip001 L Foot/Bip001 L Toe0/"
              "Bip001 L Toe0Nub");
    EXPECT_EQ(RovivuBone::GetNameByBonePartName(BonePartName(99)), "");
}

}  // namespace
}  // namespace QProject
