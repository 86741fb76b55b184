#include "meta/liveops/steps/ResourceContain.h"

#include "config/events/LiveOpsTables.h"
#include "engine/base/Format.h"
#include "engine/object/Describe.h"
#include "engine/object/SceneObject.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "meta/liveops/panels/LiveReward.h"
#include "meta/liveops/steps/ELO_StepUpPurchaseView.h"
#include "meta/offers/PackGun.h"

namespace QProject {

bool ResourceContain::CanShow(const ConfigELOStepUpPurchaseItemDetailRecord& reward) {
    return !IsGunOrSkin(reward.Type) && LiveReward{.Type = reward.Type, .Val = reward.Val}.CanBeGiven();
}

void ResourceContain::Init(const Shared<ConfigELOStepUpPurchaseItemDetailRecord>& reward,
                           const EventLiveOpsSingleData& event) {
    configELOStepUpPurchaseItemDetailRecord = reward;
    object().setActive(true);
    LiveReward::ShowIcon(Resource, reward->Type, reward->Val);
    val->setText(format("{0:N0}", LiveReward::Of(event, reward->Type, reward->Val, reward->Amount).Amount));
}

void ResourceContain::OnClickMe() {
    const ConfigELOStepUpPurchaseItemDetailRecord& reward = *configELOStepUpPurchaseItemDetailRecord;
    LiveReward::ShowToolTip(ELO_StepUpPurchaseView::Instance()->object(), object(), reward.Type, reward.Val);
}

DESCRIBE(ResourceContain, Component) {
    FIELDS(Resource, val);
    OPERATIONS(OnClickMe);
}

}  // namespace QProject
