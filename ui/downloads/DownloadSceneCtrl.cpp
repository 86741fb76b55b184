/*
 * Shows the files of one mission in a popup, fetches them on a click and asks again until they
 * have come. CheckDownloadScene sets the list and the look, and OnDownloadClick raises the flag
 * shared by all popups and calls Ask. From then on step() draws the progress and has the network
 * checked, which leads back to Ask. A second flag, _isDownloading, belongs to the popup alone, and
 * step() works only while both are up.
 */
#include "ui/downloads/DownloadSceneCtrl.h"

#include "battle/hud/Shown.h"
#include "core/TimeScaleManager.h"
#include "core/system/BattleDownloads.h"
#include "core/system/QSystem.h"
#include "core/system/ServerLogin.h"
#include "core/system/SystemState.h"
#include "core/util/QUtil.h"
#include "engine/base/Log.h"
#include "engine/object/Describe.h"
#include "engine/session/Session.h"
#include "engine/ui/Control.h"
#include "engine/ui/Label.h"

namespace QProject {

bool& DownloadSceneCtrl::IsSceneDownloading() {
    struct OfAllPopups {
        bool isDownloading = false;
    };
    return sessionState<OfAllPopups>().isDownloading;
}

void DownloadSceneCtrl::CheckDownloadScene(const std::string& mainScene,
                                           const List<std::string>& otherBundles) {
    List<std::string> names = otherBundles;
    if (!mainScene.empty()) names.insert(0, mainScene);
    if (names.empty()) return;
    object().setActive(true);
    const List<std::string> files = DownloadWatch::WithEndings(names);
    // Opened again for the same files in the same order, the popup goes back to showing progress.
    // Any other set gets the look with the button, even while a download runs.
    if (IsSceneDownloading() && files == _downloadBundles) return ShowLook(true);
    _downloadBundles = files;
    ShowLook(false);
    if (!DownloadWatch::NotCached(files).empty()) return;
    // OnEnded goes on to onReady only with this flag up. The shared flag stays down, so step()
    // does nothing meanwhile.
    _isDownloading = true;
    Ask();  // they only have to be opened
    Hide();
}

void DownloadSceneCtrl::ShowLook(bool isDownloading) {
    _isDownloading = isDownloading;
    SetShown(_downloadDescription, true);
    SetShown(_downloadingDescrition, true);
    SetShown(_progressDownloadValue, isDownloading);
    SetShown(_progressDownloadSizeDetail, isDownloading);
    SetShown(_btnDownload, !isDownloading);
}

void DownloadSceneCtrl::OnDownloadClick() {
    if (!DownloadWatch::MayStart(IsSceneDownloading())) return;
    ShowLook(true);
    IsSceneDownloading() = true;
    // The watch must be given the same clock here and in step(). Unscaled time runs on while the
    // game's time stands still.
    watch.Start(TimeScaleManager::UnScaledTime());
    QSystem::instance()->state.downloadCDNCurrentProcess = 0;
    Ask();
}

/// The game system owns the set, so that its end clears the shared flag when the popup is gone.
void DownloadSceneCtrl::Ask() {
    QSystem& system = *QSystem::instance();
    system.battleDownloads.DownloadBundles(system.object(), _downloadBundles,
                                           [self = Handle<DownloadSceneCtrl>(this)](bool isComplete) {
                                               if (self) return self->OnEnded(isComplete);
                                               IsSceneDownloading() = false;
                                           });
}

void DownloadSceneCtrl::OnEnded(bool isComplete) {
    // Without a network the checks go on, and bring it back.
    const bool goesOn = _isDownloading && object().isActive() && !QSystem::instance()->isNetworkAvailable();
    // Both flags stay up, so that step() keeps checking.
    if (!isComplete && goesOn) return;
    IsSceneDownloading() = false;
    // The popup may have been opened for other files since; then the shared flag falls, but its
    // look stays and onReady isn't called.
    if (!_isDownloading) return;
    ShowLook(false);
    if (!isComplete) return;
    Hide();
    // This comes last, when flags and look are settled, so the handler finds no download running.
    if (onReady) onReady();
}

/// Only a popup in sight would ask again for what has failed.
void DownloadSceneCtrl::disabled() {
    if (_isDownloading && QSystem::instance() && !QSystem::instance()->battleDownloads.IsDownloadingBundles())
        IsSceneDownloading() = false;
}

void DownloadSceneCtrl::step() {
    if (!IsSceneDownloading() || !_isDownloading) return;
    DownloadWatch::ShowProgress(_downloadBundles, QUtil::GetString("Loading...") + " ",
                                *_progressDownloadValue, *_progressDownloadSizeDetail);
    if (!watch.IsCheckDue(TimeScaleManager::UnScaledTime())) return;
    QSystem& system = *QSystem::instance();
    // The network state is taken before the check. A failure straight after a working network is
    // only logged; it counts towards the message only if the network was already down.
    system.login.QuickCheckNetworkShell(object(), [this, wasAvailable = system.isNetworkAvailable()](
                                                      bool isUp) { OnNetworkChecked(wasAvailable, isUp); });
}

void DownloadSceneCtrl::OnNetworkChecked(bool wasAvailable, bool isUp) {
    if (!_isDownloading) return;
    if (isUp) {
        watch.CheckPassed();
        Ask();  // joins what still runs
    } else if (wasAvailable) {
        log::info("Retry connection fail");
    } else if (watch.CheckFailed()) {
        DownloadWatch::TellNoNetwork([self = Handle<DownloadSceneCtrl>(this)] {
            // The download isn't ended here; the watch is merely set as after a passed check.
            if (self) self->watch.CheckPassed();
        });
    }
}

DESCRIBE(DownloadSceneCtrl, Component) {
    FIELDS(_downloadDescription, _downloadingDescrition, _progressDownloadValue, _progressDownloadSizeDetail,
           _btnDownload);
    OPERATIONS(OnDownloadClick, Hide);
}

}  // namespace QProject
