/*
 * Shows one offer of the exchange spin's shop and passes clicks on to its owner. Init stores the
 * offer with two callbacks and sets what stays the same: picture, amount, price and the kind of
 * limit. Refresh sets what depends on the player's crystals and past exchanges, so it needs Init
 * first and has to run again after either changes. The item buys nothing itself.
 */
#include "meta/liveops/exchange/ELO_ExchangeSpinExchangeItem.h"

#include <utility>

#include "core/definitions/EffectID.h"
#include "core/sound/SoundManager.h"
#include "core/util/QUtil.h"
#include "engine/object/Describe.h"
#include "engine/object/SceneObject.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "meta/liveops/LiveOpsData.h"
#include "meta/liveops/exchange/ELOExchangeSpinController.h"
#include "meta/liveops/exchange/ExchangeReward.h"

namespace QProject {

using Spins = ELOExchangeSpinController;

void ELO_ExchangeSpinExchangeItem::Init(Spins::Offer offer, Chosen onContain, Chosen onExchange) {
    _rewardRecord = std::move(offer);
    _onClickContain = std::move(onContain);
    _onClickExchange = std::move(onExchange);
    // Reads the stored record, since the parameter was moved from above.
    const ExchangeReward reward(*_rewardRecord);
    reward.ShowPicture(_icon);
    _amount->setText(reward.AmountText());
    const int times = _rewardRecord->ExchangeTimes;
    // One group fits each kind of limit: 0 shows the unlimited one, 1 the single one, and 5 the
    // limited one.
    _unlimitedExchangeGroup->setActive(times == 0);
    _oneExchangeGroup->setActive(times == 1);
    _limitedExchangeGroup->setActive(times > 1);
    _cost->setText(std::to_string(_rewardRecord->CrystalCost));
}

void ELO_ExchangeSpinExchangeItem::Refresh() {
    constexpr int kTextLeft = 102644;
    _remainingExchange->setText(QUtil::ParseString(kTextLeft, Spins::RemainingExchanges(_rewardRecord)));
    _received->setActive(Spins::IsSoldOut(_rewardRecord));
    // Measured against the price of a single exchange; a balance equal to the price is enough.
    const bool isTooDear = Spins::Data()->Crystal < _rewardRecord->CrystalCost;
    _cost->color = isTooDear ? _redLabelColor : Color::white();
    _inactiveBG->setActive(isTooDear);
}

void ELO_ExchangeSpinExchangeItem::OnClickContain() {
    SoundManager::PlayAudio2D(EffectID::ClickNormal);
    // The owner gets the offer's ID, and an empty callback leaves just the click sound.
    if (_onClickContain) _onClickContain(_rewardRecord->ID);
}

void ELO_ExchangeSpinExchangeItem::OnClickExchange() {
    SoundManager::PlayAudio2D(EffectID::ClickNormal);
    if (_onClickExchange) _onClickExchange(_rewardRecord->ID);
}

DESCRIBE(ELO_ExchangeSpinExchangeItem, Component) {
    FIELDS(_icon, _amount, _cost, _oneExchangeGroup, _limitedExchangeGroup, _unlimitedExchangeGroup,
           _remainingExchange, _inactiveBG, _received, _redLabelColor);
    OPERATIONS(OnClickContain, OnClickExchange);
}

}  // namespace QProject
