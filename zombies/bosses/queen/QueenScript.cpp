/*
 * Walks the flat list of a script one action at a time: the caller sets phaseIndex, then
 * GetNextAction moves actionIndex on and, at the end of a loop, jumps to where that phase goes on.
 */
#include "zombies/bosses/queen/QueenScript.h"

#include <algorithm>

#include "core/CDebug.h"
#include "engine/base/Format.h"

namespace QProject {

QueenAction QueenScript::At(int index) const {
    const List<int>& actions = actionPhase.ActionPhases;
    return index < actions.size() ? QueenAction(actions[index]) : QueenAction::EndLoop;
}

int QueenScript::GetPhaseIndex(float ratio) const {
    // Tested from the last phase down, so with falling thresholds the lowest one reached wins:
    // PhaseHp {1, 0.6, 0.3} and a ratio of 0.5 give phase 1. Entry 0 is never read.
    for (int phase = actionPhase.PhaseHp.size() - 1; phase > 0; --phase) {
        if (ratio <= actionPhase.PhaseHp[phase]) return phase;
    }
    return 0;
}

int QueenScript::GetCurrentLoopId() const {
    int loops = 0, firstLoop = 0, afterLastLoop = 0;
    for (int index = 0; index < actionPhase.ActionPhases.size(); ++index) {
        if (At(index) == QueenAction::EndLoop) afterLastLoop = index + 1;
        if (At(index) != QueenAction::BeginLoop) continue;
        if (loops == 0) firstLoop = index;
        // A phase that has just risen starts behind the previous loop's end, so its lead-in plays
        // once; a repeat goes straight to its BeginLoop.
        if (loops++ == phaseIndex) return phaseIndex > oldPhaseIndex ? afterLastLoop : index;
    }
    return firstLoop;
}

QueenAction QueenScript::GetNextAction() {
    if (actionIndex < 0) return QueenAction::None;
    if (At(++actionIndex) == QueenAction::EndLoop) {
        actionIndex = GetCurrentLoopId();
        CDebug::Log(format("queen GetCurrentLoopId{0}", actionIndex));
        oldPhaseIndex = phaseIndex;
    }
    if (At(actionIndex) == QueenAction::BeginLoop) ++actionIndex;
    if (At(actionIndex) != QueenAction::EndLoop) return At(actionIndex);
    --actionIndex;  // an empty loop; its end is met again
    return QueenAction::None;
}

int QueenScript::SummonGroup() const {
    int summons = 0;
    for (int index = 0; index <= actionIndex; ++index) summons += At(index) == QueenAction::SpawnRovivus;
    return summons - 1;
}

}  // namespace QProject
