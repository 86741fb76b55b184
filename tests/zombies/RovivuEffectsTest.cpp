/*
 * Checks weapon techs and poison that act on the zombie over time. The fixture gives the player a
 * gun and collects the query strings of TechHudActionEvent in told, so tests can compare the hit
 * points with what the player is shown. The player stands 10 metres away, which decides whether a
 * tech's reach is enough.
 */
#include "battle/hud/TechHudActionEvent.h"
#include "battle/shots/FastCollider.h"
#include "battle/weapons/GunController.h"
#include "battle/weapons/TechEffectData.h"
#include "core/GameDirector.h"
#include "core/Query.h"
#include "tests/zombies/RovivuFightTest.h"
#include "zombies/base/Harm.h"

namespace QProject {
namespace {

constexpr TechEffectType kPoison = TechEffectType::REDUCE_ROVIVU_HEALTH_ROVIVU_WHEN_APPEAR;

/// A zombie with 1000 hit points, and the player 10 metres in front of it.
class RovivuEffectsTest : public RovivuFightTest {
protected:
    RovivuEffectsTest() {
        player->gun = create("Gun")->add<GunController>();
        player->gun->setEnabled(false);  // it has no muzzle
        zombie->headCollider = create("Head", zombie->object())->add<FastCollider>();
        Spawn();
        GameDirector::Events().AddEventHandler<&RovivuEffectsTest::OnTech>(this);
    }
    void OnTech(TechHudActionEvent& event) { told.add(event.QueryStr); }

    // Puts a poison tech on the gun that takes 2.5 percent a second within the given reach; a
    // second call replaces the first.
    void FitTech(float reach) {
        TechEffectData tech;
        tech.effectType = kPoison;
        tech.firstParam = 2.5f;
        tech.secondParam = reach;
        tech.techrare = 3;
        tech.techName = "Spores";
        player->gun->techEffects.set(kPoison, Shared<TechEffectData>::make(tech));
    }

    List<std::string> told;
};

TEST_F(RovivuEffectsTest, aTechPoisonsWhoIsNearUntilTheGunIsChanged) {
    FitTech(5);
    Pass(1);
    EXPECT_FALSE(zombie->harm.beingToxic) << "too far away";
    FitTech(15);
    Pass(0.6f);
    EXPECT_TRUE(zombie->harm.beingToxic);
    // After 0.6 s one half-second step has been taken: 1000 * (1 - 0.5 * 0.025) = 987.5.
    EXPECT_NEAR(zombie->curTotalHP(), 1000 * (1 - 0.5 * 0.025), 0.01) << "a share of what is left";
    ASSERT_EQ(told.size(), 1);
    EXPECT_EQ(Query::GetEnum<TechEffectType>("efftype", told[0]), kPoison);
    // The last character is not the ASCII percent sign and has to match exactly.
    EXPECT_EQ(Query::GetStringWithEqualSign("value", told[0]),
              "<b>Spores</b>\n<i><size=16>HP/S</size></i> -<b><color=#6699CC>2.5</color></b>﹪");

    player->gun->techEffects.clear();
    const double left = zombie->curTotalHP();
    Pass(2);
    EXPECT_FALSE(zombie->harm.beingToxic);
    EXPECT_EQ(zombie->curTotalHP(), left);
    // The end of the effect is told as well, as a second event.
    EXPECT_EQ(told.size(), 2);
}

TEST_F(RovivuEffectsTest, zombiesWithFullHealthStrengthenTheGun) {
    TechEffectData tech;
    tech.firstParam = 10;
    player->gun->DamageRate = 1;
    zombie->IncreaseDamageTechEffectFullHealthRovivu(player, tech);
    zombie->IncreaseDamageTechEffectFullHealthRovivu(player, tech);
    // firstParam is in percent, and the steps add up instead of multiplying: 1 + 0.1 + 0.1 = 1.2,
    // not 1.21. One decrease takes 0.1 off again.
    EXPECT_FLOAT_EQ(player->gun->DamageRate, 1.2f);
    zombie->DecreaseDamageTechEffectFullHealthRovivu(player, tech);
    EXPECT_FLOAT_EQ(player->gun->DamageRate, 1.1f);
    EXPECT_NE(told.last().find(">10<"), std::string::npos) << told.last();
}

TEST_F(RovivuEffectsTest, poisonKillsOnce) {
    zombie->harm.CrystalToxicEffect(player, 400, 60, 0);
    Pass(0.9f);
    // Two doses of 400 fall within 0.9 s and leave 200, so one more is enough to kill.
    EXPECT_EQ(zombie->curTotalHP(), 200);
    Pass(1);
    EXPECT_TRUE(zombie->isDead());
    EXPECT_EQ(deaths, 1);
    Spawn();
    Pass(2);
    EXPECT_EQ(zombie->curTotalHP(), 1000) << "its next life is healthy";
}

}  // namespace
}  // namespace QProject
