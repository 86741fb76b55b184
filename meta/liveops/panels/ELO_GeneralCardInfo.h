#pragma once

#include "core/Game.h"
#include "engine/object/Component.h"

namespace engine {
class Image;
class Label;
}  // namespace engine

namespace QProject {

/// Tells of a reward of so many cards.
class ELO_GeneralCardInfo : public Component {
public:
    // Set in the template.
    Handle<Image> Icon;
    Handle<Label> Number;

    void Init(const std::string& cardRarity, int amount);
};

}  // namespace QProject
