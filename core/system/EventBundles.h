#pragma once

#include "core/Game.h"
#include "core/system/SystemTheme.h"
#include "engine/routine/Routine.h"

namespace QProject {

namespace theme {

/// Bundles of events; they land in the slots of BundleUtil.
class EventBundles : public SystemTheme {
public:
    using SystemTheme::SystemTheme;

    Routine DownloadEventBundleData();  ///< with the event's scene
    void DownloadEventInWorldMap();
    Routine LoadEventBundleData();
    void ProcessEventBundleData();
    // Each does nothing when its bundle is there.
    void LoadSupplyStationNewUserBundle();
    void LoadTrialMissionEventBundle();
    void LoadCashMissionEventBundle();
    void LoadOfferCampaignEventBundle();
    static std::string GetUrlSupplyStationNewUserEventBundle() { return "SupplyStationNewUser.qvobj"; }
    static std::string GetUrlTrialMissionEventBundle() { return "EventTrialMission.qvobj"; }
    static std::string GetUrlCashMissionEventBundle() { return "CashMission.qvobj"; }
};

}  // namespace theme
}  // namespace QProject
