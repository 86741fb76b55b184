#pragma once

#include "core/Game.h"
#include "meta/older/offers/cards/PackCard.h"

namespace QProject {

/// The card of a pack that shows everything its rows say. It sells nothing by itself.
class PromoPackObjectNew : public PackCard {
public:
    // Set in the template.
    Handle<Label> middleText, descText1, descText2, descText3;

    /// The life time is in ticks. The old price is that of a product of the store, or -1: the row's own.
    void InitInfo(const Shared<Pack>& pack, TYPE type, std::int64_t lifeTime, int purchaseId_fakePrice);
    void InitInfo(const Shared<Pack>& pack, const Items& items, TYPE type, std::int64_t lifeTime,
                  int purchaseId_fakePrice);
    static std::string ColoredTitle(const std::string& text);
    void BtnBuyPack() {}

private:
    void ShowBackground();
    void ShowTitle();
    void ShowPrice();
    void ShowOldPrice(int product);
    void ShowLine1();
    void ShowLine2();
    void ShowDiscount(Label& line);
    void ShowRibbons();
    void ShowHighlights();
    void ShowTime(std::int64_t lifeTime);
    float ByLayout(float sized, float narrow, float wide) const;
};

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
    void BtnBuyPack() {}
};

}  // namespace QProject
