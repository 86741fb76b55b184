/*
 * Links the screens to the player's data that QSystem holds: a UserDataActionEvent on
 * GameDirector's bus reaches Dispatch, which saves and then announces the change.
 */
#include "net/UserManager.h"

#include "core/GameDirector.h"
#include "core/system/QSystem.h"
#include "net/UserDataEvents.h"
#include "ui/navigation/GUIActionEvent.h"

namespace QProject {

UserManager::UserManager() {
    GameDirector::Events().AddEventHandler<&UserManager::Dispatch>(this);
}

UserManager::~UserManager() {
    if (Session::current().isPlaying())
        GameDirector::Events().RemoveEventHandler<&UserManager::Dispatch>(this);
}

UserData& UserManager::UserData() {
    return QSystem::instance()->userData;
}

void UserManager::LoadLocalUserData() {
    QSystem::instance()->LoadGameLocal();
}

void UserManager::SaveLocalUserData() {
    QSystem::instance()->SaveGameLocal();
}

void UserManager::Dispatch(const UserDataActionEvent&) {
    // Saving goes first, so the handlers of the change event run after the save call has returned.
    SaveLocalUserData();
    GameDirector::Events().HandleEvent(OnUserDataChangeEvent());
}

}  // namespace QProject
