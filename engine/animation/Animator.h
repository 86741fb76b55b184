#pragma once

#include <memory>
#include <string>
#include <vector>

#include "engine/animation/Animation.h"
#include "engine/animation/AnimatorController.h"
#include "engine/animation/ClipEvents.h"
#include "engine/animation/StateHandler.h"

namespace engine {

/// Plays the states of a controller on the bones below its object.
///
/// One step of it: transitions start, with `entered` of their new states; time goes on; events of the clips
/// are delivered; state handlers are updated, those of an old state first; old states whose blend has ended
/// get `exited`; the pose is written. During a transition the old state still counts as the current one.
///
/// Switched off, it leaves the bones alone and goes on later from the same place. Deactivating the object
/// puts all states, parameters and layer weights back to the start, silently and at once.
///
/// Names that the controller lacks, and parameters of another type, are harmless everywhere.
class Animator final : public AnimationPlayer {
public:
    float speed = 1;          ///< of states, blends and events. At 0 nothing goes on and no transition starts
    bool rootMotion = false;  ///< clips move and turn the object, where they say how it travels

    Handle<AnimatorController> controller() const { return controller_; }
    /// With the same states as before, only the clips change; else everything starts anew.
    void setController(Handle<AnimatorController> controller);

    // --- Parameters ---------------------------------------------------------------------------------------

    bool getBool(NameId name) const { return value(name, ParameterType::Bool) != 0; }
    int getInt(NameId name) const { return static_cast<int>(value(name, ParameterType::Int)); }
    float getFloat(NameId name) const { return static_cast<float>(value(name, ParameterType::Float)); }
    void setBool(NameId name, bool value) { setValue(name, ParameterType::Bool, value); }
    void setInt(NameId name, int value) { setValue(name, ParameterType::Int, value); }
    void setFloat(NameId name, float value) { setValue(name, ParameterType::Float, value); }
    /// Stays set until a transition uses it.
    void setTrigger(NameId name) { setValue(name, ParameterType::Trigger, 1); }
    void resetTrigger(NameId name);  ///< clears a bool too
    List<AnimatorParameter> parameters() const;

    // --- States -------------------------------------------------------------------------------------------

    /// Starts a state in the next step, by its name or the path "Layer.State"; 0 is the state where the layer
    /// starts. The state that plays is started again. `start` is a share of a pass. Of several requests for a
    /// layer the last one counts.
    void play(NameId state, int layer = 0, float start = 0);
    /// The same with a blend that lasts a share of the current state's length.
    void crossFade(NameId state, float share, int layer = 0, float start = 0);
    void crossFadeSeconds(NameId state, float seconds, int layer = 0, float start = 0);

    // For authored calls of "play" and "setTrigger".
    void playNamed(const std::string& state) { play(state); }
    void setTriggerNamed(const std::string& name) { setTrigger(name); }

    StateInfo state(int layer = 0) const;
    StateInfo nextState(int layer = 0) const;  ///< the one being blended in; nameless when there is none
    std::string stateName(int layer = 0) const;
    bool isInTransition(int layer = 0) const;
    bool isInTransition(NameId name, int layer = 0) const;  ///< by a name such as "Idle -> Walk"
    /// What the state that was entered last plays, in the order of the controller.
    List<Handle<AnimationClip>> enteredClips(int layer = 0) const;

    /// The first handler of a class on any state.
    template <class Kind>
    Handle<Kind> handler() const {
        for (const OwnHandler& entry : handlers_) {
            if (auto* found = dynamic_cast<Kind*>(entry.handler.get())) return found;
        }
        return nullptr;
    }

    // --- Layers -------------------------------------------------------------------------------------------

    int layerCount() const { return static_cast<int>(layers_.size()); }
    float layerWeight(int layer) const { return hasLayer(layer) ? layers_[std::size_t(layer)].weight : 0; }
    void setLayerWeight(int layer, float weight);

    // --- The whole ----------------------------------------------------------------------------------------

    /// Back to the start: first states, parameters as authored, and the pose before any animation.
    void rebind();
    /// One step without time: what was changed shows at once.
    void evaluate();

    void enabled() override;

protected:
    void advance(float seconds) override;
    void deactivated() override;

private:
    struct OwnHandler {
        int layer;
        int state;
        std::shared_ptr<StateHandler> handler;
    };

    /// The clips of a state that show at a parameter's value: one, or two neighbours.
    struct Blend {
        int count = 0;
        int clips[2] = {};
        float weights[2] = {};
    };

    struct Playing {
        int state = -1;
        Progress progress;
        std::vector<KeyPlace> places[2];  ///< of the clips that show
    };

    struct Request {
        enum class Fade : std::uint8_t { None, Share, Seconds };
        int state = -1;
        Fade fade = Fade::None;
        float length = 0;
        float start = 0;
    };

    struct Layer {
        float weight = 1;
        Playing now;
        Playing next;  ///< no state: no transition
        NameId transition;
        float fade = 0;   ///< seconds that the blend lasts
        float faded = 0;  ///< and has lasted
        Request request;
    };

    bool hasLayer(int layer) const { return layer >= 0 && layer < layerCount(); }
    const AnimatorState& authored(int layer, int state) const {
        return machine_->layers[std::size_t(layer)].states[std::size_t(state)];
    }
    double value(NameId name, ParameterType type) const;
    void setValue(NameId name, ParameterType type, double value);
    void request(NameId state, int layer, Request request);
    StateInfo infoOf(int layer, const Playing& playing) const;
    void resetStates();
    void makeHandlers();

    float factorOf(const AnimatorState& state) const;  ///< by which its own time runs faster
    Blend blendOf(const AnimatorState& state) const;
    float lengthOf(const AnimatorState& state) const;
    bool loops(const AnimatorState& state) const;

    // The parts of a step. When a callback resets the animator or switches it off, the rest is left out.
    bool goesOn(int resets) const;
    void runStep(float seconds);
    void startTransition(int layer, bool timePasses);
    bool isDue(int layer, const StateTransition& transition) const;
    void begin(int layer, int state, float fade, float start);
    void advanceTime(int layer, float seconds);
    void advanceTime(int layer, Playing& playing, float seconds, float weight);
    void travel(const AnimationClip& clip, const Progress& progress, bool loops, float weight);
    void updateHandlers(int layer);
    void finishTransition(int layer);
    void tellHandlers(int layer, const Playing& playing,
                      void (StateHandler::*call)(Animator&, const StateInfo&, int));
    void bindRig();
    void writePose();
    void addParts(int layer, Playing& playing, float weight);

    Handle<AnimatorController> controller_;
    std::shared_ptr<const StateMachine> machine_;  ///< the controller's; null without one
    Rig rig_;
    std::vector<double> values_;  ///< of the parameters
    std::vector<Layer> layers_;
    std::vector<OwnHandler> handlers_;
    ClipEvents events_;
    std::vector<PosePart> parts_;
    std::vector<KeyPlace> places_;  ///< for looks at how far a clip has travelled
    int resets_ = 0;
    int steppingSince_ = -1;  ///< value of resets_ when the running step began; -1: none runs
};

}  // namespace engine
