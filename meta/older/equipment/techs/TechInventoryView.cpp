/*
 * Lists stacks of techs for a gun, with the chosen one described at its present and next level.
 * PreRender copies the navigation data and empties the list, so ShowTechs must come after it to
 * fill the cells. Selection runs through SetSelectedTech, which finds a cell, and Select, which
 * updates the marks, texts and fuse button. A fusion is paid for first, then played and carried
 * out, and the selection is made anew before the game is saved.
 */
#include "meta/older/equipment/techs/TechInventoryView.h"

#include "config/ConfigManager.h"
#include "config/weapons/ConfigTech.h"
#include "core/definitions/TradeFeature.h"
#include "core/system/FeatureState.h"
#include "core/system/SystemState.h"
#include "core/util/QUtil.h"
#include "data/economy/Money.h"
#include "engine/base/Format.h"
#include "engine/object/Describe.h"
#include "engine/object/SceneObject.h"
#include "engine/ui/Control.h"
#include "engine/ui/Label.h"
#include "meta/older/equipment/techs/TechPropertyCtrl.h"
#include "ui/navigation/GUIManager.h"
#include "ui/navigation/UIState.h"
#include "ui/widgets/ShowCopies.h"
#include "ui/widgets/rewards/TechItemDisplayUGUI.h"

namespace QProject {

std::string TechInventoryView::ConvertTechNameFull(const std::string& name, int rare) {
    // Rarities count from 1 and their texts from rareNames, so rarity 3 reads text 10462.
    return format("{0} <color={2}><size=10>{1}</size></color>", name, QUtil::GetString(rareNames + rare - 1),
                  TechItemDisplay::ColorOf(TechItemDisplay::rareColorsSaturated, rare));
}

void TechInventoryView::started() {
    constexpr int kTextTitle = 10465, kTextAbout = 10466;
    _lbTittle->setText(format("<size=80>{0}</size>\n<size=35> {1} </size>", QUtil::GetString(kTextTitle),
                              QUtil::GetString(kTextAbout)));
    _btnFuse->clicked.add(this, &TechInventoryView::FuseBtnClick);
}

std::string TechInventoryView::GetBackWarning() const {
    // A text other than the empty one is the warning against going back while the fusion effect is
    // on screen.
    return _fuseEffect->object().isActive() ? std::string(CAN_NOT_BACK) : "";
}

void TechInventoryView::PreRender() {
    // This is a copy: later changes to the selected tech stay in the view and don't reach the
    // navigation state.
    _data = *GUIManager::UIState()->techInventoryViewData;
    InitSlots();
    ShowTechs({});
}

void TechInventoryView::InitSlots() {
    for (int i = 0; i < _slots.size(); ++i) {
        // Slots are numbered from 1 but listed from 0, and the table of stars needs an entry for
        // each slot in the template.
        _slots[i]->Init(i + 1, TechSlotDisplay::STARS_PROMOTE_HAVE_SLOT[i]);
        _slots[i]->Refresh(_data.gunId, _data.gunLevel);
    }
}

void TechInventoryView::ShowTechs(const List<TechStack>& stacks) {
    ShowCopies(_items, stacks.size());
    for (int i = 0; i < stacks.size(); ++i) {
        _items[i]->SetItem(stacks[i]);
        if (stacks[i].ids.size() > 1) _items[i]->SetTargetTechFuseId(stacks[i].ids[1]);
        // The cells are used again, so without this a click would also run the listeners of
        // earlier lists.
        _items[i]->button->clicked.removeAll();
        _items[i]->button->clicked.add(Handle<Object>(this), [this, i] { Select(_items[i]); });
    }
    // Zero means no choice yet, which lets RefreshSlotSelect pick the first free stack. If it
    // finds none, the id stays 0 and is passed on as -1.
    _data.techSelectedId = 0;
    RefreshSlotSelect(_data.techSlot);
    SetSelectedTech(_data.techSelectedId > 0 ? _data.techSelectedId : -1);
}

void TechInventoryView::RefreshSlotSelect(int slotId) {
    for (int i = 0; i < _slots.size(); ++i) _slotSelects[i]->setActive(slotId == _slots[i]->SlotId());
    // A choice already made is kept; only the slot marks change then.
    if (_data.techSelectedId > 0) return;
    const Handle<TechInventoryItem>* free = _items.find([](const Handle<TechInventoryItem>& item) {
        // Spare cells stay in the list while inactive, so they have to be passed over.
        return item->object().isActive() && !item->IsEquiped();
    });
    if (free) _data.techSelectedId = (*free)->TechId();
}

void TechInventoryView::SetSelectedTech(int techId, int lastFuseTechCode) {
    // Clearing first means that nothing stays selected when the tech isn't found.
    Select(nullptr);
    if (techId == -1) return;
    const auto find = [this](auto isMeant) {
        const Handle<TechInventoryItem>* found = _items.find([&](const Handle<TechInventoryItem>& item) {
            return item->object().isActive() && isMeant(*item);
        });
        return found ? *found : nullptr;
    };
    Handle<TechInventoryItem> item;
    // After a fusion the player can go on with the same kind. Type 3, rarity 2, level 4 has the
    // code 30204, and a stack with that code and a fuse icon is preferred to the one that holds
    // techId.
    if (lastFuseTechCode != -1)
        item = find(
            [=](const TechInventoryItem& each) { return each.SameType(lastFuseTechCode) && each.CanFuse(); });
    if (!item) item = find([=](const TechInventoryItem& each) { return each.ContainTechId(techId); });
    Select(item);
}

void TechInventoryView::Select(const Handle<TechInventoryItem>& item) {
    // The old cell loses its mark before the new one gets it, so choosing the same cell again
    // leaves it marked. A null item just hides the details.
    if (_lastItemSelect) _lastItemSelect->SetSelect(false);
    _lastItemSelect = item;
    _goTechInfo->setActive(bool(item));
    if (!item) return;
    item->SetSelect(true);
    _data.techSelectedId = item->TechId();
    const TechStack& stack = item->Stack();
    const auto tech = Tables().configTechType()->GetRecordById(stack.type);
    _lbTechName->setText(tech ? ConvertTechNameFull(QUtil::GetString(tech->nameid), stack.rare) : "");
    _techPropertyCurLevel->SetProperty(stack.type, stack.rare, stack.level);
    _techPropertyNextLevel->SetProperty(stack.type, stack.rare, stack.level + 1);
    _lbFusionPrice->setText(QUtil::GetStringFormatNum(_data.fusionPrice));
    _lbFusionPrice->object().setActive(_data.fusionPrice > 0);
    _btnFuse->interactable = item->CanFuse() && _data.fusionPrice > 0;
}

/// Nothing sets a price: techs can't be fused, so that nothing is taken for it.
void TechInventoryView::FuseBtnClick() {
    // Checks again what the button's state depends on, since this method is public and can be
    // called without the button.
    if (!_lastItemSelect || !_lastItemSelect->CanFuse() || _data.fusionPrice <= 0) return;
    QSystem& system = *QSystem::instance();
    system.money.AddPayMoney(-_data.fusionPrice, TradeFeature::TechFusion);
    // Read right after the payment: unless it went through, neither the effect nor the fusion
    // starts.
    if (!system.features.isSpentGoldSuccess) return;
    _fuseEffect->PlayEffect();
    FuseTechs();
}

void TechInventoryView::FuseTechs() {
    // Taken now, because SetSelectedTech drops the selected cell before it searches.
    const int code = _lastItemSelect ? _lastItemSelect->TechCode() : -1;
    if (_lastItemSelect) QSystem::FuseTech(_lastItemSelect->TechId(), _lastItemSelect->FuseTechId());
    RefreshSlotSelect(_data.techSlot);
    SetSelectedTech(_data.techSelectedId, code);
    QSystem::instance()->state.isGameResourceChanged = true;
    QSystem::instance()->SaveGame();
}

DESCRIBE(TechInventoryView, MapPanelView) {
    FIELDS(_lbTittle, _lbTechName, _lbFusionPrice, _items, _slots, _slotSelects, _goTechInfo, _btnFuse,
           _techPropertyCurLevel, _techPropertyNextLevel, _fuseEffect);
}

}  // namespace QProject
