/*
 * Carries settings from the player's data to the settings view and back. The constructor gathers
 * settings, account and scene into one SettingViewData and publishes it in the session state,
 * where the view picks it up. From then on Dispatch runs the handler for an action, publishes the
 * last accepted data again and has the view draw. Accept is the only action that replaces this
 * data; signing in or out and deletion are passed on to AccountActions.
 */
#include "meta/settings/SettingSubStore.h"

#include "core/Query.h"
#include "core/definitions/GameState.h"
#include "core/sound/SoundManager.h"
#include "core/system/QSystem.h"
#include "core/system/ServiceHooks.h"
#include "core/system/SystemState.h"
#include "data/Player.h"
#include "data/Queries.h"
#include "data/UserData.h"
#include "data/save/SavedValues.h"
#include "engine/device/Device.h"
#include "engine/session/Session.h"
#include "meta/offers/ServerConfigManager.h"
#include "services/platform/GPGSManager.h"
#include "ui/navigation/View.h"

namespace QProject {

SettingSubStore::SettingState& SettingSubStore::State() {
    return sessionState<SettingState>();
}

SettingSubStore::SettingSubStore(Handle<View> view) : _settingView(view) {
    const QSystem& system = *QSystem::instance();
    const UserData& user = system.userData;
    _settingData = {.CurSceneID = int(system.state.curSceneID),
                    .IsSync = AccountActions::IsSynced(),
                    .GPGSSigned = GPGSManager::isSignedIn(),
                    .UserId = system.services.GetUserId(),
                    .SliderSensitive = system.queries.GetValueSliderSen(),
                    .IsAlienBlood = ServerConfigManager::IsAlienBlood(),
                    .UserDataIsAutoBuyAmmo = user.isAutoBuyAmmo,
                    .UserDataIsRedBlood = user.isRedBlood,
                    .UserDataIsEnableSoundEffect = user._isEnableSoundEffect,
                    .UserDataIsEnableSoundBG = user._isEnableSoundBG,
                    .UserDataShowDamageType = user.showDamageType,
                    .UserDataIsUseNotification = user.isUseNotification,
                    .UserDataIsControlRightHand = user.isControlRightHand};
    // Has to happen before a view reads the state; it overwrites what an earlier store left there.
    State().SettingData = _settingData;
}

void SettingSubStore::Dispatch(const SettingViewActionEvent& action) {
    DispatchReducer(action);
    // Without this, the view would go on comparing its edits with the values from before Accept.
    State().SettingData = _settingData;
    // The handler in GUIManager holds the store, which can therefore outlive its view.
    if (_settingView) _settingView->Render();
}

void SettingSubStore::DispatchReducer(const SettingViewActionEvent& action) {
    switch (action.ActionType) {
        case SettingAction::Accept:
            return UpdateSettingHandler(action);
        case SettingAction::DeleteAccount:
            return AccountActions::AskToDeleteAccount();
        case SettingAction::CopyId:
            return device().copy(QSystem::instance()->services.GetUserId());
        case SettingAction::GameService:
            return GameServiceHandler(action.Data);
        // An action without a case, such as Cancel, changes nothing here, yet Dispatch still
        // publishes and draws.
        default:
            return;
    }
}

void SettingSubStore::UpdateSettingHandler(const SettingViewActionEvent& action) {
    // The settings go first, so that the music is switched with the new flag in place. The scene
    // comes from the view as text, for example currentMap=4.
    SetSettingData(action.Data);
    if (Query::GetInt("currentMap", action.QueryStr) == int(SceneID::Map)) SoundManager::SetEnableSoundBG();
}

void SettingSubStore::SetSettingData(const SettingViewData& data) {
    // Called directly and not through Dispatch, this leaves the session state behind until the
    // next action.
    _settingData = data;
    UserData& user = User();
    user.SetIsEnableSoundEffect(data.UserDataIsEnableSoundEffect);
    user.SetIsEnableSoundBG(data.UserDataIsEnableSoundBG);
    user.isAutoBuyAmmo = data.UserDataIsAutoBuyAmmo;
    user.showDamageType = data.UserDataShowDamageType;
    user.isUseNotification = data.UserDataIsUseNotification;
    user.isControlRightHand = data.UserDataIsControlRightHand;
    user.isRedBlood = data.UserDataIsRedBlood;
    QSystem::instance()->queries.SetSensitivity(data.SliderSensitive);
    SaveOptions(*QSystem::instance());
}

void SettingSubStore::GameServiceHandler(const SettingViewData& data) {
    // Without a sign-in, one is started with no callbacks. Otherwise the player is asked, and
    // isLoginGoogle is cleared in the callback, not here.
    if (!data.GPGSSigned) return StartOptionSignGGBehavior({});
    AccountActions::AskToSignOut(true, [] { User().isLoginGoogle = false; });
}

void SettingSubStore::StartOptionSignGGBehavior(const AccountActions::SignInCallbacks& callbacks) {
    AccountActions::SignIn(true, QSystem::instance()->state.curSceneID == SceneID::Map, callbacks);
}

void SettingSubStore::OptionSignGGBehavior(const Action& afterSignInCallback) {
    StartOptionSignGGBehavior({.afterSignIn = afterSignInCallback});
}

}  // namespace QProject
