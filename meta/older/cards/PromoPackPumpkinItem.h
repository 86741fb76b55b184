#pragma once

#include "core/Game.h"
#include "engine/object/Component.h"

namespace engine {
class Image;
class Label;
}  // namespace engine

namespace QProject {

struct RecommendPackRecord;

/// An entry in a list of packs: its name, its price, and how much is in it.
class PromoPackPumpkinItem : public Component {
public:
    // Set in the template.
    int packid = 0;
    Handle<Label> packName, price, number;
    Handle<Image> icon;

    int purchaseIdOfBtn = 0;  ///< number of the store product
    float defaultPriceOfBtn = 0;

    void UpdateInfo(const RecommendPackRecord& pack);
    void BtnBuyPack();
};

}  // namespace QProject
