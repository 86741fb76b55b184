#pragma once

#include <cstdint>

namespace QProject {

/// What can start the first load of a placement.
enum class NativeAdsEvent : std::int32_t {
    PlacementShow = 0,
    PlacementHide = 1,
    FirstLoading = 2,
    WorldMapLoading = 3,
    QuestCompleted = 4,
    PurchaseIAP = 5,
    FetchRemoteConfigs = 6,
    RovivuDead = 7  ///< comes with the number of zombies that are left
};

/// How a placement stands with its next ad.
enum class NativeAdsStatus : std::int32_t { None = 0, Loading = 1, Loaded = 2, Failed = 3, Locked = 4 };

enum class NativeAdsAdUnitType : std::int32_t { Test = 0, Demo = 1, Live = 2, Count = 3 };

/// Who asks that ads take no touches.
enum class NativeAdsForceInteractableSource : std::int32_t { QMessageBox = 0, Popup = 1, Other = 2 };
enum class NativeAdsForceInteractable : std::int32_t { None = 0, Interactable = 1, CannotInteractable = 2 };

}  // namespace QProject
