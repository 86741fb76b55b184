#pragma once

#include "meta/older/OlderController.h"
#include "meta/older/offers/dialogs/OfferPopup.h"

namespace QProject {

/// One pack of an offer: the cheapest, unless `forcePackIndex` asks for another. No offer has packs for the
/// player any more, so it closes again.
class DialogPromoPack : public OfferPopup {
public:
    void BtnLater() override;
    void ShowPack(const Shared<Pack>& pack);  ///< its card comes in, and no other

    int currDisplayPackIndex = -1;  ///< of the pack that is shown

protected:
    bool WaitsForPrices() const override { return false; }
    void InitPack() override;
};

class DialogPromoPackController : public OlderDialogController<DialogPromoPack> {
public:
    DialogPromoPackController() : OlderDialogController("Older/Offers/PromoPack") {
        autoDeactiveOnLoadMap = false;
    }
};

}  // namespace QProject
