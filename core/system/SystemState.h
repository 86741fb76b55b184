#pragma once

#include <memory>

#include "core/Game.h"
#include "core/definitions/GameState.h"

namespace engine {
class SceneObject;
}

namespace QProject {

enum class RovivuModel : std::int32_t;

class AnimationLoader;
class IShowDmgTarget;
class PlayerController;
class RovivuBase;
class RovivuPoolManager;
struct ConfigPlayerPositionRecord;
struct RaidbossRecord;

/// The state of the application itself: where the game is, and the battle that runs. See QSystem.
struct SystemState {
    // --- Game state ---------------------------------------------------------------------------------------

    GameState gameState = GameState::GAME_STATE_NONE;      ///< see QSystem::gameCurState
    GameState gameNextState = GameState::GAME_STATE_NONE;  ///< carried out by the next frame
    GameState gameOldState = GameState::GAME_STATE_NONE;
    SubMapState subMapState = SubMapState::MAP_STATE_NONE;  ///< see QSystem::subMapState
    SceneID curSceneID = SceneID::Splash;                   ///< last asked of the loading manager
    MissionType missionType = MissionType::Normal;          ///< see QSystem::missiontype
    QProject::SubMissionType SubMissionType = QProject::SubMissionType::None;

    // --- The battle ---------------------------------------------------------------------------------------

    List<Handle<PlayerController>> players;
    Handle<PlayerController> player;     ///< the local one; none outside of a battle
    Handle<IShowDmgTarget> BigTargetHp;  ///< whose health the bar along the top shows
    int curMissionSelect = 0;            ///< place on the map that was selected
    int curBattleIDSelect = 0;           ///< battle being prepared or played
    bool isGamePaused = false;
    bool isGameStarted = false;  ///< the count-down is over
    bool isGameEnded = false;
    bool endBattle = false;
    bool isWin = false;                   ///< see QSystem::SetIsWin
    bool isHoldPauseButton = false;       ///< it doesn't react: the battle is decided
    float battleStart = 0;                ///< scaled time
    float battleDuration = 0;             ///< in scaled seconds, known at its end
    int rovivuRemainInBattle = 0;         ///< zombies that are still to be killed
    List<Handle<RovivuBase>> listBosses;  ///< the living ones
    List<RovivuModel> AllZbTypeInBattle;  ///< kinds that the next battle loads, each once, the boss first
    int current_FarmModeMission = 0;      ///< level of the farm that is played
    bool IsExitBattle = false;
    Shared<RaidbossRecord> raidbossInfo;                             ///< the raid boss being fought
    List<Shared<ConfigPlayerPositionRecord>> raidbossplayerposlist;  ///< places still free around it
    float battleTimeScale = 1;                                       ///< when a battle starts
    float curTimeScale = 1;  ///< the last one that wasn't 0; kept while paused

    // --- The run ------------------------------------------------------------------------------------------

    bool had_init_system = false;  ///< the work of the first frame is done
    bool playing_video = false;    ///< over the whole screen; nothing else runs
    bool isNewUser = false;
    bool IsNewRegisterUser = false;
    bool isDataLoadOK = false;           ///< the player's data is complete; nothing is saved before
    bool isGameResourceChanged = false;  ///< there is something to save
    bool isFirstTimeWorldMap = true;     ///< not shown yet
    bool ShowWorldMap = false;
    bool isUseCheat = false;  ///< developer mode
    bool after_initscene = false;
    bool afterFirstLoading = false;
    bool s_isRestartSession = false;
    float sessionTimeCount = 0;  ///< real seconds
    float realTimeStartPlayingGame = 0;
    float realTimePausingGame = 0;
    std::int64_t playingTimeInMin = 0;
    int playingSession = 0;
    float orginalAspect = 0;                ///< of the screen, width by height
    List<Handle<SceneObject>> listBtnBack;  ///< open panels that take the back key themselves
    std::string advertisingId;
    List<ModelLOD> supportedLODs = {ModelLOD::Hi};  ///< models that the device can show
    QProject::RovivuQuality rovivuQuality = QProject::RovivuQuality::High;  ///< see QSystem::rovivuQuality
    float minSensitivity = 0.1f;
    float maxSensitivity = 3;

    float _scaleGO = 0;  ///< see QSystem::scaleGO; 0: not asked for yet

    // --- Frame rate ---------------------------------------------------------------------------------------

    bool IsRecordingFPS = false;
    List<int> fpsBuffer;     ///< rates of the last frames; empty until the first one
    int fpsBufferIndex = 0;  ///< place of the next
    int frameRange = 60;     ///< frames that count
    std::string fpsValue;
    int AverageFPS = 0;
    int HighestFPS = 0;
    int LowestFPS = 0;

    // --- Start-up and pause -------------------------------------------------------------------------------

    std::string dataControlVersion;  ///< of the shipped tables
    bool waitToDownloadingDataController = true;
    bool isGameLogoShowing = true;
    bool isClickPlay = false;
    bool _callEnterGameTrigger = false;  ///< what follows Play once is still due
    bool isPauseGameBoxShowing = false;
    bool isSoftPauseGame = false;  ///< the pause box holds the sounds
    bool isMaxRank = false;
    bool IsOnLanguageChooseState = false;        ///< the older choice of language is open
    std::int64_t downloadCDNCurrentProcess = 0;  ///< bytes done of the download that a screen shows

    // --- Set by the developer console ---------------------------------------------------------------------

    bool isAccountAllowCheat = false;
    int cheatHp = 0;  ///< above 0: the player's health in developer mode
    bool isCheatForceOverHeat = false;
    bool camFogDepend = false;  ///< the camera sees as far as the fog lets it
    int endlessOffsetWave = 0;
    OrderedMap<std::string, std::string> cheatBundleNames;       ///< bundles that others stand for
    List<std::string> listSkillCheat;                            ///< skills of skins that are always on
    bool EnableGod = false, Exa = false, EnablePhoenix = false;  ///< the same for three more

    // --- For the next battle, and after it ----------------------------------------------------------------

    bool checkShowCutScene = false;
    bool useNeverRepair = false;
    bool playedRaidBoss = false;  ///< its screen is shown again afterwards
    bool playedFarmMode = false;
    bool TriggerLowMemory = false;
    double totalRovivu_HPLost = 0;
    std::shared_ptr<AnimationLoader> animLoader;
    Handle<RovivuPoolManager> zombilePool;  ///< see QSystem::RovivuPool
    Handle<SceneObject> sniperBullet;       ///< the one that the camera follows
    Handle<SceneObject> explorerPrefab, spider_explorerPrefab, explorer_Player;  ///< templates
};

}  // namespace QProject
