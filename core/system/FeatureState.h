#pragma once

#include "core/Game.h"
#include "data/Queries.h"
#include "data/Stored.h"

namespace QProject {

struct SkillSpAbConfig;
struct WeaponSkinRecord;

enum class SETTING_TAB : std::int32_t {
    SETTING_TAB_GENERAL,
    SETTING_TAB_PERSONAL,
    SETTING_TAB_COMMUNITY,
    SETTING_TAB_TOTAL
};

/// How the older prompts about a cloud save have ended.
enum class CheckSaveLoadResult : std::int32_t { SUCCESS = 1, FAILED = 2, CANCEL = 3 };

/// What the features keep at the game system for the length of a run. Each adds its fields to a section of
/// its own; what must outlive the run stands in UserData.
struct FeatureState {
    // --- Money --------------------------------------------------------------------------------------------

    // The player could pay the last price.
    bool isSpentMoneySuccess = false;
    bool isSpentGoldSuccess = false;
    bool isSpentDiamondSuccess = false;  ///< never: diamonds are no longer in use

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
    float timeToCheckSkipPromoPack = 0;  ///< real seconds; the world map counts it down
    bool isSkipSpamPromoPack = false;    ///< the player wants no more promotions for now
    bool isShowFirstPurchase = false;
    bool ShowLegacySpinOffer = false;  ///< a battle was played with a gun on loan
    std::string shopbank_ItemSKU;      ///< product that the shop scrolls to when it opens
    double dayToReturnGame = 0;        ///< days that the player was away
    int winInRow = 0;                  ///< begins anew after the second
    bool triggered = false;            ///< a loss or two wins have made a promotion due
    bool showNotiForPromoPack = true;
    bool showPromoPackCurSection = false;
    bool showProgressionPack = false;
    bool backupUserType_IsFreeUser = true;
    bool eventOfferCampaignIsTier1 = true;
    std::string eventOfferCampaignConfigSuffix = "_tier1";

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
    static constexpr Stored<int> consWin{"wins_in_a_row"};
    int consWinFullHP = 0;
    int countLose = 0;
    int countLoseToSale = 0;
    int countLoseToAd = 0;
    int percentLoseReward = 30;
    int headShotPlusGold = 0;  ///< by the player's level
    int shotOffHatGold = 2;
    int shotOffShieldGold = 2;
    int biasMultiKill = 2;
    int biasMegaKill = 5;
    int backupLastOneMissionId = -1;  ///< highest mission that was open when one was last won
    List<int> listCurPosMission;      ///< places on the map that missions take
    bool isShowRate = false;          ///< the result screen asks for a rating
    bool isUserChooseRating = false;  ///< a star was pressed
    int idGunRecommand = 0;           ///< suggested by the last battle
    int backupLastWinMission = 0;
    int curChallengeDiffSelect = 1;              ///< 1: easy
    Shared<WeaponSkinRecord> currentSkinRecord;  ///< played for in a challenge
    bool isReadyToHandleChallengeMode = false;
    int lastBattleFinish = 0;
    int backupBattleType = -1;
    int battleEndlessPlayedPerDay = -1;
    std::int64_t battleEndlessLasttime = 0;  ///< ticks
    int BattleIdUseChallengeMode = -1;
    bool IsNewChallengeModeAvailable = false;  ///< for the selected mission
    bool IsUseNewChallengeMode = false;        ///< switched on by the player
    std::string rovivuTipsBundleName;
    List<std::string> listSupportZTips;  ///< kinds of zombies that have tips
    bool cameraAnim = true;

    // --- A gun on loan ------------------------------------------------------------------------------------

    int GunTokenId = 0;           ///< 0: none
    std::string GunTokenPic;      ///< gun whose skin was changed for it
    int GunTokenSkinIndex = 0;    ///< skin on loan
    int GunTokenSkinRestore = 0;  ///< skin in use before
    int GunTokenRestore = 0;      ///< gun that had the slot before
    int GunTokenSlotIndex = -1;

    // --- Guns ---------------------------------------------------------------------------------------------

    OrderedMap<int, int> mappedGunIndexOrder;  ///< gun -> place in the shop; see GetIndexInshopFromId
    /// The developer's bonuses in place of those of skins, by fixed places; usually empty.
    List<float> cheatGunBonus;
    int iSumValueCost2BuyBullets = 0;
    OrderedMap<int, Shared<SkillSpAbConfig>> dicSkillConfig;  ///< see theme::Queries::GetTotalSkillByBranch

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
    int playingBattleCounter = 0;  ///< battles entered in this run
    int lastMissionId = -1;        ///< last main mission or mission of the event; -1: another mode
    bool isLastMissionWin = false;
    std::string DeepLinkBonus;  ///< name of a gift, from the link that opened the game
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

    SETTING_TAB requestSettingTab = SETTING_TAB::SETTING_TAB_GENERAL;  ///< where the settings open next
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
