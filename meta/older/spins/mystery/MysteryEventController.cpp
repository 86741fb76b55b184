/*
 * Keeps the player's progress in a map by spin id and mirrors it in the profile as one JSON text
 * per board. Instance compares the profile's texts with those last read or written and reads anew
 * when they differ. Save writes the map back and brings both into line. Changes made through
 * DataOf therefore reach the profile only with Save, and a new reading before that drops them.
 */
#include "meta/older/spins/mystery/MysteryEventController.h"

#include <algorithm>

#include "config/ConfigManager.h"
#include "config/rewards/ConfigMysteryReward.h"
#include "data/MissionList.h"
#include "data/Player.h"
#include "data/UserData.h"
#include "engine/base/Error.h"
#include "engine/base/Log.h"
#include "engine/object/Describe.h"
#include "engine/session/Session.h"
#include "net/bundles/DownloadManager.h"

namespace QProject {

DESCRIBE(MysteryEventData) {
    FIELDS(id, ReceivedMysteryRewards, ReceivedMysteryRewardsType, MysteryReceivedRank, NumHitPurchase,
           SpinCount, SpinDate);
}

namespace {

// A type of its own keeps this id apart from other session state, which is asked for by type.
struct ShownSpin {
    int id = 0;
};

bool IsOpen(const ConfigSpinRecord& spin) {
    return spin.unlockmission <= QSystem::instance()->missions.GetHighestMissionID();
}

}  // namespace

std::string MysteryEventData::ToJsonString() const {
    return toJsonText(*this);
}

// The id stays because it is the key in the map and goes into the saved text; everything else
// returns to its default.
void MysteryEventData::Reset() {
    *this = {.id = id};
}

// --- The boards -------------------------------------------------------------------------------------------

/// A restored cloud save changes the profile's texts.
MysteryEventController& MysteryEventController::Instance() {
    auto& self = sessionState<MysteryEventController>();
    if (!self.isRead || self.readFrom != User().MysteryEventDatas) self.Read();
    return self;
}

int& MysteryEventController::CurSpinId() {
    return sessionState<ShownSpin>().id;
}

int MysteryEventController::NumOfSpin() const {
    if (Tables().ConfigSpin()->isEmpty()) Tables().Empty("_configSpin");  // the next read tries again
    return int(std::ranges::count_if(Tables().ConfigSpin()->records,
                                     [](const auto& spin) { return IsOpen(*spin); }));
}

int MysteryEventController::NumOfNewSpin() const {
    // Without the bundle on the device nothing is announced as new.
    if (!DownloadManager::IsBundleCached("MysteryEvent.qvobj")) return 0;
    return int(std::ranges::count_if(Tables().ConfigSpin()->records, [](const auto& spin) {
        // The main spin never counts as new, just as its button never shows the mark.
        return spin->id != 0 && IsOpen(*spin) && !User().newSpinNoti.contains(spin->id);
    }));
}

Shared<ConfigSpinRecord> MysteryEventController::CurSpinRecord() {
    return Tables().ConfigSpin()->GetConfigById(CurSpinId());
}

// --- The progress -----------------------------------------------------------------------------------------

void MysteryEventController::Read() {
    isRead = true;
    readFrom = User().MysteryEventDatas;
    // Emptied first, so that boards absent from the new texts don't keep their old progress.
    // References handed out by DataOf are no longer valid after this.
    datas.clear();
    for (const std::string& text : readFrom) {
        // Caught for each text by itself, so one damaged entry doesn't cost the other boards their
        // progress.
        try {
            if (const auto data = fromJsonText<MysteryEventData>(text)) datas.set(data->id, *data);
        } catch (const Error& damage) {
            log::warning("The progress of a mystery spin is left out. " + std::string(damage.what()));
        }
    }
}

/// The profile has always held the main spin's progress.
MysteryEventData& MysteryEventController::DataOf(int spin) {
    if (MysteryEventData* data = datas.find(spin)) return *data;
    MysteryEventData made{.id = spin};
    if (spin == 0) {
        // With no entry yet, the main board takes its progress from the profile's separate fields;
        // other boards start from nothing.
        made.ReceivedMysteryRewards = User().ReceivedMysteryRewards;
        made.ReceivedMysteryRewardsType = User().ReceivedMysteryRewardsType;
        made.MysteryReceivedRank = User().MysteryReceivedRank;
    }
    return datas.set(spin, std::move(made));
}

List<std::string> MysteryEventController::ToSaveDataString() const {
    List<std::string> texts;
    for (const auto& [spin, data] : datas) texts.add(data.ToJsonString());
    return texts;
}

void MysteryEventController::Save() {
    const MysteryEventData& main = DataOf(0);
    User().ReceivedMysteryRewards = main.ReceivedMysteryRewards;
    User().ReceivedMysteryRewardsType = main.ReceivedMysteryRewardsType;
    User().MysteryReceivedRank = main.MysteryReceivedRank;
    // readFrom takes the same texts; otherwise the next call of Instance would see a difference
    // and read everything again.
    User().MysteryEventDatas = readFrom = ToSaveDataString();
}

}  // namespace QProject
