/*
 * Pauses the game to offer arrows for a ticket or for gold, and gives them. Show and Hide form a
 * pair: the first halts sound and game, the second brings both back and clears the session's
 * isShowing flag. The player's own arrows wait in the same session state, from Keep until GiveBack
 * writes them back to the gun and the stock.
 */
#include "meta/events/BuyArrowUI.h"

#include "battle/Gameplay.h"
#include "battle/player/PlayerController.h"
#include "battle/weapons/GunController.h"
#include "core/definitions/TradeFeature.h"
#include "core/sound/SoundManager.h"
#include "core/system/FeatureState.h"
#include "core/system/SystemState.h"
#include "core/util/QUtil.h"
#include "data/Player.h"
#include "data/UserData.h"
#include "data/economy/Money.h"
#include "data/economy/TradeOptions.h"
#include "engine/base/Format.h"
#include "engine/object/Describe.h"
#include "engine/ui/Label.h"
#include "meta/events/EventStatics.h"
#include "ui/dialogs/QMessageBox.h"

namespace QProject {

namespace {
constexpr int kPrice = EventStatics::miniEventBullEyesRespawnByGoldValue;
constexpr int kAmount = EventStatics::miniEventBullEyesRespawnAmountTicket;
}  // namespace

void BuyArrowUI::Show() {
    constexpr int kTextUseTicket = 5613, kTextPay = 5614;
    const bool hasTicket = ticket > 0;
    go_convertTicket->setActive(hasTicket);
    go_buyTicket->setActive(!hasTicket);
    lbl_ticketInfo->setText(format("{0}/1", ticket));
    lbl_price->setText(std::to_string(kPrice));
    lbl_amount->setText(std::to_string(kAmount));
    lbl_title->setText(hasTicket ? "NOTICE" : "BUY AND USE NOW");
    lbl_content->setText(hasTicket ? QUtil::GetString(kTextUseTicket)
                                   : QUtil::ParseString(kTextPay, kPrice, kAmount));
    SoundManager::PauseSoundBack();
    QSystem::instance()->PauseGame();
    object().setActive(true);
}

void BuyArrowUI::Hide() {
    isShowing() = false;
    SoundManager::SetEnableSoundBG();
    QSystem::instance()->ResumeGame();
    object().setActive(false);
}

void BuyArrowUI::BtnClick_OK() {
    constexpr int kTextNotice = 5178, kTextNoGold = 3012;
    // The gold matters only without a ticket. This return skips Hide, so the offer stays open and
    // the game paused behind the message.
    if (ticket < 1 && User().payMoney < kPrice) {
        return QMessageBox::Show(QMessageType::OKBtnOnly, QUtil::GetString(kTextNotice),
                                 QUtil::GetString(kTextNoGold), QMessageBox::Hide);
    }
    // A ticket goes before gold and brings one arrow, while gold brings kAmount.
    if (ticket > 0)
        GiveArrows(1);
    else if (PayGold())
        GiveArrows(kAmount);
    Hide();
}

bool BuyArrowUI::PayGold() {
    QSystem& system = *QSystem::instance();
    // The price is booked as a negative amount. The outcome comes back through a shared flag,
    // which therefore has to be read after this call.
    system.money.AddPayMoney(-kPrice, TradeFeature::EventCrossbow);
    return system.features.isSpentGoldSuccess;
}

/// With an empty clip the crossbow is reloaded from the stock.
void BuyArrowUI::GiveArrows(int count) {
    const Handle<PlayerController> player = QSystem::instance()->state.player;
    const Handle<GunController> gun = player ? player->gun : nullptr;
    if (!gun) return;
    gun->SetCurBullet(0);
    // Replaces the stock instead of adding to it: 7 in stock and a count of 1 leave 1. That is why
    // the player's own arrows have to be kept beforehand.
    User().AmmoInventory().set(gun->gunID, count);
}

void BuyArrowUI::GiveBack() {
    // Taking the record out also empties it, so a second call changes nothing until Keep has run
    // again.
    const std::optional<Arrows> own = std::exchange(sessionState<Flags>().kept, {});
    const Handle<PlayerController> player = QSystem::instance()->state.player;
    const Handle<GunController> gun = player ? player->gun : nullptr;
    if (!own || !gun) return;
    // With 2 kept for the clip and 5 for the stock, exactly these are written back, whatever the
    // event left over.
    gun->SetCurBullet(own->tempCurBullet);
    User().AmmoInventory().set(gun->gunID, own->tempUserBullet);
}

void BuyArrowUI::BtnClick_Cancel() {
    // The battle's objects are disabled before Hide lets the game run on.
    if (const Handle<Gameplay> battle = Gameplay::instance()) battle->DisableAllObject();
    Hide();
}

DESCRIBE(BuyArrowUI, Component) {
    FIELDS(go_convertTicket, go_buyTicket, lbl_title, lbl_content, lbl_ticketInfo, lbl_price, lbl_amount,
           ticket);
    OPERATIONS(BtnClick_OK, BtnClick_Cancel);
}

// --- Its controller ---------------------------------------------------------------------------------------

Handle<SceneObject> BuyArrowUIController::Init() {
    // The component is looked up only when the base reports success. Show and Hide work through
    // this handle, so Init has to come before them.
    if (GuiController::Init()) buyArrowUI = guiObject->component<BuyArrowUI>();
    return guiObject;
}
void BuyArrowUIController::Show(const Parameters& parameters) {
    GuiController::Show(parameters);
    buyArrowUI->Show();
}
void BuyArrowUIController::Hide(const Parameters& parameters) {
    GuiController::Hide(parameters);
    buyArrowUI->Hide();
}

DESCRIBE(BuyArrowUIController, GuiController) {}

}  // namespace QProject
