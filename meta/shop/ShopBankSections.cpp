/*
 * Builds the shop's sections from the layout table and fills their cells with goods.
 * BuildCategories makes the button, rows and columns of a category once; RefreshCells,
 * FillGrowthFund and FillBattleItems then bring the cells up to date and add those that were not
 * made with the section. ShowSections has to come last: it asks HasGoods what there is to sell,
 * switches buttons and rows to match and measures where each shown section begins. Jumping and
 * scrolling rely on those positions.
 */
#include <algorithm>

#include "config/ConfigManager.h"
#include "config/shop/ConfigShopBank.h"
#include "config/shop/ConfigShopBankBattleItem.h"
#include "config/shop/ShopBankCategoryType.h"
#include "core/Query.h"
#include "core/definitions/BoostType.h"
#include "core/definitions/ConsumableType.h"
#include "core/system/QSystem.h"
#include "core/util/QUtil.h"
#include "data/Player.h"
#include "data/Segments.h"
#include "engine/base/Format.h"
#include "engine/base/Text.h"
#include "engine/object/SceneObject.h"
#include "engine/object/World.h"
#include "engine/ui/Box.h"
#include "flow/battle/BoostFlows.h"
#include "meta/cards/CardSystemController.h"
#include "meta/offers/GrowthFundSystem.h"
#include "meta/shop/ShopBankView.h"
#include "meta/shop/cells/ShopBankBoxContent.h"
#include "meta/shop/cells/ShopBankItem.h"
#include "meta/shop/cells/ShopBankItemData.h"
#include "meta/shop/layout/ShopBankButtonCategory.h"
#include "meta/shop/layout/ShopBankColumn.h"
#include "meta/shop/layout/ShopBankRow.h"
#include "meta/shorttime/EventShortTimeController.h"
#include "tutorial/TutorialConsumable.h"
#include "ui/widgets/badges/NotificationDot.h"
#include "ui/widgets/badges/Notifiers.h"

namespace QProject {

namespace {

using ShopCategory = ShopBankCategoryType;

/// "20;20;12"
List<int> NumbersIn(std::string_view text) {
    List<int> numbers;
    // Empty pieces are dropped, not read as zero: "20;;12" gives two numbers, and the 12 moves up
    // to place 1.
    for (const std::string& number : split(text, ';', EmptyPieces::Drop)) numbers.add(parse<int>(number));
    return numbers;
}

/// None for categories whose cells come from elsewhere.
Shared<ConfigShopBankItem> ItemsOf(ShopCategory category) {
    switch (category) {
        case ShopCategory::CASH:
            return Tables().configShopBankCashItem();
        case ShopCategory::GOLD:
            return Tables().configShopBankGoldItem();
        case ShopCategory::EXCHANGE:
            return Tables().configShopBankExchangeItem();
        case ShopCategory::BOX:
            return Tables().configShopBankBoxItem();
        default:
            return nullptr;
    }
}

// The category must be one for which ItemsOf has a table, and the place must lie within its
// records; neither is checked here.
ShopBankItemData CellData(ShopCategory category, int place) {
    ShopBankItemData data(*ItemsOf(category)->records[place], category);
    // An item with id 1 among the boxes or the exchange offers gets no header.
    data.showOfferHeader = data.id == 1 && (category == ShopCategory::CASH || category == ShopCategory::GOLD);
    return data;
}

// The number is read as a ConsumableType or a BoostType depending on the category, so the same
// number stands for different goods. Boosts without a flow of their own here count as unlocked
// from the start.
bool IsUnlockedInBattle(ShopCategory category, int type) {
    if (category == ShopCategory::CONSUMABLE) return TutorialConsumable::IsAvailable(ConsumableType(type));
    switch (BoostType(type)) {
        case BoostType::Toxic:
            return BoostToxicFlow::IsAvailable();
        case BoostType::Explosive:
            return BoostExplosiveFlow::IsAvailable();
        case BoostType::Penetrating:
            return BoostPenetratingFlow::IsAvailable();
        default:
            return true;
    }
}

void SetUpDot(NotificationDot& dot, ShopCategory category) {
    if (category == ShopCategory::BOX) dot.SetNotiContext<FreeBoxNotifier>();
    if (category == ShopCategory::CASH) dot.AddNotiContext<FreeCashNotifier>();
    if (category == ShopCategory::GROWTH) dot.SetNotiContext<GrowthFundNotifier>();
    // A dot without a notifier has nothing to report and is switched off.
    dot.object().setActive(!dot.Notifiers.empty());
}

template <class Widget>
Handle<Widget> MakeWidget(const Handle<SceneObject>& from, SceneObject& parent, const std::string& name) {
    const Handle<SceneObject> made = world().copy(from, parent);
    made->setName(name);
    return made->component<Widget>();
}

}  // namespace

// --- Building, once for each category ---

/// Whether one was added. A category that is left out now is built when the reason is gone.
bool ShopBankView::BuildCategories() {
    // The list of buttons only grows, so comparing its size before and after tells whether
    // anything was built.
    const int before = lst_ShopBankButtonCategory.size();
    const auto hidden = HideCategory();
    for (const auto& record : Tables().configShopBankView()->list_ConfigShopbankViewRecord) {
        const auto category = Query::ToEnum<Category>(record->itemType);
        // The button marks a category as built, which makes repeated calls harmless. Only names
        // hidden by the server are left out here; a category that is off by the table's default is
        // still built, and ShowSections keeps it out of sight.
        if (SectionOf(category).button || (hidden && hidden->contains(enumName(category)))) continue;
        if ((category == Category::GROWTH && GrowthFundSystem::IsExpired()) || !IsBundleAvailable(category))
            continue;
        BuildButton(category, *record);
        BuildSection(category);
    }
    return lst_ShopBankButtonCategory.size() > before;
}

void ShopBankView::BuildButton(Category category, const ConfigShopBankViewRecord& record) {
    const auto button = MakeWidget<ShopBankButtonCategory>(
        shopBank_buttonCategory, *group_ButtonShopBankCategory, format("Button_{0}", record.itemType));
    // The id sets the place in the bar, so a category that is built late doesn't simply land at
    // the end.
    button->object().setSiblingIndex(record.id);
    // A category name that is not a number becomes 0.
    button->Init({category, parseOr(record.categoryName, 0), record.iconName, this});
    if (button->RedNoti) SetUpDot(*button->RedNoti, category);
    lst_ShopBankButtonCategory.add(button);
    // From here on SectionOf finds the button, and BuildCategories skips this category.
    SectionOf(category).button = button;
}

void ShopBankView::BuildSection(Category category) {
    const Shared<ConfigShopBankViewRecord> record = Tables().configShopBankView()->GetRecordByType(category);
    // The table must give a spacing for every row and every column, since both lists are read
    // without a check. The cell counts may be shorter: with "2;1" and three columns, the third
    // column is built without cells.
    const List<int> rowSpacings = NumbersIn(record->spacingBetweenColumn),
                    cellCounts = NumbersIn(record->itemPerColumn),
                    columnSpacings = NumbersIn(record->itemSpacingInColumn);
    Section& section = SectionOf(category);
    for (int i = 0; i < record->rowNum; ++i) {
        const auto row = MakeWidget<ShopBankRow>(shopBank_Row, rect_Content->object(),
                                                 format("Row_{0}_{1}", enumName(category), i));
        row->Init({float(rowSpacings[i]), record}, i == 0);
        row->object().setSiblingIndex(record->id);
        section.rows.add(row);
        if (category == Category::OFFER) {
            // There is a single container, so it moves into the row instead of being copied. As a
            // child of that row it can count as goods in HasGoods while it is active, even when
            // there is no pack.
            nativeAdsContainer->setParent(row->object(), Keep::Local);
            nativeAdsContainer->setActive(true);
        }
        for (int j = 0; j < record->maxColumn; ++j) {
            const auto column = MakeWidget<ShopBankColumn>(shopBank_Column, row->object(),
                                                           format("Column_{0}_{1}", enumName(category), j));
            column->Init({float(columnSpacings[j])});
            // Later rows get their columns too, but these are neither recorded nor filled.
            if (i > 0) continue;
            section.columns.add(column);
            if (j < cellCounts.size()) BuildCells(category, *column, cellCounts[j]);
        }
    }
}

void ShopBankView::BuildCells(Category category, ShopBankColumn& column, int count) {
    Cells& cells = SectionOf(category).cells;
    if (category == Category::BOX) {
        // One widget holds all the boxes and hands back their cells, so the first column gets it
        // and further columns add nothing.
        if (shopBankItemContent) return;
        shopBankItemContent = MakeWidget<ShopBankBoxContent>(shopBank_BoxContent, column.object(), "Boxes");
        cells = shopBankItemContent->Init();
        return;
    }
    // Without a table the loop doesn't run. The cells for growth, boosts and consumables are made
    // in the fill functions, and the offers get cards instead.
    for (int i = 0; i < count && ItemsOf(category); ++i) {
        const auto cell = MakeWidget<ShopBankItem>(shopBank_ItemCashGold, column.object(),
                                                   format("Item_{0}_{1}", enumName(category), cells.size()));
        // The number of cells so far is also the place in the table, counted on across columns:
        // with 2 and 3 cells, the second column starts at record 2. The counts together must not
        // exceed the records.
        cell->Init(CellData(category, cells.size()));
        cells.add(cell);
    }
}

// --- Filling, at every visit ---

void ShopBankView::RefreshCells() {
    for (const Category category : {Category::CASH, Category::GOLD, Category::BOX, Category::EXCHANGE}) {
        // A category that was not built has no cells, so its loop is skipped.
        const Cells& cells = CellsOf(category);
        for (int place = 0; place < cells.size(); ++place) {
            cells[place]->Init(CellData(category, place));
            cells[place]->SetupBanner();
        }
    }
    for (const Category category : {Category::BOOST, Category::CONSUMABLE}) {
        // On the first visit these lists are still empty, because FillBattleItems makes the cells
        // later in the same fill.
        for (const Handle<ShopBankItem>& cell : CellsOf(category)) cell->Init(std::nullopt);
    }
    if (shopBankItemContent && CardSystemController::Unlocked()) {
        for (const Handle<ShopBankItem>& box : Lst_ShopBankItemBox()) box->CheckItemBox();
        shopBankItemContent->SetupInfo();
    }
    noMoreForceAds->setActive(QSystem::instance()->segments.IsFreeUser());
}

void ShopBankView::FillGrowthFund() {
    Section& fund = SectionOf(Category::GROWTH);
    // After expiry an existing cell is left as it is; HasGoods then takes the whole section out of
    // sight.
    if (fund.rows.empty() || GrowthFundSystem::IsExpired()) return;
    // The cell of an earlier visit is kept and only told to refresh, so the scroll setup below
    // happens once.
    if (!fund.cells.empty()) return fund.cells.first()->Init(std::nullopt);
    const auto cell =
        MakeWidget<ShopBankItem>(shopBank_ItemFund, fund.columns.first()->object(), "Item_GROWTH_0");
    const auto pack = Tables().configGrowthFundPackItem()->GetConfigByIndex(0);
    cell->Init(ShopBankItemData(*pack, Category::GROWTH));
    fund.rows.first()->SetupScrollRect(rect_Content, cell->GetContentScrollRect());
    fund.cells.add(cell);
}

/// Each has a column of its own, and is sold once the player has learnt to use it.
void ShopBankView::FillBattleItems(Category category) {
    Section& section = SectionOf(category);
    if (section.rows.empty()) return;
    const bool isBoost = category == Category::BOOST;
    const auto rows = isBoost ? Tables().ConfigShopBankBoostItem()->records
                              : Tables().ConfigShopBankConsumableItem()->records;
    for (int n = 0; n < rows.size(); ++n) {
        // Record, column and cell share the place n, so the layout needs at least as many columns
        // as the table has records.
        SceneObject& column = section.columns[n]->object();
        // True only on the first fill. With four records the size is 0, 1, 2 and 3 as n reaches
        // it; on later fills it is 4 and nothing is copied.
        if (n == section.cells.size()) {
            section.cells.add(MakeWidget<ShopBankItem>(isBoost ? shopBank_ItemBoost : shopBank_ItemConsumable,
                                                       column,
                                                       format("Item_{0}_{1}", enumName(category), n)));
            section.rows.first()->SetupScrollRect(rect_Content, section.cells[n]->GetContentScrollRect());
        }
        ShopBankItemData data;
        // The id carries the type of the item, which IsUnlockedInBattle reads below.
        data.id = rows[n]->type;
        data.price = float(rows[n]->cost);
        data.title = QUtil::GetString(rows[n]->nameId);
        data.desc = QUtil::GetString(rows[n]->desId);
        data.itemImage = rows[n]->icon;
        data.itemValue = rows[n]->quantity;
        section.cells[n]->Init(data);
        const bool isSold = IsUnlockedInBattle(category, data.id);
        // Locked goods keep their cell, switched off. HasGoods reads this flag, so the section
        // vanishes while all its goods are locked and returns with the first one unlocked.
        section.cells[n]->object().setActive(isSold);
        column.setActive(isSold);
    }
}

bool ShopBankView::HasGoods(Category category) {
    const Section& section = SectionOf(category);
    // No rows means that the category was not built.
    if (section.rows.empty()) return false;
    if (category == Category::OFFER) return section.rows.first()->hasActiveChild();
    if (category == Category::BOX && !CardSystemController::Unlocked()) return false;
    if (category == Category::GROWTH) {
        if (GrowthFundSystem::IsExpired() || EventShortTimeController::IsInSpecialSpace()) return false;
        // A fund that was bought stays on show even if it no longer counts as unlocked, as long as
        // it has not expired.
        return GrowthFundSystem::UnlockedGrowthFund() || GrowthFundSystem::purchased_growthfund;
    }
    // The cell's own flag is asked, not whether it is visible. ShowSections may have switched off
    // the rows above it, and a category hidden once could otherwise never come back.
    return std::ranges::any_of(section.cells, [](const auto& cell) { return cell->object().isActiveSelf(); });
}

/// A category without goods has neither button nor rows. The others are measured, from top to bottom.
void ShopBankView::ShowSections() {
    List<Category> shown;
    for (const Handle<ShopBankButtonCategory>& button : lst_ShopBankButtonCategory) {
        const Category category = button->buttonCategoryType();
        const bool isShown = !IsHidden(category) && HasGoods(category);
        button->object().setActive(isShown);
        for (const Handle<ShopBankRow>& row : SectionOf(category).rows) row->object().setActive(isShown);
        if (isShown) shown.add(category);
    }
    // Rows were just switched on and off, so the layout must be brought up to date before
    // positions are read.
    rect_Content->layOutNow();
    const auto headerPos = [this](Category category) {
        // Positions go negative downwards: a row at -1200 begins 1200 below the top.
        return -SectionOf(category).rows.first()->object().box()->anchoredPosition().y;
    };
    // Buttons are listed in the order of their making, which can differ from the order on screen.
    // The map has to be filled from top to bottom, because JumpToCategory takes its first key for
    // the top and its last for the end.
    std::ranges::stable_sort(shown, {}, headerPos);
    dic_HeaderPosCategory.clear();
    for (const Category category : shown) dic_HeaderPosCategory.add(category, headerPos(category));
}

}  // namespace QProject
