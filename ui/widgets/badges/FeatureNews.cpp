/*
 * Answers, with one function per feature, whether a badge has a reason to show, from the player's
 * data, the config tables and the features' own controllers. Tiers of the daily and raid passes
 * are judged by PassNews; the season pass is walked here, because its rewards come as lists. Three
 * conditions are kept in the session's Seen once they have held, and later calls skip them. No
 * function relies on another having run before.
 */
#include "ui/widgets/badges/FeatureNews.h"

#include <algorithm>

#include "config/ConfigManager.h"
#include "config/cards/ConfigCard.h"
#include "config/passes/ConfigRaidPass.h"
#include "config/passes/ConfigSeasonPass.h"
#include "config/rewards/ConfigResourceConvertToGold.h"
#include "core/system/QSystem.h"
#include "data/Player.h"
#include "data/UserData.h"
#include "engine/session/Session.h"
#include "flow/battle/RaidBossManager_QV2.h"
#include "flow/map/AFKIcon.h"
#include "flow/unlock/QuestPassFlow.h"
#include "flow/unlock/RaidPassFlow.h"
#include "meta/cards/CardSystemController.h"
#include "meta/gifts/BoxGachaManager.h"
#include "meta/offers/GrowthFundSystem.h"
#include "meta/passes/EventID.h"
#include "meta/passes/PassSystem.h"
#include "meta/quests/DailyQuestManager.h"
#include "meta/shop/ShopBankView.h"
#include "meta/shorttime/EventShortTimeController.h"
#include "meta/weapons/collection/SkinCollectionController.h"
#include "net/bundles/DownloadManager.h"
#include "services/ads/AdsController.h"
#include "ui/widgets/badges/PassNews.h"

namespace QProject {

namespace {

/// What holds for the rest of the run once it was seen, so that nobody has to ask again.
struct Seen {
    bool isGachaBoxUnlocked = false;
    bool isGrowthFundUnlocked = false;
    bool isBundleCached = false;  ///< all that raid bosses need
};
// Gives out a reference, so what a function below assigns through it is what later calls find.
Seen& SeenSoFar() {
    return sessionState<Seen>();
}

}  // namespace

// --- Quests and passes -------------------------------------------------------------------------------------

bool FeatureNews::OfQuests() {
    if (DailyQuestManager::CountFinishedQuestButNotClaimed() > 0) return true;
    // The big reward is a second reason of its own. With a threshold of 5, the fifth finished
    // quest brings news, until that reward is claimed.
    return !User().dailyQuestClaimedBigReward() &&
           DailyQuestManager::CountFinishedQuest() >= DailyQuestManager::NUM_QUEST_TO_CLAIM_GOLD();
}

bool FeatureNews::OfQuestPass() {
    if (EventShortTimeController::IsInSpecialSpace() || QuestPassFlow::FirstShow()) return false;
    const auto tiers = Tables().configQuestPass();
    return tiers && PassNews::InTiers(PassSystem::DailyPassData(), *tiers);
}

bool FeatureNews::OfRaidPass() {
    if (RaidPassFlow::FirstShow() || PassSystem::RaidPassData().startTimeInTick == 0) return false;
    bool& isCached = SeenSoFar().isBundleCached;
    // Only a yes is final. As long as the answer is no, it is asked again at the next call.
    if (!isCached) isCached = RaidBossManager_QV2::HasAllBundles();
    if (!isCached || PassSystem::EventEnded(EventID::BATTLEPASS_RAIDBOSS)) return false;
    const auto tiers = Tables().configRaidPass();
    if (!tiers) return false;
    const UserPassData& pass = PassSystem::RaidPassData();
    // Only the tier rewards depend on done_CheckDataEvent. When it is false, the repeating reward
    // below can still bring news.
    if (UserRaidPassData::done_CheckDataEvent() && PassNews::InTiers(pass, *tiers)) return true;
    const auto repeated = Tables().configdPassLoopReward();
    constexpr int kOfRaidPass = 1;
    return repeated && PassNews::AfterTiers(pass, *tiers, repeated->GetConfigById(kOfRaidPass));
}

bool FeatureNews::OfSeasonPass() {
    if (PassSystem::RemainTime_SeasonPass() < 1) return false;
    const auto tiers = Tables().configSeasonPass();
    if (!tiers) return false;
    const UserPassData& pass = PassSystem::SeasonPassData();
    // Tiers count from 1, the claim list from 0. With passTier 7 and 5 entries, tiers 1 to 5 are
    // looked at through entries 0 to 4; without the limit, tier 6 would read past the end.
    const int reached = std::min(pass.passTier, pass.list_ClaimedReward.size());
    for (int tier = 1; tier <= reached; ++tier) {
        const auto rewards = tiers->GetConfigByTier(tier);
        if (!rewards) continue;
        const UserPassData::ClaimedTier& claimed = pass.list_ClaimedReward[tier - 1];
        if (!claimed.free && !rewards->listFreeRewards.empty()) return true;
        // Premium rewards count only for a player who has the pass; the free ones above don't ask
        // for it.
        if (pass.HasPass() && !claimed.premium && !rewards->listPremiumRewards.empty()) return true;
    }
    return false;
}

// --- Belongings --------------------------------------------------------------------------------------------

bool FeatureNews::OfSkinCollections() {
    return SkinCollectionController::IsUnlocked() && SkinCollectionController::HaveCompletedSkinCollection();
}

bool FeatureNews::OfIdleRewards() {
    return AFKIcon::IsHaveNoti();
}

bool FeatureNews::OfCards() {
    if (!CardSystemController::Unlocked()) return false;
    // findIndex answers with a position, and 0 is a valid one, so the comparison has to include
    // it.
    return CardSystemController::DicActiveCard().keys().findIndex(CardSystemController::CanUpgrade) >= 0;
}

// --- Shop --------------------------------------------------------------------------------------------------

bool FeatureNews::OfFreeBoxes() {
    constexpr auto kBoxes = ShopBankCategoryType::BOX;
    bool& isUnlocked = SeenSoFar().isGachaBoxUnlocked;
    if (!isUnlocked) {
        // The shop must be open and cards unlocked; then either the category itself or its bundle
        // is enough.
        isUnlocked = ShopBankView::IsOpen() && CardSystemController::Unlocked() &&
                     (ShopBankView::HasCategory(kBoxes) || ShopBankView::IsBundleAvailable(kBoxes));
    }
    return isUnlocked && BoxGachaManager::CurrentFreeBox() > 0;
}

bool FeatureNews::OfGrowthFund() {
    bool& isUnlocked = SeenSoFar().isGrowthFundUnlocked;
    if (!isUnlocked) {
        isUnlocked = GrowthFundSystem::UnlockedGrowthFund() ||
                     (ShopBankView::IsOpen() && ShopBankView::HasCategory(ShopBankCategoryType::GROWTH));
    }
    // Only the unlocking is remembered. The purchase and the claims can change during the run, so
    // they are read at each call.
    return isUnlocked && GrowthFundSystem::purchased_growthfund && !GrowthFundSystem::HasClaimAllReward();
}

bool FeatureNews::OfFreeCash() {
    const auto offer = Tables().ConfigFreeCashShopBank()->GetRecord();
    // The count has to stay below the daily limit: with FreeClaimPerDay 3, counts 0 to 2 bring
    // news and 3 doesn't.
    return offer && offer->Enable && AdsController::IsValidMinMission(SEGMENT_ID::free_cash_shopbank) &&
           User().freeCashShopbankCount < offer->FreeClaimPerDay;
}

}  // namespace QProject
