#pragma once

#include "config/GConfigDataTable.h"

namespace QProject {

/// One level of the piggy bank.
struct ConfigPiggyBankRecord {
    int PigLevel = 0;
    int GoldPerStep = 0;
    int GoldMax = 0;
};

class ConfigPiggyBankInfo : public GConfigDataTable<ConfigPiggyBankRecord> {
public:
    ConfigPiggyBankInfo() : GConfigDataTable("ConfigPiggyBankInfo") {}

    /// Beyond the table its last row.
    Shared<ConfigPiggyBankRecord> GetPiggyBankInfoByLevel(int pigLevel) const;
};

}  // namespace QProject
