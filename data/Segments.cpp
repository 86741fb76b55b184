#include "config/missions/ConfigBattle.h"
#include "config/weapons/ConfigWeapon.h"
#include "core/definitions/CountryUseLanguages.h"
#include "core/definitions/GameState.h"
#include "core/system/FeatureState.h"
#include "core/system/QSystem.h"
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
#include "meta/older/offers/StreetVendorMng.h"
#include "services/ads/AdsController.h"

namespace QProject {

namespace {

/// Whole days; 0 for a time that never was.
int DaysSince(std::int64_t ticks) {
    return ticks < 1 ? 0 : std::max((clock().now() - Date(ticks)).days(), 0);
}

void AddGain(int& total, int amount) {
    if (amount > 0) total += amount;
}

}  // namespace

// --- Who the player is ------------------------------------------------------------------------------------

bool QSystem::IsFreeUser() const {
    return userData.purchasedmoney <= 0 && userData.userType == 0 && userData.purchasedCount < 1;
}
bool QSystem::IsOrganicUser() const {
    return userData.appsflyerMediaSource.empty();
}
int QSystem::PlayedDay() const {
    return userData.countLastDayGift - userData.dayFirstGetGift;
}
int QSystem::InstallDay() const {
    return DaysSince(userData.firstStartTime);
}
int QSystem::LastPurchasedDay() const {
    return DaysSince(userData.lasttime_purchased);
}
float QSystem::AveragePaidAmount() const {
    const bool hasPaid = userData.purchasedmoney > 0 && userData.purchasedCount > 0;
    return hasPaid ? userData.purchasedmoney / userData.purchasedCount : 0;
}

bool QSystem::IsItemUnlockWithCash(const Shared<ItemConfig>& item) const {
    return item && userData.level >= item->levelUnlock;
}

int QSystem::GetCurrentLangFromUserInfo() const {
    return int(readEnum(userData.countryCode, CountryUseLanguages::None));
}

bool QSystem::MysteryEventV2() const {
    constexpr int kLastOfOldForm = 11;
    const int number = EventStatics::currentMysteryEventCodeNumer;
    return number == 0 || number > kLastOfOldForm;
}

// --- Totals for analytics ---------------------------------------------------------------------------------

void QSystem::IncreaseTrackingTotalGoldsReceive(int amount) {
    AddGain(features.trk_totalGolds, amount);
}
void QSystem::IncreaseTrackingTotalCashesReceive(int amount) {
    AddGain(features.trk_totalCashes, amount);
}
void QSystem::IncreaseTrackingTotalMainMissionPlayedCounter(int amount) {
    AddGain(features.trk_totalMainMissionPlayedCounter, amount);
}
void QSystem::IncreaseTrackingTotalCompletedDailyQuest(int amount) {
    AddGain(features.trk_totalCompletedDailyQuest, amount);
}

void QSystem::IncreasePlayingBattleCounter() {
    ++features.playingBattleCounter;
    AdsController::IncreasePlayingBattleCounter();
    StreetVendorMng::IncreasePlayingBattleCounter();
}

void QSystem::SaveReceivedDailyRewards() {
    PlayerPrefs::SetString("receivedDailyRewards", GetDataAsString(userData.receivedDailyRewards));
}

void QSystem::SetInfoFCP(MissionType missionType, int missionId, bool isWin) {
    const bool counts = missionType == MissionType::Normal || missionType == MissionType::EventShortTime;
    features.lastMissionId = counts ? missionId : -1;
    if (counts) features.isLastMissionWin = isWin;
}

// --- Challenge mode ---------------------------------------------------------------------------------------

std::pair<int, int> QSystem::GetSuggestGunChallenge(int battleId) {
    const Shared<BattleConfig> battle = GetMainMissionBattleConfigById(battleId);
    if (!battle) return {-1, -1};
    return {battle->SuggestGunChallenge, battle->SuggestGunLevelChallenge};
}

bool QSystem::ChallengeModeActivated() const {
    return missiontype() != MissionType::RaidBoss && features.IsNewChallengeModeAvailable &&
           features.IsUseNewChallengeMode;
}

void QSystem::SetBattleUseChallengeMode(int battleId, bool active) {
    features.BattleIdUseChallengeMode = active ? battleId : -1;
}

// --- Others -----------------------------------------------------------------------------------------------

Routine QSystem::DelayPlaySound(std::function<void()> callback) {
    co_await nextFrame();
    if (callback) callback();
}

void QSystem::DoLoadCfRovivuTips(std::string_view json) {
    const Json tips = Json::parse(json);
    List<std::string> kinds;
    for (const Json& kind : tips["supportZType"].elements()) kinds.add(kind.asText());
    features.rovivuTipsBundleName = tips["bundleName"].asText();
    features.listSupportZTips = std::move(kinds);
}

void QSystem::AppsOpenAttribution(const std::string& result) {
    // The plain link to the game carries no gift.
    constexpr std::string_view kOwnPackage = "com.quorvel";
    if (!result.empty() && !contains(result, kOwnPackage)) features.DeepLinkBonus = result;
    log::info("Deeplink: " + features.DeepLinkBonus);
}

}  // namespace QProject
