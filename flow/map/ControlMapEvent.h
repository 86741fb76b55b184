/*
 * Defines the commands for the world map and the event that carries them as text. A sender writes
 * the action's name and parameters into QueryStr, and the constructor reads ActionType back from
 * it, so the two agree. The handler then chooses by ActionType and takes the parameters from
 * QueryStr.
 */
#pragma once

#include <string>

#include "core/EventManager.h"
#include "core/Game.h"

namespace engine {
class Sprite;
}

namespace QProject {

/// What the world map can be told. The map acts on some of them only; see ControlMapView::Dispatch.
enum class ControlMapAction : std::int32_t {
    // Commands travel by name, so an action that is added or renamed here needs the same change in
    // the list of DESCRIBE_ENUM.
    Init,
    LevelChange,
    AddRaidbossIcon,
    AddEndlessIcon,
    CheckNewPromoDelay,
    CheckToShowBoostTrailOnWM,
    CheckShowIconMedal,
    RemoveNoReloadTrialIcon,
    ActiveTriggerPromo,
    // The picture can't go into the text, so it travels in ControlMapEvent::sprite.
    SetSpriteIconEvent,
    ReloadPromoPackageBinary,
    WaitForPopupLoadData,
    IsOpenningRateAppDialog,
    DownloadAllEvent,
    CheckShowBtnEvent,
    CheckShowBtnOfferCampaignEvent,
    CheckShowBtnMystery,
    OpenHalloweenEvent,
    OpenMysteryEvent,
    OpenOfferCampaignEvent,
    InitIconTrialMission,
    ToggleMainMenu,
    TryOpenRecommendPackNoAdsOffer,
    IsOpenningDailyPack,
    IsOpenningPromoPack,
    IsOpenningRecommendPack,
    IsOpenningSpecialOffers,
    OpenGroupEvent,
    Waitingbackfromquest,
    IsOpenningEventPopup,
    IsOpenningEventRewards,
    CheckNotiGroupEvent,
    CheckShowEventSegmentLTV,
    ShowRecommend,
    RemoveSniperIcon,
    AddEndlessBoost,
    LoadPromoPackageBinary,
    ZoomAfterTutorial,
    DelayToTryOpenEventPackSaleoff,
    HideFirstPurchasePackBtn,
    HideButtonSaleoffEvent,
    CheckRecommendPackBtn,
    CancelPopupSpecialOfferForm2Running,
    CancelPopupSpecialOfferRunning,
    ShowIconAchivement,
    SetupAfterLoading,
    SetMapActive,
    OpenSale,
    OpenChallenge,
    OpenShop,
    Sniperhandler,
    Shop,
    Payment,
    ShowQuest2,
    AddMoreClickCash,
    AddMoreClickGold,
    QuickPlay,
    QuickPlayX,
    Battle,
    BattleSniper,
    OpenCasino,
    OnStartClick,
    GotoTrialMissionEvent,
    GoToCashMissionBattle,
    GotoEndlessMission,
    GotoGunTrialMission,
    ShowNoReloadTrialPopup,
    ShowPopupNewFeatureGunTrial,
    EnterTrialSkin,
    ShowBattleNotification,
    OpenARMission,
    ShowBoostInfo,
    InitTutorialNodes,
    DetectAchievementNotice,
    OnP2PClick,
    AddP2PIcon,
    CheckShowDiamondDealer
};

/// A command for the world map. Travels on the bus of GameDirector.
struct ControlMapEvent : IEvent {
    explicit ControlMapEvent(std::string query, Handle<Sprite> sprite = nullptr);
    std::string QueryStr;  ///< the action and its parameter; see Query
    // Worked out once in the constructor; a later change of QueryStr doesn't reach it. It has to
    // stay below QueryStr, because members are built in the order of their declaration and this
    // one reads the other.
    ControlMapAction ActionType;
    Handle<Sprite> sprite;
};

}  // namespace QProject
