#pragma once

#include "core/Game.h"
#include "engine/object/Component.h"

namespace engine {
class Label;
}

namespace QProject {

/// A badge on the world map that counts down the promotion of the cash or the gold packs.
class CashGoldPromotionWorldMap : public Component {
public:
    // Set in the template.
    Handle<SceneObject> _content;
    Handle<Label> _txtRemainingTime;

    void frame() override;
};

}  // namespace QProject
