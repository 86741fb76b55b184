#pragma once

#include "config/rewards/RewardTypes.h"
#include "core/Game.h"
#include "engine/object/Component.h"

namespace engine {
class Label;
}  // namespace engine

namespace QProject {

/// Lies over a gun or skin of a pack that the player has already: the gold that it turns into.
class PromotionPackConverItemGroup : public Component {
public:
    Handle<Label> txt_GoldValue, txt_OwnedItem;  ///< set in the template

    void Setup(const std::string& sku, const std::string& gunPic, ItemType itemType);
};

}  // namespace QProject
