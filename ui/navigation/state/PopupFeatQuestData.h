#pragma once

#include "core/Game.h"
#include "engine/math/Vector3.h"

namespace QProject {

/// A feat, shown beside its icon.
struct PopupFeatQuestData {
    Vector3 popupPosition;
    std::int16_t featId = 0;
};

}  // namespace QProject
