#pragma once

#include "meta/older/OlderController.h"
#include "meta/older/offers/dialogs/OfferPopup.h"

namespace QProject {

/// All packs of an offer, where their rows put them. An offer that opened after a battle closes when its time
/// is over; see CustomOfferMng.
class DialogCustomOffer : public OfferPopup {
public:
    void BtnLater() override { HideMe(false); }

    void frame() override;

protected:
    void InitPack() override;

private:
    void CountDownFor(const Pack& pack);

    std::int64_t endOfOffer = 0;  ///< ticks of the device's local clock; 0: it has none
};

class DialogCustomOfferController : public OlderDialogController<DialogCustomOffer> {
public:
    DialogCustomOfferController() : OlderDialogController("Older/Offers/CustomOffer") {}
};

}  // namespace QProject
