#pragma once

#include "core/Game.h"
#include "core/system/QSystem.h"

namespace QProject {

enum class MedalBuff : std::int32_t;
struct FeatRecord;

/// How far the player is with a feat.
struct FeatSaveData {
    enum Status : std::uint8_t { InProgress, Done, Claimed };

    int progress = 0;
    std::uint8_t status = InProgress;
};

/// Medals give buffs in battle, and are reached by feats. They are switched off: every buff is 0, and feats
/// make no progress. What is known of them ends with the run.
class MedalSystemHelper {
public:
    static MedalSystemHelper& Instance();

    static int MISSION_UNLOCK_MEDAL_SYSTEM() { return QSystem::IsFirebaseABTesting_MedalSystemV3() ? 6 : 50; }
    static int MISSION_INTRO_MEDAL_SYSTEM() { return QSystem::IsFirebaseABTesting_MedalSystemV3() ? 4 : 40; }
    static constexpr int TimePlayingInMinute() { return 0; }
    static constexpr bool IsUnlock() { return false; }
    static constexpr bool IsUnlockIconOnWM() { return false; }
    /// The battle's HUD has a place for them.
    static bool IsShowMedalIconHUD();

    static constexpr double GetMedalBuffValue(int /*medalId*/) { return 0; }  ///< in per cent
    static constexpr double GetBuffByType(MedalBuff) { return 0; }  ///< that part of the value comes on top

    // --- Feats --------------------------------------------------------------------------------------------

    List<Shared<FeatRecord>> _featRecords;  ///< those that count

    /// Something was done so many times.
    void _Counter(int questType, int idObject, int counter);
    /// The same while medals are switched off. At most one feat takes it.
    void CountFeat(int questType, int idObject, int counter);

    int GetFeatProgress(int featId) const { return _featProgress.get(featId).progress; }
    int GetFeatStatus(int featId) const { return _featProgress.get(featId).status; }
    void SetFeatProgress(int featId, int value) { RecordOf(featId).progress = value; }
    void SetFeatStatus(int featId, FeatSaveData::Status status) { RecordOf(featId).status = status; }
    /// The word on a button that leads to where the feat is done; none leads anywhere.
    static std::string GetFeatGoText(int /*questType*/, int /*objectId*/) { return {}; }

    // Nothing has news.
    static constexpr bool IsNotiMedalSystem() { return false; }
    static constexpr bool IsNotiMedal(int /*medalId*/) { return false; }
    static constexpr bool IsNotiTier(int /*tierId*/) { return false; }
    static constexpr bool IsNotiFeat(int /*featId*/) { return false; }

private:
    FeatSaveData& RecordOf(int featId);

    OrderedMap<int, FeatSaveData> _featProgress;
};

}  // namespace QProject
