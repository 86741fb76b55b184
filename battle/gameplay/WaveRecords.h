#pragma once

#include <string>

#include "battle/BattleTypes.h"
#include "core/Game.h"
#include "core/definitions/RovivuModel.h"
#include "engine/object/SceneObject.h"

namespace QProject {

class RovivuBase;
struct ConfigChallengeMissionRecord;

/// A zombie of a wave: when and where it comes.
struct WaveRovivu {
    int index = 0;        ///< in the battle's list of zombies
    int spawnPoint = 0;   ///< of flying kinds: their route or area
    float delayTime = 0;  ///< seconds after the wave's start
    int idInMission = 0;
    bool Summoned = false;  ///< comes only when a boss calls it
    int SummonGroup = 0, SummonVariant = 0;
};

/// The same zombie, taken from the pool.
struct RovivuSpawned {
    Handle<SceneObject> rovivuTrans;  ///< none until it is taken
    Handle<QProject::RovivuBase> rovivuBase;
    int rovivuId = 0;
    int rovivuType = 0;  ///< a RovivuModel
    int spawnPointIndex = 0;
    float rovivuMoveSpeed = 0;
    std::string rovivuAction;
    bool spawnImmediately = false;  ///< with the opening of the battle, not by its wave
    std::string highlightColor;
    float baseScore = 0;   ///< multiplies its hit points too
    bool isBonus = false;  ///< of the AR mode
    bool hasCome = false;  ///< to the field
};

/// One wave of a battle. The lists run side by side: one entry for each zombie.
struct GPWave {
    List<WaveRovivu> zombies;
    List<Shared<RovivuSpawned>> rovivuList;
    List<int> rovivuIndexList;
    List<int> rovivuSpawnPointList;
    /// Held back until a boss calls them.
    List<std::pair<WaveRovivu, Shared<RovivuSpawned>>> zombiesOfBoss;
    int totalAmountRovivu = 0;
    int remainRovivu = 0;  ///< not spawned yet
    int maxRovivus = 0;    ///< at once on the field
    Shared<RovivuSpawned> zombileBoss;
    List<Shared<RovivuSpawned>> otherBoss;
};

/// The challenge of a battle and how far it got. Without one, the field has to be cleared.
struct ChallengeChecker {
    ChallengeType challengeType = ChallengeType::ClearTheMap;
    RovivuModel killRovivuType = RovivuModel::None;
    float CountTarget = 0;
    int victimNameId = 0;
    float SurviveTime = 0;  ///< seconds left
    int KillRovivuByType = 0;
    int KillRovivu = 0;
    ChallengeFailedCondtion failedCondition = ChallengeFailedCondtion::None;
    int failedParam = 0;

    void Init(const ConfigChallengeMissionRecord& row);
    void SetUpChallengeSurvival(int seconds);
};

}  // namespace QProject
