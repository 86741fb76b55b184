/*
 * Plays a state machine: each layer has a current state and, during a transition, a next one that
 * is blended in. A step starts due transitions on all layers, then moves time on and delivers
 * events, then tells the state handlers, and at last writes the mixed pose to the rig. Requests
 * made by play and crossFade wait in their layer until the next step takes them. Events and
 * handlers run foreign code that may switch the animator off or give it another controller, so
 * resets_ counts every reset and the step stops when goesOn sees a change.
 */
#include "engine/animation/Animator.h"

#include <algorithm>
#include <cmath>
#include <utility>

#include "engine/base/Log.h"
#include "engine/object/Describe.h"

namespace engine {

DESCRIBE(Animator, AnimationPlayer) {
    FIELDS(speed, rootMotion);
    property("controller", &Self::controller, &Self::setController);
    operation("play", &Self::playNamed);
    operation("setTrigger", &Self::setTriggerNamed);
}

namespace {

// It also keeps the division in advanceTime from meeting a zero.
constexpr float kShortestPass = 1.0f / 60;  // seconds; a clip of a single pose lasts a frame
constexpr float kLengthWithoutClip = 1;

}  // namespace

// --- Controller and parameters ----------------------------------------------------------------------------

void Animator::setController(Handle<AnimatorController> controller) {
    controller_ = controller;
    const std::shared_ptr<const StateMachine> machine = controller ? controller->machine() : nullptr;
    // A controller with the same machine takes over in mid-play: states, parameter values and
    // handlers stay, and only the clips may differ.
    if (machine == machine_) return;
    machine_ = machine;
    makeHandlers();
    resetStates();
}

void Animator::makeHandlers() {
    handlers_.clear();
    if (!machine_) return;
    for (int layer = 0; layer < static_cast<int>(machine_->layers.size()); ++layer) {
        const std::vector<AnimatorState>& states = machine_->layers[std::size_t(layer)].states;
        for (int state = 0; state < static_cast<int>(states.size()); ++state) {
            for (const AnimatorState::Handler& authored : states[std::size_t(state)].handlers) {
                // The authored record belongs to the machine, which several animators can share.
                // Each animator gets a filled copy, so what a handler stores in its fields stays
                // its own.
                const std::shared_ptr<void> own = authored.kind->makeRecord();
                for (const Field& field : authored.kind->fields) {
                    field.type->copy(field.in(own.get()), field.in(authored.fields.get()));
                }
                handlers_.push_back({layer, state, std::static_pointer_cast<StateHandler>(own)});
            }
        }
    }
}

void Animator::resetStates() {
    // This is the sign by which a step in progress learns that its layers and values are no longer
    // those it began with. Every reset has to raise it.
    ++resets_;
    values_.clear();
    layers_.resize(machine_ ? machine_->layers.size() : 0);
    if (!machine_) return;
    // The values stand in the order of the machine's parameters, so one index serves both lists.
    for (const AnimatorParameter& parameter : machine_->parameters) values_.push_back(parameter.initial);
    for (std::size_t i = 0; i < layers_.size(); ++i) {
        Layer& layer = layers_[i];
        layer.weight = machine_->layers[i].weight;
        // -1 means not entered yet; the next step enters the first state. No handler hears that
        // the old state was left.
        layer.now.state = layer.next.state = -1;
        layer.request = {};
    }
}

double Animator::value(NameId name, ParameterType type) const {
    const int parameter = machine_ ? machine_->parameter(name) : -1;
    // An unknown name, or one of another type, reads as 0, and setValue ignores it in the same
    // way.
    const bool fits = parameter >= 0 && machine_->parameters[std::size_t(parameter)].type == type;
    return fits ? values_[std::size_t(parameter)] : 0;
}

void Animator::setValue(NameId name, ParameterType type, double value) {
    const int parameter = machine_ ? machine_->parameter(name) : -1;
    if (parameter < 0 || machine_->parameters[std::size_t(parameter)].type != type) return;
    values_[std::size_t(parameter)] = value;
}

void Animator::resetTrigger(NameId name) {
    // setValue passes over a parameter of the wrong type, so at most one of these two lines has an
    // effect.
    setValue(name, ParameterType::Trigger, 0);
    setValue(name, ParameterType::Bool, 0);
}

List<AnimatorParameter> Animator::parameters() const {
    if (!machine_) return {};
    return {machine_->parameters.begin(), machine_->parameters.end()};
}

void Animator::setLayerWeight(int layer, float weight) {
    if (hasLayer(layer)) layers_[std::size_t(layer)].weight = clamp01(weight);
}

// --- Requests and questions -------------------------------------------------------------------------------

void Animator::play(NameId state, int layer, float start) {
    request(state, layer, {-1, Request::Fade::None, 0, start});
}
void Animator::crossFade(NameId state, float share, int layer, float start) {
    request(state, layer, {-1, Request::Fade::Share, share, start});
}
void Animator::crossFadeSeconds(NameId state, float seconds, int layer, float start) {
    request(state, layer, {-1, Request::Fade::Seconds, seconds, start});
}

// The latest request for a layer replaces an earlier one that hasn't been taken up. An unknown
// state returns early and leaves the earlier one in place.
void Animator::request(NameId state, int layer, Request request) {
    if (!hasLayer(layer)) return;
    const AnimatorLayer& authored = machine_->layers[std::size_t(layer)];
    const auto found = std::ranges::find_if(
        authored.states, [&](const AnimatorState& one) { return one.id == state || one.path == state; });
    // The number 0 as a name asks for the layer's entry state. Other names are compared with both
    // the id and the full path.
    if (state == NameId(0)) {
        request.state = authored.entry;
    } else if (found != authored.states.end()) {
        request.state = static_cast<int>(found - authored.states.begin());
    } else {
        return;
    }
    layers_[std::size_t(layer)].request = request;
}

StateInfo Animator::infoOf(int layer, const Playing& playing) const {
    const AnimatorLayer& all = machine_->layers[std::size_t(layer)];
    // Before the first step no state has been entered. Questions are then answered with the entry
    // state at time 0.
    const AnimatorState& state = all.states[std::size_t(playing.state < 0 ? all.entry : playing.state)];
    return {state.id, state.path, playing.state < 0 ? 0 : float(playing.progress.time), lengthOf(state),
            loops(state)};
}

StateInfo Animator::state(int layer) const {
    return hasLayer(layer) ? infoOf(layer, layers_[std::size_t(layer)].now) : StateInfo();
}

StateInfo Animator::nextState(int layer) const {
    return isInTransition(layer) ? infoOf(layer, layers_[std::size_t(layer)].next) : StateInfo();
}

std::string Animator::stateName(int layer) const {
    if (!hasLayer(layer)) return {};
    const int state = layers_[std::size_t(layer)].now.state;
    return authored(layer, state < 0 ? machine_->layers[std::size_t(layer)].entry : state).name;
}

bool Animator::isInTransition(int layer) const {
    return hasLayer(layer) && layers_[std::size_t(layer)].next.state >= 0;
}
bool Animator::isInTransition(NameId name, int layer) const {
    return isInTransition(layer) && layers_[std::size_t(layer)].transition == name;
}

List<Handle<AnimationClip>> Animator::enteredClips(int layer) const {
    List<Handle<AnimationClip>> clips;
    if (!hasLayer(layer) || !controller_) return clips;
    const Layer& one = layers_[std::size_t(layer)];
    // During a transition the state being blended in counts as the entered one.
    const int state = one.next.state >= 0 ? one.next.state : one.now.state;
    if (state < 0) return clips;
    const Blend blend = blendOf(authored(layer, state));
    for (int i = 0; i < blend.count; ++i) {
        AnimationClip* clip = controller_->clip(blend.clips[i]);
        if (clip && blend.weights[i] > 0) clips.add(clip);
    }
    return clips;
}

// --- What a state plays -----------------------------------------------------------------------------------

Animator::Blend Animator::blendOf(const AnimatorState& state) const {
    const std::vector<AnimatorState::BlendClip>& clips = state.clips;
    if (clips.empty()) return {};
    if (clips.size() == 1 || state.blendParameter < 0) return {1, {clips[0].clip}, {1}};
    // The clips must be sorted by number for this search. With clips at 0, 2 and 6 and a value of
    // 3, below is 2, above is 6 and part is 0.25, which gives weights of 0.75 and 0.25. Values
    // outside the range take the clip at the nearer end.
    const auto number = static_cast<float>(values_[std::size_t(state.blendParameter)]);
    const auto above = std::ranges::upper_bound(clips, number, {}, &AnimatorState::BlendClip::number);
    if (above == clips.begin()) return {1, {clips.front().clip}, {1}};
    if (above == clips.end()) return {1, {clips.back().clip}, {1}};
    const auto below = above - 1;
    // The divisor can't be zero: upper_bound makes above greater than the value, and below is at
    // most equal to it.
    const float part = (number - below->number) / (above->number - below->number);
    if (part == 0) return {1, {below->clip}, {1}};
    return {2, {below->clip, above->clip}, {1 - part, part}};
}

float Animator::lengthOf(const AnimatorState& state) const {
    const Blend blend = blendOf(state);
    float length = 0;
    for (int i = 0; i < blend.count; ++i) {
        const AnimationClip* clip = controller_ ? controller_->clip(blend.clips[i]) : nullptr;
        // Clips of 1 and 2 seconds weighted 0.75 and 0.25 make a state of 1.25 seconds, so both
        // run through in the same time. A missing clip counts as one second.
        length += (clip ? clip->length() : kLengthWithoutClip) * blend.weights[i];
    }
    return blend.count > 0 ? std::max(length, kShortestPass) : kLengthWithoutClip;
}

bool Animator::loops(const AnimatorState& state) const {
    const Blend blend = blendOf(state);
    // The first clip of the blend decides for all of it. A clip whose wrap mode is Default doesn't
    // loop.
    const AnimationClip* clip = controller_ && blend.count > 0 ? controller_->clip(blend.clips[0]) : nullptr;
    return clip && clip->wrap() == WrapMode::Loop;
}

float Animator::factorOf(const AnimatorState& state) const {
    const float factor = state.speedParameter < 0 ? 1 : float(values_[std::size_t(state.speedParameter)]);
    return state.speed * factor;
}

// --- The step ---------------------------------------------------------------------------------------------

void Animator::enabled() {
    AnimationPlayer::enabled();
    bindRig();  // now, since the pose before any animation is the one to go back to
    rig_.refresh();
}

void Animator::deactivated() {
    // Events gathered but not yet delivered belong to states that are about to be forgotten.
    events_.drop();
    resetStates();
}

void Animator::rebind() {
    resetStates();
    if (rig_.plan()) rig_.writeRest();
}

void Animator::evaluate() {
    if (!isActiveAndEnabled()) return;
    // The two are equal while a step runs that no reset has made void. A second full step inside
    // it would call the handlers again from within themselves, so only the pose is written. After
    // a reset the running step will stop, and a new one of 0 seconds is needed to enter the first
    // state.
    if (steppingSince_ == resets_) {  // asked by a callback of the step itself
        writePose();
    } else {
        advance(0);
    }
}

bool Animator::goesOn(int resets) const {
    // Has to be asked after each call that may run foreign code, before layers or handlers are
    // touched again.
    return resets_ == resets && isAlive() && isActiveAndEnabled();
}

void Animator::advance(float seconds) {
    if (!controller_) return;
    // Steps can be nested through evaluate, so the outer one's mark is kept and put back.
    const int outer = std::exchange(steppingSince_, resets_);
    // A speed of zero or less stands still: the pose is written and handlers are updated, but no
    // time passes and no transition starts on its conditions.
    runStep(speed > 0 ? seconds * speed : 0);
    steppingSince_ = outer;
}

void Animator::runStep(float seconds) {
    const int resets = resets_;
    const int count = layerCount();
    for (int layer = 0; layer < count; ++layer) {
        startTransition(layer, seconds > 0);
        if (!goesOn(resets)) return;
    }
    if (seconds > 0) {
        // All layers move on before the first event is delivered, so an event's receiver can't
        // change a layer that has yet to advance.
        for (int layer = 0; layer < count; ++layer) advanceTime(layer, seconds);
        events_.deliver(object());
        if (!goesOn(resets)) return;
    }
    for (int layer = 0; layer < count; ++layer) {
        updateHandlers(layer);
        if (!goesOn(resets)) return;
    }
    writePose();
}

void Animator::startTransition(int layer, bool timePasses) {
    const AnimatorLayer& authored = machine_->layers[std::size_t(layer)];
    Layer& one = layers_[std::size_t(layer)];
    if (one.now.state < 0) {
        // A plain play before the first step takes the place of the entry state, whose handlers
        // then hear nothing. With a fade the entry state is entered first, as there must be
        // something to blend from.
        const bool startsElsewhere = one.request.state >= 0 && one.request.fade == Request::Fade::None;
        const Request first = startsElsewhere ? std::exchange(one.request, {}) : Request{authored.entry};
        one.now.state = first.state;
        one.now.progress.start(first.start);
        const int resets = resets_;
        tellHandlers(layer, one.now, &StateHandler::entered);
        if (!goesOn(resets)) return;
    }
    // Requests go before the machine's own transitions and are taken up even in a step of 0
    // seconds.
    if (one.request.state >= 0) {
        const Request request = std::exchange(one.request, {});
        const bool isShare = request.fade == Request::Fade::Share;
        // A share is measured by the state being left: 0.25 of a state of 2 seconds fades for half
        // a second. Seconds are taken as they are.
        const float unit = isShare ? lengthOf(authored.states[std::size_t(one.now.state)]) : 1;
        return begin(layer, request.state, request.length * unit, request.start);
    }
    // The machine's own transitions wait until a running one has finished; only requests can break
    // in.
    if (!timePasses || one.next.state >= 0) return;
    for (const StateTransition& transition : authored.transitions) {
        if (!isDue(layer, transition)) continue;
        for (const StateCondition& condition : transition.when) {
            // Triggers are used up by the one transition that is taken. Those that weren't due
            // leave them set, and the first due one in authored order wins.
            const std::size_t parameter = std::size_t(condition.parameter);
            if (machine_->parameters[parameter].type == ParameterType::Trigger) values_[parameter] = 0;
        }
        return begin(layer, transition.to, transition.fade, 0);
    }
}

bool Animator::isDue(int layer, const StateTransition& transition) const {
    const Playing& now = layers_[std::size_t(layer)].now;
    // A transition from any state doesn't lead to the state that is already playing, which would
    // otherwise start anew in each step.
    if (transition.from == StateTransition::kAnyState ? transition.to == now.state
                                                      : transition.from != now.state) {
        return false;
    }
    const double after = transition.after;
    if (after >= 0) {
        // The moment is counted in passes, where 0.5 is the middle of the first; a negative one
        // sets no condition. This runs before time advances, so the progress is that of the step
        // before.
        const auto& [time, before, begun, ended] = now.progress;
        if (time < after) return false;
        if (after <= 1 && loops(authored(layer, now.state))) {
            // Each pass counts anew, and a step may have leapt from before the moment into the next pass.
            const bool isLater = time - std::floor(time) >= after;
            // With after = 0.9, a step from 1.8 to 2.1 ends at 0.1 of a new pass but went over
            // 1.9. The two floors are 0 and 1, so the transition is due. From 2.1 to 2.3 both are
            // 1, so it isn't.
            if (!isLater && std::floor(time - after) <= std::floor(before - after)) return false;
        }
    }
    return std::ranges::all_of(transition.when, [&](const StateCondition& condition) {
        return condition.holds(values_[std::size_t(condition.parameter)]);
    });
}

/// Blends to a state. One that is being blended in already becomes the old one.
void Animator::begin(int layer, int state, float fade, float start) {
    const int resets = resets_;
    // If C is asked for while A fades to B, A is left and B becomes the current state, from which
    // C is blended in. This tells handlers, which may reset the layers, so the reference is
    // fetched only afterwards.
    if (layers_[std::size_t(layer)].next.state >= 0) finishTransition(layer);
    if (resets_ != resets) return;
    Layer& one = layers_[std::size_t(layer)];
    one.next.state = state;
    one.next.progress.start(start);
    // A fade of 0 still passes through next for the rest of the step, and updateHandlers finishes
    // it before the pose is written.
    one.fade = fade > 0 ? fade : 0;
    one.faded = 0;
    const AnimatorState& old = authored(layer, one.now.state);
    // The joined name is what isInTransition compares, in the form "A -> B".
    one.transition = old.id.then(" -> ").then(authored(layer, state).name);
    tellHandlers(layer, one.next, &StateHandler::entered);
}

void Animator::advanceTime(int layer, float seconds) {
    Layer& one = layers_[std::size_t(layer)];
    if (one.next.state < 0) return advanceTime(layer, one.now, seconds, 1);
    one.faded += seconds;
    const float part = one.fade > 0 ? std::min(one.faded / one.fade, 1.0f) : 1;
    // After a hard cut the old state stands still, so it raises no more events and moves nothing.
    // With a fade of 0.5 seconds of which 0.2 are over, the old state still has a weight of 0.6
    // and the new one 0.4.
    if (one.fade > 0) advanceTime(layer, one.now, seconds, 1 - part);
    advanceTime(layer, one.next, seconds, part);
}

void Animator::advanceTime(int layer, Playing& playing, float seconds, float weight) {
    const AnimatorState& state = authored(layer, playing.state);
    // Progress is counted in passes: 0.1 seconds at speed 1 in a state of 2 seconds add 0.05.
    playing.progress.advance(double(seconds) * factorOf(state) / lengthOf(state));

    // Of two mixed clips the heavier one tells its events, so that nothing happens twice.
    const Blend blend = blendOf(state);
    const int heavier = blend.weights[1] > blend.weights[0] ? 1 : 0;
    const AnimationClip* clip = blend.count > 0 ? controller_->clip(blend.clips[heavier]) : nullptr;
    // An ending set on the state goes before the clip's own, which is used when the state has
    // none.
    events_.gather(playing.progress, loops(state), clip, state.events,
                   state.ending || !clip ? state.ending : clip->ending());
    // Only the lowest layer carries the object, by the way of the heavier clip alone.
    if (rootMotion && layer == 0 && clip) travel(*clip, playing.progress, loops(state), weight);
}

/// Carries the object along as far as the clip went in this step.
void Animator::travel(const AnimationClip& clip, const Progress& progress, bool loops, float weight) {
    const ClipMotion& motion = clip.motion();
    if (!motion.travel && !motion.turn) return;
    Vector3 way;
    Quaternion turn;
    const double last = loops ? progress.time : std::min(progress.time, 1.0);
    // The step is cut where one pass ends and the next begins. From 1.8 to 2.3 it runs from 0.8 to
    // 1 and then from 0 to 0.3; read in one piece, the jump back to the clip's start would count
    // as movement. Progress that runs backwards carries the object nowhere.
    for (double from = progress.before; from < last;) {
        const double pass = std::floor(from);
        const double to = std::min(last, pass + 1);
        Vector3 places[2];
        Quaternion turns[2];
        for (const int end : {0, 1}) {
            // The end is measured from the start of its own pass, so a full pass reads the clip's
            // last moment and not its first.
            motion.seek(static_cast<float>((end ? to : from) - pass) * clip.length(), places_);
            if (motion.travel) places[end] = motion.vector(motion.travel, places_);
            if (motion.turn) turns[end] = motion.rotation(motion.turn, places_).normalized();
        }
        // Each stretch is first expressed in the direction the clip faces at its start, then
        // turned by all that was turned before it. So a curve that goes on over the seam keeps
        // bending.
        way = way + turn * (turns[0].inverse() * (places[1] - places[0]));
        turn = (turn * turns[0].inverse() * turns[1]).normalized();
        from = to;
    }
    object().move(scaled(object().worldScale(), way) * weight);
    if (!motion.turn) return;
    // At a weight of 0.5 about half the turn is made; the other state of a transition adds its
    // part in its own call.
    object().setRotation((object().rotation() * lerp(Quaternion::identity(), turn, weight)).normalized());
}

// --- State handlers ---------------------------------------------------------------------------------------

void Animator::tellHandlers(int layer, const Playing& playing,
                            void (StateHandler::*call)(Animator&, const StateInfo&, int)) {
    const int resets = resets_;
    // State and info are copied before the first call, because playing may lie in a layer that a
    // handler changes.
    const int state = playing.state;
    const StateInfo info = infoOf(layer, playing);
    for (std::size_t i = 0; i < handlers_.size(); ++i) {
        if (!goesOn(resets)) return;
        if (handlers_[i].layer != layer || handlers_[i].state != state) continue;
        const std::shared_ptr<StateHandler> handler = handlers_[i].handler;  // a new controller would end it
        guarded("state handler", [&] { ((*handler).*call)(*this, info, layer); });
    }
}

void Animator::updateHandlers(int layer) {
    const int resets = resets_;
    const Layer& one = layers_[std::size_t(layer)];
    if (one.next.state < 0) return tellHandlers(layer, one.now, &StateHandler::updated);
    // After a hard cut the old state gets no further update, only its exit.
    if (one.fade > 0) tellHandlers(layer, one.now, &StateHandler::updated);
    if (goesOn(resets)) tellHandlers(layer, one.next, &StateHandler::updated);
    // Asking goesOn first matters here: after a reset, the reference to the layer may point to
    // freed memory.
    if (goesOn(resets) && one.faded >= one.fade) finishTransition(layer);
}

void Animator::finishTransition(int layer) {
    Layer& one = layers_[std::size_t(layer)];
    // The layer is put in order before anyone is told, so a handler that asks during its exit
    // already finds the new state as the current one. The old state is handed over as a copy.
    std::swap(one.now, one.next);
    Playing old;
    old.state = std::exchange(one.next.state, -1);
    old.progress = one.next.progress;
    tellHandlers(layer, old, &StateHandler::exited);
}

// --- The pose ---------------------------------------------------------------------------------------------

void Animator::bindRig() {
    // Binding is skipped while the rig already follows this controller's plan, so it can be asked
    // for before each pose.
    if (!controller_ || rig_.plan() == controller_->rigPlan().get()) return;
    rig_.bind(object(), controller_->rigPlan());
}

void Animator::writePose() {
    if (!controller_) return;
    bindRig();
    // The parts hold pointers into the layers and the rig's plan. They are good only until the
    // write below, and no handler may run in between.
    parts_.clear();
    for (int layer = 0; layer < layerCount(); ++layer) {
        Layer& one = layers_[std::size_t(layer)];
        // The lowest layer takes part whatever its weight says, and addParts gives it a full 1.
        if (layer > 0 && one.weight <= 0) continue;
        const float part = one.next.state < 0 ? 0 : one.fade > 0 ? std::min(one.faded / one.fade, 1.0f) : 1;
        addParts(layer, one.now, 1 - part);
        // Without a transition the next state is -1 and its part 0, so this call adds nothing.
        addParts(layer, one.next, part);
    }
    rig_.write(parts_, Rig::Ground::Rest);
}

void Animator::addParts(int layer, Playing& playing, float weight) {
    if (playing.state < 0 || weight <= 0) return;
    const AnimatorState& state = authored(layer, playing.state);
    const Blend blend = blendOf(state);
    // Both clips of a blend are read at the same share of their own length. At 0.5, clips of 1 and
    // 2 seconds are read at 0.5 and 1 second, which keeps their steps together.
    const float share = playing.progress.share(loops(state));
    for (int i = 0; i < blend.count; ++i) {
        const AnimationClip* clip = controller_->clip(blend.clips[i]);
        if (!clip) continue;
        clip->motion().seek(share * clip->length(), playing.places[i]);
        // A clip's weight is the state's times the blend's: 0.4 and 0.25 give 0.1. The layer's
        // weight travels separately, and the route is found by the clip's number in the
        // controller.
        parts_.push_back({&clip->motion(), &rig_.plan()->routes[std::size_t(blend.clips[i])],
                          &playing.places[i], weight * blend.weights[i], layer,
                          layer == 0 ? 1 : layers_[std::size_t(layer)].weight});
    }
}

}  // namespace engine
