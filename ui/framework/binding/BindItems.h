#pragma once

#include "ui/framework/binding/Bindings.h"

namespace Wrenkit::UI {

/// Base of the components that make items below their object, each from a template and for one model.
class BindItems : public Bindable {
public:
    std::string itemKey;  ///< how the widgets of an item call its model; see Model.h
    engine::Handle<engine::SceneObject> itemTemplate;

protected:
    void AddItem(const engine::Shared<Model>& model);
};

/// Shows a list. As long as it has the same models, their items stay and only show them anew.
class BindList : public BindItems {
protected:
    void Show(const BindValue& value) override;

private:
    engine::List<engine::Shared<Model>> data;  ///< shown at present
};

/// Shows one model; a value that is none leaves nothing.
class BindModel : public BindItems {
protected:
    void Show(const BindValue& value) override;
};

}  // namespace Wrenkit::UI
