/*
 * Checks the rules that decide when a skill starts, how long it then waits and which row of
 * numbers it uses. The `First` rows fire real shots through `EverySkill`; `SkillRolls` can skip
 * the shot and send hand-made hit events instead, then asks the player's `SkillManager` what runs.
 * The cooldown is tried alone, without a battle.
 */
#include "battle/hud/feedback/ShotPopup.h"
#include "battle/weapons/GunSkinManager.h"
#include "engine/object/World.h"
#include "engine/ui/Label.h"
#include "skills/SkillManager.h"
#include "skills/frame/BaseSkill.h"
#include "skills/frame/Cooldown.h"
#include "tests/skinskills/EverySkill.h"
#include "zombies/RovivuBase.h"
#include "zombies/RovivuBehitEvent.h"

namespace QProject {
namespace {

EVERY_SKILL(First,
            SkillRow{"FrostNova_Of3", "FrostNova:100:1:0.5", DamageType::FrostNova, 1.5, 3, 3,
                     [](SkillBattle& field, const SkillRow::Crowd& crowd) {
                         // Five pulses on a crowd of five make 25 hits. The row owns three skins
                         // of the set, the case for which `theSetChoosesTheRow` expects row 1.
                         field.Run(2.5f);
                         EXPECT_EQ(field.HitsOf(DamageType::FrostNova).size(), 5 * crowd.size())
                             << "five pulses";
                     }},
            SkillRow{"FrostNova", "FrostNova:100:1:0.5", DamageType::FrostNova, 1.5, 4, 0,
                     [](SkillBattle& field, const SkillRow::Crowd& crowd) {
                         // After 1.5 seconds the frost still holds; at 3.5 only the slowness is
                         // left, as `WhatHolds` returns that word alone.
                         field.Run(1.5f);
                         EXPECT_TRUE(crowd.last()->beingFrozen);
                         field.Run(2);
                         EXPECT_EQ(field.WhatHolds(*crowd.last()), "slow ");
                     }},
            SkillRow{"MeteorRain", "MeteorRain:100:2:0.5", DamageType::MeteorRain, 2, 14});

TEST(SkillCooldown, isNeitherCoolingNorFinishedAtItsEnd) {
    Cooldown wait(2);
    EXPECT_FALSE(wait.RunsOut(0.5f));
    // Half a second out of 2 is a progress of 0.25.
    EXPECT_EQ(wait.progress(), 0.25f);
    wait.End();
    EXPECT_FALSE(wait.isCooling() || wait.isFinished());
    EXPECT_TRUE(wait.RunsOut(5));
    EXPECT_EQ(wait.progress(), 1);
    EXPECT_EQ(wait.remain(), 0);
}

class SkillRolls : public testing::Test, public SkillBattle {
public:
    using KindBattle::Run;
    SkillManager& manager() { return *player()->skillMng; }
    bool IsRunning() { return bool(manager().Running(DamageType::FrostNova)); }
    // Lets a test pick type, damage and origin freely, which a real shot would not; the outcome is
    // read without letting time pass.
    void Publish(const Handle<RovivuBase>& zombie, DamageType type, double damage, bool fromGun = true) {
        RovivuBehitEvent hit;
        hit.player = player();
        hit.rovivu = zombie;
        hit.damageType = type;
        hit.damage = damage;
        hit.fromGun = fromGun;
        QSystem::Events().HandleEvent(hit);
    }
};

TEST_F(SkillRolls, onlyAPlainHitOfTheGunStartsASkill) {
    // The delay of 60 makes this strict: had one of the refused hits used it up, the last hit
    // could not start the skill.
    Wear("FrostNova:100:1:60");
    const Handle<RovivuBase> zombie = Crowd().first();
    Publish(zombie, DamageType::Normal, 10, false);
    Publish(zombie, DamageType::Excellent, 10);
    Publish(zombie, DamageType::AmmoCryoDebuff, 10);
    Publish(zombie, DamageType::Normal, 0);  // refused, and costs no delay
    EXPECT_FALSE(IsRunning());
    Publish(zombie, DamageType::CritHeadshot, 10);
    EXPECT_TRUE(IsRunning());
}

TEST_F(SkillRolls, theDelayOutlastsAChangeOfGuns) {
    Wear("FrostNova:100:1:6");
    Run(0.1f);
    EXPECT_TRUE(manager().HasSkill(DamageType::FrostNova));
    // Taking the gun anew must not reset the wait: 4 seconds later the skill is still refused, at
    // 4.7 it is granted.
    Hold(kRifle);
    Run(4);
    EXPECT_FALSE(manager().HasSkill(DamageType::FrostNova));
    Run(0.7f);
    EXPECT_TRUE(manager().HasSkill(DamageType::FrostNova));
    EXPECT_FALSE(manager().HasSkill(DamageType::MeteorRain));
}

TEST_F(SkillRolls, aSkillIsCalledAsTheSkinOfItsGunWhoeverCarriesThat) {
    constexpr int kPistol = 2, kItsFrostNova = 7;
    const Handle<SceneObject> decoys = world().create("Gun");
    // Inactive, as it merely lends its `gunID` and `skinIndex` to the popup.
    decoys->setActive(false);
    const Handle<GunController> other = decoys->add<GunController>();
    other->gunID = kPistol;
    other->skinIndex = kItsFrostNova;
    ShotPopup::CreateParticleForSkill(ePopup::FrostNova, *other, nullptr, 0);
    ShotPopup::CreateShotEffect(ePopup::FrostNova, {}, 0);
    Run(0.1f);
    List<std::string> words;
    for (const auto& word : world().first<ShotPopup>()->rootParticle->componentsBelow<Label>())
        words.add(word->text());
    EXPECT_EQ(words, List<std::string>{"FROST NOVA"});
}

TEST_F(SkillRolls, theSetChoosesTheRow) {
    for (const auto& [skins, row] : {std::pair(2, 0), {3, 1}, {4, 1}, {5, 2}}) {
        OwnSet(DamageType::FrostNova, skins);
        EXPECT_EQ(SkillManager::GetSkillSet(DamageType::FrostNova), row) << skins;
    }
    // Read after the loop's last pass, so with five skins owned.
    EXPECT_EQ(SkillManager::LoadSkillTemplate(DamageType::FrostNova)->GetSkillDescription("{0}% of {1}%", 15),
              "15% of 450%");
}

}  // namespace
}  // namespace QProject
