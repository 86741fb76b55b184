/*
 * Runs one of two schedules of timed offers, told apart by a Form of member pointers into
 * FeatureState and the server's offers. The started method finds the offer whose turn it is and
 * sets its titles, InitPack adds its cards, and frame counts the time down and closes the dialog
 * at the end. Leaving raises the id in FeatureState, which outlives the dialog, so the next start
 * finds the next offer.
 */
#include "meta/older/offers/dialogs/DialogSpecialOffer.h"

#include <algorithm>
#include <limits>
#include <utility>

#include "config/offers/ConfigRecommend.h"
#include "core/definitions/TradeFeature.h"
#include "core/system/FeatureState.h"
#include "core/system/QSystem.h"
#include "core/util/QUtil.h"
#include "engine/object/Describe.h"
#include "engine/object/SceneObject.h"
#include "engine/tween/TweenComponent.h"
#include "engine/ui/Box.h"
#include "engine/ui/Label.h"
#include "flow/map/ControlMapHelper.h"
#include "meta/offers/OlderServerOffers.h"
#include "meta/offers/ServerConfigManager.h"
#include "meta/older/cards/PackCard.h"
#include "ui/dialogs/PopupController.h"

namespace QProject {

namespace {

using Server = OlderServerOffers;

// The dialog keeps only a reference to its Form, so a Form must outlive it, as these constants do.
constexpr DialogSpecialOffer::Form kForm1 = {
    RecommendPackMng::TYPE::SPECIALOFFERS, &FeatureState::specialOfferCurrentId,
    &Server::hasSpecialOfferFromServer, &Server::GetRemainTicksOfCurrentSpecialOffers,
    std::numeric_limits<int>::max()};
// The last offer here has id 1: ids 0 and 1 get their turn, and once Leaving has raised the id to
// 2, started does nothing.
constexpr DialogSpecialOffer::Form kForm2 = {
    RecommendPackMng::TYPE::SPECIALOFFERSFORM2, &FeatureState::specialOfferForm2CurrentId,
    &Server::hasSpecialOfferForm2FromServer, &Server::GetRemainTicksOfCurrentSpecialOffersForm2, 1};

}  // namespace

DialogSpecialOffer::DialogSpecialOffer() : DialogSpecialOffer(kForm1) {}
DialogSpecialOfferForm2::DialogSpecialOfferForm2() : DialogSpecialOffer(kForm2) {}

int& DialogSpecialOffer::Current() const {
    return QSystem::instance()->features.*form.current;
}

/// It stays empty when nothing is scheduled, or all offers have had their turn.
void DialogSpecialOffer::started() {
    if (!(ServerConfigManager::Offers().*form.isScheduled) || Current() > form.last) return;
    // An id of -1 becomes 0 in the stored state itself, so that InitPack and Leaving count from
    // the same offer.
    Current() = std::max(Current(), 0);
    const auto offers = RecommendPackMng::GetConfigRecommendSet(form.type).recommend;
    const auto offer = offers ? offers->GetConfigById(Current()) : nullptr;
    if (!offer) return;
    ShowTitles(*offer);
    Begin();
}

void DialogSpecialOffer::InitPack() {
    constexpr Vector4 kCardsScale = {1.2f, 1.2f, 1, 0};
    const auto packs = RecommendPackMng::GetConfigRecommendSet(form.type).packs;
    for (const auto& pack : packs->GetListConfigByType(Current())) {
        const auto card = AddCard(*pack, {pack->posX, pack->posY, 0}, TradeFeature::DialogSpecialOffer);
        card->InitInfo(pack, form.type);
        // The tween decides the scale at which the card ends up, so the larger size goes in as its
        // end value.
        tweenComponent(card->object(), TweenedProperty::Scale)->to = kCardsScale;
    }
    // AutoScale34 has run in created by now, so on a narrow screen this replaces its 570 by 50.
    countDownTimeLbl->box().setSize({530, 30});
    countDownTimeLbl->box().setAnchoredX(-8);
}

void DialogSpecialOffer::frame() {
    constexpr int kTextEndsIn = 5106;
    OlderServerOffers& server = ServerConfigManager::Offers();
    const std::int64_t left = (server.*form.ticksLeft)();
    countDownTimeLbl->setText(left > 0 ? QUtil::GetString(kTextEndsIn) + " " + QUtil::TimeToString(left)
                                       : "");
    // The exchange is reached only when no time is left, and lets just the first such frame
    // through. Without it each later frame would call HideMe again; Opening resets it.
    if (left > 0 || std::exchange(calledClose, true)) return;
    server.*form.isScheduled = false;
    HideMe();
}

void DialogSpecialOffer::Leaving() {
    constexpr float kPause = 0.5f;
    ++Current();
    ControlMapHelper::SetIsOpenningSpecialOffers(false);
    PopupController::Instance()->Pop(kPause);
}

DESCRIBE(DialogSpecialOffer, PassingDialog) {}
DESCRIBE(DialogSpecialOfferForm2, DialogSpecialOffer) {}
DESCRIBE(DialogSpecialOfferController, GuiController) {}
DESCRIBE(DialogSpecialOfferForm2Controller, GuiController) {}

}  // namespace QProject
