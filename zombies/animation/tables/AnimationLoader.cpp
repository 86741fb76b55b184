/*
 * Fills and empties one slot for each kind of table and animation set, next to a single slot for
 * the variables. The getters load a slot only when it is empty, while the Load methods first
 * unload what is there and read the file again. ForSets applies one such method to the sets whose
 * isNeedLoaded flag matches.
 */
#include "zombies/animation/tables/AnimationLoader.h"

#include "core/system/QSystem.h"
#include "core/system/SystemState.h"
#include "zombies/animation/tables/TableLoaders.h"

namespace QProject {

namespace {

template <class Loader>
void EmptySlot(Shared<Loader>& slot) {
    // UnLoad acts on the loader itself, so whoever still holds a share of it is affected too;
    // clearing the slot would only drop this one share.
    if (slot) slot->UnLoad();
    slot = nullptr;
}

}  // namespace

AnimationLoader& AnimationLoader::OfSystem() {
    std::shared_ptr<AnimationLoader>& loader = QSystem::instance()->state.animLoader;
    if (!loader) loader = std::make_shared<AnimationLoader>();
    return *loader;
}

Shared<AnimationVarsLoader> AnimationLoader::Variables() {
    if (!animVars) LoadAllVariables();
    return animVars;
}

Shared<AnimationMapLoader> AnimationLoader::AnimationsOf(AnimGlobalState kind) {
    if (!animMap.at(int(kind))) LoadAnimation(kind);
    return animMap.at(int(kind));
}

Shared<AnimationStatesLoader> AnimationLoader::StatesOf(AnimGlobalState kind) {
    if (!animStates.at(int(kind))) LoadStates(kind);
    return animStates.at(int(kind));
}

Shared<AnimationTransitionsLoader> AnimationLoader::TransitionsOf(AnimGlobalState kind) {
    if (!animTrans.at(int(kind))) LoadTransitions(kind);
    return animTrans.at(int(kind));
}

// Transitions come last because their exit conditions ask for state times while they are built.
void AnimationLoader::LoadAll() {
    LoadVariables();
    LoadAllAnimation();
    LoadAllStates();
    LoadAllTransitions();
}

void AnimationLoader::LoadVariables() {
    EmptySlot(animVars);
    animVars = Shared<AnimationVarsLoader>::make();
    animVars->LoadVariable(AnimConst::animVarFilename);
}

void AnimationLoader::LoadAnimation(AnimGlobalState kind) {
    UnLoadAnimation(kind);
    // The slot is filled before the file is read, so a request for this set during the reading
    // finds this loader instead of starting another load.
    const auto loader = animMap.at(int(kind)) = Shared<AnimationMapLoader>::make(kind);
    loader->LoadAllAnimationInFile(AnimConst::Of(kind).animMapFilename);
}

void AnimationLoader::LoadStates(AnimGlobalState kind) {
    UnLoadStates(kind);
    const auto loader = animStates.at(int(kind)) = Shared<AnimationStatesLoader>::make(kind);
    loader->LoadAllState(AnimConst::Of(kind).animStateFilename);
}

void AnimationLoader::LoadTransitions(AnimGlobalState kind) {
    UnLoadTransitions(kind);
    const auto loader = animTrans.at(int(kind)) = Shared<AnimationTransitionsLoader>::make(kind, *this);
    loader->LoadAllTransition(AnimConst::Of(kind).animTransFilename);
}

void AnimationLoader::UnLoadAnimation(AnimGlobalState kind) {
    EmptySlot(animMap.at(int(kind)));
}

void AnimationLoader::UnLoadStates(AnimGlobalState kind) {
    EmptySlot(animStates.at(int(kind)));
}

void AnimationLoader::UnLoadTransitions(AnimGlobalState kind) {
    EmptySlot(animTrans.at(int(kind)));
}

void AnimationLoader::UnLoad() {
    EmptySlot(animVars);
    for (auto& slot : animTrans) EmptySlot(slot);
    for (auto& slot : animStates) EmptySlot(slot);
    for (auto& slot : animMap) EmptySlot(slot);
}

// With true, the Load methods run over the flagged sets; with false, the UnLoad methods run over
// the rest, so the flagged sets stay.
void AnimationLoader::ForSets(bool isNeedLoaded, void (AnimationLoader::*work)(AnimGlobalState)) {
    for (int number = 0; number < AnimConst::ANIM_NAME_OF_GLOBAL_STATE; ++number) {
        const auto kind = AnimGlobalState(number);
        if (AnimConst::Of(kind).isNeedLoaded == isNeedLoaded) (this->*work)(kind);
    }
}

}  // namespace QProject
