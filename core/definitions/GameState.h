#pragma once

#include <cstdint>

namespace QProject {

/// What the game is doing as a whole.
enum class GameState : std::int32_t {
    GAME_STATE_NONE = 0,
    GAME_STATE_SPLASH = 1,
    GAME_STATE_CHECK_REQUIREMENT = 2,  ///< the splash screen waits for the player
    GAME_STATE_CHECK_SAVEGAME = 3,
    GAME_STATE_LOADING_MAP = 4,
    GAME_STATE_MAP = 5,
    GAME_STATE_LOADING_SENCE = 6,
    GAME_STATE_FASTLOGIN = 7,
    GAME_STATE_ACTION_PHRASE = 8,  ///< a battle runs
    GAME_STATE_IGM = 9,            ///< the menu inside of a battle
    GAME_STATE_DOWNLOAD_CDN = 10
};

/// The panel that is open over the world map.
enum class SubMapState : std::int32_t {
    MAP_STATE_NONE = 0,
    MAP_STATE_BATLE = 1,
    MAP_STATE_TIMINGGIFT = 2,
    MAP_STATE_SHOP = 3,
    MAP_STATE_BANK = 4,
    MAP_STATE_QUEST = 5,
    MAP_STATE_ACHIEVEMENT = 6,
    MAP_STATE_EVENT = 7,
    MAP_STATE_RECOMMENDPACK = 8,
    MAP_STATE_FRIENDLIST = 9,
    MAP_STATE_CHALLENGE = 10,
    MAP_STATE_CHALLENGEPOPUP = 11,
    MAP_STATE_BATTLE_PASS = 17,
    MAP_STATE_BUY_BATTLE_PASS = 18,
    MAP_STATE_GROUP_EVENT = 23,
    MAP_STATE_TRIAL_EVENT = 24,
    MAP_STATE_PROMOTE_SYSTEM_SHOP = 28,
    MAP_STATE_CARD = 31,
    MAP_STATE_BANK_QV2 = 32
};

/// The mode of a battle.
enum class MissionType : std::int32_t {
    Normal = 0,
    Trial = 1,
    Endless = 2,
    Challenge = 3,
    Sniper = 4,
    AR = 5,
    CrossbowEventTrialTarget = 7,
    CrossbowEventTrialRovivu = 8,
    CrossbowEventTrialBullseye = 9,
    TrialMissionEvent = 10,
    RaidBoss = 11,
    TrialSkin = 12,
    TrialSpecialGun = 13,
    Extreme = 14,
    CashMission = 15,
    P2P = 16,
    SideMission = 17,
    RaidBoss_QV2 = 18,
    EventShortTime = 19,
    FarmMode = 20
};

enum class SubMissionType : std::int32_t { None = 1, Pylon = 2 };

/// The scenes by number; battles from Hospital on.
enum class SceneID : std::int32_t {
    Splash = 0,
    Map = 1,
    Hospital = 2,
    Bridge = 3,
    Prison = 4,
    Subway_Station = 5,
    City_Corner = 6,
    Slum = 7,
    RailRoad = 9,
    ChinaTown = 10,
    Biolab = 12,
    Harbour = 13,
    Mall = 14,
    End = 17,  ///< no scene: a loading has finished
    Winter_Town = 23,
    RefugeeCampInside = 32,
    RefugeeCampOutside = 33,
    RefugeeCampTop = 34,
    RefugeeCampGround = 35,
    Jungle1 = 36,
    Jungle2 = 37,
    City = 38,
    RovivuHouse = 44
};

/// How finely a model is made.
enum class ModelLOD : std::int32_t { Hi = 0, Med = 1, Lo = 2 };

enum class RovivuQuality : std::int32_t { None = 0, High = 1, Mid = 2, Low = 3 };

}  // namespace QProject
