/*
 * Steps a session's animation players once per call of advance. An enabled player waits in added_
 * until settle sorts it in, and a disabled one leaves a null behind, so players_ doesn't shift
 * while it is being walked.
 */
#include "engine/animation/Animation.h"

#include <algorithm>

#include "engine/base/Log.h"
#include "engine/object/Describe.h"
#include "engine/time/Clock.h"

namespace engine {

DESCRIBE(AnimationPlayer, Component) {
    FIELDS(unscaledTime);
}

namespace {

bool comesFirst(const AnimationPlayer* a, const AnimationPlayer* b) {
    if (a->info().order != b->info().order) return a->info().order < b->info().order;
    return a->id() < b->id();
}

}  // namespace

void AnimationPlayer::enabled() {
    animation().added_.push_back(this);
}

void AnimationPlayer::disabled() {
    Animation& all = animation();
    if (std::erase(all.added_, this) == 0) std::ranges::replace(all.players_, this, nullptr);
}

Animation::Animation() = default;
Animation::~Animation() = default;

void Animation::settle() {
    // Nulls go first, since comesFirst reads through both pointers.
    std::erase(players_, nullptr);
    for (AnimationPlayer* player : added_) {
        // Between orders 1 and 3, a player of order 2 goes in the middle.
        players_.insert(std::ranges::upper_bound(players_, player, comesFirst), player);
    }
    added_.clear();
}

void Animation::advance() {
    settle();
    const float scaled = clock().deltaTime();
    const float unscaled = clock().realDeltaTime();
    for (std::size_t i = 0; i < players_.size(); ++i) {
        AnimationPlayer* player = players_[i];
        if (!player) continue;
        guarded("animation", [&] { player->advance(player->unscaledTime ? unscaled : scaled); });
    }
}

}  // namespace engine
