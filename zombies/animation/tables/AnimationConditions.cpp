/*
 * Turns a transition's comma-separated condition text into typed tests and checks them against a
 * zombie's variables. The constructor does all the parsing once, so isEligible only visits each
 * stored variant with ConditionHolds. A comparison with the wrong number of pieces throws from the
 * constructor, which leaves no half-built object behind.
 */
#include "zombies/animation/tables/AnimationConditions.h"

#include <algorithm>

#include "core/util/QUtil.h"
#include "engine/base/Text.h"
#include "zombies/animation/tables/AnimationViews.h"

namespace QProject {

namespace {

/// Tests one condition.
struct ConditionHolds {
    const AnimationVars& vars;

    // Both parts are needed: curDeltaTime counts from the entry into the current state, so it says
    // nothing about another one.
    bool operator()(const AnimationConditionDataExitTime& exit) const {
        return vars.curStateID == exit.stateID && vars.curDeltaTime >= exit.exitTime;
    }
    bool operator()(const AnimationConditionDataType<bool>& test) const {
        return AnimationConditions::Compare(test.operation, vars.GetBool(test.varName), test.value);
    }
    bool operator()(const AnimationConditionDataType<int>& test) const {
        return AnimationConditions::Compare(test.operation, vars.GetInteger(test.varName), test.value);
    }
    bool operator()(const AnimationConditionDataType<float>& test) const {
        return AnimationConditions::Compare(test.operation, vars.GetFloat(test.varName), test.value);
    }
};

}  // namespace

AnimationConditions::AnimationConditions(const AnimationTransitionsLoader& owner,
                                         const AnimationTransitionData& transition) {
    for (const std::string& item : split(transition.condition, ',', EmptyPieces::Drop)) {
        // "<int><CurrentStatus><==><3>" gives int, CurrentStatus, == and 3; the empty pieces
        // between > and < are dropped.
        const List<std::string> pieces = splitAny(item, "<>", EmptyPieces::Drop);
        if (contains(item, "ExitTime")) {
            if (pieces.size() != 2) continue;
            const int state = parse<int>(pieces[1]);
            // The fade is taken off the state's length: a state of 2 s with a fade of 0.3 s passes
            // from 1.7 s on.
            animConditions.emplace_back(
                AnimationConditionDataExitTime{state, owner.GetStateTime(state) - transition.fadeLength});
            hasExitConditions = true;
            continue;
        }
        if (pieces.size() != 4) throw FormatError("Format exception. Wrong condition !!!");
        if (pieces[0] == "bool") AddComparison(pieces, parse<bool>(pieces[3]));
        if (pieces[0] == "int") AddComparison(pieces, parse<int>(pieces[3]));
        if (pieces[0] == "float") AddComparison(pieces, QUtil::FloatParse(pieces[3]));
    }
}

template <class Type>
void AnimationConditions::AddComparison(const List<std::string>& pieces, Type value) {
    Compare(pieces[2], value, value);  // an unknown operator throws now, and not in every frame of a battle
    animConditions.emplace_back(AnimationConditionDataType<Type>{pieces[1], value, pieces[2]});
}

// An empty list holds at once, so a transition without conditions is eligible at every test; null
// variables never pass.
bool AnimationConditions::isEligible(const AnimationVars* variables) const {
    return variables && std::ranges::all_of(animConditions, [&](const AnimationConditionData& condition) {
               return std::visit(ConditionHolds{*variables}, condition);
           });
}

}  // namespace QProject
