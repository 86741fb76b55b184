/*
 * Fills the two gun places from the UI state and takes care of what lies below when the popup
 * goes. Render gives both places the same gun id to put there, so either button can make the swap.
 * Hide may also close the screen that presented the gun, two frames later.
 */
#include "meta/weapons/PopupEquipped.h"

#include "battle/weapons/GunSkinManager.h"
#include "core/definitions/DataPlayerDefault.h"
#include "core/definitions/EffectID.h"
#include "core/sound/SoundManager.h"
#include "core/util/QUtil.h"
#include "engine/base/Log.h"
#include "engine/base/Text.h"
#include "engine/object/Describe.h"
#include "engine/routine/Timers.h"
#include "engine/ui/Label.h"
#include "meta/weapons/EquippedItem.h"
#include "meta/weapons/skins/PopupReceiveWeapon.h"
#include "ui/navigation/GUIManager.h"
#include "ui/navigation/UIState.h"
#include "ui/navigation/state/PopupEquippedData.h"

namespace QProject {

void PopupEquipped::Render(const Shared<UIState>& state) {
    constexpr int kWorn = -1;
    const PopupEquippedData& data = *state->PopupEquippedData;
    // With one gun in the list, slot 1 yields none, which EquippedItem takes as a free place.
    const auto place = [&](int slot) {
        return slot < data.ItemConfigs.size() ? data.ItemConfigs[slot] : nullptr;
    };
    using Slots = DataPlayerDefault;
    _leftEquippedItem->Init(place(0), Slots::Default_SlotEqui1, data.ItemIdToChange);
    _rightEquippedItem->Init(place(1), Slots::Default_SlotEqui2, data.ItemIdToChange);
    _newGun->setText(toUpper(QUtil::GetString(GunSkinManager::GetNameID(data.ItemIdToChange, kWorn))));
}

void PopupEquipped::OnButtonCloseClick() {
    GUIManager::BackHandle(ViewLayerType::Topmost);
    SoundManager::PlayAudio2D(EffectID::N_Submit_Yes);
}

void PopupEquipped::Hide() {
    View::Hide();
    // The screen that presented the gun has done its work too.
    constexpr int kFrames = 2;
    const Handle<PopupReceiveWeapon> received = PopupReceiveWeapon::Instance();
    // The Overlay also marks a close that is under way: a second Hide within the two frames finds
    // it active and returns, so BackHandle is not scheduled twice.
    if (!received || !received->HideWhenClosePopupEquipped() || received->Overlay->isActiveSelf()) return;
    received->Overlay->setActive(true);
    after(received, frames(kFrames), [received] {
        received->Overlay->setActive(false);
        if (PopupReceiveWeapon::Instance()) GUIManager::BackHandle(ViewLayerType::Main);
    });
}

DESCRIBE(PopupEquipped, View) {
    FIELDS(_leftEquippedItem, _rightEquippedItem, _newGun);
    OPERATIONS(OnButtonCloseClick);
}

}  // namespace QProject
