/*
 * Decides when to offer two cash packs to a paying player, which packs fit, and what a purchase
 * grants. A visit to the map leads through CheckShowOneTimeOffer to TriggerPopup, which queues a
 * callback that checks again before it opens the view. GetOfferRecord picks the pair by the
 * player's usual price, while OnPurchaseComplete starts from the product's sku and credits the
 * cash.
 */
#include "meta/offers/OneTimeOfferController.h"

#include <optional>
#include <utility>

#include "config/ConfigManager.h"
#include "config/offers/ConfigOneTimeOffer.h"
#include "config/shop/ConfigShopBank.h"
#include "core/Game.h"
#include "core/definitions/TradeFeature.h"
#include "core/system/QSystem.h"
#include "core/util/NumberExtensions.h"
#include "core/util/QUtil.h"
#include "data/Player.h"
#include "data/UserData.h"
#include "data/economy/Money.h"
#include "engine/assets/Assets.h"
#include "engine/base/Format.h"
#include "engine/base/Log.h"
#include "engine/base/Numbers.h"
#include "engine/base/Text.h"
#include "engine/session/Session.h"
#include "flow/map/MapGreetings.h"
#include "meta/offers/packs/PopupOneTimeOffer.h"
#include "meta/shop/PaymentController.h"
#include "meta/shorttime/EventShortTimeController.h"
#include "tutorial/QuickTutorial.h"
#include "ui/dialogs/PopupController.h"
#include "ui/navigation/GUIManager.h"

namespace QProject {

OneTimeOfferController::Run& OneTimeOfferController::run() {
    // Both the pending offer and the shown flag live here, so they start afresh with a new session
    // state.
    return sessionState<Run>();
}

Handle<ConfigOneTimeOffer> OneTimeOfferController::Config() {
    return load<ConfigOneTimeOffer>("Config/Promotion/ConfigOneTimeOffer");
}

void OneTimeOfferController::CheckShowOneTimeOffer() {
    const UserData& user = User();
    if (IsShowed() || user.purchasedCount < 1 || EventShortTimeController::IsInSpecialSpace()) return;
    const Handle<ConfigOneTimeOffer> config = Config();
    // The mission and battle limits are minimums, but the session must match exactly: with a
    // SessionTrigger of 2 the offer can come in the day's second session and not in the third.
    // MapGreetings::Take is asked last, once everything else allows the popup.
    if (user.battleCompleted.Max() >= config->MissionUnlock &&
        user.session_Perday == config->SessionTrigger &&
        user.playBattleTimePerSession >= config->BattleTrigger &&
        !PopupController::Instance()->HavePopup(POPUP_NAME::ONETIMEOFFER) && MapGreetings::Take())
        TriggerPopup();
}

void OneTimeOfferController::TriggerPopup() {
    const auto open = [] {
        // The request may wait in the queue while the offer is shown, a special space is entered
        // or a tutorial starts, so these are tested at opening time. Pop then gives up the request
        // instead of opening the view.
        if (IsShowed() || EventShortTimeController::IsInSpecialSpace() ||
            !QuickTutorial::currentStream().empty())
            return PopupController::Instance()->Pop();
        GUIManager::ShowView(PopupOneTimeOffer::kShell);
    };
    PopupController::Instance()->Push(open, POPUP_NAME::ONETIMEOFFER, PopupController::POPUP_TYPE::CONTROLLER,
                                      PopupController::DISPLAY_TYPE::WORLDMAP);
}

std::pair<ConfigOneTimeOfferRecord, ConfigOneTimeOfferRecord> OneTimeOfferController::GetOfferRecord() {
    const Handle<ConfigOneTimeOffer> config = Config();
    const float usualPrice = PaymentController::GetAveragePriceOfTheLast3SKU();
    const List<std::string> purchaseMilestone = split(config->PurchaseMileStone, '|');
    // Counts the milestones below the usual price. With "5|10|20", a price of 7 gives band 1,
    // exactly 10 also gives 1, and 50 gives 3. Pack1 and Pack2 therefore each need one record more
    // than there are milestones.
    int band = 0;
    while (band < purchaseMilestone.size() && QUtil::FloatParse(purchaseMilestone[band]) < usualPrice) ++band;
    return {config->Pack1[band], config->Pack2[band]};
}

List<ConfigOneTimeOfferRecord> OneTimeOfferController::AllOffers() {
    List<Offer> all = Config()->Pack1;
    // Pack1 comes first, so FindOffer returns its record if a sku stands in both.
    all.addRange(Config()->Pack2);
    return all;
}

std::optional<ConfigOneTimeOfferRecord> OneTimeOfferController::FindOffer(std::string_view sku) {
    for (const Offer& offer : AllOffers()) {
        if (offer.Sku == sku) return offer;
    }
    return {};
}

int OneTimeOfferController::CashOf(const Offer& offer) {
    const auto progress =
        Tables().ConfigShopBankCashProgression()->GetConfigById(User().battleCompleted.Max(), true);
    // A multiplier of 1.5 and a pack value of 2000 give 3000 before rounding. The multiplier
    // follows the highest completed battle at the time of the call, so progress made in between
    // changes the sum.
    return toInt(FloatExtensions::RoundToK(progress->Multiplier * float(offer.PackValue)));
}

/// By the product, and not by the button: the game may have ended since that was pressed.
void OneTimeOfferController::OnPurchaseComplete(std::string_view sku) {
    const std::optional<Offer> offer = FindOffer(sku);
    // An unknown sku is logged and grants nothing.
    if (!offer) return log::error(format("No one-time offer sells {0}", sku));
    QSystem::instance()->money.AddGameMoney(CashOf(*offer), TradeFeature::LuckyWheel);
    // Has to follow the credit, so that the saved game contains the cash.
    QSystem::instance()->SaveGameLocal();
}

}  // namespace QProject
