#pragma once

#include <functional>
#include <string>
#include <string_view>

#include "core/definitions/GameState.h"
#include "engine/base/Log.h"

namespace Wrenkit::Vendors {

/// The analytics service, which takes the notes for crash reports too.
class FirebaseManager {
public:
    static void CrashlyticsLog(std::string_view /*line*/) { UNBUILT("FirebaseManager.CrashlyticsLog"); }
    static void LogStateChanged(QProject::GameState /*old*/, QProject::GameState /*now*/) {
        UNBUILT("FirebaseManager.LogStateChanged");
    }
    static void LogSceneLoaded(QProject::SceneID /*scene*/, const std::string& /*gun1*/,
                               const std::string& /*gun2*/) {
        UNBUILT("FirebaseManager.LogSceneLoaded");
    }
    static void SetLoadingStep(int /*step*/) { UNBUILT("FirebaseManager.SetLoadingStep"); }
    static void OnInitDone(const std::function<void()>& /*callback*/) {
        UNBUILT("FirebaseManager.OnInitDone");
    }
};

}  // namespace Wrenkit::Vendors
