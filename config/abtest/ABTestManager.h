#pragma once

#include "config/abtest/ABTestInfo.h"

namespace QProject {

/// A campaign and the player's variant in it, as analytics wants to know them.
struct ABTestLogInfo {
    int test_id = 0;
    std::string test_variant;
};

/// Gives each player one variant per campaign, once, and keeps it with the player's data.
class ABTestManager {
public:
    /// The campaigns, loaded on first use; none when there are none.
    static Handle<ABTestInfoData> ABTestData();
    static void SetABTestData(const Handle<ABTestInfoData>& data);  ///< until they are loaded anew
    static std::int64_t CurrentVersion();                           ///< of the running game
    static const List<int>& CurrentCampaigns();

    /// The first campaign that changes the table; none when no campaign does.
    static Shared<ABTestInfo> GetABTestInfo(std::string_view tableName);
    /// "base" without a campaign, or when the player has no variant in it yet.
    static std::string GetABTestVariant(const Shared<ABTestInfo>& campaign);
    static void SetVariant(const ABTestInfo& campaign, const std::string& variant);  ///< and saves it

    /// Assigns variants; runs when the configuration bundles are there.
    static void CheckABTest();
    /// Loads the campaigns anew, and empties every table that one of them changes.
    static void ForceReloadConfig();
    static void ChangABTestVariant(int campaignId, const std::string& variant);

    static void SaveData();
    static void LoadData();

    static std::string ToAFLLog();    ///< for analytics, as JSON
    static std::string ToDebugLog();  ///< a line for each campaign
};

}  // namespace QProject
