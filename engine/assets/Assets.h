#pragma once

#include <string_view>
#include <typeinfo>

#include "engine/assets/Asset.h"
#include "engine/object/Handle.h"

namespace engine {

class SceneObject;

/// Everything that is loaded by path.
class Assets {
public:
    Assets();
    ~Assets();

    /// The asset of that type behind a path in any of the forms that tables and files use; null when missing or
    /// of another type. Loading twice answers the same one.
    Object* load(const std::type_info& type, std::string_view path);
};

Assets& assets();

/// `load<SoundClip>("Sounds/Reload")`; templates load as SceneObject.
template <class Kind>
Handle<Kind> load(std::string_view path) {
    return static_cast<Kind*>(assets().load(typeid(Kind), path));
}

}  // namespace engine
