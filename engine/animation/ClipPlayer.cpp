/*
 * Plays clips on an object, several at once if need be, and mixes them by weight into one pose. A
 * step first starts a waiting run, then moves the enabled states on and gathers their events,
 * writes the pose and only then delivers the events, so receivers find the new pose and may start
 * or stop clips. States that ran through are stopped after that, and finished runs are put aside
 * for reuse. A newly added clip undoes the binding to the rig, which is renewed before the next
 * pose.
 */
#include "engine/animation/ClipPlayer.h"

#include <algorithm>
#include <cmath>

#include "engine/object/Describe.h"

namespace engine {

DESCRIBE(ClipPlayer, AnimationPlayer) {
    FIELDS(clips, defaultClip, playsOnEnable, wrap);
    operation("play", &Self::playNamed);
}

// --- A clip on the player ---------------------------------------------------------------------------------

bool ClipState::loops() const {
    // The state's own wrap goes first, then the one the player had when the state was enabled, and
    // last what wrap() gives.
    if (wrap_ == WrapMode::Default && startWrap_ != WrapMode::Default) return startWrap_ == WrapMode::Loop;
    return wrap() == WrapMode::Loop;
}

// Never 0, so setTime and advance can divide by it.
float ClipState::passLength() const {
    constexpr float kShortestPass = 1.0f / 60;  // a clip of a single pose lasts a frame
    return std::max(length(), kShortestPass);
}

float ClipState::time() const {
    // At 2.25 passes a looping clip of 1.2 s stands at 0.3 s.
    return progress_.share(loops()) * passLength();
}

void ClipState::setTime(float seconds) {
    // Starting anew also clears `begun`, so an event exactly at this time still comes with the
    // next step.
    progress_.start(double(seconds) / passLength());
}

// --- The list of clips ------------------------------------------------------------------------------------

void ClipPlayer::listAuthored() {
    if (isListed_) return;
    // Set before the loop, since find() calls this method again and would never return.
    isListed_ = true;
    List<Handle<AnimationClip>> authored = clips;
    authored.add(defaultClip);
    for (const Handle<AnimationClip>& clip : authored) {
        // The first clip of a name stays. Without the check add() would replace it, for one when
        // the default clip is in the list too.
        if (clip && !find(clip->name())) add(clip);
    }
}

ClipState* ClipPlayer::find(std::string_view name) {
    listAuthored();
    for (const auto& state : states_) {
        // Queued runs share the name of their original and are passed over, so a name leads to the
        // original.
        if (!state->isOneRun_ && state->name_ == name) return state.get();
    }
    return nullptr;
}

Handle<ClipState> ClipPlayer::add(Handle<AnimationClip> clip, std::string name) {
    if (!clip) return nullptr;
    remove(name);
    // The new state has no route in the rig's plan yet.
    isBound_ = false;
    return *states_.emplace_back(std::make_unique<ClipState>(std::move(name), clip));
}

Handle<ClipState> ClipPlayer::add(Handle<AnimationClip> clip) {
    return clip ? add(clip, clip->name()) : nullptr;
}

void ClipPlayer::remove(std::string_view name) {
    if (ClipState* state = find(name)) {
        // The binding stays, because the routes of the other states still fit the plan.
        std::erase_if(states_, [&](const auto& one) { return one.get() == state; });
    }
}

Handle<ClipState> ClipPlayer::state(std::string_view name) {
    return find(name);
}

List<Handle<ClipState>> ClipPlayer::states() {
    List<Handle<ClipState>> states;
    forEachState([&](ClipState& state) { states.add(state); });
    return states;
}

// --- Playing ----------------------------------------------------------------------------------------------

bool ClipPlayer::play(std::string_view name, Others stops) {
    ClipState* state = find(name);
    if (!state) return false;
    start(*state, 0, stops);
    // Shows the pose at once; crossFade leaves that to the next step.
    sample();
    return true;
}

bool ClipPlayer::play() {
    return defaultClip && play(defaultClip->name());
}

void ClipPlayer::crossFade(std::string_view name, float seconds, Others stops) {
    if (ClipState* state = find(name)) start(*state, seconds, stops);
}

void ClipPlayer::blend(std::string_view name, float weight, float seconds) {
    ClipState* state = find(name);
    if (!state) return;
    enable(*state);
    // Other states keep their weights. A goal of 0 also stops the state once it is reached.
    fade(*state, weight, seconds, weight <= 0);
}

Handle<ClipState> ClipPlayer::crossFadeQueued(std::string_view name, float seconds, Queue queue,
                                              Others stops) {
    const ClipState* original = find(name);
    if (!original) return nullptr;
    // Gives the original its route first. The run plays the same clip and can share it, so no new
    // binding is needed.
    bindRig();
    ClipState& run = addRun(*original);
    run.speed = original->speed;
    run.layer = original->layer;
    run.wrap_ = original->wrap_;
    run.route_ = original->route_;
    run.isOneRun_ = true;
    run.isWaiting_ = queue == Queue::AfterOthers;
    if (run.isWaiting_) {
        waiting_.push_back({run, seconds, stops});
    } else {
        start(run, seconds, stops);
    }
    return run;
}

ClipState& ClipPlayer::addRun(const ClipState& original) {
    if (spent_.empty())
        return *states_.emplace_back(std::make_unique<ClipState>(original.name_, original.clip_));
    ClipState* const run = states_.emplace_back(std::move(spent_.back())).get();
    spent_.pop_back();
    // A new object in the old one's place, so that handles to that stay empty.
    std::string name = std::move(run->name_);
    std::vector<KeyPlace> places = std::move(run->places_);
    name = original.name_;
    // Keeps the memory but forgets the old places, so the first seek starts at key 0.
    places.clear();
    std::destroy_at(run);
    std::construct_at(run, std::move(name), original.clip_);
    run->places_ = std::move(places);
    return *run;
}

void ClipPlayer::retireRuns() {
    for (auto& state : states_) {
        // A waiting run is not enabled either, but its turn is still to come.
        if (!state->isOneRun_ || state->enabled || state->isWaiting_) continue;
        state->markDestroyed();
        spent_.push_back(std::move(state));
    }
    // Moving the runs out left null pointers, which can go only after the loop over the same list.
    std::erase(states_, nullptr);
}

void ClipPlayer::start(ClipState& state, float seconds, Others stops) {
    for (const auto& other : states_) {
        if (other.get() == &state || !other->enabled) continue;
        if (stops == Others::OfLayer && other->layer != state.layer) continue;
        fade(*other, 0, seconds, true);
    }
    // A state that is already playing goes on from its present time and weight; it is not rewound.
    enable(state);
    fade(state, 1, seconds, false);
}

void ClipPlayer::enable(ClipState& state) {
    // Without this the step would still stop the state after delivering the events.
    if (state.isThrough_) stop(state);  // played again by an event at its end
    if (state.enabled) return;
    state.enabled = true;
    state.weight = 0;
    state.startWrap_ = wrap;
}

void ClipPlayer::fade(ClipState& state, float goal, float seconds, bool stopsAtGoal) {
    if (seconds > 0 && state.weight != goal) {
        state.goal_ = goal;
        state.stopsAtGoal_ = stopsAtGoal;
        // Measured from the present weight: from 0.25 to 1 in half a second makes 1.5 per second.
        state.fadeSpeed_ = std::abs(goal - state.weight) / seconds;
        return;
    }
    state.weight = goal;
    state.fadeSpeed_ = 0;
    if (stopsAtGoal) stop(state);
}

void ClipPlayer::stop(ClipState& state) {
    state.enabled = false;
    state.weight = 0;
    state.fadeSpeed_ = 0;
    state.isThrough_ = false;
    state.progress_.start(0);
}

void ClipPlayer::stop(std::string_view name) {
    for (const auto& state : states_) {
        if (state->name_ == name) stop(*state);
    }
}

void ClipPlayer::stop() {
    for (const auto& state : states_) stop(*state);
    for (const Waiting& one : waiting_) {
        // No longer waiting and not enabled, these runs are collected by the next retireRuns.
        if (one.state) one.state->isWaiting_ = false;
    }
    waiting_.clear();
}

bool ClipPlayer::isPlaying() const {
    const bool isAnyEnabled = std::ranges::any_of(states_, [](const auto& state) { return state->enabled; });
    return isAnyEnabled && object().isActive();
}

bool ClipPlayer::isPlaying(std::string_view name) const {
    return object().isActive() && std::ranges::any_of(states_, [&](const auto& state) {
               return state->enabled && state->name_ == name;
           });
}

// --- The step ---------------------------------------------------------------------------------------------

void ClipPlayer::enabled() {
    AnimationPlayer::enabled();
    rig_.refresh();
    if (isActivated_) return;
    // Cleared only by deactivated(), so enabling the component again does not start the default
    // clip a second time.
    isActivated_ = true;
    if (playsOnEnable && !isPlaying()) play();
}

void ClipPlayer::deactivated() {
    isActivated_ = false;
    // Also ends a delivery under way, if one of its receivers switched the object off.
    events_.drop();
    stop();
}

void ClipPlayer::advance(float seconds) {
    startWaiting();
    for (const auto& state : states_) {
        if (state->enabled) advance(*state, seconds);
    }
    sample();
    events_.deliver(object());
    // Only after the delivery, so that the last pose is shown and an event at the end can play the
    // clip again.
    for (const auto& state : states_) {
        if (state->isThrough_) stop(*state);
    }
    retireRuns();
}

void ClipPlayer::advance(ClipState& state, float seconds) {
    if (state.fadeSpeed_ > 0) {
        state.weight = moveTowards(state.weight, state.goal_, state.fadeSpeed_ * seconds);
        if (state.weight == state.goal_) state.fadeSpeed_ = 0;
        // Faded out: it stops before this step's events are gathered.
        if (state.weight == state.goal_ && state.stopsAtGoal_) return stop(state);
    }
    const AnimationClip* clip = state.clip_.get();
    // In passes: 0.03 s at speed 2 in a clip of 1.2 s adds 0.05.
    state.progress_.advance(double(seconds) * state.speed / state.passLength());
    events_.gather(state.progress_, state.loops(), clip, {}, clip ? clip->ending() : nullptr);
    state.isThrough_ = !state.loops() && state.progress_.time >= 1;
}

void ClipPlayer::startWaiting() {
    // Runs wait until no state is enabled, and one at most starts in a step.
    if (waiting_.empty() || isPlaying()) return;
    const Waiting next = waiting_.front();
    waiting_.erase(waiting_.begin());
    if (!next.state) return;
    next.state->isWaiting_ = false;
    start(*next.state, next.seconds, next.stops);
}

void ClipPlayer::bindRig() {
    if (isBound_) return;
    isBound_ = true;
    auto plan = std::make_shared<RigPlan>();
    // A state without a clip gets -1, by which sample() leaves it out.
    for (const auto& state : states_) state->route_ = state->clip_ ? plan->add(state->clip_->motion()) : -1;
    rig_.bind(object(), std::move(plan));
}

void ClipPlayer::sample() {
    if (!isEnabled() || object().isTemplate()) return;
    bindRig();
    parts_.clear();
    for (const auto& state : states_) {
        const AnimationClip* clip = state->clip_.get();
        if (!state->enabled || state->weight <= 0 || !clip || state->route_ < 0) continue;
        // Uses the clip's real length, not passLength(), which may be longer than a very short
        // clip.
        clip->motion().seek(state->progress_.share(state->loops()) * clip->length(), state->places_);
        const RigPlan::Route& route = rig_.plan()->routes[std::size_t(state->route_)];
        const PosePart part{&clip->motion(), &route, &state->places_, state->weight, state->layer, 1};
        // Lower layers come first; within a layer the order of the states is kept.
        parts_.insert(std::ranges::upper_bound(parts_, part.layer, {}, &PosePart::layer), part);
    }
    // With nothing to show, the object is left as it is.
    if (!parts_.empty()) rig_.write(parts_, Rig::Ground::Present);
}

}  // namespace engine
