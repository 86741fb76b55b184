#pragma once

#include "config/cards/ConfigCardRarity.h"
#include "core/Game.h"
#include "engine/base/Log.h"
#include "engine/object/Component.h"

namespace QProject {

/// Copies of one card that were drawn or are sold.
struct GachaItemCardUIData {
    int cardId = 0;
    CardRarity cardRarity = CardRarity::Common;
    int cardQuantity = 0;
    std::string cardName, cardImage;
};

/// Shows them.
class GachaItemCardUI : public Component {
public:
    QProject::CardRarity CardRarity = QProject::CardRarity::Common;

    void Init(const GachaItemCardUIData& /*data*/) { UNBUILT("GachaItemCardUI.Init"); }
    void OnShowAllCards() { UNBUILT("GachaItemCardUI.OnShowAllCards"); }
};

}  // namespace QProject
