/*
 * Finds the rank row for the player's present and next rank, and the health factor that zombies
 * get against weak players. The rank comes from the user data on each call. The switch and the
 * unlock mission of the factor are looked up on first use and then kept in the session state,
 * where later calls find them.
 */
#include "config/progression/ConfigRankUp.h"

#include <optional>

#include "config/ConfigManager.h"
#include "config/TableClass.h"
#include "config/map/ConfigIconOnMapUI.h"
#include "core/system/QSystem.h"
#include "data/PlayerPrefs.h"
#include "data/UserData.h"
#include "engine/object/Describe.h"
#include "engine/session/Session.h"

namespace QProject {

DESCRIBE(ConfigRankUpRecord) {
    FIELDS(id, powerIncrease, rateStep, rateIncrease, range, costBasePower, costIncreasePower,
           costCeilingRank, costCeilingNumber, A, B, C);
}
DESCRIBE(ConfigLimitWinRateRecord) {
    FIELDS(PowerRate, BiasHPIncrease);
}
static const RegisterTable<ConfigRankUp> kConfigRankUp("ConfigRankUp");
static const RegisterTable<ConfigLimitWinRate> kConfigLimitWinRate("ConfigLimitWinRate");

Shared<ConfigRankUpRecord> ConfigRankUp::GetCurrentConfigByUserRank() const {
    const int rank = QSystem::instance()->userData.RankLevel();
    // Rank 0 is answered before the table is searched.
    return rank == 0 ? nullptr : GetConfigByUserRank(rank);
}

Shared<ConfigRankUpRecord> ConfigRankUp::GetConfigNextRank() const {
    const int next = QSystem::instance()->userData.RankLevel() + 1;
    return LastWhere([&](const Row& row) { return row.range <= next; });
}

// --- Limited win rate -------------------------------------------------------------------------------------

namespace {

// An empty optional means not looked up yet, which differs from a stored false or a mission of 0.
struct LimitWinRateState {
    std::optional<bool> enable;
    std::optional<int> missionUnlock;
};
constexpr const char* kEnableKey = "enable_limit_win_rate";

}  // namespace

bool ConfigLimitWinRate::Enable() {
    std::optional<bool>& enable = sessionState<LimitWinRateState>().enable;
    // Without a saved setting the default of 1 switches the limit on.
    if (!enable) enable = PlayerPrefs::GetInt(kEnableKey, 1) != 0;
    return *enable;
}
void ConfigLimitWinRate::SetEnable(bool value) {
    // The session copy has to change along with the saved setting, as Enable doesn't read the
    // settings again once it holds a value.
    sessionState<LimitWinRateState>().enable = value;
    PlayerPrefs::SetInt(kEnableKey, value);
}

int ConfigLimitWinRate::MissionUnlock() {
    std::optional<int>& mission = sessionState<LimitWinRateState>().missionUnlock;
    if (!mission) {
        const auto icons = ConfigManager::instance().configIconOnMapUI();
        mission = icons->GetMissionUnlockByFunctionName("LimitWinRate");
    }
    return *mission;
}

float ConfigLimitWinRate::GetBiasHPIncreaseByPowerRate(float rate, int missionid) const {
    // A factor of 1 leaves health unchanged. Enable is asked first, so the icon table isn't needed
    // while the limit is off.
    if (!Enable() || missionid < MissionUnlock()) return 1;
    // Rows must stand with falling PowerRate for the last match to be the nearest one. With 0.9,
    // 0.7 and 0.5, a rate of 0.6 takes the row of 0.7; a rate of exactly 0.7 takes that of 0.9,
    // and 0.95 finds none.
    const Shared<Row> row = LastWhere([&](const Row& row) { return row.PowerRate > rate; });
    return row ? row->BiasHPIncrease : 1;
}

}  // namespace QProject
