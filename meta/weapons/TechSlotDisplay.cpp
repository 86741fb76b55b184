/*
 * Shows one place for a tech on a gun as open or closed, and on a click tells the inventory which
 * place is meant. Init() sets its number and the level that opens it; Refresh() then brings the
 * level of the guns.
 */
#include "meta/weapons/TechSlotDisplay.h"

#include "core/definitions/EffectID.h"
#include "core/sound/SoundManager.h"
#include "data/Player.h"
#include "data/UserData.h"
#include "engine/object/Describe.h"
#include "engine/ui/Label.h"
#include "ui/navigation/GUIManager.h"
#include "ui/navigation/UIState.h"
#include "ui/navigation/state/WeaponShopData.h"

namespace QProject {

void TechSlotDisplay::Init(int slotId, int levelUnlock) {
    _slotId = slotId;
    _levelUnlock = levelUnlock;
    if (_lbSlotName) _lbSlotName->setText(std::to_string(slotId));
}

void TechSlotDisplay::Refresh(int /*gunId*/, int gunLevel) {
    // Must come first, as IsUnlock() compares this field: with _levelUnlock 4, level 3 shows the
    // disabled ground and level 4 the open one.
    _gunlevel = gunLevel;
    _goBG->setActive(IsUnlock());
    _goBGDisalbe->setActive(!IsUnlock());
}

void TechSlotDisplay::GoToInventory() {
    const Shared<UIState> state = GUIManager::UIState();
    state->UpdateTechInventoryViewData(state->WeaponShopData->SelectedWpId, User().GunLevel(), _slotId,
                                       _techid);
    SoundManager::PlayAudio2D(EffectID::TechClick);
}

DESCRIBE(TechSlotDisplay, Component) {
    FIELDS(_goBG, _goBGDisalbe, _lbSlotName);
    OPERATIONS(GoToInventory);
}

}  // namespace QProject
