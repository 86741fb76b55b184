#pragma once

#include "core/Game.h"

namespace QProject {

/// What the features keep at the game system for the length of a run. Each adds its fields to a section of
/// its own; what must outlive the run stands in UserData.
struct FeatureState {
    // --- Purchases and offers -----------------------------------------------------------------------------

    std::string prevPurchased;  ///< store products bought, each followed by ";"
    bool isPurchasedGold = false;
    bool isUsedRestoreNonConsumablePurchaseInThisDevice = false;
    int specialOfferCurrentId = -1;
    int specialOfferForm2CurrentId = -1;
    int diamondDealerFreePack = -1;
    int freeOfferPackId = -1;
    int startGameOfferPackIdx = -1;
    int firebaseTriggerPackIdx = -1;
    int forcePackIndex = -1;
    bool showNotiForPromoPack = true;
    bool showPromoPackCurSection = false;
    bool showProgressionPack = false;
    bool backupUserType_IsFreeUser = true;
    bool eventOfferCampaignIsTier1 = true;
    std::string eventOfferCampaignConfigSuffix = "_tier1";
    std::string subscriptionAdsOfferInDay_Key = "subscriptionAdsOfferInDay";

    // --- Cloud prompts ------------------------------------------------------------------------------------

    // The server's record as the prompt shows it; -1: not known.
    double crtPowerOnCloud = -1;
    std::int64_t crtGoldOnCloud = -1;
    std::int64_t crtCashOnCloud = -1;
    bool isConfirmedLoadData = true;
    bool isLoadCloudBefore = false;            ///< the game was entered with a download
    bool askLoadDataWhenDoneTutorial = false;  ///< the sign-in has found a copy

    // --- Network ------------------------------------------------------------------------------------------

    bool hasNetwork = false;  ///< see QSystem::isNetworkAvailable
    bool waitForCheckingInternet = true;

    // --- Missions and rewards -----------------------------------------------------------------------------

    int crtPassedMissionId = -1;
    List<int> failBattleIdList = {-1};  ///< the latest in front
    std::string lastMainMissionStatus = "N/A";
    int playingFailed = 0;
    int consWin = 0;  ///< wins in a row
    int consWinFullHP = 0;
    int countLose = 0;
    int countLoseToSale = 0;
    int countLoseToAd = 0;
    int percentLoseReward = 30;
    int shotOffHatGold = 2;
    int shotOffShieldGold = 2;
    int biasMultiKill = 2;
    int biasMegaKill = 5;
    int backupLastOneMissionId = -1;
    int backupBattleType = -1;
    int battleEndlessPlayedPerDay = -1;
    std::int64_t battleEndlessLasttime = 0;  ///< ticks
    int BattleIdUseChallengeMode = -1;
    bool cameraAnim = true;

    // --- A gun on loan ------------------------------------------------------------------------------------

    int GunTokenId = 0;
    int GunTokenSlotIndex = -1;

    // --- Sessions and tracking ----------------------------------------------------------------------------

    std::int64_t lastplayinglocaltime = 0;  ///< ticks
    int playingTimeInDay = 0;
    std::int64_t serverTimeStartPlayingGame = 0;
    std::int64_t timeToPlayingGameRecordOnceAtBeginning = 0;
    int sessionPlayingGamePerDay = 0;
    int popupRequestLoginFacebookTimelifeCounter = 0;
    int trk_totalGolds = 0;
    int trk_totalCashes = 0;
    int trk_totalMainMissionPlayedCounter = 0;
    int trk_totalSessionPerDay = 0;
    int trk_totalCompletedDailyQuest = 0;
    std::int64_t trk_timeSpanToEnterGame = -1;
    OrderedMap<int, int> dicTechBoxOpenedTrackForOffer;
    bool isLoadedCountry = false;
    std::string countryAutoDetect;
    std::string hb4ConfigBundleVersion = "1";
    bool IsNewDay = true;
    int maxWatchedVideoCount = 3;
    float timeoutDelayAudioAfterAds = -1;
    int freeMemThreshold = -1;

    // --- Tutorial -----------------------------------------------------------------------------------------

    bool shouldCheckTutorial = true;
    int tutorialStepTracking = 1;

    // --- Inviting friends ---------------------------------------------------------------------------------

    int numPeopleInvitedMax = 5;
    int receiveGoldInvited = 20;
    int receivCashInvited = 5000;

    // --- World map ----------------------------------------------------------------------------------------

    bool useMapEffect_Flame = false;
    bool useMapEffect_Snow = true;
    bool useMapEffect_Cloud = false;
    bool useMapEffect_Scanner = true;
    bool useNoticePanelForQuest = false;

    // --- Consent ------------------------------------------------------------------------------------------

    bool isUserConsentRequested = false;
    bool isUserConsentRequired = false;
    bool isUserConsentGathered = true;
};

}  // namespace QProject
