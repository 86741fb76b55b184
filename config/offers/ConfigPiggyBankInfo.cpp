#include "config/offers/ConfigPiggyBankInfo.h"

#include "config/TableClass.h"

namespace QProject {

static const RegisterTable<ConfigPiggyBankInfo> kConfigPiggyBankInfo("ConfigPiggyBankInfo");

Shared<ConfigPiggyBankRecord> ConfigPiggyBankInfo::GetPiggyBankInfoByLevel(int pigLevel) const {
    const auto* row = records.find([&](const auto& level) { return level->PigLevel == pigLevel; });
    if (row) return *row;
    return records.empty() ? nullptr : records.last();
}

}  // namespace QProject
