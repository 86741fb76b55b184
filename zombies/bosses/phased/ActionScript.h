#pragma once

#include "core/Game.h"
#include "engine/base/List.h"

namespace QProject {

/// Where a boss is in its script. The script is its entrance, opening actions, and for each phase a block
/// that an end marker closes; of a block, what follows the loop marker comes again and again.
class ActionScript {
public:
    /// How a kind of boss writes and reads its scripts.
    struct Rules {
        int BeginLoop = 0, EndPhase = 0;  ///< the numbers of the markers
        bool jumpBeginsLoop = false;      ///< a later block is a loop as a whole, without a marker
        bool countsBlocks = false;        ///< phase k is block k, and not the one after the present
    };

    ActionScript() = default;
    ActionScript(const Rules& rules, List<int> actions) : rules_(rules), ActionPhases(std::move(actions)) {}

    int Next();  ///< 0 when there is none
    int Current() const { return At(_actionIndex); }
    void StepBack() { --_actionIndex; }  ///< `Next` answers the present action again
    void Skip() { ++_actionIndex; }
    void SkipRestOfBlock();
    /// The next step leads into that phase's block, if there is one.
    void FindExpectedNextPhaseAction(int phase);

    int size() const { return ActionPhases.size(); }
    bool Contains(int action) const { return ActionPhases.contains(action); }
    int CountSoFar(int action) const;  ///< up to the present one, and with it

private:
    int At(int index) const { return index >= 0 && index < size() ? ActionPhases[index] : 0; }
    int EndOfBlock(int from) const;  ///< the size, when no marker follows

    Rules rules_;
    List<int> ActionPhases;
    int _actionIndex = 0;
    int _afterLoopActionIndex = -1;  ///< where the present loop begins
    int _expectedNextAction = -1;    ///< where the next phase begins, once it is due
};

}  // namespace QProject
