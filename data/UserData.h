#pragma once

#include "core/Game.h"
#include "data/BattleCompleted.h"
#include "data/BoosterManager.h"
#include "data/DataPack.h"
#include "data/UserRecords.h"
#include "data/quests/QuestRecords.h"
#include "engine/base/OrderedSet.h"

namespace QProject {

struct ItemConfig;

/// Everything about the player: identity, progress, belongings, settings, counters. There is one for the
/// whole run, `QSystem::userData`, and it is never replaced.
///
/// The short-time event has a separate space where the player begins anew. Its copies of fields begin with
/// EST_; the properties below choose between the two at each access. Dates are in ticks of 100 ns, unless
/// said otherwise.
class UserData {
public:
    // --- Of the space that the player is in ---------------------------------------------------------------

    std::int64_t& GameMoney();
    OrderedMap<int, int>& Inventory();
    OrderedMap<int, int>& Unlockinventory();
    BattleCompleted& BattleCompletedVal();
    OrderedMap<int, int>& EquipedItems();
    OrderedMap<int, int>& AmmoInventory();
    int& GunLevel();
    int RankLevel();  ///< 0 in the event's space, which has no ranks
    void SetRankLevel(int value);
    int& HighestMissionWonId();
    OrderedMap<int, int>& DicMissionPos();
    OrderedMap<int, MisssionInfo>& DicMission();
    OrderedMap<int, List<MisssionInfo>>& BackupList();
    List<Shared<DailyQuestData>>& dailyQuestData();
    bool& dailyQuestClaimedBigReward();
    bool& dailyQuestClaimedBigRewardX2();
    OrderedMap<std::string, int>& GunSkinInfo();
    OrderedMap<std::string, SkinData>& GunSkinData();  ///< the event's begins with every gun's default skins
    OrderedMap<std::string, int>& GunAcquiredVisitStatus();
    OrderedMap<std::string, int>& GunAcquiredSecondaryVisitStatus();

    // --- Properties that do more than hold a value --------------------------------------------------------

    // A player without a name or picture gets a random one, which is stored at once.
    const std::string& UserName();
    void SetUserName(std::string value);
    const std::string& AvatarLink();
    void SetAvatarLink(std::string value);

    // A change is announced on the bus of GameDirector.
    bool isEnableSoundBG() const { return _isEnableSoundBG && !isMuted; }
    void SetIsEnableSoundBG(bool value);
    bool isEnableSoundEffect() const { return _isEnableSoundEffect && !isMuted; }
    void SetIsEnableSoundEffect(bool value);

    // Idle rewards of the event; setting stores them at once.
    const OrderedMap<int, int>& AFKRewardStored() const { return EST_afkRewardStored; }
    void SetAFKRewardStored(OrderedMap<int, int> value);
    std::int64_t AFKStartTime() const { return EST_afkStartTime; }
    void SetAFKStartTime(std::int64_t value);

    int curPromo() const;  ///< never beyond the last starter promotion; -1 when there are none
    void SetCurPromo(int value) { curPromo_ = value; }
    int curPromoRepeat() const { return curPromoRepeat_; }
    void SetCurPromoRepeat(int value);  ///< the promotions' time begins anew

    bool haveBoughtBattlePass35() const;
    int piggyBank_CurGoldAmount() const;

    // --- Operations ---------------------------------------------------------------------------------------

    /// Remembers how strong the player was when a mission was lost, until it is won.
    void TrackDoneMission(int mission, bool isWin, double power);
    /// The player is no stronger than at the last loss of this mission.
    bool NeedBoostForThisBattle(int mission, double curPower) const;

    void TrackMissionDone(int mission, bool isWin);
    int GetRetryCount(int mission) const {
        return dicMissionFailed.get(mission);
    }  ///< losses since the last win

    void CheckDoneTutorialHandEvent(int eventID);

    /// The battle as the world map shows it or will show it; else battle 1.
    MisssionInfo GetDicByBattleId(int id);
    int GetDroneDataIndex(const Shared<ItemConfig>& item) const;  ///< skin in use, or -1

    // Badges of the world map; empty without news.
    std::string GetQuestNoticeString();
    std::string GetWeaponNoticeText();

    int GetTotalRaidbossTicket() const { return 0; }
    int GetClaimableAchievements() const { return 0; }

    void OnSaveToServerSucceed();
    void RemoveNewDroneNotification();

    /// Takes back special bullets that were lent for a battle which never ended.
    void CheckSpecialBullet();
    void RemoveSpecialBullet();
    void SaveSpecialBullet(int /*amount*/, int /*gunId*/) {}

    // --- Cloud save ---------------------------------------------------------------------------------------

    /// The player's progress as one record, with what the features keep themselves.
    DataPack Pack();
    /// Replaces the player's progress, and the whole local store with it. A record that cannot be right
    /// changes nothing, is logged and gives false.
    bool UnPack(const DataPack& pack);
    /// Brings data of an earlier version up to date.
    void CheckBreakChangeData();

    // --- Identity and profile -----------------------------------------------------------------------------

    std::string udid;         ///< of the device
    std::string fbid;         ///< of the social network
    std::string ggid;         ///< of the game service; the cloud save is kept under it
    std::string username;     ///< see UserName
    std::string avatarlink;   ///< see AvatarLink
    std::string playerName;   ///< chosen by the player, for leaderboards
    std::string countryCode;  ///< name of a CountryUseLanguages value, or empty; goes with langUse
    int langUse = 1;          ///< a CountryUseLanguages value; once a language was chosen, a Language
    bool isLoginGoogle = false;
    bool isSynchonized = false;  ///< saves go to the cloud too
    int userType = 0;            ///< 0: has not paid
    int newUserVersion = 0;      ///< version of the game data at the first start
    std::int64_t firstStartTime = 0;
    int enterGameCounter = 0;  ///< 0: a record that nobody has played with
    bool clearCache = false;   ///< done at the first loading
    bool skipTracking = false;

    // --- Currencies, purchases and offers -----------------------------------------------------------------

    std::int64_t gameMoney = 0;  ///< cash
    std::int64_t EST_gameMoney = 0;
    std::int64_t payMoney = 0;  ///< gold
    std::int64_t diamond = 0;   ///< no longer in use
    float purchasedmoney = 0;   ///< total real money paid
    int purchasedCount = 0;
    bool isFirstPurchase = false;  ///< the first purchase was made
    std::int64_t lasttime_purchased = 0;
    int lifeIAPCounter = 0;
    bool isFirstIAPSession = true;  ///< no session with a purchase yet
    List<int> boughtMoneyCount;
    OrderedMap<std::string, int> boughtSKUIDs;  ///< store product -> times bought
    OrderedMap<std::string, int> boughtLimitedPacks;
    OrderedMap<int, int> boughtSKUIDs_c0143828;  ///< the same by the product numbers of earlier versions
    OrderedMap<int, int> boughtLimitedPacks_c0143828;
    std::int64_t totalCashEarn = 0;
    std::int64_t totalCashSpend = 0;
    std::int64_t totalGoldEarn = 0;
    std::int64_t totalGoldSpend = 0;
    int moneyGameRewardLimit = 0;
    int freeCashShopbankCount = 0;  ///< free cash taken today
    int curIdSpecialCashPackByGun = -1;
    int idGunSale = 0;     ///< gun on sale; 0: none
    int idBoostSale = -1;  ///< boost pack on sale; -1: none
    std::int64_t timeSaleEnd = 0;
    std::int64_t timeSaleBoostEnd = 0;
    int curPromo_ = 0;  ///< see curPromo
    int curPromoRepeat_ = 0;
    int numofvisitskinshop = 0;
    std::int64_t subscriptionAdsOfferEndTime = -1;  ///< -1: no subscription
    int piggyBank_PigLevel = 1;
    int piggyBank_CurStep = 0;
    std::int64_t piggyBank_BuyingTime = 0;
    std::int64_t piggyBank_ExpirationTime = 0;
    bool piggyBank_ResetPacingMissionWhenFull = false;
    int BoughtBattlePass35Count = 0;
    std::string deeplinkGiftReceived;
    int iOfferCampainBuyStatus = 0;
    int iOfferCampaignStep = 1;
    int iOfferCampaignPack4RewardId = -1;

    // --- Guns, armour, ammunition, skins and drones -------------------------------------------------------

    int level = 0;                   ///< of the player
    OrderedMap<int, int> inventory;  ///< owned gun -> its level
    OrderedMap<int, int> EST_inventory;
    OrderedMap<int, int> unlockinventory;  ///< unlocked gun -> player's level at that time
    OrderedMap<int, int> EST_unlockinventory;
    OrderedMap<int, int> ammoInventory;  ///< gun -> bullets in stock
    OrderedMap<int, int> EST_ammoInventory;
    OrderedMap<int, int> equipedItems;  ///< slot -> item
    OrderedMap<int, int> EST_equipedItems;
    int gunLevel = 0;  ///< all guns share one
    int EST_gunLevel = 0;
    int rankLevel = 0;
    int EST_rankLevel = 0;
    int curArmor = 0;
    OrderedMap<int, InfoArmor> armor;
    int equippedDrone = -1;
    int currentDroneSession = 0;  ///< times the notice of a new drone was shown; 4: closed by the player
    bool VisitDroneShop = false;
    bool notiNewDroneOwned = false;
    // By the picture names of guns and drones.
    OrderedMap<std::string, int> gunSkinInfo;  ///< chosen skin
    OrderedMap<std::string, int> EST_gunSkinInfo;
    OrderedMap<std::string, SkinData> gunSkinData;
    OrderedMap<std::string, SkinData> EST_gunSkinData;
    OrderedMap<std::string, SkinData> droneSkinData;
    OrderedMap<std::string, int> gunAcquiredVisitStatus;  ///< the shop has shown the gun as new
    OrderedMap<std::string, int> EST_gunAcquiredVisitStatus;
    OrderedMap<std::string, int> gunAcquiredSecondaryVisitStatus;
    OrderedMap<std::string, int> EST_gunAcquiredSecondaryVisitStatus;
    float goldBonusByGunSkin = 0;                 ///< for daily quests, from all skins owned
    List<int> showGunInShop;                      ///< guns already shown as new
    OrderedMap<int, std::int64_t> GunPlayedTime;  ///< by gun
    OrderedMap<int, int> GunKillZb;               ///< zombies killed by gun
    OrderedMap<int, int> moduleFarm;
    std::string specialBulletKey = "specialBullet";  ///< where bullets not yet returned are stored
    List<int> listHintTriggered;                     ///< hints already shown

    // --- Missions and battles -----------------------------------------------------------------------------

    BattleCompleted battleCompleted;
    BattleCompleted EST_battleCompleted;
    OrderedSet<int> completeBattle;  ///< the same as earlier versions kept it
    OrderedSet<int> EST_completeBattle;
    int highestMissionWonId = 0;
    int EST_highestMissionWonId = 0;
    int lastHighestWinMission = 0;  ///< as the result screen last showed it
    int curLevelBossMission = 0;
    int curIndexMission = 0;
    int countBattleInit = 3;
    int losingStack = 0;                       ///< losses in a row
    OrderedMap<int, MisssionInfo> dicMission;  ///< on the world map, by map slot
    OrderedMap<int, MisssionInfo> EST_dicMission;
    OrderedMap<int, List<MisssionInfo>> backupList;  ///< waiting for their map slot
    OrderedMap<int, List<MisssionInfo>> EST_backupList;
    OrderedMap<int, int> dicMissionPos;  ///< battle -> place on the map
    OrderedMap<int, int> EST_dicMissionPos;
    List<int> listBattleWaitInit;
    OrderedMap<int, int> dicMissionFailed;                    ///< mission -> losses since its last win
    OrderedMap<int, double> dicTrackMissionFaildedWithPower;  ///< mission -> player's power at the last loss
    int firstTryWin = 0;                                      ///< missions won at the first try
    List<int> listMissionIdTrackFistTryWin;
    int playBatleTime = 0;             ///< battles finished
    int playBattleTimePerSession = 0;  ///< in this run
    int lastPlayedMissionId = -1;
    std::string lastPlayedMissionResult = "WIN";  ///< name of a MissionResult
    int curMissionSelectCached = 0;
    int retryTime = 0;                            ///< retries of the current mission
    OrderedMap<int, std::string> autoPlayPreset;  ///< JSON texts of the auto-play tool
    std::string dataPreviewRovivu;                ///< zombies already introduced
    std::string dataPreviewRovivuTemp;            ///< added to them by a win
    bool hasCountedBattlePlayed = false;
    int battlePlayedCount = -1;  ///< returns to the world map; the pace of popups
    int angerTriggerLossCount = 0;

    // --- Quests -------------------------------------------------------------------------------------------

    int levelQuestMission = 1;                    ///< the player's rank in the main quests
    OrderedMap<int, QuestData> questMissionData;  ///< from saves of earlier versions
    int mainQuestIdRunning = 1;
    List<int> mainQuestDisplay;
    OrderedMap<int, Shared<MainQuestData>> mainQuestList;  ///< made anew at each start
    int currSkull = 0;
    List<Shared<DailyQuestData>> dailyQuestDataMain;
    List<Shared<DailyQuestData>> EST_dailyQuestData;
    bool dailyQuestClaimedBigRewardMain = false;
    bool EST_dailyQuestClaimedBigReward = false;
    bool dailyQuestClaimedBigRewardX2Main = false;
    bool EST_dailyQuestClaimedBigRewardX2 = false;
    std::int64_t EST_dailyQuestResetTime = 0;
    List<Shared<NewQuestData>> dailyBattlePassQuest;
    int questCard = 0;
    OrderedMap<int, int> receivedDailyRewards;

    // --- Short-time event ---------------------------------------------------------------------------------

    OrderedMap<int, int> EST_afkRewardStored;  ///< item -> amount
    std::int64_t EST_afkStartTime = 0;
    int EST_currentToken = 0;
    int EST_totalToken = 0;  ///< ever earned
    int EST_coin = 0;
    int EST_spinMachineLevel = 0;
    bool EST_activeTokenBoost = false;
    int EST_NumOfBossKill = 0;
    int EST_WheelTicket = 0;

    // --- Tickets, tokens and older events -----------------------------------------------------------------

    int hijackTicket = 0;
    int raidBossTicket = 0;
    int luckySpinnerTicket = 0;
    int lazyEventTokens = 0;
    int redempTokens = 0;
    bool isLazyEventPaidUser = false;
    bool firstTimeShowX2Token = true;
    int battlePassTier = 0;
    List<int> eventBoxes;  ///< pairs of box id and count
    int multiTokenInBattle = 1;
    List<int> ReceivedMysteryRewards;
    List<int> ReceivedMysteryRewardsType;
    int MysteryReceivedRank = 0;
    List<std::string> MysteryEventDatas;
    List<int> newSpinNoti;
    List<int> newSpinReward;
    std::string raidBoss_SaveData_QV2;  ///< JSON text of the raid-boss mode
    OrderedMap<std::string, int> eventItems;
    bool haveStartBulletRushReward = false;
    bool haveStartSurvivalCupReward = false;
    List<int> claimLegacyCollectionQuestRewards;
    int legacyCollectionMainMissionCompleted = 0;
    std::string lazyEventCDNSuffix;
    bool hadGetLoginReward = false;
    List<int> trialMissionClaimReward;
    bool IsReceiveFacebookReward = false;
    bool IsReceiveDiscordReward = false;
    bool IsClaimRewardWelcomeMail = false;
    bool IsClaimRewardCompensationMailNewVersion72 = false;

    // --- Tutorial -----------------------------------------------------------------------------------------

    int tutorialCheckPoint = 0;
    bool playedMission_3 = false;
    int tutorialStep = 1;  ///< of the main tutorial; saving begins at its end
    int tutorialStep2 = 1;
    int tutorialStep3 = 1;
    bool tutorialStep2Active = false;
    bool tutorialStep3Active = false;
    bool hasShowedTutorialRage = false;
    bool hasShowedTutorialAidKit = false;
    bool hasShowedSneakPeekVenom = false;
    List<int> TutorialNodeTriggered;
    List<int> listTutorialHandEvent;
    List<int> CutSceneMapPlayed;

    // --- Settings -----------------------------------------------------------------------------------------

    float sensitivity = 1;
    bool _isEnableSoundBG = true;  ///< music; see isEnableSoundBG
    bool _isEnableSoundEffect = true;
    bool isMuted = false;  ///< silence while the map loads: not the player's wish, and never saved
    bool isAutoBuyAmmo = true;
    bool isFastAnim = false;
    int showDamageType = 2;
    bool isUseNotification = true;
    bool isNotifyPromoPack = true;
    bool isNotifyDailyQuest = true;
    bool isNotifyDaily = true;
    bool isControlRightHand = true;
    bool isRedBlood = true;

    // --- Sessions, daily gifts, ads and notifications -----------------------------------------------------

    std::int64_t lastLocalTimePlaying = 0;
    std::int64_t lastTimePlayed = 0;  ///< a file time
    bool hasCheckSession = false;
    bool isFirstSession = false;  ///< of the day
    int DailyRecallRewardLevel = -1;
    int dayFirstGetGift = 0;   ///< day number of the first daily gift
    int countLastDayGift = 0;  ///< and of the last one
    bool isRate5OK = false;
    int dayGetFreeFB = 0;
    List<std::string> usedGiftCode;
    int session_Perday = 0;
    int supplyBox_Count_PerDay = 0;
    std::string timeStartSession_PerDay;  ///< decimal ticks
    int sessionId = 0;                    ///< counts the starts
    int totalSession_Count = 0;
    int session_TimeStart = 0;
    int session_TimeLastOff = 0;
    int hasShow_PopUp_CheckNotification = 0;
    std::int64_t lastTimeAskNotification = 0;
    VideoAdsInfo dicVideoAdsInfo;
    int intersAdsTimelifeCounter = 0;
    int rewardedVideoAdsTimelifeCounter = 0;
    std::int64_t TimeDetectUserViewAds = 0;
    int watchSponsorTVCounter = 1;  ///< today

    // --- Where the player came from -----------------------------------------------------------------------

    std::string appsflyerMediaSource;  ///< empty: found the game without an advertisement
    std::string appsflyerCampaignID;
    std::string appsflyerSiteID;
    std::string appsflyerCPI;
    std::string appsflyerCampaignName;
    bool isUserFromSegmentAds = false;

    // --- Boosts, consumables, A/B tests and data version --------------------------------------------------

    QProject::BoosterManager BoosterManager;
    OrderedMap<int, std::int64_t> boostTime;  ///< boost -> end
    OrderedMap<int, int> boosts;
    List<int> unlockedBoostIDs;
    OrderedMap<int, int> consumables;
    List<int> unlockedConsumableIDs;
    OrderedMap<int, std::string> abTestUserData;  ///< test -> the player's variant
    int breakChangeDataVersion = 0;               ///< 0: not recorded
};

}  // namespace QProject
