#pragma once

#include "zombies/bosses/phased/BossActionData.h"

namespace QProject {

enum class QueenAction : std::int32_t {
    None = 0,
    Appear = 1,
    Idle = 2,
    Move = 3,
    Scratch = 4,
    Shield = 5,
    HideBegin = 6,
    HideLoop = 7,
    HideEnd = 8,
    BloodSucking = 9,
    BloodBlind = 10,
    Replica = 11,
    Dead = 12,
    BeginLoop = 13,
    EndLoop = 14,
    Stun = 15,
    SpawnRovivus = 16
};

/// Where the queen is in her script: one loop for each phase. A new phase begins when the running loop ends,
/// with the actions that stand before its own loop. The very first entry is never played.
struct QueenScript {
    BatQueen2024ActionPhaseItem actionPhase;
    int actionIndex = 0;
    int phaseIndex = 0;
    int oldPhaseIndex = 0;  ///< at the last end of a loop

    int GetPhaseIndex(float ratio) const;  ///< for that share of her hit points
    QueenAction GetNextAction();           ///< `None` where the script breaks its rules
    bool HasReplicaStep() const { return actionPhase.ActionPhases.contains(int(QueenAction::Replica)); }
    int SummonGroup() const;  ///< of the present summon; the script's first is 0

private:
    QueenAction At(int index) const;
    int GetCurrentLoopId() const;  ///< where it goes on after the end of a loop
};

}  // namespace QProject
