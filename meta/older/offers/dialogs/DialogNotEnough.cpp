/*
 * Shows ticket packs to a player who can't pay and handles the buttons of the free gold page.
 * created looks up the object in each panel that holds its offers, and showTicketBuyPromo needs it
 * to lay out the cards. Closing takes two steps: HideMe starts a tween that shrinks the dialog,
 * and FinishMove deactivates it when the tween ends.
 */
#include "meta/older/offers/dialogs/DialogNotEnough.h"

#include <algorithm>

#include "config/ConfigManager.h"
#include "config/offers/ConfigRecommend.h"
#include "core/system/QSystem.h"
#include "core/system/ServiceHooks.h"
#include "engine/base/Log.h"
#include "engine/object/Describe.h"
#include "engine/object/SceneObject.h"
#include "engine/ui/Control.h"
#include "flow/map/ControlMapHelper.h"
#include "meta/events/EventStatics.h"
#include "meta/older/PlayBetween.h"
#include "meta/older/cards/CardRow.h"
#include "meta/older/cards/PromoPackObject.h"
#include "ui/dialogs/QMessageBox.h"

namespace QProject {

namespace {

void TellComingSoon() {
    QMessageBox::Show(QMessageType::OKBtnOnly, "", "Comming Soon...", QMessageBox::Hide);
}

}  // namespace

void DialogNotEnough::created() {
    const std::pair<Handle<SceneObject>, Handle<SceneObject>*> panels[] = {{payMoney, &payMoneyItems},
                                                                           {diamondMoney, &diamondMoneyItems},
                                                                           {gameMoney, &gameMoneyItems},
                                                                           {pumpkin, &pumpkinItems},
                                                                           {ticket, &ticketitem}};
    // The pairs hold the addresses of the fields, so this writes the found objects into the dialog
    // itself.
    for (const auto& [panel, items] : panels) *items = panel->find("SuggestItems");
}

void DialogNotEnough::MyScale(const Vector3& from, const Vector3& to) {
    PlayBetween(tweenScale, from, to);
}

void DialogNotEnough::HideMe() {
    IsSpecialCashOpenning = false;
    object().setLocalScale(Vector3::one());
    // A straight curve makes it shrink evenly, whatever curve the tween had before.
    tweenScale->curve = Curve::linear(0, 0, 1, 1);
    MyScale(Vector3::one(), {});
}

// Runs when either tween ends and tells them apart by scale: one after opening, where the dialog
// must stay, zero after closing.
void DialogNotEnough::FinishMove() {
    if (tweenScale->object().localScale() == Vector3::one()) return;  // it has just opened
    object().setLocalScale({});
    object().setActive(false);
}

void DialogNotEnough::showTicketBuyPromo(int promoType) {
    constexpr int kPromotionOfTwo = 9;
    constexpr float kHalfStep = 165;
    baseDialog->setActive(false);
    baseDialog_Big->setActive(true);
    for (const Handle<SceneObject>& panel : {payMoney, gameMoney, pumpkin}) panel->setActive(false);
    freeGold->object().setActive(false);
    ticket->setActive(true);
    // Cards of an earlier call would otherwise lie among the new ones.
    ticketitem->destroyChildren();

    const auto table = Tables().configRecommendPack_MonkeyEvent();
    // Without the table the ticket panel stays open and empty.
    if (!table) return;
    const auto packs = table->AllWith(&RecommendPackRecord::promoType, promoType);
    const int most =
        promoType == kPromotionOfTwo ? 2 : EventStatics::monkeyEventUniversalTicketBuyMoreMaxPack;
    for (int place = 0; place < std::min(most, packs.size()); ++place) {
        // Cards stand 330 apart, centred for `most` places: two lie at -165 and 165, three at
        // -330, 0 and 330. If there are fewer packs than places, they fill the row from the left.
        const float x = float(1 - most) * kHalfStep + float(place) * 2 * kHalfStep;
        MakeCard(PromoPackTemplate, ticketitem, *packs[place], {x, 0, 0}, openPopupFrom);
    }
}

void DialogNotEnough::BtnGameMoneyBuyMore() {
    ControlMapHelper::AddMoreClickCash();
}
void DialogNotEnough::BtnPayMoneyBuyMore() {
    ControlMapHelper::AddMoreClickGold();
}
void DialogNotEnough::BtnPayMoneyFreeGold() {
    TellComingSoon();
}

DESCRIBE(DialogNotEnough, Component) {
    FIELDS(baseDialog, baseDialog_Big, payMoney, diamondMoney, gameMoney, pumpkin, ticket, freeGold,
           tweenScale, PromoPackTemplate);
    OPERATIONS(HideMe, FinishMove, BtnGameMoneyBuyMore, BtnPayMoneyBuyMore, BtnPayMoneyFreeGold, BtnCancel);
}
DESCRIBE(DialogNotEnoughController, GuiController) {}

// --- Free gold --------------------------------------------------------------------------------------------

void FreeGoldController::SetDisplay() {
    facebook->setEnabled(false);
    googlePlay->setEnabled(false);
    tapjoy->setEnabled(true);
}

void FreeGoldController::OpenPage() {
    // Two buttons lead here, to the same store page; afterwards both are disabled and just the
    // third can be pressed.
    QSystem::instance()->services.OpenStoreToRate();
    SetDisplay();
}

void FreeGoldController::BtnTapjoy() {
    log::warning("TAPJOY");
    TellComingSoon();
}

DESCRIBE(FreeGoldController, Component) {
    FIELDS(facebook, tapjoy, googlePlay);
    OPERATIONS(BtnFacebook, BtnGooglePlay, BtnTapjoy, BtnExit);
}

}  // namespace QProject
