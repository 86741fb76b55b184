#pragma once

#include <optional>
#include <string>

#include "core/Game.h"
#include "engine/object/Component.h"

namespace QProject {

/// Moves its object's renderer to another sorting layer, once, and back.
class SortingLayerName : public Component {
public:
    std::string name;  ///< of the other layer

    void Init();
    void SetLastSort();

private:
    std::optional<std::string> lastSort;  ///< the layer before
};

}  // namespace QProject
