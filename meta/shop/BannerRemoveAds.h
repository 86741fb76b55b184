#pragma once

#include "core/Game.h"

namespace QProject {

/// Buttons that advertise a week without ads, and lead to its pack in the shop.
class BannerRemoveAds {
public:
    static bool IsOnOffer();  ///< else the buttons are hidden
    static void OnButtonRemoveAds();

private:
    static constexpr std::string_view kSku = "com.tessaline.promo.adsfree.7d";
};

}  // namespace QProject
