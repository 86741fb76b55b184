/*
 * Decides whether the advert for the ad-free week may be shown, and takes the player to the bank
 * shop when it is pressed. The SKU is left in the shared feature state before the view opens, so
 * that it is there when the shop starts.
 */
#include "meta/shop/BannerRemoveAds.h"

#include "config/ConfigManager.h"
#include "config/offers/ConfigPromotionPacks.h"
#include "core/definitions/EffectID.h"
#include "core/sound/SoundManager.h"
#include "core/system/AdFreeOffer.h"
#include "core/system/FeatureState.h"
#include "core/system/QSystem.h"
#include "data/Player.h"
#include "data/UserData.h"
#include "meta/offers/PromotionSystem.h"
#include "ui/navigation/GUIManager.h"

namespace QProject {

bool BannerRemoveAds::IsOnOffer() {
    if (QSystem::instance()->adFree.IsSubscriptionAdsOffer() || PromotionSystem::IsSubscriptionAdsForever())
        return false;
    // A pack missing from the table means no offer; otherwise both the mission requirement and the
    // promotion's own unlock must be met.
    const auto pack = Tables().configPromotionPacks()->GetRemoveAdsRecordBySku(kSku);
    return pack && User().HighestMissionWonId() >= pack->missionUnlock &&
           PromotionSystem::HasUnlockedRemoveAdsPack();
}

void BannerRemoveAds::OnButtonRemoveAds() {
    QSystem::instance()->features.shopbank_ItemSKU = kSku;
    GUIManager::ShowView("Screen_ShopBankView");
    SoundManager::PlayAudio2D(EffectID::ClickNormal);
}

}  // namespace QProject
