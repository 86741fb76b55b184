/*
 * Fills the bar with the player's two amounts and a title, tells others where the amounts stand,
 * and locks or unlocks its buttons. The labels are optional: a template without one simply shows
 * less. Positions are asked for without an instance at hand, so the bar is looked up in the world.
 */
#include "ui/widgets/TopPersistentHUD.h"

#include "core/QUtil.h"
#include "core/system/QSystem.h"
#include "data/UserData.h"
#include "engine/object/Describe.h"
#include "engine/object/World.h"
#include "engine/ui/BackKey.h"
#include "engine/ui/Control.h"
#include "engine/ui/Label.h"
#include "ui/navigation/GUIManager.h"

namespace QProject {

Handle<TopPersistentHUD> TopPersistentHUD::Instance() {
    return world().first<TopPersistentHUD>();
}

namespace {

Vector3 PlaceOf(Handle<Label> TopPersistentHUD::*number) {
    const Handle<TopPersistentHUD> bar = TopPersistentHUD::Instance();
    const Handle<Label> label = bar ? bar.get()->*number : nullptr;
    // The position is that of the label's parent, in the space of the parent's own parent. Without
    // a bar or label it is the zero vector.
    return label ? label->object().parent()->localPosition() : Vector3();
}

}  // namespace

Vector3 TopPersistentHUD::CashPos() {
    return PlaceOf(&TopPersistentHUD::lbcash);
}

Vector3 TopPersistentHUD::GoldPos() {
    return PlaceOf(&TopPersistentHUD::lbgold);
}

void TopPersistentHUD::OnBackClick() {
    GUIManager::BackHandle(ViewLayerType::Main);
}

void TopPersistentHUD::SetTitle(int localizeTitleId) {
    // An id of zero or less empties the title.
    SetTitle(localizeTitleId > 0 ? QUtil::GetString(localizeTitleId) : std::string());
}

void TopPersistentHUD::SetTitle(const std::string& title) {
    if (viewTitle) viewTitle->setText(title);
}

void TopPersistentHUD::SetButtonsInteractable(bool interactable) {
    // Inactive ones are included, so that a button shown later has the same state.
    for (const Handle<Control>& button : object().componentsBelow<Control>(Include::Inactive)) {
        button->interactable = interactable;
    }
    // The back key is locked along with the buttons, or it would still work while they don't.
    for (const Handle<BackKeyHandler>& key : object().componentsBelow<BackKeyHandler>(Include::Inactive)) {
        key->setEnabled(interactable);
    }
}

void TopPersistentHUD::Render(const Shared<UIState>&) {
    UserData& player = QSystem::instance()->userData;
    if (lbcash) lbcash->setText(QUtil::GetStringFormatNum(player.GameMoney()));
    if (lbgold) lbgold->setText(QUtil::GetStringFormatNum(player.payMoney));
}

DESCRIBE(TopPersistentHUD, View) {
    FIELDS(lbcash, lbgold, viewTitle, backUGUI);
    OPERATIONS(OnBackClick);
}

}  // namespace QProject
