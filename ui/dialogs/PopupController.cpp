/*
 * Queues popup requests and opens them one at a time. Push files a request, and frame waits until
 * the player has been free for some frames in a row, then makes the first request the current one
 * and runs its action. The popup reports its end through Pop, which removes it after a pause; if
 * no report comes, ForgetClosed does so. While CurPopup is set it is also the first entry of
 * PopupList, and the methods that change either one keep them in step.
 */
#include "ui/dialogs/PopupController.h"

#include <algorithm>
#include <array>
#include <utility>

#include "battle/bot/PlayerAutoPlay.h"
#include "core/TimeScaleManager.h"
#include "core/loading/TransitionManager.h"
#include "core/system/QSystem.h"
#include "core/system/SystemState.h"
#include "engine/base/Format.h"
#include "engine/base/Log.h"
#include "engine/input/Input.h"
#include "engine/object/Describe.h"
#include "engine/object/SceneObject.h"
#include "engine/ui/Canvases.h"
#include "flow/map/ControlMapHelper.h"
#include "flow/map/ControlMapView.h"
#include "tools/TestLevelDesignUGUI.h"
#include "tutorial/QTutorialManager.h"
#include "tutorial/QV2TutorialController.h"
#include "tutorial/QuickTutorial.h"
#include "ui/dialogs/GuiManager.h"
#include "ui/dialogs/QMessageBox.h"
#include "ui/framework/ViewManager.h"

namespace QProject {

void PopupController::PopupObject::Open() const {
    if (CallPopup) CallPopup(Parameters);
}

// --- Requests ---------------------------------------------------------------------------------------------

bool PopupController::IsSupported(POPUP_NAME name) {
    using enum QProject::POPUP_NAME;
    constexpr std::array _supportPopup = {DAILYREWARD,      UPLOADFAIL,    PROMOTION,           GROWTH_FUND,
                                          GAMERATING,       UPLOADSUCCESS, DOUBLE_REWARD,       ONETIMEOFFER,
                                          BATTLEPASSBANNER, GENERAL,       DOWNLOAD_CDN_FAILED, SALEOFFGUN};
    return std::ranges::find(_supportPopup, name) != _supportPopup.end();
}

void PopupController::Push(std::function<void()> callPopup, POPUP_NAME popupName, POPUP_TYPE popupType,
                           DISPLAY_TYPE displayType, float delay) {
    // The values are ignored here, since this kind of action carries its own data; an empty action
    // opens nothing but still takes its turn.
    const auto open = [callPopup = std::move(callPopup)](const Values&) {
        if (callPopup) callPopup();
    };
    Push({open, popupName, popupType, displayType, {}, delay});
}

void PopupController::Push(PopupObject request) {
    // A refused request never enters the list, so Dropped is the only sign its sender gets.
    if (!IsSupported(request.PopupName) || TestLevelDesignUGUI::IsRunning() ||
        TestLevelDesignUGUI::Instance().IsActive || PlayerAutoPlay::ofMainPlayer()->isAutoProcessMission) {
        if (request.Dropped) request.Dropped();
        return;
    }
    log::info(format("-------------------PushPopup:{0}", request.PopupName));
    const Shared<PopupObject> popup(std::make_shared<PopupObject>(std::move(request)));
    // The open one keeps its place.
    const bool isOpen = CurPopup && !PopupList.empty();
    // Taken out for the moment so that neither the insert nor the sort can move it; RemovePopup
    // relies on it being at index 0.
    if (isOpen) PopupList.removeAt(0);
    if (popup->DisplayType == DISPLAY_TYPE::ANYWHERE) {
        popup->PackType = kNoPack;
        PopupList.insert(0, popup);
    } else {
        PopupList.add(popup);
        // The lowest number comes first: with GENERAL (45) open and SALEOFFGUN (31) waiting, a new
        // UPLOADFAIL (5) gives 45, 5, 31 once the open one is back in front.
        PopupList.sort([](const auto& a, const auto& b) { return ComparePopupType(*a, *b) < 0; });
    }
    if (isOpen) PopupList.insert(0, CurPopup);
}

int PopupController::CountPopup(POPUP_NAME type) const {
    int count = 0;
    for (const Shared<PopupObject>& popup : PopupList) count += popup->PopupName == type;
    return count;
}

// A kind that is listed twice is counted twice.
int PopupController::CountMultiPopup(const List<POPUP_NAME>& types) const {
    int count = 0;
    for (const POPUP_NAME type : types) count += CountPopup(type);
    return count;
}

std::optional<POPUP_NAME> PopupController::NextPopup() const {
    // With nothing open, index 0 is still to come, and this is the one after it.
    return PopupList.size() > 1 ? std::optional(PopupList[1]->PopupName) : std::nullopt;
}

// --- Opening ----------------------------------------------------------------------------------------------

void PopupController::frame() {
    constexpr int kFramesForLessons = 3;  // one that has waited, too, goes first
    const float passed = TimeScaleManager::UnScaleDeltaTime();
    if (!CurPopup && !PopupList.empty()) {
        PopupObject& next = *PopupList.first();
        // One frame that isn't free starts the count again. Frames 1 to 3 only wait; the fourth in
        // a row may open.
        freeFrames = IsPlayerFree(next.DisplayType) ? freeFrames + 1 : 0;
        if (freeFrames <= kFramesForLessons) return;
        // The delay runs down only in free frames and keeps its rest through an interruption. With
        // 0.5 left and 0.2 per frame it goes 0.3, 0.1, -0.1, and the popup opens in the frame
        // after that.
        if (next.Delay > 0) {
            next.Delay -= passed;
            return;
        }
        OpenFirst();
    }
    firstPopupInQueueTime -= passed;
    ForgetClosed(passed);
}

/// Something else may close a popup, which then never tells. The map needn't stay bare: the back key opens
/// questions over it.
void PopupController::ForgetClosed(float passed) {
    // The sum isn't reset when something covers the map: 2 seconds bare, a question, then a little
    // over 1 second bare again are enough. Only the next opening sets it to zero.
    constexpr float kSeconds = 3;
    const auto showsMap = [] {
        // The middle of the screen stands for all of it: what lies there has to belong to the map.
        const Handle<SceneObject> front = canvases().widgetAt(input().screenSize() * 0.5f);
        return front && front->isChildOf(ControlMapView::instance()->object());
    };
    const bool isGone = CurPopup && IsPlayerFree(DISPLAY_TYPE::WORLDMAP) && showsMap();
    if (isGone && (timeOnBareMap += passed) > kSeconds) RemovePopup();
}

bool PopupController::IsPlayerFree(DISPLAY_TYPE displayType) {
    const bool isInTutorial = QTutorialManager::isTutorialPlay() || QTutorialManager::isActiveTutorial2() ||
                              QTutorialManager::isActiveTutorial3() || QV2TutorialController::IsRunning();
    if (isInTutorial || QuickTutorial::HoldsBackKey() || TransitionManager::IsCovering()) return false;
    if (QMessageBox::isMessageBoxShowing() || ControlMapView::HoldsPopups()) return false;
    const auto views = Wrenkit::UI::ViewManager::GetInstance();
    if (!views || views->GetViewCount(Wrenkit::UI::ViewLayerType::Topmost) > 0) return false;
    // The checks above hold for both display types; those below only for the world map.
    if (displayType == DISPLAY_TYPE::ANYWHERE) return true;

    const Handle<QSystem> system = QSystem::instance();
    return system->state.curSceneID == SceneID::Map && system->gameCurState() == GameState::GAME_STATE_MAP &&
           system->subMapState() == SubMapState::MAP_STATE_NONE && GuiManager::CheckOnWorldMap();
}

void PopupController::OpenFirst() {
    // The shared copy keeps the request alive while its own action runs, even if that empties the
    // list.
    const Shared<PopupObject> popup = PopupList.first();  // what it opens may push, pop or clear
    log::info(format("-------------------OpenPopup:{0}", popup->PopupName));
    isFirstInQueue = firstPopupInQueueTime <= 0;
    // Set before the action runs, so that a Pop from inside it refers to this popup.
    CurPopup = popup;
    freeFrames = 0;
    timeOnBareMap = 0;
    popup->Open();
}

// --- Closing ----------------------------------------------------------------------------------------------

void PopupController::Pop(float delayInSecond) {
    // The popup that is open now is remembered, not the one that will be open when the pause is
    // over.
    start(RemoveLater(CurPopup, delayInSecond));
}

/// A popup may tell twice that it closes; the one that follows it stays.
Routine PopupController::RemoveLater(Shared<PopupObject> popup, float delay) {
    co_await seconds(delay);
    // If A reports twice and B has opened in between, the second report finds B and does nothing.
    // With none open, RemovePopup leaves the list alone and only makes its check for an empty
    // queue.
    if (!CurPopup || CurPopup == popup) RemovePopup();
}

void PopupController::RemovePopup() {
    if (CurPopup) {
        log::info(format("-------------------PopPopup:{0}", CurPopup->PopupName));
        // A popup that follows the daily reward can therefore still count as the first one.
        if (CurPopup->PopupName != POPUP_NAME::DAILYREWARD)
            firstPopupInQueueTime = firstPopupInQueueCheckTime;
        PopupList.removeAt(0);
        CurPopup = nullptr;
    }
    if (PopupList.empty()) ControlMapHelper::CheckShowEventSegmentLTV();
}

void PopupController::RemoveAllPopups() {
    // Both members are emptied before any callback runs, so a request pushed from Dropped lands in
    // the new list and isn't lost.
    const List<Shared<PopupObject>> removed = std::exchange(PopupList, {});
    const Shared<PopupObject> opened = std::exchange(CurPopup, nullptr);
    for (const Shared<PopupObject>& popup : removed) {
        // The open one is left out because it did have its turn.
        if (popup != opened && popup->Dropped) popup->Dropped();
    }
}

// Repeats the kinds of the enum in the same order; a new kind belongs in both places.
DESCRIBE_ENUM(POPUP_NAME, ASKTOSYNCDATA, ASKTOLOGINGAME, ASKTOUPLOADDATA, ASKTODOWNLOADEVENT, UPLOADSUCCESS,
              UPLOADFAIL, LOGINFAIL, NEWSETTING, GAMERATING, GAMEFEEDBACK, INVITEREWARD, RECALLREWARD,
              DAILYREWARD, DAILYPACK, EVENTBANNER, EVENTBANNER1, EVENTBANNER2, BANNEROTHER, EVENTLOGINREWARD,
              WATCHVIDEOADS, UPGRADEGUN, EVENTPACK, TARGETOFFERPACK, GUNTRIALOFFER, PROMOTIONPACK,
              STARTERPACK, SPECIALOFFER, FREEBOOSTFROMENDLESS, FREENORELOADDAILY, NEWFEATURE, SALEOFFBOOST,
              SALEOFFGUN, FEEDBACKSNIPER, REMINDFB, RESTART_WHEN_COMPLETE_CDN, DOWNLOAD_CDN_FAILED,
              REWARDFROMLASTEVENT, PROGRESSION_PACK_POPUP, DOUBLE_REWARD, DIAMOND_DEALER, PIGGY_BANK,
              PROMOTION, GROWTH_FUND, ONETIMEOFFER, BATTLEPASSBANNER, GENERAL, UNKNOWN);
DESCRIBE(PopupController, Component) {}

}  // namespace QProject
