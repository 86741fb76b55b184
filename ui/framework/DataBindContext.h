#pragma once

#include <string>
#include <string_view>
#include <variant>

#include "engine/base/List.h"
#include "engine/base/OrderedMap.h"
#include "engine/math/Color.h"
#include "engine/object/Component.h"

namespace engine {
class Sprite;
}

namespace Wrenkit::UI {

/// What a widget can be told to show; the first kind is no value at all.
using BindValue = std::variant<std::monostate, bool, int, float, double, std::string, engine::Color,
                               engine::Handle<engine::Sprite>>;

/// Base of the components that show one value of their screen on their own widget; see Bindings.h.
class Bindable : public engine::Component {
public:
    std::string key;  ///< of the value

    virtual void Bind(const BindValue& value) = 0;  ///< a kind that it can't show changes nothing
};

/// The values of a screen that its widgets show by key. A screen inside of it has values of its own: of its
/// widgets only the root listens to the outer ones.
class DataBindContext {
public:
    explicit DataBindContext(const engine::Component& owner) : ownerComponent(owner) {}

    /// The widgets show it before the call returns. No value leaves everything as it is.
    void Set(const std::string& key, BindValue value);
    /// Null when never set.
    const BindValue* Get(std::string_view key) const { return activeBinds.find(key); }

private:
    const engine::Component& ownerComponent;
    engine::OrderedMap<std::string, BindValue> activeBinds;
};

}  // namespace Wrenkit::UI
