// The buttons of the older screen before a battle.

#include "battle/items/BattleItemManager.h"
#include "config/rewards/ConfigGiftReward.h"
#include "core/GameDirector.h"
#include "core/Query.h"
#include "core/definitions/GameState.h"
#include "core/definitions/TradeFeature.h"
#include "core/system/FeatureState.h"
#include "core/system/QSystem.h"
#include "core/system/SystemState.h"
#include "core/util/QUtil.h"
#include "data/Player.h"
#include "data/Segments.h"
#include "data/UserData.h"
#include "data/economy/TradeOptions.h"
#include "data/weapons/Armour.h"
#include "data/weapons/OwnedGuns.h"
#include "engine/base/Random.h"
#include "engine/ui/Control.h"
#include "flow/map/ControlMapHelper.h"
#include "flow/older/endless/EndlessViewActionEvent.h"
#include "flow/older/preparation/BattlePreparationView.h"
#include "flow/older/preparation/BattlePrepareWeaponCtrl.h"
#include "flow/older/preparation/BattleWarnings.h"
#include "flow/older/preparation/PlayerNameUICtrl.h"
#include "meta/inventory/UIActionEvents.h"
#include "meta/older/events/boss/BossChallengeEventV2.h"
#include "net/bundles/DownloadManager.h"
#include "services/ads/AdsController.h"
#include "services/analytics/TrackingManager.h"
#include "services/social/GetSocialManager.h"
#include "tutorial/nodes/TutorialNode.h"
#include "ui/dialogs/GuiManager.h"
#include "ui/dialogs/QMessageBox.h"
#include "ui/navigation/GUIActionEvent.h"

namespace QProject {

// --- Into the battle --------------------------------------------------------------------------------------

void BattlePreparationView::OnPlayClick() {
    constexpr int kTextNotReady = 8324;
    QSystem& system = *QSystem::instance();
    const MissionType mode = system.missiontype();
    // Raid boss and P2P battles skip the checks for guns, drone and event bundle.
    if (mode != MissionType::RaidBoss && mode != MissionType::P2P) {
        // Both guns need their pictures: one missing is enough to refuse the click with a message,
        // as is a drone that isn't ready.
        const bool hasGuns =
            battlePrepareWeapon1Ctrl->IsGunIconAvailable() && battlePrepareWeapon2Ctrl->IsGunIconAvailable();
        if (!hasGuns || !IsDroneReady())
            return QMessageBox::Show(QMessageType::OKBtnOnly, "Notice", QUtil::GetString(kTextNotReady),
                                     QMessageBox::Hide);
        if (DownloadManager::IsDownloadBundle(system.GetUrlEventBundle()))
            return battleWarning->ShowWarningDownload();
    }
    // In the tutorial the click also counts for the lesson on the play button, if there is one.
    // Slow motion is switched off either way, so that it doesn't last into the battle.
    if (QTutorialManager::isTutorialPlay()) {
        if (const auto lesson = playBtn->object().component<TutorialNode>()) lesson->OnClick();
        QTutorialManager::isSlowMotion() = false;
    }
    if (system.segments.IsFreeUser()) system.HideGamePausedBox();
    EnterBattle();
}

void BattlePreparationView::EnterBattle() {
    // Set before the event goes out, so whatever handles it already finds the screen marked as
    // left for a further step.
    goForward = true;
    GameDirector::Events().HandleEvent(EndlessViewActionEvent(Query::Create("KeepMissionType")));
    if (BossChallengeEventV2::isShowing()) GuiManager::ResetHistory();
    QSystem& system = *QSystem::instance();
    ControlMapHelper::ShowBattleNotification();  // which also counts it
    system.state.isHoldPauseButton = false;
    // The tracking variables are cleared before the start is logged; the other way round, the
    // reset would come after the new battle's first entry.
    TrackingManager::ResetTrackingVariable();
    GetSocialManager::ReInit();
    TrackingManager::LogStartBattle();
}

bool BattlePreparationView::MayJoin() {
    constexpr bool kWithError = true;
    // CheckName doesn't only look: a name that will do is kept, and one that won't gets its error
    // shown here.
    return playerNameUI->CheckName(kWithError);
}

void BattlePreparationView::OnShowMap() {
    // Without a ticket the press does nothing.
    if (User().GetTotalRaidbossTicket() > 0) OnP2PStart();
}

void BattlePreparationView::OnP2PStart() {
    // A refused name leaves goForward as it was, since the player stays on this screen.
    if (!MayJoin()) return;
    goForward = true;
    ControlMapHelper::Battle(0);
}

// --- Equipment --------------------------------------------------------------------------------------------

void BattlePreparationView::OnUpgradeArmorClick() {
    QSystem::instance()->armour.UpgradeCurrentArmor();
}

void BattlePreparationView::OnSwitchGunClick() {
    QSystem& system = *QSystem::instance();
    int& slot = system.features.GunTokenSlotIndex;  // the gun on loan changes its place with the others
    // The slot is a reference into the features, so this writes straight to them: 0 becomes 1, and
    // 1 or any other value becomes 0.
    slot = slot == 0 ? 1 : 0;
    system.guns.SwitchItemsEquiped();
}

void BattlePreparationView::OnGloveClick() {
    goForward = true;
    GameDirector::Events().HandleEvent(GlovesUIActionEvent(Query::Create("ResetGloveIndex")));
    GameDirector::Events().HandleEvent(GUIActionEvent(Query::Create("OpenGloveView")));
}

void BattlePreparationView::OnDroneClick() {
    goForward = true;
}

void BattlePreparationView::OnAvatarClick() {
    PlayBtnSound();
    goForward = true;
}

// --- Boosts and hints -------------------------------------------------------------------------------------

/// One of the boosts that are still in use.
void BattlePreparationView::OnBoostBonusClick() {
    // This counts on BoostType starting at 0 and on Penetrating being the last one handed out, so
    // kind runs from 0 to Penetrating.
    constexpr int kKinds = int(BoostType::Penetrating) + 1;
    const int kind = sharedRandom().below(kKinds);
    // The same offset picks the reward and the boost to give: 0 stands for Boost_Toxic and
    // BoostType(0), 1 for the next of each, so the two enums must keep the same order. The lambda
    // copies kind, as it may run after this method has returned.
    AdsController::WatchForReward(
        SEGMENT_ID::BOOST_BONUS, AdReward{eTypeLuckyGift(int(eTypeLuckyGift::Boost_Toxic) + kind)}, [kind] {
            BattleItemManager::UpdateBoostQuantity(BoostType(kind), 1, TradeFeature::FreeBoostByAds, true);
        });
}

void BattlePreparationView::OnHint1Close() {
    BBHintChild1->setActive(false);
    BBHintChild2->setActive(true);
}

void BattlePreparationView::OnHint2Close() {
    BBHintChild2->setActive(false);
}

void BattlePreparationView::OnInfoClick() {
    hintDialog->setActive(!hintDialog->isActiveSelf());
}

void BattlePreparationView::OnNameHintClick() {
    playerNameUI->FocusInput();
    // This also stores that the hint was seen, so it won't come back.
    playerNameUI->ClosePlayerNameHint();
}

}  // namespace QProject
