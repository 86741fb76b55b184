/*
 * Joins a state machine, which several controllers can share, with a clip list of the controller's
 * own. An index means the same place in the machine's clip names, in the clip list and in the
 * order of motions given to the rig plan. To keep them in step, construction and an exchange of
 * clips both end by building the plan anew. A content check walks the states for missing clips and
 * for endings that no event brings about.
 */
#include "engine/animation/AnimatorController.h"

#include <algorithm>

#include "engine/animation/ClipEvents.h"
#include "engine/animation/StateHandler.h"
#include "engine/object/Describe.h"

namespace engine {

DESCRIBE_ENUM(ParameterType, Bool, Int, Float, Trigger);
DESCRIBE(StateHandler) {}

bool StateCondition::holds(double present) const {
    switch (test) {
        case Test::Equal:
            return present == value;
        case Test::NotEqual:
            return present != value;
        case Test::Less:
            return present < value;
        case Test::Greater:
            return present > value;
        case Test::LessOrEqual:
            return present <= value;
        case Test::GreaterOrEqual:
            return present >= value;
    }
    return false;
}

int StateMachine::parameter(NameId id) const {
    const auto found = std::ranges::find(parameters, id, &AnimatorParameter::id);
    return found == parameters.end() ? -1 : static_cast<int>(found - parameters.begin());
}

AnimatorController::AnimatorController(std::string name, std::shared_ptr<const StateMachine> machine,
                                       std::vector<Handle<AnimationClip>> clips)
    : machine_(std::move(machine)), clips_(std::move(clips)) {
    setName(std::move(name));
    // Missing clips become empty handles and surplus ones are dropped, so that one index serves
    // both names and clips.
    clips_.resize(machine_->clipNames.size());
    makePlan();
}

std::unique_ptr<AnimatorController> AnimatorController::copy() const {
    return std::make_unique<AnimatorController>(name(), machine_, clips_);
}

List<AnimatorController::NamedClip> AnimatorController::clips() const {
    List<NamedClip> clips;
    for (std::size_t i = 0; i < clips_.size(); ++i) clips.add({machine_->clipNames[i], clips_[i]});
    return clips;
}

// Compares with the names the states were made for, not those of the clips now in place, so a
// second exchange finds the same places. If a name is given twice, the later clip stays.
void AnimatorController::exchangeClips(const List<NamedClip>& clips) {
    for (const NamedClip& one : clips) {
        for (std::size_t i = 0; i < clips_.size(); ++i) {
            if (machine_->clipNames[i] == one.name) clips_[i] = one.clip;
        }
    }
    makePlan();
}

void AnimatorController::makePlan() {
    static const ClipMotion kNothing;
    auto plan = std::make_shared<RigPlan>();
    // An empty handle still adds an empty motion; skipping it would shift the numbers of the clips
    // after it.
    for (const Handle<AnimationClip>& clip : clips_) plan->add(clip ? clip->motion() : kNothing);
    plan_ = std::move(plan);
}

std::vector<std::string> problemsOf(const AnimatorController& controller) {
    std::vector<std::string> problems;
    const StateMachine& machine = *controller.machine();
    for (const AnimatorLayer& layer : machine.layers) {
        for (const AnimatorState& state : layer.states) {
            for (const AnimatorState::BlendClip& one : state.clips) {
                const std::string where = "the state " + state.name + " of " + controller.name();
                const AnimationClip* clip = controller.clip(one.clip);
                if (!clip) {
                    problems.push_back(where + " has no clip " + machine.clipNames[std::size_t(one.clip)]);
                    continue;
                }
                // An ending of the state itself goes before the clip's. With neither the pointer
                // is null, and the test below stops before isEnding follows it.
                const ClipEvent* ending = state.ending ? state.ending.get() : clip->ending().get();
                const auto isEnding = [&](const auto& event) { return ends(*event, *ending); };
                if (ending && std::ranges::none_of(clip->events(), isEnding) &&
                    std::ranges::none_of(state.events, isEnding)) {
                    problems.push_back(where + " has no event " + ending->operation +
                                       ", by which its action ends");
                }
            }
        }
    }
    return problems;
}

}  // namespace engine
