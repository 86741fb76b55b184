#include "ui/widgets/tooltips/BoostInfoToolTip.h"

#include "config/ConfigManager.h"
#include "config/passes/ConfigBulletRushBoostBonus.h"
#include "core/definitions/BoostType.h"
#include "core/definitions/ConsumableType.h"
#include "engine/base/Format.h"
#include "engine/object/Describe.h"
#include "engine/ui/Label.h"

namespace QProject {

namespace {

std::string Tell(std::string_view text, BoostType boost) {
    const auto rates = ConfigManager::instance().configBulletRushBoostBonus();
    return format(text, rates ? rates->GetBonusRate(boost) * 100 : 0.0f);
}

}  // namespace

void BoostInfoToolTip::ShowBoostInfo(BoostType boostType) {
    switch (boostType) {
        case BoostType::Toxic:
            return ShowOnly(_goBoostToxic);
        case BoostType::Explosive:
            return ShowOnly(_goBoostExplosive);
        case BoostType::Penetrating:
            return ShowOnly(_goBoostPenetrating);
        case BoostType::X2Cash:
            _txtX2CashDes->setText(Tell("+{0}% Cash Reward for Missions.", boostType));
            return ShowOnly(_goBoostX2CashInfo);
        case BoostType::X2Point:
            _txtX2PointDes->setText(Tell("+{0}% Event Points on Mission Completion.", boostType));
            return ShowOnly(_goBoostX2PointInfo);
        default:
            return ShowOnly(nullptr);
    }
}

void BoostInfoToolTip::ShowConsumableInfo(ConsumableType consumableType) {
    switch (consumableType) {
        case ConsumableType::FragGrenade:
            return ShowOnly(_goConsumableGrenade);
        case ConsumableType::CryoCapsule:
            return ShowOnly(_goConsumableCryoBomb);
        case ConsumableType::Painkiller:
            return ShowOnly(_goConsumablePainkiller);
        default:
            return ShowOnly(nullptr);
    }
}

void BoostInfoToolTip::ShowOnly(Handle<SceneObject> panel) {
    for (const Handle<SceneObject>& each :
         {_goBoostToxic, _goBoostExplosive, _goBoostPenetrating, _goBoostX2CashInfo, _goBoostX2PointInfo,
          _goConsumableGrenade, _goConsumableCryoBomb, _goConsumablePainkiller}) {
        each->setActive(each == panel);
    }
}

DESCRIBE(BoostInfoToolTip, Component) {
    FIELDS(_goBoostToxic, _goBoostExplosive, _goBoostPenetrating, _goBoostX2CashInfo, _goBoostX2PointInfo,
           _goConsumableGrenade, _goConsumableCryoBomb, _goConsumablePainkiller, _txtX2CashDes,
           _txtX2PointDes);
}

}  // namespace QProject
