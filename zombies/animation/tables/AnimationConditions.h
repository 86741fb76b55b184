#pragma once

#include <variant>
#include <vector>

#include "core/Game.h"
#include "engine/base/Error.h"

namespace QProject {

class AnimationTransitionsLoader;
class AnimationVars;
struct AnimationTransitionData;

/// "<int><CurrentStatus><==><3>": a variable against a value.
template <class Type>
struct AnimationConditionDataType {
    std::string varName;
    Type value{};
    std::string operation;
};

/// "<ExitTime><2>": that state has played to its end, but for the fade.
struct AnimationConditionDataExitTime {
    int stateID = 0;
    float exitTime = 0;  ///< seconds
};

using AnimationConditionData =
    std::variant<AnimationConditionDataType<bool>, AnimationConditionDataType<int>,
                 AnimationConditionDataType<float>, AnimationConditionDataExitTime>;

/// All that must hold for one transition.
class AnimationConditions {
public:
    /// Throws FormatError when the transition's condition can't be read.
    AnimationConditions(const AnimationTransitionsLoader& owner, const AnimationTransitionData& transition);

    std::vector<AnimationConditionData> animConditions;
    bool hasExitConditions = false;

    bool isEligible(const AnimationVars* variables) const;
    void UnLoad() { animConditions.clear(); }
    int count() const { return animConditions.size(); }

    template <class Type>
    static bool Compare(std::string_view operation, Type left, Type right) {
        if (operation == "==" || operation == "=") return left == right;
        if (operation == "!=") return left != right;
        if (operation == "<") return left < right;
        if (operation == ">") return left > right;
        if (operation == "<=") return left <= right;
        if (operation == ">=") return left >= right;
        throw FormatError("Invalid supported type !!!");
    }

private:
    template <class Type>
    void AddComparison(const List<std::string>& pieces, Type value);
};

}  // namespace QProject
