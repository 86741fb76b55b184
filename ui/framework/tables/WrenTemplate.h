#pragma once

#include <cstdint>
#include <string>

#include "engine/assets/DataAsset.h"
#include "engine/assets/TextAsset.h"
#include "engine/object/Handle.h"

namespace Wrenkit {

/// The texts from which the authoring tools write a new kind of table. The game reads none of them.
class WrenTemplate : public engine::DataAsset {
public:
    std::string Name;
    engine::Handle<engine::TextAsset> Table;   ///< its class
    engine::Handle<engine::TextAsset> Record;  ///< of its rows
    engine::Handle<engine::TextAsset> View;    ///< in which it is edited
    engine::Handle<engine::TextAsset> Import;  ///< the step that reads its source
};

/// So many of a named thing.
struct ItemAmount {
    std::string Name;
    std::int32_t Value = 0;
};

}  // namespace Wrenkit
