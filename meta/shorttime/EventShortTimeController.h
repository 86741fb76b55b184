#pragma once

#include "core/Game.h"
#include "engine/base/Log.h"
#include "engine/object/Component.h"

namespace engine {
class Sprite;
}

namespace Wrenkit::UI {
enum class ViewLayerType : std::int32_t;
}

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
    bool InSpecialSpace() const { return CurMyState == MyState::InSpecialSpaceEvent; }  ///< forced or not

    // Its own pictures, which stand for those of the normal game.
    Handle<Sprite> GetSpriteRGBA(std::string_view name) const;
    Handle<Sprite> GetSpriteRGB(std::string_view name) const;

    static std::string EST_TOKEN_SPRITE_NAME_THEME() {
        UNBUILT("EventShortTimeController.EST_TOKEN_SPRITE_NAME_THEME");
        return {};
    }
    static std::string GetTokenBoosterDesString() {
        UNBUILT("EventShortTimeController.GetTokenBoosterDesString");
        return {};
    }
    /// 1: free spins, 2: bosses and a wheel, 3: tokens and a slot machine.
    int EventForm() const {
        UNBUILT("EventShortTimeController.EventForm");
        return 1;
    }

    bool HaveFreeSpinFeature() const { return EventForm() == 1; }
    // Rewards of cards grow with the box level: that at the event's beginning, or the present one.
    static int GetMilestoneRewardMultipliedCardCount(int cards);
    static int GetSpinnerMultipliedCardCount(int cards);
    /// The back key is the event's own business.
    bool IsHaveBackkey() const {
        return CurMyState == MyState::ShowIntroduce || CurMyState == MyState::InSpecialSpaceEvent;
    }

    void OnBackUGUI(Wrenkit::UI::ViewLayerType layer);  ///< the player wants to leave a screen of the event

    bool SpinAvailable() const;  ///< the player can use the event's wheel or machine now

    void created() override;
};

}  // namespace QProject
