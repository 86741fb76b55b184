/*
 * Runs a popup that exchanges tokens for an amount of one thing, while derived classes supply the
 * data, the payment and the goods. Each change of the amount goes through SetAmount, which keeps
 * both labels in step.
 */
#include "meta/older/equipment/ExchangePopup.h"

#include <algorithm>

#include "core/system/QSystem.h"
#include "core/system/SystemState.h"
#include "core/util/QUtil.h"
#include "engine/object/Describe.h"
#include "engine/ui/Label.h"
#include "ui/dialogs/QMessageBox.h"
#include "ui/navigation/GUIManager.h"

namespace QProject {

void ExchangePopup::PreRender() {
    // Has to come first, as the labels are written from the amount and price it sets.
    TakeData();
    UpdateIcon();
    UpdateAmount();
}

void ExchangePopup::UpdateAmount() {
    _lbAmount->setText(QUtil::GetStringFormatNum(_amount));
    _lbPrice->setText(QUtil::GetStringFormatNum(_amount * _price));
}

void ExchangePopup::SetAmount(int amount) {
    _amount = amount;
    UpdateAmount();
}

void ExchangePopup::Next10() {
    // With a most of 99, 95 goes to 99, and only the next press goes round to 1.
    SetAmount(_amount == _max ? 1 : std::min(_max, _amount + 10));
}
void ExchangePopup::Pre10() {
    SetAmount(_amount == 1 ? _max : std::max(1, _amount - 10));
}

void ExchangePopup::Exchange() {
    if (!Pay(_amount * _price))
        return QMessageBox::Show(QMessageType::OKBtnOnly, "Notice", FailureText(), QMessageBox::Hide);
    // Reached only once Pay has returned true; the game is saved after the goods are in.
    Give();
    QSystem::instance()->state.isGameResourceChanged = true;
    QSystem::instance()->SaveGame();
    Close();
}

void ExchangePopup::Close() {
    GUIManager::BackHandle(ViewLayerType::Topmost);
}

DESCRIBE(ExchangePopup, View) {
    FIELDS(_lbAmount, _lbPrice);
    OPERATIONS(Next1, Next10, Pre1, Pre10, Exchange, Close);
}

}  // namespace QProject
