/*
 * Shows the files a battle needs, fetches those or all bundles, and sends an event when they are
 * there. The flags and the list of running files are shared by all panels through session state,
 * while bundleShow is what this one displays, so a panel can open for one battle while another's
 * files load. A click fills the shared list and goes through Begin to DownloadSceneAndBundles.
 * Then frame() draws progress and has the network checked, and a passed check asks for the list
 * again. The round's callback leads to DownloadDone or OnIncomplete.
 */
#include "ui/downloads/DownloadSceneUGUICtrl.h"

#include <cmath>
#include <utility>

#include "battle/hud/Shown.h"
#include "core/GameDirector.h"
#include "core/Query.h"
#include "core/TimeScaleManager.h"
#include "core/system/BattleDownloads.h"
#include "core/system/QSystem.h"
#include "core/system/ServerLogin.h"
#include "core/system/SystemState.h"
#include "core/texts/ResourceStringController.h"
#include "engine/base/Format.h"
#include "engine/object/Describe.h"
#include "engine/session/Session.h"
#include "engine/time/Clock.h"
#include "engine/ui/Control.h"
#include "engine/ui/Label.h"
#include "flow/battle/TowerInfoView.h"
#include "net/bundles/BundleUtil.h"
#include "net/bundles/DownloadManager.h"
#include "services/analytics/AppsflyerEventTracking.h"
#include "ui/dialogs/QMessageBox.h"

namespace QProject {

namespace {

constexpr std::string_view kTowerScreen = "Screen_TowerInfoView";

struct OfAllPanels {
    bool isDownloading = false, isDownloadingAll = false;
    List<std::string> files;
};

float WholeSecondsPlayed() {
    return std::floor(float(clock().realTime()));
}

}  // namespace

// ActionType is read from the member QueryStr, as the parameter has been moved from. QueryStr must
// therefore be declared before ActionType in the class.
DownloadSceneActionEvent::DownloadSceneActionEvent(std::string query)
    : QueryStr(std::move(query)), ActionType(Query::GetQueryTypeEnum<DownloadSceneAction>(QueryStr)) {}

// DownloadDone builds the matching query: a panel opened with the view type "Screen_TowerInfoView"
// sends currentView=Screen_TowerInfoView, and only a listener asking for that view gets true.
bool DownloadSceneActionEvent::IsDoneFor(std::string_view view) const {
    return ActionType == DownloadSceneAction::DownloadDone &&
           Query::GetString("currentView", QueryStr) == view;
}

bool& DownloadSceneUGUICtrl::IsDownloading() {
    return sessionState<OfAllPanels>().isDownloading;
}
bool& DownloadSceneUGUICtrl::IsDownloadingAll() {
    return sessionState<OfAllPanels>().isDownloadingAll;
}
List<std::string>& DownloadSceneUGUICtrl::BundleDownloading() {
    return sessionState<OfAllPanels>().files;
}

// --- What is shown ----------------------------------------------------------------------------------------

void DownloadSceneUGUICtrl::enabled() {
    constexpr int kTextDownloading = 101655;
    _strDownloading = ResourceStringController::GetLocalizedString(kTextDownloading) + "... ";
}

/// Between two rounds only a panel in sight would ask again.
void DownloadSceneUGUICtrl::disabled() {
    // ShowLook hides the download button exactly when it shows progress, so a hidden button tells
    // that this panel follows the running download.
    const bool isWatching = IsDownloading() && _btnDownload && !_btnDownload->object().isActiveSelf();
    if (isWatching && QSystem::instance() && !QSystem::instance()->battleDownloads.IsDownloadingBundles())
        ForgetDownload();
}

void DownloadSceneUGUICtrl::CheckDownloadScene(const Names& scenes, std::string_view viewType,
                                               const Names& others, const Names& guns) {
    const Names files = GenerateTempList(scenes, others, guns);
    if (files.empty()) return;
    _downloadViewType = viewType;
    object().setActive(true);
    // A running download is joined if it covers all the wanted files. With a, b and c running, a
    // panel for a and c joins; one for a and d shows its size and the button instead.
    if (IsDownloading() && (IsDownloadingAll() || IsInDownloading(BundleDownloading(), files))) {
        if (!IsDownloadingAll()) bundleShow = files;
        watch.Start(TimeScaleManager::ScaledTime());  // another panel may have begun it
        ShowDownloading();
        return DownloadSceneAndBundles();
    }
    bundleShow = files;
    ShowDownload(files);
    // With all files cached nothing is left to decide, so the set is requested and the panel
    // closes. The shared flag stays down, so DownloadDone returns at once and sends no event.
    if (IsDownloading() || !IsCached(files)) return;
    DownloadSceneAndBundles();
    Hide();
}

void DownloadSceneUGUICtrl::ShowDownload(const Names& files) {
    ShowLook(false);
    Capacity->setText(DownloadManager::GetTotalSize(files));
    CapacityAll->setText(DownloadManager::GetTotalSizeAll());
}

void DownloadSceneUGUICtrl::ShowLook(bool isDownloading) {
    SetShown(_downloadDescription, true);
    SetShown(_downloadingDescrition, true);
    SetShown(_progressDownloadValue, isDownloading);
    SetShown(_progressDownloadSizeDetail, isDownloading);
    SetShown(_btnDownload, !isDownloading);
    SetShown(_btnDownloadAll, false);
}

List<std::string> DownloadSceneUGUICtrl::GenerateTempList(const Names& scenes, const Names& others,
                                                          const Names& guns) {
    Names names = scenes;
    names.addRange(others);
    names.addRange(guns);
    return DownloadWatch::WithEndings(names);
}

bool DownloadSceneUGUICtrl::IsInDownloading(const Names& running, const Names& wanted) {
    // Searches for a wanted file that isn't running; finding none means that all are covered. An
    // empty wanted list counts as covered too.
    return !wanted.find([&](const std::string& file) { return !running.contains(file); });
}

// --- The download begins ----------------------------------------------------------------------------------

void DownloadSceneUGUICtrl::OnDownloadClick() {
    GameDirector::PlayBtnSound();
    if (!DownloadWatch::MayStart(IsDownloading())) return;
    for (const std::string& file : bundleShow) {
        // The shared list can still hold files of earlier downloads, because a finished one
        // doesn't clear it. The test keeps each name from being added twice.
        if (!BundleDownloading().contains(file)) BundleDownloading().add(file);
    }
    AppsflyerEventTracking::TrackEventDownloadStart(TrackedMission(), WholeSecondsPlayed(), TrackedFeature());
    Begin();
}

void DownloadSceneUGUICtrl::OnDownloadAllClick() {
    GameDirector::PlayBtnSound();
    if (!DownloadWatch::MayStart(IsDownloading())) return;
    // This replaces the shared list, where the click for a single battle adds to it.
    BundleDownloading() = DownloadManager::GetAllBundles();
    _mainSceneDownloading = DownloadManager::GetAllSceneBundles();
    IsDownloadingAll() = true;
    Begin();
}

void DownloadSceneUGUICtrl::Begin() {
    ShowDownloading();
    watch.Start(TimeScaleManager::ScaledTime());
    QSystem::instance()->state.downloadCDNCurrentProcess = 0;
    // The flag must be up before the request: DownloadDone and OnIncomplete return at once when it
    // is down, and the result would be lost.
    IsDownloading() = true;
    DownloadSceneAndBundles();
}

/// The game system owns the set, so that its end clears the shared flag when the panel is gone.
void DownloadSceneUGUICtrl::DownloadSceneAndBundles() {
    QSystem& system = *QSystem::instance();
    const Handle<DownloadSceneUGUICtrl> self(this);
    system.battleDownloads.DownloadBundles(system.object(), BundleDownloading(), [self](bool isComplete) {
        // A panel that is merely hidden still takes the result itself. If it is gone, only the
        // shared state is tidied.
        if (self) return isComplete ? self->DownloadDone() : self->OnIncomplete();
        ForgetDownload();
    });
}

// --- While it runs ----------------------------------------------------------------------------------------

void DownloadSceneUGUICtrl::frame() {
    if (!IsDownloading()) return;
    DownloadWatch::ShowProgress(bundleShow, _strDownloading, *_progressDownloadValue,
                                *_progressDownloadSizeDetail);
    if (watch.IsCheckDue(TimeScaleManager::ScaledTime()))
        QSystem::instance()->login.QuickCheckNetworkShell(object(),
                                                          [this](bool isUp) { OnNetworkChecked(isUp); });
}

void DownloadSceneUGUICtrl::OnNetworkChecked(bool isUp) {
    // The answer comes later than the question, and the download may have ended in between.
    if (!IsDownloading()) return;
    if (isUp) {
        watch.CheckPassed();
        QMessageBox::Hide();
        DownloadSceneAndBundles();
    } else if (watch.CheckFailed()) {
        QSystem::instance()->battleDownloads.GiveUpDownloadBundles();
        GiveUp();
        DownloadWatch::TellNoNetwork();
    }
}

/// With a network it is the server that doesn't deliver; the next check asks again, but not for ever.
void DownloadSceneUGUICtrl::OnIncomplete() {
    if (!IsDownloading()) return;
    // A hidden panel gets no frame(), so no further check would start another round.
    if (!object().isActive()) return GiveUp();
    // A missing network isn't counted as a failed round; OnNetworkChecked counts it through
    // CheckFailed.
    if (!QSystem::instance()->isNetworkAvailable()) return;
    if (!watch.RoundFailed(DownloadManager::ProgressOfBundles(BundleDownloading()))) return;
    GiveUp();
    DownloadWatch::TellFailed();
}

void DownloadSceneUGUICtrl::GiveUp() {
    ForgetDownload();
    // Brings the button back, with the size worked out anew, so that the player can start again.
    ShowDownload(bundleShow);
}

void DownloadSceneUGUICtrl::ForgetDownload() {
    IsDownloading() = IsDownloadingAll() = false;
    // What has not come must not stand in the way of other battles.
    BundleDownloading().removeWhere(
        [](const std::string& file) { return !DownloadManager::IsBundleCached(file); });
}

// --- It has ended -----------------------------------------------------------------------------------------

void DownloadSceneUGUICtrl::DownloadDone() {
    // Reads the flag and lowers it in one step. Repeated requests can each bring a callback, and
    // only the first to get here goes on, so the tracking and the event happen once per download.
    if (!std::exchange(IsDownloading(), false)) return;
    // OnDownloadAllClick filled this list. The scenes are marked only now, when the whole set is
    // complete.
    for (const std::string& scene : _mainSceneDownloading) BundleUtil::cdnSceneInRam().set(scene, true);
    DownloadWatch::Register(_listGunsBundleDownloading);
    AppsflyerEventTracking::TrackEventDownloadEnd(TrackedMission(), WholeSecondsPlayed(), TrackedFeature(),
                                                  DownloadManager::GetTotalSize(bundleShow));
    if (_btnDownload->object().isActiveSelf()) return;  // it shows another battle by now
    Hide();
    GameDirector::Events().HandleEvent(DownloadSceneActionEvent(
        Query::Create("DownloadDone", {format("currentView={0}", _downloadViewType)})));
}

int DownloadSceneUGUICtrl::TrackedMission() const {
    return _downloadViewType == kTowerScreen ? TowerInfoView::CurTower()
                                             : QSystem::instance()->state.curMissionSelect;
}

const char* DownloadSceneUGUICtrl::TrackedFeature() const {
    // This tests the same view as TrackedMission, so the number and the feature name in a tracked
    // event belong together.
    return _downloadViewType == kTowerScreen ? "TOWER" : "MISSION";
}

DESCRIBE_ENUM(DownloadSceneAction, DownloadDone);
DESCRIBE(DownloadSceneUGUICtrl, Component) {
    FIELDS(_downloadDescription, _downloadingDescrition, _progressDownloadValue, _progressDownloadSizeDetail,
           _btnDownloadAll, _btnDownload, CapacityAll, Capacity, _listGunsBundleDownloading);
    OPERATIONS(OnDownloadClick, OnDownloadAllClick);
}

}  // namespace QProject
