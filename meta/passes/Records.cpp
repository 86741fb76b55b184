/*
 * Gives access to the stored records of the passes and competitions, one for each event, each
 * under its own key. The getters return references, so callers change a record in place and then
 * call SaveData with its event. The raid and daily getters also fill an empty list of claims from
 * the pass's table before they hand the record out. GetUserPassData and GetSeasonData find a
 * record by event and go through the same getters, so their callers get the filled list too.
 */
#include "config/ConfigManager.h"
#include "config/passes/ConfigRaidPass.h"
#include "data/Stored.h"
#include "engine/session/Session.h"
#include "meta/passes/EventID.h"
#include "meta/passes/PassSystem.h"
#include "meta/passes/competition/Competitions.h"

namespace QProject {

namespace {

// These handles are constants that carry a key, while the record behind each can be changed
// through them.
constexpr StoredRecord<UserRaidPassData> kRaidPass{PassSystem::RAID_PASS_DATA_PREF_KEY};
constexpr StoredRecord<UserDailyPassData> kDailyPass{PassSystem::DAILY_PASS_DATA_PREF_KEY};
constexpr StoredRecord<UserSeasonPassData> kSeasonPass{PassSystem::SEASON_PASS_DATA_PREF_KEY};
constexpr StoredRecord<UserHeadShotMasterData> kHeadShotMaster{PassSystem::HEADSHOT_MASTER_DATA_PREF_KEY};
constexpr StoredRecord<UserBulletRushData> kBulletRush{PassSystem::BULLET_RUSH_DATA_PREF_KEY};
constexpr StoredRecord<UserSurvivalCupData> kSurvivalCup{PassSystem::SURVIVAL_CUP_DATA_PREF_KEY};
constexpr StoredRecord<UserUltimateData> kUltimateStreak{PassSystem::ULTIMATE_STREAK_DATA_PREF_KEY};

/// A pass that was never begun has no claims yet.
template <class Pass>
Pass& WithTiers(Pass& pass, Shared<ConfigRaidPass> (ConfigManager::*tiers)()) {
    // An empty list is the sign of a pass not begun. A list with entries is left as it is,
    // whatever the table's count is now. If there is no table, the list stays empty and the next
    // call tries again.
    if (pass.list_ClaimedReward.empty()) {
        // The daily pass's table depends on its record, which is there by now.
        if (const auto table = (Tables().*tiers)()) pass.ClearClaimedRewards(table->count());
    }
    return pass;
}

}  // namespace

UserRaidPassData& PassSystem::RaidPassData() {
    return WithTiers(*kRaidPass, &ConfigManager::configRaidPass);
}
UserDailyPassData& PassSystem::DailyPassData() {
    // The table asks for the record in its turn.
    struct Reading {
        bool isOn = false;
    };
    bool& isReading = sessionState<Reading>().isOn;
    // On an empty list the outer call asks for the table, the table asks for this record, and the
    // nested call ends here with the plain record. Without the flag the two would call each other
    // without end. The nested caller may therefore see a list of claims that is still empty.
    if (std::exchange(isReading, true)) return *kDailyPass;
    UserDailyPassData& pass = WithTiers(*kDailyPass, &ConfigManager::configQuestPass);
    // Lowered only after the tiers are in place; left up, it would make later calls skip the
    // filling.
    isReading = false;
    return pass;
}
UserSeasonPassData& PassSystem::SeasonPassData() {
    return *kSeasonPass;
}
UserHeadShotMasterData& PassSystem::HeadShotMasterData() {
    return *kHeadShotMaster;
}
UserBulletRushData& PassSystem::bulletRushData() {
    return *kBulletRush;
}
UserSurvivalCupData& PassSystem::survivalCupData() {
    return *kSurvivalCup;
}
UserUltimateData& PassSystem::ultimateStreakData() {
    return *kUltimateStreak;
}

// Replaces the whole record. If the new one has no claims, the next RaidPassData call fills them
// in.
void PassSystem::SetRaidPassData(UserRaidPassData data) {
    kRaidPass.Set(std::move(data));
}
void PassSystem::SetDailyPassData(UserDailyPassData data) {
    kDailyPass.Set(std::move(data));
}
void PassSystem::SetSeasonPassData(UserSeasonPassData data) {
    kSeasonPass.Set(std::move(data));
}
void PassSystem::SetHeadShotMasterData(UserHeadShotMasterData data) {
    kHeadShotMaster.Set(std::move(data));
}
void PassSystem::SetBulletRushData(UserBulletRushData data) {
    kBulletRush.Set(std::move(data));
}
void PassSystem::SetSurvivalCupData(UserSurvivalCupData data) {
    kSurvivalCup.Set(std::move(data));
}
void PassSystem::SetUltimateStreakData(UserUltimateData data) {
    kUltimateStreak.Set(std::move(data));
}

void PassSystem::SaveData(EventID event) {
    switch (event) {
        case EventID::BATTLEPASS_RAIDBOSS:
            return kRaidPass.Save();
        case EventID::BATTLEPASS_DAILY:
            return kDailyPass.Save();
        case EventID::BATTLEPASS_SEASONPASS:
            return kSeasonPass.Save();
        case EventID::BATTLEPASS_HEADSHOT_MASTER:
            return kHeadShotMaster.Save();
        case EventID::BULLET_RUSH:
            return kBulletRush.Save();
        case EventID::SURVIVAL_CUP:
            return kSurvivalCup.Save();
        case EventID::ULTIMATE_STREAK:
            return kUltimateStreak.Save();
        // An event without a record is no error, so callers can pass on whatever event they have.
        default:
            return;
    }
}

// Covers the two passes that GetUserPassData knows. The season pass and the competitions are saved
// through SaveData with their own event.
void PassSystem::SaveAllPassData() {
    SaveData(EventID::BATTLEPASS_RAIDBOSS);
    SaveData(EventID::BATTLEPASS_DAILY);
}

// Null for everything but the raid and the daily pass, the season pass included, so callers have
// to check.
UserPassData* PassSystem::GetUserPassData(EventID event) {
    if (event == EventID::BATTLEPASS_RAIDBOSS) return &RaidPassData();
    return event == EventID::BATTLEPASS_DAILY ? &DailyPassData() : nullptr;
}

SeasonData* PassSystem::GetSeasonData(EventID event) {
    switch (event) {
        case EventID::BATTLEPASS_SEASONPASS:
            return &SeasonPassData();
        case EventID::BATTLEPASS_HEADSHOT_MASTER:
            return &HeadShotMasterData();
        case EventID::BULLET_RUSH:
            return &bulletRushData();
        case EventID::SURVIVAL_CUP:
            return &survivalCupData();
        case EventID::ULTIMATE_STREAK:
            return &ultimateStreakData();
        default:
            // The raid and daily passes are found here: BATTLEPASS_DAILY matches no case above and
            // comes back as DailyPassData. An event unknown to both methods gives null.
            return GetUserPassData(event);
    }
}

}  // namespace QProject
