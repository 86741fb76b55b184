#pragma once

#include "core/Game.h"
#include "engine/assets/DataAsset.h"
#include "services/ads/native/NativeAdsTypes.h"

namespace QProject {

class NativeAdsPlacementController;

/// Which event starts the first load of a placement.
class NativeAdsTriggerCondition : public DataAsset {
public:
    virtual bool IsValid(const NativeAdsPlacementController& controller, NativeAdsEvent event,
                         const List<int>& data) const = 0;
};

/// Its screen is shown, and no ad is to stay for a while. Only in its own space: a placement with "EST" in
/// its name belongs to the short-time event's.
class NativeAdsInViewTriggerCondition : public NativeAdsTriggerCondition {
public:
    bool IsValid(const NativeAdsPlacementController& controller, NativeAdsEvent event,
                 const List<int>& data) const override;

protected:
    static bool IsOnItsSide(const NativeAdsPlacementController& controller);
};

/// Or few zombies of a battle are left.
class NativeAdsEndBattleEarlyCondition : public NativeAdsInViewTriggerCondition {
public:
    int _rovivuRemainingToTrigger = 0;

    bool IsValid(const NativeAdsPlacementController& controller, NativeAdsEvent event,
                 const List<int>& data) const override;
};

/// Or the game, or its map, is loading.
class NativeAdsInLoadingCondition : public NativeAdsInViewTriggerCondition {
public:
    bool IsValid(const NativeAdsPlacementController& controller, NativeAdsEvent event,
                 const List<int>& data) const override;
};

/// Or a quest was completed.
class NativeAdsQuestCompletedCondition : public NativeAdsInViewTriggerCondition {
public:
    bool IsValid(const NativeAdsPlacementController& controller, NativeAdsEvent event,
                 const List<int>& data) const override;
};

/// A place for ads on a screen.
class NativeAdsPlacementData : public DataAsset {
public:
    std::string Name;
    std::string AdUnitId;  ///< of the ad service
    Handle<NativeAdsTriggerCondition> TriggerCondition;
    bool KeepDisplay = false;  ///< its widget is there before an ad is
};

}  // namespace QProject
