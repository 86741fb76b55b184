/*
 * Checks that hits show themselves: a shot must bring up the effect named in its row, and the
 * helmet's gauge must survive a hit on the body. A row's prepare function puts the zombie into the
 * state that leads to its effect, then the shared test fires once and searches the world for the
 * effect by name.
 */
#include <gtest/gtest.h>

#include "battle/hud/gauges/HealthBar.h"
#include "engine/object/World.h"
#include "engine/ui/Bar.h"
#include "skills/EffectPoolManager.h"
#include "tests/guns/GunBattle.h"
#include "zombies/RovivuBase.h"
#include "zombies/base/Harm.h"
#include "zombies/effects/RovivuEffect.h"

namespace QProject {
namespace {

struct Hit {
    const char* effect;  ///< that shows it
    // A plain function pointer, so the lambdas below can't capture and get all they need as
    // arguments.
    void (*prepare)(GunBattle& battle, RovivuBase& zombie);
};

const Hit kHits[] = {
    {"HeadBurst(Clone)",
     [](GunBattle& battle, RovivuBase& zombie) {
         // Assigned from right to left: head, total and current hit points all become 1, so one
         // hit is enough to kill.
         zombie.SetCurTotalHP(zombie.totalHP = zombie.curHeadHP = 1);
         battle.AimAt(zombie);  // shots fly to its face
     }},
    {"IceBurst(Clone)",
     [](GunBattle& battle, RovivuBase& zombie) {
         zombie.SetCurTotalHP(zombie.totalHP = 1);
         battle.AimAt(zombie);
         // Frozen last, because AimAt lets half a second pass, which would use up part of the
         // freeze.
         zombie.FreezeRovivu("ice", nullptr);
     }},
    {"HeavyHit(Clone)", [](GunBattle& battle, RovivuBase& zombie) { battle.AimAt(zombie); }},
    {"OnBurning(Clone)",
     [](GunBattle& battle, RovivuBase& zombie) {
         battle.AimAt(zombie);
         zombie.harm.SetRovivuOnFire(battle.player(), 1, 5, true, RovivuPart::None);
     }},
};

class HitLooks : public testing::TestWithParam<Hit>, public GunBattle {
protected:
    using GunBattle::Run;
};

TEST_P(HitLooks, canBeSeen) {
    constexpr int kAK47 = 10;
    Hold(kAK47);
    constexpr int kDrifter = 101;
    const Handle<RovivuBase> zombie = Spawn(kDrifter);
    Run(3);  // until it has come in
    zombie->object().setPosition({0, 0, 9});
    zombie->SetSlowMotion(0);
    GetParam().prepare(*this, *zombie);
    ASSERT_TRUE(FireOnce());
    // Looked for over a second, since the effect appears only when the shot lands.
    EXPECT_TRUE(RunUntil([] { return bool(world().find(GetParam().effect)); }, 1)) << GetParam().effect;
}

INSTANTIATE_TEST_SUITE_P(Of, HitLooks, testing::ValuesIn(kHits));

TEST(HelmetGauge, staysWhileTheBodyIsHit) {
    KindBattle battle;
    const Handle<RovivuBase> zombie = battle.Spawn(101);
    battle.Run(1);
    const Handle<SceneObject> body = zombie->object();
    EffectPoolManager::ShowHPBarZB(body, 0.5f, ShowHPType::Hat);
    EffectPoolManager::ShowHPBarZB(body, 0.9f, ShowHPType::Total);
    const Handle<HealthBar> bar = world().first<HealthBar>();
    // The later call for the total must neither hide the helmet's bar nor overwrite its 0.5 with
    // 0.9.
    EXPECT_TRUE(bar->hatHP->object().isActive());
    EXPECT_EQ(bar->hatHP->value(), 0.5f);
}

}  // namespace
}  // namespace QProject
