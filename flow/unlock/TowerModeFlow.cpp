/*
 * Supplies the shared mode introduction with what is particular to the tower: its bundles, stored
 * flags, focus record and place on the map. The base flow gets these through the overrides, while
 * the static methods serve callers that hold no flow. Separately, the flow loads the tower's atlas
 * by itself once the bundle is cached.
 */
#include "flow/unlock/TowerModeFlow.h"

#include "engine/assets/Assets.h"
#include "engine/assets/Bundle.h"
#include "engine/object/Describe.h"
#include "engine/routine/Timers.h"
#include "engine/ui/Image.h"
#include "flow/battle/TowerInfoView.h"
#include "flow/map/ControlMapView.h"
#include "net/bundles/AtlasLoader.h"
#include "net/bundles/DownloadManager.h"

namespace QProject {

List<std::string> TowerModeFlow::GetListBundleToDownload() {
    List<std::string> names = TowerInfoView::GetSceneToDownload(1, kFirstFloors).All();
    ModeBundles::AddIfMissing(names, BUNDLE);
    return names;
}

List<std::string> TowerModeFlow::GetMainBundleToDownload() {
    List<std::string> names = TowerInfoView::GetSceneToDownload(1, kFirstFloors).scenes;
    ModeBundles::AddIfMissing(names, BUNDLE);
    return names;
}

void TowerModeFlow::StopFocus() {
    // This is the same session record that focus() returns, so the call works without a flow at
    // hand.
    sessionState<TowerFocus>().isStopped = true;
}

void TowerModeFlow::created() {
    ModeUnlockFlow::created();
    const auto canLoad = [this] {
        return object().isActive() && IsUnlock() && DownloadManager::IsBundleCached(BUNDLE);
    };
    // All three conditions must hold on one frame; an unlocked tower whose bundle isn't cached yet
    // starts no load here.
    once(this, Moment::Frame, canLoad, [this] { start(LoadBundleData()); });
}

Routine TowerModeFlow::LoadBundleData() {
    co_await DownloadManager::WaitDownload(BUNDLE);
    const Handle<Bundle> assetBundle = DownloadManager::GetWWW(BUNDLE);
    if (assetBundle) TowerAtlas = assetBundle->load<SpriteAtlas>("TowerAtlas");
    if (TowerAtlas) AtlasLoader::CacheAtlasCDN(TowerAtlas);
}

/// Who has been through the introduction keeps the tower.
bool TowerModeFlow::IsUnlock() const {
    // Both flags must be down to skip the base rule; while either is up, ModeUnlockFlow decides.
    return (!FirstShow && !FirstDownload()) || ModeUnlockFlow::IsUnlock();
}

ModeUnlockFlow::Mode TowerModeFlow::GetMode() const {
    constexpr int kTextTower = 101809;
    return {"TowerMode",
            FirstShow,
            kFirstDownload,
            kTextTower,
            "TOWER_UNLOCK",
            "Tower wait download done",
            TutorialPriority::TowerUnlock};
}

ModeUnlockFlow::Focus& TowerModeFlow::focus() const {
    return sessionState<TowerFocus>();
}

bool& TowerModeFlow::ShownOnMap() const {
    return ControlMapView::instance()->unlockTower;
}

DESCRIBE(TowerModeFlow, ModeUnlockFlow) {}

}  // namespace QProject
