/*
 * Takes a box from being shown to its cards being in the player's hands. OnShowBoxGachaPopUp puts
 * the box into the shared Opening, and StartGacha draws from it, spends the stock, counts the
 * opening and hands over to AddNewCardForUser. That step reads the cards and the box from Opening
 * to give experience, add the cards, track them and save. Cards without a box join at the same
 * step, after AddTotalCardGachaAmount has set them. Counts of opened boxes are kept apart for the
 * normal and the event space.
 */
#include <algorithm>

#include "config/ConfigManager.h"
#include "config/boxes/ConfigBoxDetail.h"
#include "config/cards/ConfigCard.h"
#include "core/GameDirector.h"
#include "core/system/QSystem.h"
#include "data/OneSave.h"
#include "data/Stored.h"
#include "engine/base/Format.h"
#include "engine/base/Log.h"
#include "engine/object/Describe.h"
#include "flow/battle/RaidBossManager_QV2.h"
#include "meta/boxes/BoxDraw.h"
#include "meta/boxes/ComboCardBoxSystem.h"
#include "meta/boxes/OwedBoxes.h"
#include "meta/cards/CardSystemController.h"
#include "meta/gifts/BoxGachaManager.h"
#include "meta/shorttime/EventShortTimeController.h"
#include "services/analytics/AppsflyerEventTracking.h"
#include "services/analytics/TrackingRecords.h"
#include "ui/navigation/GUIManager.h"

namespace QProject {

namespace {

using OpenCounts = StoredRecord<OrderedMap<BoxType, int>>;
constexpr OpenCounts boxOpenCountDic{"box_open_count_dic"}, EST_boxOpenCountDic{"EST_box_open_count_dic"};
constexpr Stored<bool> kHasOpenedABox{"player_first_time_open_box"};

const OpenCounts& BoxOpenCountDic() {
    return EventShortTimeController::IsInSpecialSpace() ? EST_boxOpenCountDic : boxOpenCountDic;
}

// Builds the order by insertion, one pass over the cards for each rarity from the top down. Cards
// of the same rarity keep the order they came in.
OrderedMap<int, int> RarestFirst(const OrderedMap<int, int>& cards) {
    OrderedMap<int, int> sorted;
    for (int rarity = int(CardRarity::Count); rarity >= 0; --rarity) {
        for (const auto& [id, count] : cards) {
            if (int(Tables().ConfigCard()->GetConfigById(id)->CardRarity) == rarity) sorted.set(id, count);
        }
    }
    return sorted;
}

}  // namespace

void BoxGachaManager::OnShowBoxGachaPopUp(const Shared<BoxItemData>& boxData, PopUpGachaBoxUIAction action) {
    // Other actions, and cards without a box, create no debt and go straight to the screen.
    if (boxData && action == PopUpGachaBoxUIAction::OpenGachaImmediately) {
        OwedBoxes::Add(*boxData);
        if (!CardSystemController::Unlocked()) return;  // it waits until the player can have cards
    }
    // Box and action are set before the view is asked for, so that they are in place when it comes
    // up.
    opening().curBoxData = boxData;
    opening().boxGachaUIAction = action;
    GUIManager::ShowView(kScreen);
}

void BoxGachaManager::OpenGachaBox() {
    GameDirector::Events().HandleEvent(PopUpBoxGachaActionUIEvent(PopUpGachaBoxUIAction::OpenBoxGacha_ByAds));
}

// Works on a copy, so the box in hand keeps its own numbers. The guarantees are only ever raised,
// and the event space has none of these extras.
BoxItemData BoxGachaManager::WithFirstOpenGuarantees(BoxItemData box) {
    if (EventShortTimeController::IsInSpecialSpace()) return box;
    const auto first = Tables().configBoxGuaranteeCardFirstOpenTimes()->GetRecordByBoxType(box.boxType);
    // The count is of earlier openings: with a time of 3, the openings that find 0, 1 and 2 get
    // the extra cards and the fourth does not.
    if (!first || GetBoxOpenCount(box.boxType) >= first->time) return box;
    box.guaranteeUncommon = std::max(box.guaranteeUncommon, first->uncommonGuarantee);
    box.guaranteeRare = std::max(box.guaranteeRare, first->rareGuarantee);
    box.guaranteeLegendary = std::max(box.guaranteeLegendary, first->legendaryGuarantee);
    return box;
}

void BoxGachaManager::StartGacha() {
    const OneSave oneSave;
    const Shared<BoxItemData> box = opening().curBoxData;
    const bool isNormalSpace = !EventShortTimeController::IsInSpecialSpace();
    const bool isOfShop = box->boxEarnLocation == BoxEarnLocation::SHOP;

    ConfigCard::RowList lst_UnlockedCards = Tables().ConfigCard()->GetAllUnlockedCard();
    // With nothing unlocked the whole card table is the pool, so that the draw has something to
    // pick from.
    if (lst_UnlockedCards.empty()) lst_UnlockedCards = Tables().ConfigCard()->records;
    BoxDraw::Lifetime counts = BoxDraw::Lifetime::Load();
    // In the event space the draw gets no lifetime counts, so openings there leave those of the
    // normal game unchanged.
    BoxDraw draw(WithFirstOpenGuarantees(*box), lst_UnlockedCards, isNormalSpace ? &counts : nullptr);
    // A box that stands for several has its totalCard multiplied already, while CalculateTotalCard
    // would give the number for one.
    const bool growsWithLevel = BoxDependOnRatio(box->boxType) && box->boxAmount <= 1;
    opening().totalCardGacha =
        RarestFirst(draw.Cards(growsWithLevel ? CalculateTotalCard(box->boxId, 0) : box->totalCard));
    counts.Store();

    if (isOfShop && box->IsFreeKind()) {
        opening().isForAd |= box->owedAs != 0;  // the game ended during its ad
        SpendFreeOrAdsBox();
    }
    const bool leadsToOffer =
        box->boxType == BoxType::UPPER || box->boxType == BoxType::PREMIUM || box->boxType == BoxType::ULTRA;
    if (isNormalSpace && isOfShop && leadsToOffer) ComboCardBoxSystem::OpenedBoxInBankToday = true;
    // Must come after the draw, because WithFirstOpenGuarantees looks at this count. With a time
    // of 1, counting first would cost the very first box its extra cards.
    CountBoxOpen(box->boxType);
    OwedBoxes::Remove(*box);
    // Needs the opened box still in hand for its experience and tracking, so the box must not be
    // replaced before this.
    AddNewCardForUser();
    // The next one of its kind, at the level that this one has led to.
    if (box->boxId > 0) opening().curBoxData = GenerateNewBoxData(box->boxId, box->boxEarnLocation);
    opening().isDoneGacha = true;
    if (isNormalSpace) kHasOpenedABox = true;
}

// Replaces the pending cards and does not add to them, so each call needs its own
// AddNewCardForUser before the next.
void BoxGachaManager::AddTotalCardGachaAmount(int cardId, int amount) {
    log::info(format("===>Add total card gacha: {0}", amount));
    opening().curBoxData = nullptr;  // or the last box would give its experience once more
    opening().totalCardGacha.clear();
    opening().totalCardGacha.set(cardId, amount);
}

// Both ways of getting cards end here. Experience is given only if a box in hand qualifies; the
// cards are given either way.
void BoxGachaManager::AddNewCardForUser() {
    const OneSave oneSave;
    log::info(format("===>Add New Card For User: {0}", opening().totalCardGacha.size()));
    EarnEXPGacha();
    for (const auto& [id, count] : opening().totalCardGacha) CardSystemController::GetNewCard(id, count);
    TrackEarnedCards();
    QSystem::instance()->SaveGameLocal();
}

void BoxGachaManager::TrackEarnedCards() {
    const Shared<BoxItemData> box = opening().curBoxData;
    const BoxEarnLocation location = box ? box->boxEarnLocation : BoxEarnLocation::SHOP;
    // Cards without a box are reported with the type IAP and the location SHOP.
    BoxInfoTracking from{enumName(box ? box->boxType : BoxType::IAP), enumName(location)};
    if (location == BoxEarnLocation::RAIDBOSS) from.mileStone = RaidBossManager_QV2::bossMilestone_inBattle();
    AppsflyerEventTracking::TrackCardEarn(toJsonText(opening().totalCardGacha), from);
}

void BoxGachaManager::CountBoxOpen(BoxType boxType) {
    // Changes the map of the present space first; the Save below then stores it.
    BoxOpenCountDic()->set(boxType, GetBoxOpenCount(boxType) + 1);
    BoxOpenCountDic().Save();
}

int BoxGachaManager::GetBoxOpenCount(BoxType boxType) {
    return BoxOpenCountDic()->get(boxType);
}

void BoxGachaManager::ResetBoxOpenCount() {
    boxOpenCountDic.Set({});
    EST_boxOpenCountDic.Set({});
}

}  // namespace QProject
