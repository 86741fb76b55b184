/*
 * Shows the settings and lets the player edit them in _data, a copy taken from the store's session
 * state. Show creates the store, hands it to GUIManager as the handler for actions and then fills
 * _data. Switches, slider, damage type and hand change _data alone, while Accept and the account
 * buttons raise events that carry the whole of it; after each action the store calls Render.
 * Accept does so only if something differs from the last accepted data. Meanwhile frame() watches
 * the sign-in and the sync state.
 */
#include "meta/settings/SettingView.h"

#include <memory>
#include <utility>

#include "core/GameDirector.h"
#include "core/Query.h"
#include "core/definitions/GameState.h"
#include "core/system/CloudSync.h"
#include "core/system/QSystem.h"
#include "core/system/ServiceHooks.h"
#include "engine/base/Format.h"
#include "engine/object/Describe.h"
#include "engine/ui/Bar.h"
#include "engine/ui/Control.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "meta/settings/SettingSubStore.h"
#include "meta/settings/eShowDamage.h"
#include "net/bundles/BuildInfo.h"
#include "services/platform/GPGSManager.h"
#include "ui/dialogs/GuiManager.h"
#include "ui/navigation/GUIActionEvent.h"
#include "ui/navigation/GUIManager.h"

namespace QProject {

void SettingView::created() {
    View::created();
    const auto on = [this](const Handle<Button>& button, std::function<void()> call) {
        button->clicked.add(Handle<Object>(this), std::move(call));
    };
    // One body serves each bool of Data through a member pointer. The callback keeps that pointer
    // by value, as these local lambdas and their parameters are gone when the button is clicked.
    const auto flips = [&](const Handle<Button>& button, bool Data::*setting) {
        on(button, [this, setting] {
            _data.*setting = !(_data.*setting);
            ShowSwitches();
        });
    };
    const auto raises = [&](const Handle<Button>& button, SettingAction action) {
        on(button, [this, action] { Raise(action); });
    };
    flips(btnSound, &Data::UserDataIsEnableSoundEffect);
    flips(btnMusic, &Data::UserDataIsEnableSoundBG);
    flips(btnAmmo, &Data::UserDataIsAutoBuyAmmo);
    flips(btnRedBlood, &Data::UserDataIsRedBlood);
    flips(btnNotification, &Data::UserDataIsUseNotification);
    // A second callback on the same button, added after the flip. Raise passes _data as it stands
    // when called; the store has no case for this action, so the new value still waits for Accept.
    raises(btnNotification, SettingAction::Notification);
    raises(btnSupport, SettingAction::CustomerSupport);
    raises(btnDeleteAccount, SettingAction::DeleteAccount);
    raises(btnCopyId, SettingAction::CopyId);
    raises(btnGameService, SettingAction::GameService);
    on(btnShowDmg, [this] {
        _data.UserDataShowDamageType = int(NextShowDamage(eShowDamage(_data.UserDataShowDamageType)));
        ShowSwitches();
    });
    // Both buttons lead to the same reminder, and ShowAccount shows just the first.
    for (const Handle<Button>& sync : {btnSyncSave, btnSyncLoad})
        on(sync, [] { QSystem::instance()->cloud.QuickRemindUserSyncData(); });
    on(btnGiftCode, [] { GUIManager::ShowView("Popup_GiftCodeView"); });
    on(btnTabGeneral, [this] { OnClickChangeTab(0); });
    on(btnTabAccount, [this] { OnClickChangeTab(1); });
    on(btnAccept, [this] { Accept(); });
    on(btnCancel, [this] {
        // The edits aren't reverted here; they stay in _data until the next Show overwrites it.
        Raise(SettingAction::Cancel);
        GUIManager::BackHandle(ViewLayerType::Topmost);
    });
    sendSlider->changed.add(Handle<Object>(this), [this](float value) { _data.SliderSensitive = value; });
}

void SettingView::Show() {
    // The store is created together with the lambda, not at the first action, and its constructor
    // fills the session state that is read below. In the other order the view would get the data
    // of an earlier store. The shared pointer keeps the store alive as long as the handler is
    // held.
    GUIManager::Instance()->_settingStore =
        [store = std::make_shared<SettingSubStore>(this)](const SettingViewActionEvent& action) {
            store->Dispatch(action);
        };
    _data = SettingSubStore::State().SettingData;
    View::Show();
    GuiManager::TrackShowPopup(*this);
}

void SettingView::frame() {
    // If _data says signed out and the service says signed in, all three account values are read
    // again. Nothing else in _data is touched, so edits not yet accepted survive. A new user id
    // alone isn't noticed here.
    if (_data.GPGSSigned == GPGSManager::isSignedIn() && _data.IsSync == AccountActions::IsSynced()) return;
    _data.GPGSSigned = GPGSManager::isSignedIn();
    _data.IsSync = AccountActions::IsSynced();
    _data.UserId = QSystem::instance()->services.GetUserId();
    ShowAccount();
}

// --- Buttons ----------------------------------------------------------------------------------------------

void SettingView::Raise(SettingAction action, const List<std::string>& parameters) {
    // The action's enum name becomes the name of the query. _data goes along whole because the
    // store takes over all of it on Accept.
    GameDirector::Events().HandleEvent(
        SettingViewActionEvent(Query::Create(enumName(action), parameters), _data));
}

bool SettingView::IsOptionChanged() const {
    // The measure is the last accepted data, not UserData. Account values are left out, since
    // frame() changes them without an edit by the player. The sensitivity is compared exactly, as
    // an untouched slider leaves the very float copied in Show.
    const Data& accepted = SettingSubStore::State().SettingData;
    for (const auto setting :
         {&Data::UserDataIsEnableSoundEffect, &Data::UserDataIsEnableSoundBG, &Data::UserDataIsAutoBuyAmmo,
          &Data::UserDataIsUseNotification, &Data::UserDataIsControlRightHand, &Data::UserDataIsRedBlood}) {
        if (_data.*setting != accepted.*setting) return true;
    }
    return _data.SliderSensitive != accepted.SliderSensitive ||
           _data.UserDataShowDamageType != accepted.UserDataShowDamageType;
}

void SettingView::Accept() {
    // Without a change nothing is saved or announced, and the view just closes.
    if (IsOptionChanged()) {
        Raise(SettingAction::Accept, {format("currentMap={0}", _data.CurSceneID)});
        GameDirector::Events().HandleEvent(OnUserDataChangeEvent());
    }
    GUIManager::BackHandle(ViewLayerType::Topmost);
}

void SettingView::OnClickChangeTab(int index) {
    if (index == curtabindex) return;
    // The exchange returns the old index: going from 0 to 1, lasttabindex becomes 0 and
    // curtabindex 1.
    lasttabindex = std::exchange(curtabindex, index);
    TabChange();
}

void SettingView::RightHandClick() {
    _data.UserDataIsControlRightHand = true;
    OnControlChange();
}

void SettingView::LeftHandClick() {
    _data.UserDataIsControlRightHand = false;
    OnControlChange();
}

// --- Drawing ----------------------------------------------------------------------------------------------

void SettingView::Render(const Shared<UIState>&) {
    // The store calls Render after each action, so raising an action from here would never end.
    lbUserId->object().setActive(true);
    TabChange();
    OnControlChange();
    ShowAccount();
    sendSlider->setValueSilently(_data.SliderSensitive);
    ShowSwitches();
    HideEntries();
    buildServerInfo->setText(format("{0}_{1}", BuildInfo::BuildVersion, BuildInfo::BuildNumber));
}

void SettingView::TabChange() {
    // Two tabs are enough, the one left and the one opened, as a tab left earlier was switched off
    // then. If both indexes are equal, the tab is simply switched on twice.
    for (const int tab : {lasttabindex, curtabindex}) {
        Tabs[tab]->setActive(tab == curtabindex);
        TabsEnable[tab]->setActive(tab == curtabindex);
        TabsDisable[tab]->setActive(tab != curtabindex);
    }
}

void SettingView::OnControlChange() {
    goRightHandSelect->setActive(_data.UserDataIsControlRightHand);
    goLeftHandSelect->setActive(!_data.UserDataIsControlRightHand);
}

void SettingView::ShowSwitches() {
    const auto paint = [](const Handle<Button>& button, std::string_view sprite) {
        button->object().component<Image>()->showSprite(GUIManager::GetSpriteBase(sprite));
    };
    const auto show = [&](const Handle<Button>& button, const Handle<Label>& label, bool isOn) {
        label->setText(isOn ? "ON" : "OFF");
        paint(button, isOn ? "btn_blue" : "btn_black");
    };
    show(btnSound, soundLb, _data.UserDataIsEnableSoundEffect);
    show(btnMusic, musicLb, _data.UserDataIsEnableSoundBG);
    show(btnAmmo, autoLb, _data.UserDataIsAutoBuyAmmo);
    show(btnNotification, notifyLb, _data.UserDataIsUseNotification);
    lbBloodColor->setText(_data.UserDataIsRedBlood ? "RED" : "GREEN");
    paint(btnRedBlood, _data.UserDataIsRedBlood ? "btn_red" : "btn_green");

    const auto type = eShowDamage(_data.UserDataShowDamageType);
    const bool isCritical = type == eShowDamage::IsCrit;
    // Both labels tell the present type: IsCrit gives "SHOW DAMAGE : WHEN CRITICAL" and
    // "CRITICAL", while Never gives "NEVER" in both. A value that is neither falls to "ALWAYS".
    const char* name = isCritical ? "CRITICAL" : type == eShowDamage::Never ? "NEVER" : "ALWAYS";
    showDamageCurStt->setText(format("SHOW DAMAGE : {0}", isCritical ? "WHEN CRITICAL" : name));
    showDamageNextStt->setText(name);
}

void SettingView::ShowAccount() {
    notifySP->showSprite(GUIManager::GetSpriteBase(_data.IsSync ? "btn_red" : "btn_black"));
    playgameserviceLb->setText(AccountActions::GameServiceText(_data.GPGSSigned));
    playgameserviceSP->showSprite(GUIManager::GetSpriteBase(_data.GPGSSigned ? "btn_orange" : "btn_green"));
    SetOnOffGGIcon(true);
    lbUserId->setText(format("ID: {0}", _data.UserId));
    // The sync group may be absent; the rest concerns only that group and is then skipped.
    if (!syncBtns) return;
    syncBtns->setActive(!_data.IsSync);
    btnSyncSave->object().setActive(true);
    btnSyncLoad->object().setActive(false);
    const float scale = _data.IsSync ? 1 : 0.95f;  // smaller, it is covered by the button
    syncBtns2InDisable->setLocalScale({scale, scale, scale});
}

void SettingView::SetOnOffGGIcon(bool isOn) {
    playgameserviceIcon->setSprite(
        GUIManager::GetSpriteBase(isOn ? "games_controller" : "games_controller_grey"));
}

void SettingView::HideEntries() {
    // A visible entry gets angle 0 and is switched on, so a later drawing also undoes an earlier
    // hiding.
    const auto turn = [](const Handle<SceneObject>& entry, bool isHidden) {
        entry->setLocalEulerAngles({0, isHidden ? 90.0f : 0.0f, 0});  // seen from its edge
        entry->setActive(!isHidden);                                  // and the grid closes the gap
    };
    const bool isOnMap = _data.CurSceneID == int(SceneID::Map);
    // On the map the damage entry is hidden and the five listed next are shown; elsewhere it is
    // the other way round. In an AR mission off the map, the sensitivity is hidden as well.
    turn(goShowDamage, isOnMap);
    for (const Handle<SceneObject>& entry :
         {goSyn, goGiftcode, goNotification, goCustomerSupport, goGameService})
        turn(entry, !isOnMap);
    turn(goSensitive, !isOnMap && QSystem::instance()->missiontype() == MissionType::AR);
    turn(goBloodColor, _data.IsAlienBlood);
}

DESCRIBE(SettingView, View) {
    FIELDS(Tabs, TabsEnable, TabsDisable, musicLb, soundLb, autoLb, notifyLb, playgameserviceLb, lbBloodColor,
           lbUserId, buildServerInfo, showDamageCurStt, showDamageNextStt);
    FIELDS(sendSlider, notifySP, playgameserviceSP, syncBtns, syncBtns2InDisable, goSyn, goGiftcode,
           goShowDamage, goGameService, goNotification, goSensitive, goCustomerSupport);
    FIELDS(goBloodColor, goRightHandSelect, goLeftHandSelect, btnSound, btnMusic, btnAmmo, btnRedBlood,
           btnShowDmg, btnNotification, btnSyncSave);
    FIELDS(btnSyncLoad, btnSupport, btnGiftCode, btnDeleteAccount, btnCopyId, btnGameService, btnTabGeneral,
           btnTabAccount, btnAccept, btnCancel);
    FIELDS(playgameserviceIcon);
    OPERATIONS(RightHandClick, LeftHandClick);
}

}  // namespace QProject
