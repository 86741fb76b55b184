#pragma once

#include "core/Game.h"
#include "engine/object/Component.h"
#include "services/ads/native/NativeAdsTypes.h"

namespace QProject {

class NativeAdsDebugger;
class NativeAdsPlacementController;
class NativeAdsPlacementData;

/// Ads inside of the screens. They are switched off: nothing starts their service, so no placement is ever
/// made, and what shows ads stays invisible.
class NativeAdsManager : public Component {
public:
    static Handle<NativeAdsManager> Instance();  ///< none before the first scene runs
    static constexpr bool HasNativeAds() { return false; }

    static void Init() {}  ///< where the service would be started
    /// The service has started. Even then the ads stay locked.
    void HandleInitCompleteAction();
    void InitNativeAdsPlacement();  ///< makes the placements
    bool IsUnlocked() const;

    // Nobody listens to these.
    static void HandleGlobalEvent(NativeAdsEvent /*event*/, const List<int>& /*data*/ = {}) {}
    static void SetForceInteractable(NativeAdsForceInteractableSource /*source*/,
                                     NativeAdsForceInteractable /*status*/) {}
    static void ApplyRemoteConfig(std::string_view /*config*/) {}

    /// The switches from outside, all off: "Enable", and "Enable." with the name of each placement.
    OrderedMap<std::string, bool>& RemoteConfigs();

    // Set in the scene.
    Handle<NativeAdsDebugger> _debugger;
    List<Handle<NativeAdsPlacementData>> _placementDatas;

    bool IsInitialized = false;
    OrderedMap<NativeAdsForceInteractableSource, NativeAdsForceInteractable> ForceInteractables;
    OrderedMap<std::string, Handle<NativeAdsPlacementController>> Controllers;  ///< by placement
    bool _passFirstLoading = false;
    bool _isUnlocked = true;

    void started() override;

private:
    OrderedMap<std::string, bool> _remoteConfigs;  ///< filled on first use
};

}  // namespace QProject
