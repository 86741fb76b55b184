#pragma once

#include <utility>

#include "config/offers/ConfigOneTimeOffer.h"
#include "core/Game.h"
#include "ui/navigation/View.h"

namespace engine {
class Image;
class Label;
}  // namespace engine

namespace QProject {

/// Sells the two packs of OneTimeOfferController, and asks before it closes.
class PopupOneTimeOffer : public View {
public:
    static constexpr std::string_view kShell = "Popup_OneTimeOfferView";
    static Handle<PopupOneTimeOffer> Instance();

    // Set in the template.
    Handle<Label> txtPackPrice1, txtPackValue1, txtPackPrice2, txtPackValue2;
    Handle<Image> imgPack1, imgPack2;

    std::pair<ConfigOneTimeOfferRecord, ConfigOneTimeOfferRecord> OfferedPacks;

    void OnClickPurchaseOffer1() { Buy(OfferedPacks.first); }
    void OnClickPurchaseOffer2() { Buy(OfferedPacks.second); }
    void OnPurchaseComplete();  ///< only shows the cash
    void OnButtonCloseClick();
    static void ClosePopup();

    void Show() override;
    void created() override;

private:
    void Buy(const ConfigOneTimeOfferRecord& offer);
};

}  // namespace QProject
