/*
 * Describes the game's states, battle modes and scenes to the engine by name.
 */
#include "core/definitions/GameState.h"

#include "engine/object/Describe.h"

namespace QProject {

DESCRIBE_ENUM(GameState, GAME_STATE_NONE, GAME_STATE_SPLASH, GAME_STATE_CHECK_REQUIREMENT,
              GAME_STATE_CHECK_SAVEGAME, GAME_STATE_LOADING_MAP, GAME_STATE_MAP, GAME_STATE_LOADING_SENCE,
              GAME_STATE_FASTLOGIN, GAME_STATE_ACTION_PHRASE, GAME_STATE_IGM, GAME_STATE_DOWNLOAD_CDN);

// The enum skips 6, so a place in this list is not a value: FarmMode is the twentieth name and has
// the value 20, not 19.
DESCRIBE_ENUM(MissionType, Normal, Trial, Endless, Challenge, Sniper, AR, CrossbowEventTrialTarget,
              CrossbowEventTrialRovivu, CrossbowEventTrialBullseye, TrialMissionEvent, RaidBoss, TrialSkin,
              TrialSpecialGun, Extreme, CashMission, P2P, SideMission, RaidBoss_QV2, EventShortTime,
              FarmMode);

// Here too the values have gaps: RailRoad stands at index 8 but is scene 9.
DESCRIBE_ENUM(SceneID, Splash, Map, Hospital, Bridge, Prison, Subway_Station, City_Corner, Slum, RailRoad,
              ChinaTown, Biolab, Harbour, Mall, End, Winter_Town, RefugeeCampInside, RefugeeCampOutside,
              RefugeeCampTop, RefugeeCampGround, Jungle1, Jungle2, City, RovivuHouse);

}  // namespace QProject
