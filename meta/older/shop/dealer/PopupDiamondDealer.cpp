/*
 * Draws the open tab of the dealer as a row of cards, the main pack first and the free ones after
 * it. InitPack rebuilds the row from curType and the save data of DiamondDealerEventMng, on
 * PreRender, on a tab switch and after a purchase. Purchases come in as events on the GameDirector
 * bus, go to the manager, and are then read back by that same rebuild.
 */
#include "meta/older/shop/dealer/PopupDiamondDealer.h"

#include "config/offers/ConfigRecommend.h"
#include "core/GameDirector.h"
#include "core/definitions/TradeFeature.h"
#include "core/system/FeatureState.h"
#include "core/system/QSystem.h"
#include "core/util/QUtil.h"
#include "engine/base/Format.h"
#include "engine/object/Describe.h"
#include "engine/object/World.h"
#include "engine/ui/Label.h"
#include "meta/offers/ServerConfigManager.h"
#include "meta/older/EventTimeLeft.h"
#include "meta/older/cards/PackCard.h"
#include "meta/older/events/DiamondDealerEventMng.h"
#include "ui/dialogs/PopupController.h"
#include "ui/navigation/GUIManager.h"

namespace QProject {

void PopupDiamondDealer::created() {
    View::created();
    GameDirector::Events().AddEventHandler<&PopupDiamondDealer::GetPackActionEvent>(this);
}
void PopupDiamondDealer::destroyed() {
    GameDirector::Events().RemoveEventHandler<&PopupDiamondDealer::GetPackActionEvent>(this);
}

void PopupDiamondDealer::OnCloseClick() {
    GUIManager::BackHandle(ViewLayerType::Topmost);
    PopupController::Instance()->Pop(0.5f);
}

void PopupDiamondDealer::SwitchTo(DiamonDealerPackType type) {
    curType = type;
    InitPack();
}

void PopupDiamondDealer::InitPack() {
    constexpr auto kMain = RecommendPackMng::TYPE::DIAMOND_DEALER,
                   kFree = RecommendPackMng::TYPE::FREE_DIAMOND_DEALER_PACK;
    using Dealer = DiamondDealerEventMng;
    // Comes before the packs and the bought list are read, so that whatever it settles shows in
    // this same redraw.
    Dealer::SettlePurchase();
    const List<Dealer::Pack> packs = Dealer::GetAllPackWithType(int(curType));
    packsPos->destroyChildren();
    for (int i = 0; i < packs.size(); ++i) {
        const bool isMain = i == 0;
        const bool isTaken =
            isMain ? Dealer::GetSaveData()->lstPackBought.contains(int(curType)) : Dealer::IsTaken(packs[i]);
        // Claimed outranks the rest. The main pack is otherwise None and never locked; a free one
        // that isn't taken, say at i = 2, is Unlock or Lock by what IsOpen answers for its place.
        const PackState state = isTaken                    ? PackState::Claimed
                                : isMain                   ? PackState::None
                                : Dealer::IsOpen(packs, i) ? PackState::Unlock
                                                           : PackState::Lock;
        const auto made = world().copy(card->object(), packsPos)->component<PackCard>();
        made->location = TradeFeature::DiamondDealer;
        made->InitInfo(packs[i], Dealer::Current().items.get(packs[i]->index), isMain ? kMain : kFree,
                       {.packState = state});
    }
    // The enum has None at 0, so image 0 marks SuperBundle, which is 1.
    for (int tab = 0; tab < lstGOToggleImg.size(); ++tab)
        lstGOToggleImg[tab]->setActive(int(curType) == tab + 1);
    lbExtraValues->setText(format("{0} EXTRA VALUE", Dealer::GetExtraValues(int(curType) - 1)));
}

/// The cards follow at once.
void PopupDiamondDealer::GetPackActionEvent(const DiamondDealerActionEvent& event) {
    // The event names no pack: the free one must already stand in diamondDealerFreePack, and the
    // main one is that of the tab open now.
    if (event.ActionType == DiamondDealerBuyAction::GetDiamondDealerFreePack) {
        DiamondDealerEventMng::GetFreePack(QSystem::instance()->features.diamondDealerFreePack);
    } else {
        DiamondDealerEventMng::BuyMainPack(int(curType));
    }
    InitPack();
}

void PopupDiamondDealer::UpdateEventTime() {
    const std::int64_t left =
        DiamondDealerEventMng::GetSaveData()->eventRemainTime - ServerConfigManager::lServerTime();
    // An end that is exactly now counts as past: 0 becomes -1 too.
    ShowEventTimeLeft(*lbEventTime, Span(left > 0 ? left : -1), "Ended", "{0}", 1);
}

DESCRIBE(PopupDiamondDealer, View) {
    FIELDS(card, packsPos, lstGOToggleImg, lbEventTime, lbExtraValues);
    OPERATIONS(OnSwitchTabSuperBundle, OnSwitchTabUltraBundle, OnSwitchTabUltimateBundle, OnCloseClick);
}

}  // namespace QProject
