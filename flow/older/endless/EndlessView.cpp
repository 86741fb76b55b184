/*
 * Runs the screen of the endless mode and keeps the map's sub-state in step with it. PreRender
 * fills in the texts and the picture and moves the sub-state from none to battle; Hide moves it
 * back. Closing also resets the mission type to normal, unless a message has asked to keep it.
 * Events and the signal of a loading scene reach the view from its creation to its destruction.
 */
#include "flow/older/endless/EndlessView.h"

#include "config/ConfigManager.h"
#include "config/missions/ConfigPosition.h"
#include "core/GameDirector.h"
#include "core/definitions/GameState.h"
#include "core/definitions/QDefine.h"
#include "core/loading/LoadingManager.h"
#include "core/system/QSystem.h"
#include "core/system/SystemState.h"
#include "core/util/QUtil.h"
#include "core/util/TweenUtil.h"
#include "data/economy/Items.h"
#include "engine/base/Format.h"
#include "engine/base/Log.h"
#include "engine/object/Describe.h"
#include "engine/ui/Control.h"
#include "engine/ui/Label.h"
#include "flow/older/endless/EndlessViewActionEvent.h"
#include "ui/downloads/DownloadSceneUGUICtrl.h"
#include "ui/widgets/QImage.h"

namespace QProject {

void EndlessView::created() {
    View::created();
    GameDirector::Events().AddEventHandler<&EndlessView::OnAction>(this);
    GameDirector::Events().AddEventHandler<&EndlessView::OnDownloadAction>(this);
    LoadingManager::LoadingSceneStart().add(this, &EndlessView::OnLoadingSceneStart);
}

// Each handler added in created has its removal here; a new one needs both.
void EndlessView::destroyed() {
    View::destroyed();
    GameDirector::Events().RemoveEventHandler<&EndlessView::OnAction>(this);
    GameDirector::Events().RemoveEventHandler<&EndlessView::OnDownloadAction>(this);
    LoadingManager::LoadingSceneStart().remove(this, &EndlessView::OnLoadingSceneStart);
}

// Has to arrive before Hide to have an effect. It holds for one closing, as Hide and PreRender
// both clear the flag.
void EndlessView::OnAction(const EndlessViewActionEvent& action) {
    if (action.ActionType == EnlessViewAction::KeepMissionType) keepmissiontype = true;
}

void EndlessView::OnDownloadAction(const DownloadSceneActionEvent& event) {
    if (event.IsDoneFor("EndlessView")) ShowStart(true);
}

void EndlessView::OnLoadingSceneStart() {
    // While the current scene is the map, the sub-state is left alone.
    if (QSystem::instance()->state.curSceneID != SceneID::Map) HideMe();
}

// --- What it shows ----------------------------------------------------------------------------------------

void EndlessView::PreRender() {
    ShowEndlessMissionInfo();
    keepmissiontype = false;
}

void EndlessView::ShowEndlessMissionInfo() {
    constexpr int kTextCondition = 5641, kTextMode = 5642, kTextDescription = 5195, kPlace = 25;
    constexpr float kLettersPerSecond = 30;
    // Must come before ShowStart below: ShowMe turns the start button on, and the later call sets
    // it by the lock.
    ShowMe();
    lockEndLessTxt1->setText(
        format(QUtil::GetString(kTextCondition), QDefine::MIN_MISSION_UNLOCK_ENLESS_MISSION));
    lockEndLessTxt2->setText(QUtil::GetString(kTextMode));
    // Ends the typing of an earlier opening, so that two tweens don't write to the same label.
    typing.finish();
    typing = TweenUtil::TweenText(descript, QUtil::GetString(kTextDescription), kLettersPerSecond);
    title->setText("RARORI REDUR");
    const bool isUnlocked = QSystem::IsEndlessUnlock();
    ShowStart(isUnlocked);
    // Goes by the opposite of its name: it is on while the mode is locked.
    unlockEndLess->setActive(!isUnlocked);
    // If the place isn't in the table, the picture stays as it was.
    if (const auto place = Tables().configPosition()->GetConfigByID(kPlace)) SetPicScene(place->picAtPos);
    if (!isUnlocked) return;
    ShowStart(false);
    log::error("check this");
}

void EndlessView::ShowStart(bool isShown) {
    btnStart->object().setActive(isShown);
    goRewardAndScore->setActive(isShown);
}

void EndlessView::SetPicScene(const std::string& name) {
    picScene->SetSpriteName(name);
}

void EndlessView::SetupEquipment() {
    QSystem::instance()->items.FixedWrongEquipWeapon();
}

// --- The map behind it ------------------------------------------------------------------------------------

void EndlessView::ShowMe() {
    QSystem& system = *QSystem::instance();
    // Moves on from "none" alone, so a sub-state set by another part of the map isn't overwritten.
    if (system.subMapState() == SubMapState::MAP_STATE_NONE)
        system.SetSubMapState(SubMapState::MAP_STATE_BATLE);
    downloadCtrl->Hide();
    ShowStart(true);
}

// The reverse of ShowMe, and just as careful: it takes back the battle state and leaves others
// alone. A second call changes nothing, so both Hide and a loading scene may call it.
void EndlessView::HideMe() {
    QSystem& system = *QSystem::instance();
    if (system.subMapState() == SubMapState::MAP_STATE_BATLE)
        system.SetSubMapState(SubMapState::MAP_STATE_NONE);
}

void EndlessView::Hide() {
    View::Hide();
    // The flag is read before it is cleared below. A battle that is about to begin needs the type
    // it was given; any other closing goes back to normal.
    if (!keepmissiontype) QSystem::instance()->SetMissiontype(MissionType::Normal);
    keepmissiontype = false;
    HideMe();
}

DESCRIBE(EndlessView, View) {
    FIELDS(title, descript, lockEndLessTxt1, lockEndLessTxt2, picScene, btnStart, goRewardAndScore,
           unlockEndLess, downloadCtrl);
}

}  // namespace QProject
