#pragma once

#include "engine/animation/Animator.h"

namespace QProject {

/// A minion that blends into its flinch, its jump and its rest by itself, without triggers.
template <class Minion>
class FadingMinion : public Minion {
public:
    void TriggerBehit() override { this->animator->crossFade("Behit", 0.2f); }
    void TriggerJump() override { this->animator->crossFade("Jump", 0.1f); }
    void TriggerIdle() override { this->animator->crossFade("Idle", 0.2f); }
};

}  // namespace QProject
