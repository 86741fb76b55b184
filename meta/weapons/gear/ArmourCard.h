#pragma once

#include "core/Game.h"
#include "engine/object/Component.h"

namespace engine {
class Image;
class Label;
}  // namespace engine

namespace QProject {

class ShopButtonCtrl;

/// The player's armour in the armoury: what it is, what is left of it, and the next level, which also makes a
/// worn piece new. Before there is any it says when it comes.
class ArmourCard : public Component {
public:
    // Set in the template.
    Handle<engine::Image> icon;  ///< turns red as the armour wears down
    Handle<engine::Label> title, left;
    Handle<ShopButtonCtrl> upgrade;

    void Refresh();

    void enabled() override;
    void disabled() override;
};

}  // namespace QProject
