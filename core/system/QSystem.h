#pragma once

#include <functional>
#include <memory>

#include "core/EmptyOperations.h"
#include "core/EventManager.h"
#include "core/Game.h"
#include "core/system/FeatureSwitches.h"
#include "engine/math/Vector3.h"
#include "engine/object/Component.h"

namespace engine {
class Label;
class Pool;
class Picture;
}  // namespace engine

namespace QProject {

enum class CountryUseLanguages : std::int32_t;
enum class GameState : std::int32_t;
enum class Language : std::int32_t;
enum class MissionType : std::int32_t;
enum class RovivuQuality : std::int32_t;
enum class SubMapState : std::int32_t;

struct BattleConfig;
struct MisssionInfo;
class PlayerController;
class RovivuBase;
class RovivuPoolManager;
class ConfigRovivu;
class UserData;
struct ChangeEvents;
struct FeatureState;
struct SettingViewActionEvent;
struct SkinData;
struct SystemState;

namespace theme {
class Money;
class Tickets;
class Items;
class Purchases;
class Properties;
class MissionList;
class GunOrder;
class OwnedGuns;
class OwnedSkins;
class Armour;
class DamageLog;
class Segments;
class Queries;
class AdFreeOffer;
class BattleDownloads;
class CloudSync;
class Downloads;
class EventBundles;
class ServerLogin;
class ServiceHooks;
class SkinDownloads;
class WebPictures;
}  // namespace theme

/// The game system: where the game is, what every feature asks of it, and the way to everything else: the
/// player's data and the operations that change it. It stands in the first scene and lives as long as the
/// session.
///
/// Records and themes have headers of their own, which only their users include, so that a new field or
/// operation rebuilds little: `system.money.AddPayMoney(...)` needs data/economy/Money.h. New operations join
/// a theme; the sections below hold what belongs to the life of the game itself.
class QSystem : public Component, public empty::OfQSystem, public FeatureSwitches {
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

    theme::Money& money;                      ///< data/economy/Money.h
    theme::Tickets& tickets;                  ///< data/economy/Tickets.h
    theme::Items& items;                      ///< data/economy/Items.h
    theme::Purchases& purchases;              ///< data/economy/Purchases.h
    theme::Properties& properties;            ///< data/economy/Properties.h
    theme::MissionList& missions;             ///< data/MissionList.h
    theme::GunOrder& gunOrder;                ///< data/weapons/GunOrder.h
    theme::OwnedGuns& guns;                   ///< data/weapons/OwnedGuns.h
    theme::OwnedSkins& skins;                 ///< data/weapons/OwnedSkins.h
    theme::Armour& armour;                    ///< data/weapons/Armour.h
    theme::DamageLog& damageLog;              ///< data/weapons/DamageLog.h
    theme::Segments& segments;                ///< data/Segments.h
    theme::Queries& queries;                  ///< data/Queries.h
    theme::AdFreeOffer& adFree;               ///< core/system/AdFreeOffer.h
    theme::BattleDownloads& battleDownloads;  ///< core/system/BattleDownloads.h
    theme::CloudSync& cloud;                  ///< core/system/CloudSync.h
    theme::Downloads& downloads;              ///< core/system/Downloads.h
    theme::EventBundles& eventBundles;        ///< core/system/EventBundles.h
    theme::ServerLogin& login;                ///< core/system/ServerLogin.h
    theme::ServiceHooks& services;            ///< core/system/ServiceHooks.h
    theme::SkinDownloads& skinDownloads;      ///< core/system/SkinDownloads.h
    theme::WebPictures& webPictures;          ///< core/system/WebPictures.h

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

    std::string getNetworkStatus() const { return isNetworkAvailable() ? "ONLINE" : "OFFLINE"; }
    bool isNetworkAvailable() const;  ///< the services are up, as last heard, and the device is online
    void SetIsNetworkAvailable(bool value);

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

    /// Lowers a window that is less than 1.6 times as wide as high. The game's screens don't ask for it.
    void OKChangeRes();
    Routine WaitForScreenChange(bool fullScreen);  ///< ends when the window has followed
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

    // --- The running battle (core/system/RunningBattle.cpp) ------------------------------------------------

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

    // --- Privacy policy (core/system/PrivacyPolicy.cpp) ---------------------------------------------------

    /// Asks for consent when that is due; calls back after the answer, or at once.
    void ShowGDPRPolicy(const std::function<void()>& callback);

    // --- The player enters the game (core/system/EnterGame.cpp) -------------------------------------------

    void EnterGameTrigger();       ///< makes the call below due
    void CallEnterGameTrigger();   ///< once after Play
    std::string Get3rdId() const;  ///< how outside services know the player; may be empty
    void IncreaseTrackingSessionPerDay(int count);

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

private:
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
