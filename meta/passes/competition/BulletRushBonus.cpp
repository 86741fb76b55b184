/*
 * Shows the percentage that active boosts add to bullet rush points, or an info object in its
 * place when there is none, and hides itself outside missions and in the season's last moments.
 */
#include "meta/passes/competition/BulletRushBonus.h"

#include "config/ConfigManager.h"
#include "config/passes/ConfigBulletRushBoostBonus.h"
#include "engine/base/Format.h"
#include "engine/base/Numbers.h"
#include "engine/object/Describe.h"
#include "engine/ui/Label.h"
#include "meta/passes/PassSystem.h"

namespace QProject {

void BulletRushBonus::Refresh(bool isMission) {
    const bool isShown = isMission && PassSystem::RemainTime_BulletRush() >= 1;
    object().setActive(isShown);
    if (!isShown) return;
    // A rate of 0.25 becomes 25, while 0.004 rounds to 0 and so shows the info object.
    const int percent =
        toInt(roundEven(Tables().configBulletRushBoostBonus()->GetActiveBoostUIBonusRate() * 100));
    txtBonus->object().setActive(percent > 0);
    info->setActive(percent <= 0);
    if (percent > 0) txtBonus->setText(format(strBulletRushBonusDes, percent));
}

DESCRIBE(BulletRushBonus, Component) {
    FIELDS(txtBonus, info);
}

}  // namespace QProject
