#pragma once

#include "core/Game.h"
#include "engine/object/Component.h"

namespace engine {
class Image;
class Label;
}  // namespace engine

namespace QProject {

enum class CardRarity : std::int32_t;

/// How many cards of a rarity are in a box.
class ItemCardInfo : public Component {
public:
    Handle<engine::Image> icon;
    Handle<engine::Label> txtAmount;

    void Init(CardRarity rarity, int amount);
};

}  // namespace QProject
