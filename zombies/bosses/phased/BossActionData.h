#pragma once

#include "core/Game.h"
#include "engine/assets/DataAsset.h"

// What the bosses with phases do, and in which order. Each has a data file of its own. An action is a number
// of the boss's `ActionState`; `PhaseHp` holds the shares of its hit points at which its phases end.

namespace QProject {

struct BatQueen2024ActionPhaseItem {
    List<float> PhaseHp;
    List<int> ActionPhases;
    float ActiveReplicaHPThreshold = 0;
};

struct Chief2023ActionPhaseItem {
    List<float> PhaseHp = {0, 0, 0};
    List<int> ActionPhases;
};

struct Rocky2022ActionPhaseItem {
    List<float> PhaseHp = {0, 0, 0};
    List<int> ActionPhases;
};

struct PhaseHP {
    int Phase = 0;  ///< the ripper's `PhaseAttackType`
    float HpThreshold = 0;
};

struct RipperBoss2023ActionPhaseItem {
    List<PhaseHP> PhaseHp;
    List<int> ActionPhases;
};

struct Sailor2022AttackPhase {
    List<float> PhaseHp = {1};
    List<int> ActionPhases, BeforeRageActions, AfterRageActions;
};

struct BatQueen2024ActionData : DataAsset {
    List<BatQueen2024ActionPhaseItem> Actions;
};
struct Chief2023ActionData : DataAsset {
    List<Chief2023ActionPhaseItem> Actions;
};
struct Rocky2022ActionData : DataAsset {
    List<Rocky2022ActionPhaseItem> Actions;
};
struct RipperBoss2023ActionData : DataAsset {
    List<RipperBoss2023ActionPhaseItem> Actions;
};
struct Sailor2022ActionData : DataAsset {
    List<Sailor2022AttackPhase> Actions;
};

}  // namespace QProject
