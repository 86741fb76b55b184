/*
 * Lets the player choose a raid boss and shows what stands in the way of fighting it. PreRender
 * builds the row and selects the first boss; clicks then arrive as events and go through Select.
 * Item i in elements belongs to record i of the table, and selectedIndex points into both. Bosses
 * whose gun is lacking are locked, but can still be selected to see the reason. Hide destroys the
 * row and, unless the player went on to the equipment or the fight, resets the mission type.
 */
#include "flow/older/raid/RaidbossSelectionView.h"

#include "battle/weapons/GunSkinManager.h"
#include "config/ConfigManager.h"
#include "config/raidboss/ConfigRaidboss.h"
#include "core/GameDirector.h"
#include "core/Query.h"
#include "core/definitions/GameState.h"
#include "core/system/QSystem.h"
#include "core/util/QUtil.h"
#include "data/MissionList.h"
#include "data/Player.h"
#include "data/UserData.h"
#include "data/economy/Items.h"
#include "engine/base/Format.h"
#include "engine/object/Describe.h"
#include "engine/object/World.h"
#include "flow/battle/BattlePreparationUIActionEvent.h"
#include "flow/battle/RaidbossSelectionUIActionEvent.h"
#include "flow/older/raid/BossSelectionItemCtrl.h"
#include "flow/older/raid/RaidbossStage.h"
#include "ui/dialogs/GuiManager.h"
#include "ui/widgets/scroll/SnapToClosestItem.h"
#include "zombies/bosses/RaidBossController.h"

namespace QProject {

namespace {

bool LacksGunFor(const RaidbossBossRecord& boss) {
    return !User().Inventory().contains(boss.requiredItemId);
}

/// Why it can't be fought; empty when it can.
std::string ObjectionTo(const RaidbossBossRecord& boss) {
    constexpr int kTextNeedsGun = 8059;
    // An announced boss gives this reason first, even if its gun is lacking too.
    if (boss.IsCommingSoon()) return "Coming soon";
    if (!LacksGunFor(boss)) return {};
    const int gun = GunSkinManager::GetNameID(boss.requiredItemId, GunSkinManager::kWorn);
    return format("{0}\n{1}", QUtil::GetString(kTextNeedsGun), QUtil::GetString(gun));
}

}  // namespace

void RaidbossSelectionView::created() {
    View::created();
    // The handler stays until destroyed, so events can also arrive while the view is hidden;
    // Select and Refresh have to cope with an empty row.
    GameDirector::Events().AddEventHandler<&RaidbossSelectionView::OnAction>(this);
}

void RaidbossSelectionView::destroyed() {
    View::destroyed();
    GameDirector::Events().RemoveEventHandler<&RaidbossSelectionView::OnAction>(this);
}

void RaidbossSelectionView::OnAction(const RaidbossSelectionUIActionEvent& action) {
    switch (action.ActionType) {
        case RaidbossSelectionUIAction::BossClick:
            return Select(Query::GetInt("index", action.QueryStr));
        case RaidbossSelectionUIAction::UpdateRaidbossTicket:
            return stage->UpdateRaidbossTicket();
        case RaidbossSelectionUIAction::Refresh:
            return Refresh();
    }
}

// --- Showing ----------------------------------------------------------------------------------------------

void RaidbossSelectionView::PreRender() {
    QSystem::instance()->SetSubMapState(SubMapState::MAP_STATE_BATLE);
    SetupBossList();
    selectedIndex = 0;
    isForward = false;
    if (!elements.empty()) ShowSelected();
    GuiManager::TrackShowPopup(*this);
    stage->Open();
}

void RaidbossSelectionView::SetupBossList() {
    // Copies left from an earlier PreRender are destroyed first, or the new row would be added to
    // the old one.
    for (const Handle<BossSelectionItemCtrl>& element : elements)
        destroy(Handle<SceneObject>(element->object()));
    elements.clear();
    for (const Shared<RaidbossBossRecord>& boss : Tables().configRaidbossBoss()->records) {
        const auto element = world().copy(bossItemPrefab, bossItemRoot)->component<BossSelectionItemCtrl>();
        element->Setup(*boss, elements.size(), LacksGunFor(*boss));
        elements.add(element);
    }
    stage->UpdateRaidbossTicket();
}

Shared<RaidbossBossRecord> RaidbossSelectionView::selectedRecord() const {
    // Needs a selectedIndex within the table; the callers make sure that the row isn't empty.
    return Tables().configRaidbossBoss()->records[selectedIndex];
}

void RaidbossSelectionView::ShowSelected() {
    const Shared<RaidbossBossRecord> boss = selectedRecord();
    RaidBossController::Instance().selectedBossId = boss->bossId;
    elements[selectedIndex]->SetSelected(true);
    stage->ShowBoss(*boss, ObjectionTo(*boss));
}

void RaidbossSelectionView::Select(int index) {
    // With 5 bosses only 0 to 4 get past this, and an empty row lets nothing through. The boss
    // already selected is skipped, so nothing is drawn again.
    if (index == selectedIndex || index < 0 || index >= elements.size()) return;
    // The old highlight goes while selectedIndex still points at it; ShowSelected only switches
    // the new one on.
    elements[selectedIndex]->SetSelected(false);
    selectedIndex = index;
    ShowSelected();
    snapToScroll->SnapToItemWithoutDragByIndex(index);
}

void RaidbossSelectionView::Refresh() {
    if (!object().isActive() || elements.empty()) return;
    const auto& bosses = Tables().configRaidbossBoss()->records;
    // A gun gained meanwhile takes the lock off, and ShowSelected then works out the objection
    // afresh.
    for (int i = 0; i < elements.size(); ++i) elements[i]->SetActiveLockIcon(LacksGunFor(*bosses[i]));
    ShowSelected();
}

void RaidbossSelectionView::Hide() {
    View::Hide();
    QSystem::instance()->SetSubMapState(SubMapState::MAP_STATE_NONE);
    for (const Handle<BossSelectionItemCtrl>& element : elements)
        destroy(Handle<SceneObject>(element->object()));
    elements.clear();
    if (!isForward) QSystem::instance()->missions.ResetMissionType();
}

// --- The buttons ------------------------------------------------------------------------------------------

void RaidbossSelectionView::ShowRewardPanel() {
    stage->UpdateRewardRatePanel(Tables().configRaidbossRewardGacha());
}

void RaidbossSelectionView::Equip() {
    // Set first, so that Hide keeps the mission type if the view is closed during the call.
    isForward = true;
    QSystem::instance()->items.SetupEquipment();
}

void RaidbossSelectionView::Fight() {
    isForward = true;
    GameDirector::Events().HandleEvent(
        BattlePreparationUIActionEvent(BattlePreparationUIAction::RaibossCheck));
}

DESCRIBE(RaidbossSelectionView, View) {
    FIELDS(stage, snapToScroll, bossItemPrefab, bossItemRoot);
    OPERATIONS(Equip, Fight, ShowRewardPanel);
}

}  // namespace QProject
