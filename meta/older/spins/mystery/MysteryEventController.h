#pragma once

#include <string>

#include "core/Game.h"
#include "engine/base/Event.h"

namespace QProject {

struct ConfigSpinRecord;

/// How far the player has come on one board of the mystery spins.
struct MysteryEventData {
    int id = 0;  ///< of its spin
    List<int> ReceivedMysteryRewards = {};
    List<int> ReceivedMysteryRewardsType = {};  ///< their MysteryRewardType
    int MysteryReceivedRank = 0;                ///< rewards won; each makes the next spin dearer
    int NumHitPurchase = 0;
    int SpinCount = 0;          ///< 1 once the first spin was made ...
    std::int64_t SpinDate = 0;  ///< ... at this time, a file time

    std::string ToJsonString() const;
    void Reset();
};

/// The boards of the mystery spins: which one is shown, and the player's progress on each. Spin 0 is the main
/// one; the others open with the player's missions.
class MysteryEventController {
public:
    static MysteryEventController& Instance();
    static int& CurSpinId();

    Event<> ChangeSpinAction;  ///< another board is shown, or there are new ones
    void CallChangeSpinAction() { ChangeSpinAction.raise(); }

    int NumOfSpin() const;     ///< that are open to the player
    int NumOfNewSpin() const;  ///< those of them that he hasn't looked at
    static Shared<ConfigSpinRecord> CurSpinRecord();
    MysteryEventData& CurSpinData() { return DataOf(CurSpinId()); }
    MysteryEventData& DataOf(int spin);

    List<std::string> ToSaveDataString() const;
    void Save();  ///< into the profile, whose next save stores it

private:
    void Read();

    OrderedMap<int, MysteryEventData> datas;
    List<std::string> readFrom;  ///< the profile's texts that these are
    bool isRead = false;
};

}  // namespace QProject
