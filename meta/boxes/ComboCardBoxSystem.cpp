/*
 * Picks the day's pack from a ladder of prices and passes the boxes of a bought pack on to
 * OwedBoxes. CheckActivatePack() chooses once a day, after a box has been opened in the shop.
 * ResetNewDay() closes the day by recording whether the pack was bought, and the next choice steps
 * up or down from that. The ids of bought boxes are stored until each has been handed over, so an
 * interrupted handover goes on at the next start.
 */
#include "meta/boxes/ComboCardBoxSystem.h"

#include <algorithm>

#include "config/ConfigManager.h"
#include "config/offers/ConfigPromotionPacks.h"
#include "core/system/QSystem.h"
#include "core/system/ServiceHooks.h"
#include "core/system/SystemState.h"
#include "data/PlayerPrefs.h"
#include "data/economy/Purchases.h"
#include "engine/base/Date.h"
#include "engine/base/Format.h"
#include "engine/base/Log.h"
#include "engine/object/Describe.h"
#include "engine/session/Session.h"
#include "engine/time/Clock.h"
#include "meta/boxes/OwedBoxes.h"
#include "meta/offers/PromotionSystem.h"
#include "meta/shop/PaymentController.h"

namespace QProject {

DESCRIBE(PackBoughtByDayData) {
    FIELDS(sku, boughtDayCount, notBoughtDayCount);
}

namespace {

constexpr StoredRecord<List<PackBoughtByDayData>> kPackDays{"combo_card_box_pack_bought_by_day_data"};
constexpr StoredRecord<List<int>> kOpeningBoxes{"combo_card_box_pack_opening_boxes"};

/// By the device's clock.
Date EndOfComboOffer() {
    constexpr std::string_view kCheatMinutes = "cheatComboCardBoxPackLimitedTime";
    if (QSystem::instance()->state.isUseCheat && PlayerPrefs::HasKey(kCheatMinutes))
        return clock().now().addMinutes(PlayerPrefs::GetInt(kCheatMinutes));
    // One minute before the next midnight, so 23:59 of the current day.
    return clock().now().date().addDays(1).addMinutes(-1);
}

}  // namespace

std::string ComboCardBoxSystem::SkuAt(int position) {
    // Positions count from 0 and skus from 1: position 2, the pack of 499 cents, ends in 3.
    return format("{0}{1}", kSkuStem, position + 1);
}

int ComboCardBoxSystem::PositionOf(std::string_view sku) {
    for (int position = 0; position < int(comboCardBoxPool.size()); ++position) {
        // Whole skus are compared, so one that merely begins like a pack's is a stranger.
        if (SkuAt(position) == sku) return position;
    }
    return -1;
}

List<PackBoughtByDayData>& ComboCardBoxSystem::PackBoughtByDayDatas() {
    // The first use fills the list with a zeroed record for each pack in the pool.
    if (kPackDays->empty()) {
        for (int position = 0; position < int(comboCardBoxPool.size()); ++position)
            kPackDays->add({SkuAt(position)});
        SavePackBoughtByDayDatas();
    }
    return *kPackDays;
}

void ComboCardBoxSystem::SavePackBoughtByDayDatas() {
    kPackDays.Save();
}

/// One that the stored list lacks begins anew.
PackBoughtByDayData& ComboCardBoxSystem::RecordOf(const std::string& sku) {
    for (PackBoughtByDayData& pack : PackBoughtByDayDatas()) {
        if (pack.sku == sku) return pack;
    }
    // The new record is not saved here. ResetNewDay() saves the list after it has counted the day.
    kPackDays->add({sku});
    return kPackDays->last();
}

// --- The choice -------------------------------------------------------------------------------------------

void ComboCardBoxSystem::CheckActivatePack() {
    if (!OpenedBoxInBankToday || InitedComboCardBoxToday) return;
    // ResetNewDay() leaves TodayComboCardBoxPack in place, so it is empty only until the first
    // choice. That one goes by past payments, and the later ones move along the ladder from the
    // last pack.
    const std::string sku = TodayComboCardBoxPack.Get().empty() ? GetPackFromPool()
                            : BoughtComboCardBoxPackLastTime
                                ? GetNextPackInPool(LastTimeComboCardBoxPack)
                                : GetPreviousPackInPool(LastTimeComboCardBoxPack);
    TodayComboCardBoxPack = sku;
    InitedComboCardBoxToday = true;
    // Only a pack that is among the unlocked ones gets an end date and fresh items.
    if (const auto pack = PromotionSystem::Dic_PromoPacksUnlocked().get(sku)) {
        pack->date_EndPromo = EndOfComboOffer();
        pack->items = Tables().configPromotionPacksItems()->GetItemsBySku(sku);  // may have changed since
    }
    PromotionSystem::ForceShowNextTimeWorldMapPromoPacks().add(sku);
}

std::string ComboCardBoxSystem::GetPackFromPool() {
    constexpr int kLatest = 3;
    const List<std::string> purchases = QSystem::instance()->purchases.GetPrevPurchasedArr();
    if (!QSystem::instance()->services.isPaidUser() || purchases.empty())
        return SkuAt(PAID_USER_LOWEST_PACK_INDEX);
    // The average covers the last three purchases, or fewer if there are not that many.
    const int taken = std::min(purchases.size(), kLatest);
    int cents = 0;
    for (int i = purchases.size() - taken; i < purchases.size(); ++i)
        cents += PaymentController::GetRealCurrencies(purchases[i]);
    std::size_t position = PAID_USER_LOWEST_PACK_INDEX;
    // Climbs to the first pack that costs at least the average. Purchases of 499, 999 and 999
    // cents average about 832, so 499 and 749 are passed and the pack of 999 is chosen. An average
    // above every price ends at the last pack.
    while (position + 1 < comboCardBoxPool.size() &&
           float(comboCardBoxPool[position]) < float(cents) / float(taken))
        ++position;
    return SkuAt(int(position));
}

std::string ComboCardBoxSystem::GetNextPackInPool(const std::string& sku) {
    // The dearest pack is followed by itself. Anything below the lowest pack for payers, a
    // stranger included, is lifted to that pack.
    return SkuAt(
        std::clamp(PositionOf(sku) + 1, PAID_USER_LOWEST_PACK_INDEX, int(comboCardBoxPool.size()) - 1));
}

std::string ComboCardBoxSystem::GetPreviousPackInPool(const std::string& sku) {
    constexpr int kDaysToSecondCheapest = 2, kDaysToCheapest = 3;  // on which the one above was not bought
    const int position = PositionOf(sku);
    // Above the lowest pack for payers, one day without a purchase is enough to step down.
    if (position > PAID_USER_LOWEST_PACK_INDEX) return SkuAt(position - 1);
    if (QSystem::instance()->services.isPaidUser()) return SkuAt(PAID_USER_LOWEST_PACK_INDEX);
    if (position <= 0) return sku;
    // Others may go lower, but more slowly: from position 2 after 2 unbought days and from
    // position 1 after 3. The count is a total for that pack and is not reset by a purchase.
    const int days = position == PAID_USER_LOWEST_PACK_INDEX ? kDaysToSecondCheapest : kDaysToCheapest;
    return RecordOf(sku).notBoughtDayCount >= days ? SkuAt(position - 1) : sku;
}

void ComboCardBoxSystem::ResetNewDay() {
    // A day on which no pack was chosen changes neither the counts nor the last pack.
    if (InitedComboCardBoxToday) {
        PackBoughtByDayData& pack = RecordOf(TodayComboCardBoxPack);
        ++(BoughtComboCardBoxPackToday ? pack.boughtDayCount : pack.notBoughtDayCount);
        SavePackBoughtByDayDatas();
        BoughtComboCardBoxPackLastTime = BoughtComboCardBoxPackToday.Get();
        LastTimeComboCardBoxPack = TodayComboCardBoxPack.Get();
    }
    // The flags are cleared last, because the lines above still read them.
    OpenedBoxInBankToday = false;
    InitedComboCardBoxToday = false;
    BoughtComboCardBoxPackToday = false;
}

// --- The boxes of a bought pack ---------------------------------------------------------------------------

const List<int>& ComboCardBoxSystem::OpeningBoxes() {
    return *kOpeningBoxes;
}

void ComboCardBoxSystem::SetOpeningBoxes(const List<int>& boxIds) {
    kOpeningBoxes.Set(boxIds);
}

void ComboCardBoxSystem::SetOpenedBox(int boxId) {
    if (kOpeningBoxes->remove(boxId)) kOpeningBoxes.Save();
}

void ComboCardBoxSystem::OpenComboBox(const List<int>& boxIds, BoxEarnLocation location) {
    // Stored before the handover, so that the ids outlive a stop in the middle of it.
    SetOpeningBoxes(boxIds);
    HandOverBoxes(location);
}

void ComboCardBoxSystem::CheckOpeningBoxesOnStartGame() {
    // The exchange lets only the first call of a session through. The ids are stored without their
    // location, so leftovers are booked under COMBOCARDBOX.
    if (!std::exchange(sessionState<Run>().CheckedOpeningBoxesOnStartGame, true))
        HandOverBoxes(BoxEarnLocation::COMBOCARDBOX);
}

void ComboCardBoxSystem::HandOverBoxes(BoxEarnLocation location) {
    while (!OpeningBoxes().empty()) {
        const int boxId = OpeningBoxes().first();
        // The box is owed before its id leaves the list, so it is on record in at least one of the
        // two at any moment.
        OwedBoxes::Add(boxId, location);
        SetOpenedBox(boxId);
    }
}

}  // namespace QProject
