#pragma once

#include "engine/object/Component.h"
#include "ui/framework/binding/DataContext.h"

namespace Wrenkit::UI {

/// The values of a screen, or of one item of a list, that the widgets below it show by key; see Bindings.h. A
/// screen inside of it has values of its own: of its widgets only the root listens to the outer ones.
class DataBindContext {
public:
    explicit DataBindContext(const engine::Component& owner);             ///< of a screen, which holds it
    explicit DataBindContext(engine::Handle<engine::SceneObject> owner);  ///< of an item
    DataBindContext(const DataBindContext&) = delete;

    /// The widgets show it before the call returns. No value leaves everything as it is.
    void Set(const std::string& key, BindValue value);
    const BindValue* Get(std::string_view key) const { return dataContext.Get(key); }  ///< null: never set
    bool ContainsKey(std::string_view key) const { return Get(key) != nullptr; }

    void BindAll();             ///< every widget shows its value anew
    void UpdateBindProperty();  ///< runs each `BindProperty` that waits for it

    /// Which values the widgets can show, in their order; a key may come several times.
    engine::List<std::string> GetAllKeys() const;

private:
    void BindChanged(const std::string& key);
    template <class Kind>
    engine::List<engine::Handle<Kind>> GetComponents() const;

    DataContext dataContext;
    const engine::Component* ownerComponent = nullptr;
    engine::Handle<engine::SceneObject> ownerObject;
};

}  // namespace Wrenkit::UI
