/*
 * Puts each skill through the same course, with a row that tells the gun, the skin, how to set the
 * skill off and what to expect. Values noted before the first use are compared once the skill is
 * over, and again after a battle lost in the middle of it. A second test sees to it that each
 * listed skill has a row.
 */
#include "tests/skinskills/EverySkill.h"

#include "battle/weapons/GunController.h"
#include "engine/object/World.h"
#include "skills/frame/SkillName.h"
#include "skills/frame/SkillObject.h"
#include "tests/support/Rows.h"
#include "zombies/RovivuBase.h"

namespace QProject {

TEST_P(EverySkill, doesItsWorkAndLeavesNothingBehind) {
    const SkillRow& row = GetParam();
    SkillBattle field;
    if (row.level > 0) field.OwnSet(row.type, row.level);
    field.Wear(row.extend, row.gun);
    const SkillRow::Crowd crowd = field.Crowd();
    const auto fireRate = field.gun().fireRate;
    const Camera& camera = *field.player()->mainCamera;
    const int endlessSounds = field.EndlessSounds();
    const float opening = camera.fieldOfView;
    // Without a way of its own, a row sets its skill off by a shot at the first zombie.
    const auto setOff = [&] {
        if (row.setOff) return row.setOff(field, crowd);
        EXPECT_TRUE(field.ShootAt(*crowd.first()));
    };
    const auto expectAllAsBefore = [&](const char* when) {
        for (const Handle<RovivuBase>& zombie : crowd) {
            // A zombie may be gone by now, which leaves an empty handle.
            if (zombie) {
                EXPECT_EQ(field.WhatHolds(*zombie), "") << when;
            }
        }
        EXPECT_EQ(field.gun().fireRate, fireRate) << when;
        EXPECT_NEAR(camera.fieldOfView, opening, 0.01f) << when;
    };

    setOff();
    if (row.check) row.check(field, crowd);
    field.Run(row.lasts);
    // A share of 0 skips the damage check.
    if (row.share > 0) {
        ASSERT_FALSE(field.HitsOf(row.type).empty());
        EXPECT_NEAR(field.HitsOf(row.type).first().damage, field.GunDamage() * row.share, 1);
    }
    expectAllAsBefore("when it is over");

    // Once more, again while it runs, and the battle ends in its middle.
    setOff();
    field.Run(0.7f);
    setOff();
    // A quarter of the skill's time, 1.5 seconds at most: 2 gives 0.5, and 10 gives 1.5.
    field.Run(std::min(row.lasts / 4, 1.5f));
    field.battle().Lose();
    field.session.frames(900);
    expectAllAsBefore("after the battle");
    // Objects that are switched off are searched too, since their IsActive flag could still be
    // set.
    for (const Handle<SkillObject>& object : world().all<SkillObject>(Include::Inactive))
        EXPECT_FALSE(object->IsActive) << object->object().name();
    List<std::string> effects = field.EffectsOut();
    effects.removeWhere([](const std::string& name) { return name.starts_with("HPBar"); });
    EXPECT_EQ(effects, List<std::string>());
    EXPECT_LE(field.EndlessSounds(), endlessSounds);
}

TEST(EverySkillRows, leaveNoSkillOut) {
    for (const auto& [name, type] : SkillName::All()) {
        if (name == "OfThisTest") continue;  // another test's own
        EXPECT_TRUE(hasRow("EverySkill", name))
            << name << " needs a row of EVERY_SKILL (tests/skinskills/EverySkill.h)";
    }
}

}  // namespace QProject
