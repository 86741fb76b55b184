#include "config/ConfigManager.h"
#include "config/abtest/ABTestManager.h"
#include "config/tutorial/ConfigTutorial.h"
#include "core/GameDirector.h"
#include "core/sound/SoundEvents.h"
#include "core/system/ChangeEvents.h"
#include "core/system/FeatureState.h"
#include "core/system/QSystem.h"
#include "core/system/SystemState.h"
#include "data/GrantedReceipts.h"
#include "data/MainQuestHelper.h"
#include "data/PlayerPrefs.h"
#include "data/Stored.h"
#include "data/UserData.h"
#include "data/cloud/CloudMembers.h"
#include "engine/base/Format.h"
#include "engine/base/Log.h"
#include "engine/settings/Settings.h"
#include "engine/time/Clock.h"
#include "meta/shop/PaymentController.h"

namespace QProject {

namespace {

/// What a restore replaces in memory.
struct Progress {
    UserData user;
    int playingSession;
    std::string prevPurchased;
};

void Take(Progress progress) {
    QSystem& system = *QSystem::instance();
    system.userData = std::move(progress.user);
    system.state.playingSession = progress.playingSession;
    system.features.prevPurchased = std::move(progress.prevPurchased);
}

using StoreValues = OrderedMap<std::string, StoreValue>;

/// A flag that the record doesn't have stays as it is.
void ReadFirstShowFlags(const Json& flags, StoreValues& store) {
    int next = 0;
    for (const std::string_view key : kFirstShowKeys) {
        const Json& flag = flags[next++];
        if (!flag.isAbsent()) {
            store.set(std::string(key), int(flag.asFlag()));
        } else if (PlayerPrefs::HasKey(key)) {
            store.set(std::string(key), PlayerPrefs::GetInt(key));
        }
    }
}

/// Reads a whole record without changing anything.
Progress Read(const DataPack& pack, const UserData& present, StoreValues& store) {
    Progress restored{present, int(pack["PlayingSession"].asInteger()), pack["PrevPurchased"].asText()};
    UserData& user = restored.user;
    for (const CloudMember& member : CloudMembers()) {
        try {
            if (member.read && Counts(member, pack)) member.read(user, pack[member.name]);
            if (!member.storeKey.empty()) store.set(std::string(member.storeKey), ForStore(member, pack));
        } catch (const FormatError& error) {
            throw FormatError(format("{0}: {1}", member.name, error.what()));
        }
    }
    ReadFirstShowFlags(pack["FirstTimeUnlockFeature"], store);
    // Backups of earlier versions don't say which payments they hold.
    if (pack[GrantedReceipts::kStoreKey].isAbsent()) {
        store.set(std::string(GrantedReceipts::kStoreKey),
                  GrantedReceipts::StoredUntil(user.lasttime_purchased));
    }
    // The next purchase is appended as it is.
    if (!restored.prevPurchased.empty() && !restored.prevPurchased.ends_with(';'))
        restored.prevPurchased += ';';

    // The id under which the record was found. One written before the first sign-in has none.
    if (!present.ggid.empty()) user.ggid = present.ggid;
    user.piggyBank_PigLevel = std::max(user.piggyBank_PigLevel, 1);
    user.piggyBank_CurStep = std::max(user.piggyBank_CurStep, 1);
    // Whoever has a cloud save is through with the tutorial, and before its end nothing is saved.
    user.tutorialStep = std::max(user.tutorialStep, ConfigManager::instance().configTutorial()->GetEndTuto());
    user.BoosterManager = {};  // reads its part of the store anew
    return restored;
}

void ReplaceStore(const StoreValues& store) {
    PlayerPrefs::DeleteAll();
    for (const auto& [key, value] : store) {
        if (const int* number = std::get_if<int>(&value)) PlayerPrefs::SetInt(key, *number);
        if (const std::string* text = std::get_if<std::string>(&value)) PlayerPrefs::SetString(key, *text);
    }
}

}  // namespace

DataPack UserData::Pack() {
    BoosterManager.Save();
    Json pack = Json::object();
    for (const CloudMember& member : CloudMembers()) {
        pack.set(std::string(member.name), member.write ? member.write(*this) : ReadFromStore(member));
    }
    return pack;
}

bool UserData::UnPack(const DataPack& pack) {
    QSystem& system = *QSystem::instance();
    const Progress before{*this, system.state.playingSession, system.features.prevPurchased};
    try {
        StoreValues store;
        Progress restored = Read(pack, *this, store);

        // From here on all or nothing: whatever fails, store and player are as they were.
        SettingsBatch batch;
        ReplaceStore(store);
        Take(std::move(restored));
        CheckBreakChangeData();
        PlayerPrefs::SetString("prevPurchased", system.features.prevPurchased);
        system.StoreGame();
        batch.commit();
        system.state.isDataLoadOK = true;  // whatever could not be loaded before is replaced
    } catch (const Error& error) {
        log::error(format("The cloud save was not restored. {0}", error.what()));
        Take(before);
        StoredRecordBase::ForgetAll();
        return false;
    }
    if (_isEnableSoundBG != before.user._isEnableSoundBG ||
        _isEnableSoundEffect != before.user._isEnableSoundEffect) {
        GameDirector::Events().HandleEvent(SoundChangeEvent(_isEnableSoundBG, _isEnableSoundEffect));
    }
    MainQuestHelper::Instance().LoadTriggerLocal();  // or its next change would bring the old lists back
    ABTestManager::ForceReloadConfig();              // the player may have other variants now
    system.changes.DataRestored.raise();
    PaymentController::GrantOnMap();  // this device may have granted what the record doesn't have
    return true;
}

}  // namespace QProject
