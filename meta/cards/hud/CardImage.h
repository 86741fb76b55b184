#pragma once

#include "core/Game.h"
#include "engine/object/Component.h"
#include "meta/cards/CardSystemController.h"

namespace engine {
class Image;
}

namespace QProject {

/// A card's picture on the battle's screen.
class CardImage : public Component {
public:
    // Set in the template.
    Handle<Image> Icon, Border;
    Handle<Image> Frame;  ///< of an awakened card, in place of the border

    void Init(CardStat stat, bool isAwaken) { CardSystemController::SetCardImage(stat, isAwaken, *this); }
};

}  // namespace QProject
