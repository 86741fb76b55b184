/*
 * Times the network checks of a download, counts its failures, and offers helpers for messages and
 * bundle files. `Start` must come first: until then `IsCheckDue` stays false. The caller reports
 * its failures to `CheckFailed` and `RoundFailed`, which only count and say when a limit is
 * reached; giving up is left to the caller. The messages and file helpers are static and use none
 * of this state.
 */
#include "ui/downloads/DownloadWatch.h"

#include <algorithm>

#include "core/system/QSystem.h"
#include "core/system/SystemConstants.h"
#include "core/util/QUtil.h"
#include "data/Queries.h"
#include "engine/assets/BundleCache.h"
#include "engine/base/Format.h"
#include "engine/base/Text.h"
#include "engine/ui/Label.h"
#include "net/bundles/BundleUtil.h"
#include "net/bundles/DownloadManager.h"
#include "tutorial/QV2TutorialController.h"
#include "tutorial/QuickTutorial.h"
#include "ui/dialogs/PopupController.h"
#include "ui/dialogs/QMessageBox.h"

namespace QProject {

namespace {

/// Numbers in the table of texts.
enum DownloadTexts { kNoNetwork = 5230, kAlreadyRunning = 5574, kDownloadFailed = 910000 };

void ShowDownloadMessage(int text, const std::function<void()>& onOk = {}) {
    // The handler keeps its own copy of `onOk`, since the tap comes after this call has returned.
    QMessageBox::Show(QMessageType::OKBtnOnly, QUtil::GetString(kTextNotice), QUtil::GetString(text), [onOk] {
        if (onOk) onOk();
        QMessageBox::Hide();
    });
}

bool IsTutorialShown() {
    return QV2TutorialController::IsRunning() || !QuickTutorial::currentStream().empty();
}

}  // namespace

// --- The network ------------------------------------------------------------------------------------------

void DownloadWatch::Start(float now) {
    *this = {};
    // The start counts as a check, so the first one is due five seconds later, not at once.
    lastCheck = now;
}

bool DownloadWatch::IsCheckDue(float now) {
    constexpr float kSecondsBetween = 5;
    if (!lastCheck || now - *lastCheck < kSecondsBetween) return false;
    // Counted from the check just granted, not in fixed steps: after `Start` at 10, a call at 15.2
    // is due, and the next one not before 20.2.
    lastCheck = now;
    return true;
}

bool DownloadWatch::CheckFailed() {
    constexpr int kMostChecks = 5;
    return ++failedChecks >= kMostChecks;
}

bool DownloadWatch::RoundFailed(float progress) {
    constexpr int kMostRounds = 3;
    // Headway starts the count anew, but the present round still counts. Rounds that end at 0.4,
    // 0.4, 0.6, 0.6 and 0.6 count 1, 2, 1, 2 and 3, and only the last returns true.
    if (progress > bestProgress) failedRounds = 0;
    bestProgress = std::max(progress, bestProgress);
    return ++failedRounds >= kMostRounds;
}

// --- Messages ---------------------------------------------------------------------------------------------

bool DownloadWatch::MayStart(bool isDownloading) {
    const bool hasNetwork = QSystem::instance()->isNetworkAvailable();
    if (hasNetwork && !isDownloading) return true;
    // A missing network is named before a running download when both apply.
    PopupController::Instance()->Push(
        [hasNetwork] { ShowDownloadMessage(hasNetwork ? kAlreadyRunning : kNoNetwork); },
        POPUP_NAME::UPLOADFAIL, PopupController::POPUP_TYPE::MESSAGEBOX,
        PopupController::DISPLAY_TYPE::ANYWHERE);
    return false;
}

void DownloadWatch::TellNoNetwork(const std::function<void()>& onOk) {
    if (!IsTutorialShown()) ShowDownloadMessage(kNoNetwork, onOk);
}

void DownloadWatch::TellFailed() {
    if (!IsTutorialShown()) ShowDownloadMessage(kDownloadFailed);
}

// --- Files ------------------------------------------------------------------------------------------------

void DownloadWatch::MarkScenes(const List<std::string>& files) {
    for (const std::string& file : files) {
        // Cuts at the first dot; a name without one stays whole, because `find` then gives `npos`.
        const std::string name = file.substr(0, file.find('.'));
        if (theme::Queries::IsScene(name)) BundleUtil::cdnSceneInRam().set(name, true);
    }
}

void DownloadWatch::Register(const List<std::string>& files) {
    MarkScenes(files);
    for (const std::string& file : files) {
        // Only the bundle ending goes here, so other dots in a skin's name stay, unlike in
        // `MarkScenes`.
        const std::string name = replaceAll(file, kBundleEnding, "");
        BundleUtil::TakeSkin(name, BundleUtil::GunBundle(name));
    }
}

List<std::string> DownloadWatch::WithEndings(const List<std::string>& names) {
    List<std::string> files;
    for (const std::string& name : names)
        files.add(contains(name, kBundleEnding) ? name : name + std::string(kBundleEnding));
    return files;
}

List<std::string> DownloadWatch::NotCached(const List<std::string>& files) {
    // Works on a copy; the caller's list stays whole and the order is kept.
    List<std::string> missing = files;
    missing.removeWhere(DownloadManager::IsBundleCached);
    return missing;
}

void DownloadWatch::ShowProgress(const List<std::string>& files, const std::string& prefix, Label& value,
                                 Label& detail) {
    constexpr float kPercent = 100;
    // The cast cuts off the fraction: 0.379 shows as 37%, and 100% appears only when the share
    // reaches 1.
    value.setText(format("{0}{1}%", prefix, int(kPercent * DownloadManager::ProgressOfBundles(files))));
    detail.setText(format("( {0} )", DownloadManager::bundleDownloadDetail()));
}

}  // namespace QProject
