#pragma once

#include "core/EventManager.h"

namespace QProject {

class FBDecode;
class UserData;

// --- On the bus of QSystem; see UserManagement ------------------------------------------------------------

/// Now is the time to add records.
struct OnPrepareSaveDataEvent : IEvent {};
/// The records are written.
struct OnSaveAndSynchonizeDataEvent : IEvent {};
/// Records have come that are newer than those here.
struct OnLoadAndSynchonizeDataEvent : IEvent {
    explicit OnLoadAndSynchonizeDataEvent(const QProject::FBDecode& decode) : FBDecode(decode) {}
    const QProject::FBDecode& FBDecode;
};

// --- On the bus of GameDirector ---------------------------------------------------------------------------

/// A screen has changed the player's data; UserManager saves it and tells the others.
struct UserDataActionEvent : IEvent {
    explicit UserDataActionEvent(QProject::UserData& changed) : UserData(changed) {}
    QProject::UserData& UserData;
};

}  // namespace QProject
