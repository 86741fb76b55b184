/*
 * Opens and closes a panel with the parts of the player's power. The panel's active flag is the
 * only state, and the numbers are read from `GunSystem` at each opening, so a change while it is
 * open needs another `SetupInfo`.
 */
#include "meta/weapons/WeaponViewBonusStats.h"

#include "core/util/NumberExtensions.h"
#include "data/weapons/GunSystem.h"
#include "engine/base/Format.h"
#include "engine/object/Describe.h"
#include "engine/ui/Label.h"

namespace QProject {

bool WeaponViewBonusStats::isShowing() const {
    // The panel's own flag, which stays on while a parent is hidden.
    return go_InfoPanel->isActiveSelf();
}

void WeaponViewBonusStats::OnClickShowBonusStats() {
    isShowing() ? Hide() : Show();
}

void WeaponViewBonusStats::Show() {
    go_InfoPanel->setActive(true);
    SetupInfo();
}

void WeaponViewBonusStats::Hide() {
    go_InfoPanel->setActive(false);
}

void WeaponViewBonusStats::SetupInfo() {
    const auto power = DoubleExtensions::ConvertNumericOutBattleWithOutDot;
    const GunSystem& guns = *GunSystem::Instance();
    txt_BasePower_Value->setText(power(guns.GetGunPowerCurrent()));
    const double rank = guns.GetRankPowerCurrent();
    // The parent is the whole row, so its caption disappears with the value when there is no rank
    // bonus.
    txt_RankBonus_Value->object().parent()->setActive(rank > 0);
    txt_RankBonus_Value->setText("+" + power(rank));
    // Both bonuses are shares of one: 0.125 is shown as "+12.50%".
    txt_GunBonus_Value->setText(format("+{0:N2}%", guns.GetBonusGunPowerPerOne() * 100));
    txt_SkinBonus_Value->setText(format("+{0:N2}%", guns.GetBonusSkinPowerPerOne() * 100));
}

DESCRIBE(WeaponViewBonusStats, Component) {
    FIELDS(go_InfoPanel, txt_BasePower_Value, txt_RankBonus_Value, txt_GunBonus_Value, txt_SkinBonus_Value);
    OPERATIONS(OnClickShowBonusStats, Show, Hide);
}

}  // namespace QProject
