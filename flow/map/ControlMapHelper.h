#pragma once

#include <string_view>

#include "core/Game.h"
#include "engine/routine/Routine.h"
#include "flow/map/ControlMapEvent.h"

namespace QProject {

enum class BoostItems : std::int32_t;

/// Commands the world map and the bar above it, without knowing them. While they aren't there nothing
/// happens.
class ControlMapHelper {
public:
    /// The mission that opens a part of the map, by its name in the table of icons; -1 for an unknown one.
    static int GetMissionUnlockByFunctionName(std::string_view name);

    // These modes are closed for good.
    static constexpr bool IsEndlessUnlock() { return false; }
    static constexpr bool IsSideMissionUnlock() { return false; }
    static constexpr bool IsReadyEventData() { return false; }

    static bool& IsLog();  ///< buttons that take the back key say so in the developer's log

    // --- The world map ------------------------------------------------------------------------------------

    static void Tell(ControlMapAction action) { Send(action, {}); }
    static void Init() { Tell(ControlMapAction::Init); }
    static void LevelChange() { Tell(ControlMapAction::LevelChange); }  ///< of the player
    static void SetupAfterLoading() { Tell(ControlMapAction::SetupAfterLoading); }
    static void SetMapActive(bool active);

    /// The mission is chosen and the player ready: spends the boosts and loads the battle.
    static void ShowBattleNotification();
    static void Battle(int idMark);  ///< shows the screen before that battle
    static void QuickPlay() { Tell(ControlMapAction::QuickPlay); }
    static void OpenShop() { Tell(ControlMapAction::OpenShop); }
    static void OpenSale() { Tell(ControlMapAction::OpenSale); }
    static void Shop(int idMark);
    static void Payment(int idMark);
    static void ShowQuest2() { Tell(ControlMapAction::ShowQuest2); }
    static void ShowRecommend() { Tell(ControlMapAction::ShowRecommend); }
    static void ShowBoostInfo(int item);
    static void ShowIconAchivement(bool isShown);
    static void ToggleMainMenu(bool isShown);
    static void SetIsOpenningDailyPack(bool isOpen);
    // An older offer or reward opens or closes.
    static void SetIsOpenningPromoPack(bool isOpen);
    static void SetIsOpenningRecommendPack(bool isOpen);
    static void SetIsOpenningSpecialOffers(bool isOpen);
    static void SetIsOpenningEventRewards(bool isOpen);
    static void SetIsOpenningEventPopup(bool isOpen);
    static void AddMoreClickCash() { Tell(ControlMapAction::AddMoreClickCash); }
    static void AddMoreClickGold() { Tell(ControlMapAction::AddMoreClickGold); }
    static void SetSpriteIconEvent(const Handle<Sprite>& icon);

    // Popups of the map wait while one of these is set.
    static void SetWaitForPopupLoadData(bool waits);  ///< the player is asked about a cloud save
    static void SetIsOpenningRateAppDialog(bool isOpen);
    static void SetWaitingbackfromquest(bool waits);  ///< a screen that was left for a battle comes back

    static void UpdateCountFrameClick();  ///< something closes: the same click shall not reach the map
    static void FixCountFrameClick();     ///< the map takes clicks again at once

    static void ReloadPromoPackageBinary() { Tell(ControlMapAction::ReloadPromoPackageBinary); }
    static void LoadPromoPackageBinary() { Tell(ControlMapAction::LoadPromoPackageBinary); }
    static void TryOpenRecommendPackNoAdsOffer() { Tell(ControlMapAction::TryOpenRecommendPackNoAdsOffer); }
    static void HideFirstPurchasePackBtn() { Tell(ControlMapAction::HideFirstPurchasePackBtn); }
    static void CancelPopupSpecialOfferRunning() { Tell(ControlMapAction::CancelPopupSpecialOfferRunning); }

    // --- Commands that nothing answers any more -----------------------------------------------------------

    static void CheckNewPromoDelay() { Tell(ControlMapAction::CheckNewPromoDelay); }
    static void ActiveTriggerPromo(bool isCrtPackExpired);
    static void QuickPlayX(bool showmissioninfo);
    static void CheckToShowBoostTrailOnWM() { Tell(ControlMapAction::CheckToShowBoostTrailOnWM); }
    static void RemoveNoReloadTrialIcon() { Tell(ControlMapAction::RemoveNoReloadTrialIcon); }
    static void RemoveSniperIcon() { Tell(ControlMapAction::RemoveSniperIcon); }
    static void InitIconTrialMission() { Tell(ControlMapAction::InitIconTrialMission); }
    static void ZoomAfterTutorial() { Tell(ControlMapAction::ZoomAfterTutorial); }
    static void AddEndlessBoost(BoostItems boost);
    static void delayToTryOpenEventPackSaleoff(float delay);
    // Icons of modes, which the map adds in the next frame. Whoever calls one starts it.
    static Routine AddRaidbossIconWhenBigMapEnable();
    static Routine AddEndlessIconWhenBigMapEnable();
    static Routine AddP2PIconWhenBigMapEnable();
    // Buttons of events and offers.
    static void DownloadAllEvent() { Tell(ControlMapAction::DownloadAllEvent); }
    static void CheckShowBtnEvent() { Tell(ControlMapAction::CheckShowBtnEvent); }
    static void CheckShowBtnOfferCampaignEvent() { Tell(ControlMapAction::CheckShowBtnOfferCampaignEvent); }
    static void CheckShowBtnMystery() { Tell(ControlMapAction::CheckShowBtnMystery); }
    static void CheckNotiGroupEvent() { Tell(ControlMapAction::CheckNotiGroupEvent); }
    static void CheckShowEventSegmentLTV() { Tell(ControlMapAction::CheckShowEventSegmentLTV); }
    static void CheckShowDiamondDealerEvent() { Tell(ControlMapAction::CheckShowDiamondDealer); }
    static void CheckRecommendPackBtn() { Tell(ControlMapAction::CheckRecommendPackBtn); }
    static void HideButtonSaleoffEvent() { Tell(ControlMapAction::HideButtonSaleoffEvent); }
    static void CancelPopupSpecialOfferForm2Running() {
        Tell(ControlMapAction::CancelPopupSpecialOfferForm2Running);
    }
    // Screens that are gone.
    static void OpenHalloweenEvent() { Tell(ControlMapAction::OpenHalloweenEvent); }
    static void OpenMysteryEvent() { Tell(ControlMapAction::OpenMysteryEvent); }
    static void OpenChallenge() { Tell(ControlMapAction::OpenChallenge); }
    static void OpenCasino() { Tell(ControlMapAction::OpenCasino); }
    static void OpenARMission() { Tell(ControlMapAction::OpenARMission); }
    static void OnStartClick() { Tell(ControlMapAction::OnStartClick); }
    static void Sniperhandler() { Tell(ControlMapAction::Sniperhandler); }
    static void BattleSniper(int idMark);

    // --- The bar above it ---------------------------------------------------------------------------------

    static void CheckTutorial();  ///< it looks whether a step of the tutorial needs it
    static void ToggleTopbar(bool active);
    /// Keeps touches from it while a screen opens or closes.
    static void ToggleTopBarBlocker(bool active);
    static void InitIcon(int level);  ///< the player's rank
    static void UpdateLevelProgessBar(float percent);
    static void InitRankPos();
    static void RankMoveAllIn();
    static void RankMoveAllOut();
    static void FreeCashOpen();
    static void FreeCashOpenLoading(bool isShow);
    static void UpdateGoldAndCash();
    static void ToggleCashEffect(bool active);
    static void SetNewMailCounter(int counter);
    static void UpdateNotifySettings();

private:
    static void Send(ControlMapAction action, const List<std::string>& parameters);
};

}  // namespace QProject
