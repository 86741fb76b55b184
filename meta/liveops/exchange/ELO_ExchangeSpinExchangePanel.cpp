/*
 * Lets the player pick how many times to take one offer, shows the total price and yield, and
 * carries out the exchange. Show stores the offer and the callback and starts the count at 1. The
 * slider and the two step buttons change that count through SetTimes, which keeps it in range.
 * Show has to run with a real offer before Refresh or Exchange, since both dereference the stored
 * record.
 */
#include "meta/liveops/exchange/ELO_ExchangeSpinExchangePanel.h"

#include <algorithm>
#include <utility>

#include "core/definitions/EffectID.h"
#include "core/sound/SoundManager.h"
#include "core/util/QUtil.h"
#include "engine/base/Numbers.h"
#include "engine/object/Describe.h"
#include "engine/object/SceneObject.h"
#include "engine/ui/Bar.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "meta/gifts/RewardReceivedManager.h"
#include "meta/liveops/exchange/ELOExchangeSpinController.h"
#include "meta/liveops/exchange/ExchangeReward.h"
#include "meta/offers/PackGun.h"

namespace QProject {

using Spins = ELOExchangeSpinController;

void ELO_ExchangeSpinExchangePanel::Show(Spins::Offer offer, std::function<void()> onExchange) {
    constexpr int kTextOnce = 102652, kTextSeveral = 102653;
    constexpr float kIconScale = 0.7f;
    _rewardRecord = std::move(offer);
    _onExchange = std::move(onExchange);
    _currentExchangeTimes = 1;
    // The floor of 1 keeps the range valid for std::clamp in SetTimes, whose lower bound must not
    // exceed the upper one.
    _maxExchangeTimes = std::max(Spins::MostExchanges(_rewardRecord), 1);

    ExchangeReward reward(*_rewardRecord);
    const bool isGun = IsGunOrSkin(reward.Type), isBox = reward.Type == ItemType::GACHABOX;
    _weaponSkinIcon->object().setActive(isGun);
    _boxIcon->object().setActive(isBox);
    _resourceIcon->object().setActive(!isGun && !isBox);
    _totalReceived->object().setActive(!isGun && !isBox);
    reward.IconScale *= kIconScale;
    reward.ShowPicture(isGun ? _weaponSkinIcon : isBox ? _boxIcon : _resourceIcon);
    _description->setText(QUtil::GetString(_maxExchangeTimes > 1 ? kTextSeveral : kTextOnce));
    _exchangeTimesGroup->setActive(_maxExchangeTimes > 1);
    _exchangeTimesSlider->minimum = 1;
    _exchangeTimesSlider->maximum = float(_maxExchangeTimes);
    object().setActive(true);
    Refresh();
}

void ELO_ExchangeSpinExchangePanel::Refresh() {
    const ExchangeReward reward(*_rewardRecord);
    _totalCost->setText(QUtil::GetStringFormatNum(_currentExchangeTimes * _rewardRecord->CrystalCost));
    _totalReceived->setText(QUtil::GetStringFormatNum(reward.Goods(_currentExchangeTimes).Amount));
    // The silent setter is used because the slider's handler leads back to SetTimes.
    _exchangeTimesSlider->setValueSilently(float(_currentExchangeTimes));
}

void ELO_ExchangeSpinExchangePanel::SetTimes(int times) {
    const int possible = std::clamp(times, 1, _maxExchangeTimes);
    // std::exchange stores the new count and yields the old one, so Refresh already sees the new
    // count. With a maximum of 5, a step up from 5 is clamped to 5 and nothing is redrawn.
    if (std::exchange(_currentExchangeTimes, possible) != possible) Refresh();
}

void ELO_ExchangeSpinExchangePanel::OnExchangeTimesSliderValueChanged(float value) {
    // Without an offer Refresh would dereference null. Halves go to the even neighbour: 2.5 gives
    // 2 and 3.5 gives 4.
    if (_rewardRecord) SetTimes(toInt(roundEven(value)));
}

void ELO_ExchangeSpinExchangePanel::OnClickAdd() {
    SetTimes(_currentExchangeTimes + 1);
}

void ELO_ExchangeSpinExchangePanel::OnClickMinus() {
    SetTimes(_currentExchangeTimes - 1);
}

void ELO_ExchangeSpinExchangePanel::OnClickConfirm() {
    SoundManager::PlayAudio2D(EffectID::ClickNormal);
    if (!object().isActiveSelf()) return;  // a second touch
    // Close follows the exchange, so a repeated touch stops at the check above and doesn't spend
    // again.
    Exchange();
    Close();
}

void ELO_ExchangeSpinExchangePanel::Exchange() {
    if (Spins::Exchange(_rewardRecord, _currentExchangeTimes)) {
        ExchangeReward(*_rewardRecord).Goods(_currentExchangeTimes).Show(_resourceIcon->object().position());
        RewardReceivedManager::ShowReward();
    }
    // Runs after a failed exchange too, so the owner can redraw in either case.
    if (_onExchange) _onExchange();
}

void ELO_ExchangeSpinExchangePanel::Close() {
    object().setActive(false);
}

void ELO_ExchangeSpinExchangePanel::OnClickClose() {
    SoundManager::PlayAudio2D(EffectID::N_Back);
    Close();
}

DESCRIBE(ELO_ExchangeSpinExchangePanel, Component) {
    FIELDS(_totalCost, _totalReceived, _description, _weaponSkinIcon, _boxIcon, _resourceIcon,
           _exchangeTimesGroup, _exchangeTimesSlider);
    OPERATIONS(OnExchangeTimesSliderValueChanged, OnClickAdd, OnClickMinus, OnClickConfirm, OnClickClose);
}

}  // namespace QProject
