#pragma once

#include <cstdint>
#include <string>
#include <string_view>
#include <variant>

#include "engine/base/Event.h"
#include "engine/base/List.h"
#include "engine/base/OrderedMap.h"
#include "engine/base/Shared.h"
#include "engine/math/Color.h"
#include "ui/framework/ImageData.h"

namespace Wrenkit::UI {

class Model;

/// What a widget can be told to show; the first kind is no value at all.
using BindValue = std::variant<std::monostate, bool, int, std::int64_t, float, double, std::string,
                               engine::Color, engine::Handle<engine::Sprite>, ImageData,
                               engine::Shared<Model>, engine::List<engine::Shared<Model>>>;

/// The values that widgets show, by key.
struct DataContext {
    engine::OrderedMap<std::string, BindValue> activeBinds;
    engine::Event<const std::string&> contextChanged;  ///< gets the key

    const BindValue* Get(std::string_view key) const { return activeBinds.find(key); }  ///< null: never set
};

}  // namespace Wrenkit::UI
