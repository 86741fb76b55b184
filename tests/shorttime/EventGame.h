#pragma once

#include "meta/shorttime/EventShortTimeController.h"
#include "tests/modes/ModeGame.h"

namespace QProject {

/// The game of a player for whom the short-time event runs since two days.
class EventGame : public ModeGame {
protected:
    using MyState = EventShortTimeController::MyState;
    static constexpr int kMissionsWon = 33;
    static inline const Date kInTheEvent{2026, 1, 9, 12, 0, 0, DateKind::Utc};  ///< see content/standin.json

    static EventShortTimeController& TheEvent() { return *EventShortTimeController::Instance(); }

    void StartInEvent(int missionsWon = kMissionsWon);
    static void ComeFar(int missionsWon = kMissionsWon);  ///< which opens the event
    bool Reaches(MyState state, float seconds = 20) {
        return WaitUntil([state] { return TheEvent().CurMyState == state; }, seconds);
    }
    void Enter();  ///< through the icon and the introduction, for the first time
    void Leave();

    /// All that the game has stored, as texts.
    static std::map<std::string, std::string> AllStored();
};

}  // namespace QProject
