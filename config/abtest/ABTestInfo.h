#pragma once

#include "core/Game.h"
#include "engine/assets/DataAsset.h"

namespace QProject {

/// Where a campaign is defined.
enum class ABTEST_SYSTEM { Local = 0, DeltaDNA = 1, FireBase = 2 };

/// Campaigns by the number under which the player's variant is kept.
enum class ABTEST_CAMPAIGN {
    None = 0,
    X2_First_Purchase = 1,
    LocalEventForNewUser = 2,
    EarlyFTUE = 3,
    LocalEventP2 = 4,
    X2_First_Purchase_X_Starter_Pack = 5,
};

/// One table that a campaign changes.
struct ABTestConfig {
    std::string ConfigField;        ///< its slot in ConfigManager
    List<std::string> ConfigPaths;  ///< names of its files
};

/// A campaign: which tables have variants, how often each comes up, and who may take part.
struct ABTestInfo {
    ABTEST_SYSTEM System = ABTEST_SYSTEM::Local;
    ABTEST_CAMPAIGN Campaign = ABTEST_CAMPAIGN::None;
    List<float> Variants;  ///< weights of the base, variant A, variant B ...
    List<ABTestConfig> Configs;
    List<std::string> Platforms;    ///< none: all
    bool AllowOldUser = false;      ///< else only players who are new to this install
    std::string Version;            ///< lowest version of the game; empty: any
    std::string IncludedCountries;  ///< empty: all
    std::string ExcludedCountries;
    std::string Applied;  ///< forced on every player; empty: none

    std::string RandomVariant() const;  ///< "base", "A", "B" ...
    List<std::string> GetConfigList() const;
    std::int64_t VersionL() const;
};

/// The campaigns that ship with the game or arrive in the bundle of variants.
class ABTestInfoData : public DataAsset {
public:
    std::string BreakVersion = "1.28.0";  ///< lowest version of the game that understands them
    List<Shared<ABTestInfo>> ABTests;

    std::int64_t BreakVersionL() const;
    std::string ToString() const;
};

/// "1.28.0" as one number that can be compared; the largest number for a text of another form.
std::int64_t VersionNumber(std::string_view version);

}  // namespace QProject
