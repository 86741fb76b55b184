#pragma once

#include <memory>
#include <string>
#include <vector>

#include "engine/animation/AnimationClip.h"
#include "engine/animation/NameId.h"

namespace engine {

class ClassInfo;

enum class ParameterType : std::uint8_t { Bool, Int, Float, Trigger };

/// A value that code sets and transitions test.
struct AnimatorParameter {
    std::string name;
    NameId id;
    ParameterType type = ParameterType::Bool;
    double initial = 0;
};

/// "AttackType == 2", "Speed > 0.1"; a flag or trigger is 0 or 1.
struct StateCondition {
    enum class Test : std::uint8_t { Equal, NotEqual, Less, Greater, LessOrEqual, GreaterOrEqual };
    int parameter = 0;
    Test test = Test::NotEqual;
    double value = 0;

    bool holds(double present) const;
};

struct StateTransition {
    static constexpr int kAnyState = -1;
    int from = kAnyState;
    int to = 0;
    float after = -1;  ///< share of the state's pass that must have been played; below 0: none
    float fade = 0;    ///< seconds
    std::vector<StateCondition> when;
};

/// What a state plays: one clip, or the two whose numbers lie next to a float parameter's value.
struct AnimatorState {
    struct BlendClip {
        int clip = 0;      ///< in the controller's list
        float number = 0;  ///< ascending
    };
    struct Handler {
        const ClassInfo* kind = nullptr;
        std::shared_ptr<void> fields;  ///< an instance that lends its fields to each animator's own
    };

    std::string name;
    NameId id;
    NameId path;
    std::vector<BlendClip> clips;
    int blendParameter = -1;
    float speed = 1;
    int speedParameter = -1;                  ///< its value multiplies the speed
    AnimationClip::Events events;             ///< besides those of the clip; their times are shares of a pass
    std::shared_ptr<const ClipEvent> ending;  ///< null: that of the clip
    std::vector<Handler> handlers;
};

struct AnimatorLayer {
    std::string name;
    float weight = 1;
    int entry = 0;
    std::vector<AnimatorState> states;
    std::vector<StateTransition> transitions;  ///< in the order of testing: those from any state come first
};

/// The states of a controller, their transitions and parameters. Never changed once read: a controller and
/// its variants with other clips share one.
struct StateMachine {
    std::vector<AnimatorParameter> parameters;
    std::vector<AnimatorLayer> layers;
    std::vector<std::string> clipNames;  ///< by which clips are exchanged

    int parameter(NameId id) const;  ///< -1 when there is none
};

}  // namespace engine
