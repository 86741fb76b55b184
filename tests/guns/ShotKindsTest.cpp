/*
 * Pins down what sets special shots apart: bolts, arrows, paired pistols, blades, smoke, sound
 * rings, the scope, the last bullet's camera and fire. The fixture is itself a GunBattle, so each
 * test starts a fresh battle, mostly holds one gun, places zombies at chosen distances and checks
 * the world after a set time. Those times are part of the test: several checks stand just before
 * and just after the moment something should change.
 */
#include <gtest/gtest.h>

#include "battle/effects/LighttingEffect.h"
#include "battle/effects/guns/EF_GunSoundRing_01.h"
#include "battle/hud/MainUIEvent.h"
#include "battle/shots/Shot.h"
#include "battle/weapons/ammunition/FlameMatOnRovivuManager.h"
#include "battle/weapons/projectiles/Arrow.h"
#include "battle/weapons/projectiles/ArrowInEnv.h"
#include "battle/weapons/projectiles/FlameDamage.h"
#include "battle/weapons/projectiles/SmokeTrail.h"
#include "core/TimeScaleManager.h"
#include "engine/assets/Assets.h"
#include "engine/drawing/Camera.h"
#include "engine/drawing/LineRenderer.h"
#include "engine/drawing/MeshRenderer.h"
#include "engine/drawing/ParticleSystem.h"
#include "engine/input/Input.h"
#include "engine/object/World.h"
#include "flow/battle/ControlResult.h"
#include "skills/EffectPoolManager.h"
#include "tests/guns/GunBattle.h"

namespace QProject {
namespace {

class ShotKinds : public testing::Test, public GunBattle {
protected:
    using GunBattle::Run;
    static constexpr int kMagnums = 3, kLightning = 14, kSmokingRifle = 15, kSoundGun = 16, kSniper = 17,
                         kCrossbow = 18, kSaw = 22;

    // Relies on Stand, which makes current and total hit points equal.
    static bool IsHurt(const Handle<RovivuBase>& zombie) { return zombie->curTotalHP() < zombie->totalHP; }
    float View() const { return player()->mainCamera->fieldOfView; }
};

TEST_F(ShotKinds, lightningJumpsFourMetresAndOnlyItsFirstBoltHasACore) {
    Hold(kLightning);
    // The second zombie is about 2.2 metres from the first, within a jump of four. The third is
    // over 7 metres from both, so no chain reaches it.
    const auto first = Stand({0, 0, 6}), near = Stand({2, 0, 7}), far = Stand({-3, 0, 13});
    AimAt(*first);
    ASSERT_TRUE(FireOnce());
    EXPECT_TRUE(IsHurt(first) && IsHurt(near));
    EXPECT_FALSE(IsHurt(far));
    const List<Handle<LighttingEffect>> bolts = world().all<LighttingEffect>();
    EXPECT_EQ(bolts.size(), 4 + 2);
    EXPECT_EQ(std::ranges::count_if(bolts, [](const auto& bolt) { return bolt->HaveCore; }), 1);
}

TEST_F(ShotKinds, aBoltHasAsManyCornersAsItsLengthAsksFor) {
    const auto bolt =
        EffectPoolManager::SpawnEff("Effects/EF_LightingEffect_0005")->component<LighttingEffect>();
    // Points are one more than the pieces between them: 9 metres give 16 pieces and 17 points, 60
    // metres give 33. With a core there are fewer, 8 and 12.
    const struct {
        float length;
        bool core;
        int points;
    } cases[] = {{9, false, 16 + 1}, {60, false, 32 + 1}, {9, true, 4 + 3 + 1}, {60, true, 8 + 3 + 1}};
    for (const auto& [length, core, points] : cases) {
        bolt->StartAction({}, {0, 0, length}, core);
        ASSERT_EQ(bolt->LightingMesh->count(), points) << length;
        EXPECT_EQ(bolt->LightingMesh->point(0), Vector3());
        EXPECT_EQ(bolt->LightingMesh->point(points - 1), Vector3(0, 0, length));
    }
}

TEST_F(ShotKinds, anArrowGoesThroughOneZombieAndStaysInTheNextForItsTime) {
    Hold(kCrossbow);
    // In line with the first and 1.5 metres behind it, so only an arrow that passes through can
    // reach it.
    const auto first = Stand({0, 0, 8}), second = Stand({0, 0, 9.5f});
    AimAt(*first);
    ASSERT_TRUE(FireOnce());
    Run(7);
    EXPECT_TRUE(IsHurt(first) && IsHurt(second));
    EXPECT_FALSE(first->object().componentBelow<ArrowInEnv>());
    EXPECT_TRUE(second->object().componentBelow<ArrowInEnv>());
    // The arrow was still there after seven seconds and must be gone by eight and a half.
    Run(1.5f);
    EXPECT_FALSE(second->object().componentBelow<ArrowInEnv>());
}

TEST_F(ShotKinds, aStuckArrowHasOneSizeOnAnyParent) {
    Hold(kCrossbow);
    const Handle<SceneObject> wall = create("Wall");
    wall->setLocalScale({2, 2, 2});
    Arrow::CreateArrowInEnv(&gun(), {}, wall, true, Vector3::one(), nullptr, nullptr);
    EXPECT_EQ(wall->child(0)->localScale(), Vector3(0.7f, 0.7f, 0.9f));
    Arrow::RemoveAllArrowInEnv(nullptr);
    EXPECT_EQ(wall->childCount(), 0);
}

TEST_F(ShotKinds, aMysticVolleyIsFiveArrowsThatFlyAPointInEachFrame) {
    Hold(kCrossbow);
    const List<Handle<Arrow>> arrows = gun().ArrowEffectMoveSkill({}, true);
    ASSERT_EQ(arrows.size(), 5);
    session.frames(10);
    for (const Handle<Arrow>& arrow : arrows) {
        EXPECT_TRUE(arrow->hasMysticEff && arrow->mythMaterial);
        // Only the way along the player's view counts, so arrows that fan out sideways are
        // measured alike: about 7.5 in ten frames, or 0.75 a frame.
        EXPECT_NEAR(dot(arrow->object().position() - arrow->fromPoint, player()->object().forward()), 7.5f,
                    0.8f);
    }
    Run(2);
    // Two seconds later no effect with Arrow in its name may still be out of its pool.
    for (const std::string& effect : EffectsOut())
        EXPECT_EQ(effect.find("Arrow"), std::string::npos) << effect;
}

TEST_F(ShotKinds, theLastBulletsOfThePairAreABurstOfEight) {
    Hold(kMagnums);
    const auto zombie = Stand({0, 0, 6});
    AimAt(*zombie);
    gun().SetBullets(1);
    // The counter isn't tied to this shot, so only the difference is checked.
    const int before = ControlResult::shotCount();
    ASSERT_TRUE(FireOnce());
    Run(0.6f);
    EXPECT_EQ(ControlResult::shotCount() - before, 8);
    EXPECT_TRUE(IsHurt(zombie));
    // The trigger is up and no reload is pressed, so the pair must refill by itself.
    EXPECT_TRUE(RunUntil([&] { return gun().IsFullBullets(); }, 4));
}

TEST_F(ShotKinds, aBladeBouncesOnToTheNextZombie) {
    Hold(kSaw);
    const auto first = Stand({0, 0, 6}), second = Stand({2, 0, 7});
    AimAt(*first);
    ASSERT_TRUE(FireOnce());
    Run(0.6f);
    EXPECT_TRUE(IsHurt(first) && IsHurt(second));
}

TEST_F(ShotKinds, smokeGlidesFiveTimesAsFarAndIsBackAfterFiveSeconds) {
    Hold(kSmokingRifle);
    const Vector3 muzzle = gun().OBFire()->position();
    gun().SmokeTrailEffectMove(muzzle + Vector3(0, 0, 20));
    const Handle<SmokeTrail> smoke = world().first<SmokeTrail>();
    Run(4.9f);
    // The target was 20 ahead of the muzzle, and the smoke must end at 100, five times as far. It
    // is checked at 4.9 seconds while still active and at 5.2 when it must be gone.
    EXPECT_NEAR(smoke->object().position().z, muzzle.z + 100, 0.01f);
    EXPECT_TRUE(smoke->object().isActive());
    Run(0.3f);
    EXPECT_FALSE(smoke->object().isActive());
}

TEST_F(ShotKinds, theSoundGunGathersItsRingsAfterAShot) {
    Hold(kSoundGun);
    ASSERT_TRUE(FireOnce());
    // Black right after the shot; a second later the rings must be complete and white again.
    EXPECT_EQ(gun().rings->TempEnagyColor, Color::black());
    Run(1);
    EXPECT_EQ(gun().rings->tempCount, gun().rings->ParCount);
    EXPECT_EQ(gun().rings->TempEnagyColor, Color::white());
}

TEST_F(ShotKinds, aReloadJustBeforeTheEndOfAShotIsNotCalledOff) {
    Hold(kSoundGun);
    ASSERT_TRUE(FireOnce());
    // With the 0.05 seconds inside FireOnce, the reload is pressed about a third of a second after
    // the shot.
    Run(0.28f);
    MainUIEvent::instance()->Reload();
    EXPECT_TRUE(RunUntil([&] { return gun().IsFullBullets(); }, 4));
}

TEST_F(ShotKinds, theScopeComesDownAfterAShotAndForAReloadOrAGrenade) {
    Hold(kSniper);
    // Waits for idle hands, since the previous part may still be reloading or firing. The zoom
    // passes through a view of 5 after four frames and settles at 3 in the fifth.
    const auto zoomIn = [&] {
        ASSERT_TRUE(RunUntil([&] { return gun().handStatus == TwoHandStatus::Idle; }, 5));
        MainUIEvent::instance()->BtnZoom();
        session.frames(4);
        EXPECT_EQ(View(), 5);
        session.frame();
        EXPECT_EQ(View(), 3);
    };
    const auto isDown = [&] { return View() == 45 && !gun().isZoomIn && !gun().scope->isActive(); };
    zoomIn();
    MainUIEvent::instance()->BtnZoom();
    EXPECT_TRUE(RunUntil(isDown, 0.2f));

    zoomIn();
    ASSERT_TRUE(FireOnce());
    // Here the wait must fail: the scope stays up for at least half a second after the shot, then
    // has 0.3 seconds to come down.
    EXPECT_FALSE(RunUntil(isDown, 0.5f));
    EXPECT_TRUE(RunUntil(isDown, 0.3f));

    zoomIn();
    MainUIEvent::instance()->Reload();
    EXPECT_TRUE(RunUntil([&] { return isDown() && gun().IsFullBullets(); }, 4));

    zoomIn();
    gun().ThrowGrenades(nullptr, true, 0);
    EXPECT_TRUE(RunUntil(isDown, 0.1f));
}

TEST_F(ShotKinds, theCameraRidesOnTheBulletThatEndsTheBattle) {
    Hold(kSniper);
    const auto zombie = Stand({0, 0, 17}, 1);
    // Makes this zombie the last one to destroy, and its single hit point makes the shot deadly;
    // together they start the camera ride.
    battle().totalRovivu = battle().currentRovivuDestroyed + 1;
    AimAt(*zombie);
    ASSERT_TRUE(FireOnce());
    // A reference, so the waits below read the step as it changes. It goes from 1, the slowed
    // flight, to 2 near the zombie at normal speed, and to 3, the slowed hit.
    const int& step = battle().playingLastShotSniperStep;
    ASSERT_EQ(step, 1);
    EXPECT_EQ(TimeScaleManager::TimeScale(), 0.05f);
    ASSERT_TRUE(RunUntil([&] { return step == 2; }, 6));
    EXPECT_EQ(TimeScaleManager::TimeScale(), 1);
    // About 1.5 metres before the zombie at 17.
    EXPECT_NEAR(player()->mainCamera->object().position().z, 15.5f, 1);
    EXPECT_GT(player()->mainCamera->object().forward().z, 0.9f);
    ASSERT_TRUE(RunUntil([&] { return step == 3; }, 0.2f));
    EXPECT_EQ(TimeScaleManager::TimeScale(), 0.25f);
    EXPECT_TRUE(gun().effectBlood->isActive());
    Run(6.2f);
    EXPECT_EQ(TimeScaleManager::TimeScale(), 1);
    EXPECT_TRUE(battle().HasOutcome());
    // The step must not become -1, which in the next test marks the camera's return to the player:
    // a finished battle keeps the camera.
    EXPECT_FALSE(RunUntil([&] { return step == -1; }, 2));
}

TEST_F(ShotKinds, theCameraComesBackWhenTheLastBulletHasNotEndedTheBattle) {
    Hold(kSniper);
    // Spawned directly, without setting the count of zombies as above, so the hit doesn't finish
    // the battle and the camera has to come back.
    gun().SpawnSniperBullet({0, 1, 17}, Stand({0, 0, 17}));
    ASSERT_TRUE(RunUntil([&] { return battle().playingLastShotSniperStep == -1; }, 15));
    EXPECT_EQ(player()->mainCamera->object().position(), player()->object().position());
    EXPECT_TRUE(FireOnce());
}

TEST_F(ShotKinds, aZombieBurnsUntilFiveSecondsAfterTheLastFlame) {
    const auto zombie = Stand({0, 0, 6});
    FlameMatOnRovivuManager& flames = *battle()._flameMatOnRovivuManager;
    const Handle<SkinnedRenderer> skin = flames.GetSkinnedMeshRenderer(zombie);
    // Kept from before the first flame, to prove later that the zombie gets its very own material
    // back.
    const Handle<Material> own = skin->sharedMaterial();
    const auto touch = [&] {
        flames.AddRovivu(zombie, load<Material>("Effects/Ammo/IncendiarySkin"),
                         load<SceneObject>("Effects/Shots/BarrelSmoke")->component<ParticleSystem>(),
                         {1, 0.5f, 0, 1}, Color::black());
    };
    touch();
    Run(4.8f);  // it fades already
    // Touched again at 4.8 seconds, which must start the time anew. The check at 9.2 seconds still
    // finds it burning, 4.4 after the last touch; at 11 seconds, 6.2 after it, skin and smoke must
    // be back.
    touch();
    Run(4.4f);
    EXPECT_NE(skin->sharedMaterial(), own);
    EXPECT_FLOAT_EQ(skin->values.vector("_Dissolve").x, 0.35f);
    EXPECT_TRUE(EffectsOut().contains("BarrelSmoke(Clone)"));
    Run(1.8f);
    EXPECT_EQ(skin->sharedMaterial(), own);
    EXPECT_EQ(skin->values.vector("_Dissolve").x, 0);
    EXPECT_FALSE(EffectsOut().contains("BarrelSmoke(Clone)"));
}

TEST_F(ShotKinds, aFireOnTheGroundHurtsThoseWithinItsRange) {
    // The fire lies at 5 metres, so one zombie stands 1 metre from it and the other 5.
    const auto inside = Stand({0, 0, 6}), outside = Stand({0, 0, 10});
    const Handle<SceneObject> fire = EffectPoolManager::SpawnEff("Effects/EF_FlameDamage");
    fire->setPosition({0, 0, 5});
    fire->component<FlameDamage>()->Init(10, 3, player());
    Run(0.2f);
    EXPECT_TRUE(IsHurt(inside));
    EXPECT_FALSE(IsHurt(outside));
}

}  // namespace
}  // namespace QProject
