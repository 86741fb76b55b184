/*
 * Lists the techs on offer and passes the chosen one to the exchange. TechShopCtrl builds the
 * cells from the shop table, and each cell keeps its row, so Init has to run before its button is
 * pressed.
 */
#include "meta/older/equipment/techs/TechShopCtrl.h"

#include <utility>

#include "config/ConfigManager.h"
#include "config/weapons/ConfigTech.h"
#include "core/util/QUtil.h"
#include "engine/object/Describe.h"
#include "engine/ui/Control.h"
#include "engine/ui/Label.h"
#include "ui/navigation/GUIManager.h"
#include "ui/navigation/UIState.h"
#include "ui/widgets/ShowCopies.h"
#include "ui/widgets/rewards/TechItemDisplayUGUI.h"

namespace QProject {

// Shared by the icon and the exchange, so the player gets the level that was shown.
static constexpr int kLevelOfNewTech = 1;

void TechShopItem::started() {
    _btnBuy->clicked.add(this, &TechShopItem::Buy);
}

void TechShopItem::Init(const Shared<TechShopRecord>& row) {
    _record = row;
    if (const auto tech = Tables().configTechType()->GetRecordById(row->id))
        _techdisplay->SetItem(tech->icon, row->rare, tech->slot, 0, kLevelOfNewTech);
    _lbPrice->setText(QUtil::GetStringFormatNum(row->priceintoken));
}

void TechShopItem::Buy() {
    GUIManager::UIState()->UpdatePopupExchangeTechData(_record->id, _record->rare, kLevelOfNewTech);
}

void TechShopCtrl::InitItems() {
    // The flag is set and its old value tested in one step: the first call goes on, later ones
    // return.
    if (std::exchange(isInit, true)) return;
    const auto offers = Tables().configTechShop()->records;
    ShowCopies(items, offers.size());
    for (int i = 0; i < offers.size(); ++i) items[i]->Init(offers[i]);
}

DESCRIBE(TechShopItem, Component) {
    FIELDS(_techdisplay, _lbPrice, _btnBuy);
}
DESCRIBE(TechShopCtrl, Component) {
    FIELDS(items);
}

}  // namespace QProject
