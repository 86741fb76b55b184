/*
 * Tests two opponents that don't behave like ordinary zombies: an armoured car, which breaks piece
 * by piece, and an egg, which grows and hatches. The car loses health to shots, blasts and poison,
 * and the tests compare what is left with the state of its pieces. Its end must count as one kill
 * and win the battle. The egg is led through its levels by calls to LevelUp, and then hatches on a
 * signal.
 */
#include "config/ConfigManager.h"
#include "config/missions/ConfigMission.h"
#include "config/zombies/ConfigRovivuEgg.h"
#include "engine/assets/Assets.h"
#include "engine/object/World.h"
#include "engine/physics/Body.h"
#include "engine/physics/Collider.h"
#include "engine/physics/Joint.h"
#include "flow/battle/ControlResult.h"
#include "tests/zombies/kinds/EveryKind.h"
#include "zombies/base/Harm.h"
#include "zombies/kinds/special/HumveeComponent.h"
#include "zombies/kinds/special/RovivuEgg.h"
#include "zombies/kinds/special/RovivuHumvee.h"

namespace QProject {

// The shared tests need two answers of its own here: what counts as its job, and how it is killed,
// namely by a shot at its body part.
EVERY_KIND(Farm, KindRow{.name = "RovivuHumvee",
                         .id = 4501,
                         .isImmune = true,
                         .isBoss = true,
                         .winsBattle = true,
                         .hasDoneJob =
                             [](KindBattle&, const Handle<RovivuBase>& car) {
                                 return car->curTotalHP() <
                                        car->totalHP;  // it only takes harm: here the fire's
                             },
                         .kill =
                             [](KindBattle& field, const Handle<RovivuBase>& car) {
                                 field.Shoot(*car, car->totalHP, RovivuPart::Humvee_Body);
                                 return car->curTotalHP() == 0;
                             }});

namespace {

TEST(ArmouredCar, breaksInPhasesAndItsEndWinsTheBattle) {
    KindBattle field;
    RovivuHumvee& car = *field.Spawn(4501).as<RovivuHumvee>();
    field.Run(0.1f);
    // Looks a piece up by its name below the car. The name must exist, since the result of find is
    // used at once.
    const auto piece = [&](const char* name) {
        return car.object().find(name)->component<HumveeComponent>();
    };

    // Leaves 0.45 of its health, so 0.5 is the last mark that was passed. Pieces break at their
    // own pace: hull in phase 2, bonnet in 1, turret gone.
    field.Shoot(car, car.totalHP * 0.55, RovivuPart::Humvee_Body);
    EXPECT_EQ(car.current_KeyEvent, 0.5f);
    EXPECT_EQ(piece("Hull")->Current_DestroyPhase, 2);
    EXPECT_EQ(piece("Bonnet")->Current_DestroyPhase, 1);
    EXPECT_TRUE(piece("Turret")->isDestroyed);

    piece("Wheel 1")->SetPhaseBehit();
    EXPECT_TRUE(piece("Wheel 1")->isDestroyed);
    piece("Door 1")->SetPhaseBehit();
    field.Run(0.2f);
    // The y of its forward axis is the sine of the angle: 0.7 means raised by more than 44
    // degrees.
    EXPECT_GT(piece("Bonnet")->object().forward().y, 0.7f) << "it doesn't fly open";
    field.Run(3);
    EXPECT_NEAR(piece("Door 1")->object().position().y, 0.3f, 0.35f) << "it doesn't lie on the ground";

    const Handle<Joint> hinge = piece("Bonnet")->object().component<Joint>();
    EXPECT_TRUE(hinge->isEnabled());

    SkillDamage blast;
    blast.player = field.player();
    // Takes the health from 0.45 to 0.2, and that tears the bonnet off its hinge, which held until
    // now.
    blast.damage = car.totalHP * 0.25;
    car.BeHitSkill(blast);
    EXPECT_NEAR(car.curTotalHP() / car.totalHP, 0.2, 1e-6);
    field.Run(0.1f);
    EXPECT_FALSE(hinge->isEnabled());

    const int killed = ControlResult::rovivuKilled();
    // The first of these uses up the last 0.2. The second strikes a car that is already finished
    // and must not count as another kill.
    car.BeHitSkill(blast);
    car.BeHitSkill(blast);
    EXPECT_EQ(ControlResult::rovivuKilled(), killed + 1);
    EXPECT_TRUE(QSystem::instance()->state.isWin);
    field.Run(1);
    EXPECT_TRUE(piece("Hull")->broken_Object->isActive());
    EXPECT_EQ(KindBattle::Errors(), "");
}

TEST(ArmouredCar, isShotToPiecesWithARealGun) {
    KindBattle field;
    RovivuHumvee& car = *field.Spawn(4501).as<RovivuHumvee>();
    const int killed = ControlResult::rovivuKilled();
    // Lets the player aim and fire by itself, so the shots have to find the car's colliders
    // instead of being dealt out by the test.
    PlayerAutoPlay::ofMainPlayer()->isAutoPlayBattle = true;
    ASSERT_TRUE(field.RunUntil([&] { return car.curTotalHP() < car.totalHP; }, 10));
    // Shortens the fight once a shot has been seen to do harm. The rest must still be shot away.
    car.SetCurTotalHP(car.totalHP * 0.1);
    ASSERT_TRUE(field.RunUntil([&] { return QSystem::instance()->state.isWin; }, 60)) << car.curTotalHP();
    EXPECT_EQ(car.curTotalHP(), 0);
    EXPECT_EQ(ControlResult::rovivuKilled(), killed + 1);
    field.Run(2);
    EXPECT_TRUE(car.object().find("Hull/Broken")->isActive());
    EXPECT_EQ(KindBattle::Errors(), "");
}

TEST(ArmouredCar, poisonTakesItsShareTwiceASecondAndCanEndIt) {
    KindBattle field;
    RovivuHumvee& car = *field.Spawn(4501).as<RovivuHumvee>();
    field.Run(0.1f);
    car.harm.beingToxic = true;
    car.harm.toxicPlayer = field.player();
    car.harm.onToxicTime = 10;
    car.harm.onToxicTakeDamageDelay = 0.5f;
    car.harm.toxicDamageDependOnCurHP = 0.2f;
    // At one tick every 0.5 seconds, two fall within 1.2. Each takes 0.2 * 0.5, a tenth of what is
    // left: 0.9 * 0.9 = 0.81 remains.
    field.Run(1.2f);
    EXPECT_NEAR(car.curTotalHP() / car.totalHP, 0.9 * 0.9, 1e-6);
    EXPECT_EQ(car.current_KeyEvent, 0.9f);
    car.harm.toxicDamageDependOnCurHP = 0;
    // From a share to a fixed amount. The third tick, at 1.5 seconds, falls within the next run
    // and has to be deadly.
    car.harm.onToxicDamage = car.totalHP;
    field.Run(0.5f);
    EXPECT_TRUE(car.deadByToxic);
    EXPECT_TRUE(QSystem::instance()->state.isWin);
    EXPECT_EQ(KindBattle::Errors(), "");
}

TEST(Egg, growsToItsLastLevelAndHatches) {
    KindBattle field;
    const Handle<SceneObject> object = world().copy(load<SceneObject>("Prefab/Rovivu/Egg"));
    const Handle<RovivuEgg> egg = object->component<RovivuEgg>();
    const auto placed = Shared<ConfigMissionRecord>::make();
    placed->Position = 2;
    egg->Init(ConfigManager::instance().configRovivuEgg()->Get(65300), placed);
    for (int wave = 0; wave < 5; ++wave) {
        egg->LevelUp();
        // The second call comes while the egg is still growing and adds nothing, so each wave
        // brings one level. It can be hit from the fourth wave on, when it is at level 3 and grows
        // no further.
        egg->LevelUp();
        EXPECT_EQ(egg->IsHittable(), wave >= 3);
        field.Run(1.6f);
    }
    EXPECT_EQ(egg->Level(), 3);
    EXPECT_EQ(egg->boxCollider->size().x, 1.4f);

    egg->SignalHatching(false);
    // After 7.3 seconds nothing has hatched, and 0.4 later all three are there, so they have to
    // come between the two.
    field.Run(2.5f + 4.8f);
    EXPECT_TRUE(egg->hatchlings.empty());
    field.Run(0.4f);
    ASSERT_EQ(egg->hatchlings.size(), 3);
    EXPECT_EQ(egg->hatchlings.first()->spawnPointIndex, 10002);
    field.Run(4.5f);
    // The egg may be destroyed or just switched off; either will do. It must also have left the
    // battle's list.
    EXPECT_FALSE(object && object->isActive());
    EXPECT_TRUE(field.battle().rovivuEggs.empty());
    EXPECT_EQ(KindBattle::Errors(), "");
}

}  // namespace
}  // namespace QProject
