#pragma once

#include "core/Game.h"
#include "engine/object/Component.h"

namespace QProject {

/// Advertises a week without ads, to those who can buy it, and leads to its pack in the shop.
class BannerRemoveAds : public Component {
public:
    void OnButtonRemoveAds();

    void enabled() override;

private:
    static constexpr std::string_view kSku = "com.tessaline.promo.adsfree.7d";
    static bool IsOnOffer();
};

}  // namespace QProject
