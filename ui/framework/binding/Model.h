#pragma once

#include <string>
#include <string_view>

#include "ui/framework/ViewObject.h"
#include "ui/framework/binding/DataBindContext.h"

namespace engine {
struct Field;
}

namespace Wrenkit::UI {

/// Base of the records that a `BindList` or `BindModel` shows. Each described field is a value for the
/// widgets of its item: with the item key "stock", a field `price` has the key "stock.price".
///
///     struct Stock : Wrenkit::UI::Model {
///         std::string name;
///         int price = 0;
///     };
///     DESCRIBE(Stock, Wrenkit::UI::Model) { FIELDS(name, price); }
///
/// A field that holds models in turn is a `Shared<Model>` or a list of these.
class Model {
public:
    virtual ~Model() = default;

    const ViewObject& GetReferenceObject() const { return referenceObject; }  ///< its item
    const std::string& GetKey() const { return key; }

    void BindAll();  ///< its item shows all fields as they are now
    void BindProperty(std::string_view name);

    /// The item was made for it.
    void SetItem(engine::Handle<engine::SceneObject> item, std::string itemKey);

private:
    void Bind(const engine::Field& field);

    engine::Shared<DataBindContext> dataBindContext;  ///< of the item
    ViewObject referenceObject{nullptr};
    std::string key;
};

/// The one whose item that is; none when it is no item of theirs.
engine::Shared<Model> FindModelByObject(const engine::List<engine::Shared<Model>>& models,
                                        const ViewObject& object);

}  // namespace Wrenkit::UI
