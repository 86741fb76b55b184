#pragma once

#include <functional>
#include <memory>

#include "core/EventManager.h"
#include "core/Game.h"
#include "engine/math/Vector3.h"
#include "engine/object/Component.h"

namespace engine {
class Date;
class Label;
class Pool;
}  // namespace engine

namespace QProject {

enum class GameState : std::int32_t;
enum class Language : std::int32_t;
enum class MissionType : std::int32_t;
enum class RovivuQuality : std::int32_t;
enum class SubMapState : std::int32_t;
enum class TradeFeature : std::int32_t;

struct BattleConfig;
struct ItemConfig;
struct MisssionInfo;
struct UpgradeWeaponRecord;
class ConfigRecommend;
class RovivuPoolManager;
class ConfigRecommendPack;
class ConfigRecommendPackItem;
class UserData;
struct ChangeEvents;
struct FeatureState;
struct LoadDataResponse;
struct LoginResponse;
struct RecommendPackRecord;
struct SkinData;
struct SystemState;

/// The game system: the state of the game as a whole, and the operations through which every feature reads
/// and changes the player's data. It stands in the first scene and lives as long as the session.
///
/// Data lies in records, each with a header of its own, so that a new field rebuilds little. Operations are
/// grouped by theme below; each group has the source file that it names. New ones join their theme.
class QSystem : public Component {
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

    // Set in the scene.
    bool isLoadData = true;  ///< read the local save; off in test scenes
    /// New players begin with the tutorial, and nothing is saved before its end.
    bool isShowFirstPlay = true;
    bool showFps = false;
    bool showRAM = false;
    Handle<SceneObject> systemInfoCanvas;  ///< shows the two above
    Handle<Label> lbNotify;                ///< for short notices; see ShowNotify
    Handle<SceneObject> paymentObj;
    Handle<Pool> meshPool, explorerPool;
    Handle<SceneObject> goLangChoose;  ///< the choice of language on the splash screen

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
    void AskSyncDataAtTutorial();  ///< when a copy was found at the sign-in
    void SignInGoogle();
    void LoginFBSuccessCB();

    // --- Language (core/system/Language.cpp) --------------------------------------------------------------

    void SetLanguage(Language forceLang);
    void LangClick();

    // --- Performance and memory (core/system/Performance.cpp) ---------------------------------------------

    void StartRecordFps();
    void StopRecordFps();
    void UpdateBuffer();  ///< with the frame that has just passed
    static bool isLowMemory();
    static std::int64_t GetFreeMemory();  ///< in bytes
    void ClearColliderMapCache();

    // --- New day (core/system/NewDay.cpp) -----------------------------------------------------------------

    /// Whether the player comes back on a later day; then what is shown once a day is shown again.
    void CheckNewDayLocal();

    // --- Selected mission and places in battle (core/system/MissionSelection.cpp) -------------------------

    MisssionInfo GetCurMissionSelect();
    Shared<BattleConfig> GetConfigByID(int battleId, MissionType mode);
    Shared<BattleConfig> GetConfigByID(int battleId) { return GetConfigByID(battleId, missiontype()); }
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
    void ActivityBtnClick();
    void OpenStoreToRate();
    static bool IsUseRovivuSpawnV2(const Shared<BattleConfig>& battle);
    static bool IsUseRovivuSpawnV3(const Shared<BattleConfig>& battle);
    void FetchInboxAsync();  ///< has the service fill the player's mailbox, then reads it
    void GetMailboxData();

    /// No ads for so many days, from the moment when the server's time is known.
    void SubscriptionAdsOffer_Register(int days);
    void SubscriptionAdsOffer_UnRegister();
    bool IsSubscriptionAdsOffer();
    void CheckStatusSubscriptionAdsOffer();  ///< at each game entry

    /// Asks for consent when that is due; calls back after the answer, or at once.
    void ShowGDPRPolicy(const std::function<void()>& callback);

    // --- Downloads (core/system/Downloads.cpp) ------------------------------------------------------------

    void DownloadBinaryData();
    void DownloadSpriteBundle(const std::string& atlasName);
    void Wait4InitBundleManager();
    void LoadLuckySpinnerConfig();
    void CallEnterGameTrigger();  ///< once after Play
    void RequestDownloadEquipedGun();
    void LoadOrDownloadSceneFromMission(const std::string& bundleName);
    bool IsSceneOnItsWay() const;  ///< the download above still runs
    void LoadCdnAnim();
    /// Gathers the kinds of zombies that a battle can bring.
    void GetAllZbTypeInBattle(const Shared<BattleConfig>& battle);

    // --- New player (data/NewPlayer.cpp) ------------------------------------------------------------------

    void InitDataPlayerDefault();
    /// A record for every gun, with an entry of 0 parts for each of its skins.
    static OrderedMap<std::string, SkinData> InitDefaultGunSkin();

    // --- Local save (data/save/Saving.cpp, data/save/Loading.cpp); its text forms: data/SaveForms.h

    /// Writes everything at once; for changes that must not be lost. Also runs inside of a SettingsBatch, so
    /// it opens none itself.
    void SaveGameLocal();
    void SaveGame();  ///< when there is something to save; to the cloud too
    bool LoadGameLocal();

    // --- Properties and change events (data/economy/Properties.cpp) ---------------------------------------

    bool isNetworkAvailable() const;  ///< the services are up, as last heard, and the device is online
    void SetIsNetworkAvailable(bool value);

    // --- Cash and gold (data/economy/Cash.cpp) ------------------------------------------------------------

    // Below 0: spends. What the player can't pay spends nothing and offers the missing money.
    void AddGameMoney(int value, TradeFeature tradeLocation);
    void AddPayMoney(int value, TradeFeature tradeLocation);

    // --- Tickets, tokens and event counters (data/economy/Tickets.cpp) ------------------------------------

    // --- Items, fragments, gift codes and boxes (data/economy/Items.cpp) ----------------------------------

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
    List<Shared<RecommendPackRecord>> GetPromoRecommend(int /*promoType*/, auto /*type*/) const { return {}; }

    // --- List of missions (data/MissionList.cpp) ----------------------------------------------------------

    int GetHighestMissionID();
    Shared<BattleConfig> GetMainMissionBattleConfigById(int battleId);

    // --- Guns, skins, gloves and drones owned (data/weapons/OwnedGuns.cpp) --------------------------------

    void EquipedItems(int slot, int itemId);
    Shared<UpgradeWeaponRecord> GetStrongestGunInventory();
    int GetIndexInshopFromId(int gunId);
    Shared<UpgradeWeaponRecord> GetStrongerGunCMv2();  ///< of the two guns carried; a crossbow never wins
    Shared<UpgradeWeaponRecord> GetStrongerGun();      ///< of the two guns carried
    bool CheckHaveGun(int idGun) const;
    bool isOwnedGun(std::string_view gunName) const;
    bool isOwnedGunSkin(std::string_view skinName) const;  ///< by its key, as in AK47_3

    // --- Armour and ammunition (data/weapons/Armour.cpp) --------------------------------------------------

    void RemoveSpecialBullet(int gunId, int amount);  ///< they become common ones again

    // --- Gun statistics and play tracking (data/weapons/GunStatistics.cpp) --------------------------------

    // --- Damage and shots of the battle (data/weapons/DamageLog.cpp) --------------------------------------

    void ClearLogDmg();

    // --- Player segments and feature switches (data/Segments.cpp) -----------------------------------------

    bool IsABTestGameSpeed() const { return false; }  ///< the test is over
    int InstallDay() const;                           ///< days since the first start
    int LastPurchasedDay() const;                     ///< days since the last purchase
    float AveragePaidAmount() const;
    static constexpr bool IsFirebaseABTesting_NewTutorial() { return false; }

    // --- Other queries (data/Queries.cpp) -----------------------------------------------------------------

    static bool IsBossType(int zb);  ///< for a kind of zombie

private:
    Routine ShowOfflineNotice();
    Routine LoginWhenOnline();
    void LoginAndSetTime();
    void AskTimeService(bool callInitFirstTimeWhenSuccess);
    void ShowSyncScreen(const std::function<void()>& callback);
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
    void BackToForeground();
    void GoToBackground();

    struct Records;
    explicit QSystem(std::unique_ptr<Records> records);
    std::unique_ptr<Records> records;
};

}  // namespace QProject
