/*
 * Fills the boost popups of a battle and drops the boosts' UI state when the mission screen goes.
 * Both popups draw on the boost table of ConfigManager: in the first the position in the list
 * picks the BoostType, in the second the opening parameter does. InitUI sets what holds for one
 * opening, while frame() keeps the remaining time current.
 */
#include "ui/shells/BattleShells.h"

#include "battle/items/BattleItemManager.h"
#include "config/ConfigManager.h"
#include "config/shop/ConfigShopBankBattleItem.h"
#include "core/definitions/BoostType.h"
#include "core/util/QUtil.h"
#include "engine/object/Describe.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "flow/battle/BoostFlows.h"
#include "ui/navigation/GUIManager.h"
#include "ui/widgets/tooltips/BoostInfoToolTip.h"

namespace QProject {

void Popup_BoostInfoView::InitUI() {
    BaseView::InitUI();
    const auto sold = ConfigManager::instance().ConfigShopBankBoostItem();
    for (const auto* panels : {&boosts, &boostsToCome}) {
        // The index is cast straight to BoostType, so both lists must keep the order of the enum's
        // values.
        for (int i = 0; i < panels->size(); ++i)
            BoostInfoToolTip::Tell(*(*panels)[i], sold->GetConfigByType(BoostType(i)));
    }
    // In the order in which boosts are unlocked.
    boosts[0]->setActive(BoostToxicFlow::IsAvailable());
    // Index 2 before 1 is intended: the lists run toxic, explosive, penetrating, and each index
    // must stay with its own flow.
    boosts[2]->setActive(BoostPenetratingFlow::IsAvailable());
    boosts[1]->setActive(BoostExplosiveFlow::IsAvailable());
}

bool Popup_BoostInfoView::OnEvent(const Wrenkit::UI::UIEvent& event) {
    const bool isClose =
        event.type == Wrenkit::UI::UIEventType::ButtonClicked && event.name == "CloseBoostInfo";
    if (isClose) GUIManager::BackHandle(ViewLayerType::Topmost);
    return BaseView::OnEvent(event);
}

void Popup_BoostTimeInfoView::InitUI() {
    BaseView::InitUI();
    const BoostType* opened = Wrenkit::UI::ParameterAs<BoostType>(GetData(), 0);
    // Without a parameter, boost keeps the value it had, at first the enum's zero.
    if (opened) boost = *opened;
    const auto row = ConfigManager::instance().ConfigShopBankBoostItem()->GetConfigByType(boost);
    if (!row) return;
    icon->setSprite(GUIManager::GetSpriteRGBA(row->icon));
    boostName->setText(QUtil::GetString(row->nameId));
    about->setText(QUtil::GetString(row->desId));
}

void Popup_BoostTimeInfoView::frame() {
    BaseView::frame();
    // Asked anew on each call, so the label needs no timer of its own.
    timeLeft->setText(QUtil::TimeToString(BattleItemManager::GetBoostTimeInTick(boost)));
}

void Popup_BoostTimeInfoView::OnClick_Close() {
    GUIManager::BackHandle(ViewLayerType::Topmost);
}

void Screen_MissionInfoView::OnDispose() {
    BaseView::OnDispose();
    BattleItemManager::ClearActiveBoostsUI();
}

DESCRIBE(Popup_BoostInfoView, BaseView) {
    FIELDS(boosts, boostsToCome);
}
DESCRIBE(Popup_BoostTimeInfoView, BaseView) {
    FIELDS(icon, boostName, about, timeLeft);
    OPERATIONS(OnClick_Close);
}
DESCRIBE(Screen_MissionInfoView, BaseView) {}

}  // namespace QProject
