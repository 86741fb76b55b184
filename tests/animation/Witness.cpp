/*
 * Gives the animation tests something to animate and to call, and a place to keep their clips and
 * controllers. DESCRIBE makes the fields, the property and the operations known by name. Calls end
 * up as notes in the order they arrive, and take() hands them out once.
 */
#include "tests/animation/Witness.h"

#include "engine/object/Describe.h"

using namespace engine;

DESCRIBE(Witness, Component) {
    FIELDS(glow, level, isLit, color);
    property("power", &Self::power, &Self::setPower);
    OPERATIONS(OnHit, OnStep, OnEnd);
}

DESCRIBE(WitnessHandler, StateHandler) {
    FIELDS(mark);
}

std::string Witness::take() {
    std::string all;
    for (const std::string& note : notes_) all += (all.empty() ? "" : " ") + note;
    // Emptied here, so that the next take() shows only what was called since.
    notes_.clear();
    return all;
}

void Witness::note(std::string text) {
    notes_.push_back(std::move(text));
    // Runs after the note is stored, so the callback may already take() it.
    if (then) then();
}

void WitnessHandler::entered(Animator& animator, const StateInfo&, int) {
    notes.push_back(mark + "+");
    if (onEntered) onEntered(animator);
}
void WitnessHandler::updated(Animator&, const StateInfo&, int) {
    notes.push_back(mark);
}
void WitnessHandler::exited(Animator&, const StateInfo&, int) {
    notes.push_back(mark + "-");
}

AnimationClip& TestContent::add(std::unique_ptr<AnimationClip> clip) {
    // The vector owns the clip through a pointer, so the returned reference stays valid while more
    // clips are added.
    return *clips_.emplace_back(std::move(clip));
}

AnimatorController& TestContent::read(const char* json, std::string name) {
    // Passes itself as the content, so clips that the JSON names should be added before.
    return *controllers_.emplace_back(readController(Json::parse(json), std::move(name), *this));
}

// The whole path is compared with the clip's name. Of two clips with one name the first added is
// found, and without a match the handle is empty.
Handle<AnimationClip> TestContent::clip(std::string_view path) const {
    for (const auto& clip : clips_) {
        if (clip->name() == path) return *clip;
    }
    return nullptr;
}

Handle<AnimatorController> TestContent::controller(std::string_view path) const {
    for (const auto& controller : controllers_) {
        if (controller->name() == path) return *controller;
    }
    return nullptr;
}
