#pragma once

#include "core/Game.h"
#include "engine/object/Component.h"

namespace engine {
class Button;
class Image;
class Label;
}  // namespace engine

namespace QProject {

/// The button of a gun that is sold for real money, with the store's price.
class ShopIAPButtonCtrl : public Component {
public:
    void Init(int gunId, bool isUnlocked);
    void OnClick();  ///< such guns are no longer sold: only the statistics hear of it

    // Set in the template.
    Handle<engine::Label> _price;         ///< the regular one, beside a lower price
    Handle<engine::Label> _saleOffPrice;  ///< what the gun costs now
    Handle<SceneObject> _saleHolder;      ///< with the regular price
    Handle<SceneObject> _locked;
    Handle<engine::Button> _button;
    Handle<engine::Image> _background;

private:
    int gunId = 0;
    bool isUnlocked = false;
};

}  // namespace QProject
