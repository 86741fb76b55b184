#pragma once

#include "core/Game.h"
#include "data/Stored.h"
#include "engine/object/Component.h"
#include "engine/session/Session.h"

namespace engine {
class Label;
}

namespace QProject {

class NotificationDot;

/// The icon of the idle rewards on the world map: it tells for how long they have been gathering, and lights
/// its badge once a day.
class AFKIcon : public Component {
public:
    static constexpr Stored<int> AFKLastDayNoti{"EST_afkLastDayNoti"};  ///< the last claim with the badge lit
    static constexpr int MAX_SECONDS_REWARD = 86400;

    static Handle<AFKIcon> Instance() { return sessionState<Run>().instance; }
    static int ElapsedSeconds();  ///< since the last claim, by the server's clock
    /// Something was collected, and the player has not taken any yet today.
    static bool IsHaveNoti() { return Instance() && Instance()->hasNews; }
    static void WriteLastDayNoti();  ///< the player takes it

    // Set in the template.
    Handle<Label> _textTotalTime;
    Handle<NotificationDot> _noti;

    void OnClick();

    void created() override { sessionState<Run>().instance = this; }
    void started() override;
    void frame() override;

private:
    struct Run {
        Handle<AFKIcon> instance;
    };

    bool hasNews = false;
    int shownSeconds = -1;
};

}  // namespace QProject
