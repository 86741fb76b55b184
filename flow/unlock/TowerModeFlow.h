#pragma once

#include "flow/unlock/ModeUnlockFlow.h"

namespace engine {
class SpriteAtlas;
}  // namespace engine

namespace QProject {

/// Opens the tower on the world map, and fetches its pictures.
class TowerModeFlow : public ModeUnlockFlow {
public:
    static constexpr const char* BUNDLE = "TowerMode";
    static constexpr Stored<bool> FirstShow{"first_time_unlock_tower_mode", true};

    static List<std::string> GetListBundleToDownload();  ///< what the first floors lack
    static List<std::string>
    GetMainBundleToDownload();  ///< of those the ones without which it can't be entered
    static void StopFocus();    ///< the player is in the tower already

    void created() override;

private:
    static constexpr Stored<bool> kFirstDownload{"first_time_download_tower", true};
    static constexpr int kFirstFloors = 7;
    struct TowerFocus : Focus {};

    Mode GetMode() const override;
    Focus& focus() const override;
    List<std::string> MissingBundles() const override { return GetListBundleToDownload(); }
    bool& ShownOnMap() const override;
    bool IsUnlock() const override;
    Routine LoadBundleData();

    Handle<SpriteAtlas> TowerAtlas;
};

}  // namespace QProject
