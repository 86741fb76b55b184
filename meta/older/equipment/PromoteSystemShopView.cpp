/*
 * Draws a shop screen from one piece of shared state, the current tab. PreRender takes the data
 * from UIState and Refresh rebuilds the view from curTab; a touch on a tab or on a token button
 * goes through GoTo, which changes curTab and refreshes again. Events raised elsewhere skip that
 * path and repaint just the free box notices or the recycle button.
 */
#include "meta/older/equipment/PromoteSystemShopView.h"

#include "core/GameDirector.h"
#include "core/definitions/EffectID.h"
#include "core/sound/SoundManager.h"
#include "core/util/QUtil.h"
#include "data/economy/Items.h"
#include "engine/object/Describe.h"
#include "engine/object/SceneObject.h"
#include "engine/ui/Control.h"
#include "engine/ui/Label.h"
#include "meta/older/equipment/modules/ModuleCells.h"
#include "meta/older/equipment/techs/TechShopCtrl.h"
#include "meta/weapons/WeaponShopUIActionEvent.h"
#include "ui/dialogs/QMessageBox.h"
#include "ui/navigation/GUIManager.h"
#include "ui/navigation/UIState.h"

namespace QProject {

// The two handlers added here are taken off again in destroyed, so the dispatcher does not keep a
// pointer to a dead view.
void PromoteSystemShopView::started() {
    GameDirector::Events().AddEventHandler<&PromoteSystemShopView::Dispatch>(this);
    GameDirector::Events().AddEventHandler<&PromoteSystemShopView::DispatchModule>(this);
    // The position in _tabs is later cast to Tab, so the list must follow the order of the enum's
    // values. Each lambda copies i, since the loop variable is gone by the time of a click.
    for (int i = 0; i < _tabs.size(); ++i)
        _tabs[i]->clicked.add(Handle<Object>(this), [this, i] { OnTabChange(i); });
}

void PromoteSystemShopView::destroyed() {
    GameDirector::Events().RemoveEventHandler<&PromoteSystemShopView::Dispatch>(this);
    GameDirector::Events().RemoveEventHandler<&PromoteSystemShopView::DispatchModule>(this);
}

void PromoteSystemShopView::Dispatch(const TechSlotUIActionEvent& event) {
    if (event.ActionType != TechSlotUIAction::NewTechChange) ShowNews();
}
void PromoteSystemShopView::DispatchModule(const WeaponShopUIActionEvent& event) {
    if (event.ActionType == WeaponShopUIAction::RefreshFragment) ShowRecycle();
}

void PromoteSystemShopView::ShowNews() {
    _notiModuleBox->setActive(QSystem::HaveModuleBoxFree());
    _notiTechBox->setActive(QSystem::HaveTechBoxFree());
}
// Refresh calls this on the two module tabs, while a RefreshFragment event calls it on whichever
// tab is open.
void PromoteSystemShopView::ShowRecycle() {
    _btnRecycle->setActive(theme::Items::HaveAnyFragments());
}

void PromoteSystemShopView::PreRender() {
    // Refresh, OnTabChange and GoTo read through _data without a check, so this must come before
    // them. The pointer is shared with UIState, so the tab chosen by GoTo is still there at the
    // next render.
    _data = GUIManager::UIState()->promoteSystemShopData;
    Refresh();
}

void PromoteSystemShopView::Refresh() {
    const auto lead = [this](const Handle<Button>& button, const Handle<Label>& label, const char* text,
                             void (PromoteSystemShopView::*way)()) {
        label->setText(text);
        // The module button does a different job on each of its two tabs, and Refresh runs many
        // times. Without clearing the old handlers, one click would run each action added so far.
        button->clicked.removeAll();
        button->clicked.add(this, way);
    };
    const Tab tab = _data->curTab;
    _groupModuleToken->setActive(tab == Tab::MODULE_SHOP || tab == Tab::MODULE_BOX);
    _groupTechToken->setActive(tab == Tab::TECH_SHOP);
    ShowNews();
    switch (tab) {
        case Tab::MODULE_SHOP:
            _moduleShopCtrl->InitItems();
            lead(_btnModuleTokenButton, _lbModuleTokenButton, "GET MORE",
                 &PromoteSystemShopView::GetMoreModuleToken);
            ShowRecycle();
            break;
        case Tab::MODULE_BOX:
            _moduleBoxCtrl->InitBoxs();
            // Here the button leads to the module shop, and in the shop it leads back to the
            // boxes, so the pair toggles between the two tabs.
            lead(_btnModuleTokenButton, _lbModuleTokenButton, "USE", &PromoteSystemShopView::UseModuleToken);
            ShowRecycle();
            break;
        case Tab::TECH_SHOP:
            _techShopCtrl->InitItems();
            lead(_btnTechTokenButton, _lbTechTokenButton, "GET MORE",
                 &PromoteSystemShopView::GetMoreTechToken);
            break;
        case Tab::TECH_BOX:
            break;
    }
    // With int(tab) equal to 2, entry 2 of both lists is shown and the others are hidden. The loop
    // counts _tabsSelect, so _tabsContens needs at least as many entries.
    for (int i = 0; i < _tabsSelect.size(); ++i) {
        _tabsSelect[i]->setActive(i == int(tab));
        _tabsContens[i]->setActive(i == int(tab));
    }
}

void PromoteSystemShopView::OnTabChange(int tab) {
    // A touch on the open tab does nothing, not even the click sound.
    if (Tab(tab) != _data->curTab) GoTo(Tab(tab));
}

void PromoteSystemShopView::GoTo(Tab tab) {
    // Must be set before Refresh, which picks its contents by curTab.
    _data->curTab = tab;
    SoundManager::PlayAudio2D(EffectID::MedalItemClick);
    Refresh();
}

void PromoteSystemShopView::MoreToken() {
    SoundManager::PlayAudio2D(EffectID::TechClick);
}

/// The title, and two paragraphs whose texts follow it.
static void ExplainToken(int title) {
    QMessageBox::Show(QMessageType::OKBtnOnly, QUtil::GetString(title),
                      QUtil::GetString(title + 1) + "\n\n" + QUtil::GetString(title + 2), QMessageBox::Hide);
}

void PromoteSystemShopView::GunTokenInfo() {
    // The three ids are consecutive: 10475 is the title, 10476 and 10477 are the paragraphs.
    constexpr int kTextTitle = 10475;
    ExplainToken(kTextTitle);
}
void PromoteSystemShopView::TechTokenInfo() {
    // The title is 10478, with the paragraphs at 10479 and 10480.
    constexpr int kTextTitle = 10478;
    ExplainToken(kTextTitle);
}

DESCRIBE(PromoteSystemShopView, MapPanelView) {
    FIELDS(_tabs, _tabsSelect, _tabsContens, _groupModuleToken, _groupTechToken, _lbToken, _lbTechToken,
           _btnModuleTokenButton, _btnTechTokenButton, _lbModuleTokenButton, _lbTechTokenButton, _btnRecycle,
           _notiModuleBox, _notiTechBox, _moduleShopCtrl, _moduleBoxCtrl, _techShopCtrl);
    OPERATIONS(MoreToken, GunTokenInfo, TechTokenInfo);
}

}  // namespace QProject
