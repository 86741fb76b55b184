#pragma once

#include "core/Game.h"

namespace QProject {

class ConfigGoldenFortuneDetail;
class ConfigGoldenFortunePrice;
class ConfigGoldenFortuneRate;

/// One golden fortune: when it runs, and what the player has won of its board. Its times are ticks of the
/// server's clock. Who changes it saves it: GoldenFortuneManager::Save.
struct GoldenFortuneData {
    int ID = 0;                        ///< in the table of events; 0: there is none
    std::int64_t StartTimeInTick = 0;  ///< below 1: it hasn't begun
    int DurationInMinute = 0;
    int WaitingInMinute = 0;     ///< from its end to the next one
    int MaxBattleCompleted = 0;  ///< by the player, when it began; prizes of cash go by it
    bool IsShowed = false;       ///< the player was invited to it
    bool IsRemind = false;       ///< spend gold without asking
    List<int> ListIDCollected;   ///< slots, in the order won: one for each pull
    List<int> ListIDOwned;       ///< slots that became gold because the player had their prize already

    GoldenFortuneData() = default;
    GoldenFortuneData(int id, int durationInMinute, int waitingInMinute,
                      int maxBattleCompleted);  ///< begins now

    bool IsValid() const { return ID > 0; }
    bool IsActive() const;
    bool IsEnded() const;   ///< no more pulls
    bool IsPassed() const;  ///< the next one is due
    std::int64_t RemainingTimeInTick() const;
    bool HasRemainingSlot() const;  ///< the player can pull again

    // For developers.
    void SkipTime(int minutes);
    void Restart();
    void ForceEnd();
    void ForcePass();

    // Its tables, read on first use; none while there is no event.
    Shared<QProject::ConfigGoldenFortuneDetail> ConfigGoldenFortuneDetail() const;  ///< the board's slots
    Shared<QProject::ConfigGoldenFortunePrice> ConfigGoldenFortunePrice() const;    ///< by the pulls made
    Shared<QProject::ConfigGoldenFortuneRate> ConfigGoldenFortuneRate() const;

private:
    std::int64_t TimeAfter(int minutes) const;  ///< ticks since then; below 0: it is still to come

    mutable Shared<QProject::ConfigGoldenFortuneDetail> detail;
    mutable Shared<QProject::ConfigGoldenFortunePrice> price;
    mutable Shared<QProject::ConfigGoldenFortuneRate> rate;
};

}  // namespace QProject
