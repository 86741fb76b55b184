/*
 * Shows a panel while a local ad plays and a sheet when the local store asks about a purchase. Ads
 * report through the signals of the two advert services; the store calls a function installed
 * here, and its callback waits until Buy or Cancel passes on the player's answer.
 */
#include "services/StandInScreens.h"

#include <utility>

#include "core/util/QUtil.h"
#include "engine/object/Describe.h"
#include "engine/services/Adverts.h"
#include "engine/services/LocalServices.h"
#include "engine/services/Purchases.h"
#include "engine/services/Services.h"
#include "engine/ui/Label.h"
#include "ui/dialogs/BlockRayCast.h"

namespace QProject {

void StandInScreens::created() {
    constexpr int kTextRewarded = 912001, kTextInterstitial = 912002;
    const auto watch = [this](Adverts& adverts, int text) {
        adverts.displayed.add(Handle<Object>(this), [this, text](const Advert& ad) { ShowAdvert(ad, text); });
        // Not limited to local ads, as hiding a hidden panel does no harm.
        adverts.hidden.add(Handle<Object>(this), [this](const Advert&) { advertPanel->setActive(false); });
    };
    watch(*services().rewardedAdverts, kTextRewarded);
    watch(*services().interstitials, kTextInterstitial);
    localStoreSheet() = [this](const std::string& product, std::function<void(bool)> answer) {
        Ask(product, std::move(answer));
    };
}

void StandInScreens::destroyed() {
    // The function captured this component, and mustn't be called once it is gone.
    localStoreSheet() = nullptr;
}

void StandInScreens::ShowAdvert(const Advert& ad, int text) {
    if (ad.network != kLocalAdvertNetwork) return;
    advertText->setText(QUtil::GetString(text));
    advertPanel->setActive(true);
}

void StandInScreens::Ask(const std::string& product, std::function<void(bool)> answer) {
    const Product* known = services().purchases->product(product);
    // A product that the store doesn't know is shown by its id, without a price.
    productText->setText(known ? product + "   " + known->priceText : product);
    waiting = std::move(answer);
    storeSheet->setActive(true);
    BlockRayCast::BlockUntilRead();
}

void StandInScreens::Answer(bool isBought) {
    storeSheet->setActive(false);
    // Emptied before the call, so a second tap finds nothing to answer, and an answer that opens
    // the sheet again keeps its new callback.
    if (const auto answer = std::exchange(waiting, nullptr)) answer(isBought);
}

DESCRIBE(StandInScreens, Component) {
    FIELDS(advertPanel, advertText, storeSheet, productText);
    OPERATIONS(Buy, Cancel);
}

}  // namespace QProject
