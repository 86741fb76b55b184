/*
 * Fills the battle item panel of a promotion pack from the pack's rows. Init hands the same rows
 * to two passes: one picks the first combination row, the other gives each accepted single item
 * the next slot. Both select types by ranges of ItemType, so the order of that enum matters here.
 * Parts without a matching row are switched off.
 */
#include "battle/items/GroupBattleItemUI.h"

#include "battle/weapons/ammunition/HandleKey.h"
#include "config/offers/ConfigPromotionPacks.h"
#include "config/rewards/RewardTypes.h"
#include "core/util/QUtil.h"
#include "engine/base/Format.h"
#include "engine/object/Describe.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "ui/navigation/GUIManager.h"

namespace QProject {

namespace {

using PackRow = Shared<ConfigPromotionPacksItemsRecord>;

// The pointer leads into the list itself, so it holds only while rows stays alive and unchanged.
// Null means that no row's type lies in the range, both ends included.
const PackRow* FirstRowOf(const GroupBattleItemUI::Rows& rows, ItemType first, ItemType last) {
    return rows.find([=](const PackRow& row) { return row->itemType >= first && row->itemType <= last; });
}

/// That text with the amount of the first row of a type; empty without one.
std::string AmountText(int text, const GroupBattleItemUI::Rows& rows, ItemType type) {
    const PackRow* row = FirstRowOf(rows, type, type);
    return row ? format(QUtil::GetString(text), (*row)->amount) : std::string();
}

}  // namespace

void GroupBattleItemUI::Init(const Rows& rows) {
    ShowCombo(rows);
    ShowSingles(rows);
}

void GroupBattleItemUI::ShowCombo(const Rows& rows) {
    constexpr int kTextCount = 5000039, kTextTimeOnTop = 5000040, kTextTime = 5000041;
    const PackRow* row = FirstRowOf(rows, ItemType::BOOST_COMBO, ItemType::CONSUM_COMBO);
    combo->setActive(row != nullptr);
    if (!row) return;
    const ItemType type = (*row)->itemType;
    combo_icon->setSprite(GUIManager::GetSpriteRGBA((*row)->gunPic));
    combo_quantity->setText(AmountText(type == ItemType::TBOOST_COMBO ? kTextTime : kTextCount, rows, type));
    combo_time->setText(
        type == ItemType::BOOST_COMBO ? AmountText(kTextTimeOnTop, rows, ItemType::TBOOST_COMBO) : "");
}

/// A boost shares its slot with its free time.
void GroupBattleItemUI::ShowSingles(const Rows& rows) {
    constexpr int kTextTimeOnTop = 5000042;
    // Turns a boost's type into that of its free time, which works only while both groups list
    // their boosts in the same order.
    constexpr int kToFreeTime = int(ItemType::TBOOST_TOXIC) - int(ItemType::BOOST_TOXIC);
    List<ItemType> shown;
    int slot = 0;
    for (const PackRow& row : rows) {
        const ItemType type = row->itemType;
        if (type < ItemType::BOOST_TOXIC || type > ItemType::CONSUM_PAINKILLER || shown.contains(type))
            continue;
        if (slot == single_items.size()) break;
        const bool isBoost = type <= ItemType::BOOST_PENETRATING;
        const bool isTime = !isBoost && type <= ItemType::TBOOST_PENETRATING;
        single_icon[slot]->setSprite(GUIManager::GetSpriteRGBA(row->gunPic));
        // An amount of 30 reads "30m" for a time and "x30" for the others.
        single_quantity[slot]->setText(format(isTime ? "{0}m" : "x{0}", row->amount));
        // Once its type is marked as shown, a time row further down takes no slot of its own. The
        // next line reads the type back with last().
        if (isBoost) shown.add(ItemType(int(type) + kToFreeTime));
        single_time[slot]->setText(isBoost ? AmountText(kTextTimeOnTop, rows, shown.last()) : "");
        ++slot;
    }
    single->setActive(slot > 0);
    for (int i = 0; i < single_items.size(); ++i) single_items[i]->setActive(i < slot);
}

DESCRIBE(GroupBattleItemUI, Component) {
    FIELDS(combo, combo_icon, combo_quantity, combo_time, single, single_items, single_icon, single_quantity,
           single_time);
}

}  // namespace QProject
