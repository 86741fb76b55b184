/*
 * Shows one pack of the offer campaign and hands it out. InitPack takes over the values and then
 * applies the status in two parts: SetItemStatus for the button and the box, SetSpotStatus for the
 * spot and the colours. A click on a free pack leads to GiveReward, which raises the saved
 * progress and has the screen above refresh all packs, so that the next one opens.
 */
#include "meta/older/events/campaign/UIOfferItemPack.h"

#include "core/definitions/TradeFeature.h"
#include "core/system/FeatureState.h"
#include "core/util/QUtil.h"
#include "data/OneSave.h"
#include "data/Player.h"
#include "data/Segments.h"
#include "data/UserData.h"
#include "data/economy/Money.h"
#include "data/economy/Properties.h"
#include "engine/object/Describe.h"
#include "engine/ui/Control.h"
#include "engine/ui/Label.h"
#include "meta/events/EventStatics.h"
#include "meta/older/events/campaign/OfferCampaignEvent.h"
#include "ui/widgets/QImage.h"

namespace QProject {

void UIOfferItemPack::InitPack(const Pack& values, PackStatus packStatus) {
    pack = values;
    packTitle->setText(pack.title);
    const std::pair<Handle<Label>, int> rows[] = {
        {goldValue, pack.gold}, {cashValue, pack.cash}, {diamondValue, pack.diamond}};
    // Not every pack has all three labels. An amount of kNone hides the label's parent, and with
    // it whatever else stands there.
    for (const auto& [label, amount] : rows) {
        if (!label) continue;
        label->object().parent()->setActive(amount != kNone);
        label->setText(QUtil::FormatNumberWithComma(amount));
    }
    // The text "none" stands for no multiplier. Anything else is taken as the name of the sprite
    // to show.
    const bool hasMultiplier = pack.multiplier != "none";
    xvaluegroup->setActive(hasMultiplier);
    if (hasMultiplier) xvaluegroup->find("xvalue")->component<QImage>()->SetSpriteName(pack.multiplier);
    claimedSign->SetSpriteName("complete_box");
    bg_blur->SetSpriteName("bg_blur");
    SetItemStatus(packStatus);
    SetSpotStatus(packStatus);
}

void UIOfferItemPack::ResetAction() {
    buttonBuy->object().setActive(false);
    claimedSign->object().setActive(false);
}

void UIOfferItemPack::SetItemStatus(PackStatus packStatus) {
    status = packStatus;
    // Both are switched off first, so each status only has to switch on what it needs.
    ResetAction();
    // The store sells none of them any more.
    buttonBuy->object().setActive(status == PackStatus::ACTIVE && pack.packType == PackType::FREE);
    // The other statuses leave the effect, the background and the frame as they are.
    if (status != PackStatus::CLAIMED) return;
    claimedSign->object().setActive(true);
    effect->setActive(false);
    background->SetSpriteName("inactive_box");
    packFrame->setLocalScale(Vector3::one());
}

void UIOfferItemPack::SetSpotStatus(PackStatus packStatus) {
    constexpr struct {
        const char *spot, *line;
        float size;
    } kSpots[] = {
        {"spot_inactive", "bar_black", 20}, {"spot_active", "bar_light", 50}, {"spot_done", "bar_light", 20}};
    constexpr Color kDark = {0.25f, 0.25f, 0.25f};
    // The status's number picks the row, so the rows above have to keep the order of PackStatus.
    const auto& spot = kSpots[int(packStatus)];
    const bool isActive = packStatus == PackStatus::ACTIVE;
    spotHighlight->SetSpriteName(spot.spot);
    spotHighlight->box().setSize({spot.size, spot.size});
    // The line is the spot's first child, and a pack may do without one.
    if (spotHighlight->object().childCount() > 0)
        spotHighlight->object().child(0)->component<QImage>()->SetSpriteName(spot.line);
    bg_blur->object().setActive(!isActive);
    packTitle->color = QUtil::HexToColor(isActive ? "E2AA1B" : "807C73");
    xvaluegroup->find("UI_Flare")->setActive(isActive);
    // Inactive images are coloured too, so they are right whenever they get switched on.
    for (const auto& image : xvaluegroup->componentsBelow<QImage>(Include::Inactive))
        image->color = isActive ? Color::white() : kDark;
}

// --- Its button -------------------------------------------------------------------------------------------

void UIOfferItemPack::OnButtonClick() {
    if (pack.packType == PackType::FREE) GiveReward();
    if (pack.packType == PackType::TOBUY) BuyThisItem();
}

void UIOfferItemPack::GiveReward() {
    // Also refuses a second click, as the status is CLAIMED after the first.
    if (status != PackStatus::ACTIVE) return;
    QSystem& system = *QSystem::instance();
    {
        // Lives until the closing brace, so it is gone before the other packs are refreshed.
        const OneSave save;
        // Only the first pack pays out here: cash by the player's level and a fixed amount of
        // gold. Other free packs just move the progress on.
        if (pack.packIdx == 0) {
            system.money.AddGameMoney(EventStatics::offercampaign_pack01_cashx * User().level,
                                      TradeFeature::SpecialOffer);
            system.money.AddPayMoney(EventStatics::offercampaign_pack01_gold, TradeFeature::SpecialOffer);
        }
        // Going from 0 to 1 makes pack 0 claimed and pack 1 active, and this has to be done before
        // the refresh below reads it.
        system.properties.SetSpecialOfferBuyStatus(User().iOfferCampainBuyStatus + 1);
        system.SaveGameLocal();
    }
    // Set here as well, so the pack counts as claimed even without a screen above it to refresh
    // it.
    status = PackStatus::CLAIMED;
    if (const auto screen = object().componentUpwards<OfferCampaignEvent>()) screen->RefreshEventStatus();
}

// Starts no purchase. It only notes, for a pack with a store product, whether the player is a free
// user at this moment.
void UIOfferItemPack::BuyThisItem() {
    QSystem& system = *QSystem::instance();
    if (pack.iapSkuIdx != kNone) system.features.backupUserType_IsFreeUser = system.segments.IsFreeUser();
}

DESCRIBE(UIOfferItemPack, Component) {
    FIELDS(packTitle, buttonBuyLabel, goldValue, cashValue, diamondValue, buttonBuy, background, bg_blur,
           spotHighlight, claimedSign, packFrame, effect, xvaluegroup);
    OPERATIONS(OnButtonClick);
}

}  // namespace QProject
