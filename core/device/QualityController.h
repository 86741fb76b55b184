#pragma once

#include "core/Game.h"
#include "engine/object/Component.h"

namespace QProject {

/// Sets how richly scenes are drawn: 0 simply, anything above in full.
class QualityController : public Component {
public:
    static void OnQualityChange(int index);
};

}  // namespace QProject
