#pragma once

#include "core/Game.h"
#include "core/system/SystemTheme.h"
#include "engine/routine/Routine.h"

namespace QProject {

namespace theme {

/// Downloads at the start.
class Downloads : public SystemTheme {
public:
    using SystemTheme::SystemTheme;

    void DownloadBinaryData();
    void Wait4InitBundleManager();
    void Process4FirstBundleController();  ///< what arrived of the first bundles is in use from now on
    void LoadLuckySpinnerConfig();
    void RefreshAllGameConfigs();  ///< with the values that were set from outside
    void Init_Ads();
    /// Asks for a restart as soon as the map is loading.
    Routine OpenPopupAskRestartGameWhenCompleteLoadBundle(float delay);
};

}  // namespace theme
}  // namespace QProject
