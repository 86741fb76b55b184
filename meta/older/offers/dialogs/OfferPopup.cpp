/*
 * Carries an offer popup from its turn in the queue to the moment it makes way for the next.
 * ShowMe checks whether offers are refused, loads tables and titles through SetPackInfo, and
 * starts two waits: one for the cards, which the subclass adds in InitPack, and one for the later
 * button. HideMe undoes this, tells the map and pops the queue, so each way out has to go through
 * it. Texts, cards and log all rest on the tables, kind and offer id that SetPackInfo stores.
 */
#include "meta/older/offers/dialogs/OfferPopup.h"

#include "config/offers/ConfigRecommend.h"
#include "core/system/FeatureState.h"
#include "core/system/QSystem.h"
#include "core/system/SystemState.h"
#include "core/util/QUtil.h"
#include "data/PlayerPrefs.h"
#include "data/Segments.h"
#include "engine/base/Format.h"
#include "engine/base/Log.h"
#include "engine/base/Text.h"
#include "engine/object/Describe.h"
#include "engine/object/SceneObject.h"
#include "engine/session/Session.h"
#include "engine/time/Clock.h"
#include "engine/tween/TweenComponent.h"
#include "engine/ui/Label.h"
#include "meta/older/MapScreen.h"
#include "meta/older/cards/PromoPackObject.h"
#include "meta/shop/PaymentController.h"
#include "ui/dialogs/GuiManager.h"
#include "ui/dialogs/PopupController.h"

namespace QProject {

namespace {

// Widgets are hidden by a scale of zero and stay active; PackDialog::IsShown reads the scale of
// goScale for the same reason.
void Show(const Handle<SceneObject>& widget, bool isShown) {
    widget->setLocalScale(isShown ? Vector3::one() : Vector3());
}

}  // namespace

void OfferPopup::Init() {
    constexpr int kText = 5777;
    lblSkipOptionText->setText(QUtil::GetString(kText));
}

// --- Showing ----------------------------------------------------------------------------------------------

void OfferPopup::ShowMe(const Wrenkit::UI::Parameters& parameters) {
    const int* type = Wrenkit::UI::ParameterAs<int>(parameters, 0);
    const int* offer = Wrenkit::UI::ParameterAs<int>(parameters, 1);
    LogForDeveloper("ShowMe");
    // This must come before the refusal below: HideMe returns early while isShown is false, and
    // the queue would never be popped.
    isShown = true;
    isFirstPopup = PopupController::Instance()->IsCurrentFirstPopupInQueue();
    const FeatureState& features = QSystem::instance()->features;
    const bool canRefuse = features.timeToCheckSkipPromoPack > 0;
    Show(objSkipOption, canRefuse && !QSystem::instance()->segments.IsFreeUser());
    // The mark can start hidden: wherever the option is shown, a refusal that is already set
    // closes the popup in the next step.
    Show(objCheckBoxSkipOption, false);
    if (canRefuse && features.isSkipSpamPromoPack) return HideMe(false);

    // A wait left from an earlier showing goes on, so that two routines never work on the same
    // button.
    if (!laterButton.isRunning()) {
        btnLater->setActive(false);
        laterButton = start(ShowButtonLater());
    }
    // Both parameters are needed; if one is missing, the popup shows the offer it had before.
    if (type && offer) SetPackInfo(TYPE(*type), *offer);
    object().setLocalPosition({});
    Show(goScale, true);
    if (isStarted) DialogPromoEffect(isFirstPopup);
    TellMapOfOffer(true);
    // The log reads the tables and the offer id, so it has to follow SetPackInfo.
    const auto [contents, product] = GetLogFromPackResource();
    log::info(format("Offer shown: {0} {1}", contents, product));
    GuiManager::TrackShowPopup(*this);
}

/// An unknown offer leaves the one before.
void OfferPopup::SetPackInfo(TYPE packType, int offer) {
    // The tables are switched first, as the row is looked up in them.
    tables = RecommendPackMng::GetConfigRecommendSet(packType);
    curPackType = packType;
    if (const auto row = tables.recommend ? tables.recommend->GetConfigById(offer) : nullptr) {
        currDisplayPackID = offer;
        ShowTitles(*row);
        isStarted = true;
    }
    CallCards(WaitsForPrices());
}

// Cards that arrive after ShowMe has run DialogPromoEffect were not there for it to set up. So
// their tweens are switched here: on for the first popup in the queue, off for one that follows
// another.
Handle<PackCard> OfferPopup::AddCard(const Pack& pack, const Vector3& place, TradeFeature location) {
    const Handle<PackCard> card = PackDialog::AddCard(pack, place, location);
    for (const Handle<TweenComponent>& tween : card->object().components<TweenComponent>())
        tween->setEnabled(isFirstPopup);
    return card;
}

Routine OfferPopup::ShowButtonLater() {
    constexpr float kSeconds = 0.75f;
    co_await seconds(kSeconds);
    const Handle<TweenComponent> tween = tweenComponent(*btnLater, TweenedProperty::Scale);
    tween->reset();
    tween->playForward();
    btnLater->setActive(true);
}

void OfferPopup::BtnSkipClick() {
    bool& skips = QSystem::instance()->features.isSkipSpamPromoPack;
    skips = !skips;
    Show(objCheckBoxSkipOption, skips);
}

// --- Hiding -----------------------------------------------------------------------------------------------

void OfferPopup::HideMe(bool isScale2Hide) {
    constexpr float kSecondsToShrink = 0.1f, kPauseAfterIt = 0.5f, kPause = 0.1f;
    // A second call does nothing, so one showing pops the queue only once.
    if (!std::exchange(isShown, false)) return;
    Show(objSkipOption, false);
    object().setLocalScale(Vector3::one());
    // HideDone destroys the cards, so it waits until they have shrunk out of sight. The pause
    // given to Pop is longer than the 0.1 seconds this takes.
    isScale2Hide ? ShrinkAway(kSecondsToShrink, [this] { HideDone(); }) : HideDone();
    TellMapOfOffer(false);
    PopupController::Instance()->Pop(isScale2Hide ? kPauseAfterIt : kPause);
}

void OfferPopup::HideDone() {
    btnLater->setActive(false);
    Show(goScale, false);
    ForgetCards();
    LogForDeveloper("hide done");
}

// --- For developers ---------------------------------------------------------------------------------------

bool& OfferPopup::IsDebug() {
    struct Flag {
        bool isOn = false;
    };
    // The caller gets a reference and switches the flag by assigning to it.
    return sessionState<Flag>().isOn;
}

void OfferPopup::frame() {
    if (!QSystem::instance()->state.isUseCheat || !IsDebug()) return;
    // This is repeated in each frame, so whatever HideDone hides is back in the next one.
    Show(goScale, true);
    btnLater->setActive(true);
}

void OfferPopup::LogForDeveloper(std::string_view event) {
    // It needs both the cheat state and the preference. These lines go out as errors though
    // nothing has failed.
    if (QSystem::instance()->state.isUseCheat && PlayerPrefs::GetInt("ppDebug") == 1)
        log::error(format("------------------------------- {0} {1}", event, clock().frameNumber()));
}

std::pair<std::string, std::string> OfferPopup::GetLogFromPackResource() const {
    constexpr const char* kUnknown = "unknown";
    constexpr int kLowestByte = 0xFF;
    // The pack is looked up by the lowest byte of the offer's id, the items by the whole id: for
    // 515 (0x203) that is pack 3 and the items of 515.
    const auto pack =
        tables.packs ? tables.packs->GetConfigByIndex(currDisplayPackID & kLowestByte) : nullptr;
    if (!pack) return {kUnknown, kUnknown};
    std::string contents;
    for (const auto& item : tables.items->GetListItemByPackID(currDisplayPackID)) {
        // Each item adds its icon, amount and a comma, as in "gold:100,bolt:2,". If all icons
        // contain "none", the result is "unknown".
        if (!contains(item->icon, "none")) contents += format("{0}:{1},", item->icon, item->amount);
    }
    return {contents.empty() ? kUnknown : contents, PaymentController::GetSKUByPaymentIdx(pack->purchaseId)};
}

DESCRIBE(OfferPopup, PackDialog) {
    FIELDS(btnLater, objSkipOption, objCheckBoxSkipOption, lblSkipOptionText);
    OPERATIONS(BtnLater, BtnSkipClick);
}

}  // namespace QProject
