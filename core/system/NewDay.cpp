/*
 * Finds out whether the game was last played on an earlier date and, if so, deletes the saved
 * marks of the event pop-ups, so that yesterday's marks don't carry over.
 */
#include "core/NewDayController.h"
#include "core/system/FeatureState.h"
#include "core/system/QSystem.h"
#include "data/PlayerPrefs.h"
#include "engine/base/Format.h"
#include "meta/offers/ServerConfigManager.h"

namespace QProject {

void QSystem::CheckNewDayLocal() {
    // Dates are compared, not hours: from 23:59 to 00:01 is a new day, while a clock set back
    // gives none.
    features.IsNewDay = ServerConfigManager::Now().date() > NewDayController::LastPlay().date();
    if (!features.IsNewDay) return;
    constexpr int kEventPopups = 5;
    for (const char* marker : {"skiptoday_eventpopup", "specialpopupLimitTime", "specialpopupCrtDay"}) {
        for (int i = 0; i < kEventPopups; ++i) {
            // The keys run from "skiptoday_eventpopup0" to "skiptoday_eventpopup4", and likewise
            // for the other two markers.
            const std::string key = marker + toText(i);
            if (PlayerPrefs::HasKey(key)) PlayerPrefs::DeleteKey(key);
        }
    }
}

}  // namespace QProject
