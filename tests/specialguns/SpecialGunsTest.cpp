/*
 * Tests five special guns in a running battle, first by rules they share, then gun by gun. The
 * parameterized suite lets the bot win with the gun, then checks that reloading, pausing, changing
 * guns and the player's death leave no stray loop or shot behind. Apart from the plain check of
 * ShareRays, the later tests build a SpecialGunBattle, place targets, fire, and compare the health
 * lost or the gun's state with exact expectations. The battle is moved on by Run, RunUntil or
 * session frames, so the durations between two checks are part of what is tested.
 */
#include <gtest/gtest.h>

#include "battle/effects/Eff_BulletTrail.h"
#include "battle/weapons/projectiles/Flame.h"
#include "battle/weapons/special/BrokenThorController.h"
#include "battle/weapons/special/bee/BeeGun.h"
#include "battle/weapons/special/bee/BeeGunBeeBullet.h"
#include "battle/weapons/special/smoke/SmokeHorizonGun.h"
#include "battle/weapons/special/vulcan/VulcanGun.h"
#include "data/Player.h"
#include "data/UserData.h"
#include "engine/input/Input.h"
#include "engine/pool/Pool.h"
#include "engine/sound/SoundClip.h"
#include "engine/sound/SoundSource.h"
#include "engine/sound/Sounds.h"
#include "engine/ui/Label.h"
#include "flow/battle/ControlResult.h"
#include "tests/specialguns/SpecialGunBattle.h"

namespace QProject {
namespace {

// --- All of them ------------------------------------------------------------------------------------------

/// The loops of these guns that can be heard.
std::string GunLoops() {
    std::string heard;
    for (const SoundVoice& voice : sounds().voices()) {
        const std::string& name = voice.clip->name();
        for (const char* own : {"Smoking", "ShotLoop", "Idle", "FocusLoop", "Hit", "Near", "Far"}) {
            // A clip whose name holds two of these words is listed twice, and the order is that of
            // the voices. The result is good for comparing with an empty string or an earlier
            // result, not for counting.
            if (voice.loops && name.find(own) != name.npos) heard += name + " ";
        }
    }
    return heard;
}

int ShotsInTheAir() {
    // Flames have a counter of their own. Bees are looked for among the copies that the pool has
    // given out, and other effects from the same pool are left out by asking for the bee's
    // component.
    int count = Flame::flameCounter();
    for (const Handle<SceneObject>& copy : Pool::named("TrailEffect")->copiesOut()) {
        if (copy->isActive() && copy->component<BeeGunBeeBullet>()) ++count;
    }
    return count;
}

class EverySpecialGun : public testing::TestWithParam<int> {};

TEST_P(EverySpecialGun, winsABattleInTheHandsOfTheBot) {
    LiveBattle game(0);
    const auto& bot = PlayerAutoPlay::ofMainPlayer();
    const SystemState& state = QSystem::instance()->state;
    state.player->currentPlayerState = PlayerController::ePlayerState::Nomal;
    SpecialGunBattle::TakeIntoHands(GetParam());
    Gameplay& battle = *Gameplay::instance();
    bot->isAutoPlayBattle = true;
    const int wins = User().BattleCompletedVal().Max();
    // The limit on frames makes a bot that cannot finish fail the next check instead of hanging
    // the test.
    for (int frame = 0; frame < 20'000 && !state.isGameEnded; ++frame) game.session.frame();
    EXPECT_TRUE(state.isGameEnded);
    EXPECT_FALSE(state.player->isDead());
    EXPECT_TRUE(battle.listGunFireInBattle.contains(GetParam()));
    // Gun 2 is the pistol in the second slot. It must not have fired, or the win would not be the
    // special gun's alone.
    EXPECT_FALSE(battle.listGunFireInBattle.contains(2));
    game.session.frames(600);
    EXPECT_GT(User().BattleCompletedVal().Max(), wins);
    EXPECT_EQ(GunLoops(), "");
}

TEST_P(EverySpecialGun, leavesNothingBehind) {
    SpecialGunBattle game(GetParam());
    const bool isBeam = GetParam() == kBeamGunId;
    // Only the beam gun has a loop sounding while it rests. Later checks compare with this state
    // wherever the gun is back in the hands.
    const std::string atRest = GunLoops();
    EXPECT_EQ(atRest.empty(), !isBeam);
    game.AimAt(game.Target(6));
    const auto fire = [&](float seconds) {
        game.Trigger(true);
        game.Run(seconds);
    };
    const auto change = [&] {
        // The trigger is still down while the gun is unloaded and is let go only a moment later,
        // so the change really falls into the shot. The six seconds leave time for the next gun to
        // be ready.
        game.gun().UnLoadGun(true);  // without waiting for the hands
        game.Run(0.1f);
        game.Trigger(false);
        game.Run(6);
    };

    // Emptied, or overheated, and ready again.
    game.Trigger(true);
    // The beam is spent when it overheats, the other guns when they start to reload.
    const auto isSpent = [&] {
        return isBeam ? game.gun().brokenThor->IsOverHeat : game.gun().handStatus == TwoHandStatus::Reloading;
    };
    ASSERT_TRUE(game.RunUntil(isSpent, 15));
    game.Trigger(false);
    game.Run(6);
    EXPECT_TRUE(game.gun().IsFullBullets());
    EXPECT_EQ(GunLoops(), atRest);

    fire(1);
    MainUIEvent::instance()->IGMBtnOnClick();
    game.Run(1);
    ASSERT_TRUE(QSystem::instance()->state.isGamePaused);
    // A pause also silences the loop of the resting beam, so this expects nothing at all rather
    // than atRest.
    EXPECT_EQ(GunLoops(), "");
    input().injectKey(Key::Escape, true);
    input().injectKey(Key::Escape, false, 1);
    game.Run(1);
    ASSERT_FALSE(QSystem::instance()->state.isGamePaused);

    // Changed in mid-shot, twice: the second time adds no sound player to the model.
    const Handle<SceneObject> model = game.gun().gunModelChild;
    fire(1);
    change();
    ASSERT_NE(game.gun().gunID, GetParam());
    EXPECT_EQ(GunLoops(), "");
    EXPECT_EQ(ShotsInTheAir(), 0);
    // The button and the trail are not part of the special gun's model, so the pistol has to find
    // them switched on again.
    EXPECT_TRUE(MainUIEvent::instance()->btnReload->isActiveSelf());
    EXPECT_TRUE(game.gun().cacheBulletTrail->object().isActiveSelf());
    // Inactive sound players count too, so the number stays comparable whether or not the model is
    // showing. The handle to the model was taken before the change, as gunModelChild may then be
    // another one.
    const int sources = model->componentsBelow<SoundSource>(Include::Inactive).size();
    change();
    ASSERT_EQ(game.gun().gunID, GetParam());
    EXPECT_EQ(model->componentsBelow<SoundSource>(Include::Inactive).size(), sources);
    EXPECT_EQ(GunLoops(), atRest);

    fire(1);
    game.player()->BeHit(1e9, RovivuModel::None, nullptr, true);
    game.player()->PlayerDead();
    game.session.frames(400);
    EXPECT_EQ(GunLoops(), "");
}

INSTANTIATE_TEST_SUITE_P(ById, EverySpecialGun,
                         testing::Values(kFlameThrowerId, kBeamGunId, kSprayGunId, kVulcanId, kBeeGunId));

// --- Flames -----------------------------------------------------------------------------------------------

TEST(FlameThrower, aFlameHurtsOnceAndLivesAsLongEachTime) {
    SpecialGunBattle game(kFlameThrowerId);
    // Fires once, waits until a flame is in the air and returns the number of checks until none is
    // left. The increment sits inside the condition and is never zero there, so the counter of
    // flames alone decides when to stop.
    const auto oneFlame = [&] {
        game.gun().Fire(true);
        game.RunUntil([] { return Flame::flameCounter() > 0; }, 1);
        int frames = 0;
        game.RunUntil([&] { return ++frames && Flame::flameCounter() == 0; }, 9);
        return frames;
    };
    const Handle<RovivuBase> zombie = game.Target(6);
    game.AimAt(zombie);
    oneFlame();
    EXPECT_NEAR(game.Lost(zombie), game.gun().damage, 0.01);

    game.player()->object().move(Vector3::up() * 200, Axes::World);  // where nothing is in the way
    game.player()->setEnabled(false);
    // Each of 25 flames in a row must last 45 to 49 frames. Time carried over from one use to the
    // next would show here.
    for (int use = 0; use < 25; ++use) ASSERT_NEAR(oneFlame(), 47, 2);  // three times a quarter of a second
}

// --- The beam ---------------------------------------------------------------------------------------------

TEST(BeamGun, sharesItsRays) {
    // The targets are indexes of zombies, one for each ray, and -1 is a ray without a zombie. With
    // five rays and one zombie, two rays stay free and three go to it. Uneven shares are pinned as
    // well: two rays among three zombies skip the middle one, and among four both take the last.
    const struct {
        int rays, zombies;
        List<int> targets;
    } cases[] = {{3, 0, {-1, -1, -1}}, {5, 1, {-1, -1, 0, 0, 0}}, {4, 2, {0, 0, 1, 1}}, {4, 3, {0, 1, 2, 2}},
                 {2, 3, {0, 2}},       {5, 2, {0, 0, 1, 1, 1}},   {2, 4, {3, 3}}};
    for (const auto& each : cases)
        EXPECT_EQ(BrokenThorController::ShareRays(each.rays, each.zombies), each.targets) << each.rays;
}

TEST(BeamGun, overheatsInFourSecondsAndCoolsInTwo) {
    SpecialGunBattle game(kBeamGunId);
    const BrokenThorController& beam = *game.gun().brokenThor;
    const Handle<RovivuBase> zombie = game.Target(8);
    game.AimAt(zombie);
    // At eight metres the resting rays do no harm, though they do at three metres, as the next
    // test shows. This keeps their damage out of the count below.
    EXPECT_EQ(game.Lost(zombie), 0);
    game.Trigger(true);
    // Of the 3.9 seconds about a quarter passes before the rays meet, which leaves 4 * 10 * 3.65 =
    // 146 hits. The loss is divided by the damage of one hit, so the tolerance of 4 is in hits
    // too.
    game.Run(3.9f);
    EXPECT_FALSE(beam.IsOverHeat);
    // Four rays, ten times a second, once they have met.
    EXPECT_NEAR(game.Lost(zombie) / game.gun().damage, 4 * 10 * 3.65, 4);
    game.Run(0.3f);
    EXPECT_TRUE(beam.IsOverHeat);
    EXPECT_TRUE(MainUIEvent::instance()->brokenThorOverheat->object().isActiveSelf());
    const double lost = game.Lost(zombie);
    // The clock stands at 4.2 seconds before this step, at 5.9 after it and at 6.3 after the last
    // one. An overheating at about 4 seconds plus two of cooling ends between those two checks.
    game.Run(1.7f);
    EXPECT_FALSE(beam.isFocus);
    EXPECT_EQ(game.Lost(zombie), lost);
    game.Run(0.4f);
    EXPECT_TRUE(beam.isFocus);
}

TEST(BeamGun, idleRaysHurtWhatIsNearAndCanBeHit) {
    SpecialGunBattle game(kBeamGunId);
    const Handle<RovivuBase> behind = game.Target(3, 180), ahead = game.Target(3);
    game.Run(1);
    EXPECT_GT(game.Lost(ahead), 0);
    EXPECT_EQ(game.Lost(behind), 0);
    const double lost = game.Lost(ahead);
    // Without colliders the rays have nothing to hit, so the loss must stop although the zombie is
    // as near as before.
    ahead->fastColliders.clear();
    game.Run(1);
    EXPECT_EQ(game.Lost(ahead), lost);
}

TEST(BeamGun, aFingerBendsIt) {
    SpecialGunBattle game(kBeamGunId);
    BrokenThorController& beam = *game.gun().brokenThor;
    game.Trigger(true);
    const Vector2 start = {input().screenSize().x * 0.55f, input().screenSize().y * 0.6f};
    constexpr float kHalfRange = 200000.0f / 300 / 2;
    // The finger touches down, moves 10 to the right and then another 200000 / 300 / 2 = 333.3.
    // Two frames after each step let the beam see them as one drag and not as a single jump.
    for (const float way : {0.0f, 10.0f, 10 + kHalfRange}) {
        input().injectTouch(start + Vector2(way, 0));
        game.session.frames(2);
    }
    ASSERT_FALSE(beam.IsStraight());
    const List<Vector3> path = beam.CalculateSlidePath();
    ASSERT_EQ(path.size(), 10);
    // The ten points make nine segments. The first joint must turn by 10 degrees, positive about
    // the player's up axis for a finger moved to the right, and the last segment must be 30 long.
    EXPECT_NEAR(signedAngle(path[1] - path[0], path[2] - path[1], game.player()->object().up()), 10, 0.1);
    EXPECT_NEAR(distance(path[8], path[9]), 30, 0.01);
    input().injectLift();
    game.session.frames(2);
    EXPECT_TRUE(beam.IsStraight());
}

// --- Bees -------------------------------------------------------------------------------------------------

TEST(BeeGunInBattle, aBeeFindsWhatThePelletsMissed) {
    SpecialGunBattle game(kBeeGunId);
    // The bee has to choose the zombie closest to the line of view, 15 degrees off, although the
    // other two are nearer. Nobody is aimed at, so the pellets pass them by.
    const Handle<RovivuBase> found = game.Target(9, 15), beside = game.Target(8, 25),
                             far = game.Target(2, 180);
    const Handle<BeeGun> gun = game.gun().CurrentGun.as<BeeGun>();
    // Taken before the shot, because firing puts another bee into curBeeBullet.
    const Handle<BeeGunBeeBullet> bee = gun->curBeeBullet;
    game.gun().Fire(true);
    game.Run(0.1f);
    EXPECT_EQ(bee->targetZb, found);
    EXPECT_NE(gun->curBeeBullet, bee);
    ASSERT_TRUE(game.RunUntil([&] { return !bee->IsFlying(); }, 5));
    EXPECT_DOUBLE_EQ(bee->damage, game.gun().damage * 5 * 2);
    EXPECT_NEAR(game.Lost(found), bee->damage * RovivuBase::HeadShotModifer, 0.01);
    // The two stand about 1.8 metres apart, so the bee's hit reaches both with the same damage.
    // The third is almost eleven metres away from the one that is hit and loses nothing.
    EXPECT_EQ(game.Lost(beside), game.Lost(found));
    EXPECT_EQ(game.Lost(far), 0);
    EXPECT_EQ(ControlResult::hitBulletCount(), ControlResult::shotBulletCount());
    game.Run(3.1f);
    EXPECT_FALSE(game.gun().spawnPool->isOut(bee->object()));
}

TEST(BeeGunInBattle, obeysTheSwitchOfTheSoundEffects) {
    SpecialGunBattle game(kBeeGunId);
    for (const bool isOn : {true, false}) {
        User().SetIsEnableSoundEffect(isOn);
        game.gun().Fire(true);
        game.Run(0.1f);
        EXPECT_EQ(GunLoops().empty(), !isOn);
        // Lets the sound of this shot end, so that the round with effects switched off hears only
        // its own.
        game.Run(5);
    }
}

// --- The vulcan -------------------------------------------------------------------------------------------

TEST(VulcanInBattle, itsLastBulletHitsAllHeadsAheadFiveTimesAsHard) {
    SpecialGunBattle game(kVulcanId);
    const Handle<RovivuBase> inside = game.Target(4, 30), outside = game.Target(3, -70);
    // With two bullets left the first shot is an ordinary one and the second is the last. The
    // first flies straight ahead between the targets, so the whole loss comes from the last
    // bullet, which reaches 30 degrees to the side but not 70.
    game.gun().SetCurBullet(2);
    game.Trigger(true);
    ASSERT_TRUE(game.RunUntil([&] { return game.gun().curBullet() == 0; }, 1));
    EXPECT_NEAR(game.Lost(inside), game.gun().damage * 5 * RovivuBase::HeadShotModifer, 0.01);
    EXPECT_TRUE(inside->beingFrozen);
    EXPECT_EQ(game.Lost(outside), 0);
    // The fivefold damage must not carry over to the next magazine.
    EXPECT_EQ(game.gun().DamageModifier, 1);
}

TEST(VulcanInBattle, stoneLastsAMomentAfterTheLastHit) {
    SpecialGunBattle game(kVulcanId);
    const Handle<RovivuBase> zombie = game.Target(4);
    game.AimAt(zombie);
    game.Trigger(true);
    ASSERT_TRUE(game.RunUntil([&] { return zombie->freezebyvulcan; }, 1));
    game.Trigger(false);
    // Target has left the zombie disabled, and here it has to run by itself again. It must still
    // be frozen 1.4 seconds after the trigger is let go and be free at 1.6.
    zombie->setEnabled(true);
    game.Run(1.4f);
    EXPECT_TRUE(zombie->beingFrozen);
    game.Run(0.2f);
    EXPECT_FALSE(zombie->beingFrozen || zombie->freezebyvulcan);
}

TEST(VulcanInBattle, aSpitterInItsAttackIsNotPainted) {
    SpecialGunBattle game(kVulcanId);
    // Spawned without Target, which would disable it and keep it from ever starting an attack.
    const Handle<RovivuBase> spitter = game.Spawn(5101);
    ASSERT_TRUE(game.RunUntil([&] { return !spitter->CanCancelAttack(); }, 90));
    game.gun().CurrentGun.as<VulcanGun>()->SetRovivuState(spitter);
    EXPECT_FALSE(spitter->freezebyvulcan);
    EXPECT_TRUE(spitter->beingFrozen);
}

// --- The spray --------------------------------------------------------------------------------------------

TEST(SprayGun, theEndsOfItsRaysBurnOn) {
    SpecialGunBattle game(kSprayGunId);
    game.gun().gunConfig->damage = 100;  // as for those who can buy it: the fire does whole points
    const Handle<RovivuBase> zombie = game.Target(5);
    game.AimAt(zombie);
    game.Trigger(true);
    game.Run(1);
    EXPECT_GE(game.Lost(zombie), 3 * game.gun().damage);
    game.AimAt(zombie->object().position());  // the rays end at its feet
    game.Run(1);
    game.Trigger(false);
    // With a damage of 100 one burn is trunc(100 / 10) = 10 points, so a loss of 80 in the four
    // seconds after the release makes 8 burns. A damage below 10 would give zero, hence the check
    // before the division.
    const double sprayed = game.Lost(zombie), burn = std::trunc(game.gun().gunConfig->damage / 10);
    game.Run(4);
    ASSERT_GT(burn, 0);
    EXPECT_NEAR((game.Lost(zombie) - sprayed) / burn, 8, 0.01);
    const Handle<GunBase> gun = game.gun().CurrentGun;
    EXPECT_NEAR(gun->ImmuBehitDuration(gun->object().position() + Vector3::up() * 26, zombie), 5, 0.001);
}

TEST(SprayGun, aQuickSpinOfThreeSecondsBringsTheSonicMode) {
    SpecialGunBattle game(kSprayGunId);
    const Handle<SmokeHorizonGun> gun = game.gun().CurrentGun.as<SmokeHorizonGun>();
    const Handle<RovivuBase> behind = game.Target(3, 180);
    // Thirteen steps of 50 degrees make 650 degrees, almost two turns. At nine frames a step that
    // takes 117 frames and is too slow; at one frame a step it takes 13 and counts as a spin.
    const auto circle = [&](int framesOfStep) {
        for (int step = 1; step <= 13; ++step) {
            const Vector3 drag = Quaternion::euler(0, 0, float(step) * -50) * Vector3(100, 0, 0);
            gun->AnalogHandler(drag.xy(), false);
            game.session.frames(framesOfStep);
        }
    };
    game.Trigger(true);
    game.Run(0.2f);
    circle(9);
    EXPECT_FALSE(gun->IsMomentumActive());
    circle(1);
    ASSERT_TRUE(gun->IsMomentumActive());
    game.Run(2.9f);
    EXPECT_FALSE(gun->IsSonicModeOn());
    game.Run(0.2f);
    ASSERT_TRUE(gun->IsSonicModeOn());
    const double burst = game.gun().gunConfig->damage * 10;
    // The target stands behind the player, out of the spray, so its loss is the burst alone. The
    // burst comes once when the mode starts and once more when letting go of the trigger ends it,
    // which makes twice the amount below.
    EXPECT_NEAR(game.Lost(behind), burst, 0.01);
    DamageType kind{};
    EXPECT_DOUBLE_EQ(game.gun().GetDamage(kind), game.gun().damage * 5);
    game.Trigger(false);
    EXPECT_FALSE(gun->IsSonicModeOn());
    EXPECT_NEAR(game.Lost(behind), 2 * burst, 0.01);
    EXPECT_TRUE(User().isEnableSoundEffect());
}

TEST(SprayGun, circlesOfTheMouseSpinItWhileTheRightButtonOrZIsDown) {
    const RawInput kHolds[] = {{.kind = RawInput::Kind::MouseDown, .number = 1},
                               {.kind = RawInput::Kind::KeyDown, .text = "Z"}};
    for (const RawInput& hold : kHolds) {
        // A new battle for each way of holding, so that the spin of the first cannot pass for that
        // of the second.
        SpecialGunBattle game(kSprayGunId);
        const Handle<SmokeHorizonGun> gun = game.gun().CurrentGun.as<SmokeHorizonGun>();
        const auto circle = [&] {
            for (int step = 0; step < 40; ++step) {
                // These are movements, not positions: forty steps of length 20, each turned by 36
                // degrees, trace a closed figure of ten sides four times.
                const Vector3 way = Quaternion::euler(0, 0, float(step) * -36) * Vector3(20, 0, 0);
                input().inject({.kind = RawInput::Kind::MouseMoved, .movement = way.xy()});
                game.session.frames(1);
            }
        };
        game.Trigger(true);
        game.Run(0.2f);
        // The same circles without the button or key held must do nothing.
        circle();
        EXPECT_FALSE(gun->IsMomentumActive());
        input().inject(hold);
        circle();
        EXPECT_TRUE(gun->IsMomentumActive());
        for (const bool isDown : {true, false}) {  // the rage, not the trigger
            input().injectKey(Key::Space, isDown);
            game.session.frames(1);
        }
        EXPECT_TRUE(gun->IsMomentumActive());
    }
}

}  // namespace
}  // namespace QProject
