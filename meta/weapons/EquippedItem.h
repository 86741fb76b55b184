#pragma once

#include "core/Game.h"
#include "engine/object/Component.h"

namespace engine {
class Button;
class Image;
class Label;
}  // namespace engine

namespace QProject {

struct ItemConfig;

/// One of the two places for guns that the player carries, with a button that puts another gun there.
class EquippedItem : public Component {
public:
    /// `gun` is none for a free place; `itemChangeTo` is the gun to put there.
    void Init(const Shared<ItemConfig>& gun, int slot, int itemChangeTo);
    void Change();

    // Set in the template.
    Handle<engine::Image> _gunPic;
    Handle<engine::Label> _gunName;
    Handle<engine::Button> _changeBtn;

    void created() override;

private:
    int _index = 0;
    int _itemChangeTo = 0;
    int _itemId = 0;  ///< the gun that is there; 0 for none
};

}  // namespace QProject
