#pragma once

#include "core/Game.h"
#include "engine/object/Component.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"

namespace QProject {

enum class CardRarity : std::int32_t;

/// How likely a card of a box is to be of a rarity.
class ItemCardPercent : public Component {
public:
    Handle<Image> icon;
    Handle<Label> txtRarity, txtPercent;

    void Init(CardRarity rarity, float percent);
};

}  // namespace QProject
