/*
 * Turns the skill set of a gun skin or glove into a badge with the set's name and an owned/total
 * count, and hides the badge for DamageType::Normal. Both Check overloads go through Examine,
 * which also stores the skill in PopupSkillSet::skillType() for the popup. Show alone doesn't
 * store it, so the popup would stay with the set examined before.
 */
#include "meta/weapons/collection/SkillSetButton.h"

#include "battle/hud/Shown.h"
#include "config/weapons/ConfigSpecialBullet.h"
#include "core/definitions/DamageType.h"
#include "engine/base/Format.h"
#include "engine/object/Describe.h"
#include "engine/ui/Label.h"
#include "meta/weapons/collection/PopupSkillSet.h"
#include "skills/SkillManager.h"

namespace QProject {

void SkillSetButton::Check(const std::string& gunName, int skinId) {
    Examine(SkillManager::GetSkillSetOfGun(gunName, skinId));
}

void SkillSetButton::Check(int gloveId) {
    Examine(SkillManager::GetSkillSetOfGlove(gloveId));
}

void SkillSetButton::Examine(DamageType skill) {
    PopupSkillSet::skillType() = skill;
    skill != DamageType::Normal ? Show(skill) : Hide();
}

void SkillSetButton::Show(DamageType skill) {
    constexpr int kOpensWith = 3;
    object().setActive(true);
    const int owned = SkillManager::GetUserSkillLevel(skill);
    const Shared<SkillSetRecord> row = PopupSkillSet::RowOf(skill);
    SetShown(openObject, owned >= kOpensWith);
    // One missing label of the newer pair switches both texts to the older pair. With 3 of 5
    // owned, the older label gets [FBB42B]3[-]/5.
    const bool isOlder = !skillsetTxt || !amountTxt;
    (isOlder ? skillsetLb : skillsetTxt)->setText(row ? row->name : "");
    (isOlder ? amountLb : amountTxt)
        ->setText(format(isOlder ? "[{0}]{1}[-]/{2}" : "<color=#{0}>{1}</color>/{2}",
                         owned >= kOpensWith ? "FBB42B" : "FFFFFF", owned,
                         SkillManager::GetItemInSkillSet(skill).size()));
}

void SkillSetButton::ShowPopup() {
    // Setup decides what a touch does; before it, nothing happens.
    if (onClick) onClick();
}

DESCRIBE(SkillSetButton, Component) {
    FIELDS(skillsetTxt, amountTxt, skillsetLb, amountLb, openObject);
    OPERATIONS(ShowPopup, ShowHelp);
}

}  // namespace QProject
