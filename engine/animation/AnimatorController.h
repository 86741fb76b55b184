#pragma once

#include <memory>
#include <string>
#include <vector>

#include "engine/animation/Rig.h"
#include "engine/animation/StateMachine.h"
#include "engine/assets/Asset.h"
#include "engine/base/List.h"

namespace engine {

/// What an animator plays: a state machine, and the clips of its states.
class AnimatorController final : public Asset {
public:
    /// A clip under the name by which it is exchanged: that of the clip for which the states were made.
    struct NamedClip {
        std::string name;
        Handle<AnimationClip> clip;
    };

    AnimatorController(std::string name, std::shared_ptr<const StateMachine> machine,
                       std::vector<Handle<AnimationClip>> clips);

    /// The same states with a list of clips of its own.
    std::unique_ptr<AnimatorController> copy() const;

    List<NamedClip> clips() const;
    /// Puts the given clips in the place of those of the same names. Animators follow at once and stay in
    /// their states; names that the controller lacks change nothing.
    void exchangeClips(const List<NamedClip>& clips);

    const std::shared_ptr<const StateMachine>& machine() const { return machine_; }
    AnimationClip* clip(int index) const { return clips_[std::size_t(index)].get(); }
    /// A new one after each exchange.
    const std::shared_ptr<const RigPlan>& rigPlan() const { return plan_; }

private:
    void makePlan();

    std::shared_ptr<const StateMachine> machine_;
    std::vector<Handle<AnimationClip>> clips_;
    std::shared_ptr<const RigPlan> plan_;
};

/// What the content check has to say against a controller; empty when it is sound.
std::vector<std::string> problemsOf(const AnimatorController& controller);

}  // namespace engine
