/*
 * Draws one milestone and claims its reward. Refresh stores the record and the callback and sets
 * the button, the mark and the texts from the record and the event's data. A click claims the
 * stored record and then calls the callback, through which the owner can refresh this same item.
 */
#include "meta/liveops/exchange/ELO_ExchangeSpinMilestoneItem.h"

#include <utility>

#include "core/definitions/EffectID.h"
#include "core/sound/SoundManager.h"
#include "engine/base/Format.h"
#include "engine/base/Log.h"
#include "engine/object/ClassInfo.h"
#include "engine/object/Describe.h"
#include "engine/object/SceneObject.h"
#include "engine/ui/Control.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/UiTweens.h"
#include "meta/liveops/EventLiveOpsController.h"
#include "meta/liveops/exchange/ELOExchangeSpinController.h"

namespace QProject {

void ELO_ExchangeSpinMilestoneItem::Refresh(Shared<ConfigELOExchangeSpinMilestoneRecord> record,
                                            std::function<void()> onClaim) {
    _record = std::move(record);
    _onClaimReward = std::move(onClaim);
    _claimedGO->setActive(ELOExchangeSpinController::Data()->ClaimedMilestones.contains(_record->ID));
    _claimBtn->object().setActive(ELOExchangeSpinController::CanClaim(_record));
    _requireText->setText(std::to_string(_record->SpinRequire));
    _rewardAmountText->setText(std::to_string(_record->RewardAmount));
    if (_record->RewardType == ItemType::ELO_CRYSTAL) {
        _rewardIcon->setSprite(EventLiveOpsController::GetSpriteRGBA("ELO_Crystal"));
    } else {
        log::error(format("Milestone reward {0} is not supported", enumName(_record->RewardType)));
    }
    // Refresh can run again after a claim, so the old endless tween is stopped before a new one
    // starts; otherwise both would drive the same alpha.
    tweensOf(_glow).stop();
    _glow->setAlpha(0);
    tweenAlpha(_glow, 1, 1).ease(Easing::Linear).loops(-1, Loop::BackAndForth);
}

void ELO_ExchangeSpinMilestoneItem::OnClickClaim() {
    SoundManager::PlayAudio2D(EffectID::ClickNormal);
    if (!_record) return log::error("Milestone reward has null record");
    ELOExchangeSpinController::Claim(_record);
    // The callback can lead back into Refresh, which replaces _onClaimReward. The copy keeps the
    // function and its captures alive until the call returns.
    if (const auto tell = _onClaimReward) tell();
}

DESCRIBE(ELO_ExchangeSpinMilestoneItem, Component) {
    FIELDS(_requireText, _rewardAmountText, _rewardIcon, _glow, _claimBtn, _claimedGO);
    OPERATIONS(OnClickClaim);
}

}  // namespace QProject
