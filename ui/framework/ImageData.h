#pragma once

#include <string>

#include "engine/object/Handle.h"

namespace engine {
class Sprite;
}

namespace Wrenkit::UI {

/// A named picture of a list.
struct ImageData {
    std::string Name;
    engine::Handle<engine::Sprite> Sprite;

    const std::string& GetName() const { return Name; }
    int GetWidth() const;  ///< in pixels; 0 without a sprite
    int GetHeight() const;
};

}  // namespace Wrenkit::UI
