/*
 * Runs the screen of the offer campaign. All progress is one number in the user data,
 * `iOfferCampainBuyStatus`: each pack gets its status by comparing its index with it. Init builds
 * the packs from the table below, while RefreshEventStatus only applies their statuses again, both
 * when the screen is shown and when a pack has been claimed. The frame update writes the countdown
 * until the event is over. The last part lists skins for the box and logs what came out of it.
 */
#include "meta/older/events/campaign/OfferCampaignEvent.h"

#include <algorithm>

#include "config/ConfigManager.h"
#include "config/skins/ConfigWeaponSkin.h"
#include "config/weapons/ConfigWeapon.h"
#include "core/system/FeatureState.h"
#include "core/system/ServiceHooks.h"
#include "core/util/QUtil.h"
#include "data/Player.h"
#include "data/UserData.h"
#include "data/weapons/OwnedSkins.h"
#include "engine/object/Describe.h"
#include "engine/ui/Label.h"
#include "meta/events/EventStatics.h"
#include "meta/offers/OlderServerOffers.h"
#include "meta/offers/ServerConfigManager.h"
#include "meta/older/EventTimeLeft.h"
#include "meta/older/NarrowScreen.h"
#include "services/analytics/TrackingManager.h"
#include "ui/dialogs/QMessageBox.h"

namespace QProject {

namespace {

// Left at its defaults it means that there is nothing to buy, and Init makes such a pack FREE.
struct CampaignProduct {
    int sku = UIOfferItemPack::kNone;  ///< number in the store
    float price = 0;                   ///< dollars
};
struct CampaignPack {
    const char* title;
    CampaignProduct firstTier, otherTiers;
};
constexpr CampaignPack kCampaign[] = {{"DAILY PACK", {}, {}},
                                      {"GROWTH PACK", {356, 2.99f}, {382, 4.99f}},
                                      {"ADVANCE PACK", {357, 0.99f}, {381, 2.99f}},
                                      {"THANKFUL PACK", {}, {}}};

// Null for an index outside the table. The callers then fall back to a general title or an empty
// product.
const CampaignPack* CampaignPackAt(int pack) {
    return pack >= 0 && pack < int(std::size(kCampaign)) ? &kCampaign[pack] : nullptr;
}

CampaignProduct ProductOf(int pack) {
    const CampaignPack* found = CampaignPackAt(pack);
    if (!found) return {};
    return QSystem::instance()->features.eventOfferCampaignIsTier1 ? found->firstTier : found->otherTiers;
}

}  // namespace

void OfferCampaignEvent::ShowEvent() {
    UserData& user = User();
    // The step is at least 1 from the first visit on. A paid user without a reward id for the box
    // moves on from step 1 to 2, and later steps stay as they are.
    user.iOfferCampaignStep = std::max(user.iOfferCampaignStep, 1);
    const bool hasNoBox = user.iOfferCampaignPack4RewardId == -1;
    if (hasNoBox && QSystem::instance()->services.isPaidUser() && user.iOfferCampaignStep == 1)
        user.iOfferCampaignStep = 2;
    if (IsNarrowScreen()) AutoScale34();
    // Has to be cleared on each showing, or UpdateEventTime would return at once after an event
    // that had ended.
    eventEnded = false;
    RefreshEventStatus();
}

void OfferCampaignEvent::Init() {
    constexpr int kTextDetail = 5747;
    using Type = UIOfferItemPack::PackType;
    LbEventName->setText(std::string(EventStatics::offercampaignEventName));
    LbEventDetail->setText(QUtil::GetString(kTextDetail));
    // There may be more items than table rows. Those further ones become free packs titled "Offer
    // Pack".
    for (int i = 0; i < offerpacks.size(); ++i) {
        UIOfferItemPack::Pack pack;
        pack.packIdx = i;
        pack.title = GetPackTitle(i);
        pack.iapSkuIdx = GetSkuIdx(i);
        pack.defaultPriceInUsd = GetPackPriceInUsd(i);
        pack.packType = pack.iapSkuIdx == UIOfferItemPack::kNone ? Type::FREE : Type::TOBUY;
        // The same product that GiveReward in UIOfferItemPack pays out. Change both together, or
        // the label will differ from what the player gets.
        if (i == 0) pack.cash = EventStatics::offercampaign_pack01_cashx * User().level;
        offerpacks[i]->InitPack(pack, GetPackStatusBaseOnUserData(i));
    }
}

void OfferCampaignEvent::Close() {
    GuiManager::Hide(OlderController<OfferCampaignController>());
}

void OfferCampaignEvent::ShowInfo() {
    constexpr int kTextTitle = 5743, kTextRules = 5748;
    QMessageBox::Show(QMessageType::OKBtnOnly, QUtil::GetString(kTextTitle), QUtil::GetString(kTextRules),
                      QMessageBox::Hide, QMessageBox::Hide);
}

void OfferCampaignEvent::UpdateEventTime() {
    if (eventEnded || !LbEventInfo) return;
    const Span left = ServerConfigManager::Offers().offerCampaign.end - ServerConfigManager::Now();
    ShowEventTimeLeft(*LbEventInfo, left);
    // Set after the text is written, so the first negative time is still shown once, and later
    // frames skip the work. Exactly 0 doesn't count as ended yet.
    eventEnded = left.ticks() < 0;
}

// Fixed values, so repeated showings don't add up.
void OfferCampaignEvent::AutoScale34() {
    Root->setLocalScale({0.8f, 0.8f, 1});
    Root->setLocalPosition({0, -45, 0});
}

// --- The packs --------------------------------------------------------------------------------------------

void OfferCampaignEvent::RefreshEventStatus() {
    for (int i = 0; i < offerpacks.size(); ++i) {
        offerpacks[i]->SetItemStatus(GetPackStatusBaseOnUserData(i));
        offerpacks[i]->SetSpotStatus(GetPackStatusBaseOnUserData(i));
    }
}

// With one pack taken, pack 0 is CLAIMED, pack 1 ACTIVE, and packs 2 and 3 COMINGSOON. At most one
// is ever active, and with 4 taken none of the four is.
OfferCampaignEvent::PackStatus OfferCampaignEvent::GetPackStatusBaseOnUserData(int pack) {
    const int taken = User().iOfferCampainBuyStatus;
    return taken < pack ? PackStatus::COMINGSOON : taken == pack ? PackStatus::ACTIVE : PackStatus::CLAIMED;
}

std::string OfferCampaignEvent::GetPackTitle(int pack) {
    const CampaignPack* found = CampaignPackAt(pack);
    return found ? found->title : "Offer Pack";
}
int OfferCampaignEvent::GetSkuIdx(int pack) {
    return ProductOf(pack).sku;
}
float OfferCampaignEvent::GetPackPriceInUsd(int pack) {
    return ProductOf(pack).price;
}

// --- The box of the last one ------------------------------------------------------------------------------

List<std::string> OfferCampaignEvent::GetGunPicCurrentOwn() {
    List<std::string> pictures;
    // Goes by the gun's id alone. Guns without a record are left out.
    for (const auto& [id, level] : User().Inventory()) {
        if (const auto gun = Tables().configItem()->GetConfigByID(id)) pictures.add(gun->picName);
    }
    return pictures;
}

// Collects the skins that the filter allows for each gun in the inventory, minus those already
// owned. Each is given as the joint key of gun and skin. The list is empty when nothing is left to
// win.
List<std::string> OfferCampaignEvent::GetGunSkinAvailabelLootbox() {
    constexpr int kNewest = EventStatics::offercampaign_gunskinrule_ignored_delta_with_newest;
    List<std::string> skins;
    for (const std::string& gun : GetGunPicCurrentOwn()) {
        for (const int skin : Tables().configItemSkin()->GetSkinIdWitRuleFilterAsList(gun, kNewest)) {
            if (!QSystem::instance()->skins.isOwnedGunSkin(gun, skin)) skins.add(SkinKey(gun, skin));
        }
    }
    return skins;
}

void OfferCampaignEvent::SendLogOpenLootbox() {
    TrackingManager::LogFirebase_OfferCampaign_ClaimThankfulPack(totalGolds, totalCash, lootboxSkinName);
    // The totals start over only after they are logged, so the next box doesn't count them again.
    // "na" is what the log gets when no skin came out.
    totalGolds = totalCash = 0;
    lootboxSkinName = "na";
}

DESCRIBE(OfferCampaignEvent, Component) {
    FIELDS(Root, LbEventName, LbEventInfo, LbEventDetail, offerpacks);
    OPERATIONS(Close, ShowInfo);
}
DESCRIBE(OfferCampaignController, GuiController) {}

}  // namespace QProject
