/*
 * Holds what the wheels share around a spin: the lock on the top bar, the debt of the prize and
 * the panel that shows it. BeginSpin stores the winner's prize as owed and saves before anything
 * is seen to move; EndSpin, called with the same winner, grants it. If the screen goes away in
 * between, the prize stays in the stored list.
 */
#include "meta/wheels/WheelScreen.h"

#include <utility>

#include "core/definitions/GameState.h"
#include "core/system/QSystem.h"
#include "core/util/QUtil.h"
#include "engine/input/Input.h"
#include "engine/object/Describe.h"
#include "engine/object/SceneObject.h"
#include "engine/tween/Sequence.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/UiTweens.h"
#include "meta/shorttime/EventShortTimeController.h"
#include "ui/dialogs/BubbleMessage.h"
#include "ui/navigation/GUIManager.h"
#include "ui/widgets/topbar/TopPersistentHUD.h"

namespace QProject {

void WheelScreen::enabled() {
    panelReward->object().setActive(false);
}

void WheelScreen::frame() {
    constexpr int kTextNoWayBack = 10714;
    if (_isSpinning && input().wentUp(Key::Escape)) BubbleMessage::Show(QUtil::GetString(kTextNoWayBack));
    HideUnderBank();
}

void WheelScreen::HideUnderBank() {
    const bool isOpen = QSystem::instance()->subMapState() == SubMapState::MAP_STATE_BANK;
    // The exchange makes alpha change just when the bank opens or closes, so a value set in
    // between isn't overwritten at each frame.
    if (std::exchange(isBankOpen, isOpen) != isOpen) CanvasGroup()->alpha = isOpen ? 0 : 1;
}

void WheelScreen::destroyed() {
    // Without this the buttons of the top bar, which outlives the screen, would stay locked.
    if (_isSpinning) SetSpinning(false);  // the map gives the prize
}

void WheelScreen::WatchAdFor(int slot) const {
    std::optional<AdReward> reward = slots[slot]->prize.AsAdReward();
    // If the slot's prize can't be noted for an ad, the money slot nearest the end stands in. With
    // no money slot the reward stays empty.
    for (int i = slots.size() - 1; i >= 0 && !reward; --i) {
        if (slots[i]->prize.IsMoney()) reward = slots[i]->prize.AsAdReward();
    }
    const bool isEvent = EventShortTimeController::IsInSpecialSpace();
    AdsController::WatchForReward(
        isEvent ? SEGMENT_ID::reward_spinner_fr_event : SEGMENT_ID::reward_spinner_fr, reward);
}

void WheelScreen::SetSpinning(bool isSpinning) {
    _isSpinning = isSpinning;
    if (const auto bar = TopPersistentHUD::Instance()) bar->SetButtonsInteractable(!isSpinning);
}

void WheelScreen::BeginSpin(int winner) {
    for (const Handle<LuckySpinnerSlot>& slot : slots) slot->border->setActive(false);
    SetSpinning(true);
    // Must come before Owe, which stores a copy; Grant reports money under this slot.
    slots[winner]->prize.slot = winner;
    slots[winner]->prize.Owe();
    QSystem::instance()->SaveGameLocal();
}

void WheelScreen::EndSpin(int winner) {
    SetSpinning(false);
    slots[winner]->border->setActive(true);
    // Grants whatever is owed in the current space, which may include a prize of an earlier spin
    // that was cut off.
    WheelPrize::Settle(imgCurrency->object().position());
    if (slots[winner]->prize.IsMoney()) ShowRewardPanel(slots[winner]->prize);
}

void WheelScreen::ShowRewardPanel(const WheelPrize& prize) {
    constexpr float kSeconds = 0.7f, kUntilSparks = 0.2f, kFirstScale = 0.5f;
    panelReward->object().setActive(true);
    // strCurrency holds the sprite name for cash first and for gold second.
    imgCurrency->setSprite(GUIManager::GetSpriteRGBA(strCurrency[prize.IsCash() ? 0 : 1]));
    txtValueReward->setText(QUtil::GetStringFormatNum(prize.RewardValue));
    panelReward->alpha = 0;
    rewardContent->setLocalScale(Vector3::one() * kFirstScale);
    // Keeps a touch from closing the panel until the 0.7 seconds of the opening are over; the
    // sparks start 0.2 seconds in.
    blockClosePanelReward = true;
    Sequence(this)
        .append(tweenAlpha(panelReward, 1, kSeconds))
        .join(tweenScale(rewardContent, 1, kSeconds).ease(Easing::OutBack))
        .callAt(kUntilSparks, [this] { fxReward->play(); })
        .onComplete([this] { blockClosePanelReward = false; });
}

void WheelScreen::OnClosePanelReward() {
    if (!blockClosePanelReward) panelReward->object().setActive(false);
}

DESCRIBE(WheelScreen, View) {
    FIELDS(slots, curve, btnRewardedAds, lbRemainAds, panelReward, rewardContent, imgCurrency, txtValueReward,
           fxReward, strCurrency);
    OPERATIONS(OnClosePanelReward);
}

}  // namespace QProject
