/*
 * Shows the prize of the slot that the wheel view holds as current and keeps the player here until
 * the button is clicked. PreRender fills the view and blocks going back; the click lifts the
 * block, closes the view and then settles the reward. The block is global state, so each way out
 * has to clear it.
 */
#include "meta/liveops/wheels/ELO_LuckyWheelRewardView.h"

#include "config/events/LiveOpsTables.h"
#include "core/definitions/EffectID.h"
#include "core/sound/SoundManager.h"
#include "engine/object/Describe.h"
#include "engine/object/SceneObject.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "meta/liveops/EventLiveOpsController.h"
#include "meta/liveops/panels/LiveReward.h"
#include "meta/liveops/wheels/ELO_LuckyWheelView.h"
#include "ui/navigation/GUIManager.h"

namespace QProject {

void ELO_LuckyWheelRewardView::PreRender() {
    const Handle<ELO_LuckyWheelView> wheel = ELO_LuckyWheelView::Instance();
    // Without a wheel view Init gets null and leaves icon and text as they are.
    Init(wheel ? wheel->GetCurConfigELOLuckyWheelDetailRecord() : nullptr);
    GUIManager::BlockBack() = true;
}

void ELO_LuckyWheelRewardView::Init(const Shared<ConfigELOLuckyWheelDetailRecord>& slot) {
    const auto wheel = EventLiveOpsController::CurData<EventLiveOpsLuckyWheelData>();
    if (!slot || !wheel) return;
    LiveReward::ShowIcon(Icon, slot->Type, slot->Val);
    Icon->object().setLocalScale(Vector3::one() * slot->IconScale);
    Des->setText(LiveReward::Of(*wheel, slot->Type, slot->Val, slot->Amount).Caption());
}

/// What was won is stored since the spin.
void ELO_LuckyWheelRewardView::OnBtnSkipClick() {
    if (!IsActive()) return;
    // Comes before CloseView, which itself leaves by way of BackHandle.
    GUIManager::BlockBack() = false;
    SoundManager::PlayAudio2D(EffectID::N_Back);
    CloseView();
    LiveReward::Settle(Icon->object().position());
}

void ELO_LuckyWheelRewardView::CloseView() {
    GUIManager::BackHandle(ViewLayerType::Topmost);
}

void ELO_LuckyWheelRewardView::destroyed() {
    View::destroyed();
    // Covers a view that goes away without a click; otherwise the block would outlive it and hold
    // up other screens.
    GUIManager::BlockBack() = false;
}

DESCRIBE(ELO_LuckyWheelRewardView, View) {
    FIELDS(Icon, Des);
    OPERATIONS(OnBtnSkipClick);
}

}  // namespace QProject
