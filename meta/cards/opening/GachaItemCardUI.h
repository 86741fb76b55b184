#pragma once

#include "config/cards/ConfigCardRarity.h"
#include "core/Game.h"
#include "engine/object/Component.h"
#include "engine/tween/Sequence.h"

namespace engine {
class Image;
class Label;
}  // namespace engine

namespace QProject {

/// Copies of one card that were drawn or are sold.
struct GachaItemCardUIData {
    int cardId = 0;
    CardRarity cardRarity = CardRarity::Common;
    int cardQuantity = 0;
    std::string cardName;   ///< key of its text
    std::string cardImage;  ///< name of its sprite
};

/// Shows them. Its template is "Prefab/UI/Cards/GachaItemCard", 220 by 300.
class GachaItemCardUI : public Component {
public:
    // Set in the template.
    Handle<Label> txtCardName, txtQuantity;
    Handle<Image> imgBG, imgCard, imgRarityTag, imgTagNew, shinyLineEffect;
    Handle<SceneObject> _legendaryEffect;

    QProject::CardRarity CardRarity = QProject::CardRarity::Common;
    bool showTagNew = false;  ///< the player sees the card for the first time

    void Init(const GachaItemCardUIData& data);
    void OnShowAllCards();  ///< with its tags
    Sequence PlayTagNewAnim() { return Stamp(imgTagNew); }
    Sequence PlayTagRarityAnim() { return Stamp(imgRarityTag); }

private:
    Sequence Stamp(const Handle<Image>& tag);
};

}  // namespace QProject
