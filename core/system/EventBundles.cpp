/*
 * Waits for event bundles, stores them in the slots of BundleUtil and sets the flags that ask for
 * loading from them. The main event has two routines of its own, while the single events share
 * LoadIntoSlot and differ in file, slot and the moment of the flag. Methods that start a routine
 * return before its bundle is there.
 */
#include "core/system/EventBundles.h"

#include "core/system/QSystem.h"
#include "core/system/SystemState.h"
#include "core/util/QUtil.h"
#include "meta/events/EventStatics.h"
#include "net/bundles/BundleUtil.h"
#include "net/bundles/DownloadManager.h"

namespace QProject {

namespace {

/// When an event's flag is set.
enum class Flagged { AfterTheTry, WithTheBundle };

// The file name is taken by value, because callers pass temporaries that are gone before the wait
// ends. Slot and flag are references used after the wait, so they must outlive the routine.
Routine LoadIntoSlot(std::string file, Handle<Bundle>& slot, bool& flag, Flagged when) {
    if (slot) co_return;
    co_await DownloadManager::WaitDownload(file);
    if (const Handle<Bundle> bundle = DownloadManager::GetWWW(file)) slot = bundle;
    // Tests the slot and not the new handle, so a bundle stored by another routine during the wait
    // counts too. When the file fails and the slot is empty, AfterTheTry still sets the flag and
    // WithTheBundle leaves it.
    if (slot || when == Flagged::AfterTheTry) flag = true;
}

}  // namespace

Routine theme::EventBundles::DownloadEventBundleData() {
    state.downloadCDNCurrentProcess = 0;
    const std::string file = system.GetUrlEventBundle();
    co_await DownloadManager::WaitDownload(file);
    const Handle<Bundle> bundle = DownloadManager::GetWWW(file);
    co_await DownloadManager::WaitDownload("Slum_V1.qvobj");  // the event's scene
    // Stored only after the wait for the scene, so that the bundle isn't in use before that wait
    // is over. If it didn't come, an earlier bundle stays, and the flag below follows the slot,
    // not this try.
    if (bundle) BundleUtil::abBundles() = bundle;
    BundleUtil::requestLoadFromBundles() = bool(BundleUtil::abBundles());
    if (BundleUtil::abBundles()) EventStatics::LoadConfigResourceAffects(BundleUtil::abBundles());
}

Routine theme::EventBundles::LoadEventBundleData() {
    const std::string file = system.GetUrlEventBundle();
    co_await DownloadManager::WaitDownload(file);
    if (const Handle<Bundle> bundle = DownloadManager::GetWWW(file)) {
        BundleUtil::abBundles() = bundle;
        QUtil::ReplaceShaderForWeather(bundle);
    }
    // Called after a failed download as well: it then works with the bundle of an earlier load, or
    // returns if there is none.
    ProcessEventBundleData();
}

void theme::EventBundles::ProcessEventBundleData() {
    if (!BundleUtil::abBundles()) return;
    BundleUtil::requestLoadFromBundles() = true;
    BundleUtil::LoadUIEventAtlas();
    BundleUtil::LoadDefaultConfig();
    EventStatics::LoadConfigResourceAffects(BundleUtil::abBundles());
}

void theme::EventBundles::LoadSupplyStationNewUserBundle() {
    BundleUtil::SingleEvents& events = BundleUtil::Events();
    system.start(LoadIntoSlot(GetUrlSupplyStationNewUserEventBundle(), events.supplyStationNewUserBundle,
                              events.requestLoadFromSupplyStaionNewUser, Flagged::AfterTheTry));
}

void theme::EventBundles::LoadTrialMissionEventBundle() {
    BundleUtil::SingleEvents& events = BundleUtil::Events();
    system.start(LoadIntoSlot(GetUrlTrialMissionEventBundle(), events.trialMissionEventBundle,
                              events.requestLoadFromTrialMissionEventBundles, Flagged::AfterTheTry));
}

void theme::EventBundles::LoadCashMissionEventBundle() {
    BundleUtil::SingleEvents& events = BundleUtil::Events();
    system.start(LoadIntoSlot(GetUrlCashMissionEventBundle(), events.cashMissionEventBundle,
                              events.requestLoadFromCashMissionEventBundles, Flagged::AfterTheTry));
}

void theme::EventBundles::LoadOfferCampaignEventBundle() {
    BundleUtil::SingleEvents& events = BundleUtil::Events();
    // Unlike the three events above, this one gets its flag only with the bundle, so a failed
    // download leaves the flag unchanged.
    system.start(LoadIntoSlot("OfferCampaignEvent.qvobj", events.offerCampaignEventBundle,
                              events.requestLoadOfferCampaignEventFromBundles, Flagged::WithTheBundle));
}

void theme::EventBundles::DownloadEventInWorldMap() {
    system.start(DownloadEventBundleData());
}

}  // namespace QProject
