#pragma once

#include "core/Game.h"
#include "engine/object/Component.h"

namespace QProject {

/// Runs the short-time event, which has a world map and an economy of its own: its special space.
class EventShortTimeController : public Component {
public:
    enum class MyState : std::int32_t {
        None = 0,  ///< no event, or not for this player yet
        DownloadFirstBundle = 1,
        CheckingEvent = 2,
        WaitingDownloadBundle = 3,
        InNormalSpaceEvent = 4,  ///< the event runs, and the player is in the normal game
        ShowIntroduce = 5,
        InSpecialSpaceEvent = 6,
        CollectReward = 7,
        EndEvent = 8,
        WatingToNextEvent = 9,
        WaitingEventLocal = 10
    };
    MyState CurMyState = MyState::None;
    int EST_numberGunUpgradeAvailablePerGun = 30;  ///< levels for each gun, in the special space

    static Handle<EventShortTimeController> Instance();
    /// The whole game asks this at every access of a value that both spaces have.
    static bool IsInSpecialSpace();
    /// While set, everything goes to the normal space whatever the event does.
    static bool& ForceNormalSpace();

    /// The back key is the event's own business.
    bool IsHaveBackkey() const {
        return CurMyState == MyState::ShowIntroduce || CurMyState == MyState::InSpecialSpaceEvent;
    }

    void created() override;
};

}  // namespace QProject
