#pragma once

#include "core/Game.h"
#include "core/system/SystemTheme.h"

namespace QProject {

namespace theme {

/// The offer without ads.
class AdFreeOffer : public SystemTheme {
public:
    using SystemTheme::SystemTheme;

    /// No ads for so many days, from the moment when the server's time is known.
    void SubscriptionAdsOffer_Register(int days);
    /// The same after all days that are left, or still wait for that moment.
    void SubscriptionAdsOffer_Extend(int days);
    void SubscriptionAdsOffer_UnRegister();
    bool IsSubscriptionAdsOffer();
    void CheckStatusSubscriptionAdsOffer();  ///< at each game entry

private:
    void BeginSubscriptionAdsOffer(std::int64_t start);
};

}  // namespace theme
}  // namespace QProject
