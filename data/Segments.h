#pragma once

#include <functional>
#include <utility>

#include "core/Game.h"
#include "core/system/SystemTheme.h"
#include "engine/routine/Routine.h"

namespace QProject {

enum class CountryUseLanguages : std::int32_t;
enum class MissionType : std::int32_t;
struct ItemConfig;

namespace theme {

/// What kind of player it is, for offers and analytics.
class Segments : public SystemTheme {
public:
    using SystemTheme::SystemTheme;

    bool IsFreeUser() const;
    bool IsOrganicUser() const;  ///< not brought by an advertisement
    int PlayedDay() const;       ///< days between the first and the last daily gift
    int InstallDay() const;      ///< days since the first start
    int LastPurchasedDay() const;
    float AveragePaidAmount() const;
    bool IsItemUnlockWithCash(const Shared<ItemConfig>& item) const;
    int GetCurrentLangFromUserInfo() const;  ///< a CountryUseLanguages value
    bool MysteryEventV2() const;

    // Amounts below 1 don't count.
    void IncreaseTrackingTotalGoldsReceive(int amount);
    void IncreaseTrackingTotalCashesReceive(int amount);
    void IncreaseTrackingTotalMainMissionPlayedCounter(int amount);
    void IncreaseTrackingTotalCompletedDailyQuest(int amount);
    void IncreasePlayingBattleCounter();
    void SaveReceivedDailyRewards();
    void SetInfoFCP(MissionType missionType, int missionId, bool isWin);

    std::pair<int, int> GetSuggestGunChallenge(int battleId);  ///< gun and level, or -1 and -1
    bool ChallengeModeActivated() const;
    void SetBattleUseChallengeMode(int battleId, bool active);

    Routine DelayPlaySound(std::function<void()> callback);  ///< in the next frame
    void DoLoadCfRovivuTips(std::string_view json);
    void AppsOpenAttribution(const std::string& result);  ///< what the link says that opened the game
};

}  // namespace theme
}  // namespace QProject
