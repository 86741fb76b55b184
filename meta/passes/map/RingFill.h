#pragma once

#include "engine/ui/Image.h"
#include "engine/ui/UiTweens.h"

namespace QProject {

/// A ring that is open at its bottom shows a share of something by so much of its turn.
constexpr float RingFill(float share) {
    constexpr float kStart = 0.14f, kLength = 0.72f;
    return kStart + kLength * share;
}

}  // namespace QProject
