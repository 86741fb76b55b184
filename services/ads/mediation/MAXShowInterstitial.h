#pragma once

#include "engine/routine/Routine.h"
#include "services/ads/mediation/AdLoader.h"

namespace QProject {

/// Loads and shows interstitials.
class MAXShowInterstitial : public AdLoader {
public:
    MAXShowInterstitial();
    void Init();
    void LoadInterstitial() { Load(); }
    void ScheduleLoadInterstitial();                      ///< shortly before the next one may be shown
    bool ShowInterstitial(const std::string& placement);  ///< false when none is ready

private:
    void Load() override;
    Routine LoadAfter(float wait);
    void OnDisplayed(const Advert& ad);
    void OnHidden(const Advert& ad);

    RoutineHandle loadAds;  ///< the load that is scheduled
};

}  // namespace QProject
