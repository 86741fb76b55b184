/*
 * Checks the gun's special ammunition with its four families of debuffs, and two other things that
 * change damage: buffs and gun techs. A test typically spawns zombies with the same very large
 * health, loads the gun with a crate of one debuff, lets game time pass and compares the health
 * lost with an exact sum. Crowd has to come before Lost is used, while Give does its own loading.
 * The debuff handlers are singletons with their own tables of zombies, so several tests look into
 * those tables or step a handler directly.
 */
#include <gtest/gtest.h>

#include "battle/player/abilities/BuffModifierController.h"
#include "battle/weapons/GunController.h"
#include "battle/weapons/TechEffectData.h"
#include "battle/weapons/ammunition/AmmoCorrosiveDebuff.h"
#include "battle/weapons/ammunition/AmmoCrates.h"
#include "battle/weapons/ammunition/AmmoCryoDebuff.h"
#include "battle/weapons/ammunition/AmmoElectricDebuff.h"
#include "battle/weapons/ammunition/AmmoIncendiaryDebuff.h"
#include "config/weapons/ConfigSpecialBullet.h"
#include "engine/assets/Assets.h"
#include "engine/drawing/Material.h"
#include "engine/object/Single.h"
#include "tests/zombies/kinds/KindBattle.h"
#include "zombies/body/Materials.h"
#include "zombies/equipment/RovivuEquipment.h"

namespace QProject {
namespace {

/// The gun does 90, and debuffs have the multiplier 1.5: a tick is 45.
class SpecialAmmunitionTest : public testing::Test, public KindBattle {
protected:
    using KindBattle::Run;
    static constexpr int kPlain = 101, kHelmeted = 162, kScreened = 163;
    static constexpr double kHP = 100'000, kClose = 0.01;

    GunController& gun() { return *player()->gun; }
    // Holds for zombies from Crowd, which start at kHP; with any other starting health the
    // difference would be counted as a loss.
    static double Lost(const Handle<RovivuBase>& zombie) { return kHP - zombie->curTotalHP(); }

    /// Sturdy zombies that have come to life.
    List<Handle<RovivuBase>> Crowd(const List<int>& ids) {
        List<Handle<RovivuBase>> crowd;
        // All are spawned before the first wait, so that they come to life side by side and not
        // one after another.
        for (const int id : ids) crowd.add(Spawn(id));
        for (const Handle<RovivuBase>& one : crowd) {
            EXPECT_TRUE(RunUntil([&] { return one->livingState == RovivuLivingState::ROVIVU_LIVING; }, 10));
            // Written once the zombie lives, with total, body and head alike, so that a percentage
            // of full health is a percentage of kHP.
            one->totalHP = one->curBodyHP = one->curHeadHP = kHP;
            one->SetCurTotalHP(kHP);
        }
        return crowd;
    }

    void Load(DebuffType debuff) {
        // Debuffs count from 1, in four families of three grades: value 5 gives kind (5 - 1) / 3 =
        // 1, the second path, and level (5 - 1) % 3 + 1 = 2. The crate counts its kinds from 1,
        // hence the kind + 1 below.
        const int kind = (int(debuff) - 1) / 3, level = (int(debuff) - 1) % 3 + 1;
        const std::string path = List<std::string>{"Effects/Ammo/Incendiary", "Effects/Ammo/Cryo",
                                                   "Effects/Ammo/Corrosive", "Effects/Ammo/Electric"}[kind];
        const AmmoCrateRecord crate = {1, std::uint16_t(kind + 1), "", std::uint16_t(level), 60};
        gun().SetupSepecialAmmo(crate,
                                {load<SceneObject>(path), load<SceneObject>(path + "Burst"),
                                 load<SceneObject>("Effects/Ammo/Puddle")},
                                load<Material>(path + "Skin"));
        // These have to follow the setup so that they are the last word on the damage. 90 * 1.5 =
        // 135 is the multiplied damage, and a third of it is the tick of 45.
        gun().damage = 90;
        gun().specialBullet.DmgMultiflier = 1.5f;
        gun().specialBullet.Duration = 2;
    }

    void Give(DebuffType debuff, const Handle<RovivuBase>& zombie) {
        Load(debuff);
        gun().specialBullet.SetActive(true);
        // The debuff is applied without a shot, so no bullet damage gets into the sums.
        gun().specialBullet.CheckDebuff(zombie);
    }
};

TEST_F(SpecialAmmunitionTest, aCrateBurnsOnceActiveAndRunsOut) {
    const Handle<RovivuBase> zombie = Crowd({kPlain})[0];
    Load(DebuffType::Burned);
    EXPECT_EQ(gun().specialBullet.HealthDmgRate, 1);
    // Loaded but not yet active: the bullet takes its 1 health and sets nothing on fire.
    Shoot(*zombie, 1);
    EXPECT_FALSE(single<AmmoIncendiaryDebuff>()->HasRovivus());
    gun().specialBullet.SetActive(true);
    Shoot(*zombie, 1);
    const Handle<SceneObject> fire = single<AmmoIncendiaryDebuff>()->zombies.at(zombie).Fx;
    EXPECT_TRUE(zombie->materials.hasFxSkin && fire->isActive());
    gun().specialBulletTime = 1;
    Run(2.5f);
    // Two bullets of 1 and six ticks of 45 make 272. The burn of 2 seconds and the last second of
    // the ammunition are both over by now.
    EXPECT_NEAR(Lost(zombie), 2 + 6 * 45, kClose);
    EXPECT_FALSE(zombie->materials.hasFxSkin || fire->isActive() || gun().specialBullet.HasDebuff());
}

TEST_F(SpecialAmmunitionTest, aKillLeavesACrateThatLoadsTheGun) {
    const auto crates =
        world().copy(load<SceneObject>("Prefab/UI/Battle/AmmoCrates"))->component<AmmoCrates>();
    crates->missionsBefore = 0;
    // With two kills to a crate, the first death must leave the gun without a debuff and the
    // second must load it.
    crates->killsForOne = 2;
    const auto crowd = Crowd({kPlain, kPlain, kPlain});
    Shoot(*crowd[0], 2 * kHP);
    Run(3);
    EXPECT_FALSE(gun().specialBullet.HasDebuff());
    Shoot(*crowd[1], 2 * kHP);
    Run(3);
    EXPECT_TRUE(gun().specialBullet.HasDebuff() && crates->notice->isActive());
    Shoot(*crowd[2], 1);
    EXPECT_TRUE(crowd[2]->materials.hasFxSkin);
    // Cuts the loaded ammunition short; the notice has to go together with it.
    gun().specialBulletTime = 1;
    Run(1.5f);
    EXPECT_FALSE(gun().specialBullet.HasDebuff() || crates->notice->isActive());
}

TEST_F(SpecialAmmunitionTest, theFirstFrameOfEachGrade) {
    using enum DebuffType;
    // Frostbitten and Frozen are absent here and have tests of their own. The sum for the
    // neighbours covers both, so 90 means 45 for each of them.
    const struct {
        DebuffType debuff;
        double own, neighbours;  // two of them, together
    } kCases[] = {{Burned, 45, 0},   {Ignited, 45, 90},         {Scorched, 45, 90}, {Chilled, 45, 0},
                  {Corroded, 45, 0}, {Caustic, 45, 90},         {Melted, 45, 90},   {Paralyzed, 90, 0},
                  {Shocked, 90, 90}, {Conducted, 135 + 90, 180}};
    const auto crowd = Crowd({kPlain, kPlain, kPlain});
    for (const auto& one : kCases) {
        // Lost measures from kHP, so the damage of the previous case has to be wiped out first.
        for (const auto& zombie : crowd) zombie->SetCurTotalHP(kHP);
        Give(one.debuff, crowd[0]);
        session.frame();
        EXPECT_NEAR(Lost(crowd[0]), one.own, kClose) << int(one.debuff);
        EXPECT_NEAR(Lost(crowd[1]) + Lost(crowd[2]), one.neighbours, kClose) << int(one.debuff);
        // All four handlers are emptied, whichever was used: a debuff left over would go on
        // ticking in the next case.
        single<AmmoIncendiaryDebuff>()->ForceRemoveFxOnRovivus();
        single<AmmoCryoDebuff>()->ForceRemoveFxOnRovivus();
        single<AmmoCorrosiveDebuff>()->ForceRemoveFxOnRovivus();
        single<AmmoElectricDebuff>()->ForceRemoveFxOnRovivus();
    }
}

TEST_F(SpecialAmmunitionTest, theScorchedBurstAsTheyDie) {
    const auto crowd = Crowd({kPlain, kPlain});
    Give(DebuffType::Scorched, crowd[0]);
    Shoot(*crowd[0], 2 * kHP);
    session.frame();
    // A living scorched zombie costs each neighbour 45 in the first frame, as the table of grades
    // shows; its death makes that 180.
    EXPECT_NEAR(Lost(crowd[1]), 180, kClose);
    EXPECT_FALSE(single<AmmoIncendiaryDebuff>()->HasRovivus());
}

TEST_F(SpecialAmmunitionTest, frostbiteFreezesOnceAndSpreadsAsItThaws) {
    const auto crowd = Crowd({kPlain, kPlain});
    const Handle<AmmoCryoDebuff> cryo = single<AmmoCryoDebuff>();
    Give(DebuffType::Frostbitten, crowd[0]);
    Run(5.9f);
    EXPECT_TRUE(crowd[0]->beingFrozen);
    // Puts the neighbour within reach of the burst, wherever it has walked in the meantime.
    crowd[1]->object().setPosition(crowd[0]->object().position());
    // An end time of 0 lies in the past, so the next step thaws the zombie. Stepping the handler
    // alone keeps the rest of a frame out of the 180.
    cryo->zombies.at(crowd[0]).EndFrozenTime = 0;
    cryo->frame();
    EXPECT_NEAR(Lost(crowd[1]), 180, kClose);
    EXPECT_TRUE(cryo->zombies.at(crowd[1]).IsPassive);
    EXPECT_FLOAT_EQ(crowd[1]->attackSpdModifier, 1.7f);
    Run(3);
    EXPECT_EQ(crowd[0]->attackSpdModifier, 1);
    Give(DebuffType::Frostbitten, crowd[0]);
    // A second dose on the same zombie must not freeze it again.
    EXPECT_FALSE(crowd[0]->beingFrozen);
    Run(12);
    EXPECT_FALSE(cryo->HasRovivus());
}

TEST_F(SpecialAmmunitionTest, aSlowThatEndsUnderIceStaysEnded) {
    const Handle<RovivuBase> zombie = Crowd({kPlain})[0];
    Give(DebuffType::Frozen, zombie);
    Give(DebuffType::Frozen, zombie);
    Run(5);
    // The slow runs out while the ice still holds; thawing must not write the slowed value back,
    // so the modifier has to be exactly 1.
    EXPECT_EQ(zombie->attackSpdModifier, 1);
}

TEST_F(SpecialAmmunitionTest, aMeltedHatLeavesAPuddleForTenSeconds) {
    const auto crowd = Crowd({kHelmeted, kPlain});
    const Handle<AmmoCorrosiveDebuff> acid = single<AmmoCorrosiveDebuff>();
    // Less than 90 * 1.5 = 135, so that the hat is gone within the first frame.
    crowd[0]->rovivuEquipment->HatEquip->curHP = 130;
    Give(DebuffType::Melted, crowd[0]);
    session.frame();
    // This one is an ASSERT because puddles[0] is read below.
    ASSERT_EQ(acid->puddles.size(), 1);
    EXPECT_NEAR(Lost(crowd[1]), 180 + 45 + 135, kClose);
    // Kept as a handle, since the list is empty by the time the effect must be seen switched off.
    // The checks after 9.5 and 10.5 seconds bracket the ten.
    const Handle<SceneObject> puddle = acid->puddles[0].Fx;
    Run(9.5f);
    EXPECT_TRUE(puddle->isActive());
    Run(1);
    EXPECT_TRUE(acid->puddles.empty() && !puddle->isActive());
}

TEST_F(SpecialAmmunitionTest, aConductedShieldBursts) {
    const auto crowd = Crowd({kScreened, kPlain});
    // An unshielded target loses 135 + 90 in this frame; the shield holds 200 more than that and
    // still has to burst. The neighbour then loses 180 on top of its usual 90.
    crowd[0]->rovivuEquipment->EnergyShieldEquip->curHP = 135 + 90 + 200;
    Give(DebuffType::Conducted, crowd[0]);
    session.frame();
    EXPECT_NEAR(Lost(crowd[1]), 180 + 90, kClose);
}

TEST_F(SpecialAmmunitionTest, theLastDebuffRestoresTheSkinAndTheEndClearsAll) {
    const Handle<RovivuBase> zombie = Crowd({kPlain})[0];
    Give(DebuffType::Burned, zombie);
    Run(1);
    Give(DebuffType::Corroded, zombie);
    Run(1.5f);
    // The burn began 2.5 seconds ago and is over after 2, the acid began 1.5 seconds ago: the skin
    // must stay for the debuff that remains.
    EXPECT_TRUE(zombie->materials.hasFxSkin);
    QSystem::instance()->state.endBattle = true;
    // The acid has time left, but once the battle has ended a single step drops its zombies.
    single<AmmoCorrosiveDebuff>()->frame();
    EXPECT_FALSE(single<AmmoCorrosiveDebuff>()->HasRovivus());
}

TEST_F(SpecialAmmunitionTest, aDamageBonusIsReplacedAndRemovedByItsSource) {
    using Buffs = BuffModifierController;
    const auto bonus = [](Buffs::BuffType type, float value) {
        return Shared<BuffRecord>::make(Buffs::BuffSource::KillTrak, type, value);
    };
    const Handle<RovivuBase> zombie = Crowd({kPlain})[0];
    const Handle<Buffs> buffs = Buffs::instance();
    buffs->AddBuffs({bonus(Buffs::BuffType::Damage, 0.1f), bonus(Buffs::BuffType::Bounty, 0.5f),
                     bonus(Buffs::BuffType::Damage, 0.2f)});
    buffs->RemoveBuff({Buffs::BuffSource::KillTrak, Buffs::BuffType::Damage, 0.3f});
    Shoot(*zombie, 100);
    // The second damage bonus has replaced the first from the same source: 100 * 1.2 = 120, not
    // 130. Removing 0.3 has changed nothing, as no bonus has that value.
    EXPECT_NEAR(Lost(zombie), 120, kClose);
    buffs->RemoveBuff({Buffs::BuffSource::KillTrak, Buffs::BuffType::Damage, 0.2f});
    // The bounty is what remains; a surviving 0.1 would make it two.
    EXPECT_EQ(buffs->BuffCount(), 1);
    EXPECT_EQ(bonus(Buffs::BuffType::Damage, 0.1f)->ToBuffString(), "[da37cd]Damage +10%");
}

TEST_F(SpecialAmmunitionTest, techsTakeTheirShareOfHealth) {
    using enum TechEffectType;
    const Handle<RovivuBase> zombie = Crowd({kPlain})[0];
    ASSERT_TRUE(RunUntil([&] { return zombie->hasAttackPlayer; }, 40));
    // Puts the zombie at half health with a single tech in the gun and returns its first loss, or
    // 0 if none comes within 1.5 seconds. Half health tells shares of the full amount from shares
    // of what is left.
    const auto takes = [&](TechEffectType kind, float chance) {
        const auto tech = Shared<TechEffectData>::make();
        tech->effectType = kind;
        tech->firstParam = chance;
        tech->secondParam = 2;
        tech->thirdParam = 10;
        gun().techEffects.clear();
        gun().techEffects.set(kind, tech);
        zombie->SetCurTotalHP(kHP / 2);
        RunUntil([&] { return zombie->curTotalHP() < kHP / 2; }, 1.5f);
        return kHP / 2 - zombie->curTotalHP();
    };
    EXPECT_EQ(takes(ELECTROCUTE_ROVIVU_RANDOM_PER_SECOND, 0), 0);
    // 10 percent of the full 100,000, although half of it is gone.
    EXPECT_NEAR(takes(ELECTROCUTE_ROVIVU_RANDOM_PER_SECOND, 100), kHP / 10, kClose);
    QSystem::instance()->state.listBosses.add(zombie);
    // 2 percent of the 50,000 that are left, so 1,000. The zombie is on the list of bosses for
    // this case alone.
    EXPECT_NEAR(takes(REDUCE_BOSS_HEALTH_WHEN_KILL_ROVIVU, 100), kHP / 2 * 0.02, kClose);
    QSystem::instance()->state.listBosses.clear();
    constexpr double kOfFrost = 100;  // the ice that freezes it
    EXPECT_NEAR(takes(FREEZE_ROVIVU_AND_REDUCE_HEALTH_PER_SECOND, 100), kHP / 20 + kOfFrost, kClose);
}

}  // namespace
}  // namespace QProject
