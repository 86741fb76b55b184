/*
 * Checks lookups in the combo, boost and skill tables, mainly at their edges: values between two
 * steps, unknown names and missing entries. The tables are filled from short texts and need no
 * session.
 */
#include <gtest/gtest.h>

#include "config/effects/ConfigCombo.h"
#include "config/effects/ConfigRecommendBoostInBattle.h"
#include "config/effects/ConfigSkillSpAb.h"

namespace {

using namespace QProject;

TEST(ConfigCombo, givesACopyOfTheReachedStep) {
    ConfigCombo combos;
    combos.LoadFromString("id\tfrom\ttext\tgold\tsound\n1\t2\t\t10\t5\n2\t5\t\t20\t5\n3\t9\t\t30\t5\n");
    EXPECT_FALSE(combos.GetGoldAtCombo(1));
    // The steps begin at 2, 5 and 9, so 8 still belongs to the second; 1 lies below the first and
    // gives nothing.
    const auto step = combos.GetGoldAtCombo(8);
    EXPECT_EQ(step->gold, 20);
    step->gold = 0;
    EXPECT_EQ(combos.GetGoldAtCombo(5)->gold, 20);
    EXPECT_EQ(combos.GetGoldAtComboMax()->gold, 30);
}

TEST(ConfigRecommendBoostInBattle, leavesOutWhatItDoesNotKnow) {
    ConfigRecommendBoostInBattleRecord row;
    EXPECT_TRUE(row.BoostList().empty());
    // Spaces are trimmed, empty parts and repeats of Toxic add nothing, and the number 2 is taken
    // as an enum value, which gives Penetrating.
    row.recommendBoosts = " Toxic ;X2Cash;;toxic;Toxic;2";
    EXPECT_EQ(row.BoostList(),
              (List<BoostType>{BoostType::Toxic, BoostType::X2Cash, BoostType::Penetrating}));
}

TEST(ConfigSkillSpAb, findsAbilitiesByTheirPlaceInTheTree) {
    const auto row = [](const std::string& start, const std::string& isDefault) {
        return start + "\t1\t1\t0\t0\t0\t0\t0\t" + isDefault + "\t\n";
    };
    ConfigSkillSpAb skills;
    skills.LoadFromString("header\n" + row("1\t1\t2\t3\t1", "1") + row("2\t1\t2\t3\t2", "") +
                          row("3\t1\t4\t0\t2", "1"));
    EXPECT_EQ(skills.GetFireSpAb(1, 2, 3, 2)->skillId, 2);
    EXPECT_FALSE(skills.GetFireSpAb(1, 2, 3, 3));
    EXPECT_FALSE(skills.GetFireSpAb(9, 2, 3, 1));
    // Only rows 1 and 3 are marked as default; each is written as its three place numbers, a colon
    // and the fourth.
    EXPECT_EQ(skills.GetSpAbDefaultData(), "1_2_3:1;1_4_0:2;");

    ConfigSkillSpAbEff effects;
    // This table skips two header lines. The path is the folder cell joined with the step's cell,
    // and an empty step gives an empty text instead of the bare folder.
    effects.LoadFromString("header\nheader\n1\tFire/\tShot\t\t\t\t\tEnd\n");
    EXPECT_EQ(effects.GetSkillSpAbEff(Skill_Type(1), StepSkill::Step6), "Fire/End");
    EXPECT_EQ(effects.GetSkillSpAbEff(Skill_Type(1), StepSkill::Step2), "");
    EXPECT_EQ(effects.GetSkillSpAbEff(Skill_Type(1), StepSkill::None), "");
    EXPECT_EQ(effects.GetSkillSpAbEff(Skill_Type(2), StepSkill::Step1), "");
}

}  // namespace
