/*
 * Sorts the player into groups by payments, install source and days, and keeps session figures for
 * analytics, challenge mode and deep links. The questions about the player are computed from
 * userData on each call, while the setters mostly write to features, where other systems can read
 * the result. An id of -1 in those fields means that no mission or battle applies.
 */
#include "data/Segments.h"

#include "config/missions/ConfigBattle.h"
#include "config/weapons/ConfigWeapon.h"
#include "core/definitions/CountryUseLanguages.h"
#include "core/definitions/GameState.h"
#include "core/system/FeatureState.h"
#include "core/system/QSystem.h"
#include "data/MissionList.h"
#include "data/PlayerPrefs.h"
#include "data/SaveForms.h"
#include "data/UserData.h"
#include "engine/base/Json.h"
#include "engine/base/Log.h"
#include "engine/base/Text.h"
#include "engine/object/ClassInfo.h"
#include "engine/routine/Routine.h"
#include "engine/time/Clock.h"
#include "meta/events/EventStatics.h"
#include "meta/offers/vendor/StreetVendorMng.h"
#include "services/ads/AdsController.h"

namespace QProject {

namespace {

/// Whole days; 0 for a time that never was.
int DaysSince(std::int64_t ticks) {
    // A time in the future, as after the clock was set back, gives 0 instead of a negative count.
    return ticks < 1 ? 0 : std::max((clock().now() - Date(ticks)).days(), 0);
}

void AddGain(int& total, int amount) {
    // Zero and negative amounts are ignored, so these totals can only grow.
    if (amount > 0) total += amount;
}

}  // namespace

// --- Who the player is ------------------------------------------------------------------------------------

bool theme::Segments::IsFreeUser() const {
    // One sign of a payment is enough to end this: money, a purchase count or a userType other
    // than 0.
    return userData.purchasedmoney <= 0 && userData.userType == 0 && userData.purchasedCount < 1;
}
bool theme::Segments::IsOrganicUser() const {
    return userData.appsflyerMediaSource.empty();
}
int theme::Segments::PlayedDay() const {
    return userData.countLastDayGift - userData.dayFirstGetGift;
}
int theme::Segments::InstallDay() const {
    return DaysSince(userData.firstStartTime);
}
int theme::Segments::LastPurchasedDay() const {
    return DaysSince(userData.lasttime_purchased);
}
float theme::Segments::AveragePaidAmount() const {
    // Requiring a positive count also keeps the division below from dividing by zero. With 30 paid
    // over 3 purchases the average is 10.
    const bool hasPaid = userData.purchasedmoney > 0 && userData.purchasedCount > 0;
    return hasPaid ? userData.purchasedmoney / userData.purchasedCount : 0;
}

bool theme::Segments::IsItemUnlockWithCash(const Shared<ItemConfig>& item) const {
    // A missing item counts as locked.
    return item && userData.level >= item->levelUnlock;
}

int theme::Segments::GetCurrentLangFromUserInfo() const {
    return int(readEnum(userData.countryCode, CountryUseLanguages::None));
}

bool theme::Segments::MysteryEventV2() const {
    constexpr int kLastOfOldForm = 11;
    const int number = EventStatics::currentMysteryEventCodeNumer;
    // True for 0 and from 12 upwards, false for 1 to 11.
    return number == 0 || number > kLastOfOldForm;
}

// --- Totals for analytics ---------------------------------------------------------------------------------

void theme::Segments::IncreaseTrackingTotalGoldsReceive(int amount) {
    AddGain(features.trk_totalGolds, amount);
}
void theme::Segments::IncreaseTrackingTotalCashesReceive(int amount) {
    AddGain(features.trk_totalCashes, amount);
}
void theme::Segments::IncreaseTrackingTotalMainMissionPlayedCounter(int amount) {
    AddGain(features.trk_totalMainMissionPlayedCounter, amount);
}
void theme::Segments::IncreaseTrackingTotalCompletedDailyQuest(int amount) {
    AddGain(features.trk_totalCompletedDailyQuest, amount);
}

// Three counters are kept in step here, so a battle should be counted through this method and not
// on one of them alone.
void theme::Segments::IncreasePlayingBattleCounter() {
    ++features.playingBattleCounter;
    AdsController::IncreasePlayingBattleCounter();
    StreetVendorMng::IncreasePlayingBattleCounter();
}

void theme::Segments::SaveReceivedDailyRewards() {
    PlayerPrefs::SetString("receivedDailyRewards", GetDataAsString(userData.receivedDailyRewards));
}

void theme::Segments::SetInfoFCP(MissionType missionType, int missionId, bool isWin) {
    const bool counts = missionType == MissionType::Normal || missionType == MissionType::EventShortTime;
    // In other modes the id becomes -1 but isLastMissionWin keeps its former result, so that flag
    // means something only while the id isn't -1.
    features.lastMissionId = counts ? missionId : -1;
    if (counts) features.isLastMissionWin = isWin;
}

// --- Challenge mode ---------------------------------------------------------------------------------------

std::pair<int, int> theme::Segments::GetSuggestGunChallenge(int battleId) {
    const Shared<BattleConfig> battle = system.missions.GetMainMissionBattleConfigById(battleId);
    // An unknown battle gives -1 for both the gun and its level.
    if (!battle) return {-1, -1};
    return {battle->SuggestGunChallenge, battle->SuggestGunLevelChallenge};
}

bool theme::Segments::ChallengeModeActivated() const {
    // A raid boss rules the mode out even when it is both available and switched on.
    return system.missiontype() != MissionType::RaidBoss && features.IsNewChallengeModeAvailable &&
           features.IsUseNewChallengeMode;
}

void theme::Segments::SetBattleUseChallengeMode(int battleId, bool active) {
    // Holds one battle at a time: activating another replaces it, and passing false clears it
    // whatever battleId is given.
    features.BattleIdUseChallengeMode = active ? battleId : -1;
}

// --- Others -----------------------------------------------------------------------------------------------

Routine theme::Segments::DelayPlaySound(std::function<void()> callback) {
    // The callback is taken by value, so the coroutine owns it while it waits for the next frame.
    // A reference could be gone by then.
    co_await nextFrame();
    if (callback) callback();
}

void theme::Segments::DoLoadCfRovivuTips(std::string_view json) {
    const Json tips = Json::parse(json);
    // The kinds are gathered in a local list and moved into features at the end, so the old list
    // stays whole while the new one is being read.
    List<std::string> kinds;
    for (const Json& kind : tips["supportZType"].elements()) kinds.add(kind.asText());
    features.rovivuTipsBundleName = tips["bundleName"].asText();
    features.listSupportZTips = std::move(kinds);
}

void theme::Segments::AppsOpenAttribution(const std::string& result) {
    // The plain link to the game carries no gift.
    constexpr std::string_view kOwnPackage = "com.quorvel";
    // An empty or plain link leaves an earlier bonus in place, so the line logged below may show a
    // link from a previous call.
    if (!result.empty() && !contains(result, kOwnPackage)) features.DeepLinkBonus = result;
    log::info("Deeplink: " + features.DeepLinkBonus);
}

}  // namespace QProject
