/*
 * Shows one reward of a step as an icon with its amount, and its tooltip on a click. CanShow needs
 * no instance, so rewards can be sorted out before an entry is filled; guns and skins are refused.
 */
#include "meta/liveops/steps/ResourceContain.h"

#include "engine/base/Format.h"
#include "engine/object/Describe.h"
#include "engine/object/SceneObject.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "meta/liveops/steps/ELO_StepUpPurchaseView.h"
#include "meta/offers/PackGun.h"

namespace QProject {

bool ResourceContain::CanShow(const LiveReward& reward) {
    return !IsGunOrSkin(reward.Type) && reward.CanBeGiven();
}

void ResourceContain::Init(const LiveReward& newReward) {
    // Kept for OnClickMe, which needs type and value again.
    reward = newReward;
    object().setActive(true);
    LiveReward::ShowIcon(Resource, reward.Type, reward.Val);
    val->setText(format("{0:N0}", reward.Amount));
}

void ResourceContain::OnClickMe() {
    LiveReward::ShowToolTip(ELO_StepUpPurchaseView::Instance()->object(), object(), reward.Type, reward.Val);
}

DESCRIBE(ResourceContain, Component) {
    FIELDS(Resource, val);
    OPERATIONS(OnClickMe);
}

}  // namespace QProject
