#pragma once

#include <string>

#include "engine/base/List.h"
#include "engine/object/Component.h"

namespace Wrenkit {

// Components that only hold something, for component systems to work on.

class LocalizationComp : public engine::Component {
public:
    std::string Text;  ///< key of the text
    engine::List<std::string> Params;
};

class TextureResourceComp : public engine::Component {
public:
    std::string Name;
};

}  // namespace Wrenkit
