#pragma once

#include <array>

#include "core/Game.h"
#include "data/Stored.h"
#include "engine/base/Date.h"
#include "engine/object/Component.h"

namespace engine {
class Label;
}

namespace QProject {

/// The counter of a limited stock on the screens of the mystery spins. The stock of 10,000 sells out within
/// five and a half days after the start of the event, less in each half day than in the one before. While the
/// player looks on, the counter runs ahead.
class KillTrak : public Component {
public:
    static constexpr std::array _totalSalePer12Hour = {3000, 2000, 1500, 1000, 800, 500,
                                                       500,  400,  200,  90,   10};
    /// The last count that was shown. It only falls.
    static constexpr Stored<int> _lastRemainKillTrakShown{"KillTrakLastShownCount", 10'000};

    // Set in the template.
    Handle<SceneObject> _killTrakHolder;
    Handle<Label> _limitCountDown;

    static int GetTotalRemainByIndexOfDay(int block);  ///< what is left when that half day begins
    void InitKillTrakData(const Date& start);
    void DisableKillTrak();
    void Store();                               ///< the screen closes
    void Test_KillTrakData(const Date& start);  ///< begins anew

    void disabled() override { counting.stop(); }

private:
    Routine StartCountKillTrak();
    void RecalculateKillTrakCountDownSpeed();
    void SetBlock(int block);
    void ShowCount();

    int _indexOfTotalSale = 0;
    float _waitTimeToCountKillTrak = 0;  ///< seconds
    int _killTrakCountWhenOpen = 0;      ///< sold before the player's eyes
    RoutineHandle counting;
};

}  // namespace QProject
