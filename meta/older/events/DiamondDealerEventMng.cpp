/*
 * Keeps the player's progress through tabs of packs, where buying the main pack opens free packs
 * one after another. The goods belong to the session, the progress to a stored record.
 * BeginPurchase notes what is being bought, SettlePurchase later compares the counts and unlocks
 * the tab, and GetFreePack gives the packs in order.
 */
#include "meta/older/events/DiamondDealerEventMng.h"

#include <utility>

#include "core/system/QSystem.h"
#include "data/OneSave.h"
#include "data/Player.h"
#include "data/UserData.h"
#include "engine/object/Describe.h"
#include "engine/session/Session.h"
#include "meta/older/cards/PackGoods.h"

namespace QProject {

DESCRIBE(DiamondDealerUserData) {
    FIELDS(iCurrentEventCode, lstPackBought, lstFreePack, spinCount, spinDate, eventRemainTime, userRank,
           openTab, openProduct, boughtBefore);
}

static constexpr StoredRecord<DiamondDealerUserData> kDealerData{"diamond_dealer_data"};

DiamondDealerEventMng::Goods& DiamondDealerEventMng::Current() {
    return sessionState<Goods>();
}
DiamondDealerUserData* DiamondDealerEventMng::GetSaveData() {
    // Points at the stored record itself: changes show at once, but Save has to follow them.
    return &kDealerData.Get();
}
void DiamondDealerEventMng::Save() {
    kDealerData.Save();
}
void DiamondDealerEventMng::ResetDiamondDealerData() {
    DiamondDealerUserData begun;
    begun.userRank = User().level;
    kDealerData.Set(begun);
}

std::string DiamondDealerEventMng::GetExtraValues(int index) {
    const List<std::string>& values = Current().lstExtraValue;
    return index >= 0 && index < values.size() ? values[index] : "";
}

List<DiamondDealerEventMng::Pack> DiamondDealerEventMng::GetAllPackWithType(int type) {
    List<Pack> found;
    for (const Pack& pack : Current().packs) {
        if (pack->promoType == type) found.add(pack);
    }
    return found;
}

bool DiamondDealerEventMng::IsTaken(const Pack& pack) {
    return GetSaveData()->lstFreePack.contains(pack->index);
}

bool DiamondDealerEventMng::IsOpen(const List<Pack>& tab, int place) {
    // Place 0 is never open here, and the -1 of a failed search stops before the list is read.
    // Place 1 needs the purchase, place 2 also needs the pack at 1 taken, and so on. Purchases are
    // listed by type, taken packs by index.
    if (place < 1 || !GetSaveData()->lstPackBought.contains(tab[place]->promoType)) return false;
    return place == 1 || IsTaken(tab[place - 1]);
}

void DiamondDealerEventMng::BeginPurchase(int type, const std::string& sku) {
    DiamondDealerUserData& data = *GetSaveData();
    data.openTab = type;
    data.openProduct = sku;
    // The product may have been bought before, so the count is kept: if it was 2, SettlePurchase
    // waits for 3.
    data.boughtBefore = User().boughtSKUIDs.get(sku);
    Save();
}

void DiamondDealerEventMng::SettlePurchase() {
    DiamondDealerUserData& data = *GetSaveData();
    if (data.openTab == 0 || User().boughtSKUIDs.get(data.openProduct) <= data.boughtBefore) return;
    // The open tab is cleared before BuyMainPack saves, so a second call finds nothing to settle.
    // The save below covers a tab that was already bought, where BuyMainPack returns early.
    BuyMainPack(std::exchange(data.openTab, 0));
    Save();
}

void DiamondDealerEventMng::BuyMainPack(int type) {
    if (GetSaveData()->lstPackBought.contains(type)) return;
    GetSaveData()->lstPackBought.add(type);
    Save();
}

void DiamondDealerEventMng::GetFreePack(int index) {
    const auto isIt = [index](const Pack& pack) { return pack->index == index; };
    const Pack* pack = Current().packs.find(isIt);
    if (!pack || IsTaken(*pack)) return;
    const List<Pack> tab = GetAllPackWithType((*pack)->promoType);
    if (!IsOpen(tab, tab.findIndex(isIt))) return;
    const OneSave together;
    for (const auto& item : Current().items.get(index)) {
        if (CanGivePackItem(*item)) GivePackItem(*item);
    }
    // Marks this pack as taken, which also opens the next one in its tab.
    GetSaveData()->lstFreePack.add(index);
    Save();
    QSystem::instance()->SaveGameLocal();
}

}  // namespace QProject
