#pragma once

#include <functional>

#include "meta/older/cards/PackCard.h"

namespace QProject {

/// The card of a pack in the older dialogs. It looks as its template does, whatever the pack. These packs are
/// no longer sold: its button says so.
class PromoPackObject : public PackCard {
public:
    bool isSellingOnStreetVendor = false;
    std::function<void()> cbBuySuccess;
    Offer offer;  ///< as given; the card doesn't show it

    using PackCard::InitInfo;
    void InitInfo(const Shared<Pack>& pack, const Items& items, TYPE type, const Offer& offer) override;
    void InitInfoByStreetVendor(const Shared<Pack>& pack, TYPE type);
    void BtnBuyPack();
    int GetPurchaseId() const { return purchaseIdOfBtn; }

private:
    void WatchAd();
};

/// An entry in the older cards' scenes that does nothing.
class ProgressionPackPromoItem : public Component {};

}  // namespace QProject
