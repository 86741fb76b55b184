/*
 * Passes an animator's state callbacks on to the zombie on the same object. Entering looks the
 * zombie up and keeps it; the updates and the exit that follow use that handle, so without a
 * zombie the subclass hooks stay silent.
 */
#include "zombies/animation/ZombieState.h"

#include "engine/animation/AnimationClip.h"
#include "engine/object/Describe.h"
#include "zombies/normal/RovivuNormalNew.h"

namespace QProject {

void ZombieState::entered(Animator& animator, const StateInfo& state, int layer) {
    zombie = animator.object().component<RovivuNormalNew>();
    if (zombie) Enter(animator, state, layer);
}

void ZombieState::updated(Animator& animator, const StateInfo& state, int layer) {
    if (zombie) Update(animator, state, layer);
}

void ZombieState::exited(Animator& animator, const StateInfo& state, int layer) {
    if (zombie) Leave(animator, state, layer);
}

void ZombieState::SetFlags(Animator& animator, std::initializer_list<NameId> flags, bool value) {
    for (const NameId flag : flags) animator.setBool(flag, value);
}

Handle<AnimationClip> ZombieState::EnteredClip(const Animator& animator, int layer) {
    const List<Handle<AnimationClip>> clips = animator.enteredClips(layer);
    // Null when the layer has no entered clip, so callers have to test the result.
    return clips.empty() ? nullptr : clips.first();
}

DESCRIBE(ZombieState, StateHandler) {}

}  // namespace QProject
