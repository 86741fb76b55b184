/*
 * Collects bundles in the session until a save writes them all at once, and lets a load go ahead
 * only for data of a higher version. Saving writes the local version plus one but leaves the local
 * one as it is, so IncreaseLocalVersion has to follow for the two to agree.
 */
#include "net/records/UserManagement.h"

#include "core/system/QSystem.h"
#include "data/Stored.h"
#include "engine/session/Session.h"
#include "net/UserDataEvents.h"

namespace QProject {

static constexpr Stored<int> kLocalVersion(UserManagement::LocalVersionDataKey);

int UserManagement::GetLocalVersion() {
    if (kLocalVersion == 0) kLocalVersion = 1;
    return kLocalVersion;
}

void UserManagement::IncreaseLocalVersion() {
    kLocalVersion.Set(kLocalVersion + 1);
}

List<Shared<UserManagement::Bundle>>& UserManagement::_records() {
    struct Gathered {
        List<Shared<Bundle>> bundles;
    };
    return sessionState<Gathered>().bundles;
}

bool UserManagement::AddUserRecord(std::string key, List<Shared<UserEncodableData>> elements) {
    const auto bundle = Shared<Bundle>::make(std::move(key), std::move(elements));
    if (const auto* present = _records().find([&](const Shared<Bundle>& each) { return *each == *bundle; })) {
        (*present)->UpdateData(*bundle);
    } else {
        _records().add(bundle);
    }
    return true;
}

void UserManagement::SaveAndSynchonizeData(FBEncode& encode) {
    // Bundles added while this event is handled are still counted and written, since both happen
    // after it.
    QSystem::Events().HandleEvent(OnPrepareSaveDataEvent());
    encode.addInt(UserKeyDataVersion, GetLocalVersion() + 1);
    encode.addInt(UserKeyDataLengh, _records().size());
    encode.addArrayFBEncodeable(UserKeyData, _records());
    QSystem::Events().HandleEvent(OnSaveAndSynchonizeDataEvent());
    _records().clear();
}

void UserManagement::LoadAndSynchonizeData(const FBDecode& decode) {
    // With local version 3, data of version 4 is announced and data of version 3 isn't. A missing
    // version reads as -1, below the first local version.
    if (GetLocalVersion() < decode.getInt(UserKeyDataVersion, -1)) {
        QSystem::Events().HandleEvent(OnLoadAndSynchonizeDataEvent(decode));
    }
}

}  // namespace QProject
