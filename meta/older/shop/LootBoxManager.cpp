/*
 * Works out the rules of loot boxes from the records of one table: how long a box waits, what
 * opening it early costs, which type drops and what it holds. The rules find a box's record by its
 * type, except for the drop, which goes through the records in order. While the table is empty,
 * waiting times and costs come to 0, rewards to an empty list and the drop to Silver.
 */
#include "meta/older/shop/LootBoxManager.h"

#include <algorithm>

#include "battle/weapons/GunSkinManager.h"
#include "config/ConfigManager.h"
#include "config/TableClass.h"
#include "config/rewards/ConfigLootBox.h"
#include "config/skins/ConfigWeaponSkin.h"
#include "config/weapons/ConfigWeapon.h"
#include "engine/base/Date.h"
#include "engine/base/Random.h"
#include "engine/time/Clock.h"

namespace QProject {

namespace {

/// Both ends count. Without a range nothing is drawn.
int Draw(int least, int most) {
    // The upper end of range is exclusive, hence the + 1: Draw(2, 4) gives 2, 3 or 4.
    return least >= most ? least : sharedRandom().range(least, most + 1);
}

}  // namespace

ConfigLootBox& LootBoxManager::configLootBox() {
    constexpr const char* kSlot = "configLootBox";
    auto boxes = Tables().Held<ConfigLootBox>(kSlot);
    // The first call puts an empty table into the store, and later ones find it there. The store's
    // hold on it keeps the returned reference valid once the local handle is gone.
    if (!boxes) Tables().Store(kSlot, Hold(boxes = Shared<ConfigLootBox>::make()));
    return *boxes;
}

Shared<ConfigLootBoxRecord> LootBoxManager::GetLootBoxByType(int type) {
    const auto& boxes = configLootBox().records;
    const int place = boxes.findIndex([type](const auto& box) { return box->Type == type; });
    return place < 0 ? nullptr : boxes[place];
}

int LootBoxManager::GetLootBoxTimeWaitingByType(int type) {
    const auto box = GetLootBoxByType(type);
    return box ? box->TimeOpen : 0;
}

std::string LootBoxManager::GetLootBoxStringTimeWaitingByType(int type) {
    constexpr int kHour = 60, kDay = 24 * kHour;
    const int minutes = GetLootBoxTimeWaitingByType(type);
    std::string text;
    const auto add = [&text](int count, char unit) {
        // Parts of 0 are left out: 1500 minutes give "1D1H", and an unknown type gives an empty
        // text.
        if (count > 0) text += std::to_string(count) + unit;
    };
    add(minutes / kDay, 'D');
    add(minutes % kDay / kHour, 'H');
    add(minutes % kHour, 'M');
    return text;
}

int LootBoxManager::GetGoldForceOpenBox(const LootBox& box) {
    const auto row = GetLootBoxByType(int(box.Type));
    if (!row) return 0;
    std::int64_t minutes = 0;
    if (box.Status == LootBoxStatus::Locked) minutes = row->TimeOpen;
    if (box.Status == LootBoxStatus::Waiting)
        minutes = std::max<std::int64_t>(box.TimeOpen - clock().now().ticks(), 0) / Span::kPerMinute;
    const int perGold = std::max<int>(row->SkipMinsPerGold, 1);
    // Rounds up, so a started step costs a whole gold: 61 minutes at 10 per gold give (61 + 9) /
    // 10 = 7. A box that is neither locked nor waiting has 0 minutes and costs 0.
    return int((minutes + perGold - 1) / perGold);
}

int LootBoxManager::DropLootBox() {
    int left = 100;
    for (const auto& box : configLootBox().records) {
        if (left <= 0) break;
        // Each draw is made from what the earlier rates left, which keeps the rates percentages of
        // the whole. With 50 and 30, the second box gets 30 of the remaining 50, and that half
        // comes up half the time: 30 in 100. What the rates leave of 100 goes to Silver.
        if (sharedRandom().range(0, left) < box->DropRate) return box->Type;
        left -= box->DropRate;
    }
    return int(LootBoxType::Silver);
}

List<LootBoxGift> LootBoxManager::GetRewards(int type) {
    using enum LootBoxGiftType;
    constexpr int kCashStep = 100, kBoosts = 3, kConsumables = 2;
    List<LootBoxGift> gifts;
    const auto box = GetLootBoxByType(type);
    if (!box) return gifts;
    const bool isFixed = box->MinCash >= box->MaxCash;
    // A drawn amount is cut down to full hundreds, 437 to 400; a fixed one stays as the table has
    // it.
    gifts.add({Cash, isFixed ? box->MinCash
                             : sharedRandom().range(box->MinCash, box->MaxCash) / kCashStep * kCashStep});
    gifts.add({Gold, Draw(box->MinGold, box->MaxGold)});
    const bool isBoost = sharedRandom().range(0, 100) < box->RateBoost;
    const int count =
        isBoost ? Draw(box->MinBoost, box->MaxBoost) : Draw(box->MinConsumable, box->MaxConsumable);
    gifts.add(
        {isBoost ? Boost : Consumable, count, sharedRandom().range(0, isBoost ? kBoosts : kConsumables)});
    AddSkinParts(gifts, *box);
    return gifts;
}

/// Shares the parts out among some skins: around the average for each, the rest for the last one.
void LootBoxManager::AddSkinParts(List<LootBoxGift>& gifts, const ConfigLootBoxRecord& box) {
    auto skins = GunSkinManager::GetListGunSkinCanRandomInLootBox();
    int remaining = Draw(box.MinNumofSkinPart, box.MaxNumofSkinPart);
    // Never more skins than parts, so the average is at least 1 and no skin goes without a part.
    for (int left = std::min({box.NumofTypeSkinPart, skins.size(), remaining}); left > 0; --left) {
        const int average = remaining / left;
        // Holds back one part for each skin still to come. With 10 parts for 3 skins the average
        // is 3, so the first gets 1 to min(6, 8) = 6. If it gets 4, the next gets 1 to min(6, 5) =
        // 5, and the last takes the rest.
        const int most = std::min(2 * average, remaining - (left - 1));
        const int number = left == 1 ? remaining : Draw(std::max(average / 2, 1), most);
        const int place = sharedRandom().range(0, skins.size());
        const Shared<ItemConfig> gun = Tables().configItem()->GetConfigByName(skins[place]->picName);
        gifts.add({LootBoxGiftType::SkinPart, number, gun->idItem, skins[place]->index});
        // Taken out so that no later turn can draw the same entry again.
        skins.removeAt(place);
        remaining -= number;
    }
}

}  // namespace QProject
