#pragma once

#include "meta/shorttime/EventShortTimeController.h"
#include "tests/modes/EveryMode.h"

namespace QProject {

/// The game of a player for whom the short-time event runs since two days.
class EventGame : public ModeGame {
protected:
    using MyState = EventShortTimeController::MyState;
    static constexpr int kMissionsWon = 33;

    static EventShortTimeController& TheEvent() { return *EventShortTimeController::Instance(); }

    void StartInEvent();
    bool Reaches(MyState state, float seconds = 20) {
        return WaitUntil([state] { return TheEvent().CurMyState == state; }, seconds);
    }
    void Enter();  ///< through the icon and the introduction
    void Leave();
};

}  // namespace QProject
