/*
 * Drives a list of animations as one. Play lets listeners fill the list, starts the children and
 * shows their first values; after that the frame call updates them and raises OnFinish while the
 * whole group is at its end. The modes are kept here too, so that children added later get them.
 */
#include "ui/framework/animation/AnimationControl.h"

#include <algorithm>

#include "engine/object/Describe.h"

namespace Wrenkit::UI {

AnimationControl::Child AnimationControl::Add(Child animation, bool play) {
    // Set before the child can start, since a ValueAnimation hands its modes to its effect in
    // Play.
    animation->SetInverseMode(inverseMode);
    animation->SetLoopMode(loopMode);
    listAnimation.add(animation);
    if (play) animation->Play();
    return animation;
}

void AnimationControl::Play() {
    OnPlay.raise(*this);
    // Copied only after OnPlay, so that what listeners have just added is started too.
    const engine::List<Child> children = listAnimation;  // their own callbacks may change the list
    for (const Child& child : children) child->Play();
    // Shows the first values at once instead of a frame later.
    for (const Child& child : children) child->Update();
}

void AnimationControl::Stop() {
    for (const Child& child : listAnimation) child->Stop();
}

void AnimationControl::Pause() {
    for (const Child& child : listAnimation) child->Pause();
}

void AnimationControl::Resume() {
    for (const Child& child : listAnimation) child->Resume();
}

void AnimationControl::SetInverseMode(bool inverse) {
    inverseMode = inverse;
    for (const Child& child : listAnimation) child->SetInverseMode(inverse);
}

void AnimationControl::SetLoopMode(bool loop) {
    loopMode = loop;
    for (const Child& child : listAnimation) child->SetLoopMode(loop);
}

void AnimationControl::ResetAll() {
    if (IsPlaying()) OnFinish.raise(*this);
    // Done while the list is still full, so that children held elsewhere lose the mode too. Loop
    // mode and OnPlay's listeners stay.
    SetInverseMode(false);
    OnFinish.clear();
    listAnimation.clear();
}

bool AnimationControl::IsPlaying() const {
    return std::ranges::any_of(listAnimation, [](const Child& child) { return child->IsPlaying(); });
}

bool AnimationControl::IsFinish() const {
    // True for an empty group as well, so Update then tells OnFinish's listeners at once.
    return std::ranges::all_of(listAnimation, [](const Child& child) { return child->IsFinish(); });
}

void AnimationControl::Update() {
    bool isFinished = true;
    // By index: an animation's callback may add another one.
    for (int i = 0; i < listAnimation.size(); ++i) {
        // A copy, so the child outlasts a callback that removes it from the list.
        const Child child = listAnimation[i];
        child->Update();
        isFinished = isFinished && child->IsFinish();
    }
    if (isFinished && OnFinish.hasHandlers()) OnFinish.raise(*this);
}

void MultiAnimationWait::Add(engine::Shared<IAnimationWait> wait) {
    if (wait) listAnimation.add(std::move(wait));
}

bool MultiAnimationWait::IsStop() const {
    // With no waits added, both this and IsFinish hold.
    return std::ranges::all_of(listAnimation, [](const auto& wait) { return wait->IsStop(); });
}

bool MultiAnimationWait::IsPlaying() const {
    return std::ranges::any_of(listAnimation, [](const auto& wait) { return wait->IsPlaying(); });
}

bool MultiAnimationWait::IsFinish() const {
    return std::ranges::all_of(listAnimation, [](const auto& wait) { return wait->IsFinish(); });
}

DESCRIBE(AnimationControl, engine::Component) {
    OPERATIONS(Play, Stop, Pause, Resume);
}

}  // namespace Wrenkit::UI
