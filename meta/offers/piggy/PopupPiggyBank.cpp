/*
 * Shows the piggy bank level held in UIState, with a bouncing amount and a bar that fills past two
 * milestones. Render hands the level to ShowPopup, which switches off the canvas of the older
 * screens and starts the animations. Close is the counterpart: it switches that canvas on again,
 * notes the player's choice about today and leaves both navigation systems. Any new way out of the
 * popup has to do the same.
 */
#include "meta/offers/piggy/PopupPiggyBank.h"

#include "config/offers/ConfigPiggyBankInfo.h"
#include "core/Game.h"
#include "core/util/QUtil.h"
#include "engine/base/Easing.h"
#include "engine/math/Vector3.h"
#include "engine/object/Describe.h"
#include "engine/object/SceneObject.h"
#include "engine/tween/Sequence.h"
#include "engine/tween/Tween.h"
#include "engine/ui/Bar.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Control.h"
#include "engine/ui/Label.h"
#include "engine/ui/UiTweens.h"
#include "meta/offers/piggy/PiggyBankDisplay.h"
#include "ui/dialogs/GuiManager.h"
#include "ui/dialogs/PopupController.h"
#include "ui/framework/ViewLayerType.h"
#include "ui/navigation/GUIManager.h"
#include "ui/navigation/UIState.h"
#include "ui/navigation/View.h"
#include "ui/navigation/state/PopupPiggyBankData.h"

namespace QProject {

void PopupPiggyBank::enabled() {
    _notShowAdsCheck->setActive(!CanAutoShowPiggyPopupToday());
}

void PopupPiggyBank::started() {
    _closeBtn->clicked.add(this, &PopupPiggyBank::Close);
    _openBtn->clicked.add(this, &PopupPiggyBank::PurchasePiggy);
    _notShowToday->clicked.add(this, &PopupPiggyBank::NotShowAdsToday);
}

void PopupPiggyBank::Render(const Shared<UIState>& state) {
    // Without a level nothing is drawn, and the older screens stay visible.
    if (const auto& level = state->PopupBiggyBankData->Config) ShowPopup(PiggyBankDisplay(*level));
}

void PopupPiggyBank::SetOlderScreensShown(bool areShown) {
    GuiManager::Instance()->_UIcamera->component<Canvas>()->setEnabled(areShown);
}

void PopupPiggyBank::ShowPopup(const PiggyBankDisplay& bank) {
    constexpr float kFirstScale = 15, kBounce = 2;
    constexpr float kSecondsIn = 0.25f, kSecondsUp = 0.2f, kSecondsDown = 0.1f;
    SetOlderScreensShown(false);
    if (bank.IsEmpty()) return;
    // The amount starts at 15 times its size, drops to 1, swells to 2 and settles at 1, in 0.55
    // seconds altogether.
    _amountHodler->setLocalScale(Vector3::one() * kFirstScale);
    Sequence(this)
        .append(tweenScale(_amountHodler, 1, kSecondsIn).ease(Easing::OutSine))
        .append(tweenScale(_amountHodler, kBounce, kSecondsUp).ease(Easing::OutBack))
        .append(tweenScale(_amountHodler, 1, kSecondsDown).ease(Easing::InSine));
    PlayFilling(bank);
    _amount->setText(QUtil::GetStringFormatNum(bank.CurGoldNum));
    _openBtn->interactable = bank.IsHalfFull();
    bank.ShowMilestones(*_firstMileStoneAmount, *_secondMileStoneAmount);
    PiggyBankDisplay::ShowFullOrNot(bank.IsFull(), _hideWhenFull, _showWhenFull);
}

void PopupPiggyBank::PlayFilling(const PiggyBankDisplay& bank) {
    constexpr float kSecondsToFill = 0.1f, kSecondsToPulse = 0.25f, kLargest = 1.2f;
    const auto fill = [&](float share) {
        return tweenBar(_progress, share, kSecondsToFill).ease(Easing::Linear);
    };
    const auto pulse = [&](const Handle<SceneObject>& milestone) {
        // Two loops back and forth take the milestone up to 1.2 and back to the size it had.
        return tweenScale(milestone, kLargest, kSecondsToPulse)
            .loops(2, Loop::BackAndForth)
            .ease(Easing::InOutSine);
    };
    // Render may run again on the same view, so the bar starts from empty each time.
    _progress->setValue(0);
    const Sequence filling(this);
    // From half full on, the bar fills in two stages, the first ending at BuyAblePercent. The
    // order of the calls matters: join ties the first milestone's pulse to the fill appended just
    // before it, and the second milestone waits for the end of the bar.
    if (bank.IsHalfFull()) filling.append(fill(PiggyBankDisplay::BuyAblePercent));
    filling.append(fill(bank.ShareOf(bank.CurGoldNum)));
    if (bank.IsHalfFull()) filling.join(pulse(_firstMileStone));
    if (bank.IsFull()) filling.append(pulse(_secondMileStone));
}

void PopupPiggyBank::NotShowAdsToday() {
    // A second click takes the mark off again; nothing is stored until Close.
    _notShowAdsCheck->setActive(!_notShowAdsCheck->isActiveSelf());
}

void PopupPiggyBank::CheckUpdateNotshowAdsToday() {
    if (_notShowAdsCheck->isActiveSelf()) PiggyBankDisplay::NoteNotToday();
}

void PopupPiggyBank::Close() {
    SetOlderScreensShown(true);
    CheckUpdateNotshowAdsToday();
    GUIManager::BackHandle(ViewLayerType::Topmost);
    PopupController::Instance()->Pop();
}

DESCRIBE(PopupPiggyBank, View) {
    FIELDS(_amount, _firstMileStoneAmount, _secondMileStoneAmount, _progress, _closeBtn, _openBtn,
           _notShowToday, _notShowAdsCheck, _firstMileStone, _secondMileStone, _amountHodler, _hideWhenFull,
           _showWhenFull);
}

}  // namespace QProject
