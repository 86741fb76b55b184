#pragma once

#include "core/Game.h"
#include "engine/session/Session.h"

namespace QProject {

enum class MissionType : std::int32_t;
struct RecommendPackRecord;

/// From Friday to Sunday drones are on sale. The day is that of the first question in a run.
class DroneSaleMng {
public:
    // Battles played before the dialog may come up.
    static constexpr int MAIN_MISSION_POPUP = 3, RAID_BOSS_POPUP = 1;

    static DroneSaleMng& Instance() { return sessionState<DroneSaleMng>(); }
    DroneSaleMng() { Init(); }

    void Init();
    static bool IsUnlock();
    bool IsActive() const;
    static List<Shared<RecommendPackRecord>> GetPacks();  ///< those that have an old price
    static constexpr std::string_view GetTitle() { return "DRONE SALE"; }
    static constexpr std::string_view GetTag() { return "Sale up to 50%"; }
    std::int64_t GetEndTime() const { return timeEndSaleOff; }

    // When the dialog may come up.
    bool CanPopupSaleDialog() const;
    void TrackingPlayBattle(MissionType type);
    void ResetPlayTime() { playMainMissionTime = playRaidBossTime = 0; }

    static bool& CheatActiveSale() { return sessionState<Cheat>().isOn; }  ///< every day is a sale day

    bool isActiveSaleOff = false;
    std::int64_t timeEndSaleOff = 0;  ///< a file time; Sunday's last second

private:
    struct Cheat {
        bool isOn = false;
    };
    int playMainMissionTime = 0, playRaidBossTime = 0;
};

}  // namespace QProject
