/*
 * Lets the player pick a raid boss from a row and go on to the equipment or the fight. Show copies
 * one item per boss record and selects the first; Hide destroys them. A click comes from the item,
 * first to OnClickItemShop, which slides the picture in and selects the boss, then to
 * AdjustBarSliderByItem, which moves the row if the item lies beyond a marker. lastClickedEle and
 * selectedBossId change together in SetLastClick, and the stage is drawn from the first of them.
 */
#include "flow/older/raid/RaidbossSelectBossUI.h"

#include "config/ConfigManager.h"
#include "config/raidboss/ConfigRaidboss.h"
#include "core/GameDirector.h"
#include "core/definitions/GameState.h"
#include "core/system/QSystem.h"
#include "data/MissionList.h"
#include "data/economy/Items.h"
#include "engine/input/Input.h"
#include "engine/object/Describe.h"
#include "engine/object/World.h"
#include "engine/tween/TweenComponent.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/UiTweens.h"
#include "flow/battle/BattlePreparationUIActionEvent.h"
#include "flow/map/ControlMapHelper.h"
#include "flow/older/raid/BossSelectionItemCtrl.h"
#include "flow/older/raid/RaidbossStage.h"
#include "ui/dialogs/GuiManager.h"
#include "zombies/bosses/RaidBossController.h"

namespace QProject {

void RaidbossSelectBossUI::Show() {
    QSystem::instance()->SetSubMapState(SubMapState::MAP_STATE_BATLE);
    object().setActive(true);
    SetupBossList();
    GuiManager::TrackShowPopup(*this);
    stage->Open();
}

void RaidbossSelectBossUI::Hide() {
    QSystem::instance()->SetSubMapState(SubMapState::MAP_STATE_NONE);
    // SetupBossList only empties its list, so the copies must be destroyed here.
    for (const Handle<BossSelectElementUI>& element : elementList)
        destroy(Handle<SceneObject>(element->object()));
    elementList.clear();
    lastClickedEle = nullptr;
    object().setActive(false);
    GuiManager::HideHide();
}

void RaidbossSelectBossUI::Back() {
    ControlMapHelper::UpdateCountFrameClick();
    // Only going back resets the mission type; Hide alone leaves it as it is.
    QSystem::instance()->missions.ResetMissionType();
    Hide();
}

// --- The bosses -------------------------------------------------------------------------------------------

void RaidbossSelectBossUI::SetupBossList() {
    lastClickedEle = nullptr;
    elementList.clear();
    for (const Shared<RaidbossBossRecord>& boss : Tables().configRaidbossBoss()->records) {
        const Handle<SceneObject> made = world().copy(itemBossSelection, dragablePanel->content->object());
        const auto element = made->component<BossSelectElementUI>();
        element->pannel = this;
        element->BossRecord = boss;
        // The list's size before the add is this item's place: 0 for the first boss, 1 for the
        // second. The record must be in the element before SetLastClick, which reads the boss id
        // from it.
        element->Setup(*boss, elementList.size(), false);
        elementList.add(element);
        if (!lastClickedEle) SetLastClick(element);
    }
    dragablePanel->setHorizontalPosition(0);
    stage->UpdateRaidbossTicket();
}

void RaidbossSelectBossUI::SetLastClick(const Handle<BossSelectElementUI>& element) {
    if (lastClickedEle) lastClickedEle->SetSelected(false);
    lastClickedEle = element;
    element->SetSelected(true);
    RaidBossController::Instance().selectedBossId = element->BossRecord->bossId;
    UpdateMainUI();
}

void RaidbossSelectBossUI::UpdateMainUI() {
    if (!lastClickedEle) return;
    const RaidbossBossRecord& boss = *lastClickedEle->BossRecord;
    stage->ShowBoss(boss, boss.IsCommingSoon() ? "Coming soon" : "");
}

void RaidbossSelectBossUI::Refresh() {
    if (!object().isActive()) return;
    for (const Handle<BossSelectElementUI>& element : elementList) element->SetActiveLockIcon(false);
    UpdateMainUI();
}

void RaidbossSelectBossUI::OnClickItemShop(const Handle<BossSelectElementUI>& clicked, bool) {
    constexpr float kOutside = 1000;
    if (clicked == lastClickedEle) return;
    // A boss further left comes in from the left, others from the right. This compares with the
    // old selection, so it has to run before SetLastClick: going from 3 to 1 starts at -1000, from
    // 1 to 3 at 1000.
    tweenPosPic->from.x = clicked->index < lastClickedEle->index ? -kOutside : kOutside;
    tweenPosPic->playForward();
    tweenPosPic->reset();
    SetLastClick(clicked);
}

float RaidbossSelectBossUI::BarStep(int bosses, Vector2 screen) {
    constexpr float kScreenHeight = 600;
    // The width is scaled to a screen 600 units high. On 1800 by 1200 pixels that is 900 units,
    // which hold 4 bosses; of 8, 4 are hidden, and one step is 1 / 4 = 0.25 of the bar.
    const float hidden = float(bosses) - screen.x / eleWidth * kScreenHeight / screen.y;
    return hidden > 0 ? 1 / hidden : 0;
}

void RaidbossSelectBossUI::AdjustBarSliderByItem(const Handle<BossSelectElementUI>& clicked) {
    const float x = clicked->object().position().x;
    const int way = x > goRightAutoMove->position().x ? 1 : x < goLeftAutoMove->position().x ? -1 : 0;
    const float step = BarStep(elementList.size(), input().screenSize());
    // Between the two markers, or when the whole row fits, nothing moves.
    if (way == 0 || step == 0) return;
    const Vector2 target = {dragablePanel->horizontalPosition() + float(way) * step,
                            dragablePanel->verticalPosition()};
    // A scroll still running from an earlier click would pull against the new one.
    scrolling.stop();
    scrolling = tweenScroll(dragablePanel, target, tweenPosPic->duration / 2).ease(Easing::Linear);
}

// --- The buttons ------------------------------------------------------------------------------------------

void RaidbossSelectBossUI::ShowRewardInfoPanel() {
    stage->UpdateRewardRatePanel(Tables().configRaidbossReward());
}

void RaidbossSelectBossUI::ShowBuyBox() {
    stage->HideRewardInfoPanel();
}

void RaidbossSelectBossUI::Equip() {
    QSystem::instance()->SetMissiontype(MissionType::RaidBoss);
    QSystem::instance()->items.SetupEquipment();
}

void RaidbossSelectBossUI::Fight() {
    QSystem::instance()->SetMissiontype(MissionType::RaidBoss);
    GameDirector::Events().HandleEvent(
        BattlePreparationUIActionEvent(BattlePreparationUIAction::RaibossCheck));
}

DESCRIBE(RaidbossSelectBossUI, Component) {
    FIELDS(stage, dragablePanel, itemBossSelection, tweenPosPic, goLeftAutoMove, goRightAutoMove);
    OPERATIONS(Back, Equip, Fight, ShowRewardInfoPanel, ShowBuyBox);
}

}  // namespace QProject
