/*
 * Presents guns and skins just received, one large or several small, and lets the player equip
 * them. Show() copies the list from the UI state, fills the cells and may play an entrance;
 * equipment events refresh the cells' status while the popup is active. Equipping the large item
 * either sends a player in the tutorial to a mission or, for a skin, closes the popup. Close()
 * leaves through the navigation, and Hide() takes back what Show() registered: the session's
 * handle, the tutorial trigger and the flag that holds back other presentations.
 */
#include "meta/weapons/skins/PopupReceiveWeapon.h"

#include "battle/hud/Shown.h"
#include "config/missions/ConfigBattle.h"
#include "core/GameDirector.h"
#include "core/definitions/EffectID.h"
#include "core/definitions/GameState.h"
#include "core/loading/LoadingManager.h"
#include "core/sound/SoundManager.h"
#include "core/system/QSystem.h"
#include "core/system/SystemState.h"
#include "data/MissionList.h"
#include "engine/base/Easing.h"
#include "engine/base/Text.h"
#include "engine/drawing/ParticleSystem.h"
#include "engine/object/Describe.h"
#include "engine/object/SceneObject.h"
#include "engine/object/World.h"
#include "engine/tween/Tweens.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Control.h"
#include "engine/ui/Label.h"
#include "engine/ui/UiTweens.h"
#include "flow/battle/ControlResult.h"
#include "flow/map/ControlMapHelper.h"
#include "meta/gifts/RewardReceivedManager.h"
#include "meta/inventory/UIActionEvents.h"
#include "meta/weapons/skins/PopupReceiveWeaponItem.h"
#include "meta/weapons/skins/SkinPictures.h"
#include "tutorial/QV2TutorialController.h"
#include "ui/dialogs/BlockRayCast.h"
#include "ui/navigation/GUIActionEvent.h"
#include "ui/navigation/GUIManager.h"
#include "ui/navigation/UIState.h"
#include "ui/navigation/state/PopupReceiveWeaponData.h"

namespace QProject {

namespace {

constexpr int kNoTriggerValue = -1;

// Kept in the session's state, so that Instance() finds the popup between Show() and Hide() and
// gets null after Hide().
struct OpenReceivePopup {
    Handle<PopupReceiveWeapon> view;
};

}  // namespace

Handle<PopupReceiveWeapon> PopupReceiveWeapon::Instance() {
    return sessionState<OpenReceivePopup>().view;
}

void PopupReceiveWeapon::created() {
    View::created();
    GameDirector::Events().AddEventHandler<&PopupReceiveWeapon::OnEquipmentChange>(this);
    for (const Handle<Button>& button : _claimBtns) button->clicked.add(this, &PopupReceiveWeapon::Close);
}

void PopupReceiveWeapon::destroyed() {
    GameDirector::Events().RemoveEventHandler<&PopupReceiveWeapon::OnEquipmentChange>(this);
}

void PopupReceiveWeapon::enabled() {
    // Remembered so that disabled() brings the bar back only if it was there before.
    isHUBShowing = GUIManager::IsHUBActive();
    GUIManager::SetActivePersistent("Top_HUDView", false);
}

void PopupReceiveWeapon::disabled() {
    // QSystem is tested first because this can also run when the system no longer exists.
    if (isHUBShowing && QSystem::instance()) GUIManager::SetActivePersistent("Top_HUDView", true);
}

// --- Showing ----------------------------------------------------------------------------------------------

void PopupReceiveWeapon::Show() {
    sessionState<OpenReceivePopup>().view = this;
    QV2TutorialController::SetTrigger(TutorialTriggerType::PopupReceiveWeapon, kNoTriggerValue, true);
    Data& shared = *GUIManager::UIState()->PopupReceiveWeaponData;
    _data = shared;
    // The flag is cleared in the shared state but kept in the copy: this showing still plays the
    // entrance, and a later one with the same data doesn't repeat it.
    shared.ShowAnim = false;
    const int count = _data.WeaponInfos.size();
    // With an empty list both groups are hidden, and the view goes straight back below.
    _bigItemGroup->setActive(count == 1);
    _smallItemGroup->setActive(count > 1);
    View::Show();
    if (count == 0) return GUIManager::BackHandle(ViewLayerType::Main);
    if (count == 1) {
        const auto& [gun, skin] = _data.WeaponInfos.first();
        // The large item's handler reads WeaponInfos.first(), which is there because this branch
        // has exactly one entry.
        _bigItem->Init(gun, skin, true, [this] { HandleEquipBigItem(); });
        _txtGunSkinName->setText(toUpper(NameOfSkin(gun, skin)));
    } else {
        ShowSmallItems();
        _txtGunSkinName->setText("");
    }
    if (_data.ShowAnim) PlayEntrance();
}

void PopupReceiveWeapon::ShowSmallItems() {
    // All cells are hidden first, so those left from a longer list don't show.
    for (const auto& cell : _smallItems) SetShown(cell, false);
    for (int i = 0; i < _data.WeaponInfos.size(); ++i) {
        // Cells are kept and the list grows by need. As i rises by one, it reaches the size but
        // can't pass it: with 2 cells and 4 items, 2 and 3 each add one.
        if (i == _smallItems.size()) {
            _smallItems.add(world()
                                .copy(_smallItemPrefab->object(), _smallItemContainer)
                                ->component<PopupReceiveWeaponItem>());
        }
        SetShown(_smallItems[i], true);
        const auto& [gun, skin] = _data.WeaponInfos[i];
        _smallItems[i]->Init(gun, skin, false, [this] { HandleEquipSmallItem(); });
    }
}

/// All drops into place; then the buttons and the decorations come.
void PopupReceiveWeapon::PlayEntrance() {
    constexpr float kDrop = 0.8f, kButtons = 0.4f, kDecorations = 0.5f, kFirstScale = 3;
    const Handle<engine::CanvasGroup> group = _panelCanvasGroup;
    // Tweens from an earlier entrance are stopped, or they would work against the start values set
    // below. Those of the group and of its object are stopped separately, since alpha runs on the
    // one and scale on the other.
    tweensOf(group).stop();
    tweensOf(group->object()).stop();
    group->alpha = 0;
    // No touches until the panel has shrunk from three times its size to its own; the scale's
    // onComplete turns them on again after 0.8 s.
    group->interactable = false;
    group->object().setLocalScale(Vector3::one() * kFirstScale);
    tweenAlpha(group, 1, kDrop).ease(Easing::InQuint);
    tweenScale(group->object(), 1, kDrop).ease(Easing::InQuint).onComplete([group] {
        group->interactable = true;
    });
    tweenAnchored(_title->box(), {0, 404}, kDrop).from(Vector2{0, 500}).ease(Easing::InQuint);
    _bigItem->ShowIcon(kDrop);
    _bigItem->HideButtons();
    _effect->clear();
    for (const Handle<SceneObject>& decoration : {_line, _titleBG}) {
        // With no width at first, the line and the title's background open sideways once the panel
        // has landed, from 0.8 s to 1.3 s.
        decoration->setLocalScale({0, 1, 0});
        tweenScale(decoration, 1, kDecorations).delay(kDrop).ease(Easing::Linear);
    }
    callAfter(this, kDrop, [this] {
        _effect->play();
        _bigItem->ShowButtons(kButtons);
    });
}

// --- Equipping --------------------------------------------------------------------------------------------

void PopupReceiveWeapon::OnEquipmentChange(const GUIActionEvent& action) {
    // The handler stays registered from created() to destroyed(), so events also come while the
    // popup is hidden; those are ignored.
    if (action.UIActionType == UIAction::ChangeEquipment && object().isActive()) RefreshActiveItemStatus();
}

void PopupReceiveWeapon::RefreshActiveItemStatus() {
    if (_bigItemGroup->isActiveSelf()) _bigItem->RefreshStatus();
    for (const auto& cell : _smallItems) {
        if (cell->object().isActive()) cell->RefreshStatus();
    }
}

/// A new player goes straight on to the second mission.
void PopupReceiveWeapon::HandleEquipBigItem() {
    constexpr int kSecondMission = 2;
    constexpr float kWithoutTouch = 1;
    _bigItem->RefreshStatus();
    if (QV2TutorialController::IsRunning()) {
        // Holds off touches for a second while the mission is being prepared, so that a second tap
        // can't start this again in that time.
        BlockRayCast::Block(kWithoutTouch);
        if (const auto loading = LoadingManager::instance()) loading->OnTouchToPlay();
        QSystem& system = *QSystem::instance();
        const auto battle = system.missions.GetMainMissionBattleConfigById(kSecondMission);
        system.SetMissiontype(MissionType::Normal);
        // Mission type, position and battle are set before ShowBattleNotification() is called, so
        // that they are in place for whatever it opens.
        system.state.curMissionSelect = battle->idPosition;
        system.state.curBattleIDSelect = battle->battleInfoID;
        ControlMapHelper::ShowBattleNotification();
    } else if (_data.WeaponInfos.first().second > 0) {
        Close();
    }
}

// --- Closing ----------------------------------------------------------------------------------------------

void PopupReceiveWeapon::Close() {
    // During the tutorial the claim buttons do nothing, and the player goes on by equipping the
    // item.
    if (QV2TutorialController::IsRunning()) return;
    SoundManager::PlayAudio2D(EffectID::N_Back);
    const Handle<ControlResult> result = ControlResult::Instance();
    // While the result screen shows its goMain, this view is taken out of the history by name;
    // otherwise one step back closes it.
    if (result && result->goMain->isActiveSelf())
        return GUIManager::RemoveHistory("Screen_ReceiveWeaponView");
    GUIManager::BackHandle(ViewLayerType::Main);
}

void PopupReceiveWeapon::Hide() {
    View::Hide();
    SetShown(Overlay, false);
    sessionState<OpenReceivePopup>().view = nullptr;
    QV2TutorialController::SetTrigger(TutorialTriggerType::PopupReceiveWeapon, kNoTriggerValue, false);
    // Lets the card go ahead that ShowCardOfGun() keeps waiting while a reward is being shown.
    RewardReceivedManager::IsShowing() = false;
}

DESCRIBE(PopupReceiveWeapon, View) {
    FIELDS(_panelCanvasGroup, _bigItem, _smallItemPrefab, _smallItemContainer, _bigItemGroup, _smallItemGroup,
           _claimBtns, _effect, _title, _txtGunSkinName, _line, _titleBG, Overlay);
    OPERATIONS(Close);
}

}  // namespace QProject
