/*
 * Maps the columns of the three timing gift tables to their row fields and registers each table
 * under its name. The lookups themselves are in the table classes.
 */
#include "config/rewards/ConfigTimingGift.h"

#include "config/TableClass.h"
#include "engine/object/Describe.h"

namespace QProject {

DESCRIBE(ConfigTGItemData) {
    // These are members of the row struct, so renaming one there means renaming it here.
    FIELDS(idItem, spinPanelID, iconName, amount, colorID, giftType, giftTypeId, freeSpinRate0, freeSpinRate1,
           goldSpinRate0, goldSpinRate1);
}
DESCRIBE(ConfigTGFreeTimeData) {
    FIELDS(id, timeToSpin);
}
DESCRIBE(ConfigTGBonusRuleData) {
    FIELDS(numSpin, rewardtype, rewardvalue, icon);
}

static const RegisterTable<ConfigTimingGiftItem> kConfigTimingGiftItem("ConfigTimingGiftItem");
static const RegisterTable<ConfigTimingGiftFreeTime> kConfigTimingGiftFreeTime("ConfigTimingGiftFreeTime");
static const RegisterTable<ConfigTimingGiftBonusRule> kConfigTimingGiftBonusRule("ConfigTimingGiftBonusRule");

}  // namespace QProject
