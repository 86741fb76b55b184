#pragma once

#include "config/passes/RaidPassReward.h"
#include "core/Game.h"
#include "engine/object/Component.h"

namespace engine {
class Image;
class Label;
}  // namespace engine

namespace QProject {

class DetectHolding;

/// Shows what a pass or an event gives: an icon with an amount, or a box with several things in it. Held, it
/// explains itself in the tooltip.
class ItemDisplay : public Component {
public:
    // Set in the template.
    Handle<engine::Image> _icon;
    Handle<engine::Label> _name, _amount;
    Handle<engine::Label> _txtDes;  ///< may be none
    Handle<DetectHolding> _hoding;
    bool _checkSkinSize = false;  ///< skins are shown twice as wide as other things

    /// The one thing as itself, unless a picture for the box is named; several as a box. In the first and the
    /// last column of a list the tooltip goes to the side. `parent` is where it opens; none: on the screen.
    void SetItems(const List<RaidPassReward>& items, const std::string& boxIcon, bool firstorlast,
                  Handle<SceneObject> parent);
    /// By the kinds of RaidPassReward. "Box" takes the picture, unless its id says which box of cards it is.
    void SetItem(const std::string& item, int value, const std::string& itemId,
                 const std::string& iconOverride = {}, Handle<SceneObject> parent = nullptr);

    void OnItemHolding();

private:
    void ShowGunOrSkin(const std::string& key);
    void ShowBonusRate(const std::string& item);

    List<RaidPassReward> _items;  ///< what is in the box
    std::string _itemid, _item;
    bool _firstOrLastItem = false;
    Handle<SceneObject> _parent;
};

}  // namespace QProject
