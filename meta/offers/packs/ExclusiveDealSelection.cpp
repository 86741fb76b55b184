// --- A cell -----------------------------------------------------------------------------------------------

#include "meta/offers/packs/ExclusiveDealSelection.h"

#include "config/ConfigManager.h"
#include "config/offers/ConfigPromotionPacks.h"
#include "core/Game.h"
#include "engine/object/Component.h"
#include "engine/object/Describe.h"
#include "engine/object/SceneObject.h"
#include "engine/object/World.h"
#include "engine/session/Session.h"
#include "engine/ui/Image.h"
#include "meta/liveops/EventLiveOpsController.h"
#include "meta/offers/PackGun.h"
#include "meta/offers/packs/PromotionPacksContentFormat.h"
#include "meta/offers/packs/PromotionPacksContentItem.h"
#include "ui/navigation/GUIManager.h"

namespace QProject {

// The name is kept beside the picture because OptionOf finds a cell by skinName, and an empty
// skinName marks a cell that Init has not filled yet.
void ExclusiveSkinOption::SetSkin(const std::string& skin) {
    skinName = skin;
    GUIManager::LoadSpriteGunOrSkin(imgItem, skin);
}

// Works like a radio button. The former cell loses its frame before this one gains it, so
// selecting the same cell twice still ends with the frame on. The pack itself keeps its skin until
// Confirm.
void ExclusiveSkinOption::Select() {
    if (container->SelectedSkin) container->SelectedSkin->DeSelect();
    container->SelectedSkin = this;
    imgBorder->object().setActive(true);
}

void ExclusiveSkinOption::DeSelect() {
    imgBorder->object().setActive(false);
}

DESCRIBE(ExclusiveSkinOption, Component) {
    FIELDS(container, skinName, imgItem, imgBorder);
    OPERATIONS(Select);
}

// --- The panel --------------------------------------------------------------------------------------------

Handle<ExclusiveDealSelection> ExclusiveDealSelection::Instance() {
    return sessionState<Handle<ExclusiveDealSelection>>();
}

// Works on a local list, dropping skins that are on the current lucky wheel even if the player
// lacks them, and then those already owned.
List<std::string> ExclusiveDealSelection::Candidates() {
    List<std::string> skins = EventLiveOpsController::ExclusiveSkins();
    skins.removeWhere([](const std::string& skin) {
        using State = EventLiveOpsController::LuckyWheelRewardState;
        const bool isBack = EventLiveOpsController::GetLuckyWheelRewardState(skin) == State::CurLuckyWheel;
        return isBack || PackGun(skin).HasSkin();
    });
    return skins;
}

// Not a plain read: asking the panel through DisplayedSkin may fill the cells and store a first
// choice.
std::string ExclusiveDealSelection::ChosenSkin() {
    const Option shown = Instance() ? Instance()->DisplayedSkin() : nullptr;
    return shown ? shown->skinName : kSelected.Get();
}

void ExclusiveDealSelection::Init() {
    sessionState<Handle<ExclusiveDealSelection>>() = this;
    const List<std::string> skins = Candidates();
    // Cells are added but never removed. One template cell and three skins give two copies, so the
    // template must hold at least one cell.
    while (skinOptions.size() < skins.size()) {
        const Option made = skinOptions.add(
            world().copy(skinOptions.first()->object(), container)->component<ExclusiveSkinOption>());
        made->container = this;
        // The copy may have been taken from a framed cell, so its frame is put out.
        made->DeSelect();
    }
    for (int i = 0; i < skinOptions.size(); ++i) {
        // Surplus cells are hidden rather than destroyed: with four cells and two skins, cells 2
        // and 3 go dark.
        skinOptions[i]->object().setActive(i < skins.size());
        if (i < skins.size()) skinOptions[i]->SetSkin(skins[i]);
    }
}

ExclusiveDealSelection::Option ExclusiveDealSelection::OptionOf(const std::string& skin) const {
    const Option* found = skinOptions.find([&](const Option& option) { return option->skinName == skin; });
    return found ? *found : nullptr;
}

// The first successful call settles the answer, and later calls return the cached cell until
// SetDisplayedSkin replaces it.
ExclusiveDealSelection::Option ExclusiveDealSelection::DisplayedSkin() {
    if (displayedSkin) return displayedSkin;
    const List<std::string> skins = Candidates();
    if (skins.empty()) return nullptr;
    if (skinOptions.first()->skinName.empty()) Init();
    // Cells must be filled by now, since SetSkin looks the name up among them. A stored choice
    // goes before the first candidate.
    SetSkin(kSelected.Get().empty() ? skins.first() : kSelected.Get());
    return displayedSkin;
}

void ExclusiveDealSelection::SetDisplayedSkin(const Option& option) {
    if (!option || option->skinName.empty()) return;
    displayedSkin = option;
    kSelected = option->skinName;
}

void ExclusiveDealSelection::Show(Handle<PromotionPacksContentFormat> card) {
    root = card;
    object().setActive(true);
    // Framing the pack's own skin again drops a selection that an earlier Cancel left behind.
    if (const Option shown = DisplayedSkin()) shown->Select();
}

void ExclusiveDealSelection::Confirm() {
    if (SelectedSkin) {
        // The choice is stored before the record is fetched, so anything that asks ChosenSkin from
        // here on gets the new skin.
        SetDisplayedSkin(SelectedSkin);
        if (root) root->Init(Tables().configPromotionPacks()->GetSkinExclusiveRecord());
    }
    Cancel();
}

DESCRIBE(ExclusiveDealSelection, Component) {
    FIELDS(container, skinOptions);
    OPERATIONS(Confirm, Cancel);
}

}  // namespace QProject
