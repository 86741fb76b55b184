/*
 * Queues popups and opens them one at a time. Push stores a callback in PopupList, frame tests the
 * first entry with IsPlayerFree, and OpenFirst takes it out and runs it. From then on isOpen holds
 * back the rest until Pop, after its delay, or ClearPopup lowers it. countOpened numbers the
 * openings, so that a late Pop can be matched to its popup.
 */
#include "ui/older/PopupController.h"

#include <utility>

#include "core/system/QSystem.h"
#include "core/system/SystemState.h"
#include "engine/base/Format.h"
#include "engine/base/Log.h"
#include "engine/object/Describe.h"
#include "flow/map/ControlMapView.h"
#include "tools/TestLevelDesignUGUI.h"
#include "tutorial/QTutorialManager.h"
#include "tutorial/QV2TutorialController.h"
#include "ui/framework/ViewManager.h"
#include "ui/older/GuiManager.h"
#include "ui/older/QMessageBox.h"

namespace QProject {

void PopupController::Push(std::function<void()> callPopup, POPUP_NAME popupName, POPUP_TYPE popupType,
                           DISPLAY_TYPE displayType) {
    // Dropped, not queued: the callback never runs and the caller is not told.
    if (popupName == POPUP_NAME::LOGINFAIL || TestLevelDesignUGUI::IsRunning()) return;
    log::info(format("-------------------PushPopup:{0}", popupName));
    PopupObject popup{std::move(callPopup), popupName, popupType, displayType};
    if (displayType == DISPLAY_TYPE::ANYWHERE) return PopupList.insert(0, std::move(popup));
    PopupList.add(std::move(popup));
    // Sorts by enum value: with PROMOTION (41) waiting, a pushed DAILYREWARD (12) moves ahead of
    // it.
    PopupList.sort([](const PopupObject& a, const PopupObject& b) { return a.PopupName < b.PopupName; });
}

// --- Opening -----------------------------------------------------------------------------------------------

void PopupController::frame() {
    if (!isOpen && !PopupList.empty() && IsPlayerFree(PopupList.first().DisplayType)) OpenFirst();
}

bool PopupController::IsPlayerFree(DISPLAY_TYPE displayType) {
    const bool isInTutorial = QTutorialManager::isTutorialPlay() || QTutorialManager::isActiveTutorial2() ||
                              QTutorialManager::isActiveTutorial3() || QV2TutorialController::IsRunning();
    if (isInTutorial || QMessageBox::isMessageBoxShowing() || ControlMapView::HoldsPopups()) return false;
    const auto views = Wrenkit::UI::ViewManager::GetInstance();
    if (!views || views->GetViewCount(Wrenkit::UI::ViewLayerType::Topmost) > 0) return false;
    // Scene, map state and top screen matter to WORLDMAP popups alone; the checks above hold for
    // both kinds.
    if (displayType == DISPLAY_TYPE::ANYWHERE) return true;

    const Handle<QSystem> system = QSystem::instance();
    return system->state.curSceneID == SceneID::Map && system->gameCurState() == GameState::GAME_STATE_MAP &&
           system->subMapState() == SubMapState::MAP_STATE_NONE && GuiManager::IsWorldMapActive();
}

void PopupController::OpenFirst() {
    // What it opens may push, pop or clear.
    const PopupObject popup = PopupList.first();
    // The entry is gone and isOpen is set before the callback runs, so a Pop or ClearPopup from
    // inside it acts on this popup and is not overwritten afterwards.
    PopupList.removeAt(0);
    isOpen = true;
    openType = popup.PopupType;
    ++countOpened;
    log::info(format("-------------------OpenPopup:{0}", popup.PopupName));
    if (popup.CallPopup) popup.CallPopup();
}

// --- Closing -----------------------------------------------------------------------------------------------

void PopupController::Pop(float delay) {
    if (isOpen) start(RemovePopup(countOpened, delay));
}

/// A popup may tell twice that it closes; the one that follows it stays.
Routine PopupController::RemovePopup(int popup, float delay) {
    co_await seconds(delay);
    // Say popup 3 calls Pop twice: the first routine lowers isOpen and popup 4 opens, so the
    // second compares 3 with 4 and leaves it alone.
    if (popup == countOpened) isOpen = false;
}

// countOpened keeps its value, so a RemovePopup still waiting cannot close a popup that opens
// later.
void PopupController::ClearPopup() {
    isOpen = false;
    PopupList.clear();
}

DESCRIBE_ENUM(POPUP_NAME, UPLOADSUCCESS, UPLOADFAIL, LOGINFAIL, GAMERATING, DAILYREWARD, DOUBLE_REWARD,
              PROMOTION, GROWTH_FUND, ONETIMEOFFER, BATTLEPASSBANNER, GENERAL);
DESCRIBE(PopupController, Component) {}

}  // namespace QProject
