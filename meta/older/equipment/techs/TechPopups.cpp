/*
 * Fills two popups about techs. One shows the name and icon of a tech with a row for each level;
 * the other plugs into ExchangePopup by supplying the price, the icon, the payment and the goods.
 * Both take their subject from the navigation state, which must be set before they open.
 */
#include "meta/older/equipment/techs/TechPopups.h"

#include "config/ConfigManager.h"
#include "config/weapons/ConfigTech.h"
#include "core/system/QSystem.h"
#include "core/util/QUtil.h"
#include "engine/object/Describe.h"
#include "engine/object/SceneObject.h"
#include "engine/ui/Box.h"
#include "engine/ui/Label.h"
#include "meta/older/equipment/techs/TechInventoryView.h"
#include "meta/older/equipment/techs/TechPropertyCtrl.h"
#include "ui/navigation/GUIManager.h"
#include "ui/navigation/UIState.h"
#include "ui/widgets/ShowCopies.h"
#include "ui/widgets/rewards/TechItemDisplayUGUI.h"

namespace QProject {

// --- What it does -----------------------------------------------------------------------------------------

void PopupTechInfo::PreRender() {
    constexpr int kLevels = 10;
    // Refresh goes through the rows that exist, so the copies must be made before it.
    ShowCopies(_properties, kLevels);
    Refresh(*GUIManager::UIState()->popupTechInfoData);
}

void PopupTechInfo::Refresh(const PopupTechInfoData& data) {
    constexpr int kLeastHeight = 55, kHeightForRarity = 15;
    const Shared<TechTypeRecord> tech = Tables().configTechType()->GetRecordById(data.techId);
    _lbTechName->setText(
        tech ? TechInventoryView::ConvertTechNameFull(QUtil::GetString(tech->nameid), data.techRare) : "");
    // Count and level are passed as 0, since the rows below go through the levels.
    if (tech) _techItem->SetItem(tech->icon, data.techRare, tech->slot, 0, 0);
    for (int i = 0; i < _properties.size(); ++i) {
        // Rows count from 0 and levels from 1: the first row shows level 1, the tenth level 10.
        _properties[i]->SetProperty(data.techId, data.techRare, i + 1);
        // Rarer techs get taller rows: rarity 1 gives 70, rarity 4 gives 115.
        _properties[i]->object().box()->setHeight(float(data.techRare * kHeightForRarity + kLeastHeight));
    }
}

void PopupTechInfo::Close() {
    GUIManager::BackHandle(ViewLayerType::Topmost);
}

// --- Exchange ---------------------------------------------------------------------------------------------

void PopupExchangeTech::TakeData() {
    // Copied, so that Give hands out the tech taken here even if the navigation state changes
    // meanwhile.
    _data = *GUIManager::UIState()->popupExchangeTechData;
    const auto offer = Tables().configTechShop()->GetRecordById(_data.techid, _data.techrare);
    _price = offer ? offer->priceintoken : 0;
    _amount = 1;
    _max = kMost;
}

void PopupExchangeTech::UpdateIcon() {
    if (const auto tech = Tables().configTechType()->GetRecordById(_data.techid))
        _techItem->SetItem(tech->icon, _data.techrare, tech->slot, 0, _data.techlevel);
}

bool PopupExchangeTech::Pay(int tokens) {
    // Paying is adding a negative number: 5 tokens become -5. The result tells the base popup
    // whether it worked.
    return QSystem::AddTechTokens(-tokens);
}
void PopupExchangeTech::Give() {
    QSystem::AddTechs(_data.techid, _data.techrare, _data.techlevel, _amount);
}

DESCRIBE(PopupTechInfo, View) {
    FIELDS(_lbTechName, _techItem, _properties);
    OPERATIONS(Close);
}
DESCRIBE(PopupExchangeTech, ExchangePopup) {
    FIELDS(_techItem);
}

}  // namespace QProject
