/*
 * Shows pass banners and a pack of season skins by forcing the pass data into the state in which
 * they appear. Each opener writes the season, phase or remaining time first, then shows the popup
 * and returns the parent of its object. The closers remove the popup and reset the pass data,
 * which is shared by the whole game. The data must be written before the popup is shown.
 */
#include "app/BannerExhibits.h"

#include "core/Game.h"
#include "data/Player.h"
#include "data/UserData.h"
#include "engine/base/Date.h"
#include "engine/object/SceneObject.h"
#include "engine/object/World.h"
#include "meta/offers/PromotionSystem.h"
#include "meta/offers/ServerConfigManager.h"
#include "meta/offers/packs/PopupPromotionPacks.h"
#include "meta/passes/EventID.h"
#include "meta/passes/PassSystem.h"
#include "meta/passes/banners/PopupQuestPassBanner.h"
#include "meta/passes/banners/PopupTowerPassBanner.h"
#include "ui/framework/Parameters.h"
#include "ui/navigation/GUIManager.h"

using namespace QProject;

namespace {

/// The daily pass as if it were switched on.
Handle<SceneObject> openQuestBanner(int season) {
    // The check comes first and the season is written after it, so that the number asked for has
    // the last word.
    PassSystem::DailyPassData().CheckDataEvent();
    PassSystem::DailyPassData().seasonId = season;
    // Set directly to 9 days and 5 hours, so the banner shows the same time whenever it is opened.
    PassSystem::SetRemainTime(EventID::BATTLEPASS_DAILY, 9 * Span::kPerDay + 5 * Span::kPerHour);
    GUIManager::ShowView("Popup_QuestPassBannerView");
    return PopupQuestPassBanner::Instance()->object().parent();
}

// The phase is kept outside the popup and outlives it; closeBanner() sets it back to 1.
Handle<SceneObject> openTowerBanner() {
    PopupTowerPassBanner::DisplayPhase() = 2;
    GUIManager::ShowView("Popup_TowerPassBannerView");
    return PopupTowerPassBanner::Instance()->object().parent();
}

/// The shop on the two skins that only a running season sells.
Handle<SceneObject> openSeasonSkins() {
    const std::string sku(PromotionSystem::SEASON_PASS_SKIN_PACK);
    UserSeasonPassData& pass = PassSystem::SeasonPassData();
    pass.startTimeInTick = ServerConfigManager::Now().ticks();
    // Two weeks in minutes, 20160, counted from the start time that was just set to now.
    pass.durationInMinutes = 14 * 24 * 60;
    pass.seasonId = 1;
    // Comes after the season number, which has to be in place when the rewards are set up.
    pass.InitSkinReward();
    PassSystem::SetRemainTime(EventID::BATTLEPASS_SEASONPASS, 9 * Span::kPerDay);
    // Progress, season and remaining time are all set before the packs are checked, and the check
    // runs before the popup is opened on this one pack.
    User().HighestMissionWonId() = 33;
    PromotionSystem::CheckUnlockPromotionPacks();
    GUIManager::ShowView(PopupPromotionPacks::kShell, With(sku));
    return PopupPromotionPacks::Instance()->object().parent();
}

// The popup goes first, so that it isn't left showing data that is being emptied. The remaining
// time is recalculated last, from the emptied pass, which replaces the 9 days that were forced.
void closeSeasonSkins() {
    GUIManager::BackHandle(ViewLayerType::Topmost);
    User().HighestMissionWonId() = 0;
    PromotionSystem::SetDicPromoPacksUnlocked({});
    PassSystem::SetSeasonPassData({});
    PassSystem::RecalculateRemainingTime(EventID::BATTLEPASS_SEASONPASS);
}

// Serves both kinds of banner and resets the data of both, whichever was open.
void closeBanner() {
    PassSystem::SetDailyPassData({});
    PassSystem::SetRemainTime(EventID::BATTLEPASS_DAILY, 0);
    PopupTowerPassBanner::DisplayPhase() = 1;
    GUIManager::BackHandle(ViewLayerType::Topmost);
}

}  // namespace

// The quest banner is shown twice, for seasons 1 and 4, with the same opener and closer.
std::vector<WidgetExhibit> bannerExhibits() {
    return {{"QuestPassBanner", [] { return openQuestBanner(1); }, closeBanner},
            {"QuestPassBannerLater", [] { return openQuestBanner(4); }, closeBanner},
            {"TowerPassBannerPhase2", openTowerBanner, closeBanner},
            {"SeasonSkinPack", openSeasonSkins, closeSeasonSkins}};
}
