/*
 * Runs a sale popup whose packs, texts and end time come from a subclass, the street vendor or the
 * drone sale. ShowMe marks it as shown and starts a routine that waits for prices; InitPack then
 * builds the cards and reads the end time. frame counts down to that time and hides the dialog
 * once it has passed, and a purchase of the same recommend type builds the cards anew. isShowed
 * ties this together: HideMe clears it, which stops the countdown and keeps a purchase from
 * bringing cards into a closed dialog.
 */
#include "meta/older/offers/dialogs/DialogFlashSale.h"

#include <utility>

#include "config/offers/ConfigRecommend.h"
#include "core/GameDirector.h"
#include "core/Query.h"
#include "core/definitions/TradeFeature.h"
#include "core/util/QUtil.h"
#include "data/PlayerPrefs.h"
#include "data/Stored.h"
#include "engine/base/Date.h"
#include "engine/base/Format.h"
#include "engine/base/Log.h"
#include "engine/object/Describe.h"
#include "engine/object/SceneObject.h"
#include "engine/routine/Timers.h"
#include "engine/session/Session.h"
#include "engine/tween/TweenComponent.h"
#include "engine/ui/AtlasImage.h"
#include "engine/ui/Label.h"
#include "meta/offers/ServerConfigManager.h"
#include "meta/offers/vendor/StreetVendorMng.h"
#include "meta/older/EventTimeLeft.h"
#include "meta/older/MapScreen.h"
#include "meta/older/NarrowScreen.h"
#include "meta/older/cards/CardRow.h"
#include "meta/older/cards/PromoPackObject.h"
#include "meta/older/offers/DroneSaleMng.h"
#include "meta/older/offers/OfferTimes.h"
#include "meta/wheels/SpinActionEvent.h"
#include "ui/dialogs/PopupController.h"

namespace QProject {

void DialogFlashSale::created() {
    GameDirector::Events().AddEventHandler<&DialogFlashSale::Dispatch>(this);
}

void DialogFlashSale::destroyed() {
    // At shutdown the director can be gone before the dialog, and then there is nothing to
    // unsubscribe from.
    if (GameDirector::IsValid()) GameDirector::Events().RemoveEventHandler<&DialogFlashSale::Dispatch>(this);
}

void DialogFlashSale::AutoScale34() {
    if (IsNarrowScreen()) goScale->setLocalScale({0.8f, 0.8f, 1});
}

// --- Showing ----------------------------------------------------------------------------------------------

void DialogFlashSale::ShowMe(const Parameters&) {
    isFirstPopup = PopupController::Instance()->IsCurrentFirstPopupInQueue();
    // Set before the cards are fetched: InitPack calls HideMe when there are no packs, and HideMe
    // does nothing while this is false.
    isShowed = true;
    object().setLocalPosition({});
    goScale->setActive(true);
    goScale->setLocalScale(Vector3::one());
    // A routine still waiting from an earlier call would add its own set of cards to the same row.
    cardsToCome.stop();
    cardsToCome = start(BringCards());
    TellMapOfOffer(true);
    ShowDone();
    // Has to follow the reset of the scale to one above, which would undo the smaller size for
    // narrow screens.
    AutoScale34();
}

Routine DialogFlashSale::BringCards() {
    co_await WaitForPrices();
    InitPack();
}

void DialogFlashSale::InitPack() {
    constexpr float kFirstCard = -255, kHeight = 45;
    const std::pair<Handle<AtlasImage>, const char*> pictures[] = {
        {goBg, "bg"}, {goTag, "tag"}, {goTimeBg, "base_time"}};
    for (const auto& [image, sprite] : pictures) {
        // Both kinds of sale take their background, tag and time pictures from the vendor's atlas.
        image->atlas = StreetVendorMng::Instance().atlasStreetVendor();
        image->spriteName = sprite;
    }
    lblTile->setText(GetTitle());
    lblTag->setText(GetTag());
    const Packs packs = GetPacks();
    // Reached on opening and again after a purchase, so buying the last pack closes the dialog.
    if (packs.empty()) return HideMe();
    CardRow row{PromoPackTemplate, packsPos, GetLocation()};
    row.offset = kFirstCard;
    row.y = kHeight;
    for (const auto& pack : packs) {
        const Handle<PromoPackObject> card = row.Add(*pack).as<PromoPackObject>();
        for (const Handle<TweenComponent>& tween : card->object().components<TweenComponent>())
            tween->setEnabled(isFirstPopup);
        Fill(*card, pack);
    }
    endEventTime = GetEndTime();
    packsPos->setLocalScale(Vector3::one() * 0.8f);
}

void DialogFlashSale::Fill(PromoPackObject& card, const Shared<RecommendPackRecord>& pack) const {
    card.InitInfo(pack, RecommendType());
}

// --- Its time ---------------------------------------------------------------------------------------------

void DialogFlashSale::frame() {
    if (isShowed && endEventTime > 0) UpdateEventTime();
}

void DialogFlashSale::UpdateEventTime() {
    const std::int64_t left = endEventTime - ServerConfigManager::lServerTime();
    ShowEventTimeLeft(*countDownTimeLbl, Span(left));
    // At exactly 0 it is still open. Hiding waits for the end of the frame, so the dialog isn't
    // taken apart within its own update.
    if (left >= 0) return;
    once(
        this, Moment::EndOfFrame, [] { return true; }, [this] { HideMe(); });
}

void DialogFlashSale::HideMe() {
    constexpr float kPause = 0.5f;
    // Reads the flag and clears it in one go: a second call returns here and doesn't pop the queue
    // again.
    if (!std::exchange(isShowed, false)) return;
    object().setLocalScale(Vector3::one());
    goScale->setLocalScale({});
    goScale->setActive(false);
    // A routine still waiting for prices would otherwise put cards into the closed dialog.
    cardsToCome.stop();
    packsPos->destroyChildren();
    TellMapOfOffer(false);
    PopupController::Instance()->Pop(kPause);
}

/// A pack was bought: what is left comes in anew.
void DialogFlashSale::Dispatch(const IAPActionEvent& event) {
    // The query string names the recommend type of the purchase. The drone sale answers to DRONES,
    // the vendor to the OTHER it inherits.
    if (event.ActionType != IAPAction::IAPSuccessful ||
        Query::GetString("recommendtype", event.QueryStr) != enumName(RecommendType()))
        return;
    packsPos->destroyChildren();
    // A hidden dialog just drops its cards; the next ShowMe brings new ones.
    if (isShowed) InitPack();
}

// --- The street vendor ------------------------------------------------------------------------------------

DialogFlashSale::Packs DialogStreetVendor::GetPacks() const {
    return StreetVendorMng::Instance().GetAllPacks();
}
std::string DialogStreetVendor::GetTitle() const {
    return StreetVendorMng::Instance().GetEventTitle();
}
std::string DialogStreetVendor::GetTag() const {
    return StreetVendorMng::Instance().GetEventTag();
}
std::int64_t DialogStreetVendor::GetEndTime() const {
    return StreetVendorMng::Instance().GetEndEventTime();
}
TradeFeature DialogStreetVendor::GetLocation() const {
    return TradeFeature::StreetVendor;
}

void DialogStreetVendor::Fill(PromoPackObject& card, const Shared<RecommendPackRecord>& pack) const {
    // The type comes from the pack's own balanceUserType, so the vendor's cards can differ in type
    // within one row.
    card.InitInfoByStreetVendor(pack, TYPE(pack->balanceUserType));
}

void DialogStreetVendor::ShowDone() {
    static constexpr Stored<int> keyCacheShowCounter{"streetvendor_bundleshowed"};
    const StreetVendorMng& vendor = StreetVendorMng::Instance();
    const int visits = keyCacheShowCounter + 1;
    // With a limit of 3, visits 1 and 2 are stored, the third is logged and the counter goes back
    // to 0. While the key doesn't exist yet a visit is just counted, even if the limit is 1.
    const bool isReported =
        PlayerPrefs::HasKey(keyCacheShowCounter.key) && visits >= vendor.GetBundleLogShowedDefine();
    if (isReported) log::info(format("Street vendor {0}: {1} visits", vendor.GetEventCode(), visits));
    keyCacheShowCounter = isReported ? 0 : visits;
}

// --- Drones -----------------------------------------------------------------------------------------------

bool& DialogDroneSale::WaitingShow() {
    struct Flag {
        bool isOn = false;
    };
    // Returned by reference, so callers raise the flag through it; ShowDone lowers it when the
    // dialog comes up.
    return sessionState<Flag>().isOn;
}

DialogFlashSale::Packs DialogDroneSale::GetPacks() const {
    return DroneSaleMng::GetPacks();
}
std::string DialogDroneSale::GetTitle() const {
    return std::string(DroneSaleMng::GetTitle());
}
std::string DialogDroneSale::GetTag() const {
    return std::string(DroneSaleMng::GetTag());
}
std::int64_t DialogDroneSale::GetEndTime() const {
    return DroneSaleMng::Instance().GetEndTime();
}
TradeFeature DialogDroneSale::GetLocation() const {
    return TradeFeature::Unknown;
}

DESCRIBE(DialogFlashSale, Component) {
    FIELDS(goScale, goBg, goTag, goTimeBg, lblTile, lblTag, countDownTimeLbl, packsPos, PromoPackTemplate);
    OPERATIONS(BtnLater);
}
DESCRIBE(DialogStreetVendor, DialogFlashSale) {}
DESCRIBE(DialogDroneSale, DialogFlashSale) {}
DESCRIBE(DialogStreetVendorController, GuiController) {}

}  // namespace QProject
