#pragma once

#include <optional>

#include "core/Game.h"
#include "engine/base/Date.h"

namespace QProject {

/// The boosters that the supply box sells for a time.
enum class BoosterType : std::int32_t { None = 0, Damage = 1, Ammo = 2, Cash = 3 };

/// What the player has of one booster.
struct Booster {
    QProject::BoosterType BoosterType = BoosterType::None;
    int Lv = 0;  ///< from 1
    float Value = 0;
    int RemainItems = 0;
    int UpgradeProgress = 0;  ///< activations toward the next level
    int RemainFree = 0;       ///< free activations left today
    int RemainAds = 0;        ///< activations for an ad left today
    float Duration = 0;
    std::optional<Date> TimeDisappear = {};  ///< server time at which the active one ends
    std::optional<Date> NewDay = {};         ///< server date of the last daily refill
};

/// The player's boosters, one set for the normal game and one for the short-time event.
class BoosterManager {
public:
    using Boosters = OrderedMap<BoosterType, Booster>;

    // Each access refills what a new day gives. Who changes a booster calls Save.
    Boosters& dicBooster();
    Boosters& EST_dicBooster();
    Boosters& DicBooster();  ///< those of the space that the player is in

    void Save();
    void ForgetEvent();  ///< the event is over: the next one begins with new ones

    // Running boosters stand still while a rewarded ad plays.
    static void FreezeBoosterTime();
    static void ExtendBoosterTime();

    std::string ToString();  ///< "Damage 10% Cash 25% ", for analytics

private:
    /// One set, read from the store on first use.
    struct Space {
        std::optional<Boosters> held;
        std::string_view key;
    };
    Boosters& Current(Space& space);
    static void Store(const Space& space);

    Space normal{{}, "dic_booster"};
    Space event{{}, "EST_dic_booster"};
};

}  // namespace QProject
