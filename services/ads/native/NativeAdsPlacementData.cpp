/*
 * Decides for each kind of placement whether an event should start a load. The controller passes
 * itself in with the event, and the conditions read its name and refresh timer but keep no state
 * of their own, so one asset can serve several placements. The richer conditions accept what the
 * in-view condition accepts, and add an event of their own.
 */
#include "services/ads/native/NativeAdsPlacementData.h"

#include "engine/base/Text.h"
#include "engine/object/Describe.h"
#include "meta/shorttime/EventShortTimeController.h"
#include "services/ads/native/NativeAdsPlacementController.h"

namespace QProject {

DESCRIBE_ENUM(NativeAdsEvent, PlacementShow, PlacementHide, FirstLoading, WorldMapLoading, QuestCompleted,
              PurchaseIAP, FetchRemoteConfigs, RovivuDead);
DESCRIBE_ENUM(NativeAdsStatus, None, Loading, Loaded, Failed, Locked);

bool NativeAdsInViewTriggerCondition::IsOnItsSide(const NativeAdsPlacementController& controller) {
    // True when both sides agree: an "EST" placement inside of the event's space, or another one
    // outside. A mixed pair gives false.
    return contains(controller.PlacementName, "EST") == EventShortTimeController::IsInSpecialSpace();
}

bool NativeAdsInViewTriggerCondition::IsValid(const NativeAdsPlacementController& controller,
                                              NativeAdsEvent event, const List<int>& /*data*/) const {
    // With 40 seconds left for the current ad the showing triggers nothing. The timer has to be
    // below 0, not just at it.
    return event == NativeAdsEvent::PlacementShow && controller.RefreshTimer < 0 && IsOnItsSide(controller);
}

bool NativeAdsEndBattleEarlyCondition::IsValid(const NativeAdsPlacementController& controller,
                                               NativeAdsEvent event, const List<int>& data) const {
    // With a limit of 3, a count of 3 or less passes and 4 doesn't. An event without a count never
    // passes. Unlike a showing, this ignores the refresh timer, so the next ad can load behind the
    // current one.
    const bool isNearEnd =
        event == NativeAdsEvent::RovivuDead && !data.empty() && data.first() <= _rovivuRemainingToTrigger;
    return NativeAdsInViewTriggerCondition::IsValid(controller, event, data) ||
           (isNearEnd && IsOnItsSide(controller));
}

bool NativeAdsInLoadingCondition::IsValid(const NativeAdsPlacementController& controller,
                                          NativeAdsEvent event, const List<int>& data) const {
    // The first loading counts for placements of both sides, while the map's loading needs the
    // matching one.
    return event == NativeAdsEvent::FirstLoading ||
           NativeAdsInViewTriggerCondition::IsValid(controller, event, data) ||
           (event == NativeAdsEvent::WorldMapLoading && IsOnItsSide(controller));
}

bool NativeAdsQuestCompletedCondition::IsValid(const NativeAdsPlacementController& controller,
                                               NativeAdsEvent event, const List<int>& data) const {
    return NativeAdsInViewTriggerCondition::IsValid(controller, event, data) ||
           (event == NativeAdsEvent::QuestCompleted && IsOnItsSide(controller));
}

DESCRIBE(NativeAdsTriggerCondition, DataAsset) {}
DESCRIBE(NativeAdsInViewTriggerCondition, NativeAdsTriggerCondition) {}
DESCRIBE(NativeAdsEndBattleEarlyCondition, NativeAdsInViewTriggerCondition) {
    FIELDS(_rovivuRemainingToTrigger);
}
DESCRIBE(NativeAdsInLoadingCondition, NativeAdsInViewTriggerCondition) {}
DESCRIBE(NativeAdsQuestCompletedCondition, NativeAdsInViewTriggerCondition) {}
DESCRIBE(NativeAdsPlacementData, DataAsset) {
    FIELDS(Name, AdUnitId, TriggerCondition, KeepDisplay);
}

}  // namespace QProject
