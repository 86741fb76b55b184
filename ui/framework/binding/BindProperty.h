#pragma once

#include <cstdint>
#include <string>

#include "engine/object/Component.h"

namespace Wrenkit::UI {

/// Copies a property of one component to another: `{"source": "/Bar", "sourceProperty": "value",
/// "destination": ".", "destinationProperty": "text"}`. A text takes any value, every other property only
/// what fits. A file names objects: there the first component counts that has such a property.
class BindProperty : public engine::Component {
public:
    enum class UpdateMethod : std::int32_t {
        OnCallBind = 0,  ///< by `UpdateBindProperty`, its own or that of the screen's values
        OnUpdate = 1,
        OnLateUpdate = 2,  ///< after everything else of the frame
        OnFixedUpdate = 3  ///< with the physics
    };

    engine::Handle<engine::Component> source;
    std::string sourceProperty;
    engine::Handle<engine::Component> destination;
    std::string destinationProperty;
    UpdateMethod updateMethod = UpdateMethod::OnCallBind;

    void UpdateBindProperty() { UpdateFor(UpdateMethod::OnCallBind); }
    void UpdateBind();  ///< copies it now

    void frame() override { UpdateFor(UpdateMethod::OnUpdate); }
    void late() override { UpdateFor(UpdateMethod::OnLateUpdate); }
    void step() override { UpdateFor(UpdateMethod::OnFixedUpdate); }

private:
    void UpdateFor(UpdateMethod method) {
        if (method == updateMethod) UpdateBind();
    }
};

}  // namespace Wrenkit::UI
