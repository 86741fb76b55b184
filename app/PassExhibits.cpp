/*
 * Shows the raid, season and tower passes near or at their top, and the screen that sells the raid
 * pass. runPasses lays down a common middle state for all of them: rewards, remaining time,
 * current tower and the data for the purchase and rule screens. Each exhibit then overwrites only
 * what differs and opens its screen. The state lives in PassSystem, PlayerPrefs and the user data,
 * so it outlasts the screen until something writes it again.
 */
#include "app/PassExhibits.h"

#include "config/ConfigManager.h"
#include "config/passes/ConfigRaidPass.h"
#include "config/passes/ConfigSeasonPass.h"
#include "config/passes/ConfigTowerPass.h"
#include "data/Player.h"
#include "data/PlayerPrefs.h"
#include "data/UserData.h"
#include "engine/base/Date.h"
#include "engine/object/SceneObject.h"
#include "engine/object/World.h"
#include "engine/session/Session.h"
#include "flow/map/ControlMapHelper.h"
#include "meta/offers/GrowthFundSystem.h"
#include "meta/offers/ServerConfigManager.h"
#include "meta/passes/EventID.h"
#include "meta/passes/PassSystem.h"
#include "meta/passes/TowerPassController.h"
#include "meta/passes/screens/PurchasePassview.h"
#include "meta/passes/screens/RaidPassView.h"
#include "meta/passes/screens/SeasonPassView.h"
#include "meta/passes/screens/TowerPassView.h"
#include "ui/navigation/GUIManager.h"
#include "ui/navigation/UIState.h"

using namespace QProject;

namespace {

constexpr std::int64_t kDaysLeft = 5;

/// So many tiers are reached. Of the first ones the free rewards are taken; at the top, all.
void fillPass(UserPassData& pass, int tiers, int reached, int exp, PassPremiumType bought) {
    pass.seasonId = 2;
    pass.passTier = reached;
    pass.currentEXP = exp;
    pass.passPremium_Type = int(bought);
    // The claims are cleared before any are set, so none remain from an earlier fill.
    pass.ClearClaimedRewards(tiers);
    constexpr int kTaken = 3;
    // Below the top, tiers 0 to 2 get their free reward marked as taken, so the list needs at
    // least three entries. With reached equal to tiers or above, both rewards of every tier are
    // taken.
    if (reached < tiers) {
        for (int tier = 0; tier < kTaken; ++tier) pass.list_ClaimedReward[tier].free = true;
    } else {
        for (UserPassData::ClaimedTier& tier : pass.list_ClaimedReward) tier = {true, true};
    }
}

void runUntil(EventID event, std::int64_t days) {
    SeasonData& season = *PassSystem::GetSeasonData(event);
    // The season began a day ago and ends after the given days. For 5 days the whole length is 6
    // days, which makes 8640 minutes.
    season.startTimeInTick = ServerConfigManager::Now().ticks() - Span::kPerDay;
    season.endTimeInTick = ServerConfigManager::Now().ticks() + days * Span::kPerDay;
    season.durationInMinutes = int((days + 1) * Span::kPerDay / Span::kPerMinute);
    PassSystem::Run(event).done_CheckDataEvent = true;
    PassSystem::RecalculateRemainingTime(event);
    // Comes after the recalculation, so that exactly this time remains, whatever was worked out
    // there.
    PassSystem::SetRemainTime(event, days * Span::kPerDay);
}

void fillSeason(int reached, int chest, PassPremiumType bought) {
    UserSeasonPassData& pass = PassSystem::SeasonPassData();
    pass.configName = "SeasonPassEarly";
    fillPass(pass, Tables().configSeasonPass()->count(), reached, 140, bought);
    // fillPass has just written 2 here, so this line has to stay below it.
    pass.seasonId = 1;
    pass.goldChestLevel = chest;
    pass.InitSkinReward();
}

// Screen is the component that is looked up once the view is shown. The opener runs runPasses,
// then fill, then ShowView: fill has to come second, or the common state would overwrite it. fill
// is a plain function pointer, so the lambdas passed for it cannot capture anything. Closing only
// goes back one view and leaves the pass data as they are.
template <class Screen>
WidgetExhibit passExhibit(const char* name, const char* shell, void (*fill)()) {
    const auto open = [=] {
        runPasses();
        fill();
        GUIManager::ShowView(shell);
        return world().first<Screen>()->object().parent();
    };
    return {name, open, [] { GUIManager::BackHandle(ViewLayerType::Main); }};
}

}  // namespace

void runPasses() {
    GrowthFundSystem::isShowPopUp_GrowthFund = true;  // else it comes up over them
    constexpr int kUntilCardsOpen = 30;
    const int withCards = ControlMapHelper::GetMissionUnlockByFunctionName("CardSystem");
    // Runs only if the player is not that far yet, so further progress is kept and the 30 frames
    // are not spent again on the next call.
    if (User().BattleCompletedVal().Max() < withCards) {
        User().BattleCompletedVal().Init({1, withCards});
        Session::current().frames(kUntilCardsOpen);
    }
    // The middle state: the raid pass at tier 6, the daily pass at 4 and the season pass at 5,
    // none of them bought.
    fillPass(PassSystem::RaidPassData(), Tables().configRaidPass()->count(), 6, 0, PassPremiumType::None);
    fillPass(PassSystem::DailyPassData(), Tables().configQuestPass()->count(), 4, 260, PassPremiumType::None);
    fillSeason(5, 0, PassPremiumType::None);
    runUntil(EventID::BATTLEPASS_RAIDBOSS, kDaysLeft);
    runUntil(EventID::BATTLEPASS_SEASONPASS, kDaysLeft);
    PlayerPrefs::SetInt("current_tower", 8);
    // The purchase and rule screens take their pass from the UI state, so both are pointed at the
    // raid pass before one of them opens.
    GUIManager::UIState()->UpdatePurchasePassViewData(EventID::BATTLEPASS_RAIDBOSS, {});
    GUIManager::UIState()->UpdatePassRuleData(int(EventID::BATTLEPASS_RAIDBOSS));
}

std::vector<WidgetExhibit> passExhibits() {
    return {passExhibit<RaidPassView>("RaidPassAtTop", "Screen_RaidPassView",
                                      [] {
                                          fillPass(PassSystem::RaidPassData(),
                                                   Tables().configRaidPass()->count(), 25, 3,
                                                   PassPremiumType::Premium_Plus);
                                      }),
            passExhibit<PurchasePassview>(
                "RaidPassOnSaleAtTop", "Screen_PurchasePassView",
                [] {
                    fillPass(PassSystem::RaidPassData(), Tables().configRaidPass()->count(), 25, 3,
                             PassPremiumType::None);
                    // Replaces the five days that runPasses has set, so the offer has 20 hours
                    // left. The start and end of the season stay as they were.
                    PassSystem::SetRemainTime(EventID::BATTLEPASS_RAIDBOSS, 20 * Span::kPerHour);
                }),
            passExhibit<SeasonPassView>("SeasonPassAtTop", "Screen_SeasonPassView",
                                        [] { fillSeason(20, 4, PassPremiumType::Premium); }),
            passExhibit<TowerPassView>("TowerPassHigher", "Screen_TowerPassView", [] {
                // Takes the place of the 8 from runPasses, and is set before the purchase that
                // follows.
                PlayerPrefs::SetInt("current_tower", 63);
                TowerPassController::PurchaseTowerPass2Stars(2);
            })};
}
