/*
 * Drives a popup with one panel for each kind of item. Each opening goes through Open, which
 * activates the popup, raises a flag shared across the session and hides the panels, so that the
 * method that called it starts from a bare popup and adds its own parts. Hide takes back the
 * activation and the flag. An action handed over with a skin waits in useToken until UseGunToken
 * runs it or the next ShowSkinDetail replaces it.
 */
#include "meta/older/equipment/skins/PopupItemInfo.h"

#include <utility>

#include "config/ConfigManager.h"
#include "config/skins/ConfigHandSkin.h"
#include "config/skins/ConfigWeaponSkin.h"
#include "config/weapons/ConfigWeapon.h"
#include "engine/object/Describe.h"
#include "engine/object/SceneObject.h"
#include "engine/session/Session.h"
#include "meta/boxes/BoxDetailHelper.h"
#include "meta/older/equipment/skins/ItemDetails.h"
#include "meta/weapons/collection/SkillSetButton.h"

namespace QProject {

bool& PopupItemInfo::isShowing() {
    struct Run {
        bool isShowing = false;
    };
    // The flag lives in the session's state and comes back by reference, so Open and Hide write
    // straight into it, and it can be read without a popup at hand.
    return sessionState<Run>().isShowing;
}

void PopupItemInfo::Open() {
    object().setActive(true);
    isShowing() = true;
    HideAll();
}

void PopupItemInfo::HideAll() {
    const List<Handle<Component>> panels = {skinInfo, gloveInfo, boxInfo, skinlist, popupGunToken};
    for (const Handle<Component>& panel : panels) panel->object().setActive(false);
    for (const Handle<SceneObject>& part : {TrialBtn, btnUseToken, desUseToken}) part->setActive(false);
    btnSkillSet->Hide();
}

void PopupItemInfo::ShowSkinCollection(int /*collectionId*/) {
    Open();
    skinlist->object().setActive(true);
}

void PopupItemInfo::ShowSkinDetail(int gunId, int skin, bool useGunToken, std::function<void()> action,
                                   bool hideTrial) {
    Open();
    const Shared<ItemConfig> gun = Tables().configItem()->GetConfigByID(gunId);
    // Has to follow Open, because HideAll hides this button.
    btnSkillSet->Check(gun->picName, skin);
    if (const auto row = Tables().configItemSkin()->GetSkinRecord(gun->picName, skin))
        skinInfo->SetData(gun, row, true);
    skinInfo->object().setActive(true);
    // The token parts and the trial button exclude each other. With useGunToken true the trial
    // button stays off whatever hideTrial says; with both false it is shown alone.
    TrialBtn->setActive(!useGunToken && !hideTrial);
    btnUseToken->setActive(useGunToken);
    desUseToken->setActive(useGunToken);
    // An empty action is stored as well, so one left from an earlier skin can't run for this one.
    useToken = std::move(action);
}

void PopupItemInfo::ShowToken(int gunId, int skin, int status) {
    Open();
    const Shared<ItemConfig> gun = Tables().configItem()->GetConfigByID(gunId);
    btnSkillSet->Check(gun->picName, skin);
    popupGunToken->SetData(gun, Tables().configItemSkin()->GetSkinRecord(gun->picName, skin), status);
    popupGunToken->object().setActive(true);
}

void PopupItemInfo::ShowGunTokenHaveSkin(int gunId, int skin) {
    ShowToken(gunId, skin, PopupGunToken::HasSkin);
}
void PopupItemInfo::ShowPopupNewGunToken(int gunId, int skin) {
    ShowToken(gunId, skin, PopupGunToken::IsNew);
}

void PopupItemInfo::ShowGloveDetail(int gloveId) {
    Open();
    if (const auto glove = Tables().configHandSkin()->GetConfigById(gloveId)) gloveInfo->SetData(*glove);
    btnSkillSet->Check(gloveId);
    gloveInfo->object().setActive(true);
}

void PopupItemInfo::ShowBoxDetail(int boxId, bool local) {
    Open();
    const BoxDetailHelper::Info info = BoxDetailHelper::GetInfo(boxId, local);
    boxInfo->ShowBoxInfo(info.name, info.description, info.atlas, info.spriteName);
}

void PopupItemInfo::Hide() {
    object().setActive(false);
    isShowing() = false;
}

void PopupItemInfo::UseGunToken() {
    Hide();
    // The member is emptied before the call, so an action runs at most once. As the popup is
    // already hidden by then, the action may open it again and store a new action without losing
    // either.
    if (const std::function<void()> action = std::exchange(useToken, {})) action();
}

DESCRIBE(PopupItemInfo, Component) {
    FIELDS(skinInfo, gloveInfo, boxInfo, skinlist, popupGunToken, TrialBtn, btnUseToken, desUseToken,
           btnSkillSet);
    OPERATIONS(Hide, EnterTrialSkinMap, UseGunToken);
}

}  // namespace QProject
