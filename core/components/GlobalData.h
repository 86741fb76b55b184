#pragma once

#include "core/Game.h"
#include "engine/object/Component.h"

namespace QProject {

/// Keeps its object across scenes. Of several objects of one name the first stays.
class GlobalData : public Component {
public:
    void created() override;
    static void Clear();  ///< for a restart: the names are free again
};

}  // namespace QProject
