/*
 * Walks a boss through its flat list of actions. `Next` steps on, loops or takes a jump that
 * `FindExpectedNextPhaseAction` has left for it.
 */
#include "zombies/bosses/phased/ActionScript.h"

#include <algorithm>

#include "core/CDebug.h"
#include "engine/base/Format.h"

namespace QProject {

int ActionScript::Next() {
    if (_expectedNextAction > 0) {
        _actionIndex = std::exchange(_expectedNextAction, -1);
        if (rules_.jumpBeginsLoop) _afterLoopActionIndex = _actionIndex;
    } else if (_actionIndex >= 0) {
        ++_actionIndex;
    }
    if (Current() == rules_.BeginLoop) _afterLoopActionIndex = ++_actionIndex;
    // Without a loop the index becomes -1, where it stays, answering 0, until a jump.
    if (_actionIndex >= size() || Current() == rules_.EndPhase) _actionIndex = _afterLoopActionIndex;
    return Current();
}

int ActionScript::EndOfBlock(int from) const {
    while (from < size() && At(from) != rules_.EndPhase) ++from;
    return from;
}

void ActionScript::SkipRestOfBlock() {
    // Stops just before the marker, so `Next` lands on it and loops.
    _actionIndex = EndOfBlock(_actionIndex) - 1;
}

void ActionScript::FindExpectedNextPhaseAction(int phase) {
    CDebug::Log(format("FindExpectedNextPhaseAction {0}", _expectedNextAction));
    int begin = rules_.countsBlocks ? 0 : _actionIndex;
    // With end markers at 4 and 9, counted phase 2 goes from 0 to 5 to 10.
    for (int blocks = rules_.countsBlocks ? phase : 1; blocks > 0; --blocks) begin = EndOfBlock(begin) + 1;
    if (begin >= size()) return;
    _expectedNextAction = begin;
    CDebug::Log(format("---> FindExpectedNextPhaseAction {0}", begin));
}

int ActionScript::CountSoFar(int action) const {
    int count = 0;
    for (int i = 0; i <= _actionIndex; ++i) count += At(i) == action;
    return count;
}

}  // namespace QProject
