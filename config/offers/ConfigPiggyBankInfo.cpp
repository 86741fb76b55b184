/*
 * Reads the piggy bank's levels and decides at which steps the bank can be shown or bought. Both
 * decisions need a piggy bank pack on offer and leave later steps to IsLaterStep.
 */
#include "config/offers/ConfigPiggyBankInfo.h"

#include "config/ConfigManager.h"
#include "config/TableClass.h"
#include "core/system/QSystem.h"
#include "data/UserData.h"
#include "engine/base/Text.h"
#include "engine/object/Describe.h"
#include "meta/offers/PromotionSystem.h"

namespace QProject {

DESCRIBE(ConfigPiggyBankRecord) {
    FIELDS(PigLevel, GoldPerStep, GoldMax, strShowingSteps, ShowingStepDistance, ExpirationTime, Sku,
           iconPiggy);
}
static const RegisterTable<ConfigPiggyBankInfo> kConfigPiggyBankInfo("ConfigPiggyBankInfo");

void ConfigPiggyBankRecord::ParseData() {
    // Cleared first, so that parsing again doesn't add the steps twice. "3|6|9" becomes 3, 6 and
    // 9.
    ShowingSteps.clear();
    for (const std::string& step : split(strShowingSteps, '|')) ShowingSteps.add(parse<int>(step));
}

bool ConfigPiggyBankRecord::CanPurchasePiggyBank(int step) const {
    constexpr int kLastListedStep = 9;
    if (!PromotionSystem::HasPiggyBankPack()) return false;
    // Up to step 9, buying starts at the second listed step, so a row needs at least two. With 3,
    // 6 and 9, step 5 is too early and 6 is enough.
    return step > kLastListedStep ? IsLaterStep(step) : step >= ShowingSteps[1];
}

bool ConfigPiggyBankRecord::CanShowPiggy(int step) const {
    if (!PromotionSystem::HasPiggyBankPack()) return false;
    const auto levels = ConfigManager::instance().configPiggyBankInfo();
    const auto current = levels->GetPiggyBankInfoByLevel(QSystem::instance()->userData.piggyBank_PigLevel);
    // The limits come from the player's current level, not from this row, and both are excluded:
    // with 3, 6 and 9, steps 4 to 8 show the bank.
    return step < current->ShowingSteps.last() ? ShowingSteps.first() < step : IsLaterStep(step);
}

Shared<ConfigPiggyBankRecord> ConfigPiggyBankInfo::GetPiggyBankInfoByLevel(int pigLevel) const {
    const Shared<Row> level = FirstWith(&Row::PigLevel, pigLevel);
    if (level) return level;
    // A level that isn't listed, such as one past the end, gets the last row.
    return isEmpty() ? nullptr : records.last();
}

}  // namespace QProject
