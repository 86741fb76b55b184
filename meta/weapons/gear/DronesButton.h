#pragma once

#include "core/Game.h"
#include "engine/object/Component.h"

namespace engine {
class Button;
class Label;
}  // namespace engine

namespace QProject {

/// The way from the armoury to the drones. Before that is open it says when it will be.
class DronesButton : public Component {
public:
    // Set in the template.
    Handle<engine::Button> button;
    Handle<engine::Label> text;

    void Open();

    void enabled() override;
};

}  // namespace QProject
