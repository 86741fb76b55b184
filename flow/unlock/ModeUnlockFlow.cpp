/*
 * Checks in every frame whether a mode's mission is won, shows its point and starts its tutorial
 * or the pointing after a download. The derived class supplies the flags and the bundle list,
 * while Focus keeps for the session what was already offered. The tutorial always passes through
 * RunFocusIcon, which clears firstShow and sets wasOffered, so that Check doesn't start it again
 * in the next frame.
 */
#include "flow/unlock/ModeUnlockFlow.h"

#include <algorithm>

#include "data/Player.h"
#include "data/UserData.h"
#include "engine/object/Describe.h"
#include "flow/map/ControlMapHelper.h"
#include "flow/map/ControlMapView.h"
#include "flow/map/ControlPointMap2DCtrl.h"
#include "flow/tower/ModeBundles.h"
#include "net/bundles/Download.h"
#include "tutorial/QV2TutorialNode.h"

namespace QProject {

void ModeUnlockFlow::UpdateActive() {
    Watch([this] { Check(); });
}

bool ModeUnlockFlow::IsUnlock() const {
    return User().HighestMissionWonId() >=
           ControlMapHelper::GetMissionUnlockByFunctionName(GetMode().function);
}

void ModeUnlockFlow::Check() {
    // ShownOnMap may refer to a field of the map view, so nothing below can run without one.
    if (!ControlMapView::instance()) return;
    if (IsUnlock()) {
        ShownOnMap() = true;
        // Both flags set: the whole tutorial. Only firstDownload left, as in a later session: just
        // the pointing.
        const bool isNew = GetMode().firstShow;
        if ((isNew || FirstDownload()) && IsOnFreeMap()) isNew ? RunTutorial() : RunFocusIcon();
    }
    object().setActive(ShownOnMap());
}

void ModeUnlockFlow::RunTutorial() {
    const Mode mode = GetMode();
    QuickTutorial::Push(Introduce(mode.text, MapPointNode(), mode.location), mode.priority, mode.firstShow);
    RunFocusIcon();
}

void ModeUnlockFlow::RunFocusIcon() {
    // With nothing missing firstDownload stays set, and the next session looks again.
    if (const List<std::string> missing = MissingBundles(); !missing.empty()) WaitFocusIcon(missing);
    GetMode().firstShow = false;
    focus().wasOffered = true;
}

void ModeUnlockFlow::WaitFocusIcon(const List<std::string>& missing) {
    const Mode mode = GetMode();
    focus().isStopped = false;
    Download download;
    download.isDone = [missing] { return std::ranges::none_of(missing, ModeBundles::IsMissing); };
    // The address is that of the flag which Mode refers to, not of the local mode, so it stays
    // valid after this method returns.
    download.remember = [flag = &mode.firstDownload] { *flag = false; };
    download.waitText = mode.waitText;
    download.isDropped = [state = &focus()] { return state->isStopped; };
    FocusAfterDownload(download, MapPointNode(), mode.location, mode.priority);
}

bool ModeUnlockFlow::TakesClickForDownload() {
    List<std::string> missing = MissingBundles();
    const auto download = object().componentBelow<QProject::Download>(Include::Inactive);
    // False lets the click open the mode as usual.
    if (missing.empty() || !download) return false;
    download->DownloadBundle(missing, [function = GetMode().function, missing] {
        ControlPointMap2DCtrl::HandleDownloadDone(function, missing);
    });
    // The callback is handed over before the click that starts the download, and only a click that
    // was taken is tracked.
    if (!download->OnDownloadClick(true)) return false;
    ControlPointMap2DCtrl::TrackDownloadStart(GetMode().function);
    return true;
}

DESCRIBE(ModeUnlockFlow, IconFlow) {}

}  // namespace QProject
