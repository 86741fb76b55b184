#pragma once

#include <memory>

#include "core/Game.h"
#include "engine/base/Event.h"
#include "engine/object/Component.h"
#include "engine/services/NativeAdverts.h"
#include "services/ads/native/NativeAdsPlacementData.h"

namespace QProject {

/// Keeps ads for one placement: the one on show, and the next one behind it. A shown ad is replaced once a
/// minute; a load that fails is tried again after a wait that doubles each time.
class NativeAdsPlacementController : public Component {
public:
    static constexpr float REFRESH_DURATION = 60;  ///< seconds for which an ad is shown
    static constexpr int MAX_RETRY_TIMES = 8;      ///< after that the next showing tries again

    std::string PlacementName, AdUnitId;
    Handle<NativeAdsTriggerCondition> TriggerCondition;
    bool KeepDisplay = false;

    float RefreshTimer = 0, RetryTimer = 0;  ///< seconds left; below 0: over
    int RetryCount = 0;                      ///< failed loads in a row
    NativeAdsStatus Status = NativeAdsStatus::None;
    Event<> OnAdChange, OnControllerDestroy;

    void SetData(const NativeAdsPlacementData& data);
    bool HasAd() const { return bool(_currentAd); }
    bool IsPlacementRemoteConfigUnlocked() const;
    bool IsPlacementUnlocked() const;

    void HandleEvent(NativeAdsEvent event, const List<int>& data = {});
    void LoadAd();

    void frame() override;
    void applicationPaused(bool paused) override;
    void destroyed() override;

private:
    using Ad = std::shared_ptr<NativeAdvert>;

    void RequestNativeAd();
    void HandleNativeAdLoaded(const Ad& ad);
    void HandleAdLoadFailed(const std::string& error);
    void HandlePaidEvent(const NativeAdvert& ad, const NativeAdvert::Payment& payment) const;
    void HandlePlacementShow();
    void HandlePlacementHide();
    void Refresh();
    static void Drop(Ad& ad);

    Ad _currentAd;  ///< on show
    Ad _cacheAd;    ///< the next one
    bool _displayActive = false;
    bool _triggerBeforeShow = false;  ///< the condition was met since the last showing
    bool _isGamePause = false;
};

}  // namespace QProject
