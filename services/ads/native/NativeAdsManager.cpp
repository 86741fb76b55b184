/*
 * Holds the placements' switches and controllers and answers whether ads may load at all.
 * started() puts the component into the session state, where Instance() finds it.
 * InitNativeAdsPlacement() turns the placement assets into controllers, which then ask back here
 * through RemoteConfigs() and IsUnlocked() before they load.
 */
#include "services/ads/native/NativeAdsManager.h"

#include "core/system/QSystem.h"
#include "core/system/ServiceHooks.h"
#include "data/Player.h"
#include "data/UserData.h"
#include "engine/object/Describe.h"
#include "engine/object/World.h"
#include "engine/session/Session.h"
#include "services/ads/native/NativeAdsDebugger.h"
#include "services/ads/native/NativeAdsPlacementController.h"

namespace QProject {

namespace {
struct NativeAdsRun {
    Handle<NativeAdsManager> manager;
};
}  // namespace

Handle<NativeAdsManager> NativeAdsManager::Instance() {
    return sessionState<NativeAdsRun>().manager;
}

void NativeAdsManager::started() {
    sessionState<NativeAdsRun>().manager = this;
}

void NativeAdsManager::HandleInitCompleteAction() {
    constexpr Color kYellow{1, 0.92156863f, 0.015686275f};
    IsInitialized = true;
    // From here on IsUnlocked() is false for as long as this flag stays so, whatever the player's
    // progress and the switches say.
    _isUnlocked = false;
    if (_debugger) _debugger->Init({});
    NativeAdsDebugger::Tell(std::string("Disable native ads manager -> ") +
                                (QSystem::instance()->services.isPaidUser() ? "Paid user" : "ABtest"),
                            kYellow);
}

void NativeAdsManager::InitNativeAdsPlacement() {
    Controllers.clear();
    for (const Handle<NativeAdsPlacementData>& data : _placementDatas) {
        const auto controller = object().add<NativeAdsPlacementController>();
        controller->SetData(*data);
        // Names are the keys, so each placement needs its own.
        Controllers.set(data->Name, controller);
    }
}

bool NativeAdsManager::IsUnlocked() const {
    // The comparison is strict: with 9 ads are still locked, with 10 this part passes.
    constexpr int kBattlesWithoutAds = 9;
    return _passFirstLoading && _isUnlocked && QSystem::instance() &&
           User().battleCompleted.Max() > kBattlesWithoutAds;
}

OrderedMap<std::string, bool>& NativeAdsManager::RemoteConfigs() {
    // "Enable" is set first, so the map is no longer empty afterwards and later calls keep the
    // values changed through the returned reference.
    if (_remoteConfigs.empty()) {
        _remoteConfigs.set("Enable", false);
        for (const auto& data : _placementDatas) _remoteConfigs.set("Enable." + data->Name, false);
    }
    return _remoteConfigs;
}

DESCRIBE(NativeAdsManager, Component) {
    FIELDS(_debugger, _placementDatas);
}

}  // namespace QProject
