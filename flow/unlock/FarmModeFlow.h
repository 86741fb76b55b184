/*
 * Binds the shared unlocking of modes to the farm mode, with stored flags of its own.
 */
#pragma once

#include "flow/unlock/ModeUnlockFlow.h"

namespace QProject {

/// Opens the farm mode on the world map.
class FarmModeFlow : public ModeUnlockFlow {
public:
    static constexpr Stored<bool> FirstShow{"first_time_unlock_farm_mode", true};

    static List<std::string> GetListBundleToDownload();

private:
    static constexpr Stored<bool> kFirstDownload{"first_time_download_farm_mode", true};
    // Session state is asked for by type, so this empty type keeps the farm's Focus apart from
    // that of another mode.
    struct FarmFocus : Focus {};

    Mode GetMode() const override;
    Focus& focus() const override;
    List<std::string> MissingBundles() const override { return GetListBundleToDownload(); }
    bool& ShownOnMap() const override;
};

}  // namespace QProject
