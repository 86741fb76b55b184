/*
 * Shows two packs of cash side by side and sells either of them. Show takes both records into
 * OfferedPacks and fills the labels from them. A click goes through Buy, which leaves the chosen
 * record in PendingOffer, where OnPurchaseComplete finds it again to show the cash. A purchase
 * closes the popup directly, while the close button asks first; both end in ClosePopup.
 */
#include "meta/offers/packs/PopupOneTimeOffer.h"

#include "config/offers/ConfigOneTimeOffer.h"
#include "core/Game.h"
#include "core/definitions/EffectID.h"
#include "core/sound/SoundManager.h"
#include "core/util/NumberExtensions.h"
#include "core/util/QUtil.h"
#include "engine/base/Format.h"
#include "engine/object/Describe.h"
#include "engine/object/SceneObject.h"
#include "engine/session/Session.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "meta/gifts/RewardReceivedManager.h"
#include "meta/offers/OneTimeOfferController.h"
#include "meta/shop/PaymentController.h"
#include "ui/dialogs/PopupController.h"
#include "ui/dialogs/QMessageBoxCortana.h"
#include "ui/framework/ViewLayerType.h"
#include "ui/navigation/GUIManager.h"
#include "ui/navigation/View.h"

namespace QProject {

Handle<PopupOneTimeOffer> PopupOneTimeOffer::Instance() {
    return sessionState<Handle<PopupOneTimeOffer>>();
}

void PopupOneTimeOffer::created() {
    View::created();
    sessionState<Handle<PopupOneTimeOffer>>() = this;
}

void PopupOneTimeOffer::Show() {
    View::Show();
    OfferedPacks = OneTimeOfferController::GetOfferRecord();
    const auto show = [](const ConfigOneTimeOfferRecord& offer, Label& value, Label& price) {
        // The amount comes from CashOf, as it does in OnPurchaseComplete, so the label and the
        // cash shown after the purchase agree.
        value.setText(IntExtensions::ConvertNumericOutBattle(OneTimeOfferController::CashOf(offer)));
        price.setText(PaymentController::GetLocalizedPricing_SymbolAfter(offer.Sku, toText(offer.Price)));
    };
    show(OfferedPacks.first, *txtPackValue1, *txtPackPrice1);
    show(OfferedPacks.second, *txtPackValue2, *txtPackPrice2);
    OneTimeOfferController::IsShowed() = true;
}

void PopupOneTimeOffer::Buy(const ConfigOneTimeOfferRecord& offer) {
    SoundManager::PlayAudio2D(EffectID::ClickNormal);
    // A second click during a purchase must not replace PendingOffer, which the first one's
    // callback still has to read.
    if (PaymentController::IsWaitingPurchasePopup()) return;
    // Set before the purchase starts, since the callback reads it.
    OneTimeOfferController::PendingOffer() = offer;
    PaymentController::Buy(offer.Sku, [popup = Handle<PopupOneTimeOffer>(this)] {
        if (popup) popup->OnPurchaseComplete();
    });
}

void PopupOneTimeOffer::OnPurchaseComplete() {
    const ConfigOneTimeOfferRecord& bought = OneTimeOfferController::PendingOffer();
    // Only the first pack's Sku is compared; any other counts as the second pack.
    const Handle<Image> origin = bought.Sku == OfferedPacks.first.Sku ? imgPack1 : imgPack2;
    RewardReceivedManager::AddCash(OneTimeOfferController::CashOf(bought), origin->object().position(), true);
    ClosePopup();
}

void PopupOneTimeOffer::OnButtonCloseClick() {
    constexpr int kTextLookAgain = 102670;
    SoundManager::PlayAudio2D(EffectID::N_Back);
    const Handle<QMessageBoxCortana> box = QMessageBoxCortana::instance();
    // The box calls these after this method has returned, so they hold their own copy of its
    // handle. Both answers hide the box, and only this one closes the offer as well.
    const auto leave = [box] {
        box->Hide();
        ClosePopup();
    };
    box->Show(
        QUtil::GetString(kTextLookAgain), [box] { box->Hide(); }, leave);
}

void PopupOneTimeOffer::ClosePopup() {
    // A purchase can complete while another view lies on top; then nothing is popped, or that view
    // would be closed instead.
    if (!GUIManager::IsLastestView(kShell)) return;
    PopupController::Instance()->Pop(0);
    GUIManager::BackHandle(ViewLayerType::Topmost);
}

DESCRIBE(PopupOneTimeOffer, View) {
    FIELDS(txtPackPrice1, imgPack1, txtPackValue1, txtPackPrice2, imgPack2, txtPackValue2);
    OPERATIONS(OnClickPurchaseOffer1, OnClickPurchaseOffer2, OnButtonCloseClick);
}

}  // namespace QProject
