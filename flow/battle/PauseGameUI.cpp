/*
 * Silences a running battle and shows the pause screen over it, then leads either back into the
 * fight or out of it for good. enabled() hides the top bar, mutes the battle and fills in the
 * texts; Close() undoes the bar, and ResumeGameSystem() undoes the muting. Leaving goes through a
 * question box whose yes answer is the static Exit(), which records the abandonment, stops the
 * battle, saves and switches to map loading, in that order. Muting does not touch the game state:
 * whoever pauses sets it, while resuming switches it back to the action phase itself.
 */
#include "flow/battle/PauseGameUI.h"

#include "battle/BattleEvent.h"
#include "battle/Gameplay.h"
#include "battle/hud/MainUIEvent.h"
#include "battle/hud/feedback/Combo.h"
#include "battle/player/InputManager.h"
#include "battle/player/PlayerController.h"
#include "battle/scene/CutSceneManager.h"
#include "battle/weapons/GunController.h"
#include "battle/weapons/special/BrokenThorController.h"
#include "config/missions/ConfigBattle.h"
#include "core/GameDirector.h"
#include "core/TimeScaleManager.h"
#include "core/definitions/EffectID.h"
#include "core/definitions/GameState.h"
#include "core/device/OptimizeController.h"
#include "core/sound/SoundEvents.h"
#include "core/sound/SoundManager.h"
#include "core/system/FeatureState.h"
#include "core/system/QSystem.h"
#include "core/system/SystemState.h"
#include "core/util/QUtil.h"
#include "data/MainQuestHelper.h"
#include "data/MissionList.h"
#include "data/Segments.h"
#include "data/UserData.h"
#include "data/weapons/Armour.h"
#include "engine/base/Format.h"
#include "engine/base/Text.h"
#include "engine/object/Describe.h"
#include "engine/sound/SoundSource.h"
#include "engine/ui/Label.h"
#include "flow/battle/BattleReport.h"
#include "flow/battle/BattleTexts.h"
#include "flow/battle/ControlResult.h"
#include "flow/battle/TowerInfoView.h"
#include "meta/passes/PassSystem.h"
#include "meta/passes/competition/Competitions.h"
#include "meta/quests/QuestManager.h"
#include "net/bundles/BuildInfo.h"
#include "services/analytics/AppsflyerEventTracking.h"
#include "tutorial/QTutorialManager.h"
#include "tutorial/QV2TutorialController.h"
#include "ui/dialogs/GuiManager.h"
#include "ui/dialogs/QMessageBox.h"
#include "ui/framework/ViewManager.h"
#include "ui/navigation/GUIManager.h"

namespace QProject {

namespace {

constexpr std::string_view kTopBar = "Top_HUD_InGameView";

// Null when there is no sniper bullet, when sound effects are switched off or when the bullet has
// no sound source, so callers need only test the result.
Handle<SoundSource> SniperBulletSound() {
    const QSystem& system = *QSystem::instance();
    const Handle<SceneObject> bullet = system.state.sniperBullet;
    return bullet && system.userData.isEnableSoundEffect() ? bullet->component<SoundSource>() : nullptr;
}

}  // namespace

// --- The battle's sounds ----------------------------------------------------------------------------------

void PauseGameUI::PauseGameSystem() {
    // Only sounds and the optimizer are told here. A caller that wants the battle to stand still
    // must switch the game state itself, as Popup_ReviveView::Ask() does.
    OptimizeController::OnBattleEnded();
    SoundManager::PauseSoundBack();
    SoundManager::PauseAllRovivuMoveSound();
    SoundManager::PauseAllToxicSound();
    if (const auto sound = SniperBulletSound()) sound->pause();
    for (const Handle<PlayerController>& each : QSystem::instance()->state.players) {
        // Players without a gun, or with a gun that has no such controller, are passed over.
        if (each && each->gun && each->gun->brokenThor) each->gun->brokenThor->Sound.PauseGunSound();
    }
    GameDirector::Events().HandleEvent(StopSoundEvent());
}

void PauseGameUI::ResumeGameSystem() {
    QSystem& system = *QSystem::instance();
    // The counterpart of PauseGameSystem(), with the state switched first, before any sound comes
    // back. The revive popup uses it too, so nothing here may depend on the pause screen being
    // open.
    system.SwitchState(GameState::GAME_STATE_ACTION_PHRASE);
    OptimizeController::RaiseBattleLoaded();
    SoundManager::SetEnableSoundBG();
    SoundManager::ResumeAllRovivuMoveSound();
    SoundManager::ResumeAllToxicSound();
    if (const auto sound = SniperBulletSound()) sound->resume();
    for (const Handle<PlayerController>& each : system.state.players) {
        // The controller is used without a check of its own, so IsBrokenThorActive() has to imply
        // that it exists. The pausing side asks for the controller alone, because pausing does not
        // depend on whether it is active.
        if (each && each->gun && each->gun->IsBrokenThorActive()) each->gun->brokenThor->Sound.UnpauseSound();
    }
    const Handle<PlayerController> player = system.state.player;
    if (player) player->UnPause();
    if (player && player->gun) player->gun->isChangeBulletNum = true;
    // The sound settings are read at this moment and not kept from the pause, so what the player
    // changed on the settings screen meanwhile is what listeners hear about.
    GameDirector::Events().HandleEvent(
        SoundChangeEvent(system.userData.isEnableSoundBG(), system.userData.isEnableSoundEffect(), true));
    CutSceneManager::TakeScreen();
}

// --- The screen -------------------------------------------------------------------------------------------

void PauseGameUI::started() {
    // These texts do not depend on the battle, so they stay out of SetupUI(), which runs on each
    // enabling.
    txtVersionNumber->setText(format("Version: {0}", BuildInfo::BuildVersion));
    txtBuildNumber->setText(format("Build: {0}", BuildInfo::BuildNumber));
}

void PauseGameUI::enabled() {
    // Listeners hear of the pause before the bar is hidden and the sounds stop.
    OnShowUI().raise(true);
    GUIManager::SetActivePersistent(kTopBar, false);
    PauseGameSystem();
    SetupUI();
}

void PauseGameUI::destroyed() {
    // The matching false comes with the destruction of the screen. Close() raises nothing itself,
    // so listeners must not expect the news at the click.
    OnShowUI().raise(false);
}

void PauseGameUI::SetupUI() {
    constexpr int kTextRaidBoss = 8011, kTextFarm = 102276, kTextTower = 101874, kTextMission = 101681;
    // Compared with the highest entry of battleCompleted: at 1 the exit button stays hidden, at 2
    // it appears.
    constexpr int kFirstBattleToLeave = 2;
    QSystem& system = *QSystem::instance();
    const MissionType mode = system.missiontype();
    const Shared<BattleConfig> battle = system.missions.GetCurBattleSelect();
    // Empty when no battle is selected. The tower branch still uses it, and its line then ends
    // after the dash.
    const std::string place = battle ? BattleTexts::Place(*battle) : std::string();
    // Cleared up front because only the mission branch below writes a difficulty; the other modes
    // must not show the template's text.
    txtDifficulty->setText("");
    // Raids and farming show just the name of the mode, in capitals, and need no selected battle.
    // The tower shows its current floor, other modes the battle's id: battle 12 reads as the
    // mission word, then "12 - " and the place. With no battle in such a mode, the scene label is
    // left as it was.
    if (mode == MissionType::RaidBoss_QV2 || mode == MissionType::FarmMode) {
        txtScene->setText(
            toUpper(QUtil::GetString(mode == MissionType::FarmMode ? kTextFarm : kTextRaidBoss)));
    } else if (mode == MissionType::Extreme) {
        txtScene->setText(
            format("{0} {1} - {2}", QUtil::GetString(kTextTower), TowerInfoView::CurTower(), place));
    } else if (battle) {
        txtScene->setText(
            format("{0} {1} - {2}", QUtil::GetString(kTextMission), battle->battleInfoID, place));
        txtDifficulty->setText(BattleTexts::Difficulty(*battle));
    }
    // Both conditions must hold. OnButtonExitClick() asks about tutorials again, and there the
    // QTutorialManager counts as well.
    const bool canLeave =
        system.userData.battleCompleted.Max() >= kFirstBattleToLeave && !QV2TutorialController::IsRunning();
    objBtnExit->setActive(canLeave);
    // The aim button opens a setting for the mouse, so it is shown only where the input uses one.
    objBtnAim->setActive(InputManager::UsesMouse());
}

// Takes the screen away and brings back the main battle interface and the top bar that enabled()
// hid. The battle itself stays paused; going on is the caller's step.
void PauseGameUI::Close() {
    SoundManager::PlayAudio2D(EffectID::ClickNormal);
    GUIManager::BackHandle(ViewLayerType::Topmost);
    GuiManager::Show(GuiManager::Instance()->mainUIController);
    GUIManager::SetActivePersistent(kTopBar, true);
}

void PauseGameUI::OnButtonResumeClick() {
    // The screen goes first, so the interface is back before the state returns to the action
    // phase.
    Close();
    ResumeGameSystem();
}

void PauseGameUI::OnButtonSettingClick() {
    SoundManager::PlayAudio2D(EffectID::ClickNormal);
    GUIManager::ShowView("Screen_SettingInGameView");
}

void PauseGameUI::OnButtonAimClick() {
    Close();  // the battle stands still until the choice is made
    // The click is passed on to the battle interface by button name. Without that interface the
    // screen has closed and nothing more is opened.
    if (const Handle<MainUIEvent> hud = MainUIEvent::instance()) hud->OnClick("BtnMovingSetting");
}

namespace {

/// What it costs to leave.
std::string LeaveQuestion(MissionType mode) {
    // The sentences are joined in a fixed order: the question, then the energy for a short-time
    // event, then the streak. A raid has its own question in place of the common one.
    constexpr int kTextLeave = 5502, kTextLeaveRaid = 934003, kTextStreakEnds = 934004, kTextEnergy = 934005;
    const bool isRaid = mode == MissionType::RaidBoss_QV2;
    std::string question = QUtil::GetString(isRaid ? kTextLeaveRaid : kTextLeave);
    if (mode == MissionType::EventShortTime) question += " " + QUtil::GetString(kTextEnergy);
    const UserUltimateData& streak = PassSystem::ultimateStreakData();
    // The streak is mentioned only if it is being played, has something remaining and the player
    // is still alive in it; otherwise there is nothing to lose and the sentence is dropped.
    const bool hasStreak = UserUltimateData::IsPlaying() && streak.RemainingStreak() > 0 &&
                           streak.IsPlayerAlive(BulletRushPlayerData::kPlayer);
    return hasStreak ? format("{0} {1}", question, QUtil::GetString(kTextStreakEnds)) : question;
}

}  // namespace

void PauseGameUI::OnButtonExitClick() {
    constexpr int kTextNotice = 5178, kTextNotInTutorial = 101916, kTextConfirm = 3005;
    SoundManager::PlayAudio2D(EffectID::ClickNormal);
    // Either tutorial blocks leaving. The player gets a notice instead of the question, and the
    // battle remains paused.
    if (QTutorialManager::isTutorialPlay() || QV2TutorialController::IsRunning()) {
        return QMessageBox::Show(QMessageType::Information, QUtil::GetString(kTextNotice),
                                 QUtil::GetString(kTextNotInTutorial));
    }
    const MissionType mode = QSystem::instance()->missiontype();
    // In these modes the button does nothing beyond its click sound.
    if (mode == MissionType::Endless || mode == MissionType::AR) return;
    QMessageBox::Content question;
    question.type = QMessageType::Question;
    question.title = QUtil::GetString(kTextConfirm);
    question.caption = LeaveQuestion(mode);
    // Exit() is static, so the answer does not depend on this screen still being there when it
    // comes.
    question.yes = Exit;
    question.no = QMessageBox::Hide;
    question.showCloseBtn = false;
    QMessageBox::Show(question);
}

// --- Out of the battle ------------------------------------------------------------------------------------

namespace {

// Called before StopBattle(), so the report is gathered before the battle is marked as ended.
// Raids send their own event and leave at the mode check; normal, short-time and tower battles go
// on to the mission event.
void RecordAbandonment(QSystem& system, const Shared<BattleConfig>& battle) {
    const MissionType mode = system.missiontype();
    const bool isMission = mode == MissionType::Normal || mode == MissionType::EventShortTime;
    if (mode == MissionType::RaidBoss_QV2)
        AppsflyerEventTracking::TrackEventBossAbandon(BattleReport::Gather());
    if (!isMission && mode != MissionType::Extreme) return;
    // A reference into the user data, so the addition is part of what Exit() saves later. Each id
    // goes in once, and only for normal missions.
    List<int>& lostAtFirst = system.userData.listMissionIdTrackFistTryWin;
    if (battle && mode == MissionType::Normal && !lostAtFirst.contains(battle->battleInfoID))
        lostAtFirst.add(battle->battleInfoID);
    // A tower battle is reported as abandoned too, but leaves the last mission result untouched.
    if (isMission) system.userData.lastPlayedMissionResult = "ABANDON";
    AppsflyerEventTracking::TrackEventMissionAbandon(BattleReport::Gather());
    // What follows needs the battle's id. The event above goes out even without a selected battle.
    if (!battle) return;
    MainQuestHelper::Instance().PushMissionFail(battle->battleInfoID);
    system.features.crtPassedMissionId = battle->battleInfoID;
}

void StopBattle(QSystem& system) {
    const Handle<Gameplay> battle = Gameplay::instance();
    const Handle<PlayerController> player = system.state.player;
    // Remembered before the scale is set back to 1 below.
    system.state.curTimeScale = TimeScaleManager::instance()->GetBattleTimeScale();
    if (system.state.sniperBullet) system.state.sniperBullet->setActive(false);
    QSystem::Events().HandleEvent(BattleEvent(BattleEvent::BattleState::End));
    TimeScaleManager::SetTimeScale(1);
    system.state.endBattle = true;
    Combo::EndCombo();
    SoundManager::StopSoundBack();
    SoundManager::PauseAllRovivuMoveSound();
    SoundManager::PauseAllToxicSound();
    // The battle, the player and the gun may each be gone already, so each is tested on its own
    // and the rest is still stopped.
    if (player && player->gun) player->gun->isEndBattle = true;
    if (battle) {
        battle->playingLastShotSniperStep = -1;
        battle->stopRoutines();
    }
    if (player) player->stopRoutines();
}

}  // namespace

void PauseGameUI::Exit() {
    constexpr int kNotCounted = -1;
    QSystem& system = *QSystem::instance();
    // Battle and player are fetched at the start because they are still needed after the state has
    // been switched.
    const Shared<BattleConfig> battle = system.missions.GetCurBattleSelect();
    const Handle<PlayerController> player = system.state.player;
    QMessageBox::Hide();
    // Raised before the recording and the stopping, so that whatever they call can already tell an
    // exit from an ordinary end.
    system.state.IsExitBattle = true;
    RecordAbandonment(system, battle);
    QuestManager::CheckResetIfNotCompleted(QuestType::ReloadInOneMission);
    system.StopRecordFps();
    StopBattle(system);
    system.SaveGameLocal();
    if (player && player->gun) player->gun->ReAddBullet();
    system.SwitchState(GameState::GAME_STATE_LOADING_MAP);

    // An id of 0 stands in when no battle is selected.
    system.segments.SetInfoFCP(system.missiontype(), battle ? battle->battleInfoID : 0, false);
    system.missions.UpdateBattleResultForPromoTrigger(0, false);
    system.state.isHoldPauseButton = false;
    system.features.currentSkinRecord = nullptr;
    if (player) player->Clear();
    system.armour.ManualSendLogSourceSinkBuyBullets();
    ControlResult::ResetScore();
    // A missing battle is treated like a boss battle, which also keeps the next call from reading
    // its difficulty. With bossID 0 and difficulty 2 the streak gets 2; with bossID 5 it gets -1.
    const bool isBoss = !battle || battle->bossID != 0;
    PassSystem::ultimateStreakData().IncreaseStreak(
        system.state.isWin, isBoss ? kNotCounted : battle->difficultInfo, kNotCounted);
    GUIManager::BackHandle(ViewLayerType::Topmost);
    // Something else may have opened over the pause screen meanwhile.
    Wrenkit::UI::ViewManager::GetInstance()->PopAllView(ViewLayerType::Topmost);
}

DESCRIBE(PauseGameUI, Component) {
    FIELDS(txtVersionNumber, txtBuildNumber, txtScene, txtDifficulty, objBtnExit, objBtnSetting, objBtnAim);
    // Exit() is not among the operations, since it is reached through the yes of the question box.
    OPERATIONS(OnButtonResumeClick, OnButtonSettingClick, OnButtonAimClick, OnButtonExitClick);
}

}  // namespace QProject
