/*
 * Checks boosts, consumables, thrown items, gauges and blood effects, mostly through
 * BattleItemManager. The fixture creates the manager, the effect pool and the player, then runs
 * one frame. Tests fill the config tables and the user's stock, act, let frames pass and compare.
 * Two clocks matter here: free boost time is measured against the server's time, which a test sets
 * by SetHour, while consumables and thrown things move on with the frames.
 */
#include "battle/effects/ParticleEffects.h"
#include "battle/hud/gauges/HealthBar.h"
#include "battle/items/BattleItemManager.h"
#include "battle/items/CapsuleComsumable.h"
#include "battle/items/GrenadesController.h"
#include "config/battleitems/ConfigBattleItems.h"
#include "config/battleitems/ConfigBoostPenetrating.h"
#include "config/battleitems/ConfigRevive.h"
#include "core/definitions/TradeFeature.h"
#include "engine/assets/Assets.h"
#include "engine/object/Describe.h"
#include "engine/object/Layers.h"
#include "engine/physics/Collider.h"
#include "engine/pool/Pool.h"
#include "engine/ui/Bar.h"
#include "meta/offers/ServerConfigManager.h"
#include "skills/EffectPoolManager.h"
#include "tests/battle/BattleTest.h"

namespace QProject {
namespace {

constexpr BoostType kToxic = BoostType::Toxic, kExplosive = BoostType::Explosive;
constexpr ConsumableType kGrenade = ConsumableType::FragGrenade, kPainkiller = ConsumableType::Painkiller;

class BattleItemsTest : public PlayerTest {
protected:
    BattleItemsTest() {
        create("Items")->add<BattleItemManager>();
        create("Effects")->add<EffectPoolManager>();
        system->state.player = player;
        session.frame();
    }
    // Sixty frames make a second, so 1.5 runs 90 of them; a part of a frame is dropped.
    void Seconds(float time) { session.frames(int(time * 60)); }
    static void SetHour(int hour) { ServerConfigManager::SetServerTime(Date(2025, 3, 1, hour)); }
    // Whole minutes, with the rest cut off. A single frame can turn 60 into 59, which is why tests
    // that run frames allow a difference of 1.
    static int MinutesLeft() {
        return int(BattleItemManager::GetBoostTimeInTick(kToxic) / kTicksPerSecond / 60);
    }

    // Created as the member's initial value, hence before the constructor's body, which needs it
    // for system->state.
    Handle<TestPlayer> player = create("Player")->add<TestPlayer>();
};

// --- Free for a time --------------------------------------------------------------------------------------

TEST_F(BattleItemsTest, freeTimeIsAddedToWhatIsLeft) {
    SetHour(10);
    BattleItemManager::UpdateBoostTime(kToxic, 3600);
    BattleItemManager::UpdateBoostTime(kToxic, 3600);
    EXPECT_EQ(MinutesLeft(), 120);
}

TEST_F(BattleItemsTest, freeTimeBeginsNowWhenTheOldOneHasEnded) {
    SetHour(10);
    BattleItemManager::UpdateBoostTime(kToxic, 3600);
    SetHour(20);
    // The first hour ended at 11. Added to that end, the new one would be over at 12, long before
    // the present 20; it has to count from now.
    BattleItemManager::UpdateBoostTime(kToxic, 3600);
    EXPECT_EQ(MinutesLeft(), 60);
}

TEST_F(BattleItemsTest, freeTimeWaitsForTheServersTime) {
    // No server time is set yet, so the hour is held back instead of being counted from a wrong
    // moment. It begins with the first frame after the time is known.
    BattleItemManager::UpdateBoostTime(kToxic, 3600);
    EXPECT_FALSE(BattleItemManager::IsBoostFree(kToxic));
    SetHour(10);
    session.frame();
    EXPECT_NEAR(MinutesLeft(), 60, 1);
}

TEST_F(BattleItemsTest, freeTimeOutlastsAClockThatWasAhead) {
    SetHour(10);
    BattleItemManager::UpdateBoostTime(kToxic, 3600);
    // At 20 the boost that ends at 11 is not free, but the frame must not delete its end. Once the
    // clock is back at 10, the full hour is there again.
    SetHour(20);
    session.frame();
    EXPECT_FALSE(BattleItemManager::IsBoostFree(kToxic));
    SetHour(10);
    EXPECT_NEAR(MinutesLeft(), 60, 1);
}

TEST_F(BattleItemsTest, freeTimeStandsStillDuringAnAd) {
    SetHour(10);
    BattleItemManager::UpdateBoostTime(kToxic, 30);
    // The backup has to be taken before the ad: the 60 seconds that follow use up all 30 of the
    // boost. ExtendFreeBoost then grants the saved 30 anew, and the tolerance covers the time
    // between the calls.
    BattleItemManager::BackupFreeBoost();
    Seconds(60);
    EXPECT_FALSE(BattleItemManager::IsBoostFree(kToxic));
    BattleItemManager::ExtendFreeBoost();
    EXPECT_NEAR(double(BattleItemManager::GetBoostTimeInTick(kToxic)) / kTicksPerSecond, 30, 1.5);
}

// --- In a battle ------------------------------------------------------------------------------------------

TEST_F(BattleItemsTest, aFreeBoostIsNotSpent) {
    SetHour(10);
    User().boosts.set(int(kToxic), 2);
    User().boosts.set(int(kExplosive), 2);
    // Toxic is now both free and in stock, Explosive in stock alone. That is why one stays at 2
    // and the other drops to 1.
    BattleItemManager::UpdateBoostTime(kToxic, 3600);
    BattleItemManager::ActivateBoostUI(kToxic);
    BattleItemManager::ActivateBoostUI(kExplosive);
    BattleItemManager::ActivateBoostUI(BoostType::Penetrating);  // the player has none
    // Turns what was chosen in the UI into active boosts, takes the price from the stock and
    // clears the choice. A boost that the player lacks is dropped.
    BattleItemManager::ApplyBoostForBattle();
    EXPECT_TRUE(BattleItemManager::IsBoostActive(kToxic));
    EXPECT_TRUE(BattleItemManager::IsBoostActive(kExplosive));
    EXPECT_FALSE(BattleItemManager::IsBoostActive(BoostType::Penetrating));
    EXPECT_EQ(BattleItemManager::GetBoostQuantity(kToxic), 2);
    EXPECT_EQ(BattleItemManager::GetBoostQuantity(kExplosive), 1);
    EXPECT_FALSE(BattleItemManager::IsActiveAnyBoostUI());
}

TEST_F(BattleItemsTest, aShotGetsWeakerWithEachZombie) {
    Fill(ConfigManager::instance().ConfigBoostPenetrating(), {{3, 0.8f, 0.5f}});
    // Each call counts as one more zombie pierced, so the count has to start at zero. The factors
    // multiply: 100, then 100 x 0.8 = 80, then 80 x 0.5 = 40.
    BattleItemManager::ResetPierceCount();
    const double expected[] = {100, 80, 40};
    for (int i = 0; i < 3; ++i) {
        int index = -1;
        EXPECT_NEAR(BattleItemManager::CalculatePierceDamage(player, 100, index), expected[i], 0.001);
        EXPECT_EQ(index, i);
    }
}

TEST_F(BattleItemsTest, angerGrowsWithLostBattles) {
    ConfigReviveRecord row;
    row.lossCountToTrigger = 2;
    row.damageFactor = 1.1f;
    Fill(ConfigManager::instance().ConfigRevive(), {row});
    // Nothing below the trigger of 2 losses. From there the factor is applied once more per loss:
    // 1.1 gives 0.1, and 1.1 x 1.1 = 1.21 gives 0.21.
    for (const auto& [losses, buff] : {std::pair(0, 0.0), {1, 0.0}, {2, 0.1}, {3, 0.21}}) {
        User().angerTriggerLossCount = losses;
        EXPECT_NEAR(BattleItemManager::GetAngerBoostPowerBuff(), buff, 0.001) << losses;
    }
}

// --- Consumables ------------------------------------------------------------------------------------------

TEST_F(BattleItemsTest, aConsumableIsTakenOnceAtATime) {
    // Zero means refused, here because none is owned. Further down it is refused because the last
    // one is still in use.
    EXPECT_EQ(BattleItemManager::ActivateConsumable(kGrenade, 1), 0);
    User().consumables.set(int(kGrenade), 2);
    const float time = BattleItemManager::ActivateConsumable(kGrenade, 1);
    EXPECT_GT(time, 1);
    EXPECT_EQ(BattleItemManager::ActivateConsumable(kGrenade, 1), 0);
    EXPECT_EQ(BattleItemManager::GetConsumableQuantity(kGrenade), 1);
    // One used, although three calls were made: refused calls are not counted.
    EXPECT_EQ(BattleItemManager::GetConsumableUsingString(), R"({"frag":1,"painkiller":0,"cryo":0})");
    Seconds(time + 0.1f);
    EXPECT_GT(BattleItemManager::ActivateConsumable(kGrenade, 1), 0);
}

TEST_F(BattleItemsTest, aPainkillerHealsUntilThePlayerHasEnough) {
    Fill(ConfigManager::instance().ConfigConsumablePainkiller(), {{0.5f, 10}});
    User().consumables.set(int(kPainkiller), 1);
    player->SetCurHP(20);
    BattleItemManager::ActivateConsumable(kPainkiller, 0.5f);
    Seconds(1);
    EXPECT_NEAR(player->curHP(), 28, 0.01);
    // Far longer than the healing needs. It stops by itself at 52, just past half of the player's
    // 100.
    Seconds(10);
    EXPECT_NEAR(player->curHP(), 52, 0.01);
}

TEST_F(BattleItemsTest, aThrowGoesByItsAngle) {
    constexpr std::string_view kTable = "60;1.5|120;2|?|180;2.5";
    // An entry reads "limit;value", and the first limit that is not below the angle wins: 60 still
    // gives 1.5, 61 gives 2. The entry "?" is skipped, and 181, beyond the last limit, gets the
    // default of 7.
    for (const auto& [angle, value] : {std::pair(0, 1.5f), {60, 1.5f}, {61, 2.0f}, {180, 2.5f}, {181, 7.0f}})
        EXPECT_EQ(BattleItemManager::ByAngle(kTable, float(angle), 7), value) << angle;
}

TEST_F(BattleItemsTest, theChestGrowsWithItsContent) {
    const Shared<ConfigBattleItemChestRarity> chests =
        ConfigManager::instance().ConfigBattleItemChestRarity();
    // The second column is the largest amount for an image: 5 is still small, 6 is medium. Amounts
    // above the last limit keep the last image.
    Fill(chests, {{1, 5, "small"}, {2, 20, "medium"}});
    EXPECT_EQ(chests->GetChestImageByAmount(5), "small");
    EXPECT_EQ(chests->GetChestImageByAmount(6), "medium");
    EXPECT_EQ(chests->GetChestImageByAmount(100), "medium");
    // As a plain amount 10 would be medium; under a name of time it weighs less.
    EXPECT_EQ(chests->GetChestImageByAmount({{"Toxic_Time", 10}}), "small");
}

TEST_F(BattleItemsTest, aGrenadeBurstsWhenItsTimeIsOver) {
    const Handle<GrenadesController> grenade =
        world().copy(load<SceneObject>("BattleItem/FragGrenade"))->component<GrenadesController>();
    grenade->ThrowGrenades(player, {0, 5, 5}, 1);
    Seconds(0.9f);
    // An assertion that stops the test, because the next line goes through the handle. After the
    // burst the handle itself turns false.
    ASSERT_TRUE(grenade);
    EXPECT_GT(grenade->object().position().z, 4);
    Seconds(0.2f);
    EXPECT_FALSE(grenade);
}

TEST_F(BattleItemsTest, aCapsuleFreezesWhereItLands) {
    Fill(ConfigManager::instance().ConfigConsumableCapsule(), {{5, 0.3f, 3, 1, 0.2f, 2, 0.5f, "180;10"}});
    const Handle<SceneObject> ground = create("Ground");
    ground->setLayer(kLayerGround);
    // One unit thick around the origin, so its top is at 0.5; the capsule comes to rest just
    // above, at 0.6.
    ground->add<BoxCollider>()->setSize({100, 1, 100});
    create("EffectPoolManager")->add<Pool>();
    const Handle<SceneObject> thing = EffectPoolManager::SpawnEff("BattleItem/CapsuleComsumable");
    const Handle<CapsuleComsumable> capsule = thing->component<CapsuleComsumable>();
    thing->setPosition({0, 2, 0});
    capsule->ThrowCapsule(player);
    EXPECT_FALSE(capsule->freezeEff->isActive());
    Seconds(1.5f);
    EXPECT_TRUE(capsule->freezeEff->isActive());
    EXPECT_NEAR(thing->position().y, 0.6f, 0.01f);
    Seconds(6);
    // Switched off, not destroyed, so the handle can still be asked.
    EXPECT_FALSE(thing->isActive());
}

TEST_F(BattleItemsTest, aGaugeShowsWhatIsLeft) {
    const Handle<Pool> pool = create("EffectPoolManager")->add<Pool>();
    const Handle<SceneObject> victim = create("Victim");
    EffectPoolManager::ShowHPBarZB(victim, 0.5f, ShowHPType::Shield);
    const Handle<HealthBar> bar = pool->copiesOut().first()->component<HealthBar>();
    EXPECT_TRUE(bar->shieldHP->object().isActiveSelf());
    EXPECT_EQ(bar->shieldHP->value(), 0.5f);
    EXPECT_FALSE(bar->rovivuHP->object().isActiveSelf());
    // The same victim keeps its bar, and an empty gauge is hidden instead of drawn at zero.
    EffectPoolManager::ShowHPBarZB(victim, 0, ShowHPType::Shield);
    EXPECT_FALSE(bar->shieldHP->object().isActiveSelf());
}

// --- Effects ----------------------------------------------------------------------------------------------

class Puff : public EnvHitEff {
public:
    // Counting replaces the particles, so the test can tell which effect was chosen.
    void Emit() override { ++emitted; }
    int emitted = 0;
};
DESCRIBE(Puff, EnvHitEff) {}

TEST_F(BattleItemsTest, bloodHasTheColourThatThePlayerChose) {
    const Handle<ParticleEffects> effects = create("Effects")->add<ParticleEffects>();
    const Handle<Puff> red = create("Red")->add<Puff>(), green = create("Green")->add<Puff>();
    effects->effzombieexplosion = red;
    effects->effzombieexplosion_green = green;
    ParticleEffects::EmitAt(effects->EffRovivuExplosion(), {1, 2, 3});
    EXPECT_EQ(red->emitted, 1);
    EXPECT_EQ(red->object().position(), Vector3(1, 2, 3));
    // The colour is looked up whenever the effect is asked for, so a change takes hold without
    // creating the effects again.
    User().isRedBlood = false;
    ParticleEffects::EmitAt(effects->EffRovivuExplosion(), {});
    EXPECT_EQ(green->emitted, 1);
}

}  // namespace
}  // namespace QProject
