/*
 * Writes the bonuses of a gun or skin into three rows of labels and hides the rows that don't
 * apply. Both lists need at least three labels, since hidden rows get their texts too.
 */
#include "meta/weapons/skins/OwningBonuses.h"

#include "config/skins/ConfigWeaponSkin.h"
#include "core/util/QUtil.h"
#include "data/weapons/GunSystem.h"
#include "engine/base/Format.h"
#include "engine/object/SceneObject.h"
#include "engine/ui/Label.h"

namespace QProject {

void OwningBonuses::Show(const Labels& names, const Labels& values, int gunId,
                         const Shared<WeaponSkinRecord>& skin) {
    constexpr int kTextDamage = 101740, kTextCash = 102505, kTextQuestGold = 102589;
    const auto row = [&](int i, bool isShown, const std::string& name, const std::string& value) {
        names[i]->object().parent()->setActive(isShown);
        names[i]->setText(name);
        values[i]->setText(value);
    };
    const GunSystem& guns = *GunSystem::Instance();
    const auto [flat, share] = guns.GetAllDmgBonus(gunId, skin ? skin->index : 0);
    // A flat bonus wins over a share, and the share isn't shown beside it: 1200 gives "+1,200",
    // and without a flat bonus 0.05 gives "+5.0%".
    row(0, flat > 0 || share > 0, QUtil::GetString(kTextDamage),
        flat > 0 ? format("+{0:#,0}", flat) : format("+{0:0.0}%", share * 100));
    if (skin) {
        row(1, skin->cashBonus > 0, QUtil::GetString(kTextCash), format("+{0:N1}%", skin->cashBonus * 100));
        row(2, skin->goldBonusDailyQuest > 0, QUtil::GetString(kTextQuestGold),
            format("+{0}", skin->goldBonusDailyQuest));
    } else {
        // An empty name means that the gun has no buff. The third row is cleared as well, since a
        // skin may have filled it before.
        const auto [name, value] = guns.GetBuffFromGun(gunId);
        row(1, !name.empty(), name, format("+{0:0.0}%", value * 100));
        row(2, false, {}, {});
    }
}

}  // namespace QProject
