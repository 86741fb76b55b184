/*
 * Shows on a bar and in a caption how far some work has come, and sends the same out as an event.
 * SetObject takes the source and UpdateProgress reads it; without a source, and if isManualProcess
 * is set, the number from SetManualProcess is shown instead. The method frame only answers Escape,
 * so UpdateProgress has to be called from outside to keep the bar moving.
 */
#include "core/loading/UILoadingController.h"

#include <algorithm>

#include "core/GameDirector.h"
#include "core/Query.h"
#include "core/loading/LoadingManager.h"
#include "core/system/QSystem.h"
#include "core/system/SystemState.h"
#include "core/util/QUtil.h"
#include "engine/base/Format.h"
#include "engine/input/Input.h"
#include "engine/object/Describe.h"
#include "engine/ui/Bar.h"
#include "engine/ui/Label.h"
#include "ui/dialogs/BubbleMessage.h"
#include "ui/dialogs/GuiManager.h"
#include "ui/navigation/GUIActionEvent.h"

namespace QProject {

namespace {
constexpr int kTextStillLoading = 10714;
}

void UILoadingController::SetObject(Handle<IProgressable> source) {
    progressableObject = source;
    // Without a source the bar and the caption keep what they last showed.
    if (!source) return;
    progress->setValue(0);
    caption->setText("LOADING");
    curStatus = ProgressableStatus::Pending;
    UpdateProgress();
}

void UILoadingController::UpdateProgress() {
    if (!progressableObject) {
        if (isManualProcess) ShowManual();
        return;
    }
    const float value = progressableObject->GetProgress();
    const ProgressableStatus status = progressableObject->GetProgressStatus();
    // No change, no event: this also keeps onDownloadFinished from running again while a finished
    // source stays as it is.
    if (progress->value() == value && curStatus == status) return;
    progress->setValue(value);
    curStatus = status;

    if (status == ProgressableStatus::Finished) {
        // Emptied before Tell, which sends the caption's current text along.
        caption->setText("");
        Tell("100");
        if (onDownloadFinished) onDownloadFinished();
        return;
    }
    // Cut off, not rounded: 0.426 shows 42%, and 0.999 still 99%. At 100 the text is empty even if
    // the source is still running.
    const int percent = int(value * 100);
    caption->setText(percent > 99 ? "" : format("LOADING . . . {0}%", percent));
    Tell(toText(percent));
}

/// The loading screen shows the same.
void UILoadingController::Tell(const std::string& percent) const {
    GameDirector::Events().HandleEvent(GUIActionEvent(
        Query::Create("Loading", {"percent=" + percent, "caption=" + caption->text(), "message="})));
}

void UILoadingController::SetManualProcess(float value) {
    // Only stored; the bar follows at the next UpdateProgress.
    manualProcessValue = std::min(value, 1.0f);
}

void UILoadingController::ShowManual() {
    // Once the bar stands at 1 this returns early, so the callback below isn't repeated in later
    // calls.
    if (progress->value() == manualProcessValue) return;
    progress->setValue(manualProcessValue);
    curStatus = manualProcessValue >= 1 ? ProgressableStatus::Finished : ProgressableStatus::Running;
    if (curStatus != ProgressableStatus::Finished) return;
    caption->setText("");
    if (onManualDownloadFinish) onManualDownloadFinish();
}

void UILoadingController::frame() {
    const Handle<LoadingManager> loading = LoadingManager::instance();
    const bool asksForTouch = loading && loading->touchToPlay && loading->touchToPlay->isActive();
    if (!input().wentDown(Key::Escape) || asksForTouch) return;  // any key begins the battle then
    // The message appears only if no back button is listed and the world map isn't showing.
    if (QSystem::instance()->state.listBtnBack.empty() && !GuiManager::CheckOnWorldMap()) {
        BubbleMessage::Show(QUtil::GetString(kTextStillLoading));
    }
}

DESCRIBE(UILoadingController, Component) {
    FIELDS(progress, caption, isManualProcess);
}

}  // namespace QProject
