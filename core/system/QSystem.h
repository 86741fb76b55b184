#pragma once

#include <functional>
#include <memory>
#include <utility>

#include "core/EmptyOperations.h"
#include "core/EventManager.h"
#include "core/Game.h"
#include "data/economy/TradeOptions.h"
#include "engine/math/Vector3.h"
#include "engine/object/Component.h"

namespace engine {
class Bundle;
class Date;
class Image;
class Label;
class Pool;
class Picture;
class Sprite;
class SpriteAtlas;
class Texture;
struct Color32;
}  // namespace engine

namespace QProject {

enum class BoostType : std::int32_t;
enum class CheckSaveLoadResult : std::int32_t;
enum class ConsumableType : std::int32_t;
enum class CountryUseLanguages : std::int32_t;
enum class GameState : std::int32_t;
enum class Language : std::int32_t;
enum class MissionType : std::int32_t;
enum class PriceType : std::int32_t;
enum class RovivuModel : std::int32_t;
enum class RovivuQuality : std::int32_t;
enum class SubMapState : std::int32_t;
enum class TradeFeature : std::int32_t;

struct BattleConfig;
struct ItemConfig;
struct MisssionInfo;
struct UpgradeWeaponRecord;
class ConfigMission;
class ConfigRecommend;
class PlayerController;
class RovivuBase;
class RovivuPoolManager;
class ConfigRecommendPack;
class ConfigRecommendPackItem;
class ConfigRovivu;
class UserData;
struct ChangeEvents;
struct DamageLog;
struct FeatureState;
struct LoadDataResponse;
struct LoginResponse;
struct RecommendPackRecord;
struct RovivuRecord;
struct SkillSpAbConfig;
struct SettingViewActionEvent;
struct SkinData;
struct SystemState;

/// The game system: the state of the game as a whole, and the operations through which every feature reads
/// and changes the player's data. It stands in the first scene and lives as long as the session.
///
/// Data lies in records, each with a header of its own, so that a new field rebuilds little. Operations are
/// grouped by theme below; each group has the source file that it names. New ones join their theme.
class QSystem : public Component, public empty::OfQSystem {
public:
    QSystem();
    ~QSystem() override;

    /// None before the first scene is loaded; it is never made on demand.
    static Handle<QSystem> instance();
    /// The bus for game states and battles. The screens' own bus belongs to GameDirector.
    static EventManager& Events();

    UserData& userData;      ///< data/UserData.h
    SystemState& state;      ///< core/system/SystemState.h
    FeatureState& features;  ///< core/system/FeatureState.h
    ChangeEvents& changes;   ///< core/system/ChangeEvents.h
    DamageLog& damageLog;    ///< data/weapons/DamageLog.h

    // Parts of guns that missions and the farm once gave.
    static constexpr int FRAGMENT_DROP_MAIN_MISSION = 3, FRAGMENT_DROP_PER_WAVE_ENDLESS = 3;
    static constexpr int LIMIT_MODULE_FARMED = 500;

    // Set in the scene.
    bool isLoadData = true;  ///< read the local save; off in test scenes
    /// New players begin with the tutorial, and nothing is saved before its end.
    bool isShowFirstPlay = true;
    bool showFps = false;
    bool showRAM = false;
    bool UseTestLevelDesign = false;       ///< in developer mode the test of the missions' design runs
    Handle<SceneObject> systemInfoCanvas;  ///< shows the two above
    Handle<Label> lbNotify;                ///< for short notices; see ShowNotify
    Handle<SceneObject> paymentObj;
    Handle<Pool> meshPool, explorerPool;
    Handle<SceneObject> goLangChoose;  ///< the choice of language on the splash screen
    Handle<SceneObject> goPopup;       ///< shows a downloaded picture; see DownloadPopup
    Handle<Picture> popupTex;

    // --- Creation and first frame (core/system/Creation.cpp) ----------------------------------------------

    void created() override;
    void started() override;
    void destroyed() override;
    /// The data version of the shipped content.
    static std::string LoadVersion();

    // --- Game states (core/system/GameStates.cpp) ---------------------------------------------------------

    GameState gameCurState() const;
    void SetGameCurState(GameState value);
    SubMapState subMapState() const;
    void SetSubMapState(SubMapState value);
    MissionType missiontype() const;
    void SetMissiontype(MissionType value);

    /// Asks for a state. The next frame enters it; of several requests the last one counts.
    void SwitchState(GameState nextState);
    void frame() override;
    /// Places the player in the battle that is being set up.
    void Init();
    Handle<RovivuPoolManager> RovivuPool();  ///< of the persistent object "System"
    /// A short text that fades.
    void ShowNotify(const std::string& text);

    // --- Start-up (core/system/StartUp.cpp) ---------------------------------------------------------------

    /// Starts the outside services and the download of newer tables; the splash screen asks for it.
    void init_sdks();
    /// What arrived, or nothing, is in use from now on.
    void Process4BinaryController();
    void SuperMenuPlay();  ///< Play on the splash screen

    // Around every scene load.
    void StartSceneLoading();
    void EndSceneLoading();

    void CheckShowPopUp_AskPermissionNotification();
    void ActiveTutorialInviteFriends();
    std::string GetUrlEventBundle() const;
    bool IsWorldMapEnable() const;
    bool IsWorldMapActive();      ///< it is shown, and nothing covers it
    bool IsFirstLoading() const;  ///< or still waiting for Play
    Routine WaitWorldMap();
    /// A battle's scene could not be opened.
    void AskAfterSceneDownload(const std::string& bundleName, bool hasNetwork);

    // --- Pause, quit and restart (core/system/Pause.cpp) --------------------------------------------------

    void applicationPaused(bool paused) override;
    void applicationFocused(bool focused) override;
    void PauseGame();
    void ResumeGame();
    void CheckUpdateTimePlayingGame();

    void AskToExitGame();
    void DoPreApplicationQuit();                       ///< saves first
    void ApplicationQuitWithoutSaveData(float delay);  ///< in seconds
    void RestartGame(float waitingTime);               ///< closes; the player starts the game again
    void DestroyedGame();  ///< unloads all that was downloaded; nothing may show it any more

    void ShowGamePausedBox();
    void HideGamePausedBox();

    // --- Server login and time (core/system/ServerLogin.cpp) ----------------------------------------------

    void AskServerAtBeginning();  ///< as soon as there is a network
    /// The callback gets the reply; it isn't called when the server doesn't answer.
    void LoginToServer(const std::function<void(const LoginResponse&)>& onNext = {});
    void GetServerTimeOnly(const std::function<void()>& onNext = {});
    /// Daily gifts go by this time from now on. A date that isn't set changes nothing.
    void InitWithServerTime(const Date& time);
    std::int64_t RealServerTimeTicks() const;
    /// Calls back as soon as a server has told the time.
    void WaitServerTime(const std::function<void()>& callback);

    // Both ask whether the game's services are up, and set isNetworkAvailable.
    void CheckInternetConnection();  ///< once at the start; only a clear no counts
    /// The callback is dropped when the owner is gone.
    void QuickCheckNetworkShell(Handle<SceneObject> owner = nullptr,
                                const std::function<void(bool isUp)>& callback = {});

    // --- Cloud save prompts (core/system/CloudSync.cpp) ---------------------------------------------------

    /// What the server keeps, for the screen where the player chooses; see features.crtPowerOnCloud.
    void HandleResponseAskUserData(int code, const LoadDataResponse& reply);
    /// Signs in if need be and opens that screen.
    void QuickRemindUserSyncData(const std::function<void()>& callback = {});
    // Questions, before the download and the upload below.
    void DetectDataOnCloudAndAskUser(const std::function<void()>& yes, const std::function<void()>& no);
    void AskUserToSaveDataToCloud(const std::function<void()>& yes, const std::function<void()>& no);
    /// The outcome waits for the world map, or is shown at once. The callback gets the code of QClient.
    void QuickSaveGameOnCloud(bool onWorldMap, const std::function<void(int code)>& callback);
    /// Replaces the player's data. Out of a running game (`callFromIG`) the game closes afterwards.
    void QuickEnterGameByLoadDataFromCloud(bool callFromIG, const std::function<void()>& callback = {});
    void AskSyncDataAtTutorial();                              ///< when a copy was found at the sign-in
    void OnCheckSaveGameComplete(CheckSaveLoadResult result);  ///< of the older prompts; enters the game
    void SignInGoogle();
    void LoginFBSuccessCB();

    // --- Language (core/system/Language.cpp) --------------------------------------------------------------

    void SetLanguage(Language forceLang);
    void ChangeLang(int lang);  ///< a CountryUseLanguages value, for the older screens
    CountryUseLanguages langUseByCountry() const;
    void RefreshAllLabelInGuiManager();  ///< their texts in the present language
    /// For a settings screen that stands in a scene: what was accepted is saved and heard.
    void OnSettingChange(const SettingViewActionEvent& event);

    // --- Performance and memory (core/system/Performance.cpp) ---------------------------------------------

    void StartRecordFps();
    void StopRecordFps();
    void UpdateBuffer();  ///< with the frame that has just passed
    static bool isLowMemory();
    static std::int64_t GetFreeMemory();  ///< in bytes

    // Scenes are made for a window that is at least 1.6 times as wide as high.
    void OKChangeRes();                            ///< lowers one that is too narrow
    Routine WaitForScreenChange(bool fullScreen);  ///< the same after a change between window and screen
    float scaleGO();  ///< of things that fit the usual screen, to fit the one that the game began on

    // --- New day (core/system/NewDay.cpp) -----------------------------------------------------------------

    /// Whether the player comes back on a later day; then what is shown once a day is shown again.
    void CheckNewDayLocal();

    // --- Selected mission and places in battle (core/system/MissionSelection.cpp) -------------------------

    MisssionInfo GetCurMissionSelect();
    Shared<BattleConfig> GetConfigByID(int battleId, MissionType mode);
    Shared<BattleConfig> GetConfigByID(int battleId) { return GetConfigByID(battleId, missiontype()); }
    Shared<ConfigRovivu> GetConfigRovivu() const;  ///< raid bosses have their own
    std::uint16_t GetPlayerPosIndex();
    void ResetPlayerPos();  ///< places the player, and the point that zombies walk to
    /// The free places nearest to the boss, in no order.
    List<Vector3> GetRaidBossPlayerPositions(const Vector3& boss, int players) const;
    void RemoveRaidBossPlayerPosition(const Vector3& position);
    bool IsAllDead() const;

    // --- Outside services and switches (core/system/ServiceHooks.cpp) -------------------------------------

    static std::string GetAdvertisingId();
    std::string GetUserId() const;
    bool isPaidUser() const;
    int GetUserTypeLTV() const;  ///< 0 to 9 by the money spent
    void SetUserPropertiesFirebase();
    void FetchFirebaseRemoteConfigs();
    void CheckingAppsflyerConversionData();
    /// Without network it tells the player instead.
    void ExecuteFunctionWithNetworkStatus(const std::function<void()>& callback);
    void ActivityBtnClick();
    void OpenStoreToRate();
    void CheckSpecialOfferAndTargerUserOffer();  ///< no special offer of the server's is due any more
    static bool IsUseRovivuSpawnV2(const Shared<BattleConfig>& battle);
    static bool IsUseRovivuSpawnV3(const Shared<BattleConfig>& battle);

    // Features that are over; their screens still ask.
    static constexpr bool IsFirebaseTargetUserOffer_Y() { return true; }
    static constexpr bool IsUseNew100LevelDesign() { return false; }
    static constexpr bool IsPiggyBankUnlock() { return false; }
    static constexpr bool CM_IsActive() { return false; }
    static constexpr int GetCurrentChallengeMissionId(int /*gunId*/) { return -1; }
    static constexpr int GetCurPieceNum(int /*difficulty*/) { return 0; }
    static constexpr int GetDiffStar(int /*difficulty*/) { return 0; }
    static constexpr int GetTimeOfTrialBoost(int /*boost*/) { return 0; }
    static constexpr const char* GetBoostItemLogFromTracker(int /*boost*/, int /*endValue*/) { return "na"; }
    static constexpr std::nullptr_t GetCurChallenge() { return nullptr; }
    static constexpr int GetCurChallengeBiasHealth() { return 0; }

    void FetchInboxAsync();  ///< has the service fill the player's mailbox, then reads it
    void GetMailboxData();
    void CheckMailBox() { GetMailboxData(); }
    void CheckToCreateUser(const std::string& globaluserid);  ///< makes the player known to that service

    // --- Offer without ads (core/system/AdFreeOffer.cpp) --------------------------------------------------

    /// No ads for so many days, from the moment when the server's time is known.
    void SubscriptionAdsOffer_Register(int days);
    void SubscriptionAdsOffer_UnRegister();
    bool IsSubscriptionAdsOffer();
    void CheckStatusSubscriptionAdsOffer();  ///< at each game entry

    // --- Privacy policy (core/system/PrivacyPolicy.cpp) ---------------------------------------------------

    /// Asks for consent when that is due; calls back after the answer, or at once.
    void ShowGDPRPolicy(const std::function<void()>& callback);

    // --- Pictures from web addresses (core/system/WebPictures.cpp) ----------------------------------------

    /// For addresses out of other players' records: only HTTPS is followed. Each is fetched once in a run.
    void LoadImageFromUrlToImage(const std::string& address, const Handle<Image>& image);
    static Handle<Sprite> ConvertTextureToSprite(const Handle<Texture>& texture);
    /// The event's icon, for the world map.
    void DownloadResourceForEvent(const std::string& mapIcon, const std::string& eventItemIcon);
    void DownloadPopup(const std::string& popupImageURL);  ///< shown as soon as the world map is there

    // --- The player enters the game (core/system/EnterGame.cpp) -------------------------------------------

    void EnterGameTrigger();       ///< makes the call below due
    void CallEnterGameTrigger();   ///< once after Play
    std::string Get3rdId() const;  ///< how outside services know the player; may be empty
    void IncreaseTrackingSessionPerDay(int count);

    // --- Downloads at the start (core/system/Downloads.cpp) -----------------------------------------------

    void DownloadBinaryData();
    void Wait4InitBundleManager();
    void Process4FirstBundleController();  ///< what arrived of the first bundles is in use from now on
    void LoadLuckySpinnerConfig();
    void RefreshAllGameConfigs();  ///< with the values that were set from outside
    void Init_Ads();
    /// Asks for a restart as soon as the map is loading.
    Routine OpenPopupAskRestartGameWhenCompleteLoadBundle(float delay);

    // --- Bundles of events (core/system/EventBundles.cpp); they land in the slots of BundleUtil -----------

    Routine DownloadEventBundleData();  ///< with the event's scene
    void DownloadEventInWorldMap() { start(DownloadEventBundleData()); }
    Routine LoadEventBundleData();
    void ProcessEventBundleData();
    // Each does nothing when its bundle is there.
    void LoadSupplyStationNewUserBundle();
    void LoadTrialMissionEventBundle();
    void LoadCashMissionEventBundle();
    void LoadOfferCampaignEventBundle();
    static std::string GetUrlSupplyStationNewUserEventBundle() { return "SupplyStationNewUser.qvobj"; }
    static std::string GetUrlTrialMissionEventBundle() { return "EventTrialMission.qvobj"; }
    static std::string GetUrlCashMissionEventBundle() { return "CashMission.qvobj"; }

    // --- What a battle needs (core/system/BattleDownloads.cpp) --------------------------------------------

    /// Names of the bundles with a battle's zombies that aren't on the device yet; `cached` gets the others.
    List<std::string> GetRovivuBunldeNeedDownload(const Shared<BattleConfig>& battle,
                                                  const Shared<ConfigMission>& missions,
                                                  List<std::string>& cached, bool isFirst = false);
    /// Fills state.AllZbTypeInBattle, but only for the battle that comes first of those looked at.
    void GetAllZbTypeInBattle(const Shared<BattleConfig>& battle, const Shared<ConfigMission>& missions,
                              bool isFirst);
    void CollectZbTypesOfMainMission(int battleId);  ///< the same by a battle's number
    void DownloadRovivuBundle(const std::string& name) { DownloadRovivuBundles({name}); }
    void DownloadRovivuBundles(const List<std::string>& names);  ///< one after the other

    /// Fetches bundles for a screen, one set at a time: another one is refused, which `ended` tells at once.
    /// Who asks for the running set again takes it over. Nobody is told when the owner is gone.
    void DownloadBundles(const Handle<SceneObject>& owner, const List<std::string>& names,
                         const std::function<void(bool isComplete)>& ended);
    bool IsDownloadingBundles() const;
    void GiveUpDownloadBundles();  ///< nobody is told; another set can be asked for
    void ClearMiscBundle();        ///< unloads what the sets have brought

    void LoadOrDownloadSceneFromMission(const std::string& bundleName);
    Routine LoadOrDownloadScene(std::string sceneName);     ///< the other downloaded scenes leave the memory
    bool IsSceneOnItsWay() const;                           ///< the download for a mission still runs
    static std::string GetLocalSceneNameById(int sceneID);  ///< of the five that always ship; else empty
    bool IsCachedScene(int sceneID) const;                  ///< also true for those that ship with the game

    // --- Guns, skins and their skills (core/system/SkinDownloads.cpp) -------------------------------------

    // What the failure callback of a request gets.
    static constexpr int kSkinNotStarted = 1;  ///< it is here already, or there is no network
    static constexpr int kSkinOnItsWay = 0;    ///< for somebody else; one of the callbacks follows
    static constexpr int kSkinMissing = -1;    ///< it didn't come, or its bundle has no picture

    /// A gun ("AK47"), skin ("AK47_4"), glove or drone: its picture and materials, then the bundle of its
    /// skills, then its gun. A silent request is tried without a network, too.
    void RequestDownloadSkinFromCDN(const std::string& spriteName,
                                    const std::function<void(const std::string& name)>& onSuccess,
                                    const std::function<void(int code)>& onFailure, bool silentDownload);
    void CheckAndDownloadBasicGun(const std::string& gun) { RequestDownloadSkinFromCDN(gun, {}, {}, true); }
    /// Requested now, and again by `DoDownloadSkinEarly` when the server's bundles are known.
    void PushToWaitingDownloadEarly(const std::string& name);
    void DoDownloadSkinEarly();
    void RequestDownloadEquipedGun();  ///< with the skins in use
    void RequestDownloadOwnGun();      ///< with every skin of which the player has a part
    void CheckDownloadSkillBundle(const std::string& skinname);

    static bool IsSkinInCache(const std::string& name);  ///< its picture and its skills
    static Handle<Sprite> GetSpriteFromCDN(const std::string& name);
    static bool IsGunSkinLoaded(const std::string& name);
    static bool IsBasicGunLoaded(const std::string& gunName);  ///< also true for a built-in model
    static bool IsLoadAllGoldenSkins();

    /// The atlas of that name out of the bundle of that name; nobody is called when it doesn't come.
    static Routine DownloadSpriteBundle(std::string name, std::function<void(Handle<SpriteAtlas>)> onSuccess);
    static void PushUtilBundleIntoList(const std::string& name, const Handle<Bundle>& bundle);
    static void ClearUtilBundles();

    // --- New player (data/NewPlayer.cpp) ------------------------------------------------------------------

    void InitDataPlayerDefault();
    /// A record for every gun, with an entry of 0 parts for each of its skins.
    static OrderedMap<std::string, SkinData> InitDefaultGunSkin();

    // --- Local save (data/save/Saving.cpp, data/save/Loading.cpp); its text forms: data/SaveForms.h

    /// Writes everything at once; for changes that must not be lost. Also runs inside of a SettingsBatch, so
    /// it opens none itself.
    void SaveGameLocal();
    void SaveGame();  ///< when there is something to save; to the cloud too
    /// The same as SaveGameLocal, even in the tutorial: a restored cloud save is worth keeping at once.
    void StoreGame();
    bool LoadGameLocal();
    // Parts of it that also change by themselves.
    void SaveDailyQuestLocal();
    void SaveDicMissionPos();  ///< of the space that the player is in

    void SaveTutorialCheckPoint(int checkPoint);
    /// A player who left the first tutorial goes on behind the battle that he won last.
    Routine SetupTutorialCheckPoint();  // core/system/TutorialCheckPoint.cpp
    void SaveUserPlayedMission_3(bool isPlayed);
    void SaveHasShowedTutorialRage(bool hasShowed);
    void SaveHasShowedSneakPeekVenom(bool hasShowed);

    void ClearDataLocal();   ///< the player begins anew
    void OnChangeAllData();  ///< announces money and level
    /// Asks the player to allow notices, once a week at most.
    void CheckAskPermissionNotificationV2();

    // --- Properties and change events (data/economy/Properties.cpp) ---------------------------------------

    std::string getNetworkStatus() const { return isNetworkAvailable() ? "ONLINE" : "OFFLINE"; }
    bool isNetworkAvailable() const;  ///< the services are up, as last heard, and the device is online
    void SetIsNetworkAvailable(bool value);

    // Fields of userData whose changes are announced.
    void SetLevel(int value);              ///< may bring the first armour
    void SetLevelQuestMission(int value);  ///< and the player's level, which is the same
    void SetCurrSkull(int value);
    void SetIdGunSale(int value);
    void SetLazyEventTokens(int value);
    void SetLegacyCollectionMissionProgress(int value);
    void SetQuestCard(int value);
    void SetSpecialOfferBuyStatus(int value);

    bool CanLevelUp() const;
    void UpdateSkull(int amount, bool invi = true);
    void AddArmor();                ///< the first one is a gift, from a certain level on
    void AddPassEXP(int value);     ///< only its floating text
    void CallDoneToLoadGameData();  ///< the world map is shown
    // Each raises the event of its name; see ChangeEvents.
    void CallCheckPromoNotification();
    void CallCheckWorldMapEquipmentNotification();
    void CallCheckSaleOffEventNotification();
    void CallCheckShopShowNoticeProgressionPack();
    void CallCheckShowNoticeOnIconProgressionPack();
    void CallFirstEndlessMissionComplete();
    void CallFirstRaidbossMissionComplete();
    void CallFirstChallengeMissionComplete();
    void CallMissionDownloadUpdateStatus();
    void CallMissionChange();
    void CallEquipedItemsChange();
    void CallInventoryBoostItemChange();
    void CallBattlePassTierChange();
    void CallLegacyCollectionProgressChange();
    void CallLazyEventTokensChange();
    void CallSkinSaleOffChange();
    void CallQuestComplete();
    void CallUnlockDailyQuest();
    void CallResetDailyQuest();

    // The battle.
    bool IsGameEnd() const;
    void SetIsWin(bool value);
    Handle<RovivuBase> boss() const;  ///< the first of the living ones
    bool MissionTypeChallangeMode() const;
    bool IsBeaconMode() const;
    bool IsInTrialSkinMode() const;
    bool IsPlayLongRangeMap() const;
    bool IsPlayLongRangeMapV2() const;
    List<Handle<PlayerController>> GetPlayersInRange(const Vector3& fromPoint, float radius) const;
    void SetRovivuQuality(RovivuQuality value);  ///< and loads the map anew
    float scaleGO() const;                       ///< of what was made for 16:10, on a narrower screen

    // --- Cash and gold (data/economy/Cash.cpp) ------------------------------------------------------------

    // Below 0: spends. What the player can't pay spends nothing and offers the missing money; afterwards
    // features.isSpentMoneySuccess and isSpentGoldSuccess tell.
    void AddGameMoney(int value, TradeFeature tradeLocation, const TradeOptions& options = {});
    void AddPayMoney(int value, TradeFeature tradeLocation, const TradeOptions& options = {});
    // Without a floating text. These never refuse: they take what is there.
    void AddGameMoneyInvi(int value, TradeFeature tradeLocation, const TradeOptions& options = {});
    void AddPayMoneyInvi(int value, TradeFeature tradeLocation, const TradeOptions& options = {});
    // Gifts of cash for one of the two spaces, wherever the player is.
    void AddSpecialSpaceGameMoney(int value);
    void AddBaseGameMoney(int value);

    // --- Tickets, tokens and event counters (data/economy/Tickets.cpp) ------------------------------------

    // Below 0: spends. Features compare with the price first. `invi`: without a floating text, which stays
    // for `destroyTime` seconds.
    void AddWheelTicket(int value, bool invi);
    void AddESTCoin(int value, bool invi);
    void AddESTToken(int value, bool invi);
    void AddHijackTicket(int value, bool invi, float destroyTime = 2);
    void AddRaidBossTicket(int value, bool invi, float destroyTime = 2);
    void AddLuckySpinnerTicket(int value, bool invi);
    // These spend nothing when there are too few.
    void AddLazyEventTokens(int value, bool invi = true);  ///< those gained count as the next kind too
    void AddRedempTokens(int value, bool invi = true);

    // --- Items, gift codes and boxes (data/economy/Items.cpp) ---------------------------------------------

    void AddSkinPart(int gunid, int skinid, int number, bool invi = true);
    void AddSkinPartVisual(int gunid, int skinid, int number);  ///< the floating text only

    void AddUsedGiftCode(const std::string& value);
    bool CheckUsedGiftCode(const std::string& value) const;

    int GetRedempBoxAmount(int boxid) const;
    void AddRedempBox(int boxid, int value);
    void UpdateRedempBox(int boxid, int value, bool invi = true);  ///< adds, and announces it

    Shared<ItemConfig> GetDefaultGun(int slot) const;   ///< every player has it
    Shared<UpgradeWeaponRecord> GetDefaultGun() const;  ///< the first one, at level 1
    void FixedWrongEquipWeapon();  ///< slots with guns that the player doesn't own get the default ones
    void SetupEquipment() { FixedWrongEquipWeapon(); }
    /// The present level of the gun in a slot; none without a gun that the player owns.
    Shared<UpgradeWeaponRecord> GetCurEquipedGun(int indexEquip);
    Shared<UpgradeWeaponRecord> GetCurEquipedGunBattle(int indexEquip) {
        return GetCurEquipedGun(indexEquip);
    }
    std::string GetLogDetail_Weapons();  ///< "M1911:3,empty:0"
    // The same of kinds that are no longer carried.
    static std::string GetLogDetail_EquipmentItems() { return {}; }
    static std::string GetLogDetail_BoostItems() { return {}; }
    static std::string GetLogDetail_ConsumeItems() { return {}; }

    // Parts of guns are no longer kept.
    static constexpr bool HaveAnyFragments() { return false; }
    static constexpr int GetFragments(int /*gunid*/) { return 0; }
    static constexpr bool SubFragment(int /*gunid*/, int amount) { return amount < 1; }

    // --- Purchases and offers (data/economy/Purchases.cpp) ------------------------------------------------

    /// Store products bought, oldest first.
    List<std::string> GetPrevPurchasedArr() const;
    List<std::string> GetTrimmedPrevPurchasedArr(int limit) const;  ///< the last ones only
    std::string GetTrimmedPrevPurchase(int limit) const;            ///< joined by ";"
    bool UserBoughThisSKU(std::string_view sku) const;

    int GetGunID(std::string_view sitem) const;  ///< of the gun with that picture name, or -1
    /// The number at the end of the icon's name; -1 without one, or without the gun.
    int GetSkinIndex(std::string_view sitem, std::string_view icon) const;
    /// The player owns all guns and skins of the pack, and it holds nothing else of use.
    bool canSkipPromoPack(const RecommendPackRecord& rec, const ConfigRecommendPackItem& items) const;
    /// The same for the first pack of a recommendation.
    bool IsOfferSkinExistFromUserStock(int checkId, const ConfigRecommend& cfRecommend,
                                       const ConfigRecommendPack& cfRecommendPack,
                                       const ConfigRecommendPackItem& cfRecommendPackItem) const;

    // Purchases by promotion are no longer recorded.
    bool IsBoughtRecommendPack(int /*packID*/, auto /*type*/) const { return false; }
    bool IsBoughtAnyPackInPromoType(int /*packID*/, auto /*type*/) const { return false; }
    bool IsBoughtPackInPromoType(int /*packID*/, int /*packIndex*/, auto /*type*/) const { return false; }
    bool IsBoughtAllPackInPromoType(int /*packID*/, auto /*type*/) const { return false; }
    bool IsIgnoredPackInPromoType(int /*packID*/, int /*packIndex*/, auto /*type*/) const { return false; }
    List<Shared<RecommendPackRecord>> GetPromoRecommend(int /*promoType*/, auto /*type*/) const { return {}; }
    List<Shared<RecommendPackRecord>> GetPromoRecommendById(int /*packId*/, auto /*type*/) const {
        return {};
    }
    static List<Shared<RecommendPackRecord>> GetSpecialCashPackFromUserData() { return {}; }

    // --- List of missions (data/MissionList.cpp) ----------------------------------------------------------

    // Each slot of the world map shows one mission; others may wait for it.
    void RemoveMissionById(int battleId);       ///< it was won, and its slot shows the next one
    void RemoveMission(int keyRemove);          ///< its slot stays empty
    void RemoveAfterEndMission(int keyRemove);  ///< only marks it as ended

    /// How far the player has come: the highest mission that was open in this run; at least 1.
    int GetHighestMissionID();
    int GetLowestMissionID();  ///< the greatest number when none is open
    int GetHighestMissionId_ForTracking();
    std::string GetDisplayMissions();  ///< "12;15;"

    Shared<BattleConfig> GetMainMissionBattleConfigById(int battleId);
    bool IsBossMission(const MisssionInfo& mission);
    int MaxNonLoopMission() const;  ///< the last one that isn't computed
    static constexpr int GetIDBattleTutorial() { return 1; }

    // The selected one.
    Shared<BattleConfig> GetCurBattleSelect();
    double GetCurrentPowerSuggest();
    double GetBossWeapointHpRate();  ///< the power that a boss's weak points are made for
    void ResetMissionType();

    void CheckToShowRatingPopup(int missionId);                      ///< after a win
    void UpdateBattleResultForPromoTrigger(int level, bool result);  ///< see features.winInRow
    void UpdateBattleResultForUpgradeGunSuggestion();                ///< see features.failBattleIdList

    // --- Guns by their strength (data/weapons/GunOrder.cpp). The shop shows the weakest first -------------

    int GetIndexInshopFromId(int gunId);     ///< place in the shop; 0 for a gun that it doesn't show
    int GetGunIdFromIndexInShop(int index);  ///< beyond the last place the last gun; never a crossbow

    // Of the two guns carried.
    Shared<UpgradeWeaponRecord> GetStrongerGun();
    Shared<UpgradeWeaponRecord> GetStrongerGunCMv2();  ///< a crossbow only beside nothing else
    int GetStrongerGun(int gun1, int gun2);
    // Of all that the player owns, crossbows aside.
    Shared<UpgradeWeaponRecord> GetStrongestGunInventory();
    int GetStrongestGunIdInStock(const List<int>& excluded) const;
    // The picture name and the level; an empty text and 0 without a gun.
    void QueryStrongestGun(std::string& gunName, int& gunLevel);
    void QueryStrongestGunInInventory(std::string& gunName, int& gunLevel);
    /// The strongest gun that an open mission suggests.
    Shared<UpgradeWeaponRecord> GetStrongestGunSuggestInMission();
    int GetBestGunForSale();

    // --- Guns owned and carried (data/weapons/OwnedGuns.cpp) ----------------------------------------------

    void EquipedItems(int slot, int itemId);
    void EquipGun(const Shared<UpgradeWeaponRecord>& gunRecord);  ///< as the first gun
    void SwitchItemsEquiped();
    void CheckEquipIfNeed(int gunid);  ///< makes it the first gun, in place of the weaker one
    bool HaveEquipGun(int gunid);
    void UndoGunToken();  ///< the gun on loan goes back

    bool CheckHaveGun(int idGun) const;
    bool IsGunUnlock(int idGun) const { return CheckHaveGun(idGun); }
    bool isOwnedGun(std::string_view gunName) const;
    /// Sets the level of all guns. `unlock`: the player gets this one.
    void InventoryUpdate(int itemID, int level, bool unlock);
    void UnlockItem(int idGun);  ///< it can be had from now on
    void RemoveGun(int idGun);
    void DeleteGun(int gunid);  ///< it can be had again
    bool IsGunSale(int id);
    void UnlockAllGuns();  ///< for the developer console

    // --- Skins of guns (data/weapons/OwnedSkins.cpp) ------------------------------------------------------

    bool isOwnedGunSkin(std::string_view picName, int skin) const;  ///< or a part of it
    bool isOwnedGunSkin(std::string_view skinName) const;           ///< by its key, as in AK47_3
    bool HaveSkin(std::string_view picname, int skinindex) const;   ///< all its parts
    void UnlockGunSkinOnly(const std::string& picName, int skin, bool autoEquip);
    /// A gun, or a skin with what it needs; a gun that isn't owned is not given along with a skin.
    void UnlockGunByEvent(int idGun, int skin, bool equip);
    void UnlockGunByEvent(std::string_view picName, int skin);
    void DeleteSkin(std::string_view picname, int skinindex);
    float GetCashBuffBySkin() const;  ///< factor of a battle's cash
    int TotalSkins() const;
    bool ShowInGunShop(std::string_view gunPic) const;  ///< a skin by its key
    std::string GetGloveName(int glovesId) const;
    void UnlockAllGunSkins();  ///< for the developer console

    // --- Armour and ammunition (data/weapons/Armour.cpp) --------------------------------------------------

    int GetCurArmorPriceUpgrade(PriceType& typePrice) const;  ///< of the next level
    void UpgradeCurrentArmor();                               ///< asks first
    void UpgradeCurrentArmorOK();
    Color32 GetColorArmor(std::string& hpShow) const;  ///< from white to red as it wears down; and 30/60
    int GetCurArmorPriceRepair();

    /// In battles the supply has no end.
    static constexpr int ReloadAmmo(int /*currentBullet*/, int /*clipSize*/, int /*idGun*/) {
        return 1342177280;
    }
    void AddBulletGun(int idGun, int bulletAdd);
    int GetCurBulletGun(int idGun) const;
    void BuySomeBullet(int idItem);  ///< a clip; whoever calls it takes the money
    bool CheckCanBuySomeBullet(int idItem);
    bool CheckCanBuySomeBullet(const Shared<UpgradeWeaponRecord>& configCur) const;
    /// They become common ones again. The callback is told how many the stock doesn't cover, if so.
    void RemoveSpecialBullet(int gunID, int curSpecialBullet,
                             const std::function<void(int)>& setCurBullet = {});
    void ManualSendLogSourceSinkBuyBullets();

    // --- Damage and shots of the battle (data/weapons/DamageLog.cpp) --------------------------------------

    void BeginDamageLog();
    void ClearLogDmg();
    void LogDamage(int gunId, double damage);  ///< as it was rolled for a shot
    void LogDamageGun(int gun, double damage);
    void LogDamageGun(double damage);  ///< with the gun of GetLogGunId
    void LogDamageBoost(BoostType boost, double damage);
    void LogDamageConsumable(ConsumableType consumable, double damage);
    void LogTotalDamageGun(double damage);
    void LogBurnDamage(double damage);
    void LogShotTaken();
    void LogHeadshot();
    void LogGunConfig(const Shared<UpgradeWeaponRecord>& weaponConfig);
    int GetLogGunId();  ///< the gun in the player's hands, or the last one that was; -1 before any

    double GetDamageGun(int gunID) const;
    double TotalDmgFromGun(int gunId) const { return GetDamageGun(gunId); }
    double TotalDmgFromBoost(BoostType boost) const;
    double TotalDmgFromConsumable(ConsumableType consumable) const;
    int GetShotTaken(int gunId) const;
    int GetHeadshotCount(int gunId) const;
    void QueryMostDamageGun(std::string& gunName, int& level);  ///< of the two guns carried

    // --- Player segments and tracking (data/Segments.cpp) -------------------------------------------------

    bool IsFreeUser() const;
    bool IsOrganicUser() const;  ///< not brought by an advertisement
    int PlayedDay() const;       ///< days between the first and the last daily gift
    int InstallDay() const;      ///< days since the first start
    int LastPurchasedDay() const;
    float AveragePaidAmount() const;
    bool IsItemUnlockWithCash(const Shared<ItemConfig>& item) const;
    int GetCurrentLangFromUserInfo() const;  ///< a CountryUseLanguages value
    bool MysteryEventV2() const;

    // Amounts below 1 don't count.
    void IncreaseTrackingTotalGoldsReceive(int amount);
    void IncreaseTrackingTotalCashesReceive(int amount);
    void IncreaseTrackingTotalMainMissionPlayedCounter(int amount);
    void IncreaseTrackingTotalCompletedDailyQuest(int amount);
    void IncreasePlayingBattleCounter();
    void SaveReceivedDailyRewards();
    void SetInfoFCP(MissionType missionType, int missionId, bool isWin);

    std::pair<int, int> GetSuggestGunChallenge(int battleId);  ///< gun and level, or -1 and -1
    bool ChallengeModeActivated() const;
    void SetBattleUseChallengeMode(int battleId, bool active);

    Routine DelayPlaySound(std::function<void()> callback);  ///< in the next frame
    void DoLoadCfRovivuTips(std::string_view json);
    void AppsOpenAttribution(const std::string& result);  ///< what the link says that opened the game

    // --- Feature switches. Tests and features that are over: their places still ask -----------------------

    static constexpr bool IsSpecialCashPackVisible() { return false; }
    static constexpr int GetLastGunTrialId() { return 10; }
    static constexpr int GetDemoSkillStyle() { return 0; }
    static constexpr bool IsABTestGameSpeed() { return false; }
    static constexpr bool IsABTestChallengeModeV3() { return false; }
    static constexpr bool IsChallengeModeV2() { return true; }
    static constexpr bool IsBattePassUSTheme() { return false; }
    static constexpr bool IsBattlePassUS() { return false; }
    static constexpr bool IsEnableFirstConversionPacks() { return false; }
    static constexpr bool IsFirebaseIncreasePlayerHPTutorial_Y() { return true; }
    static constexpr bool IsFirebaseTriggerPackActive() { return false; }
    static constexpr bool IsFirebaseABTesting_NewTutorial() { return false; }
    static constexpr bool IsFirebaseABTesting_SupplyStationLoop() { return false; }
    static constexpr bool IsFirebaseABTesting_MedalSystemV3() { return false; }
    static constexpr bool IsFirebaseABTesting_AchievementV2() { return false; }
    static constexpr bool IsFirebaseABTesting_NewGunUpgradeSystem() { return false; }
    static constexpr bool IsFirebaseABTesting_GunUpgradeV2() { return false; }
    static constexpr bool IsFirebaseABTesting_NewDifficulty() { return false; }
    static constexpr bool IsFirebaseABTesting_ImproveFrankenstein() { return true; }
    static constexpr bool IfChallengeModeAvailableAllGun() { return false; }
    static constexpr bool IfChallengeModeAvailableByEquipGun() { return false; }
    static constexpr bool IfReachMinimumMission() { return false; }
    static constexpr bool HaveModuleOrTechBoxFree() { return false; }
    static constexpr bool HaveModuleBoxFree() { return false; }
    static constexpr bool HaveTechBoxFree() { return false; }
    static constexpr bool IsGunHavePromoteSystem(int /*gunId*/) { return false; }
    static constexpr int GetGunEquipTech() { return -1; }
    static constexpr bool hasAllBoost() { return false; }
    static constexpr bool CheckIfPermanentBoost(int /*id*/) { return false; }
    static constexpr bool IsSupplyStationEventActive() { return false; }
    static constexpr bool IsCashMissionEventActive() { return false; }
    static constexpr bool IsChinaTownMap() { return false; }
    static constexpr bool IsEndlessUnlock() { return false; }
    static constexpr bool IsRaidbossUnlock() { return false; }
    static constexpr bool IsSpecialMission(const auto& /*battle*/) { return false; }
    static constexpr bool IsGunUnlockV2(const auto& /*gun*/) { return true; }
    static constexpr bool IsOwnGlove(std::string_view /*glovename*/) { return false; }
    static constexpr int grenadesCount() { return 0; }
    static constexpr int CybernetikBox() { return 0; }
    static constexpr float factorAnimationTutorialSpeed() { return 1; }
    static std::string GetChallengeMissionDes(int /*gunId*/) { return {}; }
    static std::string GetTechLogStrByGun(int /*gunId*/) { return {}; }

    // Rewards of kinds that are no longer kept. Tables still name them.
    static List<int> GetFragmentCanDropInBattle() { return {}; }
    static bool AddGunModuleTokens(int /*value*/, bool /*invi*/ = true) { return false; }
    static bool AddTechTokens(int /*value*/, bool /*invi*/ = true) { return false; }

    // --- Other queries (data/Queries.cpp) -----------------------------------------------------------------

    /// The abilities of a branch of the tree, added up once; see Skill_Type. Branch 0: all of them.
    Shared<SkillSpAbConfig> GetTotalSkillByBranch(int branch);
    static void AddConfig(SkillSpAbConfig& configTotal, const SkillSpAbConfig& config);
    Shared<SkillSpAbConfig> GetTotalSkill() { return GetTotalSkillByBranch(0); }
    Shared<SkillSpAbConfig> GetTotalFireSkill() { return GetTotalSkillByBranch(1); }
    Shared<SkillSpAbConfig> GetTotalIceSkill() { return GetTotalSkillByBranch(2); }
    Shared<SkillSpAbConfig> GetTotalLightningSkill() { return GetTotalSkillByBranch(3); }
    Shared<SkillSpAbConfig> GetTotalFireEnvirSkill() { return GetTotalSkillByBranch(4); }
    Shared<SkillSpAbConfig> GetTotalFireMiniGrenadeSkill() { return GetTotalSkillByBranch(5); }
    Shared<SkillSpAbConfig> GetTotalFireSpecialSkill() { return GetTotalSkillByBranch(6); }
    Shared<SkillSpAbConfig> GetTotalWildLotusSkill() { return GetTotalSkillByBranch(13); }
    Shared<SkillSpAbConfig> GetDecimatorSkill() { return GetTotalSkillByBranch(15); }
    static int GetOverHeatLevel(int gunID, int& percentDam, float percentProgress);

    void ReloadConfigMissions();  ///< each at the slot of its place

    // Of aiming; the slider goes from 0 to 1.
    void SetSensitivity(float valueSlider);
    float GetValueSliderSen() const;
    float GetSensitivity() const;
    void SetDataSensitivity(float value);

    static float TimePlayRovivuAppear(int type);  ///< seconds of that AppearanceType
    static bool IsBossType(int zb);               ///< for a kind of zombie
    static bool IsCentralBossMission(const Shared<BattleConfig>& battle);
    bool IsWaveBasedBossMission(const Shared<BattleConfig>& battle) const;
    Shared<RovivuRecord> GetFirstBossFromWaveBasedBossMission(const Shared<BattleConfig>& battle) const;

    static bool IsScene(std::string_view val);  ///< the bundle of a battle scene
    bool ComplexMap() const;
    bool IsPlayOnClinedMap() const;
    static constexpr bool IsPlayExtraLongMap() { return true; }

    /// Draws up to `total`, and finds the first threshold that isn't below; -1 without one.
    static int GetRewardIndex(int total, const List<int>& thresholds);
    // Two digits each, as in 09:05.
    static std::string ParseMinute(float second);
    static std::string ParseSecond(float second);

private:
    Routine DelayShowPopup(float delayTime);
    void GiveSkin(const std::string& picName, int skin, int partsWithoutRow, bool equip);
    Routine ShowOfflineNotice();
    Routine LoginWhenOnline();
    void LoginAndSetTime();
    void AskTimeService(bool callInitFirstTimeWhenSuccess);
    void EnterGameAfterDownload();
    Routine AskSyncDataBeginTutorial(float waitTime);
    Routine FetchInbox();
    Routine ReadMailbox();
    void BeginSubscriptionAdsOffer();
    void LoadPlayer();
    void CheckSystemInfo();
    void init_system();
    void ShowFrameRate();
    bool TakesBackKey();  ///< then the frame ends there
    void EnterState();
    void EnterLoadingMap();
    void EnterMap();
    void EnterLoadingSence();
    void EnterActionPhrase();
    void ReturnToLastScreen();
    void PlaceRaidBossPlayers();
    void AddPlayedMinutes();
    void CountPlayTime();
    Routine CheckActiveTutorialInviteFriends();
    Routine WaitForApplicationQuit(float delay);
    Routine WaitForRestart(float waitingTime);
    void WidenWindow(const Vector2& size);
    void BackToForeground();
    void GoToBackground();

    struct Records;
    explicit QSystem(std::unique_ptr<Records> records);
    std::unique_ptr<Records> records;
};

}  // namespace QProject
