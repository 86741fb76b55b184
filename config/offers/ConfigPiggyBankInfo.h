#pragma once

#include "config/GConfigDataTable.h"

namespace QProject {

/// One level of the piggy bank. It fills in steps, of which some are announced.
struct ConfigPiggyBankRecord {
    int PigLevel = 0;
    int GoldPerStep = 0;
    int GoldMax = 0;
    std::string strShowingSteps;  ///< the first announced steps
    int ShowingStepDistance = 0;  ///< from one to the next after them; 0: no more
    std::int64_t ExpirationTime = 0;
    std::string Sku;  ///< store product
    std::string iconPiggy;

    List<int> ShowingSteps;
    void ParseData();

    // Never while no piggy bank is on offer.
    bool CanPurchasePiggyBank(int step) const;
    bool CanShowPiggy(int step) const;

private:
    bool IsLaterStep(int step) const { return ShowingStepDistance != 0 && step % ShowingStepDistance == 0; }
};

class ConfigPiggyBankInfo : public KeyedTable<ConfigPiggyBankRecord, int> {
public:
    ConfigPiggyBankInfo() : KeyedTable("ConfigPiggyBankInfo", "PigLevel") {}

    /// Beyond the table its last row.
    Shared<Row> GetPiggyBankInfoByLevel(int pigLevel) const;
    Shared<Row> GetPiggyBankInfoBySku(std::string_view sku) const { return FirstWith(&Row::Sku, sku); }
};

}  // namespace QProject
