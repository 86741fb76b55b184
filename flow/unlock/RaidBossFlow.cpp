/*
 * Switches the raid's map icon on when enough battles are completed, then queues its introduction
 * or, if only the download is still open, a pointer to the icon. UpdateActive decides on each pass
 * of Watch, and both routes end in RunFocusIcon, which sets the flags that keep the next pass from
 * starting again. The stored flags outlast the run, while RaidDownload holds for one session.
 */
#include "flow/unlock/RaidBossFlow.h"

#include <algorithm>

#include "core/system/QSystem.h"
#include "data/Player.h"
#include "data/UserData.h"
#include "engine/base/Text.h"
#include "engine/object/Describe.h"
#include "engine/object/SceneObject.h"
#include "flow/battle/RaidBossManager_QV2.h"
#include "flow/map/ControlMapHelper.h"
#include "flow/map/ControlMapView.h"
#include "net/bundles/DownloadManager.h"
#include "tutorial/QV2TutorialNode.h"
#include "tutorial/QuickTutorial.h"

namespace QProject {

namespace {

constexpr Stored<bool> kRaidNotDownloaded{"first_time_download_raid_boss", true};
constexpr const char* kRaidUnlock = "RAIDBOSS_UNLOCK";

struct RaidDownload {
    bool isSeenTo = false;
};

}  // namespace

bool RaidBossFlow::FirstDownload() {
    return !sessionState<RaidDownload>().isSeenTo && kRaidNotDownloaded;
}

/// Who has seen it on another device keeps the icon.
void RaidBossFlow::UpdateActive() {
    const int threshold = ControlMapHelper::GetMissionUnlockByFunctionName("RaidBoss");
    Watch([this, threshold] {
        const bool isOpen = User().battleCompleted.Max() >= threshold;
        object().setActive(isOpen || !FirstShow);
        // With FirstShow already cleared, an unfinished download alone still gets past this line,
        // and leads to RunFocusIcon without the introduction.
        if (!isOpen || (!FirstShow && !FirstDownload())) return;
        const Handle<ControlMapView> map = ControlMapView::instance();
        const bool isMapShown = QSystem::instance()->gameCurState() == GameState::GAME_STATE_MAP && map &&
                                map->object().isActive();
        if (!isMapShown || !IsOnFreeMap()) return;
        FirstShow ? RunTutorial() : RunFocusIcon();
    });
}

void RaidBossFlow::RunTutorial() {
    constexpr int kTextIntroduction = 101807;
    QuickTutorial::Push(Introduce(kTextIntroduction, MapPointNode(), kRaidUnlock),
                        TutorialPriority::RaidBossUnlock, FirstShow);
    RunFocusIcon();
}

void RaidBossFlow::RunFocusIcon() {
    // With the bundles already there nothing is waited for, but the flags below still change, or
    // UpdateActive would come back here on its next pass.
    if (!RaidBossManager_QV2::HasAllBundles()) WaitFocusIcon();
    FirstShow = false;
    sessionState<RaidDownload>().isSeenTo = true;
}

void RaidBossFlow::WaitFocusIcon() {
    Download WaitDownloadDone;
    WaitDownloadDone.isDone = [bundles = RaidBossManager_QV2::GetListBundleNames()] {
        return std::ranges::all_of(bundles, DownloadManager::IsBundleCached);
    };
    // Only this clears the stored flag, so a run that ends earlier leaves it set for the next one.
    WaitDownloadDone.remember = [] { kRaidNotDownloaded = false; };
    WaitDownloadDone.waitText = "Raidboss wait download done";
    FocusAfterDownload(WaitDownloadDone, MapPointNode(), kRaidUnlock, TutorialPriority::RaidBossUnlock);
}

DESCRIBE(RaidBossFlow, IconFlow) {}

}  // namespace QProject
